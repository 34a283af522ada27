#pragma once
#include "framework/core/pools/NormalPool.h"
#include "shell/widgets/LoadSpriteCtrl.h"

namespace DrombPuzzle {

enum class SoundId : int;

/// What all screens and features of the game share. It belongs to `LevelControl`, and lasts as long.
class GameServices {
public:
    static GameServices& I();
    static GameServices* TryGet();  // null before the game has started, and after its end

    GameFramework::ObjectPool::NormalPool normalPool;  // tubes, layers, list items
    LoadSpriteCtrl loadSpriteCtrl;
    float bannerH = 0;                     // of the banner ad, in units of the canvas
    std::vector<int> curPlayAudioID_Loop;  // playings of sounds that go on until they are stopped

    SceneObject* UIRootRect() const;  // null without a canvas
    float UIScreenWidth() const;
    float UIScreenHeight() const;
    /// One music at a time: that of the running mode.
    void PlayBgAudio();
    void CloseBgAudio();

protected:
    ~GameServices() = default;
    virtual SoundId Tune() const = 0;

private:
    int bgMusicAudioID = -1;
    SoundId bgMusic{};
};

inline GameFramework::ObjectPool::NormalPool& Pool() { return GameServices::I().normalPool; }

}  // namespace DrombPuzzle
