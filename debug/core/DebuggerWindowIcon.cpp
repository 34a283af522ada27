#include "debug/core/DebuggerWindowIcon.h"

#include "debug/commands/DebugeerWindowMiniGM.h"
#include "debug/core/DebuggerSystemUGUI.h"
#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"

namespace CommonGameModule::Debugger {

namespace {
constexpr const char* keyX = "DebuggerWindomIconPos_X";
constexpr const char* keyY = "DebuggerWindomIconPos_Y";
}  // namespace

void DebuggerWindowIcon::Init(const std::string& title, const std::string& buildStamp, GMWindowUGUI* gmWindow) {
    MiniGM()->InitGMWindow(gmWindow);
    m_Btn->parentUpHandler = this;
    m_Btn->parentDownHandler = this;
    m_Btn.Object()->Get<Button>()->AddClick(Bind<&DebuggerWindowIcon::OnIconClick>(this));
    m_Title->SetText(title);
    m_AppBuildTestApkVer->SetText(buildStamp);
    m_Content->bold = true;
    if (Store::Has(keyX) && Store::Has(keyY)) Owner()->SetLocalPosition({Store::Float(keyX), Store::Float(keyY)});
}

DebugeerWindowMiniGM* DebuggerWindowIcon::MiniGM() const { return Owner()->Get<DebugeerWindowMiniGM>(); }

void DebuggerWindowIcon::SetActive(bool on) {
    Owner()->SetActive(on);
    MiniGM()->OnSetActive(on);
}

void DebuggerWindowIcon::Refresh(std::string_view text, Color colour) {
    m_Content->SetText(text);
    SetColour(colour);
}

void DebuggerWindowIcon::SetColour(Color colour) {
    if (!(m_Content->color == colour)) m_Content->SetColor(colour);
}

// --- dragging ---

float DebuggerWindowIcon::PixelScale() const { return Canvas::Of(Owner())->PixelScale(); }

void DebuggerWindowIcon::OnPress(PointerEvent& event) {
    pointer = event.id;
    dragStartPointer = event.position;
    dragStartPosition = Owner()->LocalPosition();
}

void DebuggerWindowIcon::OnRelease(PointerEvent&) {
    dragStartPointer.reset();
    SavePosition();
}

void DebuggerWindowIcon::SavePosition() const {
    Store::Set(keyX, Owner()->LocalPosition().x);
    Store::Set(keyY, Owner()->LocalPosition().y);
}

void DebuggerWindowIcon::OnLateUpdate() {
    if (dragStartPointer) {
        for (const Touch& touch : Input::Touches())
            if (touch.id == pointer)
                Owner()->SetLocalPosition(dragStartPosition + (touch.position - *dragStartPointer) / PixelScale());
        ClampToParent();
        return;
    }
    const Vec2 size = Owner()->Parent()->Size();
    if (std::abs(size.x - lastParentSize.x) + std::abs(size.y - lastParentSize.y) > 5) ClampToParent();
}

/// The middle of the icon stays on the screen.
void DebuggerWindowIcon::ClampToParent() {
    const Vec2 size = lastParentSize = Owner()->Parent()->Size();
    const Vec2 at = Owner()->LocalPosition();
    const Vec2 inside(std::clamp(at.x, -size.x / 2, size.x / 2), std::clamp(at.y, -size.y / 2, size.y / 2));
    if (!(inside == at)) Owner()->SetLocalPosition(inside);
}

void DebuggerWindowIcon::OnIconClick() {
    constexpr float mostSquared = 1000;  // pixels: a longer way was a drag
    const Vec2 way = (Vec2(Owner()->LocalPosition()) - dragStartPosition) * PixelScale();
    if (way.x * way.x + way.y * way.y <= mostSquared) DebuggerSystemUGUI::I()->SetShowFullWindow(true);
}

}  // namespace CommonGameModule::Debugger
