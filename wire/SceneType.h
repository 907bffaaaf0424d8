// The types of areas: XwLocalVNAreaInfo::m_areaType.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(SceneType,
    SceneType_Town = 1, SceneType_Field, SceneType_Hunting, SceneType_Cavern, SceneType_Champion, SceneType_DragonSquad,
    SceneType_Duplicate, SceneType_Sociaty, SceneType_Special, SceneType_Question, SceneType_Safari, SceneType_SecretBase,
    SceneType_Room);
// clang-format on
