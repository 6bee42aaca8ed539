/*
 * Paints the pictures that the clip lays on its things and over its image, with the pen of a 2D
 * canvas. TEXTURES at the end ties a name to a width, a height, a painter and, where needed,
 * options; the painter receives the pen with that width and height. Several painters use fixed
 * pixel places, so their size in the table and their code must change together. Random marks come
 * from rand with a fixed seed, taken one number after another, so an added or moved call of g
 * shifts the marks that follow.
 */
import { letters, soft } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;
const { floor, PI } = Math;

// ── Melons ──

const drawDroneFace: TexturePainter = (pen, w, h) => {
  // The ground stays transparent, so only eyes, cheeks and mouth cover what lies below.
  pen.clearRect(0, 0, w, h);
  const oval = (x: number, y: number, rx: number, ry: number, colour: string) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(x, y, rx, ry, 0, 0, 2 * PI);
    pen.fill();
  };
  // The places are pixels of a 128 wide picture: 44 and 84 lie 20 to either side of the middle at
  // 64, as the cheeks at 26 and 102 lie 38 from it.
  for (const x of [44, 84]) {
    oval(x, 58, 9, 13, '#1a1a14');
    oval(x - 3, 52, 4, 4, '#ffffff');
  }
  for (const x of [26, 102]) oval(x, 76, 9, 5, '#ff9aa6');
  pen.strokeStyle = '#1a1a14';
  pen.lineWidth = 4;
  pen.lineCap = 'round';
  pen.beginPath();
  pen.moveTo(56, 80);
  // The curve does not reach its control point: between ends at 80 and a control at 88 it sinks to
  // 84.
  pen.quadraticCurveTo(64, 88, 72, 80);
  pen.stroke();
};

/** The net on a melon's skin, as one sees it on a picture of one. */
export function drawFruitArt(pen: Pen, x: number, y: number, R: number, seed: number): void {
  const g = rand(seed);
  pen.save();
  pen.fillStyle = '#e4f4d4';
  pen.beginPath();
  pen.arc(x, y, R, 0, 2 * PI);
  pen.fill();
  // The clip holds the net inside the disc. It belongs to the saved state, so restore must follow
  // before anything is painted outside.
  pen.clip();
  pen.strokeStyle = '#ffffff';
  pen.lineWidth = 2;
  for (let at = 0; at < 44; at++) {
    // The distance is spread evenly along the radius, not over the area, so the arcs lie closer
    // together towards the middle.
    const [a, d] = [2 * PI * g(), R * g()];
    // Arcs have a radius of 6 to 15 pixels whatever R is, and run for a quarter to three quarters
    // of a circle. On a small fruit, such as R = 11 in drawIsoHud, one arc can be as large as the
    // fruit.
    const [radius, end] = [6 + 9 * g(), PI * (0.5 + g())];
    pen.beginPath();
    pen.arc(x + Math.cos(a) * d, y + Math.sin(a) * d, radius, 0, end);
    pen.stroke();
  }
  // The clip has to go before the outline is drawn, or the outer half of the 3 pixel line would be
  // cut off. The outline's own colour and width stay on the pen afterwards.
  pen.restore();
  pen.strokeStyle = '#7a8a5a';
  pen.lineWidth = 3;
  pen.beginPath();
  pen.arc(x, y, R, 0, 2 * PI);
  pen.stroke();
}

/** The same net all around. */
const drawNet: TexturePainter = (pen, w, h) => {
  const g = rand(23);
  pen.fillStyle = '#c4dc9c';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = '#f6f4dc';
  pen.lineCap = 'round';
  const columns = 7;
  const rows = 8;
  // A fixed shift for each of the 56 knots, up to 6 pixels sideways and 5 up or down. They are
  // drawn beforehand because several threads ask for the same knot and must meet in one point.
  const knots = Array.from({ length: columns * rows }, () => [(g() - 0.5) * 12, (g() - 0.5) * 10] as const);
  const knot = (column: number, row: number): [number, number] => {
    // The remainder of a negative number is negative in JavaScript, hence the second one: row -1
    // becomes -1 + 8 = 7, and column 7 becomes 0.
    const [dx, dy] = knots[(((row % rows) + rows) % rows) * columns + (((column % columns) + columns) % columns)]!;
    // Only the shift wraps around, the place itself runs on: at a width of 256, column 7 of row 0
    // lies at 256 plus the shift of column 0. Odd rows stand half a column aside.
    return [((column + (row % 2) / 2) * w) / columns + dx, (row * h) / rows + dy];
  };
  // Starting one knot outside and ending one beyond brings in threads that cross the edges of the
  // picture.
  for (let row = -1; row <= rows; row++)
    for (let column = -1; column <= columns; column++) {
      const [x, y] = knot(column, row);
      // A knot ties itself to its right neighbour and to two knots below, so no thread is drawn
      // twice. Because odd rows stand half a column to the right, column 2 of row 1 lies at 2.5
      // and goes to columns 3 and 2 of row 2.
      for (const [c, r] of [
        [column + 1, row],
        [column + (row % 2 ? 1 : 0), row + 1],
        [column - (row % 2 ? 0 : 1), row + 1],
      ] as const) {
        const [nx, ny] = knot(c, r);
        pen.lineWidth = 2 + 2 * g();
        pen.beginPath();
        pen.moveTo(x, y);
        pen.quadraticCurveTo((x + nx) / 2 + (g() - 0.5) * 8, (y + ny) / 2 + (g() - 0.5) * 8, nx, ny);
        pen.stroke();
      }
    }
};

// ── Surfaces ──

const drawTatami: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#b8d2c4';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#9cbaaa';
  // Two pixels of ground and one darker line, over and over, make the straw.
  for (let y = 0; y < h; y += 3) pen.fillRect(0, y, w, 1);
  pen.fillStyle = '#34485a';
  // The cloth border runs along the top and the left only; where copies lie side by side, one
  // border stands at each seam.
  pen.fillRect(0, 0, w, 9);
  pen.fillRect(0, 0, 9, h);
  pen.fillStyle = '#8aa6d8';
  // The marks are 3 pixels thick and start 3 pixels in, so they lie in the middle of the 9 pixel
  // border.
  for (let x = 4; x < w; x += 10) pen.fillRect(x, 3, 4, 3);
  for (let y = 4; y < h; y += 10) pen.fillRect(3, y, 3, 4);
};

const drawShoji: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f4f0e4';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#4a3422';
  // Bars at 0 and at the far edge are half cut off, and two copies side by side make them whole
  // again. That needs a width divisible by 32 and a height divisible by 42, as 128 and 126 are.
  for (let x = 0; x <= w; x += 32) pen.fillRect(x - 2, 0, 4, h);
  for (let y = 0; y <= h; y += 42) pen.fillRect(0, y - 2, w, 4);
  pen.fillRect(0, 0, 6, h);
  pen.fillRect(w - 6, 0, 6, h);
};

const drawBrick: TexturePainter = (pen, w, h) => {
  const g = rand(31);
  pen.fillStyle = '#5a4a58';
  pen.fillRect(0, 0, w, h);
  // A row takes 12 pixels and a brick 24, with odd rows pushed half a brick to the left. The stone
  // itself is 22 by 10, which leaves joints of 2 pixels. At 192 by 192, eight bricks and sixteen
  // rows fit exactly.
  for (let row = 0; row * 12 < h; row++)
    for (let x = row % 2 ? -12 : 0; x < w; x += 24) {
      const k = 0.8 + 0.3 * g();
      pen.fillStyle = `rgb(${floor(160 * k)},${floor(84 * k)},${floor(78 * k)})`;
      pen.fillRect(x + 1, row * 12 + 1, 22, 10);
    }
  pen.fillStyle = '#3a4a30';
  for (let moss = 0; moss < 26; moss++) pen.fillRect(g() * w, g() * h, 2 + 5 * g(), 8 + 30 * g());
};

const drawGlass: TexturePainter = (pen, w, h) => {
  const fill = pen.createLinearGradient(0, 0, w, h);
  fill.addColorStop(0, '#7a9ae0');
  fill.addColorStop(1, '#2a3a78');
  pen.fillStyle = fill;
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#1a2240';
  for (let x = 0; x < w; x += 16) pen.fillRect(x, 0, 2, h);
  for (let y = 0; y < h; y += 10) pen.fillRect(0, y, w, 1);
  pen.fillStyle = '#b8c8f0';
  // The bright streak comes last, so it runs over the thin cross lines.
  pen.fillRect(22, 0, 8, h);
};

const drawLed: TexturePainter = (pen, w, h) => {
  const fill = pen.createLinearGradient(0, 0, 0, h);
  fill.addColorStop(0, '#ffffff');
  fill.addColorStop(1, '#7a7a7a');
  pen.fillStyle = fill;
  pen.fillRect(0, 0, w, h);
  const g = rand(44);
  for (let dot = 0; dot < 700; dot++) {
    pen.fillStyle = g() < 0.5 ? '#ffffff' : '#4a4a4a';
    // Rounding down to steps of 4 puts the 3 pixel dots on a grid with a gap of 1 between them. At
    // 256 by 128 there are 64 by 32 places for 700 dots, and a later dot covers an earlier one.
    pen.fillRect(floor((g() * w) / 4) * 4, floor((g() * h) / 4) * 4, 3, 3);
  }
};

export const neonWord = 'ЕЩЁ';
const drawNeonWord: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#000';
  // The sign is drawn additively in the room, where black adds nothing, so the ground vanishes and
  // the letters remain.
  pen.fillRect(0, 0, w, h);
  pen.font = 'bold 112px Arial, "Liberation Sans", sans-serif';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  // Bright enough to read, and no brighter: what shines runs over its edges.
  pen.shadowColor = '#c01a6a';
  pen.shadowBlur = 12;
  pen.fillStyle = '#ff5aa4';
  pen.fillText(neonWord, w / 2, h / 2 + 4);
};

/** A record: grooves, a label, and light on them. */
const drawRecord: TexturePainter = (pen, w) => {
  const middle = w / 2;
  pen.clearRect(0, 0, w, w);
  const disc = (radius: number, colour: string) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(middle, middle, radius, 0, 2 * PI);
    pen.fill();
  };
  disc(middle, '#17161c');
  pen.strokeStyle = '#34323c';
  // With a middle of 128 the grooves run from about 54 to 122 pixels, 4 apart, which leaves the
  // label free inside.
  for (let radius = middle * 0.42; radius < middle * 0.96; radius += 4) {
    pen.lineWidth = 1;
    pen.beginPath();
    pen.arc(middle, middle, radius, 0, 2 * PI);
    pen.stroke();
  }
  pen.fillStyle = 'rgba(255,255,255,0.16)';
  // Two opposite wedges of light. They are part of the picture and therefore turn with the record,
  // which makes its turning visible.
  for (const angle of [0.5, 0.5 + PI]) {
    pen.beginPath();
    pen.moveTo(middle, middle);
    pen.arc(middle, middle, middle * 0.95, angle, angle + 0.3);
    pen.fill();
  }
  // The label covers the points of the wedges, and the hole is set on top of the label, so this
  // order matters.
  drawFruitArt(pen, middle, middle, middle * 0.36, 8);
  disc(4, '#17161c');
};

/** Paper strips on a diner's wall. */
const drawMenu =
  (text: string): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = '#fbf4de';
    pen.fillRect(0, 0, w, h);
    pen.strokeStyle = '#d83a2c';
    pen.lineWidth = 5;
    pen.strokeRect(4, 4, w - 8, h - 8);
    // Spreading the text gives whole signs, which then stand one below another. Four signs at a
    // height of 256 have their middles at about 43, 100, 156 and 213, with equal space above and
    // below. Their size follows the width of the strip until there are so many signs that the
    // height is the tighter limit.
    const words = [...text];
    words.forEach((letter, at) => {
      letters(
        pen,
        letter,
        w / 2,
        (h * (at + 0.75)) / (words.length + 0.5),
        Math.min(w * 0.62, (h / words.length) * 0.9),
        '#2a2430',
      );
    });
  };
const drawSign =
  (text: string, ground: string, ink: string): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = ground;
    pen.fillRect(0, 0, w, h);
    letters(pen, text, w / 2, h / 2, h * 0.64, ink, { width: w * 0.9 });
  };

const drawHeart: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  pen.fillStyle = '#ff5a8a';
  pen.strokeStyle = '#ffffff';
  pen.lineWidth = w * 0.06;
  pen.beginPath();
  pen.moveTo(w / 2, h * 0.85);
  // Control points may lie outside the picture: with one at -0.1 of the width, the curve still
  // turns back at about 0.15.
  pen.bezierCurveTo(-w * 0.1, h * 0.45, w * 0.2, h * 0.05, w / 2, h * 0.32);
  pen.bezierCurveTo(w * 0.8, h * 0.05, w * 1.1, h * 0.45, w / 2, h * 0.85);
  pen.fill();
  pen.stroke();
};

const drawScribble: TexturePainter = (pen, w, h) => {
  const g = rand(12);
  pen.fillStyle = '#f4f2ea';
  pen.fillRect(0, 0, w, h);
  pen.lineWidth = 4;
  pen.lineCap = 'round';
  pen.strokeStyle = '#2a2a34';
  for (let line = 0; line < 9; line++) {
    pen.beginPath();
    pen.moveTo(g() * w, g() * h);
    for (let point = 0; point < 6; point++) pen.quadraticCurveTo(g() * w, g() * h, g() * w, g() * h);
    // One path is laid down as a whole, so a line does not darken where it crosses itself, but
    // different lines do where they meet.
    pen.globalAlpha = 0.2;
    pen.stroke();
  }
  // Full strength must be back before the melons, which would otherwise be painted at 0.2 as well.
  pen.globalAlpha = 1;
  for (let at = 0; at < 7; at++) drawFruitArt(pen, g() * w, g() * h, 14 + g() * 20, at + 3);
};

/** Soft glow for lamps and light. */
const drawSpot: TexturePainter = (pen, w, h) => soft(pen, w / 2, h / 2, w / 2, h / 2, '#ffffff', 1);

// ── Finders of cameras ──

export function osd(pen: Pen, text: string, x: number, y: number, size: number, colour = '#f2f2f2'): void {
  pen.font = `bold ${size}px "Courier New", Courier, monospace`;
  pen.textAlign = 'left';
  pen.textBaseline = 'middle';
  pen.lineJoin = 'round';
  pen.strokeStyle = '#0c0c14';
  pen.lineWidth = 3;
  // The dark outline goes first and the letter over it, so that about 1.5 pixels remain as a rim
  // and the letter keeps its shape. The pen's settings are not put back.
  pen.strokeText(text, x, y);
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
}

export function battery(pen: Pen, x: number, y: number, full: number): void {
  const box = (colour: string, left: number, top: number, w: number, h: number) => {
    pen.fillStyle = colour;
    pen.fillRect(left, top, w, h);
  };
  box('#000', x - 6, y - 2, 42, 17);
  box('#fff', x, y, 34, 13);
  box('#fff', x - 4, y + 4, 4, 5);
  box('#000', x + 2, y + 2, 30, 9);
  // Bars fill up from the right, away from the knob. There is room for four, at x + 25, 18, 11 and
  // 4; a fifth would stick out of the case, and full is not limited here.
  for (let bar = 0; bar < full; bar++) box('#fff', x + 25 - 7 * bar, y + 3, 5, 7);
}

const drawVhsHud: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  const light = '#f0f0e8';
  osd(pen, 'CH', 26, 38, 18, light);
  osd(pen, '5', 86, 38, 18, light);
  pen.fillStyle = '#000';
  pen.fillRect(452, 48, 26, 16);
  pen.fillStyle = light;
  pen.fillRect(454, 50, 22, 12);
  pen.fillStyle = '#000';
  for (const x of [459, 471]) {
    pen.beginPath();
    pen.arc(x, 56, 3, 0, 2 * PI);
    pen.fill();
  }
  osd(pen, 'COUNT', 30, 232, 16, light);
  pen.fillStyle = light;
  for (const [x, wide] of [
    [32, 14],
    [52, 6],
    [64, 14],
  ] as const)
    pen.fillRect(x, 246, wide, 3);
};

const drawVhsRedHud: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  // Colours are added up: where the red, green and blue copies overlap they give white, and the
  // shifts of 3 pixels leave coloured fringes at the sides.
  pen.globalCompositeOperation = 'lighter';
  pen.font = 'bold 18px "Courier New", Courier, monospace';
  pen.textBaseline = 'middle';
  for (const [colour, dx, dy] of [
    ['#ff2424', -3, 0],
    ['#24ff4a', 0, -1],
    ['#3a64ff', 3, 1],
  ] as const) {
    pen.fillStyle = colour;
    pen.fillText('CH  5', 26 + dx, 38 + dy);
    pen.fillText('COUNT', 30 + dx, 232 + dy);
    pen.fillText('00:00:12:15', 356 + dx, 250 + dy);
  }
};

/** The finder of the melon that films: it sees melons everywhere. */
const drawIsoHud: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  osd(pen, 'ISO 400', 26, 30, 16);
  osd(pen, 'F 2.8', 26, 50, 16);
  battery(pen, 452, 24, 3);
  osd(pen, 'ДЫНЯ', 26, 250, 16, '#b8f08a');
  drawFruitArt(pen, 100, 250, 11, 5);
  pen.strokeStyle = '#f2f2f2';
  pen.lineWidth = 2;
  // Each corner gives its place and the directions in which its two arms point inwards. The frame
  // goes from 176 to 336 and from 74 to 214, so its middle is that of the picture, 256 and 144.
  for (const [x, y, dx, dy] of [
    [176, 74, 1, 1],
    [336, 74, -1, 1],
    [176, 214, 1, -1],
    [336, 214, -1, -1],
  ] as const) {
    pen.beginPath();
    pen.moveTo(x + 22 * dx, y);
    pen.lineTo(x, y);
    pen.lineTo(x, y + 22 * dy);
    pen.stroke();
  }
  pen.fillStyle = '#ff3a3a';
  pen.beginPath();
  pen.arc(344, 32, 6, 0, 2 * PI);
  pen.fill();
  osd(pen, 'REC', 358, 33, 16, '#ff8a8a');
};

const drawIsoGrid: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#000';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#3a3a3a';
  for (let x = 0; x < w; x += 24) pen.fillRect(x, 0, 1, h);
  for (let y = 0; y < h; y += 24) pen.fillRect(0, y, w, 1);
  pen.strokeStyle = '#4a4a4a';
  pen.lineWidth = 2;
  pen.beginPath();
  pen.arc(256, 144, 70, 0, 2 * PI);
  pen.stroke();
};

/** All signs that a timecode can show. */
export const DIGITS = '0123456789:';
const drawDigits: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  pen.font = 'bold 22px "Courier New", Courier, monospace';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.lineJoin = 'round';
  // Each sign has a cell of 20 pixels, in the order of DIGITS: the colon, at index 10, is centred
  // at 210. Whoever cuts out a sign must count in the same order.
  [...DIGITS].forEach((sign, at) => {
    pen.strokeStyle = '#0c0c14';
    pen.lineWidth = 3;
    pen.strokeText(sign, 20 * at + 10, 17);
    pen.fillStyle = '#f2f2f2';
    pen.fillText(sign, 20 * at + 10, 17);
  });
};

const drawNoise: TexturePainter = (pen, w, h) => {
  const g = rand(61);
  pen.fillStyle = '#000';
  pen.fillRect(0, 0, w, h);
  // At 256 by 32 this makes 2458 flat dashes of 1 to 5 pixels, in greys from 90 to 254.
  for (let at = 0; at < w * h * 0.3; at++) {
    const tone = floor(90 + 165 * g());
    pen.fillStyle = `rgb(${tone},${tone},${tone})`;
    pen.fillRect(floor(g() * w), floor(g() * h), 1 + floor(g() * 5), 1);
  }
};

const clamp = { clamp: true } as const;
/**
 * The painters of the finders rely on this size of 512 by 288 for their fixed places.
 */
const finder = (painter: TexturePainter) => [512, 288, painter, { clamp: true, mipmaps: false }] as const;
/**
 * A name that ends in a colon holds a function instead of a picture: it makes the entry from a
 * text, as for "menu:ЕЩЁ", which the counter asks for.
 */
export const TEXTURES: TextureEntries = {
  net: [256, 256, drawNet],
  droneFace: [128, 128, drawDroneFace, clamp],
  tatami: [128, 128, drawTatami],
  shoji: [128, 126, drawShoji],
  brick: [192, 192, drawBrick],
  glass: [64, 80, drawGlass],
  led: [256, 128, drawLed],
  neon: [512, 192, drawNeonWord, clamp],
  name: [
    512,
    64,
    (pen, w, h) => letters(pen, 'ТРОНДЕЛЬ', w / 2, h / 2, h * 0.7, '#dff5a0', { spacing: 14, weight: 900 }),
    clamp,
  ],
  record: [256, 256, drawRecord, clamp],
  heart: [64, 64, drawHeart, clamp],
  scribble: [512, 288, drawScribble, clamp],
  spot: [64, 64, drawSpot, clamp],
  'menu:': (text) => [64, 256, drawMenu(text), clamp],
  'sign:': (text) => [256, 64, drawSign(text, '#d83a2c', '#fff6dc'), clamp],
  'hud:vhs': finder(drawVhsHud),
  'hud:vhsRed': finder(drawVhsRedHud),
  'hud:iso': finder(drawIsoHud),
  isoGrid: finder(drawIsoGrid),
  digits: [20 * DIGITS.length, 34, drawDigits, { clamp: true, mipmaps: false }],
  noise: [256, 32, drawNoise],
};
