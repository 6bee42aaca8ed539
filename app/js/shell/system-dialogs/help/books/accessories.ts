/*
 * Holds the help text for the small tools: calculating, filling a table, writing a program,
 * recording sound and looking at what was copied. It is plain data without functions, one exported
 * object whose topics carry their wording in pairs, Russian at index 0 and English at index 1. A
 * reader of the data has to use the same index for title, keywords and content, or the languages
 * get mixed. Links in the markup carry a command in data-run and no address, so the code that
 * displays the text has to act on them. The type-only import disappears on compilation, so this
 * module does not load books.ts at run time.
 */
import type { HelpBook } from '../books.ts';

/**
 * Each keywords array has one entry per language, not per word: a new search term goes inside both
 * comma-separated strings, never in as a third element. The calculator examples must stay
 * arithmetically true: 3 * 4 is 12, plus 2 gives 14, and 10 % is taken of 200, so 20 is added to
 * make 220. N$ in the sample program is safe in a template literal because a dollar sign starts a
 * substitution only before an opening brace. The clipboard topic names clipboard-viewer in
 * programs but clipbrd in its link, so the two kinds of name cannot be swapped.
 */
export const accessoriesBook: HelpBook = {
  title: ['Счёт и звук', 'Counting and Sound'],
  topics: [
    {
      id: 'calculator',
      title: ['Посчитать', 'Working Something Out'],
      keywords: [
        'калькулятор, скобки, проценты, системы счисления, статистика',
        'calculator, brackets, per cent, number bases, statistics',
      ],
      content: [
        `<p><a data-run="calculator">Калькулятор</a> слушается мыши и клавиатуры. Сначала он умножает, потом складывает: 2 + 3 * 4 это 14.</p>
        <table>
          <tr><td>= ещё раз</td><td>повторить последнее действие</td></tr>
          <tr><td>200 + 10 %</td><td>220</td></tr>
          <tr><td>MS, MR</td><td>запомнить число, взять его обратно</td></tr>
          <tr><td>Esc, Delete</td><td>сбросить всё, сбросить одно число</td></tr>
        </table>
        <p><b>Вид</b>, <b>Инженерный</b> добавляет скобки, синусы, другие системы счисления и статистику. Её окно открывает <b>Sta</b>, числа в него кладёт <b>Dat</b>. С галочкой <b>Inv</b> многие клавиши делают обратное.</p>`,
        `<p>The <a data-run="calculator">Calculator</a> obeys the mouse and the keyboard. It multiplies before it adds: 2 + 3 * 4 is 14.</p>
        <table>
          <tr><td>= once more</td><td>repeats the last step</td></tr>
          <tr><td>200 + 10 %</td><td>220</td></tr>
          <tr><td>MS, MR</td><td>remembers a number, brings it back</td></tr>
          <tr><td>Esc, Delete</td><td>clears everything, clears one number</td></tr>
        </table>
        <p><b>View</b>, <b>Scientific</b> adds brackets, sines, other number bases and statistics. <b>Sta</b> opens their window, <b>Dat</b> puts numbers into it. With <b>Inv</b> ticked, many keys do the opposite.</p>`,
      ],
    },
    {
      id: 'cellwright',
      title: ['Свести таблицу', 'Making a Table Add Up'],
      keywords: ['Cellwright, таблица, формулы, автосумма', 'Cellwright, spreadsheet, formulas, AutoSum'],
      content: [
        `<p>В <a data-run="cellwright">Cellwright</a> щёлкните по ячейке и печатайте. <b>Enter</b> ведёт вниз, <b>Tab</b> вправо.</p>
        <ul>
          <li>Кнопка <b>Σ</b> складывает всё, что стоит выше.</li>
          <li>Формула начинается со знака =. Ячейки можно не печатать, а показывать мышью: =, щелчок, *, щелчок.</li>
          <li>Исправьте число, и всё, что от него зависит, посчитается заново.</li>
          <li>Скопированная вниз формула считает уже по своей строке. Выделите сразу все ячейки под ней, и она встанет в каждую.</li>
        </ul>`,
        `<p>In <a data-run="cellwright">Cellwright</a>, click a cell and type. <b>Enter</b> goes down, <b>Tab</b> to the right.</p>
        <ul>
          <li>The button <b>Σ</b> adds up everything above.</li>
          <li>A formula begins with =. You need not type the cells, just show them with the mouse: =, click, *, click.</li>
          <li>Correct a number, and everything that depends on it is worked out again.</li>
          <li>A formula copied downwards counts with its own row. Select all the cells below it, and it goes into each of them.</li>
        </ul>`,
      ],
    },
    {
      id: 'stepbasic',
      title: ['Написать программу', 'Writing a Program'],
      keywords: ['Stepbasic, бейсик, программирование', 'Stepbasic, BASIC, programming'],
      content: [
        `<p><a data-run="stepbasic">Stepbasic</a> понимает двадцать слов. Вот программа из трёх:</p>
        <table>
          <tr><td>10 INPUT "КАК ЗОВУТ"; N$</td><td>спросить</td></tr>
          <tr><td>20 PRINT "ПРИВЕТ, "; N$</td><td>ответить</td></tr>
          <tr><td>30 GOTO 10</td><td>и опять</td></tr>
        </table>
        <p><b>F5</b> запускает, <b>Esc</b> останавливает, <b>F1</b> показывает все слова с примерами. Готовые программы: <b>Файл</b>, <b>Примеры</b>.</p>
        <p>Между строками кончились номера? <b>Правка</b>, <b>Перенумеровать строки</b>.</p>`,
        `<p><a data-run="stepbasic">Stepbasic</a> knows twenty words. Here is a program of three:</p>
        <table>
          <tr><td>10 INPUT "YOUR NAME"; N$</td><td>asks</td></tr>
          <tr><td>20 PRINT "HELLO, "; N$</td><td>answers</td></tr>
          <tr><td>30 GOTO 10</td><td>and again</td></tr>
        </table>
        <p><b>F5</b> starts it, <b>Esc</b> stops it, <b>F1</b> shows all the words with examples. Ready programs are under <b>File</b>, <b>Samples</b>.</p>
        <p>No numbers left between the lines? <b>Edit</b>, <b>Renumber Lines</b>.</p>`,
      ],
    },
    {
      id: 'sound-recorder',
      title: ['Записать голос', 'Recording Your Voice'],
      keywords: ['микрофон, звукозапись, эхо', 'microphone, sound recorder, echo'],
      content: [
        `<p><a data-run="sndrec">Откройте Звукозапись</a> и нажмите красный кружок. Квадрат заканчивает запись, у вас есть минута.</p>
        <ul>
          <li>Лишнее в начале: щёлкните по звуку там, где он должен начаться, потом <b>Правка</b>, <b>Удалить до этого места</b>. Отрезали лишнего? <b>Ctrl+Z</b>.</li>
          <li>Новая запись ложится поверх старой с того места, где стоит черта.</li>
          <li><b>Эффекты</b> ускоряют, замедляют, добавляют эхо. Голос задом наперёд лучше слушать днём.</li>
        </ul>`,
        `<p><a data-run="sndrec">Open Sound Recorder</a> and press the red circle. The square ends the recording; you have one minute.</p>
        <ul>
          <li>Too much at the beginning? Click the sound where it should start, then <b>Edit</b>, <b>Delete Before Current Position</b>. Cut off too much? <b>Ctrl+Z</b>.</li>
          <li>A new recording goes over the old one, from where the line stands.</li>
          <li><b>Effects</b> make it faster or slower and add an echo. Voices played backwards are better heard by day.</li>
        </ul>`,
      ],
    },
    {
      id: 'clipboard',
      programs: ['clipboard-viewer'],
      title: ['Что сейчас скопировано', 'What Have I Copied?'],
      keywords: ['буфер обмена, снимок экрана, Print Screen', 'clipboard, picture of the screen, Print Screen'],
      content: [
        `<p>Последнее скопированное лежит в <a data-run="clipbrd">буфере обмена</a>: текст, картинка или файлы.</p>
        <table>
          <tr><td>Print Screen</td><td>снимок всего экрана</td></tr>
          <tr><td>Alt+Print Screen</td><td>снимок одного окна</td></tr>
        </table>
        <p>Снимок вставляется в <a data-run="paint">Paint</a> клавишами <b>Ctrl+V</b>.</p>`,
        `<p>What you copied last lies on the <a data-run="clipbrd">clipboard</a>: a text, a picture or files.</p>
        <table>
          <tr><td>Print Screen</td><td>a picture of the whole screen</td></tr>
          <tr><td>Alt+Print Screen</td><td>a picture of one window</td></tr>
        </table>
        <p><b>Ctrl+V</b> pastes the picture into <a data-run="paint">Paint</a>.</p>`,
      ],
    },
  ],
};
