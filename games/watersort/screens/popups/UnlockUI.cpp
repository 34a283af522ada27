#include "games/watersort/screens/popups/UnlockUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/skins/SkinControls.h"

namespace DrombPuzzle::UI::MainMenu {

void UnlockUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    AddClick(btnGet, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        CloseSelf();
    });
    using Kind = NewSkinConst;
    const int kind = GetArg<int>(0), number = GetArg<int>(1);
    imgSkinIconBg->SetEnabled(kind == Kind::cupSkin || kind == Kind::bgSkin || kind == Kind::comEffectSkin);
    imgIcon->SetEnabled(kind == Kind::cupSkin || kind == Kind::comEffectSkin);
    for (const auto* picture : {&imgSkinIconRect, &imgSkinIconShow}) (*picture)->SetEnabled(false);
    if (kind == Kind::headSkin || kind == Kind::headFramSkin) {
        const std::string name = kind == Kind::headSkin ? Kind::GetHeadName(number) : Kind::GetHeadFrameName(number);
        for (const auto* picture : {&imgSkinIconRect, &imgSkinIconShow}) {
            UIExtension::SetSprite(picture->Get(), name, "CountryFlag");
            (*picture)->SetEnabled(true);
        }
        return;
    }
    const std::string path = kind == Kind::cupSkin         ? Kind::GetCupIconPath(number)
                             : kind == Kind::bgSkin        ? Kind::GetBgIconPath(number)
                             : kind == Kind::comEffectSkin ? Kind::GetComEffIconPath(number)
                                                           : "";
    if (!path.empty()) GameServices::I().loadSpriteCtrl.SetSprite(path, Bind<&UnlockUI::ShowIcon>(this));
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
    const int kind = GetArg<int>(0);
    const bool isStamp = kind == NewSkinConst::headSkin || kind == NewSkinConst::headFramSkin;
    imgSkinIconRect.Object()->SetLocalScale(isStamp ? 5 : 0.4f);
    pop = ScaleTo(imgSkinIconRect.Object(), 1, Seconds)
              .SetEase(isStamp ? Ease::InOutQuart : Ease::OutBack)
              .SetUnscaled()
              .Under(this);
    AudioCtrl::PlayAudio(SoundId::Unlock);
}

}  // namespace DrombPuzzle::UI::MainMenu
