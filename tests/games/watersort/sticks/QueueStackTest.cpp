#include <gtest/gtest.h>

#include "games/watersort/sticks/QueueStack.h"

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

}  // namespace
