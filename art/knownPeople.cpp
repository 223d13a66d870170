/*
 * Looks up a person's appearance in a fixed table and hands it back as words divided by spaces.
 * The key is compared with the end of the given name, and the first row that fits decides. Nothing
 * here checks the words themselves, so a misspelt one is passed on as it stands.
 */
#include "art/knownPeople.h"

#include <utility>

// Whatever stands before the name doesn't matter, but nothing may follow it: "神关羽" finds the row
// of 关羽, "关羽神" finds none. An empty name matches no row, as no key is empty. The result is a
// string of its own and doesn't depend on `name` afterwards.
std::string looksOf(std::string_view name) {
    // A row is a name and its looks, mostly ending in a colour. No key here is the ending of
    // another, so the order of rows doesn't matter yet. If a short name is added that also ends a
    // longer one, the longer must stand above it, or it will never be reached.
    static constexpr std::pair<std::string_view, std::string_view> known[]{
        {"关羽", "ruddy longBeard hood glaive scales black"},
        {"张飞", "dark bristles topknot serpentSpear mirrors black"},
        {"赵云", "fair shaven crestedHelmet spear mirrors silver"},
        {"马超", "fair shaven lionHelmet spear mirrors silver"},
        {"黄忠", "tanned whiteHair fullBeard wingedHelmet bow scales gilded"},
        {"刘备", "fair moustache beads swords jade"},
        {"诸葛亮", "fair goatee silkHat featherFan nothing white"},
        {"庞统", "tanned goatee loose scroll nothing amber"},
        {"魏延", "ruddy moustache wingedHelmet glaive scales crimson"},
        {"姜维", "fair shaven topknot spear mirrors steel"},
        {"周仓", "dark bristles turban glaive plates black"},
        {"关平", "fair shaven topknot glaive scales steel"},
        {"严颜", "tanned whiteHair fullBeard crestedHelmet glaive plates bronze"},

        {"曹操", "fair goatee beads standard violet"},
        {"司马懿", "fair moustache official featherFan nothing violet"},
        {"夏侯惇", "tanned moustache eyePatch crestedHelmet spear scales steel"},
        {"典韦", "dark bristles topknot maces plates bronze"},
        {"许褚", "tanned fullBeard turban axe mirrors bronze"},
        {"张辽", "tanned goatee wingedHelmet glaive scales steel"},
        {"郭嘉", "fair shaven loose scroll branch azure"},
        {"荀彧", "fair goatee official scroll nothing teal"},
        {"徐晃", "tanned moustache crestedHelmet axe plates silver"},

        {"孙权", "fair auburn fullBeard beads standard scarlet"},
        {"孙策", "tanned shaven lionHelmet spear mirrors crimson"},
        {"周瑜", "fair shaven topknot flute standard scarlet"},
        {"陆逊", "fair shaven loose scroll swords teal"},
        {"太史慈", "tanned moustache wingedHelmet bow mirrors crimson"},
        {"甘宁", "tanned goatee feathered swords scales bronze"},
        {"吕蒙", "tanned shaven official scroll swords white"},
        {"鲁肃", "fair goatee silkHat scroll nothing amber"},
        {"黄盖", "tanned greyHair fullBeard crestedHelmet maces plates bronze"},

        {"吕布", "fair shaven feathered halberd scales crimson"},
        {"董卓", "ruddy bristles beads swords amber"},
        {"贾诩", "tanned greyHair goatee cowl scroll nothing violet"},
        {"张角", "tanned greyHair longBeard cowl staff amber"},
        {"张宝", "dark goatee cowl staff amber"},
        {"袁绍", "fair moustache beads standard amber"},
        {"颜良", "tanned moustache wingedHelmet glaive mirrors gilded"},
        {"文丑", "dark bristles lionHelmet spear scales gilded"},
        {"孟获", "dark bristles feathered axe furs"},
        {"兀突骨", "dark fullBeard feathered maces plates"},
        {"华佗", "fair whiteHair longBeard topknot scroll nothing white"},
        {"左慈", "fair whiteHair longBeard loose staff emptyHands teal"},
        {"于吉", "tanned whiteHair longBeard silkHat staff emptyHands violet"},

        {"貂蝉", "loops roundFan branch rose"},
        {"小乔", "twinBuns roundFan branch azure"},
        {"大乔", "highBun flute parasol scarlet"},
        {"蔡文姬", "sideBun lute nothing teal"},
        {"甄宓", "loops emptyHands branch white"},
        {"步练师", "highBun roundFan nothing violet"},
        {"张宁", "loops scroll staff amber"},
        {"花鬘", "twinBuns emptyHands branch jade"},
        {"董媛", "sideBun roundFan parasol violet"},
        {"曹节", "highBun scroll nothing azure"},
        {"黄月英", "sideBun scroll nothing jade"},
        {"孙尚香", "gown tiara bow scarlet"},
        {"马云騄", "tiara spear mirrors silver"},
    };
    // The space in front lets the words be put straight after other text.
    for (const auto& [who, looks] : known)
        if (name.ends_with(who)) return " " + std::string(looks);
    // Without a match there isn't even the space, so the caller can test for an empty string.
    return {};
}
