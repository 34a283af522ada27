#include "framework/data/audio/AudioManager.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/audio/AudioNodes.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/ConfigRead.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/Utils.h"
#include "framework/ui/UIModule.h"

namespace GameFramework {

AudioManager& AudioManager::Instance() {
    if (!instance) instance = New<AudioManager>();
    return *instance;
}

void AudioManager::FillHooks() {
    appHooks.initAudio = [] { Instance().InitAudioManager(); };
    appHooks.destroyAudio = [] { Instance().Destroy(); };
    appHooks.playSound = [](int id) { UIAudioManager::PlaySound(id); };
}

void AudioManager::ResetStatics() {
    if (instance) instance->Destroy();
    engine::Destroy(instance);
    instance = nullptr;
}

// --- the table ---

namespace {
bool IsOnce(const AudioData& row) { return Lower(row.ResPath).find("audio/once") != std::string::npos; }
}  // namespace

void AudioManager::InitAudioManager() {
    if (isInit || !ConfigRead::CanRead("Audio")) return;
    CLog::AudioLog("Audio:设置音频数据");
    InitAudioManager(ConfigRead::ReadConfigList<AudioData>("AudioConfig"));
    OpenShortSounds();
}

/// They stay open as long as the game runs, or the first tap would be heard some frames later than all others.
void AudioManager::OpenShortSounds() {
    for (const auto& [id, row] : rows) {
        if (row.Ptype != static_cast<int>(AudioActionType::Once)) continue;
        AssetSource::I().Load<SoundClip>(row.ResPath, [self = Ref(this)](SoundClip*, Release loaded) {
            if (self && self->isInit)
                self->opened.push_back(std::move(loaded));
            else
                loaded();
        });
    }
}

void AudioManager::InitAudioManager(const std::vector<AudioData>& table) {
    if (std::exchange(isInit, true)) return;
    rows.Clear();
    for (const AudioData& row : table) {
        if (!rows.Add(row.id, row)) CLog::Error(Format("表[音效表]中有相同键({0})", row.id));
        isUseOnceAudio = isUseOnceAudio || IsOnce(row);
    }
    onceLengths.Clear();
    if (isUseOnceAudio) {
        CLog::Log("检测到音频表中使用了OnceAudio音频开启OnceAudio配置加载");
        ConfigRead::readOnceAudioConfig(onceLengths);
    }
    BuildAndroidAudioPaths();
}

void AudioManager::BuildAndroidAudioPaths() {
    phonePaths.Clear();
    std::string all;
    for (const auto& [id, row] : rows) {
        if (!IsOnce(row)) continue;
        const std::string path = AssetSource::I().SoundPath(row.ResPath);
        all += path + ",";
        phonePaths.Put(id, path);
    }
    appHooks.preloadSounds(all);
    AudioRoot();
    MoveAudioListen(AudioMode::A2D);  // a late sound of the last game may have left a root, but no listener
}

const AudioData* AudioManager::GetAudioData(int id) const { return rows.Find(id); }

std::string AudioManager::GetAndroidAudioID(int id) const {
    const std::string* path = phonePaths.Find(id);
    return path ? *path : "";
}

float AudioManager::GetOnceAudioDuration(const std::string& name) const {
    if (!isUseOnceAudio) {
        CLog::Error("isUseOnceAudio is false，should not be here OnceAudioName=" + name);
        return 0;
    }
    const float* length = onceLengths.Find(name);
    if (!length) CLog::Warning("OnceAudioName not exist name==" + name);
    return length ? *length : 0;
}

// --- volumes ---

void AudioManager::SetMusicGameVolume(VoiceType kind, float volume) {
    if (kind == VoiceType::Sound) GlobalData::SoundGameVolume = volume;
    if (kind == VoiceType::Music) GlobalData::MusicGameVolume = volume;
    MsgDispatcher::SendMessage(GlobalEventType::GlobalVolumeChange, {kind, volume});
}

void AudioManager::SetGameVolume(float volume) {
    SetMusicGameVolume(VoiceType::Music, volume);
    SetMusicGameVolume(VoiceType::Sound, volume);
}

float AudioManager::SettingVolume(int kind) {
    if (kind == static_cast<int>(VoiceType::Sound)) return GlobalData::SoundGameVolume;
    if (kind == static_cast<int>(VoiceType::Music)) return GlobalData::MusicGameVolume;
    return 1;
}

// --- nodes ---

SceneObject* AudioManager::AudioRoot() {
    if (!audioRoot) {
        audioRoot = Utils::NewSceneObject(nullptr, "AudioRoot");
        Scenes::KeepAlways(audioRoot.Get());
        MoveAudioListen(AudioMode::A2D);
    }
    return audioRoot.Get();
}

void AudioManager::MoveAudioListen(AudioMode mode) {
    if (!listener) listener = Utils::NewSceneObject(nullptr, "AudioListener")->Add<SoundListener>();
    const auto* windows = GameFrameEntry::HaveModule<UIModule>();
    if (mode == AudioMode::A2D && windows && windows->UICamera)
        listener->Owner()->SetParent(windows->UICamera->Owner(), Keep::World);
}

AudioCompositeBase* AudioManager::CreateNode(AudioCompositeType kind, SceneObject* root) {
    SceneObject* parent = root ? root : AudioRoot();
    if (nodes.Count() >= static_cast<size_t>(MaxNodeId - MinNodeId)) return nullptr;
    const int id = Utils::RandomId(MinNodeId, MaxNodeId, nodes.Keys());
    const std::string number = std::to_string(id);
    AudioCompositeBase* node = nullptr;
    switch (kind) {
        case AudioCompositeType::Parallel: node = New<AudioParallel>(parent, id, "parallel_" + number); break;
        case AudioCompositeType::Sequence: node = New<AudioSequence>(parent, id, "sequence_" + number); break;
        case AudioCompositeType::Single: node = New<AudioSingle>(parent, id, "single_" + number); break;
    }
    if (node) nodes.Put(id, node);
    return node;
}

void AudioManager::DestroyNode(int nodeId) {
    const Ref<AudioCompositeBase>* found = nodes.Find(nodeId);
    if (!found) return;
    const Ref<AudioCompositeBase> node = *found;
    nodes.Remove(nodeId);
    if (node) node->Stop(VoiceType::All);
    if (node) node->Leave();
}

void AudioManager::RemoveNode(const AudioCompositeBase& node) {
    // A node that fades out was taken from the table before; its number may be another's by now.
    const Ref<AudioCompositeBase>* found = nodes.Find(node.GetNodeId());
    if (found && *found == &node) nodes.Remove(node.GetNodeId());
}

void AudioManager::ClearNode() {
    // First the table: who answers the end of a sound with the next one finds none any more.
    rows.Clear();
    isInit = false;
    for (const Release& loaded : std::exchange(opened, {})) loaded();
    while (!nodes.Empty()) {
        const int id = nodes.Keys().front();
        const Ref<AudioCompositeBase> node = *nodes.Find(id);
        DestroyNode(id);
        if (node) node->End();  // a sound that is still loading won't come any more
    }
}

void AudioManager::Destroy() {
    appHooks.endNativeSounds();
    ClearNode();
    tunes.clear();
    engine::Destroy(audioRoot);
    audioRoot = nullptr;
    if (listener) engine::Destroy(listener->Owner());
    listener = nullptr;
    UIAudioManager::Instance().Destroy();
}

}  // namespace GameFramework
