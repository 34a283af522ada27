#pragma once
#include "engine/scene/Component.h"

namespace GCFramework {

struct GameHelp {
    /// Under which letter the package is distributed.
    enum AppChanneType : int { Old = -1, A, B, C, D, E, F };
    static AppChanneType GetAppChanneType();
};

/// How an element of the menu stands in one channel's packages. In templates: "x y", and "hidden" behind it.
struct Difference {
    Vec2 anchorPos;
    bool Show = true;
};
bool ReadField(std::string_view text, std::optional<Difference>& into);

/// Places an element of the menu by the app's channel. A channel that isn't given leaves it where it stands.
class ChannelDifference : public Component {
public:
    std::optional<Difference> Difference_Old, Difference_A, Difference_B, Difference_C;
    FIELDS(Difference_Old, Difference_A, Difference_B, Difference_C)
    void Show(GameHelp::AppChanneType type);

private:
    const std::optional<Difference>* Of(GameHelp::AppChanneType type) const;
};

}  // namespace GCFramework
