#pragma once
#include "games/watersort/data/Lists.h"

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

}  // namespace DrombPuzzle
