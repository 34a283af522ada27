#include "shell/widgets/RegisterWidgets.h"

#include "shell/widgets/AsyncEffectNode.h"
#include "shell/widgets/AsyncGameObject.h"
#include "shell/widgets/AtlasExtension.h"
#include "shell/widgets/BtnGoGame.h"
#include "shell/widgets/DynamicList.h"
#include "shell/widgets/DynamicResolution.h"
#include "shell/widgets/HandleSection.h"
#include "shell/widgets/ImageText.h"
#include "shell/widgets/OUTLineRenderFeature.h"
#include "shell/widgets/PostEffectBase.h"
#include "shell/widgets/QualityCheck.h"
#include "shell/widgets/RelativeUICanvas.h"
#include "shell/widgets/RotateCameraNew.h"
#include "shell/widgets/SafeAreaPanel.h"
#include "shell/widgets/SoundMixing.h"
#include "shell/widgets/StateComponent.h"
#include "shell/widgets/TMPLangText.h"
#include "shell/widgets/TMProWarpText.h"
#include "shell/widgets/UIBGScaler.h"
#include "shell/widgets/UICircularScrollView.h"

namespace {
template <class... T>
void AddAll(ClassRegistry& registry) { (registry.Add<T>(), ...); }
}  // namespace

void RegisterWidgetClasses(ClassRegistry& registry) {
    AddAll<DynamicList, CircularScrollView::UICircularScrollView, StateComponent, ImageText, TMPLangText, TMProWarpText,
           AtlasSprite, BtnGoGame, SafeAreaPanel, DynamicResolution, UIComponment::UIBGScaler,
           UIComponment::RelativeUICanvas, Resource::AsyncGameObject, Resource::AsyncEffectNode,
           SoundComponent::SoundMixing, Proj_Nolt::QualityCheck, ColorAdjustEffect, OUTLineRenderFeature,
           RotateCameraNew, LineScript, CircleScript, HandleSection, TestItem>(registry);
}
