#include "games/watersort/guides/ForceGuideUI.h"

#include "games/watersort/data/UtilityHelper.h"

namespace DrombPuzzle::UI::MainMenu {

template <class H>
void EventPermeate::Pass(void (H::*handler)(PointerEvent&), PointerEvent& event) {
    SceneObject* to = target.Get();
    if (!to || !to->Active()) return;
    const std::vector<SceneObject*> hits = Pointers::HitsAt(event.position);
    if (std::any_of(hits.begin(), hits.end(), [to](const SceneObject* hit) { return hit->IsUnder(to); }))
        Pointers::SendTo(to, handler, event);
}

void ForceGuideUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    AddClick(Finger, [this] {
        if (const auto tapped = onTap) tapped();
    });
    UpdateForceGuideData(ForceGuideCtrl::I().forceGuideData);
}

void ForceGuideUI::UpdateForceGuideData(ForceGuideData& data) {
    constexpr float Small = 0.8f, Seconds = 0.6f;
    SceneObject* target = data.targetRect.Get();
    if (!target) return CloseSelf();
    onTap = data.ClickGuideTar;
    const std::array<Vec3, 4> corners = target->Corners();
    const Vec3 middle = (corners[0] + corners[2]) * 0.5f;

    imgDark->SetColor(Color::Black().WithAlpha(data.maskAphaValue));
    if (data.holeShape) data.holeShape->DigHole(*guide_mask);
    guide_mask.Object()->SetPosition(middle);
    SceneObject& area = *Finger.Object();
    area.SetSize(target->Size());
    area.SetPosition(middle);
    if (const auto adjust = std::exchange(data.SetClickCallBackArea, {})) adjust(area);
    area.GetOrAdd<EventPermeate>()->target = target;
    Apply();

    pulse.Stop();
    imgHand->SetLocalScale(1);
    pulse = ScaleTo(imgHand.Get(), Small, Seconds).SetEase(Ease::Linear).SetLoops(-1, Loop::Yoyo).Under(this);
}

void ForceGuideUI::RefreshHandPos(Vec2 position) {
    handPosition = position;
    Apply();
}

void ForceGuideUI::RefreshHandRot(float x, float y) {
    handTurn = {x, y};
    Apply();
}

void ForceGuideUI::RefreshTexGuideContent(const std::string& content, Vec2 position) {
    text = content;
    textPosition = position;
    Apply();
}

void ForceGuideUI::Apply() {
    if (!isInstance && !imgHand) return;
    imgHand->SetAnchoredPosition(handPosition);
    imgHand->SetLocalEuler({handTurn.x, handTurn.y, 0});
    texContent.Object()->SetActive(!text.empty());
    texContent->SetText(text);
    // beside a border of the screen the text keeps its width
    const Vec2 middle = Finger.Object()->AnchoredPosition(), room = gameObject->Size() - texContent.Object()->Size();
    const Vec2 place = middle + textPosition;
    texContent.Object()->SetAnchoredPosition({std::clamp(place.x, -room.x / 2, room.x / 2), place.y});
}

void ForceGuideUI::CloseBefore() {
    BaseUI::CloseBefore();
    pulse.Stop();
}

}  // namespace DrombPuzzle::UI::MainMenu
