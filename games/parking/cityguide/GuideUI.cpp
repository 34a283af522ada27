#include "games/parking/cityguide/GuideUI.h"

#include "engine/draw/Camera.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/cityguide/GuideSystem.h"
#include "games/parking/data/Messages.h"
#include "games/parking/player/Reports.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr int HighlightEffect = 14;
constexpr Vec2 BesideClickLayer{133, -50};
constexpr float Darkness = 0.4f;

float Letters(const std::string& text) {
    return float(std::count_if(text.begin(), text.end(), [](char byte) { return (byte & 0xc0) != 0x80; }));
}
}  // namespace

void GuideUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    Listen(Msg::ShowWholeTxt, [this] { ShowWholeText(); });
    AdMediator::HideBanner();
    for (SceneObject* part : {DialogBox.Get(), ImgFocus.Get(), clickEveryWhere.Get()}) GameFramework::Show(part, false);
    if (Dim) Dim->SetAlpha(0);
}

void GuideUI::Refresh(const GuideData& step, const IArrowTargetMono* target) {
    const bool inCity = target && target->is3D();  // the guide's camera darkens the city then
    if (Dim) Dim->SetAlpha(inCity ? 0 : Darkness);
    Show(DialogBox, step.Kind() != EGuide::Arrow);
    if (DialogBox && step.row->dialogPos.size() == 2)
        DialogBox->SetAnchoredPosition({float(step.row->dialogPos[0]), float(step.row->dialogPos[1])});
    if (txtDialog) {
        const std::string text = LangText(step.row->dialogContent);
        typing.Stop();
        txtDialog->SetText("");
        typing = TypeText(txtDialog.Object(), text, Letters(text) / float(GuideSystem::I().guideContextInterval()))
                     .SetUnscaled()
                     .OnComplete([] { GuideSystem::I().showWholeTxt = true; });
    }
    Show(clickEveryWhere, step.OverType() == EGuideOver::ClickEveryWhere);
    if (step.Kind() == EGuide::Diglog) return Show(ImgFocus, false);
    Show(ImgFocus, !inCity);
    ShowFinger(step, target);
    if (effect == -1 && objEffct) effect = EffectModule::I().Show(HighlightEffect, {}, objEffct.Get());
}

void GuideUI::HideStep() {
    for (SceneObject* part : {DialogBox.Get(), ImgFocus.Get()}) GameFramework::Show(part, false);
}

/// To its target, if that tells a point; else to where the step says.
void GuideUI::ShowFinger(const GuideData& step, const IArrowTargetMono* target) {
    if (!ImgFocus) return;
    if (step.OverType() == EGuideOver::ClickEveryWhere) {
        ImgFocus->SetParent(clickEveryWhere.Get(), Keep::Local);
        return ImgFocus->SetAnchoredPosition(BesideClickLayer);
    }
    ImgFocus->SetParent(gameObject.Get(), Keep::Local);
    const auto& place = step.row->fingerPos;
    const Vec2 given = place.size() == 2 ? Vec2(float(place[0]), float(place[1])) : Vec2();
    ImgFocus->SetAnchoredPosition(target && target->UserUIPos()
                                      ? ScreenToLocal(*gameObject, target->ScreenPos(), UIModule::I().UICamera.Get())
                                      : given);
}

void GuideUI::ShowWholeText() { typing.Complete(); }

void GuideUI::CloseBefore() {
    typing.Stop();
    if (effect != -1) EffectModule::I().Close(std::exchange(effect, -1));
    ParkingScreen::CloseBefore();
}

}  // namespace Proj_Tavik::UI::MainMenu
