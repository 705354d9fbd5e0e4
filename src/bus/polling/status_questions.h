// What keeps a unit's status fresh once everything else is known of it.
#pragma once

#include <QList>

#include "bus/line/frame.h"

// The status, and the records of the boards if there are any.
QList<Frame> StatusQuestions(Address unit);
