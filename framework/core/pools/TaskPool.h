#pragma once
#include "engine/base/Base.h"
#include "framework/core/pools/GameFrameworkLinkedList.h"

namespace GameFramework {

class GameFrameworkEventArgs;

enum class StartTaskStatus : uint8_t { Done, CanResume, HasToWait, UnknownError };
enum class TaskStatus : uint8_t { Todo, Doing, Done };

/// Work for a `TaskPool`. Its owner keeps it alive until the pool has cleared it.
class TaskBase {
public:
    using Result = std::function<void(int, GameFrameworkEventArgs*)>;
    virtual ~TaskBase() = default;

    int SerialId = 0;       // chosen by the owner, unique in the pool
    int Priority = 0;       // the larger runs earlier
    bool Done = false;      // set by the agent, whether it worked or not
    Result ResultCallBack;  // for the owner; the pool never calls it

    virtual std::string Description() const { return {}; }
    virtual void Clear() { Initialize(0, 0, {}); }
    void Initialize(int serialId, int priority, Result result) {
        SerialId = serialId, Priority = priority, Done = false;
        ResultCallBack = std::move(result);
    }
};

struct TaskInfo {
    int SerialId;
    int Priority;
    TaskStatus Status;
    std::string Description;
};

/// Does the work of one task at a time.
template <class T>
class ITaskAgent {
public:
    virtual ~ITaskAgent() = default;
    float FreeWaitTimes = 0;  // seconds without work
    /// The one given to `Start` last.
    virtual T* Task() const = 0;
    virtual void Initialize() {}
    virtual StartTaskStatus Start(T* task) = 0;
    virtual void Update(float elapseSeconds, float realElapseSeconds) = 0;
    /// Drops the task.
    virtual void Reset() = 0;
    virtual void Shutdown() {}
};

/// Hands waiting tasks to idle agents, by priority and then in the order of adding. Agents without work for five
/// minutes are let go; the owner adds new ones when it needs them. Agents and tasks may change the pool from their
/// own calls.
template <class T>
class TaskPool {
public:
    using Agent = std::shared_ptr<ITaskAgent<T>>;

    int Capacity = 20;  // for the owner, who compares it with `TotalAgentCount` before adding an agent
    bool Paused = false;

    int FreeAgentCount() const { return freeAgents.Count(); }
    int WorkingAgentCount() const { return workingAgents.Count(); }
    int WaitingTaskCount() const { return waitingTasks.Count(); }
    int TotalAgentCount() const { return FreeAgentCount() + WorkingAgentCount(); }

    void AddAgent(Agent agent) {
        if (!agent) throw GameFrameworkException("Task agent is invalid.");
        agent->Initialize();
        freeAgents.AddLast(std::move(agent));
    }

    /// Starts at a later step.
    void AddTask(T* task) {
        auto at = waitingTasks.end();
        while (at != waitingTasks.begin() && (*std::prev(at))->Priority < task->Priority) --at;
        waitingTasks.AddBefore(at, task);
    }

    void Update(float elapseSeconds, float realElapseSeconds) {
        if (Paused) return;
        StepRunning(elapseSeconds, realElapseSeconds);
        StartWaiting();
        RetireIdle(elapseSeconds);
    }

    bool HaveDownTask(int serialId) { return Waiting(serialId) != waitingTasks.end() || Working(serialId); }

    /// Only while it waits. It goes behind the others of its new priority.
    void ChangeTaskPriority(int serialId, int priority) {
        const auto found = Waiting(serialId);
        if (found == waitingTasks.end() || (*found)->Priority == priority) return;
        T* task = *found;
        waitingTasks.Remove(found);
        task->Priority = priority;
        AddTask(task);
    }

    bool RemoveTask(int serialId) {
        if (const auto found = Waiting(serialId); found != waitingTasks.end()) {
            T* task = *found;
            waitingTasks.Remove(found);
            task->Clear();
            return true;
        }
        const Agent agent = Working(serialId);
        if (agent) Finish(agent);
        return agent != nullptr;
    }

    void RemoveAllTasks() {
        while (!waitingTasks.Empty()) {
            T* task = waitingTasks.First();
            waitingTasks.RemoveFirst();
            task->Clear();
        }
        while (!workingAgents.Empty()) Finish(workingAgents.First());
    }

    std::vector<TaskInfo> GetAllTaskInfos() const {
        std::vector<TaskInfo> infos;
        const auto add = [&](const T& task, TaskStatus status) {
            infos.push_back({task.SerialId, task.Priority, status, task.Description()});
        };
        for (const Agent& agent : workingAgents)
            if (const T* task = agent->Task(); task && task != starting)
                add(*task, task->Done ? TaskStatus::Done : TaskStatus::Doing);
        for (const T* task : waitingTasks) add(*task, TaskStatus::Todo);
        return infos;
    }

    void Shutdown() {
        RemoveAllTasks();
        while (!freeAgents.Empty()) {
            const Agent agent = freeAgents.First();
            freeAgents.RemoveFirst();
            agent->Shutdown();
        }
    }

private:
    static constexpr float longestIdleTime = 300;

    auto Waiting(int serialId) {
        auto found = waitingTasks.end();  // the one nearest to the tail
        for (auto at = waitingTasks.begin(); at != waitingTasks.end(); ++at)
            if ((*at)->SerialId == serialId) found = at;
        return found;
    }
    Agent Working(int serialId) {
        for (const Agent& agent : workingAgents)
            if (agent->Task() && agent->Task()->SerialId == serialId) return agent;
        return nullptr;
    }

    /// The agent becomes free; its task is cleared.
    void Finish(Agent agent) {
        T* task = agent->Task();  // the agent forgets it now
        Free(agent);
        if (task && task != starting) task->Clear();
    }
    void Free(const Agent& agent) {
        if (workingAgents.Remove(agent)) freeAgents.AddLast(agent);
        agent->FreeWaitTimes = 0;
        agent->Reset();
    }

    void StepRunning(float elapseSeconds, float realElapseSeconds) {
        // An agent's update may cancel tasks, its own or others', so the walk goes over those that work now.
        stepped.assign(workingAgents.begin(), workingAgents.end());
        for (const Agent& agent : stepped) {
            if (!workingAgents.Contains(agent)) continue;
            if (agent->Task()->Done)
                Finish(agent);
            else
                agent->Update(elapseSeconds, realElapseSeconds);
        }
        stepped.clear();
    }

    void StartWaiting() {
        offered.assign(waitingTasks.begin(), waitingTasks.end());
        for (T* task : offered) {
            if (freeAgents.Empty()) break;
            if (!waitingTasks.Contains(task)) continue;
            const Agent agent = freeAgents.First();
            freeAgents.RemoveFirst();
            workingAgents.AddLast(agent);
            starting = task;
            const StartTaskStatus status = agent->Start(task);
            starting = nullptr;
            const bool cancelled = !waitingTasks.Contains(task);  // and cleared, by the start itself
            if (cancelled || status != StartTaskStatus::CanResume) Free(agent);
            if (cancelled || status == StartTaskStatus::HasToWait) continue;
            waitingTasks.Remove(task);
            if (status != StartTaskStatus::CanResume) task->Clear();
        }
        offered.clear();
    }

    void RetireIdle(float elapseSeconds) {
        for (auto at = freeAgents.begin(); at != freeAgents.end();) {
            const Agent agent = *at;
            agent->FreeWaitTimes += elapseSeconds;
            if (agent->FreeWaitTimes < longestIdleTime) {
                ++at;
            } else {
                at = freeAgents.Remove(at);
                agent->Shutdown();
            }
        }
    }

    GameFrameworkLinkedList<Agent> freeAgents, workingAgents;
    GameFrameworkLinkedList<T*> waitingTasks;  // by falling priority
    T* starting = nullptr;                     // still among the waiting ones while its agent begins
    std::vector<Agent> stepped;                // kept, so that a step allocates nothing
    std::vector<T*> offered;
};

}  // namespace GameFramework
