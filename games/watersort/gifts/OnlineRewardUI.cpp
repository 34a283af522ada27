#include "games/watersort/gifts/OnlineRewardUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/gifts/OnlineRewardControl.h"
#include "games/watersort/gifts/OnlineRewardUICtrl.h"

namespace DrombPuzzle::UI::MainMenu {

void OnlineRewardUI::InitializeComponent() {
    UtilityPopUIBase::InitializeComponent();
    OnlineRewardUICtrl::Instance().StartLoadRewardItems(itemContent.Get());
}

void OnlineRewardUI::Refresh() { RefreshShow(OnlineRewardControl::I().CheckHaveRewardGet()); }

void OnlineRewardUI::RefreshShow(bool canGet) {
    const std::string today = ExtesionMethod::GetTimeCountLangStr(OnlineRewardControl::I().CurDayOnlienTime());
    texOnlineTip->SetText(Format(LangConfigHelper::OnlineRewardUI_desc() + R"(<color="#FF5BC6">{0}</color>)", today));
    objNoGet->SetActive(!canGet);
    btnGet.Object()->SetActive(canGet);
    imgValue->SetAmount(OnlineRewardUICtrl::Instance().GetCurValueRect());
    OnlineRewardUICtrl::Instance().RefreshItemStates();
}

void OnlineRewardUI::RegisterClickEvents() {
    AddClick(btnGet, [] {
        AudioCtrl::PlayAudio(SoundId::Click);  // the window of the gift has its jingle
        OnlineRewardControl::I().GetCurGift();
        OnlineRewardUICtrl::Instance().RefreshItemStates();
    });
    AddClick(btnClose, Clicks([this] { CloseSelf(); }));
}

void OnlineRewardUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    OnlineRewardUICtrl::Instance().BeforeCloseUI();
}

}  // namespace DrombPuzzle::UI::MainMenu
