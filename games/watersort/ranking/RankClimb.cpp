#include "games/watersort/ranking/RankClimb.h"

#include "framework/tools/BigNumExtension.h"
#include "framework/tools/CLog.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/ranking/DymicRankInfo.h"
#include "games/watersort/ranking/Portraits.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/ranking/RankItem.h"
#include "games/watersort/tasks/TaskControl.h"

namespace DrombPuzzle {

using UI::MainMenu::RankItem;

namespace {
constexpr int listCanShowNum = 5;
constexpr float itemGapY = 10;
const NewRankSettingConfig& RankSettings() { return ConfigMgr::Instance().newRankSettingConfig; }
}  // namespace

void RankClimb::InitRankList(SceneObject* root, const BigInteger& score, bool isLevelUp) {
    CloseUIBefore();
    list = root;
    lastScore = score;
    slid = settled = 0;
    UpdatePlayerRank(isLevelUp);
    const RankControl& ranks = RankControl::I();
    std::vector<std::string> taken;
    if (Switches().isOpenPlayerInfo) taken.push_back(ShownPlayerName());  // he has chosen it
    rankDataQueue = DymicRankInfo(RankSettings().GM_RankGapRe, RankSettings().rankAnimUpMaxNum)
                        .InitRandomRankInfo(listCanShowNum, lastRank, lastScore, ranks.CurPlayerRank(),
                                            ranks.CurPlayerScore, taken);
    CLog::Log(Format("InitRankList:{0}", rankDataQueue.size()));
    loading.Fill(
        Pool(), "ui/MainMenu/items/RankItem", listCanShowNum + 2,
        [this](SceneObject* object, int index) { OnRankItemSpawned(object, index); }, [this] { StartMove(); });
}

/// At the top there may be fewer places left than were drawn; the rise is shown in full all the same.
void RankClimb::UpdatePlayerRank(bool isLevelUp) {
    RankControl& ranks = RankControl::I();
    lastRank = ranks.CurPlayerRank();
    if (!isLevelUp) return;
    const int risen = ConfigHelper::GetRandomRankDownNum(lastRank);
    if (lastRank - risen < 1) lastRank = risen + 1;
    ranks.SetCurPlayerRank(lastRank - risen);
    TaskControl& tasks = TaskControl::I();
    tasks.SetMaxTopRank(tasks.MaxTopRank() > 0 ? std::min(tasks.MaxTopRank(), ranks.CurPlayerRank())
                                               : ranks.CurPlayerRank());
    CLog::Log(Format("lastRank:{0} curRank:{1} upRank:{2} lastScore:{3} curScore:{4}", lastRank, ranks.CurPlayerRank(),
                     risen, BigNumExtension::BigToString(lastScore),
                     BigNumExtension::BigToString(ranks.CurPlayerScore)));
}

void RankClimb::OnRankItemSpawned(SceneObject* object, int index) {
    SceneObject* rows = list ? list->Find("Rows") : nullptr;
    if (!rows) return Pool().UnSpawn(object);
    const bool isPlayer = index == listCanShowNum + 1;
    ExtesionMethod::NodeInitSetV(object, isPlayer ? list.Get() : rows);
    object->SetAnchors({0.5f, 0});
    itemH = object->Size().y;
    RankItem* item = GameFramework::BindItem<RankItem>(object);
    if (!isPlayer) {
        rankItems.emplace_back(item);
        shown.push_back(-1);
        return Place();
    }
    const RankControl& ranks = RankControl::I();
    playerRankItem = item;
    item->SetData(ranks.GetCurPlayerRankInfo(lastRank, ranks.CurPlayerScore));
    item->ShowGains(lastRank - ranks.CurPlayerRank(), ranks.CurPlayerScore - lastScore);
    const auto own = std::find_if(rankDataQueue.begin(), rankDataQueue.end(),
                                  [this](const RankItemData& row) { return row.rankIndex == lastRank; });
    object->SetAnchoredPosition({0, RowY(static_cast<float>(own - rankDataQueue.begin()))});
}

/// Of the middle of a row, counted from below.
float RankClimb::RowY(float row) const { return itemGapY + itemH / 2 + row * (itemH + itemGapY); }

void RankClimb::Place() {
    const int rank = RankControl::I().CurPlayerRank(), first = static_cast<int>(slid);
    const int count = static_cast<int>(rankItems.size()), end = static_cast<int>(rankDataQueue.size());
    for (int row = first; row < first + count; ++row) {
        const size_t slot = static_cast<size_t>(row % count);
        RankItem* item = rankItems[slot].Get();
        if (!item || !item->gameObject) continue;
        item->gameObject->SetActive(row < end);
        if (row >= end) continue;
        const RankItemData& data = rankDataQueue[static_cast<size_t>(row)];
        if (std::exchange(shown[slot], row) != row) item->SetData(data);
        // whoever has the player's new place loses it, and all below him do, too
        const bool isDisplaced = settled > 0 && data.rankIndex >= rank;
        if (isDisplaced && item->Data.rankIndex == data.rankIndex) item->SetRank(data.rankIndex + 1);
        item->gameObject->SetAnchoredPosition({0, RowY(static_cast<float>(row) - slid - (isDisplaced ? settled : 0))});
    }
}

void RankClimb::StartMove() {
    if (!playerRankItem) return;
    const int steps = static_cast<int>(rankDataQueue.size()) - listCanShowNum;
    if (steps <= 0) return OnRankMoveEnd();
    const float seconds = std::min(InSeconds(RankSettings().rankSliderT),
                                   InSeconds(RankSettings().perItemSliderT) * static_cast<float>(steps));
    const float y = playerRankItem->gameObject->AnchoredPosition().y;
    PlaySpecialShowAnim(static_cast<float>(RankSettings().playerItemscaleV) / 10, y, [this, steps, seconds] {
        running = Tween::To([this] { return slid; },
                            [this, steps](float now) {
                                const int passed = static_cast<int>(now);
                                if (passed > static_cast<int>(std::exchange(slid, now)))
                                    AudioCtrl::PlayOvertaken(steps - passed);
                                Place();
                                if (playerRankItem)
                                    playerRankItem->SetRank(
                                        std::max(RankControl::I().CurPlayerRank(), lastRank - static_cast<int>(now)));
                            },
                            static_cast<float>(steps), seconds)
                      .SetEase(Ease::InOutSine)
                      .Under(list.Get())
                      .OnComplete([this] { OnRankMoveEnd(); });
    });
}

void RankClimb::OnRankMoveEnd() {
    const int rank = RankControl::I().CurPlayerRank();
    playerRankItem->SetRank(rank);
    const auto taken = std::find_if(rankDataQueue.begin() + static_cast<int>(slid), rankDataQueue.end(),
                                    [rank](const RankItemData& row) { return row.rankIndex == rank; });
    PlaySpecialShowAnim(1, RowY(static_cast<float>(taken - rankDataQueue.begin()) - slid), [hasRisen = slid > 0] {
        if (hasRisen) AudioCtrl::PlayAudio(SoundId::RowLands);
    });
    playerRankItem->HideGains(InSeconds(RankSettings().upInfoHidT));
    running = Tween::To([this] { return settled; },
                        [this](float now) {
                            settled = now;
                            Place();
                        },
                        1, InSeconds(RankSettings().moveDownOneT))
                  .Under(list.Get());
}

void RankClimb::PlaySpecialShowAnim(float scale, float y, std::function<void()> done) {
    SceneObject* row = playerRankItem->gameObject.Get();
    const float seconds = InSeconds(RankSettings().playerItemScaleT);
    grow = ScaleTo(row, scale, seconds).Under(list.Get());
    move = MoveAnchoredTo(row, {0, y}, seconds).Under(list.Get());
    if (done) move.OnComplete(std::move(done));
}

void RankClimb::CloseUIBefore() {
    loading.Stop();
    for (Tween* tween : {&running, &move, &grow}) tween->Stop();
    for (const Ref<RankItem>& item : std::exchange(rankItems, {}))
        if (item) item->Recycle();
    if (playerRankItem) playerRankItem->Recycle();
    playerRankItem = nullptr;
    shown.clear();
    list = nullptr;
}

}  // namespace DrombPuzzle
