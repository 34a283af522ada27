#include "games/watersort/tasks/PlayerTitleUI.h"

#include "framework/data/lang/LangModule.h"
#include "framework/ui/UIExtension.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/tasks/TitleControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

using GameFramework::LangText, GameFramework::UIExtension;

namespace {
TitleControl& Titles() { return TitleControl::I(); }
}

void TitlePlate::SetData(const PlayerTitleConfig& title, bool isWon) {
    const TitleStyleConfig* style = ConfigMgr::Instance().dicTitleStyle.Find(title.colorID);
    const std::string name = LangText(title.titleNameLangeKey);
    texPlayerTitle->SetText(style && isWon ? Format("<color=\"{0}\">{1}</color>", style->texColorValue, name) : name);
    if (style) {
        AtlasExtension::SetSpriteNew(imgTitleBg.Get(), style->imgBgName, style->imgAtlasName);
        AtlasExtension::SetSpriteNew(imgTitleFlg.Get(), style->imgIconName, style->imgAtlasName);
    }
    for (Image* picture : {imgTitleBg.Get(), imgTitleFlg.Get()}) UIExtension::SetGray(picture, !isWon);
}

// --- a title in the list ---

void TitleItem::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    AddClick(btnUse, [this] { onUse(title->titleID); });
    AddClick(gameObject, [this] { onClick(title->titleID); });
}

void TitleItem::SetData(const PlayerTitleConfig& shown) {
    title = &shown;
    const bool isWon = Titles().IsWon(shown);
    imgWon->SetActive(isWon);
    imgNotWon->SetActive(!isWon);
    Plate->SetData(shown, isWon);
    const int value = Titles().CurValue(TitleControl::TypeOf(shown));
    texState->SetText(isWon ? Titles().GetDataStr(shown.titleID) : Format("{0} / {1}", value, shown.titleTarget));
    texTitleDesc->SetText(Format(LangText(shown.titleDescLangKey), shown.titleTarget));
    RefreshSelect();
    RefreshShowContent(0, false);
}

void TitleItem::RefreshSelect() {
    const bool isUsed = Titles().CurUseTitleID() == title->titleID;
    objUseFlg->SetActive(isUsed);
    btnUse.Object()->SetActive(!isUsed && Titles().IsWon(*title));
}

void TitleItem::RefreshShowContent(int openedTitle, bool animate) {
    constexpr float Folded = 120, Unfolded = 240;
    const bool isOpen = title->titleID == openedTitle;
    objRedPoint->SetActive(Contains(Titles().needShowRedPointIDs, title->titleID));
    objContent->SetActive(isOpen);
    btnShow->SetLocalScale({1, isOpen ? -1.f : 1.f, 1});
    const Vec2 size(gameObject->Size().x, isOpen ? Unfolded : Folded);
    heightTween.Stop();
    if (animate && size != gameObject->Size())
        heightTween = SizeTo(gameObject.Get(), size, 0.25f).SetEase(Ease::Linear).Under(this);
    else
        gameObject->SetSize(size);
}

void TitleItem::Recycle() {
    heightTween.Stop();
    PooledItem::Recycle();
}

// --- the list ---

void PlayerTitleUI::Refresh() {
    const std::vector<const PlayerTitleConfig*> titles = Titles().TitleList();
    const auto show = [this, titles](TitleItem& item, int place) {
        item.SetData(*titles[static_cast<size_t>(place)]);
        item.onClick = [this](int titleId) { OnItemClick(titleId); };
        item.onUse = [this](int titleId) { OnUseButton(titleId); };
    };
    titleItems.Fill("ui/MainMenu/items/TitleItem", TitleScrollView->content.Get(), static_cast<int>(titles.size()),
                    show);
}

void PlayerTitleUI::OnItemClick(int titleId) {
    AudioCtrl::PlayAudio(SoundId::Click);
    Titles().AddNoNeedShowRedPoint(titleId);
    curShowTitleID = curShowTitleID == titleId ? 0 : titleId;
    for (const Ref<TitleItem>& item : titleItems) item->RefreshShowContent(curShowTitleID, true);
}

void PlayerTitleUI::OnUseButton(int titleId) {
    AudioCtrl::PlayAudio(SoundId::Click);
    Titles().SetCurUseTitleID(titleId);
    for (const Ref<TitleItem>& item : titleItems) item->RefreshSelect();
}

void PlayerTitleUI::RegisterClickEvents() { Leave(btnExit); }

void PlayerTitleUI::CloseBefore() {
    EventPopUI::CloseBefore();
    titleItems.Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
