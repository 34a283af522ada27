#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/core/pools/NormalPool.h"
#include "games/colourparking/data/ConfigRows.h"
#include "games/colourparking/data/SkinDataManager.h"

namespace Proj_Pelk {

/// Which skins the player owns and uses, and how he gets new ones.
class SkinControl : public GameFramework::ControlBase<SkinControl> {
public:
    /// Null, with an error line, for an id without a row.
    const ISkin* GetSkinConfig(int64_t skinId) const;
    GameSkinData& GetGameSkinDataWithID(int skinId) { return records->GetGameSkinDataWithID(skinId); }
    /// 0 for kinds of which none is used.
    int GetUsingSkinIdBySkinType(SkinTP kind) const;

    // Null does nothing.
    /// Only cars are changed here; all cars of the level put on the new look at once.
    void UseSkin(const ISkin* skin);
    void UnlockSkin(const ISkin* skin);
    /// The player has seen the skin that his level brought: its look is used from the next level on.
    void GetNewSkin(const ISkin* skin);
    bool CheckShowNewSkinUI() const { return newSkin.has_value(); }
    const std::optional<GameSkinData>& FinishNormalLevelUnlockSkin() const { return newSkin; }
    /// The skin mall has something that the player could take now.
    bool HaveRP() const;
    void OnSave() { records->OnSave(); }

    // --- rows of the skin mall ---
    void GetSkinItemMall(int index, std::function<void(int, SceneObject*)> callback);
    void RecycleSkinItemMall(SceneObject* item);

    void OnInit() override;
    void OnDispose() override;

private:
    /// A level was passed: the player gets the first skin that the next one opens and he lacks.
    void FinishNormalLevelUnlockSkins();
    Ref<SkinDataManager> records;
    std::optional<GameSkinData> newSkin;  // not yet shown
    Ref<GameFramework::ObjectPool::NormalPool> skinItemMallPool;
};

}  // namespace Proj_Pelk
