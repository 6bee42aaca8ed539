/*
 * Builds the head, the hair and the worn extras of a figure as geometry on its bones. dress makes
 * the head first, then takes the words of the look's cut one by one and finds each in a table of
 * haircuts or a table of pieces. All of them write into the same FigureBuilder, take proportions
 * from the body and colours from the palette. x points forward, y up, and the left side has
 * negative z. Most steps can stand in any order, but a skirt's leg binding must directly follow
 * the tube it belongs to.
 */
import { shade } from '#lib/gpu/colours.ts';
import type { Frame } from '../anim/skeleton.ts';
import type { Body } from '../rules/core.ts';
import type { Look } from '../rules/definition.ts';
import { type FigureBuilder, plain, type Ring } from './figure.ts';
import type { Palette } from './look.ts';

/**
 * The identity: rings built with it lie flat, one above the other.
 */
const level: Frame = [1, 0, 0, 0, 1, 0, 0, 0, 1];
/**
 * 1 at the face, where the angle is π, and −1 at the back of the head, where it is 0.
 */
const front = (angle: number) => -Math.cos(angle);
/** 1 at the left ear, −1 at the right. */
const side = (angle: number) => Math.sin(angle);

/** Rings of a skull from below the chin to the crown: height, depth, width, forward. */
const skull: readonly (readonly [number, number, number, number])[] = [
  [-0.03, 0.042, 0.045, 0.004],
  [-0.005, 0.052, 0.044, 0.018],
  [0.012, 0.07, 0.052, 0.02],
  [0.035, 0.084, 0.062, 0.012],
  [0.06, 0.091, 0.069, 0.006],
  [0.09, 0.096, 0.074, 0.002],
  [0.12, 0.098, 0.077, -0.002],
  [0.15, 0.098, 0.077, -0.006],
  [0.18, 0.09, 0.072, -0.01],
  [0.205, 0.07, 0.058, -0.013],
  [0.22, 0.042, 0.036, -0.014],
  [0.227, 0.004, 0.004, -0.014],
];
/** What part of the face's picture a height takes. */
const faceOf = (y: number, z: number): [number, number] => [
  0.25 - z * 2.6,
  Math.max(0.004, Math.min(0.496, (y + 0.03) * 2.05)),
];

/**
 * Neck and skull are tubes of rings in body coordinates, so the joint's position is added by hand.
 * The nose and ears go through `f.on` and are written without that offset.
 */
function head(f: FigureBuilder, B: Body, C: Palette): void {
  const { neckTop: n, N } = f.j;
  const k = B.head;
  // The middle ring belongs to the chest but shares 0.4 with the head, so the neck bends between
  // the two when the head turns.
  f.tube(
    [
      { at: [N[0], N[1] - 0.03, 0], x: 0.062, z: 0.066, c: C.skin, bone: 'chest' },
      { at: [N[0] + 0.006, N[1] + 0.03, 0], x: 0.052, z: 0.053, c: C.skin, bone: 'chest', other: 'head', share: 0.4 },
      { at: [n[0] + 0.004, n[1] + 0.02, 0], x: 0.052, z: 0.05, c: C.skin, bone: 'head' },
    ],
    level,
    10,
  );
  // Sizes scale with the head while `v` keeps the height from the table. The face picture, brow
  // and eyes therefore sit at the same place on a head of any size.
  f.tube(
    skull.map(
      ([y, x, z, forward]): Ring => ({
        at: [n[0] + forward * k, n[1] + y * k, 0],
        x: x * k,
        z: z * k,
        c: C.skin,
        bone: 'head',
        v: y,
      }),
    ),
    level,
    20,
    (ring, angle) => {
      // At the widest ring the left side has z −0.077, so the face picture is read at u = 0.25 +
      // 0.2 = 0.45. That is close to the fixed 0.462 used behind the ear, which keeps the change
      // small.
      const ahead = front(angle);
      const y = ring.v!;
      // Behind the ears there is only skin.
      if (ahead < 0.12) return { c: [1, 1, 1, 0], uv: [angle < Math.PI ? 0.462 : 0.038, faceOf(y, 0)[1]] };
      // The brow stands out, the eyes lie deep, the chin is square.
      const brow = Math.max(0, 1 - Math.abs(y - 0.128) / 0.03) * 0.03;
      // Deepest at height 0.1 and gone 0.026 away from it. Near the middle line only a fifth
      // remains, so the bridge of the nose isn't sunk. On the ring at 0.09 the eyes give −0.031
      // and the brow nothing, so straight ahead the radius shrinks to 0.969.
      const eyes = Math.max(0, 1 - Math.abs(y - 0.1) / 0.026) * -0.05 * (Math.abs(side(angle)) > 0.15 ? 1 : 0.2);
      return {
        c: [1, 1, 1, 0],
        uv: faceOf(y, (side(angle) * -ring.z) / k),
        out: 1 + (brow + eyes) * Math.max(0, ahead),
      };
    },
  );
  f.on('head', (b) => {
    const skin = shade(C.skin, 0.98);
    // A nose of four faces.
    const [x, y] = [0.09 * k, 0.062 * k];
    // The tip stands 0.034 ahead of the nose's base, scaled with the head. The three corners below
    // lie on the face around it.
    const tip = [x + 0.034 * k, y - 0.002, 0];
    const [top, left, right] = [
      [x + 0.002, y + 0.05 * k, 0],
      [x - 0.004, y - 0.014, -0.017],
      [x - 0.004, y - 0.014, 0.017],
    ];
    b.tri(top, tip, right, skin, [plain, plain, plain]);
    b.tri(top, left, tip, skin, [plain, plain, plain]);
    b.tri(left, right, tip, shade(skin, 0.72), [plain, plain, plain]);
    // An ear on each side, a flat ellipsoid mirrored by the sign of z.
    for (const way of [-1, 1])
      b.at(-0.004, 0.088 * k, way * 0.079 * k, (one) => one.ellipsoid(0.02, 0.03, 0.009, 7, 5, skin));
  });
}

/**
 * Heights are those of the skull table, before scaling by the head. An edge above the crown, such
 * as 0.3, leaves that side practically bare, because hair() caps it just below the top.
 */
interface Cut {
  /** Where hair begins: at the forehead, over the ears, at the neck. */
  edge: readonly [front: number, side: number, back: number];
  /**
   * How far the hair stands off the skull, in the units of the skull table.
   */
  thick: number;
  /** Wider below than above, as a bob. */
  flare?: number;
  /**
   * The share by which the thickness swings up and down: 0.16 means up to 16% more or less.
   */
  curls?: number;
  /**
   * Adds shapes the cap of hair can't form, such as a bun or a tail. It is called after the cap,
   * and `k` is the head's scale.
   */
  more?(f: FigureBuilder, C: Palette, k: number): void;
}
/**
 * The place scales with the head, the radius does not.
 */
const ball = (x: number, y: number, z: number, r: number) => (f: FigureBuilder, C: Palette, k: number) =>
  f.on('head', (b) => b.at(x * k, y * k, z * k, (one) => one.ellipsoid(r, r * 0.95, r, 9, 7, C.hair)));

/**
 * The keys are the words a look may use in its cut, and they are exported as CUTS.
 */
const cuts: Readonly<Record<string, Cut>> = {
  short: { edge: [0.172, 0.105, 0.045], thick: 0.008 },
  crew: { edge: [0.176, 0.125, 0.07], thick: 0.003 },
  parting: { edge: [0.17, 0.1, 0.035], thick: 0.013 },
  balding: { edge: [0.3, 0.1, 0.045], thick: 0.006 },
  bob: { edge: [0.158, 0.01, -0.02], thick: 0.016, flare: 0.3 },
  bun: { edge: [0.172, 0.1, 0.05], thick: 0.01, more: ball(-0.1, 0.18, 0, 0.045) },
  high: { edge: [0.172, 0.1, 0.05], thick: 0.01, more: ball(-0.04, 0.27, 0, 0.052) },
  curly: { edge: [0.165, 0.06, 0.02], thick: 0.034, curls: 0.16 },
  mop: { edge: [0.13, 0.07, 0.02], thick: 0.022, curls: 0.08 },
  long: { edge: [0.168, -0.02, -0.12], thick: 0.014, flare: 0.25 },
  tail: {
    edge: [0.172, 0.1, 0.05],
    thick: 0.009,
    // A small tie in the trim colour, and below it a long ellipsoid of hair hanging behind the
    // head.
    more: (f, C, k) =>
      f.on('head', (b) => {
        b.at(-0.11 * k, 0.16 * k, 0, (one) => one.ellipsoid(0.035, 0.03, 0.03, 8, 6, C.trim));
        b.at(-0.15 * k, 0.04 * k, 0, (one) => one.ellipsoid(0.034, 0.12, 0.032, 8, 8, C.hair));
      }),
  },
  braid: {
    edge: [0.17, 0.09, 0.03],
    thick: 0.01,
    more: (f, C, k) =>
      f.on('head', (b) => {
        // Each knot sits 0.045 lower and is a little slimmer than the one before. The sixth takes
        // the trim colour and ends the braid.
        for (let knot = 0; knot < 6; knot++)
          b.at((-0.1 - knot * 0.004) * k, (0.03 - knot * 0.045) * k, 0, (one) =>
            one.ellipsoid(0.026 - knot * 0.002, 0.03, 0.028 - knot * 0.002, 7, 5, knot === 5 ? C.trim : C.hair),
          );
      }),
  },
  crest: {
    edge: [0.3, 0.3, 0.2],
    thick: 0.002,
    more: (f, C, k) =>
      f.on('head', (b) => {
        // Seven tufts on an arc of radius 0.1 around the upper skull. `turn` runs from −0.7, above
        // the forehead, over the crown to 1.82 at the back.
        for (let row = 0; row < 7; row++) {
          const turn = -0.7 + row * 0.42;
          b.at((0.005 - Math.sin(turn) * 0.1) * k, (0.125 + Math.cos(turn) * 0.1) * k, 0, (one) =>
            one.ellipsoid(0.03, 0.04, 0.013, 6, 5, C.hair),
          );
        }
      }),
  },
};

/**
 * Lays a grid of vertices over the skull, from the hairline of the cut up to the crown, and joins
 * them with triangles. The hairline differs by angle, so each column has its own lowest height.
 */
function hair(f: FigureBuilder, B: Body, C: Palette, cut: Cut): void {
  const { neckTop: n } = f.j;
  const k = B.head;
  const rows = 9;
  // Slightly above the skull's last ring at 0.227, so the hair closes over it.
  const high = 0.232;
  /** Depth, width and place of the skull at a height, a little outside. */
  const at = (y: number): [number, number, number] => {
    // Finds the two rings around the height and blends between them. For 0.135 these are 0.12 and
    // 0.15, the share is 0.5, and the result is depth 0.098, width 0.077 and place −0.004. Heights
    // outside the table are clamped to its ends.
    const next = skull.findIndex(([height]) => height >= y);
    const to = skull[next < 0 ? skull.length - 1 : Math.max(1, next)]!;
    const from = skull[Math.max(0, (next < 0 ? skull.length - 1 : Math.max(1, next)) - 1)]!;
    const share = Math.max(0, Math.min(1, (y - from[0]) / (to[0] - from[0])));
    const part = (which: 1 | 2 | 3) => from[which] + (to[which] - from[which]) * share;
    // Below 0.05 the skull narrows towards the chin. A fixed oval makes long hair hang straight
    // down there instead of following the jaw.
    return y < 0.05 ? [0.092, 0.076, -0.012] : [part(1), part(2), part(3)];
  };
  const edgeAt = (angle: number) => {
    const ahead = front(angle);
    const [f0, s0, b0] = cut.edge;
    // Starts at the ear height and moves to the front or back height. The factor 1.25 reaches the
    // front value early: from `ahead` of about 0.69 on, the hairline over the forehead is level.
    const bend = Math.abs(ahead) ** 0.6;
    return ahead > 0 ? s0 + (f0 - s0) * Math.min(1, bend * 1.25) : s0 + (b0 - s0) * bend;
  };
  const { b } = f;
  const sides = 20;
  // The vertices belong wholly to the head and carry the neck joint's offset themselves, unlike
  // shapes made through `f.on`.
  f.rigid('head', () => {
    const numbers: number[][] = [];
    for (let row = 0; row <= rows; row++) {
      const line: number[] = [];
      for (let column = 0; column <= sides; column++) {
        const angle = (column / sides) * 2 * Math.PI;
        // The cap at 0.228 keeps the edge below the top, so the rows never turn upside down. A cut
        // with edge 0.3 shrinks there to a strip 0.004 high.
        const edge = Math.min(edgeAt(angle), high - 0.004);
        const share = row / rows;
        // The sine puts the rows closer together towards the crown, where the skull curves most.
        // Row 3 of 9 is already halfway up, since sin 30° is 0.5.
        const y = edge + (high - edge) * Math.sin((share * Math.PI) / 2);
        // Stops short of the skull's last ring, as the hair's own top at 0.232 lies beyond the
        // table.
        const [x, z, forward] = at(Math.min(0.226, y));
        const curls = cut.curls ? 1 + cut.curls * Math.sin(column * 2.9) * Math.cos(row * 2.3) : 1;
        // The lowest row has half the thickness, so the hairline lies close to the skin. Above
        // 0.19 the thickness fades and is nearly gone at the top. Flare adds width only below 0.1,
        // and more the lower the hair hangs.
        const thick =
          cut.thick * (row === 0 ? 0.5 : 1) * (1 - Math.max(0, (y - 0.19) / 0.045)) * curls +
          (cut.flare ?? 0) * 0.05 * Math.max(0, 0.1 - y);
        // Takes over where the sideways thickness fades: nothing at height 0.13, the full
        // thickness from 0.22 on. Without it the skull would come close to the surface at the
        // crown.
        const up = cut.thick * Math.max(0, Math.min(1, (y - 0.13) / 0.09));
        const point = [
          n[0] + (forward - Math.cos(angle) * (x + thick)) * k,
          n[1] + (y + up) * k,
          -Math.sin(angle) * (z + thick) * k,
        ];
        // Points outwards at the hairline and almost straight up at the crown. It is shaped by
        // hand and not brought to length 1 here.
        const normal = [-Math.cos(angle) * (1.1 - share), share * 1.2, -Math.sin(angle) * (1.1 - share)];
        // Brightness between 0.76 and 1.04, mostly changing from column to column, which reads as
        // strands.
        const streak = 0.9 + 0.14 * Math.sin(column * 3.7 + row * 0.4);
        const [r, g, bl] = shade(C.hair, streak) as number[];
        line.push(b.vertex(point, normal, [r!, g!, bl!, -0.22], ...plain));
      }
      numbers.push(line);
    }
    // Two triangles for each cell. The last column repeats the angle of the first, so no index has
    // to wrap around.
    for (let row = 0; row < rows; row++)
      for (let column = 0; column < sides; column++) {
        const [a, c, d, e] = [
          numbers[row]![column]!,
          numbers[row]![column + 1]!,
          numbers[row + 1]![column + 1]!,
          numbers[row + 1]![column]!,
        ];
        b.triangle(a, e, d);
        b.triangle(a, d, c);
      }
  });
  cut.more?.(f, C, k);
}

/**
 * What every entry of the table has in common: it adds its shapes to the figure and returns
 * nothing that is used.
 */
type Piece = (f: FigureBuilder, B: Body, C: Palette) => void;

/** A cloth that hangs from the waist and follows both legs. */
const skirt =
  (length: number, wide: number, colour: 'pants' | 'top' | 'accent', open = 0): Piece =>
  (f, B, C) => {
    const { P } = f.j;
    // A palette without the wanted colour falls back to the trousers' colour.
    const c = C[colour] ?? C.pants;
    const k = B.bulk;
    // `down` is measured from just above the pelvis joint. `v` turns it into a share of the
    // length, 0 at the waist and 1 at the hem, for the folds below.
    const row = (down: number, x: number, z: number, share: number): Ring => ({
      at: [0, P[1] + 0.026 - down, 0],
      x,
      z,
      c,
      bone: 'pelvis',
      share,
      v: down / length,
    });
    // Four rings from the hem up to the waist. The hem widens with `wide` and the seat, while the
    // waist follows the belly.
    f.tube(
      [
        row(length, (0.16 + wide) * k, (0.215 + wide) * k * B.seat, 0.75),
        row(length * 0.6, (0.168 + wide * 0.6) * k, (0.21 + wide * 0.6) * k * B.seat, 0.55),
        row(length * 0.25, 0.168 * k * B.seat, 0.212 * k * B.seat, 0.2),
        row(0, 0.112 * k * B.belly, 0.16 * k * B.belly, 0),
      ],
      level,
      18,
      (ring, angle) => {
        // Nine folds around the cloth, 5% deep at the hem and flat at the waist.
        const fold = 1 + 0.05 * ring.v! * Math.sin(angle * 9);
        // An open coat is drawn in to 0.72 at the front, about 31° to each side. Only the two
        // lowest rings, at 0.6 and 1 of the length, are below the 0.3 limit.
        const isOpen = open && front(angle) > 0.86 && ring.v! > 0.3;
        return { c: shade(c, 0.92 + 0.1 * Math.sin(angle * 9 + 1)), out: isOpen ? 0.72 : fold };
      },
    );
    // Four rings of 18 sides, each with one vertex more to close the seam. The number must change
    // along with the rings or sides above, or the binding would miss vertices or catch those of
    // another shape.
    bindSkirt(f, 4 * 19);
  };

/** The newest vertices go with the leg on their side, more so the lower they are. */
function bindSkirt(f: FigureBuilder, count: number): void {
  const { P } = f.j;
  const { b } = f;
  const data = b.vertexData;
  // Counts back from the end of the builder, so nothing may be added between the tube and this
  // loop.
  for (let at = b.vertexCount - count; at < b.vertexCount; at++) {
    // A vertex takes 12 numbers, and its position comes first.
    const [y, z] = [data[at * 12 + 1]!, data[at * 12 + 2]!];
    const isLeft = z < 0;
    f.second[at] = isLeft ? 9 : 10;
    // The share grows by 4 per unit below the waist: 0.2 down gives 0.8, and 0.92 is the most.
    // Near the middle it drops to 0.7 of that, which softens the change from one leg to the other.
    f.shares[at] = Math.max(0, Math.min(0.92, (P[1] + 0.03 - y) * 4)) * Math.min(1, 0.7 + Math.abs(z) * 5);
  }
}

const strap =
  (colour: 'trim' | 'belt'): Piece =>
  (f, B, C) => {
    const { S0, N } = f.j;
    const k = B.bulk;
    const c = C[colour];
    f.rigid('chest', (b) => {
      // A closed loop of 13 points, the last on the first. It starts high at the left shoulder,
      // crosses the front down to the right side at half a turn, and comes back up behind.
      const points = Array.from({ length: 13 }, (_, at) => {
        const turn = (at / 12) * 2 * Math.PI;
        const up = (1 - Math.cos(turn)) / 2;
        const y = S0[1] + 0.02 + (N[1] - S0[1] - 0.07) * (1 - up);
        return [Math.sin(turn) * 0.142 * k * B.chest, y, (-0.15 + 0.3 * up) * k];
      });
      for (let at = 0; at < 12; at++) {
        const [p, q] = [points[at]!, points[at + 1]!];
        const w = 0.022;
        // The band's width runs down and to the right at once, which is across its slanting
        // course.
        b.quad(
          [p[0]!, p[1]! - w, p[2]! + w],
          [q[0]!, q[1]! - w, q[2]! + w],
          [q[0]!, q[1]! + w, q[2]! - w],
          [p[0]!, p[1]! + w, p[2]! - w],
          c,
          [plain, plain, plain, plain],
        );
        // The same corners in reverse order, so the band can be seen from its inner side too.
        b.quad(
          [p[0]!, p[1]! + w, p[2]! - w],
          [q[0]!, q[1]! + w, q[2]! - w],
          [q[0]!, q[1]! - w, q[2]! + w],
          [p[0]!, p[1]! - w, p[2]! + w],
          c,
          [plain, plain, plain, plain],
        );
      }
    });
  };

/**
 * A thin disc for hats, a tenth narrower than it is deep. It takes the head's scale instead of
 * body and palette, so it is called from within pieces and is no piece itself.
 */
const brim =
  (y: number, radius: number, c: readonly number[], tilt = 0) =>
  (f: FigureBuilder, k: number) =>
    f.on('head', (b) => {
      b.at((0.005 + tilt) * k, y * k, 0, (one) =>
        one.prism(16, radius * k, radius * 0.9 * k, 0, radius * k * 0.97, radius * 0.87 * k, 0.012, c, { flat: false }),
      );
    });

/** Everything that is worn and has a shape of its own. */
const pieces: Readonly<Record<string, Piece>> = {
  skirt: skirt(0.42, 0.07, 'pants'),
  miniskirt: skirt(0.26, 0.05, 'pants'),
  gown: skirt(0.78, 0.14, 'pants'),
  coat: skirt(0.6, 0.06, 'top', 1),
  tails: skirt(0.5, 0.03, 'top', 1),
  apron: skirt(0.5, 0.075, 'accent'),
  sash: strap('trim'),
  // The strap comes down on the right, and the bag hangs on that same side, moving outwards with
  // the body's bulk.
  bag: (f, B, C) => {
    strap('belt')(f, B, C);
    f.on('pelvis', (b) => {
      b.at(-0.02, 0.02, 0.215 * B.bulk, (one) => one.box(0.24, 0.2, 0.08, C.belt));
      b.at(-0.02, 0.06, 0.262 * B.bulk, (one) => one.box(0.25, 0.13, 0.015, shade(C.belt, 1.25)));
      b.at(-0.02, 0.015, 0.274 * B.bulk, (one) => one.box(0.03, 0.03, 0.01, C.trim));
    });
  },
  cap: (f, B, C) => {
    const k = B.head;
    f.on('head', (b) => {
      b.at(-0.008 * k, 0.175 * k, 0, (one) =>
        one.prism(16, 0.108 * k, 0.088 * k, -0.03, 0.125 * k, 0.105 * k, 0.045, C.accent, { flat: false }),
      );
      b.at(-0.008 * k, 0.222 * k, 0, (one) => one.ellipsoid(0.124 * k, 0.02, 0.104 * k, 16, 6, C.accent));
      // The peak is tilted about the z axis. Each push needs its pop, or later shapes would be
      // tilted as well.
      b.at(0.108 * k, 0.148 * k, 0, (one) =>
        one.push(tilted(-0.32)).box(0.085, 0.009, 0.13, shade(C.accent, 0.4)).pop(),
      );
      b.at(0.104 * k, 0.182 * k, 0, (one) => one.box(0.012, 0.026, 0.026, C.trim));
    });
  },
  beret: (f, B, C) =>
    f.on('head', (b) =>
      b.at(-0.02, 0.212 * B.head, 0.018, (one) =>
        one
          .push(tilted(0.12))
          .ellipsoid(0.125 * B.head, 0.032, 0.115 * B.head, 14, 7, C.accent)
          .pop(),
      ),
    ),
  toque: (f, B, C) => {
    const k = B.head;
    const white = C.trim;
    f.on('head', (b) => {
      b.at(-0.005, 0.165 * k, 0, (one) =>
        one.prism(16, 0.106 * k, 0.087 * k, 0, 0.108 * k, 0.09 * k, 0.09, white, { flat: false }),
      );
      // The puffs stand closer together than they are wide, so they merge into one billowing top.
      for (let puff = 0; puff < 7; puff++) {
        const turn = (puff / 7) * 2 * Math.PI;
        b.at(Math.cos(turn) * 0.06, 0.285 * k, Math.sin(turn) * 0.055, (one) =>
          one.ellipsoid(0.062, 0.052, 0.056, 8, 6, white),
        );
      }
    });
  },
  tophat: (f, B, C) => {
    const k = B.head;
    brim(0.175, 0.155, C.accent)(f, k);
    f.on('head', (b) => {
      b.at(-0.005, 0.185 * k, 0, (one) =>
        one.prism(16, 0.1 * k, 0.083 * k, 0, 0.106 * k, 0.09 * k, 0.17, C.accent, { flat: false }),
      );
      // The hat band is slightly wider than the crown it surrounds, or it would vanish inside. It
      // has no caps, as its ends are never seen.
      b.at(-0.005, 0.187 * k, 0, (one) =>
        one.prism(16, 0.103 * k, 0.086 * k, 0, 0.104 * k, 0.087 * k, 0.03, C.trim, {
          flat: false,
          capTop: false,
          capBottom: false,
        }),
      );
    });
  },
  straw: (f, B, C) => {
    const k = B.head;
    brim(0.17, 0.24, C.trim)(f, k);
    f.on('head', (b) =>
      b.at(-0.005, 0.18 * k, 0, (one) =>
        one.prism(14, 0.112 * k, 0.095 * k, 0, 0.07 * k, 0.06 * k, 0.07, C.trim, { flat: false }),
      ),
    );
  },
  scarf: (f, B, C) =>
    f.on('chest', (b) => {
      b.at(-0.005, 0.395, 0, (one) => one.prism(12, 0.082, 0.092, 0, 0.07, 0.076, 0.05, C.accent, { flat: false }));
      b.at(0.115 * B.chest, 0.27, -0.05, (one) => one.box(0.02, 0.24, 0.06, C.accent));
      b.at(0.12 * B.chest, 0.145, -0.05, (one) => one.box(0.016, 0.03, 0.06, C.trim));
    }),
  headscarf: (f, B, C) => {
    // The cloth is made as a haircut, with a copy of the palette in which the hair has the accent
    // colour. The figure's own palette stays as it is.
    hair(f, B, { ...C, hair: C.accent }, { edge: [0.162, 0.02, -0.03], thick: 0.012 });
    f.on('head', (b) => b.at(0.055, -0.022, 0, (one) => one.ellipsoid(0.03, 0.02, 0.03, 6, 4, C.accent)));
  },
  headband: (f, B, C) => {
    const k = B.head;
    f.on('head', (b) => {
      b.at(-0.006, 0.142 * k, 0, (one) =>
        one.prism(18, 0.113 * k, 0.091 * k, 0, 0.111 * k, 0.09 * k, 0.026, C.accent, {
          flat: false,
          capTop: false,
          capBottom: false,
        }),
      );
      b.at(-0.125, 0.1, 0.02, (one) => one.box(0.012, 0.11, 0.024, C.accent));
      b.at(-0.128, 0.11, -0.018, (one) => one.box(0.012, 0.08, 0.024, shade(C.accent, 0.8)));
    });
  },
  // A window before, one at each side, and bolts around the neck.
  helmet: (f, B, C) => {
    const brass = [...C.trim, -0.5];
    f.on('head', (b) => {
      b.at(-0.005, 0.105, 0, (one) => one.ellipsoid(0.168, 0.175, 0.165, 18, 14, brass));
      for (const turn of [0, 1.45, -1.45]) {
        // The turn is pushed before the window is placed, so it swings the window around the
        // helmet. It has to be popped within the loop, or the turns would add up.
        b.push(yawed(turn));
        b.at(0.14, 0.11, 0, (one) => {
          // Lays the prisms on their side, so that the windows face outwards. The glass ends at
          // 0.0385, just beyond the frame's 0.036, and so isn't hidden by it.
          one.push(tilted(-Math.PI / 2));
          one.prism(14, 0.068, 0.068, 0, 0.062, 0.062, 0.036, shade(brass, 0.8));
          one.prism(14, 0.05, 0.05, 0.03, 0.05, 0.05, 0.0385, [0.1, 0.2, 0.24, -0.9]);
          one.pop();
        });
        b.pop();
      }
    });
    f.on('chest', (b) => {
      b.at(-0.005, 0.3, 0, (one) => one.prism(16, 0.19 * B.chest, 0.24, 0, 0.12, 0.125, 0.12, brass, { flat: false }));
      for (let bolt = 0; bolt < 8; bolt++) {
        const turn = (bolt / 8) * 2 * Math.PI + 0.4;
        b.at(Math.cos(turn) * 0.165, 0.35, Math.sin(turn) * 0.19, (one) =>
          one.ellipsoid(0.013, 0.013, 0.013, 6, 4, shade(brass, 0.7)),
        );
      }
      b.at(0.17, 0.14, 0, (one) => one.prism(12, 0.05, 0.06, -0.05, 0.05, 0.06, 0.05, [0.45, 0.47, 0.5, -0.3]));
    });
  },
  glasses: (f, B, C) => {
    const k = B.head;
    f.on('head', (b) => {
      for (const way of [-1, 1]) {
        b.at(0.1 * k, 0.098 * k, way * 0.032 * k, (one) => {
          // As with the helmet's windows, the prisms are laid on their side and the lens reaches a
          // little beyond its rim.
          one.push(tilted(-Math.PI / 2));
          one.prism(12, 0.024, 0.026, 0, 0.024, 0.026, 0.006, C.eye);
          one.prism(12, 0.019, 0.021, 0.002, 0.019, 0.021, 0.0075, [0.72, 0.82, 0.86, -0.8]);
          one.pop();
        });
        b.at(0.045 * k, 0.1 * k, way * 0.074 * k, (one) => one.box(0.09, 0.005, 0.005, C.eye));
      }
      b.at(0.11 * k, 0.1 * k, 0, (one) => one.box(0.005, 0.005, 0.02, C.eye));
    });
  },
  shades: (f, B, C) =>
    f.on('head', (b) => {
      for (const way of [-1, 1])
        b.at(0.1 * B.head, 0.1 * B.head, way * 0.033, (one) => one.box(0.014, 0.034, 0.05, [0.03, 0.03, 0.05, -0.9]));
      b.at(0.05, 0.108, 0, (one) => one.box(0.1, 0.006, 0.168, C.eye));
    }),
  pads: (f, B, C) => {
    // The size follows the bulk at half its rate: a bulk of 1.2 makes the pads only 1.1 times as
    // big.
    for (const bone of ['uL', 'uR'] as const)
      f.on(bone, (b) =>
        b.at(0, 0.015, 0, (one) =>
          one.ellipsoid(0.098 * (0.5 + B.bulk / 2), 0.075, 0.098 * (0.5 + B.bulk / 2), 9, 6, C.accent),
        ),
      );
    for (const bone of ['sL', 'sR'] as const)
      f.on(bone, (b) => b.at(0.045 * B.bulk, 0, 0, (one) => one.ellipsoid(0.026, 0.075, 0.052, 8, 6, C.accent)));
  },
  wraps: (f, _B, C) => {
    // Five bands at steps of 0.026, each 0.02 high, so a narrow gap stays between them. They get
    // slimmer downwards and alternate in shade.
    for (const bone of ['fL', 'fR'] as const)
      f.on(bone, (b) => {
        for (let row = 0; row < 5; row++)
          b.at(0, -0.14 - row * 0.026, 0, (one) =>
            one.prism(
              9,
              0.041 - row * 0.001,
              0.041 - row * 0.001,
              0,
              0.043 - row * 0.001,
              0.043 - row * 0.001,
              0.02,
              row % 2 ? C.trim : shade(C.trim, 0.9),
              { flat: false },
            ),
          );
      });
  },
  mitts: (f, _B, C) => {
    for (const bone of ['hL', 'hR'] as const)
      f.on(bone, (b) => {
        b.at(0.005, -0.075, 0, (one) => one.ellipsoid(0.07, 0.082, 0.062, 10, 8, [...C.accent, -0.4]));
        // The thumb changes its side with the hand, so the two mitts mirror each other.
        b.at(0.05, -0.05, bone === 'hL' ? 0.04 : -0.04, (one) =>
          one.ellipsoid(0.026, 0.045, 0.026, 7, 6, [...C.accent, -0.4]),
        );
        b.at(0, 0.02, 0, (one) => one.prism(10, 0.046, 0.046, -0.03, 0.044, 0.044, 0.03, C.trim, { flat: false }));
      });
  },
  lead: (f, _B, C) => {
    for (const bone of ['aL', 'aR'] as const)
      f.on(bone, (b) => {
        b.at(0.045, -0.06, 0, (one) => one.box(0.3, 0.055, 0.13, shade(C.trim, 0.5)));
        b.at(0.16, -0.035, 0, (one) => one.ellipsoid(0.05, 0.04, 0.062, 8, 6, [...C.trim, -0.5]));
      });
  },
  tie: (f, B, C) =>
    f.on('chest', (b) => {
      b.at(0.1 * B.chest, 0.35, 0, (one) => one.box(0.02, 0.035, 0.04, C.accent));
      b.at(0.132 * B.chest, 0.21, 0, (one) => one.box(0.01, 0.25, 0.052, C.accent));
    }),
  bow: (f, B, C) =>
    f.on('chest', (b) => {
      for (const way of [-1, 1])
        b.at(0.1 * B.chest, 0.362, way * 0.032, (one) => one.box(0.018, 0.045, 0.042, C.accent));
      b.at(0.106 * B.chest, 0.362, 0, (one) => one.box(0.02, 0.022, 0.018, shade(C.accent, 0.7)));
    }),
  wrench: (f, _B, C) =>
    f.on('pelvis', (b) => {
      b.at(-0.05, -0.05, 0.2, (one) => one.box(0.03, 0.24, 0.012, [0.6, 0.62, 0.66, -0.7]));
      b.at(-0.05, 0.085, 0.2, (one) => one.box(0.07, 0.05, 0.016, [0.6, 0.62, 0.66, -0.7]));
      b.at(0.06, 0, 0.19, (one) => one.box(0.09, 0.12, 0.04, C.belt));
    }),
  wings: (f, _B, C) =>
    f.on('chest', (b) => {
      // Four feathers on each side, every next one further back, lower and further out, in
      // alternating colours.
      for (const way of [-1, 1])
        for (let feather = 0; feather < 4; feather++)
          b.at(-0.15 - feather * 0.02, 0.26 - feather * 0.06, way * (0.12 + feather * 0.035), (one) =>
            one
              .push(tilted(0.5))
              .box(0.02, 0.24, 0.06, feather % 2 ? C.trim : C.accent)
              .pop(),
          );
    }),
  moustache: (f, B, C) =>
    f.on('head', (b) => {
      for (const way of [-1, 1]) {
        b.at(0.104 * B.head, 0.043, way * 0.02, (one) => one.ellipsoid(0.012, 0.01, 0.026, 7, 5, C.hair));
        b.at(0.092 * B.head, 0.041, way * 0.046, (one) => one.ellipsoid(0.01, 0.009, 0.014, 6, 4, C.hair));
      }
    }),
  beard: (f, B, C) =>
    f.on('head', (b) => {
      b.at(0.06 * B.head, -0.005, 0, (one) => one.ellipsoid(0.05, 0.05, 0.056, 10, 8, C.hair));
      for (const way of [-1, 1])
        b.at(0.035, 0.035, way * 0.058, (one) => one.ellipsoid(0.04, 0.045, 0.016, 7, 6, C.hair));
    }),
};
/**
 * The names in the order of the table, for code that has to list or check what a look may wear.
 */
export const PIECES: readonly string[] = Object.keys(pieces);
/**
 * The word "bald" is in neither list, although dress accepts it.
 */
export const CUTS: readonly string[] = Object.keys(cuts);

/**
 * A rotation about the z axis as a 4 by 4 matrix. It stands below the table that uses it, which
 * works because the pieces call it only when they run, after the module has loaded.
 */
const tilted = (angle: number) => {
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  return [c, s, 0, 0, -s, c, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];
};
/**
 * The same about the vertical axis.
 */
const yawed = (angle: number) => {
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  return [c, 0, s, 0, 0, 1, 0, 0, -s, 0, c, 0, 0, 0, 0, 1];
};

/** Head, hair and whatever else the costume names. */
export function dress(f: FigureBuilder, B: Body, C: Palette, look: Look): void {
  head(f, B, C);
  // Without a cut the figure gets short hair, but a cut that names only a cap gives no hair at
  // all, so both must be named, as in "short cap". Words are handled in their order, a haircut
  // goes before a piece of the same name, and an unknown word is passed over silently.
  for (const word of (look.cut ?? 'short').split(' ')) {
    if (cuts[word]) hair(f, B, C, cuts[word]);
    else if (word !== 'bald') pieces[word]?.(f, B, C);
  }
}
