#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"
#include "games/drawline/data/ConfigMgr.h"
#include "games/drawline/level/LevelControl.h"
#include "games/drawline/level/LevelNumbers.h"

namespace Proj_Quib::Level {

using GameFramework::DataManagerPool;

// --- numbers ---

void LevelControl::SetCurLevelId(int level) {
    LevelData& saved = Saved();
    saved.levelId = level;
    sceneId = 0;
    DataManagerPool::SaveSoon();
    if (level < saved.maxLevelId) return;
    lastMaxLevelID = std::exchange(saved.maxLevelId, level);
}

void LevelControl::SetLevelId(int level) {
    if (level > 0) SetCurLevelId(level);
}

int LevelControl::MaxLevelId() {
    LevelData& saved = Saved();
    if (saved.levelId >= saved.maxLevelId) lastMaxLevelID = std::exchange(saved.maxLevelId, saved.levelId);
    return saved.maxLevelId;
}

int LevelControl::MapLevelId() const { return MapLevel(CurLevelId(), levelLoopCount); }

int LevelControl::GetSceneIdByLevelID(int level) const {
    if (const LevelOrderConfig* row = ConfigMgr::Instance().dicLevelOrder.Find(level)) return row->sceneid;
    CLog::Warning("请检查关卡顺序表 id", level);
    return -1;
}

const LevelConfig* LevelControl::GetLevelConfig(int level) const {
    return ConfigMgr::Instance().dicLevel.Find(GetSceneIdByLevelID(level));
}

int LevelControl::CurSceneId() const {
    if (sceneId) return sceneId;
    sceneId = GetSceneIdByLevelID(MapLevelId());
    if (sceneId < 1 || missingScenes.contains("level" + ToText(sceneId))) sceneId = std::max(1, GetSceneIdByLevelID(1));
    return sceneId;
}

bool LevelControl::CurLevelisRepeat(int level) {
    const int highest = Saved().maxLevelId;
    if (lastMaxLevelID == 0) lastMaxLevelID = highest;
    return level < highest && lastMaxLevelID == highest && !(lastMaxLevelID == 2 && firstLevelRepeat);
}

bool LevelControl::WonAgain() { return !curlevelisSpecial && CurLevelisRepeat(CurLevelId() - 1); }

bool LevelControl::OpenLengthLimit() const {
    const ConfigMgr& config = ConfigMgr::Instance();
    return !curlevelisSpecial && !config.IsBagA && config.settingConfig.OpenLineLengthLimit;
}

bool LevelControl::OpenSelectLevel() const {
    const ConfigMgr& config = ConfigMgr::Instance();
    return !curlevelisSpecial && !config.IsBagA && config.settingConfig.OpenSelectLevel;
}

// --- looks ---

const LevelSceneBgConfig* LevelControl::GetMapBgConfig() {
    const auto& rows = ConfigMgr::Instance().dicLevelSceneBg;
    Saved().curMagBgid = BackgroundOf(CurLevelId(), static_cast<int>(rows.Count()));
    return rows.Find(CurMapBgid());
}

const LevelSceneBgConfig* LevelControl::GetNextMapBgConfig(int index) const {
    const auto& rows = ConfigMgr::Instance().dicLevelSceneBg;
    return rows.Empty() ? nullptr : rows.Find((index + 1) % static_cast<int>(rows.Count()));
}

// --- stars ---

int LevelControl::GetXingNumberById(int level) const {
    for (const XingData& each : Saved().levelXingCount)
        if (each.levelid == level) return each.xingNumber;
    return 0;
}

bool LevelControl::LevelXingDataContainid(int level) const {
    const auto& all = Saved().levelXingCount;
    return std::any_of(all.begin(), all.end(), [level](const XingData& each) { return each.levelid == level; });
}

void LevelControl::SetXingNumByid(int level, int count) {
    for (XingData& each : Saved().levelXingCount)
        if (each.levelid == level) each.xingNumber = count;
}

void LevelControl::SaveLevelXingNumber() {
    if (LevelXingDataContainid(CurLevelId()))
        SetXingNumByid(CurLevelId(), CurlevelXingCount);
    else
        Saved().levelXingCount.push_back({CurLevelId(), CurlevelXingCount});
}

}  // namespace Proj_Quib::Level
