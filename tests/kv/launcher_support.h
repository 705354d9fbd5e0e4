// What the launcher's tests share.
#pragma once

#include "kv/start.h"
#include "platform/controls/control.h"
#include "platform/registry/registry.h"
#include "platform/registry/settings.h"
#include "tests/support/support.h"

class LauncherTest : public ToolTest {
 protected:
  static void Register(const QString& program, const QString& version) {
    cRegistry().SetValueEx(HKEY_LOCAL_MACHINE, "Software\\Marrowind\\Korvel Software\\" + program, "Version",
                           RegistryText, "", version);
  }

  const QString start = "frmKVSWSplash", manuals = "frmKVSWUserManual", notice = "frmFTCWarning";
};
