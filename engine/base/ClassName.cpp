#include "engine/base/ClassName.h"

#include <cxxabi.h>

namespace engine {

std::string detail::DottedName(std::string_view name) {
    std::string dotted;
    for (size_t i = 0; i < name.size(); ++i) {
        if (name.substr(i, 2) == "::")
            dotted += '.', ++i;
        else
            dotted += name[i];
    }
    return dotted;
}

const std::string& ClassNameOf(const std::type_info& type) {
    static std::mutex lock;  // logs name classes from any thread
    static std::unordered_map<std::type_index, std::string> names;
    std::lock_guard guard(lock);
    auto [found, isNew] = names.try_emplace(type);
    if (isNew) {
        int status = 0;
        std::unique_ptr<char, void (*)(void*)> text(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                    std::free);
        found->second = detail::DottedName(text ? text.get() : type.name());
    }
    return found->second;
}

std::string ShortClassNameOf(const std::type_info& type) {
    const std::string& name = ClassNameOf(type);
    return name.substr(name.rfind('.') + 1);
}

}  // namespace engine
