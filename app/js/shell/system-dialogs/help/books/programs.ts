/*
 * Teaches how programs are started: from the Start menu, by double-click or by name, and how games
 * are obtained from the Gantry store. The topics lean on each other, since the first one hands the
 * reader on to the second through a data-topic link to 'run', and that topic's own data-run anchor
 * names the Run box to try out. Everything is fixed text in Russian and English pairs, so nothing
 * has to be called or prepared before the book is read.
 */
import type { HelpBook } from '../books.ts';

/**
 * The folder in the Run topic is written C:\\ORVANE because a backslash starts an escape in a
 * template literal, even when nothing is interpolated: the doubled one yields C:\ORVANE, while a
 * single one before the O would vanish and leave C:ORVANE. Both bodies need the doubling. The
 * words 'control display' in the same table have the form that a data-run anchor in the looks book
 * uses, so a change to that command touches both books. The ten panel parts after it, from display
 * to clock, are listed in each language and are kept alike by hand.
 */
export const programsBook: HelpBook = {
  title: ['Программы и игры', 'Programs and Games'],
  topics: [
    {
      id: 'starting',
      programs: ['add-remove'],
      title: ['Как открыть программу', 'Opening a Program'],
      keywords: ['запуск программ', 'starting programs'],
      content: [
        `<p>Программа открывается одним из трёх способов:</p>
        <ul>
          <li>через <b>Пуск</b> и <b>Программы</b>;</li>
          <li>двойным щелчком по значку на столе или по файлу в папке;</li>
          <li>по имени, через <a data-topic="run">«Выполнить»</a>.</li>
        </ul>
        <p>Двойной щелчок по документу открывает его в нужной программе.</p>`,
        `<p>There are three ways to open a program:</p>
        <ul>
          <li>through <b>Start</b> and <b>Programs</b>;</li>
          <li>with a double-click on an icon of the desktop or on a file in a folder;</li>
          <li>by its name, with <a data-topic="run">Run</a>.</li>
        </ul>
        <p>A double-click on a document opens it in the right program.</p>`,
      ],
    },
    {
      id: 'run',
      title: ['Окно «Выполнить»', 'The Run Box'],
      keywords: ['Выполнить, командная строка, адрес в сети', 'Run, command line, network address'],
      content: [
        `<p>Наберите, что открыть, и нажмите <b>Enter</b>. <a data-run="run">Попробовать</a></p>
        <table>
          <tr><td>explorer</td><td>программа по имени</td></tr>
          <tr><td>C:\\ORVANE</td><td>папка, диск или файл</td></tr>
          <tr><td>documents, games</td><td>известные папки</td></tr>
          <tr><td>control display</td><td>часть панели управления: display, system, mouse, sounds, multimedia, power, programs, regional, themes, clock</td></tr>
          <tr><td>www.адрес.ru</td><td>страница в сети</td></tr>
        </table>
        <p>Стрелка в конце строки показывает то, что вы запускали раньше.</p>`,
        `<p>Type what to open and press <b>Enter</b>. <a data-run="run">Try it</a></p>
        <table>
          <tr><td>explorer</td><td>a program by its name</td></tr>
          <tr><td>C:\\ORVANE</td><td>a folder, disk or file</td></tr>
          <tr><td>documents, games</td><td>well-known folders</td></tr>
          <tr><td>control display</td><td>a part of the control panel: display, system, mouse, sounds, multimedia, power, programs, regional, themes, clock</td></tr>
          <tr><td>www.address.com</td><td>a page of the web</td></tr>
        </table>
        <p>The arrow at the end of the line shows what you have run before.</p>`,
      ],
    },
    {
      id: 'store',
      programs: ['gantry'],
      title: ['Магазин игр Gantry', 'The Gantry Game Store'],
      keywords: ['игры, покупка игр, установка игр, Gantry', 'games, buying games, installing games, Gantry'],
      content: [
        `<p><a data-run="gantry">Откройте Gantry</a>: здесь игры покупают, загружают и запускают.</p>
        <ol>
          <li>Выберите игру и нажмите <b>Купить</b>. Настоящие деньги не нужны.</li>
          <li>Нажмите <b>Загрузить и установить</b>. Загрузка идёт с той скоростью, какую даёт линия, и её можно приостановить.</li>
          <li>Нажмите <b>Играть</b>. Установленная игра появляется и в меню «Пуск».</li>
        </ol>
        <p>Удалённую игру можно загрузить снова: покупка остаётся вашей.</p>`,
        `<p><a data-run="gantry">Open Gantry</a>: here games are bought, downloaded and played.</p>
        <ol>
          <li>Choose a game and buy it. No real money is needed.</li>
          <li>Download and install it. The download is as fast as the line, and you may pause it.</li>
          <li>Play. An installed game is in the Start menu, too.</li>
        </ol>
        <p>You may download a removed game again: what you bought stays yours.</p>`,
      ],
    },
  ],
};
