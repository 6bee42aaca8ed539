/*
 * Explains where files live and how to copy, move, delete and restore them. The whole module is
 * one constant, with no logic and no state that changes here; every importer receives the same
 * object, so altering it in one place would alter it for all. Texts come as Russian and English
 * pairs, and the two versions run in parallel, with matching rows, steps and links, so an edit to
 * one belongs in the other as well. The links open places such as the computer, the documents
 * folder and the bin.
 */
import type { HelpBook } from '../books.ts';

/**
 * Paths are written with two backslashes because a template literal treats one as the start of an
 * escape: C:\\ORVANE is shown as C:\ORVANE, while a single backslash would be dropped and leave
 * C:ORVANE. In the disks topic, programs lists explorer and defrag although neither is a link in
 * its text, so that list is not derived from the links. The dragging rules depend on the target:
 * from C: to C: a file moves, from C: to A: it is copied, and Ctrl, Shift or both override that
 * with copy, move or shortcut. A second Letter.txt pasted into one folder becomes Letter (2).txt.
 */
export const filesBook: HelpBook = {
  title: ['Файлы и папки', 'Files and Folders'],
  topics: [
    {
      id: 'disks',
      programs: ['explorer', 'defrag'],
      title: ['Где что лежит', 'Where Things Are'],
      keywords: ['диски, Мой компьютер, Мои документы, проводник', 'disks, My Computer, My Documents, Explorer'],
      content: [
        `<table>
          <tr><td><a data-run="computer">Мой компьютер</a></td><td>все диски: дискета A:, жёсткий диск C: и компакт-диск D:</td></tr>
          <tr><td><a data-run="documents">Мои документы</a></td><td>ваши тексты, рисунки и загруженные файлы</td></tr>
          <tr><td>C:\\ORVANE</td><td>сама система и её программы</td></tr>
          <tr><td>C:\\Games</td><td>установленные игры</td></tr>
        </table>
        <p>Папки показывает проводник. Слева в нём дерево папок, сверху адрес, который можно набрать и руками; <b>Backspace</b> поднимает на один уровень вверх.</p>`,
        `<table>
          <tr><td><a data-run="computer">My Computer</a></td><td>all disks: the floppy A:, the hard disk C: and the compact disc D:</td></tr>
          <tr><td><a data-run="documents">My Documents</a></td><td>your texts, pictures and downloaded files</td></tr>
          <tr><td>C:\\ORVANE</td><td>the system itself and its programs</td></tr>
          <tr><td>C:\\Games</td><td>installed games</td></tr>
        </table>
        <p>The Explorer shows folders, with their tree at the left and at the top an address that you may type yourself; <b>Backspace</b> goes up one level.</p>`,
      ],
    },
    {
      id: 'copying',
      title: ['Копирование и перенос', 'Copying and Moving'],
      keywords: [
        'копирование файлов, перенос файлов, перетаскивание, отмена, буфер обмена, ярлыки',
        'copying files, moving files, dragging, undo, clipboard, shortcuts',
      ],
      content: [
        `<ol>
          <li>Выберите файлы и нажмите <b>Ctrl+C</b> (копировать) или <b>Ctrl+X</b> (вырезать).</li>
          <li>Откройте нужную папку или щёлкните стол.</li>
          <li>Нажмите <b>Ctrl+V</b>.</li>
        </ol>
        <p>Вырезанные значки бледнеют, но остаются на месте, пока вы их не вставите. Если такое имя уже занято, копия получит номер: <i>Письмо (2).txt</i>.</p>
        <p>Файлы можно и перетащить мышью. На том же диске они переедут, на другой скопируются. Если отпустить их, держа <b>Ctrl</b>, они скопируются всегда, с <b>Shift</b> переедут, а с обеими клавишами на новом месте появятся ярлыки.</p>
        <p>Ошиблись? <b>Ctrl+Z</b> отменяет последнее, что было сделано с файлами: копирование, перенос, новое имя, удаление в корзину.</p>
        <p><b>Ярлык</b> — это значок со стрелкой, который открывает файл или папку из другого места. Его можно удалить, сам файл останется.</p>`,
        `<ol>
          <li>Choose the files and press <b>Ctrl+C</b> (copy) or <b>Ctrl+X</b> (cut).</li>
          <li>Open the folder that you want, or click the desktop.</li>
          <li>Press <b>Ctrl+V</b>.</li>
        </ol>
        <p>Icons that were cut turn pale but stay until you paste them. If the name is taken, the copy gets a number: <i>Letter (2).txt</i>.</p>
        <p>You can also drag files with the mouse. On the same disk they move, to another one they are copied. If you hold <b>Ctrl</b> while letting go, they are copied in any case, with <b>Shift</b> they move, and with both keys shortcuts appear in the new place.</p>
        <p>Made a mistake? <b>Ctrl+Z</b> takes back the last thing done with files: copying, moving, a new name, or deleting into the Recycle Bin.</p>
        <p>A <b>shortcut</b> is an icon with an arrow that opens a file or folder from somewhere else. You may delete it; the file itself stays.</p>`,
      ],
    },
    {
      id: 'recycle-bin',
      title: ['Корзина', 'The Recycle Bin'],
      keywords: ['корзина, удаление файлов, восстановление файлов', 'Recycle Bin, deleting files, restoring files'],
      content: [
        `<p>Удалённый файл попадает в корзину и лежит там, пока вы её не очистите. <a data-run="recycle">Откройте корзину</a>, чтобы найти его и вернуть на прежнее место.</p>
        <p>Чтобы очистить корзину, щёлкните её правой кнопкой и выберите <b>Очистить корзину</b>. После этого вернуть файлы нельзя.</p>`,
        `<p>A deleted file goes into the Recycle Bin and stays there until you empty it. <a data-run="recycle">Open the Recycle Bin</a> to find the file and put it back.</p>
        <p>To empty it, click it with the right button and choose <b>Empty Recycle Bin</b>. After that the files cannot be brought back.</p>`,
      ],
    },
  ],
};
