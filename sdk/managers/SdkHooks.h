#pragma once

namespace ZephSDK {

/// Tells the framework, which stands beside the SDK layer, whom to ask. Once at start-up.
void FillAppHooks();

}  // namespace ZephSDK
