#pragma once
#include "framework/data/BaseConfig.h"

namespace GameFramework {

/// Which rewarded video a button plays.
enum class VideFlag : int { Flag1, Flag2, Flag3 };

/// When a video button is seen: once a video is ready; while videos are on; the same, for repeated plays.
enum class BtnShowType : int { Condition, SingleShow, MultipleShow };

enum class BtnState : int { Hide, ActiveNotClick, Active };

class IZEPHVideoBtn {
public:
    virtual ~IZEPHVideoBtn() = default;
    virtual void SetButtonState(BtnState state) = 0;
    /// Reports that the button is seen, or can't be.
    virtual void VideoBtnShow(bool available) = 0;
};

using VideoBtnEvent = Event<bool>;

/// A row of the table "VideoBtnConfig": what stands behind the number of a video button.
struct VideoBtnData : BaseConfig {
    int id = 0;
    GameFramework::VideFlag VideFlag{};
    BtnShowType showType = BtnShowType::Condition;
    int AudioId = 0;  // sound of the click; -1 is none
    std::string Video_param1, Video_param2, ReportLable;
    FIELDS(id, VideFlag, showType, AudioId, Video_param1, Video_param2, ReportLable)
};

/// The rows of the running game, read at the first use.
class VideoBtnManager {
public:
    /// Null, with a log line, for an unknown id. Valid until the next `ClearState`.
    static const VideoBtnData* GetVideoBtnData(int id);
    static void SetVideoBtnData(OrderedMap<int, VideoBtnData> table);
    /// Done at each game's start: the next use reads that game's table.
    static void ClearState();

private:
    static void LoadVideoBtnTable();
    static inline OrderedMap<int, VideoBtnData> videoBtnTable;
    static inline bool isLoaded = false;
};

}  // namespace GameFramework
