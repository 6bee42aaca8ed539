/*
 * Sets up one hero for the shared hero kit and adds a hat, glasses, tinted lenses and a sleeve
 * badge as meshes of their own. The palette, the measures, the hand poses and one builder for each
 * bone go to `heroOf`, whose result is then wrapped: `build` and `draw` run the plain ones first
 * and then see to the extra meshes. Head, hair and glasses are all worked out from the same `head`
 * form, and shirt, vest and straps from the same `trunk`, so a change to either carries what lies
 * on it along. The lens frames and vest rings are calculated once, when the module loads, and must
 * therefore stand below the forms they read.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { type BodyParts, type BodyRing, bodyLoft, handShapes, heroOf, limb, Trunk } from '../body.ts';
import { approxNormal, buildEar, eyeFrame, type HeadForm, rawPt, smoothstep } from '../head.ts';
import { headForms } from '../head-forms.ts';
import type { Bones, Drawer, HeroLook, HeroModule, HeroOptions, Point } from '../types.ts';

// The marksman: rolled sleeves, an open vest, and eyes that have been measuring a distance since breakfast.

type Colours = Readonly<Record<string, number>>;

/**
 * The builders take these colours out by name and assert with `!` that they exist. The type is an
 * open record, so the compiler does not notice a misspelt or removed key.
 */
const COL: Record<string, number> = {
  skin: 0xd49a74,
  shirt: 0xb4402f,
  shirtDk: 0x74261c,
  vest: 0x8a7048,
  vestDk: 0x5a472c,
  vestHi: 0xa88a5c,
  pants: 0x6e6248,
  belt: 0x3e2a1c,
  boot: 0x5e4230,
  bootDk: 0x3a281c,
  sole: 0x1e1814,
  brass: 0xd0a04a,
  tip: 0xb06a3a,
  hair: 0x3a2a20,
  hat: 0x7a5a38,
  hatDk: 0x4e3822,
  wire: 0xb89a5a,
  lens: 0xe0a040,
  badge: 0xe8a446,
};
/** What the blue one wears. */
export const tarqColours: Colours = { shirt: 0x3f78a4, shirtDk: 0x1f3e58, badge: 0x9ac4dc };

/**
 * `upper`, `fore`, `thigh` and `shin` are the lengths by which the limb builders stretch their
 * rings, given there as shares. `hipY` is negative, so subtracting it below adds height: 0.075 +
 * 0.915 × 0.985 + 0.03 makes about 1.006.
 */
const D = {
  upper: 0.29,
  fore: 0.272,
  thigh: 0.455,
  shin: 0.46,
  hipX: 0.084,
  hipY: -0.03,
  chestY: 0.13,
  shX: 0.186,
  shY: 0.362,
  neckY: 0.462,
  headY: 0.138,
  head: 0.27,
};
/** From the pelvis of whoever stands down to his soles. */
export const farselHeight = 0.075 + (D.thigh + D.shin) * 0.985 - D.hipY;

/**
 * Shared by the two idle fingers of `bolt`; it has to be declared before the table that reads it.
 */
const curled = [1.5, 1.55, 0.9] as const;
/**
 * The common shapes are spread first, so a pose here with the same name would replace the common
 * one. A finger is given either as three numbers or as a single one, as in `flick`.
 */
const HAND_POSES = {
  ...handShapes,
  /** Around the rim of a steering wheel. */
  wheel: {
    fingers: [
      [0.95, 1.1, 0.7],
      [1, 1.15, 0.7],
      [1.05, 1.15, 0.7],
      [1.1, 1.15, 0.7],
    ],
    thumb: [0.55, 0.35],
  },
  /** The first finger waits behind the thumb. */
  flick: { fingers: [[1.25, 1.35, 0.35], 0.42, 0.5, 0.58], thumb: [1.05, 0.5], apart: 0.05 },
  /** Around a stock, with the first finger on its own. */
  trigger: {
    fingers: [
      [0.5, 0.85, 0.45],
      [1.15, 1.2, 0.7],
      [1.2, 1.2, 0.7],
      [1.25, 1.2, 0.7],
    ],
    thumb: [0.95, 0.6],
  },
  /** A knob between thumb and two fingers. */
  bolt: { fingers: [[0.85, 0.9, 0.3], [0.95, 0.9, 0.4], curled, curled], thumb: [1.05, 0.5] },
} as const;

// ── Head ──

const head: HeadForm = {
  ...headForms.farsel,
  skin: {
    ...headForms.farsel.skin,
    stubble: {
      colour: '#4a382a',
      alpha: 0.5,
      // Upper edge of the stubble as a pitch for each yaw. Both halves give -0.22 at 0.5, so the
      // edge has no step; from there it climbs towards the ears, to -0.12 at 0.9.
      top: (a) => (Math.abs(a) < 0.5 ? -0.17 - 0.1 * Math.abs(a) : -0.22 + 0.25 * (Math.abs(a) - 0.5)),
    },
    // Later strokes cover earlier ones. Places are pairs of yaw and pitch, and `s` mirrors what
    // both sides of the face share.
    more(skin) {
      const { pen } = skin;
      for (const s of [1, -1] as const) {
        // What the sun draws beside eyes that always measure.
        for (const [p, dp] of [
          [0.245, 0.06],
          [0.205, 0.015],
          [0.165, -0.03],
          [0.13, -0.08],
        ] as const)
          skin.line(
            [
              [s * 0.7, p],
              [s * 0.8, p + 0.4 * dp],
              [s * 0.92, p + dp],
            ],
            '#5a2a1a',
            0.42,
            2,
          );
        // The outline of a sideburn in one round: `up` runs down its front edge from 0.44 to
        // -0.14, three points turn the lower end, and `back` climbs from -0.04 to 0.44 again.
        // Turning either list round would make the outline cross itself.
        const up = Array.from({ length: 13 }, (_, at) => 0.44 - (0.58 * at) / 12);
        const back = Array.from({ length: 11 }, (_, at) => -0.04 + (0.48 * at) / 10);
        const side = [
          ...up.map((p) => [s * (1.2 + 0.2 * Math.max(0, -p)), p] as const),
          [s * 1.25, -0.2] as const,
          [s * 1.34, -0.19] as const,
          [s * 1.42, -0.1] as const,
          ...back.map((p) => [s * (1.5 - 0.5 * Math.max(0, -p)), p] as const),
        ];
        skin.fill(side, '#2c2018', 0.55, 3);
        skin.fill(side, '#2c2018', 0.95);
        // A clip can only be narrowed until the state is restored. Without this pair the second
        // sideburn would be cut by the first, and the furrow and the scar would disappear.
        pen.save();
        skin.outline(side);
        pen.clip();
        // The lower yaw comes first on both sides, so the right one is -1.55 to -1 and not the
        // mirrored order. The field is larger than the sideburn; the clip trims it.
        const [from, to] = s > 0 ? [1, 1.55] : [-1.55, -1];
        const grows = () => 1;
        // Dark hairs, then lighter ones over the same field; the second seed differs so that they
        // do not simply cover the first.
        skin.hairs([from, to, -0.32, 0.44], 700, '#140e0a', 0.45, grows, { length: 0.012, seed: 41 });
        skin.hairs([from, to, -0.32, 0.44], 700, '#4a382a', 0.45, grows, { length: 0.012, seed: 43 });
        pen.restore();
      }
      // A furrow between the brows, and a cut that was somebody's last good shot.
      for (const a of [-0.035, 0.04])
        skin.line(
          [
            [a, 0.3],
            [a * 1.2, 0.4],
          ],
          '#5a2a1a',
          0.4,
          2,
        );
      // Stands outside the loop over the sides: negative yaws put this cut on his right cheek
      // only.
      skin.line(
        [
          [-0.52, -0.14],
          [-0.62, -0.3],
        ],
        '#f0c4a4',
        0.7,
        3,
      );
    },
  },
};

/** Lenses stand so far before the eyes, and so far apart from them. */
const LENS = { fwd: 0.0145, out: 0.0035, rx: 0.0245, ry: 0.0175 } as const;
/**
 * A frame for each lens, in the space of the head. It starts at the middle of the eyeball, goes
 * one radius and `fwd` along the resting gaze, then `out` to the side. The matrix holds across,
 * up, ahead and place as its four columns. Across points to his left for both lenses, so the
 * frames are not mirrored; whatever should be mirrored has to use `side`.
 */
const lensFrames = head.eyes.map((eye): { side: number; M: Matrix; c: V } => {
  const { c, z, side } = eyeFrame(head, eye);
  const ahead = V3.norm([0.1 * side, 0.04, 1]);
  const across = V3.norm(V3.cross([0, 1, 0], ahead));
  const up = V3.cross(ahead, across);
  const at = V3.add(V3.add(c, V3.mul(z, head.EYE_R + LENS.fwd)), [side * LENS.out, 0.002, 0]);
  return { side, c: at, M: new Float32Array([...across, 0, ...up, 0, ...ahead, 0, ...at, 1]) };
});
/** A lens that is flat above and droops outwards. */
const lensRim = (side: number, angle: number, size = 1): V => {
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  // The power below 1 makes the oval squarer. The sign is put back by hand, because a negative
  // number to a broken power is NaN.
  const round = (x: number) => Math.sign(x) * Math.abs(x) ** 0.75;
  // At the top the height is 0.0175 × 0.92, about 0.016, at the bottom 0.0175 × 1.12, about 0.020.
  // The term with `side * c` lowers the outer part of the lower half and raises the inner part,
  // for either eye.
  return [size * LENS.rx * round(c), size * LENS.ry * round(s) * (s < 0 ? 1.12 + 0.12 * side * c : 0.92), 0];
};

function buildLenses(b: Builder, { lens }: Colours): void {
  const [r, g, bl] = [(lens! >> 16) & 255, (lens! >> 8) & 255, lens! & 255].map((part) => part / 255);
  for (const { side, M } of lensFrames) {
    b.push(M);
    // The middle stands 1.2 mm before the rim, which makes the glass bulge. Its index is kept for
    // the fan below.
    const centre = b.vertex([0, 0, 0.0012], [0, 0, 1], [r!, g!, bl!, 0]);
    // Twenty steps need 21 points: the last repeats the first and closes the round. At 0.98 the
    // glass ends within the wire.
    for (let at = 0; at <= 20; at++) {
      const place = lensRim(side, (at / 20) * 2 * Math.PI, 0.98);
      const n = V3.norm([place[0] * 14, place[1] * 14, 1]);
      // The upper half mirrors the sky.
      const tone = place[1] > 0 ? 1.35 : 0.85;
      b.vertex(place, n, [r! * tone, g! * tone, bl! * tone, 0]);
    }
    // Counts on the rim's vertices following the centre without a gap, so no other vertex may be
    // added between them.
    for (let at = 1; at <= 20; at++) b.triangle(centre, centre + at, centre + at + 1);
    b.pop();
  }
}

function buildGlasses(b: Builder, { wire, hatDk }: Colours): void {
  for (const { side, M } of lensFrames) {
    // The points are moved into the space of the head here, not by a pushed matrix, because arms
    // and bridge join these rims to places given in that space.
    const rim = Array.from({ length: 21 }, (_, at) => M4.point(M, lensRim(side, (at / 20) * 2 * Math.PI)));
    K.tube(
      b,
      rim,
      rim.map(() => 0.0014),
      6,
      wire!,
    );
    // The angle is 0.35 on the left and its mirror image, π - 0.35, on the right: the outer edge,
    // a little above the middle.
    const hinge = M4.point(M, lensRim(side, side > 0 ? 0.35 : Math.PI - 0.35));
    const arm: V[] = [hinge, [side * 0.0815, hinge[1] + 0.002, 0.052], [side * 0.092, 0.024, -0.004]];
    K.tube(b, arm, [0.0016, 0.0016, 0.002], 6, wire!);
    // Begins at the last point and width of the arm, so that no gap shows, then bends down and
    // back behind the ear.
    K.tube(
      b,
      [arm[2]!, [side * 0.0925, 0.012, -0.022], [side * 0.09, -0.008, -0.03]],
      [0.002, 0.0024, 0.0022],
      6,
      hatDk!,
    );
  }
  // The inner edges, the mirror of the choice made for the hinges. The bridge runs between the
  // first two frames, so the form must have two eyes.
  const inner = lensFrames.map(({ side, M }) => M4.point(M, lensRim(side, side > 0 ? Math.PI - 0.5 : 0.5)));
  const [a, d] = [inner[0]!, inner[1]!];
  K.tube(b, [a, V3.add(V3.lerp(a, d, 0.5), [0, 0.003, 0.003]), d], [0.0016, 0.0016, 0.0016], 6, wire!);
}

/** Down to here his hair grows. */
function hairline(a: number): number {
  // The pieces meet where they change: 0.72 at 0.3, 0.62 at 0.95, 0.32 at 1.3. Between the first
  // two the sine lifts the line to about 0.79, which bares the temples; behind the ears it falls
  // to -0.53 at the nape.
  const A = Math.abs(a);
  if (A < 0.3) return 0.72;
  if (A < 0.95) return 0.72 + 0.12 * Math.sin(((A - 0.3) / 0.65) * Math.PI) - 0.1 * ((A - 0.3) / 0.65);
  if (A < 1.3) return 0.62 - 0.3 * smoothstep(0.95, 1.3, A);
  return 0.32 - 0.85 * smoothstep(1.45, 2, A);
}
function buildHair(b: Builder, colour: number): void {
  const [r, g, bl] = [(colour >> 16) & 255, (colour >> 8) & 255, colour & 255].map((part) => part / 255);
  b.grid(50, 12, (u, v) => {
    const a = (u - 0.5) * 2 * Math.PI;
    const low = hairline(a);
    // Stops just short of the pole, where the whole row would shrink to one point and leave no
    // direction across for the normal.
    const p = low + (Math.PI / 2 - 0.005 - low) * v;
    const n = approxNormal(head, a, p);
    // Only 1.4 mm at the hairline and about 5 mm more from 0.25 above it, so that the hair grows
    // out of the skin without a step. The 23 waves are a whole number for a full turn; otherwise
    // thickness and tone would break at the seam behind.
    const thick = 0.0014 + 0.0052 * smoothstep(0, 0.25, p - low) + 0.0008 * Math.sin(a * 23) * v;
    const tone = 0.88 + 0.16 * Math.sin(a * 23 + p * 3);
    return b.vertex(V3.add(rawPt(head, a, p), V3.mul(n, thick)), n, [r! * tone, g! * tone, bl! * tone, 0]);
  });
}

/** A felt hat with a brim like a low roof: it has been sat on, but only by him. */
function buildHat(b: Builder, { hat, hatDk, brass }: Colours): void {
  b.push(M4.translate(0, 0.061, -0.008), M4.rotX(-0.1));
  // `u` goes around with 0.5 in front, `v` from the band to the top.
  const crown = (u: number, v: number): V => {
    const a = (u - 0.5) * 2 * Math.PI;
    const round = Math.max(0, Math.cos((v * Math.PI) / 2)) ** 0.5;
    // Pinched by two fingers in front, with a fold along the top.
    const pinch = 1 - 0.3 * smoothstep(0.35, 1, Math.cos(a)) * smoothstep(0.15, 0.6, v);
    const x = 0.097 * round * Math.sin(a) * pinch;
    // The crease is 21 mm deep along the middle, fades within a few centimetres to the sides, and
    // starts only above `v` = 0.45, so the band stays level.
    const fold = 0.021 * Math.exp(-((x / 0.024) ** 2)) * smoothstep(0.45, 0.85, v);
    return [x, 0.112 * Math.sin((v * Math.PI) / 2) - fold, 0.119 * round * Math.cos(a)];
  };
  const felt = [16, 8, 0].map((shift) => ((hat! >> shift) & 255) / 255);
  b.grid(36, 12, (u, v) => {
    // Normals come from neighbouring points. At `v` = 1 the ring is a single point and the
    // difference across would be nothing, so the samples stop at 0.97; the limits 0.99 and 0.95
    // below likewise keep the upper sample apart from the lower one.
    const across = V3.sub(crown(u + 0.01, Math.min(v, 0.97)), crown(u - 0.01, Math.min(v, 0.97)));
    const up = V3.sub(crown(u, Math.min(0.99, v + 0.02)), crown(u, Math.min(0.95, v - 0.02)));
    const tone = 0.92 + 0.12 * v;
    return b.vertex(crown(u, v), V3.norm(V3.cross(across, up)), [...felt.map((part) => part * tone), 0]);
  });
  bodyLoft(
    b,
    [
      { y: 0.006, rx: 0.0995, rz: 0.1215 },
      { y: 0.026, rx: 0.0985, rz: 0.1205 },
    ],
    30,
    hatDk!,
  );
  // Its left side is turned up, so that the rifle has room.
  const brim = (under: number) =>
    b.grid(44, 5, (u, v) => {
      // The underside runs the other way round, which turns its triangles downwards; it also lies
      // 3 mm lower.
      const a = (under ? 1 - u : u) * 2 * Math.PI;
      const [s, c] = [Math.sin(a), Math.cos(a)];
      const wide = 0.064 * v;
      // At the outer edge this gives 0.062 on the left, where `s` is 1, but 0.012 on the right,
      // -0.014 in front and -0.007 behind. The cube keeps the fold to the left side, and the next
      // line narrows the brim there by 35 percent.
      const rise = 0.05 * v * v * Math.max(0, s) ** 3 - 0.014 * v * (c > 0 ? c : 0.5 * c * c) + 0.012 * v * s * s;
      const out = wide * (1 - 0.35 * Math.max(0, s) ** 3);
      const place = [(0.096 + out) * s, 0.002 - under * 0.003 + rise, (0.118 + out) * c];
      const colour = under ? hatDk! : hat!;
      const tone = under ? 0.95 : v > 0.85 ? 0.8 : 1;
      return b.vertex(
        place,
        [-0.4 * s * Math.max(0, s), under ? -1 : 1, 0.1 * c],
        [((colour >> 16) & 255) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255, 0].map((part) => part * tone),
      );
    });
  brim(0);
  brim(1);
  // Three spent cases in the band: one for each summer.
  for (const turn of [-0.95, -0.8, -0.65]) {
    // `turn` counts like a yaw, so negative values put the cases on his right, away from the
    // turned-up side. The radii are 2.5 mm more than those of the band.
    b.push(M4.translate(0.102 * Math.sin(turn), 0.018, 0.124 * Math.cos(turn)), M4.rotZ(0.1));
    b.prism(8, 0.0045, 0.0045, -0.014, 0.0045, 0.0045, 0.016, brass!);
    b.pop();
  }
  b.pop();
}

// ── Body ──

const TORSO: readonly BodyRing[] = [
  { y: -0.2, rx: 0.148, rz: 0.11, cz: 0.002 },
  { y: -0.12, rx: 0.141, rz: 0.106, cz: 0.003 },
  { y: -0.02, rx: 0.138, rz: 0.103, cz: 0.004 },
  { y: 0.08, rx: 0.146, rz: 0.107, cz: 0.006 },
  { y: 0.18, rx: 0.16, rz: 0.112, cz: 0.006 },
  { y: 0.28, rx: 0.169, rz: 0.11, cz: 0.002 },
  { y: 0.35, rx: 0.163, rz: 0.101, cz: -0.003 },
  { y: 0.4, rx: 0.132, rz: 0.088, cz: -0.007 },
  { y: 0.44, rx: 0.092, rz: 0.074, cz: -0.008 },
  { y: 0.475, rx: 0.07, rz: 0.064, cz: -0.01 },
];
/**
 * Shirt, vest, straps, pockets and buttons all ask this for their places; moving a ring of `TORSO`
 * moves them too.
 */
const trunk = new Trunk(TORSO);
const VEST_LIFT = 0.011;
/**
 * Seventeen rings from -0.17 to 0.44. The flare adds 14 mm at the hem and fades to nothing at
 * 0.05, which keeps the vest clear of the hips.
 */
const vestRings = Array.from({ length: 17 }, (_, at): BodyRing => {
  const y = -0.17 + (at * 0.61) / 16;
  const { rx, rz, cz } = trunk.ring(y);
  const flare = 0.014 * smoothstep(0.05, -0.17, y);
  return { y, rx: rx + VEST_LIFT + flare, rz: rz + VEST_LIFT + flare, cz };
});
/** Half of what stays open in front, as shares of a turn. */
export const vestGap = (y: number): number =>
  0.052 + 0.04 * smoothstep(0.12, -0.17, y) + 0.06 * smoothstep(0.24, 0.44, y);

function buildVest(b: Builder, { vest, vestDk, vestHi, brass, tip }: Colours): void {
  // `u` is a share of a turn with 0.5 in front. A band is left out by the gap at its middle
  // height: 0.092 to either side at the hem, 0.112 at the top.
  bodyLoft(b, vestRings, 40, (u, y) => shade(vest!, 0.97 + 0.04 * Math.sin(y * 70 + u * 25)), {
    leaveOut: (u, band) => Math.abs(u - 0.5) < vestGap((vestRings[band]!.y + vestRings[band + 1]!.y) / 2),
  });
  const top = vestRings.at(-1)!;
  // A narrow lid from the top ring inwards, which gives the cloth a thickness. Its gap is read at
  // 0.44, the height of that ring; if the rings change, this number has to follow.
  bodyLoft(b, [{ ...top, rx: 0.86 * top.rx, rz: 0.86 * top.rz, y: top.y + 0.001 }, top].reverse(), 40, vestDk!, {
    leaveOut: (u) => Math.abs(u - 0.5) < vestGap(0.44),
  });
  // Its edges, and pockets for things that one needs once a year.
  for (const s of [1, -1] as const) {
    const edge = Array.from({ length: 14 }, (_, at) => {
      const y = -0.168 + (at * 0.6) / 13;
      // The gap is a share of a turn and the strap wants radians, hence 2π. The extra 0.008 sets
      // the strap just beyond the cut, whose stepped edge it covers.
      return [s * 2 * Math.PI * (vestGap(y) + 0.008), y] as const;
    });
    trunk.strap(b, edge, 0.013, VEST_LIFT + 0.006, vestHi!);
    for (const [y, high] of [
      [0.02, 0.1],
      [-0.1, 0.075],
    ] as const) {
      b.push(trunk.frame(s * 0.95, y, VEST_LIFT + 0.008));
      b.box(0.088, high, 0.016, shade(vest!, 0.94));
      b.at(0, high / 2 - 0.012, 0.007, () => b.box(0.092, 0.028, 0.008, vestHi!));
      b.at(0, high / 2 - 0.02, 0.012, () => b.ellipsoid(0.005, 0.005, 0.003, 8, 4, brass!));
      b.pop();
    }
  }
  const collar = [
    { y: 0.42, rx: 0.096, rz: 0.084, cz: -0.008 },
    { y: 0.46, rx: 0.085, rz: 0.077, cz: -0.01 },
    { y: 0.49, rx: 0.084, rz: 0.077, cz: -0.012 },
    { y: 0.51, rx: 0.088, rz: 0.08, cz: -0.014 },
  ];
  const open = { leaveOut: (u: number) => Math.abs(u - 0.5) < 0.13 };
  bodyLoft(b, collar, 30, (_, y) => (y > 0.505 ? vestHi! : vest!), open);
  // The same collar 6 mm narrower and darker, as its lining: the front is open, so one can see
  // into it.
  bodyLoft(
    b,
    collar.map((ring) => ({ ...ring, rx: ring.rx - 0.006, rz: ring.rz - 0.006 })),
    30,
    vestDk!,
    open,
  );
  // Four rounds within reach of his left hand. There is a fifth one, but he does not talk about it.
  const n = trunk.normal(-0.5, 0.27);
  // Turns the holder's front from +z towards the normal of the chest at that place, then tilts it
  // a little.
  b.push(M4.translate(...trunk.point(-0.5, 0.27, VEST_LIFT + 0.004)), M4.rotY(Math.atan2(n[0], n[2])), M4.rotX(-0.12));
  b.box(0.072, 0.026, 0.008, vestDk!);
  for (let i = 0; i < 4; i++)
    b.at(-0.027 + 0.018 * i, -0.012, 0.009, () => {
      b.prism(8, 0.0058, 0.0058, -0.017, 0.0058, 0.0058, 0.017, brass!);
      // Starts at 0.017, exactly where the case ends and with the same radius, then narrows to a
      // point.
      b.prism(8, 0.0058, 0.0058, 0.017, 0.0016, 0.0016, 0.033, tip!);
    });
  b.pop();
}

function buildTorso(b: Builder, colours: Colours): void {
  const { shirt, shirtDk, skin, vest } = colours as Record<string, number>;
  // Twenty-six rings from -0.13 to 0.475, more than `TORSO` has, so that the waves of the creases
  // have enough vertices to show.
  const rings = Array.from({ length: 26 }, (_, at) => trunk.ring(-0.13 + at * (0.605 / 25)));
  bodyLoft(
    b,
    rings,
    40,
    (u, y) => (Math.abs(u - 0.5) < 0.011 ? shirtDk! : shade(shirt!, 0.97 + 0.05 * Math.sin(y * 60 + u * 30))),
    { sharp: true },
  );
  // The upper buttons have never been closed.
  b.grid(8, 10, (u, v) => {
    const y = 0.315 + 0.165 * v;
    // The open neck is a patch of skin laid 4.5 mm over the shirt, not a hole in it. Its half
    // width grows from 0.02 at the bottom to 0.58 at the top, which makes the V.
    const a = (2 * u - 1) * (0.02 + 0.56 * v ** 1.1);
    const tone = 0.82 + 0.1 * v;
    const own = [16, 8, 0].map((shift) => (((skin! >> shift) & 255) / 255) * tone);
    return b.vertex(trunk.point(a, y, 0.0045), trunk.normal(a, y), [...own, 0]);
  });
  for (let button = 0; button < 5; button++) {
    // The highest of the five sits at 0.3, just below the patch of skin that begins at 0.315.
    b.push(trunk.frame(0, -0.1 + button * 0.1, 0.002));
    b.ellipsoid(0.0055, 0.0055, 0.003, 8, 4, 0xe8dcc0);
    b.pop();
  }
  for (const s of [1, -1] as const) {
    const yoke: V[] = [
      [s * 0.05, 0.383, -0.008],
      [s * 0.115, 0.377, -0.005],
      [s * D.shX, D.shY, 0],
    ];
    K.tube(b, yoke, [0.043, 0.05, 0.0465], 20, shirt!);
    b.at(s * D.shX, D.shY, 0, () => b.ellipsoid(0.0478, 0.0482, 0.0488, 16, 10, shirt!));
    // The vest's shoulder wraps the yoke. Its last radius, 0.034, is smaller than the sleeve
    // there, so the end dives into the shirt and leaves no open edge.
    const cover: V[] = [yoke[0]!, yoke[1]!, [s * 0.145, 0.3715, -0.003], [s * 0.163, 0.3685, -0.002]];
    K.tube(b, cover, [0.052, 0.0575, 0.0565, 0.034], 20, shade(vest!, 0.97));
    // The shirt's collar lies over the vest.
    const corners = [
      trunk.point(0.38 * s, 0.452, 0.004),
      trunk.point(0.62 * s, 0.36, 0.016 + VEST_LIFT),
      trunk.point(0.95 * s, 0.47, 0.006),
    ] as const;
    const n = trunk.normal(0.5 * s, 0.42);
    const back = V3.mul(n, -1);
    b.tri(...corners, shirt!, null, [n, n, n]);
    // The same triangle once more with two corners exchanged and the normal reversed, so that the
    // collar has a dark underside.
    b.tri(corners[0], corners[2], corners[1], shirtDk!, null, [back, back, back]);
  }
  buildVest(b, colours);
}

function buildUpper(b: Builder, { shirt, shirtDk, skin }: Colours): void {
  // The first number of a ring is its share of the length; running from below 0 to above 1 lets
  // neighbouring limbs overlap at the joints. Pairs close together, such as 0.7 and 0.72 or 0.84
  // and 0.845, make the steps of the rolled sleeve, and the colours change between them.
  limb(
    b,
    D.upper,
    [
      [-0.12, 0.028],
      [0, 0.048, 0.05],
      [0.15, 0.05, 0.051, 0.004],
      [0.3, 0.049, 0.05, 0.004],
      [0.55, 0.047, 0.047, 0.004],
      [0.7, 0.046, 0.046, 0.004],
      [0.72, 0.052, 0.052, 0.004],
      [0.84, 0.052, 0.052, 0.004],
      [0.845, 0.036, 0.037, 0.003],
      [0.92, 0.035, 0.036, 0.003],
      [1, 0.032, 0.032],
      [1.08, 0.03, 0.03],
    ],
    16,
    (f) => (f < 0.71 ? shirt! : f < 0.843 ? shirtDk! : skin!),
  );
  // A ball around the joint, nearly as large as the one on the chest: the shoulder stays closed
  // however the arm turns.
  b.ellipsoid(0.0465, 0.047, 0.0485, 14, 10, shirt!);
}
function buildFore(b: Builder, { skin, belt, wire }: Colours, k: 1 | -1): void {
  limb(
    b,
    D.fore,
    [
      [-0.02, 0.036],
      [0.05, 0.0385],
      [0.15, 0.0385, 0.0365, 0.003],
      [0.35, 0.036, 0.033, 0.003],
      [0.65, 0.029, 0.027],
      [0.9, 0.026, 0.023],
      [1.05, 0.025, 0.022],
    ],
    14,
    skin!,
  );
  b.ellipsoid(0.0385, 0.0385, 0.0385, 16, 10, skin!);
  // Everything below is for the left arm alone.
  if (k < 0) return;
  // A watch. Whoever waits for his living wants to know how long.
  b.push(M4.translate(0, -0.9 * D.fore, 0));
  b.prism(14, 0.0285, 0.0255, -0.009, 0.0285, 0.0255, 0.009, belt!);
  // Lays the dial's axis along +x, so that it faces away from the wrist. This second push is why
  // the end has two pops.
  b.push(M4.translate(0.029, 0, 0), M4.rotZ(-Math.PI / 2));
  b.prism(14, 0.0155, 0.0155, 0, 0.015, 0.015, 0.006, wire!, { topColor: 0xf4ecd8 });
  b.pop().pop();
}
function buildThigh(b: Builder, { pants }: Colours): void {
  limb(
    b,
    D.thigh,
    [
      [-0.12, 0.068],
      [0, 0.084, 0.092],
      [0.2, 0.084, 0.092, 0.002],
      [0.55, 0.073, 0.078, 0.003],
      [0.9, 0.062, 0.065, 0.002],
      [1.06, 0.058],
    ],
    16,
    (f) => shade(pants!, 1 - 0.04 * Math.sin(f * 38)),
  );
}
function buildShin(b: Builder, { pants, boot, bootDk }: Colours): void {
  limb(
    b,
    D.shin,
    [
      [-0.06, 0.056],
      [0.1, 0.058],
      [0.3, 0.056],
      [0.5, 0.05],
      [0.64, 0.048],
      [0.66, 0.05],
      [0.8, 0.046],
      [0.95, 0.045],
      [1.04, 0.045],
    ],
    14,
    (f) => (f < 0.659 ? pants! : f < 0.97 ? boot! : bootDk!),
  );
  // Laces, placed by the same shares as the rings; all four lie between 0.66 and 0.97, where the
  // shin is boot.
  for (const f of [0.7, 0.76, 0.82, 0.88]) b.at(0, -f * D.shin, 0.0465, () => b.box(0.032, 0.0045, 0.006, 0xc8b48c));
}
function buildFoot(b: Builder, { boot, bootDk, sole }: Colours): void {
  b.at(0, -0.022, 0.058, () => b.ellipsoid(0.046, 0.042, 0.13, 12, 7, boot!));
  b.at(0, -0.06, 0.055, () => b.box(0.094, 0.02, 0.27, sole!));
  b.at(0, -0.056, -0.06, () => b.box(0.088, 0.034, 0.07, bootDk!));
  b.at(0, 0.012, -0.004, () => b.prism(12, 0.047, 0.047, -0.05, 0.046, 0.046, 0.04, boot!));
  // The height falls as `z` grows, so the laces follow the slope of the instep.
  for (const z of [-0.01, 0.02, 0.05]) b.at(0, 0.024 - 0.25 * z, 0.06 + z, () => b.box(0.046, 0.004, 0.008, bootDk!));
}
function buildHips(b: Builder, { pants, belt, wire, brass }: Colours): void {
  const rings = [
    { y: -0.13, rx: 0.118, rz: 0.092, cz: -0.004 },
    { y: -0.07, rx: 0.138, rz: 0.108, cz: -0.003 },
    { y: 0, rx: 0.138, rz: 0.106 },
    { y: 0.06, rx: 0.134, rz: 0.101 },
  ];
  bodyLoft(b, rings, 22, pants!, { capBottom: true });
  for (const side of [-1, 1]) b.at(side * 0.08, -0.04, 0, () => b.ellipsoid(0.079, 0.088, 0.096, 12, 8, pants!));
  // Wider than the hips on all sides and without caps, since the body fills its middle.
  b.prism(24, 0.146, 0.113, -0.02, 0.146, 0.113, 0.018, belt!, { capTop: false, capBottom: false });
  b.at(0, -0.001, 0.115, () => b.box(0.042, 0.034, 0.008, wire!));
  // The sheath of his kukri, on the right.
  b.push(M4.translate(-0.158, -0.1, -0.035), M4.rotX(0.28), M4.rotZ(-0.06));
  b.box(0.02, 0.17, 0.055, shade(belt!, 1.25));
  b.at(0, -0.11, 0.014, () => b.box(0.018, 0.09, 0.048, shade(belt!, 1.2)));
  b.at(0, 0.078, 0, () => b.box(0.024, 0.014, 0.06, brass!));
  b.pop();
}

export interface FarselOptions extends HeroOptions {
  /** The badge on his sleeve. */
  patch?: Texture | null;
  noHat?: boolean;
  noGlasses?: boolean;
}
export interface FarselParts extends BodyParts {
  hat: Mesh;
  glasses: Mesh;
  lenses: Mesh;
  badge: Mesh;
}

const plain = heroOf<FarselOptions>({
  COL,
  D,
  HAND_POSES,
  elbows: { eL: [0.75, -0.7, -0.3], eR: [-0.75, -0.7, -0.3] },
  // The fingertips are derived from the skin, so another skin colour needs no second entry.
  hand: ({ skin }) => ({ size: 1.08, thick: 0.95, palm: skin!, fingers: skin!, tips: shade(skin!, 0.94) }),
  bones: {
    chest: buildTorso,
    pelvis: buildHips,
    upperL: buildUpper,
    upperR: buildUpper,
    foreL: (b, colours) => buildFore(b, colours, 1),
    foreR: (b, colours) => buildFore(b, colours, -1),
    thighL: buildThigh,
    thighR: buildThigh,
    shinL: buildShin,
    shinR: buildShin,
    footL: buildFoot,
    footR: buildFoot,
    // The shadow under the chin: at `u` = 0.5, in front, the tone falls from 0.94 to 0.62 between
    // -0.02 and 0.05, while at the back it stays at 0.94.
    neck: (b, { skin }) =>
      bodyLoft(
        b,
        [
          { y: -0.06, rx: 0.053, rz: 0.05, cz: -0.006 },
          { y: -0.015, rx: 0.051, rz: 0.049, cz: -0.009 },
          { y: 0.025, rx: 0.051, rz: 0.048, cz: -0.014 },
          { y: 0.055, rx: 0.052, rz: 0.042, cz: -0.024 },
          { y: 0.085, rx: 0.045, rz: 0.032, cz: -0.034 },
        ],
        18,
        (u, y) => shade(skin!, 0.94 - 0.32 * smoothstep(-0.02, 0.05, y) * (1 - Math.abs(2 * u - 1))),
      ),
    head: (b, colours) => {
      for (const k of [1, -1] as const) buildEar(b, k, [0.087, 0.002, -0.012], colours.skin!, 0xa46a4c, 1.03);
      buildHair(b, colours.hair!);
    },
  },
  head,
  // Padding keeps six digits where the red part is small: 0x0a0b0c would otherwise become
  // `#a0b0c`, which is no colour.
  skin: ({ skin }) => ({ base: `#${skin!.toString(16).padStart(6, '0')}` }),
});

const hero = {
  ...plain,
  // The extra meshes take their colours from `COL`. The badge alone is coloured in `draw`, from
  // the colours kept in the parts.
  build(r: Renderer): FarselParts {
    return {
      ...plain.build(r),
      hat: r.build((b) => buildHat(b, COL)),
      glasses: r.build((b) => buildGlasses(b, COL)),
      lenses: r.build((b) => buildLenses(b, COL)),
      badge: r.build((b) => {
        // In the space of the left upper arm, a third of the way down and just outside the sleeve;
        // the turn makes the square face outwards. It is white, so that a tint or a picture shows
        // with its own colours.
        b.push(M4.translate(0.0535, -0.33 * D.upper, 0.005), M4.rotY(Math.PI / 2));
        b.quad([-0.026, -0.026, 0], [0.026, -0.026, 0], [0.026, 0.026, 0], [-0.026, 0.026, 0], 0xffffff);
        b.pop();
      }),
    };
  },
  draw(target: Drawer, parts: FarselParts, look: HeroLook<FarselOptions>): void {
    plain.draw(target, parts, look);
    const { m, opts = {} } = look;
    const { pre, tint, patch, noHat, noGlasses } = opts;
    // Unset options are left out altogether: spread later, an undefined `tint` would wipe out the
    // badge's own colour. One that is set does replace it.
    const common: DrawOptions = { ...(pre && { pre }), ...(tint && { tint }) };
    if (!noHat) target.draw(parts.hat, m.head, { spec: [0.05, 8], rim: 0.3, ...common });
    const badge = [16, 8, 0].map((shift) => ((parts.colours.badge! >> shift) & 255) / 255);
    target.draw(parts.badge, m.upperL, patch ? { texture: patch, rim: 0.1, ...common } : { tint: badge, ...common });
    // Hat and badge have to be drawn before this return, or hiding the glasses would hide them
    // too.
    if (noGlasses) return;
    target.draw(parts.glasses, m.head, { spec: [0.6, 30], ...common });
    // Last, because the glass is blended with what is already in the picture: eyes, lids and wire
    // must be there to shine through. `blend` and `alpha` follow the common options so that those
    // cannot replace them.
    target.draw(parts.lenses, m.head, { spec: [0.9, 50], rim: 0.5, ...common, blend: true, alpha: 0.24 });
  },
} satisfies HeroModule<FarselParts, FarselOptions>;

export const VossikFarsel = {
  ...hero,
  /** A place of his head, seen from its middle, in the world. */
  headPoint: (m: Pick<Bones, 'head'>, local: Point): V => M4.point(m.head, local),
};
