#pragma once

/// The fonts that a list in the content names, as the app reads them: the first, with the others to fall back on.
/// Throws with the file's name.
std::string RenderFont(const std::string& list);
/// Another text when one of them is another file: they are the machine's own, which an update may change.
std::string FontVersions(const std::string& list);
