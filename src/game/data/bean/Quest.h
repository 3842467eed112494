#pragma once

#include <array>
#include <string>
#include <vector>

#include "lib/Bean.h"

/// One step of a quest. All steps of a quest have the same `group_id`.
struct Quest : Bean<Quest> {
    int group_id = 0;
    std::string group_type, group_name;
    int group_state = 0;
    std::string name;
    int image = 0;
    std::string desc;
    int seq = 0; ///< number of this step in the quest
    int seq_state = 0;
    int qcode = 0; ///< code that the client sends with an action that may advance the step
    std::string tutorial, reward, basic_reward, direct_link;
    std::string cond1, cond_type1;
    int count1 = 0, value1 = 0, max_count1 = 0;
    std::string cond2, cond_type2;
    int count2 = 0, value2 = 0, max_count2 = 0;
    std::string cond3, cond_type3;
    int count3 = 0, value3 = 0, max_count3 = 0;
    std::string cond4, cond_type4;
    int count4 = 0, value4 = 0, max_count4 = 0;
    int qseq = 0; ///< unique id of the quest step that this object describes

    static constexpr auto nodes =
        fields<&Quest::group_id, &Quest::group_type, &Quest::group_name, &Quest::group_state, &Quest::name,
               &Quest::image, &Quest::desc, &Quest::seq, &Quest::seq_state, &Quest::qcode, &Quest::tutorial,
               &Quest::reward, &Quest::basic_reward, &Quest::direct_link, &Quest::cond1, &Quest::cond_type1,
               &Quest::count1, &Quest::value1, &Quest::max_count1, &Quest::cond2, &Quest::cond_type2, &Quest::count2,
               &Quest::value2, &Quest::max_count2, &Quest::cond3, &Quest::cond_type3, &Quest::count3, &Quest::value3,
               &Quest::max_count3, &Quest::cond4, &Quest::cond_type4, &Quest::count4, &Quest::value4,
               &Quest::max_count4, &Quest::qseq>();

    static constexpr int GSTATE_PROGRESS = 1, GSTATE_COMPLETE = 2;
    static constexpr int STATE_PREINTRO = 1, STATE_PREACCEPT = 2, STATE_PROGRESS = 3, STATE_READY = 4,
                         STATE_COMPLETE = 5;
    static constexpr const char* STATE_GROUP_TYPE_NORMAL = "Normal";
    static constexpr const char* STATE_GROUP_TUTORIAL = "Tutorial";
    static constexpr const char* STATE_GROUP_Daily = "Daily";
    static constexpr const char* STATE_GROUP_EVENT = "Event";
    static constexpr const char* STATE_GROUP_EVENT2 = "Event2";

    /// One of up to four conditions of a step.
    struct Condition {
        const std::string& name;
        const std::string& type;
        int count, value, max_count;

        bool reached() const { return count >= max_count; }
    };

    std::vector<Element> script_xml; ///< the dialogue that introduces the step

    void setData(const Element& quest);
    std::array<Condition, 4> conditions() const;
    std::string getProgressStr() const; ///< progress of the first condition
};

/// A line of a dialogue.
struct QuestDialogLog {
    int type = 0;       ///< 1: the guide speaks
    int multi_line = 0; ///< 2 if the line continues in `msg2`, otherwise 1
    std::string msg, msg2;
    /// Set only in the last line of a quest's introduction: after it, the client tells the server what was introduced.
    int quest_id = 0, quest_seq = 0;

    void setData(const Element& l, int quest_id = 0, int quest_seq = 0);
};
