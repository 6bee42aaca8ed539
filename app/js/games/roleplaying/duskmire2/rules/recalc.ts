/*
 * Turns gear, charms, skills, buffs and shape into the numbers kept on the hero. recalcHero first
 * gathers item stats into one sums object, blessings then adds to that same object, and only
 * afterwards are attributes, damage, defence, life and mana worked out from it. Since hero.st,
 * auras and auraFx are rebuilt rather than added to, repeated runs don't pile bonuses up. Run it
 * again after a change to anything it reads, or the hero keeps the old numbers.
 */
import { CLASSES } from '../tables/classes.ts';
import { SKILL_LIST, SKILLS } from '../tables/skills.ts';
import { SETS } from '../tables/uniques.ts';
import { activeHands, skillLevel } from './character.ts';
import { setPiecesWorn } from './item-lines.ts';
import { armourOf, baseOf, effectiveStats, isBroken, weaponDamage } from './items.ts';
import { num } from './scaled.ts';
import { addStat, addStats, numberOf } from './stats.ts';
import type { Base, Game, Hero, Item, Pair, Skill, Stats } from './types.ts';

/** What counts on the weapon or the armour itself, and not a second time for its wearer. */
const local: Readonly<Record<string, readonly string[]>> = {
  weapon: ['ed', 'mindmg', 'maxdmg'],
  armor: ['edef', 'def'],
};

/**
 * Several weapon types share one mastery; a melee type not listed here falls under axe in
 * recalcHero.
 */
const masteries: Readonly<Record<string, string>> = {
  sword: 'sword',
  dagger: 'sword',
  claw: 'sword',
  spear: 'pole',
  polearm: 'pole',
  javelin: 'pole',
};
/**
 * Taken off every resistance, indexed by difficulty, so diff must be 0, 1 or 2.
 */
const penalties = [0, 30, 60] as const;

/**
 * Leaves out the weapon pair not in use: rh and lh while swap is set, rh2 and lh2 otherwise. Idle
 * weapons thus give neither stats nor armour.
 */
export const wornItems = ({ char }: Hero): Item[] => {
  const idle = char.swap ? ['rh', 'lh'] : ['rh2', 'lh2'];
  return Object.entries(char.equip).flatMap(([slot, item]) => (item && !idle.includes(slot) ? item : []));
};

function itemSums(hero: Hero): Stats {
  const sums: Stats = {};
  // A charm counts only while it lies in the pack and is identified.
  const charms = hero.char.inv.map(({ item }) => item).filter((item) => baseOf(item).cat === 'charm' && item.idf);
  for (const item of [...wornItems(hero), ...charms]) {
    const hidden = local[baseOf(item).cat] ?? [];
    for (const [key, value] of Object.entries(effectiveStats(item)))
      if (!hidden.includes(key)) addStat(sums, key, value);
  }
  for (const { id, bonus } of SETS) {
    const worn = setPiecesWorn(hero.char.equip, id);
    // The first piece earns nothing and each further one the next gift: 3 pieces worn give the
    // first two, and with 0 the limit stays at 0.
    for (const gift of bonus.slice(0, Math.max(0, worn - 1))) addStats(sums, gift);
  }
  return sums;
}

const give = (sums: Stats, skill: Skill, level: number) => {
  for (const [key, spec] of Object.entries(skill.gives ?? {})) addStat(sums, key, num(spec, level));
};

/** Passive skills, auras, other shapes and blessings, laid over what is worn. */
function blessings(hero: Hero, sums: Stats): void {
  const { buffs } = hero.fx;
  for (const skill of SKILL_LIST)
    if (skill.kind === 'passive' && (hero.char.skills[skill.id] || sums[`sk:${skill.id}`]))
      give(sums, skill, skillLevel(hero, skill.id));
  const right = SKILLS[hero.char.right];
  // Starts from an empty list on each run; otherwise every recalc would add the same aura again.
  hero.auras = [];
  if (right?.kind === 'aura' && skillLevel(hero, right.id))
    hero.auras.push({ id: right.id, lvl: skillLevel(hero, right.id) });
  // Gear can carry an aura of its own beside the chosen one, at level 1 if no level is given.
  if (typeof sums.aura === 'string') hero.auras.push({ id: sums.aura, lvl: numberOf(sums, 'auraLvl') || 1 });
  hero.auraFx = { wolverineEd: numberOf(sums, 'petDmg') };
  for (const { id, lvl } of hero.auras) {
    const skill = SKILLS[id];
    if (!skill) continue;
    give(sums, skill, lvl);
    hero.auraFx.ed = (hero.auraFx.ed ?? 0) + num(skill.gives?.ed, lvl);
  }
  if (hero.form) {
    // The first skill with this form is used, and one must exist for any form the hero can take.
    const form = SKILL_LIST.find((skill) => skill.form === hero.form)!;
    // A shape works at level 1 at least, even if the skill's level has dropped to 0.
    give(sums, form, Math.max(1, skillLevel(hero, form.id)));
    // Comes after give, so that form bonuses granted by the shape's own skill are already in the
    // sums.
    addStats(sums, { hpPct: numberOf(sums, 'formHp'), ed: numberOf(sums, 'formEd') });
  }
  const { burst, fade, frozen_armor, holy_shield, shout, frenzy } = buffs;
  if (burst) addStats(sums, { ias: burst.ias!, frw: burst.frw! });
  if (fade) addStats(sums, { resAll: fade.val! });
  if (frozen_armor) addStats(sums, { edef: frozen_armor.edef! });
  if (holy_shield) addStats(sums, { edef: holy_shield.edef!, block: holy_shield.block! });
  if (shout) addStats(sums, { edef: shout.edef! });
  // The buff's value works as a count of steps: 3 gives 21 attack speed and 12 walking speed.
  if (frenzy) addStats(sums, { ias: frenzy.val! * 7, frw: frenzy.val! * 4 });
  if (buffs.shrine_armor) addStats(sums, { edef: 100 });
  if (buffs.shrine_combat) addStats(sums, { ed: 100, arPct: 100 });
  if (buffs.shrine_resist) addStats(sums, { resAll: 40 });
  if (buffs.shrine_mana) addStats(sums, { mpReg: 300 });
}

const bare: Pair = [1, 3];
/**
 * Shortens a duration with falling returns: a bonus of 0 keeps it, 130 divides it by 1.65, and no
 * bonus reaches a division by 2.3. A negative bonus counts in full, so -50 doubles the time.
 */
const pace = (seconds: number, faster: number) => seconds / (1 + (faster * 130) / (130 + Math.max(0, faster)) / 100);

/** Rebuilds all that follows from the character; life and mana are cut to their new most. */
export function recalcHero(hero: Hero, diff: number): void {
  const { char } = hero;
  const cls = CLASSES[char.cls];
  const sums = itemSums(hero);
  // The fresh sums go into hero.st before blessings runs, so whatever reads hero.st meanwhile
  // finds this run's item stats and not the last one's.
  hero.st = { ...hero.st, sums, shrineSkill: hero.fx.buffs.shrine_skill ? 2 : 0 };
  blessings(hero, sums);
  const total = (key: 'str' | 'dex' | 'vit' | 'ene') => char[key] + numberOf(sums, key) + numberOf(sums, 'allStats');
  const [str, dex, vit, ene] = [total('str'), total('dex'), total('vit'), total('ene')];
  const [right, left] = activeHands(char);
  const [rh, lh] = [char.equip[right], char.equip[left]];
  const rb: Base | undefined = rh && baseOf(rh);
  const isBow = rb?.type === 'bow' || rb?.type === 'xbow';
  const ammo = lh && baseOf(lh).type === 'quiver' ? lh : undefined;
  // A broken shield is treated as no shield, which leaves the block chance at 0.
  const shield = lh && baseOf(lh).type === 'shield' && !isBroken(lh) ? baseOf(lh) : undefined;

  const mastery = rb?.cat === 'weapon' && !isBow ? numberOf(sums, `mastery:${masteries[rb.type] ?? 'axe'}`) : 0;
  // One point of the ruling attribute is worth one percent of damage: dexterity for bows,
  // crossbows, javelins and daggers, strength for the others.
  const off = (isBow || rb?.type === 'javelin' || rb?.type === 'dagger' ? dex : str) + numberOf(sums, 'ed') + mastery;
  // Flat damage is added before the percentage, and the result is rounded down: bare hands at 1 to
  // 3 with off at 50 give 1.5 and 4.5, so 1 to 4.
  const strike = (damage: Pair): Pair =>
    [damage[0] + numberOf(sums, 'mindmg'), damage[1] + numberOf(sums, 'maxdmg')].map((one) =>
      Math.floor(one * (1 + off / 100)),
    ) as Pair;
  const weapon = rh && weaponDamage(rh);
  // A shape sets its own pace whatever weapon is held.
  const speed = hero.form === 'wolf' ? 0.6 : hero.form === 'bear' ? 0.85 : (rb?.speed ?? 0.6);
  // The penalty comes off before the cap, so 120 on diff 1 is 90 and still shows 75. There is no
  // lower limit: 10 on diff 2 gives -50.
  const resist = (key: string) => Math.min(75, numberOf(sums, key) + numberOf(sums, 'resAll') - penalties[diff]!);
  const armour = wornItems(hero).reduce((sum, item) => sum + armourOf(item), 0);
  // A bonus of 150 adds 0.75 and makes running 9.45; the gain always stays below 1.5.
  const frw = 1 + (numberOf(sums, 'frw') * 1.5) / (150 + numberOf(sums, 'frw'));
  // Replaces the whole record, so a figure left out here is gone afterwards; shrineSkill is
  // carried over from the step above. For block, a shield of 20 at level 20 with 60 dexterity has
  // a factor of 1.5, held to 1.4, which makes 28.
  hero.st = {
    walk: 3.4 * frw,
    run: 5.4 * frw,
    ar: Math.round((30 + dex * 5 + char.level * 9 + numberOf(sums, 'ar')) * (1 + numberOf(sums, 'arPct') / 100)),
    def: Math.round((armour + dex / 4 + numberOf(sums, 'def')) * (1 + numberOf(sums, 'edef') / 100)),
    hitDur: pace(0.3, numberOf(sums, 'fhr')),
    rb,
    rh,
    ranged: isBow,
    throwable: Boolean(rb?.tdmg),
    ammo,
    itd: numberOf(sums, 'itd') > 0,
    itdPct: Math.min(100, numberOf(sums, 'itdPct')),
    sums,
    shrineSkill: hero.st.shrineSkill,
    off,
    dmg: strike(weapon ? [weapon.min, weapon.max] : hero.form ? [3 + char.level / 2, 6 + char.level] : bare),
    tdmg: weapon?.t ? strike(weapon.t) : undefined,
    atk: pace(speed, numberOf(sums, 'ias')),
    cast: pace(0.62, numberOf(sums, 'fcr')),
    block: shield
      ? Math.min(75, ((shield.block ?? 0) + numberOf(sums, 'block')) * Math.min(1.4, 0.5 + dex / (char.level * 2 + 20)))
      : 0,
    blockDur: pace(0.25, numberOf(sums, 'fbr')),
    res: { fire: resist('resFire'), cold: resist('resCold'), light: resist('resLight'), poison: resist('resPoison') },
    str,
    dex,
    vit,
    ene,
  };
  const orders = 1 + (hero.fx.buffs.battle_orders?.val ?? 0) / 100;
  // Only vitality above the class's starting value is multiplied, as cls.hp stands for the start.
  const life = cls.hp + (char.level - 1) * cls.hpLvl + (vit - cls.vit) * cls.vitHp + numberOf(sums, 'hp');
  // Energy is already added once in full, hence eneMp - 1: at 2 per point, 10 points over the
  // start bring 20 mana.
  const mana = 15 + ene + (char.level - 1) * cls.mpLvl + (ene - cls.ene) * (cls.eneMp - 1) + numberOf(sums, 'mp');
  hero.hpMax = Math.max(1, Math.round(life * (1 + numberOf(sums, 'hpPct') / 100) * orders));
  hero.mpMax = Math.max(1, Math.round(mana * orders));
  hero.spMax = Math.round(80 + char.level + vit + numberOf(sums, 'sp'));
  // Current values are only ever lowered here, so gaining a higher maximum doesn't heal.
  hero.hp = Math.min(hero.hp, hero.hpMax);
  hero.mp = Math.min(hero.mp, hero.mpMax);
  hero.sp = Math.min(hero.sp, hero.spMax);
  hero.lvl = char.level;
  hero.lightR = 8 + numberOf(sums, 'light');
  hero.model = hero.form === 'wolf' ? 'werewolf' : hero.form === 'bear' ? 'werebear' : char.cls;
}

export const recalc = (game: Game): void => recalcHero(game.hero, game.diff);
