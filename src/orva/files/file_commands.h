// Saving, loading, exporting and importing a device's parameters, with the dialogs and messages of each.
// All of them wait for the user, so they work on a copy; the caller asks afterwards whether it is still
// current.
#pragma once

#include "orva/working_set.h"

inline const QString OrvaUserFolder = "ORVAUserFiles";
inline const QString OrvaFileFilter = "All data files (*.dat)";

// Why a file is refused.
inline const QString WrongFileTitle = "Wrong ORVA File", WrongFileText = "You picked the wrong file!";
inline QString NotForText(const QString& device) {
  return "The ORVA File you picked is not for the " + device + '.';
}

QString MissingParametersText(const WorkingSet& set);
// False, and the user has been told what is missing, for a set that mustn't be saved.
bool RequireWholeSet(const WorkingSet& set, const QString& title);

// These ask for the file's name. True when it has been written.
bool SaveOrvaFileAs(WorkingSet set);
bool ExportOrvaFileAs(WorkingSet set);  // of an R5-7 controller, converted for an R5-8

struct LoadedOrvaFile {
  enum Outcome { Cancelled, Refused, Loaded };  // a refusal has been explained to the user
  Outcome outcome = Cancelled;
  WorkingSet set = {};  // when loaded: the file's bytes, whose owner is the shown device
  QString name = {};    // when loaded: without the folder
};

// These ask for the file. A controller's blocks needn't have come; a zone device's must, for their lengths.
LoadedOrvaFile LoadOrvaFile(WorkingSet shown);
LoadedOrvaFile ImportOrvaFile(WorkingSet shown);  // the same, from the folder of converted files

// For a window with a file dialog of its own.
bool SaveOrvaFile(const WorkingSet& set, const QString& path);
LoadedOrvaFile OpenOrvaFile(WorkingSet shown, const QString& path);

// The text of a file that is being loaded. It loses its write protection, so that it can be saved again.
std::optional<QString> ReadUserFile(const QString& path);
