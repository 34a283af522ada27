#include "games/watersort/modes/LevelManager.h"

#include "framework/tools/CLog.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {

void LevelManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    if (LevelSaveData old; !json.empty() && FromJson(json, old) && old.CurLevelIndex > 0) {
        CLog::LogByColor(LogTAG::GameTAG1, "00FF00",
                         Format("UpdateDataCallBack:{0}:{1}", old.CurLevelIndex, old.CurMaxLevelIndex));
        data = {};
        data.curleveIndex = old.CurLevelIndex;
        data.curMaxLevelIndex = old.CurMaxLevelIndex;
        data.coinNum = old.coinNum;
        data.savePortCoin = old.curSavePortCoinNum;
        data.isFirstEnterGame = old.isFirstEnterGame;
        data.isOncePassLv = old.curLevelIsFirstCom;
        data.isUnlockThreeRatio = old.isUnlockThreeRatio && old.CurLevelIndex > 1;
    }
    Repair();
}

void LevelManager::Repair() {
    constexpr int highest = 1'000'000'000;  // levels ahead are counted from here
    data.curleveIndex = std::clamp(data.curleveIndex, 1, highest);
    data.curMaxLevelIndex = std::clamp(data.curMaxLevelIndex, data.curleveIndex, highest);
    if (data.coinNum == 0) data.coinNum = Settings().initCoinNum;
    using Mode = LevelModelConst::LevelModelType;
    if (const int won = std::exchange(data.wonLevel, 0); won > 0 && data.wonLevels.empty()) {
        const bool isNamed = data.wonMode != Mode::None && EnumHas<Mode>(static_cast<int>(data.wonMode));
        data.wonLevels.resize(static_cast<size_t>(isNamed ? data.wonMode : Mode::NormalModel) + 1);
        data.wonLevels.back() = won;
    }
}

void LevelManager::OnSave() {
    if (LevelControl* levels = LevelControl::TryGet()) levels->SaveRestartNumRecode();
    LevelData saved = data;  // on the screen the newest level may still be on its way up
    saved.curMaxLevelIndex = std::max(saved.curMaxLevelIndex, saved.curleveIndex);
    SaveLocalData(ToJson(saved));
}

}  // namespace DrombPuzzle
