/*
 * Works out who and what stands where in the outdoor scenes: three tellings of the fence's story,
 * then what the tape shows and how it ended. The functions keep no state; positions follow from
 * the time, and irregularities from hashes of an index, so frames may be asked for in any order.
 * They return actors, matrices or his pose for others to draw. Several agree on shared numbers,
 * such as the kick's moment, the seat among the turnips and the bicycle's place, and these must
 * change together.
 */
import { ease } from '#kits/films/frame.ts';
import { hash, pulse, span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { VossikHulmar } from '../kit/heroes/hulmar.ts';
import { HulmarProps } from '../kit/rotary-gun.ts';
import { body, handOn, heroState } from '../kit/stage.ts';
import type { Actor, HeroState, Point, PoseRecord } from '../kit/types.ts';
import { PORCH } from './sets.ts';

// What he tells, and what was on the tape.

export const fireFrom = 66.667;
/**
 * Ends the shooting that starts at fireFrom. The smoke waits for it, and the bursts of brass are
 * timed to finish before it.
 */
export const flashAt = 68.98;

/**
 * What is passed in `more` is spread last, so it can replace even the class or the team.
 */
const blue = (pose: PoseRecord, more: Partial<Actor> = {}): Actor => ({ cls: 'zippet', team: 'tarq', pose, ...more });
/**
 * An angle of 0 looks along +z. From [-0.9, -1.25] to [0.6, 1] it is atan2(1.5, 2.25), about 0.59.
 */
const yawTo = ([x, z]: Point, [tx, tz]: Point) => Math.atan2(tx! - x!, tz! - z!);

/** A row of pickets along x. `fallen` tells how far each has been knocked over, in radians. */
export function pickets(
  from: number,
  to: number,
  z: number,
  height: number,
  fallen: (at: number) => number = () => 0,
  step = 0.2,
): Matrix[] {
  // The gaps are counted, so there is one picket more: from -4 to 4 it makes 40 gaps and 41
  // pickets. The distance is then divided by the count, which puts the last one exactly on `to`
  // even if the step doesn't fit. The row must be long enough for at least one gap.
  const count = Math.round((to - from) / step);
  return Array.from({ length: count + 1 }, (_, at) => {
    const lean = (hash(at, 3) - 0.5) * 0.07;
    // Read from the bottom: size, a slight sideways lean, the fall, and then the place. Because
    // the turning comes before the shift, a picket tips over at its own spot on the ground.
    return M4.chain(
      M4.translate(from + ((to - from) * at) / count, 0, z),
      M4.rotX(fallen(at)),
      M4.rotZ(lean),
      M4.scale(step * 1.5, height * (0.96 + 0.08 * hash(at, 5)), 0.25),
    );
  });
}

// ── First telling: one man, one kick ──

export const kickAt = 15.62;
/**
 * He runs to x = 0.4, arrives at 15.35 s, kicks, and hops about on one leg. The picket that falls
 * is number 22, which stands at -4 + 8 * 22 / 40 = 0.4, right before him; if the run or the row
 * changes, that number must follow.
 */
export function firstTelling(t: number): { actors: Actor[]; fence: Matrix[] } {
  const place: [number, number] = [3.4 - 3 * clamp((t - 13.6) / 1.75), 0.62];
  const facing = Math.PI;
  const kick = pulse(t, kickAt - 0.22, kickAt + 0.34);
  let pose: PoseRecord;
  if (t < 15.35) pose = GlimmetPose.run('zippet', place[0], place[1], -Math.PI / 2, t * 1.7);
  else {
    // He has kicked a fence, and the fence was harder.
    const hop = t > 16.05 ? Math.abs(Math.sin((t - 16.05) * 7)) * 0.12 : 0;
    // Starts at the very spot where the run ends, so the change of pose doesn't jump, and then
    // draws back 0.12 from the fence.
    const stand = GlimmetPose.stand('zippet', 0.4, 0.62 + 0.12 * span(t, 16, 16.6), facing, { y: hop });
    const foot = stand.fRw as V;
    // During the kick the foot goes up and forward, towards -z, and returns. From 16.05 s he holds
    // it up; the hop is added to its height because the foot is a fixed point and would otherwise
    // stay behind when the body rises.
    const raised: V =
      t > 16.05 ? [foot[0] + 0.02, 0.55 + hop, foot[2] - 0.3] : V3.add(foot, [0, 0.33 * kick, -0.5 * kick]);
    pose = {
      ...stand,
      fRw: raised,
      ...(t > 16.05 && { hL: [0.1, -0.22, 0.32], hR: [-0.12, -0.22, 0.32], sp: [0.35, 0, 0] }),
    };
  }
  const hurt = t > 15.9;
  const owner = GlimmetPose.stand('hulmar', -0.9, -1.25, yawTo([-0.9, -1.25], [0.6, 1]), {
    hR: t > kickAt + 0.3 ? [-0.42, 0.62 + 0.05 * Math.sin(t * 15), 0.25] : [-0.45, -0.2, 0.15],
  });
  return {
    actors: [
      blue(pose, { face: hurt ? { mouth: 'scream', eyes: 'shut', brows: 'sad' } : { mouth: 'grin', brows: 'angry' } }),
      {
        cls: 'hulmar',
        team: 'red',
        pose: owner,
        itemR: 'none',
        face: t > kickAt ? { mouth: 'o', eyes: 'wide', brows: 'up' } : { mouth: 'smile' },
        ...(t > kickAt + 0.3 && { grips: { R: 'fist' } }),
      },
    ],
    fence: pickets(-4, 4, 0, 0.4, (at) => (at === 22 ? -1.45 * ease((t - kickAt) / 0.3) : 0)),
  };
}

// ── Second telling: ten of them, with tools ──

export function secondTelling(t: number): { actors: Actor[]; fence: Matrix[] } {
  // Each works half a beat or less out of step with his neighbour, at 2.3 strokes a second. With
  // the arm down the back is bent most, by 0.32. Number 7 is replaced afterwards: he would stand
  // at x = 1.81, and sits at almost the same x but further back, so the row keeps its gap.
  const actors = Array.from({ length: 10 }, (_, at): Actor => {
    const x = -3.3 + at * 0.73;
    const beat = t * 2.3 + at * 0.37;
    const swing = Math.abs(Math.sin(beat * Math.PI));
    const pose = GlimmetPose.stand('zippet', x, 0.66 + 0.1 * hash(at, 1), Math.PI, {
      sp: [0.1 + 0.22 * (1 - swing), 0, 0],
      hR: [-0.12, 0.15 + 0.5 * swing, 0.38 - 0.2 * swing],
      hL: [0.2, 0.1 + 0.1 * swing, 0.3],
    });
    return blue(pose, { itemR: 'wrench', face: { mouth: 'teeth', brows: 'angry' } });
  });
  // One of them has a day off.
  actors[7] = blue(GlimmetPose.sitFloor('zippet', 1.82, 1.25, 0.25), {
    itemR: 'sodaCup',
    face: { mouth: 'smile', eyes: 'half' },
  });
  const owner = GlimmetPose.stand('hulmar', -0.35, -1.15, 2.2 + 0.5 * Math.sin(t * 2.4), {
    hL: [0.5, 0.68 + 0.06 * Math.sin(t * 13), 0.1],
  });
  // This fence is four times as high as the first. Its pickets tremble by 0.035 at most, each a
  // little later than the one beside it, so the blows run along it as a wave.
  return {
    actors: [
      ...actors,
      { cls: 'hulmar', team: 'red', pose: owner, face: { mouth: 'scream', eyes: 'wide', brows: 'up' } },
    ],
    fence: pickets(-5, 5, 0, 1.62, (at) => 0.035 * Math.sin(t * 14 + at * 1.3)),
  };
}

// ── Third telling: a thousand, and one on a bicycle ──

/** Where each of the crowd stands; they wave as one does before a house that is too high. */
export const crowdPlaces = Array.from({ length: 1000 }, (_, at) => {
  // Rows of 40, so 25 of them. Number 85 is in row 2, column 5: x about -13.3, z about 10.1. The
  // scatter is at most a quarter either way, less than half the spacing, so that neighbours don't
  // stand inside each other. Each property takes its own hash number and is thus independent of
  // the rest.
  const row = Math.floor(at / 40);
  return {
    x: ((at % 40) - 19.5) * 0.92 + (hash(at, 1) - 0.5) * 0.5,
    z: 8 + row * 1.05 + (hash(at, 2) - 0.5) * 0.5,
    size: 0.92 + 0.16 * hash(at, 3),
    phase: hash(at, 4) * 6.28,
  };
});
/**
 * Passes x = 4.6 at 50.3 s and the middle at about 51.97 s. It keeps to z = 6.5, in front of the
 * first row.
 */
export const bicycleAt = (t: number): V => [4.6 - 2.75 * (t - 50.3), 0, 6.5];
export function rider(t: number): Actor {
  const [x, , z] = bicycleAt(t);
  const turn = t * 7;
  // The sign of `k` puts the two feet on opposite ends of the crank, half a turn apart, and on
  // either side of the frame.
  const pedal = (k: number): V => [x - 0.02 - 0.17 * Math.cos(turn) * k, 0.33 + 0.17 * Math.sin(turn) * k, z + 0.1 * k];
  return blue(
    {
      p: [x + 0.2, 1.06, z],
      fwd: [-1, 0, 0],
      up: [-0.35, 1, 0],
      sp: [0.25, 0, 0],
      nk: [-0.35, 0.5 * pulse(t, 51.1, 53.4), 0],
      // He faces −x, so that his left is at +z.
      hLw: [x - 0.42, 1.08, z + 0.2],
      hRw: [x - 0.42, 1.08, z - 0.2],
      fLw: pedal(1),
      fRw: pedal(-1),
      kL: [0.1, 0.3, 1],
      kR: [-0.1, 0.3, 1],
      eL: [0.6, -0.6, -0.3],
      eR: [-0.6, -0.6, -0.3],
    },
    { face: { mouth: 'smile', brows: 'up' } },
  );
}
/**
 * Flies along an ellipse, 17 by 13, at a height of about 25. The added quarter turn lays the nose
 * along the path. At 47.8 s k is 0.5 and the angle -0.8, which gives x of about -12.2, y 25.9 and
 * z 11.1.
 */
export const planeAt = (t: number): Matrix => {
  const k = (t - 46.3) / 3;
  const angle = -2.5 + k * 3.4;
  return M4.chain(
    M4.translate(17 * Math.sin(angle), 25 + 1.5 * Math.sin(k * 5), 13 * Math.cos(angle) + 2),
    M4.rotY(angle + Math.PI / 2),
    M4.rotZ(0.35),
  );
};

// ── The tape ──

/** He stands on his porch and defends it. */
export function battleHulmar(
  t: number,
  o: {
    fire?: boolean;
    dx?: number;
    nk?: Point;
    lean?: number;
    aim?: number;
    yaw?: number;
    tilt?: number;
    twist?: number;
  },
): HeroState {
  const { fire = false, dx = 0, nk = [0, 0, 0], lean = 0.18, aim = 0, yaw = 0, tilt = 0.05, twist = 0 } = o;
  const p: V = [dx, PORCH.y + 1.02, 0];
  // Two quick waves of different pace, 0.01 at most together, so that the shaking doesn't look
  // regular. It goes into the gun's matrix and reaches the hands from there.
  const kick = fire ? 0.006 * Math.sin(47 * t) + 0.004 * Math.sin(31 * t) : 0;
  // The offset comes after his own place and yaw, so the gun turns with him. Its barrel lies along
  // its own x; the quarter turn points that forward, and `aim` swings it from there.
  const M = M4.chain(
    M4.translate(...p),
    M4.rotY(yaw),
    M4.translate(-0.14, -0.06 + kick, 0.72),
    M4.rotY(-Math.PI / 2 + aim),
    M4.rotZ(tilt),
  );
  // The hands are found from the gun, not the gun from the hands, so aim, tilt and shaking need no
  // second setting. The spin grows by 40 a second, and afterwards() goes on from 40 * 69.
  return heroState(
    VossikHulmar,
    body({ p, sp: [lean, twist, 0], nk, spread: 0.08, yaw }),
    {
      R: handOn(M, [-0.56, 0.08, 0.07], [0, -1, 0.15], [0, 0, -1], 'grip'),
      L: handOn(M, [-0.36, 0.28, 0], [0.2, -0.6, 1], [0, -1, 0.2], 'grip'),
    },
    { gun: { M, spin: fire ? 40 * t : 0, fire } },
  );
}

/** The blue ones: some leap out of his way, the others come from behind to fetch what is theirs. */
export function tarqActors(t: number): Actor[] {
  const leaping = Array.from({ length: 6 }, (_, at): Actor => {
    // Up to 0.35 s ahead of one another, by hash. They rise about half a unit, are highest at 0.46
    // and fall through their starting height at 0.92. Even and odd ones drift and tumble to
    // opposite sides.
    const since = t - 65.5 + hash(at, 2) * 0.35;
    const side = at % 2 ? 1 : -1;
    const p: V = [
      -10.4 + at * 1.05 + since * 0.5 * side,
      3 + 1.5 * hash(at, 1) + 2.2 * since - 2.4 * since * since,
      14.2 + at * 0.5 + 1.2 * hash(at, 3),
    ];
    const spin = since * (3 + 2 * hash(at, 4)) * side;
    const up: V = [Math.sin(spin), Math.cos(spin), 0.2];
    const pose = GlimmetPose.airborne('zippet', p, up, [0.3 * side, 0, -1], {
      hL: [0.5, 0.5 + 0.2 * Math.sin(t * 21 + at), 0.1],
      hR: [-0.5, 0.5 + 0.2 * Math.cos(t * 19 + at), 0.1],
    });
    return blue(pose, { face: { mouth: 'scream', eyes: 'wide', brows: 'up' }, shadow: false });
  });
  // They pass behind the fence towards +x. Those in front are also the faster ones, 0.75 up to
  // 1.05 a second, so no one runs into the next. The second looks the other way.
  const sneaking = [0, 1, 2, 3].map((at): Actor => {
    const x = -4.4 + at * 1.25 + (t - 66.7) * (0.75 + 0.1 * at);
    const pose = GlimmetPose.run('zippet', x, -4.6 - at * 0.9, Math.PI / 2, t * 1.1 + at * 0.3, { lean: 0.3 });
    return blue(
      { ...pose, nk: [0, at === 1 ? -0.6 : 0.3, 0] },
      { face: { mouth: at % 2 ? 'o' : 'shut', brows: 'up' } },
    );
  });
  return [...leaping, ...sneaking];
}

/** Afterwards he sits in the turnips, where his own gun has pushed him, on his own fence. */
export const seatInTurnips: V = [0, 0.27, -3.25];
export function afterwards(t: number): HeroState {
  const [x, y, z] = seatInTurnips;
  // The gun lies across him, placed from the seat, and the hands are then laid on it. The feet
  // reach z = -2.4, just over the line of the fence, on the part that realFence lays flat.
  const M = M4.chain(M4.translate(x - 0.05, y + 0.34, z + 0.52), M4.rotY(-0.2), M4.rotZ(0.06));
  const feet = {
    fLw: [0.42, 0.16, z + 0.86],
    fRw: [-0.42, 0.16, z + 0.84],
    kLw: [0.9, 1.4, z + 0.6],
    kRw: [-0.9, 1.4, z + 0.6],
  };
  const pose: PoseRecord = {
    p: seatInTurnips,
    fwd: [0, 0, 1],
    up: [0, 1, -0.12],
    sp: [0.2, 0, 0],
    // Somebody has spoken to him.
    nk: [0.05, 0.75 * ease((t - 70.25) / 0.3), 0.08],
    ...feet,
  };
  // The barrel runs down: the exponent lets the spin gain less and less, 5 in all. One second
  // after 69.6 s it has gained about 4.
  return heroState(
    VossikHulmar,
    pose,
    {
      R: handOn(M, [-0.12, 0.17, 0], [0.2, -0.65, 1], [0, -1, 0.1], 'claw'),
      L: handOn(M, [0.22, 0.13, 0.02], [-0.1, -0.6, 1], [0, -1, 0.1], 'drape'),
    },
    { gun: { M, spin: 40 * 69 + 5 * (1 - Math.exp(-(t - 69.6) * 1.6)) } },
  );
}
/**
 * The hand goes up between 69.9 and 70.2 s, then he speaks for a second; afterwards() turns the
 * head from 70.25 s, in answer to this. Moving one means moving the other.
 */
export function polite(t: number): Actor[] {
  const up = ease((t - 69.9) / 0.3);
  const asks = GlimmetPose.stand('zippet', 1.75, -2.9, -1.75, {
    hR: [-0.2, -0.2 + 0.8 * up, 0.16],
    eR: [-0.8, -0.2, 0.2],
    sp: [0.12, 0, 0],
  });
  const waits = GlimmetPose.stand('zippet', 2.55, -2.5, -1.7, { sp: [0.05, 0, 0.06] });
  return [
    blue(asks, {
      face: { mouth: t > 70.2 && t < 71.2 ? 'open' : 'smile', open: Math.abs(Math.sin(t * 13)) * 0.7, brows: 'up' },
      grips: { R: 'point' },
    }),
    blue(waits, { face: { mouth: 'shut', brows: 'sad' } }),
  ];
}
/** The whole fence: knee-high, and flat where he went through it. */
export const realFence = (broken: boolean): Matrix[] =>
  pickets(-3.2, 3.2, -2.45, 0.4, (at) => {
    // The place is worked out again from the index, with 6.4 and 32 standing for the row's length
    // and gaps, so they must fit the numbers passed to pickets. Broken, numbers 12 to 20 lie flat,
    // nine pickets from x = -0.8 to 0.8, tipped towards -z, the way he was pushed.
    const x = -3.2 + (6.4 * at) / 32;
    if (!broken || Math.abs(x) > 0.85) return 0;
    return -1.3 - 0.2 * hash(at, 7);
  });

/**
 * Needs a state that has a gun and throws without one; the drawing functions for fire and smoke
 * check for it first.
 */
export const muzzleOf = ({ gun }: HeroState) => HulmarProps.gunGrips(gun!.M);
export const standing = GlimmetCast.standY;
