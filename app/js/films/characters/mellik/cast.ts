/*
 * Builds the people of the film as grey meshes and draws them in a given pose. `who` joins an id
 * with its options and solves the bones at once, and `Cast.draw` later sets each mesh on its bone.
 * `Cast.person` builds a person's meshes on first request and keeps them, since a pose changes
 * only the bones. Expressions are not modelled: they are painted to textures, kept by
 * `faceTexture` under a key, and laid on a patch just outside the skull.
 */
import type { Grip } from '#kits/films/hands.ts';
import { K } from '#kits/films/kit.ts';
import { handMesh } from '#kits/films/person/person.ts';
import { type Dimensions, loft, type Pose, type Ring, type Solved, solve } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { eyePlace, FACE_H, FACE_W, type FaceRecord, faceKey, facePatch, paintFace } from '../kit/drawn-face.ts';
import { headGrid, hp, lock } from '../kit/heads.ts';
import { tonesOf } from './faces.ts';
import { bangs, capGrid, hairMorikumoBack, hairTamsy } from './heads.ts';

export type Who = 'senpai' | 'morikumo' | 'tamsy';
/**
 * What goes together when hidden: `head` takes hair, face and lenses with it, `torso` takes the
 * neck, and `legs` takes thighs, shins and feet. `upper` means the upper arms; forearms and hands
 * are drawn in any case.
 */
type Hidden = 'head' | 'hairBack' | 'torso' | 'pelvis' | 'legs' | 'upper';
export interface ActorOptions extends Pose {
  face?: FaceRecord;
  handL?: 'open' | 'spread' | 'cup' | 'fist';
  handR?: 'open' | 'spread' | 'cup' | 'fist';
  hide?: Partial<Record<Hidden, boolean>>;
  lens?: 'spiral';
  /** How far the spirals have turned. */
  spin?: number;
}
/**
 * `bones` are solved once from `options`. A later change to the pose in `options` doesn't move
 * them, so a new pose needs a new actor.
 */
export interface Actor {
  id: Who;
  options: ActorOptions;
  bones: Solved;
}

/** Radius of all heads, in metres. */
export const R = 0.12;
const grey = (k: number): number[] => [k, k, k];

/**
 * Hair, skin and cloth are lightness from 0 for black to 1 for white, not colours.
 */
interface Config {
  hair: number;
  skin: number;
  male: boolean;
  cloth: number;
  size: Dimensions;
}
const lad = {
  upper: 0.235,
  fore: 0.22,
  thigh: 0.4,
  shin: 0.4,
  hipX: 0.075,
  hipY: -0.03,
  chestY: 0.14,
  shX: 0.142,
  shY: 0.19,
  neckY: 0.235,
  headY: 0.16,
} satisfies Dimensions;
/**
 * Whatever isn't named here, such as the hips and the height of the head, comes from `lad` and
 * changes along with it.
 */
const girl = { ...lad, upper: 0.215, fore: 0.205, thigh: 0.38, shin: 0.38, shX: 0.118, shY: 0.168, neckY: 0.21 };
export const cast: Readonly<Record<Who, Config>> = {
  senpai: { hair: 0.24, skin: 0.83, male: true, cloth: 0.5, size: lad },
  morikumo: { hair: 0.27, skin: 0.84, male: false, cloth: 0.52, size: girl },
  tamsy: { hair: 0.5, skin: 0.84, male: false, cloth: 0.28, size: girl },
};

/** Solves somebody at once, so that cameras know where the head is. */
export const who = (id: Who, options: ActorOptions = {}): Actor => ({
  id,
  options,
  bones: solve({ p: [0, 0.84, 0], ...options }, cast[id].size),
});

const ring = (y: number, rx: number, rz: number, cz: number, col: Colour): Ring => ({ y, rx, rz, cz, col });
/**
 * Each row is height, half width and half depth, from the waist up to the neck. The order matters
 * for `loft`, to which `bands` also hands its rings from the lowest up.
 */
const rows = {
  male: [
    [-0.12, 0.118, 0.08],
    [-0.04, 0.112, 0.075],
    [0.05, 0.12, 0.078],
    [0.13, 0.13, 0.08],
    [0.2, 0.148, 0.075],
    [0.235, 0.11, 0.062],
    [0.255, 0.05, 0.045],
  ],
  female: [
    [-0.115, 0.118, 0.088],
    [-0.05, 0.1, 0.074],
    [0.03, 0.102, 0.076],
    [0.1, 0.112, 0.084],
    [0.17, 0.124, 0.074],
    [0.205, 0.104, 0.062],
    [0.225, 0.048, 0.044],
  ],
} as const;
export const torsoRings = ({ male, cloth }: Pick<Config, 'male' | 'cloth'>): Ring[] =>
  rows[male ? 'male' : 'female'].map(([y, rx, rz]) => ring(y, rx, rz, 0, grey(cloth)));

/** Rings of a limb whose colour changes in hard steps, its end first. */
export function bands(
  len: number,
  list: readonly (readonly [f: number, colour: Colour])[],
  rFn: (f: number) => number,
  sides = 10,
): { rings: Ring[]; sides: number } {
  const at = (f: number, r: number, colour: Colour) => ring(-len * f, r, 0.94 * r, 0, colour);
  // Each colour gets a ring at its start and one just before the next colour starts, so nothing
  // blends between them. Starts at 0, 0.84 and 0.94 give rings at 0, 0.8399, 0.84, 0.9399, 0.94
  // and, from the line below, 1. The radius is taken at `next` itself, so both rings of a step are
  // equally wide and leave no ledge. The starts must rise.
  const rings = list.flatMap(([f, colour], index) => {
    const next = list[index + 1]?.[0];
    return [at(f, rFn(f), colour), ...(next === undefined ? [] : [at(next - 0.0001, rFn(next), colour)])];
  });
  // The last colour has no next start and is closed here. An empty list would fail at this point.
  rings.push(at(1, rFn(1), list.at(-1)![1]));
  return { rings: rings.reverse(), sides };
}
const limb = (b: Builder, { rings, sides }: { rings: Ring[]; sides: number }) =>
  loft(b, rings, sides, { capTop: true, capBottom: true });

/**
 * The rings are centred further forward the lower they lie, which makes a foot out of a tube. With
 * `len` 0.17 the sole runs from about 0.007 behind the ankle to 0.116 before it.
 */
export const footMesh = (r: Renderer, colour: Colour, sole: Colour, len = 0.16, sockColour = colour): Mesh =>
  K.mesh(r, (b) =>
    loft(
      b,
      [
        ring(-0.072, 0.034, 0.36 * len, 0.32 * len, sole),
        ring(-0.062, 0.036, 0.38 * len, 0.32 * len, colour),
        ring(-0.025, 0.036, 0.24 * len, 0.14 * len, colour),
        ring(0, 0.036, 0.036, 0, sockColour),
      ],
      10,
      { capTop: true, capBottom: true, hard: true },
    ),
  );

function buildTorso(b: Builder, config: Config): void {
  loft(b, torsoRings(config), 16, { capTop: true, capBottom: true });
  if (config.male) {
    b.prism(14, 0.064, 0.056, 0.23, 0.056, 0.05, 0.272, grey(0.3), { capTop: false });
    for (let at = 0; at < 4; at++)
      b.at(0, 0.16 - at * 0.065, 0.08, () => b.ellipsoid(0.011, 0.011, 0.006, 8, 5, grey(1)));
    return;
  }
  // A sailor's collar with a bow.
  for (const side of [-1, 1])
    b.quad([0, 0.07, 0.092], [side * 0.09, 0.2, 0.056], [side * 0.05, 0.226, 0.04], [0, 0.12, 0.09], grey(1));
  b.quad([-0.1, 0.1, -0.086], [0.1, 0.1, -0.086], [0.085, 0.215, -0.05], [-0.085, 0.215, -0.05], grey(1));
  // Each half of the bow is 0.028 wide from its centre but only 0.026 from the middle, so the two
  // overlap and leave no gap.
  for (const side of [-1, 1]) b.at(side * 0.026, 0.072, 0.102, () => b.ellipsoid(0.028, 0.018, 0.01, 8, 6, grey(0.12)));
}

function buildHips(b: Builder, { male, cloth }: Config): void {
  if (male) {
    const rings = [ring(-0.12, 0.118, 0.094, 0, grey(0.3)), ring(0.05, 0.118, 0.082, 0, grey(0.3))];
    loft(b, rings, 14, { capTop: true, capBottom: true });
    return;
  }
  // An even number lets the two tones alternate all the way round. With an odd one, two equal
  // tones would meet where the last panel joins the first.
  const folds = 18;
  for (let at = 0; at < folds; at++) {
    const corner = (i: number, y: number, r: number) => {
      const a = (i / folds) * 2 * Math.PI;
      return [Math.sin(a) * r, y, Math.cos(a) * r * 0.86];
    };
    const tone = grey(at % 2 ? cloth : cloth * 0.78);
    b.quad(
      corner(at, -0.23, 0.2),
      corner(at + 1, -0.23, 0.2),
      corner(at + 1, 0.04, 0.108),
      corner(at, 0.04, 0.108),
      tone,
    );
  }
}

/** Lenses stand before the eyes. */
const lensPlaces = [-1, 1].map((side) => {
  const [x, y, z] = hp(R, side * eyePlace.yaw, eyePlace.pitch, 1.06);
  // Index 0 is the lens at negative x. The bridge of the glasses and the turning of the spirals
  // both depend on this order.
  return [x * 1.02, y, z + 0.006] as const;
});

function buildHead(b: Builder, id: Who, { skin }: Config): void {
  headGrid(b, R, -Math.PI, Math.PI, -Math.PI / 2, Math.PI / 2, 24, 16, grey(skin));
  for (const side of [-1, 1]) {
    const [x, y, z] = hp(R, side * 1.6, -0.12);
    b.at(x + side * 0.004, y, z, () => b.ellipsoid(0.01, 0.026, 0.017, 8, 6, grey(skin * 0.9)));
  }
  if (id !== 'senpai') return;
  for (const [x, y, z] of lensPlaces) {
    // Twenty steps need 21 points: the last repeats the first and closes the rim.
    const rim = Array.from({ length: 21 }, (_, at) => {
      const a = (at / 20) * 2 * Math.PI;
      return [x + Math.cos(a) * 0.036, y + Math.sin(a) * 0.032, z];
    });
    K.tube(
      b,
      rim,
      rim.map(() => 0.0026),
      5,
      grey(0),
    );
    const side = Math.sign(x);
    // Runs from the outer side of the lens to a yaw of 1.5, just before the ear at 1.6.
    K.tube(b, [[x + side * 0.036, y + 0.006, z], hp(R, side * 1.5, 0.02, 1.04)], [0.0024, 0.0024], 5, grey(0));
  }
  // The left lens has negative x, so adding 0.036 leads from it towards the nose, and subtracting
  // does so from the right one. The middle point lies higher and further forward, to arch over the
  // nose.
  const [left, right] = lensPlaces;
  const bridge = [
    [left![0] + 0.036, left![1] + 0.006, left![2]],
    [0, left![1] + 0.012, left![2] + 0.008],
    [right![0] - 0.036, right![1] + 0.006, right![2]],
  ];
  K.tube(b, bridge, [0.0024, 0.0024, 0.0024], 5, grey(0));
}

function buildHair(b: Builder, id: Who, config: Config): void {
  const cfg = { hair: greyNumber(config.hair) };
  const light = greyNumber(config.hair * 1.25);
  if (id === 'tamsy') {
    hairTamsy(b, R, cfg);
    return;
  }
  if (id === 'senpai') {
    capGrid(b, R, 1.07, 0.62, -0.72, cfg.hair, 0.03);
    // Read side by side with the seven lengths below: a lock added here needs a length at the same
    // index.
    const fringe = [-0.95, -0.66, -0.38, -0.1, 0.2, 0.5, 0.82];
    bangs(
      b,
      R,
      cfg,
      fringe.map((yaw, at) => [yaw, [0.75, 0.5, 0.62, 0.4, 0.58, 0.45, 0.7][at]!, 0.05, at < 4 ? -0.3 : 0.4]),
    );
    // Hair that nobody has ever combed.
    for (let at = 0; at < 13; at++) {
      // 2.4 radians is close to the golden angle, so the tufts scatter round the head without
      // forming columns. `up` climbs from 0.35 to about 1.23 at the last one.
      const [yaw, up] = [at * 2.4, 0.35 + 0.95 * (at / 13)];
      const points = [hp(R, yaw, up, 1), hp(R, yaw + 0.15, up + 0.05, 1.2), hp(R, yaw + 0.34, up - 0.08, 1.42)];
      lock(b, points, 0.062, 0.02, at % 3 ? cfg.hair : light, { taper: 1.3 });
    }
    return;
  }
  capGrid(b, R, 1.065, 0.6, -0.9, cfg.hair, 0.02);
  bangs(b, R, cfg, [
    [-0.92, 0.95, 0.046, -0.2],
    [-0.64, 0.72, 0.05, 0.3],
    [-0.34, 0.6, 0.05, 0.35],
    [-0.04, 0.7, 0.048, 0.3],
    [0.26, 0.56, 0.05, 0.35],
    [0.56, 0.74, 0.05, 0.3],
    [0.9, 0.98, 0.046, 0.2],
  ]);
  for (const side of [-1, 1]) {
    // The first two points follow the skull, the other two hang free beside the neck, in multiples
    // of `R`. `side` mirrors them.
    const points = [
      hp(R, 1.1 * side, 0.6, 1.04),
      hp(R, 1.2 * side, 0, 1.13),
      [1.02 * side * R, -0.85 * R, 0.3 * R],
      [0.86 * side * R, -1.45 * R, 0.42 * R],
    ];
    lock(b, points, 0.05, 0.018, cfg.hair, { taper: 1.2, swell: 0.2 });
    // Clouds, and the ribbon that the title is about.
    const [x, y, z] = hp(R, 0.95 * side, 0.86, 1.28);
    for (let puff = 0; puff < 7; puff++) {
      // Puff 0 is the large one in the middle. 2.1 is about a third of a turn, so the six small
      // ones share three angles in pairs: 1 and 4, 2 and 5, 3 and 6. The factor 1.7 in the depth
      // puts one of each pair in front and the other behind.
      const a = puff * 2.1;
      const far = puff ? 0.03 : 0;
      const size = puff ? 0.025 : 0.036;
      b.at(x + Math.cos(a) * far * side, y + Math.sin(a) * far, z - 0.02 + Math.sin(a * 1.7) * far, () =>
        b.ellipsoid(size, size, size, 10, 7, puff % 3 === 1 ? light : cfg.hair),
      );
    }
    // Lies on the middle line, so the loops of both sides begin and end at the same point. The
    // small ball after the loop covers that meeting point.
    const knot = hp(R, 0, 1.2, 1.12);
    const loop = [
      knot,
      V3.add(knot, [side * 0.045, 0.042, 0.01]),
      V3.add(knot, [side * 0.078, 0.014, 0.006]),
      V3.add(knot, [side * 0.05, -0.012, 0.006]),
      knot,
    ];
    lock(b, loop, 0.03, 0.016, greyNumber(1), { blunt: true, out: () => [0, 0, 1] });
  }
  b.at(...hp(R, 0, 1.2, 1.14), () => b.ellipsoid(0.014, 0.016, 0.014, 8, 6, grey(0.75)));
}
/**
 * Packs a lightness into one number with equal red, green and blue: 0.24 becomes 61, or 0x3d3d3d.
 * Values above 1 are held at 255, since a larger part would spill into its neighbour. As a
 * constant it can be used further up only inside functions that run after the module has loaded.
 */
const greyNumber = (k: number) => {
  const part = Math.min(255, Math.round(k * 255));
  return (part << 16) | (part << 8) | part;
};

const spiral = (pen: CanvasRenderingContext2D, w: number, h: number) => {
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = '#303030';
  pen.lineWidth = w * 0.05;
  pen.beginPath();
  for (let at = 0; at <= 90; at++) {
    // Three and a half turns. The line ends at 0.47 of the width and is 0.05 thick, so it reaches
    // 0.495 and stays just inside the texture.
    const [a, far] = [(at / 90) * 7 * Math.PI, (at / 90) * 0.47 * w];
    pen.lineTo(w / 2 + Math.cos(a) * far, h / 2 + Math.sin(a) * far);
  }
  pen.stroke();
};

type Part =
  'head' | 'face' | 'hair' | 'hairBack' | 'neck' | 'torso' | 'hips' | 'upper' | 'fore' | 'thigh' | 'shin' | 'foot';

/** What one video keeps of its people. */
export interface VideoState {
  r: Renderer;
  faceTex: Map<string, Texture>;
}
export function faceTexture(V: VideoState, id: Who, face: FaceRecord, hi: boolean, onlyGlow = false): Texture {
  // Whatever changes the painting has to be in the key: person, size, glow and face. Otherwise a
  // texture made for another case would be returned.
  const key = `${id}:${hi ? 'hi:' : ''}${onlyGlow ? 'glow:' : ''}${faceKey(face)}`;
  let texture = V.faceTex.get(key);
  if (!texture) {
    const sc = hi ? 2 : 1;
    const paint = paintFace(tonesOf(cast[id]), face, onlyGlow);
    texture = V.r.texture(FACE_W * sc, paint, { height: FACE_H * sc, clamp: true });
    V.faceTex.set(key, texture);
  }
  return texture;
}

const plain: DrawOptions = { rim: 0, spec: [0, 1] };
/**
 * `cup` goes by another name in the hand kit. A hand that isn't set finds no entry here, and
 * `draw` then takes `relax`.
 */
const grips: Record<string, Grip> = { open: 'open', spread: 'spread', cup: 'hold', fist: 'fist' };

export class Cast implements VideoState {
  readonly r: Renderer;
  readonly faceTex = new Map<string, Texture>();
  private readonly people = new Map<Who, Record<Part, Mesh>>();
  private readonly lens: Mesh;
  private readonly spiral: Texture;

  constructor(r: Renderer) {
    this.r = r;
    // A disc of radius 1, which `draw` scales to fit within the rim of the glasses.
    this.lens = r.build((b) => K.discXY(b, 0, 0, 0, 1, 20, 0xffffff));
    this.spiral = r.texture(128, spiral, { clamp: true });
  }

  person(id: Who): Record<Part, Mesh> {
    const known = this.people.get(id);
    if (known) return known;
    const { r } = this;
    const config = cast[id];
    const { skin, cloth, male, size } = config;
    const [bare, coat, dark] = [grey(skin), grey(cloth), grey(0.3)];
    // Left and right share one mesh for each part of a limb, as their bones alone tell them apart.
    const made: Record<Part, Mesh> = {
      head: r.build((b) => buildHead(b, id, config)),
      face: r.build((b) => {
        const { yaw, low, high } = facePatch;
        // The factor 1.008 lifts the patch slightly off the skull, so the two surfaces don't fight
        // for the same depth.
        headGrid(b, R, -yaw, yaw, low, high, 18, 16, 0xffffff, 1.008, true);
      }),
      hair: r.build((b) => buildHair(b, id, config)),
      hairBack: r.build((b) => {
        // Leaves the mesh empty for the others, so `draw` needs no special case.
        if (id !== 'morikumo') return;
        b.at(0, -0.215, 0, () => hairMorikumoBack(b, { hair: greyNumber(config.hair) }));
        // Nobody sees through her hair.
        b.grid(8, 6, (u, v) => {
          // Widens from 0.104 on either side at the top to 0.14 at the bottom, and bulges
          // backwards from 0.06 at the edges to 0.096 in the middle.
          const [x, deep] = [(u * 2 - 1) * (0.104 + 0.036 * v), -0.06 - 0.036 * Math.sin(Math.PI * u)];
          return b.vertex([x, 0.06 - 0.4 * v, deep], [u * 2 - 1, 0, 1], [...grey(config.hair * 0.85), 0]);
        });
      }),
      neck: r.build((b) => b.prism(12, 0.042, 0.04, -0.04, 0.036, 0.036, 0.1, grey(skin * 0.7))),
      torso: r.build((b) => buildTorso(b, config)),
      hips: r.build((b) => buildHips(b, config)),
      upper: r.build((b) => {
        limb(
          b,
          bands(size.upper, [[0, coat]], (f) => (male ? 0.05 : 0.044) - 0.008 * f),
        );
        // A ball at the shoulder fills the gap that would open when the arm is raised.
        b.ellipsoid(male ? 0.052 : 0.046, 0.044, 0.05, 10, 7, coat);
      }),
      fore: r.build((b) =>
        limb(
          b,
          bands(
            size.fore,
            [
              [0, coat],
              [0.84, grey(1)],
              [0.94, bare],
            ],
            (f) => (f > 0.93 ? 0.026 : 0.043 - 0.006 * f),
          ),
        ),
      ),
      thigh: r.build((b) =>
        limb(
          b,
          bands(size.thigh, [[0, male ? dark : bare]], (f) => (male ? 0.074 : 0.062) - 0.02 * f),
        ),
      ),
      shin: r.build((b) => {
        if (male)
          limb(
            b,
            bands(size.shin, [[0, dark]], (f) => 0.054 - 0.006 * f),
          );
        else
          limb(
            b,
            bands(
              size.shin,
              [
                [0, bare],
                [0.2, grey(id === 'tamsy' ? 0.95 : 0.12)],
              ],
              (f) => 0.045 - 0.014 * f,
            ),
          );
      }),
      foot: footMesh(r, grey(0.12), grey(0.9), 0.17, grey(male ? 0.3 : 0.9)),
    };
    this.people.set(id, made);
    return made;
  }

  /** With `flat` only the silhouette. */
  draw({ id, options, bones }: Actor, flat?: readonly number[]): void {
    const { r } = this;
    const { face = {}, hide = {}, lens, spin = 0 } = options;
    const V = this.person(id);
    // A silhouette uses one colour for all meshes; otherwise they are drawn without rim light or
    // shine.
    const look = flat ? { flat } : plain;
    if (!hide.torso) {
      r.draw(V.torso, bones.chest, look);
      r.draw(V.neck, bones.neck, look);
    }
    if (!hide.pelvis) r.draw(V.hips, bones.pelvis, look);
    for (const side of ['L', 'R'] as const) {
      if (!hide.upper) r.draw(V.upper, bones[`upper${side}`], look);
      r.draw(V.fore, bones[`fore${side}`], look);
      const grip = grips[options[`hand${side}`] ?? ''] ?? 'relax';
      r.draw(handMesh(r, side, grip, greyNumber(cast[id].skin), 1.05), bones[`hand${side}`], look);
      if (hide.legs) continue;
      r.draw(V.thigh, bones[`thigh${side}`], look);
      r.draw(V.shin, bones[`shin${side}`], look);
      r.draw(V.foot, bones[`foot${side}`], look);
    }
    if (hide.head) return;
    r.draw(V.head, bones.head, look);
    r.draw(V.hair, bones.head, look);
    if (!hide.hairBack) r.draw(V.hairBack, bones.head, look);
    // Face, glow and lenses are details on the head, which a flat colour wouldn't show.
    if (flat) return;
    // Pictures higher than 400 get faces painted at twice the size, kept under a key of their own.
    const isLarge = r.canvas.height > 400;
    r.draw(V.face, bones.head, { ...plain, texture: faceTexture(this, id, face, isLarge) });
    if (face.eyes === 'glow')
      r.draw(V.face, M4.mul(bones.head, M4.translate(0, 0, 0.001)), {
        texture: faceTexture(this, id, face, isLarge, true),
        glows: true,
        blend: true,
      });
    if (lens === 'spiral')
      lensPlaces.forEach(([x, y, z], at) => {
        // Read from the bottom: the disc is scaled, turned, moved to its lens and then carried
        // along by the head. The sign of the turn differs by index, so the two spirals rotate in
        // opposite directions.
        const place = M4.chain(
          bones.head,
          M4.translate(x, y, z + 0.001),
          M4.rotZ(spin * (at ? 1 : -1)),
          M4.scale(0.035, 0.032, 1),
        );
        r.draw(this.lens, place, { texture: this.spiral, glows: true });
      });
  }
}
