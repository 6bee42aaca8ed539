/*
 * Builds hats, masks and glasses out of simple solids, straight into the `Builder` it is given.
 * The origin is the middle of the head, y is up and the face looks towards +z. Sizes written with
 * `rx`, `ry` and `rz` grow with the head, plain numbers stay the same on everybody. What has to
 * touch the face finds its place through `headPt`, by yaw, pitch and a scale a little above 1.
 * Transforms are pushed and popped in pairs, so one builder can be called inside another's frame,
 * as a stack of hats does.
 */
import { ease } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { dome, headPt } from './cast-surface.ts';
import type { HeadShape } from './types.ts';

export type Hat = (b: Builder, h: HeadShape) => void;
const bulbColours = [0xff4040, 0x40ff60, 0xffd040, 0x5080ff, 0xff60ff, 0x40e0ff];
/**
 * Keeps red, green and blue and sets the fourth number to `own`, whatever `readColour` gave there.
 */
export const glowing = (colour: number, own: number): Colour => [...readColour(colour).slice(0, 3), own];
/**
 * Hands `ease` numbers outside 0 to 1 too: for a = 0.3, b = 0.85 and x = 0 it is about −0.55. The
 * fold of the slouch hat relies on what `ease` makes of them.
 */
const smooth = (a: number, b: number, x: number) => ease((x - a) / (b - a));
/**
 * A quarter turn about x. It lays a prism, which stands along y, along z, so that its disc looks
 * forward.
 */
export const halfTurn = M4.rotX(Math.PI / 2);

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
  // Angle 0 is the front. `k` is 0 at the inner edge, which therefore stays level against the
  // crown, and 1 at the outer one. With the cowboy hat's curl of 0.06 and droop of 0.012 the sides
  // rise by 0.06 and the front sinks by 0.012 · 0.6 = 0.0072.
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
    // There is a single row, so v is 0 or 1 and picks the edge. The normals point straight up or
    // down and leave the curl out of the shading.
    b.grid(sides, 1, (u, v) => b.vertex(at(u * 2 * Math.PI, v ? 1 : 0, down), [0, facing, 0], tone, u, v));
  }
}

export const buildHardhat: Hat = (b, { rx, ry, rz }) => {
  b.at(0, 0.55 * ry, 0, () => {
    dome(b, 1.12 * rx, 0.62 * ry, 1.12 * rz, 12, 6, 0xe8b72a);
    b.prism(16, 1.3 * rx, 1.38 * rz, -0.004, 1.3 * rx, 1.38 * rz, 0.008, 0xd9a823);
    b.at(0, 0.02, 0, () => b.box(0.018, 0.55 * ry, 2.1 * rz, 0xd29e20));
    // A rib over the crown from back to front, 1.3 radians to each side of the top. It ends about
    // 0.17 of `ry` above the brim instead of running into it.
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
    // Pushed up, the cups take their height from the strap below, 0.58 of `ry`, and only x and z
    // from the head. Change both heights together. The turn about y lets each cup look a little
    // outward, as the face curves.
    b.push(M4.translate(x, onEyes ? y : 0.58 * ry, z + 0.006), M4.rotY(s * 0.34), halfTurn);
    b.prism(12, 0.034, 0.034, -0.012, 0.03, 0.03, 0.016, 0x2a2724);
    // Under the quarter turn local y points forward: the dark glass lies from 0.016 to 0.02, right
    // in front of the cup's end.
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
    // The brim begins at 0.95, inside the crown's 1.06, so no gap opens between them. The band at
    // 1.08 covers the seam.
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
  // An earpiece at one side, with a bar that slants forward and down from it. It is placed outside
  // the cap's frame, because it belongs to the ear and must stay there if the cap is moved.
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
    // A point of the brim: `a` goes around, `v` from the crown outward. Where it isn't folded, the
    // radius grows from 0.95 to 2.03. Where it is, it stops at 1.48 about halfway out and the rest
    // goes up, to 0.105 · 0.7 · 1.4, about 0.103 at the edge, which is as high as the crown beside
    // it.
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
        // Held within the brim, so at its two edges the slope is taken from one side only.
        const [k0, k1] = [Math.max(0, v - 0.1), Math.min(1, v + 0.1)];
        const across = V3.sub(place(a + 0.05, v, down), place(a - 0.05, v, down));
        const normal = V3.cross(V3.sub(place(a, k1, down), place(a, k0, down)), across);
        // Both faces run through the same grid, so the normal of the lower one has to be turned
        // over.
        return b.vertex(place(a, v, down), V3.mul(normal, down ? -1 : 1), paint, u, v);
      });
    }
    b.prism(14, 1.06 * rx, 1.08 * rz, 0, 0.9 * rx, 0.95 * rz, 0.1, colour);
    b.prism(14, 1.08 * rx, 1.1 * rz, 0, 1.06 * rx, 1.08 * rz, 0.025, 0x3a2a1c);
  });
};

export const buildParty = (b: Builder, { rx, ry }: HeadShape, colour: Colour): void => {
  b.push(M4.translate(-0.2 * rx, 0.85 * ry, 0), M4.rotZ(0.25));
  // The cone has the same size on any head; only its place depends on the measures. At height 0.03
  // its radius is about 0.036, so the first band, 0.04 wide there, stands out from it.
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
  // The horns start at `rx`, inside the dome's 1.18, which hides their open roots. From there they
  // bend outward and up and thin out from 0.032 to 0.004.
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
    // Same width as the upper end of the crown, so the rounded top closes it without a step.
    b.at(0, 0.12, 0, () => b.ellipsoid(1.12 * rx, 0.03, 1.14 * rz, 10, 4, 0x4a6a32));
  });
};

export const buildKnit: Hat = (b, { rx, ry, rz }) => {
  b.at(0, 0.42 * ry, 0, () => {
    b.prism(14, 1.16 * rx, 1.18 * rz, -0.03, 1.16 * rx, 1.18 * rz, 0.035, 0x9a9690);
    dome(b, 1.05 * rx, 0.62 * ry, 1.08 * rz, 12, 6, 0xa04030);
    // Sits at the height given to the dome, so it has to move when that changes.
    b.at(0, 0.62 * ry, 0, () => b.ellipsoid(0.05, 0.045, 0.05, 8, 5, 0x8a6a4a));
  });
};

/**
 * The socket stays at the origin and the glass goes to the offset, so a caller can let bulbs stand
 * up or point away from what they hang on. Colours repeat after six: number 6 is red again, like
 * number 0.
 */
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
  // Divided by 14, not 13: the last bulb stops one step short of the full turn and doesn't land on
  // the first.
  for (let at = 0; at < 14; at++) b.at(...place((at / 14) * 2 * Math.PI), () => bulb(b, at, ...out));
}

export const buildLights: Hat = (b, h) => {
  const { rx, ry, rz } = h;
  buildGoggles(b, h, true);
  bulbs(
    b,
    (a) => {
      // Whole multiples of the angle make the string wavy and still let it close. It swings
      // between 1.08 and 1.28 of the head's width, around the wire at 1.19.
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
  // Bridge and band take their height from the middle of the face, so that they line up with each
  // other.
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
  // The fifteenth point falls on the first one again, which closes the ring.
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
  // Each arm starts beside the front, bends out past the temple and ends just behind the middle of
  // the head, near the ear.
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
      // A hair smaller than the rim's 0.031, so the frame covers the edge of the glass.
      K.discXY(b, 0, 0, 0.001, 0.0305, 14, glass);
      // A streak of light over each.
      b.push(M4.rotZ(-0.7)).box(0.008, 0.036, 0.0008, [1, 1, 1, 1, 0.34]).pop();
    },
    b,
  );
};

/**
 * Runs `build` once for each eye, with the origin in the middle of the lens. Frames and glass both
 * come through here, so the glass stays in its rim even when the two are drawn at different times.
 */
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
    // Larger than the head on all sides, as it takes the head's place.
    b.ellipsoid(1.75 * rx, 1.45 * ry, 1.65 * rz, 16, 12, 0xf2eee6);
    b.push(M4.translate(0, 0.02, 1.62 * rz), halfTurn)
      .prism(16, 0.075, 0.075, -0.004, 0.075, 0.075, 0.004, 0x5a7a3a)
      .pop();
    // The pupil lies further out than the iris, 1.645 against 1.62 of `rz`, or the iris would
    // cover it.
    b.push(M4.translate(0, 0.02, 1.645 * rz), halfTurn)
      .prism(14, 0.04, 0.04, -0.003, 0.04, 0.04, 0.003, 0x0e0e0e)
      .pop();
    // Set at 1.42 of `ry`, a little below the top of the ball at 1.45, so that the small hat
    // doesn't float.
    b.at(0, 1.42 * ry, -0.01, () => {
      b.prism(12, 0.06, 0.06, 0, 0.055, 0.055, 0.06, 0x2a2a2a);
      b.prism(14, 0.1, 0.1, -0.006, 0.1, 0.1, 0.006, 0x2a2a2a);
    });
  });
};

export const buildCatmask: Hat = (b, h) => {
  const [cream, ink] = [0xece6dc, 0x1a1a1a];
  // Only height and depth are used: the mask is one flat piece before the middle of the face, and
  // its features are placed from there.
  const [, y, z] = headPt(h, 0, -0.1, 1.08);
  b.at(0, y, z - 0.02, () => {
    b.ellipsoid(0.95 * h.rx, 0.85 * h.ry, 0.05, 12, 8, cream);
    for (const s of [-1, 1]) {
      b.at(s * 0.035, 0.03, 0.04, () => b.ellipsoid(0.02, 0.026, 0.01, 8, 5, ink));
      b.push(M4.translate(s * 0.06, 0.1, 0), M4.rotZ(-s * 0.4))
        .prism(3, 0.03, 0.02, 0, 0.002, 0.002, 0.07, cream)
        .pop();
      // Three whiskers a side, tilted by 0.2, 0 and −0.2. Multiplying by `s` mirrors them, so they
      // fan out on both sides.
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
  // Open below for the neck; the plate that follows closes the top.
  b.prism(16, 1.28 * rx, 1.25 * rz, -1.05 * ry, 1.2 * rx, 1.18 * rz, 0.82 * ry, 0x2a2a2e, { capBottom: false });
  b.at(0, 0.82 * ry, 0, () => b.prism(16, 1.2 * rx, 1.18 * rz, -0.004, 1.2 * rx, 1.18 * rz, 0.004, 0x232326));
  // The slit is a dark bar on the front, not a hole: nothing of the face shows through it.
  b.at(0, 0.12 * ry, 1.2 * rz, () => b.box(1.5 * rx, 0.022, 0.02, 0x050505));
  b.at(0, -0.35 * ry, 1.21 * rz, () => b.box(0.012, 0.9 * ry, 0.02, 0x3a3a40));
  // Two columns and three rows of breathing holes, on one side only. Number 5 is in the second
  // column and the third row: 0.02 across and 0.05 down from the first.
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
    // A card stuck in the band, turned to follow the crown. It is part of the hat, so each fedora
    // has it, also the one in the stack.
    b.push(M4.translate(0.5 * rx, 0.04, 0.95 * rz), M4.rotY(0.5), M4.rotZ(0.12))
      .box(0.065, 0.04, 0.004, 0xf2f0ea)
      .pop();
  });
};
