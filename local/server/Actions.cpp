#include "Actions.h"

#include <map>

namespace {

std::map<std::string, Actions::Action>& known()
{
    static std::map<std::string, Actions::Action> actions;
    return actions;
}

} // namespace

Actions::Actions(std::initializer_list<std::pair<const char*, Action>> actions)
{
    known().insert(actions.begin(), actions.end());
}

const Actions::Action* Actions::find(const std::string& path)
{
    const auto action = known().find(path);
    return action == known().end() ? nullptr : &action->second;
}
