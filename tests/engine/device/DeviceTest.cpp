#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "engine/device/Device.h"
#include "engine/device/Files.h"

namespace {

namespace fs = std::filesystem;

struct DeviceTest : testing::Test {
    DeviceTest() {
        fs::remove_all(folder);
        fs::create_directories(folder);
        Device::SetFolders(folder + "data", folder + "content");
    }
    ~DeviceTest() override {
        fs::permissions(folder, fs::perms::owner_all);
        fs::remove_all(folder);
    }
    const std::string folder = fs::temp_directory_path() / ("device_test_" + Device::NewGuid()) / "";
    static std::string ReadAll(const std::string& path) { return Files::Read(path).value_or("(none)"); }
};

TEST_F(DeviceTest, FilesAreWrittenAsAWhole) {
    const std::string path = folder + "new/deep/file";
    EXPECT_FALSE(Files::Read(path));
    EXPECT_TRUE(Files::Write(path, "first"));
    EXPECT_TRUE(Files::Write(path, std::string("a\0b", 3)));
    EXPECT_EQ(ReadAll(path), std::string("a\0b", 3));
    EXPECT_EQ(std::distance(fs::directory_iterator(folder + "new/deep"), {}), 1) << "no sibling is left";

    fs::create_directory(path + ".temp");  // in the way of the new content
    LogCapture log;
    EXPECT_FALSE(Files::Write(path, "second"));
    EXPECT_TRUE(log.Has(path));
    EXPECT_EQ(ReadAll(path), std::string("a\0b", 3)) << "the old file stands";

    EXPECT_TRUE(Files::SetAside(path));
    EXPECT_TRUE(Files::Write(folder + "new/deep/file2", "x"));
    EXPECT_FALSE(Files::Exists(path));
    for (const char* name : {"", ".", "..", "a/b", "a\\b", "a\nb"}) EXPECT_FALSE(Files::SafeName(name)) << name;
    for (const char* name : {"a", "a.b", "水.txt"}) EXPECT_TRUE(Files::SafeName(name)) << name;
}

TEST_F(DeviceTest, TheFileBeforeCanBeBroughtBack) {
    const std::string path = folder + "record";
    const auto save = [&](const char* text) { EXPECT_FALSE(Files::Replace(path, text, true)); };
    save("1");
    EXPECT_FALSE(Files::BringBack(path)) << "there is only one yet, and it stands";
    save("2");
    EXPECT_TRUE(Files::Together([&] { save("lost"), save("3"); }).empty());
    for (const char* expected : {"3", "2"}) {
        EXPECT_EQ(ReadAll(path), expected);
        EXPECT_TRUE(Files::SetAside(path));
        EXPECT_EQ(Files::BringBack(path), *expected == '3');
    }
    for (const char* damaged : {"a", "b", "c", "d"}) {
        save(damaged);
        Files::SetAside(path);
    }
    EXPECT_EQ(ReadAll(path + ".bad") + ReadAll(path + ".bad2") + ReadAll(path + ".bad3"), "bcd")
        << "of many the newest";
    EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 3);
}

TEST_F(DeviceTest, AFileThatIsWrittenLaterIsNeverFoundOld) {
    const std::string path = folder + "record", other = folder + "other", taken = folder + "taken";
    const std::string filling(300000, '.');  // the disk takes a while
    for (int round = 0; round < 24; ++round) {
        const std::string text = std::to_string(round) + filling, next = "next" + text;
        Files::Later([&] {
            EXPECT_FALSE(Files::Replace(path, text));
            EXPECT_FALSE(Files::Replace(other, text));
        });
        if (round % 4 == 0) {
            Files::Later([&] { EXPECT_FALSE(Files::Replace(folder + "third", text)); });  // nobody waits for this one
            EXPECT_TRUE(ReadAll(path) == text) << round;
        }
        if (round % 4 == 1) {
            EXPECT_TRUE(Files::Write(path, next));
            EXPECT_TRUE(ReadAll(path) == next) << "an older content came over a newer one in round " << round;
        }
        if (round % 4 == 2) {
            EXPECT_TRUE(Files::Remove(path));
            Files::Finish();
            EXPECT_FALSE(Files::Exists(path)) << "a deleted file came back in round " << round;
        }
    }
    EXPECT_TRUE(ReadAll(folder + "./other") == "23" + filling);
    EXPECT_TRUE(Files::TakeFailed().empty());

    fs::create_directories(taken + "/x");  // no file can replace a folder
    Files::Later([&] { EXPECT_FALSE(Files::Replace(taken, "lost")); });
    EXPECT_EQ(Files::TakeFailed(), std::vector{taken});
    EXPECT_TRUE(Files::TakeFailed().empty());
    EXPECT_FALSE(fs::exists(taken + ".temp"));
}

TEST_F(DeviceTest, OneProcessHasTheFolder) {
    const std::string data = folder + "claimed/";
    const auto elsewhere = [&] {
        const pid_t child = fork();
        if (child == 0) {
            Files::LetGo();
            _exit(Files::Claim(data));
        }
        int status = -1;
        waitpid(child, &status, 0);
        return WEXITSTATUS(status) == 1;
    };
    const mode_t before = umask(0);
    EXPECT_TRUE(elsewhere()) << "it has ended since";
    EXPECT_TRUE(Files::Claim(data));
    EXPECT_FALSE(elsewhere());
    Files::Write(data + "deep/record", "coins");
    std::ofstream(data + "log") << "line";
    for (const char* name : {"", "deep", "deep/record", "log"})
        EXPECT_EQ(fs::status(data + name).permissions() & (fs::perms::group_all | fs::perms::others_all),
                  fs::perms::none)
            << name;
    Files::LetGo();
    EXPECT_TRUE(elsewhere());
    umask(before);
}

TEST_F(DeviceTest, AKillLeavesFilesThatWereSavedTogetherAllNewOrAllOld) {
    const std::string data = folder + "together/";
    const auto file = [&](int i) { return data + std::to_string(i); };
    const auto moved = [&] { return fs::exists(data + "saving") && fs::exists(file(11) + ".temp"); };
    int halfway = 0;
    for (int round = 0; round < 600 && halfway < 8; ++round) {
        const pid_t child = fork();
        if (child == 0) {
            Files::Claim(data);
            for (int n = round * 10000;; ++n)
                Files::Together([&] {
                    for (int i = 0; i < 12; ++i) Files::Replace(file(i), std::to_string(n), true);
                });
        }
        if (round % 2 == 0)
            usleep(static_cast<useconds_t>(3000 + round * 7919 % 20000));
        else  // on a busy machine chance alone wouldn't meet the moves
            for (int looks = 0; looks < 100000 && !moved(); ++looks) std::this_thread::yield();
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        halfway += moved();
        ASSERT_TRUE(Files::Claim(data));
        for (int i = 1; i < 12; ++i) ASSERT_EQ(ReadAll(file(i)), ReadAll(file(0))) << i << " after round " << round;
        Files::LetGo();
    }
    EXPECT_EQ(halfway, 8) << "kills must hit the moves";
}

TEST_F(DeviceTest, StoreKeepsOneKindAKey) {
    Store::Set("whole", 5);
    Store::Set("half", 0.1f);
    Store::Set("text", "水");
    Store::Set("changes", 1);
    Store::Set("changes", "now a text");
    EXPECT_TRUE(Store::Save());
    Device::SetFolders(folder + "other", folder + "content");
    EXPECT_FALSE(Store::Has("whole")) << "another data folder has another store";
    Device::SetFolders(folder + "data", folder + "content");
    EXPECT_EQ(Store::Int("whole"), 5);
    EXPECT_EQ(Store::Float("half"), 0.1f);
    EXPECT_EQ(Store::Text("text"), "水");
    EXPECT_EQ(Store::Int("changes", -1), -1);
    EXPECT_EQ(Store::Text("changes"), "now a text");
    Store::Remove("whole");
    EXPECT_FALSE(Store::Has("whole"));
}

TEST_F(DeviceTest, ADamagedStoreIsSetAside) {
    Files::Write(folder + "data/store.json", "{\"numbers\":{\"a\":1}");
    LogCapture log;
    EXPECT_EQ(Store::Int("a", 7), 7);
    EXPECT_TRUE(log.Has("store.json"));
    Store::Set("a", 2);
    EXPECT_TRUE(Store::Save());
    EXPECT_EQ(ReadAll(folder + "data/store.json.bad"), "{\"numbers\":{\"a\":1}") << "nothing was written over it";
}

TEST_F(DeviceTest, Facts) {
    EXPECT_GT(Device::SystemMemoryMb(), 100);
    EXPECT_GT(Device::UsedMemoryMb(), 0);
    EXPECT_EQ(Device::NewGuid().size(), 36u);
    EXPECT_NE(Device::NewGuid(), Device::NewGuid());
    Device::SetScreen({1080, 2340}, {0, 60, 1080, 2200});
    EXPECT_EQ(Device::SafeArea(), (Rect{0, 60, 1080, 2200}));
    Device::SetScreen({720, 1280}, {});
    EXPECT_EQ(Device::SafeArea(), (Rect{0, 0, 720, 1280}));
    Device::SetClipboard("copied");
    EXPECT_EQ(Device::Clipboard(), "copied");
    const int before = Device::VibrationCount();
    Device::Vibrate(0);
    Device::Vibrate(20);
    EXPECT_EQ(Device::VibrationCount(), before + 1);
    for (const auto& [setting, language] : {std::pair{"zh_CN.UTF-8", "zh-CN"}, {"C.UTF-8", "en"}, {"ru", "ru"}}) {
        setenv("LC_ALL", setting, 1);
        EXPECT_EQ(Device::SystemLanguage(), language);
    }
    unsetenv("LC_ALL");
}

}  // namespace
