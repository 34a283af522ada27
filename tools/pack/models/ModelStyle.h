#pragma once

/// What all models have in common: style/models.json.
struct ModelStyle {
    float fine = 1;       // steps of all roundings
    float round = 0.04f;  // of edges that don't say otherwise
    float gloss = 0.4f;
    float reach = 0.6f;                            // of the shade of corners
    OrderedMap<std::string, std::string> colours;  // "tyre": "#443a5e"
    FIELDS(fine, round, gloss, reach, colours)

    /// A colour of its own, or one of the style kit: "cream", "red" (its base tone), "red-deep".
    std::function<const std::string*(std::string_view)> kit;
    const std::string* Find(std::string_view name) const;

    std::string key;  // changes with the file
    /// Throws with the file's name.
    static ModelStyle Read(const std::string& file, decltype(kit) kit);
};
