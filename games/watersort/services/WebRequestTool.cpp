#include "games/watersort/services/WebRequestTool.h"

#include "engine/base/Texts.h"
#include "engine/draw/Texture.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppInfoManager.h"

namespace DrombPuzzle {

bool WebRequestTool::IsWebAddress(std::string_view url) {
    const bool isPlain = std::all_of(url.begin(), url.end(), [](unsigned char c) { return c > ' ' && c != 127; });
    return isPlain && (StartsWith(url, "https://") || StartsWith(url, "http://"));
}

void WebRequestTool::EequeueWebRequestData(std::string url, std::function<void(const std::string& bytes)> done,
                                           std::function<void()> failed) {
    if (!IsWebAddress(url)) {
        CLog::Warning("Web请求失败：" + url);
        return failed();
    }
    waiting.push_back(
        std::make_shared<WebRequestData>(WebRequestData{std::move(url), std::move(done), std::move(failed), {}, {}}));
}

void WebRequestTool::LoadPicture(const std::string& file, std::function<void(Texture* picture)> done) {
    const std::string package = ZephSDK::AppInfoManager::GetPackageName(),
                      version = ZephSDK::AppInfoManager::GetVersionName();
    const std::string folder =
        ZephSDK::SDKToolManager::Instance().GetGameNewCDNDomainByTeam(GameFramework::TeamType::Team3, true) + "/" +
        package + "/" + version + "/";
    CLog::Log("包名：" + package);
    CLog::Log("版本号：" + version);
    CLog::Log("云存储链接：" + folder);
    const auto show = [this, done](const std::string& bytes) {
        Texture* picture = Texture::FromPng(bytes);
        if (picture) pictures.push_back(picture);
        done(picture);
    };
    EequeueWebRequestData(folder + file, show, [done] { done(nullptr); });
}

void WebRequestTool::Updata(float, float) {
    constexpr size_t atOnce = 3;
    if (running.size() < atOnce && !waiting.empty()) {
        running.push_back(waiting.front());
        waiting.pop_front();
        SendWebRequest(*running.back());
    }
    for (const auto& data : std::deque(running))  // what is done may ask for more
        if (IsComRequest(*data)) std::erase(running, data);
}

void WebRequestTool::SendWebRequest(WebRequestData& data) {
    constexpr int64_t largest = 8 << 20;
    CLog::Log("开启Web请求:" + data.url);
    WebCall call;
    call.address = data.url;
    call.mostBytes = largest;
    data.request = WebRequest::Send(std::move(call), [&data](const WebAnswer& answer) { data.answer = answer; });
}

bool WebRequestTool::IsComRequest(WebRequestData& data) {
    if (!data.answer) return false;
    if (data.answer->Ok()) {
        Guarded("a finished download", [&] { data.onDone(data.answer->body); });
        CLog::Log("Web请求完成:" + data.url);
    } else {
        const bool hasNetwork = data.answer->connectionError.empty();
        CLog::Warning(Format("Web请求失败：{0}:isHttpError-{1}:isNetworkError-{2}", data.url, hasNetwork, !hasNetwork));
        Guarded("a failed download", data.onFailed);
    }
    return true;
}

void WebRequestTool::OnDispose() {
    for (const auto& data : running) data->request.Abort();
    for (const Ref<Texture>& picture : pictures) DestroyNow(picture);
    Drop();
}

}  // namespace DrombPuzzle
