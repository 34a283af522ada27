#include "common/components/UnderAgeLimitLevel.h"
#include "common/messages/DebugCostomControl.h"
#include "debug/core/DebuggerSystemUGUI.h"
#include "framework/tools/AppHooks.h"
#include "framework/ui/BaseUI.h"
#include "tests/common/modules/SharedGame.h"

namespace CommonGameModule {
namespace {

using GameFramework::GlobalEventType;
using GameFramework::MsgDispatcher;

struct FairUI : GameFramework::BaseUI {};
struct RaceUI : GameFramework::BaseUI {};

/// Opens its notice without templates, and tells of it as the window module does.
template <class Window>
struct Announced : ActivityBase {
    static inline Ref<Window> window;
    GameFramework::BaseUI* OpenNoticePop(const PopEvent&) override {
        window = New<Window>();
        MsgDispatcher::SendMessage(GlobalEventType::OpenUI, {window.Get()});
        return window.Get();
    }
};

struct PopUpTest : SharedGame {
    template <class Window>
    static void Close() {
        MsgDispatcher::SendMessage(GlobalEventType::CloseUI, {Announced<Window>::window.Get()});
        DestroyNow(Announced<Window>::window);
    }
};

TEST_F(PopUpTest, NoticesOpenOneAfterTheOther) {
    const auto row = [](int id, int priority) {
        return Format(
            R"({{"id":{0},"open":1,"popPriority":{1},"noticeAutoPop":1,"launchType":[10015],"launchParams":["9"]})", id,
            priority);
    };
    tables["PubActivityConfig"] = "{\"Datas\":[" + row(1001, 5) + "," + row(1002, 9) + "]}";
    Start([] {
        ActivityExtend::RegisterCustomActivity<Announced<FairUI>>(1001);
        ActivityExtend::RegisterCustomActivity<Announced<RaceUI>>(1002);
        ActivityExtend::BindPopUI(1001, ClassName<FairUI>(), "");
        ActivityExtend::BindPopUI(1002, ClassName<RaceUI>(), "");
    });
    Seconds(1);
    EXPECT_TRUE(Announced<RaceUI>::window) << "the more important one";
    EXPECT_FALSE(Announced<FairUI>::window);
    Close<RaceUI>();
    Seconds(1);
    EXPECT_TRUE(Announced<FairUI>::window);
    Close<FairUI>();
    Seconds(1);
    EXPECT_FALSE(Announced<FairUI>::window || Announced<RaceUI>::window) << "once a cycle";
}

TEST_F(PopUpTest, CommandsOfAGameEndWithIt) {
    std::string typed;
    const auto add = [&] { DebugCostomControl::AddFunction("gold", [&](std::string text) { typed = text; }); };
    Start(add);
    EXPECT_FALSE(Debugger::GMRegistry::Run("gold")) << "no console stands";
    Debugger::DebuggerSystemUGUI::Open();
    add();
    EXPECT_TRUE(Debugger::GMRegistry::Run("gold", "500"));
    EXPECT_EQ(typed, "500");
    Leave();
    EXPECT_FALSE(Debugger::GMRegistry::Run("gold"));
}

TEST_F(PopUpTest, TheAgeRatingButton) {
    const struct {
        int years, pageVersion, picture;  // -1: the button is hidden
    } cases[] = {{8, 1, 0}, {12, 1, 1}, {16, 1, 2}, {16, 2, -1}, {0, 1, -1}};
    std::vector<Ref<Sprite>> pictures;
    for (int i = 0; i < 3; ++i) pictures.push_back(New<Sprite>());
    for (const auto& each : cases) {
        Phone().Answer("getUnderAgeLimitLevelStatic", [&](const auto&) { return Value(each.years); });
        Phone().Answer("getAppInfoPageVersion", [&](const auto&) { return Value(each.pageVersion); });
        SceneObject* object = SceneObject::Make("age");
        Image* image = object->Add<Image>();
        auto* age = object->Add<UnderAgeLimitLevel>();
        age->m_button = object->Add<Button>();
        age->imgs = pictures;
        FrameLoop::Step(0.1f);
        EXPECT_EQ(object->ActiveSelf(), each.picture >= 0) << each.years;
        if (each.picture < 0) continue;
        EXPECT_EQ(image->sprite, pictures[static_cast<size_t>(each.picture)]) << each.years;
        Phone().calls.clear();
        age->m_button->Click();
        EXPECT_EQ(Phone().CountCalls("showEligibleAgeAlertStatic"), 1);
    }
    for (const auto& picture : pictures) DestroyNow(picture);
}

}  // namespace
}  // namespace CommonGameModule
