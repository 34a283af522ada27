#include "games/watersort/data/UtilityHelper.h"

#include "engine/canvas/Text.h"
#include "engine/scene/SceneObject.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/AdjustToolMono.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/GameServices.h"

namespace DrombPuzzle {

namespace {

constexpr const char* tipWindow = "TipUI";
constexpr const char* windows = "DrombPuzzle.UI.MainMenu";

/// The first of `count` places that stand `step` apart around the middle.
float FirstPlace(int count, float step, float width) {
    return width / 2 - static_cast<float>(count / 2) * step + (count % 2 == 0 ? step / 2 : 0);
}

}  // namespace

GameFramework::UIModule& UtilityHelper::UIModule() { return GameFramework::UIModule::I(); }
void UtilityHelper::ShowTips(const std::string& text, bool cheers) {
    UIModule().Open(windows, tipWindow, Args::Of(text, cheers));
}
void UtilityHelper::HideTips() { UIModule().CloseForName(tipWindow); }

void UtilityHelper::ChangeFont(SceneObject* root) {
    using GameFramework::ELangType;
    const ELangType language = GameFramework::LangModule::I().LangType();
    if (!root || language == ELangType::ZH_CN || language == ELangType::EN || language == ELangType::Th) return;
    const AdjustToolMono* tools = AdjustToolMono::instance.Get();
    if (!tools || !tools->defaultFont) return;
    for (Text* text : root->GetAllBelow<Text>(true))
        if (text->font && !ParseInt(text->text) && text->text != "+") text->SetFont(tools->defaultFont.Get());
}

std::vector<Vec2> UtilityHelper::GetMidLayoutPos(int count, float spacing, float width, float y) {
    std::vector<Vec2> places;
    const float first = FirstPlace(count, spacing, width);
    for (int i = 0; i < count; ++i) places.push_back({first + static_cast<float>(i) * spacing, y});
    return places;
}

std::vector<float> UtilityHelper::GetMidLayoutPosHor(int count, float itemWidth, float width) {
    const float items = static_cast<float>(count);
    const float step = count < 2 ? 0 : itemWidth + std::max(0.f, (width - items * itemWidth) / (items - 1));
    std::vector<float> places;
    for (const Vec2& place : GetMidLayoutPos(count, step, width, 0)) places.push_back(place.x);
    return places;
}

void UtilityHelper::AdaptiveMidRect(SceneObject* topBar, SceneObject* board, SceneObject* bottomBar, bool withBanner,
                                    float extraOffset, bool hasSticks) {
    const GameServices& levels = GameServices::I();
    float top = topBar->Size().y, bottom = bottomBar->Size().y;
    if (hasSticks) {
        top = 200 + static_cast<float>(Settings().topDis_MainfunUI);
        bottom = 350;
    }
    if (withBanner) {
        const float lift = levels.bannerH + extraOffset;
        bottomBar->SetAnchoredPosition({bottomBar->AnchoredPosition().x, lift});
        bottom += lift;
    }
    const float screen = levels.UIScreenHeight(), height = screen - top - bottom;
    board->SetHeight(height);
    board->SetAnchoredPosition({0, screen / 2 - (top + height / 2)});
}

void UtilityHelper::KeepAboveBanner(SceneObject* body) {
    if (!body) return;
    const GameServices& levels = GameServices::I();
    const float lowest = levels.bannerH + body->Size().y / 2 - levels.UIScreenHeight() / 2;
    if (lowest > body->AnchoredPosition().y) body->SetAnchoredPosition({0, lowest});
}

}  // namespace DrombPuzzle
