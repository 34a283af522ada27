#pragma once
#include "engine/anim/ClipPlayer.h"
#include "engine/canvas/Image.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class AlphaGroup;
}

// Components that move by themselves.
namespace DrombPuzzle {

/// Plays a clip once by the real time, also while the game stands still.
class RealTimeAnimation : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void Play();
    bool IsPlaying() const { return player && player->Playing(); }

private:
    Ref<ClipPlayer> player;
};

/// Water that flows sideways.
class WaterWave : public Component {
public:
    void OnCreated() override { waveImage = Owner()->Get<RawImage>(); }
    void OnDisabled() override { Show(0); }
    void OnUpdate() override;

private:
    void Show(float x);
    Ref<RawImage> waveImage;
};

/// The tube of the loading screen: it fills while it glides across, is poured out, and begins anew.
class LoadCupAnim : public Component {
public:
    void OnCreated() override;
    void StartMove();
    void OnUpdate() override;

private:
    void Place(float x);
    Ref<AlphaGroup> fadeGroup;
    Ref<ClipPlayer> cupAnim;  // pours it out
    Ref<SceneObject> surfaceRect, topRect;
    Ref<Image> fillImage;
    bool isMoving = false, isPoured = false;
};

/// A pictured tube whose layers are a short text: "1/1/6", from the bottom up; "#" is empty.
class GifAnimTool : public Component {
public:
    Ref<SceneObject> objWaters;  // the layers, lowest first
    std::string data;
    FIELDS(objWaters, data)
    void OnEnabled() override { ReadData(); }
    void ReadData();
};

/// A row of them: "1/1/6;#;2/2".
class GifCreatorTool : public Component {
public:
    std::string datas;
    FIELDS(datas)
    void OnCreated() override { InitGifAnimTools(); }
    void InitGifAnimTools();
};

}  // namespace DrombPuzzle
