// What scrolling costs: 10,000 entries in 3 columns, and how often memory is asked for on the way.
#include <benchmark/benchmark.h>

#include "engine/canvas/Canvas.h"
#include "engine/scene/Scenes.h"
#include "shell/widgets/DynamicList.h"
#include "shell/widgets/ImageText.h"
#include "shell/widgets/UICircularScrollView.h"
#include "tests/Allocations.h"

namespace {

struct RowItem : UIComponment::DynamicBaseItem {
    void OnCreate(IDynamicListProvider&) override {}
    void OnRenderer(int index) override { benchmark::DoNotOptimize(index); }
};

SceneObject* View() {
    SceneObject* canvas = SceneObject::Make("Canvas");
    canvas->Add<Canvas>();
    SceneObject* view = SceneObject::Make("View", canvas);
    view->SetSize({900, 1400});
    SceneObject* content = SceneObject::Make("Content", view);
    content->SetAnchors({0, 1});
    content->SetPivot({0, 1});
    content->SetSize({900, 1400});
    view->Add<ScrollView>()->content = content;
    SceneObject* item = SceneObject::Make("Item", content);
    item->SetSize({300, 150});
    item->SetActive(false);
    return view;
}

void Report(benchmark::State& state, size_t before) {
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
    Scenes::Clear();
    FreeDestroyedObjects();
}

}  // namespace

static void ScrollDynamicList(benchmark::State& state) {
    SceneObject* content = View()->Child(0);
    content->SetActive(false);
    auto* list = content->Add<DynamicList>();
    list->prefabItem = content->Child(0);
    content->SetActive(true);
    DynamicListProvider<int> rows;
    rows.datas.resize(10000);
    list->InitRendererList<RowItem>(rows);
    rows.UpdateList();
    list->OnLateUpdate();
    float y = 0;
    const auto scroll = [&] {
        content->SetAnchoredPosition({0, y = std::fmod(y + 35, 490000.f)});
        list->mScrollRect->moved({});
        list->OnLateUpdate();
    };
    for (int i = 0; i < 100; ++i) scroll();
    const size_t before = allocations;
    for (auto _ : state) scroll();
    Report(state, before);
}
BENCHMARK(ScrollDynamicList)->Unit(benchmark::kMicrosecond);

static void ScrollCircularView(benchmark::State& state) {
    SceneObject* view = View();
    auto* list = view->Add<CircularScrollView::UICircularScrollView>();
    list->m_Direction = CircularScrollView::e_Direction::Vertical;
    list->m_Row = 3;
    list->Init([](SceneObject*, int index) { benchmark::DoNotOptimize(index); });
    list->ShowList(10000);
    float y = 0;
    const auto scroll = [&] {
        view->Child(0)->SetAnchoredPosition({0, y = std::fmod(y + 35, 490000.f)});
        view->Get<ScrollView>()->moved({});
    };
    for (int i = 0; i < 100; ++i) scroll();
    const size_t before = allocations;
    for (auto _ : state) scroll();
    Report(state, before);
}
BENCHMARK(ScrollCircularView)->Unit(benchmark::kMicrosecond);

static void ReadRichText(benchmark::State& state) {
    std::string text;
    while (text.size() < 2000)
        text += "Some words, <b>bold</b> ones, " + ImageText::GetImageText("gem", 76) + " and " +
                ImageText::GetLinkText("a link", "x") + "\n";
    for (auto _ : state) benchmark::DoNotOptimize(ImageText::Read(text, "<color=yellow>"));
}
BENCHMARK(ReadRichText)->Unit(benchmark::kMicrosecond);
