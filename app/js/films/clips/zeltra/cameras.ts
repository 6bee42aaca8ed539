/*
 * Turns the names of a scene and a camera into a function that places the camera for one moment.
 * That function gets the time t, the progress u through the shot and the focus, which holds the
 * people to aim at, and returns eye, target and field of view, sometimes with a roll. Slow travel
 * mostly follows u, while sway and beat follow t. No state is kept here between calls.
 */
import type { Bones } from '#kits/films/figure/bones.ts';
import { ease, lerp } from '#kits/films/frame.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Camera } from '#lib/gpu/renderer.ts';
import { MEMBERS } from './cast.ts';
import { beatAt } from './shots.ts';
import { bikeJump, burstTurn, climbHeight, type Driven, gliderHeight, placeInRow } from './world.ts';

/**
 * Points of one person in the coordinates of the scene, ready to serve as eye or target, with the
 * bone matrices for cameras that need a direction as well.
 */
export interface Aim {
  head: V;
  hips: V;
  hand: V;
  foot: V;
  m: Bones;
}
/**
 * People are found by their ids beside the one fixed key, so nobody may have the id vehicles. A
 * camera that names somebody needs that person in the focus: the exclamation marks only satisfy
 * the compiler.
 */
export type Focus = { vehicles: readonly Driven[] } & Record<string, Aim>;
type Shoot = (t: number, u: number, focus: Focus) => Camera;

const { cos, PI, sin } = Math;

/** A camera in the hands of somebody who breathes. */
const held = (t: number, eye: readonly number[], at: readonly number[], fov: number, shake = 1): Camera => ({
  eye: V3.add(eye, [0.02 * shake * sin(t * 1.9), 0.018 * shake * sin(t * 2.3 + 1), 0]),
  at: V3.add(at, [0.014 * shake * sin(t * 1.3 + 2), 0.012 * shake * sin(t * 1.7), 0]),
  fov,
});
/**
 * Has no sway, so the picture moves only by what the caller works into the arguments.
 */
const still = (eye: readonly number[], at: readonly number[], fov: number): Camera => ({ eye, at, fov });
const move = (from: readonly number[], to: readonly number[], u: number): V => V3.lerp(from, to, ease(u));
/** A little nearer on each beat. */
const pulse = (t: number): number => 0.5 + 0.5 * cos(2 * PI * beatAt(t));
const onto = (focus: Focus, id: string, up = 0): V => V3.add(focus[id]!.head, [0, up, 0]);

/** Faces somebody from the front, so far away and so much to the side. */
const portrait =
  (id: string, far: number, side: number, fov: number, up = 0.05): Shoot =>
  (t, u, focus) => {
    const { head, m } = focus[id]!;
    // Elements 8 and 10 are the x and z of the torso's forward axis. Its y is left out so that
    // bending over neither lifts nor sinks the camera, and the norm keeps far a true distance.
    const ahead = V3.norm([m.torso[8]!, 0, m.torso[10]!]);
    // A quarter turn in the plane of the floor: ahead [0, 0, 1] gives right [1, 0, 0].
    const right = [ahead[2], 0, -ahead[0]];
    // The eye comes 8 percent nearer and slides 0.12 across, half of it on either side of the
    // given place. A far of 1.75 becomes 1.61, and a side of 0.35 runs from 0.29 to 0.41.
    const eye = V3.add(V3.add(head, V3.mul(ahead, far * (1 - 0.08 * u))), V3.mul(right, side + 0.12 * (u - 0.5)));
    return held(t, V3.add(eye, [0, up, 0]), V3.add(head, [0, -0.06, 0]), fov, 0.6);
  };

/**
 * Positions are in each scene's own coordinates, so a camera can't serve another scene without new
 * numbers. Those that aim at fixed points simply leave the focus parameter out.
 */
export const CAMS: Readonly<Record<string, Readonly<Record<string, Shoot>>>> = {
  set: {
    wide: (t, u) => held(t, move([4.6, 2.3, 5.6], [3.4, 1.9, 4.6], u), [-0.1, 1.1, 0.4], 42),
    // Elements 12 to 14 of the torso's matrix are its position. The target sits 0.42 above that
    // point and moves with him, while the eye travels along z by itself.
    slate: (t, u, focus) =>
      held(
        t,
        [-0.45, 1.72, lerp(-0.75, -0.3, ease(u))],
        V3.add(focus.ruvo!.m.torso.slice(12, 15) as unknown as V, [0.02, 0.42, 0]),
        36,
      ),
    // A shake of 2.2 multiplies the sway of held: the eye drifts up to 0.044 to each side instead
    // of 0.02.
    camcorder: (t, u) => held(t, [lerp(-0.7, 0.5, u), 1.35, 3.9], [lerp(-0.3, 0.25, u), 1.05, -1.2], 35, 2.2),
  },
  roofs: {
    far: (t, u) => held(t, [lerp(-20.4, -19.8, u), 13.85, 18.4], [-15.2, 14.75, 13.6], 42),
    pair: (t, u) => held(t, move([6.4, 11.2, 6.2], [5, 11.5, 6.4], u), [-1.4, 10.9, 0.4], 44),
    side: (t, _u, focus) =>
      held(t, V3.add(focus.lev!.hips, [1.1, 0.5, 3.4]), V3.add(focus.lev!.hips, [0.5, 0.2, 0]), 40),
    face: portrait('lev', 1.5, 0.35, 38),
    edge: (t, u, focus) => held(t, [0.9, lerp(12.9, 12.3, u), 2.9], V3.lerp(focus.lev!.foot, [0, 10, 0.2], 0.55), 46),
    // Two views in one shot. Until u is 0.42 the eye is at height 11.7 with a fixed roll; then it
    // jumps down to 0.5 and looks at the hips, without sway, while the roll grows from 0.21 to
    // 0.5.
    shaft: (t, u, focus) =>
      u < 0.42
        ? { ...held(t, [0.42, 11.7, 1.15], V3.add(focus.lev!.head, [0, -0.3, 0]), 58, 2), roll: 0.1 }
        : { ...still([0.25, 0.5, 0.3], focus.lev!.hips, 74), roll: 0.5 * u },
  },
  drive: {
    garage: (t, u) => held(t, move([-3.2, 0.6, 6.2], [-2.4, 1, 7], u), [0, 0.9, 0.4], 50, 2),
    robot: (t, u) => held(t, move([1.6, 1.2, 4], [1.3, 1.6, 5.4], u), [0.4, 1.5, 13], 42),
    inside: (t) => ({ ...held(t, [0.12, 1.52, 2.7], [0, 1.18, -0.2], 46, 2), roll: 0.03 * sin(t * 2) }),
    side: (t, u) => held(t, [5.2, lerp(0.8, 1.5, u), lerp(4.5, -1, u)], [0, 1, 0.4], 46, 1.6),
    pass: (t, u) => held(t, [lerp(-3.4, -1.2, u), lerp(0.4, 5.2, ease(u)), lerp(8.5, -9, ease(u))], [0, 1, 0], 50, 1.5),
  },
  burst: Object.fromEntries(
    ['cheer', 'kick', 'fly', 'punch', 'hit', 'dive', 'cool'].map((name) => [
      name,
      ((t, u) => {
        // The height serves eye and target alike, which keeps the view level. The three poses
        // named here are seen from farther off; the other four share the last pair.
        const [height, far] =
          name === 'fly' ? [1.25, 5.2] : name === 'dive' ? [1.2, 5.4] : name === 'hit' ? [1.25, 5.9] : [1.05, 4.9];
        // The approach is over after a third of the shot, because u * 3 is capped at 1; after that
        // only the beat moves the eye. For fly it goes from 5.2 to 4.3, and to 4.18 at the top of
        // a pulse.
        const zoom = far - 0.9 * ease(Math.min(1, u * 3)) - 0.12 * pulse(t);
        // The angle belongs to the pose and picks the place on a circle around the origin. At 0
        // the eye is on the positive z axis.
        const turn = burstTurn(name);
        const eye = [zoom * sin(turn), height, zoom * cos(turn)];
        return { ...still(eye, [0, height, 0], 34), roll: 0.05 * sin(t * 3) };
      }) satisfies Shoot,
    ]),
  ),
  word: {
    // The pulse takes the eye from z 8.4 to 8.0 and back. front2 is the same view with x mirrored,
    // as below2 is of below, where the roll changes its sign too.
    front: (t, u) => still([lerp(-1.6, 0.2, u), 1.5, 8.4 - 0.4 * pulse(t)], [0, 1.3, 0], 48),
    front2: (t, u) => still([lerp(1.6, -0.2, u), 1.5, 8.4 - 0.4 * pulse(t)], [0, 1.3, 0], 48),
    below: (t, u) => ({ ...still([lerp(-4.2, -3, u), 0.45, 6.2 - 0.3 * pulse(t)], [0.1, 1.5, 0], 56), roll: -0.08 }),
    below2: (t, u) => ({ ...still([lerp(4.2, 3, u), 0.45, 6.2 - 0.3 * pulse(t)], [-0.1, 1.5, 0], 56), roll: 0.08 }),
  },
  stage: {
    wide: (t, u) => held(t, move([-2.5, 2.2, 13], [1, 2.4, 11.5], u), [0, 2.9, -1], 44),
    crane: (t, u) => held(t, move([5.5, 6.6, 9.5], [-3, 3.4, 10.5], u), [0, 2.4, -0.6], 42, 0.5),
    miro: portrait('miro', 1.75, 0.35, 40, -0.1),
    guitar: (t, u, focus) =>
      held(t, V3.add(focus.lev!.hips, [lerp(-0.5, 0.3, u), 0.1, 2.2]), V3.add(focus.lev!.hips, [0, 0.4, 0]), 42),
    drums: (t, u, focus) => held(t, [lerp(-1.9, -1.3, u), 2.9, 0.6], onto(focus, 'bo', -0.3), 44),
    crowd: (t, u) => held(t, move([1.2, 3.2, -3.1], [-0.8, 3.4, -3.2], u), [0, 1.6, 5], 56),
    // Aims at the middle between the two heads, so both stay in the picture when either of them
    // moves.
    duo: (t, u, focus) =>
      held(t, [lerp(-1.6, -0.9, u), 2.65, 3.5], V3.lerp(focus.teo!.head, focus.miro!.head, 0.5), 34),
  },
  street: {
    reveal: (t, u) => held(t, [lerp(-0.9, -0.5, u), 0.35, -0.4], [0, lerp(1.1, 1.9, ease(u)), 3.4], 56),
    visor: portrait('robot', 1.7, 0.25, 40, -0.12),
    duel: (t, u) => held(t, [lerp(-2.7, -2.2, u), 1.25, lerp(-4, -3.6, u)], [-0.3, 1.05, -0.4], 42, 2),
    // Walks an arc of radius 4.2 around the origin, from 2.5 to 3.4 radians. The target is a
    // little off that centre, so the distance to it changes slightly on the way.
    ring: (t, u) => held(t, [4.2 * sin(2.5 + u * 0.9), 2, 4.2 * cos(2.5 + u * 0.9)], [-0.3, 0.95, -0.2], 46, 1.5),
  },
  bike: {
    start: (t, u) => held(t, move([1.7, 0.5, 2.6], [2.4, 0.9, 3.4], u), [0.1, 0.9, 0], 44, 1.4),
    side: (t, u) => held(t, [lerp(3.6, 4.4, u), 1, lerp(1.6, -1.2, u)], [0.2, 0.95, -0.5], 46, 2),
    behind: (t, u, focus) =>
      held(t, [lerp(-1.6, -1, u), 1.25, 2.4], V3.lerp(focus.teo!.head, focus.robot!.head, 0.4), 48, 2),
    // The target rises three times as much as the eye, 0.9 against 0.3 for a jump of 1, so the
    // view tips up after the bike.
    ramp: (t) => held(t, [3.6, 0.7 + 0.3 * bikeJump(t), 4.8], [0.1, 0.9 + 0.9 * bikeJump(t), 0], 46, 1.4),
  },
  solo: {
    front: (t, u) => ({
      ...held(t, [lerp(-1.2, 1.2, u), 0.8, 4.3 - 0.2 * pulse(t)], [0, 1.25, 0.4], 42),
      roll: lerp(-0.12, 0.12, u),
    }),
    hands: (t, u, focus) =>
      held(
        t,
        V3.add(focus.lev!.hips, [lerp(0.75, -0.1, u), 0.5, 1.15]),
        V3.add(focus.lev!.hips, [lerp(0.3, -0.05, u), 0.22, 0.1]),
        44,
        0.6,
      ),
    dancers: (t, u) => held(t, [lerp(3, -3, u), 1.4, 5.6], [0, 1.15, -0.4], 46),
    leap: (t) => held(t, [0.5, 0.3, 4.4], [0, 1.7, 0.4], 52),
  },
  glide: {
    start: (t, u, focus) => held(t, [3.4, 13.4, lerp(4.5, 6, u)], V3.add(focus.lev!.hips, [0, 0.7, 0]), 48),
    // Eye and target both contain gliderHeight, so the glider keeps its place in the picture at
    // whatever height it is. With it in only one of them the view would tip as the height changes.
    front: (t, u) => held(t, [lerp(-1.4, 1.2, u), gliderHeight(t) - 0.7, 5.2], [0, gliderHeight(t) - 0.1, 0], 44, 1.6),
    above: (t, u) => held(t, [lerp(-3, -1.5, u), gliderHeight(t) + 5.4, -5], [0, gliderHeight(t) - 1.5, 1.5], 52),
    teo: (t, u, focus) =>
      held(
        t,
        V3.add(focus.teo!.head, [lerp(0.9, 0.5, u), 0.05, 1.9]),
        V3.lerp(focus.teo!.head, focus.lev!.head, 0.35),
        42,
        1.6,
      ),
    side: (t, u) => held(t, [6.4, gliderHeight(t) + lerp(1.5, -0.5, u), 1], [0, gliderHeight(t) - 0.2, -0.2], 42),
    nails: (t, u) => held(t, [lerp(1.9, 1.2, u), gliderHeight(t) + 0.6, 2.8], [0, gliderHeight(t) + 0.3, 0], 46, 2),
    below: (t, u) => held(t, [lerp(-1, 1, u), gliderHeight(t) - 5.2, 2.2], [0, gliderHeight(t), 0], 52),
    break: (t) => ({
      ...held(t, [-2.2, gliderHeight(t) - 0.4, 4.4], [0, gliderHeight(t) - 0.1, 0], 48, 4),
      roll: 0.2 * sin(t * 5),
    }),
    // The roll is u itself, in radians, so the picture has turned by about 57 degrees when u
    // reaches 1.
    fall: (t, u, focus) => ({
      ...held(t, V3.add(focus.lev!.hips, [0.4, 4.2, 1.6]), V3.lerp(focus.lev!.hips, focus.teo!.hips, 0.5), 52, 2),
      roll: u,
    }),
    // The argument of ease starts at -0.2 and passes 0 only after a sixth of the shot, which
    // delays the way down. The target follows 0.6 of the hips' height but stays at 0.6 or above:
    // hips at 4 give 2.4, hips at 0.5 give 0.6.
    sea: (t, u, focus) =>
      held(
        t,
        [4.1, lerp(1.3, 0.16, ease(u * 1.2 - 0.2)), 5.4],
        [0, Math.max(0.6, focus.lev!.hips[1] * 0.6), 0],
        50,
        1 + u,
      ),
  },
  deep: {
    wide: (t, u, focus) =>
      held(
        t,
        V3.add(focus.miro!.hips, [lerp(-6, -4.4, u), lerp(0.6, 0, u), lerp(2.5, -2, u)]),
        V3.add(focus.miro!.hips, [-0.8, -0.4, 0]),
        50,
        3,
      ),
    miro: (t, u, focus) => held(t, V3.add(focus.miro!.head, [lerp(1, 0.5, u), -0.35, -1.9]), focus.miro!.head, 42, 2),
    reach: (t, u, focus) =>
      held(t, V3.add(focus.lev!.hips, [lerp(1.9, 1, u), 0.6, -3]), V3.add(focus.lev!.hips, [0.1, 0.1, -0.6]), 44, 2),
    // The roll swings by t and not by u, up to 0.3 either way, and takes about nine seconds for a
    // full swing.
    debris: (t, u, focus) => ({
      ...held(
        t,
        V3.add(focus.miro!.hips, [-3.4, -1, lerp(-4.2, -3.2, u)]),
        V3.add(focus.miro!.hips, [-0.7, -0.3, 0.4]),
        52,
        3,
      ),
      roll: 0.3 * sin(t * 0.7),
    }),
    tv: (t, u) => held(t, move([1.9, 1.9, -5.4], [0.5, 1.1, -7], u), [0, 0.95, -10], 42, 2),
    // The target lies halfway between a fixed point and Lev's head, so it moves half as far as he
    // does.
    lamp: (t, u, focus) =>
      held(t, move([-1, 1, -12.6], [-1.5, 2, -12.9], u), V3.lerp([0, 2.3, -10], focus.lev!.head, 0.5), 56, 2),
  },
  climb: {
    // Only the target climbs here; the eye stays low and has to look up more and more. In side and
    // top the eye climbs along.
    below: (t, u) => held(t, [lerp(-1.6, -1, u), 0.5, 4.2], [0, climbHeight(t) + 0.5, 0.8], 58, 1.5),
    hand: (t, _u, focus) =>
      held(t, V3.add(focus.miro!.head, [1.2, 0.5, 1.3]), V3.add(focus.miro!.head, [-0.2, 0.15, 0]), 44, 1.5),
    side: (t, u) => held(t, [lerp(4.4, 3.8, u), climbHeight(t) + 0.6, 3.4], [0, climbHeight(t) - 0.3, 0.8], 48),
    top: (t, u) => held(t, [lerp(0.9, 0.4, u), climbHeight(t) + 3.6, 2.9], [0, climbHeight(t) + 0.4, 1], 52, 1.5),
  },
  dawn: {
    wide: (t, u) => held(t, move([-6.5, 12.4, 10.5], [-2, 12, 9.6], u), [0, 11.4, -1], 42),
    miro: portrait('miro', 1.8, -0.4, 40, -0.12),
    drummer: (t, u) => held(t, [lerp(-2.1, -1.4, u), 12.1, 0.5], [0, 11.3, -2.2], 46),
    // An arc of radius 8.5 around the origin, from 0.9 down to -0.6 radians, at an even pace
    // because u goes in without ease.
    round: (t, u) => held(t, [8.5 * sin(0.9 - u * 1.5), 12.8, 8.5 * cos(0.9 - u * 1.5)], [0, 11.1, -0.4], 42),
    robot: portrait('robot', 2.1, 0.5, 40, -0.1),
    guitar: (t, u, focus) =>
      held(t, V3.add(focus.lev!.hips, [lerp(0.6, -0.2, u), -0.1, 2.3]), V3.add(focus.lev!.hips, [0, 0.45, 0]), 42),
    line: (t, u) => held(t, [lerp(4.6, 3.6, u), 11.3, 3.6], [-0.6, 11.2, -0.2], 40),
    crane: (t, u) => held(t, move([0, 12, 8.5], [3, 19, 20], u), [0, lerp(11.3, 10, ease(u)), -1], 44, 0.4),
  },
  finale: {
    // The eye arrives early, at u of about 0.87, where u * 1.15 reaches the cap of 1. The target
    // and the field of view go on changing until the end.
    model: (t, u) =>
      held(
        t,
        move([0.2, 1.2, 0.9], [1.6, 2.4, 6.2], Math.min(1, u * 1.15)),
        move([0, 1.15, -1], [-0.5, 1.1, 0], u),
        lerp(50, 44, u),
        0.6,
      ),
    line: (t, u) => held(t, [lerp(-0.8, 0.6, u), 1.35, 4.9], [0, 1.08, -1.2], 40, 1.6),
    all: (t, u) => held(t, move([0.3, 1.3, 4.6], [0, 1.8, 6.6], u), [0, 1.2, -1.4], 42),
    slate: (t) => held(t, [0.25, 1.5, 5.6], [0.35, 1.2, 0], 40, 0.5),
    // It stands still, whatever they do before it; their names have room beside them.
    ...Object.fromEntries(
      MEMBERS.map(({ id }, index) => [
        id,
        ((t, u) => {
          // The index is the place in MEMBERS, so its order decides who is found here. The camera
          // looks along negative z and aims 0.42 to the left of the person, who therefore stands
          // right of the middle.
          const [x, z] = placeInRow(index, true);
          return held(t, [x - 0.1 + 0.12 * u, 1.25, z + 2.75], [x - 0.42, 1.08, z], 40, 0.5);
        }) satisfies Shoot,
      ]),
    ),
  },
};

/**
 * A wrong name throws here, with both names in the message, and not later when something calls
 * undefined.
 */
export const cameraOf = (scene: string, cam: string): Shoot => {
  const shoot = CAMS[scene]?.[cam];
  if (!shoot) throw new Error(`No camera ${cam} in ${scene}`);
  return shoot;
};
