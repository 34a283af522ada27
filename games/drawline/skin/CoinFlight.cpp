#include "games/drawline/skin/CoinFlight.h"

#include "engine/tween/Tween.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/tools/RandomHelper.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/data/Sounds.h"

using GameFramework::UIAudioManager;

namespace Proj_Quib::UI::MainMenu {

Routine FlyCoins(Ref<SceneObject> icon, Ref<SceneObject> counter, int coins, Ref<Text> purse) {
    const int count = std::min(coins, 40) / 2;
    constexpr float apart = 0.06f, flight = 1.2f;
    if (purse) {
        const auto fill = [text = purse.Get(), before = ParseInt(purse->text).value_or(0), coins](float part) {
            text->SetText(ToText(before + static_cast<int64_t>(part * static_cast<float>(coins))));
        };
        Tween::Run(fill, static_cast<float>(count) * apart + flight - 0.2f).SetEase(Ease::InQuart).Under(purse.Get());
    }
    constexpr int notes = 6;
    for (int i = 0; i < count && icon && counter; ++i) {
        // However many there are, they rise through the same notes.
        const int note = i * notes / count;
        if (i == 0 || note != (i - 1) * notes / count) UIAudioManager::PlayRising(Sounds::Coin, note);
        SceneObject* coin = icon->Copy(counter->Parent()->Parent());
        coin->SetActive(true);
        coin->SetLocalPosition({0, -8, 0});
        coin->SetParent(counter->Parent());
        const Vec2 way = DovTool::GetRandomVector2() * static_cast<float>(RandomHelper::Random(80, 129));
        const Vec3 end = counter->LocalPosition();
        MoveLocalTo(coin, coin->LocalPosition() + Vec3(way), 0.7f).SetEase(Ease::OutCirc).OnComplete([coin, end] {
            MoveLocalTo(coin, end, 0.8f);
        });
        FadeTo(coin->Child(0), 0, 1.632f).SetEase(Ease::InElastic).OnComplete([coin] { Destroy(coin); });
        co_await Seconds(apart);
    }
    co_await Seconds(flight);
}

}  // namespace Proj_Quib::UI::MainMenu
