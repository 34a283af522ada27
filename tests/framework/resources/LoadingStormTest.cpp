// Loads and releases in any order, drawn at random.
#include "engine/base/Random.h"
#include "tests/framework/resources/TestGame.h"

namespace GameFramework {

using Resources::ResourcesInfo;

/// Everything at once, with nobody waiting for anybody.
TEST(LoadingStorm, EachRequestIsAnsweredOnceWhateverHappensMeanwhile) {
    constexpr int count = 8;
    for (int seed = 1; seed <= 30; ++seed) {
        Random random(seed);
        const auto pick = [&](int most) { return random.Range(0, most - 1); };
        TestGame game;
        for (int i = 0; i < count; ++i) {
            std::vector<std::string> needs;
            for (int other = i + 1; other <= count; ++other)  // the last one isn't there
                if (pick(4) == 0) needs.push_back("b" + std::to_string(other) + ".engine3d");
            game.Add("b" + std::to_string(i) + ".engine3d", {"x.txt"}, needs);
        }
        game.AddBytes(
            "scene/room.unity.engine3d",
            WriteBundle("room", {{"scene/room.scene", AssetKind::Scene, "<Scene><Object name='Hero'/></Scene>"}}));
        ASSERT_TRUE(game.Start());
        Scenes::SetSource(&AssetBundleManager::BuildScene);

        std::vector<int> answers;
        const auto request = [&] {
            answers.push_back(0);
            return [&, place = answers.size() - 1](auto* info) {
                ++answers[place];
                if constexpr (std::is_same_v<decltype(info), ResourcesInfo*>)
                    if (info && pick(3) == 0) game.Module().UnloadUnusedBundle(info);
            };
        };
        for (int step = 0; step < 150; ++step) {
            const std::string name = "b" + std::to_string(pick(count + 1));
            switch (pick(12)) {
                case 0:
                case 1:
                case 2: ResLoadHelper::LoadAsset(name, request()); break;
                case 3: ResLoadHelper::LoadAssetNow(name, request()); break;
                case 4: ResLoadHelper::LoadScene(pick(2) ? "Room" : "Nowhere", request()); break;
                case 5:
                    GameFrameEntry::GetModule<AssetbundleModule>()->SynLoadAsset<TextAsset>(name, "x", request());
                    break;
                case 6: game.Module().UnloadUnusedBundle(name); break;
                case 7: AssetBundleManager::ForceUnloadAssetBundle(name + ".engine3d"); break;
                case 8:
                    if (pick(4) == 0) game.Module().UnloadAllAssetBundle(std::vector<std::string>{name});
                    break;
                case 9: game.Frame(static_cast<float>(pick(40))); break;
                default: game.Frame();
            }
        }
        game.Until([&] { return std::ranges::count(answers, 0) == 0; });
        ASSERT_EQ(std::ranges::count(answers, 1), std::ssize(answers)) << "seed " << seed;

        for (int i = 0; i < 5; ++i) game.Frame();  // a scene asked for twice was answered with its first load
        game.Module().UnloadAllAssetBundle(std::vector<std::string>{});
        game.Frame(61);
        game.Frame(61);
        EXPECT_EQ(Bundle::AllOpen().size(), 1u) << "the manifest, seed " << seed;
        Scenes::SetSource({});
    }
}

/// Random loads, releases, forced unloads and game changes against a plain model: who holds what.
TEST(LoadingStorm, NothingInUseClosesAndNothingStaysOpen) {
    constexpr int count = 12;
    Random random(5);
    const auto pick = [&](int most) { return random.Range(0, most - 1); };
    const auto nameOf = [](int i) { return "b" + std::to_string(i) + ".engine3d"; };
    for (int round = 0; round < 3; ++round) {
        TestGame game("Game" + std::to_string(round));
        std::vector<std::vector<int>> needs(count);
        for (int i = 0; i < count; ++i) {
            std::vector<std::string> names;
            for (int other = i + 1; other < count; ++other)
                if (pick(3) == 0) needs[static_cast<size_t>(i)].push_back(other), names.push_back(nameOf(other));
            game.Add(nameOf(i), {"x.txt"}, names);
        }
        ASSERT_TRUE(game.Start());

        std::map<int, Ref<ResourcesInfo>> held;
        std::set<int> forced;  // closed by force, and not loaded since
        for (int step = 0; step < 400; ++step) {
            const int i = pick(count);
            switch (pick(10)) {
                case 0:
                case 1:
                case 2:
                case 3: {
                    ResourcesInfo* info = game.Load("b" + std::to_string(i));
                    ASSERT_TRUE(info);
                    if (!held.contains(i)) {
                        forced.erase(i);
                        for (const int other : needs[static_cast<size_t>(i)]) forced.erase(other);
                    }
                    held[i] = info;
                    break;
                }
                case 4:
                case 5:
                case 6:
                    if (held.contains(i)) game.Module().UnloadUnusedBundle(held[i].Get());
                    held.erase(i);
                    break;
                case 7:
                    if (held.contains(i)) game.Module().UnloadUnusedBundle(held[i].Get());
                    AssetBundleManager::ForceUnloadAssetBundle(nameOf(i));
                    held.erase(i);
                    forced.insert(i);
                    break;
                case 8: game.Frame(static_cast<float>(pick(70))); break;
                case 9:
                    if (pick(10) > 0) break;
                    game.Module().UnloadAllAssetBundle(std::vector<std::string>{"b" + std::to_string(i)});
                    std::erase_if(held, [&](const auto& each) { return each.first != i; });
                    break;
            }
            for (const auto& [bundle, info] : held) {
                ASSERT_TRUE(info->MyAssetBundle()) << "round " << round << ", step " << step << ", bundle " << bundle;
                for (const int other : needs[static_cast<size_t>(bundle)])
                    ASSERT_TRUE(forced.contains(other) || game.IsOpen(nameOf(other)))
                        << "step " << step << ": " << bundle << " needs " << other;
            }
        }
        for (const auto& [bundle, info] : held) game.Module().UnloadUnusedBundle(info.Get());
        for (int i = 0; i < count; ++i)
            game.Module().UnloadUnusedBundle(game.Load("b" + std::to_string(i)));  // those kept unused
        game.Frame(61);
        EXPECT_EQ(Bundle::AllOpen().size(), 1u) << "the manifest";
        GameFrameEntry::Shutdown();
        EXPECT_TRUE(Bundle::AllOpen().empty());
    }
}

}  // namespace GameFramework
