/*
 * Hands the shell the wording of the ripper's window in Russian and English, as a side effect of
 * being imported. Nothing is exported, so the module has to be imported before a text is looked up
 * by its key. The table covers the buttons and column heads, the hints, the progress of a rip and
 * the ways in which it can end.
 */
import { addTexts } from '#shell/texts.ts';

// The Russian text comes first in each pair and the English second; swapping them would show the
// wrong language without a type error. Marks such as {0} and {1} stand for values filled in by
// position, so both halves of a pair must use the same numbers for the same things: in
// 'ripwell.ripping' {0} is the current track, {1} the number of tracks and {2} the name. In
// Russian the count of tracks follows a colon, which reads correctly for one track as well as for
// five. The doubled backslashes in the path each give a single one on the screen.
addTexts({
  'ripwell.title': ['Ripwell', 'Ripwell'],
  'ripwell.askToStop': [
    'Дорожки ещё извлекаются. Прервать? Готовые файлы останутся.',
    'Tracks are still being ripped. Stop? The finished files stay.',
  ],

  'ripwell.uncompressed': ['WAV, без сжатия', 'WAV, uncompressed'],
  'ripwell.packed': ['MP3, {0} кбит/с', 'MP3, {0} kbit/s'],
  'ripwell.number': ['№', 'No.'],
  'ripwell.name': ['Название', 'Title'],
  'ripwell.time': ['Время', 'Time'],
  'ripwell.file': ['Файл', 'File'],
  'ripwell.data': ['Данные', 'Data'],
  'ripwell.track': ['Дорожка {0}', 'Track {0}'],

  'ripwell.lookUp': ['Узнать названия', 'Get Titles'],
  'ripwell.listen': ['Слушать', 'Listen'],
  'ripwell.toTunebarrel': ['В Tunebarrel', 'To Tunebarrel'],
  'ripwell.rip': ['Извлечь', 'Rip'],
  'ripwell.ripAll': ['Извлечь всё', 'Rip All'],
  'ripwell.stop': ['Стоп', 'Stop'],

  'ripwell.noDisc': ['D: диска нет', 'D: no disc'],
  'ripwell.unknownDisc': ['D: неизвестный диск, дорожек: {0}', 'D: unknown disc, {0} tracks'],
  'ripwell.insert': [
    'Вставьте диск, выберите дорожки и нажмите «Извлечь».',
    'Insert a disc, choose tracks and press "Rip".',
  ],
  'ripwell.choose': ['Выберите дорожки и нажмите «Извлечь».', 'Choose tracks and press "Rip".'],
  'ripwell.discGone': [
    'Диск вынули из дисковода. Верните его, и продолжим.',
    'The disc has left the drive. Put it back, and we go on.',
  ],
  'ripwell.notConnected': [
    'Справочник дисков не отвечает: компьютер не подключён к сети.',
    'The disc directory does not answer: the computer is not connected.',
  ],
  'ripwell.calling': [
    'Звоню в справочник дисков. Диктую ему длины дорожек...',
    'Calling the disc directory. Reading the lengths of the tracks to it...',
  ],
  'ripwell.known': ['Узнал: {0}, «{1}».', 'Found: {0}, "{1}".'],
  'ripwell.isData': [
    'Это данные. Они звучат как ссора двух модемов, поверьте на слово.',
    'This is data. It sounds like two modems quarrelling; take my word for it.',
  ],
  'ripwell.playing': ['Слушаем: {0}', 'Listening to: {0}'],
  'ripwell.enough': ['Дальше интереснее, но это уже на диске.', 'It gets better from here, but that is on the disc.'],
  'ripwell.chooseMusic': [
    'Выберите музыкальную дорожку. Данные лучше читать глазами.',
    'Choose a music track. Data is better read with the eyes.',
  ],
  'ripwell.ripping': ['Извлекаю {0} из {1}: {2}', 'Ripping {0} of {1}: {2}'],
  'ripwell.unreadable': [
    'Дорожка не читается. Протрите диск мягкой тканью.',
    'The track cannot be read. Wipe the disc with a soft cloth.',
  ],
  'ripwell.noRoom': ['Файл не записан: на диске C: нет места.', 'The file was not written: drive C: is full.'],
  'ripwell.done': [
    'Готово! Извлечено дорожек: {0} ({1}) -> C:\\My Documents\\Моя музыка',
    'Done! Tracks ripped: {0} ({1}) -> C:\\My Documents\\My Music',
  ],
  'ripwell.stopped': ['Операция остановлена пользователем.', 'Stopped by the user.'],
  'ripwell.reading': ['Читаю для Tunebarrel: {0}...', 'Reading for Tunebarrel: {0}...'],
  'ripwell.handedOver': ['Передал в Tunebarrel: {0}', 'Handed to Tunebarrel: {0}'],
});
