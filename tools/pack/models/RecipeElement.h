#pragma once
#include "tools/pack/XmlSource.h"

/// An element of a recipe: gives out its attributes and complains, with file and line, of what doesn't fit and of what
/// nobody asked for.
class RecipeElement {
public:
    RecipeElement(const XmlSource& source, pugi::xml_node node) : source(source), node(node) {}

    std::string_view Kind() const { return node.name(); }
    bool Has(const char* name) const { return !node.attribute(name).empty(); }
    std::string Text(const char* name, std::string_view otherwise = "");
    bool Flag(const char* name, bool otherwise = false);
    float Number(const char* name, float otherwise);
    /// One number stands for all three; the third may be left out.
    Vec3 Vector(const char* name, Vec3 otherwise);
    /// "x y, x y z, ...": `least` to `most` numbers a point; those left out are `filler`.
    std::vector<std::vector<float>> Points(const char* name, size_t least, size_t most, float filler = 0);
    std::vector<Vec3> Vectors(const char* name, size_t least, float filler = 0);
    /// Complains of an attribute that nobody has read.
    void Finish() const;
    [[noreturn]] void Fail(const std::string& what) const { source.Fail(node.offset_debug(), what); }

private:
    /// Complains of numbers beyond all sense: they would make shapes without end.
    float Parse(const char* name, std::string_view text) const;

    const XmlSource& source;
    pugi::xml_node node;
    std::set<std::string_view> used;
};
