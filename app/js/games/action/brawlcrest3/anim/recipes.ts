import type { Body } from '../rules/core.ts';
import type { Move, Recipe } from '../rules/moves.ts';
import { type Change, crouchOf, type Key, mirrorPose, mod, type Point, type Pose } from './pose.ts';

/** What a builder knows of a move: the poses are those of a right-handed blow, mirrored for a left one. */
export interface Order extends Recipe {
  B: Body;
  base: Pose;
  end: Pose;
  st: number;
  act: number;
  rec: number;
  r: number;
  height: number;
  isLow: boolean;
}

/** How high a blow of a level goes. */
export const LV_Y: Readonly<Record<string, number>> = { h: 1.46, m: 1.1, sm: 0.8, l: 0.22, u: 1.15, t: 1.1, x: 1.1 };

type Strike = { wind: Change; hit: Change; after?: Change; mid?: Change };

/** The other hand stays before the face. */
const cover: Change = { lh: [0.24, 0.46, -0.1], le: [-0.1, -1, -0.5] };

function punch(kind: string, { r, height, base, isLow }: Order): Strike {
  const low = isLow ? -0.02 : 0;
  const lean = Math.max(0, Math.min(0.3, (r - 0.95) * 0.7));
  const p: Point = [0.1 + lean * 0.6, base.p[1] - 0.03 + low, 0];
  const at = (x: number, z = 0, up = 0): Point => [x, height - p[1] + up, z];
  const drive: Change = { p, cp: 0.14 + lean, rfy: 0.35, rk: [1, 0, 0.2] };
  const coil: Change = {
    '+p': [-0.05, -0.03, 0],
    cy: 0.85,
    py: 0.6,
    rh: [0.02, 0.3, 0.26],
    re: [-1, -0.4, 0.5],
    ro: 0,
  };
  const straight: Strike = {
    wind: coil,
    hit: { ...drive, ...cover, cy: -0.85, py: -0.55, rh: at(0.95), re: [0, -1, 0.5], ro: 0 },
  };
  const strikes: Record<string, Strike> = {
    jab: {
      wind: { '+p': [0, -0.01, 0], rh: [0.14, 0.42, 0.14], re: [-0.3, -1, 0.5], cy: 0.2 },
      hit: {
        ...cover,
        p: [0.07 + lean * 0.5, base.p[1] - 0.01, 0],
        cy: -0.75,
        py: -0.35,
        cp: 0.1,
        rh: at(0.95),
        re: [0, -1, 0.5],
        ro: 0,
      },
    },
    straight,
    poke: {
      wind: { rh: [0.1, 0.16, 0.16], cy: 0.2 },
      hit: { ...cover, '+p': [0.08, -0.02, 0], cy: -0.8, cp: 0.4, rh: [0.9, height - base.p[1] - 0.05, 0], ro: 0 },
    },
    hook: {
      wind: { '+p': [-0.06, -0.04, 0], cy: 0.95, py: 0.7, rh: [0.06, 0.42, 0.44], re: [-0.6, -0.2, 1], ro: 0 },
      mid: { ...cover, p, cy: 0, rh: at(0.5, 0.42), re: [-0.1, 0.3, 1], ro: 0 },
      hit: { ...drive, ...cover, cy: -1.05, py: -0.8, rh: at(0.66, -0.1), re: [0.2, 0.3, 1], ro: 0 },
      after: { ...cover, p, cy: -1.35, py: -0.9, rh: at(0.36, -0.36), re: [0.5, 0, 1], ro: 0 },
    },
    upper: {
      wind: { '+p': [-0.02, -0.2, 0], cy: 0.7, py: 0.5, cp: 0.34, rh: [0.14, -0.1, 0.2], re: [-1, -0.3, 0.4], ro: 0 },
      mid: { ...cover, '+p': [0.08, -0.14, 0], cy: -0.2, rh: [0.42, 0.02, 0.1], re: [-0.4, -1, 0.4], ro: 0 },
      hit: {
        ...cover,
        p: [0.16, Math.min(0.95, base.p[1] + 0.06), 0],
        cy: -0.7,
        py: -0.5,
        cp: -0.14,
        rh: [0.52, 0.5, 0.02],
        re: [0.4, -1, 0.3],
        ro: 0,
      },
      after: {
        ...cover,
        p: [0.16, Math.min(0.97, base.p[1] + 0.09), 0],
        cy: -0.8,
        py: -0.5,
        cp: -0.26,
        hp: -0.2,
        rh: [0.34, 0.92, 0.04],
        re: [0.6, -0.6, 0.6],
        ro: 0,
      },
    },
    elbow: {
      wind: { '+p': [-0.04, -0.04, 0], cy: 0.8, py: 0.5, rh: [0.12, 0.46, 0.3], re: [-0.6, 0.2, 1], ro: 0 },
      hit: {
        ...drive,
        ...cover,
        '+p': [0.12, 0, 0],
        cy: -1,
        py: -0.7,
        rh: [0.26, height - base.p[1] + 0.02, -0.14],
        re: [1, 0.1, 0.35],
        ro: 0,
      },
    },
    chop: {
      wind: { '+p': [-0.03, 0.02, 0], cy: 0.5, cp: -0.12, rh: [-0.02, 0.92, 0.22], re: [-0.4, 0.3, 1], ro: 1 },
      hit: { ...drive, ...cover, cy: -0.6, py: -0.4, cp: 0.35, rh: at(0.74, 0, -0.05), re: [0, -0.4, 1], ro: 1 },
    },
    back: {
      wind: { '+p': [-0.03, 0, 0], cy: -0.9, py: -0.5, rh: [0.2, 0.44, -0.26], re: [0.7, -0.3, 0.8], ro: 0 },
      hit: { ...drive, cy: 0.15, py: 0.1, rh: at(0.88, 0.16), re: [0, -0.6, 1], ro: 0, lh: [0.1, 0.2, -0.2] },
      after: { p, cy: 0.6, py: 0.3, rh: at(0.5, 0.6), re: [-0.3, -0.6, 1], ro: 0 },
    },
    palm: { wind: { ...coil, ro: 1 }, hit: { ...straight.hit, ro: 1 } },
    push: {
      wind: {
        '+p': [-0.08, -0.08, 0],
        cy: 0.1,
        py: 0.1,
        cp: 0.05,
        lh: [0.1, 0.28, -0.16],
        rh: [0.1, 0.28, 0.16],
        le: [-1, -0.6, -0.5],
        re: [-1, -0.6, 0.5],
        lo: 1,
        ro: 1,
      },
      hit: {
        p: [0.2 + lean, base.p[1] - 0.08, 0],
        cy: 0,
        py: 0,
        cp: 0.3,
        lh: at(0.72, -0.12),
        rh: at(0.72, 0.12),
        le: [0, -1, -0.5],
        re: [0, -1, 0.5],
        lo: 1,
        ro: 1,
      },
    },
    hammer: {
      wind: {
        '+p': [-0.04, 0.04, 0],
        cy: 0,
        py: 0,
        cp: -0.28,
        hp: -0.1,
        lh: [0, 1, -0.06],
        rh: [0, 1, 0.06],
        le: [0, 0, -1],
        re: [0, 0, 1],
        lo: 0,
        ro: 0,
      },
      hit: {
        p: [0.16, base.p[1] - 0.16, 0],
        cy: 0,
        py: 0,
        cp: 0.62,
        hp: -0.2,
        lh: at(0.62, -0.05, 0.1),
        rh: at(0.62, 0.05, 0.1),
        le: [0, -0.4, -1],
        re: [0, -0.4, 1],
        lo: 0,
        ro: 0,
      },
    },
  };
  return strikes[kind] ?? straight;
}

function kick(kind: string, { r, height, base, isLow }: Order): Strike {
  const hip = isLow || height < 0.5 ? Math.min(base.p[1], 0.72) : 0.91;
  const far = Math.min(1.05, r * 0.74);
  const p: Point = [0.06 + Math.max(0, r - 1.25) * 0.4, hip, 0];
  const guard: Change = { lh: [0.26, 0.42, -0.16], rh: [-0.04, 0.26, 0.3], re: [-0.6, -0.6, 1] };
  const stand: Change = { lf: [0.04, 0, -0.05], lfy: -0.7, lk: [1, 0, -0.3] };
  const foot = (x: number, y: number, z: number): Point => [x, Math.max(0.03, y - 0.08), z];
  const front: Strike = {
    wind: {
      ...stand,
      ...guard,
      p: [0, hip, 0],
      cp: -0.04,
      py: 0,
      cy: 0.2,
      rf: foot(0.3, 0.62, 0.08),
      rk: [1, 0.8, 0.1],
    },
    hit: { ...stand, ...guard, p, cp: -0.3, py: -0.35, cy: -0.05, rf: foot(far, height, 0.02), rk: [0.6, 1, 0.2] },
  };
  const strikes: Record<string, Strike> = {
    front,
    knee: {
      wind: { '+p': [-0.04, -0.03, 0], ...guard, rf: foot(-0.3, 0.1, 0.12) },
      hit: {
        ...stand,
        p: [0.22, 0.93, 0],
        cp: -0.22,
        py: -0.4,
        cy: -0.1,
        rf: foot(0.3, 0.56, 0.05),
        rk: [1, 0.9, 0],
        lh: [0.36, 0.3, -0.12],
        rh: [0.3, 0.26, 0.14],
      },
    },
    round: {
      wind: { ...stand, ...guard, p: [0, hip, 0], py: 0.2, cy: 0.5, rf: foot(-0.2, 0.5, 0.5), rk: [0.6, 0.4, 1] },
      mid: {
        ...stand,
        ...guard,
        p,
        py: -0.5,
        cy: 0.1,
        cr: -0.2,
        rf: foot(0.42, height * 0.85, 0.55),
        rk: [0.6, 0.3, 1],
      },
      hit: {
        ...stand,
        ...guard,
        p,
        py: -1.2,
        cy: -0.35,
        cr: -0.34,
        cp: -0.1,
        rf: foot(far * 0.94, height, -0.02),
        rk: [0.5, 0.3, 1],
        lfy: -1.6,
      },
      after: {
        ...stand,
        ...guard,
        p,
        py: -1.5,
        cy: -0.6,
        cr: -0.2,
        rf: foot(far * 0.6, height * 0.8, -0.4),
        rk: [0.6, 0.2, 0.8],
        lfy: -1.7,
      },
    },
    side: {
      wind: {
        ...stand,
        ...guard,
        p: [-0.02, hip, 0],
        py: -0.9,
        cy: -0.4,
        rf: foot(0.22, 0.6, 0.05),
        rk: [0.4, 0.8, 1],
        cr: -0.1,
      },
      hit: {
        ...stand,
        ...guard,
        p,
        py: -1.5,
        cy: -1.1,
        cr: -0.2,
        cp: -0.3,
        rf: foot(far, height, 0),
        rk: [0.1, 0.6, 1],
        lfy: -1.9,
      },
    },
    sweep: {
      wind: {
        ...guard,
        p: [-0.04, 0.62, 0],
        cp: 0.25,
        py: 0.2,
        cy: 0.4,
        rf: foot(-0.26, 0.1, 0.45),
        lf: [0.06, 0, -0.1],
        lk: [1, 0, -0.4],
      },
      mid: {
        ...guard,
        p: [0, 0.58, 0],
        cp: 0.2,
        py: -0.4,
        rf: foot(0.5, 0.12, 0.55),
        rk: [0.5, 0.6, 0.8],
        lf: [0.06, 0, -0.1],
        lk: [1, 0, -0.4],
      },
      hit: {
        ...guard,
        p: [0.04, 0.58, 0],
        cp: 0.15,
        py: -1,
        cy: -0.2,
        rf: foot(far, 0.12, 0),
        rk: [0.3, 1, 0.6],
        lf: [0.06, 0, -0.1],
        lk: [1, 0, -0.4],
        lfy: -1,
      },
      after: {
        ...guard,
        p: [0.04, 0.6, 0],
        cp: 0.15,
        py: -1.3,
        cy: -0.4,
        rf: foot(far * 0.7, 0.1, -0.42),
        rk: [0.4, 1, 0.4],
        lf: [0.06, 0, -0.1],
        lfy: -1.3,
      },
    },
    axe: {
      wind: { ...stand, ...guard, p: [0, 0.92, 0], cp: -0.35, py: -0.3, rf: foot(0.46, 1.62, 0.16), rk: [0.4, 1, 0.3] },
      hit: { ...stand, ...guard, p: [0.12, 0.88, 0], cp: 0.05, py: -0.4, rf: foot(far, height, 0), rk: [0.3, 1, 0.2] },
      after: { ...stand, ...guard, p: [0.16, 0.8, 0], cp: 0.2, rf: foot(far * 0.8, 0.3, 0.02) },
    },
    heel: {
      wind: { ...stand, ...guard, p: [0, hip, 0], py: -0.7, cy: -0.8, rf: foot(0.1, 0.5, 0.2), rk: [0.8, 0.6, 0.4] },
      hit: {
        ...stand,
        ...guard,
        p,
        py: -1.4,
        cy: -0.7,
        cr: -0.3,
        cp: -0.1,
        rf: foot(far, height, 0.04),
        rk: [0.2, 0.6, 1],
        lfy: -1.6,
      },
      after: {
        ...stand,
        ...guard,
        p,
        py: -0.7,
        cy: 0.1,
        cr: -0.1,
        rf: foot(far * 0.5, height * 0.7, 0.5),
        rk: [0.5, 0.4, 1],
      },
    },
    stomp: {
      wind: {
        ...stand,
        p: [0, 0.94, 0],
        cp: 0.1,
        rf: foot(0.35, 0.7, 0.08),
        rk: [1, 1, 0.1],
        lh: [0, 0.5, -0.4],
        rh: [0, 0.5, 0.4],
      },
      hit: {
        ...stand,
        p: [0.2, 0.78, 0],
        cp: 0.35,
        hp: 0.3,
        rf: foot(0.6, 0.16, 0.05),
        rk: [1, 0.6, 0.1],
        lh: [-0.1, 0.3, -0.4],
        rh: [-0.1, 0.3, 0.4],
      },
    },
    hop: {
      wind: { '+p': [0, -0.16, 0], ...guard, cp: 0.25 },
      mid: { ...guard, p: [0.05, 0.95, 0], lf: [0.1, 0.2, -0.1], rf: foot(0.2, 0.6, 0.1), rk: [1, 0.8, 0.1] },
      hit: {
        ...guard,
        p: [0.12, 0.96, 0],
        cp: -0.2,
        lf: [-0.1, 0.3, -0.12],
        lk: [1, 0.4, -0.2],
        rf: foot(far, height + 0.1, 0),
        rk: [0.6, 1, 0.2],
      },
    },
  };
  return strikes[kind] ?? front;
}

const turn = Math.PI * 2;

/** Moves of the whole body. */
function whole(kind: string, { r, height, base }: Order): Strike {
  const tucked: Change = {
    lf: [0.2, 0.44, -0.12],
    rf: [0.2, 0.44, 0.12],
    lk: [1, 0.5, -0.2],
    rk: [1, 0.5, 0.2],
    lh: [0.32, 0.1, -0.16],
    rh: [0.32, 0.1, 0.16],
  };
  const strikes: Record<string, Strike> = {
    flip: {
      wind: { '+p': [0, -0.2, 0], cp: 0.3, lh: [-0.2, 0.1, -0.3], rh: [-0.2, 0.1, 0.3] },
      mid: { ...tucked, p: [0.1, 0.95, 0], bp: Math.PI, cp: 0.4, cy: 0, py: 0 },
      hit: {
        p: [0.2, 0.86, 0],
        bp: turn - 0.7,
        cp: 0,
        cy: 0,
        py: 0,
        rf: [0.5, 0.5, 0.08],
        rk: [0.4, 1, 0.1],
        lf: [0.1, 0.1, -0.1],
        lh: [0.1, 0.3, -0.4],
        rh: [0.1, 0.3, 0.4],
      },
      after: { p: [0.1, 0.68, 0], bp: turn, cp: 0.4, cy: 0, py: 0 },
    },
    cart: {
      wind: { '+p': [0, -0.06, 0], cy: 0.6, lh: [0.2, 0.8, -0.3], rh: [-0.1, 0.8, 0.3] },
      mid: {
        p: [0.1, 0.84, 0],
        br: Math.PI,
        by: -0.6,
        lh: [0.05, 0.94, -0.2],
        rh: [-0.05, 0.94, 0.24],
        lf: [0, 0.08, -0.45],
        rf: [0, 0.08, 0.45],
      },
      hit: {
        p: [0.2, 0.86, 0],
        br: turn - 1,
        by: -1,
        lh: [0, 0.6, -0.5],
        rh: [0, 0.6, 0.5],
        lf: [0.1, 0.05, -0.3],
        rf: [0.4, 0.3, 0.5],
      },
      after: { p: [0.1, 0.78, 0], br: turn, by: 0 },
    },
    charge: {
      wind: { '+p': [-0.08, -0.08, 0], cy: 0.4, cp: 0.3 },
      hit: {
        p: [0.22, base.p[1] - 0.06, 0],
        cy: -1.2,
        py: -0.7,
        cp: 0.5,
        cr: -0.1,
        rh: [0.2, 0.06, 0.06],
        re: [0.6, -0.4, 1],
        lh: [0.2, 0.3, -0.2],
        ro: 0,
        lf: [0.34, 0, -0.12],
        rf: [-0.4, 0, 0.12],
      },
    },
    butt: {
      wind: { '+p': [-0.04, 0, 0], cy: 0, cp: -0.3, hp: -0.4, lh: [0.2, 0.34, -0.26], rh: [0.2, 0.34, 0.26] },
      hit: { p: [0.2, base.p[1], 0], cy: 0, py: 0, cp: 0.75, hp: 0.5, lh: [0.1, 0.1, -0.34], rh: [0.1, 0.1, 0.34] },
    },
    hips: {
      wind: { '+p': [-0.06, -0.06, 0], cy: -0.4, py: -0.6 },
      hit: {
        p: [0.34, base.p[1] - 0.04, 0],
        py: -1.7,
        cy: -1.2,
        cp: -0.1,
        cr: -0.3,
        hy: -0.4,
        lh: [0.1, 0.5, -0.36],
        rh: [-0.1, 0.4, 0.4],
        lo: 1,
        ro: 1,
      },
      after: { '+p': [0.1, 0, 0], py: -1.2, cy: -0.8, hy: -0.2 },
    },
    slide: {
      wind: { '+p': [0, -0.3, 0], cp: 0.2 },
      hit: {
        p: [-0.1, 0.26, 0],
        cp: -0.75,
        hp: 0.5,
        py: -0.4,
        cy: -0.2,
        rf: [Math.min(0.9, r * 0.62), 0.05, 0.04],
        lf: [0.34, 0.04, -0.2],
        lk: [0.6, 1, -0.6],
        rk: [0, 1, 0.1],
        lh: [-0.2, 0.12, -0.4],
        rh: [-0.36, -0.12, 0.34],
      },
    },
    drop: {
      wind: {
        '+p': [0, 0.1, 0],
        cp: -0.2,
        lh: [0.1, 0.8, -0.4],
        rh: [0.1, 0.8, 0.4],
        lf: [0.1, 0.2, -0.16],
        rf: [-0.1, 0.2, 0.16],
      },
      hit: {
        p: [0.3, 0.32, 0],
        bp: 1.35,
        cp: 0.1,
        hp: -0.5,
        cy: 0,
        py: 0,
        lh: [0.3, 0.3, -0.3],
        rh: [0.3, 0.3, 0.3],
        lf: [0, -0.4, -0.16],
        rf: [0, -0.42, 0.16],
      },
      after: { p: [0.3, 0.2, 0], bp: 1.5, cp: 0, hp: -0.4, cy: 0, py: 0, lf: [0, -0.6, -0.16], rf: [0, -0.6, 0.16] },
    },
    dive: {
      wind: { '+p': [-0.04, -0.24, 0], cp: 0.4, lh: [-0.2, 0.1, -0.3], rh: [-0.2, 0.1, 0.3] },
      hit: {
        p: [0.3, height, 0],
        bp: 1.25,
        cp: -0.1,
        hp: -0.7,
        cy: 0,
        py: 0,
        lh: [0.02, 0.98, -0.1],
        rh: [0.02, 0.98, 0.1],
        lf: [-0.02, height - 0.84, -0.09],
        rf: [0, height - 0.82, 0.09],
        lo: 0,
        ro: 0,
      },
      after: { p: [0.3, 0.34, 0], bp: 1.4, cp: -0.2, cy: 0, py: 0, lf: [0, -0.4, -0.1], rf: [0, -0.4, 0.1] },
    },
    roll: {
      wind: { ...tucked, p: [0.02, 0.42, 0], bp: 1, cp: 0.7, cy: 0, py: 0, lf: [0.1, 0.1, -0.1], rf: [0.1, 0.1, 0.1] },
      hit: {
        ...tucked,
        p: [0.1, 0.36, 0],
        bp: turn - 0.6,
        cp: 0.7,
        cy: 0,
        py: 0,
        lf: [0.3, 0.06, -0.1],
        rf: [0.36, 0.1, 0.1],
      },
      after: { p: [0.1, 0.56, 0], bp: turn, cp: 0.4, cy: 0, py: 0 },
    },
    taunt: {
      wind: { p: [0, 0.91, 0], cp: -0.04, lh: [0.1, 0.1, -0.3], rh: [0.4, 0.36, 0.14] },
      hit: { p: [0, 0.91, 0], cp: -0.08, hp: -0.12, lh: [0.26, 0.2, -0.42], rh: [0.3, 0.24, 0.42], lo: 1, ro: 1 },
    },
    parry: {
      wind: { lh: [0.3, 0.5, -0.2], rh: [0.34, 0.44, 0.2], lo: 1, ro: 1, '+p': [-0.04, -0.03, 0] },
      hit: { lh: [0.44, 0.5, 0.02], rh: [0.4, 0.34, 0.2], lo: 1, ro: 1, cy: -0.2, '+p': [-0.02, -0.05, 0] },
    },
  };
  return strikes[kind] ?? strikes.charge!;
}

const builders: Readonly<Record<string, (kind: string, order: Order) => Strike>> = { punch, kick, whole };

/** The keys of a move: the coil, the blow itself, what it swings on to, and the way back. */
export function buildTrack(order: Order): Key[] {
  const { arch, kind, side, st, act, rec, spin = 0 } = order;
  const isLeft = side === 'L';
  const base = isLeft ? mirrorPose(order.base) : order.base;
  const strike = (builders[arch] ?? punch)(kind, { ...order, base });
  const whirl = (share: number): Change => (spin ? { by: -turn * spin * share } : {});
  const keys: Key[] = [
    { f: Math.max(1, Math.round(st * 0.5)), pose: mod(base, { ...strike.wind, ...whirl(0.35) }), e: 'out' },
    ...(strike.mid
      ? [{ f: Math.max(2, st - 3), pose: mod(base, { ...strike.mid, ...whirl(0.75) }), e: 'in' as const }]
      : []),
    { f: st, pose: mod(base, { ...strike.hit, ...whirl(1) }), e: 'in' },
    { f: st + act, pose: mod(base, { ...strike.hit, ...whirl(1) }) },
  ];
  if (strike.after)
    keys.push({ f: st + act + Math.round(rec * 0.25), pose: mod(base, { ...strike.after, ...whirl(1) }), e: 'out' });
  const last = keys.map((key) => (isLeft ? { ...key, pose: mirrorPose(key.pose) } : key));
  const { by, bp, br } = last.at(-1)!.pose;
  // Whole turns are not taken back.
  const settled = (angle: number) => Math.round(angle / turn) * turn;
  last.push({ f: st + act + rec, pose: { ...order.end, by: settled(by), bp: settled(bp), br: settled(br) } });
  return last;
}

/** For a move that does not say how it looks: by the last button of its command. */
export function defaultAnim({ c, id, l }: Pick<Move, 'c' | 'id' | 'l'>): Recipe {
  const text = c || id;
  const token = text.split(/[,+ ]/).at(-1) ?? '';
  const isLow = l === 'l';
  if (token === '1') return { arch: 'punch', kind: isLow ? 'poke' : 'jab', side: 'L' };
  if (token === '2') return { arch: 'punch', kind: isLow ? 'poke' : 'straight', side: 'R' };
  if (token === '3' || token === '4')
    return { arch: 'kick', kind: isLow ? 'sweep' : l === 'h' ? 'round' : 'front', side: token === '3' ? 'L' : 'R' };
  return /[34]/.test(text.replace(/^[a-z ]*\+?/, ''))
    ? { arch: 'kick', kind: 'front', side: 'R' }
    : { arch: 'punch', kind: 'straight', side: 'R' };
}

export const orderFor = (move: Move, S: Pose, C: Pose, B: Body): Order => {
  const recipe = move.anim ?? defaultAnim(move);
  const isLow = move.crouch || move.p.req === 'fc';
  return {
    ...recipe,
    B,
    base: isLow ? C : S,
    end: move.fc ? crouchOf(S) : S,
    st: move.st,
    act: move.act,
    rec: move.rec,
    r: move.r,
    height: recipe.y ?? move.y ?? LV_Y[move.l] ?? 1.1,
    isLow,
  };
};
