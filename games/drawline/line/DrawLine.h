#pragma once
#include "engine/draw/Camera.h"
#include "games/drawline/line/Line.h"
#include "games/drawline/line/PencilView.h"
#include "games/drawline/line/StrokeGuide.h"

namespace Proj_Quib {

/// On the camera of each level: fits the picture to the screen, and turns one stroke of the finger into a line that
/// falls. After that, input does nothing until the level is loaded anew.
class DrawLine : public Component {
public:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnUpdate() override;
    void OnDestroyed() override;

    Ref<Line> curLine;
    std::vector<Vec3> ListPos;             // the points of the stroke
    std::vector<Ref<Line>> finishedLines;  // that fell

private:
    // The picture: LevelPicture.cpp
    void DealWithAdjust();
    void ShowLooks();

    // The stroke
    void TouchBegins(Vec2 finger);
    void TakeEarlyFinger();
    void TouchHeld(Vec2 finger);
    /// What is seen follows the finger in every frame.
    void ShowTip(Vec2 finger);
    void TouchEnds();
    /// False where the sample is not to be recorded.
    bool Sample(Vec2 finger);
    void AddPoint(Vec2 point);
    void OnCheckDrawLine();
    void ShowLastStroke();
    void StopDrawSound();
    void MusicAndShake();
    /// Where the finger points in the plane of the level.
    Vec2 InLevel(Vec2 finger) const;

    StrokeGuide guide;
    Ref<PencilView> pencil;
    Vec2 lastPoint, lastMousePos;  // in the level; on the screen
    bool canDrawStroke = false, startedOnCollider = false, pathCleared = false;
    int finger = -1;  // whose stroke it is
    Ref<SceneObject> lastDots;
    struct Stroke {
        std::string scene;
        std::vector<Vec2> way;
    };
    static inline Stroke lastStroke;  // dots show it when the level has to be played again
    int scratching = 0;               // the sound of the pencil
    float vibrateTimer = 0;
};

}  // namespace Proj_Quib
