#include "framework/ui/PopupQueue.h"
#include "tests/framework/ui/Windows.h"

namespace Toy::UI::Main {

std::string told;
std::string Told() { return std::exchange(told, {}); }

struct ShopUI : BaseUI {
    explicit ShopUI(EUIAnim open = EUIAnim::None, EUIAnim close = EUIAnim::None)
        : BaseUI(EUINode::UIWindow, open, close) {}
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Image> missing{this, "missing"};

    void InitializeComponent() override { told += "component ", AddClick(btnExit, &ShopUI::CloseSelf); }
    void Initialize() override { told += "initialize "; }
    void InitializeSkin() override { told += "skin "; }
    void Awake() override { told += "awake "; }
    void Refresh() override { told += "refresh "; }
    void OpenLater() override { told += "later "; }
    void CloseBefore() override { told += "before "; }
    void Dispose() override { told += "dispose ", BaseUI::Dispose(); }
};
struct SlowUI : ShopUI {
    SlowUI() : ShopUI(EUIAnim::ScaleIn, EUIAnim::FadeOut) { EnableLoading = true; }
};
struct BrokenUI : ShopUI {
    BrokenUI() : ShopUI(EUIAnim::Customize, EUIAnim::Customize) {}
    Routine OpenAnimCustomize() override { throw std::runtime_error("no data"); }
    Routine CloseAnimCustomize() override {
        co_await NextFrame();
        throw std::runtime_error("no data");
    }
    void InitializeComponent() override { missing->SetAlpha(0); }
    void Refresh() override { throw std::runtime_error("no data"); }
    void CloseBefore() override { throw std::runtime_error("no data"); }
};
struct TipUI : BaseUI {
    TipUI() : BaseUI(EUINode::UITip) {}
};

struct WindowTest : Windows {
    WindowTest() {
        for (const char* name : {"ShopUI", "SlowUI", "BrokenUI", "TipUI"})
            templates["UI/Main/" + std::string(name)] = [](SceneObject& root) { Box(root, "btnExit")->Add<Button>(); };
        Told();
    }
    SceneObject* Root() { return module->UIRoot.Get(); }
};

TEST_F(WindowTest, OpensBindsAndClosesInOrder) {
    LogCapture log;
    ShopUI* shop = module->Show<ShopUI>(5, "daily", 7, [] { told += "called "; });
    EXPECT_EQ(module->Show<ShopUI>(6), shop) << "one of a class at a time";
    EXPECT_EQ(Told(), "") << "the hooks run two frames after the template has come";
    Frames(3);
    EXPECT_EQ(Told(), "component initialize skin awake refresh later ");
    EXPECT_EQ(Events(), "GF_VisibleUI ShopUI True, OpenUI ShopUI");
    EXPECT_EQ(shop->gameObject->Parent()->Name(), "UIWindow");
    EXPECT_TRUE(log.Has("未找到SceneNode对象,请在UIOutlet中设置:missing"));

    EXPECT_EQ(shop->GetArg<int>(), 5);
    EXPECT_EQ(shop->GetArg<std::string>(), "daily");
    EXPECT_EQ(shop->GetArg<int>(2), 7);
    EXPECT_EQ(shop->GetArg<int>(9), 0);
    shop->GetArg<std::function<void()>>(3)();
    EXPECT_EQ(Told(), "called ");

    const Ref<ShopUI> known = shop;
    const Ref<SceneObject> seen = shop->gameObject;
    Tap(shop->btnExit.Object());
    Frames(2);
    EXPECT_EQ(Told(), "before dispose ");
    EXPECT_EQ(Events(), "GF_VisibleUI ShopUI False, CloseUI ShopUI");
    EXPECT_FALSE(known);
    EXPECT_FALSE(seen);
    EXPECT_EQ(module->GetUI<ShopUI>(), nullptr);
}

/// The window itself is there for a frame more, to tell of its end.
TEST_F(WindowTest, HangsWhatIsNoWindowIntoANode) {
    templates["UI/Parts/Banner"] = [](SceneObject& root) { Box(root, "picture"); };
    Ref<SceneObject> banner;
    Release letGo;
    int answers = 0;
    module->LoadUI("Parts/Banner", "UITip", [&](SceneObject* copy, Release release) {
        banner = copy;
        letGo = std::move(release);
        ++answers;
    });
    module->LoadUI("Parts/Missing", "UITip", [&](SceneObject* copy, const Release&) { answers += copy ? 100 : 10; });
    Frames(4);
    EXPECT_EQ(answers, 11);
    ASSERT_TRUE(banner);
    EXPECT_EQ(banner->Parent()->Name(), "UITip");
    EXPECT_FALSE(banner->ActiveSelf());
    letGo();
}

TEST_F(WindowTest, ItsTweensEndWithWhatTheyMove) {
    ShopUI* shop = module->Show<ShopUI>();
    Frames();
    const Ref<SceneObject> button = shop->btnExit.Object();
    int steps = 0, withoutButton = 0;
    Tween::Run([&](float) { ++steps, withoutButton += !button; }, 1).Under(shop);
    Frames(2);
    shop->CloseSelf();
    Frames();
    EXPECT_FALSE(button);
    EXPECT_GT(steps, 0);
    EXPECT_EQ(withoutButton, 0);
}

TEST_F(WindowTest, StacksWindowsAndReusesNumbers) {
    const auto order = [](const BaseUI* window) { return window->gameObject->Get<Canvas>()->order; };
    ShopUI* first = module->Show<ShopUI>();
    Frames();
    SlowUI* second = module->Show<SlowUI>();
    module->Show<TipUI>();
    Frames();
    EXPECT_EQ(order(first), 10);
    EXPECT_EQ(order(second), 13);
    EXPECT_EQ(module->GetUI<TipUI>()->gameObject->Get<Canvas>(), nullptr)
        << "only windows of the window node are stacked";
    module->Close<SlowUI>();
    Wait(1);
    module->UIWindowCanvasSortingOrderBy300 = true;
    EXPECT_EQ((module->Show<SlowUI>(), Frames(), order(module->GetUI<SlowUI>())), 300);

    module->CloseAllExclude<TipUI>();
    EXPECT_EQ(module->UIList().Keys(), std::vector<std::string>{"TipUI"});
}

TEST_F(WindowTest, AnimatesAndCoversTheScreenWhileItLoads) {
    late = true;
    SlowUI* slow = module->Show<SlowUI>();
    EXPECT_EQ(module->Loading()->LocalScale(), Vec3::One());
    Answer();
    Frames(3);
    EXPECT_EQ(module->Loading()->LocalScale(), Vec3());
    EXPECT_LT(slow->gameObject->LocalScale().x, 0.6f);
    EXPECT_EQ(Events(), "GF_VisibleUI SlowUI True");
    Wait(0.55f);
    EXPECT_EQ(slow->gameObject->LocalScale(), Vec3::One());
    EXPECT_EQ(Events(), "OpenUI SlowUI");

    // A second tap while it closes must not close the window that was opened meanwhile.
    const SceneObject* exit = slow->btnExit.Object();
    Tap(exit);
    SlowUI* next = module->Show<SlowUI>();
    EXPECT_NE(next, slow);
    Tap(exit);
    slow->CloseSelf();
    EXPECT_EQ(module->GetUI<SlowUI>(), next);
    Wait(0.4f);
    EXPECT_EQ(Events(), "GF_VisibleUI SlowUI False, CloseUI SlowUI");
}

TEST_F(WindowTest, EndsWellWhateverHappensWhileItLoads) {
    late = true;
    Ref<ShopUI> closed = module->Show<ShopUI>();
    const Ref<SlowUI> cover = module->Show<SlowUI>();
    module->Close<ShopUI>();
    module->Close<SlowUI>();
    Frames();
    EXPECT_EQ(Told(), "before before dispose dispose ");
    EXPECT_EQ(module->Loading()->LocalScale(), Vec3()) << "the cover goes with a window that was closed early";
    const int before = module->GetUINode(EUINode::UIWindow)->ChildCount();
    Answer();
    Frames();
    EXPECT_EQ(Told(), "");
    EXPECT_EQ(module->GetUINode(EUINode::UIWindow)->ChildCount(), before);
    EXPECT_EQ(Scenes::Find("ShopUI"), nullptr) << "the late copy is destroyed";

    late = false;
    templates.erase("UI/Main/SlowUI");
    LogCapture log;
    const Ref<SlowUI> lost = module->Show<SlowUI>();
    Frames();
    EXPECT_FALSE(lost);
    EXPECT_EQ(module->GetUI<SlowUI>(), nullptr) << "so that it can be opened again";
    EXPECT_EQ(module->Loading()->LocalScale(), Vec3());
    EXPECT_TRUE(log.Has("UI打开失败[SlowUI] UI/Main/SlowUI"));
}

TEST_F(WindowTest, GoesOnAfterHooksThatThrow) {
    LogCapture log;
    const Ref<BrokenUI> broken = module->Show<BrokenUI>();
    Frames();
    EXPECT_EQ(Events(), "GF_VisibleUI BrokenUI True, OpenUI BrokenUI");
    EXPECT_EQ(Told(), "initialize skin awake later ");
    EXPECT_TRUE(log.Has("BrokenUI.InitializeComponent"));
    module->Close<BrokenUI>();
    Frames();
    EXPECT_FALSE(broken) << "a throwing hook must not leave a dead window on the screen";
}

TEST_F(WindowTest, WaitsForTheWindow) {
    late = true;
    ShopUI* shop = module->Show<ShopUI>();
    TipUI* tip = module->Show<TipUI>();
    RoutineHandle both[] = {module->scope.Start(shop->Await()), module->scope.Start(tip->Await())};
    module->Close<TipUI>();
    Frames();
    EXPECT_TRUE(both[0].Running());
    EXPECT_FALSE(both[1].Running());
    Events();
    Answer();
    Frames();
    EXPECT_FALSE(both[0].Running());
    EXPECT_EQ(Events(), "GF_VisibleUI ShopUI True, OpenUI ShopUI, GF_LoadUIOver ShopUI");
}

TEST_F(WindowTest, PreparedWindowsSayNothing) {
    ShopUI* shop = module->Show<ShopUI>();
    shop->SetPreCache(true);
    Frames();
    EXPECT_EQ(Events(), "GF_VisibleUI ShopUI True");
    EXPECT_EQ(Told(), "component initialize skin awake refresh ");
}

TEST_F(WindowTest, OpensByNameAndClosesAllAtOnce) {
    ClassRegistry::I().Add<TipUI>();
    EXPECT_EQ(module->Open("Toy.UI.Main", "TipUI"), module->GetUI<TipUI>());
    EXPECT_THROW(module->Open("Toy.UI.Main", "NoUI"), std::exception);
    module->Show<ShopUI>();
    Frames();
    Told(), Events();
    module->CloseAllNow();
    Frames(1);
    EXPECT_TRUE(module->UIList().Empty());
    EXPECT_EQ(Told(), "before dispose ");
    EXPECT_EQ(Events(), "");
    EXPECT_EQ(module->GetUINode(EUINode::UITip)->ChildCount(), 0);
}

TEST_F(WindowTest, PopupsOpenOneAfterTheOther) {
    templates.erase("UI/Main/SlowUI");  // can't be loaded
    PopupQueue popups;
    int ended = 0;
    popups.allClosed = [&] { ++ended; };
    EXPECT_FALSE(popups.ShowNext());
    popups.Add(5, [&] { return module->Show<TipUI>(); });
    popups.Add(3, [&] { return module->Show<SlowUI>(); });
    popups.Add(2, []() -> BaseUI* { return nullptr; });
    popups.Add(1, [&] { return module->Show<ShopUI>(1); });
    popups.Add(1, [&] { return module->Show<ShopUI>(2); });
    const auto isOpen = [&](const char* window) { return module->GetUI(window) && module->GetUI(window)->isInstance; };
    ASSERT_TRUE(popups.ShowNext());
    Frames(5);
    ASSERT_TRUE(isOpen("ShopUI"));
    EXPECT_EQ(module->GetUI<ShopUI>()->GetArg<int>(), 1) << "each place once";
    EXPECT_FALSE(isOpen("TipUI"));
    module->Close<ShopUI>();
    Frames(10);
    ASSERT_TRUE(isOpen("TipUI")) << "what has no window is passed over";
    EXPECT_EQ(ended, 0);
    module->Close<TipUI>();
    Frames(5);
    EXPECT_EQ(ended, 1);

    popups.Add(1, [&] { return module->Show<ShopUI>(); });
    popups.Add(2, [&] { return module->Show<SlowUI>(); });
    ASSERT_TRUE(popups.ShowNext());
    Frames(5);
    module->Close<ShopUI>();
    popups.Hold(module->Show<TipUI>());  // it gives a reward as it closes, and asks for the next one
    EXPECT_TRUE(popups.ShowNext());
    Frames(5);
    EXPECT_TRUE(isOpen("TipUI") && popups.Waits(2)) << "the reward comes first";
    module->Close<TipUI>();
    Frames(5);
    EXPECT_FALSE(popups.Waits(2));
    EXPECT_EQ(ended, 2);

    popups.Add(1, [&] { return module->Show<ShopUI>(); });
    popups.Add(2, [&] { return module->Show<TipUI>(); });
    EXPECT_TRUE(popups.ShowEarly(2));
    EXPECT_FALSE(popups.ShowEarly(2));
    Frames(5);
    module->CloseAllNow();  // another screen comes: the rest waits
    Frames(5);
    EXPECT_TRUE(popups.Waits(1));
    EXPECT_EQ(ended, 2);
}

TEST_F(WindowTest, KeepsTheDesignsWidthOnWideScreens) {
    struct Case {
        Vec2 screen;
        float match, inset;
    };
    for (const Case& c : {Case{{720, 1280}, 1, 0}, {{1080, 1280}, 1, 180}, {{1080, 1280}, 0.5f, 0}}) {
        AppSetting::IsPortrait = true;
        Device::SetScreen(c.screen, {});
        module->Canvas()->SetReference({720, 1280}, c.match);
        module->Canvas()->Fit();
        module->m_Initialized = false;
        DestroyNow(module->UIRoot);
        module->Init({});
        EXPECT_EQ(module->UIRoot->OffsetMin(), Vec2(c.inset, 0)) << c.screen.x << " " << c.match;
        EXPECT_EQ(module->UIRoot->OffsetMax(), Vec2(-c.inset, 0));
    }
    module->Canvas()->SetReference({720, 1280}, 1);
    for (const float width : {720.f, 1080.f, 720.f}) {
        Device::SetScreen({width, 1280}, {});
        Frames(2);
        EXPECT_EQ(module->UIRoot->Size().x, 720) << "the screen has changed to " << width;
    }
    AppSetting::ResetStatics();
}

// --- items ---

struct RankItem : BaseItem {
    Outlet<Text> name{this, "name"};
    int row = 0;
    void SetData(int data) { row = data; }
    void Awake() override { told += "item "; }
};

TEST_F(WindowTest, ItemsLiveAsLongAsTheirObjects) {
    SceneObject* list = SceneObject::Make("list");
    SceneObject* pattern = SceneObject::Make("pattern", list);
    SceneObject::Make("name", pattern)->Add<Text>();
    pattern->SetActive(false);
    std::vector<RankItem*> items;
    for (int i = 0; i < 3; ++i) items.push_back(NewItem<RankItem>(pattern, list));
    EXPECT_EQ(Told(), "item item item ");
    EXPECT_EQ(list->ChildCount(), 4);
    EXPECT_TRUE(items[0]->gameObject->Active());
    EXPECT_NE(items[0]->name.Get(), items[1]->name.Get());

    const auto bind = [](RankItem* item, int data) { item->SetData(data); };
    std::vector<int> made;
    UIUtils::RefreshList(items, std::vector{7, 8}, bind, [&](int data) { made.push_back(data); });
    EXPECT_EQ(items[1]->row, 8);
    EXPECT_FALSE(items[2]->gameObject->ActiveSelf());
    UIUtils::RefreshList(items, std::vector{1, 2, 3, 4, 5}, bind, [&](int data) { made.push_back(data); });
    EXPECT_EQ(made, (std::vector{4, 5}));

    SceneObject* pooled = items[0]->gameObject.Get();
    const Ref<RankItem> old = items[0], disposed = items[1], lost = items[2];
    const Ref<RankItem> again = BindItem<RankItem>(pooled);
    items[1]->Dispose();
    Destroy(items[2]->gameObject);
    SceneObject* page = SceneObject::Make("page");
    page->SetActive(false);
    const Ref<RankItem> neverSeen = NewItem<RankItem>(pattern, page);
    Destroy(page);
    Frames(1);
    EXPECT_FALSE(neverSeen);
    EXPECT_FALSE(old) << "its object serves another item now";
    EXPECT_TRUE(again);
    EXPECT_FALSE(disposed);
    EXPECT_FALSE(lost);
    EXPECT_EQ(list->ChildCount(), 2);
}

TEST_F(WindowTest, FindsItsOwnPartsBeforeThoseOfItsItems) {
    SceneObject* root = SceneObject::Make("window");
    SceneObject* item = SceneObject::Make("item", root);
    item->Add<UIOutlet>();
    SceneObject* inner = SceneObject::Make("txtNum", item);
    SceneObject* own = SceneObject::Make("txtNum", SceneObject::Make("panel", root));
    SceneObject* onlyInner = SceneObject::Make("icon", item);
    EXPECT_EQ(UIOutlet::Find(*root, "txtNum"), own);
    EXPECT_EQ(UIOutlet::Find(*item, "txtNum"), inner);
    EXPECT_EQ(UIOutlet::Find(*root, "icon"), onlyInner);
}

TEST_F(WindowTest, ManyOpeningsLeaveNothingBehind) {
    templates["UI/Main/ShopUI"] = [](SceneObject& root) {
        Box(root, "btnExit")->Add<Button>();
        for (int i = 0; i < 300; ++i) Box(root, "part");
    };
    const auto round = [&] {
        module->Show<ShopUI>();
        Frames(3);
        module->Close<ShopUI>();
        Frames(2);
    };
    const auto tops = Scenes::Tops().size();
    round();
    [[maybe_unused]] const int before = Device::UsedMemoryMb();
    for (int i = 0; i < 200; ++i) round();
#if !__has_feature(address_sanitizer)  // which keeps what was freed
    EXPECT_LE(Device::UsedMemoryMb(), before + 8);
#endif
    EXPECT_EQ(Scenes::Tops().size(), tops);
    EXPECT_EQ(RoutineScheduler::WaitingCount(), 0u);
}

}  // namespace Toy::UI::Main
