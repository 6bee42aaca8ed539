// Whatever is cooked with, eaten from, or eaten. Metres, y up; long tools point along −z from the end that is held.
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { boxAt, buildHandle, cyl, disc, flatPoly, lathe, roundRect, wallLoop } from './shapes.ts';

/**
 * The profiles in buildFryPan are derived from these, so a change here moves the outer and the
 * inner wall together. The floor is the height of the cooking surface above the underside.
 */
export const FRY = { bottom: 0.104, rim: 0.13, height: 0.044, floor: 0.004, handle: 2.2 } as const;
export const SAUCE = { rim: 0.102, height: 0.098, floor: 0.004, handle: 0.75 } as const;
export const BOWL = { rim: 0.1, height: 0.06, floor: 0.008 } as const;
/**
 * Width and depth are measured at the top edge; the foot is 0.01 smaller both ways.
 */
export const BOX = { width: 0.25, depth: 0.18, rad: 0.04, height: 0.068 } as const;
const steel = [0.86, 0.87, 0.9, 0.12] as const;

/** A pan is placed as it is, and turned so that its handle points away from the other one. */
export const panMatrix = (M: Matrix | undefined, handle: number): Matrix => M4.mul(M ?? M4.ident(), M4.rotY(handle));

// ── Pans and dishes ──

export interface Pan {
  /**
   * Outside and inside are separate meshes because they carry different textures, named in tex and
   * texIn.
   */
  outer: Mesh;
  inner: Mesh;
  handle: Mesh;
  tex: string;
  texIn: string;
}
/**
 * Turns three fill functions into three meshes and adds the texture names, which are the same for
 * both pans.
 */
const pan = (r: Renderer, fill: Record<'outer' | 'inner' | 'handle', (b: Builder) => unknown>): Pan => ({
  outer: r.build(fill.outer),
  inner: r.build(fill.inner),
  handle: r.build(fill.handle),
  tex: 'granite',
  texIn: 'graniteInner',
});

export function buildFryPan(r: Renderer): Pan {
  const { bottom, rim, height: h, floor } = FRY;
  return pan(r, {
    outer(b) {
      // Pairs of radius and height, from the foot up. The last one, 0.126 at 0.047, is also the
      // last of the inner profile, so the two shells meet along the lip. Move one and the other
      // has to follow.
      const profile = [
        [bottom, 0],
        [bottom + 0.006, 0.002],
        [rim - 0.004, h - 0.004],
        [rim, h],
        [rim - 0.004, h + 0.003],
      ];
      lathe(b, profile, 48, [0.75, 0.75, 0.78, 0], { repeat: [8, 1] });
      // The outer profile starts at the radius of the bottom and not at the middle, so the
      // underside needs this disc to close it.
      disc(b, bottom, 0.0005, 32, 0x202022);
    },
    inner(b) {
      // Starts at radius 0, so the floor is part of the same surface as the wall. It is flat out
      // to 0.094 and then curves up.
      const profile = [
        [0, floor],
        [bottom - 0.01, floor],
        [bottom - 0.002, floor + 0.004],
        [rim - 0.008, h - 0.001],
        [rim - 0.004, h + 0.003],
      ];
      // Has the same 48 segments as the outer wall, so the two edges coincide at the lip. It faces
      // inward because it is seen from within.
      lathe(b, profile, 48, [0.86, 0.86, 0.9, 0], { repeat: [10, 2], inward: true });
    },
    handle: (b) => buildHandle(b, 0.19, 0.012, 0.016),
  });
}

export function buildSaucepan(r: Renderer): Pan {
  const { rim, height: h, floor } = SAUCE;
  return pan(r, {
    outer(b) {
      // As with the frying pan, this and the inner profile end in one point: 0.099 at a height of
      // 0.1.
      const profile = [
        [0.094, 0],
        [0.097, 0.003],
        [rim, h - 0.004],
        [rim + 0.002, h],
        [rim - 0.003, h + 0.002],
      ];
      lathe(b, profile, 44, [0.72, 0.72, 0.75, 0], { repeat: [7, 1.4] });
      disc(b, 0.094, 0.0005, 32, 0x202022);
    },
    inner(b) {
      const profile = [
        [0, floor],
        [0.088, floor],
        [0.093, floor + 0.005],
        [rim - 0.005, h - 0.001],
        [rim - 0.003, h + 0.002],
      ];
      lathe(b, profile, 44, [0.72, 0.72, 0.75, 0], { repeat: [8, 2.5], inward: true });
    },
    handle: (b) => buildHandle(b, 0.17, 0.012, 0.015),
  });
}

export function buildBox(r: Renderer): Record<'walls' | 'lip' | 'content', Mesh> {
  const { width: w, depth: d, rad, height: h } = BOX;
  // The corner radius changes by half of what the sides change by, which keeps the outline at an
  // even distance from the original. The number of corner steps stays the same, so that wallLoop
  // can join one outline to another.
  const around = (more: number, round: number) => roundRect(w + more, d + more, rad + round, 5);
  return {
    walls: r.build((b) => {
      // The foot is 0.24 by 0.17 and the walls lean out to 0.25 by 0.18.
      const low = around(-0.01, -0.005);
      wallLoop(b, low, around(0, 0), 0, h, [0.92, 0.9, 0.86, 0], true);
      flatPoly(b, low, 0.001, [0.9, 0.88, 0.84, 0], w, d);
    }),
    lip: r.build((b) => {
      // The lip goes 4 mm outwards while rising 3 mm, then drops straight down by 5 mm, so that
      // its edge has some thickness.
      const out = around(0.008, 0.004);
      wallLoop(b, around(0, 0), out, h, h + 0.003, [0.96, 0.95, 0.92, 0], true);
      wallLoop(b, out, out, h + 0.003, h - 0.002, [0.86, 0.85, 0.82, 0], true);
    }),
    content: r.build((b) => flatPoly(b, around(-0.008, -0.004), 0, 0xffffff, w, d)),
  };
}

/**
 * The curve is given in fractions of radius and height, so both shells follow BOWL. The inner one
 * is flat out to 0.71 × 0.096 = 0.068. At the top the shells end 4 mm apart, and the blue ring
 * bridges that gap.
 */
export const buildBowl = (r: Renderer): Record<'outer' | 'inner' | 'rim', Mesh> => {
  const { rim, height: h, floor } = BOWL;
  // A flat floor, wide enough for what is sold as a brick.
  const curve = (more: number, low: number) =>
    [
      [0, 0],
      [0.71, 0],
      [0.8, 0.08],
      [0.9, 0.42],
      [1, 1],
    ].map(([r, y]) => [r! * (rim - more), low + (h - low) * y!]);
  return {
    outer: r.build((b) => lathe(b, curve(0, 0.002), 36, 0xe8e4d8)),
    inner: r.build((b) => lathe(b, curve(0.004, floor), 36, 0xf4f0e6, { inward: true })),
    rim: r.build((b) =>
      lathe(
        b,
        [
          [rim, h],
          [rim - 0.002, h + 0.002],
          [rim - 0.004, h],
        ],
        36,
        0x3a6ab0,
      ),
    ),
  };
};

// ── Jars and cans ──

/** A label around something, its middle at the front. */
function wrapped(b: Builder, r: number, y0: number, y1: number, seg: number): void {
  // The pop below takes this half turn off again, so the caller's transform is left as it was.
  b.push(M4.rotY(Math.PI));
  cyl(b, r, y0, y1, seg, 0xffffff, false);
  b.pop();
}
/** A narrow one goes round more than once, so that its letters keep their width. */
function repeated(b: Builder, r: number, y0: number, y1: number, seg: number): void {
  // One copy of the label is taken to be twice as wide as it is high: 2πr divided by twice the
  // height. For jarDromik that is π × 0.0332 / 0.04 = 2.6, so three copies. The number has to be
  // whole, or the pattern would break where the ends meet.
  const times = Math.max(1, Math.round((Math.PI * r) / (y1 - y0)));
  const paint = [1, 1, 1, 0];
  b.grid(seg, 1, (u, v) => {
    // The middle of the grid, u = 0.5, looks along +z, and the seam ends up at the back. Texture u
    // leaves the range 0 to 1 when there are several copies, so the texture has to repeat.
    const a = (u - 0.5) * 2 * Math.PI;
    const [s, c] = [Math.sin(a), Math.cos(a)];
    return b.vertex([r * s, y0 + (y1 - y0) * v, r * c], [s, 0, c], paint, 0.5 + (u - 0.5) * times, v);
  });
}

export interface Jar {
  R: number;
  h: number;
  glass: Mesh;
  /**
   * Null when the content is zero.
   */
  fill: Mesh | null;
  label: Mesh;
  lid: Mesh;
}
export function buildJar(r: Renderer, R: number, h: number, bodyCol: Colour, lidCol: Colour, content: number): Jar {
  const glass = [
    [0.9 * R, 0],
    [R, 0.01],
    [R, 0.82 * h],
    [0.8 * R, 0.92 * h],
    [0.78 * R, h],
  ];
  // Begins and ends at radius 0, so the filling has a bottom and a flat top. The content is a
  // share of the full height: 0.86 of 0.115 puts the surface at about 0.099.
  const inside = [
    [0, 0.004],
    [0.86 * R, 0.006],
    [0.95 * R, 0.012],
    [0.95 * R, h * content],
    [0, h * content],
  ];
  // The label stands 1.2 mm off the glass so that the two do not flicker through each other. The
  // lid is built from its own zero, so setting it on the neck is left to the caller.
  return {
    R,
    h,
    glass: r.build((b) => lathe(b, glass, 24, [0.86, 0.9, 0.92, 0])),
    fill: content ? r.build((b) => lathe(b, inside, 22, bodyCol)) : null,
    label: r.build((b) => repeated(b, R + 0.0012, 0.22 * h, 0.62 * h, 24)),
    lid: r.build((b) => cyl(b, 0.82 * R, 0, 0.12 * h, 22, lidCol)),
  };
}
/**
 * The values stand in the order of buildJar's parameters after the renderer: radius, height, body
 * colour, lid colour, content.
 */
export const jarKinds = {
  jar: [0.034, 0.115, 0x9a2a18, 0xd8b040, 0.86],
  pickles: [0.043, 0.135, [0.62, 0.3, 0.16, 0], 0x3a8a4a, 0.84],
  jarDromik: [0.032, 0.1, 0x8a3a20, 0xc83a30, 0.86],
  /** The only thing here that he has not sold. */
  cream: [0.034, 0.11, 0xfaf4e4, 0x4a80b8, 0.86],
  jarPaste: [0.036, 0.08, 0x7a5a40, 0x2c2c34, 0.8],
} as const;
export type JarKind = keyof typeof jarKinds;

/** A can of fish: 0.066 by 0.084. */
export const CAN = { r: 0.042, h: 0.064 } as const;
/**
 * The closed top and the opened one are separate meshes, so either can be drawn on the same can.
 * The label ends 4 mm from both edges and the tin bands are 5 mm high and a little wider, so they
 * cover its ends.
 */
export const buildCan = (r: Renderer): Record<'label' | 'tin' | 'lid' | 'opened', Mesh> => ({
  label: r.build((b) => wrapped(b, CAN.r, 0.004, CAN.h - 0.004, 28)),
  tin: r.build((b) => {
    for (const [y0, y1] of [
      [0, 0.005],
      [CAN.h - 0.005, CAN.h],
    ] as const)
      cyl(b, CAN.r + 0.0012, y0, y1, 28, steel, false);
    disc(b, CAN.r, 0.001, 28, steel);
  }),
  lid: r.build((b) => disc(b, CAN.r, CAN.h - 0.002, 28, 0xffffff)),
  // Cut open and bent back; inside it is darker.
  opened: r.build((b) => {
    lathe(
      b,
      [
        [CAN.r - 0.002, 0.004],
        [CAN.r - 0.002, CAN.h],
      ],
      28,
      [0.62, 0.62, 0.64, 0.05],
      { inward: true },
    );
    // Read from the right: the disc is shifted until its edge lies at the origin, tipped up by
    // about 72 degrees, and moved to the back of the can. Without the first shift it would turn
    // about its middle and not about the hinge.
    b.push(M4.translate(0, CAN.h, -CAN.r + 0.002), M4.rotX(-1.25), M4.translate(0, 0, CAN.r));
    disc(b, CAN.r - 0.003, 0, 24, [0.8, 0.8, 0.84, 0.1]);
    b.pop();
  }),
});

// ── Cutlery ──

export const buildSpoon = (b: Builder): void => {
  // The held end is at the origin, and the four radii below belong to these four points in turn.
  const handle = [
    [0, 0, 0],
    [0, 0.004, -0.06],
    [0, 0.002, -0.12],
    [0, -0.006, -0.145],
  ];
  K.tube(b, handle, [0.0055, 0.0045, 0.003, 0.0028], 6, steel);
  // Squashes and stretches the lower half of a sphere into a bowl about 7 mm deep and 55 mm long.
  b.push(M4.translate(0, -0.01, -0.175), M4.scale(1, 0.32, 1.3));
  K.spherePatch(b, 0.021, 0.021, 0.021, -Math.PI, Math.PI, -Math.PI / 2, 0.05, 12, 5, steel);
  b.pop();
};
export function buildFork(b: Builder): void {
  const handle = [
    [0, 0, 0],
    [0, 0.004, -0.07],
    [0, 0, -0.13],
    [0, -0.006, -0.15],
  ];
  K.tube(b, handle, [0.0055, 0.0045, 0.003, 0.006], 6, steel);
  b.at(0, -0.006, -0.152, () => {
    boxAt(b, [0, 0, -0.004], [0.022, 0.003, 0.012], steel);
    // The four tines start at −0.0085 and step by 0.0057, ending at 0.0086, so they sit evenly
    // about the middle with 3.3 mm between them.
    for (let i = 0; i < 4; i++) boxAt(b, [-0.0085 + 0.0057 * i, -0.002, -0.026], [0.0024, 0.0024, 0.04], steel);
  });
}
export function buildSpatula(b: Builder): void {
  const teal = 0x4a8a8c;
  const handle = [
    [0, 0, 0.02],
    [0, 0.002, -0.08],
    [0, 0, -0.17],
    [0, -0.004, -0.2],
  ];
  K.tube(b, handle, [0.009, 0.008, 0.007, 0.007], 8, teal);
  const blade = roundRect(0.058, 0.08, 0.022, 4);
  // Two faces 7 mm apart and a wall around them close the blade.
  b.at(0, -0.006, -0.24, () => {
    flatPoly(b, blade, 0.0035, teal, 0.058, 0.08);
    flatPoly(b, blade, -0.0035, teal, 0.058, 0.08);
    wallLoop(b, blade, blade, -0.0035, 0.0035, teal, true);
  });
}

// ── Food ──

export function wedgeMesh(r: Renderer, seed: number): Mesh {
  // The seed fixes the shape, so the same seed gives the same wedge. The numbers are used in the
  // order they are drawn, and swapping two draws would change the wedges.
  const g = rand(seed);
  const [long, wide, high] = [(0.03 + 0.016 * g()) * 0.6, (0.014 + 0.006 * g()) * 0.62, 0.012 + 0.004 * g()];
  return r.build((b) => {
    K.spherePatch(b, wide, high, long, -Math.PI, Math.PI, 0, Math.PI / 2, 10, 3, [1.0, 0.86, 0.34, 0]);
    // A dome has no underside, so this almost flat ellipsoid closes it.
    b.ellipsoid(wide, 0.0005, long, 10, 2, [0.96, 0.78, 0.28, 0]);
  });
}
/** What was once a fish: a ragged lump with skin on one side. */
export function chunkMesh(r: Renderer, seed: number): Mesh {
  const g = rand(seed);
  const bumps = Array.from({ length: 8 }, () => 0.75 + 0.5 * g());
  return r.build((b) => {
    // The colour goes by position: skin where z is above 0.006, a paler band from 0.003, and flesh
    // beyond, a little browner at the +x end.
    b.ellipsoid(0.019, 0.0095, 0.013, 12, 7, 0xd8b48e, {
      colorAt: ([x, , z]) => (z > 0.006 ? 0x6a7886 : z > 0.003 ? 0xa8b0b4 : x > 0.011 ? 0xb88c68 : 0xdcb892),
    });
    // Eight lumps at 0.785, an eighth of a turn, make a full ring; numbers 0, 3 and 6 are darker.
    bumps.forEach((size, at) => {
      const a = at * 0.785;
      b.at(0.013 * Math.sin(a), -0.001, -0.003 + 0.007 * Math.cos(a), () =>
        b.ellipsoid(0.0062 * size, 0.0052, 0.0055 * size, 6, 4, at % 3 ? 0xd0a880 : 0xb08460),
      );
    });
    // This one still looks at whoever opens the can.
    if (seed === 2) {
      b.at(0.005, 0.0085, 0.001, () => b.ellipsoid(0.0062, 0.0035, 0.0062, 10, 6, 0xfaf8f0));
      // The pupil reaches 0.0129 and the white 0.012, so it stands out on top instead of being
      // buried.
      b.at(0.0055, 0.0115, 0.0015, () => b.ellipsoid(0.0033, 0.0014, 0.0033, 8, 5, 0x101014));
    }
    // And this is where it ends.
    if (seed === 4) {
      // The quarter turn stands a three-sided prism on edge, which makes a tail fin 3 mm thick at
      // the end of the lump.
      b.push(M4.translate(0.019, 0, 0), M4.rotX(Math.PI / 2));
      b.prism(3, 0.011, 0.011, -0.0015, 0.011, 0.011, 0.0015, 0x6a7886, { phase: -Math.PI / 2 });
      b.pop();
    }
  });
}
export function buildTomato(r: Renderer): Record<'whole' | 'half' | 'face', Mesh> {
  return {
    whole: r.build((b) => {
      b.ellipsoid(0.026, 0.023, 0.026, 12, 8, [0.84, 0.16, 0.1, 0]);
      boxAt(b, [0, 0.022, 0], [0.006, 0.004, 0.006], 0x3a5a1a);
    }),
    half: r.build((b) =>
      K.spherePatch(b, 0.036, 0.03, 0.036, -Math.PI, Math.PI, -Math.PI / 2, 0, 14, 5, [0.86, 0.2, 0.12, 0]),
    ),
    face: r.build((b) => disc(b, 0.036, 0, 16, 0xffffff)),
  };
}
export function buildBoard(b: Builder): void {
  b.box(0.4, 0.018, 0.28, 0xffffff, { base: true });
  const ring = roundRect(0.36, 0.24, 0.02, 3);
  // The factors differ because the sides do: 0.18 × 0.015 and 0.12 × 0.025 both come to about 3
  // mm, so the groove looks equally wide all round.
  const inner = ring.map(([x, z]) => [x * 0.985, z * 0.975] as const);
  const paint = [0.7, 0.52, 0.34, 0];
  ring.forEach(([x, z], at) => {
    // Wraps from the last point to the first, which closes the ring.
    const next = (at + 1) % ring.length;
    const [a, c, d] = [ring[next]!, inner[next]!, inner[at]!];
    // The board is 0.018 high, and the groove lies 0.6 mm above it so that the two surfaces do not
    // fight for the same depth.
    b.quad([x, 0.0186, z], [a[0], 0.0186, a[1]], [c[0], 0.0186, c[1]], [d[0], 0.0186, d[1]], paint);
  });
}
/** The front carries its label. */
export const buildPouchFront = (b: Builder): Builder =>
  b.quad([-0.06, 0, 0.0125], [0.06, 0, 0.0125], [0.06, 0.2, 0.004], [-0.06, 0.2, 0.004], 0xffffff);
/**
 * The front is left to buildPouchFront, since it carries a texture. The corner points are the
 * same, so a change to one has to be made in the other.
 */
export function buildPouch(b: Builder): void {
  const green = [0.2, 0.5, 0.24, 0];
  b.quad([0.06, 0, -0.0125], [-0.06, 0, -0.0125], [-0.06, 0.2, -0.004], [0.06, 0.2, -0.004], green);
  b.quad([-0.06, 0, -0.0125], [0.06, 0, -0.0125], [0.06, 0, 0.0125], [-0.06, 0, 0.0125], 0x2a7a3a);
  b.at(0.036, 0.2, 0, () => b.prism(10, 0.012, 0.012, 0, 0.011, 0.011, 0.012, 0xe8e8e4));
}
/** Mayonnaise, as far as it has come out. */
export function squiggle(b: Builder, share = 1): void {
  // Half a share gives 21 points. Below three the number does not fall, so a share of zero still
  // leaves a short dab.
  const count = Math.max(3, Math.round(41 * share));
  const points = Array.from({ length: count }, (_, i) => {
    // Divided by 40 whatever the count, so the part already squeezed out stays where it is while
    // the line grows.
    const u = i / 40;
    return [-0.06 + 0.1 * u + 0.02 * Math.sin(13 * u), 0.006, -0.03 + 0.035 * Math.sin(7.5 * u) + 0.04 * u];
  });
  // Thickest at the middle of the full line, 0.0075, and 0.7 of that at its ends.
  const radii = points.map((_, i) => 0.0075 * (1 - 0.6 * Math.abs(i / 40 - 0.5)));
  K.tube(b, points, radii, 6, [0.96, 0.92, 0.8, 0.05]);
}
export const buildNoodleBox = (b: Builder): Builder =>
  b.box(0.12, 0.05, 0.135, 0xf0eee6, { base: true, faces: { top: null } });
export const buildNoodleLid = (b: Builder): Builder =>
  b.quad([-0.06, 0.051, 0.0675], [0.06, 0.051, 0.0675], [0.06, 0.051, -0.0675], [-0.06, 0.051, -0.0675], 0xffffff);
export const buildBrick = (b: Builder): Builder => b.box(0.098, 0.024, 0.098, 0xffffff, { base: true });

export function buildSalad(b: Builder): void {
  wallLoop(b, roundRect(0.12, 0.12, 0.02, 4), roundRect(0.2, 0.2, 0.03, 4), 0, 0.07, 0xf2f0ec, true);
  // At this height the walls are 0.12 + 0.08 × 0.72 = 0.178 apart, so a filling of 0.172 just fits
  // between them.
  flatPoly(b, roundRect(0.172, 0.172, 0.03, 4), 0.0504, 0xe8e0c8, 0.172, 0.172);
  const g = rand(73);
  for (let cube = 0; cube < 26; cube++) {
    const colour = g() < 0.55 ? [0.82, 0.14, 0.12, 0] : [0.78, 0.86, 0.6, 0];
    const x = 0.14 * (g() - 0.5);
    boxAt(b, [x, 0.0525, 0.14 * (g() - 0.5)], [0.022, 0.012, 0.018], colour);
  }
}

// ── What stands in his room ──

export function buildTree(b: Builder): void {
  const g = rand(71);
  // Seven tiers shrink from 0.62 to 0.14. They are 0.34 high but 0.22 apart, so they overlap and
  // no gap shows between them.
  for (let i = 0; i < 7; i++) {
    const radius = 0.62 - 0.08 * i;
    b.at(0, 0.25 + 0.22 * i, 0, () =>
      b.prism(9, radius, radius, 0, radius * 0.35, radius * 0.35, 0.34, 0xffffff, { phase: g() * 2 * Math.PI }),
    );
  }
  b.prism(6, 0.04, 0.04, 0, 0.04, 0.04, 0.3, 0x3a2a1e);
}
export interface TreeLight {
  p: V;
  colour: readonly number[];
  phase: number;
}
export function treeLights(): TreeLight[] {
  const g = rand(72);
  return Array.from({ length: 90 }, () => {
    const y = 0.3 + 1.5 * g();
    const a = 2 * Math.PI * g();
    // The second draw happens when the first one fails, so the shares are about 55, 27 and 18 in a
    // hundred.
    const colour = g() < 0.55 ? [0.3, 0.5, 1.0] : g() < 0.6 ? [0.3, 1.0, 0.7] : [1.0, 0.9, 0.7];
    // Follows the cone of the tree: about 0.63 at the lowest light and 0.12 at the highest.
    const radius = 0.6 * (1 - (y - 0.25) / 1.75) + 0.05;
    return { p: [Math.sin(a) * radius, y, Math.cos(a) * radius], colour, phase: 6 * g() };
  });
}
export function buildChair(b: Builder): void {
  const dark = 0x161618;
  boxAt(b, [0, 0.46, 0], [0.52, 0.1, 0.5], dark);
  // Sets the hinge at the rear of the seat, so the back and its cushion lean as one.
  b.push(M4.translate(0, 0.52, -0.24), M4.rotX(-0.12));
  boxAt(b, [0, 0.36, 0], [0.54, 0.74, 0.12], dark);
  boxAt(b, [0, 0.36, 0.07], [0.44, 0.6, 0.04], 0x222226);
  b.pop();
  for (const side of [-1, 1]) boxAt(b, [0.3 * side, 0.62, 0.02], [0.07, 0.06, 0.42], dark);
  b.prism(8, 0.03, 0.03, 0.2, 0.03, 0.03, 0.46, 0x2a2a2e);
  for (let leg = 0; leg < 5; leg++) {
    b.push(M4.rotY((leg * 2 * Math.PI) / 5));
    boxAt(b, [0, 0.05, 0.17], [0.04, 0.04, 0.34], 0x1e1e22);
    b.pop();
  }
}
export function buildHeadset(b: Builder): void {
  const band = Array.from({ length: 13 }, (_, i) => {
    // Thirteen points from −90 to 90 degrees make a half circle, with its top at 0.14 and its ends
    // over the ear cups.
    const a = -Math.PI / 2 + (i * Math.PI) / 12;
    return [0.118 * Math.sin(a), 0.12 * Math.cos(a) + 0.02, -0.01];
  });
  K.tube(
    b,
    band,
    band.map(() => 0.009),
    6,
    0x18181c,
  );
  for (const side of [-1, 1]) {
    // Lays the cup on its side, mirrored for the two ears, so that the open bottom faces the head.
    b.push(M4.translate(0.118 * side, 0, -0.005), M4.rotZ((-side * Math.PI) / 2));
    b.prism(12, 0.045, 0.045, -0.018, 0.045, 0.045, 0.018, 0x141416, { capBottom: false });
    b.pop();
  }
}
export function buildMic(b: Builder): void {
  const stand = [
    [0, 0, 0],
    [0, 0.9, 0],
    [0.25, 1.25, 0.1],
    [0.45, 1.2, 0.25],
  ];
  K.tube(b, stand, [0.012, 0.012, 0.01, 0.01], 8, 0x1a1a1c);
  b.at(0.47, 1.18, 0.27, () => b.ellipsoid(0.03, 0.05, 0.03, 8, 6, 0x222226));
  K.discXY(b, 0.52, 1.16, 0.34, 0.07, 18, [0.1, 0.1, 0.12, 0]);
}

/** The parcel: its flaps hang on its edges. One corner of it can be bitten off. */
export function buildCarton(b: Builder, bitten = 0): void {
  const [w, h, d] = [0.3, 0.16, 0.22];
  const [out, inside] = [0xb88a58, 0x9a7044];
  // A bitten value of 0 is a whole parcel, up to 1 it has marks at one corner, and above 1 the
  // walls are down to 0.07.
  const low = bitten > 1 ? 0.07 : h;
  b.quad([-w / 2, 0, d / 2], [w / 2, 0, d / 2], [w / 2, low, d / 2], [-w / 2, low, d / 2], 0xffffff);
  b.quad([w / 2, 0, -d / 2], [-w / 2, 0, -d / 2], [-w / 2, low, -d / 2], [w / 2, low, -d / 2], inside);
  for (const side of [-1, 1])
    b.quad(
      [(side * w) / 2, 0, d / 2],
      [(side * w) / 2, 0, -d / 2],
      [(side * w) / 2, low, -d / 2],
      [(side * w) / 2, low, d / 2],
      out,
    );
  b.quad([-w / 2, 0.002, d / 2], [w / 2, 0.002, d / 2], [w / 2, 0.002, -d / 2], [-w / 2, 0.002, -d / 2], inside);
  if (!bitten) return;
  // Teeth have been here.
  const g = rand(9);
  // Both rows are spaced 12 mm apart. The long one runs along the whole front edge; the short one
  // goes from the right corner inwards, from 0.15 to 0.054.
  for (let at = 0; at < (bitten > 1 ? 26 : 9); at++) {
    const x = bitten > 1 ? -w / 2 + (w * at) / 25 : w / 2 - 0.012 * at;
    // The marks are at least 9 mm in radius, so neighbours overlap into one ragged edge. They
    // stand 0.6 mm in front of the wall to stay visible.
    b.at(x, low, d / 2 + 0.0006, () => K.discXY(b, 0, 0, 0, 0.009 + 0.006 * g(), 10, 0x3a2a1c));
  }
}
/**
 * The hinge is the edge at z = 0. It is as wide as the parcel and reaches 0.11, half its depth, so
 * two of them meet in the middle.
 */
export const buildFlap = (b: Builder): Builder =>
  b.quad([-0.15, 0, 0], [0.15, 0, 0], [0.15, 0, 0.11], [-0.15, 0, 0.11], 0xc0925e);
