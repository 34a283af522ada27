#include "framework/core/pools/CollectionPools.h"
#include "framework/core/pools/ObjectPoolManager.h"
#include "framework/core/pools/ReferencePool.h"
#include "framework/core/pools/TaskPool.h"
#include "tests/framework/core/TestClock.h"

using namespace GameFramework;
using namespace GameFramework::ObjectPool;

namespace {

std::string ended;

struct Thing : Object {};
struct Record : ObjectBase {
    Record(std::string name, Thing* thing, int priority = 0) : ObjectBase(name, thing, priority) {}
    void Release() override {
        ended += Name() + " ";
        DestroyNow(Target());
    }
};

class ObjectPoolTest : public testing::Test {
protected:
    ObjectPoolTest() { ended.clear(); }
    ~ObjectPoolTest() override {
        manager.Shutdown();
        FreeDestroyedObjects();
    }
    Thing* Put(IObjectPool<Record>* pool, const char* name, bool spawned, int priority = 0) {
        auto* thing = New<Thing>();
        pool->Register(New<Record>(name, thing, priority), spawned);
        return thing;
    }
    std::string Ended() { return std::exchange(ended, {}); }
    template <class F>
    std::string Thrown(F call) {
        try {
            call();
        } catch (const GameFrameworkException& error) {
            return error.what();
        }
        return "nothing thrown";
    }
    TestClock clock;
    ObjectPoolManager manager;
};

}  // namespace

TEST_F(ObjectPoolTest, LendsByNameAndRefusesWhatIsInUse) {
    auto* single = manager.CreateSingleSpawnObjectPool<Record>();
    auto* multi = manager.CreateMultiSpawnObjectPool<Record>({.name = "multi"});
    Thing* thing = Put(single, "a", true);
    EXPECT_EQ(single->Spawn("a"), nullptr);
    EXPECT_EQ(single->Spawn("A"), nullptr);
    single->Unspawn(thing);
    single->Unspawn(thing);  // one too many: warns, and the object is still lent once only
    EXPECT_NE(single->Spawn("a"), nullptr);
    EXPECT_EQ(single->Spawn("a"), nullptr);

    Thing* shared = Put(multi, "a", true);
    EXPECT_NE(multi->Spawn("a"), nullptr);
    EXPECT_EQ(multi->GetAllObjectInfos()[0].SpawnCount, 2);
    EXPECT_EQ(Thrown([&] { single->Unspawn(shared); }),
              "Can not find target in object pool '" + ClassName<Record>() + "'.");

    single->Unspawn(thing);
    DestroyNow(thing);  // with its scene, say
    EXPECT_EQ(single->Spawn("a"), nullptr) << "a dead object isn't lent";
    EXPECT_EQ(single->Count(), 0);
    single->Unspawn(shared);  // an empty pool ignores it
}

TEST_F(ObjectPoolTest, ReleasesTheLeastImportantThenTheLongestIdle) {
    auto* pool = manager.CreateSingleSpawnObjectPool<Record>({.capacity = 3});
    Put(pool, "p5", false, 5);
    Put(pool, "old", false, 1);
    clock.Pass(1);
    Put(pool, "young", false, 1);
    Put(pool, "used", true, 0);
    EXPECT_EQ(Ended(), "old ");
    pool->SetLocked(pool->Spawn("young"), true);
    pool->Unspawn(pool->Spawn("p5"));
    pool->SetCapacity(0);
    EXPECT_EQ(Ended(), "p5 ") << "neither what is locked nor what is in use";
    EXPECT_EQ(Thrown([&] { pool->SetCapacity(-1); }), "Capacity is invalid.");
    EXPECT_EQ(pool->Capacity(), 0);
    EXPECT_TRUE(manager.DestroyObjectPool(pool));
    EXPECT_EQ(Ended(), "young used ");
}

TEST_F(ObjectPoolTest, ReleasesIdleObjectsByItself) {
    auto* pool = manager.CreateSingleSpawnObjectPool<Record>({.expireTime = 10});
    Put(pool, "a", false);
    for (int i = 0; i < 9; ++i) clock.Pass(1), manager.UpdateModule(0, 1);
    EXPECT_EQ(Ended(), "");
    clock.Pass(1), manager.UpdateModule(0, 1);
    EXPECT_EQ(Ended(), "a ");
}

TEST_F(ObjectPoolTest, TheManagerKeysPoolsByClassAndName) {
    manager.CreateSingleSpawnObjectPool<Record>({.priority = 3});
    const auto again = [&] { manager.CreateMultiSpawnObjectPool<Record>(); };
    EXPECT_EQ(Thrown(again), "Already exist object pool '" + ClassName<Record>() + "'.");
    EXPECT_EQ(Thrown([&] { manager.CreateSingleSpawnObjectPool(nullptr); }), "Object type is invalid.");
    EXPECT_EQ(Thrown([&] { manager.CreateSingleSpawnObjectPool(&typeid(int)); }), "Object type 'int' is invalid.");
    manager.AddObjectType<Record>();
    ObjectPoolBase* named = manager.CreateSingleSpawnObjectPool(&typeid(Record), {.name = "x"});
    EXPECT_EQ(manager.GetObjectPool<Record>("x"), named);
    EXPECT_EQ(manager.GetAllObjectPools(true).front(), named);
    EXPECT_FALSE(manager.DestroyObjectPool<Record>("y"));
    EXPECT_TRUE(manager.DestroyObjectPool(&typeid(Record), "x"));
    EXPECT_EQ(manager.Count(), 1);
}

namespace {

struct Slip : IReference {
    std::string text;
    void Clear() override { text.clear(); }
};

}  // namespace

TEST(ReferencePool, ReusesTheOldestAndCounts) {
    ReferencePool::ClearAll();
    Slip* first = ReferencePool::Acquire<Slip>();
    first->text = "x";
    ReferencePool::Release(first);
    EXPECT_EQ(ReferencePool::Acquire<Slip>(), first);
    EXPECT_EQ(first->text, "");
    ReferencePool::Release(first);
    ReferencePool::EnableStrictCheck = true;
    EXPECT_THROW(ReferencePool::Release(first), GameFrameworkException);
    ReferencePool::EnableStrictCheck = false;
    ReferencePool::Add<Slip>(2);
    ReferencePool::Remove<Slip>(10);
    const ReferencePoolInfo info = ReferencePool::GetAllReferencePoolInfos().at(0);
    EXPECT_EQ((std::array{info.UnusedReferenceCount, info.UsingReferenceCount, info.AcquireReferenceCount,
                          info.ReleaseReferenceCount, info.AddReferenceCount, info.RemoveReferenceCount}),
              (std::array{0, 0, 2, 2, 3, 3}));
}

TEST(LinkedList, KeepsItsNodes) {
    GameFrameworkLinkedList<int> list;
    EXPECT_THROW(list.RemoveFirst(), GameFrameworkException);
    for (int i : {1, 2, 3}) list.AddLast(i);
    list.Clear();
    EXPECT_EQ(list.CachedNodeCount(), 3);
    list.AddLast(7), list.AddFirst(6), list.AddAfter(list.Find(6), 8);
    EXPECT_EQ(list.ToVector(), (std::vector{6, 8, 7}));
    EXPECT_EQ(list.CachedNodeCount(), 0);
}

namespace {

struct Job : TaskBase {
    Job(int id, int priority) { Initialize(id, priority, {}); }
    std::string Description() const override { return "job"; }
};

struct Worker : ITaskAgent<Job> {
    explicit Worker(std::string& calls) : calls(calls) {}
    Job* Task() const override { return job; }
    StartTaskStatus Start(Job* given) override {
        calls += "start" + std::to_string(given->SerialId) + " ";
        const StartTaskStatus answer = std::exchange(answers, StartTaskStatus::CanResume);
        job = given;
        if (atStart) std::exchange(atStart, {})();
        return answer;
    }
    void Update(float, float) override {
        calls += "work" + std::to_string(job->SerialId) + " ";
        if (then) std::exchange(then, {})();
    }
    void Reset() override { job = nullptr; }
    void Shutdown() override { calls += "end "; }
    std::string& calls;
    Job* job = nullptr;
    StartTaskStatus answers = StartTaskStatus::CanResume;
    std::function<void()> then, atStart;
};

class TaskPoolTest : public testing::Test {
protected:
    std::string Step(float seconds = 1) {
        pool.Update(seconds, seconds);
        return std::exchange(calls, {});
    }
    std::string calls;
    TaskPool<Job> pool;
    std::shared_ptr<Worker> a = std::make_shared<Worker>(calls), b = std::make_shared<Worker>(calls);
    Job j1{1, 5}, j2{2, 1}, j3{3, 5}, j4{4, 10};
};

}  // namespace

TEST_F(TaskPoolTest, HandsOutByPriorityThenByOrder) {
    for (Job* job : {&j1, &j2, &j3, &j4}) pool.AddTask(job);
    pool.ChangeTaskPriority(2, 5);
    EXPECT_EQ(Step(), "") << "no agents";
    pool.AddAgent(a), pool.AddAgent(b);
    EXPECT_EQ(Step(), "start4 start1 ");
    j4.Done = true;
    EXPECT_EQ(Step(), "work1 start3 ") << "the agent is free for the next task in the same step";
    EXPECT_EQ(j4.SerialId, 0) << "cleared";
    EXPECT_TRUE(pool.HaveDownTask(2) && pool.RemoveTask(1) && !pool.RemoveTask(1));
    EXPECT_EQ(Step(), "work3 start2 ");
    pool.Shutdown();
    EXPECT_EQ(calls, "end end ");
    EXPECT_EQ(pool.TotalAgentCount(), 0);
}

TEST_F(TaskPoolTest, ARefusedTaskStaysFirstInLine) {
    pool.AddAgent(a), pool.AddAgent(b);
    a->answers = StartTaskStatus::HasToWait;
    b->answers = StartTaskStatus::UnknownError;
    for (Job* job : {&j1, &j3, &j2}) pool.AddTask(job);
    EXPECT_EQ(Step(), "start1 start3 start2 ");
    EXPECT_EQ(pool.GetAllTaskInfos().size(), 2u) << "the one that failed is dropped";
    EXPECT_EQ(Step(), "work2 start1 ");
}

TEST_F(TaskPoolTest, AnAgentMayCancelTasksWhileItWorks) {
    pool.AddAgent(a), pool.AddAgent(b);
    for (Job* job : {&j1, &j3}) pool.AddTask(job);
    Step();
    a->then = [&] { pool.RemoveAllTasks(), pool.AddTask(&j4); };
    EXPECT_EQ(Step(), "work1 start4 ") << "the other agent has no task any more and isn't stepped";
}

TEST_F(TaskPoolTest, ATaskCancelledWhileItStartsIsClearedOnceAndNeverWorkedOn) {
    struct Counted : Job {
        using Job::Job;
        void Clear() override { ++cleared; }
        int cleared = 0;
    };
    for (const bool all : {false, true}) {
        Counted job{7, 1};
        pool.AddAgent(a);
        pool.AddTask(&job);
        a->atStart = [&] { all ? pool.RemoveAllTasks() : (void)pool.RemoveTask(7); };
        EXPECT_EQ(Step() + Step(), "start7 ");
        EXPECT_EQ(job.cleared, 1);
        EXPECT_EQ(pool.FreeAgentCount(), 1);
        pool.Shutdown();
        calls.clear();
    }
}

TEST_F(TaskPoolTest, IdleAgentsGoAfterFiveMinutes) {
    pool.AddAgent(a);
    EXPECT_EQ(Step(299), "");
    pool.Paused = true;
    EXPECT_EQ(Step(10), "");
    pool.Paused = false;
    EXPECT_EQ(Step(1), "end ");
}
