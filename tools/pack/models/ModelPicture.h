#pragma once
#include "tools/pack/Picture.h"
#include "tools/pack/models/ModelWork.h"

/// Draws models side by side with the app's own painter, each as large as its place allows.
Picture DrawModels(const std::vector<std::shared_ptr<const ModelWork>>& models, int width);
