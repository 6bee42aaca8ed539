/*
 * Models the scenery and hand props of the clip from boxes, prisms, ellipsoids and quads drawn
 * into a `Builder`. Pieces are placed with `at` or with `push`, and a `push` needs its `pop`, or
 * later pieces would land in the wrong frame. Measures are shared between functions as bare
 * numbers: the wall opening fits the window, the foam fits the tub, and the poses of the clip rely
 * on the heights of sill, seat and stage. Scattered pieces draw their numbers from `rand` in a
 * fixed order of calls.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';

const { cos, floor, PI, sin } = Math;
export type Fill = (b: Builder) => unknown;

/** A guitar slung low; its neck points up to the player's left. */
export const guitarProp =
  (colour: Colour, bass: boolean): Fill =>
  (b) => {
    // The arms that play this prop are aimed with the same angle of -0.95 in `strings`; change
    // both together or the hands leave the neck.
    b.push(M4.rotZ(-0.95));
    b.ellipsoid(0.17, 0.2, 0.045, 8, 4, colour);
    b.at(0.05, -0.12, 0, () => b.ellipsoid(0.13, 0.13, 0.044, 8, 4, colour));
    b.at(0, bass ? 0.56 : 0.48, 0.01, () => b.box(0.045, bass ? 0.75 : 0.58, 0.03, [0.2, 0.12, 0.08, 0]));
    b.at(0, bass ? 0.98 : 0.82, 0.01, () => b.box(0.07, 0.12, 0.028, shade(colour, 0.7)));
    b.at(0.04, 0, 0.046, () => b.box(0.05, 0.14, 0.004, [0.1, 0.1, 0.1, 0]));
    // `top` is the height of the head, the same number as in the box for it above, and the strings
    // and pegs are measured from it.
    const [strings, top] = bass ? [4, 0.98] : [6, 0.82];
    b.at(0, -0.09, 0.05, () => b.box(0.07, 0.02, 0.012, 0xc8ccd4));
    for (let string = 0; string < strings; string++) {
      // Centres the strings on the neck: with four of them x runs from -0.01425 to 0.01425.
      const x = ((string + 0.5) / strings - 0.5) * 0.038;
      // The string reaches from the bridge at -0.09 up to `top`. For the guitar that is a box 0.91
      // long with its middle at 0.365.
      b.at(x, (top - 0.09) / 2, 0.052, () => b.box(0.0025, top + 0.09, 0.0025, [0.9, 0.9, 0.86, 0.4]));
      const side = string % 2 ? 1 : -1;
      // Pegs go in pairs, one on either side of the head; `string >> 1` is the row, so strings 0
      // and 1 share the lowest.
      b.at(side * 0.042, top - 0.04 + (string >> 1) * 0.035, 0.01, () => b.box(0.022, 0.012, 0.012, 0xd8dce4));
    }
    b.pop();
  };

/**
 * The keys are the ids by which an actor's `props` ask for a thing.
 */
export const PROPS: Readonly<Record<string, Fill>> = {
  guitar: guitarProp([0.1, 0.1, 0.13, 0.05], false),
  bass: guitarProp([0.75, 0.1, 0.1, 0.05], true),
  /** A microphone on its stand; whoever holds it swings it about. */
  stand: (b) => {
    // The origin is the middle of the microphone and the stand hangs below it, so a tilt moves the
    // foot and leaves the microphone where the singer's mouth needs it.
    b.ellipsoid(0.037, 0.037, 0.037, 10, 6, 0xc0c4cc);
    b.prism(8, 0.016, 0.016, -0.15, 0.024, 0.024, -0.02, 0x24262c);
    b.at(0, -1.35, 0, () => b.box(0.025, 1.22, 0.025, 0xb0b4bc, { base: true }));
    b.prism(12, 0.16, 0.16, -1.36, 0.14, 0.14, -1.34, 0x2a2a30);
  },
  stick: (b) => b.prism(5, 0.012, 0.012, -0.36, 0.01, 0.01, 0.05, 0xe8cc98),
  backpack: (b) => {
    b.box(0.3, 0.38, 0.16, 0xc84a2c);
    b.at(0, -0.05, -0.09, () => b.box(0.22, 0.18, 0.04, 0xa83a20));
    b.at(0, 0.13, -0.082, () => b.box(0.3, 0.06, 0.02, 0xf0c040));
  },
  openBook: (b) => {
    for (const side of [-1, 1]) {
      // The halves turn opposite ways about the spine. They are 0.25 wide and moved out by 0.125,
      // so they meet at x = 0.
      b.push(M4.rotX(-0.75), M4.rotY(-side * 0.22));
      b.at(0.125 * side, 0, 0, () => b.box(0.25, 0.34, 0.03, 0x2a5a4a, { faces: { front: 0xf4ead0 } }));
      b.pop();
    }
  },
};

export function room(b: Builder): void {
  const wood = 0xf0e4cc;
  // The window: a frame, its cross, and the sill on which they live.
  const [x, low, high, half] = [-0.25, 1, 2.3, 1.05];
  // The opening spans x from -1.3 to 0.8 and y from 1 to 2.3, which is the hole that `roomWalls`
  // leaves. Move the window and the hole has to move with it.
  for (const side of [-1, 1])
    b.at(x + half * side, (low + high) / 2, -1.96, () => b.box(0.12, high - low + 0.2, 0.14, wood));
  b.at(x, high + 0.04, -1.96, () => b.box(half * 2 + 0.24, 0.12, 0.14, wood));
  b.at(x, (low + high) / 2, -1.98, () => b.box(0.06, high - low, 0.06, wood));
  b.at(x, low + 0.85, -1.98, () => b.box(half * 2, 0.05, 0.06, wood));
  // The top of the sill is at 1.01, and `worldRoom` sets the critters at 1.02, just clear of the
  // wood.
  b.at(x, low - 0.04, -1.62, () => b.box(half * 2 + 0.4, 0.1, 0.8, wood));
  // A geranium, and a radiator under it.
  b.at(-1.05, low, -1.62, () => {
    b.prism(12, 0.09, 0.09, 0, 0.12, 0.12, 0.17, 0xb8583a);
    // Leaves and blooms share one generator, so an added call, or another number of leaves,
    // changes the places of what comes after.
    const g = rand(6);
    for (let leaf = 0; leaf < 16; leaf++)
      b.at((g() - 0.5) * 0.3, 0.24 + g() * 0.26, (g() - 0.5) * 0.24, () =>
        b.ellipsoid(0.06, 0.02, 0.06, 8, 4, 0x3a8a3a),
      );
    for (let bloom = 0; bloom < 5; bloom++)
      b.at((g() - 0.5) * 0.24, 0.44 + g() * 0.16, (g() - 0.5) * 0.2, () =>
        b.ellipsoid(0.04, 0.035, 0.04, 8, 6, 0xf04a5a),
      );
  });
  // Nine ribs run from -1.05 to 0.55, which centres the radiator under the window at -0.25.
  for (let rib = 0; rib < 9; rib++) b.at(-1.05 + rib * 0.2, 0.55, -1.86, () => b.box(0.13, 0.66, 0.12, 0xe0dcd0));
  // The armchair and its lamp.
  b.push(M4.translate(1.55, 0, -0.85), M4.rotY(-0.5));
  // The place and the turn of -0.5 belong with the reader's pose in `worldRoom`, who has to sit in
  // this chair.
  b.at(0, 0.32, 0, () => b.box(0.85, 0.32, 0.8, 0x3a6a5a));
  b.at(0, 0.75, -0.42, () => b.box(0.9, 1, 0.2, 0x3a6a5a));
  for (const side of [-1, 1]) b.at(0.48 * side, 0.42, 0, () => b.box(0.16, 0.6, 0.85, 0x2f5a4c));
  b.pop();
  b.at(2.35, 0, -1.4, () => {
    b.prism(12, 0.16, 0.16, 0, 0.14, 0.14, 0.04, 0x4a3424);
    b.box(0.04, 1.6, 0.04, 0x4a3424, { base: true });
    b.prism(14, 0.26, 0.26, 1.5, 0.14, 0.14, 1.85, [1, 0.82, 0.5, 0.9], { capTop: false, capBottom: false });
  });
  // A low table.
  b.at(0.1, 0, 0.35, () => {
    b.at(0, 0.46, 0, () => b.box(1, 0.05, 0.7, 0x7a4a2c));
    for (const dx of [-0.44, 0.44])
      for (const dz of [-0.3, 0.3]) b.at(dx, 0, dz, () => b.box(0.05, 0.44, 0.05, 0x6a3e24, { base: true }));
  });
}

/** Curtains, a clock that has stopped at bedtime, and a shelf of tales that were read quietly. */
export function comforts(b: Builder): void {
  b.at(-0.25, 2.56, -1.82, () => b.box(3, 0.035, 0.035, 0x6a4428));
  // Folds begin 1.12 from the middle of the window, outside its half width of 1.05, so the drawn
  // curtains don't cover the view. Odd folds stand 0.02 further forward to make the cloth wavy.
  for (const side of [-1, 1]) {
    for (let fold = 0; fold < 6; fold++)
      b.at(-0.25 + side * (1.12 + fold * 0.062), 0, -1.84 + 0.02 * (fold % 2), () =>
        b.prism(8, 0.045, 0.05, 0.94, 0.034, 0.04, 2.55, fold % 2 ? 0xa8404c : 0x8e3040),
      );
  }
  // A prism grows along y; this quarter turn points its top, the pale dial, into the room.
  b.push(M4.translate(-2.25, 2.1, -1.95), M4.rotX(PI / 2));
  b.prism(20, 0.2, 0.2, 0, 0.19, 0.19, 0.06, 0x6a4428, { topColor: 0xf4ead0 });
  b.pop();
  // Angles run anticlockwise from twelve: 0.52 radians is about 30 degrees, so the short hand is
  // at eleven and the long one at twelve. They lie at z -1.88, just before the dial at -1.89.
  for (const [turn, length] of [
    [0.52, 0.1],
    [0, 0.15],
  ] as const) {
    b.push(M4.translate(-2.25, 2.1, -1.88), M4.rotZ(turn));
    b.box(0.014, length, 0.008, 0x2a1c14, { base: true });
    b.pop();
  }
  b.at(-2.3, 1.36, -1.88, () => b.box(1.1, 0.035, 0.22, 0x6a4428));
  const g = rand(17);
  const covers = [0xa8443a, 0x3a6a8a, 0xd8a83a, 0x4a7a4a, 0x7a4a7a, 0xd8ccb0];
  // A book takes two numbers from the generator, height first and cover second. One of them leans,
  // and the bottom edge at 1.378 rests on the shelf board.
  for (let book = 0; book < 15; book++) {
    const h = 0.2 + 0.1 * g();
    b.push(M4.translate(-2.78 + book * 0.062, 1.378, -1.88), M4.rotZ(book === 11 ? -0.2 : 0));
    b.box(0.05, h, 0.16, covers[floor(g() * covers.length)]!, { base: true });
    b.pop();
  }
}

export function rug(b: Builder): void {
  // Larger ovals lie lower, and the 0.002 between layers keeps them from flickering through each
  // other.
  for (const [size, y, colour] of [
    [1, 0.004, 0xc89858],
    [0.93, 0.006, 0x6e2a30],
    [0.72, 0.008, 0xc89858],
    [0.69, 0.01, 0x8a3a3c],
  ] as const)
    b.push(M4.translate(0.3, y, 0.2), M4.scale(1.7 * size, 1, 1.25 * size))
      .disc(1, 40, colour, 0)
      .pop();
}

export function roomWalls(b: Builder): void {
  // Texture coordinates equal the position on the wall, so the pattern runs on unbroken across the
  // four pieces round the window.
  const wall = (x0: number, x1: number, y0: number, y1: number) =>
    b.quad([x0, y0, -2], [x1, y0, -2], [x1, y1, -2], [x0, y1, -2], 0xffffff, [
      [x0, y0],
      [x1, y0],
      [x1, y1],
      [x0, y1],
    ]);
  wall(-4, -1.3, 0, 3);
  wall(0.8, 4, 0, 3);
  wall(-1.3, 0.8, 0, 1);
  wall(-1.3, 0.8, 2.3, 3);
  for (const side of [-1, 1])
    b.quad([4 * side, 0, -2], [4 * side, 0, 3], [4 * side, 3, 3], [4 * side, 3, -2], 0xffffff, [
      [0, 0],
      [5, 0],
      [5, 3],
      [0, 3],
    ]);
}

export function village(b: Builder): void {
  const g = rand(14);
  // The road is centred on x = 1.6, the line along which `worldSchool` walks its figures.
  b.at(1.6, -0.02, -8, () => b.box(5.4, 0.04, 76, 0x8e8a8c));
  for (const side of [-1, 1]) b.at(1.6 + 2.8 * side, 0, -8, () => b.box(0.2, 0.12, 76, 0xd8d4c8, { base: true }));
  const walls = [0xf4d8a0, 0xb8d8e8, 0xf0b8a8, 0xc8e0b0, 0xe8c8e0];
  for (let house = 0; house < 20; house++) {
    const side = house % 2 ? 1 : -1;
    // Houses stand in pairs across the road, ten rows 6.2 apart, from z = 24 back to -31.8.
    const [x, z, h] = [1.6 + side * (6.6 + g()), 24 - floor(house / 2) * 6.2, 2.6 + g() * 1.2];
    b.at(x, 0, z, () => {
      b.box(4, h, 4.4, walls[house % 5]!, { base: true });
      // A prism of four sides has its corners on the axes, so an eighth of a turn lines the roof
      // up with the walls.
      b.push(M4.translate(0, h, 0), M4.rotY(PI / 4));
      b.prism(4, 3.5, 3.5, 0, 0.1, 0.1, 1.8, 0xa84a34);
      b.pop();
      // The house is 4 wide, so x = -2.02 * side is just outside the wall that looks on the road.
      // The door uses the same trick.
      for (const dz of [-1.1, 1.1]) b.at(-2.02 * side, 1.5, dz, () => b.box(0.04, 0.8, 0.7, [0.5, 0.75, 0.95, 0.3]));
      b.at(-2.03 * side, 0.85, 0, () => b.box(0.05, 1.7, 0.8, 0x7a4a30));
    });
  }
  for (let tree = 0; tree < 22; tree++) {
    const side = tree % 2 ? 1 : -1;
    // A tree draws its distance from the road here and its shade of green inside the callback;
    // both come from the generator of the houses, so the number of houses affects the trees.
    b.at(1.6 + side * (3.9 + g() * 0.5), 0, 21 - floor(tree / 2) * 5.6, () => {
      b.prism(7, 0.12, 0.12, 0, 0.08, 0.08, 1.5, 0x7a5236);
      b.at(0, 2.1, 0, () => b.ellipsoid(0.8, 0.95, 0.8, 10, 8, [0.32, 0.62 + g() * 0.12, 0.25, 0], { flat: true }));
    });
  }
  for (let post = 0; post < 60; post++)
    b.at(4.9, 0, 3 - post * 0.62, () => b.box(0.06, 0.8, 0.34, 0xf4f0e4, { base: true }));
}

/** The one who really owns the bath. It comes along everywhere, and nobody ever speaks of it. */
export function duck(b: Builder): void {
  // Faces along positive z: the bill is at 0.12 and the tail at -0.1.
  b.ellipsoid(0.085, 0.06, 0.11, 14, 10, 0xffd02a);
  b.at(0, 0.018, -0.1, () => b.ellipsoid(0.03, 0.022, 0.035, 8, 6, 0xffd02a));
  b.at(0, 0.085, 0.06, () => b.ellipsoid(0.055, 0.055, 0.055, 14, 10, 0xffd02a));
  b.at(0, 0.075, 0.12, () => b.ellipsoid(0.028, 0.012, 0.026, 8, 4, 0xf07a1a));
  for (const side of [-1, 1]) {
    b.at(0.03 * side, 0.1, 0.1, () => b.ellipsoid(0.009, 0.011, 0.008, 6, 4, 0x1a1a20));
    b.at(0.07 * side, 0.012, -0.01, () => b.ellipsoid(0.022, 0.034, 0.06, 8, 6, 0xf4b81a));
  }
}

export function bathroom(b: Builder): void {
  const white = 0xf4f6f8;
  // The basin everybody knows.
  b.at(0, 0, -2.45, () => {
    // The top stays open so that one can look in; the narrower ring below lines the inside.
    // `worldBath` whirls the worm round this same centre, z = -2.45.
    b.prism(16, 0.17, 0.2, 0, 0.26, 0.32, 0.36, white, { capTop: false });
    b.prism(18, 0.3, 0.36, 0.36, 0.3, 0.36, 0.42, white, { capTop: false, capBottom: false });
    b.prism(18, 0.21, 0.27, 0.3, 0.3, 0.36, 0.42, 0xe4e8ee, { capTop: false, capBottom: false });
    b.at(0, 0.42, -0.42, () => b.box(0.62, 0.75, 0.24, white, { base: true }));
    b.at(0, 1.18, -0.42, () => b.ellipsoid(0.05, 0.03, 0.05, 10, 6, 0xc8ccd4));
    b.push(M4.translate(0, 0.44, -0.3), M4.rotX(-1.35));
    b.prism(16, 0.3, 0.03, 0, 0.3, 0.03, 0.62, 0xd8dce4, { phase: 0 });
    b.pop();
  });
  // The tub, its feet and its taps.
  b.at(-1.65, 0, -0.5, () => {
    // Open above as well, with a lining that reaches from 0.4 to the rim. `foam` fills this oval
    // and repeats its centre of (-1.65, -0.5).
    b.prism(18, 0.5, 0.95, 0.12, 0.6, 1.05, 0.62, white, { capTop: false });
    b.prism(18, 0.52, 0.96, 0.4, 0.55, 1, 0.62, 0xe4e8ee, { capTop: false, capBottom: false });
    b.at(0, 0.62, -0.9, () => b.box(0.06, 0.3, 0.06, 0xc8ccd4, { base: true }));
    b.at(0, 0.9, -0.8, () => b.box(0.05, 0.05, 0.26, 0xc8ccd4));
  });
  // The wash-stand with a mirror and a glass.
  b.at(1.6, 0, -1.75, () => {
    b.prism(12, 0.12, 0.12, 0, 0.1, 0.1, 0.76, white);
    b.prism(16, 0.2, 0.18, 0.74, 0.42, 0.32, 0.88, white);
    b.at(-0.2, 0.88, 0.02, () =>
      b.prism(14, 0.085, 0.085, 0, 0.1, 0.1, 0.2, [0.6, 0.85, 0.95, 0.2], { capTop: false }),
    );
    b.at(0.24, 0.9, 0.05, () => b.ellipsoid(0.08, 0.03, 0.05, 10, 6, 0xf08ab8));
  });
  b.at(1.6, 1.75, -2.93, () => {
    b.box(0.9, 1.1, 0.04, 0xb88a58);
    b.at(0, 0, 0.03, () => b.box(0.78, 0.98, 0.02, [0.62, 0.78, 0.86, 0.3]));
  });
  b.at(0.62, 0.9, -2.9, () => {
    // Lays the roll on its side, since a prism stands upright by itself.
    b.push(M4.rotZ(PI / 2));
    b.prism(12, 0.07, 0.07, -0.08, 0.07, 0.07, 0.08, 0xffffff);
    b.pop();
  });
  b.at(-0.1, 0.005, -0.9, () => b.disc(0.5, 24, 0x6ab0d8));
  // A towel on its rail.
  b.at(-1.5, 1.5, -2.93, () => {
    b.box(1.1, 0.025, 0.025, 0xc8ccd4);
    b.at(0.08, -0.33, 0.02, () => b.box(0.62, 0.7, 0.03, 0xf0a04a));
    for (const y of [-0.58, -0.53]) b.at(0.08, y, 0.037, () => b.box(0.62, 0.025, 0.004, 0xfff0d8));
  });
}

export const walls: Fill = (b) => {
  // `w` is the length of the wall, which keeps the texture at one scale on long and short walls.
  // Corners go anticlockwise as seen from inside the room, so the faces look inwards.
  const side = (p: readonly number[][], w: number) =>
    b.quad(p[0]!, p[1]!, p[2]!, p[3]!, 0xffffff, [
      [0, 0],
      [w, 0],
      [w, 3],
      [0, 3],
    ]);
  side(
    [
      [-2.6, 0, -3],
      [2.6, 0, -3],
      [2.6, 3, -3],
      [-2.6, 3, -3],
    ],
    5.2,
  );
  side(
    [
      [-2.6, 0, 2],
      [-2.6, 0, -3],
      [-2.6, 3, -3],
      [-2.6, 3, 2],
    ],
    5,
  );
  side(
    [
      [2.6, 0, -3],
      [2.6, 0, 2],
      [2.6, 3, 2],
      [2.6, 3, -3],
    ],
    5,
  );
};

export const foam: Fill = (b) => {
  const g = rand(9);
  for (let bubble = 0; bubble < 70; bubble++) {
    // The square root spreads the bubbles evenly over the oval. Without it they would crowd in the
    // middle: a quarter of the area lies within half the radius, and 0.25 gives just 0.5.
    const [angle, far, size] = [g() * 2 * PI, Math.sqrt(g()), 0.05 + g() * 0.1];
    b.at(-1.65 + 0.5 * far * cos(angle), 0.56 + g() * 0.08, -0.5 + 0.92 * far * sin(angle), () =>
      b.ellipsoid(size, size, size, 8, 6, [0.96, 0.98, 1, 0.15]),
    );
  }
};

/** The club: a wall of amplifiers on a low stage. */
export function club(b: Builder): void {
  // The top of the stage is 0.8, the `lift` that `worldStage` gives the band and the height on
  // which the amplifiers stand.
  b.at(0, 0, -0.4, () => b.box(8.4, 0.8, 5, 0x1c1a20, { base: true }));
  b.at(0, 0.72, 2.11, () => b.box(8.4, 0.08, 0.03, [0.9, 0.16, 0.1, 1]));
  for (const x of [-3.5, -2.45, 2.45, 3.5]) {
    for (let row = 0; row < 3; row++) {
      b.at(x, 0.8 + row * 0.72, -2.2, () => {
        b.box(0.98, 0.7, 0.5, 0x24242a, { base: true });
        b.at(0, 0.34, 0.26, () => b.box(0.86, 0.52, 0.01, 0x4a443c));
        b.at(0.36, 0.64, 0.262, () => b.box(0.03, 0.02, 0.01, [1, 0.3, 0.2, 1]));
      });
    }
  }
}
