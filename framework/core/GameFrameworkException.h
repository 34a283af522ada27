#pragma once
#include <stdexcept>

namespace GameFramework {

/// A broken invariant of a framework service. Whoever throws it has changed nothing.
class GameFrameworkException : public std::runtime_error {
public:
    explicit GameFrameworkException(const std::string& message = "") : std::runtime_error(message) {}
    GameFrameworkException(const std::string& message, std::exception_ptr inner)
        : std::runtime_error(message), inner(std::move(inner)) {}

    /// What led to it; null when nothing did.
    std::exception_ptr inner;
};

/// Base of the records that download, web and patch events carry.
class GameFrameworkEventArgs {
public:
    virtual ~GameFrameworkEventArgs() = default;
    /// Resets the record, so that it can be used again.
    virtual void Clear() = 0;
};

}  // namespace GameFramework
