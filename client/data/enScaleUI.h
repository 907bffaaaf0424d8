// Places in the interface where creatures have a size of their own.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(enScaleUI,
    scalePetSynthesis, scalePetReset, scalePetRelease, scalePetAttribute, scalePetEvolution, scaleGashaponShop,
    scaleRankingList, scaleRoadMuseum, scaleMainInterface, scaleHonorFight, scalePetMap, scaleTwistedEggShow);
// clang-format on
