/*
 * Paints the pictures that the clip's walls, screens and things wear, each on a 2D canvas of a
 * given size. A painter gets the pen with the width and height, lays the ground first and covers
 * it layer by layer, so the order of calls decides what stays visible. Places are mostly shares of
 * w and h, while fine grain such as packs and snow is counted in pixels. Scattered details come
 * from a rand generator made afresh inside the painter, so adding or moving one draw shifts
 * whatever is drawn after it. TEXTURES at the end ties each key to a size, a painter and options,
 * and the places ask for pictures by that key.
 */
import { gradient, letters, soft, softened } from '#kits/films/painters.ts';
import { signs } from '#kits/films/signs.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;
const fill = (pen: Pen, colour: string | CanvasGradient, x: number, y: number, w: number, h: number) => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};
/**
 * The sweep ends at 7, a little past 2π (about 6.283), and the canvas then draws the full ellipse.
 * Without ry the shape is a circle, and turn is in radians.
 */
const blob = (pen: Pen, colour: string, x: number, y: number, rx: number, ry = rx, turn = 0) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 7);
  pen.fill();
};
/**
 * The path starts without moveTo: on an empty path the first lineTo only sets the starting point.
 * Later points join into one stroke, so a half-clear colour doesn't darken where the pieces meet.
 */
const line = (pen: Pen, colour: string, width: number, ...points: readonly (readonly [number, number])[]) => {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.lineCap = pen.lineJoin = 'round';
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.stroke();
};

export const texRain: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#1a2440'],
    [1, '#2a3a5a'],
  ]);
  const g = rand(71);
  for (let streak = 0; streak < 70; streak++) {
    // A streak is 0.05 to 0.14 of the height long, so one copy shifted up by h is enough. With h =
    // 256, y = 250 and long = 26 it runs to 276, and the copy from -6 to 20 fills in the missing
    // end.
    const [x, y, long] = [g() * w, g() * h, (0.05 + 0.09 * g()) * h];
    const colour = `rgba(190,215,245,${(0.25 + 0.4 * g()).toFixed(2)})`;
    // What leaves at the lower edge comes back at the upper one.
    for (const shift of [0, -h]) line(pen, colour, 1.4, [x, y + shift], [x - long * 0.12, y + shift + long]);
  }
};

const packColours = ['#d8402c', '#f0b428', '#3a7ac0', '#4a9a54', '#e87aa0', '#f0ece0', '#7a4a9a', '#e87828'];
export const texShelfPacks: TexturePainter = (pen, w, h) => {
  const g = rand(14);
  fill(pen, '#c8ccd0', 0, 0, w, h);
  // A shelf takes 32 rows: 26 of dark back, then from row 27 a pale edge 5 high that carries the
  // price tags. Packs stand on row 27 and are 15 to 24 high, so their tops stay 3 to 12 rows below
  // the start of their shelf. The height of 256 holds eight whole shelves.
  for (let y = 0; y < h; y += 32) {
    fill(pen, '#5a6470', 0, y, w, 26);
    // There is no step here because the body moves x on by the width of the pack and a gap of 1.
    // Stopping at w - 4 leaves the last pack at least 5 pixels, so its label, 4 narrower than the
    // pack, still has a width of 1.
    for (let x = 1; x < w - 4; ) {
      const wide = 8 + Math.floor(g() * 9);
      const high = 15 + Math.floor(g() * 10);
      const colour = packColours[Math.floor(g() * packColours.length)]!;
      fill(pen, colour, x, y + 27 - high, Math.min(wide, w - x), high);
      fill(pen, 'rgba(255,255,255,0.75)', x + 2, y + 27 - high * 0.66, Math.min(wide, w - x) - 4, 4);
      // When the last pack is cut at the edge this shadow falls outside the canvas, since it is
      // placed by the uncut width.
      fill(pen, 'rgba(0,0,0,0.22)', x + wide - 1, y + 27 - high, 1, high);
      x += wide + 1;
    }
    fill(pen, '#eef0f2', 0, y + 27, w, 5);
    for (let x = 4; x < w; x += 22) fill(pen, '#f8d83a', x, y + 28, 9, 3);
  }
};

/** The sun as one paints it who has not seen it for a while. */
const sunny: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#6cc4f4'],
    [1, '#d8f2ff'],
  ]);
  const [x, y, r] = [w * 0.68, h * 0.32, h * 0.15];
  // Twelve rays stand 30 degrees apart, turned by 0.1 radians so that none lies level. Each runs
  // from 1.3 to 1.85 radii, which leaves a gap of 0.3 radii round the disc painted afterwards.
  for (let ray = 0; ray < 12; ray++) {
    const angle = (ray / 12) * 2 * Math.PI + 0.1;
    const [c, s] = [Math.cos(angle), Math.sin(angle)];
    line(pen, '#ffb820', h * 0.028, [x + c * r * 1.3, y + s * r * 1.3], [x + c * r * 1.85, y + s * r * 1.85]);
  }
  blob(pen, '#ffd83a', x, y, r);
  line(pen, '#c87818', h * 0.016, [x - r * 0.4, y + r * 0.25], [x, y + r * 0.45], [x + r * 0.4, y + r * 0.25]);
  for (const side of [-1, 1]) blob(pen, '#8a4a10', x + side * r * 0.34, y - r * 0.15, r * 0.1, r * 0.16);
  // Both hills have their centre below the picture, so only the caps show: this one peaks at 1.1 -
  // 0.32 = 0.78 of the height, the next at 0.82.
  blob(pen, '#7ac04a', w * 0.25, h * 1.1, w * 0.5, h * 0.32);
  blob(pen, '#5aa83c', w * 0.85, h * 1.12, w * 0.45, h * 0.3);
  for (const [cx, cy] of [
    [0.2, 0.25],
    [0.36, 0.44],
  ] as const)
    for (const part of [-1, 0, 1])
      blob(pen, '#ffffff', (cx + part * 0.06) * w, (cy - (part ? 0 : 0.03)) * h, w * 0.055, h * 0.05);
  letters(pen, 'ЮГ', w * 0.13, h * 0.9, h * 0.09, '#ffffff', { outline: '#2a7ab8' });
};

const snow: TexturePainter = (pen, w, h) => {
  const g = rand(5);
  for (let y = 0; y < h; y += 2)
    for (let x = 0; x < w; x += 2) {
      // The power of 1.5 pushes the greys towards the dark: a draw of 0.25 gives 66 and one of 0.5
      // gives 116. The tone ends at 254, so blue can reach 262, which CSS cuts to 255.
      const tone = Math.floor(40 + g() ** 1.5 * 215);
      fill(pen, `rgb(${tone},${tone},${tone + 8})`, x, y, 2, 2);
    }
};

const pitch: TexturePainter = (pen, w, h) => {
  // Each band is one pixel wider than its eighth, and the next one covers the surplus, so no seam
  // shows when w / 8 isn't whole. The stand goes over the top fifth afterwards.
  for (let band = 0; band < 8; band++) fill(pen, band % 2 ? '#3a9a44' : '#48ac50', (band * w) / 8, 0, w / 8 + 1, h);
  fill(pen, '#2a4a8a', 0, 0, w, h * 0.2);
  const g = rand(9);
  for (let at = 0; at < 160; at++)
    fill(pen, ['#f0c0a0', '#e04a3a', '#f0f0f0', '#f0c030'][at % 4]!, g() * w, g() * h * 0.18, 3, 3);
  line(pen, '#ffffff', 3, [w * 0.72, h * 0.52], [w * 0.72, h * 0.24], [w * 0.98, h * 0.24], [w * 0.98, h * 0.52]);
  for (let net = 1; net < 8; net++)
    line(pen, 'rgba(255,255,255,0.5)', 1, [w * (0.72 + net * 0.032), h * 0.24], [w * (0.72 + net * 0.032), h * 0.52]);
  // x and y mark the hips as shares of the picture, and lean moves only the head and shoulders
  // sideways. Thickness and head size come from h alone, so the head stays round on a canvas wider
  // than it is high.
  const man = (x: number, y: number, colour: string, lean: number) => {
    blob(pen, '#e8b890', (x + lean) * w, (y - 0.17) * h, h * 0.035);
    line(pen, colour, h * 0.06, [(x + lean) * w, (y - 0.11) * h], [x * w, (y - 0.02) * h]);
    line(pen, '#f0f0f0', h * 0.03, [x * w, y * h], [(x - 0.03) * w, (y + 0.11) * h]);
    line(pen, '#f0f0f0', h * 0.03, [x * w, y * h], [(x + 0.05) * w, (y + 0.08) * h]);
  };
  man(0.3, 0.66, '#e03a2c', 0.02);
  man(0.55, 0.58, '#2a5ac8', 0.03);
  man(0.14, 0.5, '#2a5ac8', -0.01);
  blob(pen, '#ffffff', w * 0.43, h * 0.74, h * 0.028);
  fill(pen, 'rgba(10,20,40,0.8)', w * 0.04, h * 0.06, w * 0.34, h * 0.12);
  letters(pen, 'ДНО 0:0 ДУБ', w * 0.21, h * 0.125, h * 0.085, '#ffffff');
};

/** At last the television shows something: him. */
const news: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#5a8ac8'],
    [1, '#f0c8a0'],
  ]);
  // Roofs start at 0.58, 0.64 and 0.7 of the height in turn. The boxes run out below the canvas,
  // and the red strip painted later hides their lower part from 0.78 down.
  for (let house = 0; house < 9; house++)
    fill(pen, '#4a4a6a', house * w * 0.12, h * (0.58 + 0.06 * (house % 3)), w * 0.1, h);
  // The rope ends at 0.5 w and 0.36 h, the same point from which the left arm starts below. Move
  // the two together, or the figure lets go of it.
  line(pen, '#e02a24', 3, [0, h * 0.5], [w * 0.5, h * 0.36]);
  blob(pen, '#f2c4a0', w * 0.56, h * 0.26, h * 0.065);
  blob(pen, '#d0642a', w * 0.56, h * 0.2, h * 0.055, h * 0.03);
  line(pen, '#f8f4ea', h * 0.1, [w * 0.53, h * 0.38], [w * 0.58, h * 0.45]);
  line(pen, '#f2c4a0', h * 0.035, [w * 0.5, h * 0.36], [w * 0.42, h * 0.2]);
  line(pen, '#f2c4a0', h * 0.035, [w * 0.58, h * 0.38], [w * 0.69, h * 0.26]);
  line(pen, '#3c4660', h * 0.05, [w * 0.58, h * 0.48], [w * 0.66, h * 0.58]);
  line(pen, '#3c4660', h * 0.05, [w * 0.58, h * 0.48], [w * 0.56, h * 0.62]);
  fill(pen, '#c8202a', 0, h * 0.78, w, h * 0.22);
  letters(pen, 'МУЖЧИНА ВЕРНУЛСЯ ДОМОЙ', w / 2, h * 0.85, h * 0.085, '#ffffff', { width: w * 0.94 });
  letters(pen, 'очевидцы держатся', w / 2, h * 0.945, h * 0.065, '#ffe0b0', { width: w * 0.9 });
};

const note: TexturePainter = (pen, w, h) => {
  fill(pen, '#fff6c8', 0, 0, w, h);
  for (let row = 1; row < 6; row++) fill(pen, 'rgba(90,140,210,0.4)', 0, (row * h) / 6, w, 1);
  const font = '"Comic Sans MS", "Comic Neue", cursive, sans-serif';
  letters(pen, 'ТЫ ХУДОЙ.', w * 0.5, h * 0.36, h * 0.25, '#2a3a8a', { font, width: w * 0.86 });
  letters(pen, 'бабушка', w * 0.66, h * 0.72, h * 0.15, '#2a3a8a', { font, weight: 'normal' });
};

/** A back with braces, seen by somebody who looked for its bones. */
const xray: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#0c2438'],
    [1, '#123a54'],
  ]);
  const bone = '#d8f0ff';
  blob(pen, bone, w / 2, h * 0.14, w * 0.13, h * 0.09);
  // The sockets are painted in the lower ground colour over the bone, so they must follow the
  // skull. The opening in the pelvis further down is made the same way.
  for (const side of [-1, 1]) blob(pen, '#123a54', w / 2 + side * w * 0.05, h * 0.13, w * 0.032, h * 0.022);
  for (let part = 0; part < 11; part++) blob(pen, bone, w / 2, h * (0.26 + part * 0.045), w * 0.035, h * 0.016);
  for (let rib = 0; rib < 6; rib++)
    for (const side of [-1, 1]) {
      // Ribs lie 0.05 h apart, and each one bends back to end 0.05 h lower, at the height where
      // the next begins. Their reach grows from 0.2 to 0.24 of the width.
      const y = h * (0.32 + rib * 0.05);
      line(
        pen,
        bone,
        w * 0.017,
        [w / 2, y],
        [w / 2 + side * w * (0.2 + rib * 0.008), y + h * 0.012],
        [w / 2 + side * w * 0.16, y + h * 0.05],
      );
    }
  blob(pen, bone, w / 2, h * 0.79, w * 0.2, h * 0.07);
  blob(pen, '#123a54', w / 2, h * 0.82, w * 0.1, h * 0.04);
  for (const side of [-1, 1]) {
    line(
      pen,
      bone,
      w * 0.03,
      [w / 2 + side * w * 0.12, h * 0.27],
      [w / 2 + side * w * 0.32, h * 0.3],
      [w / 2 + side * w * 0.36, h * 0.6],
    );
    // Both straps pass through the middle at 0.45 h, which makes the crossing. The single strand
    // drawn after the loop starts from that point and leaves at the right edge.
    line(
      pen,
      '#ff5040',
      w * 0.03,
      [w / 2 + side * w * 0.13, h * 0.74],
      [w / 2, h * 0.45],
      [w / 2 + side * w * 0.12, h * 0.25],
    );
  }
  line(pen, '#ff5040', w * 0.035, [w / 2, h * 0.45], [w, h * 0.4]);
  letters(pen, '?', w * 0.86, h * 0.14, h * 0.14, '#ffe060');
};

/** The oculist asks the same as everybody. */
const chart: TexturePainter = (pen, w, h) => {
  fill(pen, '#fbfbf4', 0, 0, w, h);
  // Each row holds its text, its height on the chart and its letter size, both as shares of h. At
  // h = 320 the first row sits at 51 with letters of 77, the last at 266 with letters of 22.
  const rows = [
    ['Д', 0.16, 0.24],
    ['ЕР', 0.38, 0.17],
    ['ЖУС', 0.56, 0.13],
    ['ЬДЕР', 0.71, 0.095],
    ['ЖУСЬД', 0.83, 0.07],
  ] as const;
  for (const [row, y, size] of rows) letters(pen, row, w / 2, h * y, h * size, '#16181c', { spacing: w * 0.05 });
};

/** Somebody with braces over a river, long before there was a bridge. */
const grandfather: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#e8d8b0'],
    [1, '#c8ac78'],
  ]);
  fill(pen, '#a88c5c', 0, h * 0.72, w, h);
  for (let wave = 0; wave < 9; wave++)
    line(
      pen,
      '#c8b080',
      1.5,
      [w * wave * 0.12, h * (0.8 + 0.05 * (wave % 3))],
      [w * (wave * 0.12 + 0.07), h * (0.79 + 0.05 * (wave % 3))],
    );
  line(pen, '#7a3a24', 2, [0, h * 0.62], [w * 0.5, h * 0.42]);
  blob(pen, '#6a5030', w * 0.56, h * 0.27, h * 0.07);
  line(pen, '#3a2a1a', h * 0.03, [w * 0.51, h * 0.3], [w * 0.61, h * 0.3]);
  line(pen, '#6a5030', h * 0.12, [w * 0.54, h * 0.4], [w * 0.58, h * 0.48]);
  line(pen, '#6a5030', h * 0.045, [w * 0.53, h * 0.36], [w * 0.4, h * 0.24]);
  line(pen, '#6a5030', h * 0.045, [w * 0.58, h * 0.38], [w * 0.74, h * 0.3]);
  line(pen, '#5a4020', h * 0.05, [w * 0.58, h * 0.5], [w * 0.7, h * 0.56]);
  line(pen, '#5a4020', h * 0.05, [w * 0.58, h * 0.5], [w * 0.62, h * 0.64]);
  for (let flower = 0; flower < 3; flower++)
    blob(pen, '#a04030', w * (0.76 + flower * 0.03), h * (0.25 + 0.03 * (flower % 2)), h * 0.025);
  letters(pen, '1957', w * 0.86, h * 0.93, h * 0.09, '#5a4020', { weight: 'normal' });
};

const mustard: TexturePainter = (pen, w, h) => {
  fill(pen, '#f8e9a8', 0, 0, w, h);
  fill(pen, '#c83a24', 0, h * 0.1, w, h * 0.06);
  fill(pen, '#c83a24', 0, h * 0.84, w, h * 0.06);
  // The label is painted twice, half a picture apart, because this texture goes round the jar in
  // the fridge, which can be seen from one side only.
  for (const x of [0.25, 0.75]) {
    letters(pen, 'ГОРЧИЦА', w * x, h * 0.42, h * 0.3, '#8a2414', { width: w * 0.42 });
    letters(pen, 'лютая', w * x, h * 0.68, h * 0.18, '#8a2414', { weight: 'normal' });
  }
};

const tiles =
  (colours: readonly string[], joint: string, count: number, seed: number): TexturePainter =>
  (pen, w, h) => {
    // The generator belongs to the inner function, so painting again starts from the same seed.
    // Made outside, a second painting would carry on in the sequence and get other colours.
    const g = rand(seed);
    fill(pen, joint, 0, 0, w, h);
    // One side length serves both directions, so the canvas has to be square. With 256 and a count
    // of 8 a tile takes 32 pixels and is filled 30 wide, and the 1 pixel left on each side gives
    // joints of 2, also where the picture repeats.
    const side = w / count;
    for (let y = 0; y < count; y++)
      for (let x = 0; x < count; x++)
        fill(pen, colours[Math.floor(g() * colours.length)]!, x * side + 1, y * side + 1, side - 2, side - 2);
  };

/** What the sun draws on the ground of a pool. */
const ripples: TexturePainter = (pen, w, h) => {
  fill(pen, '#000', 0, 0, w, h);
  const g = rand(3);
  pen.strokeStyle = 'rgba(255,255,255,0.5)';
  pen.lineWidth = 3.5;
  for (let cell = 0; cell < 26; cell++) {
    const [x, y, r] = [g() * w, g() * h, (0.07 + 0.07 * g()) * w];
    for (const dx of [-w, 0, w])
      for (const dy of [-h, 0, h]) {
        // The box adds 2 on each side of the radius because half the stroke, 1.75, lies outside
        // the ellipse. The second radius never exceeds r, so the turned ellipse still fits.
        const [left, top] = [x + dx - r - 2, y + dy - r - 2];
        softened(pen, 1.5, [left, top, left + 2 * r + 4, top + 2 * r + 4], () => {
          pen.beginPath();
          pen.ellipse(x + dx, y + dy, r, r * (0.6 + 0.4 * g()), g() * 3, 0, 7);
          pen.stroke();
        });
      }
  }
};

const rays: TexturePainter = (pen, w, h) => {
  fill(pen, '#ffffff', 0, 0, w, h);
  // Going in twos gives eight grey wedges of 22.5 degrees with white between them. Only grey and
  // white are used, since the place that shows this picture brings the colour as a tint.
  for (let ray = 0; ray < 16; ray += 2) {
    pen.fillStyle = '#b0b0b0';
    pen.beginPath();
    pen.moveTo(w / 2, h / 2);
    for (const edge of [ray, ray + 1]) {
      const angle = (edge / 16) * 2 * Math.PI;
      // Both directions use w as the length, which keeps the angles even. It is more than the 0.71
      // w from the middle to a corner, so the outer edge of a wedge stays off the square canvas.
      pen.lineTo(w / 2 + Math.cos(angle) * w, h / 2 + Math.sin(angle) * w);
    }
    pen.fill();
  }
  soft(pen, w / 2, h / 2, w * 0.35, h * 0.35, '#ffffff', 0.8);
};

const stripes =
  (colours: readonly string[]): TexturePainter =>
  (pen, w, h) => {
    // The extra pixel closes seams as the next stripe covers it. The tent passes 20 stripes of two
    // colours in turn: the even count lets the last and first differ where the cloth closes.
    for (const [at, colour] of colours.entries())
      fill(pen, colour, (at * w) / colours.length, 0, w / colours.length + 1, h);
  };

const board =
  (text: string, ground: string, colour: string): TexturePainter =>
  (pen, w, h) => {
    fill(pen, ground, 0, 0, w, h);
    pen.strokeStyle = colour;
    pen.lineWidth = h * 0.05;
    // The inset is measured by h on all four sides, so the frame is equally far from each edge
    // however wide the board is.
    pen.strokeRect(h * 0.07, h * 0.07, w - h * 0.14, h - h * 0.14);
    // A slash always starts a new row, so it can't be shown as a character. Two rows on a height
    // of 160 sit at 44 and 124 with letters of about 50; a single row sits at 88 with letters of
    // 99.
    const rows = text.split('/');
    for (const [at, row] of rows.entries())
      letters(pen, row, w / 2, h * ((at + 0.55) / rows.length), (h * 0.62) / rows.length, colour, { width: w * 0.86 });
  };

/**
 * An entry gives width, height, painter and sometimes options. Keys that end in a colon hold a
 * function instead, which gets the text after the colon, as in `board:КАША` at the fair. Rain,
 * snow and pitch go without clamp because the flat scrolls them and needs them to repeat.
 */
export const TEXTURES: TextureEntries = {
  rain: [256, 256, texRain],
  packs: [256, 256, texShelfPacks],
  sunny: [512, 384, sunny, { clamp: true }],
  snow: [128, 96, snow],
  pitch: [512, 384, pitch],
  news: [512, 384, news, { clamp: true }],
  note: [256, 192, note, { clamp: true }],
  xray: [256, 384, xray, { clamp: true }],
  chart: [192, 320, chart, { clamp: true }],
  grandfather: [320, 240, grandfather, { clamp: true }],
  mustard: [256, 128, mustard],
  poolTiles: [256, 256, tiles(['#7accdc', '#88d6e4', '#72c2d4', '#94dcea'], '#e8f8fa', 8, 4)],
  whiteTiles: [256, 256, tiles(['#eaf4f0', '#e2eeea', '#f2f8f6'], '#b0c8c4', 6, 8)],
  ripples: [256, 256, ripples],
  rays: [256, 256, rays, { clamp: true }],
  tent: [512, 64, stripes(Array.from({ length: 20 }, (_, at) => (at % 2 ? '#e8dcc0' : '#c8382c')))],
  /** Words on a board: `board:text/second line`. */
  'board:': (text) => [512, 160, board(text, '#f8f0d8', '#a82c20'), { clamp: true }],
  'sign:': (text) => [
    256,
    256,
    (pen, w, h) => {
      signs(pen, text, w / 2, h / 2, h * 0.4, '#ff4030');
    },
    { clamp: true },
  ],
};
