#pragma once
#include "engine/assets/Digest.h"

// Both throw with the file's name and what went wrong.
std::string ReadAll(const std::string& path);
void Save(const std::string& path, std::string_view bytes);

inline std::string FileDigest(const std::string& path) { return Digest(ReadAll(path)); }
