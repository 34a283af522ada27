#include "games/watersort/board/StepRecord.h"

#include "framework/tools/CLog.h"

namespace DrombPuzzle {

std::string StepRecord::ToText() const {
    std::string text;
    for (int number :
         {pour.from, pour.to, pour.count, pour.colour, static_cast<int>(pour.type), capacity, static_cast<int>(refill)})
        text += (text.empty() ? "" : "_") + std::to_string(number);
    return text;
}

std::optional<StepRecord> StepRecord::Read(const std::string& text, const Tubes& board) {
    const std::vector<std::string> fields = Split(text, '_');
    const auto fail = [](const std::string& cause, const std::string& field) {
        CLog::Error("ReadOneCupStep Error：" + cause + "：" + field);
        return std::nullopt;
    };
    if (fields.size() < 6) return fail("步骤解析出错", text);

    std::array<std::optional<int>, 7> numbers;
    for (size_t i = 0; i < numbers.size(); ++i) numbers[i] = i < fields.size() ? ParseInt(fields[i]) : 0;
    const auto& [from, to, count, colour, type, capacity, refill] = numbers;
    const auto isTube = [&](std::optional<int> index) {
        return index && *index >= 0 && *index < static_cast<int>(board.size());
    };
    if (!isTube(from)) return fail("倒水管子索引解析出错", fields[0]);
    if (!isTube(to) || to == from) return fail("收水管子索引解析出错", fields[1]);
    if (!capacity || !type || *type < 0 || *type > 1) return fail("颜色ID解析出错", fields[4]);
    if (!refill || *refill < 0 || *refill > 2) return fail("倒水管子索引解析出错", fields[0]);
    // a tube that was refilled held its whole capacity before
    const int held = *refill == 0 ? static_cast<int>(board[static_cast<size_t>(*to)].size()) : *capacity;
    if (!count || *count < 1 || *count > held) return fail("操作水量解析出错", fields[2]);
    if (!colour || *colour <= 0) return fail("颜色ID解析出错", fields[3]);
    return StepRecord{
        {*from, *to, *count, *colour, static_cast<PushWaterType>(*type)}, *capacity, static_cast<Refill>(*refill)};
}

}  // namespace DrombPuzzle
