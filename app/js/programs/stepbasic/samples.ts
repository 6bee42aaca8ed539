/*
 * Holds ready-made BASIC programs, each with a title, a file name and a listing in Russian and in
 * English. The listings are built once, when the module loads: the sample helper runs the same
 * template twice, first with a say that keeps the Russian words and then with one that keeps the
 * English, so the two versions can differ only in what goes through say. Line numbers, jumps and
 * drawing commands are therefore written once and hold for both. Nothing is run or checked here; a
 * mistake inside a listing comes to light only when its BASIC text is read or run.
 */
import type { TextPair } from '#shell/texts.ts';

/**
 * The title and the listing are pairs in the same order, Russian at index 0 and English at index
 * 1, so one language index picks both. The file name has no second form: the Moon program is
 * LUNA.BAS whichever language is shown.
 */
export interface Sample {
  /**
   * Written by hand as a literal pair, ['Змейка', 'The Snake'] for instance, and not through say,
   * which exists only inside the template of the listing. Swapping the two words would therefore
   * go unnoticed by the type.
   */
  title: TextPair;
  /**
   * One name for both languages, in Latin capitals with at most eight letters before .BAS, as in
   * SHLYAPA.BAS and MUZYKA.BAS. No two samples share a name; a new one has to keep to that if
   * names are to tell the programs apart.
   */
  file: string;
  /**
   * The whole program text, one BASIC line to a text line. The template opens straight before 10
   * REM and closes after the last line break, so splitting at line breaks gives one empty piece at
   * the end; code that reads a listing must put up with it, as renumber does by giving no number
   * to a line that had none. A dollar sign is plain text in N$ or CHR$(0), but one directly
   * followed by a curly bracket starts a TypeScript substitution, and a backslash would be taken
   * as an escape.
   */
  listing: TextPair;
}

/**
 * Takes the same words in both languages and gives back one of them; which one is settled by the
 * sample helper, not by the template. Words that land between BASIC quotes must hold no double
 * quote, as it would end the text early. INPUT with a semicolon adds a question mark and a blank,
 * so the prompts leave them out: HOW OLD ARE YOU appears as HOW OLD ARE YOU? on the screen. PRINT
 * puts no blank between a text and a number, so SCORE keeps one at its end.
 */
type Say = (russian: string, english: string) => string;

/** A listing whose words are in both languages. */
const sample = (title: TextPair, file: string, write: (say: Say) => string): Sample => ({
  title,
  file,
  listing: [write((russian) => russian), write((_, english) => english)],
});

export const samples: readonly Sample[] = [
  sample(
    ['Знакомство', 'Getting to Know You'],
    'HELLO.BAS',
    (say) => `10 REM ${say('ЗНАКОМСТВО. НАЖМИТЕ F5', 'GETTING TO KNOW YOU. PRESS F5')}
20 CLS
30 COLOR 14
40 PRINT "${say('ПРИВЕТ! Я КОМПЬЮТЕР.', 'HELLO! I AM A COMPUTER.')}"
50 INPUT "${say('А ВАС КАК ЗОВУТ', 'WHAT IS YOUR NAME')}"; N$
60 IF N$ = "" THEN PRINT "${say('НЕ СТЕСНЯЙТЕСЬ.', 'DO NOT BE SHY.')}": GOTO 50
70 PLAY "T180 O3 L8 C E G >C4"
80 FOR I = 9 TO 15
90 COLOR I
100 PRINT TAB(I * 3 - 20); "${say('ОЧЕНЬ ПРИЯТНО', 'NICE TO MEET YOU')}, "; N$; "!"
110 NEXT I
120 COLOR 7
130 INPUT "${say('СКОЛЬКО ВАМ ЛЕТ', 'HOW OLD ARE YOU')}"; A
140 D = A * 365 + INT(A / 4)
150 PRINT "${say('ЭТО УЖЕ ДНЕЙ: ', 'THAT MANY DAYS: ')}"; D
160 IF D > 10000 THEN PRINT "${say('ПРАЗДНОВАЛИ ДЕСЯТИТЫСЯЧНЫЙ?', 'DID YOU CELEBRATE NUMBER 10000?')}"
170 IF D < 10000 THEN PRINT "${say('ДО ДЕСЯТИТЫСЯЧНОГО ОСТАЛОСЬ: ', 'TO GO TO NUMBER 10000: ')}"; 10000 - D
180 PRINT
190 PRINT "${say('А МНЕ НОЛЬ. МЕНЯ ТОЛЬКО ЧТО ВКЛЮЧИЛИ.', 'I AM ZERO. I HAVE JUST BEEN SWITCHED ON.')}"
`,
  ),
  sample(
    ['Снег за окном', 'Snow at the Window'],
    'SNOW.BAS',
    (say) => `10 REM ${say('СНЕГ. ЛЮБАЯ КЛАВИША ЕГО ПРЕКРАЩАЕТ', 'SNOW. ANY KEY STOPS IT')}
20 SCREEN 7
30 LINE (0, 0)-(319, 199), 1, BF
40 REM ${say('ЛУНА, ЗВЁЗДЫ И СУГРОБ', 'THE MOON, THE STARS AND THE GROUND')}
50 FOR R = 0 TO 13 STEP .5: CIRCLE (268, 32), R, 14: NEXT R
60 FOR I = 1 TO 40: PSET (RND * 319, RND * 90), 9: NEXT I
70 FOR X = 0 TO 319: LINE (X, 182 + 5 * SIN(X / 40))-(X, 199), 15: NEXT X
80 REM ${say('ДОМ, В КОТОРОМ НЕ СПЯТ', 'A HOUSE WHERE SOMEBODY IS AWAKE')}
90 LINE (70, 120)-(150, 183), 6, BF
100 FOR I = 0 TO 40: LINE (110 - I * 1.3, 84 + I)-(110 + I * 1.3, 84 + I), 4: NEXT I
110 LINE (128, 80)-(136, 104), 8, BF
120 LINE (82, 136)-(100, 154), 14, BF
130 LINE (91, 136)-(91, 154), 6: LINE (82, 145)-(100, 145), 6
140 LINE (118, 140)-(136, 183), 0, BF
150 REM ${say('ЁЛКА', 'A FIR')}
160 FOR K = 0 TO 2: FOR I = 0 TO 24
170 LINE (225 - I * .8, 110 + K * 20 + I)-(225 + I * .8, 110 + K * 20 + I), 2
180 NEXT I: NEXT K
190 LINE (222, 175)-(228, 186), 6, BF
200 REM ${say('СНЕЖИНКИ. ЗА ДОМОМ ИХ НЕ ВИДНО', 'THE FLAKES. THE HOUSE HIDES THEM')}
210 N = 70
220 FOR I = 1 TO N
230 X(I) = INT(RND * 320): Y(I) = INT(RND * 150): C(I) = 0
240 NEXT I
250 FOR I = 1 TO N
260 IF C(I) = 1 THEN PSET (X(I), Y(I)), 1
270 A = X(I) + INT(RND * 3) - 1: B = Y(I) + 1
280 P = POINT(A, B)
290 IF P = 15 OR P = 4 AND C(I) = 1 THEN PSET (X(I), Y(I)), 15
300 IF P = 15 OR P < 0 THEN A = INT(RND * 320): B = 0: P = POINT(A, B)
310 X(I) = A: Y(I) = B: C(I) = 0
320 IF P = 1 THEN C(I) = 1: PSET (A, B), 7
340 NEXT I
350 SOUND 0, .6
360 IF INKEY$ = "" THEN 250
`,
  ),
  sample(
    ['Змейка', 'The Snake'],
    'SNAKE.BAS',
    (say) => `10 REM ${say('ЗМЕЙКА. СТРЕЛКИ, Esc КОНЕЦ', 'THE SNAKE. ARROWS, Esc ENDS')}
20 SCREEN 7
30 LINE (0, 12)-(319, 199), 9, B
40 LINE (2, 14)-(317, 197), 9, B
50 L = 5: S = 0: U = 1: V = 0: H = 0
60 X = 20: Y = 12
70 GOSUB 500
100 REM ${say('ОДИН ШАГ', 'ONE STEP')}
110 K$ = INKEY$
120 IF K$ = CHR$(0) + "H" AND V = 0 THEN U = 0: V = -1
130 IF K$ = CHR$(0) + "P" AND V = 0 THEN U = 0: V = 1
140 IF K$ = CHR$(0) + "K" AND U = 0 THEN U = -1: V = 0
150 IF K$ = CHR$(0) + "M" AND U = 0 THEN U = 1: V = 0
160 X = X + U: Y = Y + V
170 P = POINT(X * 8 + 4, Y * 8 + 4)
180 IF X < 1 OR X > 38 OR Y < 2 OR Y > 23 OR P = 10 THEN 400
190 REM ${say('ХВОСТ УХОДИТ, ГОЛОВА ПРИХОДИТ', 'THE TAIL GOES, THE HEAD COMES')}
200 IF P = 12 THEN S = S + 10: L = L + 3: PLAY "MB O4 L32 C E G": GOSUB 500
210 H = H + 1: A(H) = X: B(H) = Y
220 T = H - L
230 IF T > 0 THEN LINE (A(T) * 8, B(T) * 8)-(A(T) * 8 + 7, B(T) * 8 + 7), 0, BF
240 LINE (X * 8, Y * 8)-(X * 8 + 6, Y * 8 + 6), 10, BF
250 PRINT CHR$(11); "${say('ОЧКИ ', 'SCORE ')}"; S;
260 SOUND 0, 1.6 - S / 400
270 GOTO 100
400 PLAY "MF O2 L8 G E C4"
410 PRINT CHR$(11); "${say('ОЧКИ ', 'SCORE ')}"; S; "  ${say('ЕЩЁ РАЗ? ENTER', 'AGAIN? ENTER')}";
420 K$ = INKEY$: IF K$ = "" THEN 420
430 IF K$ = CHR$(13) THEN 20
440 END
500 REM ${say('ЯБЛОКО НА СВОБОДНОМ МЕСТЕ', 'AN APPLE WHERE THERE IS ROOM')}
510 A = INT(RND * 38) + 1: B = INT(RND * 22) + 2
520 IF POINT(A * 8 + 4, B * 8 + 4) <> 0 THEN 510
530 LINE (A * 8 + 1, B * 8 + 1)-(A * 8 + 6, B * 8 + 6), 12, BF
540 PSET (A * 8 + 4, B * 8), 2
550 RETURN
`,
  ),
  sample(
    ['Посадка на Луну', 'Moon Landing'],
    'LUNA.BAS',
    (say) => `10 REM ${say('ПОСАДКА НА ЛУНУ', 'MOON LANDING')}
20 CLS: COLOR 11
30 PRINT "${say('ВЫСОТА 500 М. САДИТЬСЯ МЯГКО: НЕ БЫСТРЕЕ 5 М/С.', 'HEIGHT 500 M. LAND SOFTLY: NOT FASTER THAN 5 M/S.')}"
40 PRINT "${say('КАЖДУЮ СЕКУНДУ ВЫБИРАЙТЕ ТЯГУ ОТ 0 ДО 30.', 'EVERY SECOND CHOOSE A THRUST FROM 0 TO 30.')}"
50 PRINT
60 H = 500: V = 50: F = 150
100 COLOR 7
110 PRINT "${say('ВЫСОТА ', 'HEIGHT ')}"; INT(H); TAB(14); "${say('СКОРОСТЬ ', 'SPEED ')}"; INT(V);
120 PRINT TAB(30); "${say('ТОПЛИВО ', 'FUEL ')}"; F; TAB(45); STRING$(INT(H / 20) + 1, "."); "V"
130 T = 0
140 IF F > 0 THEN INPUT "${say('ТЯГА', 'THRUST')}"; T
150 IF T < 0 OR T > 30 THEN PRINT "${say('СТОЛЬКО НЕЛЬЗЯ.', 'NOT THAT MUCH.')}": GOTO 140
160 IF T > F THEN T = F
170 F = F - T
180 IF T > 0 THEN SOUND 60 + T * 4, T / 6
190 W = V + 5 - T: H = H - (V + W) / 2: V = W
200 IF H > 0 THEN 100
210 PRINT
220 IF V > 5 THEN 300
230 COLOR 10: PLAY "T200 O3 L8 C C G G >C2"
240 PRINT "${say('ЕСТЬ! ФЛАГ ПОСТАВЛЕН, ЧАЙ ВСКИПЕЛ. ОСТАЛОСЬ ТОПЛИВА: ', 'DOWN! THE FLAG IS UP, THE TEA IS ON. FUEL LEFT: ')}"; F
250 END
300 COLOR 12: SOUND 90, 9: SOUND 60, 14
310 PRINT "${say('НОВЫЙ КРАТЕР. ГЛУБИНА В МЕТРАХ: ', 'A NEW CRATER. DEPTH IN METERS: ')}"; INT(V / 3) + 1
320 PRINT "${say('НАЗОВУТ ВАШИМ ИМЕНЕМ.', 'IT WILL HAVE YOUR NAME.')}"
`,
  ),
  sample(
    ['Пианино', 'The Piano'],
    'PIANO.BAS',
    (say) => `10 REM ${say('ПИАНИНО НА КЛАВИШАХ ОТ 1 ДО 8', 'A PIANO ON THE KEYS 1 TO 8')}
20 SCREEN 7
30 PRINT "${say('КЛАВИШИ 1-8 ИГРАЮТ, 0 ЗАКАНЧИВАЕТ', 'KEYS 1-8 PLAY, 0 ENDS')}"
40 N$ = "CDEFGABC"
50 FOR I = 1 TO 8: C = 15: GOSUB 500: NEXT I
60 FOR I = 1 TO 6
70 IF I <> 3 THEN LINE (I * 36 + 6, 40)-(I * 36 + 27, 110), 0, BF
80 NEXT I
100 K$ = INKEY$
110 IF K$ = "0" THEN END
120 I = VAL(K$)
130 IF I < 1 OR I > 8 THEN 100
140 C = 14: GOSUB 600
150 O$ = "O3": IF I = 8 THEN O$ = "O4"
160 PLAY "MF L8 " + O$ + MID$(N$, I, 1)
170 C = 15: GOSUB 600
180 GOTO 100
500 LINE (I * 36 - 19, 40)-(I * 36 + 15, 180), C, BF
510 LINE (I * 36 - 19, 40)-(I * 36 + 15, 180), 8, B
520 RETURN
600 LINE (I * 36 - 18, 112)-(I * 36 + 14, 179), C, BF
610 RETURN
`,
  ),
  sample(
    ['Салют', 'Fireworks'],
    'SALUT.BAS',
    (say) => `10 REM ${say('САЛЮТ', 'FIREWORKS')}
20 SCREEN 7
30 FOR Z = 1 TO 15
40 X = 60 + RND * 200: T = 35 + RND * 55: C = INT(RND * 6) + 9
50 REM ${say('РАКЕТА ЛЕТИТ ВВЕРХ', 'THE ROCKET GOES UP')}
60 FOR Y = 190 TO T STEP -6
70 LINE (X, Y)-(X, Y + 5), 14: SOUND 300 + (190 - Y) * 5, .25
80 LINE (X, Y)-(X, Y + 5), 0
90 NEXT Y
100 REM ${say('И РАССЫПАЕТСЯ', 'AND FALLS APART')}
110 N = 90
120 FOR I = 1 TO N
130 A = RND * 6.283: V = SQR(RND) * 4.5
140 U(I) = COS(A) * V: W(I) = SIN(A) * V: X(I) = X: Y(I) = T
150 NEXT I
160 SOUND 70, 1
170 FOR K = 1 TO 30
180 FOR I = 1 TO N
190 PSET (X(I), Y(I)), 0
200 X(I) = X(I) + U(I): Y(I) = Y(I) + W(I)
210 U(I) = U(I) * .95: W(I) = W(I) * .95 + .09
220 D = C: IF RND < .15 THEN D = 15
230 IF K > 20 THEN D = C - 8
240 IF K < 30 THEN PSET (X(I), Y(I)), D
250 NEXT I
260 SOUND 0, .5: IF INKEY$ <> "" THEN END
265 NEXT K
270 NEXT Z
`,
  ),
  sample(
    ['Папоротник', 'The Fern'],
    'FERN.BAS',
    (say) => `10 REM ${say('ПАПОРОТНИК ИЗ СЛУЧАЙНЫХ ЧИСЕЛ', 'A FERN MADE OF RANDOM NUMBERS')}
20 SCREEN 12
30 X = 0: Y = 0
40 FOR I = 1 TO 60000
50 R = RND
60 IF R < .01 THEN U = 0: V = .16 * Y: GOTO 100
70 IF R < .86 THEN U = .85 * X + .04 * Y: V = -.04 * X + .85 * Y + 1.6: GOTO 100
80 IF R < .93 THEN U = .2 * X - .26 * Y: V = .23 * X + .22 * Y + 1.6: GOTO 100
90 U = -.15 * X + .28 * Y: V = .26 * X + .24 * Y + .44
100 X = U: Y = V
110 C = 2: IF R > .86 THEN C = 10
120 PSET (320 + X * 46, 475 - Y * 46), C
130 NEXT I
`,
  ),
  sample(
    ['Шляпа', 'The Hat'],
    'SHLYAPA.BAS',
    (say) => `10 REM ${say('ВОЛНА, НА КОТОРУЮ СМОТРЯТ СБОКУ', 'A WAVE SEEN FROM THE SIDE')}
20 SCREEN 13
30 FOR Y = -60 TO 60 STEP 3
40 Q = -1
50 FOR X = -130 TO 130
60 R = SQR(X * X + Y * Y * 4) / 14
70 Z = 0: IF R < 15 THEN Z = 46 * COS(R) / (1 + R * .45)
80 A = X + 160 + Y / 4: B = 118 + Y - Z
90 REM ${say('ВСЁ, ЧТО ЗА ВОЛНОЙ, ЕЙ ЗАКРЫТО', 'THE WAVE HIDES WHAT IS BEHIND IT')}
100 LINE (A, B + 1)-(A, B + 40), 0
110 IF Q >= 0 THEN LINE (P, Q)-(A, B), 32 + INT(Z / 4 + 12)
120 P = A: Q = B
130 NEXT X
140 NEXT Y
`,
  ),
  sample(
    ['Часы', 'The Clock'],
    'CHASY.BAS',
    (say) => `10 REM ${say('ЧАСЫ. ИДУТ, ПОКА НЕ НАЖАТА КЛАВИША', 'A CLOCK. IT GOES UNTIL A KEY IS PRESSED')}
20 SCREEN 12
30 P = 3.14159 / 30
40 CIRCLE (320, 240), 220, 11: CIRCLE (320, 240), 214, 3
50 FOR I = 0 TO 59
60 D = 4: IF I MOD 5 = 0 THEN D = 16
70 LINE (320 + 206 * SIN(I * P), 240 - 206 * COS(I * P))-(320 + (206 - D) * SIN(I * P), 240 - (206 - D) * COS(I * P)), 15
80 NEXT I
100 T$ = TIME$
110 H = VAL(LEFT$(T$, 2)): M = VAL(MID$(T$, 4, 2)): S = VAL(RIGHT$(T$, 2))
120 A = (H MOD 12 + M / 60) * 5: L = 110: C = 14: GOSUB 300
130 A = M + S / 60: L = 165: C = 15: GOSUB 300
140 A = S: L = 180: C = 12: GOSUB 300
150 SOUND 2000, .05
160 IF INKEY$ <> "" THEN END
170 SOUND 0, .5
180 IF TIME$ = T$ THEN 160
190 REM ${say('СТЕРЕТЬ СТРЕЛКИ', 'TAKE THE HANDS AWAY')}
200 C = 0
210 A = (H MOD 12 + M / 60) * 5: L = 110: GOSUB 300
220 A = M + S / 60: L = 165: GOSUB 300
230 A = S: L = 180: GOSUB 300
240 GOTO 100
300 LINE (320, 240)-(320 + L * SIN(A * P), 240 - L * COS(A * P)), C
310 RETURN
`,
  ),
  sample(
    ['Ночная музыка', 'Night Music'],
    'MUZYKA.BAS',
    (say) => `10 REM ${say('МУЗЫКА ИГРАЕТ, ОГНИ ГОРЯТ', 'THE MUSIC PLAYS, THE LIGHTS SHINE')}
20 SCREEN 7
30 A$ = "MB T132 ML L8 O2 A >E A >C< B A E C"
40 B$ = "O2 F >C F A G F C< A"
50 C$ = "O2 G >D G B >C< B G D"
60 D$ = "O2 E B >E G+ B G+ E< B"
70 FOR Z = 1 TO 2
80 PLAY A$: PLAY B$: PLAY C$: PLAY D$
90 NEXT Z
100 PLAY "O3 L4 A >C E2 D L8 C< B A4 G4 A2 P4 E4 F A >C4< B A G E D4 E G+ A1"
110 T = TIMER
120 REM ${say('ГОРОД ПО ТУ СТОРОНУ РЕКИ', 'A TOWN BEYOND THE RIVER')}
130 FOR X = 0 TO 300 STEP 20
140 H(X) = 30 + INT(RND * 70)
150 LINE (X, 130 - H(X))-(X + 17, 130), 8, BF
160 NEXT X
170 LINE (0, 131)-(319, 199), 1, BF
200 X = INT(RND * 16) * 20: Y = INT(RND * (H(X) / 10 - 1)) * 10
210 C = 14: IF RND > .55 THEN C = 8
220 W = X + 3 + INT(RND * 2) * 7
230 LINE (W, 125 - Y)-(W + 4, 120 - Y), C, BF
240 D = 1: IF C = 14 THEN D = 6
250 LINE (W + INT(RND * 3), 137 + Y / 2)-(W + 3, 137 + Y / 2), D
260 SOUND 0, .01
270 IF INKEY$ = "" AND TIMER - T < 30 THEN 200
`,
  ),
];
