// A small game on the whole real road: packed templates, tables, pictures and sounds, scene, start-up, taps.
#include <filesystem>

#include "engine/assets/AppKeys.h"
#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "framework/core/games/IGameStart.h"
#include "framework/core/pools/NormalPool.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/ConfigRead.h"
#include "framework/data/lang/LangModule.h"
#include "framework/packages/YOResourcesModule.h"
#include "framework/resources/ResourcesInfo.h"
#include "framework/resources/VersionMondule.h"
#include "framework/tools/AppHooks.h"
#include "framework/ui/TransitionAnima.h"
#include "framework/ui/UI.h"
#include "shell/U3DMineGameEntry.h"
#include "tests/play/PlayDriver.h"

namespace fs = std::filesystem;

int PackGame(const std::string& content, const std::string& output, bool web, const std::string& package);

namespace Toy::UI::Toy {

struct ShopUI : BaseUI {
    ShopUI() : BaseUI(EUINode::UIPopup, EUIAnim::ScaleIn, EUIAnim::ScaleOut) {}
    Outlet<Button> btnBuy{this, "btnBuy"};
    Outlet<Image> imgOffer{this, "imgOffer"};
    void InitializeComponent() override {
        AddClick(btnBuy, &ShopUI::CloseSelf);
        UIExtension::SetSprite(imgOffer.Get(), "offer", "Shop");
    }
};
struct BagUI : BaseUI {
    BagUI() { EnableLoading = true; }
    Outlet<Button> btnExit{this, "btnExit"}, btnShop{this, "btnShop"};
    void InitializeComponent() override {
        AddClick(btnExit, &BagUI::CloseSelf);
        AddClick(btnShop, [] { UIModule::I().Show<ShopUI>(); });
    }
};

struct ToyStart : IGameStart {
    void InitPatchManager() override { LoadingUIShow(); }
    void InitConfig(Resources::ResourcesInfo* config) override {
        ConfigRead::configRes = config;
        InitConfigOver();
    }
    void InitConfig_newRes() override { InitConfigOver(); }
    void StartGame() override {
        TransitionAnima::I().Show();
        UIModule::I().Show<BagUI>();
    }
};

/// How a game's files are packed and loaded.
struct Road {
    const char* name;
    bool sealed = false, web = false;
    const char* package = "";  // how it is enciphered
    GPAssetPackType delivery = GPAssetPackType::Disable;
};
struct Windows : testing::TestWithParam<Road> {
    const fs::path work = fs::path(testing::TempDir()) / "toygame", game = work / "content/toy";
    const fs::path store = fs::path(Device::ContentFolder()) / (GetParam().web ? "toyweb" : "");
    const fs::path installed = store / "Android/ToyGame";

    Windows() {
        fs::remove_all(work);
        for (const char* folder : {"UI/Toy", "Audio/Once"}) fs::create_directories(game / folder);
        fs::create_directory_symlink(fs::absolute("content/style"), work / "content/style");
        fs::create_directories(work / "content/common/UI");
        fs::copy("content/common/UI/UIRoot.xml", work / "content/common/UI");
        for (const auto& file : fs::directory_iterator("tests/framework/ui/toy")) fs::copy(file, game / "UI/Toy");
        for (const char* sound : {"Audio/Ping.wav.json", "Audio/Once/Click.wav.json"})
            fs::copy("content/common/Audio/click.wav.json", game / sound);
        for (
            const auto& [path, text] : std::map<const char*, const char*>{
                {"game.json", R"({"name": "ToyGame"})"},
                {"../shell/style.xml", "<Styles/>"},
                {"UIAtlas/Shop/offer.svg",
                 "<svg width='60' height='40'><rect width='60' height='40' fill='#f00'/></svg>"},
                {"UIAtlas/Season/late.txt", ""},
                {"UIAtlas/Season/leaf.svg",
                 "<svg width='60' height='40'><rect width='60' height='40' fill='#0a0'/></svg>"},
                {"Textures/sky.svg", "<svg width='8' height='8'><rect width='8' height='8' fill='#08f'/></svg>"},
                {"Prefabs/Coin.xml", "<Image sprite='Shop/offer' size='90 60'/>"},
                {"data/config/LanguageConfig.json",
                 R"([{"id":"Bag_Shop","zh_cn":"去商店","en":"To the shop"},{"id":"Bag_Title","en":"My bag"}])"},
                {"data/config/AudioConfig.json",
                 R"([{"id":1,"Ptype":2,"ResPath":"Audio/Ping.wav"},{"id":2,"Ptype":1,"ResPath":"Audio/Once/Click.wav"}])"},
                {"scene/MineGameMain.xml",
                 "<Scene><UICanvas><Image name='Sign' sprite='Shop/offer' size='180 120' top='20'/>"
                 "<Image name='Leaf' sprite='Season/leaf' size='180 120' top='160'/></UICanvas>"
                 "<GameStartEntry name='Game' langLibrary='4' appDefaultLangType='EN'><with class='ToyStart'/>"
                 "</GameStartEntry></Scene>"}})
            EXPECT_TRUE(Files::Write((game / path).lexically_normal(), text));
        ClassRegistry::I().Add<ToyStart>();
        VersionMondule::BundleServicesCache.Clear();  // kept as long as a process runs
    }
    ~Windows() override {
        fs::remove_all(GetParam().web ? store : installed);
        fs::remove_all(work);
    }

    void Install(const Road& road) {
        if (road.sealed) AppKeys::Put("bundleSeed", "seed");
        EXPECT_EQ(PackGame(work / "content", work / "out", road.web, road.package), 0);
        AppKeys::Load("content/settings/keys.json");
        Bundle* builtIn = Bundle::Open((work / "out/builtin.bundle").string());
        EXPECT_TRUE(builtIn) << "the app opens it before it knows of any seal";
        if (builtIn) builtIn->Close(true);
        fs::remove_all(installed);
        fs::create_directories(installed.parent_path());
        fs::copy(work / "out/Android/ToyGame", installed, fs::copy_options::recursive);
    }
    /// As the app is told before the first game begins.
    void Switch(const Road& road) const {
        AppSetting::UseNewRes = *road.package != 0;
        if (road.delivery != GPAssetPackType::Disable) DeliverAsPack(road.delivery);
        if (!road.web) return;
        AppSetting::EPlatformType = EReleasePlatform::RPWebGL_DY;
        AppSetting::Webgl_dy_RemoteURL = "file://" + store.string();
    }
    /// The store puts it beside the app's own files, or into them.
    void DeliverAsPack(GPAssetPackType type) const {
        std::string place = "assets/Android/ToyGame";
        if (type != GPAssetPackType::InstallTime) {
            place = Device::DataFolder() + "packs/ToyGame";
            fs::create_directories(fs::path(place).parent_path());
            fs::copy(installed, place, fs::copy_options::recursive);  // temporary files may lie on another disk
            fs::remove_all(installed);
        }
        appHooks.assetPackType = [type](const std::string&) { return type; };
        appHooks.assetPackFolder = [place](const std::string&) { return place; };
    }
    static std::string ShownIn(PlayDriver& app, const char* name) {
        const SceneObject* object = app.Find(name);
        const Sprite* sprite = object ? object->Get<Image>()->sprite.Get() : nullptr;
        return sprite ? sprite->Name() : "nothing";
    }
};

TEST_P(Windows, OpenAndOpenAgainWhateverAGameIsLoadedFrom) {
    const Road& road = GetParam();
    Install(road);
    PlayDriver app;
    Switch(road);
    ASSERT_TRUE(app.WaitFor("WaterSort"));
    app.Wait(2);
    app.Find("WaterSort")->Get<U3DMineGameEntry>()->mineGameName = "ToyGame";
    ASSERT_TRUE(app.Tap("WaterSort"));
    ASSERT_TRUE(app.WaitFor("btnShop")) << app.Errors();
    app.Wait(1);
    EXPECT_EQ(app.TextOf("btnShop"), "To the shop");

    for (const bool keepsTemplates : {true, false}) {
        const Ref<ObjectPool::NormalPool> pool = New<ObjectPool::NormalPool>();
        pool->CreateObjectPool("Coins", 15, 10, nullptr, keepsTemplates);
        Ref<SceneObject> first, second;
        pool->Spawn("Prefabs/Coin", [&](SceneObject* made) { first = made; });
        EXPECT_FALSE(first) << "not inside the call: the template isn't open";
        ASSERT_TRUE(app.WaitUntil([&] { return bool(first); })) << app.Errors();
        pool->Spawn("Prefabs/Coin", [&](SceneObject* made) { second = made; });
        EXPECT_TRUE(second) << "inside the call: it is";
        first->SetParent(UIModule::I().Canvas()->Owner(), Keep::Local);
        EXPECT_EQ(ShownIn(app, "Coin"), "offer");
        if (keepsTemplates) pool->DestroyObjectPool();
        DestroyNow(pool);
    }

    UIAudioManager::PlaySound(1);
    UIAudioManager::PlaySound(2);
    EXPECT_TRUE(app.WaitUntil([] { return Scenes::FindComponents<SoundSource>().size() == 2; })) << app.Errors();

    for (const char* time : {"first", "again"}) {
        ASSERT_TRUE(app.TapWhenReady("btnShop")) << time << app.Errors();
        ASSERT_TRUE(app.TapWhenReady("btnBuy")) << time << app.Errors();
        EXPECT_EQ(ShownIn(app, "imgOffer"), "offer") << time;
        EXPECT_TRUE(app.Shot(std::string("toy-") + road.name + "-" + time));
        EXPECT_FALSE(app.TapIfSeen("btnExit")) << "the popup lies above it";
        app.Wait(1);
        EXPECT_EQ(UIModule::I().GetUI<ShopUI>(), nullptr);
        EXPECT_EQ(ShownIn(app, "Sign"), "offer") << "what the scene shows stays";
        EXPECT_GT(app.Find("Leaf")->Get<Image>()->sprite->area.width, 0) << "its atlas came when it was wanted";
    }
    // Opened anew while it still closes.
    UIModule::I().Show<ShopUI>();
    app.Wait(1);
    UIModule::I().Close<ShopUI>();
    UIModule::I().Show<ShopUI>();
    app.Wait(1);
    UIModule::I().Close<ShopUI>();
    app.Wait(1);
    if (*road.package)
        EXPECT_FALSE(GameFrameEntry::GetModule<YOResourcesModule>()->Package()->IsOpen("UI/Toy/ShopUI.prefab"))
            << "nobody needs its template any more";
    UIExtension::SetTexturesSprite(app.Find("Sign")->Get<Image>(), "sky");
    EXPECT_TRUE(app.WaitUntil([&] { return ShownIn(app, "Sign") == "sky"; })) << app.Errors();
    ASSERT_TRUE(app.Tap("btnExit"));
    app.Wait(1);
    EXPECT_TRUE(UIModule::I().UIList().Empty());
    UIModule::I().Show<BagUI>();
    ASSERT_TRUE(app.WaitFor("btnShop")) << app.Errors();
    app.Wait(1);
    EXPECT_TRUE(app.Shot(std::string("toy-") + road.name));
    EXPECT_EQ(app.Errors(), "");
    GameFrameEntry::BackToGameGameMenu();
    EXPECT_TRUE(app.WaitFor("WaterSort"));
}

INSTANTIATE_TEST_SUITE_P(Roads, Windows,
                         testing::Values(Road{"bundles"}, Road{"sealed", true}, Road{"web", true, true},
                                         Road{"package", false, false, "offset"},
                                         Road{"delivered", true, false, "", GPAssetPackType::Ondemand},
                                         Road{"package_installed", false, false, "low", GPAssetPackType::InstallTime},
                                         Road{"package_delivered", false, false, "high", GPAssetPackType::FastFollow}),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace Toy::UI::Toy
