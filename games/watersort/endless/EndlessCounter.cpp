#include "games/watersort/endless/EndlessCounter.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/EffectCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/props/MainFunUICtrl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

constexpr int crownEffect = 1013;
constexpr Vec2 crownRest{180, -56}, crownShown{180, 4}, recordRest{0, -122}, addRest{98, -11};

void LightCrown(SceneObject* crown) {
    MainFunUICtrl::Instance().effId = EffectCtrl::Instance().ShowEffect(crownEffect, {}, {}, crown);
}

}  // namespace

EndlessCounter::EndlessCounter(OutletOwner* screen)
    : objShowComCupNum(screen, "objShowComCupNum"),
      texComCupNumBefore(screen, "texComCupNumBefore"),
      texComCupNumAfter(screen, "texComCupNumAfter"),
      AddText(screen, "AddText"),
      breakRecordText(screen, "breakRecordText"),
      maxRecordText(screen, "maxRecordText"),
      breakRecordImg(screen, "breakRecordImg") {}

void EndlessCounter::Refresh() {
    const bool on = LevelMode::Current().RefillsTubes();
    Show(objShowComCupNum.Get(), on);
    if (!on) return;
    const auto& endless = Endless();
    const bool timed = endless.curEndlessType() == CurEndlessType::TimeLimit;
    SetNumbers(timed ? endless.curComCupNum() : endless.CulComCupNum(), endless.MaxComCupNum());
}

void EndlessCounter::SetNumbers(int completed, int record) {
    SetText(texComCupNumBefore, ToText(completed));
    SetText(texComCupNumAfter, ToText(completed));
    SetText(maxRecordText, Format(LangConfigHelper::EndlessTip_MaxRecord(), record));
}

void EndlessCounter::Roll(int completed) {
    Text *oldLine = texComCupNumBefore.Get(), *newLine = texComCupNumAfter.Get();
    if (!oldLine || !newLine) return;
    const int shown = ParseInt(oldLine->text).value_or(0);
    if (completed == shown) return;
    Stop();
    newLine->SetText(ToText(completed));
    if (completed > shown) RiseAdded();

    // Both move within the window of one line: up to a higher number, down to a lower one.
    SceneObject *before = oldLine->Owner(), *after = newLine->Owner();
    const float height = before->Size().y, way = completed > shown ? height : -height;
    const auto place = [before, after](float beforeY, float afterY) {
        before->SetAnchoredPosition({before->AnchoredPosition().x, beforeY});
        after->SetAnchoredPosition({after->AnchoredPosition().x, afterY});
    };
    place(0, -way);
    rollTween = Tween::To([] { return 0.f; }, [place, way](float y) { place(y, y - way); }, way, 0.5f)
                    .OnComplete([oldLine, newLine, place, height] {
                        oldLine->SetText(newLine->text);
                        place(0, -height);
                    })
                    .Under(before);
}

void EndlessCounter::RiseAdded() {
    SceneObject* added = AddText.Object();
    if (!added) return;
    Sequence rise;
    rise.Append(FadeTo(added, 1, 0.5f))
        .Join(ScaleTo(added, 1, 0.5f))
        .Join(MoveAnchoredAxisTo(added, Axis::Y, 30, 0.5f));
    rise.Append(FadeTo(added, 0, 0.5f)).Join(MoveAnchoredAxisTo(added, Axis::Y, 34, 0.5f));
    rise.SetUnscaled()
        .OnComplete([added] {
            added->SetAnchoredPosition(addRest);
            added->SetLocalScale(0.8f);
        })
        .Under(added);
    addTween = rise;
}

void EndlessCounter::PlayBreakRecord() {
    if (!breakRecordImg || !breakRecordText) return;
    SceneObject *crown = breakRecordImg.Object(), *text = breakRecordText.Object();
    if (maxRecordText) maxRecordText->SetText("");  // the news takes its place
    Sequence show;
    show.Append(MoveAnchoredAxisTo(crown, Axis::Y, crownShown.y, 1).SetEase(Ease::OutCirc))
        .Join(FadeTo(crown, 1, 1))
        .Join(FadeTo(text, 1, 1));
    show.AppendWait(1.5f)
        .Append(FadeTo(text, 0, 0.6f))
        .Join(MoveAnchoredAxisTo(text, Axis::Y, recordRest.y + 24, 0.6f));
    show.SetUnscaled().OnComplete([crown] { LightCrown(crown); }).Under(crown);
    recordTween = show;
}

void EndlessCounter::CheckCrown() {
    const auto& endless = Endless();
    if (!breakRecordImg || endless.curEndlessType() != CurEndlessType::NoLimit ||
        endless.CulComCupNum() <= endless.MaxComCupNum())
        return;
    breakRecordImg.Object()->SetAnchoredPosition(crownShown);
    breakRecordImg->SetAlpha(1);
    LightCrown(breakRecordImg.Object());
}

void EndlessCounter::FadeCrown() {
    if (!breakRecordImg) return;
    recordTween.Stop();
    breakRecordImg->SetAlpha(0);
    EffectCtrl::Instance().CloseEffect(MainFunUICtrl::Instance().effId);
    breakRecordImg.Object()->SetAnchoredPosition(crownRest);
    if (!breakRecordText) return;
    breakRecordText->SetAlpha(0);
    breakRecordText.Object()->SetAnchoredPosition(recordRest);
}

void EndlessCounter::Stop() {
    rollTween.Stop();
    addTween.Stop();
}

}  // namespace DrombPuzzle::UI::MainMenu
