# The page: index.html, videopoker.js, .wasm, and in .data what is packaged with the game.
set(web ${CMAKE_CURRENT_LIST_DIR})
set(package ${CMAKE_SOURCE_DIR}/build/package)
target_link_options(videopoker PRIVATE
  -sENVIRONMENT=web -sALLOW_MEMORY_GROWTH=1 -lidbfs.js
  @${web}/link.rsp # what holds a "$" cannot be passed through CMake and Ninja
  "SHELL:--js-library ${web}/library.js"
  "SHELL:--pre-js ${web}/storage.js"
  "SHELL:--preload-file ${package}@/package")
file(GLOB_RECURSE packaged CONFIGURE_DEPENDS ${package}/*)
set_target_properties(videopoker PROPERTIES LINK_DEPENDS "${web}/library.js;${web}/storage.js;${packaged}")
configure_file(${web}/index.html ${CMAKE_CURRENT_BINARY_DIR}/index.html COPYONLY)
