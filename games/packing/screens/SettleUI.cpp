#include "games/packing/screens/SettleUI.h"

#include "engine/base/Random.h"
#include "engine/canvas/Groups.h"
#include "framework/data/lang/LangModule.h"
#include "games/packing/data/Messages.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/helpers/GameHelp.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/screens/ShopUI.h"
#include "sdk/managers/AdsManager.h"
#include "shell/widgets/LetRest.h"

using namespace GameFramework;

namespace Proj_Sarn::UI::MainMenu {

/// Above the banner, and on tall screens in the middle of what is left.
void SettleUI::PlaceMid() {
    constexpr float usualBanner = 155;
    const float height = gameObject->Size().y, scale = ZephSDK::AdsManager::Instance().GetBannerSizeScale(1);
    const float banner = scale > 0 ? scale * height : usualBanner;
    Mid->SetAnchoredPosition({0, banner + std::max(0.f, height - banner - Mid->Size().y) / 2});
}

void SettleUI::Awake() {
    PlaceMid();
    const bool ranks = ProcessControl::I().ABProcess_IsUseRank();
    const LevelProgress& levels = Levels();
    for (const auto* hidden : {&imgFirstStar, &imgSecondStar, &imgThirdStar, &objFlyStars}) Show(*hidden, false);
    for (SceneObject* hidden : {imgRate.Object(), btnGetGoldByAD.Object(), btnCommonGold.Object()}) Show(hidden, false);
    rewardGold = static_cast<int>(levels.GetPercentageScore() * static_cast<float>(levels.CurLevelGold));
    shownGold = Item::ItemManager::GetGoldCount();
    SetText(textGold, ToText(shownGold));
    SetText(textCommonGold, Format(LangModule::I().Get("SARN_SettleUI_Get"), rewardGold));
    ShowStarsAndTitle();
    ShowProgress();
    if (!ProcessControl::I().ABProcess_IsNewUI())
        UIExtension::SetSprite(imgRate->Owner()->Get<Image>(), "Sarn_js_bl", "SettleUI");
    Show(imgRank, ranks);
    if (ranks) {
        Listen(Msg::SetRankStopUIShow, [this](const Args&) { OfferGold(); });
        ranking.GameSettleInit(levels.curLvGetScore);
        ranking.InitRankList(imgContent.Get(), RankRow.Get(), [this](Vec3 star) { scope.Start(FlyStar(star)); });
    }
    UIExtension::AddClick(gameObject.Get(), {this, [this](PointerEvent&) { Hurry(); }});
    SettleLevel();

    const auto more = [this] {
        imgRate->Stop();
        return (imgRate->GetRatio() - 1) * rewardGold;  // the plain reward is there already
    };
    const auto pay = [](int gold) {
        Item::ItemManager::AddGoldCount(gold);
        MsgDispatcher::SendMessage(Msg::RefreshGold);  // the shop or the next level may be there already
    };
    OnVideo(btnGetGoldByAD, {more, pay}, [this] { Claim(btnGetGoldByAD.Object()); });
    VideoReward::OnFailure(btnGetGoldByAD.Get(), this, [this] { imgRate->Swing(); });
    OnTap(btnCommonGold, [this] { Claim(btnCommonGold.Object()); });
    if (!ranks) OfferGold();
}

/// From here on the next level is the current one; its things and the board are still those of the last.
void SettleUI::SettleLevel() {
    LevelProgress& levels = Levels();
    levels.GetLevelData().wonGold = -1;
    levels.SetNextLevel();
    levels.SetLevel();
    Item::ItemManager::AddGoldCount(rewardGold);
}

void SettleUI::ShowStarsAndTitle() {
    LevelProgress& levels = Levels();
    const bool skipped = levels.isSkipLevel && ProcessControl::I().ABProcess_IsUseRank();
    levels.curLvGetScore = skipped ? 3 : Stars().Earned();
    const Outlet<SceneObject>* stars[] = {&imgFirstStar, &imgSecondStar, &imgThirdStar};
    for (int i = 0; i < levels.curLvGetScore; ++i) {
        Show(*stars[i], true);
        Tween::Call([i] { AudioHelp::PlayHopAudio(8 - i * 2, 10); }, 0.25f + 0.15f * static_cast<float>(i))
            .SetUnscaled()
            .Under(this);
    }
    SetText(textLevel, Format(LangModule::I().Get("SARN_SettleUI_Complete"), levels.GetCurrentLevel()));
}

/// How full the fridge or cabinet was, where no ranking takes the place. The bar is what is still empty.
void SettleUI::ShowProgress() {
    const LevelProgress& levels = Levels();
    const ProcessControl& switches = ProcessControl::I();
    const bool newer = switches.ABProcess_IsAddHZP() && switches.ABProcess_IsNewUI();
    const auto& shown = levels.IsCabinet() ? ScoreSliderHZP : newer ? ScoreSliderBXNew : ScoreSliderBX;
    for (const auto& [slider, text] : {std::pair(&ScoreSliderBX, &textProgressBX),
                                       {&ScoreSliderBXNew, &textProgressBXNew},
                                       {&ScoreSliderHZP, &textProgressHZP}}) {
        Show(*slider, slider == &shown && !switches.ABProcess_IsUseRank());
        (*slider)->most = static_cast<float>(std::max(levels.AllBlockCount, 1));
        (*slider)->SetValue(static_cast<float>(levels.AllBlockCount - levels.InGridBlockCount));
        SetText(*text, Format("{0}%", static_cast<int>(levels.GetPercentageScore() * 100)));
    }
}

void SettleUI::Dispose() {
    ranking.scope.End();  // the window lives a frame longer than the rows that climb
    Screen::Dispose();
}

// --- the ranking ---

/// The level's stars fly into the player's row, which then rises. A tap ends it all: who has seen it wants to go on.
Routine SettleUI::FlyStar(Vec3 target) {
    co_await ranking.Step(Tween::Call([] {}, 1.5f).Under(this));
    if (!gameObject) co_return;  // the window has closed
    Show(objFlyStars, true);
    const std::vector<SceneObject*> stars = objFlyStars->Children();
    Sequence flight;
    flight.SetUnscaled().SetDelay(0.1f).Under(this);
    for (size_t i = 0; i < stars.size(); ++i) {
        const bool earned = static_cast<int>(i) < Levels().curLvGetScore;
        Show(stars[i], earned);
        if (!earned) continue;
        const float seconds = Random::I().Range(0.5f, 0.7f);
        flight.Join(MoveTo(stars[i], target, seconds).SetEase(Ease::InQuad));
        flight.Join(ScaleTo(stars[i], 0.35f, seconds));
        flight.Join(RotateLocalTo(stars[i], {0, 0, 360}, seconds, Turn::Full));
    }
    co_await ranking.Step(flight);
    if (!gameObject) co_return;
    Show(objFlyStars, false);
    AudioHelp::PlayLastThingAudio();
    ranking.Move();
}

// --- the gold ---

void SettleUI::OfferGold() {
    const bool video = rewardGold > 0 && GameHelp::isVideoReady();
    if (video) {
        Show(imgRate, true);
        Show(btnGetGoldByAD, true);
        LetRest(btnGetGoldByAD.Object());  // it comes under the finger that has hurried the ranking
        scope.Start(ShowRate());
    }
    scope.Start(StartCommonGoldReveal(video ? 2 : 0.3f));
}

/// The plain claim comes later than the video's, and can't be met by a finger that is still tapping.
Routine SettleUI::StartCommonGoldReveal(float later) {
    co_await Seconds(later);
    if (isGoldClaimed) co_return;
    Show(btnCommonGold, true);
    auto* group = btnCommonGold.Object()->GetOrAdd<AlphaGroup>();
    group->SetAlpha(0);
    FadeTo(btnCommonGold.Object(), 1, 0.1f).Under(this);
}

Routine SettleUI::ShowRate() {
    for (int shown = -1; imgRate; co_await NextFrame()) {
        const int rate = imgRate->GetRatio();
        if (std::exchange(shown, rate) == rate) continue;
        SetText(textRate, Format("{0}X", rate));
        SetText(textRateGold, Format("+{0}", rate * rewardGold));
    }
}

void SettleUI::Claim(SceneObject* button) {
    if (std::exchange(isGoldClaimed, true)) return Hurry();
    btnGetGoldByAD->SetInteractable(false);
    imgRate->Stop();
    AudioHelp::PlayHuobiAudio();
    constexpr int coins = 12;
    const auto count = scope.Guard([this] {
        if (!gameObject) return;  // the game ends
        const int64_t missing = Item::ItemManager::GetGoldCount() - shownGold;
        SetText(textGold, ToText(shownGold + missing * ++landed / coins));
        Tween::StopAll(imgGold.Get(), true);
        PunchScale(imgGold.Get(), Vec3::One() * 0.2f, 0.12f, 1);
    });
    objFlyCoins->EmitParticleAtPositionToTarget(button->Position(), imgGold->Position(), coins, count,
                                                scope.Guard([this] { OnGoldClaimed(); }));
}

/// Who taps on wants to go on: the ranking has climbed, the coins are there.
void SettleUI::Hurry() {
    if (isGoldClaimed)
        objFlyCoins->Clear();
    else if (ProcessControl::I().ABProcess_IsUseRank())
        ranking.Hurry();
}

void SettleUI::OnGoldClaimed() {
    if (!gameObject) return;
    MsgDispatcher::SendMessage(Msg::RefreshGold);
    LevelControl& levels = LevelControl::I();
    if (levels.GetCurrentLevel() > 2 && ShopUI::HasOffers()) {
        UIModule::I().Show<ShopUI>();
        levels.OpenEvaluate();
    } else {
        levels.StartNextLevel();
    }
    CloseSelf();
}

}  // namespace Proj_Sarn::UI::MainMenu
