/*
 * Registers the tracker's interface texts, each a Russian and English pair under a 'ptmill.' key.
 * It exports nothing: the program imports it for this effect alone, and as an imported module it
 * runs before the program's own code, so the texts are in place when the first title is looked up.
 */
import { addTexts } from '#shell/texts.ts';

// Keep the order of each pair, Russian first, and the same numbered places in both languages. The
// numbers follow the arguments given to `t`: for 'ptmill.recorded', {0} is the note, {1} the
// instrument's hexadecimal number and {2} the channel counted from 1, so cursor channel 1 reads
// 'CH 02'. The zero is part of the text and suits channel numbers of one digit. The effects listed
// under 'ptmill.keysText' describe what `Synth.play` and `bend` do, so a change there needs a
// change in both languages here; their xx values are hexadecimal.
addTexts({
  'ptmill.title': ['Patternmill', 'Patternmill'],
  'ptmill.untitled': ['Модуль', 'Module'],
  'ptmill.filter': ['Модули (*.ptm)', 'Modules (*.ptm)'],
  'ptmill.saveChanges': ['Модуль «{0}» изменён. Сохранить его?', 'The module "{0}" has changed. Save it?'],
  'ptmill.badFile': ['«{0}» не похож на модуль.', '"{0}" does not look like a module.'],
  'ptmill.recorded': [
    'Записана нота {0} (Инструмент {1}) в канал CH 0{2}',
    'Note {0} recorded (instrument {1}) on channel CH 0{2}',
  ],
  'ptmill.loaded': ['Загружен трекерный модуль {0} ({1})', 'Tracker module {0} loaded ({1})'],
  'ptmill.modules': ['Модули', 'Modules'],
  'ptmill.play': ['Играть', 'Play'],
  'ptmill.stop': ['Стоп', 'Stop'],
  'ptmill.playback': ['Музыка', 'Playback'],
  'ptmill.edit': ['Запись', 'Record'],
  'ptmill.editMode': ['Записывать ноты', 'Record Notes'],
  'ptmill.octave': ['Октава', 'Octave'],
  'ptmill.tempo': ['Темп', 'Tempo'],
  'ptmill.speed': ['Тиков в строке', 'Ticks a Row'],
  'ptmill.copyChannel': ['Копировать канал', 'Copy Channel'],
  'ptmill.pasteChannel': ['Вставить канал', 'Paste Channel'],
  'ptmill.clearCell': ['Стереть клетку', 'Clear Cell'],
  'ptmill.clearChannel': ['Стереть канал', 'Clear Channel'],
  'ptmill.up': ['Канал выше на полтона', 'Channel Up a Half Tone'],
  'ptmill.down': ['Канал ниже на полтона', 'Channel Down a Half Tone'],
  'ptmill.keys': ['Клавиши и эффекты', 'Keys and Effects'],
  'ptmill.keysText': [
    'Ноты: нижний ряд от Z (до) и верхний от Q, на октаву выше. Чёрные клавиши стоят между ними: S, D, G, H, J и 2, 3, 5, 6, 7.\nПробел включает запись, Enter играет, стрелки ходят по клеткам, Delete стирает.\nВ полях правее ноты пишут цифрами и буквами от A до F.\n\n0xy  аккорд или арпеджио: ещё два звука, выше на x и y полутонов\n1xx, 2xx  звук едет вверх или вниз\n4xy  дрожит: скорость x, размах y\n9xx  бьёт снова каждые xx тиков\nAxx  затихает за xx тиков\nCxx  обрывается через xx тиков\nDxx  опаздывает на xx тиков',
    'Notes: the lower row from Z (C) and the upper one from Q, an octave higher. The black keys stand between them: S, D, G, H, J and 2, 3, 5, 6, 7.\nSpace switches recording on, Enter plays, the arrows go through the cells, Delete clears one.\nThe fields right of a note take digits and the letters A to F.\n\n0xy  a chord or arpeggio: two more tones, x and y half tones higher\n1xx, 2xx  the tone slides up or down\n4xy  trembles: speed x, depth y\n9xx  strikes again every xx ticks\nAxx  fades within xx ticks\nCxx  is cut off after xx ticks\nDxx  is late by xx ticks',
  ],
  'ptmill.about': [
    'Patternmill 2.1\nЧетыре канала. Пятый обычно сосед.',
    'Patternmill 2.1\nFour channels. The fifth is usually the neighbor.',
  ],
});
