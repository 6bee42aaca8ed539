/*
 * Turns the rows of a side's record into people on the map and back again. While the player is
 * near the side's centre, census builds a person for each living row that has none; when he is far
 * off, stashAll writes their state back and removes them. The row's index, kept on people and
 * bodies under the side's mark, ties the two together, and spawned tells whether a row is already
 * out. In between, routine hands out new posts, corpses strikes off the dead, and mendRows heals
 * what has been written back.
 */
import { apart, farFrom, rng } from '../core.ts';
import { arm, kit as makeKit, person, rangedFor, sackFor } from '../flesh/body.ts';
import { bleed } from '../flesh/combat-record.ts';
import { captive } from '../minds/ai.ts';
import { nearestFree, of } from '../move/nav.ts';
import type { World } from '../move/world.ts';
import { FOLK } from '../tables/folk.ts';
import { weaponOf } from '../tables/weapons.ts';
import type { Act, Body, CutState, GameEvent, Person, Side, Spot, Stack, State, Team } from '../types.ts';
import type { Entry, SideRecord } from './types.ts';

export interface SideRules<Row extends Entry> {
  side: Team;
  /** By which number people and bodies know their row. */
  mark: 'villager' | 'guardman' | 'soldier';
  /**
   * A flag on the body for this side alone, so that corpses does not count the same body again.
   */
  counted: 'counted' | 'gcounted' | 'vcounted';
  centre: Spot;
  /**
   * People appear below near and go beyond far; between the two nothing changes. Near has to be
   * the smaller, or a player standing between them would make the side come and go.
   */
  near: number;
  far: number;
  /** What makes posts change: an hour, an alarm. */
  key(S: State): string;
  /**
   * The place in this act is also where a new person appears; without one he appears at the
   * centre.
   */
  post(row: Row, S: State, W: World): Act;
  /** Arms and marks that only this side has. */
  dress?(p: Person, row: Row): void;
  /**
   * Called after the row has been marked dead, and not again for the same row.
   */
  died(S: State, row: Row, body: Body, events: GameEvent[]): void;
}

/** The rules of each side, for whoever wakes its people on the road. */
export const rulesOf: Partial<Record<Team, SideRules<Entry>>> = {};
export function register<Row extends Entry>(rules: SideRules<Row>): SideRules<Row> {
  rulesOf[rules.side] = rules as unknown as SideRules<Entry>;
  return rules;
}

/**
 * The key must exist in FOLK. Since spawned starts as true, census does not build this person
 * until something sets it back.
 */
export const folkRow = (i: number, key: string, role: string): Entry => {
  const folk = FOLK.find((one) => one.key === key)!;
  return { i, name: folk.name, fig: folk.fig, role, folk: key, alive: true, debt: 0, wound: null, spawned: true };
};

/** Whoever has a name has the same face in all three campaigns. */
export function personOf<Row extends Entry>(S: State, row: Row, rules: SideRules<Row>, W: World, at: Spot): Person {
  const { side, mark } = rules;
  // Face, arms and sack follow from side and index alone, so they come out the same each time the
  // row is woken. Guard 5 gets 12005; the bases lie 1000 apart, which keeps sides distinct for
  // indices below that.
  const seed = { elf: 11_000, guard: 12_000, villain: 13_000 }[side] + row.i;
  const p = person(S.nextId++, makeKit(side, row.fig, rng(seed * 131 + 17)), at[0], at[1], 0, W, null);
  p.fight = arm(side, seed);
  p.sack = [...sackFor(side, rng(seed * 31 + 7)), ...rangedFor(side, seed)];
  Object.assign(p, { team: side, role: side, name: row.name, debt: row.debt, home: [...at], [mark]: row.i });
  rules.dress?.(p, row);
  if (row.wound) {
    p.fight.life = row.wound.life;
    if (row.wound.cut) p.kit.cut = { ...p.kit.cut, ...row.wound.cut };
  }
  // Cloned, so that what happens to the person does not reach the row until stashRow writes it.
  if (row.limbs) Object.assign(p.kit, structuredClone(row.limbs));
  if (row.things) {
    const { sack, armed, ...worn } = structuredClone(row.things);
    // At home there are arrows for everybody.
    const isShot = ({ id }: Stack) => rangedFor(side, seed).some((one) => one.id === id);
    // Drops from the saved sack whatever rangedFor hands out and puts the fresh supply in its
    // place, so shots are refilled and do not pile up with each return.
    p.sack = [...sack.filter((one) => !isShot(one)), ...p.sack.filter(isShot)];
    Object.assign(p.kit, worn);
    // Whose sword lies in the field has taken a club from the rack.
    if (armed) Object.assign(p.fight, { weapon: armed.weapon ?? 'club', shield: armed.shield });
  }
  // Has to come after wound, limbs and arms are set, because it fits the weapon to the hands that
  // remain.
  handle(p);
  return p;
}

/** Takes what is left of somebody's hands can hold. */
function handle({ kit: { cut }, fight }: Person): void {
  // A key in cut means the part is gone, whatever its state, healed included. Without the right
  // forearm the left hand fights; without either one there is no shield, and a two-handed weapon
  // becomes a club.
  if ('rFore' in cut) fight.hand = 'l';
  if (!('lFore' in cut || 'rFore' in cut)) return;
  fight.shield = false;
  if (fight.weapon && weaponOf(fight.weapon).hands === 2) fight.weapon = 'club';
}

const free = new WeakMap<World, Map<string, Spot>>();
/** The nearest place where somebody has room to stand. */
export function roomAt(W: World, [x, z]: Spot): Spot {
  let known = free.get(W);
  if (!known) free.set(W, (known = new Map()));
  // Points that round to the same half metre share one answer: x of 10.1 and 10.2 both give 20.
  const key = `${Math.round(x * 2)} ${Math.round(z * 2)}`;
  let found = known.get(key);
  if (!found) {
    // Carts and gates come and go: where one has room does not change with them.
    const { dyn } = W;
    W.dyn = [];
    const [i, j] = [Math.floor(x), Math.floor(z)];
    const ground = W.terrain.meshHeightAt(x, z);
    if (W.isFree(x, z, ground, 0.4)) found = [x, z];
    else {
      const cell = nearestFree(of(W), i, j, (a, b) => W.isFree(a + 0.5, b + 0.5, W.terrain.meshHeightAt(a, b), 0.4));
      // With no free cell in reach the asked point itself comes back, so the result is not a
      // promise of room.
      found = cell ? [cell[0] + 0.5, cell[1] + 0.5] : [x, z];
    }
    known.set(key, found);
    W.dyn = dyn;
  }
  // A copy, so that a caller who changes his spot does not change the remembered one.
  return [...found];
}

/** On the floor or on the grass, where there is room for one more. */
export function lieAt(W: World, at: Spot, face: number): Act {
  const [x, z] = roomAt(W, at);
  const y = W.groundAt(x, z, W.terrain.meshHeightAt(x, z) + 0.7);
  return { kind: 'lie', post: [x, z], face, bed: [x, y, z] };
}

const put = (p: Person, W: World, act: Act): void => {
  p.act = act;
  if (!act.post) return;
  const [x, z] = act.post;
  p.mv.pos = [x, W.groundAt(x, z, W.terrain.meshHeightAt(x, z) + 0.7), z];
  p.mv.vel = [0, 0, 0];
  p.mv.yaw = act.face ?? p.mv.yaw;
  // Speed and plans belong to the old place, so both are dropped with the move. An act without a
  // post changes neither place nor plans.
  p.brain = undefined;
};

const isBusy = (p: Person): boolean =>
  Boolean(p.squad || p.march || p.stormed || p.bucket || p.arson || p.carry || captive(p));

/** Lets a side's people appear around the player, and become rows again. */
export function census<Row extends Entry>(
  S: State,
  record: SideRecord<Row>,
  rules: SideRules<Row>,
  W: World,
  eye = S.player?.mv.pos ?? S.focus,
): void {
  if (!eye) return;
  const far = farFrom(eye, rules.centre);
  if (record.live && far > rules.far) {
    stashAll(S, record, rules);
    return;
  }
  if (!record.live && far >= rules.near) return;
  const isNew = !record.live;
  record.live = true;
  const missing = record.people.filter((row) => row.alive && !row.away && !row.spawned);
  // Somebody may still be out while his row says otherwise. Such a row is only marked again, which
  // prevents a second person with the same index.
  const here = missing.length ? onMap(S, rules.mark) : undefined;
  for (const row of missing) {
    if (here!.has(row.i)) {
      row.spawned = true;
      continue;
    }
    const act = rules.post(row, S, W);
    const p = personOf(S, row, rules, W, act.post ?? rules.centre);
    put(p, W, act);
    S.people.push(p);
    row.spawned = true;
    S.version++;
  }
  // Only when the side has just appeared, since everybody then stands at the right post already.
  // Doing it for a latecomer would hide a change of key from routine.
  if (isNew) record.hourSet = rules.key(S);
}

/** The rows whose people stand somewhere in the land, or lie there and breathe. */
export const onMap = (S: State, mark: SideRules<Entry>['mark']): ReadonlySet<unknown> =>
  new Set([...S.people.map((p) => p[mark]), ...S.bodies.map(({ cause, who }) => cause === 'ko' && who[mark])]);

/** Writes back what somebody has become. */
export function stashRow(
  row: Entry,
  { kit, sack, debt = 0, fight }: Pick<Person, 'kit' | 'sack'> & { debt?: number | undefined; fight?: Person['fight'] },
  life: number,
): void {
  row.debt = debt;
  // Life 60 is kept as it is, 20 is kept and marked heavy, and anything below 1 becomes 1, so
  // nobody is stored as dead. From 100 up there is no wound.
  row.wound = life < 100 ? { life: Math.max(1, life), ...(life < 35 && { heavy: true }) } : null;
  row.spawned = false;
  // A body that lies there is stashed without fight, so no arms are recorded and personOf gives
  // the usual ones.
  const armed = fight && { armed: { weapon: fight.weapon, shield: fight.shield } };
  row.things = structuredClone({ sack: [...sack], head: kit.head, armor: kit.armor, ...armed });
  delete row.limbs;
  const { cut, pros, eyes } = kit;
  if (![cut, pros, eyes].some((lost) => Object.keys(lost).length)) return;
  // Whoever comes back later does so with the stump dressed, not freshly cut.
  const dressed = Object.entries(cut).map(([part, state]): [string, CutState] => [
    part,
    state === 'fresh' ? 'bandaged' : state,
  ]);
  row.limbs = { cut: Object.fromEntries(dressed), pros: { ...pros }, eyes: { ...eyes } };
}

export function stashAll<Row extends Entry>(S: State, record: SideRecord<Row>, rules: SideRules<Row>): void {
  const { mark } = rules;
  // Those in the squad, on the march, storming or captive stay on the map, and their rows stay
  // spawned, so census does not build them twice.
  const gone = S.people.filter(
    (p) => p[mark] !== undefined && !p.squad && !p.march && !p.stormed && !p.noAid && !captive(p),
  );
  for (const p of gone) {
    const row = record.people[p[mark]!];
    if (row) stashRow(row, p, p.fight.life);
  }
  S.people = S.people.filter((p) => !gone.includes(p));
  // Whoever lies there and breathes is carried home meanwhile.
  for (const body of S.bodies) {
    const row = record.people[Number(body.who[mark] ?? -1)];
    if (!row?.alive || body.cause !== 'ko' || body.carrier) continue;
    // A life of 30 is under 35, so whoever was carried home counts as heavily wounded.
    stashRow(row, { kit: body.kit, sack: body.sack, debt: row.debt }, 30);
    // The loop goes on over the old array, since filter makes a new one.
    S.bodies = S.bodies.filter((one) => one !== body);
  }
  record.live = false;
  S.version++;
}

/** Sends everybody where the hour wants him; those whom nobody sees are there at once. */
export function routine<Row extends Entry>(
  S: State,
  record: SideRecord<Row>,
  rules: SideRules<Row>,
  W: World,
  isForced = false,
): void {
  const key = rules.key(S);
  if (!record.live || (key === record.hourSet && !isForced)) return;
  record.hourSet = key;
  for (const p of S.people) {
    const row = record.people[p[rules.mark] ?? -1];
    if (!row || isBusy(p)) continue;
    const act = rules.post(row, S, W);
    // Beyond 75 m from the player the person is set down at his post; nearer he gets only the new
    // act, so that nobody vanishes before the player's eyes.
    if (apart(p.mv.pos, S.player.mv.pos) > 75) put(p, W, act);
    else p.act = act;
  }
}

/** Counts the dead, each once. */
export function corpses<Row extends Entry>(
  S: State,
  record: SideRecord<Row>,
  rules: SideRules<Row>,
  events: GameEvent[],
): void {
  for (const body of S.bodies) {
    if (body[rules.counted] || body.cause === 'ko') continue;
    const { who } = body;
    // Looks first for the index on the body, then, for one of this team without it, for a row of
    // the named folk with the same name.
    const row =
      record.people[Number(who[rules.mark] ?? -1)] ??
      (who.team === rules.side ? record.people.find(({ folk, name }) => folk && name === who.name) : undefined);
    if (!row) continue;
    // Set even if the row is already dead, so the body is passed over next time.
    body[rules.counted] = true;
    if (!row.alive) continue;
    Object.assign(row, { alive: false, spawned: false });
    rules.died(S, row, body, events);
  }
}

/** Wounds heal at home. */
export function mendRows(rows: readonly Entry[], gain: (row: Entry) => number): void {
  for (const row of rows) {
    const { cut } = row.limbs ?? {};
    for (const part in cut) cut[part as keyof typeof cut] = 'healed';
    if (!row.alive || !row.wound) continue;
    row.wound.life = Math.min(100, row.wound.life + gain(row));
    if (row.wound.life >= 35) delete row.wound.heavy;
    // A life of 30 with a gain of 10 becomes 40 and is no longer heavy; 95 stops at 100 and the
    // wound goes. One that holds a cut stays, because personOf reads the cut from it.
    if (row.wound.life >= 100 && !row.wound.cut) row.wound = null;
  }
}

export const alive = (record: SideRecord<Entry>): number =>
  record.people.reduce((sum, row) => sum + Number(row.alive), 0);

export function refresh(p: Person): void {
  // Restores life, stun and bleeding only; lost limbs and arms stay as they are.
  Object.assign(p.fight, { life: 100, stun: 0, bleed: bleed() });
}
export const bodyOf = (S: State, id: number): Body | undefined => S.bodies.find((one) => one.id === id);
export type { Side };
