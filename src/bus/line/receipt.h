// What became of a frame that was given to a queue: it waits, it has left, or it was dropped.
#pragma once

#include <QtGlobal>
#include <memory>
#include <optional>

class Receipt {
 public:
  Receipt() = default;  // of a frame that was refused

  bool Waits() const;
  bool Left() const { return LeftAt().has_value(); }
  bool Dropped() const { return !Waits() && !Left(); }
  std::optional<qint64> LeftAt() const { return leftAt_ ? *leftAt_ : std::nullopt; }  // by the Clock
  explicit operator bool() const { return !Dropped(); }

  // Runs the event loop while the frame waits, a minute at most. True when it has left; else it never will.
  bool WaitUntilLeft() const;

  // The half that goes with the frame. However a frame gets out of its queue, the stub ends with it; one that
  // ends without a stamp was dropped.
  class Stub {
   public:
    Receipt Counterpart() const;
    bool Matches(const Receipt& receipt) const { return receipt.leftAt_ == leftAt_; }
    void Stamp() const;
    bool IsGivenUp() const { return *givenUp_; }  // by the sender, who has waited long enough

   private:
    std::shared_ptr<bool> givenUp_ = std::make_shared<bool>(false);
    std::shared_ptr<std::optional<qint64>> leftAt_ = std::make_shared<std::optional<qint64>>();
  };

 private:
  std::weak_ptr<bool> givenUp_;  // ends with the stub
  std::shared_ptr<std::optional<qint64>> leftAt_;
};
