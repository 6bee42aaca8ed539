/*
 * Supplies the help on writing, formatting, finding, packing and protecting documents. Nothing
 * runs here except the creation of one constant object; its topics are grouped under a book title
 * and keep their array order. Language is chosen by position, the first string of a pair being
 * Russian and the second English, while the id and the optional programs list are shared by both.
 * The content strings are HTML fragments, so a literal angle bracket or ampersand added to the
 * wording would have to be written as an entity. Commands in data-run are the same in both
 * languages, which keeps a translated link starting the same thing.
 */
import type { HelpBook } from '../books.ts';

/**
 * The bold words quote menus, buttons and fields of other programs, so renaming one of those
 * labels there leaves this text pointing at nothing; both languages need the change. In the search
 * examples a question mark stands for exactly one character: chapter ?.txt fits chapter 1.txt, but
 * chapter 10.txt has two characters in that place and is left out. The semicolon joins patterns,
 * so *.bmp; *.gif finds files that fit either one. Only the finding and archives topics set
 * programs; the properties topic has neither that list nor a link, because it describes a dialog
 * reached by the right mouse button.
 */
export const documentsBook: HelpBook = {
  title: ['Тексты и поиск', 'Texts and Searching'],
  topics: [
    {
      id: 'notepad',
      title: ['Записать текст', 'Writing a Text'],
      keywords: ['Блокнот, текст, сохранение, поиск в тексте', 'Notepad, text, saving, finding words'],
      content: [
        `<p><a data-run="notepad">Откройте Блокнот</a> и печатайте.</p>
        <ol>
          <li><b>Файл</b>, <b>Сохранить</b>: выберите папку, наберите имя, нажмите <b>Enter</b>.</li>
          <li>Если закрыть окно раньше, Блокнот спросит, сохранить ли текст. <b>Отмена</b> вернёт вас к нему.</li>
        </ol>
        <table>
          <tr><td>Ctrl+S</td><td>сохранить</td></tr>
          <tr><td>F5</td><td>вставить время и дату</td></tr>
          <tr><td>F3</td><td>найти слово; ещё раз: следующее такое же</td></tr>
        </table>
        <p>Длинные строки уходят за край? <b>Правка</b>, <b>Перенос по словам</b>.</p>`,
        `<p><a data-run="notepad">Open Notepad</a> and type.</p>
        <ol>
          <li><b>File</b>, <b>Save</b>: choose a folder, type a name and press <b>Enter</b>.</li>
          <li>If you close the window before that, Notepad asks whether to save. <b>Cancel</b> takes you back to the text.</li>
        </ol>
        <table>
          <tr><td>Ctrl+S</td><td>saves</td></tr>
          <tr><td>F5</td><td>puts in the time and date</td></tr>
          <tr><td>F3</td><td>finds a word; pressed again, the next one</td></tr>
        </table>
        <p>Do long lines run out of the window? <b>Edit</b>, <b>Word Wrap</b>.</p>`,
      ],
    },
    {
      id: 'quilldesk',
      title: ['Оформить документ', 'Making a Document Look Good'],
      keywords: ['Quilldesk, шрифт, цвет текста, отступы, печать', 'Quilldesk, fonts, text color, indents, printing'],
      content: [
        `<p>Для писем и рефератов есть <a data-run="quilldesk">Quilldesk</a>: в нём у текста бывают шрифт, размер и цвет.</p>
        <ol>
          <li>Выделите слова мышью.</li>
          <li>Выберите шрифт или размер над листом либо нажмите кнопку: <b>B</b>, <i>I</i>, <u>U</u>.</li>
        </ol>
        <p>Бегунки на линейке двигают отступы абзаца: верхний только у первой строки.</p>
        <p>Любую правку возвращает <b>Ctrl+Z</b>, сколько угодно раз.</p>`,
        `<p>For letters and essays there is <a data-run="quilldesk">Quilldesk</a>, where words have a font, a size and a color.</p>
        <ol>
          <li>Select the words with the mouse.</li>
          <li>Choose a font or size above the page, or press one of the buttons: <b>B</b>, <i>I</i>, <u>U</u>.</li>
        </ol>
        <p>The markers on the ruler move the indents of a paragraph; the upper one moves its first line only.</p>
        <p><b>Ctrl+Z</b> takes back any change, as often as you like.</p>`,
      ],
    },
    {
      id: 'finding',
      programs: ['find'],
      title: ['Найти файл', 'Finding a File'],
      keywords: ['поиск файлов, потерянный файл, звёздочка в имени', 'finding files, lost files, asterisk in names'],
      content: [
        `<p><b>Пуск</b>, <b>Найти</b>, <b>Файлы и папки</b>. <a data-run="find">Открыть</a></p>
        <table>
          <tr><td>письмо</td><td>всё, у чего это слово в имени</td></tr>
          <tr><td>*.txt</td><td>все тексты</td></tr>
          <tr><td>глава ?.txt</td><td>глава 1, глава 2, но не глава 10</td></tr>
          <tr><td>*.bmp; *.gif</td><td>и то и другое</td></tr>
        </table>
        <p>Не помните имени? Наберите слово, которое было в тексте, в строке <b>Содержит текст</b>.</p>`,
        `<p><b>Start</b>, <b>Find</b>, <b>Files or Folders</b>. <a data-run="find">Open it</a></p>
        <table>
          <tr><td>letter</td><td>everything with this word in its name</td></tr>
          <tr><td>*.txt</td><td>all texts</td></tr>
          <tr><td>chapter ?.txt</td><td>chapter 1 and chapter 2, but not chapter 10</td></tr>
          <tr><td>*.bmp; *.gif</td><td>both of them</td></tr>
        </table>
        <p>You forgot the name? Type a word that was in the text into <b>Containing text</b>.</p>`,
      ],
    },
    {
      id: 'archives',
      programs: ['cratewise'],
      title: ['Файлы в архиве', 'Files in an Archive'],
      keywords: ['архив, ZIP, упаковка, распаковка, Cratewise', 'archives, ZIP, packing, unpacking, Cratewise'],
      content: [
        `<p>Файл с именем на <b>ZIP</b> похож на ящик: внутри лежат другие файлы. Его открывает <a data-run="cratewise">Cratewise</a>.</p>
        <ul>
          <li>Двойной щелчок по строке показывает файл, не вынимая.</li>
          <li><b>Извлечь всё</b> кладёт копии в папку «Мои документы», <b>Извлечь в папку</b> — куда скажете.</li>
        </ul>
        <p>Собрать свой архив можно в проводнике: выберите файлы и папки, щёлкните их правой кнопкой и найдите в меню <b>Отправить</b> строку <b>Новый архив</b>.</p>`,
        `<p>A file whose name ends in <b>ZIP</b> is like a crate: other files lie in it. <a data-run="cratewise">Cratewise</a> opens it.</p>
        <ul>
          <li>A double-click on a line shows the file without taking it out.</li>
          <li><b>Extract All</b> puts copies into My Documents, <b>Extract to Folder</b> wherever you say.</li>
        </ul>
        <p>To make an archive of your own, choose files and folders in the Explorer, click them with the right button and look for <b>New archive</b> under <b>Send To</b>.</p>`,
      ],
    },
    {
      id: 'properties',
      title: ['Свойства файла', 'Properties of a File'],
      keywords: [
        'атрибуты, только чтение, скрытый файл, клавиши ярлыка',
        'attributes, read-only, hidden files, shortcut keys',
      ],
      content: [
        `<p>Щёлкните по файлу правой кнопкой и выберите <b>Свойства</b>.</p>
        <ul>
          <li><b>Только чтение</b>: файл нельзя испортить, сохранив поверх него другое.</li>
          <li><b>Скрытый</b>: папка его не показывает, если так сказано в её параметрах.</li>
          <li>У ярлыка есть <b>Быстрый вызов</b>: щёлкните по строке и нажмите букву. Теперь Ctrl+Alt и эта буква открывают его откуда угодно.</li>
        </ul>`,
        `<p>Click a file with the right button and choose <b>Properties</b>.</p>
        <ul>
          <li><b>Read-only</b>: nothing else can be saved over the file.</li>
          <li><b>Hidden</b>: its folder does not show it, if the folder options say so.</li>
          <li>A shortcut has a <b>Shortcut key</b>: click into the field and press a letter. From now on Ctrl+Alt with that letter opens it from anywhere.</li>
        </ul>`,
      ],
    },
  ],
};
