# Prints what differs between the sessions of two versions, each change under the step in which it comes up first.
# Reads the diff of their folders, with the whole texts as context. The variable played is the number of sessions.

BEGIN { LongestSession = 60; LongestChange = 10 }  # lines that are printed, of a change old and new ones each

/^diff / { EndSession(); session = $NF; sub(/.*\//, "", session); head = 3; next }
head { --head; next }
/^[-+]/ { change = change $0 "\n"; next }
{ EndChange() }
/^ === / { step = "  " substr($0, 6) }
END {
  EndSession()
  printf "\n%d of %d sessions are the same\n", played - differing, played
  exit (differing > 0)
}

function EndChange(    lines, count, ofSign, i) {
  change = WithoutSteadyPolls(change)
  if (change == "") return
  if (!differs++) print "\n" session
  if (change in shown) {
    ++repeated
  } else {
    if (printed < LongestSession) {
      shown[change]
      if (step != printedStep) print printedStep = step
    }
    count = split(change, lines, "\n") - 1
    for (i = 1; i <= count; ++i) {
      if (printed == LongestSession || ++ofSign[substr(lines[i], 1, 1)] > LongestChange) {
        ++left
      } else {
        print lines[i]
        ++printed
      }
    }
  }
  change = ""
}

function EndSession() {
  EndChange()
  if (differs) ++differing
  if (repeated) print "  " repeated " more as above"
  if (left) print "  " left " more lines"
  differs = printed = repeated = left = 0
  step = printedStep = ""
}

# Polls are counted for a whole session, and a few more or less mean nothing.
function WithoutSteadyPolls(text,    lines, count, i, before, after, rest) {
  if (text !~ /polled /) return text
  count = split(text, lines, "\n") - 1
  for (i = 1; i <= count; ++i) {
    if (lines[i] ~ /^-polled /) before[Name(lines[i])] = Count(lines[i])
    if (lines[i] ~ /^\+polled /) after[Name(lines[i])] = Count(lines[i])
  }
  for (i = 1; i <= count; ++i)
    if (!IsNear(before[Name(lines[i])], after[Name(lines[i])])) rest = rest lines[i] "\n"
  return rest
}
function Name(line) { sub(/ x[0-9]+$/, "", line); return substr(line, 2) }
function Count(line) { sub(/.* x/, "", line); return line + 0 }
function IsNear(one, other) { return one && other && (one - other) ^ 2 <= (3 + one / 10) ^ 2 }
