#include "shell/widgets/LoadSpriteCtrl.h"

#include "framework/resources/ResLoadHelper.h"

using GameFramework::Resources::ResourcesInfo;

template <class T>
void LoadSpriteCtrl::Load(Pictures<T>& known, const std::string& path, Delegate<T*> done, T* (*take)(ResourcesInfo&)) {
    if (const auto* picture = known.Find(path); picture && *picture) return done(picture->Get());
    GameFramework::ResLoadHelper::LoadTexture(path, scope.Guard([&known, path, done, take](ResourcesInfo* info) {
        T* picture = info ? take(*info) : nullptr;
        if (!picture) return;
        known.Put(path, picture);
        done(picture);
    }));
}

void LoadSpriteCtrl::SetSprite(const std::string& path, Delegate<Sprite*> done) {
    Load<Sprite>(sprites, path, std::move(done), [](ResourcesInfo& info) { return info.LoadSprite(0.5f, 0.5f); });
}

void LoadSpriteCtrl::SetTexture(const std::string& path, Delegate<Texture*> done) {
    Load<Texture>(textures, path, std::move(done), [](ResourcesInfo& info) { return info.mainObject<Texture>(); });
}
