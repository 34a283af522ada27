#include "games/watersort/screens/home/HomeCoins.h"

#include "engine/canvas/Canvas.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle::UI::MainMenu {

void HomeCoins::TellPlace() { HomeMenuUICtrl::Instance().coinIconPos = imgIcon->Position(); }

void HomeCoins::Refresh(const Args& args) {
    int& before = Home::I().initCoinNum;
    const bool flies = !args.Empty() && !args[0].As<bool>();
    texCoinNum->SetText(std::to_string(flies ? std::max(0, before) : Purse::I().CurCoinNum()));
    if (!flies) return;
    CountFrom(std::max(0, std::exchange(before, 0)));
    objFlyCoins->SetPosition(HomeMenuUICtrl::Instance().coinStartPosInGS);
    objFlyCoins->Get<Canvas>()->overrideSorting = args[1].As<bool>();
    coinFly.Set(objFlyCoins.Get(), imgIcon.Get(), {}, [this] {
        coinCount.Stop();
        texCoinNum->SetText(std::to_string(Purse::I().CurCoinNum()));
        PunchScale(imgIcon.Get(), Vec3(0.25f, 0.25f, 0), 0.35f, 3).SetUnscaled();
    });
    AudioCtrl::PlayAudio(SoundId::Coins);
    coinFly.StartFlyCoin();
}

void HomeCoins::CountFrom(int before) {
    const int won = Purse::I().CurCoinNum() - before;
    texCoinNum->SetText(std::to_string(before));
    coinCount.Stop();
    coinCount = Tween::Run(
                    [=, this](float part) {
                        texCoinNum->SetText(std::to_string(before + static_cast<int>(part * static_cast<float>(won))));
                    },
                    0.7f)
                    .SetEase(Ease::InQuart)
                    .SetUnscaled()
                    .Under(texCoinNum.Object());  // most coins arrive late
}

// --- the way to the shop ---

void HomeCoins::RefreshButton() {
    const NewSkinUIControl& shop = NewSkinUIControl::I();
    const bool leadsOn = !isShopShown || shop.isUnlockAllCoinSkin(shop.curShowPageType);
    btnAddCoin.Object()->SetActive(leadsOn && HasWindow("NewSkinUI") && !shop.isUnlockAllCoinSkin());
}

void HomeCoins::GoShopping(const std::function<void()>& turnToShop) {
    AudioCtrl::PlayAudio(SoundId::Click);
    NewSkinUIControl& shop = NewSkinUIControl::I();
    const SkinUIPageType page = PageWithCoinSkins();
    const bool isThere = isShopShown && shop.curShowPageType == page;
    shop.pageToOpen = page;
    turnToShop();
    if (!isThere) GameFramework::MsgDispatcher::SendMessage(Msg::GotoAddCoin, Args::Of(page));
}

SkinUIPageType HomeCoins::PageWithCoinSkins() {
    using enum SkinUIPageType;
    for (const SkinUIPageType page : {CupSkinPage, BgSkinPage, HeadSkinPage, ComEffSkinPage})
        if (!NewSkinUIControl::I().isUnlockAllCoinSkin(page)) return page;
    return CupSkinPage;
}

}  // namespace DrombPuzzle::UI::MainMenu
