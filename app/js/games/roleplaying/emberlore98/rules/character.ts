/*
 * Makes creatures, works out their numbers and lets them grow. The player, foes from templates and
 * creatures read back from a save all pass through `makeCreature`, which fills in defaults and
 * calls `recalc`. That derives `stats` from class, level, base attributes, equipment, injuries,
 * sustained abilities, effects and the template. `gainXp` hands out points, which the spending
 * functions use up, by hand or through `autoLevel`. `stats` is a stored result, so whoever changes
 * one of its sources must call `recalc` before reading it. The only changing state outside the
 * creatures is the uid counter.
 */
import { clamp } from '#lib/numbers.ts';
import { AB, CONDITIONS, LINES, SKILL_IDS, TIER_LEVEL } from '../tables/abilities.ts';
import { TEMPLATES } from '../tables/foes.ts';
import { EQUIP_SLOTS, ITEMS } from '../tables/items.ts';
import { ATTR_NAME, CLASSES, INJURIES, RACES } from '../tables/people.ts';
import type { Creature, Item, Look, Mods, Stats, Tactic } from './types.ts';

/**
 * 10 is the neutral value that the formulas in `recalc` subtract. Each call makes a new object, so
 * creatures never share their base.
 */
export const blankAttributes = (): Record<string, number> =>
  Object.fromEntries(Object.keys(ATTR_NAME).map((key) => [key, 10]));
export const defaultRadius = 0.38;

let lastUid = 0;
/** Uids are unlike each other within a page, and a game that begins counts on from where it was. */
export const resetUids = (from = 0): void => {
  // The counter is raised before use, so the next creature gets `from` + 1.
  lastUid = from;
};

type Draft = Partial<Creature> & Pick<Creature, 'key' | 'kind' | 'name'>;

/**
 * The draft is spread last and wins, even where it holds an explicit undefined, so optional fields
 * should be left out instead. Hit points start at 1 unless given; callers who want a healthy
 * creature fill them up once `stats` exists.
 */
export function makeCreature(draft: Draft): Creature {
  const c: Creature = {
    uid: ++lastUid,
    race: 'human',
    cls: 'warrior',
    sex: 'm',
    look: {},
    temp: false,
    lvl: 1,
    xp: 0,
    points: { attr: 0, talent: 0, skill: 0 },
    skills: {},
    abilities: [],
    build: '',
    autoLevel: false,
    tactics: [],
    tacticsOn: true,
    behavior: 'default',
    approval: 0,
    base: blankAttributes(),
    nat: 0,
    stats: {} as Stats,
    hp: 1,
    mp: 0,
    equip: {},
    set2: { main: null, off: null },
    activeSet: 0,
    down: false,
    dead: false,
    gone: false,
    injuries: [],
    pendingInjury: false,
    effects: [],
    sustained: [],
    stealthCrit: false,
    mouse: false,
    faction: 'neutral',
    xpValue: 0,
    aware: false,
    asleep: false,
    threat: {},
    target: null,
    order: null,
    cast: null,
    pending: null,
    swing: 0,
    cds: {},
    think: 0,
    x: 0,
    y: 0,
    z: 0,
    face: 0,
    radius: defaultRadius,
    path: null,
    pathGoal: null,
    repath: 0,
    moving: false,
    dirMove: null,
    scriptMove: null,
    scriptFace: null,
    following: false,
    wander: null,
    anim: '',
    animT: 0,
    walkPhase: 0,
    ...draft,
  };
  // Fills the remaining slots with null in the very object the draft brought, so pass one that
  // nobody else holds.
  for (const slot of EQUIP_SLOTS) c.equip[slot] ??= null;
  recalc(c);
  return c;
}

/**
 * An empty slot and an id missing from the table both give null.
 */
const itemIn = (c: Creature, slot: string): Item | null => ITEMS[c.equip[slot] ?? ''] ?? null;
export const mainWeapon = (c: Creature): Item | null => itemIn(c, 'main');
export const offItem = (c: Creature): Item | null => itemIn(c, 'off');

export function style(c: Creature): string {
  const main = mainWeapon(c);
  if (!main) return c.t?.bolt ? 'staff' : 'none';
  // Bow and staff are tested before the number of hands, so a bow held in two hands counts as
  // 'bow' and not as '2h'. The other hand matters only for one-handed weapons.
  if (main.bow) return 'bow';
  if (main.staff) return 'staff';
  if (main.hands === 2) return '2h';
  const off = offItem(c);
  if (off?.type === 'shield') return 'shield';
  return off?.type === 'weapon' ? 'dual' : 'single';
}

function allMods(c: Creature): Mods {
  const mods: Mods = {};
  const add = (more: Mods | undefined) => {
    // Factors are multiplied, all others add up.
    for (const [key, value] of Object.entries(more ?? {}))
      mods[key] = key === 'spdMul' || key === 'taken' ? (mods[key] ?? 1) * value : (mods[key] ?? 0) + value;
  };
  // Only worn slots count here; the second set on the back gives nothing until it is worn.
  for (const slot of EQUIP_SLOTS) add(itemIn(c, slot)?.mods);
  for (const id of c.injuries) add(INJURIES.find((injury) => injury.id === id)?.mods);
  for (const id of c.sustained) add(AB[id]?.fx.sus);
  for (const effect of c.effects) add(effect.mods);
  add(c.template?.mods);
  return mods;
}

/** Works out all numbers anew, from who somebody is and what he wears. */
export function recalc(c: Creature): void {
  const mods = allMods(c);
  const a: Record<string, number> = {};
  // Attributes never fall below 1, whatever injuries and effects take away.
  for (const key of Object.keys(ATTR_NAME)) a[key] = Math.max(1, (c.base[key] ?? 10) + (mods[key] ?? 0));
  const { hp = 1, mp = 1 } = CLASSES[c.cls] ?? {};
  const of = (key: string) => mods[key] ?? 0;
  const weapon = mainWeapon(c);
  const kind = style(c);
  // Picks the attribute that drives weapon damage: dexterity for bows, two blades and daggers,
  // strength for all else, bare hands included.
  const strong = kind === 'bow' || kind === 'dual' || weapon?.icon === 'dagger' ? a.dex! : a.str!;
  const isFoe = c.kind === 'foe';
  const health = isFoe ? 26 + c.lvl * 13 : 62 + c.lvl * 11;
  const bare = isFoe ? 4 + c.lvl * 1.15 : 3;
  const armour = EQUIP_SLOTS.reduce((sum, slot) => sum + (itemIn(c, slot)?.arm ?? 0), 0);
  c.stats = {
    hpMax: Math.max(1, Math.round((health * hp + (a.con! - 10) * 5 + of('hp')) * (c.hpMul ?? 1) * (c.hpScale ?? 1))),
    mpMax: Math.max(0, Math.round(46 * mp + c.lvl * 5 + (a.wil! - 10) * 4 + of('mp'))),
    dmg: Math.max(1, (weapon?.dmg ?? bare) + (weapon && isFoe ? c.lvl * 0.7 : 0) + (strong - 10) * 0.45 + of('dmg')),
    sp: Math.max(0, (a.mag! - 10) * 1.6 + (c.cls === 'mage' ? c.lvl * 1.1 : 0) + of('sp')),
    spd: clamp((weapon?.spd ?? 1.7) * (mods.spdMul ?? 1), 0.45, 5),
    move: Math.max(0.6, (isFoe ? 3 : 3.7) + of('moveAdd')),
    style: kind,
    offMult: 0.5 + of('off'),
    immune: of('immune') > 0 || c.template?.immune === true,
    att: 62 + c.lvl * 2.2 + (a.dex! - 10) * 1.5 + of('att'),
    def: c.lvl * 2.2 + (a.dex! - 10) * 1.2 + of('def'),
    arm: armour + of('arm') + (isFoe ? c.lvl * 0.25 : 0),
    crit: 4 + (a.cun! - 10) * 0.9 + of('crit'),
    range: weapon?.range ?? (c.t?.bolt ? 9 : 1.4),
    a,
    mods,
  };
  // Only caps the current values. A higher maximum heals nobody here; `gainXp` and the makers of
  // creatures do that themselves.
  c.hp = Math.min(c.hp, c.stats.hpMax);
  c.mp = Math.min(c.mp, c.stats.mpMax);
}

interface FoeOptions {
  ab?: readonly string[];
  name?: string;
  model?: Look;
  lvl?: number;
  equip?: Record<string, string>;
  faction?: string;
  rank?: string;
  xp?: number;
  loot?: string;
  group?: string;
  hpMul?: number;
}
/**
 * Throws on an unknown template. Options win over the template, for look and equipment entry by
 * entry, so one changed slot keeps the others. Lists and objects are copied, because learning and
 * equipping would otherwise write into the shared table.
 */
export function fromTemplate(id: string, options: FoeOptions = {}): Creature {
  const template = TEMPLATES[id];
  if (!template) throw new Error(`template ${id}`);
  const { rank = template.rank, loot = template.loot, group, hpMul } = options;
  const c = makeCreature({
    key: id,
    tpl: id,
    kind: 'foe',
    name: options.name ?? template.name,
    race: template.race,
    cls: template.cls,
    sex: template.model.sex ?? 'm',
    look: { ...template.model, ...options.model },
    lvl: options.lvl ?? template.lvl,
    base: { ...blankAttributes(), ...template.attr },
    equip: { ...template.equip, ...options.equip },
    abilities: [...(options.ab ?? template.ab ?? [])],
    faction: options.faction ?? 'hostile',
    xpValue: options.xp ?? template.xp,
    radius: template.radius ?? defaultRadius,
    template,
    ...(rank && { rank }),
    ...(loot && { loot }),
    ...(group && { group }),
    ...(template.bolt && { t: { bolt: template.bolt } }),
    ...(hpMul !== undefined && { hpMul }),
  });
  // `makeCreature` leaves 1 hit point, and the maximum is known only after it returns.
  c.hp = c.stats.hpMax;
  c.mp = c.stats.mpMax;
  return c;
}

export const isHuman = (look: Look): boolean => !look.kind || look.kind === 'humanoid';

/**
 * Compares against the worked-out attributes, so bonuses from gear and effects count, and `stats`
 * must be up to date. A requirement of 0 is no requirement.
 */
export const meetsReq = (c: Creature, item: Item): boolean =>
  Object.entries(item.req).every(([key, least]) => !least || (c.stats.a[key] ?? 0) >= least);

const fits = (item: Item, slot: string): boolean =>
  item.slot === slot ||
  (item.slot === 'ring' && (slot === 'ring1' || slot === 'ring2')) ||
  (slot === 'off' && item.type === 'weapon' && item.hands === 1);

/** Null, or why not. */
export function canEquip(c: Creature, slot: string, id: string): string | null {
  const item = ITEMS[id];
  if (!item || !fits(item, slot)) return 'Не подходит в этот слот';
  if (!isHuman(c.look)) return 'Это существо не носит снаряжение';
  if (slot === 'off' && item.type === 'weapon') {
    if (mainWeapon(c)?.hands === 2) return 'Сначала уберите двуручное оружие';
    if (c.cls === 'mage') return 'Маги не сражаются двумя клинками';
  }
  if (slot === 'off' && item.type === 'shield' && c.cls === 'rogue') return 'Разбойники не носят щиты';
  if (!meetsReq(c, item)) {
    // Names all requirements of the item, including those already met.
    const wanted = Object.entries(item.req).filter(([, least]) => least);
    return `Требования: ${wanted.map(([key, least]) => `${ATTR_NAME[key]} ${least}`).join(', ')}`;
  }
  return null;
}

export function abilityState(c: Creature, id: string): 'none' | 'known' | 'locked' | 'open' {
  if (!AB[id]) return 'none';
  if (c.abilities.includes(id)) return 'known';
  // An ability that belongs to no line stays locked, as does one from a line of another class. A
  // dog is judged by its look, not by `cls`.
  const line = LINES.find(({ list }) => list.includes(id));
  const cls = c.look.kind === 'dog' ? 'dog' : c.cls;
  if (!line?.cls.includes(cls)) return 'locked';
  // The place in the line is the tier: each ability needs the one before it, and the level set for
  // its tier.
  const tier = line.list.indexOf(id);
  if (tier > 0 && !c.abilities.includes(line.list[tier - 1]!)) return 'locked';
  return c.lvl < (TIER_LEVEL[tier] ?? 1) ? 'locked' : 'open';
}

/**
 * The total needed to reach a level, not the step: 0, 250, 750, 1500 and 2500 for levels 1 to 5,
 * so each step costs 250 more than the last.
 */
export const xpForLevel = (level: number): number => 250 * (level - 1) + 125 * (level - 1) * (level - 2);
export const skillPointsAt = (cls: string, level: number): number => (cls === 'rogue' || level % 2 === 0 ? 1 : 0);
/**
 * 1 at levels 1 and 2, then 2 from level 3, 3 from level 6, and 4 from level 9 on.
 */
export const skillCap = (c: Creature): number => Math.min(4, 1 + Math.floor(c.lvl / 3));

export function gainXp(c: Creature, amount: number): number {
  if (c.dead && c.kind !== 'pc') return 0;
  c.xp += amount;
  let levels = 0;
  // `xp` is a running total and is not reduced, so one large gain can pass several levels in this
  // loop. The points are only credited here.
  while (c.xp >= xpForLevel(c.lvl + 1)) {
    c.lvl++;
    levels++;
    c.points.attr += 3;
    c.points.talent += 1;
    c.points.skill += skillPointsAt(c.cls, c.lvl);
    const before = c.stats.hpMax;
    recalc(c);
    const { hpMax } = c.stats;
    // Adds the growth of the maximum and a quarter of the new one: 40 of 80, with the maximum
    // rising to 92, becomes 40 + 12 + 23 = 75.
    c.hp = Math.min(hpMax, c.hp + hpMax - before + Math.round(hpMax / 4));
  }
  return levels;
}

export function spendAttr(c: Creature, key: string): boolean {
  if (c.points.attr <= 0 || !(key in ATTR_NAME)) return false;
  c.points.attr--;
  c.base[key] = (c.base[key] ?? 10) + 1;
  recalc(c);
  return true;
}
/**
 * Needs no `recalc`, as `allMods` reads sustained abilities and not known ones.
 */
export function learnAbility(c: Creature, id: string): boolean {
  if (c.points.talent <= 0 || abilityState(c, id) !== 'open') return false;
  c.points.talent--;
  c.abilities.push(id);
  return true;
}
export function raiseSkill(c: Creature, id: string): boolean {
  const rank = c.skills[id] ?? 0;
  if (c.points.skill <= 0 || !SKILL_IDS.includes(id) || rank >= skillCap(c)) return false;
  c.points.skill--;
  c.skills[id] = rank + 1;
  return true;
}

interface Build {
  attr: readonly string[];
  ab: readonly string[];
  skill: readonly string[];
}
/**
 * The order is a preference. Attributes are gone through in a circle, so a name listed twice gets
 * twice the share; abilities and skills are taken from the front.
 */
const build = ({ attr, ab, skill }: { attr: string; ab: string; skill: string }): Build => ({
  attr: attr.split(' '),
  ab: ab.split(' '),
  skill: skill.split(' '),
});
export const BUILDS: Readonly<Record<string, Build>> = {
  dog: build({ attr: 'con dex str', ab: 'lick fetch bark leap dig goodgirl', skill: 'survival listening' }),
  mage: build({
    attr: 'mag wil mag con',
    ab: 'mend spark frost splint fireball lullaby stump feast ward rootgrip bolt hush listen kindle',
    skill: 'herbs listening speech cooking',
  }),
  warrior2h: build({
    attr: 'str con str dex',
    ab: 'sweep overhead secondwind verdict taunt grit rage warcry whirl',
    skill: 'speech cooking survival',
  }),
  warrior: build({
    attr: 'str con dex con',
    ab: 'shieldwall shieldbash taunt secondwind cover grit verdict warcry unmoved shrug',
    skill: 'speech listening cooking',
  }),
  archer: build({
    attr: 'dex cun dex con',
    ab: 'pinning twinshot vanish aim mark swift arrowrain rhythm',
    skill: 'stealing locks survival bombs',
  }),
  rogue: build({
    attr: 'dex cun con dex',
    ab: 'dual_training dirty twin hamstring vanish stealth flurry backstab swift bleed storm',
    skill: 'stealing locks speech bombs',
  }),
};
/**
 * A build named on the creature comes first, then the dog's look, then class and weapon. Whoever
 * is neither mage nor warrior ends up as archer or rogue, depending on the bow.
 */
export function buildFor(c: Creature): Build {
  const named = BUILDS[c.build];
  if (named) return named;
  if (c.look.kind === 'dog') return BUILDS.dog!;
  if (c.cls === 'mage') return BUILDS.mage!;
  const kind = style(c);
  if (c.cls === 'warrior') return kind === '2h' ? BUILDS.warrior2h! : BUILDS.warrior!;
  return kind === 'bow' ? BUILDS.archer! : BUILDS.rogue!;
}

/** Spends what is open, as somebody of that kind would. */
export function autoLevel(c: Creature): void {
  const { attr, ab, skill } = buildFor(c);
  // Each call starts at the front of the list: three points for a mage go to mag, wil and mag. The
  // limits on all three loops end them when points cannot be spent.
  for (let at = 0; c.points.attr > 0 && at < 200; at++) spendAttr(c, attr[at % attr.length]!);
  for (let tries = 0; c.points.talent > 0 && tries < 40; tries++) {
    const isOpen = (id: string) => abilityState(c, id) === 'open';
    // Looks for the first open entry anew each time, since learning one ability can open the next
    // in its line. When the build has nothing open, any open ability will do.
    const next = ab.find(isOpen) ?? Object.keys(AB).find(isOpen);
    if (!next || !learnAbility(c, next)) break;
  }
  for (let tries = 0; c.points.skill > 0 && tries < 20; tries++) {
    const isLow = (id: string) => (c.skills[id] ?? 0) < skillCap(c);
    const next = skill.find(isLow) ?? SKILL_IDS.find(isLow);
    if (!next || !raiseSkill(c, next)) break;
  }
}

export interface PlayerOptions {
  origin: string;
  race: string;
  cls: string;
  sex: string;
  name: string;
  look?: Look;
  alloc?: Record<string, number>;
  skills?: Record<string, number>;
  abilities?: readonly string[];
  autoLevel?: boolean;
}
export function startingPlayer(options: PlayerOptions): Creature {
  const { race, cls, sex, name, look, alloc, skills = {}, abilities = [] } = options;
  const base = blankAttributes();
  // Race, class and the player's own choice are added one after another to the 10 of each
  // attribute.
  for (const more of [RACES[race]?.attr, CLASSES[cls]?.attr, alloc])
    for (const [key, value] of Object.entries(more ?? {})) base[key] = (base[key] ?? 10) + value;
  const c = makeCreature({
    key: 'pc',
    kind: 'pc',
    name,
    race,
    cls,
    sex,
    look: { kind: 'humanoid', race, sex, ...look },
    faction: 'party',
    base,
    skills: { ...skills },
    abilities: [...abilities],
  });
  c.hp = c.stats.hpMax;
  c.mp = c.stats.mpMax;
  return c;
}

const practice: Readonly<Record<string, string>> = { '2h': 'greatsword_iron', bow: 'shortbow_iron' };
/** Whoever has learnt to fight with a weapon has it on his back. */
export function bringWeapon(c: Creature): void {
  // Collects the fighting styles that known abilities need and the worn weapons do not give. Only
  // those with an entry in `practice` lead to a weapon, and a main weapon already on the back
  // stays.
  const needs = c.abilities.map((id) => AB[id]?.need ?? '').filter((need) => need !== style(c));
  const main = needs.map((need) => practice[need]).find(Boolean);
  if (main && !c.set2.main) c.set2 = { main, off: null };
}
/** Whether the weapon that an ability needs hangs on his back. */
export function hasOnBack(c: Creature, need: string): boolean {
  const { main, off } = c.set2;
  // Asks `style` about a shallow copy with the second set in hand, so nothing is really swapped.
  // An empty set is ruled out first.
  return (main !== null || off !== null) && style({ ...c, equip: { ...c.equip, main, off } }) === need;
}

/** What of somebody is kept; all else follows from it. */
const savedFields =
  'key kind name race cls sex look lvl base equip faction nat xp points skills abilities set2 activeSet injuries tactics behavior tacticsOn sustained build approval radius hp mp temp autoLevel down'.split(
    ' ',
  ) as readonly (keyof Creature)[];
export type SavedCreature = Record<string, unknown>;

/**
 * Uid, position, effects and `stats` are not in the list; a restored creature gets a new uid and
 * works its numbers out again. The deep copy keeps later play from changing the save.
 */
export const serializeCreature = (c: Creature): SavedCreature =>
  structuredClone(Object.fromEntries(savedFields.map((field) => [field, c[field]])));

export function restoreCreature(saved: SavedCreature): Creature {
  // Stands in for fields that the save lacks; what it does hold wins.
  const usual = { set2: { main: null, off: null }, activeSet: 0, injuries: [], behavior: 'default', sustained: [] };
  const fields = structuredClone({ ...usual, approval: 0, radius: defaultRadius, ...saved });
  // Held back until the maximum is known. A missing or unreadable value becomes 0, and one above
  // the maximum is cut down to it.
  const { hp, mp, ...rest } = fields as unknown as Creature;
  const c = makeCreature({ ...rest, tacticsOn: rest.tacticsOn !== false });
  c.hp = Math.min(Number(hp) || 0, c.stats.hpMax);
  c.mp = Math.min(Number(mp) || 0, c.stats.mpMax);
  return c;
}

/** In percent, against a status of that kind. */
export function resistChance(target: Creature, kind: string, power: number): number {
  const { a } = target.stats;
  const own = kind === 'mind' ? a.wil! : (a.con! + a.str!) / 2;
  // With will 14, level 4 and a power of 10 against 'mind': 24 + 16 + 6 - 10 = 36. Other kinds use
  // the mean of constitution and strength. The limits leave a chance of at least 3 and at most 90.
  return clamp(24 + (own - 10) * 4 + target.lvl * 1.5 - power, 3, 90);
}

/** What conversations ask of: a skill with its attribute, or an attribute alone. */
const checks: Readonly<Record<string, readonly [skill: string, attribute: string]>> = {
  persuade: ['speech', 'cun'],
  scare: ['speech', 'str'],
  listen: ['listening', 'wil'],
  hands: ['stealing', 'dex'],
  locks: ['locks', 'dex'],
  herbs: ['herbs', 'mag'],
  bombs: ['bombs', 'cun'],
  cook: ['cooking', 'wil'],
  road: ['survival', 'con'],
};
/**
 * `isCheck` looks only here, so a new entry in `checks` needs a name here too.
 */
export const checkNames: Readonly<Record<string, string>> = {
  persuade: 'Разговор',
  scare: 'Грозный вид',
  listen: 'Слушать',
  hands: 'Ловкие руки',
  locks: 'Замки',
  herbs: 'Травы',
  bombs: 'Горшки',
  cook: 'Кухня',
  road: 'Дорога',
  ...ATTR_NAME,
};
export const isCheck = (kind: string): boolean => kind in checkNames;
export function skillScore(c: Creature, kind: string): number {
  // A kind without an entry is taken as an attribute itself, and weighs 1.5 times because no skill
  // helps it. At level 5 with cunning 14 and speech 2, 'persuade' gives 8 + 4 + 2 = 14, while
  // 'cun' alone gives 6 + 2 = 8.
  const [skill = '', attribute = kind] = checks[kind] ?? [];
  const rank = c.skills[skill] ?? 0;
  return 4 * rank + ((c.stats.a[attribute] ?? 10) - 10) * (skill ? 1 : 1.5) + Math.floor(c.lvl / 2);
}

/** Rows for somebody whom nobody has told anything. */
export function defaultTactics(c: Creature): Tactic[] {
  const rows: Tactic[] = [{ cond: 'self-low', act: 'potion' }];
  const add = (cond: string, id: string) => {
    // Rows are made only for abilities somebody has and conditions the table knows, so the calls
    // below can name abilities of any class.
    if (c.abilities.includes(id) && cond in CONDITIONS) rows.push({ cond, act: `ab:${id}` });
  };
  add('ally-hurt', 'mend');
  add('ally-hurt', 'lick');
  add('foe-many', 'lullaby');
  add('foe-many', 'sweep');
  // Fills up to seven rows with abilities aimed at foes, in the order they were learnt, passing
  // over those that already have a row.
  for (const id of c.abilities)
    if (rows.length < 7 && AB[id]?.tgt === 'foe' && !rows.some(({ act }) => act === `ab:${id}`))
      add(AB[id]!.fx.st === 'mute' ? 'foe-caster' : 'any', id);
  return rows;
}
