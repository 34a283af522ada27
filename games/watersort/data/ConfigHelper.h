#pragma once
#include "engine/base/Maths.h"
#include "games/watersort/data/ConfigMgr.h"

namespace DrombPuzzle {

/// Small questions to single tables. Rows are null where none fits.
class ConfigHelper {
public:
    /// Row 1 for an unknown id.
    static const StickResConfig* GetStickResConfig(int id);
    static const TaskTypeConfig* GetTaskTypeConfigByTaskID(int taskId);
    static int GetTaskTypeByRankIndex(int rankIndex);
    static const TaskConfig* GetTaskConfig(int taskType, int target);
    static const PlayerTitleConfig* GetPlayerTitleConfig(int kind, int target);
    static const ItemConfig* GetItemConfigByItemType(int itemType);
    static const NewSkinConfig* GetNewSkinConfig(int skinId);
    static const NewSkinConfig* GetNewSkinConfig(int skinType, int skinId);
    static const GuideConfig* GetGuideConfig(int startType, int step, int startParam, int targetParam);

    // Colours of a colour id; white for an unknown one.
    static Color NameToColor(int colourId);
    static Color NameToParColor(int colourId);
    static Color NameToShinmingColor(int colourId);
    /// 0 for a colour that is no liquid's.
    static int ColorToName(const Color& colour);

    /// How many places one climbs or falls with that score.
    static int GetRandomRankDownNum(int score);
};

}  // namespace DrombPuzzle
