/*
 * Lays out the tournament: five tiers of four matches, with the commentator's words in Russian and
 * English. Each row passes through match, which fills in the free-for-all gametype, so only team
 * and tourney rows name theirs. TIERS calls match while the module loads, and a const cannot be
 * used before its definition, so the helper has to stay above the table. Team rows list their bots
 * without sides; sideOf works the side out from the place in that list. Texts and numbers are tied
 * together, because many hints name the bots, count them or describe the map of their own row.
 */
import type { MapId } from '../arenas/arenas.ts';
import type { Gametype } from '../rules/game.ts';
import type { Team } from '../rules/records.ts';
import type { BotKey } from './cast.ts';

/**
 * Russian at 0, English at 1. Both are strings, so the compiler cannot notice a swapped pair.
 */
type Pair = readonly [ru: string, en: string];
/**
 * One row of the table. Only the hint ties the prose to the other fields, and the compiler doesn't
 * check it: “all four are aiming at it” is true only while that row has four bots. Whoever changes
 * a line-up or a map should reread the hint in both languages.
 */
export interface TierMatch {
  /**
   * A map may come back in a later tier with other opponents and a higher limit, as vltdm1 does in
   * the first, second and fifth tiers. The map alone therefore doesn't identify a match; the tier
   * and the place within it do.
   */
  map: MapId;
  /**
   * Required here, though optional in the argument of match. The helper spreads the row after its
   * default, so a gametype given in the row wins over 'ffa'. A property present with the value
   * undefined would win as well, so a free-for-all row should leave it out altogether.
   */
  gametype: Gametype;
  /**
   * Grows with the tiers within each gametype, never falling: tourneys go 8, 10, 12, 12, 15 and
   * team matches 40, 50, 60. Team limits stand far above the others, so compare a new number with
   * rows of the same gametype and not with its neighbours in the tier.
   */
  fraglimit: number;
  /**
   * Opponents and, in a team match, team-mates too. The order matters there, since sideOf makes
   * even places blue and odd ones red, the player's colour. With seven bots, places 0, 2, 4 and 6
   * are blue, and 1, 3 and 5 join the player: four against four. An odd number of bots keeps the
   * sides equal. Plimsoll stands at place 3 in the last team match, which is why its hint can call
   * him an ally; moving him by one place would make him an opponent.
   */
  bots: readonly BotKey[];
  /** How good they are on the middle difficulty. */
  skill: number;
  /** What one is told before. */
  hint: Pair;
}
/**
 * The rumours tell one story in instalments and name their own stage, such as round two, the
 * halfway mark, the quarter-final and the final. Tiers therefore can't change places without
 * rewriting the texts.
 */
export interface Tier {
  /**
   * Shown text and not a key: nothing in the table refers to a tier by its name, so it can be
   * reworded freely.
   */
  name: Pair;
  /** The commentator before the round; he has heard of somebody whom nobody has seen play. */
  rumour: Pair;
  /**
   * The tuple makes the compiler reject a tier with three or five matches, so code can rely on
   * places 0 to 3. In each tier the last place holds a tourney against a single bot, a pattern
   * kept by the data and not by the type.
   */
  matches: readonly [TierMatch, TierMatch, TierMatch, TierMatch];
}

/** Everybody against everybody, unless the row says otherwise. */
const match = (row: Omit<TierMatch, 'gametype'> & { gametype?: Gametype }): TierMatch => ({ gametype: 'ffa', ...row });

/**
 * Order is progress: skill goes 1, 2, 3, 4 through the first four tiers, then 5, with one step
 * back to 4 in the third match of the last tier, just before the final. Team matches begin in the
 * third tier and always take the second place. K. runs through the rumours from the first tier on,
 * and klavdia is listed as an opponent only in the very last match; putting her in an earlier row
 * would spoil the build-up and contradict the hint that she has no matches on record.
 */
export const TIERS: readonly Tier[] = [
  {
    name: ['Раздевалка', 'The Changing Room'],
    rumour: [
      'Добрый вечер, добрый вечер, мы в прямом эфире! Полные трибуны, пахнет хлоркой и победой! Пол здесь всегда сухой и блестит, а кто его моет, наша редакция выяснить пока не смогла. В программке стоит одна буква: К.',
      'Good evening, good evening, we’re live! The stands are full, the air smells of bleach and victory! The floor here always shines, and our studio hasn’t been able to find out who does it. The programme gives a single letter: K.',
    ],
    matches: [
      match({
        map: 'vltdm1',
        fraglimit: 5,
        skill: 1,
        bots: ['plimsoll'],
        hint: [
          'Слово эксперту! Plimsoll кричит, куда бежит. Встречайте его там с ракетницей!',
          'Over to our expert! Plimsoll shouts where he’s running. Meet him there with a rocket launcher!',
        ],
      }),
      match({
        map: 'vltdm6',
        fraglimit: 10,
        skill: 1,
        bots: ['crateman', 'norbert'],
        hint: [
          'Осторожно: один из ящиков сегодня в заявке на матч!',
          'Careful: one of the crates is on the team sheet!',
        ],
      }),
      match({
        map: 'vltdm4',
        fraglimit: 12,
        skill: 1,
        bots: ['kelpo', 'crateman', 'plimsoll'],
        hint: [
          'Kelpo чуть что, сразу в слизь! Бейте сверху, это его больное место!',
          'Kelpo dives into the slime at every chance! Hit him from above, he hates it!',
        ],
      }),
      match({
        map: 'vlttourney1',
        gametype: 'tourney',
        fraglimit: 8,
        skill: 1,
        bots: ['norbert'],
        hint: [
          'Дуэль! Броня одна, и она вернётся через 25 секунд. Чемпионы считают про себя!',
          'A duel! One armour, back in 25 seconds. Champions count under their breath!',
        ],
      }),
    ],
  },
  {
    name: ['Подвал', 'The Cellar'],
    rumour: [
      'Второй круг, и слабых больше нет! Статистика: восемь из десяти новичков кончаются здесь! А теперь слухи из раздевалки. Сержант Gruffjaw, человек без нервов, уступил кому-то дорогу в коридоре. Говорит, там было мокро. Говорит, там была ОНА.',
      'Round two, and there are no easy games left! The figures: eight newcomers in ten end here! And now, gossip from the dressing room. Sergeant Gruffjaw, a man without nerves, made way for somebody in the corridor. He says it was wet. He says it was HER.',
    ],
    matches: [
      match({
        map: 'vltdm2',
        fraglimit: 15,
        skill: 2,
        bots: ['gruffjaw', 'kelpo', 'crateman'],
        hint: [
          'Статистика! Семьдесят процентов атак идут по левому мосту. Девяносто обороняют правый!',
          'The figures! Seventy per cent of attacks come over the left bridge. Ninety per cent of defenders stand on the right!',
        ],
      }),
      match({
        map: 'vltdm5',
        fraglimit: 15,
        skill: 2,
        bots: ['chitterz', 'samovarr', 'norbert'],
        hint: [
          'Телепорты: первый, третий, пятый, второй, четвёртый! Запишите на руке, я записал!',
          'Teleporters: one, three, five, two, four! Write it on your hand, I have!',
        ],
      }),
      match({
        map: 'vltdm1',
        fraglimit: 20,
        skill: 2,
        bots: ['vixtra', 'gruffjaw', 'mothilda'],
        hint: [
          'Балка занята! Болельщики спорят, кем. Не спорьте, стреляйте вверх!',
          'The beam is taken! The fans are arguing over who it is. Don’t argue, shoot upwards!',
        ],
      }),
      match({
        map: 'vlttourney2',
        gametype: 'tourney',
        fraglimit: 10,
        skill: 2,
        bots: ['samovarr'],
        hint: [
          'Samovarr на взводе с разминки! Уходите через дыру вниз: с лестницы он разгоняется!',
          'Samovarr has been fuming since the warm-up! Leave through the hole: on the stairs he picks up speed!',
        ],
      }),
    ],
  },
  {
    name: ['Общий двор', 'The Shared Yard'],
    rumour: [
      'Экватор турнира! Болельщики ночуют у касс! И странная запись с ночной камеры, друзья: пустая арена, три часа ночи, и кто-то берёт верхнюю площадку с одного прыжка. С ведром в руке. НЕ РАСПЛЕСКАВ. Наш эксперт попросил воды.',
      'The halfway mark! Fans are sleeping outside the ticket office! And a curious tape from the night camera, friends: an empty arena, three in the morning, and somebody takes the top deck in one jump. Bucket in hand. WITHOUT SPILLING. Our expert asked for a glass of water.',
    ],
    matches: [
      match({
        map: 'vltdm3',
        fraglimit: 20,
        skill: 3,
        bots: ['coombert', 'mothilda', 'chitterz'],
        hint: [
          'Рельса на самом верху, и Coombert считает её своей. Переубедите его первым залпом!',
          'The rail is at the very top, and Coombert calls it his. Change his mind with your first volley!',
        ],
      }),
      match({
        map: 'vltdm2',
        gametype: 'team',
        fraglimit: 40,
        skill: 3,
        bots: ['gruffjaw', 'vixtra', 'samovarr', 'plimsoll', 'kelpo'],
        hint: [
          'Командный матч! Держитесь вместе! В этом сезоне одиночки забили ноль!',
          'A team match! Stay together! This season loners have scored nil!',
        ],
      }),
      match({
        map: 'vltdm6',
        fraglimit: 20,
        skill: 3,
        bots: ['crateman', 'lullabeth', 'norbert', 'coombert'],
        hint: [
          'На крыше броня и рельса, но лететь туда три секунды на виду у всех. Риск! Обожаю риск!',
          'Armour and a rail on the roof, but it’s three seconds of flight in full view. Risk! I adore risk!',
        ],
      }),
      match({
        map: 'vlttourney1',
        gametype: 'tourney',
        fraglimit: 12,
        skill: 3,
        bots: ['chitterz'],
        hint: [
          'Chitterz считает секунды до брони вслух. Подслушивайте, это не запрещено!',
          'Chitterz counts the seconds to the armour aloud. Eavesdrop, the rules allow it!',
        ],
      }),
    ],
  },
  {
    name: ['Большой зал', 'The Great Hall'],
    rumour: [
      'Четвертьфинал, голос уже не мой! Vixtra отказалась отвечать про К. и разбила микрофон, вот он, посмотрите. А Plimsoll, наоборот, ответил. «Она видела каждый мой матч, — сказал он. — Каждый. И ни разу не свистнула».',
      'The quarter-final, and this is no longer my own voice! Vixtra refused to answer about K. and broke our microphone, here it is, look. Plimsoll did answer. “She has seen every match I ever played,” he said. “Every one. And never once did she boo.”',
    ],
    matches: [
      match({
        map: 'vltdm4',
        fraglimit: 20,
        skill: 4,
        bots: ['lullabeth', 'gruffjaw', 'mothilda', 'samovarr'],
        hint: [
          'Сухо только в проходе, и туда сегодня бьют все четверо. Ходите хорами!',
          'Only the aisle is dry, and all four are aiming at it. Take the gallery!',
        ],
      }),
      match({
        map: 'vltdm5',
        gametype: 'team',
        fraglimit: 50,
        skill: 4,
        bots: ['chitterz', 'vixtra', 'coombert', 'norbert', 'kelpo'],
        hint: [
          'Команды! Не стреляйте в спину, дайте ей сперва обернуться: вдруг наша!',
          'Teams! Don’t shoot that back before it turns round: it may be one of ours!',
        ],
      }),
      match({
        map: 'vltdm3',
        fraglimit: 25,
        skill: 4,
        bots: ['vixtra', 'coombert', 'lullabeth', 'gruffjaw'],
        hint: [
          'Vixtra выйдет на самое светлое место, она иначе не умеет. Вы знаете, что делать!',
          'Vixtra will stand in the brightest spot, she can’t help it. You know what to do!',
        ],
      }),
      match({
        map: 'vlttourney2',
        gametype: 'tourney',
        fraglimit: 12,
        skill: 4,
        bots: ['vixtra'],
        hint: [
          'Vixtra попадает с первого выстрела, со второго хуже, с третьего злится! Переживите первый!',
          'Vixtra hits with her first shot, less with her second, and loses her temper with the third! Survive the first!',
        ],
      }),
    ],
  },
  {
    name: ['После закрытия', 'After Hours'],
    rumour: [
      'Финал. Я сорок лет у микрофона и сейчас скажу тихо. Трибуны разошлись, свет погасили. Из подтрибунного коридора идёт женщина в платке. Одиннадцать лет она смотрела на эту арену с бортика. Друзья… по-моему, она снимает перчатки.',
      'The final. I’ve been at this microphone for forty years, and now I’ll speak softly. The stands are empty, the lights are out. Along the players’ tunnel comes a woman in a headscarf. For eleven years she has watched this ring from the boards. Friends… I believe she’s taking off her gloves.',
    ],
    matches: [
      match({
        map: 'vltdm1',
        fraglimit: 25,
        skill: 5,
        bots: ['gruffjaw', 'chitterz', 'vixtra', 'lullabeth'],
        hint: [
          'Реванш! Все, кого вы обидели за турнир, выходят вместе!',
          'Revenge! Everybody you’ve hurt in this tournament comes out together!',
        ],
      }),
      match({
        map: 'vltdm2',
        gametype: 'team',
        fraglimit: 60,
        skill: 5,
        bots: ['samovarr', 'coombert', 'mothilda', 'plimsoll', 'norbert', 'kelpo', 'crateman'],
        hint: [
          'Четыре на четыре! Plimsoll играет за вас и пришёл в парадном свистке!',
          'Four against four! Plimsoll is on your side and is wearing his best whistle!',
        ],
      }),
      match({
        map: 'vltdm6',
        fraglimit: 25,
        skill: 4,
        bots: ['vixtra', 'gruffjaw', 'coombert', 'lullabeth'],
        hint: [
          'Последний двор перед финалом. Ведро у ворот полное. Кто его поставил, ещё здесь!',
          'The last yard before the final. The bucket at the gate is full. Whoever put it there is still here!',
        ],
      }),
      match({
        map: 'vlttourney1',
        gametype: 'tourney',
        fraglimit: 15,
        skill: 5,
        bots: ['klavdia'],
        hint: [
          'Против К. статистики нет. Ни одного матча. Ни одного поражения.',
          'There are no figures on K. Not one match. Not one defeat.',
        ],
      }),
    ],
  },
];

/** In a team match the player is red, and the first opponent is not. */
export const sideOf = (place: number): Team => (place % 2 === 0 ? 'blue' : 'red');

/**
 * Runs from easiest to hardest, and a level has no identifier besides its place. The middle one,
 * at 2, is the level for which the skill numbers in TIERS are written. Adding a level at one end
 * would shift that middle, and inserting one would change what the later indexes mean.
 */
export const difficulties: readonly Pair[] = [
  ['С трибуны', 'From the stands'],
  ['Двор на двор', 'Street league'],
  ['Высшая лига', 'Premier league'],
  ['Финал кубка', 'Cup final'],
  ['ЛЕГЕНДА', 'LEGEND'],
];
