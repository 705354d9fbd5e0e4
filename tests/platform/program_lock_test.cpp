// One copy of each program for a user's folder.
#include "platform/program/program_lock.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "tests/support/support.h"

using ProgramLockTest = ToolTest;

TEST_F(ProgramLockTest, AFileThatAPowerCutLeftIsNoLockAndEachProgramHasItsOwn) {
  PutFile("ZV.lock", "");
  EXPECT_EQ(LockProgram("ZV"), ProgramLock::Taken);
  EXPECT_EQ(LockProgram("ZV"), ProgramLock::HeldByAnother);
  EXPECT_EQ(LockProgram("KV"), ProgramLock::Taken);
}

TEST_F(ProgramLockTest, TheLockDiesWithItsProcess) {
  const pid_t other = fork();
  ASSERT_GE(other, 0);
  if (other == 0) {
    LockProgram("ZV");
    raise(SIGSTOP);
    _exit(0);
  }
  waitpid(other, nullptr, WUNTRACED);
  EXPECT_EQ(LockProgram("ZV"), ProgramLock::HeldByAnother);
  kill(other, SIGKILL);
  waitpid(other, nullptr, 0);
  EXPECT_EQ(LockProgram("ZV"), ProgramLock::Taken);
}
