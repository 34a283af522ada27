#pragma once
#include "engine/scene/SceneObject.h"

namespace Proj_Sarn {

/// Small tools for the texts of tables and for placing objects.
class ExtesionMethod {
public:
    enum class SignT : int {
        AddSign,
        DownLineSign,
        SemicolonSifg,
        SlashSign,
        colonSign,
        nativSign,
        specialSign,
        mutliSign
    };

    static char signEnumToChar(SignT sign) { return signs[static_cast<size_t>(sign)]; }
    static std::string signEnumToStr(SignT sign) { return {signEnumToChar(sign)}; }
    /// With `twoDigits`, 0 to 9 get a zero in front.
    static std::string IntToString(int number, bool twoDigits);
    /// The digits as a whole number: 2.5 gives 25 and one digit.
    static int FloatToInt(float number, int& digits);
    /// Below the parent, without a shift, turn or scale of its own.
    static void SceneNodeInitSetV(SceneObject* object, SceneObject* parent);

    /// The numbers of an entry such as "513,0.28,0.1,0"; none unless there are exactly so many and all can be read.
    static std::optional<std::vector<float>> Numbers(std::string_view entry, size_t count);
    static std::optional<std::vector<int>> WholeNumbers(std::string_view entry, size_t count);
    /// "3.5,3,-14".
    static std::optional<Vec3> Vector(std::string_view entry);

private:
    static constexpr char signs[] = {'+', '_', ';', '/', ':', '-', '#', 'x'};
};

}  // namespace Proj_Sarn
