/*
 * Runs the shared DownloadManager against a test server and checks the files on disk, the order of
 * events and the number of agents. The fixture turns start, success and failure events into lines
 * of text in one list. A test queues downloads, waits in Ended until enough of them are over, then
 * compares that list and the target files. The last test needs no server: it feeds DownloadCounter
 * with made-up bytes and time.
 */
#include <sys/resource.h>

#include <csignal>

#include "tests/framework/net/NetTest.h"

namespace GameFramework {

using namespace Download;
using testing::ElementsAre;

namespace {

class DownloadTest : public NetTest {
protected:
    void SetUp() override {
        NetTest::SetUp();
        Manager().DownloadStart.Add(
            [this](const DownloadStartEventArgs& args) { events.push_back("start " + ToText(args.SerialId)); });
        Manager().DownloadSuccess.Add(
            [this](const DownloadSuccessEventArgs& args) { events.push_back("done " + ToText(args.CurrentLength)); });
        Manager().DownloadFailure.Add(
            [this](const DownloadFailureEventArgs& args) { events.push_back("failed " + args.ErrorMessage); });
    }
    DownloadManager& Manager() { return DownloadManager::Instance(); }
    std::string At(const std::string& path) const { return server.Address() + path; }
    // Successes and failures both count, as whatever doesn't begin with "start". The count runs
    // from the start of the test and must match exactly, so after Ended(1) two further downloads
    // need Ended(3).
    bool Ended(size_t count) {
        return Until([&] {
            return std::ranges::count_if(events, [](const auto& event) { return !StartsWith(event, "start"); }) ==
                   int(count);
        });
    }
    std::vector<std::string> events;
};

TEST_F(DownloadTest, AFileIsThereAsAWholeOrAsItWas) {
    const std::string target = PathOf("deep/file");
    server.PutFile("/new", std::string(10'000, 'n'));
    server.PutFile("/newer", std::string(3'000'000, 'm'));
    std::vector<int> lengths;
    // This handler stays on for the later downloads too, so the lengths have to be checked before
    // the next one is queued.
    Manager().DownloadUpdate.Add([&](const DownloadUpdateEventArgs& args) { lengths.push_back(args.CurrentLength); });

    const int id = Manager().AddDownload(target, At("/new"));
    EXPECT_EQ(Manager().HaveDownTask(At("/new")), id);
    ASSERT_TRUE(Ended(1));
    // CurrentLength is the running total, not the size of a piece: two pieces of 4096 give 8192,
    // and the last 1808 bytes make 10,000.
    EXPECT_THAT(lengths, ElementsAre(4096, 8192, 10'000));
    EXPECT_EQ(Content(target), std::string(10'000, 'n'));
    EXPECT_EQ(Manager().HaveDownTask(At("/new")), -1);

    for (const auto fault : {GameServer::Fault::Cut, GameServer::Fault::Refused}) {
        server.Spoil("/newer", fault, 1);
        Manager().AddDownload(target, At("/newer"));
    }
    ASSERT_TRUE(Ended(3));
    // Entries 0 and 1 are the start and end of the first download, 2 is the next start, so 3 is
    // its failure. This holds only if the second faulty download waits for the first, as both have
    // the same target.
    EXPECT_TRUE(StartsWith(events[3], "failed ")) << events[3];
    EXPECT_EQ(Content(target), std::string(10'000, 'n')) << "as long as the new one isn't whole";
    Manager().AddDownload(target, At("/newer"));
    ASSERT_TRUE(Ended(4));
    EXPECT_EQ(events.back(), "done 3000000");
    EXPECT_EQ(Content(target).size(), 3'000'000u);
    EXPECT_FALSE(std::filesystem::exists(target + ".download"));
}

TEST_F(DownloadTest, TwoForOnePlaceDontMix) {
    server.PutFile("/a", std::string(2'000'000, 'a'));
    server.PutFile("/b", std::string(1'000'000, 'b'));
    const int first = Manager().AddDownload(PathOf("file"), At("/a"));
    Manager().AddDownload(PathOf("file"), At("/b"));
    ASSERT_TRUE(Ended(2));
    // The larger file goes first: if both ran at once, the smaller could end before it and the
    // order would differ.
    EXPECT_THAT(events,
                ElementsAre("start " + ToText(first), "done 2000000", "start " + ToText(first + 1), "done 1000000"));
    EXPECT_EQ(Content(PathOf("file")), std::string(1'000'000, 'b'));
}

TEST_F(DownloadTest, SlowOnesEndAndFullDisksAreTold) {
    server.PutFile("/slow", std::string(10'000'000, 's'));
    server.Spoil("/slow", GameServer::Fault::Slow);
    // The limit is for the whole download, not for a pause between bytes, so a steady but slow
    // transfer must still run into it.
    Manager().Timeout = 1;
    Manager().AddDownload(PathOf("slow"), At("/slow"));
    ASSERT_TRUE(Ended(1));
    EXPECT_EQ(events.back(), "failed Timeout") << "although bytes come all the time";

    ASSERT_TRUE(engine::Files::Write(PathOf("plain"), "a file, no folder"));
    server.PutFile("/small", std::string(5000, 's'));
    Manager().AddDownload(PathOf("plain/file"), At("/small"));
    // /dev/full is a device, not a folder, so the system can't resolve a path that leads through
    // it.
    Manager().AddDownload("/dev/full/../full", At("/small"));
    ASSERT_TRUE(Ended(3));
    for (size_t i = events.size() - 2; i < events.size(); ++i)
        EXPECT_TRUE(StartsWith(events[i], "failed ")) << events[i];
    EXPECT_EQ(Content(PathOf("plain")), "a file, no folder");
    // An empty target or address throws in the call itself, so there is no event to wait for.
    EXPECT_THROW(Manager().AddDownload("", At("/small")), GameFrameworkException);
    EXPECT_THROW(Manager().AddDownload(PathOf("x"), ""), GameFrameworkException);
}

/// While it lives, no file can get longer than that: as on a full disk.
struct FullDisk {
    explicit FullDisk(rlim_t bytes) {
        // Writing past the limit raises SIGXFSZ, which ends the process by default. Once ignored,
        // the write just returns an error that the code under test can report.
        signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before);
        // Only the soft limit is lowered. A process without privileges can't raise its hard limit
        // again, and the destructor could then not restore the old state.
        const rlimit now{bytes, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &now);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }
    rlimit before{};
};

TEST_F(DownloadTest, AFullDiskLeavesTheOldFile) {
    server.PutFile("/file", std::string(3'000'000, 'n'));
    ASSERT_TRUE(engine::Files::Write(PathOf("file"), "old"));
    {
        // The limit holds for the whole process, so it is kept to this block. With 1,000,000 of
        // 3,000,000 bytes allowed, the write fails midway.
        const FullDisk disk(1'000'000);
        Manager().AddDownload(PathOf("file"), At("/file"));
        ASSERT_TRUE(Ended(1));
    }
    EXPECT_TRUE(StartsWith(events.back(), "failed can't be written")) << events.back();
    EXPECT_EQ(Content(PathOf("file")), "old");
}

TEST_F(DownloadTest, AgentsGrowWithWhatWaits) {
    for (int i = 0; i < 3; ++i) Manager().AddDownload(PathOf("f" + ToText(i)), At("/none" + ToText(i)));
    EXPECT_EQ(Manager().TotalAgentCount(), 3);
    for (int i = 3; i < 40; ++i) Manager().AddDownload(PathOf("f" + ToText(i)), At("/none" + ToText(i)));
    // Agents don't grow one for one without end: 40 queued downloads give 21.
    EXPECT_EQ(Manager().TotalAgentCount(), 21);
    ASSERT_TRUE(Ended(40));
}

TEST(DownloadCounter, TellsTheSpeedOfTheLastSeconds) {
    DownloadCounter counter(1, 10);
    // Plays one second in ten steps of 0.1, each with a tenth of the bytes: 100,000 becomes ten
    // times 10,000.
    const auto second = [&](int bytes) {
        for (int i = 0; i < 10; ++i) {
            counter.RecordDownloadedLength(bytes / 10);
            counter.Update(0, 0.1f);
        }
    };
    for (int i = 0; i < 15; ++i) second(100'000);
    EXPECT_NEAR(counter.CurrentSpeed(), 100'000, 10'000);
    for (int i = 0; i < 5; ++i) second(0);
    EXPECT_LT(counter.CurrentSpeed(), 70'000);
    // Makes twelve silent seconds in all. The speed must then be exactly 0, so old bytes have to
    // drop out entirely, not just fade.
    for (int i = 0; i < 7; ++i) second(0);
    EXPECT_EQ(counter.CurrentSpeed(), 0);
    EXPECT_THROW(DownloadCounter(0, 10), GameFrameworkException);
    EXPECT_THROW(DownloadCounter(1, -1), GameFrameworkException);
}

}  // namespace
}  // namespace GameFramework
