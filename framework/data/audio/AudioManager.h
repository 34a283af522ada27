#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/sound/SoundListener.h"
#include "framework/core/AssetSource.h"
#include "framework/data/audio/AudioData.h"

namespace GameFramework {

class AudioCompositeBase;

/// Owns the running game's table of sounds, the players' nodes and the volumes. Games make sounds through
/// `UIAudioManager`.
class AudioManager : public Object {
public:
    static AudioManager& Instance();

    /// Reads the running game's table, once until `Destroy`.
    void InitAudioManager();
    void InitAudioManager(const std::vector<AudioData>& rows);
    /// Ends all sounds; the next game reads its own table.
    void Destroy();

    /// Null for an unknown id.
    const AudioData* GetAudioData(int id) const;
    /// The path under which the phone's own player knows a one-shot sound; "" for all others.
    std::string GetAndroidAudioID(int id) const;
    /// Seconds, by `ResPath`.
    float GetOnceAudioDuration(const std::string& name) const;

    /// Kept for the next start, and heard at once. Sends "GlobalVolumeChange" [VoiceType, volume].
    void SetMusicGameVolume(VoiceType kind, float volume);
    void SetGameVolume(float volume);
    /// The setting of that kind.
    static float SettingVolume(int kind);

    /// With `A2D` the listener goes with the camera of the windows; with `A3D` it stays where it is.
    void MoveAudioListen(AudioMode mode);

    /// Where each tune was stopped, in seconds: there it goes on, else its end would hardly ever be heard.
    std::map<int, float> tunes;

    /// Null for an unknown kind and when all 9999 numbers are taken. The node hangs below `root`, else below the
    /// manager's own object, which survives scene changes.
    AudioCompositeBase* CreateNode(AudioCompositeType kind, SceneObject* root = nullptr);
    void DestroyNode(int nodeId);
    void ClearNode();
    /// Forgets a node that has ended.
    void RemoveNode(const AudioCompositeBase& node);
    size_t NodeCount() const { return nodes.Count(); }

    /// Tells the core how to make sounds. Once at start-up.
    static void FillHooks();
    /// As when the process starts. For tests.
    static void ResetStatics();

private:
    void BuildAndroidAudioPaths();
    void OpenShortSounds();
    SceneObject* AudioRoot();

    static constexpr int MinNodeId = 1, MaxNodeId = 10000;
    OrderedMap<int, Ref<AudioCompositeBase>> nodes;
    OrderedMap<int, AudioData> rows;
    OrderedMap<std::string, float> onceLengths;
    OrderedMap<int, std::string> phonePaths;
    bool isUseOnceAudio = false, isInit = false;
    std::vector<Release> opened;
    Ref<SceneObject> audioRoot;
    Ref<SoundListener> listener;
    static inline Ref<AudioManager> instance;
};

}  // namespace GameFramework
