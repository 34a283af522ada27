#include "games/parking/screens/overlays/TipControl.h"

#include "engine/canvas/Graphic.h"
#include "engine/tween/Tween.h"
#include "framework/data/audio/UIAudioManager.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/screens/overlays/TipTextUI.h"

using namespace GameFramework;
using Proj_Tavik::UI::MainMenu::TipTextUI;

namespace Proj_Tavik {

namespace {
constexpr int TipSound = 3006;
void Sound() { UIAudioManager::Instance().Play(AudioCompositeType::Parallel, {TipSound}); }
}  // namespace

float TipControl::animaInTime() { return float(ConfigMgr::Instance().settingConfig.TipUIAnimaInTime); }
float TipControl::stayTime() { return float(ConfigMgr::Instance().settingConfig.TipUIAnimaStayTime); }

void TipControl::ShowTip(const std::string& text, TipAnima, TipAnima) {
    if (auto* window = UIModule::I().GetUI<TipTextUI>())
        window->PushTip(text);
    else
        UIModule::I().Show<TipTextUI>(TipAnima::TipAnima_Alpha, TipAnima::TipAnima_Alpha, text);
    Sound();
}

void TipControl::ShowTipInTavik(const std::string& text) {
    if (auto* window = UIModule::I().GetUI<TipTextUI>())
        window->PushTipInTavik(text);
    else
        UIModule::I().Show<TipTextUI>(TipAnima::TipAnima_None, TipAnima::TipAnima_None, text);
    Sound();
}

void TipControl::CloseTipInTavik() {
    if (auto* window = UIModule::I().GetUI<TipTextUI>()) window->PopTipInTavik();
}

void TipControl::PlayTipAnima(SceneObject* tip, TipAnima kind, ShowUIType type, float seconds) {
    if (!tip) return;
    const bool in = type == ShowUIType::ShowIn;
    const auto scale = [&](Vec3 hidden) {
        if (in) tip->SetLocalScale(hidden);
        ScaleTo(tip, in ? Vec3(1, 1, 1) : hidden, seconds).SetUnscaled();
    };
    switch (kind) {
        case TipAnima::TipAnima_None: break;
        case TipAnima::TipAnima_Scale: scale({0, 0, 0}); break;
        case TipAnima::TipAnima_ScaleX: scale({0, 1, 1}); break;
        case TipAnima::TipAnima_ScaleY: scale({1, 0, 1}); break;
        case TipAnima::TipAnima_Alpha:
            for (Graphic* graphic : tip->GetAllBelow<Graphic>(true)) {
                const float own = graphic->color.a;
                if (in) graphic->SetAlpha(0);
                FadeTo(graphic->Owner(), in ? own : 0, seconds).SetUnscaled();
            }
    }
}

}  // namespace Proj_Tavik
