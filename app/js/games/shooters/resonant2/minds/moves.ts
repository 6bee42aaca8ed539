// Senses and legs that all kinds share.
import { chestOf, eye, obstaclesFor } from '../rules/bodies.ts';
import type { Game } from '../rules/game.ts';
import {
  clamp,
  dist,
  distXZ,
  rayBox,
  turnTo,
  type Vec,
  vadd,
  vcopy,
  vec,
  vlen,
  vnorm,
  vscale,
  vsub,
  yawTo,
} from '../rules/math.ts';
import type { Door, Npc, Player, Prop } from '../rules/records.ts';
import { areFoes, GRAVITY, NPCS } from '../rules/tables.ts';
import { LINES } from '../texts/barks.ts';

/**
 * Walkers look from nine tenths of their height, while for fliers the position itself serves as
 * the eye.
 */
export const eyeOf = (npc: Npc): Vec =>
  vec(npc.pos.x, npc.pos.y + (NPCS[npc.type].flying ? 0 : NPCS[npc.type].height * 0.9), npc.pos.z);
export const chest = (thing: Npc | Player): Vec => {
  if (thing.kind === 'npc') return chestOf(thing);
  const at = eye(thing);
  at.y -= thing.ducked ? 0.15 : 0.35;
  return at;
};
/**
 * A driver is sought where his vehicle is, so distances, facing and remembered places all follow
 * the vehicle.
 */
export const targetPos = (thing: Npc | Player): Vec =>
  thing.kind === 'player' && thing.vehicle ? thing.vehicle.pos : thing.pos;

/** A field lets sight through, a door does not. */
export function canSee(game: Game, npc: Npc, target: Npc | Player): boolean {
  const [from, to] = [eyeOf(npc), chest(target)];
  const far = dist(from, to);
  if (far > npc.sight || !game.world.lineClear(from, to)) return false;
  // Dividing by 1 when both points coincide keeps the direction at zero instead of NaN.
  const way = vscale(vsub(to, from), 1 / (far || 1));
  // The ray is given the distance to the target, so that a door behind him does not hide him.
  return !game.doors.some((door) => door.solid && door.type !== 'field' && rayBox(from, way, door.box, far));
}

/** Who hides behind a thing that is large enough is not hit, and a marksman sees nobody. */
export const isCovered = (game: Game, from: Vec, to: Vec): boolean => {
  const far = dist(from, to);
  const way = vscale(vsub(to, from), 1 / (far || 1));
  // With these limits a prop gives cover if it is taller than 0.7 metres, heavier than 20 and not
  // yet broken.
  return game.props.some(
    (prop) => !prop.dead && prop.half.y > 0.35 && prop.mass > 20 && rayBox(from, way, prop.box, far),
  );
};

/**
 * The cosine of 100 degrees is about -0.17, so the view spans 200 degrees and reaches slightly
 * behind the shoulders.
 */
const halfView = Math.cos((100 * Math.PI) / 180);

/** Looks about a few times a second, and remembers whom it saw last. */
export function lookFor(game: Game, npc: Npc, dt: number): void {
  npc.thinkT -= dt;
  const { enemy } = npc;
  // A dead enemy is dropped in each step, before the timer is asked, so that nobody goes on
  // fighting a body until his next look.
  if (enemy && (enemy.kind === 'npc' ? !enemy.alive : enemy.dead)) npc.enemy = undefined;
  if (npc.thinkT > 0) return;
  // The random part, 0.22 to 0.32 s in all, keeps a crowd from looking about in the same step.
  npc.thinkT = 0.22 + game.rng() * 0.1;
  if (npc.passive || npc.sleep) return;
  let best: Npc | Player | undefined;
  let least = npc.sight;
  // Keeps the nearest visible foe in best and least. The bonus is taken off the distance: a player
  // 10 metres away counts as 6 and is preferred to somebody at 7. Sight itself is not stretched by
  // this, as canSee() measures the true distance again.
  const consider = (thing: Npc | Player, bonus = 0) => {
    const far = dist(targetPos(thing), npc.pos) - bonus;
    if (far >= least || !areFoes(npc.team, thing.team)) return;
    // The view cone binds only those who are idle. Within 5 metres, bonus included, somebody is
    // noticed from behind too, which for the player means 9 real metres.
    if (npc.state === 'idle' && far > 5) {
      const way = vsub(targetPos(thing), npc.pos);
      // This is the cosine of the angle between facing and target on the flat: 1 is straight
      // ahead, 0 is beside, -1 is behind.
      const ahead = (way.x * Math.sin(npc.yaw) + way.z * Math.cos(npc.yaw)) / (Math.hypot(way.x, way.z) || 1);
      if (ahead < halfView) return;
      // A ducked player in the dark is overlooked from afar.
      if (thing.kind === 'player' && thing.ducked && far > npc.sight * 0.5) return;
    }
    // The sight test comes last, so rays are cast only for those who would beat the best so far.
    if (canSee(game, npc, thing)) [best, least] = [thing, far];
  };
  // Whoever has just come in has a moment to look round.
  if (!game.player.dead && !game.menu && game.time > 3) consider(game.player, 4);
  for (const other of game.npcs)
    if (other.alive && other !== npc && !other.held && !NPCS[other.type].invulnerable && !other.passive)
      consider(other);
  // When nobody is seen, the old enemy and the time of his last sighting stay as they are. The
  // growing gap is what turns a soldier from fighting to hunting.
  if (!best) return;
  // Only the first sighting raises the alarm; with an enemy already in mind, a change of target is
  // silent.
  if (!npc.enemy) {
    alertBark(game, npc);
    npc.state = 'combat';
    // Whoever stands near is told.
    for (const other of game.npcs)
      if (
        other.alive &&
        other.team === npc.team &&
        !other.enemy &&
        !other.passive &&
        !other.sleep &&
        dist(other.pos, npc.pos) < 14
      ) {
        // The others get a place to search and not an enemy, so each must still see the foe for
        // himself.
        other.state = 'search';
        other.lastSeenPos = vcopy(targetPos(best));
        other.lastSeenT = game.time;
      }
  }
  npc.enemy = best;
  npc.lastSeenT = game.time;
  // The place is copied, or the memory would move along with the target and give him away behind a
  // wall.
  npc.lastSeenPos = vcopy(targetPos(best));
}

/**
 * The order of the branches matters: dominion soldiers are taken first, so the second branch gets
 * the soldiers of all other teams. Essential ones among those stay silent.
 */
export function alertBark(game: Game, npc: Npc): void {
  const { model } = NPCS[npc.type];
  if (npc.cat === 'soldier' && npc.team === 'dominion') {
    game.bark('dominion', model === 'patrolhelm' ? 'patrolhelm' : 'soldier', game.pick(LINES.alert.dominion), npc.pos);
    game.sound('radio', npc.pos);
  } else if (npc.cat === 'soldier') {
    if (!npc.essential) game.bark('rebel', npc.speaker || 'rebel', game.pick(LINES.alert.rebel), npc.pos);
  } else if (npc.cat === 'zombie') game.sound(npc.type === 'fastzombie' ? 'fastzombie_alert' : 'zombie_alert', npc.pos);
  else if (npc.cat === 'sandmite' || npc.cat === 'sandguard') game.sound('sandmite_alert', npc.pos);
  else if (npc.cat === 'leapmite') game.sound('leapmite_alert', npc.pos);
  else if (npc.cat === 'whirlpin') game.sound('whirlpin', npc.pos);
}

/** People do not stand in one another. */
export function separation(game: Game, npc: Npc): Vec {
  // Adds up one push for each neighbour, as long as the overlap is deep. Two of the usual radius
  // want 0.34 + 0.34 + 0.15 = 0.83 metres; at 0.5 metres apart each is pushed by 0.33.
  const push = vec();
  const own = NPCS[npc.type].radius ?? 0.34;
  for (const other of game.npcs) {
    if (other === npc || !other.alive || NPCS[other.type].flying || other.cat === 'barnacle') continue;
    // Whoever is 1.5 metres higher or lower stands on another floor and is no neighbour.
    if (Math.abs(other.pos.y - npc.pos.y) >= 1.5) continue;
    const far = distXZ(other.pos, npc.pos);
    const room = own + (NPCS[other.type].radius ?? 0.34) + 0.15;
    if (far >= room) continue;
    // On the very same spot there is no direction to divide out, so a fixed one is used.
    const [x, z] = far > 0.001 ? [(npc.pos.x - other.pos.x) / far, (npc.pos.z - other.pos.z) / far] : [1, 0];
    push.x += x * (room - far);
    push.z += z * (room - far);
  }
  return push;
}

export const faceTo = (npc: Npc, point: { x: number; z: number }, dt: number, rate = 7): void => {
  npc.yaw = turnTo(npc.yaw, yawTo(npc.pos, point), rate * dt);
};

/** Moves on foot towards a wish in metres a second, and falls. */
export function walk(game: Game, npc: Npc, wish: Vec, dt: number): void {
  const { radius = 0.34, height } = NPCS[npc.type];
  const { vel, pos } = npc;
  const wants = wish.x !== 0 || wish.z !== 0;
  // Those who want to go nowhere look for neighbours in every other slice of time only, and wcd
  // shifts the slices from one to the next, which spreads the work.
  const push = wants || Math.floor(game.time * 4 + npc.wcd) % 2 === 0 ? separation(game, npc) : vec();
  const isPushed = push.x !== 0 || push.z !== 0;
  const isStill = !wants && !isPushed && npc.onGround && Math.abs(vel.x) + Math.abs(vel.z) < 0.05;
  // Whoever rests on the ground is moved about three times a second instead of in each step. That
  // is enough to notice that the floor has gone.
  if (isStill && Math.floor(game.time * 3) === Math.floor((game.time - dt) * 3)) return;
  // Grip is how fast the speed nears the goal: firm on the ground, slippery after a knock, and
  // next to nothing in the air, so that a thrown one keeps his flight. In a step of 0.05 s grip 10
  // closes 39 percent of the gap, and grip 3 closes 14.
  const grip = npc.onGround ? (npc.knockT > 0 ? 3 : 10) : 0.4;
  const share = 1 - Math.exp(-grip * dt);
  // A knocked one has no will of his own and slides to a halt, whatever the caller wished.
  const goal = npc.knockT > 0 ? vec() : wish;
  vel.x += (goal.x + push.x * 4 - vel.x) * share;
  vel.z += (goal.z + push.z * 4 - vel.z) * share;
  vel.y -= GRAVITY * dt;
  const extra = obstaclesFor(game, npc, {
    player: true,
    dominion: npc.team === 'dominion',
    skipLight: true,
    reach: radius + 1.2,
  });
  const before = vcopy(pos);
  const moved = game.world.moveBox(pos, radius, height, vscale(vel, dt), extra, { step: 0.5 });
  npc.onGround = moved.ground;
  if (moved.ground) {
    vel.y = 0;
    npc.jumping = false;
    // Contact upwards or downwards without ground means a bumped head, so only the rising speed is
    // taken away.
    npc.airborne = false;
  } else if (moved.y) vel.y = Math.min(vel.y, 0);
  // The same contact is read once as a door and once as a prop; the kind decides which of the two
  // it really is.
  const door = (moved.x?.ref ?? moved.z?.ref) as Door | undefined;
  if (door?.kind === 'door' && door.use && !door.locked && !door.open && npc.cat === 'soldier')
    game.doorCmd(door.id, 'open');
  const thing = (moved.x?.ref ?? moved.z?.ref) as Prop | undefined;
  // Big ones shove whatever is not frozen, the others only what weighs less than 40.
  if (thing?.kind === 'prop' && !thing.frozen && (radius > 0.6 || thing.mass < 40)) {
    // What stands in the way is shoved aside, the harder the larger one is.
    thing.vel = vadd(thing.vel, vnorm(vec(wish.x, 0, wish.z)), radius > 0.6 ? 5 : 1.2);
    thing.sleeping = false;
  }
  const level = game.world.waterAt(pos.x, pos.z);
  // In deep water he is lifted by at most 2 metres a second, until four fifths of his height are
  // under the surface.
  if (level > pos.y + height * 0.8) pos.y += Math.min(level - height * 0.8 - pos.y, 2 * dt);
  const went = distXZ(before, pos);
  npc.walked += went;
  // Who wants to go on and cannot looks for another way.
  if (wants && went < vlen(wish) * dt * 0.2) {
    npc.strafe += dt;
    if (npc.strafe > 0.7) {
      npc.strafe = 0;
      if (npc.way) {
        // Round it, on one side or the other, and then look for a way anew.
        const side = game.rng() < 0.5 ? -1.5 : 1.5;
        const ahead = vnorm(wish);
        // A detour point 1.5 metres to the side goes to the front of the way. Dating the way back
        // by three seconds leaves it one more before pathTo(), which allows four, searches afresh.
        npc.way.points.unshift(vec(pos.x + ahead.z * side, pos.y, pos.z - ahead.x * side));
        npc.way.at = game.time - 3;
      }
      // All but soldiers also try a hop, in case a low thing is what stops them.
      if (npc.onGround && npc.cat !== 'soldier') vel.y = 4.6;
    }
  } else npc.strafe = Math.max(0, npc.strafe - dt);
}

export const stand = (game: Game, npc: Npc, dt: number): void => walk(game, npc, vec(), dt);

/** Walks there by the best way that its legs know. */
export function pathTo(game: Game, npc: Npc, goal: Vec, dt: number, speed: number, arriveRadius: number): boolean {
  // Height counts for arrival, so a goal on the floor above is not reached from below it.
  if (distXZ(npc.pos, goal) <= arriveRadius && Math.abs(npc.pos.y - goal.y) < 1.6) {
    npc.way = undefined;
    stand(game, npc, dt);
    return true;
  }
  const { way } = npc;
  // A moving goal makes the way old only once it has shifted by 15 percent of the distance, and at
  // least a metre: 40 metres off, 6 metres are tolerated.
  const isOld = !way || dist(way.goal, goal) > Math.max(1, dist(npc.pos, goal) * 0.15) || game.time - way.at > 4;
  // The counter is shared with the fliers and limits the searches. Whoever finds it used up
  // follows his old way, or walks straight at the goal if he has none.
  if (isOld && game.searches < 2) {
    game.searches++;
    // Locked doors are handed to the search as places with half a metre of margin; unlocked ones
    // are left out, since soldiers open them in walk().
    const shut = game.doors.filter((door) => door.solid && door.locked && door.type !== 'field');
    const points = game.world.walks.findPath(
      npc.pos,
      goal,
      shut.length
        ? (at) =>
            shut.some(
              ({ box }) =>
                at.x > box.x1 - 0.5 &&
                at.x < box.x2 + 0.5 &&
                at.z > box.z1 - 0.5 &&
                at.z < box.z2 + 0.5 &&
                Math.abs(at.y - box.y1) < 2,
            )
        : undefined,
    );
    // The random second spreads the renewals, so that a squad which set out together does not
    // search again in the same step. A failed search leaves an empty list, and then the goal
    // itself is the next point.
    npc.way = { points: points ?? [], goal: vcopy(goal), at: game.time + game.rng() };
  }
  const points = npc.way?.points ?? [];
  // Points already reached are dropped from the front. This shortens the stored way itself, so
  // progress is kept between steps.
  while (points.length > 1 && distXZ(points[0]!, npc.pos) < 0.35) points.shift();
  if (points.length === 1 && distXZ(points[0]!, npc.pos) < 0.3) points.shift();
  const next = points[0] ?? goal;
  const dir = vnorm(vec(next.x - npc.pos.x, 0, next.z - npc.pos.z));
  faceTo(npc, next, dt, 8);
  walk(game, npc, vscale(dir, speed), dt);
  return false;
}

export function flyTo(game: Game, npc: Npc, goal: Vec, speed: number, dt: number, slowRadius = 3): void {
  const { radius = 0.34, height } = NPCS[npc.type];
  const way = vsub(goal, npc.pos);
  const far = vlen(way);
  // Within slowRadius the speed falls in proportion: at speed 6 and 1.5 of 3 metres to go, it is
  // 3.
  const wish = vscale(way, (speed * clamp(far / slowRadius, 0, 1)) / (far || 1));
  const share = 1 - Math.exp(-2.2 * dt);
  for (const axis of ['x', 'y', 'z'] as const) npc.vel[axis] += (wish[axis] - npc.vel[axis]) * share;
  if (radius > 1) {
    // Ships fly over everything.
    Object.assign(npc.pos, vadd(npc.pos, npc.vel, dt)); // The same place, so that it is shown between two steps, too.
    return;
  }
  const moved = game.world.moveBox(
    npc.pos,
    radius,
    height,
    vscale(npc.vel, dt),
    obstaclesFor(game, npc, { skipLight: true, reach: 1.5, dominion: true }),
  );
  for (const axis of ['x', 'y', 'z'] as const)
    if (moved[axis]) {
      // For fliers strafe holds the hardest bump so far, taken before the bounce weakens the
      // speed. Walkers use the same field as a timer.
      npc.strafe = Math.max(npc.strafe, Math.abs(npc.vel[axis]));
      npc.vel[axis] *= -0.4;
    }
}

/** Through doors and round corners: where it cannot fly straight, it follows the way of those who walk. */
export function flyRound(game: Game, npc: Npc, goal: Vec, speed: number, dt: number, slowRadius = 3): void {
  if (game.world.lineClear(npc.pos, goal)) {
    npc.way = undefined;
    flyTo(game, npc, goal, speed, dt, slowRadius);
    return;
  }
  // The search needs points on the ground, so both ends are dropped to the surface below, though
  // by no more than 4 metres.
  const ground = (at: Vec) => vec(at.x, Math.max(game.world.surfaceAt(at.x, at.z, at.y, 0.1), at.y - 4), at.z);
  if ((!npc.way || game.time - npc.way.at > 1.5) && game.searches < 2) {
    game.searches++;
    npc.way = {
      points: game.world.walks.findPath(ground(npc.pos), ground(goal)) ?? [],
      goal: vcopy(goal),
      at: game.time,
    };
  }
  const points = npc.way?.points ?? [];
  // The last point is kept even when reached, so the flier stays there until the line to the goal
  // is clear or a new way is found.
  while (points.length > 1 && distXZ(points[0]!, npc.pos) < 0.8) points.shift();
  const next = points[0];
  // It flies 1.3 metres above the walkers' points, slower than in the open, and brakes only half a
  // metre before each, or it would crawl from point to point.
  flyTo(game, npc, next ? vec(next.x, next.y + 1.3, next.z) : goal, speed * 0.7, dt, 0.5);
}
