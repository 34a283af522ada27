#pragma once
#include <deque>

#include "engine/device/Web.h"
#include "framework/core/games/ControlBase.h"

namespace engine {
class Texture;
}

namespace DrombPuzzle {

/// A small thing from the web: a picture, for example.
struct WebRequestData {
    std::string url;
    std::function<void(const std::string& bytes)> onDone;
    std::function<void()> onFailed;
    WebRequest request;
    std::optional<WebAnswer> answer;
};

/// Downloads small things, three at a time. A failed one is logged, and not tried again by itself.
class WebRequestTool : public GameFramework::ControlBase<WebRequestTool> {
public:
    /// `done` gets the bytes, in a later frame; `failed` is called instead when they don't come.
    void EequeueWebRequestData(std::string url, std::function<void(const std::string& bytes)> done,
                               std::function<void()> failed);
    /// A picture (PNG) from this release's folder on the web, or null. It lives until the game ends.
    void LoadPicture(const std::string& file, std::function<void(Texture* picture)> done);
    /// Something that may be asked for or opened: no file, no call of another app.
    static bool IsWebAddress(std::string_view url);

    void Updata(float elapseSeconds, float realElapseSeconds) override;
    void OnDispose() override;

private:
    static void SendWebRequest(WebRequestData& data);
    static bool IsComRequest(WebRequestData& data);

    std::deque<std::shared_ptr<WebRequestData>> waiting, running;
    std::vector<Ref<Texture>> pictures;
};

}  // namespace DrombPuzzle
