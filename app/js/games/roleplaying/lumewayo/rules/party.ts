/*
 * Manages a hero's companions: it dissolves the party, marks foes for it and steers single
 * walkers. compMove is one step and has to be called again and again, since it sets facing and
 * movement just for the moment. It works towards goal, keeps its way in route and routeAt, and
 * sends its orders through compCmd to world.apply. walkTo and stopWalking set the goal and take
 * one such step.
 */
import { flat, PI, sec } from './base.ts';
import type { CommandOf, Foe, Hero, Point } from './records.ts';
import { inPrep } from './shapes.ts';
import type { World } from './world.ts';

export function dismissParty(world: World): void {
  const { party } = world.state;
  if (!party) return;
  for (const uid of party.members) {
    world.remove(uid);
    for (const foe of world.foes()) delete foe.threat[uid];
  }
  world.state.party = null;
  world.emit('party', party.owner, { on: false });
}

export function cmd_mark(world: World, { uid, m }: CommandOf<'mark'>, hero: Hero): void {
  const { party } = world.state;
  if (party?.owner !== hero.uid) {
    world.emit('deny', hero.uid, { why: 'nothing' });
    return;
  }
  const foe = world.byUid(uid);
  // A uid of 0 skips this check, since it takes a mark away.
  if (uid && (foe?.kind !== 'foe' || foe.dead)) {
    world.emit('deny', hero.uid, { why: 'target' });
    return;
  }
  // One foe cannot bear both marks: if 7 is first and is now marked stop, first falls back to 0.
  const other = m === 'first' ? 'stop' : 'first';
  party[m] = uid;
  if (uid && party[other] === uid) party[other] = 0;
  world.emit('mark', hero.uid, { m, foe: uid });
}

/** A companion goes where it wants to be. */
export function compMove(world: World, companion: Hero): void {
  const { goal } = companion;
  const stop = () => {
    if (companion.mf || companion.ms) compCmd(world, companion, { t: 'move', f: 0, s: 0, r: 0 });
  };
  // A cast holds the companion in place, except when the goal is to dodge.
  if (!goal || (companion.cast && !goal.dodge)) {
    stop();
    return;
  }
  if (flat(companion, goal) <= (goal.near ?? 1.5)) {
    if (goal.face) companion.yaw = Math.atan2(goal.face.x - companion.x, -(goal.face.z - companion.z));
    stop();
    return;
  }
  const { tick } = world.state;
  // A way is used for a second at most, so a goal that moves is followed with that delay. If no
  // way is found, the companion heads straight for the goal.
  if (!companion.route?.length || tick - companion.routeAt > sec(1)) {
    companion.route = world.nav.path(companion.x, companion.z, goal.x, goal.z, 20000) ?? [{ x: goal.x, z: goal.z }];
    companion.routeAt = tick;
  }
  const { route } = companion;
  // The last point stays in the list, so route[0] exists below.
  while (route.length > 1 && flat(companion, route[0]!) < 0.7) route.shift();
  const next = route[0]!;
  compCmd(world, companion, { t: 'face', yaw: Math.atan2(next.x - companion.x, -(next.z - companion.z)) });
  if (companion.mf !== 1) compCmd(world, companion, { t: 'move', f: 1, s: 0, r: 0 });
}

/** Leads somebody to a place by himself, step by step. */
export function walkTo(world: World, hero: Hero, { x, z }: Point): void {
  hero.goal = { x, z, near: 0.5 };
  compMove(world, hero);
}
export function stopWalking(world: World, hero: Hero): void {
  hero.goal = null;
  compMove(world, hero);
}

/**
 * Takes the seat from each kind of command separately; a plain Omit on the union would keep just
 * the fields they all share.
 */
type WithoutSeat<T> = T extends { seat: number } ? Omit<T, 'seat'> : never;
/** Companions command as players do. */
export const compCmd = (world: World, companion: Hero, command: WithoutSeat<Parameters<World['apply']>[0]>): void =>
  world.apply({ ...command, seat: companion.seat } as Parameters<World['apply']>[0]);

/** The nearest place outside what is about to happen, or none. */
export function escapeFrom(world: World, companion: Hero, foe: Foe): Point | undefined {
  const { prep } = foe;
  if (!prep) return undefined;
  // Candidates lie on a ring two metres beyond the edge. For circles the ring is drawn around the
  // nearest one, for a cone four metres around the companion himself.
  let [centre, away]: [Point, number] = [prep, prep.r + 2];
  if (prep.kind === 'circles')
    centre = prep.pts.reduce((one, other) => (flat(other, companion) < flat(one, companion) ? other : one));
  if (prep.kind === 'cone') [centre, away] = [companion, 4];
  let best: Point | undefined;
  for (let at = 0; at < 16; at++) {
    const angle = (at * PI) / 8;
    const point = { x: centre.x + Math.sin(angle) * away, z: centre.z - Math.cos(angle) * away };
    if (!world.nav.walkable(point.x, point.z) || inPrep(prep, point)) continue;
    if (!best || flat(point, companion) < flat(best, companion)) best = point;
  }
  return best;
}
