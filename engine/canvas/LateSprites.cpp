#include "engine/canvas/LateSprites.h"

#include "engine/canvas/Image.h"
#include "engine/scene/Scenes.h"

namespace engine {

namespace {

struct State {
    OrderedMap<std::string, Ref<Sprite>> sprites;
    std::vector<std::string> waiting;
    LateSprites::Opener opener;
};
State& All() {
    static auto& state = *new State;
    return state;
}

/// Takes over all that is drawn of the other.
void Fill(Sprite& late, const Sprite& from) {
    late.texture = from.texture;
    late.area = from.area, late.size = from.size, late.pivot = from.pivot;
    late.trim = from.trim, late.border = from.border;
    for (Image* image : Scenes::FindComponents<Image>(true))
        if (image->sprite == &late) image->Refresh();
}

void AskForWaiting() {
    if (!All().opener) return;
    for (const std::string& name : std::exchange(All().waiting, {}))
        All().opener(name.substr(0, name.rfind('/')), [late = All().sprites[name]](const Atlas* atlas) {
            const Sprite* found = atlas && late ? atlas->Find(late->Name()) : nullptr;
            if (found) Fill(*late, *found);
        });
}

}  // namespace

void LateSprites::SetOpener(Opener opener) {
    All().opener = std::move(opener);
    AskForWaiting();
}

Sprite* LateSprites::Want(std::string_view name) {
    Ref<Sprite>& late = All().sprites[std::string(name)];
    if (late) return late.Get();
    late = New<Sprite>();
    late->SetName(name.substr(name.rfind('/') + 1));
    All().waiting.emplace_back(name);
    AskForWaiting();
    return late.Get();
}

void LateSprites::Forget() {
    for (const auto& [name, sprite] : std::exchange(All().sprites, {})) Destroy(sprite);
    All().waiting.clear();
}

}  // namespace engine
