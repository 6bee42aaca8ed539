/*
 * Paints a handful of small pictures on a canvas and hands them out as file records, one at a
 * time. A few helpers draw boxes, ovals, polygons, lines and text; each painter combines them from
 * back to front, since later strokes cover earlier ones. After each painter `harden` replaces
 * every pixel by the nearest palette colour, and the canvas becomes a data address. All painters
 * share one canvas and its pen, so the line width must be 1 whenever a helper has finished.
 */
import { between, mulberry32, pick } from '../../lib/random.ts';
import type { FileNode } from './node.ts';

type Pen = CanvasRenderingContext2D;
type Painter = (pen: Pen) => void;

const width = 320;
const height = 200;
const folder = 'C/My Documents/Мои рисунки';

/** The colour box of the paint program: whoever drew here had no others. */
const colours = [
  '#000000 #808080 #800000 #808000 #008000 #008080 #000080 #800080 #804000 #c0c0c0',
  '#ffffff #ff0000 #ffff00 #00ff00 #00ffff #0000ff #ff00ff #ff8040 #004080 #8080ff',
]
  .join(' ')
  .split(' ')
  .map((colour) => [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16)));

/**
 * A canvas line is centred on its coordinates, so the half pixel puts the outline squarely on
 * whole pixels, and `w - 1` keeps it inside the box: with x 0 and w 320 it runs from 0.5 to 319.5
 * and covers columns 0 to 319.
 */
function box(pen: Pen, colour: string, x: number, y: number, w: number, h: number, edge = '#000000') {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
  pen.strokeStyle = edge;
  pen.strokeRect(x + 0.5, y + 0.5, w - 1, h - 1);
}

/**
 * Here x and y are the centre, and w and h are radii, not full widths as in `box`. Without h it is
 * a circle, without an edge it has no outline.
 */
function oval(pen: Pen, colour: string, x: number, y: number, w: number, h = w, edge?: string) {
  pen.beginPath();
  pen.ellipse(x, y, w, h, 0, 0, Math.PI * 2);
  pen.fillStyle = colour;
  pen.fill();
  if (!edge) return;
  pen.strokeStyle = edge;
  pen.stroke();
}

function shape(pen: Pen, colour: string, ...points: [number, number][]) {
  pen.beginPath();
  // On an empty path the first `lineTo` only sets the starting point, so no `moveTo` is needed.
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  pen.fillStyle = colour;
  pen.fill();
  pen.strokeStyle = '#000000';
  pen.stroke();
}

function stroke(pen: Pen, colour: string, thickness: number, ...points: [number, number][]) {
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.strokeStyle = colour;
  pen.lineWidth = thickness;
  pen.stroke();
  // The other helpers never set a width themselves; without this their outlines would be as thick
  // as the last stroke.
  pen.lineWidth = 1;
}

/**
 * The y is the baseline of the text, not its top. Which font is found depends on the machine, so
 * letters may differ slightly between machines.
 */
function write(pen: Pen, colour: string, size: number, text: string, x: number, y: number) {
  pen.fillStyle = colour;
  pen.font = `bold ${size}px "Comic Sans MS", "Comic Neue", cursive, sans-serif`;
  pen.fillText(text, x, y);
}

/**
 * x and y are the middle of the body. The legs come first so that the wool covers their tops, and
 * `facing` mirrors only the head: 1 puts it on the right, -1 on the left.
 */
function sheep(pen: Pen, x: number, y: number, facing: 1 | -1) {
  for (const leg of [-13, -7, 7, 13]) box(pen, '#000000', x + leg - 1, y + 10, 3, 11);
  for (const [dx, dy] of [
    [-14, 0],
    [-6, -8],
    [6, -8],
    [14, 0],
    [6, 6],
    [-6, 6],
  ] as const) {
    oval(pen, '#ffffff', x + dx, y + dy, 9, 8, '#808080');
  }
  oval(pen, '#ffffff', x, y, 14, 9);
  oval(pen, '#000000', x + 23 * facing, y - 5, 6, 8);
  oval(pen, '#ffffff', x + 24 * facing, y - 7, 2);
}

const cat: Painter = (pen) => {
  box(pen, '#008080', 0, 0, width, height, '#008080');
  box(pen, '#804000', 0, 165, width, 35);
  box(pen, '#c0c0c0', 90, 62, 140, 96);
  box(pen, '#000080', 102, 72, 116, 72);
  box(pen, '#c0c0c0', 102, 134, 116, 10);
  box(pen, '#ffffff', 104, 136, 22, 7);
  box(pen, '#c0c0c0', 130, 158, 60, 8);
  // This body reaches down to y 66, four pixels past the top of the grey box at 62, so the box has
  // to be painted before it.
  oval(pen, '#ff8040', 165, 50, 52, 16, '#000000');
  oval(pen, '#ff8040', 118, 40, 17, 14, '#000000');
  shape(pen, '#ff8040', [105, 32], [107, 16], [117, 27]);
  shape(pen, '#ff8040', [120, 27], [131, 16], [132, 33]);
  stroke(pen, '#000000', 2, [109, 39], [114, 41]);
  stroke(pen, '#000000', 2, [122, 41], [127, 39]);
  for (const x of [150, 165, 180, 195]) stroke(pen, '#804000', 4, [x, 36], [x - 4, 50]);
  stroke(pen, '#ff8040', 8, [212, 52], [232, 60], [234, 100], [215, 128], [150, 132], [124, 138]);
  write(pen, '#ffff00', 15, 'Z', 84, 30);
  write(pen, '#ffff00', 11, 'z', 76, 20);
  write(pen, '#ffffff', 11, 'БАЙТ ЗАГРУЖАЕТСЯ', 106, 188);
};

const cottage: Painter = (pen) => {
  // A fixed seed gives the same picture each time. One more or one fewer draw from it would shift
  // everything random that follows.
  const random = mulberry32(7);
  box(pen, '#00ffff', 0, 0, width, 130, '#00ffff');
  box(pen, '#ffffff', 0, 125, width, 75, '#ffffff');
  oval(pen, '#ffff00', 282, 30, 18, 18, '#ff8040');
  box(pen, '#804000', 90, 82, 110, 68);
  for (let y = 92; y < 150; y += 10) stroke(pen, '#000000', 1, [90, y], [200, y]);
  shape(pen, '#800000', [78, 84], [145, 40], [212, 84]);
  // The outline runs along the roof's edge and back a little lower, so only a strip is white: at
  // the ridge it reaches from y 40 to 48, and the red below stays visible.
  shape(pen, '#ffffff', [78, 84], [145, 40], [212, 84], [204, 78], [145, 48], [86, 78]);
  box(pen, '#808080', 172, 38, 14, 28);
  for (const [x, y, r] of [
    [184, 26, 7],
    [194, 16, 9],
    [210, 8, 10],
  ] as const)
    oval(pen, '#c0c0c0', x, y, r);
  box(pen, '#ffff00', 104, 100, 26, 24);
  stroke(pen, '#000000', 2, [117, 100], [117, 124]);
  box(pen, '#008000', 152, 106, 24, 44);
  for (const x of [30, 56, 244, 292]) {
    box(pen, '#ffffff', x, 60, 8, 96);
    for (let mark = 0; mark < 7; mark++) box(pen, '#000000', x + between(random, 0, 3), 66 + mark * 12, 5, 2);
    // Twigs point upwards, the lower ones less steeply: the first rises from 62 to 42, the last
    // from 97 to 82. The range from -22 to 30 lets them reach further to the right.
    for (let twig = 0; twig < 6; twig++)
      stroke(pen, '#804000', 1, [x + 4, 62 + twig * 7], [x + between(random, -22, 30), 42 + twig * 8]);
  }
  box(pen, '#804000', 222, 128, 4, 34);
  shape(pen, '#808000', [206, 130], [224, 114], [242, 130]);
  for (const x of [212, 224, 236]) {
    oval(pen, '#ff0000', x, 125, 4);
    oval(pen, '#000000', x, 120, 3);
  }
  write(pen, '#ff0000', 12, 'бабушка, это твои снегири!', 130, 188);
};

const newYear: Painter = (pen) => {
  const random = mulberry32(31);
  box(pen, '#000080', 0, 0, width, 140, '#000080');
  for (let star = 0; star < 60; star++) {
    pen.fillStyle = pick(random, ['#ffffff', '#ffff00', '#8080ff']);
    pen.fillRect(between(random, 0, width), between(random, 0, 130), 2, 2);
  }
  box(pen, '#ffffff', 0, 140, width, 60, '#ffffff');
  box(pen, '#804000', 154, 140, 12, 18);
  // From the bottom up, so that each tier overlaps the one below: the middle one has its base at
  // 112 and covers the lowest tip at 102.
  for (const [y, half] of [
    [110, 44],
    [80, 34],
    [54, 24],
  ] as const) {
    shape(pen, '#008000', [160 - half, y + 32], [160, y - 8], [160 + half, y + 32]);
  }
  for (const [x, y, colour] of [
    [140, 128, '#ff0000'],
    [172, 132, '#ffff00'],
    [150, 104, '#ff00ff'],
    [170, 98, '#00ffff'],
    [160, 76, '#ff0000'],
  ] as const) {
    oval(pen, colour, x, y, 4, 4, '#000000');
  }
  // Ten points, outer and inner by turns. The star reaches down to 63 and so hides the top of the
  // tree at 46.
  shape(
    pen,
    '#ff0000',
    [160, 32],
    [164, 44],
    [176, 44],
    [166, 51],
    [170, 63],
    [160, 55],
    [150, 63],
    [154, 51],
    [144, 44],
    [156, 44],
  );
  sheep(pen, 84, 152, 1);
  // Facing the other way, so that the two look at each other across the tree.
  sheep(pen, 238, 152, -1);
  write(pen, '#ff0000', 16, '1999', 142, 190);
};

const tactics: Painter = (pen) => {
  box(pen, '#008000', 0, 0, width, height, '#008000');
  // Both ends lie outside the canvas, at -10 and 330 with a width of 320, so the cut ends of the
  // thick line never show. The grey boxes must come later to lie across it.
  stroke(pen, '#0000ff', 34, [-10, 96], [80, 110], [170, 92], [330, 108]);
  box(pen, '#808080', 62, 80, 20, 50);
  box(pen, '#808080', 230, 74, 20, 54);
  box(pen, '#ff0000', 140, 12, 40, 22);
  box(pen, '#0000ff', 140, 166, 40, 22);
  write(pen, '#ffffff', 11, 'ОНИ', 147, 27);
  write(pen, '#ffffff', 11, 'МЫ', 151, 181);
  stroke(pen, '#ffff00', 3, [176, 164], [236, 136], [240, 70]);
  // The head's base at 74 covers the end of the line at 70, so line and tip at 58 join without a
  // gap.
  shape(pen, '#ffff00', [232, 74], [240, 58], [248, 74]);
  stroke(pen, '#ff0000', 3, [222, 84], [260, 122]);
  stroke(pen, '#ff0000', 3, [260, 84], [222, 122]);
  write(pen, '#ffffff', 12, 'наш план', 244, 150);
  write(pen, '#ffff00', 20, 'ЛЕВЫЙ!!!', 8, 66);
  write(pen, '#ffffff', 10, 'BOBR, это стена!', 8, 152);
  box(pen, '#c0c0c0', 20, 160, 60, 12);
};

const signal: Painter = (pen) => {
  const random = mulberry32(1420);
  box(pen, '#000000', 0, 0, width, height);
  // The half pixel keeps each thin line on a single column; on a whole number it would smear over
  // two.
  for (let x = 0; x < width; x += 20) stroke(pen, '#008080', 1, [x + 0.5, 0], [x + 0.5, 170]);
  for (let y = 10; y < 180; y += 20) stroke(pen, '#008080', 1, [0, y + 0.5], [width, y + 0.5]);
  const peaks = [20, 32, 56, 92, 152, 248]; // 1, 2, 3, 5 and 8 steps of twelve apart.
  const line: [number, number][] = [];
  // One point per column: noise around 140, or a spike up to 30. Peaks have to be whole numbers
  // below the width, or no column would match them. A peak column takes no random number, so
  // adding or removing one shifts the noise after it.
  for (let x = 0; x < width; x++) line.push([x, peaks.includes(x) ? 30 : 140 + between(random, -7, 7)]);
  stroke(pen, '#00ff00', 1, ...line);
  // One character for each peak, by position. A seventh peak would get no letter, as `charAt`
  // gives nothing past the end.
  for (const [index, x] of peaks.entries()) write(pen, '#ffff00', 13, 'KELP47'.charAt(index), x - 4, 24);
  write(pen, '#ffffff', 11, '02.11.98  03:47   1420 МГц   это НЕ помехи', 8, 190);
};

const portrait: Painter = (pen) => {
  box(pen, '#ff00ff', 0, 0, width, height, '#ff00ff');
  for (const [x, y] of [
    [40, 40],
    [280, 50],
    [50, 150],
    [270, 160],
    [90, 90],
    [236, 110],
  ] as const) {
    oval(pen, '#ffff00', x - 5, y, 6);
    oval(pen, '#ffff00', x + 5, y, 6);
    oval(pen, '#ff0000', x, y + 3, 3);
  }
  shape(pen, '#0000ff', [110, 200], [130, 146], [190, 146], [210, 200]);
  // The lines spread outwards: the left one goes from 106 to 94, the right one from 214 to 226.
  for (const x of [106, 214]) stroke(pen, '#804000', 10, [x, 70], [x + (x < 160 ? -12 : 12), 120]);
  oval(pen, '#804000', 160, 82, 52, 50, '#000000');
  // Lies 14 pixels lower than the brown oval and is smaller, so brown stays visible as a band of
  // 18 pixels at the top, from 32 to 50.
  oval(pen, '#ffffff', 160, 96, 42, 46, '#000000');
  for (const x of [142, 178]) {
    oval(pen, '#ffffff', x, 90, 11, 14, '#000000');
    oval(pen, '#008000', x, 93, 7, 9);
    oval(pen, '#ffffff', x - 2, 89, 3);
  }
  stroke(pen, '#ff0000', 3, [146, 120], [154, 126], [166, 126], [174, 120]);
  write(pen, '#ffffff', 16, 'Я!!! (Катя)', 112, 22);
};

const night: Painter = (pen) => {
  const random = mulberry32(347);
  box(pen, '#004080', 0, 0, width, height, '#004080');
  oval(pen, '#ffffff', 270, 34, 14);
  // A disc in the colour of the sky, moved 7 to the left and 4 up, cuts the white one down to a
  // crescent.
  oval(pen, '#004080', 263, 30, 13);
  box(pen, '#808080', 40, 40, 180, 160);
  for (let row = 0; row < 8; row++) {
    for (let column = 0; column < 9; column++) {
      const isOurs = row === 2 && column === 6;
      // Every second column starts on a half pixel, such as 68.5, and gets soft edges that
      // `harden` later turns into plain colours. The one yellow window lies at 161, 86.
      box(pen, isOurs ? '#ffff00' : '#000080', 50 + column * 18.5, 50 + row * 18, 10, 11);
    }
  }
  stroke(pen, '#000000', 1, [190, 40], [190, 18]);
  stroke(pen, '#000000', 1, [180, 22], [200, 22]);
  for (let flake = 0; flake < 130; flake++) {
    pen.fillStyle = '#ffffff';
    pen.fillRect(between(random, 0, width), between(random, 0, height), 2, 2);
  }
  box(pen, '#ffffff', 0, 188, width, 12, '#ffffff');
};

/**
 * The order here is the order in which the pictures are handed out. The date goes into the file
 * record as it stands.
 */
const paintings: [name: string, date: string, painter: Painter][] = [
  ['Байт на мониторе.bmp', '15.08.98 18:20', cat],
  ['Дача у бабушки.bmp', '20.12.98 15:05', cottage],
  ['Катя автопортрет.bmp', '30.08.98 12:12', portrait],
  ['Новый год.bmp', '29.12.98 20:30', newYear],
  ['Сигнал.bmp', '03.11.98 00:40', signal],
  ['Тактика, два моста.bmp', '26.09.98 22:10', tactics],
  ['Три сорок семь.bmp', '15.11.98 03:59', night],
];

/**
 * Kept across pictures: the same few colours come up in thousands of pixels, and sorting the
 * palette for each one would be slow.
 */
const nearest = new Map<number, number>();

function nearestColour(pixel: number): number {
  const known = nearest.get(pixel);
  if (known !== undefined) return known;
  // The squared distance over red, green and blue; channel 0 is the lowest byte, and the opacity
  // in the highest is ignored.
  const distanceTo = (colour: readonly number[]) =>
    colour.reduce((sum, value, channel) => sum + (value - ((pixel >>> (channel * 8)) & 255)) ** 2, 0);
  // The sort is stable, so on a tie the colour listed first wins: #404040 is 8192 away from both
  // #804000 and #004080 and becomes #804000.
  const [red, green, blue] = colours.toSorted((a, b) => distanceTo(a) - distanceTo(b))[0] as [number, number, number];
  // Packs the colour in the same byte order, fully opaque. `255 << 24` is negative in signed
  // arithmetic, and `>>> 0` makes it the unsigned number that the array holds: #ff8040 becomes
  // 0xff4080ff.
  const found = ((255 << 24) | (blue << 16) | (green << 8) | red) >>> 0;
  nearest.set(pixel, found);
  return found;
}

/** Leaves only colours of the colour box, so that edges are as hard as the program drew them. */
function harden(pen: Pen): void {
  const image = pen.getImageData(0, 0, width, height);
  const pixels = new Uint32Array(image.data.buffer); // Red in the lowest byte.
  // The array is a view of the image's own buffer, so these writes change what `putImageData` puts
  // back.
  for (let at = 0; at < pixels.length; at++) pixels[at] = nearestColour(pixels[at]!);
  pen.putImageData(image, 0, 0);
}

/** One picture after the other, so that nobody has to wait for all of them. */
export function* drawings(): Generator<[path: string, file: FileNode]> {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  // `harden` reads every picture back, which this setting makes cheaper.
  const pen = canvas.getContext('2d', { willReadFrequently: true })!;
  for (const [name, date, paint] of paintings) {
    // The canvas is not cleared in between; each painter first fills its whole area with opaque
    // colour, and a new one has to do so too.
    paint(pen);
    harden(pen);
    // Without a type `toDataURL` gives PNG data, whatever the ending of the name. It has to be
    // taken now, before the next painter covers the canvas.
    const file: FileNode = { type: 'file', name, icon: 'file-bmp', app: 'paint', date, content: canvas.toDataURL() };
    // The generator rests here until the next picture is asked for, so the caller decides when the
    // work goes on.
    yield [`${folder}/${name}`, file];
  }
}
