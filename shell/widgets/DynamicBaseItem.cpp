#include "shell/widgets/DynamicBaseItem.h"

namespace UIComponent {

void DynamicBaseItem::Dispose() {
    gameObject = nullptr;
    m_isDispose = true;
    Destroy(this);
}

}  // namespace UIComponent
