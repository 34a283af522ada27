#pragma once
#include <string>
#include <string_view>

namespace CommonGameModule::Debugger {

/// The bytes of an archive with one file in it. Throws where it can't be packed.
std::string ZipArchive(std::string_view fileName, std::string_view content);

}  // namespace CommonGameModule::Debugger
