/*
 * Builds the scenery of a level out of boxes, cylinders, spheres and polygons. Each function in
 * `PROPS` asks `on` for the meshes of a texture and draws around its own origin, with y 0 as the
 * ground; many parts begin below 0, so that no gap shows on uneven land. Sizes come from optional
 * fields of the prop, with a usual value for what is not given. Where chance is used, its seed
 * comes from the prop's coordinates, so the same prop in the same place looks the same each time
 * it is built.
 */
import type { Prop } from '#kits/games/level-builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Meshes } from '#lib/gpu/meshes.ts';
import { RNG } from '../rules/random.ts';

/** Gives the meshes of a texture to draw into, at the prop's place. */
type On = (texture: string) => Meshes;

/**
 * Fields of a prop are not checked before: a missing one or a string gives the usual value, but 0
 * counts as given.
 */
const number = (value: unknown, usual: number) => (typeof value === 'number' ? value : usual);
const stone = 0xffffff;

export const PROPS: Readonly<Record<string, (on: On, prop: Prop) => void>> = {
  /** It looks along −z, towards whoever comes. */
  sphinx(on, prop) {
    const s = number(prop.s, 1);
    // Modelled with its face towards +z, then turned half round.
    on('lime').with(M4.chain(M4.rotY(Math.PI), M4.scale(s)), (m) => {
      m.box(-1.6, -0.5, -5, 1.6, 0.5, 5.2, 0xe8d8b0, 0.3);
      m.sphere(0, 1.3, -1.2, 1.25, 1.35, 3.6, 14, 8, stone);
      m.sphere(0, 1.5, -3.4, 1.3, 1.2, 1.4, 12, 8, stone);
      for (const x of [-0.85, 0.85]) {
        m.box(x - 0.35, 0.5, 1, x + 0.35, 1.15, 4.9, stone, 0.3);
        m.sphere(x, 0.8, 4.9, 0.42, 0.36, 0.4, 8, 6, stone);
        m.sphere(x * 1.25, 1, -3.2, 0.5, 0.8, 1.2, 8, 6, stone);
      }
      m.cyl(0, 1.2, 1.6, 1.05, 0.55, 1.7, 12, stone);
      // The cloth over its hair: a cap, two wings that stand out, and two ends on the chest.
      const [blue, yellow] = [0x3a6aa0, 0xd8a840];
      m.sphere(0, 3.55, 1.85, 0.8, 0.85, 0.8, 12, 8, yellow);
      // Seven bands lie 0.25 apart and are 0.125 high to each side of their middle, so they touch
      // without a gap. They are widest (0.945) at the third and fourth and narrow to 0.735 at the
      // top. The first four also give a piece of each chest end, in the other colour.
      for (let at = 0; at < 7; at++) {
        const y = 2.2 + at * 0.25;
        const w = 0.98 - Math.abs(at - 2.5) * 0.07;
        m.cbox(0, y, 1.62, w, 0.125, 0.42, at % 2 ? blue : yellow);
        if (at < 4) for (const x of [-0.62, 0.62]) m.cbox(x, y - 0.55, 2.16, 0.24, 0.125, 0.16, at % 2 ? yellow : blue);
      }
      m.cyl(0, 3.72, 1.88, 0.8, 0.76, 0.16, 14, blue);
      m.sphere(0, 3.2, 2.2, 0.56, 0.72, 0.5, 12, 9, 0xf0d0a0);
      for (const x of [-0.22, 0.22]) {
        m.sphere(x, 3.34, 2.63, 0.13, 0.06, 0.07, 8, 5, 0x2a2018);
        m.box(x - 0.16, 3.46, 2.6, x + 0.16, 3.51, 2.7, 0x2a3a6a);
      }
      m.box(-0.05, 3.0, 2.66, 0.05, 3.28, 2.8, 0xf0d0a0);
      m.box(-0.2, 2.86, 2.6, 0.2, 2.91, 2.7, 0x7a3a28);
      m.cyl(0, 2.05, 2.56, 0.07, 0.11, 0.5, 7, blue);
      m.cyl(0, 3.8, 2.62, 0.05, 0.09, 0.35, 6, yellow);
      m.cyl(0, 1, -4.6, 0.12, 0.16, 0.3, 6, stone);
    });
  },
  pyramid(on, prop) {
    // `half` is measured at the sand, so the buried base must be wider for the slope to go on
    // unbroken. With 20 and 20 the base is 40 wide to each side at -20, which has shrunk to 20 at
    // height 0.
    const [half, h] = [number(prop.half, 20), number(prop.h, 20)];
    // It goes on far below the sand.
    on('lime').pyramid(0, -20, 0, (half * (h + 20)) / h, h + 20, 0xf4dcae, 8);
    // At 0.86 of the height the stone is still 0.14 of `half` wide; the cap is 0.145, just enough
    // to cover it.
    if (prop.cap) on('plain').pyramid(0, h * 0.86, 0, half * 0.145, h * 0.145, [1, 0.78, 0.25, 0.3]);
  },
  rock(on, prop) {
    const [r, h] = [number(prop.r, 1), number(prop.h, 1)];
    // The order of the draws from `next` is part of the look: one more call before the others
    // would change every rock.
    const next = RNG(Math.floor(prop.x * 13 + prop.z * 7) + 40);
    on('rock').with(M4.rotY(next() * 6), (m) => {
      m.sphere(0, h * 0.3, 0, r, h * 0.62, r * next.range(0.75, 1), 7, 5, 0xf0e0cc);
      m.sphere(r * 0.5, h * 0.12, r * 0.3, r * 0.6, h * 0.4, r * 0.6, 6, 4, 0xe0ccb4);
    });
  },
  column(on, prop) {
    const [r, h] = [number(prop.r, 1), number(prop.h, 8)];
    on('lime').box(-r * 1.2, -1, -r * 1.2, r * 1.2, 0.4, r * 1.2, stone, 0.4);
    // A broken shaft ends at `h`, a whole one at `h - 1.5` to leave room for its capital. For `h`
    // 8 that is 0.4 + 6.1 = 6.5; three rings of 0.36 reach 7.58, where the slab begins that ends
    // at 8.
    on('glyphs').with(M4.ident(), (m) =>
      m.cyl(0, 0.4, 0, r * 0.95, r * 0.82, h - (prop.broken ? 0.4 : 1.9), 12, 0xfff0d8),
    );
    if (prop.broken) {
      on('lime').sphere(0, h - 0.2, 0, r * 0.8, 0.4, r * 0.8, 8, 4, stone);
      return;
    }
    const m = on('plain');
    // Each ring starts with the radius at which the one below ended, which keeps the outline
    // closed.
    for (const [at, [from, to]] of [
      [0.84, 1.3],
      [1.3, 1.5],
      [1.5, 1.2],
    ].entries())
      m.cyl(0, h - 1.5 + at * 0.36, 0, r * from!, r * to!, 0.36, 12, [0x3a8a6a, 0xd8a840, 0x3a6aa0][at]!, at === 2);
    on('lime').box(-r * 1.25, h - 0.42, -r * 1.25, r * 1.25, h, r * 1.25, stone, 0.4);
  },
  obelisk(on, prop) {
    const h = number(prop.h, 12);
    const w = h * 0.065;
    on('lime').box(-w * 1.5, -1, -w * 1.5, w * 1.5, 0.6, w * 1.5, stone, 0.4);
    // The radius of a four-sided cylinder runs to its corners, so `w * 1.4` puts the flat sides
    // about `w` from the middle. At the top they are at about 0.67 `w`, which the tip's 0.68 just
    // covers.
    on('glyphs').with(M4.rotY(Math.PI / 4), (m) => m.cyl(0, 0.6, 0, w * 1.4, w * 0.95, h * 0.9 - 0.6, 4, 0xffe8c8));
    on('plain').pyramid(0, h * 0.9, 0, w * 0.68, h * 0.1, [1, 0.78, 0.25, 0.25]);
  },
  palm(on, prop) {
    const s = number(prop.s, 1);
    const next = RNG(Math.floor(prop.x * 17 + prop.z * 5) + 3);
    const lean = next.range(-0.1, 0.1);
    let [x, y] = [0, -0.4];
    // Pieces are 1.15 long but only 1.1 apart, so they overlap where the trunk bends. The shift
    // grows with each piece: with `lean` 0.1 and `s` 1 the top is 1.2 aside at height 6.2. Fronds
    // and fruit hang from where `x` and `y` end.
    for (let at = 0; at < 6; at++) {
      on('bark').cyl(x, y, 0, (0.3 - at * 0.02) * s, (0.24 - at * 0.018) * s, 1.15 * s, 7, stone);
      x += lean * s * (1 + at * 0.4);
      y += 1.1 * s;
    }
    const leaf = on('leaf');
    for (let at = 0; at < 11; at++) {
      // Close to the golden angle, so that no frond lies right above another.
      const turn = at * 2.4;
      const drop = 0.25 + (at % 3) * 0.28;
      leaf.with(M4.chain(M4.translate(x, y, 0), M4.rotY(turn), M4.scale(s)), (m) => {
        // Each frond in three pieces, that hang more and more.
        let [z, h] = [0, 0];
        for (let piece = 0; piece < 3; piece++) {
          // Below 0 it rises, above 0 it falls. A frond with the least `drop` starts at -0.25 and
          // climbs by 0.28, while its last piece is at 0.85 and sinks by 0.86.
          const angle = -0.5 + drop + piece * 0.55;
          const [dz, dh] = [Math.cos(angle) * 1.15, -Math.sin(angle) * 1.15];
          const [w0, w1] = [
            [0.1, 0.42],
            [0.42, 0.36],
            [0.36, 0.02],
          ][piece] as [number, number];
          m.poly4(
            [-w0, h, z],
            [w0, h, z],
            [w1, h + dh, z + dz],
            [-w1, h + dh, z + dz],
            piece === 2 ? 0xd8d8a0 : stone,
            [
              [0, 0],
              [1, 0],
              [1, 1],
              [0, 1],
            ],
          );
          // The next piece begins where this one ended; its first width equals the last width here
          // for the same reason.
          z += dz;
          h += dh;
        }
      });
    }
    for (let at = 0; at < 5; at++)
      on('plain').sphere(
        x + Math.sin(at * 1.3) * 0.25 * s,
        y - 0.2 * s,
        Math.cos(at * 1.3) * 0.25 * s,
        0.14 * s,
        0.17 * s,
        0.14 * s,
        6,
        4,
        0x8a5428,
      );
  },
  bush(on, prop) {
    const s = number(prop.s, 1);
    const m = on('leaf');
    for (let at = 0; at < 7; at++) {
      m.with(M4.chain(M4.rotY(at * 0.9), M4.rotX(0.5 + (at % 3) * 0.2), M4.scale(s)), (b) =>
        b.poly4([-0.06, 0, 0], [0.06, 0, 0], [0.02, 0.9, 0], [-0.02, 0.9, 0], 0xe8d088),
      );
    }
  },
  torch(on, prop) {
    const h = number(prop.h, 2);
    const m = on('plain');
    // The pole ends at `h - 0.3`, a little inside the bowl that starts at `h - 0.35`.
    m.cyl(0, -1, 0, 0.22, 0.12, h + 0.7, 8, 0x8a6030);
    m.cyl(0, h - 0.35, 0, 0.15, 0.5, 0.4, 10, [0.8, 0.55, 0.2, -0.5]);
    m.cyl(0, h + 0.02, 0, 0.42, 0.42, 0.02, 10, [1, 0.5, 0.12, 1]);
  },
  tent(on) {
    const m = on('cloth');
    m.poly4([-2.4, 0, 2], [-2.4, 0, -2], [0, 3.4, -2], [0, 3.4, 2], stone, [
      [0, 0],
      [1, 0],
      [1, 1],
      [0, 1],
    ]);
    m.poly4([2.4, 0, -2], [2.4, 0, 2], [0, 3.4, 2], [0, 3.4, -2], stone, [
      [0, 0],
      [1, 0],
      [1, 1],
      [0, 1],
    ]);
    m.tri(
      [
        [-2.4, 0, -2],
        [2.4, 0, -2],
        [0, 3.4, -2],
      ],
      0xd8c8a8,
    );
    // The side at z 2 has no cloth: it is the entrance, with a pole under the ridge.
    on('wood').cyl(0, 0, 2, 0.06, 0.06, 3.6, 6, stone);
  },
  crates(on) {
    const m = on('wood');
    m.box(-1.4, -0.3, -0.8, 0.1, 1.1, 0.7, stone, 0.8);
    m.box(0.3, -0.3, -0.6, 1.4, 0.8, 0.5, 0xe8d8c0, 0.8);
    m.with(M4.chain(M4.translate(-0.5, 1.6, 0), M4.rotY(0.4)), (b) => b.cbox(0, 0, 0, 0.5, 0.5, 0.5, 0xf8e8d0, 0.8));
  },
  /** `picture` is what both sides show. */
  sign(on, prop) {
    const m = on('wood');
    for (const x of [-0.9, 0.9]) m.cyl(x, -0.5, 0, 0.06, 0.06, 2.3, 6, 0xc8b090);
    m.cbox(0, 1.5, 0, 1.2, 0.5, 0.05, stone, 0.5);
    // Without a `picture` of its own the sign shows `noGuests`.
    const board = on(typeof prop.picture === 'string' ? prop.picture : 'noGuests');
    const corners = [
      [0, 0],
      [1, 0],
      [1, 1],
      [0, 1],
    ];
    for (const side of [1, -1]) {
      // Changing the sign of `left` along with `z` keeps the picture from being mirrored on the
      // back. At 0.06 it lies just before the wood, which ends at 0.05, so the two do not flicker.
      const [left, z] = [-1.2 * side, 0.06 * side];
      board.poly4([left, 1, z], [-left, 1, z], [-left, 2, z], [left, 2, z], stone, corners);
    }
  },
  bench(on) {
    const m = on('lime');
    m.box(-1.4, 0.5, -0.35, 1.4, 0.7, 0.35, stone, 0.5);
    for (const x of [-1, 1]) m.box(x - 0.2, -0.4, -0.3, x + 0.2, 0.5, 0.3, stone, 0.5);
  },
  /** A standing figure of a guest who never left. */
  colossus(on, prop) {
    const s = number(prop.s, 1);
    const m = on('lime');
    m.with(M4.scale(s), (b) => {
      b.box(-1.4, -0.6, -1.2, 1.4, 0.6, 1.6, stone, 0.3);
      for (const x of [-0.5, 0.5]) b.cyl(x, 0.6, x > 0 ? 0.5 : 0, 0.4, 0.44, 2.6, 9, stone);
      b.cyl(0, 3, 0.1, 0.95, 0.7, 0.8, 10, 0xe8dcb8);
      b.cyl(0, 3.7, 0.1, 0.68, 1.0, 1.7, 10, stone);
      for (const x of [-1.08, 1.08]) b.cyl(x, 2.9, 0.15, 0.24, 0.3, 2.4, 8, stone);
      b.sphere(0, 6, 0.2, 0.52, 0.62, 0.55, 10, 8, 0xf0d8a8);
      b.cyl(0, 6.2, 0.05, 0.66, 0.5, 1.2, 10, 0xd8a840);
      b.cyl(0, 5.3, 0, 0.85, 0.7, 0.9, 10, 0x3a6aa0);
      for (const x of [-0.18, 0.18]) b.sphere(x, 6.08, 0.7, 0.09, 0.05, 0.05, 6, 4, 0x2a2018);
    });
  },
  /** A long table with everything that nobody has come to eat yet. */
  table(on, prop) {
    const length = number(prop.length, 6);
    on('wood').box(-1, 0.85, -length / 2, 1, 1, length / 2, stone, 0.5);
    // Pairs of legs stand 2 apart; a length of 6 has them at -2.5, -0.5 and 1.5.
    for (let z = -length / 2 + 0.5; z < length / 2; z += 2)
      for (const x of [-0.8, 0.8]) on('wood').cyl(x, -0.4, z, 0.09, 0.09, 1.3, 6, 0xd0b890);
    const m = on('plain');
    m.box(-0.6, 1, -length / 2, 0.6, 1.02, length / 2, 0xf8f0e0);
    const next = RNG(Math.floor(prop.x + prop.z * 3) + 9);
    // One dish and two plates for each 0.9 of the table: a length of 6 gives six places, from -2.4
    // to 2.1.
    for (let z = -length / 2 + 0.6; z < length / 2 - 0.3; z += 0.9) {
      for (const x of [-0.65, 0.65]) m.cyl(x, 1.02, z, 0.13, 0.2, 0.03, 9, 0xf4f8ff);
      const kind = next.int(4);
      if (kind === 0) m.sphere(0, 1.14, z, 0.22, 0.15, 0.16, 8, 5, 0xd89a48);
      else if (kind === 1) m.sphere(0, 1.17, z, 0.17, 0.17, 0.17, 8, 6, 0x78a838);
      else if (kind === 2) m.cyl(0, 1.02, z, 0.1, 0.05, 0.4, 8, 0xa83a28);
      else
        for (let at = 0; at < 5; at++)
          m.sphere(
            Math.sin(at) * 0.1,
            1.09 + (at % 2) * 0.08,
            z + Math.cos(at) * 0.1,
            0.07,
            0.07,
            0.07,
            6,
            4,
            0x6a2a6a,
          );
    }
  },
  crane(on) {
    const m = on('wood');
    for (const x of [-1.6, 1.6])
      m.with(M4.chain(M4.translate(x, 0, 0), M4.rotZ(x * 0.14)), (b) => b.cyl(0, -0.5, 0, 0.22, 0.16, 10, 7, stone));
    // Tips the beam from upright to almost level, so that it rises towards +z. Its far end comes
    // above the rope at z 7.4, and the rope's lower end is the top of the block.
    m.with(M4.chain(M4.translate(0, 9.2, -2), M4.rotX(Math.PI / 2 - 0.25)), (b) =>
      b.cyl(0, -3, 0, 0.2, 0.14, 13, 7, stone),
    );
    m.cyl(0, 5.2, 7.4, 0.03, 0.03, 6.2, 4, 0x604828);
    on('lime').box(-0.9, 3.6, 6.6, 0.9, 5.2, 8.2, stone, 0.5);
  },
  shelf(on, prop) {
    const [w, h] = [number(prop.w, 6), number(prop.h, 5)];
    on('books').box(-w / 2, 0, -0.9, w / 2, h, 0.9, stone, 0.25);
    on('wood').box(-w / 2 - 0.15, h, -1.05, w / 2 + 0.15, h + 0.3, 1.05, stone, 0.5);
  },
};
