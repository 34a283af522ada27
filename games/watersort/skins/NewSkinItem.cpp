#include "games/watersort/skins/NewSkinItem.h"

#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "shell/widgets/AtlasExtension.h"
#include "shell/widgets/Nudge.h"

namespace DrombPuzzle::UI::MainMenu {

using Kind = NewSkinConst;
using GameFramework::LangText;

namespace {
NewSkinControl& ControlOf(const NewSkinConfig& skin) { return Shop().Of(static_cast<Kind::SkinType>(skin.skinType)); }
}  // namespace

void NewSkinItem::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    AddClick(gameObject, &NewSkinItem::OnClick);
    AddClick(btnPreView, Clicks([this] { OpenWindow("ComEffPreViewPopUI", Args::Of(skin->id)); }));
}

bool NewSkinItem::IsPortrait() const { return Kind::IsPortrait(static_cast<Kind::SkinType>(skin->skinType)); }

void NewSkinItem::SetData(const NewSkinConfig& row) {
    skin = &row;
    gameObject->SetSize(IsPortrait() ? Vec2(150, 150) : Vec2(264, 350));
    const float corner = IsPortrait() ? 0.6f : 1;
    for (SceneObject* mark : {imgLockFlag.Get(), imgUseFlag.Get(), TaskFlagImage.Get()}) mark->SetLocalScale(corner);
    for (SceneObject* card : {imgUnlocktBg.Get(), imgLockBg.Get()}) card->SetLocalScale(1);
    objEmpty->SetActive(!skin->id);
    if (!skin->id) {
        imgSkinIcon->SetEnabled(false);
        for (SceneObject* part : {imgUnlocktBg.Get(), imgSelectBg.Get(), imgUseFlag.Get(), imgLockBg.Get(),
                                  imgLockFlag.Get(), TaskFlagImage.Get(), imgSkinIconBg.Get(), btnPreView.Object()})
            part->SetActive(false);
        return ShowTaskFlagDescriShow(false);
    }
    imgSkinIconBg->SetActive(skin->skinType == Kind::comEffectSkin);
    btnPreView.Object()->SetActive(skin->skinType == Kind::comEffectSkin && HasWindow("ComEffPreViewPopUI"));
    ShowIcon();
    ShowUnlockDescription();
    ShowTaskFlagDescriShow(false);
    RefreshStateShow();
}

void NewSkinItem::ShowIcon() {
    SceneObject* icon = imgSkinIcon.Object();
    icon->SetSize(IsPortrait()                            ? Vec2(132, 132)
                  : skin->skinType == Kind::comEffectSkin ? Vec2(190, 190)
                  : skin->skinType == Kind::bgSkin        ? Vec2(236, 280)
                                                          : Vec2(210, 280));
    const std::string picture = Kind::GetIcon(static_cast<Kind::SkinType>(skin->skinType), skin->resIndex);
    imgSkinIcon->SetEnabled(IsPortrait());
    if (IsPortrait()) return AtlasExtension::SetSpriteNew(imgSkinIcon.Get(), picture, "CountryFlag");
    GameServices::I().loadSpriteCtrl.SetSprite(picture, {this, [this, shown = skin](Sprite* sprite) {
                                                             if (!sprite || shown != skin)
                                                                 return;  // another one by now
                                                             imgSkinIcon->SetSprite(sprite);
                                                             imgSkinIcon->SetEnabled(true);
                                                         }});
}

void NewSkinItem::ShowUnlockDescription() {
    const ConfigMgr& tables = ConfigMgr::Instance();
    const int need = ProcessControl::I().GetSkinUnlockParam(skin->id);
    const auto way = static_cast<Kind::UnlockType>(skin->unlockType);
    if (way == Kind::UnlockType::EveryChall)
        return TaskDescText->SetText(Format(LangText("NEveryChallSkinDescr_T"), need));
    const TaskConfig* task = tables.dicTask.Find(need);
    const TaskTypeConfig* type = tables.dicTaskType.Find(need / 1000);
    if (way == Kind::UnlockType::Task && task && type)
        TaskDescText->SetText(LangText("SkinUI_TaskSkinDes") + Format(LangText(type->TaskDescri), task->TaskTarget));
}

void NewSkinItem::RefreshStateShow() {
    if (!skin->id) return;
    const NewSkinControl& control = ControlOf(*skin);
    const bool isOwned = control.CheckIsUnlock(skin->id), isUsed = isOwned && control.CurUseSkinId() == skin->id;
    const bool isEarned = skin->unlockType != static_cast<int>(Kind::UnlockType::Coin);
    imgUnlocktBg->SetActive(isOwned);
    imgSelectBg->SetActive(isUsed);
    imgUseFlag->SetActive(isUsed);
    imgLockBg->SetActive(!isOwned);
    imgLockFlag->SetActive(!isOwned && !isEarned);
    TaskFlagImage->SetActive(!isOwned && isEarned);
    imgSkinIcon->SetAlpha(isOwned ? 1 : 0.7f);
}

void NewSkinItem::OnClick() {
    Shop().HideTaskFlag(this);
    if (TaskFlagImage->ActiveSelf()) {
        ShowTaskFlagDescriShow(!ShowDescObj->ActiveSelf());
        Shop().lastClickItem = this;
    } else if (imgLockFlag->ActiveSelf()) {
        Nudge::Shake(gameObject.Get());
    }
    NewSkinControl& control = ControlOf(*skin);
    if (!control.CheckIsUnlock(skin->id) || control.CurUseSkinId() == skin->id) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    control.UseSkin(skin->id);
}

void NewSkinItem::ShowTaskFlagDescriShow(bool show) {
    ShowDescObj->SetActive(show);
    if (!show) return;
    gameObject->SetLast();  // over its neighbours
    const float half = (TaskDescImage->Size().x - gameObject->Size().x) / 2, place = gameObject->AnchoredPosition().x;
    const float list = gameObject->Parent()->Size().x;
    // it stays within the list
    TaskDescImage->SetAnchoredPosition({place < list / 3       ? half
                                        : place > list * 2 / 3 ? -half
                                                               : 0,
                                        TaskDescImage->AnchoredPosition().y});
}

}  // namespace DrombPuzzle::UI::MainMenu
