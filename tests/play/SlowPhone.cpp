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

/// For some seconds loads go on in a few frames only, so each comes late, in the order in which they were asked for.
class SlowLoads {
public:
    SlowLoads(PlayDriver& player, Random& dice) : player(player) {
        player.onFrame = [this, &dice] {
            const bool goOn = --wait < 0 || --busy < 0;
            if (goOn) wait = dice.Range(0, haste);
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
    int wait = 0, busy = 150;                                            // frames
};

void AnswerVideosLate(Random& dice) {
    static const char* const ends[] = {"watched", "watched", "watched", "closed", "failed"};
    for (int i = 0; i < 4; ++i)
        ZephSDK::HostPhone::I().nextVideos.push_back({ends[dice.Range(0, 4)], dice.Range(0.1f, 3.f)});
}

class Round {
public:
    Round(const SlowPhone& game, unsigned seed) : game(game), player(game.player), seed(seed), dice(seed) {}

    void Play() {
        player.frameSeconds = patientFrame;
        ASSERT_TRUE(player.StartAnew());
        Random::I().Seed(seed);
        ASSERT_TRUE(game.begin(dice)) << "SEED=" << seed << " can't begin:" << Windows(false) << '\n'
                                      << player.Errors() << player.Shot(Picture());
        AnswerVideosLate(dice);
        const SlowLoads loads(player, dice);
        TapInHaste();
        if (!GetsOn()) return Report("leads nowhere");
        if (const std::string gone = game.lost(); !gone.empty()) Report("lost " + gone);
    }

private:
    struct Thing {
        std::string window, name;
        Vec2 point;
        std::string Path() const { return window + "/" + name; }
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
        for (const ClickHandler* each : Scenes::FindComponents<ClickHandler>()) {
            const auto* component = dynamic_cast<const Component*>(each);
            const SceneObject* object = component && component->Enabled() ? component->Owner() : nullptr;
            const auto point = object ? player.PointOf(*object) : std::nullopt;
            if (!point || Pointers::Taker<ClickHandler>(CanvasHitsAt(*point).front().object) != object) continue;
            seen.push_back({"", object->Name(), *point});
            for (const auto& [name, window] : open)
                if (window->gameObject && object->IsUnder(window->gameObject.Get())) seen.back().window = name;
        }
        return seen;
    }

    void TapInHaste() {
        player.frameSeconds = hastyFrame;
        for (int left = dice.Range(2, 3); left > 0; --left) {
            const std::vector<Thing> seen = Seen();
            const int frames = dice.Range(0, haste);
            if (!seen.empty()) {
                const Thing& thing = seen[size_t(dice.Range(0, int(seen.size()) - 1))];
                story += Format(" {0}, {1} frames,", thing.Path(), frames);
                Input::Feed({0, TouchPhase::Began, thing.point, {}});
                player.Step();
                Input::Feed({0, TouchPhase::Ended, thing.point, {}});
            }
            player.Step(frames);
        }
        player.Step();
        player.frameSeconds = patientFrame;
    }

    /// Lower ones are tapped first.
    int Rank(const Thing& thing) const {
        if (std::ranges::count(game.leadOn, thing.name) > 0) return 0;
        const std::string name = Lower(thing.name);
        const bool leadsOn = std::ranges::any_of(
            std::initializer_list<std::string_view>{"close", "cancel", "back", "continue", "next", "home"},
            [&](std::string_view word) { return name.find(word) != std::string::npos; });
        return (leadsOn ? 1 : 2) + (Belongs(thing.window) ? 2 : 0);
    }

    /// Each thing, before any is tapped again. Answers whether this one is new.
    bool TapWhatLeadsOn() {
        const std::vector<Thing> seen = Seen();
        const auto next = std::ranges::min_element(
            seen, {}, [&](const Thing& thing) { return std::pair(tapped[thing.Path()], Rank(thing)); });
        if (next == seen.end()) return false;
        story += " " + next->Path();
        player.TapAt(next->point);
        return tapped[next->Path()]++ == 0;
    }

    bool GetsOn() {
        story += " then";
        for (double last = Clock::I().RealTime(); Clock::I().RealTime() < last + patience; player.Wait(0.2f)) {
            const bool rests = Clock::I().timeScale == 1 && !GameFrameEntry::IsPauseGame() && Windows(true).empty();
            if (rests && game.answers()) return true;
            if (!rests && TapWhatLeadsOn()) last = Clock::I().RealTime();
        }
        return false;
    }

    std::string Picture() const { return Format("slow-phone-{0}", seed); }
    void Report(const std::string& what) const {
        player.Shot(Picture());
        ADD_FAILURE() << "SEED=" << seed << " " << what << "\ntapped:" << story << "\nthere lie:" << Windows(false)
                      << "\ntime runs at " << Clock::I().timeScale << (GameFrameEntry::IsPauseGame() ? ", paused" : "")
                      << "\nbuild/shots/" << Picture() << ".png";
    }

    const SlowPhone& game;
    PlayDriver& player;
    const unsigned seed;
    Random dice;
    std::map<std::string, int> tapped;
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
