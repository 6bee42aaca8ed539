/*
 * Models the cat's head from formulas: shape, coat, fur, eyes, ears, whiskers and mouth. Nearly
 * everything is placed by two angles, a around the vertical axis from the front and p from the
 * bottom pole to the top one, and headPt turns them into a point. Mesh, normals, fur, eye sockets,
 * ears and whiskers all go through headPt, so a change to headBump moves them together. headBase
 * does the same for colour, feeding both the painted coat and the tufts. The builders work in the
 * head's own space, with x to its left, y up and z to the front, except that ears and eye parts
 * are built around their own origin and put in place by earFrame and eyeFrame.
 */
import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Pen } from '#kits/films/painters.ts';
import { basisM } from '#kits/films/rig.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { scatter } from './fur.ts';

type Point = readonly number[];

export const COL = {
  fur: [0.67, 0.46, 0.29, 0],
  furDk: [0.3, 0.18, 0.12, 0],
  furLt: [0.86, 0.69, 0.5, 0],
  cream: [0.97, 0.9, 0.78, 0],
  creamDk: [0.78, 0.64, 0.5, 0],
  claw: [0.92, 0.88, 0.8, 0],
  pad: [0.8, 0.48, 0.44, 0],
} as const;
/**
 * Blends every part of a, the fourth included, so b needs at least as many parts. Nothing limits k
 * here: callers clamp it where it could leave 0 to 1.
 */
export const mix = (a: Point, b: Point, k: number): number[] => a.map((part, at) => part + (b[at]! - part) * k);

/**
 * Here a and p are the angles of the eye on the head and r its radius. The inset is a share of
 * that radius, toward runs from the skin's normal (0) to straight ahead (1), and tilt is in
 * radians.
 */
export const EYE = { a: 0.46, p: 0.1, r: 0.0152, inset: 0.42, toward: 0.5, tilt: 0.16 };

/**
 * A bell of height 1 that falls to about 0.37 at a distance of wa or wp. The sine and cosine wrap
 * the difference of angles, so -3.1 and 3.1 count as close neighbours and no seam appears at the
 * back of the head.
 */
const gauss = (a: number, p: number, a0: number, p0: number, wa: number, wp: number) => {
  const aside = Math.atan2(Math.sin(a - a0), Math.cos(a - a0)) / wa;
  return Math.exp(-(aside * aside) - ((p - p0) / wp) ** 2);
};
/**
 * The same bell on both sides, which keeps the face symmetrical. Near the middle the two overlap
 * and add up.
 */
const pair = (a: number, p: number, a0: number, p0: number, wa: number, wp: number) =>
  gauss(a, p, a0, p0, wa, wp) + gauss(a, p, -a0, p0, wa, wp);

/** What stands out of the round head, in metres. */
export const headBump = (a: number, p: number): number =>
  0.0105 * gauss(a, p, 0, -0.36, 0.4, 0.24) +
  0.0045 * pair(a, p, 0.19, -0.4, 0.17, 0.14) +
  0.0062 * gauss(a, p, 0, -0.12, 0.11, 0.09) +
  0.0038 * gauss(a, p, 0, -0.74, 0.3, 0.16) +
  0.0078 * pair(a, p, 0.95, -0.28, 0.38, 0.36) -
  0.003 * pair(a, p, EYE.a, EYE.p, 0.15, 0.12) -
  0.0035 * gauss(a, p, 0, 0.55, 0.7, 0.32) +
  0.002 * pair(a, p, 0.36, 0.3, 0.16, 0.08);

/** The colour of the coat on the head. */
export function headBase(a: number, p: number): number[] {
  // The layers below go on in order, each covering part of what came before: dark crown, light
  // cheeks and eye rings, cream muzzle, then the marks on top. Reordering them changes the face.
  const aside = Math.abs(a);
  let col: number[] = [...COL.fur];
  const towards = (aim: Point, k: number) => {
    col = mix(col, aim, k);
  };
  towards(COL.furDk, clamp((p - 0.25) / 0.9) * 0.4 * clamp(1 - aside / 2.4, 0.3, 1));
  towards(COL.furLt, clamp(pair(a, p, 0.95, -0.32, 0.45, 0.36)) * 0.55);
  towards(COL.furLt, clamp(pair(a, p, EYE.a, EYE.p, 0.26, 0.2)) * 0.65);
  const muzzle = gauss(a, p, 0, -0.42, 0.42, 0.24);
  const chin = clamp((-p - 0.5) / 0.35) * clamp(1.3 - aside / 1.5);
  // The larger of the two is taken, so muzzle and chin do not add up where they meet.
  towards(COL.cream, clamp(Math.max(1.1 * muzzle, chin)));
  towards(COL.creamDk, clamp(0.25 * gauss(a, p, 0, -0.62, 0.5, 0.1)));
  const marks =
    0.45 * pair(a, p, 0.78, 0.28, 0.22, 0.22) +
    0.3 * pair(a, p, EYE.a, EYE.p + 0.02, 0.2, 0.15) +
    0.25 * gauss(a, p, 0, 0.12, 0.1, 0.14);
  towards(COL.furDk, clamp(marks));
  return col;
}

/**
 * Half of the width, height and depth of the head before the bumps, in metres.
 */
const size = [0.054, 0.046, 0.048] as const;
export function headPt(a: number, p: number): V {
  const way: V = [Math.sin(a) * Math.cos(p), Math.sin(p), Math.cos(a) * Math.cos(p)];
  // The bump lengthens all three half axes, so it pushes a point away from the centre of the head,
  // not along the skin's normal.
  const bump = headBump(a, p);
  return way.map((part, at) => part * (size[at]! + bump)) as V;
}
export function headNormal(a: number, p: number): V {
  // Near a pole the step is cut short, since a p beyond it would come down on the other side and
  // spoil the slope.
  const [up, down] = [Math.min(Math.PI / 2, p + 0.03), Math.max(-Math.PI / 2, p - 0.03)];
  // Sideways crossed with upwards points out of the head; swapped, the normals would face inwards.
  const normal = V3.cross(V3.sub(headPt(a + 0.03, p), headPt(a - 0.03, p)), V3.sub(headPt(a, up), headPt(a, down)));
  // At a pole the two sideways points fall together and the product can vanish; the direction from
  // the centre then serves as normal.
  return V3.len(normal) > 1e-9 ? V3.norm(normal) : V3.norm(headPt(a, p));
}

export const NA = 44;
export const NV = 30;
/** The jaw: the lowest rows of the front columns. */
const JL = 9;
/**
 * Half the jaw's width in columns: with 44 columns it takes 15 to 28, about 1 radian to each side
 * of the front.
 */
const JA = 7;
const gridA = (i: number) => -Math.PI + (i / NA) * 2 * Math.PI;
/** Rows lie closer around the muzzle. */
const gridP = (_: number, j: number) => {
  // The sine is zero at v 0, 0.5 and 1, so poles and equator stay put while rows near the middle
  // come about 18% closer. Row 9, where the jaw ends, lies at p of about -0.54 instead of -0.63.
  const v = j / NV;
  return -Math.PI / 2 + Math.PI * (v + 0.028 * Math.sin(2 * Math.PI * v));
};
/**
 * Tells cells, not corners. Both meshes compute the corners on their common border from the same
 * formulas, so a closed jaw leaves no crack.
 */
export const isJaw = (i: number, j: number): boolean => j < JL && i >= NA / 2 - JA && i < NA / 2 + JA;

export function headMeshes(r: Renderer): { upper: Mesh; jaw: Mesh } {
  const [upper, jaw] = [new Builder(), new Builder()];
  for (let j = 0; j < NV; j++) {
    for (let i = 0; i < NA; i++) {
      // The last column ends at a = π and does not wrap to -π; otherwise its texture coordinate
      // would fall from 1 to 0 and squeeze the whole picture into one strip.
      const corners = [
        [i, j],
        [i + 1, j],
        [i + 1, j + 1],
        [i, j + 1],
      ].map(([x, y]) => [gridA(x!), gridP(gridA(x!), y!)] as const);
      const [p, q, s, u] = corners.map(([a, e]) => headPt(a, e)) as [V, V, V, V];
      const uvs = corners.map(([a, e]) => [(a + Math.PI) / (2 * Math.PI), (e + Math.PI / 2) / Math.PI]);
      const normals = corners.map(([a, e]) => headNormal(a, e));
      // The corners are white because the colour of the head is painted by headTexture.
      (isJaw(i, j) ? jaw : upper).quad(p, q, s, u, [1, 1, 1, 0], uvs, normals);
    }
  }
  return { upper: r.mesh(upper), jaw: r.mesh(jaw) };
}

/** The coat over the whole head, with the line of the mouth and stripes on the brow. */
export function headTexture(pen: Pen, w: number, h: number): void {
  const picture = pen.createImageData(w, h);
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      // Takes the middle of each pixel. The first row is the crown, whereas headMeshes gives the
      // crown the coordinate 1.
      const [a, p] = [((x + 0.5) / w) * 2 * Math.PI - Math.PI, Math.PI / 2 - ((y + 0.5) / h) * Math.PI];
      let col = headBase(a, p);
      // Three dark stripes run up from between the eyes.
      const stripes = Math.max(0, Math.cos(a * 15)) ** 3 * gauss(a, p, 0, 0.78, 0.5, 0.34);
      col = mix(col, COL.furDk, clamp(0.75 * stripes));
      // Height of the mouth line, lowest in the middle: p is -0.65 at a = 0 and about -0.43 at a =
      // 0.4, which makes the corners smile.
      const smile = -0.6 + 0.13 * Math.min(1, Math.abs(a) * 2.4) ** 2 - 0.05 * Math.cos(a * 8);
      // The line fades out 0.028 above and below the smile, and sideways between 0.56 and 0.66.
      const mouth = clamp(1 - Math.abs(p - smile) / 0.028) * clamp((0.66 - Math.abs(a)) / 0.1);
      const groove = clamp(1 - Math.abs(a) / 0.022) * clamp((p + 0.68) / 0.04) * clamp((-0.24 - p) / 0.05);
      // Taking the larger keeps the spot where the groove under the nose meets the mouth from
      // becoming darker than either.
      col = mix(col, [0.3, 0.14, 0.12, 0], clamp(0.9 * Math.max(mouth, groove * 0.8)));
      picture.data.set([col[0]! * 255, col[1]! * 255, col[2]! * 255, 255], (y * w + x) * 4);
    }
  }
  pen.putImageData(picture, 0, 0);
}

/** Short hair on the crown, long hair on the cheeks; none on muzzle and eyes. */
export function headFur(b: Builder): void {
  scatter(
    b,
    900,
    41,
    (u, v, g) => {
      const a = (u * 2 - 1) * Math.PI;
      // The arcsine spreads the tufts evenly over the area; an even p would crowd them at the
      // poles. The factor 1.9 stops at about 1.25 radians, short of both poles.
      const p = Math.asin(v * 1.9 - 0.95);
      const bare = gauss(a, p, 0, -0.3, 0.55, 0.42) + pair(a, p, EYE.a, EYE.p, 0.3, 0.26);
      // The threshold varies from 0.35 to 0.5, so the bare patches end raggedly and not along a
      // clean line.
      if (bare > 0.35 + 0.15 * g()) return null;
      const cheek = pair(a, p, 1.15, -0.42, 0.5, 0.34);
      const n = headNormal(a, p);
      // Hair lies back and down; on the cheeks it also turns outwards, to the side the cheek is
      // on.
      const flow = V3.add([0, -0.5 - 0.4 * cheek, -0.9], [Math.sign(a) * 1.3 * cheek, 0, 0]);
      return { p: headPt(a, p), n, flow, col: headBase(a, p), len: 0.62 + 1.25 * cheek, wid: 0.75 + 0.5 * cheek };
    },
    { len: [0.011, 0.018], wid: [0.007, 0.011], lift: [0.12, 0.42], twist: 0.5 },
  );
}

// ── Eyes ──

/** Where an eye sits and looks at rest, seen from the head; `side` is 1 for its own left. */
export function eyeFrame(side: number): Matrix {
  const [a, p] = [side * EYE.a, EYE.p];
  const n = headNormal(a, p);
  // Halfway between the skin's normal and straight ahead, so the eyes neither squint nor look
  // sideways as the skin there does. The height is then cut to 0.35 to keep the gaze nearly level.
  const raw = V3.add(V3.mul(n, 1 - EYE.toward), [0, 0, EYE.toward]);
  const d = V3.norm([raw[0], 0.35 * raw[1], raw[2]]);
  // The ball sinks 0.42 of its radius, about 6 mm, behind the skin along its own line of sight.
  const centre = V3.sub(headPt(a, p), V3.mul(d, EYE.r * EYE.inset));
  const x = V3.norm(V3.cross([0, 1, 0], d));
  // The axes are built from d so that z is the line of sight, as lookRot expects; side mirrors the
  // tilt.
  return M4.mul(basisM(centre, x, V3.cross(d, x), d), M4.rotZ(side * EYE.tilt));
}

/** Turns an eye to a place; never further than its limit, wherever the place is. */
export function lookRot(eye: ArrayLike<number>, target: Point | null | undefined, limit: number): Matrix {
  // The target has to be in the same space as the eye's frame. The answer is a turn within that
  // frame, so it is multiplied on its right; no target means no turn.
  if (!target) return M4.ident();
  // Columns 0 to 2 of the matrix are the eye's axes and column 3 is its place.
  const axis = (column: number) => [eye[column * 4]!, eye[column * 4 + 1]!, eye[column * 4 + 2]!];
  const d = V3.norm(V3.sub(target, axis(3)));
  const [x, y, ahead] = [V3.dot(d, axis(0)), V3.dot(d, axis(1)), V3.dot(d, axis(2))];
  // A target almost straight behind gives nearly π here and is cut to the limit, so the eye looks
  // as far to that side as it can.
  const yaw = clamp(Math.atan2(x, ahead), -limit, limit);
  // What is behind the eye lies as high as in front of it: else the eye would roll over.
  const pitch = clamp(Math.atan2(y, Math.abs(ahead)), -limit, limit);
  // The sign is turned because a positive turn about x lowers the line of sight.
  return M4.mul(M4.rotY(yaw), M4.rotX(-pitch));
}

export function eyeMeshes(r: Renderer) {
  const { r: radius } = EYE;
  const ball = r.build((b) =>
    b.ellipsoid(radius, radius, radius, 16, 12, 0, {
      colorAt: ([x, y, z]) => {
        const out = Math.hypot(x, y) / radius;
        // The back half and the rim are dark; the iris fills the rest, green inside and amber from
        // 0.85 of the radius outwards.
        if (z < 0 || out > 0.93) return [0.16, 0.1, 0.06, 0];
        return mix([0.62, 0.82, 0.28, 0.32], [0.86, 0.62, 0.12, 0.25], clamp((out - 0.25) / 0.6));
      },
    }),
  );
  const pupil = r.build((b) => {
    // A round spot on the ball; narrowed, it is a slit.
    b.grid(16, 3, (u, v) => {
      // The spot reaches 0.68 of the radius, so the root below stays well above zero. Its points
      // lie 1.4% outside the ball, or the ball would cover them.
      const [s, c] = [Math.sin(u * 2 * Math.PI) * v * 0.68, Math.cos(u * 2 * Math.PI) * v * 0.68];
      const p = [s, c, Math.sqrt(1 - s * s - c * c)];
      return b.vertex(V3.mul(p, radius * 1.014), p, [0.02, 0.02, 0.03, 1]);
    });
  });
  const gleam = r.build((b) =>
    b.at(radius * 0.3, radius * 0.38, radius * 0.88, () =>
      b.ellipsoid(radius * 0.17, radius * 0.2, radius * 0.08, 6, 4, [1, 1, 1, 1]),
    ),
  );
  const lid = (sign: number, colour: Point) =>
    r.build((b) => {
      // One over the other: where both are closed, they would fight for the same places.
      const far = radius * (sign > 0 ? 1.1 : 1.07);
      // Each lid is half a shell with its rim at pitch 0, and it has to be turned by whoever draws
      // it to open or close.
      const [from, to] = sign > 0 ? [0, Math.PI / 2] : [-Math.PI / 2, 0];
      b.grid(20, 7, (u, v) => {
        const [yaw, pitch] = [(u * 2 - 1) * Math.PI, lerp(from!, to!, v)];
        const p = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
        // Dark at its edge, as lashes are.
        const edge = sign > 0 ? v < 0.1 : v > 0.9;
        return b.vertex(V3.mul(p, far), p, edge ? [0.12, 0.06, 0.05, 0] : [...colour]);
      });
    });
  return { ball, pupil, gleam, upper: lid(1, mix(COL.fur, COL.furLt, 0.3)), lower: lid(-1, COL.furLt) };
}

// ── What stands on a head ──

/** An ear from its root up, open to the front. */
export function buildEar(b: Builder): void {
  const tip: V = [0.006, 0.056, -0.004];
  // The foot of the ear is an arc with its hollow to the front: its middle lies at z -0.012 and
  // its ends at about 0.002.
  const edge = (k: number): V => {
    const angle = lerp(-1.25, 1.25, k);
    return [Math.sin(angle) * 0.024, 0, -0.012 + (1 - Math.cos(angle)) * 0.02];
  };
  const steps = 7;
  // Two layers, the furry back and the pink lining. The lining is moved 2.5 mm forward and made
  // 15% narrower, so the back shows around it.
  for (const [shift, colour, end] of [
    [0, COL.fur, COL.furDk],
    [0.0025, [0.86, 0.6, 0.52, 0], [0.7, 0.42, 0.34, 0]],
  ] as const) {
    for (let step = 0; step < steps; step++) {
      const [one, other] = [edge(step / steps), edge((step + 1) / steps)].map(
        ([x, y, z]) => [x * (1 - shift * 60), y, z + shift] as V,
      ) as [V, V];
      for (const [from, to] of [
        [0, 0.45],
        [0.45, 0.8],
        [0.8, 1],
      ] as const) {
        const at = (root: V, k: number): V => {
          // The sides bulge most halfway up and not at all at root and tip, so the strips still
          // meet in one point.
          const bow = 0.008 * Math.sin(k * Math.PI);
          return V3.add(V3.lerp(root, [tip[0], tip[1] - shift * 3, tip[2] + shift], k), [
            Math.sign(root[0]) * bow,
            0,
            0,
          ]);
        };
        const [low, high] = [mix(colour, end, from), mix(colour, end, to)];
        b.quad(at(one, from), at(other, from), at(other, to), at(one, to), [low, low, high, high]);
      }
    }
  }
  // This sampler never returns null, so all 26 tufts are planted; they rise across the opening
  // from near its foot.
  scatter(
    b,
    26,
    19,
    (u, v) => ({
      p: [(u - 0.5) * 0.03, 0.004 + v * 0.012, 0.002],
      n: [0, 0.2, 1],
      flow: [(u - 0.5) * 0.8, 1, 0],
      col: COL.cream,
    }),
    { len: [0.01, 0.019], wid: [0.003, 0.005], lift: [0.05, 0.25], twist: 0.4 },
  );
}
export const earFrame = (side: number, flat: number): Matrix => {
  const [a, p] = [side * 0.82, 0.86];
  // A little inside the skull, so that no gap opens at the root when the ear turns.
  const root = V3.mul(headPt(a, p), 0.93);
  // Here flat runs from 0, an ear that stands up, to 1, one laid aside and back: its tilt grows
  // from 0.3 to 1.15 radians. The turns apply at the root because the translation comes first.
  return M4.chain(
    M4.translate(...root),
    M4.rotY(side * (0.35 + 0.5 * flat)),
    M4.rotZ(-side * (0.3 + 0.85 * flat)),
    M4.rotX(-0.08 - 0.5 * flat),
  );
};

export function buildWhiskers(b: Builder): void {
  for (const side of [-1, 1]) {
    for (let at = 0; at < 5; at++) {
      // Five whiskers a side in two alternating columns, each 0.06 lower than the last; their
      // directions fan out from slightly up to slightly down.
      const root = headPt(side * (0.3 + 0.05 * (at % 2)), -0.3 - 0.06 * at);
      const way = V3.norm([side, 0.26 - at * 0.15, 0.24 - 0.1 * (at % 2)]);
      const middle = V3.add(root, V3.mul(way, 0.036));
      const end = V3.add(root, V3.add(V3.mul(way, 0.072), [0, -0.01, -0.008]));
      K.tube(b, [root, middle, end], [0.0007, 0.0006, 0.0002], 3, [0.98, 0.95, 0.88, 0.35]);
    }
  }
}

/** The upper teeth, seen only when he speaks. */
export function buildFangs(b: Builder): void {
  for (const side of [-1, 1]) {
    const [x, y, z] = [side * 0.011, -0.026, 0.0478];
    // The extra half turn makes the teeth point down; the small rest leans them. Each push needs
    // its pop, or the second tooth would inherit the place of the first.
    b.push(M4.translate(x, y, z), M4.rotX(Math.PI + 0.1));
    b.prism(5, 0.0019, 0.0019, 0, 0.0002, 0.0002, 0.0085, [0.98, 0.96, 0.9, 0.1]);
    b.pop();
  }
}
/** The dark behind the jaw, and the nose. */
export function buildMouth(b: Builder): void {
  b.at(0, -0.021, 0.022, () => b.ellipsoid(0.024, 0.0125, 0.027, 12, 8, [0.2, 0.05, 0.05, 0.1]));
  // Taken from the surface, so the nose follows when the bumps of the face change.
  const nose = headPt(0, -0.14);
  b.push(M4.translate(nose[0], nose[1] - 0.001, nose[2] - 0.001));
  b.ellipsoid(0.0066, 0.0044, 0.0042, 10, 7, [0.85, 0.42, 0.38, -0.4]);
  b.pop();
}
/** Goes with the jaw. */
export function buildTongue(b: Builder): void {
  b.push(M4.translate(0, -0.0305, 0.0265), M4.rotX(0.08));
  b.ellipsoid(0.0125, 0.0042, 0.021, 12, 6, [0.9, 0.45, 0.45, 0.05]);
  b.pop();
  // The two lower teeth are built here and not with the fangs, so that they move with the tongue
  // and the jaw.
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.0085, -0.033, 0.0445));
    b.prism(5, 0.0014, 0.0014, 0, 0.0002, 0.0002, 0.0055, [0.98, 0.96, 0.9, 0.1]);
    b.pop();
  }
}
