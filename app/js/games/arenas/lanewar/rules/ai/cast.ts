/*
 * Chooses which ability or item a bot should use at this moment and gives the order for it. The
 * cast functions test abilities against the target, the friends or the creeps around, while the
 * item functions all go through one shared search over the six item slots. A test and its action
 * are one expression: the last condition gives the order, and its answer is passed up. True means
 * something was begun and the caller should stop; false leaves room for the next idea. Nothing is
 * stored here between calls, so each thought starts afresh from the game, the hero and the
 * situation.
 */
import { ITEMS } from '../../tables/items.ts';
import { ability, abRange, av } from '../abilities.ts';
import { checkItem } from '../economy.ts';
import type { Game } from '../game.ts';
import { order } from '../orders.ts';
import { canSee, dist, isImmune, isTrueHero, unitsIn } from '../query.ts';
import type { Aim, Unit, Use } from '../types.ts';
import {
  can,
  castAt,
  castDisable,
  castOn,
  clusterAt,
  creepsNear,
  estimateBurst,
  flagged,
  hookClear,
  lead,
  mineSpots,
  type Situation,
  skillOf,
} from './know.ts';

/**
 * One of these flags is enough. It keeps a second disable from being spent on somebody already
 * held, and it is the condition for laying a mine under him.
 */
const isHelpless = (unit: Unit) => flagged(unit, 'stun', 'root', 'hex', 'cyclone', 'maw');

/** Aims ahead, the worse the player the less so. */
function aimAt(game: Game, hero: Unit, slot: number, target: Unit): boolean {
  // The lead is a fixed quarter of a second plus flight at 2600 units a second, scaled by skill.
  // At distance 1300 with aim 0.65 that is (0.25 + 0.5) * 0.65, about 0.49 seconds.
  const { aim } = skillOf(game, hero);
  const [x, y] = lead(target, (0.25 + dist(hero, target) / 2600) * aim);
  return castAt(game, hero, slot, x, y);
}

/**
 * A reason both judges and acts: its last condition is the cast itself. Calling one merely to ask
 * would therefore give an order.
 */
type Reason = (game: Game, hero: Unit, slot: number, target: Unit, s: Situation, isFight: boolean) => boolean;

/**
 * The slack lets a cast begin slightly outside the range; a caller can pass a wider one, as
 * execute does with 250.
 */
const near = (hero: Unit, slot: number, target: Unit, more = 60) => dist(hero, target) <= abRange(hero, slot) + more;
const cast: Reason = (game, hero, slot, target) =>
  ability(hero, slot).tgt === 'unit' ? castOn(game, hero, slot, target) : aimAt(game, hero, slot, target);

/** When a bot thinks of an ability, by its kind. */
const reasons: Partial<Record<Use, Reason>> = {
  // Outside a fight a nuke needs more than 60% mana and a lucky roll against harass. The roll
  // comes after the cheaper checks, so reordering the conditions also changes how many random
  // numbers are drawn.
  nuke: (game, hero, slot, target, s, isFight) =>
    near(hero, slot, target) &&
    !isImmune(target) &&
    (isFight || (hero.mp > hero.maxMp * 0.6 && game.rng() < skillOf(game, hero).harass)) &&
    !(hero.heroId === 'minewright' && (s.enemies.length > 2 || hero.hp < hero.maxHp * 0.5)) &&
    cast(game, hero, slot, target, s, isFight),
  disable: (game, hero, slot, target, s, isFight) =>
    isFight &&
    near(hero, slot, target) &&
    !isHelpless(target) &&
    !isImmune(target) &&
    cast(game, hero, slot, target, s, isFight),
  // The target is ignored here; what counts is where enemies stand together. In a fight one enemy
  // is enough, otherwise there must be two.
  area: (game, hero, slot, _target, s, isFight) => {
    const cluster = clusterAt(game, hero, s.enemies, av(hero, slot, 'r'), abRange(hero, slot));
    return cluster !== undefined && (isFight || cluster.n > 1) && castAt(game, hero, slot, cluster.x, cluster.y);
  },
  self: (game, hero, slot, target, _s, isFight) =>
    isFight && dist(hero, target) < 420 && castOn(game, hero, slot, hero),
  // Health is compared with the bare threshold, without magic resistance, and the slack of 250
  // allows some walking before the blow.
  execute: (game, hero, slot, target) =>
    near(hero, slot, target, 250) &&
    target.hp < av(hero, slot, 'threshold') &&
    !target.illusion &&
    castOn(game, hero, slot, target),
  // With dmg 300 and resistance 0.25 the limit is 300 * 1.15 * 0.75, about 259 health. Within 900
  // units another 120 is allowed, which makes about 379.
  snipe: (game, hero, slot, target) =>
    near(hero, slot, target) &&
    !target.illusion &&
    !isImmune(target) &&
    target.hp < av(hero, slot, 'dmg') * 1.15 * (1 - target.stats.magicResist) + (dist(hero, target) < 900 ? 120 : 0) &&
    castOn(game, hero, slot, target),
  big: (game, hero, slot, target, s, isFight) => {
    if (!isFight) return false;
    const { key, tgt } = ability(hero, slot);
    // The reach serves twice: as the radius for counting enemies, and below as the measure of how
    // near the hero must stand when the ability takes no aim.
    const reach =
      key === 'minute_of_silence' ? 1400 : key === 'blizzard_choir' ? 600 : key === 'full_house' ? 700 : 420;
    // The floor of 100 keeps abilities with little or no range from narrowing the search for a
    // centre too far.
    const cluster = clusterAt(game, hero, s.enemies, reach, Math.max(abRange(hero, slot), 100));
    // Worth it means two enemies together, or a single target within 500 whom the estimated burst
    // would finish.
    const isWorth =
      (cluster?.n ?? 0) > 1 || (target.hp < estimateBurst(game, hero, target) && dist(hero, target) < 500);
    if (!cluster || !isWorth) return false;
    // A unit ability goes to the chosen target, even if the cluster that justified it has its
    // middle elsewhere.
    if (tgt === 'unit') return near(hero, slot, target, 100) && castOn(game, hero, slot, target);
    // Without an aim the effect cannot be placed, so the cluster must be well inside the reach:
    // for 600 that is within 480.
    if (tgt === 'none' && dist(hero, cluster) > reach * 0.8) return false;
    return castAt(game, hero, slot, cluster.x, cluster.y);
  },
  hook: (game, hero, slot, target) => {
    // Neither too close nor at the very edge: with a range of 1000 the target must stand between
    // 200 and 940.
    if (dist(hero, target) > abRange(hero, slot) - 60 || dist(hero, target) < 200 || isImmune(target)) return false;
    const { aim } = skillOf(game, hero);
    const [x, y] = lead(target, (0.25 + dist(hero, target) / 1500) * aim);
    // The path is tested to the point aimed at, not to where the target stands now, so both calls
    // need the same x and y.
    return hookClear(game, hero, x, y, target) && castAt(game, hero, slot, x, y);
  },
  // No lead is used, because the target must already be flagged as helpless.
  mine: (game, hero, slot, target, _s, isFight) =>
    isFight && dist(hero, target) < 450 && isHelpless(target) && castAt(game, hero, slot, target.x, target.y),
};

/** Casts at somebody, the strongest first; answers whether something was begun. */
export function castAgainst(game: Game, hero: Unit, target: Unit, s: Situation, isFight: boolean): boolean {
  if (flagged(hero, 'silence', 'hex')) return false;
  // The hero's known disable goes before the slots below, so that what follows meets a held
  // target.
  if (isFight && !isHelpless(target) && !isImmune(target) && castDisable(game, hero, target)) return true;
  for (const slot of [3, 0, 1, 2]) {
    if (!can(game, hero, slot)) continue;
    // Kinds without an entry, such as save, heal and escape, give undefined and are passed over;
    // castHelp and castEscape deal with those.
    const reason = reasons[ability(hero, slot).use];
    if (reason?.(game, hero, slot, target, s, isFight)) return true;
  }
  return false;
}

/** Helps friends, and oneself. */
export function castHelp(game: Game, hero: Unit, s: Situation): boolean {
  // The spread makes a new array, so sorting leaves the situation's allies in their order. The
  // hero is in the list, hence there is a first element even when he is alone.
  const friends = [hero, ...s.allies].sort((a, b) => a.hp / a.maxHp - b.hp / b.maxHp);
  const worst = friends[0]!;
  const share = worst.hp / worst.maxHp;
  for (const slot of [3, 2, 1, 0]) {
    const { use, tgt, key } = ability(hero, slot);
    if ((use !== 'save' && use !== 'heal') || !can(game, hero, slot)) continue;
    // This one is judged by the whole team, wherever they are, not by the worst friend nearby. Two
    // in need are reason enough; for one it is a roll of 0.4 at each thought.
    if (key === 'force_majeure') {
      const inNeed = game.heroes.filter(
        (one) =>
          one.team === hero.team &&
          isTrueHero(one) &&
          !one.dead &&
          one.hp < one.maxHp * 0.35 &&
          game.time - one.lastHeroDmgT < 1.5,
      );
      if (inNeed.length > 0 && (inNeed.length > 1 || game.rng() < 0.4)) return castOn(game, hero, slot, hero);
      continue;
    }
    // A save needs fresh damage from a hero, a heal does not. At 650 of 1000 health a friend hit a
    // second ago is due for a save but not yet for a heal.
    const isDue = use === 'save' ? share < 0.7 && game.time - worst.lastHeroDmgT < 2 : share < 0.6;
    if (isDue && (tgt !== 'ally' || dist(hero, worst) < abRange(hero, slot) + 100))
      return castOn(game, hero, slot, worst);
  }
  return false;
}

/**
 * Looks at slots 1 and 2 alone and aims at the hero himself; the direction of flight is not chosen
 * here.
 */
export function castEscape(game: Game, hero: Unit): boolean {
  for (const slot of [1, 2])
    if (ability(hero, slot).use === 'escape' && can(game, hero, slot)) return castOn(game, hero, slot, hero);
  return false;
}

/**
 * Finds the first item of a wanted kind that is ready, and orders its use. The ids narrow the
 * choice further when given. The search ends with the first item that passes the checks, even if
 * the order is then refused, so slot order decides between equals.
 */
export function use(game: Game, hero: Unit, wanted: readonly Use[], aim: Aim, ids?: readonly string[]): boolean {
  if (hero.channel || hero.casting) return false;
  for (let slot = 0; slot < 6; slot++) {
    const item = hero.items[slot];
    const def = item && ITEMS[item.id];
    if (!item || !def?.active || !def.use || !wanted.includes(def.use) || (ids && !ids.includes(item.id))) continue;
    // Cooldown, mana and charges are checked first; an item defined without charges is not held
    // back for having none.
    if (item.cd > 0 || (def.mana ?? 0) > hero.mp || (def.charges && !item.charges)) continue;
    // Distance is tested for unit items alone. Items aimed at a point pass here however far the
    // point is.
    if (def.range && def.tgt === 'unit' && (!aim.target || dist(hero, aim.target) > def.range)) continue;
    if (!checkItem(game, hero, slot)) continue;
    return order(game, hero, { type: 'item', slot, ...aim });
  }
  return false;
}

/** Eats and drinks when there is time. */
export function refresh(game: Game, hero: Unit, s: Situation): boolean {
  const [health, mana] = [hero.hp / hero.maxHp, hero.mp / hero.maxMp];
  const isQuiet = game.time - hero.lastHeroDmgT > 3;
  // Looks for a running effect by its tag, so that a second bottle or pirog is not begun over the
  // first.
  const has = (tag: string) => hero.status.some((status) => status.tag === tag);
  // This line does not ask for quiet, so these can be used under fire; the slower means below wait
  // for three seconds without damage from heroes.
  if (health < 0.4 && use(game, hero, ['heal'], hero, ['stick', 'wand', 'moonwax'])) return true;
  if ((health < 0.65 || mana < 0.4) && isQuiet && !has('bottle') && use(game, hero, ['heal'], hero, ['bottle']))
    return true;
  if (health < 0.6 && isQuiet && !has('pirog') && use(game, hero, ['heal'], hero, ['pirog'])) return true;
  if (mana < 0.35 && isQuiet && use(game, hero, ['heal'], hero, ['mango', 'kompot', 'arcaneboots'])) return true;
  // The hero counts himself among the hurt, and two are needed: himself and one ally, or two
  // allies.
  const hurt = s.allies.filter((one) => one.hp < one.maxHp * 0.6).length + (health < 0.6 ? 1 : 0);
  return hurt > 1 && use(game, hero, ['heal'], hero, ['soupbowl']);
}

/** Small things for which one needs to think of them. */
export function useHandy(game: Game, hero: Unit): boolean {
  // Below 40% health strength is wanted, otherwise the hero's own attribute. Once they match, no
  // order is given.
  const wanted = hero.hp < hero.maxHp * 0.4 ? 'str' : hero.def.attr;
  if (hero.treads !== wanted && use(game, hero, ['handy'], hero, ['treads'])) return true;
  const { time } = game;
  // Somebody was here a moment ago.
  const gone = game.heroes.find(
    (one) =>
      one.team !== hero.team &&
      !one.dead &&
      !one.vis[hero.team] &&
      dist(one, hero) < 900 &&
      time - Math.max(hero.dmgFrom.get(one.id) ?? -9, one.dmgFrom.get(hero.id) ?? -9) < 3,
  );
  if (!gone) return false;
  if (flagged(gone, 'invis')) return use(game, hero, ['handy'], hero, ['dust']);
  const way = Math.atan2(gone.y - hero.y, gone.x - hero.x);
  // The tree is sought around a point 150 units ahead in the enemy's direction, so one behind the
  // hero's back is not taken.
  const tree = game.map
    .treesNear(hero.x + Math.cos(way) * 150, hero.y + Math.sin(way) * 150, 140)
    .find(({ alive }) => alive);
  return tree !== undefined && use(game, hero, ['handy'], { x: tree.x, y: tree.y }, ['broom']);
}

export function useInFight(game: Game, hero: Unit, target: Unit, s: Situation): boolean {
  // Disable and nuke get the unit as well as its place; chase at the end gets the place alone.
  const aim = { x: target.x, y: target.y, target };
  const away = dist(hero, target);
  if (!isHelpless(target) && !isImmune(target) && use(game, hero, ['disable'], aim)) return true;
  if (!isImmune(target) && use(game, hero, ['nuke'], aim)) return true;
  if (away < 500 && use(game, hero, ['self'], hero)) return true;
  if (s.enemies.length > 1 && game.time - hero.lastHeroDmgT < 1 && use(game, hero, ['save'], hero)) return true;
  // Nearer than 550 walking will do, and beyond 1250 the chase is given up.
  return away > 550 && away < 1250 && use(game, hero, ['chase'], { x: target.x, y: target.y });
}

/** Mines, spawns and doctors have their own hours. */
export function castIdle(game: Game, hero: Unit, s: Situation): boolean {
  if (hero.heroId === 'voidcaller') return voidcallerFarm(game, hero, s);
  if (hero.heroId === 'minewright' && s.enemies.length === 0 && hero.mp > hero.maxMp * 0.45) {
    for (const slot of [0, 3]) {
      if (!can(game, hero, slot)) continue;
      // Takes the first free spot within 900 in the order mineSpots lists them, not the nearest. A
      // mine or sign within 260 makes a spot taken, which spreads them out.
      const spot = mineSpots(game).find(
        ([x, y]) =>
          Math.hypot(x - hero.x, y - hero.y) < 900 &&
          !unitsIn(game, x, y, 260, ({ kind }) => kind === 'mine' || kind === 'sign').length,
      );
      if (spot) return castAt(game, hero, slot, ...spot);
    }
  }
  // A wave that stands together is a temptation.
  const slot = hero.def.abilities.findIndex(({ use: kind, tgt, v }) => kind === 'nuke' && tgt === 'point' && v.len);
  // findIndex gives -1 when no ability fits, and slot 0 is a real slot, hence the comparison with
  // zero.
  if (slot >= 0 && hero.level > 4 && hero.mp > hero.maxMp * 0.55 && can(game, hero, slot)) {
    const creeps = creepsNear(game, hero.x, hero.y, 800, 1 - hero.team).filter((one) => canSee(game, hero.team, one));
    const cluster = clusterAt(game, hero, creeps, 200, 700);
    // Three creeps within 200 of one of them are needed; for two the mana is kept.
    if (cluster && cluster.n >= 3) return castAt(game, hero, slot, cluster.x, cluster.y);
  }
  return false;
}

export function voidcallerFarm(game: Game, hero: Unit, s: Situation): boolean {
  if (!hero.ranks[1] || !can(game, hero, 1) || s.enemies.length > 0) return false;
  // One living voidling of his own is enough to wait, so mana is not spent on more while it
  // stands.
  if (game.units.some(({ kind, owner, dead }) => kind === 'voidling' && owner === hero.id && !dead)) return false;
  // The nearest creep of either team will do, or a neutral that is not ancient; it must be seen
  // and open to harm.
  const food = unitsIn(
    game,
    hero.x,
    hero.y,
    800,
    (one) =>
      (one.kind === 'creep' || (one.kind === 'neutral' && !one.ancient)) &&
      canSee(game, hero.team, one) &&
      !flagged(one, 'invuln'),
  ).sort((a, b) => dist(hero, a) - dist(hero, b))[0];
  return food !== undefined && castOn(game, hero, 1, food);
}
