// All nine before a wall, and the game's word mark: how every portrait ends. Times are those of `hulmar`, 76 to 87 s.
//   const lineUp = new LineUp(fx);
//   const st = lineupAt(t + 5, ['zippet']);                            // without those whom the film draws itself
//   lineUp.draw({ ...st, camera: cam(…) }, () => drawMyRunner());      // `camera` only when it is another one
import { ease } from '#kits/films/frame.ts';
import { changes, pulse, span } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { HulmarArt, LOGO } from './art.ts';
import { GlimmetCast } from './cast.ts';
import { GlimmetPose } from './cast-pose.ts';
import type { Fx } from './fx.ts';
import { type HulmarParts, VossikHulmar } from './heroes/hulmar.ts';
import { type HulmarPropParts, HulmarProps } from './rotary-gun.ts';
import { body, cam, handOn, headPos, heroState, type Shot } from './stage.ts';
import type {
  Actor,
  CastFace,
  CastParts,
  ClassId,
  Drawer,
  Env,
  HeroFace,
  HeroState,
  Logo,
  Point,
  Stage,
  TextureCache,
} from './types.ts';

// ── The wall ──

export const LINEUP_ENV: Env = {
  key: { dir: [-0.42, -0.62, -0.78], col: [1.02, 0.93, 0.8] },
  ambTop: [0.46, 0.48, 0.54],
  ambBot: [0.34, 0.3, 0.27],
  clear: [0.5, 0.48, 0.45],
};

export interface LineupSet {
  wall: Mesh;
  floor: Mesh;
  bits: Mesh;
}

function buildBits(b: Builder): void {
  b.at(2.95, 2.75, -1.5, () => b.ellipsoid(0.24, 0.24, 0.12, 14, 8, 0xb02a22));
  // The smaller disc sits further forward, so that it shows before the larger one: its front is at
  // z = -1.35, the other's at -1.38.
  b.at(2.95, 2.75, -1.42, () => b.ellipsoid(0.11, 0.11, 0.07, 10, 6, 0xd8a03a));
  b.at(3.2, 0.95, -1.56, () => b.box(0.42, 0.24, 0.06, 0xd6d2c8));
  for (const x of [3.1, 3.3]) b.at(x, 0.95, -1.52, () => b.ellipsoid(0.06, 0.06, 0.02, 8, 4, 0x2a2a2a));
  b.at(-3.05, 1.55, -1.54, () => b.box(0.36, 0.4, 0.08, 0xd6d2c8));
  b.at(-3.05, 1.55, -1.49, () => b.ellipsoid(0.12, 0.12, 0.02, 10, 4, 0x9a968e));
  b.at(0, 0.03, -1.55, () => b.box(12, 0.06, 0.08, 0x2e2c2a));
}

/**
 * The wall is white, so that its texture keeps its own colours. The floor runs on to z = -2,
 * behind the wall at -1.6, which leaves no gap where they meet.
 */
export const buildLineup = (r: Renderer): LineupSet => ({
  wall: r.build((b) => b.quad([-6, 0, -1.6], [6, 0, -1.6], [6, 5, -1.6], [-6, 5, -1.6], 0xffffff)),
  floor: r.build((b) => b.quad([-6, 0, 4], [6, 0, 4], [6, 0, -2], [-6, 0, -2], 0x45423f)),
  bits: r.build(buildBits),
});

export function drawLineup(target: Drawer, set: LineupSet, wall: Texture | null): void {
  target.draw(set.wall, null, { texture: wall, spec: [0.05, 6], rim: 0 });
  target.draw(set.floor, null, { spec: [0.2, 10], rim: 0 });
  target.draw(set.bits, null, { spec: [0.3, 14] });
}

// ── The row ──

interface Place {
  cls: ClassId;
  x: number;
  z: number;
  yaw: number;
  crouch?: boolean;
  gun?: string;
  item?: string;
  raise?: boolean;
  face: CastFace;
}
/**
 * Between x = -0.56 and 0.98 the row leaves room for the brute, whom `lineupHulmar` puts near x =
 * 0.05.
 */
const row: readonly Place[] = [
  {
    cls: 'korvash',
    x: -2.25,
    z: -0.42,
    yaw: 0.3,
    gun: 'rocket',
    face: { mouth: 'frown', eyes: 'angry', brows: 'angry' },
  },
  { cls: 'tinkrel', x: -1.55, z: 0.12, yaw: 0.22, gun: 'shotgun', face: { mouth: 'smirk' } },
  { cls: 'slinque', x: -1, z: -0.3, yaw: 0.16, item: 'revolver', raise: true, face: { mouth: 'smirk', eyes: 'half' } },
  { cls: 'farsel', x: -0.56, z: -0.72, yaw: 0.06, gun: 'rifle', face: { mouth: 'shut', eyes: 'half' } },
  { cls: 'zippet', x: 0.98, z: 0.16, yaw: -0.2, item: 'sodaCup', raise: true, face: { mouth: 'grin', brows: 'up' } },
  { cls: 'torchel', x: 1.72, z: -0.46, yaw: -0.2, gun: 'flamer', face: {} },
  {
    cls: 'grennik',
    x: 2.55,
    z: -0.02,
    yaw: -0.3,
    crouch: true,
    gun: 'grenade',
    face: { mouth: 'grin', eyes: 'crazy' },
  },
  { cls: 'salvik', x: 3.35, z: -0.62, yaw: -0.42, gun: 'mendrel', face: { mouth: 'smile', brows: 'sad' } },
];

/**
 * A gun goes before an item: with `gun` set, both hands come from `aimGun` and `item` is not
 * looked at. `raise` matters only together with an item, and then replaces the right hand and
 * elbow of the standing pose.
 */
const actorOf = ({ cls, x, z, yaw, crouch, gun, item, raise, face }: Place): Actor => {
  const pose = crouch ? GlimmetPose.crouch(cls, x, z, yaw, { depth: 0.5 }) : GlimmetPose.stand(cls, x, z, yaw);
  const actor: Actor = { cls, team: 'red', pose, face };
  if (gun) {
    const { hR, hL, gunM } = GlimmetPose.aimGun(cls, gun);
    return { ...actor, pose: { ...pose, hR, hL }, gun, gunM };
  }
  if (item && raise) return { ...actor, pose: { ...pose, hR: [-0.2, 0.42, 0.12], eR: [-0.8, -0.3, 0.2] }, itemR: item };
  return item ? { ...actor, itemR: item } : actor;
};
/**
 * Worked out once, when the module loads. Every frame and every `LineUp` shares these objects, so
 * nobody may change them in place.
 */
const actors = row.map(actorOf);

export const lineupActors = (without: readonly ClassId[] = []): readonly Actor[] =>
  actors.filter(({ cls }) => !without.includes(cls as ClassId));

/** He has his gun low before him, as others hold a tray. */
export function lineupHulmar(t: number): HeroState {
  // A slow swing with a period of about 3.3 s. It moves the gun as well as the body, and since the
  // hands are placed on `M`, they stay on the gun.
  const breath = 0.004 * Math.sin(t * 1.9);
  const M = M4.chain(M4.translate(0.1, 0.82 + breath, 0.72), M4.rotY(-Math.PI / 2 - 0.35), M4.rotZ(-0.3));
  const pose = body({ p: [0.05, 1.02, 0.1], sp: [0.05 + breath, -0.05, 0], nk: [-0.12, 0.05, 0], spread: 0.1 });
  // The two points on the gun are the same as `grip` and `handle` in `HulmarProps.gunGrips`. If
  // the gun's handles move, both places have to follow.
  return heroState(
    VossikHulmar,
    pose,
    {
      R: handOn(M, [-0.56, 0.08, 0.07], [0, -1, 0.15], [0, 0, -1], 'grip'),
      L: handOn(M, [-0.36, 0.28, 0], [0.2, -0.6, 1], [0, -1, 0.2], 'grip'),
    },
    { gun: { M, spin: 0 } },
  );
}

/**
 * The wide-eyed look at 83.72 starts with the flight of the emblem in `shotLogo`; shift one and
 * the other has to go with it.
 */
const moods = changes<HeroFace>([
  [0, { browDown: 0.55, lidU: 0.5, lidL: 0.25, frown: 0.15 }],
  [76.7, { browDown: 0.7, lidU: 0.6, lidL: 0.2, frown: 0.25, look: [0.6, 0] }, 0.2],
  [77.1, { browDown: 0.5, lidU: 0.5, lidL: 0.25, look: [0, 0] }, 0.2],
  [77.6, { browUp: 0.4, smileL: 0.7, smileR: 0.25, lidU: 0.55, lidL: 0.2, look: [0, 0] }, 0.35],
  [82.3, { browDown: 0.3, smile: 0.9, wide: 0.5, jaw: 0.28, lidU: 0.4, lidL: 0.1, look: [0, 0] }, 0.3],
  [83.72, { browUp: 1, round: 0.5, jaw: 0.25, lidU: 1, lidL: 0.7, look: [0, -0.5] }, 0.08],
  [84.3, { browDown: 0.2, smile: 0.8, wide: 0.3, lidU: 0.5, lidL: 0.2, look: [0, 0] }, 0.4],
]);

// ── The word mark ──

/** It turns into view, and its emblem arrives late. */
export function shotLogo(t: number): Logo {
  // Counts from the cut to `logoA`, where `lineupAt` first adds a logo. The turn runs from 82.825
  // to 82.995, so it is over before the fixed 1 takes over at 83. At 82.91 the value given to
  // `ease` is (0.535 - 0.45) / 0.17 = 0.5.
  const u = t - 82.375;
  const flip = t < 83 ? ease((u - 0.45) / 0.17) : 1;
  return {
    flip,
    y: t < 83 ? (1 - flip) * -0.15 : 0,
    emblem: t < 83.72 ? 0 : clamp((t - 83.72) / 0.2),
    emblemFly: t >= 83.72 && t < 83.92,
  };
}

/**
 * The word mark before the lower half of the picture. `y` moves it, in half heights of the picture; the emblem comes from
 * behind the camera and drops into its gap.
 */
export function drawLogo(fx: Fx, T: (key: string) => Texture | null, { flip, y, emblem, emblemFly }: Logo): void {
  // Still nearly edge-on, so there is nothing to see. It returns before `fx.begin`, which leaves
  // the caller's camera in force.
  if (flip <= 0.01) return;
  const [words, round] = [T('vardune2'), T('vardune2emblem')];
  const w = 2.75;
  const h = w / 8;
  // At this distance, about 2.75, a view of 40 degrees is exactly 1 high above the middle and 1
  // below. That is why `y` and all heights here count in half heights of the picture.
  const distance = 1 / Math.tan((40 * Math.PI) / 360);
  // Sets a camera of its own, so whatever belongs to the scene must be drawn before this.
  fx.begin(null, { eye: [0, 0, 0], at: [0, 0, -1], fov: 40, near: 0.1, far: 20 }, null, true);
  // The quad reaches from 0 to 1, with its corner at the origin. It is scaled and centred first,
  // then tilted, then moved away: so words, shadows and emblem all turn about one common axis and
  // not each about its own.
  const place = (x: number, up: number, wide: number, high: number, near = 0): Matrix =>
    M4.chain(
      M4.translate(0, -0.52 + y, -distance + near),
      M4.rotX((1 - flip) * -1.5),
      M4.translate(x - wide / 2, up - high / 2, 0),
      M4.scale(wide, high, 1),
    );
  const flat: DrawOptions = { blend: true, glows: true, noFog: true };
  // Two dark copies, slightly offset, serve as a shadow. They lie at the same depth as the words
  // and therefore have to be drawn first.
  for (const [dx, dy] of [
    [0.012, -0.014],
    [-0.006, -0.008],
  ] as const)
    fx.draw(fx.quad, place(dx, dy, w, h), { ...flat, texture: words, tint: [0.05, 0.04, 0.04], alpha: 0.6 });
  fx.draw(fx.quad, place(0, 0, w, h), { ...flat, texture: words });
  if (emblem <= 0) return;
  // Squared, so that the emblem gathers speed as it falls. Halfway, at 0.5, `k` is 0.25: it is
  // 4.75 times its final size, 0.77 before the words and about 0.5 above the middle of the mark.
  const k = emblemFly ? emblem ** 2 : 1;
  // As high as the letters, and in the middle between their feet and their heads.
  const size = h * 0.68 * (1 + 5 * (1 - k));
  // `LOGO.gap` counts from the left edge of the words, while `place` counts from their middle,
  // hence the 0.5. The 0.02 that remains at the end keeps the emblem in front of the letters.
  const at = place((LOGO.gap - 0.5) * w, -0.034 + 0.95 * (1 - k) ** 2, size, size, 0.02 + (1 - k));
  if (!emblemFly) {
    // A glow 1.2 times as large, a little behind the emblem. The moves by 0.5 make it grow about
    // its middle, not about the corner of the quad.
    const ground = M4.mul(at, M4.chain(M4.translate(0.5, 0.5, -0.001), M4.scale(1.2), M4.translate(-0.5, -0.5, 0)));
    fx.draw(fx.quad, ground, { ...flat, texture: T('puff'), tint: [1, 0.97, 0.9] });
  }
  // The spin unwinds from 5 radians to 0 as `k` reaches 1, so the emblem lands upright.
  const spin = M4.chain(M4.translate(0.5, 0.5, 0), M4.rotZ((1 - k) * 5), M4.translate(-0.5, -0.5, 0));
  fx.draw(fx.quad, M4.mul(at, spin), { ...flat, texture: round, tint: [1, 1, 1], alpha: 0.3 + 0.7 * k });
}

// ── The shots ──

const shots: readonly (readonly [from: number, id: string, camera: (t: number, head: V) => Shot, blur: number])[] = [
  [76, 'endA', (_, h) => cam(V3.add(h, [0.32, -0.04, 0.48]), V3.add(h, [-0.04, -0.02, 0]), 30), 0.4],
  [77.5, 'endB', (_, h) => cam(V3.add(h, [0.05, -0.12, 0.95]), V3.add(h, [-0.28, -0.12, 0]), 38), 0.15],
  // Past the others, to either side.
  [78.9, 'rowLeft', (t) => rowShot(span(t, 78.9, 80.3), -0.95, -2.3), 0],
  [80.3, 'rowRight', (t) => rowShot(span(t, 80.3, 81.6), 1.1, 3.1), 0],
  [81.6, 'endC', () => cam([0.1, 1.08, 1.5], [0.1, 1.62, 0], 56), 0.15],
  [82.375, 'logoA', () => cam([0.25, 0.95, 3.1], [0.2, 1.4, 0], 52), 0],
  [83, 'logoB', () => cam([0.35, 1.25, 3.3], [0.35, 1.35, 0], 50), 0],
];
function rowShot(k: number, from: number, to: number): Shot {
  const x = from + (to - from) * ease(k);
  return cam([x + 0.1, 1.42, 1.75], [x, 1.34, -0.4], 38);
}

export interface LineupStage extends Stage {
  hulmar: HeroState | null;
  camera: Shot;
  env: Env;
  face: HeroFace;
  actors: readonly Actor[];
}

/** The row at a time of `hulmar`, without those whom the caller draws himself. */
export function lineupAt(t: number, without: readonly ClassId[] = []): LineupStage {
  // Needed even when the brute is left out, because the first two cameras are placed by his head.
  const hulmar = lineupHulmar(t);
  // The last shot that has begun wins, so the table must stay sorted by time. At 80 that is
  // `rowLeft`, from 78.9; before 76 it falls back to the first.
  const [, shot, camera, blur] = shots.findLast(([from]) => from <= t) ?? shots[0]!;
  // A short jolt of the camera around 83.92, when the emblem lands. Only the height of the eye is
  // changed.
  const blow = pulse(t, 83.9, 84.06) * 0.02;
  const shown = camera(t, headPos(hulmar));
  return {
    shot,
    kind: 'lineup',
    set: 'lineup',
    env: LINEUP_ENV,
    camera: { ...shown, eye: V3.add(shown.eye, [0, blow, 0]) },
    hulmar: without.includes('hulmar') ? null : hulmar,
    face: moods(t),
    actors: lineupActors(without),
    blur,
    ...(t >= 82.375 && { logo: shotLogo(t) }),
  };
}

export interface LineUpParts {
  HP?: HulmarParts;
  MP?: HulmarPropParts;
  cast?: CastParts;
  T?(key: string): Texture | null;
}

/** Meshes of the row, made once: the brute, his gun, the wall, the cast. */
export class LineUp {
  readonly fx: Fx;
  readonly HP: HulmarParts;
  readonly MP: HulmarPropParts;
  readonly MS: LineupSet;
  readonly cast: CastParts;
  readonly T: (key: string) => Texture | null;

  /** What the film has already need not be built again. */
  constructor(fx: Fx, { HP, MP, cast, T }: LineUpParts = {}) {
    const { r } = fx;
    this.fx = fx;
    this.HP = HP ?? VossikHulmar.build(r);
    this.MP = MP ?? HulmarProps.build(r);
    this.MS = buildLineup(r);
    this.cast = cast ?? GlimmetCast.build(r);
    // The cache lives as long as this `LineUp` and serves only its own lookup; with a `T` from
    // outside it stays empty.
    const cache: TextureCache = new Map();
    this.T = T ?? ((key) => HulmarArt.tex(r, cache, key));
  }

  /** Soft and dark, under somebody's feet. */
  shadow([x, , z]: Point, size = 0.75): void {
    // Lays the quad flat, centred under the feet. It floats 0.012 above the floor, because at the
    // same height the two surfaces would flicker through each other.
    const place = M4.chain(
      M4.translate(x!, 0.012, z!),
      M4.rotX(-Math.PI / 2),
      M4.scale(size, size, 1),
      M4.translate(-0.5, -0.5, 0),
    );
    this.fx.draw(this.fx.quad, place, {
      texture: this.T('puff'),
      tint: [0, 0, 0],
      blend: true,
      alpha: 0.42,
      glows: true,
    });
  }

  /** `own` draws those who were left out. */
  draw(st: LineupStage, own: () => void = () => {}): void {
    // The order matters. Wall, floor and the shadows of the row come before `blurBack`, the brute
    // with his shadow and all the figures after it. `own` still runs under the camera of the
    // scene, since `drawLogo` sets another one and so has to be last.
    const { fx, HP, MP, MS, cast } = this;
    fx.begin(st.env, st.camera);
    drawLineup(fx, MS, this.T('lineupWall'));
    for (const { pose } of st.actors) if (pose?.p) this.shadow(pose.p);
    if (st.blur) fx.blurBack(st.blur);
    if (st.hulmar) {
      const { m, hands, gun } = st.hulmar;
      this.shadow(m.pts.pelvis, 1.15);
      VossikHulmar.draw(fx, HP, { m, hands, face: st.face });
      if (gun) HulmarProps.drawGun(fx, MP, gun.M, gun.spin);
    }
    for (const actor of st.actors) GlimmetCast.draw(fx, cast, actor, GlimmetCast.solve(actor.cls, actor.pose!));
    own();
    if (st.logo) drawLogo(fx, this.T, st.logo);
  }

  /** Builds all meshes that the row needs. */
  warm(): void {
    // A rehearsal with a target that draws nothing: the cast goes through its usual drawing, so
    // that the meshes are asked for now and not in the middle of the film. It takes the whole row,
    // also those who may be left out later.
    const nowhere: Drawer = { draw() {} };
    for (const actor of actors) GlimmetCast.draw(nowhere, this.cast, actor, GlimmetCast.solve(actor.cls, actor.pose!));
    // These are the keys that `draw`, `shadow` and `drawLogo` ask for. A texture added there
    // belongs in this list too, or it is first fetched while the film runs.
    for (const key of ['lineupWall', 'puff', 'vardune2', 'vardune2emblem']) this.T(key);
  }
}
