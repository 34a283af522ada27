#include "shell/AudioPlay.h"

#include "engine/scene/SceneObject.h"
#include "engine/sound/Sound.h"
#include "framework/core/GlobalData.h"

namespace GCFramework {

void AudioPlay::PlayButtonClick() {
    SoundSource* source = Owner()->Get<SoundSource>();
    if (source && GameFramework::GlobalData::SoundGameVolume != 0.f) source->Play();
}

void MenuMusic::OnUpdate() {
    if (SoundSource* source = Owner()->Get<SoundSource>()) source->volume = GameFramework::GlobalData::MusicGameVolume;
}

}  // namespace GCFramework
