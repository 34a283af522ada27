#include "games/drawline/level/LevelProgress.h"

#include "framework/data/DataManagerPool.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/CLog.h"
#include "games/drawline/data/ConfigMgr.h"
#include "games/drawline/level/LevelNumbers.h"
#include "games/drawline/level/LineStars.h"

namespace Proj_Quib::Level {

using namespace GameFramework;

// --- numbers ---

void LevelProgress::SetCurLevelId(int level) {
    LevelData& saved = Saved();
    saved.levelId = level;
    sceneId = 0;
    DataManagerPool::SaveSoon();
    if (level < saved.maxLevelId) return;
    lastMaxLevelID = std::exchange(saved.maxLevelId, level);
}

void LevelProgress::SetLevelId(int level) {
    if (level > 0) SetCurLevelId(level);
}

int LevelProgress::MaxLevelId() {
    LevelData& saved = Saved();
    if (saved.levelId >= saved.maxLevelId) lastMaxLevelID = std::exchange(saved.maxLevelId, saved.levelId);
    return saved.maxLevelId;
}

int LevelProgress::MapLevelId() const { return MapLevel(CurLevelId(), levelLoopCount); }

int LevelProgress::GetSceneIdByLevelID(int level) const {
    if (const LevelOrderConfig* row = ConfigMgr::Instance().dicLevelOrder.Find(level)) return row->sceneid;
    CLog::Warning("请检查关卡顺序表 id", level);
    return -1;
}

const LevelConfig* LevelProgress::GetLevelConfig(int level) const {
    return ConfigMgr::Instance().dicLevel.Find(GetSceneIdByLevelID(level));
}

int LevelProgress::CurSceneId() const {
    if (sceneId) return sceneId;
    sceneId = GetSceneIdByLevelID(MapLevelId());
    if (sceneId < 1 || missingScenes.contains("level" + ToText(sceneId))) sceneId = std::max(1, GetSceneIdByLevelID(1));
    return sceneId;
}

bool LevelProgress::CurLevelisRepeat(int level) {
    const int highest = Saved().maxLevelId;
    if (lastMaxLevelID == 0) lastMaxLevelID = highest;
    return level < highest && lastMaxLevelID == highest && !(lastMaxLevelID == 2 && firstLevelRepeat);
}

bool LevelProgress::WonAgain() { return !curlevelisSpecial && CurLevelisRepeat(CurLevelId() - 1); }

bool LevelProgress::OpenLengthLimit() const {
    const ConfigMgr& config = ConfigMgr::Instance();
    return !curlevelisSpecial && !config.IsBagA && config.settingConfig.OpenLineLengthLimit;
}

bool LevelProgress::OpenSelectLevel() const {
    const ConfigMgr& config = ConfigMgr::Instance();
    return !curlevelisSpecial && !config.IsBagA && config.settingConfig.OpenSelectLevel;
}

// --- looks ---

const LevelSceneBgConfig* LevelProgress::GetMapBgConfig() {
    const auto& rows = ConfigMgr::Instance().dicLevelSceneBg;
    Saved().curMagBgid = BackgroundOf(CurLevelId(), static_cast<int>(rows.Count()));
    return rows.Find(CurMapBgid());
}

const LevelSceneBgConfig* LevelProgress::GetNextMapBgConfig(int index) const {
    const auto& rows = ConfigMgr::Instance().dicLevelSceneBg;
    return rows.Empty() ? nullptr : rows.Find((index + 1) % static_cast<int>(rows.Count()));
}

void LevelProgress::WithSky(const std::string& name, Delegate<Material*> use) {
    if (const auto* known = dicMapBgMat.Find(name); known && *known) return use(known->Get());
    ResLoadHelper::LoadMaterial("Model/" + name, [name, use](Resources::ResourcesInfo* info) {
        auto* material = info ? info->mainObject<Material>() : nullptr;
        if (!material || !current) return;
        current->dicMapBgMat.Put(name, material);
        use(material);
    });
}

// --- lost ---

void LevelProgress::RestartIn(float seconds) {
    if (IsWin || Restarting() || IsLoading()) return;  // the scene before goes on until the new one is there
    lostAt = Clock::I().time;
    comesAgainAt = lostAt + seconds;
}

// --- stars ---

void LevelProgress::Draw(float length) {
    lineLength += length;
    const LevelConfig* row = curLevelConfig();
    if (row && OpenLengthLimit() && !PencilIsEmpty()) CurlevelXingCount = StarsFor(lineLength, *row).stars;
}

bool LevelProgress::PencilIsEmpty() const {
    const LevelConfig* row = curLevelConfig();
    return row && OpenLengthLimit() && row->MaxLineLength <= static_cast<double>(lineLength);
}

int LevelProgress::GetXingNumberById(int level) const {
    for (const XingData& each : Saved().levelXingCount)
        if (each.levelid == level) return each.xingNumber;
    return 0;
}

bool LevelProgress::LevelXingDataContainid(int level) const {
    const auto& all = Saved().levelXingCount;
    return std::any_of(all.begin(), all.end(), [level](const XingData& each) { return each.levelid == level; });
}

void LevelProgress::SetXingNumByid(int level, int count) {
    for (XingData& each : Saved().levelXingCount)
        if (each.levelid == level) each.xingNumber = count;
}

void LevelProgress::SaveLevelXingNumber() {
    if (LevelXingDataContainid(CurLevelId()))
        SetXingNumByid(CurLevelId(), CurlevelXingCount);
    else
        Saved().levelXingCount.push_back({CurLevelId(), CurlevelXingCount});
}

}  // namespace Proj_Quib::Level
