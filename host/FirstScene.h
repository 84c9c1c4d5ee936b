#pragma once

#include "engine/scene/Scene.h"

/// What the program opens with.
engine::Scene* makeFirstScene();
