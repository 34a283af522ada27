#pragma once

namespace engine {
class ClassRegistry;
}

namespace ZephSDK {

/// What templates use of the SDK layer.
void RegisterSdkClasses(engine::ClassRegistry& registry);

/// Tells the framework, which stands beside the SDK layer, whom to ask. Once at start-up.
void FillAppHooks();

}  // namespace ZephSDK
