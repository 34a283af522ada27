#include "games/parking/days/GameTaskC.h"

#include "common/statistics/GameStatistics.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"

using namespace GameFramework;

namespace Proj_Tavik {

/// Earlier versions wrote dates as the device's language had it. Year first is sure; of the others only those where no
/// other reading is possible.
std::optional<DateTime> GameTaskC::ReadDate(std::string_view text) {
    std::vector<int> numbers;
    for (size_t at = 0; at < text.size();) {
        size_t end = at;
        while (end < text.size() && text[end] >= '0' && text[end] <= '9') ++end;
        if (end > at)
            if (const auto number = ParseInt(text.substr(at, end - at))) numbers.push_back(*number);
        at = end + 1;
    }
    if (numbers.size() < 3) return std::nullopt;
    int year = numbers[0], month = numbers[1], day = numbers[2];
    if (year < 100) {  // day or month first
        year = numbers[2];
        if (numbers[0] <= 12 && numbers[1] <= 12 && numbers[0] != numbers[1]) return std::nullopt;
        month = std::min(numbers[0], numbers[1]), day = std::max(numbers[0], numbers[1]);
    }
    if (year < 1970 || year > 9999 || month < 1 || month > 12 || day < 1 || day > 31) return std::nullopt;
    const auto part = [&](size_t place) { return numbers.size() > place ? numbers[place] : 0; };
    return DateTime::Of(year, month, day, part(3), part(4), part(5));
}

bool GameTaskC::IsNewDay(std::string& text) {
    const DateTime now = I().GetDateTime();
    const auto last = ReadDate(text);
    if (last && last->Date() > now.Date().AddDays(1)) {
        CLog::Warning("The clock was ahead", text);
        text = DateText(now);
        return false;
    }
    return !last || IsGreaterDay(now, *last);
}

void GameTaskC::OnRoadLevelStands() {
    auto& user = User().userData;
    if (IsNewDay(user.LoginDataStr)) {
        CommonGameModule::GameStatisticsExpansion::AddEventCount(Stat::LoginDays, 1);
        user.LoginDataStr = DateText(GetDateTime());
    }
    CLog::Log(Format("SetLoginData:{0}", user.LoginDataStr));
}

std::vector<PopUIRegisterEvent> GameTaskC::PopUps() {
    return {{PopUIRegisterType::OnLevelStart, UIModuleHelp::MainMenu, "SignInUI", [] { return I().CheckSignIn(); }}};
}

bool GameTaskC::CheckSignIn() const {
    if (Levels().GetlevelID() < Setting().SignLevel) return false;
    return IsNewDay(User().userData.SignDataStr);
}

}  // namespace Proj_Tavik
