/*
 * Supplies the introductory help book: first steps, the mouse, the Start menu, the choice of
 * language and switching off. It is data alone, and every text is a pair with Russian at index 0
 * and English at index 1. Swapping the two would show readers the wrong language without any type
 * error, since both are strings. The texts describe what other parts of the shell do, such as key
 * combinations, menu entries and the language sign by the clock, so a change of behaviour there
 * needs a change of wording here, in both halves.
 */
import type { HelpBook } from '../books.ts';

/**
 * Two links leave this book: reset is a topic of the trouble book, and run is not among the topics
 * below, so their ids must stay in step with the books that hold them. The data-run words
 * computer, wallpaper and regional are keys of the words table in run-commands.ts: they open the
 * My Computer folder, the display properties at the background page, and the regional settings.
 * Search strips tags but keeps the text between them. Key names are in Latin letters in both
 * languages, so of these topics the question "ctrl" finds mouse and start-menu whichever language
 * is in use.
 */
export const welcomeBook: HelpBook = {
  title: ['Знакомство с компьютером', 'Getting to Know Your Computer'],
  topics: [
    {
      id: 'welcome',
      title: ['Добро пожаловать в Orvane', 'Welcome to Orvane'],
      keywords: ['Orvane, начало работы', 'getting started, Orvane'],
      content: [
        `<p>Перед вами персональный компьютер с системой Quorvex Orvane 98. Испортить его нельзя: всё, что в нём лежит, можно открывать, двигать и пробовать, а в крайнем случае вернуть машину к <a data-topic="reset">заводскому состоянию</a>.</p>
        <h2>С чего начать</h2>
        <ul>
          <li>Нажмите кнопку <b>Пуск</b> в левом нижнем углу: там все программы, документы и настройки.</li>
          <li>Дважды щёлкните значок на столе, чтобы открыть его.</li>
          <li><a data-run="computer">Откройте «Мой компьютер»</a> и посмотрите, что есть на дисках.</li>
          <li><a data-run="wallpaper">Выберите рисунок рабочего стола</a>, который нравится вам.</li>
        </ul>
        <p class="tip">Слева в этом окне лежат книги с разделами. Вкладка «Указатель» находит раздел по слову, «Поиск» просматривает весь текст.</p>`,
        `<p>This is a personal computer with the system Quorvex Orvane 98. You cannot spoil it: open, move and try whatever it holds, and if all else fails, bring the machine back to its <a data-topic="reset">factory state</a>.</p>
        <h2>Where to begin</h2>
        <ul>
          <li>Press the <b>Start</b> button in the lower left corner: all programs, documents and settings are there.</li>
          <li>Double-click an icon on the desktop to open it.</li>
          <li><a data-run="computer">Open My Computer</a> and see what is on the disks.</li>
          <li><a data-run="wallpaper">Choose a picture for the desktop</a> that you like.</li>
        </ul>
        <p class="tip">The books on the left hold the topics. The Index tab finds a topic by a word, Search looks through all of the text.</p>`,
      ],
    },
    {
      id: 'mouse',
      title: ['Мышь', 'Using the Mouse'],
      keywords: ['мышь, щелчок, двойной щелчок, перетаскивание', 'mouse, click, double-click, dragging'],
      content: [
        `<table>
          <tr><td>Щелчок</td><td>выбирает значок, нажимает кнопку</td></tr>
          <tr><td>Двойной щелчок</td><td>открывает файл, папку или программу</td></tr>
          <tr><td>Правая кнопка</td><td>показывает меню того, что под указателем</td></tr>
          <tr><td>Перетаскивание</td><td>переносит значок или окно: нажмите, ведите и отпустите</td></tr>
        </table>
        <p>Чтобы выбрать несколько значков сразу, обведите их рамкой или щёлкайте по ним, удерживая <b>Ctrl</b>.</p>`,
        `<table>
          <tr><td>Click</td><td>chooses an icon, presses a button</td></tr>
          <tr><td>Double-click</td><td>opens a file, folder or program</td></tr>
          <tr><td>Right button</td><td>shows the menu of what lies under the pointer</td></tr>
          <tr><td>Drag</td><td>moves an icon or a window: press, pull and let go</td></tr>
        </table>
        <p>To choose several icons at once, draw a frame around them, or click them while you hold <b>Ctrl</b>.</p>`,
      ],
    },
    {
      id: 'start-menu',
      title: ['Кнопка «Пуск»', 'The Start Button'],
      keywords: ['кнопка «Пуск», главное меню, недавние документы', 'Start button, Start menu, recent documents'],
      content: [
        `<p>Меню «Пуск» открывает кнопка в углу экрана или клавиши <b>Ctrl+Esc</b> или <b>Alt+Home</b>.</p>
        <ul>
          <li><b>Программы</b>: всё, что установлено на компьютере.</li>
          <li><b>Документы</b>: то, что вы недавно открывали.</li>
          <li><b>Настройка</b>: внешний вид и поведение компьютера.</li>
          <li><b>Выполнить</b>: <a data-topic="run">запуск по имени</a>.</li>
        </ul>
        <p>По меню можно ходить стрелками, а пункт выбирать подчёркнутой буквой.</p>`,
        `<p>The button in the corner of the screen or the keys <b>Ctrl+Esc</b> or <b>Alt+Home</b> open the Start menu.</p>
        <ul>
          <li><b>Programs</b>: all that is installed on the computer.</li>
          <li><b>Documents</b>: what you have opened lately.</li>
          <li><b>Settings</b>: how the computer looks and behaves.</li>
          <li><b>Run</b>: <a data-topic="run">starting things by name</a>.</li>
        </ul>
        <p>The arrow keys move through the menu, and underlined letters choose an entry.</p>`,
      ],
    },
    {
      id: 'language',
      programs: ['regional'],
      title: ['Русский и английский язык', 'Russian and English'],
      keywords: ['язык, Ru и En', 'language, Ru and En'],
      content: [
        `<p>Компьютер говорит по-русски и по-английски. Язык переключает значок <b>Ru</b> или <b>En</b> возле часов; открытые окна меняются сразу.</p>
        <p>Как при этом выглядят числа, даты и деньги, показывают <a data-run="regional">языковые стандарты</a>.</p>`,
        `<p>The computer speaks Russian and English. The sign <b>Ru</b> or <b>En</b> beside the clock switches the language; open windows change at once.</p>
        <p>The <a data-run="regional">regional settings</a> show how numbers, dates and money look.</p>`,
      ],
    },
    {
      id: 'shutdown',
      title: ['Как выключить компьютер', 'Switching the Computer Off'],
      keywords: ['выключение, перезагрузка, режим DOS', 'shutting down, restarting, DOS mode'],
      content: [
        `<ol>
          <li>Нажмите <b>Пуск</b> и выберите <b>Завершение работы</b>.</li>
          <li>Отметьте, что сделать: выключить, перезагрузить, перейти в режим DOS или в настройку BIOS.</li>
          <li>Нажмите <b>ОК</b>. Программы с несохранённой работой сначала спросят о ней.</li>
        </ol>
        <p>Файлы и настройки остаются на диске и после выключения. Если просто закрыть окно компьютера, они тоже сохранятся.</p>`,
        `<ol>
          <li>Press <b>Start</b> and choose <b>Shut Down</b>.</li>
          <li>Choose what to do: shut down, restart, or restart into DOS mode or the BIOS setup.</li>
          <li>Press <b>OK</b>. Programs with unsaved work ask about it first.</li>
        </ol>
        <p>Files and settings stay on the disk. They are kept, too, if you just close the window of the computer.</p>`,
      ],
    },
  ],
};
