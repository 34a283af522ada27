#include "framework/data/ConfigRead.h"

#include "engine/assets/Asset.h"
#include "framework/core/AssetSource.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/ResourcesInfo.h"

namespace GameFramework {

bool ConfigRead::CanRead(const std::string& who) {
    if (configRes || AssetSource::I().HasTables()) return true;
    CLog::Error(who + ":配置文件AB资源为null");
    return false;
}

ConfigRead::MaybeText ConfigRead::Text(const std::string& name, bool logMissing) {
    Ref<Asset> asset;
    if (newResLoadForWebgl)
        asset = GetConfigDataForNewResWebgl(name);
    else if (configRes)
        asset = configRes->LoadAsset<TextAsset>(name);
    else
        asset = AssetSource::I().Table(name);
    if (const auto* text = dynamic_cast<TextAsset*>(asset.Get())) return std::string_view(text->text);
    if (logMissing) CLog::Error("配置文件不存在" + name);
    return std::nullopt;
}

ConfigRead::MaybeText ConfigRead::Checked(const std::string& name) {
    if (!newResLoadForWebgl && !configRes && !AssetSource::I().HasTables()) CLog::Error("ResourcesInfo为NULL");
    return Text(name);
}

void ConfigRead::LoadLater(const std::string& name, const std::function<void(MaybeText)>& done) {
    if (!AppSetting::UseNewRes) return CLog::Error("不支持旧资源加载");
    const auto loaded = [name, done](TextAsset* table, const Release& release) {
        if (table)
            done(std::string_view(table->text));
        else
            CLog::Error("配置文件不存在" + name);
        release();
    };
    AssetSource::I().Load<TextAsset>(name, loaded, AssetSource::When::Later);
}

ConfigRead::MaybeText ConfigRead::Between(MaybeText text, char open, char close) {
    if (!text) return text;
    const size_t begin = std::min(text->find(open), text->size()), end = text->rfind(close);
    return end == std::string_view::npos || end < begin ? std::string_view() : text->substr(begin, end + 1 - begin);
}

bool ConfigRead::Open(MaybeText text, const std::string& name, JsonDocument& document) {
    std::string error;
    if (text && !document.Parse(*text, &error)) CLog::Error("配置文件" + name + "解析失败：" + error);
    return text && error.empty();
}

OrderedMap<std::string, std::string> ConfigRead::Records(MaybeText text, const std::string& name) {
    OrderedMap<std::string, std::string> records;
    size_t begin = 0;
    for (size_t end; text && (end = text->find('^', begin)) != std::string::npos; begin = end + 1) {
        const std::string record(text->substr(begin, end - begin));
        if (record.empty()) continue;
        const size_t colon = record.find(':'), comma = record.find(',');
        std::string_view key;
        if (colon < comma) key = std::string_view(record).substr(colon + 1, comma - colon - 1);
        while (key.starts_with('"')) key.remove_prefix(1);
        while (key.ends_with('"')) key.remove_suffix(1);
        if (key.empty() || !records.Add(std::string(key), record))
            CLog::Error("配置文件" + name + " 中数据[" + record + "]不合法");
    }
    return records;
}

void ConfigRead::readOnceAudioConfig(OrderedMap<std::string, float>& lengths) {
    const std::string name = "OnceAudioConfig";
    const MaybeText text = ObjectText(Text(name, false));
    if (!text) return CLog::Error("OnceAudioConfig不存在,请点击Assets/生成AudioOnce配置并提交");
    JsonDocument document;
    if (!Open(text, name, document)) return;
    document.Root()["AudioInfos"].EachItem([&](JsonNode clip) {
        const std::string clipName(clip["Name"].Text());
        if (!lengths.Add(clipName, static_cast<float>(ParseDouble(clip["Length"].Text()).value_or(0))))
            LogDoubled(name, clipName);
    });
}

Routine ConfigRead::waitLoadComplate() {
    while (startedReads != finishedReads) co_await NextFrame();
}

void ConfigRead::LogDoubled(const std::string& name, const std::string& key) {
    CLog::Error(Format("表[{0}]中有相同键({1})", name, key));
}

void ConfigRead::SetDictForNewResWebgl(const std::vector<Ref<Asset>>& assets, std::function<void()> release) {
    if (const auto before = std::exchange(allConfigsHandle, std::move(release))) before();
    newResLoadForWebgl.emplace();
    for (const auto& asset : assets)
        if (asset) newResLoadForWebgl->Add(asset->Name(), asset);
}

Ref<Asset> ConfigRead::GetConfigDataForNewResWebgl(std::string_view name) {
    const auto* found = newResLoadForWebgl ? newResLoadForWebgl->Find(name) : nullptr;
    if (found) return *found;
    CLog::Error((newResLoadForWebgl
                     ? "GetConfig Object Failed ObjName="
                     : "newResLoadForWebgl is null, unable to get config object. Requested configName=") +
                std::string(name));
    return nullptr;
}

void ConfigRead::CleaWebglConfigHandler() {
    if (const auto release = std::exchange(allConfigsHandle, {})) release();
    AssetSource::I().UnloadUnused();
}

void ConfigRead::Reset() {
    IsUserJsonUtility = false;
    configRes = nullptr;
    newResLoadForWebgl.reset();
    if (const auto release = std::exchange(allConfigsHandle, {})) release();
}

}  // namespace GameFramework
