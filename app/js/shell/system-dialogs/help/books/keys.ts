/*
 * Lists keyboard shortcuts as two reference tables, one for windows and the system, one for the
 * desktop and folders. It is constant data: the tables only describe the keys, so binding or
 * freeing a key elsewhere has no effect on them and they must be edited to match. Each topic holds
 * a Russian table followed by its English twin with the rows in the same order, which makes the
 * two easy to compare. Unlike text that starts programs, this markup has no data-run links.
 */
import type { HelpBook } from '../books.ts';

/**
 * A comma in the left column has more than one meaning, so read a row before editing it. In
 * Alt+Tab, Ctrl+F6 it separates two ways to do the same thing; in Ctrl+Esc, Tab it gives a
 * sequence, first one and then the other. In Ctrl+C, X, V the Ctrl carries over to all three
 * letters, and they pair in order with copy, cut, paste; Enter, Esc pairs with main button and
 * cancel in the same way. Reordering one side alone would therefore give wrong help. Shift+Del is
 * limited to folders in the text itself, although the table also covers the desktop.
 */
export const keysBook: HelpBook = {
  title: ['Клавиши', 'Keys'],
  topics: [
    {
      id: 'keys',
      title: ['Клавиши системы', 'Keys of the System'],
      keywords: ['клавиши, сочетания клавиш, Alt+Tab', 'keys, keyboard shortcuts, Alt+Tab'],
      content: [
        `<table>
          <tr><td>Ctrl+Esc, Alt+Home</td><td>меню «Пуск»</td></tr>
          <tr><td>Ctrl+Esc, Tab</td><td>панель задач; дальше Tab и стрелки</td></tr>
          <tr><td>Alt+Tab, Ctrl+F6</td><td>следующее окно</td></tr>
          <tr><td>Alt+F4, Ctrl+F4</td><td>закрыть окно; без окон — завершить работу</td></tr>
          <tr><td>Alt+Пробел</td><td>меню окна</td></tr>
          <tr><td>F10</td><td>строка меню</td></tr>
          <tr><td>Tab</td><td>следующее поле или кнопка</td></tr>
          <tr><td>Enter, Esc</td><td>главная кнопка окна, отмена</td></tr>
        </table>
        <p>Alt с подчёркнутой буквой нажимает кнопку или открывает меню с этой буквой.</p>`,
        `<table>
          <tr><td>Ctrl+Esc, Alt+Home</td><td>Start menu</td></tr>
          <tr><td>Ctrl+Esc, Tab</td><td>taskbar; then Tab and the arrows</td></tr>
          <tr><td>Alt+Tab, Ctrl+F6</td><td>next window</td></tr>
          <tr><td>Alt+F4, Ctrl+F4</td><td>close the window; without one, shut down</td></tr>
          <tr><td>Alt+Space</td><td>menu of the window</td></tr>
          <tr><td>F10</td><td>menu bar</td></tr>
          <tr><td>Tab</td><td>next field or button</td></tr>
          <tr><td>Enter, Esc</td><td>main button of a dialog, cancel</td></tr>
        </table>
        <p>Alt and an underlined letter press the button or open the menu with that letter.</p>`,
      ],
    },
    {
      id: 'desktop-keys',
      title: ['Клавиши на рабочем столе и в папках', 'Keys on the Desktop and in Folders'],
      keywords: ['клавиши на рабочем столе, переименование', 'keys on the desktop, renaming'],
      content: [
        `<table>
          <tr><td>Стрелки, буквы</td><td>выбор значка</td></tr>
          <tr><td>Enter</td><td>открыть</td></tr>
          <tr><td>F2</td><td>переименовать</td></tr>
          <tr><td>Del</td><td>в корзину</td></tr>
          <tr><td>Shift+Del</td><td>удалить насовсем (в папках)</td></tr>
          <tr><td>Ctrl+Z</td><td>отменить последнее</td></tr>
          <tr><td>Ctrl+C, X, V</td><td>копировать, вырезать, вставить</td></tr>
          <tr><td>Ctrl+A</td><td>выбрать всё</td></tr>
          <tr><td>Alt+Enter</td><td>свойства</td></tr>
          <tr><td>Shift+F10</td><td>меню правой кнопки</td></tr>
          <tr><td>F5</td><td>обновить</td></tr>
        </table>`,
        `<table>
          <tr><td>Arrows, letters</td><td>choose an icon</td></tr>
          <tr><td>Enter</td><td>open</td></tr>
          <tr><td>F2</td><td>rename</td></tr>
          <tr><td>Del</td><td>to the Recycle Bin</td></tr>
          <tr><td>Shift+Del</td><td>delete for good (in folders)</td></tr>
          <tr><td>Ctrl+Z</td><td>take back the last thing</td></tr>
          <tr><td>Ctrl+C, X, V</td><td>copy, cut, paste</td></tr>
          <tr><td>Ctrl+A</td><td>choose all</td></tr>
          <tr><td>Alt+Enter</td><td>properties</td></tr>
          <tr><td>Shift+F10</td><td>menu of the right button</td></tr>
          <tr><td>F5</td><td>refresh</td></tr>
        </table>`,
      ],
    },
  ],
};
