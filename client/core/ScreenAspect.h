// The screen shapes that the layout tells apart.
#pragma once

enum class ScreenAspect { E_16_9, E_4_3, E_3_2, E_16_10, E_19_5__9, E_MAX };
