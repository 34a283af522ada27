#pragma once
#include <string>

/// Packs the scenes of `looks/` with the models that all games share, and opens their bundles. Only what has changed is
/// packed again. Answers how many things are wrong.
int PackLooks();
/// Builds one of them at the top of the active scene.
bool BuildLook(const std::string& scene);
/// With all that was loaded from their bundles.
void CloseLooks();
