/*
 * Supplies one help book as plain data: a title and a list of topics about trouble and recovery,
 * with no logic of its own. Each title, keyword entry and content is a pair, Russian first and
 * English second, so both halves have to change together. The content is markup with two kinds of
 * link: data-topic names the id of another topic, which may stand in another book, and data-run
 * holds a command word, a program name or a web address. The search tests walk the list of books
 * and check that ids do not repeat and that data-topic links lead somewhere.
 */
import type { HelpBook } from '../books.ts';

export const troubleBook: HelpBook = {
  title: ['Если что-то не так', 'When Something Is Wrong'],
  topics: [
    {
      id: 'lost-window',
      programs: ['task-manager'],
      title: ['Окно пропало', 'A Window Has Disappeared'],
      keywords: ['потерянное окно, окно не отвечает', 'lost window'],
      content: [
        `<ul>
          <li>Посмотрите на панель задач: свёрнутое окно возвращает его кнопка.</li>
          <li>Щёлкните панель задач правой кнопкой и выберите <b>Окна каскадом</b>: все окна встанут на виду.</li>
          <li>Если окно не откликается, поищите маленькое окно с вопросом: оно ждёт ответа.</li>
        </ul>`,
        `<ul>
          <li>Look at the taskbar: its button brings a minimized window back.</li>
          <li>Click the taskbar with the right button and choose <b>Cascade Windows</b>: all windows come into view.</li>
          <li>If a window does not respond, look for a small window with a question: it waits for an answer.</li>
        </ul>`,
      ],
    },
    {
      id: 'disk-full',
      title: ['Диск переполнен', 'The Disk Is Full'],
      keywords: ['место на диске, диск переполнен', 'disk space, disk full'],
      content: [
        `<p>Когда места не хватает, компьютер не сохраняет новый файл и говорит об этом; старые файлы целы.</p>
        <ol>
          <li>Удалите лишнее, начиная с больших рисунков и звуков.</li>
          <li><a data-run="recycle">Очистите корзину</a>: файлы в ней тоже занимают место.</li>
          <li>Повторите сохранение.</li>
        </ol>`,
        `<p>When there is not enough room, the computer does not save the new file and says so; the old files are safe.</p>
        <ol>
          <li>Delete what you do not need, large pictures and sounds first.</li>
          <li><a data-run="recycle">Empty the Recycle Bin</a>: the files in it take up room, too.</li>
          <li>Save again.</li>
        </ol>`,
      ],
    },
    {
      id: 'safe-mode',
      title: ['Безопасный режим', 'Safe Mode'],
      keywords: ['безопасный режим, клавиша F8, настройка BIOS', 'safe mode, F8 key, BIOS setup'],
      content: [
        `<p>Сразу после включения, пока компьютер считает память, работают две клавиши:</p>
        <table>
          <tr><td>F8</td><td>меню запуска: безопасный режим, запуск с протоколом, командная строка</td></tr>
          <tr><td>Del</td><td>настройка BIOS: дата, порядок загрузки, пароли</td></tr>
        </table>
        <p>В безопасном режиме система запускается с простейшим экраном. Обычная перезагрузка возвращает всё, как было.</p>`,
        `<p>Right after power-on, while the computer counts its memory, two keys work:</p>
        <table>
          <tr><td>F8</td><td>the start-up menu: safe mode, a logged start, the command prompt</td></tr>
          <tr><td>Del</td><td>the BIOS setup: date, boot order, passwords</td></tr>
        </table>
        <p>In safe mode the system starts with the simplest screen. A normal restart brings everything back.</p>`,
      ],
    },
    {
      id: 'reset',
      title: ['Заводское состояние', 'Factory State'],
      keywords: ['заводское состояние, стереть всё', 'factory reset, erasing everything'],
      content: [
        `<p>Крайнее средство: компьютер забывает все файлы, покупки, сохранённые игры и настройки и включается таким, каким вышел с завода. Сначала он переспросит.</p>
        <p><a data-run="reset">Вернуть заводское состояние</a></p>`,
        `<p>The last resort: the computer forgets all files, purchases, saved games and settings and starts as it left the factory. It asks first.</p>
        <p><a data-run="reset">Return to the factory state</a></p>`,
      ],
    },
    {
      id: 'backup',
      title: ['Сохранить копию', 'Keeping a Copy'],
      keywords: ['архивация, резервная копия, восстановление', 'backup, copy, restore'],
      content: [
        `<ol>
          <li><a data-run="backup">Откройте архивацию</a> и отметьте, что вам дорого.</li>
          <li>Выберите место. Файл <b>за пределами этого компьютера</b> уцелеет, даже если отсюда пропадёт всё.</li>
          <li>Нажмите <b>Архивировать</b>.</li>
        </ol>
        <p>Случилась беда? Страница <b>Восстановление</b> вернёт всё или только то, что вы отметите.</p>`,
        `<ol>
          <li><a data-run="backup">Open Backup</a> and check what is dear to you.</li>
          <li>Choose a place. A file <b>outside this computer</b> lives on even when everything in here is lost.</li>
          <li>Press <b>Back Up</b>.</li>
        </ol>
        <p>Has it happened? The <b>Restore</b> tab brings back everything, or only what you check.</p>`,
      ],
    },
    {
      id: 'sentrel',
      title: ['Подозрительный файл', 'A Suspicious File'],
      keywords: ['вирус, антивирус, Sentrel, карантин', 'virus, antivirus, Sentrel, quarantine'],
      content: [
        `<p>Не открывайте его. Антивирус Sentrel живёт на сайте <a data-run="www.velderin.firm">Velderin</a>: установите его, отметьте, где искать, и нажмите <b>Проверить</b>.</p>
        <p>Найденное можно вылечить, удалить или запереть <b>в карантин</b>. Оттуда файл не кусается, и его всегда можно <b>вернуть</b>.</p>`,
        `<p>Do not open it. The Sentrel antivirus lives on the site of <a data-run="www.velderin.firm">Velderin</a>: install it, check where to look, and press <b>Scan</b>.</p>
        <p>What it finds can be disinfected, deleted or put into <b>quarantine</b>. A file does not bite from there, and you can always <b>restore</b> it.</p>`,
      ],
    },
    {
      id: 'sysmon',
      programs: ['factsheet', 'benchmoor', 'system', 'prismkit'],
      title: ['Компьютер задумался', 'The Computer Is Slow'],
      keywords: ['медленно, память, процессор, системный монитор', 'slow, memory, processor, System Monitor'],
      content: [
        `<p><a data-run="sysmon">Системный монитор</a> рисует, чем занят компьютер. Линия процессора лежит на потолке? Закройте лишние окна или <a data-topic="lost-window">снимите задачу</a>, которая не отвечает.</p>
        <p>Что стоит внутри, перечисляют <a data-run="factsheet">сведения о системе</a>. Покажите их тому, кто обещал помочь.</p>`,
        `<p><a data-run="sysmon">System Monitor</a> draws what the computer is busy with. Is the processor's line at the top? Close windows that you do not need, or <a data-topic="lost-window">end the task</a> that no longer answers.</p>
        <p><a data-run="factsheet">System Information</a> lists what is inside. Show it to whoever promised to help.</p>`,
      ],
    },
    {
      id: 'bugreport',
      title: ['Рассказать об ошибке', 'Reporting a Problem'],
      keywords: ['ошибка, отчёт, снимок экрана', 'error, report, picture of the screen'],
      content: [
        `<p><a data-run="bugreport">Откройте сообщение об ошибке</a>, пока беда ещё на экране: снимок сделается сам. Кнопка <b>Указать</b> обводит на нём нужное место, <b>Закрасить</b> прячет личное.</p>
        <p>Напишите, что вы делали и что получилось. <b>Что в отчёте</b> показывает всё, что уйдёт вместе с ним.</p>`,
        `<p><a data-run="bugreport">Open the report</a> while the trouble is still on the screen: its picture is taken by itself. <b>Point Out</b> marks the place, <b>Black Out</b> hides what is private.</p>
        <p>Write what you did and what happened then. <b>See the Report</b> shows everything that goes with it.</p>`,
      ],
    },
  ],
};
