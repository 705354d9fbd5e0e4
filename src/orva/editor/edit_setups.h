// How a parameter is edited where its table doesn't say it all: a row for each that differs from the
// standard.
#pragma once

#include <QList>

#include "core/versions.h"
#include "orva/editor/limit.h"

// What a count means under a conversion code, for a parameter whose unit follows another setting.
struct CountReading {
  char code;
  int decimals = 0;
  int divisor = 1;
};
inline constexpr int MostReadings = 7;

enum class OptionDialogKind { None, SupplyVAV, SignalSources, ExhaustFan, DigitalOutput, OfSensor };

struct EditSetup {
  OrvaNumber number = {};
  VersionRange versions = {};
  Limit minimum = TableMinimum();
  Limit maximum = TableMaximum();
  bool opensWhole = false;            // although its bar counts hundredths
  QList<CountReading> readings = {};  // with these it is edited as a count
  OptionDialogKind dialog = OptionDialogKind::None;
};

// The standard for a parameter without a row.
const EditSetup& EditSetupOf(OrvaNumber number, const QString& version);

// What the message line says while a block's parameters are edited.
struct BlockMessages {
  QString shown, moved, applied;
};
BlockMessages MessagesOfBlock(int block);
