#pragma once

namespace engine {

/// Whether a second finger is heard; `Input::SetMultiTouch` switches it.
bool IsMultiTouch();

}  // namespace engine
