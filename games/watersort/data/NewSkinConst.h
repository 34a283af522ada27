#pragma once
#include <string>

namespace DrombPuzzle {

/// The kinds of skins, and the names of their pictures.
struct NewSkinConst {
    enum SkinType : int { cupSkin, bgSkin, headSkin, headFramSkin, comEffectSkin };
    static constexpr SkinType kinds[] = {cupSkin, bgSkin, headSkin, headFramSkin, comEffectSkin};
    enum class SkinItemState : int { Unlock, Lock, Select };
    enum class UnlockType : int { Coin, SpecialActivity, Task, EveryChall };
    enum class BgColorAdjustType : int { Soft, Dark };
    enum class CapLayoutLevel : int { UpCup, DownCup };
    static constexpr int stickBackground = 12;  // the number of the background that goes with skewers

    // Pictures by the skin's number; negative numbers never occur.
    static std::string GetBgPath(int number) { return Path("bg_", number, ".jpg"); }
    static std::string GetCupFramePath(int number) { return Path("cupFrame_", number); }
    static std::string GetCupInsidePath(int number) { return Path("cupInside_", number); }
    static std::string GetCupIconPath(int number) { return Path("iconCup_", number); }
    static std::string GetBgIconPath(int number) { return Path("iconBg_", number); }
    static std::string GetComEffIconPath(int number) { return Path("cupEffIcon_", number); }
    // Sprites of an atlas.
    static std::string GetCapName(int number) { return Name("cupCap_", number); }
    static std::string GetHeadName(int number) { return Name("head_", number); }
    static std::string GetHeadFrameName(int number) { return Name("head_frame_", number); }
    static std::string GetTipGuideBg(int number) { return Name("jyv_yd_k", number); }
    static std::string GetTipGuideArrow(int number) { return Name("jyv_yd_jt", number); }

    /// What stands for a skin in the shop and where it is won: a file, but of portraits and their frames a sprite of
    /// the atlas "CountryFlag".
    static std::string GetIcon(SkinType kind, int number);
    static bool IsPortrait(SkinType kind) { return kind == headSkin || kind == headFramSkin; }

private:
    static std::string Name(const char* prefix, int number);
    static std::string Path(const char* prefix, int number, const char* ending = ".png") {
        return "SkinImgs/" + Name(prefix, number) + ending;
    }
};

}  // namespace DrombPuzzle
