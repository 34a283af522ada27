#include "sdk/managers/EventRecords.h"

#include <charconv>

#include "engine/base/Json.h"

namespace ZephSDK::NewReport::JsonProperties {

namespace {

template <class Record>
std::shared_ptr<NewReportJsonPropertiesBase> Make() {
    return std::make_shared<Record>();
}

#define KEY(...) __VA_OPT__({#__VA_ARGS__, &Record::__VA_ARGS__}, )
#define RECORD(name, forwarder, ...)                                         \
    struct name##_fields {                                                   \
        using Record = name;                                                 \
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

namespace {

/// `write(name, value)` for each property that is to be sent; a value is a text or a number.
template <class Write>
void EachValue(const NewReportJsonPropertiesBase& record, std::span<const EventClass::Field> fields, Write&& write) {
    const auto visit = [&](std::string_view name, const auto& value) {
        if constexpr (std::is_same_v<decltype(value), const std::string&>) {
            if (!value.empty()) write(name, value);
        } else if (value) {
            write(name, *value);
        }
    };
    for (const EventClass::Field& field : fields)
        std::visit([&](auto member) { visit(field.name, record.*member); }, field.member);
    visit("game_name", record.game_name);
}

void AppendName(std::string& json, std::string_view name) {
    json += json.empty() ? "{\"" : ",\"";
    json += name;
    json += "\":";
}

}  // namespace

std::string NewReportJsonPropertiesBase::ToJson() const {
    std::string json;
    EachValue(*this, event.fields, [&](std::string_view name, const auto& value) {
        AppendName(json, name);
        if constexpr (std::is_same_v<decltype(value), const std::string&>) {
            AppendJsonText(json, value);
        } else {
            char digits[20];
            json.append(digits, std::to_chars(digits, std::end(digits), value).ptr);
        }
    });
    if (!json.empty()) json += '}';
    return json;
}

std::string ReportHelper::ToNewReportJsonProperties(const NewReportJsonPropertiesBase* record) {
    if (!record) return {};
    std::string json;
    EachValue(*record, record->event.fields, [&](std::string_view name, const auto& value) {
        AppendName(json, name);
        AppendJsonText(json, ToText(value));
    });
    return json.empty() ? "{}" : json + '}';
}

}  // namespace ZephSDK::NewReport::JsonProperties
