#include "engine/base/ClassRegistry.h"

namespace shell {
struct GameStart : Object {};
}
namespace one {
struct GameStart : Object {};
}
namespace two::UI {
struct GameStart : Object {};
}

namespace {

std::string told;
std::string Told() { return std::exchange(told, {}); }

struct Named {
    virtual ~Named() = default;
    virtual std::string Name() const = 0;
};
struct Thing : Object, Named {
    explicit Thing(std::string name = "thing") : name(std::move(name)) {}
    ~Thing() override { told += "~" + name + " "; }
    void OnDestroyed() override { told += name + " "; }
    std::string Name() const override { return name; }
    void Hear(int value) { told += name + std::to_string(value) + " "; }
    void HearNothing() { told += name + "! "; }
    std::string name;
};

/// Lets go of what earlier tests left.
void Begin() {
    FreeDestroyedObjects();
    Told();
}

TEST(Object, RefsSeeTheEnd) {
    Begin();
    Ref<Thing> thing = New<Thing>("a");
    Ref<Named> asNamed = thing;
    Ref<Object> asObject = thing;
    Thing* raw = thing.Get();
    EXPECT_EQ(asNamed->Name(), "a") << "also through an interface";
    Destroy(thing);
    EXPECT_TRUE(thing);
    DestroyNow(thing);
    EXPECT_FALSE(thing || asNamed || asObject);
    EXPECT_FALSE(Ref<Thing>(raw)) << "also one taken by code of the dead object that still runs";
    EXPECT_EQ(raw->name, "a");
    EXPECT_THROW(thing->Name(), MissingObject);
    EXPECT_EQ(Told(), "a ");
    FreeDestroyedObjects();
    EXPECT_EQ(Told(), "~a ");

    Ref<Thing> local;
    {
        Thing member("b");
        local = &member;
        EXPECT_TRUE(local);
    }
    EXPECT_FALSE(local);
    Told();
}

TEST(Delegate, RemovedByNamingItAgain) {
    Begin();
    Thing a("a"), b("b");
    Event<int> event;
    event.Add(Bind<&Thing::Hear>(&a));
    event.Add(Bind<&Thing::HearNothing>(&a));
    event.Add(Bind<&Thing::Hear>(&b));
    event.Add([](int value) { told += "lambda" + std::to_string(value) + " "; });
    event(1);
    EXPECT_EQ(Told(), "a1 a! b1 lambda1 ");
    EXPECT_TRUE(event.Remove(Bind<&Thing::Hear>(&a)));
    EXPECT_FALSE(event.Remove(Bind<&Thing::Hear>(&a)));
    event(2);
    EXPECT_EQ(Told(), "a! b2 lambda2 ");
}

TEST(Delegate, ListenersMayChangeTheListAndDie) {
    Begin();
    Ref<Thing> dying = New<Thing>("dying");
    Thing late("late");
    Event<> event;
    event.Add([&] {
        told += "first ";
        event.Add(Bind<&Thing::HearNothing>(&late));
        DestroyNow(dying);
        throw std::runtime_error("bad listener");
    });
    event.Add(Bind<&Thing::HearNothing>(dying.Get()));
    event.Add(Delegate<>(&late, [] { told += "owned "; }));
    LogCapture log;
    event();
    EXPECT_EQ(Told(), "first dying owned ") << "a snapshot: the dead one is skipped, the new one waits";
    EXPECT_TRUE(log.Has("event: std.runtime_error: bad listener"));
    event.Clear();
    event();
    FreeDestroyedObjects();
    Told();
}

TEST(Scope, GuardsEndWithIt) {
    int calls = 0;
    Scope scope;
    auto guarded = scope.Guard([&] { ++calls; });
    guarded();
    scope.End();
    guarded();
    auto next = scope.Guard([&] { ++calls; });
    next();
    scope.Close();
    next();
    scope.Guard([&] { ++calls; })();
    EXPECT_EQ(calls, 2);
}

enum class Mood : int { Good, Bad };
struct Linked : Object {
    int count = 0;
    float size = 0;
    Mood mood = Mood::Good;
    Vec2 place;
    Color color;
    std::vector<int> list;
    Ref<Linked> other;
    std::vector<Ref<Linked>> others;
    FIELDS(count, size, mood, place, color, list, other, others)
};

TEST(ClassRegistry, SetsFieldsByNameAndText) {
    ClassRegistry registry;
    const ClassInfo& info = registry.Add<Linked>({"mark"});
    EXPECT_EQ(info.fields,
              (std::vector<std::string>{"count", "size", "mood", "place", "color", "list", "other", "others"}));
    const std::unique_ptr<Object> made(info.create());
    auto& linked = dynamic_cast<Linked&>(*made);
    using Result = ClassInfo::SetResult;
    struct Case {
        const char *field, *text;
        Result result;
    };
    for (const Case& c :
         {Case{"count", "12", Result::Done}, Case{"size", " 1.5 ", Result::Done}, Case{"mood", "Bad", Result::Done},
          Case{"place", "3, -4", Result::Done}, Case{"color", "#FF000080", Result::Done},
          Case{"list", "1|2|3", Result::Done}, Case{"count", "12x", Result::BadText},
          Case{"count", "99999999999", Result::BadText}, Case{"size", "nan", Result::BadText},
          Case{"mood", "Ugly", Result::BadText}, Case{"place", "3", Result::BadText},
          Case{"color", "#GG0000", Result::BadText}, Case{"list", "1|b", Result::BadText},
          Case{"missing", "1", Result::NoSuchField}, Case{"other", "name", Result::WantsObject}})
        EXPECT_EQ(info.set(linked, c.field, c.text), c.result) << c.field << "=" << c.text;
    EXPECT_EQ(linked.count, 12);
    EXPECT_EQ(linked.mood, Mood::Bad);
    EXPECT_EQ(linked.place, Vec2(3, -4));
    EXPECT_NEAR(linked.color.a, 0.5f, 0.01f);
    EXPECT_EQ(linked.list, (std::vector<int>{1, 2, 3}));

    Linked target, copy, copyOfTarget;
    Thing stranger;
    EXPECT_TRUE(info.link(linked, "other", &target));
    EXPECT_FALSE(info.link(linked, "other", &stranger)) << "of another class";
    info.link(linked, "other", &target);
    linked.others = {&target, &linked};
    info.copy(linked, copy, [&](Object* old) -> Object* { return old == &target ? &copyOfTarget : old; });
    EXPECT_EQ(copy.other.Get(), &copyOfTarget);
    EXPECT_EQ(copy.others, (std::vector<Ref<Linked>>{&copyOfTarget, &linked}));
    EXPECT_EQ(copy.count, 12);

    EXPECT_EQ(registry.Find(linked), &info);
    EXPECT_EQ(registry.FindShort("Linked"), &info);
    EXPECT_EQ(registry.FindShort("Linked", "Other."), nullptr);
    EXPECT_EQ(registry.AllMarked("mark").size(), 1u);
    Told();
}

TEST(ClassRegistry, TheRunningGamesClassesComeFirst) {
    ClassRegistry registry;
    const ClassInfo &shells = registry.Add<shell::GameStart>(), &ones = registry.Add<one::GameStart>(),
                    &twos = registry.Add<two::UI::GameStart>();
    EXPECT_EQ(registry.FindShort("GameStart"), &shells);
    registry.home = "one";
    EXPECT_EQ(registry.FindShort("GameStart"), &ones);
    registry.home = "two";
    EXPECT_EQ(registry.FindShort("GameStart"), &twos) << "also deeper in its namespace";
    registry.home = "on";
    EXPECT_EQ(registry.FindShort("GameStart"), &shells);
}

}  // namespace
