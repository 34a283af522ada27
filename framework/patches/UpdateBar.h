#pragma once
#include "framework/net/download/DownloadManager.h"
#include "framework/patches/PatchHelper.h"

namespace engine {
class Image;
class Text;
}

namespace CommonGameModule::Patch {

/// Shows on the cover between two games how much of a patch has come; nothing where there is none.
class UpdateBar : public Object {
public:
    UpdateBar();
    ~UpdateBar() override { Close(); }
    void Close();
    /// When something worth showing came last, in unscaled time. A byte now and then isn't.
    double LastNews() const { return lastNews; }

private:
    void OnProgress(const Args& args);
    void OnBytes(const GameFramework::Download::DownloadUpdateEventArgs& args);
    void Open();
    void Refresh();

    DownPatchInfo info;
    std::map<int, int> coming;  // bytes of the files on their way, by serial id
    int64_t unshown = 0;        // bytes that came since
    float shown = 0;            // megabytes; a file that is tried again doesn't turn the bar back
    double lastNews = 0;
    Ref<SceneObject> screen;
    Ref<Image> fill;
    Ref<Text> amount;
};

}  // namespace CommonGameModule::Patch
