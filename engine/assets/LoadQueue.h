#pragma once

namespace engine {

/// Whether the oldest load is still being read beside the main thread. Who steps frames faster than a screen shows them
/// lets it catch up.
bool LoadsAreBehind();

}  // namespace engine
