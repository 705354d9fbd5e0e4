// Lays a manual out on pages and writes them as a PDF.
#pragma once

#include <QString>

// Pictures are looked for from the given folder. Returns what went wrong; empty when all went well.
QString WriteManual(const QString& markdown, const QString& folder, const QString& pdf);
