#include <random>

#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/ServerTimeSync.h"
#include "framework/core/UpdateManager.h"
#include "framework/data/CommonGoldManager.h"
#include "framework/net/gamedata/GameDataVersionMgr.h"
#include "framework/net/gamedata/NetworkDataContainer.h"
#include "framework/net/http/HttpNetAcion.h"
#include "framework/net/login/ServerLogin.h"
#include "tests/framework/net/NetTest.h"

namespace GameFramework {

namespace Toy {

struct Progress {
    int level = 1;
    FIELDS(level)
};
class ProgressMgr : public RecordManager<Progress> {};

struct Purse {
    int coins = 0;
    FIELDS(coins)
};
class PurseMgr : public RecordManager<Purse> {};
class OtherMgr : public RecordManager<Progress> {};   // of another game
class GardenMgr : public RecordManager<Progress> {};  // came with an update of the app
class CarsMgr : public RecordManager<std::vector<int>> {};
/// As the shared modules keep theirs: GZip in Base64.
class PackedMgr : public DataManagerBase {
public:
    std::string text;
    void OnInit() override { UpdataData(true); }
    void OnSave() override { SaveLocalData(text); }
    void OnRelease() override {}
    void UpdateDataCallBack(const std::string& read) override { text = read; }
};

/// Brings what it reads in line with its table, and saves that at once.
class LooksMgr : public RecordManager<Progress> {
public:
    void UpdateDataCallBack(const std::string& text) override {
        RecordManager::UpdateDataCallBack(text);
        OnSave();
    }
};
/// Of an earlier release: read once by what has taken its place, then saved empty.
class OldMgr : public PackedMgr {
public:
    OldMgr() { emptiesItself = true; }
};

class GoldMgr : public CommonGoldManager {};
class OtherGoldMgr : public CommonGoldManager {};

}  // namespace Toy

using Login::ILoginProcedure, Login::AccountType;
using testing::ElementsAre;

namespace {

/// Phones with a game on them, one after the other in this process. Each has a folder of its own.
class CloudTest : public NetTest {
protected:
    void SetUp() override {
        NetTest::SetUp();
        auto& registry = ClassRegistry::I();
        registry.Clear();
        registry.Add<Toy::ProgressMgr>({ModelRegister("TestGame")});
        registry.Add<Toy::PurseMgr>({ModelRegister("TestGame")});
        registry.Add<Toy::OtherMgr>({ModelRegister("OtherGame")});
        DataManagerPool::laterKeys = {"PackedMgr"};
        AppKeys::Put("gameServerAddress", server.Address());
        Phone().settings.answerSeconds = 0.05f;
    }
    void TearDown() override {
        Kill();
        AppKeys::Put("gameServerAddress", "");
        ClassRegistry::I().Clear();
        DataManagerPool::laterKeys.clear();
        NetTest::TearDown();
    }

    /// The app starts on that phone and the game begins; answers whether it met its server.
    bool Play(const std::string& phone, const std::string& user = "ann") {
        Begin(phone, user);
        EXPECT_TRUE(Until([&] { return ready; }, 40)) << "nobody waits for ever";
        return ServerLogin::IsJoined();
    }
    bool PlayGame(const std::string& name, const std::string& phone, const std::string& user = "ann") {
        AppSetting::SetMineGameName(name);
        return Play(phone, user);
    }
    void Begin(const std::string& phone, const std::string& user = "ann") {
        Kill();
        Device::SetFolders(PathOf(phone) + "/", PathOf("none/"));
        Phone().settings.user.userId = user;
        Phone().settings.user.type = 2, Phone().settings.user.subType = 1;
        UserDataPrefs::OnInit();
        GamePath::Instance().FindMineGamePath();
        appHooks.startRecords(true);
        ready = false;
        appHooks.joinServer([this] { ready = true; });
    }
    /// The app is gone, without a word.
    void Kill() {
        Files::Finish();
        DestroyNow(std::exchange(ILoginProcedure::current, nullptr));
        ILoginProcedure::accountType = AccountType::None;
        NetworkDataContainer::DropCurrent();
        GameDataVersionMgr::Drop();
        ServerTimeSync::Drop();
        DataManagerPool::ResetStatics();
        UpdateManager::Drop();
        if (auto* manager = Net::Http::HttpManager::TryGet()) manager->Dispose();
        if (auto* requests = WebRequest::WebRequestManager::TryGet()) requests->Shutdown();
        UserDataPrefs::ResetStatics();
        GamePath::Drop();
        FreeDestroyedObjects();
    }
    static void Reach(int level) {
        DataManagerPool::GetModel<Toy::ProgressMgr>()->data.level = level;
        DataManagerPool::SaveData();
    }
    static int Level() { return DataManagerPool::GetModel<Toy::ProgressMgr>()->data.level; }
    static void ReachInOtherGame(int level) {
        DataManagerPool::GetModel<Toy::OtherMgr>()->data.level = level;
        DataManagerPool::SaveData();
    }
    static int LevelInOtherGame() { return DataManagerPool::GetModel<Toy::OtherMgr>()->data.level; }
    static void Earn(int coins) {
        DataManagerPool::GetModel<Toy::PurseMgr>()->data.coins = coins;
        DataManagerPool::SaveData();
    }
    static int Coins() { return DataManagerPool::GetModel<Toy::PurseMgr>()->data.coins; }
    std::string OnServer(const std::string& key, const std::string& user = "ann") const {
        const auto records = server.RecordsOf(user);
        return records.contains(key) ? records.at(key).json : "(none)";
    }
    /// On the server, and the phone knows it.
    bool Arrives(const std::string& key, const std::string& json) {
        return Until([&] {
            return OnServer(key) == json &&
                   GameDataVersionMgr::Instance().LocalVersion(key) == server.RecordsOf("ann").at(key).version;
        });
    }
    int Uploads() const { return server.Count("/data/private/update"); }
    bool ready = false;
};

TEST_F(CloudTest, TwoPhonesOfOnePlayerComeTogether) {
    // Played without an account, then logged in: what he has goes along.
    AppKeys::Put("gameServerAddress", "");
    EXPECT_FALSE(Play("first"));
    Reach(5);
    EXPECT_TRUE(server.Seen().empty()) << "no address, no word to anybody";
    AppKeys::Put("gameServerAddress", server.Address());
    ASSERT_TRUE(Play("first")) << log.Text();
    EXPECT_EQ(Level(), 5);
    EXPECT_EQ(OnServer("ProgressMgr"), R"({"level":5})");

    ASSERT_TRUE(Play("second"));
    EXPECT_EQ(Level(), 5);
    Reach(7);
    ASSERT_TRUE(Arrives("ProgressMgr", R"({"level":7})")) << log.Text();

    // Both offline: one gets further, the other earns coins. Nobody loses anything.
    server.Spoil("", GameServer::Fault::Refused);
    EXPECT_FALSE(Play("first"));
    EXPECT_EQ(Level(), 5);
    Earn(300);
    EXPECT_FALSE(Play("second"));
    EXPECT_EQ(Level(), 7);
    Reach(8);
    Reach(9);
    server.Mend();

    ASSERT_TRUE(Play("first"));
    EXPECT_EQ(Level(), 7) << "newer on the server";
    EXPECT_EQ(Coins(), 300) << "newer here";
    ASSERT_TRUE(Play("second"));
    EXPECT_EQ(Level(), 9);
    EXPECT_EQ(Coins(), 300);
    EXPECT_EQ(OnServer("ProgressMgr"), R"({"level":9})");
    ASSERT_TRUE(Play("first"));
    EXPECT_EQ(Level(), 9);
}

TEST_F(CloudTest, WhatANewPlayerBringsSurvivesABrokenFirstLogin) {
    AppKeys::Put("gameServerAddress", "");
    Play("first");
    Reach(12);
    AppKeys::Put("gameServerAddress", server.Address());
    for (const bool killed : {true, false}) {
        server.Spoil("/update", GameServer::Fault::Silent);
        if (killed) {
            Begin("first");
            ASSERT_TRUE(Until([&] { return Uploads() == 1; })) << "on its way, and the app ends";
        } else {
            EXPECT_FALSE(Play("first"));
            EXPECT_EQ(Level(), 12);
        }
        server.Mend();
    }
    Reach(13);
    for (const char* time : {"joined at last", "started again"}) {
        ASSERT_TRUE(Play("first"));
        EXPECT_EQ(Level(), 13) << time;
        EXPECT_EQ(OnServer("ProgressMgr"), R"({"level":13})");
    }
}

/// The server has made his account, and calls him new only once.
TEST_F(CloudTest, WhatANewPlayerBringsSurvivesALostAnswer) {
    const auto playBefore = [&](const char* phone, int level) {
        AppKeys::Put("gameServerAddress", "");
        Play(phone);
        Reach(level);
        AppKeys::Put("gameServerAddress", server.Address());
    };
    int level = 9;
    playBefore("first", level);
    for (const char* path : {"/auth/login", "/data/private/version", "/data/private/update"}) {
        server.Spoil(path, GameServer::Fault::Cut);
        EXPECT_EQ(Play("first"), path == std::string("/data/private/update")) << "that it has arrived can be asked";
        EXPECT_EQ(Level(), level) << path;
        Reach(++level);
        server.Mend();
    }
    for (const char* time : {"joined at last", "started again"}) {
        ASSERT_TRUE(Play("first"));
        EXPECT_EQ(Level(), 12) << time;
        EXPECT_EQ(OnServer("ProgressMgr"), R"({"level":12})");
    }
    playBefore("second", 3);
    ASSERT_TRUE(Play("second"));
    EXPECT_EQ(Level(), 12) << "he has an account";
}

/// Else the game would begin without its server, and send nothing until the next start.
TEST_F(CloudTest, AnUploadThatFailsDuringALoginIsSentAgain) {
    ASSERT_TRUE(Play("first"));
    int level = 1;
    for (const int failures : {1, 2}) {
        server.Spoil("", GameServer::Fault::Refused);
        EXPECT_FALSE(Play("first"));
        Reach(++level);
        server.Mend();
        server.Spoil("/update", GameServer::Fault::Refused, failures);
        EXPECT_EQ(Play("first"), failures == 1) << "nobody waits for ever";
        EXPECT_EQ(OnServer("ProgressMgr") == R"({"level":)" + ToText(level) + "}", failures == 1);
        server.Mend();
    }
    ASSERT_TRUE(Play("first"));
    EXPECT_EQ(OnServer("ProgressMgr"), R"({"level":3})");
}

TEST_F(CloudTest, WhatIsPlayedElsewhereAfterABrokenFirstLoginStays) {
    AppKeys::Put("gameServerAddress", "");
    Play("first");
    Reach(12);
    Earn(300);
    AppKeys::Put("gameServerAddress", server.Address());
    server.Spoil("/update", GameServer::Fault::Silent);
    EXPECT_FALSE(Play("first"));
    server.Mend();
    ASSERT_TRUE(Play("second"));
    for (const int level : {57, 58, 59}) {
        Reach(level);
        ASSERT_TRUE(Arrives("ProgressMgr", R"({"level":)" + ToText(level) + "}"));
    }
    for (const char* phone : {"first", "second"}) {
        ASSERT_TRUE(Play(phone));
        EXPECT_EQ(Level(), 59) << phone;
        EXPECT_EQ(Coins(), 300) << phone << ": nobody has earned any elsewhere";
    }
}

/// A part of it arrived before the app ended.
TEST_F(CloudTest, WhatTheAccountLacksIsBroughtAlong) {
    AppKeys::Put("gameServerAddress", "");
    Play("first");
    Reach(12);
    Earn(300);
    AppKeys::Put("gameServerAddress", server.Address());
    server.Spoil("/auth/login", GameServer::Fault::Cut);
    EXPECT_FALSE(Play("first"));
    server.Mend();
    server.SetRecord("ann", "ProgressMgr", R"({"level":12})", 0);
    ASSERT_TRUE(Play("first"));
    EXPECT_EQ(Level(), 12);
    EXPECT_EQ(Coins(), 300);
}

/// She had played it before her login, which was in another game.
TEST_F(CloudTest, AnotherPlayerDoesntGetOtherGamesEither) {
    AppKeys::Put("gameServerAddress", "");
    PlayGame("OtherGame", "shared", "ann");
    ReachInOtherGame(40);
    AppKeys::Put("gameServerAddress", server.Address());
    for (const char* user : {"ann", "ben"}) ASSERT_TRUE(PlayGame("TestGame", "shared", user));
    for (const auto& [user, level] : {std::pair("ben", 1), {"ann", 40}}) {
        ASSERT_TRUE(PlayGame("OtherGame", "shared", user));
        EXPECT_EQ(LevelInOtherGame(), level) << user;
    }
}

/// On a new phone he plays another game while the server is away, after his login there or before it.
TEST_F(CloudTest, AnotherGameBegunWithoutItsRecordsNeverReplacesThem) {
    ASSERT_TRUE(PlayGame("OtherGame", "old"));
    ReachInOtherGame(300);
    ASSERT_TRUE(Until([&] { return server.RecordsOf("ann", "OtherGame")["OtherMgr"].json == R"({"level":300})"; }));
    for (const char* phone : {"logged in", "new"}) {
        if (phone == std::string("logged in")) ASSERT_TRUE(PlayGame("TestGame", phone));
        server.Spoil("", GameServer::Fault::Refused);
        EXPECT_FALSE(PlayGame("OtherGame", phone));
        for (int level = 2; level < 30; ++level) ReachInOtherGame(level);
        server.Mend();
        ASSERT_TRUE(PlayGame("TestGame", phone) && PlayGame("OtherGame", phone));
        EXPECT_EQ(LevelInOtherGame(), 300) << phone;
    }
}

/// He is logged in on a new phone, but his records don't come. He begins anew there, and saves often.
TEST_F(CloudTest, AGameBegunWithoutHisRecordsNeverReplacesThem) {
    ASSERT_TRUE(Play("first"));
    Reach(300);
    ASSERT_TRUE(Arrives("ProgressMgr", R"({"level":300})"));
    for (const char* path : {"/data/private/version", "/data/private/get"}) {
        server.Spoil(path, GameServer::Fault::Silent);
        EXPECT_FALSE(Play(std::string("second") + path));
        EXPECT_EQ(Level(), 1);
        for (int level = 2; level < 50; ++level) Reach(level);
        server.Mend();
        ASSERT_TRUE(Play(std::string("second") + path));
        EXPECT_EQ(Level(), 300);
        EXPECT_EQ(OnServer("ProgressMgr"), R"({"level":300})");
    }
}

TEST_F(CloudTest, WhatIsReachedInANewFeatureOfflineStays) {
    for (const char* path : {"/auth/login", "/data/private/version"}) {
        const std::string user = path, first = "first" + user;
        auto& registry = ClassRegistry::I();
        registry.Clear();
        registry.Add<Toy::ProgressMgr>({ModelRegister("TestGame")});
        ASSERT_TRUE(Play(first, user));
        registry.Add<Toy::GardenMgr>({ModelRegister("TestGame")});
        server.Spoil(path, GameServer::Fault::Refused);
        EXPECT_FALSE(Play(first, user));
        for (int level = 2; level < 10; ++level) {
            DataManagerPool::GetModel<Toy::GardenMgr>()->data.level = level;
            DataManagerPool::SaveData();
        }
        server.Mend();
        ASSERT_TRUE(Play("second" + user, user)) << "it is only opened there";
        ASSERT_TRUE(Play(first, user));
        EXPECT_EQ(DataManagerPool::GetModel<Toy::GardenMgr>()->data.level, 9) << path;
    }
}

TEST_F(CloudTest, ListsFollowThePlayer) {
    ClassRegistry::I().Add<Toy::CarsMgr>({ModelRegister("TestGame")});
    ASSERT_TRUE(Play("first"));
    DataManagerPool::GetModel<Toy::CarsMgr>()->data = {3, 1};
    DataManagerPool::SaveData();
    ASSERT_TRUE(Arrives("CarsMgr", "[3,1]"));
    ASSERT_TRUE(Play("second"));
    EXPECT_THAT(DataManagerPool::GetModel<Toy::CarsMgr>()->data, ElementsAre(3, 1));
}

/// They read their files when the game begins, which is after the login.
TEST_F(CloudTest, ModulesThatComeWithTheGameFindTheirs) {
    const std::string first = "H4sIAAAAAAAAA6uuBQBDv6ajAgAAAA==", second = "H4sIAAAAAAAAA4s2jAUAuDIvTAMAAAA=",
                      third = "H4sIAAAAAAAAA4s2igUAe2ECZwMAAAA=";
    const auto found = [this](const char* phone, bool joins = true) {
        EXPECT_EQ(Play(phone), joins);
        return DataManagerPool::AddModel(New<Toy::PackedMgr>(), true)->text;
    };
    const auto save = [](const std::string& text) {
        DataManagerPool::GetModel<Toy::PackedMgr>()->text = text;
        DataManagerPool::SaveData();
    };
    AppKeys::Put("gameServerAddress", "");
    found("first", false);
    save(first);
    AppKeys::Put("gameServerAddress", server.Address());
    EXPECT_EQ(found("first"), first) << "played before the first login";
    EXPECT_EQ(OnServer("PackedMgr"), first);

    server.Spoil("/get", GameServer::Fault::Refused);
    EXPECT_EQ(found("second", false), "");
    for (const auto& text : {second, third, second, third}) save(text);
    server.Mend();
    EXPECT_EQ(found("second"), first) << "what was begun without it never replaces it";
    save(second);
    ASSERT_TRUE(Arrives("PackedMgr", second));

    server.Spoil("/update", GameServer::Fault::Refused);
    EXPECT_EQ(found("first"), second);
    save(third);
    server.Mend();
    EXPECT_EQ(found("first"), third) << "newer than the server's";
    EXPECT_EQ(found("second"), third);
}

TEST_F(CloudTest, ARecordBegunOnAnotherPhoneArrives) {
    ASSERT_TRUE(Play("first") && Play("second"));
    DataManagerPool::AddModel(New<Toy::PackedMgr>(), true)->text = "H4sIb";
    DataManagerPool::SaveData();
    ASSERT_TRUE(Arrives("PackedMgr", "H4sIb"));
    ASSERT_TRUE(Play("first"));
    EXPECT_EQ(DataManagerPool::AddModel(New<Toy::PackedMgr>(), true)->text, "H4sIb");
}

TEST_F(CloudTest, OldRecordsAreHandedOverOnce) {
    ClassRegistry::I().Add<Toy::OldMgr>({ModelRegister("TestGame")});
    const std::string props = R"({"hints":5})";
    const auto old = [] { return DataManagerPool::GetModel<Toy::OldMgr>(); };
    const auto save = [&](const std::string& text) {
        old()->text = text;
        DataManagerPool::SaveData();
        return Arrives("OldMgr", text);
    };
    ASSERT_TRUE(Play("first") && save(props) && Play("second"));
    ASSERT_EQ(old()->text, props);
    ASSERT_TRUE(Play("first") && save(""));
    ASSERT_TRUE(Play("second"));
    EXPECT_EQ(old()->text, "") << "he would get them twice";
    EXPECT_TRUE(Play("second"));
    EXPECT_EQ(old()->text, "");

    // Handed over without net.
    server.SetRecord("ann", "OldMgr", props, 20);
    ASSERT_TRUE(Play("first"));
    ASSERT_EQ(old()->text, props);
    server.Spoil("", GameServer::Fault::Refused);
    EXPECT_FALSE(Play("first"));
    old()->text = "";
    DataManagerPool::SaveData();
    server.Mend();
    ASSERT_TRUE(Play("first") && Play("third"));
    EXPECT_EQ(old()->text, "") << "handed over on the first phone";
}

/// The app ends in the middle of his first login, and he goes on without net.
TEST_F(CloudTest, WhatIsPlayedAfterAKilledFirstLoginStays) {
    AppKeys::Put("gameServerAddress", "");
    Play("first");
    Reach(12);
    Earn(100);
    AppKeys::Put("gameServerAddress", server.Address());
    for (const char* path : {"/data/private/version", "/data/private/update"}) {
        server.Spoil(path, GameServer::Fault::Silent);
        const int before = server.Count(path);
        Begin("first");
        ASSERT_TRUE(Until([&] { return server.Count(path) > before; }));
        server.Mend();
        server.Spoil("", GameServer::Fault::Refused);
        EXPECT_FALSE(Play("first"));
        Reach(Level() + 1);
        Earn(Coins() + 100);
        server.Mend();
    }
    for (const char* time : {"joined at last", "started again"}) {
        ASSERT_TRUE(Play("first"));
        EXPECT_EQ(Level(), 14) << time;
        EXPECT_EQ(Coins(), 300) << time;
        EXPECT_EQ(OnServer("PurseMgr"), R"({"coins":300})") << time;
    }
}

/// The answer to what the last game sent comes while the next one opens.
TEST_F(CloudTest, ALateAnswerForTheLastGameChangesNothingInTheNext) {
    ASSERT_TRUE(PlayGame("OtherGame", "first"));
    ReachInOtherGame(40);
    ASSERT_TRUE(Until([&] { return server.RecordsOf("ann", "OtherGame")["OtherMgr"].json == R"({"level":40})"; }));
    Until([] { return false; }, 0.3);
    server.Spoil("", GameServer::Fault::Refused);
    EXPECT_FALSE(PlayGame("OtherGame", "first"));
    ReachInOtherGame(41);
    server.Mend();

    ASSERT_TRUE(PlayGame("TestGame", "first"));
    Reach(5);
    appHooks.endRecords();
    AppSetting::SetMineGameName("OtherGame");
    GamePath::Instance().FindMineGamePath();
    Until([] { return false; }, 0.5);
    appHooks.startRecords(true);
    ready = false;
    appHooks.joinServer([this] { ready = true; });
    ASSERT_TRUE(Until([&] { return ready; }, 40));
    EXPECT_EQ(LevelInOtherGame(), 41);
}

TEST_F(CloudTest, OtherGamesKeepWhatWasPlayedBeforeTheLogin) {
    AppKeys::Put("gameServerAddress", "");
    PlayGame("OtherGame", "first");
    ReachInOtherGame(40);
    AppKeys::Put("gameServerAddress", server.Address());
    ASSERT_TRUE(PlayGame("TestGame", "first"));
    for (const char* time : {"first", "second"}) {
        server.Spoil("/auth/login", GameServer::Fault::Refused, time == std::string("first") ? 1 : 0);
        PlayGame("OtherGame", "first");
        EXPECT_EQ(LevelInOtherGame(), 40) << time;
    }
    EXPECT_EQ(server.RecordsOf("ann", "OtherGame").at("OtherMgr").json, R"({"level":40})");
    EXPECT_EQ(server.RecordsOf("ann").count("OtherMgr"), 0u);
}

TEST_F(CloudTest, SavingOftenDoesntMakeAnOldRecordNewer) {
    ASSERT_TRUE(Play("first"));
    for (int level = 2; level < 20; ++level) Reach(level);  // one upload, many saves
    ASSERT_TRUE(Arrives("ProgressMgr", R"({"level":19})"));
    ASSERT_TRUE(Play("second"));
    Reach(50);
    ASSERT_TRUE(Arrives("ProgressMgr", R"({"level":50})"));
    ASSERT_TRUE(Play("first"));
    EXPECT_EQ(Level(), 50);
}

/// It is on the server, but the app ended before it heard of that, or right after it had asked; meanwhile somebody
/// plays on with it elsewhere.
TEST_F(CloudTest, AnUnheardAnswerDoesntMakeAnOldRecordNewer) {
    int won = 1;
    for (const auto fault : {GameServer::Fault::Unheard, GameServer::Fault::Cut}) {
        ASSERT_TRUE(Play("first"));
        server.Spoil("/update", fault);
        for (int i = 0; i < 18; ++i) Reach(++won);
        ASSERT_TRUE(Until([&] { return OnServer("ProgressMgr") == R"({"level":)" + ToText(won) + "}"; }));
        Until([] { return false; }, 0.2);
        server.Mend();
        ASSERT_TRUE(Play("second"));
        EXPECT_EQ(Level(), won);
        Reach(++won);
        ASSERT_TRUE(Arrives("ProgressMgr", R"({"level":)" + ToText(won) + "}"));
        ASSERT_TRUE(Play("first"));
        EXPECT_EQ(Level(), won) << int(fault);
    }

    // Where it surely did not arrive, its saves count as before.
    server.Spoil("/update", GameServer::Fault::Refused);
    const int before = GameDataVersionMgr::Instance().LocalVersion("ProgressMgr"), asked = Uploads();
    for (int level = 21; level < 25; ++level) Reach(level);
    ASSERT_TRUE(Until([&] { return Uploads() > asked + 1; }, 20));
    EXPECT_TRUE(Until([&] { return GameDataVersionMgr::Instance().LocalVersion("ProgressMgr") == before + 4; }));
}

/// The first upload is on the server, the second one isn't, and the app ends without having heard of either.
TEST_F(CloudTest, TheLastWinBehindAnUnheardAnswerGoesWithTheNextLogin) {
    ASSERT_TRUE(Play("first"));
    server.Spoil("/update", GameServer::Fault::Cut, 1);
    server.Spoil("/update", GameServer::Fault::Silent);
    Reach(2);
    ASSERT_TRUE(Until([&] { return OnServer("ProgressMgr") == R"({"level":2})"; }));
    Reach(3);
    ASSERT_TRUE(Until([&] { return Uploads() == 2; }, 20));
    Kill();
    server.Mend();
    ASSERT_TRUE(Play("first"));
    EXPECT_EQ(OnServer("ProgressMgr"), R"({"level":3})");
    ASSERT_TRUE(Play("second"));
    EXPECT_EQ(Level(), 3);
}

TEST_F(CloudTest, WhatAKilledAppDidntSendGoesOnceWithTheNextLogin) {
    ASSERT_TRUE(Play("first"));
    server.Spoil("/update", GameServer::Fault::Refused);
    Reach(3);
    Earn(10);
    ASSERT_TRUE(Until([&] { return server.Count("/update") >= 2; }, 20)) << "it tries again";
    Reach(4);
    Kill();
    server.Mend();
    const int before = Uploads();
    ASSERT_TRUE(Play("first"));
    EXPECT_EQ(OnServer("ProgressMgr"), R"({"level":4})");
    EXPECT_EQ(OnServer("PurseMgr"), R"({"coins":10})");
    EXPECT_EQ(Uploads(), before + 1) << "both in one packet";
    ASSERT_TRUE(Play("first"));
    Until([] { return false; }, 0.5);
    EXPECT_EQ(Uploads(), before + 1) << "nothing goes twice";
}

TEST_F(CloudTest, AServerThatGoesWrongLeavesTheRecordsWhole) {
    ASSERT_TRUE(Play("first"));
    Reach(6);
    ASSERT_TRUE(Arrives("ProgressMgr", R"({"level":6})"));
    using enum GameServer::Fault;
    for (const char* path : {"/auth/login", "/data/private/version", "/sys/nowTime"})
        for (const auto fault : {Refused, Silent, Cut, Nonsense}) {
            server.Spoil(path, fault);
            EXPECT_EQ(Play("first"), path == std::string("/sys/nowTime")) << path << " " << int(fault);
            EXPECT_EQ(Level(), 6);
            server.Mend();
        }
    for (const char* text : {"", "{", "null", "[]", "7", "\"x\""}) {
        server.SetRecord("ann", "ProgressMgr", text, 90);
        Play("first");
        EXPECT_EQ(Level(), 6) << text;
        server.SetRecord("ann", "ProgressMgr", R"({"level":6})", 1);
    }
}

TEST_F(CloudTest, ALoginThatNamesNoPlayerIsNone) {
    AppKeys::Put("gameServerAddress", "");
    Play("first");
    Reach(9);
    AppKeys::Put("gameServerAddress", server.Address());
    server.Spoil("/auth/login", GameServer::Fault::Silent);
    Begin("first");
    ASSERT_TRUE(Until([&] { return server.Count("/auth/login") == 1; }));
    Net::Http::HttpNetAcion::LoginNetAction(R"({"code":0,"data":{}})");
    EXPECT_TRUE(Until([&] { return ready; }, 1)) << "nothing more is waited for";
    server.Mend();
    ASSERT_TRUE(Play("first"));
    EXPECT_EQ(Level(), 9) << "it had gone to nobody";
}

/// It has two ways to say who plays.
TEST_F(CloudTest, APhoneThatAnswersTwiceLogsInOnce) {
    int level = 1;
    for (const char* path : {"/auth/login", "/data/private/version"}) {
        const int asked = server.Count(path), logins = server.Count("/auth/login");
        Begin("first");
        ASSERT_TRUE(Until([&] { return server.Count(path) > asked; }));
        Answer("serverLoginResultCallBack", R"({"type":1})");
        ASSERT_TRUE(Until([&] { return ready; }));
        EXPECT_TRUE(ServerLogin::IsJoined()) << path;
        Reach(++level);
        EXPECT_TRUE(Arrives("ProgressMgr", R"({"level":)" + ToText(level) + "}")) << path;
        EXPECT_EQ(server.Count("/auth/login"), logins + 1);
    }
}

TEST_F(CloudTest, APhoneThatAnswersInTheMiddleOfPlayDoesntLogIn) {
    // The login waits so long after the server's last word, and that may come late on a busy machine.
    Phone().settings.answerSeconds = 2 * ServerLogin::LongestWait;
    EXPECT_FALSE(Play("first"));
    const double answered = Clock::I().unscaledTime + Phone().settings.answerSeconds;
    EXPECT_TRUE(Until([&] { return Clock::I().unscaledTime > answered; }));
    EXPECT_EQ(server.Count("/auth/login"), 0);
}

TEST_F(CloudTest, AnotherPlayerGetsHisOwn) {
    ASSERT_TRUE(Play("shared", "ann"));
    Reach(30);
    ASSERT_TRUE(Arrives("ProgressMgr", R"({"level":30})"));
    server.Spoil("/update", GameServer::Fault::Refused);
    Reach(31);  // waits, and isn't ben's
    server.Mend();
    server.SetRecord("ben", "ProgressMgr", R"({"level":2})", 4);
    ASSERT_TRUE(Play("shared", "ben"));
    EXPECT_EQ(Level(), 2);
    EXPECT_EQ(OnServer("ProgressMgr", "ben"), R"({"level":2})");
    ASSERT_TRUE(Play("shared", "ann"));
    EXPECT_EQ(Level(), 31);

    ASSERT_TRUE(Play("another", "ann"));
    ASSERT_TRUE(Play("another", "cara"));
    EXPECT_EQ(Level(), 1) << "she is new, and ann's levels aren't hers";
}

/// On the phone of somebody who has saved far more often.
TEST_F(CloudTest, AnAccountIsNeverReplacedOnSomebodysPhone) {
    ClassRegistry::I().Add<Toy::LooksMgr>({ModelRegister("TestGame")});
    const auto looks = [] { return DataManagerPool::GetModel<Toy::LooksMgr>(); };
    ASSERT_TRUE(Play("ben's", "ben"));
    looks()->data.level = 7;
    Reach(200);
    ASSERT_TRUE(Until([&] {
        return OnServer("ProgressMgr", "ben") == R"({"level":200})" && OnServer("LooksMgr", "ben") == R"({"level":7})";
    }));
    ASSERT_TRUE(Play("ann's", "ann"));
    for (int level = 2; level < 8; ++level) {
        looks()->data.level = level;
        Reach(level);
        ASSERT_TRUE(Arrives("ProgressMgr", R"({"level":)" + ToText(level) + "}"));
    }
    for (const char* time : {"first", "second"}) {
        ASSERT_TRUE(Play("ann's", "ben"));
        EXPECT_EQ(Level(), 200) << time;
        EXPECT_EQ(looks()->data.level, 7) << time;
        EXPECT_EQ(OnServer("ProgressMgr", "ben"), R"({"level":200})");
    }
}

TEST_F(CloudTest, WhatTheAccountReplacesIsNotSentAfterwards) {
    ASSERT_TRUE(Play("first"));
    Reach(5);
    ASSERT_TRUE(Arrives("ProgressMgr", R"({"level":5})"));
    DataManagerPool::SetAutoSaveToServer(false);
    Reach(9);
    auto& versions = GameDataVersionMgr::Instance();
    versions.UserLogin(*ParseInt64(GlobalData::LoginUserID()), true, false);
    ASSERT_TRUE(Until([&] { return versions.LastSyncWorked(); })) << log.Text();
    DataManagerPool::SetAutoSaveToServer(true);
    Earn(70);
    ASSERT_TRUE(Arrives("PurseMgr", R"({"coins":70})"));
    EXPECT_EQ(Level(), 5);
    EXPECT_EQ(OnServer("ProgressMgr"), R"({"level":5})");
}

TEST_F(CloudTest, AnEndedLoginIsNotAskedAgain) {
    ASSERT_TRUE(Play("first"));
    server.EndLogins();
    Reach(2);
    const int before = Uploads();
    ASSERT_TRUE(Until([&] { return Uploads() > before; }));
    Until([] { return false; }, 1);  // the answer is on its way
    for (int i = 0; i < 60 * 30; ++i) FrameLoop::Step(1.f / 60);
    Reach(3);
    for (int i = 0; i < 60 * 30; ++i) FrameLoop::Step(1.f / 60);
    Until([] { return false; }, 0.3);
    EXPECT_EQ(Uploads(), before + 1);
    ASSERT_TRUE(Play("first"));
    EXPECT_EQ(OnServer("ProgressMgr"), R"({"level":3})");
}

/// Two games with one purse.
class CommonGoldTest : public CloudTest {
protected:
    void SetUp() override {
        CloudTest::SetUp();
        ClassRegistry::I().Add<Toy::GoldMgr>({ModelRegister("TestGame")});
        ClassRegistry::I().Add<Toy::OtherGoldMgr>({ModelRegister("OtherGame")});
    }
    void TearDown() override {
        AppSetting::SetMineGameName("TestGame");
        CloudTest::TearDown();
    }
    /// What the player finds in his purse.
    int Open(const std::string& game, const std::string& phone, const std::string& user = "ann", int keptBefore = 0) {
        PlayGame(game, phone, user);
        for (const auto& model : DataManagerPool::Synced())
            if (auto* purse = dynamic_cast<CommonGoldManager*>(model.Get())) purse->Open(keptBefore);
        DataManagerPool::SaveData();  // as after each login
        return GlobalData::CommonGold;
    }
    static void Win(int gold) {
        GlobalData::CommonGold = GlobalData::CommonGold + gold;
        DataManagerPool::SaveData();
    }
    static void Rest() {
        if (ServerLogin::IsJoined()) NetworkDataContainer::Current()->SendNow();
        Until([] { return false; }, 0.05);
    }
};

TEST_F(CommonGoldTest, ThePurseFollowsItsPlayer) {
    struct Step {
        const char *game, *phone, *user;
        int found, won;
        bool online = true;
    };
    const char *parking = "TestGame", *line = "OtherGame";
    const Step steps[] = {
        {parking, "first", "ann", 0, 400, false},  // before there is a server
        {line, "first", "ann", 400, 100, false},
        {parking, "first", "ann", 500, 0},
        {line, "first", "ann", 500, 30},
        {line, "second", "ann", 530, -130},
        {parking, "second", "ann", 400, 7},
        {line, "first", "ann", 400, 0},  // what parking has brought since lies in its record
        {parking, "first", "ann", 407, 0},
        {line, "first", "ann", 407, 0},
        {parking, "first", "ann", 407, 20, false},  // on both phones without net
        {line, "second", "ann", 407, 3, false},
        {line, "first", "ann", 427, 1},
        {line, "second", "ann", 431, 0},
        {line, "first", "ben", 0, 50},  // somebody new on her phone
        {parking, "first", "ben", 50, 5, false},
        {parking, "first", "ann", 428, 9},
        {parking, "third", "ben", 0, 0},
        {line, "third", "ben", 50, 0},
        {parking, "first", "ben", 55, 0},
    };
    int number = 0;
    for (const Step& step : steps) {
        AppKeys::Put("gameServerAddress", step.online ? server.Address() : "");
        EXPECT_EQ(Open(step.game, step.phone, step.user), step.found) << "step " << number++;
        Win(step.won);
        if (step.online) Rest();
    }
}

/// It kept one number on the phone, and in parking's record.
TEST_F(CommonGoldTest, WhatAnEarlierReleaseKeptCountsOnce) {
    const auto before = [this](const std::string& phone, const char* user, int gold) {
        Kill();
        Device::SetFolders(PathOf(phone) + "/", PathOf("none/"));
        UserDataPrefs::OnInit();
        if (*user) GlobalData::SetLoginUserID(user);
        GlobalData::CommonGold = gold;
        UserDataPrefs::OnSave();
    };
    before("first", "", 300);
    EXPECT_EQ(Open("OtherGame", "first"), 300);
    Win(-100);
    Rest();
    EXPECT_EQ(Open("TestGame", "first", "ann", 300), 200);
    Rest();
    before("second", "1001", 280);  // ann's, opened there some time ago
    EXPECT_EQ(Open("TestGame", "second", "ann", 300), 200);
    EXPECT_EQ(Open("TestGame", "third", "ann", 300), 200);

    EXPECT_EQ(Open("TestGame", "fourth", "cara", 70), 70) << "her record came from the server";
    Rest();
    EXPECT_EQ(Open("TestGame", "fifth", "cara", 70), 70);

    before("shared", "1001", 40);
    EXPECT_EQ(Open("OtherGame", "shared", "dan"), 0) << "it is ann's";
}

/// Both games on three phones, by two players in any order; the server goes wrong, the app is killed. SEEDS=20 tries
/// more orders.
TEST_F(CommonGoldTest, NoGoldIsLostOrDoubledInAnyOrder) {
    const char* const games[] = {"TestGame", "OtherGame"};
    const unsigned seeds = std::getenv("SEEDS") ? unsigned(std::atoi(std::getenv("SEEDS"))) : 1;
    for (unsigned seed = 1; seed <= seeds; ++seed) {
        std::minstd_rand dice(seed * 7919);
        const std::string place = "s" + ToText(seed), users[] = {"ann" + place, "ben" + place};
        std::map<std::string, int> won;  // by who is logged in; before that by the phone
        std::string story;
        const auto open = [&](const char* game, const std::string& phone, const std::string& user) {
            const int found = Open(game, phone, user);
            const std::string id = GlobalData::LoginUserID();
            if (!id.empty()) won[id] += std::exchange(won[phone], 0);
            story += Format(" {0}{1}{2}:{3}", phone.substr(phone.size() - 1), game[0] == 'T' ? 'p' : 'l', id, found);
            return std::pair(id.empty() ? phone : id, found);
        };
        for (int session = 0; session < 25; ++session) {
            using enum GameServer::Fault;
            const char* const paths[] = {"/auth/login", "/version", "/get", "/update"};
            const GameServer::Fault faults[] = {Refused, Cut, Nonsense};
            if (dice() % 2) server.Spoil(paths[dice() % 4], faults[dice() % 3], int(1 + dice() % 2));
            const auto [whose, found] = open(games[dice() % 2], place + "abc"[dice() % 3], users[dice() % 4 == 0]);
            for (int i = int(dice() % 4); i > 0; --i) {
                const int gold = found > 100 && dice() % 3 == 0 ? -3 : int(dice() % 200);
                Win(gold), won[whose] += gold;
                if (dice() % 4 == 0) Until([frames = int(dice() % 200)]() mutable { return --frames < 0; }, 1);
            }
            if (dice() % 2) server.Mend();
        }
        server.Mend();
        for (const std::string& user : users)
            for (const bool last : {false, false, true})
                for (const char phone : {'a', 'b', 'c'})
                    for (const char* game : games) {
                        const auto [whose, found] = open(game, place + phone, user);
                        if (last) EXPECT_EQ(found, won[whose]) << "seed " << seed << ":" << std::exchange(story, "");
                        Rest();
                    }
    }
}

TEST_F(CloudTest, RecordsTravelInPacketsOfBoundedSize) {
    NetworkDataContainer queue;
    const auto sizes = [&](const std::vector<int>& texts) {
        queue.Forget();
        for (const int size : texts)
            queue.AddData("k" + ToText(queue.BuildBatches().size()) + ToText(size) + ToText(rand()),
                          std::string(size_t(size), 'x'));
        std::vector<std::vector<int>> batches;
        for (const auto& batch : queue.BuildBatches()) {
            batches.emplace_back();
            for (const auto* item : batch) batches.back().push_back(item->size);
        }
        return batches;
    };
    using Sizes = std::vector<std::vector<int>>;
    EXPECT_EQ(sizes({5000, 4000, 3000}), (Sizes{{5000}, {4000, 3000}}));
    EXPECT_EQ(sizes({4096, 4096}), (Sizes{{4096, 4096}}));
    EXPECT_EQ(sizes({10, 9000, 20}), (Sizes{{9000}, {20, 10}}));
    EXPECT_EQ(sizes({}), Sizes{});
}

}  // namespace
}  // namespace GameFramework
