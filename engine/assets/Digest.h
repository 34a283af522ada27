#pragma once
#include <string>
#include <string_view>

namespace engine {

/// The MD5 of some bytes, as 32 lower-case hexadecimal digits: to notice changes, never to protect anything.
std::string Digest(std::string_view bytes);

}  // namespace engine
