#pragma once

// Whose line-up a message speaks of.
namespace DF {

enum class FIGHTTPYE { F_NONE = 0, F_HAREM = 1, F_AREANGUO = 2 };

// Line-ups that the server keeps.
enum class SeTroopType { ECOMMON_TROOP = 0, EHARME_TROOP = 1, MIGONG_TROOP = 2, NATION_TROOP = 3 };
enum class BackupCampType { ECOMMON_BACCAMP = 0, EHARME_BACCAMP = 1, COUNTRY_BACCAMP = 2 };
enum class CampType { ECOMMON_CAMP = 0, EHARME_CAMP = 1, COUNTRY_CAMP = 2 };
enum class NationStageType { N_PUTONG = 0, N_KUNNAN = 1, N_EMENG = 2, N_SHENYUAN = 3, N_DIYUAN = 4 };

} // namespace DF
