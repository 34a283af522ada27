#include "shell/widgets/HandleSection.h"

Vec3 CircleScript::GetPoint(float t) const {
    t = Clamp01(t);
    return Lerp(Lerp(startPoint, controlPoint, t), Lerp(controlPoint, endPoint, t), t);
}

void HandleSection::OnCreated() {
    if (baseScripts.empty())
        for (BaseScript* piece : Owner()->GetAllBelow<BaseScript>()) baseScripts.push_back(piece);
    float total = 0, at = 0;
    for (const Ref<BaseScript>& piece : baseScripts) total += piece->weight;
    for (const Ref<BaseScript>& piece : baseScripts) {
        piece->start = at;
        at += total > 0 ? piece->weight / total : 0;
        piece->end = at;
    }
    constexpr int movers = 6;
    for (int i = 0; go && i < movers; ++i) {
        auto* mover = go->Copy()->Add<TestItem>();
        mover->section = this;
        mover->process = static_cast<float>(i) / movers;
    }
}

Vec3 HandleSection::GetPoint(float t) const {
    t = Clamp01(t);
    for (const Ref<BaseScript>& piece : baseScripts)
        if (piece && piece->start <= t && t <= piece->end && piece->end > piece->start)
            return piece->GetPoint((t - piece->start) / (piece->end - piece->start));
    return baseScripts.empty() || !baseScripts.back() ? Owner()->Position() : baseScripts.back()->GetPoint(1);
}

void TestItem::OnUpdate() {
    if (!section) return;
    Owner()->SetPosition(section->GetPoint(process));
    process += Clock::I().delta * 0.2f;
    if (process > 1) process = 0;
}
