#include "framework/components/VideoReward.h"

#include "framework/core/games/GameStartEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/DataManagerPool.h"
#include "framework/ui/UIModule.h"

namespace GameFramework {

namespace {

struct Due {
    std::string game, player;
    std::function<void()> pay;

    /// What was earned without an account goes along to the first one.
    bool CanBePaid() const {
        return GameStartEntry::EnterGame && AppSetting::MineGameName() == game &&
               (player.empty() || GlobalData::LoginUserID() == player);
    }
    /// It is kept though the app may end right after the video.
    void Pay() const {
        pay();
        DataManagerPool::SaveSoon();
    }
};
std::vector<Due> waiting;

}  // namespace

bool Stands(const UIObject* view) {
    if (!view || !view->gameObject || view->m_isDispose) return false;
    const auto* window = dynamic_cast<const BaseUI*>(view);  // leaves the module as soon as it begins to close
    auto* module = GameFrameEntry::HaveModule<UIModule>();
    return !window || (module && module->GetUI(ShortClassNameOf(*window)) == window);
}

void VideoReward::Bind(UIVideoBtn* button, UIObject* window, std::function<void()> show,
                       std::function<void()> tapped) const {
    if (!button) return;
    const auto due = std::make_shared<Due>();
    button->AddVideoBtnEvent(
        {window, [=, promise = promise](bool starts) {
             if (!starts) return;
             if (tapped) tapped();
             *due = {AppSetting::MineGameName(), GlobalData::LoginUserID(), promise ? promise() : nullptr};
         }});
    button->AddVideoPlayCallBack([=, window = Ref(window)](bool watched) {
        if (!watched) return;
        if (!due->CanBePaid()) {
            if (due->pay) waiting.push_back(*due);
            return;
        }
        if (due->pay) due->Pay();
        if (show && Stands(window.Get())) show();
    });
}

void VideoReward::OnFailure(UIVideoBtn* button, UIObject* window, std::function<void()> act) {
    if (!button) return;
    button->AddVideoPlayCallBack({window, [window, act = std::move(act)](bool watched) {
                                      if (!watched && Stands(window)) act();
                                  }});
}

void VideoReward::PayWaiting() {
    for (const Due& due : std::exchange(waiting, {}))
        if (due.CanBePaid())
            Guarded("video reward", [&] { due.Pay(); });
        else
            waiting.push_back(due);
}

void VideoReward::ResetStatics() { waiting.clear(); }

}  // namespace GameFramework
