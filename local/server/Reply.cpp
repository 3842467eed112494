/*
 * Builds the XML answer to a request in two stages. Adding a record only appends an empty element
 * and queues the pair in `waiting_`; text() fills the queued elements from the fields as they are
 * by then and serializes the document. write() fills one record's elements early, and refuse()
 * discards everything.
 */
#include "Reply.h"

#include <algorithm>
#include <sstream>

void Reply::Element::add(const Record& record)
{
    // While it waits, a record may stand under different parents, but only once under the same
    // one.
    const auto is_known = [&](const Waiting& waiting) {
        return waiting.element.parent() == node_ && waiting.record.node() == record.node();
    };
    auto& waiting = reply_->waiting_;
    if (record && std::none_of(waiting.begin(), waiting.end(), is_known))
        waiting.push_back({node_.append_child(record.node().name()), record});
}

void Reply::Element::fill(const Record& record) const
{
    record.fillFields(node_, reply_->language_);
}

void Reply::Element::list(const char* name, const Records& records)
{
    Element list = the(name);
    for (const Record& record : records) list.add(record);
}

void Reply::Element::set(const char* name, const std::string& value)
{
    the(name).node_.text().set(value.c_str());
}

Reply::Element Reply::Element::the(const char* name)
{
    const auto known = node_.child(name);
    return known ? Element(*reply_, known) : add(name);
}

void Reply::write(const Record& record)
{
    std::erase_if(waiting_, [&](const Waiting& waiting) {
        if (waiting.record.node() != record.node()) return false;
        record.fill(waiting.element, language_);
        return true;
    });
}

void Reply::refuse(const std::string& code, int type)
{
    // The queued elements belong to the document that reset() destroys, so the queue must go too,
    // or text() would fill dead nodes.
    waiting_.clear();
    document_.reset();
    auto message = document_.append_child("response").append_child("message");
    message.append_attribute("type") = type;
    message.text().set(code.c_str());
}

std::string Reply::text()
{
    for (const auto& [element, record] : waiting_) record.fill(element, language_);
    waiting_.clear();
    std::ostringstream text;
    document_.save(text, "", pugi::format_raw);
    return text.str();
}
