#include "games/watersort/screens/home/LoadingUI.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/data/audio/AudioManager.h"
#include "framework/data/lang/LangModule.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/CLog.h"
#include "framework/ui/TransitionAnima.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/toolkit/SmallAnimations.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/managers/AppInfoManager.h"

namespace DrombPuzzle::UI::MainMenu {

const char* LoadingUI::LoadingText(ELangType language) {
    static constexpr const char* texts[] = {"加载中...",    "加載中...",       "LOADING",     "ロード中",
                                            "로딩 중",      "Загружается ...", "Cargando...", "Chargement…",
                                            "Carregando",   "Wird geladen...", "جارٍ التحميل", "Caricando…",
                                            "Memuatkan...", "Đang tải",        "Memuat…",     "กำลังโหลด…"};
    const auto place = static_cast<size_t>(language);
    return place < std::size(texts) ? texts[place] : "Loading";
}

void LoadingUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    imgProBg->SetActive(false);
    texLoading->SetText(LoadingText(LangModule::LangTypeStatic));
}

void LoadingUI::Refresh() { fullWidth = imgProValue->Parent()->Size().x; }

void LoadingUI::OpenLater() {
    BaseUI::OpenLater();
    TransitionAnima::I().Show();
    scope.Start(LoadingRoutine());
}

Routine LoadingUI::LoadingRoutine() {
    constexpr float Seconds = 6, Border = 10;
    co_await EndOfFrame();
    bool answered = false;  // also when there is no such atlas: the game goes on without it
    ResLoadHelper::LoadAsset("uiatlas/LoadingUI.spriteatlas",
                             scope.Guard([&answered](Resources::ResourcesInfo*) { answered = true; }));
    co_await Until([&answered] { return answered; });
    imgProBg->SetActive(true);
    imgProValue->Parent()->SetActive(true);
    for (LoadCupAnim* tube : gameObject->GetAllBelow<LoadCupAnim>(true)) tube->StartMove();
    FillTo(fullWidth - Border, Seconds).OnComplete([this] { OnLoadingOver(); });
}

Tween LoadingUI::FillTo(float width, float seconds) {
    barTween.Stop();
    barTween = Tween::To([this] { return imgProValue->Size().x; }, [this](float now) { imgProValue->SetWidth(now); },
                         width, seconds);
    return barTween.Under(this);
}

void LoadingUI::OnLoadingOver() {
    PlayerProgress& level = PlayerProgress::I();
    const bool isFirst = level.IsFirstEnterGame() && ZephSDK::AppInfoManager::Instance().IsInstallVersion();
    if (isFirst) level.SetIsFirstEnterGame(false);
    if (!Switches().isAddMusicCtrl) {
        GlobalData::MusicGameVolume = GlobalData::SoundGameVolume.Get();
        AudioManager::Instance().SetMusicGameVolume(VoiceType::Music, GlobalData::SoundGameVolume);
    }
    if (!Switches().isRemoveHome && OpenWindow("HomeUI", Args::Of(true)))
        return CLog::Log("显示主UI");  // it closes this one
    CloseSelf();
    if (isFirst && Switches().isOpenNewUserFirstEnter)
        NormalLevelControl::I().EnterModel();
    else
        HomeInUse::Open();
}

void LoadingUI::CloseProAnim() {
    constexpr float Seconds = 0.1f;
    barTween.Complete();
    if (isClosing) return;
    FillTo(fullWidth, Seconds).OnComplete([this] { CloseSelf(); });
}

void LoadingUI::CloseBefore() {
    isClosing = true;
    barTween.Stop();
    BaseUI::CloseBefore();
}

}  // namespace DrombPuzzle::UI::MainMenu
