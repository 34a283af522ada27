#pragma once
#include "engine/base/Base.h"

namespace CommonGameModule::Debugger {

/// Makes a log line fit to be shown and sent: what stands behind names such as "token", "password" or "userId" is
/// hidden, control characters and broken letters become visible, and a line without end is cut.
std::string MaskedLine(std::string_view line);
/// Whether what bears that name is nobody's business.
bool IsSecretName(std::string_view name);

constexpr size_t MostLineBytes = 1 << 18;

}  // namespace CommonGameModule::Debugger
