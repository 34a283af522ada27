#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Font;
}

namespace DrombPuzzle {

/// Stands in the game's scene and keeps what belongs to it; gone when the scene is torn down.
class AdjustToolMono : public Component {
public:
    static inline Ref<AdjustToolMono> instance;
    Ref<Font> defaultFont;  // for languages that the game's own letters don't cover
    FIELDS(defaultFont)

    void OnCreated() override { instance = this; }
};

}  // namespace DrombPuzzle
