// What the window about an item's sources opens with.
#pragma once

enum class GainAndComposeType { GainItem, ComposeItem, ThroughType };
