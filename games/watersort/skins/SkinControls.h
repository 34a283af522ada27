#pragma once
#include "engine/base/Base.h"
#include "games/watersort/data/ConfigRows.h"

namespace engine {
class SceneObject;
class Sprite;
class Texture;
}

namespace DrombPuzzle {

struct NewSkinConst {
    enum SkinType : int { cupSkin, bgSkin, headSkin, headFramSkin, comEffectSkin };
    enum class SkinItemState : int { Unlock, Lock, Select };
    enum class UnlockType : int { Coin, SpecialActivity, Task, EveryChall };
    enum class BgColorAdjustType : int { Soft, Dark };
    enum class CapLayoutLevel : int { UpCup, DownCup };

    // Pictures by the skin's number; negative numbers never occur.
    static std::string GetBgPath(int number) { return Path("bg_", number, ".jpg"); }
    static std::string GetCupFramePath(int number) { return Path("cupFrame_", number); }
    static std::string GetCupInsidePath(int number) { return Path("cupInside_", number); }
    static std::string GetCupIconPath(int number) { return Path("iconCup_", number); }
    static std::string GetBgIconPath(int number) { return Path("iconBg_", number); }
    static std::string GetCupTaskIconPath(int number) { return Path("cupTask_", number); }
    static std::string GetBgTaskIconPath(int number) { return Path("bgTask_", number); }
    static std::string GetComEffIconPath(int number) { return Path("cupEffIcon_", number); }
    // Sprites of an atlas.
    static std::string GetCapName(int number) { return Name("cupCap_", number); }
    static std::string GetHeadName(int number) { return Name("head_", number); }
    static std::string GetHeadFrameName(int number) { return Name("head_frame_", number); }
    static std::string GetTipGuideBg(int number) { return Name("jyv_yd_k", number); }
    static std::string GetTipGuideArrow(int number) { return Name("jyv_yd_jt", number); }

private:
    static std::string Name(const char* prefix, int number);
    static std::string Path(const char* prefix, int number, const char* ending = ".png") {
        return "SkinImgs/" + Name(prefix, number) + ending;
    }
};

/// The skins of one kind. Only the first one of each kind can be used yet.
class NewSkinControl : public Object {
public:
    explicit NewSkinControl(NewSkinConst::SkinType type) : skinType(type) {}
    const NewSkinConst::SkinType skinType;

    virtual int CurUseSkinId() const;
    /// Null only where the table has no skin of this kind.
    const NewSkinConfig* GetCurSkinConfig() const;
    /// The number in the names of its pictures.
    int curResId() const;
    bool isUnlockAllCoinSkin() const { return true; }

    /// Runs whenever another skin is chosen; the same action is kept once.
    void AddRefreshSkinAction(Delegate<> action);
    void RemoveRefreshSkinAction(const Delegate<>& action);

private:
    std::vector<Delegate<>> refreshSkinActions;
};

class BgSkinControl : public NewSkinControl {
public:
    BgSkinControl() : NewSkinControl(NewSkinConst::bgSkin) {}
    /// The first background changes its colours every ten levels.
    void SetCurBgSprite(Delegate<Texture*> done) const;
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
    void SetCurCupInsideSprite(Delegate<Sprite*> done) const;
    void SetCurCupFrameSprite(Delegate<Sprite*> done) const;
    std::string GetCurCapName() const;
    /// Puts the cap behind or before the tube.
    void SetCapImgLayout(SceneObject* cap) const;
    int GetCupComEffID() const;
    std::string GetReceiveWaveEffABPath() const;

private:
    const CupSizeVConfig* SizeRow() const;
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
};

}  // namespace DrombPuzzle
