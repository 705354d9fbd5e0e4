// The file "log.txt" in the user's folder: every frame that was sent or received since the last connect.
#pragma once

#include <QByteArray>

// Two digits and a blank for each byte; a new line before each lead-in and after every 20th byte.
QByteArray FrameLogText(const QByteArray& frame);

// A log that can't be written is no reason to lose a frame: nothing is said then.
void LogFrame(const QByteArray& frame);
void DeleteFrameLog();
