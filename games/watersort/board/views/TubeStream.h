#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/board/BoardRules.h"

namespace engine {
class Canvas;
}

namespace DrombPuzzle {

/// What falls from the lip of a pouring tube into another one: an upright line that grows, and runs out at the end.
class TubeStream {
public:
    explicit TubeStream(OutletOwner* tube) : imgMidLine(tube, "imgMidLine"), shimmer(tube, "imgMidLineShinming") {}

    void Init();
    /// It sorts for itself, between the tubes that it joins.
    void AddCanvas(int order);
    /// It sorts with the window around it.
    void RemoveCanvas();
    void SetOrder(int order);
    void SetSize(Vec2 size);

    void Begin(PushDir side, int colour);
    /// With `atOnce` nothing more falls.
    void End(bool atOnce);
    void KeepUpright();

    Outlet<Image> imgMidLine;

private:
    Outlet<RawImage> shimmer;
    Ref<Canvas> canvas;
    Tween flow;
};

}  // namespace DrombPuzzle
