#include "games/parking/city/screens/MainUI.h"

#include "engine/anim/ClipPlayer.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/core/UpdateManager.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/city/BuffControl.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/GameColletionHelp.h"
#include "games/parking/city/GlobalDataManager.h"
#include "games/parking/city/PlayerControl.h"
#include "games/parking/city/screens/TaskUI.h"
#include "games/parking/city/screens/WESKELSettingUI.h"
#include "games/parking/city/StimulateVideoControl.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/player/Reports.h"

using namespace GameFramework;

namespace Proj_Tavik::UI::MainUI {

namespace {

constexpr int ShineEffect = 2;
constexpr float OfferPlaces[] = {-280, -400, -520};
constexpr const char* Vanishes = "btnStimulateVideo_xiaoshi";

void SetPart(const Outlet<Image>& panel, const char* name, const std::string& shown) {
    SceneObject* part = panel ? panel.Object()->FindDeep(name) : nullptr;
    if (part) SetText(part->Get<Text>(), shown);
}

}  // namespace

std::array<MainUI::Offer, 3> MainUI::Offers() const {
    return {{{btnStimulateVideo1, StimulateType::GainAddition, "Day0_Buff1_Show_AD", "Day0_Buff1_Click_AD"},
             {btnStimulateVideo2, StimulateType::ManufactureCoolingReduce, "Day0_Buff2_Show_AD", "Day0_Buff2_Click_AD"},
             {btnStimulateVideo3, StimulateType::GoldAdd, "Day0_AdGold_Show_AD", "Day0_AdGold_Click_AD"}}};
}

// --- coming and going ---

void MainUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    OnTap(btnHome, [] { MsgDispatcher::SendMessage(Msg::Complete); });
    OnTap(btnTask, [] { UIModule::I().Show<TaskUI>(); });
    OnTap(btnSetting, [] { UIModule::I().Show<MainMenu::WESKELSettingUI>(true); });
    Show(btnSetting, false);
    for (const Offer& offer : Offers()) {
        Show(offer.button, false);
        const auto boost = [this, kind = offer.kind] { return Args{kind, offerArea}; };
        OnVideo(offer.button,
                {boost, [](const Args& asked) { MsgDispatcher::SendMessage(CityMsg::StimulateVideo, asked); }},
                [this, kind = offer.kind] {
                    ReportControl::ReportEvent(Offers()[size_t(kind)].watched);
                    scope.Start(HideOffer(Offers()[size_t(kind)].button.Object()));
                });
    }
    Listen(CityMsg::BuffStart, Bind<&MainUI::RefreshBuffPanels>(this));
    Listen(CityMsg::BuffExecute, Bind<&MainUI::OnBuffExecute>(this));
    Listen(CityMsg::BuffEnd, Bind<&MainUI::OnBuffEnd>(this));
    Listen(CityMsg::AddBuff, Bind<&MainUI::RefreshBuffPanels>(this));
    for (const char* changed : {CityMsg::RefreshMoney, CityMsg::RefreshCoinShow})
        Listen(changed, Bind<&MainUI::RefreshMoney>(this));
    for (const char* changed : {CityMsg::Producing, CityMsg::GainCoolingEnd})
        Listen(changed, Bind<&MainUI::CheckGainVideoButton>(this));
    for (const char* changed : {CityMsg::Produced, CityMsg::ReduceCoolingEnd})
        Listen(changed, Bind<&MainUI::CheckCoolingVideoButton>(this));
    Listen(CityMsg::GoldCoolingEnd, Bind<&MainUI::CheckGoldVideoButton>(this));
    Listen(CityMsg::TooDear, Bind<&MainUI::OnTooDear>(this));
    Listen(CityMsg::FlyMoney, Bind<&MainUI::PulseGoldIcon>(this));
    Listen(Msg::RefreshTaskRp, Bind<&MainUI::RefreshTaskRedDot>(this));
    UpdateManager::AddHandle(Bind<&MainUI::StepEachFrame>(this));
}

void MainUI::Refresh() {
    RefreshMoney();
    RefreshBuffPanels();
    RefreshTaskRedDot();
    CheckGainVideoButton();
    CheckCoolingVideoButton();
}

void MainUI::CloseBefore() {
    UpdateManager::RemoveHandle(Bind<&MainUI::StepEachFrame>(this));
    if (redDot != -1) EffectModule::I().Close(std::exchange(redDot, -1));
    ParkingScreen::CloseBefore();
}

void MainUI::StepEachFrame() {
    // While he is taught, only what is lit can be tapped.
    if (Menu) Menu->SetActive(!UIModule::I().GetUI("GuideUI"));
    shineClock += Clock::I().delta;
    if (shineClock < float(std::max(1, Setting().BuffEffectCD))) return;
    shineClock = 0;
    for (const Offer& offer : Offers())
        if (offer.button && offer.button.Object()->Active()) EffectModule::I().Show(ShineEffect, offer.button.Object());
}

// --- coins ---

void MainUI::RefreshMoney() { SetText(textGoldCount, ToText(Player::PlayerControl::I().Shown())); }

void MainUI::PulseGoldIcon() {
    if (!goldIcon) return;
    constexpr float Seconds = 0.1f, Larger = 1.4f;
    pulse.Stop();
    pulse = ScaleTo(goldIcon.Get(), Larger, Seconds).SetUnscaled().OnComplete([this] {
        pulse = ScaleTo(goldIcon.Get(), 1, Seconds).SetUnscaled();
    });
}

// --- boosts that run ---

void MainUI::RefreshBuffPanels() {
    ShowBuff(BuffType::production);
    ShowBuff(BuffType::Cooling);
}

void MainUI::ShowBuff(BuffType type) {
    const auto& panel = type == BuffType::production ? buff1 : buff2;
    const BuffBase* buff = BuffControl::I().GetBuff(type);
    const bool runs = buff && buff->GetTimeRemaining() > 0;
    Show(panel, runs);
    if (!runs) return;
    SetPart(panel, "textBuffExplain", buff->buffData.buffExplain);
    SetPart(panel, "textBuffValue", TimeHelper::ToHHMMSS(buff->GetTimeRemaining()));
}

void MainUI::OnBuffExecute(const Args& args) {
    if (const auto* buff = args[0].Get<BuffBase*>(); buff && buff->buffData.buffType != BuffType::AddGold)
        ShowBuff(buff->buffData.buffType);
}

void MainUI::OnBuffEnd(const Args& args) {
    const auto* buff = args[0].Get<BuffBase*>();
    if (!buff || buff->buffData.buffType == BuffType::AddGold) return;
    Show(buff->buffData.buffType == BuffType::production ? buff1 : buff2, false);
}

// --- boosts for a video ---

void MainUI::CheckGainVideoButton() { CheckOffer(Offers()[0], BuildAreaControl::I().Production_PartProductComplete()); }
void MainUI::CheckCoolingVideoButton() { CheckOffer(Offers()[1], BuildAreaControl::I().Cooling_PartProductComplete()); }

void MainUI::CheckGoldVideoButton() {
    if (btnStimulateVideo3) {
        SceneObject* text = btnStimulateVideo3.Object()->FindDeep("textVideoName");
        if (text)
            SetText(text->Get<Text>(), LangText("WESKAL_MainUI_Video3Name", GlobalDataManager::GoldOffer(offerArea)));
    }
    CheckOffer(Offers()[2], goldOffered);
}

void MainUI::OnTooDear(const Args& args) {
    goldOffered = args[0].As<bool>(), offerArea = args[1].As<int>();
    CheckGoldVideoButton();
}

void MainUI::CheckOffer(const Offer& offer, bool wanted) {
    if (!offer.button) return;
    const StimulateData* record = StimulateVideoControl::I().GetStimulateVideoData(offer.kind);
    const bool free = !record || (record->curCoolingTime <= 0 && record->curClickCount < record->maxClickCount);
    const bool shown = wanted && free && BuildAreaControl::I().OutPutSpeed() >= Setting().CurrentOutPutSpeed;
    if (offer.button.Object()->ActiveSelf() == shown) return;
    Show(offer.button, shown);
    if (shown) ReportControl::ReportEvent(offer.shown);
    LayoutVideoButtons();
}

Routine MainUI::HideOffer(Ref<SceneObject> button) {
    auto* clips = button->Get<ClipPlayer>();
    if (clips && clips->Play(Vanishes)) co_await RealSeconds(clips->Length(Vanishes));
    if (!button) co_return;
    button->SetActive(false);
    button->SetLocalScale(1);
    LayoutVideoButtons();
}

void MainUI::LayoutVideoButtons() {
    size_t place = 0;
    for (const Offer& offer : Offers()) {
        if (!offer.button || !offer.button.Object()->ActiveSelf()) continue;
        offer.button.Object()->SetAnchoredPosition({offer.button.Object()->AnchoredPosition().x, OfferPlaces[place++]});
    }
}

// --- tasks ---

void MainUI::RefreshTaskRedDot() {
    const bool done = GameColletionHelp::TaskIsCom();
    CLog::Log(Format("刷新任务红点:{0}", done));
    if (done && redDot == -1) {
        redDot = EffectModule::I().Show(RedDotEffect, taskRp.Get());
    } else if (!done && redDot != -1) {
        EffectModule::I().Close(std::exchange(redDot, -1));
    }
}

}  // namespace Proj_Tavik::UI::MainUI
