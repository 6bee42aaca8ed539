/*
 * Works out who is on screen at a moment of the clip and how they stand. `WORLDS` picks a function
 * by the scene of the shot; it gets the time in seconds, the beat and the shot, and returns a
 * newly made cast and list of critters. Nothing is remembered between calls, so a moment can be
 * drawn in any order. Poses start from `base`, are changed in place by the helpers, and the last
 * writer wins, which makes the order of those calls matter.
 */
import { armTo, blendArms, setArm } from '#kits/films/figure/arm.ts';
import { type Bone, DIM, type Joint, type Pose, restPose } from '#kits/films/figure/bones.ts';
import type { Look } from '#kits/films/figure/look.ts';
import { ease, lerp, rise, type Shot } from '#kits/films/frame.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Critter } from './critters.ts';

const { abs, cos, max, PI, sin } = Math;

export interface Actor {
  id: string;
  pose: Pose;
  /**
   * A thing is hung on a bone: `id` is its key among the props, and `at` and `rot` are relative to
   * that bone.
   */
  props?: readonly {
    id: string;
    part: Bone;
    at: readonly [number, number, number];
    rot?: readonly [number, number, number];
  }[];
}
export interface World {
  cast: Actor[];
  critters: Critter[];
}

const zigzag = (b: Builder, { chest, depth }: { chest: number; depth: number }) => {
  for (let at = 0; at < 7; at++) {
    // Bends the row round the chest by moving the outer pieces back. The end ones, at x = 0.126,
    // lie 0.126 ** 2 * 1.6 = 0.025 deeper than the middle one.
    b.at((at - 3) * 0.042, 0.24 + (at % 2) * 0.035, depth * 1.22 - ((at - 3) * 0.042) ** 2 * 1.6, () =>
      b.box(0.04, 0.035, 0.012, 0xf4ead0),
    );
  }
  b.prism(16, chest * 1.06, depth * 1.23, 0.17, chest * 1.07, depth * 1.235, 0.19, 0xf4ead0, {
    capTop: false,
    capBottom: false,
  });
};

/**
 * Keyed by the `id` of an actor. A look without `size` is taken as 'm' by `strings`.
 */
export const LOOKS: Readonly<Record<string, Look>> = {
  rassk: {
    skin: 0xecb896,
    top: 0x8a5a34,
    pants: 0x5a5648,
    shoes: 0x4a3020,
    hair: 'curls',
    hairColour: 0x9a8a7a,
    extras: { torso: zigzag },
    more: { glasses: ['square', 0x1c1a20] },
  },
  vint: {
    skin: 0xe4ac88,
    top: 0x1c1c22,
    shortSleeves: true,
    cuffs: 0xa8a8b0,
    pants: 0x20222c,
    hair: 'long',
    hairColour: 0x2a1810,
  },
  gayk: {
    skin: 0xd89c78,
    top: 0x3a1418,
    shortSleeves: true,
    cuffs: 0xa8a8b0,
    pants: 0x1c1c22,
    hair: 'dreads',
    hairColour: 0xa85a24,
    size: 'l',
  },
  bolt: { skin: 0xf0bc98, top: 0x24242c, shortSleeves: true, pants: 0x1c1c22, hair: 'mohawk', hairColour: 0xe8c02a },
};

const base = (x: number, z: number, yaw: number): Pose => Object.assign(restPose(), { x, z, ry: yaw });
const both = (p: Pose, joint: 'sh' | 'el' | 'hip' | 'kn', angles: Joint) => {
  // Copies the angles for either side, so a later change to one arm or leg can't reach the other
  // through a shared array.
  p[`${joint}L`] = [...angles];
  p[`${joint}R`] = [...angles];
};

export const poses = {
  headbang(p: Pose, b: number, amp = 1): Pose {
    // Zero on the beat and 1 halfway between beats. At full `amp` the neck therefore swings from
    // -0.15 to 0.45, while the slow sideways sway takes four beats.
    const hit = abs(sin(PI * b)) ** 2;
    p.neck = [0.6 * hit * amp - 0.15, 0.1 * sin((PI * b) / 2), 0];
    p.spine = [0.25 + 0.25 * hit * amp, 0, 0.05 * sin((PI * b) / 2)];
    both(p, 'kn', [0.35, 0, 0]);
    both(p, 'hip', [0.3, 0, 0.25]);
    return p;
  },
  singAtMic(p: Pose, b: number, scream = false): Pose {
    // Goes first because it sets the neck and spine that a scream then replaces. Of the neck just
    // the nod is replaced, so the small sway stays.
    poses.headbang(p, b, scream ? 0.5 : 0.8);
    both(p, 'sh', [1.35, 0.55, 0.05]);
    both(p, 'el', [1.3, 0, 0]);
    if (!scream) return p;
    p.spine = [0.55, 0.1 * sin(PI * b), 0];
    p.neck[0] = -0.45;
    p.mouth = 1;
    return p;
  },
  /** `t` in seconds. */
  drummer(p: Pose, b: number, t: number): Pose {
    Object.assign(p, { ground: false, y: 0.95 - 0.925 });
    both(p, 'hip', [1.45, 0, 0.2]);
    both(p, 'kn', [1.4, 0, 0]);
    // The hands run on seconds, not beats: 14 radians a second is a little over two strokes, with
    // the right hand half a stroke behind the left. The head alone follows `b`.
    const [k, q] = [sin(14 * t), sin(14 * t + PI)];
    p.shL = [1 + 0.4 * k, 0.4, 0.3];
    p.elL = [1 - 0.3 * k, 0, 0];
    p.shR = [1 + 0.4 * q, 0.4, 0.3];
    p.elR = [1 - 0.3 * q, 0, 0];
    p.neck = [0.3 * abs(sin(PI * b)), 0, 0];
    p.spine = [0.2, 0.1 * k, 0];
    return p;
  },
  narratorWalk(p: Pose, b: number): Pose {
    // One unit of `b` is a full pair of steps. Arms swing against the legs, and a knee bends more
    // while its own leg is behind.
    const s = sin(2 * PI * b);
    p.hipL = [0.35 * s, 0, 0.04];
    p.hipR = [-0.35 * s, 0, 0.04];
    p.knL = [0.1 + 0.4 * max(0, -s), 0, 0];
    p.knR = [0.1 + 0.4 * max(0, s), 0, 0];
    p.shL = [-0.3 * s, 0, 0.12];
    p.shR = [0.3 * s, 0, 0.12];
    p.spine = [0.15, 0, 0];
    p.neck = [0.2, 0, 0];
    return p;
  },
};

const critter = (
  kind: Critter['kind'],
  place: readonly [number, number, number],
  scale: number,
  heading: number,
  phase: number,
  more: Partial<Critter> = {},
): Critter => ({ kind, x: place[0], y: place[1], z: place[2], scale, heading, phase, mood: 'calm', ...more });

const worldSchool = (t: number, b: number, shot: Shot): World => {
  // Starts again from 1.5 with the shot and walks towards negative z. Four seconds in, z is 1.5 -
  // 4.4 = -2.9, and the critters keep pace because they use the same z.
  const z = 1.5 - 1.1 * (t - shot.start);
  const narrator = poses.narratorWalk(base(1.6, z, PI), b * 0.5);
  // Replaces the swing that `narratorWalk` gave the arms, so this has to follow it.
  narrator.shL = [0.4, 0.3, 0.2];
  narrator.shR = [0.2, 0, 0.12];
  narrator.mood = 'happy';
  const isStiff = shot.cam === 'stiff' || shot.cam === 'spring';
  return {
    cast: [{ id: 'rassk', pose: narrator, props: [{ id: 'backpack', part: 'torso', at: [0, 0.3, -0.2] }] }],
    critters: [
      critter('roach', [2.5, 0, z + 0.3], 0.8, PI + 0.2 * sin(3 * t), b),
      critter('worm', [0.7, isStiff ? 0.06 * abs(sin(PI * b)) : 0, z + 0.2], 0.75, PI, b, { mood: 'happy', isStiff }),
    ],
  };
};

/** An arm on the strings, its strumming hand on the beat. */
function strings(p: Pose, b: number, who: string): Pose {
  const d = DIM[LOOKS[who]!.size ?? 'm']!;
  // Repeats the place and tilt of the guitar in `worldStage` and `guitarProp`, so points can be
  // given along the instrument itself: x across the strings, y up the neck.
  const frame = M4.chain(M4.translate(0.02, 0.02, 0.17), M4.rotZ(-0.95));
  const on = (x: number, y: number) => M4.point(frame, [x, y, 0.07]);
  const down = armTo(d, 'R', on(-0.07, 0.02));
  const up = armTo(d, 'R', on(0.06, 0.02), down);
  // Goes down and up once in half a beat. The bass player is passed `b / 2` and strums at half
  // that speed.
  setArm(p, 'R', blendArms(down, up, 0.5 + 0.5 * sin(PI * b * 4)));
  // The fretting hand moves every two beats through 0.44, 0.54 and 0.64 up the neck, then starts
  // over.
  setArm(p, 'L', armTo(d, 'L', M4.point(frame, [0, 0.44 + 0.1 * (Math.floor(b / 2) % 3), 0.03])));
  return p;
}

const sit = (p: Pose, seat: number): Pose => {
  // `ground: false` goes with setting `y` by hand; for a seat at 0.62 it becomes -0.305.
  Object.assign(p, { ground: false, y: seat - 0.925 });
  both(p, 'hip', [1.45, 0, 0.12]);
  both(p, 'kn', [1.4, 0, 0]);
  return p;
};

const worldRoom = (t: number, b: number, shot: Shot): World => {
  const reader = sit(base(1.55, -0.75, -0.5), 0.62);
  setArm(reader, 'L', armTo(DIM.m!, 'L', [0.17, 0.16, 0.36]));
  setArm(reader, 'R', armTo(DIM.m!, 'R', [-0.17, 0.16, 0.36]));
  reader.spine = [0.05, 0, 0.03 * sin(t)];
  reader.neck = [0.3 + 0.05 * sin(t * 0.7), -0.1, 0];
  reader.mood = 'happy';
  if (shot.cam === 'breath') {
    // Draws breath for what is to come.
    const k = rise(t, shot.start + 1.2, shot.end);
    // Takes the place of the reading pose above: head and back lean away as `k` grows, and the
    // face turns angry once it passes 0.3.
    reader.neck = [lerp(0.1, -0.35, k), 0, 0];
    reader.spine = [lerp(0, -0.22, k), 0, 0];
    reader.mood = k > 0.3 ? 'angry' : 'calm';
  }
  // In seconds of film, so it has to be moved if the score changes. Past it the critters on the
  // sill sway slowly with time and no longer with the beat.
  const asleep = shot.start > 110;
  return {
    cast: [{ id: 'rassk', pose: reader, props: [{ id: 'openBook', part: 'torso', at: [0, 0.2, 0.38] }] }],
    critters: [
      critter('roach', [-0.55, 1.02, -1.5], 0.42, 0.35, asleep ? 0.1 * sin(t) : b * 0.5, {
        mood: asleep ? 'cool' : 'happy',
      }),
      critter('worm', [0.05, 1.02, -1.46], 0.4, 0.1, asleep ? 0.3 + 0.1 * sin(t) : b * 0.5, {
        mood: asleep ? 'cool' : 'happy',
      }),
    ],
  };
};

const worldBath = (t: number, b: number, shot: Shot): World => {
  const { cam, start, end } = shot;
  const u = clamp((t - start) / (end - start));
  // Both begin in the tub; the shots below overwrite just what differs, so what they don't mention
  // keeps its value from here.
  const roach = critter('roach', [-1.75, 0.28, -0.85], 0.8, 0.9, b * 0.5, {
    censor: true,
    isDressed: false,
    mood: 'happy',
  });
  const worm = critter('worm', [-1.45, 0.3, -0.2], 0.75, 1.2, b * 0.5, {
    censor: true,
    isDressed: false,
    mood: 'happy',
  });
  if (cam === 'glass' || cam === 'teeth') {
    // Sets the worm in the bowl of the wash-stand, whose rim is at 0.88, and the roach on the
    // floor beside it.
    Object.assign(worm, { x: 1.6, y: 0.92, z: -1.7, scale: 0.42, heading: -0.25, censor: false, brushes: true });
    Object.assign(roach, { x: 0.75, y: 0, z: -1.1, heading: 0.9, censor: false, isDressed: true });
  }
  if (cam === 'flush' || cam === 'whirl' || cam === 'gone') {
    // Uses the time of the film and not of the shot, so the spin doesn't jump at a cut. A round
    // takes just over a second.
    const turn = -6 * t;
    // Only the last of these shots sinks. As `deep` goes from 0 to 1 the circle closes from 0.13
    // to 0, y falls from 0.3 to -0.4 and the worm shrinks to half its size.
    const deep = cam === 'gone' ? ease(u * 1.3) : 0;
    const wide = 0.13 * (1 - deep);
    Object.assign(worm, {
      x: wide * sin(turn),
      y: 0.3 - deep * 0.7,
      z: -2.45 + wide * cos(turn),
      scale: 0.4 * (1 - 0.5 * deep),
      heading: turn + PI / 2,
      mood: 'scared',
      mouth: 1,
      censor: false,
    });
    Object.assign(roach, {
      x: 0.95,
      y: 0,
      z: -1.75,
      heading: -2.2,
      mood: 'scared',
      mouth: 0.8,
      censor: false,
      isDressed: true,
    });
  }
  return { cast: [], critters: [roach, worm] };
};

const worldPipe = (t: number, b: number): World => ({
  cast: [],
  critters: [
    critter('worm', [0.25 * sin(t * 1.3), -0.55 + 0.12 * sin(t * 2.1), 0], 0.75, 0.15 * sin(t), b * 0.7, {
      mood: 'happy',
      isDressed: true,
    }),
  ],
});

const sticks = (['foreL', 'foreR'] as const).map((part) => ({
  id: 'stick',
  part,
  at: [0, -0.3, 0.02] as const,
  rot: [1.15, 0, 0] as const,
}));

const worldStage = (t: number, b: number, shot: Shot): World => {
  const scream = ['scream', 'face', 'wide', 'around'].includes(shot.cam);
  // Must come before the hands are set on the stand, because it writes shoulder and elbow angles
  // of its own.
  const singer = poses.singAtMic(base(0, 1, 0), b, scream);
  singer.mood = 'angry';
  // Both hands on the stand, below the microphone.
  setArm(singer, 'R', armTo(DIM.m!, 'R', [-0.03, 0.38, 0.31]));
  setArm(singer, 'L', armTo(DIM.m!, 'L', [0.03, 0.29, 0.33]));
  const vint = strings(poses.headbang(base(1.9, 0.5, -0.25), b), b, 'vint');
  // Nods a tenth of a beat ahead of the guitarist, so the two don't move as one.
  const gayk = strings(poses.headbang(base(-1.9, 0.4, 0.25), b + 0.1), b / 2, 'gayk');
  const bolt = poses.drummer(base(0, -1.6, 0), b, t);
  for (const pose of [singer, vint, gayk, bolt]) {
    // The height of the stage in `club`.
    pose.lift = 0.8;
    if (pose !== singer) pose.mood = 'angry';
  }
  // Another time in seconds tied to this score. Before it the critters show up just in the shot
  // named for them; afterwards they are in every stage shot.
  const withCritters = shot.start > 33;
  return {
    cast: [
      { id: 'rassk', pose: singer, props: [{ id: 'stand', part: 'torso', at: [0, 0.5, 0.27], rot: [-0.22, 0, 0] }] },
      { id: 'vint', pose: vint, props: [{ id: 'guitar', part: 'torso', at: [0.02, 0.02, 0.17] }] },
      { id: 'gayk', pose: gayk, props: [{ id: 'bass', part: 'torso', at: [0.02, 0.02, 0.2] }] },
      { id: 'bolt', pose: bolt, props: sticks },
    ],
    critters:
      withCritters || shot.cam === 'critters'
        ? [
            critter('roach', [-0.95, 0.8 + 0.16 * abs(sin(PI * b)), 1.5], 0.85, 0.15, b, { mood: 'happy' }),
            critter('worm', [0.95, 0.8 + 0.16 * abs(cos(PI * b)), 1.5], 0.85, -0.15, b, {
              mood: 'happy',
              isStiff: shot.start > 75 && shot.start < 90,
            }),
          ]
        : [],
  };
};

/**
 * The keys are the scene names used in the shot list; a shot with a scene missing here would find
 * no function.
 */
export const WORLDS: Readonly<Record<string, (t: number, b: number, shot: Shot) => World>> = {
  room: worldRoom,
  school: worldSchool,
  bath: worldBath,
  pipe: worldPipe,
  stage: worldStage,
};
