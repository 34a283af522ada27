#include "debug/core/AppScenes.h"

#include "engine/assets/Bundle.h"
#include "engine/scene/Scenes.h"

namespace CommonGameModule::Debugger {

namespace {
constexpr std::string_view folder = "scene/", ending = ".unity";
bool IsApps(const Bundle& bundle) { return bundle.Name() == "builtin"; }
}  // namespace

const std::vector<std::string>& AppScenes::Names() {
    static const std::vector<std::string> names = [] {
        std::vector<std::string> found;
        for (const Bundle* bundle : Bundle::AllOpen())
            if (IsApps(*bundle))
                for (const std::string& path : bundle->AssetNames())
                    if (path.starts_with(folder))
                        found.push_back(path.substr(folder.size(), path.find('.') - folder.size()));
        return found;
    }();
    return names;
}

int AppScenes::ActiveIndex() {
    const std::string name = Lower(Scenes::ActiveName()), path = std::string(folder).append(name).append(ending);
    const auto place = std::find(Names().begin(), Names().end(), name);
    const auto isGames = [&](const Bundle* bundle) { return !IsApps(*bundle) && bundle->Has(path); };
    const std::vector<Bundle*> open = Bundle::AllOpen();
    if (place == Names().end() || std::any_of(open.begin(), open.end(), isGames)) return -1;  // both may have a "Main"
    return static_cast<int>(place - Names().begin());
}

}  // namespace CommonGameModule::Debugger
