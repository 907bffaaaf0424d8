// The two parts of the dialogue before a new player's first battle.
#pragma once

enum class LoginDialogType { None, FirstStepType, SecondSteType };
