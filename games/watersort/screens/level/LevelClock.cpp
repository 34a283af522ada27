#include "games/watersort/screens/level/LevelClock.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"

namespace DrombPuzzle::UI::MainMenu {

void LevelClock::Show(bool show) {
    if (texEndlessT) texEndlessT->SetActive(show);
}

void LevelClock::SetTime(int seconds) { SetText(texEndlessTv, ExtesionMethod::GetMinSecStr(seconds)); }

void LevelClock::Tick(int seconds, bool warn, const Look& look) {
    SetTime(seconds);
    const bool afterMark = warn && seconds == look.mark - 1;  // keeps the mark's colour
    const bool isLate = warn && (seconds == look.mark || seconds <= look.last);
    if (!afterMark) SetColour(look, isLate);
    if (!afterMark && !isLate) return;
    AudioCtrl::PlayAudio(SoundId::Warning);
    if (texEndlessT) PunchScale(texEndlessT.Get(), {0.2f, 0.2f, 0}, 0.5f, 4);
}

void LevelClock::Calm(const Look& look) { SetColour(look, false); }

void LevelClock::SetColour(const Look& look, bool isLate) {
    if (!texEndlessTv) return;
    texEndlessTv->SetColor(isLate ? look.late : look.calm);
    if (look.isOutlined) texEndlessTv->SetOutline(Color::White().WithAlpha(isLate ? 1 : 0), 3);
}

}  // namespace DrombPuzzle::UI::MainMenu
