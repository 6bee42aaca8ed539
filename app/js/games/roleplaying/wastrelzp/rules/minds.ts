/*
 * Decides, step by step, what each actor with an ai does. stepMind first lets notice raise or
 * lower awareness of the player, then picks one behaviour by state and kind, and at last hands the
 * actor to moveBody. Behaviours talk to each other through the ai record: awareness opens the way
 * to a target, the state chooses between idling, searching, fighting and fleeing, and small timers
 * there carry plans from one step to the next. Creature kinds share the same target keeping and
 * biting, and fall back to ai_sandbox when there is nobody to fight.
 */
import type { Actor } from './actor.ts';
import { bark, enterCombat } from './alarm.ts';
import { attack, canAttack, lobDir, reload } from './combat.ts';
import { ahead, apart, approach, LIMBS, turnTo, yawOf } from './core.ts';
import { hostileTo, hostileToPlayer } from './factions.ts';
import type { Game } from './game.ts';
import { actorRay, eyeOf, hitActor } from './harm.ts';
import type { Ai, Triple3 } from './records.ts';
import { faceTo, goTo, moveBody, stopMove } from './walk.ts';

/**
 * stepMind checks that ai is present before it casts to this type, so behaviours read it
 * unguarded.
 */
type Mind = Actor & { ai: Ai };

/** How far somebody sees, in this light. */
export function sightRange({ lastEnv, wx, cell }: Game, actor: Actor): number {
  const dark = cell.exterior ? (lastEnv?.dark ?? 0) : 0;
  const fog = cell.exterior ? (wx?.fog ?? 0) : 0;
  // Darkness and fog multiply, and both count only outdoors. A person in full dark without fog
  // sees 46 * 0.55 = 25.3.
  return (actor.beast ? 34 : actor.robot ? 40 : 46) * (1 - 0.45 * dark) * (1 - 0.5 * fog);
}

/**
 * Finds the nearest hostile by distance alone, without checking for walls. The player is a
 * candidate only once the actor knows of him, and is then not bound by sight range.
 */
export function pickTarget(game: Game, actor: Actor): Actor | undefined {
  const { player } = game;
  const { ai } = actor;
  let [best, found]: [number, Actor | undefined] = [Number.POSITIVE_INFINITY, undefined];
  const knows = !!ai && (ai.aware >= 1 || !!ai.alerted || ai.state === 'combat');
  // The factor 0.9 favours the player in near ties: at 10 away he counts as 9 and beats another
  // foe at 9.5.
  if (!player.dead && knows && player.cell === actor.cell && hostileTo(game, actor, player))
    [best, found] = [apart(actor, player) * 0.9, player];
  const range = sightRange(game, actor);
  for (const other of game.cell.actors) {
    if (other === actor || other.dead || other.isPlayer || other.hidden || other.downed > 0) continue;
    const d = apart(actor, other);
    if (d < range && d < best && hostileTo(game, actor, other)) [best, found] = [d, other];
  }
  return found;
}

export function creatureCombatTarget(game: Game, actor: Mind): Actor | undefined {
  const { ai } = actor;
  if (ai.state !== 'combat') {
    const target = pickTarget(game, actor);
    if (target) enterCombat(game, actor, target);
  } else {
    const { target } = ai;
    if (
      !target ||
      target.dead ||
      target.cell !== actor.cell ||
      !hostileTo(game, actor, target) ||
      apart(actor, target) > 90
    ) {
      // A lost target is replaced at once if another can be found; only otherwise does the fight
      // end.
      ai.target = pickTarget(game, actor);
      if (!ai.target) {
        ai.state = 'idle';
        ai.alerted = false;
        // Held under 1, so awareness has to build up again before the player counts as known.
        ai.aware = Math.min(ai.aware, 0.5);
        actor.combat = false;
      }
    }
  }
  return ai.state === 'combat' ? ai.target : undefined;
}

/**
 * Returns true when a swing begins, not when it hurts. The turn towards the target happens even
 * out of reach or during the cooldown.
 */
export function creatureBite(
  game: Game,
  actor: Actor,
  target: Actor,
  dt: number,
  opts: { part?: string } = {},
): boolean {
  const { cdef } = actor;
  // Measured between centres, so the target's radius is added: with the defaults, 1.4 + 0.35 =
  // 1.75.
  const reach = (cdef?.range ?? 1.4) + (target.radius || 0.35);
  faceTo(actor, target.x, target.z, dt, 10);
  if (
    apart(actor, target) > reach ||
    Math.abs(actor.y - target.y) >= 2.5 ||
    actor.cool > 0 ||
    actor.knocked > 0 ||
    actor.downed > 0
  )
    return false;
  actor.cool = 1 / (cdef?.rof ?? 1);
  actor.anim.swing = 0.35;
  // Spreads damage about the base value: 6 becomes something between 5.1 and 6.9.
  const dmg = (cdef?.dmg ?? 6) * (0.85 + 0.3 * game.rng());
  const limb = game.rng.pick(LIMBS);
  game.later(0.18, () => {
    // The blow lands 0.18 after the swing, so death and distance are checked anew. The extra 0.6
    // forgives a small step back; a miss has still spent the cooldown.
    if (actor.dead || target.dead || apart(actor, target) > reach + 0.6) return;
    const [dx, dz] = ahead(actor.yaw);
    const mult = target.isPlayer && game.targexActive ? 0.1 : 1;
    hitActor(game, target, dmg * mult, {
      src: actor,
      part: opts.part ?? limb,
      dir: [dx, 0, dz],
      knock: cdef?.knock ?? 0,
    });
    game.ev.emit('bite', { a: actor, tgt: target });
  });
  return true;
}

export function ai_swarm(game: Game, actor: Mind, dt: number): void {
  const target = creatureCombatTarget(game, actor);
  if (!target) {
    ai_sandbox(game, actor, dt);
    return;
  }
  const { speed, range = 1.4, flying } = actor.cdef!;
  // The halting distance is shorter than the bite's reach, 1.61 against 1.75 with the default
  // range and a radius of 0.35, so whoever stops here can bite.
  if (apart(actor, target) > 0.9 * range + target.radius) {
    actor.ai.jit = (actor.ai.jit ?? 0) + 3 * dt;
    // Weaves up to 1.6 to either side of the target. The seed shifts the phase, so members of a
    // swarm do not sway in step.
    const aside = Math.sin(actor.ai.jit + actor.seed) * 1.6;
    const [x, z] = [target.x + Math.cos(actor.yaw) * aside, target.z + Math.sin(actor.yaw) * aside];
    if (flying) flyTo(game, actor, x, target.y + 1.4, z, speed, dt);
    else goTo(game, actor, x, z, speed, dt);
  } else stopMove(actor, dt);
  creatureBite(game, actor, target, dt);
}

/** A dog growls before it bites: who stands or walks off is let go, who runs is not. */
function growls(game: Game, actor: Mind, dt: number): boolean {
  const { ai, cdef } = actor;
  const { player } = game;
  const d = apart(actor, player);
  if (cdef?.model !== 'dog' || ai.state === 'combat' || actor.provoked || ai.aware < 1 || player.cell !== actor.cell)
    return false;
  if (!hostileToPlayer(game, actor) || d > 18) return false;
  // An undefined value means no warning is running. The growl and its text are thus sent once, at
  // the start of the countdown.
  if (ai.warned === undefined) {
    ai.warned = 6;
    game.ev.emit('growl', { a: actor });
    game.ev.emit('bark', { a: actor, text: 'Ррррр…' });
  }
  ai.warned -= dt;
  faceTo(actor, player.x, player.z, dt, 5);
  stopMove(actor, dt);
  const isRunning = Math.hypot(player.vx, player.vz) > 4.9;
  // Running, or coming nearer than 2.4, ends the warning in a fight without waiting for the timer.
  if (isRunning || d < 2.4) {
    delete ai.warned;
    enterCombat(game, actor, player);
  } else if (ai.warned <= 0) {
    delete ai.warned;
    // Both values lie below 1, so no new warning can start until notice has filled awareness
    // again. A player who stayed near leaves the dog half alert.
    ai.aware = d < 6 ? 0.5 : -1;
  }
  return true;
}

export function ai_pack(game: Game, actor: Mind, dt: number): void {
  // Must come first: at awareness 1 creatureCombatTarget would open the fight and leave no room
  // for the warning.
  if (growls(game, actor, dt)) return;
  const target = creatureCombatTarget(game, actor);
  if (!target) {
    ai_sandbox(game, actor, dt);
    return;
  }
  const { ai } = actor;
  const { speed } = actor.cdef!;
  ai.packT = (ai.packT ?? 0) - dt;
  // Every 1.2 to 3 seconds the animal chooses anew between rushing in, at 55 percent, and
  // circling. The random angle spreads a pack around its prey.
  if (ai.packT <= 0) {
    ai.packT = game.rng.range(1.2, 3);
    ai.dash = game.rng.chance(0.55);
    ai.ang = game.rng() * 2 * Math.PI;
  }
  if (ai.dash || apart(actor, target) < 2) {
    goTo(game, actor, target.x, target.z, speed, dt);
    creatureBite(game, actor, target, dt);
    return;
  }
  // The circling point moves at 0.9 radians a second on a ring of 4.5. Closer than 2 the branch
  // above takes over and it bites whatever the plan was.
  ai.ang = (ai.ang ?? 0) + 0.9 * dt;
  goTo(game, actor, target.x + Math.cos(ai.ang) * 4.5, target.z + Math.sin(ai.ang) * 4.5, speed * 0.8, dt);
}

export function ai_brute(game: Game, actor: Mind, dt: number): void {
  const target = creatureCombatTarget(game, actor);
  if (!target) {
    ai_sandbox(game, actor, dt);
    return;
  }
  const { ai } = actor;
  const { speed } = actor.cdef!;
  const d = apart(actor, target);
  // Counts down during the charge too. A full charge of 1.4 therefore leaves about 4.6 of the 6
  // seconds to wait. Stopping at exactly 0 is what lets the test below use plain negation.
  ai.chargeCd = Math.max(0, (ai.chargeCd ?? 0) - dt);
  if ((ai.charge ?? 0) > 0) {
    ai.charge! -= dt;
    const [dx, dz] = [(target.x - actor.x) / (d || 1), (target.z - actor.z) / (d || 1)];
    // Sets the velocity outright instead of calling goTo, so a charge makes no detours. That is
    // why a clear line is asked for before it starts.
    actor.vx = dx * speed * 1.9;
    actor.vz = dz * speed * 1.9;
    actor.yaw = yawOf(dx, dz);
    // Ends the rush whether or not the bite succeeds; creatureBite still applies its own reach and
    // cooldown.
    if (d < 2.4) {
      ai.charge = 0;
      creatureBite(game, actor, target, dt, { part: 'torso' });
    }
    return;
  }
  if (d >= 5 && d <= 14 && !ai.chargeCd) {
    ai.clear = game.navOf(game.cell).isClear(actor.x, actor.z, target.x, target.z);
    if (ai.clear !== false) {
      ai.charge = 1.4;
      ai.chargeCd = 6;
      bark(game, actor, 'spot');
      game.ev.emit('charge', { a: actor });
      return;
    }
  }
  if (d > 2) goTo(game, actor, target.x, target.z, speed, dt);
  else stopMove(actor, dt);
  creatureBite(game, actor, target, dt, { part: 'torso' });
}

export function ai_robot(game: Game, actor: Mind, dt: number): void {
  const { ai } = actor;
  const { player } = game;
  if (ai.state === 'combat') {
    ai_combatHuman(game, actor, dt);
    return;
  }
  if (!hostileToPlayer(game, actor)) {
    // Forgets a half-finished warning once the player is no longer hostile, so a later quarrel
    // starts with the full 6 seconds.
    delete ai.warned;
    const foe = pickTarget(game, actor);
    if (foe && !foe.isPlayer) enterCombat(game, actor, foe);
    else ai_sandbox(game, actor, dt);
    return;
  }
  if (ai.aware < 1) {
    ai_sandbox(game, actor, dt);
    return;
  }
  if (ai.warned === undefined) {
    ai.warned = 6;
    bark(game, actor, 'spot');
    game.ev.emit('robotWarn', { a: actor });
  }
  ai.warned -= dt;
  faceTo(actor, player.x, player.z, dt, 4);
  stopMove(actor, dt);
  // Only getting more than 30 away calls the robot off. Unlike with the dog, standing still does
  // not help: the countdown ends in combat.
  if (apart(actor, player) > 30) {
    delete ai.warned;
    ai.aware = 0;
  } else if (ai.warned <= 0.01) {
    delete ai.warned;
    enterCombat(game, actor, player);
  }
}

export function flyTo(game: Game, actor: Actor, x: number, y: number, z: number, speed: number, dt: number): void {
  const [dx, dy, dz] = [x - actor.x, y - actor.y, z - actor.z];
  const d = Math.hypot(dx, dy, dz) || 1;
  actor.vx = approach(actor.vx, (dx / d) * speed, 10 * dt);
  actor.vy = approach(actor.vy, (dy / d) * speed, 10 * dt);
  actor.vz = approach(actor.vz, (dz / d) * speed, 10 * dt);
  actor.flying = true;
  const next = [actor.x + actor.vx * dt, actor.z + actor.vz * dt] as const;
  // Samples the ground under the next position, not the present one, so the flyer rises before it
  // meets a slope and keeps 0.8 above it.
  const low = game.cell.cw.groundAt(...next, actor.y + 1) + 0.8;
  if (actor.y + actor.vy * dt < low) {
    actor.y = low;
    actor.vy = 0;
  }
  // Hardly any level motion gives no meaningful heading, so the old yaw is kept.
  if (Math.hypot(actor.vx, actor.vz) > 0.1) actor.yaw = turnTo(actor.yaw, yawOf(actor.vx, actor.vz), 5 * dt);
}

/**
 * Gives a point further along the line from the threat through the actor. If both stand on one
 * spot the offset is zero and the actor's own position comes back.
 */
const away = (actor: Actor, from: Actor, by: number): [number, number] => {
  const d = apart(actor, from) || 1;
  return [actor.x + ((actor.x - from.x) / d) * by, actor.z + ((actor.z - from.z) / d) * by];
};

export function ai_flee_creature(game: Game, actor: Mind, dt: number): void {
  const { player } = game;
  const { ai } = actor;
  const d = apart(actor, player);
  if (!player.dead && d < 16 && ai.aware > 0.3) {
    // The flag lets an animal whistle once, not on every step of its flight. Living creatures
    // within 40 are raised to awareness of at least 1, which is enough for a dog to growl or a
    // robot to warn.
    if (!ai.whistled) {
      ai.whistled = true;
      game.ev.emit('whistle', { a: actor });
      for (const other of game.cell.actors)
        if (other !== actor && !other.dead && other.cdef && other.ai && apart(other, actor) <= 40)
          other.ai.aware = Math.max(1, other.ai.aware);
    }
    goTo(game, actor, ...away(actor, player, 8), actor.cdef?.speed ?? 5, dt);
  } else if (actor.provoked && d < 3) creatureBite(game, actor, player, dt);
  else ai_sandbox(game, actor, dt);
}

export function ai_flee(game: Game, actor: Mind, dt: number): void {
  if (actor.cdef?.behavior === 'flee') {
    ai_flee_creature(game, actor, dt);
    return;
  }
  const { ai } = actor;
  const from = ai.target ?? (game.player.dead ? undefined : game.player);
  if (!from || apart(actor, from) > 45) {
    ai.state = 'idle';
    actor.combat = false;
    // Where the flight ends becomes the new home; otherwise ai_sandbox would walk the actor
    // straight back to the place he fled.
    if (from) ai.home = [actor.x, actor.z];
    return;
  }
  goTo(game, actor, ...away(actor, from, 10), actor.cdef?.speed ?? 4.6, dt);
}

/** What somebody does whom nobody troubles: follow, wait, walk about, stand. */
export function ai_sandbox(game: Game, actor: Mind, dt: number): void {
  const { ai } = actor;
  const { player } = game;
  // For a companion the player comes before ai.follow.
  const lead = actor.companion ? player : ai.follow;
  if (lead && !ai.wait) {
    const d = apart(actor, lead);
    // Outdoors a follower left more than 70 behind is brought over instead of walking the whole
    // way.
    if (d > 70 && game.cell.exterior) {
      game.bring(actor, game.cell, 1);
      return;
    }
    // Runs at 5.9 when more than 9 behind, walks at 3.4 when nearer, and stops within 3.4 so as
    // not to crowd the leader.
    if (d > 3.4) goTo(game, actor, lead.x, lead.z, d > 9 ? 5.9 : 3.4, dt);
    else stopMove(actor, dt);
    return;
  }
  if (ai.wait) {
    stopMove(actor, dt);
    return;
  }
  const pace = actor.cdef ? actor.cdef.speed * 0.32 : 1.35;
  const home = apart(actor, { x: ai.home[0], z: ai.home[1] });
  // The slack beyond the wander radius avoids turning back at its very edge: a wander of 5 allows
  // 8. The floor of 1.5 lets a standing actor be nudged without marching home.
  if (home > Math.max(1.5, ai.wander * 1.6)) {
    goTo(game, actor, ...ai.home, pace * 1.4, dt);
    return;
  }
  // The first rest comes from the seed, so neighbours do not all choose a new walk at the same
  // moment.
  ai.restT = (ai.restT ?? actor.seed) - dt;
  if (ai.restT <= 0) {
    ai.restT = game.rng.range(3, 11);
    if (ai.wander > 0.5 && game.rng.chance(0.65)) {
      const [a, r] = [game.rng() * 2 * Math.PI, game.rng() * ai.wander];
      ai.last = [ai.home[0] + Math.cos(a) * r, ai.home[1] + Math.sin(a) * r];
    } else ai.last = undefined as unknown as [number, number];
    if (apart(actor, player) < 9 && game.rng.chance(0.3) && !player.dead) bark(game, actor, 'idle');
  }
  // A false result from goTo means the walk goes on; after arrival, or with no goal, the actor
  // stands and may turn to the player.
  if (ai.last && !goTo(game, actor, ...ai.last, pace, dt)) return;
  stopMove(actor, dt);
  if (!actor.cdef && apart(actor, player) < 3.5) faceTo(actor, player.x, player.z, dt, 3);
}

function aimAt(actor: Actor, target: Actor): { origin: Triple3; dir: Triple3 } {
  const origin = eyeOf(actor);
  const [dx, dy, dz] = [
    target.x - origin[0],
    target.y + target.height * (target.sneak ? 0.4 : 0.68) - origin[1],
    target.z - origin[2],
  ];
  const d = Math.hypot(dx, dy, dz) || 1;
  // The direction has length 1, which lets ai_combatHuman pass actorRay a limit of d + 1 in plain
  // distance.
  return { origin, dir: [dx / d, dy / d, dz / d] };
}

/** How armed people fight: shoot from afar and step aside, close in with a blade, run when it goes ill. */
export function ai_combatHuman(game: Game, actor: Mind, dt: number): void {
  const { ai } = actor;
  const target = creatureCombatTarget(game, actor);
  if (!target) return;
  // Below a fifth of his health, 19 of 100 for example, an ordinary person gives up. Only the
  // state changes here; the running starts on the next step, when stepMind calls ai_flee.
  if (
    !actor.cdef &&
    !actor.companion &&
    !actor.essential &&
    actor.hp < actor.hpMax * 0.2 &&
    actor.faction !== 'sich' &&
    !actor.duel
  ) {
    ai.state = 'flee';
    return;
  }
  const weapon = actor.weapon();
  const d = apart(actor, target);
  const speed = actor.cdef?.speed ?? 3.9;
  if (weapon.wtype === 'melee' || weapon.wtype === 'unarmed') {
    if (d > (weapon.range ?? 1.5) + target.radius - 0.1) goTo(game, actor, target.x, target.z, speed * 1.15, dt);
    else stopMove(actor, dt);
    faceTo(actor, target.x, target.z, dt, 8);
    // Multiplying by dt keeps the rate independent of step length: about four chances a second, so
    // blows do not fall the instant they could.
    if (d < (weapon.range ?? 1.5) + target.radius + 0.2 && canAttack(actor) && game.rng.chance(dt * 4))
      attack(game, actor, aimAt(actor, target));
    return;
  }
  const { origin, dir } = aimAt(actor, target);
  const sees = game.cell.cw.los(...origin, target.x, target.y + target.height * 0.7, target.z);
  if (weapon.mag && !actor.equip.weapon?.loaded) reload(game, actor);
  // The preferred distance: a range of 30 gives 18. The shooter then closes in beyond 27 and backs
  // away under 6.3.
  const best = Math.min(24, (weapon.range ?? 30) * 0.6);
  if (!sees || d > best * 1.5) {
    goTo(game, actor, target.x, target.z, speed, dt);
    return;
  }
  ai.strafe = (ai.strafe ?? 0) - dt;
  if (ai.strafe <= 0) {
    ai.strafe = game.rng.range(1.4, 3.2);
    // Two zeros among four choices make him hold his ground half of the time.
    ai.ang = game.rng.pick([-1, 0, 0, 1]);
  }
  const side = ai.ang ?? 0;
  const back = d < best * 0.35 ? 1 : 0;
  const [fx, fz] = ahead(actor.yaw);
  // Adds a sideways part, at right angles to the facing, to a backward one. Easing towards it
  // avoids jerks when the side changes.
  actor.vx = approach(actor.vx, (-fz * side - fx * back) * speed * 0.55, 12 * dt);
  actor.vz = approach(actor.vz, (fx * side - fz * back) * speed * 0.55, 12 * dt);
  faceTo(actor, target.x, target.z, dt, 7);
  // Nobody shoots through his friends, and nobody empties a magazine at once.
  if (!canAttack(actor) || !game.rng.chance(dt * (weapon.auto ? 5 : 2.2))) return;
  const first = weapon.thrown ? undefined : actorRay(game, origin, dir, d + 1, actor)?.a;
  const isFriend = first?.isPlayer ? !hostileToPlayer(game, actor) : first?.faction === actor.faction;
  if (first && first !== target && isFriend) {
    // A shooter who was standing still starts to step aside, so that his line of fire may clear;
    // one already moving keeps his direction.
    ai.ang = ai.ang || 1;
    return;
  }
  if (weapon.thrown) attack(game, actor, { origin, dir: lobDir(origin, [target.x, target.y, target.z], 16) });
  else attack(game, actor, { origin, dir });
}

/** Somebody notices the player, or what he heard. */
function notice(game: Game, actor: Mind, dt: number): void {
  const { player } = game;
  const { ai } = actor;
  if (player.dead || player.cell !== actor.cell) {
    // Out of reach of sight and hearing, awareness fades at 0.2 a second. States are left as they
    // are, because the search timer below is not reached.
    ai.aware = Math.max(0, ai.aware - dt * 0.2);
    return;
  }
  const d = apart(actor, player);
  const range = sightRange(game, actor) * (player.lightOn && (game.lastEnv?.dark ?? 0) > 0.4 ? 1.4 : 1);
  let seen = 0;
  if (d < range) {
    // Sine and cosine through atan2 fold the difference into half a turn. A bearing of -3.1
    // against a yaw of 3.1 gives about 0.08 instead of 6.2.
    const turn = Math.abs(
      Math.atan2(
        Math.sin(yawOf(player.x - actor.x, player.z - actor.z) - actor.yaw),
        Math.cos(yawOf(player.x - actor.x, player.z - actor.z) - actor.yaw),
      ),
    );
    // The view spans 1.15 radians to each side, roughly 66 degrees; within 3 the direction no
    // longer matters.
    const isInView = turn < 1.15 || d < 3;
    if (isInView && glimpses(game, actor)) {
      // Sneaking scales visibility from 0.72 at skill 0 down to 0.22 at skill 100, so it does not
      // hide anyone completely.
      const hidden = player.sneak ? 0.22 + 0.5 * (1 - player.sheet.skill('sneak') / 100) : 1;
      // Awareness gained per second. At half the range a walking player gives 0.8 * 1.6 = 1.28, so
      // he is known in about 0.8 seconds.
      seen = (1.3 - d / range) * 1.6 * hidden;
    }
  }
  // A noise carries to 0.6 of its radius, 12 for a radius of 20, and needs no line of sight. Only
  // the player's own noises count.
  const heard = game.noises.some(({ x, z, r, by }) => by?.isPlayer && Math.hypot(x - actor.x, z - actor.z) < r * 0.6);
  if (heard) seen = Math.max(seen, 2);
  // The ceiling of 2 is a reserve: from there it takes about 4.5 seconds unseen to fall to 1.
  ai.aware = Math.max(0, Math.min(2, ai.aware + (seen > 0 ? seen : -0.22) * dt));
  const isFoe = hostileToPlayer(game, actor);
  // Half sure, a foe goes to look where the player was at this moment. At 1 or more the behaviours
  // take up the fight instead.
  if (isFoe && ai.state === 'idle' && ai.aware > 0.45 && ai.aware < 1) {
    ai.state = 'search';
    ai.searchT = 6;
    ai.last = [player.x, player.z];
  }
  if (ai.state === 'search') {
    ai.searchT = (ai.searchT ?? 0) - dt;
    if (ai.searchT <= 0) ai.state = 'idle';
  }
}

/** Whether nothing stands between. Who means no harm looks three times a second, which is enough for a witness. */
function glimpses(game: Game, actor: Mind): boolean {
  const { ai, seed } = actor;
  const { player, realT, cell } = game;
  // Cuts time into thirds of a second, offset by the seed so that witnesses do not all cast rays
  // on the same step. For a hostile actor the stored answer is not used.
  const turn = Math.floor(realT * 3 + seed * 10);
  if (ai.glimpse?.turn === turn && !hostileToPlayer(game, actor)) return ai.glimpse.sees;
  const sees = cell.cw.los(actor.x, actor.y + actor.height * 0.9, actor.z, player.x, player.y + 1.2, player.z);
  ai.glimpse = { turn, sees };
  return sees;
}

/** Far from the player nothing happens that anybody would see. */
const alive = 130;

export function stepMind(game: Game, actor: Actor, dt: number): void {
  if (actor.dead || actor.hidden || !actor.ai) return;
  const mind = actor as Mind;
  // Companions, followers and the alerted go on thinking at any distance, or they would freeze
  // when left behind.
  const isNear = apart(actor, game.player) < alive || actor.companion || !!mind.ai.follow || !!mind.ai.alerted;
  if (!isNear) return;
  // Someone knocked about or down neither notices nor decides, but moveBody still runs.
  if (actor.knocked > 0 || actor.downed > 0) {
    stopMove(actor, dt);
    moveBody(game, actor, dt);
    return;
  }
  // Comes before the choice, since the branches below read the awareness and state it sets.
  notice(game, mind, dt);
  const { cdef, ai } = mind;
  // Flight is tested before the kind, so a creature in that state leaves its usual behaviour until
  // ai_flee ends it.
  if (ai.state === 'flee') ai_flee(game, mind, dt);
  else if (cdef) minds[cdef.kind](game, mind, dt);
  else if (ai.state === 'combat') ai_combatHuman(game, mind, dt);
  else {
    const foe = hostile(game, mind) ? pickTarget(game, mind) : undefined;
    if (foe) enterCombat(game, mind, foe);
    else if (ai.state === 'search' && ai.last) {
      goTo(game, mind, ...ai.last, 2, dt);
    } else ai_sandbox(game, mind, dt);
  }
  // Must follow the behaviour: ai_brute, for one, only sets velocities and leaves the actual step
  // to this call.
  moveBody(game, actor, dt);
}
/** Asking whom to fight costs a look around; a quiet one asks now and then. */
const hostile = (game: Game, { ai, seed }: Mind): boolean =>
  ai.aware >= 1 || !!ai.alerted || Math.floor(game.realT * 3 + seed * 10) % 3 === 0;

/**
 * The keys are the values cdef.kind may take. A new kind needs an entry here, or the call in
 * stepMind finds no function.
 */
const minds = { swarm: ai_swarm, pack: ai_pack, brute: ai_brute, robot: ai_robot, timid: ai_flee_creature } as const;
