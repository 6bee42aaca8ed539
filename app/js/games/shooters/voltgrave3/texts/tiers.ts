import type { MapId } from '../arenas/arenas.ts';
import type { Gametype } from '../rules/game.ts';
import type { Team } from '../rules/records.ts';
import type { BotKey } from './cast.ts';

type Pair = readonly [ru: string, en: string];
export interface TierMatch {
  map: MapId;
  gametype: Gametype;
  fraglimit: number;
  bots: readonly BotKey[];
  /** How good they are on the middle difficulty. */
  skill: number;
  /** What one is told before. */
  hint: Pair;
}
export interface Tier {
  name: Pair;
  /** What people say of somebody whom nobody has seen play. */
  rumour: Pair;
  matches: readonly [TierMatch, TierMatch, TierMatch, TierMatch];
}

const match = (
  map: MapId,
  fraglimit: number,
  skill: number,
  bots: readonly BotKey[],
  hint: Pair,
  gametype: Gametype = 'ffa',
): TierMatch => ({ map, gametype, fraglimit, bots, skill, hint });

export const TIERS: readonly Tier[] = [
  {
    name: ['Раздевалка', 'The Changing Room'],
    rumour: [
      'На двери записка: «Пол мытый. К.» Кто такая К., никто не знает. Ноги на всякий случай вытирают все.',
      'There is a note on the door: "Wet floor. K." Nobody knows who K. is. Everybody wipes their feet, just in case.',
    ],
    matches: [
      match(
        'vltdm1',
        5,
        1,
        ['plimsoll'],
        [
          'Учитель скажет, куда бежит. Бегите туда же, только с ракетницей.',
          'The teacher says where he is running. Run there, too, but with a rocket launcher.',
        ],
      ),
      match(
        'vltdm6',
        10,
        1,
        ['crateman', 'norbert'],
        ['Один из ящиков отвечает на выстрелы. Проверяйте все.', 'One of the crates shoots back. Try them all.'],
      ),
      match(
        'vltdm4',
        12,
        1,
        ['kelpo', 'crateman', 'plimsoll'],
        ['Водолаз любит слизь. Пусть любит.', 'The diver loves the slime. Let him.'],
      ),
      match(
        'vlttourney1',
        8,
        1,
        ['norbert'],
        [
          'Дуэль. Броня одна, возвращается каждые 25 секунд. Бухгалтер это знает.',
          'A duel. There is one armour, and it is back every 25 seconds. The accountant knows.',
        ],
        'tourney',
      ),
    ],
  },
  {
    name: ['Подвал', 'The Cellar'],
    rumour: [
      'В подвале светло и пахнет хлоркой. Самоварр клянётся, что кипятил воду для какой-то женщины и она сказала «спасибо» так, что он до сих пор кипит.',
      'The cellar is bright and smells of bleach. Samovarr swears he boiled water for some woman, and that she said "thank you" in a way that keeps him boiling still.',
    ],
    matches: [
      match(
        'vltdm2',
        15,
        2,
        ['gruffjaw', 'kelpo', 'crateman'],
        ['Мост левый. Если вы слева, то другой левый.', 'The left bridge. If you are on the left, the other left.'],
      ),
      match(
        'vltdm5',
        15,
        2,
        ['chitterz', 'samovarr', 'norbert'],
        [
          'Телепорт номер один ведёт к третьему, третий к пятому. Дальше сами.',
          'Teleporter one leads to three, three to five. You take it from there.',
        ],
      ),
      match(
        'vltdm1',
        20,
        2,
        ['vixtra', 'gruffjaw', 'mothilda'],
        ['На балке кто-то сидит. Он всегда там сидит.', 'Somebody is sitting on the beam. Somebody always is.'],
      ),
      match(
        'vlttourney2',
        10,
        2,
        ['samovarr'],
        [
          'Два этажа, одна дыра. Самовар в неё проходит боком.',
          'Two floors, one hole. The samovar fits through it sideways.',
        ],
        'tourney',
      ),
    ],
  },
  {
    name: ['Общий двор', 'The Shared Yard'],
    rumour: [
      'Сторож видел на записи швабру. Одну, без никого. Швабра мыла верхнюю площадку, куда добираются только на ракете.',
      'The watchman has seen a mop on the tape. Just a mop, nobody with it. It was doing the top deck, which one reaches only by rocket.',
    ],
    matches: [
      match(
        'vltdm3',
        20,
        3,
        ['coombert', 'mothilda', 'chitterz'],
        ['Рельса наверху. Голубь уже там.', 'The rail is at the top. The pigeon is there already.'],
      ),
      match(
        'vltdm2',
        40,
        3,
        ['gruffjaw', 'vixtra', 'samovarr', 'plimsoll', 'kelpo'],
        [
          'Командами. Красные защищают левый мост. Синие тоже.',
          'In teams. The reds defend the left bridge. So do the blues.',
        ],
        'team',
      ),
      match(
        'vltdm6',
        20,
        3,
        ['crateman', 'lullabeth', 'norbert', 'coombert'],
        [
          'На крыше броня и терпение. Терпение приносите своё.',
          'On the roof there is armour and patience. Bring your own patience.',
        ],
      ),
      match(
        'vlttourney1',
        12,
        3,
        ['chitterz'],
        [
          'Жук считает секунды до брони вслух. Слушайте.',
          'The beetle counts the seconds to the armour. So should you.',
        ],
        'tourney',
      ),
    ],
  },
  {
    name: ['Большой зал', 'The Great Hall'],
    rumour: [
      'Викстра звала её на пробы. Та пришла, протёрла объектив и ушла. Режиссёр плакал. Говорят, это был лучший кадр.',
      'Vixtra invited her to a screen test. She came, wiped the lens, and left. The director wept. They say it was the best take.',
    ],
    matches: [
      match(
        'vltdm4',
        20,
        4,
        ['lullabeth', 'gruffjaw', 'mothilda', 'samovarr'],
        ['В проходе сухо, светло и опасно.', 'The aisle is dry, bright and dangerous.'],
      ),
      match(
        'vltdm5',
        50,
        4,
        ['chitterz', 'vixtra', 'coombert', 'norbert', 'kelpo'],
        ['Командами. Не стреляйте в спину, это своя.', 'In teams. Do not shoot that back, it is on your side.'],
        'team',
      ),
      match(
        'vltdm3',
        25,
        4,
        ['vixtra', 'coombert', 'lullabeth', 'gruffjaw'],
        [
          'Кто наверху, того видно всем. Звёзд это устраивает.',
          'Whoever is at the top is seen by all. Stars do not mind.',
        ],
      ),
      match(
        'vlttourney2',
        12,
        4,
        ['vixtra'],
        [
          'Викстра попадает с первого раза. Не давайте ей первого.',
          'Vixtra hits with her first shot. Do not give her one.',
        ],
        'tourney',
      ),
    ],
  },
  {
    name: ['После закрытия', 'After Hours'],
    rumour: [
      'Свет гаснет, все уходят. Слышно, как где-то ставят ведро. «Заходите, — говорит голос. — Только по одному. И по газетке».',
      'The lights go out, everybody leaves. Somewhere a bucket is put down. "Do come in," says a voice. "One at a time. And keep to the newspaper."',
    ],
    matches: [
      match(
        'vltdm1',
        25,
        5,
        ['gruffjaw', 'chitterz', 'vixtra', 'lullabeth'],
        ['Все, кого вы обыграли, хотят поговорить.', 'Everybody you have beaten would like a word.'],
      ),
      match(
        'vltdm2',
        60,
        5,
        ['samovarr', 'coombert', 'mothilda', 'plimsoll', 'norbert', 'kelpo', 'crateman'],
        [
          'Четыре на четыре. Учитель теперь в вашей команде и очень гордится.',
          'Four against four. The teacher is on your side now, and very proud.',
        ],
        'team',
      ),
      match(
        'vltdm6',
        25,
        4,
        ['vixtra', 'gruffjaw', 'coombert', 'lullabeth'],
        ['Последний двор. Ведро у ворот не трогать.', 'The last yard. Do not touch the bucket at the gate.'],
      ),
      match(
        'vlttourney1',
        15,
        5,
        ['klavdia'],
        [
          'Клавдия. Одиннадцать лет моет это кольцо. Сегодня впервые взяла вместо швабры ракетницу.',
          'Klavdia. She has mopped this ring for eleven years. Today, for the first time, she has taken a rocket launcher instead of the mop.',
        ],
        'tourney',
      ),
    ],
  },
];

/** In a team match the player is red, and the first opponent is not. */
export const sideOf = (place: number): Team => (place % 2 === 0 ? 'blue' : 'red');

export const difficulties: readonly Pair[] = [
  ['Я только посмотреть', 'Only looking'],
  ['Мама скоро позовёт', 'Home by nine'],
  ['Пять на пять', 'Five a side'],
  ['Ночь с пятницы', 'Friday night'],
  ['Лицом на пробеле', 'Face on the space bar'],
];
