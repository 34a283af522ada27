#pragma once
#include "framework/components/UILangText.h"

/// Shows a localised text on the text beside it. In templates: `text="@Some_Key"`.
class TMPLangText : public GameFramework::UILangText {};
