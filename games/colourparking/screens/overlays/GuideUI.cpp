#include "games/colourparking/screens/overlays/GuideUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"

namespace Proj_Pelk::UI::MainMenu {

void GuideUI::Awake() {
    HideFinger();
    MsgDispatcher::AddEventListener(Msg::UpdateGuide, Bind<&GuideUI::OnUpdateGuide>(this));
}

void GuideUI::Dispose() {
    MsgDispatcher::RemoveEventListener(Msg::UpdateGuide, Bind<&GuideUI::OnUpdateGuide>(this));
    BaseUI::Dispose();
}

void GuideUI::ShowGuide(Vec3 carPosition, const std::string& textKey, std::function<void()> afterwards) {
    next = std::move(afterwards);
    if (!isInstance) return;
    const Vec2 place = LevelControl::I().WorldToLocalPos(*gameObject, carPosition);
    finger->SetActive(true);
    finger->SetAnchoredPosition(place);
    texGuide->Owner()->SetActive(true);
    texGuide->SetText(LangText(textKey));
}

void GuideUI::HideFinger() {
    if (!isInstance) return;
    finger->SetActive(false);
    texGuide->Owner()->SetActive(false);
}

void GuideUI::StopGuide() {
    next = nullptr;
    HideFinger();
}

void GuideUI::OnUpdateGuide() {
    HideFinger();
    const auto afterwards = std::exchange(next, nullptr);
    if (afterwards && LevelControl::I().GetlevelID() <= ConfigMgr::Instance().settingConfig.AutoGuideLessLevel) afterwards();
}

}  // namespace Proj_Pelk::UI::MainMenu
