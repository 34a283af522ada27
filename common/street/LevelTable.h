#pragma once
#include <unordered_set>

#include "framework/data/ConfigRead.h"

namespace CommonGameModule {

/// The rows of a level's file, in their order; what stands before the first "{" doesn't count, and of rows with the
/// same id the first one does. Empty, with an error line that names the file, for a text that can't be read.
template <class Row>
std::vector<Row> ReadLevelRows(std::string_view text, const std::string& name) {
    const size_t begin = text.find('{');
    GameFramework::UnSerialization<Row> table;
    std::string error = "it is empty";
    if (begin == std::string_view::npos || !FromJson(text.substr(begin), table, &error)) {
        CLog::Error(Format("{0}: {1}", name, error));
        return {};
    }
    std::unordered_set<int> known;
    std::erase_if(table.Datas, [&](const Row& row) {
        if (known.insert(row.id).second) return false;
        CLog::Error(Format("表中有相同键({0})", row.id), name);
        return true;
    });
    return std::move(table.Datas);
}

}  // namespace CommonGameModule
