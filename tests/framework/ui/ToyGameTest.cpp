#include <filesystem>

#include "engine/app/Engine.h"
#include "engine/app/FrameLoop.h"
#include "engine/assets/Assets.h"
#include "engine/device/Files.h"
#include "engine/draw/Renderer.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/ButtonScale.h"
#include "framework/ui/EventListener.h"
#include "shell/widgets/RegisterWidgets.h"
#include "tests/framework/lang/Tables.h"
#include "tests/framework/ui/Windows.h"

namespace fs = std::filesystem;

int PackToy(const std::string& content, const std::string& target);

namespace Toy::UI::Toy {

struct Ware {
    const char *name, *icon;
    int count;
};
const std::vector<Ware> wares = {{"Coin", "icon-coin", 1200}, {"Gem", "icon-gem", 35},   {"Key", "icon-key", 3},
                                 {"Heart", "icon-heart", 5},  {"Star", "icon-star", 88}, {"Bolt", "icon-bolt", 2},
                                 {"Crown", "icon-crown", 1},  {"Gift", "icon-gift", 7},  {"Rocket", "icon-rocket", 4}};

struct ShopUI : BaseUI {
    ShopUI() : BaseUI(EUINode::UIPopup, EUIAnim::ScaleIn, EUIAnim::ScaleOut) {}
    Outlet<Button> btnBuy{this, "btnBuy"};
    void InitializeComponent() override { AddClick(btnBuy, &ShopUI::CloseSelf); }
};

struct BagItem : BaseItem {
    Outlet<Image> imgIcon{this, "imgIcon"};
    Outlet<Text> txtName{this, "txtName"}, txtCount{this, "txtCount"};
    void SetData(const Ware& ware) {
        txtName->SetText(LangText("Ware_" + std::string(ware.name)));
        txtCount->SetText("x" + std::to_string(ware.count));
        UIExtension::SetSprite(imgIcon.Get(), ware.icon, "kit");
    }
};

struct BagUI : BaseUI {
    Outlet<Button> btnExit{this, "btnExit"}, btnShop{this, "btnShop"};
    Outlet<ScrollView> list{this, "list"};
    Outlet<SceneObject> row{this, "row"};
    std::string held;

    void InitializeComponent() override {
        AddClick(btnExit, &BagUI::CloseSelf);
        AddClick(btnShop, [] { UIModule::I().Show<ShopUI>(); });
        row->SetActive(false);
    }
    void Refresh() override {
        UIExtension::Dispose(items);
        for (const Ware& ware : wares) {
            items.push_back(NewItem<BagItem>(row.Get(), row->Parent()));
            items.back()->SetData(ware);
            items.back()->gameObject->Add<LongPressEventTrigger>()->onLongPress.Add(
                [this, &ware] { held = ware.name; });
        }
    }
    std::vector<Ref<BagItem>> items;
};

/// A small game with templates and pictures as the games have them, packed for the test.
struct ToyGame : Windows {
    const fs::path folder = fs::path(testing::TempDir()) / "toygame";
    const fs::path source = "tests/framework/ui/toy";
    const fs::path content = "content";
    Ref<Bundle> bundle;

    ToyGame() {
        RegisterEngineClasses(ClassRegistry::I());
        RegisterWidgetClasses(ClassRegistry::I());
        fs::remove_all(folder);
        fs::create_directories(folder / "content/builtin");
        fs::create_directory_symlink(fs::canonical(content / "style"), folder / "content/style");
        fs::create_directory_symlink(fs::canonical(content / "builtin/Font"), folder / "content/builtin/Font");
        fs::create_directories(folder / "content/builtin/UI/Toy");
        for (const auto& file : fs::directory_iterator(source)) fs::copy(file, folder / "content/builtin/UI/Toy");
        EXPECT_TRUE(Files::Write(folder / "content/shell/style.xml", "<Styles/>"));
        EXPECT_EQ(PackToy(folder / "content", folder / "out"), 0);

        EXPECT_TRUE(Renderer::Running() || Renderer::Start(720, 1280));
        Renderer::Resize(720, 1280);
        module->Canvas()->SetReference({1080, 1920}, 1);
        bundle = Bundle::Open((folder / "out/builtin.bundle").string());
        BuiltIn::SetBundle(bundle.Get());
        assets.ask = [this](const std::string& path, const std::function<void(Object*)>& answer) {
            auto* model = bundle->Load<Template>(path);
            if (!model) return answer(bundle->Load<Atlas>("UIAtlas/kit"));
            model->root->SetActive(false);
            answer(model->Make());
        };
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<LangModule>(), [] {});
        LangModule::LangLibraryStatic = -1;
    }
    ~ToyGame() override {
        GameFrameEntry::Shutdown();
        Frames(1);
        BuiltIn::SetBundle(nullptr);
        if (bundle) bundle->Close(true);
        fs::remove_all(folder);
        Store::Clear();
        LangModule::ResetStatics();
    }
    static void Shot(const std::string& name) {
        fs::create_directories("build/shots");
        Frames(2);
        EXPECT_TRUE(Renderer::SavePicture("build/shots/ui-game-" + name + ".png"));
    }
};

TEST_F(ToyGame, OpensStacksListsReactsAndCloses) {
    const Tables tables({{"LanguageConfig", R"([
        {"id":"Bag_Title","zh_cn":"我的背包","en":"My bag"}, {"id":"Bag_Shop","zh_cn":"去商店","en":"To the shop"},
        {"id":"Shop_Offer","zh_cn":"今日特价：宝箱","en":"Today only: a chest"}, {"id":"Shop_Buy","zh_cn":"购买","en":"Buy"},
        {"id":"Ware_Coin","zh_cn":"金币","en":"Coins"}, {"id":"Ware_Gem","zh_cn":"宝石","en":"Gems"}, {"id":"Ware_Key","zh_cn":"钥匙","en":"Keys"},
        {"id":"Ware_Heart","zh_cn":"体力","en":"Hearts"}, {"id":"Ware_Star","zh_cn":"星星","en":"Stars"}, {"id":"Ware_Bolt","zh_cn":"闪电","en":"Bolts"},
        {"id":"Ware_Crown","zh_cn":"皇冠","en":"Crowns"}, {"id":"Ware_Gift","zh_cn":"礼物","en":"Gifts"}, {"id":"Ware_Rocket","zh_cn":"火箭","en":"Rockets"}])"}});
    LogCapture log;
    BagUI* bag = module->Show<BagUI>();
    Frames(6);
    ASSERT_EQ(bag->items.size(), wares.size());
    Shot("1-list");

    const Vec2 finger = Place(bag->items[3]->gameObject.Get());
    Touch(TouchPhase::Began, finger);
    for (int i = 1; i <= 10; ++i) Touch(TouchPhase::Moved, finger + Vec2(0, 30.f * static_cast<float>(i)));
    Touch(TouchPhase::Ended, finger + Vec2(0, 300));
    Wait(1.5f);
    EXPECT_LT(bag->list->Part().y, 0.9f);
    EXPECT_EQ(bag->held, "") << "a drag is no long press";
    Shot("2-dragged");

    const SceneObject* gift = bag->items[7]->gameObject.Get();
    Touch(TouchPhase::Began, Place(gift));
    Wait(0.9f);
    Touch(TouchPhase::Ended, Place(gift));
    EXPECT_EQ(bag->held, "Gift");

    Tap(bag->btnShop.Object());
    Frames(8);
    Shot("3-popup-grows");
    Wait(0.6f);
    Shot("4-popup");
    const auto corners = module->GetUI<ShopUI>()->gameObject->Corners();
    EXPECT_NEAR(corners[2].y - corners[0].y, 10, 1e-3) << "a window fills the screen, which is 10 units high";
    LangModule::I().SetLangType(ELangType::EN);
    module->Refresh<BagUI>();
    Shot("5-popup-english");

    Tap(module->GetUI<ShopUI>()->btnBuy.Object());
    Wait(0.4f);
    EXPECT_EQ(module->GetUI<ShopUI>(), nullptr);
    Shot("6-list-english");
    Tap(bag->btnExit.Object());
    Frames(2);
    EXPECT_TRUE(module->UIList().Empty());
    for (const LogLine& line : log.Lines()) EXPECT_LT(line.level, LogLevel::Error) << line.text;
}

}  // namespace Toy::UI::Toy
