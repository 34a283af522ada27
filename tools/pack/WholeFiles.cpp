#include "tools/pack/WholeFiles.h"

#include "engine/device/Files.h"

std::string ReadAll(const std::string& path) {
    std::optional<std::string> bytes = Files::Read(path);
    if (!bytes) throw std::runtime_error(path + ": can't be read");
    return std::move(*bytes);
}

void Save(const std::string& path, std::string_view bytes) {
    if (!Files::Write(path, bytes)) throw std::runtime_error(path + ": can't be written");
}
