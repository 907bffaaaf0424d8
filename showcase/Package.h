// The packed content of this build: templates, pictures, tables, texts.
#pragma once
#include <string>

std::string PackageFolder();  // beside the program
void UsePackage();            // as the package root; the writable root is a fresh folder
