#pragma once
#include "engine/base/Base.h"
#include "sdk/managers/EachKey.h"

namespace ZephSDK::NewReport::JsonProperties {

struct EventClass;

/// Base of every event record. The event is called like the class; its properties are the class's fields. An empty
/// text and a number without a value are not sent.
class NewReportJsonPropertiesBase {
public:
    std::string game_name;

    /// Everything but `game_name`.
    void ClearProperties();
    std::string_view GetEventKey() const;
    /// `{"mode_level":5,"game_name":"x"}`, or an empty text where there is nothing to send.
    std::string ToJson() const;

protected:
    explicit NewReportJsonPropertiesBase(const EventClass& event) : event(event) {}

private:
    friend struct ReportHelper;
    const EventClass& event;
};

/// Declares each key once, for its type.
struct Keys {
    template <class T>
    using Slot = std::conditional_t<std::is_integral_v<T>, std::optional<T>, T>;
#define KEYS(type, ...) Slot<type> __VA_ARGS__;
#include "sdk/managers/EventRecords.def"
};

#define KEY(...) __VA_OPT__(decltype(Keys::__VA_ARGS__) __VA_ARGS__;)
#define RECORD(name, forwarder, ...)                   \
    struct name : NewReportJsonPropertiesBase {        \
        static const EventClass Event;                 \
        name() : NewReportJsonPropertiesBase(Event) {} \
        EACH_KEY(__VA_ARGS__)                          \
    };
#include "sdk/managers/EventRecords.def"
#undef KEY

struct ReportHelper {
    /// Another form of a record's JSON: every value as a text, "{}" where there is none, "" without a record.
    static std::string ToNewReportJsonProperties(const NewReportJsonPropertiesBase* record);
};

/// What is known of a record class: its name, its keys in order, and how to make one.
struct EventClass {
    struct Field {
        using Text = std::string NewReportJsonPropertiesBase::*;
        using Int = std::optional<int> NewReportJsonPropertiesBase::*;
        using Long = std::optional<int64_t> NewReportJsonPropertiesBase::*;

        template <class Record, class T>
        constexpr Field(std::string_view name, T Record::*member)
            : name(name), member(static_cast<T NewReportJsonPropertiesBase::*>(member)) {}

        std::string_view name;
        std::variant<Text, Int, Long> member;
    };

    std::string_view name;
    std::span<const Field> fields;
    std::shared_ptr<NewReportJsonPropertiesBase> (*make)();

    /// In the order of the table.
    static std::span<const EventClass* const> All();
};

}  // namespace ZephSDK::NewReport::JsonProperties

namespace ZephSDK {
/// How records are handed over. Most are shared: see ReportManager::GetNewReportJsonData.
template <class T>
using EventRef = const std::shared_ptr<T>&;
}  // namespace ZephSDK
