#pragma once
#include "engine/scene/Component.h"
#include "framework/core/AssetSource.h"

namespace GameFramework {

/// Which team delivers a game's packages.
enum class TeamType : int { Team2, Team3, Team4, Team5, Team6, Team_ft };

/// Stands in the scene between two games. Ends the old game's modules, then goes back to the menu, hands over to the
/// SDK, or prepares the version and resource modules, one a frame, and loads the next game's main scene.
class GameFrameworkLoad : public Component {
public:
    static inline bool IsFirstEnterLoadScene = true;

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnUpdate() override;

private:
    void StartGame();
    void InitNext();

    std::deque<AssetSource::Loader> queue;
    bool InitializeNextGameFrameModule = false;
    bool IsStartInitialize = false;
};

}  // namespace GameFramework
