// A game's windows on the whole real road: packed templates, tables and pictures, scene, start-up, taps.
#include <filesystem>

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/scene/Scenes.h"
#include "framework/core/games/IGameStart.h"
#include "framework/data/ConfigRead.h"
#include "framework/data/lang/LangModule.h"
#include "framework/resources/ResourcesInfo.h"
#include "framework/ui/TransitionAnima.h"
#include "framework/ui/UI.h"
#include "shell/U3DMineGameEntry.h"
#include "tests/play/PlayDriver.h"

namespace fs = std::filesystem;

int PackGame(const std::string& content, const std::string& target);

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
    void StartGame() override {
        TransitionAnima::I().Show();
        UIModule::I().Show<BagUI>();
    }
};

TEST(Windows, OpenOutOfAGamesBundles) {
    const fs::path work = fs::path(testing::TempDir()) / "toybundles", game = work / "content/toy";
    fs::remove_all(work);
    fs::create_directories(game / "UI/Toy");
    for (const char* shared : {"style", "common"})
        fs::create_directory_symlink(fs::absolute("content") / shared, work / "content" / shared);
    for (const auto& file : fs::directory_iterator("tests/framework/ui/toy")) fs::copy(file, game / "UI/Toy");
    const auto write = [&](const char* path, const char* text) {
        ASSERT_TRUE(Files::Write(work / "content" / path, text));
    };
    write("shell/style.xml", "<Styles/>");
    write("toy/game.json", R"({"name": "ToyGame"})");
    write("toy/UIAtlas/Shop/offer.svg", "<svg width='60' height='40'><rect width='60' height='40' fill='#f00'/></svg>");
    write("toy/data/config/LanguageConfig.json",
          R"([{"id":"Bag_Shop","zh_cn":"去商店","en":"To the shop"},{"id":"Bag_Title","en":"My bag"}])");
    write("toy/scene/MineGameMain.xml",
          "<Scene><UICanvas/><GameStartEntry name='Game' langLibrary='4' appDefaultLangType='EN'><with "
          "class='ToyStart'/></GameStartEntry></Scene>");
    ClassRegistry::I().Add<ToyStart>();
    ASSERT_EQ(PackGame(work / "content", work / "out"), 0);
    const fs::path installed = fs::path(Device::ContentFolder()) / "Android/ToyGame";
    fs::remove_all(installed);
    fs::copy(work / "out/Android/ToyGame", installed);

    PlayDriver app;
    ASSERT_TRUE(app.WaitFor("WaterSort"));
    app.Wait(2);
    app.Find("WaterSort")->Get<U3DMineGameEntry>()->mineGameName = "ToyGame";
    ASSERT_TRUE(app.Tap("WaterSort"));
    ASSERT_TRUE(app.WaitFor("btnShop")) << app.Errors();
    app.Wait(1);
    EXPECT_EQ(app.TextOf("btnShop"), "To the shop");
    EXPECT_TRUE(app.Shot("toy-window"));
    ASSERT_TRUE(app.Tap("btnShop"));
    ASSERT_TRUE(app.WaitFor("btnBuy")) << app.Errors();
    app.Wait(1);
    EXPECT_TRUE(app.Shot("toy-popup"));
    const Sprite* offer = UIModule::I().GetUI<ShopUI>()->imgOffer->sprite.Get();
    EXPECT_EQ(offer ? offer->Name() : "", "offer");
    EXPECT_FALSE(app.Tap("btnExit")) << "the popup lies above it";
    ASSERT_TRUE(app.Tap("btnBuy"));
    app.Wait(1);
    ASSERT_TRUE(app.Tap("btnExit"));
    app.Wait(1);
    EXPECT_TRUE(UIModule::I().UIList().Empty());
    GameFrameEntry::BackToGameGameMenu();
    EXPECT_TRUE(app.WaitFor("WaterSort"));
    fs::remove_all(installed);
    fs::remove_all(work);
}

}  // namespace Toy::UI::Toy
