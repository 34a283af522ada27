#pragma once
#include "engine/anim/ClipPlayer.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Tavik {

/// Lets the clip player on its object go on while the game stands still, and begin again where the clip ends.
class RealTimeAnimation : public Component {
public:
    bool isLoop = false;
    FIELDS(isLoop)

    ClipPlayer* Animation() const { return Owner()->Get<ClipPlayer>(); }
    void Play() { Animation()->Play(); }
    bool IsPlaying() const { return Animation()->Playing(); }

    void OnCreated() override {
        ClipPlayer* player = Owner()->GetOrAdd<ClipPlayer>();
        player->unscaled = true;
        player->ended.Add(Bind<&RealTimeAnimation::OnEnded>(this));
    }

private:
    void OnEnded(const std::string&) {
        if (isLoop) Play();
    }
};

}  // namespace Proj_Tavik
