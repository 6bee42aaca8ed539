import { ease } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { HEAD, type Palette, TEAMS } from './cast-measures.ts';
import { dome, headPatch, headPt } from './cast-surface.ts';
import type { CastId, HeadShape, Team } from './types.ts';

type Hat = (b: Builder, h: HeadShape) => void;
const bulbColours = [0xff4040, 0x40ff60, 0xffd040, 0x5080ff, 0xff60ff, 0x40e0ff];
export const glowing = (colour: number, own: number): Colour => [...readColour(colour).slice(0, 3), own];
const smooth = (a: number, b: number, x: number) => ease((x - a) / (b - a));
const halfTurn = M4.rotX(Math.PI / 2);

/** A ring around a head that curls up at the sides and hangs at the front; dark below. */
export function brim(
  b: Builder,
  inner: number,
  outer: number,
  zScale: number,
  curl: number,
  droop: number,
  colour: Colour,
  sides = 24,
): void {
  const at = (a: number, k: 0 | 1, down: number) => {
    const r = k ? outer : inner;
    const y = curl * Math.abs(Math.sin(a)) ** 2.2 * k - droop * Math.max(0, Math.cos(a)) * k * 0.6;
    return [Math.sin(a) * r, y - down, Math.cos(a) * r * zScale];
  };
  // Both faces in one plane would flicker: the lower one lies a millimetre below.
  for (const [down, facing, paint] of [
    [0, 1, colour],
    [0.001, -1, shade(colour, 0.82)],
  ] as const) {
    const tone = readColour(paint);
    b.grid(sides, 1, (u, v) => b.vertex(at(u * 2 * Math.PI, v ? 1 : 0, down), [0, facing, 0], tone, u, v));
  }
}

export const buildHardhat: Hat = (b, { rx, ry, rz }) => {
  b.at(0, 0.55 * ry, 0, () => {
    dome(b, 1.12 * rx, 0.62 * ry, 1.12 * rz, 12, 6, 0xe8b72a);
    b.prism(16, 1.3 * rx, 1.38 * rz, -0.004, 1.3 * rx, 1.38 * rz, 0.008, 0xd9a823);
    b.at(0, 0.02, 0, () => b.box(0.018, 0.55 * ry, 2.1 * rz, 0xd29e20));
    const arc = Array.from({ length: 13 }, (_, at) => {
      const a = (at / 12 - 0.5) * 2.6;
      return [0, 0.62 * ry * Math.cos(a), 1.12 * rz * Math.sin(a)];
    });
    K.tube(
      b,
      arc,
      arc.map(() => 0.008),
      6,
      0xd29e20,
    );
  });
};

export const buildGoggles = (b: Builder, h: HeadShape, onEyes = true): void => {
  const { rx, ry, rz } = h;
  for (const s of [-1, 1]) {
    const [x, y, z] = headPt(h, s * 0.36, onEyes ? 0.12 : 0.62, 1.02);
    b.push(M4.translate(x, onEyes ? y : 0.58 * ry, z + 0.006), M4.rotY(s * 0.34), halfTurn);
    b.prism(12, 0.034, 0.034, -0.012, 0.03, 0.03, 0.016, 0x2a2724);
    b.at(0, 0.018, 0, () => b.prism(12, 0.026, 0.026, -0.002, 0.026, 0.026, 0.002, 0x101012));
    b.pop();
  }
  b.at(0, onEyes ? headPt(h, 0, 0.12)[1] : 0.58 * ry, 0, () =>
    b.prism(18, 1.06 * rx, 1.08 * rz, -0.012, 1.06 * rx, 1.08 * rz, 0.012, 0x221e1b, {
      capTop: false,
      capBottom: false,
    }),
  );
};

export const buildCowboy = (b: Builder, { rx, ry, rz }: HeadShape, colour: Colour): void => {
  b.at(0, 0.66 * ry, -0.005, () => {
    brim(b, 0.95 * rx, 2.3 * rx, 1.05, 0.06, 0.012, colour);
    b.prism(16, 1.06 * rx, 1.08 * rz, 0, 0.98 * rx, rz, 0.13, colour);
    b.prism(16, 1.08 * rx, 1.1 * rz, 0, 1.08 * rx, 1.1 * rz, 0.03, 0x4a3a2a);
    b.at(0, 0.13, 0, () => b.prism(16, 0.98 * rx, rz, 0, 0.5 * rx, 0.8 * rz, 0.03, shade(colour, 0.92)));
  });
};

export const buildCap = (b: Builder, h: HeadShape, colour: Colour): void => {
  const { rx, ry, rz } = h;
  b.at(0, 0.42 * ry, -0.005, () => {
    dome(b, 1.08 * rx, 0.6 * ry, 1.1 * rz, 12, 6, colour);
    b.push(M4.translate(0, 0, rz), M4.rotX(0.12))
      .box(1.5 * rx, 0.012, 0.9 * rz, shade(colour, 0.85))
      .pop();
  });
  const [x, y, z] = headPt(h, -1.5, 0.05, 1.02);
  b.at(x, y, z, () => b.box(0.03, 0.05, 0.04, 0x1a1a1a));
  b.push(M4.translate(x - 0.01, y - 0.06, z + 0.06), M4.rotX(0.9))
    .box(0.008, 0.008, 0.11, 0x1a1a1a)
    .pop();
};

export const buildSlouch = (b: Builder, { rx, ry, rz }: HeadShape, colour: Colour): void => {
  b.at(0, 0.62 * ry, -0.005, () => {
    // Its left side is turned up against the crown.
    const fold = (a: number) => smooth(0.3, 0.85, Math.sin(a));
    const place = (a: number, v: number, down: number): V => {
      const up = fold(a);
      const far = (0.95 + 1.08 * v) * (1 - up) + (1.04 + 0.44 * Math.min(1, v * 1.9)) * up;
      const rise = up * 0.105 * Math.max(0, v - 0.3) * 1.4 - 0.012 * v * v * Math.max(0, Math.cos(a));
      return [Math.sin(a) * far * rx - down * up, rise - down * (1 - up), Math.cos(a) * far * rz];
    };
    for (const [down, tone] of [
      [0, colour],
      [0.005, shade(colour, 0.76)],
    ] as const) {
      const paint = readColour(tone);
      b.grid(32, 6, (u, v) => {
        const a = u * 2 * Math.PI;
        const [k0, k1] = [Math.max(0, v - 0.1), Math.min(1, v + 0.1)];
        const across = V3.sub(place(a + 0.05, v, down), place(a - 0.05, v, down));
        const normal = V3.cross(V3.sub(place(a, k1, down), place(a, k0, down)), across);
        return b.vertex(place(a, v, down), V3.mul(normal, down ? -1 : 1), paint, u, v);
      });
    }
    b.prism(14, 1.06 * rx, 1.08 * rz, 0, 0.9 * rx, 0.95 * rz, 0.1, colour);
    b.prism(14, 1.08 * rx, 1.1 * rz, 0, 1.06 * rx, 1.08 * rz, 0.025, 0x3a2a1c);
  });
};

export const buildParty = (b: Builder, { rx, ry }: HeadShape, colour: Colour): void => {
  b.push(M4.translate(-0.2 * rx, 0.85 * ry, 0), M4.rotZ(0.25));
  b.prism(12, 0.045, 0.045, 0, 0.002, 0.002, 0.15, colour);
  b.at(0, 0.03, 0, () => b.prism(12, 0.04, 0.04, 0, 0.034, 0.034, 0.012, 0xf2d24a));
  b.at(0, 0.08, 0, () => b.prism(12, 0.022, 0.022, 0, 0.019, 0.019, 0.01, 0xf2d24a));
  b.pop();
};

export const buildHorned: Hat = (b, { rx, ry, rz }) => {
  // Pushed back a little, or nobody would see his eyes.
  b.push(M4.translate(0, 0.25 * ry, -0.005), M4.rotX(-0.24));
  dome(b, 1.18 * rx, 0.92 * ry, 1.2 * rz, 12, 7, 0x8a8c8e);
  b.prism(16, 1.2 * rx, 1.22 * rz, -0.03, 1.2 * rx, 1.22 * rz, 0.02, 0x6c6e70, { capTop: false, capBottom: false });
  for (const s of [-1, 1])
    K.tube(
      b,
      [
        [s * rx, 0.04, 0],
        [s * 1.6 * rx, 0.08, 0.02],
        [s * 2 * rx, 0.16, 0.05],
        [s * 2.05 * rx, 0.26, 0.08],
      ],
      [0.032, 0.026, 0.016, 0.004],
      7,
      0xe9dcbc,
    );
  b.pop();
};

export const buildFurcap: Hat = (b, { rx, ry, rz }) => {
  b.at(0, 0.5 * ry, 0, () => {
    b.prism(14, 1.18 * rx, 1.2 * rz, -0.03, 1.18 * rx, 1.2 * rz, 0.03, 0xe4e0d4);
    b.prism(14, 1.05 * rx, 1.08 * rz, 0.02, 1.12 * rx, 1.14 * rz, 0.12, 0x3d5a2a);
    b.at(0, 0.12, 0, () => b.ellipsoid(1.12 * rx, 0.03, 1.14 * rz, 10, 4, 0x4a6a32));
  });
};

export const buildKnit: Hat = (b, { rx, ry, rz }) => {
  b.at(0, 0.42 * ry, 0, () => {
    b.prism(14, 1.16 * rx, 1.18 * rz, -0.03, 1.16 * rx, 1.18 * rz, 0.035, 0x9a9690);
    dome(b, 1.05 * rx, 0.62 * ry, 1.08 * rz, 12, 6, 0xa04030);
    b.at(0, 0.62 * ry, 0, () => b.ellipsoid(0.05, 0.045, 0.05, 8, 5, 0x8a6a4a));
  });
};

const bulb = (b: Builder, at: number, x: number, y: number, z: number) => {
  b.box(0.012, 0.012, 0.012, 0x1c2a1a);
  b.at(x, y, z, () => b.ellipsoid(0.011, 0.02, 0.011, 6, 4, glowing(bulbColours[at % 6]!, 0.85)));
};
/** Fourteen of them, as on a hat or on a coil. */
export function bulbs(
  b: Builder,
  place: (angle: number) => readonly [number, number, number],
  out: readonly [number, number, number],
): void {
  for (let at = 0; at < 14; at++) b.at(...place((at / 14) * 2 * Math.PI), () => bulb(b, at, ...out));
}

export const buildLights: Hat = (b, h) => {
  const { rx, ry, rz } = h;
  buildGoggles(b, h, true);
  bulbs(
    b,
    (a) => {
      const factor = 1.18 + 0.1 * Math.sin(3 * a);
      return [Math.sin(a) * rx * factor, ry * (0.45 + 0.12 * Math.sin(2 * a + 1)), Math.cos(a) * rz * factor];
    },
    [0, 0.022, 0],
  );
  b.at(0, 0.45 * ry, 0, () =>
    b.prism(18, 1.19 * rx, 1.19 * rz, -0.006, 1.19 * rx, 1.19 * rz, 0.006, 0x1c2a1a, {
      capTop: false,
      capBottom: false,
    }),
  );
};

export const buildShades: Hat = (b, h) => {
  const dark = 0x0c0c0e;
  for (const s of [-1, 1]) {
    const [x, y, z] = headPt(h, s * 0.33, 0.1, 1.04);
    b.push(M4.translate(x, y, z + 0.004), M4.rotY(s * 0.3))
      .box(0.07, 0.04, 0.008, dark)
      .pop();
  }
  const [, y, z] = headPt(h, 0, 0.12, 1.05);
  b.at(0, y + 0.008, z, () => b.box(0.04, 0.008, 0.008, dark));
  b.at(0, y + 0.008, 0, () =>
    b.prism(18, 1.04 * h.rx, 1.04 * h.rz, -0.004, 1.04 * h.rx, 1.04 * h.rz, 0.004, dark, {
      capTop: false,
      capBottom: false,
    }),
  );
};

/** Frames; the glass is drawn apart, so that one sees the eyes through it. */
export const buildGlasses = (b: Builder, h: HeadShape, colour: Colour = 0x2a2a2a): void => {
  const rim = Array.from({ length: 15 }, (_, at) => {
    const a = (at / 14) * 2 * Math.PI;
    return [Math.sin(a) * 0.031, Math.cos(a) * 0.031, 0];
  });
  onLenses(
    h,
    () =>
      K.tube(
        b,
        rim,
        rim.map(() => 0.003),
        5,
        colour,
      ),
    b,
  );
  const [, y, z] = headPt(h, 0, 0.12, 1.06);
  b.at(0, y + 0.006, z + 0.004, () => b.box(0.03, 0.006, 0.006, colour));
  for (const s of [-1, 1])
    K.tube(
      b,
      [
        [s * 0.72 * h.rx, y + 0.008, z * 0.82],
        [s * 1.05 * h.rx, y + 0.008, 0.4 * h.rz],
        [s * 1.04 * h.rx, y + 0.002, -0.01],
      ],
      [0.0024, 0.0024, 0.0024],
      5,
      colour,
    );
};

export const buildLenses = (b: Builder, h: HeadShape, glass: Colour = [0.85, 0.92, 0.94, 0.35, 0.24]): void => {
  onLenses(
    h,
    () => {
      K.discXY(b, 0, 0, 0.001, 0.0305, 14, glass);
      // A streak of light over each.
      b.push(M4.rotZ(-0.7)).box(0.008, 0.036, 0.0008, [1, 1, 1, 1, 0.34]).pop();
    },
    b,
  );
};

function onLenses(h: HeadShape, build: () => void, b: Builder): void {
  for (const s of [-1, 1]) {
    const [x, y, z] = headPt(h, s * 0.36, 0.12, 1.05);
    b.push(M4.translate(x, y, z + 0.012), M4.rotY(s * 0.2));
    build();
    b.pop();
  }
}

export const buildEyeball: Hat = (b, { rx, ry, rz }) => {
  b.at(0, 0.25 * ry, 0.01, () => {
    b.ellipsoid(1.75 * rx, 1.45 * ry, 1.65 * rz, 16, 12, 0xf2eee6);
    b.push(M4.translate(0, 0.02, 1.62 * rz), halfTurn)
      .prism(16, 0.075, 0.075, -0.004, 0.075, 0.075, 0.004, 0x5a7a3a)
      .pop();
    b.push(M4.translate(0, 0.02, 1.645 * rz), halfTurn)
      .prism(14, 0.04, 0.04, -0.003, 0.04, 0.04, 0.003, 0x0e0e0e)
      .pop();
    b.at(0, 1.42 * ry, -0.01, () => {
      b.prism(12, 0.06, 0.06, 0, 0.055, 0.055, 0.06, 0x2a2a2a);
      b.prism(14, 0.1, 0.1, -0.006, 0.1, 0.1, 0.006, 0x2a2a2a);
    });
  });
};

export const buildCatmask: Hat = (b, h) => {
  const [cream, ink] = [0xece6dc, 0x1a1a1a];
  const [, y, z] = headPt(h, 0, -0.1, 1.08);
  b.at(0, y, z - 0.02, () => {
    b.ellipsoid(0.95 * h.rx, 0.85 * h.ry, 0.05, 12, 8, cream);
    for (const s of [-1, 1]) {
      b.at(s * 0.035, 0.03, 0.04, () => b.ellipsoid(0.02, 0.026, 0.01, 8, 5, ink));
      b.push(M4.translate(s * 0.06, 0.1, 0), M4.rotZ(-s * 0.4))
        .prism(3, 0.03, 0.02, 0, 0.002, 0.002, 0.07, cream)
        .pop();
      for (let i = 0; i < 3; i++)
        b.push(M4.translate(s * 0.06, -0.035 - 0.012 * i, 0.045), M4.rotZ(s * (0.2 - 0.2 * i)))
          .box(0.07, 0.004, 0.004, ink)
          .pop();
    }
    b.at(0, -0.01, 0.05, () => b.ellipsoid(0.012, 0.009, 0.008, 6, 4, ink));
    b.at(0, -0.05, 0.045, () => b.box(0.05, 0.004, 0.004, ink));
  });
};

export const buildGreathelm: Hat = (b, { rx, ry, rz }) => {
  b.prism(16, 1.28 * rx, 1.25 * rz, -1.05 * ry, 1.2 * rx, 1.18 * rz, 0.82 * ry, 0x2a2a2e, { capBottom: false });
  b.at(0, 0.82 * ry, 0, () => b.prism(16, 1.2 * rx, 1.18 * rz, -0.004, 1.2 * rx, 1.18 * rz, 0.004, 0x232326));
  b.at(0, 0.12 * ry, 1.2 * rz, () => b.box(1.5 * rx, 0.022, 0.02, 0x050505));
  b.at(0, -0.35 * ry, 1.21 * rz, () => b.box(0.012, 0.9 * ry, 0.02, 0x3a3a40));
  for (let i = 0; i < 6; i++)
    b.at(0.5 * rx + 0.02 * (i % 2), -0.3 * ry - 0.025 * Math.floor(i / 2), 1.1 * rz, () =>
      b.box(0.01, 0.01, 0.02, 0x050505),
    );
};

export const buildFedora: Hat = (b, { rx, ry, rz }) => {
  const colour = 0x7a5a3a;
  b.at(0, 0.62 * ry, -0.005, () => {
    brim(b, 0.95 * rx, 1.9 * rx, 1.05, 0.03, 0.02, colour);
    b.prism(16, 1.05 * rx, 1.06 * rz, 0, 0.92 * rx, 0.94 * rz, 0.12, colour);
    b.prism(16, 1.07 * rx, 1.08 * rz, 0, 1.07 * rx, 1.08 * rz, 0.028, 0x2a1a10);
    b.at(0, 0.12, 0, () => b.prism(16, 0.92 * rx, 0.94 * rz, 0, 0.7 * rx, 0.6 * rz, 0.02, shade(colour, 0.9)));
    b.push(M4.translate(0.5 * rx, 0.04, 0.95 * rz), M4.rotY(0.5), M4.rotZ(0.12))
      .box(0.065, 0.04, 0.004, 0xf2f0ea)
      .pop();
  });
};

/** The trooper's own: so low that he sees only what he stands on. */
const buildHelmet = (b: Builder, { rx, ry, rz }: HeadShape, colour: Colour): void => {
  b.push(M4.translate(0, 0.2 * ry, -0.004), M4.rotX(0.1));
  dome(b, 1.2 * rx, 0.98 * ry, 1.2 * rz, 18, 8, colour);
  b.prism(18, 1.5 * rx, 1.5 * rz, -0.05, 1.2 * rx, 1.2 * rz, 0.002, colour, { capTop: false, capBottom: false });
  b.prism(18, 1.52 * rx, 1.52 * rz, -0.056, 1.52 * rx, 1.52 * rz, -0.048, shade(colour, 0.7), {
    capTop: false,
    capBottom: false,
  });
  b.at(0, 0.005, 0, () =>
    b.prism(18, 1.215 * rx, 1.215 * rz, 0, 1.2 * rx, 1.2 * rz, 0.018, shade(colour, 0.62), {
      capTop: false,
      capBottom: false,
    }),
  );
  b.pop();
  for (const side of [-1, 1])
    K.tube(
      b,
      [
        [side * 1.12 * rx, 0.1 * ry, 0.02],
        [side * 1.03 * rx, -0.6 * ry, 0.035],
        [side * 0.75 * rx, -1.02 * ry, 0.05],
      ],
      [0.005, 0.005, 0.005],
      5,
      0x4a3a2a,
    );
};

/** All he owns, one on the other. */
const buildHatstack: Hat = (b, h) => {
  buildHardhat(b, h);
  const { rx, ry, rz } = h;
  const on = (y: number, x: number, lean: number, size: number, build: () => void) => {
    b.push(M4.translate(x, y, 0), M4.rotZ(lean), M4.scale(size, size, size));
    build();
    b.pop();
  };
  on(0.5 * ry, 0.004, -0.07, 0.92, () => buildFedora(b, h));
  on(1.18 * ry, 0.016, 0.1, 0.86, () => buildSlouch(b, h, 0x6a7a4a));
  on(1.72 * ry, 0.008, 0.04, 0.8, () => buildFurcap(b, h));
  on(2.38 * ry, -0.002, 0.16, 0.74, () => {
    b.at(0, 0.55 * ry, 0, () => {
      b.prism(14, 1.6 * rx, 1.6 * rz, -0.005, 1.6 * rx, 1.6 * rz, 0.005, 0x2a2830);
      b.prism(14, 1.02 * rx, 1.02 * rz, 0, 1.1 * rx, 1.1 * rz, 0.15, 0x2a2830);
      b.prism(14, 1.05 * rx, 1.05 * rz, 0.002, 1.06 * rx, 1.06 * rz, 0.03, 0xa83a34);
    });
  });
  on(2.86 * ry, -0.016, 0.06, 0.9, () => buildParty(b, h, 0x4ab0c8));
};

/** Somebody else decides what its wearer does. */
const buildControlHelmet: Hat = (b, h) => {
  const { rx, ry, rz } = h;
  b.at(0, 0.32 * ry, -0.004, () => {
    dome(b, 1.2 * rx, 0.86 * ry, 1.2 * rz, 16, 7, 0xb4b8ba);
    b.prism(16, 1.24 * rx, 1.24 * rz, -0.022, 1.24 * rx, 1.24 * rz, 0.012, 0x55595e, {
      capTop: false,
      capBottom: false,
    });
    b.at(0, 0.84 * ry, 0, () => {
      b.prism(10, 0.03, 0.03, 0, 0.02, 0.02, 0.02, 0x55595e);
      b.prism(6, 0.004, 0.004, 0.02, 0.004, 0.004, 0.13, 0x8a8e92);
      b.at(0, 0.14, 0, () => b.ellipsoid(0.016, 0.016, 0.016, 10, 7, glowing(0xff5a3a, 0.9)));
      for (const [y, r] of [
        [0.055, 0.034],
        [0.085, 0.024],
      ] as const)
        b.at(0, y, 0, () => b.prism(12, r, r, -0.002, r, r, 0.002, 0xc8a84a));
    });
    for (const [a, tone] of [
      [-0.45, 0x6ad86a],
      [0, 0xffc83a],
      [0.45, 0x6ad86a],
    ] as const)
      b.at(Math.sin(a) * 1.25 * rx, -0.004, Math.cos(a) * 1.25 * rz, () =>
        b.ellipsoid(0.009, 0.009, 0.009, 8, 5, glowing(tone, 0.9)),
      );
    for (const side of [-1, 1]) {
      b.push(M4.translate(side * 1.22 * rx, -0.03, 0), M4.rotZ(Math.PI / 2))
        .prism(12, 0.036, 0.036, -0.016, 0.036, 0.036, 0.016, 0x6a6e74)
        .pop();
      K.tube(
        b,
        [
          [side * 1.24 * rx, 0, -0.01],
          [side * 1.35 * rx, 0.07, -0.05],
          [side * 0.8 * rx, 0.11, -0.06],
          [side * 0.3 * rx, 0.1, -0.02],
        ],
        [0.006, 0.006, 0.006, 0.006],
        6,
        side > 0 ? 0xc8402c : 0x2c6ac0,
      );
    }
  });
};

/** Drawn over the head. */
const buildHood = (b: Builder, h: HeadShape, colour: Colour): void => {
  const edge = 0.62;
  headPatch(b, h, 1.23, [edge, 2 * Math.PI - edge], [-1.25, Math.PI / 2], [20, 12], colour);
  headPatch(b, h, 1.23, [-edge, edge], [0.62, Math.PI / 2], [6, 5], colour);
  const rim = Array.from({ length: 17 }, (_, at) => {
    const u = at / 16;
    const side = u < 0.5 ? -1 : 1;
    const far = Math.abs(u - 0.5) * 2;
    return far < 0.35
      ? headPt(h, side * edge * (far / 0.35), 0.64, 1.24)
      : headPt(h, side * edge, 0.64 - (far - 0.35) * 2.7, 1.24);
  });
  K.tube(
    b,
    rim,
    rim.map(() => 0.011),
    7,
    shade(colour, 0.86),
  );
};

export interface Wear {
  build(b: Builder, h: HeadShape, palette: Palette, team: Team): void;
  /** How much hair it leaves: all of it, what grows below its rim, or nothing of the head. */
  hides: 'nothing' | 'hair' | 'head';
  /** It has something before the eyes already. */
  coversEyes?: boolean;
}
const over = (build: Wear['build'], hides: Wear['hides'] = 'hair'): Wear => ({ build, hides });

/** Everything that can be on a head, by the word of an actor. */
export const HATS: Readonly<Record<string, Wear>> = {
  hardhat: over(buildHardhat),
  cowboy: over((b, h) => buildCowboy(b, h, 0x8a6238)),
  cap: over((b, h, _, team) => buildCap(b, h, TEAMS[team].main)),
  slouch: over((b, h, p) => buildSlouch(b, h, p.trim)),
  party: over((b, h, _, team) => buildParty(b, h, TEAMS[team].main), 'nothing'),
  horned: over(buildHorned),
  furcap: over(buildFurcap),
  knit: over(buildKnit),
  hardlights: {
    build(b, h) {
      buildHardhat(b, h);
      buildLights(b, h);
    },
    hides: 'hair',
    coversEyes: true,
  },
  eyeball: over(buildEyeball, 'head'),
  catmask: over(buildCatmask, 'nothing'),
  greathelm: over(buildGreathelm, 'head'),
  fedora: over(buildFedora),
  fedoraPress: over(buildFedora),
  goggles: over((b, h) => buildGoggles(b, h, false), 'nothing'),
  hatstack: over(buildHatstack),
  ctlHelmet: over(buildControlHelmet),
  helmet: over((b, h, p) => buildHelmet(b, h, p.trim)),
  hood: over((b, h, p) => buildHood(b, h, p.sleeve)),
};

export interface Eyewear {
  build: Wear['build'];
  glass?(b: Builder, h: HeadShape): void;
}
export const EYEWEAR: Readonly<Record<string, Eyewear>> = {
  shades: { build: buildShades },
  glasses: { build: (b, h) => buildGlasses(b, h), glass: (b, h) => buildLenses(b, h) },
  aviators: {
    build: (b, h) => buildGlasses(b, h, 0xc8a44a),
    glass: (b, h) => buildLenses(b, h, [0.1, 0.17, 0.15, 0.1, 0.84]),
  },
  goggles: { build: (b, h) => buildGoggles(b, h, true) },
};

/** What a class wears unless an actor says otherwise. */
export const OWN: Readonly<Record<CastId, { hat?: string; eyewear?: string }>> = {
  zippet: { hat: 'cap' },
  korvash: { hat: 'helmet' },
  torchel: {},
  grennik: { hat: 'knit' },
  hulmar: {},
  tinkrel: { hat: 'hardhat', eyewear: 'goggles' },
  salvik: { eyewear: 'glasses' },
  farsel: { hat: 'slouch' },
  slinque: {},
  man: {},
};
export const headOf = (cls: CastId): HeadShape => HEAD[cls] ?? HEAD.korvash;
