import { ease } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { letters } from '#kits/films/painters.ts';
import { skinOver, strandOver } from '#kits/films/person/surface.ts';
import { loft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { softBox } from '../pieces.ts';

/** Radius of his head: all of it is measured by that. */
export const R = 0.13;
export const LOOK = { skin: 0xd6a080, set: 0x22242b, cup: 0x2b2e38, tee: 0x3a4250, wall: 0x2a2631, hair: 0x2a1c15 };

/** Where a ray from the middle of the head leaves an ellipsoid. */
function reach(way: V, centre: readonly number[], radii: readonly number[]): number {
  const d = way.map((part, at) => part / radii[at]!) as V;
  const c = centre.map((part, at) => part / radii[at]!) as V;
  const [a, b, e] = [V3.dot(d, d), V3.dot(d, c), V3.dot(c, c) - 1];
  const root = b * b - a * e;
  return root < 0 ? 0 : (b + Math.sqrt(root)) / a;
}

/** His head as a surface, skull and jaw together: what hair and beard grow on. */
export function headSurface(yaw: number, pitch: number): V {
  const way: V = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
  const far = Math.max(reach(way, [0, 0, 0], [0.95, 1.08, 1]), reach(way, [0, -0.6, 0.14], [0.84, 0.46, 0.58]));
  return V3.mul(way, far * R);
}

export function buildHead(b: Builder): void {
  const { skin } = LOOK;
  b.ellipsoid(0.95 * R, 1.08 * R, R, 16, 12, skin);
  b.at(0, -0.6 * R, 0.14 * R, () => b.ellipsoid(0.84 * R, 0.46 * R, 0.58 * R, 12, 7, skin));
  for (const side of [-1, 1])
    b.at(side * 0.95 * R, -0.06 * R, -0.02 * R, () =>
      b.ellipsoid(0.12 * R, 0.26 * R, 0.18 * R, 6, 4, shade(skin, 0.88)),
    );
  b.at(0, -0.16 * R, 0.99 * R, () => b.ellipsoid(0.13 * R, 0.17 * R, 0.12 * R, 8, 5, shade(skin, 0.97)));
}

/** Short at the sides, and in front as if he had run his hand through it while something was loading. */
export function buildHair(b: Builder): void {
  const { hair } = LOOK;
  const lower = (yaw: number) => {
    const a = Math.abs(yaw);
    if (a < 0.85) return 0.66 + 0.06 * Math.sin(yaw * 7);
    return a < 1.35 ? 0.66 - ((a - 0.85) / 0.5) * 0.72 : a < 1.75 ? -0.06 : -0.06 - Math.min(1, (a - 1.75) / 0.6) * 0.5;
  };
  skinOver(b, headSurface, {
    yaw: [-Math.PI, Math.PI],
    pitch: [lower, Math.PI / 2],
    cells: [40, 9],
    scale: (yaw, pitch) => 1.015 + 0.07 * clamp((pitch - lower(yaw)) * 3),
    colour: (yaw, pitch) => shade(hair, 0.86 + 0.16 * Math.sin(yaw * 23 + pitch * 4)),
  });
  const g = rand(12);
  for (let at = 0; at < 30; at++) {
    const yaw = (at / 29 - 0.5) * 2.2 + (g() - 0.5) * 0.12;
    strandOver(b, headSurface, {
      yaw,
      top: 1.25 - g() * 0.2,
      tip: 0.6 + g() * 0.16 + Math.abs(yaw) * 0.02,
      width: 0.09,
      scale: [1.08, 1.07 + g() * 0.05],
      bulge: 0.05,
      curl: (g() - 0.35) * 0.5,
      colour: shade(hair, 0.9 + g() * 0.35),
      rows: 5,
    });
  }
}

/** What of the beard stands out of the face: it leaves the mouth free and goes down with the jaw. */
export function buildBeard(b: Builder): void {
  const upper = (yaw: number) => {
    const a = Math.abs(yaw);
    return a < 0.3
      ? -0.86
      : a < 1.15
        ? -0.86 + ease((a - 0.3) / 0.6) * 0.62
        : -0.24 + Math.min(1, (a - 1.15) / 0.3) * 0.2;
  };
  skinOver(b, headSurface, {
    yaw: [-1.62, 1.62],
    pitch: [-1.5, upper],
    cells: [30, 7],
    scale: (yaw, pitch) => 1.014 + 0.13 * clamp((upper(yaw) - pitch) * 2) * (1 - 0.35 * clamp(Math.abs(yaw) - 0.7)),
    colour: (yaw, pitch) => shade(LOOK.hair, 0.84 + 0.2 * Math.sin(yaw * 29 + pitch * 5)),
  });
  // Under the chin the strands end at one point: what lies behind them is beard, too, not throat.
  b.at(0, -1.12 * R, 0.36 * R, () => b.ellipsoid(0.58 * R, 0.27 * R, 0.54 * R, 14, 7, shade(LOOK.hair, 0.8)));
  const g = rand(8);
  for (let at = 0; at < 26; at++) {
    const yaw = (at / 25 - 0.5) * 2.5;
    strandOver(b, headSurface, {
      yaw,
      top: upper(yaw) - 0.08,
      tip: -1.38 - g() * 0.12,
      width: 0.11,
      scale: [1.05, 1.2 + g() * 0.1],
      bulge: 0.06,
      curl: (g() - 0.5) * 0.3,
      colour: shade(LOOK.hair, 0.85 + g() * 0.4),
      rows: 5,
    });
  }
}

export function buildHeadset(b: Builder): void {
  const { set, cup } = LOOK;
  const band = Array.from({ length: 19 }, (_, at) => {
    const a = -Math.PI / 2 + (at * Math.PI) / 18;
    return [1.2 * R * Math.sin(a), 1.34 * R * Math.cos(a) - 0.02 * R, -0.1 * R];
  });
  K.tube(
    b,
    band,
    band.map(() => 0.012),
    6,
    set,
  );
  for (const s of [-1, 1]) {
    b.at(1.12 * R * s, -0.1 * R, -0.02 * R, () => {
      b.ellipsoid(0.026, 0.62 * R, 0.52 * R, 10, 8, cup);
      b.at(0.014 * s, 0, 0, () => b.ellipsoid(0.018, 0.5 * R, 0.42 * R, 8, 6, shade(cup, 1.5)));
    });
    b.at(1.04 * R * s, -0.1 * R, -0.02 * R, () => b.ellipsoid(0.012, 0.56 * R, 0.46 * R, 8, 6, 0x08080a));
  }
  b.at(1.15 * R, -0.25 * R, 0.28 * R, () => b.ellipsoid(0.005, 0.005, 0.005, 5, 3, [1, 0.1, 0.1, 1]));
}

export const buildNeck = (b: Builder): void =>
  loft(
    b,
    [
      { y: -0.05, rx: 0.085, rz: 0.08, cz: -0.012, col: shade(LOOK.skin, 0.8) },
      { y: 0.02, rx: 0.074, rz: 0.072, cz: -0.01, col: shade(LOOK.skin, 0.84) },
      { y: 0.12, rx: 0.074, rz: 0.072, cz: 0, col: shade(LOOK.skin, 0.7) },
    ],
    14,
  );

/** Height, half width, half depth, and how far forward. */
const torsoRings = [
  [-0.62, 0.3, 0.17, 0],
  [-0.4, 0.34, 0.19, 0],
  [-0.2, 0.34, 0.18, -0.01],
  [-0.1, 0.28, 0.15, -0.02],
  [-0.04, 0.17, 0.115, -0.01],
  [-0.01, 0.1, 0.09, -0.01],
] as const;

export function buildTorso(b: Builder): void {
  const { tee } = LOOK;
  loft(
    b,
    torsoRings.map(([y, rx, rz, cz]) => ({ y, rx, rz, cz, col: tee })),
    16,
    { capBottom: true },
  );
  for (const s of [-1, 1]) b.at(0.31 * s, -0.26, -0.02, () => b.ellipsoid(0.1, 0.13, 0.12, 10, 6, tee));
  // The seam at the neck.
  const seam = Array.from({ length: 21 }, (_, at) => {
    const a = (at / 20) * 2 * Math.PI;
    return [0.112 * Math.sin(a), -0.012 - 0.014 * Math.cos(a), 0.097 * Math.cos(a) - 0.008];
  });
  K.tube(
    b,
    seam,
    seam.map(() => 0.009),
    6,
    shade(tee, 0.7),
  );
}

/** Lies on the chest, a hair's breadth over the cloth. */
export function buildPrintSurface(b: Builder): void {
  b.grid(10, 8, (u, v) => {
    const y = -0.37 + 0.28 * v;
    const next = torsoRings.findIndex(([height]) => height >= y);
    const [low, high] = [torsoRings[Math.max(0, next - 1)]!, torsoRings[next]!];
    const k = clamp((y - low[0]) / (high[0] - low[0]));
    const [rx, rz, cz] = [1, 2, 3].map((at) => low[at]! + (high[at]! - low[at]!) * k) as V;
    const x = (u - 0.5) * 0.3;
    const depth = Math.sqrt(Math.max(0, 1 - (x / rx) ** 2));
    return b.vertex([x, y, cz + rz * depth + 0.003], [x / rx, 0.1, depth], [1, 1, 1, 0], u, v);
  });
}

/** A little figure with a round head and two eyes over a wide body. */
export const printTex: TexturePainter = (pen, w, h) => {
  const shape = (colour: string, points: readonly (readonly [number, number])[]) => {
    pen.fillStyle = colour;
    pen.beginPath();
    for (const [x, y] of points) pen.lineTo(x * w, y * h);
    pen.fill();
  };
  pen.clearRect(0, 0, w, h);
  shape('#b02828', [
    [0.12, 0.96],
    [0.34, 0.28],
    [0.5, 0.5],
    [0.66, 0.28],
    [0.88, 0.96],
  ]);
  shape('#16171c', [
    [0.3, 0.96],
    [0.4, 0.58],
    [0.5, 0.7],
    [0.6, 0.58],
    [0.7, 0.96],
  ]);
  pen.fillStyle = '#2e7fa8';
  pen.beginPath();
  pen.ellipse(0.5 * w, 0.2 * h, 0.2 * w, 0.16 * h, 0, 0, 2 * Math.PI);
  pen.fill();
  pen.fillStyle = '#7ec4d8';
  for (const x of [0.38, 0.56]) pen.fillRect(x * w, 0.1 * h, 0.06 * w, 0.06 * h);
};

/** A finger of two boxes that bends at its base and in its middle. */
function finger(
  b: Builder,
  x: number,
  y: number,
  bends: readonly [number, number],
  sizes: readonly V[],
  lights: readonly [number, number],
): void {
  const { skin } = LOOK;
  b.push(M4.translate(x, y, 0), M4.rotX(bends[0]));
  softBox(b, ...sizes[0]!, shade(skin, lights[0]), { base: true });
  b.push(M4.translate(0, sizes[0]![1], 0), M4.rotX(bends[1]));
  softBox(b, ...sizes[1]!, shade(skin, lights[1]), { base: true });
  b.pop().pop();
}

export function buildHand(b: Builder): void {
  const { skin } = LOOK;
  softBox(b, 0.1, 0.11, 0.035, skin);
  [-0.036, -0.012, 0.012, 0.036].forEach((x, at) => {
    const length = at === 1 || at === 2 ? 0.056 : 0.05;
    finger(
      b,
      x,
      0.055,
      [0.35, 0.7],
      [
        [0.022, length, 0.026],
        [0.02, 0.04, 0.024],
      ],
      [0.98, 0.96],
    );
  });
  b.push(M4.translate(-0.05, -0.02, 0.01), M4.rotZ(0.9));
  softBox(b, 0.024, 0.06, 0.026, skin, { base: true });
  b.pop();
}

export function buildGripHand(b: Builder): void {
  const { skin } = LOOK;
  softBox(b, 0.085, 0.095, 0.032, skin);
  for (const [at, length] of [0.034, 0.045, 0.045, 0.04].entries())
    finger(
      b,
      -0.03 + at * 0.02,
      0.046,
      [0.55, 1],
      [
        [0.019, length, 0.024],
        [0.017, 0.8 * length, 0.022],
      ],
      [0.98, 0.95],
    );
  b.push(M4.translate(-0.04, -0.012, 0.012), M4.rotZ(0.35), M4.rotX(0.4));
  softBox(b, 0.02, 0.045, 0.022, skin, { base: true });
  b.pop();
  b.at(0, -0.21, -0.004, () => softBox(b, 0.07, 0.33, 0.058, shade(skin, 0.94)));
}

/** A piece of an arm, one metre long, hanging from its joint: it is stretched between two joints. */
export const buildArm = (b: Builder, sleeve: number): void =>
  loft(
    b,
    [
      { y: -1, rx: 0.036, rz: 0.034, col: shade(LOOK.skin, 0.95) },
      { y: -0.55, rx: 0.05, rz: 0.047, col: shade(LOOK.skin, 0.95) },
      { y: -sleeve, rx: 0.054, rz: 0.05, col: shade(LOOK.skin, 0.95) },
      ...(sleeve > 0.05
        ? [
            { y: -sleeve, rx: 0.07, rz: 0.068, col: shade(LOOK.tee, 0.85) },
            { y: -0.1, rx: 0.085, rz: 0.085, col: LOOK.tee },
          ]
        : []),
      {
        y: 0.02,
        rx: sleeve > 0.05 ? 0.08 : 0.05,
        rz: sleeve > 0.05 ? 0.08 : 0.048,
        col: sleeve > 0.05 ? LOOK.tee : LOOK.skin,
      },
    ],
    12,
    { capBottom: true, capTop: true, hard: true },
  );

export function buildMug(b: Builder): void {
  const clay = 0xf2f0ee;
  b.prism(10, 0.044, 0.044, -0.06, 0.048, 0.048, 0.06, clay);
  b.at(0, 0.058, 0, () => b.ellipsoid(0.041, 0.004, 0.041, 8, 3, 0x261a14));
  const handle = Array.from({ length: 9 }, (_, at) => {
    const a = -Math.PI / 2 + (at * Math.PI) / 8;
    return [0.046 + 0.024 * Math.cos(a), 0.036 * Math.sin(a), 0];
  });
  K.tube(
    b,
    handle,
    handle.map(() => 0.007),
    5,
    shade(clay, 0.92),
  );
}

/** The front of the mug, for its words. */
export const buildMugLabel = (b: Builder): void =>
  b.grid(10, 1, (u, v) => {
    const a = (u - 0.5) * 2.1;
    const [radius, y] = [0.0468 + 0.0026 * v, -0.034 + 0.07 * v];
    return b.vertex([radius * Math.sin(a), y, radius * Math.cos(a)], [Math.sin(a), 0, Math.cos(a)], [1, 1, 1, 0], u, v);
  });

/** What stands on the mug. */
export const mugWords: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  letters(pen, 'ЛУЧШИЙ', w / 2, h * 0.34, h * 0.3, '#b02828');
  letters(pen, 'ЗРИТЕЛЬ', w / 2, h * 0.68, h * 0.3, '#b02828');
};
