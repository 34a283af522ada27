#pragma once
#include "games/watersort/chapters/SPBlockItem.h"

namespace DrombPuzzle::UI::MainMenu {

/// A piece of an album that stays: its chapter knows whether it is won. Pieces count from 0.
class SPBlockItem_S : public SPBlockItem {
public:
    void SetData(int i, int j, int size, const TextureType& shape, ChapterData* chapter) override;
    bool IsCanClick() const override;

protected:
    void OnShowAnimEnd() override;
    std::pair<const char*, Color> Mark() const override;
    bool IsJustWon() override;

private:
    const ChapterData_S* Album() const { return static_cast<const ChapterData_S*>(chapterData.Get()); }
};

}  // namespace DrombPuzzle::UI::MainMenu
