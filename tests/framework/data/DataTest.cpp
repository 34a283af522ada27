#include "tests/framework/data/DataTest.h"

TEST_F(DataTest, RecordsSurviveARestart) {
    EXPECT_EQ(Progress().level, 1);
    Progress() = {42, "水 \"water\"\n"};
    DataManagerPool::GetModel<Toy::DeviceMgr>()->data.volume = 9;
    LogCapture log;
    DataManagerPool::SaveData();
    EXPECT_TRUE(log.Has("保存数据[FaultyMgr]时发生异常=out of order")) << "the others are saved all the same";
    EXPECT_FALSE(log.Has("water")) << "what a player has doesn't stand in the log";
    Restart();
    EXPECT_EQ(Progress().level, 42);
    EXPECT_EQ(Progress().name, "水 \"water\"\n");
    EXPECT_EQ(DataManagerPool::GetModel<Toy::DeviceMgr>()->data.volume, 9);

    Progress() = {43, "\xE6\xB0"};
    DataManagerPool::SaveData();
    Restart();
    EXPECT_EQ(Progress().level, 43) << "a name that was cut within a character doesn't cost the record";
    EXPECT_EQ(std::count(errors.begin(), errors.end(), 1006), 0);
}

TEST_F(DataTest, EachUserAndGameHasItsOwn) {
    SetUser("anna");
    Progress().level = 2;
    DataManagerPool::GetModel<Toy::DeviceMgr>()->data.volume = 1;
    DataManagerPool::OnRelease();
    EXPECT_TRUE(fs::exists(File("toy/anna/ProgressMgr.txt")));
    EXPECT_TRUE(fs::exists(File("toy/DeviceMgr.txt"))) << "a record that isn't synced belongs to the device";
    SetUser("ben");
    DataManagerPool::OnInit();
    EXPECT_EQ(Progress().level, 1);
    EXPECT_EQ(DataManagerPool::GetModel<Toy::DeviceMgr>()->data.volume, 1);
    Progress().level = 3;
    DataManagerPool::OnRelease();
    StartGame("another");
    EXPECT_FALSE(DataManagerPool::GetModel<Toy::ProgressMgr>()) << "it is none of that game's";
    DataManagerPool::OnRelease();
    SetUser("anna");
    StartGame("toy");
    EXPECT_EQ(Progress().level, 2);
}

TEST_F(DataTest, InPlayAFrameIsSavedWhole) {
    struct Case {
        const char* shows;
        std::function<void()> asks;
    };
    int level = 1;
    for (const Case& c : {Case{"a record", [] { DataManagerPool::GetModel<Toy::DeviceMgr>()->OnSave(); }},
                          Case{"a stored value", [] { UserDataPrefs::SetInt("day", 1); }},
                          Case{"whoever pays", [] { DataManagerPool::SaveSoon(); }}}) {
        Play();
        GameStartEntry::EnterGame = false;
        c.asks();
        UserDataPrefs::SetInt("coins", ++level);
        Progress().level = level;
        Frame();
        EXPECT_NE(FileCryptoHelper::ReadDataFile("ProgressMgr", true), ToJson(Progress())) << "a game that starts";
        GameStartEntry::EnterGame = true;
        Frame();
        Kill();
        EXPECT_EQ(Progress().level, level) << c.shows;
        EXPECT_EQ(UserDataPrefs::GetInt("coins"), level) << c.shows;
    }
    Play();
    UserDataPrefs::SetInt("coins", level + 1);
    EXPECT_TRUE(UserDataPrefs::OnSave());
    Kill();
    EXPECT_EQ(UserDataPrefs::GetInt("coins"), level) << "none is there before the records of its frame";
}

TEST_F(DataTest, UnchangedRecordsTouchNoFile) {
    DataManagerPool::SaveData();
    fs::remove(File("toy/ProgressMgr.txt"));
    LogCapture log;
    DataManagerPool::SaveData();
    EXPECT_TRUE(log.Has("[ProgressMgr]数据没有发生变化，不存储"));
    EXPECT_FALSE(fs::exists(File("toy/ProgressMgr.txt")));
    Progress().level = 2;
    DataManagerPool::SaveData();
    EXPECT_TRUE(fs::exists(File("toy/ProgressMgr.txt")));
}

TEST_F(DataTest, AfterALogOutNothingComesBack) {
    SetUser("anna");
    Progress().level = 9;
    UserDataPrefs::SetInt("coins", 9);
    DataManagerPool::SaveData();
    UserDataPrefs::OnSave();
    fs::create_directories(File("other"));
    FileCryptoHelper::ClearLocalData();
    LogCapture log;
    DataManagerPool::SaveData();
    EXPECT_FALSE(UserDataPrefs::OnSave());
    EXPECT_TRUE(log.Has("数据存储功能被禁用了"));
    DataManagerPool::OnRelease();
    EXPECT_TRUE(fs::is_empty(File("toy")));
    EXPECT_TRUE(fs::is_empty(File("UserData")));
    EXPECT_TRUE(fs::exists(File("other")));
    StartGame("toy");
    EXPECT_EQ(Progress().level, 1);
    EXPECT_EQ(UserDataPrefs::GetInt("coins"), 0);
    DataManagerPool::SaveData();
    EXPECT_FALSE(fs::is_empty(File("toy")));

    SetUser("anna");  // she comes back and has the same as before
    UserDataPrefs::SetInt("coins", 9);
    EXPECT_TRUE(UserDataPrefs::OnSave());
    EXPECT_TRUE(fs::exists(File("UserData/UserData.txt")));
}

TEST_F(DataTest, AnyUserHasRecordsOfTheirOwn) {
    const std::string users[] = {"anna", "../anna", std::string(300, 'a')};
    for (int i = 0; i < 3; ++i) {
        SetUser(users[i]);
        DataManagerPool::OnInit();
        EXPECT_EQ(Progress().level, 1) << users[i];
        Progress().level = 4 + i;
        DataManagerPool::OnRelease();
    }
    for (int i = 0; i < 3; ++i) {
        SetUser(users[i]);
        DataManagerPool::OnInit();
        EXPECT_EQ(Progress().level, 4 + i) << users[i];
        DataManagerPool::OnRelease();
    }
}

TEST_F(DataTest, LoginDecidesWhereRecordsGo) {
    const auto save = [&](int level) {
        uploads.clear();
        fs::remove(File("toy/ProgressMgr.txt"));
        Progress().level = level;
        DataManagerPool::SaveData();
        return std::string(fs::exists(File("toy/ProgressMgr.txt")) ? "file " : "") + (uploads.empty() ? "" : "server");
    };
    struct Case {
        AccountType type;
        bool invalid;
        const char* goesTo;
    };
    int level = 10;
    for (const Case& c : {Case{AccountType::None, false, "file "}, Case{AccountType::TryGame, false, ""},
                          Case{AccountType::OnlyLogin, false, ""}, Case{AccountType::Tourist, false, "file server"},
                          Case{AccountType::Account, true, "file "}}) {
        ILoginProcedure::accountType = c.type;
        ILoginProcedure::IsLoginInvalid = c.invalid;
        EXPECT_EQ(save(++level), c.goesTo) << ToText(c.type);
    }
    ILoginProcedure::IsLoginInvalid = false;

    Toy::LoginProcedure login;
    ILoginProcedure::current = &login;
    login.SetIsLogining(true);
    EXPECT_EQ(save(30), "") << "no saving while a login runs";
    login.SetIsLogining(false);
    EXPECT_EQ(save(30), "file server");

    // The server's word counts, but an empty one takes nothing away.
    DataManagerPool::ReceiveServerData("ProgressMgr", R"({"level":77})");
    EXPECT_EQ(Progress().level, 77);
    DataManagerPool::ReceiveServerData("ProgressMgr", "");
    EXPECT_EQ(Progress().level, 77);
    DataManagerPool::ReceiveServerData("ProgressMgr", "{\"level\"");
    EXPECT_EQ(Progress().level, 77);
    DataManagerPool::SaveData();
    EXPECT_EQ(FileCryptoHelper::ReadDataFile("ProgressMgr", true), ToJson(Progress()))
        << "the next save mends the file";

    uploads.clear();
    Progress().level = 78;
    DataManagerPool::ResaveKeysForUpload({"ProgressMgr", "Unknown"});
    EXPECT_EQ(uploads.size(), 1u);
    uploads.clear();
    DataManagerPool::SaveData();
    EXPECT_EQ(uploads.size(), 1u) << "the file still wants the new text";

    requests.clear();
    DataManagerPool::GetModel<Toy::ProgressMgr>()->UpdataData(true);
    EXPECT_EQ(requests, std::vector<std::string>{"ProgressMgr"});
    EXPECT_EQ(Progress().level, 78) << "until the answer comes, the device's own record serves";
}

TEST_F(DataTest, ManagersByClass) {
    LogCapture log;
    auto* second = DataManagerPool::AddModel(New<Toy::ProgressMgr>(), true);
    EXPECT_TRUE(log.Has("已添加过数据管理器:"));
    EXPECT_NE(DataManagerPool::GetModel<Toy::ProgressMgr>().Get(), second);
    EXPECT_FALSE(DataManagerPool::GetModel<RecordManager<Toy::Progress>>()) << "only the exact class counts";
    EXPECT_TRUE(log.Has("]数据管理器"));
    EXPECT_FALSE(DataManagerPool::GetModel<Toy::DeviceMgr>()->autoSyn);
    const Ref<Toy::ProgressMgr> kept = DataManagerPool::GetModel<Toy::ProgressMgr>(), other = second;
    DataManagerPool::OnRelease();
    FreeDestroyedObjects();
    EXPECT_FALSE(kept);
    EXPECT_FALSE(other);
}

TEST_F(DataTest, StoredValues) {
    UserDataPrefs::SetString("id", "u1");
    UserDataPrefs::SetValue("id", 3);
    UserDataPrefs::SetValue("id", 2.5);  // a double has no slot
    UserDataPrefs::SetFloat("volume", 0.1f);
    UserDataPrefs::SetInt("", 1);
    EXPECT_EQ(UserDataPrefs::GetInt("volume", 7), 0) << "a key that is there has all three";
    EXPECT_EQ(UserDataPrefs::GetString("volume", "none"), "none");
    EXPECT_EQ(UserDataPrefs::GetFloat("missing", 7), 7);
    UserDataPrefs::SetString(UserDataKey::LoginUserID, "");
    EXPECT_TRUE(UserDataPrefs::OnSave());
    LogCapture log;
    EXPECT_TRUE(UserDataPrefs::OnSave());
    EXPECT_TRUE(log.Has("UserData数据没有发生变化，不存储"));
    EXPECT_EQ(told, std::vector<std::string>{"userId空"});
    EXPECT_EQ(
        Tools::FileManager::Instance().ReadFileText(File("UserData/UserData.txt")),
        R"({"UserDataList":[{"Key":"id","StrVar":"u1","IntVar":3,"FloatVar":0},{"Key":"volume","StrVar":null,"IntVar":0,"FloatVar":0.1},)"
        R"({"Key":"GF_LoginUserID","StrVar":"","IntVar":0,"FloatVar":0}]})");
    UserDataPrefs::OnInit();
    EXPECT_TRUE(log.Has("UserDataPrefs已经初始化"));

    UserDataPrefs::ResetStatics();
    UserDataPrefs::SetInt("early", 1);
    EXPECT_FALSE(UserDataPrefs::HasKey("early")) << "before the file is read nothing can be set";
    EXPECT_FALSE(UserDataPrefs::OnSave());
    Damage("UserData/UserData.txt",
           R"({"UserDataList":[{"Key":"a","IntVar":1},null,{"Key":""},{"Key":"a","IntVar":2}]})");
    UserDataPrefs::OnInit();
    EXPECT_EQ(UserDataPrefs::GetInt("a"), 2) << "the later one of two";
}

TEST_F(DataTest, EncipheredFiles) {
    auto& files = Tools::FileManager::Instance();
    const std::string path = File("some/file"), text = "水 water";
    EXPECT_TRUE(files.SaveGameData(path, text));
    EXPECT_EQ(files.ReadGameData(path), text);
    EXPECT_NE(files.ReadFileText(path), text);
    EXPECT_EQ(files.ReadGameData(path + ".missing"), "");
    EXPECT_TRUE(files.SaveFileByEncrypt(path, text));
    EXPECT_EQ(files.ReadFilByEncrypt(path), text);
    LogCapture log;
    EXPECT_EQ(files.ReadGameData(path), "") << "another key";
    EXPECT_TRUE(log.Has("读取本地文件[" + path + "]发生异常"));

    files.SaveFile(path, text);
    files.EncryptAssetBundle("data/config", path, "");
    EXPECT_EQ(FileCryptoHelper::DecryptConfigBytes(*files.ReadFileBytes(path)), text);
    files.SaveFile(path, text);
    files.EncryptAssetBundle("ui/home", path, "seed");
    const std::string bundle = *files.ReadFileBytes(path);
    EXPECT_EQ(bundle.substr(512), text);
    EXPECT_EQ(bundle.size(), 512 + text.size());
}
