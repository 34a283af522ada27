#pragma once
#include "engine/assets/BundleFormat.h"
#include "framework/data/ConfigRead.h"
#include "framework/resources/ResourcesInfo.h"

/// The config bundle of a toy game, open as long as this lives.
struct Tables {
    explicit Tables(const std::map<std::string, std::string>& tables) {
        std::vector<BundleInput> inputs;
        for (const auto& [name, json] : tables)
            inputs.push_back({"Data/Config/" + name + ".txt", AssetKind::Text, json});
        bundle = Bundle::Open("data/config", WriteBundle("data/config", inputs));
        info.SetBundle(bundle);
        GameFramework::ConfigRead::configRes = &info;
    }
    ~Tables() {
        GameFramework::ConfigRead::Reset();
        bundle->Close(true);
    }
    Bundle* bundle;
    GameFramework::Resources::ResourcesInfo info;
};
