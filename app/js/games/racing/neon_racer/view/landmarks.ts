/*
 * Builds the large ornaments of a street: a table leads from a course's name to a function that
 * places boxes, bars, signs and glows through the builder it is given. These functions return
 * nothing and keep no state, so whatever they make ends up with that builder. Lamp wires, gates
 * and rings recur and are helpers working on the same builder. Positions across the street mostly
 * hang on `half`, so sides move outward with a wider street, while heights are fixed numbers.
 * Builder functions are often destructured and called bare, so they must work without `this`.
 */
import type { Triple } from './geometry.ts';
import type { TallSign, WideSign } from './signs.ts';

/**
 * Whoever builds beside and over the street. Seen by a driver: x to his right, y up, z towards him; the street is 2 `half`
 * wide. Colours that shine light themselves.
 */
export interface Mason {
  half: number;
  /**
   * Entries 0 and 1 are read with `!`, so a list with fewer than two colours would hand undefined
   * to the builder.
   */
  neon: readonly Triple[];
  /**
   * `middle` is the centre of the box and `size` its full extent, so a box of height y that stands
   * on the ground has its middle at y / 2.
   */
  slab(middle: Triple, size: Triple, colour: Triple, shines?: number): void;
  bar(from: Triple, to: Triple, thick: number, colour: Triple, shines?: number): void;
  sign(id: WideSign | TallSign | 'left' | 'right', middle: Triple, width: number, height: number): void;
  shine(at: Triple, size: number, colour: Triple): void;
}

const steel: Triple = [0.13, 0.14, 0.17];
const stone: Triple = [0.3, 0.26, 0.22];
const warm: Triple = [1, 0.74, 0.4];
const red: Triple = [1, 0.12, 0.08];

/** Lamps on a wire from one side of the street to the other. */
function wire(mason: Mason, y: number, z: number, lamps: number, colours: readonly Triple[]): void {
  const { half } = mason;
  // A share of 0 is the left end and 1 the right. The parabola is 0 at both ends and deepest at
  // share 0.5, where it takes off 6 * 0.25 = 1.5: a wire fixed at 9.6 hangs at 8.1 over the middle
  // of the street.
  const at = (share: number): Triple => [(share * 2 - 1) * (half + 1.6), y - 6 * share * (1 - share), z];
  for (let lamp = 0; lamp < lamps; lamp++) {
    const [from, to] = [at(lamp / lamps), at((lamp + 1) / lamps)];
    const middle = at((lamp + 0.5) / lamps);
    mason.bar(from, to, 0.05, steel);
    // The lamp is half a unit high and sits 0.25 under the point on the curve, so its top ends at
    // that point. The modulo repeats the colours and needs a list that is not empty.
    mason.slab([middle[0], middle[1] - 0.25, z], [0.42, 0.5, 0.42], colours[lamp % colours.length]!, 1);
  }
  for (const side of [-1, 1]) mason.slab([side * (half + 1.6), y / 2, z], [0.3, y, 0.3], steel);
}

/** Two posts and a beam; answers where things hang. */
function gate({ half, slab }: Mason, y: number, z: number, thick: number, colour: Triple): void {
  // Half the thickness is added so that the inner face of a post stays at half + 1, however thick
  // the gate is.
  const x = half + 1 + thick / 2;
  // The post reaches from 2 below the ground up to y. The sunken part keeps its foot hidden where
  // the ground lies a little lower.
  for (const side of [-1, 1]) slab([side * x, y / 2 - 1, z], [thick, y + 2, thick], colour);
  // The underside of the beam is at y, so y is the free height for cars. Its length runs to the
  // outer faces of both posts.
  slab([0, y + thick / 2, z], [2 * x + thick, thick, thick], colour);
}

/**
 * The ring stands upright across the street, at one z. Lamp 0 is at the top because the sine goes
 * to x and the cosine to y; the last bar ends at a full turn, which closes the circle without a
 * special case.
 */
function ring({ slab, bar }: Mason, middle: Triple, radius: number, lamps: number, colours: readonly Triple[]): void {
  const at = (lamp: number): Triple => {
    const angle = (lamp / lamps) * Math.PI * 2;
    return [middle[0] + Math.sin(angle) * radius, middle[1] + Math.cos(angle) * radius, middle[2]];
  };
  for (let lamp = 0; lamp < lamps; lamp++) {
    bar(at(lamp), at(lamp + 1), 0.16, steel);
    slab(at(lamp), [0.6, 0.6, 0.6], colours[lamp % colours.length]!, 1);
  }
}

/** What one remembers of each course: it stands where the street is longest. */
export const landmarks: Readonly<Record<string, (mason: Mason) => void>> = {
  // A crane has fallen asleep with a boat over the street.
  Причал: ({ half, slab, bar, shine }) => {
    const paint: Triple = [0.85, 0.4, 0.08];
    const foot = half + 4;
    // The end of the jib lies beyond the left kerb. Jib, stay, red lamp and glow share this point,
    // so moving it moves them together.
    const tip: Triple = [-half - 3, 17, 0];
    for (const x of [foot - 2, foot + 2]) for (const z of [-2, 2]) slab([x, 6, z], [0.7, 16, 0.7], paint, 0.2);
    slab([foot, 15, 0], [6, 3, 6], paint, 0.35);
    // The jib starts 8 behind the foot and climbs from 14 to 17. With half = 8 it runs from x 20
    // to x -11 and crosses the middle of the street at about 15.9, which is why the boat's ropes
    // can begin at 15.8 inside it.
    bar([foot + 8, 14, 0], tip, 1.1, paint, 0.4);
    bar([foot, 24, 0], tip, 0.24, paint, 0.3);
    bar([foot, 15, 0], [foot, 24, 0], 0.8, paint, 0.3);
    for (const x of [-3, 3]) bar([0, 15.8, 0], [x, 11, 0], 0.16, warm, 0.3);
    slab([0, 10.2, 0], [8, 1.8, 3], [0.9, 0.9, 0.86], 0.3);
    // The lowest part of the boat: its underside is at 8.6, and that is the room left for what
    // drives below.
    slab([0, 9, 0], [6, 0.8, 2], red, 0.35);
    slab([1.6, 11.8, 0], [2.4, 1.6, 2], [0.2, 0.5, 0.7], 0.5);
    slab(tip, [0.8, 0.8, 0.8], red, 1);
    shine(tip, 4, [0.5, 0.08, 0.05]);
  },
  Контейнеры: ({ half, slab, sign }) => {
    const paints: Triple[] = [
      [0.62, 0.14, 0.08],
      [0.08, 0.34, 0.5],
      [0.72, 0.5, 0.08],
      [0.12, 0.42, 0.24],
    ];
    // Containers are 2.6 high and stacked every 2.75, which leaves a gap of 0.15. The z shift
    // alternates between -1 and 1, so the stack looks roughly piled. The paint index gives 0, 3,
    // 2, 1 going up on the left and 2, 1, 0, 3 on the right, so neighbours and opposites differ.
    for (let level = 0; level < 4; level++)
      for (const side of [-1, 1])
        slab(
          [side * (half + 2.8), 1.4 + level * 2.75, (level % 2) * 2 - 1],
          [2.7, 2.6, 13],
          paints[(level * 3 + side + 1) % 4]!,
          0.12,
        );
    // The fourth container ends at 10.95 and this one begins at 11.2. It reaches to half + 4.5 on
    // each side, a little past the stacks that seem to carry it.
    slab([0, 12.5, 0], [half * 2 + 9, 2.6, 2.8], paints[0]!, 0.16);
    slab([1.5, 15.2, 0], [12, 2.6, 2.8], paints[1]!, 0.16);
    sign('ryba', [0, 9.6, 0.2], 11, 2.7);
  },
  Маяк: ({ half, slab, shine }) => {
    const x = half + 8;
    // Seven blocks of height 4 follow each other without a gap, from -1 up to 27, while the width
    // shrinks from 7 to 3.7. Even ones are white and odd ones red, so both the foot and the top
    // block are white.
    for (let ring = 0; ring < 7; ring++) {
      const wide = 7 - ring * 0.55;
      slab([x, ring * 4 + 1, 0], [wide, 4, wide], ring % 2 ? [0.75, 0.1, 0.08] : [0.86, 0.86, 0.82], 0.22);
    }
    slab([x, 28, 0], [5.6, 0.6, 5.6], steel);
    slab([x, 30, 0], [2.6, 3.4, 2.6], [1, 0.95, 0.7], 1);
    slab([x, 32.4, 0], [3.6, 1.2, 3.6], [0.6, 0.08, 0.06], 0.3);
    // Its light lies over the street.
    for (let far = 0; far < 12; far++)
      shine([x - far * 4.4, 30 - far * 0.5, far * 2], 3.4 + far * 0.55, [
        0.5 / (1 + far * 0.3),
        0.46 / (1 + far * 0.3),
        0.3 / (1 + far * 0.3),
      ]);
  },
  'Лапша 24': (mason) => {
    const { slab, bar, shine, sign } = mason;
    gate(mason, 8, 0, 0.7, steel);
    // The bowl is four steps that widen upward: 4.4, 6.1, 7.8 and 9.5 across. The third step is
    // the pale stripe.
    for (let level = 0; level < 4; level++)
      slab(
        [0, 9.4 + level, 0],
        [4.4 + level * 1.7, 1, 3 + level * 0.8],
        level === 2 ? [1, 0.9, 0.8] : [0.95, 0.1, 0.14],
        0.75,
      );
    // The remainder keeps its sign in JavaScript: -3 and -1 give 12.9, even numbers 13.2, and 1
    // and 3 give 13.5. The noodles therefore lie at three heights instead of two.
    for (let noodle = -3; noodle <= 3; noodle++)
      slab([noodle * 1.2, 13.2 + (noodle % 2) * 0.3, 0], [0.8, 0.7, 4], [1, 0.82, 0.3], 0.9);
    bar([-1, 12, 0], [6, 20, 0], 0.36, warm, 0.8);
    bar([0.8, 12, 0], [8.4, 19, 0], 0.36, warm, 0.8);
    // Steam: each puff is 2.2 higher, a little further left and larger than the one before.
    for (let puff = 0; puff < 4; puff++)
      shine([-2 - puff * 0.7, 15 + puff * 2.2, 0], 2.4 + puff * 0.7, [0.24, 0.2, 0.24]);
    sign('lapsha', [0, 6.6, 0.6], 12, 3);
  },
  Кинотеатр: (mason) => {
    const { half, slab, sign, neon } = mason;
    gate(mason, 7.4, 0, 0.9, [0.4, 0.05, 0.12]);
    // The front of this board is at z -0.1. The sign at 0.1 must stay in front of it, or the board
    // would cover the picture.
    slab([0, 11.2, -0.4], [half * 2 + 3, 6.4, 0.6], [0.12, 0.02, 0.05]);
    sign('kino', [0, 11.2, 0.1], half * 2 - 1, 4.4);
    // Seventeen lamps in a row, from -(half + 1) at lamp 0 over 0 at lamp 8 to half + 1 at lamp
    // 16. The two rows follow the lower and upper edge of the board; both ends are even and so
    // take the neon colour.
    for (let lamp = 0; lamp <= 16; lamp++)
      for (const y of [8.2, 14.2])
        slab([(lamp / 8 - 1) * (half + 1), y, 0.2], [0.5, 0.5, 0.4], lamp % 2 ? warm : neon[0]!, 1);
  },
  // Clocks that are fast.
  Ломбард: (mason) => {
    const { bar, sign, slab } = mason;
    gate(mason, 7.4, 0, 0.7, steel);
    slab([0, 13.4, -0.5], [8.4, 8.4, 0.5], [0.1, 0.08, 0.04]);
    // Twelve lamps stand for the hours. The radius of 4.2 is half the board's side, so the ring
    // touches the middle of each edge.
    ring(mason, [0, 13.4, 0], 4.2, 12, [[1, 0.85, 0.35]]);
    // Both hands start at the centre of the ring and lie at z 0.2, in front of ring and board.
    // Their ends are fixed points, so the clock does not run.
    bar([0, 13.4, 0.2], [1.9, 15.4, 0.2], 0.36, warm, 1);
    bar([0, 13.4, 0.2], [-2.9, 12.6, 0.2], 0.24, red, 1);
    sign('lombard', [0, 6.4, 0.6], 11, 2.7);
  },
  'Два моста': ({ half, slab, bar, neon }) => {
    const x = half + 1.4;
    for (const side of [-1, 1]) {
      // The towers end at 17, just above the 16.6 where the cables arrive, so the cable ends
      // vanish in them.
      for (const z of [-22, 22]) slab([side * x, 6, z], [1.1, 22, 1.1], [0.42, 0.12, 0.1], 0.3);
      for (let piece = -6; piece < 6; piece++) {
        // Height of the cable: 4 in the middle and 4 + 12.6 = 16.6 at -6 and 6, which are the
        // towers at z -22 and 22. Halfway, at 3, it is 4 + 12.6 * 0.25 = 7.15.
        const hang = (at: number): Triple => [side * x, 4 + 12.6 * (at / 6) ** 2, (at / 6) * 22];
        bar(hang(piece), hang(piece + 1), 0.24, neon[0]!, 0.9);
        // A hanger drops from the start of each piece to the ground. The end at 6 gets none, but a
        // tower stands there.
        bar(hang(piece), [side * x, 0, (piece / 6) * 22], 0.08, steel);
      }
    }
    for (const z of [-22, 22]) slab([0, 15.6, z], [2 * x, 1, 1], [0.42, 0.12, 0.1], 0.3);
  },
  // A gauge that shows how high the water stands tonight.
  Набережная: (mason) => {
    const { half, slab, shine, neon } = mason;
    // Twelve marks, 2 apart and 1.7 high, so dark gaps part them; every third one is wider, like
    // the long lines of a ruler. Marks 0 to 7 glow and the others pass 0 for `shines`. The level
    // is fixed at eight, and the glow below at height 16 sits just above the last lit mark, so
    // change them together.
    for (let mark = 0; mark < 12; mark++)
      slab(
        [half + 3, 1 + mark * 2, 0],
        [mark % 3 ? 1.6 : 3, 1.7, 1.6],
        mark < 8 ? [0.1, 0.5, 1] : [0.16, 0.18, 0.22],
        mark < 8 ? 0.9 : 0,
      );
    shine([half + 3, 16, 0], 7, [0.06, 0.26, 0.5]);
    for (const z of [-24, -12, 12, 24]) wire(mason, 9.6, z, 11, neon);
  },
  'Восьмой шлюз': (mason) => {
    const { half, slab, bar, neon } = mason;
    for (const side of [-1, 1]) {
      slab([side * (half + 3.4), 6, 0], [4.4, 15, 6], [0.26, 0.29, 0.31]);
      slab([side * (half + 3.4), 14, 0], [3.4, 2, 4.6], warm, 0.6);
    }
    slab([0, 9, 0], [half * 2 + 4, 1.2, 3], steel);
    // Six points of a figure eight: bottom left, bottom right, middle right, middle left, top
    // left, top right. The pairs below name them by index, so the order matters.
    const corners: [number, number][] = [
      [-1.7, 10.2],
      [1.7, 10.2],
      [1.7, 13.2],
      [-1.7, 13.2],
      [-1.7, 16.2],
      [1.7, 16.2],
    ];
    // Seven strokes draw the eight, and the middle one from 2 to 3 serves both halves. The cast to
    // never switches off type checks for the points, so a wrong index or a missing z would not be
    // reported.
    for (const [from, to] of [
      [0, 1],
      [1, 2],
      [2, 3],
      [3, 0],
      [3, 4],
      [4, 5],
      [5, 2],
    ] as const)
      bar([...corners[from]!, 1.7] as never, [...corners[to]!, 1.7] as never, 0.5, neon[0]!, 1);
  },
  Колокольня: (mason) => {
    const { half, slab, shine } = mason;
    for (const side of [-1, 1]) slab([side * (half + 2.6), 8, 0], [3.2, 19, 4], stone, 0.3);
    // The beam overlaps the towers by half a unit, and its length of half * 2 + 8.4 ends level
    // with their outer faces.
    slab([0, 18, 0], [half * 2 + 8.4, 2, 4.4], stone, 0.3);
    for (const [y, wide] of [
      [22, 12],
      [25, 8],
      [28, 4],
    ] as const)
      slab([0, y - 1.4, 0], [wide, 3, 4], [0.2, 0.36, 0.3], 0.35);
    slab([0, 15.6, 0], [0.5, 3, 0.5], steel);
    // The bell is four steps widening downward from 2 to 4.55. It spans 14.5 to 10.5, where the
    // clapper begins; the rod above reaches from inside the bell into the beam.
    for (let level = 0; level < 4; level++)
      slab([0, 14 - level, 0], [2 + level * 0.85, 1, 2 + level * 0.6], [1, 0.66, 0.2], 0.55);
    slab([0, 9.9, 0], [0.8, 1.2, 0.8], warm, 0.9);
    shine([0, 12, 0.5], 6, [0.4, 0.24, 0.08]);
  },
  // The gate through which one drove in with horses.
  Булыжник: ({ half, slab, shine }) => {
    for (const side of [-1, 1]) {
      slab([side * (half + 3.2), 7, 0], [5, 17, 7], stone, 0.26);
      for (const x of [-2, 0, 2]) slab([side * (half + 3.2) + x, 16.4, 0], [1, 1.6, 7], stone, 0.26);
      // These stones jut 2.1 into the street at a height of 7.8 and carry the lintel, whose
      // underside is at 9.3. At the edges they, not the lintel, set the free height.
      slab([side * (half - 0.6), 8.6, 0], [3, 1.6, 5], stone, 0.26);
      slab([side * (half + 0.4), 5.4, 3.4], [0.7, 1, 0.7], warm, 1);
      shine([side * (half + 0.4), 5.4, 3.6], 3, [0.5, 0.32, 0.14]);
    }
    slab([0, 10.6, 0], [half * 2 + 2, 2.6, 5], stone, 0.26);
    // The number of battlements follows from the width. With half = 8 they stand at -7, -4.6,
    // -2.2, 0.2, 2.6, 5 and 7.4.
    for (let x = -half + 1; x < half; x += 2.4) slab([x, 12.6, 0], [1.2, 1.5, 5], stone, 0.26);
  },
  // Twenty-six, as the radio counts them.
  Фонарная: (mason) => {
    // Thirteen wires with two lamps each make the twenty-six, at z from -42 to 42. Changing either
    // number breaks that count.
    for (let row = 0; row < 13; row++) wire(mason, 8.6, row * 7 - 42, 2, [warm]);
  },
  'Полный круг': (mason) => {
    const { half, neon } = mason;
    // The radius exceeds the centre's height of 5.5 as soon as half is above 2.5, so the lower
    // part of each ring lies under the street and one drives through. The middle ring at z 0 takes
    // the first neon colour, the outer two the second.
    for (const z of [-14, 0, 14]) ring(mason, [0, 5.5, z], half + 3, 30, [neon[z ? 1 : 0]!]);
  },
  Развязка: ({ half, slab, shine, neon }) => {
    for (const [y, z, tone] of [
      [8.6, 12, 0],
      [14, -12, 1],
    ] as const) {
      slab([0, y, z], [half * 2 + 44, 1.3, 8], [0.2, 0.21, 0.23]);
      for (const edge of [-4, 4]) slab([0, y + 1, z + edge], [half * 2 + 44, 0.24, 0.2], neon[tone]!, 0.9);
      // Pillars begin at -1.5 and end at y - 0.5, which is just inside the deck, whose underside
      // is at y - 0.65.
      for (const side of [-1, 1]) slab([side * (half + 2.4), y / 2 - 1, z], [1.8, y + 1, 3], [0.2, 0.21, 0.23]);
      for (let car = 0; car < 4; car++) {
        // Cars are 11 apart, and adding z sets the two decks off against each other: -5, 6, 17, 28
        // on the lower one and -29, -18, -7, 4 on the upper. The lamps sit at x + 2.2, so traffic
        // on both decks faces right.
        const x = car * 11 - 17 + z;
        slab([x, y + 1.5, z], [4.2, 1.3, 1.8], [0.1, 0.12, 0.18]);
        slab([x + 2.2, y + 1.4, z], [0.2, 0.4, 1.5], [1, 0.95, 0.7], 1);
        shine([x + 3, y + 1.4, z + 1], 1.6, [0.4, 0.38, 0.26]);
      }
    }
  },
  // The last petrol before the city begins again.
  'Восьмое кольцо': ({ half, slab, shine, bar, neon }) => {
    // The roof is 15 wide around this x and so begins at half + 1.5, clear of the street.
    const x = half + 9;
    slab([x, 6.4, 0], [15, 1.2, 22], [0.9, 0.92, 0.9], 0.5);
    slab([x, 5.7, 0], [14, 0.2, 21], [1, 1, 0.9], 1);
    slab([x - 7.6, 6.4, 0], [0.2, 0.6, 22], neon[1]!, 1);
    for (const z of [-7, 0, 7]) {
      slab([x - 2, 2.6, z], [0.6, 6.4, 0.6], steel);
      slab([x - 3, 1, z], [1, 2, 1.4], red, 0.6);
      shine([x - 3, 4.6, z], 4, [0.24, 0.25, 0.2]);
    }
    slab([half + 2, 6, 17], [0.5, 14, 0.5], steel);
    const top: Triple = [half + 2, 15.4, 17];
    slab(top, [5, 6.4, 0.6], [0.05, 0.1, 0.07]);
    // Corners of the eight on the price board, relative to its centre: 1.2 to each side and 2.2 up
    // or down. At z 17.6 the strokes lie in front of the board, whose face is at 17.3.
    const corner = (side: number, level: number): Triple => [top[0] + side * 1.2, top[1] + level * 2.2, 17.6];
    for (const level of [-1, 0, 1]) bar(corner(-1, level), corner(1, level), 0.36, neon[1]!, 1);
    for (const side of [-1, 1]) bar(corner(side, -1), corner(side, 1), 0.36, neon[1]!, 1);
  },
  // What was bought and sold by day; it rises all the same.
  Биржа: (mason) => {
    const { half, slab } = mason;
    gate(mason, 7.6, 0, 0.8, steel);
    const heights = [2, 3, 2.4, 4, 3.4, 5.2, 4.2, 3, 5.6, 6.6, 6, 7.8, 9.4];
    heights.forEach((high, at) => {
      // Equal to the day before counts as a fall. The first has nothing before it and counts as a
      // rise; with these thirteen heights, eight are green and five red.
      const isUp = at === 0 || high > heights[at - 1]!;
      // Bars stand half / 6 apart and are half / 9 wide, so a third of the pitch stays open.
      // Adding high / 2 puts their feet on one line at 8.6, just over the gate's beam, which ends
      // at 8.4.
      slab([(at / 6 - 1) * half, 8.6 + high / 2, 0], [half / 9, high, 0.8], isUp ? [0.15, 1, 0.45] : red, 0.95);
    });
  },
  Стекло: ({ half, slab, neon }) => {
    const x = half + 1.6;
    for (let frame = 0; frame < 9; frame++) {
      const z = frame * 9 - 36;
      const tone = neon[frame % neon.length]!;
      for (const side of [-1, 1]) slab([side * x, 4.4, z], [0.28, 9, 0.28], tone, 1);
      slab([0, 9, z], [2 * x, 0.28, 0.28], tone, 1);
    }
    // The rails are 72 long, exactly from the first frame at z -36 to the last at 36. Another
    // number or spacing of frames needs another length.
    for (const side of [-1, 1]) slab([side * x, 9, 0], [0.3, 0.3, 72], steel);
  },
  // One window, and somebody behind it.
  'Последний этаж': ({ half, slab, shine, neon }) => {
    const wall: Triple = [0.09, 0.1, 0.15];
    for (const side of [-1, 1]) {
      slab([side * (half + 3.4), 20, 0], [4.4, 44, 7], wall);
      slab([side * (half + 1), 20, 3.6], [0.3, 44, 0.3], neon[0]!, 0.9);
    }
    slab([0, 12, 0], [half * 2 + 3, 6, 6], wall);
    for (const y of [9, 15]) slab([0, y, 3.1], [half * 2 + 2, 0.2, 0.2], neon[0]!, 0.9);
    slab([-5.4, 12, 3.1], [4.4, 3.8, 0.2], warm, 1);
    // The figure is two dark boxes just in front of the window, whose face is at z 3.2. Further
    // back they would sink into the lit pane.
    slab([-4.6, 11.5, 3.3], [1, 2.8, 0.1], [0.08, 0.04, 0.05]);
    slab([-4.6, 13.2, 3.3], [0.7, 0.7, 0.1], [0.08, 0.04, 0.05]);
    shine([-5.4, 12, 4], 6, [0.4, 0.26, 0.1]);
  },
};
