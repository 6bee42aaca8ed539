/*
 * Paints the pictures of loose things such as tools, armour, food and materials, and gathers them
 * in one record of painters by name. Some are rows of letters looked up in a small palette, others
 * are built from discs, rectangles and lines. All but the diamond go through one wrapper that
 * clears the picture, paints, and then shades the edges. Tool and armour names come from crossing
 * the material lists with the shape tables. Building the record paints nothing, since its entries
 * are functions that wait for a tile.
 */
import { armourMaterials, toolMaterials } from '../rules/kinds.ts';
import { C, type Colour, mix, type Painter, rgb, scale } from './tile.ts';

/**
 * Wraps a painter in the steps that a loose thing needs. The rim is the strength given to finish:
 * 0.42 multiplies the lower right edge by 0.58 and the upper left one by about 1.15.
 */
const clear =
  (ground: Colour, paint: Painter, rim = 0.42): Painter =>
  (t) => {
    // The ground colour stays in the pixels at opacity 0. alphaAt and finish count them as empty,
    // but whoever averages neighbouring pixels finds a fitting colour there.
    t.fill(ground, 0);
    paint(t);
    // Must come after paint: finish finds the outline from the pixels filled by then, and anything
    // drawn later would get no rim.
    t.finish(rim);
  };
/**
 * The first palette entry doubles as the ground, so the order of the letters in a palette matters,
 * and an empty palette would throw when painted. A letter that the palette lacks, such as the dot,
 * leaves its pixel clear.
 */
const drawn = (rows: readonly string[], palette: Readonly<Record<string, Colour>>, rim = 0.4): Painter =>
  clear(Object.values(palette)[0]!, (t) => t.sprite(rows, palette), rim);

/**
 * M is the material and m its lighter edge; s and g keep the same browns for every material. Short
 * rows leave the rest to the right clear, and an empty string leaves a whole row clear. A new key
 * here yields one more tile per tool material, with that key as the end of its name.
 */
const shapes = {
  pick: [
    '',
    '....mmmmmm',
    '..mmMMMMMMm',
    '.........sMMm',
    '........ss.MMm',
    '.......ss...Mm',
    '......ss....Mm',
    '.....ss.....Mm',
    '....ss......Mm',
    '...ss.......m',
    '..ss',
    '.ss',
    'ss',
  ],
  axe: [
    '..........mm',
    '.........mMm',
    '........mMM',
    '.......mMMMMs',
    '......mMMMMss',
    '.....mMMMMss',
    '....mMM.Mss',
    '....mm..ss',
    '.......ss',
    '......ss',
    '.....ss',
    '....ss',
    '...ss',
    '..ss',
    '.ss',
  ],
  shovel: [
    '...........mmm',
    '..........mMMMm',
    '.........mMMMMm',
    '........mMMMMMm',
    '........mMMMMm',
    '........ssMMm',
    '.......ss.m',
    '......ss',
    '.....ss',
    '....ss',
    '...ss',
    '..ss',
    '.ss',
    '.s',
  ],
  hoe: [
    '',
    '...mmmmmmmm',
    '...mMMMMMMss',
    '...mMm...ss',
    '...mm...ss',
    '.......ss',
    '......ss',
    '.....ss',
    '....ss',
    '...ss',
    '..ss',
    '.ss',
    '.s',
  ],
  sword: [
    '.............mmm',
    '............mMMm',
    '...........mMMm',
    '..........mMMm',
    '.........mMMm',
    '........mMMm',
    '.......mMMm',
    '..g...mMMm',
    '..gg.mMMm',
    '...ggMMm',
    '....ggm',
    '...ssgg',
    '..ss..gg',
    '.ss',
    'ss',
  ],
};
/**
 * Armour has M and m alone in its palette, so an s or g in these rows would silently stay clear.
 * The empty rows at the top set how low a piece sits: the boots start in row 4. The four dots in
 * the last three helmet rows keep the face open.
 */
const suits = {
  helmet: [
    '',
    '',
    '',
    '....mmmmmmmm',
    '...mMMMMMMMMm',
    '..mMMMMMMMMMMm',
    '..mMMMMMMMMMMm',
    '..mMMMMMMMMMMm',
    '..mMMm....mMMm',
    '..mMMm....mMMm',
    '..mMMm....mMMm',
  ],
  chestplate: [
    '',
    '.mmm......mmm',
    '.MMMm....mMMM',
    '.MMMMmmmmMMMM',
    '.MMMMMMMMMMMM',
    '.MMMMMMMMMMMM',
    '..MMMMMMMMMM',
    '..mMMMMMMMMm',
    '..mMMMMMMMMm',
    '..mMMMMMMMMm',
    '..mMMMMMMMMm',
    '..mMMMMMMMMm',
    '...mmmmmmmm',
  ],
  leggings: [
    '',
    '...mmmmmmmmm',
    '...MMMMMMMMM',
    '...MMMMMMMMM',
    '...MMMMMMMMM',
    '...MMMm.mMMM',
    '...MMMm.mMMM',
    '...MMMm.mMMM',
    '...MMMm.mMMM',
    '...MMMm.mMMM',
    '...MMMm.mMMM',
    '...MMMm.mMMM',
    '...mmm...mmm',
  ],
  boots: [
    '',
    '',
    '',
    '',
    '..mMMm...mMMm',
    '..mMMm...mMMm',
    '..mMMm...mMMm',
    '..mMMm...mMMm',
    '..mMMMm..mMMMm',
    '..mMMMMm.mMMMMm',
    '..mMMMMm.mMMMMm',
    '..mmmmmm.mmmmmm',
  ],
};

/**
 * Makes three tones from one colour: copper at 206, 118, 74 gives 225, 180, 155 for the top edge
 * and about 148, 85, 53 for the front. The bottom row is then multiplied by 0.6 once more in
 * finish.
 */
const ingot = (colour: Colour) =>
  drawn(
    [
      '',
      '',
      '',
      '',
      '',
      '......mmmmmm',
      '....mmMMMMMMm',
      '...mMMMMMMMMM',
      '..mMMMMMMMMMMd',
      '..dddddddddddd',
      '..dddddddddddd',
    ],
    { M: colour, m: mix(colour, C.white, 0.5), d: scale(colour, 0.72) },
  );
const lumps = (colour: Colour, seed: number): Painter =>
  clear(colour, (t) => {
    // The seed has two jobs: here odd or even moves the big disc, so 3 puts its centre at 8 while
    // 4 and 6 put it at 7, and below it is the salt for the light patches. The squeeze of 1.15
    // makes the lump reach 4.6 sideways but 4 up and down.
    t.disc(7 + (seed % 2), 8.5, 4.6, colour, 1.15);
    t.disc(10.5, 10.5, 3, scale(colour, 0.86));
    // The alpha test keeps the patches inside the lump, so this has to follow the discs. Blocks of
    // 2 by 2 pixels share a speck and turn light together; where the result is undefined, the
    // colour of the disc stays.
    t.each((x, y) => (t.alphaAt(x, y) && t.n(x >> 1, y >> 1, seed) > 0.66 ? mix(colour, C.white, 0.28) : undefined));
  });
/**
 * The colour of w is fixed, so raw and cooked pieces differ in c and f alone.
 */
const meat = (colour: Colour, fat: Colour) =>
  drawn(
    [
      '',
      '',
      '.....cccccc',
      '...ccccccccc',
      '..cccfccccccc',
      '..ccfcccccccc',
      '..cccccccfccc',
      '...cccccffccc',
      '....ccccccccw',
      '.....ccccc.www',
      '..........wwww',
      '...........ww',
    ],
    { c: colour, f: fat, w: rgb(240, 234, 220) },
  );
/**
 * The two rows of w show the contents in the opening. An empty bucket is no special case: it
 * passes a grey for them.
 */
const bucket = (inside: Colour) =>
  drawn(
    [
      '',
      '....iiiiiii',
      '..ii.......ii',
      '..i.........i',
      '.iiwwwwwwwwwii',
      '.iiwwwwwwwwwii',
      '..iiiiiiiiiii',
      '..iIIIIIIIIIi',
      '..iIIIIIIIIIi',
      '...iIIIIIIIi',
      '...iIIIIIIIi',
      '...iIIIIIIIi',
      '....iiiiiii',
    ],
    { i: rgb(186, 186, 192), I: rgb(214, 214, 218), w: inside },
  );
/**
 * Here b comes first in the palette, so the ground is the brown of the bowl whatever lies inside.
 * The empty bowl passes a darker brown as its contents.
 */
const bowl = (inside: Colour) =>
  drawn(
    [
      '',
      '',
      '',
      '',
      '',
      '...wwwwwwwww',
      '.wwwwwwwwwwwww',
      '.bbwwwwwwwwwbb',
      '.bbbbbbbbbbbbb',
      '..bbbbbbbbbbb',
      '...bbbbbbbbb',
      '....bbbbbbb',
    ],
    { b: rgb(140, 98, 56), w: inside },
  );

/**
 * A tool material with the key k yields k_pick, k_axe, k_shovel, k_hoe and k_sword, and an armour
 * material its four pieces. Entries written out below come later and would replace a generated one
 * of the same name. The edge colour m lies 35 percent of the way to white: a red of 200 becomes
 * 200 + 44 * 0.35 = 215.4.
 */
export const thingTiles: Readonly<Record<string, Painter>> = {
  ...Object.fromEntries(
    toolMaterials.flatMap(({ key, colour }) =>
      Object.entries(shapes).map(([tool, rows]): [string, Painter] => [
        `${key}_${tool}`,
        drawn(rows, { M: colour, m: mix(colour, C.white, 0.35), s: rgb(136, 98, 56), g: rgb(96, 70, 44) }, 0.34),
      ]),
    ),
  ),
  ...Object.fromEntries(
    armourMaterials.flatMap(({ key, colour }) =>
      Object.entries(suits).map(([part, rows]): [string, Painter] => [
        `${key}_${part}`,
        drawn(rows, { M: colour, m: mix(colour, C.white, 0.35) }),
      ]),
    ),
  ),
  stick: drawn(
    [
      '',
      '',
      '...........ss',
      '..........sss',
      '.........sss',
      '........sss',
      '.......sss',
      '......sss',
      '.....sss',
      '....sss',
      '...sss',
      '..sss',
      '..ss',
    ],
    { s: rgb(146, 106, 62) },
  ),
  coal: lumps(rgb(52, 52, 58), 3),
  charcoal: lumps(rgb(72, 60, 54), 4),
  copper_ingot: ingot(C.copper),
  iron_ingot: ingot(C.iron),
  gold_ingot: ingot(C.gold),
  // Goes without clear and finish: p and d already draw a bright upper left and a dark lower
  // right, which a rim would shade a second time.
  diamond: (t) => {
    t.fill(C.diamond, 0);
    t.sprite(
      [
        '',
        '',
        '',
        '.....pppppp',
        '....pDDDDDDd',
        '...pDDDDDDDDd',
        '...pDDDDDDDDd',
        '....pDDDDDDd',
        '.....DDDDDd',
        '......DDDd',
        '.......Dd',
        '........d',
      ],
      { p: rgb(235, 255, 255), D: C.diamond, d: rgb(50, 150, 150) },
    );
  },
  clay_ball: lumps(rgb(160, 166, 180), 6),
  baked_brick: ingot(C.brick),
  flint: drawn(
    [
      '',
      '',
      '',
      '.......ff',
      '.....fffff',
      '....ffFfff',
      '....fFFffff',
      '...ffFfffff',
      '...ffffffff',
      '....ffffff',
      '.....ffff',
    ],
    { f: rgb(74, 72, 78), F: rgb(128, 126, 132) },
  ),
  string: drawn(
    [
      '',
      '',
      '...........w',
      '.........ww',
      '........w',
      '..ww....w',
      '.w..w..w',
      '.w...ww',
      '..w...w',
      '...wwwww',
      '.........w',
      '..........w',
      '.........w',
      '.......ww',
    ],
    { w: rgb(226, 222, 210) },
    0.2,
  ),
  rope: drawn(
    [
      '',
      '',
      '....rRrRrR',
      '...Rr....rR',
      '..rR......Rr',
      '..Rr.rRrR.rR',
      '..rR.R..r.Rr',
      '..Rr.rRrR.rR',
      '..rR......Rr',
      '...Rr....rR',
      '....rRrRrRr',
      '..........Rr',
      '...........rR',
    ],
    { r: rgb(190, 156, 98), R: rgb(152, 118, 68) },
  ),
  feather: drawn(
    [
      '',
      '...........ww',
      '.........wwww',
      '........wwwsw',
      '.......wwwsww',
      '......wwwsww',
      '.....wwwsww',
      '....wwwsww',
      '....wwsww',
      '....wsww',
      '....sw',
      '...s',
      '..s',
    ],
    { w: rgb(236, 236, 232), s: rgb(172, 166, 154) },
    0.2,
  ),
  leather: drawn(
    [
      '',
      '',
      '..ll....ll',
      '..llllllllll',
      '...lllLllll',
      '...lLLlllll',
      '...llllllll',
      '...lllllLll',
      '...llllLLll',
      '..lllllllll',
      '..llll.lllll',
      '..ll.....ll',
    ],
    { l: rgb(156, 96, 56), L: rgb(182, 122, 78) },
  ),
  bone: drawn(
    [
      '',
      '..........ww',
      '..........www',
      '.........wwww',
      '........www',
      '.......www',
      '......www',
      '.....www',
      '....www',
      '..wwww',
      '..www',
      '...ww',
    ],
    { w: rgb(234, 230, 214) },
  ),
  powder: clear(rgb(70, 68, 72), (t) =>
    t.each((x, y) =>
      y > 5 && Math.abs(x - 7.5) < (y - 4) * 0.75 && y < 13
        ? scale(rgb(86, 84, 88), 0.7 + t.n(x, y, 9) * 0.7)
        : undefined,
    ),
  ),
  snowball: clear(C.snow, (t) => t.disc(7.5, 8, 4.2, C.snow), 0.2),
  paper: drawn(
    [
      '',
      '',
      '...wwwwwwwww',
      '...wwwwwwwww',
      '...wllllllww',
      '...wwwwwwwww',
      '...wlllllwww',
      '...wwwwwwwww',
      '...wllllllww',
      '...wwwwwwwww',
      '...wwwwwwwww',
      '...wwwwwwwww',
    ],
    { w: rgb(240, 236, 220), l: rgb(214, 208, 190) },
    0.2,
  ),
  book: drawn(
    [
      '',
      '',
      '..rrrrrrrrrr',
      '..rRRRRRRRRrw',
      '..rRggggggRrw',
      '..rRRRRRRRRrw',
      '..rRRRRRRRRrw',
      '..rRRRRRRRRrw',
      '..rRRRRRRRRrw',
      '..rRRRRRRRRrw',
      '..rrrrrrrrrrw',
      '...wwwwwwwwww',
    ],
    { r: rgb(118, 50, 40), R: rgb(156, 70, 54), g: C.gold, w: rgb(236, 230, 210) },
  ),
  lens: clear(C.glass, (t) => {
    // The discs go from large to small, since a later one covers what it meets. Radius 6.4 around
    // 7.5 fills columns 2 to 13 and radius 5 columns 3 to 12, which leaves one column of copper at
    // each side for finish to shade.
    t.disc(7.5, 7.5, 6.4, C.copper);
    t.disc(7.5, 7.5, 5, rgb(170, 214, 232));
    t.disc(7.5, 7.5, 3.4, rgb(206, 236, 246));
    t.rect(4, 5, 2, 2, C.white);
  }),
  bell_shape: drawn(
    [
      '.......ss',
      '......s..s',
      '.......gg',
      '.....gGGggg',
      '....gGGggggg',
      '....gGGggggg',
      '....gGGggggg',
      '....gGGggggg',
      '...gGGggggggg',
      '...gGGggggggg',
      '..gGGggggggggg',
      '..GGGGGGGGGGGG',
      '.......kk',
      '.......kk',
    ],
    { g: rgb(206, 152, 64), G: rgb(246, 208, 120), s: rgb(170, 136, 84), k: rgb(96, 80, 66) },
  ),
  door_shape: drawn(
    [
      '....wwwwwwww',
      '....wWWWWWWw',
      '....wWccWccw',
      '....wWccWccw',
      '....wWWWWWWw',
      '....wWWWWWWw',
      '....wWWWWWWw',
      '....wWWWWgWw',
      '....wWWWWWWw',
      '....wWddddWw',
      '....wWddddWw',
      '....wWddddWw',
      '....wWddddWw',
      '....wWWWWWWw',
      '....wwwwwwww',
    ],
    { w: rgb(104, 74, 42), W: rgb(168, 126, 74), d: rgb(142, 102, 58), c: rgb(176, 206, 216), g: C.gold },
    0.25,
  ),
  bucket: bucket(rgb(110, 110, 116)),
  water_bucket: bucket(rgb(52, 108, 198)),
  lava_bucket: bucket(rgb(240, 120, 32)),
  milk_bucket: bucket(rgb(246, 246, 240)),
  bowl: bowl(rgb(112, 76, 42)),
  borscht: bowl(rgb(168, 32, 54)),
  mushroom_soup: bowl(rgb(190, 150, 110)),
  seeds: clear(rgb(150, 170, 70), (t) => {
    // No seed touches another, so finish shades each by itself: the upper left pixel is multiplied
    // by 1.147, the other three by 0.58. Two seeds side by side would join into one outline.
    for (const [x, y] of [
      [3, 4],
      [8, 3],
      [11, 6],
      [5, 8],
      [9, 9],
      [3, 11],
      [12, 11],
      [7, 12],
    ] as const)
      t.rect(x, y, 2, 2, rgb(176, 158, 82));
  }),
  wheat: drawn(
    [
      '',
      '..y....y....y',
      '.yyy..yyy..yyy',
      '.yYy..yYy..yYy',
      '..yy..yyy..yy',
      '..yYy.yYy.yYy',
      '...yy.yyy.yy',
      '....s.yYy.s',
      '....ss.s.ss',
      '.....sssss',
      '.....rrrrr',
      '......sss',
      '.....sssss',
      '....ss.s.ss',
    ],
    { y: rgb(232, 194, 84), Y: rgb(250, 222, 130), s: rgb(188, 156, 70), r: rgb(140, 80, 46) },
    0.25,
  ),
  bread: drawn(
    [
      '',
      '',
      '',
      '......bbbbbb',
      '....bbBbbBbbb',
      '...bBbbBbbBbbb',
      '..bbbBbbBbbBbb',
      '..bbbbbbbbbbbb',
      '..dbbbbbbbbbbd',
      '...dddddddddd',
    ],
    { b: rgb(204, 140, 68), B: rgb(238, 192, 122), d: rgb(152, 96, 44) },
  ),
  pie: drawn(
    [
      '',
      '',
      '',
      '',
      '....ooooooo',
      '..ooOoooOoooo',
      '..ocoocoocooc',
      '.cccccccccccccc',
      '.cCcCcCcCcCcCc',
      '..cccccccccccc',
      '...cccccccccc',
    ],
    { o: rgb(244, 152, 52), O: rgb(255, 196, 104), c: rgb(214, 164, 96), C: rgb(178, 126, 66) },
  ),
  apple: clear(rgb(196, 44, 40), (t) => {
    t.disc(5.8, 9, 3.9, rgb(206, 48, 42));
    t.disc(9.4, 9, 3.9, rgb(206, 48, 42));
    t.rect(4, 7, 2, 2, rgb(246, 150, 130));
    // The stem ends in row 5, right on top of the fruit that begins in row 6, and the leaf starts
    // beside its pixel at (9, 3).
    t.line(8, 5, 9, 2, C.bark);
    t.rect(10, 3, 3, 1, rgb(80, 150, 54));
  }),
  berries: clear(rgb(246, 160, 52), (t) => {
    for (const [x, y] of [
      [5, 6],
      [10, 5],
      [7, 10],
      [12, 10],
    ] as const) {
      // Radius 2.3 around a whole pixel gives 5 by 5 without the corners: 2 across and 1 down is
      // 2.24 away, 2 and 2 is 2.83.
      t.disc(x, y, 2.3, rgb(246, 160, 52));
      t.set(x - 1, y - 1, rgb(255, 220, 150));
    }
    t.rect(6, 2, 3, 2, rgb(80, 140, 54));
  }),
  beet: clear(rgb(140, 30, 66), (t) => {
    t.disc(7.5, 9.5, 4.2, rgb(146, 32, 68));
    t.line(7, 13, 6, 15, rgb(146, 32, 68));
    // The leaves share one foot at (7, 5), just above the top row of the beet, and fan out to
    // three tips.
    for (const [x, y] of [
      [5, 1],
      [7, 0],
      [10, 1],
    ] as const)
      t.line(7, 5, x, y, rgb(78, 146, 52));
    t.rect(5, 8, 2, 2, rgb(196, 84, 118));
  }),
  honey: drawn(
    [
      '',
      '',
      '....bbbbbbb',
      '.....ccccc',
      '....hhhhhhh',
      '...hHhhhhhhh',
      '...hHhhhhhhh',
      '...hhhhhhhhh',
      '...hhhhhhhhh',
      '...hhhhhhhhh',
      '....hhhhhhh',
    ],
    { h: rgb(240, 166, 40), H: rgb(255, 226, 140), b: rgb(150, 104, 58), c: rgb(214, 220, 216) },
  ),
  egg: clear(
    rgb(238, 226, 202),
    (t) => {
      // The wide lower disc and the narrower upper one overlap into a single outline from row 4 to
      // row 13, blunt at the bottom.
      t.disc(7.5, 9, 4.4, rgb(238, 226, 202));
      t.disc(7.5, 6.5, 3.4, rgb(238, 226, 202));
    },
    0.25,
  ),
  omelette: clear(
    C.white,
    (t) => {
      // The squeeze flattens the white to 5.12 up and down against 6.4 sideways. The yolks have to
      // follow, or it would cover them.
      t.disc(7.5, 8, 6.4, rgb(246, 244, 236), 1.25);
      t.disc(6, 8, 2.3, rgb(246, 184, 46));
      t.disc(10.5, 7.5, 2, rgb(246, 184, 46));
    },
    0.25,
  ),
  meat: meat(rgb(206, 84, 78), rgb(240, 190, 180)),
  roast: meat(rgb(150, 88, 48), rgb(190, 126, 74)),
  poultry: meat(rgb(232, 180, 160), rgb(250, 216, 200)),
  cooked_poultry: meat(rgb(198, 126, 58), rgb(230, 172, 96)),
  shears: drawn(
    [
      '',
      '..i.........i',
      '..ii.......ii',
      '...ii.....ii',
      '....ii...ii',
      '.....ii.ii',
      '......iii',
      '.....rr.rr',
      '....r..r..r',
      '....r..r..r',
      '.....rr.rr',
    ],
    { i: C.iron, r: rgb(170, 62, 50) },
  ),
  lighter: drawn(
    [
      '',
      '..iiii',
      '.ii..i',
      '.i',
      '.i....',
      '.ii...i',
      '..iiiii',
      '',
      '........fff',
      '.......ffFff',
      '......ffFfff',
      '......fffff',
      '.......fff',
    ],
    { i: C.iron, f: rgb(74, 72, 78), F: rgb(130, 128, 134) },
  ),
  bow: drawn(
    ['', '......bbbb', '....bb...w', '...b....w', '..b....w', '..b...w', '.b...w', '.b..w', '.b.w', '.bw', '.w'],
    { b: rgb(140, 96, 52), w: rgb(226, 222, 210) },
    0.15,
  ),
  arrow: drawn(
    [
      '',
      '...........ff',
      '..........fff',
      '.........sff',
      '........s',
      '.......s',
      '......s',
      '.....s',
      '....s',
      '.ww.s',
      '.www',
      '..www',
      '...w',
    ],
    { s: rgb(146, 106, 62), f: rgb(96, 94, 100), w: C.white },
    0.2,
  ),
  boat: drawn(
    [
      '',
      '',
      '',
      '',
      'b.............b',
      'bb...........bb',
      'bbbbbbbbbbbbbbb',
      '.bBBBBBBBBBBBb',
      '.bbbbbbbbbbbbb',
      '..bBBBBBBBBBb',
      '...bbbbbbbbb',
    ],
    { b: rgb(150, 106, 60), B: rgb(180, 136, 82) },
  ),
  kite: drawn(
    [
      '.......rr',
      '......rRyr',
      '.....rRRyyr',
      '....rRRRyyyr',
      '...rRRRRyyyyr',
      '....yyyyRRRr',
      '.....yyyRRr',
      '......yyRr',
      '.......yr',
      '.......s',
      '......b',
      '.......s',
      '........b',
      '.......s',
      '......b',
    ],
    { r: rgb(186, 52, 44), R: rgb(216, 74, 60), y: rgb(244, 200, 76), s: rgb(214, 208, 196), b: rgb(84, 116, 190) },
    0.2,
  ),
  watch: clear(C.gold, (t) => {
    t.rect(6, 0, 4, 3, C.gold);
    t.disc(7.5, 8.5, 6, C.gold);
    // Leaves a gold ring around the dial. The ring takes the whole rim, so the dial and the hands
    // keep their colours in finish.
    t.disc(7.5, 8.5, 4.4, rgb(244, 240, 224));
    t.line(8, 8, 8, 5, C.black);
    t.line(8, 8, 10, 9, C.black);
  }),
};
