/*
 * Registers the wording of the taskbar properties, the shortcut wizard and the remove dialog as a
 * side effect of being imported; it exports nothing. `taskbar-props.ts` imports it at its top, so
 * the keys are there before any dialog it loads asks `t` for them.
 */
import { addTexts } from '#shell/texts.ts';

// Each pair has Russian first and English second, and the order decides which language is shown.
// `{0}` takes the first value given to `t`: with `C:\NOWHERE.EXE` the English warning begins "The
// file 'C:\NOWHERE.EXE' cannot be found", so both wordings need the mark. 'tbp.newFolderName' is
// more than a label: the wizard creates the folder under it, so it has to be a possible file name.
addTexts({
  'tbp.title': ['Свойства: Панель задач', 'Taskbar Properties'],
  'tbp.pageOptions': ['Параметры панели задач', 'Taskbar Options'],
  'tbp.pageMenu': ['Настройка меню', 'Start Menu Programs'],
  'tbp.alwaysOnTop': ['Расположить поверх всех окон', 'Always on top'],
  'tbp.autoHide': ['Автоматически убирать с экрана', 'Auto hide'],
  'tbp.smallIcons': ['Мелкие значки в меню «Пуск»', 'Show small icons in Start menu'],
  'tbp.showClock': ['Отображать часы', 'Show Clock'],
  'tbp.customize': ['Настройка меню «Пуск»', 'Customize Start menu'],
  'tbp.customizeText': [
    'В меню «Пуск» можно добавить свои ярлыки и папки или убрать их оттуда.',
    'You may customize your Start menu by adding items to it or removing items from it.',
  ],
  'tbp.add': ['Добавить...', 'Add...'],
  'tbp.remove': ['Удалить...', 'Remove...'],
  'tbp.advanced': ['Открыть папку', 'Open Folder'],
  'tbp.documents': ['Меню «Документы»', 'Documents menu'],
  'tbp.documentsText': [
    'Кнопка «Очистить» стирает списки недавних документов, команд и посещённых страниц.',
    'Click the Clear button to remove the lists of recent documents, commands and visited pages.',
  ],
  'tbp.clear': ['Очистить', 'Clear'],
  'tbp.commandTitle': ['Создание ярлыка', 'Create Shortcut'],
  'tbp.commandText': [
    'Введите имя программы или путь к файлу. Если они неизвестны, нажмите «Обзор».',
    'Type the name of a program or the location of an item. If you do not know it, click Browse.',
  ],
  'tbp.command': ['Командная строка:', 'Command line:'],
  'tbp.folderTitle': ['Выбор папки', 'Select Program Folder'],
  'tbp.folderText': ['В какую папку поместить ярлык?', 'Select a folder to place this shortcut in:'],
  'tbp.newFolder': ['Новая папка...', 'New Folder...'],
  'tbp.newFolderName': ['Новая папка', 'New Folder'],
  'tbp.nameTitle': ['Название ярлыка', 'Select a Title for the Program'],
  'tbp.nameText': ['Название ярлыка:', 'Select a name for the shortcut:'],
  'tbp.notFound': [
    'Файл «{0}» не найден. Проверьте путь и имя.',
    "The file '{0}' cannot be found. Check the path and the name.",
  ],
  'tbp.badName': [
    'Такое название не подходит: в нём должен быть хоть один знак и не должно быть \\ / : * ? " &lt; &gt; |',
    'That name cannot be used: it must not be empty or contain any of \\ / : * ? " &lt; &gt; |',
  ],
  'tbp.filterPrograms': ['Программы', 'Programs'],
  'tbp.removeTitle': ['Удаление ярлыков и папок', 'Remove Shortcuts/Folders'],
  'tbp.removeText': [
    'Здесь то, что вы добавили в меню «Пуск». Удалённое попадёт в корзину.',
    'This is what you have added to the Start menu. What you remove goes to the Recycle Bin.',
  ],
  'tbp.removeButton': ['Удалить', 'Remove'],
  'tbp.nothing': ['(Пусто)', '(Empty)'],
});
