#pragma once
#include "games/watersort/data/OnlineValues.h"

namespace DrombPuzzle {

/// Finds the value of an online parameter and takes it apart. What this variant of the game fixes comes first, then
/// what the SDK has, then the table's default.
class OnLineConfigBase {
protected:
    OnLineConfigBase(int onlineConfigID, std::string value) : onlineConfigID(onlineConfigID), value(std::move(value)) {}
    static std::string InitReadConfig(int onlineConfigID, std::string& key);
    /// Empty where the value doesn't have the parameter's form.
    std::vector<int> Numbers(const std::string& key) const;
    bool HasText(const std::string& key) const;

    const int onlineConfigID;
    std::string value;
};

/// Reads one parameter. A value of the wrong form leaves its record closed.
template <int ID, class DataT>
class OnLineConfig : public OnLineConfigBase {
public:
    using Data = DataT;
    OnLineConfig() : OnLineConfigBase(ID, "") { value = InitReadConfig(ID, data.key); }
    /// For the debug console: that value, whatever the parameter has.
    OnLineConfig(std::string key, std::string text) : OnLineConfigBase(ID, std::move(text)) {
        data.key = std::move(key);
    }

    Data ReadConfig() {
        if constexpr (requires { data.Take(value); }) {
            if (HasText(data.key)) data.Take(value);
        } else if (const std::vector<int> numbers = Numbers(data.key); !numbers.empty()) {
            data.Take(numbers);
        }
        return data;
    }

private:
    Data data;
};

using InsertADOnlineConfig = OnLineConfig<1001, InsertADOnlineConfigData>;
using ADOnlineConfig = OnLineConfig<1002, ADOnlineConfigData>;
using JyvGamingInsertControl = OnLineConfig<1003, JyvGamingInsertControlData>;
using JyvTimingInsertControl = OnLineConfig<1004, JyvTimingInsertControlData>;
using JyvEndlessInsertControl = OnLineConfig<1005, JyvEndlessInsertControlData>;
using JyvEnterH5SwiftControl = OnLineConfig<1006, JyvEnterH5SwiftControlData>;
using JyvEnterH5GameURL = OnLineConfig<1007, JyvEnterH5GameURLData>;
using JyvEnterH5GameName = OnLineConfig<1008, JyvEnterH5GameNameData>;
using JyvEnterH5GameCenterURL = OnLineConfig<1009, JyvEnterH5GameCenterURLData>;
using JyvLevelListControl = OnLineConfig<1010, JyvLevelListControlData>;

struct OnLineConfigFactory {
    /// Each is read once a run: the SDK reports every question.
    template <class Reader>
    static typename Reader::Data GetOnLineConfigData() {
        return Reader().ReadConfig();
    }
};

}  // namespace DrombPuzzle
