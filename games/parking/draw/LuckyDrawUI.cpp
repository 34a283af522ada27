#include "games/parking/draw/LuckyDrawUI.h"

#include "common/wheel/WedgeShape.h"
#include "engine/canvas/Layouts.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/days/GameTaskC.h"
#include "games/parking/draw/LuckyDrawControl.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"

using namespace CommonGameModule;

namespace Proj_Tavik::UI::MainMenu {

namespace {

constexpr int LightsEffect = 20, TickSound = 4010, SlowTickSound = 4011, PrizeSound = 4015;
constexpr float SpinSeconds = 3, LookSeconds = 1;

LuckyDrawControl& Draws() { return LuckyDrawControl::I(); }

/// The row's own picture, unless it gives something else now.
void ShowIcon(Image* icon, const LuckyRewardConfig& row, const RewardView& prize) {
    if (prize.kind == row.RewardID)
        UIExtension::SetSprite(icon, row.SpriteName, row.SpriteAltas);
    else
        prize.ShowIcon(icon);
}

}  // namespace

// --- items ---

void LuckyItem::SetData(const LuckyRewardConfig& row, bool best) {
    UIExtension::SetSprite(Face.Get(), best ? "wedge-yellow" : row.ID % 2 ? "wedge-purple" : "wedge-white", "Wheel");
}

void LuckyItem::RefreshReward(const LuckyRewardConfig& row, const LuckyDrawItemData& slot) {
    const RewardView prize = LuckyDrawControl::Prize(slot);
    ShowIcon(Icon.Get(), row, prize);
    SetText(Txt_RewardNum, ToText(prize.amount));
    Show(bg_Select, false);
    UIExtension::SetGrayByUIMark(Icon.Get(), slot.isGet);
    if (Icon) Icon->SetAlpha(slot.isGet ? 0.45f : 1);
}

void LuckyItem::Fit(int slots) {
    constexpr int Drawn = WedgeShape::Drawn;
    if (slots == Drawn || !Face) return;
    Face.Object()->GetOrAdd<WedgeShape>()->SetSlots(slots);
    for (SceneObject* thing : {Icon.Object(), Txt_RewardNum.Object(), bg_Select.Get()})
        if (thing && slots > Drawn) thing->SetLocalScale(float(Drawn) / float(slots));
}

void LuckyItem::SetState(bool selected) {
    Show(bg_Select, selected);
    if (selected) PunchScale(Icon.Object(), {0.5f, 0.5f, 0}, 0.6f, 3).SetUnscaled();
}

void LuckyDrawTipItem::SetData(const LuckyRewardConfig& row, const RewardView& prize) {
    ShowIcon(Icon.Get(), row, prize);
    SetText(Txt_rewardCount, Format("x{0}: {1}%", prize.amount, row.Weight));
}

// --- opening ---

void LuckyDrawUI::InitializeComponent() {
    LevelCover::InitializeComponent();
    today = GameTaskC::I().GetDateTime().Date();
    scope.Start(CountDown());
    const auto whenStill = [this](std::function<void()> act) {
        return [this, act = std::move(act)] {
            if (isCanClick) act();
        };
    };
    OnTap(CloseBtn, whenStill([this] { CloseSelf(); }));
    OnTap(Btn_Free, whenStill([this] {
              Draws().Draw(true);
              StartSpin();
          }));
    OnVideo(
        Btn_Video, [] { Draws().Draw(false); }, whenStill([this] { StartSpin(); }));
    OnVideo(
        Btn_Refresh, [] { Draws().RefreshForVideo(); }, whenStill([this] {
            ShowPrizes();
            Refresh();
        }));
    OnTap(btn_tip, whenStill([this] { ShowOdds(); }));
    AddClick(MaskBg, [this] { Show(objTip, false); });
    Show(objTip, false);
    BuildWheelItems();
}

void LuckyDrawUI::OpenLater() {
    LevelCover::OpenLater();
    Draws().SetPopLuckDrawUI();
    isCanClick = true;
    ReportMediator::ReportActivityEnter(LuckyDrawControl::ReportName, ToText(Levels().CurrentID));
}

void LuckyDrawUI::Dispose() {
    EffectModule::I().Close(std::exchange(effID, 0));
    LevelCover::Dispose();
}

void LuckyDrawUI::BuildWheelItems() {
    Show(itemTemplate, false);
    wheel.slots = int(Tables().dicLuckyReward.Count());
    int rarest = 100;
    for (const auto& [id, row] : Tables().dicLuckyReward) rarest = std::min(rarest, row.Weight);
    const auto& prizes = Draws().GetLuckyDrawInfos();
    for (size_t i = 0; i < prizes.size(); ++i) {
        auto* item = NewItem<LuckyItem>(itemTemplate.Get(), itemTemplate.Get()->Parent());
        item->gameObject->SetLocalEuler({0, 0, wheel.SlotAngle(int(i))});
        if (const LuckyRewardConfig* row = Tables().dicLuckyReward.Find(prizes[i].id))
            item->SetData(*row, row->Weight == rarest);
        item->Fit(wheel.slots);
        luckyItems.push_back(item);
    }
    ShowPrizes();
}

void LuckyDrawUI::ShowPrizes() {
    const auto& prizes = Draws().GetLuckyDrawInfos();
    for (size_t i = 0; i < std::min(prizes.size(), luckyItems.size()); ++i)
        if (const LuckyRewardConfig* row = Tables().dicLuckyReward.Find(prizes[i].id))
            luckyItems[i]->RefreshReward(*row, prizes[i]);
}

/// First the free turn; then videos turn it, or fill it again once it is empty.
void LuckyDrawUI::Refresh() {
    const bool free = Draws().isCanFreeDraw(), empty = Draws().isNeedRefresh();
    Show(Btn_Free, free && !empty);
    Show(Btn_Refresh, empty);
    Show(Btn_Video, !free && !empty);
}

/// By itself: the shared clock rests while the game's time stands still, as it does where the wheel opens unasked.
Routine LuckyDrawUI::CountDown() {
    for (;; co_await RealSeconds(1)) {
        const DateTime now = GameTaskC::I().GetDateTime();
        if (now.Date() != today && isCanClick) OnNewDay();
        const int64_t left = today.AddDays(1).Since(now) / 1000;
        SetText(Txt_TimeRefresh, TimeHelper::ToHHMMSS(int(std::max<int64_t>(0, left))));
    }
}

void LuckyDrawUI::OnNewDay() {
    today = GameTaskC::I().GetDateTime().Date();
    Draws().OnTimeTick();
    Draws().SetPopLuckDrawUI();  // he sees it: the next level needn't open it
    ShowPrizes();
    Refresh();
}

// --- turning ---

/// To what was drawn.
void LuckyDrawUI::StartSpin() {
    const int slot = Draws().LastDrawn();
    if (slot < 0) return;
    isCanClick = false;
    for (SceneObject* part : {objTip.Get(), Btn_Free.Object(), Btn_Video.Object()}) Show(part, false);
    ReportMediator::ReportActivity_Start(LuckyDrawControl::ReportName, Levels().CurrentID);
    const RewardView& prize = Draws().LastPrize();
    LuckyItemData won{int(prize.amount), Tables().dicLuckyReward.At(Draws().GetLuckyDrawInfos()[size_t(slot)].id)};
    won.config.RewardID = prize.kind;
    scope.Start(Spin(slot, std::move(won)));
}

Routine LuckyDrawUI::Spin(int slot, LuckyItemData won) {
    effID = EffectModule::I().Show(LightsEffect, DengEff.Get());
    const float end = wheel.StopAngle(slot, RandomHelper::Random(6, 8));
    co_await SpinWheel(Content.Get(), wheel, end, SpinSeconds, [this](bool alone) {
        UIAudioManager::PlaySound(alone ? SlowTickSound : TickSound);
        Tween::StopAll(Pointer.Get(), true);
        PunchRotation(Pointer.Get(), {0, 0, 14}, 0.12f, 1).SetUnscaled();
    }).SetUnscaled();
    EffectModule::I().Close(std::exchange(effID, 0));
    luckyItems[size_t(slot)]->SetState(true);
    UIAudioManager::PlaySound(PrizeSound);
    co_await RealSeconds(LookSeconds);

    const std::function<void(LuckyRewardConfig)> seen = scope.Guard([this](LuckyRewardConfig) {
        ShowPrizes();
        Refresh();
        isCanClick = true;
    });
    if (!UIModuleHelp::Open("DailyTaskRewardNewUI", {UI_Name::LuckyDrawUI, won, seen})) seen({});
}

void LuckyDrawUI::ShowOdds() {
    Show(objTip, true);
    Show(tipTemplate, false);
    if (!tipItems.empty()) return;
    for (const LuckyDrawItemData& prize : Draws().GetLuckyDrawInfos())
        if (const LuckyRewardConfig* row = Tables().dicLuckyReward.Find(prize.id)) {
            tipItems.push_back(NewItem<LuckyDrawTipItem>(tipTemplate.Get(), TipContent.Get()));
            tipItems.back()->SetData(*row, LuckyDrawControl::Prize(prize));
        }
    constexpr int RowsThatFit = 4;
    auto* grid = TipContent->Get<GridLayout>();
    const int columns = (int(tipItems.size()) + RowsThatFit - 1) / RowsThatFit;
    if (!grid || columns <= grid->columns) return;
    grid->columns = columns;
    grid->cell.x = (TipContent->Size().x + grid->spacing.x) / float(columns) - grid->spacing.x;
    grid->Refresh();
}

}  // namespace Proj_Tavik::UI::MainMenu
