#include "games/packing/ranking/GameSettleUICtrl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/BigNumExtension.h"
#include "framework/tools/CLog.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/data/Messages.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/ranking/RankControl.h"

using namespace GameFramework;

namespace Proj_Sarn {

namespace {
constexpr float rowHeight = 132, bottomMargin = 20;
float Milliseconds(int count) { return static_cast<float>(count) / 1000; }
}  // namespace

void GameSettleUICtrl::GameSettleInit(int points) {
    scoreAddValue = points;
    lastScore = RankControl::I().CurPlayerScore();
    RankControl::I().AddPlayerScore(points);
}

/// At the top there may be fewer places left than were drawn; the rise is shown in full all the same.
void GameSettleUICtrl::ApplyRankRise() {
    RankControl& ranks = RankControl::I();
    upRankNum = GetRandomRankUpNum(ranks.CurPlayerRank());
    lastRank = std::max(ranks.CurPlayerRank(), upRankNum + 1);
    ranks.SetCurPlayerRank(lastRank - upRankNum);
    CLog::Log("lastRank:", lastRank, "lastScore:", ToText(lastScore), "curRank:", ranks.CurPlayerRank(),
              "curScore:", ToText(ranks.CurPlayerScore()), "addScore:", scoreAddValue, "upRank:", upRankNum);
}

void GameSettleUICtrl::InitRankList(SceneObject* root, const SceneObject* row,
                                    const std::function<void(Vec3)>& loaded) {
    ApplyRankRise();
    listRoot = root;
    listCanShowNum = static_cast<int>(root->Size().y / rowHeight);
    const int rank = RankControl::I().CurPlayerRank(), lowPlayerNum = listCanShowNum / 2;
    const BigInteger& score = RankControl::I().CurPlayerScore();
    const auto playerRow = [this] {
        return static_cast<int>(std::find_if(rows.begin(), rows.end(), std::mem_fn(&RankItemData::isPlayer)) -
                                rows.begin());
    };
    if (upRankNum > 0) {
        DymicRank list(rank, score, {lastRank, lastScore, scoreAddValue}, listCanShowNum - 2, lowPlayerNum,
                       std::min(rank - 1, lowPlayerNum));
        rows = std::move(list.rows);
        left = {playerRow(), 1};
        taken = {list.displacedRow, 0};  // without the player's own row
        endPlace = static_cast<float>(listCanShowNum - std::min(rank, listCanShowNum / 2 + 1));
    } else {
        StaticRank list(rank, score, listCanShowNum - lowPlayerNum - 1, lowPlayerNum);
        rows = std::move(list.rows);
        std::reverse(rows.begin(), rows.end());
        left = {playerRow(), 1};
        endPlace = static_cast<float>(left.at);
    }
    startPlace = static_cast<float>(left.at);
    MakeRows(row);
    Place();
    loaded(playerRankItem->imgStar->Owner()->Position());
}

void GameSettleUICtrl::MakeRows(const SceneObject* row) {
    const size_t count = std::min(static_cast<size_t>(listCanShowNum) + 2, rows.size() - 1);
    for (size_t i = 0; i < count; ++i) items.emplace_back(NewItem<RankItem>(row, listRoot.Get()));
    shownRows.assign(count, -1);
    playerRankItem = NewItem<RankItem>(row, listRoot.Get());
    const auto own = rows.begin() + left.at;
    playerRankItem->SetData(*own);
    rows.erase(own);
}

void GameSettleUICtrl::Place() {
    const float player = PlaceOfPlayer();
    int rank = lastRank;
    const auto put = [](RankItem& item, float place) {
        item.gameObject->SetAnchoredPosition({0, bottomMargin + place * rowHeight});
    };
    const int first = std::max(static_cast<int>(slid) - 1, 0),
              end = std::min(first + static_cast<int>(items.size()), static_cast<int>(rows.size()));
    // Those that are past the end of the list would stay where they were last seen.
    for (int i = end; i < first + static_cast<int>(items.size()); ++i)
        put(*items[static_cast<size_t>(i) % items.size()], -10);
    for (int i = first; i < end; ++i) {
        const size_t slot = static_cast<size_t>(i) % items.size();
        RankItem& item = *items[slot];
        const RankItemData& row = rows[static_cast<size_t>(i)];
        if (std::exchange(shownRows[slot], i) != i) item.SetData(row);
        const float place =
            static_cast<float>(i) - slid + (i >= left.at ? left.wide : 0) + (i >= taken.at ? taken.wide : 0);
        const bool overtaken = risen > 0 && row.rankIndex < lastRank && place < player;
        item.ShowRank(row.rankIndex + (overtaken ? 1 : 0));
        if (overtaken) rank = std::min(rank, row.rankIndex);
        put(item, place);
    }
    playerRankItem->ShowRank(rank);
    put(*playerRankItem, player);
}

void GameSettleUICtrl::Move() {
    playerRankItem->RefreshPlayerScore(BigNumExtension::BigToString(RankControl::I().CurPlayerScore()));
    playerRankItem->ShowGains(upRankNum, scoreAddValue);
    scope.Start(Climb());
}

Tween GameSettleUICtrl::Step(Tween step) {
    running = step;
    if (inHurry) running.Complete();
    return running;
}

void GameSettleUICtrl::Hurry() {
    inHurry = true;
    running.Complete();
}

Routine GameSettleUICtrl::Climb() {
    const NewRankSettingConfig& setting = ConfigMgr::Instance().newRankSettingConfig;
    const Ref<SceneObject> player = playerRankItem->gameObject;
    if (upRankNum > 0) {
        const float lift = Milliseconds(setting.playerItemScaleT), way = static_cast<float>(taken.at) - endPlace;
        constexpr float slowest = 0.25f;  // seconds for a row
        const float seconds = std::clamp(std::max(way, endPlace - startPlace) * slowest, slowest,
                                         std::max(Milliseconds(setting.rankSliderT), slowest));
        ScaleTo(player.Get(), static_cast<float>(setting.playerItemscaleV) / 10, lift).Under(this);
        co_await Step(Tween::Run([this](float part) { left.wide = 1 - part, Place(); }, lift).Under(scope));
        int tone = 0;
        const auto rise = [this, way, &tone](float part) {
            slid = way * part;
            risen = part;
            if (const int now = static_cast<int>(part * 10); now > tone) AudioHelp::PlayHopAudio(10 - (tone = now), 10);
            Place();
        };
        co_await Step(Tween::Run(rise, seconds).SetEase(Ease::InOutSine).Under(scope));
        ScaleTo(player.Get(), 1, lift).SetEase(Ease::OutBack).Under(this);
        const auto close = [this](float part) { taken.wide = part, Place(); };
        co_await Step(Tween::Run(close, Milliseconds(setting.moveDownOneT)).Under(scope));
    }
    MsgDispatcher::SendMessage(Msg::SetRankStopUIShow);
}

}  // namespace Proj_Sarn
