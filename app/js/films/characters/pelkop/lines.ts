/*
 * Holds the spoken part of the film: one voice, a timed script, and the subtitles that result from
 * it. The script is plain data; dialogue joins it with the cast into speech, and linesOf takes the
 * readable lines back out of that. These are put after the sung lines from the music, so both
 * sources end up in a single list. Because sound and text come from the same rows, a line is
 * changed in one place only.
 */
import { dialogue, linesOf, type ScriptLine, voice } from '#kits/films/speech.ts';
import type { Subtitle } from '#kits/films/video.ts';
import { sung } from './music.ts';

/** An old cook speaks. He takes every battle for a recipe, and it moves him. */
export const cast = {
  cook: voice('grandfather', { key: 42, size: 0.94, growl: 0.12, shake: 0.25, pace: 0.98, level: 1.2, room: 0.04 }),
};
/**
 * Derived from the cast, so a row that names a speaker without a voice does not compile. A new
 * speaker is added to cast first.
 */
type Who = keyof typeof cast;

/**
 * A row gives the start time, the speaker, the Russian text and its options: en is the English
 * wording, and way, where present, sets the manner of speaking. The accents in the Russian mark
 * the stressed vowel and belong to the text. Rows are kept in rising time. Some times match the
 * picture and should move with it: the line at 12.75 names the title while the glyphs of the logo
 * are flying in from 12.3, and the one at 23.35 begins on the figure at which they start to leave.
 */
const script: readonly ScriptLine<Who>[] = [
  [0.5, 'cook', 'Берём большу́ю таре́лку.', { en: 'Take a large plate.' }],
  [3.2, 'cook', 'Накры́то на одного́. Гру́стно.', { en: 'Set for one. That is sad.' }],
  [5.95, 'cook', 'Че́тверо. Промы́ть.', { en: 'Four of them. Rinse.' }],
  [8.1, 'cook', 'Па́рень подхо́дит. Как те́сто.', { en: 'The lad is rising. Like dough.' }],
  [10.95, 'cook', 'Бу́лку не тро́гать!', { en: 'Leave that bun alone!' }],
  [12.75, 'cook', '«Вели́кий обе́д». Снял колпа́к.', { en: '“The Great Lunch”. I take off my hat.' }],
  [15.45, 'cook', 'Остуди́ть до зимы́.', { en: 'Chill until winter.' }],
  [17.1, 'cook', 'Ле́с отвари́ть. Бело́к сохрани́ть.', { en: 'Boil the forest. Let the squirrels out first.' }],
  [19.9, 'cook', 'Мо́ре уже́ посоли́ли.', { en: 'Somebody has salted the sea already.' }],
  [21.4, 'cook', 'Вулка́н размя́ть без комко́в.', { en: 'Mash the volcano. No lumps.' }],
  [
    23.35,
    'cook',
    'Ска́терть до горизо́нта. Дожи́л.',
    { way: 'tearful', en: 'A tablecloth to the horizon. I have lived to see it.' },
  ],
  [27.5, 'cook', 'Э́то не гро́м. Э́то голо́дные де́ти.', { en: 'That is no thunder. Those are hungry children.' }],
  [30.5, 'cook', 'Взя́ть яйцо́. Ку́рам спаси́бо.', { en: 'Take an egg. Thank the hens.' }],
  [33.0, 'cook', 'Сы́р снача́ла пойма́ть.', { en: 'First, catch the cheese.' }],
  [34.85, 'cook', 'Да́ть полежа́ть.', { en: 'Leave to rest.' }],
  [37.25, 'cook', 'Ры́царь в фольге́. Не пересо́хнет.', { en: 'A knight in foil. She will not dry out.' }],
  [40.0, 'cook', 'Де́нег не́т? Сади́сь, налью́.', { en: 'No money? Sit down, I will fill you a bowl.' }],
  [45.4, 'cook', 'Взбива́ть, пока́ не запоёт.', { en: 'Whisk until it sings.' }],
  [47.5, 'cook', 'О́вощи класть по одному́.', { en: 'Add the vegetables one at a time.' }],
  [51.3, 'cook', 'Держа́ть на ма́лом огне́.', { en: 'Keep on a low flame.' }],
  [53.65, 'cook', 'Над те́стом не крича́т.', { en: 'One does not shout over dough.' }],
  [55.3, 'cook', 'Котле́ту отби́ть.', { en: 'The cutlet must be beaten.' }],
  [57.5, 'cook', 'Зубочи́стка великова́та.', { en: 'That toothpick is a little large.' }],
  [60.2, 'cook', 'Жу́й, ми́лый. Жу́й.', { en: 'Chew, my dear. Chew.' }],
  [62.8, 'cook', 'Не жева́л.', { en: 'He did not chew.' }],
  [65.25, 'cook', 'Подбро́сить.', { en: 'Toss.' }],
  [
    66.4,
    'cook',
    'Две́сти гра́дусов. И не открыва́ть.',
    { way: 'solemn', en: 'Two hundred degrees. And do not open the door.' },
  ],
  [74.1, 'cook', 'Во́т и побе́да.', { way: 'tearful', en: 'So this is victory.' }],
  [75.5, 'cook', 'С сы́ром.', { way: 'tearful', en: 'With cheese.' }],
  [76.6, 'cook', 'Мо́йте ру́ки.', { en: 'Wash your hands.' }],
  [79.0, 'cook', 'Куда́? Осты́нет!', { en: 'Where are you going? It will get cold!' }],
  [80.6, 'cook', 'Ви́лок опя́ть не́т.', { en: 'Out of forks again.' }],
  [82.3, 'cook', 'Генера́л, верни́те ви́лку!', { en: 'General, give back that fork!' }],
  [84.4, 'cook', 'Солю́ зде́сь я́.', { en: 'I do the salting here.' }],
  [86.0, 'cook', 'Уе́хал. Горя́чий ещё.', { way: 'sad', en: 'Gone. And still hot.' }],
  [88.5, 'cook', 'Втора́я се́рия. «Где́ обе́д».', { en: 'Episode two. “Where Is Lunch”.' }],
  [91.6, 'cook', 'Я́ подогре́ю. Приходи́те.', { en: 'I will keep it warm. Do come.' }],
  [
    94.2,
    'cook',
    'Побе́да — э́то когда́ всем хвати́ло.',
    { way: 'solemn', en: 'Victory is when there was enough for everybody.' },
  ],
  [97.8, 'cook', 'Посу́ду я́ са́м.', { en: 'I will do the dishes.' }],
];

/**
 * Made once when the module loads and used again for the subtitles, so changes to the script must
 * be made above this point.
 */
export const speech = dialogue(cast, script);
/** Whoever speaks is read rather than whoever sings. */
export const subtitles: readonly Subtitle[] = [...sung, ...linesOf(speech)];
