#include "tests/play/Kills.h"

#include <random>

#include <gtest/gtest.h>

namespace {

struct Killed {};

struct State {
    int frame;
    std::string owned;
};

/// In frames between the kill and the last moment at which that was the state; less than 0: it never was.
int Age(const std::vector<State>& states, const std::string& owned, int killedAt) {
    for (size_t i = states.size(); i-- > 0;)
        if (states[i].owned == owned) return i + 1 == states.size() ? 0 : killedAt - states[i + 1].frame;
    return -1;
}

}  // namespace

void Kills::Run() const {
    const char* wanted = std::getenv("KILLS");
    const int kills = wanted ? std::atoi(wanted) : 6;
    const int atLeast = 30, atMost = 1800, patience = 60;
    std::minstd_rand dice(static_cast<unsigned>(kills));
    std::vector<State> before, now;
    int killedAt = 0, last = 0, aMomentOld = 0;
    for (int kill = 0; kill <= kills; ++kill) {
        bool playing = false;
        int frame = 0, left = std::uniform_int_distribution(atLeast, atMost)(dice);
        now.clear();
        game.onFrame = [&] {
            if (!playing) return;  // records are being read
            ++frame;
            const std::string state = owned();
            if (now.empty() && kill > 0) {
                const int age = Age(before, state, killedAt);
                EXPECT_GE(age, 0) << "kill " << kill << ": \"" << state << "\" never was; it was \""
                                  << before.back().owned << '"';
                EXPECT_LE(age, patience) << "kill " << kill << ": \"" << state << "\" is old; it was \""
                                         << before.back().owned << '"';
                ++(age == 0 ? last : aMomentOld);
            }
            if (now.empty() || now.back().owned != state) now.push_back({frame, state});
            if (--left <= 0) throw Killed();
        };
        try {
            ASSERT_TRUE(open()) << "after kill " << kill << '\n' << game.Errors();
            playing = true;
            game.Step();
            while (kill < kills) play();
        } catch (const Killed&) {}
        // the frame in which the last save is waited for may bring something, too
        game.onFrame = [&] { now.push_back({++frame, owned()}); };
        if (kill < kills) ASSERT_TRUE(game.KillAndRestart());
        game.onFrame = nullptr;
        killedAt = frame;
        before = now;
    }
    std::cout << kills << " kills: " << last << " times all was kept, " << aMomentOld << " times a moment was lost\n";
}
