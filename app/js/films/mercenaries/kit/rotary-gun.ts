// The brute's rotary gun and the loose things of his film. The gun's muzzle is at +x, its top at +y; +z is the right side of
// whoever carries it, or lies before him when it rests on his knees.
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { COND, centred } from './art.ts';
import type { Drawer } from './types.ts';

const steel = 0x5c6066;
const dark = 0x2b2d31;
const brass = 0xb08a3c;
const rubber = 0x1c1a19;
const paint = 0x8a3326;

const muzzleX = 0.84;
const drumAt: V = [-0.17, -0.03, 0.235];

/** Builds along +x what stands on +y. */
const lying = (b: Builder, x: number, y: number, z: number, build: () => void): void => {
  b.push(M4.translate(x, y, z), M4.rotZ(-Math.PI / 2));
  build();
  b.pop();
};

function buildBarrels(b: Builder): void {
  for (let barrel = 0; barrel < 6; barrel++) {
    const angle = (barrel / 6) * 2 * Math.PI;
    lying(b, 0, Math.cos(angle) * 0.058, Math.sin(angle) * 0.058, () => {
      b.prism(10, 0.0215, 0.0215, -0.02, 0.0205, 0.0205, muzzleX, steel, { capTop: false });
      b.prism(10, 0.025, 0.025, muzzleX - 0.05, 0.025, 0.025, muzzleX, dark, { topColor: 0x050505 });
    });
  }
  lying(b, 0, 0, 0, () => b.prism(10, 0.022, 0.022, 0, 0.018, 0.018, muzzleX - 0.06, dark));
  for (const [x, r] of [
    [0.03, 0.098],
    [0.3, 0.09],
    [0.56, 0.088],
    [0.76, 0.09],
  ] as const)
    lying(b, x, 0, 0, () => {
      b.prism(24, r, r, 0, r, r, 0.022, dark);
      b.prism(24, r * 1.02, r * 1.02, 0.007, r * 1.02, r * 1.02, 0.014, brass, { capTop: false, capBottom: false });
    });
}

function buildBody(b: Builder): void {
  // Housing with its cooling ribs, and the plate over it that has room for a palm.
  lying(b, -0.36, 0, 0, () => b.prism(24, 0.118, 0.118, 0, 0.122, 0.122, 0.35, paint));
  for (let rib = 0; rib < 7; rib++)
    lying(b, -0.33 + rib * 0.036, 0, 0, () => b.prism(24, 0.128, 0.128, 0, 0.128, 0.128, 0.011, dark));
  b.at(-0.19, 0.112, 0, () => b.box(0.36, 0.05, 0.13, paint));
  b.at(-0.19, 0.14, 0, () => b.box(0.31, 0.008, 0.1, dark));
  // A shield over the hot half of the barrels.
  for (let piece = -3; piece <= 3; piece++) {
    b.push(M4.rotX(piece * 0.27), M4.translate(0.2, 0.114, 0));
    b.box(0.38, 0.007, 0.033, paint);
    for (const x of [-0.13, -0.04, 0.05, 0.14]) b.at(x, 0.0042, 0, () => b.box(0.05, 0.002, 0.016, 0x0c0b0b));
    b.pop();
  }
  // Motor.
  b.at(-0.43, 0, 0, () => b.box(0.16, 0.17, 0.16, dark));
  lying(b, -0.5, 0.02, -0.09, () => b.prism(14, 0.046, 0.046, 0, 0.046, 0.046, 0.2, steel));
  b.at(-0.5, 0.055, 0.084, () => b.ellipsoid(0.014, 0.014, 0.008, 10, 6, [0.95, 0.2, 0.1, 0.9]));
  // Rear grip: a post between two arms, with its trigger.
  for (const y of [-0.06, 0.145]) b.at(-0.535, y, 0.035, () => b.box(0.11, 0.026, 0.03, steel));
  b.at(-0.572, 0.042, 0.035, () => b.prism(10, 0.02, 0.023, -0.1, 0.02, 0.023, 0.1, rubber));
  b.at(-0.545, 0.09, 0.035, () => b.box(0.014, 0.045, 0.012, brass));
  // Carrying handle.
  for (const x of [-0.46, -0.26]) b.at(x, 0.185, 0, () => b.box(0.024, 0.13, 0.026, steel));
  lying(b, -0.485, 0.247, 0, () => b.prism(10, 0.019, 0.019, 0, 0.019, 0.019, 0.25, rubber));
  // Drum, with the belt that leads into the housing.
  const [x, y, z] = drumAt;
  lying(b, x - 0.1, y, z, () => {
    b.prism(26, 0.118, 0.118, 0, 0.118, 0.118, 0.2, 0x474b3a);
    for (const at of [0.01, 0.09, 0.17]) b.prism(26, 0.122, 0.122, at, 0.122, 0.122, at + 0.014, dark);
    b.at(0, 0.2, 0, () => b.prism(16, 0.05, 0.05, 0, 0.042, 0.042, 0.014, brass));
  });
  for (let link = 0; link < 7; link++) {
    const k = link / 6;
    b.push(M4.translate(x, 0.09 + 0.028 * Math.sin(k * Math.PI), z - 0.05 - 0.1 * k), M4.rotX(0.5 - k));
    lying(b, -0.05, 0, 0, () => b.prism(8, 0.0105, 0.0105, 0, 0.0105, 0.0105, 0.1, brass));
    b.pop();
  }
  b.at(x, 0.02, 0.13, () => b.box(0.1, 0.05, 0.05, dark));
}

/** Where he has written her name. */
const plate = (b: Builder): void => {
  const face = (w: number, h: number) => b.quad([-w, -h, 0], [w, -h, 0], [w, h, 0], [-w, h, 0], 0xffffff);
  // On the drum, where he can read it while he sits, and on the other side of the housing.
  b.at(drumAt[0], drumAt[1] + 0.012, drumAt[2] + 0.1235, () => face(0.068, 0.021));
  b.push(M4.translate(-0.17, 0.123, -0.0665), M4.rotY(Math.PI));
  face(0.08, 0.0135);
  b.pop();
};

export interface HulmarPropParts {
  barrels: Mesh;
  body: Mesh;
  plate: Mesh;
  name: Texture;
  box: Mesh;
  boxFront: Mesh;
  table: Mesh;
  round: Mesh;
}

const metal: DrawOptions = { spec: [0.75, 24], rim: 0.35 };

export const HulmarProps = {
  build(r: Renderer): HulmarPropParts {
    return {
      barrels: r.build(buildBarrels),
      body: r.build(buildBody),
      plate: r.build(plate),
      name: r.texture(
        512,
        (pen, w, h) => {
          pen.fillStyle = '#8a3326';
          pen.fillRect(0, 0, w, h);
          centred(pen, 'ЛЮСЯ', w / 2, h * 0.86, `${h * 0.92}px ${COND}`, '#f2e2c0');
          pen.fillStyle = 'rgba(138, 51, 38, 0.8)';
          for (let chip = 0; chip < 26; chip++)
            pen.fillRect((chip * 137) % w, (chip * 53) % h, 3 + (chip % 5), 2 + (chip % 3));
        },
        { height: 80, clamp: true },
      ),
      /** A box of 0.6 by 0.5 by 0.6 that stands on its origin; its front has a picture of its own. */
      box: r.build((b) => b.box(0.6, 0.5, 0.6, 0xffffff, { base: true, faces: { front: null } })),
      boxFront: r.build((b) => b.quad([-0.3, 0, 0.3], [0.3, 0, 0.3], [0.3, 0.5, 0.3], [-0.3, 0.5, 0.3], 0xffffff)),
      table: r.build((b) => {
        b.at(0, 0.72, 0, () => b.box(1.1, 0.04, 0.6, 0x7a5a40));
        for (const x of [-0.5, 0.5])
          for (const z of [-0.25, 0.25]) b.at(x, 0, z, () => b.box(0.05, 0.7, 0.05, 0x5a4230, { base: true }));
      }),
      /** A ball of two colours, radius 0.13, that lies on its origin. */
      round: r.build((b) =>
        b.at(0, 0.13, 0, () =>
          b.ellipsoid(0.13, 0.13, 0.13, 28, 18, 0xffffff, {
            colorAt: ([, y, z]) => (Math.abs(y) < 0.022 ? 0xf4f0e4 : y * z > 0 ? 0xd8342a : 0x2f6fc0),
          }),
        ),
      ),
    };
  },

  /** The gun's own place for the way in which it is carried. */
  gunM: (carry: ArrayLike<number>): Matrix => new Float32Array(Array.from(carry)),

  gunGrips(carry: ArrayLike<number>): Record<'muzzle' | 'axis' | 'drum' | 'grip' | 'handle', V> {
    return {
      muzzle: M4.point(carry, [muzzleX + 0.02, 0, 0]),
      axis: V3.norm(M4.dir(carry, [1, 0, 0])),
      drum: M4.point(carry, drumAt),
      grip: M4.point(carry, [-0.56, 0.08, 0.07]),
      handle: M4.point(carry, [-0.36, 0.28, 0]),
    };
  },

  drawGun(
    target: Drawer,
    parts: Pick<HulmarPropParts, 'barrels' | 'body' | 'plate' | 'name'>,
    carry: ArrayLike<number>,
    spin = 0,
    options: DrawOptions = {},
  ): void {
    const M = HulmarProps.gunM(carry);
    target.draw(parts.body, M, { ...metal, ...options });
    target.draw(parts.plate, M, { texture: parts.name, spec: [0.3, 12], ...options });
    target.draw(parts.barrels, M4.mul(M, M4.rotX(spin)), { ...metal, ...options });
  },
};
