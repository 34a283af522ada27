#include "tools/pack/StyleSheet.h"

#include <sstream>

#include "engine/base/FieldText.h"
#include "tools/pack/XmlSource.h"

namespace {

/// In the order of first mention; a later value replaces an earlier one.
using Attributes = OrderedMap<std::string, std::string>;

Attributes AttributesOf(pugi::xml_node element) {
    Attributes found;
    for (const pugi::xml_attribute attribute : element.attributes()) found.Put(attribute.name(), attribute.value());
    return found;
}

struct Direction {
    const char *near, *far, *shift, *size;
};
constexpr Direction directions[] = {{"left", "right", "x", "width"}, {"bottom", "top", "y", "height"}};

/// "stretch" stands for the four distances.
Attributes WithEdges(const Attributes& from) {
    Attributes edges;
    for (const auto& [name, value] : from)
        if (name != "stretch")
            edges.Put(name, value);
        else
            for (const Direction& direction : directions)
                for (const char* edge : {direction.near, direction.far}) edges.Add(edge, value == "true" ? "0" : value);
    return edges;
}

/// Lays the second over the first. Where the first stretches an element, a new distance changes that edge and a new
/// size unties both; where it ties the element to one edge, any new place means only itself.
Attributes Merged(const Attributes& first, const Attributes& second) {
    Attributes merged = WithEdges(first);
    const Attributes above = WithEdges(second);
    for (const Direction& direction : directions) {
        const bool placed = above.Has(direction.near) || above.Has(direction.far) || above.Has(direction.shift);
        const bool sized = above.Has(direction.size) || above.Has("size");
        const bool stretched = merged.Has(direction.near) && merged.Has(direction.far);
        if (stretched ? sized : placed)
            for (const char* name : {direction.near, direction.far, direction.shift}) merged.Remove(name);
        if (sized) merged.Remove(direction.size);
    }
    if (above.Has("width") != above.Has("height") && merged.Has("size")) {  // one side of the two is given anew
        const auto parts = Split(merged.At("size"), ' ', false);
        merged.Remove("size");
        if (parts.size() == 2) merged.Put(above.Has("width") ? "height" : "width", parts[above.Has("width") ? 1 : 0]);
    } else if (above.Has("width") && above.Has("height"))
        merged.Remove("size");
    for (const auto& [name, value] : above) merged.Put(name, value);
    return merged;
}

}  // namespace

struct StyleSheet::Expansion {
    const StyleSheet& sheet;
    const XmlSource& source;
    Result result;
    int depth = 0;

    /// Fills "{text}", "{icon?}" and "{fontSize:48}". False when one without "?" or default isn't given.
    bool Fill(std::string& value, const Attributes& given, std::set<std::string>& used, bool& dropped) const {
        for (size_t at = 0; (at = value.find('{', at)) != std::string::npos;) {
            const size_t end = value.find('}', at);
            if (end == std::string::npos) return true;
            const bool shared = value[at + 1] == '+';  // the element keeps it for itself, too
            std::string key = value.substr(at + 1 + shared, end - at - 1 - shared), otherwise;
            const size_t colon = key.find(':');
            const bool optional = EndsWith(key, "?"), hasDefault = colon != std::string::npos;
            if (optional) key.pop_back();
            if (hasDefault) otherwise = key.substr(colon + 1), key.resize(colon);
            const std::string* found = given.Find(key);
            if (found && !shared) used.insert(key);
            if (!found && !optional && !hasDefault) return false;
            if (!found && optional) dropped = true;
            const std::string with = found ? *found : otherwise;
            value.replace(at, end - at + 1, with);
            at += with.size();
        }
        return true;
    }

    /// Copies the inner elements of a style with their gaps filled; answers the place for the element's own children.
    pugi::xml_node CopyInner(pugi::xml_node from, pugi::xml_node into, const Attributes& given,
                             std::set<std::string>& used) const {
        pugi::xml_node place;
        for (const pugi::xml_node each : from.children()) {
            if (each.type() != pugi::node_element) continue;
            if (std::string_view(each.name()) == "Children") {
                place = into;
                continue;
            }
            pugi::xml_node copy = into.append_child(each.name());
            bool whole = true;
            for (const pugi::xml_attribute attribute : each.attributes()) {
                std::string value = attribute.value();
                bool dropped = false;
                whole = whole && Fill(value, given, used, dropped);
                if (!dropped) copy.append_attribute(attribute.name()) = value.c_str();
            }
            if (!whole) {
                into.remove_child(copy);
                continue;
            }
            if (const pugi::xml_node inner = CopyInner(each, copy, given, used)) place = inner;
        }
        return place;
    }

    /// An element with all that its looks say.
    struct Styled {
        std::string kind;
        Attributes attributes;
        pugi::xml_node inner;  // the look whose inner elements it takes
    };

    Styled Dress(pugi::xml_node element, ptrdiff_t line) const {
        Styled styled{element.name(), AttributesOf(element), {}};
        for (int steps = 0; AddLooks(styled, line);)
            if (++steps == 32) source.Fail(line, "styles that stand for each other");
        return styled;
    }

    /// Lays the looks of its style and its kind under what the element says itself. True where they make it another
    /// kind or style ("is"), which has looks again.
    bool AddLooks(Styled& styled, ptrdiff_t line) const {
        auto& [kind, attributes, inner] = styled;
        std::vector<std::string> keys;
        if (const std::string* style = attributes.Find("style"); style && !style->empty()) {
            keys.push_back(kind + "." + *style);
            if (!sheet.styles.Has(keys.back())) source.Fail(line, Format("{0} has no style \"{1}\"", kind, *style));
        }
        keys.push_back(kind);
        attributes.Remove("style");
        for (const std::string& key : keys)
            if (const pugi::xml_node* found = sheet.styles.Find(key)) {
                Attributes from = AttributesOf(*found);
                from.Remove("style");
                attributes = Merged(from, attributes);
                if (!inner && found->first_child()) inner = *found;
            }
        const std::string* is = attributes.Find("is");
        if (!is) return false;
        const auto parts = Split(*is, '.');
        const bool again = parts[0] != kind || parts.size() > 1;
        kind = parts[0];
        attributes.Remove("is");
        if (parts.size() > 1) attributes.Put("style", parts[1]);
        return again;
    }

    /// What stands inside it: the look's elements with their gaps filled, which uses up attributes, and its own.
    void Gather(pugi::xml_node element, Styled& styled, pugi::xml_node body) const {
        std::set<std::string> used;
        pugi::xml_node place = styled.inner ? CopyInner(styled.inner, body, styled.attributes, used) : pugi::xml_node();
        for (const std::string& name : used) styled.attributes.Remove(name);
        for (const pugi::xml_node child : element.children())
            if (child.type() == pugi::node_element) {
                pugi::xml_node copy =
                    (place && std::string_view(child.name()) != "with" ? place : body).append_copy(child);
                // Copies forget where they stood; the line is kept for messages.
                if (child.offset_debug() > 0 && !child.attribute("line-"))
                    copy.append_attribute("line-") = int(child.offset_debug());
            }
    }

    void Write(pugi::xml_node element, pugi::xml_node into, ptrdiff_t line, const std::string& rootName) {
        if (++depth > 100) source.Fail(line, Format("\"{0}\" stands inside itself", element.name()));
        Styled styled = Dress(element, line);
        pugi::xml_document gathered;
        const pugi::xml_node body = gathered.append_child("body");
        Gather(element, styled, body);

        Attributes& attributes = styled.attributes;
        pugi::xml_node made = into.append_child(styled.kind.c_str());
        if (!rootName.empty())
            attributes.Put("name", rootName);
        else if (!attributes.Has("name"))
            attributes.Put("name", element.name());
        if (const std::string* text = attributes.Find("text");
            text && styled.kind == "Text" && StartsWith(*text, "@")) {
            pugi::xml_node with = made.append_child("with");
            with.append_attribute("class") = "TMPLangText";
            with.append_attribute("key") = text->substr(1).c_str();
            attributes.Put("text", text->substr(1));
        }
        for (const pugi::xml_node with : body.children("with"))
            WriteAttributes(AttributesOf(with), made.append_child("with"), line);
        FitPicture(styled.kind, attributes, made);
        WriteAttributes(attributes, made, line);
        for (const pugi::xml_node child : body.children())
            if (std::string_view(child.name()) != "with")
                Write(child, made, child.attribute("line-").as_int(int(line)), "");
        --depth;
    }

    void WriteAttributes(const Attributes& attributes, pugi::xml_node into, ptrdiff_t line) const {
        for (const auto& [name, value] : attributes)
            if (name != "line-") into.append_attribute(name.c_str()) = Plain(value, line).c_str();
    }

    /// A colour by its name in the style kit.
    std::string Plain(const std::string& value, ptrdiff_t line) const {
        if (!StartsWith(value, "$")) return value;
        const std::string* colour = sheet.colours(value.substr(1));
        if (!colour) source.Fail(line, Format("the style kit has no colour \"{0}\"", value.substr(1)));
        return *colour;
    }

    /// A picture brings its size and whether it is sliced, unless the element says otherwise.
    void FitPicture(const std::string& kind, Attributes& attributes, pugi::xml_node made) {
        pugi::xml_node with;
        for (const pugi::xml_node each : made.children("with"))
            if (std::string_view(each.attribute("class").value()) == "Image") with = each;
        if (kind != "Image" && !with) return;
        const std::string* own = attributes.Find("sprite");
        const std::string name = own ? *own : with ? with.attribute("sprite").value() : "";
        if (name.empty()) return;

        const auto facts = sheet.sprites(name);
        const bool sized = attributes.Has("size") || attributes.Has("stretch") || attributes.Has("anchors");
        const bool wide = sized || attributes.Has("width") || (attributes.Has("left") && attributes.Has("right"));
        const bool high = sized || attributes.Has("height") || (attributes.Has("bottom") && attributes.Has("top"));
        const bool typed = attributes.Has("type") || with.attribute("type");
        if (facts) {
            if (!wide) attributes.Put("width", std::to_string(facts->width));
            if (!high) attributes.Put("height", std::to_string(facts->height));
            if (facts->sliced && !typed) attributes.Put("type", "Sliced");
        } else {
            Vec2 size(96, 96);
            if (const std::string* given = attributes.Find("size")) ReadField(*given, size);
            if (const std::string* given = attributes.Find("width")) ReadField(*given, size.x);
            if (const std::string* given = attributes.Find("height")) ReadField(*given, size.y);
            result.missing.push_back({name, int(size.x), int(size.y)});
            if (!wide) attributes.Put("width", ToText(size.x));
            if (!high) attributes.Put("height", ToText(size.y));
        }
        result.spriteNames.push_back(name);
    }
};

void StyleSheet::Read(const std::string& path) {
    XmlSource source(path);
    auto document = std::make_shared<pugi::xml_document>();
    document->reset(source.document);
    for (const pugi::xml_node style : document->document_element().children()) {
        if (style.type() != pugi::node_element) continue;
        const std::string name = style.attribute("style").value();
        styles.Put(style.name() + (name.empty() ? "" : "." + name), style);
    }
    documents.push_back(std::move(document));
}

void StyleSheet::Add(const std::string& style) {
    auto document = std::make_shared<pugi::xml_document>();
    document->load_string(style.c_str());
    const pugi::xml_node root = document->document_element();
    styles.Put(Format("{0}.{1}", root.name(), root.attribute("style").value()), root);
    documents.push_back(std::move(document));
}

StyleSheet::Result StyleSheet::Expand(const std::string& path, const std::string& name) const {
    const XmlSource source(path);
    Expansion expansion{*this, source, {}};
    pugi::xml_document written;
    const pugi::xml_node root = source.document.document_element();
    expansion.result.windowClass = root.attribute("class").value();
    if (std::string_view(root.name()) == "Scene") {
        pugi::xml_node scene = written.append_child("Scene");
        for (const pugi::xml_node each : root.children())
            if (each.type() == pugi::node_element)
                expansion.Write(each, scene, each.offset_debug(), each.attribute("name").as_string(each.name()));
    } else
        expansion.Write(root, written, root.offset_debug(), name);
    const std::function<void(pugi::xml_node)> collect = [&](pugi::xml_node node) {
        for (const char* field : {"material", "texture", "clip", "font", "mesh"})
            if (const pugi::xml_attribute attribute = node.attribute(field))
                expansion.result.assetNames.push_back(attribute.value());
        for (const char* list : {"clips", "meshes", "meshList"})
            for (const std::string& each : Split(node.attribute(list).value(), '|', false))
                expansion.result.assetNames.push_back(each);
        for (const std::string& each : Split(node.attribute("sprites").value(), '|', false))
            expansion.result.spriteNames.push_back(each);
        for (const pugi::xml_node child : node.children()) collect(child);
    };
    collect(written);
    std::ostringstream xml;
    written.print(xml, " ", pugi::format_indent | pugi::format_no_declaration);
    expansion.result.xml = xml.str();
    return std::move(expansion.result);
}
