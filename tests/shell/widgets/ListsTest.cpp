#include "engine/app/FrameLoop.h"
#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "shell/widgets/DynamicItemPool.h"
#include "shell/widgets/DynamicList.h"
#include "shell/widgets/UICircularScrollView.h"

namespace {

/// A scroll view of 300 x 400 on an empty scene.
struct ListStage {
    ListStage() {
        Scenes::Clear();
        Device::SetScreen({720, 1280}, {0, 0, 720, 1280});
        SceneObject* canvas = SceneObject::Make("Canvas");
        canvas->Add<Canvas>();
        SceneObject* view = SceneObject::Make("View", canvas);
        view->SetSize({300, 400});
        content = SceneObject::Make("Content", view);
        content->SetAnchors({0, 1});
        content->SetPivot({0, 1});
        content->SetSize({300, 400});
        scroll = view->Add<ScrollView>();
        scroll->content = content;
        scroll->edge = ScrollView::Edge::Clamped;
    }
    ~ListStage() {
        if (auto* pool = DynamicItemPool::TryGet()) pool->OnDispose();
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    SceneObject* Item(Vec2 size) {
        SceneObject* item = SceneObject::Make("Item", content);
        item->SetSize(size);
        return item;
    }
    SceneObject* content;
    ScrollView* scroll;
};

std::vector<int> shown, hidden;

struct RowItem : UIComponment::DynamicBaseItem, IDynamicHidden {
    void OnCreate(IDynamicListProvider& provider) override { rows = static_cast<DynamicListProvider<int>*>(&provider); }
    void OnRenderer(int place) override { shown.push_back(rows->GetData(index = place)); }
    void OnHidden() override { hidden.push_back(index); }
    DynamicListProvider<int>* rows = nullptr;
    int index = -1;
};

class DynamicListTest : public testing::Test {
protected:
    DynamicListTest() {
        shown.clear();
        hidden.clear();
    }
    DynamicList& Make(Vec2 itemSize) {
        SceneObject* item = stage.Item(itemSize);
        stage.content->SetActive(false);  // as in a template, the fields are set before the list is created
        auto* made = stage.content->Add<DynamicList>();
        made->prefabItem = item;
        stage.content->SetActive(true);
        list = made;
        return *made;
    }
    void Fill(int count) {
        if (!rows._dynamicList) list->InitRendererList<RowItem>(rows);
        rows.datas.resize(static_cast<size_t>(count));
        std::iota(rows.datas.begin(), rows.datas.end(), 0);
        rows.UpdateList();
        FrameLoop::Step();
    }
    size_t Objects() const {
        return static_cast<size_t>(std::ranges::count_if(stage.content->Children(),
                                                         [](const SceneObject* child) { return child->ActiveSelf(); }));
    }
    static std::vector<int> Range(int first, int last) {
        std::vector<int> numbers(static_cast<size_t>(last - first + 1));
        std::iota(numbers.begin(), numbers.end(), first);
        return numbers;
    }
    ListStage stage;
    DynamicListProvider<int> rows;
    DynamicList* list = nullptr;
};

}  // namespace

TEST_F(DynamicListTest, ShowsWhatIsInView) {
    Make({300, 100}).SpacingSize = {0, 10};
    Fill(50);
    EXPECT_EQ(shown, Range(0, 3));
    EXPECT_FLOAT_EQ(stage.content->Size().y, 50 * 110);
    EXPECT_EQ(Objects(), 4u);

    shown.clear();
    stage.content->SetAnchoredPosition({0, 330});
    stage.scroll->moved({});
    FrameLoop::Step();
    EXPECT_EQ(shown, Range(4, 6)) << "those that were in view aren't filled again";
    EXPECT_EQ(hidden, Range(0, 2));
    EXPECT_EQ(list->ShowMinIdx, 3);
    EXPECT_EQ(list->ShowMaxIdx, 6);
    EXPECT_FALSE(list->GetItem(2));
    ASSERT_TRUE(list->GetItem(5));
    EXPECT_EQ(list->GetItem(5)->gameObject->AnchoredPosition(), Vec2(0, -5 * 110 - 100));

    Fill(0);
    EXPECT_EQ(Objects(), 0u);
    EXPECT_EQ(list->ShowMinIdx, -1);
}

TEST_F(DynamicListTest, LaysColumnsOut) {
    struct Case {
        const char* shows;
        DynamicList::ColumnAlignment alignment;
        int count;
        Vec2 last;
    };
    DynamicList& made = Make({90, 50});
    made.SpacingSize = {10, 10};
    for (const Case& c : {Case{"three fit", DynamicList::ColumnAlignment::Left, 5, {100, -110}},
                          Case{"one only", DynamicList::ColumnAlignment::Left, 1, {0, -50}},
                          Case{"three again", DynamicList::ColumnAlignment::Left, 3, {200, -50}},
                          Case{"in the middle", DynamicList::ColumnAlignment::Middle, 3, {205, -50}},
                          Case{"two in the middle", DynamicList::ColumnAlignment::Middle, 2, {155, -50}}}) {
        made.m_ColumnAlignment = c.alignment;
        Fill(c.count);
        EXPECT_EQ(made.GetItem(c.count - 1)->gameObject->AnchoredPosition(), c.last) << c.shows;
    }
}

TEST_F(DynamicListTest, ScrollsToTheMiddleOfAnEntry) {
    Make({300, 100});
    Fill(20);
    struct Case {
        int index;
        float y;
    };
    for (const Case& c : {Case{0, 0}, Case{10, 1050 - 200}, Case{19, 1600}, Case{-5, 0}, Case{99, 1600}}) {
        LogCapture log;
        list->CenteredWithIndex(c.index);
        EXPECT_FLOAT_EQ(stage.content->AnchoredPosition().y, c.y) << c.index;
        EXPECT_EQ(log.Has("Locate Index Error"), c.index < 0 || c.index > 19);
    }
    list->CenteredWithIndex(0, 1);
    list->CenteredWithIndex(10, 1);  // the first one ends
    for (int i = 0; i < 70; ++i) FrameLoop::Step();
    EXPECT_FLOAT_EQ(stage.content->AnchoredPosition().y, 850);
    EXPECT_TRUE(list->GetItem(10));
    EXPECT_THROW(list->CenteredWithTwoIndex(3, 20), std::out_of_range);
}

TEST_F(DynamicListTest, AShorterListIsStillInView) {
    for (const bool inverse : {false, true}) {
        Make({300, 100}).m_inverse = inverse;
        for (const int left : {2, 0, 2}) {
            Fill(50);
            list->Centered2Bottom();
            FrameLoop::Step();
            Fill(left);
            EXPECT_EQ(list->ShowMaxIdx, left - 1) << inverse;
        }
        DestroyNow(list);
    }
}

TEST_F(DynamicListTest, AdditionalGapsAndOtherDirections) {
    DynamicList& made = Make({300, 100});
    made.SpaceList = std::vector<float>(21, 0.f);
    made.SpaceList.front() = 30;
    made.SpaceList.back() = 70;
    Fill(20);
    EXPECT_FLOAT_EQ(stage.content->Size().y, 2100);
    EXPECT_EQ(made.GetItem(0)->gameObject->AnchoredPosition(), Vec2(0, -130));

    ListStage other;
    SceneObject* item = other.Item({100, 400});
    auto* wide = other.content->Add<DynamicList>();
    wide->prefabItem = item;
    wide->m_direction = DynamicList::Direction::Horizontal;
    DynamicListProvider<int> columns;
    wide->InitRendererList<RowItem>(columns);
    columns.datas.resize(30);
    columns.UpdateList();
    wide->CenteredWithIndex(15);
    FrameLoop::Step();
    EXPECT_FLOAT_EQ(other.content->AnchoredPosition().x, -(1550 - 150));
    EXPECT_EQ(wide->ShowMinIdx, 14);
    EXPECT_EQ(wide->ShowMaxIdx, 16);
    EXPECT_EQ(wide->GetItem(15)->gameObject->Area().x + wide->GetItem(15)->gameObject->AnchoredPosition().x, 1500);
}

TEST_F(DynamicListTest, GrowsFromTheBottom) {
    Make({300, 100}).m_inverse = true;
    for (const int count : {20, 2}) {
        shown.clear();
        Fill(count);
        FrameLoop::Step();
        FrameLoop::Step();
        ASSERT_TRUE(list->GetItem(0)) << count;
        const SceneObject& view = *stage.content->Parent();
        const float bottom = view.ToLocal(list->GetItem(0)->gameObject->Position()).y - view.Area().y;
        EXPECT_NEAR(bottom, 0, 0.5f) << "the first of " << count << " lies at the lower end";
        EXPECT_EQ(list->ShowMaxIdx, std::min(count, 4) - 1);
    }
    Fill(20);
    list->CenteredWithIndex(10);
    FrameLoop::Step();
    EXPECT_EQ(list->ShowMinIdx, 8);
    EXPECT_EQ(list->ShowMaxIdx, 12);
}

TEST_F(DynamicListTest, AnEntryMayBringMore) {
    Make({300, 100});
    list->OnNewItemRender = [&] {
        if (rows.datas.size() >= 30) return;
        rows.datas.resize(rows.datas.size() + 10);
        rows.UpdateList();
    };
    Fill(2);
    for (int i = 0; i < 4; ++i) FrameLoop::Step();
    EXPECT_EQ(rows.datas.size(), 32u);
    EXPECT_EQ(list->ShowMaxIdx, 3);
    EXPECT_EQ(Objects(), 4u);
}

TEST_F(DynamicListTest, EndsOnce) {
    DynamicItemPool::I().OnInit();
    Make({300, 100});
    Fill(50);
    list->Dispose();
    stage.content->SetAnchoredPosition({0, 330});
    stage.scroll->moved({});
    FrameLoop::Step();
    EXPECT_EQ(Objects(), 0u) << "scrolling brings nothing back";
    rows.UpdateList();
    FrameLoop::Step();
    EXPECT_GT(Objects(), 0u) << "new data do";
}

TEST_F(DynamicListTest, OnlyWhatOthersCanUseOutlivesIt) {
    DynamicItemPool::I().OnInit();
    for (const bool ownTemplate : {true, false}) {
        rows._dynamicList = nullptr;
        Make({300, 100});
        if (!ownTemplate) list->prefabItem->SetParent(nullptr);
        Fill(5);
        const Ref<SceneObject> entry = list->GetItem(0)->gameObject;
        DestroyNow(list->Owner());
        EXPECT_EQ(static_cast<bool>(entry), !ownTemplate);
        stage.content = SceneObject::Make("Content", stage.scroll->Owner());
    }
}

TEST_F(DynamicListTest, EveryEntryComesByOnTheWay) {
    Make({100, 60});
    Fill(1000);
    std::set<int> seen(shown.begin(), shown.end());
    const float end = stage.content->Size().y - 400;
    for (float y = 0; y <= end; y += 45) {
        stage.scroll->SetVerticalPart(1 - y / end);
        FrameLoop::Step();
        seen.insert(shown.begin(), shown.end());
    }
    list->Centered2Bottom();
    FrameLoop::Step();
    seen.insert(shown.begin(), shown.end());
    EXPECT_EQ(seen.size(), 1000u);
    EXPECT_LE(stage.content->ChildCount(), 1 + 3 * 9) << "with no more objects than fit in view";
}

TEST(CircularScroll, ShowsAndReusesCells) {
    using namespace CircularScrollView;
    ListStage stage;
    SceneObject* cell = stage.Item({90, 100});
    cell->SetActive(false);
    auto* list = stage.scroll->Owner()->Add<UICircularScrollView>();
    list->m_Direction = e_Direction::Vertical;
    list->m_Row = 3;
    list->m_Spacing = 10;
    std::vector<int> filled;
    std::map<int, SceneObject*> cells;
    list->Init([&](SceneObject* object, int index) { filled.push_back(index), cells[index] = object; });
    const auto active = [&] {
        return std::ranges::count_if(stage.content->Children(), [](SceneObject* child) { return child->ActiveSelf(); });
    };

    list->ShowList(7);
    EXPECT_EQ(filled, (std::vector<int>{1, 2, 3, 4, 5, 6, 7}));
    EXPECT_EQ(cells[7]->AnchoredPosition(), Vec2(0, -220));
    EXPECT_EQ(cells[7]->Name(), "6");
    list->ShowList(2);
    EXPECT_EQ(active(), 2);
    list->ShowList(0);
    EXPECT_EQ(active(), 0);

    filled.clear();
    list->ShowList(3000);
    std::set<int> seen;
    for (int step = 0; step <= 2000; ++step) {
        stage.scroll->SetVerticalPart(1 - static_cast<float>(step) / 2000);
        seen.insert(filled.begin(), filled.end());
        filled.clear();
    }
    EXPECT_EQ(seen.size(), 3000u);
    EXPECT_LE(stage.content->ChildCount(), 1 + 3 * 6);
    list->UpdateCell(3000);
    EXPECT_EQ(filled, std::vector<int>{3000});

    int length = 3;
    list->Init([&](SceneObject*, int index) {
        if (index == length && length < 9) list->ShowList(length += 3);
    });
    list->ShowList(length);
    EXPECT_EQ(active(), 9) << "the last one may bring more";
    length = 9;
    list->Init([&](SceneObject*, int) {
        if (length == 9) list->ShowList(length = 1);
    });
    list->UpdateList();
    EXPECT_EQ(active(), 1);
}

TEST(DynamicItemPool, LendsObjects) {
    ListStage stage;
    SceneObject* item = stage.Item({10, 10});
    DynamicItemPool& pool = DynamicItemPool::I();
    pool.OnInit();
    pool.CreatePool(item, 1);
    pool.CreatePool(item, 5);
    SceneObject* first = pool.Spawn(item, stage.content);
    pool.Recycle(first);
    EXPECT_FALSE(first->ActiveSelf());
    EXPECT_EQ(pool.Spawn(item, stage.content), first);
    pool.Recycle(first);
    DestroyNow(first);
    EXPECT_TRUE(pool.Spawn(item, stage.content)->ActiveSelf()) << "one that is gone is skipped";

    LogCapture log;
    const Ref<SceneObject> stranger = SceneObject::Make("stranger");
    pool.Recycle(stranger.Get());
    pool.CreatePool(nullptr, 1);
    FreeDestroyedObjects();
    EXPECT_FALSE(stranger);
    EXPECT_TRUE(log.Has("没回收物体，请检查代码stranger"));
    EXPECT_TRUE(log.Has("prefab 加载错误，请检查"));
}
