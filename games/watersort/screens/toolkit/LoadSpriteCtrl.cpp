#include "games/watersort/screens/toolkit/LoadSpriteCtrl.h"

#include "framework/resources/ResLoadHelper.h"

namespace DrombPuzzle {

void LoadSpriteCtrl::SetSprite(const std::string& path, Delegate<Sprite*> done) {
    if (const auto* known = sprites.Find(path); known && *known) return done(known->Get());
    GameFramework::ResLoadHelper::LoadTexture(
        path, scope.Guard([this, path, done](GameFramework::Resources::ResourcesInfo* info) {
            Sprite* sprite = info ? info->LoadSprite(0.5f, 0.5f) : nullptr;
            if (!sprite) return;
            sprites.Put(path, sprite);
            done(sprite);
        }));
}

void LoadSpriteCtrl::SetTexture(const std::string& path, Delegate<Texture*> done) {
    if (const auto* known = textures.Find(path); known && *known) return done(known->Get());
    GameFramework::ResLoadHelper::LoadTexture(
        path, scope.Guard([this, path, done](GameFramework::Resources::ResourcesInfo* info) {
            auto* texture = info ? info->mainObject<Texture>() : nullptr;
            if (!texture) return;
            textures.Put(path, texture);
            done(texture);
        }));
}

}  // namespace DrombPuzzle
