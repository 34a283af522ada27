#pragma once
#include "engine/base/Base.h"

namespace Proj_Quib {

constexpr int coinItem = 101;
constexpr int fromGame = 1, fromVideo = 3;  // where coins come from

/// Turns the game's moments into analytics events. A source is 0 free, 1 game, 2 shop, 3 ad, 4 pay.
class ReportControl : public Object {
public:
    static ReportControl& Instance();

    bool IsCanReport = true;  // off while the app has no focus; the race reports all the same

    // --- levels ---
    void Report_game_start();
    void Report_game_quit();
    void Report_game_fail();
    void Report_game_complete();  // once for each start
    void Report_game_skip(int level);
    void Report_game_revive();

    // --- items ---
    void Report_item_get(int itemId, int number, int count, int source, int type1, int type2);
    void Report_item_cost(int itemId, int number, int count, int type1, int type2);
    void Report_item_use(int itemId, int source, int type1, int type2);

    // --- race ---
    void Report_Activity_Start(int level);
    void Report_Activity_Success(int level, int step);
    void Report_Activity_Fail(int level);
    void Report_Activity_Reward(int a, int b, int c);

private:
    bool IsGameLvStart = false;
    int startedLevel = 0;
    static inline Ref<ReportControl> instance;
};

}  // namespace Proj_Quib
