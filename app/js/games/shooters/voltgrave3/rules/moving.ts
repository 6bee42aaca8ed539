/*
 * Moves one player by one command for one step, in the manner of the Quake III movement code.
 * `movePlayer` builds a `Move`, which the helpers share and change: stance first, then water and
 * ground, then timers, then swimming, walking or flight through the air. Those three set a
 * velocity and leave the displacement to `slideMove`, directly or through `stepSlideMove`. Falls,
 * landings and jumps are only noted in `ps.events`; the harm is done elsewhere.
 */
import {
  axesOf,
  CROUCH_MAXZ,
  CROUCH_VIEWHEIGHT,
  clamp,
  DEAD_MAXZ,
  DEAD_VIEWHEIGHT,
  GRAVITY,
  JUMP_VELOCITY,
  MASK_LIQUID,
  MASK_PLAYER,
  MIN_WALK_NORMAL,
  OVERCLIP,
  PLAYER_MAXS,
  PLAYER_MINS,
  PMF,
  RUN_SPEED,
  STEP_HEIGHT,
  VIEWHEIGHT,
  vcross,
  vdot,
  vlen,
  vma,
  vnorm,
  vscale,
} from './core.ts';
import type { Command, MoveState, Vec } from './records.ts';
import type { Trace, World } from './world.ts';

const STOPSPEED = 100;
const FRICTION = 6;
const WATERFRICTION = 1;
const GROUNDACCEL = 10;
const AIRACCEL = 1;
const WATERACCEL = 4;
const SWIMSCALE = 0.5;
const CROUCHSCALE = 0.35;

export type Motion = Pick<Command, 'forward' | 'right' | 'up' | 'yaw' | 'pitch'>;

/** One player in one step. */
export interface Move {
  /**
   * This outlives the step; the rest of the record is built anew for each one.
   */
  ps: MoveState;
  cmd: Motion;
  /** Seconds. */
  dt: number;
  walking: boolean;
  /**
   * True on ground of any slope, while `walking` also needs it to be flat enough. On a steep slope
   * a player therefore moves as in the air but is turned along the surface.
   */
  groundPlane: boolean;
  gt?: Trace | undefined;
  mins: Vec;
  maxs: Vec;
  fwd: Vec;
  right: Vec;
  /**
   * The velocity from before the step, because by the time a landing is noticed the slide has
   * already taken the fall out of the current one.
   */
  prevVel: Vec;
  pc(point: Vec): number;
  trace(start: Vec, end: Vec, mins: Vec, maxs: Vec): Trace;
}

export const newMoveState = (origin: Vec = [0, 0, 0], yaw = 0): MoveState => ({
  origin: [...origin],
  velocity: [0, 0, 0],
  mins: [...PLAYER_MINS],
  maxs: [...PLAYER_MAXS],
  yaw,
  pitch: 0,
  viewheight: VIEWHEIGHT,
  onGround: false,
  ducked: false,
  dead: false,
  waterLevel: 0,
  waterType: 0,
  groundMat: '',
  speed: RUN_SPEED,
  pmFlags: 0,
  pmTime: 0,
  time: 0,
  noFallUntil: 0,
  events: [],
});

// ── What the feel of the game is made of ──

/** A full diagonal is no faster than straight on. */
export function cmdScale({ forward, right, up }: Pick<Motion, 'forward' | 'right' | 'up'>, speed: number): number {
  const most = Math.max(Math.abs(forward), Math.abs(right), Math.abs(up));
  // Without a command the division below would be zero by zero.
  if (most === 0) return 0;
  // Forward and right at 127 make a wish 179.6 long. With speed 320 the scale is 1.78, and the
  // product is 320 again, as for straight on.
  return (speed * most) / (127 * Math.sqrt(forward * forward + right * right + up * up));
}

export function accelerate({ ps, dt }: Move, wishdir: Vec, wishspeed: number, accel: number): void {
  // Only the speed along the wished direction is compared with the limit, so the whole speed may
  // exceed it while turning in the air.
  const add = wishspeed - vdot(ps.velocity, wishdir);
  if (add <= 0) return;
  // With accel 10, a step of 0.01 and a wish of 320, at most 32 are added; at 300 along the wish,
  // only the missing 20.
  ps.velocity = vma(ps.velocity, Math.min(add, accel * dt * wishspeed), wishdir);
}

export function friction({ ps, dt, walking }: Move): void {
  const { velocity } = ps;
  // On the ground the vertical part does not count, so walking on a slope is not braked harder.
  const speed = walking ? Math.hypot(velocity[0], velocity[1]) : vlen(velocity);
  if (speed < 1) {
    // Too slow to matter, and the division at the end needs a speed that is not near zero. The
    // fall is kept.
    ps.velocity = [0, 0, velocity[2]];
    return;
  }
  let drop = 0;
  // Below STOPSPEED the loss stays that of 100, so a player comes to a stop: at 50 and a step of
  // 0.01 he loses 6, not 3. None of this applies during knockback.
  if (ps.waterLevel <= 1 && walking && !(ps.pmFlags & PMF.TIME_KNOCKBACK))
    drop += Math.max(speed, STOPSPEED) * FRICTION * dt;
  if (ps.waterLevel > 0) drop += speed * WATERFRICTION * ps.waterLevel * dt;
  ps.velocity = vscale(velocity, Math.max(0, speed - drop) / speed);
}

export function crashLand({ ps, prevVel }: Move): void {
  // Grows with the square of the speed: 300 gives 9, a plain landing; 700 gives 49, a medium fall;
  // 800 gives 64, a far one.
  let delta = prevVel[2] * prevVel[2] * 0.0001;
  if (ps.pmFlags & PMF.DUCKED) delta *= 2;
  if (ps.waterLevel === 3) return;
  if (ps.waterLevel === 2) delta *= 0.25;
  if (ps.waterLevel === 1) delta *= 0.5;
  if (delta < 1) return;
  // 7.5 still counts as a landing, but is far below the 40 from which a fall hurts.
  if (ps.noFallUntil && ps.time < ps.noFallUntil) delta = Math.min(delta, 7.5);
  ps.events.push(delta > 60 ? 'fall_far' : delta > 40 ? 'fall_medium' : delta > 7 ? 'land' : 'step');
}

export function setWaterLevel({ ps, mins, pc }: Move): void {
  const [x, y, z] = ps.origin;
  ps.waterLevel = 0;
  ps.waterType = 0;
  // Three samples from the feet up: one unit above the soles, halfway to the eyes, and at the
  // eyes. Each is taken only if the one below is wet, and the level is the number of wet ones.
  const contents = pc([x, y, z + mins[2] + 1]);
  if (!(contents & MASK_LIQUID)) return;
  ps.waterType = contents;
  ps.waterLevel = 1;
  // Relies on the eye height that `checkDuck` has set for this step.
  const sample2 = ps.viewheight - mins[2];
  if (!(pc([x, y, z + mins[2] + sample2 / 2]) & MASK_LIQUID)) return;
  ps.waterLevel = pc([x, y, z + mins[2] + sample2]) & MASK_LIQUID ? 3 : 2;
}

export function checkDuck(m: Move): void {
  const { ps, cmd } = m;
  m.mins = [...PLAYER_MINS];
  if (ps.dead) {
    m.maxs = [15, 15, DEAD_MAXZ];
    ps.viewheight = DEAD_VIEWHEIGHT;
  } else {
    if (cmd.up < 0) ps.pmFlags |= PMF.DUCKED;
    else if (ps.pmFlags & PMF.DUCKED) {
      // He stands up only where the full box fits; under a low ceiling he stays ducked though the
      // key is released.
      const room = m.trace(ps.origin, ps.origin, PLAYER_MINS, PLAYER_MAXS);
      if (!room.allSolid && !room.startSolid) ps.pmFlags &= ~PMF.DUCKED;
    }
    ps.ducked = (ps.pmFlags & PMF.DUCKED) !== 0;
    m.maxs = [15, 15, ps.ducked ? CROUCH_MAXZ : PLAYER_MAXS[2]];
    ps.viewheight = ps.ducked ? CROUCH_VIEWHEIGHT : VIEWHEIGHT;
  }
  ps.mins = m.mins;
  ps.maxs = m.maxs;
}

export function checkJump(m: Move): boolean {
  const { ps, cmd } = m;
  if (cmd.up < 10) return false;
  if (ps.pmFlags & PMF.JUMP_HELD) {
    // A held key gives no second jump, and zeroing it keeps it from counting in `cmdScale`. The
    // command is a copy made by `movePlayer`, so the caller's own stays as it was.
    cmd.up = 0;
    return false;
  }
  // Cleared at once, so that the air move following in the same step has neither ground friction
  // nor a ground plane.
  m.groundPlane = m.walking = false;
  ps.pmFlags |= PMF.JUMP_HELD;
  ps.onGround = false;
  // Replaces the vertical speed and does not add to it, so a jump on a slope is as high as
  // elsewhere.
  ps.velocity[2] = JUMP_VELOCITY;
  ps.events.push('jump');
  return true;
}

export function airMove(m: Move): void {
  const { ps, cmd } = m;
  friction(m);
  const scale = cmdScale(cmd, ps.speed);
  // Built from yaw alone, so looking up or down does not slow him.
  const flat = flatBasis(m);
  const wish = vma(vscale(flat.fwd, cmd.forward), cmd.right, flat.right);
  accelerate(m, vnorm(wish), vlen(wish) * scale, AIRACCEL);
  if (m.groundPlane && m.gt?.normal) ps.velocity = clipVelocity(ps.velocity, m.gt.normal, OVERCLIP);
  stepSlideMove(m, true);
}

export function waterMove(m: Move): void {
  const { ps, cmd } = m;
  friction(m);
  const scale = cmdScale(cmd, ps.speed);
  // Without a command a swimmer slowly sinks.
  let wish: Vec = [0, 0, -60];
  if (scale > 0) {
    wish = vscale(vma(vscale(m.fwd, cmd.forward), cmd.right, m.right), scale);
    wish[2] += scale * cmd.up;
  }
  accelerate(m, vnorm(wish), Math.min(vlen(wish), ps.speed * SWIMSCALE), WATERACCEL);
  const normal = m.gt?.normal;
  // Swimming into the ground turns him along it without loss of speed.
  if (m.groundPlane && normal && vdot(ps.velocity, normal) < 0) {
    const speed = vlen(ps.velocity);
    ps.velocity = vscale(vnorm(clipVelocity(ps.velocity, normal, OVERCLIP)), speed);
  }
  slideMove(m, false);
}

// ── The rest of a step ──

const flatBasis = ({ cmd }: Move): { fwd: Vec; right: Vec } => ({
  fwd: [Math.cos(cmd.yaw), Math.sin(cmd.yaw), 0],
  right: [Math.sin(cmd.yaw), -Math.cos(cmd.yaw), 0],
});

/** What is left of a velocity along something solid. */
export function clipVelocity(v: Vec, normal: Vec, overbounce: number): Vec {
  let into = vdot(v, normal);
  // Motion into the surface is taken out slightly more than fully, so that rounding does not leave
  // him pressing against it. With an overbounce of 1.001, a speed of 100 into the wall becomes 0.1
  // away from it.
  into = into < 0 ? into * overbounce : into / overbounce;
  return vma(v, -into, normal);
}

function walkMove(m: Move): void {
  const { ps, cmd } = m;
  if (checkJump(m)) {
    // The jump has already set the vertical speed, so the rest of the step is that of a swimmer or
    // of somebody in the air.
    if (ps.waterLevel > 1) waterMove(m);
    else airMove(m);
    return;
  }
  friction(m);
  // Walking is only set when the ground trace found a normal, so both are present here.
  const normal = m.gt!.normal!;
  const flat = flatBasis(m);
  const scale = cmdScale(cmd, ps.speed);
  const along = (direction: Vec) => vnorm(clipVelocity(direction, normal, OVERCLIP));
  const wish = vma(vscale(along(flat.fwd), cmd.forward), cmd.right, along(flat.right));
  let wishspeed = vlen(wish) * scale;
  if (ps.ducked) wishspeed = Math.min(wishspeed, ps.speed * CROUCHSCALE);
  // The limit sinks with depth: about 83 percent of the speed at level 1, half of it at level 3.
  if (ps.waterLevel > 0) wishspeed = Math.min(wishspeed, ps.speed * (1 - (1 - SWIMSCALE) * (ps.waterLevel / 3)));
  // While knocked back he steers as weakly as in the air and is pulled down, so that the push
  // carries him along.
  const isSliding = (ps.pmFlags & PMF.TIME_KNOCKBACK) !== 0;
  accelerate(m, vnorm(wish), wishspeed, isSliding ? AIRACCEL : GROUNDACCEL);
  if (isSliding) ps.velocity[2] -= GRAVITY * m.dt;
  // Measured before clipping and restored after it, so running up or down a slope costs no speed.
  const speed = vlen(ps.velocity);
  const clipped = clipVelocity(ps.velocity, normal, OVERCLIP);
  ps.velocity = vscale(vnorm(clipped), speed);
  if (ps.velocity[0] || ps.velocity[1]) stepSlideMove(m, false);
}

/** The dead lie where they have come to rest. */
function deadMove(m: Move): void {
  if (!m.walking) return;
  // A fixed 20 is lost per step, whatever its length.
  const speed = vlen(m.ps.velocity) - 20;
  m.ps.velocity = speed <= 0 ? [0, 0, 0] : vscale(vnorm(m.ps.velocity), speed);
}

function flyMove(m: Move): void {
  const { ps, cmd } = m;
  const wish = vma(vscale(m.fwd, cmd.forward), cmd.right, m.right);
  wish[2] += cmd.up;
  // The velocity is set outright, with no acceleration and no trace, so flying passes through
  // walls.
  ps.velocity = vscale(wish, (ps.speed * 1.5) / 127);
  ps.origin = vma(ps.origin, m.dt, ps.velocity);
}

/** Moves along the velocity and slides along what is hit. Answers whether anything was. */
export function slideMove(m: Move, gravity: boolean): boolean {
  const { ps } = m;
  let end = ps.velocity;
  if (gravity) {
    end = [ps.velocity[0], ps.velocity[1], ps.velocity[2] - GRAVITY * m.dt];
    // The way is covered at the mean of the speeds before and after gravity, while `end` keeps the
    // full one for the close of the step. Without that the height of a jump would depend more on
    // the length of the step.
    ps.velocity = [ps.velocity[0], ps.velocity[1], (ps.velocity[2] + end[2]) / 2];
    if (m.groundPlane && m.gt?.normal) ps.velocity = clipVelocity(ps.velocity, m.gt.normal, OVERCLIP);
  }
  const planes: Vec[] = [];
  if (m.groundPlane && m.gt?.normal) planes.push(m.gt.normal);
  // The direction of travel counts as a plane too, so no later clipping can turn the move back
  // against it.
  planes.push(vnorm(ps.velocity));
  let left = m.dt;
  let bumps = 0;
  for (; bumps < 4; bumps++) {
    const trace = m.trace(ps.origin, vma(ps.origin, left, ps.velocity), m.mins, m.maxs);
    if (trace.allSolid) {
      ps.velocity[2] = 0; // Falling on would only store up speed.
      return true;
    }
    if (trace.fraction > 0) ps.origin = trace.endpos;
    if (trace.fraction === 1) break;
    // Time used up to the hit is spent: 0.01 with fraction 0.25 leaves 0.0075 for the slide.
    left -= left * trace.fraction;
    const normal = trace.normal!;
    // Too many surfaces at once; he stops here and does not jitter between them.
    if (planes.length >= 5) {
      ps.velocity = [0, 0, 0];
      return true;
    }
    // The same side again, through rounding: a nudge away from it.
    if (planes.some((plane) => vdot(normal, plane) > 0.99)) {
      ps.velocity = vma(ps.velocity, 1, normal);
      continue;
    }
    planes.push(normal);
    const turned = alongAll(planes, ps.velocity, end);
    if (!turned) {
      ps.velocity = [0, 0, 0];
      return true;
    }
    [ps.velocity, end] = turned;
  }
  if (gravity) ps.velocity = end;
  return bumps > 0;
}

/** A velocity that leads into none of the planes, for now and for the end of the step; nothing in a corner of three. */
function alongAll(planes: readonly Vec[], velocity: Vec, end: Vec): [Vec, Vec] | undefined {
  for (const [i, plane] of planes.entries()) {
    // A plane that the velocity already leaves needs no clipping. The first one it runs into
    // decides the result.
    if (vdot(velocity, plane) >= 0.1) continue;
    let now = clipVelocity(velocity, plane, OVERCLIP);
    let later = clipVelocity(end, plane, OVERCLIP);
    for (const [j, other] of planes.entries()) {
      if (j === i || vdot(now, other) >= 0.1) continue;
      now = clipVelocity(now, other, OVERCLIP);
      later = clipVelocity(later, other, OVERCLIP);
      // The second clipping has led back into the first plane, so only the line where the two meet
      // is open, and the motion is projected onto it.
      if (vdot(now, plane) >= 0) continue;
      const crease = vnorm(vcross(plane, other));
      now = vscale(crease, vdot(crease, velocity));
      later = vscale(crease, vdot(crease, end));
      // A third plane blocks that line as well, and `slideMove` then brings him to a halt.
      if (planes.some((third, k) => k !== i && k !== j && vdot(now, third) < 0.1)) return undefined;
    }
    return [now, later];
  }
  return [velocity, end];
}

/** The same, and over what is no higher than a step. */
export function stepSlideMove(m: Move, gravity: boolean): void {
  const { ps } = m;
  const start: Vec = [...ps.origin];
  const startVelocity: Vec = [...ps.velocity];
  // Nothing was in the way, so the first move stands and the step is not tried.
  if (!slideMove(m, gravity)) return;
  const below: Vec = [start[0], start[1], start[2] - STEP_HEIGHT];
  const floor = m.trace(start, below, m.mins, m.maxs);
  // No step up while one still rises.
  if (ps.velocity[2] > 0 && (floor.fraction === 1 || (floor.normal?.[2] ?? 0) < MIN_WALK_NORMAL)) return;
  // Kept by reference, which works because what follows assigns new arrays to `ps` and leaves
  // these two untouched.
  const low = { origin: ps.origin, velocity: ps.velocity };
  const up = m.trace(start, [start[0], start[1], start[2] + STEP_HEIGHT], m.mins, m.maxs);
  if (up.allSolid) return;
  // A low ceiling may allow less than a full step: raised by only 10, he is set down by 10 as
  // well.
  const height = up.endpos[2] - start[2];
  ps.origin = [...up.endpos];
  // The second try starts with the speed from before the obstacle, not with what the first slide
  // left of it.
  ps.velocity = startVelocity;
  slideMove(m, gravity);
  const down = m.trace(ps.origin, [ps.origin[0], ps.origin[1], ps.origin[2] - height], m.mins, m.maxs);
  if (!down.allSolid) ps.origin = down.endpos;
  if (down.fraction < 1) ps.velocity = clipVelocity(ps.velocity, down.normal!, OVERCLIP);
  // Where the way over the step led less far, or onto a wall too steep to stand on, the low way holds.
  const went = ([x, y]: Vec) => (x - start[0]) ** 2 + (y - start[1]) ** 2;
  const isSteep = down.fraction < 1 && down.normal![2] < MIN_WALK_NORMAL;
  if (isSteep || went(low.origin) >= went(ps.origin)) Object.assign(ps, low);
}

function groundTrace(m: Move): void {
  const { ps } = m;
  const [x, y, z] = ps.origin;
  const trace = m.trace(ps.origin, [x, y, z - 0.25], m.mins, m.maxs);
  m.gt = trace;
  // Moving away from the ground faster than 10 counts as having left it, or a push upwards would
  // be held to the floor.
  const isLeaving = ps.velocity[2] > 0 && trace.normal !== undefined && vdot(ps.velocity, trace.normal) > 10;
  if (trace.fraction === 1 || !trace.normal || isLeaving) {
    m.groundPlane = m.walking = ps.onGround = false;
    return;
  }
  m.groundPlane = true;
  ps.groundMat = trace.mat;
  if (trace.normal[2] < MIN_WALK_NORMAL) {
    m.walking = ps.onGround = false;
    return;
  }
  // Must come before `onGround` is set: only the change from air to ground is a landing, not each
  // step upon it.
  if (!ps.onGround) crashLand(m);
  m.walking = ps.onGround = true;
}

function dropTimers({ ps, dt }: Move): void {
  // The step is in seconds, this clock and the timer in milliseconds.
  ps.time += dt * 1000;
  if (!ps.pmTime) return;
  ps.pmTime = Math.max(0, ps.pmTime - dt * 1000);
  if (ps.pmTime === 0) ps.pmFlags &= ~PMF.TIME_KNOCKBACK;
}

/** Moves a player by one command for one step. The same commands lead the same way, on every machine. */
export function movePlayer(world: World, ps: MoveState, command: Motion, dt: number, isFlying = false): void {
  // A copy, as `checkJump` changes it. The dead give no commands, but go through the same moves
  // below and so still fall.
  const cmd: Motion = {
    forward: ps.dead ? 0 : command.forward,
    right: ps.dead ? 0 : command.right,
    up: ps.dead ? 0 : command.up,
    yaw: command.yaw,
    pitch: clamp(command.pitch, -1.55, 1.55),
  };
  ps.yaw = cmd.yaw;
  ps.pitch = cmd.pitch;
  const { fwd, right } = axesOf(cmd.yaw, cmd.pitch);
  const m: Move = {
    ps,
    cmd,
    dt,
    fwd,
    right,
    walking: false,
    groundPlane: false,
    mins: ps.mins,
    maxs: ps.maxs,
    prevVel: [...ps.velocity] as Vec,
    pc: (point) => world.pointContents(point),
    trace: (start, end, mins, maxs) => world.trace(start, end, mins, maxs, MASK_PLAYER),
  };
  // Releasing the key arms the next jump, so this has to come before the move.
  if (cmd.up < 10) ps.pmFlags &= ~PMF.JUMP_HELD;
  // Sets the box and the eye height that the ground and water checks below rely on.
  checkDuck(m);
  if (isFlying) {
    dropTimers(m);
    flyMove(m);
    return;
  }
  setWaterLevel(m);
  groundTrace(m);
  dropTimers(m);
  if (ps.dead) deadMove(m);
  if (ps.waterLevel > 1) waterMove(m);
  else if (m.walking) walkMove(m);
  else airMove(m);
  // Looked at again where he has arrived, so that a landing is noticed in this very step and the
  // next one starts from the right state.
  groundTrace(m);
  setWaterLevel(m);
}
