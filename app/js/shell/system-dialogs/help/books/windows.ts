/*
 * Supplies the help book about the desktop, windows and the taskbar, again as data without logic.
 * Every title, keyword entry and content holds the Russian text first and the English second, and
 * the two contents of a topic mirror each other in structure and links. The link test reads both,
 * so a data-topic that is wrong in just one language still fails. Menu entries and keys are quoted
 * in the prose by name, and nothing ties them to the code that defines them, so they have to be
 * kept in agreement by hand.
 */
import type { HelpBook } from '../books.ts';

/**
 * The taskbar topic links to tube, an id outside this book, while the display link in icons uses a
 * word of run-commands.ts that opens the display properties without naming a page. The keywords of
 * the windows topic are spread over several lines but are still one pair, a string for each
 * language. Text in bold can be searched like the rest: "alt+f4" finds the windows topic, because
 * the tags around it are replaced and the lowercased text still contains the question. A
 * data-topic value itself cannot be found that way.
 */
export const windowsBook: HelpBook = {
  title: ['Рабочий стол и окна', 'Desktop and Windows'],
  topics: [
    {
      id: 'icons',
      title: ['Значки на столе', 'Icons on the Desktop'],
      keywords: ['значки, упорядочивание значков, рабочий стол', 'icons, arranging icons, desktop'],
      content: [
        `<p>Значок можно перетащить в любую клетку стола; он встанет ровно. Если бросить файл на папку, он окажется в ней, а на корзину — будет удалён.</p>
        <p>Щёлкните пустое место стола правой кнопкой:</p>
        <ul>
          <li><b>Упорядочить значки</b> ставит их по имени, типу, размеру или дате;</li>
          <li><b>Выстроить значки</b> убирает пустые места между ними;</li>
          <li><b>Создать</b> делает новую папку, документ, рисунок или ярлык;</li>
          <li><b>Свойства</b> открывают <a data-run="display">настройку экрана</a>.</li>
        </ul>`,
        `<p>Drag an icon to any cell of the desktop; it stands straight by itself. A file dropped on a folder goes into it, one dropped on the Recycle Bin is deleted.</p>
        <p>Click an empty spot with the right button:</p>
        <ul>
          <li><b>Arrange Icons</b> sorts them by name, type, size or date;</li>
          <li><b>Line Up Icons</b> closes the gaps between them;</li>
          <li><b>New</b> makes a folder, document, picture or shortcut;</li>
          <li><b>Properties</b> opens the <a data-run="display">display settings</a>.</li>
        </ul>`,
      ],
    },
    {
      id: 'windows',
      title: ['Работа с окнами', 'Working with Windows'],
      keywords: [
        'окна, заголовок окна, размер окна, свёртывание окна, закрытие окна',
        'windows, title bar, window size, minimizing, closing a window',
      ],
      content: [
        `<ul>
          <li><b>Передвинуть</b>: тащите окно за заголовок.</li>
          <li><b>Изменить размер</b>: тащите за край или угол.</li>
          <li><b>Развернуть на весь экран</b>: средняя кнопка заголовка или двойной щелчок по нему.</li>
          <li><b>Свернуть</b>: первая кнопка; окно уходит на панель задач и ждёт там.</li>
          <li><b>Закрыть</b>: крестик или <b>Alt+F4</b> (ещё <b>Ctrl+F4</b>).</li>
        </ul>
        <p>Между окнами переключают кнопки панели задач и клавиши <b>Alt+Tab</b> или <b>Ctrl+F6</b>.</p>`,
        `<ul>
          <li><b>Move</b>: drag the window by its title bar.</li>
          <li><b>Change the size</b>: drag an edge or a corner.</li>
          <li><b>Fill the screen</b>: the middle button of the title bar, or a double-click on it.</li>
          <li><b>Minimize</b>: the first button; the window waits on the taskbar.</li>
          <li><b>Close</b>: the cross, or <b>Alt+F4</b> (also <b>Ctrl+F4</b>).</li>
        </ul>
        <p>The buttons of the taskbar and the keys <b>Alt+Tab</b> or <b>Ctrl+F6</b> switch between windows.</p>`,
      ],
    },
    {
      id: 'taskbar',
      programs: ['date-time'],
      title: ['Панель задач', 'The Taskbar'],
      keywords: ['панель задач, часы, громкость, свернуть все окна', 'taskbar, clock, volume, show desktop'],
      content: [
        `<p>Внизу экрана у каждого окна есть своя кнопка. Рядом с «Пуском» стоят кнопки быстрого запуска; первая сворачивает все окна, а повторное нажатие возвращает их.</p>
        <p>Справа возле часов:</p>
        <ul>
          <li><b>Ru / En</b>: язык;</li>
          <li>монитор: <a data-topic="tube">стекло кинескопа</a>;</li>
          <li>динамик: громкость (щелчок) и её меню (правая кнопка);</li>
          <li>диск: что лежит в дисководе и как его извлечь.</li>
        </ul>
        <p>Двойной щелчок по часам открывает календарь.</p>`,
        `<p>Each window has a button at the bottom of the screen. Beside Start are the quick launch buttons; the first one minimizes all windows, and brings them back when you press it again.</p>
        <p>At the right, near the clock:</p>
        <ul>
          <li><b>Ru / En</b>: the language;</li>
          <li>the monitor: the <a data-topic="tube">picture tube glass</a>;</li>
          <li>the speaker: volume (click) and its menu (right button);</li>
          <li>the disc: what is in the drive and how to eject it.</li>
        </ul>
        <p>A double-click on the clock opens the calendar.</p>`,
      ],
    },
  ],
};
