/*
 * Shapes and paints the place where he sits: curtain, foam, floor, lights, chair, pillow and desk.
 * The mesh functions fill a builder, the painters fill canvases, and `build` runs them on a
 * renderer and hands back the finished meshes and textures by name. Curtain, foam, floor, lights
 * and desk are given in world metres; seat, arms, back and pillow lie around their own origins and
 * need a matrix. `CHAIR` and `deskTop` also serve the pose, so that body and furniture meet.
 */
import { lerp } from '#kits/films/frame.ts';
import { letters } from '#kits/films/painters.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { LOOK } from './cast.ts';

/** Height and depth of the seat. */
export const CHAIR = { seatY: 0.47, seatD: 0.5 };
/** Height, half the width, and how far the bolsters stand out. */
const BACK_ROWS = [
  [0, 0.2, 0.03],
  [0.22, 0.25, 0.07],
  [0.5, 0.275, 0.085],
  [0.7, 0.22, 0.06],
  [0.84, 0.15, 0.02],
] as const;

// ── Curtain and foam ──

const curtainZ = (x: number) => 0.045 * Math.sin(x * 13) + 0.018 * Math.sin(x * 31 + 1);
/**
 * Central difference over 0.004 to either side, hence the 0.008. Because it asks `curtainZ`
 * itself, changed folds bring their own light with them.
 */
const slope = (x: number) => (curtainZ(x + 0.004) - curtainZ(x - 0.004)) / 0.008;

function buildCurtain(b: Builder): void {
  const [from, to, strips] = [-3.2, 0.62, 180];
  const edge = (at: number) => {
    const x = from + ((to - from) * at) / strips;
    const z = curtainZ(x);
    // The true normal of z = f(x) would be [−slope, 0, 1]; 0.6 softens the folds. The paint
    // deepens them again: at z = 0 the shade is 0.62 + 0.38 · 0.5 = 0.81, darker in the hollows
    // and lighter on the ridges.
    return {
      low: [x, 0, z],
      high: [x, 2.8, z],
      normal: V3.norm([-0.6 * slope(x), 0, 1]),
      paint: readColour(shade(LOOK.curtain, 0.62 + 0.38 * clamp(0.5 + 11 * z))),
    };
  };
  for (let at = 0; at < strips; at++) {
    const [a, c] = [edge(at), edge(at + 1)];
    b.quad(a.low, c.low, c.high, a.high, [a.paint, c.paint, c.paint, a.paint], null, [
      a.normal,
      c.normal,
      c.normal,
      a.normal,
    ]);
  }
}

const foamTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#5a5a5e';
  pen.fillRect(0, 0, w, h);
  const size = w / 8;
  const half = size / 2;
  // One triangle from the middle of the tile to two of its corners, given in tile units. Four of
  // them, lighter above and darker below, make a flat square look like a pyramid under a lamp.
  const side = (
    x: number,
    y: number,
    colour: string,
    [ax, ay]: readonly [number, number],
    [bx, by]: readonly [number, number],
  ) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(x + half, y + half);
    pen.lineTo(x + ax * size, y + ay * size);
    pen.lineTo(x + bx * size, y + by * size);
    pen.fill();
  };
  for (let row = 0; row < 8; row++)
    for (let column = 0; column < 8; column++) {
      const [x, y] = [column * size, row * size];
      side(x, y, '#606064', [0, 0], [1, 0]);
      side(x, y, '#58585c', [0, 0], [0, 1]);
      side(x, y, '#3e3e42', [1, 0], [1, 1]);
      side(x, y, '#323236', [0, 1], [1, 1]);
      pen.fillStyle = 'rgba(0,0,0,0.55)';
      pen.fillRect(x, y, size, 1.5);
      pen.fillRect(x, y, 1.5, size);
    }
};

function buildFoam(b: Builder): void {
  // The foam is 2.7 m wide and high, so 5.625 repeats give 0.48 m to a repeat and 6 cm to one of
  // its eight tiles. Coordinates beyond 1 need a texture that repeats, which is why `build` does
  // not clamp this one.
  const [u, v] = [5.625, 5.625];
  b.quad([0.5, 0, 0.05], [3.2, 0, 0.05], [3.2, 2.7, 0.05], [0.5, 2.7, 0.05], 0xffffff, [
    [0, 0],
    [u, 0],
    [u, v],
    [0, v],
  ]);
  b.at(0.48, 1.35, 0.03, () => b.box(0.05, 2.7, 0.08, 0x1c1c1f));
}

// ── The chair ──

/** A point of the back: `u` from −1 to 1 across, `v` from 0 to 1 up. */
export function backPoint(u: number, v: number, front: boolean): V {
  // For v = 0.5 this is 0.42 m, between the rows at 0.22 and 0.5: k = 0.2 / 0.28 ≈ 0.71, half
  // width about 0.268. At v = 0 the search finds row 0, and the lower bound of 1 keeps a row
  // beneath it. Above v = 1 it would find none and fall back to the lowest pair, so callers keep v
  // between 0 and 1.
  const y = v * BACK_ROWS.at(-1)![0];
  const next = Math.max(
    1,
    BACK_ROWS.findIndex(([height]) => height >= y),
  );
  const [low, high] = [BACK_ROWS[next - 1]!, BACK_ROWS[next]!];
  const k = clamp((y - low[0]) / (high[0] - low[0]));
  const [hw, wing] = [lerp(low[1], high[1], k), lerp(low[2], high[2], k)];
  // No bolster up to |u| = 0.5, all of it from 0.95 on, and a smooth step between, so that no
  // crease shows where it begins.
  const side = clamp((Math.abs(u) - 0.5) / 0.45);
  const bolster = side * side * (3 - 2 * side) * wing;
  // The front is hollowed by 1.5 cm in the middle, and behind, the bolsters show with 0.35 of
  // their depth. At u = 0 that leaves 0.045 + 0.03 = 7.5 cm of thickness.
  return [u * hw, y, front ? 0.06 + bolster - 0.015 * (1 - u * u) : -0.03 + 0.35 * bolster];
}

function buildBack(b: Builder): void {
  for (const front of [true, false]) {
    b.grid(18, 12, (s, v) => {
      const u = s * 2 - 1;
      // Normals come from points 0.04 to either side, held inside the range of `backPoint`, so at
      // the borders the difference is one-sided. Across × up looks forwards; the rear face
      // therefore turns the sign.
      const [across, along] = [
        V3.sub(backPoint(Math.min(1, u + 0.04), v, front), backPoint(Math.max(-1, u - 0.04), v, front)),
        V3.sub(backPoint(u, Math.min(1, v + 0.04), front), backPoint(u, Math.max(0, v - 0.04), front)),
      ];
      return b.vertex(backPoint(u, v, front), V3.mul(V3.cross(across, along), front ? 1 : -1), [1, 1, 1, 0], s, v);
    });
  }
  // The edge between its two faces.
  const rim = Array.from({ length: 41 }, (_, at): readonly [number, number] => {
    // Up the side at u = −1, over the top, down the side at u = 1: k = 0.5 is the middle of the
    // top edge. The bottom gets no rim.
    const k = at / 40;
    return k < 0.4 ? [-1, k / 0.4] : k < 0.6 ? [((k - 0.4) / 0.2) * 2 - 1, 1] : [1, (1 - k) / 0.4];
  });
  for (let at = 0; at < 40; at++) {
    const [[u0, v0], [u1, v1]] = [rim[at]!, rim[at + 1]!];
    b.quad(
      backPoint(u0, v0, false),
      backPoint(u1, v1, false),
      backPoint(u1, v1, true),
      backPoint(u0, v0, true),
      [0.1, 0.1, 0.12, 0],
      [
        [0.02, 0.02],
        [0.02, 0.02],
        [0.02, 0.02],
        [0.02, 0.02],
      ],
    );
  }
}

/** Black with red wings, seams, and two holes for straps. */
const backTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#1e1e24';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#b8382c';
  for (const x of [0, 0.8]) pen.fillRect(w * x, 0, w * 0.2, h);
  pen.fillStyle = '#26262e';
  pen.fillRect(w * 0.32, h * 0.34, w * 0.36, h * 0.6);
  pen.strokeStyle = '#d8d4cc';
  pen.setLineDash([6, 5]);
  pen.lineWidth = 2;
  for (const x of [0.2, 0.8]) {
    pen.beginPath();
    pen.moveTo(w * x, 0);
    pen.lineTo(w * x, h);
    pen.stroke();
  }
  pen.setLineDash([]);
  pen.fillStyle = '#050507';
  for (const x of [0.34, 0.66]) {
    pen.beginPath();
    pen.ellipse(w * x, h * 0.2, w * 0.1, h * 0.03, 0, 0, 2 * Math.PI);
    pen.fill();
  }
};

function buildSeat(b: Builder): void {
  const { seatY, seatD } = CHAIR;
  const { leather, leatherHi, metal } = LOOK;
  // A box is centred unless `base` is set, so 0.05 below `seatY` puts the top of the cushion at
  // `seatY`, from which the pose measures his hips.
  b.at(0, seatY - 0.05, 0, () => b.box(0.5, 0.1, seatD, leather));
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.23, seatY + 0.01, 0), M4.rotZ(side * 0.35));
    b.box(0.08, 0.1, seatD, leatherHi).pop();
  }
  b.at(0, seatY - 0.14, 0, () => b.box(0.36, 0.06, 0.36, metal));
  b.prism(10, 0.03, 0.03, 0.08, 0.03, 0.03, seatY - 0.06, metal);
  for (let leg = 0; leg < 5; leg++) {
    b.push(M4.translate(0, 0.07, 0), M4.rotY((2 * Math.PI * leg) / 5 + 0.3));
    b.at(0, 0, 0.17, () => b.box(0.05, 0.035, 0.34, metal));
    b.at(0, -0.035, 0.33, () => b.ellipsoid(0.03, 0.03, 0.03, 6, 4, 0x101012));
    b.pop();
  }
}

function buildArms(b: Builder): void {
  for (const side of [-1, 1]) {
    b.at(side * 0.31, CHAIR.seatY - 0.02, 0.02, () => b.box(0.04, 0.2, 0.05, 0x2a2a30, { base: true }));
    b.at(side * 0.31, CHAIR.seatY + 0.19, 0.04, () => b.box(0.09, 0.03, 0.26, 0x17171b));
  }
}

function buildPillow(b: Builder): void {
  const place = (u: number, v: number): V => {
    const [x, y] = [2 * u - 1, 2 * v - 1];
    // Fourth powers keep the pillow full almost to its seams: at x = 0.5 it still has √(1 −
    // 0.0625) ≈ 0.97 of its 5 cm, at the border nothing. The `max` keeps rounding from asking for
    // the root of a negative number.
    const bulge = 0.05 * Math.sqrt(Math.max(0, 1 - x ** 4)) * Math.sqrt(Math.max(0, 1 - y ** 4));
    return [x * 0.15, y * 0.075, bulge];
  };
  for (let i = 0; i < 10; i++)
    for (let j = 0; j < 5; j++) {
      const [u0, u1, v0, v1] = [i / 10, (i + 1) / 10, j / 5, (j + 1) / 5];
      const corners = [place(u0, v0), place(u1, v0), place(u1, v1), place(u0, v1)] as const;
      const out = V3.norm(V3.cross(V3.sub(corners[2], corners[0]), V3.sub(corners[3], corners[1])));
      const normal = V3.add(out, [0, 0, 0.002]);
      b.quad(
        ...corners,
        0xffffff,
        [
          [u0, v0],
          [u1, v0],
          [u1, v1],
          [u0, v1],
        ],
        [normal, normal, normal, normal],
      );
    }
}

const pillowTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#222227';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = '#46464c';
  pen.lineWidth = 3;
  pen.setLineDash([6, 4]);
  pen.strokeRect(6, 6, w - 12, h - 12);
  pen.setLineDash([]);
  pen.save();
  pen.translate(w / 2, h / 2);
  pen.scale(1, 0.75);
  letters(pen, 'KESTROVANE', 0, 0, Math.round(0.2 * h), '#9a9aa0', { weight: 'italic bold' });
  pen.restore();
};

// ── The desk, which is higher than he would like ──

export const deskTop = 0.76;
/**
 * Keyboard and mouse lie where `onDesk` in script.ts puts his wrists, around x = 0.16 and x =
 * −0.25. Whoever moves one has to move the other.
 */
function buildDesk(b: Builder): void {
  b.at(0, deskTop - 0.035, 1.42, () => b.box(1.9, 0.035, 0.62, 0x4a3426, { base: true }));
  b.at(0.16, deskTop, 1.26, () => {
    b.box(0.44, 0.022, 0.15, 0x1c1c22, { base: true });
    for (let row = 0; row < 4; row++)
      for (let key = 0; key < 13; key++)
        b.at(-0.198 + key * 0.033, 0.022, 0.052 - row * 0.034, () =>
          b.box(0.027, 0.009, 0.027, [0.2 + 0.5 * (key / 13), 0.2, 0.75 - 0.4 * (key / 13), 0.55], { base: true }),
        );
  });
  b.at(-0.25, deskTop, 1.24, () => b.box(0.26, 0.005, 0.22, 0x14202e, { base: true }));
  b.at(-0.25, deskTop + 0.016, 1.24, () => b.ellipsoid(0.03, 0.02, 0.05, 10, 6, 0x24242c));
  // A can, and the plate of somebody who says that he has eaten.
  b.at(0.55, deskTop, 1.3, () => b.prism(14, 0.032, 0.032, 0, 0.032, 0.032, 0.12, 0x3aa85a, { topColor: 0xc8c8cc }));
  b.at(-0.6, deskTop, 1.32, () => {
    b.prism(18, 0.07, 0.07, 0, 0.12, 0.12, 0.018, 0xe8e4da);
    for (const [x, z] of [
      [-0.03, 0.01],
      [0.035, 0.02],
      [0.005, -0.04],
    ] as const)
      b.at(x, 0.03, z, () => b.ellipsoid(0.03, 0.018, 0.024, 9, 6, 0xf0e2c4));
  });
}

/**
 * The keys become the names of the meshes, and `Corner` is derived from them, so a new entry is
 * built and typed without further changes.
 */
const builders = {
  curtain: buildCurtain,
  foam: buildFoam,
  floor: (b: Builder) => b.quad([-3.2, 0, 2.6], [3.2, 0, 2.6], [3.2, 0, 0], [-3.2, 0, 0], 0x2a2220),
  led: (b: Builder) => b.at(0.53, 1.35, 0.08, () => b.box(0.012, 2.6, 0.01, [0.4, 0.5, 1, 1])),
  glow: (b: Builder) => b.quad([0.1, 0.2, 0.1], [1.4, 0.2, 0.1], [1.4, 2.5, 0.1], [0.1, 2.5, 0.1], [1, 1, 1, 1]),
  back: buildBack,
  seat: buildSeat,
  arms: buildArms,
  pillow: buildPillow,
  desk: buildDesk,
};

export type Corner = Record<keyof typeof builders, Mesh> & Record<'foamTex' | 'backTex' | 'pillowTex', Texture>;

export const build = (r: Renderer): Corner => ({
  ...(Object.fromEntries(Object.entries(builders).map(([name, fill]) => [name, r.build(fill)])) as Record<
    keyof typeof builders,
    Mesh
  >),
  foamTex: r.texture(256, foamTex),
  backTex: r.texture(256, backTex, { height: 512, clamp: true }),
  pillowTex: r.texture(256, pillowTex, { height: 128, clamp: true }),
});
