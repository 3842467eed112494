#pragma once

#include <map>
#include <memory>
#include <vector>

#include "lib/Bean.h"
#include "lib/Log.h"

/// Records that the player owns. `Key` is the field that identifies a record: `Records<&Hero::hero_id>`. Screens may
/// hold a record while `patch()` and `renew()` update it.
template <auto Key>
class Records {
    template <class Record, class Field>
    static Record recordOf(Field Record::*);

public:
    using Record = decltype(recordOf(Key));
    using Pointer = std::shared_ptr<Record>;

    void replace(const std::vector<Element>& elements)
    {
        records_.clear();
        for (const Element& element : elements) patch(element);
    }

    /// Updates the record with the element's key, or creates it. Returns null if the element has no key.
    Pointer patch(const Element& element)
    {
        const int key = keyOf(element);
        if (key <= 0) {
            Log::e("[store]", std::string("refused without ") + keyName() + ":", element.name());
            return nullptr;
        }
        Pointer& record = records_[key];
        const bool is_new = !record;
        if (is_new) record = std::make_shared<Record>();
        record->setData(element);
        if constexpr (requires { record->model(); })
            if (is_new && !record->model()) Log::w("[store]", "not in the tables:", element.name(), keyName(), key);
        return record;
    }

    /// Updates or creates a record for each element, and removes all other records.
    void renew(const std::vector<Element>& elements)
    {
        std::map<int, Pointer> left;
        for (const Element& element : elements)
            if (const Pointer record = patch(element)) left[keyOf(element)] = record;
        records_ = std::move(left);
    }

    /// Returns the removed record, or null if there was none.
    Pointer remove(const Element& element) { return remove(keyOf(element)); }
    Pointer remove(int key)
    {
        const auto held = records_.extract(key);
        return held ? held.mapped() : nullptr;
    }

    Pointer find(int key) const
    {
        const auto record = records_.find(key);
        return record == records_.end() ? nullptr : record->second;
    }

    std::vector<Pointer> all() const
    {
        std::vector<Pointer> list;
        list.reserve(records_.size());
        for (const auto& [key, record] : records_) list.push_back(record);
        return list;
    }

private:
    static const char* keyName()
    {
        static const std::string name(bean::nameOf<Key>());
        return name.c_str();
    }
    static int keyOf(const Element& element) { return element.integer(keyName()); }

    std::map<int, Pointer> records_;
};

/// Returns the record with the key, or null.
template <class Key, class Record>
std::shared_ptr<Record> findRecord(const std::map<Key, std::shared_ptr<Record>>& table, const Key& key)
{
    const auto row = table.find(key);
    return row == table.end() ? nullptr : row->second;
}

/// Creates a record from each element, in the same order.
template <class Record>
std::vector<std::shared_ptr<Record>> makeList(const std::vector<Element>& elements)
{
    std::vector<std::shared_ptr<Record>> list;
    for (const Element& element : elements) list.push_back(makeRecord<Record>(element));
    return list;
}
