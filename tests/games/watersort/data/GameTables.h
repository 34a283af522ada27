#pragma once
#include <filesystem>

#include "engine/assets/BundleFormat.h"
#include "engine/device/Files.h"
#include "framework/core/SingleClass.h"
#include "framework/data/ConfigRead.h"
#include "framework/resources/ResourcesInfo.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "tools/pack/TableParts.h"

namespace DrombPuzzle {

/// The game's tables as they ship, some replaced by a text of the test's own; an empty text leaves a table out. Nothing
/// of it is left afterwards.
class GameTables {
public:
    static constexpr const char* folder = "content/watersort/data/config/";

    /// With the parts of it that features have brought.
    static std::string TextOf(const std::string& table) {
        std::string text = *Files::Read(folder + table + ".json");
        if (std::filesystem::is_directory(folder + table))
            for (const auto& part : std::filesystem::directory_iterator(folder + table))
                text = JoinTables(text, *Files::Read(part.path()));
        return text;
    }

    explicit GameTables(const std::map<std::string, std::string>& replaced = {}) {
        std::vector<BundleInput> tables;
        for (const auto& file : std::filesystem::directory_iterator(folder)) {
            if (!file.is_regular_file()) continue;  // parts that features add
            const std::string name = file.path().stem();
            const auto own = replaced.find(name);
            const std::string text = own == replaced.end() ? TextOf(name) : own->second;
            if (!text.empty()) tables.push_back({"data/config/" + name + ".json", AssetKind::Text, text});
        }
        bundle = Bundle::Open("data/config", WriteBundle("data/config", tables));
        info.SetBundle(bundle);
        ConfigMgr::SetConfigABRes(&info);
        ConfigMgr::Instance().Initialize();
    }
    ~GameTables() {
        ConfigMgr::Init();
        ProcessControl::Drop();
        GameFramework::SingleClasses::Clear();
        GameFramework::ConfigRead::Reset();
        bundle->Close(true);
    }

private:
    Bundle* bundle;
    GameFramework::Resources::ResourcesInfo info;
};

}  // namespace DrombPuzzle
