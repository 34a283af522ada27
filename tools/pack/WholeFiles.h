#pragma once

// Both throw with the file's name and what went wrong.
std::string ReadAll(const std::string& path);
void Save(const std::string& path, std::string_view bytes);

/// 32 lower-case hexadecimal digits, as in the app's list of bundles.
std::string Digest(std::string_view bytes);
inline std::string FileDigest(const std::string& path) { return Digest(ReadAll(path)); }
