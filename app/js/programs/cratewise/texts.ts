/*
 * Registers the texts of the archive window. It exports nothing: importing the module runs the
 * call once for its effect, after which t() finds the texts by key.
 */
import { addTexts } from '#shell/texts.ts';

// Each key holds a pair, Russian first and English second, so the order inside a pair must be
// kept. The numbers in braces are positions in the arguments given to t(), counted from 0:
// t('cratewise.count', 3) reads "3 file(s)". A sentence may therefore name them in whatever order
// its grammar wants, as extractFailed does with {1} before {0}.
addTexts({
  'cratewise.title': ['Cratewise', 'Cratewise'],
  'cratewise.archive': ['Архив:', 'Archive:'],
  'cratewise.none': ['(архив не открыт)', '(no archive is open)'],
  'cratewise.view': ['Просмотреть', 'View'],
  'cratewise.extract': ['Извлечь всё', 'Extract All'],
  'cratewise.extractTo': ['Извлечь в папку...', 'Extract to Folder...'],
  'cratewise.chooseFolder': ['Куда положить файлы:', 'Put the files into this folder:'],
  'cratewise.filter': ['Архивы (*.zip)', 'Archives (*.zip)'],
  'cratewise.name': ['Имя', 'Name'],
  'cratewise.size': ['Размер', 'Size'],
  'cratewise.packed': ['В архиве', 'Packed'],
  'cratewise.ratio': ['Сжатие', 'Ratio'],
  'cratewise.modified': ['Изменён', 'Modified'],
  'cratewise.count': ['Файлов: {0}', '{0} file(s)'],
  'cratewise.sizes': ['{0} байт, в архиве {1} байт', '{0} bytes, {1} bytes packed'],
  'cratewise.help': ['Что такое архив', 'What an Archive Is'],
  'cratewise.notArchive': ['Файл «{0}» не архив или повреждён.', 'The file "{0}" is not an archive, or it is damaged.'],
  'cratewise.extractTitle': ['Извлечение файлов', 'Extract Files'],
  'cratewise.taken': [
    'Здесь уже есть файлы с такими именами:\n{0}\n\nЗаменить их теми, что в архиве?',
    'Files of these names are here already:\n{0}\n\nReplace them with those of the archive?',
  ],
  'cratewise.replace': ['Заменить', 'Replace'],
  'cratewise.keepBoth': ['Оставить и те и другие', 'Keep Both'],
  'cratewise.extractSuccess': [
    'Извлечено файлов: {0}.\nАрхив «{1}» распакован в папку «{3}».',
    '{0} file(s) extracted.\nThe archive "{1}" was unpacked into {3}.',
  ],
  'cratewise.extractFailed': [
    'Извлечены не все файлы архива «{1}»: {0} из {2}.',
    'Not every file of "{1}" could be extracted: {0} of {2}.',
  ],
});
