#include "games/colourparking/street/GuideUI.h"

#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/LevelDatamanager.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/TipControl.h"

namespace Proj_Pelk::UI::MainMenu {

void GuideUI::OpenLater() {
    BaseUI::OpenLater();
    MsgDispatcher::AddEventListener(Msg::UpdateGuide, Bind<&GuideUI::OnUpdateGuide>(this));
    if (GameManager* level = GetArg<bool>() ? GameManager::Instance() : nullptr) level->TipsGuide();
}

void GuideUI::ShowGuide(Vec3 carPosition, const std::string& textKey, std::function<void()> next) {
    guideCallback = std::move(next);
    if (!isInstance) return;
    // One at a time; the first one comes before play begins.
    TipControl::I().HideTip();
    TipControl::I().ShowTip(LangText(textKey), true);
    fingerRect->SetActive(true);
    fingerRect->SetAnchoredPosition(GameManager::Instance()->WorldToLocalPos(*gameObject, carPosition));
}

void GuideUI::HideFinger() {
    if (isInstance) fingerRect->SetActive(false);
}

void GuideUI::Ask(const std::string& words, Vec3 place) {
    if (!isInstance) return;
    request->SetActive(!words.empty());
    if (words.empty()) return;
    request->GetBelow<Text>(true)->SetText(words);
    request->SetAnchoredPosition(GameManager::Instance()->WorldToLocalPos(*gameObject, place));
}

void GuideUI::OnUpdateGuide() {
    HideFinger();
    const auto next = guideCallback;  // which may bring another
    if (next && DataManagerPool::GetModel<LevelDatamanager>()->GetLevelId() <= Setting().AutoGuideLessLevel) next();
}

}  // namespace Proj_Pelk::UI::MainMenu
