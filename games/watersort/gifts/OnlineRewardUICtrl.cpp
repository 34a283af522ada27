#include "games/watersort/gifts/OnlineRewardUICtrl.h"

#include "games/watersort/gifts/OnlineRewardControl.h"
#include "games/watersort/gifts/OnlineRewardUI.h"

namespace DrombPuzzle {

using UI::MainMenu::OnlineRewardItem;
using UI::MainMenu::OnlineRewardUI;

namespace {
constexpr float trackWidth = 1384;
constexpr float stageBarValues[] = {0.2f, 0.38f, 0.56f, 0.74f, 0.924f};  // of the bar, at each stage's box
OnlineRewardControl& Time() { return OnlineRewardControl::I(); }
}  // namespace

OnlineRewardUI* OnlineRewardUICtrl::onlineRewardUI() const {
    return GameFramework::UIModule::I().GetLoaded<OnlineRewardUI>();
}

void OnlineRewardUICtrl::StartLoadRewardItems(SceneObject* track) {
    BeforeCloseUI();
    const int count = std::min(static_cast<int>(Time().stageTimes.size()), static_cast<int>(std::size(stageBarValues)));
    const float apart = trackWidth / static_cast<float>(std::max(1, count));
    SceneObject* content = track->Parent();
    const int next = Time().GetCurStage() + 1;
    content->SetAnchoredPosition(
        {-apart * static_cast<float>(next < count - 1 ? next : 3), content->AnchoredPosition().y});
    rewardItems.Fill("ui/MainMenu/items/OnlineRewardItem", track, count, [apart](OnlineRewardItem& item, int stage) {
        item.gameObject->SetAnchoredPosition({apart * static_cast<float>(stage + 1), 0});
        item.SetData(stage);
    });
}

float OnlineRewardUICtrl::GetCurValueRect() const {
    const std::vector<int>& times = Time().stageTimes;
    const int reached = Time().GetCurStage(),
              count = static_cast<int>(std::min(times.size(), std::size(stageBarValues)));
    if (reached + 1 >= count) return 1;
    const auto next = static_cast<size_t>(reached + 1);
    const float from = next == 0 ? 0 : stageBarValues[next - 1];
    const int length = times[next] - (next == 0 ? 0 : times[next - 1]);
    const float missing = static_cast<float>(Time().GetNextStageGapTime()) / static_cast<float>(std::max(1, length));
    return from + (1 - missing) * (stageBarValues[next] - from);
}

void OnlineRewardUICtrl::RefreshItemStates() {
    for (const Ref<OnlineRewardItem>& item : rewardItems)
        if (item) item->RefreshStateShow();
}

void OnlineRewardUICtrl::BeforeCloseUI() { rewardItems.Recycle(); }

}  // namespace DrombPuzzle
