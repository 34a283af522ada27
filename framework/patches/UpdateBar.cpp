#include "framework/patches/UpdateBar.h"

#include "engine/assets/Assets.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/AppHooks.h"

namespace CommonGameModule::Patch {

using GameFramework::MsgDispatcher;

UpdateBar::UpdateBar() {
    for (const char* event : {PatchHelper::DownSumCountEvent, PatchHelper::DownOverEvent})
        MsgDispatcher::AddEventListener(event, Bind<&UpdateBar::OnProgress>(this));
    GameFramework::Download::DownloadManager::Instance().DownloadUpdate.Add(Bind<&UpdateBar::OnBytes>(this));
}

void UpdateBar::Close() {
    for (const char* event : {PatchHelper::DownSumCountEvent, PatchHelper::DownOverEvent})
        MsgDispatcher::RemoveEventListener(event, Bind<&UpdateBar::OnProgress>(this));
    if (auto* downloads = GameFramework::Download::DownloadManager::TryGet())
        downloads->DownloadUpdate.Remove(Bind<&UpdateBar::OnBytes>(this));
    Destroy(screen);
}

void UpdateBar::Open() {
    auto* look = BuiltIn::Load<Template>("UI/UpdateBar");
    if (!look) return;
    screen = SceneObject::Make("UpdateBarView");
    Scenes::KeepAlways(screen.Get());
    screen->Add<Canvas>()->SetSorting("Top", 10000);  // above the cover
    SceneObject* bar = look->Make(screen.Get());
    bar->FindDeep("Title")->Get<Text>()->SetText(GameFramework::appHooks.frameworkText("GF.Updating"));
    fill = bar->FindDeep("Fill")->Get<Image>();
    amount = bar->FindDeep("Amount")->Get<Text>();
}

void UpdateBar::OnProgress(const Args& args) {
    info = args[0].Get<DownPatchInfo>();
    coming.clear();  // the finished file is in the sum now; the others say soon where they are
    Refresh();
}

void UpdateBar::OnBytes(const GameFramework::Download::DownloadUpdateEventArgs& args) {
    if (info.TotalCount == 0) return;
    unshown += args.CurrentLength - std::exchange(coming[args.SerialId], args.CurrentLength);
    if (unshown > 50'000) Refresh();
}

void UpdateBar::Refresh() {
    lastNews = Clock::I().unscaledTime;
    unshown = 0;
    if (!screen) Open();
    if (!screen) return;
    float megabytes = info.DownSize;
    for (const auto& [id, bytes] : coming) megabytes += static_cast<float>(bytes) / (1 << 20);
    megabytes = shown = std::clamp(megabytes, std::min(shown, info.TotalSize), info.TotalSize);
    fill->SetAmount(info.TotalSize > 0 ? megabytes / info.TotalSize : 0);
    amount->SetText(Format("{0:F1} / {1:F1} MB", megabytes, info.TotalSize));
}

}  // namespace CommonGameModule::Patch
