#pragma once
#include <string>
#include <string_view>

namespace engine {

/// The app's built-in keys and addresses, from `content/settings/keys.json`: names and texts that the app, the pack
/// tool and stored files must agree on. Never log a value.
class AppKeys {
public:
    /// Throws where the file lacks the name: nothing may be enciphered under an empty key.
    static const std::string& Get(std::string_view name);
    static bool Has(std::string_view name);
    /// Another value until the process ends: an address to try out.
    static void Put(const std::string& name, const std::string& value);

    /// Reads another file than the one found from the program's folder upward. Answers whether it could be read;
    /// on failure nothing changes.
    static bool Load(const std::string& path);
};

}  // namespace engine
