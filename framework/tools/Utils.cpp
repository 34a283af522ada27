#include "framework/tools/Utils.h"

#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

namespace {
Routine DestroyLater(Ref<Object> object, float delay) {
    co_await Seconds(delay);
    Destroy(object);
}
}  // namespace

float Utils::Float(const Value& value) {
    const auto number = static_cast<float>(value.Number());
    return static_cast<float>(std::nearbyint(number * 100.0) / 100);
}

int64_t Utils::Whole(const Value& value, int64_t least, int64_t most) {
    int64_t whole = value.Int();
    if (value.Is<float>() || value.Is<double>()) whole = engine::ToInt64(std::nearbyint(value.Number()));
    if (value.Is<std::string>()) {
        const auto parsed = ParseInt64(value.Text());
        if (!parsed) throw std::invalid_argument("no whole number");
        whole = *parsed;
    }
    if (whole < least || whole > most) throw std::out_of_range("too large a number");
    return whole;
}

int Utils::Random(int min, int max) { return max > min ? engine::Random::I().Range(min, max - 1) : min; }
float Utils::Random(float min, float max) { return engine::Random::I().Range(min, max); }

int Utils::RandomId(int min, int max, const std::vector<int>& excluded) {
    std::set<int> taken;
    for (int id : excluded)
        if (id >= min && id < max) taken.insert(id);
    const int64_t free = int64_t{max} - min - static_cast<int64_t>(taken.size());
    if (free <= 0) throw std::out_of_range("all ids are in use");
    // Counts the free ids only, so that it ends as soon with nearly all in use.
    int64_t id = min + static_cast<int64_t>(engine::Random::I().Next() % static_cast<uint64_t>(free));
    for (int each : taken)
        if (each <= id) ++id;
    return static_cast<int>(id);
}

std::string Utils::Uid(std::string_view text) {
    const size_t last = text.rfind('_');
    return std::string(last == std::string_view::npos ? text : text.substr(last + 1));
}

void Utils::ClearChild(SceneObject* object) {
    if (!object) return;
    const auto children = object->Children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) Destroy(*child);
}

void Utils::SetParent(SceneObject* parent, SceneObject* child, bool reset) {
    if (!parent || !child) return;
    child->SetParent(parent, Keep::Local);
    if (!reset) return;
    child->SetLocalPosition({});
    child->SetLocalRotation({});
    child->SetLocalScale(1);
    child->SetLayer(parent->Layer());
}

SceneObject* Utils::NewSceneObject(SceneObject* parent, std::string_view name) {
    SceneObject* made = SceneObject::Make(name.empty() ? "New Object" : name);
    SetParent(parent, made, true);
    return made;
}

SceneObject* Utils::AddChildByGUI(SceneObject* parent, const SceneObject* pattern) {
    SceneObject* copy = pattern ? pattern->Copy() : nullptr;
    SetParent(parent, copy, true);
    return copy;
}

bool Utils::IsClickOnUI() { return !Input::Touches().empty() && Pointers::OverCanvas(Input::Touches()[0].id); }

void Utils::LogForMat(std::string_view pattern, const std::vector<std::string>& texts) {
    CLog::FrameworkLog(FormatList(pattern, texts));
}

void ExtensionMethods::ResetTransformation(SceneObject* object) {
    object->SetPosition({});
    object->SetLocalRotation({});
    object->SetLocalScale(1);
}

void ExtensionMethods::SetVisible(SceneObject* object, bool visible) {
    if (!object->ActiveSelf()) object->SetActive(true);
    object->SetLocalScale(visible ? 1.f : 0.f);
}

void GlobalEngineAPI::Destroy(const Ref<Object>& object, float delay) {
    if (!object) return;
    if (delay > 0)
        object->scope.Start(DestroyLater(object, delay));
    else
        engine::Destroy(object);
}

void EngineExtension::SetLocalPositionX(SceneObject* object, float x) {
    const Vec3 old = object->LocalPosition();
    object->SetLocalPosition({x, old.y, old.z});
}
void EngineExtension::SetLocalPositionZ(SceneObject* object, float z) {
    object->SetLocalPosition(Vec3(Vec2(object->LocalPosition()), z));
}
void EngineExtension::SetLocalScaleX(SceneObject* object, float x) {
    const Vec3 old = object->LocalScale();
    object->SetLocalScale(Vec3(x, old.y, old.z));
}
void EngineExtension::SetLocalScaleY(SceneObject* object, float y) {
    const Vec3 old = object->LocalScale();
    object->SetLocalScale(Vec3(old.x, y, old.z));
}

}  // namespace GameFramework
