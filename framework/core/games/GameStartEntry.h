#pragma once
#include "framework/core/AssetSource.h"
#include "framework/core/GameFrameModule.h"
#include "framework/core/games/IGameStart.h"
#include "framework/core/settings/Languages.h"

namespace GameFramework {

/// Stands in a game's main scene. Brings the modules up, each once the one before it has finished, lets the game's
/// start class act in between, then steps all modules every frame until the game sends "ExitGame".
class GameStartEntry : public Component {
public:
    // set in the scene
    bool isShowInitGameLog = true;
    std::string AppName;  // the launcher's choice replaces it in the collection app
    std::string gameCode;
    LocalELangLibrary langLibrary = LangBit(ELangType::ZH_CN);
    ELangType appDefaultLangType = ELangType::ZH_CN;
    bool m_Fastmode = false;  // leaves controllers and data managers out
    bool m_AutoSaveData = false;
    Ref<IGameStart> m_GameStart;  // found beside this component when not set
    FIELDS(isShowInitGameLog, AppName, gameCode, langLibrary, appDefaultLangType, m_Fastmode, m_AutoSaveData,
           m_GameStart)

    /// Set by a game's start-game procedure once the game proper runs; before that, focus changes do nothing here.
    static inline bool EnterGame = false;

    /// On the game's "ExitGame"; the boot scene does it for a game that was left before it could send that.
    void ExitGame();

    void OnCreated() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnAppFocus(bool focused) override;
    void OnAppQuit() override;

private:
    friend class IGameStart;
    /// One step of the bring-up. When it throws, the player is brought back to the menu.
    void Try(const std::function<void()>& step);
    void InitModule(std::string_view name, std::function<void()> next, const Args& args = {});
    void VersionReady();
    void InitLoaders(const std::vector<AssetSource::Loader>& loaders, size_t at);
    void UIReady();
    void ProceduresReady();
    void ApplyLogSwitch();
    void LoadConfig();
    void ConfigReady();
    void RecordsReady();
    void StageLog(std::string_view text) const;

    bool m_ModulesRunning = false;
    bool m_TickOldResources = false;
    bool m_IsExit = false;
};

}  // namespace GameFramework
