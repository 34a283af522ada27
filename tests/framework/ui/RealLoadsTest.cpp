// Windows and effects out of bundles on disk, loaded through the real modules.
#include "engine/canvas/Canvas.h"
#include "engine/draw/Camera.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundFile.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/ui/RegisterUI.h"
#include "framework/ui/UI.h"
#include "tests/framework/resources/TestGame.h"

namespace Toy::UI::Real {

struct ShopUI : BaseUI {};

struct RealLoads : testing::Test {
    TestGame game;
    UIModule* windows = nullptr;

    RealLoads() {
        RegisterUIClasses(ClassRegistry::I());
        AddTemplate("ui/uiroot", R"(<Object name="UIRoot"><Object name="UIWindow"/></Object>)");
        AddTemplate("ui/real/shopui", R"(<Object name="ShopUI"/>)");
        AddTemplate("effect/ui/spark", R"(<Object name="Spark"/>)");
        EXPECT_TRUE(game.Start());
        SceneObject* canvas = SceneObject::Make("Canvas");
        canvas->SetTag("GFUICanvas");
        canvas->Add<Canvas>();
        SceneObject::Make("UICamera", canvas)->Add<Camera>();
        EXPECT_TRUE(game.Run<UIModule>());
        windows = &UIModule::I();
    }
    void AddTemplate(const std::string& path, const std::string& xml) {
        game.AddBytes(path + ".prefab.engine3d", WriteBundle(path, {{path + ".prefab", AssetKind::Template, xml}}));
    }
};

TEST_F(RealLoads, WindowOpensThoughOneOfItsClassWasClosedWhileLoading) {
    windows->Show<ShopUI>();
    windows->Close<ShopUI>();
    const Ref<ShopUI> next = windows->Show<ShopUI>();
    EXPECT_TRUE(game.Until([&] { return !next || next->isInstance; }));
    EXPECT_TRUE(next);
}

TEST_F(RealLoads, WindowOpensOnceItsBundleIsThere) {
    const std::string file = game.FileOf("ui/real/shopui.prefab.engine3d"), away = file + ".away";
    std::filesystem::rename(file, away);
    windows->Show<ShopUI>();
    EXPECT_TRUE(game.Until([&] { return !windows->GetUI<ShopUI>(); }));
    std::filesystem::rename(away, file);
    const Ref<ShopUI> again = windows->Show<ShopUI>();
    EXPECT_TRUE(game.Until([&] { return !again || again->isInstance; }));
    EXPECT_TRUE(again) << "a load that failed once is tried again";
}

/// Two that are called alike lie in one pack, and a sound.
TEST_F(RealLoads, EachFindsItsOwnInAPack) {
    const std::string wave = WaveFile(std::string(100, '\0'), 1, 1000);
    Bundle* pack = Bundle::Open(
        "memory", WriteBundle("pack", {{"ui/other/shopui.prefab", AssetKind::Template, "<Object name='Other'/>"},
                                       {"ui/real/shopui.prefab", AssetKind::Template, "<Object name='Own'/>"},
                                       {"audio/click.wav", AssetKind::Sound, wave}}));
    game.Module().AddABPack({"ui/real/shopui.prefab.engine3d", "audio/click.wav.engine3d"}, pack);
    const Ref<ShopUI> shop = windows->Show<ShopUI>();
    ASSERT_TRUE(game.Until([&] { return !shop || shop->isInstance; }));
    EXPECT_EQ(shop->gameObject->Name(), "Own");
    const SoundClip* click = nullptr;
    AssetSource::I().Load<SoundClip>("Audio/Click.wav", [&](SoundClip* clip, const Release&) { click = clip; });
    EXPECT_TRUE(click) << "at once";
    pack->Close(true);
}

TEST_F(RealLoads, EffectsOfOneTemplateDontTakeItFromEachOther) {
    auto& effects = EffectModule::I();
    GameFrameEntry::Initialize(&effects, [] {});
    EffectData row;
    row.id = 1;
    row.res = "Spark";
    OrderedMap<int, EffectData> table;
    table.Put(1, row);
    effects.SetEffectData(table);
    const int first = effects.Show(1), second = effects.Show(1);
    ASSERT_TRUE(game.Until([&] { return effects.Get(first)->gameObject && effects.Get(second)->gameObject; }));
    effects.Close(first);
    for (int second = 0; second < 70; ++second) game.Frame(1);
    EXPECT_TRUE(game.IsOpen("effect/ui/spark")) << "its pictures are still seen";
}

}  // namespace Toy::UI::Real
