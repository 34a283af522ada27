#pragma once
#include "framework/core/SingleClass.h"

namespace Proj_Sarn {

/// Turns the game's moments into analytics events.
class ReportControl : public GameFramework::SingleClass<ReportControl> {
public:
    void Report_game_start();
    void Report_game_complete();
    void Report_item_use();
    void Report_item_cost(int itemId);
    void Report_item_get(int itemId);
};

}  // namespace Proj_Sarn
