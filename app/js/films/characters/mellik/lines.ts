import { dialogue, linesOf, type ScriptLine, voice } from '#kits/films/speech.ts';
import type { Subtitle } from '#kits/films/video.ts';
import { sung } from './music.ts';
import { timeOf } from './script.ts';

/** He shouts; one man translates him, a moment later and without any feeling. */
export const cast = {
  senpai: voice('youth', { level: 0.95, pan: 0.15, room: 0.1 }),
  mori: voice('girl', { level: 0.95, pan: -0.15, room: 0.1 }),
  pulmok: voice('nerd', { key: 46, size: 1, nose: 0.45, range: 0.28, pace: 1.14, level: 1.15, room: 0.02 }),
};
type Who = keyof typeof cast;

const shouts = (name: string, text: string, en: string, after = 0.05): ScriptLine<Who> => [
  timeOf(name) + after,
  'senpai',
  text,
  { way: 'shout', en },
];
const says = (name: string, after: number, text: string, en: string): ScriptLine<Who> => [
  timeOf(name) + after,
  'pulmok',
  text,
  { en },
];

const script: readonly ScriptLine<Who>[] = [
  says('firstLeaf', 0.35, 'Шко́ла. Бума́га.', 'A school. Paper.'),
  shouts('shout 0', 'А́-а!', 'Ah!'),
  says('drawing 2', 0.1, 'Говори́т: «а́».', 'He says: “Ah.”'),
  shouts('shout 1', 'А́-а!', 'Ah!'),
  says('SIT STAY', 0.05, 'Повторя́ет.', 'He says it again.'),
  says('friend, far', 0.2, 'Там кто́-то идёт.', 'Somebody is coming.'),
  says('magazineHold', 0.3, 'Журна́л. Ко́нь просту́жен.', 'A magazine. The knight has a cold.'),
  shouts('shout 2', 'А́…', 'Ah…'),
  says('itch, and nothing', 0.75, 'Переду́мал.', 'He has changed his mind.'),
  shouts('senpaiYell', 'А́-а!', 'Ah!'),
  says('puddleRows', 0.1, 'Тре́бует чего́-то на «а́».', 'He demands something that begins with “ah”.'),
  says('friend, less far', 0.15, 'Всё ещё идёт.', 'Still coming.'),
  says('devilFlash', 0.5, 'Она́ про́сит по-хоро́шему.', 'She is asking nicely.'),
  shouts('shout 3', 'А́-а!', 'Ah!'),
  shouts('shout 4', 'А́-а!', 'Ah!'),
  says('measure, lost', 0.05, 'Аргуме́нты те́ же.', 'His arguments remain the same.'),
  shouts('shout 5', 'А́-а!', 'Ah!'),
  says('drawing 11', 0.3, 'Э́то толпа́.', 'That is a crowd.'),
  says('friend, here', 0.1, 'Дошла́.', 'She has arrived.'),
  says('hush', 0.45, 'Тишина́. Перевожу́.', 'Silence. I am translating it.'),
  shouts('sneeze', 'Апчхи́!', 'Achoo!', 0),
  says('blownTitle', 0.75, 'А. Во́т что́.', 'Ah. So that was it.'),
  says('aftermath', 0.3, 'Назва́ние улете́ло.', 'The title has flown off.'),
  says('lastLeaf', 0.4, 'Сиди́т. Рису́ет.', 'He sits. She draws.'),
  [timeOf('herTurn') + 0.2, 'mori', 'А́… а́…', { en: 'Ah… ah…' }],
  says('logoShot', 0.4, 'Втора́я се́рия.', 'Episode two.'),
  [timeOf('ending') + 0.5, 'mori', 'А́-а!', { way: 'shout', en: 'Ah!' }],
  says('ending', 1.4, 'Говори́т: «а́».', 'She says: “Ah.”'),
];

export const speech = dialogue(cast, script);
/** Whoever speaks is read rather than whoever sings. */
export const subtitles: readonly Subtitle[] = [...sung, ...linesOf(speech)];
