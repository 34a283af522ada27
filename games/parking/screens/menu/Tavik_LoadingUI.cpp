#include "games/parking/screens/menu/Tavik_LoadingUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/toolkit/ResLoaderUIImg.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr float DriveSeconds = 0.5f, NearlyDone = 0.9f;
constexpr float BehindCar = 0.12f;  // the bar is filled up to the car's tail
}  // namespace

const char* Tavik_LoadingUI::LoadingText(ELangType language) {
    static constexpr const char* texts[] = {"正在加载中…", "正在載入中…", "Loading...", "ロード中",   "로딩 중…",
                                            "Загрузка...", "Cargando...", "Loading...", "Loading...", "Loading...",
                                            "Loading...",  "Loading...",  "Loading...", "Đang tải…",  "Memuat..."};
    const auto place = static_cast<size_t>(language);
    return place < std::size(texts) ? texts[place] : "Loading...";
}

void Tavik_LoadingUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    endPosX = imgSlider.Object()->Size().x - imgCar.Object()->Size().x;
    SetText(texLoading, LoadingText(LangModule::I().LangType()));
    ResLoaderUIImg::ShowLogo(logo.Get());
    Show(logo, false);
    Show(btnStart, false);
    if (MainUIPart) Show(MainUIPart->Find("UnderAgeLimitLevel"), false);
}

void Tavik_LoadingUI::OpenLater() {
    ParkingScreen::OpenLater();
    Listen(Msg::LoadingProgress, Bind<&Tavik_LoadingUI::LoadingProAnim>(this));
    Tween::Call([this] { Show(logo, true); }, 0.1f).Under(scope);
}

void Tavik_LoadingUI::LoadingProAnim(const Args& args) {
    progress += args[0].As<float>();
    lastAnim = lastAnim || progress >= NearlyDone - 1e-4f;
    carDrives.Complete();  // which may be the end already
    if (finished) return;
    FillTo(ImageProgress.Object(), std::max(0.f, progress - BehindCar), DriveSeconds);
    carDrives = MoveAnchoredAxisTo(imgCar.Object(), Axis::X, progress * endPosX, DriveSeconds).OnComplete([this] {
        CarHasArrived();
    });
}

void Tavik_LoadingUI::CarHasArrived() {
    const bool atEnd = std::abs(imgCar.Object()->AnchoredPosition().x - endPosX) < 0.1f;
    if (!finished && (atEnd || lastAnim)) StartFirstLevel();
}

void Tavik_LoadingUI::StartFirstLevel() {
    finished = true;
    MsgDispatcher::SendMessage(Msg::ResetLevelState);
    LevelControl& levels = Levels();
    levels.CurrentID = levels.GetlevelID();
    // The car drives on while the board is built behind it.
    constexpr float LastDrive = 0.9f, Longest = 10;
    MoveAnchoredAxisTo(imgCar.Object(), Axis::X, endPosX, LastDrive);
    FillTo(ImageProgress.Object(), 1, LastDrive);
    Listen(Msg::DoSceneLight, Bind<&Tavik_LoadingUI::FadeAway>(this));
    Tween::Call([this] { FadeAway(); }, Longest).SetUnscaled().Under(scope);
    levels.StartLevel();
}

void Tavik_LoadingUI::FadeAway() {
    FadeTo(gameObject.Get(), 0, 0.35f).SetUnscaled().OnComplete([this] { CloseSelf(); });
}

}  // namespace Proj_Tavik::UI::MainMenu
