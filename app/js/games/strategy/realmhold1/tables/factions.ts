/*
 * Describes the six peoples and the buildings a town can have. Both tables are built once, when
 * the module loads: each faction passes its six dwellings to a helper that works out their ids,
 * costs and prerequisites, taking unit names from UNITS. Everything is tied together by plain
 * string ids, so a building's needs and a faction's specialBuilding have to match existing keys
 * exactly. The table of dwelling costs must stay above FACTIONS, because a const cannot be read
 * before its line has run.
 */
import type { Building, Cost, Faction, FactionId } from '../rules/types.ts';
import { UNITS } from './units.ts';

/**
 * Holds the same six ids as the keys of FACTIONS. The type accepts a shorter list, so a new people
 * has to be added in both places by hand.
 */
export const FACTION_ORDER: readonly FactionId[] = ['knight', 'wood', 'steppe', 'parish', 'mire', 'guild'];

/** What each tier of dwellings costs; the rare thing of a people is asked for from the fourth on. */
const dwellingCosts: readonly Cost[] = [
  { gold: 400 },
  { gold: 900, wood: 4 },
  { gold: 1300, stone: 5 },
  { gold: 2200, wood: 8, stone: 5 },
  { gold: 3200, wood: 8, stone: 10 },
  { gold: 6500, wood: 12, stone: 15 },
];

/**
 * There is no tier in the pair: a dwelling's place in its list decides it, so swapping two rows
 * swaps their costs and prerequisites as well.
 */
type Dwelling = readonly [unit: string, name: string];

/**
 * Turns an ordered list of pairs into a record keyed by dwelling id. The list may have at most six
 * rows, one for each row of dwellingCosts. Prerequisites skip a step: tiers 2 and 3 need only
 * dwell_1, tier 4 needs dwell_2, tier 5 needs dwell_3, and tier 6 needs the castle with dwell_4
 * and dwell_5.
 */
function dwellings(rare: 'amber' | 'salt' | 'quartz', list: readonly Dwelling[]): Faction['dwellings'] {
  // Called by map, which supplies the zero-based index as the second argument.
  const build = ([unit, name]: Dwelling, index: number) => {
    const tier = index + 1;
    // The same six ids recur in every faction, so an id such as dwell_3 points to one dwelling
    // only together with its faction.
    const id = `dwell_${tier}`;
    // Spreading false adds nothing, so tiers 1 to 3 cost just the common goods. From tier 4 the
    // rare resource comes on top: tier 5 with salt takes index 1 of the short list and gives 3200
    // gold, 8 wood, 10 stone and 4 salt. The result is a new object, so the shared cost rows stay
    // as they are.
    const cost = { ...dwellingCosts[index], ...(tier >= 4 && { [rare]: [2, 4, 8][tier - 4] }) };
    // The sixth asks for the fourth and the fifth, so that nobody jumps to the top.
    const needs =
      tier === 1 ? [] : tier === 6 ? ['castle', 'dwell_4', 'dwell_5'] : [`dwell_${tier > 3 ? tier - 2 : 1}`];
    // The unit must exist in UNITS: an unknown id makes the name lookup throw while the module is
    // still loading. The name is lowercased because it stands in the middle of a sentence.
    return [id, { id, name, unit, tier, cost, needs, about: `Здесь нанимаются ${UNITS[unit]!.name.toLowerCase()}.` }];
  };
  return Object.fromEntries(list.map(build));
}

/**
 * The levelWeights of a people do not add up to 100: the knights have 35 + 40 + 10 = 85, the wood
 * 75. The field roughPenalty is present only on knight, parish and guild, and its absence means no
 * penalty. Each specialBuilding names a row of COMMON_BUILDINGS, and the rare resource passed to
 * dwellings is shared by two peoples each.
 */
export const FACTIONS: Readonly<Record<string, Faction>> = {
  knight: {
    id: 'knight',
    name: 'Корона Хольма',
    about:
      'Стены крепки, доспехи тяжки, старые обиды в каждой фляжке.\nПо бездорожью идут вразвалку: рыцарю сапоги марать жалко.',
    advice: 'Стойте на месте, пусть сами придут: клятвенник каждому сдачи даст тут.',
    colour: '#b8c4e0',
    specialBuilding: 'chapel',
    levelWeights: { atk: 35, def: 40, power: 10 },
    roughPenalty: true,
    seaBonus: 1,
    scoutBonus: 0,
    towns: ['Хольм', 'Верхний Щит', 'Старый Засов', 'Бургвик'],
    dwellings: dwellings('amber', [
      ['pike', 'Караульня'],
      ['crossbow', 'Стрельбище'],
      ['mail', 'Оружейная'],
      ['rider', 'Конюшни'],
      ['oath', 'Зал клятв'],
      ['lion', 'Гербовая палата'],
    ]),
  },
  wood: {
    id: 'wood',
    name: 'Лесной Суд',
    about:
      'Судят стрелой из-за ста стволов, ходят болотом, не мочат подолов,\nа сядут в лодку — и нету слов: качает, качает лесных стрелков.',
    advice: 'Стрелков — по углам, а рядом — оленя: пусть враг, пока скачет, собьёт колени.',
    colour: '#6fb85a',
    specialBuilding: 'bench',
    levelWeights: { atk: 30, def: 20, power: 25 },
    seaBonus: 0.75,
    scoutBonus: 2,
    towns: ['Опушка', 'Три Пня', 'Совиный Двор', 'Подлесье'],
    dwellings: dwellings('salt', [
      ['cone', 'Шишкосклад'],
      ['fox', 'Лисья контора'],
      ['archer', 'Тетивная'],
      ['stag', 'Олений двор'],
      ['owl', 'Дупло присяжных'],
      ['oak', 'Судейская роща'],
    ]),
  },
  steppe: {
    id: 'steppe',
    name: 'Степь Арг',
    about:
      'Всё у них скачет, летит, несётся! Стен не построят: стена не пасётся.\nМоре видали. «Ошибка, — сказали. — Кто столько воды налил в наши дали?»',
    advice: 'Бейте до третьей недели, пока соседи не раздобрели.',
    colour: '#e0a040',
    specialBuilding: 'track',
    levelWeights: { atk: 50, def: 20, power: 10 },
    seaBonus: 0.6,
    scoutBonus: 1,
    towns: ['Арг', 'Десять Юрт', 'Ковыль', 'Стремя'],
    dwellings: dwellings('quartz', [
      ['runner', 'Гонецкая'],
      ['hound', 'Псарня'],
      ['bowrider', 'Конный тир'],
      ['ram', 'Загон'],
      ['eagle', 'Насест'],
      ['thunder', 'Грозовой табун'],
    ]),
  },
  parish: {
    id: 'parish',
    name: 'Тихий Приход',
    about:
      'Кто с ними бился, теперь в их рядах: тихие, бледные, в белых платках.\nПесен не любят, веселья — ни-ни. По бездорожью плетутся они.',
    advice: 'Слабых бей чаще, сильных потом: павшие встанут в полку твоём.',
    colour: '#a894c0',
    specialBuilding: 'ossuary',
    levelWeights: { atk: 25, def: 25, power: 30 },
    roughPenalty: true,
    seaBonus: 1.1,
    scoutBonus: 0,
    towns: ['Тихое', 'Нижний Звон', 'Помин', 'Седьмой Склеп'],
    dwellings: dwellings('quartz', [
      ['bones', 'Ограда'],
      ['bat', 'Колокольня'],
      ['mourner', 'Дом плача'],
      ['headless', 'Коновязь'],
      ['digger', 'Сторожка'],
      ['hearse', 'Каретный сарай'],
    ]),
  },
  mire: {
    id: 'mire',
    name: 'Болотная Казна',
    about:
      'Первую неделю над ними смех. На пятой неделе их больше всех!\nПлавают любо, идут вразвалку. Кто там смеялся? Уже не жалко.',
    advice: 'Сперва колодец, за ним — пруд, а время само приведёт вам люд.',
    colour: '#7a9a3a',
    specialBuilding: 'pond',
    levelWeights: { atk: 25, def: 35, power: 20 },
    seaBonus: 1.3,
    scoutBonus: 0,
    towns: ['Большая Лужа', 'Кваково', 'Осока', 'Омут'],
    dwellings: dwellings('salt', [
      ['frog', 'Икряная'],
      ['leech', 'Сырой погреб'],
      ['heron', 'Камыши'],
      ['crone', 'Избушка'],
      ['catfish', 'Омут трёх голосов'],
      ['bogking', 'Трон на дне'],
    ]),
  },
  guild: {
    id: 'guild',
    name: 'Часовая Гильдия',
    about:
      'Мало машин, а цена высока, а колдовство им — что муха быка.\nСами чеканят себе монету. В песке скрипят на всю планету!',
    advice: 'Монеты считай прежде врагов: медный сторож стоит двух дураков.',
    colour: '#d08a50',
    specialBuilding: 'mint',
    levelWeights: { atk: 20, def: 25, power: 30 },
    roughPenalty: true,
    seaBonus: 1.2,
    scoutBonus: 0,
    towns: ['Полдень', 'Маятник', 'Большая Шестерня', 'Без Пяти'],
    dwellings: dwellings('amber', [
      ['prentice', 'Верстачная'],
      ['spring', 'Пружинный цех'],
      ['bombard', 'Пороховой чулан'],
      ['copper', 'Медный двор'],
      ['glass', 'Стеклодувня'],
      ['clock', 'Часовая башня'],
    ]),
  },
};

/**
 * Rows may leave out needs; the final map puts an empty list first and spreads the row over it, so
 * a row's own needs win. The tavern thus ends with an empty list, while mage_guild_2 keeps
 * mage_guild_1. Reversing that order would wipe out the chain of guilds. Besides the buildings
 * open to any people's list, the table also holds the six that FACTIONS names as special, from
 * chapel to mint. What a building does is told only in its text: no field here carries the 1000
 * gold of the castle or the 500 of the mint.
 */
export const COMMON_BUILDINGS: Readonly<Record<string, Building>> = Object.fromEntries(
  (
    [
      {
        id: 'castle',
        name: 'Замок',
        about: 'Стена, мост, башня и налоги: 1000 золота в день вместо 250.',
        cost: { gold: 4000, wood: 12, stone: 12 },
      },
      {
        id: 'tavern',
        name: 'Таверна',
        about: 'Сидят герои, едят, гудят. Наймёшь — пойдут, куда велят.',
        cost: { gold: 400, wood: 4 },
      },
      {
        id: 'well',
        name: 'Колодец',
        about: 'Каждую неделю на двух существ каждого вида больше.',
        cost: { gold: 900, stone: 4 },
      },
      {
        id: 'thieves_guild',
        name: 'Гильдия воров',
        about: 'У соседа в сундуке — что у вора на языке.',
        cost: { gold: 600, wood: 4 },
      },
      {
        id: 'mage_guild_1',
        name: 'Гильдия магов I',
        about: 'Три заклинания, дым и мерцание.',
        cost: { gold: 1500, wood: 4, stone: 4 },
      },
      {
        id: 'mage_guild_2',
        name: 'Гильдия магов II',
        about: 'Ещё три. Прочти — и гори!',
        cost: { gold: 1500, amber: 2, salt: 2, quartz: 2 },
        needs: ['mage_guild_1'],
      },
      {
        id: 'mage_guild_3',
        name: 'Гильдия магов III',
        about: 'Ещё два. Болит голова.',
        cost: { gold: 2000, amber: 4, salt: 4, quartz: 4 },
        needs: ['mage_guild_2'],
      },
      {
        id: 'mage_guild_4',
        name: 'Гильдия магов IV',
        about: 'Последние два. Крыша жива едва.',
        cost: { gold: 3000, amber: 6, salt: 6, quartz: 6 },
        needs: ['mage_guild_3'],
      },
      { id: 'shipyard', name: 'Верфь', about: 'Лодка за 1000 золота и 10 дерева.', cost: { gold: 1500, wood: 15 } },
      {
        id: 'chapel',
        name: 'Часовня',
        about: 'Гарнизон и герой, который здесь ночует, бьются с двойным духом.',
        cost: { gold: 1000, stone: 6 },
      },
      {
        id: 'bench',
        name: 'Судейская скамья',
        about: 'Башня стреляет вдвое больнее, а округа видна как на ладони.',
        cost: { gold: 1000, wood: 8 },
      },
      {
        id: 'track',
        name: 'Скаковой круг',
        about: 'Герой, который здесь ночует, пройдёт утром на 500 дальше.',
        cost: { gold: 1000, wood: 6 },
      },
      {
        id: 'ossuary',
        name: 'Костница',
        about: 'После победы встаёт вдвое больше костяков.',
        cost: { gold: 1200, stone: 8 },
      },
      {
        id: 'pond',
        name: 'Нерестовый пруд',
        about: 'Три младших вида прибывают в полтора раза быстрее.',
        cost: { gold: 1200, wood: 6, stone: 2 },
      },
      {
        id: 'mint',
        name: 'Монетный двор',
        about: 'Ещё 500 золота в день. На каждой монете — ваш нос во весь рост.',
        cost: { gold: 1800, stone: 8 },
      },
    ] as (Omit<Building, 'needs'> & { needs?: string[] })[]
  ).map((row) => [row.id, { needs: [], ...row }]),
);
