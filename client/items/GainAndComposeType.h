// What XwGainAndComposeWindow shows. GainItem: only where to get the item; the others: also its recipe, if it has one.
#pragma once

enum class GainAndComposeType { GainItem, ComposeItem, ThroughType };
