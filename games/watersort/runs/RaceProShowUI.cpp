#include "games/watersort/runs/RaceProShowUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/ranking/Portraits.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/toolkit/TextFitting.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
Vec2 PlaceOf(const SceneObject& row, int rank) {
    constexpr float Gap = 8;
    return {0, -static_cast<float>(rank - 1) * (row.Size().y + Gap)};
}
}  // namespace

// --- a row ---

void LevelProItem::SetData(const RaceJointData& info, const Competition& event) {
    name = info.Name();
    texName->SetText(name);
    ShowPortrait(Img_country.Get(), imgFrame.Get(), info.Portrait(), info.Frame(PlainFrame()));
    imgNameFlag->SetActive(info.isPlayer);
    for (const auto* bar : {&imgProValue, &imgPlayerProValue})
        bar->Object()->SetActive((bar == &imgPlayerProValue) == info.isPlayer);
    ShowPart(0);
    gameObject->SetAnchoredPosition(PlaceOf(*gameObject, info.raceRank));
    RefreshPro(info, event);
}

void LevelProItem::RefreshPro(const RaceJointData& info, const Competition& event) {
    const auto place = static_cast<size_t>(std::max(1, info.raceRank)) - 1;
    constexpr const char* badges[] = {"yellow", "grey", "orange", "blue"};
    constexpr const char* chests[] = {"purple", "blue", "orange"};
    AtlasExtension::SetSpriteNew(Img_rank.Get(), std::string("place-") + badges[std::min(place, std::size(badges) - 1)],
                                 "Events");
    texRank->SetText(std::to_string(info.raceRank));
    imgFirstFlag->SetActive(info.raceRank == 1);
    texValue->SetText(event.ProgressText(info));
    const bool wins = place < event.Rewards().size() && place < std::size(chests);
    imgTar->SetActive(wins);
    if (wins) {
        AtlasExtension::SetSpriteNew(imgTarIcon.Get(), std::string("chest-") + chests[place], "Prizes");
        texCoinNum->SetText(std::to_string(event.Rewards()[place]));
    }
    fill.Stop();
    fill = Tween::To([this] { return part; }, [this](float now) { ShowPart(now); }, event.PartOf(info), 0.6f)
               .SetEase(Ease::OutCubic)
               .Under(this);
    move.Stop();
    if (const Vec2 to = PlaceOf(*gameObject, info.raceRank); to.y != gameObject->AnchoredPosition().y)
        move = MoveAnchoredTo(gameObject.Get(), to, 0.3f);
}

void LevelProItem::ShowPart(float now) {
    part = now;
    for (const auto* bar : {&imgProValue, &imgPlayerProValue}) (*bar)->SetAmount(part);
    const float way = imgFlag->Parent()->Size().x - imgFlag->Size().x;
    imgFlag->SetAnchoredPosition({way * part, imgFlag->AnchoredPosition().y});
}

void LevelProItem::Recycle() {
    fill.Stop();
    move.Stop();
    GameServices::I().normalPool.UnSpawn(gameObject.Get());
}

// --- the race ---

const Competition& RaceProShowUI::Event() const { return *Events().raceLevelCtrl; }
std::string RaceProShowUI::Tip() const {
    const auto& racers = Event().raceJointDatas;
    const bool isWon =
        std::any_of(racers.begin(), racers.end(), [this](const auto& each) { return Event().PartOf(each) >= 1; });
    const int last = Events().raceLevelCtrl->Data().endLevelIndex;
    return isWon ? GameFramework::LangText("Race_LastLevel", last)
                 : Format(texTip.Object()->Get<ApplicationLang>()->GetFormatStr(), last);
}

void RaceProShowUI::Refresh() {
    texTip->SetText(Tip());
    rows.Fill(GameServices::I().normalPool, RowPath(), static_cast<int>(Event().raceJointDatas.size()),
              [this](SceneObject* row, int index) {
                  ExtesionMethod::NodeInitSetV(row, objPro.Get());
                  LevelProItem* item = BindRow(row);
                  levelProItems.push_back(item);
                  item->SetData(Event().raceJointDatas[static_cast<size_t>(index)], Event());
              });
}

void RaceProShowUI::RefreshRankInfo() {
    texTip->SetText(Tip());
    for (const Ref<LevelProItem>& row : levelProItems)
        for (const RaceJointData& one : Event().raceJointDatas)
            if (row && one.Name() == row->name) row->RefreshPro(one, Event());
}

void RaceProShowUI::RegisterClickEvents() {
    Leave(btnOK);
    Leave(btnExit);
    AddClick(imgMask, [this] { OnClickMask(); });
}

void RaceProShowUI::CloseBefore() {
    EventPopUI::CloseBefore();
    rows.Stop();
    for (const Ref<LevelProItem>& row : std::exchange(levelProItems, {}))
        if (row) row->Recycle();
}

// --- the championship ---

const Competition& ChampionshipProShowUI::Event() const { return *Events().chanpionshipTCtrl; }
std::string ChampionshipProShowUI::Tip() const { return GameFramework::LangText("Championship_Tip"); }

void ChampionshipProShowUI::Awake() {
    RaceProShowUI::Awake();
    OnChampionTimeRefresh();
    GameFramework::MsgDispatcher::AddEventListener(Msg::RefreshChampionTShow,
                                                   Bind<&ChampionshipProShowUI::OnChampionTimeRefresh>(this));
}

void ChampionshipProShowUI::OnChampionTimeRefresh() {
    ChanpionshipTCtrl& event = *Events().chanpionshipTCtrl;
    if (!event.isOpenAcitivityFunc) return;
    texTime->SetText(ExtesionMethod::GetMinSecStr_H(event.CurTimeCount(), true));
    if (event.CurTimeCount() < 1) CloseSelf();
}

void ChampionshipProShowUI::RegisterClickEvents() {
    RaceProShowUI::RegisterClickEvents();
    AddClick(btnDescri, Clicks([this] { objDescrib->SetActive(!objDescrib->ActiveSelf()); }));
}

void ChampionshipProShowUI::CloseBefore() {
    RaceProShowUI::CloseBefore();
    GameFramework::MsgDispatcher::RemoveEventListener(Msg::RefreshChampionTShow,
                                                      Bind<&ChampionshipProShowUI::OnChampionTimeRefresh>(this));
}

}  // namespace DrombPuzzle::UI::MainMenu
