#pragma once

namespace CommonGameModule {

/// Many signs of East Asia are drawn otherwise from country to country; the app's font knows those of China.
class LangFont {
public:
    /// From now on texts show the forms that readers of the game's language know, until the game ends.
    static void SetLangFont();
};

}  // namespace CommonGameModule
