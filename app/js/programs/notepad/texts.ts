/*
 * Adds the notepad's menu labels, file names and messages to the shared table of texts as soon as
 * it is imported, and exports nothing.
 */
import { addTexts } from '#shell/texts.ts';

// Each pair holds Russian first, then English. `{0}` marks the place of a file name or a search
// word, so it must stay in both halves of a pair.
addTexts({
  'app.notepad': ['Блокнот', 'Notepad'],
  'notepad.untitled': ['Безымянный.txt', 'Untitled.txt'],
  'notepad.untitledName': ['Безымянный', 'Untitled'],
  'notepad.saveChanges': [
    'Текст в файле «{0}» был изменён.\n\nСохранить изменения?',
    'The text in the file "{0}" has changed.\n\nDo you want to save the changes?',
  ],
  'notepad.filterText': ['Текстовые документы (*.txt)', 'Text Documents (*.txt)'],
  'notepad.menuUndo': ['Отменить', 'Undo'],
  'notepad.menuCut': ['Вырезать', 'Cut'],
  'notepad.menuCopy': ['Копировать', 'Copy'],
  'notepad.menuPaste': ['Вставить', 'Paste'],
  'notepad.menuDelete': ['Удалить', 'Delete'],
  'notepad.menuSelectAll': ['Выделить всё', 'Select All'],
  'notepad.timeDate': ['Время и дата', 'Time/Date'],
  'notepad.wordWrap': ['Перенос по словам', 'Word Wrap'],
  'notepad.search': ['Поиск', 'Search'],
  'notepad.find': ['Найти...', 'Find...'],
  'notepad.findNext': ['Найти далее', 'Find Next'],
  'notepad.help': ['Как пользоваться Блокнотом', 'How to Use Notepad'],
  'notepad.notFound': ['Не удаётся найти «{0}».', 'Cannot find "{0}".'],
});
