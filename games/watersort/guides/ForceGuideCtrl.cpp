#include "games/watersort/guides/ForceGuideCtrl.h"

#include "games/watersort/guides/ForceGuideUI.h"

namespace DrombPuzzle {

using UI::MainMenu::ForceGuideUI;

// --- the hole ---

namespace {

/// Its picture is a disc: stretched it stays round, sliced it becomes a rectangle with round corners.
void Dig(Image& hole, Image::Type type, Vec2 size) {
    hole.type = type;
    hole.Refresh();
    hole.Owner()->SetSize(size);
}

}  // namespace

void CircleHoleShape::DigHole(Image& hole) const { Dig(hole, Image::Type::Simple, Vec2(2, 2) * radius); }
void RectHoleShape::DigHole(Image& hole) const { Dig(hole, Image::Type::Sliced, size); }

// --- showing ---

ForceGuideUI* ForceGuideCtrl::Window() { return GameFramework::UIModule::I().GetUI<ForceGuideUI>(); }

bool ForceGuideCtrl::Show(SceneObject* target, std::function<void()> onTap, std::shared_ptr<const IHoleShape> hole,
                          float darkness) {
    if (!target) return false;
    ForceGuideData& data = I().forceGuideData;
    data.targetRect = target;
    data.holeShape = std::move(hole);
    data.maskAphaValue = darkness;
    data.ClickGuideTar = std::move(onTap);
    if (ForceGuideUI* window = Window()) {
        window->RefreshTexGuideContent("", {});  // that of the guide before
        if (window->isInstance) window->UpdateForceGuideData(data);
    } else {
        GameFramework::UIModule::I().Show<ForceGuideUI>();
    }
    return Window() != nullptr;
}

bool ForceGuideCtrl::ShowGuiCircleView(SceneObject* target, std::function<void()> onTap, float radius, float darkness) {
    return Show(target, std::move(onTap), std::make_shared<CircleHoleShape>(radius), darkness);
}

bool ForceGuideCtrl::ShowGuiRectView(SceneObject* target, std::function<void()> onTap, float width, float height,
                                     float darkness) {
    return Show(target, std::move(onTap), std::make_shared<RectHoleShape>(Vec2(width, height)), darkness);
}

bool ForceGuideCtrl::PointAt(SceneObject& button, const std::string& text) {
    constexpr float Dark = 0.8f, Around = 1.25f;
    const float radius = std::max(button.Size().x, button.Size().y) / 2 * Around;
    if (!ShowGuiCircleView(&button, CloseForceGuideUI, radius, Dark)) return false;
    SetHandRectPos(0, -radius - 40);
    if (!text.empty()) SetGuideTexShow(text, 0, -radius - 200);
    return true;
}

void ForceGuideCtrl::SetClickAreaRect(std::function<void(SceneObject&)> adjust) {
    I().forceGuideData.SetClickCallBackArea = std::move(adjust);
}
void ForceGuideCtrl::SetHandRectPos(float x, float y, float) {
    if (ForceGuideUI* window = Window()) window->RefreshHandPos({x, y});
}
void ForceGuideCtrl::SetGuideTexShow(const std::string& text, float x, float y) {
    if (ForceGuideUI* window = Window()) window->RefreshTexGuideContent(text, {x, y});
}
void ForceGuideCtrl::CloseForceGuideUI() { GameFramework::UIModule::I().Close<ForceGuideUI>(); }

}  // namespace DrombPuzzle
