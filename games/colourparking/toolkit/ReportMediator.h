#pragma once
#include "framework/core/SingleClass.h"

namespace Proj_Pelk {

/// What the game reports of its levels and items.
class ReportMediator : public GameFramework::SingleClass<ReportMediator> {
public:
    /// Also lets time run at its usual pace.
    void ReportGameStart(int levelId, const std::string& text = {});
    void ReportGameComplete(int levelId);
    void ReportGameFail(int levelId, const std::string& param = {}, const std::string& name = {});
    void ReportGameRelive(int levelId);
    void ReportGameSkip(int levelId);
    void ReportGamePuase(int levelId);
    /// Only a level that is paused. Also lets time run at its usual pace.
    void ReportGameContinue(int levelId);
    void ReportItemGet(int itemId, int number, int count);
    void ReportItemUse(int itemId, int skinId);

private:
    bool paused = false;  // a window may close before it has reported its pause, or over another one
};

}  // namespace Proj_Pelk
