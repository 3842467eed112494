#pragma once

#include <cstdint>
#include <memory>
#include <string>

class CReward;
struct RewardObject;

/// Functions that format values for the player.
namespace CDrovutil {

/// Returns the first thing in a reward, or null.
std::shared_ptr<RewardObject> GetObjectFromReward(const CReward* reward);
std::shared_ptr<RewardObject> GetObjectWithCode(const std::string& code);

std::string ConvertTimeString(int seconds);          ///< 125 gives 00:02:05
std::string ConvertTimeMinSecString(int seconds);    ///< 125 gives 02:05; whole hours are dropped
std::string ConvertAgeString(double moment);         ///< returns "5 min ago", or the date after 30 days
std::string ConvertTenThousand(std::int64_t amount); ///< 1500 gives 1K, 999 gives 999

/// Returns the name of the drawing for a grade: "slot" and 3 give "slot-3". Grades outside 1 to 6 get the nearest
/// drawing.
std::string lookOnGrade(const std::string& frame, int grade);
unsigned GetColorOnGrade(int grade);
std::string GetColorOnGradeHtml(int grade);
int GetFrameIndexOnJob(const std::string& hero_type);
std::string GetJobEnumString(int type); ///< the hero type with this number, the reverse of `GetFrameIndexOnJob()`

} // namespace CDrovutil
