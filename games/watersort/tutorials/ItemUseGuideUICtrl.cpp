#include "games/watersort/tutorials/ItemUseGuideUICtrl.h"

#include "engine/base/Texts.h"
#include "framework/data/AddClasses.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/lipstick/LipStickCupItem.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/sticks/CupStickControl.h"
#include "games/watersort/tutorials/ComEffPreViewPopUI.h"
#include "games/watersort/tutorials/DemoStick.h"
#include "games/watersort/tutorials/DemoTube.h"
#include "games/watersort/tutorials/ItemUseGuideUI.h"
#include "games/watersort/tutorials/ThreeRatioPopUI.h"

namespace DrombPuzzle {

namespace {

/// How the columns of the level behind the window look.
struct Look {
    const char* path;
    DemoColumn* (*bind)(SceneObject*);
    float wide, high;  // the room of each: a tube that leans reaches out to the side, food flies above its skewer
};

template <class Column>
DemoColumn* Bind(SceneObject* object) {
    return BindItem<Column>(object);
}

Look CurrentLook() {
    using namespace UI::MainMenu;
    const CupSizeAdpatSystem& sizes = CupCtrl::Instance().cupSizeAdpatSystem;
    const float height = sizes.cupHcupW_value.CurValue01();
    if (LevelControl::I().hasSticks) {
        const CupStickControl& stick = CupStickControl::Instance();
        return {"ui/MainMenu/items/StickItem", Bind<DemoStick>, stick.foodHW_value.CurValue02() * 1.5f,
                height + stick.FoodUpH() + stick.foodRealH()};
    }
    const float wide = sizes.CurCupWRemoveMinGap() * 1.8f, high = height * 1.12f;
    if (LipstickLevelControl::I().isInModelState)
        return {"ui/MainMenu/items/LipStickCupItem", Bind<DemoTubeOf<LipStickCupItem>>, wide, high};
    return {"ui/MainMenu/items/cupitem", Bind<DemoTubeOf<CupItem>>, wide, high};
}

}  // namespace

void ItemUseGuideUICtrl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<ItemUseGuideUI, QuickPassPopUI, ThreeRatioPopUI, ComEffPreViewPopUI>(registry);
}

GuideStepData GuideStepData::Read(const std::string& text) {
    const std::vector<std::string> parts = Split(text, '_');
    return {NumberAt(parts, 0), NumberAt(parts, 1), NumberAt(parts, 2), NumberAt(parts, 3)};
}

void ItemUseGuideUICtrl::SetGuideData(const AnimaGuideConfig* row, GuideAnimType shown) {
    guideConfig = row;
    type = shown;
    guideSteps.clear();
    if (!row) return;
    for (const std::string& step : row->stepDatas) guideSteps.push_back(GuideStepData::Read(step));
}

void ItemUseGuideUICtrl::LoadGuideDataCups(SceneObject* place) {
    ClosePropGuideUI();
    LevelControl::I().isExplaining = true;
    if (!guideConfig || !place) return;
    const auto [path, bind, wide, high] = CurrentLook();
    const std::vector<int>& rows = guideConfig->cupLines;
    const int longest = rows.empty() ? 1 : std::max(1, *std::max_element(rows.begin(), rows.end()));
    const float above = type == GuideAnimType::TapGuide ? 0.9f : 0;  // with the faucet a tube hangs over the other one
    const float lines = static_cast<float>(rows.size()) + above;
    const Vec2 needed((static_cast<float>(longest) + 0.4f) * wide, (lines + 0.25f) * high);
    SceneObject* all = SceneObject::Make("Tubes", place);
    all->SetLocalScale(std::min(place->Size().x / needed.x, place->Size().y / needed.y));

    tubes.resize(guideConfig->cupDatas.size());
    size_t index = 0;
    for (size_t row = 0; row < rows.size(); ++row)
        for (int slot = 0; slot < rows[row] && index < tubes.size(); ++slot, ++index) {
            const float x = (static_cast<float>(slot) - static_cast<float>(rows[row] - 1) / 2) * wide;
            const float y = (lines / 2 - above - static_cast<float>(row) - 0.12f) * high;
            GameServices::I().normalPool.SpawnFor(
                this, path, [this, bind = bind, all = Ref(all), index, at = Vec2(x, y)](SceneObject* object) {
                    if (!all || index >= tubes.size()) return false;
                    ExtesionMethod::NodeInitSetV(object, all.Get());
                    DemoColumn* tube = bind(object);
                    tubes[index] = tube;
                    tube->SetUp(ReadTube(guideConfig->cupDatas[index]), guideConfig->waterNum, at);
                    return true;
                });
        }
    playing = scope.Start(Play());
}

float ItemUseGuideUICtrl::Speed() const {
    if (type == GuideAnimType::ThreeRatioGuide) return 3;
    if (type != GuideAnimType::QucikPassGuide) return 1;
    return static_cast<float>(std::max(1, Settings().QuickPassAddRatio));
}

Routine ItemUseGuideUICtrl::Play() {
    const float gap = InSeconds(guideConfig->animGapT);
    co_await Until([this] {
        return std::all_of(tubes.begin(), tubes.end(), [](const auto& tube) { return tube && tube->IsReady(); });
    });
    const auto tubeAt = [this](int index) {
        return index >= 0 && index < static_cast<int>(tubes.size()) ? tubes[static_cast<size_t>(index)]
                                                                    : Ref<DemoColumn>();
    };
    while (!guideSteps.empty()) {
        for (const GuideStepData& step : guideSteps) {
            const Ref<DemoColumn> from = tubeAt(step.pIndex), to = tubeAt(step.rIndex);
            if (!from || !to || from == to) co_return;
            co_await RealSeconds(gap);
            co_await from->PourTo(to, step.num, Speed(), type != GuideAnimType::TapGuide);
            if (to->IsFull()) to->Close(type == GuideAnimType::ComEffPreView);
        }
        co_await RealSeconds(gap + 0.8f);
        for (const Ref<DemoColumn>& tube : tubes)
            if (tube) tube->Reset();
    }
}

void ItemUseGuideUICtrl::ClosePropGuideUI() {
    playing.Stop();
    LevelControl::I().isExplaining = false;
    for (const Ref<DemoColumn>& tube : std::exchange(tubes, {}))
        if (tube) tube->Recycle();
}

}  // namespace DrombPuzzle
