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
  ],
};
