/*
 * Turns a goal into the wished velocity wx, wz and the yaw of townspeople and foes; World.move
 * later carries that wish out against the walls. Steering goes straight while the nav grid is
 * clear and otherwise walks a stored path point by point. Followers are steered after everybody
 * has moved, so their wish counts from the next step on.
 */
import { FOE_RT } from '../tables/foes.ts';
import { QUESTS } from '../tables/quests.ts';
import { stat } from './auras.ts';
import { flat, sec } from './base.ts';
import type { Foe, Hero, Npc, Point } from './records.ts';
import type { World } from './world.ts';

const searchLimit = 20000;

function wish(actor: Npc | Foe, to: Point, speed: number): void {
  const [dx, dz] = [to.x - actor.x, to.z - actor.z];
  const length = Math.hypot(dx, dz);
  // Nearer than a centimetre there is no direction left to divide out, so he stops and keeps his
  // yaw.
  if (length < 0.01) {
    actor.wx = actor.wz = 0;
    return;
  }
  actor.wx = (dx / length) * speed;
  actor.wz = (dz / length) * speed;
  // Yaw 0 looks towards negative z: dx 1 and dz 0 give a quarter turn.
  actor.yaw = Math.atan2(dx, -dz);
}

/** Straight on where nothing is in the way, else around it. */
export function steer(world: World, actor: Npc | Foe, target: Point, speed: number, tick: number): void {
  const { nav } = world;
  if (nav.clear(actor.x, actor.z, target.x, target.z)) {
    actor.path = null;
    wish(actor, target, speed);
    return;
  }
  // A path is kept for a second, since the target may move meanwhile.
  if (!actor.path?.length || tick - actor.pathAt > sec(1)) {
    actor.path = nav.path(actor.x, actor.z, target.x, target.z, searchLimit);
    actor.pathAt = tick;
  }
  // Points within 0.6 metres count as reached.
  while (actor.path?.length && flat(actor, actor.path[0]!) < 0.6) actor.path.shift();
  wish(actor, actor.path?.[0] ?? target, speed);
}

/** Away from somebody, by the freest of eight ways. */
export function fleeStep(world: World, foe: Foe, hero: Hero): void {
  let [best, farthest] = [undefined as Point | undefined, -1];
  for (let at = 0; at < 8; at++) {
    const to = { x: foe.x + Math.sin((at * Math.PI) / 4) * 3, z: foe.z - Math.cos((at * Math.PI) / 4) * 3 };
    if (!world.nav.clear(foe.x, foe.z, to.x, to.z)) continue;
    const away = flat(to, hero);
    // On a tie the earlier way stays; the tiny margin keeps rounding from deciding.
    if (away > farthest + 1e-9) [best, farthest] = [to, away];
  }
  if (best) wish(foe, best, FOE_RT[foe.id]!.speed * stat(foe, 'move'));
  else foe.wx = foe.wz = 0;
}

/** A townsperson that somebody has promised to bring home. */
export function followTick(world: World, npc: Npc, tick: number): void {
  if (!npc.follow) return;
  // Cleared first, so each early return below leaves him standing.
  npc.wx = npc.wz = 0;
  const hero = world.byUid(npc.follow);
  if (hero?.kind !== 'hero') {
    npc.follow = 0;
    return;
  }
  for (const [id, { prog }] of Object.entries(hero.sheet.quests))
    for (const [at, goal] of QUESTS[id]!.goals.entries()) {
      if (goal.k !== 'escort' || goal.npc !== npc.id || prog[at]) continue;
      const area = world.zone.areas.find((one) => one.id === goal.area);
      // Standing exactly on the area's edge is not yet inside.
      if (!area || npc.x <= area.x0 || npc.x >= area.x1 || npc.z <= area.z0 || npc.z >= area.z1) continue;
      prog[at] = 1;
      npc.follow = 0;
      npc.ward = false;
      world.emit('arrived', npc.uid, { q: id });
      world.emit('progress', hero.uid, { q: id });
      return;
    }
  const most = stat(npc, 'maxHp');
  if (tick % 30 === 0) npc.hp = Math.min(most, npc.hp + most * 0.02);
  if (npc.hp < most * 0.25) return; // Sits this one out until he feels better.
  if (flat(npc, hero) > 2.5) steer(world, npc, hero, 6.2, tick);
}
