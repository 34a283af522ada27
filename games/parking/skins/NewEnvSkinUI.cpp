#include "games/parking/skins/NewEnvSkinUI.h"

#include "framework/tools/CLog.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/toolkit/ResLoaderUIImg.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr float ResultSeconds = 2, NoAfter = 1.5f;  // the result is seen first; "no" comes late
}  // namespace

void NewEnvSkinUI::OpenLater() {
    ParkingScreen::OpenLater();
    skinId = GetArg<int>();
    if (const ISkin* skin = Tables().Skin(skinId))
        UIExtension::SetTexturesSprite(EnvSkinImage.Get(), ResLoaderUIImg::GetSceneShowSpPath(skin->showResId));
    OnTap(btn_notGet, [this] { OnNotGetClick(); });
    const auto give = [](int skin) {
        Skins().Give(skin);
        User().SetUseSkinIDWithSkinType(SkinTP::Env, skin);
        User().userData.tryOut_giveUpTimes = 0;
    };
    const auto show = [this] {
        CLog::Log("btn_adGetSkin_Click");
        MsgDispatcher::SendMessage(Msg::GameCompleteUI_SetNewSkinGet);
        CloseSelf();
    };
    OnVideo(btn_adGetSkin, {[this] { return skinId; }, give}, show, true);
    scope.Start(PlayRevealSequence());
}

Routine NewEnvSkinUI::PlayRevealSequence() {
    co_await Seconds(ResultSeconds);
    if (isClosing) co_return;
    MsgDispatcher::SendMessage(Msg::GameCompleteUI_Hide);
    Show(content, true);
    co_await Seconds(NoAfter);
    if (!isClosing) Show(btn_notGet, true);
}

void NewEnvSkinUI::OnNotGetClick() {
    CloseSelf();
    MsgDispatcher::SendMessage(Msg::GameCompleteUI_SetLostGet);
    ++User().userData.tryOut_giveUpTimes;
}

void NewEnvSkinUI::CloseBefore() {
    ParkingScreen::CloseBefore();
    isClosing = true;
    MsgDispatcher::SendMessage(Msg::GameCompleteUI_OnCloseNewEnvSkinWin, {skinId});
}

}  // namespace Proj_Tavik::UI::MainMenu
