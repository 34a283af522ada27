#pragma once
#include "common/activities/ActivityControl.h"
#include "common/items/GameItemDataManager.h"
#include "common/messages/CommonMsgDispatcher.h"
#include "common/start/SharedModules.h"
#include "common/statistics/GameStatistics.h"
#include "engine/app/FrameLoop.h"
#include "engine/assets/BundleFormat.h"
#include "engine/base/Random.h"
#include "engine/device/Files.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/machines/FsmManager.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/ConfigRead.h"
#include "framework/resources/ResourcesInfo.h"
#include "tests/sdk/SdkTest.h"

namespace CommonGameModule {

/// The game's side of the items; remembers what it was told.
class TestItems : public GameItemDataManager {
public:
    static inline Rewards got, spent;
    ItemPtr GetItem(const GameItemConfig& row) override { return std::make_shared<ItemBase>(row.id); }
    void AddRewards(const Rewards& rewards) override { got.insert(got.end(), rewards.begin(), rewards.end()); }
    void ExpendReward(const Rewards& rewards) override { spent.insert(spent.end(), rewards.begin(), rewards.end()); }
};

/// A game without screens that starts the shared modules as every game does, on a clock, a phone and a data folder of
/// the test's own. The tables are those that ship, unless a test gives its own text; an empty one leaves a table out.
class SharedGame : public ZephSDK::SdkTest {
protected:
    using Stat = GameStatisticsExpansion;

    void SetUp() override {
        setenv("TZ", "UTC", 1);
        tzset();
        SdkTest::SetUp();
        Random::I().Seed(7);
        RegisterCommonClasses(ClassRegistry::I());
        SetTime("20270113100000");  // a Wednesday
    }
    void TearDown() override {
        Leave();
        ClassRegistry::I().Clear();
        GameFramework::GameFrameEntry::ResetStatics();
        GameFramework::DataManagerPool::ResetStatics();
        SdkTest::TearDown();
    }

    void Start(const std::function<void()>& beforeActivities = {}) {
        using namespace GameFramework;
        std::vector<BundleInput> files;
        for (const auto& file : std::filesystem::directory_iterator("content/common/data/config")) {
            const std::string name = file.path().stem();
            const auto own = tables.find(name);
            const std::string text = own == tables.end() ? *Files::Read(file.path()) : own->second;
            if (!text.empty()) files.push_back({"data/config/" + name + ".json", AssetKind::Text, text});
        }
        bundle = Bundle::Open("data/config", WriteBundle("data/config", files));
        info = std::make_unique<Resources::ResourcesInfo>();
        info->SetBundle(bundle);
        ConfigRead::configRes = info.get();
        GamePath::Instance().FindMineGamePath();
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<Fsm::FsmManager>(),
                                   {});  // else it ends without its machines
        TestItems::got = TestItems::spent = {};
        DataManagerPool::autoRegister = false;
        DataManagerPool::OnInit();
        DataManagerPool::AddModel(New<TestItems>(), true);
        StartSharedModules(beforeActivities);
        FrameLoop::Step(0.1f);
    }
    /// As when the player goes back to the menu.
    void Leave() {
        using namespace GameFramework;
        if (!bundle) return;
        MsgDispatcher::SendMessage(GlobalEventType::ReadyExitGame);
        MsgDispatcher::SendMessage(GlobalEventType::ExitGame);
        DataManagerPool::OnRelease();
        GameFrameEntry::Shutdown();
        ConfigRead::Reset();
        std::exchange(bundle, nullptr)->Close(true);
        FrameLoop::Step(0.1f);
    }
    void Restart() {
        Leave();
        Start();
    }

    static void SetTime(std::string_view text) {  // "yyyyMMddHHmmss"
        const auto part = [&](size_t begin, size_t length) { return *ParseInt(text.substr(begin, length)); };
        utcMs =
            GameFramework::DateTime::Of(part(0, 4), part(4, 2), part(6, 2), part(8, 2), part(10, 2), part(12, 2)).Ms();
    }
    /// To another time, and a moment further, so that all have seen it.
    static void GoTo(std::string_view text) {
        SetTime(text);
        Seconds(2);
    }
    static void Seconds(int count) {
        for (int i = 0; i < count * 4; ++i) {
            utcMs += 250;
            FrameLoop::Step(0.25f);
        }
    }
    static int64_t Items(int id) { return GlobalItemManager::Instance().GetItemCount(id); }
    static void Give(int id, int64_t count) { GlobalItemManager::Instance().AddRewards({{id, count}}); }
    /// The file of a record that the data pool keeps.
    std::filesystem::path FileOf(const std::string& key) const {
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
            if (file.path().filename() == key + ".txt") return file.path();
        return {};
    }

    std::map<std::string, std::string> tables;

private:
    Bundle* bundle = nullptr;
    std::unique_ptr<GameFramework::Resources::ResourcesInfo> info;
};

}  // namespace CommonGameModule
