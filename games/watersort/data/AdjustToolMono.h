#pragma once
#include "engine/scene/Component.h"
#include "framework/data/BaseConfig.h"

namespace engine {
class Font;
}

namespace DrombPuzzle {

/// Stands in the game's scene and keeps what belongs to it; gone when the scene is torn down. A debugger finds the
/// spacing of the board's tubes here.
class AdjustToolMono : public Component {
public:
    using Spacing = std::vector<GameFramework::BaseConfig::ListArrayInt>;

    static inline Ref<AdjustToolMono> instance;
    Ref<Font> defaultFont;  // for languages that the game's own letters don't cover
    FIELDS(defaultFont)

    void OnCreated() override { instance = this; }

    /// Nothing can be tapped: an ad comes up.
    static bool EventSystemIsNull();
    static void DebugEventSystem();
    /// Null without a board.
    static const Spacing* curCupOffsetSp();
    /// Of skewers; null until there are some.
    static const Spacing* curCupOffsetSp_Stick();
};

/// As wide as the screen and as high as a banner: shows what an ad will cover. Switched on in the scene, for a look.
class BannerTest : public Component {
public:
    void OnFirstFrame() override;
};

}  // namespace DrombPuzzle
