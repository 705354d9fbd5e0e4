// A row in the table of a zone device: which byte it is, how it is shown, and what it may hold. Controls,
// defaults and reports all come from these rows.
#pragma once

#include <QList>
#include <QString>
#include <optional>

#include "core/orva_number.h"

struct Setting {
  enum Form {
    // Bars. All but the offsets stand at the byte itself.
    Level,        // the bare number
    Votes,        // the number and "votes"
    Scaled,       // as the device's parameter table says
    Temperature,  // the same, or in whole deg C
    Difference,   // the same, or half of it in deg C
    // The others.
    Options,  // the byte is the number of the chosen one
    Flags,    // a box for each bit
    Unshown,  // it only has a default
  };
  // Where a bar's ends come from.
  enum Limits { Given, CountsOfTable, HundredthsOfTable };

  struct Choice {
    QString caption;
    QString tip = {};
    int beats = 0;        // the flags that can't go with this one, and give way to it
    bool locked = false;  // shown, but not to be changed
    bool apart = false;   // stands between two lines
  };
  // A box that puts a value from outside the bar's limits into the byte.
  struct OffBox {
    int raw;
    QString control, caption, inReport;
  };

  OrvaNumber place;
  QString control;  // of options and flags: without their index
  int title;        // the index of the label with the caption
  QString caption;
  Form form;
  int low = 0, high = 0;
  int standard = 0;

  Limits limits = Given;
  int smallStep = 1, largeStep = 1;
  int mask = 0xFF;                    // of two settings in one byte
  int bytesPerZone = 0;               // each zone has such a setting; the place is that of the first
  std::optional<int> floorByte = {};  // the bar begins at that byte's value
  std::optional<OffBox> off = {};
  QList<Choice> choices = {};
  QString note = {};  // stands above the caption
  QString tip = {};
  QString inReport = {};  // in place of the caption

  bool IsBar() const { return form < Options; }

  // For writing a row:  Setting{...}.Steps(5, 1).PerZone(4)
  Setting Steps(int small, int large) const {
    return With(&Setting::smallStep, small).With(&Setting::largeStep, large);
  }
  Setting Within(Limits source) const { return With(&Setting::limits, source); }
  Setting InBits(int bits) const { return With(&Setting::mask, bits); }
  Setting PerZone(int bytes) const { return With(&Setting::bytesPerZone, bytes); }
  Setting NotBelow(int byte) const { return With(&Setting::floorByte, byte); }
  Setting OrOff(const OffBox& box) const { return With(&Setting::off, box); }
  Setting Under(const QString& text) const { return With(&Setting::note, text); }
  Setting Tip(const QString& text) const { return With(&Setting::tip, text); }
  Setting Reported(const QString& text) const { return With(&Setting::inReport, text); }

  Setting OfZone(int slot) const {
    return With(&Setting::place, OrvaNumber{place.block, place.index + slot * bytesPerZone});
  }

 private:
  template <class Field, class Value>
  Setting With(Field Setting::*field, const Value& value) const {
    Setting changed = *this;
    changed.*field = value;
    return changed;
  }
};

inline Setting OptionsAt(OrvaNumber place, const QString& control, int title, const QString& caption,
                         const QList<Setting::Choice>& choices, int standard) {
  Setting setting{place, control, title, caption, Setting::Options, 0, 0, standard};
  setting.choices = choices;
  return setting;
}

// A frame of the window, and a section of the report.
struct Section {
  int frame;
  QString caption;
  QString heading;
  QList<Setting> settings;
};
