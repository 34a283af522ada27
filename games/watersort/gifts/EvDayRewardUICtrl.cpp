#include "games/watersort/gifts/EvDayRewardUICtrl.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/gifts/EvDayRewardCtrl.h"
#include "games/watersort/gifts/EvDayRewardUI.h"
#include "games/watersort/modes/LevelEvents.h"

namespace DrombPuzzle {

using UI::MainMenu::EvDayRewardUI;

namespace {
constexpr int cardCount = 9;
EvDayRewardCtrl& DailyGifts() { return EvDayRewardCtrl::I(); }
}  // namespace

EvDayRewardUICtrl::EvDayRewardUICtrl() {
    autoCloseTime.SetTimeV(Settings().autoGetSec);
    changeCardUpT = InSeconds(Settings().EvCardChangeUp);
    changeCardDownT = InSeconds(Settings().EvCardChangeDown);
}

EvDayRewardUI* EvDayRewardUICtrl::evDayRewardUI() const { return GameFramework::UIModule::I().GetUI<EvDayRewardUI>(); }

void EvDayRewardUICtrl::OnInit() {
    // Then the app ended between a video and its card. With none left, the clock has changed since the gift was due.
    const bool taken = DailyGifts().IsTakenToday() && DailyGifts().PaidPicks() > 0;
    DailyGifts().Deal();
    isHaveCoin = false;
    wonCoins = 0;
    curSelectRewardNum = taken ? 1 : 0;
    curHasSelectTimes = (taken ? 0 : 1) + DailyGifts().PaidPicks();
}

void EvDayRewardUICtrl::LoadGiftCards(SceneObject* board) {
    giftCardItems.Recycle();
    giftCardItems.Fill("ui/MainMenu/items/GiftCardItem", board, cardCount,
                       [this](Card& card, int place) { Deal(card, place); });
}

void EvDayRewardUICtrl::Deal(Card& card, int place) {
    constexpr float Below = -1400, Apart = 0.06f, Seconds = 0.25f;
    card.onClick = [this](Card& picked) { OnGiftCardClick(picked); };
    const Vec2 home{static_cast<float>(place % 3 - 1) * 280, static_cast<float>(1 - place / 3) * 360};
    card.gameObject->SetAnchoredPosition({0, Below});
    MoveAnchoredTo(card.gameObject.Get(), home, Seconds)
        .SetEase(Ease::OutCubic)
        .SetDelay(static_cast<float>(place) * Apart)
        .OnBegin([] { AudioCtrl::PlayAudio(SoundId::Card); })
        .Under(&card);
}

void EvDayRewardUICtrl::OnGiftCardClick(Card& card) {
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", "点击卡牌！！！");
    AudioCtrl::PlayAudio(SoundId::Click);
    EvDayRewardUI* screen = evDayRewardUI();
    if (screen) screen->RefreshInfoShow(false);
    const bool isFree = curSelectRewardNum++ == 0;
    std::vector<ComRewardData> gift = DailyGifts().rewardSystem->RefreshRewardDatas(Args::Of(!isFree, 1));
    if (gift.front().RewardType == static_cast<int>(ItemType::Coin))
        isHaveCoin = true, wonCoins += gift.front().RewardNum;
    if (isFree) {
        LevelEvents::TellAll(&LevelEvents::OnSignedIn);
    } else {
        DailyGifts().AddPaidPick(-1);
    }
    DailyGifts().GetCurGifts(gift, isFree);
    card.SetData(gift.front(), false);
    card.Select(!isFree && curHasSelectTimes < 1);
    if (isFree && screen && curHasSelectTimes < 1) screen->AfterGetBtnShow();
}

void EvDayRewardUICtrl::ShowOtherGiftCard() {
    std::vector<Card*> others;
    for (const Ref<Card>& card : giftCardItems)
        if (card && !card->isSelect) others.push_back(card.Get());
    const int count = static_cast<int>(others.size());
    const std::vector<ComRewardData> held =
        DailyGifts().rewardSystem->RefreshRewardDatas(Args::Of(curSelectRewardNum > 1, count));
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("随机的配置个数:{0}:{1}", count, held.size()));
    for (size_t i = 0; i < others.size(); ++i) {
        constexpr float Apart = 0.05f;
        others[i]->SetData(held[i % held.size()], false);
        Tween::Call([card = others[i]] { card->FaceChangeAnim(); }, static_cast<float>(i) * Apart).Under(others[i]);
    }
    autoCloseTime.AddTimeCount({this, [this] { OnAutoCloseTime(); }});
}

void EvDayRewardUICtrl::OnAutoCloseTime() {
    autoCloseTime.RemoveTimeCount();
    EvDayRewardUI* screen = evDayRewardUI();
    if (screen) screen->Leave();
}

void EvDayRewardUICtrl::UICloseBefore() {
    autoCloseTime.RemoveTimeCount();
    giftCardItems.Recycle();
}

}  // namespace DrombPuzzle
