// Which version this program is.
#pragma once

#include <QString>

// As the windows show it: version 2.11, revision 5 reads 2.11.05.
QString ProgramVersion();
