#include "tools/pack/models/RecipeElement.h"

std::string RecipeElement::Text(const char* name, std::string_view otherwise) {
    used.insert(name);
    return Has(name) ? node.attribute(name).value() : std::string(otherwise);
}

bool RecipeElement::Flag(const char* name, bool otherwise) {
    const std::string text = Text(name, otherwise ? "true" : "false");
    if (text != "true" && text != "false") Fail(Format("{0}=\"{1}\" is neither true nor false", name, text));
    return text == "true";
}

float RecipeElement::Parse(const char* name, std::string_view text) const {
    const auto number = ParseDouble(text);
    if (!number) Fail(Format("{0}: \"{1}\" is no number", name, text));
    if (!(std::abs(*number) <= 1000)) Fail(Format("{0}: {1} is beyond all measure", name, text));
    return float(*number);
}

float RecipeElement::Number(const char* name, float otherwise) {
    const std::string text = Text(name);
    return Has(name) ? Parse(name, text) : otherwise;
}

Vec3 RecipeElement::Vector(const char* name, Vec3 otherwise) {
    const std::string text = Text(name);
    if (!Has(name)) return otherwise;
    const auto parts = Split(text, ' ', false);
    if (parts.empty() || parts.size() > 3) Fail(Format("{0}=\"{1}\" needs three numbers", name, text));
    if (parts.size() == 1) return Vec3::One() * Parse(name, parts[0]);
    return {Parse(name, parts[0]), Parse(name, parts[1]), parts.size() > 2 ? Parse(name, parts[2]) : otherwise.z};
}

std::vector<std::vector<float>> RecipeElement::Points(const char* name, size_t least, size_t most, float filler) {
    std::vector<std::vector<float>> points;
    for (const std::string& part : Split(Replace(Text(name), "\n", " "), ',', false)) {
        std::vector<float>& point = points.emplace_back();
        for (const std::string& number : Split(part, ' ', false)) point.push_back(Parse(name, number));
        if (point.size() < least || point.size() > most)
            Fail(Format("{0}: \"{1}\" needs {2} numbers", name, Trim(part), least));
        point.resize(most, filler);
    }
    return points;
}

std::vector<Vec3> RecipeElement::Vectors(const char* name, size_t least, float filler) {
    std::vector<Vec3> vectors;
    for (const auto& point : Points(name, least, 3, filler)) vectors.emplace_back(point[0], point[1], point[2]);
    return vectors;
}

void RecipeElement::Finish() const {
    for (const pugi::xml_attribute attribute : node.attributes())
        if (!used.count(attribute.name())) Fail(Format("{0} has no use for \"{1}\"", Kind(), attribute.name()));
}
