#pragma once
#include <cstring>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

/// Bytes that several may hold: in memory, or mapped from a file that is read where somebody looks.
struct SharedBytes {
    std::shared_ptr<const void> owner;
    std::string_view view;

    SharedBytes() = default;
    SharedBytes(std::shared_ptr<const void> owner, std::string_view view) : owner(std::move(owner)), view(view) {}
    explicit SharedBytes(std::string bytes) {
        auto kept = std::make_shared<const std::string>(std::move(bytes));
        view = *kept;
        owner = std::move(kept);
    }
    /// A part of them, which keeps them all.
    SharedBytes Part(std::string_view part) const { return {owner, part}; }
};

/// Takes plain values and pieces off the front of bytes that came from a file; throws when they end too early.
class ByteReader {
public:
    explicit ByteReader(std::string_view bytes) : rest(bytes) {}

    template <class T>
        requires std::is_trivially_copyable_v<T>
    T Take() {
        T value;
        std::memcpy(&value, Take(sizeof(T)).data(), sizeof(T));
        return value;
    }
    std::string_view Take(size_t length) {
        if (length > rest.size()) throw std::runtime_error("ends too early");
        const std::string_view taken = rest.substr(0, length);
        rest.remove_prefix(length);
        return taken;
    }
    /// Stored with its length in front.
    std::string_view TakeText() { return Take(Take<uint32_t>()); }
    std::string_view Rest() const { return rest; }

private:
    std::string_view rest;
};

template <class T>
    requires std::is_trivially_copyable_v<T>
void Append(std::string& bytes, const T& value) {
    bytes.append(reinterpret_cast<const char*>(&value), sizeof(T));
}
inline void AppendText(std::string& bytes, std::string_view text) {
    Append(bytes, static_cast<uint32_t>(text.size()));
    bytes += text;
}

}  // namespace engine
