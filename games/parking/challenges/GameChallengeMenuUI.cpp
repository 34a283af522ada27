#include "games/parking/challenges/GameChallengeMenuUI.h"

#include "engine/canvas/Layouts.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/challenges/GetMoreLivesUI.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/GameManager.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {

ChallengeLevelData& Record(int id) { return Levels().m_challengeLevelDataManager->GetChallengeLevelDataWithID(id); }
const ChallengeLevelConfig* Row(int id) { return Tables().dicChallengeLevel.Find(id); }
void Tell(const char* text) { MsgDispatcher::SendMessage(Msg::ShowMsgCustom, {LangText(text)}); }

}  // namespace

// --- what may be played ---

int Challenges::Status(int id, ModeTp grade) { return Record(id).Status(grade == ModeTp::Hard); }

void Challenges::SetStatus(int id, ModeTp grade, ChallengeStatus status) {
    Record(id).Status(grade == ModeTp::Hard) = status;
    Levels().m_challengeLevelDataManager->SaveChallengeData(id);
    Levels().m_challengeLevelDataManager->OnSave();
}

int Challenges::Won(int first, int last, ModeTp grade) {
    int won = 0;
    for (int id = first; id <= last; ++id) won += Status(id, grade) == ChallengeSuccess;
    return won;
}

int Challenges::GetFirstUnpassedOffset(int first, int last, ModeTp grade) {
    for (int id = first; id <= last; ++id)
        if (Status(id, grade) != ChallengeSuccess) return id - first;
    return 0;
}

bool Challenges::IsGroupOpen(int first, int last, ModeTp grade) {
    const ChallengeLevelConfig* row = Row(first);
    return (row && row->level_id < Levels().GetlevelID()) || (grade == ModeTp::Hard && Won(first, last) > 0);
}

void Challenges::Play(int id, ModeTp grade) {
    using M = Tavik_MineGameModel;
    ReportMediator::BreakPauseState();
    MsgDispatcher::SendMessage(Msg::ChangeGameMode,
                               {grade == ModeTp::Hard ? M::ChallengeHardLevelModel : M::ChallengeLevelModel});
    Levels().CurrentID = id;
    Levels().StartLevel();
}

// --- a challenge ---

void ChallengeItem::InitializeComponent() {
    const auto tap = [this](const Outlet<Button>& button, void (ChallengeItem::*act)()) {
        AddClick(button, [this, act] {
            AudioMediator::PlayClickAudio();
            if (challengeCfg) (this->*act)();
        });
    };
    tap(btn_buy, &ChallengeItem::OnClickUnlock);
    tap(btn_challenge, &ChallengeItem::OnClickChallenge);
    tap(btn_challenge_again, &ChallengeItem::OnClickChallengeAgain);
}

int ChallengeItem::Price() const {
    return GameChallengeMenuUI::modeTp == ModeTp::Hard ? challengeCfg->unlock_coin_hard : challengeCfg->unlock_coin;
}

void ChallengeItem::OnRenderer(int index) {
    id = ids->GetData(index);
    challengeCfg = Row(id);
    if (!challengeCfg) return;
    const ChallengeLevelData& record = Record(id);
    const ModeTp grade = GameChallengeMenuUI::modeTp;
    const bool hard = grade == ModeTp::Hard;
    const bool open = hard ? record.status == ChallengeSuccess : Levels().GetlevelID() >= challengeCfg->level_id;
    int shown = Challenges::Status(id, grade);
    if (shown == NotBuy && Price() == 0) shown = FirstChallenge;
    if (status) status->SetState(open ? EnumName(ChallengeStatus(shown)) : "Lock");

    SetText(txt_challengeNumber, ToText(id));
    const std::string best =
        hard ? LangText("1034", record.success_leftStep_hard) + "  " + LangText("2034", record.success_left_time_hard)
             : LangText("1034", record.success_leftStep);
    SetText(challenge_leftStep, !open ? hard ? LangText("1056", id) : LangText("4001", challengeCfg->level_id)
                                : shown == ChallengeSuccess
                                    ? best
                                    : LangText(hard ? "Tavik.Challenge.HardGoal" : "Tavik.Challenge.Goal",
                                               challengeCfg->step_limit, challengeCfg->hard_limit_time));
    SetText(txt_challengeReward, Format("+{0}", hard ? challengeCfg->reward_coin_hard : challengeCfg->reward_coin));
    SetText(buy_coin, ToText(Price()));
    UIExtension::SetGray(btn_buy.Object(), User().GetGold() < Price());
}

void ChallengeItem::OnClickUnlock() {
    const ModeTp grade = GameChallengeMenuUI::modeTp;
    if (!User().SpendGold(Price())) return Tell("1045");
    ReportMediator::ReportGoldItemCost(Price(),
                                       grade == ModeTp::Hard ? "unlockchallenge_hard" : "unlockchallenge_normal");
    Challenges::SetStatus(id, grade, FirstChallenge);
    MsgDispatcher::SendMessage(Msg::UpdateRedPointChallenge);
    ids->RefreshSoft();
}

/// Counts as lost until it is won: whoever leaves it comes back with energy.
void ChallengeItem::OnClickChallenge() {
    Challenges::SetStatus(id, GameChallengeMenuUI::modeTp, ChallengeFail);
    Challenges::Play(id, GameChallengeMenuUI::modeTp);
}

void ChallengeItem::OnClickChallengeAgain() {
    if (User().GetChallengeStrength() < 1) return Tell("1040");
    User().UserChallengeStrength();
    User().OnSave();
    Challenges::Play(id, GameChallengeMenuUI::modeTp);
}

// --- a tab ---

void ChallengeLVGroupItem::SetData(int first, int last, ModeTp grade, std::function<void()> chosen) {
    minLV = first, maxLV = last;
    isCanShowList = Challenges::IsGroupOpen(first, last, grade);
    SetText(title, Format("{0}-{1}", first, last));
    Show(lock_Img, !isCanShowList);
    SetSelected(false);
    if (btn_goto) btn_goto->ClearClicks();
    AddClick(btn_goto, std::move(chosen));
}

// --- the window ---

void GameChallengeMenuUI::InitializeComponent() {
    LevelCover::InitializeComponent();
    GameManager::StopTime();
    OnTap(btn_close, [this] { CloseSelf(); });
    OnTap(btn_normal, [this] { OnClickGrade(ModeTp::Normal); });
    OnTap(btn_hard, [this] { OnClickGrade(ModeTp::Hard); });
    OnTap(btn_add_strength, [] { UIModuleHelp::Open("GetMoreLivesUI"); });
    Listen(Msg::UserGoldChange, Bind<&GameChallengeMenuUI::RefreshGold>(this));
    const Vec2 banner{0, AdMediator::BannerPart() * gameObject->Size().y};
    if (ScrollView_) ScrollView_->SetOffsets(ScrollView_->OffsetMin() + banner, ScrollView_->OffsetMax());
    dynamicList->InitRendererList<ChallengeItem>(dataList);
}

void GameChallengeMenuUI::OpenLater() {
    LevelCover::OpenLater();
    RefreshGold();
    scope.Start(CountEnergy());
    ShowGrade(ModeTp::Normal);
    if (Levels().CanShowChallengeGuide() && Levels().GetlevelID() >= Setting().UnLockChallengeGuide)
        User().userData.isFinishChallengeGuide = true;
}

void GameChallengeMenuUI::CloseBefore() {
    UIModule::I().Close<GetMoreLivesUI>();  // tapped a moment before, it came over the level that went on
    LevelCover::CloseBefore();
}

void GameChallengeMenuUI::RefreshGold() {
    SetText(curGold_Text, ToText(User().GetGold()));
    dataList.RefreshSoft();
}

Routine GameChallengeMenuUI::CountEnergy() {
    for (;; co_await RealSeconds(1)) GetMoreLivesUI::ShowEnergy(curStrength_Text, curStrength_cold_Text);
}

// --- which challenges ---

void GameChallengeMenuUI::OnClickGrade(ModeTp grade) {
    if (grade != modeTp) ShowGrade(grade);
}

void GameChallengeMenuUI::ShowGrade(ModeTp grade) {
    modeTp = grade;
    if (state) state->SetState(grade == ModeTp::Hard ? "sel_hard" : "sel_normal");
    for (SceneObject* part : {lock.Get(), ScrollView_.Get(), firstTenLVRect.Get(), ScrollViewLevelGroup.Object()})
        Show(part, false);
    const int all = Levels().ChallengeLevelCount;
    if (grade == ModeTp::Hard) {
        const int won = std::min(Challenges::Won(1, all), Challenges::OpensHard);
        if (won < Challenges::OpensHard)
            return ShowLocked(LangText("Tavik.Challenge.HardLocked"), won, Challenges::OpensHard);
    } else if (Challenges::Won(1, std::min(all, Challenges::FirstOnes)) < Challenges::FirstOnes) {
        CLog::Log("未完成前九个");
        return ShowFirstOnes();
    }
    ShowLvGroup();
}

void GameChallengeMenuUI::ShowFirstOnes() {
    const int won = Challenges::Won(1, Challenges::FirstOnes);
    Show(firstTenLVRect, true);
    if (Fill) Fill->SetAmount(float(won) / Challenges::FirstOnes);
    SetText(firstTenSlider_txt, Format("{0}/{1}", won, Challenges::FirstOnes));
    SetText(firstTen_tex, LangText("1061", Challenges::FirstOnes - won));
    ShowList(1, std::min(Challenges::FirstOnes, Levels().ChallengeLevelCount));
}

/// Opens the last tab that may be opened.
void GameChallengeMenuUI::ShowLvGroup() {
    Show(ScrollViewLevelGroup, true);
    Show(groupTemplate, false);
    const int all = Levels().ChallengeLevelCount, size = Challenges::GroupSize;
    const size_t groups = size_t((all + size - 1) / size);
    while (lvGroupItems.size() < groups)
        lvGroupItems.push_back(NewItem<ChallengeLVGroupItem>(groupTemplate.Get(), groupTemplate.Get()->Parent()));
    ChallengeLVGroupItem* last = nullptr;
    size_t place = 0;
    for (size_t i = 0; i < groups; ++i) {
        ChallengeLVGroupItem* group = lvGroupItems[i].Get();
        group->SetData(int(i) * size + 1, std::min(all, int(i + 1) * size), modeTp, [this, group] {
            AudioMediator::PlayClickAudio();
            ChooseGroup(*group);
        });
        if (group->isCanShowList || !last) last = group, place = i;
    }
    if (!last) return;
    // Few stand in the middle; many are scrolled to the one that opens.
    SceneObject& row = *groupTemplate.Get()->Parent();
    row.SetWidth(std::max(row.Parent()->Size().x, Arranger::PreferredSize(row).x));
    if (groups > 1) ScrollViewLevelGroup->SetHorizontalPart(float(place) / float(groups - 1));
    ChooseGroup(*last);
}

void GameChallengeMenuUI::ChooseGroup(ChallengeLVGroupItem& group) {
    for (const auto& each : lvGroupItems) each->SetSelected(each.Get() == &group);
    const ChallengeLevelConfig* row = Row(group.minLV);
    if (!group.isCanShowList && row)
        return ShowLocked(LangText("4001", row->level_id), Levels().GetlevelID(), row->level_id);
    ShowList(group.minLV, group.maxLV);
}

void GameChallengeMenuUI::ShowList(int first, int last) {
    Show(lock, false);
    Show(ScrollView_, true);
    dataList.datas.clear();
    for (int id = first; id <= last; ++id) dataList.datas.push_back(id);
    dataList.UpdateList();
    dataList.CenteredWithIndex(Challenges::GetFirstUnpassedOffset(first, last, modeTp));
}

void GameChallengeMenuUI::ShowLocked(const std::string& what, int reached, int needed) {
    Show(ScrollView_, false);
    Show(lock, true);
    SetText(lock_Text, what);
    SetText(lock_Count, Format("{0}/{1}", reached, needed));
    if (lockFill) lockFill->SetAmount(needed > 0 ? float(reached) / float(needed) : 1);
}

}  // namespace Proj_Tavik::UI::MainMenu
