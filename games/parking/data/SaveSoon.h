#pragma once
#include "framework/data/DataManagerBase.h"

namespace Proj_Tavik {

/// For records that change many times in a row, as when coins land or cars leave: one write serves them all, and none
/// holds up a frame in which something moves more often than that. Whoever leaves the game saves all records anyway.
class SaveSoon {
public:
    explicit SaveSoon(GameFramework::DataManagerBase& record) : record(record) {}
    void operator()() {
        if (!saving.Running()) saving = record.scope.Start(Save(record));
    }

private:
    static Routine Save(GameFramework::DataManagerBase& record) {
        co_await RealSeconds(1);
        record.OnSave();
    }
    GameFramework::DataManagerBase& record;
    RoutineHandle saving;
};

}  // namespace Proj_Tavik
