// Diamonds from tubes, and the pictures that they uncover; coins between completed tubes.
#include "framework/data/DataManagerPool.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"
#include "games/watersort/diamonds/DiamondPuzzleUIControl.h"
#include "games/watersort/diamonds/SpecialLevels.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;

namespace {

DiamondPlaxpuzzleControl& Album() { return DiamondPlaxpuzzleControl::I(); }

/// Answers the tube that it went into.
const Tube& PourOn(Tubes& board, const IStep& step) {
    Tube &from = board[static_cast<size_t>(step.from)], &to = board[static_cast<size_t>(step.to)];
    for (int layers = UsefulPour(board, step.from, step.to, Player::Capacity()); layers > 0; --layers)
        to.push_back(from.back()), from.pop_back();
    return to;
}

void PutDiamondInto(int index) {
    for (const auto& tube : Player::Cups().itemControl.cupItemCtrls) tube->SetDiamond(tube->cupItemData.index == index);
}

/// It is drawn among all tubes; those that end empty keep theirs.
void PutDiamondWhereItEndsFull(const std::vector<IStep>& way) {
    Tubes board = Player::Board();
    for (const IStep& step : way) PourOn(board, step);
    const auto full = std::find_if(board.begin(), board.end(), [](const Tube& tube) { return !tube.empty(); });
    PutDiamondInto(static_cast<int>(full - board.begin()));
}

TEST(WaterSortDiamonds, FitsItsScreens) {
    for (const auto& [size, name, chinese] :
         {std::tuple(Vec2(360, 640), "360", true), std::tuple(Vec2(720, 1280), "720", false),
          std::tuple(Vec2(1080, 2400), "tall", true), std::tuple(Vec2(1536, 2048), "tablet", false)}) {
        Regular player(60, size, chinese);
        ASSERT_TRUE(player.isHome) << player.Errors();
        ASSERT_TRUE(player.BackHome());
        Album().AddDiamond(8);
        for (const auto& [window, args] :
             {std::pair("DiamondPlaxpuzzleUnlockUI", Args()), std::pair("DiamondPuzzleUI", Args()),
              std::pair("CollectDiamondUI", Args()), std::pair("DiamomdRewardGetUI", Args::Of(6)),
              std::pair("ComCupRewardGetUI", Args::Of(10)), std::pair("ComCupRewardUI", Args::Of("", 10)),
              std::pair("NComCupRewardUI", Args::Of("", 10))}) {
            ASSERT_TRUE(OpenWindow(window, args)) << window;
            player.Wait(2);
            EXPECT_TRUE(player.Shot(std::string("diamonds-") + window + "-" + name));
            GameFramework::UIModule::I().CloseForName(window);
            player.Wait(0.3f);
        }
        EXPECT_EQ(player.Errors(), "");
    }
}

/// From the news of the first picture to its first piece; killed after each thing that was paid.
TEST(WaterSortDiamonds, ATubeHoldsOneAndAPictureTakesIt) {
    Regular player(17);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.ReadUntil([&] { return player.Find("DiamondPlaxpuzzleUnlockUI") != nullptr; }));
    player.Wait(1);
    player.Shot("diamonds-news");
    ASSERT_TRUE(player.TapWhenReady("DiamondPlaxpuzzleUnlockUI/btnStart"));
    ASSERT_TRUE(player.WaitFor("DiamondPuzzleUI"));
    player.Wait(1);
    ASSERT_TRUE(player.TapWhenReady("btnUnlock"));
    player.Wait(0.4f);
    player.Shot("diamonds-none");
    EXPECT_EQ(Album().Chapters().front()->comLevelNum, 0) << "without diamonds";
    ASSERT_TRUE(player.TapWhenReady("DiamondPuzzleUI/btnBack"));
    ASSERT_TRUE(player.BackHome());

    ASSERT_TRUE(player.StartLevel());
    ASSERT_TRUE(SpecialLevels::Instance().curIsDiamondLevel);
    const std::vector<IStep> way = Player::Way();
    PutDiamondWhereItEndsFull(way);
    player.Shot("diamonds-level");
    Player::Levels().AddCoin(200);
    const int coins = Player::Levels().CurCoinNum();
    for (const IStep& step : way) {
        if (player.Find("CollectDiamondUI")) break;
        ASSERT_TRUE(player.Pour(step) && player.WaitUntil(Player::AtRest));
        player.Wait(0.8f);
    }
    ASSERT_TRUE(player.WaitFor("CollectDiamondUI"));
    player.Wait(0.5f);
    player.Shot("diamonds-offer");
    ASSERT_TRUE(player.TapWhenReady("CollectDiamondUI/btnCoinGet"));
    EXPECT_EQ(Album().CurDiamondNum(), 5);
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins - 80);
    player.Step(2);
    ASSERT_TRUE(player.KillAndRestart());
    ASSERT_TRUE(player.OpenGame() && player.BackHome());
    EXPECT_EQ(Album().CurDiamondNum(), 5);
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins - 80);

    player.Wait(0.5f);
    player.Shot("diamonds-home");
    ASSERT_TRUE(player.TapWhenReady("btnDiamondPlaxpuzzle"));
    ASSERT_TRUE(player.TapWhenReady("btnUnlock"));
    player.Wait(0.3f);
    player.Shot("diamonds-piece");
    ASSERT_TRUE(player.KillAndRestart());
    ASSERT_TRUE(player.OpenGame() && player.BackHome());
    EXPECT_EQ(Album().CurDiamondNum(), 4);
    EXPECT_EQ(Album().Chapters().front()->comLevelNum, 1);
    ASSERT_TRUE(player.TapWhenReady("btnDiamondPlaxpuzzle"));
    for (int piece = 2; piece <= 4; ++piece) {
        ASSERT_TRUE(player.TapWhenReady("btnUnlock"));
        EXPECT_EQ(Album().Chapters().front()->comLevelNum, piece);
    }
    player.Wait(1.6f);
    player.Shot("diamonds-picture");
    EXPECT_EQ(Album().CurDiamondNum(), 1);
    EXPECT_FALSE(player.Find("btnUnlock"));
    ASSERT_TRUE(player.TapWhenReady("DiamondPuzzleUI/btnNext"));
    player.Wait(0.5f);
    player.Shot("diamonds-locked");
    EXPECT_FALSE(player.Find("btnUnlock"));
    ASSERT_TRUE(player.TapWhenReady("DiamondPuzzleUI/btnBack"));
    ASSERT_TRUE(player.BackHome());
    EXPECT_EQ(player.Errors(), "");
}

/// Else each level would have one, for whoever takes it, leaves and comes back to win.
TEST(WaterSortDiamonds, TheNextOneIsSomeLevelsAway) {
    Regular player(17);
    ASSERT_TRUE(player.isHome && player.BackHome() && player.StartLevel()) << player.Errors();
    SpecialLevels& special = SpecialLevels::Instance();
    ASSERT_TRUE(special.curIsDiamondLevel);
    special.RecordAlGetDiamond();
    NormalLevelControl::I().ExitModel(true, false);
    ASSERT_TRUE(player.BackHome() && player.StartLevel()) << player.Errors();
    EXPECT_FALSE(special.curIsDiamondLevel) << "it has been taken";
    ASSERT_TRUE(player.GoTo(18) && player.BackHome() && player.StartLevel()) << player.Errors();
    EXPECT_FALSE(special.curIsDiamondLevel);
}

/// Its tube took the last step.
TEST(WaterSortDiamonds, TheOfferComesBeforeTheLossOfTheLevel) {
    Regular player(17);
    ASSERT_TRUE(player.isHome && player.BackHome() && player.StartLevel()) << player.Errors();
    Tubes board = Player::Board();
    for (const IStep& step : Player::Way()) {
        const bool isFull = IsFullOneColour(PourOn(board, step), Player::Capacity());
        if (isFull) {
            PutDiamondInto(step.to);
            Player::Levels().curStep = 1;
        }
        ASSERT_TRUE(player.Pour(step) && player.WaitUntil(Player::AtRest)) << player.Errors();
        if (isFull) break;
    }
    ASSERT_TRUE(player.WaitFor("CollectDiamondUI")) << player.Errors();
    player.Wait(4);
    EXPECT_FALSE(player.Find("GameReliveUI"));
    ASSERT_TRUE(player.TapWhenReady("CollectDiamondUI/texNoGet"));
    EXPECT_TRUE(player.WaitFor("GameReliveUI"));
    EXPECT_EQ(player.Errors(), "");
}

/// Whatever the phone makes of the advertisement, its coins come, and once.
TEST(WaterSortDiamonds, CoinsComeAfterAnAdvertisement) {
    Regular player(30);
    ASSERT_TRUE(player.isHome && player.BackHome() && player.StartLevel()) << player.Errors();
    ZephSDK::HostSettings& phone = ZephSDK::HostPhone::I().settings;
    for (const auto& [end, isReady, seconds] :
         {std::tuple("watched", "true", 1.5f), std::tuple("failed", "true", 0.5f), std::tuple("silent", "true", 3.5f),
          std::tuple("silent", "false", 0.f)}) {
        SCOPED_TRACE(std::string(end) + isReady);
        phone.interstitial.end = end;
        phone.answers["isInterstitialReadyStatic"] = isReady;
        const int coins = Player::Levels().CurCoinNum();
        ASSERT_TRUE(OpenWindow("NComCupRewardUI", Args::Of("ad", 10)));
        ASSERT_TRUE(player.TapWhenReady("NComCupRewardUI/imgMask"));
        ASSERT_TRUE(player.WaitFor("ComCupRewardGetUI", seconds + 1));
        EXPECT_EQ(Player::Levels().CurCoinNum(), coins + 10);
        ASSERT_TRUE(
            player.TapUntil("ComCupRewardGetUI/btnContinue", [&] { return !player.Find("ComCupRewardGetUI"); }));
        player.Wait(65);
        EXPECT_EQ(Player::Levels().CurCoinNum(), coins + 10);
    }
    EXPECT_EQ(player.Errors(), "");
}

/// It was watched, though something has closed its window meanwhile.
TEST(WaterSortDiamonds, AVideoPaysThoughItsWindowHasClosed) {
    Regular player(30);
    ASSERT_TRUE(player.isHome && player.BackHome() && player.StartLevel()) << player.Errors();
    const int diamonds = Album().CurDiamondNum();
    ASSERT_TRUE(OpenWindow("CollectDiamondUI"));
    ASSERT_TRUE(player.TapWhenReady("CollectDiamondUI/btnGetAD"));
    EXPECT_FALSE(player.TapIfSeen("CollectDiamondUI/texNoGet")) << "the video is on its way";
    GameFramework::UIModule::I().CloseForName("CollectDiamondUI");
    ASSERT_TRUE(player.WaitFor("DiamomdRewardGetUI"));
    EXPECT_GE(Album().CurDiamondNum(), diamonds + Album().minDiamond_adGet);
    ASSERT_TRUE(player.TapUntil("DiamomdRewardGetUI/btnContinue", [&] { return !player.Find("DiamomdRewardGetUI"); }));
    EXPECT_EQ(player.Errors(), "");
}

/// The list as an earlier release has saved it: in another order, without one picture, and with one that is gone.
TEST(WaterSortDiamonds, EachPictureOpensInItsPlace) {
    Regular player(60);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    auto& record = *GameFramework::DataManagerPool::GetModel<DiamondPlaxpuzzleManager>();
    const auto& rows = ConfigMgr::Instance().dicWorldPlaxpuzzleA;
    const auto locked = [](const std::string& picture) { return "0+icon+" + picture + "+4+1"; };
    std::vector<std::string> pictures{"gone"};
    for (const auto& [id, row] : rows) pictures.insert(pictures.begin(), row.drombpuzzleImgName);
    pictures.erase(pictures.begin());
    record.data.curUnlockDiamondPlaxpuzzle.clear();
    for (const std::string& picture : pictures) record.data.curUnlockDiamondPlaxpuzzle.push_back(locked(picture));
    record.chapters.ReadDataInfos();
    Player::Levels().SetCurLevelIndex(10'000);
    Album().CheckPlaxpuzzleUnlock();
    ASSERT_EQ(Album().Chapters().size(), pictures.size());
    for (size_t i = 0; i < pictures.size(); ++i) {
        const ChapterData_S& chapter = *Album().Chapters()[i];
        EXPECT_EQ(chapter.showTexName, pictures[i]);
        EXPECT_EQ(chapter.index, static_cast<int>(i) + 1);
        EXPECT_EQ(chapter.isUnlock, pictures[i] != "gone");
    }
    const auto last = Album().curUnlockChapter;
    Album().CheckPlaxpuzzleUnlock();
    EXPECT_EQ(Album().curUnlockChapter, last) << "no news of what is open already";
}

/// From level 18 on, every few levels; one that shone does so again.
TEST(WaterSortDiamonds, SomeColoursShine) {
    Regular player(18);
    ASSERT_TRUE(player.isHome) << player.Errors();
    SpecialLevels& special = SpecialLevels::Instance();
    int level = 18;
    for (; level < 40; ++level) {
        ASSERT_TRUE(player.BackHome() && player.StartLevel());
        if (special.curIsShinmingLevel) break;
        Player::Levels().SetCurLevelIndex(level + 1);
        LevelEvents::TellAll(&LevelEvents::OnNewLevel);
        Player::Levels().SetCurMaxLevelIndex(level + 1);
        NormalLevelControl::I().ExitModel(true, false);
        ASSERT_TRUE(player.WaitFor("objCup", 120));
    }
    ASSERT_TRUE(special.curIsShinmingLevel);
    const std::map<int, int> colours = Player::LayersByColour();
    ASSERT_FALSE(CupCtrl::Instance().shiningColours.empty());
    EXPECT_LE(CupCtrl::Instance().shiningColours.size(), std::max<size_t>(1, colours.size() * 3 / 10));
    for (int colour : CupCtrl::Instance().shiningColours) EXPECT_TRUE(colours.contains(colour)) << colour;
    player.Wait(0.5f);
    player.Shot("diamonds-shining");
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortDiamonds, DamagedRecords) {
    Regular player(60);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.BackHome());
    auto& record = *GameFramework::DataManagerPool::GetModel<DiamondPlaxpuzzleManager>();
    for (
        const char* json :
        {R"({"entryAlreadyUnlock":true,"curDiamondNum":-7,"curUnlockDiamondPlaxpuzzle":["","1","0+a+b+99999+-4","1+x+y+z+i+p+9+1+88/-3/2/2","1+1+a+b+i+p+4+1+0.99.99"]})",
         R"({"entryAlreadyUn)"}) {
        SCOPED_TRACE(json);
        record.UpdateDataCallBack(json);
        Album().OnInit();
        record.OnSave();
        EXPECT_GE(Album().CurDiamondNum(), 0);
        ASSERT_TRUE(OpenWindow("DiamondPuzzleUI"));
        player.Wait(1);
        for (int i = 0; i < 3; ++i) DiamondPuzzleUIControl::I().ShowNextChapter(), player.Wait(0.2f);
        GameFramework::UIModule::I().CloseForName("DiamondPuzzleUI");
        player.Wait(0.3f);
    }
}

}  // namespace
