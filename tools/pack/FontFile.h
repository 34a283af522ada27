#pragma once

/// One font of a file; collections hold several, which share their tables. Throws with the file's name.
std::string ReadFontFile(const std::string& path, int face);
