// Tables of what the devices of a site have told. Each empties itself, so that nothing of a device is shown
// for another one or written into it: all of them at a new connection, which may lead to another site, and
// the place of a unit when another device has its address.
#pragma once

#include <vector>

#include "core/byte_tables.h"

class ToldTable {
 public:
  virtual void Forget(Address sender) = 0;
  static const std::vector<ToldTable*>& All() { return Tables(); }

 protected:
  ToldTable() { Tables().push_back(this); }
  ~ToldTable() { std::erase(Tables(), this); }
  ToldTable(const ToldTable&) = delete;
  ToldTable& operator=(const ToldTable&) = delete;

 private:
  static std::vector<ToldTable*>& Tables() {
    static std::vector<ToldTable*> tables;
    return tables;
  }
};

template <class T, Address First, Address Last>
class ToldTableOf final : public BoundedArray<T, First, Last>, public ToldTable {
 public:
  explicit ToldTableOf(const T& untold = T()) : untold_(untold) { ForgetAll(); }
  void Forget(Address sender) override {
    if (this->Holds(sender)) (*this)[sender] = untold_;
  }
  void ForgetAll() {
    for (T& entry : *this) entry = untold_;
  }

 private:
  const T untold_;
};

template <class T>
using ToldByUnits = ToldTableOf<T, FirstUnit, LastUnit>;

// Zone devices and masters report too, beyond the addresses of units.
inline constexpr Address LastSender = 124;
template <class T>
using ToldBySenders = ToldTableOf<T, 0, LastSender>;
