#include "sdk/host/HostScreen.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"

namespace ZephSDK {

SceneObject* HostScreen::Screen() {
    if (!screen) {
        screen = SceneObject::Make("PhoneScreen");
        Scenes::KeepAlways(screen.Get());
        auto* canvas = screen->Add<Canvas>();
        canvas->SetSorting("UIMessage", 30000);
        canvas->Fit();
    }
    return screen.Get();
}

SceneObject* HostScreen::Box(const std::string& name, Color colour, const std::string& text, float fontSize) {
    SceneObject* box = SceneObject::Make(name, Screen());
    auto* image = box->Add<Image>();
    image->SetColor(colour);
    image->touchable = false;
    SceneObject* label = SceneObject::Make("Text", box);
    label->Stretch(16, 8, 16, 8);
    auto* words = label->Add<Text>();
    words->touchable = false;
    words->SetFontSize(fontSize);
    words->SetText(text);
    return box;
}

void HostScreen::ShowToast(const std::string& text) {
    if (!on) return;
    if (SceneObject* old = Screen()->Find("Toast")) DestroyNow(old);
    SceneObject* toast = Box("Toast", Color(0.1f, 0.1f, 0.1f, 0.85f), text, 26);
    if (Ref<Sprite> bubble; ReadField("kit/toast", bubble) && bubble) {
        toast->Get<Image>()->SetColor(Color::White());
        toast->Get<Image>()->SetSprite(bubble.Get());
        toast->Get<Image>()->SetType(Image::Type::Sliced);
    }
    auto* canvas = toast->Add<Canvas>();
    canvas->overrideSorting = true;
    canvas->SetSorting("Top", 30000);  // also above the cover that hides a game while it loads
    auto* words = toast->GetBelow<Text>();
    const float width = std::min(words->PreferredWidth() + 48, Screen()->Size().x * 0.8f);
    toast->SetAnchors({0.5f, 0.2f});
    toast->SetSize({width, words->PreferredHeight(width - 32) + 24});
    toast->scope.Start(TakeToastAway(toast));
}

Routine HostScreen::TakeToastAway(Ref<SceneObject> toast) {
    co_await RealSeconds(2.5);
    Destroy(toast);
}

void HostScreen::ShowFeedAd(int id, const std::vector<int>& area) {
    if (!on || area.size() != 4) return;
    SceneObject* ad = Box("FeedAd" + ToText(id), Color::Hex(0xFFE9B8), "AD", 40);
    ad->GetBelow<Text>()->SetColor(Color::Hex(0x8A5A00));
    const float unit = 1 / Screen()->Get<Canvas>()->PixelScale();
    ad->SetPivot({0, 1});
    ad->SetAnchors({0, 1});
    ad->SetAnchoredPosition(Vec2(static_cast<float>(area[0]), static_cast<float>(-area[1])) * unit);
    ad->SetSize(Vec2(static_cast<float>(area[2]), static_cast<float>(area[3])) * unit);
}

void HostScreen::RemoveFeedAd(int id) {
    if (screen) Destroy(screen->Find("FeedAd" + ToText(id)));
}

}  // namespace ZephSDK
