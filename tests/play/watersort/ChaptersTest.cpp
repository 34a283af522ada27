// The event of chapters: for some days there are pictures to be won, piece by piece.
#include "engine/device/Files.h"
#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/chapters/OnlineLevelPuzzleUICtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/watersort/Regular.h"
#include "tests/support/LocalServer.h"

using namespace DrombPuzzle;
using GameFramework::DateTime;

namespace {

bool IsInside() { return LevelControl::I().IsInLevel(); }

TEST(WaterSortChapters, APictureIsWonPieceByPiece) {
    Regular player(27);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.ReadUntil([&] { return player.Find("OnlineLevelUI") != nullptr; })) << "the event has begun";
    ASSERT_TRUE(player.TapWhenReady("OnlineLevelUI/btnStart"));
    ASSERT_TRUE(player.WaitFor("OnlineLevelPuzzleUI"));
    player.Wait(1.5f);
    player.Shot("chapters-first");
    OnlineALevelCtrl& event = OnlineALevelCtrl::I();
    ASSERT_EQ(event.chapterDatas.size(), 4u);

    // the piece that the player taps is the level that comes
    SceneObject* third = player.Find("imgPlaxPuzzle")->FindDeep("10");
    if (third) {
        ASSERT_TRUE(player.PointOf(*third));
        player.TapAt(*player.PointOf(*third));
        player.Wait(0.2f);
        EXPECT_EQ(event.CurLevelIndex(), 3);
    }
    const int chosen = event.CurLevelIndex();
    ASSERT_TRUE(player.TapUntil("btnStart", IsInside));
    ASSERT_TRUE(player.WaitForBoard());
    player.Shot("chapters-board");

    ASSERT_TRUE(player.KillAndRestart());
    player.SetClock(DateTime::Of(2027, 1, 20, 14).Ms());
    ASSERT_TRUE(player.OpenGame());
    for (int won = 1; won <= 4; ++won) {
        if (won == 1) {
            ASSERT_TRUE(player.TapEntry("btnOnlineLevelModel") || player.Find("OnlineLevelUI"));
            ASSERT_TRUE(player.TapUntil("OnlineLevelUI/btnStart",
                                        [&] { return player.Find("OnlineLevelPuzzleUI") != nullptr; }));
        }
        player.Wait(1);
        ASSERT_TRUE(player.TapUntil("OnlineLevelPuzzleUI/btnStart", IsInside)) << won;
        ASSERT_TRUE(player.WaitForBoard() && player.Solve()) << player.Errors();
        ASSERT_TRUE(player.TapUntil("btnNext", [&] { return player.Find("OnlineLevelPuzzleUI") != nullptr; }));
        EXPECT_EQ(OnlineALevelCtrl::I().chapterDatas[0]->comLevelNum, won);
        player.Wait(0.6f);
        player.Shot("chapters-won-" + std::to_string(won));
    }
    (void)chosen;
    EXPECT_TRUE(OnlineALevelCtrl::I().chapterDatas[0]->IsCom());
    ASSERT_EQ(OnlineALevelCtrl::I().GetPlaxpuzzleRecordList.size(), 1u) << "the picture is kept";
    ASSERT_TRUE(player.TapWhenReady("OnlineLevelPuzzleUI/btnNext"));
    player.Wait(1);
    player.Shot("chapters-next");

    SetTime(player, DateTime::Of(2027, 1, 23, 23, 59, 58));
    player.Wait(3);
    EXPECT_FALSE(player.Find("OnlineLevelPuzzleUI")) << "the event is over";
    EXPECT_FALSE(player.Find("btnOnlineLevelModel"));
    EXPECT_EQ(player.Errors(), "");
}

/// Its theme returns after half a year, under the same name.
TEST(WaterSortChapters, AnEventThatReturnsBeginsAnew) {
    Regular player(27);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    const std::string name = OnlineALevelCtrl::I().Saved().curActivityNameKey;
    for (int piece = 0; piece < 4; ++piece) OnlineALevelCtrl::I().ComOneLevel();
    player.Wait(0.1f);
    for (const auto& [month, won] : {std::pair(1, 4), {7, 0}}) {
        SCOPED_TRACE(month);
        ASSERT_TRUE(player.KillAndRestart());
        player.SetClock(DateTime::Of(2027, month, 20, 14).Ms());
        ASSERT_TRUE(player.OpenGame());
        const OnlineALevelCtrl& event = OnlineALevelCtrl::I();
        EXPECT_EQ(event.Saved().curActivityNameKey, name);
        EXPECT_EQ(event.chapterDatas[0]->comLevelNum, won);
        EXPECT_EQ(event.GetPlaxpuzzleRecordList.size(), 1u) << "the picture that was won stays";
    }
}

/// The pieces of a large picture come one by one, and its start button is there before them.
TEST(WaterSortChapters, WhoStartsAtOnceGoesOnInTheShownChapter) {
    Regular player(27);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    OnlineALevelCtrl& event = OnlineALevelCtrl::I();
    const_cast<OnlineLvChapterConfig*>(ConfigMgr::Instance().dicOnlineLvChapter.Find(2))->levelNum = 49;
    event.OnInit();
    player.Wait(0.5f);
    const int first = event.FirstLevelOf(2);
    for (int piece = 1; piece < first; ++piece) event.ComOneLevel();
    event.isComLevelBackUI = false;  // the player comes from elsewhere
    ASSERT_TRUE(OpenWindow("OnlineLevelPuzzleUI"));
    ASSERT_TRUE(player.TapUntil("OnlineLevelPuzzleUI/btnStart", IsInside));
    EXPECT_EQ(event.CurLevelIndex(), first);
    EXPECT_EQ(event.curChapterData, event.chapterDatas[1]);
}

/// Tables of later events may name chapters that have no levels.
TEST(WaterSortChapters, AChapterWithoutLevelsIsLeftOut) {
    Regular player(27);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    OnlineALevelCtrl& event = OnlineALevelCtrl::I();
    auto* second = const_cast<OnlineLvChapterConfig*>(ConfigMgr::Instance().dicOnlineLvChapter.Find(2));
    second->levelWeight = "99/1";
    const size_t chapters = event.chapterDatas.size();
    for (const int won : {0, 1, 2}) {  // and at each later start of the app, which reads what the one before has kept
        event.SaveDataInfos();
        event.OnInit();
        player.Wait(0.5f);
        ASSERT_EQ(event.chapterDatas.size(), chapters - 1);
        EXPECT_EQ(event.chapterDatas[1]->index, 2);
        EXPECT_EQ(event.chapterDatas[0]->comLevelNum, won);
        event.ComOneLevel();
        event.SaveDataInfos();
        const int pieces = event.FirstLevelOf(static_cast<int>(chapters)) - 1;
        EXPECT_EQ(static_cast<int>(event.Saved().curlevelIndexs.size()), pieces) << "one for each";
    }
}

/// Events that came with a later table: the app doesn't hold their pictures.
TEST(WaterSortChapters, PicturesOfNewEventsComeFromTheWeb) {
    Regular player(27);
    ASSERT_TRUE(player.isHome) << player.Errors();
    const std::string png = *Files::Read("content/parking/Textures/Postcard/pizza.png");
    std::atomic<int> asked = 0;
    ChapterData known(901), unknown(902);
    known.LoadTex([](Texture*) {});  // the phone can't name the store yet
    const LocalServer server([&](const std::string& request) {
        ++asked;
        const bool known = request.find("/PlaxPuzzleImgs/901.png ") != std::string::npos;
        return known ? Response("200 OK", png) : Response("404 Not Found", "");
    });
    auto& domains = ZephSDK::HostPhone::I().settings.domains;
    for (const char* key : {"cdn-xjp", "cdn-hz"}) domains.Put(key, server.address);
    for (ChapterData* picture : {&known, &unknown}) picture->LoadTex([](Texture*) {});
    EXPECT_TRUE(player.WaitForServer([&] { return known.showTex && asked == 2; }));
    const auto isAskedAgain = [&] {  // as soon as the first answer is there
        unknown.LoadTex([](Texture*) {});
        return asked == 3;
    };
    EXPECT_TRUE(player.WaitForServer(isAskedAgain)) << "by the next window";
    EXPECT_FALSE(unknown.showTex);
}

}  // namespace
