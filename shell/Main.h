#pragma once
#include "engine/scene/Component.h"
#include "framework/core/settings/Languages.h"

namespace GameCollection {

/// The first thing that runs: settles what the whole app needs, then starts the player's main game or shows the menu.
class Main : public Component {
public:
    std::string ChoiseGameScene = "SampleScene";
    bool JumpChoiseGame = false;  // straight into the stored main game
    std::string DefaultGame;      // where none is stored
    GameFramework::LocalELangLibrary langLibrary = GameFramework::LangBit(GameFramework::ELangType::ZH_CN);
    GameFramework::ELangType appDefaultLangType = GameFramework::ELangType::ZH_CN;
    FIELDS(ChoiseGameScene, JumpChoiseGame, DefaultGame, langLibrary, appDefaultLangType)

    void OnCreated() override;
    void OnFirstFrame() override;
};

}  // namespace GameCollection
