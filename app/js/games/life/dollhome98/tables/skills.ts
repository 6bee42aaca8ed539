/*
 * Holds the figures and wording for learning: the skills, the practice each level takes, the
 * challenges tied to skills, and the factors that speed learning up or slow it down. Two text
 * tables are parsed at load, skills into a lookup by id and challenges into an ordered list. Skill
 * ids join them, and TRAIT_RATES uses the same ids beside its two special keys.
 */
import { rows } from '../rules/core.ts';

interface Skill {
  id: string;
  name: string;
  /** «Нужна готовка»: how it is asked for. */
  need: string;
  icon: string;
  text: string;
}
/**
 * The third cell is written out in full because the Russian word for "needed" changes with the
 * noun: «Нужен ремонт», but «Нужны танцы». It cannot be put together from the name.
 */
const text = `
cooking|Готовка|Нужна готовка|pot|От яйца до камбалы в пальто. Пожарных знают по именам.
handiness|Ремонт|Нужен ремонт|wrench|Лишние детали складывают в третий ящик. Он уже полон.
logic|Логика|Нужна логика|chess|Если А, то Б. Если нет, то шахматы.
charisma|Обаяние|Нужно обаяние|talk|Зеркало сдаётся первым.
athletic|Атлетика|Нужна атлетика|ball|Мышца нашлась. Ищем вторую, для симметрии.
guitar|Гитара|Нужна гитара|note|Соседи сначала терпят, потом подпевают, потом просят.
piano|Пианино|Нужно пианино|note|Чёрные клавиши не сломаны, они такие.
painting|Рисование|Нужно рисование|brush|Рука набита, стена закрашена.
writing|Сочинительство|Нужно сочинительство|pen|Сначала слово. Потом его вычёркивают.
fishing|Рыбалка|Нужна рыбалка|fish|Рыба та же. Рассказ растёт.
gardening|Садоводство|Нужно садоводство|leaf|Огурец узнаёт по шагам.
dance|Танцы|Нужны танцы|star|Пол выдержал. Партнёрша тоже.
`;
export const SKILLS: Readonly<Record<string, Skill>> = Object.fromEntries(
  rows(text).map(([id, name, need, icon, words]) => [
    id!,
    { id: id!, name: name!, need: need!, icon: icon!, text: words! },
  ]),
);

/** Minutes of practice for each level. */
export const LEVEL_XP = [0, 40, 130, 280, 500, 800, 1200, 1700, 2350, 3150, 4200] as const;
/**
 * Equals the last index of LEVEL_XP, which has eleven entries counting level 0. Change both
 * together, or the top level will have no threshold.
 */
export const TOP = 10;
export const BOOK_CAP = 4;
/** How far the game's content goes; what belongs to a later stage sleeps. */
export const NOW = 1;

interface Challenge {
  id: string;
  skill: string;
  stat: string;
  /**
   * Its unit follows `stat`: 900 of `workoutMins` is fifteen hours, as the name of that challenge
   * says, while 20 of `chessWins` is twenty games.
   */
  n: number;
  name: string;
  /**
   * Words for the player only. The row holds no figure for the effect, so editing this text
   * changes no rule.
   */
  perk: string;
  stage: number;
}
const challenges = `
allRecipes|cooking|recipesKnown|35|Вся книга|Плита больше не горит.
chef|cooking|mealsCooked|60|Шестьдесят кастрюль|Блюда выходят лучше.
hundredPerfect|cooking|perfectMeals|25|Без корочки|Ещё немного лучше. Куда ещё.
endurance|athletic|workoutMins|900|Пятнадцать часов пота|Тренировки отнимают вдвое меньше сил.
fighter|athletic|punchMins|300|Груша просит мира|В драке верх почти всегда ваш.
bigCatch|fishing|fishCaught|50|Пятьдесят хвостов|Клюёт чаще.
allWaters|fishing|watersSeen|3|Три воды|Видно, кто где живёт.
perfectHarvest|gardening|harvested|60|Шестьдесят корзин|Урожай крупнее.
farmer|gardening|perfectPlants|12|Дюжина загляденья|Соседи фотографируют грядку.
pricey|painting|paintingsSold|15|Пятнадцать рам|Картины дороже.
brush|painting|paintingsDone|30|Тридцать холстов|Кисть идёт быстрее.
manyGenres|writing|genresDone|5|Пять жанров|Пишется быстрее.
prolific|writing|novelsDone|8|Восемь концов|Аванс больше.
champion|logic|chessWins|20|Двадцать сданных королей|Партии выигрываются чаще.
tinkerer|handiness|tinkerMins|600|Десять часов с отвёрткой|Ремонт вдвое короче.
unbreaking|handiness|repairs|20|Двадцать воскрешений|Дома всё ломается вдвое реже.
orator|charisma|mirrorMins|300|Зеркало аплодирует|Разговоры удаются чаще.
popular|charisma|friendsNow|10|Десять друзей|Новые знакомые теплеют сразу.
noFoes|charisma|friendsNoFoes|8|Ни одного врага|Извинения принимают всегда.
busker|guitar|coinsEarned|300|Полная шапка|Монет кидают больше.
maestro|piano|musicMins|900|Настройщик вернулся|Музыка радует всех в комнате.
dancer|dance|danceMins|400|Стёртый паркет|Танцы не утомляют.
`;
/**
 * A list rather than a lookup, since one skill may have several challenges: cooking has three. The
 * stage is not in the text; each row gets 1, which equals NOW.
 */
export const SKILL_CHALLENGES: readonly Challenge[] = rows(challenges).map(([id, skill, stat, n, name, perk]) => ({
  id: id!,
  skill: skill!,
  stat: stat!,
  n: Number(n),
  name: name!,
  perk: perk!,
  stage: 1,
}));

/** How traits change learning: a skill, `book`, or `all`. */
export const TRAIT_RATES: Readonly<Record<string, Readonly<Record<string, number>>>> = {
  naturalCook: { cooking: 1.6 },
  handy: { handiness: 1.6 },
  genius: { logic: 1.7, all: 1.1 },
  artistic: { painting: 1.5, guitar: 1.3, piano: 1.3, writing: 1.3 },
  athleticSoul: { athletic: 1.6 },
  lazy: { athletic: 0.6, all: 0.9 },
  greenThumb: { gardening: 1.6 },
  angler: { fishing: 1.6 },
  bookworm: { book: 1.7, writing: 1.4 },
  friendly: { charisma: 1.3 },
  schmoozer: { charisma: 1.3 },
  partyAnimal: { dance: 1.5 },
  clumsy: { dance: 0.7, handiness: 0.8 },
  workaholic: { all: 1.1 },
};
export const GOOD_MOOD = 40;
/**
 * These rates are factors around 1: sixty minutes become 75 at 1.25 and 36 at 0.6.
 */
export const GOOD_RATE = 1.25;
export const BAD_RATE = 0.6;
export const FAST_LEARNER = 1.3;

/**
 * Sorted by rising wins and starting from zero, so any count has a rank: the last row whose wins
 * are reached. Ten wins pass 8 but not 15 and give «Второй разряд».
 */
export const CHESS_RANKS: readonly (readonly [wins: number, name: string])[] = [
  [0, 'Пешка'],
  [3, 'Третий разряд'],
  [8, 'Второй разряд'],
  [15, 'Первый разряд'],
  [25, 'Мастер'],
  [40, 'Гроссмейстер'],
];
