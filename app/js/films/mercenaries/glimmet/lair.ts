// Cameras that look for faces, the moon, and whoever leaps, sulks, dances, piles up, has lunch or does business.
import { rand } from '#lib/gpu/chance.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import type { CastId, StandOptions } from '../kit/types.ts';
import { BN, CORNER, CR, DESK, HAY, LG, PEN, PILE, SODA, SPYD } from './places.ts';
import {
  type Actor,
  cam,
  clamp,
  type Fields,
  hooded,
  lerp,
  lightsTinkrel,
  M4,
  man,
  type Point,
  type PoseRecord,
  type Scene,
  type SceneProp,
  type ShotCamera,
  type Team,
  talk,
  V3,
  zp,
  zpose,
} from './scene.ts';

const { stand, sitFloor, prone, supine, airborne } = GlimmetPose;
const { D, solve } = GlimmetCast;
/**
 * How far a class has its shoulders from the middle. Hands placed by it hang beside a broad body
 * as well as a slim one.
 */
const aside = (cls: CastId): number => D[cls].shX;
/**
 * Even places are red and odd ones tarq, so moving an entry in a list can change its team.
 */
const teamOf = (at: number): Team => (at % 2 ? 'tarq' : 'red');

// ── Cameras ──

const level = (way: Point) => V3.norm([way[0]!, 0, way[2]!]);
/**
 * Aims at the chest in place of the head if asked. ls and lu move the point looked at sideways and
 * up without moving the eye; what remains goes on to cam.
 */
type FaceOptions = Partial<ShotCamera> & { chest?: boolean; ls?: number; lu?: number };
/** Before somebody's face: so far away, so much higher, so far to his left. */
export function faceCam(
  actor: Actor,
  d: number,
  u: number,
  sd: number,
  fov: number,
  options: FaceOptions = {},
): ShotCamera {
  const { chest, ls = 0, lu = 0, ...more } = options;
  const { head, pts } = solve(actor.cls, actor.pose!);
  // Elements 8 to 10 of the head's matrix are the way it faces. The height is dropped so that a
  // nod does not lift or sink the camera; the head must therefore not point straight up or down.
  const f = level([head[8]!, 0, head[10]!]);
  // A quarter turn on the ground: facing [0, 0, 1] gives [1, 0, 0].
  const s = [f[2], 0, -f[0]];
  const anchor = chest ? pts.chest : pts.head;
  const eye = V3.add(V3.add(anchor, V3.mul(f, d)), V3.add(V3.mul(s, sd), [0, u, 0]));
  return cam(eye, V3.add(V3.add(anchor, V3.mul(s, ls)), [0, lu, 0]), fov, more);
}
/** Before the head of somebody who lies. */
export function proneCam(
  actor: Actor,
  d: number,
  h: number,
  sd: number,
  fov: number,
  options: Omit<Partial<ShotCamera>, 'at'> & { at?: Point; look?: Point } = {},
): ShotCamera {
  // With at the camera looks at that point and look is ignored; otherwise look is added to the
  // head.
  const { at, look = [0, -0.03, 0], ...more } = options;
  const { pts } = solve(actor.cls, actor.pose!);
  // For somebody lying down the line from pelvis to head gives the direction, since the face may
  // be turned to the ground.
  const dir = level(V3.sub(pts.head, pts.pelvis));
  const side = [dir[2], 0, -dir[0]];
  const eye = V3.add(V3.add(pts.head, V3.mul(dir, d)), V3.add(V3.mul(side, sd), [0, h, 0]));
  return cam(eye, at ?? V3.add(pts.head, look), fov, more);
}

export function moonShot(lt: number, { dy = 0 }: { dy?: number } = {}): Scene {
  // The disc grows by 26 a second around a trembling middle. The sky grows evenly too: at 1 it
  // runs from -50 to 1010, still centred on 480, and its spare edge covers the frame while it
  // tilts. The flash is gone by 0.25.
  const size = 330 + 26 * lt;
  return {
    set: null,
    bg: [0.1, 0.16, 0.85],
    cards: [
      { tex: 'moonSky', x: -40 - 10 * lt, y: -40 - 6 * lt, w: 1040 + 20 * lt, h: 620 + 12 * lt, rot: 0.02 * lt },
      {
        tex: 'moonDisc',
        x: 480 + 2 * Math.sin(40 * lt) - size / 2,
        y: 270 + dy - size / 2,
        w: size,
        h: size,
        rot: 0.05 * Math.sin(1.3 * lt),
      },
    ],
    post: { zoom: 0.3, flash: clamp(0.5 - 2 * lt) },
  };
}

// ── The farmyard ──

export function leap(lt: number): PoseRecord {
  // Waits for half a second on high before the jump.
  if (lt < 0.5) return stand('man', 9.2, -3.4, -2.2, { y: 9.2, hR: [-0.3, 0.6, 0.2], hL: [0.3, 0.6, 0.2] });
  // The jump takes 1.8, and the clamp leaves him on the hay afterwards.
  const k = clamp((lt - 0.5) / 1.8);
  // The ground is crossed at an even pace while k * k makes the fall gather speed, and the sine
  // adds a hop of up to 1.2. Halfway the height is 10.2 - 9.7 / 4 + 1.2, about 8.98.
  const p = [lerp(9, HAY[0], k), lerp(10.2, 0.5, k * k) + 1.2 * Math.sin(Math.PI * k), lerp(-3, HAY[2], k)];
  return airborne('man', p, [0.5, 0.8, -0.3], [-0.6, -0.2, 0.6], { hR: [-0.35, 0.45, 0.2], hL: [0.35, 0.45, 0.2] });
}

export function penCrew(_t: number): Actor[] {
  // The middle value of PEN is skipped; everybody lies or sits on the floor around its x and z.
  const [x, , z] = PEN;
  return [
    {
      cls: 'zippet',
      team: 'red',
      face: { eyes: 'shut', mouth: 'frown' },
      pose: sitFloor('zippet', x - 1.8, z - 1.4, 0.6, { hR: [-0.1, 0.6, 0.2], hL: [0.1, 0.6, 0.2], nk: [0.3, 0, 0] }),
    },
    { cls: 'zippet', team: 'tarq', face: { eyes: 'shut' }, pose: supine('zippet', x + 0.4, z + 0.6, 2.2) },
    {
      cls: 'hulmar',
      team: 'red',
      face: { brows: 'sad', mouth: 'frown' },
      pose: sitFloor('hulmar', x + 1.6, z - 1.5, -0.6),
    },
    { cls: 'korvash', team: 'tarq', face: { eyes: 'shut' }, pose: prone('korvash', x - 1.2, z + 1.4, 1.2) },
  ];
}

export interface Strewn {
  cls: CastId;
  team: Team;
  x: number;
  z: number;
  yaw: number;
  /** On his back. */
  sup: boolean;
}
const lairClasses = 'hulmar zippet korvash torchel grennik salvik tinkrel farsel slinque zippet korvash hulmar'.split(
  ' ',
) as CastId[];
export const PILE_LAIR: readonly Strewn[] = (() => {
  // Worked out once, from a fixed seed, so the heap is the same in every shot. Each entry draws x,
  // z, yaw and side in that order; another draw in between would move everyone after it.
  const g = rand(71);
  return lairClasses.map((cls, at) => ({
    cls,
    team: teamOf(at),
    x: PEN[0] - 2.2 + 4.4 * g(),
    z: PEN[2] - 1.8 + 3.6 * g(),
    yaw: 2 * Math.PI * g(),
    sup: g() < 0.5,
  }));
})();

export function dragon(t: number): SceneProp[] {
  const a = 1.3 * t;
  // An ellipse 7 wide and 2.5 deep, one round in about 4.8, bobbing by 0.6. The yaw of a quarter
  // turn more than a points the body along its path.
  const [x, y, z] = zp(BN, 7 * Math.sin(a), 7.4 + 0.6 * Math.sin(2.6 * t), -7 + 2.5 * Math.cos(a));
  const flap = 0.7 * Math.sin(14 * t);
  const base = M4.chain(M4.translate(x, y, z), M4.rotY(a + Math.PI / 2), M4.scale(2.2));
  // The wings build on the body's matrix and so fly with it. The second one is mirrored after the
  // flap, so both beat up and down together.
  return [
    { kind: 'dragonBody', M: base },
    { kind: 'dragonWing', M: M4.chain(base, M4.translate(0.08, 0.1, 0.05), M4.rotZ(flap)) },
    { kind: 'dragonWing', M: M4.chain(base, M4.translate(-0.08, 0.1, 0.05), M4.scale(-1, 1, 1), M4.rotZ(flap)) },
  ];
}

export function danceSlinque(t: number, isFlat: boolean): Actor {
  const [x, z] = SPYD;
  const common = { cls: 'slinque', team: 'tarq' } as const;
  if (isFlat)
    return {
      ...common,
      hat: 'none',
      face: { mouth: 'o', eyes: 'crazy' },
      pose: zpose(BN, supine('slinque', x, z, Math.PI / 2)),
    };
  // Legs take turns: at 1 the left is lifted by 0.5 and the right stays down, at -1 the right is
  // lifted by 0.4. The hands rise and sink against each other by 0.15.
  const kick = Math.sin(6 * t);
  return {
    ...common,
    hat: 'hatstack',
    face: { mouth: 'grin', eyes: 'half' },
    pose: zpose(
      BN,
      stand('slinque', x, z, -Math.PI / 2 + 0.5, {
        liftL: Math.max(0, 0.5 * kick),
        liftR: Math.max(0, -0.4 * kick),
        fl: 0.4 * kick,
        hR: [-0.45, 0.25 + 0.15 * kick, 0.1],
        hL: [0.45, 0.25 - 0.15 * kick, 0.1],
      }),
    ),
  };
}

/**
 * The order settles both the place in the ring, 40 degrees apart, and the team.
 */
export const PILE_CLS: readonly CastId[] = [
  'korvash',
  'hulmar',
  'salvik',
  'zippet',
  'grennik',
  'torchel',
  'slinque',
  'farsel',
  'tinkrel',
];
/** Around one crate; or, once they have begun to let each other go first, in a heap. */
export function pile(t: number, isStanding: boolean): Actor[] {
  // The same seed on every call gives each body the same spot and the same tilt from picture to
  // picture; otherwise the heap would flicker. Time enters through sw alone.
  const g = rand(12);
  const [px, pz] = PILE;
  return PILE_CLS.map((cls, i) => {
    const a = (2 * Math.PI * i) / PILE_CLS.length;
    const [s, c] = [Math.sin(a), Math.cos(a)];
    const team = teamOf(i);
    // On the ring of 2.2 the yaw is a + Math.PI, which turns each face to the crate.
    if (isStanding)
      return {
        cls,
        team,
        face: { mouth: 'o' },
        pose: zpose(BN, stand(cls, px + 2.2 * s, pz + 2.2 * c, a + Math.PI, { nk: [0.3, 0, 0] })),
      };
    const r = 0.4 + 0.6 * g();
    // Each one swings at a speed and phase of his own, so the heap never moves in step.
    const sw = Math.sin(t * (5 + i) + i);
    // Between 0.35 and 1.2, with part of it coming from the swing.
    const high = 0.35 + 0.7 * g() + 0.15 * Math.abs(sw);
    return {
      cls,
      team,
      shadow: false,
      grips: { L: 'fist', R: 'fist' },
      face: { mouth: 'scream', open: 0.8, eyes: 'crazy' },
      pose: zpose(
        BN,
        airborne(cls, [px + r * s, high, pz + r * c], [Math.sin(a + 0.4 * sw), 0.4 + 0.6 * g(), c], [c, -0.4, -s], {
          hR: [-0.3, 0.4 + 0.2 * sw, 0.3],
          hL: [0.3, 0.3 - 0.2 * sw, 0.3],
        }),
      ),
    };
  });
}

// ── The ledge ──

export function sodaKorvash(_t: number, extra: Fields = {}): Actor {
  const pose = sitFloor('korvash', SODA[0], SODA[1], 0.5 * Math.PI + 0.4, {
    y: 1.7,
    hR: [-0.06, 0.38, 0.28],
    hL: [aside('korvash'), -0.25, 0.05],
  });
  // Keeps where the feet are on the ground plan but sets them at 1.78, a little above the ledge at
  // 1.7, so that they do not sink into it.
  const onLedge = ([x, , z]: Point) => [x!, 1.78, z!];
  return {
    cls: 'korvash',
    team: 'tarq',
    itemR: 'sodaCup',
    grips: { R: 'grip' },
    face: { eyes: 'half', mouth: 'o' },
    pose: zpose(LG, { ...pose, fLw: onLedge(pose.fLw!), fRw: onLedge(pose.fRw!) }),
    ...extra,
  };
}

/**
 * Gives a pose without an actor, as leap does, so the caller has to supply the class and the
 * clothes.
 */
export function thugCrawl(lt: number): PoseRecord {
  const ph = 2 * Math.PI * 1.6 * lt;
  const reach = aside('man') + 0.1;
  // Moves forward for 6, then stays 1.1 short of the soda. The arms reach in opposition, one at
  // 0.57 while the other is at 0.33, and go on doing so after he has arrived.
  return prone('man', lerp(-5, SODA[0] - 1.1, clamp(lt / 6)), SODA[1] - 0.6, Math.PI / 2, {
    y: 1.7,
    nk: [-1.1, 0, 0],
    tilt: 0.3,
    hR: [-reach, 0.45 + 0.12 * Math.sin(ph), 0.25],
    hL: [reach, 0.45 - 0.12 * Math.sin(ph), 0.25],
  });
}

// ── The corridor and the office ──

export function tinkrelLights(t: number, options: StandOptions = {}): Actor {
  return lightsTinkrel({
    eyewear: 'shades',
    itemR: 'wrench',
    grips: { R: 'grip' },
    face: talk(t, 1, { mouth: 'teeth' }),
    pose: zpose(CR, stand('tinkrel', -3.5, -1.5, Math.PI / 2 + 0.5, { hR: [-0.25, 0.35, 0.35], ...options })),
  });
}

export const cornerSlinque = (_t: number): Actor => ({
  cls: 'slinque',
  team: 'red',
  face: { mouth: 'smirk', eyes: 'half' },
  pose: zpose(
    CR,
    stand('slinque', CORNER[0], CORNER[1], -Math.PI / 2 - 0.4, {
      hR: [-(aside('slinque') + 0.02), -0.05, -0.05],
      eR: [-1, 0, -0.5],
      nk: [0, 0.3, 0],
      fl: 0.1,
      liftL: 0.02,
    }),
  ),
});

/**
 * aim is taken out of the options before they reach the stance. It closes the hand and puts the
 * pistol in it together, and leaves the pose as it is.
 */
export function tovrinCorner(_t: number, { aim, ...options }: StandOptions & { aim?: boolean } = {}): Actor {
  return man('tovrin', {
    grips: { R: aim ? 'grip' : 'relax' },
    ...(aim && { itemR: 'pistol' }),
    pose: zpose(CR, stand('man', CORNER[0], CORNER[1] + 0.4, -Math.PI / 2 - 0.3, { hL: [0.2, -0.1, 0], ...options })),
  });
}

export function hoodHall(t: number, options: StandOptions = {}): Actor {
  // The extra 0.25 holds the fists well away from the body. Left and right differ just in the sign
  // of x.
  const reach = aside('man') + 0.25;
  return hooded({
    grips: { L: 'fist', R: 'fist' },
    face: talk(t, 1.2, { brows: 'angry', eyes: 'half' }),
    pose: stand('man', -3.8, -1.6, -2.4, {
      hR: [-reach, -0.05, -0.05],
      hL: [reach, -0.05, -0.05],
      eR: [-1, 0, -0.4],
      eL: [1, 0, -0.4],
      ...options,
    }),
  });
}

/**
 * A wave opens the left hand and lifts it to 0.55, shaking by 0.06. Without it both hands rest at
 * the same height and depth before him.
 */
export function deskSlinque(t: number, { wave }: { wave?: boolean } = {}): Actor {
  const shX = aside('slinque');
  return {
    cls: 'slinque',
    team: 'tarq',
    grips: { L: wave ? 'open' : 'relax' },
    face: talk(t, 1, { brows: 'flat' }),
    pose: stand('slinque', DESK[0], DESK[2] - 0.75, 0, {
      dy: -0.45,
      sp: [0.1, 0, 0],
      nk: [0.05, 0.1 * Math.sin(0.8 * t), 0],
      hR: [-(shX + 0.1), 0.05, 0.42],
      hL: wave ? [shX + 0.25, 0.55 + 0.06 * Math.sin(9 * t), 0.25] : [shX + 0.12, 0.05, 0.42],
    }),
  };
}
