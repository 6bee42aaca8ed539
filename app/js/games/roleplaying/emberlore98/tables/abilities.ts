/*
 * Turns compact rows into the ability table and groups the abilities into lines that classes can
 * learn. The helper ability() splits a short use string into numbers and keeps the effects as they
 * are, while line() splits space-separated words into lists. The two tables meet by id: a line
 * lists keys of AB, and a key's place in that list picks its least level from TIER_LEVEL. The rest
 * are plain tables of ids and Russian display texts for skills, tactics and behaviours. Everything
 * is built once at import, and the readonly types guard it only at compile time.
 */
import type { Ability, AbilityFx } from '../rules/types.ts';

/** `'foe 20 8 2 0.6'`: whom it is for, mana, seconds until it can be used again, reach in cells, seconds to begin. */
function ability(
  name: string,
  icon: string,
  use: string,
  desc: string,
  { need, ...fx }: AbilityFx & { need?: string },
): Ability {
  // The order of the words is the whole format, so a middle value that is not wanted must be
  // written as 0. 'self 45 25 0 0.8' gives cost 45, cd 25, range 0 and cast 0.8; without that 0,
  // 0.8 would become the range. Words left off the end fall back to 0, so 'self 20' costs 20 and
  // has no cooldown, reach or delay. Two spaces in a row would make an empty word, which Number
  // turns into 0, and push the later values one place on. The first word stays text, hence the
  // cast of tgt and the Number calls below.
  const [tgt, cost = 0, cd = 0, range = 0, cast = 0] = use.split(' ').map((word, at) => (at ? Number(word) : word));
  // An ability is sustained when its effects hold a sus object, even an empty one, or when its
  // special is 'stealth'; otherwise it is a single act. The effects alone decide this, so adding
  // or dropping sus in a row changes the kind with no other edit. By now need has been lifted out
  // of fx, so it ends up beside the effects, not among them, and an ability without one has no
  // need key at all rather than an undefined one.
  const kind = fx.sus || fx.special === 'stealth' ? 'sus' : 'act';
  return {
    name,
    desc,
    icon,
    kind,
    tgt: tgt as Ability['tgt'],
    cost: Number(cost),
    cd: Number(cd),
    range: Number(range),
    cast: Number(cast),
    fx,
    ...(need && { need }),
  };
}

/**
 * Keys are the ids that LINES refers to, so renaming one means changing its line as well; the
 * string-keyed type does not catch a mismatch. Sustained entries here all target 'self' and give
 * nothing but a mana cost. For shieldbash, 'foe 15 9 1.6' becomes cost 15, cd 9, range 1.6 and
 * cast 0, with need 'shield' and kind 'act'. In listen, stDur 3.5 stands beside dur 16, so its
 * stun has a length apart from the one for its mods. The entries from howl on belong to no line,
 * cost no mana and have an empty description.
 */
export const AB: Readonly<Record<string, Ability>> = {
  // Щит
  shieldwall: ability('Стена из одного щита', 'shield', 'self 20', 'Броня растёт, спешить некуда.', {
    need: 'shield',
    sus: { arm: 6, def: 10, spdMul: 1.15 },
  }),
  shieldbash: ability('Щитом по аргументам', 'shield', 'foe 15 9 1.6', 'Удар ободом. Собеседник садится.', {
    need: 'shield',
    hit: 0.8,
    st: 'stun',
    dur: 3,
    res: 'phys',
    pow: 15,
  }),
  cover: ability('Спрячься за меня', 'shield', 'ally 20 14 8', 'Друг двенадцать секунд бит вполсилы.', {
    need: 'shield',
    mods: { taken: 0.5 },
    dur: 12,
  }),
  unmoved: ability('Трое суток у двери', 'door', 'self 40 45', 'Пятнадцать секунд вас не сдвинет никто, даже вы.', {
    own: { arm: 20, immune: 1, moveAdd: -1.5 },
    dur: 15,
    threat: 40,
  }),
  // Голос
  taunt: ability('Обозвать по имени', 'shout', 'self 15 12 9', 'Все рядом обижаются на вас, а не на друзей.', {
    r: 8,
    threat: 60,
    special: 'taunt',
  }),
  verdict: ability(
    'Огласить приговор и исполнить',
    'scroll',
    'foe 25 11 1.8 0.7',
    'Пункт первый: удар втрое сильнее обычного.',
    { hit: 2.4, res: 'none' },
  ),
  warcry: ability('Ужинать!', 'shout', 'self 25 20', 'Отряд вспоминает, за что дерётся.', {
    r: 10,
    mods: { att: 12, dmg: 3 },
    dur: 15,
    special: 'party',
  }),
  lastword: ability(
    'Последнее слово',
    'shout',
    'foe 40 30 6 0.5',
    'Остаётся за вами. Враг падает и думает над ответом.',
    { base: 40, el: 'spirit', st: 'knock', dur: 4, res: 'mind', pow: 25 },
  ),
  // Двуручное
  sweep: ability('Широкий жест', 'axe', 'self 18 8', 'Достаётся всем, кто подошёл.', {
    need: '2h',
    hit: 1,
    r: 2.4,
    special: 'around',
  }),
  overhead: ability('Сверху и подумав', 'axe', 'foe 20 9 2 0.5', 'Медленно, зато до пола.', {
    need: '2h',
    hit: 1.9,
    st: 'knock',
    dur: 2,
    res: 'phys',
    pow: 20,
  }),
  rage: ability('Не трогайте меня', 'fist', 'self 20', 'Бьёте больнее, слышите хуже.', {
    sus: { dmg: 6, def: -8, att: 5 },
  }),
  whirl: ability('Генеральная уборка', 'axe', 'self 40 25', 'Три круга. Соберётся в совок.', {
    need: '2h',
    hit: 1.7,
    r: 3,
    st: 'knock',
    dur: 2,
    res: 'phys',
    pow: 10,
    special: 'around',
  }),
  // Два клинка
  dual_training: ability('Две руки, и обе правые', 'blades', 'self 15', 'Второй клинок бьёт почти как первый.', {
    sus: { off: 0.3, att: 4 },
  }),
  twin: ability('И от меня, и от сестры', 'blades', 'foe 15 7 1.6', 'Два удара подряд, за двоих.', {
    need: 'dual',
    hit: 1.5,
  }),
  flurry: ability('Скороговорка', 'blades', 'self 25 20', 'Десять секунд руки быстрее головы.', {
    own: { spdMul: 0.55 },
    dur: 10,
  }),
  storm: ability('Ножи к обеду', 'blades', 'foe 45 28 1.8 0.3', 'Полный столовый прибор.', {
    need: 'dual',
    hit: 3,
    dot: 5,
    dur: 8,
  }),
  // Стойкость
  secondwind: ability('Второе дыхание', 'heart', 'self 15 30', 'Первое пригодится завтра.', { heal: 35 }),
  grit: ability('Зубы сжать, хлеб не выронить', 'heart', 'self 15', 'Здоровье возвращается само, понемногу.', {
    sus: { regen: 2.2, hp: 20 },
  }),
  shrug: ability('И не такое ели', 'heart', 'self 20 25', 'Снимает всё, что прилипло.', {
    cure: true,
    heal: 15,
    own: { taken: 0.8 },
    dur: 8,
  }),
  laststand: ability('Кто мыл посуду, тот и прав', 'fist', 'self 30 60', 'Чем вам хуже, тем им хуже.', {
    heal: 40,
    own: { dmg: 10, att: 15 },
    dur: 14,
  }),
  // Лук
  pinning: ability('Пришпилить стрелой за рукав', 'bow', 'foe 15 8 14', 'Стоит и объясняется с рукавом.', {
    need: 'bow',
    hit: 0.9,
    st: 'pin',
    dur: 6,
    res: 'phys',
    pow: 15,
  }),
  twinshot: ability('Вам и соседу', 'bow', 'foe 18 8 14', 'Две стрелы, одно извинение.', { need: 'bow', hit: 1.6 }),
  aim: ability('Один глаз', 'eye', 'self 15', 'Медленнее, точнее, больнее.', {
    need: 'bow',
    sus: { att: 12, crit: 8, dmg: 3, spdMul: 1.2 },
  }),
  arrowrain: ability('Осадки местами', 'bow', 'ground 40 24 14 0.6', 'Место выбираете вы.', {
    need: 'bow',
    hit: 1.2,
    r: 3.2,
    special: 'rain',
  }),
  // Тень
  vanish: ability('Исчезнуть (кошелёк тоже)', 'mask', 'self 20 25', 'Враги о вас забывают. Больно вспоминают.', {
    special: 'vanish',
    own: { def: 20 },
    dur: 5,
  }),
  stealth: ability('Меня здесь не стояло', 'mask', 'self 10', 'Видят только тех, кто подошёл вплотную.', {
    special: 'stealth',
    sus: { moveAdd: -0.6 },
  }),
  backstab: ability('Здравствуйте из-за спины', 'dagger', 'foe 18 8 1.6', 'Со спины втрое, в лицо неловко.', {
    hit: 1.4,
    special: 'back',
  }),
  ghost: ability('Сквозняк', 'mask', 'self 35 50', 'Двенадцать секунд по вам попадают только извинения.', {
    own: { def: 45, moveAdd: 1.5 },
    dur: 12,
  }),
  // Грязная драка
  dirty: ability('Ой, что это у вас?', 'hand', 'foe 10 9 1.6', 'Песок. В глазах песок.', {
    hit: 0.5,
    st: 'stun',
    dur: 3.5,
    res: 'phys',
    pow: 12,
  }),
  hamstring: ability('Присядьте', 'dagger', 'foe 15 10 1.6', 'Дальше враг ходит по делу.', {
    hit: 1.1,
    mods: { moveAdd: -1.8, def: -8 },
    dur: 12,
  }),
  caltrops: ability('Рассыпать горох', 'dots', 'ground 20 18 7', 'Кто наступит, станцует.', {
    r: 2.6,
    base: 4,
    el: 'phys',
    mods: { moveAdd: -1.6 },
    dur: 3,
    field: 10,
    res: 'phys',
  }),
  bleed: ability('Сущая царапина', 'dagger', 'foe 30 16 1.6', 'Каждую секунду врёт всё хуже.', {
    hit: 1.3,
    dot: 9,
    dur: 9,
  }),
  // Дорога
  swift: ability('Кто последний, тот моет', 'boot', 'self 15', 'Весь отряд ходит быстрее.', {
    sus: { partyMove: 0.5 },
  }),
  mark: ability('Вон тот, в шапке', 'eye', 'foe 12 12 14', 'Все бьют его точнее. Шапка не виновата.', {
    mods: { def: -20, taken: 1.2 },
    dur: 14,
  }),
  rhythm: ability('Раз-два, котелок', 'drum', 'self 25', 'Отряд бьёт чаще, в такт.', { sus: { partySpd: 0.85 } }),
  ambush: ability('А мы тут сидели', 'dagger', 'self 35 40', 'Первый удар каждого друга удаётся.', {
    r: 12,
    mods: { crit: 60 },
    dur: 5,
    special: 'party',
  }),
  // Лекарство
  mend: ability('Зашить без наркоза', 'needle', 'ally 18 4 9 0.6', 'Крепко, ровно, с узелком на память.', {
    heal: 30,
    sp: 0.9,
  }),
  splint: ability(
    'Подорожник и строгий взгляд',
    'leaf',
    'ally 16 9 9 0.4',
    'Заживает, потому что боится вас огорчить.',
    { mods: { regen: 5 }, dur: 14, cure: true },
  ),
  ward: ability('Шарф потеплее', 'scarf', 'self 25', 'Весь отряд укутан. Холод и огонь обходят.', {
    sus: { partyWarm: 14, arm: 3, wil: 2 },
  }),
  feast: ability('Всем по половнику', 'ladle', 'self 45 25 0 0.8', 'Лечит всех, кто рядом и не отказывался.', {
    heal: 35,
    sp: 0.7,
    r: 9,
    rise: true,
    special: 'healall',
  }),
  // Сон
  lullaby: ability('Колыбельная для троих', 'note', 'ground 24 16 10 0.8', 'Баю-бай. Четвёртый не спит и завидует.', {
    r: 3,
    st: 'sleep',
    dur: 7,
    res: 'mind',
    pow: 20,
    special: 'three',
  }),
  hush: ability('Тсс', 'note', 'foe 14 12 10 0.3', 'Заклинание забыто на полуслове.', {
    base: 8,
    el: 'spirit',
    st: 'mute',
    dur: 8,
    res: 'mind',
    pow: 20,
  }),
  doubt: ability('А вы точно закрыли дверь?', 'door', 'foe 18 12 10 0.4', 'Враг бьёт хуже: думает о двери.', {
    mods: { att: -25, dmg: -4 },
    dur: 14,
  }),
  nightmare: ability('Снилось, что вы без штанов', 'eye', 'ground 40 28 10 0.9', 'Просыпаются в ужасе. Не все.', {
    r: 3.6,
    base: 30,
    sp: 0.8,
    el: 'spirit',
    st: 'stun',
    dur: 3,
    res: 'mind',
    pow: 15,
  }),
  // Холод
  frost: ability('Заморозить вместе с суповой миской', 'snow', 'foe 18 7 11 0.6', 'Миску потом вернуть.', {
    base: 18,
    sp: 0.7,
    el: 'cold',
    st: 'freeze',
    dur: 3,
    res: 'phys',
    pow: 12,
  }),
  icefloor: ability('Каток', 'snow', 'ground 22 16 10 0.6', 'Красиво едут. Недалеко.', {
    r: 3,
    base: 5,
    sp: 0.15,
    el: 'cold',
    mods: { moveAdd: -1.8 },
    dur: 3,
    field: 9,
    res: 'phys',
  }),
  coldhand: ability('Руки с мороза', 'snow', 'self 22', 'Каждый удар отряда холодит.', { sus: { partyCold: 3 } }),
  winter: ability('Зима пришла, никто не звал', 'snow', 'ground 48 28 11 1', 'Снег, ветер и тишина.', {
    r: 4.2,
    base: 38,
    sp: 1,
    el: 'cold',
    st: 'freeze',
    dur: 3,
    res: 'phys',
    pow: 15,
  }),
  // Корни
  stump: ability('Стать пнём', 'tree', 'self 15 20', 'Пня не бьют. Пень не возражает. Пень отдыхает.', {
    heal: 40,
    own: { arm: 25, def: 30, regen: 6 },
    dur: 6,
    special: 'stump',
  }),
  rootgrip: ability('Корни помнят', 'tree', 'foe 18 11 11 0.5', 'Держат за ногу и рассказывают.', {
    base: 10,
    sp: 0.3,
    el: 'nature',
    st: 'pin',
    dur: 7,
    res: 'phys',
    pow: 22,
  }),
  barkskin: ability('Кора в две ладони', 'tree', 'self 22', 'Стареете снаружи, целы внутри.', {
    sus: { arm: 8, regen: 1 },
  }),
  quake: ability('Земля переворачивается на другой бок', 'rock', 'ground 42 26 10 0.9', 'Не будите.', {
    r: 4,
    base: 32,
    sp: 0.8,
    el: 'nature',
    st: 'knock',
    dur: 2.5,
    res: 'phys',
    pow: 18,
  }),
  // Огонь
  spark: ability('Огонёк от чужой трубки', 'flame', 'foe 10 3 12 0.4', 'Маленький, но с характером.', {
    base: 16,
    sp: 0.6,
    el: 'fire',
  }),
  fireball: ability('Горячая картошка', 'flame', 'ground 28 11 12 0.7', 'Перекиньте следующему.', {
    r: 2.6,
    base: 26,
    sp: 0.8,
    el: 'fire',
  }),
  kindle: ability('Огня не жалко', 'flame', 'self 22', 'Оружие отряда греет и жжёт.', { sus: { partyFire: 3 } }),
  oven: ability('Забыли в печи', 'flame', 'ground 46 28 11 0.9', 'Горит долго, пахнет пирогом.', {
    r: 3.6,
    base: 13,
    sp: 0.35,
    el: 'fire',
    field: 8,
  }),
  // Дух
  bolt: ability('Невежливый намёк', 'star', 'foe 8 2.5 12 0.2', 'Невидимый, но все поняли.', {
    base: 13,
    sp: 0.5,
    el: 'spirit',
  }),
  drain: ability('Занять до среды', 'coin', 'foe 18 9 10 0.5', 'Чужое здоровье, свой карман.', {
    base: 18,
    sp: 0.6,
    el: 'spirit',
    special: 'drain',
  }),
  listen: ability('Выслушать', 'ear', 'foe 16 14 10 0.6', 'Врага давно никто не слушал. Он опускает руки.', {
    mods: { att: -15, def: -15, dmg: -3 },
    dur: 16,
    st: 'stun',
    stDur: 3.5,
    res: 'mind',
    pow: 10,
  }),
  silence: ability('Минута молчания', 'star', 'self 50 40 0 0.8', 'Все вокруг вспоминают, о ком.', {
    r: 7,
    base: 36,
    sp: 1,
    el: 'spirit',
    special: 'around',
  }),
  // Собака
  fetch: ability(
    'Принести посох (чужой)',
    'bone',
    'foe 10 14 9',
    'Колдуну нечем колдовать. Вернуть? Слова такого не знаем.',
    { hit: 0.6, st: 'mute', dur: 8, mods: { sp: -10, dmg: -4 }, special: 'leap' },
  ),
  lick: ability('Облизать до готовности', 'paw', 'ally 10 9 7 0.3', 'Лечит. Мокро.', { heal: 26, cure: true }),
  bark: ability('Сказать всё, что думает', 'paw', 'self 12 14', 'Думает громко.', {
    r: 7,
    threat: 40,
    mods: { att: -10 },
    dur: 8,
    special: 'foes',
  }),
  leap: ability('Обрадоваться с разбега', 'paw', 'foe 15 12 9', 'Сбивает с ног от чистого сердца.', {
    hit: 1.1,
    st: 'knock',
    dur: 3,
    res: 'phys',
    pow: 20,
    special: 'leap',
  }),
  dig: ability('Закопать обиду', 'bone', 'self 15 25', 'Отряд забывает, что у него болело.', {
    r: 9,
    cure: true,
    heal: 16,
    special: 'healall',
  }),
  goodgirl: ability('Кто хорошая собака', 'heart', 'self 20', 'Вопрос, от которого все дерутся лучше.', {
    sus: { partySpd: 0.93, regen: 1.5 },
  }),
  // Что умеют чужие
  howl: ability('Вой', 'note', 'self 0 18', '', { r: 9, mods: { dmg: 3, att: 8 }, dur: 12, special: 'party' }),
  web: ability('Паутина', 'dots', 'foe 0 12 8 0.4', '', { st: 'pin', dur: 5, res: 'phys', pow: 10 }),
  breath: ability('Дыхание', 'flame', 'ground 0 9 8 0.9', '', { r: 3, base: 20, sp: 0.5, el: 'fire' }),
  stomp: ability('Топнуть', 'rock', 'self 0 13 0 0.8', '', {
    r: 3.4,
    base: 14,
    el: 'phys',
    st: 'knock',
    dur: 1.8,
    res: 'phys',
    pow: 5,
    special: 'around',
  }),
  hushcloud: ability('Тишина', 'star', 'ground 0 15 9 0.9', '', {
    r: 3,
    base: 10,
    el: 'spirit',
    st: 'mute',
    dur: 5,
    res: 'mind',
  }),
  bandage: ability('Перевязать своего', 'needle', 'ally 0 10 9 0.7', '', { heal: 30 }),
  pilfer: ability('Стащить кошелёк', 'coin', 'foe 0 15 1.6', '', { hit: 0.4, special: 'pilfer' }),
};

/**
 * A group of abilities that is learnt in order, open to one or more classes. It holds ids rather
 * than Ability objects, so the details have to be looked up in AB.
 */
export interface AbilityLine {
  /**
   * Lives in a namespace apart from ability ids: 'grit' is both a line and an ability inside that
   * line, so a bare id does not tell which of the two is meant.
   */
  id: string;
  /**
   * Display text in Russian; nothing here looks a line up by it.
   */
  name: string;
  /**
   * A line shared by classes is stored once with both named, as 'warrior rogue' becomes two
   * entries. Test for membership rather than comparing with a single class.
   */
  cls: readonly string[];
  /**
   * Order carries meaning, because the place in this list is also the place in TIER_LEVEL. In the
   * fire line, spark at index 0 needs level 1, fireball at index 1 needs 3, kindle 5 and oven 8.
   * Putting a new ability in front of others would therefore raise the level of those after it.
   */
  list: readonly string[];
}
/**
 * Splits on single spaces and checks nothing: a misspelt ability id goes through as an ordinary
 * string and only shows when AB has no such key. An empty string would give a list holding one
 * empty word, not an empty list, so a line needs at least one class and one ability.
 */
const line = (id: string, name: string, cls: string, list: string): AbilityLine => ({
  id,
  name,
  cls: cls.split(' '),
  list: list.split(' '),
});

/**
 * Each ability listed here stands in exactly one line, so its level follows from a single place.
 * Lines for warriors, rogues and mages have four abilities and thus end at level 8; the dog's has
 * six, and only it uses the last two levels: dig at 9 and goodgirl at 10. A seventh ability in a
 * line would find no level in TIER_LEVEL, so that table must grow along with the longest line. Two
 * lines, dual and bow, are shared by warrior and rogue.
 */
export const LINES: readonly AbilityLine[] = [
  line('shield', 'Щит', 'warrior', 'shieldwall shieldbash cover unmoved'),
  line('voice', 'Голос', 'warrior', 'taunt verdict warcry lastword'),
  line('heavy', 'Двуручное', 'warrior', 'sweep overhead rage whirl'),
  line('dual', 'Две руки', 'warrior rogue', 'dual_training twin flurry storm'),
  line('grit', 'Стойкость', 'warrior', 'secondwind grit shrug laststand'),
  line('bow', 'Лук', 'rogue warrior', 'pinning twinshot aim arrowrain'),
  line('shade', 'Тень', 'rogue', 'vanish stealth backstab ghost'),
  line('dirt', 'Грязная драка', 'rogue', 'dirty hamstring caltrops bleed'),
  line('road', 'Дорога', 'rogue', 'swift mark rhythm ambush'),
  line('cure', 'Лекарство', 'mage', 'mend splint ward feast'),
  line('sleep', 'Сон', 'mage', 'lullaby hush doubt nightmare'),
  line('cold', 'Холод', 'mage', 'frost icefloor coldhand winter'),
  line('root', 'Корни', 'mage', 'stump rootgrip barkskin quake'),
  line('fire', 'Огонь', 'mage', 'spark fireball kindle oven'),
  line('spirit', 'Дух', 'mage', 'bolt drain listen silence'),
  line('dog', 'Собачье дело', 'dog', 'fetch lick bark leap dig goodgirl'),
];
/** The least level for each place in a line. */
export const TIER_LEVEL: readonly number[] = [1, 3, 5, 8, 9, 10];

/**
 * The tuple is read by position, name first and description second, and swapping them would still
 * compile since both are strings. The order of the keys matters as well, because the list of ids
 * below is taken from it.
 */
export const SKILLS: Readonly<Record<string, readonly [name: string, desc: string]>> = {
  speech: ['Разговор', 'Убедить, соврать, припугнуть. Тихо или громко.'],
  listening: ['Слушать', 'Заметить, чего не сказали. В бою первым слышит, кто замахнулся.'],
  stealing: ['Воровство', 'Вещи идут за вами сами.'],
  locks: ['Замки', 'Открывает то, что закрыли не от вас.'],
  herbs: ['Травы', 'Припарки, настойки, противоядия.'],
  bombs: ['Горшки с сюрпризом', 'Горшок, огонь, расстояние. Порядок важен.'],
  cooking: ['Кухня', 'Еда лечит. Хорошая еда мирит.'],
  survival: ['Дорога', 'Следы, звери, броды.'],
};
/**
 * Taken from the table so that the two cannot drift apart: a skill added above appears here by
 * itself, in the order written. That order holds because string keys keep their insertion order; a
 * key that looks like a whole number would jump to the front.
 */
export const SKILL_IDS: readonly string[] = Object.keys(SKILLS);

/** Rows of tactics; their ids are those of the studio's page. */
export const CONDITIONS: Readonly<Record<string, string>> = {
  'ally-low': 'Друг: здоровья меньше четверти',
  'ally-hurt': 'Друг: здоровья меньше половины',
  'self-low': 'Сам: здоровья меньше половины',
  'foe-near': 'Враг: подошёл вплотную',
  'foe-caster': 'Враг: колдует',
  'foe-many': 'Врагов: трое и больше',
  'foe-strong': 'Враг: сильнее меня',
  any: 'Всегда',
};
/**
 * Actions that need no learnt ability. None of these ids is also a key of AB, and a new one should
 * keep to that, so that an action id and an ability id can be told apart. An array, unlike a keyed
 * table, does not stop the same id from being entered twice.
 */
export const BASE_ACTIONS: readonly { id: string; name: string }[] = [
  { id: 'attack', name: 'Ударить чем держит' },
  { id: 'potion', name: 'Выпить зелье' },
  { id: 'switch', name: 'Сменить оружие' },
  { id: 'retreat', name: 'Отойти и сделать вид, что так и надо' },
];
/**
 * Its keys must match those of BEHAVIOR_HINTS, which holds the longer text for the same four ids.
 * Both tables are typed with plain string keys, so the compiler does not notice a behaviour that
 * has a name but no hint; add or rename in both together.
 */
export const BEHAVIORS: Readonly<Record<string, string>> = {
  default: 'Обычное',
  aggressive: 'Лезет первым',
  defensive: 'Бережёт друзей',
  passive: 'Стоит и осуждает',
};
/** What each of them does in a fight, when no row tells better. */
export const BEHAVIOR_HINTS: Readonly<Record<string, string>> = {
  default: 'Бьёт того же, кого и вы.',
  aggressive: 'Идёт на самого большого. Отходить не умеет: «назад» ему не показали.',
  defensive: 'Берёт на себя того, кто обижает самого побитого из ваших.',
  passive: 'Не дерётся. Смотрит так, что лучше бы дрался.',
};
