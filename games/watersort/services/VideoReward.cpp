#include "games/watersort/services/VideoReward.h"

#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {

namespace {

void RestWhileVideoComes(GameFramework::UIVideoBtn* button, GameFramework::UIObject* window,
                         const std::function<void(bool)>& waits) {
    constexpr float Patience = 10;
    const auto wait = std::make_shared<Tween>();
    button->AddVideoBtnEvent({window, [=](bool starts) {
                                  if (!starts) return;
                                  waits(true);
                                  *wait = Tween::Call([waits] { waits(false); }, Patience).SetUnscaled().Under(window);
                              }});
    button->AddVideoPlayCallBack({window, [=] {
                                      if (GameFramework::Stands(window)) wait->Complete();
                                  }});
}

}  // namespace

void BindVideoReward(GameFramework::UIVideoBtn* button, GameFramework::UIObject* window, const VideoReward& reward,
                     std::function<void()> show, std::function<void(bool)> waits) {
    if (!button) return;
    const auto whenWatched = [button](std::function<void()> act) {
        button->AddVideoPlayCallBack({&LevelControl::I(), [act = std::move(act)](bool watched) {
                                          if (watched) act();
                                      }});
    };
    if (waits) RestWhileVideoComes(button, window, waits);
    whenWatched([] { LevelEvents::TellAll(&LevelEvents::OnVideo); });
    reward.Bind(button, window, std::move(show), [] { AudioCtrl::PlayAudio(SoundId::Click); });
    whenWatched([window = Ref(window)] {  // coins that no window shows are at least counted
        if (!GameFramework::Stands(window.Get())) GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
    });
}

}  // namespace DrombPuzzle
