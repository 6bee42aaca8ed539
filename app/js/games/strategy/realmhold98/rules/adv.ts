/*
 * Carries out deeds on the adventure map: steps, attacks, answers before towns, road spells, and
 * the passing of turns and days. Functions change the GameState in place and hand back events in
 * the order they arose; a fight comes back as an event, and its outcome returns through
 * afterBattle(). An open scene or pending question blocks step() and endTurn(), so it must be
 * answered first. Scripts are called at fixed points along the way, and their place in the order
 * decides what they see.
 */
import { MAP } from '../tables/constants.ts';
import { OBJ } from '../tables/objects.ts';
import { SPELLS } from '../tables/spells.ts';
import { UNITS } from '../tables/units.ts';
import { addTo, slotFor } from './armies.ts';
import * as Contracts from './contracts.ts';
import { fightHero, fightSite, fightTown, finishBattle } from './fights.ts';
import { conclude, dropOut } from './goals.ts';
import { grid, heroAt, isFree, monsterNear, priceOf, type WayKind } from './ground.ts';
import * as Heroes from './heroes.ts';
import * as Holdings from './holdings.ts';
import * as MapData from './map-data.ts';
import { earn, isNewWeek, obj } from './realm.ts';
import * as Script from './script.ts';
import { reveal } from './sight.ts';
import * as Towns from './towns.ts';
import type {
  Battle,
  BattleOrigin,
  BattleResult,
  Caravan,
  GameEvent,
  GameState,
  Hero,
  MapObject,
  Result,
  Town,
} from './types.ts';
import * as Visits from './visits.ts';

// The spine of the adventure: a step, a visit, a fight, a turn, a day.

const no = (why: string): Result => ({ ok: false, why, ev: [] });

/** One step to a neighbour. A guard beside the way attacks. */
export function step(state: GameState, hero: Hero, c: number, r: number): Result {
  // All refusals come before the first change, so a failed step leaves the state as it was.
  if (state.pending || state.scene || state.over) return no('Сначала нужно ответить');
  // The larger of the two distances must be 1: all eight neighbours pass, the hero's own cell does
  // not.
  if (Math.max(Math.abs(c - hero.c), Math.abs(r - hero.r)) !== 1) return no('Слишком далеко');
  if (heroAt(state, hero.l, c, r)) return no('Место занято');
  const price = priceOf(state, hero, c, r);
  if (price <= 0) return no('Здесь не пройти');
  // The tiny allowance forgives rounding in fractional prices; the steps left are then held at 0
  // or above.
  if (price > hero.steps + 1e-9) return no('На сегодня хватит');
  const { map } = state;
  // Must be noted before the position changes below.
  hero.cameFrom = MapData.idx(map, hero.c, hero.r);
  const wasSailing = hero.boat !== null;
  const ev: GameEvent[] = [];
  // Going ashore leaves the boat on the last water cell. It has to happen while the hero still has
  // the old coordinates.
  if (wasSailing && !MapData.isWater(map, hero.l, c, r)) {
    MapData.add(map, { t: 'boat', owner: -1, l: hero.l, c: hero.c, r: hero.r });
    hero.boat = null;
  }
  hero.dir = c < hero.c ? -1 : c > hero.c ? 1 : hero.dir;
  Object.assign(hero, { c, r, steps: Math.max(0, hero.steps - price) });
  reveal(state, hero.owner, hero.l, c, r, Heroes.sight(hero));
  state.ver++;
  // Scripts bound to the cell run before a guard attacks or the place is visited, so their events
  // come first.
  Script.on(state, 'cell', { player: hero.owner, hero: hero.id, place: { c, r, l: hero.l } }, ev);
  const guard = monsterNear(state, hero.l, c, r);
  // A guard takes precedence: what lies on the cell is not visited now, but afterBattle() makes up
  // for it once the fight is won.
  if (guard) ev.push(...engage(state, hero, guard, 'attack'));
  else Visits.visitAt(state, hero, ev);
  return { ok: true, ev };
}

/** Acts on somebody beside the hero. */
export function engage(state: GameState, hero: Hero, target: MapObject | Hero | Caravan, kind: WayKind): GameEvent[] {
  const events: GameEvent[] = [];
  // kind alone says what target is; the casts below check nothing, so the caller has to pass a
  // matching pair.
  if (kind === 'attack') {
    const object = target as MapObject;
    if (object.gone) return events;
    Visits.OBJ_VISIT.monster!({
      state,
      hero,
      object,
      type: OBJ.monster!,
      events,
      from: MapData.idx(state.map, hero.c, hero.r),
    });
    if (object.tag) Script.on(state, 'visit', { player: hero.owner, hero: hero.id, tag: object.tag }, events);
  } else if (kind === 'duel') {
    const foe = target as Hero;
    // A hero who is visiting a town of his own side is fought as part of that town, not in the
    // open field.
    const town = Holdings.list(state, foe.owner).find((one) => Holdings.visitor(state, one) === foe);
    events.push(town ? fightTown(state, hero, town) : fightHero(state, hero, foe));
  } else if (kind === 'caravan') {
    const caravan = target as Caravan;
    state.caravans = state.caravans.filter((one) => one !== caravan);
    // The loot is a fifth of what the units cost: ten at 60 make 600, which brings 120 gold.
    const loot = caravan.stacks.reduce((sum, { unit, count }) => sum + UNITS[unit]!.cost * count, 0);
    earn(state.players[hero.owner]!.res, { gold: Math.round(loot * 0.2) });
    state.ver++;
    events.push({ t: 'caravanTaken', hero: hero.id });
  }
  return events;
}

/** Answers the question before a defended town or outpost. */
export function answerTown(state: GameState, isAttack: boolean): GameEvent[] {
  const { pending } = state;
  if (pending?.kind !== 'town') return [];
  const hero = state.heroes[pending.hero]!;
  const place = obj(state, pending.obj);
  // Cleared before the fight or retreat begins, so the old question cannot be answered twice.
  state.pending = null;
  state.ver++;
  // If the place has vanished in the meantime, the hero steps back just as after a refusal.
  if (isAttack && place)
    return [Holdings.isTown(place) ? fightTown(state, hero, place) : fightSite(state, hero, place, OBJ[place.t]!.name)];
  Visits.stepBack(state, hero, pending.from);
  return [];
}

// ── Caravans ──

/** A caravan at its town: whoever finds room stays, the others wait before the gate. */
export function deliver(state: GameState, caravan: Caravan, town: Town, events: GameEvent[]): void {
  // The filter also does the moving: a stack that finds a slot joins the garrison and leaves the
  // caravan, the others stay in it.
  caravan.stacks = caravan.stacks.filter((stack) => {
    const slot = slotFor(town.garrison, stack.unit);
    if (slot < 0) return true;
    addTo(town.garrison, slot, stack);
    return false;
  });
  state.ver++;
  // With stacks left over the caravan stays listed and tries again on the next day. The event and
  // the script wait until the last stack is inside.
  if (caravan.stacks.length > 0) return;
  state.caravans = state.caravans.filter((one) => one !== caravan);
  events.push({ t: 'caravanCame', town: town.id, owner: caravan.owner });
  if (town.tag) Script.on(state, 'caravan', { player: caravan.owner, tag: town.tag }, events);
}

function driveCaravans(state: GameState, events: GameEvent[]): void {
  for (const caravan of [...state.caravans]) {
    const town = Holdings.byId(state, caravan.to);
    // If the goal was lost, the caravan turns to the owner's first town and spends the day on
    // that; without any town it is struck off.
    if (!town || town.owner !== caravan.owner) {
      const home = Holdings.list(state, caravan.owner)[0];
      if (home) caravan.to = home.id;
      else state.caravans = state.caravans.filter((one) => one !== caravan);
      continue;
    }
    const door = MapData.entry(town)!;
    // Made up for the route search only and never added to the map.
    const here: MapObject = { id: -1, t: 'monster', owner: caravan.owner, l: caravan.l, c: caravan.c, r: caravan.r };
    // A function, since it is asked before the move and again after it.
    const isThere = () => Math.max(Math.abs(caravan.c - door.c), Math.abs(caravan.r - door.r)) <= 1;
    const way = isThere() ? null : Towns.caravanRoute(state, here, town);
    let left: number = MAP.caravanSteps;
    // The last cell of the route is left out, because the caravan halts beside the door.
    for (const cell of way?.cells.slice(0, -1) ?? []) {
      const [c, r] = [cell % state.map.w, Math.floor(cell / state.map.w)];
      left -= MapData.groundCost(state.map, caravan.l, c, r);
      // The cost is taken off first: with 2 left, a cell costing 3 gives -1 and is not entered. A
      // hero on the way also ends the day's travel.
      if (left < 0 || heroAt(state, caravan.l, c, r)) break;
      caravan.dir = c < caravan.c ? -1 : 1;
      Object.assign(caravan, { c, r });
    }
    state.ver++;
    if (isThere()) deliver(state, caravan, town, events);
  }
}

// ── Turns and days ──

function payDay(state: GameState): void {
  for (const player of state.players) {
    if (player.out) continue;
    for (const town of Holdings.list(state, player.id)) {
      earn(player.res, { gold: Holdings.goldOf(state, town) });
      for (const { res } of Holdings.buildings(town)) if (res) earn(player.res, res);
    }
    earn(player.res, Visits.mineIncome(state, player.id));
    earn(player.res, Heroes.income(state, player.id));
  }
}

function endDay(state: GameState, events: GameEvent[]): void {
  state.day++;
  events.push({ t: 'day', day: state.day });
  for (const town of Holdings.list(state)) town.today = false;
  // Weekly changes come before pay day, so the income already reflects them.
  if (isNewWeek(state)) {
    Visits.week(state);
    Towns.week(state);
  }
  payDay(state);
  const ground = {
    mayStand: (l: number, c: number, r: number) => isFree(state, l, c, r),
    isClosed: (l: number, c: number, r: number) => grid(state, l).block[MapData.idx(state.map, c, r)] !== 0,
  };
  Heroes.newDay(state, ground, events);
  Towns.riseAtAltars(state, events);
  driveCaravans(state, events);
  Contracts.sweep(state, events);
  Script.marchOn(state);
  // Steps are refilled after the marches of the script, and only for living heroes.
  for (const hero of state.heroes) if (hero.alive) hero.steps = Heroes.daySteps(state, hero);
  // Comes before the day scripts, so a player who drops out now no longer gets one. conclude()
  // stands last to judge what the scripts have changed.
  dropOut(state, events, true);
  for (const { id, out } of state.players) if (!out) Script.on(state, 'day', { player: id }, events);
  Script.poll(state, events);
  conclude(state, events);
}

/** Passes the turn on; after the last player a new day begins. */
export function endTurn(state: GameState): GameEvent[] {
  const events: GameEvent[] = [];
  if (state.pending || state.scene || state.over) return events;
  let next = state.turn;
  for (let tries = 0; tries < state.players.length; tries++) {
    next = (next + 1) % state.players.length;
    // Wrapping round to seat 0 starts the day even if that player is out; the loop then goes on to
    // the next one still playing.
    if (next === 0) endDay(state, events);
    if (state.over || !state.players[next]!.out) break;
  }
  state.turn = next;
  state.ver++;
  events.push({ t: 'turn', player: next });
  return events;
}

// ── Spells of the road ──

export const roadSpells = (hero: Hero): string[] =>
  Heroes.knownSpells(hero).filter((id) => SPELLS[id]?.school === 'road');

/**
 * The return type is open because only a string means anything to castRoad().
 */
type RoadSpell = (state: GameState, hero: Hero, argument: number | undefined, events: GameEvent[]) => unknown;
/** A text that comes back says why it cannot be cast. */
const roads: Readonly<Record<string, RoadSpell>> = {
  // The radius grows by one for every two points of power: power 5 gives 12.
  farsight: (state, hero) => reveal(state, hero.owner, hero.l, hero.c, hero.r, 10 + Math.floor(hero.power / 2)),
  callboat: (state, hero, _argument, events) => {
    const { map } = state;
    const shore = [-1, 0, 1]
      .flatMap((dr) => [-1, 0, 1].map((dc) => ({ c: hero.c + dc, r: hero.r + dr })))
      .find(
        ({ c, r }) => MapData.inside(map, c, r) && MapData.isWater(map, hero.l, c, r) && isFree(state, hero.l, c, r),
      );
    const away = (boat: MapObject) => Math.hypot(boat.c - hero.c, boat.r - hero.r);
    const boat = map.objs
      .filter(({ t, gone, l }) => t === 'boat' && !gone && l === hero.l)
      .sort((a, b) => away(a) - away(b))[0];
    // Both refusals stand before the boat is moved, so a failed call changes nothing.
    if (!shore) return 'Рядом нет воды';
    if (!boat) return 'Свободной лодки нет';
    Object.assign(boat, shore);
    events.push({ t: 'note', text: 'Лодка пришла' });
  },
  // Adds a third of a full day's steps, so 30 a day gives 10 more. void keeps the number from
  // being returned.
  shortway: (state, hero) => void (hero.steps += Heroes.daySteps(state, hero) / 3),
  whisper: (state, hero, _argument, events) => {
    const near = state.map.objs.filter(
      (object) =>
        OBJ[object.t]?.kind === 'monster' &&
        !object.gone &&
        object.l === hero.l &&
        Math.hypot(object.c - hero.c, object.r - hero.r) < 14,
    );
    const text =
      near.map(({ unit, count }) => `${UNITS[unit!]!.many}: ${count}`).join('\n') || 'Трава молчит: вокруг никого.';
    events.push({ t: 'read', title: 'Шёпот травы', text });
  },
  waterwalk: (state, hero) => void (hero.walkDay = state.day),
  flight: (state, hero) => void (hero.flyDay = state.day),
  // Raises morale to 1 at least; a higher value stays.
  provender: (_state, hero) => void (hero.fresh.morale = Math.max(1, hero.fresh.morale)),
  moongate: (state, hero, argument, events) => {
    const own = Holdings.list(state, hero.owner);
    // Without an argument the first own town is taken; an id that is not among the hero's own
    // towns is refused.
    const town = argument === undefined ? own[0] : own.find(({ id }) => id === argument);
    if (!town) return 'Нет своего города';
    const place = Towns.spot(state, town);
    if (!place) return 'У ворот нет места';
    // The boat is cleared because the hero now stands on land beside the town, perhaps on another
    // level.
    Object.assign(hero, place, { l: town.l, boat: null });
    reveal(state, hero.owner, town.l, place.c, place.r, Heroes.sight(hero));
    events.push({ t: 'teleport', hero: hero.id });
  },
};
export function castRoad(state: GameState, hero: Hero, id: string, argument?: number): Result {
  const spell = SPELLS[id];
  const deed = roads[id];
  if (!spell || !deed || !roadSpells(hero).includes(id)) return no('Только в бою');
  if (hero.mana < spell.mana) return no('Не хватает маны');
  const ev: GameEvent[] = [];
  const why = deed(state, hero, argument, ev);
  // Mana is taken only after this, so a refused spell costs none. A new deed must therefore return
  // its reason before it changes anything.
  if (typeof why === 'string') return no(why);
  hero.mana -= spell.mana;
  state.ver++;
  return { ok: true, ev };
}

/** Brings an outcome back to the map; the winner then does what he came for. */
export function afterBattle(state: GameState, battle: Battle, outcome: BattleResult, from: BattleOrigin): GameEvent[] {
  const events = finishBattle(state, battle, outcome, from);
  const hero = state.heroes[from.hero]!;
  // Side 0 is the hero who came. The visit is left out if he fell, if finishing the battle raised
  // a question, or if it ended the game.
  if (outcome.winner === 0 && hero.alive && !state.pending && !state.over) Visits.visitAt(state, hero, events);
  // Polled after the visit, so that the scripts see both the battle's outcome and what the visit
  // changed.
  Script.poll(state, events);
  return events;
}
