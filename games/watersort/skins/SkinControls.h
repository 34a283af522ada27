#pragma once
#include "framework/data/SavedRecord.h"
#include "games/watersort/data/ConfigRows.h"
#include "games/watersort/data/NewSkinConst.h"

namespace engine {
class ClassRegistry;
class RawImage;
class Texture;
}

namespace DrombPuzzle {

/// Which skins of a kind the player owns, in the order in which he got them, and which one he uses.
struct NewSkinData {
    int curUseSkinId = 0;  // 0: the first one
    std::vector<int> curUnlockSkinIds;
    FIELDS(curUseSkinId, curUnlockSkinIds)
};
using NewSkinManager = GameFramework::RecordManager<NewSkinData>;
class CupSkinManager : public NewSkinManager {};
class BgSkinManager : public NewSkinManager {};
class HeadSkinManager : public NewSkinManager {};
class HeadFrameSkinManager : public NewSkinManager {};
class ComEffectSkinManager : public NewSkinManager {};

/// The skins of one kind: what the shop shows, what the player owns, what he uses.
class NewSkinControl : public Object {
public:
    explicit NewSkinControl(NewSkinConst::SkinType type);
    const NewSkinConst::SkinType skinType;

    /// Gives the player what costs nothing. Once its record is there.
    void InitSkinState(Ref<NewSkinManager> found);

    // --- in use ---
    virtual int CurUseSkinId() const;
    /// Null only where the table has no skin of this kind.
    const NewSkinConfig* GetCurSkinConfig() const;
    /// The number in the names of its pictures.
    int curResId() const;
    void UseSkin(int id);
    /// Runs whenever another skin is chosen; the same action is kept once.
    void AddRefreshSkinAction(const Delegate<>& action);
    void RemoveRefreshSkinAction(const Delegate<>& action);

    // --- the shop ---
    using Skins = std::vector<const NewSkinConfig*>;
    /// In the order of the shop. Skins of tasks, events and challenges stand there only while those exist. A row
    /// without an id is an empty place.
    Skins ShownSkins() const;
    /// What coins can still buy; a surprise is one of them.
    Skins CoinLockedSkins() const;
    bool isUnlockAllCoinSkin() const { return CoinLockedSkins().empty(); }
    /// What a surprise costs.
    int unlockCoinParam() const;
    /// Instead of a price, when nothing is left.
    std::string unlockAllTipStr() const;

    // --- owning ---
    bool CheckIsUnlock(int id) const;
    int unlockSkinNums() const { return static_cast<int>(record->curUnlockSkinIds.size()); }
    /// The skin that the player has got, now in use.
    using Got = std::function<void(const NewSkinConfig& skin)>;
    void UnlockSkin(int id, const Got& done = {});
    /// A surprise that costs nothing. False when there is none left.
    bool RandomUnlockOneSkin(const Got& done);
    /// A surprise for coins. False, and nothing has changed, with too few or when there is none left.
    bool CheckRandomIsCanUnlockByCoin(const Got& done);
    void UnlockAllSkin();

private:
    void AddUnlockSkinId(int id);
    void TakeOldRecord();

    GameFramework::SavedRecord<NewSkinManager> record;
    NewSkinConfig noSkin;
    std::vector<Delegate<>> refreshSkinActions;
};

class BgSkinControl : public NewSkinControl {
public:
    BgSkinControl() : NewSkinControl(NewSkinConst::bgSkin) {}
    /// The first background changes its colours every ten levels.
    void SetCurBgSprite(Delegate<Texture*> done) const;
    /// Once it has come. Until then, and where it is missing, the picture stays as it is.
    void ShowOn(RawImage* picture) const;
    NewSkinConst::BgColorAdjustType colorAdjustType() const;
    /// Sprite of the bubble that explains a prop; `textColour` fits it.
    std::string GetTipGuideBg(Color& textColour) const;
    std::string GetTipGuideArrow() const;
    /// How much of the tube's glass shows, 0 to 1.
    float GetCupInsideAph() const;
};

class CupSkinControl : public NewSkinControl {
public:
    CupSkinControl() : NewSkinControl(NewSkinConst::cupSkin) {}
    int CurUseSkinId() const override;  // the lipstick mode has a tube of its own
};

class HeadSkinControl : public NewSkinControl {
public:
    HeadSkinControl() : NewSkinControl(NewSkinConst::headSkin) {}
    std::string GetSkinName(int number) const { return NewSkinConst::GetHeadName(number); }
    std::string curSkinName() const { return GetSkinName(curResId()); }
};

class HeadFrameSkinControl : public NewSkinControl {
public:
    HeadFrameSkinControl() : NewSkinControl(NewSkinConst::headFramSkin) {}
    std::string GetSkinName(int number) const { return NewSkinConst::GetHeadFrameName(number); }
    std::string curSkinName() const { return GetSkinName(curResId()); }
};

class ComEffectSkinControl : public NewSkinControl {
public:
    ComEffectSkinControl() : NewSkinControl(NewSkinConst::comEffectSkin) {}
    int CurUseSkinId() const override { return previewedSkinId ? previewedSkinId : NewSkinControl::CurUseSkinId(); }
    int previewedSkinId = 0;  // instead of his own, while it is shown to the player; never kept
};

}  // namespace DrombPuzzle
