# Writes the assembler file OUTPUT. It embeds each file of LIST (by default, all files of ROOT) in the program, with the
# table SYMBOL of their names, starts and sizes.
#
# In language files, each text has its own line; in the program, tabs separate the texts. English and Korean are
# complete. In all other languages the English texts come first, and the translations replace them.
cmake_policy(VERSION 3.25)
set(complete language/en.txt language/ko.txt)
if(LIST)
  file(STRINGS ${LIST} names)
else()
  file(GLOB names RELATIVE ${ROOT} ${ROOT}/*)
endif()
get_filename_component(made ${OUTPUT} DIRECTORY)
set(data "")
set(table "")
set(index 0)
foreach(name IN LISTS names)
  set(path "${ROOT}/${name}")
  if(name MATCHES "^language/")
    file(READ "${path}" texts)
    if(NOT "${name}" IN_LIST complete)
      file(READ "${ROOT}/language/en.txt" english)
      set(texts "${english}${texts}")
    endif()
    string(REPLACE "\n" "\t" texts "${texts}")
    set(path "${made}/${name}")
    file(WRITE "${path}" "${texts}")
  endif()
  string(APPEND data "name${index}: .asciz \"${name}\"\nfile${index}: .incbin \"${path}\"\nend${index}:\n")
  string(APPEND table "  .quad name${index}, file${index}, end${index} - file${index}\n")
  math(EXPR index "${index} + 1")
endforeach()
file(WRITE ${OUTPUT} ".section .rodata\n${data}
.section .data.rel.ro,\"aw\"
.balign 8
.globl ${SYMBOL}
.hidden ${SYMBOL}
${SYMBOL}:
${table}  .quad 0, 0, 0
.section .note.GNU-stack,\"\",%progbits
")
