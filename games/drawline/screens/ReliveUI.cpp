#include "games/drawline/screens/ReliveUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/flow/LevelControl.h"
#include "sdk/managers/AdsManager.h"

namespace Proj_Quib::UI::MainMenu {

void ReliveUI::Awake() {
    VideoReward().Bind(btnRelive.Get(), this, [this] {
        Level::LevelControl::I().Relax_Relive();
        CloseSelf();
    });
    AddClick(btnSkip, &ReliveUI::OnSkipButton);
    totalTime = GetArg<float>(0);
    SetReliveTime(totalTime);
}

void ReliveUI::SetReliveTime(float left) {
    if (!timeCD) return;
    if (cdProgress) cdProgress->SetAmount(totalTime > 0 ? left / totalTime : 0);
    timeCD->SetText(ToText(ToInt(std::ceil(static_cast<double>(left)))));
}

void ReliveUI::OpenLater() {
    BaseUI::OpenLater();
    feedAdId = ZephSDK::AdsManager::Instance().ShowInformationFlow(InformationFlowRoot.Get());
}

void ReliveUI::OnSkipButton() { GameFramework::MsgDispatcher::SendMessage(Msg::Skip); }

void ReliveUI::CloseBefore() {
    BaseUI::CloseBefore();
    ZephSDK::AdsManager::Instance().RemoveInformationFlow(feedAdId);
}

}  // namespace Proj_Quib::UI::MainMenu
