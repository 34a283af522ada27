#pragma once
#include "engine/scene/Component.h"
#include "framework/data/lang/LangData.h"

/// The menu's own texts, which are there before any game's language table. Stands on the object "UICanvas".
class DisplayShowUI : public Component {
public:
    void OnCreated() override { ReadLangData(); }
    /// Once a run; what is there already stays.
    static void ReadLangData();
    /// In the app's language, English where that has no text here; the key itself where it is unknown.
    static std::string GetCurLange(const std::string& key);
    static inline OrderedMap<std::string, GameFramework::LangData> LangeDatas;
};
