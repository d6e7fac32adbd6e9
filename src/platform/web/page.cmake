# page(PROGRAM FILE): FILE is the page that runs the program.
function(page program file)
  set(web ${CMAKE_SOURCE_DIR}/src/platform/web)
  target_link_options(${program} PRIVATE
    -sENVIRONMENT=web -sALLOW_MEMORY_GROWTH=1 -lidbfs.js
    @${web}/link.rsp # what holds a "$" cannot be passed through CMake and Ninja
    "SHELL:--js-library \"${web}/library.js\""
    "SHELL:--js-library \"${web}/text_fields.js\""
    "SHELL:--js-library \"${web}/host_page.js\""
    "SHELL:--pre-js \"${web}/storage.js\"")
  set_property(TARGET ${program} APPEND PROPERTY LINK_DEPENDS
    ${web}/library.js ${web}/text_fields.js ${web}/host_page.js ${web}/storage.js ${web}/index.html)
  # The page tells how much has come, so it must know how much there is.
  add_custom_command(TARGET ${program} POST_BUILD VERBATIM
    COMMAND ${CMAKE_COMMAND} -Dprogram=${program} -Dfrom=${web}/index.html -Dto=${file} -P ${web}/write_page.cmake)
endfunction()
