#pragma once
#include "framework/core/settings/GamePath.h"
#include "framework/data/DataManagerBase.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"
#include "framework/tools/Json.h"

namespace Proj_Tavik {

/// A record of the city, in the framework's own JSON. A new player's may lie beside the program:
/// "weskal3D/<class>.txt".
template <class Record>
class CityRecord : public GameFramework::DataManagerBase {
public:
    Record data;

    void OnInit() override { UpdataData(false); }
    void OnSave() override {
        BeforeSave();
        SaveLocalData(GameFramework::Tools::Json::ToJson(data));
    }
    void OnRelease() override {}
    void UpdateDataCallBack(const std::string& json) override {
        const std::string text = json.empty() ? Default() : json;
        std::optional<Record> read;
        if (!text.empty()) Guarded("record", [&] { read = GameFramework::Tools::Json::ToObject<Record>(text); });
        if (!read && !json.empty()) TextIsDamaged();
        data = read.value_or(Record{});
        AfterLoad();
    }

protected:
    /// What an older island, a newer one or a broken file left wrong.
    virtual void AfterLoad() {}
    virtual void BeforeSave() {}

private:
    std::string Default() const {
        const std::string path =
            GameFramework::GamePath::Instance().MineGameDataBasePath() + "weskal3D/" + DataKey() + ".txt";
        auto& files = GameFramework::Tools::FileManager::Instance();
        if (!files.IsFileExists(path)) return {};
        const std::string text = files.ReadGameData(path);
        CLog::LogByColor(0, 1, 0, 1, Format("城市养成{0}数据：{1}", DataKey(), text.size()));
        return text;
    }
};

}  // namespace Proj_Tavik
