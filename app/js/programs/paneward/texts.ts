/*
 * Registers the wording of the program, from questions and refusals to column heads, key labels
 * and the help page, in Russian and in English. Registration happens as a side effect of importing
 * the module, which the main module does first, and the texts are then fetched by key through t.
 * Numbered placeholders take the further arguments of t in order: for the copy question, {0} is
 * the item's name and {1} the formatted destination folder.
 */
import { addTexts } from '#shell/texts.ts';

// In each pair the Russian text comes first and the English one second, so a new entry must keep
// that order. Some keys are put together at run time: the view builds key1 to key10 from the
// button's number, and name, size and date from a list of columns, so searching for the full key
// finds no use of them. The help page is one template literal whose line breaks and indentation
// are part of the text, and its list of keys has to be kept in step with the view's key table.
addTexts({
  'paneward.title': ['Paneward', 'Paneward'],
  'paneward.confirmCopy': ['Копировать «{0}» в {1}?', 'Copy "{0}" to {1}?'],
  'paneward.confirmMove': ['Перенести «{0}» в {1}?', 'Move "{0}" to {1}?'],
  'paneward.replaces': [
    'Там уже есть «{0}»: он будет заменён.',
    'There is already a "{0}" there: it will be replaced.',
  ],
  'paneward.promptMkdir': ['Имя нового каталога:', 'Name of the new folder:'],
  'paneward.promptRename': ['Новое имя для «{0}»:', 'New name for "{0}":'],
  'paneward.confirmDel': ['Удалить «{0}» в корзину?', 'Delete "{0}" into the Recycle Bin?'],
  'paneward.same': ['На обеих панелях один и тот же каталог.', 'Both panes show the same folder.'],
  'paneward.itself': ['Каталог «{0}» нельзя поместить в него самого.', 'The folder "{0}" cannot be put into itself.'],
  'paneward.refused': [
    'Не вышло: «{0}» так назвать нельзя или такое имя уже занято.',
    'That did not work: "{0}" cannot be used, or something has that name already.',
  ],
  'paneward.fixed': [
    '«{0}» принадлежит системе и останется на месте.',
    '"{0}" belongs to the system and stays where it is.',
  ],
  'paneward.folder': ['КАТАЛОГ', 'FOLDER'],
  'paneward.up': ['ВВЕРХ', 'UP'],
  'paneward.name': ['Имя', 'Name'],
  'paneward.size': ['Размер', 'Size'],
  'paneward.date': ['Дата', 'Date'],
  'paneward.empty': ['Каталог пуст', 'The folder is empty'],
  'paneward.desktop': ['Рабочий стол', 'Desktop'],
  'paneward.key1': ['Помощь', 'Help'],
  'paneward.key2': ['Имя', 'Rename'],
  'paneward.key3': ['Чтение', 'View'],
  'paneward.key4': ['Правка', 'Edit'],
  'paneward.key5': ['Копия', 'Copy'],
  'paneward.key6': ['Перенос', 'Move'],
  'paneward.key7': ['Каталог', 'Folder'],
  'paneward.key8': ['Удалить', 'Delete'],
  'paneward.key9': ['Диск', 'Drive'],
  'paneward.key10': ['Выход', 'Quit'],
  'paneward.help': [
    `Paneward 3.1

Слева один каталог, справа другой. Всё, что вы копируете
и переносите, уходит с панели с курсором на соседнюю.

  Tab             на другую панель
  Стрелки         курсор; Home, End, PgUp, PgDn
  Enter           войти в каталог, открыть файл
  Backspace       на каталог вверх
  Буква           к имени, которое с неё начинается
  Alt+F1, Alt+F2  диск для левой, для правой панели
  Ctrl+R          перечитать панели

  F2  новое имя            F6  перенести
  F3  читать прямо здесь   F7  новый каталог
  F4  править в Блокноте   F8  удалить в корзину
  F5  копировать           F9  выбрать диск

Мышь тоже работает. Мы никому не скажем.`,
    `Paneward 3.1

One folder on the left, another one on the right. Whatever
you copy or move goes from the pane with the cursor to the
other one.

  Tab             to the other pane
  Arrows          the cursor; Home, End, PgUp, PgDn
  Enter           go into a folder, open a file
  Backspace       one folder up
  A letter        to a name that begins with it
  Alt+F1, Alt+F2  a drive for the left, for the right pane
  Ctrl+R          read the panes again

  F2  a new name           F6  move
  F3  read it right here   F7  a new folder
  F4  edit in Notepad      F8  delete into the bin
  F5  copy                 F9  choose a drive

The mouse works, too. We will not tell anybody.`,
  ],
});
