/*
 * Builds an oval room, lights it and sets its moving parts, and offers all this as one Place.
 * Still furnishing goes into batches, one per texture; the builder functions share these and their
 * matrix stacks, so a push has to be met by its pop. Moving things are separate meshes around
 * their own origin, which `draw` calls by name and sets with a matrix made for the moment. Light
 * and props both come from `worldAt` by time and shot, and nothing is kept between two frames.
 * Several heights in the drawing part repeat measures of the building part and have to change with
 * them.
 */
import type { Batches } from '#kits/films/textures.ts';
import { block, put, rod, sheet, turned } from '#kits/films/things/build.ts';
import { clock, sofa } from '#kits/films/things/furniture.ts';
import { handset, papers } from '#kits/films/things/household.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import type { Moment, Place, Tools } from '../../kit/theatre.ts';
import { ellipseFan, leaf, plantAt, ringY, starMesh } from '../meshes.ts';
import { FIRE_TH, ROOM, SHELF_TH, SPOTS, wallPoint, wallYaw } from '../office.ts';
import { darkness } from '../paint.ts';
import { bar, mouthFor } from '../shots.ts';
import { worldAt } from '../stage.ts';
import type { OvalLight, Props } from '../worlds.ts';

const { cos, PI, sin } = Math;
const cream = 0xe6dcc2;
const white = 0xf0ece0;

/**
 * An opening in the wall: `from` and `to` are angles around the ellipse, the smaller first, while
 * `low` and `high` are heights above the floor.
 */
interface Gap {
  from: number;
  to: number;
  low: number;
  high: number;
}
/**
 * Half the doorway as an angle, not a length. The wall is cut by it, and `drawDoor` takes the
 * depth of the leaves from the same edge.
 */
const doorHalf = 0.135;
/** Behind the president are three windows, before him is a door. */
const gaps: readonly Gap[] = [
  { from: -doorHalf, to: doorHalf, low: 0, high: 2.5 },
  ...[PI - 0.42, PI, PI + 0.42].map((middle) => ({ from: middle - 0.13, to: middle + 0.13, low: 0.55, high: 3.1 })),
];

/**
 * Goes around the ellipse in narrow upright strips and asks of each whether it falls into a gap.
 * The round starts at -PI/2 because no gap lies there; a start at 0 would split the door, which
 * reaches from -0.135 to 0.135.
 */
function walls(b: Builder): void {
  const edges = gaps.flatMap(({ from, to }) => [from, to]);
  const even = Array.from({ length: 81 }, (_, at) => -PI / 2 + (at / 80) * 2 * PI);
  // The borders of the gaps are sorted in among the even steps, so a strip ends exactly where an
  // opening begins and none lies half inside one. Without them an opening could only be cut to
  // whole steps of about 0.079.
  const angles = [...even, ...edges].sort((one, other) => one - other);
  const strip = (a: number, c: number, low: number, high: number, colour: number, inset = 0) => {
    // Drops pieces that are empty or upside down, so `part` may ask for both paints without
    // checking which of them has any height.
    if (high - low < 1e-3) return;
    // At the floor the factor is 0.98 at angle 0 and 0.82 at PI/2; height adds 0.03 for every 4
    // units.
    const tone = (angle: number, y: number) => shade(colour, 0.9 + 0.08 * cos(angle * 2) + 0.03 * (y / 4));
    // The normals are those of an ellipse with half axes ROOM.x and ROOM.z, and the minus signs
    // turn them into the room. Each corner gets its own, so neighbouring strips shade as one
    // curve.
    b.quad(
      wallPoint(a, low, inset),
      wallPoint(c, low, inset),
      wallPoint(c, high, inset),
      wallPoint(a, high, inset),
      [tone(a, low), tone(c, low), tone(c, high), tone(a, high)],
      null,
      [a, c, c, a].map((angle) => V3.norm([-sin(angle) / ROOM.x, 0, -cos(angle) / ROOM.z])),
    );
  };
  angles.slice(1).forEach((to, at) => {
    const from = angles[at]!;
    if (to - from < 1e-4) return;
    const middle = (from + to) / 2;
    const gap = gaps.find((each) => middle > each.from && middle < each.to);
    // Splits a range at 0.95 into white below and cream above. Under a window, 0 to 0.55, the
    // cream piece would run from 0.95 down to 0.55 and is dropped by `strip`; over the window,
    // from 3.1 up, the white piece goes the same way.
    const part = (low: number, high: number) => {
      strip(from, to, low, Math.min(high, 0.95), white);
      strip(from, to, Math.max(low, 0.95), high, cream);
    };
    if (gap) {
      part(0, gap.low);
      part(gap.high, ROOM.high);
    } else part(0, ROOM.high);
    // The skirting passes under the windows but stops at the door, whose gap starts at 0.
    if (!gap || gap.low > 0) strip(from, to, 0, 0.14, 0xd8d0bc, 0.03);
    // This rail covers the seam between the two paints at 0.95.
    if (!gap) strip(from, to, 0.93, 1, 0xd8c890, 0.03);
    // Cornice and gilt line run over the gaps as well. Their insets, 0.06 and 0.08, bring them
    // forward of the wall so that no two surfaces share a depth.
    strip(from, to, ROOM.high - 0.28, ROOM.high, 0xf6f2e6, 0.06);
    strip(from, to, ROOM.high - 0.34, ROOM.high - 0.28, 0xd8b858, 0.08);
  });
}

function windows(b: Builder): void {
  // Skips the first gap, which is the door, so the door has to stay first in the list.
  for (const { from, to, low, high } of gaps.slice(1)) {
    const middle = (from + to) / 2;
    const [x, , z] = wallPoint(middle, 0);
    // The straight distance between the edges, not the arc, because frame and pelmet are flat.
    const wide = Math.hypot(...V3.sub(wallPoint(to, 0), wallPoint(from, 0)));
    // Until the pop, x runs along the wall, z points into the room, and the middle of this window
    // is the origin.
    b.push(M4.translate(x, 0, z), M4.rotY(wallYaw(middle)));
    // Outside it is Saturday.
    b.quad(
      [-1.4, low - 0.3, -0.7],
      [1.4, low - 0.3, -0.7],
      [1.4, high + 0.3, -0.7],
      [-1.4, high + 0.3, -0.7],
      [
        [0.56, 0.74, 0.42, 1],
        [0.56, 0.74, 0.42, 1],
        [0.5, 0.76, 0.95, 1],
        [0.5, 0.76, 0.95, 1],
      ],
    );
    // Only 0.03 deep to either side, the trees reach back to -0.69 and stay just in front of the
    // painted outside at -0.7.
    for (const [tree, y, size] of [
      [-0.5, 1.1, 0.42],
      [0.2, 0.95, 0.5],
      [0.75, 1.2, 0.4],
    ] as const)
      b.at(tree, y, -0.66, () => b.ellipsoid(size, size * 1.1, 0.03, 12, 8, [0.32, 0.55, 0.3, 0.9]));
    // Zero counts as false: the middle bar is 0.045 wide, the two at the edges 0.1.
    for (const k of [-0.5, 0, 0.5])
      b.at(k * wide, (low + high) / 2, -0.05, () => b.box(k ? 0.1 : 0.045, high - low, 0.08, white));
    // The remainder is 0 for both 0 and 1, so the top and bottom bars are 0.1 thick and the two
    // between them 0.04.
    for (const k of [0, 0.33, 0.66, 1])
      b.at(0, low + k * (high - low), -0.05, () => b.box(wide, k % 1 ? 0.04 : 0.1, 0.08, white));
    for (const side of [-1, 1]) {
      const paint = readColour(0xc89a3a);
      b.grid(14, 6, (u, v) => {
        const wave = sin(u * 5 * 2 * PI);
        // The cloth is gathered to 0.65 of its width at v = 0.6875, about 2.28 above the floor.
        // From v = 0.375 downward the clamp holds the sine at PI, which is 0, and the curtain
        // hangs at full width again.
        const gathered = 1 - 0.35 * sin(PI * Math.min(1, (1 - v) * 1.6));
        return b.vertex(
          [side * (wide / 2 + 0.2 + (u - 0.5) * 0.5 * gathered), 0.08 + v * 3.2, 0.16 + 0.035 * wave],
          [-cos(u * 31) * 0.7, 0, 1],
          [...V3.mul(paint, 0.82 + 0.18 * wave), 0.05],
        );
      });
    }
    // Reaches 0.6 beyond the opening on each side, where the curtains end at 0.45, and hangs low
    // enough to hide their upper edge at 3.28.
    b.at(0, 3.32, 0.18, () => b.box(wide + 1.2, 0.22, 0.2, 0xb88a2c));
    b.pop();
  }
}

/**
 * Kept outside `desk` because `drawSmallThings` sets the telephone by the same numbers; a desk
 * that is moved in depth or height takes the phone along.
 */
export const deskAt = { x: 0, z: -3.15, top: 0.86 } as const;
function desk(b: Builder, room: Batches): void {
  const wood = 0x6a3a22;
  const { x, z, top } = deskAt;
  // The fourth number of a place is its height: the slab starts at 0.81, is 0.05 thick and so ends
  // at `top`.
  put(b, [x, z, 0, top - 0.05], () => block(b, 2.3, 0.05, 0.98, shade(wood, 1.2), 0.02));
  for (const side of [-1, 1]) put(b, [x + side * 0.86, z], () => block(b, 0.52, top - 0.05, 0.86, wood, 0.02));
  put(b, [x, z + 0.38], () => block(b, 1.24, top - 0.06, 0.08, shade(wood, 0.94), 0.01));
  // The outer panels, on the pedestals, are 0.42 wide, as 0.86 squared is 0.74; the inner two are
  // 0.5 wide, as 0.3 squared is 0.09.
  for (const k of [-0.86, -0.3, 0.3, 0.86])
    put(b, [x + k, z + 0.43, 0, 0.14], () =>
      block(b, k ** 2 > 0.5 ? 0.42 : 0.5, top - 0.34, 0.02, shade(wood, 1.25), 0.012),
    );
  put(b, [-0.02, z + 0.33, 0, top], () => block(b, 0.52, 0.13, 0.05, 0x8a6a2c, 0.01));
  // The block above ends at z + 0.355. The lettering stands 0.0015 in front of it, since two
  // surfaces in one plane would flicker.
  const sign = room.on('plate');
  sign.at(-0.02, top + 0.007, z + 0.3565, () => sheet(sign, 0.47, 0.1175, [1, 1, 1, 0.2]));
  put(b, [-0.62, z + 0.1, 0.2, top], () => papers(b, 26, 3));
  put(b, [-0.46, z + 0.02, -0.1, top], () => papers(b, 9, 5));
  put(b, [-1, z - 0.12, 0, top], () => {
    turned(
      b,
      [
        [0.1, 0],
        [0.09, 0.02],
        [0.02, 0.05],
        [0.016, 0.3],
      ],
      [0.85, 0.66, 0.26, -0.5],
      14,
    );
    b.push(M4.translate(0, 0.34, 0));
    b.prism(18, 0.16, 0.1, -0.04, 0.1, 0.06, 0.06, [0.2, 0.55, 0.32, 0.55], { capTop: true, capBottom: false });
    b.pop();
  });
}

function armchair(room: Batches): void {
  const [x, z] = SPOTS.chair;
  const red = room.on('leather');
  const b = room.on('');
  red.at(x, 0.47, z - 0.02, () => red.box(0.62, 0.14, 0.6, 0xffffff, { uvScale: 3 }));
  red.push(M4.translate(x, 0.95, z - 0.34), M4.rotX(-0.1));
  red.box(0.66, 0.95, 0.13, 0xffffff, { uvScale: 3 });
  red.pop();
  for (const side of [-1, 1]) {
    b.at(x + side * 0.36, 0.72, z - 0.05, () => b.box(0.07, 0.06, 0.5, 0x4a2418));
    b.at(x + side * 0.36, 0.55, z + 0.1, () => b.box(0.05, 0.3, 0.05, 0x4a2418));
  }
  b.at(x, 0, z, () => b.prism(14, 0.24, 0.24, 0, 0.05, 0.05, 0.4, 0x2a2420));
}

/** On the wall and facing the room: x to the right of whoever looks at it. */
const onWall = (b: Builder, angle: number, build: () => void, inset = 0.02) => {
  // `build` works inside the turned frame of the wall and must leave the stack as it found it,
  // because the pop takes whatever is on top.
  const [x, , z] = wallPoint(angle, 0, inset);
  b.push(M4.translate(x, 0, z), M4.rotY(wallYaw(angle)));
  build();
  b.pop();
};

function shelves(b: Builder, room: Batches): void {
  const books = room.on('books');
  for (const [unit, angle] of [-0.3, -0.1, 0.1, 0.3].entries()) {
    onWall(b, SHELF_TH + angle, () => {
      for (const side of [-1, 1]) b.at(side * 0.57, 1.6, 0.15, () => b.box(0.05, 3.2, 0.36, 0x7a4a2c));
      // Eight boards make seven shelves, hence `<=` here and `<` for the books.
      for (let row = 0; row <= 7; row++) b.at(0, 0.12 + row * 0.43, 0.15, () => b.box(1.14, 0.04, 0.36, 0x8a5634));
      b.at(0, 3.26, 0.17, () => b.box(1.24, 0.12, 0.42, 0x8a5634));
      b.at(0, 1.6, -0.02, () => b.box(1.1, 3.2, 0.02, 0x3a2418));
    });
    // The same wall a second time: books belong to another texture's builder, and that one knows
    // nothing of the frame pushed on `b`.
    onWall(books, SHELF_TH + angle, () => {
      for (let row = 0; row < 7; row++) {
        // Unit and row shift the part of the picture that a shelf shows. Unit 1, row 2 gives 13 %
        // 8 = 5 and starts at 0.625. Starts of 0.75 and 0.875 run past 1, so the picture has to
        // repeat sideways.
        const from = ((unit * 3 + row * 5) % 8) / 8;
        const y = 0.15 + row * 0.43;
        // Rows are 0.3, 0.35 or 0.4 high. The tallest end inside the board above them, whose
        // underside is 0.38 over the foot of the books.
        const high = 0.3 + 0.05 * ((row + unit) % 3);
        books.quad([-0.53, y, 0.24], [0.53, y, 0.24], [0.53, y + high, 0.24], [-0.53, y + high, 0.24], 0xffffff, [
          [from, 0],
          [from + 0.3, 0],
          [from + 0.3, 1],
          [from, 1],
        ]);
      }
    });
  }
}

function fireplace(b: Builder): void {
  // Built in layers that stand on each other: the lintel fills 0.98 to 1.2, the shelf 1.2 to 1.28,
  // and clock and vases start at 1.28. A change in one height moves the next.
  onWall(b, FIRE_TH, () => {
    for (const side of [-1, 1]) put(b, [side * 0.74, 0.16], () => block(b, 0.3, 1.12, 0.34, 0xf2eee2, 0.02));
    put(b, [0, 0.16, 0, 0.98], () => block(b, 1.8, 0.22, 0.36, 0xf2eee2, 0.02));
    put(b, [0, 0.2, 0, 1.2], () => block(b, 2, 0.08, 0.5, 0xfaf6ec, 0.02));
    b.at(0, 0.5, 0.02, () => b.box(1.2, 1, 0.04, 0x2a1c18));
    b.at(0, 0.02, 0.4, () => b.box(1.9, 0.04, 0.6, 0x8a8a90));
    // Two logs lie at 0.06 and the one with x = 0 at 0.16. With a radius of 0.05 it rests just on
    // the height of their tops, 0.11.
    for (const [x, turn] of [
      [-0.14, 0.2],
      [0.14, -0.25],
      [0, 0.05],
    ] as const)
      put(b, [x, 0.2, turn, x ? 0.06 : 0.16], () =>
        rod(
          b,
          [
            [-0.3, 0, 0],
            [0.3, 0, 0],
          ],
          0.05,
          0x5a3420,
        ),
      );
    put(b, [0, 0.24, 0, 1.28], () => {
      block(b, 0.26, 0.3, 0.12, 0x5a3420, 0.03);
      b.at(0, 0.16, 0.06, () => clock(b, 0.09, 5.2, 0xd8b050));
    });
    for (const side of [-1, 1])
      put(b, [side * 0.66, 0.22, 0, 1.28], () =>
        turned(
          b,
          [
            [0.05, 0],
            [0.07, 0.05],
            [0.03, 0.16],
            [0.05, 0.24],
          ],
          0x3a5aa0,
          14,
        ),
      );
  });
}

function paintings(b: Builder, room: Batches): void {
  for (const [angle, texture, wide, high, y] of [
    [1.85, 'tank', 1.5, 0.95, 1.7],
    [-0.5, 'badges', 0.85, 0.85, 1.65],
    [0.48, 'tank', 0.9, 0.58, 1.7],
    [-1.95, 'portrait', 0.82, 1.1, 1.6],
  ] as const) {
    // A sheet stands on its lower edge while a box lies around its middle, hence the added half
    // height. The frame's face is at 0.07, so the picture at 0.08 is just in front.
    onWall(b, angle, () => b.at(0, y + high / 2, 0.04, () => b.box(wide + 0.16, high + 0.16, 0.06, 0xc89a3a)));
    const picture = room.on(texture);
    onWall(picture, angle, () => picture.at(0, y, 0.08, () => sheet(picture, wide, high, 0xffffff)));
  }
  for (const side of [-1, 1]) {
    // 0.21 from PI is the middle of the wall between two windows, one ending at 0.13 and the next
    // beginning at 0.29.
    const [x, , z] = wallPoint(PI + side * 0.21, 0, 0.55);
    rod(
      b,
      [
        [x, 0, z],
        [x, 2.7, z],
      ],
      0.018,
      [0.85, 0.68, 0.28, -0.5],
    );
    b.at(x, 2.75, z, () => b.ellipsoid(0.05, 0.07, 0.05, 10, 7, [0.9, 0.72, 0.3, -0.5]));
    const cloth = room.on('flagSmall');
    cloth.push(M4.translate(x, 1.35, z + 0.02), M4.rotY(side * 0.25));
    cloth.grid(12, 4, (u, v) =>
      cloth.vertex(
        [(u - 0.5) * 0.62 * (1 - 0.25 * (1 - v)), v * 1.3, 0.05 * sin(u * 13) + 0.05],
        [-cos(u * 13) * 0.6, 0, 1],
        [0.94, 0.94, 0.94, 0.05],
        u,
        v,
      ),
    );
    cloth.pop();
  }
}

function furniture(b: Builder): void {
  put(b, [2.75, 1.35, -PI / 2 - 0.2], () => sofa(b, { width: 2, colour: 0xc8a860 }));
  for (const [x, z] of [
    [-5, -2.2],
    [5, -2],
    [-3.1, 3.7],
    [3.1, 3.7],
  ] as const)
    plantAt(b, x, z);
  // A bird of prey with the look of somebody who has been dusted too often.
  put(b, [SPOTS.eagle[0], SPOTS.eagle[1], 0.5], () => {
    block(b, 0.42, 0.78, 0.42, 0xe8e2d0, 0.03);
    b.at(0, 0.78, 0, () => eagle(b));
  });
  // The pairs are radius and height. The last one closes the top at 0.93, where `drawSmallThings`
  // sets the monkey.
  put(b, [...SPOTS.toy], () => {
    turned(
      b,
      [
        [0.2, 0],
        [0.19, 0.03],
        [0.05, 0.1],
        [0.04, 0.86],
        [0.2, 0.9],
        [0.21, 0.93],
        [0, 0.93],
      ],
      0x7a4a2c,
      18,
    );
  });
  bellStand(b);
  // The foot ends at 0.5. The ball drawn over it has its middle at 0.86 and a radius of 0.36, so
  // the two just touch.
  put(b, [...SPOTS.globe], () => {
    turned(
      b,
      [
        [0.3, 0],
        [0.28, 0.04],
        [0.05, 0.12],
        [0.04, 0.5],
      ],
      0x7a4a2c,
      16,
    );
  });
}

function eagle(b: Builder): void {
  const gold = [0.86, 0.64, 0.24, -0.35];
  b.at(0, 0.2, 0, () => b.ellipsoid(0.12, 0.2, 0.11, 14, 10, gold));
  b.at(0, 0.42, 0.05, () => b.ellipsoid(0.07, 0.085, 0.085, 14, 10, [0.96, 0.94, 0.86, 0.05]));
  b.push(M4.translate(0, 0.4, 0.14), M4.rotX(0.5));
  b.prism(8, 0.03, 0.026, 0, 0.002, 0.002, 0.075, 0xf0a020);
  b.pop();
  b.push(M4.translate(0, 0.4, 0.15), M4.rotX(2));
  b.prism(8, 0.028, 0.022, 0, 0.002, 0.002, 0.08, 0xf0a020);
  b.pop();
  for (const side of [-1, 1]) {
    b.at(side * 0.045, 0.44, 0.115, () => b.ellipsoid(0.016, 0.014, 0.012, 8, 6, 0x1a1410));
    b.push(M4.translate(side * 0.045, 0.464, 0.12), M4.rotZ(side * 0.5));
    b.box(0.045, 0.012, 0.03, 0xd8ccb0);
    b.pop();
    for (let feather = 0; feather < 5; feather++) {
      // Read the chain from the right: the feather is first pushed out by about half its length,
      // then turned about the shoulder. Its root thus stays put while the five fan out from 0.5 to
      // 1.82 radians.
      b.push(
        M4.translate(side * 0.1, 0.3, -0.03),
        M4.rotZ(-side * (0.5 + feather * 0.33)),
        M4.translate(0, 0.26 - feather * 0.012, -0.01 * feather),
      );
      b.ellipsoid(0.045, 0.26, 0.02, 9, 7, shade([0.8, 0.58, 0.22], 1 - 0.07 * feather));
      b.pop();
    }
  }
  b.at(0, 0.02, 0.03, () => b.box(0.2, 0.04, 0.14, 0x8a6a2c));
}

function bellStand(b: Builder): void {
  const [x, z] = SPOTS.bell;
  // The places inside are counted from the stand, which is already turned by a quarter, so a beam
  // laid along x here runs along z in the room.
  put(b, [x, z, Math.PI / 2], () => {
    for (const side of [-1, 1]) {
      put(b, [side * 0.62, 0], () => block(b, 0.14, 1.7, 0.16, 0x6a4026, 0.02));
      put(b, [side * 0.62, 0], () => block(b, 0.2, 0.12, 0.7, 0x6a4026, 0.03));
    }
    put(b, [0, 0, 0, 1.66], () => block(b, 1.5, 0.16, 0.2, 0x7a4a2e, 0.03));
  });
}

export const ovalThings = {
  bell: (b: Builder) => {
    turned(
      b,
      [
        [0.44, 0],
        [0.45, 0.05],
        [0.36, 0.16],
        [0.28, 0.44],
        [0.2, 0.6],
        [0.06, 0.68],
        [0, 0.68],
      ],
      [0.86, 0.62, 0.3, -0.5],
      28,
    );
    b.at(0, -0.04, 0, () => b.ellipsoid(0.07, 0.09, 0.07, 12, 8, 0x3a2c20));
    // The points follow the bell's wall by hand: at height 0.06 they are 0.447 from the axis,
    // where the profile is about 0.442 wide. A new profile needs new points, or the line sinks in
    // or floats.
    rod(
      b,
      [
        [0.2, 0.06, 0.4],
        [0.16, 0.2, 0.34],
        [0.19, 0.32, 0.3],
        [0.13, 0.42, 0.28],
      ],
      0.008,
      0x2a1e14,
    );
  },
  doorLeaf: (b: Builder) => leaf(b, 0.86, 2.5, 0xf0ece0),
  calendar: (b: Builder) => {
    for (const [x, z] of [
      [-0.4, 0],
      [0.4, 0],
      [0, -0.5],
    ] as const)
      rod(
        b,
        [
          [x * 1.15, 0, z],
          [x * 0.4, 1.95, -0.08],
        ],
        0.02,
        0x8a5a34,
      );
    b.at(0, 1.3, -0.01, () => b.box(1.02, 0.88, 0.03, 0x6a4026));
  },
  // Lowered by half its height, so its middle is the origin and scaling keeps it centred on the
  // board.
  page: (b: Builder) => sheet(b, 1, 1, 0xffffff, -0.5),
  globeBall: (b: Builder) => b.ellipsoid(0.36, 0.36, 0.36, 26, 16, 0xffffff),
  monkey: (b: Builder) => {
    const fur = 0x8a5230;
    b.at(0, 0.13, 0, () => b.ellipsoid(0.1, 0.13, 0.09, 16, 10, 0xd83a2c));
    b.at(0, 0.31, 0, () => b.ellipsoid(0.085, 0.085, 0.08, 16, 11, fur));
    b.at(0, 0.29, 0.05, () => b.ellipsoid(0.06, 0.045, 0.045, 14, 9, 0xf0c8a0));
    b.at(0, 0.28, 0.09, () => b.ellipsoid(0.035, 0.012, 0.01, 10, 6, 0x8a1c1c));
    for (const side of [-1, 1]) {
      b.at(side * 0.09, 0.32, 0, () => b.ellipsoid(0.018, 0.034, 0.03, 10, 7, 0xf0c8a0));
      b.at(side * 0.032, 0.335, 0.068, () => b.ellipsoid(0.02, 0.022, 0.012, 10, 7, 0xffffff));
      b.at(side * 0.032, 0.335, 0.079, () => b.ellipsoid(0.008, 0.009, 0.005, 8, 5, 0x101010));
      rod(
        b,
        [
          [side * 0.05, 0.05, 0.02],
          [side * 0.07, 0.02, 0.12],
        ],
        0.028,
        fur,
      );
    }
    b.at(0, 0.395, 0, () => b.prism(14, 0.06, 0.06, 0, 0.05, 0.05, 0.05, 0x2a4ac0));
  },
  cymbal: (b: Builder) => {
    rod(
      b,
      [
        [0, 0.2, 0],
        [0, 0.17, 0.11],
      ],
      0.02,
      0x8a5230,
    );
    b.push(M4.translate(0, 0.17, 0.14), M4.rotZ(PI / 2));
    b.prism(18, 0.085, 0.085, -0.004, 0.04, 0.04, 0.014, [0.95, 0.78, 0.3, -0.6]);
    b.pop();
  },
  phoneBase: (b: Builder) => {
    block(b, 0.24, 0.09, 0.2, 0xd02a24, 0.03);
    b.at(0, 0.095, 0.02, () => b.prism(18, 0.06, 0.06, 0, 0.055, 0.055, 0.012, 0xf4ecdc));
  },
  // Inside the arrow `handset` means the imported function and not this key, so it does not call
  // itself.
  handset: (b: Builder) => handset(b, 0xd02a24),
};

// ── Light, and what moves ──

const lightOf = ({ scream, black, dim, alarm, cookie }: OvalLight, t: number, { T }: Tools): Lighting => {
  // Dimming, blackout and cookie multiply: a `dim` of 0.5 under a cookie leaves 0.18. Scream and
  // alarm are added on top instead, so their red remains even when `black` is 1.
  const left = dim * (1 - black) * (cookie ? 0.36 : 1);
  const beats = alarm * (0.5 + 0.5 * sin(t * 9));
  const all = (colour: readonly number[], more = 0) =>
    V3.add(V3.mul(colour, left), [0.4 * beats + more, 0.05 * more, 0.05 * more]);
  const dir = cookie?.dir ?? [0.25, -0.72, 0.64];
  return {
    sunDir: dir,
    sunColor: cookie ? [1.25, 1.15, 0.95] : all([0.4, 0.37, 0.3], 0.5 * scream),
    ambTop: all([0.53, 0.52, 0.53], 0.35 * scream),
    ambBottom: all([0.48, 0.42, 0.34]),
    points: [
      { pos: wallPoint(FIRE_TH, 0.6, 0.7), color: [1, 0.5, 0.2], k: (0.55 + 0.1 * sin(t * 13)) * left, fall: 0.7 },
      { pos: [0, 3.2, 0.6], color: [1, 0.9, 0.72], k: 0.26 * left, fall: 0.2 },
      { pos: [0.9, 1.5, -2.6], color: [0.9, 1, 0.7], k: 0.22 * left, fall: 1.1 },
      ...(scream > 0.01
        ? [{ pos: [SPOTS.nut[0] - 0.6, 1.5, SPOTS.nut[1] - 0.5], color: [1, 0.25, 0.15], k: 1.3 * scream, fall: 0.8 }]
        : []),
      ...(alarm > 0 ? [{ pos: [0, 3.6, -1], color: [1, 0.12, 0.06], k: 1.6 * beats, fall: 0.12 }] : []),
    ],
    clear: [0.1, 0.09, 0.1],
    ...(cookie && {
      cookie: {
        tex: T.get(`${cookie.tex}Wide`)!,
        dir: cookie.dir,
        center: cookie.center,
        half: cookie.half * darkness,
        strength: cookie.strength,
      },
    }),
  };
};

export const ovalPlace: Place = {
  bloom: 0.4,
  build(room: Batches) {
    const b = room.on('');
    const wood = room.on('parquet');
    ellipseFan(wood, ROOM.x, ROOM.z, 0, 64, 0xe0d0c0, (x, z) => [x * 0.55, z * 0.55]);
    const carpet = room.on('rug');
    // The rug is 7 by 5.4 across, so these divisors lay the picture on it exactly once.
    ellipseFan(carpet, 3.5, 2.7, 0.01, 56, 0xffffff, (x, z) => [0.5 + x / 7, 0.5 - z / 5.4]);
    ellipseFan(b, ROOM.x, ROOM.z, ROOM.high, 56, 0xf4efe2, undefined, false);
    // Whoever looks up finds that even the ceiling has a rank.
    b.push(M4.translate(0, ROOM.high - 0.03, 0), M4.rotX(PI));
    ringY(b, 1.5, 1.36, 0, 48, 0xd8b458);
    ringY(b, 0.95, 0.88, 0, 40, 0xd8b458);
    // The stars are built upright, and this lays them flat. The twelve small ones then go round at
    // 1.15, between the two rings.
    b.push(M4.rotX(-PI / 2));
    starMesh(b, 0.8, 0.34, 0, 0.02, 0xd8b458);
    for (let at = 0; at < 12; at++) {
      b.push(M4.rotZ((at * PI) / 6), M4.translate(0, 1.15, 0));
      starMesh(b, 0.14, 0.06, 0, 0.015, 0xc89a3a);
      b.pop();
    }
    b.pop();
    b.pop();
    walls(b);
    windows(b);
    desk(b, room);
    armchair(room);
    shelves(b, room);
    fireplace(b);
    paintings(b, room);
    furniture(b);
    // Behind the door there is a corridor, and nobody has ever seen its end.
    for (const side of [-1, 1]) b.at(side * 0.92, 1.35, 7.2, () => b.box(0.1, 2.8, 4, 0x4a2c3c));
    b.at(0, 2.72, 7.2, () => b.box(1.9, 0.1, 4, 0x3a2430));
    b.at(0, -0.04, 7.2, () => b.box(1.9, 0.08, 4, 0x8a2430));
    b.at(0, 1.3, 9.2, () => b.box(1.9, 2.8, 0.05, 0x140c12));
  },
  light(now, tools) {
    return lightOf(worldAt(now.t, now.shot).light as OvalLight, now.t, tools);
  },
  shadows(now) {
    // The shadow plane lies at the height of the rug. Under a cookie no such plane is given.
    return (worldAt(now.t, now.shot).light as OvalLight).cookie ? [] : [[floorAt(0.01), 0.32]];
  },
  draw(now, tools) {
    const { t, shot } = now;
    const props = worldAt(t, shot).props ?? {};
    drawDoor(props, tools);
    drawSmallThings(now, props, tools);
    drawNut(now, props, tools);
  },
  glow(_now, { fx }) {
    const [x, , z] = wallPoint(FIRE_TH, 0, 0.2);
    fx.fire([x, 0.12, z], 0.46, { seed: 2 });
  },
};

function drawDoor({ door = 0, doorSide = 'both', sofa: extra }: Props, { draw }: Tools): void {
  const [, , z] = wallPoint(doorHalf, 0);
  for (const side of ['left', 'right'] as const) {
    const isLeft = side === 'left';
    // A leaf that `doorSide` does not name stays shut, whatever `door` says. The left one
    // subtracts its turn from PI, which makes both swing to the same side of the wall.
    const turn = doorSide === side || doorSide === 'both' ? door : 0;
    // Seen from within: its hinges are at its outer edge.
    draw(
      'doorLeaf',
      M4.chain(M4.translate(isLeft ? 0.85 : -0.85, 0, z), M4.rotY(isLeft ? PI - turn : turn), M4.scale(0.985, 1, 1)),
    );
  }
  if (extra) draw('sofa', extra);
}

function drawSmallThings({ t, shot, beat }: Moment, { calendar, clap, ringing }: Props, { draw, T }: Tools): void {
  const plain = (texture: string) => ({ texture: T.get(texture) });
  if (calendar) {
    draw('calendar', calendar);
    draw('page', M4.chain(calendar, M4.translate(0, 1.3, 0.02), M4.scale(0.96, 0.8, 1)), plain('calendar'));
  }
  const [gx, gz] = SPOTS.globe;
  // The tilt stands before the spin in the chain, so the axis stays slanted and the ball turns
  // about it.
  draw('globeBall', M4.chain(M4.translate(gx, 0.86, gz), M4.rotZ(0.4), M4.rotY(t * 0.25)), {
    ...plain('continents'),
    spec: [0.3, 20],
  });
  const rings = shot.cam === 'wBell' ? 0.5 * sin(t * 4.6) : 0;
  const [bx, bz] = SPOTS.bell;
  // The bell is lowered by 0.74 before the swing is applied, which puts the pivot 0.06 above its
  // crown.
  draw('bell', M4.chain(M4.translate(bx, 1.62, bz), M4.rotX(rings), M4.translate(0, -0.74, 0)));
  const [x, z] = SPOTS.toy;
  const toy = M4.chain(M4.translate(x, 0.93, z), M4.rotY(shot.cam === 'clap' ? -2.2 : 0.8), M4.scale(1.05));
  // The cymbals are closest at 0, not at 1: the arm's angle is then -0.32, against 0.43 at 1. They
  // meet twice in every beat; without `clap` they rest at 0.6, an angle of 0.13.
  const together = clap === undefined ? 0.6 : Math.abs(sin(PI * beat * 2));
  draw('monkey', toy);
  for (const side of [-1, 1])
    draw(
      'cymbal',
      M4.chain(toy, M4.translate(side * 0.075, 0, 0), M4.rotY(side * (0.75 * together - 0.32)), M4.scale(side, 1, 1)),
    );
  const shakes = ringing ? 0.02 * sin(t * 70) * (t < bar(60.6) ? 1 : 0.7 * mouthFor('general', t)) : 0;
  const desk = M4.chain(M4.translate(0.5, deskAt.top, deskAt.z + 0.12), M4.rotY(-0.2));
  draw('phoneBase', desk);
  // The absolute value lifts the receiver by up to 0.03 on either swing, so it hops and does not
  // sink into the base.
  draw('handset', M4.chain(desk, M4.translate(shakes, 0.13 + Math.abs(shakes) * 1.5, -0.03), M4.rotZ(shakes * 4)));
}

/** A guard of wood: what he opens is his whole face. */
function drawNut({ t }: Moment, { nutAt }: Props, { draw }: Tools): void {
  const [x, z] = SPOTS.nut;
  const place = nutAt ?? M4.chain(M4.translate(x, 0, z), M4.rotY(-2.05));
  const open = mouthFor('nut', t);
  // The tremble grows with the open mouth, so a silent guard stands still.
  const shake = open * 0.03 * sin(t * 70);
  draw(nutAt ? 'nutSitting' : 'nut', M4.chain(place, M4.rotZ(shake)), { spec: [0.4, 24] });
  // The jaw takes the same shake before it drops, or it would leave the head. Wide open, it hangs
  // 0.095 lower.
  draw('nutJaw', M4.chain(place, M4.rotZ(shake), M4.translate(0, 1.045 - 0.095 * open, 0)), { spec: [0.4, 24] });
  if (nutAt) draw('nutTie', place);
}
