import type { Dice } from '#lib/dice.ts';
import { ITEMS } from '../data/items.ts';
import { CLASSES, FEATS, POWERS, SKILLS } from '../data/tables.ts';
import type { Attribute, Creature, EffectId, Item, LevelChoice, SaveId, SkillId, Slot } from './types.ts';

export const XP_MULT = 1;
const steps = 130;

const effects: Readonly<Partial<Record<EffectId, Readonly<Record<string, number>>>>> = {
  stim: { str: 2, dex: 2 },
  battle_med: { ab: 2, def: 2 },
  knockdown: { def: -4 },
  stun: { def: -4 },
  plague: { ab: -2 },
};

export const fmtSigned = (value: number): string => (value < 0 ? `−${-value}` : `+${value}`);
export const hasEffect = (c: Creature, id: EffectId): boolean => c.effects.some((effect) => effect.id === id);
export const hasFeat = (c: Creature, id: string): boolean => c.feats.includes(id);
export const effBonus = (c: Creature, key: string): number =>
  c.effects.reduce((sum, { id }) => sum + (effects[id]?.[key] ?? 0), 0);
const classOf = (c: Creature) => CLASSES[c.cls] ?? CLASSES.citizen!;

export function attrMod(c: Creature, id: Attribute): number {
  return Math.floor((c.attrs[id] + effBonus(c, id) - 10) / 2);
}
export const weaponOf = (c: Creature, hand: 'r' | 'l'): Item | undefined => {
  const item = ITEMS[c.equip[hand] ?? ''];
  return item?.k === 'w' ? item : undefined;
};
export const isDual = (c: Creature): boolean => Boolean(weaponOf(c, 'r') && weaponOf(c, 'l'));

/** What worn things and habits add. */
export function accBonus(c: Creature, key: keyof NonNullable<Item['bonus']>): number {
  let sum = 0;
  for (const slot of ['cloak', 'head', 'belt', 'body'] as const) sum += ITEMS[c.equip[slot] ?? '']?.bonus?.[key] ?? 0;
  if (key === 'rab' && hasFeat(c, 'ranged_focus')) sum += 1;
  return sum;
}

export const maxHpFor = (c: Creature): number => {
  const each = classOf(c).hp + attrMod(c, 'con') + (hasFeat(c, 'toughness') ? 1 : 0);
  return Math.max(c.level, 8 + each * c.level) + c.hpBonus;
};
export const maxFpFor = (c: Creature): number => {
  const { fp } = classOf(c);
  if (c.powers.length === 0) return 0;
  return Math.max(0, 6 + (Math.max(3, fp) + (hasFeat(c, 'deep_tide') ? 2 : 0)) * c.level + attrMod(c, 'wis') * 2);
};

export function recalc(c: Creature): void {
  const before = c.maxHp || 0;
  c.maxHp = maxHpFor(c);
  if (Number.isNaN(c.hp)) c.hp = c.maxHp;
  else if (before > 0 && c.maxHp > before) c.hp += c.maxHp - before;
  c.hp = Math.min(c.hp, c.maxHp);
  c.maxFp = maxFpFor(c);
  if (Number.isNaN(c.fp)) c.fp = c.maxFp;
  c.fp = Math.min(c.fp, c.maxFp);
}

export function saveBonus(c: Creature, id: SaveId): number {
  const base = classOf(c).good.includes(id) ? 2 + Math.floor(c.level / 2) : Math.floor(c.level / 3);
  const attribute = ({ fort: 'con', ref: 'dex', will: 'wis' } as const)[id];
  const habits = (hasFeat(c, 'conditioning') ? 2 : 0) + (c.mech && id === 'will' ? 4 : 0);
  return base + attrMod(c, attribute) + habits + accBonus(c, id);
}

export function defense(c: Creature): number {
  const armour = ITEMS[c.equip.body ?? ''];
  let sum = 10 + Math.min(attrMod(c, 'dex'), armour ? (armour.maxDex ?? 9) : 9) + (armour?.def ?? 0) + c.natDef;
  if (hasFeat(c, 'scoundrel_luck')) sum += 1 + Math.floor(c.level / 5);
  if (c.cls === 'sentinel') sum += 2 + Math.floor(c.level / 3);
  const right = weaponOf(c, 'r');
  if (hasFeat(c, 'dueling') && !isDual(c) && right && !right.two) sum += 1;
  return sum + accBonus(c, 'def') + effBonus(c, 'def') + c.roundDef;
}

export const bab = (c: Creature): number => Math.floor(c.level * classOf(c).bab);

export function attackBonus(c: Creature, hand: 'r' | 'l'): number {
  const weapon = weaponOf(c, hand);
  if (!weapon) return 0;
  const isRanged = weapon.wt === 'ranged';
  let sum = bab(c) + attrMod(c, isRanged ? 'dex' : 'str') + (weapon.ab ?? 0) + effBonus(c, 'ab') + accBonus(c, 'ab');
  if (isRanged) sum += accBonus(c, 'rab');
  else if (hasFeat(c, 'melee_focus')) sum += 1;
  if (isDual(c)) {
    const isTrained = hasFeat(c, 'two_weapon');
    sum -= hand === 'l' ? (isTrained ? 4 : 8) : isTrained ? 2 : 4;
  } else if (hasFeat(c, 'dueling') && weaponOf(c, 'r') && !weapon.two) sum += 1;
  return sum;
}

/** Bare hands hit, too. */
export function damageRange(c: Creature, hand: 'r' | 'l'): [least: number, most: number] {
  const [dice, sides, plus = 0] = weaponOf(c, hand)?.dmg ?? [1, 3];
  const weapon = weaponOf(c, hand);
  const more = plus + (weapon?.wt === 'ranged' ? 0 : attrMod(c, 'str') + (weapon?.two ? 2 : 0));
  return [Math.max(1, dice + more), Math.max(1, dice * sides + more)];
}

export const rollSave = (rng: Dice, c: Creature, id: SaveId, dc: number): boolean => {
  const roll = rng.roll(1, 20);
  return roll === 20 || (roll > 1 && roll + saveBonus(c, id) >= dc);
};

const featSkills: Readonly<Record<string, readonly SkillId[]>> = {
  silver_tongue: ['per'],
  sharp_eye: ['awa'],
  light_fingers: ['sec'],
  tinkerer: ['rep', 'dem'],
  medic: ['tre'],
};
export function skillValue(c: Creature, id: SkillId): number {
  const habits = c.feats.filter((feat) => featSkills[feat]?.includes(id)).length * 3;
  return (c.skills[id] ?? 0) + attrMod(c, SKILLS[id].attr) + habits + accBonus(c, id);
}

// ── Levels ──

export function levelForXp(xp: number): number {
  let level = 1;
  while (level < 15 && xp >= xpForLevel(level + 1)) level++;
  return level;
}
export const xpForLevel = (level: number): number => (steps * level * (level - 1) * XP_MULT) | 0;

export const skillCost = (c: Creature, id: SkillId): number => (classOf(c).cskills.includes(id) ? 1 : 2);
export const maxRank = (c: Creature, id: SkillId, level: number): number =>
  skillCost(c, id) === 1 ? level + 3 : Math.floor((level + 3) / 2);
export const skillPoints = (c: Creature): number => Math.max(1, classOf(c).points + Math.floor((c.attrs.int - 10) / 2));
export const levelUpInfo = (c: Creature): { level: number; attr: boolean; feats: number } => {
  const level = c.level + 1;
  return { level, attr: level % 4 === 0, feats: level % 2 === 1 ? 1 : level % 6 === 0 ? 1 : 0 };
};

export const defaultAttrs = (cls: string): Record<Attribute, number> => ({
  ...(CLASSES[cls] ?? CLASSES.citizen!).attrs,
});
export const defaultFeats = (cls: string): readonly string[] => (CLASSES[cls] ?? CLASSES.citizen!).feats;

export function autoLevelChoice(c: Creature): LevelChoice {
  const definition = classOf(c);
  const { level, attr, feats } = levelUpInfo(c);
  const skills: Partial<Record<SkillId, number>> = {};
  let points = skillPoints(c);
  const order = [...definition.cskills, 'per', 'awa', 'tre'] as SkillId[];
  for (let pass = 0; pass < 8 && points > 0; pass++) {
    for (const id of order) {
      const cost = skillCost(c, id);
      if (cost > points || (c.skills[id] ?? 0) + (skills[id] ?? 0) >= maxRank(c, id, level)) continue;
      skills[id] = (skills[id] ?? 0) + 1;
      points -= cost;
    }
  }
  const best = (Object.entries(definition.attrs) as [Attribute, number][]).sort((one, other) => other[1] - one[1])[0]!;
  const wanted = [...definition.feats, 'toughness', 'melee_focus', 'ranged_focus', 'quick_draw', 'flurry'];
  return {
    ...(attr && { attr: best[0] }),
    skills,
    feats: wanted.filter((id, at) => FEATS[id] && !hasFeat(c, id) && wanted.indexOf(id) === at).slice(0, feats),
  };
}

export function applyLevelUp(c: Creature, choice: LevelChoice): void {
  const { level, attr, feats } = levelUpInfo(c);
  c.level = level;
  if (attr && choice.attr) c.attrs[choice.attr] += 1;
  for (const [id, ranks] of Object.entries(choice.skills ?? {}) as [SkillId, number][])
    c.skills[id] = (c.skills[id] ?? 0) + ranks;
  for (const id of (choice.feats ?? []).slice(0, feats)) if (!hasFeat(c, id)) c.feats.push(id);
  if (choice.power && newPowers(c, level).includes(choice.power)) c.powers.push(choice.power);
  learnPowers(c);
  recalc(c);
  c.hp = c.maxHp;
  c.fp = c.maxFp;
}

/**
 * What can be learnt at a level, if anything. Who feels the tide learns a new way to use it every second level; the
 * bookish learn faster.
 */
export function newPowers(c: Creature, level: number): string[] {
  const room = classOf(c).powers.length + Math.floor((level * (c.cls === 'broker' ? 3 : 2)) / 4);
  if (c.powers.length === 0 || c.powers.length >= room) return [];
  return Object.keys(POWERS).filter((id) => POWERS[id]!.level <= level && !c.powers.includes(id));
}

/** What nobody has chosen comes by itself, the simplest first. */
export function learnPowers(c: Creature): void {
  for (let next = newPowers(c, c.level)[0]; next; next = newPowers(c, c.level)[0]) c.powers.push(next);
}

export function canEquip(c: Creature, item: Item | undefined, slot: Slot): { ok: boolean; why: string } {
  const no = (why: string) => ({ ok: false, why });
  if (!item) return no('Такой вещи нет.');
  if (item.k === 'w') {
    if (slot !== 'r' && slot !== 'l') return no('Оружие держат в руках.');
    if (slot === 'l' && item.two) return no('Это держат двумя руками.');
    if (slot === 'l' && weaponOf(c, 'r')?.two) return no('Обе руки заняты.');
    if (slot === 'l' && !weaponOf(c, 'r')) return no('Сначала займите правую руку.');
    return { ok: true, why: '' };
  }
  if (item.k !== 'a' && item.k !== 'e') return no('Это не надевают.');
  if ((item.slot ?? 'body') !== slot) return no('Это надевают не сюда.');
  if (c.mech && slot === 'body') return no('Механизмы брони не носят: у них своя.');
  return { ok: true, why: '' };
}

export function describe(c: Creature) {
  return {
    hp: c.hp,
    maxHp: c.maxHp,
    fp: c.fp,
    maxFp: c.maxFp,
    def: defense(c),
    ab: attackBonus(c, 'r'),
    dmg: damageRange(c, 'r'),
    weapon: weaponOf(c, 'r')?.n ?? '—',
    fort: saveBonus(c, 'fort'),
    ref: saveBonus(c, 'ref'),
    will: saveBonus(c, 'will'),
    bab: bab(c),
  };
}
