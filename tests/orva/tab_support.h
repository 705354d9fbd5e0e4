// The ORVA Parameters tab on a simulated site, as a technician uses it.
#pragma once

#include "core/orva_blocks.h"
#include "core/orva_number.h"
#include "platform/controls/control.h"
#include "platform/controls/lists.h"
#include "tests/support/diagnostic_support.h"

class OrvaTabTest : public DiagnosticTest {
 protected:
  using Blocks = QMap<int, QByteArray>;

  // These wait until a download has ended.
  void OpenTabOn(Address unit);
  void GoTo(const QString& node);
  void EnterAgain();
  bool IsDownloading() const { return IsShown(&Find(Diagnostic, "fraecon(11)")); }
  void AwaitDownload();

  ListBox& List() const { return Find<ListBox>(Diagnostic, "ORVAList"); }
  QString Value(int line) const { return List().Line(line).section('\t', 1, 1); }
  void ShowBlock(int block);  // of a rooftop controller, or A1 to A4
  // Moves the bar there, in the units of the table, and presses Apply.
  void Apply(OrvaNumber number, int position);
  // Until the dialog has closed.
  enum Targets { ShownUnit, AllThatFit };
  void Upload(Targets targets = ShownUnit, const QString& button = "cmdORVA(4)");
  void SaveTo(const QString& name);
  void LoadFrom(const QString& name);

  Blocks& Held(Address unit) { return network->At<Controller>(unit)->blocks; }
  // So that no byte is a default, and no two units have the same.
  void Scramble(Address unit);
  QList<int> BlocksAsked(Address unit) const;
  int Resets(Address unit) const { return static_cast<int>(Commands(unit).count("5/240")); }
  bool UploadNoteStands() const { return IsShown(&Find(Diagnostic, "lblscroll(13)")); }
  QString LastMessage() const { return dialogs.asked.isEmpty() ? QString() : dialogs.asked.last().text; }
};

inline const QString LoadDefaults = "mnuFileAction(1)";
inline const QString DownloadingText = "Please wait. Downloading ORVA parameters.";
