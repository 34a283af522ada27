#include "framework/data/ConfigRead.h"

#include "engine/assets/Asset.h"
#include "framework/core/AppSetting.h"
#include "framework/resources/ResourcesInfo.h"

namespace GameFramework {

namespace {

struct OnceAudioInfo {
    std::string Name, Length;
    FIELDS(Name, Length)
};
struct OnceAudioData {
    std::vector<OnceAudioInfo> AudioInfos;
    FIELDS(AudioInfos)
};

}  // namespace

ConfigRead::MaybeText ConfigRead::Text(const std::string& name, bool logMissing) {
    Ref<Asset> asset;
    if (newResLoadForWebgl)
        asset = GetConfigDataForNewResWebgl(name);
    else if (configRes)
        asset = configRes->LoadAsset<TextAsset>(name);
    if (const auto* text = dynamic_cast<TextAsset*>(asset.Get())) return text->text;
    if (logMissing) CLog::Error("配置文件不存在" + name);
    return std::nullopt;
}

ConfigRead::MaybeText ConfigRead::Checked(const std::string& name) {
    if (!configRes && !newResLoadForWebgl) CLog::Error("ResourcesInfo为NULL");
    return Text(name);
}

void ConfigRead::LoadLater(const std::string& name, std::function<void(std::string)> done) {
    if (!AppSetting::UseNewRes) return CLog::Error("不支持旧资源加载");
    if (auto text = Text(name)) done(std::move(*text));
}

ConfigRead::MaybeText ConfigRead::Between(MaybeText text, char open, char close) {
    if (!text) return text;
    const size_t begin = text->find(open), end = text->rfind(close);
    if (begin == std::string::npos || end == std::string::npos || end < begin) return std::string();
    text->resize(end + 1);
    text->erase(0, begin);
    return text;
}

OrderedMap<std::string, std::string> ConfigRead::Records(const MaybeText& text, const std::string& name) {
    OrderedMap<std::string, std::string> records;
    size_t begin = 0;
    for (size_t end; text && (end = text->find('^', begin)) != std::string::npos; begin = end + 1) {
        const std::string record = text->substr(begin, end - begin);
        if (record.empty()) continue;
        const size_t colon = record.find(':'), comma = record.find(',');
        std::string_view key;
        if (colon < comma) key = std::string_view(record).substr(colon + 1, comma - colon - 1);
        while (key.starts_with('"')) key.remove_prefix(1);
        while (key.ends_with('"')) key.remove_suffix(1);
        if (key.empty() || !records.Add(std::string(key), record)) CLog::Error("配置文件" + name + " 中数据[" + record + "]不合法");
    }
    return records;
}

void ConfigRead::readOnceAudioConfig(OrderedMap<std::string, float>& lengths) {
    OnceAudioData clips;
    const std::string name = "OnceAudioConfig";
    const auto text = Text(name, false);
    if (!text) return CLog::Error("OnceAudioConfig不存在,请点击Assets/生成AudioOnce配置并提交");
    Parse(ObjectText(text), name, clips);
    for (const auto& clip : clips.AudioInfos)
        if (!lengths.Add(clip.Name, static_cast<float>(ParseDouble(clip.Length).value_or(0)))) LogDoubled(name, clip.Name);
}

Routine ConfigRead::waitLoadComplate() {
    while (startedReads != finishedReads) co_await NextFrame();
}

void ConfigRead::LogBroken(const std::string& name, const std::string& error) { CLog::Error("配置文件" + name + "解析失败：" + error); }
void ConfigRead::LogDoubled(const std::string& name, const std::string& key) { CLog::Error(Format("表[{0}]中有相同键({1})", name, key)); }

void ConfigRead::SetDictForNewResWebgl(const std::vector<Ref<Asset>>& assets) {
    newResLoadForWebgl.emplace();
    for (const auto& asset : assets)
        if (asset) newResLoadForWebgl->Add(asset->Name(), asset);
}

Ref<Asset> ConfigRead::GetConfigDataForNewResWebgl(std::string_view name) {
    const auto* found = newResLoadForWebgl ? newResLoadForWebgl->Find(name) : nullptr;
    if (found) return *found;
    CLog::Error((newResLoadForWebgl ? "GetConfig Object Failed ObjName="
                                    : "newResLoadForWebgl is null, unable to get config object. Requested configName=") +
                std::string(name));
    return nullptr;
}

void ConfigRead::Reset() {
    IsUserJsonUtility = false;
    configRes = nullptr;
    newResLoadForWebgl.reset();
}

}  // namespace GameFramework
