// The phone book as a report: every network with all that is known of it.
#pragma once

#include "core/report.h"
#include "phone_book/phone_book.h"

PrintDocument PhoneBookReport(const PhoneBookEntries& entries, ReportFor reader);
