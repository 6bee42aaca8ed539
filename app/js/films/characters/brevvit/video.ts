/*
 * Holds everything a video page needs to present this film: texts, tags, counts, stills, chapters,
 * notes and a thread of viewers' comments. It is plain data except for load, which brings in the
 * film itself on demand. The main texts are Russian, and a second set in English sits beside them
 * under english. Titles and times here only describe the film; its timing is computed elsewhere
 * and has to be matched by hand.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The English chapters carry no times and pair with the Russian ones by position, eight and eight,
 * so adding or moving one means changing both lists. Chapter times and stills are seconds that
 * rise and stay below duration. The last chapter starts at 85.9, the moment when the two in
 * timeline.ts set off, and the still at 55.6 falls within the spin.
 */
export const video: VideoEntry = {
  id: 'bReVV1t2411',
  title: 'Гражданин спускается по лестнице',
  description:
    'Внимание всем постам. Лестница одиннадцать. Мужчина, тридцать пять — сорок, серый пиджак. Спускается. Двигается ритмично. Улыбается. Повторяю: улыбается. Выезжаем.',
  tags: ['танец', 'лестница', 'лифт', 'детективы', 'протокол', 'счастье', 'духовые'],
  channel: 'lestnitsa11',
  category: 'music',
  added: '22.12.1999',
  duration: 112,
  favorited: 1203,
  views: 17388,
  rating: { average: 4.8, count: 517 },
  sound: 'Гражданин спускается по лестнице.mp3',
  stills: [15.6, 55.6, 110.9],
  chapters: [
    [0, 'Ищет ключи'],
    [12.6, 'Дворники'],
    [24.8, 'Горячий песок'],
    [37, 'Регулировщик'],
    [49.3, 'Пластинка'],
    [65.5, 'Чайка'],
    [75.7, 'Лошадь (нет)'],
    [85.9, 'При исполнении'],
  ],
  notes: {
    mood: '🕺',
    line: 'Первый спускается <strong>в такт</strong>, второй между. Второй нарочно.',
    end: 'Причина уважительная, дело закрыто. Можно пройтись.',
    draft:
      'В дежурную часть.\nСообщаю, что сегодня я счастлив. Причину укажу дополнительно. Прошу никого не присылать, у нас во дворе тоже ступеньки.\nЖилец',
  },
  english: {
    title: 'Citizen descends a staircase',
    description:
      'Attention, all units. Staircase eleven. Male, thirty-five to forty, grey jacket. Descending. Moving rhythmically. Smiling. I repeat: smiling. We are on our way.',
    chapters: [
      'Looking for his keys',
      'Windscreen wipers',
      'Hot sand',
      'Traffic controller',
      'The record',
      'Seagull',
      'Horse (no)',
      'In the line of duty',
    ],
    line: 'The first one comes down <strong>on the beat</strong>, the second one between the beats. The second one does it on purpose.',
    end: 'A valid reason, case closed. You may walk on.',
    draft:
      'To the duty officer.\nI hereby report that I am happy today. The reason will follow. Please send nobody: our yard has steps, too.\nA resident',
  },
  comments: [
    comment('kv_47', '22.12.1999', 'Товарищи жильцы, это же наш подъезд! Это Витя с шестого!'),
    answer('kv_12_vhod', '22.12.1999', 'А я думаю, кто топал. Я по батарее стучала.'),
    answer(
      'kv_47',
      '22.12.1999',
      'Галина Ивановна, вы ему подстукивали, на видео слышно, с сорок третьей секунды. Очень в кассу.',
    ),
    answer('kv_12_vhod', '23.12.1999', 'Правда? Я в молодости на ложках играла.'),
    answer('viktor_6_etazh', '23.12.1999', 'Соседи, спасибо. Меня в тот день жена простила. Лифт был просто повод'),
    answer('kv_47', '23.12.1999', 'Витя. Витя! Поздравляем!'),
    answer('kv_12_vhod', '23.12.1999', 'Больше её не обижай, стены тонкие.'),
    comment(
      'basist_rogov',
      '24.12.1999',
      'Ноты на духовые у кого-нибудь есть? Три трубы, тромбон, баритон. Играем на заводе, хотим к Новому году.',
    ),
    answer('lestnitsa11', '24.12.1999', 'Приезжайте. Выдадим под честное слово. Тромбон сержанта не трогать.'),
    answer('basist_rogov', '31.12.1999', 'Сыграли. Директор спустился с третьего этажа по перилам.'),
    comment('zloy_98', '26.12.1999', 'Танцуют. Заняться нечем.'),
  ],
  // The import runs only when load is called, so listing this entry does not pull in the film's
  // code. Later calls get the same module again, and a failed import rejects the promise for the
  // caller to handle.
  load: async () => (await import('./film.ts')).film,
};
