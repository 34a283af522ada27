#include "common/activities/ActivityRegister.h"

#include "common/activities/ActivityConfigMgr.h"
#include "common/activities/ActivityControl.h"
#include "common/activities/CommonModuleManagerBase.h"
#include "framework/core/settings/AppSetting.h"

namespace CommonGameModule {

namespace {

constexpr std::string_view activityMark = "ActivityControlRegister:";

/// The mark without its game; none for another game's.
std::optional<std::string_view> Meant(std::string_view mark) {
    const size_t colon = mark.rfind(":@");
    if (colon == std::string_view::npos) return mark;
    if (mark.substr(colon + 2) != GameFramework::AppSetting::MineGameName()) return std::nullopt;
    return mark.substr(0, colon);
}

template <class F>
void EachMark(F&& visit) {
    for (const auto& [name, info] : ClassRegistry::I().All())
        for (const std::string& mark : info.marks)
            if (const auto meant = Meant(mark); meant && info.create) visit(*meant, info);
}

}  // namespace

std::string RegisterMark(std::string_view mark, const std::string& gameName) {
    return std::string(mark) + (gameName.empty() ? "" : ":@" + gameName);
}
std::string ConfigCustomMgr(const std::string& gameName) { return RegisterMark(customMgrMark, gameName); }
std::string CommonModuleManager(const std::string& gameName) { return RegisterMark(dataManagerMark, gameName); }
std::string ActivityControlRegister(int activityId, const std::string& gameName) {
    return RegisterMark(std::string(activityMark) + ToText(activityId), gameName);
}

std::vector<Object*> MakeRegistered(std::string_view mark) {
    std::vector<Object*> made;
    EachMark([&](std::string_view each, const ClassInfo& info) {
        if (each == mark) made.push_back(info.create());
    });
    return made;
}

OrderedMap<int, const ClassInfo*> RegisteredActivities() {
    OrderedMap<int, const ClassInfo*> found;
    EachMark([&](std::string_view mark, const ClassInfo& info) {
        if (!mark.starts_with(activityMark)) return;
        if (const auto id = ParseInt(mark.substr(activityMark.size()))) found.Put(*id, &info);
    });
    return found;
}

}  // namespace CommonGameModule
