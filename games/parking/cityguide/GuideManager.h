#pragma once
#include "games/parking/data/MetaRows.h"
#include "games/parking/player/CityRecord.h"

namespace Proj_Tavik {

enum class EGuide : int { DiglogAndArrow = 1, Diglog, Arrow, MoveCamera, SendEvent, NullFram };
enum class EGuideOpen : int { GuideOver = 1, Event, ModuleOpen };
enum class EGuideOver : int { ClickTarget = 1, GainMoney, Event, ClickEveryWhere };
enum class EGuideState : int { Lock, Active, Runing, Over };

/// Steps that the city knows by their numbers, and what opens the last ones. They follow each other in this order.
struct CityStep {
    static constexpr int Place = 1, Collect = 3, Shop = 4, Buy = 5;
    static constexpr const char* Rewarded = "GetRewardGuide";
};

/// A step of the city's guide.
struct GuideData {
    int SID = 0;
    EGuideState state = EGuideState::Lock;
    FIELDS(SID, state)

    const GuideConfig* row = nullptr;
    std::string overArgs1;  // what ends it: an event, or the name of the object to press

    EGuide Kind() const { return EGuide(row->eGuideType); }
    EGuideOpen OpenType() const { return EGuideOpen(row->openType); }
    EGuideOver OverType() const { return EGuideOver(row->overType); }
    bool IsFoucs() const { return row->isFocus == 1; }
};
struct GuideJsonData {
    std::vector<GuideData> datas;
    FIELDS(datas)
};

/// How far the player has come in it. A group with a focus step is either over or begins anew.
class GuideManager : public CityRecord<GuideJsonData> {
public:
    OrderedMap<int, GuideData> guideDatas;
    const std::vector<int>* Group(int id) const { return guideGroups.Find(id); }
    /// The first step of the group to which a step belongs.
    const GuideData& FirstOf(const GuideData& step) const { return guideDatas.At(Group(step.row->guideList)->front()); }
    bool CanCloseGuideUI(const GuideData& step) const;

protected:
    void AfterLoad() override;
    void BeforeSave() override;

private:
    void BuildGuideGroups();
    OrderedMap<int, std::vector<int>> guideGroups;
};

}  // namespace Proj_Tavik
