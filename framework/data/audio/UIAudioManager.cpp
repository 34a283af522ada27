#include "framework/data/audio/UIAudioManager.h"

#include "engine/base/Random.h"
#include "framework/data/audio/AudioManager.h"
#include "framework/data/audio/AudioNodes.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

UIAudioManager& UIAudioManager::Instance() {
    if (!instance) instance = New<UIAudioManager>();
    return *instance;
}

int UIAudioManager::PlaySound(int id, float pitch) {
    const auto guids = Instance().Play(AudioCompositeType::Parallel, {id}, pitch);
    return guids.empty() ? 0 : guids.front();
}

int UIAudioManager::PlayVaried(int id) {
    static engine::Random pitches(1);  // its own: sounds must not change what a game draws
    return PlaySound(id, pitches.Range(0.96f, 1.04f));
}

int UIAudioManager::PlayRising(int id, int step) {
    constexpr std::array notes{1.f, 1.122f, 1.26f, 1.498f, 1.682f, 2.f};
    return PlaySound(id, notes[static_cast<size_t>(std::clamp(step, 0, static_cast<int>(notes.size()) - 1))]);
}

int UIAudioManager::PlayOfGroup(int first, int left, int ofAll) {
    constexpr int octave = 5, all = 10;
    return PlaySound(first + std::clamp((ofAll > octave ? all : octave) - left, 1, all) - 1);
}

std::vector<int> UIAudioManager::Play(AudioCompositeType kind, const std::vector<int>& ids, float pitch) {
    if (!EnumHas<AudioCompositeType>(static_cast<int>(kind))) return {};
    auto& node = Node(kind);
    if (!node) node = AudioManager::Instance().CreateNode(kind);
    if (!node) return {};
    node->SetPitch(pitch);
    return node->Play(ids);
}

void UIAudioManager::StopParallelAudioByGUID(int guid) {
    if (auto& node = Node(AudioCompositeType::Parallel)) node->StopByGUID(guid);
}

void UIAudioManager::StopParallelNode(VoiceType kind) {
    CLog::AudioLog(Format("StopParallelNode==StopParallelNode[{0}]", static_cast<int>(kind)));
    if (auto& node = Node(AudioCompositeType::Parallel)) node->Stop(kind);
}

void UIAudioManager::StopSingleNode(bool stop) {
    if (!stop) return;
    if (const auto node = std::exchange(Node(AudioCompositeType::Single), {})) node->Stop(VoiceType::All);
}

void UIAudioManager::StopAll() {
    for (auto& node : nodes)
        if (const auto stopped = std::exchange(node, {})) AudioManager::Instance().DestroyNode(stopped->GetNodeId());
}

void UIAudioManager::PauseAll(bool paused) {
    for (auto& node : nodes)
        if (node) node->Pause(paused);
}

void UIAudioManager::Pause(AudioCompositeType kind, bool paused) {
    if (auto& node = Node(kind)) node->Pause(paused);
}

void UIAudioManager::Destroy() {
    engine::Destroy(this);
    instance = nullptr;
}

// --- sounds in the world ---

SceneAudioManager& SceneAudioManager::Instance() {
    if (!instance) instance = New<SceneAudioManager>();
    return *instance;
}

void SceneAudioManager::Play(AudioCompositeType kind, SceneObject* root, const std::vector<int>& ids) {
    if (kind != AudioCompositeType::Parallel) return;
    if (!parallelNode) {
        parallelNode = AudioManager::Instance().CreateNode(kind);
        AudioManager::Instance().MoveAudioListen(AudioMode::A3D);
    }
    if (parallelNode) parallelNode->Play(root, ids);
}

void SceneAudioManager::StopAll() {
    if (const auto node = std::exchange(parallelNode, {})) AudioManager::Instance().DestroyNode(node->GetNodeId());
}

void SceneAudioManager::PauseAll(bool paused) {
    if (parallelNode) parallelNode->Pause(paused);
}

void SceneAudioManager::Destroy() { StopAll(); }

}  // namespace GameFramework
