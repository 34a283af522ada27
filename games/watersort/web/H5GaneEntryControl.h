#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelEvents.h"

namespace engine {
class ClassRegistry;
class Sprite;
}

namespace DrombPuzzle {

struct H5GaneEntryData {
    bool isUnlockH5Enter = false;       // the player has been there: the entry stays
    bool havePopH5UnlockPopUI = false;  // it was announced
    int curCulTipGuideLv = 0;           // levels won since the last hint
    FIELDS(isUnlockH5Enter, havePopH5UnlockPopUI, curCulTipGuideLv)
};
class H5GaneEntryManager : public GameFramework::RecordManager<H5GaneEntryData> {};

/// The way from the home screen to a game on the web, where online parameters open it. Its end is also the end of
/// everything that the running game keeps.
class H5GaneEntryControl : public GameFramework::ControlBase<H5GaneEntryControl>, public LevelEvents {
public:
    bool isGuiding = false;                          // the home screen points at the entry
    Ref<Sprite> sp_h5GameIcon, sp__h5GameUnlockImg;  // null until they are downloaded

    static bool IsOpenGuide();
    bool IsUnlockH5Enter() const { return IsOpenGuide() && record->isUnlockH5Enter; }
    void SetHavePopH5UnlockPopUI() { record->havePopH5UnlockPopUI = true; }

    /// After a level's result: the announcement may be due.
    void CheckIsNeedPopUI();
    /// Whether the home screen is to point at the entry now: until it was tapped, and then every few levels.
    bool CheckH5GameGuide();
    void EnterH5GameEntry();
    void EnterH5GameCenterEntry();

    void OnInit() override;
    void OnLevelWon() override { CheckIsNeedPopUI(); }
    void OnDispose() override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

private:
    void LoadPicture(const char* file, Ref<Sprite> H5GaneEntryControl::*picture);
    void Open(const std::string& url);
    void ReportEnter();

    GameFramework::SavedRecord<H5GaneEntryManager> record;
};

}  // namespace DrombPuzzle
