#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Base.h"

namespace GameFramework {

/// One stored value: a name with three slots. A name may use several of them side by side.
struct UserVariable {
    std::string Key;
    std::optional<std::string> StrVar;
    int IntVar = 0;
    float FloatVar = 0;
    FIELDS(Key, StrVar, IntVar, FloatVar)
};

/// What the file holds.
struct UserData {
    std::vector<UserVariable> UserDataList;
    FIELDS(UserDataList)
};

/// The framework's own names; the texts are what is stored.
struct UserDataKey {
    static constexpr const char* MusicGameVolume = "MusicGameVolume";
    static constexpr const char* SoundGameVolume = "SoundGameVolume";
    static constexpr const char* Vibration = "GF_Vibration";
    static constexpr const char* MineGameMainGame = "GF_MineGameMainGame";
    static constexpr const char* FirstStart = "GF_FirstStart";
    static constexpr const char* Day = "Day";
    static constexpr const char* CommonGold = "GF_CommonGold";
    static constexpr const char* IsShowEvaluate = "GF_IsShowEvaluate";
    static constexpr const char* LastShowEvaluateUIDay = "GF_LastShowEvaluateUIDay";
    static constexpr const char* ShowEvaluateUICount = "GF_ShowEvaluateUICount";
    static constexpr const char* ClickUserProtocol = "GF_ClickUserProtocol";
    static constexpr const char* IDFA_Touchtime = "GF_IDFATouchtime";
    static constexpr const char* Notice_Touchtime = "GF_NoticeTouchtime";
    static constexpr const char* NoticeCount = "GF_NoticeCount";
    static constexpr const char* IDFAIsOpen = "GF_IDFAIsOpen";
    static constexpr const char* IDFAReceiveAward = "GF_ReceiveAward";
    static constexpr const char* LoginUserID = "GF_LoginUserID";
    static constexpr const char* NetReportUserRatio = "GF_NetReport_UserRatio";
};

/// Small named values that survive restarts, in one file. They live in memory; what was set is written at the end of
/// the frame, together with the records (`DataManagerPool::SaveSoon`). Sets before `OnInit` are lost.
class UserDataPrefs {
public:
    static void OnInit();
    /// Answers whether the file now holds the values; in play it will at the end of the frame. Only what has changed
    /// touches the disk.
    static bool OnSave();
    /// The next save writes them even if they haven't changed.
    static void SaveAgain() { lastSaveMD5.clear(); }

    static void SetString(std::string_view key, std::string_view value);
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    /// An int, a float or a text goes to its slot; anything else is ignored.
    static void SetValue(std::string_view key, const Value& value);

    /// A key that is there without a text gives the default for `GetString`, but 0 for the numbers.
    static std::string GetString(std::string_view key, std::string_view otherwise = {});
    static int GetInt(std::string_view key, int otherwise = 0);
    static float GetFloat(std::string_view key, float otherwise = 0);
    static bool HasKey(std::string_view key);

    static void DeleteKey(std::string_view key);
    static void DeleteAll();

    /// As when the process starts. For tests.
    static void ResetStatics();

private:
    static UserVariable* Slot(std::string_view key);
    static inline std::optional<OrderedMap<std::string, UserVariable>> variables;  // none before `OnInit`
    static inline std::string lastSaveMD5;
};

}  // namespace GameFramework
