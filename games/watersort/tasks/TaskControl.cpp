#include "games/watersort/tasks/TaskControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/AddClasses.h"
#include "framework/tools/Utils.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/ModeRules.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/rewards/RewardSystem.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/tasks/PlayerTitleUI.h"
#include "games/watersort/tasks/TitleControl.h"

namespace DrombPuzzle {

namespace {

constexpr size_t BoxesInSight = 4;

}  // namespace

void TaskControl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<TaskManager, TitleManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<PlayerTitleUI, TitleItem>(registry);
}

void TaskControl::OnInit() {
    taskManager.Find();
    TaskData& data = *taskManager;
    data.comulGetCoin = std::max(data.comulGetCoin, PlayerProgress::I().CurCoinNum());
    haveComTipTaskIds.clear();
    for (const TaskConfig* task : Waiting()) AddHaveComTipTask(task->TaskID);  // no tips for what waited at the start
}

void TaskControl::OnPathRead() {
    if (ComSpecialLvNum() != 0) return;
    const LevelMode& path = RulesOf(LevelModelConst::LevelModelType::NormalModel).control();
    int won = 0;
    for (int level = 1; level < PlayerProgress::I().CurMaxLevelIndex() - 1; ++level)
        if (const LevelConfig* row = path.GetRealLvConfig(level); row && row->Difficult != 0) ++won;
    SetComSpecialLvNum(won);
}

void TaskControl::OnPaid(int coins) {
    if (coins > 0) SetCurComulCoins(GameFramework::Utils::Sum(CurComulCoins(), coins));
}

void TaskControl::OnNewLevel() {
    const LevelConfig* won = LevelControl::I().curLevelConfig;
    if (!won || won->Difficult == 0) return;
    SetComSpecialLvNum(ComSpecialLvNum() + 1);
    if (static_cast<DiffType>(won->Difficult) == DiffType::TimeLimt) ++taskManager->comTimeLmitLevelNum;
}

// --- counters ---

void TaskControl::Count(int& counter, int value, TaskType type) {
    if (std::exchange(counter, value) != value) Recount(type);
}

void TaskControl::Recount(TaskType type) {
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshTaskListShow);
    if (CheckHaveComTask(type)) TellNews();
}

bool TaskControl::IsPlayable(TaskType type) {
    switch (type) {
        case TaskType::RankTask: return Switches().isShowRank;
        case TaskType::SignTask: return HasWindow("EvDayRewardUI") || HasWindow("WheelRewardUI");
        case TaskType::GetTreasureTask: return HasWindow("OpenNTreasurePopUI");
        case TaskType::RaceFirstTask: return HasWindow("RaceProShowUI");
        case TaskType::GetSkinTask: return HasWindow("NewSkinUI");
        case TaskType::ComStickTask:
        case TaskType::CollectFoodTask:
        case TaskType::DrombpuzzleTask: return ProcessControl::isStickHome;
        default: return true;
    }
}

int TaskControl::CurValue(TaskType type) const {
    const TaskData& data = *taskManager;
    switch (type) {
        case TaskType::ArchiPointTask: return data.archPointV;
        case TaskType::ComLevelTask: return PlayerProgress::I().ReachedLevel() - 1;
        case TaskType::RankTask: return data.maxTopRank;
        case TaskType::VideoPlayTask: return data.videoPlayTimes;
        case TaskType::SignTask: return data.signDay;
        case TaskType::SpecialLvTask: return data.comSpecialLvNum;
        case TaskType::GetTreasureTask: return data.getKeyTimes;
        case TaskType::RaceFirstTask: return data.getRaceFirstTimes;
        case TaskType::GetSkinTask: return NewSkinUIControl::I().curUnlockSkinNum();
        case TaskType::GetCoinTask: return data.comulGetCoin;
        case TaskType::ComStickTask: return data.comStickNum;
        case TaskType::CollectFoodTask: return static_cast<int>(NewSkinUIControl::I().UnlockFoods().size());
        case TaskType::DrombpuzzleTask: return static_cast<int>(PlaxpuzzleLevelControl::I().Complete().size());
    }
    return 0;
}

// --- tasks ---

const TaskControl::Chain& TaskControl::ChainOf(TaskType type) {
    static const Chain none;
    const Chain* chain = ConfigMgr::Instance().taskConfigs.Find(static_cast<int>(type));
    return chain ? *chain : none;
}

bool TaskControl::IsClaimed(const TaskConfig& task) const { return Contains(taskManager->curGetTaskIds, task.TaskID); }

const TaskConfig* TaskControl::OpenTask(TaskType type) const {
    const Chain& chain = ChainOf(type);
    const auto open =
        std::find_if(chain.begin(), chain.end(), [this](const TaskConfig* task) { return !IsClaimed(*task); });
    return open == chain.end() ? nullptr : *open;
}

TaskControl::TaskState TaskControl::StateOf(const TaskConfig& task) const {
    if (IsClaimed(task)) return TaskState::Com;
    return TaskProV(task) >= 1 ? TaskState::WaitGet : TaskState::Start;
}

float TaskControl::TaskProV(const TaskConfig& task) const {
    const TaskType type = TypeOf(task);
    const int value = CurValue(type), target = task.TaskTarget;
    const bool isPlace = type == TaskType::RankTask;  // the smaller the better
    if (isPlace && value < 1) return 0;
    const auto [part, whole] = isPlace ? std::pair(target, value) : std::pair(value, target);
    return part >= whole ? 1 : static_cast<float>(part) / static_cast<float>(whole);
}

std::vector<const TaskConfig*> TaskControl::ShowItemList() const {
    std::vector<const TaskTypeConfig*> types;
    for (const auto& [id, row] : ConfigMgr::Instance().dicTaskType)
        if (row.TaskRankIndex > 0 && IsPlayable(static_cast<TaskType>(id))) types.push_back(&row);
    std::sort(types.begin(), types.end(),
              [](auto* one, auto* other) { return one->TaskRankIndex < other->TaskRankIndex; });

    Chain shown;
    for (const TaskTypeConfig* row : types) {
        const auto type = static_cast<TaskType>(row->TaskTypeId);
        const TaskConfig* open = OpenTask(type);
        const bool isEvent = type == TaskType::GetTreasureTask || type == TaskType::RaceFirstTask;
        if (isEvent && ProcessControl::isStickHome && !(open && StateOf(*open) == TaskState::WaitGet))
            continue;  // that home has no way to them, but what was done before is paid
        if (open || !ChainOf(type).empty()) shown.push_back(open ? open : ChainOf(type).back());
    }
    const auto place = [this](const TaskConfig* task) {
        const TaskState state = StateOf(*task);
        return state == TaskState::WaitGet ? 0 : state == TaskState::Start ? 1 : 2;
    };
    std::stable_sort(shown.begin(), shown.end(), [&](auto* one, auto* other) { return place(one) < place(other); });
    return shown;
}

std::string TaskControl::TextOf(const TaskConfig& task) {
    const TaskTypeConfig* type = ConfigMgr::Instance().dicTaskType.Find(task.TaskID / 1000);
    if (!type) return "";
    return Format(GameFramework::LangText(type->TaskDescri),
                  "<color=\"#FF9C00\"><b>" + ToText(task.TaskTarget) + "</b></color>");
}

// --- prizes ---

std::vector<ComRewardData> TaskControl::RewardsOf(const TaskConfig& task) {
    std::vector<ComRewardData> rewards;
    for (size_t i = 0; i < std::min(task.taskRewardTypes.size(), task.taskRewadNums.size()); ++i) {
        ComRewardData& reward = rewards.emplace_back();
        reward.RewardType = task.taskRewardTypes[i];
        reward.RewardNum = task.taskRewadNums[i];
        if (reward.RewardType == static_cast<int>(ItemType::Skin)) {
            reward.RewardId = std::exchange(reward.RewardNum, 1);
            if (!reward.IsSkinLeft()) reward.PayOut();
        }
        reward.isTaskFly = TypeOf(task) != TaskType::ArchiPointTask;
    }
    return rewards;
}

bool TaskControl::GetReward(const TaskConfig& task, Vec3 pointsFlyFrom) {
    if (StateOf(task) != TaskState::WaitGet) return false;
    AdControl::I().ReportActivityReward(ActivityLevelType::ArchiActivity, task.TaskID);
    taskManager->curGetTaskIds.push_back(task.TaskID);
    if (TypeOf(task) != TaskType::ArchiPointTask) {
        taskManager->archPointV += task.TaskPointV;
        curArchiPointFlyStartPos = pointsFlyFrom;
    }
    std::vector<ComRewardData> rewards = RewardsOf(task);
    RewardSystem<ComRewardData>::GetRewards(rewards, {.coins = true, .window = true});
    PlayerProgress::I().SaveSoon();
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshTaskListShow);
    TellNews();
    return true;
}

// --- chests ---

size_t TaskControl::FirstBox() const {
    const Chain& boxes = ChainOf(TaskType::ArchiPointTask);
    size_t first = 0;
    while (first + BoxesInSight < boxes.size() && IsClaimed(*boxes[first]) &&
           ArchPointV() >= boxes[first + BoxesInSight - 1]->TaskTarget)
        ++first;
    return first;
}

std::vector<const TaskConfig*> TaskControl::ShowBoxes() const {
    const Chain& boxes = ChainOf(TaskType::ArchiPointTask);
    const size_t first = FirstBox(), end = std::min(boxes.size(), first + BoxesInSight);
    return {boxes.begin() + static_cast<int>(first), boxes.begin() + static_cast<int>(end)};
}

float TaskControl::ArchPointVPro() const {
    const Chain boxes = ShowBoxes();
    if (boxes.empty()) return 0;
    const int step = ChainOf(TaskType::ArchiPointTask).front()->TaskTarget, from = boxes.front()->TaskTarget - step;
    const float all = static_cast<float>(step) * BoxesInSight;
    return all > 0 ? std::clamp(static_cast<float>(ArchPointV() - from) / all, 0.f, 1.f) : 0;
}

// --- news ---

TaskControl::Chain TaskControl::Waiting() const {
    Chain waiting;
    if (!Switches().isOpenArchieve) return waiting;
    const auto check = [&](const TaskConfig* task) {
        if (StateOf(*task) == TaskState::WaitGet) waiting.push_back(task);
    };
    for (const TaskConfig* task : ShowItemList()) check(task);
    for (const TaskConfig* box : ShowBoxes()) check(box);
    return waiting;
}

bool TaskControl::HasNews() const {
    return !Waiting().empty() || (Switches().isOpenPlayerInfo && !TitleControl::I().needShowRedPointIDs.empty());
}
void TaskControl::TellNews() const {
    GameFramework::MsgDispatcher::SendMessage(Msg::RrfreshTaskRedPointShow, Args::Of(HasNews()));
}

bool TaskControl::CheckHaveNeedPopTipTask(int& taskId, bool add) {
    taskId = 0;
    const Chain waiting = Waiting();
    for (const TaskConfig* task : waiting)
        if (TypeOf(*task) != TaskType::ArchiPointTask && !Contains(haveComTipTaskIds, task->TaskID)) {
            taskId = task->TaskID;
            if (!add) break;
            AddHaveComTipTask(taskId);
        }
    return !waiting.empty();
}

void TaskControl::AddHaveComTipTask(int taskId) {
    if (!Contains(haveComTipTaskIds, taskId)) haveComTipTaskIds.push_back(taskId);
}

bool TaskControl::CheckHaveComTask(TaskType type) const {
    const TaskConfig* open = OpenTask(type);
    return Switches().isOpenArchieve && IsPlayable(type) && open && StateOf(*open) == TaskState::WaitGet;
}

}  // namespace DrombPuzzle
