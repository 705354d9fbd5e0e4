// Small services that several windows call.
#pragma once

#include <QString>
#include <functional>

class Label;

// Adds 1 and gives the new value; 255 stays.
quint8 IncrementByte(quint8& value);

// As the windows show it: version 2.11, revision 5 reads 2.11.05.
QString ProgramVersion();

void DebugMsg(const QString& text);

// The maker's page of new versions. Its address is the setting "KV/SoftwareUpdatePage".
QString SoftwareUpdatePage();
void OpenSoftwareUpdatePage();
Label* SoftwareUpdateLink();  // a click on it opens the page

// Asked before a page is opened; a test can answer in its place.
extern std::function<bool()> IsConnectedToInternet;
