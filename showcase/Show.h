// What a showcase row works with.
#pragma once
#include "Engine.h"
#include "Template.h"

struct Show {};
