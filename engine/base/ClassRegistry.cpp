#include "engine/base/ClassRegistry.h"

namespace engine {

bool ClassInfo::Marked(std::string_view mark) const {
    return std::find(marks.begin(), marks.end(), mark) != marks.end();
}

ClassRegistry& ClassRegistry::I() {
    static ClassRegistry registry;
    return registry;
}

ClassInfo& ClassRegistry::Put(ClassInfo info) {
    byType[std::type_index(*info.type)] = info.name;
    const std::string name = info.name;
    if (!classes.Has(name)) byShortName[info.shortName].push_back(name);
    return classes.Put(name, std::move(info));
}

const ClassInfo* ClassRegistry::Find(std::string_view fullName) const { return classes.Find(fullName); }

const ClassInfo* ClassRegistry::Find(const std::type_info& type) const {
    auto found = byType.find(std::type_index(type));
    return found == byType.end() ? nullptr : classes.Find(found->second);
}

const ClassInfo* ClassRegistry::FindShort(std::string_view shortName, std::string_view space) const {
    const auto found = byShortName.find(std::string(shortName));
    if (found == byShortName.end()) return nullptr;
    const auto in = [&](std::string_view start) -> const ClassInfo* {
        for (const std::string& name : found->second)
            if (StartsWith(name, start)) return Find(name);
        return nullptr;
    };
    if (!space.empty() || home.empty()) return in(space);
    const ClassInfo* own = in(home + ".");
    return own ? own : in("");
}

std::vector<const ClassInfo*> ClassRegistry::AllMarked(std::string_view mark) const {
    std::vector<const ClassInfo*> found;
    for (const auto& [name, info] : classes)
        if (info.Marked(mark)) found.push_back(&info);
    return found;
}

void ClassRegistry::Clear() {
    classes.Clear();
    byType.clear();
    byShortName.clear();
    home.clear();
}

}  // namespace engine
