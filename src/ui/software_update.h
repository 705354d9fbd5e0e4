// The way from this version of the program to newer ones.
#pragma once

#include <QString>

#include "platform/links/internet.h"
#include "platform/program/program_version.h"

class Label;

// The maker's page of new versions. Its address is the setting "KV/SoftwareUpdatePage".
QString SoftwareUpdatePage();
void OpenSoftwareUpdatePage();
Label* SoftwareUpdateLink();  // a click on it opens the page
