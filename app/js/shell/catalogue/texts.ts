/*
 * Registers the texts of the setup wizard, of program sizes and of a file download, each key with
 * its Russian text first and its English one second. Nothing is exported: a module imports this
 * one for its effect, so that the keys are known before `t` looks them up. The marks `{0}`, `{1}`
 * and `{2}` take the further arguments of `t` in order, so `t('setup.title', 'Acorns')` gives
 * "Acorns Setup" in English.
 */
import { addTexts } from '../texts.ts';

// The number for `setup.size` arrives as finished text with the decimal sign of the language:
// 12800 KB become "12.5 MB" or "12,5 МБ".
addTexts({
  'setup.title': ['Установка — {0}', '{0} Setup'],
  'setup.welcome': ['Мастер установки «{0}»', 'Welcome to {0} Setup'],
  'setup.intro': [
    'Программа установит «{0}» на этот компьютер. Перед продолжением советуем закрыть остальные программы.',
    'This program will install {0} on your computer. You are advised to close other programs first.',
  ],
  'setup.by': ['Разработчик: {0}', 'Published by {0}'],
  'setup.again': [
    'Программа уже установлена. Мастер скопирует её файлы заново; сохранённые данные не пострадают.',
    'The program is already installed. Setup will copy its files again; your saved data stay as they are.',
  ],
  'setup.where': ['Папка установки', 'Destination folder'],
  'setup.whereText': ['Файлы будут скопированы в эту папку:', 'Setup will copy the files to this folder:'],
  'setup.needs': ['Требуется на диске: {0}', 'Space required: {0}'],
  'setup.copying': ['Копирование файлов', 'Copying files'],
  'setup.done': ['Установка завершена', 'Setup is complete'],
  'setup.doneText': [
    'Программа «{0}» установлена. Её значок есть в меню «Пуск».',
    '{0} has been installed. You will find it in the Start menu.',
  ],
  'setup.launchNow': ['Запустить сейчас', 'Launch it now'],
  'setup.quit': [
    'Установка не закончена. Прервать её? Программа не будет установлена.',
    'Setup is not complete. Quit now? The program will not be installed.',
  ],
  'setup.size': ['{0} МБ', '{0} MB'],
  'setup.sizeSmall': ['{0} КБ', '{0} KB'],
  'setup.download': ['Загрузка файла', 'File Download'],
  'setup.saving': ['Сохранение: {0}', 'Saving: {0}'],
  'setup.from': ['Куда: C:\\My Documents\\Downloads', 'To: C:\\My Documents\\Downloads'],
  'setup.left': ['Осталось: {0} с ({1} из {2})', 'Time left: {0} s ({1} of {2})'],
  'setup.stopDownload': [
    'Файл {0} загружен не до конца. Прервать загрузку?',
    'The file {0} has not been downloaded to its end. Stop the download?',
  ],
  'setup.downloaded': ['Загрузка завершена: {0}', 'Download complete: {0}'],
  'setup.runNow': ['Установить', 'Install'],
});
