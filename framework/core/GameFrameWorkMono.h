#pragma once
#include "engine/scene/Component.h"

namespace GameFramework {

/// Who asks for a pause, in rising rank.
enum class GamePauseSource : int { AppFocus, AppPause, ActiveTriggerPause };
enum class GamePauseState : int { Normal, Pause };
enum class DType : int { RD = 1, TD = 2, RTD = 3 };

struct DomainConfig {
    std::string id, GN, BN, D, TD, RD;  // game, business, domain, test and release domain
    FIELDS(id, GN, BN, D, TD, RD)
};
struct DomainData {
    std::vector<DomainConfig> Datas;
    FIELDS(Datas)
    /// The last matching row counts; empty when there is none.
    std::string GetValue(std::string_view gameName, DType type, std::string_view businessName) const;
};

/// Lives from launch to the end of the process. It settles who may pause and resume the game, and keeps the domain
/// table and the share of installs that report their network state.
class GameFrameWorkMono : public Component {
public:
    static GameFrameWorkMono& Instance();
    /// Null when it isn't there yet; never makes one.
    static GameFrameWorkMono* TryGet() { return instance.Get(); }
    /// Once, at launch. Before it, pauses and focus changes are ignored.
    static void Init();
    static bool IsInit() { return instance && instance->m_IsInit; }

    /// A pause ends only when a source asks that ranks at least as high as the highest that asked for it.
    void SetGamePause(bool pause, GamePauseSource source);
    GamePauseState PauseState() const { return m_PauseState; }
    bool IsFocus() const { return m_IsFocus; }

    /// Draws once per install whether it reports its network state, and decides it for this run.
    void InitNetReportRatio();
    /// Downloads the domain table; a failure keeps the old one.
    void LoadDomainConfig();
    std::string GetDomainValue(std::string_view gameName, DType type, std::string_view businessName) const {
        return m_DomainData.GetValue(gameName, type, businessName);
    }
    /// Takes the table over from its deciphered text, if that is sound.
    bool SetDomainData(std::string_view json);

    bool m_CloseNetReport = true;

    void OnAppFocus(bool focused) override;
    void OnAppPause(bool paused) override;

private:
    Routine DownloadDomains(std::string address);

    GamePauseState m_PauseState = GamePauseState::Normal;
    GamePauseSource m_PauseSource = GamePauseSource::AppFocus;
    bool m_IsInit = false;
    bool m_IsFocus = true;
    DomainData m_DomainData;

    static inline Ref<GameFrameWorkMono> instance;
};

}  // namespace GameFramework
