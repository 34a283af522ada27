#include "tools/pack/TableParts.h"

#include <stdexcept>

#include "engine/base/Json.h"
#include "engine/base/Texts.h"

std::string JoinTables(const std::string& table, const std::string& part) {
    const auto isList = [](const std::string& text) {
        JsonDocument document;
        document.Parse(text);
        return document.Root().Type() == JsonNode::Kind::List || !document.Root()["Datas"].IsNull();
    };
    const bool hasRows = isList(table);
    if (isList(part) != hasRows) throw std::runtime_error("rows and settings can't be joined: " + part.substr(0, 80));
    const char open = hasRows ? '[' : '{', close = hasRows ? ']' : '}';
    const auto inside = [&](const std::string& text) {
        const size_t begin = text.find(open) + 1;
        return std::string(Trim(text.substr(begin, text.rfind(close) - begin)));
    };
    const std::string more = inside(part);
    const size_t end = table.rfind(close);
    return table.substr(0, end) + (more.empty() || inside(table).empty() ? "" : ",") + more + table.substr(end);
}
