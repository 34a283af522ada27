#include "games/colourparking/street/TipUI.h"

#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/street/TipControl.h"

namespace Proj_Pelk::UI::MainMenu {

void TipUI::Awake() {
    const SettingConfig& setting = Setting();
    const auto seconds = [](double value) { return static_cast<float>(value); };
    tips.Begin(objTip.Get(),
               {GetArg<TipAnima>(0), GetArg<TipAnima>(1), seconds(setting.TipUIAnimaInTime),
                seconds(setting.TipUIAnimaStayTime), TipControl::tipMaxCount},
               GetArg<std::string>(2));
}

}  // namespace Proj_Pelk::UI::MainMenu
