#pragma once
#include "engine/base/Delegate.h"
#include "engine/draw/Texture.h"

namespace engine {

/// Pictures whose atlas isn't open when a template names them, which the packer marks "late:Season/leaf". They show
/// nothing until somebody who can open atlases has answered.
class LateSprites {
public:
    /// With null where there is no such atlas.
    using Answer = std::function<void(Atlas*)>;
    using Opener = Delegate<std::string, Answer>;
    /// It is asked for the atlas of each picture, once; also for those that were wanted before.
    static void SetOpener(Opener opener);

    /// For "Season/leaf". What it gives is filled once the atlas has come, and lives until `Forget`.
    static Sprite* Want(std::string_view name);
    /// With the game whose atlases they are.
    static void Forget();
};

}  // namespace engine
