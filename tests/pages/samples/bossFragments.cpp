/*
 * Both fragment pages get the same details; the truce question gets a text's key and a page's
 * name.
 */
#include "model/params/bossFragments.h"

#include "tests/pages/sample.h"

SAMPLE(BossSuiPianInfoLayout) { return FragmentDetails{"A001"_id, 3}; }
SAMPLE(BossQiangDuoLieBiaoLayout) { return FragmentDetails{"A001"_id, 3}; }
SAMPLE(BossMianZhanTiShiLayout) { return TruceQuestion{"HARDMSG_0121", "bagLayout"}; }
