# Writes an assembler file that puts each file of LIST into the program, and a table of their names, starts and sizes.
file(STRINGS ${LIST} names)
set(data "")
set(table "")
set(index 0)
foreach(name IN LISTS names)
  string(APPEND data "name${index}: .asciz \"${name}\"\nfile${index}: .incbin \"${ROOT}/${name}\"\nend${index}:\n")
  string(APPEND table "  .quad name${index}, file${index}, end${index} - file${index}\n")
  math(EXPR index "${index} + 1")
endforeach()
file(WRITE ${OUTPUT} ".section .rodata\n${data}
.section .data.rel.ro,\"aw\"
.balign 8
.globl embedded_files
embedded_files:
${table}  .quad 0, 0, 0
.section .note.GNU-stack,\"\",%progbits
")
