#include "games/parking/cityguide/GuideManager.h"

#include "games/parking/data/ConfigMgr.h"

namespace Proj_Tavik {

void GuideManager::AfterLoad() {
    // Each stays in its place: the steps that are shown know theirs.
    for (auto& [id, step] : guideDatas) step = {};
    for (const GuideData& saved : data.datas)
        if (Tables().dicGuide.Has(saved.SID)) guideDatas.Put(saved.SID, saved);
    BuildGuideGroups();
}

void GuideManager::BeforeSave() {
    data.datas.clear();
    for (const auto& [id, step] : guideDatas) data.datas.push_back(step);
}

void GuideManager::BuildGuideGroups() {
    guideGroups.Clear();
    for (const auto& [id, row] : Tables().dicGuide) {
        GuideData& step = guideDatas[id];
        if (step.state == EGuideState::Runing) step.state = EGuideState::Active;
        step.SID = id, step.row = &row, step.overArgs1 = row.overArgs1;
    }
    for (const auto& [id, step] : guideDatas) guideGroups[step.row->guideList].push_back(id);
    for (const auto& [group, steps] : guideGroups) {
        const auto focus =
            std::find_if(steps.begin(), steps.end(), [this](int id) { return guideDatas.At(id).IsFoucs(); });
        if (focus == steps.end()) continue;
        const bool over = guideDatas.At(*focus).state == EGuideState::Over;
        for (const int id : steps) guideDatas.Find(id)->state = over ? EGuideState::Over : EGuideState::Lock;
    }
}

bool GuideManager::CanCloseGuideUI(const GuideData& step) const {
    const EGuideOpen opens = FirstOf(step).OpenType();
    if (opens != EGuideOpen::Event && opens != EGuideOpen::ModuleOpen) return false;
    return guideDatas.At(Group(step.row->guideList)->back()).state == EGuideState::Over;
}

}  // namespace Proj_Tavik
