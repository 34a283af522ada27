#include "engine/draw/WorldGraphic.h"

namespace engine {

namespace {
std::vector<WorldGraphic*>& ShownGraphics() {
    static auto& all = *new std::vector<WorldGraphic*>;
    return all;
}
}  // namespace

void WorldGraphic::OnEnabled() { ShownGraphics().push_back(this); }
void WorldGraphic::OnDisabled() { std::erase(ShownGraphics(), this); }
const std::vector<WorldGraphic*>& WorldGraphic::AllShown() { return ShownGraphics(); }

}  // namespace engine
