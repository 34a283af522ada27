#include "games/packing/screens/LoadingUI.h"

#include "games/packing/data/Messages.h"
#include "games/packing/data/ProcessControl.h"

namespace Proj_Sarn::UI::MainMenu {

LoadingUI::LoadingUI() : BaseUI(EUINode::UIPopup) {
    // Not in `Awake`: the level may stand before this window's template has come.
    MsgDispatcher::AddEventListener(Msg::LoadingLevelOver, Bind<&LoadingUI::CloseSelf>(this));
}

void LoadingUI::Awake() {
    progressSlider.Object()->SetActive(false);
    const bool fridge = ProcessControl::I().ABProcess_IsFridge();
    fridgeBackground.Object()->SetActive(fridge);
    cabinetBackground.Object()->SetActive(!fridge);
    MsgDispatcher::AddEventListener(Msg::LoadingProgress, Bind<&LoadingUI::OnLoadingProgress>(this));
}

void LoadingUI::OpenLater() {
    BaseUI::OpenLater();
    progressSlider.Object()->SetActive(true);
    progressSlider->SetValue(0);
}

void LoadingUI::Dispose() {
    MsgDispatcher::RemoveEventListener(Msg::LoadingProgress, Bind<&LoadingUI::OnLoadingProgress>(this));
    MsgDispatcher::RemoveEventListener(Msg::LoadingLevelOver, Bind<&LoadingUI::CloseSelf>(this));
    BaseUI::Dispose();
}

void LoadingUI::OnLoadingProgress(const Args& args) {
    filling.Stop();
    Slider* slider = progressSlider.Get();
    if (!slider) return;
    filling = Tween::To([slider] { return slider->value; }, [slider](float value) { slider->SetValue(value); },
                        args[0].As<float>(), 0.3f);
    filling.Under(slider);
}

}  // namespace Proj_Sarn::UI::MainMenu
