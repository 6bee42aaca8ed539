import type { Model, Turn } from '#kits/games/figures.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Meshes } from '#lib/gpu/meshes.ts';
import { clamp } from '#lib/numbers.ts';
import type { Actor } from '../rules/records.ts';

const fur = 0x5a4028;
const dark = 0x2a2018;

const leg = (m: Meshes) => {
  m.cyl(0, -0.36, 0, 0.026, 0.045, 0.36, 6, fur);
  m.cbox(0, -0.35, 0.02, 0.032, 0.022, 0.05, dark);
};

const dog: Model = {
  parts: [
    {
      n: 'body',
      at: [0, 0.44, 0],
      build(m) {
        m.sphere(0, 0, 0.16, 0.14, 0.16, 0.22, 9, 6, fur);
        m.sphere(0, 0.01, -0.17, 0.12, 0.13, 0.22, 9, 6, fur);
        m.sphere(0, 0.07, -0.02, 0.11, 0.1, 0.3, 9, 6, dark);
      },
    },
    {
      n: 'neck',
      p: 'body',
      at: [0, 0.08, 0.3],
      build(m) {
        m.with(M4.rotX(0.7), (n) => n.cyl(0, -0.04, 0, 0.1, 0.075, 0.2, 8, fur));
        m.cyl(0, 0.07, 0.08, 0.085, 0.085, 0.025, 8, 0x8a2a22);
      },
    },
    {
      n: 'head',
      p: 'neck',
      at: [0, 0.18, 0.14],
      build(m) {
        m.sphere(0, 0, 0, 0.085, 0.08, 0.1, 9, 6, fur);
        m.cbox(0, -0.025, 0.13, 0.036, 0.03, 0.07, dark);
        m.cbox(0, 0.0, 0.2, 0.016, 0.012, 0.01, 0x0c0c0c);
        for (const x of [-0.055, 0.055]) {
          m.cyl(x, 0.05, -0.03, 0.032, 0.004, 0.1, 5, dark);
          m.cbox(x * 0.7, 0.02, 0.085, 0.009, 0.009, 0.008, 0x140c08);
        }
      },
    },
    {
      n: 'tail',
      p: 'body',
      at: [0, 0.06, -0.36],
      build: (m) => m.with(M4.rotX(-2.2), (t) => t.cyl(0, 0, 0, 0.035, 0.012, 0.32, 6, dark)),
    },
    { n: 'legFL', p: 'body', at: [0.08, -0.06, 0.24], build: leg },
    { n: 'legFR', p: 'body', at: [-0.08, -0.06, 0.24], build: leg },
    { n: 'legBL', p: 'body', at: [0.08, -0.06, -0.26], build: leg },
    { n: 'legBR', p: 'body', at: [-0.08, -0.06, -0.26], build: leg },
  ],
  pose({ vx, vz, anim, ai, beh, uid }: Actor): Record<string, Turn> {
    const speed = Math.hypot(vx, vz);
    const reach = clamp(speed / 1.5) * (speed > 3 ? 0.95 : 0.5);
    const turn = (anim / (speed > 3 ? 2.2 : 0.9)) * 2 * Math.PI;
    const s = Math.sin(turn) * reach;
    const late = speed > 3 ? Math.sin(turn + 0.7) * reach : -s;
    const wag = beh === 'fed' ? Math.sin(performance.now() / 60) * 0.7 : Math.sin(uid + anim) * 0.15;
    return {
      body: [speed > 3 ? Math.cos(turn) * 0.1 : 0, 0, 0],
      head: [ai.state === 'idle' ? 0.15 : -0.1, 0, 0],
      tail: [ai.state === 'combat' ? -0.5 : 0, wag, 0],
      legFL: [s, 0, 0],
      legFR: [late, 0, 0],
      legBL: [-s, 0, 0],
      legBR: [-late, 0, 0],
    };
  },
};

const steel = 0x6e6a4c;
const track = 0x24221e;

/** Hull and turret: the second one turns. */
export const tankParts: Readonly<Record<'hull' | 'turret', (m: Meshes) => void>> = {
  hull(m) {
    m.cbox(0, 1.05, 0, 1.15, 0.42, 2.9, steel);
    m.with(M4.chain(M4.translate(0, 1.15, 2.75), M4.rotX(0.7)), (b) => b.cbox(0, 0, 0, 1.15, 0.42, 0.28, steel));
    m.cbox(0, 1.5, -0.5, 1.45, 0.08, 2.3, 0x625e44);
    for (const x of [-1.38, 1.38]) {
      m.cbox(x, 0.62, 0, 0.28, 0.4, 2.7, track);
      for (let at = 0; at < 6; at++) {
        m.with(M4.chain(M4.translate(x + 0.3 * Math.sign(x), 0.45, -2.1 + at * 0.84), M4.rotZ(Math.PI / 2)), (w) =>
          w.cyl(0, -0.04, 0, 0.36, 0.36, 0.08, 10, 0x4a4636),
        );
      }
      m.cbox(x, 1.08, 0, 0.34, 0.04, 2.9, steel);
    }
    m.cbox(0.6, 1.66, -2.4, 0.3, 0.14, 0.3, 0x4e4a38);
    m.cbox(-0.7, 1.7, -1.9, 0.2, 0.2, 0.2, 0x5c4a30);
  },
  turret(m) {
    m.cyl(0, 1.56, -0.1, 1.15, 0.92, 0.62, 10, steel);
    m.cbox(0, 1.86, -0.95, 0.65, 0.24, 0.4, 0x625e44);
    m.cyl(0, 2.16, -0.35, 0.32, 0.3, 0.2, 10, 0x5c5840);
    m.cbox(0, 1.88, 0.9, 0.42, 0.24, 0.2, steel);
    m.with(M4.chain(M4.translate(0, 1.9, 1), M4.rotX(Math.PI / 2)), (gun) => {
      gun.cyl(0, 0, 0, 0.1, 0.075, 2.7, 8, 0x58543e);
      gun.cyl(0, 2.6, 0, 0.12, 0.12, 0.25, 8, 0x3c3a2e);
    });
    m.cbox(0.95, 1.9, 0.1, 0.02, 0.18, 0.18, 0xe0dcc8);
  },
};

export const MODELS: Readonly<Record<string, Model>> = { dog };
