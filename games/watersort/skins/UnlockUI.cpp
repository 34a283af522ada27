#include "games/watersort/skins/UnlockUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/skins/SkinControls.h"

namespace DrombPuzzle::UI::MainMenu {

void UnlockUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    AddClick(btnGet, Clicks([this] { CloseSelf(); }));
    using Kind = NewSkinConst;
    const auto kind = static_cast<Kind::SkinType>(GetArg<int>(0));
    const std::string picture = Kind::GetIcon(kind, GetArg<int>(1));
    imgSkinIconBg->SetEnabled(!Kind::IsPortrait(kind));
    imgIcon->SetEnabled(kind == Kind::cupSkin || kind == Kind::comEffectSkin);
    for (const auto* image : {&imgSkinIconRect, &imgSkinIconShow}) {
        (*image)->SetEnabled(Kind::IsPortrait(kind));
        if (Kind::IsPortrait(kind)) UIExtension::SetSprite(image->Get(), picture, "CountryFlag");
    }
    if (!Kind::IsPortrait(kind)) GameServices::I().loadSpriteCtrl.SetSprite(picture, Bind<&UnlockUI::ShowIcon>(this));
}

void UnlockUI::ShowIcon(Sprite* sprite) {
    if (!sprite) return;
    for (const auto* picture : {&imgSkinIconRect, &imgSkinIconShow}) {
        (*picture)->SetSprite(sprite);
        (*picture)->SetEnabled(true);
    }
}

void UnlockUI::OpenLater() {
    constexpr float Seconds = 0.5f;
    BaseUI::OpenLater();
    // Portraits and frames come down like a stamp; larger pictures would cover the screen on their way.
    const bool isStamp = NewSkinConst::IsPortrait(static_cast<NewSkinConst::SkinType>(GetArg<int>(0)));
    imgSkinIconRect.Object()->SetLocalScale(isStamp ? 5 : 0.4f);
    pop = ScaleTo(imgSkinIconRect.Object(), 1, Seconds)
              .SetEase(isStamp ? Ease::InOutQuart : Ease::OutBack)
              .SetUnscaled()
              .Under(this);
    AudioCtrl::PlayAudio(SoundId::Unlock);
}

}  // namespace DrombPuzzle::UI::MainMenu
