#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Value.h"

namespace GameFramework::Tools {

/// Names of the kinds of values.
struct DataType {
    static constexpr const char* NUMBER = "number";
    static constexpr const char* STRING = "string";
    static constexpr const char* BOOL = "bool";
    static constexpr const char* ARRAY = "array";
    static constexpr const char* OBJECT = "object";
};

/// A value of the framework's own JSON texts, without a fixed type. A default one is nothing, which stands for null.
class JsonData {
public:
    struct Member;
    using Members = std::vector<Member>;
    using List = std::vector<JsonData>;

    JsonData() = default;
    /// A number, a text or a bool; anything else throws.
    explicit JsonData(const Value& value);
    explicit JsonData(List elements);
    explicit JsonData(Members members);

    const char* Type() const;  // a `DataType`; empty for nothing
    bool IsNothing() const { return std::holds_alternative<std::monostate>(data); }
    size_t Count() const { return GetList().size(); }

    /// Makes it an object. A member that is there already keeps its place.
    void SetValue(const std::string& name, JsonData child);

    /// Null where there is none or it is nothing. Looks first behind the place of the last answer in `hint`.
    const JsonData* Get(std::string_view member, size_t* hint = nullptr) const;
    const JsonData* Get(size_t element) const;
    const List& GetList() const;        // empty unless it is an array
    const Members& GetMembers() const;  // empty unless it is an object

    std::string ToString() const;  // "True", "0.5", a text as it is; empty for objects and arrays
    bool ToBool() const;
    // Nothing reads as 0; what isn't a number of the kind throws.
    int ToInt() const { return static_cast<int>(ToInt64(INT32_MIN, INT32_MAX)); }
    int64_t ToInt64(int64_t least = INT64_MIN, int64_t most = INT64_MAX) const;
    float ToFloat() const { return static_cast<float>(ToDouble()); }
    double ToDouble() const;
    /// A list of these for an array, a bool, a float, or else the text.
    Value ToValue() const;

private:
    std::variant<std::monostate, bool, int64_t, double, std::string, List, Members> data;
};

struct JsonData::Member {
    std::string name;
    JsonData value;
};

}  // namespace GameFramework::Tools
