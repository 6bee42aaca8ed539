/*
 * Lays out a camp at night and turns it into meshes, textures and draw calls. `makeCamp` builds
 * the whole set through the renderer and hands it back as one record, which `drawCamp` then draws
 * for a given time. Both read `CAMP`, so the torch poles built into the props and the flames drawn
 * later stand in the same places. Builders such as `tree` and `tent` work in local axes and leave
 * the matrix stack as they found it. Scattered details come from seeded generators, so the order
 * of the draws is part of the picture.
 */
import { K } from '#kits/films/kit.ts';
import type { Pen } from '#kits/films/painters.ts';
import { voronoi } from '#kits/films/painters.ts';
import { stone } from '#kits/films/things/nature.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';

/** An [r, g, b] colour for a canvas. */
const css = ([r, g, b]: readonly number[]): string =>
  `rgb(${Math.round(r! * 255)},${Math.round(g! * 255)},${Math.round(b! * 255)})`;

/**
 * `drawCamp` leaves out `grass`, `blades` and `wheel`; code that wants them seen has to draw them
 * itself.
 */
export interface Cp {
  field: Mesh;
  plaza: Mesh;
  props: Mesh;
  grass: Mesh;
  /**
   * One flame around its own middle, drawn once for each torch.
   */
  flame: Mesh;
  heaven: Mesh;
  /**
   * Built around the origin with its axle along x, so one matrix can both place it and roll it.
   */
  wheel: Mesh;
  dirt: Texture;
  cobble: Texture;
  blades: Texture;
}

/** Where everything stands. The cat sits in the middle and faces +z. */
export const CAMP = {
  torches: [
    [-0.95, -0.75],
    [2.9, -0.9],
    [-2.6, -3.4],
    [3.1, 1.9],
    [-2.4, 2.6],
  ],
  /** x, z, yaw, length, width, colour; the first is the one that listens. */
  tents: [
    [2.15, -2.5, -0.62, 2.5, 2.3, 0x9a5a3a],
    [-2.5, -5, 0.5, 2.8, 2.5, 0x6a6a4a],
    [0.6, -7.4, 0.1, 3, 2.7, 0x5a5a72],
    [-4.6, 3.6, 2.2, 2.7, 2.4, 0x8a6a3a],
    [3.9, 4.6, -2.6, 2.7, 2.4, 0x6a4a5a],
  ],
  /** x, z, yaw, whether it is broken. */
  carts: [
    [-1.85, -2.35, 0.9, true],
    [4.4, -4.6, -0.4, false],
    [-4.2, -1, 1.4, false],
  ],
  /** x, z, size, colour. */
  trees: [
    [-4.4, -7, 1.7, 0x3e5a30],
    [-6.4, -3.6, 1.9, 0x486434],
    [4.4, -7.6, 2.1, 0x3a5230],
    [6.6, -3.4, 1.7, 0x506a36],
    [-1.6, -10, 2.2, 0x34502e],
    [2.4, -11, 2.1, 0x3e5a34],
    [7, 2.6, 1.9, 0x44602e],
    [-7, 2, 2, 0x3e5a30],
    [-5, 8, 2.1, 0x486434],
    [3.4, 10, 2.1, 0x3a5230],
    [5.4, 8, 1.9, 0x44602e],
  ],
} as const;

/** Everybody knows this cart by its wheel. */
export const cartWheel = [-2.16, 0.34, -1.95] as const;

/**
 * The seed comes from the place, so moving a tree also gives it another crown. At (-4.4, -7) it is
 * 15.6 * 13 + 13 * 7 = 293.8, rounded to 294. Adding 20 keeps the seed positive for a camp of this
 * extent.
 */
export function tree(b: Builder, x: number, z: number, s: number, colour: number): void {
  const g = rand(Math.round((x + 20) * 13 + (z + 20) * 7));
  b.push(M4.translate(x, 0, z));
  b.prism(6, 0.16 * s, 0.16 * s, 0, 0.1 * s, 0.1 * s, 1.6 * s, 0x4a3524, { capTop: false });
  for (let at = 0; at < 6; at++) {
    const a = 2 * Math.PI * g();
    // An evenly drawn distance, without a square root, crowds the leaves towards the trunk.
    const d = 0.7 * s * g();
    const k = 0.85 + 0.3 * g();
    const y = (1.7 + 0.9 * g()) * s;
    const [rx, ry, rz] = [(0.7 + 0.4 * g()) * s, (0.55 + 0.3 * g()) * s, (0.7 + 0.4 * g()) * s];
    b.at(d * Math.cos(a), y, d * Math.sin(a), () => b.ellipsoid(rx, ry, rz, 8, 6, shade(colour, k)));
  }
  b.pop();
}

/**
 * The ridge runs along local z and the entrance looks to +z before the yaw. A width of 2.3 gives W
 * = 1.15 and a ridge 1.426 high. The corners of each face run counterclockwise seen from outside;
 * swapping two of them turns that face inside out.
 */
export function tent(b: Builder, x: number, z: number, yaw: number, length: number, width: number, c: number): void {
  const [L, W, H] = [length / 2, width / 2, 0.62 * width];
  const dark = shade(c, 0.7);
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  b.quad([-W, 0, -L], [-W, 0, L], [0, H, L], [0, H, -L], c);
  b.quad([W, 0, L], [W, 0, -L], [0, H, -L], [0, H, L], dark);
  // The front is a nearly black triangle, which reads as an opening although nothing lies behind
  // it.
  b.tri([-W, 0, L], [W, 0, L], [0, H, L], [0.25, 0.18, 0.14, 0]);
  b.tri([W, 0, -L], [-W, 0, -L], [0, H, -L], dark);
  b.at(0, H, L + 0.05, () => b.box(0.06, 0.06, 0.12, 0x5a4030));
  b.pop();
}

export function cart(b: Builder, x: number, z: number, yaw: number, isBroken: boolean): void {
  // The tilt stands last and so acts first, about the cart's own long axis, whatever the yaw. Its
  // pivot is the ground under the middle, so one side sinks while the other rises.
  b.push(M4.translate(x, 0, z), M4.rotY(yaw), M4.rotZ(isBroken ? 0.35 : 0));
  b.at(0, 0.45, 0, () => b.box(0.9, 0.08, 1.4, 0x6a4a30));
  for (const side of [0.45, -0.45]) b.at(side, 0.6, 0, () => b.box(0.05, 0.3, 1.4, 0x5a3e28));
  for (const side of [0.5, -0.5]) {
    // A prism stands along y; the quarter turn lays it down as an axle along x. Its middle is as
    // high as its radius, 0.32, so the rim touches the ground.
    b.push(M4.translate(side, 0.32, 0), M4.rotZ(Math.PI / 2));
    b.prism(10, 0.32, 0.32, -0.04, 0.32, 0.32, 0.04, 0x4a3422, { capBottom: true });
    b.pop();
  }
  // The shaft runs from z = 0.55 to 1.35 and thus starts inside the bed, which ends at 0.7.
  b.at(0, 0.45, 0.95, () => b.box(0.06, 0.06, 0.8, 0x5a3e28));
  b.pop();
}

export function grassTuft(b: Builder, x: number, z: number, size: number, seed: number): void {
  const g = rand(seed);
  // With all normals upright a tuft takes the light as flat ground does, instead of showing some
  // blades dark and others bright.
  const up = [0, 1, 0];
  for (let i = 0; i < 4; i++) {
    // Half a turn is enough, as each piece reaches to both sides of the middle. The steps are
    // 0.785 and the chance part stays below 0.4, so two pieces cannot fall together.
    const an = (i / 4) * Math.PI + 0.4 * g();
    const [dx, dz] = [0.6 * size * Math.cos(an), 0.6 * size * Math.sin(an)];
    const h = size * (0.8 + 0.3 * g());
    b.quad(
      [x - dx, 0, z - dz],
      [x + dx, 0, z + dz],
      [x + 1.3 * dx, h, z + 1.3 * dz],
      [x - 1.3 * dx, h, z - 1.3 * dz],
      [0.62, 0.58, 0.48, 0],
      null,
      [up, up, up, up],
    );
  }
}

/**
 * The clearing leaves the gaps between blades transparent. Roots stand on the bottom edge, which
 * belongs at the foot of a tuft.
 */
export function grassTexture(pen: Pen, w: number, h: number): void {
  pen.clearRect(0, 0, w, h);
  const g = rand(29);
  for (let blade = 0; blade < 70; blade++) {
    const x0 = w * (0.3 + 0.4 * g());
    const l = h * (0.45 + 0.55 * g());
    // Up to 0.45 of the width either way: a tip may lie anywhere from -0.15 to 1.15 of the width,
    // and the canvas cuts off what is outside.
    const lean = (g() - 0.5) * 0.9 * w;
    const v = 0.72 + 0.25 * g();
    pen.lineWidth = 0.8 + 0.8 * g();
    pen.strokeStyle = css([v, 0.88 * v, 0.6 * v]);
    pen.beginPath();
    pen.moveTo(x0, h);
    pen.quadraticCurveTo(x0 + 0.3 * lean, h - 0.6 * l, x0 + lean, h - l);
    pen.stroke();
  }
}

export function groundTexture(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#5b5a3c';
  pen.fillRect(0, 0, w, h);
  const g = rand(37);
  for (let spot = 0; spot < 2600; spot++) {
    const v = g();
    // Four spots in ten are green, three earthen and three dark. Each branch draws one more number
    // for its alpha, so the choice does not shift the places that follow.
    if (v < 0.4) pen.fillStyle = `rgba(70,96,40,${0.4 + 0.4 * g()})`;
    else if (v < 0.7) pen.fillStyle = `rgba(118,104,72,${0.3 + 0.4 * g()})`;
    else pen.fillStyle = `rgba(40,52,26,${0.3 + 0.3 * g()})`;
    pen.beginPath();
    pen.ellipse(g() * w, g() * h, 2 + 6 * g(), 1 + 3 * g(), Math.PI * g(), 0, 2 * Math.PI);
    pen.fill();
  }
}

/** Stones with dark joints, each in a grey of its own. */
function cobbleTexture(pen: Pen, w: number, h: number): void {
  const g = rand(11);
  const side = 128;
  const field = voronoi(
    side,
    Array.from({ length: 46 }, () => [g() * side, g() * side, 0.85 + 0.3 * g()]),
  );
  // One shade for each point given to `voronoi`. The two counts must agree, since the cell number
  // picks from this list.
  const shades = Array.from({ length: 46 }, () => 0.72 + 0.4 * g());
  const picture = pen.createImageData(w, h);
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      // The field holds three numbers for each of its 128 by 128 places. In a picture 256 wide,
      // the pixel x = 10, y = 4 reads row 2, column 5: (2 * 128 + 5) * 3 = 783.
      const at = (Math.floor((y / h) * side) * side + Math.floor((x / w) * side)) * 3;
      const [edge, cell] = [field[at]!, field[at + 1]!];
      // Near an edge lies the dark joint. Beyond it a stone brightens inwards: at 5 the factor is
      // 0.82 + 0.09 = 0.91, and from about 11 on it stays at 1.02.
      const k = (edge < 1.6 ? 0.42 : 0.82 + Math.min(0.2, edge * 0.018)) * shades[cell]!;
      picture.data.set([128 * k, 118 * k, 104 * k, 255], (y * w + x) * 4);
    }
  }
  pen.putImageData(picture, 0, 0);
}

export function makeCamp(r: Renderer): Cp {
  // Used by the grass alone; a draw for anything else would move the tufts.
  const g = rand(5);
  return {
    field: r.build((b) => {
      // Small squares: light is reckoned at corners.
      for (let x = -12; x < 12; x++) {
        for (let z = -13; z < 11; z++) {
          // The second texture coordinate is (1 - z) / 2 at each corner, so neighbours agree along
          // their shared edges. One picture covers two squares each way and has to repeat.
          b.quad(
            [x, 0, z + 1],
            [x + 1, 0, z + 1],
            [x + 1, 0, z],
            [x, 0, z],
            [1, 1, 1, 0],
            [
              [x / 2, -z / 2],
              [(x + 1) / 2, -z / 2],
              [(x + 1) / 2, (1 - z) / 2],
              [x / 2, (1 - z) / 2],
            ],
          );
        }
      }
    }),
    plaza: r.build((b) => {
      const rings = 5;
      b.grid(28, rings, (u, v) => {
        // Five shallow waves make the rim uneven. The 0.02 keeps the innermost ring from shrinking
        // to a point, and the greatest radius is 1.02 * 1.62 * 1.05, about 1.735.
        const far = (0.02 + v) * 1.62 * (1 + 0.05 * Math.sin(u * 2 * Math.PI * 5));
        const [x, z] = [Math.sin(u * 2 * Math.PI) * far, 0.25 + Math.cos(u * 2 * Math.PI) * far];
        // Raised by 0.006, or the stones would flicker against the field at height 0.
        return b.vertex([x, 0.006, z], [0, 1, 0], [1, 1, 1, 0], x * 0.72, z * 0.72);
      });
    }),
    props: r.build((b) => {
      for (const [x, z, size, colour] of CAMP.trees) tree(b, x, z, size, colour);
      for (const [x, z, yaw, length, width, colour] of CAMP.tents) tent(b, x, z, yaw, length, width, colour);
      for (const [x, z, yaw, isBroken] of CAMP.carts) cart(b, x, z, yaw, isBroken);
      for (const [x, z] of CAMP.torches) {
        // At most 0.04 radians, which moves the top by less than 0.06. `drawCamp` sets the flame
        // straight above the foot, so a stronger lean would part the two.
        b.push(M4.translate(x, 0, z), M4.rotZ(0.04 * Math.sin(x * 9)));
        b.prism(6, 0.026, 0.026, 0, 0.02, 0.02, 1.42, 0x4a3422);
        b.at(0, 1.42, 0, () => b.prism(7, 0.03, 0.03, 0, 0.055, 0.055, 0.1, 0x2e2a28, { capTop: false }));
        b.pop();
      }
      for (const [x, z, size, seed] of [
        [-1.3, 0.5, 0.16, 3],
        [1.45, 0.2, 0.14, 4],
        [-1.2, -1.5, 0.2, 5],
        [0.7, -2.2, 0.18, 6],
        [1.1, 1.9, 0.2, 7],
      ] as const)
        b.at(x, 0, z, () => stone(b, size, 0x7c776c, seed));
      // What somebody has unloaded from the cart, before it broke.
      b.push(M4.translate(1.02, 0, 0.62), M4.rotY(0.3));
      b.box(0.44, 0.3, 0.34, 0x7a5a3a, { base: true });
      // The bands are 0.02 larger than the box in width and depth, so their faces do not coincide.
      for (const y of [0.05, 0.25]) b.at(0, y, 0, () => b.box(0.46, 0.035, 0.36, 0x4a3626));
      b.pop();
      b.at(0.98, 0, 0.98, () => b.prism(12, 0.15, 0.15, 0, 0.13, 0.13, 0.36, 0x6a4c30, { topColor: 0x4a3626 }));
      b.at(0.98, 0.1, 0.98, () => b.prism(12, 0.155, 0.155, 0, 0.155, 0.155, 0.03, 0x3a3a40));
      // A pot hangs over what was a fire.
      b.push(M4.translate(-0.55, 0, -3.1));
      for (const turn of [0, 2.1, 4.2]) {
        // The lean brings a pole 1.1 long inwards by 1.1 * sin(0.32) = 0.346, so the three that
        // start 0.34 out meet over the pot.
        b.push(M4.rotY(turn), M4.translate(0, 0, 0.34), M4.rotX(-0.32));
        b.prism(5, 0.018, 0.018, 0, 0.014, 0.014, 1.1, 0x5a4030);
        b.pop();
      }
      b.at(0, 0.42, 0, () => b.ellipsoid(0.19, 0.16, 0.19, 12, 8, 0x2c2c30));
      b.at(0, 0.52, 0, () => b.prism(12, 0.17, 0.17, 0, 0.19, 0.19, 0.05, 0x3a3a40, { capTop: false }));
      b.pop();
    }),
    grass: r.build((b) => {
      for (let tuft = 0; tuft < 170; tuft++) {
        // Measured from the middle of the plaza and starting at 1.75, just outside its rim. The
        // power draws tufts inwards: 0.5 gives about 4.2 instead of 5.
        const [turn, far] = [g() * 2 * Math.PI, 1.75 + 6.5 * g() ** 1.4];
        grassTuft(b, Math.sin(turn) * far, 0.25 + Math.cos(turn) * far, 0.14 + 0.16 * g(), tuft + 1);
      }
    }),
    flame: r.build((b) => {
      b.ellipsoid(0.045, 0.13, 0.045, 9, 8, 0, {
        colorAt: ([, y]) => (y < 0 ? [1, 0.88, 0.5, 1] : y < 0.06 ? [1, 0.66, 0.2, 1] : [0.95, 0.36, 0.08, 1]),
      });
    }),
    heaven: r.build((b) => {
      const star = rand(99);
      b.ellipsoid(40, 40, 40, 20, 12, 0, {
        colorAt: ([, y]) => {
          // 0 at the horizon and below, 1 from a height of 26 on. At 13 the colour is halfway:
          // 0.215, 0.165, 0.32.
          const k = Math.max(0, Math.min(1, y / 26));
          return [0.36 - 0.29 * k, 0.25 - 0.17 * k, 0.42 - 0.2 * k, 1];
        },
      });
      for (let at = 0; at < 130; at++) {
        const [turn, up] = [star() * 2 * Math.PI, 0.16 + star() * 1.1];
        // At 38 the stars stay inside the dome, whose flat facets cut in a little from its radius
        // of 40.
        b.push(M4.rotY(turn), M4.rotX(-up), M4.translate(0, 0, 38));
        const [size, light] = [0.05 + 0.09 * star() ** 3, 0.6 + 0.4 * star()];
        b.quad([-size, -size, 0], [size, -size, 0], [size, size, 0], [-size, size, 0], [light, light, light * 0.92, 1]);
        b.pop();
      }
      // The moon stands behind whoever talks to the cat.
      b.push(M4.rotY(-0.12), M4.rotX(-0.5), M4.translate(0, 0, 37));
      // Local -z points back to the middle of the dome, so the spots at -0.05 lie in front of this
      // disc.
      K.discXY(b, 0, 0, 0, 2.6, 28, [0.96, 0.92, 0.8, 1]);
      for (const [x, y, size] of [
        [-0.7, 0.6, 0.5],
        [0.8, -0.3, 0.7],
        [-0.3, -1.1, 0.35],
      ] as const)
        K.discXY(b, x, y, -0.05, size, 14, [0.86, 0.81, 0.7, 1]);
      b.pop();
    }),
    wheel: r.build((b) => {
      b.push(M4.rotZ(Math.PI / 2));
      b.prism(10, 0.32, 0.32, -0.035, 0.32, 0.32, 0.035, 0x6a4c30);
      b.prism(8, 0.07, 0.07, -0.06, 0.07, 0.07, 0.06, 0x2e2620);
      b.pop();
      // Four bars across the full width, an eighth of a turn apart, make eight spokes. At 0.078
      // they are thicker than the rim's 0.07 and show on both faces.
      for (let spoke = 0; spoke < 4; spoke++) {
        b.push(M4.rotX((spoke / 4) * Math.PI));
        b.box(0.078, 0.56, 0.035, 0x3e2a1a);
        b.pop();
      }
    }),
    dirt: r.texture(256, groundTexture),
    cobble: r.texture(256, cobbleTexture),
    blades: r.texture(64, grassTexture),
  };
}

export function drawCamp(r: Renderer, camp: Cp, t: number): void {
  r.draw(camp.heaven, null, { glows: true, noFog: true });
  r.draw(camp.field, null, { texture: camp.dirt });
  r.draw(camp.plaza, null, { texture: camp.cobble });
  r.draw(camp.props);
  CAMP.torches.forEach(([x, z], i) => {
    // Stays between 0.8 and 1.2. The torch's number shifts both waves, so the flames do not move
    // in step. The scaling is about the flame's middle at 1.5, and its foot stays below the cup's
    // rim at 1.52.
    const f = 1 + 0.12 * Math.sin(17 * t + 2 * i) + 0.08 * Math.sin(9.3 * t + i);
    r.draw(camp.flame, M4.chain(M4.translate(x, 1.5, z), M4.scale(1, f, 1)), { noFog: true });
  });
}
