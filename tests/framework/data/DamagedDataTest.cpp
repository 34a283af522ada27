// Full disks, damaged files, managers that fail: whatever happens, no record is lost.
#include <sys/resource.h>
#include <sys/wait.h>

#include <csignal>

#include "engine/assets/AppKeys.h"
#include "framework/tools/XXTEAHelper.h"
#include "tests/framework/data/DataTest.h"

struct DamagedData : DataTest {};

TEST_F(DamagedData, ADamagedFileIsKept) {
    Progress().level = 7;
    DataManagerPool::SaveData();
    struct Case {
        const char* shows;
        std::string bytes;
    };
    int kept = 0;
    for (const Case& c :
         {Case{"no cipher", "no record at all"},
          Case{"cut", Tools::FileManager::Instance().ReadFileBytes(File("toy/ProgressMgr.txt"))->substr(0, 12)},
          Case{"enciphered, but no JSON", Tools::XXTEAHelper::Encrypt("{\"level\":", AppKeys::Get("dataFileKey"))}}) {
        Damage("toy/ProgressMgr.txt", c.bytes);
        Restart();
        EXPECT_EQ(Progress().level, 1) << c.shows;
        DataManagerPool::SaveData();
        const std::string aside = File("toy/ProgressMgr.txt.bad") + (++kept > 1 ? std::to_string(kept) : "");
        EXPECT_EQ(Tools::FileManager::Instance().ReadFileBytes(aside), c.bytes) << c.shows;
    }
    EXPECT_GE(std::count(errors.begin(), errors.end(), 1006), 2);

    UserDataPrefs::SetInt("coins", 5);
    UserDataPrefs::OnSave();
    Damage("UserData/UserData.txt", "{\"UserDataList\":[{\"Key\":\"coins\",\"IntVar\":x");
    errors.clear();
    Restart();
    EXPECT_EQ(errors[0], 1001);
    EXPECT_EQ(UserDataPrefs::GetInt("coins", -1), -1);
    EXPECT_TRUE(UserDataPrefs::OnSave());
    EXPECT_TRUE(fs::exists(File("UserData/UserData.txt.bad")));
}

TEST_F(DamagedData, AManagerThatFailsToStartStopsNobodyAndLosesNothing) {
    ASSERT_TRUE(FileCryptoHelper::SaveDataFile("CarelessMgr", "{}", true));
    ClassRegistry::I().Clear();
    ClassRegistry::I().Add<Toy::CarelessMgr>({ModelRegister("toy")});
    ClassRegistry::I().Add<Toy::ProgressMgr>({ModelRegister("toy")});
    Restart();
    EXPECT_TRUE(DataManagerPool::GetModel<Toy::ProgressMgr>());
    DataManagerPool::SaveData();
    EXPECT_TRUE(fs::exists(File("toy/CarelessMgr.txt.bad")));
}

TEST_F(DamagedData, AFailedSaveIsTriedAgain) {
    const pid_t child = fork();  // its disk fills up and is freed again
    if (child == 0) {
        Log::SetEcho(false);
        signal(SIGXFSZ, SIG_IGN);
        Progress().level = 8;
        UserDataPrefs::SetInt("coins", 8);
        const rlimit full{4, RLIM_INFINITY}, free{RLIM_INFINITY, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &full);
        DataManagerPool::SaveData();
        if (UserDataPrefs::OnSave()) _exit(1);
        setrlimit(RLIMIT_FSIZE, &free);
        DataManagerPool::SaveData();  // nothing has changed since
        _exit(UserDataPrefs::OnSave() ? 0 : 2);
    }
    int status = -1;
    waitpid(child, &status, 0);
    EXPECT_EQ(status, 0);
    Restart();
    EXPECT_EQ(Progress().level, 8);
    EXPECT_EQ(UserDataPrefs::GetInt("coins"), 8);
}

TEST_F(DamagedData, OneFileThatFailsCostsTheOthersNothing) {
    fs::create_directories(File("toy/DeviceMgr.txt/x"));  // no file can replace a folder
    Progress().level = 5;
    DataManagerPool::GetModel<Toy::DeviceMgr>()->data.volume = 3;
    errors.clear();
    DataManagerPool::SaveData();
    EXPECT_EQ(errors, std::vector{1005});
    fs::remove_all(File("toy/DeviceMgr.txt"));
    DataManagerPool::SaveData();  // nothing has changed since
    Restart();
    EXPECT_EQ(Progress().level, 5);
    EXPECT_EQ(DataManagerPool::GetModel<Toy::DeviceMgr>()->data.volume, 3);
}

TEST_F(DamagedData, ASaveInTheMiddleOfPlayThatFailsIsToldAndTriedAgain) {
    fs::create_directories(File("toy/DeviceMgr.txt/x"));  // no file can replace a folder
    auto* device = DataManagerPool::GetModel<Toy::DeviceMgr>().Get();
    device->data.volume = 4;
    errors.clear();
    Play();
    device->OnSave();
    EXPECT_TRUE(errors.empty());
    for (int frame = 0; frame < 2000 && errors.empty(); ++frame) {
        Frame();
        usleep(1000);
    }
    EXPECT_EQ(errors, std::vector{1005});
    fs::remove_all(File("toy/DeviceMgr.txt"));
    device->OnSave();  // nothing has changed since
    Frame();
    Kill();
    EXPECT_EQ(DataManagerPool::GetModel<Toy::DeviceMgr>()->data.volume, 4);
}

TEST_F(DamagedData, OfADamagedRecordTheOneBeforeIsRead) {
    const auto save = [&](int level) {
        Progress().level = level;
        DataManagerPool::SaveData();
        UserDataPrefs::SetInt("coins", level);
        EXPECT_TRUE(UserDataPrefs::OnSave());
    };
    int level = 4;
    for (const std::string& bytes : {std::string("no record at all"), std::string(),
                                     Tools::XXTEAHelper::Encrypt("{\"level\":", AppKeys::Get("dataFileKey"))}) {
        save(++level), save(++level);
        Damage("toy/ProgressMgr.txt", bytes);
        Damage("UserData/UserData.txt", "{\"UserDataList\":[{\"Key\":\"coins\",\"IntVar\":x");
        Restart();
        EXPECT_EQ(Progress().level, level - 1);
        EXPECT_EQ(UserDataPrefs::GetInt("coins"), level - 1);
    }
    DataManagerPool::ReceiveServerData("ProgressMgr", "{\"level\"");
    Restart();
    EXPECT_EQ(Progress().level, level - 1) << "a damaged answer touches no file";

    Damage(
        "UserData/UserData.txt",
        R"({"UserDataList":[{"Key":"day","IntVar":99999999999},{"Key":"coins","StrVar":null,"IntVar":"x"},{"Key":"level","IntVar":8}]})");
    Restart();
    EXPECT_EQ(UserDataPrefs::GetInt("level"), 8) << "a bad number costs the others nothing";
    EXPECT_FALSE(UserDataPrefs::HasKey("day"));
}
