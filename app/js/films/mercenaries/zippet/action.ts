// What he remembers of the way: a door, a yard full of enemies, a leap and a dark hall.
import { pulse, span } from '#kits/films/tracks.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { VossikKorvash } from '../kit/heroes/korvash.ts';
import { gripHand } from '../kit/korvash-props.ts';
import { cam, clamp, ease, headPos, heroState, restFace, seg, shake, steps } from '../kit/stage.ts';
import type { Actor, ClassId, HeroFace, PoseRecord, Team } from '../kit/types.ts';
import { airPose, armed, brute, hulmarFace, presets, type Runner, runPose, track, zippetFace } from './acting.ts';
import { GALLERY, LEDGE, ROOF } from './sets.ts';
import type { Shot3d, Trooper } from './shot.ts';

// ── The trooper ──

/** A rocket trooper with his launcher, which is placed in his chest's frame. */
export function korvash(pose: PoseRecord, launcherAt: V, launcherRot: readonly number[] = [0, 0, 0]): Trooper {
  // The solver gets a copy of the pose, while the original object goes on to heroState below.
  const { chest } = VossikKorvash.solve({ ...pose });
  const [rx, ry, rz] = launcherRot as V;
  // The angles arrive as x, y, z but are chained y, x, z after the shift, so swapping factors here
  // turns the launcher differently for the same numbers. Because the chain starts from the chest,
  // the launcher follows any bend of the spine.
  const launcher = M4.chain(chest, M4.translate(...launcherAt), M4.rotY(ry), M4.rotX(rx), M4.rotZ(rz));
  // The hands are derived from the finished launcher matrix, so a moved launcher takes both grips
  // along and no caller sets hands itself.
  const hands = { L: gripHand('launcher', 'L', launcher), R: gripHand('launcher', 'R', launcher) };
  return heroState(VossikKorvash, pose, hands, { launcher });
}
/**
 * Builds a crouch from a floor point and a heading. The point's own height is ignored: the pelvis
 * is put at 0.7 and the feet at 0.075, so this fits a floor at height 0 only.
 */
export function korvashCrouch([x, , z]: V, yaw: number, nk: V = [-0.35, 0, 0]): Trooper {
  const forward: V = [Math.sin(yaw), 0, Math.cos(yaw)];
  const side: V = [Math.cos(yaw), 0, -Math.sin(yaw)];
  // Steps aside and ahead are relative to the heading, but the height is absolute. With yaw 0,
  // at(0.2, 0.28, 0.075) gives [x + 0.2, 0.075, z + 0.28]; with a quarter turn, ahead points along
  // x instead.
  const at = (aside: number, ahead: number, high: number): V =>
    V3.add([x, high, z], V3.add(V3.mul(side, aside), V3.mul(forward, ahead)));
  const pose: PoseRecord = {
    p: [x, 0.7, z],
    fwd: forward,
    up: [0, 1, 0],
    sp: [0.5, 0, 0],
    nk,
    eL: [0.7, -0.4, 0.3],
    eR: [-0.7, -0.4, 0.3],
    fLw: at(0.2, 0.28, 0.075),
    fRw: at(-0.2, -0.12, 0.075),
    kLw: at(0.7, 2.28, 1),
    kRw: at(-0.7, 1.88, 1),
  };
  return korvash(pose, [-0.16, 0.36, 0.26], [-1.35, 0.45, 0]);
}

// ── At the door ──

export const DOOR_ZIPPET = [-0.05, 0, -0.86] as const;
/** Height of the door's lower edge. */
export const doorAt = steps<number>(
  [
    [0, 0],
    [2.1, 0.5, 1.4],
    [3.7, 1.3, 1.4],
    [5.9, 1.42, 0.9],
  ],
  1,
);
/**
 * Keyed in film time and read by the three shots at the door, so his expression carries on across
 * their cuts. Moving a key may therefore change a neighbouring shot.
 */
const DOOR_FACE = track([
  [0, { browUp: 0.4, smileL: 0.3 }],
  [5.1, { browDown: 0.3, wide: 0.2, lidU: 0.7, look: [0.5, 0] }],
  [5.7, { browUp: 0.7, smileL: 0.6, smileR: 0.2, lidU: 0.6 }],
  [6.4, { browUp: 0.2, smileL: 0.8, smileR: 0.3, lidU: 0.5, lidL: 0.2 }],
  [11.7, { browDown: 0.5, press: 0.3, lidU: 0.45, lidL: 0.15 }],
  [12.5, { browUp: 0.5, smileL: 0.9, smileR: 0.2, lidU: 0.5, lidL: 0.15 }, 0.4],
  [13.2, { browUp: 0.8, smileL: 1, smileR: 0.7, wide: 0.45, lidU: 0.7, lidL: 0.15 }, 0.2],
]);
/**
 * The one crouch behind the three door shots; they vary only the neck and the lift of the gun,
 * which keeps him on the same spot from cut to cut. The neck's first angle gets another -0.3 here,
 * so a caller's -0.45 ends up as -0.75.
 */
export function doorZippet(_t: number, { nk = [-0.45, 0.55, 0.04], lift = 0 }: { nk?: V; lift?: number } = {}): Runner {
  const [x, , z] = DOOR_ZIPPET;
  const pose = GlimmetPose.crouch('zippet', x, z, 0.2, {
    depth: 0.74,
    sp: [0.72, 0.12, 0],
    nk: [nk[0] - 0.3, nk[1], nk[2]],
    eR: [-0.8, -0.2, 0.3],
    eL: [0.8, -0.3, 0.3],
  });
  // Lift is meant to run from 0 to 1: the gun then rises from -0.22 to -0.10 and its pitch goes
  // from -0.6 to -0.85.
  return armed(pose, [0.08, -0.22 + 0.12 * lift, 0.3], [-0.6 - 0.25 * lift, Math.PI / 2 - 0.15, -0.05], true);
}

/**
 * The hands come from the aimed gun and replace those of the pose. The extras are spread last, so
 * they win over anything set here, a whole pose included.
 */
const armedActor = (cls: ClassId, team: Team, pose: PoseRecord, gun: string, pitch = 0, more: Partial<Actor> = {}) => {
  const { hR, hL, gunM } = GlimmetPose.aimGun(cls, gun, { pitch });
  return { cls, team, pose: { ...pose, hR, hL }, gun, gunM, ...more } satisfies Actor;
};
export function teamInside(t: number): Actor[] {
  // Added to three different crouch depths, so the team breathes in step, once in about 3.1
  // seconds.
  const breath = 0.01 * Math.sin(t * 2);
  return (
    [
      ['grennik', -1.5, -1.3, 0.1, 0.45, 'grenade'],
      ['torchel', -0.6, -2.3, 0, 0.4, 'flamer'],
      ['hulmar', 1.4, -2.2, -0.1, 0.35, 'minigun'],
    ] as const
  ).map(([cls, x, z, yaw, depth, gun]) =>
    armedActor(cls, 'red', GlimmetPose.crouch(cls, x, z, yaw, { depth: depth + breath }), gun),
  );
}

// ── Who is across the yard ──

export function farselActor(_t: number): Actor {
  // LEDGE is also the height of the sentry in shotEnemies, so the two stand on one level.
  const pose = GlimmetPose.stand('farsel', 6.25, 25, Math.PI - 0.12, { y: LEDGE, nk: [0.1, 0, 0] });
  return armedActor('farsel', 'tarq', pose, 'rifle', -0.08, { shadow: false });
}
/** Who sits on a floor has his feet on that of the world; here they come up to him. */
const onBalcony = (pose: PoseRecord, y: number): PoseRecord => {
  // Keeps the feet where they are in x and z and replaces their height: for a floor at 5.7 they
  // come to 5.78. The pose must already hold both foot targets, and the height passed here has to
  // match the one he sits at.
  const up = (foot: PoseRecord['fLw']): V => [foot![0]!, y + 0.08, foot![2]!];
  return { ...pose, fLw: up(pose.fLw), fRw: up(pose.fRw) };
};
/** He calls them a sniper, a cannon, a chemist, signals and an ambush. */
export function enemies(t: number): Actor[] {
  const back = Math.PI;
  // The extras come last, so an entry can override the team or the missing shadow as well as add a
  // face or an item.
  const blue = (cls: ClassId, pose: PoseRecord, more: Partial<Actor> = {}): Actor => ({
    cls,
    team: 'tarq',
    pose,
    shadow: false,
    ...more,
  });
  // The watering can in shotEnemies moves by this same 0.05 * sin(3t). Change one without the
  // other and the can slides out of his hand.
  const pours = 0.05 * Math.sin(t * 3);
  // One wave drives both the nodding neck and the mouth. At its ends of -0.03 and 0.03 the mouth
  // opens by 0.06 and 0.54, so a swing larger than 0.0375 would make the opening negative.
  const snores = 0.03 * Math.sin(t * 1.8);
  return [
    farselActor(t),
    // Flowers want water, also in a war.
    blue('salvik', GlimmetPose.stand('salvik', 1.5, 26.5, back + 0.1, { y: 2.2, hR: [-0.16, 0.16 + pours, 0.42] }), {
      face: { mouth: 'smile' },
      itemR: 'none',
      grips: { R: 'grip' },
    }),
    blue('tinkrel', GlimmetPose.stand('tinkrel', -2.7, 26.5, back, { y: 2.85, hR: [-0.12, 0.32, 0.22] }), {
      itemR: 'munchel',
      face: { mouth: Math.sin(t * 9) > 0 ? 'open' : 'shut' },
    }),
    blue(
      'torchel',
      GlimmetPose.stand('torchel', -5.6, 25.25, back - 0.4, {
        y: 5.7,
        hL: [0.3, 0.46 + 0.05 * Math.sin(t * 4), 0.3],
        hR: [-0.3, 0.46 + 0.05 * Math.cos(t * 4), 0.3],
      }),
      { grips: { L: 'grip', R: 'grip' }, itemR: 'none' },
    ),
    blue(
      'grennik',
      onBalcony(
        GlimmetPose.sitFloor('grennik', -8.5, 25.6, back, { y: 5.7, nk: [0.45 + snores, 0, 0.3], splay: 0.2 }),
        5.7,
      ),
      {
        face: { mouth: 'open', open: 0.3 + 8 * snores, eyes: 'shut' },
        itemR: 'none',
      },
    ),
    blue(
      'slinque',
      GlimmetPose.stand('slinque', -11.9, 21.2, back, { y: 2.5, hL: [0.2, 0.25, 0.34], hR: [-0.2, 0.25, 0.34] }),
      {
        face: { mouth: 'smirk', eyes: 'half' },
        itemR: 'none',
      },
    ),
  ];
}
/** The one who threatens him: he jumps with his board over his head, as one does who has been waiting for three days. */
export function waitingBrute(t: number) {
  // The hands take this wave with opposite signs, so one rises while the other sinks and the board
  // between them rocks.
  const wave = Math.sin(t * 8);
  // The absolute value turns the sine into hops: the height goes from 1.6 up to 1.69 and back and
  // does not dip below the floor he jumps from.
  const pose = GlimmetPose.stand('hulmar', -15.8, 17.2, 2.3, {
    y: 1.6 + 0.09 * Math.abs(Math.sin(t * 5)),
    hL: [0.5, 0.86 + 0.05 * wave, 0.2],
    hR: [-0.5, 0.86 - 0.05 * wave, 0.2],
    eL: [1, 0.1, -0.2],
    eR: [-1, 0.1, -0.2],
  });
  return brute({ ...pose, p: V3.add(pose.p!, [0, 0.05, 0]) });
}

/**
 * Shared by shotCrouch and shotGrin, so the trooper beside the door keeps his place across the
 * enemies shot between them.
 */
const doorTrooper = () => korvashCrouch([0.42, 0, -0.98], -0.1, [-0.15, -0.35, 0]);

// ── The shots ──

export function shotDoor(t: number): Shot3d {
  // Of the team only the first entry is shown, so the order of the list in teamInside matters
  // here. The fade goes from 1 at 1.6 to 0 at 2.8.
  return {
    set: 'base',
    inside: true,
    env: 'respawn',
    envOut: 'glare',
    korvash: korvashCrouch([-3.05, 0, -0.7], 0.15, [-0.3, 0.25, 0]),
    korvashFace: { ...restFace, lidU: 0.5 },
    zippet: doorZippet(t, { nk: [-0.2, 0.2 * Math.sin(t * 3.1), 0.05] }),
    face: zippetFace(t, DOOR_FACE(t)),
    actors: teamInside(t).slice(0, 1),
    door: doorAt(t),
    camera: cam(V3.add([0.6, 0.42, -4.2], shake(t, 0.004, 2)), [-0.95, 1.15, 0], 40),
    fade: 1 - seg(t, 1.6, 2.8),
  };
}

export function shotCrouch(t: number): Shot3d {
  // Time since the cut. The two tracks below are keyed in it, unlike the face and the door, which
  // take film time.
  const u = t - 5.124;
  // The head's turn and the camera's aim both settle at 1.75 (0.6 + 1.15 here, 0.46 + 1.29 below).
  // In film time that is 6.874, the first key of the pan over the yard, so these numbers move
  // together.
  const turn = steps<number>(
    [
      [0, 0.3],
      [0.001, 0.6, 0.6],
      [0.6, 0.68, 1.15],
    ],
    0.3,
  )(u);
  const at = steps<V>(
    [
      [0, [-0.05, 1.75, -0.4]],
      [0.01, [-0.02, 1, -0.45], 0.44],
      [0.46, [0, 0.98, -0.45], 1.29],
    ],
    0.3,
  )(u);
  return {
    set: 'base',
    env: 'front',
    zippet: doorZippet(t, { nk: [-0.45, turn, 0.04] }),
    face: zippetFace(t, DOOR_FACE(t), { look: [0.35, 0.05] }),
    korvash: doorTrooper(),
    korvashFace: { ...restFace, browUp: 0.6 },
    korvashTint: [0.5, 0.46, 0.46],
    door: doorAt(t),
    camera: cam(V3.add([-0.1, 0.95, 0.62], shake(t, 0.003, 3)), at, 54),
  };
}

/**
 * Times must rise strictly: panAt looks for the first later key and divides by the gap between two
 * neighbours.
 */
const pan: readonly (readonly [at: number, x: number, y: number, z: number])[] = [
  [6.874, 6.4, 3.55, 24],
  [7.6, 4.3, 3.75, 24],
  [8.05, 1.6, 3.6, 24],
  [8.8, -0.1, 3.75, 24],
  [9.05, -2.4, 4, 24],
  [9.3, -3.9, 5.9, 24],
  [9.8, -5.8, 7.2, 24],
  [10.3, -8.3, 6.9, 24],
  [10.8, -11.6, 3.6, 21],
  [11.749, -15.8, 2.7, 17],
];
/**
 * Finds the leg of the pan that holds the moment and blends its two ends. At 7.237 the leg runs
 * from 6.874 to 7.6, so a fraction of 0.5 goes into the easing. A moment exactly on a key belongs
 * to the leg that starts there.
 */
export function panAt(t: number): V {
  const next = pan.findIndex(([at]) => at > t);
  // Before the first key there is no earlier neighbour, and after the last no later one, so the
  // view rests on that end point. Slicing drops the time and leaves x, y and z.
  if (next === 0) return pan[0]!.slice(1) as V;
  if (next < 0) return pan.at(-1)!.slice(1) as V;
  const [[from, ...a], [to, ...c]] = [pan[next - 1]!, pan[next]!];
  return V3.lerp(a as V, c as V, ease(clamp((t - from) / (to - from))));
}
/**
 * In the units of the other shots' 34 to 60, so 10.5 is a long lens. It opens to 20 while the pan
 * leaves the balconies for the jumping one, who needs room for the board.
 */
export const zoomAt = (t: number): number => 10.5 + 9.5 * seg(t, 10.6, 11.3);
/** Between his hands. */
function boardOf({ m }: ReturnType<typeof brute>) {
  // The board has no pose of its own: its width follows the line from the right wrist to the left,
  // so it tilts with the waving hands.
  const [L, R] = [m.pts.wristL, m.pts.wristR];
  const x = V3.norm(V3.sub(L, R));
  // Level and square to the width. With one wrist straight above the other this product would be
  // zero and give no direction.
  const z = V3.norm(V3.cross(x, [0, 1, 0]));
  const at = V3.add(V3.add(V3.lerp(L, R, 0.5), V3.mul(z, 0.06)), [0, 0.16, 0]);
  // Column by column: width, height, depth, then place. A width of [1, 0, 0] gives a depth of [0,
  // 0, 1] and a height of [0, 1, 0], a right-handed frame.
  return new Float32Array([...x, 0, ...V3.cross(z, x), 0, ...z, 0, ...at, 1]);
}
export function shotEnemies(t: number): Shot3d {
  // Solved once for both the figure and the board, so the board sits between the very wrists that
  // are drawn.
  const waits = waitingBrute(t);
  return {
    set: 'base',
    env: 'outdoor',
    actors: enemies(t),
    props: [
      { kind: 'sentry', M: M4.chain(M4.translate(4.35, LEDGE, 24.9), M4.rotY(Math.PI)) },
      {
        kind: 'can',
        M: M4.chain(M4.translate(1.7, 3.42 + 0.05 * Math.sin(t * 3), 25.95), M4.rotY(Math.PI), M4.rotX(0.5)),
      },
      { kind: 'laundry', M: M4.translate(-6.3, 5.72, 24.62) },
      { kind: 'mail', M: boardOf(waits) },
    ],
    hulmar: waits,
    hulmarFace: hulmarFace(t, { browUp: 0.8, smile: 0.9, jaw: 0.3, wide: 0.3 }),
    camera: cam(V3.add([0.3, 1.15, -0.2], shake(t, 0.002, 5)), panAt(t), zoomAt(t)),
  };
}

export function shotGrin(t: number): Shot3d {
  // Starts with the last key of DOOR_FACE at 13.2, so the gun comes up as the grin widens. The
  // second value spans the whole shot and lets the camera drift back from 0.74 to 0.77.
  const lift = seg(t, 13.2, 13.62);
  const d = seg(t, 11.749, 13.666);
  const zippet = doorZippet(t, { nk: [-0.45, 0.32 - 0.15 * lift, 0.04], lift: ease(lift) });
  // Eye and aim are both offsets from the head, so the close-up stays framed if the crouch is
  // changed.
  const h = headPos(zippet);
  return {
    set: 'base',
    env: 'front',
    door: 1.4,
    zippet,
    face: zippetFace(t, DOOR_FACE(t), { look: [0.45, 0.02] }),
    korvash: doorTrooper(),
    korvashFace: { ...restFace, browInUp: 0.8, frown: 0.5 },
    korvashTint: [0.4, 0.36, 0.36],
    camera: cam(V3.add(h, [0.05 - 0.02 * d, 0.03, 0.74 + 0.03 * d]), V3.add(h, [0.03, -0.07, 0]), 34, -0.06),
    blur: 0.4,
  };
}

function teamOut(t: number): Actor[] {
  const looks = (cls: ClassId, x: number, z: number, yaw: number, gun: string): Actor =>
    armedActor(cls, 'red', GlimmetPose.crouch(cls, x, z, yaw, { depth: 0.3 + 0.02 * Math.sin(t * 5) }), gun);
  return [looks('grennik', -1.55, -0.9, 0.35, 'grenade'), looks('torchel', 1.75, -0.7, -0.3, 'flamer')];
}
export function shotOut(t: number): Shot3d {
  const k = seg(t, 13.95, 14.87);
  // He covers 5.4 along z in 0.92 seconds while drifting from x 0.6 to 0.3.
  const place: V = [0.6 - 0.3 * k, 0, -1.6 + 5.4 * k];
  return {
    set: 'base',
    inside: true,
    env: 'respawn',
    envOut: 'glare',
    door: 1.65,
    zippet: armed(runPose(place, -0.05, 1.9 * t, 0.4), [-0.22, -0.18, 0.28], [0.25, 0.05, 0], false, { handL: null }),
    face: zippetFace(t, presets.grit),
    actors: teamOut(t),
    camera: cam([0.9, 0.22, -2.5], [0.1, 1, 3], 52),
  };
}

// ── The yard ──

/** One leg of his way, along z. */
function runLeg(
  t: number,
  [z0, z1]: readonly [number, number],
  [t0, t1]: readonly [number, number],
  x: number,
  lean = 0.4,
) {
  // Outside its times he stays at the nearer end of the leg. The stride runs on film time and not
  // on distance, so his steps keep their beat across cuts even though the legs differ in speed.
  const z = z0 + (z1 - z0) * seg(t, t0, t1);
  return armed(runPose([x, 0, z], 0, 1.9 * t, lean), [-0.22, -0.18, 0.3], [0.3, 0.05, 0]);
}
/**
 * The shot's own fields are spread last; shotRoof relies on this to put a yell over the gritted
 * face.
 */
const inYard = (t: number, zippet: Runner, rest: Omit<Shot3d, 'set' | 'env'>): Shot3d => ({
  set: 'yard',
  env: 'yard',
  zippet,
  face: zippetFace(t, presets.grit),
  ...rest,
});

export function shotPillar(t: number): Shot3d {
  // The last move ends at 19.3 + 0.408 = 19.708, where the leg of shotTrack begins.
  const w = steps<number>(
    [
      [19.083, 0.1],
      [19.084, 0.6, 0.216],
      [19.3, 1.2, 0.408],
    ],
    0.3,
  )(t);
  const angle = Math.PI / 2 + 0.25 * w;
  const eye: V = [-1.4, 0.72, 4.2];
  // The growing angle alone would swing the aim back along z; the 2.2 * w outweighs that and sends
  // it after the runner. From w 0.1 to 1.2 the aim goes from about 0.12 to 1.46 ahead of the eye.
  const at = V3.add(eye, [4 * Math.sin(angle), 0.1, 4 * Math.cos(angle) + 2.2 * w]);
  // The darkness is a rise times a fall: it is full from 19.42 to 19.58 and gone by 19.7.
  return inYard(t, runLeg(t, [1.4, 8], [19, 19.75], 1), {
    camera: cam(eye, at, 48),
    without: [],
    dark: seg(t, 19.32, 19.42) * (1 - seg(t, 19.58, 19.7)),
    blur: 0.15,
  });
}
export function shotTrack(t: number): Shot3d {
  const zippet = runLeg(t, [16, 20.2], [19.708, 20.541], -1.5);
  // The camera rides on the solved pelvis and keeps 0.3 behind it in z, so the runner has to be
  // built first.
  const [, , z] = zippet.m.pts.pelvis;
  const eye = V3.add([1.6, 0.45, z - 0.3], shake(t, 0.01, 8));
  return inYard(t, zippet, { camera: cam(eye, [-1.5, 1, z - 0.15], 44), blur: 0.3 });
}
export const tracersAt = (t: number) =>
  [0, 1, 2, 3].map((i) => {
    const from: V = [-12 + 2 * i, 1.2, -40];
    const to: V = [-1.5 + 0.4 * i, 1, 6];
    // The four tracers are a quarter of a flight apart and fly 2.1 times a second. At t = 1 the
    // second one has 2.1 + 0.25 = 2.35, so its tail is at 0.35 of the way and its tip at 0.47. The
    // tip is capped at 1, which shortens the streak at the end.
    const all = 2.1 * t + i / 4;
    const k = all - Math.floor(all);
    return { a: V3.lerp(from, to, k), b: V3.lerp(from, to, Math.min(1, k + 0.12)), k };
  });
export function shotYard(t: number): Shot3d {
  return inYard(t, runLeg(t, [-6, 6.5], [20.541, 21.791], -1.3, 0.38), {
    camera: cam(V3.add([0.6, 0.7, 13.5], shake(t, 0.008, 9)), [-0.9, 1, -2], 34),
    tracers: tracersAt(t),
  });
}
export function shotClose(t: number): Shot3d {
  // Takes over at 21.791 and z 6.5, where the leg of shotYard ends; the pair must be changed in
  // both places.
  const zippet = runLeg(t, [6.5, 12], [21.791, 22.874], -1.2);
  const h = headPos(zippet);
  const u = seg(t, 21.791, 22.874);
  const eye = V3.add(V3.add(h, [1.3 - 0.4 * u, -0.3, 0.9 - 0.6 * u]), shake(t, 0.02, 10));
  return inYard(t, zippet, { camera: cam(eye, V3.add(h, [0, -0.25, 0.1]), 52), blur: 0.35 });
}
/** Off the roof, and off once more, from the air. */
export function roofJump(t: number): V {
  // Two arcs are laid over a straight line. The second joins at 0.4 of the way, at 23.374, while
  // he is still up from the first. Both are zero at the end, which leaves him 0.9 above the line,
  // at about [-0.2, 2.9, 31.5].
  const u = seg(t, 22.874, 24.124);
  const v = span(u, 0.4, 1);
  const line = V3.lerp([ROOF.x, ROOF.y, ROOF.z], [-0.2, 2, 31.5], u);
  return V3.add(line, [0, 0.9 + 2.6 * Math.sin(Math.PI * u) + 1.2 * Math.sin(Math.PI * v), 0]);
}
export function shotRoof(t: number): Shot3d {
  // Repeats the times of roofJump, so that the tuck and the camera keep step with the flight.
  const u = seg(t, 22.874, 24.124);
  // The squared sine tucks him twice, to 0.8 at a quarter and at three quarters of the flight, and
  // stretches him to 0.3 at the start, middle and end.
  const pose = airPose({
    p: roofJump(t),
    fwd: [-0.65, -0.1, 0.75],
    up: [-0.1, 1, -0.15],
    sp: [0.4, 0, 0.1],
    tuck: 0.3 + 0.5 * Math.sin(2 * Math.PI * u) ** 2,
  });
  return inYard(t, armed(pose, [-0.22, -0.18, 0.3], [0.2, 0.05, 0]), {
    face: zippetFace(t, presets.yell),
    camera: cam([3.4, 1.1, 20], V3.lerp([6.6, 5.8, 24.6], [3.2, 7.6, 28], ease(u)), 44, -0.18),
  });
}

// ── The hall ──

export function hallZippet(t: number): Runner {
  const z = -2.6 + 4.2 * seg(t, 25.874, 27.458);
  // Progress of the leap, from 0 to 1, within the longer run along z. It also carries him sideways
  // from x 0.2 to 0.8, so he comes down in another line than he left.
  const j = seg(t, 26.45, 27.35);
  const turn = ease(seg(t, 26.6, 26.85)) * (1 - ease(seg(t, 27.25, 27.45)));
  const x = 0.2 + 0.6 * j;
  // At either end of the range he is on the ground and runs; strictly between, he gets the air
  // pose.
  if (j <= 0 || j >= 1) return armed(runPose([x, 0, z], 0, 1.9 * t, 0.4), [-0.22, -0.2, 0.3], [0.3, 0.05, 0]);
  // At full turn he faces 2.2 radians, about 126 degrees, away from his course, while z goes on
  // growing: he flies on and looks back.
  const yaw = -2.2 * turn;
  const pose = airPose({
    p: [x, 1 + 0.75 * Math.sin(Math.PI * j), z],
    fwd: [Math.sin(yaw), 0, Math.cos(yaw)],
    tuck: 0.4 + 0.3 * j,
    sp: [0.25, 0, 0],
  });
  return armed(pose, [-0.18, 0.18, 0.4], [0.35 + 0.3 * turn, 0.1, 0], true);
}

/**
 * From, to, and x at both ends. The windows should not overlap, since the first match is taken.
 */
const glimpses = [
  [30.4, 30.64, -7.6, -5.4],
  [30.9, 31.06, -5, -3.6],
] as const;
export function shotLedge(t: number): Shot3d {
  const eye: V = [-1.4, 1.2, 5.6];
  const seen = glimpses.find(([from, to]) => t >= from && t <= to);
  const dark = { set: 'hall', env: 'dark' } as const;
  // Between the glimpses nobody is drawn; the view sweeps from side to side, blurred and nearly
  // dark.
  if (!seen) {
    const at = V3.add(eye, [2 * Math.sin(9 * t), -0.6, 2]);
    return { ...dark, zippet: null, camera: cam(eye, at, 60), blur: 0.9, dark: 0.75 };
  }
  const [from, to, x0, x1] = seen;
  // In the first window he crosses 2.2 in 0.24 seconds; at 30.52 he is at -6.5. The camera's aim
  // uses the same x and stays 0.4 ahead of him.
  const x = x0 + (x1 - x0) * seg(t, from, to);
  const pose = runPose([x, GALLERY, 11.2], Math.PI / 2, 2 * t, 0.4);
  return {
    ...dark,
    zippet: armed(pose, [-0.22, -0.2, 0.3], [0.3, 0.05, 0]),
    face: zippetFace(t, presets.grit),
    camera: cam(eye, [x + 0.4, 4.4, 11], 36),
    blur: 0.2,
    dark: 0.2,
  };
}

/** A face that has just seen its parcel. */
export const glad: HeroFace = { browUp: 0.9, smile: 1, wide: 0.35, jaw: 0.3, lidU: 0.95, lidL: 0.4 };
/**
 * Scales a pulse that opens 0.02 before the hit and closes 0.22 after it, so the jolt is already
 * under way at the moment given.
 */
export const blow = (t: number, at: number, much = 0.05): number => much * pulse(t, at - 0.02, at + 0.22);
