#include "engine/draw/WorldGraphic.h"

namespace engine {

namespace {
std::vector<WorldGraphic*>& Shown() {
    static auto& all = *new std::vector<WorldGraphic*>;
    return all;
}
}  // namespace

void WorldGraphic::OnEnabled() { Shown().push_back(this); }
void WorldGraphic::OnDisabled() { std::erase(Shown(), this); }
const std::vector<WorldGraphic*>& WorldGraphic::AllShown() { return Shown(); }

}  // namespace engine
