// Rewards and small helpers that the screens of the game share.
#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "games/watersort/data/QueueStack.h"
#include "games/watersort/rewards/RewardSystem.h"
#include "games/watersort/screens/home/LoadingUI.h"
#include "tests/engine/canvas/Stage.h"

using namespace DrombPuzzle;

namespace {

TEST(QueueStack, TwoEnds) {
    QueueStack<char> stack;
    stack.Push('x', true);
    stack.Push('y', false);
    stack.Push('z', false);
    EXPECT_EQ(stack.Peek(false), 'z');
    EXPECT_EQ(stack[1], 'y');
    std::string taken;
    while (stack.Count()) taken += stack.Pop(true);
    EXPECT_EQ(taken, "xyz");
    EXPECT_THROW(stack.Pop(true), std::out_of_range);
}

struct Gift : IRewardDataBase {
    static inline std::string told;
    void GetReward(const Args& args) override {
        told += args[0].As<std::string>();
        for (size_t i = 1; i < args.Count(); ++i) told += args[i].As<bool>() ? '+' : '-';
    }
};

TEST(RewardSystem, OnlyTheLastOfABatchShowsItself) {
    std::vector<Gift> gifts(3);
    for (const auto& [shows, told] : {std::pair(true, "a-+a-+a++"), std::pair(false, "a--a--a--")}) {
        Gift::told.clear();
        RewardSystem<Gift>::GetRewards(gifts, Args::Of("a", shows));
        EXPECT_EQ(Gift::told, told);
    }
}

TEST(LoadingScreen, SpeaksThePlayersLanguage) {
    using GameFramework::ELangType;
    using UI::MainMenu::LoadingUI;
    EXPECT_STREQ(LoadingUI::LoadingText(ELangType::ZH_CN), "加载中...");
    EXPECT_STREQ(LoadingUI::LoadingText(ELangType::Th), "กำลังโหลด…");
    EXPECT_STREQ(LoadingUI::LoadingText(ELangType::Tr), "Loading");
}

}  // namespace
