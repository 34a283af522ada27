#include "shell/widgets/AsyncEffectNode.h"
#include "shell/widgets/AsyncGameObject.h"
#include "tests/framework/resources/TestGame.h"

using namespace GameFramework;
using namespace Resource;

TEST(AsyncObjects, ShowCopiesOfTemplatesThatLoad) {
    TestGame game;
    game.AddBytes("prefabs/coin.prefab.engine3d",
                  WriteBundle("coin", {{"prefabs/coin.prefab", AssetKind::Template, R"(<Object name="Coin"/>)"}}));
    ASSERT_TRUE(game.Start());
    const auto make = [] { return SceneObject::Make("place")->Add<AsyncGameObject>(); };
    const auto coinOf = [](const AsyncGameObject* place) { return place->Owner()->Find("Coin"); };

    AsyncGameObject *first = make(), *second = make();
    SceneObject* told = nullptr;
    first->Setup("Prefabs/Coin.prefab", [&](SceneObject* shown) { told = shown; });
    second->Setup("prefabs/coin.prefab");
    ASSERT_TRUE(game.Until([&] { return coinOf(first) && coinOf(second); }));
    EXPECT_EQ(told, coinOf(first));
    EXPECT_NE(coinOf(first), coinOf(second));

    AsyncAssetUtil::RecycleChildren(first->Owner());
    EXPECT_FALSE(coinOf(first));
    AsyncGameObject* third = make();
    third->Setup("prefabs/coin.prefab");
    EXPECT_EQ(coinOf(third), told) << "the spare one, at once";

    game.Module().UnloadAllAssetBundle(std::vector<std::string>{});
    first->Setup("prefabs/coin.prefab");
    EXPECT_TRUE(game.Until([&] { return coinOf(first); })) << "its bundle was closed, so it loads again";

    auto* effect = SceneObject::Make("effect")->Add<AsyncEffectNode>();
    effect->OriLocalScale = {2, 2, 2};
    effect->Setup("prefabs/coin.prefab", {});
    ASSERT_TRUE(game.Until([&] { return effect->Owner()->Find("node/Coin"); }));
    EXPECT_EQ(effect->Owner()->Find("node/Coin")->LocalScale(), Vec3(2, 2, 2));
    effect->Owner()->SetActive(false);
    EXPECT_FALSE(effect->Owner()->Find("node/Coin"));

    effect->Owner()->SetActive(true);
    ASSERT_TRUE(effect->Owner()->Find("node/Coin"));
    DestroyNow(AsyncPrefabAssetPool::Instance().Owner());
    effect->Owner()->SetActive(false);
    effect->Owner()->SetActive(true);
    game.Frame();
    ASSERT_TRUE(game.Until([&] { return effect->Owner()->Find("node/Coin"); }));
    EXPECT_EQ(effect->Owner()->Find("node")->ChildCount(), 1) << "an effect that outlives its scene is shown once";
}
