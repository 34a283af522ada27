#include "games/watersort/chapters/OnlineLevelPuzzleUICtrl.h"

#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/chapters/OnlineLevelPuzzleUI.h"
#include "games/watersort/chapters/OnlineLevelUI.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "shell/widgets/MidLayoutMono.h"

namespace DrombPuzzle {

using GameFramework::UIModule;

namespace {
const std::vector<std::shared_ptr<ChapterData>>& Chapters() { return OnlineALevelCtrl::I().chapterDatas; }
}

UI::MainMenu::OnlineLevelUI* OnlineLevelPuzzleUICtrl::onlineLevelUI() const {
    return UIModule::I().GetLoaded<UI::MainMenu::OnlineLevelUI>();
}
UI::MainMenu::OnlineLevelPuzzleUI* OnlineLevelPuzzleUICtrl::onlineLevelPuzzleUI() const {
    return UIModule::I().GetLoaded<UI::MainMenu::OnlineLevelPuzzleUI>();
}

// --- chapters ---

void OnlineLevelPuzzleUICtrl::UIRrfresh(BlockTexture* picture) {
    for (const Ref<ChapterLoader>& loader : std::exchange(chapterLoaders, {})) DestroyNow(loader);
    curChapterIndex = FirstChapterToShow();
    for (const auto& chapter : Chapters()) {
        ChapterLoader* loader = chapter->IsCom() ? New<ChapterLoader>(picture->Owner(), chapter.get())
                                                 : New<ChapterLoader>(picture, chapter.get());
        chapterLoaders.push_back(loader);
        loader->LoadBlockItems(scope.Guard([this, loader = Ref(loader)] {
            if (loader) loader->Show(loader->Index == curChapterIndex);
        }),
                               nullptr);
    }
    ShowChapter(curChapterIndex);
}

/// The one that was just played, else the first that isn't complete.
int OnlineLevelPuzzleUICtrl::FirstChapterToShow() const {
    OnlineALevelCtrl& event = OnlineALevelCtrl::I();
    if (std::exchange(event.isComLevelBackUI, false) && event.curChapterData) return event.curChapterData->index;
    for (const auto& chapter : Chapters())
        if (!chapter->IsCom()) return chapter->index;
    return 1;
}

void OnlineLevelPuzzleUICtrl::ShowChapter(int index) {
    CLog::Log(Format("GetCurLevelChapter:{0}", index));
    curChapterIndex = index;
    RefreshNodes();
    if (auto* picker = onlineLevelPuzzleUI()) picker->RefreshSelectFlag();
    for (const Ref<ChapterLoader>& loader : chapterLoaders)
        if (loader) loader->Show(loader->Index == index);
}

void OnlineLevelPuzzleUICtrl::ShowPreChapter() {
    if (curChapterIndex > 1) ShowChapter(curChapterIndex - 1);
}
void OnlineLevelPuzzleUICtrl::ShowNextChapter() {
    if (curChapterIndex < static_cast<int>(Chapters().size())) ShowChapter(curChapterIndex + 1);
}

ChapterData* OnlineLevelPuzzleUICtrl::CurChapter() const {
    const auto place = static_cast<size_t>(curChapterIndex - 1);
    return curChapterIndex > 0 && place < Chapters().size() ? Chapters()[place].get() : nullptr;
}

std::string OnlineLevelPuzzleUICtrl::GetCurChapterName(const std::string& key) {
    return "— " + GameFramework::LangText(key) + " —";
}
std::string OnlineLevelPuzzleUICtrl::GetCurChapterPro() const {
    const ChapterData* chapter = CurChapter();
    return chapter ? Format("{0}/{1}", chapter->comLevelNum, chapter->LevelNum) : "";
}
bool OnlineLevelPuzzleUICtrl::ChapterIsOver() const { return !CurChapter() || CurChapter()->IsCom(); }

// --- their marks ---

void OnlineLevelPuzzleUICtrl::InstantSelectFlag(MidLayoutMono* row) {
    chapterNodeLayout = row;
    const int count = static_cast<int>(Chapters().size());
    if (count < 2) return;
    nodes.Fill(
        GameServices::I().normalPool, "ui/MainMenu/items/btnChapterNode", count,
        [this](SceneObject* object, int place) { OnChapterNodeSpawned(object, place); }, {}, count);
}

void OnlineLevelPuzzleUICtrl::OnChapterNodeSpawned(SceneObject* object, int place) {
    if (!chapterNodeLayout || place >= static_cast<int>(Chapters().size()))
        return GameServices::I().normalPool.UnSpawn(object);
    ExtesionMethod::GameObjectInitSetV(object, chapterNodeLayout->Owner());
    chapterNodes.push_back(object);
    GameFramework::UIExtension::AddClick(object, {this, [this, index = place + 1] {
                                                      if (index == curChapterIndex) return;
                                                      AudioCtrl::PlayAudio(SoundId::Click);
                                                      ShowChapter(index);
                                                  }});
    Chapters()[static_cast<size_t>(place)]->LoadTex({object, [object](Texture* texture) {
                                                         if (auto* picture = object->GetBelow<RawImage>(true))
                                                             picture->SetTexture(texture);
                                                     }});
    chapterNodeLayout->ResetLayOut();
    RefreshNodes();
}

void OnlineLevelPuzzleUICtrl::RefreshNodes() {
    for (size_t i = 0; i < chapterNodes.size(); ++i) {
        SceneObject* node = chapterNodes[i].Get();
        if (!node || i >= Chapters().size()) continue;
        node->Find("Frame")->SetActive(static_cast<int>(i) + 1 == curChapterIndex);
        node->Find("Done")->SetActive(Chapters()[i]->IsCom());
        // what is still to be won is known by its shape only
        node->Find("Picture")->Get<RawImage>()->SetColor(Chapters()[i]->IsCom() ? Color() : Color::Hex(0x7FB8B0));
    }
}

void OnlineLevelPuzzleUICtrl::CloseUIBefore() {
    nodes.Stop();
    for (const Ref<SceneObject>& node : std::exchange(chapterNodes, {}))
        if (node) GameServices::I().normalPool.UnSpawn(node.Get());
    for (const Ref<ChapterLoader>& loader : std::exchange(chapterLoaders, {})) {
        if (loader) loader->RecycleItems();
        DestroyNow(loader);
    }
}

// --- the event's windows ---

void OnlineLevelPuzzleUICtrl::RefreshTimeShow() {
    if (auto* notice = onlineLevelUI()) notice->RefreshTime();
    if (auto* picker = onlineLevelPuzzleUI()) picker->RefreshTime();
}

void OnlineLevelPuzzleUICtrl::CloseAllActivityUI() {
    UIModule::I().Close<UI::MainMenu::OnlineLevelUI>();
    UIModule::I().Close<UI::MainMenu::OnlineLevelPuzzleUI>();
}

}  // namespace DrombPuzzle
