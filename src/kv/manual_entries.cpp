#include "kv/manual_entries.h"

#include <algorithm>
#include <string_view>

#include "core/manuals.h"

namespace kv {
namespace {

// The file that this item of the tool's Help menu opens. An item that isn't there doesn't compile.
consteval const char* FileOf(std::string_view menuName) {
  return std::ranges::find(Manuals, menuName, &Manual::menuName)->file;
}

// clang-format off
constexpr ManualEntry Entries[] = {
    {"VRXManual(0)", "ZV Software Manual", {1200, 1200}, FileOf("mnuZVManual"), "imgZVButton(0)", {2175, 360}},
    {"QNPManual(0)", "QNP Software Manual", {1200, 1680}, "QNP_Software.pdf", "imgQNPButton(0)", {2220, 375}},
    {"KVManual(0)", "Korvel PC Interface Kit", {1200, 2160},
     FileOf("mnuPCInterfaceKit"), "imgKVButton(0)", {2940, 375}},
    {"KVManual(1)", "Korvel Modem Kit", {1200, 2640}, FileOf("mnuModemKit"), "imgKVButton(1)", {2580, 375}},
    {"KVManual(2)", "Korvel Network Ethernet Converter", {1200, 3120},
     FileOf("mnuEthernetConverter"), "imgKVButton(2)", {3900, 375}},

    {"VRXManual(1)",  "VRX Guides:",    {6120, 1200}, nullptr, "imgZVButton(1)", {3060, 375}},
    {"VRXManual(2)",  "R5-4 &  R5-5",   {6120, 1440}, FileOf("mnuR55")},     {"Slash(0)", "/", {7440, 1632}},
    {"VRXManual(3)",  "R5-6 ver. 4.00", {7680, 1440}, FileOf("mnuR56v4")},   {"Slash(1)", "/", {9000, 1440}},
    {"VRXManual(4)",  "R5-6 ver. 4.01", {6120, 1680}, FileOf("mnuR56v401")}, {"Slash(2)", "/", {7560, 1680}},
    {"VRXManual(5)",  "R5-6 ver. 4.10", {7680, 1680}, FileOf("mnuR56v410")}, {"Slash(3)", "/", {9120, 1680}},
    {"VRXManual(6)",  "R5-7 ver. 5.00", {6120, 1920}, FileOf("mnuR57v500")}, {"Slash(4)", "/", {7560, 1920}},
    {"VRXManual(7)",  "R5-7 ver. 5.02", {7680, 1920}, FileOf("mnuR57v502")}, {"Slash(5)", "/", {9120, 1920}},
    {"VRXManual(8)",  "R5-7 ver. 5.04", {6120, 2160}, FileOf("mnuR57v504")}, {"Slash(7)", "/", {7560, 2160}},
    {"VRXManual(9)",  "R5-7 ver. 5.2x", {7680, 2160}, FileOf("mnuR57v52x")},
    {"VRXManual(10)", "R5-8 ver. 6.0x", {6120, 2400}, FileOf("mnuR58v69x")},

    {"NTCManual(0)", "NTC Installation:", {6120, 3120}, nullptr, "imgNTCButton", {1620, 375}},
    {"NTCManual(1)", "ver. 1.00", {6120, 3360}, FileOf("mnuNTCManual")}, {"Slash(6)", "/", {6960, 3360}},
    {"NTCManual(2)", "ver. 1.11", {7080, 3360}, "NTC_Installation_v1.11.pdf"},

    {"BCManual", "BC Installation", {6120, 3840}, FileOf("mnuBCManual"), "imgBCButton", {3060, 375}},
    {"QNPManual(1)", "QNP Installation", {6120, 4320}, "QNP_Installation.pdf", "imgQNPButton(1)", {2220, 375}},
    {"QNPManual(2)", "QNP Manual", {6120, 4800}, "QNP.pdf", "imgQNPButton(2)", {2460, 375}},
    {"QNPManual(3)", "Comfort Sensor-Zoning Installation", {6120, 5280},
     FileOf("mnuCSZInstallation"), "imgQNPButton(3)", {3780, 375}},
    {"QNPManual(4)", "Comfort Sensor Installation", {6120, 5760},
     FileOf("mnuCSInstallation"), "imgQNPButton(4)", {3780, 375}},
    {"QNPManual(5)", "Comfort Sensor Manual", {6120, 6240},
     FileOf("mnuCSManual"), "imgQNPButton(5)", {3780, 375}},
    {"QNPManual(6)", "Zone Link Installation", {6120, 6720},
     FileOf("mnuZLInstallation"), "imgQNPButton(6)", {3780, 375}},
};
// clang-format on

}  // namespace

std::span<const ManualEntry> ManualEntries() { return Entries; }

QStringList HiddenEntries(bool hasSibling, const QString& toolVersion, const QString& siblingVersion) {
  QStringList hidden;
  if (!hasSibling) {
    hidden += {"QNPManual(0)", "QNPManual(1)", "QNPManual(2)"};
    hidden += {"imgQNPButton(0)", "imgQNPButton(1)", "imgQNPButton(2)"};
  }
  // The modem kit doesn't go with edition B of both programs.
  if (toolVersion.startsWith('B') && siblingVersion.startsWith('B'))
    hidden += {"KVManual(1)", "imgKVButton(1)"};

  // The first releases of the tool offer fewer guides of the controllers.
  const QString release = toolVersion.mid(1, 4);
  if (release == "2.00") hidden += {"VRXManual(4)", "Slash(1)"};
  if (release == "2.00" || release == "2.01" || release == "2.02")
    hidden += {"VRXManual(5)", "VRXManual(6)", "Slash(2)", "Slash(3)"};
  return hidden;
}

}  // namespace kv
