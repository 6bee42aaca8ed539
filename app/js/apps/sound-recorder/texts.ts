/*
 * Hands the sound recorder's wording to the shared texts as soon as the module is loaded; nothing
 * is exported, so importing it is enough. Each key holds a pair, Russian first and English second,
 * and a new entry has to keep that order.
 */
import { addTexts } from '../../shell/texts.ts';

// The mark {0} is a gap for one value: a sound's name in the messages about files, a number of
// seconds in the position, length and recording lines. Both wordings of a pair carry it or neither
// does, so a change to one has to be made to the other.
addTexts({
  'sndrec.appName': ['Звукозапись', 'Sound Recorder'],
  'sndrec.untitled': ['Звук', 'Sound'],
  'sndrec.saveChanges': ['Звук «{0}» изменён. Сохранить его?', '"{0}" has changed. Do you want to save it?'],
  'sndrec.badFile': ['«{0}» нельзя открыть: это не звук.', 'Cannot open "{0}": it is not a sound.'],
  'sndrec.notSaved': [
    '«{0}» не удалось сохранить. Звук остался в окне.',
    'Could not save "{0}". The sound is still in the window.',
  ],
  'sndrec.noMicrophone': [
    'Микрофон не слышно. Проверьте, подключён ли он и разрешено ли им пользоваться.',
    'Cannot hear a microphone. Check whether one is connected and may be used.',
  ],
  'sndrec.badRecording': ['Запись не получилась.', 'The recording did not work.'],
  'sndrec.filter': ['Звуки (*.wav)', 'Sounds (*.wav)'],
  'sndrec.position': ['Место: {0} с', 'Position: {0} s'],
  'sndrec.length': ['Длина: {0} с', 'Length: {0} s'],
  'sndrec.recording': ['Идёт запись, осталось {0} с', 'Recording, {0} s left'],
  'sndrec.deleteBefore': ['Удалить до этого места', 'Delete Before Current Position'],
  'sndrec.deleteAfter': ['Удалить после этого места', 'Delete After Current Position'],
  'sndrec.effects': ['Эффекты', 'Effects'],
  'sndrec.louder': ['Громче', 'Louder'],
  'sndrec.quieter': ['Тише', 'Quieter'],
  'sndrec.faster': ['Вдвое быстрее', 'Twice as Fast'],
  'sndrec.slower': ['Вдвое медленнее', 'Half as Fast'],
  'sndrec.echo': ['Добавить эхо', 'Add Echo'],
  'sndrec.reverse': ['Задом наперёд', 'Reverse'],
  'sndrec.start': ['В начало', 'To Start'],
  'sndrec.end': ['В конец', 'To End'],
  'sndrec.play': ['Воспроизвести', 'Play'],
  'sndrec.stop': ['Остановить', 'Stop'],
  'sndrec.record': ['Записать', 'Record'],
  'sndrec.about': [
    'Звукозапись Orvane\nМинута на всё. Начните с главного.',
    'Orvane Sound Recorder\nOne minute for everything. Begin with what matters.',
  ],
});
