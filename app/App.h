#pragma once
#include "engine/app/Engine.h"

/// Opens the engine, makes all classes known, joins the layers and asks for the first scene. The same road serves the
/// program and the tests that play it. False, with a log line, when nothing can be drawn.
bool StartApp(const engine::EngineOptions& options);
void StopApp();
/// Logs in to that game server, and gets patches from it. After `StartApp`.
void UseServer(const std::string& address);
