#include "shell/widgets/DynamicRenderItem.h"

std::string ToText(const DynamicCellRect& cell) {
    return Format("index:{0},x:{1},y:{2},w:{3},h:{4}", cell.Index, cell.rect.x, cell.rect.y, cell.rect.width,
                  cell.rect.height);
}

void DynamicRenderItem::SetBaseItem(UIComponment::DynamicBaseItem* given) {
    item = given;
    OnBaseItemChanged();
}

void DynamicRenderItem::Render() {
    if (cellRect && item) item->OnRenderer(cellRect->Index);
}

void DynamicRenderItem::OnHidden() {
    if (auto* handler = dynamic_cast<IDynamicHidden*>(item.Get())) handler->OnHidden();
}
