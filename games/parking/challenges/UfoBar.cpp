#include "games/parking/challenges/UfoBar.h"

#include "common/statistics/GameStatistics.h"
#include "engine/scene/Scenes.h"
#include "framework/resources/ResLoadHelper.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/SkinLoadHelper.h"
#include "shell/widgets/LetRest.h"

using CommonGameModule::BoardHold;

namespace Proj_Tavik::UI::BusMenu {

namespace {

/// Draws him up in its light, and is off. Also behind a pause, which ends only with all that hold the board.
void Lift(NPCControl& person, SceneObject& ufo) {
    constexpr float above = 8, away = 80;
    ufo.SetPosition(person.Owner()->Position() + Vec3(0, above, 0));
    SkinLoadHelper::I().LoadEffectPrefab("Effect/UI/Tavik_eff_UFO", [ship = Ref(&ufo)](SceneObject* beam) {
        if (beam && ship)
            beam->SetParent(ship.Get(), Keep::Local);
        else if (beam)
            Destroy(beam);
    });
    Tween::Run(
        [who = Ref(person.Owner()), from = person.Owner()->Position()](float part) {
            if (who) who->SetPosition(from + Vec3(0, above * part, 0));
        },
        1)
        .SetUnscaled()
        .OnComplete([who = Ref(person.Owner()), ship = Ref(&ufo)] {
            if (who) who->SetActive(false);
            if (!ship) return;
            const Vec3 at = ship->Position();
            Tween::Run([ship, at](float part) { ship->SetPosition(at + Vec3(0, away * part, 0)); }, 0.8f)
                .SetUnscaled()
                .OnComplete([ship] { Destroy(ship.Get()); })
                .Under(ship.Get());
        })
        .Under(&person);
}

}  // namespace

// --- a person who can be chosen ---

void showNpcItem::SetData(NPCControl& person, std::function<void(NPCControl&)> chosen) {
    npc = &person;
    gameObject->SetActive(true);
    OnTap(Img_showNPC, [this, chosen = std::move(chosen)] {
        if (npc) chosen(*npc);
    });
    Place();
}

void showNpcItem::Place() {
    if (!npc) return gameObject->SetActive(false);
    const Vec2 at = Levels().WorldToLocalPos(*gameObject->Parent(), npc->Owner()->Position() + Vec3(0, 1, 0));
    gameObject->SetLocalPosition({at.x, at.y, 0});
}

// --- the bar ---

void UfoBar::OpenLater() {
    LevelBar::OpenLater();
    Show(MaskBg, false);
    // Not where nobody walks: more of them would be bought there for nothing.
    const bool help = HasUfos() && Scenes::FindComponent<NPCControl>();
    Show(Go_UFO, help);
    for (const auto* bubble : {&Img_guideDialog, &Img_ufoDialog}) Show(*bubble, false);
    if (!help) return;
    RefreshUfo();
    Listen(Msg::UpdateUFONum, Bind<&UfoBar::RefreshUfo>(this));
    OnTap(Btn_UFO, [this] { Choose(); });
    OnTap(Btn_cancelUse, [this] { StopChoosing(); });
    OnTap(Btn_addUFO, [this] {
        if (CanHelp()) UIModuleHelp::Open("BuyUfoUI", {}, "Proj_Tavik.UI.BusMenu");
    });
}

void UfoBar::RefreshUfo() {
    const int count = Levels().Bus().ufoNum;
    SetText(Txt_ufoNum, ToText(count));
    Show(Img_ufoNum, count > 0);
    Show(Btn_addUFO, count <= 0);
    Show(Btn_cancelUse, false);
}

Routine UfoBar::ExplainUfos() {
    const BusLevelData& bus = Levels().Bus();
    if (!HasUfos() || !bus.isNeedGuide || bus.ufoNum <= 0 || Scenes::FindComponents<NPCControl>().empty()) co_return;
    const BoardHold hold;
    Show(Img_guideDialog, true);
    Show(MaskBg, true);
    co_await Until([this] { return !Img_guideDialog || !Img_guideDialog->ActiveSelf(); });
}

/// Not after an accident, whose window is about to come: he would be paid for in vain.
bool UfoBar::CanHelp() const { return !IsLifting() && !GameManager::Instance()->HasHitNPC(); }

void UfoBar::Choose() {
    if (Levels().Bus().ufoNum <= 0 || IsChoosing() || !CanHelp()) return;
    for (NPCControl* person : Scenes::FindComponents<NPCControl>()) {
        markers.push_back(NewItem<showNpcItem>(marker.Get(), Go_showNPC.Get()));
        markers.back()->SetData(*person, [this](NPCControl& chosen) { Send(chosen); });
    }
    if (!IsChoosing()) return;  // nobody is there
    scope.Start(Wait());
    if (std::exchange(Levels().Bus().isNeedGuide, false)) Levels().busLevelManager->OnSave(), Show(Img_ufoDialog, true);
    Show(Img_guideDialog, false);
    Show(MaskBg, true);
    Show(Img_ufoNum, false);
    Show(Btn_addUFO, false);
    Show(Btn_cancelUse, true);
    LetRest(Btn_cancelUse.Object());  // it lies where the finger has just asked for a UFO
}

/// So does the level, until somebody is chosen and up.
Routine UfoBar::Wait() {
    const BoardHold hold;
    while (IsChoosing()) {
        for (const auto& each : markers)
            if (each) each->Place();  // who leaves the level may be choosing still
        co_await NextFrame();
    }
    co_await Until([this] { return !IsLifting(); });
}

void UfoBar::StopChoosing() {
    for (const auto& each : markers) each->Dispose();
    markers.clear();
    Show(MaskBg, false);
    Show(Img_ufoDialog, false);
    RefreshUfo();
}

void UfoBar::Send(NPCControl& person) {
    Levels().AddUFO(-1);
    CommonGameModule::GameStatisticsExpansion::AddEventCount(CommonGameModule::StatisticId::ItemsSpent,
                                                             ItemManager::Ufo, 1);
    ReportMediator::ReportItemCost(9, 1, Levels().Bus().ufoNum);
    person.StopNPC();
    lifted = &person;
    ResLoadHelper::LoadPrefab("Common/Ufo", [who = Ref(&person)](Resources::ResourcesInfo* info) {
        if (!who) return;
        if (SceneObject* ufo = info ? info->Instantiate() : nullptr)
            Lift(*who, *ufo);
        else
            who->Owner()->SetActive(false);
    });
    StopChoosing();  // ends the tap's own marker
}

void UfoBar::Quit() {
    if (!HoldsLevel()) LevelBar::Quit();
}

}  // namespace Proj_Tavik::UI::BusMenu
