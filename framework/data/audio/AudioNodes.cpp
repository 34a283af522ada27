#include "framework/data/audio/AudioNodes.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/audio/AudioManager.h"
#include "framework/tools/Utils.h"

namespace GameFramework {

AudioCompositeBase::AudioCompositeBase(SceneObject* parent, int nodeId, const std::string& name)
    : nodeId(nodeId), ownRoot(Utils::NewSceneObject(parent, name)) {}

AudioAction* AudioCompositeBase::Start(int id, SceneObject* root, bool mayLoop) {
    if (isLeaving) return nullptr;  // stopped by a listener of the sound before this one
    const AudioData* row = AudioManager::Instance().GetAudioData(id);
    auto type = row ? static_cast<AudioActionType>(row->Ptype) : AudioActionType::Once;
    if (!EnumHas<AudioActionType>(static_cast<int>(type))) return nullptr;
    if (type == AudioActionType::Loop && !mayLoop) type = AudioActionType::Once;
    const auto started = [](int guid) { MsgDispatcher::SendMessage(GlobalEventType::AudioPlayStart, {guid}); };
    const auto ended = [self = Ref(this)](int guid, bool told) {
        if (self) self->Ended(guid, told);
    };
    auto* action = New<AudioAction>(type, root, id, started, ended);
    actions.push_back(action);
    action->SetPitch(pitch);
    action->Play();
    return action;
}

void AudioCompositeBase::Ended(int guid, bool told) {
    std::erase_if(actions, [&](const Ref<AudioAction>& action) { return !action || action->GetAudioGuid() == guid; });
    if (told) Guarded("AudioPlayEnd", [&] { MsgDispatcher::SendMessage(GlobalEventType::AudioPlayEnd, {guid}); });
    if (isLeaving)
        Leave();
    else
        OnAudioEnd(guid);
}

void AudioCompositeBase::Pause(bool paused) {
    for (const auto& action : actions)
        if (action) action->Pause(paused);
}

void AudioCompositeBase::Leave() {
    isLeaving = true;
    if (actions.empty()) End();
}

void AudioCompositeBase::End() {
    isLeaving = true;
    for (const auto& action : std::exchange(actions, {})) Destroy(action);
    Destroy(ownRoot);
    Destroy(this);
    AudioManager::Instance().RemoveNode(*this);
}

// --- parallel ---

std::vector<int> AudioParallel::Play(const std::vector<int>& ids) {
    std::vector<int> guids;
    for (const int id : ids) {
        const AudioAction* action = Start(id, givenRoot ? givenRoot.Get() : Root());
        guids.push_back(action ? action->GetAudioGuid() : 0);
    }
    return guids;
}

std::vector<int> AudioParallel::Play(SceneObject* root, const std::vector<int>& ids) {
    if (!root) return {};
    givenRoot = root;
    return Play(ids);
}

namespace {
/// Before its clip has come a short sound can't be stopped; a loop would have no second chance.
bool CanStop(const AudioAction& action) { return action.GetAudioSource() || action.Loops(); }
}  // namespace

void AudioParallel::StopByGUID(int guid) {
    for (const auto& action : std::vector(actions))
        if (action && action->GetAudioGuid() == guid && CanStop(*action)) action->Stop();
}

void AudioParallel::Stop(VoiceType kind) {
    for (const auto& action : std::vector(actions)) {
        if (!action || !CanStop(*action) || action->IsLeaving()) continue;
        if (kind == VoiceType::All || action->S_VoiceType() == static_cast<int>(kind)) action->Stop();
    }
}

// --- sequence ---

std::vector<int> AudioSequence::Play(const std::vector<int>& ids) {
    waiting.insert(waiting.end(), ids.begin(), ids.end());
    if (actions.empty()) PlayNext();
    return {};
}

void AudioSequence::PlayNext() {
    while (!waiting.empty() && actions.empty()) {
        const int id = waiting.front();
        waiting.pop_front();
        Start(id, Root(), false);
    }
}

void AudioSequence::OnAudioEnd(int) { PlayNext(); }

void AudioSequence::Stop(VoiceType) {
    waiting.clear();
    for (const auto& action : std::vector(actions))
        if (action) action->Stop();
    End();
}

// --- single ---

std::vector<int> AudioSingle::Play(const std::vector<int>& ids) {
    const int id = ids.empty() ? 0 : ids.front();
    if (actions.empty()) {
        Start(id, Root());
    } else {
        next = id;
        actions.front()->Stop();
    }
    return {};
}

void AudioSingle::OnAudioEnd(int) {
    if (const auto id = std::exchange(next, std::nullopt)) Start(*id, Root());
}

void AudioSingle::Stop(VoiceType) {
    next.reset();
    if (!actions.empty() && actions.front()) actions.front()->Stop();
    End();
}

}  // namespace GameFramework
