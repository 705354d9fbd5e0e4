// The manuals that the Help menus and the launcher offer: one row for each menu item, in the menu's order.
#pragma once

enum class ManualGroup {
  Tool,      // in the Help menu itself
  VrxGuide,  // in "VRX Guides", the first submenu of "Hardware Manuals"
  Hardware,  // in "Hardware Manuals", below the submenu
};

struct Manual {
  const char* menuName;
  const char* caption;  // as a menu takes it: "&&" shows one ampersand
  const char* file;     // in "UserManuals"; made from the text of the same name in manuals/
  ManualGroup group;
  const char* diagnosticCaption = caption;  // the diagnostic window spells one of them in its own way
};

// The diagnostic window names its guides mnuVRXManuals(0) to (8), in the order of the rows here.
inline constexpr Manual Manuals[] = {
    {"mnuZVManual", "Zelvo Manual", "Zelvo.pdf", ManualGroup::Tool},
    {"mnuR55", "R5-4 && R5-5", "VRX_R5-4_R5-5.pdf", ManualGroup::VrxGuide},
    {"mnuR56v4", "R5-6 v4.00", "VRX_R5-6_v4.00.pdf", ManualGroup::VrxGuide},
    {"mnuR56v401", "R5-6 v4.01", "VRX_R5-6_v4.01.pdf", ManualGroup::VrxGuide},
    {"mnuR56v410", "R5-6 v4.10", "VRX_R5-6_v4.10.pdf", ManualGroup::VrxGuide},
    {"mnuR57v500", "R5-7 v5.00", "VRX_R5-7_v5.00.pdf", ManualGroup::VrxGuide},
    {"mnuR57v502", "R5-7 v5.02", "VRX_R5-7_v5.02.pdf", ManualGroup::VrxGuide},
    {"mnuR57v504", "R5-7 v5.04", "VRX_R5-7_v5.04.pdf", ManualGroup::VrxGuide},
    {"mnuR57v52x", "R5-7 v5.2x", "VRX_R5-7_v5.2x.pdf", ManualGroup::VrxGuide},
    {"mnuR58v69x", "R5-8 v6.0x", "VRX_R5-8_v6.0x.pdf", ManualGroup::VrxGuide},
    {"mnuNTCManual", "NTC Installation", "NTC_Installation.pdf", ManualGroup::Hardware},
    {"mnuBCManual", "BC Installation", "BC_Installation.pdf", ManualGroup::Hardware},
    {"mnuCSZInstallation", "Comfort Sensor-Zoning Installtion", "Comfort_Sensor_Zoning_Installation.pdf",
     ManualGroup::Hardware, "Comfort Sensor-Zoning Installation"},
    {"mnuCSInstallation", "Comfort Sensor Installation", "Comfort_Sensor_Installation.pdf",
     ManualGroup::Hardware},
    {"mnuCSManual", "Comfort Sensor Manual", "Comfort_Sensor.pdf", ManualGroup::Hardware},
    {"mnuZLInstallation", "Zone Link Installation", "Zone_Link_Installation.pdf", ManualGroup::Hardware},
    {"mnuPCInterfaceKit", "Korvel PC Interface Kit", "PC_Interface_Kit.pdf", ManualGroup::Hardware},
    {"mnuModemKit", "Korvel Modem Kit", "Modem_Kit.pdf", ManualGroup::Hardware},
    {"mnuEthernetConverter", "Korvel Network Ethernet Converter", "Ethernet_Converter.pdf",
     ManualGroup::Hardware},
};

// The setup windows offer fewer guides of the controllers, and those of the plain sensors.
inline constexpr Manual SetupManuals[] = {
    {"mnuZVManual", "&Zelvo Manual", "Zelvo.pdf", ManualGroup::Tool},
    {"mnuR55", "R5-4 && R5-5", "VRX_R5-4_R5-5.pdf", ManualGroup::VrxGuide},
    {"mnuR56v4", "R5-6 v4.00", "VRX_R5-6_v4.00.pdf", ManualGroup::VrxGuide},
    {"mnuR56v401", "R5-6 v4.01", "VRX_R5-6_v4.01.pdf", ManualGroup::VrxGuide},
    {"mnuR56v410", "R5-6 v4.10", "VRX_R5-6_v4.10.pdf", ManualGroup::VrxGuide},
    {"mnuR57v500", "R5-7 v5.0x", "VRX_R5-7_v5.00.pdf", ManualGroup::VrxGuide},
    {"mnuNTCManual", "&NTC Installation", "NTC_Installation.pdf", ManualGroup::Hardware},
    {"mnuBCManual", "&BC Installation", "BC_Installation.pdf", ManualGroup::Hardware},
    {"mnuSensors(0)", "&Zone Sensor", "Zone_Sensor.pdf", ManualGroup::Hardware},
    {"mnuSensors(1)", "&Averaging Sensor", "Averaging_Sensor.pdf", ManualGroup::Hardware},
    {"mnuSensors(2)", "&Relative Humidity Sensor", "Humidity_Sensor.pdf", ManualGroup::Hardware},
    {"mnuSensors(3)", "BC &Outdoor Temperature Sensor", "BC_Outdoor_Sensor.pdf", ManualGroup::Hardware},
    {"mnuSensors(4)", "BC &Indoor Temperature Sensor", "BC_Indoor_Sensor.pdf", ManualGroup::Hardware},
    {"mnuPCInterfaceKit", "&Korvel PC Interface Kit", "PC_Interface_Kit.pdf", ManualGroup::Hardware},
    {"mnuModemKit", "Korvel &Modem Kit", "Modem_Kit.pdf", ManualGroup::Hardware},
};
