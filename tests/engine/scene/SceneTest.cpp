#include <malloc.h>

#include "engine/scene/Outlet.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/SceneTree.h"

namespace {

std::string told;  // what the hooks below have said since it was last taken
std::string Told() { return std::exchange(told, {}); }

struct Teller : Component {
    std::string word;
    Ref<SceneObject> friendObject;
    Ref<Teller> friendTeller;
    std::vector<Ref<SceneObject>> several;
    std::function<void(std::string_view)> reaction;  // not copied
    FIELDS(word, friendObject, friendTeller, several)

    void Say(std::string_view hook) {
        told += (word.empty() ? Owner()->Name() : word) + "." + std::string(hook) + " ";
        if (reaction) reaction(hook);
    }
    void OnFieldsSet() override { Say("fields"); }
    void OnCreated() override { Say("created"); }
    void OnEnabled() override { Say("on"); }
    void OnFirstFrame() override { Say("first"); }
    void OnFixedStep() override { Say("fixed"); }
    void OnUpdate() override { Say("update"); }
    void OnLateUpdate() override { Say("late"); }
    void OnDisabled() override { Say("off"); }
    void OnDestroyed() override { Say("destroyed"); }
};

struct Plain : Component {};
struct Marked {
    virtual ~Marked() = default;
};
struct PlainMarked : Plain, Marked {};

struct SceneTest : testing::Test {
    ~SceneTest() override {
        Scenes::Clear();
        FreeDestroyedObjects();
        Scenes::SetSource({});
        told.clear();
    }
    /// What concerns scenes, in the order of a frame.
    void Frame() {
        Clock::I().Advance(0.02f);
        SceneTree::StepLoads();
        SceneTree::StepFixed();
        SceneTree::StepFirstFrames();
        SceneTree::StepUpdates();
        RoutineScheduler::StepFrame();
        SceneTree::StepLateUpdates();
        RoutineScheduler::StepEndOfFrame();
        FreeDestroyedObjects();
    }
    static Teller* Add(std::string_view name, SceneObject* parent = nullptr) {
        return SceneObject::Make(name, parent)->Add<Teller>();
    }
};

TEST_F(SceneTest, HooksFollowTheLifeOfAComponent) {
    Teller* a = Add("a");
    EXPECT_EQ(Told(), "a.created a.on ");
    Frame();
    EXPECT_EQ(Told(), "a.first a.update a.late ") << "no fixed step before the first frame";
    Frame();
    EXPECT_EQ(Told(), "a.fixed a.update a.late ");
    a->SetEnabled(false);
    Frame();
    a->Owner()->SetActive(false);
    a->SetEnabled(true);
    EXPECT_EQ(Told(), "a.off ") << "enabled and active are two things";
    a->Owner()->SetActive(true);
    Frame();
    EXPECT_EQ(Told(), "a.on a.fixed a.update a.late ") << "created and first frame come once";
    Destroy(a->Owner());
    EXPECT_EQ(Told(), "");
    Frame();
    EXPECT_EQ(Told(), "a.fixed a.update a.late a.off a.destroyed ");
}

TEST_F(SceneTest, NothingRunsOnWhatWasNeverActive) {
    SceneObject* top = SceneObject::Make("top");
    top->SetActive(false);
    SceneObject* below = SceneObject::Make("below", top);
    below->Add<Teller>();
    Frame();
    EXPECT_EQ(Told(), "");
    top->SetActive(true);
    EXPECT_EQ(Told(), "below.created below.on ");
    Add("other", below)->Owner()->SetActive(false);
    DestroyNow(top);
    EXPECT_EQ(Told(), "other.created other.on other.off below.off below.destroyed other.destroyed ");

    Teller* never = Add("never", SceneObject::MakeTemplate("template"));
    DestroyNow(never->Owner()->Parent());
    EXPECT_EQ(Told(), "");
}

TEST_F(SceneTest, HooksMayChangeTheTreeTheyRunIn) {
    Teller* a = Add("a");
    Teller* b = Add("b");
    Add("c");
    Frame();
    Told();
    a->reaction = [&](std::string_view hook) {
        if (hook != "update") return;
        DestroyNow(b->Owner());
        Add("new");
        throw std::runtime_error("badly built");
    };
    LogCapture log;
    Frame();
    EXPECT_EQ(Told(), "a.fixed b.fixed c.fixed a.update b.off b.destroyed new.created new.on c.update a.late c.late ")
        << "what goes is skipped at once, what comes waits for its first frame, and an exception ends one hook only";
    EXPECT_EQ(log.Count("badly built"), 1);
    EXPECT_TRUE(log.Has("Teller.OnUpdate (a)")) << log.Text();
    a->reaction = {};
    Frame();
    EXPECT_EQ(Told(), "a.fixed c.fixed new.first a.update c.update new.update a.late c.late new.late ");

    Teller* self = Add("self");
    self->reaction = [self](std::string_view hook) {
        if (hook == "on") self->Owner()->SetActive(false);
        if (hook == "off") self->SetEnabled(false);
    };
    self->SetEnabled(false);
    self->SetEnabled(true);
    EXPECT_EQ(Told(), "self.created self.on self.off self.on self.off ");
    EXPECT_FALSE(self->EnabledSelf());
}

TEST_F(SceneTest, DestroyWaitsForTheEndOfTheFrame) {
    SceneObject* top = SceneObject::Make("top");
    Ref<Teller> a = Add("a", top);
    Ref<SceneObject> below = SceneObject::Make("below", a->Owner());
    Ref<SceneObject> object = a->Owner();
    Destroy(object);
    Destroy(object);
    EXPECT_EQ(top->ChildCount(), 1);
    EXPECT_EQ(Scenes::Find("a"), object.Get());
    FreeDestroyedObjects();
    EXPECT_EQ(top->ChildCount(), 0);
    EXPECT_FALSE(a || object || below);
    EXPECT_THROW(a->EnabledSelf(), MissingObject);

    Ref<Teller> one = Add("one", top);
    Ref<Plain> two = one->Owner()->Add<Plain>();
    DestroyNow(one);
    EXPECT_FALSE(one);
    EXPECT_TRUE(two && !two->Owner()->Get<Teller>());
    DestroyNow(two->Owner());
    EXPECT_FALSE(two);

    // Code of a closed window that goes on building.
    SceneObject* closed = SceneObject::Make("closed");
    DestroyNow(closed);
    Told();
    Ref<SceneObject> late = SceneObject::Make("late", closed);
    late->Add<Teller>();
    EXPECT_TRUE(late);
    FreeDestroyedObjects();
    EXPECT_FALSE(late);
    EXPECT_EQ(Told(), "");
}

TEST_F(SceneTest, CopiesAreDeepAndReferToThemselves) {
    SceneObject* outside = SceneObject::Make("outside");
    SceneObject* root = SceneObject::MakeTemplate("Item");
    SceneObject* child = SceneObject::Make("child", root);
    child->SetTag("tag");
    child->SetLayer(3);
    child->SetLocalPosition({1, 2, 3});
    SceneObject* off = SceneObject::Make("off", root);
    off->SetActive(false);
    auto* first = root->Add<Teller>();
    auto* second = child->Add<Teller>();
    first->word = "first", second->word = "second";
    first->friendTeller = second;
    first->friendObject = outside;
    first->several = {child, outside, nullptr};
    second->friendObject = root;
    second->SetEnabled(false);

    SceneObject* parent = SceneObject::Make("parent");
    SceneObject* copy = root->Copy(parent);
    EXPECT_EQ(Told(), "first.fields second.fields first.created first.on second.created ");
    EXPECT_EQ(copy->Name(), "Item");
    EXPECT_EQ(copy->Parent(), parent);
    ASSERT_EQ(copy->ChildCount(), 2);
    SceneObject* below = copy->Child(0);
    EXPECT_NE(below, child);
    EXPECT_EQ(below->Tag() + std::to_string(below->Layer()), "tag3");
    EXPECT_EQ(below->LocalPosition(), Vec3(1, 2, 3));
    EXPECT_FALSE(copy->Child(1)->Active());
    auto* made = copy->Get<Teller>();
    EXPECT_EQ(made->friendTeller.Get(), below->Get<Teller>());
    EXPECT_EQ(made->friendObject.Get(), outside) << "what lies outside the copied tree stays";
    EXPECT_EQ(made->several, (std::vector<Ref<SceneObject>>{below, outside, nullptr}));
    EXPECT_EQ(below->Get<Teller>()->friendObject.Get(), copy);
    DestroyNow(root);
}

TEST_F(SceneTest, Search) {
    SceneObject* top = SceneObject::Make("top");
    SceneObject* first = SceneObject::Make("A", top);
    SceneObject* second = SceneObject::Make("A", top);
    SceneObject* deep = SceneObject::Make("B", second);
    SceneObject* hidden = SceneObject::Make("hidden", second);
    hidden->SetActive(false);
    hidden->SetTag("marked");
    auto* inHidden = hidden->Add<PlainMarked>();
    auto* inDeep = deep->Add<Plain>();

    EXPECT_EQ(top->Find("A"), first);
    EXPECT_EQ(top->Find("A/B"), deep) << "also below the second of that name";
    EXPECT_EQ(top->Find("A/C"), nullptr);
    EXPECT_EQ(top->Find("B"), nullptr);
    EXPECT_EQ(top->FindDeep("B"), deep);
    EXPECT_EQ(top->FindDeep("hidden"), hidden);
    EXPECT_EQ(top->Child(-1), nullptr);
    EXPECT_EQ(top->Child(2), nullptr);

    EXPECT_EQ(Scenes::Find("B"), deep);
    EXPECT_EQ(Scenes::Find("top/A/B"), deep);
    EXPECT_EQ(Scenes::Find("hidden"), nullptr);
    EXPECT_EQ(Scenes::FindTagged("marked"), nullptr);
    hidden->SetActive(true);
    EXPECT_EQ(Scenes::FindTagged("marked"), hidden);
    hidden->SetActive(false);

    EXPECT_EQ(top->GetBelow<Plain>(), inDeep);
    EXPECT_EQ(top->GetBelow<Marked>(), nullptr);
    EXPECT_EQ(top->GetBelow<Marked>(true), static_cast<Marked*>(inHidden)) << "by interface";
    EXPECT_EQ(top->GetAllBelow<Plain>(true).size(), 2u);
    EXPECT_EQ(Scenes::FindComponents<Plain>().size(), 1u);
    auto* onTop = top->Add<Plain>();
    EXPECT_EQ(top->GetBelow<Plain>(), onTop) << "itself first";
    EXPECT_EQ(deep->GetAbove<Plain>(), inDeep);
    EXPECT_EQ(second->GetAbove<Plain>(), onTop);
}

TEST_F(SceneTest, OrderAmongSiblingsChangesAtOnce) {
    SceneObject* top = SceneObject::Make("top");
    for (const char* name : {"a", "b", "c", "d"}) SceneObject::Make(name, top);
    const auto order = [&] {
        std::string names;
        for (SceneObject* child : top->Children()) names += child->Name();
        return names;
    };
    struct Case {
        const char* name;
        int place;
        const char* after;
    };
    for (const Case& c : {Case{"a", 2, "bcad"}, Case{"d", 0, "dbca"}, Case{"b", 99, "dcab"}, Case{"b", -5, "bdca"},
                          Case{"d", 1, "bdca"}}) {
        top->Find(c.name)->SetPlace(c.place);
        EXPECT_EQ(order(), c.after) << c.name << " to " << c.place;
    }
    SceneObject* other = SceneObject::Make("other");
    top->Find("d")->SetParent(other);
    EXPECT_EQ(order(), "bca");
    other->Find("d")->SetParent(top);
    EXPECT_EQ(order(), "bcad");
    EXPECT_EQ(top->Find("d")->Place(), 3);

    LogCapture log;
    top->SetParent(top->Find("b"));
    EXPECT_EQ(top->Parent(), nullptr) << "nothing can hang below itself";
    EXPECT_TRUE(log.Has("lies below"));
    other->SetFirst();
    EXPECT_EQ(other->Place(), 0) << "those at the top have an order, too";
}

TEST_F(SceneTest, LoadsCompleteInALaterFrame) {
    Scenes::SetSource([](std::string_view name) {
        if (name == "missing") return false;
        Teller* first = Add(std::string(name) + "1");
        first->reaction = [](std::string_view hook) {
            if (hook == "created") told += Scenes::FindComponents<Teller>().size() > 1 ? "(all stand) " : "(alone) ";
        };
        Add(std::string(name) + "2");
        return true;
    });
    const auto loaded = [](bool worked) { told += worked ? "[loaded] " : "[failed] "; };
    Add("kept")->Owner()->SetParent(SceneObject::Make("old"));
    Add("old");
    Frame();
    Told();

    Scenes::KeepAlways(Scenes::Find("kept"));
    Scenes::Load("replaced", SceneMode::Single, loaded);
    Scenes::Load("next", SceneMode::Single, loaded);
    EXPECT_EQ(Told(), "");
    Frame();
    EXPECT_EQ(
        Told(),
        "[failed] old.off old.destroyed next1.created (all stand) next1.on next2.created next2.on [loaded] kept.fixed "
        "next1.first next2.first kept.update next1.update next2.update kept.late next1.late next2.late ");
    EXPECT_EQ(Scenes::ActiveName(), "next");
    EXPECT_EQ(Scenes::Find("old"), nullptr);
    EXPECT_NE(Scenes::Find("kept"), nullptr);

    LogCapture log;
    Scenes::Load("missing", SceneMode::Single, loaded);
    Scenes::Load("more", SceneMode::Additive, loaded);
    Frame();
    EXPECT_TRUE(log.Has("No such scene: missing"));
    EXPECT_EQ(Told().substr(0, 21), "[failed] more1.create");
    EXPECT_EQ(Scenes::ActiveName(), "next") << "the old scene stands, and another beside it doesn't take over";
    EXPECT_NE(Scenes::Find("next1"), nullptr);

    Scenes::Unload("more");
    EXPECT_NE(Scenes::Find("more1"), nullptr);
    Frame();
    EXPECT_EQ(Scenes::Find("more1"), nullptr);
    EXPECT_NE(Scenes::Find("next1"), nullptr);
}

Routine CountFrames(int& count) {
    for (;; ++count) co_await NextFrame();
}

TEST_F(SceneTest, RoutinesEndWithTheirObject) {
    Teller* a = Add("a");
    Teller* b = Add("b");
    int whileActive = 0, whileAlive = 0, others = 0;
    a->StartRoutine(CountFrames(whileActive));
    a->scope.Start(CountFrames(whileAlive));
    b->StartRoutine(CountFrames(others));
    Frame();
    a->SetEnabled(false);  // only the object matters
    Frame();
    a->Owner()->SetActive(false);
    a->Owner()->SetActive(true);
    Frame();
    b->StopRoutines();
    Frame();
    EXPECT_EQ(whileActive, 2);
    EXPECT_EQ(whileAlive, 4);
    EXPECT_EQ(others, 3);
    DestroyNow(a->Owner());
    Frame();
    EXPECT_EQ(whileAlive, 4);

    SceneObject* off = SceneObject::Make("off");
    off->SetActive(false);
    LogCapture log;
    EXPECT_FALSE(off->Add<Plain>()->StartRoutine(CountFrames(others)).Running());
    EXPECT_TRUE(log.Has("inactive object"));
}

TEST_F(SceneTest, OpeningAndClosingLeavesMemoryWhereItWas) {
    SceneObject* root = SceneObject::MakeTemplate("Window");
    for (int i = 0; i < 299; ++i)
        SceneObject::Make("node", i % 10 ? root->Child(root->ChildCount() - 1) : root)->Add<Plain>();
    const auto openAndClose = [&](int times) {
        for (int i = 0; i < times; ++i) {
            SceneObject* window = root->Copy();
            Frame();
            Destroy(window);
            Frame();
        }
    };
    openAndClose(20);
    const size_t before = mallinfo2().uordblks;
    openAndClose(200);
    EXPECT_LT(mallinfo2().uordblks, before + 10'000) << "bytes in use";
    DestroyNow(root);
}

struct Owner : OutletOwner {
    Outlet<Plain> plain{this, "plain"};
    Outlet<SceneObject> object{this, "object"};
    Outlet<Marked> wrongKind{this, "object"};
    Outlet<Plain> missing{this, "missing"};
};

TEST_F(SceneTest, OutletsSayWhatIsMissing) {
    SceneObject* root = SceneObject::Make("Window");
    SceneObject* below = SceneObject::Make("below", root);
    below->SetActive(false);
    Plain* plain = SceneObject::Make("plain", below)->Add<Plain>();
    SceneObject::Make("object", root);
    Owner owner;
    LogCapture log;
    EXPECT_FALSE(owner.BindOutlets(*root));
    EXPECT_EQ(owner.plain.Get(), plain);
    EXPECT_EQ(owner.object.Get(), root->Find("object"));
    EXPECT_TRUE(log.Has("Window: \"object\" has no Marked")) << log.Text();
    EXPECT_TRUE(log.Has("Window: nothing is named \"missing\" (Plain)")) << log.Text();
    DestroyNow(plain->Owner());
    EXPECT_FALSE(owner.plain);
}

}  // namespace
