#pragma once

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

/// The red dots on a home screen's tabs show from now on whether tasks and shop have something new.
void FollowNews(SceneObject* tasksDot, SceneObject* shopDot);

}  // namespace DrombPuzzle
