#pragma once
#include "engine/base/Base.h"

// What many rows answer: mostly what the platform doesn't have.
namespace CommonGameModule::Debugger::InfoValues {

inline std::string Yes() { return ToText(true); }
inline std::string No() { return ToText(false); }
inline std::string Zero() { return "0"; }
inline std::string One() { return "1"; }
inline std::string None() { return ""; }
inline std::string Unknown() { return "Unknown"; }
inline std::string VectorText(Vec2 of) { return Format("({0:F2}, {1:F2})", of.x, of.y); }

}  // namespace CommonGameModule::Debugger::InfoValues
