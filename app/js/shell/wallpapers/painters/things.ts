/*
 * Draws whole wallpapers onto a canvas context with plain 2D calls and the brush helpers. Each
 * exported painter covers the full surface first, works from back to front and ends with a
 * vignette, so the order of its steps decides what hides what. Scatter comes from the Random
 * passed in, in call order, so one draw added or removed shifts everything drawn after it; the
 * carpet takes none and rests on a character map and noise. The helpers that are not exported
 * paint one piece at a given spot and leave their fill and stroke settings on the shared context.
 */
import { clamp, smooth } from '../../../lib/numbers.ts';
import { between, pick, type Random, shuffled } from '../../../lib/random.ts';
import {
  blend,
  type Colour,
  type Context,
  clouds,
  css,
  dot,
  fillPixels,
  glow,
  height,
  noise,
  ramp,
  vignette,
  width,
} from '../brush.ts';

/**
 * The keys are the characters of the medallion map. The carpet uses 'a' as its backing and falls
 * back on '.' for a character without an entry, so those two keys must stay.
 */
const wool: Record<string, Colour> = {
  '.': [120, 16, 26],
  a: [64, 8, 20],
  b: [196, 148, 74],
  c: [238, 222, 186],
  d: [24, 48, 78],
  e: [172, 40, 36],
  f: [44, 84, 62],
};

/** A quarter of a rug's medallion; the rest are its mirror images. */
const medallion = [
  'bbbbbbbbbbbbbbbbbbbbbbbb',
  'baaaaaaaaaaaaaaaaaaaaaab',
  'badddddddddddddddddddddd',
  'badcddbddcddbddcddbddcdd',
  'baddbbbdddbbbdddbbbdddbb',
  'badcddbddcddbddcddbddcdd',
  'badddddddddddddddddddddd',
  'bababababababababababab.',
  'baddd.cccccccccccccccccc',
  'badcdacffffffffffffffffc',
  'baddd.cf..e...e....e..f.',
  'badbdacf.eee.eee..eee...',
  'baddd.cf..e...e..eebee..',
  'badcdacf........eebcbee.',
  'baddd.cf.e.....eebcdcbee',
  'badbdacfeee...eebcdddcbe',
  'baddd.cf.e...eebcddbddcb',
  'badcdacf....eebcddbcbddc',
  'baddd.cf...eebcddbcacbdd',
  'badbdacf..eebcddbcaeacbd',
  'baddd.cf.eebcddbcaebeacb',
  'badcdacf..eebcddbcaeacbd',
  'baddd.cf...eebcddbcacbdd',
  'badbdacf....eebcddbcbddc',
];

/** The rug that hangs on the wall behind the sofa. */
export function paintCarpet(context: Context): void {
  const knot = 8;
  const [columns, rows] = [width / knot, height / knot];
  context.fillStyle = css(wool.a!);
  context.fillRect(0, 0, width, height);
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      // Distance from the nearer edge, which is what mirrors the map into all four corners: with
      // 128 columns, column 127 gives 0 just as column 0 does.
      const inwards = Math.min(column, columns - 1 - column);
      const down = Math.min(row, rows - 1 - row);
      // The outer 24 knots read the map straight. Further in, map columns 16 to 23 run forwards
      // and then backwards every 16 knots: 24 knots in gives 16, 31 and 32 both give 23, and 39
      // gives 16 again.
      const across =
        inwards < 24 ? inwards : 8 + ((inwards - 24) % 16 < 8 ? ((inwards - 24) % 16) + 8 : 23 - ((inwards - 24) % 16));
      // Past the first 24 rows the map is read upwards from row 23 to row 10, over and over: 24
      // knots down gives 23, 37 gives 10 and 38 gives 23 again. A place outside the map counts as
      // '.'.
      const mark = medallion[Math.min(down, 23) < 24 && down < 24 ? down : 23 - ((down - 24) % 14)]?.[across] ?? '.';
      // Wear is a brightness factor made of two noises. The one sampled at a thirteenth of the
      // knot position fades broad patches, the one at three times the position varies from knot to
      // knot.
      const worn = 0.82 + 0.3 * noise(column / 13, row / 13, 91) + 0.08 * noise(column * 3, row * 3, 92);
      const [r, g, b] = wool[mark] ?? wool['.']!;
      const [x, y] = [column * knot, row * knot];
      context.fillStyle = css([r * worn, g * worn, b * worn]);
      context.fillRect(x, y, knot, knot);
      // Dark lines at the right and bottom and pale ones at the top and left make each knot look
      // raised.
      context.fillStyle = 'rgb(0 0 0 / 0.2)';
      context.fillRect(x + knot - 1, y, 1, knot);
      context.fillRect(x, y + knot - 1, knot, 1);
      context.fillStyle = 'rgb(255 255 255 / 0.1)';
      context.fillRect(x, y, knot - 1, 1);
      context.fillRect(x + 3, y + 1, 1, knot - 2);
    }
  }
  vignette(context, 0.35);
}

/** The green board inside the case: chips, and tracks that run straight or at half a right angle. */
export function paintBoard(context: Context, random: Random): void {
  context.fillStyle = '#0b4a34';
  context.fillRect(0, 0, width, height);
  const grid = 12;
  const taken = new Set<number>();
  // Packs a cell into one number for the set, so 30, 18 becomes 30018. Tracks may wander off the
  // board, but 34 steps keep y far too small for two cells to share a number.
  const cellOf = (x: number, y: number) => x * 1000 + y;
  const chips = [
    [30, 18, 20, 20, 'ORVANE 98'],
    [8, 6, 14, 7, 'QX-4110'],
    [60, 8, 16, 7, '27C512'],
    [9, 46, 9, 12, 'PLL 14.3'],
    [60, 44, 18, 8, 'QUORVEX'],
    [62, 26, 8, 8, 'SND-16'],
    [8, 24, 10, 10, 'RTC'],
    [34, 50, 14, 6, 'BIOS'],
  ] as const;
  // Chips claim their cells before any track is laid, with a margin. A chip at 30 that is 20 wide
  // blocks columns 29 to 50, where 50 is the grid line of its right edge.
  for (const [x, y, w, h] of chips) {
    for (let cx = x - 1; cx <= x + w; cx++) for (let cy = y - 1; cy <= y + h; cy++) taken.add(cellOf(cx, cy));
  }
  context.lineCap = 'round';
  context.lineJoin = 'round';
  // The eight headings in order round the circle, so neighbouring entries differ by half a right
  // angle. The turning step below depends on this order.
  const ways = [
    [1, 0],
    [1, 1],
    [0, 1],
    [-1, 1],
    [-1, 0],
    [-1, -1],
    [0, -1],
    [1, -1],
  ] as const;
  for (let track = 0; track < 620; track++) {
    let [x, y, way] = [between(random, 0, 86), between(random, 0, 64), between(random, 0, 7)];
    if (taken.has(cellOf(x, y))) continue;
    const points = [[x, y]];
    taken.add(cellOf(x, y));
    for (let step = 0; step < 34; step++) {
      // Adding 7 modulo 8 is one step back without going negative, so a track bends by one heading
      // at most per step: from 0 it goes to 1 or 7.
      if (random() < 0.16) way = (way + pick(random, [1, 7])) % 8;
      const [dx, dy] = ways[way]!;
      // A track stops short of any claimed cell, its own earlier ones included.
      if (taken.has(cellOf(x + dx, y + dy))) break;
      x += dx;
      y += dy;
      taken.add(cellOf(x, y));
      points.push([x, y]);
    }
    // Tracks of one or two points are not drawn, though their cells stay claimed and still block
    // later tracks.
    if (points.length < 3) continue;
    // The dark stroke is 5 wide and the green one over it 3, which leaves a rim of one pixel on
    // both sides.
    for (const [colour, wide] of [
      ['#07301f', 5],
      ['#1c8a5c', 3],
    ] as const) {
      context.strokeStyle = colour;
      context.lineWidth = wide;
      context.beginPath();
      // On an empty path the first lineTo acts as a moveTo, so no separate start is needed.
      for (const [px, py] of points) context.lineTo(px! * grid, py! * grid);
      context.stroke();
    }
    for (const [px, py] of [points[0]!, points.at(-1)!]) {
      dot(context, px! * grid, py! * grid, 4, '#d8c88a');
      dot(context, px! * grid, py! * grid, 1.7, '#06281a');
    }
  }
  for (const [x, y, w, h, name] of chips) paintChip(context, x * grid, y * grid, w * grid, h * grid, name);
  glow(context, 470, 300, 560, [120, 255, 190], 0.14);
  vignette(context, 0.5);
}

function paintChip(context: Context, x: number, y: number, w: number, h: number, name: string): void {
  context.fillStyle = '#c9ccd2';
  // Pins sit every 8 pixels and stop short of the corner: a body 168 wide gets them from 8 to 160.
  for (let pin = 8; pin < w - 6; pin += 8) {
    context.fillRect(x + pin, y - 6, 4, 6);
    context.fillRect(x + pin, y + h, 4, 6);
  }
  // Only chips taller than 100 pixels get pins on the sides as well. At 12 pixels a cell that
  // means nine cells or more; the same limit picks the larger lettering.
  if (h > 100) {
    for (let pin = 8; pin < h - 6; pin += 8) {
      context.fillRect(x - 6, y + pin, 6, 4);
      context.fillRect(x + w, y + pin, 6, 4);
    }
  }
  const body = context.createLinearGradient(x, y, x, y + h);
  body.addColorStop(0, '#3a3d44');
  body.addColorStop(0.04, '#25272d');
  body.addColorStop(1, '#16171b');
  context.fillStyle = body;
  context.fillRect(x, y, w, h);
  dot(context, x + 11, y + h - 11, 4, '#0c0d10');
  context.fillStyle = 'rgb(214 218 226 / 0.75)';
  context.font = `bold ${h > 100 ? 24 : 15}px "Liberation Sans", Arial, sans-serif`;
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.fillText(name, x + w / 2, y + h / 2 - 6);
  context.font = '11px "Liberation Mono", monospace';
  context.fillText('9827 KOR', x + w / 2, y + h / 2 + 14);
}

const oak: readonly Colour[] = [
  [176, 118, 64],
  [160, 102, 52],
  [190, 132, 76],
  [148, 92, 46],
  [170, 110, 62],
];

/** Herringbone parquet, waxed on Saturdays. */
export function paintParquet(context: Context, random: Random): void {
  // The length must be four times the width for this layout. One diagonal step moves 39 right and
  // 39 down, one row 156 right and 156 up; that leaves 2 * 39 * 156 = 12168 square pixels per
  // pair, exactly the area of two staves.
  const [long, wide] = [156, 39];
  context.fillStyle = '#4c2d16';
  context.fillRect(0, 0, width, height);
  context.save();
  context.translate(width / 2, height / 2);
  context.rotate(Math.PI / 4);
  for (let diagonal = -24; diagonal < 24; diagonal++) {
    for (let row = -9; row < 9; row++) {
      // Lying and standing staves take turns, each a step further down the diagonal.
      const [x, y] = [diagonal * wide + row * long, diagonal * wide - row * long];
      paintStave(context, random, x, y, long, wide);
      paintStave(context, random, x + long, y + wide - long, wide, long);
    }
  }
  // Drops the turn and the shift, so that the shine and the vignette are laid in plain canvas
  // coordinates.
  context.restore();
  const shine = context.createLinearGradient(200, 0, 820, height);
  shine.addColorStop(0, 'rgb(255 236 200 / 0)');
  shine.addColorStop(0.42, 'rgb(255 236 200 / 0.3)');
  shine.addColorStop(0.62, 'rgb(255 236 200 / 0)');
  context.fillStyle = shine;
  context.fillRect(0, 0, width, height);
  vignette(context, 0.35);
}

function paintStave(context: Context, random: Random, x: number, y: number, w: number, h: number): void {
  // Skips staves far from the middle. Turning the canvas does not change distances from its
  // origin, so the unturned coordinates will do. The return comes before any random draw, so
  // moving this limit reshuffles the staves that follow.
  if (Math.hypot(x + w / 2, y + h / 2) > 780) return;
  const [r, g, b] = pick(random, oak);
  const light = 0.86 + 0.28 * random();
  context.fillStyle = css([r * light, g * light, b * light]);
  // One pixel is left free all round, so the dark floor shows as a joint two pixels wide between
  // neighbours.
  context.fillRect(x + 1, y + 1, w - 2, h - 2);
  const lying = w > h;
  for (let grain = 0; grain < 9; grain++) {
    const at = 3 + random() * (Math.min(w, h) - 6);
    const from = random() * 40;
    // Keeps the grain inside the stave: with a length of 156 and a start of 40 it runs 82 to 112
    // pixels and ends at least 2 before the edge.
    const reach = Math.max(w, h) - from - 4 - random() * 30;
    context.fillStyle = css([70, 36, 12], 0.1 + 0.16 * random());
    if (lying) context.fillRect(x + 2 + from, y + at, reach, 1 + random());
    else context.fillRect(x + at, y + 2 + from, 1 + random(), reach);
  }
  context.fillStyle = 'rgb(255 230 190 / 0.22)';
  context.fillRect(x + 1, y + 1, w - 2, 1.2);
  context.fillRect(x + 1, y + 1, 1.2, h - 2);
}

export function paintReef(context: Context, random: Random): void {
  const depth = [
    [0, [112, 222, 226]],
    [0.3, [34, 150, 190]],
    [0.7, [10, 78, 136]],
    [1, [4, 34, 82]],
  ] as const;
  fillPixels(context, (x, y) => {
    // Dividing by a number that grows with y spreads the rays as they go down from x 640: one
    // noise unit is 70 pixels wide at the top and 198 at y 640, where their light has faded to
    // nothing.
    const ray = clouds((x - 640) / (70 + y / 5) + 20, y / 1900, 95, 3);
    const [r, g, b] = ramp(depth, y / height);
    const light = smooth(0.48, 0.74, ray) * 62 * clamp(1 - y / 640);
    return [r + light, g + light, b + light];
  });
  // Shared by the outline of the sea floor and the footing of the corals, so both follow the same
  // dunes.
  const sand = (x: number) => 660 - 50 * clouds(x / 240, 3, 96, 4);
  const ground = context.createLinearGradient(0, 600, 0, height);
  ground.addColorStop(0, '#2f7fa0');
  ground.addColorStop(1, '#0d3f6a');
  context.fillStyle = ground;
  context.beginPath();
  context.moveTo(0, height);
  for (let x = 0; x <= width; x += 4) context.lineTo(x, sand(x));
  context.lineTo(width, height);
  context.fill();
  const corals = shuffled(random, ['#e8556a', '#f08a3c', '#b04aa0', '#f2c14e', '#3aa888', '#d8486a', '#7a5ad0']);
  for (let coral = 0; coral < 15; coral++) {
    // Nine corals stand on the left and six on the right, which leaves the middle open for the
    // shoal.
    const x = coral < 9 ? random() * 330 : width - random() * 300;
    paintCoral(
      context,
      random,
      x,
      sand(x) + 14 + 60 * random(),
      -Math.PI / 2,
      24 + 26 * random(),
      9,
      corals[coral % 7]!,
    );
  }
  const shoal = ['#ffd23c', '#ff8a3c', '#f4f4ff'] as const;
  for (let fish = 0; fish < 26; fish++) {
    const size = 8 + 13 * random();
    paintFish(context, 330 + 470 * random(), 190 + 260 * random(), size, shoal[fish % 3]!);
  }
  for (let bubble = 0; bubble < 46; bubble++) {
    // Bubbles climb 14 pixels at a time from 620 to -10 along a sine. Squaring the random number
    // keeps most of them small.
    const [x, y, radius] = [250 + 60 * Math.sin(bubble) + 26 * random(), 620 - bubble * 14, 1.5 + 6 * random() ** 2];
    context.strokeStyle = 'rgb(220 246 255 / 0.6)';
    context.lineWidth = 1;
    context.beginPath();
    context.arc(x, y, radius, 0, 2 * Math.PI);
    context.stroke();
    dot(context, x - radius * 0.35, y - radius * 0.35, radius * 0.25, 'rgb(255 255 255 / 0.8)');
  }
  vignette(context, 0.35);
}

function paintCoral(
  context: Context,
  random: Random,
  x: number,
  y: number,
  angle: number,
  long: number,
  thick: number,
  colour: string,
): void {
  // This ends the recursion. From 9 the thickness falls to 6.66, 4.93, 3.65, 2.70 and then just
  // under 2, so a coral has five levels and 31 branches. The factor below must stay under 1, and
  // each further level doubles the work.
  if (thick < 2) return;
  const [endX, endY] = [x + Math.cos(angle) * long, y + Math.sin(angle) * long];
  context.strokeStyle = colour;
  context.lineCap = 'round';
  context.lineWidth = thick;
  context.beginPath();
  context.moveTo(x, y);
  context.lineTo(endX, endY);
  context.stroke();
  for (const turn of [-0.5, 0.42]) {
    const next = angle + turn * (0.7 + 0.7 * random());
    paintCoral(context, random, endX, endY, next, long * (0.68 + 0.2 * random()), thick * 0.74, colour);
  }
}

function paintFish(context: Context, x: number, y: number, size: number, colour: string): void {
  context.fillStyle = colour;
  context.beginPath();
  context.ellipse(x, y, size, size * 0.52, 0, 0, 2 * Math.PI);
  // A new subpath for the tail, so no line joins it to the end of the ellipse. The tail is on the
  // left and the eye on the right, so the fish swims to the right.
  context.moveTo(x - size * 0.8, y);
  context.lineTo(x - size * 1.6, y - size * 0.5);
  context.lineTo(x - size * 1.45, y);
  context.lineTo(x - size * 1.6, y + size * 0.5);
  context.fill();
  context.fillStyle = 'rgb(20 40 90 / 0.75)';
  context.fillRect(x - size * 0.1, y - size * 0.48, size * 0.2, size * 0.96);
  dot(context, x + size * 0.55, y - size * 0.12, size * 0.12, '#101830');
}

const glyphs = [...'АБВГДЖЗИКЛМНПРСТУФЦЧШЫЭЮЯ0123456789ΔΛΞΠΣΦΨΩ<>+*='];

/** Columns of green glyphs that rain down a black screen; each column is brightest at its lower end. */
export function paintGlyphfall(context: Context, random: Random): void {
  context.fillStyle = '#000602';
  context.fillRect(0, 0, width, height);
  const cell = 16;
  context.font = 'bold 15px "Orvane Fixed", "Liberation Mono", monospace';
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  for (let column = 0; column < width / cell; column++) {
    const x = (column + 0.5) * cell;
    for (let streams = 0; streams < 2; streams++) {
      const head = between(random, 3, 60);
      const long = between(random, 10, 34);
      const near = 0.45 + 0.55 * random();
      for (let row = Math.max(0, head - long); row <= head; row++) {
        // Falls from near at the head to zero at the tail: with a length of 20, the glyph ten rows
        // up has 0.5 ** 1.3, about 0.41, of the head's strength. The length is at least 10, so the
        // division holds.
        const strength = (1 - (head - row) / long) ** 1.3 * near;
        const colour = row === head ? blend([120, 255, 160], [240, 255, 244], near) : ([30, 255, 96] as const);
        context.fillStyle = css(colour, row === head ? near : strength);
        context.fillText(pick(random, glyphs), x, (row + 0.5) * cell);
        if (row === head) glow(context, x, (row + 0.5) * cell, 26, [80, 255, 140], 0.4 * near);
      }
    }
  }
  vignette(context, 0.5);
}
