#include "engine/assets/TemplateReader.h"

#include <pugixml.hpp>

#include "engine/assets/AssetReaders.h"
#include "engine/assets/Assets.h"
#include "engine/base/ClassRegistry.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

/// What the attributes of one element say about place and size. Each direction stands on its own: a distance from an
/// edge of the parent ties it to that edge, both distances stretch it, else it stays in the middle.
class Place {
public:
    /// Whether the attribute is one of placement; `ok` tells whether its value fits.
    bool Read(std::string_view name, std::string_view text, bool& ok) {
        struct Number {
            std::string_view name;
            std::optional<float> Side::*value;
            Side Place::*side;
        };
        static constexpr Number numbers[] = {
            {"left", &Side::near, &Place::across},  {"right", &Side::far, &Place::across},
            {"bottom", &Side::near, &Place::up},    {"top", &Side::far, &Place::up},
            {"x", &Side::shift, &Place::across},    {"y", &Side::shift, &Place::up},
            {"width", &Side::size, &Place::across}, {"height", &Side::size, &Place::up}};
        for (const Number& number : numbers)
            if (name == number.name) {
                ok = Set(text, this->*number.side.*number.value);
                return true;
            }
        if (name == "size") {
            Vec2 size;
            ok = ReadField(text, size);
            across.size = size.x, up.size = size.y;
        } else if (name == "stretch") {
            float margin = 0;
            ok = text == "true" || ReadField(text, margin);
            for (Side* side : {&across, &up}) side->near = side->far = margin;
        } else if (name == "pivot")
            ok = Set(text, pivot);
        else if (name == "anchors")
            ok = Set(text, anchors);
        else if (name == "position")
            ok = Set(text, position);
        else if (name == "rotation") {
            float turn = 0;
            Vec3 euler;
            ok = ReadField(text, turn) ? (rotation = Vec3(0, 0, turn), true)
                                       : ReadField(text, euler) && (rotation = euler, true);
        } else if (name == "scale") {
            float all = 0;
            Vec3 each;
            ok = ReadField(text, all) ? (scale = Vec3(all, all, all), true)
                                      : ReadField(text, each) && (scale = each, true);
        } else
            return false;
        return true;
    }

    void Apply(SceneObject& object) const {
        Vec2 low{across.Low(), up.Low()}, high{across.High(), up.High()};
        if (anchors) low = {anchors->x, anchors->y}, high = {anchors->z, anchors->w};
        object.SetAnchors(low, high);
        object.SetPivot(pivot.value_or(Vec2(across.Pivot(), up.Pivot())));
        object.SetSizeDelta({across.Delta(), up.Delta()});
        object.SetAnchoredPosition({across.Offset(object.Pivot().x), up.Offset(object.Pivot().y)});
        if (position) object.SetLocalPosition(*position);
        if (rotation) object.SetLocalEuler(*rotation);
        if (scale) object.SetLocalScale(*scale);
    }

private:
    struct Side {
        std::optional<float> near, far, shift, size;
        bool Spread() const { return near && far; }
        float Low() const { return near ? 0.f : far ? 1.f : 0.5f; }
        float High() const { return far ? 1.f : near ? 0.f : 0.5f; }
        float Pivot() const { return Spread() ? 0.5f : Low(); }
        float Delta() const { return Spread() ? -*near - *far : size.value_or(0); }
        /// The pivot's distance from its anchors.
        float Offset(float pivot) const {
            const float moved = shift.value_or(0);
            if (Spread()) return moved + *near * (1 - pivot) - *far * pivot;
            if (near) return moved + *near + Delta() * pivot;
            if (far) return moved - *far - Delta() * (1 - pivot);
            return moved;
        }
    };
    template <class T>
    static bool Set(std::string_view text, std::optional<T>& into) {
        T value{};
        if (!ReadField(text, value)) return false;
        into = value;
        return true;
    }

    Side across, up;
    std::optional<Vec2> pivot;
    std::optional<Vec4> anchors;
    std::optional<Vec3> position, rotation, scale;
};

/// References between objects are set when all objects exist.
struct Link {
    SceneObject* from;
    Component* component;
    const ClassInfo* info;
    std::string field, path, place;
};

class Reader {
public:
    Reader(std::string name, bool live) : name(std::move(name)), live(live) {}

    void Fill(SceneObject& object, pugi::xml_node element, const std::string& above) {
        const std::string place = above + "/" + Label(element);
        if (std::count(place.begin(), place.end(), '/') > 500) throw std::runtime_error("is nested too deeply");
        std::vector<std::pair<Component*, const ClassInfo*>> parts;
        const auto add = [&](std::string_view className) -> Component* {
            const ClassInfo* info = ClassRegistry::I().FindShort(className);
            Component* part = info && info->create ? object.Add(*info) : nullptr;
            if (part)
                parts.emplace_back(part, info);
            else
                Complain(place, Format("there is no component \"{0}\"", className));
            return part;
        };
        if (std::string_view(element.name()) != "Object") add(element.name());
        for (const pugi::xml_node with : element.children("with")) {
            if (!add(with.attribute("class").value())) continue;
            for (const pugi::xml_attribute attribute : with.attributes())
                if (std::string_view(attribute.name()) != "class") SetField({parts.back()}, object, attribute, place);
        }
        Place where;
        for (const pugi::xml_attribute attribute : element.attributes()) {
            const std::string_view field = attribute.name(), text = attribute.value();
            bool ok = true;
            if (field == "name" || field == "active" || field == "class") continue;
            if (field == "tag")
                object.SetTag(text);
            else if (field == "layer") {
                int layer = 0;
                if (!ReadField(text, layer)) layer = Layers::Find(text);
                ok = layer >= 0 && layer < 32;
                if (ok) object.SetLayer(layer);
            } else if (!where.Read(field, text, ok)) {
                SetField(parts, object, attribute, place);
            }
            if (!ok) Complain(place, Format("{0}=\"{1}\" is no such value", field, text));
        }
        where.Apply(object);
        for (const pugi::xml_node child : element.children())
            if (child.type() == pugi::node_element && std::string_view(child.name()) != "with")
                Fill(*SceneObject::Make(child.attribute("name").as_string(child.name()), &object), child, place);
        if (live)  // copies of a template are told by the copying
            for (auto [part, info] : parts) part->OnFieldsSet();
        if (element.attribute("active") && !element.attribute("active").as_bool()) object.SetActive(false);
    }

    void SetLinks() {
        for (const Link& link : links) {
            SceneObject* target = nullptr;
            for (SceneObject* from = link.from; from && !target; from = from->Parent()) {
                target = link.path == "." || link.path == from->Name() ? from : from->Find(link.path);
                if (!target) target = from->FindDeep(link.path);
            }
            Object* wanted = target;
            if (!target || !link.info->link(*link.component, link.field, wanted)) {
                bool done = false;
                if (target)
                    for (Component* part : target->Components())
                        if (!done) done = link.info->link(*link.component, link.field, part);
                if (!done) Complain(link.place, Format("{0}=\"{1}\" names no object that fits", link.field, link.path));
            }
        }
    }

private:
    static std::string Label(pugi::xml_node element) { return element.attribute("name").as_string(element.name()); }
    void Complain(const std::string& place, const std::string& what) const {
        Log::Warning(Format("Template {0}{1}: {2}", name, place, what));
    }

    /// The first component that has the field takes it.
    void SetField(const std::vector<std::pair<Component*, const ClassInfo*>>& parts, SceneObject& object,
                  pugi::xml_attribute attribute, const std::string& place) {
        using Result = ClassInfo::SetResult;
        for (auto [part, info] : parts) {
            const Result result =
                info->set ? info->set(*part, attribute.name(), attribute.value()) : Result::NoSuchField;
            if (result == Result::NoSuchField) continue;
            if (result == Result::WantsObject)
                links.push_back({&object, part, info, attribute.name(), attribute.value(), place});
            if (result == Result::BadText)
                Complain(place, Format("{0}=\"{1}\" is no such value", attribute.name(), attribute.value()));
            return;
        }
        Complain(place, Format("has no field \"{0}\"", attribute.name()));
    }

    std::string name;
    bool live;
    std::vector<Link> links;
};

pugi::xml_document Parse(std::string_view xml) {
    pugi::xml_document document;
    if (const auto result = document.load_buffer(xml.data(), xml.size()); !result)
        throw std::runtime_error(Format("{0} at byte {1}", result.description(), int64_t(result.offset)));
    return document;
}

}  // namespace

Template* ReadTemplate(std::string_view xml) {
    const pugi::xml_document document = Parse(xml);
    const pugi::xml_node element = document.document_element();
    const std::string name = element.attribute("name").as_string(element.name());
    auto made = Making<Template>();
    made->SetName(name);
    made->root = SceneObject::MakeTemplate(name);
    Reader reader(name, false);
    reader.Fill(*made->root, element, "");
    reader.SetLinks();
    return made.release();
}

bool BuildSceneObjects(std::string_view xml, std::string_view name) {
    return Guarded("scene " + std::string(name), [&] {
        const pugi::xml_document document = Parse(xml);
        std::vector<std::pair<SceneObject*, bool>> tops;
        Reader reader(std::string(name), true);
        for (const pugi::xml_node element : document.document_element().children()) {
            if (element.type() != pugi::node_element) continue;
            SceneObject* top = SceneObject::Make(element.attribute("name").as_string(element.name()));
            top->SetActive(false);
            tops.emplace_back(top, element.attribute("active").as_bool(true));
            reader.Fill(*top, element, "");
        }
        reader.SetLinks();
        for (auto [top, active] : tops)
            if (active) top->SetActive(true);
    });
}

}  // namespace engine
