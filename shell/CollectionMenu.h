#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "framework/components/AntiAddiction.h"
#include "shell/AudioPlay.h"
#include "shell/ChannelDifference.h"

namespace GCFramework {

/// The game menu: opens the scene, shows one game or several as the SDK says, fits itself to language and channel, and
/// opens the settings. Games are started by the entry buttons that stand in it.
class CollectionMenu : public Component {
public:
    std::string DefaultGame;
    bool JumpChoiseGame = false;  // starts that game at once, without a menu
    Ref<Canvas> UIRootCanvas;
    Ref<Button> btn_setting;
    Ref<Button> btn_article;  // the publication approval; the SDK shows it where there is one
    Ref<Image> imgOnceTip;    // until the user agreement was opened once
    Ref<GameFramework::AntiAddiction> antiAddiction;
    Ref<SceneObject> SingleGame, MoreGame;
    Ref<AudioPlay> audioPlay;
    FIELDS(DefaultGame, JumpChoiseGame, UIRootCanvas, btn_setting, btn_article, imgOnceTip, antiAddiction, SingleGame,
           MoreGame, audioPlay)

    void ShowGameCollection(bool showMore);
    void ShowChannelDifferences(GameHelp::AppChanneType type);
    void ShowLange(bool isChinese);

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    Routine ShowLater();
    void OpenSettings();
    void ShowOnceTip();
};

}  // namespace GCFramework
