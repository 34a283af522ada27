#include "sdk/managers/EventRecords.h"

#include <charconv>

#include "engine/base/Json.h"

namespace ZephSDK::NewReport::JsonProperties {

namespace {

template <class Record>
std::shared_ptr<NewReportJsonPropertiesBase> Make() { return std::make_shared<Record>(); }

#define KEY(...) __VA_OPT__({#__VA_ARGS__, &Record::__VA_ARGS__}, )
#define RECORD(name, forwarder, ...)                                    \
    struct name##_fields {                                              \
        using Record = name;                                            \
        static constexpr EventClass::Field list[] = {EACH_KEY(__VA_ARGS__)}; \
    };
#include "sdk/managers/EventRecords.def"

}  // namespace

#define RECORD(name, ...) constinit const EventClass name::Event{#name, name##_fields::list, Make<name>};
#include "sdk/managers/EventRecords.def"

std::span<const EventClass* const> EventClass::All() {
    static constexpr const EventClass* all[] = {
#define RECORD(name, ...) &name::Event,
#include "sdk/managers/EventRecords.def"
    };
    return all;
}

std::string_view NewReportJsonPropertiesBase::GetEventKey() const { return event.name; }

void NewReportJsonPropertiesBase::ClearProperties() {
    for (const EventClass::Field& field : event.fields)
        std::visit([&](auto member) { this->*member = {}; }, field.member);
}

std::string NewReportJsonPropertiesBase::ToJson() const {
    std::string json;
    const auto name = [&](std::string_view key) {
        json += json.empty() ? "{\"" : ",\"";
        json += key;
        json += "\":";
    };
    const auto write = [&](std::string_view key, const auto& value) {
        if constexpr (std::is_same_v<decltype(value), const std::string&>) {
            if (value.empty()) return;
            name(key);
            AppendJsonText(json, value);
        } else if (value) {
            name(key);
            char digits[20];
            json.append(digits, std::to_chars(digits, std::end(digits), *value).ptr);
        }
    };
    for (const EventClass::Field& field : event.fields)
        std::visit([&](auto member) { write(field.name, this->*member); }, field.member);
    write("game_name", game_name);
    if (!json.empty()) json += '}';
    return json;
}

}  // namespace ZephSDK::NewReport::JsonProperties
