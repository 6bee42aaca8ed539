/*
 * Moves loose props and seesaws, and settles what collisions, fire and blasts do to them.
 * stepProps handles fire and fuses first, then sends each prop that is awake through move, which
 * goes axis by axis through step and collide. Damage from all sides meets in damageProp, which may
 * lead to breakProp and from there to explodeAt, which damages further props. A prop that dies is
 * only marked dead, and stepProps sweeps it out at the end. A prop's position is the middle of its
 * underside, and its box must be renewed by propBox whenever it moves.
 */
import { boxOf, heightOf, obstaclesFor } from './bodies.ts';
import { isWithin } from './boxes.ts';
import { blastBodies, damageNpc, damagePlayer, noise } from './damage.ts';
import type { Game } from './game.ts';
import { dropHeld, wake } from './held.ts';
import { clamp, dist, type Vec, vadd, vcopy, vec, vlen, vnorm, vscale, vsub } from './math.ts';
import type { Box, DamageInfo, Npc, Prop, PropOptions, SeesawSpec, Surface } from './records.ts';
import { GRAVITY, type ItemType, NPCS, PR, PROPS, type PropType } from './tables.ts';

// ── Making ──

export function makeProp(
  game: Game,
  type: PropType,
  x: number,
  y: number | undefined,
  z: number,
  opts: PropOptions,
): Prop {
  // While the map is being filled, at time 0, props start asleep and on the ground, so they cost
  // little until something touches them. Later ones start awake and fall.
  const { half, mass, hp = 1 } = PROPS[type];
  const { contains = [] } = opts;
  const prop: Prop = {
    kind: 'prop',
    id: game.id('p', opts.id),
    type,
    pos: vec(x, y ?? game.world.spawnY(x, z) + 0.002, z),
    vel: vec(),
    half: vec(...half),
    mass,
    spin: { p: 0, r: 0 },
    tilt: { p: 0, r: 0 },
    yaw: opts.yaw ?? 0,
    hp,
    dead: false,
    held: undefined,
    frozen: opts.frozen ?? type === 'boards',
    sleeping: game.time === 0,
    stillT: 0,
    onGround: game.time === 0,
    ignite: 0,
    burning: 0,
    contains: typeof contains === 'string' ? [contains as ItemType] : contains,
    thrownBy: '',
    thrownT: 0,
    tag: opts.tag,
    opts,
    open: false,
    age: 0,
    moved: false,
    box: { x1: 0, y1: 0, z1: 0, x2: 0, y2: 0, z2: 0, solid: true, tex: '', index: -1 },
    hitT: 0,
  };
  // Through this link collide gets from a box that was hit back to its prop.
  prop.box.ref = prop;
  propBox(prop);
  if (game.time === 0) game.fromMap(prop.id);
  game.props.push(prop);
  return prop;
}

/** Long things lie along one axis or the other: nothing in this world is ever really aslant. */
export function propBox(prop: Prop): Box {
  const { box, pos, half, yaw } = prop;
  // 0.71 is about the sine of 45 degrees. A plank with halves 2 and 0.2 reaches 2 along x at yaw
  // 0, and 2 along z after a quarter turn.
  const isTurned = Math.abs(Math.sin(yaw)) > 0.71;
  const [hx, hz] = isTurned ? [half.z, half.x] : [half.x, half.z];
  box.x1 = pos.x - hx;
  box.x2 = pos.x + hx;
  box.y1 = pos.y;
  box.y2 = pos.y + half.y * 2;
  box.z1 = pos.z - hz;
  box.z2 = pos.z + hz;
  return box;
}

/** What rested on something that goes away falls. */
export function wakeAbove(game: Game, { x1, x2, y2, z1, z2 }: Omit<Box, 'solid' | 'tex' | 'index'>): void {
  // The box must be the one from before the change. A sleeper whose underside is within 6 cm of
  // its top, and which overlaps it from above, is taken to have rested on it.
  for (const other of game.props) {
    const { box } = other;
    if (
      other.sleeping &&
      !other.frozen &&
      Math.abs(box.y1 - y2) < 0.06 &&
      box.x1 < x2 &&
      box.x2 > x1 &&
      box.z1 < z2 &&
      box.z2 > z1
    )
      wake(other);
  }
}

// ── Each step ──

export function stepProps(game: Game, dt: number): void {
  for (const prop of game.props) {
    if (prop.dead) continue;
    if (prop.type === 'dominion_ball') stepBall(game, prop, dt);
    if (prop.burning > 0) burn(game, prop, dt);
    // The fuse runs for held and frozen props too, since those are passed over only afterwards.
    if (prop.ignite > 0 && (prop.ignite -= dt) <= 0) breakProp(game, prop);
    // Asked again, because the ball's end, fire or the fuse may just have ended this prop.
    if (prop.dead || prop.held || prop.frozen) continue;
    if (prop.sleeping && !isAfloat(game, prop)) continue;
    move(game, prop, dt);
  }
  if (game.props.some(({ dead }) => dead)) game.props = game.props.filter(({ dead }) => !dead);
}

function isAfloat(game: Game, prop: Prop): boolean {
  const { floats } = PROPS[prop.type];
  if (!floats) return false;
  const level = game.world.waterAt(prop.pos.x, prop.pos.z);
  // Where the underside comes to rest in water. One metre high with floats at 0.4 and water at 2,
  // it lies at 1.6, which is where the lift in move equals its weight.
  const goal = level - prop.half.y * 2 * floats;
  if (level < prop.pos.y - 0.05 || Math.abs(prop.pos.y - goal) < 0.02) return false;
  // It lies on the ground, and the water does not lift it yet.
  return !(prop.onGround && goal < prop.pos.y);
}

/** What is made of wood or paper can be set on fire; it burns for a while and lights what it touches. */
const burnsFor = 16;
/**
 * Explosives are left out: fire damages them through damageProp instead of setting them alight
 * like wood.
 */
export const isFuel = ({ type }: Prop): boolean => {
  const { gibs, explode } = PROPS[type];
  return !explode && (gibs === 'wood' || gibs === 'paper');
};
export function light(game: Game, prop: Prop): void {
  if (prop.burning > 0 || prop.dead || !isFuel(prop)) return;
  // Any value above 0 means burning; from the next turn in stepProps on, burn counts it up in
  // seconds.
  prop.burning = 0.001;
  game.flags[`burnt:${prop.type}`] = game.flag(`burnt:${prop.type}`) + 1;
  game.sound('light', prop.pos);
}

function blaze(game: Game, prop: Prop, dt: number): void {
  const { pos, half, box } = prop;
  // Water about a third of the way up the prop puts the fire out.
  if (game.world.waterAt(pos.x, pos.z) > pos.y + half.y * 0.7) {
    prop.burning = 0;
    game.sound('hiss', pos);
    return;
  }
  const before = prop.burning;
  prop.burning += dt;
  // True when the burning time passes a multiple of 1/rate, whatever the length of the step. At
  // rate 2, going from 0.49 to 0.51 takes the rounded value from 0 to 1, so it beats.
  const isBeat = (rate: number) => Math.floor(prop.burning * rate) !== Math.floor(before * rate);
  if (isBeat(14)) {
    const aside = (turn: number) => Math.sin(prop.burning * turn) * Math.min(half.x, half.z);
    game.fx.add({
      pos: vadd(pos, vec(aside(97), half.y * (1 + Math.sin(prop.burning * 53)), aside(71))),
      vel: vec(0, 1.5, 0),
      life: 0.55,
      size: 0.3,
      col: [1, 0.5, 0.14],
      blend: 'add',
    });
  }
  if (isBeat(5)) game.addDynLight(vadd(pos, vec(0, half.y * 2 + 0.3, 0)), [1, 0.6, 0.25], 9, 0.35);
  if (isBeat(2))
    for (const other of game.props) {
      // Fire leaps gaps of up to 0.45 metres, in height as well.
      const near = 0.45;
      const o = other.box;
      if (
        other === prop ||
        other.dead ||
        o.x1 > box.x2 + near ||
        o.x2 < box.x1 - near ||
        o.z1 > box.z2 + near ||
        o.z2 < box.z1 - near ||
        o.y1 > box.y2 + near ||
        o.y2 < box.y1 - near
      )
        continue;
      if (PROPS[other.type].explode) damageProp(game, other, 12, { type: 'fire' });
      else light(game, other);
    }
  if (prop.burning > burnsFor) breakProp(game, prop);
}

function burn(game: Game, prop: Prop, dt: number): void {
  if (isFuel(prop)) {
    blaze(game, prop, dt);
    return;
  }
  // What is not fuel breaks after 3.2 seconds of burning. damageProp starts explosives at 1, which
  // leaves them 2.2.
  prop.burning += dt;
  if (Math.floor(prop.burning * 8) !== Math.floor((prop.burning - dt) * 8))
    game.fx.add({
      pos: vadd(prop.pos, vec(0, prop.half.y * 2, 0)),
      vel: vec(0, 1.6, 0),
      life: 0.4,
      size: 0.18,
      col: [1, 0.55, 0.15],
      blend: 'add',
    });
  if (prop.burning > 3.2) breakProp(game, prop);
}

function stepBall(game: Game, prop: Prop, dt: number): void {
  prop.age += dt;
  // Age runs on in the hand but the end waits: one held for longer than 12 seconds bursts as soon
  // as it is let go.
  if (prop.held || prop.age < 12) return;
  game.sound('ball_explode', prop.pos, 0.7);
  game.fx.sparks(prop.pos, 14, [0.7, 0.9, 1]);
  prop.dead = true;
}

function move(game: Game, prop: Prop, dt: number): void {
  const { pos, vel, half } = prop;
  const { bounce = 0.1, floats } = PROPS[prop.type];
  const isBall = prop.type === 'dominion_ball';
  prop.thrownT += dt;
  // A saw flies straight, and a ball knows no weight.
  const weight = isBall ? 0 : prop.type === 'saw' && prop.thrownBy && prop.thrownT < 0.6 ? 0.15 : 1;
  vel.y -= GRAVITY * weight * dt;
  const level = game.world.waterAt(pos.x, pos.z);
  const sunk = clamp((level - pos.y) / (half.y * 2), 0, 1);
  if (sunk > 0) {
    // The lift equals the weight when the sunken share is equal to floats, so a smaller value
    // makes a prop ride higher.
    if (floats) vel.y += (GRAVITY * sunk * dt) / floats;
    const drag = Math.exp(-3.2 * dt);
    vel.x *= drag;
    vel.y *= Math.exp(-4 * dt);
    vel.z *= drag;
  }
  const speed = vlen(vel);
  // No part of the way is longer than the prop is thin, or it could jump through a wall. At 15
  // metres per second a sixtieth covers 0.25 metres, which takes 3 parts for a box 0.1 thin.
  const parts = Math.max(1, Math.ceil((speed * dt) / Math.max(0.08, Math.min(half.x, half.y * 2, half.z))));
  const rider = riderOf(game, prop);
  const before = vcopy(pos);
  // Taken out as numbers, since propBox changes the same box in place and the old bounds are
  // needed for wakeAbove.
  const { x1, x2, y1, y2, z1, z2 } = propBox(prop);
  // Boxes in which the prop already sticks are left out, so that it can get free. Whoever rides on
  // it does not block it either.
  const near = obstaclesFor(game, prop, { player: !rider && prop.thrownBy === '', reach: half.x + 1.6 }).filter(
    (box) => !isWithin(box, pos.x, pos.y, pos.z, (x2 - x1) / 2, half.y * 2, (z2 - z1) / 2),
  );
  const wasOnGround = prop.onGround;
  prop.onGround = false;
  for (let part = 0; part < parts && !prop.dead; part++)
    for (const axis of ['x', 'z', 'y'] as const) step(game, prop, axis, (vel[axis] * dt) / parts, near, bounce);
  if (prop.dead) return;
  // This speed is from before the collisions, so a prop that a wall has just stopped still hurts
  // whom it touches.
  if (speed > 4.5) hitBodies(game, prop, speed);
  if (prop.onGround) {
    // Round things roll on: they lose speed at a rate of 2.2 where others lose it at 7.
    const rub = Math.exp(-(prop.type === 'melon' || prop.type === 'tire' || prop.type === 'barrel' ? 2.2 : 7) * dt);
    vel.x *= rub;
    vel.z *= rub;
    for (const turn of ['p', 'r'] as const) prop.tilt[turn] *= Math.exp(-9 * dt);
    prop.spin = { p: 0, r: 0 };
    if (!wasOnGround && speed > 2.5) {
      game.sound(`hit_${PROPS[prop.type].gibs ?? 'metal'}`, pos, Math.min(1, speed / 12));
      if (prop.thrownBy) noise(game, pos, 10, game.player);
    }
  } else {
    prop.tilt.p += prop.spin.p * dt;
    prop.tilt.r += prop.spin.r * dt;
  }
  // Only in water does a prop carry the player along, like a raft.
  if (rider && sunk > 0) {
    game.player.pos.x += pos.x - before.x;
    game.player.pos.z += pos.z - before.z;
    game.player.pos.y = Math.max(game.player.pos.y, pos.y + half.y * 2);
  }
  if (pos.y < -30) prop.dead = true;
  propBox(prop);
  if (dist(before, pos) > 0.001) {
    prop.moved = true;
    wakeAbove(game, { x1, x2, y1, y2, z1, z2 });
  }
  const isStill = vlen(vel) < 0.12 && (prop.onGround || sunk > 0);
  // It has to be still for 0.4 seconds on end. Asleep, it also forgets who threw it, so later harm
  // is not laid to the player.
  prop.stillT = isStill ? prop.stillT + dt : 0;
  if (prop.stillT < 0.4) return;
  prop.sleeping = true;
  prop.thrownBy = '';
  prop.vel = vec();
}

function riderOf(game: Game, prop: Prop): boolean {
  const { player } = game;
  const { box } = prop;
  return (
    !player.vehicle &&
    Math.abs(player.pos.y - box.y2) < 0.2 &&
    player.pos.x + PR > box.x1 &&
    player.pos.x - PR < box.x2 &&
    player.pos.z + PR > box.z1 &&
    player.pos.z - PR < box.z2
  );
}

/**
 * One axis at a time, so a prop that runs into a wall at a slant keeps its way along it.
 */
function step(game: Game, prop: Prop, axis: 'x' | 'y' | 'z', by: number, near: readonly Box[], bounce: number): void {
  if (by === 0) return;
  const { pos, vel } = prop;
  const before = pos[axis];
  pos[axis] += by;
  const { x1, x2, z1, z2 } = propBox(prop);
  const [hx, hz] = [(x2 - x1) / 2, (z2 - z1) / 2];
  const hit = game.world.overlaps(pos.x, pos.y, pos.z, hx, prop.half.y * 2, hz, near);
  if (!hit) return;
  if (hit === 'ground') {
    const ground = game.world.heightFieldAt(pos.x, pos.z, 0.9 * Math.min(hx, hz), pos.y + 0.3);
    if (axis !== 'y' && ground - pos.y < 0.2) {
      pos.y = ground; // Up a gentle slope.
      return;
    }
    if (axis === 'y' && by < 0) {
      pos.y = ground;
      prop.onGround = true;
      // Landing faster than 2 bounces: with bounce at 0.1, a fall at 5 sends it up at 0.5. Slower
      // ones stop, or it would never come to rest.
      vel.y = vel.y < -2 ? -vel.y * bounce : 0;
      return;
    }
    pos[axis] = before;
    vel[axis] *= -bounce;
    return;
  }
  // A box counts as a floor if its top is less than 0.3 above the old underside; otherwise the
  // prop goes back to where it was.
  if (axis === 'y' && by < 0 && hit.y2 - before < 0.3) {
    pos.y = hit.y2;
    prop.onGround = true;
    if (vel.y > -1.5) {
      vel.y = 0; // It lies there, and both may rest.
      return;
    }
  } else pos[axis] = before;
  collide(game, prop, hit, axis, vel[axis], bounce);
}

/** What a prop does that has run into a box along one axis. */
export function collide(game: Game, prop: Prop, hitBox: Box, axis: 'x' | 'y' | 'z', v: number, bounce: number): void {
  const other = hitBox.ref as Partial<Prop> | undefined;
  if (other?.kind === 'prop' && !other.frozen) {
    const struck = other as Prop;
    const [m1, m2, u] = [prop.mass, struck.mass, struck.vel[axis]];
    const sum = m1 * v + m2 * u;
    // The sum of momentum is kept, and they part with a fifth of the speed at which they met. With
    // masses 10 and 30, and the first at 4 against one at rest, they leave with 0.4 and 1.2.
    prop.vel[axis] = (sum - m2 * 0.2 * (v - u)) / (m1 + m2);
    struck.vel[axis] = (sum + m1 * 0.2 * (v - u)) / (m1 + m2);
    // Gentle contact leaves a sleeper asleep, so that piles can come to rest.
    if (Math.abs(v - u) > 0.6 || struck.sleeping === false) wake(struck);
    if (Math.abs(v) > 7) hitProp(game, prop, struck, Math.abs(v));
    return;
  }
  // What is nailed down does not move, but it can break.
  if (other?.kind === 'prop' && Math.abs(v) > 4 && prop.thrownBy)
    damageProp(game, other as Prop, Math.abs(v) * Math.min(4, 0.3 + prop.mass * 0.1), {
      type: 'impact',
      attacker: game.player,
    });
  // Upright speeds under 0.6 end here, so that it does not tremble on a floor.
  prop.vel[axis] = Math.abs(v) < 0.6 && axis === 'y' ? 0 : -v * bounce;
  if (prop.type === 'dominion_ball') {
    game.sound('ball_bounce', prop.pos, 0.4);
    game.fx.sparks(prop.pos, 3, [0.7, 0.9, 1]);
  }
  // Tumbling and harm from a fall come only from boxes without an owner. Hitting one at 10 costs
  // 16 points.
  if (hitBox.ref || Math.abs(v) <= 2) return;
  prop.spin.p += (game.rng() * 2 - 1) * 3;
  prop.spin.r += (game.rng() * 2 - 1) * 3;
  if (Math.abs(v) > 8) damageProp(game, prop, Math.abs(v) * 1.6, { type: 'impact' });
}

export function hitProp(game: Game, prop: Prop, other: Prop, speed: number): void {
  // Both are hurt. At speed 10, a prop of mass 20 deals 24 and takes 8 itself.
  damageProp(game, other, speed * Math.min(4, prop.mass * 0.12), {
    type: 'impact',
    attacker: prop.thrownBy ? game.player : undefined,
  });
  damageProp(game, prop, speed * 0.8, { type: 'impact' });
}

export function hitBody(game: Game, prop: Prop, npc: Npc, speed: number): void {
  const { hit = 10 } = PROPS[prop.type];
  const isBall = prop.type === 'dominion_ball';
  // Keeps hitBodies from striking the same one again for 0.35 seconds while the prop passes
  // through.
  npc.cutT = game.time;
  // Thrown, a prop has its full effect from speed 10; the same speed without a thrower gives half.
  const share = prop.thrownBy ? clamp((speed - 3) / 7, 0.1, 1) : clamp((speed - 3) / 14, 0.05, 0.6);
  const type = isBall ? 'energy' : prop.type === 'saw' ? 'slash' : 'impact';
  damageNpc(game, npc, hit * share, {
    type,
    attacker: prop.thrownBy ? game.player : undefined,
    dir: vnorm(prop.vel),
    force: Math.min(7, prop.mass * 0.12),
  });
  game.sound(prop.type === 'saw' ? 'saw_cut' : 'thump', npc.pos);
  if (prop.thrownBy) countHit(game, prop);
  if (isBall) return;
  // A saw keeps its speed and can go on to others, while the rest are left with about a third.
  if (prop.type !== 'saw') prop.vel = vscale(prop.vel, 0.35);
  damageProp(game, prop, speed * 1.2, { type: 'impact' });
}

/** What flies fast hurts whom it meets. */
function hitBodies(game: Game, prop: Prop, speed: number): void {
  const { box } = prop;
  for (const npc of game.npcs) {
    const { radius = 0.34, height, flying } = NPCS[npc.type];
    if (!npc.alive || npc.held || game.time - npc.cutT < 0.35) continue;
    // Flyers have their position at mid-height, while boxOf is given the feet of the others.
    const body = boxOf(flying ? vec(npc.pos.x, npc.pos.y - height / 2, npc.pos.z) : npc.pos, radius, height, npc);
    const wide = 0.12;
    if (
      body.x2 < box.x1 - wide ||
      body.x1 > box.x2 + wide ||
      body.y2 < box.y1 - wide ||
      body.y1 > box.y2 + wide ||
      body.z2 < box.z1 - wide ||
      body.z1 > box.z2 + wide
    )
      continue;
    hitBody(game, prop, npc, speed);
    if (prop.dead) return;
  }
  const { player } = game;
  // The player is not hurt by what has a thrower, nor by what is slow or light.
  if (prop.thrownBy || player.dead || player.vehicle || speed < 7 || prop.mass < 3) return;
  const body = boxOf(player.pos, PR, heightOf(player), player);
  if (
    body.x2 > box.x1 &&
    body.x1 < box.x2 &&
    body.y2 > box.y1 &&
    body.y1 < box.y2 &&
    body.z2 > box.z1 &&
    body.z1 < box.z2 &&
    game.time - prop.hitT > 0.5
  ) {
    prop.hitT = game.time;
    // Mass 60 at speed 10 costs 30; more than 40 is not taken at once.
    damagePlayer(game, Math.min(40, speed * prop.mass * 0.05), { type: 'impact', dir: vnorm(prop.vel) });
  }
}

/** Chapters, and friends with opinions, may ask how often something has hit somebody. */
function countHit(game: Game, prop: Prop): void {
  game.flags.thrown = game.flag('thrown') + 1;
  game.flags[`hit:${prop.type}`] = game.flag(`hit:${prop.type}`) + 1;
}

// ── Damage ──

export function damageProp(game: Game, prop: Prop, amount: number, info: DamageInfo): void {
  if (prop.dead) return;
  const { hp, explode } = PROPS[prop.type];
  if (info.impulse && !prop.frozen) {
    wake(prop);
    // The push is shared out over the mass: 130 moves a prop of mass 20 by 6.5. Below mass 1 it
    // counts as 1, so light things do not shoot away.
    const by = info.impulse / Math.max(1, prop.mass);
    if (info.dir) prop.vel = vadd(prop.vel, info.dir, by);
    prop.vel.y += info.lift ?? 0;
    prop.spin.p += (game.rng() * 2 - 1) * 2;
    prop.spin.r += (game.rng() * 2 - 1) * 2;
  }
  // Props without health cannot break, but the push above still moves them.
  if (!hp) return;
  const wasAlive = prop.hp > 0;
  prop.hp -= amount;
  // breakProp reads this mark to credit the player with the explosion, which may come later
  // through fire or a fuse.
  if (info.attacker === game.player && !prop.thrownBy && explode) prop.thrownBy = 'player';
  if (explode) {
    if (prop.hp <= 0) {
      prop.hp = 0;
      // One that has its fuse already waits for it: a row of them goes off one by one.
      if (!wasAlive || prop.ignite > 0) return;
      // Between 0.15 and 0.4 seconds, counted down in stepProps.
      if (info.type === 'blast') prop.ignite = 0.15 + 0.25 * game.rng();
      else breakProp(game, prop);
      return;
    }
    // Under 60 percent of its health a bullet or fire sets it burning, and burn then brings it to
    // its end.
    if (prop.hp < hp * 0.6 && (info.type === 'bullet' || info.type === 'fire'))
      prop.burning = Math.max(1, prop.burning);
    return;
  }
  if (prop.hp <= 0) breakProp(game, prop);
}

export function breakProp(game: Game, prop: Prop): void {
  if (prop.dead) return;
  // Marked before anything else happens: an explosion damages the props around it, and this keeps
  // the prop from breaking a second time.
  prop.dead = true;
  wakeAbove(game, prop.box);
  if (prop.held) dropHeld(game, false);
  const { explode, gibs = 'wood' } = PROPS[prop.type];
  const centre = vadd(prop.pos, vec(0, prop.half.y, 0));
  if (prop.tag) game.flags[`broken:${prop.tag}`] = game.flag(`broken:${prop.tag}`) + 1;
  if (explode)
    explodeAt(game, centre, explode.dmg, explode.radius, prop.thrownBy === 'player' ? game.player : undefined);
  else {
    game.sound(`break_${gibs}`, centre);
    game.fx.gibs(centre, gibs, prop.half);
  }
  const { contains } = prop;
  // Contents lie side by side around the middle: three of them at -0.3, 0 and 0.3.
  for (const [index, type] of contains.entries())
    game.spawnItem(type, prop.pos.x + (index - (contains.length - 1) / 2) * 0.3, prop.pos.z, { y: prop.pos.y + 0.05 });
}

export function explodeAt(
  game: Game,
  centre: Vec,
  damage: number,
  radius: number,
  attacker?: DamageInfo['attacker'],
  weapon = '',
): void {
  game.sound('explosion', centre);
  game.fx.blast(centre, radius);
  game.addDynLight(centre, [1, 0.7, 0.35], radius * 2.2, 0.35);
  const away = dist(centre, game.player.pos);
  // The shaking fades with distance: a radius of 5 reaches 20 metres, and at 10 metres the amount
  // is 0.25.
  if (away < radius * 4) game.emit({ type: 'shake', amount: 0.5 * (1 - away / (radius * 4)), dur: 0.5 });
  noise(game, centre, 40, attacker);
  blastBodies(game, centre, damage, radius, attacker, weapon);
  // A copy is walked, so changes to the list during the damage do not disturb the loop.
  for (const prop of [...game.props]) {
    if (prop.dead || prop.held) continue;
    const at = vadd(prop.pos, vec(0, prop.half.y, 0));
    const far = dist(at, centre);
    if (far >= radius * 1.1 || far < 0.001) continue;
    // Props feel it a tenth beyond the radius. With radius 5 and 2.75 metres away the share is one
    // half, for damage, push and lift alike.
    const share = 1 - far / (radius * 1.1);
    damageProp(game, prop, damage * share, {
      type: 'blast',
      attacker,
      dir: vnorm(vsub(at, centre)),
      impulse: 260 * share,
      lift: 3 * share,
    });
  }
}
export { explodeAt as explode };

// ── Seesaws ──

const segments = 10;

export function makeSeesaw(game: Game, spec: SeesawSpec): Surface {
  const { id, x, z, yPivot, axis, len, width, maxAngle = 0.32, bias = 0, tex = 'wood' } = spec;
  // The slope is made of flat boxes like stairs, since boxes in this world do not tilt.
  // rebuildSurface fills in the numbers.
  const boxes = Array.from({ length: segments }, () => ({
    x1: 0,
    y1: 0,
    z1: 0,
    x2: 0,
    y2: 0,
    z2: 0,
    solid: true,
    tex,
    index: -1,
  }));
  return {
    kind: 'seesaw',
    id: game.id('s', id),
    x,
    z,
    yPivot,
    axis,
    len,
    width,
    angle: bias ? Math.sign(bias) * maxAngle : 0,
    avel: 0,
    maxAngle,
    bias,
    tex,
    boxes,
  };
}

export const surfaceY = (s: Surface, x: number, z: number): number => {
  // Beyond its ends the board counts as level, so someone half over the edge still gets a sensible
  // height.
  const along = clamp(s.axis === 'x' ? x - s.x : z - s.z, -s.len / 2, s.len / 2);
  return s.yPivot + Math.tan(s.angle) * along;
};

export function rebuildSurface(_game: Game, s: Surface): void {
  const n = s.boxes.length;
  for (const [k, box] of s.boxes.entries()) {
    // Each box takes the height of the slope at its own middle: with length 5 and 10 boxes, the
    // first is centred at -2.25. The box objects stay the same, and only their numbers change.
    const middle = -s.len / 2 + ((k + 0.5) * s.len) / n;
    const half = s.len / n / 2;
    const top = s.yPivot + Math.tan(s.angle) * middle;
    const [along, across] = [half, s.width / 2];
    const [cx, cz] = s.axis === 'x' ? [s.x + middle, s.z] : [s.x, s.z + middle];
    const [hx, hz] = s.axis === 'x' ? [along, across] : [across, along];
    Object.assign(box, { x1: cx - hx, x2: cx + hx, z1: cz - hz, z2: cz + hz, y1: top - 0.18, y2: top });
  }
}

/** How far from the pivot something stands on the board, or nothing when it does not. */
export function onSurface(s: Surface, pos: Vec, r: number): number | undefined {
  const [along, across] = s.axis === 'x' ? [pos.x - s.x, pos.z - s.z] : [pos.z - s.z, pos.x - s.x];
  if (Math.abs(along) > s.len / 2 + r || Math.abs(across) > s.width / 2 + r) return undefined;
  // Feet within 0.35 metres of the board count as standing on it, which leaves room for the steps
  // between the boxes.
  return Math.abs(pos.y - surfaceY(s, pos.x, pos.z)) <= 0.35 ? along : undefined;
}

export function stepSeesaw(game: Game, s: Surface, dt: number): void {
  let torque = s.bias;
  const press = (weight: number, pos: Vec, r: number) => {
    const arm = onSurface(s, pos, r);
    // A positive angle raises the positive end, so weight there has to turn it back. The player at
    // 2 metres adds -170.
    if (arm !== undefined) torque -= weight * arm;
  };
  const { player } = game;
  if (!player.dead && !player.vehicle) press(85, player.pos, 0.3);
  for (const prop of game.props) if (!prop.dead && !prop.held && !prop.frozen) press(prop.mass, prop.pos, prop.half.x);
  for (const npc of game.npcs) if (npc.alive && !NPCS[npc.type].flying) press(80, npc.pos, 0.3);
  // The second term brakes the turning, so the board settles instead of swinging on.
  s.avel += (0.03 * torque - 3 * s.avel) * dt;
  const before = s.angle;
  s.angle += s.avel * dt;
  if (Math.abs(s.angle) >= s.maxAngle) {
    s.angle = clamp(s.angle, -s.maxAngle, s.maxAngle);
    s.avel = 0;
  }
  // A board at rest is left as it is; otherwise the lifting would wake its props in every step.
  if (Math.abs(s.angle - before) <= 0.00001) return;
  rebuildSurface(game, s);
  liftOnto(game, s);
}

export function liftOnto(game: Game, s: Surface): void {
  const lift = (pos: Vec, r: number): boolean => {
    const [along, across] = s.axis === 'x' ? [pos.x - s.x, pos.z - s.z] : [pos.z - s.z, pos.x - s.x];
    if (Math.abs(along) > s.len / 2 + r || Math.abs(across) > s.width / 2 + r) return false;
    const top = surfaceY(s, pos.x, pos.z);
    // Only raises, and by no more than 0.45 metres: whoever is above sinks by his own fall, and
    // whoever is further below stands under the board.
    if (pos.y >= top || top - pos.y > 0.45) return false;
    pos.y = top;
    return true;
  };
  if (!game.player.vehicle && lift(game.player.pos, 0.3)) game.player.onGround = true;
  for (const prop of game.props)
    if (!prop.dead && !prop.held && !prop.frozen && lift(prop.pos, 0)) {
      // Woken, because its support has moved; the box has to follow the new height at once.
      wake(prop);
      propBox(prop);
    }
  for (const npc of game.npcs) if (npc.alive && !NPCS[npc.type].flying) lift(npc.pos, 0.2);
  for (const vehicle of game.vehicles) lift(vehicle.pos, 0.5);
}
