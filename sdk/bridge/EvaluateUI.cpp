#include "sdk/bridge/EvaluateUI.h"

#include "engine/assets/Assets.h"
#include "engine/canvas/Canvas.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/UpdateManager.h"
#include "framework/data/lang/GameFrameWorkLang.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "framework/ui/UIOutlet.h"
#include "sdk/bridge/SdkDefine.h"
#include "sdk/managers/AppUserManager.h"
#include "sdk/managers/ReportManager.h"

namespace ZephSDK {

using namespace GameFramework;
using Version = SdkDefine::EvaluateDefine;

EvaluateUI::EvaluateUI(const std::string& version) {
    static const std::map<std::string, EvaluateLayout> layouts = {
        {Version::EvaluateType0, EvaluateLayout::Close},
        {Version::EvaluateType1, EvaluateLayout::old},
        {Version::EvaluateType2p1, EvaluateLayout::new2Point1},
        {Version::EvaluateType2p4, EvaluateLayout::new2Point4},
        {Version::EvaluateType2p51, EvaluateLayout::new2Point51}};
    if (const auto found = layouts.find(version); found != layouts.end()) layout = found->second;
}

int EvaluateUI::StarsForStore() const {
    return layout == EvaluateLayout::new2Point5 ? 5 : layout == EvaluateLayout::new2Point1 ? 1 : 4;
}

void EvaluateUI::ShowEvaluateUI(const std::string& version, const MakeLayout& makeLayout, Delegate<> closeBackCall) {
    if (!instance) instance = New<EvaluateUI>(version);
    if (instance->dialog) {
        instance->dialog->SetActive(true);
    } else {
        SceneObject* object = makeLayout ? makeLayout() : nullptr;
        if (!object)
            if (auto* own = BuiltIn::Load<Template>("UI/EvaluateUI")) object = own->Make();
        if (!object) throw std::runtime_error("no layout for the rating dialog");
        instance->Build(object);
    }
    instance->closeCallBack = std::move(closeBackCall);

    GlobalData::CheckNewDay();
    GlobalData::LastShowEvaluateUIDay = GlobalData::Day;
    const int count = GlobalData::ShowEvaluateUICount + 1;
    GlobalData::ShowEvaluateUICount = count;
    instance->Report("open" + ToText(count));
    if (count >= 3) GlobalData::IsShowEvaluate = 1;
    UserDataPrefs::OnSave();
}

// --- the layouts ---

void EvaluateUI::Build(SceneObject* object) {
    dialog = object;
    UIModule& ui = UIModule::I();
    object->SetParent(ui.GetUINode(EUINode::UIMessage), Keep::Local);
    float scale = 1;
    if (const auto* canvas = ui.Canvas()) {
        const float height = ui.canvas->Size().y;
        if (AppSetting::IsPortrait)
            scale = canvas->reference.x == 720 ? 0.66f : 1;
        else if (height < 950)
            scale = height / 950;
    }
    object->SetLocalScale(scale);
    object->Stretch();

    for (const char* group : {"Old", "New", "XunWenpingjia"})
        if (SceneObject* part = UIOutlet::Find(*object, group)) part->SetActive(false);
    if (layout == EvaluateLayout::old)
        BuildOld();
    else if (layout == EvaluateLayout::new2Point51)
        BuildQuestion();
    else
        BuildStars();
}

void EvaluateUI::BuildOld() {
    Show("Old", true);
    Wire("btnUnLike", "", [this] {
        Report("feedback");
        OpenFeedback();
        Done();
        CloseDialog();
    });
    Wire("btnWait", "", [this] {
        Report("close");
        CloseDialog();
    });
    Wire("btnGoEvaluate", "", [this] {
        Report("like");
        OpenStore();
        Done();
        CloseDialog();
    });
}

void EvaluateUI::BuildQuestion() {
    Show("XunWenpingjia", true);
    SetLabel(GetOutletObject("XwTitle"), "EvaluateUI.xunwenTitle");
    Wire("btnXwNo", "EvaluateUI.xunwenNo", Bind<&EvaluateUI::CloseDialog>(this));
    Wire("btnXwGoEvaluate", "EvaluateUI.xunwenYes", [this] {
        Done();
        OpenStore();
        CloseDialog();
    });
}

void EvaluateUI::BuildStars() {
    Show("New", true);
    SetLabel(GetOutletObject("New_title"), "EvaluateUI.Title");
    SetLabel(GetOutletObject("New_Des"), "EvaluateUI.Des");
    Wire("NewBtnFasle", "EvaluateUI.False", Bind<&EvaluateUI::CloseDialog>(this));
    Wire("NewBtnTrue", "EvaluateUI.True", [this] {
        OpenFeedback();
        CloseDialog();
    });
    Wire("NewBtnNext", "EvaluateUI.Ignore", [this] {
        Report("close");
        CloseDialog();
    });
    // They ask for feedback, once too few stars were chosen.
    Show("NewBtnTrue", false);
    Show("NewBtnFasle", false);
    Show("Choise", false);
    if (SceneObject* stars = GetOutletObject("NoChoise"))
        for (Button* star : stars->GetAllBelow<Button>(true))
            star->AddClick({this, [this, name = star->Owner()->Name()] { ChooseStars(name); }});
}

// --- what the player does ---

void EvaluateUI::ChooseStars(const std::string& starName) {
    const int stars = ParseInt(starName).value_or(0);
    Done();
    Report("click" + ToText(stars));
    if (stars >= StarsForStore()) {
        OpenStore();
        CloseDialog();
        return;
    }
    if (SceneObject* chosen = GetOutletObject("Choise")) {
        int place = 0;
        for (Image* image : chosen->GetAllBelow<Image>(true)) image->SetEnabled(place++ < stars);
    }
    Show("Choise", true);
    Show("NewBtnTrue", true);
    Show("NewBtnFasle", true);
    Show("NewBtnNext", false);
}

void EvaluateUI::OpenStore() { AppUserManager::ShowEvaluate(); }
void EvaluateUI::OpenFeedback() { AppUserManager::ShowFeedback(); }

void EvaluateUI::Done() {
    GlobalData::IsShowEvaluate = 1;
    UserDataPrefs::OnSave();
}

void EvaluateUI::Report(const std::string& label) {
    if (layout == EvaluateLayout::new2Point51) return;
    ReportManager::Instance().ReportEvent(HasStars() ? "xingpinjia" : "pingjia", label);
}

void EvaluateUI::CloseDialog() {
    if (dialog) dialog->SetActive(false);
    closeCallBack();
}

// --- parts ---

SceneObject* EvaluateUI::GetOutletObject(const std::string& name) const {
    SceneObject* part = dialog ? UIOutlet::Find(*dialog, name) : nullptr;
    if (!part) CLog::Error("未找到SceneNode对象,请在UIOutlet中设置:" + name);
    return part;
}

void EvaluateUI::Show(const std::string& name, bool on) const {
    if (SceneObject* part = GetOutletObject(name)) part->SetActive(on);
}

void EvaluateUI::SetLabel(SceneObject* object, const std::string& textKey) const {
    if (auto* text = object ? object->GetBelow<engine::Text>(true) : nullptr)
        text->SetText(GameFrameWorkLang::Get(textKey));
}

void EvaluateUI::Wire(const std::string& name, const std::string& textKey, Delegate<> action) const {
    SceneObject* part = GetOutletObject(name);
    if (!textKey.empty()) SetLabel(part, textKey);
    if (auto* button = part ? part->Get<Button>() : nullptr) button->AddClick(std::move(action));
}

// --- ratings with a reward ---

void IDriveEvaluateProcedure::StartDriveEvaluate(const std::string& version) {
    if (version == Version::EvaluateType3p4) {
        layout = EvaluateLayout::new3Point4;
        threshold = 4;
    } else if (version == Version::EvaluateType3p5) {
        layout = EvaluateLayout::new3Point5;
        threshold = 5;
    }
    OpenDirveEvaluateUI();
}

void IDriveEvaluateProcedure::OnStarsChosen(int stars) {
    if (std::exchange(done, true)) return;
    ReportManager::Instance().ReportEvent("jilihaoping", ToText(stars) + "X");
    if (stars >= threshold) {
        AppUserManager::ShowEvaluate();
        UpdateManager::Instance().scope.Start(RewardLater());
    }
    CloseDirveEvaluateUI();
    GlobalData::IsShowEvaluate = 1;
    UserDataPrefs::OnSave();
}

Routine IDriveEvaluateProcedure::RewardLater() {
    const Ref self(this);
    co_await RealSeconds(5);
    if (self) self->SendReward();
}

}  // namespace ZephSDK
