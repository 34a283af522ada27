#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// Base of config rows. A row names its columns with FIELDS and is read from the table named like its class.
struct BaseConfig {
    virtual ~BaseConfig() = default;
    /// The row's key, a number or a text. None: its first field.
    virtual Value UniqueID() const { return {}; }

    // cells that hold a list
    struct ListArrayInt {
        std::vector<int> datas;
        FIELDS(datas)
    };
    struct ListArrayString {
        std::vector<std::string> datas;
        FIELDS(datas)
    };
};

}  // namespace GameFramework
