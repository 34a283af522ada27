#include "engine/base/EnumName.h"

namespace engine::detail {

EnumNames ReadEnumNames(std::string_view signature) {
    EnumNames names;
    size_t begin = signature.find("V = <") + 5, next = 0;
    int depth = 0;  // an enum may lie in a template
    for (size_t end = begin; end < signature.size() && next < names.size(); ++end) {
        if (signature[end] == '<') ++depth;
        const bool last = signature[end] == '>' && depth-- == 0;
        if (!last && (signature[end] != ',' || depth > 0)) continue;
        const std::string_view value = signature.substr(begin, end - begin);
        // A number without a name reads "(Colour)7".
        const std::string_view name = value.substr(value.find_last_of(":)") + 1);
        if (!name.empty() && name[0] != '-' && !(name[0] >= '0' && name[0] <= '9')) names[next] = name;
        ++next;
        begin = end + 2;
    }
    return names;
}

}  // namespace engine::detail
