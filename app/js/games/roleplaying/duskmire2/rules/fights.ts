import { hitFx, knock, stagger, wearItem } from './aftermath.ts';
import { kill } from './deaths.ts';
import { msg, sfx } from './events.ts';
import { enemiesNear } from './figures.ts';
import { recalc } from './recalc.ts';
import { numberOf, pairOf } from './stats.ts';
import type { Ally, Damage, Element, Ent, Game, Hero, Monster, Pair } from './types.ts';
import { provoke } from './waking.ts';

export function hitChance(attacker: Ent, defender: Ent): number {
  const isHero = attacker.kind === 'hero';
  const rating = isHero ? attacker.st.ar * (1 + (attacker.act?.arPct ?? 0) / 100) : (attacker.ar ?? 0);
  let defence = defender.kind === 'hero' ? defender.st.def : (defender.def ?? 0);
  if (defender.fx.curse?.type === 'inner_sight') defence = Math.max(0, defence - defender.fx.curse.val);
  if (defender.fx.buffs.battle_cry) defence /= 2;
  if (isHero && attacker.st.itd && !defender.boss) defence = 0;
  if (isHero && attacker.st.itdPct) defence *= 1 - attacker.st.itdPct / 100;
  const [one, other] = [attacker.lvl || 1, defender.lvl || 1];
  const chance = ((2 * rating) / (rating + defence + 1)) * (one / (one + other));
  return Math.max(0.05, Math.min(0.95, chance));
}

export function reachOf(one: Ent): number {
  if (one.kind !== 'hero') return one.range ?? 1.1;
  const { rb } = one.st;
  if (one.form) return 1.2;
  if (!rb) return 1;
  if (rb.type === 'spear' || rb.type === 'polearm') return 1.9;
  return rb.hands === 2 || rb.type === 'staff' ? 1.4 : 1.15;
}

const roll = (game: Game, amount: number | Pair | undefined): number =>
  amount === undefined ? 0 : typeof amount === 'number' ? amount : game.rng.range(amount[0], amount[1]);

/** What the hero's weapon does, with all that things and blessings add. */
export function heroPack(game: Game, hero: Hero, { ed = 0, isThrown = false } = {}): Damage {
  const { st } = hero;
  const factor = Math.max(0.1, (100 + st.off + ed) / (100 + st.off));
  const [low, high] = (isThrown && st.tdmg) || st.dmg;
  const pack: Damage = { ph: [low * factor, high * factor] };
  for (const element of ['fire', 'cold', 'light', 'magic'] as const) {
    const extra = pairOf(st.sums, `${element}Dmg`);
    if (extra[1]) pack[element] = [...extra];
  }
  const poison = pairOf(st.sums, 'poisonDmg');
  if (poison[1]) Object.assign(pack, { poison: (poison[0] + poison[1]) / 2, pdur: 3 });
  if (pack.cold) pack.chill = 2;
  if (game.rng.chance(numberOf(st.sums, 'crit') / 100)) pack.crit = true;
  if (st.sums.knock && game.rng.chance(0.35)) pack.knock = 1;
  if (st.sums.slow) pack.slow = numberOf(st.sums, 'slow');
  return pack;
}

export function petPack(game: Game, pet: Ally): Damage {
  const [low, high] = pet.dmg ?? [1, 2];
  const force = game.rng.range(low, high);
  const pack: Damage = { ph: force };
  if (pet.el && pet.el !== 'poison') pack[pet.el] = [force * 0.5, force];
  if (pet.unit === 'firegolem') pack.fire = [force * 0.8, force * 1.4];
  if (pet.merc?.type === 'fire') pack.fire = [force * 0.3, force * 0.6];
  if (pet.merc?.type === 'cold') Object.assign(pack, { cold: [force * 0.2, force * 0.4], chill: 2 });
  const { ed = 0, wolverineEd = 0 } = game.hero.auraFx;
  pack.ph = force * (1 + ed / 100) * (1 + wolverineEd / 100);
  return pack;
}

export function monsterPack(game: Game, monster: Monster): Damage {
  const force = game.rng.range(monster.dmg[0], monster.dmg[1]);
  const pack: Damage = { ph: force };
  if (monster.mods.includes('fiery')) pack.fire = [force * 0.4, force * 0.8];
  if (monster.mods.includes('icy')) Object.assign(pack, { cold: [force * 0.3, force * 0.6], chill: 2 });
  if (monster.mods.includes('charged')) pack.light = [1, force * 1.3];
  return pack;
}

interface Blow {
  ed?: number;
  reach?: number;
  pack?: Damage;
  isSure?: boolean;
}

/** A swing at somebody: whether it reaches, whether it hits, and what it does. */
export function meleeHit(game: Game, attacker: Ent, target: Ent, { ed = 0, reach, pack, isSure }: Blow = {}): boolean {
  if (target.dead) return false;
  const away = Math.hypot(target.x - attacker.x, target.y - attacker.y);
  if (away > (reach ?? reachOf(attacker)) + target.r + 0.15) return false;
  if (attacker.kind === 'hero') wearItem(game, attacker, 'weapon');
  if (!isSure && !game.rng.chance(hitChance(attacker, target))) return false;
  if (avoids(game, target)) return false;
  const own =
    attacker.kind === 'hero'
      ? heroPack(game, attacker, { ed })
      : attacker.kind === 'mon'
        ? monsterPack(game, attacker)
        : petPack(game, attacker as Ally);
  damage(game, attacker, target, { ...own, ...pack }, { isMelee: true });
  return true;
}

/** Shield, dodge, parry. */
export function avoids(game: Game, target: Ent): boolean {
  if (target.kind !== 'hero') return false;
  if (game.rng.chance(Math.min(75, numberOf(target.st.sums, 'dodge')) / 100)) return true;
  const { block, blockDur } = target.st;
  if (!block || game.time < target.shieldUp || !game.rng.chance(block / 100)) return false;
  target.shieldUp = game.time + blockDur;
  sfx(game, 'block', target.x, target.y);
  if (!target.act) target.anim = { n: 'block', t: 0, dur: blockDur };
  return true;
}

interface DamageOptions {
  isMelee?: boolean;
  missile?: boolean;
  /** From the ground or from poison: nobody flinches, nothing rings. */
  isQuiet?: boolean;
}

const resistance = (target: Ent, element: Element | 'phys'): number => {
  const lowered = target.fx.buffs.conviction?.val ?? 0;
  if (target.kind === 'hero') return element === 'phys' || element === 'magic' ? 0 : target.st.res[element];
  if (target.kind === 'merc') return element === 'phys' ? 0 : (target.resAll ?? 0);
  return Math.min(100, target.res?.[element] ?? 0) - (element === 'phys' ? lowered / 3 : lowered);
};

export function damage(
  game: Game,
  source: Ent | undefined,
  target: Ent,
  pack: Damage,
  options: DamageOptions = {},
): number {
  if (target.dead || target.team === 2 || (target.untargetable && target.kind !== 'mon')) return 0;
  const { hero } = game;
  let physical = roll(game, pack.ph) * (pack.crit ? 2 : 1);
  const [ill, cursed] = [source?.fx.curse, target.fx.curse];
  if (ill?.type === 'weaken') physical *= 1 - ill.val / 100;
  if (ill?.type === 'decrepify') physical *= 0.5;
  if (cursed?.type === 'amplify') physical *= 1 + cursed.val / 100;
  if (cursed?.type === 'decrepify') physical *= 1 + cursed.val / 100;
  if (source === hero && target.kind === 'mon') {
    if (target.mon.undead) physical *= 1 + numberOf(hero.st.sums, 'undead') / 200;
    if (target.mon.demon) physical *= 1 + numberOf(hero.st.sums, 'demon') / 200;
    if (options.isMelee && game.rng.chance(numberOf(hero.st.sums, 'crush') / 100))
      physical += target.hp / (target.boss ? 12 : 5);
  }
  physical *= 1 - resistance(target, 'phys') / 100;
  if (target === hero) physical = soften(game, hero, physical);
  let total = physical;
  for (const element of ['fire', 'cold', 'light', 'magic'] as const) {
    if (!pack[element]) continue;
    const mastery = source === hero && element === 'fire' ? 1 + numberOf(hero.st.sums, 'fireMastery') / 100 : 1;
    total += Math.max(0, roll(game, pack[element]) * mastery * (1 - resistance(target, element) / 100));
  }
  harm(source, target, pack);
  if (options.isMelee && source) answer(game, source, target, physical);
  if (source && physical > 0) drain(game, source, target, physical, options);
  target.hp -= total;
  if (total > 0 && !options.isQuiet) {
    hitFx(game, target, pack, total);
    stagger(game, target, total);
  }
  if (pack.knock) knock(game, source ?? target, target, pack.knock);
  if (target.kind === 'mon' && source) provoke(game, target, source);
  if (target === hero && options.isMelee) {
    wearItem(game, hero, 'armor');
    if (source?.kind === 'mon') annoy(game, source, hero);
  }
  if (target.hp <= 0) kill(game, target, source);
  return total;
}

/** Champions of two kinds: one curses, one goes through the pockets. */
function annoy(game: Game, monster: Monster, hero: Hero): void {
  if (monster.mods.includes('cursed') && !hero.fx.curse && game.rng.chance(0.35)) {
    hero.fx.curse = { type: 'amplify', t: 5, val: 60 };
    sfx(game, 'curse', hero.x, hero.y);
  }
  if (!monster.mods.includes('thief') || hero.char.gold < 20 || !game.rng.chance(0.4)) return;
  const taken = Math.ceil(hero.char.gold * 0.04);
  hero.char.gold -= taken;
  monster.stolen = (monster.stolen ?? 0) + taken;
  msg(game, `${monster.name}: карманы легче на ${taken}`, 'red');
}

function soften(game: Game, hero: Hero, physical: number): number {
  let left = Math.max(0, physical - numberOf(hero.st.sums, 'dmgRed'));
  const bone = hero.fx.buffs.bone_armor;
  if (bone) {
    const taken = Math.min(bone.val!, left);
    bone.val! -= taken;
    left -= taken;
    if (bone.val! <= 0) {
      delete hero.fx.buffs.bone_armor;
      recalc(game);
    }
  }
  return left;
}

/** What stays behind: poison, cold, stars before the eyes. */
function harm(source: Ent | undefined, target: Ent, pack: Damage): void {
  const { fx } = target;
  const share = target.boss ? 0.35 : target.kind === 'hero' ? 0.6 : 1;
  if (pack.poison) {
    const time = pack.pdur ?? 2;
    const dps = (pack.poison * (1 - Math.min(95, resistance(target, 'poison')) / 100)) / time;
    if (!fx.poison || fx.poison.dps * fx.poison.t < dps * time) fx.poison = { t: time, dps, src: source?.id ?? 0 };
  }
  if (pack.chill && resistance(target, 'cold') < 100) {
    fx.chill = Math.max(fx.chill, pack.chill * share);
    fx.chillPct = 0.5;
  }
  if (pack.freeze) {
    if (target.boss || target.kind === 'hero') fx.chill = Math.max(fx.chill, pack.freeze);
    else fx.freeze = Math.max(fx.freeze, pack.freeze);
  }
  if (pack.stun && target.kind !== 'hero') fx.stun = Math.max(fx.stun, pack.stun * share);
  if (pack.slow) {
    fx.chill = Math.max(fx.chill, 2);
    fx.chillPct = Math.min(0.5, pack.slow / 100);
  }
}

/** Thorns, and those who are to blame themselves. */
function answer(game: Game, source: Ent, target: Ent, physical: number): void {
  const sums = target.kind === 'hero' ? target.st.sums : {};
  let back = numberOf(sums, 'thorns') * 1.5 + (physical * numberOf(sums, 'thornsPct')) / 100;
  if (source.fx.curse?.type === 'iron_maiden') back += (physical * source.fx.curse.val) / 100;
  const frost = target.fx.buffs.frozen_armor;
  if (frost && source.kind === 'mon') harm(target, source, { freeze: frost.freeze! });
  if (back > 0 && source.kind === 'mon') damage(game, target, source, { ph: back }, { isQuiet: true });
}

function drain(game: Game, source: Ent, target: Ent, physical: number, options: DamageOptions): void {
  const { hero } = game;
  if (target.fx.curse?.type === 'life_tap')
    source.hp = Math.min(source.hpMax, source.hp + (physical * target.fx.curse.val) / 100);
  if (source !== hero || (!options.isMelee && !options.missile)) return;
  const taken = Math.min(physical, target.hp) / (100 * (1 + game.diff * 0.5));
  hero.hp = Math.min(hero.hpMax, hero.hp + taken * numberOf(hero.st.sums, 'lifeSteal'));
  hero.mp = Math.min(hero.mpMax, hero.mp + taken * numberOf(hero.st.sums, 'manaSteal'));
}

/** Everybody within a circle, the nearer ones not more than the others. */
export function areaDamage(
  game: Game,
  source: Ent | undefined,
  x: number,
  y: number,
  r: number,
  pack: Damage,
  team = source?.team ?? 0,
): number {
  const struck = enemiesNear(game, x, y, r, team);
  for (const one of struck) damage(game, source, one, pack);
  return struck.length;
}

export const buffs: Readonly<Record<string, string>> = {
  frozen_armor: 'Ледяная броня',
  bone_armor: 'Костяная броня',
  burst: 'Ускорение',
  fade: 'Тень',
  holy_shield: 'Святой щит',
  shout: 'Крик',
  battle_orders: 'Боевые приказы',
  battle_cry: 'Боевой клич',
};

export const buffName = (id: string): string => buffs[id] ?? (id.startsWith('shrine_') ? 'Святилище' : id);
