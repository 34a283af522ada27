#pragma once
// What every source file of the project sees; it is also the precompiled header.
// Heavy library headers (GL, SDL, simdjson, Boost, OpenSSL) never come in here.

#include <algorithm>
#include <any>
#include <array>
#include <atomic>
#include <chrono>
#include <cmath>
#include <coroutine>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <deque>
#include <functional>
#include <initializer_list>
#include <limits>
#include <list>
#include <map>
#include <memory>
#include <mutex>
#include <numeric>
#include <optional>
#include <set>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>
#include <tuple>
#include <type_traits>
#include <typeindex>
#include <typeinfo>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/ClassName.h"
#include "engine/base/Clock.h"
#include "engine/base/Delegate.h"
#include "engine/base/Fields.h"
#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/base/Object.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Ref.h"
#include "engine/base/Routine.h"
#include "engine/base/Scope.h"
#include "engine/base/Texts.h"
#include "engine/base/Value.h"

namespace engine {}
using namespace engine;
