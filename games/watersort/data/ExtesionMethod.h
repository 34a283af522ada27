#pragma once
#include <vector>

#include "framework/data/lang/CountTexts.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

/// Texts that screens and reports build, and a few operations on lists and places.
class ExtesionMethod : public GameFramework::CountTexts {
public:
    enum SignT : int {
        AddSign,
        DownLineSign,
        SemicolonSifg,
        SlashSign,
        colonSign,
        nativSign,
        specialSign,
        multiSign,
        dotSign,
        ratioSign,
    };
    static char signEnumToChar(SignT sign) { return "+_;/:-#X.%"[sign]; }
    static std::string signEnumToStr(SignT sign) { return std::string(1, signEnumToChar(sign)); }

    /// A length of time as a phrase in the app's language, in its two largest units.
    static std::string GetTimeCountLangStr(int seconds);

    /// Puts the object below a parent, in its middle, upright and in its own size.
    static void NodeInitSetV(engine::SceneObject* object, engine::SceneObject* parent);
    static void GameObjectInitSetV(engine::SceneObject* object, engine::SceneObject* parent) {
        NodeInitSetV(object, parent);
    }
    /// Gives a rectangle another one's place, turn and scale.
    static void Clone(engine::SceneObject* target, engine::SceneObject* source, bool withParent);

    /// Turns the list to the left, without its last `keep` entries.
    static void AdjuestStrSort(std::vector<std::string>& texts, int offset, int keep);
    /// Each number once; pieces that are no numbers count as 0.
    static std::vector<int> Str_ToList(std::string_view text, char separator);
};

}  // namespace DrombPuzzle
