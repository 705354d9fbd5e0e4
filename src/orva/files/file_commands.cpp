#include "orva/files/file_commands.h"

#include <QFile>

#include "core/device_types.h"
#include "core/text_helpers.h"
#include "orva/files/orva_file.h"
#include "platform/clock.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "ui/report.h"
#include "ui/small_services.h"

namespace {

const QString UpgradeFolder = "ORVAUpgradeFiles";
const QString SaveTitle = "Save ORVA File As";
const QString ProcessHalted = "Process Halted";

QString AskWhereToSave(const QString& folder, const QString& name = {}) {
  return AskSaveFile(SaveTitle, FolderForUser(folder) + '/' + name, OrvaFileFilter, "dat");
}

bool WriteAndSay(const QString& path, const QString& text, const QString& completed) {
  if (!WriteTextFile(path, text)) {
    SayNotSaved(path, SavedTitle);
    return false;
  }
  ShowMessage(SavedAtText(path, completed), SavedTitle);
  return true;
}

QString GetUnitFamilyText(const QString& code) {
  if (code == "TCx") return " Electric ";
  if (code == "THx") return " Heat Pump ";
  return code == "TGx" ? " Gas " : "Unknown";
}

void SayWhyRefused(const OrvaFileReading& reading, const OrvaDevice& device, const QString& path) {
  if (reading.verdict == OrvaFileReading::OtherKind) {
    ShowMessage(NotForText(OrvaKindText(device.kind)), WrongFileTitle);
  } else if (reading.verdict == OrvaFileReading::OtherFamily) {
    ShowMessage("The ORVA File you picked is for a " + GetUnitFamilyText(reading.detail) +
                    " unit.\nThe unit you are configuring is a " +
                    GetUnitFamilyText(GetUnitTypeCode(device.type, device.unit)) + " unit",
                WrongFileTitle, MessageIcon::Error);
  } else if (reading.verdict == OrvaFileReading::OtherVersion) {
    ShowMessage("The ORVA File you selected is  not for this controller", ProcessHalted, MessageIcon::Error);
  } else {
    DebugMsg(reading.detail + "   " + path + "\nFilenumber :1");
    ShowMessage(WrongFileText, "Halted");
  }
}

bool WantsConversion(const OrvaDevice& device) {
  return device.kind == OrvaDevice::Rooftop && device.ControllerVersionKey().startsWith("v6") &&
         ShowMessage("You have  selected an R5-7 file. Would you like to convert it to an R5-8 format?",
                     "Convert", MessageIcon::None, Buttons::YesNo) == Answer::Yes;
}

OrvaFileReading ReadAndOfferConversion(const QString& path, const WorkingSet& shown) {
  const std::optional<QString> text = ReadUserFile(path);
  if (!text) return {OrvaFileReading::Damaged, "The file can't be opened."};
  const OrvaFileReading reading = ReadOrvaFile(*text, shown);
  if (reading.verdict != OrvaFileReading::OtherVersion || !WantsConversion(shown.Owner())) return reading;
  return ReadOrvaFile(*text, shown, FileConversion::ToR58);
}

LoadedOrvaFile AskAndOpen(const WorkingSet& shown, const QString& title, const QString& folder) {
  const QString path = AskOpenFile(title, FolderForUser(folder), OrvaFileFilter, OpenChoice::AnyName);
  return path.isEmpty() ? LoadedOrvaFile() : OpenOrvaFile(shown, path);
}

}  // namespace

std::optional<QString> ReadUserFile(const QString& path) {
  QFile::setPermissions(path, QFile::permissions(path) | QFile::WriteOwner);
  return ReadTextFile(path);
}

QString MissingParametersText(const WorkingSet& set) {
  const QString missing = OrvaBlockNames(set.Missing());
  return missing.isEmpty() ? "No parameters have been read from this device."
                           : "These parameters have not been read from the device: " + missing + '.';
}

bool RequireWholeSet(const WorkingSet& set, const QString& title) {
  if (!set.IsComplete()) ShowMessage(MissingParametersText(set), title, MessageIcon::Error);
  return set.IsComplete();
}

bool SaveOrvaFile(const WorkingSet& set, const QString& path) {
  return RequireWholeSet(set, SaveTitle) &&
         WriteAndSay(path, OrvaFileText(set, Clock::Today()), SavingCompleted);
}

bool SaveOrvaFileAs(WorkingSet set) {
  if (!RequireWholeSet(set, SaveTitle)) return false;
  const QString path = AskWhereToSave(OrvaUserFolder);
  return !path.isEmpty() && SaveOrvaFile(set, path);
}

bool ExportOrvaFileAs(WorkingSet set) {
  const OrvaDevice& owner = set.Owner();
  const bool rooftop = owner.kind == OrvaDevice::Rooftop;
  if (!rooftop || !owner.version.startsWith("5.")) {
    ShowMessage(rooftop ? "Device is not an R5-7" : "Device is not an R5-7 ", ProcessHalted,
                MessageIcon::Error);
    return false;
  }
  if (!RequireWholeSet(set, SaveTitle)) return false;
  const QString path = AskWhereToSave(UpgradeFolder, QString("unit%1_78.dat").arg(owner.unit));
  return !path.isEmpty() &&
         WriteAndSay(path, ConvertedOrvaFileText(set, Clock::Today()), "File Conversion Completed.");
}

LoadedOrvaFile OpenOrvaFile(WorkingSet shown, const QString& path) {
  const bool lengthsUnknown = std::ranges::any_of(shown.Missing(), &IsZoneDeviceBlock);
  if (lengthsUnknown && !RequireWholeSet(shown, ProcessHalted)) return {LoadedOrvaFile::Refused};
  const OrvaFileReading reading = ReadAndOfferConversion(path, shown);
  if (reading.verdict == OrvaFileReading::Good)
    return {LoadedOrvaFile::Loaded, reading.set, GetFileNameFromPath(path)};
  SayWhyRefused(reading, shown.Owner(), path);
  return {LoadedOrvaFile::Refused};
}

LoadedOrvaFile LoadOrvaFile(WorkingSet shown) { return AskAndOpen(shown, "Open ORVA File", OrvaUserFolder); }

LoadedOrvaFile ImportOrvaFile(WorkingSet shown) {
  return AskAndOpen(shown, "Import Converted R5-7 ORVA File", UpgradeFolder);
}
