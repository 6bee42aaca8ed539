/*
 * Paints the pictures of the disc in code and hands them out as data addresses. Some are drawn
 * here from a few helpers for ovals, polygons and lines; the others are single frames of the
 * magazine's clips, enlarged. `galleryAddress` gives each painting a fresh canvas, runs its
 * `paint` once and keeps the result, so a painter may leave the pen's colours and widths changed.
 * Scattered details come from generators with fixed seeds, which makes a picture come out the same
 * whenever it is painted.
 */
import { fillBox } from '../../lib/canvas.ts';
import { mulberry32 } from '../../lib/random.ts';
import { clips, filmSize } from './magazine.ts';

type Pen = CanvasRenderingContext2D;

export interface Painting {
  /** Name of its file. */
  file: string;
  title: string;
  author: string;
  /**
   * Expects a pen on an empty canvas of `gallerySize`, and must finish at once: the canvas is read
   * as soon as this returns.
   */
  paint(pen: Pen): void;
}

export const gallerySize = { width: 320, height: 240 };
const { width, height } = gallerySize;

/**
 * Spreads the colours evenly from top to bottom over the whole picture, so it has to come first.
 * Three colours stand at 0, 0.5 and 1. At least two are needed: with one, 0 / 0 is not a number
 * and `addColorStop` throws.
 */
function sky(pen: Pen, ...colours: string[]): void {
  const gradient = pen.createLinearGradient(0, 0, 0, height);
  for (const [index, colour] of colours.entries()) gradient.addColorStop(index / (colours.length - 1), colour);
  pen.fillStyle = gradient;
  pen.fillRect(0, 0, width, height);
}
/**
 * The sizes are radii, not full widths, and x and y are the centre. Without `h` the result is a
 * circle.
 */
const oval = (pen: Pen, colour: string, x: number, y: number, w: number, h = w) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, w, h, 0, 0, Math.PI * 2);
  pen.fill();
};
/**
 * On an empty path the first `lineTo` acts as a `moveTo`, so no separate start is needed. Filling
 * closes the outline by itself, and the last point need not repeat the first.
 */
const shape = (pen: Pen, colour: string, ...points: [number, number][]) => {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.fill();
};
/**
 * Unlike a filled shape, a stroked path stays open between its last and first points.
 */
const line = (pen: Pen, colour: string, thickness: number, ...points: [number, number][]) => {
  pen.strokeStyle = colour;
  pen.lineWidth = thickness;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.stroke();
};
/**
 * The y is the baseline of the text, not its top.
 */
const write = (pen: Pen, colour: string, font: string, text: string, x: number, y: number) => {
  pen.fillStyle = colour;
  pen.font = font;
  pen.fillText(text, x, y);
};

/**
 * All offsets are multiplied by `size` and counted from the middle of the body, so the sheep grows
 * around x and y. It always faces right.
 */
export function sheep(pen: Pen, x: number, y: number, size: number, wool = '#ffffff'): void {
  const dot = (dx: number, dy: number, w: number, h = w, colour = wool) =>
    oval(pen, colour, x + dx * size, y + dy * size, w * size, h * size);
  for (const leg of [-14, -7, 8, 15]) fillBox(pen, '#201810', x + leg * size, y + 10 * size, 3.4 * size, 15 * size);
  // A grey ring goes under the wool. Its dots are wider, 9.4 against 8.6, and sit 1 or 2 units
  // lower, so a rim of shadow stays visible, thickest along the belly. Painted after the wool it
  // would cover it.
  for (const [dx, dy] of [
    [-17, 0],
    [-10, -9],
    [0, -12],
    [10, -9],
    [17, 0],
    [10, 8],
    [0, 10],
    [-10, 8],
  ] as const) {
    dot(dx, dy, 9.4, 9.4, '#b8b0a0');
  }
  for (const [dx, dy] of [
    [-17, -1],
    [-10, -10],
    [0, -13],
    [10, -10],
    [17, -1],
    [10, 6],
    [0, 8],
    [-10, 6],
    [0, -2],
  ] as const) {
    dot(dx, dy, 8.6);
  }
  // Head, ear, forelock and eye follow the wool because they overlap it.
  dot(25, -9, 8, 9.5, '#302418');
  dot(17, -14, 5, 2.6, '#302418');
  dot(25, -18, 7, 4.6);
  dot(28, -11, 2.1, 2.1, '#ffffff');
  dot(28.6, -11, 1, 1, '#000000');
}

const cover = (pen: Pen) => {
  sky(pen, '#f05818', '#ffb030', '#ffe890');
  for (let ray = 0; ray < 12; ray++) {
    // Twelve rays start 30 degrees apart and each is 0.24 radians wide, nearly 14 degrees, so a
    // little less than half of the sky is lightened. A length of 300 passes even the farthest
    // corner, which is about 219 from the centre.
    const angle = (ray / 12) * Math.PI * 2;
    shape(
      pen,
      'rgb(255 255 255 / 16%)',
      [160, 150],
      [160 + Math.cos(angle) * 300, 150 + Math.sin(angle) * 300],
      [160 + Math.cos(angle + 0.24) * 300, 150 + Math.sin(angle + 0.24) * 300],
    );
  }
  oval(pen, '#40701c', 160, 300, 260, 104);
  oval(pen, '#588c28', 130, 308, 240, 104);
  sheep(pen, 150, 160, 2.3);
  fillBox(pen, '#901808', 0, 0, width, 43);
  write(pen, '#ffe040', 'bold 40px Arial, sans-serif', 'PLAYMOOR', 10, 36);
  write(pen, '#ffffff', 'bold 12px Arial, sans-serif', '№ 9', 280, 18);
  write(pen, '#ffffff', 'bold 12px Arial, sans-serif', '+ CD', 280, 34);
  write(pen, '#401000', 'bold 13px Arial, sans-serif', 'ПОЧЕМУ ОВЦА?', 8, 64);
  write(pen, '#401000', '12px Arial, sans-serif', 'Ответ на с. 64', 8, 79);
};

const pineModem = (pen: Pen) => {
  // The trees depend on the order of the `random()` calls as well as on the seed. One more call in
  // the loops moves every tree after it.
  const random = mulberry32(56);
  sky(pen, '#f8c890', '#f8e8c0', '#a8c8a0');
  oval(pen, '#fff4c8', 238, 66, 20);
  for (const [depth, colour] of [
    [0, '#88a890'],
    [1, '#587c60'],
    [2, '#2c5438'],
  ] as const) {
    // Rows run from far to near, with 14, 12 and 10 trees, each row lower, larger and darker, so
    // that nearer trees cover the farther ones.
    for (let tree = 0; tree < 14 - depth * 2; tree++) {
      const x = random() * width;
      const foot = 176 + depth * 12;
      const tall = 56 + depth * 34 + random() * 26;
      fillBox(pen, '#5c3c24', x - 1 - depth, foot - 14, 2 + depth * 2, 18);
      for (let branch = 0; branch < 5; branch++) {
        const at = foot - 8 - (branch / 5) * tall;
        // Tiers narrow upwards: in the far row the half width falls from 9 at the bottom to 3 at
        // the top. Each triangle is a third of `tall` high but tiers are a fifth apart, so they
        // overlap without gaps.
        const half = (1 - branch / 6) * (9 + depth * 7);
        shape(pen, colour, [x - half, at], [x, at - tall / 3], [x + half, at]);
      }
    }
  }
  // Painted after the trees, so the ground hides the trunks of the nearer rows below y = 188.
  fillBox(pen, '#486838', 0, 188, width, 52);
  // The machine itself, with dew on its lamps.
  shape(pen, '#282c30', [88, 196], [108, 178], [236, 178], [252, 196]);
  fillBox(pen, '#3c4248', 88, 196, 164, 24);
  for (let lamp = 0; lamp < 9; lamp++) {
    const isLit = [0, 2, 3, 6, 8].includes(lamp);
    // A lit lamp gets a translucent halo of radius 6. For a dark one the radius is 2, and the lamp
    // of 2.5 drawn next covers it.
    oval(pen, isLit ? 'rgb(255 70 40 / 40%)' : '#401410', 102 + lamp * 16, 207, isLit ? 6 : 2);
    oval(pen, isLit ? '#ff6040' : '#601c14', 102 + lamp * 16, 207, 2.5);
  }
  line(pen, '#282c30', 3, [252, 210], [276, 206], [290, 218], [330, 212]);
  for (let mist = 0; mist < 5; mist++)
    oval(pen, 'rgb(255 255 255 / 20%)', 40 + mist * 66, 184 + (mist % 2) * 12, 52, 6);
};

const ninthByte = (pen: Pen) => {
  const random = mulberry32(9);
  sky(pen, '#04081c', '#0c2040', '#102848');
  for (let star = 0; star < 90; star++) fillBox(pen, '#ffffff', random() * width, random() * 120, 1, 1);
  for (let x = 0; x < width; x += 2) {
    // Two waves of different length keep the upper edge from looking regular. It stays between 14
    // and 54.
    const top = 34 + Math.sin(x / 31) * 14 + Math.sin(x / 13) * 6;
    // Gradient coordinates belong to the canvas, not to the rectangle being filled, so each strip
    // of 2 pixels needs its own, starting at its own `top`.
    const gradient = pen.createLinearGradient(0, top, 0, top + 70);
    gradient.addColorStop(0, 'rgb(90 255 170 / 0%)');
    gradient.addColorStop(0.25, 'rgb(90 255 170 / 55%)');
    gradient.addColorStop(1, 'rgb(120 90 255 / 0%)');
    pen.fillStyle = gradient;
    pen.fillRect(x, top, 2, 70);
  }
  fillBox(pen, '#061020', 0, 158, width, 82);
  // Front, then top, then side. The back edge is shifted right by 0.35 and up by 0.3 of the size:
  // for 18 that is 6.3 and 5.4, which fits the 26 pixels from one cube to the next.
  const cube = (x: number, y: number, size: number, [front, side, top]: readonly [string, string, string]) => {
    fillBox(pen, front, x, y, size, size);
    shape(pen, top, [x, y], [x + size * 0.35, y - size * 0.3], [x + size * 1.35, y - size * 0.3], [x + size, y]);
    shape(
      pen,
      side,
      [x + size, y],
      [x + size * 1.35, y - size * 0.3],
      [x + size * 1.35, y + size * 0.7],
      [x + size, y + size],
    );
  };
  for (let byte = 0; byte < 8; byte++) cube(14 + byte * 26, 150, 18, ['#58687c', '#38485c', '#8898ac']);
  // The circles overlap, so the glow grows towards the middle: one layer gives 16%, all three 1 -
  // 0.84 ** 3, about 41%.
  for (const radius of [44, 32, 22]) oval(pen, 'rgb(255 220 90 / 16%)', 270, 146, radius);
  cube(254, 128, 28, ['#ffd048', '#c08818', '#fff0a8']);
  for (let ripple = 0; ripple < 26; ripple++) {
    const y = 176 + ripple * 2.4;
    // Half widths run from 5 to 25, and the middle strays up to 7 from x = 270, below the bright
    // cube.
    const half = 5 + random() * 20;
    fillBox(pen, 'rgb(255 208 72 / 45%)', 270 - half + (random() - 0.5) * 14, y, half * 2, 1);
    fillBox(pen, 'rgb(120 160 200 / 30%)', random() * 230, y, 12 + random() * 14, 1);
  }
};

const rooks = (pen: Pen) => {
  const random = mulberry32(1998);
  sky(pen, '#a8c4d8', '#d8dcd8', '#e8e4d8');
  fillBox(pen, '#f0f0ec', 0, 168, width, 72);
  for (let puddle = 0; puddle < 5; puddle++) oval(pen, '#98b4c4', 30 + puddle * 70, 192 + (puddle % 3) * 15, 26, 5);
  // The telephone exchange with its dishes, where others would have painted a church.
  fillBox(pen, '#c8a070', 186, 112, 88, 62);
  fillBox(pen, '#a88050', 186, 106, 88, 7);
  // Ten windows in two rows: the remainder by 5 gives the column, the whole part the row.
  for (let pane = 0; pane < 10; pane++)
    fillBox(pen, '#486880', 193 + (pane % 5) * 16, 122 + Math.floor(pane / 5) * 22, 9, 12);
  line(pen, '#606060', 2, [230, 106], [230, 58]);
  for (const y of [64, 76]) line(pen, '#606060', 2, [218, y], [242, y]);
  oval(pen, '#f0f0f0', 250, 98, 11, 8);
  for (const x of [34, 78, 128, 300]) {
    fillBox(pen, '#f4f0e8', x, 30, 7, 150);
    for (let mark = 0; mark < 9; mark++) fillBox(pen, '#302c28', x + random() * 3, 36 + mark * 15, 4, 3);
    for (let twig = 0; twig < 12; twig++) {
      const y = 30 + twig * 7;
      const side = twig % 2 ? 1 : -1;
      // Twigs leave the trunk at y + 14 and end at y or up to 10 higher, so they point upwards,
      // left and right in turn.
      line(pen, '#584838', 1, [x + 3, y + 14], [x + 3 + side * (12 + random() * 16), y - random() * 10]);
    }
    oval(pen, '#483020', x + 12, 44, 9, 5);
    oval(pen, '#483020', x - 8, 70, 8, 4);
  }
  // These hang in curves, which `line` cannot draw. Both end at x = 230, on the mast of the
  // exchange.
  for (const sag of [0, 8]) {
    pen.strokeStyle = '#303030';
    pen.lineWidth = 1;
    pen.beginPath();
    pen.moveTo(0, 88 + sag);
    pen.quadraticCurveTo(110, 118 + sag, 230, 64 + sag);
    pen.stroke();
  }
  // The first six birds are placed by hand near the upper wire: at x = 92 it hangs at about 98.5,
  // and the bird there is at 99. If the curve moves, they must move too. The last three stand on
  // the snow.
  for (const [x, y] of [
    [20, 87],
    [46, 93],
    [62, 96],
    [92, 99],
    [106, 99],
    [150, 91],
    [60, 180],
    [100, 200],
    [150, 188],
  ] as const) {
    oval(pen, '#181820', x, y, 6, 4);
    oval(pen, '#181820', x + 6, y - 4, 3);
    shape(pen, '#a0a0a0', [x + 8, y - 5], [x + 13, y - 3], [x + 8, y - 3]);
    line(pen, '#181820', 2, [x - 5, y], [x - 11, y + 3]);
  }
  write(pen, '#c02020', 'bold 13px "Comic Sans MS", "Comic Neue", cursive', 'Олег 9 лет', 236, 230);
};

const blackSquare = (pen: Pen) => {
  sky(pen, '#f8f4ec', '#ece8dc');
  const random = mulberry32(1);
  pen.lineWidth = 2;
  // The black is built from 210 steep strokes, half to fully opaque, that overlap across 150
  // pixels. Their uneven ends, up to 8 apart, make the ragged edges.
  for (let stroke = 0; stroke < 210; stroke++) {
    const x = 70 + random() * 150;
    line(
      pen,
      `rgb(10 10 10 / ${50 + random() * 50}%)`,
      3,
      [x, 46 + random() * 8],
      [x + (random() - 0.5) * 30, 194 + random() * 8],
    );
  }
  shape(pen, '#e8a020', [226, 190], [290, 126], [302, 138], [238, 202]);
  shape(pen, '#f8d8a8', [226, 190], [220, 208], [238, 202]);
  shape(pen, '#101010', [222, 202], [220, 208], [226, 206]);
  fillBox(pen, '#e05070', 292, 122, 12, 12);
  write(pen, '#303030', '13px Arial, sans-serif', 'Помогли.', 70, 224);
};

/** One moment of a film, as large as a painting. */
const still = (index: number, seconds: number) => (pen: Pen) => {
  // Films are painted at their own size first. Scaling the pen would not do, because
  // `putImageData`, which two of the clips rely on, ignores transforms.
  const frame = document.createElement('canvas');
  Object.assign(frame, filmSize);
  clips[index]!.paint(frame.getContext('2d')!, seconds);
  // Must come before `drawImage`, or the doubled pixels would be blurred.
  pen.imageSmoothingEnabled = false;
  pen.fillStyle = '#000000';
  pen.fillRect(0, 0, width, height);
  // A frame of 160 × 100 doubles to 320 × 200, which leaves black bars of 20 above and below.
  pen.drawImage(frame, 0, 20, width, 200);
};

/** Pictures of the magazine's disc: its cover, the paintings of its readers, and moments of its films. */
export const gallery: readonly Painting[] = [
  { file: 'OBLOZHKA.BMP', title: 'Овца на обложке', author: 'главный художник', paint: cover },
  { file: 'MODEM.BMP', title: 'Утро в сосновом модеме', author: 'Рита П., Калуга', paint: pineModem },
  { file: 'BYTE_9.BMP', title: 'Девятый байт', author: 'А. Вязов, Мурманск', paint: ninthByte },
  { file: 'GRACHI.BMP', title: 'Грачи переподключились', author: 'Олег, 9 лет', paint: rooks },
  { file: 'KVADRAT.BMP', title: 'Чёрный квадрат', author: 'приз зрительских симпатий', paint: blackSquare },
  { file: 'SKULL_07.PCX', title: 'Skullhunt, коридор семь', author: 'кадр из ролика', paint: still(0, 4.7) },
  { file: 'FERN_02.PCX', title: 'Fernhunt 2: он вас услышал', author: 'кадр из ролика', paint: still(1, 5.2) },
  { file: 'NIGHT_3.PCX', title: 'Три часа ночи', author: 'кадр из ролика', paint: still(2, 6) },
];

/**
 * Keyed by the object itself, so a copy of a painting would be painted and stored again. Nothing
 * is removed; the addresses last as long as the page.
 */
const painted = new Map<Painting, string>();

/** A painting as a picture's address, painted when it is first asked for. */
export function galleryAddress(painting: Painting): string {
  let address = painted.get(painting);
  if (!address) {
    const canvas = document.createElement('canvas');
    Object.assign(canvas, gallerySize);
    painting.paint(canvas.getContext('2d')!);
    address = canvas.toDataURL();
    painted.set(painting, address);
  }
  return address;
}
