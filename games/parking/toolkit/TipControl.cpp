#include "games/parking/toolkit/TipControl.h"

#include "framework/data/audio/UIAudioManager.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/data/Messages.h"
#include "games/parking/toolkit/TipTextUI.h"

using namespace GameFramework;
using Proj_Tavik::UI::MainMenu::TipTextUI;

namespace Proj_Tavik {

namespace {
constexpr int TipSound = 3006;
void Sound() { UIAudioManager::Instance().Play(AudioCompositeType::Parallel, {TipSound}); }
}  // namespace

void TipControl::OnInit() { listeners.Add(Msg::CloseTip, Bind<&TipControl::CloseTipInTavik>(this)); }

float TipControl::animaInTime() { return float(Setting().TipUIAnimaInTime); }
float TipControl::stayTime() { return float(Setting().TipUIAnimaStayTime); }

void TipControl::ShowTip(const std::string& text, TipAnima, TipAnima) {
    if (auto* window = UIModule::I().GetUI<TipTextUI>())
        window->PushTip(text);
    else
        UIModule::I().Show<TipTextUI>(TipAnima::TipAnima_Alpha, TipAnima::TipAnima_Alpha, text);
    Sound();
}

void TipControl::ShowTipInTavik(const std::string& text) {
    stayingTip = text;
    if (auto* window = UIModule::I().GetUI<TipTextUI>())
        window->PushTipInTavik(text);
    else
        UIModule::I().Show<TipTextUI>(TipAnima::TipAnima_None, TipAnima::TipAnima_None, text);
    Sound();
}

void TipControl::CloseTipInTavik() {
    stayingTip.clear();
    if (auto* window = UIModule::I().GetUI<TipTextUI>()) window->PopTipInTavik();
}

}  // namespace Proj_Tavik
