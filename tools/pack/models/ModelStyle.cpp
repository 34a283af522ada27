/*
 * Looks up colours by name and reads the shared style from a JSON file; without that file the
 * defaults stand and `key` stays empty.
 */
#include "tools/pack/models/ModelStyle.h"

#include <filesystem>

#include "engine/base/Json.h"
#include "tools/pack/WholeFiles.h"

const std::string* ModelStyle::Find(std::string_view name) const {
    if (const std::string* own = colours.Find(name)) return own;
    if (!kit) return nullptr;
    const std::string* found = kit(name);
    // A bare "red" that the kit doesn't know is tried again as "red-base".
    return found ? found : kit(std::string(name) + "-base");
}

ModelStyle ModelStyle::Read(const std::string& file, decltype(kit) kit) {
    ModelStyle style;
    style.kit = std::move(kit);
    if (!std::filesystem::exists(file)) return style;
    const std::string text = ReadAll(file);
    if (std::string error; !FromJson(text, style, &error)) throw std::runtime_error(file + ": " + error);
    style.key = Digest(text);
    return style;
}
