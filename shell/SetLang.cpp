#include "shell/SetLang.h"

#include "engine/canvas/Text.h"
#include "engine/scene/Scenes.h"
#include "shell/DisplayShowUI.h"

void SetLang::OnEnabled() {
    const SceneObject* canvas = Scenes::Find("UICanvas");
    Text* text = Owner()->Get<Text>();
    if (text && canvas && canvas->Get<DisplayShowUI>() && DisplayShowUI::LangeDatas.Has(langKey))
        text->SetText(DisplayShowUI::GetCurLange(langKey));
}
