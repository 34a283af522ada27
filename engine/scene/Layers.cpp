/*
 * Numbers layer names by their index in one growing list, which Find fills and the masks are built
 * from.
 */
#include "engine/scene/Layers.h"

#include "engine/base/Log.h"
#include "engine/base/Texts.h"

namespace engine {

namespace {
// An int mask has 32 bits, one for each layer.
constexpr size_t most = 32;
std::vector<std::string>& Names() {
    // Allocated once and never freed, so the list can still be used while other statics are
    // destroyed.
    static auto& names = *new std::vector<std::string>{"Default"};
    return names;
}
}  // namespace

int Layers::Find(std::string_view name) {
    std::vector<std::string>& names = Names();
    const auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) return int(found - names.begin());
    if (names.size() == most) {
        Log::Error(Format("There are {0} layers already; \"{1}\" is taken as \"Default\"", int(most), name));
        return 0;
    }
    names.emplace_back(name);
    return int(names.size()) - 1;
}

const std::string& Layers::Name(int layer) {
    static const std::string none;
    return layer >= 0 && size_t(layer) < Names().size() ? Names()[layer] : none;
}

// Goes through Find, so an unknown name is added here too.
int Layers::Mask(std::initializer_list<std::string_view> names) {
    int mask = 0;
    for (const std::string_view name : names) mask |= Mask(Find(name));
    return mask;
}

}  // namespace engine
