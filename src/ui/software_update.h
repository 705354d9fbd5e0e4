// Which version this program is, and the way to newer ones.
#pragma once

#include <QString>
#include <functional>

class Label;

// As the windows show it: version 2.11, revision 5 reads 2.11.05.
QString ProgramVersion();

// The maker's page of new versions. Its address is the setting "KV/SoftwareUpdatePage".
QString SoftwareUpdatePage();
void OpenSoftwareUpdatePage();
Label* SoftwareUpdateLink();  // a click on it opens the page

// Asked before a page is opened; a test can answer in its place.
extern std::function<bool()> IsConnectedToInternet;
