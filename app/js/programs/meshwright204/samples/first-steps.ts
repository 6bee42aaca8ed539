/*
 * Hands one help text to the sample installer, with both its file name and its body picked for the
 * current language. The two pairs below hold the Russian version first and the English second. The
 * installer is reached through the shared MW204 object, so Samples must have been put there before
 * installFirstSteps is called.
 */
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { MW204 } from '../mw204.ts';

/** The finished scenes, and beside them a text that tells how to begin. */
export const installFirstSteps = (): void =>
  MW204.Samples.install({ [inLanguage(firstStepsName)]: inLanguage(firstSteps) });

/**
 * Name and body go through inLanguage separately, so both pairs must keep the same order;
 * otherwise an English file name would stand over the Russian text. The name is also the key under
 * which the text is handed to the installer.
 */
const firstStepsName: TextPair = ['Первые шаги.txt', 'First steps.txt'];

/**
 * Line breaks and leading spaces inside the backquotes become part of the file, so the columns are
 * aligned with spaces. The two versions tell the same steps and have to be changed together. The
 * numbers of the cup build on each other: the top is widened to 1.2, the rim drawn in to 1.2 * 0.8
 * = 0.96 and the inner bottom to 0.96 * 0.75 = 0.72; it lies 2.1 below a top that was raised by
 * 0.5, so 1.6 below where the top began.
 */
const firstSteps: TextPair = [
  `MESHWRIGHT 2.04: ПЕРВЫЕ ШАГИ

Мышь в трехмерном окне
  правая кнопка    выбрать предмет, потянуть: передвинуть
  средняя кнопка   повернуть вид (с Shift сдвинуть, с Ctrl приблизить)
  колесо           ближе и дальше
  левая кнопка     поставить курсор: туда встанет новый предмет
                   при правке с Ctrl: новая вершина под указателем

Клавиши действуют там, где стоит указатель
  Пробел           ящик с инструментами: добавить, изменить, нарисовать
  G, R, S          двигать, вращать, менять размер
                   дальше X, Y или Z: только вдоль этой оси
                   можно просто набрать число и нажать Enter
  Tab              править вершины, еще раз Tab: закончить
  A                выбрать все или ничего
  B                выбрать рамкой
  X                удалить
  F12              нарисовать картинку, Esc ее уберет

ЧАШКА ИЗ КУБИКА
  1. Наведите указатель на кубик. Tab, потом View, Front.
     Z: теперь видно и то, что сзади.
  2. B и рамка вокруг двух верхних углов.
  3. S 1.2 Enter: верх шире. G Z 0.5 Enter: верх выше.
  4. E Enter S 0.8 Enter: край чашки.
  5. E Z -2.1 Enter S 0.75 Enter: дно внутри. Tab, Z.
  6. Внизу нажмите S-Mesh и Set Smooth. Кубик стал круглым.
  7. Красный шарик над кнопками: цвет, блеск, узоры.
  8. F12.

ЧТОБЫ ОНА ПОЕХАЛА
  Указатель на чашку, I, Loc. Стрелка вверх: десять кадров вперед.
  Передвиньте чашку, снова I, Loc. Alt+A покажет, что вышло.

Ctrl+W сохраняет. F1 открывает: рядом с этим файлом лежат готовые
сцены, их можно разбирать на части.
`,
  `MESHWRIGHT 2.04: FIRST STEPS

The mouse in the 3D window
  right button     selects an object, dragging moves it
  middle button    turns the view (with Shift moves, with Ctrl zooms)
  wheel            nearer and farther
  left button      places the cursor: a new object will stand there;
                   with Ctrl, while editing: a new vertex

Keys work where the pointer is
  Space            the toolbox: add, change, render
  G, R, S          move, turn, resize
                   then X, Y or Z: only along that axis
                   or simply type a number and press Enter
  Tab              edits the vertices, Tab again ends it
  A                selects everything or nothing
  B                selects with a border
  X                deletes
  F12              renders a picture, Esc puts it away

A CUP FROM A CUBE
  1. Point at the cube. Tab, then View, Front.
     Z: now you also see what is behind.
  2. B, and a border around the two upper corners.
  3. S 1.2 Enter: the top is wider. G Z 0.5 Enter: it is higher.
  4. E Enter S 0.8 Enter: the rim of the cup.
  5. E Z -2.1 Enter S 0.75 Enter: the bottom inside. Tab, Z.
  6. Below, press S-Mesh and Set Smooth. The cube is round now.
  7. The red ball above the buttons: color, shine, patterns.
  8. F12.

TO MAKE IT MOVE
  Point at the cup, I, Loc. Arrow up: ten frames ahead.
  Move the cup, again I, Loc. Alt+A shows what came of it.

Ctrl+W saves. F1 opens: beside this file lie finished scenes, and
they may be taken apart.
`,
];
