#include "tests/play/SlowPhone.h"

#include "engine/canvas/CanvasHits.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/ui/UIModule.h"
#include "sdk/host/HostPhone.h"

#include <gtest/gtest.h>

using namespace GameFramework;

namespace {

constexpr float hastyFrame = 1 / 60.f, patientFrame = 1 / 30.f;
constexpr int haste = 20;       // frames between two taps, at most
constexpr float patience = 10;  // seconds in which nothing new can be tapped

/// Loads go on in a few frames only, so each comes late, in the order in which they were asked for.
class SlowLoads {
public:
    SlowLoads(PlayDriver& player, Random& dice) : player(player) {
        player.onFrame = [this, &dice, most = dice.Range(2, 3 * haste)] {
            const bool goOn = --wait < 0;
            if (goOn) wait = dice.Range(0, most);
            if (loads) loads->SetEnabled(goOn);
        };
    }
    SlowLoads(const SlowLoads&) = delete;
    ~SlowLoads() {
        player.onFrame = nullptr;
        if (loads) loads->SetEnabled(true);
    }

private:
    PlayDriver& player;
    const Ref<AssetBundleManager> loads = AssetBundleManager::TryGet();  // the next game has its own
    int wait = 0;                                                        // frames
};

void AnswerVideosLate(Random& dice) {
    static const char* const ends[] = {"watched", "watched", "watched", "closed", "failed"};
    auto& next = ZephSDK::HostPhone::I().nextVideos;
    next.clear();
    for (int i = 0; i < 4; ++i) next.push_back({ends[dice.Range(0, 4)], dice.Range(0.1f, 3.f)});
}

class Round {
public:
    Round(const SlowPhone& game, unsigned seed) : game(game), player(game.player), seed(seed), dice(seed) {}

    void Play() {
        player.frameSeconds = patientFrame;
        ASSERT_TRUE(player.StartAnew());
        Random::I().Seed(seed);
        for (int left = game.times; left > 0; --left)
            if (!BeHastyOnce()) return;
    }

private:
    bool BeHastyOnce() {
        story += "\n ";
        if (!game.begin(dice)) return Report("can't begin");
        AnswerVideosLate(dice);
        {
            const SlowLoads loads(player, dice);
            TapInHaste();
            player.Wait(1);
        }
        if (!GetsOn()) return false;
        if (const std::string gone = game.lost(); !gone.empty()) return Report("lost " + gone);
        const std::string errors = player.Errors().substr(known);
        known += errors.size();
        return errors.empty() || Report("says " + errors);
    }

    struct Thing {
        std::string window, name, path;  // "SignInUI/state 3" is the third one there
        Vec2 point;
    };

    static std::vector<std::pair<std::string, Ref<BaseUI>>> Open() {
        std::vector<std::pair<std::string, Ref<BaseUI>>> open;
        if (auto* module = GameFrameEntry::HaveModule<UIModule>())  // none between two games
            for (const auto& [name, window] : module->UIList())
                if (window) open.emplace_back(name, window);
        return open;
    }
    bool Belongs(const std::string& window) const { return std::ranges::count(game.belong, window) > 0; }
    std::string Windows(bool strange) const {
        std::string names;
        for (const auto& [name, window] : Open())
            if (!strange || !Belongs(name)) names += " " + name;
        return names;
    }

    /// What takes a tap now, each once.
    std::vector<Thing> Seen() const {
        std::vector<Thing> seen;
        const auto open = Open();
        std::map<std::string, int> times;
        for (const ClickHandler* each : Scenes::FindComponents<ClickHandler>()) {
            const auto* component = dynamic_cast<const Component*>(each);
            const SceneObject* object = component && component->Enabled() ? component->Owner() : nullptr;
            const auto point = object ? player.PointOf(*object) : std::nullopt;
            if (!point || Pointers::Taker<ClickHandler>(CanvasHitsAt(*point).front().object) != object) continue;
            std::string in;
            for (const auto& [name, window] : open)
                if (window->gameObject && object->IsUnder(window->gameObject.Get())) in = name;
            std::string path = in + "/" + object->Name();
            if (const int same = ++times[path]; same > 1) path += Format(" {0}", same);
            seen.push_back({in, object->Name(), path, *point});
        }
        return seen;
    }

    void TapInHaste() {
        player.frameSeconds = hastyFrame;
        int passed = 0;  // frames
        const auto pause = [&](int most) {
            const int frames = dice.Range(0, most);
            player.Step(frames);
            passed += frames;
        };
        const auto tell = [&](const std::string& what) {
            story += Format(" {0} {1},", std::exchange(passed, 0), what);
        };
        pause(6 * haste);
        int left = dice.Range(2, 3);
        for (int looks = 0; left > 0 && looks < 30 && !Open().empty(); ++looks) {  // else he is back in the menu
            if (const std::string moved = game.move && dice.Chance(0.1f) ? game.move(dice) : ""; !moved.empty()) {
                tell(moved);
                --left;
            } else if (const std::vector<Thing> seen = Seen(); !seen.empty()) {
                const Thing& thing = seen[size_t(dice.Range(0, int(seen.size()) - 1))];
                tell(thing.path);
                Input::Feed({0, TouchPhase::Began, thing.point, {}});
                player.Step();
                Input::Feed({0, TouchPhase::Ended, thing.point, {}});
                --left;
            }
            pause(haste);
        }
        player.Step();
        player.frameSeconds = patientFrame;
    }

    bool LeadsOn(const Thing& thing) const {
        const std::string name = Lower(thing.name);
        return std::ranges::count(game.leadOn, thing.name) > 0 ||
               std::ranges::any_of(std::initializer_list<std::string_view>{"close", "cancel", "back", "continue"},
                                   [&](std::string_view word) { return name.find(word) != std::string::npos; });
    }

    /// Each thing in turn, but what leads on some times before all others: it may wait for a wheel that turns. What
    /// belongs there comes only where nothing else does for a while. Answers whether this thing is new.
    bool TapWhatLeadsOn() {
        const std::vector<Thing> seen = Seen();
        const auto next = std::ranges::min_element(seen, {}, [&](const Thing& thing) {
            constexpr int more = 12;
            return std::pair(Belongs(thing.window), tapped[thing.path] + (LeadsOn(thing) ? 0 : more));
        });
        if (next == seen.end() || (Belongs(next->window) && ++waits % 10 != 0)) return false;
        player.TapAt(next->point);
        if (tapped[next->path]++ > 0) return false;
        story += " " + next->path;
        return true;
    }

    /// Half a second later, too: what just comes or goes needs a moment.
    bool GoesOnBehind(const std::string& strange) const {
        if (strange.empty() || !game.goesOn()) return false;
        player.Wait(0.5f);
        return Windows(true) == strange && game.goesOn();
    }

    bool GetsOn() {
        story += " then";
        tapped.clear();
        for (double last = Clock::I().RealTime(); Clock::I().RealTime() < last + patience; player.Wait(0.2f)) {
            const std::string strange = Windows(true);
            const double asked = Clock::I().RealTime();
            if (Clock::I().timeScale == 1 && !GameFrameEntry::IsPauseGame() && strange.empty() && game.answers())
                return true;
            last += Clock::I().RealTime() - asked;
            if (GoesOnBehind(strange)) return Report("goes on behind" + strange);
            if (TapWhatLeadsOn()) last = Clock::I().RealTime();
        }
        return Report("leads nowhere");
    }

    std::string Picture() const { return Format("slow-phone-{0}", seed); }
    bool Report(const std::string& what) const {
        player.Shot(Picture());
        ADD_FAILURE() << "SEED=" << seed << " " << what << "\ntapped:" << story << "\nthere lie:" << Windows(false)
                      << "\ntime runs at " << Clock::I().timeScale << (GameFrameEntry::IsPauseGame() ? ", paused" : "")
                      << "\nbuild/shots/" << Picture() << ".png";
        return false;
    }

    const SlowPhone& game;
    PlayDriver& player;
    const unsigned seed;
    Random dice;
    std::map<std::string, int> tapped;
    int waits = 0;
    size_t known = player.Errors().size();
    std::string story;
};

int Wanted(const char* name, int otherwise) {
    const char* wanted = std::getenv(name);
    return wanted ? std::atoi(wanted) : otherwise;
}

}  // namespace

void SlowPhone::Run(int rounds) const {
    const int first = Wanted("SEED", 1), last = first + Wanted("ROUNDS", std::getenv("SEED") ? 1 : rounds);
    player.patience = 0;  // no server has a part in this
    for (int seed = first; seed < last; ++seed) Round(*this, unsigned(seed)).Play();
}
