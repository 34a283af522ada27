#pragma once

/// A model in the Wavefront text form (v, vn, vt, f; each `usemtl` begins a part) as the app reads it. Throws with the
/// file's name and line.
std::string ReadMeshFile(const std::string& path);
