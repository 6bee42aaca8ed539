/*
 * Models a stout mechanic with hard hat, goggles and bibbed overall, and passes his bones to
 * heroOf, which makes the finished hero of them. Goggles, strap and hair are laid on the surface
 * of the bare head, and straps, clasps and bib pocket on that of the trunk, so changes of form
 * carry them along. The goggle frames are worked out once, when the module loads, and therefore
 * need the head form and the goggle measures above them. lensPlace gives others the same frames,
 * so that a reflection lands exactly on the glass.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { type BodyRing, bodyLoft, handShapes, heroOf, limb, Trunk } from '../body.ts';
import { buildEar, type HeadForm, rawPt, smoothstep } from '../head.ts';
import { headForms } from '../head-forms.ts';
import type { Bones, Side } from '../types.ts';

// The mechanic: rolled sleeves, knees that have seen floors, and goggles which he takes off for nobody.

type Colours = Readonly<Record<string, number>>;

/**
 * tarqColours changes just the shirt, its dark shade and the dark of the patch. Spanner, rag and
 * oil are written as fixed colours in the code and follow no palette.
 */
const COL: Record<string, number> = {
  skin: 0xdca07a,
  overall: 0x8a6a42,
  overallDk: 0x553f26,
  boot: 0x4a3428,
  sole: 0x1c1613,
  pad: 0x6c6a62,
  padDk: 0x34332f,
  rivet: 0xc8bfa4,
  patch: 0xe8dcb8,
  patchDk: 0x6a2a1e,
  gogLens: 0x2b4f4c,
  rim: 0x8f7a4a,
  rubber: 0x26221f,
  hat: 0xd8a032,
  hatDk: 0x9a6c1c,
  hair: 0x4a3222,
  shirt: 0xb2402e,
  shirtDk: 0x64221a,
  pencil: 0xe0b83c,
};
/** What the blue one wears. */
export const tarqColours: Colours = { shirt: 0x3f78a4, shirtDk: 0x1f3e58, patchDk: 0x1f3e58 };

/**
 * In metres, with limb profiles given as fractions of the lengths. tinkrelHeight is a number of
 * its own: whoever changes thigh, shin or hipY must adjust it too.
 */
const D = {
  upper: 0.27,
  fore: 0.262,
  thigh: 0.345,
  shin: 0.335,
  hipX: 0.12,
  hipY: -0.035,
  chestY: 0.13,
  shX: 0.222,
  shY: 0.325,
  neckY: 0.44,
  headY: 0.128,
  head: 0.25,
};
/** From the pelvis of whoever stands down to his soles. */
export const tinkrelHeight = 0.775;
/** The upper edge of the bib on his chest. */
export const BIB_TOP = 0.27;

/** Arched over the board, with its tip on a string. */
const pressed = [-0.2, 1.5, 0.9] as const;
/**
 * Less bent than `pressed` in the second and third value: for a finger that hovers while others
 * hold a string.
 */
const waits = [-0.25, 1.15, 0.6] as const;
const HAND_POSES = {
  ...handShapes,
  /** A pick between thumb and first finger. */
  strum: {
    fingers: [
      [0.75, 1.05, 0.5],
      [0.6, 0.8, 0.45],
      [0.5, 0.7, 0.4],
      [0.4, 0.6, 0.4],
    ],
    thumb: [0.9, 0.25],
  },
  fret: { fingers: [pressed, pressed, waits, waits], thumb: [1, 0.45], apart: 0.07 },
  /** One finger lies over all strings. */
  barre: { fingers: [[0.42, -0.1, 0.02], pressed, pressed, waits], thumb: [1, 0.45], apart: 0.08 },
  /** Three fingers stand, the little one has nothing to do. */
  three: { fingers: [pressed, [-0.3, 1.55, 0.9], pressed, [-0.2, 0.7, 0.4]], thumb: [1, 0.45], apart: 0.1 },
} as const;

// ── Head ──

const head: HeadForm = {
  ...headForms.tinkrel,
  chin: 0.016,
  skin: {
    ...headForms.tinkrel.skin,
    // The pale rings are centred at 0.36 and 0.13, next to GOG's 0.36 and 0.14. If the goggles
    // move, their marks must move too.
    more(skin) {
      // Oil, where he has thought with his hand.
      skin.blob(0.62, -0.2, 0.13, 0.05, '#2a2420', 0.55);
      skin.blob(0.74, -0.14, 0.09, 0.035, '#2a2420', 0.45);
      skin.blob(-0.3, -0.68, 0.06, 0.03, '#2a2420', 0.35);
      // Pale rings: what the goggles leave in summer.
      skin.blobs(0.36, 0.13, 0.34, 0.27, '#f4c8a4', 0.35);
    },
  },
};

/**
 * `a` and `p` say where on the head, `yaw` and `pitch` where the glass looks. `R`, `lens` and
 * `depth` are metres: the outer radius, that of the glass, and how far the rim stands out.
 */
const GOG = { a: 0.36, p: 0.14, yaw: 0.2, pitch: -0.03, R: 0.037, lens: 0.029, depth: 0.022 } as const;
/**
 * A point on the bare head, for the angle around it and the height angle. It uses the `head` above
 * with its changed chin, not the form it was spread from.
 */
const basePt = (a: number, p: number): V => rawPt(head, a, p);

/**
 * `c` is the centre and `x`, `y`, `z` are unit axes at right angles, `z` pointing out of the
 * glass. `side` is 1 on his left, at +x.
 */
interface GoggleFrame {
  side: 1 | -1;
  c: V;
  x: V;
  y: V;
  z: V;
}
/** Each goggle rests on the foremost point of what it covers. */
export const goggleFrames: readonly GoggleFrame[] = ([-1, 1] as const).map((side) => {
  const q = basePt(side * GOG.a, GOG.p);
  // Each glass looks a little outwards: the left one along about (0.199, -0.03, 0.98).
  const z = V3.norm([Math.sin(side * GOG.yaw), Math.sin(GOG.pitch), Math.cos(GOG.yaw)]);
  // Up crossed with `z` gives a level axis, so the goggles do not tilt. This needs a `z` that is
  // not vertical. The next product is already of unit length, as its factors are at right angles.
  const x = V3.norm(V3.cross([0, 1, 0], z));
  const y = V3.cross(z, x);
  let top = -1;
  // Feels out the face on 625 points around `q`. Of those within 1.08 * 0.037 = 0.04 of the axis,
  // the one furthest forward counts. The middle point gives 0, so `top` never stays at -1.
  for (let i = -12; i <= 12; i++)
    for (let j = -12; j <= 12; j++) {
      const d = V3.sub(basePt(side * GOG.a + 0.04 * i, GOG.p + 0.03 * j), q);
      const along = V3.dot(d, z);
      if (V3.len(V3.sub(d, V3.mul(z, along))) < 1.08 * GOG.R) top = Math.max(top, along);
    }
  // The centre lies 6 mm behind that foremost point. The rubber in buildGoggles ends 6 mm before
  // the centre, so its front edge comes level with the point and the rest reaches back to the
  // face.
  return { side, c: V3.add(q, V3.mul(z, top - 0.006)), x, y, z };
});
/**
 * Column by column: three axes, then the centre. The fourth number of each column is 0 for a
 * direction and 1 for the place.
 */
const frameMatrix = ({ c, x, y, z }: GoggleFrame): Matrix => new Float32Array([...x, 0, ...y, 0, ...z, 0, ...c, 1]);

/** A square over a lens, from 0 to 1, for what is mirrored in it. */
export function lensPlace(m: Pick<Bones, 'head'>, side: Side): Matrix {
  // Always finds one, because goggleFrames is made from both sides.
  const frame = goggleFrames.find((each) => each.side === (side === 'L' ? 1 : -1))!;
  const { lens, depth } = GOG;
  // Scaled first, then moved: 0 to 1 becomes -0.029 to 0.029. It lies at 0.0208, in front of the
  // glass, whose middle is at 0.0191, and still behind the rim's edge at 0.022.
  const wide = M4.chain(M4.translate(-lens, -lens, 0.8 * depth + 0.0032), M4.scale(2 * lens, 2 * lens, 1));
  return M4.chain(m.head, frameMatrix(frame), wide);
}

function buildLens(b: Builder, colour: number): void {
  const paint = [((colour >> 16) & 255) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255, -0.8];
  const { lens, depth } = GOG;
  // `u` goes around and `v` from the middle to the rim, so the whole first row falls on one point.
  // The minus makes it go around the other way, which decides the side the triangles face.
  b.grid(22, 3, (u, v) => {
    const [a, k] = [-u * 2 * Math.PI, v];
    const [c, s] = [Math.cos(a), Math.sin(a)];
    // Above it mirrors the sky, below the sand.
    const tone = 0.75 + 0.75 * smoothstep(-0.2, 0.9, s * k);
    // The glass bulges by 1.5 mm, but its normals lean about four times as much as that slope
    // would give, so light wanders over it like over a rounder lens. The tone goes from 0.75 at
    // the bottom to 1.5 at the top.
    return b.vertex(
      [c * k * lens, s * k * lens, 0.8 * depth + 0.0015 * (1 - k * k)],
      V3.norm([0.4 * k * c, 0.4 * k * s, 1]),
      [paint[0]! * tone, paint[1]! * tone, paint[2]! * tone, paint[3]!],
    );
  });
}

function buildGoggles(b: Builder, { gogLens, rim, rubber }: Colours): void {
  for (const frame of goggleFrames) {
    b.push(frameMatrix(frame));
    // Prisms grow along y; this turn makes that the way out of the glass. It has its own pop
    // further down, because lens and rivets need the plain frame.
    b.push(M4.rotX(Math.PI / 2));
    const { R, lens, depth } = GOG;
    b.prism(22, R * 1.06, R * 1.06, -0.024, R, R, 0.006, rubber!, { capTop: false, capBottom: false });
    b.prism(22, R, R, 0.006, R * 0.96, R * 0.96, depth, rim!, { capTop: false, capBottom: false });
    b.prism(22, R * 0.96, R * 0.96, depth, lens, lens, depth * 1.02, shade(rim!, 1.25), {
      capTop: false,
      capBottom: false,
    });
    // Goes back into the rim, from 0.0224 to 0.0165. The glass has its edge at 0.0176, so the wall
    // ends behind it and leaves no gap.
    b.prism(22, lens, lens, depth * 1.02, lens, lens, depth * 0.75, shade(rim!, 0.6), {
      capTop: false,
      capBottom: false,
    });
    b.pop();
    buildLens(b, gogLens!);
    for (const turn of [0.7, 2.4, 4, 5.6])
      b.at(Math.cos(turn) * R * 0.9, Math.sin(turn) * R * 0.9, depth, () =>
        b.ellipsoid(0.0028, 0.0028, 0.002, 6, 4, shade(rim!, 1.5)),
      );
    b.pop();
  }
  // Depends on the order in which goggleFrames is made: -1, his right, comes first.
  const [right, left] = goggleFrames as [GoggleFrame, GoggleFrame];
  // `-side` points to the nose from either goggle. The tube starts at 0.9 of the radius, inside
  // the rim, so its open ends are hidden.
  const inner = ({ c, x, z, side }: GoggleFrame): V =>
    V3.add(V3.add(c, V3.mul(x, -side * GOG.R * 0.9)), V3.mul(z, 0.008));
  const [a, d] = [inner(right), inner(left)];
  K.tube(b, [a, V3.add(V3.lerp(a, d, 0.5), [0, 0.003, 0.004]), d], [0.006, 0.005, 0.006], 7, rim!);
  // The strap goes around the head, over the ears.
  const strap = Array.from({ length: 29 }, (_, at): V => {
    // From one temple around the back to the other: 0.74 to 5.54, with the face left free.
    // Halfway, at pi, the strap is highest, with 0.22 against 0.13 at its ends.
    const turn = 0.74 + (at / 28) * (2 * Math.PI - 1.48);
    const p = 0.13 + 0.09 * Math.sin((at / 28) * Math.PI);
    // Past the back of the head the angle is brought into the range from -pi to pi, as buildHair
    // does too.
    const on = basePt(turn > Math.PI ? turn - 2 * Math.PI : turn, p);
    return V3.add(on, V3.mul(V3.norm([on[0], 0, on[2]]), 0.003));
  });
  // Three tubes of 5.2 mm radius, 7 mm apart, overlap and pass for one flat band about 24 mm wide.
  for (const lift of [-0.007, 0, 0.007])
    K.tube(
      b,
      strap.map((point) => V3.add(point, [0, lift, 0])),
      strap.map(() => 0.0052),
      5,
      rubber!,
    );
}

/** A hard hat that has done its duty several times. */
function buildHat(b: Builder, { hat, hatDk, pencil }: Colours): void {
  b.push(M4.translate(0, 0.052, -0.006), M4.rotX(-0.13));
  // A quarter of an arc from brim to crown. The power of 0.62 makes it fuller than an ellipsoid:
  // at 0.62 of the way the half width is 0.082 rather than 0.066. At the crown it would shrink to
  // nothing, so 0.002 is the least.
  const rings = [0, 0.2, 0.42, 0.62, 0.8, 0.91, 0.97, 1].map((k) => {
    const round = Math.cos((k * Math.PI) / 2) ** 0.62;
    return { y: 0.104 * Math.sin((k * Math.PI) / 2), rx: Math.max(0.002, 0.117 * round), rz: 0.131 * round };
  });
  bodyLoft(b, rings, 28, (u, y) => shade(hat!, 0.95 + y * 1.2 - 0.05 * Math.sin(u * 40)), { capTop: true });
  // The brim: longer in front.
  const brim = [
    { y: 0.002, rx: 0.116, rz: 0.13 },
    { y: -0.003, rx: 0.128, rz: 0.152, cz: 0.012 },
    { y: -0.009, rx: 0.13, rz: 0.156, cz: 0.013 },
    { y: -0.0085, rx: 0.112, rz: 0.124 },
  ];
  // The order of the rings decides which way the surface faces, so a reversed copy is used. The
  // colour limit of -0.0087 lies between the inner ring below, at -0.0085, and the outer edge, at
  // -0.009.
  bodyLoft(b, brim.toReversed(), 28, (_, y) => (y < -0.0087 ? hatDk! : hat!));
  for (const x of [-0.034, 0, 0.034]) {
    // Follows the dome's own curve with the same 0.104, 0.131 and 0.62, so a new shape for the hat
    // needs both places changed. The two outer ridges are lower and shorter, as the dome falls
    // away there.
    const ridge = Array.from({ length: 11 }, (_, at): V => {
      const a = 0.4 + (at / 10) * (Math.PI - 0.8);
      // A negative number to the power of 0.62 is NaN, so the sign is taken off first and put back
      // after.
      const ahead = Math.sign(Math.cos(a)) * Math.abs(Math.cos(a)) ** 0.62;
      return [x, 0.104 * Math.sin(a) - (x ? 0.0035 : 0), (x ? 0.127 : 0.131) * ahead];
    });
    K.tube(
      b,
      ridge,
      ridge.map(() => 0.0085),
      6,
      shade(hat!, 1.07),
    );
  }
  // A pencil that he has been looking for since spring.
  b.push(M4.translate(0.121, 0.004, 0.02), M4.rotX(Math.PI / 2 - 0.12), M4.rotZ(0.05));
  // Shaft and point share a radius at 0.05, where the wood begins. The pencil is still in the
  // hat's coordinates and tilts with it.
  b.prism(6, 0.0045, 0.0045, -0.06, 0.0045, 0.0045, 0.05, pencil!);
  b.prism(6, 0.0045, 0.0045, 0.05, 0.0006, 0.0006, 0.065, 0xe8c8a0);
  b.pop();
  b.pop();
}

function buildHair(b: Builder, colour: number): void {
  b.grid(30, 5, (u, v) => {
    // Runs around the back from 1.28 to 5.0 and leaves the face free.
    const a = 1.28 + u * (2 * Math.PI - 2.56);
    // The hairline is at -0.42 behind and climbs to -0.08 at the temples. The sixth power keeps it
    // low for long: a quarter of the way in, it has risen by only 0.005.
    const low = -0.42 + 0.34 * Math.abs(2 * u - 1) ** 6;
    const yaw = a > Math.PI ? a - 2 * Math.PI : a;
    const on = basePt(yaw, low + (0.75 - low) * v);
    const out = V3.norm([on[0], on[1] * 0.4, on[2]]);
    // Below 0 at the lower edge, so the hair starts under the skin and shows no open rim. From a
    // quarter of the height on it stands about 5.5 mm off. The same sine ripples thickness and
    // colour, which makes strands of it.
    const thick = 0.0075 * smoothstep(0, 0.25, v) - 0.002 + 0.001 * Math.sin(a * 40);
    return b.vertex(V3.add(on, V3.mul(out, thick)), out, [
      (((colour >> 16) & 255) / 255) * (0.9 + 0.12 * Math.sin(a * 40)),
      (((colour >> 8) & 255) / 255) * (0.9 + 0.12 * Math.sin(a * 40)),
      ((colour & 255) / 255) * (0.9 + 0.12 * Math.sin(a * 40)),
      0,
    ]);
  });
}

// ── Body ──

const TORSO: readonly BodyRing[] = [
  { y: -0.2, rx: 0.2, rz: 0.168, cz: 0.004 },
  { y: -0.12, rx: 0.212, rz: 0.186, cz: 0.012 },
  { y: -0.02, rx: 0.216, rz: 0.192, cz: 0.014 },
  { y: 0.1, rx: 0.22, rz: 0.184, cz: 0.01 },
  { y: 0.2, rx: 0.23, rz: 0.174, cz: 0.004 },
  { y: 0.29, rx: 0.24, rz: 0.165, cz: -0.001 },
  { y: 0.35, rx: 0.234, rz: 0.156, cz: -0.004 },
  { y: 0.4, rx: 0.19, rz: 0.134, cz: -0.008 },
  { y: 0.435, rx: 0.135, rz: 0.11, cz: -0.006 },
];
/**
 * Bib pocket, clasps and straps take their places from this surface. Collar and hips have rings of
 * their own and do not follow it.
 */
const trunk = new Trunk(TORSO);

/** A strap of the overall, from the bib over the shoulder down his back: angles and heights. */
export const strapPath = (s: 1 | -1): (readonly [angle: number, y: number])[] =>
  Array.from({ length: 17 }, (_, i) => {
    const f = i / 16;
    const lerp = (from: number, to: number, k: number) => from + (to - from) * k;
    // The front half, from the bib to the top of the shoulder. The root lets it climb early: after
    // a quarter of this half the height is 0.3475, already midway between 0.265 and 0.43.
    if (f < 0.5) {
      const k = f / 0.5;
      return [s * lerp(0.48, 0.62, k), lerp(BIB_TOP - 0.005, 0.43, Math.sqrt(k))] as const;
    }
    const k = (f - 0.5) / 0.5;
    return [lerp(Math.PI - 0.62, Math.PI - 0.38, k), lerp(0.43, -0.05, 0.3 * k * k + 0.7 * k)] as const;
  });

function buildCollar(b: Builder, { shirt, shirtDk }: Colours): void {
  const rings = [
    { y: 0.35, rx: 0.236, rz: 0.158, cz: -0.004 },
    { y: 0.405, rx: 0.19, rz: 0.134, cz: -0.008 },
    { y: 0.438, rx: 0.138, rz: 0.112, cz: -0.006 },
    { y: 0.452, rx: 0.134, rz: 0.11, cz: -0.006 },
  ];
  // One number for each band between two rings, so a further ring needs a further gap. The opening
  // narrows upwards, from 0.22 of a turn to 0.14.
  const gaps = [0.11, 0.085, 0.07];
  bodyLoft(b, rings, 28, (_, y) => (y > 0.444 ? shirtDk! : shirt!), {
    leaveOut: (u, band) => Math.abs(u - 0.5) < gaps[band]!,
  });
}

function buildTorso(b: Builder, colours: Colours): void {
  const { shirt, shirtDk, overall, overallDk, rivet, patch, skin } = colours as Record<string, number>;
  const rings = Array.from({ length: 27 }, (_, at) => {
    const y = -0.2 + at * (0.635 / 26);
    const ring = trunk.ring(y);
    // Creases of up to 3 mm around the belly, which fade out towards y = 0.1 so that the bib lies
    // smooth.
    const fold = 0.003 * Math.sin(y * 52) * smoothstep(0.1, -0.1, y);
    return { ...ring, rx: ring.rx + fold, rz: ring.rz + fold };
  });
  /** Half a turn around him, as `u` counts it, that the overall covers. */
  const covers = (y: number) => (y < 0.02 ? 1 : 0.118 + 0.2 * smoothstep(0.13, 0.02, y));
  bodyLoft(
    b,
    rings,
    40,
    (u, y) => {
      // The order of the tests matters: skin at the throat, then shirt above or beside the bib,
      // and what is left is overall, with a dark hem over its top 22 mm.
      const A = Math.abs(u - 0.5);
      if (y > 0.385 && A < 0.07) return shade(skin!, 0.86);
      if (y > BIB_TOP || A > covers(y)) return shade(shirt!, 0.97 + 0.05 * Math.sin(y * 60 + u * 30));
      return y > BIB_TOP - 0.022 ? overallDk! : overall!;
    },
    { sharp: true },
  );
  buildCollar(b, colours);
  for (const side of [1, -1] as const) {
    trunk.strap(b, strapPath(side), 0.052, 0.012, overallDk!);
    b.push(trunk.frame(side * 0.485, BIB_TOP - 0.012, 0.016));
    b.box(0.058, 0.034, 0.006, rivet!);
    b.at(0, 0, 0.004, () => b.ellipsoid(0.012, 0.012, 0.006, 10, 5, shade(rivet!, 0.7)));
    b.pop();
    b.push(M4.translate(side * 0.17, 0.345, -0.004), M4.rotZ(side * -0.4));
    b.ellipsoid(0.1, 0.07, 0.105, 14, 8, shirt!);
    b.pop();
  }
  // The pocket of the bib, with a spanner for small worries.
  b.push(trunk.frame(0, 0.165, 0.004));
  // The pocket's front is at 7 mm and the spanner's at 6, so its lower end vanishes in the pocket,
  // whose top is at y = 0.05. Moving either in depth would bring it through the cloth.
  b.box(0.15, 0.1, 0.014, shade(overall!, 0.93));
  b.at(0, 0.045, 0.004, () => b.box(0.154, 0.012, 0.016, overallDk!));
  b.at(0.04, 0.06, 0.002, () => b.box(0.013, 0.07, 0.008, 0x9aa0a2));
  b.at(0.04, 0.1, 0.002, () => b.box(0.032, 0.022, 0.009, 0x9aa0a2));
  b.at(-0.045, 0.058, 0.002, () => b.prism(6, 0.005, 0.005, -0.03, 0.005, 0.005, 0.03, 0xb0382c));
  b.at(-0.01, -0.012, 0.009, () => b.box(0.052, 0.026, 0.003, patch!));
  b.at(-0.01, -0.012, 0.011, () => b.box(0.04, 0.005, 0.002, shirtDk!));
  b.pop();
}

/**
 * `k` is 1 for the left arm and -1 for the right. It puts the patch on the outer side and turns it
 * to face outwards.
 */
function buildUpper(b: Builder, { shirt, patch, patchDk }: Colours, k: 1 | -1): void {
  limb(
    b,
    D.upper,
    [
      [-0.12, 0.07],
      [0, 0.088, 0.092],
      [0.15, 0.096, 0.1, 0.006],
      [0.35, 0.094, 0.096, 0.008],
      [0.6, 0.086, 0.088, 0.006],
      [0.85, 0.078, 0.08],
      [1, 0.074, 0.074],
      [1.1, 0.07, 0.07],
    ],
    16,
    (f) => shade(shirt!, 0.97 + 0.06 * Math.sin(f * 30)),
    'top',
  );
  b.push(M4.translate(k * 0.105, -0.18 * D.upper, 0.005), M4.rotY((k * Math.PI) / 2));
  // The discs are 1 mm apart, as surfaces in one plane would flicker.
  K.discXY(b, 0, 0, 0, 0.031, 16, patch!);
  K.discXY(b, 0, 0, 0.001, 0.021, 16, patchDk!);
  K.discXY(b, 0, 0, 0.002, 0.009, 12, patch!);
  b.at(0, 0, 0.0015, () => {
    b.box(0.007, 0.045, 0.002, patch!);
    b.box(0.045, 0.007, 0.002, patch!);
  });
  b.pop();
}

/**
 * The arm begins at 0.12, inside the rolled sleeve. The sleeve narrows to 0.068 at 0.2, less than
 * the arm is wide there, so it closes on the skin without a gap.
 */
function buildForeBare(b: Builder, { shirt, skin }: Colours): void {
  limb(
    b,
    D.fore,
    [
      [-0.1, 0.082],
      [0, 0.086],
      [0.06, 0.088],
      [0.16, 0.084],
      [0.2, 0.068],
    ],
    16,
    (f) => shade(shirt!, f > 0.1 ? 0.82 : 1),
  );
  limb(
    b,
    D.fore,
    [
      [0.12, 0.074, 0.068],
      [0.35, 0.072, 0.064, 0.004],
      [0.6, 0.06, 0.054],
      [0.85, 0.05, 0.044],
      [1.02, 0.046, 0.04],
    ],
    14,
    skin!,
    'bottom',
  );
  // A wrist, for hands that are bent.
  b.at(0, -D.fore, 0, () => b.ellipsoid(0.043, 0.04, 0.035, 12, 8, skin!));
}

function buildThigh(b: Builder, { overall }: Colours): void {
  limb(
    b,
    D.thigh,
    [
      [-0.14, 0.1],
      [0, 0.118, 0.126],
      [0.25, 0.12, 0.126],
      [0.6, 0.108, 0.112],
      [0.95, 0.096],
      [1.08, 0.088],
    ],
    16,
    (f) => shade(overall!, 1 - 0.04 * Math.sin(f * 34)),
  );
}

function buildKneePad(b: Builder, { pad, padDk, rivet, overallDk }: Colours): void {
  b.push(M4.translate(0, -0.03, 0.075), M4.rotX(0.1));
  // Painted by depth: what lies more than 2 cm behind the pad's middle is dark and looks like its
  // lining.
  b.ellipsoid(0.082, 0.1, 0.045, 14, 9, pad!, { colorAt: ([, , z]) => (z < -0.02 ? padDk! : pad!) });
  for (const [x, y] of [
    [-0.05, 0.05],
    [0.05, 0.05],
    [-0.055, -0.03],
    [0.055, -0.03],
    [0, 0.075],
    [0, -0.07],
  ] as const) {
    // Solves the pad's ellipsoid for the depth, so that the rivets sit on its surface: at (0.05,
    // 0.05) this gives 0.028. The max keeps a rivet placed outside the outline from becoming NaN.
    const z = 0.045 * Math.sqrt(Math.max(0, 1 - (x / 0.082) ** 2 - (y / 0.1) ** 2));
    b.at(x, y, z, () => b.ellipsoid(0.007, 0.007, 0.004, 6, 4, rivet!));
  }
  b.pop();
  for (const [y, radius] of [
    [-0.1, 0.094],
    [0.05, 0.092],
  ] as const)
    b.prism(14, radius, radius, y - 0.012, radius, radius, y + 0.012, overallDk!, { capTop: false, capBottom: false });
}
function buildShin(b: Builder, colours: Colours): void {
  // The boot's top is the step from 0.084 to 0.092 between 0.64 and 0.66. The colour changes at
  // 0.655, within it.
  limb(
    b,
    D.shin,
    [
      [-0.06, 0.094],
      [0.1, 0.096],
      [0.4, 0.09],
      [0.64, 0.084],
      [0.66, 0.092],
      [0.7, 0.094],
      [0.9, 0.088],
      [1.04, 0.086],
    ],
    14,
    (f) => (f > 0.655 ? colours.boot! : colours.overall!),
  );
  buildKneePad(b, colours);
}

function buildFoot(b: Builder, { boot, sole }: Colours): void {
  // A centimetre higher than the ankle asks for: else the sole would stand in the ground.
  b.push(M4.translate(0, 0.01, 0));
  b.at(0, -0.03, 0.06, () => b.ellipsoid(0.075, 0.058, 0.155, 12, 7, boot!));
  b.at(0, -0.07, 0.065, () => b.box(0.15, 0.03, 0.29, sole!));
  b.at(0, 0.02, -0.005, () => b.prism(12, 0.086, 0.086, -0.06, 0.084, 0.084, 0.07, boot!));
  b.at(0, 0, 0.11, () => b.ellipsoid(0.06, 0.03, 0.06, 10, 5, 0x5a4034));
  b.pop();
}

function buildHips(b: Builder, { overall, overallDk, rivet }: Colours): void {
  const rings = [
    { y: -0.14, rx: 0.17, rz: 0.13, cz: -0.004 },
    { y: -0.07, rx: 0.2, rz: 0.162, cz: -0.002 },
    { y: 0.01, rx: 0.208, rz: 0.18, cz: 0.004 },
    { y: 0.07, rx: 0.2, rz: 0.176, cz: 0.008 },
  ];
  bodyLoft(b, rings, 22, overall!, { capBottom: true });
  for (const side of [-1, 1]) b.at(side * 0.115, -0.05, 0, () => b.ellipsoid(0.112, 0.11, 0.13, 12, 8, overall!));
  // A belt with a pouch, and a rag that was white once.
  b.prism(22, 0.212, 0.184, 0.012, 0.212, 0.184, 0.052, overallDk!, { capTop: false, capBottom: false });
  // The buckle is 12 mm deep around 0.19, so its back touches the belt's front at 0.184.
  b.at(0, 0.032, 0.19, () => b.box(0.06, 0.045, 0.012, rivet!));
  b.at(-0.215, -0.03, 0.04, () => b.box(0.05, 0.12, 0.13, shade(overallDk!, 1.15)));
  b.push(M4.translate(0.2, -0.06, -0.1), M4.rotZ(0.12));
  b.box(0.02, 0.17, 0.08, 0xb8ac94);
  b.pop();
}

/**
 * The chin's shadow: full strength in front from y = 0.05 up, where the shade is 0.62, and none at
 * the nape, which keeps 0.94.
 */
const shaded = (colour: number, y: number, u: number): Colour =>
  shade(colour, 0.94 - 0.32 * smoothstep(-0.02, 0.05, y) * (1 - Math.abs(2 * u - 1)));

export const VossikTinkrel = heroOf({
  COL,
  D,
  HAND_POSES,
  elbows: { eL: [0.8, -0.6, -0.3], eR: [-0.8, -0.6, -0.3] },
  hand: ({ skin }) => ({ size: 1.1, thick: 1.12, palm: skin!, fingers: skin!, tips: shade(skin!, 0.93) }),
  bones: {
    chest: buildTorso,
    pelvis: buildHips,
    // The arms need their side for the patch. The other limbs are the same left and right and
    // share a builder.
    upperL: (b, colours) => buildUpper(b, colours, 1),
    upperR: (b, colours) => buildUpper(b, colours, -1),
    foreL: buildForeBare,
    foreR: buildForeBare,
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
          { y: -0.05, rx: 0.07, rz: 0.064, cz: -0.004 },
          { y: 0, rx: 0.066, rz: 0.062, cz: -0.008 },
          { y: 0.035, rx: 0.066, rz: 0.058, cz: -0.014 },
          { y: 0.08, rx: 0.06, rz: 0.046, cz: -0.026 },
        ],
        18,
        (u, y) => shaded(skin!, y, u),
      ),
    // Ears, hair, goggles and hat become one mesh in the head's coordinates, the ones that
    // lensPlace starts from with m.head.
    head: (b, colours) => {
      for (const k of [1, -1] as const) buildEar(b, k, [0.099, 0, -0.01], colours.skin!, 0xb06c4c, 1.1);
      buildHair(b, colours.hair!);
      buildGoggles(b, colours);
      buildHat(b, colours);
    },
  },
  head,
  // The skin wants its colour as text. Without the padding a colour with little red would lose its
  // leading zeros: 0x00a07a would come out as #a07a.
  skin: ({ skin }) => ({ base: `#${skin!.toString(16).padStart(6, '0')}` }),
});
