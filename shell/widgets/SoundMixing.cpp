#include "shell/widgets/SoundMixing.h"

#include "engine/scene/SceneObject.h"
#include "framework/core/settings/GlobalData.h"

namespace SoundComponent {

void SoundMixing::OnFirstFrame() {
    if (audioSources.empty())
        for (SoundSource* source : Owner()->GetAll<SoundSource>()) audioSources.push_back(source);
    busySince.assign(audioSources.size(), -1);
}

void SoundMixing::PlaySound() {
    const auto free = std::find(busySince.begin(), busySince.end(), -1.f);
    if (free == busySince.end()) return;
    *free = 0;
    const Ref<SoundSource>& source = audioSources[static_cast<size_t>(free - busySince.begin())];
    if (source && GameFramework::GlobalData::SoundGameVolume == 1.f) source->Play();
}

void SoundMixing::OnUpdate() {
    for (float& time : busySince)
        if (time >= 0 && (time += Clock::I().delta) >= mixTime) time = -1;
}

}  // namespace SoundComponent
