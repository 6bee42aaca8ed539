/*
 * Builds one hero's body in code: the bone functions write coloured geometry into a Builder, each
 * in its bone's own frame, and heroOf receives them together with the colours, proportions, hand
 * poses and head form. The lengths in D serve both the limb builders and heroOf, so a limb and its
 * joints change together. On the head, patch and hair find their places through basePt; on the
 * chest, straps and grenades ride on one Trunk. The grenade's mesh and its placement are exported
 * separately, so either can be used without the torso. A builder that pushes a matrix pops it
 * before returning, since later parts would otherwise inherit it.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { type BodyRing, bodyLoft, handShapes, heroOf, limb, Trunk } from '../body.ts';
import { approxNormal, buildEar, type HeadForm, rawPt, smoothstep } from '../head.ts';
import { beardTop, headForms } from '../head-forms.ts';

// The explosives expert: one eye, one beard, one opinion, and six grenades within reach of it.

type Colours = Readonly<Record<string, number>>;

/**
 * Holds every key the builders below read. They read with `!` and check nothing, so a partial set
 * such as tarqColours has to be laid over this one before it reaches them.
 */
const COL: Record<string, number> = {
  skin: 0x8a5a40,
  shirt: 0xa83c2e,
  emblem: 0xe6d4ae,
  emblemDk: 0x5e2019,
  scarf: 0xc8a050,
  scarfDk: 0x7c5a26,
  cuff: 0x6c4a2e,
  cuffDk: 0x3e2a1c,
  pants: 0x4c4a3c,
  boot: 0x2c2420,
  strap: 0x4a3424,
  buckle: 0xc2a25a,
  pipe: 0x4e5a3a,
  pipeDk: 0x2c3222,
  band: 0xd8402c,
  hat: 0x3c5048,
  hatDk: 0x26342e,
  patch: 0x17130f,
  hair: 0x140e0b,
};
/** What the blue one wears. */
export const tarqColours: Colours = { shirt: 0x3f78a4, emblemDk: 0x1f3e58, band: 0x4a9ad8 };

/**
 * Bone lengths and joint positions in metres. grennikHeight is derived from them: 0.075 for ankle
 * to sole, 0.745 of leg times 0.985, and 0.035 for the hips' drop, about 0.844 in all. Change a
 * leg length and that height follows; change the sole in buildFoot and the 0.075 must be changed
 * by hand.
 */
const D = {
  upper: 0.285,
  fore: 0.27,
  thigh: 0.375,
  shin: 0.37,
  hipX: 0.108,
  hipY: -0.035,
  chestY: 0.13,
  shX: 0.212,
  shY: 0.318,
  neckY: 0.482,
  headY: 0.132,
  head: 0.25,
};
/** From the pelvis of whoever stands down to his soles. */
export const grennikHeight = 0.075 + (D.thigh + D.shin) * 0.985 - D.hipY;

/**
 * The shared shapes are spread first, so a pose of the same name here would replace the shared
 * one. A finger is either three values or a single number, as the last three of `press` show.
 */
const HAND_POSES = {
  ...handShapes,
  /** Around something as thick as a bottle. */
  bottle: {
    fingers: [
      [0.62, 0.85, 0.5],
      [0.66, 0.88, 0.5],
      [0.7, 0.9, 0.5],
      [0.76, 0.92, 0.5],
    ],
    thumb: [0.85, 0.45],
  },
  /** So much: first finger and thumb nearly meet. */
  little: {
    fingers: [
      [0.62, 0.95, 0.45],
      [1.35, 1.5, 0.9],
      [1.45, 1.5, 0.9],
      [1.5, 1.5, 0.9],
    ],
    thumb: [0.6, 0.12],
    apart: 0.02,
  },
  /** On a button. */
  press: { fingers: [[0.9, 0.7, 0.3], 1.1, 1.2, 1.3], thumb: [0.7, 0.3] },
} as const;

// ── Head ──

/** His beard has volume; it goes down with the jaw. */
const beardThick = (a: number, p: number): number => {
  // The chin term is full for p between -1 and -1.15 within 0.3 of the middle, and gone by 1.2 to
  // the side. Curls add at most 0.0022 either way, so the thickest spot is about 0.019. The last
  // factor fades everything in from 0.02 to 0.14 below beardTop, which keeps the upper edge from
  // standing out as a step.
  const A = Math.abs(a);
  const chin = smoothstep(-0.5, -1, p) * (1 - smoothstep(-1.15, -1.5, p)) * (1 - smoothstep(0.3, 1.2, A));
  const curls = 0.0022 * Math.sin(a * 34 + 3 * Math.sin(p * 21)) * Math.cos(p * 27);
  return smoothstep(0.02, 0.14, beardTop(a) - p) * (0.017 * chin + curls);
};
const head: HeadForm = {
  ...headForms.grennik,
  // Adds the beard to the base relief instead of replacing it. The lips, p from -0.545 to -0.375
  // within 0.42 of the middle, are left out so that hair does not close the mouth.
  relief: (a, p) => {
    const isLip = Math.abs(a) < 0.42 && Math.abs(p + 0.46) < 0.085;
    return headForms.grennik.relief(a, p) + (isLip ? 0 : beardThick(a, p));
  },
  skin: {
    ...headForms.grennik.skin,
    // The base marks have to be drawn by hand here, because this `more` overrides the one spread
    // in above. The line's width is a share of skin.w, so it keeps its proportion at another
    // texture size.
    more(skin) {
      headForms.grennik.skin.more(skin);
      // What an answer leaves when it comes too early.
      skin.line(
        [
          [-0.62, -0.2],
          [-0.5, -0.08],
          [-0.46, 0.02],
        ],
        '#5a2c20',
        0.7,
        skin.w * 0.005,
      );
      skin.blob(0.72, -0.08, 0.16, 0.07, '#1a1410', 0.4);
      skin.blob(0.1, 0.44, 0.2, 0.05, '#1a1410', 0.3);
    },
  },
};
/**
 * A point on the head, moved `lift` along the approximate normal. Patch, stitches, strap and hair
 * all start from it, so they follow when the head form changes.
 */
const basePt = (a: number, p: number, lift = 0): V =>
  V3.add(rawPt(head, a, p), V3.mul(approxNormal(head, a, p, 0.05), lift));

/** Leather over the eye that he does not need for aiming. */
function buildPatch(b: Builder, { patch, buckle }: Colours): void {
  const [a0, p0] = [-0.35, 0.15];
  const dark = readColour(patch!);
  b.grid(20, 4, (u, v) => {
    // The angle runs backwards to give this grid the same handedness as the one in buildHair: at
    // the lowest point u goes towards smaller a and v towards smaller p, a half turn and not a
    // mirror image.
    const turn = -u * 2 * Math.PI;
    // An oval around (a0, p0) with v as its radius, reaching 0.17 up but 0.23 down.
    const [a, p] = [a0 + 0.27 * v * Math.cos(turn), p0 + (Math.sin(turn) > 0 ? 0.17 : 0.23) * v * Math.sin(turn)];
    // Domed: 0.013 off the head in the middle, 0.004 at the rim. The stitches lie at 0.0145 so
    // that the dome does not swallow them.
    const on = basePt(a, p, 0.004 + 0.009 * (1 - v * v));
    // Taking only 0.6 of the sideways offset for the normal makes the leather look flatter than
    // the head beneath it.
    return b.vertex(on, approxNormal(head, a0 + (a - a0) * 0.6, p, 0.05), dark);
  });
  // Two stitches: here is where it was.
  for (const k of [-1, 1])
    K.tube(
      b,
      [-1, 0, 1].map((s) => basePt(a0 + 0.08 * s, p0 - 0.02 + 0.08 * s * k, 0.0145)),
      [0.0022, 0.0026, 0.0022],
      5,
      buckle!,
    );
  // One full turn that starts and ends at the patch's own angle, so the band closes on itself. It
  // climbs from p 0.27 in front to 0.47 on the far side. Angles beyond π are brought back below
  // it, keeping a within ±π. With a lift of only 0.003, the strap vanishes under the dome where
  // the two cross.
  const strap = Array.from({ length: 33 }, (_, at): V => {
    const k = at / 32;
    const turn = -0.35 + 2 * Math.PI * k;
    return basePt(turn > Math.PI ? turn - 2 * Math.PI : turn, 0.27 + 0.2 * Math.sin(Math.PI * k) ** 0.7, 0.003);
  });
  // Two tubes 0.006 apart with a radius of 0.0036 overlap slightly and read as one flat band.
  for (const lift of [-0.004, 0.002])
    K.tube(
      b,
      strap.map((point) => V3.add(point, [0, lift, 0])),
      strap.map(() => 0.0036),
      5,
      patch!,
    );
}

/** Knitted; its top has been nearer to an explosion than the rest of him. */
function buildHat(b: Builder, { hat, hatDk }: Colours): void {
  // Both matrices go in with one push, and the single pop at the end takes both away.
  b.push(M4.translate(0, 0.046, -0.008), M4.rotX(-0.16));
  const rows = [0, 0.16, 0.34, 0.52, 0.7, 0.85, 0.95, 1];
  const rings = rows.map((k) => {
    // The exponent keeps the crown full: halfway up, the width is still about 0.83, where a plain
    // cosine gives 0.71. The floor of 0.03 keeps the last ring from shrinking to a point before it
    // is capped.
    const round = Math.max(0.03, Math.cos((k * Math.PI) / 2) ** 0.55);
    return { y: 0.02 + 0.112 * Math.sin((k * Math.PI) / 2), rx: 0.108 * round, rz: 0.121 * round, cz: -0.014 * k };
  });
  // 26 ribs around the hat, between 0.93 and 1.07 in brightness. The 52 segments of the loft give
  // each rib two steps, one dark and one light; another count would blur or beat against the
  // pattern.
  const rib = (u: number) => 0.93 + 0.14 * Math.abs(Math.sin(u * 26 * Math.PI));
  // Above y 0.1 the wool darkens, down to a quarter of its brightness near the top at 0.132.
  bodyLoft(b, rings, 52, (u, y) => shade(hat!, rib(u) * (1 - 0.75 * smoothstep(0.1, 0.13, y))), { capTop: true });
  const fold = [
    { y: 0, rx: 0.104, rz: 0.117 },
    { y: 0.002, rx: 0.115, rz: 0.128 },
    { y: 0.02, rx: 0.118, rz: 0.131 },
    { y: 0.038, rx: 0.115, rz: 0.128 },
    { y: 0.042, rx: 0.1, rz: 0.114 },
  ];
  bodyLoft(b, fold, 52, (u) => shade(hatDk!, rib(u + 0.01) * 1.1));
  // Threads that stand up since then.
  for (let thread = 0; thread < 9; thread++) {
    // Steps of 2.4 radians are close to the golden angle, so nine threads spread without forming
    // rows while their distance grows from 0.006 to 0.03.
    const turn = thread * 2.4;
    const far = 0.006 + 0.003 * thread;
    // The feet sit at 0.128, just under the crown's 0.132, so no thread floats. The -0.014 is the
    // crown's own shift backwards; `bend` takes it out again so that threads lean away from the
    // crown's centre.
    const foot: V = [far * Math.cos(turn), 0.128, -0.014 + far * Math.sin(turn)];
    const bend: V = [0.5 * foot[0], 0.012 + 0.003 * (thread % 3), 0.5 * (foot[2] + 0.014)];
    K.tube(b, [foot, V3.add(foot, bend)], [0.0022, 0.001], 4, 0x14110f);
  }
  b.pop();
}

/** What looks out below the cap, at the back. */
function buildHair(b: Builder, colour: number): void {
  b.grid(30, 4, (u, v) => {
    // Leaves 1.3 radians free on either side of the face and runs around the back between them.
    const turn = 1.3 + u * (2 * Math.PI - 2.6);
    const yaw = turn > Math.PI ? turn - 2 * Math.PI : turn;
    // The fifth power keeps the lower edge near -0.34 across most of the back and lifts it sharply
    // to -0.04 at the two ends.
    const low = -0.34 + 0.3 * Math.abs(2 * u - 1) ** 5;
    // At the lower edge this is zero or below, which tucks the hair into the skin instead of
    // leaving an open rim. Further up it is 0.007, give or take 0.002. The colour uses the same
    // wave, so raised strands are also the lighter ones.
    const thick = 0.009 * smoothstep(0, 0.3, v) - 0.002 + 0.002 * Math.sin(turn * 37);
    const on = basePt(yaw, low + (0.55 - low) * v);
    const out = V3.norm([on[0], 0.3 * on[1], on[2]]);
    return b.vertex(V3.add(on, V3.mul(out, thick)), out, readColour(shade(colour, 1 + 0.3 * Math.sin(turn * 37))));
  });
}

// ── Trunk ──

const TORSO: readonly BodyRing[] = [
  { y: -0.2, rx: 0.178, rz: 0.142, cz: 0.002 },
  { y: -0.1, rx: 0.19, rz: 0.158, cz: 0.008 },
  { y: 0, rx: 0.2, rz: 0.164, cz: 0.01 },
  { y: 0.1, rx: 0.212, rz: 0.164, cz: 0.008 },
  { y: 0.2, rx: 0.226, rz: 0.162, cz: 0.004 },
  { y: 0.29, rx: 0.232, rz: 0.154, cz: 0 },
  { y: 0.345, rx: 0.212, rz: 0.142, cz: 0 },
  { y: 0.385, rx: 0.158, rz: 0.122, cz: 0.004 },
  { y: 0.42, rx: 0.12, rz: 0.104, cz: 0.008 },
];
/**
 * The common surface for shirt, straps, buckles and grenades, addressed by angle and height: 0 is
 * the front, π the back, positive angles lie towards +x. Reshaping TORSO moves everything that is
 * fastened to it.
 */
const trunk = new Trunk(TORSO);

/** His grenades: side, how far around him, height, and how much their caps point up. */
export const PIPES: readonly { s: 1 | -1; ang: number; y: number; tilt: number }[] = ([1, -1] as const).flatMap((s) =>
  [0.235, 0.135, 0.035].map((y, at) => ({ s, ang: 0.42 - 0.03 * at, y, tilt: 0.34 - 0.06 * at })),
);

/**
 * Built along y around the origin, from -0.073 to 0.086, so a matrix alone places it. The sections
 * are stacked end to end and left open where the next one covers them. The band is 0.0015 wider
 * than the body and therefore stays visible.
 */
export function pipeMesh(b: Builder, { pipe, pipeDk, band }: Colours): void {
  const open = { capTop: false, capBottom: false };
  b.prism(14, 0.04, 0.04, -0.07, 0.04, 0.04, 0.052, pipe!, { capTop: false, capBottom: true });
  const shines = [...readColour(band!).slice(0, 3), 0.15];
  b.prism(14, 0.0415, 0.0415, 0.052, 0.0415, 0.0415, 0.072, shines, open);
  b.prism(14, 0.04, 0.04, 0.072, 0.036, 0.036, 0.086, pipe!, { capTop: true, capBottom: false });
  b.prism(14, 0.038, 0.038, -0.073, 0.038, 0.038, -0.07, pipeDk!);
}

/**
 * A column-major matrix that lays the mesh's y along `axis`, mostly sideways: for the top grenade
 * on side 1 that is about (0.92, 0.31, 0.23). The trunk's normal loses its share along the axis to
 * become z, and the cross product gives x, so the frame stays square and right-handed. This needs
 * a unit axis, and one that is not parallel to the normal.
 */
export function pipePlace({ s, ang, y, tilt }: (typeof PIPES)[number]): Matrix {
  const axis = V3.norm([s, tilt, 0.25]);
  const normal = trunk.normal(s * ang, y);
  const z = V3.norm(V3.sub(normal, V3.mul(axis, V3.dot(normal, axis))));
  const at = trunk.point(s * ang, y, 0.03);
  return new Float32Array([...V3.cross(axis, z), 0, ...axis, 0, ...z, 0, ...at, 1]);
}

function buildTorso(b: Builder, colours: Colours): void {
  const { shirt, scarf, scarfDk, strap, buckle } = colours;
  const rings = Array.from({ length: 25 }, (_, at) => {
    // Covers -0.2 to 0.42, the same span as TORSO; if those rings are extended, 0.62 must follow.
    // Creases come in below 0.12 and are full from -0.08 down.
    const y = -0.2 + (at * 0.62) / 24;
    const ring = trunk.ring(y);
    const fold = 0.003 * Math.sin(y * 46) * smoothstep(0.12, -0.08, y);
    return { ...ring, rx: ring.rx + fold, rz: ring.rz + fold };
  });
  bodyLoft(b, rings, 34, (u, y) => shade(shirt!, 0.96 + 0.06 * Math.sin(y * 40 + u * 26)));
  for (const side of [1, -1] as const) {
    b.push(M4.translate(side * 0.166, 0.325, 0), M4.rotZ(side * -0.42));
    b.ellipsoid(0.096, 0.068, 0.1, 14, 8, shirt!);
    b.pop();
    // Over the shoulder and down the back.
    const path = Array.from({ length: 21 }, (_, at): [number, number] => {
      const k = at / 20;
      // The front half rises from angle 0.4 at -0.06 towards 0.7 at 0.38. The next sample already
      // lies on the back at about 2.52, so a single step crosses the shoulder. From there the
      // strap runs down to 3.02, just short of the spine.
      if (k < 0.5) return [side * (0.4 + 0.3 * (2 * k) ** 2), -0.06 + 0.44 * Math.sin(Math.PI * k)];
      return [side * (Math.PI - 0.62 + 0.5 * (2 * k - 1)), 0.38 - 0.44 * (1 - Math.sin(Math.PI * k))];
    });
    trunk.strap(b, path, 0.062, 0.011, strap!);
    b.push(trunk.frame(side * 0.5, 0.315, 0.012));
    b.box(0.06, 0.03, 0.008, buckle!);
    b.pop();
  }
  trunk.strap(
    b,
    Array.from({ length: 33 }, (_, at): [number, number] => [-Math.PI + (at / 32) * 2 * Math.PI, -0.045]),
    0.05,
    0.012,
    strap!,
  );
  for (const place of PIPES) {
    b.push(pipePlace(place));
    pipeMesh(b, colours);
    // A loop of leather holds it.
    b.prism(14, 0.044, 0.044, -0.022, 0.044, 0.044, 0.014, shade(strap!, 1.2), { capTop: false, capBottom: false });
    b.pop();
  }
  const cloth = [
    { y: 0.36, rx: 0.15, rz: 0.13, cz: 0.012 },
    { y: 0.4, rx: 0.142, rz: 0.126, cz: 0.016 },
    { y: 0.44, rx: 0.132, rz: 0.12, cz: 0.016 },
    { y: 0.47, rx: 0.122, rz: 0.11, cz: 0.012 },
  ];
  // Only the lowest and the highest ring pass this test, which gives the cloth its dark hems.
  bodyLoft(b, cloth, 24, (_, y) => (y > 0.46 || y < 0.365 ? scarfDk! : scarf!));
  // Its knot, with two ends that have been fuses once.
  b.at(0.05, 0.4, 0.138, () => b.ellipsoid(0.028, 0.024, 0.018, 10, 7, scarf!));
  for (const [x, turn] of [
    [0.036, -0.25],
    [0.068, 0.3],
  ] as const) {
    // The origin is at the knot and the cloth hangs below it, so each end swings from the knot and
    // not about its own middle.
    b.push(M4.translate(x, 0.388, 0.142), M4.rotZ(turn), M4.rotX(-0.16));
    b.at(0, -0.04, 0, () => b.box(0.03, 0.08, 0.01, scarf!));
    b.at(0, -0.082, 0, () => b.box(0.031, 0.012, 0.011, scarfDk!));
    b.pop();
  }
}

function buildHips(b: Builder, { pants, strap, buckle }: Colours): void {
  const rings = [
    { y: -0.14, rx: 0.152, rz: 0.115 },
    { y: -0.07, rx: 0.18, rz: 0.145 },
    { y: 0.01, rx: 0.186, rz: 0.156, cz: 0.004 },
    { y: 0.07, rx: 0.182, rz: 0.152, cz: 0.006 },
  ];
  bodyLoft(b, rings, 22, pants!, { capBottom: true });
  for (const side of [-1, 1]) b.at(side * 0.1, -0.05, 0, () => b.ellipsoid(0.1, 0.1, 0.115, 12, 8, pants!));
  // Slightly wider than the hip rings, 0.194 against at most 0.186, so the trousers do not show
  // through the belt.
  b.prism(22, 0.194, 0.163, 0.012, 0.194, 0.163, 0.055, strap!, { capTop: false, capBottom: false });
  b.at(0, 0.033, 0.168, () => b.box(0.064, 0.05, 0.014, buckle!));
  b.at(0.2, -0.025, 0.02, () => b.box(0.05, 0.13, 0.12, shade(strap!, 1.25)));
  b.at(0.228, 0.012, 0.02, () => b.box(0.008, 0.05, 0.122, shade(strap!, 0.9)));
  // A roll of fuse, for conversations that take longer.
  b.push(M4.translate(-0.205, -0.03, 0.03), M4.rotZ(Math.PI / 2));
  b.prism(16, 0.05, 0.05, -0.02, 0.05, 0.05, 0.02, 0xc8b48a);
  // Longer than the roll by 0.004 at each end, so the dark core shows on both faces.
  b.prism(12, 0.022, 0.022, -0.024, 0.022, 0.022, 0.024, 0x2a2420);
  b.pop();
}

// ── Limbs ──

function buildUpper(b: Builder, { shirt, emblem, emblemDk }: Colours, k: 1 | -1): void {
  // Rows give a fraction of the bone's length, then radii. Starting before 0 and ending after 1
  // makes neighbouring limbs overlap, so that a bent joint shows no gap.
  limb(
    b,
    D.upper,
    [
      [-0.12, 0.074],
      [0, 0.092, 0.096],
      [0.15, 0.098, 0.102, 0.006],
      [0.35, 0.096, 0.098, 0.008],
      [0.6, 0.088, 0.09, 0.006],
      [0.85, 0.08, 0.082],
      [1, 0.076, 0.076],
      [1.1, 0.072, 0.072],
    ],
    16,
    shirt!,
    'top',
  );
  // The limb runs down its y axis, hence the negative height. `k` picks the outer side of the arm,
  // and the quarter turn makes the flat emblem face outwards there. Its layers are a millimetre
  // apart because surfaces in one plane would flicker.
  b.push(M4.translate(0.1 * k, -0.24 * D.upper, 0.004), M4.rotY((k * Math.PI) / 2));
  K.discXY(b, 0, 0, 0, 0.05, 18, emblem!);
  K.discXY(b, 0, 0, 0.001, 0.036, 18, emblemDk!);
  K.discXY(b, 0, 0, 0.002, 0.014, 12, emblem!);
  b.at(0, 0, 0.0015, () => {
    b.box(0.01, 0.072, 0.002, emblem!);
    b.box(0.072, 0.01, 0.002, emblem!);
  });
  b.pop();
}

function buildFore(b: Builder, { cuff, cuffDk, skin }: Colours): void {
  limb(
    b,
    D.fore,
    [
      [-0.12, 0.078],
      [0, 0.084],
      [0.12, 0.086],
      [0.4, 0.078, 0.074],
      [0.7, 0.066, 0.062],
      [0.86, 0.06, 0.056],
      [0.9, 0.064, 0.06],
      [0.95, 0.063, 0.059],
    ],
    16,
    (f) => (f > 0.86 ? cuffDk! : cuff!),
  );
  // The wrist starts at 0.9, inside the cuff that ends at 0.95, and is thinner than it, so it
  // seems to come out of the sleeve.
  limb(
    b,
    D.fore,
    [
      [0.9, 0.05, 0.046],
      [1, 0.048, 0.042],
      [1.06, 0.044, 0.04],
    ],
    12,
    skin!,
    'bottom',
  );
}

function buildThigh(b: Builder, { pants }: Colours): void {
  limb(
    b,
    D.thigh,
    [
      [-0.12, 0.088],
      [0, 0.116, 0.122],
      [0.25, 0.12, 0.124],
      [0.6, 0.11, 0.112],
      [0.95, 0.096, 0.096],
      [1.07, 0.086, 0.086],
    ],
    14,
    (f) => shade(pants!, 1 - 0.05 * Math.sin(f * 30)),
  );
}

function buildShin(b: Builder, { boot, pants }: Colours): void {
  // The radius jumps from 0.084 to 0.094 between 0.58 and 0.6: that is the rim of the boot over
  // the trouser leg.
  limb(
    b,
    D.shin,
    [
      [-0.06, 0.096],
      [0.1, 0.098],
      [0.4, 0.09],
      [0.58, 0.084],
      [0.6, 0.094],
      [0.66, 0.096],
      [0.9, 0.09],
      [1.04, 0.088],
    ],
    14,
    (f) => (f > 0.6 ? boot! : pants!),
  );
}

function buildFoot(b: Builder, { boot }: Colours): void {
  // A centimetre higher than the ankle asks for: else the sole would stand in the ground.
  b.push(M4.translate(0, 0.01, 0));
  b.at(0, -0.03, 0.062, () => b.ellipsoid(0.072, 0.056, 0.155, 12, 7, boot!));
  // Centred at -0.07 and 0.03 thick, the sole reaches -0.085; the raise above brings it to -0.075,
  // which is the 0.075 counted in grennikHeight.
  b.at(0, -0.07, 0.066, () => b.box(0.146, 0.03, 0.29, 0x4a3828));
  b.at(0, 0.02, -0.005, () => b.prism(12, 0.086, 0.086, -0.06, 0.084, 0.084, 0.07, boot!));
  b.at(0, -0.012, 0.15, () => b.ellipsoid(0.05, 0.036, 0.066, 10, 5, shade(boot!, 1.7)));
  b.pop();
}

/**
 * A painted shadow: above y 0.05 the brightness falls to 0.57 halfway around the loft, while its
 * seam keeps 0.92.
 */
const underChin = (colour: number, y: number, u: number): Colour =>
  shade(colour, 0.92 - 0.35 * smoothstep(-0.02, 0.05, y) * (1 - Math.abs(2 * u - 1)));

export const VossikGrennik = heroOf({
  COL,
  D,
  HAND_POSES,
  elbows: { eL: [0.8, -0.5, -0.5], eR: [-0.8, -0.5, -0.5] },
  hand: ({ skin }) => ({ size: 1.12, thick: 1.14, palm: skin!, fingers: skin!, tips: shade(skin!, 0.85) }),
  bones: {
    chest: buildTorso,
    pelvis: buildHips,
    // The left arm lies towards +x, so its emblem gets 1 and the right one -1.
    upperL: (b, colours) => buildUpper(b, colours, 1),
    upperR: (b, colours) => buildUpper(b, colours, -1),
    foreL: buildFore,
    foreR: buildFore,
    thighL: buildThigh,
    thighR: buildThigh,
    shinL: buildShin,
    shinR: buildShin,
    footL: buildFoot,
    footR: buildFoot,
    neck: (b, { skin }) =>
      bodyLoft(
        b,
        [
          { y: -0.08, rx: 0.074, rz: 0.068, cz: 0.006 },
          { y: 0, rx: 0.066, rz: 0.062, cz: -0.004 },
          { y: 0.035, rx: 0.066, rz: 0.058, cz: -0.012 },
          { y: 0.08, rx: 0.06, rz: 0.046, cz: -0.024 },
        ],
        18,
        (u, y) => underChin(skin!, y, u),
      ),
    head: (b, colours) => {
      for (const k of [1, -1] as const) buildEar(b, k, [0.1, 0, -0.01], colours.skin!, 0x5a3424, 1.05);
      buildHair(b, colours.hair!);
      buildHat(b, colours);
      buildPatch(b, colours);
    },
  },
  head,
  // The padding matters for colours with little red: 0x0a5a40 would otherwise give five digits and
  // no valid colour.
  skin: ({ skin }) => ({ base: `#${skin!.toString(16).padStart(6, '0')}` }),
});
