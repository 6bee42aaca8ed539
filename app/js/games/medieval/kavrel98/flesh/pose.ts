/*
 * Turns how somebody moves and fights into frames for the body's parts and for the things the
 * hands hold. Each call of pose first moves the eased weights and the stride on, then places the
 * trunk, then the legs and arms, because hips and shoulders are read from the trunk frames just
 * written. A held thing comes after its arm, since it is stored relative to the forearm. The
 * results stay on the poser in anim, frames and gear, which are made at the first call and
 * overwritten later. A gear frame filled with zeros means that the thing is not seen.
 */
import { clamp, mix } from '#lib/numbers.ts';
import type { Vector } from '#lib/vector.ts';
import { apart, easeTo } from '../core.ts';
import { weaponOf } from '../tables/weapons.ts';
import type { Anim, Fighter, Gear, Kit, Movement, Place } from '../types.ts';
import { add, type Hold, handOf, holdOf, sum, unit, view } from './blade.ts';
import { caps } from './caps.ts';
import { BONES, figure } from './figure.ts';
import { axisOf, FRAME, type Frames, hang, localTo, pointOf, reach, setFrame } from './frames.ts';
import { shieldDisc } from './shield.ts';

/**
 * Makes a new object at each call, so that no two posers share weights. Somebody new starts
 * upright and at rest and eases into any other stance.
 */
export const state = (): Anim => ({
  t: 0,
  speed: 0,
  gait: 'walk',
  phase: 0,
  rest: 0,
  eat: 0,
  lying: 0,
  act: 0,
  side: 0,
  crouch: 0,
  ready: 0,
  sit: 0,
  kneel: 0,
  lean: 0,
  step: 0,
});

/** Whoever can be posed: a person or the player. */
export interface Poser {
  kit: Kit;
  mv: Movement;
  fight: Fighter;
  /**
   * Filled in by pose at its first call, like frames and gear, and kept from one call to the next,
   * since the easing needs the earlier values.
   */
  anim?: Anim | undefined;
  frames?: Frames | undefined;
  gear?: Gear | undefined;
  act?: { kind: string; job?: string } | null;
  /**
   * Looked at only for being there or not: anything truthy sends both arms to busyArms.
   */
  carry?: unknown;
}

/**
 * The array is made at first use and then written over, so whoever holds on to it sees the thing
 * move without asking again.
 */
const frameOf = (gear: Gear, name: keyof Gear): Float32Array => (gear[name] ??= new Float32Array(12));
/**
 * Shared by all calls of hold. It is filled and read within one call, so nothing may expect its
 * contents to last beyond that.
 */
const scratch = new Float32Array(12);

/** Puts something held into the space of its forearm, so that it goes with the arm. */
function hold(who: Poser, name: keyof Gear, part: number, { grip, way, edge }: Hold): void {
  // The forearm frame of this pose must be written already, so bendArm has to run first; otherwise
  // the thing would be set against the arm of the previous pose. The edge is negated because it
  // looks towards −z of the thing's own frame.
  const { sx, sy } = figure(who.kit);
  setFrame(scratch, 0, way, [-edge[0], -edge[1], -edge[2]], grip);
  localTo(who.frames!, part, scratch, frameOf(who.gear!, name), sx, sy);
}

interface Body {
  who: Poser;
  anim: Anim;
  frames: Frames;
  /**
   * Width and height scales from the figure: sx goes with offsets to the side, sy with heights and
   * bone lengths.
   */
  sx: number;
  sy: number;
  /** Own right and forward on the ground. */
  right: Place;
  fwd: Place;
}

/** Moves weights and the stride on. */
function advance(who: Poser, dt: number): Anim {
  const anim = (who.anim ??= state());
  const { mv, fight } = who;
  anim.t += dt;
  anim.speed = easeTo(anim.speed, mv.speed, 10, dt);
  // Ground covered in one full cycle of both feet. At speed 3 it is 2, so the phase gains 1.5 a
  // second, which makes three steps.
  const stride = mv.crawl ? 0.5 : anim.speed < 2 ? 1.25 : anim.speed < 4 ? 2 : 2.9;
  // Doubling the phase splits the cycle into two halves, and a step counts when the half changes:
  // 0.48 to 0.52 goes from 0 to 1, and the wrap from 0.98 to 0.02 goes from 1 back to 0.
  const before = anim.phase;
  anim.phase = (anim.phase + (anim.speed / stride) * dt) % 1;
  // A foot is put down twice in each stride.
  if (mv.onGround && anim.speed > 0.4 && Math.floor(before * 2) !== Math.floor(anim.phase * 2))
    anim.step = (anim.step ?? 0) + 1;
  // Eases one weight towards 0 or 1, so that a switched stance blends in over several calls
  // instead of jumping.
  const nears = (name: 'crouch' | 'ready' | 'sit' | 'kneel', to: boolean, rate = 8) => {
    anim[name] = easeTo(anim[name] ?? 0, to ? 1 : 0, rate, dt);
  };
  nears('crouch', mv.crouch);
  nears('kneel', mv.kneel === true);
  nears('sit', mv.chair !== null || who.act?.kind === 'sit');
  // Any sign of a fight raises the weapon, and so does merely having a ranged mode chosen, even
  // without an enemy.
  nears(
    'ready',
    fight.hostile !== null ||
      fight.guard !== null ||
      fight.act !== null ||
      fight.mode !== 'melee' ||
      fight.draw !== null,
    7,
  );
  // The part of the velocity along the own right. At yaw 0 a velocity of 2 along +x gives 2; a
  // negative value means going left.
  const local = mv.vel[0] * Math.cos(mv.yaw) + mv.vel[2] * Math.sin(mv.yaw);
  anim.side = easeTo(anim.side ?? 0, local, 8, dt);
  return anim;
}

/** The trunk with the head; everything else hangs from it. */
function trunk({ who, anim, frames, sx, sy }: Body): void {
  const { mv, fight, kit } = who;
  const { origin } = figure(kit);
  const [sit, kneel, crouch] = [anim.sit ?? 0, anim.kneel ?? 0, anim.crouch ?? 0];
  const run = clamp((anim.speed - 1) / 4);
  const cycle = anim.phase * 2 * Math.PI;
  const pace = clamp(anim.speed / 1.5);
  // The doubled cycle makes the trunk rise and sink once for each foot, and pace fades this out
  // towards standing still.
  const bob = (0.018 + 0.03 * run) * Math.cos(cycle * 2) * pace;
  const breath = 0.006 * Math.sin(anim.t * 1.7 + (kit.face ?? 0));
  let height = origin[2]![1] + bob + breath - 0.015;
  const { way, stands } = caps(kit);
  if (way === 'hop' && pace > 0) height += 0.09 * Math.abs(Math.sin(cycle)) * pace;
  // The three blends run one after the other, so a later one wins: at full kneel the height is
  // 0.52 of sy, whatever crouch and sit have made of it.
  height = mix(height, 0.6 * sy, crouch);
  height = mix(height, 0.5 * sy, sit);
  height = mix(height, 0.52 * sy, kneel);
  // Whoever cannot stand lies down too, unless a chair holds him or the sitting weight is still at
  // least half. The legs use a like test, and both have to agree or the legs would stand under a
  // lying trunk.
  const isProne = mv.crawl || mv.swim || (!stands && mv.chair === null && (anim.sit ?? 0) < 0.5);
  // Negative leans forward, positive back: running, crouching and kneeling bend the trunk forward,
  // while sitting and being stunned bring it back.
  let lean = -0.06 - 0.16 * run - 0.5 * crouch - 0.25 * kneel + 0.06 * sit;
  const swings = fight.act && fight.act.kind !== 'kick' ? fight.act : null;
  let twist = 0.1 * Math.sin(cycle) * pace;
  if (swings) {
    // The direction counts in eighths of a turn: 0 gives 1, 2 gives 0 and 4 gives −1, so a blow
    // from straight above or below does not twist the trunk. A thrust has no side and turns the
    // weapon's shoulder instead.
    const side = Math.cos((swings.dir * Math.PI) / 4) * (swings.isThrust ? 0 : 1);
    // Winding up holds the full twist, the blow takes it through to the other side, and a blow
    // sent back holds half of that. For direction 0 the aim goes from 0.42 through 0 at half the
    // swing time to −0.42.
    const to =
      swings.kind === 'wind'
        ? 1
        : swings.kind === 'back'
          ? -0.5
          : mix(1, -1, clamp(swings.t / weaponOf(fight.weapon).swing));
    anim.lean = mix(anim.lean ?? 0, side * to * 0.42 + (swings.isThrust ? to * 0.3 * handOf(fight) : 0), 0.35);
    lean -= swings.kind === 'wind' ? -0.06 : 0.12;
  } else anim.lean = (anim.lean ?? 0) * 0.86;
  twist -= anim.lean;
  if (fight.stun > 0) lean += 0.25;
  if (mv.load === 'carry') lean -= 0.12;
  const [s, c] = [Math.sin(mv.yaw), Math.cos(mv.yaw)];
  const [x, y, z] = mv.pos;
  // Writes the upright root first: right, up and backward as axes, then the place. The turns below
  // build on it, so it must be set anew in each call or they would add up.
  frames.set([c, 0, s, 0, 1, 0, -s, 0, c, x, y, z], 2 * FRAME);
  if (isProne) {
    hang(
      frames,
      2,
      2,
      [0, mv.swim ? 1.1 : 0.19, mv.swim ? 0 : 0.35],
      mv.swim ? -1.1 : -1.42,
      0.08 * Math.sin(cycle),
      0,
    );
    // Chest and head bend back against the tipped root. For crawling −1.42, 0.12 and 1 add up to
    // −0.3, so the face looks nearly ahead instead of into the ground.
    hang(frames, 1, 2, [0, origin[1]![1], 0], 0.12, 0.16 * Math.sin(cycle), 0);
    hang(frames, 0, 1, [0, origin[0]![1], 0], mv.swim ? 0.8 : 1, 0, 0);
    return;
  }
  // The root is turned in place: its own frame serves as its parent.
  hang(
    frames,
    2,
    2,
    [0.02 * (anim.side ?? 0) * sx, height, 0.05 * crouch],
    lean * 0.45,
    twist * 0.25,
    clamp(-(anim.side ?? 0) * 0.025, -0.1, 0.1),
  );
  hang(frames, 1, 2, [0, origin[1]![1], 0], lean * 0.6, twist, 0);
  // The head takes back most of what the trunk does, so that the look stays steady. With a lean of
  // −0.4 the root takes −0.18 and the chest −0.24; the head gives back 0.36, and only −0.06 is
  // left besides the nod of the aim.
  const nod = clamp(fight.aim.pitch * 0.75, -0.8, 0.7);
  hang(
    frames,
    0,
    1,
    [0, origin[0]![1], 0],
    nod - lean * 0.9,
    -twist * 1.1,
    0.02 * Math.sin(anim.t * 0.6 + kit.face * 2),
  );
}

/** Feet step from front to back under the hips. */
function legs(body: Body): void {
  const { who, anim, frames, sx, sy, right, fwd } = body;
  const { mv, kit, fight } = who;
  const [sit, kneel] = [anim.sit ?? 0, anim.kneel ?? 0];
  const { way, legs: has } = caps(kit);
  const pace = clamp(anim.speed / 0.6);
  const stride = (anim.speed < 2 ? 0.34 : anim.speed < 4 ? 0.46 : 0.66) * pace;
  const vx = mv.vel[0] * fwd[0] + mv.vel[2] * fwd[2];
  const vs = anim.side ?? 0;
  // The 1 stands in for a length of zero, so that standing still does not divide by zero. Going
  // backwards makes along negative, and the feet then step the other way round.
  const long = Math.hypot(vx, vs) || 1;
  const [along, across] = [vx / long, vs / long];
  const isProne = mv.crawl || mv.swim || (way === 'crawl' && mv.chair === null && sit < 0.5);
  for (const side of [-1, 1] as const) {
    const [thigh, isThere] = [side < 0 ? 7 : 8, side < 0 ? has.l : has.r];
    const hip = pointOf(frames, 2, 0.1 * side * sx, -0.03 * sy, 0);
    if (isProne) {
      const kick = Math.sin(anim.phase * 2 * Math.PI + (side > 0 ? Math.PI : 0)) * 0.16 * pace;
      // The legs trail along the root's own upright axis, which lies almost flat here. The foot is
      // kept at least 0.08 above the ground, and only a swimmer's feet beat up and down.
      const down = axisOf(frames, 2, 1);
      const to: Vector = [
        hip[0] - down[0] * 0.8 + right[0] * side * 0.1,
        Math.max(mv.pos[1] + 0.08, hip[1] - down[1] * 0.8 + (mv.swim ? kick : 0)),
        hip[2] - down[2] * 0.8 + right[2] * side * 0.1,
      ];
      reach(
        frames,
        thigh,
        hip,
        [to[0] + fwd[0] * (0.16 + kick), to[1], to[2] + fwd[2] * (0.16 + kick)],
        BONES.thigh * sy,
        BONES.shin * sy,
        [right[0] * side, 0.1, right[2] * side],
        true,
      );
      continue;
    }
    // The right foot runs half a cycle behind the left.
    const phase = (anim.phase + (side > 0 ? 0.5 : 0)) % 1;
    const isDown = phase < 0.58;
    // The foot slides from 1 in front to −1 behind during the first 0.58 of the cycle, then swings
    // forward again: phase 0.29 gives 0, 0.58 gives −1, 0.79 gives 0. As the share on the ground
    // is above half, both feet touch for a moment at each change.
    const share = isDown ? 1 - (phase / 0.58) * 2 : -1 + ((phase - 0.58) / 0.42) * 2;
    let lift = isDown ? 0 : Math.sin(((phase - 0.58) / 0.42) * Math.PI) * (0.09 + 0.05 * anim.speed) * pace;
    let [f, r] = [share * stride * along, side * (0.105 + 0.05 * (anim.ready ?? 0)) * sx + share * stride * across];
    // A remaining leg comes almost under the middle to carry the weight alone. Its lift follows
    // the same sine as the hop of the trunk, so both leave the ground together.
    if (way !== 'walk' && isThere)
      [f, r, lift] = [
        0.05 + 0.08 * Math.sin(anim.phase * 2 * Math.PI),
        side * 0.04,
        Math.abs(Math.sin(anim.phase * 2 * Math.PI)) * 0.1 * pace,
      ];
    // Whoever is ready to fight has one foot before the other.
    f += (anim.ready ?? 0) * (1 - pace) * (side === handOf(fight) ? -0.15 : 0.17);
    // The right foot goes out and back in 0.42 seconds, furthest at 0.21, where it is 0.75 ahead
    // and 0.55 higher.
    if (fight.act?.kind === 'kick' && side === 1) {
      const out = Math.sin(clamp(fight.act.t / 0.42) * Math.PI);
      [f, lift] = [f + 0.75 * out, lift + 0.55 * out];
    }
    // Sitting and kneeling come after gait, stance and kick, so that at full weight they replace
    // them. Kneeling sets the right foot back and the left one forward.
    f = mix(f, 0.44, sit);
    f = mix(f, side > 0 ? -0.4 : 0.2, kneel);
    const air = mv.onGround || mv.ladder ? 0 : 0.12;
    // On a ladder the height climbed drives the feet, not time, so they stop when the climber
    // does. One cycle takes 2π / 9, about 0.7 of height, and the hands in busyArms keep the same
    // beat.
    const y =
      mv.pos[1] +
      (mv.ladder
        ? 0.1 + 0.25 * Math.max(0, Math.sin(mv.pos[1] * 9 + (side > 0 ? 0 : Math.PI)))
        : 0.075 * sy + lift + air);
    const to: Vector = [mv.pos[0] + fwd[0] * f + right[0] * r, y, mv.pos[2] + fwd[2] * f + right[2] * r];
    const knee: Vector = [fwd[0] + right[0] * side * 0.12, 0.25, fwd[2] + right[2] * side * 0.12];
    reach(frames, thigh, hip, to, BONES.thigh * sy, BONES.shin * sy, knee, true);
  }
}

/** Hanging arms that swing with the stride. */
function loose({ who, anim, frames, sx, sy, right, fwd }: Body, side: -1 | 1): Place {
  // Starts at the shoulder in the chest frame and gives back only a place for the hand; the arm
  // itself is bent by the caller.
  const [arm, sit] = [pointOf(frames, 1, 0.205 * side * sx, 0.29 * sy, 0), anim.sit ?? 0];
  const swing =
    Math.sin(anim.phase * 2 * Math.PI + (side > 0 ? Math.PI : 0)) *
    clamp(anim.speed / 2) *
    (anim.speed > 2.4 ? 0.3 : 0.2);
  const run = clamp((anim.speed - 2) / 2);
  const f = 0.06 + swing + 0.14 * run + 0.26 * sit;
  // A smaller drop than 0.6 bends the elbow more, as in running or sitting.
  const down = mix(mix(0.6, 0.42, run), 0.44, sit) * sy;
  const job = who.act?.job ? 0.13 * Math.sin(anim.t * 3.4 + side) : 0;
  // Work replaces the swing only while nearly standing; from speed 0.3 on the hands swing as
  // usual.
  const [ff, dd] = who.act?.job && anim.speed < 0.3 ? [0.4, 0.28 + job] : [f, down];
  return [arm[0] + fwd[0] * ff + right[0] * side * 0.05, arm[1] - dd, arm[2] + fwd[2] * ff + right[2] * side * 0.05];
}

function bendArm({ frames, sx, sy, right, fwd }: Body, side: -1 | 1, to: Vector, isHigh = false): void {
  const from = pointOf(frames, 1, 0.205 * side * sx, 0.29 * sy, 0);
  // The elbow is drawn outwards, down and a little back, less far down when the hand is held high.
  const pole: Vector = [
    right[0] * side * 0.55 - fwd[0] * 0.35,
    isHigh ? -0.55 : -0.8,
    right[2] * side * 0.55 - fwd[2] * 0.35,
  ];
  reach(frames, side < 0 ? 3 : 4, from, to, BONES.arm * sy, BONES.fore * sy, pole, false);
}

const shift = (at: Vector, way: Vector, by: number): Place => [
  at[0] + way[0] * by,
  at[1] + way[1] * by,
  at[2] + way[2] * by,
];

/** One sees one's own hands: what would be beside or below the picture comes to its edge. */
function inView({ aim: { eye } }: Poser['fight'], basis: ReturnType<typeof view>, at: Place): Place {
  const along = ([x, y, z]: Vector) => (at[0] - eye[0]) * x + (at[1] - eye[1]) * y + (at[2] - eye[2]) * z;
  // The place is taken apart along the view and put together again at least 0.46 ahead of the eye.
  // The limits at the side and in height grow with that distance, as the picture does.
  const f = Math.max(0.46, along(basis.fwd) + 0.06);
  // Small values pass almost unchanged and large ones approach the limit without a hard stop: with
  // a limit of 0.36, a value of 0.72 becomes about 0.35.
  const squeeze = (value: number, most: number) => most * Math.tanh(value / most);
  return add(eye, sum(basis, f, squeeze(along(basis.right), 0.72 * f), squeeze(along(basis.up), 0.53 * f)));
}

type Blend = (a: Vector, b: Vector) => Place;

/** How the weapon is held, from hanging down to ready. */
function meleeHold(body: Body, basis: ReturnType<typeof view>, isReady: boolean, blendTo: Blend): Hold {
  const { who, fwd } = body;
  const { fight } = who;
  // Below the ready threshold only the idle hold is used, so the guard is not worked out for
  // somebody at peace.
  const held = isReady ? holdOf(fight, basis) : undefined;
  const grip = loose(body, handOf(fight) as 1 | -1);
  const isLong = weaponOf(fight.weapon).hands === 2;
  const idle: Hold = isLong
    ? {
        grip: [grip[0] + fwd[0] * 0.16, grip[1] + 0.2, grip[2] + fwd[2] * 0.16],
        way: unit([fwd[0] * 0.08, 1, fwd[2] * 0.08]),
        edge: fwd,
      }
    : { grip, way: unit([fwd[0] * 0.85, -0.42, fwd[2] * 0.85]), edge: [0, -1, 0] };
  // Blended directions grow shorter than 1, so way and edge are brought back to unit length.
  return held
    ? {
        grip: blendTo(idle.grip, held.grip),
        way: unit(blendTo(idle.way, held.way)),
        edge: unit(blendTo(idle.edge, held.edge)),
      }
    : idle;
}

function holdShield(body: Body, off: 1 | -1, part: number, isOwn: boolean, blendTo: Blend): void {
  const { who, right, fwd } = body;
  const basis = view(who.fight);
  const disc = shieldDisc(who.fight, isOwn);
  const rest = loose(body, off);
  // Goes from the hanging hand, a little outwards, to the disc from shieldDisc, so that the drawn
  // shield in a full guard is where that disc is.
  const at = blendTo(shift(rest, right, off * 0.06), disc.c);
  const n = unit(blendTo([right[0] * off * 0.96 + fwd[0] * 0.2, 0.1, right[2] * off * 0.96 + fwd[2] * 0.2], disc.n));
  // The hand grips 0.07 behind the face, not at the middle of the disc.
  bendArm(body, off, shift(at, n, -0.07));
  // Its face looks towards −z of its own frame.
  const up = Math.abs(n[1]) > 0.9 ? basis.up : ([0, 1, 0] as const);
  // Takes from up whatever points along the face, so that both stand at right angles. For a face
  // of (0, 0.6, −0.8) the rest is (0, 0.64, 0.48), in unit length (0, 0.8, 0.6). With a face
  // almost straight up this rest would nearly vanish, hence the other up above.
  const along = up[0] * n[0] + up[1] * n[1] + up[2] * n[2];
  hold(who, 'shield', part, {
    grip: at,
    way: unit([up[0] - along * n[0], up[1] - along * n[1], up[2] - along * n[2]]),
    edge: n,
  });
}

function leanOn(body: Body, off: 1 | -1, part: number): void {
  const { who, right, fwd } = body;
  const { mv } = who;
  // The foot of the crutch keeps its place beside the body and does not take part in the stride.
  const foot: Place = [
    mv.pos[0] + right[0] * off * 0.3 + fwd[0] * 0.14,
    mv.pos[1],
    mv.pos[2] + right[2] * off * 0.3 + fwd[2] * 0.14,
  ];
  const grip: Place = [foot[0] - fwd[0] * 0.05, mv.pos[1] + 0.86, foot[2] - fwd[2] * 0.05];
  bendArm(body, off, grip);
  hold(who, 'crutch', part, {
    grip,
    way: unit([grip[0] - foot[0], grip[1] - foot[1], grip[2] - foot[2]]),
    edge: fwd,
  });
}

/** Both arms and all that they hold. */
function arms(body: Body, isOwn: boolean): void {
  const { who, anim } = body;
  const { fight, mv } = who;
  const gear = (who.gear ??= {});
  const k = handOf(fight);
  const [mainPart, offPart] = k > 0 ? [6, 5] : [5, 6];
  const basis = view(fight);
  const isReady = isOwn || (anim.ready ?? 0) > 0.04;
  // The player in his own view holds everything fully ready; others blend from hanging to ready by
  // their weight.
  const weight = isOwn ? 1 : (anim.ready ?? 0);
  const blendTo = (a: Vector, b: Vector): Place => [
    mix(a[0], b[0], weight),
    mix(a[1], b[1], weight),
    mix(a[2], b[2], weight),
  ];
  const lax = (side: -1 | 1) => loose(body, side);
  // These occupy both arms, so they come before any weapon or shield is placed.
  if (mv.ladder || mv.swim || mv.crawl || mv.tied || mv.handles || mv.load || who.carry) {
    busyArms(body);
    // What is not held is worn at the belt, and is not seen.
    if (gear.weapon) gear.weapon.fill(0);
    if (gear.shield) gear.shield.fill(0);
    return;
  }
  const weapon = weaponOf(fight.weapon);
  const isRanged = fight.mode !== 'melee';
  // A forearm counts as gone as soon as it or the upper arm has an entry in cut, fresh or
  // bandaged.
  const hasArm = (part: number) =>
    !((part === 5 ? 'lFore' : 'rFore') in who.kit.cut) && !((part === 5 ? 'lArm' : 'rArm') in who.kit.cut);
  // The hand with the weapon.
  let main = isRanged ? rangedHold(body, basis) : meleeHold(body, basis, isReady, blendTo);
  // Must come before the other hand is placed, since a second hand on the grip, on a bow or on a
  // crossbow is measured from this one.
  if (isOwn) main = { ...main, grip: inView(fight, basis, main.grip) };
  if (hasArm(mainPart)) {
    bendArm(body, k as 1 | -1, main.grip, true);
    if (fight.weapon || isRanged) hold(who, 'weapon', mainPart, main);
    else if (gear.weapon) gear.weapon.fill(0);
  } else {
    // Even an arm without its hand is bent, or its frames would keep an old pose.
    bendArm(body, k as 1 | -1, lax(k as 1 | -1));
    if (gear.weapon) gear.weapon.fill(0);
  }
  // The other one: a shield, a torch, the second half of a long grip, or nothing.
  const off = -k as 1 | -1;
  if (!hasArm(offPart)) {
    bendArm(body, off, lax(off));
    for (const name of ['shield', 'torch', 'crutch'] as const) gear[name]?.fill(0);
    return;
  }
  // The other hand holds one thing at most, in this order: shield, torch, crutch. A bow needs that
  // hand for the string, so the shield is left out then.
  if (fight.shield && fight.mode !== 'bow') {
    holdShield(body, off, offPart, isOwn, blendTo);
    return;
  }
  if (gear.shield) gear.shield.fill(0);
  if (fight.torch) {
    const at = add(fight.aim.eye, sum(basis, 0.4, 0.34 * off, -0.3));
    bendArm(body, off, at);
    hold(who, 'torch', offPart, { grip: at, way: unit(sum(basis, 0.25, 0.1 * off, 1)), edge: basis.fwd });
    return;
  }
  if (gear.torch) gear.torch.fill(0);
  if (mv.crutchOn) {
    leanOn(body, off, offPart);
    return;
  }
  if (gear.crutch) gear.crutch.fill(0);
  if (isRanged) offHand(body, basis, main);
  else if (weapon.hands === 2 && fight.weapon && isReady)
    bendArm(body, off, blendTo(lax(off), shift(main.grip, main.way, fight.weapon === 'longsword' ? -0.17 : 0.34)));
  else
    bendArm(body, off, isReady ? blendTo(lax(off), add(fight.aim.eye, sum(basis, 0.3, 0.24 * off, -0.56))) : lax(off));
}

function rangedHold({ who }: Body, basis: ReturnType<typeof view>): Hold {
  const { fight } = who;
  const k = handOf(fight);
  // A full draw takes 0.9 seconds; without a draw it counts as 0.
  const drawn = clamp((fight.draw?.t ?? 0) / 0.9);
  const { eye } = fight.aim;
  if (fight.mode === 'bow') {
    // The bow is in the weapon's hand here, the string in the other one.
    return {
      grip: add(eye, sum(basis, 0.52 + 0.08 * drawn, 0.1 * k, -0.12 - 0.2 * (1 - drawn))),
      way: unit(sum(basis, 0, mix(0.5, 0.12, drawn) * k, 1)),
      edge: unit(sum(basis, 1, 0, 0)),
    };
  }
  if (fight.mode === 'crossbow')
    return {
      grip: add(eye, sum(basis, 0.3, 0.1 * k, -0.2 - (fight.reload ? 0.25 : 0))),
      way: unit(sum(basis, 1, 0, fight.reload ? -0.7 : -0.02)),
      edge: unit(sum(basis, 0, 0, -1)),
    };
  // The throwing hand goes back with the draw, from 0.22 before the eye to 0.08 behind it, and
  // rises from 0.04 to 0.19.
  const back = drawn * 0.5;
  return {
    grip: add(eye, sum(basis, 0.22 - back * 0.6, 0.32 * k, 0.04 + back * 0.3)),
    way: unit(fight.mode === 'taxe' ? sum(basis, -0.2 - back, 0, 1) : sum(basis, 1, -0.06 * k, 0.1)),
    edge: unit(sum(basis, fight.mode === 'taxe' ? 1 : 0, 0, fight.mode === 'taxe' ? 0 : -1)),
  };
}

function offHand(body: Body, basis: ReturnType<typeof view>, main: Hold): void {
  const { who } = body;
  const { fight } = who;
  const off = -handOf(fight) as 1 | -1;
  const gear = who.gear!;
  if (fight.mode === 'crossbow') {
    bendArm(body, off, shift(main.grip, main.way, 0.3));
    return;
  }
  if (fight.mode !== 'bow') {
    bendArm(body, off, loose(body, off));
    return;
  }
  const drawn = clamp((fight.draw?.t ?? 0) / 0.9);
  // The string hand starts 0.13 behind the bow and ends 0.55 behind it at full draw. The arrow
  // then points from this hand to the bow, so it stays on the line between both.
  const string = shift(main.grip, basis.fwd, -0.13 - 0.42 * drawn);
  bendArm(body, off, string, true);
  if (fight.draw)
    hold(who, 'arrow', off > 0 ? 6 : 5, {
      grip: string,
      way: unit([main.grip[0] - string[0], main.grip[1] - string[1], main.grip[2] - string[2]]),
      edge: basis.up,
    });
  else if (gear.arrow) gear.arrow.fill(0);
}

/** Climbing, swimming, crawling, bound, pushing or laden. */
function busyArms(body: Body): void {
  const { who, anim, frames, right, fwd, sx, sy } = body;
  const { mv } = who;
  const { pos } = mv;
  for (const side of [-1, 1] as const) {
    const from = pointOf(frames, 1, 0.205 * side * sx, 0.29 * sy, 0);
    const turn = anim.phase * 2 * Math.PI + (side > 0 ? Math.PI : 0);
    const at = (f: number, r: number, y: number): Place => [
      from[0] + fwd[0] * f + right[0] * r * side,
      from[1] + y,
      from[2] + fwd[2] * f + right[2] * r * side,
    ];
    // The first state that holds wins, so handles go before a ladder and a load comes last. What
    // is left is carrying, with the left hand high and the right one low.
    if (mv.handles) bendArm(body, side, mv.handles[side < 0 ? 0 : 1]);
    else if (mv.ladder)
      bendArm(body, side, at(0.36, 0.02, 0.1 + 0.22 * Math.sin(pos[1] * 9 + (side > 0 ? 0 : Math.PI))), true);
    else if (mv.tied)
      bendArm(body, side, [
        pos[0] - fwd[0] * 0.2 + right[0] * side * 0.05,
        from[1] - 0.5,
        pos[2] - fwd[2] * 0.2 + right[2] * side * 0.05,
      ]);
    else if (mv.swim) bendArm(body, side, at(0.4 + 0.25 * Math.cos(turn), 0.1, 0.15 * Math.sin(turn)));
    else if (mv.crawl)
      bendArm(body, side, [
        from[0] + fwd[0] * (0.3 + 0.2 * Math.cos(turn)) + right[0] * side * 0.06,
        Math.max(pos[1] + 0.05, from[1] - 0.2),
        from[2] + fwd[2] * (0.3 + 0.2 * Math.cos(turn)) + right[2] * side * 0.06,
      ]);
    else if (mv.load === 'drag') bendArm(body, side, at(-0.25, 0, -0.55));
    else bendArm(body, side, side < 0 ? at(0.2, 0.02, 0.02) : at(0.3, 0, -0.3));
  }
}

/** Poses somebody who lives. `isOwn` is the player in his own eyes: what he holds stays before them. */
export function pose(who: Poser, dt: number, isOwn = false): Frames {
  // Eleven frames: 0 is the head, 1 the chest, 2 the root, 3 and 4 the upper arms, 5 and 6 the
  // forearms, 7 and 8 the thighs, with the left side first. The same array is given back each
  // time, so whoever needs an older pose has to copy it.
  const frames = (who.frames ??= new Float32Array(11 * FRAME));
  who.gear ??= {};
  const { sx, sy } = figure(who.kit);
  const anim = advance(who, dt);
  const { mv, fight } = who;
  const [s, c] = [Math.sin(mv.yaw), Math.cos(mv.yaw)];
  const body: Body = { who, anim, frames, sx, sy, right: [c, 0, s], fwd: [s, 0, -c] };
  if (!isOwn) {
    // Whoever has no aim of his own looks ahead.
    if (fight.hostile === null && fight.act === null) fight.aim.pitch *= 0.9;
  }
  // The order matters: legs and arms start from hip and shoulder points of this trunk.
  trunk(body);
  legs(body);
  arms(body, isOwn);
  return frames;
}

export const isNear = (a: Poser, b: Poser, r: number): boolean => apart(a.mv.pos, b.mv.pos) < r;
