#include "engine/assets/AppKeys.h"

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/base/Json.h"

namespace engine {

namespace {

OrderedMap<std::string, std::string> keys;
bool searched = false;  // or read from where somebody said

void FindFile() {
    std::error_code failed;
    auto folder = std::filesystem::read_symlink("/proc/self/exe", failed).parent_path();
    for (; !folder.empty(); folder = folder.parent_path()) {
        if (AppKeys::Load(folder / "content/settings/keys.json") || folder == folder.root_path()) return;
    }
}

const std::string* Find(std::string_view name) {
    if (!std::exchange(searched, true)) FindFile();
    return keys.Find(name);
}

}  // namespace

bool AppKeys::Load(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return false;
    std::stringstream text;
    text << file.rdbuf();
    OrderedMap<std::string, std::string> read;
    std::string error;
    if (!FromJson(text.str(), read, &error)) {
        Log::Error("Settings file " + path + ": " + error);
        return false;
    }
    keys = std::move(read);
    return searched = true;
}

void AppKeys::Put(const std::string& name, const std::string& value) {
    Find(name);  // the file comes first
    keys.Put(name, value);
}

bool AppKeys::Has(std::string_view name) { return Find(name) != nullptr; }

const std::string& AppKeys::Get(std::string_view name) {
    if (const std::string* value = Find(name)) return *value;
    throw std::runtime_error("The settings file has no \"" + std::string(name) + "\"");
}

}  // namespace engine
