# The books that the game reads, made anew when a table's rows or columns change. Without them it reads src/res.
set(books ${CMAKE_BINARY_DIR}/data/src/books)
file(GLOB rows CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/res/*.json)
add_custom_command(OUTPUT ${books}/protoHeads.json
  COMMAND books ${books}
  DEPENDS books ${rows}
  COMMENT "Writing the tables' books")
add_custom_target(data ALL DEPENDS ${books}/protoHeads.json)
add_test(NAME tables COMMAND validate)
