// The whole film, cut by cut.
import { hold, type Placed } from '#kits/films/cameras.ts';
import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import { pulse } from '#kits/films/tracks.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { TextureKey } from './art.ts';
import type { CatState } from './cat.ts';
import { hourAt } from './daylight.ts';
import { roomBase, shotDromik3, shotDromik4, shotDromikHello } from './dromik.ts';
import { cupPlace, type HandGrip, type HandOptions, Hands, handFromScreen, type Side } from './hands.ts';
import { DURATION } from './lines.ts';
import { CAN } from './props.ts';
import {
  armLook,
  ENVS,
  present,
  type Shot,
  shake,
  shotH1,
  shotH2,
  shotH3,
  shotH4,
  shotH5,
  shotH10,
  shotPhoneB,
  shotPhoneC,
  shotSpoonStove,
  steamOver,
  stoveBase,
} from './script.ts';
import type { Chunk, HeldProp, Stage, Thing } from './stage.ts';
import { eatShot, shotBoard, shotHalf, shotJarTable, soupIn, TABLE_CAM, tableBase } from './table.ts';

/**
 * Both ends are seconds of the whole film, the clock that SHOTS uses, not seconds into a shot.
 * They have to differ, since move divides by their distance.
 */
type Range = readonly [from: number, to: number];
type View = (t: number) => Placed;

/** From one camera to another while a shot lasts. */
const move =
  ([from, to]: Range, a: Placed, b: Placed): View =>
  (t) => {
    // With the range [4.5, 8.1], t = 6.3 is halfway: 1.8 / 3.6 = 0.5 goes into ease. The range
    // need not match the cut: the jar turned from 31.6 has a camera that glides only from 34.4 to
    // 35.6, so ease has to hold its end values outside the range.
    const k = ease((t - from) / (to - from));
    return hold(V3.lerp(a.eye, b.eye, k), V3.lerp(a.at, b.at, k), lerp(a.fov, b.fov, k));
  };
/** The same moment, seen by another camera: hands and food stay where they are. */
const seenBy =
  (shot: Shot, view: View, amp = 0.001): Shot =>
  (t) => ({ ...shot(t), camera: shake(view(t), t, amp, 6) });

/** A smell one can see. */
const green = [0.3, 1, 0.2];
/**
 * Sets steam and smell together, so the tint cannot be forgotten. It is spread last into a stage,
 * where it replaces any steam that was set before.
 */
const stinks = (at: V, t: number, n = 6, k = 0.5): Partial<Stage> => ({ steam: steamOver(at, t, n, k), smell: green });

/** A hand at a place of the picture. */
const reaches = (
  stage: Stage,
  side: Side,
  tip: readonly number[],
  ent: readonly number[],
  grip: HandGrip,
  more: Partial<HandOptions> = {},
) => handFromScreen(stage.camera, side, { tip, ent, grip }, { y: 0.1, ...more }, armLook(stage.set, stage.t));

// ── Things on the table ──

const goods: readonly (readonly [TextureKey, 'can' | 'jar' | 'pickles' | 'jarPaste' | 'pouch' | 'box', number])[] = [
  ['canNatural', 'can', -0.42],
  ['canTomato', 'can', -0.29],
  ['canDromik', 'can', -0.16],
  ['jarSauce', 'jar', -0.04],
  ['jarPickles', 'pickles', 0.08],
  ['jarPaste', 'jarPaste', 0.21],
  ['mayo', 'pouch', 0.33],
  ['noodleLid', 'box', 0.48],
];
/**
 * Depth and turn come from sines of x, so they look strewn but are the same in every frame and in
 * every cut that shows the shelf. Depth stays between -0.08 and -0.04. As extra is spread last, a
 * caller that passes cans, jars or things replaces the goods instead of adding to them.
 */
function shelf(t: number, extra: Partial<Stage> = {}): Stage {
  const cans: NonNullable<Stage['cans']>[number][] = [];
  const jars: NonNullable<Stage['jars']>[number][] = [];
  const things: Thing[] = [];
  for (const [label, kind, x] of goods) {
    const M = M4.chain(M4.translate(x, 0, -0.06 + 0.02 * Math.sin(x * 30)), M4.rotY(0.12 * Math.sin(x * 17)));
    if (kind === 'can') cans.push({ label, M });
    else if (kind === 'pouch') things.push({ mesh: 'pouch', M }, { mesh: 'pouchFront', M, tex: 'mayo' });
    else if (kind === 'box') {
      // The box is stood on its edge: a quarter turn less 0.15 radians leaves it leaning a little.
      // It turns about its own origin, so it is lifted by 0.068 as well. Box and lid share this
      // matrix and stay together.
      const up = M4.chain(M, M4.translate(0, 0.068, -0.03), M4.rotX(Math.PI / 2 - 0.15));
      things.push({ mesh: 'noodleBox', M: up }, { mesh: 'noodleLidMesh', M: up, tex: 'noodleLid' });
    } else jars.push({ jarKind: kind, label, M });
  }
  return tableBase(t, { box: { hide: true }, feltTex: 'wood', cans, jars, things, ...extra });
}

/** The parcel. Its flaps spring open by themselves, and what comes out is not only light. */
const parcel: Shot = (t) => {
  // The flaps ease open from 2.7 to 3.05, and a dying swing is added from 3 on. At 3.1 that swing
  // is about 0.12 * 0.99 * 0.67 = 0.08, so they go some 8% too far before they settle. The factor
  // for t > 3 is needed because the exponential grows without bound before that time.
  const open = ease((t - 2.7) / 0.35) + 0.12 * Math.sin((t - 3) * 14) * Math.exp(-(t - 3) * 4) * (t > 3 ? 1 : 0);
  const flap = (z: number, turn: number): Thing => ({
    mesh: 'flap',
    M: M4.chain(M4.translate(0, 0.16, z), M4.rotY(turn), M4.rotX(-2.3 * open)),
  });
  // Two fits of shaking, the second 1.6 times as strong as the first. Both are over by 2.7, when
  // the flaps begin to open.
  const shakes = pulse(t, 1.2, 1.7) + pulse(t, 2.1, 2.7) * 1.6;
  const M = M4.rotZ(0.03 * shakes * Math.sin(t * 50));
  const things = [{ mesh: 'carton', M, tex: 'carton' as const }, flap(-0.11, 0), flap(0.11, Math.PI)].map(
    (thing): Thing => ({ ...thing, M: M4.mul(M, thing.M) }),
  );
  // The next shot begins at 4.5, so the glide is cut at 4.5 / 4.6, just before it would come to
  // rest.
  const view = move([0, 4.6], hold([0.18, 0.3, 0.62], [0, 0.08, 0], 42), hold([0.06, 0.36, 0.5], [0, 0.09, 0], 40));
  // Before 2.8 the last spread adds nothing, and the steam stays as tableBase has it. From then on
  // the smell thickens from 0 to 0.5 until 3.6.
  return tableBase(t, {
    box: { hide: true },
    feltTex: 'wood',
    things,
    camera: shake(view(t), t, 0.002, 2),
    ...(t > 2.8 && stinks([0, 0.12, 0], t, 7, 0.5 * rise(t, 2.8, 3.6))),
  });
};
/** The same parcel, later: somebody has been at it. */
const carton =
  (state: 'carton' | 'cartonBitten' | 'cartonEaten', view: View): Shot =>
  (t) =>
    tableBase(t, {
      box: { hide: true },
      feltTex: 'wood',
      things: [{ mesh: state, M: M4.rotY(-0.12), tex: 'carton' }],
      camera: shake(view(t), t, 0.0015, 2),
    });

/** A can or a jar that turns until one can read what it should not say. */
const reading =
  (label: TextureKey, kind: 'can' | 'jar' | 'jarPaste', turn: (t: number) => number, view: View): Shot =>
  (t) => {
    // The turn is given film time, not time since the cut, so each caller has to write its own
    // start into the function.
    const M = M4.rotY(turn(t));
    const stage = tableBase(t, { box: { hide: true }, camera: shake(view(t), t, 0.0008, 5) });
    return kind === 'can' ? { ...stage, cans: [{ label, M }] } : { ...stage, jars: [{ jarKind: kind, label, M }] };
  };

// ── The inspector ──

const home = (t: number, camera: Placed, cat?: CatState): Stage => ({
  t,
  set: 'room',
  env: hourAt(t).home,
  camera: shake(camera, t, 0.002, 8),
  hands: [],
  tree: false,
  chair: false,
  grain: 0.03,
  ...(cat && { cat }),
});
/**
 * Gives 0 for the first 0.16 of every 3.7 seconds, otherwise 1. At t = 14.9 the remainder is 0.1,
 * so the eyes are shut. It hangs on film time alone, so a cut does not start the rhythm again.
 */
const blinks = (t: number) => (t % 3.7 < 0.16 ? 0 : 1);
/**
 * The eyes stand at 0.55 until 14 and at 0.85 from 14.4 on. The two parts are added, so the blink
 * at 14.8 only brings them down to 0.3 and does not close them.
 */
const onBed: Shot = (t) =>
  home(t, hold([0.72, 0.8, 0.16], [0.86, 0.6, -0.85], 30), {
    M: M4.chain(M4.translate(0.88, 0.46, -0.95), M4.rotY(-0.25)),
    loaf: true,
    ph: t * 0.8,
    look: 0.2 * Math.sin(t * 0.7),
    eyes: 0.55 * blinks(t) + 0.3 * rise(t, 14, 14.4),
  });
/**
 * The look snaps to the front within 0.2 seconds from 45.5, which is 0.3 seconds after the cut, so
 * the turned head is seen first.
 */
const glances: Shot = (t) =>
  home(t, hold([0.8, 0.7, -0.05], [0.86, 0.62, -0.9], 24), {
    M: M4.chain(M4.translate(0.88, 0.46, -0.95), M4.rotY(-0.1)),
    loaf: true,
    ph: t,
    look: lerp(-0.9, 0, ease((t - 45.5) / 0.2)),
  });
/**
 * Place and ph run on the same ease, from 65 to 66.4, so both come to rest together. The nodding
 * only sets in at 66.6, after the arrival. Change the two eases as a pair.
 */
const onEdge: Shot = (t) =>
  home(t, hold([0.25, 0.8, 0.75], [0.75, 0.58, -0.72], 36), {
    M: M4.chain(M4.translate(0.78, 0.45, lerp(-1.15, -0.8, ease((t - 65) / 1.4))), M4.rotY(-0.3)),
    ph: lerp(0, 9, ease((t - 65) / 1.4)),
    look: -0.1,
    nod: 0.12 * Math.sin(t * 5) * rise(t, 66.6, 67),
    eyes: blinks(t),
  });
const onRug: Shot = (t) => {
  // Seconds since this shot's start in SHOTS; if the cut moves, this 115 has to move too. Place
  // and ph both grow evenly with it: after 3 seconds the cat has gone from x 0.45 and z -0.35 to x
  // 0.15 and z 0.49.
  const far = t - 115;
  return home(t, hold([0.5, 0.32, 1.75], [0.2, 0.22, 0], 38), {
    M: M4.chain(M4.translate(0.45 - 0.1 * far, 0.012, -0.35 + 0.28 * far), M4.rotY(-0.3)),
    ph: far * 8,
    look: 0.2,
    nod: -0.1,
  });
};
/**
 * The tongue shows only in the positive halves of its sine. The shot starts at 185.2, where the
 * sine is still negative, so the first lick begins at 185.5.
 */
const onChair: Shot = (t) =>
  home(t, hold([0.26, 0.8, 0.55], [0.05, 0.62, -0.2], 28), {
    M: M4.chain(M4.translate(0.03, 0.475, -0.38), M4.rotY(0.3), M4.scale(0.95)),
    loaf: true,
    ph: t * 2,
    look: 0.15,
    nod: 0.1 * Math.sin(t * 7) * within(t, 185.6, 186.8, 0.2),
    tongue: Math.max(0, Math.sin((t - 185.5) * 5)) * 0.95,
    eyes: 1,
  });
/** On the floor, looking up. */
const below: Shot = (t) =>
  tableBase(t, {
    box: { hide: true },
    camera: shake(
      move(
        [227.3, 232],
        hold([0.05, -0.4, -0.1], [0.2, -0.54, -1.05], 46),
        hold([0.12, -0.42, -0.42], [0.21, -0.52, -1.05], 32),
      )(t),
      t,
      0.003,
      4,
    ),
    cat: {
      M: M4.chain(M4.translate(0.22, -0.738, -1.3), M4.rotY(-0.15)),
      ph: t * 0.9,
      nod: -0.5,
      look: 0.1 * Math.sin(t),
      eyes: 0.6 * blinks(t),
    },
  });
/** Behind the table; `high` is how much of him has come up. */
const behind = (t: number, high: number, more: Partial<CatState> = {}): CatState => ({
  M: M4.chain(M4.translate(0.02, -0.3 + high, -0.72), M4.rotY(0.04 * Math.sin(t))),
  nod: -0.22,
  eyes: blinks(t),
  ...more,
});
/**
 * Shared by risesBehind and inTheDark, so that the cat appears in the same frame both times.
 */
const front = hold([0.05, 0.17, 0.5], [0.02, 0.07, -0.2], 36);
/**
 * Between 274.6 and 276.6 the height goes from -0.12 to 0.12. With the -0.3 that behind adds, the
 * cat rises from y = -0.42 to -0.18.
 */
const risesBehind: Shot = (t) =>
  tableBase(t, {
    camera: shake(front, t, 0.001, 4),
    cat: behind(t, lerp(-0.12, 0.12, ease((t - 274.6) / 2)), { look: 0.3 * Math.sin(t * 1.4) }),
  });
const inTheDark: Shot = (t) => {
  // A cut inside the shot. Camera and look change in the same frame, so the jump of the look to 0
  // is hidden by the change of view.
  const near = t > 335.3;
  return tableBase(t, {
    camera: shake(near ? hold([0.03, 0.15, 0.22], [0.02, 0.09, -0.3], 34) : front, t, 0.001, 4),
    cat: behind(t, 0.14 + 0.01 * Math.sin(t * 9), {
      glowing: true,
      eyes: (t + 1) % 2.3 < 0.14 ? 0 : 1,
      look: near ? 0 : 0.3 * Math.sin(t * 0.9),
    }),
    // Only what shines by itself is left.
    env: {
      ...ENVS.table,
      sunColor: [0.03, 0.04, 0.07],
      ambTop: [0.17, 0.2, 0.3],
      ambBottom: [0.1, 0.11, 0.17],
      clear: [0.02, 0.02, 0.04],
    },
  });
};

// ── Pan and pot ──

/** Over the rim of the can: somebody looks back. */
const intoCan: Shot = (t) => {
  // Takes hand and can from shotH2 at the same moment. SHOTS goes back to shotH2 at 40.5, and the
  // movement carries on there as if it had never been left.
  const stage = shotH2(t);
  // The camera is hung on the can in this hand. Without a hand there is nothing to look into, and
  // the plain shot is returned.
  const rig = stage.hands[0];
  if (!rig) return stage;
  const can = cupPlace(rig, CAN.r, CAN.h);
  // The height is measured along the can's own axis and sinks from 0.16 at 39 to 0.142 at 40.5.
  // The 0.05 towards +z is added after the transform, so it is in room directions and does not
  // tilt with the can. It moves the eye off the axis.
  const eye = V3.add(M4.point(can, [0, 0.16 - 0.012 * (t - 39), 0]), [0, 0, 0.05]);
  return { ...stage, camera: shake(hold(eye, M4.point(can, [0, 0.045, 0]), 40), t, 0.001, 3) };
};
/**
 * stinks comes after stoveBase on purpose: its steam has to win over what the base brings.
 */
const panClose: Shot = (t) => ({
  ...stoveBase(t),
  camera: shake(
    move([75.1, 77.1], hold([0.05, 0.16, 0.26], [0, 0.01, 0], 40), hold([-0.05, 0.15, 0.24], [0, 0.01, 0], 40))(t),
    t,
    0.001,
    3,
  ),
  ...stinks([0, 0.05, 0], t, 6, 0.5),
});
/**
 * The eye sinks by 0.02 a second, from 0.342 at the cut to 0.284 when the next shot takes over at
 * 83.8.
 */
const panVerdict: Shot = (t) => ({
  ...stoveBase(t),
  camera: hold([0.02 * Math.sin(t), 0.34 - 0.02 * (t - 81), 0.1], [0, 0, 0], 44),
  steam: steamOver([0, 0.04, 0], t, 4, 0.2),
});
const overPot = hold([0.3, 0.3, 0.28], [0.32, 0.05, 0.0], 44);
/** The first can goes into the water. */
const intoPot: Shot = (t) => {
  // The camera has to be in the stage before reaches is called, because the hand is placed from
  // stage.camera.
  const base = { ...stoveBase(t), camera: overPot };
  // A rise times a fall: the can tips from 90 to 90.7, stays tipped, and comes back from 92.2 to
  // 92.7. At the full tip the roll is 1.5 + 1.15 = 2.65.
  const tips = ease((t - 90) / 0.7) * (1 - ease((t - 92.2) / 0.5));
  const props: HeldProp[] = [{ kind: 'can', label: 'canTomato', open: true, fill: 0.7, turn: 0.5 }];
  const rig = reaches(base, 'R', [0.78, 0.4], [1.05, 1.1], 'cup', { depth: 0.27, roll: 1.5 + 1.15 * tips, props });
  // The generator starts afresh with the same seed for each frame. The pieces keep their places
  // only because the numbers are drawn in the same order each time.
  const g = rand(5);
  const chunks = Array.from({ length: 6 }, (_, i): Chunk => {
    // The pieces leave one after another, 0.28 seconds apart: the first at 90.6, the sixth at
    // 92.0, shortly before the can starts to turn back.
    const at = 90.6 + i * 0.28;
    // Drawn for each piece, even one that has not left the can yet. Skipping the draws would shift
    // the numbers of the later pieces.
    const [x, z, turn] = [0.06 * (g() - 0.5), 0.06 * (g() - 0.5), 6 * g()];
    // Squared below, so that a piece speeds up as it falls. Halfway through its 0.25 seconds it
    // has covered a quarter of the way, from 0.17 down to 0.139. A height of -1 marks a piece that
    // is not due; the filter on the sauce takes it out.
    const fall = clamp((t - at) / 0.25);
    return { i, p: [x, t < at ? -1 : lerp(0.17, 0.046, fall * fall), z], yaw: turn + t, s: 0.9 };
  });
  return {
    ...base,
    sauce: { ...base.sauce, chunks: chunks.filter(({ p }) => p[1]! > 0) },
    hands: [rig],
    steam: steamOver([0.32, 0.1, 0.01], t, 5, 0.2),
  };
};
/** He shows what he has put on. */
const gloves: Shot = (t) => {
  const base = { ...stoveBase(t), camera: hold([0.16, 0.42, 0.42], [0.16, 0.02, -0.05], 42) };
  const turn = 1.5 + 1.4 * Math.sin((t - 93) * 1.5);
  // Added on the left and taken off on the right, so the hands move against each other: their
  // distance swings between 0.22 and 0.34 of the picture's width.
  const rub = 0.03 * Math.sin(t * 5);
  return {
    ...base,
    hands: present(
      reaches(base, 'L', [0.36 + rub, 0.3], [0.2, 1.15], 'open', { depth: 0.4, roll: turn, pitch: 0.2 }),
      reaches(base, 'R', [0.64 - rub, 0.3], [0.8, 1.15], 'open', { depth: 0.4, roll: turn, pitch: 0.2 }),
    ),
    steam: steamOver([0.32, 0.12, 0.01], t, 5, 0.2),
  };
};
const sidePot = (from: number, to: number): View =>
  move([from, to], hold([0.62, 0.32, 0.34], [0.3, 0.05, -0.02], 38), hold([0.5, 0.36, 0.3], [0.3, 0.05, 0], 36));
const boils: Shot = (t) => ({
  ...stoveBase(t),
  camera: shake(sidePot(98, 103.3)(t), t, 0.001, 3),
  steam: steamOver([0.32, 0.12, 0.01], t, 8, 0.35),
});
/** On the rim of the pot, where at a pier there would be a post. It leaves when the cat comes. */
function gull(t: number): Thing[] {
  // Goes from 1 to 0 between 104.3 and 105, while leave goes from 0 to 1 between 118.1 and 119.
  // Both use film time, so the bird sits still through all the stove cuts in between.
  const come = 1 - ease((t - 104.3) / 0.7);
  const leave = ease((t - 118.1) / 0.9);
  // Before it comes and after it has gone there is no bird, so callers can spread the result
  // without a check.
  if (come >= 1 || leave >= 1) return [];
  // Flapping belongs to the flight only. Once both parts are nearly 0 the bird sits without moving
  // up and down.
  const hop = 0.02 * Math.abs(Math.sin(t * 14)) * (come + leave > 0.01 ? 1 : 0);
  // One path serves both ways. At rest the place is (0.235, 0.1, -0.052); with come or leave at 1
  // it is 0.5 further left, 0.35 higher and 0.2 further back.
  const at: V = [0.235 - 0.5 * come - 0.5 * leave, 0.1 + 0.35 * (come + leave) + hop, -0.052 - 0.2 * (come + leave)];
  const M = M4.chain(M4.translate(...at), M4.rotY(-0.5), M4.scale(1.15));
  // It looks as birds do: here, there, at once.
  const looks = [0, 0.9, -0.6, 0.2, -1.1][Math.floor(t * 1.3) % 5]!;
  // The head's matrix is chained onto the body's, so it follows the flight and the scale and only
  // adds its own turn, which changes at a stroke about every 0.77 seconds.
  return [
    { mesh: 'gull', M },
    { mesh: 'gullHead', M: M4.chain(M, M4.translate(0.054, 0.106, 0), M4.rotY(looks), M4.rotZ(-0.12)) },
  ];
}
const pier: Shot = (t) => ({
  ...stoveBase(t),
  camera: shake(hold([0.42, 0.2, 0.46], [0.25, 0.13, -0.1], 42), t, 0.005, 3),
  things: gull(t),
  ...stinks([0.34, 0.12, 0.03], t, 9, 0.5),
});
/** A spoon that somebody lost comes up again. */
const oldSpoon = (t: number, down = 0): Thing => ({
  mesh: 'spoon',
  M: M4.chain(
    M4.translate(0.285, 0.062 + 0.004 * Math.sin(t * 4) - down, 0.07),
    M4.rotY(-0.4),
    M4.rotX(0.42 + 0.06 * Math.sin(t * 3) + down * 6),
  ),
});
const findsSpoon: Shot = (t) => {
  // Keeps the hand and the rest of shotSpoonStove but replaces its things. The old spoon starts
  // 0.06 too low and comes up between 108.7 and 109.2.
  const stage = shotSpoonStove('h7', 'spoon', 'pinch')(t);
  return { ...stage, things: [oldSpoon(t, 0.06 * (1 - ease((t - 108.7) / 0.5))), ...gull(t)] };
};
const turnsToBroth: Shot = (t) => ({
  ...stoveBase(t),
  camera: shake(overPot, t, 0.001, 3),
  things: [oldSpoon(t), ...gull(t)],
  steam: steamOver([0.32, 0.1, 0.01], t, 6, 0.22),
});
/**
 * Calls turnsToBroth for everything else and builds the things anew, with a spoon that sinks by
 * 0.12 until 120. The same number tips it by another 0.72 radians, through the factor 6 in
 * oldSpoon.
 */
const losesSpoon: Shot = (t) => ({
  ...turnsToBroth(t),
  things: [oldSpoon(t, 0.12 * ease((t - 118.6) / 1.4)), ...gull(t)],
});

// ── The microwave ──

const bang = 141.2;
const microwave =
  (view: View): Shot =>
  (t) => {
    // Rounded up, so 0:01 stays until the bang itself: at 125 there are 16.2 seconds left and the
    // display says 0:17. The minutes are a fixed 0, which holds as long as less than a minute is
    // counted.
    const left = Math.max(0, Math.ceil(bang - t));
    const burst = t < bang ? 0 : 1;
    // The factor burst keeps this at 0 before the bang, where the exponential would be huge. At
    // the bang the camera gets 0.03 more shake; 0.2 seconds later about 0.011 of it is left.
    const jolt = burst * Math.exp(-(t - bang) * 5) * 0.03;
    const camera = shake(view(t), t, 0.0012 + jolt, 7);
    const g = rand(3);
    const chunks = Array.from({ length: 5 }, (_, i): Chunk => {
      // Each piece has its own speed and phase, so they do not hop in step. The hops grow from 136
      // up to the bang.
      const hop = burst ? 0 : 0.02 * Math.max(0, Math.sin(t * (5 + i) + i * 2)) * rise(t, 136, bang);
      return { i, p: [0.07 * (g() - 0.5), 0.045 + hop, 0.07 * (g() - 0.5)], yaw: 6 * g(), tint: [1.1, 0.8, 0.7] };
    });
    // The plate's angle freezes at its value for the moment of the bang, so it stops without a
    // jump. The pieces vanish at that moment while the layer of soup stays, and the display then
    // blinks in half seconds.
    return {
      t,
      set: 'micro',
      env: ENVS.micro,
      camera,
      hands: [],
      grain: 0.03,
      micro: {
        shows: burst ? (Math.floor(t * 2) % 2 ? 'ОЙ' : '') : `0:${String(left).padStart(2, '0')}`,
        spin: burst ? bang * 0.9 : t * 0.9,
        burst,
      },
      bowl: { layers: [{ tex: 'soup', y: 0.043, r: 0.073, alpha: 1 }], chunks: burst ? [] : chunks },
      ...(burst ? stinks([0, 0.08, -0.05], t, 8, 0.6) : { steam: steamOver([0, 0.06, -0.15], t, 3, 0.1) }),
    };
  };
/**
 * This view and the near one are used in both directions: the camera goes in before the bang and
 * backs out from 146.1.
 */
const microFront = hold([0.04, 0.2, 0.62], [0.03, 0.09, -0.1], 40);
const microNear = hold([-0.02, 0.13, 0.3], [0, 0.06, -0.15], 42);

/** The potatoes once more; `faces` of them have been thinking. */
const potatoes =
  (faces: (i: number, t: number) => number, view: View): Shot =>
  (t) => {
    const stage = shotBoard(t);
    const board = stage.board!;
    // Copies each piece with a sticker added, and leaves the pieces that shotBoard returned as
    // they were. A value of 0 is used for a potato without a face.
    const chunks = board.chunks.map((chunk) => ({ ...chunk, sticker: faces(chunk.i!, t) }));
    // Only eye, target and angle are replaced. Whatever else the board's camera carries is kept.
    const { eye, at, fov } = view(t);
    return { ...stage, board: { ...board, chunks }, camera: { ...stage.camera, eye, at, fov } };
  };
/**
 * Looks down almost plumb. The 0.0005 between the two z values keeps the direction from being
 * exactly vertical, where a camera has no clear upward side.
 */
const boardCam = hold([0.03, 0.39, 0.01], [0.03, -0.6, 0.0095], 41);
/**
 * Read once, when the module loads, from the board at time 0. It holds only while that piece lies
 * still, and place 7 in the list has to be the piece with i equal to 7, which SHOTS gives the
 * first face.
 */
const [onePotatoX, , onePotatoZ] = shotBoard(0).board!.chunks[7]!.p as V;
const onePotato = hold([onePotatoX, 0.17, onePotatoZ], [onePotatoX, -0.8, onePotatoZ - 0.0005], 38);
/**
 * 0 before its moment, then 1.35 at once, and a damped swing towards 1. The first dip comes after
 * about 0.16 seconds and reaches roughly 0.86.
 */
const pops = (t: number, at: number) => (t < at ? 0 : 1 + 0.35 * Math.exp(-(t - at) * 6) * Math.cos((t - at) * 20));

// ── The basin ──

const tubSign: Thing = { mesh: 'sign', M: M4.translate(0, 0.034, 0.0985), tex: 'tub' };
const pours = (t: number, from: number, to: number, surface: number, tint: readonly number[]): Thing[] => {
  // Fades over 0.3 seconds at both ends. The same value drives the thickness, so the stream thins
  // out instead of vanishing, and at 0 there is no mesh.
  const k = within(t, from, to, 0.3);
  if (k <= 0) return [];
  const thick = 1.6 * k * (1 + 0.1 * Math.sin(t * 30));
  // Placed at height 0.5 and scaled by what is left down to the surface, so the stream gets
  // shorter as the liquid rises. For a surface at 0.048 the factor is 0.452.
  return [{ mesh: 'stream', M: M4.chain(M4.translate(0.03, 0.5, -0.02), M4.scale(thick, 0.5 - surface, thick)), tint }];
};
const fills =
  (view: View): Shot =>
  (t) => {
    // Taken once and used twice, as the contents of the basin and as the height where the stream
    // has to end, so the two cannot drift apart. The pouring runs from 160.4 to 173.2, across the
    // cut at 167.2; in the cut at 190 it is long over.
    const box = soupIn(t);
    return tableBase(t, {
      camera: shake(view(t), t, 0.001, 3),
      box,
      things: [tubSign, ...pours(t, 160.4, 173.2, box.y ?? 0.002, [0.72, 0.36, 0.16])],
      steam: steamOver([0, 0.06, 0], t, 5, 0.2),
    });
  };
const low = hold([0.14, 0.13, 0.42], [0, 0.04, 0], 36);
const eats11 = eatShot('h11', 'spoon', { extra: () => ({ things: [tubSign] }) });
const eats12 = eatShot('h12', 'spoon', { extra: () => ({ things: [tubSign] }) });
const eats13 = shotJarTable;

/** “No, no”, with both hands. */
const waves: Shot = (t) => {
  const base = tableBase(t, { things: [tubSign] });
  // Added to both hands with the same sign: they swing side by side, unlike the gloves, which move
  // against each other.
  const w = 0.05 * Math.sin(t * 9);
  return {
    ...base,
    hands: present(
      reaches(base, 'L', [0.34 + w, 0.42], [0.16, 1.15], 'open', { depth: 0.52, pitch: 0.2, roll: 0 }),
      reaches(base, 'R', [0.7 + w, 0.42], [0.88, 1.15], 'open', { depth: 0.52, pitch: 0.2, roll: 0 }),
    ),
  };
};
const drinks: Shot = (t) => {
  const base = tableBase(t, { things: [tubSign] });
  const up = ease((t - 194.4) / 0.5);
  // The jar goes to the mouth from 196.6 and comes down from 198.3. Its level falls between 196.8
  // and 198.2, inside that time, so it does not sink while the jar is lowered.
  const sip = ease((t - 196.6) / 0.5) * (1 - ease((t - 198.3) / 0.5));
  const props: HeldProp[] = [
    { kind: 'jar', label: 'soda', lid: false, fill: 1 - 0.35 * ease((t - 196.8) / 1.4), turn: 0.25 },
  ];
  // The hand starts at 1.1, outside the picture. During the sip it goes down to 0.84 and the depth
  // shrinks from 0.48 to 0.36, which brings the jar up to the camera.
  const rig = reaches(base, 'R', [lerp(1.1, 0.6, up), lerp(1.1, 0.5 + 0.34 * sip, up)], [0.95, 1.25], 'cup', {
    depth: lerp(0.48, 0.36, sip),
    roll: 1.5,
    shows: true,
    props,
  });
  return { ...base, hands: [rig] };
};

// ── Noodles ──

const noodlePack: Shot = (t) => {
  const opens = ease((t - 204.6) / 1.2);
  const M = M4.rotY(0.16);
  // Read from the right: the hinge at the back edge is moved to the origin, the lid is turned, and
  // the hinge is moved back. So the point (0, 0.051, -0.0675) stays where it is. Without the two
  // shifts the lid would swing about the middle of the box.
  const lid = M4.chain(M, M4.translate(0, 0.051, -0.0675), M4.rotX(-2 * opens), M4.translate(0, -0.051, 0.0675));
  const view = move(
    [200, 208],
    hold([0.04, 0.25, 0.22], [0, 0.03, 0], 38),
    hold([-0.02, 0.23, 0.2], [0, 0.04, -0.01], 38),
  );
  return tableBase(t, {
    box: { hide: true },
    feltTex: 'feltSun',
    camera: shake(view(t), t, 0.0008, 3),
    things: [
      { mesh: 'noodleBox', M },
      { mesh: 'brick', M: M4.chain(M, M4.translate(0, 0.018, 0)), tex: 'noodles' },
      { mesh: 'noodleLidMesh', M: lid, tex: 'noodleLid' },
    ],
  });
};
const bowlOf = (t: number): Partial<Stage> => {
  // Goes from 0 to 1 between 208.6 and 213.1 and then stays, so the later bowl cuts find the broth
  // at its full height. Level, width and the sinking of the brick all follow it; up to 0.02 the
  // broth is kept invisible.
  const wet = ease((t - 208.6) / 4.5);
  return {
    box: { hide: true },
    feltTex: 'feltSun',
    bowl: {
      brick: { seasoning: true, sunk: -0.008 * wet },
      layers: [{ tex: 'broth', y: lerp(0.012, 0.033, wet), r: lerp(0.03, 0.066, wet), alpha: wet > 0.02 ? 0.82 : 0 }],
    },
  };
};
const bowlCam = hold([0.08, 0.42, 0.42], [0, 0.03, 0], 25);
/**
 * The stream starts at 208.4, a little before the level begins to rise, and ends at 213.2, just
 * after it has stopped.
 */
const soaks: Shot = (t) =>
  tableBase(t, {
    ...bowlOf(t),
    camera: shake(bowlCam, t, 0.001, 3),
    things: pours(t, 208.4, 213.2, 0.03, [0.7, 0.8, 0.84]),
    steam: steamOver([0, 0.06, 0], t, 6, 0.32 * rise(t, 208.6, 210)),
  });
/** He leans in, and comes back faster. */
const sniffs: Shot = (t) => {
  // Leaning in takes 1.4 seconds, coming back only 0.12. The second factor is linear, without an
  // ease, which makes the retreat abrupt; the stronger shake below starts at the same 216.6.
  const near = ease((t - 214.4) / 1.4) * (1 - clamp((t - 216.6) / 0.12));
  const camera = hold(V3.lerp(bowlCam.eye, [0.01, 0.13, 0.1], near), [0, 0.03, 0], 40);
  return tableBase(t, {
    ...bowlOf(t),
    camera: shake(camera, t, t > 216.6 ? 0.01 : 0.001, 3),
    ...stinks([0, 0.06, 0], t, 8, 0.2 + 0.5 * rise(t, 216.4, 217)),
  });
};
const clings: Shot = (t) => {
  const base = tableBase(t, { ...bowlOf(t), camera: shake(bowlCam, t, 0.001, 3) });
  // Only the positive halves of the sine lift the fork: about 221 to 222.5, and 224 to 225.5. A
  // third would start near 227, before the cut at 227.3; the test for 225.6 suppresses it.
  const lift = Math.max(0, Math.sin((t - 221) * 2.1)) * (t < 225.6 ? 1 : 0);
  const props: HeldProp[] = [{ kind: 'fork', load: 'noodles' }];
  // Hand and tool end both follow lift. The load rises from 0.046 to 0.131 while the hand goes up
  // in the picture from 0.72 to 0.56.
  const rig = reaches(base, 'R', [0.7, 0.72 - 0.16 * lift], [0.92, 1.2], 'pinch', {
    y: 0.1 + 0.07 * lift,
    toolEnd: 0.046 + 0.085 * lift,
    props,
  });
  return { ...base, hands: [rig], steam: steamOver([0, 0.06, 0], t, 4, 0.2) };
};

// ── Tomatoes ──

/** They float, and the soup makes room for them. */
function withTomatoes(t: number): Partial<Stage> {
  const g = rand(12);
  const soup = soupIn(t);
  // The soup draws back from 255 to 255.7 and returns from 258.6 to 259.6.
  const avoids = rise(t, 255, 255.7) * (1 - rise(t, 258.6, 259.6));
  const chunks = Array.from({ length: 3 }, (_, i): Chunk => {
    // The three tomatoes are due at 250.6, 251.3 and 252. The filter in the result repeats this
    // sum, so both have to be changed together.
    const at = 250.6 + i * 0.7;
    const fall = clamp((t - at) / 0.3);
    // Two draws for each tomato, in this order, from the same seed in every frame. A draw added in
    // between would move the others.
    const [x, z] = [0.055 + 0.028 * i - 0.02 * g(), 0.05 * (g() - 0.5) + 0.018 * (i - 1)];
    return {
      kind: 'tomato',
      p: [x, lerp(0.3, 0.05, fall * fall) + 0.002 * Math.sin(t * 3 + i), z],
      tilt: 0.3 * i,
      s: 0.9,
    };
  });
  // Only the lowest entry of the list shrinks, to 0.66 at most, and shifts towards -x. The
  // tomatoes lie on the +x side, so this opens a gap around them.
  const layers = soup.layers.map((layer, at) =>
    at === 0 ? { ...layer, scale: 1 - 0.34 * avoids, dx: -0.04 * avoids } : layer,
  );
  return { box: { layers, chunks: t < 250.6 ? [] : chunks.filter((_, i) => t > 250.6 + i * 0.7) } };
}
/**
 * The second spread replaces the whole box, while hand, camera and table still come from the jar
 * shot.
 */
const dropsTomatoes: Shot = (t) => ({ ...eats13(t), ...withTomatoes(t) });
const lumpy: Shot = (t) => ({
  ...tableBase(t, withTomatoes(t)),
  camera: shake(hold([0.05, 0.17, 0.2], [0.03, 0.045, 0], 34), t, 0.0008, 3),
});
/** Here and there, from the same place: only the tree tells them apart. */
const sameRoom: Shot = (t) => {
  const camera = move(
    [297, 304.4],
    hold([0.0, 1.3, 2.62], [0.07, 1.18, 1.72], 46),
    hold([0.25, 1.32, 1.9], [0.5, 1.1, -1], 44),
  )(t);
  // Three short windows of 1.1, 0.8 and 0.6 seconds. The camera path is worked out once and goes
  // on through them, so the rooms are swapped under one movement.
  const isHis = (t > 299.3 && t < 300.4) || (t > 301.6 && t < 302.4) || (t > 303.2 && t < 303.8);
  return isHis ? roomBase(t, { camera, chair: false, overlay: null }) : home(t, camera);
};
const twoHalves: Shot = (t) => {
  const half = (x: number, turn: number): Chunk => ({ kind: 'half', p: [x, 0.03, 0.01], yaw: turn });
  return tableBase(t, {
    box: { hide: true },
    camera: shake(hold([0, 0.22, 0.2], [0, 0.02, 0], 36), t, 0.001, 3),
    board: { M: M4.translate(0, -0.012, 0), chunks: [half(-0.05, 0.3), half(0.05, 1)] },
  });
};

// ── Salad ──

const saladCam = hold([0.075, 0.46, 0.46], [0.02, 0.04, 0], 26);
const saladThings = (t: number): Thing[] => {
  // Film time again: nothing is squeezed out before 358.6, the growth is complete at 362.2, and it
  // stays on the salad in the later cuts. The three meshes take over at 0.05, 0.45 and 0.85.
  const out = ease((t - 358.6) / 3.6);
  const name = out < 0.05 ? '' : out < 0.45 ? 'squiggle1' : out < 0.85 ? 'squiggle2' : 'squiggle';
  return [{ mesh: 'salad', M: M4.ident() }, ...(name ? [{ mesh: name, M: M4.translate(0.01, 0.054, 0) }] : [])];
};
const salad =
  (view: View, smells = false): Shot =>
  (t) =>
    tableBase(t, {
      box: { hide: true },
      feltTex: 'floral',
      things: saladThings(t),
      camera: shake(view(t), t, 0.001, 3),
      ...(smells && stinks([0, 0.06, 0], t, 6, 0.45)),
    });
const squeezes: Shot = (t) => {
  const base = salad(() => saladCam)(t);
  // The pouch is tipped by 358.5 and turned back from 362.6, so it is over the salad during the
  // whole growth in saladThings.
  const over = ease((t - 357.9) / 0.6) * (1 - ease((t - 362.6) / 0.5));
  // The wobble sits inside the target of the lerp, so it fades in and out with the tipping and the
  // resting pouch is still.
  const x = lerp(0.74, 0.66 + 0.04 * Math.sin(t * 5), over);
  const props: HeldProp[] = [{ kind: 'pouch', turn: 0.1 }];
  const rig = reaches(base, 'R', [x, lerp(0.52, 0.34, over)], [1.02, 1.1], 'cup', {
    depth: 0.52,
    shows: true,
    roll: 1.5 - 2 * over,
    props,
  });
  return { ...base, hands: [rig] };
};
/** He has it on his fork, and has stopped. */
const tenth: Shot = (t) => {
  const base = salad(() => saladCam)(t);
  // The trembling grows from nothing between 365.4 and 366, about a second after the cut.
  const shiver = 0.004 * Math.sin(t * 38) * rise(t, 365.4, 366);
  const props: HeldProp[] = [{ kind: 'fork', load: 'salad' }];
  return {
    ...base,
    hands: [reaches(base, 'R', [0.68 + shiver, 0.62], [0.88, 1.2], 'pinch', { y: 0.16, toolEnd: 0.15, props })],
  };
};
/**
 * The shift is multiplied from the left, so each mesh moves by 0.1 in table directions and keeps
 * its own offset: the squiggle ends at x = 0.11.
 */
const nineLives: Shot = (t) =>
  tableBase(t, {
    box: { hide: true },
    feltTex: 'floral',
    things: saladThings(t).map((thing) => ({ ...thing, M: M4.mul(M4.translate(0.1, 0, 0), thing.M) })),
    camera: shake(hold([-0.12, 0.2, 0.46], [0.0, 0.1, -0.2], 36), t, 0.001, 4),
    cat: behind(t, 0.2, { look: 0.35, nod: -0.1 + 0.2 * within(t, 374, 376.4, 0.5) }),
  });

// ── The end of the soup ──

const last = eatShot('h15', 'spoon', { extra: (t) => ({ steam: steamOver([0, 0.06, 0], t, 4, 0.2) }) });
/**
 * Pours onto a surface at 0.048, the same height at which eaten starts before anything is gone.
 */
const mixesAll: Shot = (t) =>
  tableBase(t, {
    camera: shake(low, t, 0.001, 3),
    things: [tubSign, ...pours(t, 402.3, 405.6, 0.048, [0.9, 0.72, 0.36])],
    steam: steamOver([0, 0.06, 0], t, 6, 0.25),
  });
/** Opposite him, on the table, as at an exam. */
const opposite = (t: number, more: Partial<CatState> = {}): CatState => ({
  M: M4.translate(0.01, 0, -0.43),
  loaf: true,
  ph: t,
  nod: -0.1,
  eyes: blinks(t),
  ...more,
});
const exam: Shot = (t) =>
  tableBase(t, {
    camera: shake(
      move(
        [418, 424.2],
        hold([0.03, 0.24, 0.5], [0.01, 0.08, -0.16], 36),
        hold([0.02, 0.2, 0.3], [0.01, 0.1, -0.2], 32),
      )(t),
      t,
      0.0008,
      4,
    ),
    cat: opposite(t),
  });
/** He asks the can itself. */
/** Low enough for two at one table. */
const both = hold([0.03, 0.42, 0.66], [0.03, 0.07, -0.1], 29);
const asks: Shot = (t) => {
  const base = tableBase(t, { camera: both, cat: opposite(t, { look: 0.3 }) });
  const up = ease((t - 424.3) / 0.4);
  const props: HeldProp[] = [{ kind: 'can', label: 'canDromik', turn: 0.3 + 0.1 * Math.sin(t * 2) }];
  // The hand comes in from beyond the right edge between 424.3 and 424.7. The tremor is part of
  // the target, so it grows with the arrival.
  const rig = reaches(
    base,
    'R',
    [lerp(1.1, 0.62, up), lerp(1, 0.48 + 0.015 * Math.sin(t * 6), up)],
    [0.96, 1.2],
    'cup',
    {
      depth: 0.42,
      roll: 1.5,
      shows: true,
      props,
    },
  );
  return { ...base, hands: [rig] };
};
/** The picture over his bed hangs on the wall that he knocks at. */
const knocks = [442.9, 443.3, 443.7, 445.4, 445.8, 478.7, 479.1, 479.5, 480.6, 481];
/**
 * Used for two cuts, at 442.6 and 478.4. The list of knocks covers both and has to stay in rising
 * order, because the neighbours of t are searched in it.
 */
const wall: Shot = (t) => {
  // Here last is a time and hides the shot of the same name. The fallbacks are so far off that
  // neither has an effect: no shock before the first knock, no reaching out after the final one.
  const last = knocks.findLast((at) => at <= t) ?? 0;
  const next = knocks.find((at) => at > t) ?? 1e3;
  const shock = Math.exp(-(t - last) * 7);
  const base = home(t, hold([1.12, 1.42 + 0.004 * shock * Math.sin(t * 70), -1.12], [1.16, 1.4, -1.97], 48));
  // Before a knock the fist goes forward evenly within 0.12 seconds; 0.06 seconds ahead it is
  // halfway. After it, the exponential takes it back. Both parts are 1 at the knock itself, so
  // they meet without a jump.
  const near = Math.max(Math.exp(-(t - last) * 12), 1 - clamp((next - t) / 0.12));
  // The two windows lie far apart, so their sum stays within what one of them gives. Outside them
  // the wrist is at x = 2.
  const isThere = within(t, 442.4, 446.6, 0.3) + within(t, 478.2, 482.6, 0.3);
  const wrist: V = [lerp(2, 1.5, isThere), 1.3 + 0.02 * near, lerp(-1.76, -1.855, near)];
  const fist = Hands.solve({
    side: 'R',
    wrist,
    tip: wrist,
    dir: [-0.12, 0.12, -1],
    grip: 'hold',
    roll: 0.25,
    arm: V3.norm([0.42, -0.5, 0.75]),
    ...armLook('room', t),
  });
  // The last blow was one too many.
  const fallen = clamp((t - 481.05) / 0.45);
  // The fall starts at 481.05, just after the knock at 481, and takes 0.45 seconds. The drop is
  // squared, so halfway through it is 0.225 of the full 0.9. In the earlier cut fallen is 0 and
  // the picture only trembles with each shock.
  const painting = M4.chain(
    M4.translate(0, -0.9 * fallen * fallen, 0.02 * fallen),
    M4.rotZ(0.05 + 0.02 * shock * Math.sin(t * 40) + 0.5 * fallen),
  );
  return { ...base, hands: [fist], painting };
};
const creams: Shot = (t) => {
  const base = tableBase(t, { camera: both, cat: opposite(t, { look: 0, nod: 0.1 }) });
  const over = within(t, 452.6, 457.2, 0.6);
  const props: HeldProp[] = [{ kind: 'jar', jarKind: 'cream', lid: false, fill: 0.6, turn: 0.3 }];
  const rig = reaches(base, 'R', [lerp(1.15, 0.72, over), 0.44], [1.08, 1.05], 'cup', {
    depth: 0.42,
    roll: 1.5 + 1.2 * over,
    props,
  });
  // While over is 0 the hand is left out altogether, not just kept beside the picture.
  return { ...base, hands: over > 0 ? [rig] : [] };
};
/** What is left in the basin while somebody eats. */
function eaten(t: number): Stage['box'] {
  // The soup goes down between 461.2 and 467.6, from y = 0.048 to 0.003. The cuts at 471 and 475.3
  // call this too and get the remainder.
  const left = 1 - ease((t - 461.2) / 6.4);
  const y = 0.003 + 0.045 * left;
  // Nearly empty: a faint, smaller film stands for the dirty basin. The cream has faded almost to
  // nothing by then, so its layer can be dropped.
  if (left < 0.02) return { layers: [{ tex: 'potatoSoup', y: 0.002, alpha: 0.3, scale: 0.8 }] };
  return {
    layers: [
      { tex: 'potatoSoup', y, alpha: 1, scale: 0.95 + 0.05 * left },
      { tex: 'creamy', y: y + 0.0008, alpha: 0.9 * left, scale: 0.95 },
    ],
  };
}
const eatsAll: Shot = (t) => {
  const comes = ease((t - 459.6) / 1.3);
  // The licking sets in at 460.9, exactly when the cat has come forward, and ends by 468.4. The
  // soup in eaten sinks inside that span; moving one means moving the other.
  const laps = rise(t, 460.9, 461.3) * (1 - rise(t, 467.8, 468.4));
  const M = M4.chain(M4.translate(0.01, 0.02 * comes, lerp(-0.43, -0.3, comes)), M4.rotX(0.3 * laps));
  const near = t > 464;
  // The view changes at 464 within the shot. The licks after the meal start at 468.4, when laps is
  // back at 0, so the two parts of the tongue do not add up.
  const base = tableBase(t, {
    camera: shake(
      near ? hold([0.26, 0.2, 0.3], [0.0, 0.09, -0.1], 40) : hold([0.03, 0.24, 0.46], [0.01, 0.07, -0.12], 36),
      t,
      0.001,
      4,
    ),
    box: eaten(t),
    cat: opposite(t, {
      M,
      nod: laps * (0.35 + 0.12 * Math.sin(t * 13)),
      eyes: laps > 0.5 ? 0.35 : 1,
      tongue: laps + Math.max(0, Math.sin((t - 468.4) * 6)) * rise(t, 468.4, 468.6),
    }),
  });
  const stops = within(t, 459.6, 462.6, 0.5);
  return {
    ...base,
    hands:
      stops > 0 && !near
        ? [reaches(base, 'L', [lerp(-0.1, 0.3, stops), 0.5], [-0.1, 1.0], 'open', { depth: 0.42, roll: 1.2 })]
        : [],
  };
};
const ten: Shot = (t) =>
  tableBase(t, {
    camera: shake(
      move(
        [471, 475.3],
        hold([0.05, 0.17, 0.3], [0.07, 0.12, -0.2], 36),
        hold([0.05, 0.17, 0.2], [0.06, 0.13, -0.2], 36),
      )(t),
      t,
      0.0008,
      4,
    ),
    box: eaten(t),
    cat: opposite(t, { M: M4.translate(0.01, 0.02, -0.4), nod: -0.12, eyes: lerp(1, 0.5, rise(t, 472.4, 473.2)) }),
  });
/** He pushes the empty basin over to whoever is meant. */
const more: Shot = (t) => {
  // Two shoves, 0.12 from 476 and 0.06 from 477.3, 0.18 in all. The cat follows by 0.7 of that,
  // from z = -0.4 to -0.274.
  const push = 0.12 * ease((t - 476) / 0.5) + 0.06 * ease((t - 477.3) / 0.4);
  return tableBase(t, {
    camera: shake(hold([0.12, 0.3, 0.62], [0.01, 0.06, -0.08], 38), t, 0.001, 4),
    box: { ...eaten(t), M: M4.translate(0, 0, push) },
    cat: opposite(t, { M: M4.translate(0.01, 0, -0.4 + push * 0.7), nod: 0.1 * pulse(t, 476, 476.6) }),
  });
};
/** A green mitten puts a can before him. It has come quickly: it had not far to go. */
const served: Shot = (t) => {
  const base = tableBase(t, {
    camera: shake(hold([0.02, 0.2, 0.5], [0.01, 0.08, -0.15], 36), t, 0.001, 4),
    box: { hide: true },
    cat: opposite(t, { look: lerp(-0.5, 0, rise(t, 483.4, 483.8)), nod: 0.1 * rise(t, 483.6, 484) }),
  });
  const comes = ease((t - 482.5) / 0.7);
  const leaves = ease((t - 483.7) / 0.6);
  // The can comes from the right and is lowered while it moves: its height goes from 0.042 to
  // 0.002 by 483.2.
  const at: V = [lerp(0.4, 0.03, comes), 0.002 + 0.04 * (1 - comes), -0.03];
  // The can belongs to the table, not to the hand's props, so it stays when the hand withdraws
  // from 483.7.
  const can = { label: 'canDromik' as const, M: M4.chain(M4.translate(...at), M4.rotY(-0.1)) };
  // The inner lerp brings the hand from 1.2 to 0.64, the outer one takes it away to 1.3. Halfway
  // through leaving it is at 0.97 and still drawn; from 1.06 on it is left out.
  const wrist = lerp(lerp(1.2, 0.64, comes), 1.3, leaves);
  const look = { sleeve: 'santa', tint: 0xffffff } as const;
  // Calls handFromScreen directly, because reaches would dress the arm with armLook and this hand
  // needs a sleeve and tint of its own.
  const rig = handFromScreen(
    base.camera,
    'L',
    { tip: [wrist, 0.62], ent: [1.15, 0.78], grip: 'cup', depth: 0.5, roll: 1.3 },
    { y: 0.1 },
    look,
  );
  return { ...base, cans: [can], hands: wrist < 1.06 ? [rig] : [] };
};

// ── Cut by cut ──

const still =
  (camera: Placed): View =>
  () =>
    camera;

/**
 * Each shot lasts until the next one starts, so the starts have to rise and the first has to be 0.
 * The same shot may stand here several times: it gets film time, so shotH3 at 54.6 is as far along
 * as if the view at 51 had not come between.
 */
export const SHOTS: readonly (readonly [from: number, shot: Shot])[] = [
  [0, parcel],
  [
    4.5,
    reading(
      'canNatural',
      'can',
      (t) => 0.5 - 0.5 * rise(t, 4.6, 6.2),
      move([4.5, 8.1], hold([0.03, 0.09, 0.27], [0, 0.034, 0], 34), hold([0.0, 0.06, 0.13], [0, 0.04, 0], 34)),
    ),
  ],
  [
    8.1,
    (t) =>
      shelf(t, {
        camera: shake(
          move(
            [8.1, 12],
            hold([-0.42, 0.13, 0.3], [-0.4, 0.05, -0.05], 38),
            hold([0.42, 0.14, 0.3], [0.36, 0.06, -0.05], 38),
          )(t),
          t,
          0.001,
          2,
        ),
      }),
  ],
  [12, onBed],
  [16, (t) => shelf(t, { camera: shake(hold([0.02, 0.4, 0.78], [0.02, 0.1, -0.05], 40), t, 0.001, 2) })],
  [
    20.6,
    carton(
      'carton',
      move([20.6, 24.6], hold([0.22, 0.16, 0.5], [0, 0.07, 0.05], 38), hold([0.05, 0.12, 0.42], [0, 0.08, 0.05], 38)),
    ),
  ],
  [24.6, shotH1],
  [
    31.6,
    reading(
      'canNatural',
      'can',
      (t) => lerp(0.4, 1.976, rise(t, 31.6, 32.4)),
      move([34.4, 35.6], hold([0.0, 0.075, 0.17], [0, 0.04, 0], 34), hold([0.0, 0.05, 0.1], [0.002, 0.041, 0], 30)),
    ),
  ],
  [37.97, shotH2],
  [39, intoCan],
  [40.5, shotH2],
  [45.2, glances],
  [46.5, shotH3],
  [
    51,
    seenBy(
      shotH3,
      move([51, 54.6], hold([0.06, 0.4, 0.12], [-0.02, 0.02, 0], 42), hold([0.02, 0.36, 0.12], [-0.02, 0.02, 0], 42)),
    ),
  ],
  [54.6, shotH3],
  [58.6, shotH4],
  [65, onEdge],
  [69, seenBy(shotH4, still(hold([0.2, 0.3, 0.26], [0.0, 0.04, 0], 42)))],
  [72.6, shotH4],
  [75.1, panClose],
  [77.1, shotH5],
  [80.9, panVerdict],
  [83.8, shotPhoneB],
  [89.1, intoPot],
  [93, gloves],
  [97.9, boils],
  [103.3, pier],
  [107.8, findsSpoon],
  [113.2, turnsToBroth],
  [115, onRug],
  [118, losesSpoon],
  [120.37, shotH10],
  [125, microwave(still(microFront))],
  [
    130.1,
    reading(
      'jarPaste',
      'jarPaste',
      (t) => 0.5 * Math.sin((t - 130) * 0.9) - 0.1,
      move([130.1, 136], hold([0.05, 0.12, 0.25], [0, 0.042, 0], 34), hold([-0.02, 0.07, 0.16], [0, 0.036, 0], 34)),
    ),
  ],
  [136.4, microwave(move([136.4, 141], microFront, microNear))],
  [143.4, microwave(still(hold([0.08, 0.17, 0.46], [0.04, 0.08, -0.1], 42)))],
  [146.1, microwave(move([146.1, 150.8], microNear, microFront))],
  [150.8, potatoes(() => 0, still(boardCam))],
  [156, potatoes((i, t) => (i === 7 ? pops(t, 157) : 0), move([155.8, 156.9], boardCam, onePotato))],
  [160.3, fills(still(TABLE_CAM))],
  [167.2, fills(move([167.2, 174], low, hold([-0.08, 0.15, 0.4], [0, 0.04, 0], 36)))],
  [174, eats11],
  [180.8, waves],
  [185.2, onChair],
  [187.2, seenBy(eats12, still(hold([-0.3, 0.24, 0.34], [0.02, 0.06, 0], 40)))],
  [190, fills(still(low))],
  [194, drinks],
  [200, noodlePack],
  [208, soaks],
  [214.2, sniffs],
  [220.8, clings],
  [227.3, below],
  [232, (t) => tableBase(t, { ...bowlOf(t), camera: shake(hold([-0.06, 0.18, 0.2], [0, 0.03, 0], 38), t, 0.001, 3) })],
  [
    236.2,
    carton(
      'cartonBitten',
      move([236.2, 240.6], hold([0.22, 0.16, 0.5], [0, 0.07, 0.05], 38), hold([0.05, 0.12, 0.42], [0, 0.08, 0.05], 38)),
    ),
  ],
  [240.6, carton('cartonBitten', still(hold([0.2, 0.18, 0.34], [0.1, 0.13, 0.08], 34)))],
  [245.1, seenBy(shotJarTable, still(hold([0.16, 0.4, 0.66], [0.08, 0.06, 0.1], 40)))],
  [249.7, dropsTomatoes],
  [254.7, seenBy(dropsTomatoes, still(hold([0.17, 0.17, 0.24], [0.045, 0.05, 0], 36)))],
  [260, seenBy(dropsTomatoes, still(hold([0.3, 0.26, 0.3], [0.03, 0.04, 0], 36)))],
  [265.4, lumpy],
  [270, dropsTomatoes],
  [274.2, risesBehind],
  [278.2, dropsTomatoes],
  [283.2, shotDromikHello],
  [287.4, shotDromik3],
  [293.5, shotHalf],
  [297, sameRoom],
  [304.4, shotHalf],
  [313.6, seenBy(shotHalf, still(hold([-0.28, 0.22, 0.36], [0.02, 0.06, -0.02], 42)))],
  [320, shotHalf],
  [330.6, inTheDark],
  [339.5, shotPhoneC],
  [347.8, twoHalves],
  [352, salad(move([352, 357], hold([0.2, 0.2, 0.36], [0, 0.04, 0], 38), saladCam))],
  [357, squeezes],
  [364.4, tenth],
  [368, salad(still(hold([-0.14, 0.16, 0.3], [0, 0.05, 0], 38)), true)],
  [372.2, nineLives],
  [377.4, salad(still(hold([0.02, 0.36, 0.1], [0.01, 0.03, 0], 40)))],
  [381.8, (t) => shelf(t, { camera: hold([0.02, 0.4, 0.78], [0.02, 0.1, -0.05], 40), gain: [0.4, 0.4, 0.45] })],
  [
    388.3,
    carton(
      'cartonEaten',
      move([388.3, 393], hold([0.22, 0.2, 0.5], [0, 0.05, 0.05], 38), hold([0.05, 0.14, 0.42], [0, 0.05, 0.05], 38)),
    ),
  ],
  [393, potatoes(() => 0, move([393, 398], hold([0.06, 0.44, 0.01], [0.06, -0.6, 0.0095], 41), boardCam))],
  [
    397.4,
    potatoes(
      (i, t) => pops(t, 397.9 + i * 0.075),
      move([397.4, 402], boardCam, hold([-0.04, 0.3, 0.01], [-0.04, -0.6, 0.0095], 41)),
    ),
  ],
  [402, mixesAll],
  [405.5, last],
  [411.4, seenBy(last, still(hold([-0.24, 0.22, 0.32], [0.0, 0.06, 0], 40)))],
  [418, exam],
  [424.2, asks],
  [430, shotDromik4],
  [442.6, wall],
  [446.4, last],
  [452.2, creams],
  [459.2, eatsAll],
  [471, ten],
  [475.3, more],
  [478.4, wall],
  [482.3, served],
];

/**
 * At t = 5 the last start not after t is 4.5, which gives index 1. A start belongs to its own shot
 * already. Below 0 the result is -1.
 */
export const shotIndex = (t: number): number => SHOTS.findLastIndex(([from]) => from <= t);
export function stageAt(time: number): Stage {
  // Keeps the lookup inside the list: no time below 0, and a moment less than DURATION at the end,
  // so a player that has run out still shows a frame of the film.
  const t = clamp(time, 0, DURATION - 1e-3);
  return SHOTS[shotIndex(t)]![1](t);
}
