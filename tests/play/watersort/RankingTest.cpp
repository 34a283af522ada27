// The ranking: climbing on the result of a level, and the page beside the home screen.
#include "framework/tools/BigNumExtension.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/tasks/TitleControl.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;

namespace {

/// The ranks in a list, from the top. What has slid out isn't counted.
std::vector<int> RanksIn(const Player& app, const char* list) {
    std::map<float, int, std::greater<>> byHeight;
    const SceneObject* root = app.Find(list);
    if (!root) return {};
    const auto corners = root->Corners();
    for (const Text* text : root->GetAllBelow<Text>())
        if (const float y = text->Owner()->Position().y;
            text->Owner()->Name() == "texRank" && y > corners[0].y && y < corners[1].y)
            byHeight[y] = ParseInt(text->text).value_or(-1);
    std::vector<int> ranks;
    for (const auto& [y, rank] : byHeight) ranks.push_back(rank);
    return ranks;
}

TEST(WaterSortRanking, AWonLevelRaisesThePlayer) {
    for (const auto& [size, name, chinese] :
         {std::tuple(Vec2(360, 640), "360", false), {Vec2(1080, 2400), "tall", true}}) {
        Regular app(30, size, chinese);
        ASSERT_TRUE(app.isHome && app.BackHome()) << app.Errors();
        for (const int rank : {5000, 30, 1}) {
            RankControl& ranks = RankControl::I();
            ranks.SetCurPlayerRank(rank);
            const BigInteger score = ranks.CurPlayerScore;
            ASSERT_TRUE(app.StartLevel()) << app.Errors();
            LevelControl::I().QucickPassGM();
            ASSERT_TRUE(app.WaitFor("GameSettleUI/objRankScroll", 10));
            app.Wait(0.9f);
            app.Shot(Format("ranking-rise-{0}-{1}", rank, name));
            app.Wait(3.5f);
            app.Shot(Format("ranking-risen-{0}-{1}", rank, name));
            EXPECT_GT(ranks.CurPlayerScore, score);
            EXPECT_LE(ranks.CurPlayerRank(), rank);
            EXPECT_GE(ranks.CurPlayerRank(), 1);
            const std::vector<int> seen = RanksIn(app, "GameSettleUI/objRankScroll");
            ASSERT_GE(seen.size(), 4u);
            for (size_t i = 1; i < seen.size(); ++i) EXPECT_EQ(seen[i], seen[i - 1] + 1);
            EXPECT_TRUE(std::count(seen.begin(), seen.end(), ranks.CurPlayerRank()) == 1);
            ASSERT_TRUE(app.TakeCoins() && app.BackHome()) << app.Errors();
        }
        EXPECT_EQ(app.Errors(), "");
    }
}

TEST(WaterSortRanking, ThePageShowsWhoStandsAroundThePlayer) {
    for (const auto& [size, name, chinese] : {std::tuple(Vec2(360, 640), "360", false),
                                              {Vec2(768, 1024), "tablet", false},
                                              {Vec2(1080, 2400), "tall", true}}) {
        Regular app(30, size, chinese);
        ASSERT_TRUE(app.isHome && app.BackHome()) << app.Errors();
        RankControl& ranks = RankControl::I();
        const int rank = ranks.CurPlayerRank();
        app.Wait(2);
        app.Shot(Format("ranking-home-{0}", name));
        ASSERT_TRUE(app.TapWhenReady("btnRank") && app.TapWhenReady("RankLableButton"));
        app.Wait(1.5f);
        app.Shot(Format("ranking-page-{0}", name));
        const bool hasCard = ProcessControl::I().curProcessData.isOpenPlayerInfo;
        const std::vector<int> seen =
            RanksIn(app, hasCard ? "AchievementUI/RankScrollView_S" : "AchievementUI/RankScrollView");
        EXPECT_GE(seen.size(), size.y > 2 * size.x ? 13u : 10u) << "the page is full";
        for (size_t i = 0; i < seen.size(); ++i) EXPECT_EQ(seen[i], rank - 6 + static_cast<int>(i));

        if (!hasCard) continue;
        EXPECT_EQ(app.TextOf("objPlayerInfoShow/texPlayerRank_item"), std::to_string(rank));
        EXPECT_TRUE(app.Find("btnChangeHead/Change")) << "the portrait shows that it can be changed";
        // the first other name is free, the next one has its price
        LevelControl& levels = LevelControl::I();
        levels.AddCoin(150 - levels.CurCoinNum());
        const int price = ConfigMgr::Instance().settingConfig.playerChangeNameCoin;
        for (const int coins : {150, 150 - price, 150 - price}) {
            const std::string before = ranks.PlayerName();
            const bool pays = levels.CurCoinNum() >= price;
            ASSERT_TRUE(app.TapWhenReady("btnChangeName"));
            app.TapIfSeen("btnChangeName");  // a double tap changes it once
            app.Wait(0.6f);
            EXPECT_EQ(levels.CurCoinNum(), coins);
            EXPECT_EQ(ranks.PlayerName() != before, pays);
            EXPECT_EQ(app.TextOf("objPlayerInfoShow/texPlayerName"), ranks.PlayerName());
        }
        EXPECT_EQ(TitleControl::I().ChangeNameCount(), 2) << "there is a title for it";
        const std::string mine = ranks.PlayerName();
        EXPECT_FALSE(app.Find("objPlayerInfoShow/PlayerTitle"));
        TitleControl::I().SetCurUseTitleID(103001);
        app.Wait(2);
        EXPECT_TRUE(app.Find("objPlayerInfoShow/PlayerTitle"));
        app.Shot(Format("ranking-card-{0}", name));
        if (std::string_view(name) != "360") continue;

        // away for two and a half days: three nights
        app.SetClock(GameFramework::DateTime::Of(2027, 1, 23, 1).Ms());
        ASSERT_TRUE(app.KillAndRestart() && app.OpenGame()) << app.Errors();
        EXPECT_EQ(RankControl::I().PlayerName(), mine);
        EXPECT_GE(RankControl::I().CurPlayerRank(), rank);
    }
}

}  // namespace
