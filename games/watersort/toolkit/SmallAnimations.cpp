#include "games/watersort/toolkit/SmallAnimations.h"

#include "engine/base/Texts.h"
#include "engine/canvas/Groups.h"

namespace DrombPuzzle {

void RealTimeAnimation::OnCreated() {
    player = Owner()->Get<ClipPlayer>();
    if (player) player->unscaled = true;
}
void RealTimeAnimation::OnEnabled() {
    if (player && player->playsAtOnce) Play();
}
void RealTimeAnimation::Play() {
    if (player) player->Play();
}

void WaterWave::OnUpdate() {
    constexpr float PerSecond = 0.5f;
    if (waveImage) Show(std::fmod(waveImage->window.x + Clock::I().delta * PerSecond, 1.f));
}
void WaterWave::Show(float x) {
    if (waveImage) waveImage->SetWindow({x, -0.05f, 1, 1});
}

// --- the loading screen's tube ---

namespace {
constexpr float Way = 512, FillWay = Way / 2, FadeWay = Way / 4, PerSecond = 100;
}  // namespace

void LoadCupAnim::OnCreated() {
    const auto child = [](SceneObject* object, int place) { return object ? object->Child(place) : nullptr; };
    fadeGroup = Owner()->GetOrAdd<AlphaGroup>();
    cupAnim = Owner()->Get<ClipPlayer>();
    SceneObject* water = child(Owner(), 1);
    fillImage = water ? water->Get<Image>() : nullptr;
    surfaceRect = child(water, 0);
    topRect = child(water, 1);
    for (const auto& [part, anchor] : {std::pair(surfaceRect, 0.f), std::pair(topRect, 1.f)}) {
        if (!part) continue;
        part->SetActive(false);
        part->SetAnchors({0.5f, anchor});
        part->SetAnchoredPosition({0, anchor == 0 ? 0.f : -4.f});
    }
}

void LoadCupAnim::StartMove() {
    isMoving = true;
    Place(Owner()->AnchoredPosition().x);  // else it would stand there, empty and not faded, for a frame
}

void LoadCupAnim::OnUpdate() {
    if (!isMoving) return;
    const float x = Owner()->AnchoredPosition().x + Clock::I().unscaledDelta * PerSecond;
    Place(x >= Way ? x - Way : x);
}

void LoadCupAnim::Place(float x) {
    Owner()->SetAnchoredPosition({x, Owner()->AnchoredPosition().y});
    const bool fills = x < FillWay;
    const float fill = fills ? Clamp01(x / FillWay) : 1;
    if (fillImage) fillImage->SetAmount(fill);
    if (cupAnim && fills == isPoured) {
        isPoured = !fills;
        cupAnim->Play();
        if (fills) cupAnim->Stop();  // upright, as the clip begins
    }
    if (surfaceRect && fillImage) {
        surfaceRect->SetActive(fills);
        surfaceRect->SetAnchoredPosition({0, fillImage->Owner()->Size().y * fill});
    }
    if (topRect) topRect->SetActive(!fills);
    if (fadeGroup) fadeGroup->SetAlpha(std::min(1.f, (x < FadeWay ? std::abs(x) : Way - x) / FadeWay));
}

// --- pictured tubes ---

namespace {

Color LiquidColour(int id) {
    static constexpr uint32_t palette[] = {0xFA5A48, 0xFAB148, 0x8D96B3, 0xFF80A4, 0xC848FA, 0x486FFA,
                                           0x48D6FA, 0x83FA48, 0xFAF049, 0x48FAC2, 0xC77E59, 0xCFD9EC};
    return id >= 1 && id <= static_cast<int>(std::size(palette)) ? Color::Hex(palette[id - 1]) : Color::White();
}

}  // namespace

void GifAnimTool::ReadData() {
    if (!objWaters) return;
    std::vector<std::string> layers;
    if (!data.empty() && data != "#") layers = Split(data, '/');
    size_t slot = 0;
    for (Image* water : objWaters->GetAllBelow<Image>(true)) {
        const bool isFilled = slot < layers.size();
        if (isFilled) water->SetColor(LiquidColour(ParseInt(layers[slot]).value_or(0)));
        water->SetAmount(isFilled);
        ++slot;
    }
}

void GifCreatorTool::InitGifAnimTools() {
    const std::vector<std::string> texts = Split(datas, ';');
    size_t place = 0;
    for (GifAnimTool* tube : Owner()->GetAllBelow<GifAnimTool>(true)) {
        if (!tube->objWaters) tube->objWaters = tube->Owner()->Find("Waters");
        if (place < texts.size()) tube->data = texts[place++];
        tube->ReadData();
    }
}

}  // namespace DrombPuzzle
