#include <random>

#include "engine/world/BoxWorld.h"
#include "framework/ui/UIModule.h"
#include "games/parking/street/LayConst.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

/// How somebody plays who helps a late bus out. He looks at one car after the other.
struct Habits {
    const char* name;
    float look;          // seconds for each car
    float plans;         // share of looks at what keeps the bus in; the others fall on any car
    float overlooks;     // how often, of what stands three cells ahead or more
    float blind;         // how often he drives without a look at who walks there
    float before, past;  // room that he leaves to somebody who comes nearer, and to who goes
};
constexpr Habits Hurried{"hurried", 0.5f, 0.3f, 0.33f, 0.12f, 1.8f, 1.2f},
    Usual{"usual", 0.8f, 0.6f, 0.1f, 0.02f, 2.6f, 1.5f}, Careful{"careful", 1, 0.9f, 0, 0, 3.6f, 2};

class BusPlayer : public Player {
public:
    using Player::Player;
    enum Result { Won, Late, Accident, Results };

    bool Begin(int bus) {
        using GameFramework::MsgDispatcher;
        MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::LevelModel});
        if (!Board(12)) return false;
        Levels().Bus().isNeedGuide = false;
        MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::BusChallengeModel});
        Levels().CurrentID = bus;
        Levels().StartLevel();
        Wait(1.5f);
        return WaitUntil([&] { return CanPlay() && Bus(); });
    }

    Result Play(const Habits& one, uint32_t seed) {
        habits = &one;
        dice.seed(seed);
        Wait(5 * Part());                       // people are somewhere on their way
        std::vector<Ref<PlayerControl>> trail;  // from the bus, or any car, to who keeps that in, and so on
        std::vector<PlayerControl*> seen;
        for (;;) {
            if (const auto result = Ended()) return *result;
            if (!CanPlay() || !Bus() || Bus()->InMotion()) {
                Wait(0.1f);
                continue;
            }
            while (!trail.empty() && trail.back()->InMotion()) trail.pop_back();
            if (trail.empty()) seen.clear(), trail.emplace_back(Plans() ? Bus() : Any());
            PlayerControl& car = *trail.back();
            seen.push_back(&car);
            Wait(habits->look * (0.6f + 0.8f * Part()));
            if (!CanPlay()) continue;
            std::vector<PlayerControl*> keepIt;
            if (LooksAt(car, keepIt)) {
                seen.clear();
                if (!Plans()) trail.clear();  // forgets what it was for
                continue;
            }
            std::erase_if(keepIt,
                          [&](auto* other) { return std::find(seen.begin(), seen.end(), other) != seen.end(); });
            if (!keepIt.empty() && Plans())
                trail.emplace_back(keepIt[dice() % keepIt.size()]);
            else
                trail.assign(1, Any());
        }
    }

private:
    const Habits* habits = nullptr;
    std::mt19937 dice;
    float Part() { return float(dice() % 10000) / 10000; }
    bool Plans() { return Part() < habits->plans; }

    static PlayerControl* Bus() {
        SceneObject* bus = GameManager::Instance() ? Game().GetBus().first : nullptr;
        return bus ? bus->Get<PlayerControl>() : nullptr;
    }
    PlayerControl* Any() {
        std::vector<PlayerControl*> cars;
        for (const auto& car : Game().Cars())
            if (!car->InMotion()) cars.push_back(car.Get());
        return cars[dice() % cars.size()];
    }
    static std::optional<Result> Ended() {
        if (Sees("GameChallengeSuccessUI")) return Won;
        if (!Sees("BossChallengeFailUI")) return {};
        return Game().ChallengeFailReason == ChallengeFialReason::HitNPC ? Accident : Late;
    }

    /// Drives it where it seems to be free; else tells who is in its way.
    bool LooksAt(PlayerControl& car, std::vector<PlayerControl*>& keepIt) {
        for (const int way : {1, -1}) {
            const BoxHit hit = InLane(car, way);
            if (!hit || (hit.distance - car.CarHalfLenth() >= 3 && Part() < habits->overlooks)) {
                WaitForPeople(car, way);
                Wait(0.1f + 0.15f * Part());  // the finger is slower than the eye
                if (CanPlay()) Drag(car, way);
                Wait(0.2f);
                return true;
            }
            if (auto* other = hit.Get<PlayerControl>()) keepIt.push_back(other);
        }
        return false;
    }
    static BoxHit InLane(const PlayerControl& car, int way) {
        static const int solid = Layers::Mask(LayConst::playerLay()) | Layers::Mask(LayConst::wallLay());
        BoxHit nearest;
        for (const float side : {-0.9f, 0.9f}) {
            const Vec3 from = car.Owner()->Position() + Vec3(0, 0.3f, 0) + car.Owner()->Right() * side;
            const BoxHit hit = BoxWorld::Ray(from, car.Owner()->Forward() * float(way), 60, solid, Triggers::Ignore);
            if (hit && (!nearest || hit.distance < nearest.distance)) nearest = hit;
        }
        return nearest;
    }
    void WaitForPeople(const PlayerControl& car, int way) {
        if (Part() >= habits->blind) WaitUntil([&] { return !CanPlay() || !SomebodyComes(car, way); }, 13);
    }
    bool SomebodyComes(const PlayerControl& car, int way) const {
        const Vec3 aside = car.Owner()->Right();
        for (const auto* person : Scenes::FindComponents<NPCControl>()) {
            const Vec3 place = person->Owner()->Position(), apart = place - car.Owner()->Position();
            if (Dot(apart, car.Owner()->Forward()) * float(way) < 0) continue;
            const float beside = Dot(apart, aside);
            float moves = Dot(person->Owner()->Forward(), aside);
            if (std::abs(moves) < 0.5f) {  // along the lane, and maybe in it
                if (std::abs(beside) < 1.2f) return true;
                continue;
            }
            for (const Vec2 end : person->aims)  // he is about to turn round
                if (const Vec3 left = Vec3(end.x, place.y, end.y) - place;
                    left.Length() < 1.5f && Dot(left, aside) * moves > 0)
                    moves = -moves;
            if (std::abs(beside) < (beside * moves < 0 ? habits->before : habits->past)) return true;
        }
        return false;
    }
};

/// Without a UFO, as only the first one is free. `GAMES=40` measures boards that are new.
TEST(ParkingBusPlayers, GoodOnesNeedNoUfo) {
    const char* wanted = std::getenv("GAMES");
    const int games = wanted ? std::atoi(wanted) : 1;
    BusPlayer player({360, 640});
    player.frameSeconds = 1 / 30.f;
    ASSERT_TRUE(player.OpenGame());
    int usualWins = 0;
    for (const auto& [bus, row] : ConfigMgr::Instance().dicBusChallengeLevel) {
        std::string line = Format("bus {0}, {1} s:", bus, row.limit_time);
        for (const Habits* habits : {&Hurried, &Usual, &Careful}) {
            std::array<int, BusPlayer::Results> ends{};
            float left = 0;
            for (int game = 0; game < games; ++game) {
                ASSERT_TRUE(player.Begin(bus)) << player.Errors();
                if (wanted && game == 0) player.Shot("parking-bus-board-" + ToText(bus));
                const auto end = player.Play(*habits, uint32_t(game * 100 + bus));
                ++ends[end];
                if (end == BusPlayer::Won) left += player.Game().limits.Seconds();
            }
            line += Format("  {0} {1} won, {2} late, {3} hit somebody, {4} s left;", habits->name, ends[BusPlayer::Won],
                           ends[BusPlayer::Late], ends[BusPlayer::Accident],
                           int(left / float(std::max(1, ends[BusPlayer::Won]))));
            if (habits == &Usual) usualWins += ends[BusPlayer::Won];
            if (habits == &Careful) EXPECT_EQ(ends[BusPlayer::Won], games) << line;
        }
        printf("%s\n", line.c_str());
    }
    EXPECT_GE(usualWins, games * 8);
}

}  // namespace
}  // namespace Proj_Tavik
