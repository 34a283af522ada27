#pragma once
#include "framework/data/audio/AudioData.h"

namespace engine {
class SceneObject;
}

namespace GameFramework {

class AudioCompositeBase;

/// Makes the sounds of a game, by their numbers in "AudioConfig".
///
///     UIAudioManager::PlaySound(AudioId::Click);
///     int rain = UIAudioManager::PlaySound(AudioId::Rain);
///     UIAudioManager::Instance().StopParallelAudioByGUID(rain);
class UIAudioManager : public Object {
public:
    static UIAudioManager& Instance();
    /// Plays one sound beside all others and returns its identity; 0 where nothing could be made. `pitch` 2 is an
    /// octave higher, and twice as fast.
    static int PlaySound(int id, float pitch = 1);
    /// For noises that come often: a little higher or lower each time. Tuned sounds keep their note.
    static int PlayVaried(int id);
    /// For a row of successes: from the sound itself, recorded on C, up through D E G A to the next C, and there it
    /// stays.
    static int PlayRising(int id, int step);
    /// For a group whose size is known: one of ten sounds, from `first` on, that lead over two octaves up to C. Begun
    /// so that the group's last one is always a C.
    static int PlayOfGroup(int first, int left, int ofAll);

    /// Parallel: all at once, one identity each. Sequence: one after another. Single: the first id, once the sound
    /// before it has ended. The last two answer an empty list.
    std::vector<int> Play(AudioCompositeType kind, const std::vector<int>& ids, float pitch = 1);

    void StopParallelAudioByGUID(int guid);
    void StopParallelNode(VoiceType kind);
    void StopSingleNode(bool stop);
    void StopAll();
    void PauseAll(bool paused);
    void PauseParallerNode(bool paused) { Pause(AudioCompositeType::Parallel, paused); }
    void PauseSequenceNode(bool paused) { Pause(AudioCompositeType::Sequence, paused); }
    void PauseSingleNode(bool paused) { Pause(AudioCompositeType::Single, paused); }
    void Destroy();

private:
    void Pause(AudioCompositeType kind, bool paused);
    Ref<AudioCompositeBase>& Node(AudioCompositeType kind) { return nodes[static_cast<size_t>(kind) - 1]; }

    std::array<Ref<AudioCompositeBase>, 3> nodes;  // made at the first sound of their kind
    static inline Ref<UIAudioManager> instance;
};

/// The same for sounds that belong to an object in the world; parallel ones only.
class SceneAudioManager : public Object {
public:
    static SceneAudioManager& Instance();
    void Play(AudioCompositeType kind, SceneObject* root, const std::vector<int>& ids);
    void StopAll();
    void PauseAll(bool paused);
    void PauseParallerNode(bool paused) { PauseAll(paused); }
    void Destroy();

private:
    Ref<AudioCompositeBase> parallelNode;
    static inline Ref<SceneAudioManager> instance;
};

}  // namespace GameFramework
