/*
 * Picks, for one hero at a time, the next way a computer player should send him, and handles the
 * troops he takes from or leaves in a town. chooseWay first spreads a field of walking costs from
 * the hero's cell, and the helpers then read that same field to turn places, foes, guards and dark
 * ground into aims with a worth. The aims are weighed against their distance, and the best few are
 * tried until one gives a real path. The generators yield null between pieces of work and hand
 * over their result only as the return value, so they must be run to the end.
 */
import { Ways } from '#lib/ways.ts';
import { type Estimate, estimate } from '../../battle/ai.ts';
import { MP } from '../../tables/constants.ts';
import { OBJ } from '../../tables/objects.ts';
import { UNITS } from '../../tables/units.ts';
import { step } from '../adv.ts';
import { armyValue, filled, giveArmy, moveStack, slotFor, slotsOf } from '../armies.ts';
import { heroSide, siegeOf, splitNeutral, townDefenders } from '../fights.ts';
import { grid, monsterNear, type PlannedWay, path, stepCosts } from '../ground.ts';
import { dig, heartArea } from '../heart.ts';
import * as Heroes from '../heroes.ts';
import * as Holdings from '../holdings.ts';
import * as MapData from '../map-data.ts';
import { find, stepLength } from '../path.ts';
import { isFoe, Moons, obj } from '../realm.ts';
import { visible } from '../sight.ts';
import type { GameEvent, GameState, Hero, MapObject, Town } from '../types.ts';
import { ringCost, ringTargets } from '../visits.ts';
import { AI, type Turn, truceOf } from './plan.ts';
import { roadsToWar } from './roads.ts';

// Where the computer's heroes go.

/** The cells of which somebody knows who has only the screen; nothing for a computer player, who knows all. */
const knownTo = ({ state, pid, errands }: Turn, l: number): Uint8Array | null =>
  errands.byScreen ? state.players[pid]!.seen[l]! : null;

/** What the way to each cell costs; guards may be reached, but not passed. */
export function travel(state: GameState, hero: Hero, known: Uint8Array | null = null): Float32Array {
  const { map } = state;
  const ground = grid(state, hero.l);
  const start = MapData.idx(map, hero.c, hero.r);
  const prices = stepCosts(state, hero, ground, hero.l);
  // Spreads outward from the hero's cell. The field is read with Number.isFinite further down: a
  // finite number is the cost of the way, and anything else counts as out of reach.
  const ways = new Ways(map.w * map.h, (cell, visit) => {
    // From a cell marked 1 in the guard grid the way goes on only to cells marked 2. The start is
    // exempt, so a hero who already stands beside a guard can still walk off in other directions.
    const isLast = cell !== start && ground.guard[cell] === 1;
    // A cell with an entry can be arrived at but not crossed. Without the exception for the start,
    // a hero standing in a doorway would have no way out.
    if (cell !== start && ground.entry[cell]) return;
    const c = cell % map.w;
    const r = (cell - c) / map.w;
    for (let dr = -1; dr <= 1; dr++)
      for (let dc = -1; dc <= 1; dc++) {
        if ((dr === 0 && dc === 0) || !MapData.inside(map, c + dc, r + dr)) continue;
        const next = cell + dr * map.w + dc;
        if (isLast && ground.guard[next] !== 2) continue;
        // Unknown ground gets the price 0, and a price of 0 is never visited, so such cells stay
        // out of reach for whoever plays by the screen.
        const cost = known && !known[next] ? 0 : prices(next);
        if (cost > 0) visit(next, cost * stepLength(cell, next, map.w));
      }
  });
  return ways.field([start], { leastCost: 0.6 });
}

/** What a fight would cost, judged before it begins. */
function judge(state: GameState, hero: Hero, target: MapObject | Hero): Estimate {
  // Heroes and map objects share one parameter here; only heroes have an army field, and that is
  // what tells them apart. Our side goes first, so in the estimate lost[0] is the hero's own loss.
  const own = heroSide(state, hero);
  const moon = Moons.battle(state);
  if ('army' in target) return estimate([own, heroSide(state, target)], moon);
  if (Holdings.isTown(target)) {
    const guest = Holdings.visitor(state, target);
    // A hero visiting the town defends together with the garrison, so both sets of slots are
    // handed in; without a guest the first set is empty.
    const side = townDefenders(state, target, guest, guest ? slotsOf(guest.army) : [], slotsOf(target.garrison));
    return estimate([own, side], moon, siegeOf(target, armyValue(target.garrison)));
  }
  const stacks = target.t === 'monster' ? splitNeutral(target) : filled(target.garrison ?? []);
  return estimate([own, { hero: null, stacks }], moon);
}

/**
 * A quick sum of values without any fight being estimated. A town counts its garrison and the army
 * of a visiting hero; a place without a garrison counts 0.
 */
const strengthOf = (state: GameState, target: MapObject | Hero): number => {
  if ('army' in target) return armyValue(target.army);
  if (target.t === 'monster') return (target.count ?? 1) * UNITS[target.unit ?? 'wolves']!.cost;
  const guest = Holdings.isTown(target) ? Holdings.visitor(state, target) : null;
  return armyValue(target.garrison ?? []) + (guest ? armyValue(guest.army) : 0);
};

/** Whether the hero may attack it without losing more than he should. */
function dares({ state, main }: Turn, hero: Hero, target: MapObject | Hero): boolean {
  const theirs = strengthOf(state, target);
  // An undefended target is accepted at once, even by a hero whose own army is worth nothing.
  if (theirs === 0) return true;
  // The cheap test comes before the estimate: against 10000 the hero needs at least 10500, or no
  // fight is judged at all.
  if (armyValue(hero.army) < theirs * 1.05) return false;
  const { win, lost } = judge(state, hero, target);
  // The leader may lose up to 0.3 and a helper 0.2; with more than four times the enemy's value
  // each gets 0.1 on top, so 0.4 and 0.3.
  return (
    win && lost[0] <= (hero.id === main ? AI.lossMain : AI.lossOther) + (armyValue(hero.army) > theirs * 4 ? 0.1 : 0)
  );
}

/**
 * A cell to walk to and what it would bring, before distance is taken into account. A worth of 0
 * means no aim, and such places are not put on the list.
 */
interface Aim {
  c: number;
  r: number;
  worth: number;
}

/** What it is worth to go there: what was asked for comes first, as long as nobody is wasted on it. */
function wishFor(turn: Turn, hero: Hero, object: MapObject): number {
  const { seeks, spares } = turn.errands;
  // Sparing is asked before seeking, so a target that matches both is left alone. A sought target
  // the hero does not dare to fight falls to 0 and does not return to its ordinary worth.
  if (spares?.(object)) return 0;
  if (!seeks?.(object)) return worthOf(turn, hero, object);
  return dares(turn, hero, object) ? AI.errand : 0;
}

/** What a place is worth to a hero now, in gold; 0 for what he has no business with. */
function worthOf(turn: Turn, hero: Hero, object: MapObject): number {
  const { state, pid } = turn;
  const type = OBJ[object.t]!;
  // Places of allies count as own, so they are neither captured nor attacked. A negative owner
  // means nobody, and such a place stays open to everyone.
  const isOwn = object.owner === pid || (object.owner >= 0 && !isFoe(state, pid, object.owner));
  switch (type.kind) {
    case 'resource':
    case 'campfire':
    case 'loot':
      return 1200;
    case 'chest':
      return MP.chest[Math.min(3, object.offer ?? 0)]!.gold * 1.5;
    case 'artifact':
      return 3500;
    case 'scroll':
    case 'lookout':
      return object.served?.includes(hero.id) ? 0 : 500;
    case 'mine':
      return isOwn ? 0 : type.res === 'gold' ? 7000 : 4200;
    case 'ruin':
      return isOwn ? 0 : 1500;
    case 'weekly':
      return object.used === Moons.weekOf(state) ? 0 : 900;
    case 'growth':
      return object.served?.includes(hero.id) ? 0 : 1600;
    case 'dwelling':
      // Half the price of the waiting recruits: 10 units at 100 each give 500, and an empty pool
      // gives 0.
      return (object.pool?.[0] ?? 0) * UNITS[object.unit!]!.cost * 0.5;
    case 'vault':
      // The used flag is tested first, which spares the estimate of a fight for a place that is
      // already spent.
      return !object.used && dares(turn, hero, object) ? 5000 : 0;
    case 'prison':
      return 5000;
    case 'hamlet':
      return object.used ? 0 : 1000;
    case 'town':
      if (isOwn) return homeWorth(turn, hero, object as Town);
      // During the truce a foe's town is worth nothing, however weak it is. Towns without an owner
      // have no truce and may be taken from the first day.
      if (object.owner >= 0 && state.day < truceOf(state, object.owner)) return 0;
      return dares(turn, hero, object) ? 25000 : 0;
    case 'monster':
      // A stronger guard is the better prize as long as the hero dares: strength 10000 gives 1500
      // + 1200 = 2700.
      return !isOwn && dares(turn, hero, object) ? 1500 + strengthOf(state, object) * 0.12 : 0;
    case 'menhir':
      return state.players[pid]!.menhirs.includes(object.id) ? 0 : 400;
    default:
      return 0;
  }
}
/** Recruits wait at home. */
function homeWorth({ state, main }: Turn, hero: Hero, town: Town): number {
  // Whoever already stands in the town gains nothing by going there, so home must not hold him in
  // place.
  if (Holdings.visitor(state, town) === hero) return 0;
  // A hero with the Heart is drawn to a town without one as strongly as to an errand, whatever the
  // garrison holds.
  if (hero.heart && !town.heart) return AI.errand;
  const waiting = armyValue(town.garrison);
  // Nobody with a great army turns back for a handful.
  const share = Math.min(1, (3 * waiting) / Math.max(1, armyValue(hero.army)));
  return waiting * share * (hero.id === main ? 0.9 : 0.4);
}

/**
 * Gathers the places and enemy heroes within reach. It pauses after each place it has weighed,
 * since a wish may need a whole fight to be estimated.
 */
function* aims(turn: Turn, hero: Hero, far: Float32Array): Generator<null, Aim[]> {
  const { state } = turn;
  const { map } = state;
  const found: Aim[] = [];
  const known = knownTo(turn, hero.l);
  // Places need only have been seen at some time, but heroes move, so a player by the screen may
  // chase only those in sight now. For the others this stays null and hides nobody.
  const inSight = known && visible(state, turn.pid, hero.l);
  for (const object of map.objs) {
    if (object.gone || object.l !== hero.l || OBJ[object.t]?.kind === 'scenery') continue;
    const door = MapData.entry(object);
    const cell = door && MapData.inside(map, door.c, door.r) ? MapData.idx(map, door.c, door.r) : -1;
    // The reach grows with the level: with days at 2 it is 22 * 2 * 3 = 132. The test for cell < 0
    // must come first, because -1 is no index into the grids.
    if (
      cell < 0 ||
      (known && !known[cell]) ||
      !Number.isFinite(far[cell]!) ||
      far[cell]! > AI.mainRange * turn.level.days * 3
    )
      continue;
    const worth = wishFor(turn, hero, object);
    yield null;
    if (worth > 0) found.push({ c: door!.c, r: door!.r, worth });
  }
  for (const foe of state.heroes) {
    if (!foe.alive || foe.l !== hero.l || !isFoe(state, hero.owner, foe.owner)) continue;
    if (inSight && !inSight[MapData.idx(map, foe.c, foe.r)]) continue;
    // A foe counts as reachable when his own cell or one of the eight around it has a finite
    // distance.
    const isNear = [-1, 0, 1].some((dr) =>
      [-1, 0, 1].some(
        (dc) =>
          MapData.inside(map, foe.c + dc, foe.r + dr) &&
          Number.isFinite(far[MapData.idx(map, foe.c + dc, foe.r + dr)]!),
      ),
    );
    if (!isNear || !dares(turn, hero, foe)) continue;
    // An army of 10000 makes a foe worth 4000 + 6000 = 10000, unless he is sought, which puts him
    // on a level with errands.
    const worth = turn.errands.seeks?.(foe) ? AI.errand : 4000 + armyValue(foe.army) * 0.6;
    found.push({ c: foe.c, r: foe.r, worth });
  }
  return found;
}

/** Behind a guard lies what one has not seen yet. */
const guards = ({ map }: GameState) => map.objs.filter(({ t, gone, owner }) => t === 'monster' && !gone && owner < 0);

/** The first guard on the way to what the leader wants most and cannot reach: an errand, or an enemy's land. */
function* breakOut(turn: Turn, hero: Hero, far: Float32Array): Generator<null, Aim | null> {
  const { state, main, errands } = turn;
  if (hero.id !== main) return null;
  const { map } = state;
  const known = knownTo(turn, hero.l);
  // Gives -1 for targets without a door, with another l than the hero, or on ground the player
  // does not know; closed drops these.
  const doorOf = (target: MapObject | Hero) => {
    const door = 'army' in target ? target : MapData.entry(target);
    const cell = door && target.l === hero.l ? MapData.idx(map, door.c, door.r) : -1;
    return known && !known[cell] ? -1 : cell;
  };
  // Keeps only the targets that travel could not reach. Those within reach are already weighed by
  // aims.
  const closed = (targets: readonly (MapObject | Hero)[]) =>
    new Set(targets.map(doorOf).filter((cell) => cell >= 0 && !Number.isFinite(far[cell]!)));
  const present = [...map.objs.filter(({ gone }) => !gone), ...state.heroes.filter(({ alive }) => alive)];
  const sought = errands.seeks ? closed(present.filter(errands.seeks)) : new Set<number>();
  const isPeace = sought.size > 0 || state.day < AI.warDay;
  // Errands come first. Without any, nothing happens before AI.warDay; from then on a player by
  // the screen looks for guards he cannot reach, and the others follow roadsToWar.
  const goals = isPeace ? sought : known ? closed(guards(state)) : yield* roadsToWar(state, hero);
  if (goals.size === 0) return null;
  const ground = grid(state, hero.l);
  const prices = stepCosts(state, hero, ground, hero.l);
  // Unlike travel, this search may run on through guarded ground, because it wants to learn which
  // guard bars the way. Goals cost 1 whatever stands on them, while unknown cells and entries not
  // marked 2 are closed.
  const way = find(map.w, map.h, MapData.idx(map, hero.c, hero.r), goals, (cell) =>
    goals.has(cell) ? 1 : known && !known[cell] ? 0 : ground.entry[cell] && ground.guard[cell] !== 2 ? 0 : prices(cell),
  );
  const worth = sought.size > 0 ? AI.errand : AI.breakOut;
  const met = way?.cells.find((cell) => ground.guard[cell]);
  const guard = met === undefined ? null : monsterNear(state, hero.l, met % map.w, Math.floor(met / map.w));
  // If the first guard is to be spared or is too strong, the hero gives up here; no detour past
  // another guard is looked for.
  if (guard) return errands.spares?.(guard) || !dares(turn, hero, guard) ? null : { c: guard.c, r: guard.r, worth };
  // With no guard on the way, the last cell of the way becomes the aim itself.
  const end = way?.cells.at(-1);
  return end === undefined ? null : { c: end % map.w, r: Math.floor(end / map.w), worth };
}

/** Brings the leader what a helper has gathered. */
function reinforce({ state, main }: Turn, hero: Hero, far: Float32Array): Aim | null {
  const lead = main === null || main === hero.id ? null : state.heroes[main];
  const worth = armyValue(hero.army);
  if (!lead?.alive || lead.l !== hero.l || worth < AI.secondArmy / 2) return null;
  // Zero means he already stands there, and an unreachable leader fails the upper bound of 44. The
  // worth is the helper's whole army, so the fuller he is, the sooner he turns to the leader.
  const away = far[MapData.idx(state.map, lead.c, lead.r)]!;
  return away > 0 && away < 2 * AI.mainRange ? { c: lead.c, r: lead.r, worth } : null;
}

/** An enemy stands so near that the town would fall as soon as this hero has left. */
export function mustStay({ state }: Turn, hero: Hero, town: Town): boolean {
  const left = armyValue(town.garrison);
  // Only foes between two bounds hold him. With a garrison of 2000 and a hero of 8000, a foe must
  // be worth more than 2000 but less than 1.6 * 10000 = 16000. Nearness is measured in a straight
  // line, not along roads.
  return state.heroes.some(
    (foe) =>
      foe.alive &&
      foe.l === town.l &&
      isFoe(state, hero.owner, foe.owner) &&
      Math.hypot(foe.c - town.c, foe.r - town.r) < AI.guardRange &&
      armyValue(foe.army) > left &&
      armyValue(foe.army) < 1.6 * (left + armyValue(hero.army)),
  );
}

/** The most unknown ground for the shortest way. */
export function exploreAim(turn: Turn, hero: Hero, far: Float32Array): Aim | null {
  const { map, players } = turn.state;
  const seen = players[turn.pid]!.seen[hero.l]!;
  let best: Aim | null = null;
  // Tests every fourth cell in both directions, and around each one a loose pattern of 6 by 6
  // cells, so dark is at most 36.
  for (let r = 2; r < map.h; r += 4)
    for (let c = 2; c < map.w; c += 4) {
      const away = far[MapData.idx(map, c, r)]!;
      if (!Number.isFinite(away) || away === 0) continue;
      let dark = 0;
      for (let dr = -5; dr <= 5; dr += 2)
        for (let dc = -5; dc <= 5; dc += 2)
          if (MapData.inside(map, c + dc, r + dr) && !seen[MapData.idx(map, c + dc, r + dr)]) dark++;
      // All 36 cells dark at a distance of 18 gives 36 * 14 * 4 / 2 = 1008; right beside the hero
      // it would be nearly twice that.
      const worth = (dark * AI.explore * 4) / (1 + away / 18);
      if (dark > 0 && worth > (best?.worth ?? 0)) best = { c, r, worth };
    }
  return best;
}

/** The nearest place from which somebody would see what he has never seen. */
function frontier({ state, main }: Turn, hero: Hero, far: Float32Array, known: Uint8Array): Aim | null {
  const { w, h } = state.map;
  let best: { c: number; r: number } | null = null;
  let least = Number.POSITIVE_INFINITY;
  // The outermost rows and columns are left out so that all eight neighbours looked up below lie
  // on the map.
  for (let r = 1; r < h - 1; r++)
    for (let c = 1; c < w - 1; c++) {
      const cell = r * w + c;
      // Skips the hero's own cell, unreachable cells and whatever is no nearer than the best so
      // far, before the neighbours are looked at.
      if (!(far[cell]! > 0 && far[cell]! < least)) continue;
      const isEdge = [-w - 1, -w, -w + 1, -1, 1, w - 1, w, w + 1].some((step) => !known[cell + step]);
      if (!isEdge) continue;
      least = far[cell]!;
      best = { c, r };
    }
  // The worth is fixed and does not depend on how much is dark: 30000 for the leader, 6000 for a
  // helper.
  return best && { ...best, worth: AI.lookAround[hero.id === main ? 0 : 1] };
}

const valueOf = ({ worth, c, r }: Aim, far: Float32Array, w: number): number => {
  // Each 18 of distance takes the worth down as 1 / (1 + away / 18): 4200 at 18 counts as 2100.
  // Aims behind guards may have no finite distance and are treated as 20 away, so a break-out of
  // 15000 counts about 7105.
  const away = far[r * w + c]!;
  return worth / (1 + (Number.isFinite(away) ? away : 20) / 18);
};

/** Where the Heart lies, once every stone has been read. */
function heartSpot({ state, pid, main }: Turn, hero: Hero): { c: number; r: number } | null {
  const area = hero.id === main ? heartArea(state, pid) : null;
  return area && area.l === hero.l && area.size <= 1 ? area : null;
}

// ── Armies ──

/** Takes what the garrison has: the strongest first. The weakest stays as a guard, unless they are all there is. */
export function takeGarrison(turn: Turn, hero: Hero, town: Town): void {
  const { garrison } = town;
  const order = slotsOf(garrison).sort((a, b) => armyValue([garrison[b]!]) - armyValue([garrison[a]!]));
  const isStrong = armyValue(hero.army) > AI.secondArmy / 2;
  // Takes the weakest stack out of the order so that it stays. Only before day 8, with a weak hero
  // and a single stack, does nothing stay behind.
  const kept = turn.state.day >= 8 || isStrong || order.length > 1 ? order.pop() : undefined;
  for (const slot of order) {
    if (slot === kept) continue;
    const stack = garrison[slot]!;
    const place = slotFor(hero.army, stack.unit);
    if (place >= 0) {
      moveStack(garrison, slot, hero.army, place);
      continue;
    }
    // No place is left, so the stack goes to the slot of the hero's weakest one, but only if it is
    // worth more. The weakest is looked up anew each time, because the army changes within the
    // loop.
    const weakest = slotsOf(hero.army).sort((a, b) => armyValue([hero.army[a]!]) - armyValue([hero.army[b]!]))[0]!;
    if (armyValue([stack]) > armyValue([hero.army[weakest]!])) moveStack(garrison, slot, hero.army, weakest);
  }
}
/** A strong hero leaves his weakest stacks behind for the town. */
export function leaveGarrison(hero: Hero, town: Town): void {
  const whole = armyValue(hero.army);
  if (whole < 2 * AI.secondArmy) return;
  const order = slotsOf(hero.army).sort((a, b) => armyValue([hero.army[a]!]) - armyValue([hero.army[b]!]));
  // The three strongest stacks are never offered; the rest go from the weakest up.
  for (const slot of order.slice(0, Math.max(0, order.length - 3))) {
    // Measured against the army before anything was left: a hero of 20000 stops as soon as the
    // garrison is worth 3000.
    if (armyValue(town.garrison) >= whole * AI.garrisonShare) return;
    const place = slotFor(town.garrison, hero.army[slot]!.unit);
    if (place >= 0) moveStack(hero.army, slot, town.garrison, place, { keep: true });
  }
}

// ── Turns of heroes ──

/** The Thicket walks through its rings, when that is shorter. */
function tryRing(turn: Turn, hero: Hero, aim: Aim, far: Float32Array): boolean {
  const { state } = turn;
  // One walk through the rings a day at most, and only with an army worth 6000 or more.
  if (hero.faction !== 'thicket' || hero.ringDay === state.day || armyValue(hero.army) < AI.secondArmy) return false;
  const here = state.map.objs.find((object) => {
    const door = object.t === 'witchring' && !object.gone ? MapData.entry(object) : null;
    return door?.c === hero.c && door.r === hero.r && object.l === hero.l;
  });
  if (!here) return false;
  const away = (ring: MapObject) => Math.max(Math.abs(ring.c - aim.c), Math.abs(ring.r - aim.r));
  const ring = ringTargets(state, here)
    .filter(({ l }) => l === hero.l)
    .sort((a, b) => away(a) - away(b))[0];
  if (!ring) return false;
  const cost = ringCost(here, ring);
  const door = MapData.entry(ring)!;
  // The ring must save more than the margin: 10 from the ring to the aim, 5 for the ring and 6
  // margin make 21, which beats a walk of 40. An aim out of reach on foot passes this test too.
  if (cost > hero.steps || away(ring) + cost + AI.ringMargin >= far[aim.r * state.map.w + aim.c]!) return false;
  // The hero is moved directly, without step, so any field of distances computed before no longer
  // fits his position.
  Object.assign(hero, { c: door.c, r: door.r, ringDay: state.day });
  hero.steps -= cost;
  state.ver++;
  return true;
}

/** Somebody who stands in a gate makes room. */
export function leaveGate({ state }: Turn, hero: Hero): GameEvent[] {
  const { map } = state;
  const { entry, guard } = grid(state, hero.l);
  const object = obj(state, entry[MapData.idx(map, hero.c, hero.r)]);
  if (!object || !['portal', 'moongate', 'whirlpool'].includes(OBJ[object.t]!.kind)) return [];
  const around = [-1, 0, 1]
    .flatMap((dr) => [-1, 0, 1].map((dc) => ({ c: hero.c + dc, r: hero.r + dr })))
    .filter(({ c, r }) => MapData.inside(map, c, r) && (c !== hero.c || r !== hero.r));
  const danger = ({ c, r }: { c: number; r: number }) => guard[MapData.idx(map, c, r)]!;
  // Tries the cells with the lowest guard mark first and stops at the first step that succeeds. If
  // none does, he stays and there are no events.
  for (const { c, r } of around.sort((one, other) => danger(one) - danger(other))) {
    const { ok, ev } = step(state, hero, c, r);
    if (ok) return ev;
  }
  return [];
}

/** To whoever has the screen it tells who waits at the end of a way, and that one would lose. */
export function isWarned(turn: Turn, hero: Hero, { steps }: PlannedWay): boolean {
  const { state } = turn;
  const known = knownTo(turn, hero.l);
  const end = steps.at(-1);
  // Without the screen restriction known is null, so no guard is looked up and the answer is
  // false.
  const guard = known && end ? monsterNear(state, hero.l, end.c, end.r) : null;
  return !!guard && known![MapData.idx(state.map, guard.c, guard.r)] === 1 && !dares(turn, hero, guard);
}

/** Chooses where to go, and how; nothing when all is done, or nobody can move on. */
export function* chooseWay(turn: Turn, hero: Hero, tried: ReadonlySet<string>): Generator<null, PlannedWay | null> {
  const { state } = turn;
  const spot = heartSpot(turn, hero);
  if (spot?.c === hero.c && spot.r === hero.r) {
    turn.events.push(...dig(state, hero).ev); // Whoever came late waits for the morning.
    return null;
  }
  // The field is reckoned once from where the hero stands now, and every aim below is measured
  // with it.
  const far = travel(state, hero, knownTo(turn, hero.l));
  yield null;
  const { w } = state.map;
  const helped = reinforce(turn, hero, far);
  yield null;
  const out = yield* breakOut(turn, hero, far);
  yield null;
  // Cells in tried are dropped by their "c,r" key, so a caller that records its failed aims gets a
  // different one next time.
  const list = [
    ...(yield* aims(turn, hero, far)),
    ...(spot ? [{ ...spot, worth: AI.errand }] : []),
    ...(helped ? [helped] : []),
    ...(out ? [out] : []),
  ].filter(({ c, r }) => !tried.has(`${c},${r}`));
  const known = knownTo(turn, hero.l);
  const explore = known ? frontier(turn, hero, far, known) : exploreAim(turn, hero, far);
  if (explore && !tried.has(`${explore.c},${explore.r}`)) list.push(explore);
  list.sort((a, b) => valueOf(b, far, w) - valueOf(a, far, w));
  // Only the five best are followed up. One without a path, or with a guard to be warned of, gives
  // way to the next.
  for (const aim of list.slice(0, 5)) {
    // After the ring the hero stands elsewhere, so everything is weighed again from there. ringDay
    // now equals today, which keeps this from repeating more than once.
    if (tryRing(turn, hero, aim, far)) return yield* chooseWay(turn, hero, tried);
    yield null;
    const way = path(state, hero, aim.c, aim.r, { knowsAll: !known });
    if (way && !isWarned(turn, hero, way)) return way;
  }
  return null;
}

/** The strongest hero leads; others hand him what they do not need when they meet. */
export const leader = (state: GameState, pid: number): Hero | null =>
  Heroes.heroesOf(state, pid).sort(
    (a, b) => armyValue(b.army) + b.level * 500 - armyValue(a.army) - a.level * 500,
  )[0] ?? null;
export const handOver = (from: Hero, to: Hero): boolean => giveArmy(from.army, to.army);
