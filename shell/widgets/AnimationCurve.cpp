#include "shell/widgets/AnimationCurve.h"

namespace {

float Bezier(float a, float b, float c, float d, float t) {
    const float s = 1 - t;
    return a * s * s * s + 3 * b * s * s * t + 3 * c * s * t * t + d * t * t * t;
}

}  // namespace

float AnimationCurve::At(float time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    const auto next =
        std::upper_bound(keys.begin(), keys.end(), time, [](float at, const Key& key) { return at < key.time; });
    const Key &from = *(next - 1), &to = *next;

    // A Bezier curve in time and value; time only grows along it, so its place is found by halving.
    const float length = to.time - from.time, part = (time - from.time) / length;
    float low = 0, high = 1;
    for (int i = 0; i < 24; ++i) {
        const float middle = (low + high) / 2;
        (Bezier(0, from.outWeight, 1 - to.inWeight, 1, middle) < part ? low : high) = middle;
    }
    return Bezier(from.value, from.value + from.outTangent * from.outWeight * length,
                  to.value - to.inTangent * to.inWeight * length, to.value, (low + high) / 2);
}

bool ReadField(std::string_view text, AnimationCurve& into) {
    AnimationCurve curve;
    for (const std::string& part : Split(text, ';', false)) {
        AnimationCurve::Key key;
        const std::array<float*, 6> fields = {&key.time,       &key.value,    &key.inTangent,
                                              &key.outTangent, &key.inWeight, &key.outWeight};
        const std::vector<std::string> numbers = Split(Trim(part), ' ', false);
        if (numbers.size() < 2 || numbers.size() > fields.size()) return false;
        for (size_t i = 0; i < numbers.size(); ++i) {
            const auto number = ParseDouble(numbers[i]);
            if (!number) return false;
            *fields[i] = static_cast<float>(*number);
        }
        if (!curve.keys.empty() && curve.keys.back().time >= key.time) return false;
        curve.keys.push_back(key);
    }
    into = std::move(curve);
    return true;
}
