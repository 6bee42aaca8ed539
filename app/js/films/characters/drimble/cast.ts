import { K } from '#kits/films/kit.ts';
import { handMesh } from '#kits/films/person/person.ts';
import { skinOver } from '#kits/films/person/surface.ts';
import { type Dimensions, loft, type Pose, type Ring, type Solved, solve as solveRig, tilt } from '#kits/films/rig.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { lock } from '../kit/heads.ts';

export const COL = {
  skin: 0xf4ccb0,
  cream: 0xf4ead2,
  charcoal: 0x34323c,
  red: 0xd0303a,
  gold: 0xd8a43a,
  goldLight: 0xf6d87a,
  goldDark: 0x8a5a1e,
  blackHair: 0x221e28,
  whiteHair: 0xf0eef2,
  phone: 0xc42a34,
  phoneDark: 0x4a1218,
} as const;
export const D = {
  upper: 0.215,
  fore: 0.2,
  thigh: 0.4,
  shin: 0.4,
  hipX: 0.075,
  hipY: -0.03,
  chestY: 0.12,
  shX: 0.118,
  shY: 0.16,
  neckY: 0.2,
  headY: 0.118,
} satisfies Dimensions;
export const R = 0.116;

export type Mouth = 'shut' | 'talk' | 'open' | 'wide' | 'o' | 'smirk';
export interface GirlPose extends Pose {
  mouth: Mouth;
  eyes: 'open' | 'half' | 'shut';
  gaze: number[];
  /** The middle of the ring blade; her left hand follows. */
  ring: number[];
  /** 1 holds the handset to her ear, 0 lays it on its fork. */
  ear: number;
}

// ── Shapes ──

export function headPoint(R: number, yaw: number, pitch: number): V {
  const n = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
  const low = clamp((-pitch - 0.05) / 1.25);
  const front = clamp(Math.cos(yaw));
  const back = clamp(-Math.cos(yaw));
  const cheek = 0.065 * front * Math.exp(-((pitch + 0.25) ** 2) / 0.06);
  const sx = 0.95 * R * (1 - 0.42 * low ** 1.5 + cheek);
  const sy = 0.92 * R * (1 - 0.06 * low);
  const sz = 0.92 * R * (1 + 0.12 * front ** 4 * low * (1 - low) - 0.1 * (1 - front) * low + 0.05 * back * (1 - low));
  return [n[0]! * sx, n[1]! * sy, n[2]! * sz];
}
const onHead = (yaw: number, pitch: number, k = 1) => V3.mul(headPoint(R, yaw, pitch), k);

export const sphereAt = (
  b: Builder,
  at: readonly number[],
  r: number,
  around: number,
  down: number,
  colour: Colour,
  form: Matrix = M4.ident(),
) =>
  b
    .push(M4.translate(at[0]!, at[1]!, at[2]!), form)
    .ellipsoid(r, r, r, around, down, colour)
    .pop();
const boxAt = (b: Builder, at: readonly number[], size: readonly number[], colour: Colour, turn = M4.ident()) =>
  b
    .push(M4.translate(at[0]!, at[1]!, at[2]!), turn)
    .box(size[0]!, size[1]!, size[2]!, colour)
    .pop();
const cylBetween = (
  b: Builder,
  p0: readonly number[],
  p1: readonly number[],
  r0: number,
  r1: number,
  n: number,
  c: Colour,
) => K.tube(b, [p0, p1], [r0, r1], n, c);

export function addPandaBadge(b: Builder, at: readonly number[], s: number, yaw = 0): void {
  b.push(M4.translate(at[0]!, at[1]!, at[2]!), M4.rotY(yaw), M4.scale(s));
  sphereAt(b, [0, 0, 0], 1, 8, 6, 0xf4f2ec);
  for (const side of [-1, 1]) {
    sphereAt(b, [0.68 * side, 0.68, -0.1], 0.42, 6, 5, COL.blackHair);
    sphereAt(b, [0.34 * side, 0.1, 0.82], 0.26, 6, 5, COL.blackHair);
  }
  sphereAt(b, [0, -0.18, 0.92], 0.14, 5, 4, COL.blackHair);
  b.pop();
}

export function buildPhoneMesh(b: Builder): void {
  cylBetween(b, [-0.01, 0.085, 0], [-0.01, -0.085, 0], 0.016, 0.016, 8, COL.phone);
  boxAt(b, [-0.005, 0, 0], [0.026, 0.15, 0.022], COL.phone);
  for (const end of [-1, 1]) {
    sphereAt(b, [0.022, 0.082 * end, 0], 0.036, 9, 7, COL.phone, M4.scale(1.15, 0.85, 0.65));
    cylBetween(b, [0.005, 0.082 * end, 0], [0.032, 0.082 * end, 0], 0.022, 0.032, 8, COL.phoneDark);
  }
}

const ring = (y: number, rx: number, rz: number, col: Colour, cz = 0): Ring => ({ y, rx, rz, cz, col });
const limb = (b: Builder, ...rings: Ring[]) => loft(b, rings, 10, { hard: true, capTop: true, capBottom: true });

export function buildUpperArm(b: Builder): void {
  const L = D.upper;
  // Round at the shoulder, wherever the arm goes.
  sphereAt(b, [0, 0, 0], 0.044, 12, 9, COL.charcoal);
  limb(b, ring(-0.4 * L, 0.04, 0.038, COL.charcoal), ring(0, 0.044, 0.044, COL.charcoal));
  limb(
    b,
    ring(-L, 0.052, 0.05, COL.cream),
    ring(-0.55 * L, 0.052, 0.048, COL.cream),
    ring(-0.35 * L, 0.042, 0.04, COL.charcoal),
  );
}
export const buildForearm = (side: 1 | -1) => (b: Builder) => {
  const L = D.fore;
  limb(
    b,
    ring(-L, 0.028, 0.026, COL.charcoal),
    ring(-0.58 * L, 0.042, 0.04, COL.charcoal),
    ring(-0.56 * L, 0.058, 0.054, COL.cream),
    ring(-0.2 * L, 0.058, 0.055, COL.cream),
    ring(0, 0.052, 0.05, COL.cream),
  );
  // An elbow that stays whole however far it bends.
  sphereAt(b, [0, 0, 0], 0.0525, 14, 10, COL.cream);
  boxAt(b, [0.032 * side, -0.58 * L, 0.02], [0.02, 0.014, 0.014], COL.red);
  sphereAt(b, [0.036 * side, -0.58 * L, 0.026], 0.006, 5, 4, COL.gold);
};
export function buildThigh(b: Builder): void {
  const L = D.thigh;
  limb(
    b,
    ring(-L, 0.048, 0.048, COL.skin),
    ring(-0.35 * L, 0.058, 0.056, COL.skin),
    ring(-0.34 * L, 0.064, 0.062, COL.cream),
    ring(0, 0.068, 0.066, COL.cream),
  );
  sphereAt(b, [0, -0.55 * L, 0.052], 0.014, 6, 5, COL.whiteHair);
  sphereAt(b, [0.018, -0.55 * L, 0.048], 0.014, 6, 5, COL.blackHair);
}
export function buildShin(b: Builder): void {
  const L = D.shin;
  limb(
    b,
    ring(-L, 0.034, 0.034, COL.cream),
    ring(-0.25 * L, 0.044, 0.044, COL.cream),
    ring(-0.24 * L, 0.045, 0.045, COL.skin),
    ring(0, 0.046, 0.046, COL.skin),
  );
}

export function buildChakram(b: Builder): void {
  for (let i = 0; i < 24; i++) {
    const at = (step: number, r: number, y: number) => {
      const a = (2 * Math.PI * step) / 24;
      return [Math.cos(a) * r, y, Math.sin(a) * r];
    };
    const normal = (step: number) => {
      const a = (2 * Math.PI * step) / 24;
      return [Math.cos(a), 0.3, Math.sin(a)];
    };
    const corners = [at(i, 0.45, 0.022), at(i + 1, 0.45, 0.022), at(i + 1, 0.39, -0.022), at(i, 0.39, -0.022)] as const;
    const normals = [normal(i), normal(i + 1), normal(i + 1), normal(i)];
    b.quad(...corners, i % 3 ? COL.charcoal : COL.goldLight, null, normals);
  }
  // Leather where one takes hold of it.
  cylBetween(b, [0.36, 0, 0.23], [0.3, 0, 0.3], 0.036, 0.04, 10, COL.goldDark);
  cylBetween(b, [0.3, 0, 0.3], [0.23, 0, 0.36], 0.04, 0.036, 10, COL.goldDark);
}

function buildTorso(b: Builder): void {
  loft(
    b,
    [
      ring(-0.12, 0.108, 0.084, COL.charcoal),
      ring(-0.08, 0.1, 0.076, COL.red),
      ring(-0.05, 0.1, 0.076, COL.cream),
      ring(0.03, 0.106, 0.08, COL.cream),
      ring(0.09, 0.114, 0.084, COL.cream),
      ring(0.15, 0.12, 0.072, COL.charcoal),
      ring(0.18, 0.1, 0.062, COL.charcoal),
      ring(0.205, 0.046, 0.042, COL.charcoal),
    ],
    18,
    { hard: true, capTop: true, capBottom: true },
  );
  for (const side of [-1, 1])
    sphereAt(b, [0.095 * side, 0.148, 0.022], 0.05, 12, 9, COL.charcoal, M4.scale(1, 0.9, 1.1));
  // Knots down the front.
  for (let at = 0; at < 3; at++) {
    boxAt(b, [0, 0.08 - at * 0.05, 0.084 - at * 0.002], [0.05, 0.009, 0.008], COL.red);
    sphereAt(b, [0, 0.08 - at * 0.05, 0.09 - at * 0.002], 0.008, 7, 5, COL.gold);
  }
  addPandaBadge(b, [0.07, 0.105, 0.078], 0.021, 0.45);
}
function buildHips(b: Builder): void {
  const folds = 20;
  /** Heights and widths of the skirt: it goes round her thighs. */
  const rows = [
    [0.03, 0.11],
    [-0.045, 0.158],
    [-0.198, 0.2],
    [-0.215, 0.203],
  ] as const;
  for (let at = 0; at < folds; at++) {
    const corner = (i: number, [y, r]: readonly [number, number]) => {
      const a = (i / folds) * 2 * Math.PI;
      return [Math.sin(a) * r, y, Math.cos(a) * r * 0.84];
    };
    const tone = at % 2 ? COL.charcoal : shade(COL.charcoal, 1.3);
    for (let row = 0; row < 3; row++) {
      const [high, low] = [rows[row]!, rows[row + 1]!];
      b.quad(corner(at, low), corner(at + 1, low), corner(at + 1, high), corner(at, high), row === 2 ? COL.red : tone);
    }
  }
}

/** White on her left, black on her right, and two ears that no bear would miss. */
const hairOf = (x: number) => (x > 0 ? COL.whiteHair : COL.blackHair);
function buildHead(b: Builder): void {
  skinOver(b, (yaw, pitch) => headPoint(R, yaw, pitch), {
    yaw: [-Math.PI, Math.PI],
    pitch: [-Math.PI / 2, Math.PI / 2],
    cells: [26, 18],
    colour: COL.skin,
  });
  for (const side of [-1, 1]) {
    const [x, y, z] = onHead(side * 1.58, -0.12);
    sphereAt(b, [x + side * 0.004, y, z], 0.022, 7, 6, COL.skin, M4.scale(0.4, 1, 0.7));
    const from = side > 0 ? 0 : -Math.PI;
    skinOver(b, (yaw, pitch) => headPoint(R, yaw, pitch), {
      yaw: [from, from + Math.PI],
      pitch: [(yaw) => (Math.abs(yaw) < 1.25 ? 0.52 : -0.72), Math.PI / 2],
      cells: [18, 10],
      scale: 1.075,
      colour: hairOf(side),
    });
    for (const [yaw, low] of [
      [0.1, 0.2],
      [0.36, 0.12],
      [0.64, 0.2],
      [0.92, -0.05],
      [1.14, -0.5],
      [1.34, -0.72],
    ] as const) {
      const points = [
        onHead(side * yaw * 0.4, 1.15),
        onHead(side * yaw * 0.92, 0.66, 1.1),
        onHead(side * yaw, low, 1.09),
      ];
      if (low < -0.4) points.push(V3.add(onHead(side * yaw, low, 1.09), [0, -0.05, 0.012]));
      lock(b, points, 0.054, 0.013, at(side, yaw), { taper: 1.6, out: (point) => point });
    }
    for (let strand = 0; strand < 6; strand++) {
      const yaw = side * (1.6 + strand * 0.28);
      const points = [onHead(yaw, 0.7, 1.04), onHead(yaw, -0.1, 1.13), V3.add(onHead(yaw, -0.7, 1.2), [0, -0.03, 0])];
      lock(b, points, 0.07, 0.018, strand % 2 ? hairOf(side) : shade(hairOf(side), side > 0 ? 0.9 : 1.5), {
        blunt: true,
        swell: 0.15,
      });
    }
    sphereAt(b, onHead(side * 0.85, 0.92, 1.25), 0.036, 12, 9, COL.blackHair);
    sphereAt(b, onHead(side * 0.85, 0.92, 1.09), 0.022, 9, 6, COL.red);
  }
}
const at = (side: number, yaw: number): number =>
  Math.round(yaw * 10) % 2 ? hairOf(side) : shade(hairOf(side), side > 0 ? 0.92 : 1.6);

/** What the handset belongs to: it stands on a barrel. */
function buildBase(b: Builder): void {
  b.prism(4, 0.1, 0.09, 0, 0.062, 0.058, 0.075, COL.phone, { phase: Math.PI / 4 });
  b.push(M4.translate(0, 0.042, 0.057), M4.rotX(-0.42));
  b.ellipsoid(0.038, 0.038, 0.008, 14, 6, 0xf4ead2);
  for (let hole = 0; hole < 10; hole++) {
    const a = 0.6 + hole * 0.52;
    sphereAt(b, [Math.cos(a) * 0.026, Math.sin(a) * 0.026, 0.007], 0.0055, 6, 4, COL.phoneDark);
  }
  b.pop();
  for (const side of [-1, 1]) boxAt(b, [side * 0.05, 0.09, 0], [0.012, 0.034, 0.045], COL.phoneDark);
}

// ── Face ──

interface EyePlace {
  inner: number;
  outer: number;
  cx: number;
  ey: number;
  rw: number;
  rh: number;
  sd: 1 | -1;
  topY: number;
  botY: number;
}
export function eyeShape(
  pen: CanvasRenderingContext2D,
  { inner, outer, cx, ey, rw, rh, sd, topY, botY }: EyePlace,
  state: 'open' | 'half' = 'open',
): void {
  pen.beginPath();
  if (state === 'half') {
    pen.moveTo(inner, ey - 0.15 * rh);
    pen.lineTo(outer, ey - 0.22 * rh);
    pen.bezierCurveTo(cx + 0.55 * sd * rw, botY, cx - 0.5 * sd * rw, botY, inner, ey - 0.15 * rh);
  } else {
    pen.moveTo(inner, ey + 0.08 * rh);
    pen.bezierCurveTo(cx - 0.55 * sd * rw, topY, cx + 0.55 * sd * rw, topY, outer, ey - 0.08 * rh);
    pen.bezierCurveTo(cx + 0.5 * sd * rw, botY, cx - 0.5 * sd * rw, botY, inner, ey + 0.08 * rh);
  }
  pen.closePath();
}

export function drawStar4(
  pen: CanvasRenderingContext2D,
  cx: number,
  cy: number,
  rOuter: number,
  rInner: number,
  rot: number,
): void {
  pen.beginPath();
  for (let k = 0; k < 8; k++) {
    const [a, r] = [rot + (k * Math.PI) / 4, k % 2 ? rInner : rOuter];
    pen.lineTo(cx + Math.cos(a) * r, cy + Math.sin(a) * r);
  }
  pen.closePath();
  pen.fill();
}

const patch = { yaw: 1.08, low: -1.2, high: 0.6 };
const paintFace =
  (mouth: Mouth, eyes: GirlPose['eyes'], gaze: readonly number[]): TexturePainter =>
  (pen, w, h) => {
    pen.scale(w / 256, h / 256);
    pen.lineCap = 'round';
    pen.lineJoin = 'round';
    const x = (yaw: number) => 128 + (yaw / patch.yaw) * 128;
    const y = (pitch: number) => ((patch.high - pitch) / (patch.high - patch.low)) * 256;
    const ink = '#2a1a24';
    pen.fillStyle = '#f4ccb0';
    pen.fillRect(0, 0, 256, 256);
    const fringe = pen.createLinearGradient(0, 0, 0, y(0.1));
    fringe.addColorStop(0, '#d8a088');
    fringe.addColorStop(1, '#d8a08800');
    pen.fillStyle = fringe;
    pen.fillRect(0, 0, 256, y(0.1));
    for (const side of [-1, 1]) {
      const blush = pen.createRadialGradient(x(side * 0.62), y(-0.46), 0, x(side * 0.62), y(-0.46), 26);
      blush.addColorStop(0, 'rgba(240,110,100,0.42)');
      blush.addColorStop(1, 'rgba(240,110,100,0)');
      pen.fillStyle = blush;
      pen.fillRect(0, 0, 256, 256);
    }
    for (const sd of [-1, 1] as const) {
      const [cx, ey, rw, rh] = [x(sd * 0.45), y(-0.14), 31, 33];
      const place = {
        inner: cx - sd * rw,
        outer: cx + sd * rw,
        cx,
        ey,
        rw,
        rh,
        sd,
        topY: ey - 1.35 * rh,
        botY: ey + 1.2 * rh,
      };
      pen.strokeStyle = ink;
      if (eyes === 'shut') {
        pen.lineWidth = 6;
        pen.beginPath();
        pen.ellipse(cx, ey - 4, rw * 0.9, rh * 0.5, 0, 0.08 * Math.PI, 0.92 * Math.PI);
        pen.stroke();
      } else {
        pen.save();
        eyeShape(pen, place, eyes);
        pen.fillStyle = '#ffffff';
        pen.fill();
        pen.clip();
        const [ix, iy] = [cx + gaze[0]! * 11, ey + 3 - gaze[1]! * 9];
        const oval = (r: number, colour: string, dy = 0) => {
          pen.fillStyle = colour;
          pen.beginPath();
          pen.ellipse(ix, iy + dy, r * 0.86, r, 0, 0, 2 * Math.PI);
          pen.fill();
        };
        oval(25, '#5a2a10');
        oval(21, '#d88a20', 3);
        oval(13, '#f8cc5a', 10);
        oval(9, '#2a1210');
        // A star in each eye, as she is about to tell the truth.
        pen.fillStyle = '#ffffff';
        drawStar4(pen, ix - 8, iy - 10, 10, 3.4, 0);
        drawStar4(pen, ix + 9, iy + 11, 5, 1.8, Math.PI / 4);
        pen.restore();
        pen.lineWidth = 7;
        pen.beginPath();
        if (eyes === 'half') {
          pen.moveTo(place.inner, ey - 0.15 * rh);
          pen.lineTo(place.outer + sd * 5, ey - 0.3 * rh);
        } else {
          pen.moveTo(place.inner, ey + 0.04 * rh);
          pen.bezierCurveTo(
            cx - 0.55 * sd * rw,
            place.topY,
            cx + 0.55 * sd * rw,
            place.topY,
            place.outer,
            ey - 0.1 * rh,
          );
          pen.lineTo(place.outer + sd * 7, ey - 0.3 * rh);
        }
        pen.stroke();
      }
      pen.strokeStyle = sd > 0 ? '#a8a0a8' : ink;
      pen.lineWidth = 5;
      pen.beginPath();
      pen.moveTo(cx - sd * 24, ey - 49);
      pen.quadraticCurveTo(cx + sd * 6, ey - 58, cx + sd * 27, ey - 45);
      pen.stroke();
    }
    pen.strokeStyle = '#d08a70';
    pen.lineWidth = 3.5;
    pen.beginPath();
    pen.moveTo(129, y(-0.47));
    pen.lineTo(134, y(-0.51));
    pen.stroke();
    const [mx, my] = [128, y(-0.78)];
    const holes: Partial<Record<Mouth, readonly [number, number]>> = {
      talk: [13, 6],
      open: [17, 13],
      wide: [25, 19],
      o: [10, 13],
    };
    const hole = holes[mouth];
    pen.strokeStyle = '#8a3038';
    pen.lineWidth = 4.5;
    pen.beginPath();
    if (hole) {
      pen.ellipse(mx, my, hole[0], hole[1], 0, 0, 2 * Math.PI);
      pen.fillStyle = '#6a1824';
      pen.fill();
      pen.save();
      pen.clip();
      pen.fillStyle = '#e8707a';
      pen.beginPath();
      pen.ellipse(mx, my + hole[1] * 1.05, hole[0] * 0.7, hole[1] * 0.7, 0, 0, 2 * Math.PI);
      pen.fill();
      pen.restore();
      pen.beginPath();
      pen.ellipse(mx, my, hole[0], hole[1], 0, 0, 2 * Math.PI);
    } else if (mouth === 'smirk') {
      pen.moveTo(mx - 16, my + 3);
      pen.quadraticCurveTo(mx + 6, my + 9, mx + 22, my - 8);
    } else {
      pen.moveTo(mx - 13, my - 1);
      pen.quadraticCurveTo(mx, my + 5, mx + 13, my - 1);
    }
    pen.stroke();
  };

// ── Posed ──

export function solve(pose: Partial<GirlPose>): Solved {
  const { pos = [0, 0.9, 0], yaw = 0, lean = 0, roll = 0, ...rest } = pose;
  const fwd = [Math.sin(yaw), -lean, Math.cos(yaw)];
  const up = [Math.sin(roll) * Math.cos(yaw), Math.cos(roll), -Math.sin(roll) * Math.sin(yaw)];
  // The rig sees `up` only: it has to follow when she leans.
  return solveRig(tilt({ ...rest, p: pos, fwd, up }), D);
}

/** Top of the barrel beside her. */
export const BASE = [-0.62, 0.74, -0.05] as const;
const hung = M4.chain(M4.translate(BASE[0], BASE[1] + 0.122, BASE[2]), M4.rotZ(-Math.PI / 2));

export class Girl {
  private readonly r: Renderer;
  private readonly meshes = new Map<string, Mesh>();
  private readonly faces = new Map<string, Texture>();
  private readonly cord = new Builder();
  private cordMesh?: Mesh;

  constructor(r: Renderer) {
    this.r = r;
  }

  private mesh(name: string, build: (b: Builder) => void): Mesh {
    let mesh = this.meshes.get(name);
    if (!mesh) this.meshes.set(name, (mesh = K.mesh(this.r, build)));
    return mesh;
  }

  private face({ mouth = 'shut', eyes = 'open', gaze = [0, 0] }: Partial<GirlPose>): Texture {
    const look = gaze.map((part) => Math.round(part * 5) / 5);
    const key = [mouth, eyes, ...look].join(' ');
    let texture = this.faces.get(key);
    if (!texture) this.faces.set(key, (texture = this.r.texture(512, paintFace(mouth, eyes, look), { clamp: true })));
    return texture;
  }

  draw(pose: Partial<GirlPose>, options: DrawOptions = {}): void {
    const { r } = this;
    const { ring: centre = [0.63, 1.2, 0], ear = 1 } = pose;
    const first = solve(pose);
    // The things decide, and the hands follow. The handset goes from her ear to its fork.
    const atEar = M4.chain(first.head, M4.translate(-0.128, -0.045, 0.034), M4.rotZ(-0.16), M4.rotX(-0.42));
    const way = V3.lerp([hung[12]!, hung[13]!, hung[14]!], [atEar[12]!, atEar[13]!, atEar[14]!], ear);
    const phone = M4.chain(
      M4.translate(way[0], way[1] + 0.1 * Math.sin(Math.PI * ear), way[2]),
      M4.rotZ((ear - 1) * 1.57),
      turnOf(atEar, ear),
    );
    const grip = M4.point(phone, [-0.014, 0, 0]);
    const out = [0.52, -0.86];
    // Its grip is where its own arm would be.
    const turn = Math.atan2(out[1]!, -out[0]!) + Math.PI / 4;
    const chakram = M4.chain(
      M4.translate(centre[0]!, centre[1]!, centre[2]!),
      M4.rotY(-0.22),
      M4.rotZ(turn),
      M4.rotX(Math.PI / 2),
    );
    const held = M4.point(chakram, [0.28, 0.015, 0.28]);
    const isHung = ear < 0.02;
    const bones = solve({
      ...pose,
      hRw: isHung ? [-0.3, 0.95, 0.12] : V3.add(grip, [-0.02, -0.07, 0.006]),
      eR: [-0.7, -0.8, -0.1],
      hLw: V3.sub(held, V3.mul(V3.norm(V3.sub(held, first.pts.shoulderL)), 0.062)),
      eL: [0.5, -0.9, -0.1],
    });
    const look: DrawOptions = { rim: 0.2, ...options };
    const isFlat = !!options.flat;
    r.draw(this.mesh('torso', buildTorso), bones.chest, look);
    r.draw(this.mesh('hips', buildHips), bones.pelvis, look);
    r.draw(
      this.mesh('neck', (b) => b.prism(10, 0.034, 0.032, -0.03, 0.03, 0.03, 0.08, shade(COL.skin, 0.88))),
      bones.neck,
      look,
    );
    for (const [side, s] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      r.draw(this.mesh('upper', buildUpperArm), bones[`upper${side}`], look);
      r.draw(this.mesh(`fore${side}`, buildForearm(s)), bones[`fore${side}`], look);
      r.draw(handMesh(r, side, 'hold', COL.skin, 0.86), bones[`hand${side}`], look);
      r.draw(this.mesh('thigh', buildThigh), bones[`thigh${side}`], look);
      r.draw(this.mesh('shin', buildShin), bones[`shin${side}`], look);
      r.draw(
        this.mesh('foot', (b) => boxAt(b, [0, -0.03, 0.04], [0.066, 0.05, 0.15], COL.red)),
        bones[`foot${side}`],
        look,
      );
    }
    r.draw(this.mesh('head', buildHead), bones.head, look);
    if (!isFlat) {
      const skin = this.mesh('face', (b) =>
        skinOver(b, (yaw, pitch) => headPoint(R, yaw, pitch), {
          yaw: [-patch.yaw, patch.yaw],
          pitch: [patch.low, patch.high],
          cells: [20, 18],
          scale: 1.008,
          colour: 0xffffff,
        }),
      );
      r.draw(skin, bones.head, { rim: 0.1, ...options, texture: this.face(pose) });
    }
    r.draw(this.mesh('phone', buildPhoneMesh), phone, { spec: [0.5, 24], ...look });
    r.draw(this.mesh('base', buildBase), M4.translate(...BASE), { spec: [0.5, 24], ...look });
    r.draw(this.mesh('chakram', buildChakram), chakram, { spec: [0.6, 24], ...look });
    if (!isFlat) this.drawCord(M4.point(phone, [0.01, -0.112, 0]), look);
  }

  /** In curls, from the handset to the telephone. */
  private drawCord(from: V, look: DrawOptions): void {
    const to = [BASE[0] + 0.02, BASE[1] + 0.03, BASE[2] - 0.06];
    const count = 70;
    const points = Array.from({ length: count + 1 }, (_, step) => {
      const k = step / count;
      const [x, y, z] = V3.lerp(from, to, k);
      const sag = -0.2 * Math.sin(Math.PI * k) * Math.min(1, 0.2 + V3.len(V3.sub(from, to)));
      const a = k * 34 * Math.PI;
      return [x + Math.cos(a) * 0.011, y + sag + Math.sin(a) * 0.011, z + 0.05 * Math.sin(Math.PI * k)];
    });
    K.tube(
      this.cord.clear(),
      points,
      points.map(() => 0.0036),
      4,
      COL.phoneDark,
    );
    this.cordMesh = this.r.mesh(this.cord, this.cordMesh ?? this.r.movingMesh(new Builder()));
    this.r.draw(this.cordMesh, null, look);
  }
}

/** The turn of a matrix, as far as it counts. */
function turnOf(m: Matrix, k: number): Matrix {
  const turn = new Float32Array(m);
  turn.set([0, 0, 0], 12);
  return k > 0.5 ? turn : M4.ident();
}
