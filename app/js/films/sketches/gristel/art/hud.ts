/*
 * Paints the display that lies over the picture: gauges, sights, map, signs and the parts of the
 * dressing screen. Fixed pictures are painters themselves, while `minimap`, `ammo`, `stance` and
 * `raysCounter` first take a value and return a painter. They share a few small tools for text,
 * discs, polygons and panels, some of which the cards use as well. These tools leave their
 * colours, widths and font set on the pen, so a painter sets what it needs before it draws. Places
 * are largely shares of the size given, which is chosen in the table of pictures.
 */
import { gradient, soft } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Random } from '#lib/random.ts';
import { fill, type Painter, type Pen, stains } from './noise.ts';

export interface HudTextOptions {
  bold?: boolean;
  font?: string;
  align?: CanvasTextAlign;
  base?: CanvasTextBaseline;
  stroke?: boolean;
}

/** Letters with a dark line around them. */
export function hudText(
  pen: Pen,
  x: number,
  y: number,
  text: string,
  size: number,
  colour: string,
  { bold = false, font = 'Arial, sans-serif', align = 'left', base = 'middle', stroke = true }: HudTextOptions = {},
): void {
  // Font, alignment and baseline are set anew at each call, so nothing carries over from the text
  // before. With the default baseline `y` is the middle of the letters, not their foot.
  pen.font = `${bold ? 'bold ' : ''}${Math.round(size)}px ${font}`;
  pen.textAlign = align;
  pen.textBaseline = base;
  if (stroke) {
    pen.lineJoin = 'round';
    pen.strokeStyle = 'rgba(0,0,0,0.8)';
    // The outline goes first and the fill covers its inner half. At size 30 the line is 4.8 wide
    // and 2.4 of it shows; below 12.5 the least width of 2 takes over. Round joins keep sharp
    // corners of letters from growing spikes.
    pen.lineWidth = Math.max(2, 0.16 * size);
    pen.strokeText(text, x, y);
  }
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
}

const disc = (pen: Pen, x: number, y: number, radius: number, colour: string | CanvasGradient) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fill();
};
/**
 * Takes points in pixels, not in shares. The first `lineTo` sets the start, and `fill` closes the
 * outline.
 */
const polygon = (pen: Pen, points: readonly (readonly [number, number])[], colour: string) => {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.fill();
};

/** Two lines and a rivet at each corner. */
export function frameEdge(pen: Pen, x: number, y: number, w: number, h: number, width = 3): void {
  pen.strokeStyle = 'rgba(150,132,104,0.95)';
  pen.lineWidth = width;
  pen.strokeRect(x, y, w, h);
  pen.strokeStyle = 'rgba(40,34,26,0.9)';
  pen.lineWidth = 1;
  // The inner line is always 3 pixels in, whatever `width` is. A frame of width 6 reaches exactly
  // that far inwards, so there the two lines touch.
  pen.strokeRect(x + 3, y + 3, w - 6, h - 6);
  // Rivets are centred on the corners and stick out by 1.6 times the width. The caller must leave
  // that margin: a title card sets its frame 10 pixels in, and its rivets reach 9.6.
  for (const rivetX of [x, x + w])
    for (const rivetY of [y, y + h]) disc(pen, rivetX, rivetY, 1.6 * width, 'rgba(176,150,110,1)');
}

/** Dark, with a grid and a rusty frame. */
export function rustPanel(pen: Pen, x: number, y: number, w: number, h: number, g: Random): void {
  pen.fillStyle = 'rgba(22,26,30,0.88)';
  pen.fillRect(x, y, w, h);
  pen.strokeStyle = 'rgba(80,90,100,0.35)';
  pen.lineWidth = 1;
  // The whole grid is one path with one stroke. Stroked line by line, the half-clear colour would
  // add up and leave darker dots at the crossings.
  pen.beginPath();
  for (let column = x; column < x + w; column += 22) {
    pen.moveTo(column, y);
    pen.lineTo(column, y + h);
  }
  for (let row = y; row < y + h; row += 22) {
    pen.moveTo(x, row);
    pen.lineTo(x + w, row);
  }
  pen.stroke();
  pen.strokeStyle = 'rgba(120,96,70,0.95)';
  pen.lineWidth = 4;
  pen.strokeRect(x, y, w, h);
  pen.strokeStyle = 'rgba(60,46,34,0.9)';
  pen.lineWidth = 1.5;
  pen.strokeRect(x + 4, y + 4, w - 8, h - 8);
  pen.fillStyle = 'rgba(150,110,70,0.6)';
  // Uses two numbers for each fleck, twelve in all, and leaves the generator that much further on
  // for the caller. They sit across the top edge, from 2 pixels above it to 2 below.
  for (let fleck = 0; fleck < 6; fleck++) pen.fillRect(x + g() * w, y - 2, 6 + 20 * g(), 4);
}

// ── What always lies over the picture ──

export const battery: Painter = (pen, w, h) => {
  pen.strokeStyle = 'rgba(80,220,200,0.85)';
  pen.lineWidth = 0.12 * h;
  pen.beginPath();
  // The corner and the line go by the height, the places across by the width. At 128 by 40 the
  // outline ends near 115.0 and the knob begins at 115.2, so other proportions would open a gap or
  // make them overlap.
  pen.roundRect(0.06 * w, 0.15 * h, 0.82 * w, 0.7 * h, 0.18 * h);
  pen.stroke();
  pen.fillStyle = 'rgba(80,220,200,0.35)';
  pen.fillRect(0.12 * w, 0.3 * h, 0.7 * w, 0.4 * h);
  pen.fillStyle = 'rgba(80,220,200,0.85)';
  pen.fillRect(0.9 * w, 0.35 * h, 0.06 * w, 0.3 * h);
};

/** Four finds that glow on a belt. */
export const belt: Painter = (pen, w, h) => {
  for (const [x, size] of [
    [0.08, 0.5],
    [0.3, 0.85],
    [0.52, 0.85],
    [0.74, 0.5],
  ] as const) {
    const radius = 0.42 * h * size;
    // A gradient is fixed to places on the canvas, not to the shape it fills, so each find needs
    // its own around its own centre. It is fully clear at the radius of the disc, which hides the
    // edge.
    const light = pen.createRadialGradient(x * w, 0.5 * h, 0, x * w, 0.5 * h, radius);
    light.addColorStop(0, 'rgba(240,250,255,1)');
    light.addColorStop(0.4, 'rgba(140,190,240,1)');
    light.addColorStop(1, 'rgba(60,110,200,0)');
    disc(pen, x * w, 0.5 * h, radius, light);
  }
};

export const crossTicks: Painter = (pen, w) => {
  // Measures by the width alone, so the picture has to be square. At 88 the arms run from about 7
  // to 28 and from 60 to 81, and the middle stays open.
  const [c, a, b] = [w / 2, 0.18 * w, 0.42 * w];
  pen.fillStyle = 'rgba(230,230,220,0.8)';
  for (const from of [c - b, c + a]) {
    pen.fillRect(from, c - 1, b - a, 2);
    pen.fillRect(c - 1, from, 2, b - a);
  }
};
export const crossDot: Painter = (pen, w, h) => {
  disc(pen, w / 2, h / 2, 0.22 * w, 'rgba(0,0,0,0.6)');
  disc(pen, w / 2, h / 2, 0.14 * w, '#e8f0e0');
};

/** Health and strength. Health is borrowed. */
export const bars: Painter = (pen, w, h) => {
  // The shares are fixed numbers, so the bars stand still. At a width of 240 a full bar would be
  // 216 pixels long, and the first one covers 181 of them.
  for (const [row, colour, share] of [
    [0, '#c8322a', 0.84],
    [1, '#4a9ad0', 0.56],
  ] as const) {
    const y = h * (0.14 + 0.44 * row);
    pen.fillStyle = 'rgba(0,0,0,0.6)';
    pen.fillRect(0.04 * w, y, 0.92 * w, 0.3 * h);
    pen.fillStyle = colour;
    pen.fillRect(0.05 * w, y + 0.05 * h, 0.9 * w * share, 0.2 * h);
    pen.fillStyle = 'rgba(255,255,255,0.3)';
    pen.fillRect(0.05 * w, y + 0.05 * h, 0.9 * w * share, 0.06 * h);
  }
};

export const drop: Painter = (pen, w, h) => {
  pen.fillStyle = 'rgba(40,170,60,0.85)';
  pen.beginPath();
  pen.moveTo(w / 2, 0.05 * h);
  // The two curves mirror each other. At the bottom their control points lie level with the end,
  // so the halves meet in a round; at the top they come in steeply and leave a point.
  pen.bezierCurveTo(0.95 * w, 0.55 * h, 0.9 * w, 0.95 * h, w / 2, 0.95 * h);
  pen.bezierCurveTo(0.1 * w, 0.95 * h, 0.05 * w, 0.55 * h, w / 2, 0.05 * h);
  pen.fill();
  for (const [x, y] of [
    [0.5, 0.45],
    [0.38, 0.65],
    [0.62, 0.65],
  ] as const)
    disc(pen, x * w, y * h, 0.08 * w, 'rgba(10,60,20,0.9)');
};

export const redArc: Painter = (pen, w, h) => {
  pen.strokeStyle = 'rgba(220,30,40,0.85)';
  pen.lineWidth = 3;
  pen.beginPath();
  pen.moveTo(0.02 * w, 0.98 * h);
  // The control point lies above the picture, but the curve only bends towards it and turns at
  // about 0.18 of the height, so nothing is cut off.
  pen.quadraticCurveTo(0.55 * w, -0.2 * h, 0.98 * w, 0.35 * h);
  pen.stroke();
  polygon(
    pen,
    [
      [0.32 * w, 0.32 * h],
      [0.38 * w, 0.22 * h],
      [0.36 * w, 0.38 * h],
    ],
    'rgba(220,30,40,0.9)',
  );
};

/** A round map of somewhere; `label` is what it calls the place. */
export const minimap =
  (label: string, seed: number): Painter =>
  (pen, w, h) => {
    // Stains, roads and houses take their numbers from one generator in this order. The same seed
    // gives the same place again, and changing how many stains there are would also move the roads
    // and houses after them.
    const g = rand(seed);
    const [x, y, radius] = [w / 2, 0.47 * h, 0.42 * w];
    // The clip keeps the land inside the circle, while the roads run from edge to edge of the
    // square and are cut by it. It has to be lifted before the rim, or the outer half of the rim
    // would be lost.
    pen.save();
    pen.beginPath();
    pen.arc(x, y, radius, 0, 2 * Math.PI);
    pen.clip();
    fill(pen, w, h, 'rgba(38,46,34,0.86)');
    stains(pen, w, h, g, 16, ['92,104,62', '60,72,48', '120,110,76'], 14, 54, 0.5);
    pen.strokeStyle = 'rgba(196,184,140,0.8)';
    for (const width of [7, 4]) {
      pen.lineWidth = width;
      pen.beginPath();
      pen.moveTo(0, h * g());
      pen.bezierCurveTo(w * 0.3, h * g(), w * 0.6, h * g(), w, h * g());
      pen.stroke();
    }
    pen.fillStyle = 'rgba(150,140,120,0.85)';
    for (let house = 0; house < 7; house++) pen.fillRect(w * g(), h * g(), 8 + 16 * g(), 8 + 12 * g());
    pen.restore();
    pen.strokeStyle = 'rgba(20,22,20,0.9)';
    pen.lineWidth = 9;
    pen.beginPath();
    pen.arc(x, y, radius, 0, 2 * Math.PI);
    pen.stroke();
    pen.strokeStyle = 'rgba(150,160,140,0.9)';
    pen.lineWidth = 2.5;
    // Stroking does not use up the path, so the same circle gets a thin light line along the
    // middle of the dark one.
    pen.stroke();
    // Fixed at the centre and pointing up, whatever the seed.
    polygon(
      pen,
      [
        [x, y - 14],
        [x + 9, y + 10],
        [x, y + 4],
        [x - 9, y + 10],
      ],
      '#e8e23a',
    );
    hudText(pen, x, 0.95 * h, label, 22, '#d8dccc', { bold: true, align: 'center' });
  };

/** The number is large. What it counts is not said. */
export const ammo =
  (text: string): Painter =>
  (pen, w, h) => {
    pen.fillStyle = 'rgba(16,18,18,0.62)';
    pen.beginPath();
    pen.roundRect(4, 6, w - 8, h - 12, 14);
    pen.fill();
    // The text is shown as it came, and the number made from it just picks colours: -3 is red, 5
    // is amber and 30 is pale. Text that is no number fails both tests, so it is pale and lights
    // no rounds.
    const count = Number(text);
    const colour = count < 0 ? '#ff5a4a' : count < 10 ? '#ffb43a' : '#eef0e0';
    hudText(pen, 0.6 * w, 0.54 * h, text.replace('-', '−'), 0.72 * h, colour, { bold: true, align: 'right' });
    // One is left over on the right: it is not clear of what.
    for (let at = 0; at < 3; at++) {
      // Each round stands for up to thirty: 0 or less lights none, 30 lights one, 31 lights two,
      // and from 61 on all three are lit.
      pen.fillStyle = count > at * 30 ? '#d8a03a' : 'rgba(120,110,90,0.4)';
      pen.beginPath();
      pen.roundRect(0.7 * w + at * 20, 0.3 * h, 13, 0.44 * h, [7, 7, 2, 2]);
      pen.fill();
    }
  };

/**
 * Points in shares of the picture, starting at the neck. The others are joined in one unbroken
 * line, which is why `stand` and `walk` name the hip twice: the line returns there from one foot
 * before going to the other.
 */
const stances: Readonly<Record<string, readonly (readonly [number, number])[]>> = {
  stand: [
    [0.5, 0.3],
    [0.5, 0.6],
    [0.42, 0.92],
    [0.5, 0.6],
    [0.6, 0.92],
  ],
  walk: [
    [0.5, 0.3],
    [0.48, 0.6],
    [0.32, 0.9],
    [0.48, 0.6],
    [0.68, 0.88],
  ],
  crouch: [
    [0.5, 0.44],
    [0.42, 0.7],
    [0.62, 0.72],
    [0.5, 0.92],
  ],
  sit: [
    [0.42, 0.34],
    [0.42, 0.66],
    [0.64, 0.66],
    [0.66, 0.92],
  ],
};

export const stance =
  (name: string): Painter =>
  (pen, w, h) => {
    // A name that is not in the table stands.
    const [first, ...rest] = stances[name] ?? stances.stand!;
    pen.lineCap = 'round';
    pen.lineJoin = 'round';
    // The whole figure is painted twice, first dark and wide, then pale and narrow, so limbs that
    // cross show no dark line between them. At a width of 128 a rim of about 4.5 pixels is left.
    for (const [colour, width] of [
      ['rgba(0,0,0,0.7)', 0.17],
      ['#b8d8a0', 0.1],
    ] as const) {
      pen.strokeStyle = colour;
      pen.lineWidth = width * w;
      pen.beginPath();
      pen.moveTo(first![0] * w, first![1] * h);
      for (const [x, y] of rest) pen.lineTo(x * w, y * h);
      // Head and arms are placed from the first point, so they follow it down in `crouch` and
      // `sit`. The arms are one line from hand to hand by way of the shoulder.
      pen.moveTo((first![0] - 0.16) * w, (first![1] + 0.24) * h);
      pen.lineTo(first![0] * w, (first![1] + 0.06) * h);
      pen.lineTo((first![0] + 0.17) * w, (first![1] + 0.22) * h);
      pen.stroke();
      disc(pen, first![0] * w, (first![1] - 0.13) * h, (width * 0.5 + 0.05) * w, colour);
    }
  };

// ── Cards ──

/** Nobody is shown any rays. */
export const raysCounter =
  (frames: number | string): Painter =>
  (pen, w, h) => {
    pen.fillStyle = '#040404';
    pen.fillRect(0, 0, w, 0.26 * h);
    // The two black areas form a T, and the corners beside its stem are not painted. The stem is
    // 102 pixels wide at 256 by 192, where three digits of Arial take about 96, so a fourth would
    // stick out.
    pen.fillRect(0.3 * w, 0.26 * h, 0.4 * w, 0.74 * h);
    const plain = { stroke: false } as const;
    hudText(pen, 0.03 * w, 0.14 * h, 'RAYS', 0.24 * h, '#76d02a', { ...plain, bold: true });
    hudText(pen, 0.6 * w, 0.14 * h, 'OFF', 0.24 * h, '#ffffff', { ...plain, bold: true });
    hudText(pen, 0.5 * w, 0.38 * h, 'FPS', 0.15 * h, '#76d02a', { ...plain, align: 'center' });
    hudText(pen, 0.5 * w, 0.72 * h, `${frames}`, 0.3 * h, '#76d02a', { ...plain, align: 'center' });
  };

export const ratingAddress = 'www.a-mne-uzhe-mozhno.rec';

export const rating: Painter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  const s = 0.78 * h;
  const [x0, y0] = [(w - s) / 2, 0.015 * h];
  pen.fillStyle = '#c6f212';
  pen.fillRect(x0, y0, s, s);
  pen.save();
  pen.translate(w / 2, y0 + 0.53 * s);
  // Squeezes the digit in width alone. Moving the origin to its centre first makes it shrink in
  // place, and the `restore` keeps the small letters and the line below at their normal width.
  pen.scale(0.82, 1);
  hudText(pen, 0, 0, '3', 0.92 * s, '#ffffff', {
    bold: true,
    font: '"Arial Black", Arial',
    align: 'center',
    stroke: false,
  });
  pen.restore();
  hudText(pen, x0 + 0.92 * s, y0 + 0.06 * s, 'TM', 0.07 * s, '#000000', { bold: true, align: 'center', stroke: false });
  hudText(pen, w / 2, 0.9 * h, ratingAddress, 0.11 * h, '#ffffff', { align: 'center', stroke: false });
};

export const alert: Painter = (pen, w, h) => {
  polygon(
    pen,
    [
      [w / 2, 0.02 * h],
      [0.99 * w, 0.95 * h],
      [0.01 * w, 0.95 * h],
    ],
    '#ffffff',
  );
  // Smaller than the white triangle beneath it, which shows around it as a border. The words have
  // to come last.
  polygon(
    pen,
    [
      [w / 2, 0.1 * h],
      [0.92 * w, 0.9 * h],
      [0.08 * w, 0.9 * h],
    ],
    '#e8141c',
  );
  const plain = { bold: true, align: 'center', stroke: false } as const;
  hudText(pen, w / 2, 0.48 * h, '!', 0.42 * h, '#ffffff', plain);
  hudText(pen, w / 2, 0.78 * h, 'ALERT', 0.16 * h, '#ffffff', plain);
};

/** Points right. */
export const arrow: Painter = (pen, w, h) =>
  polygon(
    pen,
    [
      [0, 0.36 * h],
      [0.62 * w, 0.4 * h],
      [0.6 * w, 0.12 * h],
      [w, 0.55 * h],
      [0.56 * w, 0.92 * h],
      [0.6 * w, 0.64 * h],
      [0, 0.6 * h],
    ],
    '#ee1010',
  );

// ── The screen on which somebody is dressed ──

export const invFrame: Painter = (pen, w, h) => {
  pen.save();
  // `gradient` is given a size but no place, so the pen is moved to where the strip begins. At a
  // width of 64 it runs from 19.2 to 44.8. The stains come after the `restore` and get the full
  // width.
  pen.translate(0.3 * w, 0);
  gradient(
    pen,
    0.4 * w,
    h,
    [
      [0, '#3a3026'],
      [0.5, '#8a7a62'],
      [1, '#3a3026'],
    ],
    true,
  );
  pen.restore();
  stains(pen, w, h, rand(364), 30, ['60,40,24', '150,120,80'], 4, 20, 0.5);
};

export const invBars: Painter = (pen, w, h) => {
  const top = pen.createLinearGradient(0, 0, 0, 0.08 * h);
  top.addColorStop(0, '#7a6a5a');
  top.addColorStop(1, '#4a3a2e');
  pen.fillStyle = top;
  pen.fillRect(0.02 * w, 0, 0.96 * w, 0.07 * h);
  for (const [x, edge, middle] of [
    [0.1, '#e01818', '#ff9a8a'],
    [0.4, '#3a6ae0', '#a8c0ff'],
    [0.7, '#2a2a30', '#4a4a54'],
  ] as const) {
    // Each bar starts where the cap above ends, at 0.07 of the height, and its 0.93 reaches the
    // bottom. A bar takes 0.2 of the width in steps of 0.3, which leaves gaps of 0.1. The move
    // must be undone each time, or the next bar would be placed from this one.
    pen.save();
    pen.translate(x * w, 0.07 * h);
    gradient(
      pen,
      0.2 * w,
      0.93 * h,
      [
        [0, edge],
        [0.45, middle],
        [1, edge],
      ],
      true,
    );
    pen.restore();
  }
};

/** For pictures of things in a backpack. */
export const glow = (pen: Pen, x: number, y: number, radius: number, colour: string) =>
  soft(pen, x, y, radius, radius, colour, 0.5);
