#include "games/parking/ranks/RankUI.h"

#include "framework/data/lang/LangModule.h"

namespace Proj_Tavik::UI::MainMenu {

// --- a row ---

/// The first three have medals, all others a number.
void RankLook::ShowPlace(Image* medal, Text* number, int rank, const std::string& otherwise) {
    constexpr const char* medals[] = {"place-yellow", "place-grey", "place-orange"};
    const bool hasMedal = rank >= 1 && rank <= int(std::size(medals));
    if (medal) Show(medal->Owner(), hasMedal);
    if (hasMedal) UIExtension::SetSprite(medal, medals[rank - 1], "Events");
    SetText(number, otherwise.empty() ? ToText(rank) : otherwise);
}

void RankItem::OnRenderer(int index) {
    const RankItemData& row = dataList->GetData(index);
    RankLook::ShowPlace(Icon.Get(), Txt_Rank.Get(), row.rank);
    SetText(Txt_Name, row.name);
    SetText(Txt_PassNum, ToText(row.passNum));
    constexpr uint32_t inks[] = {0xe2662f, 0x2f8fd6, 0xc98a2c, 0x6b3f1d};
    if (Txt_Name) Txt_Name->SetColor(Color::Hex(inks[std::min(row.rank - 1, 3)]));
    Show(Own, row.isPlayer);
    const int heads = Heads ? Heads->ChildCount() : 0;
    const int head = heads > 0 ? int(std::hash<std::string>()(row.name) % size_t(heads)) : 0;
    for (int i = 0; i < heads; ++i) Show(Heads->Child(i), i == head);
}

// --- the window ---

void RankUI::InitializeComponent() {
    LevelCover::InitializeComponent();
    DailyDynamicList->InitRendererList<RankItem>(dataList);
    OnTap(btn_Close, [this] { CloseSelf(); });
    OnTap(btn_DailyPage, [this] { OnClickTab(RankTP::daily); });
    OnTap(btn_ChallengePage, [this] { OnClickTab(RankTP::challenge); });
    Listen(RankControl::RefreshRankData, Bind<&RankUI::BuildList>(this));
}

void RankUI::OpenLater() {
    LevelCover::OpenLater();
    ShowBoard(RankTP::daily);
    scope.Start(WatchOwnRow());
}

void RankUI::OnClickTab(RankTP board) {
    if (board != rankTp) ShowBoard(board);
}

void RankUI::ShowBoard(RankTP board) {
    rankTp = board;
    if (StatePage) StatePage->SetState(board == RankTP::daily ? "DailySel" : "challengeSel");
    BuildList();
    DailyDynamicList->Centered2Top();
}

/// Of equals the player comes first: what he sees is what he has won.
void RankUI::BuildList() {
    const auto count = [this](const AIRankData& row) {
        return rankTp == RankTP::daily ? row.dailyAIPassNum : row.challengeAIPassNum;
    };
    std::vector<AIRankData> sorted = RankControl::I().GetAIRankData();
    std::stable_sort(sorted.begin(), sorted.end(), [&](const AIRankData& a, const AIRankData& b) {
        return count(a) != count(b) ? count(a) > count(b) : a.isPlayer && !b.isPlayer;
    });
    dataList.datas.clear();
    for (size_t i = 0; i < sorted.size(); ++i) {
        const std::string& name = sorted[i].isPlayer ? LangText("TAVIK.PlayerNameKey") : sorted[i].AIName;
        const RankItemData row{name, count(sorted[i]), int(i) + 1, sorted[i].isPlayer};
        if (row.rank <= RankControl::showRankNum) dataList.datas.push_back(row);
        if (row.isPlayer) playerRank = row.rank, passNum = row.passNum;
    }
    // The player's own row lies over the list's end: what stands last can be scrolled out from under it.
    std::vector<float> gaps(dataList.datas.size() + 1);
    if (FixedColumn) gaps.back() = FixedColumn->Size().y;
    DailyDynamicList->SetSpaceList(std::move(gaps));
    dataList.UpdateList();
    UpdateFixedColumn();
}

void RankUI::UpdateFixedColumn() {
    constexpr int notListed = 100;
    RankLook::ShowPlace(ownIcon.Get(), ownRank.Get(), playerRank,
                        playerRank >= notListed ? LangText("TAVIK.RankUI.NotListed") : "");
    SetText(ownName, LangText("TAVIK.PlayerNameKey"));
    SetText(ownPassNum, ToText(passNum));
}

Routine RankUI::WatchOwnRow() {
    while (DailyDynamicList) {
        Show(FixedColumn, !DailyDynamicList->GetItem(playerRank - 1));
        co_await NextFrame();
    }
}

}  // namespace Proj_Tavik::UI::MainMenu
