#include "games/watersort/board/views/TubeStream.h"

#include "engine/canvas/Canvas.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/views/Shimmer.h"
#include "games/watersort/data/ConfigHelper.h"

namespace DrombPuzzle {

void TubeStream::Init() { Shimmer::Init(shimmer.Get()); }

void TubeStream::AddCanvas(int order) {
    if (!imgMidLine) return;
    canvas = imgMidLine.Object()->GetOrAdd<Canvas>();
    canvas->overrideSorting = true;
    canvas->SetSorting("UIWindow", order);
}

void TubeStream::RemoveCanvas() { DestroyNow(canvas); }

void TubeStream::SetOrder(int order) {
    if (canvas) canvas->SetOrder(order);
}

void TubeStream::SetSize(Vec2 size) {
    if (imgMidLine) imgMidLine.Object()->SetSize(size);
}

void TubeStream::Begin(PushDir side, int colour) {
    Image* line = imgMidLine.Get();
    if (!line) return;
    const auto [anchor, position] = CupCtrl::Instance().cupSizeAdpatSystem.SetMidLinePivot(side);
    line->Owner()->SetAnchors(anchor);
    line->Owner()->SetAnchoredPosition(position);
    line->SetColor(ConfigHelper::NameToColor(colour).WithAlpha(1));
    Shimmer::Show(shimmer.Get(), shimmer.Object(), colour);
    KeepUpright();
    line->fill = Image::Fill::Top;
    line->SetAmount(0);
    flow.Stop();
    flow = Tween::Run([line](float part) { line->SetAmount(part); }, 0.14f).SetEase(Ease::InQuad).Under(line);
}

void TubeStream::End(bool atOnce) {
    Image* line = imgMidLine.Get();
    if (!line) return;
    flow.Stop();
    Shimmer::Show(shimmer.Get(), shimmer.Object(), 0);
    if (atOnce || line->color.a == 0 || !line->Enabled()) return line->SetAlpha(0);
    // What has left the lip still falls, while the tube is on its way home.
    line->fill = Image::Fill::Bottom;
    flow = Tween::Run(
               [line, place = line->Owner()->Position()](float part) {
                   line->Owner()->SetPosition(place);
                   line->Owner()->SetEuler({});
                   line->SetAmount(1 - part);
                   if (part >= 1) line->SetAlpha(0);
               },
               0.16f)
               .SetEase(Ease::InQuad)
               .Under(line);
}

void TubeStream::KeepUpright() {
    if (imgMidLine && imgMidLine->color.a > 0) imgMidLine.Object()->SetEuler({});
}

}  // namespace DrombPuzzle
