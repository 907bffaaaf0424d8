// The packed content of this build: templates, pictures, tables, texts.
#pragma once
#include <string>

std::string PackageFolder();  // beside the program
void UseNewFolder();          // makes the writable root a new temporary folder, and the read-only one the package
void UsePackage();            // the same, and loads the package's templates and texts
