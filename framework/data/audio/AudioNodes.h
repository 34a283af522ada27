#pragma once
#include "framework/data/audio/AudioAction.h"

namespace GameFramework {

/// A group of sounds that follow one rule, on an object of its own. Sends "AudioPlayStart" and "AudioPlayEnd"
/// [identity].
class AudioCompositeBase : public Object {
public:
    AudioCompositeBase(SceneObject* parent, int nodeId, const std::string& name);

    int GetNodeId() const { return nodeId; }
    /// Identities in the order of the ids, 0 for one that can't be played; only the parallel node gives them.
    virtual std::vector<int> Play(const std::vector<int>& ids) = 0;
    virtual std::vector<int> Play(SceneObject* /*root*/, const std::vector<int>& /*ids*/) { return {}; }
    virtual void StopByGUID(int /*guid*/) {}
    /// Of the sounds that begin from now on. It decides how loud each is beside others of its clip.
    void SetPitch(float to) { pitch = to; }
    virtual void Stop(VoiceType kind) = 0;
    void Pause(bool paused);
    /// Ends the node and its object, once the last sound has faded out.
    void Leave();
    /// At once, whatever still sounds or loads.
    void End();

protected:
    /// Null for a play type that doesn't exist.
    AudioAction* Start(int id, SceneObject* root, bool mayLoop = true);
    virtual void OnAudioEnd(int /*guid*/) {}

    SceneObject* Root() const { return ownRoot.Get(); }
    std::vector<Ref<AudioAction>> actions;  // in the order of their beginning

private:
    void Ended(int guid, bool told);

    const int nodeId;
    Ref<SceneObject> ownRoot;
    bool isLeaving = false;
    float pitch = 1;
};

/// All at once.
class AudioParallel : public AudioCompositeBase {
public:
    using AudioCompositeBase::AudioCompositeBase;
    std::vector<int> Play(const std::vector<int>& ids) override;
    /// Under another object from now on, which stays its owner's.
    std::vector<int> Play(SceneObject* root, const std::vector<int>& ids) override;
    void StopByGUID(int guid) override;
    void Stop(VoiceType kind) override;

private:
    Ref<SceneObject> givenRoot;
};

/// One after another; loops play once.
class AudioSequence : public AudioCompositeBase {
public:
    using AudioCompositeBase::AudioCompositeBase;
    std::vector<int> Play(const std::vector<int>& ids) override;
    void Stop(VoiceType kind) override;

private:
    void OnAudioEnd(int guid) override;
    void PlayNext();
    std::deque<int> waiting;
};

/// One at a time: a new sound ends the current one and begins after it. Only the newest waits.
class AudioSingle : public AudioCompositeBase {
public:
    using AudioCompositeBase::AudioCompositeBase;
    std::vector<int> Play(const std::vector<int>& ids) override;
    void Stop(VoiceType kind) override;

private:
    void OnAudioEnd(int guid) override;
    std::optional<int> next;
};

}  // namespace GameFramework
