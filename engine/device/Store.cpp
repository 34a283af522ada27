#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"

namespace engine {

namespace {

struct Values {
    OrderedMap<std::string, int> numbers;
    OrderedMap<std::string, float> floats;
    OrderedMap<std::string, std::string> texts;
    FIELDS(numbers, floats, texts)
};

struct StoreFile {
    std::string path;  // what was read; another data folder has another store
    Values values;
    bool changed = false;
};

StoreFile& Read() {
    static auto& state = *new StoreFile;
    const std::string path = Device::DataFolder() + "store.json";
    if (state.path == path) return state;
    state = {path, {}, false};
    const auto text = Files::Read(path);
    std::string error;
    if (text ? !FromJson(*text, state.values, &error) : Files::Exists(path)) {
        Log::Error("Store " + path + ": " + error);
        Files::SetAside(path);
    }
    return state;
}

template <class T>
T ValueOf(const OrderedMap<std::string, T>& values, std::string_view key, T otherwise) {
    const T* found = values.Find(key);
    return found ? *found : otherwise;
}

template <class T>
void Put(OrderedMap<std::string, T> Values::*kind, std::string_view key, T value) {
    StoreFile& state = Read();
    const T* old = (state.values.*kind).Find(key);
    if (old && *old == value) return;
    Store::Remove(key);
    (state.values.*kind).Put(std::string(key), std::move(value));
    state.changed = true;
}

}  // namespace

int Store::Int(std::string_view key, int otherwise) { return ValueOf(Read().values.numbers, key, otherwise); }
float Store::Float(std::string_view key, float otherwise) { return ValueOf(Read().values.floats, key, otherwise); }
std::string Store::Text(std::string_view key, std::string_view otherwise) {
    return ValueOf(Read().values.texts, key, std::string(otherwise));
}

bool Store::Has(std::string_view key) {
    const Values& values = Read().values;
    return values.numbers.Has(key) || values.floats.Has(key) || values.texts.Has(key);
}

void Store::Set(std::string_view key, int value) { Put(&Values::numbers, key, value); }
void Store::Set(std::string_view key, float value) { Put(&Values::floats, key, value); }
void Store::Set(std::string_view key, std::string_view value) { Put(&Values::texts, key, std::string(value)); }

void Store::Remove(std::string_view key) {
    StoreFile& state = Read();
    const bool number = state.values.numbers.Remove(key), real = state.values.floats.Remove(key);
    if (state.values.texts.Remove(key) || number || real) state.changed = true;
}

void Store::Clear() {
    StoreFile& state = Read();
    state.values = {};
    state.changed = true;
}

bool Store::Save() {
    StoreFile& state = Read();
    if (!state.changed) return true;
    state.changed = !Files::Write(state.path, ToJson(state.values));
    return !state.changed;
}

}  // namespace engine
