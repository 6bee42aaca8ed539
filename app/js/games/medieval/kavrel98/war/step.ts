/*
 * Moves the war on the map forward by one step and tells what came of it as events. run handles
 * the live map: carts and groups move first, then the siege and the three sides act, and only then
 * do the reactions read the events gathered so far. skip does the same work more coarsely for
 * hours that pass off the map, and leaves its news in world.unsaid, which the next run hands on.
 * Both call begin first, because the later code reads caravans and sides without checking that
 * they exist. duty stands apart from this and answers for one person which way he should move.
 */
import type { Random } from '#lib/random.ts';
import { farFrom, HOUR } from '../core.ts';
import { buildingOf, HEALERS } from '../land/places.ts';
import { steer } from '../minds/steer.ts';
import type { World } from '../move/world.ts';
import type { GameEvent, Person, Spot, State, Steering } from '../types.ts';
import { captivesStep } from './captives.ts';
import * as Caravans from './caravans.ts';
import { noteRescues } from './chronicle.ts';
import { hearDeeds, stepDeeds } from './deeds.ts';
import * as Elves from './elves.ts';
import { bucketStep, fireStep, torchStep } from './fires.ts';
import * as Guard from './guard.ts';
import { HOUSES, smokeOver } from './houses.ts';
import { close, morning } from './plans.ts';
import { STORES } from './roads.ts';
import { deliverCaravan } from './robbing.ts';
import { defendDuty, siegeStep, stormDuty } from './siege.ts';
import { credit, respect } from './store.ts';
import { sing } from './talks.ts';
import { sawnStep } from './trees.ts';
import * as Villain from './villain.ts';
import * as War from './world.ts';

export interface Context {
  W: World;
  rnd: Random;
  /** What has happened in this step. */
  events?: readonly GameEvent[];
}

/**
 * Can be called at every step: caravans and the campaign are created only if missing. The filter
 * has to look at S.village before the state calls below. It drops people whose role is just their
 * team's name, unless they stand within 20 of (988, 310).
 */
function begin(S: State, rnd: Random): void {
  // Games from before the war have garrisons that now stand in the rosters.
  if (!S.village)
    S.people = S.people.filter(
      ({ team, role, mv }) =>
        role !== team || (team !== 'elf' && team !== 'guard' && team !== 'villain') || farFrom(mv.pos, [988, 310]) < 20,
    );
  if (!S.caravans) Caravans.init(S, rnd);
  War.state(S);
  Elves.state(S);
  Guard.state(S);
  Villain.state(S);
  // The side is taken from the player's team when the campaign record is first made and is not
  // touched here afterwards.
  S.campaign ??= { side: S.player.team, villainName: null };
}

/** People with torches look for doors. */
function sendArsonists(S: State, heard: readonly GameEvent[]): void {
  // Only a storm on 'korni' by a group that carries fire sets anybody to burning; other events
  // pass by.
  for (const event of heard) {
    if (event.kind !== 'storm' || event.post !== 'korni') continue;
    const group = S.world?.groups.find(({ id }) => id === event.group);
    if (!group?.fire) continue;
    const far = (id: string) => farFrom(group.at, [buildingOf(id)!.x, buildingOf(id)!.z]);
    // Nearest door first, measured from the group. filter makes a new array, so sort does not
    // disturb the order of HOUSES.
    const doors = HOUSES.filter((id) => !S.village?.houses[id]?.burnt && !id.startsWith('nest')).sort(
      (a, b) => far(a) - far(b),
    );
    // Every second marcher gets a torch, and the targets go round the four nearest doors: marchers
    // 0, 2, 4 and 6 take doors 0 to 3, marcher 8 takes door 0 again. With no doors left the index
    // is NaN, house is undefined and nobody is sent.
    War.marchers(S, group.id).forEach((p, at) => {
      const house = doors[Math.floor(at / 2) % Math.min(4, doors.length)];
      if (at % 2 === 0 && house) p.arson = { house, t: 0 };
    });
  }
}

/** What somebody of the war wants, as long as nobody stands before him. */
export function duty(p: Person, S: State, dt: number, W: World): Steering | undefined {
  const go = (to: readonly [number, number], options: Parameters<typeof steer>[5] = {}) =>
    steer(p, [to[0], to[1]], dt, S, W, options);
  // The order of these checks is the order of priority: a bucket goes before a torch, a torch
  // before caravan work, and all of them before marching. The result undefined means the war wants
  // nothing of him.
  if (p.bucket) return bucketStep(p, S, dt, W, go);
  if (p.arson) return torchStep(p, S, dt, W, go);
  if (p.convoy || p.tell) return Caravans.crewDuty(p, S, go);
  if (p.stormed) return stormDuty(p, S, dt, W, go);
  if (S.guard?.siege && p.team === 'guard' && !p.march) return defendDuty(p, S, go);
  if (!p.march) return undefined;
  const group = S.world?.groups.find(({ id }) => id === p.march!.id);
  const still = { fwd: 0, side: 0, yaw: p.mv.yaw };
  if (!group) return still;
  if (group.state === 'storm') {
    // Stormers spread on a circle of radius 14 around the post, 2.4 radians apart by slot. Slot 0
    // stands at x + 14, slot 1 at about x - 10.3, z + 9.5. A target without a post falls back on
    // the group's own position.
    const [x, z] = War.POSTS[group.target ?? '']?.at ?? [group.at[0], group.at[2]];
    const a = p.march.slot * 2.4;
    return go([x + 14 * Math.cos(a), z + 14 * Math.sin(a)], { reach: 2.5 }) ?? still;
  }
  const slot = War.slotOf(S, p, W);
  if (!slot) return still;
  const far = farFrom(p.mv.pos, slot);
  // Beyond 8 from his slot he is left to steer, and beyond 14 he sprints. Nearer than that he is
  // turned straight at the slot, walks within 2.4 and slows to 0.75 within 0.5.
  if (far > 8) return go(slot, { reach: 1, sprint: far > 14 }) ?? still;
  p.mv.walk = far < 2.4;
  // slot holds x and z, while pos holds x, height and z. The signs make yaw 0 point towards
  // smaller z.
  return { fwd: far < 0.5 ? 0.75 : 1, side: 0, yaw: Math.atan2(slot[0] - p.mv.pos[0], p.mv.pos[2] - slot[1]) };
}

/** Whoever carries a torch to a door, or news home, fights only when he is hit. */
function keepQuiet(S: State): void {
  // Each call sets ignoreUntil 0.8 ahead, and run calls this every half second, so the spells
  // overlap without a gap. A hit in the last 3 seconds suspends it and lets him fight back.
  for (const { arson, role, fight, brain } of S.people) {
    if ((!arson && role !== 'spy') || !brain || S.time - fight.hitTime < 3) continue;
    brain.ignoreUntil = S.time + 0.8;
    fight.hostile = null;
  }
}

/** Somebody's leg, carried home or hobbled there. */
function prohorStep(S: State, events: GameEvent[]): void {
  // The state goes from 'wounded' to 'home' once, so the event comes once. On the march he is left
  // alone until he is free.
  if (S.campaign?.prohor !== 'wounded') return;
  const p = S.people.find(({ name }) => name === 'Прохор');
  const { at } = HEALERS.guard!;
  if (!p || p.march) return;
  // The post is set only if he does not have it yet, and as a copy, so that his act does not share
  // the array in HEALERS.
  if (p.act?.post?.[0] !== at[0]) p.act = { kind: 'stand', post: [...at], face: 0 };
  if (farFrom(p.mv.pos, at) > 9) return;
  S.campaign.prohor = 'home';
  delete p.noAid;
  // run passes its list now here, so introRun and hearDeeds, which come later, can read this
  // event.
  events.push({ kind: 'prohorHome' });
}

/** What is heard of the roads, the sick and the fires. */
function hearsay(S: State, heard: GameEvent[]): void {
  // Walks over a copy, because breadHome is pushed into the same list inside the loop.
  for (const { kind, sort, at } of [...heard]) {
    const where: Spot = at ? [at[0], at[2]] : [884, 955];
    if (kind === 'arrived' && sort === 'bread' && farFrom(S.player.mv.pos, where) < 90)
      heard.push({ kind: 'breadHome' });
    if (kind === 'arrived' && (sort === 'trade' || sort === 'bread' || sort === 'treasury'))
      War.dispatch(S, String(sort), where, 1);
    else if (kind === 'houseBurnt') smokeOver(S, where);
    else if (kind === 'fireOut') War.dispatch(S, 'fireOut', Elves.CENTRE, 1);
    else if (kind === 'forgeBurnt') War.dispatch(S, 'forge', where, 2);
  }
}

/** Whole carts that somebody has led to his side's storehouse. */
function bringHome(S: State, events: GameEvent[]): void {
  const { team } = S.player;
  const { at, r, name } = STORES[team];
  for (const c of S.caravans!.list) {
    const front = c.carts[0]!.pos;
    // Only a cart train in the state 'led' counts, and its first cart must be within 5 of the
    // yard's edge.
    if (c.state !== 'led' || c.done || !front || farFrom(front, at) > r + 5) continue;
    // The delivery writes into a list of its own, so own[0] is certain to be its event and not an
    // older one from this step.
    const own: GameEvent[] = [];
    deliverCaravan(S, c, team, own);
    const goods: Record<string, number> = {};
    // Turns the list of bales into counts: bread, bread, iron becomes bread 2, iron 1, the form
    // that credit takes.
    for (const id of (own[0]!.goods ?? []) as string[]) goods[id] = (goods[id] ?? 0) + 1;
    if (team === 'elf') {
      credit(S, goods);
      respect(S, 8, 'трандлвейн целиком');
    } else if (team === 'villain') Villain.storeGoods(S, goods);
    else Guard.note(S, 3, 'привёл трандлвейн во двор', events);
    events.push(...own, {
      kind: 'toast',
      text: `${name}: телег ${c.carts.length}, тюков ${own[0]!.bales}`,
      seconds: 5,
    });
  }
}

/** What breaks or mends the sides' opinion of each other. */
function consequences(S: State, heard: readonly GameEvent[]): void {
  const { guard, villain } = War.state(S).sides;
  for (const event of heard) {
    // Robberies matter here only when a witness event tells of them. The player's own side judges
    // him first, then the sides grow angry, and word goes out from the spot.
    if (event.kind !== 'witness') continue;
    const sides = event.sides as string[];
    const at = event.spot as Spot;
    // One's own are the first to know whose hands those were.
    if (event.player && S.player.team === 'guard' && event.owner !== 'villain')
      Guard.note(S, event.owner === 'guard' ? -6 : -4, 'возница узнал казённые сапоги');
    if (event.player && S.player.team === 'villain' && event.owner === 'villain')
      Villain.note(S, 'all', -6, 4, 'хозяин обобрал своих');
    // Anger of the guard stops at 100: from 80, a guard cart (35) brings it to 100, while a town
    // cart (15) brings it to 95.
    if (event.owner === 'guard' && sides.includes('elf')) guard.anger.elf = Math.min(100, (guard.anger.elf ?? 0) + 35);
    if (event.owner === 'town' && sides.includes('elf')) guard.anger.elf = Math.min(100, (guard.anger.elf ?? 0) + 15);
    if (event.owner === 'villain') villain.anger.elf = (villain.anger.elf ?? 0) + 20;
    War.dispatch(S, 'robbed', at, 2);
  }
}

export function run(S: State, dt: number, { W, rnd, events: heard = [] }: Context): GameEvent[] {
  begin(S, rnd);
  const world = War.state(S);
  // Takes over what skip left unsaid and puts an empty list in its place, so that old news is told
  // once.
  const events = world.unsaid ?? [];
  world.unsaid = [];
  Caravans.stepCaravans(S, dt, W, rnd, events);
  bringHome(S, events);
  Caravans.cartBoxes(S, W);
  sawnStep(S, dt, W, events);
  // react may add to this copy. Only what it added, everything past heard.length, goes on into
  // events, so the caller does not get his own events back.
  const all = [...heard];
  Caravans.react(S, all);
  events.push(...all.slice(heard.length));
  War.stepGroups(S, dt, W, rnd, events);
  siegeStep(S, dt, W, rnd, events);
  Elves.run(S, dt, W, rnd, events);
  if (S.village!.horn) {
    // Lowered as soon as it is read, so one alarm gives one blast.
    S.village!.horn = false;
    events.push({ kind: 'sound', name: 'horn', at: [Elves.CENTRE[0], 14, Elves.CENTRE[1]] });
    if (S.player.team === 'elf') events.push({ kind: 'toast', text: 'Рог в Корнях. Ладони на тетивы', seconds: 4 });
  }
  Guard.run(S, dt, W, rnd, events);
  Villain.run(S, dt, W, rnd, events);
  // A snapshot: what is pushed into events after this line is not in now, and what is pushed into
  // now is not returned by run.
  const now = [...heard, ...events];
  noteRescues(S, heard);
  if (S.player.team === 'villain') Villain.react(S, now);
  sendArsonists(S, events);
  consequences(S, events);
  hearsay(S, now);
  prohorStep(S, now);
  Elves.introRun(S, W, rnd, now, events);
  hearDeeds(S, now, events);
  War.bury(S, dt);
  // Twice a second is often enough for what people think of.
  if (Math.floor(S.time * 2) !== Math.floor((S.time - dt) * 2)) {
    keepQuiet(S);
    morning(S, W, rnd, events);
    War.layTraces(S, W);
    captivesStep(S, events);
    // Gets 0.5 instead of dt, since this block runs once in half a second.
    stepDeeds(S, 0.5, W, events);
    close(S, events);
    // True in the one half-second check that crosses a multiple of 45, for instance from 44.6 to
    // 45.1.
    if (Math.floor(S.time / 45) !== Math.floor((S.time - 0.5) / 45)) sing(S, events);
  }
  return events;
}

/** Lets hours pass while nobody is on the map. */
export function skip(S: State, { W, rnd }: Context, hours: number): number {
  begin(S, rnd);
  const before = S.day;
  for (const c of S.caravans!.list) if (c.live && c.state !== 'led') Caravans.sleep(S, c);
  for (const group of S.world!.groups) if (group.live) War.sleep(S, group);
  // Collects the news of the whole skip. At the end sounds are dropped and the newest 30 join the
  // older unsaid ones, 40 at most: 15 old and 30 new lose the 5 oldest.
  const events: GameEvent[] = [];
  // Parts of at most a quarter of an hour: 1.1 hours make four of 0.25 and one of 0.1. The small
  // bound stops a rounding remainder from causing one more part.
  for (let left = hours; left > 1e-9; ) {
    const part = Math.min(left, 0.25);
    left -= part;
    S.hour += part;
    // Midnight is handled inside the loop, so the calls below already see the new day: 23.9 plus
    // 0.25 becomes 0.15 of the next one.
    while (S.hour >= 24) {
      S.hour -= 24;
      S.day++;
    }
    const dt = part * HOUR;
    Caravans.stepCaravans(S, dt, W, rnd, events, true);
    sawnStep(S, dt, W, events);
    War.stepGroups(S, dt, W, rnd, events, true);
    fireStep(S, dt, rnd, events);
    Villain.far(S, rnd);
    Elves.ambushArmy(S, W, rnd);
    if (S.player.team === 'guard') Guard.far(S, W, rnd, events);
    morning(S, W, rnd, events);
    close(S, events);
  }
  if (S.player.team === 'villain') Villain.react(S, events);
  consequences(S, events);
  hearsay(S, events);
  // Of three days in bed nobody hears everything at once.
  S.world!.unsaid = [...S.world!.unsaid, ...events.filter(({ kind }) => kind !== 'sound').slice(-30)].slice(-40);
  return S.day - before;
}
