import { dialogue, linesOf, type ScriptLine, voice } from '#kits/films/speech.ts';
import type { Subtitle } from '#kits/films/video.ts';
import { sung } from './music.ts';

/** One man speaks everybody. There is a word that he always hears a little longer than it is. */
export const cast = {
  pulmok: voice('nerd', { key: 46, size: 1, nose: 0.45, range: 0.28, pace: 1.14, level: 1.15, room: 0.02 }),
};
type Who = keyof typeof cast;

const script: readonly ScriptLine<Who>[] = [
  [0.5, 'pulmok', 'Го́род. Пло́ский.', { en: 'A city. A flat one.' }],
  [3.2, 'pulmok', 'По́ле. Накры́то.', { en: 'A field. The table is laid.' }],
  [5.0, 'pulmok', 'Расска́зывают, кто́ геро́и.', { en: 'They are telling us who the heroes are.' }],
  [8.0, 'pulmok', 'Геро́й тя́нется к мечте́.', { en: 'The hero reaches for his dream.' }],
  [10.95, 'pulmok', 'Мечту́ унесли́.', { en: 'Somebody has run off with it.' }],
  [12.75, 'pulmok', '«Вели́кая побе́да». Э́то назва́ние.', { en: '“The Great Victory”. That is the title.' }],
  [15.5, 'pulmok', 'Обеща́ют острова́.', { en: 'They promise islands.' }],
  [17.15, 'pulmok', 'Снега́.', { en: 'Snow.' }],
  [18.5, 'pulmok', 'Дрему́чий ле́с.', { en: 'A trackless forest.' }],
  [20.0, 'pulmok', 'Тёплое мо́ре.', { en: 'A warm sea.' }],
  [21.45, 'pulmok', 'Го́ры. Вулка́н.', { en: 'Mountains. A volcano.' }],
  [23.05, 'pulmok', 'Я прове́рил. В програ́мме э́того не́т.', { en: 'I have checked. None of it is in the TV guide.' }],
  [27.55, 'pulmok', 'Гро́м. Сухо́й.', { en: 'Thunder. No rain.' }],
  [30.5, 'pulmok', 'Она́ ви́дит ку́р. Ку́ры ви́дят её.', { en: 'She sees the hens. The hens see her.' }],
  [33.05, 'pulmok', 'Пого́ня за луно́й.', { en: 'They are chasing the moon.' }],
  [35.5, 'pulmok', 'Луна́ прошла́ ми́мо.', { en: 'The moon went past.' }],
  [37.23, 'pulmok', 'Ры́царь. Кляне́тся защища́ть.', { en: 'A knight. She swears to protect.' }],
  [39.15, 'pulmok', 'Та́нцы за побе́ду.', { en: 'Dancing for victory.' }],
  [40.35, 'pulmok', 'Казна́ улете́ла.', { en: 'The treasury has flown off.' }],
  [41.45, 'pulmok', 'Пойдёт боги́ня.', { en: 'The goddess will do it.' }],
  [47.45, 'pulmok', 'Наро́д лику́ет. Овоща́ми.', { en: 'The people rejoice. With vegetables.' }],
  [51.25, 'pulmok', 'Гори́т се́рдце. Или чуть ни́же.', { en: 'His heart is burning. Or slightly below it.' }],
  [53.65, 'pulmok', 'Побе́да.', { way: 'bored', en: 'Victory.' }],
  [55.2, 'pulmok', 'Се́рдце горы́.', { en: 'The heart of the mountain.' }],
  [56.6, 'pulmok', 'Вперёд.', { en: 'Forward.' }],
  [57.5, 'pulmok', 'Наза́д.', { en: 'Back.' }],
  [60.2, 'pulmok', 'Голова́ обеща́ет жева́ть ме́дленно.', { en: 'The head promises to chew slowly.' }],
  [63.4, 'pulmok', 'Обеща́ет верну́ться.', { en: 'She promises to be back.' }],
  [
    66.35,
    'pulmok',
    'Заклина́ние. Две́сти гра́дусов, до ко́рочки.',
    { en: 'The spell. Two hundred degrees, until golden.' },
  ],
  [74.2, 'pulmok', 'Побе́да.', { en: 'Victory.' }],
  [75.1, 'pulmok', 'С сы́ром.', { en: 'With cheese.' }],
  [76.45, 'pulmok', 'Верну́лась.', { en: 'She is back.' }],
  [79.1, 'pulmok', 'Ушли́ за ви́лками.', { en: 'They have gone to get forks.' }],
  [80.5, 'pulmok', 'Ви́лки за́втра.', { en: 'Forks tomorrow.' }],
  [82.4, 'pulmok', 'Генера́л то́же ждёт побе́ду.', { en: 'The general is waiting for victory, too.' }],
  [84.35, 'pulmok', 'Э́та со свое́й со́лью.', { en: 'This one has brought her own salt.' }],
  [86.0, 'pulmok', 'Смо́трят вда́ль. Побе́да ухо́дит.', { en: 'They gaze into the distance. Victory is leaving.' }],
  [88.5, 'pulmok', 'Втора́я се́рия. «Где́ побе́да».', { en: 'Episode two. “Where Is Victory”.' }],
  [
    91.5,
    'pulmok',
    'Пе́рвой не́ было. Я звони́л на спу́тник.',
    { en: 'There was no episode one. I have rung the satellite.' },
  ],
  [95.0, 'pulmok', 'Пе́ли арти́сты сту́дии.', { en: 'Vocals by the artists of the studio.' }],
  [97.0, 'pulmok', 'Арти́сты идут обе́дать.', { en: 'The artists are off to lunch.' }],
];

export const speech = dialogue(cast, script);
/** Whoever speaks is read rather than whoever sings. */
export const subtitles: readonly Subtitle[] = [...sung, ...linesOf(speech)];
