// What a showcase row works with.
#pragma once
#include "Engine.h"
#include "Template.h"

struct Show {
    Show();
    Ref<Object> Window(const std::string& path);  // puts a template on the window stack
};
