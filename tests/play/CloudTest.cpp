#include <regex>

#include "app/App.h"
#include "common/statistics/StatistUtils.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/DataManagerPool.h"
#include "framework/net/login/ServerLogin.h"
#include "framework/tools/FileCryptoHelper.h"
#include "sdk/host/HostPhone.h"
#include "tests/gameserver/GameServer.h"
#include "tests/play/PlayDriver.h"

#include <gtest/gtest.h>

using namespace GameFramework;

namespace {

using Records = std::map<std::string, std::string>;
using CommonGameModule::StatistUtils;

/// Fields of a record, each the first of its name; no name means the whole text.
using Fields = std::vector<std::pair<std::string, std::string>>;
struct Game {
    const char* button;
    std::vector<std::pair<std::string, Fields>> owned;  // by somebody who has played for long
};
void PrintTo(const Game& game, std::ostream* out) { *out << game.button; }

const Game games[] = {
    {"WaterSort",
     {{"ADManager", {{"culComCupNum", "5"}}},
      {"LevelManager",
       {{"curleveIndex", "57"},
        {"curMaxLevelIndex", "57"},
        {"coinNum", "4321"},
        {"savePortCoin", "50"},
        {"isUnlockSavePort", "true"},
        {"oncePassLvs", "[3,5]"},
        {"alGetDiamongLevelIndexs", "[4]"},
        {"archieveIsAlreadyUnlock", "true"},
        {"skinIsAlreadyUnlock", "true"},
        {"rankIsAlreadyUnlock", "true"}}},
      {"AddCupManager", {{"isUnlock", "true"}, {"curHaveNum", "7"}, {"useAddCupLevels", "[4]"}}},
      {"TapItemManager", {{"isUnlock", "true"}, {"curHaveNum", "8"}, {"showGuideTime", "0"}}},
      {"RevoItemManager", {{"isUnlock", "true"}, {"curHaveNum", "9"}}},
      {"TipItemManager", {{"isUnlock", "true"}, {"curHaveNum", "10"}}},
      {"RearrItemManager", {{"isUnlock", "true"}, {"curHaveNum", "11"}}},
      {"CupSkinManager", {{"curUseSkinId", "202"}, {"curUnlockSkinIds", "[201,202,203]"}}},
      {"BgSkinManager", {{"curUseSkinId", "102"}, {"curUnlockSkinIds", "[101,102,103]"}}},
      {"HeadSkinManager", {{"curUseSkinId", "305"}, {"curUnlockSkinIds", "[301,302,303,304,305]"}}},
      {"HeadFrameSkinManager", {{"curUseSkinId", "402"}, {"curUnlockSkinIds", "[401,402]"}}},
      {"ComEffectSkinManager", {{"curUseSkinId", "502"}, {"curUnlockSkinIds", "[501,502]"}}},
      {"RankManager",
       {{"playerName", "\"Ann\""},
        {"isHaveChangeName", "true"},
        {"curPlayerScore", "\"777\""},
        {"playerCurRank", "500"}}},
      {"GuideManager", {{"addCupGuideShowLevel", "3"}}},
      {"DairlyLevelManager", {{"curLevelIndex", "3"}, {"isAlreadyUnlock", "true"}}},
      {"OnlineALevelManager", {{"haveShowGuide", "true"}, {"isAlreadyUnlock", "true"}}},
      {"EndLessTLevelManager", {{"isAlreadyUnlock", "true"}, {"maxComCupNum", "12"}}},
      {"EndlessLevelManager", {{"isAlreadyUnlock", "true"}, {"maxComCupNum", "30"}}},
      {"TrophyLevelManager",
       {{"isAreadyUnlock", "true"}, {"curAlreadyComLevelIndexs", "[3]"}, {"haveComGuide", "true"}}},
      {"EndgameLevelManager",
       {{"isAreadyUnlock", "true"}, {"alreadyComLevelIndexs", "[1,2]"}, {"curSelectLevelIndex", "3"}}},
      {"EveryChallManager", {{"isAreadyUnlock", "true"}, {"curComLevelIndex", "2"}}},
      {"StickLevelManager", {{"isAreadyUnlock", "true"}, {"curMaxLevelIndex", "9"}, {"curSelectLevelIndex", "9"}}},
      {"LipstickLevelManager", {{"isAreadyUnlock", "true"}, {"curLevelIndex", "4"}}},
      {"PlaxpuzzleLevelManager", {{"haveComGuide", "true"}, {"curReportMaxLevelInex", "9"}}},
      {"TaskManager",
       {{"archPointV", "40"}, {"comulGetCoin", "5000"}, {"videoPlayTimes", "6"}, {"curGetTaskIds", "[1]"}}},
      {"TitleManager", {{"signDayNum", "5"}, {"getCoinNum", "5000"}, {"comLevelNoItem", "[7]"}}},
      {"DiamondPlaxpuzzleManager", {{"entryAlreadyUnlock", "true"}, {"curDiamondNum", "9"}}},
      {"H5GaneEntryManager", {{"curCulTipGuideLv", "3"}}},
      {"ChampionshipManger", {{"isAlreadyUnlock", "true"}, {"playerGetNum", "3"}}},
      {"NTreasureLevelManager", {{"isAlreadyUnlock", "true"}, {"haveKeyNum", "2"}}}}},
    {"Parking",
     {{"LevelDatamanager", {{"currentid", "57"}, {"unlocklevel", "57"}, {"CumulativeFinish", "3"}}},
      {"ChallengeLevelDataManager", {{"", R"([{"challengeID":1,"status":2,"status_hard":1}])"}}},
      {"SkinDataManager",
       {{"",
         R"([{"skin_id":1012,"get_status":1},{"skin_id":2000,"get_status":1},{"skin_id":3000,"get_status":1},{"skin_id":4000,"get_status":1},{"skin_id":1002,"get_status":1}])"}}},
      {"GameTaskDataManager", {{"taskProgress", "1"}}},
      {"BusLevelManager", {{"currentID", "4"}, {"busChallengeID", "4"}, {"isNeedGuide", "false"}, {"ufoNum", "6"}}},
      {"UserDataManager",
       {{"gold", "4321"},
        {"carSkin", "1002"},
        {"SignInDay", "3"},
        {"challengeStrength", "9"},
        {"isFinishChallengeGuide", "true"},
        {"hasCheckedBusLevel", "true"},
        {"showBossId", "2"},
        {"hasFirstNpcGuide", "true"}}},
      {"CollectKeyManager", {{"isCollecting", "true"}, {"collectKey", "[1,2]"}}},
      {"PlayerDataManager", {{"getMoney", "5000"}, {"consumeMoney", "400"}}},
      {"BuildAreaManager", {{"addupMoney", "77"}}},
      {"DecorateManager", {{"value__", "1"}}},
      {"GuideManager", {{"value__", "2"}}},
      {"RaceManager", {{"LastLevel", "57"}, {"todayPassLevel", "4"}}},
      {"RankManager", {{"dailyPassNum", "6"}}},
      {"TravelManager", {{"passedNum", "3"}, {"curPostCardID", "1"}, {"isPassed", "true"}}},
      {"LuckyDrawManager", {{"isGet", "true"}, {"freeTimesToday", "0"}}},
      {"PurseManager", {{"parts", R"([{"phone":"old","gold":4321,"changes":9}])"}}},
      {"CommonGameModuleGameStatisticsManager",
       {{"datas",
         R"([{"StatisticsEvent":10904,"count":77,"items":[]},{"StatisticsEvent":3001,"count":5,"items":[]}])"}}},
      {"CommonGameModuleActivityManager", {{"firstLoginDay", "1740000000"}, {"noticePop", "true"}}},
      {"CommonGameModuleTaskMgr", {{"livenessValue", "30"}, {"livenessAward", "1"}}}}},
    {"ColourParking",
     {{"LevelDatamanager", {{"currentid", "57"}, {"unlocklevel", "57"}, {"getStatus", "1"}}},
      {"UserDataManager", {{"isUnlockCarPort", "1"}, {"isUnlockConveyor", "1"}, {"parkings", "[3,3,0,0,0,1,2,2]"}}},
      {"SkinDataManager",
       {{"carSkinId", "1005"},
        {"gameSkinDatas", R"([{"skin_id":1001,"get_status":1},{"skin_id":1005,"get_status":1}])"}}},
      {"TimerDataManager", {{"preLuckBagClaimDT", "1740000000000"}}},
      {"ItemManager", {{"itemUserDatas", R"([{"itemId":1000,"itemCount":4321,"holdTime":0}])"}}},
      {"CommonGameModuleGameStatisticsManager", {{"datas", R"([{"StatisticsEvent":10904,"count":77,"items":[]}])"}}},
      {"CommonGameModuleActivityManager", {{"firstLoginDay", "1740000000"}, {"noticePop", "true"}}},
      {"CommonGameModuleTaskMgr", {{"livenessValue", "30"}, {"livenessAward", "1"}}}}},
    {"DrawLine",
     {{"LevelManager",
       {{"levelId", "57"},
        {"maxLevelId", "57"},
        {"levelXingCount", R"([{"levelid":1,"xingNumber":3}])"},
        {"curMagBgid", "2"}}},
      {"SkinManager",
       {{"choosedSkinList", "[1002,2001]"}, {"areUnlockedSkin", "[1001,2001,1002]"}, {"CurSkinId", "1002"}}},
      {"RaceManager", {{"todayCompleteLevelCount", "4"}}},
      {"PurseManager", {{"parts", R"([{"phone":"old","gold":4321,"changes":9}])"}}},
      {"ItemManager", {{"itemUserDatas", R"([{"itemId":1000,"itemCount":4321,"holdTime":0}])"}}},
      {"CommonGameModuleGameStatisticsManager", {{"datas", R"([{"StatisticsEvent":10904,"count":77,"items":[]}])"}}}}},
    {"Packing",
     {{"LevelDataManager",
       {{"CurrentLevel", "57"},
        {"IsEvaluate", "true"},
        {"skins", R"({"1":{"groupId":1,"itemId":1,"itemCount":3}})"},
        {"recallCount", "2"}}},
      {"RankManager", {{"playerCurRank", "500"}, {"curPlayerScore", "\"777\""}}},
      {"ItemManager", {{"itemUserDatas", R"([{"itemId":1001,"itemCount":4321,"holdTime":0}])"}}}}},
};

std::string Unpacked(const std::string& text) {
    return text.starts_with("H4sI") ? StatistUtils::GZipDecompressString(text) : text;
}

/// Without what time alone changes: moments, countdowns, and the statistics that are set at each start.
std::string Lasting(const std::string& text) {
    static const std::regex passing(
        R"re("(saveTimestamp|exitTime|lastTime|lastTimeSpan|curTimeCount|curDayOnlienTime)":\d+|)re"
        R"re("StatisticsEvent":(10000|10015|10800|10902),"count":\d+)re");
    return std::regex_replace(text, passing, "");
}

/// Where the field's value stands.
std::pair<size_t, size_t> PlaceOf(const std::string& field, const std::string& text) {
    if (field.empty()) return {0, text.size()};
    const size_t name = text.find('"' + field + "\":");
    if (name == std::string::npos) return {0, 0};
    const size_t from = name + field.size() + 3;
    int depth = 0;
    size_t to = from;
    for (; to < text.size() && (depth > 0 || std::string_view(",}]").find(text[to]) == std::string_view::npos); ++to)
        depth += (text[to] == '{' || text[to] == '[') - (text[to] == '}' || text[to] == ']');
    return {from, to};
}

std::string ValueOf(const std::string& field, const std::string& text) {
    const auto [from, to] = PlaceOf(field, text);
    return Lasting(text.substr(from, to - from));
}

class CloudOfGame : public testing::TestWithParam<Game> {
protected:
    CloudOfGame() { Become("ann"); }
    ~CloudOfGame() override { UseServer(""); }

    static void Become(const char* name) {
        auto& user = ZephSDK::HostPhone::I().settings.user;
        user.userId = name, user.type = 2, user.subType = 1;
    }
    void Open(bool online = true) {
        UseServer(online ? server.Address() : "");
        ASSERT_TRUE(player.TapWhenReady(GetParam().button));
        ASSERT_TRUE(player.WaitForServer(
            [&] { return !DataManagerPool::Synced().empty() && ServerLogin::IsJoined() == online; }));
        player.Wait(5);
    }
    static Records Saved() {
        DataManagerPool::SaveData();
        Records all;
        for (const auto& model : DataManagerPool::Synced())
            all[model->DataKey()] = Unpacked(FileCryptoHelper::ReadDataFile(model->DataKey(), true));
        return all;
    }
    /// Until the server has heard nothing new for a while.
    void Rest() {
        using Time = std::chrono::steady_clock;
        int seen = 0;
        auto last = Time::now();
        player.WaitForServer([&] {
            if (const int now = server.Count(""); std::exchange(seen, now) != now) last = Time::now();
            return Time::now() > last + std::chrono::milliseconds(700);
        });
    }
    /// As if he had played for long.
    void BecomeRich() {
        for (const auto& [key, fields] : GetParam().owned) {
            const std::string saved = FileCryptoHelper::ReadDataFile(key, true);
            std::string text = Unpacked(saved);
            for (const auto& [field, value] : fields) {
                const auto [from, to] = PlaceOf(field, text);
                ASSERT_LT(from, to) << key << ' ' << field;
                text.replace(from, to - from, value);
            }
            const bool packed = saved.starts_with("H4sI");
            FileCryptoHelper::SaveDataFile(key, packed ? StatistUtils::GZipCompressString(text) : text, true);
        }
    }
    /// Each record changes while the game runs.
    void PlayOn() {
        for (const auto& [key, fields] : GetParam().owned)
            for (const auto& model : DataManagerPool::Synced()) {
                if (model->DataKey() != key) continue;
                std::string text = Unpacked(FileCryptoHelper::ReadDataFile(key, true));
                for (const auto& [field, value] : fields) {
                    const auto number = ParseInt(ValueOf(field, text));
                    const auto [from, to] = PlaceOf(field, text);
                    if (number && *number > 1) text.replace(from, to - from, ToText(*number - 1));
                }
                model->Take(text);
                model->SaveAgain();
            }
    }
    void ExpectSame(const Records& wanted, const Records& found, const char* where) {
        for (const auto& [key, text] : wanted) {
            ASSERT_TRUE(found.contains(key)) << where << ' ' << key;
            EXPECT_EQ(Lasting(found.at(key)), Lasting(text)) << where << ' ' << key;
        }
    }

    GameServer server;
    PlayDriver player{{360, 640}};
};

TEST_P(CloudOfGame, EveryRecordFollowsThePlayer) {
    Open(false);
    const Records newPlayers = Saved();
    BecomeRich();
    ASSERT_TRUE(player.KillAndRestart());
    Open(false);
    const Records rich = Saved();
    const int purse = GlobalData::CommonGold;
    EXPECT_EQ(purse, rich.contains("PurseManager") ? 4321 : 0);
    ASSERT_TRUE(player.KillAndRestart());
    Open();
    ExpectSame(rich, Saved(), "after the first login");
    Rest();

    ASSERT_TRUE(player.TakeUp("second"));
    Open();
    ExpectSame(rich, Saved(), "on another phone");
    EXPECT_EQ(GlobalData::CommonGold, purse);
    PlayOn();
    Saved();
    ASSERT_TRUE(player.KillAndRestart());
    Open();
    const Records later = Saved();
    const int laterPurse = GlobalData::CommonGold;
    Rest();
    ASSERT_TRUE(player.TakeUp("phone"));
    Open();
    const Records back = Saved();
    for (const auto& [key, fields] : GetParam().owned)
        for (const auto& [field, value] : fields)
            EXPECT_EQ(ValueOf(field, back.at(key)), ValueOf(field, later.at(key))) << key << ' ' << field;
    EXPECT_EQ(GlobalData::CommonGold, laterPurse);
    Rest();

    Become("ben");
    ASSERT_TRUE(player.KillAndRestart());
    Open();
    for (const auto& [key, text] : Saved())
        EXPECT_NEAR(double(text.size()), double(newPlayers.at(key).size()), 30 + double(text.size()) / 5)
            << "somebody new on that phone: " << key << text.substr(0, 300);
    EXPECT_EQ(GlobalData::CommonGold, 0);
    EXPECT_EQ(player.Errors(), "");
}

INSTANTIATE_TEST_SUITE_P(, CloudOfGame, testing::ValuesIn(games),
                         [](const auto& game) { return std::string(game.param.button); });

}  // namespace
