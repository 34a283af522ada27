#include "engine/tween/TweenState.h"

namespace engine {

namespace {

struct SequenceMotion final : Tween::Motion {
    struct Item {
        double at;
        std::shared_ptr<Tween::State> tween;
        bool done = false;
        double End() const { return at + tween->Total(); }
    };
    std::vector<Item> items;  // by their beginning
    double was = -1, length = 0, lastAt = 0;
    uint32_t run = 0;  // as in the tween's state

    ~SequenceMotion() override {
        for (const Item& item : items) item.tween->around = nullptr;
    }

    void Add(double at, std::shared_ptr<Tween::State> tween, const Tween::State* around) {
        at = std::max(0., at) + tween->delay;
        if (tween->loops < 0) tween->loops = 1;  // nothing could follow an endless one
        tween->running = false;
        tween->nested = true;
        tween->around = around;
        const auto place =
            std::upper_bound(items.begin(), items.end(), at, [](double at, const Item& item) { return at < item.at; });
        length = std::max(length, at + tween->Total());
        items.insert(place, {at, std::move(tween)});
    }

    void Apply(float part, int) override {
        const double now = part >= 1 ? length : std::max(0.f, part) * length;
        const double before = std::exchange(was, now);
        const uint32_t started = run;
        if (now >= before) {
            for (size_t i = 0; i < items.size() && items[i].at <= now && run == started; ++i) Forward(items[i], now);
        } else {
            for (size_t i = items.size(); i-- > 0 && run == started;)
                if (items[i].at <= before && items[i].End() > now) Back(items[i], now);
        }
    }

    void Forward(Item& item, double now) {
        if (item.done || item.tween->Orphaned()) return;
        item.done = now >= item.End();
        const auto tween = item.tween;
        const uint32_t started = run;
        tween->Seek(item.done ? tween->Total() : now - item.at, quiet);
        if (item.done && !quiet && run == started) tween->Tell(&Tween::State::Calls::complete, "tween completion");
    }

    void Back(Item& item, double now) {
        if (item.tween->Orphaned()) return;
        const bool isCall = !item.tween->motion && item.done;
        item.done = false;
        const auto tween = item.tween;
        tween->Seek(std::max(0., now - item.at), quiet);
        if (isCall && !quiet) tween->Tell(&Tween::State::Calls::complete, "tween completion");
    }

    void Rewind(Loop loop) override {
        for (size_t i = items.size(); i-- > 0;) {
            Tween::State& tween = *items[i].tween;
            items[i].done = false;
            if (!tween.begun || tween.Orphaned()) continue;
            if (loop == Loop::Add) {
                tween.lapsBefore += tween.loop == Loop::Yoyo ? 0 : tween.loop == Loop::Add ? tween.loops : 1;
                tween.lap = 0;
            } else {
                tween.Seek(0, true);
            }
        }
        was = -1;
    }

    void Interrupt() override {
        ++run;
        for (const Item& item : items) item.tween->Interrupt();
    }

    void ToEnd() override {
        for (Item& item : items) {
            if (!item.tween->Orphaned()) item.tween->Seek(item.tween->Total(), true);
            item.done = true;
        }
        was = length;
    }
};

SequenceMotion& ItemsOf(const std::shared_ptr<Tween::State>& state) {
    return static_cast<SequenceMotion&>(*state->motion);
}

}  // namespace

Sequence::Sequence() : Tween(Make(nullptr, std::make_unique<SequenceMotion>(), 0)) { state->ease = Ease::Linear; }

Sequence& Sequence::Insert(float at, Tween tween) {
    if (!tween.state || !tween.state->running || !state->motion) return *this;
    SequenceMotion& motion = ItemsOf(state);
    motion.lastAt = at;
    motion.Add(at, tween.state, state.get());
    state->duration = static_cast<float>(motion.length);
    return *this;
}

Sequence& Sequence::Append(Tween tween) { return Insert(state->duration, std::move(tween)); }
Sequence& Sequence::Join(Tween tween) {
    return Insert(state->motion ? static_cast<float>(ItemsOf(state).lastAt) : 0, std::move(tween));
}

Sequence& Sequence::AppendWait(float seconds) {
    if (!state->motion) return *this;
    SequenceMotion& motion = ItemsOf(state);
    motion.lastAt = motion.length;
    motion.length += std::max(0.f, seconds);
    state->duration = static_cast<float>(motion.length);
    return *this;
}

Sequence& Sequence::InsertCall(float at, std::function<void()> call) { return Insert(at, Call(std::move(call), 0)); }
Sequence& Sequence::AppendCall(std::function<void()> call) { return InsertCall(state->duration, std::move(call)); }

}  // namespace engine
