/*
 * Builds the geometry of the game's props out of simple solids and flat cards, looked up by the
 * name of a kind. propMesh is the way in: on a cache miss it seeds a random source from kind and
 * variant, runs the matching drawing over a fresh Batches and keeps the result. The drawings hand
 * nothing back; they add shapes to that Batches, grouped by the name passed to of(), and lean on
 * shared helpers for trunks, crowns, rocks, legs and candles. Random numbers are consumed in
 * sequence, so an extra call, or a new order of calls, changes what follows it in that prop.
 */
import { savedRandom } from '#lib/random.ts';
import { Batches, type Colour, type P3, type Ring, shade } from './geo.ts';

/**
 * The contract of a drawing: add shapes to b, take chance from r. Several drawings use r() as a
 * table index through Math.floor, so r must stay at or above 0 and below 1. A drawing that ignores
 * r gives the same shape for each variant.
 */
type Draw = (b: Batches, r: () => number) => void;

/**
 * These tints are shared by many props, so changing one recolours furniture, carts and fittings
 * together. A prop that needs its own tone passes a literal instead.
 */
const wood: Colour = '#c8a078';
const darkWood: Colour = '#8a6444';
const iron: Colour = '#5a5c64';
const gold: Colour = '#e0b048';
const stone: Colour = '#e4ded2';

/**
 * A ring is a centre x, y, z followed by its half-widths along x and z. The staves bulge from 0.27
 * at the foot to 0.345 at the middle and back.
 */
const barrel: Draw = (b) => {
  b.of('grain').tube(
    [
      [0, 0, 0, 0.27, 0.27],
      [0, 0.22, 0, 0.33, 0.33],
      [0, 0.46, 0, 0.345, 0.345],
      [0, 0.7, 0, 0.33, 0.33],
      [0, 0.9, 0, 0.27, 0.27],
    ],
    { segs: 12, col: wood, uv: 1.5 },
  );
  // The hoops have the same two radii at each height, so they must clear the staves where those
  // are widest beneath them. At y 0.34 the barrel measures 0.3375 and the hoop 0.338, a very thin
  // margin. Both use 12 segments, so their flat sides line up; another count would let barrel
  // corners poke through.
  for (const y of [0.16, 0.34, 0.58, 0.76])
    b.of('metal').tube(
      [
        [0, y, 0, 0.338, 0.338],
        [0, y + 0.045, 0, 0.345, 0.345],
      ],
      { segs: 12, col: iron },
    );
  b.of('grain').tube(
    [
      [0, 0.86, 0, 0.24, 0.24],
      [0, 0.87, 0, 0.24, 0.24],
    ],
    { segs: 12, col: darkWood },
  );
};
const crate: Draw = (b) => {
  b.of('wood').box([-0.36, 0, -0.36], [0.36, 0.68, 0.36], '#f0d8b8', { uv: 1.3 });
  // The loop values are the lower edges of the posts, not their middles, which is why the pairs
  // look lopsided: -0.36 and 0.3 with a width of 0.06 cover -0.36 to -0.3 and 0.3 to 0.36. In z
  // the posts stand 0.015 proud of the box, so their faces do not fight with its sides.
  for (const x of [-0.36, 0.3])
    for (const z of [-0.375, 0.345]) b.of('grain').box([x, 0, z], [x + 0.06, 0.7, z + 0.03], darkWood);
  for (const y of [0, 0.62]) b.of('grain').box([-0.38, y, -0.38], [0.38, y + 0.07, 0.38], darkWood);
};
/**
 * The radius drops to 0.07 at y 0.5 and opens again to 0.13 at 0.6, which makes the tied neck and
 * the loose cloth above it. The centre slides 0.02 along z on the way up, so the sack does not
 * look turned on a lathe.
 */
const sack: Draw = (b) =>
  b.of('cloth').tube(
    [
      [0, 0, 0, 0.22, 0.2],
      [0, 0.12, 0, 0.28, 0.25],
      [0, 0.36, 0, 0.23, 0.21],
      [0, 0.5, 0.01, 0.07, 0.07],
      [0, 0.6, 0.02, 0.13, 0.12],
    ],
    { segs: 10, col: '#b89a6c' },
  );
const chest: Draw = (b) => {
  b.of('wood').box([-0.38, 0, -0.25], [0.38, 0.34, 0.25], '#e0b080', { uv: 1.3 });
  b.of('wood').box([-0.39, 0.34, -0.26], [0.39, 0.54, 0.26], '#d0a070', { top: 0.78, uv: 1.3 });
  // Bands run from the ground over body and lid and reach z 0.27, just past the lid at 0.26, so
  // they stay visible on both. As with the crate, x is the left edge of the band.
  for (const x of [-0.3, 0.24]) b.of('metal').box([x, 0, -0.27], [x + 0.07, 0.5, 0.27], '#b8925a', { top: 0.92 });
  b.of('metal').box([-0.06, 0.26, 0.25], [0.06, 0.42, 0.29], gold);
};
/**
 * Four square legs mirrored about the middle. x and z are the distances to the centre of a leg and
 * t is half its thickness, so legs(b, 0.4, 0.11, 0.4, 0.035) puts a leg from x 0.365 to 0.435. h
 * should reach the underside of whatever rests on them, or a gap shows.
 */
const legs = (b: Batches, x: number, z: number, h: number, t = 0.04, col: Colour = darkWood) => {
  for (const sx of [1, -1])
    for (const sz of [1, -1]) b.of('grain').box([sx * x - t, 0, sz * z - t], [sx * x + t, h, sz * z + t], col);
};
/**
 * Heights here are absolute and assume a table top at y 0.78, the one that table() draws. The
 * number of random values used depends on the first one, since the bread is skipped in about a
 * fifth of the cases and then takes none.
 */
const setting: Draw = (b, r) => {
  // Somebody has just got up: bread, a mug, a bowl.
  if (r() < 0.8)
    b.of('skin').tube(
      [
        [-0.5 + r(), 0.78, -0.1, 0.09, 0.09],
        [-0.5 + r() * 0.1, 0.84, -0.1, 0.1, 0.1],
      ],
      { segs: 9, col: '#d8c8a8' },
    );
  // The mug lands between -0.45 and 0.45 in x and between -0.1 and 0.2 in z. The bowl below reuses
  // x with the sign turned and shortened, so a mug at 0.3 puts the bowl at -0.24, on the other
  // side of the middle.
  const [x, z] = [r() * 0.9 - 0.45, r() * 0.3 - 0.1];
  b.of('grain').tube(
    [
      [x, 0.78, z, 0.05, 0.05],
      [x, 0.92, z, 0.05, 0.05],
    ],
    { segs: 8, col: '#9a6a40' },
  );
  b.of('skin').ball(-x * 0.8, 0.81, 0.12, 0.13, 0.07, 0.08, { segs: 8, rows: 5, col: '#c8904a' });
};
/**
 * Takes the width first and returns the drawing, so that table(2) can stand in the list as it is,
 * while the long table calls table(4)(b, r) and adds its own parts. The legs are 0.7 high because
 * the board starts there, and its top at 0.78 is what setting() counts on.
 */
const table =
  (w: number): Draw =>
  (b, r) => {
    b.of('wood').box([-w / 2 + 0.06, 0.7, -0.4], [w / 2 - 0.06, 0.78, 0.4], '#f0d0a8', { uv: 0.8 });
    legs(b, w / 2 - 0.2, 0.3, 0.7, 0.05);
    // Wider tables get more settings, rounded up: a width of 2 gives 1.11 and so two rounds, a
    // width of 4 gives 2.22 and so three. The rounds share r, so their places differ.
    for (let at = 0; at < w / 1.8; at++) setting(b, r);
  };
/**
 * t is the girth the rings are scaled from: with t 0.15 the foot has a radius of 0.3 and the top
 * 0.06. The lowest ring sits at -0.2, under the ground, so that no gap opens at the foot. The
 * middle ring is shifted to give a slight bend, which anything wrapped round the trunk has to
 * follow.
 */
const trunk = (b: Batches, h: number, t: number, col: Colour = '#d8c0a8') =>
  b.of('bark').tube(
    [
      [0, -0.2, 0, t * 2, t * 2],
      [0, 0.15, 0, t * 1.25, t * 1.25],
      [0.03, h * 0.6, 0.02, t * 0.85, t * 0.85],
      [0.05, h, 0, t * 0.4, t * 0.4],
    ],
    { segs: 8, col, uv: 0.7 },
  );
/** A crown of balls and cards, so that light falls through its edges. */
const crown = (
  b: Batches,
  r: () => number,
  spots: readonly (readonly [number, number, number, number])[],
  col: Colour,
) => {
  // A spot is x, y, z and a size. It costs three random numbers, in this order: shade of the ball,
  // turn of the cards, shade of the cards. Adding a spot therefore changes the look of the spots
  // after it.
  for (const [x, y, z, size] of spots) {
    // The ball is the dense core, smaller than the cards and darker, at 0.7 to 0.82 of the colour
    // against 0.82 to 1.02 for the cards. It stops the eye from seeing right through between the
    // flat leaves.
    b.of('hedge').ball(x, y, z, size * 0.72, size * 0.6, size * 0.72, {
      segs: 8,
      rows: 5,
      col: shade(col, 0.7 + r() * 0.12),
    });
    // A cross is placed by its foot, so it is lowered by about half its height to centre it on the
    // spot. With size 0.95 at y 3.4 the cards run from 2.43 to 4.38, around the ball's middle.
    b.of('foliage').cross(x, y - size * 1.02, z, size * 2.3, size * 2.05, {
      planes: 3,
      spin: r() * 3,
      col: shade(col, 0.82 + r() * 0.2),
    });
  }
};
/**
 * Makes a ground plant from crossed cards; the arguments fix what the kind looks like, and r later
 * varies the turn and the brightness, from 0.8 to 1.15. The foot is 0.02 under the ground, so the
 * lower edge of the cards does not hover.
 */
const tuft =
  (texture: string, w: number, h: number, col: Colour, planes = 2): Draw =>
  (b, r) => {
    b.of(texture).cross(0, -0.02, 0, w, h, { planes, spin: r() * 3, col: shade(col, 0.8 + r() * 0.35) });
  };
/**
 * Piles six uneven rings into a rock standing on the ground at x, z. Four random numbers go into a
 * ring, 24 into a rock, so two calls in a row with the same r give different rocks.
 */
const rockAt = (b: Batches, x: number, z: number, size: number, r: () => number, col: Colour = '#fff4e4') => {
  const rings: Ring[] = [];
  for (let at = 0; at <= 5; at++) {
    // The sweep goes past a quarter turn, to 0.62 of a half circle or about 1.95 radians. The
    // height follows the sine, so the last ring lies a little below the fifth: with size 1 that is
    // 0.61 after 0.66, which rounds off the top.
    const turn = (at / 5) * Math.PI * 0.62;
    // Shifting the angle by 0.25 puts the widest part a little above the foot, so the rock bulges
    // rather than rising as a plain dome. The factor 0.85 to 1.15 roughens it ring by ring.
    const wide = Math.cos(turn - 0.25) * size * (0.85 + r() * 0.3);
    // At the last ring the cosine is already negative, about -0.13 of the size, so both
    // half-widths are held at 0.02 or more. Without that floor the ring would turn inside out. The
    // -0.06 in the height sets the foot ring into the ground.
    rings.push([
      x + (r() - 0.5) * 0.12 * size,
      Math.sin(turn) * size * 0.72 - 0.06,
      z + (r() - 0.5) * 0.12 * size,
      Math.max(0.02, wide),
      Math.max(0.02, wide * (0.8 + r() * 0.25)),
    ]);
  }
  b.of('rock').tube(rings, { segs: 7, col, uv: 0.5 });
};
/**
 * y is the foot of the flames and size their width; the height follows as 1.35 times that, so a
 * campfire of 0.62 burns about 0.84 high.
 */
const fireAt = (b: Batches, y: number, size: number) =>
  b.of('flame').cross(0, y, 0, size, size * 1.35, { planes: 3, col: '#ffffff' });
/**
 * y is the surface the candle stands on, so callers pass the top of their furniture: 0.78 on the
 * round table, 0.82 on the altar, 1.42 on the mantel. The flame starts where the wax ends, 0.13
 * higher. It takes no random number, so adding a candle leaves the rest of a prop as it was.
 */
const candleAt = (b: Batches, x: number, y: number, z: number) => {
  b.of('skin').rod([x, y, z], [x, y + 0.13, z], 0.022, 0.02, { segs: 6, col: '#f4ecd4' });
  b.of('flame').cross(x, y + 0.13, z, 0.07, 0.11, { planes: 2 });
};
/**
 * Backs for the bookcase, which picks by the length of this list, so colours can be added or
 * removed here without touching the drawing.
 */
const books: readonly Colour[] = ['#8a2a2a', '#2a4a6a', '#3a5a34', '#8a6a2a', '#5a3a5a', '#a88a5a', '#3a3a44'];
const figureOnStone: Draw = (b) => {
  b.of('stone').box([-0.36, 0, -0.36], [0.36, 0.5, 0.36], '#ffffff', { top: 0.86, uv: 0.9 });
  // Body, head, arms and ladle go through the one marble batch, and the body starts at y 0.5,
  // where the plinth ends. Raising the plinth means raising every height below it as well.
  const s = b.of('marble');
  s.tube(
    [
      [0, 0.5, 0, 0.24, 0.2],
      [0, 0.9, 0, 0.19, 0.15],
      [0, 1.3, 0, 0.22, 0.15],
      [0, 1.55, 0, 0.23, 0.14],
      [0, 1.66, 0, 0.08, 0.08],
    ],
    { segs: 10, col: stone },
  );
  s.ball(0, 1.82, 0.02, 0.13, 0.16, 0.14, { segs: 10, rows: 7, col: stone });
  s.line(
    [
      [0.22, 1.55, 0],
      [0.3, 1.3, 0.1],
      [0.14, 1.2, 0.22],
    ],
    0.065,
    0.05,
    { segs: 7, col: stone },
  );
  s.line(
    [
      [-0.22, 1.55, 0],
      [-0.36, 1.75, 0.1],
      [-0.36, 2.05, 0.16],
    ],
    0.065,
    0.05,
    { segs: 7, col: stone },
  );
  s.ball(-0.36, 2.16, 0.17, 0.07, 0.1, 0.05, { segs: 8, rows: 5, col: stone }); // A ladle, raised high.
};

/** The meshes of all furniture, around the middle of its footprint, looking along +z. */
export const propMeshes: Readonly<Record<string, Draw>> = {
  // Three bare branches climb in steps of 2.2 radians, so they point in well separated directions,
  // and end 0.7 out, among the lower balls of the crown. Chance picks one of two greens first and
  // then feeds the crown; trunk and branches are the same in each variant.
  tree: (b, r) => {
    trunk(b, 2.6, 0.15);
    for (let at = 0; at < 3; at++)
      b.of('bark').rod(
        [0.03, 1.4 + at * 0.3, 0],
        [Math.sin(at * 2.2) * 0.7, 2.1 + at * 0.3, Math.cos(at * 2.2) * 0.7],
        0.06,
        0.03,
        { segs: 5, col: '#d8c0a8' },
      );
    const green: Colour = r() < 0.5 ? '#9ab05a' : '#82a04e';
    crown(
      b,
      r,
      [
        [0, 3.4, 0, 0.95],
        [0.65, 2.75, 0.2, 0.72],
        [-0.55, 2.85, 0.4, 0.75],
        [0.05, 2.8, -0.65, 0.76],
      ],
      green,
    );
  },
  apple: (b, r) => {
    trunk(b, 1.5, 0.12);
    crown(
      b,
      r,
      [
        [0, 2.1, 0, 0.8],
        [0.5, 1.8, 0.1, 0.55],
        [-0.45, 1.85, 0.25, 0.55],
        [0, 1.85, -0.45, 0.55],
      ],
      '#9cba5c',
    );
    // Apples lie on a circle of radius 0.85 at heights from 1.5 to 2.4, around the outside of the
    // crown. The factor 7 is a little more than a full turn of 6.283, so they can land on any
    // side. The crown has already used its numbers, so changing its spots moves the fruit too.
    for (let at = 0; at < 14; at++) {
      const turn = r() * 7;
      b.of('skin').ball(Math.sin(turn) * 0.85, 1.5 + r() * 0.9, Math.cos(turn) * 0.85, 0.06, 0.06, 0.06, {
        segs: 6,
        rows: 4,
        col: '#d8382a',
      });
    }
  },
  pine: (b, r) => {
    trunk(b, 3.6, 0.13, '#b8a090');
    const green = shade('#6a8a58', 0.85 + r() * 0.25);
    // Five tiers, each 0.66 higher and 0.22 narrower than the last, from width 1.25 at y 0.75 to
    // 0.37 at y 3.39. A tier's cone is 0.92 tall, so it overlaps the next by 0.26 and the trunk
    // does not show as a stripe between them. The last tip, at 4.31, hides the trunk's end at 3.6.
    for (let at = 0; at < 5; at++) {
      const y = 0.75 + at * 0.66;
      const w = 1.25 - at * 0.22;
      b.of('hedge').tube(
        [
          [0, y, 0, w * 0.72, w * 0.72],
          [0, y + 0.12, 0, w * 0.6, w * 0.6],
          [0, y + 0.92, 0, 0.03, 0.03],
        ],
        { segs: 8, col: shade(green, 0.8) },
      );
      // The needle cards are wider than the dark cone inside and are turned by half a radian from
      // tier to tier, so their planes do not line up into visible sheets. This turn is fixed;
      // chance only sets the green of the whole pine.
      b.of('needles').cross(0, y - 0.18, 0, w * 2, 1.25, { planes: 3, spin: at * 0.5, col: green });
    }
  },
  birch: (b, r) => {
    trunk(b, 3.2, 0.1, '#ffffff');
    // A pale skin laid closely over the trunk. Its middle ring copies the trunk's bend, 0.03 and
    // 0.02 near y 0.6 * 3.2 = 1.92, so a change to the height or thickness passed to trunk() needs
    // these rings adjusted, or bark shows through.
    b.of('plain').tube(
      [
        [0, 0.1, 0, 0.128, 0.128],
        [0.03, 1.9, 0.02, 0.09, 0.09],
        [0.05, 3, 0, 0.045, 0.045],
      ],
      { segs: 8, col: '#e8e4da' },
    );
    for (let at = 0; at < 9; at++)
      b.of('plain').rod(
        [0.01, 0.3 + at * 0.27, 0.09 - at * 0.005],
        [0.05, 0.31 + at * 0.27, 0.1 - at * 0.006],
        0.022,
        0.01,
        { segs: 4, col: '#2a2420' },
      );
    // The colour is the last argument but is worked out before crown() starts, so its random
    // number is drawn ahead of those for the spots. About three birches in ten come out yellow.
    crown(
      b,
      r,
      [
        [0, 3.2, 0, 0.62],
        [0.35, 2.6, 0.15, 0.55],
        [-0.35, 2.7, -0.1, 0.55],
      ],
      r() < 0.3 ? '#d8b848' : '#b0c468',
    );
  },
  deadtree: (b, r) => {
    trunk(b, 2.6, 0.15, '#b0a8a0');
    // Limbs start up the trunk from y 1.1 to 2.5, below its end at 2.6. Steps of 2.1 radians plus
    // up to one more from chance keep them spread about, without an even pattern.
    for (let at = 0; at < 6; at++) {
      const turn = at * 2.1 + r();
      const from: P3 = [0.02, 1.1 + at * 0.28, 0];
      const mid: P3 = [Math.sin(turn) * 0.45, from[1] + 0.4, Math.cos(turn) * 0.45];
      // The tip is the middle point pushed outwards, by 1.8 in x and 1.7 in z, so a limb keeps its
      // direction and bends only upwards. It thins from 0.055 to 0.008, like a twig.
      b.of('bark').line([from, mid, [mid[0] * 1.8, mid[1] + 0.15 + r() * 0.4, mid[2] * 1.7]], 0.055, 0.008, {
        segs: 5,
        col: '#a8a098',
      });
    }
  },
  // A crown without a trunk, set low: the largest spot has its middle at 0.3 and cards that start
  // at about -0.13, so the leaves come out of the ground.
  bush: (b, r) =>
    crown(
      b,
      r,
      [
        [0, 0.3, 0, 0.42],
        [0.3, 0.22, 0.1, 0.3],
        [-0.25, 0.24, -0.12, 0.32],
      ],
      '#86a44e',
    ),
  fern: tuft('fernleaf', 0.95, 0.6, '#7aa04a', 3),
  grass: tuft('blades', 0.85, 0.42, '#a8b860'),
  tallgrass: tuft('blades', 1, 0.8, '#c0b468', 3),
  reeds: tuft('blades', 0.9, 1.3, '#98a858', 3),
  flowers: (b, r) => {
    const colours: readonly Colour[] = ['#f0d0e0', '#f4e490', '#d8a0e8', '#ff9a8a', '#a8c8ff'];
    // The 5 has to match the number of colours above. As r() stays below 1 the index runs from 0
    // to 4, which is what the ! relies on; a larger factor could give undefined.
    b.of('petals').cross(0, 0, 0, 0.7, 0.42, { planes: 2, spin: r() * 3, col: colours[Math.floor(r() * 5)]! });
    b.of('blades').cross(0, 0, 0, 0.6, 0.26, { planes: 2, spin: r() * 3, col: '#98b45a' });
  },
  lily: (b, r) => {
    for (let at = 0; at < 3; at++) {
      const [x, z] = [r() - 0.5, r() - 0.5];
      b.of('skin').tube(
        [
          [x, 0.0, z, 0.19, 0.19],
          [x, 0.015, z, 0.19, 0.19],
        ],
        { segs: 9, col: '#5a8a4a' },
      );
      // The first leaf alone bears a flower, placed at the leaf's own x and z so that it rests on
      // it rather than on the water.
      if (at === 0) b.of('skin').ball(x, 0.05, z, 0.08, 0.06, 0.08, { segs: 7, rows: 4, col: '#f4d0dc' });
    }
  },
  mushroom: (b, r) => {
    for (let at = 0; at < 4; at++) {
      // s scales stalk and cap together, from 0.6 to 1.6, so small and large mushrooms keep their
      // proportions. The cap begins at 0.11 * s while the stalk ends at 0.14 * s, so the two
      // overlap and no gap shows at any size.
      const [x, z, s] = [r() * 0.7 - 0.35, r() * 0.7 - 0.35, 0.6 + r()];
      b.of('skin').rod([x, 0, z], [x, 0.14 * s, z], 0.03 * s, 0.022 * s, { segs: 6, col: '#e8e4d0' });
      b.of('plain').tube(
        [
          [x, 0.11 * s, z, 0.1 * s, 0.1 * s],
          [x, 0.16 * s, z, 0.085 * s, 0.085 * s],
          [x, 0.2 * s, z, 0.01, 0.01],
        ],
        { segs: 8, col: '#5ad0a8' },
      );
    }
  },
  leaves: (b, r) => {
    // The colours go round in turn, four leaves of each, while place and height are random. The
    // heights differ by up to 0.02 so that leaves lying across each other do not flicker in one
    // plane.
    for (let at = 0; at < 12; at++)
      b.of('skin').hplane(r() - 0.5, 0.02 + r() * 0.02, r() - 0.5, 0.09, 0.07, {
        col: ['#c8742a', '#d8a03a', '#a84a22'][at % 3]!,
      });
  },
  pebbles: (b, r) => {
    for (let at = 0; at < 5; at++) rockAt(b, r() - 0.5, r() - 0.5, 0.06 + r() * 0.07, r);
  },
  roots: (b, r) => {
    // A root leaves the ground at the middle, arches to 0.14 at a distance of 0.3 and dives to
    // -0.05 again at 0.7. Both ends are buried, so neither needs closing off.
    for (let at = 0; at < 3; at++) {
      const turn = r() * 6;
      b.of('bark').line(
        [
          [0, -0.05, 0],
          [Math.sin(turn) * 0.3, 0.14, Math.cos(turn) * 0.3],
          [Math.sin(turn) * 0.7, -0.05, Math.cos(turn) * 0.7],
        ],
        0.08,
        0.03,
        { segs: 6, col: '#c8b090' },
      );
    }
  },
  rock: (b, r) => rockAt(b, 0, 0, 0.46, r),
  // The small rock overlaps the edge of the large one and is drawn from the same r, so its outline
  // is not a scaled copy.
  boulder: (b, r) => {
    rockAt(b, -0.1, 0, 1, r);
    rockAt(b, 0.7, 0.5, 0.4, r);
  },
  stump: (b) => {
    b.of('bark').tube(
      [
        [0, -0.1, 0, 0.42, 0.42],
        [0, 0.12, 0, 0.3, 0.3],
        [0, 0.42, 0, 0.27, 0.27],
      ],
      { segs: 10, uv: 0.8 },
    );
    // The cut face is a thin disc whose top lies 0.01 over the bark's rim, and the darker heart
    // below ends 0.002 above that. These steps keep the layers from sharing a plane, which would
    // make them flicker. Raising the stump means raising the three together.
    b.of('grain').tube(
      [
        [0, 0.42, 0, 0.265, 0.265],
        [0, 0.43, 0, 0.265, 0.265],
      ],
      { segs: 10, col: '#e0c498' },
    );
    b.of('plain').tube(
      [
        [0, 0.431, 0, 0.17, 0.17],
        [0, 0.432, 0, 0.17, 0.17],
      ],
      { segs: 10, col: '#b89468' },
    );
  },
  log: (b) => {
    b.of('bark').rod([-0.95, 0.2, 0], [0.95, 0.2, 0], 0.21, 0.19, { segs: 9, uv: 0.8 });
    // Multiplying by 1.002 moves the far side of the disc outwards at both ends, as the sign of x
    // is kept: 0.96 becomes 0.9619 and -0.96 becomes -0.9619. Adding a fixed amount would push one
    // of them inwards.
    for (const x of [-0.96, 0.96])
      b.of('grain').rod([x, 0.2, 0], [x * 1.002, 0.2, 0], 0.185, 0.185, { segs: 9, col: '#e0c498' });
    b.of('moss').ball(0.2, 0.37, 0, 0.4, 0.06, 0.14, { segs: 8, rows: 4 });
  },
  fence: (b) => {
    for (const x of [-0.42, 0.42])
      b.of('grain').box([x - 0.05, 0, -0.05], [x + 0.05, 0.95, 0.05], '#a88460', { top: 0.7 });
    // The rails reach 0.52 to each side, slightly over half a unit, so that fences set one unit
    // apart overlap by 0.04 and read as one run. The railing uses the same reach.
    for (const y of [0.35, 0.68]) b.of('grain').box([-0.52, y, -0.025], [0.52, y + 0.11, 0.025], wood);
  },
  railing: (b) => {
    for (const x of [-0.4, 0, 0.4]) b.of('grain').rod([x, 0, 0], [x, 0.9, 0], 0.035, 0.03, { segs: 6, col: darkWood });
    b.of('grain').rod([-0.52, 0.92, 0], [0.52, 0.92, 0], 0.05, 0.05, { segs: 7, col: wood });
  },
  hedge: (b, r) => {
    b.of('hedge').box([-0.5, 0, -0.34], [0.5, 0.85, 0.34], '#ffffff', { uv: 0.9, top: 0.92 });
    b.of('foliage').cross(0, 0.45, 0, 1.1, 0.75, { planes: 2, spin: r(), col: '#86a44e' });
  },
  well: (b) => {
    b.of('stone').tube(
      [
        [0, 0, 0, 0.48, 0.48],
        [0, 0.68, 0, 0.46, 0.46],
      ],
      { segs: 12, uv: 0.9 },
    );
    // The dark disc ends 0.01 over the rim and is narrower than it, 0.33 against 0.46, so a ring
    // of stone stays visible around the shaft.
    b.of('plain').tube(
      [
        [0, 0.685, 0, 0.33, 0.33],
        [0, 0.69, 0, 0.33, 0.33],
      ],
      { segs: 12, col: '#101418' },
    );
    for (const x of [-0.42, 0.42]) b.of('grain').rod([x, 0.6, 0], [x, 1.75, 0], 0.045, 0.045, { col: darkWood });
    b.of('grain').rod([-0.5, 1.45, 0], [0.5, 1.45, 0], 0.05, 0.05, { col: wood });
    // Each slope is laid twice with its corners in opposite order, so that it has a face towards
    // the sky and one towards the ground. Both carry the same upward direction, 0.7 in y and 0.7
    // towards their own side, and so are lit alike.
    for (const s of [1, -1])
      b.of('shingle')
        .quad([-0.62, 1.68, s * 0.5], [0.62, 1.68, s * 0.5], [0.62, 2.1, 0], [-0.62, 2.1, 0], undefined, [
          0,
          0.7,
          s * 0.7,
        ])
        .quad([0.62, 1.68, s * 0.5], [-0.62, 1.68, s * 0.5], [-0.62, 2.1, 0], [0.62, 2.1, 0], undefined, [
          0,
          0.7,
          s * 0.7,
        ]);
    b.of('grain').rod([0.12, 0.8, 0], [0.12, 1.02, 0], 0.09, 0.11, { segs: 9, col: '#a8764a' });
  },
  cart: (b) => {
    b.of('wood').box([-0.85, 0.48, -0.4], [0.75, 0.56, 0.4], '#e8c8a0', { uv: 0.8 });
    for (const z of [-0.42, 0.38]) b.of('wood').box([-0.85, 0.56, z], [0.75, 0.85, z + 0.04], '#d0a878', { uv: 0.8 });
    for (const x of [-0.45, 0.4])
      for (const z of [-0.5, 0.5]) {
        // A wheel is twelve straight rods around an axle at y 0.38. With 6.283 as the full turn
        // the last rod ends where the first began. Radius 0.36 plus a rod of 0.035 brings the rim
        // down to the ground. Spokes go to every second joint, six to a wheel.
        for (let at = 0; at < 12; at++) {
          const [a, c] = [(at / 12) * 6.283, ((at + 1) / 12) * 6.283];
          b.of('grain').rod(
            [x + Math.sin(a) * 0.36, 0.38 + Math.cos(a) * 0.36, z],
            [x + Math.sin(c) * 0.36, 0.38 + Math.cos(c) * 0.36, z],
            0.035,
            0.035,
            { segs: 4, col: darkWood },
          );
          if (at % 2 === 0)
            b.of('grain').rod([x, 0.38, z], [x + Math.sin(a) * 0.35, 0.38 + Math.cos(a) * 0.35, z], 0.022, 0.022, {
              segs: 4,
              col: wood,
            });
        }
      }
    for (const z of [-0.25, 0.25])
      b.of('grain').rod([0.7, 0.5, z], [1.35, 0.2, z], 0.035, 0.03, { segs: 5, col: darkWood });
  },
  hay: (b) => b.of('thatch').box([-0.45, 0, -0.32], [0.45, 0.55, 0.32], '#ffe8b0', { uv: 1, top: 0.95 }),
  haystack: (b) =>
    b.of('thatch').tube(
      [
        [0, 0, 0, 0.95, 0.95],
        [0, 0.7, 0, 0.9, 0.9],
        [0, 1.35, 0, 0.5, 0.5],
        [0, 1.75, 0, 0.04, 0.04],
      ],
      { segs: 12, col: '#ffe8b0', uv: 0.6 },
    ),
  barrel,
  crate,
  sack,
  chest,
  // The keg lies along x with its axis at 0.45 and radius 0.3, so its belly comes down to 0.15 and
  // sinks a little into the stand, which is 0.18 high. The hoops need their slightly larger radius
  // of 0.31 to show, and the tap looks out at +x.
  keg: (b) => {
    b.of('grain').rod([-0.3, 0.45, 0], [0.3, 0.45, 0], 0.3, 0.3, { segs: 12, col: wood });
    for (const x of [-0.24, 0.2])
      b.of('metal').rod([x, 0.45, 0], [x + 0.05, 0.45, 0], 0.31, 0.31, { segs: 12, col: iron });
    b.of('grain').box([-0.3, 0, -0.25], [0.3, 0.18, 0.25], darkWood);
    b.of('metal').rod([0.3, 0.36, 0], [0.42, 0.36, 0], 0.025, 0.02, { segs: 5, col: gold });
  },
  bucket: (b) => {
    b.of('grain').tube(
      [
        [0, 0, 0, 0.14, 0.14],
        [0, 0.28, 0, 0.19, 0.19],
      ],
      { segs: 11, col: '#c09060' },
    );
    b.of('plain').tube(
      [
        [0, 0.283, 0, 0.165, 0.165],
        [0, 0.285, 0, 0.165, 0.165],
      ],
      { segs: 11, col: '#3a4a54' },
    );
    b.of('metal').line(
      [
        [-0.18, 0.27, 0],
        [-0.12, 0.42, 0],
        [0.12, 0.42, 0],
        [0.18, 0.27, 0],
      ],
      0.01,
      0.01,
      { segs: 4, col: iron },
    );
  },
  washtub: (b) => {
    b.of('grain').tube(
      [
        [0, 0, 0, 0.36, 0.36],
        [0, 0.36, 0, 0.43, 0.43],
      ],
      { segs: 14, col: wood },
    );
    b.of('plain').tube(
      [
        [0, 0.33, 0, 0.39, 0.39],
        [0, 0.365, 0, 0.395, 0.395],
      ],
      { segs: 14, col: '#b8d8e0' },
    );
    for (let at = 0; at < 6; at++)
      b.of('plain').ball(Math.sin(at * 2) * 0.2, 0.38, Math.cos(at * 2) * 0.2, 0.07, 0.05, 0.07, {
        segs: 7,
        rows: 4,
        col: '#ffffff',
      });
  },
  pot: (b) =>
    b.of('skin').tube(
      [
        [0, 0, 0, 0.13, 0.13],
        [0, 0.16, 0, 0.21, 0.21],
        [0, 0.32, 0, 0.13, 0.13],
        [0, 0.38, 0, 0.16, 0.16],
      ],
      { segs: 11, col: '#b8683e' },
    ),
  flowerpot: (b, r) => {
    b.of('skin').tube(
      [
        [0, 0, 0, 0.15, 0.15],
        [0, 0.26, 0, 0.21, 0.21],
      ],
      { segs: 10, col: '#b8683e' },
    );
    b.of('petals').cross(0, 0.22, 0, 0.55, 0.5, { planes: 3, spin: r(), col: '#ff9aa8' });
  },
  signpost: (b) => {
    b.of('grain').rod([0, 0, 0], [0, 2, 0], 0.06, 0.05, { segs: 7, col: darkWood });
    // Two boards, one pointing each way: s is the side, 1 for +x and -1 for -x. The ends are
    // chosen by condition instead of multiplied by s, because that would swap the lower and upper
    // corner of the box. As written they cover -0.12 to 0.62 and -0.62 to 0.12.
    for (const [y, s] of [
      [1.6, 1],
      [1.3, -1],
    ] as const) {
      b.of('wood').box([s > 0 ? -0.12 : -0.62, y, 0.05], [s > 0 ? 0.62 : 0.12, y + 0.22, 0.09], '#f0d8b0', { uv: 1 });
      b.of('plain').box([s > 0 ? 0 : -0.5, y + 0.09, 0.09], [s > 0 ? 0.5 : 0, y + 0.13, 0.095], '#3a2414');
    }
  },
  lantern: (b) => {
    b.of('grain').rod([0, 0, 0], [0, 2.3, 0], 0.055, 0.045, { segs: 7, col: darkWood });
    b.of('grain').line(
      [
        [0, 2.25, 0],
        [0.3, 2.36, 0],
      ],
      0.03,
      0.025,
      { segs: 5, col: darkWood },
    );
    b.of('metal').tube(
      [
        [0.3, 2.02, 0, 0.09, 0.09],
        [0.3, 2.05, 0, 0.1, 0.1],
      ],
      { segs: 6, col: iron },
    );
    // The flame is 0.2 high from 2.04, so it just fills the space between the plate and the hood
    // at 2.24. Plate, flame and hood share x 0.3, the end of the arm, and have to move with it.
    b.of('flame').cross(0.3, 2.04, 0, 0.14, 0.2, { planes: 2 });
    b.of('metal').tube(
      [
        [0.3, 2.24, 0, 0.12, 0.12],
        [0.3, 2.34, 0, 0.02, 0.02],
      ],
      { segs: 6, col: iron },
    );
  },
  campfire: (b, r) => {
    // Nine stones share a full turn at distance 0.42. They are drawn before the logs and use up
    // random numbers, but the logs take none and lean from 0.32 out to one common point at y 0.3.
    for (let at = 0; at < 9; at++)
      rockAt(b, Math.sin((at / 9) * 6.283) * 0.42, Math.cos((at / 9) * 6.283) * 0.42, 0.1, r);
    for (let at = 0; at < 5; at++)
      b.of('bark').rod([Math.sin(at * 1.26) * 0.32, 0.03, Math.cos(at * 1.26) * 0.32], [0, 0.3, 0], 0.05, 0.04, {
        segs: 5,
        col: '#8a6a50',
      });
    fireAt(b, 0.06, 0.62);
  },
  tent: (b) => {
    // A side of the tent is a pair of quads in opposite corner order: the outer one lighter, the
    // inner one darker, as though in shadow. The front at +z is left open and shows that inner
    // cloth, while a single triangle closes the back.
    for (const s of [1, -1])
      b.of('cloth')
        .quad(
          [s * 0.95, 0, -0.95],
          [s * 0.95, 0, 0.95],
          [0, 1.65, 0.95],
          [0, 1.65, -0.95],
          undefined,
          [s * 0.86, 0.5, 0],
          '#c8a878',
        )
        .quad(
          [s * 0.95, 0, 0.95],
          [s * 0.95, 0, -0.95],
          [0, 1.65, -0.95],
          [0, 1.65, 0.95],
          undefined,
          [s * 0.86, 0.5, 0],
          '#a88858',
        );
    b.of('cloth').tri(
      [0.95, 0, -0.94],
      [-0.95, 0, -0.94],
      [0, 1.65, -0.94],
      [0, 1],
      [1, 1],
      [0.5, 0],
      [0, 0, -1],
      '#b89868',
    );
    b.of('grain').rod([0, 0, 0.95], [0, 1.75, 0.95], 0.03, 0.03, { col: darkWood });
  },
  laundry: (b, r) => {
    for (const x of [-1.4, 1.4]) b.of('grain').rod([x, 0, 0], [x, 1.9, 0], 0.04, 0.035, { segs: 6, col: darkWood });
    b.of('plain').line(
      [
        [-1.4, 1.85, 0],
        [0, 1.74, 0],
        [1.4, 1.85, 0],
      ],
      0.008,
      0.008,
      { segs: 3, col: '#e8e0cc' },
    );
    const colours: readonly Colour[] = ['#e8e0d0', '#b84a3a', '#5a7a9a', '#d8b85a', '#7a9a5a'];
    // Pieces are 0.36 wide and start 0.5 apart, which leaves gaps of 0.14, and the last ends at
    // 1.26, short of the post at 1.4. Only the hem varies, between 1.1 and 1.3. The loop count has
    // to match the colours above.
    for (let at = 0; at < 5; at++) {
      const x = -1.1 + at * 0.5;
      b.of('cloth').box([x, 1.1 + r() * 0.2, -0.012], [x + 0.36, 1.76, 0.012], colours[at]!);
    }
  },
  stall: (b, r) => {
    b.of('wood').box([-1.35, 0, -0.2], [1.35, 0.85, 0.3], '#d8b088', { uv: 0.7 });
    // The rear posts are 2.3 high and the front ones 2, which follows the fall of the awning from
    // 2.35 at the back to 1.95 at the front. Moving one without the other makes posts pierce the
    // cloth or end short of it.
    for (const x of [-1.35, 1.35])
      for (const z of [-0.4, 0.42])
        b.of('grain').rod([x, 0, z], [x, z > 0 ? 2 : 2.3, z], 0.045, 0.04, { segs: 6, col: darkWood });
    // Six strips of 0.5 run from -1.5 to 1.5 in turns of red and cream. The second quad is the
    // underside, in one brown and 0.03 lower, with its corners reversed so that it is seen from
    // beneath.
    for (let at = 0; at < 6; at++)
      b.of('cloth')
        .quad(
          [-1.5 + at * 0.5, 1.95, 0.62],
          [-1 + at * 0.5, 1.95, 0.62],
          [-1 + at * 0.5, 2.35, -0.5],
          [-1.5 + at * 0.5, 2.35, -0.5],
          undefined,
          [0, 0.94, 0.3],
          at % 2 ? '#f0e4c8' : '#b8402e',
        )
        .quad(
          [-1 + at * 0.5, 1.92, 0.62],
          [-1.5 + at * 0.5, 1.92, 0.62],
          [-1.5 + at * 0.5, 2.32, -0.5],
          [-1 + at * 0.5, 2.32, -0.5],
          undefined,
          [0, -0.9, 0],
          '#8a5a48',
        );
    const goods: readonly Colour[] = ['#d83a2a', '#e8a83a', '#8ab04a', '#c8743a', '#a83a6a'];
    // Two rows of eleven: at % 11 is the column and the first eleven form the rear row. Dividing
    // the column by 2.3 groups the goods into five sorts, with 3, 2, 2, 3 and 1 columns. The last
    // column gives 10 / 2.3 = 4.35, so index 4, still inside the list.
    for (let at = 0; at < 22; at++)
      b.of('skin').ball(-1.2 + (at % 11) * 0.24, 0.9, at < 11 ? 0.02 : 0.2, 0.075, 0.075, 0.075, {
        segs: 6,
        rows: 4,
        col: shade(goods[Math.floor((at % 11) / 2.3)]!, 0.85 + r() * 0.3),
      });
  },
  trough: (b) => {
    b.of('wood').box([-0.9, 0, -0.28], [0.9, 0.42, 0.28], '#c8a078', { uv: 0.8 });
    b.of('plain').box([-0.82, 0.42, -0.2], [0.82, 0.43, 0.2], '#5a8a94');
  },
  woodpile: (b, r) => {
    // Rows hold 7, 6, 5 and 4 logs. A row is shifted by 0.13, half the spacing, and raised by
    // 0.22, so its logs lie in the grooves below: the distance between centres is about 0.256,
    // just over two radii of 0.125, and the logs nearly touch without cutting in.
    for (let row = 0; row < 4; row++)
      for (let at = 0; at < 7 - row; at++)
        b.of('grain').rod(
          [-0.84 + row * 0.13 + at * 0.26, 0.13 + row * 0.22, -0.35],
          [-0.84 + row * 0.13 + at * 0.26, 0.13 + row * 0.22, 0.35],
          0.125,
          0.125,
          { segs: 7, col: shade('#c89a6a', 0.8 + r() * 0.35) },
        );
  },
  scarecrow: (b, r) => {
    b.of('grain').rod([0, 0, 0], [0, 1.7, 0], 0.04, 0.035, { col: darkWood });
    b.of('grain').rod([-0.7, 1.25, 0], [0.7, 1.25, 0], 0.03, 0.03, { col: darkWood });
    b.of('cloth').tube(
      [
        [0, 0.65, 0, 0.3, 0.16],
        [0, 1.1, 0, 0.24, 0.14],
        [0, 1.35, 0, 0.3, 0.12],
      ],
      { col: '#7a4a3a' },
    );
    b.of('cloth').ball(0, 1.62, 0, 0.17, 0.19, 0.17, { col: '#d8c090' });
    b.of('thatch').tube(
      [
        [0, 1.74, 0, 0.36, 0.36],
        [0, 1.77, 0, 0.16, 0.16],
        [0, 1.98, 0, 0.08, 0.08],
      ],
      { col: '#d8b070' },
    );
    for (const s of [1, -1]) b.of('blades').cross(s * 0.68, 1.1, 0, 0.3, 0.3, { spin: r(), col: '#e8c870' });
  },
  beehive: (b) => {
    // Five straw coils, each starting exactly where the one below ends, 0.13 higher, and each
    // drawn with a bulge in its middle. The foot radius shrinks from 0.33 to 0.15, which gives the
    // dome.
    for (let at = 0; at < 5; at++)
      b.of('thatch').tube(
        [
          [0, 0.3 + at * 0.13, 0, 0.33 - at * 0.045, 0.33 - at * 0.045],
          [0, 0.37 + at * 0.13, 0, 0.35 - at * 0.05, 0.35 - at * 0.05],
          [0, 0.43 + at * 0.13, 0, 0.29 - at * 0.05, 0.29 - at * 0.05],
        ],
        { segs: 11, col: '#ffe0a0' },
      );
    b.of('plain').ball(0, 0.42, 0.32, 0.06, 0.05, 0.03, { segs: 7, rows: 4, col: '#1a1008' });
    legs(b, 0.22, 0.22, 0.32, 0.03);
  },
  swing: (b) => {
    for (const x of [-0.85, 0.85])
      b.of('grain').line(
        [
          [x, 0, -0.35],
          [x, 2.2, 0],
          [x, 0, 0.35],
        ],
        0.05,
        0.05,
        { segs: 6, col: darkWood },
      );
    b.of('grain').rod([-0.9, 2.2, 0], [0.9, 2.2, 0], 0.05, 0.05, { col: wood });
    // The ropes hang from the beam and end at y 0.55 and z 0.1, inside the seat, which spans 0.52
    // to 0.57 in height and 0 to 0.22 in depth. That way they seem fastened to it.
    for (const x of [-0.25, 0.25])
      b.of('plain').rod([x, 2.2, 0], [x, 0.55, 0.1], 0.012, 0.012, { segs: 4, col: '#c8b48a' });
    b.of('wood').box([-0.32, 0.52, 0], [0.32, 0.57, 0.22], '#e0b888');
  },
  table: table(2),
  longtable: (b, r) => {
    table(4)(b, r);
    for (const z of [-0.78, 0.78]) b.of('grain').box([-1.8, 0.42, z - 0.14], [1.8, 0.48, z + 0.14], wood);
  },
  roundtable: (b, r) => {
    b.of('wood').tube(
      [
        [0, 0.72, 0, 0.47, 0.47],
        [0, 0.78, 0, 0.48, 0.48],
      ],
      { segs: 14, col: '#f0d0a8' },
    );
    b.of('grain').tube(
      [
        [0, 0, 0, 0.24, 0.24],
        [0, 0.07, 0, 0.08, 0.08],
        [0, 0.72, 0, 0.07, 0.07],
      ],
      { segs: 8, col: darkWood },
    );
    candleAt(b, (r() - 0.5) * 0.3, 0.78, (r() - 0.5) * 0.3);
  },
  bench: (b) => {
    b.of('wood').box([-0.5, 0.4, -0.17], [0.5, 0.47, 0.17], '#e0b888');
    legs(b, 0.4, 0.11, 0.4, 0.035);
  },
  chair: (b) => {
    b.of('wood').box([-0.2, 0.42, -0.2], [0.2, 0.47, 0.2], '#e0b888');
    legs(b, 0.16, 0.16, 0.42, 0.025);
    for (const x of [-0.17, 0.17])
      b.of('grain').rod([x, 0.45, -0.18], [x, 1, -0.22], 0.025, 0.022, { segs: 5, col: darkWood });
    for (const y of [0.66, 0.88]) b.of('grain').box([-0.18, y, -0.23], [0.18, y + 0.09, -0.19], wood);
  },
  stool: (b) => {
    b.of('wood').tube(
      [
        [0, 0.4, 0, 0.2, 0.2],
        [0, 0.47, 0, 0.21, 0.21],
      ],
      { segs: 10, col: '#e0b888' },
    );
    // Steps of 2.1 radians are close to a third of a turn, so three legs stand evenly. They lean
    // in from 0.2 at the floor to 0.1 under the seat. Brazier, cauldron and telescope place their
    // legs with the same step.
    for (let at = 0; at < 3; at++)
      b.of('grain').rod(
        [Math.sin(at * 2.1) * 0.2, 0, Math.cos(at * 2.1) * 0.2],
        [Math.sin(at * 2.1) * 0.1, 0.42, Math.cos(at * 2.1) * 0.1],
        0.028,
        0.028,
        { segs: 5, col: darkWood },
      );
  },
  bed: (b, r) => {
    // This is the one random choice of the bed, so variants differ in the quilt alone. The head is
    // at -z, where the higher board and the pillow are. The quilt stops at z -0.25 and lies 0.06
    // above the mattress, so both stay visible.
    const quilt = ['#a8443a', '#4a6a8a', '#6a8a4a', '#a8803a'][Math.floor(r() * 4)]!;
    b.of('wood').box([-0.43, 0.12, -0.92], [0.43, 0.36, 0.92], '#d0a070', { uv: 0.8 });
    b.of('cloth').box([-0.4, 0.36, -0.88], [0.4, 0.5, 0.86], '#f0e8d8', { top: 0.97 });
    b.of('cloth').box([-0.42, 0.4, -0.25], [0.42, 0.56, 0.88], quilt, { top: 0.96 });
    b.of('cloth').ball(0, 0.56, -0.66, 0.3, 0.09, 0.17, { segs: 10, rows: 6, col: '#fffaf0' });
    b.of('wood').box([-0.45, 0, -0.98], [0.45, 0.95, -0.9], '#c89868', { top: 0.94 });
    b.of('wood').box([-0.45, 0, 0.9], [0.45, 0.6, 0.96], '#c89868');
  },
  bookcase: (b, r) => {
    b.of('wood').box([-0.48, 0, -0.42], [0.48, 2.1, -0.36], '#a87850');
    for (const x of [-0.48, 0.43]) b.of('wood').box([x, 0, -0.42], [x + 0.05, 2.1, 0], '#c08a5a');
    // Boards come every 0.42 and are 0.05 thick, leaving 0.37 of space for books of at most 0.35.
    // The fifth pass lays the top board and breaks off before filling it with books.
    for (let row = 0; row < 5; row++) {
      const y = 0.06 + row * 0.42;
      b.of('wood').box([-0.46, y - 0.05, -0.4], [0.46, y, 0], '#c08a5a');
      if (row === 4) break;
      // The loop has no step of its own: x grows by w at the end of the body, also when a place
      // stays empty, so it must not be skipped or the loop would hang. w lies between 0.04 and
      // 0.09. About one place in ten is left as a gap, and a book fills nine tenths of its place,
      // so neighbours stay apart.
      for (let x = -0.42; x < 0.36; ) {
        const w = 0.04 + r() * 0.05;
        if (r() < 0.9)
          b.of('leather').box(
            [x, y, -0.34],
            [x + w * 0.9, y + 0.24 + r() * 0.11, -0.08 + r() * 0.05],
            books[Math.floor(r() * books.length)]!,
          );
        x += w;
      }
    }
  },
  shelf: (b, r) => {
    b.of('wood').box([-0.45, 1.35, -0.46], [0.45, 1.4, -0.18], '#c08a5a');
    for (let at = 0; at < 5; at++)
      b.of('skin').tube(
        [
          [-0.34 + at * 0.17, 1.4, -0.32, 0.05, 0.05],
          [-0.34 + at * 0.17, 1.5 + r() * 0.08, -0.32, 0.055, 0.055],
        ],
        { segs: 8, col: ['#b8683e', '#5a7a6a', '#d8c8a0'][at % 3]! },
      );
  },
  wardrobe: (b) => {
    b.of('wood').box([-0.47, 0.08, -0.42], [0.47, 2, 0.1], '#c89060', { uv: 0.7 });
    b.of('grain').box([-0.5, 2, -0.45], [0.5, 2.1, 0.14], darkWood);
    b.of('grain').box([-0.012, 0.14, 0.1], [0.012, 1.95, 0.112], '#3a2414');
    for (const x of [-0.08, 0.08]) b.of('metal').ball(x, 1.05, 0.13, 0.03, 0.03, 0.03, { segs: 7, rows: 5, col: gold });
    legs(b, 0.4, 0.3, 0.1, 0.05);
  },
  fireplace: (b) => {
    // The values are the left edges of piers 0.35 wide, so they cover -0.95 to -0.6 and 0.6 to
    // 0.95 and leave an opening of 1.2 for the dark back, the logs and the flames. The mantel
    // starts at their height of 1.2.
    for (const x of [-0.95, 0.6]) b.of('stone').box([x, 0, -0.45], [x + 0.35, 1.2, 0.25], '#ffffff', { uv: 0.8 });
    b.of('stone').box([-1, 1.2, -0.47], [1, 1.42, 0.32], '#f0e8dc', { uv: 0.8 });
    b.of('stone').box([-0.7, 1.42, -0.47], [0.7, 3.1, 0.05], '#e8e0d4', { top: 0.85, uv: 0.8 });
    b.of('plain').box([-0.62, 0, -0.46], [0.62, 1.2, -0.42], '#140c08');
    for (let at = 0; at < 4; at++)
      b.of('bark').rod(
        [-0.4 + at * 0.05, 0.08 + at * 0.05, -0.25 + at * 0.06],
        [0.4 - at * 0.04, 0.1 + at * 0.05, -0.2],
        0.06,
        0.05,
        { segs: 6, col: '#8a6a50' },
      );
    b.of('flame').cross(0, 0.12, -0.12, 0.8, 0.85, { planes: 3 });
    b.of('skin').tube(
      [
        [-0.6, 1.42, 0.16, 0.07, 0.07],
        [-0.6, 1.58, 0.16, 0.09, 0.09],
      ],
      { col: '#5a7a9a' },
    );
    candleAt(b, 0.6, 1.42, 0.15);
  },
  stove: (b) => {
    b.of('plaster').box([-0.48, 0, -0.45], [0.48, 1.15, 0.4], '#ffffff', { uv: 0.7 });
    b.of('plaster').box([-0.25, 1.15, -0.4], [0.25, 2.8, 0.05], '#f4ecdc', { uv: 0.7 });
    b.of('plain').box([-0.24, 0.28, 0.4], [0.24, 0.68, 0.41], '#1a0c06');
    b.of('flame').cross(0, 0.3, 0.42, 0.36, 0.3, { planes: 1 });
    b.of('skin').tube(
      [
        [0.2, 1.15, 0.18, 0.13, 0.13],
        [0.2, 1.36, 0.18, 0.15, 0.15],
      ],
      { col: '#4a4a50' },
    );
  },
  candles: (b) => {
    b.of('metal').tube(
      [
        [0, 0, 0, 0.17, 0.17],
        [0, 0.05, 0, 0.04, 0.04],
        [0, 1.05, 0, 0.03, 0.03],
      ],
      { segs: 8, col: '#8a7a5a' },
    );
    // The arm leaves the stem at 0.95, goes out to x and ends upright at 1.12, where the candle is
    // put. For x 0 the same path simply runs straight up, so the middle candle needs no special
    // case.
    for (const x of [-0.2, 0, 0.2]) {
      b.of('metal').line(
        [
          [0, 0.95, 0],
          [x, 1.04, 0],
          [x, 1.12, 0],
        ],
        0.018,
        0.03,
        { segs: 5, col: '#8a7a5a' },
      );
      candleAt(b, x, 1.12, 0);
    }
  },
  lamp: (b) => {
    b.of('metal').line(
      [
        [0, 2.2, -0.48],
        [0, 2.3, -0.25],
      ],
      0.02,
      0.02,
      { segs: 5, col: iron },
    );
    b.of('metal').tube(
      [
        [0, 2.02, -0.25, 0.08, 0.08],
        [0, 2.04, -0.25, 0.09, 0.09],
      ],
      { segs: 6, col: iron },
    );
    b.of('flame').cross(0, 2.04, -0.25, 0.12, 0.18, { planes: 2 });
    b.of('metal').tube(
      [
        [0, 2.22, -0.25, 0.1, 0.1],
        [0, 2.3, -0.25, 0.02, 0.02],
      ],
      { segs: 6, col: iron },
    );
  },
  torch: (b) => {
    b.of('grain').rod([0, 1.45, -0.44], [0, 1.9, -0.26], 0.03, 0.045, { segs: 6, col: darkWood });
    b.of('metal').tube(
      [
        [0, 1.82, -0.29, 0.05, 0.05],
        [0, 1.92, -0.25, 0.08, 0.08],
      ],
      { segs: 7, col: iron },
    );
    b.of('flame').cross(0, 1.86, -0.25, 0.28, 0.42, { planes: 2 });
  },
  brazier: (b) => {
    for (let at = 0; at < 3; at++)
      b.of('metal').rod(
        [Math.sin(at * 2.1) * 0.3, 0, Math.cos(at * 2.1) * 0.3],
        [Math.sin(at * 2.1) * 0.14, 0.75, Math.cos(at * 2.1) * 0.14],
        0.03,
        0.025,
        { segs: 5, col: iron },
      );
    b.of('metal').tube(
      [
        [0, 0.68, 0, 0.14, 0.14],
        [0, 0.88, 0, 0.34, 0.34],
      ],
      { segs: 11, col: iron },
    );
    b.of('lava').tube(
      [
        [0, 0.87, 0, 0.3, 0.3],
        [0, 0.88, 0, 0.3, 0.3],
      ],
      { segs: 10, uv: 2 },
    );
    b.of('flame').cross(0, 0.84, 0, 0.56, 0.72, { planes: 3 });
  },
  forge: (b) => {
    b.of('stone').box([-0.9, 0, -0.4], [0.9, 0.8, 0.4], '#ffffff', { uv: 0.8 });
    b.of('lava').hplane(-0.2, 0.82, 0, 1.1, 0.6);
    b.of('flame').cross(-0.2, 0.8, 0, 0.75, 0.7, { planes: 3 });
    b.of('stone').box([-0.7, 1.75, -0.42], [0.4, 3, 0.3], '#e8e0d4', { top: 0.5, uv: 0.8 });
    b.of('leather').box([0.55, 0.8, -0.25], [0.95, 1.1, 0.2], '#8a5434', { top: 0.6 });
  },
  chandelier: (b) => {
    b.of('metal').rod([0, 2.75, 0], [0, 3.7, 0], 0.012, 0.012, { segs: 4, col: iron });
    // Twelve rods close into a ring of radius 0.6. Even joints carry candles, six in number, and
    // every fourth joint gets a thin chain to the rod at y 3.2, three in number. Other counts
    // should keep dividing the twelve evenly.
    for (let at = 0; at < 12; at++) {
      const [a, c] = [(at / 12) * 6.283, ((at + 1) / 12) * 6.283];
      b.of('metal').rod(
        [Math.sin(a) * 0.6, 2.75, Math.cos(a) * 0.6],
        [Math.sin(c) * 0.6, 2.75, Math.cos(c) * 0.6],
        0.025,
        0.025,
        { segs: 5, col: iron },
      );
      if (at % 2 === 0) candleAt(b, Math.sin(a) * 0.6, 2.77, Math.cos(a) * 0.6);
      if (at % 4 === 0)
        b.of('metal').rod([Math.sin(a) * 0.6, 2.75, Math.cos(a) * 0.6], [0, 3.2, 0], 0.01, 0.01, {
          segs: 4,
          col: iron,
        });
    }
  },
  banner: (b, r) => {
    const col = ['#a8322a', '#2a5a7a', '#5a7a3a', '#7a3a6a'][Math.floor(r() * 4)]!;
    b.of('grain').rod([-0.36, 2.5, -0.42], [0.36, 2.5, -0.42], 0.025, 0.025, { segs: 5, col: darkWood });
    // The corners run from lower left round to upper left, and the texture places below are listed
    // in that same order. v is 1 at the lower edge and 0 at the upper one, so reordering one list
    // without the other would turn or mirror the picture.
    b.of('banner').quad(
      [-0.3, 0.95, -0.4],
      [0.3, 0.95, -0.4],
      [0.3, 2.5, -0.41],
      [-0.3, 2.5, -0.41],
      [
        [0, 1],
        [1, 1],
        [1, 0],
        [0, 0],
      ],
      [0, 0.1, 1],
      col,
    );
  },
  mousehole: (b) => {
    // The hole is drawn on both sides of the block, at z 0.5 and -0.5. The shapes are centred on y
    // 0, so their lower halves are under the floor and an arch remains. The dark inner one is
    // smaller but reaches further out, to 0.55 against 0.53, and so covers the middle of the
    // frame.
    for (const side of [-1, 1]) {
      b.of('wood').ball(0, 0, side * 0.5, 0.2, 0.3, 0.03, { segs: 12, rows: 6, col: darkWood });
      b.of('plain').ball(0, 0, side * 0.52, 0.15, 0.24, 0.03, { segs: 12, rows: 6, col: '#080604' });
    }
  },
  painting: (b, r) => {
    b.of('metal').box([-0.4, 1.3, -0.47], [0.4, 1.95, -0.43], gold);
    b.of('plain').quad(
      [-0.34, 1.36, -0.42],
      [0.34, 1.36, -0.42],
      [0.34, 1.89, -0.42],
      [-0.34, 1.89, -0.42],
      undefined,
      [0, 0, 1],
      ['#4a5a3a', '#5a3a2a', '#2a3a5a'][Math.floor(r() * 3)]!,
    );
    b.of('plain').ball(0, 1.64, -0.42, 0.12, 0.15, 0.01, { segs: 9, rows: 5, col: '#d8a884' });
  },
  rug: (b) =>
    b.of('rug').hplane(0, 0.022, 0, 2.8, 1.8, {
      uv: [
        [0, 1],
        [1, 1],
        [1, 0],
        [0, 0],
      ],
    }),
  statue: figureOnStone,
  pillar: (b) => {
    b.of('stone').box([-0.42, 0, -0.42], [0.42, 0.3, 0.42], '#ffffff', { uv: 0.8 });
    b.of('stone').tube(
      [
        [0, 0.3, 0, 0.33, 0.33],
        [0, 3.4, 0, 0.29, 0.29],
      ],
      { segs: 12, uv: 0.8 },
    );
    b.of('stone').box([-0.4, 3.4, -0.4], [0.4, 3.7, 0.4], '#f0e8dc', { uv: 0.8 });
  },
  column: (b) => {
    b.of('dwarf').box([-0.45, 0, -0.45], [0.45, 4.2, 0.45], '#ffffff', { top: 0.9, uv: 0.55 });
    for (const y of [0.1, 2, 3.9]) b.of('metal').box([-0.48, y, -0.48], [0.48, y + 0.12, 0.48], gold);
  },
  broken: (b, r) => {
    b.of('marble').tube(
      [
        [0, 0, 0, 0.38, 0.38],
        [0, 0.9, 0, 0.32, 0.32],
        [0.08, 1.25, 0.04, 0.2, 0.16],
      ],
      { segs: 10, uv: 0.8 },
    );
    rockAt(b, 0.45, 0.35, 0.18, r);
  },
  altar: (b) => {
    b.of('stone').box([-0.85, 0, -0.36], [0.85, 0.82, 0.36], '#ffffff', { uv: 0.8, top: 0.94 });
    // The cloth is 0.03 deeper than the altar on either side and 0.04 higher, so it lies over the
    // stone and hangs down to y 0.3 in front and behind.
    b.of('cloth').box([-0.35, 0.3, -0.39], [0.35, 0.86, 0.39], '#8a2a2a');
    for (const x of [-0.65, 0.65]) candleAt(b, x, 0.82, 0);
  },
  anvil: (b) => {
    b.of('bark').tube(
      [
        [0, 0, 0, 0.28, 0.28],
        [0, 0.48, 0, 0.25, 0.25],
      ],
      { segs: 9, uv: 0.8 },
    );
    // Box and rod give back the batch they were called on, so shapes of one texture can be
    // chained. The horn starts at x 0.22, inside the block that ends at 0.24, so the joint stays
    // hidden.
    b.of('metal')
      .box([-0.16, 0.48, -0.1], [0.16, 0.62, 0.1], iron)
      .box([-0.28, 0.62, -0.12], [0.24, 0.78, 0.12], '#7a7e88')
      .rod([0.22, 0.71, 0], [0.46, 0.73, 0], 0.08, 0.012, { segs: 7, col: '#7a7e88' });
  },
  weaponrack: (b) => {
    b.of('wood')
      .box([-0.48, 0, -0.35], [0.48, 0.12, -0.05], '#b88858')
      .box([-0.48, 1.1, -0.35], [0.48, 1.2, -0.22], '#b88858');
    for (const x of [-0.44, 0.44])
      b.of('grain').rod([x, 0, -0.3], [x, 1.2, -0.3], 0.04, 0.04, { segs: 5, col: darkWood });
    // Shafts lean back from z -0.16 at the foot to -0.26, against the upper bar. A head begins at
    // 1.5, below the shaft's end at 1.55, and tapers to almost nothing; odd ones are broader, so
    // two sorts of weapon alternate.
    for (let at = 0; at < 4; at++) {
      const x = -0.3 + at * 0.2;
      b.of('grain').rod([x, 0.1, -0.16], [x, 1.55, -0.26], 0.018, 0.018, { segs: 5, col: wood });
      b.of('metal').rod([x, 1.5, -0.255], [x, 1.82, -0.27], at % 2 ? 0.05 : 0.035, 0.003, { segs: 5, col: '#b8bcc6' });
    }
  },
  throne: (b) => {
    b.of('stone').box([-0.48, 0, -0.45], [0.48, 0.5, 0.4], '#ffffff', { uv: 0.8 });
    b.of('stone').box([-0.46, 0.5, -0.46], [0.46, 2.2, -0.28], '#f4ece0', { uv: 0.8, top: 0.8 });
    for (const x of [-0.48, 0.34]) b.of('stone').box([x, 0.5, -0.3], [x + 0.14, 0.85, 0.36], '#f4ece0');
    b.of('cloth')
      .box([-0.32, 0.5, -0.28], [0.32, 0.58, 0.36], '#8a2a34')
      .box([-0.3, 0.6, -0.28], [0.3, 1.7, -0.25], '#8a2a34');
    b.of('metal').ball(0, 2.3, -0.37, 0.1, 0.1, 0.06, { segs: 9, rows: 6, col: gold });
  },
  mirror: (b) => {
    for (const x of [-0.85, 0.62]) b.of('marble').box([x, 0, -0.2], [x + 0.23, 2.7, 0.2], stone, { uv: 0.7 });
    b.of('marble').box([-0.95, 2.7, -0.25], [0.95, 3, 0.25], stone, { uv: 0.7 });
    b.of('plain').box([-0.62, 0.1, -0.03], [0.62, 2.7, 0.03], '#7ae8cc');
    for (let at = 0; at < 5; at++)
      b.of('plain').rod([-0.5 + at * 0.2, 0.4 + at * 0.3, 0.04], [-0.3 + at * 0.2, 1 + at * 0.3, 0.04], 0.012, 0.004, {
        segs: 4,
        col: '#e0fff4',
      });
  },
  cauldron: (b) => {
    b.of('metal').tube(
      [
        [0, 0.22, 0, 0.18, 0.18],
        [0, 0.36, 0, 0.36, 0.36],
        [0, 0.6, 0, 0.38, 0.38],
        [0, 0.74, 0, 0.32, 0.32],
        [0, 0.78, 0, 0.36, 0.36],
      ],
      { segs: 13, col: '#3a3a42' },
    );
    b.of('plain').tube(
      [
        [0, 0.74, 0, 0.31, 0.31],
        [0, 0.755, 0, 0.31, 0.31],
      ],
      { segs: 13, col: '#b83a3a' },
    );
    for (let at = 0; at < 3; at++)
      b.of('metal').rod(
        [Math.sin(at * 2.1) * 0.3, 0, Math.cos(at * 2.1) * 0.3],
        [Math.sin(at * 2.1) * 0.2, 0.35, Math.cos(at * 2.1) * 0.2],
        0.035,
        0.035,
        { segs: 5, col: '#3a3a42' },
      );
    b.of('flame').cross(0, 0, 0, 0.5, 0.4, { planes: 3 });
    b.of('grain').rod([0.1, 0.7, 0.1], [0.3, 1.25, 0.2], 0.02, 0.018, { segs: 5, col: wood });
  },
  greatpot: (b, r) => {
    b.of('metal').tube(
      [
        [0, 0.5, 0, 0.6, 0.6],
        [0, 0.8, 0, 1.25, 1.25],
        [0, 1.4, 0, 1.4, 1.4],
        [0, 1.85, 0, 1.22, 1.22],
        [0, 1.98, 0, 1.34, 1.34],
      ],
      { segs: 22, col: '#6a5a50' },
    );
    b.of('metal').tube(
      [
        [0, 1.25, 0, 1.42, 1.42],
        [0, 1.36, 0, 1.43, 1.43],
      ],
      { segs: 22, col: '#c8943a' },
    );
    b.of('plain').tube(
      [
        [0, 1.86, 0, 1.2, 1.2],
        [0, 1.88, 0, 1.2, 1.2],
      ],
      { segs: 22, col: '#a83030' },
    );
    // Four feet a quarter turn apart. Starting at 0.8 radians sets them near the diagonals. They
    // reach up to 0.75, above the pot's underside at 0.5, so the pot sits in them rather than on
    // their points.
    for (let at = 0; at < 4; at++) {
      const turn = 0.8 + at * 1.571;
      b.of('stone').box(
        [Math.sin(turn) * 1.05 - 0.18, 0, Math.cos(turn) * 1.05 - 0.18],
        [Math.sin(turn) * 1.05 + 0.18, 0.75, Math.cos(turn) * 1.05 + 0.18],
      );
    }
    for (let at = 0; at < 9; at++)
      b.of('flame').cross(Math.sin(at * 0.7) * 0.7, 0, Math.cos(at * 0.7) * 0.7, 0.7, 0.75 + r() * 0.2, {
        planes: 2,
        spin: at,
      });
  },
  cradle: (b) => {
    b.of('wood').box([-0.28, 0.2, -0.42], [0.28, 0.5, 0.42], '#e0b888', { top: 1.15 });
    b.of('cloth').ball(0, 0.5, 0.05, 0.24, 0.1, 0.34, { col: '#e8b0b8' });
    for (const z of [-0.35, 0.35])
      b.of('grain').line(
        [
          [-0.35, 0.16, z],
          [0, 0.04, z],
          [0.35, 0.16, z],
        ],
        0.03,
        0.03,
        { segs: 5, col: darkWood },
      );
  },
  loom: (b) => {
    for (const x of [-0.42, 0.42]) b.of('grain').rod([x, 0, 0], [x, 1.7, 0], 0.045, 0.04, { segs: 6, col: darkWood });
    for (const y of [0.4, 1.6]) b.of('grain').rod([-0.48, y, 0], [0.48, y, 0], 0.045, 0.045, { segs: 6, col: wood });
    b.of('rug').quad(
      [-0.38, 0.45, 0.03],
      [0.38, 0.45, 0.03],
      [0.38, 1.1, 0.03],
      [-0.38, 1.1, 0.03],
      undefined,
      [0, 0, 1],
    );
    for (let at = 0; at < 9; at++)
      b.of('plain').rod([-0.36 + at * 0.09, 1.1, 0.02], [-0.36 + at * 0.09, 1.6, 0.02], 0.005, 0.005, {
        segs: 3,
        col: '#f0e8d0',
      });
  },
  desk: (b, r) => {
    b.of('wood').box([-0.9, 0.72, -0.36], [0.9, 0.79, 0.36], '#d8a878', { uv: 0.8 });
    for (const x of [-0.85, 0.45]) b.of('wood').box([x, 0, -0.3], [x + 0.4, 0.72, 0.3], '#b88858', { uv: 0.8 });
    // The first sheet lies 0.005 over the desk and each next one 0.003 higher. The places are
    // random and the sheets may overlap, so a common height would make them flicker.
    for (let at = 0; at < 4; at++)
      b.of('paper').hplane(-0.5 + r() * 0.9, 0.795 + at * 0.003, (r() - 0.5) * 0.35, 0.24, 0.3);
    b.of('leather').box([0.45, 0.79, -0.22], [0.72, 0.95, 0], '#7a2a2a');
    candleAt(b, -0.72, 0.79, -0.18);
  },
  globe: (b) => {
    b.of('grain').tube(
      [
        [0, 0, 0, 0.26, 0.26],
        [0, 0.06, 0, 0.05, 0.05],
        [0, 0.55, 0, 0.04, 0.04],
      ],
      { col: darkWood },
    );
    b.of('plain').ball(0, 0.92, 0, 0.33, 0.33, 0.33, { segs: 16, rows: 10, col: '#5a8aa0' });
    // Land is made of flattened balls whose centres lie inside the sea, about 0.27 to 0.31 from
    // its middle. With the sea's radius at 0.33 only their outer caps stick out, as rounded
    // patches.
    for (const [x, y, z] of [
      [0.2, 1.05, 0.2],
      [-0.2, 0.9, 0.22],
      [0.05, 0.75, -0.25],
      [-0.1, 1.15, -0.1],
    ] as const)
      b.of('plain').ball(x, y, z, 0.14, 0.11, 0.14, { segs: 8, rows: 5, col: '#b8a060' });
  },
  telescope: (b) => {
    for (let at = 0; at < 3; at++)
      b.of('grain').rod([Math.sin(at * 2.1) * 0.4, 0, Math.cos(at * 2.1) * 0.4], [0, 1.1, 0], 0.03, 0.03, {
        segs: 5,
        col: darkWood,
      });
    b.of('metal').rod([0, 0.95, -0.4], [0, 1.65, 0.65], 0.07, 0.13, { segs: 11, col: '#c8963a' });
  },
  crystal: (b, r) => {
    // Shards start close together at 0.2 from the middle and end at 0.4, so the cluster opens
    // outwards. Heights run from 0.5 to 1.4, and a shard is thickest at three quarters of its
    // height, above which it closes to a point.
    for (let at = 0; at < 6; at++) {
      const turn = at * 1.1;
      const h = 0.5 + r() * 0.9;
      b.of('plain').tube(
        [
          [Math.sin(turn) * 0.2, -0.05, Math.cos(turn) * 0.2, 0.1, 0.1],
          [Math.sin(turn) * 0.32, h * 0.75, Math.cos(turn) * 0.32, 0.12, 0.12],
          [Math.sin(turn) * 0.4, h, Math.cos(turn) * 0.4, 0.005, 0.005],
        ],
        { segs: 6, col: shade('#7ac0e8', 0.7 + r() * 0.6) },
      );
    }
  },
  tombstone: (b) => {
    b.of('stone').box([-0.3, 0, -0.09], [0.3, 0.75, 0.09], '#ffffff', { uv: 0.9 });
    // The round top is a lying cylinder, as thick as the slab and with a radius of 0.3, the slab's
    // half width. Its middle is at 0.72, inside the slab, so just the upper part shows, up to
    // 1.02.
    b.of('stone').rod([0, 0.72, -0.09], [0, 0.72, 0.09], 0.3, 0.3, { segs: 12 });
    b.of('plain')
      .box([-0.18, 0.5, 0.09], [0.18, 0.54, 0.1], '#5a5650')
      .box([-0.13, 0.38, 0.09], [0.13, 0.42, 0.1], '#5a5650');
  },
  bones: (b, r) => {
    for (let at = 0; at < 6; at++) {
      const [x, z, turn] = [r() * 0.6 - 0.3, r() * 0.6 - 0.3, r() * 3];
      b.of('skin').rod([x, 0.03, z], [x + Math.sin(turn) * 0.3, 0.04, z + Math.cos(turn) * 0.3], 0.022, 0.018, {
        segs: 5,
        col: '#e0d8bc',
      });
    }
    b.of('skin').ball(0.1, 0.1, 0.1, 0.1, 0.11, 0.12, { segs: 9, rows: 6, col: '#e8e0c8' });
    for (const s of [1, -1])
      b.of('plain').ball(0.1 + s * 0.04, 0.12, 0.2, 0.025, 0.028, 0.02, { segs: 6, rows: 4, col: '#1a1410' });
  },
  corpse: (b) => {
    b.of('cloth').ball(0, 0.1, 0, 0.22, 0.13, 0.5, { segs: 9, rows: 6, col: '#6a5a48' });
    b.of('leather').ball(0, 0.12, 0.6, 0.1, 0.1, 0.12, { segs: 8, rows: 5, col: '#8a8478' });
  },
  pouch: (b) =>
    b.of('leather').tube(
      [
        [0, 0, 0, 0.13, 0.13],
        [0, 0.1, 0, 0.17, 0.17],
        [0, 0.22, 0, 0.06, 0.06],
        [0, 0.28, 0, 0.1, 0.1],
      ],
      { segs: 9, col: '#b07840' },
    ),
  cocoon: (b) =>
    b.of('cloth').tube(
      [
        [0, 0, 0, 0.15, 0.15],
        [0, 0.4, 0, 0.34, 0.34],
        [0, 1, 0, 0.3, 0.3],
        [0, 1.4, 0, 0.05, 0.05],
      ],
      { segs: 10, col: '#d8d4d0' },
    ),
  rubble: (b, r) => {
    for (let at = 0; at < 6; at++) rockAt(b, r() * 0.8 - 0.4, r() * 0.8 - 0.4, 0.15 + r() * 0.17, r);
  },
  wreck: (b, r) => {
    for (let at = 0; at < 8; at++)
      b.of('bark').rod(
        [r() * 1.6 - 0.8, 0, r() * 1.6 - 0.8],
        [r() * 1.2 - 0.6, 0.5 + r() * 0.9, r() * 1.2 - 0.6],
        0.07,
        0.05,
        { segs: 5, col: '#5a4840' },
      );
    fireAt(b, 0.1, 1.1);
  },
  lavarock: (b, r) => {
    rockAt(b, 0, 0, 0.45, r, '#8a7068');
    b.of('lava').tube(
      [
        [0, -0.03, 0, 0.5, 0.5],
        [0, 0.02, 0, 0.5, 0.5],
      ],
      { segs: 9 },
    );
  },
  rune: (b) => {
    // A line joins two points 2.094 radians, a third of a turn, apart, and the starts advance by a
    // sixth of a turn. The six lines thus form two triangles laid over each other, a six-pointed
    // star of radius 0.42.
    for (let at = 0; at < 6; at++) {
      const [a, c] = [at * 1.047, at * 1.047 + 2.094];
      b.of('plain').rod(
        [Math.sin(a) * 0.42, 0.02, Math.cos(a) * 0.42],
        [Math.sin(c) * 0.42, 0.02, Math.cos(c) * 0.42],
        0.014,
        0.014,
        { segs: 4, col: '#d8a8ff' },
      );
    }
  },
  chains: (b) => {
    // The links hang from 3.4 down to 2.12. Odd ones are deeper in z than even ones, 0.05 against
    // 0.02, which looks like links turned crosswise.
    for (const x of [-0.2, 0.25])
      for (let at = 0; at < 9; at++)
        b.of('metal').ball(x, 3.4 - at * 0.16, -0.3, 0.03, 0.07, at % 2 ? 0.05 : 0.02, { segs: 6, rows: 4, col: iron });
  },
  boat: (b) => {
    b.of('wood').tube(
      [
        [0, 0.05, 0, 0.75, 0.25],
        [0, 0.25, 0, 0.95, 0.42],
        [0, 0.45, 0, 1.02, 0.46],
      ],
      { segs: 14, col: '#c89060' },
    );
    b.of('plain').tube(
      [
        [0, 0.4, 0, 0.9, 0.37],
        [0, 0.455, 0, 0.9, 0.37],
      ],
      { segs: 14, col: '#5a3c26' },
    );
    for (const x of [-0.4, 0.35]) b.of('grain').box([x, 0.42, -0.4], [x + 0.16, 0.48, 0.4], wood);
  },
  anchor: (b) => {
    b.of('metal')
      .rod([0, 0, 0], [0, 1.2, -0.2], 0.05, 0.045, { segs: 7, col: iron })
      .line(
        [
          [-0.42, 0.35, 0],
          [-0.2, 0.05, 0],
          [0, 0, 0],
          [0.2, 0.05, 0],
          [0.42, 0.35, 0],
        ],
        0.05,
        0.04,
        { segs: 6, col: iron },
      )
      .rod([-0.25, 0.98, -0.16], [0.25, 0.98, -0.16], 0.035, 0.035, { segs: 6, col: iron });
  },
  whale: (b) => {
    const back = '#3c4a5a';
    b.of('skin')
      .ball(-0.3, 0.35, 0, 2.3, 1.25, 1.35, { segs: 18, col: back })
      .ball(-0.9, 0.12, 0, 1.8, 1.05, 1.2, { segs: 16, col: '#b8c0c0' })
      .line(
        [
          [1.2, 0.5, 0],
          [2.4, 0.6, 0.1],
          [3, 1.3, 0.15],
        ],
        0.7,
        0.16,
        { segs: 10, col: back },
      );
    // Paired parts: tail flukes, fins and eyes, mirrored in z. The body lies along x with the head
    // at -x, where the eyes are. The pupil is set further out than the white, 1.05 against 0.98,
    // or it would vanish inside.
    for (const side of [-1, 1]) {
      b.of('skin').ball(3.15, 1.42, 0.15 + side * 0.5, 0.28, 0.08, 0.55, { segs: 10, col: back });
      b.of('skin').ball(-1, 0.2, side * 1.45, 0.5, 0.08, 0.5, { segs: 10, col: back });
      b.of('plain').ball(-1.75, 0.72, side * 0.98, 0.14, 0.14, 0.08, { segs: 8, col: '#f0ece0' });
      b.of('plain').ball(-1.8, 0.72, side * 1.05, 0.07, 0.08, 0.05, { segs: 8, col: '#141418' });
    }
    for (const [x, z] of [
      [-0.2, 0.5],
      [0.4, -0.3],
      [0.1, 0.1],
      [-1.2, -0.4],
    ] as const)
      b.of('stone').ball(x, 1.5 - Math.abs(z) * 0.25, z, 0.12, 0.07, 0.12, { segs: 6, col: '#c8c0a8' });
    // Five jets fan out from one point on the back. lean runs from -0.32 to 0.32, so the middle
    // jet rises and falls straight, while the outer ones end three times as far out as they were
    // at their peak.
    for (let at = 0; at < 5; at++) {
      const lean = (at - 2) * 0.16;
      b.of('plain').line(
        [
          [-0.9, 1.55, 0],
          [-0.9 + lean, 2.3, lean * 0.6],
          [-0.9 + lean * 3, 2.15, lean * 1.6],
        ],
        0.05,
        0.02,
        { segs: 5, col: '#cfe6f0' },
      );
    }
  },
  ribs: (b) => {
    for (let at = 0; at < 6; at++) {
      // The third pair is the tallest at 1.6, and the height falls by 0.2 with each step away from
      // it, to 1.2 at one end and 1 at the other. That follows the spine below, which is highest
      // near the middle.
      const [x, h] = [-1.2 + at * 0.48, 1.6 - Math.abs(at - 2) * 0.2];
      for (const s of [1, -1])
        b.of('skin').line(
          [
            [x, 0, s * 0.95],
            [x, h * 0.7, s * 0.85],
            [x + 0.06, h, s * 0.12],
          ],
          0.09,
          0.04,
          { segs: 6, col: '#d8ceb0' },
        );
    }
    b.of('skin').line(
      [
        [-1.4, 1.35, 0],
        [0, 1.68, 0],
        [1.5, 1.05, 0],
      ],
      0.1,
      0.08,
      { segs: 6, col: '#d8ceb0' },
    );
  },
  bigtree: (b, r) => {
    b.of('bark').tube(
      [
        [0, -0.3, 0, 3, 3],
        [0, 0.4, 0, 2.25, 2.25],
        [0, 1.6, 0, 1.85, 1.85],
        [0.1, 6, 0, 1.6, 1.6],
        [0.2, 11, 0.1, 1.35, 1.35],
      ],
      { segs: 18, uv: 0.45 },
    );
    // Seven roots at 0.9 radians make about one full turn. They begin inside the trunk, whose
    // radius there is about 2, and end below the ground at 3.5, so neither end shows.
    for (let at = 0; at < 7; at++) {
      const turn = at * 0.9;
      b.of('bark').line(
        [
          [Math.sin(turn) * 1.6, 0.9, Math.cos(turn) * 1.6],
          [Math.sin(turn) * 2.5, 0.32, Math.cos(turn) * 2.5],
          [Math.sin(turn) * 3.5, -0.2, Math.cos(turn) * 3.5],
        ],
        0.5,
        0.16,
        { segs: 8 },
      );
    }
    crown(
      b,
      r,
      [
        [2.4, 8, 0, 1.7],
        [-2.2, 8.5, 1, 1.7],
        [0, 8, -2.5, 1.8],
        [0.5, 8.3, 2.6, 1.7],
      ],
      '#9ab85a',
    );
  },
  // The points are the middle line of the root. With its thickness of 0.22 taken off, the way
  // through is about 1.46 wide at the foot and 2.28 high. Both feet go 0.2 into the ground.
  rootarch: (b) =>
    b.of('bark').line(
      [
        [-0.95, -0.2, 0],
        [-0.85, 1.5, 0],
        [0, 2.5, 0],
        [0.85, 1.5, 0],
        [0.95, -0.2, 0],
      ],
      0.22,
      0.22,
      { segs: 9 },
    ),
  windmill: (b) => {
    b.of('plaster').tube(
      [
        [0, 0, 0, 1.4, 1.4],
        [0, 3.6, 0, 1, 1],
      ],
      { segs: 12, uv: 0.5 },
    );
    b.of('shingle').tube(
      [
        [0, 3.55, 0, 1.2, 1.2],
        [0, 4.9, 0, 0.05, 0.05],
      ],
      { segs: 12, uv: 0.6 },
    );
    // Four sails a quarter turn apart, begun at 0.4 radians so that the cross stands askew. A sail
    // is a narrow triangle between the hub, the tip of its arm and a point 0.2 radians further
    // round. Front and back are separate triangles in opposite order and tones, drawn apart by
    // 0.02 at the hub.
    for (let at = 0; at < 4; at++) {
      const turn = 0.4 + at * 1.571;
      const tip: P3 = [Math.sin(turn) * 2.5, 3.4 + Math.cos(turn) * 2.5, 1.3];
      b.of('grain').rod([0, 3.4, 1.3], tip, 0.07, 0.05, { segs: 5, col: darkWood });
      const side: P3 = [Math.sin(turn + 0.2) * 2.45, 3.4 + Math.cos(turn + 0.2) * 2.45, 1.3];
      b.of('cloth')
        .tri([0, 3.4, 1.31], side, tip, [0, 0], [1, 0], [1, 1], [0, 0, 1], '#f0e4c8')
        .tri(tip, side, [0, 3.4, 1.29], [0, 0], [1, 0], [1, 1], [0, 0, -1], '#c8bc9c');
    }
    b.of('wood').box([-0.35, 0, 1.2], [0.35, 1.6, 1.42], '#a87850');
  },
  spire: (b) => {
    b.of('stone').tube(
      [
        [0, 0, 0, 1.5, 1.5],
        [0, 7, 0, 1.25, 1.25],
        [0, 7.2, 0, 1.5, 1.5],
        [0, 7.8, 0, 1.5, 1.5],
      ],
      { segs: 16, uv: 0.5 },
    );
    b.of('slate').tube(
      [
        [0, 7.8, 0, 1.65, 1.65],
        [0, 10.5, 0, 0.03, 0.03],
      ],
      { segs: 14, uv: 0.5 },
    );
    // Lit windows climb the tower, one unit higher and a quarter turn further each time. The boxes
    // are centred at 1.33 and reach out to 1.47, past the wall at about 1.39 or less up there, so
    // a part of each stays in sight.
    for (let at = 0; at < 4; at++)
      b.of('plain').box(
        [Math.sin(at * 1.571) * 1.33 - 0.14, 3 + at, Math.cos(at * 1.571) * 1.33 - 0.14],
        [Math.sin(at * 1.571) * 1.33 + 0.14, 3.6 + at, Math.cos(at * 1.571) * 1.33 + 0.14],
        '#ffd070',
      );
  },
  gate: (b) => {
    for (const x of [-1.3, 0.02]) b.of('wood').box([x, 0, -0.1], [x + 1.28, 2.9, 0.1], '#c89868', { uv: 0.6 });
    for (const y of [0.4, 1.4, 2.4]) b.of('metal').box([-1.32, y, -0.13], [1.32, y + 0.14, 0.13], iron);
    for (const x of [-0.16, 0.16]) b.of('metal').ball(x, 1.2, 0.16, 0.07, 0.07, 0.05, { col: gold });
  },
  nest: (b, r) => {
    // A twig is a chord between two points 0.9 radians apart on a circle of 0.85. Both its heights
    // are random, so the 36 twigs cross at different slants and leave the middle free for the
    // eggs.
    for (let at = 0; at < 36; at++) {
      const turn = r() * 6.283;
      b.of('grain').rod(
        [Math.sin(turn) * 0.85, 0.12 + r() * 0.3, Math.cos(turn) * 0.85],
        [Math.sin(turn + 0.9) * 0.85, 0.15 + r() * 0.3, Math.cos(turn + 0.9) * 0.85],
        0.04,
        0.02,
        { segs: 4, col: shade('#b08a5a', 0.7 + r() * 0.5) },
      );
    }
    for (const [x, z] of [
      [0.1, 0.1],
      [-0.25, 0],
      [0.05, -0.3],
    ] as const)
      b.of('skin').ball(x, 0.25, z, 0.15, 0.2, 0.15, { col: '#e8dcc8' });
  },
  saltpile: (b) =>
    b.of('snow').tube(
      [
        [0, 0, 0, 0.48, 0.48],
        [0, 0.35, 0, 0.25, 0.25],
        [0, 0.6, 0, 0.02, 0.02],
      ],
      { segs: 10 },
    ),
  minecart: (b, r) => {
    b.of('metal').box([-0.35, 0.22, -0.45], [0.35, 0.75, 0.45], '#7a6a5c', { top: 1.15 });
    // Multiplying x by 1.15 lets the wheels grow outwards on both sides, from 0.34 to 0.391 and
    // from -0.34 to -0.391. Their radius equals the axle height of 0.15, so they touch the ground.
    for (const x of [-0.34, 0.34])
      for (const z of [-0.28, 0.28])
        b.of('metal').rod([x, 0.15, z], [x * 1.15, 0.15, z], 0.15, 0.15, { segs: 9, col: iron });
    for (let at = 0; at < 5; at++) rockAt(b, r() * 0.4 - 0.2, r() * 0.5 - 0.25, 0.2, r);
    b.of('metal').ball(0.1, 0.85, 0.1, 0.12, 0.1, 0.12, { segs: 6, rows: 4, col: gold });
  },
  gear: (b) => {
    b.of('metal').rod([0, 1.5, -0.46], [0, 1.5, -0.38], 0.5, 0.5, { segs: 16, col: '#a8804a' });
    // Ten teeth at 0.628 radians fill the full turn. They are upright boxes moved around the rim,
    // not turned with it, and stand 0.01 proud of the disc in front and behind.
    for (let at = 0; at < 10; at++)
      b.of('metal').box(
        [Math.sin(at * 0.628) * 0.54 - 0.07, 1.5 + Math.cos(at * 0.628) * 0.54 - 0.07, -0.47],
        [Math.sin(at * 0.628) * 0.54 + 0.07, 1.5 + Math.cos(at * 0.628) * 0.54 + 0.07, -0.37],
        '#a8804a',
      );
  },
  pipe: (b) =>
    b.of('metal').line(
      [
        [-0.3, 0, -0.35],
        [-0.3, 1.6, -0.35],
        [0.3, 1.6, -0.35],
        [0.3, 3.2, -0.35],
      ],
      0.1,
      0.1,
      { segs: 9, col: '#a8764a' },
    ),
  scales: (b) => {
    b.of('metal')
      .tube(
        [
          [0, 0, 0, 0.25, 0.25],
          [0, 0.06, 0, 0.04, 0.04],
          [0, 1.3, 0, 0.03, 0.03],
        ],
        { col: gold },
      )
      .rod([-0.4, 1.22, 0], [0.4, 1.32, 0], 0.022, 0.022, { segs: 5, col: gold });
    // The beam is tilted, so its ends are at 1.22 and 1.32. The pans and their strings are
    // measured down from these same heights; changing the tilt means changing both the beam and
    // this list.
    for (const [x, y] of [
      [-0.4, 1.22],
      [0.4, 1.32],
    ] as const)
      b.of('metal')
        .tube(
          [
            [x, y - 0.6, 0, 0.1, 0.1],
            [x, y - 0.56, 0, 0.2, 0.2],
          ],
          { segs: 10, col: gold },
        )
        .rod([x, y, 0], [x, y - 0.56, 0], 0.008, 0.008, { segs: 3, col: gold });
  },
  bell: (b) => {
    for (const x of [-0.42, 0.42]) b.of('grain').rod([x, 0, 0], [x, 1.9, 0], 0.05, 0.045, { segs: 6, col: darkWood });
    b.of('grain').rod([-0.48, 1.85, 0], [0.48, 1.85, 0], 0.05, 0.05, { col: wood });
    b.of('metal').tube(
      [
        [0, 1.05, 0, 0.32, 0.32],
        [0, 1.15, 0, 0.25, 0.25],
        [0, 1.5, 0, 0.19, 0.19],
        [0, 1.72, 0, 0.04, 0.04],
      ],
      { segs: 14, col: '#c8963a' },
    );
  },
  spoonstand: (b) => {
    b.of('wood').box([-0.3, 0, -0.2], [0.3, 0.95, 0.2], '#c89868', { top: 0.9 });
    b.of('cloth').box([-0.2, 0.95, -0.13], [0.2, 0.99, 0.13], '#8a2a2a');
    b.of('grain')
      .rod([-0.14, 1.01, 0], [0.1, 1.02, 0], 0.013, 0.013, { segs: 5, col: '#d8b07a' })
      .ball(0.14, 1.02, 0, 0.05, 0.015, 0.036, { segs: 8, rows: 4, col: '#d8b07a' });
  },
  ladder: (b) => {
    for (const x of [-0.2, 0.2])
      b.of('grain').rod([x, 0, 0.2], [x, 2.9, -0.35], 0.035, 0.035, { segs: 5, col: darkWood });
    // The rungs have to follow the lean of the rails, which move 0.55 in z over a height of 2.9,
    // about 0.0626 for a step of 0.33. Hence the 0.062 here. Starting at 1 leaves no rung on the
    // floor.
    for (let at = 1; at < 9; at++)
      b.of('grain').rod([-0.2, at * 0.33, 0.2 - at * 0.062], [0.2, at * 0.33, 0.2 - at * 0.062], 0.024, 0.024, {
        segs: 5,
        col: wood,
      });
  },
  puddle: (b) =>
    b.of('plain').tube(
      [
        [0, 0.012, 0, 0.4, 0.3],
        [0, 0.014, 0, 0.4, 0.3],
      ],
      { segs: 12, col: '#4a5a64' },
    ),
  beetbed: (b, r) => {
    b.of('dirt').box([-0.95, -0.05, -0.4], [0.95, 0.1, 0.4], '#d8c0a8', { top: 0.92 });
    // Two rows of five: the remainder gives the place along the bed and at < 5 the row. The leaves
    // start at 0.08, a little inside the earth, which is 0.1 high.
    for (let at = 0; at < 10; at++)
      b.of('blades').cross(-0.8 + (at % 5) * 0.4, 0.08, at < 5 ? -0.18 : 0.18, 0.32, 0.3, {
        planes: 2,
        spin: r(),
        col: '#a85a5a',
      });
  },
  cabbage: (b, r) => {
    for (const [x, z] of [
      [-0.25, -0.2],
      [0.25, -0.2],
      [0, 0.22],
    ] as const) {
      b.of('skin').ball(x, 0.14, z, 0.15, 0.14, 0.15, { segs: 8, rows: 6, col: '#a8c878' });
      b.of('foliage').cross(x, 0, z, 0.45, 0.25, { planes: 3, spin: r(), col: '#8ab05a' });
    }
  },
};

/**
 * Finished shapes by kind and variant, kept as long as the program runs. Callers asking for the
 * same pair get the same object, so whoever adds to it changes that prop for all of them.
 */
const built = new Map<string, Batches>();
/** Several shapes of each kind, so that no wood stands like soldiers. */
export function propMesh(kind: string, variant: number): Batches {
  // Kind and variant are joined without a mark between them. This stays unambiguous while no kind
  // ends in a digit, which holds for the names above and should hold for new ones.
  const key = `${kind}${variant}`;
  let found = built.get(key);
  if (!found) {
    found = new Batches();
    // The seed depends on the variant and on the length and first letter of the name: for "tree"
    // and 1 it is 977 + 124 + 116 = 1217. Kinds alike in both, such as "bush" and "bell", share a
    // seed, but their drawings use it differently. Renaming a kind may change its shapes.
    const random = savedRandom(variant * 977 + kind.length * 31 + kind.charCodeAt(0));
    // A name that is not in the list draws nothing and raises no error. The undrawn Batches is
    // stored below like the others, so the next request for that name finds it in the cache.
    propMeshes[kind]?.(found, random);
    built.set(key, found);
  }
  return found;
}
/**
 * How many shapes there are to choose from. propMesh does not check against it: another number
 * simply gets its own seed and its own entry. Kinds that ignore chance are still built and kept
 * once per variant, though they look the same.
 */
export const variants = 3;
