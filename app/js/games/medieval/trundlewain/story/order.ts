import { launchSquad, type SquadOptions } from '../minds/squads.ts';
import { isStraight, openNear } from '../minds/ways.ts';
import type { Goods } from '../places/records.ts';
import { has } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { distance, type SpawnOptions, spawn } from '../rules/people.ts';
import type { Actor, Marker, QuestRecord, Side, Squad } from '../rules/records.ts';
import { breach } from './discipline.ts';
import { GUESTS, STONE } from './guests.ts';

/** What one can say to somebody while an order runs. */
export interface Asking {
  ask: string;
  reply: string;
  act?(): void;
}
// biome-ignore lint/suspicious/noExplicitAny: what comes with a happening depends on its type, which each order knows.
type Told = Record<string, any>;

export interface Order {
  title: string;
  goal: string;
  progress?(g: Game, q: QuestRecord): string;
  offer: string;
  report?: string;
  reportFn?(g: Game, q: QuestRecord): string;
  reward?: { gold?: number; items?: readonly Goods[]; rep?: number };
  ending?: Side;
  auto?: boolean;
  /** The coat in which it is to be done. */
  wears?: string;
  /** With what its notes begin. */
  first?(g: Game): QuestRecord['d'];
  start?(g: Game, q: QuestRecord): void;
  update(g: Game, q: QuestRecord, dt: number): boolean;
  on?(g: Game, q: QuestRecord, type: string, d: Told): void;
  marker?(g: Game, q: QuestRecord): Marker | undefined;
  talk?(g: Game, q: QuestRecord, a: Actor): readonly Asking[];
}

export const tagged = (g: Game, tag: string): Actor[] => g.actors.filter((a) => a.tags.has(tag));
export const aliveTagged = (g: Game, tag: string): Actor[] => tagged(g, tag).filter((a) => !a.dead);
export const place = (g: Game, id: string) => g.world.places[id]!;
export const spot = (g: Game, id: string) => g.world.spots[id]!;
export const near = (a: Actor, x: number, z: number, r: number): boolean => Math.hypot(a.x - x, a.z - z) <= r;
export const villain = (g: Game): Actor | undefined => g.actors.find((a) => a.kind === 'villain' && !a.dead);
export const person = (g: Game, kind: string): Actor | undefined => g.actors.find((a) => a.kind === kind && !a.dead);

export const squadNear = (
  g: Game,
  fac: Side,
  target: string,
  n: number,
  tag: string,
  opts: SquadOptions & { pos: readonly [number, number] },
): Squad | undefined => launchSquad(g, fac, target, n, { ...opts, tag, startAt: opts.pos });

/** Buildings that have burned, or burn still, since a minute. */
export const burnedSince = (g: Game, prefix: string, t0: number): number =>
  Object.entries(g.world.burn).filter(([id, one]) => id.startsWith(prefix) && one.state !== 'ok' && one.t >= t0).length;

export const setTimeout0 = (g: Game, q: QuestRecord, key: string, minutes: number): void => {
  q.d[key] = g.time + minutes;
};

/** All of a crowd that came are dead, and somebody came. */
export const allDead = (g: Game, tag: string): boolean => tagged(g, tag).length > 0 && aliveTagged(g, tag).length === 0;

/** How long the hero stays away from where he must be; each full period costs a reprimand. */
export function watchAway(
  g: Game,
  q: QuestRecord,
  isAway: boolean,
  { dt, limit, kind }: { dt: number; limit: number; kind: string },
): void {
  q.d.away = isAway ? (q.d.away ?? 0) + dt : 0;
  if (q.d.away <= limit) return;
  q.d.away = 0;
  breach(g, kind);
}

/** Somebody of a kind at a free place, for an order. */
export function bring(g: Game, kind: string, x: number, z: number, tag: string, more: SpawnOptions = {}): Actor {
  return spawn(g, kind, ...openNear(g.world, x, z), { ...more, tags: [tag] });
}

/** A wolf has run off with something. Nobody but the hero fights him; should he be gone, another one has found it. */
export function thief(g: Game, thing: string, x: number, z: number): void {
  if (has(g.player, thing) || tagged(g, 'q_wolf').length > 0) return;
  const wolf = bring(g, 'wolf', x, z, 'q_wolf', { ai: { mode: 'wander', center: { x, z }, r: 7 } });
  wolf.tags.add('prey');
  wolf.hp = wolf.maxHp = 44; // Enough for a lesson: strike, guard, strike.
  wolf.inv.push({ id: thing, n: 1 });
}

/** Comrades for an order: they walk with the hero until it is done. */
export function joinHero(g: Game, kinds: readonly string[]): void {
  kinds.forEach((kind, index) => {
    const mate = bring(g, kind, g.player.x + (index - 1) * 2.4, g.player.z + 2, 'q_mates');
    Object.assign(mate.ai, { follow: g.player.id, order: 'follow' });
  });
}

/** They stay where they live, and remember him fondly. */
export function partFrom(g: Game, home: string): void {
  const { x, z } = place(g, home);
  for (const a of tagged(g, 'q_mates')) {
    Object.assign(a.ai, { follow: undefined, order: undefined, mode: 'wander', center: { x, z }, r: 22 });
    a.tags.delete('q_mates');
  }
}

export const at = (
  point: { x: number; z: number } | undefined,
  label: string,
  act?: Marker['act'],
): Marker | undefined => point && { x: point.x, z: point.z, label, act };

export const nearest = (g: Game, list: readonly Actor[]): Actor | undefined =>
  list.toSorted((one, other) => distance(one, g.player) - distance(other, g.player))[0];

/** The chest of that name, where a thing waits that only this order needs. */
export function hide(g: Game, chest: string, id: string): void {
  const one = g.world.containers.find((container) => container.id === chest)!;
  if (!one.items.some(([item]) => item === id)) one.items.push([id, 1]);
}
export const chest = (g: Game, id: string) => g.world.containers.find((one) => one.id === id)!;

/** A free place where he is not taken for his neighbour. */
function aside(g: Game, x: number, z: number): readonly [number, number] {
  const isQuiet = ([px, pz]: readonly [number, number]) =>
    g.actors.every((a) => a.dead || a.player || Math.hypot(a.x - px, a.z - pz) > 3.6);
  const from = openNear(g.world, x, z);
  for (let turn = 0; turn < 12; turn++) {
    const away = turn * 0.7;
    const at = openNear(g.world, x + Math.cos(turn * 2.4) * away, z + Math.sin(turn * 2.4) * away);
    if (isQuiet(at) && isStraight(g.world, from, at)) return at;
  }
  return from;
}

/** Somebody comes to say something; he is nobody's enemy. `from` is where he sets out. */
export function invite(g: Game, id: string, x: number, z: number, from?: readonly [number, number]): Actor {
  const { kind, name, title, start } = (GUESTS[id] ?? STONE[id])!;
  const post = aside(g, x, z);
  const a = bring(g, kind, ...(from ?? post), 'guest', {
    name,
    title,
    ai: { mode: 'post', post: { x: post[0], z: post[1] } },
  });
  for (const tag of ['meet', `met_${id}`]) a.tags.add(tag);
  Object.assign(a, { fac: 'folk', arrested: true }); // Neither wolves nor soldiers quarrel with him.
  start?.(g, a);
  return a;
}

/** Whoever fought until now has laid everything down, and wants to be asked. */
export function surrender(g: Game, a: Actor, id: string): void {
  const { name, title, cry } = GUESTS[id]!;
  Object.assign(a, { fac: 'folk', arrested: true, name, title, drawn: false, atk: null, cry: { text: cry, t: 5 } });
  a.hp = Math.max(a.hp, 20);
  a.bleed = 0;
  a.hostile.clear();
  Object.assign(a.ai, { squad: undefined, target: undefined, path: undefined, mode: 'post', post: { x: a.x, z: a.z } });
  for (const tag of ['guest', 'meet', `met_${id}`]) a.tags.add(tag);
  for (const one of g.actors) {
    one.hostile.delete(a.id);
    if (one.ai.target === a.id) one.ai.target = undefined;
  }
}

/** Somebody shows the way, and waits for whoever has to be shown it; answers whether both are there. */
export function guide(g: Game, a: Actor, to: { x: number; z: number }): boolean {
  const isThere = distance(a, to) < 3;
  const comes = !isThere && distance(a, g.player) < 13;
  if (comes) a.ai.goTo = { x: to.x, z: to.z, speed: 3 };
  else {
    a.ai.goTo = undefined;
    a.ai.post = { x: a.x, z: a.z };
  }
  return isThere && distance(a, g.player) < 13;
}

/** The soldiers of a place are somewhere else, and have no hand free; or back at their posts. */
export function distract(g: Game, home: string, to?: { x: number; z: number }): void {
  for (const a of g.actors) {
    if (a.dead || (a.role !== 'soldier' && a.kind !== 'elder') || !a.garrison?.startsWith(`${home}:`)) continue;
    a.arrested = to !== undefined;
    a.ai.goTo = to && { x: to.x + (a.id % 4) * 1.5, z: to.z + (a.id % 7) * 1.6 - 5, speed: 3 };
    if (!to) continue;
    a.ai.target = undefined;
    a.hostile.delete(g.player.id);
  }
}

/** He still has something to say. */
export const guest = (g: Game, id: string): Actor | undefined =>
  g.actors.find((a) => !a.dead && a.tags.has(`met_${id}`) && !a.tags.has('meet_over'));

/** After the last battle the three sides quarrel over one line; answers whether it is carved. */
export function writeHistory(g: Game, q: QuestRecord): boolean {
  const { x, z } = place(g, 'stone');
  if (!q.d.stone) {
    q.d.stone = 'open';
    const sides = ['emp', 'elf', 'evil', 'folk'].filter((side) => side !== g.pf);
    for (const [index, side] of sides.entries()) invite(g, `stone_${side}`, x - 5 + index * 5, z + 6 + (index % 2) * 2);
    invite(g, 'mason', x + 3, z + 3);
    g.msg('Крик из Развилок: «Камень Летописи! Победитель, диктуй! Резчик ждёт! Камень тоже!»', '#ffd080');
  }
  return q.d.stone === 'done' || !guest(g, 'mason');
}
export const historyMarker = (g: Game): Marker | undefined => at(guest(g, 'mason'), 'Камень Летописи', 'talk');
