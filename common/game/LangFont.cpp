#include "common/game/LangFont.h"

#include "engine/assets/Assets.h"
#include "engine/text/Font.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/data/lang/LangModule.h"

using namespace GameFramework;

namespace CommonGameModule {

namespace {

Ref<Font> helped;  // may go before the framework does

const Delegate<> forget = [] {
    if (helped) helped->SetPreferred({});
};

}  // namespace

void LangFont::SetLangFont() {
    helped = Font::Default();
    helped->SetPreferred(BuiltIn::Load<Font>("Font/" + std::string(EnumName(LangModule::I().LangType()))));
    GameFrameEntry::disposableActions.Remove(forget);
    GameFrameEntry::disposableActions.Add(forget);
}

}  // namespace CommonGameModule
