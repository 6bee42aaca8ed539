/*
 * Decides what one actor does for the next `dt` seconds and hands the walking, looking and
 * fighting to its neighbour modules. `think` passes over whoever a wagon carries or who pulls one,
 * then deals with the meek, then with the disguised; whoever is left looks for a target and
 * fights, and goes about his business if no fight comes of it. That business is a chain of
 * questions in which the first that fits ends the call. Plans last from call to call in `a.ai`,
 * where `ai.t` times the pauses both of a route and of wandering.
 */
import type { Game } from '../rules/game.ts';
import { hostile } from '../rules/hostility.ts';
import { distance, mobility } from '../rules/people.ts';
import type { Actor } from '../rules/records.ts';
import { turnBetween, turnTo } from '../rules/strike.ts';
import { fight } from './fight.ts';
import { findTarget } from './senses.ts';
import { spyThink } from './spies.ts';
import { marchOn } from './squads.ts';
import { face, moveTo, stand } from './steer.ts';
import { escort } from './wagons.ts';
import { openNear } from './ways.ts';

/** Who runs from a fight instead of into it. */
const isMeek = (a: Actor): boolean =>
  a.role === 'civil' ||
  a.role === 'keeper' ||
  a.kind === 'cow' ||
  (a.kind === 'recruit' && a.tags.size === 0 && a.hp < a.maxHp * 0.25);

function flee(g: Game, a: Actor, from: Actor): void {
  if (a.tags.has('meet')) {
    stand(a); // Whoever still has something to tell stays by the road.
    return;
  }
  const away = distance(a, from) || 1;
  // The goal lies 12 further along the line from the threat through him: with the threat at (0, 0)
  // and himself at (3, 4) he makes for (10.2, 13.6). It is reckoned anew at each call, so it
  // recedes before him.
  const [x, z] = [a.x + ((a.x - from.x) / away) * 12, a.z + ((a.z - from.z) / away) * 12];
  a.drawn = false;
  moveTo(g, a, ...openNear(g.world, x, z, 5), { runs: true, near: 1 });
}

/** The hero's own people: they keep near him, wait where he says, and fight whom he fights. */
function followHim(g: Game, a: Actor, dt: number): void {
  const { ai } = a;
  if (ai.order === 'hold') {
    const at = ai.holdAt ?? a;
    if (distance(a, at) > 1.5) moveTo(g, a, at.x, at.z);
    else stand(a);
    return;
  }
  const leader = g.byId.get(ai.follow!);
  if (!leader || leader.dead) {
    stand(a);
    return;
  }
  // Whoever turns round to his people wants to see their faces.
  if (leader.anim.speed < 0.5 && distance(a, leader) < 7 && distance(a, leader) > 1.1) {
    stand(a);
    a.drawn = leader.drawn;
    face(a, Math.atan2(leader.x - a.x, a.z - leader.z), dt, 3);
    return;
  }
  // The id gives each follower a lasting place in a fan behind the leader, 0.84 radians to either
  // side. Id 7 has 7 % 5 = 2, so straight behind, and 7 % 3 = 1, so 4.3 back.
  const angle = leader.yaw + Math.PI + ((a.id % 5) - 2) * 0.42;
  const back = 3 + (a.id % 3) * 1.3;
  const [x, z] = [leader.x + Math.sin(angle) * back, leader.z - Math.cos(angle) * back];
  const away = Math.hypot(x - a.x, z - a.z);
  a.drawn = leader.drawn;
  // Whoever has fallen behind catches up, however fast the hero runs.
  if (away > 9) moveTo(g, a, x, z, { speed: 6.6 * mobility(a).speed, near: 1.2 });
  else if (away > 1.6) moveTo(g, a, x, z, away > 4 ? { runs: true, near: 1.2 } : { near: 1.2 });
  else {
    stand(a);
    face(a, leader.yaw, dt, 3);
  }
}

function walkRoute(g: Game, a: Actor, dt: number): void {
  const { ai } = a;
  const route = g.world.routes[ai.route!]!;
  if (ai.t > 0) {
    ai.t -= dt;
    stand(a);
    return;
  }
  const [x, z] = route[ai.ri % route.length]!;
  // A shift by id, up to 1.2 in x and 0.7 in z, keeps walkers on one route from all aiming at the
  // same spot.
  const [dx, dz] = [(a.id % 5) * 0.6 - 1.2, (a.id % 3) * 0.7 - 0.7];
  if (!moveTo(g, a, x + dx, z + dz, { near: 1.4 })) return;
  ai.ri = (ai.ri + 1) % route.length;
  ai.t = g.R() < 0.45 ? g.R.range(2, 11) : 0;
}

function wander(g: Game, a: Actor, dt: number): void {
  const { ai } = a;
  const center = ai.center ?? a;
  // A new goal is chosen below just when `ai.t` has run out, so the next call sets off at once.
  if (ai.dest && ai.t <= 0) {
    if (moveTo(g, a, ai.dest[0], ai.dest[1], { near: 1.2 })) {
      ai.dest = undefined;
      ai.t = g.R.range(3, a.quad ? 16 : 9);
    }
    return;
  }
  stand(a);
  ai.t -= dt;
  if (ai.t > 0) return;
  const angle = g.R() * 6.28;
  const away = g.R() * (ai.r ?? 10);
  ai.dest = openNear(g.world, center.x + Math.cos(angle) * away, center.z + Math.sin(angle) * away);
}

function holdPost(g: Game, a: Actor, dt: number): void {
  const { post } = a.ai;
  if (!post) {
    stand(a);
    return;
  }
  const away = distance(a, post);
  if (away > 1.2) {
    moveTo(g, a, post.x, post.z, { near: 0.5 });
    return;
  }
  stand(a);
  a.drawn = false;
  const { player } = g;
  // Whoever comes near is looked at.
  if (distance(a, player) < 4.5 && !player.dead) face(a, Math.atan2(player.x - a.x, a.z - player.z), dt, 4);
  else if (post.yaw !== undefined) face(a, post.yaw, dt, 3);
}

/** Before whom the hero stands, as if to speak to him. */
function isAddressed(g: Game, a: Actor): boolean {
  const { player } = g;
  return (
    !a.quad && !player.dead && distance(a, player) < 4.2 && Math.abs(turnBetween(player.yaw, turnTo(player, a))) < 0.45
  );
}

/**
 * The order is a ranking: an errand goes before following, following before a wagon. A wagon that
 * is gone or a squad that cannot be found lets the choice fall through to the next question.
 */
function goAbout(g: Game, a: Actor, dt: number): void {
  const { ai } = a;
  if (ai.goTo) {
    const { x, z, speed } = ai.goTo;
    if (moveTo(g, a, x, z, { near: 1.5, speed })) ai.goTo = undefined;
    return;
  }
  if (ai.follow !== undefined) {
    followHim(g, a, dt);
    return;
  }
  const wagon = ai.wagon === undefined ? undefined : g.wagons.find(({ id }) => id === ai.wagon);
  if (wagon && !wagon.gone) {
    escort(g, a, wagon);
    return;
  }
  const squad = ai.squad === undefined ? undefined : g.squads.find(({ id }) => id === ai.squad);
  if (squad) {
    marchOn(g, a, squad);
    return;
  }
  if (ai.spyTarget && !a.revealed) {
    spyThink(g, a, dt);
    return;
  }
  if ((ai.mode === 'route' || ai.mode === 'wander') && isAddressed(g, a)) {
    stand(a);
    face(a, turnTo(a, g.player), dt, 5);
    return;
  }
  if (ai.mode === 'route') {
    walkRoute(g, a, dt);
    return;
  }
  if (ai.mode === 'wander') {
    wander(g, a, dt);
    return;
  }
  holdPost(g, a, dt);
  return;
}

/** What somebody does for the next `dt` seconds. */
export function think(g: Game, a: Actor, dt: number): void {
  if (a.wagonSeat !== null || a.harness !== null) return;
  const { ai } = a;
  const isFar = (a.dist2p ?? 0) > 130 ** 2;
  const known = ai.target === undefined ? undefined : g.byId.get(ai.target);
  if (isMeek(a)) {
    // Fear starts at 14, further down, but lasts until 26, so nobody dithers at a single edge.
    const threat = known && !known.dead && distance(a, known) < 26 ? known : undefined;
    if (threat) {
      flee(g, a, threat);
      return;
    }
    ai.target = undefined;
    const foe =
      a.hostile.size > 0 && !isFar
        ? [...a.hostile].map((id) => g.byId.get(id)).find((one) => one && !one.dead && distance(one, a) < 14)
        : undefined;
    // The foe is only noted here; the next call meets him as `known` and flees.
    if (foe) {
      if (ai.target === undefined) g.cry(a, 'help');
      ai.target = foe.id;
      return;
    }
    goAbout(g, a, dt);
    return;
  }
  if (a.disguised && !a.revealed) {
    goAbout(g, a, dt);
    return;
  }
  // The id spreads the looking over the ticks: near the player, id 4 has its turn at ticks 5, 14
  // and 23. Far off only squad members and soldiers look, one tick in 30.
  const mayLook =
    (!isFar || ai.squad !== undefined || a.role === 'soldier') && (g.tick + a.id) % (isFar ? 30 : 9) === 0;
  if (mayLook) {
    const seconds = isFar ? 1 : 0.3;
    const found = findTarget(g, a, seconds);
    // A living, still hostile target is not dropped for one slightly nearer: if it is 10 away, the
    // new one must be nearer than 6.
    if (found && (!known || known.dead || distance(a, found) < distance(a, known) * 0.6 || !hostile(g, a, known)))
      ai.target = found.id;
  }
  if (ai.target !== undefined && fight(g, a, dt)) return;
  goAbout(g, a, dt);
}
