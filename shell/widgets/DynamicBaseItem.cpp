#include "shell/widgets/DynamicBaseItem.h"

namespace UIComponment {

void DynamicBaseItem::Dispose() {
    gameObject = nullptr;
    m_isDispose = true;
    Destroy(this);
}

}  // namespace UIComponment
