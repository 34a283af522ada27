#include "engine/canvas/Canvas.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/RandomHelper.h"
#include "framework/ui/OptionalParts.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/SceneObjFinder.h"
#include "games/packing/level/LevelProgress.h"
#include "games/packing/screens/MainUI.h"

// How far the level and the open drawer are packed, and praise on the way.
namespace Proj_Sarn::UI::MainMenu {

namespace {

constexpr float third = 1.f / 3;
constexpr Vec3 coinIconPosition{0, 52, 0};

/// Equal marks make no width, and nothing to divide by.
float Rate(float width) { return width > 0 ? third / width : 0; }

}  // namespace

void MainUI::OnLevelLoadFinish() {
    const Stars stars;
    firstStarRate = Rate(stars.one), secondStarRate = Rate(stars.two - stars.one),
    thirdStarRate = Rate(stars.all - stars.two);
    RefreshScoreSlider(true);
    waiting.Stop();
    const int level = Levels().GetCurrentLevel();
    ClearGuide();
    if (level == 2) guideType = GuideType::SliderGuide;
    if (level == 1) waiting = scope.Start(StartDoorGuide());
    Show(objFlyPaperMoney, false);
    for (const auto* mark : {&imgOneProgress, &imgTwoProgress, &imgThreeProgress}) Show(*mark, false);
    isFirstMarkHidden = isSecondMarkHidden = false;
}

void MainUI::Mark(const Outlet<ClipPlayer>& mark, bool appears) {
    if (!mark) return;
    if (appears) Show(mark, true);
    mark->Play(appears ? "Sarn_gou_chuxian" : "Sarn_gou_xiaoshi");
}

void MainUI::RefreshScoreSlider(bool increased) {
    const Stars stars;
    const float packed = stars.packed;
    Tween::StopAll(ScoreSlider.Get(), true);  // it may still show how a star was reached
    if (ScoreSlider)
        ScoreSlider->SetValue(std::min(packed, stars.one) * firstStarRate +
                              std::clamp(packed - stars.one, 0.f, std::max(stars.two - stars.one, 0.f)) *
                                  secondStarRate +
                              std::max(packed - stars.two, 0.f) * thirdStarRate);
    if (increased) {
        if (packed == stars.one) Mark(imgOneProgress, true), isFirstMarkHidden = false;
        if (packed == stars.two) Mark(imgTwoProgress, true), isSecondMarkHidden = false;
        if (packed == stars.all) Mark(imgThreeProgress, true);
        return;
    }
    if (packed < stars.one && !std::exchange(isFirstMarkHidden, true)) Mark(imgOneProgress, false);
    if (packed < stars.two && packed > stars.one && !std::exchange(isSecondMarkHidden, true))
        Mark(imgTwoProgress, false);
}

void MainUI::SetSliderAni() {
    const LevelProgress& levels = Levels();
    const bool first = levels.isGetFirstProcessReward, second = levels.isGetSecondProcessReward;
    Slider* slider = ScoreSlider.Get();
    if (!slider || (!first && !second)) return;
    const float now = slider->value, one = third, two = 2 * third;
    const auto fill = [slider](float to, float seconds) {
        return Tween::To([slider] { return slider->value; }, [slider](float value) { slider->SetValue(value); }, to,
                         seconds);
    };
    Show(imgTwoProgress, false);
    slider->SetValue(first && second ? one : 0);
    Sequence replay;
    if (!(first && second)) {
        Show(imgOneProgress, false);
        replay.Append(fill(one, 1)).AppendCall([this] { Mark(imgOneProgress, true); });
    }
    if (second) replay.Append(fill(two, 1)).AppendCall([this] { Mark(imgTwoProgress, true); });
    replay.Append(fill(now, 0.5f)).Under(slider);
}

void MainUI::SetSliderCanvas(int order) {
    if (auto* canvas = ScoreSlider ? ScoreSlider->Owner()->Get<Canvas>() : nullptr)
        canvas->SetSorting("UIWindow", order);
}

// --- coins of a reward drawer ---

void MainUI::OnSetGridSlider(const Args& args) {
    MoveControl* board = MoveControl::Instance();
    if (!board || !board->curGridEntity) return;
    GridEntity& drawer = *board->curGridEntity;
    const bool counted = ProcessControl::I().ABProcess_InsertRule();
    Show(GridSlider, true);
    if (!counted) Show(textRewardTitle, true);
    const float full = drawer.GetCurV();
    const int lit = static_cast<int>(full * 4) + 1;
    if (Slider* slider = GridSlider.Get(); slider && args[0].As<bool>()) {
        Tween::To([slider] { return slider->value; }, [slider](float value) { slider->SetValue(value); }, full, 0.1f)
            .Under(slider);
    } else {
        drawer.getCoinCount = std::max(drawer.getCoinCount, drawer.hasRewardCoin);
        ResetCoinRow(counted ? drawer.getCoinCount : lit);
        if (slider) slider->SetValue(full);
    }
    LightCoins(lit);
}

void MainUI::ResetCoinRow(int lit) {
    if (!CoinList) return;
    for (int i = 0; i < CoinList->ChildCount(); ++i)
        if (SceneObject* icon = CoinList->Child(i)->Child(0)) {
            UIExtension::SetSprite(icon->Get<Image>(), i < lit ? "Sarn_yx_cp" : "Sarn_yx_cp2", "MainUI");
            icon->SetLocalPosition(coinIconPosition);
        }
}

void MainUI::LightCoins(int count) {
    MoveControl* board = MoveControl::Instance();
    GridEntity& drawer = *board->curGridEntity;
    board->curCoinCount = drawer.getCoinCount;
    const auto light = [&](int coin, bool plays) {
        SceneObject* place = CoinList ? CoinList->Child(coin - 1) : nullptr;
        SceneObject* icon = place ? place->Child(0) : nullptr;
        if (!icon) return;
        UIExtension::SetSprite(icon->Get<Image>(), "Sarn_yx_cp", "MainUI");
        if (auto* clips = icon->Get<ClipPlayer>(); clips && plays) clips->Play();
    };
    if (ProcessControl::I().ABProcess_InsertRule()) {
        Show(imgGetCoinBg, true);
        if (board->curCoinCount < count && drawer.hasRewardCoin < count) {
            light(count, true);
            drawer.hasRewardCoin = count;
        }
        SetText(textCoinCount, Format("×{0}", drawer.hasRewardCoin - drawer.getCoinCount));
    } else if (board->curCoinCount < count) {
        light(count, true);
        drawer.getCoinCount = count;
    } else {
        for (int coin = 1; coin <= board->curCoinCount; ++coin) light(coin, false);
    }
}

// --- praise and tips ---

void MainUI::OnSetTips() {
    if (!imgTips || tipImageNames.empty()) return;
    UIExtension::SetTexturesSprite(imgTips.Get(), RandomHelper::Random(tipImageNames), true);
    SceneObject* tip = imgTips->Owner();
    Tween::StopAll(tip);
    tip->SetAnchoredPosition({0, -145});
    tip->SetActive(true);
    tip->SetLocalScale(0);
    Sequence praise;
    praise.Append(ScaleTo(tip, 1.f, 0.5f).SetEase(Ease::OutBack))
        .AppendWait(0.5f)
        .Append(MoveAnchoredTo(tip, {0, 5}, 0.5f));
    praise.Under(tip).OnComplete([tip] { tip->SetActive(false); });
}

void MainUI::OnSetChooseTip(const Args& args) {
    if (!textChooseTip) return;
    SceneObject* tip = textChooseTip->Owner();
    Tween::StopAll(tip);
    tip->SetLocalScale(1);
    tip->SetActive(args[0].As<bool>());
    if (!args[0].As<bool>()) {
        scope.Start(ShowDrawerNumber());
        return;
    }
    ScaleTo(tip, 1.2f, 0.5f).SetLoops(-1, Loop::Yoyo).SetRest();
    if (auto* scene = SceneObjFinder::Instance()) scene->ShowGridMask(false);
    Show(textDrawer, false);
}

Routine MainUI::ShowDrawerNumber() {
    co_await Seconds(0.5f);
    MoveControl* board = MoveControl::Instance();
    if (!board || Levels().isGameOver || Levels().isLoading) co_return;  // the level has gone meanwhile
    if (auto* scene = SceneObjFinder::Instance()) scene->ShowGridMask(true);
    Show(textDrawer, true);
    if (board->curGridEntity)
        SetText(textDrawer, Format(LangModule::I().Get("SARN_Tips_DrawerId"), board->curGridEntity->DrawerId));
}

}  // namespace Proj_Sarn::UI::MainMenu
