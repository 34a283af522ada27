/*
 * Tests file handling on a real disk, including saves that are killed, run out of room or lack
 * permission. Those run in forked children, which work on the parent's folder but on a copy of its
 * memory, so only files and exit codes come back. In the other tests, failures arrive through
 * appHooks in the fixture's `reports` and `toasts`. Each test begins with an empty folder and
 * deletes it at the end.
 */
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "engine/base/Random.h"
#include "framework/core/GameFrameworkException.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/FileManager.h"
#include "framework/tools/FilePathHelper.h"

using namespace GameFramework;
using namespace GameFramework::Tools;
namespace fs = std::filesystem;

namespace {

struct FileManagerTest : testing::Test {
    FileManagerTest() {
        // A run that was broken off may have left a folder under the same process number.
        fs::remove_all(root);
        fs::create_directories(root);
        appHooks.reportClientError = [this](int code, const std::string& message) {
            reports.push_back(std::to_string(code) + " " + message);
        };
        appHooks.showToast = [this](const std::string&) { ++toasts; };
    }
    ~FileManagerTest() override {
        // The hooks point to this fixture and must not be called after it is gone.
        appHooks = {};
        fs::remove_all(root);
    }
    std::string In(const std::string& name) const { return root + name; }
    std::vector<std::string> Names(std::vector<std::string> paths) const {
        // Paths are made relative and sorted because the order in which a folder lists its entries
        // is not defined.
        for (std::string& path : paths) path = fs::relative(path, root);
        std::sort(paths.begin(), paths.end());
        return paths;
    }

    // The process number keeps parallel runs apart. The path is fixed before any fork, so children
    // use the parent's folder.
    const std::string root = testing::TempDir() + "filemanager" + std::to_string(getpid()) + "/";
    FileManager& files = FileManager::Instance();
    std::vector<std::string> reports;
    int toasts = 0;
};

/// In a process of its own, whose files can't grow beyond `most` bytes: a disk that is full at that byte.
template <class F>
int OnAFullDisk(rlim_t most, F&& work) {
    // The lowered limit can't be trusted to be raised again, since the hard limit goes down too; a
    // child takes it along when it ends.
    const pid_t child = fork();
    if (child == 0) {
        Log::SetEcho(false);
        // By default this signal would kill the child at the limit. Ignored, the write fails with
        // an error that the code can handle.
        signal(SIGXFSZ, SIG_IGN);
        const rlimit limit{most, most};
        setrlimit(RLIMIT_FSIZE, &limit);
        // _exit skips destructors and exit handlers, so the child neither deletes the shared
        // folder nor finishes the test run a second time.
        _exit(work());
    }
    int status = -1;
    waitpid(child, &status, 0);
    // A child ended by a signal gives -1, which none of the expected answers equals.
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
}

TEST_F(FileManagerTest, AKilledSaveLeavesOldOrNew) {
    const std::string path = In("data/record.txt");
    // Length, letter and last character differ, so a shortened or mixed file matches neither.
    const std::string contents[] = {std::string(300000, 'a') + "A", std::string(500000, 'b') + "B"};
    ASSERT_TRUE(files.SaveBytesSafe(path, contents[0]));
    const double start = Clock::I().RealTime();
    for (int i = 0; i < 10; ++i) files.SaveBytesSafe(path, contents[0]);
    // Seconds for ten saves times 1e5 are microseconds for one: 0.02 s give 2000.
    int oneSave = static_cast<int>((Clock::I().RealTime() - start) * 1e5);  // microseconds on this disk
    Random random(1);
    int seen[2] = {}, interrupted = 0;
    const auto enough = [&] { return seen[0] > 0 && seen[1] > 0 && interrupted > 10; };
    // At least 150 rounds, and up to 1000 as long as the kills have not yet met both contents and
    // more than ten unfinished saves.
    for (int round = 0; round < 150 || (round < 1000 && !enough()); ++round) {
        if (round >= 150 && round % 50 == 0) oneSave *= 2;  // the disk has become slower
        const pid_t child = fork();
        if (child == 0) {
            const auto save = [&](int i) {
                // Odd numbers write the new content with WriteBytes, even ones the old with
                // SaveBytesSafe; both ways must replace the file as a whole.
                i % 2 ? files.WriteBytes(path, contents[1]) : files.SaveBytesSafe(path, contents[0]);
            };
            // The rounds take turns between grouped, deferred and direct saves. The loops have no
            // end: the child stops only when it is killed.
            if (round % 3 == 0)
                for (int i = round;; ++i)
                    files.SaveTogether([&] { save(i), files.SaveBytesSafe(In("data/other.txt"), contents[0]); });
            if (round % 3 == 1)
                for (int i = round;; ++i) files.SaveLater([&] { save(i); });
            for (int i = round;; ++i) save(i);
        }
        // The kill falls somewhere within the time of about four saves.
        usleep(static_cast<useconds_t>(random.Range(0, oneSave * 4)));
        kill(child, SIGKILL);
        // The child must be gone before the file is read, or it could still be changing it.
        waitpid(child, nullptr, 0);
        const auto found = files.ReadFileBytes(path);
        ASSERT_TRUE(found);
        // What is not the new content has index 0 and must then equal the old one, so anything in
        // between fails.
        const int which = *found == contents[1];
        ASSERT_EQ(*found, contents[which]) << "a mixture of " << found->size() << " bytes after round " << round;
        ++seen[which];
        // A remaining temp file proves that the kill came in the middle of a save.
        interrupted += fs::exists(path + ".temp");
    }
    EXPECT_TRUE(enough()) << "kills must hit saves: " << seen[0] << " old, " << seen[1] << " new, " << interrupted
                          << " interrupted";
    EXPECT_TRUE(files.SaveBytesSafe(path, "next")) << "what a killed save left behind is in nobody's way";
}

TEST_F(FileManagerTest, AFullDiskLosesNothing) {
    const std::string path = In("record.txt"), old = "the old content", fresh(100, 'n');
    ASSERT_TRUE(files.SaveBytesSafe(path, old));
    // Limits of 0, 7, ... 98 bytes, each too small for the 100 new ones.
    for (rlim_t most = 0; most < fresh.size(); most += 7) {
        const auto save = [&] {
            if (files.SaveBytesSafe(path, fresh)) return 1;
            // 2 means that the save failed with exactly one report. The child starts with a copy
            // of the empty `reports`, so the count is its own.
            return reports.size() == 1 ? 2 : 3;
        };
        EXPECT_EQ(OnAFullDisk(most, save), 2);
        // The other two functions must return false here and not throw; an escaping exception
        // would end the child by a signal.
        EXPECT_EQ(OnAFullDisk(most, [&] { return files.WriteBytes(path, fresh) || files.SaveFile(path, fresh); }), 0);
        EXPECT_EQ(files.ReadFileBytes(path), old) << "full at byte " << most;
        EXPECT_FALSE(fs::exists(path + ".temp"));
    }
    // With a limit of exactly 100 bytes the save fits.
    EXPECT_EQ(OnAFullDisk(fresh.size(), [&] { return files.SaveBytesSafe(path, fresh); }), 1);
    EXPECT_EQ(files.ReadFileBytes(path), fresh);
}

TEST_F(FileManagerTest, AFailedSaveIsReported) {
    fs::create_directories(In("taken/x"));  // no file can replace a folder
    EXPECT_FALSE(files.SaveBytesSafe(In("taken"), "bytes"));
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0],
              "1005 path=" + In("taken") + "  tempFilePath=" + In("taken") + ".temp exceptionName=filesystem_error");
    EXPECT_FALSE(fs::exists(In("taken.temp")));

    // The FileManager is shared with earlier tests; moving the clock on keeps a toast of theirs
    // from suppressing the first one here.
    Clock::I().time += 10;
    // Toasts are limited in time: the second failure comes 1 second after a toast and shows none,
    // the third comes 3.5 seconds after it and shows another.
    for (const auto& [later, shown] : {std::pair{0.0, 1}, {1.0, 1}, {2.5, 2}}) {
        Clock::I().time += later;
        EXPECT_FALSE(files.WriteBytes(In("taken"), "bytes"));
        EXPECT_EQ(toasts, shown);
    }

    // The size limit plays no part here. The child is needed because giving up root's rights can't
    // be undone.
    const int answer = OnAFullDisk(RLIM_INFINITY, [&] {
        // Root may write in spite of the folder's mode, so the child becomes another user, after
        // chmod, which needs the owner's rights. 9 means that this preparation failed.
        if (chmod(root.c_str(), 0555) != 0 || (geteuid() == 0 && setuid(65534) != 0)) return 9;
        if (files.SaveBytesSafe(In("new"), "bytes")) return 1;
        try {
            files.WriteBytes(In("new"), "bytes");
        } catch (const fs::filesystem_error&) {
            return 0;  // a refused access is the caller's business
        }
        return 2;
    });
    EXPECT_EQ(answer, 0);
    // Without write permission the fixture couldn't delete the folder's content.
    chmod(root.c_str(), 0777);
}

TEST_F(FileManagerTest, TextsAndLines) {
    EXPECT_EQ(files.ReadFileText(In("none")), "");
    EXPECT_EQ(files.ReadFileBytes(In("none")), std::nullopt);
    EXPECT_EQ(files.ReadAllLines(In("none")), std::nullopt);
    EXPECT_EQ(files.GetFileSize(In("none")), 0);

    files.SaveLine(In("log/today.txt"), "one");
    files.SaveLine(In("log/today.txt"), "two");
    EXPECT_EQ(files.ReadAllLines(In("log/today.txt")), (std::vector<std::string>{"one", "two"}));
    // Each of the three line endings counts once, and the empty line between two of them is kept.
    files.SaveFile(In("mixed"), "a\r\n\nb\rc");
    EXPECT_EQ(files.ReadAllLines(In("mixed")), (std::vector<std::string>{"a", "", "b", "c"}));
    for (TextEncoding encoding : {TextEncoding::Utf8, TextEncoding::Utf8WithMark, TextEncoding::Utf16}) {
        files.SaveFileByCode(In("text"), "水 water 😀", encoding);
        EXPECT_EQ(files.ReadFileText(In("text")), "水 water 😀") << ToText(encoding);
    }
    // The last encoding was UTF-16: 2 bytes of mark and 10 units of 2 bytes, as the emoji takes
    // two units.
    EXPECT_EQ(files.GetFileSize(In("text")), 22);
}

TEST_F(FileManagerTest, CopyingAndMoving) {
    files.SaveFile(In("a"), "a");
    files.SaveFile(In("blocked"), "a file where a folder should be");
    // The file that stands in the way gives place to a folder.
    files.CopyFile(In("a"), In("blocked/b"));
    EXPECT_EQ(files.ReadFileText(In("blocked/b")), "a");
    // A missing source must not cost the existing target its content.
    files.CopyFile(In("none"), In("blocked/b"));
    EXPECT_EQ(files.ReadFileText(In("blocked/b")), "a");
    files.SaveFile(In("c"), "old");
    files.MoveFile(In("a"), In("c"));
    EXPECT_EQ(files.ReadFileText(In("c")), "a");
    EXPECT_FALSE(files.IsFileExists(In("a")));
    // MoveFile overwrites a file but doesn't create folders. If it fails, the source stays where
    // it was.
    EXPECT_THROW(files.MoveFile(In("c"), In("no/folder/c")), fs::filesystem_error);
    EXPECT_TRUE(files.IsFileExists(In("c")));
    files.MoveFolder(In("blocked"), In("new/place"));
    EXPECT_TRUE(files.IsFileExists(In("new/place/b")));
    fs::create_directories(In("other"));
    EXPECT_THROW(files.MoveFolder(In("other"), In("new/place")), fs::filesystem_error);
}

TEST_F(FileManagerTest, Listings) {
    for (const char* name : {"tree/a.png", "tree/B.PNG", "tree/c.txt", "tree/deep/er/d.png", "tree/none"})
        files.SaveFile(In(name), "x");
    const auto names = [&](const auto& list) { return Names(*list); };
    using Texts = std::vector<std::string>;
    EXPECT_EQ(names(files.GetAllFiles(In("tree"))).size(), 5u);
    // Here the ending is compared without regard to case, while GetAllFilesExcept below takes it
    // literally and leaves out only B.PNG.
    EXPECT_EQ(names(files.GetAllFiles(In("tree"), "PNG")), (Texts{"tree/B.PNG", "tree/a.png", "tree/deep/er/d.png"}));
    EXPECT_EQ(names(files.GetAllFilesExcept(In("tree"), "PNG")),
              (Texts{"tree/a.png", "tree/c.txt", "tree/deep/er/d.png", "tree/none"}));
    Texts endings = {"PNG"};
    EXPECT_EQ(Names(files.GetAllFilesIncludeList(In("tree"), endings)),
              (Texts{"tree/B.PNG", "tree/a.png", "tree/deep/er/d.png"}));
    // The list functions turn the caller's endings into small letters, in the caller's own list.
    EXPECT_EQ(endings, Texts{"png"});
    EXPECT_EQ(Names(files.GetAllFilesExceptList(In("tree"), endings)), (Texts{"tree/c.txt", "tree/none"}));
    EXPECT_EQ(Names(files.GetSubFiles(In("tree"), "png")), Texts{"tree/a.png"});
    EXPECT_EQ(Names(files.GetSubFilesExcept(In("tree"), "png")), (Texts{"tree/B.PNG", "tree/c.txt", "tree/none"}));
    EXPECT_EQ(names(files.GetSubFolders(In("tree"))), Texts{"tree/deep"});
    // A missing folder is answered in three ways: nullopt, an empty list, or an exception from the
    // list functions.
    EXPECT_EQ(files.GetAllFiles(In("no")), std::nullopt);
    EXPECT_EQ(files.GetSubFolders(In("no")), std::nullopt);
    EXPECT_TRUE(files.GetSubFiles(In("no"), "png").empty());
    EXPECT_THROW(files.GetAllFilesIncludeList(In("no"), endings), fs::filesystem_error);
}

TEST_F(FileManagerTest, DeletingKeepsInsideTheFolder) {
    for (const char* name : {"keep/a", "tree/a", "tree/deep/b", "tree/empty/c"}) files.SaveFile(In(name), "x");
    files.DelFile(In("tree/empty/c"));
    // False says that the folder itself still has files in it; empty folders below are removed all
    // the same.
    EXPECT_FALSE(files.RemoveEmptyDirectory(In("tree")));
    EXPECT_FALSE(files.IsDirectoryExists(In("tree/empty")));
    EXPECT_TRUE(files.IsFileExists(In("tree/deep/b")));
    EXPECT_THROW(files.RemoveEmptyDirectory(""), GameFrameworkException);

    // Deleting must take away the link and not follow it into keep. DeletDir empties the folder
    // but leaves the folder itself.
    fs::create_directory_symlink(In("keep"), In("tree/link"));
    files.DeletDir(In("tree"));
    EXPECT_TRUE(fs::is_empty(In("tree")));
    fs::create_directory_symlink(In("keep"), In("link"));
    // With a slash at the end the system would follow the link to its target, so both spellings
    // are tried.
    for (const std::string& link : {In("link"), In("link/")}) {
        files.DeletDir(link);
        EXPECT_TRUE(files.IsFileExists(In("keep/a")));
    }
    files.DelDir(In("link"));
    EXPECT_TRUE(files.IsFileExists(In("keep/a")));
    EXPECT_FALSE(fs::exists(fs::symlink_status(In("link"))));

    LogCapture log;
    const fs::path here = fs::current_path();
    // From here "keep" names a real folder, so a relative path that was let through would do
    // visible harm.
    fs::current_path(root);
    // Empty, relative, or the root of the disk, also in the roundabout form /tmp/.. that leads
    // back to it. Each of the three functions must refuse and log once.
    for (const char* wrong : {"", "keep", "./keep/", "/", "//", "/..", "/tmp/.."}) {
        const int before = log.Count("不允许删除文件夹");
        files.DelFolder(wrong);
        files.DelDir(wrong);
        files.DeletDir(wrong);
        EXPECT_EQ(log.Count("不允许删除文件夹"), before + 3) << wrong;
    }
    // Set back before the fixture deletes the folder that was the current one.
    fs::current_path(here);
    EXPECT_TRUE(files.IsFileExists(In("keep/a")));
}

TEST(FilePathHelper, NamesInPaths) {
    using Helper = FilePathHelper;
    const auto text = [](const std::optional<std::string>& found) { return found.value_or("none"); };
    struct Case {
        const char *path, *ending, *name, *table, *pack, *front;
    };
    // Without a dot the ending is the last two characters of the name at most: dir/file gives
    // "le". Without a separator there is no ending or name at all. RemoveExName cuts at the first
    // dot, so a.b.c becomes "a". A pack name comes from t\pack but not from dir/file.
    for (const Case& c :
         {Case{"a/b/c.png", "png", "c.png", "none", "none", "a/b/c"},
          Case{"c.png", "none", "none", "none", "none", "c"}, Case{"a/bc/d", "d", "d", "none", "none", "a/bc/d"},
          Case{"dir/file", "le", "file", "none", "none", "dir/file"},
          Case{"x/y/z.bytes", "bytes", "z.bytes", "none", "none", "x/y/z"},
          Case{"a.b.c", "none", "none", "none", "none", "a"},
          Case{R"(t\Item.csv)", "csv", "Item.csv", "Item", "none", R"(t\Item)"},
          Case{R"(t\pack)", "ck", "pack", "none", "pack", R"(t\pack)"}, Case{"", "none", "none", "none", "none", ""},
          Case{"a/", "none", "none", "none", "none", "a/"}}) {
        EXPECT_EQ(text(Helper::GetExName(c.path)), c.ending) << c.path;
        EXPECT_EQ(text(Helper::GetFileName(c.path)), c.name) << c.path;
        EXPECT_EQ(text(Helper::GetTableName(c.path)), c.table) << c.path;
        EXPECT_EQ(text(Helper::GetPackName(c.path)), c.pack) << c.path;
        EXPECT_EQ(Helper::RemoveExName(c.path), c.front) << c.path;
    }
}

}  // namespace
