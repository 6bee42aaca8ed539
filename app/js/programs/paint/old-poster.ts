/*
 * Draws a poster of four small cartoons with captions, using the same pixel-exact shape routines
 * as the paint tools. `paintOldPoster` walks through `panels`, moves the origin to a cell, clips
 * to it and calls the scene, so scenes use coordinates from 0,0 to 230,122 and know nothing of
 * their place. Small helpers over `strokePath` and `fillPolygon` give the shapes their outlines.
 * Nothing is erased: what is drawn later covers what came before, so the order of calls within a
 * scene is part of the picture.
 */
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { fillPolygon, plotter, strokePath } from './drawing.ts';
import { brushOffsets, curvePoints, ellipsePoints, type Pair, roundRectPoints } from './shapes.ts';

type Pen = CanvasRenderingContext2D;
/**
 * Width and height count pixels, so the last column is x + width - 1.
 */
type Box = readonly [x: number, y: number, width: number, height: number];

/** The poster that everybody had beside the monitor. Files with this content, or of this name, show it. */
export const oldPoster = { fileName: 'old_memes.bmp', content: 'old-poster', width: 480, height: 300 };

const ink = '#000000';

/**
 * The fill comes first so that the outline stays whole on top of it. Leaving out `line`, or
 * passing undefined, gives an ink outline; for a shape without a visible edge, pass the fill
 * colour.
 */
function shape(pen: Pen, points: readonly Pair[], colour: string, line: string | undefined = ink, width = 1): void {
  fillPolygon(pen, points, colour);
  if (line) strokePath(pen, points, line, width, true);
}

/**
 * The far corners are pixels inside the box, hence the 1 taken off: a box of 230 by 122 at 0,0
 * ends at 229,121. Without it the outline would lie one pixel outside the fill.
 */
const corners = ([x, y, width, height]: Box): Pair[] => [
  [x, y],
  [x + width - 1, y],
  [x + width - 1, y + height - 1],
  [x, y + height - 1],
];
const box = (pen: Pen, colour: string, place: Box, line?: string) => {
  pen.fillStyle = colour;
  pen.fillRect(...place);
  strokePath(pen, corners(place), line ?? ink, 1, true);
};
/**
 * An edge in the fill colour falls on pixels already filled, so the area is exactly the box given.
 */
const plain = (pen: Pen, colour: string, place: Box) => box(pen, colour, place, colour);
/**
 * The far corner is passed as x + width, without the 1 that `corners` takes off: a width of 6 from
 * x 96 gives 96 and 102. `rounded` does the same.
 */
const oval = (pen: Pen, colour: string, [x, y, width, height]: Box, line: string | undefined = ink) =>
  shape(pen, ellipsePoints(x, y, x + width, y + height), colour, line);
const rounded = (pen: Pen, colour: string, [x, y, width, height]: Box) =>
  shape(pen, roundRectPoints(x, y, x + width, y + height), colour);
const line = (pen: Pen, colour: string, width: number, ...points: Pair[]) =>
  strokePath(pen, points, colour, width, false);
/**
 * Takes pairs like the other helpers and turns them into the point objects that `curvePoints`
 * wants. Scenes often call it twice along one path, wide in ink and then narrower in colour, to
 * get an outlined band.
 */
const bend = (pen: Pen, colour: string, width: number, a: Pair, b: Pair, c: Pair, d: Pair) => {
  const point = ([x, y]: Pair) => ({ x, y });
  strokePath(pen, curvePoints(point(a), point(b), point(c), point(d)), colour, width, false);
};

/**
 * `x` is the middle of the text. The font must be set before measuring, as the width depends on it
 * and on the language: words 60 wide around 115 start at 85. Rounding keeps the start on a whole
 * pixel.
 */
function write(pen: Pen, text: TextPair, x: number, y: number, colour = ink, size = 11): void {
  pen.font = `bold ${size}px "Orvane Interface", Arial, sans-serif`;
  pen.fillStyle = colour;
  const words = inLanguage(text);
  pen.fillText(words, Math.round(x - pen.measureText(words).width / 2), y);
}

/** A cat sleeps where it is warm. */
function sleepMode(pen: Pen): void {
  // The wall fills the whole cell and the table its lowest 26 rows, so nothing of the white poster
  // shows through.
  plain(pen, '#008080', [0, 0, 230, 122]);
  plain(pen, '#804000', [0, 96, 230, 26]);
  line(pen, '#808040', 1, [0, 97], [229, 97]);
  box(pen, '#c0c0c0', [66, 42, 98, 52]);
  // White along the top and left, then grey along the right and bottom, one pixel inside the box,
  // make the case look raised.
  line(pen, '#ffffff', 1, [67, 92], [67, 43], [162, 43]);
  line(pen, '#808080', 1, [162, 44], [162, 92], [68, 92]);
  box(pen, '#000080', [76, 49, 78, 36]);
  write(pen, ['C:\\>сон', 'C:\\>sleep'], 102, 62, '#00ff00');
  plain(pen, '#00ff00', [150, 88, 4, 2]);
  box(pen, '#808080', [92, 94, 46, 5]);
  // The cat lies along the top; its tail hangs over the screen.
  bend(pen, ink, 7, [150, 34], [184, 30], [166, 66], [180, 72]);
  // Same path as the ink stroke before it but 5 wide instead of 7, which leaves an ink rim of one
  // pixel on both sides.
  bend(pen, '#ff8040', 5, [150, 34], [184, 30], [166, 66], [180, 72]);
  // The body comes after the tail and hides the end where the tail joins it.
  oval(pen, '#ff8040', [86, 18, 76, 25]);
  // Four stripes that bow to the left: the first goes from 112,20 by way of x 108 to 110,32.
  for (const x of [112, 124, 136, 148]) bend(pen, '#804000', 2, [x, 20], [x - 4, 24], [x - 4, 28], [x - 2, 32]);
  shape(
    pen,
    [
      [76, 22],
      [77, 7],
      [87, 16],
    ],
    '#ff8040',
  );
  shape(
    pen,
    [
      [92, 15],
      [103, 8],
      [102, 24],
    ],
    '#ff8040',
  );
  // The head is drawn after the ears and covers their lower corners, so they seem to grow out of
  // it.
  oval(pen, '#ff8040', [72, 14, 34, 27]);
  bend(pen, ink, 1, [78, 27], [80, 30], [83, 30], [85, 27]);
  bend(pen, ink, 1, [92, 27], [94, 30], [97, 30], [99, 27]);
  plain(pen, '#ff0080', [87, 31, 3, 2]);
  line(pen, ink, 1, [74, 33], [64, 32]);
  line(pen, ink, 1, [74, 35], [65, 37]);
  write(pen, ['хр-р', 'z z z'], 48, 22, '#ffff00');
}

/** What the drawer of a fast disc drive is good for. */
function cupHolder(pen: Pen): void {
  plain(pen, '#8080ff', [0, 0, 230, 122]);
  plain(pen, '#808040', [0, 100, 230, 22]);
  box(pen, '#c0c0c0', [34, 12, 84, 92]);
  line(pen, '#ffffff', 1, [35, 102], [35, 13], [116, 13]);
  line(pen, '#808080', 1, [116, 14], [116, 102], [36, 102]);
  box(pen, '#c0c0c0', [42, 20, 68, 15]);
  plain(pen, '#000000', [48, 27, 56, 2]);
  plain(pen, '#008000', [100, 31, 4, 2]);
  box(pen, '#808080', [42, 42, 68, 12]);
  for (const y of [66, 72, 78, 84]) line(pen, '#808080', 1, [48, y], [84, y]);
  oval(pen, '#00ff00', [96, 70, 6, 6]);
  // The drawer comes out towards the reader, with a cup in the hole for the disc.
  shape(
    pen,
    [
      [46, 46],
      [106, 46],
      [128, 68],
      [68, 68],
    ],
    '#c0c0c0',
  );
  // The front edge starts on the drawer's lowest row, y 68, and gives the slanted plate its
  // thickness.
  box(pen, '#808080', [68, 68, 61, 5]);
  oval(pen, '#808080', [68, 52, 44, 12]);
  // The handle comes before the cup, whose side then hides both of its ends at x 106 and 104.
  bend(pen, ink, 5, [106, 36], [126, 34], [122, 52], [104, 50]);
  bend(pen, '#ffffff', 3, [106, 36], [126, 34], [122, 52], [104, 50]);
  box(pen, '#ffffff', [76, 28, 31, 30]);
  plain(pen, '#ff0000', [77, 38, 29, 7]);
  oval(pen, '#804000', [76, 24, 30, 7]);
  // Steam in three curls that end straight above their start: the first leaves 84,19, sways to 77
  // and 91, and ends at 84,2.
  for (const x of [84, 92, 100]) bend(pen, '#ffffff', 2, [x, 19], [x - 7, 14], [x + 7, 9], [x, 2]);
  write(pen, ['48x', '48x'], 176, 62, '#ffff00', 22);
}

/** Somebody always lifts the receiver at 99 per cent. */
function hello(pen: Pen): void {
  plain(pen, '#ffff80', [0, 0, 230, 122]);
  plain(pen, '#808000', [0, 98, 230, 24]);
  box(pen, '#ffffff', [14, 14, 116, 42]);
  plain(pen, '#000080', [16, 16, 112, 9]);
  write(pen, ['КЛИП.AVI', 'CLIP.AVI'], 72, 39);
  box(pen, '#ffffff', [22, 43, 100, 9]);
  // Blocks 5 wide at a step of 7. The last starts at 115 and ends at 119, just inside the bar,
  // whose right edge is at 121, so the bar looks almost full.
  for (let x = 24; x < 116; x += 7) plain(pen, '#000080', [x, 45, 5, 5]);
  rounded(pen, '#808080', [20, 76, 86, 20]);
  // Five lights, ten pixels apart, from x 30 to x 70.
  for (const [index, colour] of ['#ff0000', '#00ff00', '#ff0000', '#808080', '#808080'].entries())
    plain(pen, colour, [30 + index * 10, 85, 5, 3]);
  bend(pen, ink, 2, [106, 88], [130, 112], [132, 76], [152, 90]);
  // The telephone, its receiver on the way up.
  shape(
    pen,
    [
      [146, 98],
      [156, 72],
      [200, 72],
      [210, 98],
    ],
    '#ff0000',
  );
  oval(pen, '#ffffff', [166, 76, 24, 18]);
  oval(pen, '#ff0000', [174, 82, 8, 6]);
  bend(pen, ink, 13, [146, 56], [162, 40], [194, 40], [210, 56]);
  // Two strokes less in width than the ink below, so the receiver keeps a thin outline.
  bend(pen, '#ff0000', 11, [146, 56], [162, 40], [194, 40], [210, 56]);
  // The earpieces follow the arc and cover its ends at x 146 and 210.
  for (const x of [138, 202]) rounded(pen, '#800000', [x, 52, 18, 12]);
  shape(
    pen,
    [
      [176, 30],
      [182, 22],
      [186, 31],
    ],
    '#ffffff',
  );
  // The bubble reaches down to y 25 and covers the upper corner of the pointer at y 22, which
  // joins the two.
  rounded(pen, '#ffffff', [150, 6, 68, 19]);
  write(pen, ['Алло?', 'Hello?'], 184, 19);
}

/**
 * `x` and `y` are the upper left of the whole animal. The legs come first so that the wool hides
 * their tops.
 */
function sheep(pen: Pen, x: number, y: number): void {
  for (const leg of [6, 12, 26, 32]) plain(pen, ink, [x + leg, y + 20, 3, 9]);
  const puffs = [
    [2, 8],
    [8, 2],
    [18, 0],
    [27, 4],
    [29, 11],
    [20, 13],
    [9, 13],
  ] as const;
  // The puffs have grey edges, which would also show where they overlap.
  for (const [dx, dy] of puffs) oval(pen, '#ffffff', [x + dx, y + dy, 12, 11], '#808080');
  // A white oval with a white edge wipes out those inner lines and leaves grey only around the
  // outside.
  oval(pen, '#ffffff', [x + 7, y + 5, 28, 16], '#ffffff');
  oval(pen, ink, [x + 36, y + 2, 11, 13]);
  plotter(pen, '#ffffff', brushOffsets(2))(x + 43, y + 7);
}

/** Those who cannot sleep count sheep. The sheep count, too. */
function counting(pen: Pen): void {
  plain(pen, '#000080', [0, 0, 230, 122]);
  for (const [x, y] of [
    [20, 14],
    [58, 30],
    [96, 10],
    [132, 24],
    [150, 50],
    [34, 52],
    [214, 58],
    [112, 44],
  ] as const)
    plotter(pen, '#ffff80', brushOffsets(2))(x, y);
  // A full moon, then a disc of the same size in the colour of the sky, 8 pixels to the left and 4
  // up: what stays is a crescent open to the upper left.
  oval(pen, '#ffff80', [184, 10, 28, 28], '#ffff80');
  oval(pen, '#000080', [176, 6, 28, 28], '#000080');
  plain(pen, '#008000', [0, 92, 230, 30]);
  // The posts come before the rails, so the rails run across them.
  for (const x of [96, 128]) box(pen, '#804000', [x, 66, 7, 40]);
  for (const y of [74, 88]) box(pen, '#804000', [88, y, 55, 6]);
  sheep(pen, 14, 74);
  // This one is in mid-jump: its legs end at y 62, just above the posts, which begin at 66. The
  // other two stand on the grass.
  sheep(pen, 92, 34);
  sheep(pen, 168, 74);
  write(pen, ['...98, 99, 100 пользователей', '...98, 99, 100 users'], 104, 20, '#ffffff');
}

/**
 * The order decides the place: left to right, then the next row.
 */
const panels: [draw: (pen: Pen) => void, caption: TextPair][] = [
  [sleepMode, ['Спящий режим', 'Sleep mode']],
  [cupHolder, ['Подставка для чашки в комплекте', 'Cup holder included']],
  [hello, ['Осталась 1 секунда', '1 second remaining']],
  [counting, ['Бессонница', 'Insomnia']],
];

/**
 * Covers the full size given in `oldPoster`, so the pen's canvas should have at least that size,
 * or the poster is cut off.
 */
export function paintOldPoster(pen: Pen): void {
  plain(pen, '#ffffff', [0, 0, oldPoster.width, oldPoster.height]);
  panels.forEach(([draw, caption], index) => {
    // Two columns 238 apart and two rows 148 apart. Index 3 gives column 1 and row 1, so its cell
    // starts at 244,153.
    const [x, y] = [6 + (index % 2) * 238, 5 + Math.floor(index / 2) * 148];
    // Saved here and restored after the scene, so that the shift and the clip of one cell do not
    // add to those of the next.
    pen.save();
    pen.translate(x, y);
    pen.beginPath();
    pen.rect(0, 0, 230, 122);
    pen.clip();
    draw(pen);
    pen.restore();
    // The frame lies one pixel outside the cell, so it can be drawn only once the clip is gone,
    // and in the coordinates of the poster.
    strokePath(pen, corners([x - 1, y - 1, 232, 124]), ink, 1, true);
    // Centred under the cell, as 115 is half of 230. In the lower row the baseline is at 153 + 136
    // = 289, still within the height of 300.
    write(pen, caption, x + 115, y + 136);
  });
}
