/*
 * Registers the wording of the file dialog under keys that begin with fdlg, with the Russian text
 * first and the English one second in each pair. The dialog looks the texts up through t(), and
 * the check of new file names uses one of them too.
 */
import { addTexts } from '../texts.ts';

// {0} takes the name passed to t(). The keys fdlg.list and fdlg.details are also put together from
// the names of the views, so they must change along with those.
addTexts({
  'fdlg.openTitle': ['Открытие файла', 'Open'],
  'fdlg.saveTitle': ['Сохранение файла', 'Save As'],
  'fdlg.lookIn': ['Папка:', 'Look in:'],
  'fdlg.saveIn': ['Папка:', 'Save in:'],
  'fdlg.fileName': ['Имя файла:', 'File name:'],
  'fdlg.fileType': ['Тип файлов:', 'Files of type:'],
  'fdlg.desktop': ['Рабочий стол', 'Desktop'],
  'fdlg.allFiles': ['Все файлы (*.*)', 'All Files (*.*)'],
  'fdlg.newFolderName': ['Новая папка', 'New Folder'],
  'fdlg.choose': ['Выбрать', 'Select'],
  'fdlg.up': ['На один уровень вверх', 'Up One Level'],
  'fdlg.newFolder': ['Создание новой папки', 'Create New Folder'],
  'fdlg.list': ['Список', 'List'],
  'fdlg.details': ['Таблица', 'Details'],
  'fdlg.name': ['Имя', 'Name'],
  'fdlg.size': ['Размер', 'Size'],
  'fdlg.type': ['Тип', 'Type'],
  'fdlg.modified': ['Изменён', 'Modified'],
  'fdlg.notFound': [
    '{0}\nФайл не найден. Проверьте, правильно ли указано имя.',
    '{0}\nFile not found. Please check that the name is right.',
  ],
  'fdlg.badName': [
    '{0}\nИмя файла не должно содержать знаков \\ / : * ? " < > |',
    '{0}\nA file name cannot contain any of these characters: \\ / : * ? " < > |',
  ],
  'fdlg.notHere': [
    'Сюда сохранять нельзя. Выберите папку на диске.',
    'Nothing can be saved here. Choose a folder on a disk.',
  ],
  'fdlg.replace': ['{0} уже есть в этой папке.\nЗаменить его?', '{0} already exists.\nDo you want to replace it?'],
});
