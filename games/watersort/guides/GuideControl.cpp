#include "games/watersort/guides/GuideControl.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "framework/data/AddClasses.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/guides/ForceGuideUI.h"
#include "games/watersort/guides/GuideUI.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/props/MainFunPropItem.h"
#include "games/watersort/props/MainFunUICtrl.h"

namespace DrombPuzzle {

using GameFramework::UIModule;
using UI::MainMenu::GuideUI;

namespace {

bool IsTutorialOn() { return LevelControl::I().isExplaining; }
bool IsForced(const GuideConfig* step) { return step && step->IsForceGuide == 1; }
GuideConst::GuideTargetType TargetOf(const GuideConfig& step) {
    return static_cast<GuideConst::GuideTargetType>(step.GuideTargetType);
}
MainFunPropControl* Prop(ItemType type) {
    MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type);
    return prop && prop->IsUnlock() ? prop : nullptr;
}

}  // namespace

void GuideControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<GuideManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<GuideUI, UI::MainMenu::ForceGuideUI>(registry);
}

// --- starting ---

bool GuideControl::CheckGuide(GuideStartType start, int step, int argument, ItemType target) {
    const LevelControl& level = LevelControl::I();
    if (ProcessControl::I().isVideoStickModel || IsTutorialOn() || !level.Mode().IsOnPath()) return false;
    if (IsForced(curGuideConfig) && step == 1) return false;  // it isn't interrupted
    curGuideStep = step;
    if (start == GuideStartType::Level) argument = level.CurLevelIndex();
    curGuideConfig = ConfigHelper::GetGuideConfig(static_cast<int>(start), step, argument, static_cast<int>(target));
    if (curGuideConfig) {
        const bool starts = TargetOf(*curGuideConfig) == GuideTargetType::prop
                                ? CheckPropGuideStart(argument)
                                : argument == curGuideConfig->GuideStartParam;
        if (starts) return StartGuide(), true;
        if (IsForced(curGuideConfig)) curGuideConfig = nullptr;
    }
    UIModule::I().Close<GuideUI>();
    return false;
}

bool GuideControl::CheckPropGuideStart(int argument) {
    const auto prop = static_cast<ItemType>(curGuideConfig->GuideTargetParam);
    if (prop != ItemType::AddCup && prop != ItemType::TipItem) return false;
    int from = curGuideConfig->GuideStartParam;
    if (prop == ItemType::AddCup && IsForced(curGuideConfig)) {
        LevelControl& level = LevelControl::I();
        const auto& tubes = MainFunUICtrl::Instance().addCupItemControl;
        if ((tubes && !PlayerProgress::I().UseAddCupLevels().empty()) || level.CurIsMaskLevel()) {
            record->addCupGuideShowLevel = level.CurLevelIndex() + 1;
            return false;
        }
        from = std::max(from, record->addCupGuideShowLevel);
    }
    return argument >= from;
}

void GuideControl::StartGuide() {
    if (IsTutorialOn()) return;
    if (IsForced(curGuideConfig)) {
        RaiseTarget();
        if (!guideTarget) return GuideOver(TargetOf(*curGuideConfig), true);
        if (auto* window = UIModule::I().GetUI<GuideUI>())
            window->RefreshGuideShow();
        else
            UIModule::I().Show<GuideUI>();
        return;
    }
    const auto prop = static_cast<ItemType>(curGuideConfig->GuideTargetParam);
    if (prop == ItemType::AddCup) CLog::LogByColor(LogTAG::GameTAG1, "00FF00", "开启加试管弱引导！！！");
    if (TargetOf(*curGuideConfig) == GuideTargetType::prop) ShowPropTip(prop, true);
}

void GuideControl::ShowPropTip(ItemType prop, bool on) {
    if (prop != ItemType::AddCup && prop != ItemType::TipItem) return;
    if (MainFunPropControl* control = Prop(prop)) control->isShowTipGuide = on;
}

// --- the target of a forced step stands above the guide's mask ---

void GuideControl::RaiseTarget() {
    constexpr const char* Layer = "UITip";
    constexpr int Order = 11;
    const int wanted = curGuideConfig->GuideTargetParam;
    if (TargetOf(*curGuideConfig) == GuideTargetType::prop) {
        const MainFunPropControl* prop =
            wanted == static_cast<int>(ItemType::AddCup) ? Prop(ItemType::AddCup) : nullptr;
        if (prop && prop->mainFunPropItem) guideTarget = prop->mainFunPropItem->gameObject;
    } else {
        const CupItemCtrl* tube = CupCtrl::Instance().itemControl.GetCupItemCtrlByIndex(wanted);
        const auto* view = tube ? dynamic_cast<const UI::MainMenu::CupItem*>(tube->m_cupItem.Get()) : nullptr;
        guideTarget = view ? view->gameObject : nullptr;
    }
    if (!guideTarget) return;
    Canvas* canvas = guideTarget->Get<Canvas>();
    isAddCanvas = !canvas;
    if (isAddCanvas) {
        canvas = guideTarget->Add<Canvas>();
        guideTarget->Add<PointerReceiver>();
    } else {
        originSort = canvas->order;
        originLayName = canvas->sortingLayer;
        CLog::Log(Format("SetGuideTarget:{0}:{1}", originLayName, originSort));
    }
    canvas->overrideSorting = true;
    canvas->SetSorting(Layer, Order);
}

void GuideControl::LowerTarget() {
    SceneObject* target = std::exchange(guideTarget, nullptr).Get();
    Canvas* canvas = target ? target->Get<Canvas>() : nullptr;
    if (!canvas) return;
    if (std::exchange(isAddCanvas, false)) {
        DestroyNow(target->Get<PointerReceiver>());
        DestroyNow(canvas);
    } else {
        canvas->SetSorting(originLayName, originSort);
    }
}

// --- ending ---

void GuideControl::GuideOver(GuideTargetType target, bool goOn) {
    if (IsTutorialOn() || !curGuideConfig || TargetOf(*curGuideConfig) != target) return;
    UIModule::I().Close<GuideUI>();
    const GuideConfig* ended = curGuideConfig;
    if (IsForced(ended)) {
        LowerTarget();
        if (goOn) {
            CheckGuide(static_cast<GuideStartType>(ended->GuideStartType), curGuideStep + 1, 0, ItemType::AddCup);
            return;
        }
    } else {
        for (ItemType prop : {ItemType::AddCup, ItemType::TipItem}) ShowPropTip(prop, false);
    }
    curGuideConfig = nullptr;
}

void GuideControl::EndGuide() {
    if (curGuideConfig) GuideOver(TargetOf(*curGuideConfig), false);
}

void GuideControl::RestartGuide(GuideStartType start) {
    if (IsTutorialOn()) return;
    EndGuide();
    CheckGuide(start, 1, 0, ItemType::AddCup);
}

// --- the board ---

void GuideControl::OnRestart() {
    LevelControl& level = LevelControl::I();
    ++level.ClickRestartNum;
    if (IsForced(curGuideConfig))
        RestartGuide(GuideStartType::Level);
    else if (CheckGuide(GuideStartType::ConfigArgs, 1, level.ClickRestartNum, ItemType::AddCup))
        level.ClickRestartNum = 0;
}

void GuideControl::OnTubeAdded() {
    if (IsForced(curGuideConfig)) RestartGuide(GuideStartType::Level);
}

void GuideControl::Updata(float, float realElapseSeconds) {
    if (!LevelScreen::Shown()) {
        idleTime = 0;
        return;
    }
    if (Prop(ItemType::TipItem)) {
        idleTime += realElapseSeconds;
        if (CheckGuide(GuideStartType::ConfigArgs, 1, static_cast<int>(idleTime), ItemType::TipItem)) idleTime = 0;
    }
    const auto& touches = Input::Touches();
    if (touches.empty() || touches.front().phase != TouchPhase::Began) return;
    if (curGuideConfig && !IsForced(curGuideConfig)) GuideOver(GuideTargetType::prop, true);
    idleTime = 0;
}

}  // namespace DrombPuzzle
