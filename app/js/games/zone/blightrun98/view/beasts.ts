import type { Model, Turn } from '#kits/games/figures.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Meshes } from '#lib/gpu/meshes.ts';
import { clamp } from '#lib/numbers.ts';
import type { Actor } from '../rules/records.ts';

interface Build {
  fur: number;
  dark: number;
  /** Height of the back, length and thickness of the body. */
  h: number;
  long: number;
  thick: number;
  leg: number;
  hoof?: number;
  neck: number;
  head(m: Meshes): void;
  tail?: number;
  extra?(m: Meshes): void;
}

/** Anything on four legs; it runs with a bend in its back. */
function quadruped(b: Build): Model {
  const leg = (m: Meshes) => {
    m.cyl(0, -b.h * 0.8, 0, b.leg * 0.6, b.leg, b.h * 0.8, 6, b.fur);
    m.cbox(0, -b.h * 0.8, 0.02, b.leg * 0.75, 0.03, b.leg * 1.1, b.hoof ?? b.dark);
  };
  const side = b.thick * 0.55;
  const end = b.long * 0.34;
  return {
    parts: [
      {
        n: 'body',
        at: [0, b.h, 0],
        build(m) {
          m.sphere(0, 0, end * 0.6, b.thick, b.thick * 1.12, b.long * 0.34, 9, 6, b.fur);
          m.sphere(0, 0, -end * 0.6, b.thick * 0.88, b.thick * 0.95, b.long * 0.34, 9, 6, b.fur);
          m.sphere(0, b.thick * 0.42, 0, b.thick * 0.7, b.thick * 0.66, b.long * 0.44, 9, 6, b.dark);
          b.extra?.(m);
        },
      },
      {
        n: 'head',
        p: 'body',
        at: [0, b.neck, b.long * 0.5],
        build(m) {
          m.with(M4.rotX(-0.75), (n) =>
            n.cyl(0, -b.thick * 1.3, 0, b.thick * 0.62, b.thick * 0.42, b.thick * 1.4, 8, b.fur),
          );
          b.head(m);
        },
      },
      {
        n: 'tail',
        p: 'body',
        at: [0, b.thick * 0.35, -b.long * 0.52],
        build: (m) => m.with(M4.rotX(-2.2), (t) => t.cyl(0, 0, 0, 0.03, 0.012, b.tail ?? 0.2, 6, b.dark)),
      },
      { n: 'legFL', p: 'body', at: [side, -0.04, end], build: leg },
      { n: 'legFR', p: 'body', at: [-side, -0.04, end], build: leg },
      { n: 'legBL', p: 'body', at: [side, -0.04, -end], build: leg },
      { n: 'legBR', p: 'body', at: [-side, -0.04, -end], build: leg },
    ],
    pose({ vx, vz, anim, ai, uid, hurtT, ignore }: Actor): Record<string, Turn> {
      const speed = Math.hypot(vx, vz);
      const reach = clamp(speed / 1.5) * (speed > 3 ? 0.95 : 0.5);
      const turn = (anim / (speed > 3 ? b.long * 2.6 : b.long)) * 2 * Math.PI;
      const s = Math.sin(turn) * reach;
      const late = speed > 3 ? Math.sin(turn + 0.7) * reach : -s;
      // Whoever is about to charge lowers his head and scrapes.
      const tells = ai.tellT > 0 && ai.tellT < 1 ? 1 : 0;
      const scrape = tells * Math.sin(ai.tellT * 26) * 0.6;
      return {
        body: [(speed > 3 ? Math.cos(turn) * 0.1 : 0) + tells * 0.16 + hurtT * 0.3, 0, 0],
        head: [(ai.state === 'idle' ? 0.2 + 0.1 * Math.sin(uid + anim) : -0.1) + tells * 0.5, 0, 0],
        tail: [
          ai.state === 'hunt' ? -0.5 : 0,
          ignore ? Math.sin(anim * 3 + uid) * 0.8 : Math.sin(uid + anim) * 0.15,
          0,
        ],
        legFL: [s + scrape, 0, 0],
        legFR: [late, 0, 0],
        legBL: [-s, 0, 0],
        legBR: [-late, 0, 0],
      };
    },
  };
}

const eyes = (m: Meshes, x: number, y: number, z: number, colour: number | readonly number[] = 0x140c08) => {
  for (const side of [-x, x]) m.cbox(side, y, z, 0.01, 0.011, 0.008, colour as number);
};

const heron: Model = {
  parts: [
    {
      n: 'body',
      at: [0, 1, 0],
      build(m) {
        m.sphere(0, 0, 0, 0.17, 0.18, 0.34, 9, 6, 0x8a98a4);
        m.sphere(0, 0.05, -0.16, 0.15, 0.1, 0.34, 9, 5, 0x4a5664);
      },
    },
    {
      n: 'neck',
      p: 'body',
      at: [0, 0.1, 0.26],
      build(m) {
        m.cyl(0, -0.05, 0, 0.06, 0.035, 0.5, 7, 0xb8c0c4);
      },
    },
    {
      n: 'head',
      p: 'neck',
      at: [0, 0.48, 0.02],
      build(m) {
        m.sphere(0, 0, 0.02, 0.055, 0.055, 0.09, 8, 5, 0xd0d4d4);
        m.with(M4.chain(M4.translate(0, -0.01, 0.08), M4.rotX(Math.PI / 2)), (b) =>
          b.cyl(0, 0, 0, 0.022, 0.003, 0.34, 5, 0xc89a40),
        );
        m.with(M4.chain(M4.translate(0, 0.04, -0.04), M4.rotX(-2)), (b) =>
          b.cyl(0, 0, 0, 0.012, 0.002, 0.22, 4, 0x1c2028),
        );
        eyes(m, 0.045, 0.015, 0.06, [1.4, 1, 0.2, 1]);
      },
    },
    ...(['L', 'R'] as const).map((side) => ({
      n: `leg${side}`,
      p: 'body',
      at: [side === 'L' ? 0.06 : -0.06, -0.12, -0.02] as const,
      build(m: Meshes) {
        m.cyl(0, -0.86, 0, 0.014, 0.022, 0.86, 5, 0x8a7a44);
        m.cbox(0, -0.86, 0.05, 0.03, 0.01, 0.08, 0x8a7a44);
      },
    })),
  ],
  pose({ vx, vz, anim, ai }: Actor): Record<string, Turn> {
    const speed = Math.hypot(vx, vz);
    const s = Math.sin(anim * 4) * clamp(speed / 2) * 0.8;
    const strikes = clamp(ai.attackT - 0.7) * 3;
    return {
      body: [speed > 2 ? 0.2 : 0, 0, 0],
      neck: [0.25 + strikes + clamp(speed / 3) * 0.5, 0, 0],
      head: [-0.2 - strikes * 0.6, 0, 0],
      // At rest it stands on one leg.
      legL: [speed > 0.2 ? s : 0, 0, 0],
      legR: [speed > 0.2 ? -s : -1.3, 0, 0, 0, speed > 0.2 ? 0 : 0.12, 0],
    };
  },
};

const mole: Model = {
  parts: [
    {
      n: 'body',
      at: [0, 0.32, 0],
      build(m) {
        m.sphere(0, 0, 0, 0.34, 0.3, 0.52, 10, 7, 0x3a322e);
        m.sphere(0, 0.02, 0.44, 0.2, 0.18, 0.24, 8, 6, 0x453a34);
        m.sphere(0, -0.02, 0.68, 0.07, 0.06, 0.06, 7, 5, 0xd08a88);
        for (let at = 0; at < 6; at++)
          m.with(M4.chain(M4.translate(0, -0.02, 0.68), M4.rotZ(at * 1.047)), (r) =>
            r.cbox(0.09, 0, 0.02, 0.035, 0.01, 0.01, 0xd89a94),
          );
      },
    },
    ...(['L', 'R'] as const).map((side) => ({
      n: `paw${side}`,
      p: 'body',
      at: [side === 'L' ? 0.3 : -0.3, -0.08, 0.3] as const,
      build(m: Meshes) {
        m.sphere(0, 0, 0.05, 0.1, 0.06, 0.13, 7, 5, 0xc89088);
        for (let claw = -2; claw < 3; claw++)
          m.with(M4.chain(M4.translate(claw * 0.035, 0, 0.15), M4.rotX(1.7)), (c) =>
            c.cyl(0, 0, 0, 0.014, 0.002, 0.14, 4, 0xe0d8c4),
          );
      },
    })),
  ],
  pose({ vx, vz, anim, ai }: Actor): Record<string, Turn> {
    const s = Math.sin(anim * 5) * clamp(Math.hypot(vx, vz) / 2);
    const up = ai.tellT > 0 ? 0.25 : 0;
    return { body: [-up, 0, 0], pawL: [-up * 2 + s * 0.8, 0.3, 0], pawR: [-up * 2 - s * 0.8, -0.3, 0] };
  },
};

const toad: Model = {
  parts: [
    {
      n: 'body',
      at: [0, 0.34, 0],
      build(m) {
        m.sphere(0, 0, -0.05, 0.4, 0.3, 0.44, 10, 7, 0x5a6a34);
        m.sphere(0, 0.06, 0.3, 0.28, 0.2, 0.22, 9, 6, 0x66763a);
        m.cbox(0, 0.02, 0.5, 0.2, 0.008, 0.03, 0x2a2a18);
        for (const x of [-0.15, 0.15]) {
          m.sphere(x, 0.24, 0.3, 0.075, 0.075, 0.075, 7, 5, 0x7a8a44);
          m.sphere(x * 1.05, 0.25, 0.355, 0.035, 0.04, 0.03, 6, 4, [1.3, 1, 0.2, 1]);
        }
        for (let wart = 0; wart < 9; wart++)
          m.sphere(
            Math.sin(wart * 2.4) * 0.28,
            0.2 + Math.cos(wart) * 0.05,
            -0.1 + Math.cos(wart * 1.7) * 0.24,
            0.04,
            0.03,
            0.04,
            5,
            3,
            0x46522a,
          );
      },
    },
    { n: 'bladder', p: 'body', at: [0, -0.05, 0.38], build: (m) => m.sphere(0, 0, 0, 0.2, 0.18, 0.16, 9, 6, 0xc8b878) },
    ...(['L', 'R'] as const).map((side) => ({
      n: `leg${side}`,
      p: 'body',
      at: [side === 'L' ? 0.34 : -0.34, -0.1, -0.2] as const,
      build(m: Meshes) {
        m.sphere(0, 0, 0, 0.14, 0.18, 0.24, 8, 5, 0x5a6a34);
        m.cbox(0, -0.2, 0.12, 0.1, 0.03, 0.18, 0x4e5c2e);
      },
    })),
  ],
  pose({ vx, vz, anim, ai }: Actor): Record<string, Turn> {
    const hop = Math.abs(Math.sin(anim * 2.2)) * clamp(Math.hypot(vx, vz));
    // The more it has to say, the more it swells.
    const swell = ai.tellT > 0 && ai.tellT <= 1 ? 1 - ai.tellT : 0;
    return {
      body: [-hop * 0.3 - swell * 0.2, 0, 0, 0, hop * 0.35, 0],
      bladder: [0, 0, 0, 0, -swell * 0.04, swell * 0.16],
      legL: [hop, 0, 0],
      legR: [hop, 0, 0],
    };
  },
};

export const MODELS: Readonly<Record<string, Model>> = {
  dog: quadruped({
    fur: 0x5a4a38,
    dark: 0x2e2620,
    h: 0.46,
    long: 0.85,
    thick: 0.15,
    leg: 0.05,
    neck: 0.2,
    tail: 0.32,
    head(m) {
      m.sphere(0, 0, 0, 0.085, 0.08, 0.1, 9, 6, 0x5a4a38);
      m.cbox(0, -0.025, 0.13, 0.036, 0.03, 0.07, 0x2e2620);
      m.cbox(0, 0, 0.2, 0.016, 0.012, 0.01, 0x0c0c0c);
      for (const x of [-0.055, 0.055]) m.cyl(x, 0.05, -0.03, 0.032, 0.004, 0.1, 5, 0x2e2620);
      eyes(m, 0.04, 0.02, 0.085);
    },
  }),
  boar: quadruped({
    fur: 0x4a3c30,
    dark: 0x241c16,
    h: 0.62,
    long: 1.25,
    thick: 0.28,
    leg: 0.075,
    neck: 0.02,
    tail: 0.2,
    head(m) {
      m.sphere(0, -0.04, 0.02, 0.17, 0.18, 0.24, 9, 6, 0x4a3c30);
      m.with(M4.chain(M4.translate(0, -0.1, 0.2), M4.rotX(Math.PI / 2)), (s) =>
        s.cyl(0, 0, 0, 0.1, 0.075, 0.18, 8, 0x6a5044),
      );
      for (const x of [-0.1, 0.1]) {
        m.with(M4.chain(M4.translate(x, -0.14, 0.3), M4.rotX(-0.5)), (t) =>
          t.cyl(0, 0, 0, 0.022, 0.004, 0.16, 5, 0xe8e0cc),
        );
        m.cyl(x * 1.2, 0.1, -0.04, 0.05, 0.006, 0.12, 5, 0x241c16);
      }
      eyes(m, 0.11, 0.02, 0.16, [1.2, 0.3, 0.1, 1]);
    },
    extra: (m) => m.cbox(0, 0.32, 0.1, 0.03, 0.05, 0.4, 0x1c1612),
  }),
  goat: quadruped({
    fur: 0xb8b0a0,
    dark: 0x8a8274,
    h: 0.68,
    long: 0.95,
    thick: 0.2,
    leg: 0.05,
    hoof: 0x1c1814,
    neck: 0.3,
    tail: 0.1,
    head(m) {
      m.sphere(0, 0, 0.03, 0.085, 0.1, 0.15, 9, 6, 0xb8b0a0);
      m.cbox(0, -0.16, 0.1, 0.02, 0.08, 0.02, 0xe0dccc);
      for (const x of [-0.05, 0.05]) {
        m.with(M4.chain(M4.translate(x, 0.08, -0.02), M4.rotX(-0.6)), (h) =>
          h.cyl(0, 0, 0, 0.03, 0.012, 0.2, 6, 0x5a4a34),
        );
        m.with(M4.chain(M4.translate(x * 1.5, 0.23, -0.15), M4.rotX(-1.8)), (h) =>
          h.cyl(0, 0, 0, 0.014, 0.003, 0.16, 5, 0x5a4a34),
        );
      }
      // It is on duty.
      m.cyl(0, 0.08, 0.02, 0.095, 0.1, 0.05, 9, 0x2c3a54);
      m.cbox(0, 0.085, 0.12, 0.07, 0.008, 0.035, 0x141414);
      eyes(m, 0.07, 0.02, 0.1, 0xc8a030);
    },
    extra: (m) => m.cbox(0, -0.02, 0.34, 0.06, 0.06, 0.012, 0xb83028),
  }),
  heron,
  mole,
  toad,
};
