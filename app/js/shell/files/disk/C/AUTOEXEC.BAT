@ 14.08.98 19:52
@ECHO OFF
REM Не трогать! (папа)
REM Трогал. Всё работает. (Лёша)
REM Больше не трогать!!! (папа)
PROMPT $P$G
PATH C:\ORVANE;C:\ORVANE\COMMAND;C:\GAMES
SET TEMP=C:\ORVANE\TEMP
SET SOUND=громко
C:\ORVANE\COMMAND\RUSKEYS.COM
REM C:\ORVANE\COMMAND\MOUSE.COM  - мышь и так есть
REM CALL C:\GAMES\SAVEMEM.BAT  - 17 КБ того не стоили
ECHO.
ECHO   Привет, Лёша. Сохранился?
