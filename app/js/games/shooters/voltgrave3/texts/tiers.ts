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
  /** The commentator before the round; he has heard of somebody whom nobody has seen play. */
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
      'Добрый вечер, добрый вечер, мы в прямом эфире! Полные трибуны, пахнет хлоркой и победой! Пол здесь всегда сухой и блестит, а кто его моет, наша редакция выяснить пока не смогла. В программке стоит одна буква: К.',
      'Good evening, good evening, we’re live! The stands are full, the air smells of bleach and victory! The floor here always shines, and our studio hasn’t been able to find out who does it. The programme gives a single letter: K.',
    ],
    matches: [
      match(
        'vltdm1',
        5,
        1,
        ['plimsoll'],
        [
          'Слово эксперту! Plimsoll кричит, куда бежит. Встречайте его там с ракетницей!',
          'Over to our expert! Plimsoll shouts where he’s running. Meet him there with a rocket launcher!',
        ],
      ),
      match(
        'vltdm6',
        10,
        1,
        ['crateman', 'norbert'],
        ['Осторожно: один из ящиков сегодня в заявке на матч!', 'Careful: one of the crates is on the team sheet!'],
      ),
      match(
        'vltdm4',
        12,
        1,
        ['kelpo', 'crateman', 'plimsoll'],
        [
          'Kelpo чуть что, сразу в слизь! Бейте сверху, это его больное место!',
          'Kelpo dives into the slime at every chance! Hit him from above, he hates it!',
        ],
      ),
      match(
        'vlttourney1',
        8,
        1,
        ['norbert'],
        [
          'Дуэль! Броня одна, и она вернётся через 25 секунд. Чемпионы считают про себя!',
          'A duel! One armour, back in 25 seconds. Champions count under their breath!',
        ],
        'tourney',
      ),
    ],
  },
  {
    name: ['Подвал', 'The Cellar'],
    rumour: [
      'Второй круг, и слабых больше нет! Статистика: восемь из десяти новичков кончаются здесь! А теперь слухи из раздевалки. Сержант Gruffjaw, человек без нервов, уступил кому-то дорогу в коридоре. Говорит, там было мокро. Говорит, там была ОНА.',
      'Round two, and there are no easy games left! The figures: eight newcomers in ten end here! And now, gossip from the dressing room. Sergeant Gruffjaw, a man without nerves, made way for somebody in the corridor. He says it was wet. He says it was HER.',
    ],
    matches: [
      match(
        'vltdm2',
        15,
        2,
        ['gruffjaw', 'kelpo', 'crateman'],
        [
          'Статистика! Семьдесят процентов атак идут по левому мосту. Девяносто обороняют правый!',
          'The figures! Seventy per cent of attacks come over the left bridge. Ninety per cent of defenders stand on the right!',
        ],
      ),
      match(
        'vltdm5',
        15,
        2,
        ['chitterz', 'samovarr', 'norbert'],
        [
          'Телепорты: первый, третий, пятый, второй, четвёртый! Запишите на руке, я записал!',
          'Teleporters: one, three, five, two, four! Write it on your hand, I have!',
        ],
      ),
      match(
        'vltdm1',
        20,
        2,
        ['vixtra', 'gruffjaw', 'mothilda'],
        [
          'Балка занята! Болельщики спорят, кем. Не спорьте, стреляйте вверх!',
          'The beam is taken! The fans are arguing over who it is. Don’t argue, shoot upwards!',
        ],
      ),
      match(
        'vlttourney2',
        10,
        2,
        ['samovarr'],
        [
          'Samovarr на взводе с разминки! Уходите через дыру вниз: с лестницы он разгоняется!',
          'Samovarr has been fuming since the warm-up! Leave through the hole: on the stairs he picks up speed!',
        ],
        'tourney',
      ),
    ],
  },
  {
    name: ['Общий двор', 'The Shared Yard'],
    rumour: [
      'Экватор турнира! Болельщики ночуют у касс! И странная запись с ночной камеры, друзья: пустая арена, три часа ночи, и кто-то берёт верхнюю площадку с одного прыжка. С ведром в руке. НЕ РАСПЛЕСКАВ. Наш эксперт попросил воды.',
      'The halfway mark! Fans are sleeping outside the ticket office! And a curious tape from the night camera, friends: an empty arena, three in the morning, and somebody takes the top deck in one jump. Bucket in hand. WITHOUT SPILLING. Our expert asked for a glass of water.',
    ],
    matches: [
      match(
        'vltdm3',
        20,
        3,
        ['coombert', 'mothilda', 'chitterz'],
        [
          'Рельса на самом верху, и Coombert считает её своей. Переубедите его первым залпом!',
          'The rail is at the very top, and Coombert calls it his. Change his mind with your first volley!',
        ],
      ),
      match(
        'vltdm2',
        40,
        3,
        ['gruffjaw', 'vixtra', 'samovarr', 'plimsoll', 'kelpo'],
        [
          'Командный матч! Держитесь вместе! В этом сезоне одиночки забили ноль!',
          'A team match! Stay together! This season loners have scored nil!',
        ],
        'team',
      ),
      match(
        'vltdm6',
        20,
        3,
        ['crateman', 'lullabeth', 'norbert', 'coombert'],
        [
          'На крыше броня и рельса, но лететь туда три секунды на виду у всех. Риск! Обожаю риск!',
          'Armour and a rail on the roof, but it’s three seconds of flight in full view. Risk! I adore risk!',
        ],
      ),
      match(
        'vlttourney1',
        12,
        3,
        ['chitterz'],
        [
          'Chitterz считает секунды до брони вслух. Подслушивайте, это не запрещено!',
          'Chitterz counts the seconds to the armour aloud. Eavesdrop, the rules allow it!',
        ],
        'tourney',
      ),
    ],
  },
  {
    name: ['Большой зал', 'The Great Hall'],
    rumour: [
      'Четвертьфинал, голос уже не мой! Vixtra отказалась отвечать про К. и разбила микрофон, вот он, посмотрите. А Plimsoll, наоборот, ответил. «Она видела каждый мой матч, — сказал он. — Каждый. И ни разу не свистнула».',
      'The quarter-final, and this is no longer my own voice! Vixtra refused to answer about K. and broke our microphone, here it is, look. Plimsoll did answer. “She has seen every match I ever played,” he said. “Every one. And never once did she boo.”',
    ],
    matches: [
      match(
        'vltdm4',
        20,
        4,
        ['lullabeth', 'gruffjaw', 'mothilda', 'samovarr'],
        [
          'Сухо только в проходе, и туда сегодня бьют все четверо. Ходите хорами!',
          'Only the aisle is dry, and all four are aiming at it. Take the gallery!',
        ],
      ),
      match(
        'vltdm5',
        50,
        4,
        ['chitterz', 'vixtra', 'coombert', 'norbert', 'kelpo'],
        [
          'Команды! Не стреляйте в спину, дайте ей сперва обернуться: вдруг наша!',
          'Teams! Don’t shoot that back before it turns round: it may be one of ours!',
        ],
        'team',
      ),
      match(
        'vltdm3',
        25,
        4,
        ['vixtra', 'coombert', 'lullabeth', 'gruffjaw'],
        [
          'Vixtra выйдет на самое светлое место, она иначе не умеет. Вы знаете, что делать!',
          'Vixtra will stand in the brightest spot, she can’t help it. You know what to do!',
        ],
      ),
      match(
        'vlttourney2',
        12,
        4,
        ['vixtra'],
        [
          'Vixtra попадает с первого выстрела, со второго хуже, с третьего злится! Переживите первый!',
          'Vixtra hits with her first shot, less with her second, and loses her temper with the third! Survive the first!',
        ],
        'tourney',
      ),
    ],
  },
  {
    name: ['После закрытия', 'After Hours'],
    rumour: [
      'Финал. Я сорок лет у микрофона и сейчас скажу тихо. Трибуны разошлись, свет погасили. Из подтрибунного коридора идёт женщина в платке. Одиннадцать лет она смотрела на эту арену с бортика. Друзья… по-моему, она снимает перчатки.',
      'The final. I’ve been at this microphone for forty years, and now I’ll speak softly. The stands are empty, the lights are out. Along the players’ tunnel comes a woman in a headscarf. For eleven years she has watched this ring from the boards. Friends… I believe she’s taking off her gloves.',
    ],
    matches: [
      match(
        'vltdm1',
        25,
        5,
        ['gruffjaw', 'chitterz', 'vixtra', 'lullabeth'],
        [
          'Реванш! Все, кого вы обидели за турнир, выходят вместе!',
          'Revenge! Everybody you’ve hurt in this tournament comes out together!',
        ],
      ),
      match(
        'vltdm2',
        60,
        5,
        ['samovarr', 'coombert', 'mothilda', 'plimsoll', 'norbert', 'kelpo', 'crateman'],
        [
          'Четыре на четыре! Plimsoll играет за вас и пришёл в парадном свистке!',
          'Four against four! Plimsoll is on your side and is wearing his best whistle!',
        ],
        'team',
      ),
      match(
        'vltdm6',
        25,
        4,
        ['vixtra', 'gruffjaw', 'coombert', 'lullabeth'],
        [
          'Последний двор перед финалом. Ведро у ворот полное. Кто его поставил, ещё здесь!',
          'The last yard before the final. The bucket at the gate is full. Whoever put it there is still here!',
        ],
      ),
      match(
        'vlttourney1',
        15,
        5,
        ['klavdia'],
        [
          'Против К. статистики нет. Ни одного матча. Ни одного поражения.',
          'There are no figures on K. Not one match. Not one defeat.',
        ],
        'tourney',
      ),
    ],
  },
];

/** In a team match the player is red, and the first opponent is not. */
export const sideOf = (place: number): Team => (place % 2 === 0 ? 'blue' : 'red');

export const difficulties: readonly Pair[] = [
  ['С трибуны', 'From the stands'],
  ['Двор на двор', 'Street league'],
  ['Высшая лига', 'Premier league'],
  ['Финал кубка', 'Cup final'],
  ['ЛЕГЕНДА', 'LEGEND'],
];
