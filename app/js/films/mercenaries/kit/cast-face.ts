import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { HEAD, type Palette } from './cast-measures.ts';
import { headPt } from './cast-surface.ts';
import type { CastFace, CastId, HeadShape } from './types.ts';

interface Features {
  /** Length, width and how far its tip hangs, 1 as usual. */
  nose: readonly [number, number, number];
  brows: number;
  browSize: number;
  iris: number;
  eyes: number;
  /** How far the chin stands forward, how square the jaw is. */
  chin: number;
  square: number;
  /** Shaved this morning: the shade of a beard, 0 to 1. */
  stubble: number;
  /** Full lips. */
  lips: number;
}
const features = (own: Partial<Features>): Features => ({
  nose: [1, 1, 0],
  brows: 0x3a2a1c,
  browSize: 1,
  iris: 0x4a6a80,
  eyes: 1,
  chin: 1,
  square: 0.6,
  stubble: 0,
  lips: 1,
  ...own,
});
const FEATURES: Readonly<Record<CastId, Features>> = {
  zippet: features({ nose: [0.9, 0.8, -0.3], brows: 0x5a361c, iris: 0x4a7ab0, eyes: 1.08, chin: 0.85, square: 0.8 }),
  korvash: features({ nose: [1, 1.2, 0], brows: 0x4a3826, browSize: 1.2, chin: 1.7, square: 1.3, stubble: 0.35 }),
  torchel: features({}),
  grennik: features({ nose: [1, 1.35, 0.2], brows: 0x14100e, browSize: 1.5, iris: 0x4a3420, lips: 1.2 }),
  hulmar: features({
    nose: [0.95, 1.45, 0.1],
    brows: 0x3a2c24,
    browSize: 1.5,
    eyes: 0.9,
    chin: 1.6,
    square: 1.4,
    stubble: 0.5,
  }),
  tinkrel: features({ nose: [0.85, 1.3, 0], brows: 0x4e341e, browSize: 1.1, chin: 1, square: 0.9, stubble: 0.45 }),
  salvik: features({ nose: [1.35, 0.85, 0.5], brows: 0x1a1614, browSize: 0.8, iris: 0x6a9ab8, chin: 1, square: 0.2 }),
  farsel: features({
    nose: [1.4, 1, 0.6],
    brows: 0x44301c,
    iris: 0x5a7a5a,
    eyes: 0.92,
    chin: 1.25,
    square: 0.4,
    stubble: 0.3,
  }),
  slinque: features({
    nose: [1.25, 0.75, 0.1],
    brows: 0x2a2022,
    browSize: 0.8,
    iris: 0x6a7a8a,
    chin: 0.9,
    square: 0.7,
  }),
  man: features({}),
};

/** What the words of a face do to it. */
interface Muscles {
  jaw: number;
  smile: number;
  /** The body's left corner alone. */
  smirk: number;
  wide: number;
  round: number;
  /** Lips drawn back from the teeth. */
  bare: number;
  lids: readonly [left: number, right: number];
  lower: number;
  /** Inner ends of the lids: down is angry. */
  slant: number;
  pupil: number;
  /** Eyes that look apart. */
  astray: number;
  brow: readonly [left: number, right: number];
  tilt: number;
}

/** Mouths open in so many steps, whose meshes are kept. */
export const mouthSteps = 8;

function musclesOf({ mouth = 'shut', open = mouth === 'open' ? 0.5 : 0, eyes, brows }: CastFace): Muscles {
  const m = { jaw: open, smile: 0, smirk: 0, wide: 0, round: 0, bare: 0 };
  const mouths: Record<NonNullable<CastFace['mouth']>, Partial<typeof m>> = {
    shut: { jaw: open * 0.9, smile: 0.06 },
    open: { smile: 0.05 },
    grin: { jaw: open * 0.75, smile: 1, wide: 0.6, bare: 1 },
    smile: { jaw: open * 0.7, smile: 0.8, wide: 0.3 },
    o: { jaw: 0.34 + open * 0.4, round: 1 },
    frown: { jaw: open * 0.8, smile: -1 },
    scream: { jaw: 0.62 + open * 0.5, wide: 0.35, bare: 0.9, smile: -0.3 },
    teeth: { jaw: open * 0.7, wide: 0.7, bare: 1.15, smile: -0.25 },
    smirk: { jaw: open * 0.7, smirk: 1 },
  };
  Object.assign(m, mouths[mouth]);
  const look = { lids: [0.5, 0.5], lower: -0.62, slant: 0, pupil: 1, astray: 0 } as const;
  const words = {
    half: { lids: [0.06, 0.06], lower: -0.5 },
    wide: { lids: [1, 1], lower: -0.95, pupil: 0.8 },
    shut: { lids: [-0.42, -0.42], lower: -0.38 },
    crazy: { lids: [1, 0.62], lower: -0.95, pupil: 0.55, astray: 0.2 },
    angry: { lids: [0.26, 0.26], lower: -0.36, slant: 0.42 },
  } as const;
  const brow = {
    sad: { brow: [0.25, 0.25], tilt: -0.75 },
    flat: { brow: [-0.3, -0.3], tilt: -0.12 },
    angry: { brow: [-0.55, -0.55], tilt: 0.68 },
    up: { brow: [1, 1], tilt: -0.1 },
  } as const;
  const follows =
    eyes === 'angry'
      ? brow.angry
      : eyes === 'wide'
        ? brow.up
        : eyes === 'crazy'
          ? { brow: [1, 0.2], tilt: 0.2 }
          : { brow: [0.1, 0.1], tilt: -0.16 };
  const lifted = mouth === 'smirk' && !brows && !eyes ? { brow: [0.75, 0], tilt: -0.1 } : follows;
  return { ...m, ...look, ...(eyes && words[eyes]), ...(brows ? brow[brows] : lifted) } as Muscles;
}

const mouthAt = -0.56;
const corner = 0.42;
const eyeAt = { yaw: 0.385, pitch: 0.1 };
const gauss = (x: number, s: number) => Math.exp((-x * x) / (2 * s * s));
const smooth = (a: number, b: number, x: number) => {
  const k = Math.max(0, Math.min(1, (x - a) / (b - a)));
  return k * k * (3 - 2 * k);
};

/** The skin of a face at rest: the shape that hats lie on, with a chin, sockets and lips. */
function skinAt(h: HeadShape, f: Features, yaw: number, pitch: number): V {
  const [x, y, z] = headPt(h, yaw, pitch);
  const front = Math.cos(yaw);
  if (front <= 0) return [x, y, z];
  const c = Math.max(0, Math.cos(pitch));
  // A face stays upright down to its chin.
  const upright = pitch < 0 ? c ** 0.5 - c : 0;
  const relief =
    -0.006 * gauss(Math.abs(yaw) - eyeAt.yaw, 0.19) * gauss(pitch - eyeAt.pitch, 0.13) +
    0.004 *
      f.lips *
      gauss(yaw, 0.26) *
      (gauss(pitch - mouthAt - 0.07, 0.05) + 1.1 * gauss(pitch - mouthAt + 0.08, 0.055)) +
    0.007 * f.chin * gauss(yaw, 0.28) * gauss(pitch + 1.02, 0.16);
  return [
    x + h.rx * Math.sin(yaw) * upright * f.square * 0.6,
    y,
    z + h.rz * front * upright * (0.55 + 0.3 * f.chin) + relief * front,
  ];
}

const hinge = [0, -0.012, -0.005] as const;
function dropped([x, y, z]: V, angle: number): V {
  const [s, c] = [Math.sin(angle), Math.cos(angle)];
  const [dy, dz] = [y - hinge[1], z - hinge[2]];
  return [x, hinge[1] + dy * c - dz * s, hinge[2] + dy * s + dz * c];
}
const jawTurn = 0.5;

/** A place of the face with its muscles at work; between the lips `lower` tells to which one it belongs. */
function movedAt(h: HeadShape, f: Features, m: Muscles, yaw: number, pitch: number, lower: boolean): V {
  const [x0, y0, z0] = skinAt(h, f, yaw, pitch);
  if (Math.cos(yaw) <= 0.1) return [x0, y0, z0];
  const d = pitch - mouthAt;
  const a = yaw / corner;
  const near = gauss(d, 0.2);
  const side = gauss(Math.abs(a) - 1, 0.42) * near;
  const up = m.smile + m.smirk * (yaw > 0 ? 1 : -0.25) * Math.min(1, Math.abs(a));
  const lip = Math.sqrt(Math.max(0, 1 - a * a));
  let x = x0 + Math.sign(yaw) * side * (0.011 * m.wide + 0.006 * Math.max(0, up));
  x *= 1 - 0.46 * m.round * near * gauss(a, 1.1);
  let y = y0 + side * 0.015 * up - gauss(a, 0.5) * near * 0.004 * m.smile;
  const z = z0 + near * gauss(a, 0.8) * 0.009 * m.round - side * 0.004 * Math.abs(m.wide);
  // Cheeks rise with a smile.
  y += 0.004 * Math.max(0, up) * gauss(Math.abs(yaw) - 0.62, 0.2) * gauss(pitch + 0.25, 0.16);
  const part = lip ** 0.7 * gauss(d, 0.15);
  if (!lower) return [x, y + part * (0.0075 * m.bare + 0.007 * m.jaw + 0.003 * m.round), z];
  y -= part * (0.0075 * m.bare + 0.002 * m.round);
  const weight = smooth(1.45, 0.6, Math.abs(yaw)) * smooth(-1.56, -1.3, pitch);
  const hangs = lip ** 0.75 + (1 - lip ** 0.75) * smooth(0, 0.34, -d);
  return dropped([x, y, z], m.jaw * jawTurn * weight * hangs);
}

const mirrored = (half: readonly number[]) => [
  ...half
    .slice(1)
    .map((yaw) => -yaw)
    .reverse(),
  ...half,
];
const columns = mirrored([0, 0.07, 0.14, 0.21, 0.28, 0.35, corner, 0.49, 0.58, 0.7, 0.86, 1.06, 1.32, 1.6]);
const above = [0, 0.05, 0.1, 0.16, 0.24, 0.33, 0.43, 0.54, 0.66, 0.8, 0.96, 1.16, 1.42, 1.75, Math.PI / 2 - mouthAt];
const below = [0, 0.05, 0.11, 0.18, 0.27, 0.39, 0.53, 0.7, 0.87, Math.PI / 2 + mouthAt];
/** Where the face ends and the back of the head begins. */
const faceEdge = columns.at(-1)!;

type Paint = readonly number[];
const mix = (a: Paint, b: Paint, k: number): Paint => a.map((part, at) => part + (b[at]! - part) * k);

/** A sheet of places in rows; its normals come from the places themselves. */
function sheet(b: Builder, rows: readonly (readonly V[])[], paint: (row: number, column: number) => Paint): void {
  const [last, wide] = [rows.length - 1, rows[0]!.length - 1];
  b.grid(wide, last, (u, v) => {
    const [column, row] = [Math.round(u * wide), Math.round(v * last)];
    const across = V3.sub(rows[row]![Math.min(wide, column + 1)]!, rows[row]![Math.max(0, column - 1)]!);
    const up = V3.sub(rows[Math.min(last, row + 1)]![column]!, rows[Math.max(0, row - 1)]![column]!);
    const normal = V3.cross(across, up);
    const place = rows[row]![column]!;
    return b.vertex(place, V3.len(normal) > 1e-10 ? normal : place, paint(row, column));
  });
}

/** Where a beard grows. */
const beardAt = (yaw: number, pitch: number) => {
  const ay = Math.abs(yaw);
  const cheek =
    smooth(-0.2, -0.42, pitch - 0.5 * smooth(0.75, 1.25, ay)) *
    (ay > 0.3 ? 1 : smooth(mouthAt + 0.24, mouthAt + 0.18, pitch));
  const mouth = gauss(ay, 0.32) * gauss(pitch - mouthAt, 0.09);
  return Math.max(0, cheek - mouth * 1.15) * smooth(1.58, 1.35, ay);
};

/** The whole skin of a head without its face: what lies behind the ears. */
export function buildSkull(b: Builder, cls: CastId, p: Palette): void {
  const h = HEAD[cls];
  const f = FEATURES[cls];
  const skin = readColour(cls === 'slinque' ? p.mask! : p.skin);
  // The same rows as those of the face, or light would fall through between them.
  const pitches = [
    ...below
      .slice(1)
      .reverse()
      .map((d) => mouthAt - d),
    ...above.map((d) => mouthAt + d),
  ];
  b.grid(10, pitches.length - 1, (u, v) => {
    const yaw = faceEdge + (2 * Math.PI - 2 * faceEdge) * u;
    const pitch = pitches[Math.round(v * (pitches.length - 1))]!;
    const place = skinAt(h, f, yaw > Math.PI ? yaw - 2 * Math.PI : yaw, pitch);
    return b.vertex(place, [place[0] / h.rx ** 2, place[1] / h.ry ** 2, place[2] / h.rz ** 2], skin, u, v);
  });
  if (cls === 'slinque') return;
  for (const side of [-1, 1]) {
    const [x, y, z] = headPt(h, side * 1.6, 0.02);
    b.push(M4.translate(x + side * 0.004, y, z), M4.rotY(side * 0.42), M4.rotZ(-side * 0.1));
    b.ellipsoid(0.01, 0.031, 0.02, 8, 5, shade(p.skin, 0.97));
    b.at(side * 0.005, 0.001, 0.004, () => b.ellipsoid(0.0075, 0.019, 0.011, 5, 3, shade(p.skin, 0.74)));
    b.pop();
  }
}

function addEye(b: Builder, cls: CastId, side: 1 | -1, m: Muscles, skin: Paint): void {
  const h = HEAD[cls];
  const f = FEATURES[cls];
  const r = 0.0205 * f.eyes;
  const [x, y, z] = skinAt(h, f, side * eyeAt.yaw, eyeAt.pitch);
  const lift = m.lids[side === 1 ? 0 : 1];
  b.push(M4.translate(x, y, z - r + 0.0072));
  // A ball whose pole is the middle of its pupil: rings of one colour stay round.
  const rings = [
    0,
    0.2 * m.pupil,
    0.2 * m.pupil,
    0.43 * (0.6 + 0.4 * m.pupil),
    0.43 * (0.6 + 0.4 * m.pupil),
    0.95,
    1.55,
  ];
  const [iris, white] = [readColour(f.iris), [0.96, 0.94, 0.9, 0.12]];
  const tones = [
    [0.03, 0.03, 0.04, 0],
    [0.03, 0.03, 0.04, 0],
    iris,
    mix(iris, [0.1, 0.1, 0.12, 0], 0.3),
    white,
    white,
    white,
  ];
  b.push(M4.rotY(side * m.astray - side * 0.04), M4.rotX(side * m.astray * 0.6));
  b.grid(12, rings.length - 1, (u, v) => {
    const at = rings.length - 1 - Math.round(v * (rings.length - 1));
    const [far, turn] = [rings[at]!, u * 2 * Math.PI];
    const out: V = [Math.sin(far) * Math.sin(turn), Math.sin(far) * Math.cos(turn), Math.cos(far)];
    return b.vertex(V3.mul(out, r), out, tones[at]!, u, v);
  });
  b.at(0.004, 0.0055, r * 0.945, () => K.discXY(b, 0, 0, 0.0006, 0.0023, 7, [1, 1, 1, 1]));
  b.pop();
  const lid = (from: (a: number) => number, to: number, size: number, paint: Paint) => {
    b.grid(9, 3, (u, v) => {
      const a = (u - 0.5) * 2.9;
      const edge = from(a);
      const up = edge + (to - edge) * v;
      const out: V = [Math.sin(a) * Math.cos(up), Math.sin(up), Math.cos(a) * Math.cos(up)];
      return b.vertex(V3.mul(out, r * size), out, v === 0 ? mix(paint, [0.1, 0.06, 0.05, 0], 0.62) : paint, u, v);
    });
  };
  const slant = (a: number) => m.slant * Math.sin(a) * side;
  const upper = (a: number) => lift * (0.35 + 0.65 * Math.cos(a)) + slant(a);
  // Lashes: one sees from afar whether eyes are open.
  const lash = Array.from({ length: 8 }, (_, at) => {
    const a = (at / 7 - 0.5) * 2.3;
    const up = upper(a);
    return V3.mul([Math.sin(a) * Math.cos(up), Math.sin(up), Math.cos(a) * Math.cos(up)], r * 1.105);
  });
  K.tube(
    b,
    lash,
    lash.map((_, at) => 0.0006 + 0.0012 * Math.sin((at / 7) * Math.PI)),
    4,
    [0.13, 0.08, 0.07, 0],
  );
  lid(upper, 1.5, 1.1, mix(skin, [0.4, 0.2, 0.15, 0], 0.16));
  lid((a) => m.lower * (0.45 + 0.55 * Math.cos(a)) + slant(a) * 0.2, -1.5, 1.085, mix(skin, [0.4, 0.2, 0.15, 0], 0.1));
  b.pop();
}

function addBrow(b: Builder, cls: CastId, side: 1 | -1, m: Muscles, colour: number): void {
  const h = HEAD[cls];
  const f = FEATURES[cls];
  const raise = m.brow[side === 1 ? 0 : 1];
  const points = [0.1, 0.24, 0.4, 0.56, 0.7].map((yaw, at) => {
    const u = at / 4;
    const pitch = 0.44 + raise * 0.13 + m.tilt * (u - 0.42) * 0.34 + 0.05 * Math.sin(u * 2.6);
    return V3.mul(skinAt(h, f, side * yaw, pitch), 1.018);
  });
  const k = f.browSize * 0.0062;
  K.tube(b, points, [k * 0.9, k * 1.1, k, k * 0.75, k * 0.35], 6, colour);
}

function addNose(b: Builder, cls: CastId, skin: number, isCovered = false): void {
  const h = HEAD[cls];
  const f = FEATURES[cls];
  const [long, wide, hang] = f.nose;
  const [top, low] = [skinAt(h, f, 0, 0.2), skinAt(h, f, 0, -0.24)];
  const tip: V = [0, low[1] - 0.004 * hang, low[2] + 0.017 * long];
  const bridge = V3.add(V3.lerp(top, tip, 0.5), [0, 0, 0.003 * (long - 0.8) * (1 + hang)]);
  const paint = shade(skin, 1.01);
  const under: V = [0, tip[1] - 0.009, tip[2] - 0.02 * long];
  K.tube(
    b,
    [V3.sub(top, [0, 0, 0.007]), bridge, tip, under],
    [0.007 * wide, 0.0105 * wide, 0.0145 * wide, 0.007 * wide],
    10,
    paint,
  );
  const flush = isCovered ? paint : mix(readColour(paint), [0.85, 0.35, 0.28, 0], 0.18);
  b.at(...tip, () => b.ellipsoid(0.0142 * wide, 0.0125, 0.0135, 9, 6, flush));
  if (isCovered) return;
  for (const side of [-1, 1])
    b.at(side * 0.0115 * wide, tip[1] - 0.0015, tip[2] - 0.011, () =>
      b.ellipsoid(0.0088 * wide, 0.0082, 0.0105, 7, 4, paint),
    );
}

function addMouth(b: Builder, h: HeadShape, f: Features, m: Muscles): void {
  const line = columns.filter((yaw) => Math.abs(yaw) <= corner + 1e-6);
  const lips = [false, true].map((lower) => line.map((yaw) => movedAt(h, f, m, yaw, mouthAt, lower)));
  const [upper, lower] = lips as [V[], V[]];
  const inner = (place: V, deep: number): V => [place[0] * (1 - deep * 6), place[1], place[2] - deep];
  const back = upper.map((place, at) => inner(V3.lerp(place, lower[at]!, 0.5), 0.05));
  const dark: Paint[] = [
    [0.34, 0.1, 0.1, 0.2],
    [0.24, 0.06, 0.07, 0.25],
    [0.1, 0.02, 0.03, 0.3],
    [0.24, 0.06, 0.07, 0.25],
    [0.34, 0.1, 0.1, 0.2],
  ];
  sheet(
    b,
    [lower, lower.map((place) => inner(place, 0.014)), back, upper.map((place) => inner(place, 0.014)), upper],
    (row) => dark[row]!,
  );
  if (m.jaw < 0.12 && m.bare < 0.3) {
    const seam = upper.map((place, at) => V3.add(V3.lerp(place, lower[at]!, 0.5), [0, 0, 0.0004]));
    K.tube(
      b,
      seam,
      seam.map((_, at) => 0.0007 + 0.0009 * Math.sin((at / (seam.length - 1)) * Math.PI)),
      4,
      [0.3, 0.1, 0.1, 0],
    );
  }
  // Teeth belong to the skull and to the jaw, not to the lips.
  const gums = { ...m, bare: 0, smile: 0, smirk: 0, round: 0, jaw: 0 };
  const angle = m.jaw * jawTurn;
  const row = (low: number, high: number, turn: number, tone: number) => {
    const arch = line.slice(1, -1).map((yaw) => movedAt(h, f, gums, yaw * 0.94, mouthAt, false));
    const at = (drop: number) =>
      arch.map(([x, y, z]): V => {
        const place: V = [x * 0.94, y + drop, z - 0.0065];
        return turn ? dropped(place, turn) : place;
      });
    sheet(b, [at(low), at(high)], (_, column) => {
      const k = column % 2 ? 0.94 : 1;
      return [0.96 * k * tone, 0.94 * k * tone, 0.86 * k * tone, 0.1];
    });
  };
  if (m.jaw > 0.04 || m.bare > 0.3) {
    row(-0.0035, 0.0085, 0, 1);
    row(-0.0105, -0.0045, angle, 0.93);
  }
  if (m.jaw > 0.2) {
    // It lies in the jaw and goes with it.
    const [, y, z] = skinAt(h, f, 0, mouthAt);
    b.push(M4.translate(...hinge), M4.rotX(angle), M4.translate(0, y - hinge[1] - 0.008, z - hinge[2] - 0.036));
    b.ellipsoid(0.019, 0.007, 0.024, 9, 6, [0.8, 0.34, 0.34, 0.1]);
    b.pop();
  }
}

/** The cloth mask leaves eyes and mouth free; a seam runs around each hole. */
const holes = (yaw: number, pitch: number) => {
  const eye = ((Math.abs(yaw) - eyeAt.yaw) / 0.31) ** 2 + ((pitch - eyeAt.pitch - 0.01) / 0.23) ** 2;
  const mouth = (yaw / 0.56) ** 2 + ((pitch - mouthAt) / 0.25) ** 2;
  return Math.min(eye, mouth);
};

export function buildFace(b: Builder, cls: CastId, face: CastFace, p: Palette): void {
  if (cls === 'torchel') return;
  const h = HEAD[cls];
  const f = FEATURES[cls];
  const m = musclesOf(face);
  const skin = readColour(p.skin);
  const lips = mix(skin, [0.66, 0.24, 0.22, 0], 0.42);
  const hair = readColour(p.hair);
  const masked = cls === 'slinque' ? readColour(p.mask!) : undefined;
  const band = face.mask === undefined ? undefined : readColour(face.mask);
  const bearded = face.beard || cls === 'grennik';
  const paint = (yaw: number, pitch: number): Paint => {
    if (masked && holes(yaw, pitch) > 0.86) return masked;
    if (band && Math.abs(pitch - 0.1) < 0.3) return band;
    const d = pitch - mouthAt;
    const full = Math.sqrt(Math.max(0, 1 - (yaw / corner) ** 2)) * f.lips;
    const isLip = Math.abs(yaw) <= corner && (d >= 0 ? d < 0.02 + 0.085 * full : d > -0.02 - 0.1 * full);
    if (isLip) return lips;
    const beard = masked ? 0 : beardAt(yaw, pitch);
    if (bearded && beard > 0.01) {
      const strand = 0.9 + 0.2 * Math.sin(yaw * 47 + pitch * 9);
      return mix(skin, [hair[0] * strand, hair[1] * strand, hair[2] * strand, 0], Math.min(1, beard * 1.4));
    }
    let tone: Paint = mix(skin, [0.3, 0.3, 0.34, 0], f.stubble * 0.42 * beard);
    tone = mix(tone, [0.9, 0.36, 0.3, 0], 0.16 * gauss(Math.abs(yaw) - 0.62, 0.2) * gauss(pitch + 0.2, 0.16));
    return mix(
      tone,
      [0.42, 0.2, 0.18, 0],
      0.22 * gauss(Math.abs(yaw) - eyeAt.yaw, 0.17) * gauss(pitch - eyeAt.pitch, 0.13),
    );
  };
  const place = (yaw: number, pitch: number, lower: boolean): V => {
    const at = movedAt(h, f, m, yaw, pitch, lower);
    if (!bearded) return at;
    const thick =
      0.013 *
      beardAt(yaw, pitch) *
      (1 + 0.16 * Math.sin(yaw * 23) + (cls === 'grennik' ? 0.5 : 0) * smooth(-0.7, -1.1, pitch));
    return V3.add(at, V3.mul(V3.norm(at), thick));
  };
  const skinSheet = (pitches: readonly number[], lower: boolean) =>
    sheet(
      b,
      pitches.map((pitch) => columns.map((yaw) => place(yaw, pitch, lower))),
      (row, column) => paint(columns[column]!, pitches[row]!),
    );
  skinSheet(
    above.map((d) => mouthAt + d),
    false,
  );
  skinSheet(below.map((d) => mouthAt - d).reverse(), true);
  addMouth(b, h, f, m);
  for (const side of [1, -1] as const) {
    if (cls === 'grennik' && side === -1) {
      addPatch(b, h, f);
      continue;
    }
    addEye(b, cls, side, m, band ?? skin);
    // Under cloth one still sees what brows do.
    addBrow(b, cls, side, m, masked ? shade(p.mask!, 0.78) : f.brows);
  }
  addNose(b, cls, masked ? p.mask! : p.skin, !!masked);
  if (masked) addSeams(b, h, f, m, p.mask!);
}

function addPatch(b: Builder, h: HeadShape, f: Features): void {
  const [x, y, z] = skinAt(h, f, -eyeAt.yaw, eyeAt.pitch);
  b.push(M4.translate(x, y, z - 0.002), M4.rotY(-0.35));
  b.ellipsoid(0.026, 0.024, 0.012, 12, 7, 0x16141a);
  b.pop();
  const band = Array.from({ length: 19 }, (_, at) => {
    const yaw = -eyeAt.yaw + (at / 18) * 2 * Math.PI;
    return V3.mul(headPt(h, yaw, 0.24 + 0.26 * Math.sin(yaw + 0.35)), 1.02);
  });
  K.tube(
    b,
    band,
    band.map(() => 0.0036),
    5,
    0x16141a,
  );
}

function addSeams(b: Builder, h: HeadShape, f: Features, m: Muscles, mask: number): void {
  const ring = (yaw0: number, pitch0: number, wide: number, high: number) => {
    const points = Array.from({ length: 21 }, (_, at) => {
      const a = (at / 20) * 2 * Math.PI;
      const [yaw, pitch] = [yaw0 + wide * Math.sin(a), pitch0 + high * Math.cos(a)];
      return V3.mul(movedAt(h, f, m, yaw, pitch, pitch < mouthAt), 1.006);
    });
    K.tube(
      b,
      points,
      points.map(() => 0.0056),
      5,
      shade(mask, 0.8),
    );
  };
  for (const side of [-1, 1]) ring(side * eyeAt.yaw, eyeAt.pitch + 0.01, 0.29, 0.215);
  ring(0, mouthAt, 0.53, 0.235);
}

/** A face whose mesh can stand for another: its opening in steps, its words in order. */
export function faceKey(
  cls: CastId,
  team: string,
  { mouth, open, eyes, brows, beard, mask }: CastFace,
): [string, number | undefined] {
  const step = open === undefined ? undefined : Math.round(Math.max(0, Math.min(1, open)) * (mouthSteps - 1));
  return [
    `${cls} ${team} ${mouth} ${step} ${eyes} ${brows} ${beard} ${mask}`,
    step === undefined ? undefined : step / (mouthSteps - 1),
  ];
}
