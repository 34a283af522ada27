#include "shell/AudioPlay.h"

#include "engine/canvas/Button.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/settings/GlobalData.h"

namespace GCFramework {

void AudioPlay::OnFirstFrame() {
    if (Button* button = Owner()->Get<Button>()) button->AddClick(Bind<&AudioPlay::PlayButtonClick>(this));
}

void AudioPlay::PlayButtonClick() {
    SoundSource* source = Owner()->Get<SoundSource>();
    if (source && GameFramework::GlobalData::SoundGameVolume != 0.f) source->Play();
}

void MenuMusic::OnUpdate() {
    SoundSource* source = Owner()->Get<SoundSource>();
    if (!source) return;
    source->volume = GameFramework::GlobalData::MusicGameVolume;
    clip = source->clip;
}

void MenuMusic::OnDestroyed() { Destroy(clip); }

}  // namespace GCFramework
