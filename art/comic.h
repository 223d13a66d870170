#pragma once

class Sheet;
struct Painting;

// A page that tells how a chapter begins, in four pictures: the land, whom one meets there, his army, and who rides
// against it. The lines of its label say who he is (his looks come from his name), the chapter's name, and what stands
// below the pictures.
namespace comic {

void page(Sheet& sheet, const Painting& painting);

} // namespace comic
