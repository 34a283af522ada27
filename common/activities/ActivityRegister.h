#pragma once
#include "engine/base/ClassRegistry.h"

namespace CommonGameModule {

// Classes that the activities make by themselves are marked where they are registered. A mark may name a game, and
// then counts in that one only.

constexpr std::string_view customMgrMark = "ActivityConfigCustomMgr";
constexpr std::string_view dataManagerMark = "CommonModuleManagerBase";

std::string RegisterMark(std::string_view mark, const std::string& gameName);

/// One new object of each class of the running game that bears the mark.
std::vector<Object*> MakeRegistered(std::string_view mark);

/// The classes that stand for an activity, by its id.
OrderedMap<int, const ClassInfo*> RegisteredActivities();

}  // namespace CommonGameModule
