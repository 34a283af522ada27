#include "engine/assets/Bundle.h"

#include <sys/resource.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/BundleFormat.h"
#include "engine/device/Files.h"

namespace {

std::string Sample() {
    return WriteBundle("ui/shop.engine3d", {{"UI/Shop.txt", AssetKind::Text, "first"},
                                            {"icons/shop.txt", AssetKind::Text, "second"},
                                            {"data/Rows.json", AssetKind::Text, std::string(5000, 'x')}});
}

std::string TextOf(Bundle& bundle, std::string_view name) {
    const auto* text = bundle.Load<TextAsset>(name);
    return text ? text->text : "none";
}

void Frames(int count) {
    for (; count > 0; --count) {
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        Clock::I().Advance(1.f / 60);
        RoutineScheduler::StepFrame();
    }
}

class BundleTest : public testing::Test {
protected:
    void TearDown() override {
        while (!Bundle::AllOpen().empty()) Bundle::AllOpen().back()->Close(true);
        FreeDestroyedObjects();
    }
};

}  // namespace

TEST_F(BundleTest, FindsAssetsByFullAndShortName) {
    Bundle* bundle = Bundle::Open("memory", Sample());
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->Name(), "ui/shop.engine3d");
    EXPECT_EQ(bundle->AssetNames().front(), "ui/shop.txt");
    struct Case {
        const char *name, *text;
    };
    for (const Case& c : {Case{"ui/shop.txt", "first"}, Case{"UI/SHOP.TXT", "first"}, Case{"icons/shop", "second"},
                          Case{"Shop.txt", "first"}, Case{"shop", "first"}, Case{"shop.png", "none"}, Case{"", "none"}})
        EXPECT_EQ(TextOf(*bundle, c.name), c.text) << c.name;
    EXPECT_EQ(TextOf(*bundle, "rows").size(), 5000u) << "a deflated one";
    EXPECT_EQ(bundle->Load<TextAsset>("shop"), bundle->Load<TextAsset>("ui/shop")) << "the same object each time";
}

TEST_F(BundleTest, OpensBehindAHeader) {
    const std::string path = testing::TempDir() + "sealed.bundle";
    std::ofstream(path, std::ios::binary) << std::string(512, '?') << Sample();
    Bundle* bundle = Bundle::Open(path, 512);
    ASSERT_TRUE(bundle);
    EXPECT_EQ(TextOf(*bundle, "shop"), "first");
    LogCapture log;
    EXPECT_FALSE(Bundle::Open(path));
    EXPECT_TRUE(log.Has("sealed.bundle is no bundle"));
    std::filesystem::remove(path);
}

TEST_F(BundleTest, ManyAreOpenWhereTheSystemAllowsFewFiles) {
    const std::string path = testing::TempDir() + "many.bundle";
    ASSERT_TRUE(Files::Write(path, Sample()));
    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    const rlimit few{64, usual.rlim_max};
    setrlimit(RLIMIT_NOFILE, &few);
    for (int i = 0; i < 300; ++i) Bundle::Open(path);
    setrlimit(RLIMIT_NOFILE, &usual);
    ASSERT_EQ(Bundle::AllOpen().size(), 300u);
    ASSERT_TRUE(Files::Write(path, "an update of the app"));
    for (Bundle* bundle : Bundle::AllOpen()) EXPECT_EQ(TextOf(*bundle, "rows").size(), 5000u);
    std::filesystem::remove(path);
}

TEST_F(BundleTest, NoDamageGoesUnnoticedOrCrashes) {
    Log::SetEcho(false);
    const std::string whole = Sample();
    for (size_t length = 0; length < whole.size(); ++length) {
        LogCapture log;
        EXPECT_FALSE(Bundle::Open("cut", whole.substr(0, length))) << length;
        EXPECT_EQ(log.Count("cut"), 1) << length;
    }
    for (size_t i = 0; i < whole.size(); ++i) {
        std::string damaged = whole;
        damaged[i] = char(damaged[i] ^ 0x55);
        LogCapture log;
        Bundle* bundle = Bundle::Open("bad", damaged);
        if (bundle)
            for (const std::string& name : bundle->AssetNames()) bundle->LoadAny(name);
        const bool inNames = bundle && bundle->AssetNames() !=
                                           std::vector<std::string>{"ui/shop.txt", "icons/shop.txt", "data/rows.json"};
        const bool inOwnName = bundle && bundle->Name() != "ui/shop.engine3d";
        EXPECT_TRUE(log.Has("bad") || inNames || inOwnName) << "byte " << i;
    }
    Log::SetEcho(true);
}

TEST_F(BundleTest, LaterLoadsAnswerOnceAndInOrder) {
    Bundle* bundle = Bundle::Open("memory", Sample());
    std::string answers;
    std::vector<Routine> asking;
    const auto ask = [&](const char* name) {
        asking.push_back([](Bundle* from, std::string wanted, std::string& heard) -> Routine {
            const Ref<Asset> asset = co_await from->LoadLater(wanted, typeid(TextAsset));
            heard += asset ? wanted + " " : "none ";
        }(bundle, name, answers));
    };
    const auto wait = [&](size_t length) {  // files are read beside the frames
        for (int i = 0; i < 5000 && answers.size() < length; ++i)
            Frames(1), std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Frames(3);
    };
    ask("rows");
    ask("missing");
    ask("ui/shop");
    EXPECT_EQ(answers, "");
    wait(18);
    EXPECT_EQ(answers, "rows none ui/shop ");
    ask("rows");
    EXPECT_EQ(answers, "rows none ui/shop rows ") << "what is there may answer inside the call";
    Frames(3);
    EXPECT_EQ(answers, "rows none ui/shop rows ");

    ask("icons/shop");
    bundle->Close(true);
    wait(28);
    EXPECT_EQ(answers, "rows none ui/shop rows none ") << "also when the bundle was closed meanwhile";
}

TEST_F(BundleTest, ClosingWithObjectsEndsThem) {
    for (const bool objects : {true, false}) {
        Bundle* bundle = Bundle::Open("memory", Sample());
        const Ref<TextAsset> text = bundle->Load<TextAsset>("shop");
        const Ref<Bundle> known = bundle;
        bundle->Close(objects);
        EXPECT_FALSE(known);
        EXPECT_EQ(static_cast<bool>(text), !objects);
        DestroyNow(text);
    }
}
