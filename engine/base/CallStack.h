#pragma once
#include <string>
#include <vector>

namespace engine {

/// The calls that led to a place in the code. Taking one is cheap; it is put into words only when somebody reads it.
class CallStack {
public:
    static CallStack Here();
    /// Where an exception was thrown, by its object; where that isn't known, the place that asks.
    static CallStack OfThrown(const void* exception);

    /// A function a line, the innermost first; bare addresses where the program came without names.
    std::string Text() const;

private:
    std::vector<void*> calls;
};

}  // namespace engine
