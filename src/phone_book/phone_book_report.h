// The phone book as a report: every network with all that is known of it.
#pragma once

#include "phone_book/phone_book.h"
#include "ui/report.h"

PrintDocument PhoneBookReport(const PhoneBookEntries& entries, ReportFor reader);
