#pragma once
#include <initializer_list>
#include <string>
#include <string_view>

namespace engine {

/// The layers of scene objects by name: "Default" is 0, any other gets the next free number when first heard.
class Layers {
public:
    static int Find(std::string_view name);
    static const std::string& Name(int layer);
    /// One bit for each, for cameras and for questions to the world.
    static int Mask(std::initializer_list<std::string_view> names);
    static constexpr int Mask(int layer) { return int(1u << layer); }
    static constexpr int All = -1;
};

}  // namespace engine
