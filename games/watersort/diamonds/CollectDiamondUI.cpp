#include "games/watersort/diamonds/CollectDiamondUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

/// As many fly as were won, as far as there are pictures of them.
void Fly(FlyCoinAnima& flight, SceneObject* pictures, int count) {
    int number = 0;
    for (Image* picture : pictures->GetAllBelow<Image>(true)) picture->SetAlpha(number++ < count ? 1 : 0);
    AudioCtrl::PlayAudio(SoundId::Coins);
    flight.StartFlyCoin();
}

void GoOnWithLevel() {
    AdControl::I().ReportLevelContinue(true);
    if (!LevelControl::I().levelCom) MainFunUICtrl::Instance().CheckCurLevelIsHaveWay();
}

}  // namespace

// --- the offer ---

void CollectDiamondUI::Awake() {
    diamondFly.Set(objCoinFly.Get(), MainFunUICtrl::Instance().diamondFlyPos, {}, [this] { CloseSelf(); });
    AdControl::I().ReportLevelPause();
}

void CollectDiamondUI::Refresh() {
    const bool canBuy = LevelControl::I().CurCoinNum() >= Album().diamondCoinValue;
    texGetNum->SetText(ExtesionMethod::GetMulSignCoinStr(Album().diamond_coinGet));
    texGetNumAD->SetText(Format("{0}~{1}", Album().minDiamond_adGet, Album().maxDiamond_adGet));
    for (const auto* price : {&texNeedCoinNum, &texNeedCoinNumGray})
        (*price)->SetText(std::to_string(Album().diamondCoinValue));
    btnCoinGet.Object()->SetActive(canBuy);
    btnNoCoinGet.Object()->SetActive(!canBuy);
}

void CollectDiamondUI::OpenLater() {
    UtilityPopUIBase::OpenLater();
    LevelControl::I().waitGetDiamond = false;
    AudioCtrl::PlayAudio(SoundId::Notice);
    LeaveOutWithoutVideos(btnGetAD.Get(), obj->Find("ForVideo"), obj->Find("ForCoins"));
}

void CollectDiamondUI::RegisterClickEvents() {
    const auto give = [] {
        const int diamonds = Album().GetDiamond_AD();
        if (LevelControl::I().IsInLevel()) OpenWindow("DiamomdRewardGetUI", Args::Of(diamonds));
    };
    BindVideoReward(btnGetAD.Get(), this, give, [this] {
        isContinueLevel = false;
        CloseSelf();
    });
    AddClick(btnCoinGet, &CollectDiamondUI::BuyWithCoins);
    AddClick(btnNoCoinGet, Clicks([] { UtilityHelper::ShowTips(LangConfigHelper::SkinUI_LackCoinTip()); }));
    AddClick(texNoGet, Clicks([this] { CloseSelf(); }));
}

void CollectDiamondUI::BuyWithCoins() {
    const int diamonds = isPaid ? 0 : Album().GetDiamond_Coin();
    if (diamonds < 1) return;
    isPaid = true;
    AudioCtrl::PlayAudio(SoundId::Click);
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
    objCoinFly->SetPosition(btnCoinGet.Object()->Position());
    Fly(diamondFly, objCoinFly.Get(), diamonds);
}

void CollectDiamondUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    diamondFly.KillAnimaSqe();
    if (isContinueLevel) GoOnWithLevel();
}

// --- what a video has brought ---

void DiamomdRewardGetUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    texDiamondNum->SetText(ExtesionMethod::GetMulSignCoinStr(GetArg<int>(0)));
    diamondFly.Set(objFlyCoins.Get(), MainFunUICtrl::Instance().diamondFlyPos, {}, [this] { CloseSelf(); });
    AudioCtrl::PlayAudio(SoundId::Reward);
}

void DiamomdRewardGetUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(btnContinue, [this] {
        if (std::exchange(clicked, true)) return;
        AudioCtrl::PlayAudio(SoundId::Click);
        Fly(diamondFly, objFlyCoins.Get(), GetArg<int>(0));
    });
}

void DiamomdRewardGetUI::CloseBefore() {
    BaseUI::CloseBefore();
    diamondFly.KillAnimaSqe();
    GoOnWithLevel();
}

}  // namespace DrombPuzzle::UI::MainMenu
