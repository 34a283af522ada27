#include "framework/resources/AssetBundleLoadOperation.h"

#include "engine/device/Web.h"
#include "engine/scene/Scenes.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/tools/FileCryptoHelper.h"

namespace GameFramework {

template <class Base>
bool BundleWaiter<Base>::Update() {
    if (IsDone()) return false;
    std::string error;
    const LoadedAssetBundle* bundle = AssetBundleManager::GetLoadedAssetBundle(m_AssetBundleName, &error);
    if (bundle) {
        Begin(*bundle->m_AssetBundle);
        return false;
    }
    if (error.empty()) return true;
    Log::Error(m_AssetBundleName + ": " + error);
    failed = true;
    return false;
}
template <class Base>
float BundleWaiter<Base>::Progress() const {
    if (IsDone()) return 1;
    const BundleRequest* request = AssetBundleManager::GetInFlightRequest(m_AssetBundleName);
    return request ? std::min(request->Progress(), 0.99f) : 0;
}
template class BundleWaiter<AssetBundleLoadOperation>;
template class BundleWaiter<AssetBundleLoadAssetOperation>;
template class BundleWaiter<AssetBundleLoadBundleOperation>;

AssetBundleLoadManifestOperation::AssetBundleLoadManifestOperation(std::string bundleName)
    : AssetBundleLoadAssetOperationFull(std::move(bundleName), "AssetBundleManifest", typeid(TextAsset)) {}

bool AssetBundleLoadManifestOperation::Update() {
    if (!m_Request && BundleWaiter::Update()) return true;
    if (!IsDone()) return true;
    if (const TextAsset* text = GetAsset<TextAsset>())
        AssetBundleManager::SetManifest(AssetBundleManifest::Read(text->text));
    return false;
}

bool AssetBundleLoadLevelOperation::Update() {
    if (!begun && BundleWaiter::Update()) return true;
    return !IsDone();
}

void AssetBundleLoadLevelOperation::Begin(Bundle&) {
    begun = true;
    AssetBundleManager::SetLevelBundle(m_LevelName, m_AssetBundleName);
    Scenes::Load(m_LevelName, m_IsAdditive ? SceneMode::Additive : SceneMode::Single,
                 [loaded = loaded](bool done) { loaded.Set(done); });
}

bool FileBundleRequest::IsDone() {
    m_assetBundle = Bundle::Open(path, offset);
    return true;
}

struct WebBundleRequest::Download {
    WebRequest request;
    bool over = false;
};

WebBundleRequest::WebBundleRequest(std::string name, const std::string& address)
    : name(std::move(name)),
      download(std::make_unique<Download>(WebRequest::Send({.address = address, .isLarge = true}))) {}

WebBundleRequest::~WebBundleRequest() { download->request.Abort(); }

bool WebBundleRequest::IsDone() {
    const Later<WebAnswer> answer = download->request.Answer();
    if (!answer.Ready() || download->over) return download->over;
    download->over = true;
    if (answer.Value().Ok()) m_assetBundle = Bundle::Open(name, Decipher(answer.Value().body));
    return true;
}

bool WebBundleRequest::IsError() const {
    const Later<WebAnswer> answer = download->request.Answer();
    return answer.Ready() && !answer.Value().Ok();
}

float WebBundleRequest::Progress() const {
    if (download->over) return 1;
    const auto expected = static_cast<float>(download->request.ExpectedBytes());
    return expected > 0 ? Clamp01(static_cast<float>(download->request.ReceivedBytes()) / expected) : 0;
}

std::string EncryptedBundleRequest::Decipher(std::string bytes) const {
    return FileCryptoHelper::DecryptConfigBytes(bytes, key);
}

}  // namespace GameFramework
