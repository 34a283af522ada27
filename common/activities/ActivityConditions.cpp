#include "common/activities/ActivityConditions.h"

#include "common/activities/ActivityConfigMgr.h"
#include "common/statistics/GameStatistics.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/tools/CLog.h"

using GameFramework::DateTime;
using GameFramework::TimeHelper;

namespace CommonGameModule {

std::optional<int64_t> ParseStamp(std::string_view text) {
    if (text.size() != 14 || !std::all_of(text.begin(), text.end(), [](char c) { return c >= '0' && c <= '9'; }))
        return std::nullopt;
    const auto part = [&](size_t begin, size_t length) { return *ParseInt(text.substr(begin, length)); };
    const DateTime time =
        DateTime::Of(part(0, 4), std::max(1, part(4, 2)), part(6, 2), part(8, 2), part(10, 2), part(12, 2));
    // A part outside its range would have carried over.
    if (time.Text("yyyyMMddHHmmss") != text) return std::nullopt;
    return TimeHelper::ToTimestampLong(time);
}

ConditionTexts ConditionTexts::Of(const PubActivityConfig& row, ActivityState state) {
    switch (state) {
        case ActivityState::Notice: return {row.noticeType, row.noticeParams};
        case ActivityState::Launch: return {row.launchType, row.launchParams};
        case ActivityState::Over: return {row.overType, row.overParams};
        default: return {row.closeType, row.closeParams};
    }
}

Conditions ConditionTexts::Parse() const {
    Conditions conditions;
    for (size_t i = 0; i < std::min(types.size(), params.size()); ++i) {
        Condition& condition = conditions.emplace_back();
        condition.key = types[i];
        if (types[i] == StatisticId::Now) {
            const auto time = ParseStamp(params[i]);
            if (!time) CLog::Error("An activity has a time that is none, and takes it as past", params[i]);
            condition.value = time.value_or(0);
            continue;
        }
        std::vector<std::string> parts = Split(params[i], '_');
        condition.value = ParseInt64(parts.back()).value_or(0);
        parts.pop_back();
        for (const std::string& part : parts) condition.arg.Add(ParseInt(part).value_or(0));
    }
    if (types.size() != params.size()) {
        CLog::Error("A list of conditions has other types than parameters, and is never met", types.size(),
                    params.size());
        conditions.push_back({StatisticId::Never, 1, {}});
    }
    return conditions;
}

bool ConditionTexts::Reached() const {
    for (size_t i = 0; i < std::min(types.size(), params.size()); ++i) {
        const auto wanted = types[i] == StatisticId::Now ? ParseStamp(params[i]) : ParseInt64(params[i]);
        if (wanted && GameStatisticsExpansion::GameValue(types[i]) < *wanted) return false;
    }
    return true;
}

const PubActivityConfig* ActivityItemData::Config() const { return ActivityConfigMgr::I().GetActivityConfig(id); }

const Conditions& ActivityItemData::ConditionsFor(const PubActivityConfig& row, ActivityState wanted) const {
    auto& list = parsed[static_cast<size_t>(wanted)];
    if (!list) list = ConditionTexts::Of(row, wanted).Parse();
    return *list;
}

bool ConditionsMet(const PubActivityConfig& row, const ActivityItemData& data, ActivityState state) {
    if (row.open == 0) return false;
    const Conditions& conditions = data.ConditionsFor(row, state);
    return std::all_of(conditions.begin(), conditions.end(), [](const Condition& condition) {
        return GameStatisticsExpansion::GameValue(condition.key, condition.arg) >= condition.value;
    });
}

}  // namespace CommonGameModule
