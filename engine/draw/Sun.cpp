#include "engine/draw/Sun.h"

#include "engine/scene/SceneObject.h"

namespace engine {

namespace {
std::vector<Sun*>& Suns() {
    static auto& all = *new std::vector<Sun*>;
    return all;
}
}  // namespace

void Sun::OnEnabled() { Suns().push_back(this); }
void Sun::OnDisabled() { std::erase(Suns(), this); }
const Sun* Sun::Current() { return Suns().empty() ? nullptr : Suns().back(); }

Vec3 Sun::Direction() const {
    const Vec3 way = (Owner() ? Owner()->Rotation() * travels : travels).Normalized();
    return way.Length() > 0.5f ? way : Vec3(0, -1, 0);
}

}  // namespace engine
