// Everybody with legs, fins or wheels, pixel by pixel. They look to the right; the sheet holds both sides.
import { Raster } from './raster.ts';

/**
 * Maps one letter of a pixel row to its colour. The dot has no entry in any palette here, as it
 * marks a pixel where nothing is drawn. Creatures that share frames need palettes with the same
 * letters.
 */
type Palette = Readonly<Record<string, string>>;

/** Greys, of which the looks of the cat are made; only eyes and nose have a colour. */
const cat: Palette = {
  o: '#26262c',
  a: '#9a9aa2',
  b: '#d2d2d8',
  d: '#6c6c74',
  w: '#f6f6f8',
  g: '#58d05a',
  k: '#14141a',
  n: '#f08a9c',
};
/**
 * Head, back and belly, the eleven rows that stay the same through the whole stride. Columns 0 to
 * 3 are mostly empty because the tail is laid over them later.
 */
const catBody = [
  '.............o....o.',
  '............oao..oao',
  '............oaaooaao',
  '............odaaaado',
  '............oagkagko',
  '............oaaaanao',
  '.....ooooooobbwwwwo.',
  '....oadaadaaobwwwo..',
  '...oaadaadaadaooo...',
  '...oaaaaaaaaaabo....',
  '...oaaaaaaaaabbo....',
];
/**
 * One tail for each entry of catLegs, matched by index, so the two lists must stay equally long.
 * The tail is raised in the first and last frames and stretched straight back in the middle one,
 * where the legs reach furthest apart.
 */
const catTails = [
  ['oo..', 'oao.', 'oao.', '.oao', '.oao', '..oa', '...o'],
  ['....', '....', 'oooo', 'oaaa', '.ooo', '....', '....'],
  ['.oo.', 'oao.', 'oao.', 'oao.', '.oao', '..oa', '...o'],
];
/**
 * Three rows for each step: legs under the body, legs flung wide, legs gathered. They are joined
 * below catBody, which makes every frame 11 + 3 = 14 rows high.
 */
const catLegs = [
  ['...obaaoooooaabbo...', '...oao.o.o.oao.oo...', '...owo.owo.owo.owo..'],
  ['..obaaooooooaaabo...', '.oaoo.......ooaao...', 'owwo.........oowwo..'],
  ['....obaaooaaaabo....', '.....oaooaooaao.....', '.....owwowwowwo.....'],
];
/**
 * Builds each walking frame from the shared body, its own legs and its own tail, so that a change
 * to catBody shows in all three frames.
 */
const catRight = catLegs.map((legs, frame) => {
  // Strings cannot be changed in place, so each row is split into letters first. The spread also
  // makes fresh arrays for each frame, and a tail drawn in one frame doesn't show up in the next.
  const rows = [...catBody, ...legs].map((row) => [...row]);
  // The tail starts three rows down, so its seven rows cover rows 3 to 9. Dots are skipped,
  // otherwise they would punch holes in the body. Other letters do overwrite it: in the first
  // frame the sixth tail row '..oa' lands on row 8 and turns the outline at column 3 into fur,
  // which joins tail and back.
  for (const [row, line] of catTails[frame]!.entries())
    for (const [column, letter] of [...line].entries()) if (letter !== '.') rows[row + 3]![column] = letter;
  return rows.map((row) => row.join(''));
});
/**
 * The sitting cat seen from the front. The eyes must be six letters and each part of the tail
 * four, because 6 + 6 + 8 and 14 + 4 + 2 both make the 20 columns of the other rows; another
 * length would push the right outline out of place.
 */
const catSits = (eyes: string, tail: readonly [string, string, string]) => [
  '.....o......o.......',
  '....oao....oao......',
  '....oaaooooaao......',
  '....odaaddaado......',
  `....oa${eyes}ao......`,
  '....oaaannaaao......',
  '....obwwwwwwbo......',
  '.....obwwwwbo.......',
  '.....oaawwaao.......',
  '....oaaawwaaao......',
  `....odaawwaado${tail[0]}..`,
  `....oaaawwaaao${tail[1]}..`,
  `....obwowwowbo${tail[2]}..`,
  '.....oooooooo.......',
];
/**
 * The middle frame is a blink: 'dd' paints dark fur where the green 'g' and the pupil 'k' were.
 * The tail takes a different shape in each frame.
 */
const catFront = [
  catSits('gkaagk', ['....', '.oo.', 'oao.']),
  catSits('ddaadd', ['....', 'ooo.', 'aaao']),
  catSits('gkaagk', ['.oo.', 'oao.', 'ao..']),
];
/**
 * The cat from behind, on its way up. Only the two letters at either side of row 3 vary between
 * frames; ears, back, hind legs and the tail at the bottom stay where they are.
 */
const catClimbs = (left: string, right: string) => [
  '.....o......o.......',
  '....oao....oao......',
  '....oaaooooaao......',
  `..${left}adaadaadao${right}...`,
  '..owoaadaadaaowo....',
  '...ooaaaaaaaaoo.....',
  '....oaadaadaao......',
  '....oaadaadaao......',
  '....oaaaaaaaao......',
  '...ooaadaadaaoo.....',
  '..oaoaaaaaaaaoao....',
  '..owooaaaaaaoowo....',
  '...o..ooaaoo..o.....',
  '........oao.........',
  '........oo..........',
];
/**
 * Both forepaws show first, then only the right one, then only the left, which reads as reaching
 * up by turns.
 */
const catBack = [catClimbs('oo', 'oo'), catClimbs('..', 'oo'), catClimbs('oo', '..')];

/**
 * The letter k serves for both the eyes and the nose, and r for the tongue.
 */
const dog: Palette = {
  o: '#3a2110',
  a: '#b8763a',
  b: '#d89a58',
  d: '#7a4a22',
  w: '#fbead0',
  k: '#1a0e08',
  r: '#e8425a',
};
/**
 * Has the same letters as dog because hounds paints the very same frames with both; a letter added
 * to the dog's rows needs a colour here too. Since k is shared by eyes and nose, both come out
 * red.
 */
const wolf: Palette = {
  o: '#120d22',
  a: '#4a3f68',
  b: '#6a5c8c',
  d: '#2c2444',
  w: '#a89cc8',
  k: '#ff5a4a',
  r: '#e8425a',
};
/**
 * Same three phases as the cat's legs: under the body, stretched out, gathered. Each row is 24
 * letters wide, the full cell of the hounds' sheet.
 */
const dogLegs = [
  ['...oaao.oo...oaaoo......', '...oao.oao...oao.oo.....', '...owo.owo...owo.owo....'],
  ['..oaaoo......ooaaao.....', '.oaoo..........ooaao....', '.owo.............owwo...'],
  ['....oaaoo..oaaaoo.......', '.....oaaoooaao..........', '......owwoowwo..........'],
];
/**
 * Only the tail and muzzle rows depend on the frame. In frame 1, with the legs at full stretch,
 * the tail lies flat behind and the tongue 'r' hangs out; in the other two the tail is short and
 * lifted. Eleven rows of body and three of legs make 14.
 */
const dogRight = dogLegs.map((legs, frame) => [
  '..............oo........',
  '.............oddoooo....',
  '.............oddaaaao...',
  frame === 1 ? '.............oddakaaoooo' : '.............oddakaaaooo',
  frame === 1 ? 'oooo.........oddaaabbbkk' : 'oo...........oddaaabbbkk',
  frame === 1 ? 'oaaaoooooooooodoaabwooo.' : '.oo..........odoaabbwoo.',
  frame === 1 ? '.oooaaaaaaaaaaooaaorro..' : '.oaooooooooooooaaaooo...',
  '..oaadddddddaaaraaao....',
  '..oaaadddddaaaaraao.....',
  '..oaaaaaaaaaaaaaaao.....',
  '..oabbbbbbbbaaaaao......',
  ...legs,
]);
/**
 * A single frame, seen from the front. The sheet repeats it across all three columns, so a sitting
 * dog doesn't move.
 */
const dogSits = [
  '........................',
  '......oo........oo......',
  '.....oddoooooooooddo....',
  '.....oddaaaaaaaaaddo....',
  '.....odoaadaaadaaodo....',
  '.....odoaaaaaaaaaodo....',
  '......ooabbbkbbbaoo.....',
  '.......oabbbbbbbao......',
  '........obbrrbbbo.......',
  '.......oaaorrooaao......',
  '.......oaawwwwwaao......',
  '......oaaawwwwwaaao.....',
  '......oaaaowwwoaaao.....',
  '......owwoowwwoowwo.....',
];

const hen: Palette = { o: '#4a2a1a', w: '#fffaf0', b: '#e6d4bc', r: '#e83a3a', y: '#f6b02a', k: '#1a0e08' };
/**
 * The two closing lists are indexed by frame and move the feet: normal, wide, close together. The
 * wing row gets one more shaded pixel in frame 2. All frames have 13 rows, so the body stays level
 * while the hen walks.
 */
const henRight = [0, 1, 2].map((frame) => [
  '...........rr...',
  '..........rrrr..',
  '..........owwo..',
  frame === 1 ? '..........owkoyy' : '..........owkoyy',
  '.oo.......owwory',
  'owwo....oowwo.r.',
  'owwwooooowwwo...',
  'obwwwwwwwwwwo...',
  frame === 2 ? '.obwbbbbwwwo....' : '.obwwbbbwwwo....',
  '..obbwwwwwo.....',
  '...oooooooo.....',
  ['....y...y.......', '...y....y.......', '....y..y........'][frame]!,
  ['....yy..yy......', '...yy....yy.....', '....yy.yy.......'][frame]!,
]);
const hedgehog: Palette = { o: '#2a1c14', a: '#7a5a3c', d: '#4a3422', b: '#c89a68', w: '#f0dcc0', k: '#0c0806' };
/**
 * Just the last row changes, so the hedgehog glides on its feet while the spines, a checker of a
 * and d, keep still.
 */
const hedgehogRight = [0, 1, 2].map((frame) => [
  '....o.o.o.......',
  '..o.dodadoo.....',
  '.odadadadado....',
  '.dadadadadadoo..',
  'odadadadadaobbo.',
  'dadadadadadobkbo',
  'odadadadadaobbbk',
  '.odadadadaabbwo.',
  ['..obo.obo.obo...', '.obo.obo..obo...', '..obo..obobo....'][frame]!,
]);
const rat: Palette = { o: '#22222c', a: '#7c7c90', b: '#a8a8ba', p: '#f0a0b0', k: '#e8425a' };
/**
 * Only the row of paws differs between frames, as with the hedgehog. The p colours ears, tail,
 * nose and paws alike.
 */
const ratRight = [0, 1, 2].map((frame) => [
  '..........pp....',
  '.........oppo...',
  '....oooooaaaoo..',
  'p..oaaaaaaaaakoo',
  'pp.oaaaaaaaabbpp',
  '.ppoabbbbbbbboo.',
  ['...op.op.op.op..', '..op.op...op.op.', '....opopop.op...'][frame]!,
]);
const birdColours: Palette = { o: '#3a2212', a: '#c88a5a', b: '#f0c898', d: '#8a5432', y: '#f6b02a', k: '#140a06' };
/**
 * Must keep the letters of birdColours, since both birds are painted from birdRight. Here k gives
 * a red eye in place of a dark one.
 */
const diverColours: Palette = { o: '#1c2030', a: '#7a88a8', b: '#d8e0f0', d: '#4a5474', y: '#f6b02a', k: '#e83a3a' };
/**
 * Wing up, wing folded, wing down. The last frame has eight rows instead of seven, and frames
 * stand on the bottom of their cell, so the body rises by one pixel on the downstroke.
 */
const birdRight = [
  [
    '...dd...........',
    '...oddo.........',
    '....oddooooo....',
    '.ooooaddaaakoy..',
    'oaaaaaaaaaabbyy.',
    '.ooaaabbbbbboo..',
    '...ooooooooo....',
  ],
  [
    '................',
    '................',
    '........oooo....',
    '.ooooooaaaakoy..',
    'oaadddddaaabbyy.',
    '.oodddddbbbboo..',
    '...ooooooooo....',
  ],
  [
    '................',
    '................',
    '........oooo....',
    '.ooooooaaaakoy..',
    'oaaaaaaaaaabbyy.',
    '.oodddabbbbboo..',
    '..odddo.oooo....',
    '..odd...........',
  ],
];

/** A sheet of blocks: three frames down, left, right and up. */
function sheet(cell: number, blocks: readonly (readonly [readonly (readonly string[])[][], Palette])[]): Raster {
  // Each block is three cells wide and four high. The yard, with three blocks of 16-pixel cells,
  // comes to 16 * 3 * 3 = 144 by 16 * 4 = 64 pixels.
  const picture = new Raster(cell * 3 * blocks.length, cell * 4);
  // The right-facing frames are listed twice because the left-facing row is made from them. The
  // order of this array is the order of rows on the sheet, so swapping entries would turn
  // creatures the wrong way.
  for (const [block, [[front, right, back], palette]] of blocks.entries())
    for (const [row, frames] of [front!, right!, right!, back!].entries())
      for (let frame = 0; frame < 3; frame++) {
        // The remainder lets a short list fill all three columns: with one frame, 0 % 1, 1 % 1 and
        // 2 % 1 all give 0. An empty list would give no frame at all and fail on the next line, so
        // each direction needs at least one.
        const rows = frames[frame % frames.length]!;
        // Measured over all rows, so one row shorter than the others doesn't shift the picture.
        const wide = Math.max(...rows.map((line) => line.length));
        // Centres a frame across its cell and stands it on the cell's lower edge, which keeps feet
        // on one line whatever the height. For the rat, 7 rows high in cells of 16, row 2 starts
        // at y = 3 * 16 - 7 = 41 and ends at 47, the last line of that cell. Frames taller than
        // the cell would run into the row above.
        const [x, y] = [(3 * block + frame) * cell + ((cell - wide) >> 1), (row + 1) * cell - rows.length];
        // The last argument is true for row 1 alone, the left-facing one; that is what tells it
        // from row 2, which gets the same letters.
        picture.grid(x, y, rows, palette, row === 1);
      }
  return picture;
}
/** On the back, legs up. */
const turned = (frames: readonly (readonly string[])[]) => frames.map((rows) => rows.toReversed());

/**
 * One block of 20-pixel cells, 60 by 80. The row for up holds the climbing cat, where the other
 * sheets hold a creature on its back.
 */
export const catSheet = () => sheet(20, [[[catFront, catRight, catBack], cat]]);
/**
 * Block 0 is the dog and block 1 the wolf; they differ in palette alone. The top row sits and the
 * bottom row is the running dog upside down. Reversing makes new arrays, so dogRight itself stays
 * upright for the rows between.
 */
export const hounds = () =>
  sheet(24, [
    [[[dogSits], dogRight, turned(dogRight)], dog],
    [[[dogSits], dogRight, turned(dogRight)], wolf],
  ]);
/**
 * Blocks are hen, hedgehog and rat, in that order, and whoever picks a creature by column depends
 * on it. None of them has a front view, so the row for down holds one still frame from the side.
 */
export const yard = () =>
  sheet(16, [
    [[[henRight[1]!], henRight, turned(henRight)], hen],
    [[[hedgehogRight[0]!], hedgehogRight, turned(hedgehogRight)], hedgehog],
    [[[ratRight[0]!], ratRight, turned(ratRight)], rat],
  ]);
/**
 * The still frame in the top row is the one with folded wings, so a resting bird doesn't flap.
 */
export const birds = () =>
  sheet(16, [
    [[[birdRight[1]!], birdRight, turned(birdRight)], birdColours],
    [[[birdRight[1]!], birdRight, turned(birdRight)], diverColours],
  ]);

/** The van, three cars, the vacuum cleaner and the drone, on white paper. */
export function machines(): Raster {
  // Places are fixed by hand: vans at the top, cars from y = 50, cleaner and drone from about y =
  // 70. Whoever cuts pictures out of this sheet relies on these numbers, so a shape that grows
  // must stay within its gap.
  const picture = new Raster(192, 96);
  // Has to come first, as it covers the whole picture.
  picture.rect(0, 0, 192, 96, '#ffffff');
  // A van reaches 60 pixels from its x, so a step of 66 leaves a clear strip between the two
  // frames.
  for (const frame of [0, 1]) van(picture, 2 + frame * 66, 2, frame);
  // Body, light and dark shade for each car. The index sets the place: x is 2, 46 and 90, and a
  // car 40 wide leaves four pixels free before the next.
  for (const [at, colours] of [
    ['#c8324a', '#e8607a', '#7a1a30'],
    ['#2a7ab8', '#58a8e0', '#174a78'],
    ['#d89a2a', '#f6c860', '#8a5a10'],
  ].entries())
    car(picture, 2 + at * 44, 50, colours as [string, string, string]);
  // The cleaner in two frames: in the second its lamp lights up and both feet below move one pixel
  // to the right, which makes it look as if it rolls.
  for (const frame of [0, 1]) {
    const [x, y] = [2 + frame * 20, 72];
    picture.rect(x + 1, y + 1, 14, 5, '#22222c');
    picture.rect(x + 2, y + 1, 12, 3, '#5a6478');
    picture.rect(x + 3, y + 1, 10, 1, '#94a2b8');
    picture.rect(x, y + 3, 16, 2, '#22222c');
    picture.rect(x + 6, y, 4, 1, '#22222c');
    picture.rect(x + 11, y + 2, 2, 1, frame ? '#ff4a4a' : '#7a1a1a');
    picture.rect(x + 2 + frame, y + 6, 3, 1, '#22222c');
    picture.rect(x + 10 + frame, y + 6, 3, 1, '#22222c');
  }
  // The drone in three frames, 20 pixels apart. The hull is the same in each; the lamp turns red
  // in the middle one and the rotors change width.
  for (const frame of [0, 1, 2]) {
    const [x, y] = [50 + frame * 20, 70];
    picture.rect(x + 3, y + 4, 9, 4, '#22222c');
    picture.rect(x + 4, y + 4, 7, 2, '#8a94a8');
    picture.rect(x + 6, y + 7, 3, 2, '#22222c');
    picture.px(x + 7, y + 7, frame === 1 ? '#ff4a4a' : '#41f2ff');
    picture.rect(x + 1, y + 3, 3, 1, '#22222c');
    picture.rect(x + 11, y + 3, 3, 1, '#22222c');
    // A spinning rotor seen from the side looks longer and shorter by turns. Half the width is
    // taken off the left, so the blades stay centred on x + 2 and x + 12: a width of 7 starts at x
    // - 1, a width of 3 at x + 1. The widest blade therefore sticks out one pixel to the left of
    // x.
    const wide = [7, 3, 5][frame]!;
    picture.rect(x + 2 - (wide >> 1), y + 2, wide, 1, '#5a6478');
    picture.rect(x + 12 - (wide >> 1), y + 2, wide, 1, '#5a6478');
  }
  return picture;
}
/**
 * Works from back to front: a dark silhouette, then panels set inside it so that its rim remains
 * as the outline, then glass, stripe, cage and wheels. Later shapes cover earlier ones, so the
 * order of the calls matters.
 */
function van(picture: Raster, x: number, y: number, frame: number): void {
  const [edge, body, light, dark] = ['#1c2438', '#e8e4d8', '#fffdf4', '#b4b0a4'];
  picture.rect(x + 2, y + 2, 44, 30, edge);
  picture.rect(x + 44, y + 12, 16, 20, edge);
  picture.line(x + 46, y + 2, x + 54, y + 13, edge);
  // Fills the slope of the windscreen in steps, from 1 pixel wide at row 0 to Math.round(6.75) + 1
  // = 8 at row 9.
  for (let row = 0; row < 10; row++) picture.rect(x + 45, y + 3 + row, Math.round(row * 0.75) + 1, 1, edge);
  picture.rect(x + 3, y + 3, 41, 28, body);
  picture.rect(x + 3, y + 3, 41, 2, light);
  picture.rect(x + 3, y + 27, 41, 4, dark);
  picture.rect(x + 45, y + 17, 14, 10, body);
  picture.rect(x + 45, y + 27, 14, 4, dark);
  // The glass follows the same slope one column further in and three rows lower, which leaves a
  // dark rim. At y + 6 the edge is three pixels wide from x + 45, and the glass covers only the
  // middle one.
  for (let row = 0; row < 9; row++) picture.rect(x + 46, y + 6 + row, Math.round(row * 0.75) + 1, 1, '#7ac8e8');
  picture.line(x + 47, y + 8, x + 50, y + 14, '#d8f4ff');
  picture.rect(x + 3, y + 21, 56, 2, '#d8483a'); // The stripe of the service.
  picture.rect(x + 57, y + 23, 3, 3, '#ffd34a');
  // The seam of the door goes on after the stripe and so cuts through it.
  picture.rect(x + 26, y + 5, 1, 24, dark);
  // A net over a cat: everybody knows what it means.
  picture.grid(
    x + 8,
    y + 7,
    [
      '.k.....k...',
      '.kk...kk...',
      '.kkkkkkk...',
      '.kwkkkwk.k.',
      '.kkkkkkk..k',
      '..kkkkk...k',
      '.kkkkkkk.kk',
      '.kkkkkkkkk.',
      '.kkkkkkk...',
    ],
    { k: '#3a4460', w: '#fffdf4' },
  );
  // Drawn after the cat so that the bars lie over it. The upright lines lean two pixels to the
  // left on their way down, and the level ones are two rows apart.
  for (let line = 0; line < 5; line++) {
    picture.line(x + 7 + line * 3, y + 6, x + 5 + line * 3, y + 17, '#d8483a');
    picture.line(x + 6, y + 7 + line * 2, x + 20, y + 7 + line * 2, '#d8483a');
  }
  // The hub hides the middle of the tyre, and the spoke goes over both. It stands upright in one
  // frame and lies flat in the other, seven pixels long and centred on the hub each time, so
  // switching frames makes the wheel turn.
  for (const wheel of [x + 12, x + 48]) {
    picture.oval(wheel, y + 32, 6, 6, '#121018');
    picture.oval(wheel, y + 32, 3, 3, '#6a6680');
    if (frame) picture.rect(wheel, y + 29, 1, 7, '#c8c4d8');
    else picture.rect(wheel - 3, y + 32, 7, 1, '#c8c4d8');
  }
  // The lamp on the roof, bright in frame 1 and dull in frame 0, blinks along with the wheels.
  picture.rect(x + 8, y, 8, 2, frame ? '#ffb02a' : '#a85a10');
}
/**
 * The car faces right like the creatures: pale lamp at the right end, red one at the left. Dark
 * blocks go down first and coloured ones inside them, so the rest of the dark shows as outline.
 * There is one frame only, so its wheels don't turn.
 */
function car(picture: Raster, x: number, y: number, [body, light, dark]: [string, string, string]): void {
  picture.rect(x + 8, y, 22, 7, '#121018');
  picture.rect(x + 9, y + 1, 9, 5, '#6ac8e0');
  // Starts two pixels after the first window ends, and the dark cabin between them makes the
  // pillar.
  picture.rect(x + 20, y + 1, 8, 5, '#6ac8e0');
  picture.rect(x + 7, y, 24, 1, light);
  picture.rect(x, y + 6, 40, 7, '#121018');
  picture.rect(x + 1, y + 6, 38, 5, body);
  picture.rect(x + 1, y + 6, 38, 1, light);
  // Covers the lowest row of the body and one row of the outline beneath it, as the shade along
  // the sill.
  picture.rect(x + 1, y + 10, 38, 2, dark);
  picture.rect(x + 38, y + 7, 2, 2, '#ffe88a');
  picture.rect(x, y + 7, 2, 2, '#ff4a4a');
  for (const wheel of [x + 8, x + 31]) {
    picture.oval(wheel, y + 12, 3, 2, '#0c0a12');
    picture.px(wheel, y + 12, '#c8c4d8');
  }
}

/** Twelve fish, each with two strokes of its tail. */
const fishShapes: readonly { body: string; light: string; fin: string; rows: readonly string[] }[] = [
  {
    body: '#f08a2a',
    light: '#ffd08a',
    fin: '#ffb45a',
    rows: [
      '.........ff.........',
      '.ff....oooooo.......',
      'ffff..obbbbbboo.....',
      '.ffffobbbbbbbkbo....',
      '..fffobbbbbbbbbbo...',
      '.ffffoblllllllbo....',
      'ffff..olllllloo.....',
      '.ff....oooooo.......',
      '........ff..........',
    ],
  },
  {
    body: '#e8483a',
    light: '#ffb0a0',
    fin: '#ff8a6a',
    rows: [
      '.........fff........',
      'f......ooooooo......',
      'ffff..obbbbbbboo....',
      '.fffffobbbbbbbkbo...',
      'fffffffobbbbbbbbbo..',
      '.fffffoblllllllbo...',
      'ffff..ollllllloo....',
      'f......ooooooo......',
      '........ff..........',
    ],
  },
  {
    body: '#2a2438',
    light: '#5a5078',
    fin: '#3c3452',
    rows: [
      '.........ff.........',
      '.ff....oooooo.......',
      'ffff..obbbbbbokko...',
      '.ffffobbbbbbokwwko..',
      '..fffobbbbbbokwkko..',
      '.ffffobllllllokko...',
      'ffff..ollllllooo....',
      '.ff....oooooo.......',
      '........ff..........',
    ],
  },
  {
    body: '#f6c83a',
    light: '#fff0a8',
    fin: '#ffe07a',
    rows: [
      '....................',
      '.ff....oooooo.......',
      'ffff..obbbbbboo.....',
      '.ffffobbbbbbbkoo....',
      '..fffobbbbbbbbollo..',
      '.ffffobllllllbollo..',
      'ffff..ollllllooo....',
      '.ff....oooooo.......',
      '........ff..........',
    ],
  },
  {
    body: '#e8e4f4',
    light: '#ffffff',
    fin: '#c8c0e0',
    rows: [
      '.........ff.........',
      '.ff....oooooo.rr....',
      'ffff..obbbbbborrr...',
      '.ffffobbbbbbbkorr...',
      '..fffobbbbbbbbbo....',
      '.ffffoblllllllbo....',
      'ffff..olllllloo.....',
      '.ff....oooooo.......',
      '........ff..........',
    ],
  },
  {
    body: '#8a9a4a',
    light: '#d0dc9a',
    fin: '#aab86a',
    rows: [
      '....................',
      'ff.....oooooooo.....',
      '.ff..oobbbbbbbboo...',
      '..ffobbbbbbbbbbkbo..',
      '..ffobbbbbbbbbbbbo..',
      '.ff..oollllllllloo..',
      'ff.....oooooooo.....',
      '........ff..........',
      '....................',
    ],
  },
  {
    body: '#f06a9a',
    light: '#ffc0d8',
    fin: '#ff9ac0',
    rows: [
      'f........fff........',
      'fff....oooooo.......',
      'fffff.obbbbbboo.....',
      'ffffffobbbbbbkbo....',
      'fffffffobbbbbbbbo...',
      'ffffffobllllllbo....',
      'fffff.ollllllloo....',
      'fff....oooooo.......',
      'f.......ff..........',
    ],
  },
  {
    body: '#d85a2a',
    light: '#ffb07a',
    fin: '#f0803a',
    rows: [
      '.........rrrr.......',
      '.ff....oorrrrrr.....',
      'ffff..obbrrrrrrr....',
      '.ffffobbbbrrkrrr....',
      '..fffobbbbbrrrrro...',
      '.ffffobllllllrrr....',
      'ffff..olllllloo.....',
      '.ff....oooooo.......',
      '........ff..........',
    ],
  },
  {
    body: '#f4f0e8',
    light: '#ffffff',
    fin: '#e8483a',
    rows: [
      '....................',
      'ff.....ooorroooo....',
      '.ff..oobrrrbbbrroo..',
      '..ffobbrrrrbbbrkbo..',
      '..ffobbbrrbbbbbbbow.',
      '.ff..oollllrrllloo..',
      'ff.....oooooooo.....',
      '........ff..........',
      '....................',
    ],
  },
  {
    body: '#5a8ae8',
    light: '#b0d0ff',
    fin: '#84acf4',
    rows: [
      'ff.......ffff.......',
      'ffff...ooooooff.....',
      '.fffffobbbbbboo.....',
      'ffffffobbbbbbkbo....',
      'ffffff.obbbbbbbbo...',
      'fffffffobllllllo....',
      '.fffff.ollllloo.....',
      'fffff...oooooff.....',
      'fff......fff........',
    ],
  },
  {
    body: '#9a5ad0',
    light: '#dcb8f8',
    fin: '#bc84e8',
    rows: [
      '.........f.f.f......',
      '.ff.f..oooooo.f.....',
      'ffff.oobbbbbboo.....',
      '.ff.ffobbbbbbkbo....',
      '..ffffobbbbbbbbbo...',
      '.ff.ffoblllllllo....',
      'ffff.oolllllloo.....',
      '.ff.f..oooooo.......',
      '........f.f.........',
    ],
  },
  {
    body: '#3ab8a8',
    light: '#b8f4e8',
    fin: '#6ad8c8',
    rows: [
      '.......oooooo.......',
      'f....oobbbbbboo.....',
      'ff..obbbbbbbbbbo....',
      '.ffobbbbbbbbbbkbo...',
      '..fobbbbbbbbbbbbo...',
      '.ffoblllllllllbbo...',
      'ff..ollllllllllo....',
      'f....oolllllloo.....',
      '.......oooooo.......',
    ],
  },
];
/**
 * Returns a flat list of 24 pictures, two in a row for each fish: fish i with stroke s is at 2 * i
 * + s. The order of fishShapes is therefore part of what callers see.
 */
export const fishFrames = (): Raster[] =>
  fishShapes.flatMap(({ body, light, fin, rows }) =>
    [0, 1].map((frame) => {
      // The nine rows are placed at (2, 3), which leaves three empty lines above the fish and four
      // below.
      const picture = new Raster(24, 16);
      // A shape brings only its body, light and fin colours. Outline, eye, white and red are the
      // same for every fish, so a change here touches all twelve.
      const palette = { o: '#1d2b53', b: body, l: light, f: fin, k: '#0c0a18', w: '#ffffff', r: '#e8384a' };
      // The second stroke shortens the tail by blanking the first f of a row that opens with dots
      // or fins: '.ff....oooooo' becomes '..f....oooooo'. A dot takes its place, so the row keeps
      // its length and the body doesn't slide. A fin alone above or below the body, as in
      // '.........ff', loses its left pixel as well. Rows whose first letter is an outline stay as
      // they are.
      const swum = rows.map((row) =>
        frame
          ? row.replace(/^(\.*)(f+)(?=[^f]*[fo])/, (_, air: string, tail: string) => `${air}.${tail.slice(1)}`)
          : row,
      );
      picture.grid(2, 3, swum, palette);
      return picture;
    }),
  );

/** Six frames of a turning coin, enlarged six times, each with room around it. */
export function coins(): Raster {
  // A coin of 16 pixels enlarged six times takes 96, so a step of 120 leaves 24 between frames.
  // The whole picture is 5 + 720 = 725 wide.
  const picture = new Raster(5 + 120 * 6, 156);
  // Half the width of the coin in each frame: full face, narrowing to the edge, then widening
  // again. The list stops at 5 because the next turn starts with 6; repeating it would make the
  // coin pause.
  for (const [frame, half] of [6, 5, 3, 1, 3, 5].entries())
    for (let y = 0; y < 16; y++)
      for (let x = 0; x < 16; x++) {
        // Scales the distance from the centre so that the rim lies near 1 in every frame, however
        // narrow. The centre is 7.5, between pixels 7 and 8, which keeps both halves alike.
        const [dx, dy] = [(x - 7.5) / half, (y - 7.5) / 6];
        const far = Math.hypot(dx, dy);
        // A little over 1, to round the rim out. At full width the middle row keeps x = 2 to 13: x
        // = 2 gives 5.5 / 6 = 0.92, while x = 1 gives 1.08333 and is dropped.
        if (far > 1.08) continue;
        const isEdge = far > 0.82;
        // The mark sits slightly below the centre and narrows with the coin: its half-width is 6 /
        // 2.6 = 2.3 at full face and 3 / 2.6 = 1.15 at half 3. With half at 1 the coin is two
        // pixels wide and has no room for it, hence the first test.
        const isPaw = half > 2 && Math.hypot((x - 7.5) / Math.max(1, half / 2.6), (y - 8.8) / 1.9) < 1;
        // The order decides where areas meet: rim before mark, mark before shine. The shine falls
        // on the upper left, where dx and dy are both negative.
        const colour = isEdge ? '#8a5a10' : isPaw ? '#c88a1a' : dx + dy < -0.5 ? '#fff6b8' : '#ffd34a';
        // One small pixel becomes a block of 6 by 6. In frame 2, x = 7 and y = 7 land at 5 + 240 +
        // 42 = 287 and 52 + 42 = 94.
        picture.rect(5 + 120 * frame + x * 6, 52 + y * 6, 6, 6, colour);
      }
  return picture;
}
