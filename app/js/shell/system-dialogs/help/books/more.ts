/*
 * Provides help pages for a mixed set of extras: a book reader, a magazine's disc, the command
 * line, a monitor test, power settings, a cat on the desktop and flights over Greenmere. The
 * exported object is plain data, complete as soon as the module has loaded, so a reader needs no
 * setup call before using it. Five of the seven topics carry a data-run anchor that names their
 * program. The command line and power topics have no such anchor and explain in words what to type
 * or which menus to follow.
 */
import type { HelpBook } from '../books.ts';

/**
 * Where a topic has a data-run anchor, its value equals the topic's id, for example 'montest' in
 * both places. They are still separate strings: a renamed command has to be changed in the Russian
 * and the English anchor, while the id is the kind of name that data-topic links use. The comma
 * between the two bodies matters more than it seems: a template literal directly after another one
 * is parsed as a tagged template, so without the comma the first string would be called as a
 * function. The curly apostrophe in the disc's title keeps the single-quoted string from ending
 * early.
 */
export const moreBook: HelpBook = {
  title: ['Что ещё здесь живёт', 'What Else Lives Here'],
  topics: [
    {
      id: 'pagelantern',
      title: ['Книги на экране', 'Books on the Screen'],
      keywords: ['Pagelantern, инструкции, страницы', 'Pagelantern, manuals, pages'],
      content: [
        `<p><a data-run="pagelantern">Pagelantern</a> показывает книжки страницами, как их напечатали. Полка лежит в меню <b>Файл</b>.</p>
        <table>
          <tr><td>← и →</td><td>листать</td></tr>
          <tr><td>Ctrl и +, Ctrl и -</td><td>крупнее, мельче</td></tr>
          <tr><td>Ctrl+F, F3</td><td>найти слово, найти следующее</td></tr>
        </table>`,
        `<p><a data-run="pagelantern">Pagelantern</a> shows books page by page, as they were printed. The shelf is in the <b>File</b> menu.</p>
        <table>
          <tr><td>← and →</td><td>turn the page</td></tr>
          <tr><td>Ctrl and +, Ctrl and -</td><td>larger, smaller</td></tr>
          <tr><td>Ctrl+F, F3</td><td>find a word, find the next one</td></tr>
        </table>`,
      ],
    },
    {
      id: 'playmoor',
      title: ['Диск журнала', 'The Magazine’s Disc'],
      keywords: ['Playmoor, диск D, демоверсии', 'Playmoor, drive D, demos'],
      content: [
        `<p><a data-run="playmoor">Диск журнала Playmoor</a> лежит в дисководе D:. Слева разделы: демоверсии игр, полезные программы, ролики. Выберите раздел, потом страницу.</p>
        <p>В дисководе лежит другой диск? Окно само попросит поменять их, нажмите <b>OK</b>.</p>`,
        `<p><a data-run="playmoor">The disc of the magazine Playmoor</a> is in drive D:. Its sections are at the left: demos of games, useful programs, clips. Choose a section, then a page.</p>
        <p>Is another disc in the drive? The window asks for the right one by itself; press <b>OK</b>.</p>`,
      ],
    },
    {
      id: 'dos-prompt',
      title: ['Командная строка', 'The Command Line'],
      keywords: ['DOS, команды, HELP', 'DOS, commands, HELP'],
      content: [
        `<p>Здесь мышь отдыхает: напишите команду и нажмите <b>Enter</b>.</p>
        <table>
          <tr><td>HELP</td><td>все команды; HELP COPY расскажет об одной</td></tr>
          <tr><td>DIR</td><td>что лежит в папке</td></tr>
          <tr><td>CD имя, CD ..</td><td>войти в папку, выйти из неё</td></tr>
          <tr><td>EXIT</td><td>обратно к окнам</td></tr>
        </table>
        <p>Стрелка вверх возвращает то, что вы уже писали.</p>`,
        `<p>Here the mouse has a rest: type a command and press <b>Enter</b>.</p>
        <table>
          <tr><td>HELP</td><td>all commands; HELP COPY tells about one</td></tr>
          <tr><td>DIR</td><td>what is in the folder</td></tr>
          <tr><td>CD name, CD ..</td><td>into a folder, out of it</td></tr>
          <tr><td>EXIT</td><td>back to the windows</td></tr>
        </table>
        <p>The Up key brings back what you have typed before.</p>`,
      ],
    },
    {
      id: 'montest',
      title: ['Проверить монитор', 'Testing the Monitor'],
      keywords: ['монитор, цвета, сетка', 'monitor, colors, grid'],
      content: [
        `<p><a data-run="montest">Проверка монитора</a> показывает картинки, на которых видно каждый его грех. Выберите проверку; стрелки ведут к соседним, пробел показывает другой вариант, <b>F</b> раскрывает на весь экран, <b>Esc</b> возвращает к списку.</p>`,
        `<p><a data-run="montest">Monitor Test</a> shows pictures on which each of its sins can be seen. Choose a test; the arrows lead to its neighbors, Space shows another variant, <b>F</b> fills the screen, <b>Esc</b> returns to the list.</p>`,
      ],
    },
    {
      id: 'power',
      title: ['Когда гаснет монитор', 'When the Monitor Goes Dark'],
      keywords: ['питание, энергия, ждущий режим', 'power, energy, standby'],
      content: [
        `<p><b>Пуск</b>, <b>Настройка</b>, <b>Питание</b>: здесь решают, через сколько минут без мыши и клавиатуры гаснет монитор и останавливаются диски. Шевельните мышью, и всё вернётся.</p>`,
        `<p><b>Start</b>, <b>Settings</b>, <b>Power Management</b>: here you decide after how many minutes without mouse and keyboard the monitor goes dark and the disks stop. Move the mouse, and everything comes back.</p>`,
      ],
    },
    {
      id: 'purrlet',
      title: ['Кот', 'The Cat'],
      keywords: ['Purrlet, кот, клубок', 'Purrlet, cat, ball of yarn'],
      content: [
        `<p><a data-run="purrlet">Кот</a> ходит по столу и считает мышь своей. Щелчок гладит его, двойной щелчок открывает корзинку, правая кнопка показывает всё, на что он согласен: клубок, шубки, прогулки.</p>
        <p>Мешает? <b>Отправить в корзинку</b>. Он сделает вид, что сам собирался.</p>`,
        `<p><a data-run="purrlet">The cat</a> walks about the desktop and takes the mouse for its own. A click pets it, a double-click opens its basket, the right button shows everything that it agrees to: a ball of yarn, coats, walks.</p>
        <p>Is it in the way? <b>Send to its basket</b>. It will pretend that this was its own idea.</p>`,
      ],
    },
    {
      id: 'greenmere',
      title: ['Полёт над Greenmere', 'Flying over Greenmere'],
      keywords: ['Greenmere, птица, полёт', 'Greenmere, bird, flight'],
      content: [
        `<p><a data-run="greenmere">В Greenmere</a> летают. Мышь или стрелки ведут: вниз быстрее, вверх медленнее. Пробел машет крыльями. Упасть нельзя, опоздать тоже.</p>`,
        `<p><a data-run="greenmere">In Greenmere</a> one flies. The mouse or the arrows lead: down is faster, up is slower. Space beats the wings. One cannot fall, nor be late.</p>`,
      ],
    },
  ],
};
