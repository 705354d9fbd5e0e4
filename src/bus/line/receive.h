// From the bytes of the line to a frame that the rest of the program has taken note of.
#pragma once

#include <QByteArray>

void ReceiveBytes(const QByteArray& bytes);
void ForgetReceivedBytes();
