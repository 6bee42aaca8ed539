--- ДАМП БУФЕРА ОБМЕНА: SECRET_CLIP.CLP ---
Пароль к архивам клуба: kotleta98
Узел Moonwick BBS, ночью с 0 до 6: 555-03-47
Host Clock в BIOS: 100 MHz, вентилятор обязателен
