#include "games/parking/city/AreaView.h"

#include "engine/canvas/Canvas.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/lang/LangModule.h"
#include "framework/resources/LoadHelper.h"
#include "framework/tools/RandomHelper.h"
#include "framework/ui/OptionalParts.h"
#include "framework/ui/UIModule.h"
#include "games/parking/city/Area.h"
#include "games/parking/city/AreaLot.h"
#include "games/parking/city/ArrowTarget.h"
#include "games/parking/city/BuffControl.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/CitySound.h"
#include "games/parking/city/DecorateControl.h"
#include "games/parking/city/GlobalDataManager.h"
#include "games/parking/city/ModelCameraHelper.h"
#include "games/parking/city/PlayerControl.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/rules/CityOutput.h"
#include "games/parking/toolkit/TipControl.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

constexpr int LastWithFinger = 102;
constexpr float CoinWaits = 104, CoinGrows = 84;  // sizes
const Color CoinGrey = Color::Hex(0xb9b4c4);

Vec3 Offset(const std::vector<int>& tenThousandths) {
    Vec3 offset;
    for (size_t i = 0; i < std::min<size_t>(3, tenThousandths.size()); ++i)
        (&offset.x)[i] = float(tenThousandths[i]) / 10000;
    return offset;
}
void Shift(SceneObject* part, Vec3 by) {
    if (part) part->SetLocalPosition(part->LocalPosition() + by);
}

}  // namespace

void AreaView::Begin(Area& place) {
    area = &place;
    listeners.Add(CityMsg::FocusOut, Bind<&AreaView::OnFocusOut>(this));
    listeners.Add(CityMsg::FocusOn, Bind<&AreaView::OnFocusOn>(this));
    for (const char* changed : {CityMsg::AddBuff, CityMsg::BuffEnd})
        listeners.Add(changed, Bind<&AreaView::RefreshData>(this));
    for (const char* changed : {CityMsg::OfferChanged, CityMsg::RefreshBubble})
        listeners.Add(changed, Bind<&AreaView::RefreshBubble>(this));
    if (AreaLot* lot = Lot()) lot->Show(*Data());
    LoadHelper::LoadModelPrefab("SceneView/AreaView", [self = Ref(this)](int, SceneObject* panel) {
        if (!panel) return Log::Error("info为空");
        SceneObject* above = self && self->area ? self->area->Owner()->Find("UIObject") : nullptr;
        if (!above) return Destroy(panel);
        panel->SetParent(above, Keep::Local);
        panel->SetLocalPosition({});
        self->InstantiateNoNewItem(panel);
    });
}

void AreaView::OnDestroyed() {
    listeners.Clear();
    BaseItem::OnDestroyed();
}

BuildAreaItemData* AreaView::Data() const { return area ? area->data() : nullptr; }
AreaLot* AreaView::Lot() const { return area ? area->Owner()->Get<AreaLot>() : nullptr; }
bool AreaView::TakesTaps() const {
    return BuildAreaControl::I().IsSeen() && !focused && BuildAreaControl::I().MayTap(area->Id());
}

// --- the panel ---

void AreaView::InitializeComponent() {
    BaseItem::InitializeComponent();
    if (auto* canvas = gameObject->Get<Canvas>()) canvas->camera = BuildAreaControl::I().sceneCamera;
    const auto& areas = Tables().area_DecorateDic;
    if (areas.Empty() || areas.Nth(0).first != area->Id())
        for (auto* target : gameObject->GetAll<GuideArrowTarget3D>()) target->id = -1;
    AddClick(toUnLockBtn, &AreaView::Build);
    AddClick(DecorateBtn, [this] {
        if (!TakesTaps()) return;
        OpenShop();
        GuideSystem::I().SendClickTarget(DecorateBtn.Object());
    });
    AddClick(bubble, [this] {
        if (TakesTaps()) OpenShop();
    });
    AddClick(goldImg.Object(), &AreaView::Collect);
    AddClick(lockImg, [this] { TellLevel(); });
    Place();
    RefreshData();
    SetGrayGoldImg(Data()->stallProductState == AreaProductState::Once);
    RefreshBubble();
}

void AreaView::Place() {
    const AreaConfig* row = Tables().dicArea.Find(area->Id());
    if (!row) return;
    Shift(toUnLockBtn.Object(), Offset(row->buildBtnOffect));
    Shift(DecorateBtn.Object(), Offset(row->decorateBtnOffect));
    Shift(progressBg.Object(), Offset(row->goldBgOffect));
    const Vec3 bubbleBy = Offset(row->bubbleOffect);
    Shift(bubble.Object(), {bubbleBy.x, bubbleBy.y, bubbleBy.x});
}

void AreaView::RefreshData() {
    const BuildAreaItemData* data = Data();
    if (!data) return;
    if (AreaLot* lot = Lot()) lot->Show(*data);
    if (!gameObject) return;
    ShowState(*data);
    const AreaConfig* row = Tables().dicArea.Find(data->id);
    SetText(UnlockLevel, LangText("WESKAL_Area_NotUnLockShowCondition", row ? row->unlockLevel : 0));
    const DecorateConfig* building = BuildAreaManager::BuildingOf(data->id);
    Show(PriceObj, building && building->price > 0);
    SetText(Price, ToText(building ? building->price : 0));
    const bool runs = data->stallProductState == AreaProductState::Once;
    SetText(moneyNumTxt, Format("+{0}", runs ? GlobalDataManager::GetOutput(data->id) : data->addupMoney));
    const BuildAreaControl& areas = BuildAreaControl::I();
    Show(DecorateBtn, areas.NextStep() == 0 && !areas.WholeDecorate(data->id));  // the guide's screen takes its taps
    ShowBuffs();
}

/// What is new comes once the ground has changed: the hammer when the clouds are gone, the coins when the house stands.
void AreaView::ShowState(const BuildAreaItemData& data) {
    const std::pair<AreaState, SceneObject*> signs[] = {{AreaState::NotUnLock, NotUnlockObj.Get()},
                                                        {AreaState::ToUnLock, ToUnLockObj.Get()},
                                                        {AreaState::AreUnlocked, UnLockObj.Get()}};
    const bool changes = shown && *shown != data.UnlockState;
    const bool opens = changes && *shown == AreaState::NotUnLock;
    for (const auto& [state, sign] : signs) {
        if (!sign) continue;
        const bool isShown = state == data.UnlockState;
        if (isShown && changes) {
            sign->SetLocalScale(0);
            ScaleTo(sign, 1, 0.3f)
                .SetDelay(opens ? AreaLot::OpeningSeconds : AreaLot::BuildingSeconds)
                .SetEase(Ease::OutBack)
                .SetUnscaled();
        }
        sign->SetActive(isShown);
    }
    shown = data.UnlockState;
}

void AreaView::ShowBuffs() {
    Show(goldEffect, BuffControl::I().Runs(BuffType::Cooling));
    if (!moneyNumTxt) return;
    const bool more = BuffControl::I().Runs(BuffType::production);
    moneyNumTxt->SetColor(more ? Color::Hex(0xffff00) : Color::White());
    moneyNumTxt->SetFontSize(more ? 40 : 34);
}

void AreaView::RefreshProgress(float part) {
    // A hidden panel would have every frame of the board drawn anew.
    if (progress && BuildAreaControl::I().IsSeen()) progress->SetAmount(part);
}

void AreaView::SetGrayGoldImg(bool on) {
    grey = on;
    if (!goldImg) return;
    goldImg->SetColor(on ? CoinGrey : Color::White());
    const float side = on ? CoinGrows : CoinWaits;
    goldImg.Object()->SetSize({side, side});
    Tween::StopAll(goldImg.Object());
    goldImg.Object()->SetLocalScale(1);
    if (on) return;
    RefreshProgress(1);
    ScaleTo(goldImg.Object(), 1.12f, 0.45f).SetEase(Ease::InOutSine).SetLoops(-1, Loop::Yoyo).SetUnscaled().SetRest(12);
}

std::string AreaView::GetMMSS() const {
    const BuildAreaItemData* data = Data();
    const int elapsed = Setting().productTime - data->lastTime;
    const auto [days, hours, minutes, seconds] =
        TimeHelper::ToDDHHMMSSByArray(std::max(0, GlobalDataManager::GetProductTime() - elapsed));
    const auto two = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    return (hours > 0 ? std::to_string(hours) + ":" : "") + two(minutes) + ":" + two(seconds);
}

// --- what could come next ---

void AreaView::RefreshBubble() {
    if (!gameObject || focused || !BuildAreaControl::I().IsSeen()) return;
    const auto& ids = BuildAreaControl::I().GetshowBubbleAreaList();
    const auto& things = DecorateControl::I().GetDecorateItemData(area->Id()).decorateSingDatas;
    const bool taught = Tables().dicGuide.Empty() || GuideSystem::I().GetGuideState(CityStep::Buy) == EGuideState::Over;
    ModelCameraHelper::Instance().DisposeBySerId(*this);
    const bool wanted =
        std::find(ids.begin(), ids.end(), area->Id()) != ids.end() && taught && !things.empty() && Data()->IsBuilt();
    Show(bubble, wanted);
    if (!wanted) return;
    const auto* row = BuildAreaManager::FindDecorateConfig(RandomHelper::Random(things).decorateId);
    if (row) ModelCameraHelper::Instance().GetIcon(*this, bubbleIcon.Get(), *row);
}

/// A window is open: only the place that it is about counts now.
void AreaView::OnFocusOn() {
    focused = true;
    ModelCameraHelper::Instance().DisposeBySerId(*this);
    Show(bubble, false);
    if (gameObject) gameObject->SetActive(false);
}

void AreaView::OnFocusOut() {
    focused = false;
    if (!Data()) return;  // the game ends
    if (gameObject) gameObject->SetActive(true);
    RefreshData();
    RefreshBubble();
}

void AreaView::ShowFingerEffect() {
    if (area->Id() > LastWithFinger || !fingerObj) return;
    Show(fingerObj, true);
    Tween::Call([this] { Show(fingerObj, false); }, 3).SetUnscaled().Under(this);
}

// --- taps ---

void AreaView::Build() {
    if (!TakesTaps() || Data()->UnlockState != AreaState::ToUnLock) return;
    Show(fingerObj, false);
    CitySound::Play(CitySound::Opens);
    SceneObject* pressed = toUnLockBtn.Object();
    MsgDispatcher::SendMessage(CityMsg::FocusOn, {area->Id()});
    UIModuleHelp::Open("BuildUI", {area->Id()});
    GuideSystem::I().SendClickTarget(pressed);
}

void AreaView::OpenShop() {
    CitySound::Play(CitySound::Opens);
    MsgDispatcher::SendMessage(CityMsg::FocusOn, {area->Id()});
    UIModuleHelp::Open("DecorateUI", {area->Id()});
}

/// A further tap adds nothing while it can still be read.
void AreaView::Tell(const std::string& text) {
    const double now = Clock::I().RealTime();
    if (now < toldUntil) return;
    toldUntil = now + TipControl::animaInTime() + TipControl::stayTime();
    TipControl::I().ShowTip(text);
}

void AreaView::TellLevel() {
    const AreaConfig* row = Tables().dicArea.Find(area->Id());
    if (row && TakesTaps()) Tell(LangText("WESKAL_Area_NotUnLockTip", row->unlockLevel));
}

void AreaView::Collect() {
    const BuildAreaItemData* data = Data();
    if (!TakesTaps() || !data->IsBuilt()) return;
    if (data->stallProductState == AreaProductState::Once)
        return Tell(LangText("WESKAL_Area_CollectMoneyCD", GetMMSS()));
    if (!UIModule::I().GetUI("MainUI")) return;
    const int total = data->addupMoney;
    const std::string nextCycle = CityMsg::NextCycle + std::to_string(area->Id());
    if (total == 0)
        return MsgDispatcher::SendMessage(nextCycle);  // all that earned here has been taken out of the game
    auto parts = CityOutput::Split(total);
    parts.back() += total - std::accumulate(parts.begin(), parts.end(), 0);

    Player::PlayerControl& player = Player::PlayerControl::I();
    player.CallShake(50);
    CitySound::Play(CitySound::CoinsOut);
    const bool taught = GuideSystem::I().GetGuideState(CityStep::Collect) == EGuideState::Runing;
    if (taught) UIModuleHelp::Open("MaskUI");  // until the coins have landed and the next step begins
    if (AreaLot* lot = Lot()) lot->Give();
    const Vec3 from = goldImg.Object()->Position();
    SceneObject* coin = goldImg.Object();
    MsgDispatcher::SendMessage(CityMsg::Collected, {area->Id(), total});
    player.Receive(parts, from, BuildAreaControl::I().sceneCamera.Get(), [] {
        UIModuleHelp::Close("MaskUI");
        GuideSystem::I().SendStarEvnet(CityStep::Rewarded);
    });
    MsgDispatcher::SendMessage(nextCycle);
    RefreshData();
    GuideSystem::I().SendClickTarget(coin);
    if (taught) RefreshBubble();
}

}  // namespace Proj_Tavik
