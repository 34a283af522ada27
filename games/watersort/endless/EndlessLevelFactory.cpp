#include "games/watersort/endless/EndlessLevelFactory.h"

#include "framework/data/AddClasses.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/endless/EndLessEndUI.h"
#include "games/watersort/endless/EndlessLevelControl.h"
#include "games/watersort/endless/EndlessRestartPopUI.h"
#include "games/watersort/endless/EndLessTLevelControl.h"
#include "games/watersort/endless/EndLessUnlockPopUI.h"
#include "games/watersort/endless/GameSettle_EndLessUI.h"
#include "games/watersort/home/HomeEntries.h"

namespace DrombPuzzle {

void EndlessLevelFactory::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<EndLessUnlockPopUI, EndlessRestartPopUI, EndLessEndUI, GameSettle_EndLessUI>(registry);
}

namespace {

void EnterFromHome() { Endless().EnterModel(); }

bool IsEntryOf(int type) { return Endless().IsAlreadyUnlock() && Endless().curEndlessType() == type; }

}  // namespace

std::vector<HomeEntry> EndlessLevelFactory::HomeEntries() {
    return {{.button = "btnEndLessModel",
             .isShown = [] { return IsEntryOf(CurEndlessType::NoLimit); },
             .tap = EnterFromHome},
            {.button = "btnEndLessLevelModel",
             .isShown = [] { return IsEntryOf(CurEndlessType::TimeLimit) && Endless().Open()->CurShowTimeCount() > 0; },
             .tap = EnterFromHome,
             .text = [] { return ExtesionMethod::GetMinSecStr_H(Endless().Open()->CurShowTimeCount(), true); }}};
}

// --- which one ---

int EndlessLevelFactory::curEndlessType() const { return ProcessControl::I().endlessType(); }

LevelMode& EndlessLevelFactory::Current() const {
    if (curEndlessType() == CurEndlessType::TimeLimit) return EndLessTLevelControl::I();
    return EndlessLevelControl::I();
}

EndlessMode* EndlessLevelFactory::Open() const {
    const int type = curEndlessType();
    const bool exists = type == CurEndlessType::TimeLimit || type == CurEndlessType::NoLimit;
    if (!exists || !Switches().isOpenEndlessModel) return nullptr;
    return static_cast<EndlessMode*>(&Current());
}

// --- what it knows ---

bool EndlessLevelFactory::isInModelState() const { return Open() && Open()->isInModelState; }
bool EndlessLevelFactory::IsAlreadyUnlock() const { return Open() && Open()->IsAlreadyUnlock(); }
int EndlessLevelFactory::curComCupNum() const { return Open() ? Open()->curComCupNum() : 0; }
int EndlessLevelFactory::CulComCupNum() const { return Open() ? Open()->CulComCupNum() : 0; }
int EndlessLevelFactory::MaxComCupNum() const { return Open() ? Open()->MaxComCupNum() : 0; }
int EndlessLevelFactory::curLevelTimeCount() const { return Open() ? Open()->curLevelTimeCount() : 0; }
int EndlessLevelFactory::CurRestartTimes() const {
    return curEndlessType() == CurEndlessType::NoLimit ? EndlessLevelControl::I().CurRestartTimes() : 0;
}

// --- what happens ---

void EndlessLevelFactory::SetIsAlreadyUnlock(bool on) {
    if (auto* mode = Open()) mode->SetIsAlreadyUnlock(on);
}
void EndlessLevelFactory::SetCurRestartTimes(int times) {
    if (curEndlessType() == CurEndlessType::NoLimit) EndlessLevelControl::I().SetCurRestartTimes(times);
}
void EndlessLevelFactory::EnterModel() {
    CupCtrl::Instance().isReRanking = false;
    if (auto* mode = Open()) mode->EnterModel();
}
void EndlessLevelFactory::ExitModel(bool backHome, bool isPassLevelBack) {
    CupCtrl::Instance().isReRanking = false;
    if (auto* mode = Open()) mode->ExitModel(backHome, isPassLevelBack);
}
void EndlessLevelFactory::RestartModel() {
    if (auto* mode = Open()) mode->isRestartModel = true;
    ExitModel(false, false);
}
void EndlessLevelFactory::ResetRank() {
    if (auto* mode = Open()) mode->ResetRank();
}
void EndlessLevelFactory::AddLevelTimeCount() {
    if (isInModelState()) Open()->AddLevelTimeCount();
}
void EndlessLevelFactory::StartPopGameSettleCor() {
    if (auto* mode = Open()) mode->StartPopGameSettleCor();
}
void EndlessLevelFactory::OnNewLevel() {
    if (auto* mode = Open()) mode->CheckIsUnlock();
}

}  // namespace DrombPuzzle
