#pragma once
#include "common/activities/ActivityRecords.h"

namespace CommonGameModule {

/// The two lists of a row that say when it comes into a state.
struct ConditionTexts {
    const std::vector<int>& types;
    const std::vector<std::string>& params;

    static ConditionTexts Of(const PubActivityConfig& row, ActivityState state);
    /// A list that is only half there gets a condition that is never met.
    Conditions Parse() const;
    /// The quick look when a record is loaded: entries with arguments count as met, and so do those of a closed row.
    bool Reached() const;
};

/// "20260901080000" as a stamp; none for anything else.
std::optional<int64_t> ParseStamp(std::string_view text);

/// Whether the activity may come into the state now. Never for a row that isn't open.
bool ConditionsMet(const PubActivityConfig& row, const ActivityItemData& data, ActivityState state);

}  // namespace CommonGameModule
