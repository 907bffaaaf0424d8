// The lines spoken before the first creature is met, in two parts.
#pragma once

enum class LoginDialogType { None, FirstStepType, SecondSteType };
