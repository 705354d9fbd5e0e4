// What the phone book file cannot keep.
#pragma once

#include <QString>

// Names the first character that can't be kept, for a message; empty when all can. The marks are those that
// the field needs for itself.
QString FirstRefusedCharacter(const QString& text, const QString& marks);
