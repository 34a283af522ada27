#include "games/watersort/screens/home/OtherLayouts.h"

#include "engine/draw/Texture.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/UIExtension.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/PlayerProgress.h"

namespace DrombPuzzle::UI::MainMenu_IOS {

// --- home ---

void HomeMenuUI::OnLevelPathSlide(const ChildItem&, const ChildItem&) { RefreshGotoBtnShow(); }

void HomeMenuUI::PlayWaterUpAnim() {
    Ctrl().PlayWaveUpAnim();
    waveTimer.AddTimeCount(Bind<&HomeMenuUI::OnWaveOver>(this));
}

void HomeMenuUI::OnWaveOver() {
    waveTimer.RemoveTimeCount();
    OnWaterUpOver();
}

void HomeMenuUI::StopWaterUpAnim() {
    Ctrl().ForeceStopWaveUpAnim();
    if (waveTimer.timeId != -1) OnWaveOver();  // the new level opens all the same
}

void HomeMenuUI::RefreshPageShow(int number) {
    MainMenu::HomeMenuUI::RefreshPageShow(number);
    const std::tuple<PageType, Image*, Image*> tabs[] = {{PageType::SkinPage, imgSelectSkinBg.Get(), skinTab.Get()},
                                                         {PageType::HomePage, imgSelectHomeBg.Get(), homeTab.Get()},
                                                         {PageType::RankPage, imgSelectRankBg.Get(), rankTab.Get()}};
    for (const auto& [type, chosen, other] : tabs) {
        chosen->SetAlpha(type == curPageType ? 1.f : 0.f);
        other->SetAlpha(type == curPageType ? 0.f : 1.f);
    }
}

void HomeMenuUI::CloseBefore() {
    waveTimer.RemoveTimeCount();
    MainMenu::HomeMenuUI::CloseBefore();
}

// --- a level on the path ---

void HomeLevelItem::InitializeComponent() {
    MainMenu::HomeLevelItem::InitializeComponent();
    for (const Line& each : lines) each.line->SetFirst();          // behind the disc
    lines[0].line->SetHeight(GameServices::I().UIScreenHeight());  // from the first level down past the edge
}

float HomeLevelItem::GetItemPosX(int levelIndex) {
    const bool left = levelIndex % 4 == 1 || levelIndex % 4 == 2;
    const float beside = HomeMenuUICtrl::Instance().homeItemH / 2;
    RefreshFlagPos(left ? -beside : beside);
    return left ? -beside : beside;
}

/// The signs stand towards the edge of the screen, the mark of a first try towards its middle. What is read or has a
/// picture isn't mirrored with them.
void HomeLevelItem::RefreshFlagPos(float posX) {
    const Vec3 side(posX < 0 ? -1.f : 1.f, 1, 1);
    for (SceneObject* part :
         {BoxAndGift.Get(), Img_Key.Get(), Img_box.Get(), Img_gift.Get(), imgT.Get(), imgPlaxpuzzleIcon.Object()})
        part->SetLocalScale(side);
    objOnceComFlg->SetAnchoredPosition({-posX, 0});
}

void HomeLevelItem::RefreshPathLine(int levelIndex) {
    lineFillTween.Stop();
    activeLineFill = nullptr;
    for (const Line& each : lines) {
        each.line->SetActive(false);
        each.fill->SetAmount(0);
    }
    if (levelIndex < 1) return;  // a spare row below the first level
    static constexpr size_t byRemainder[] = {3, 4, 1, 2};
    const Line& used = lines[levelIndex == 1 ? 0 : byRemainder[levelIndex % 4]];
    used.line->SetActive(true);
    used.fill->SetAmount(levelIndex <= PlayerProgress::I().CurMaxLevelIndex() ? 1.f : 0.f);
    activeLineFill = used.fill.Get();
}

void HomeLevelItem::FillLinePro(std::function<void()> done) {
    if (!activeLineFill || activeLineFill->amount != 0) return;
    constexpr float Seconds = 1;
    lineFillTween.Stop();
    lineFillTween = Tween::Run([fill = activeLineFill](float part) { fill->SetAmount(part); }, Seconds);
    lineFillTween.Under(activeLineFill.Get());
    if (done) lineFillTween.OnComplete(std::move(done));
}

void HomeLevelItem::Recycle() {
    lineFillTween.Stop();
    MainMenu::HomeLevelItem::Recycle();
}

void HomeLevelItem::Dispose() {
    lineFillTween.Stop();
    MainMenu::HomeLevelItem::Dispose();
}

// --- the title ---

void HomeUI::OpenLater() {
    MainMenu::HomeUI::OpenLater();
    ShowAntiAddictionTip();
    const ELangType language = LangModule::LangTypeStatic;
    if (language == ELangType::ZH_CN || language == ELangType::ZH_TW) return;
    UIExtension::SetTexturesSprite(imgLogo.Get(), "jyv_logo1", true);
    imgLogo.Object()->SetAnchoredPosition({3, -645});
}

void HomeUI::ShowAntiAddictionTip() {
    if (!ProcessControl::I().isUseApplicationGame) notice->ShowAntiAddiction("#ffffff");
}

}  // namespace DrombPuzzle::UI::MainMenu_IOS

namespace DrombPuzzle::UI::MainMenu_01 {

void HomeUI::RefreshBgSkin() {
    SetLogo();
    GameServices::I().loadSpriteCtrl.SetTexture("jyv_skxf_sybg2048.jpg", {this, [this](Texture* texture) {
                                                                              if (imgBg) imgBg->SetTexture(texture);
                                                                          }});
}

void HomeUI::SetLogo() {
    GameServices::I().loadSpriteCtrl.SetTexture(
        "jyv_skxf_logo1.png", {this, [this](Texture* texture) {
                                   if (!imgLogo) return;
                                   imgLogo->SetTexture(texture);
                                   imgLogo.Object()->SetSize(Vec2(texture->Width(), texture->Height()));
                               }});
}

}  // namespace DrombPuzzle::UI::MainMenu_01

namespace DrombPuzzle {

const char* HomeLevelItemPath() {
    return ProcessControl::I().isOpenIOS_CSK ? "ui/MainMenu_IOS/items/homelevelItem"
                                             : "ui/MainMenu/items/homelevelItem";
}

UI::MainMenu::HomeLevelItem* BindHomeLevelItem(SceneObject* object) {
    if (ProcessControl::I().isOpenIOS_CSK) return BindItem<UI::MainMenu_IOS::HomeLevelItem>(object);
    return BindItem<UI::MainMenu::HomeLevelItem>(object);
}

}  // namespace DrombPuzzle
