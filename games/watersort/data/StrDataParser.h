#pragma once
#include "engine/base/Base.h"

namespace DrombPuzzle {

/// Records that a save keeps as a list of texts: read once, looked up by key, written back.
template <class Key, class Record>
class StrDataParser {
public:
    explicit StrDataParser(std::vector<std::string>& dataStr) : dataStr(dataStr) {}
    virtual ~StrDataParser() = default;
    virtual void ReadDataInfos() = 0;
    virtual void SaveDataInfos() = 0;

    OrderedMap<Key, Record> dataDir;
    std::vector<Record> dataList;

protected:
    std::vector<std::string>& dataStr;  // the save's own
};

/// A part of such a text; damaged ones lack some.
inline std::string TextAt(const std::vector<std::string>& parts, size_t place) {
    return place < parts.size() ? parts[place] : "";
}
inline int NumberAt(const std::vector<std::string>& parts, size_t place) {
    return ParseInt(TextAt(parts, place)).value_or(0);
}

}  // namespace DrombPuzzle
