#include "shell/widgets/RegisterWidgets.h"

#include "framework/data/AddClasses.h"
#include "shell/widgets/ActivieCtrlMono.h"
#include "shell/widgets/AsyncEffectNode.h"
#include "shell/widgets/AsyncGameObject.h"
#include "shell/widgets/AtlasExtension.h"
#include "shell/widgets/AutoLayout_M.h"
#include "shell/widgets/BtnGoGame.h"
#include "shell/widgets/DynamicList.h"
#include "shell/widgets/DynamicResolution.h"
#include "shell/widgets/HandleSection.h"
#include "shell/widgets/ImageText.h"
#include "shell/widgets/MidLayoutMono.h"
#include "shell/widgets/NorSliderHorMono.h"
#include "shell/widgets/NorSliderScrollRect.h"
#include "shell/widgets/Nudge.h"
#include "shell/widgets/OpeningSound.h"
#include "shell/widgets/OUTLineRenderFeature.h"
#include "shell/widgets/OutlineScript.h"
#include "shell/widgets/PopIn.h"
#include "shell/widgets/PostEffectBase.h"
#include "shell/widgets/QualityCheck.h"
#include "shell/widgets/RelativeUICanvas.h"
#include "shell/widgets/RotateCameraNew.h"
#include "shell/widgets/SafeAreaPanel.h"
#include "shell/widgets/ScrollBarAutoRaw.h"
#include "shell/widgets/SoundMixing.h"
#include "shell/widgets/StateComponent.h"
#include "shell/widgets/Sway.h"
#include "shell/widgets/SwfitNodeMono.h"
#include "shell/widgets/TargetedParticleSpawner.h"
#include "shell/widgets/TMPFontMaterialReference.h"
#include "shell/widgets/TMPLangText.h"
#include "shell/widgets/TMProWarpText.h"
#include "shell/widgets/UIBGScaler.h"
#include "shell/widgets/UICircularScrollView.h"
#include "shell/widgets/UIDragEventPass.h"
#include "shell/widgets/UScrollRect.h"
#include "shell/widgets/UScrollRectHor.h"
#include "shell/widgets/VFXClip_M.h"

using GameFramework::AddAll;

void RegisterWidgetClasses(ClassRegistry& registry) {
    AddAll<DynamicList, CircularScrollView::UICircularScrollView, StateComponent, ImageText, TMPLangText,
           TMPFontMaterialReference, TMProWarpText, AtlasSprite, BtnGoGame, SafeAreaPanel, DynamicResolution,
           UIComponment::UIBGScaler, UIComponment::RelativeUICanvas, Resource::AsyncGameObject,
           Resource::AsyncEffectNode, SoundComponent::SoundMixing, Proj_Nolt::QualityCheck, ColorAdjustEffect,
           OUTLineRenderFeature, RotateCameraNew, LineScript, CircleScript, HandleSection, TestItem>(registry);
    AddAll<UScrollRect, UScrollRectGrid, UScrollRectHor, NorSliderScrollRect, PageShow, NorSliderHorMono,
           UIDragEventPass, ScrollBarAutoRaw, GridLayout_M, VerticalLayout_M, MidLayoutMono, SwfitNodeMono,
           ActivieCtrlMono, WaitFrameShow, Sway, PopIn, OpeningSound, Nudge, OutlineScript, VFXClip_M, VFXClip,
           SetParSystemCol, BgMaskDeal, UI::TargetedParticleSpawner>(registry);
    VFXClip_M::AddShader();
    OutlineScript::AddShader();
    OUTLineRenderFeature::AddLooks();
}
