/*
 * Registers the Russian and English texts of the backup program as soon as the module is loaded;
 * it exports nothing, so it is imported for this effect alone. The window and the report look the
 * texts up by key through `t`, which also takes the values for the numbered places. A key is
 * therefore a contract with those callers: renaming one here means renaming it there as well. The
 * texts that ask before data is replaced or deleted also state what can still be undone, so they
 * must keep step with what the program does.
 */
import { addTexts } from '#shell/texts.ts';

// Each pair is Russian first, English second. Both halves need the same numbered places:
// `t('backup.reportSet', 'May')` gives 'Backup: May' in English, and `backup.storage` takes two
// values, {0} and {1}. The report passes its texts through `escape` after filling them, so markup
// does not belong in them. `backup.askDeleteAll` may promise that a backup brings the data back
// only because the backups stay; `backup.askDeleteArchives` is the wording for when they go too.
addTexts({
  'backup.pageBackup': ['Архивация', 'Back Up'],
  'backup.pageRestore': ['Восстановление', 'Restore'],
  'backup.pageReset': ['Удаление данных', 'Delete Data'],

  'backup.what': ['Что сохранить:', 'What to back up:'],
  'backup.where': ['Куда сохранить', 'Where to keep it'],
  'backup.toArchive': ['В хранилище архивов этого компьютера', 'In the backup storage of this computer'],
  'backup.toFile': ['В файл за пределами этого компьютера', 'In a file outside this computer'],
  'backup.label': ['Название:', 'Name:'],
  'backup.total': ['Отмечено: {0}', 'Selected: {0}'],
  'backup.start': ['Архивировать', 'Back Up'],

  'backup.sets': ['Архивы:', 'Backups:'],
  'backup.name': ['Название', 'Name'],
  'backup.date': ['Создан', 'Created'],
  'backup.size': ['Размер', 'Size'],
  'backup.unnamed': ['Без названия', 'Unnamed'],
  'backup.fromFile': ['{0} (из файла)', '{0} (from a file)'],
  'backup.openFile': ['Открыть файл...', 'Open File...'],
  'backup.keep': ['В хранилище', 'Keep'],
  'backup.export': ['В файл...', 'To File...'],
  'backup.rename': ['Переименовать...', 'Rename...'],
  'backup.inSet': ['Что восстановить:', 'What to restore:'],
  'backup.choose': ['Выберите архив в списке.', 'Select a backup in the list.'],
  'backup.restore': ['Восстановить...', 'Restore...'],

  'backup.resetAll': ['Все данные: компьютер станет как новый', 'All data: the computer will be as good as new'],
  'backup.resetSome': ['Данные только этих программ:', 'Only the data of these programs:'],
  'backup.resetArchives': ['Удалить и архивы из хранилища', 'Delete the backups in the storage, too'],
  'backup.delete': ['Удалить данные...', 'Delete Data...'],

  'backup.counting': ['Подсчет данных...', 'Counting data...'],
  'backup.storage': ['Архивов в хранилище: {0} · занято {1}', 'Backups in storage: {0} · used {1}'],
  'backup.working': ['Архивация...', 'Backing up...'],
  'backup.reading': ['Чтение файла...', 'Reading the file...'],

  'backup.done': ['Архив «{0}» сохранён в хранилище.', "The backup '{0}' is in the storage."],
  'backup.unread': [
    'Не удалось прочитать базу данных: {0}.\n\nОстальное можно сохранить и без неё. Продолжить?',
    'This database could not be read: {0}.\n\nEverything else can be backed up without it. Continue?',
  ],
  'backup.noRoom': [
    'Архив не сохранён: на диске не хватает места. Удалите ненужные архивы и повторите.',
    'The backup was not saved: there is not enough room on the disk. Delete backups that you no longer need and try again.',
  ],
  'backup.notReadable': ['Этот архив не удалось прочитать.', 'This backup could not be read.'],
  'backup.refused.damaged': [
    'Файл «{0}» повреждён. Восстанавливать из него данные нельзя.',
    "The file '{0}' is damaged. No data can be restored from it.",
  ],
  'backup.refused.newer': [
    'Файл «{0}» создан более новой версией системы. Сначала обновите эту.',
    "The file '{0}' was made by a later version of the system. Update this one first.",
  ],
  'backup.refused.unknown': [
    'В файле «{0}» нет ни архива, ни сохранений игр, которые здесь известны.',
    "The file '{0}' holds neither a backup nor saved games that are known here.",
  ],
  'backup.askName': ['Новое название архива:', 'New name of the backup:'],
  'backup.askRemove': ['Удалить архив «{0}» из хранилища?', 'Delete the backup "{0}" from storage?'],
  'backup.askRestore': [
    'Нынешние данные выбранных программ будут заменены данными из архива, затем компьютер перезагрузится.\n\nПродолжить?',
    'What the selected programs hold now will be replaced with the data of the backup. Then the computer restarts.\n\nContinue?',
  ],
  'backup.askDelete': [
    'Данные выбранных программ будут удалены, затем компьютер перезагрузится. Вернуть их можно будет только из архива.\n\nУдалить?',
    'The data of the selected programs will be deleted. Then the computer restarts. Only a backup can bring them back.\n\nDelete?',
  ],
  'backup.askDeleteAll': [
    'Будут удалены все файлы, настройки и сохранения на этом компьютере. Вернуть их можно будет только из архива.\n\nУдалить всё?',
    'All files, settings and saved games on this computer will be deleted. Only a backup can bring them back.\n\nDelete everything?',
  ],
  'backup.askDeleteArchives': [
    'Будут удалены все файлы, настройки и сохранения на этом компьютере, а также все архивы. Вернуть их будет нельзя.\n\nУдалить всё?',
    'All files, settings and saved games on this computer will be deleted, and all backups with them. Nothing can bring them back.\n\nDelete everything?',
  ],
  'backup.restoring': [
    'Восстановление данных. Компьютер перезагружается...',
    'Restoring data. The computer restarts...',
  ],
  'backup.deleting': ['Удаление данных. Компьютер перезагружается...', 'Deleting data. The computer restarts...'],
  'backup.unchanged': [
    'На диске не хватает места. Все данные остались, как были.',
    'There is not enough room on the disk. All data are as they were.',
  ],

  'backup.restored': ['Восстановление завершено.', 'Restore complete.'],
  'backup.notRestored': ['Восстановить данные не удалось.', 'The data could not be restored.'],
  'backup.cleared': ['Данные программ удалены.', 'Program data deleted.'],
  'backup.reportSet': ['Архив: {0}', 'Backup: {0}'],
  'backup.reportUnchanged': ['Остались как были: {0}', 'Left as they were: {0}'],
  'backup.reportFailed': ['Не удалось восстановить базы: {0}', 'Could not restore databases: {0}'],
});
