#include "games/watersort/gifts/SpecialGiftUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/gifts/SpecialGiftUIControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/services/VideoReward.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

SpecialGiftUIControl& Offer() { return SpecialGiftUIControl::I(); }

/// It can't be had: any more, or with so few coins.
void GreyOut(SceneObject* button) {
    auto* face = button->Get<Image>();
    AtlasExtension::SetSpriteNew(face, "jyv_bth_003", "PublickBtn");
    face->touchable = false;
}

}  // namespace

void SpecialGiftUI::OpenLater() {
    coinNum->SetText(std::to_string(Offer().GiftPrice()));
    Offer().LoadSpecialGift(objCoinProps.Get(), SpecialGiftType::coinGift);
    Offer().LoadSpecialGift(objAdProps.Get(), SpecialGiftType::AdGift);
    RefreshPacks();
    RefreshTime();
    second.AddTimeCount({}, Bind<&SpecialGiftUI::RefreshTime>(this));
    if (!Offer().isStart()) ActivityEnd();  // while this was loading
    UtilityPopUIBase::OpenLater();
    LeaveOutWithoutVideos(btnAdGet.Get(), gameObject->FindDeep("VideoPack"), gameObject->FindDeep("CoinPack"));
}

void SpecialGiftUI::RefreshTime() {
    textCountDown->SetText(
        Format(LangConfigHelper::SpecialGiftCountDown(), ExtesionMethod::GetMinSecStr_H(Offer().CurTimeCount(), true)));
}

void SpecialGiftUI::RefreshPacks() {
    const int coins = Purse::I().CurCoinNum();
    const bool bought = Offer().IsSellOut(SpecialGiftType::coinGift), seen = Offer().IsSellOut(SpecialGiftType::AdGift);
    texCoinNum->SetText(std::to_string(coins));
    objCoinBuy->SetActive(!bought);
    textSellOut1->SetActive(bought);
    objAdBuy->SetActive(!seen);
    textSellOut2->SetActive(seen);
    if (bought || coins < Offer().GiftPrice()) GreyOut(btnCoinGet.Object());
    if (!bought && coins < Offer().GiftPrice()) AtlasExtension::SetSpriteNew(ImageCoin.Get(), "jb_d2", "PublickBK");
    if (seen) GreyOut(btnAdGet.Object());
}

void SpecialGiftUI::RegisterClickEvents() {
    AddClick(btnCoinGet, &SpecialGiftUI::BuyCoinPack);
    const auto from = [this] { return btnExit.Object()->Position(); };
    BindVideoReward(btnAdGet.Get(), this, {from, [](Vec3 place) { Offer().GetAdProp(place); }}, [this] { OnTaken(); });
    AddClick(btnExit, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        Home::I().RefreshEntries();
        CloseSelf();
    });
}

void SpecialGiftUI::BuyCoinPack() {
    AudioCtrl::PlayAudio(SoundId::Click);
    if (Offer().BuyCoinProp(btnExit.Object()->Position())) OnTaken();
}

void SpecialGiftUI::OnTaken() {
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);  // a pack may hold some, too
    RefreshPacks();
}

void SpecialGiftUI::ActivityEnd() {
    second.RemoveTimeCount();
    textCountDown.Object()->Parent()->SetActive(false);
}

void SpecialGiftUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    second.RemoveTimeCount();
    Offer().Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
