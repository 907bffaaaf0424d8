// The packed content of this build: templates, pictures, tables, texts.
#pragma once
#include <string>

std::string PackageFolder();  // beside the program
void UseNewFolder();          // as the writable root, beside the package
void UsePackage();            // the same, and its templates and texts
