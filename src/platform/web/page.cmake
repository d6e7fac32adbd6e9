# page(PROGRAM FILE): FILE is the page that runs the program.
function(page program file)
  set(web ${CMAKE_SOURCE_DIR}/src/platform/web)
  target_link_options(${program} PRIVATE
    -sENVIRONMENT=web -sALLOW_MEMORY_GROWTH=1
    @${web}/link.rsp # what holds a "$" cannot be passed through CMake and Ninja
    "SHELL:--extern-pre-js \"${web}/canvas.js\"")
  set_property(TARGET ${program} APPEND PROPERTY LINK_DEPENDS ${web}/canvas.js)
  foreach(script IN ITEMS library text_fields host_page device_font storage)
    target_link_options(${program} PRIVATE "SHELL:--js-library \"${web}/${script}.js\"")
    set_property(TARGET ${program} APPEND PROPERTY LINK_DEPENDS ${web}/${script}.js)
  endforeach()
  # Removes the compressed files of the last build, or they would be served after only the program was built.
  add_custom_command(TARGET ${program} PRE_LINK VERBATIM
    COMMAND ${CMAKE_COMMAND} -E rm -f ${program}.js.br ${program}.wasm.br ${program}.data.br)
  file(GLOB texts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/texts/*.json)
  add_custom_command(OUTPUT ${file} VERBATIM
    DEPENDS ${program} ${web}/index.html ${web}/write_page.cmake ${texts}
    COMMAND ${CMAKE_COMMAND} -Dprogram=${program} -Dfrom=${web}/index.html -Dto=${file} "-Dlanguages=${texts}" -P ${web}/write_page.cmake)
  add_custom_target(${program}_page ALL DEPENDS ${file})
endfunction()
