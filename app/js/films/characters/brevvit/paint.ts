// Painters of the staircase and its street. Each one has a seed of its own: it paints the same picture every time.
import { gradient, letters, type Pen, soft as spot } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import type { Random } from '#lib/random.ts';

/**
 * Radii that come out as zero or negative are raised to 0.01 before the spot is painted.
 */
export const soft = (pen: Pen, x: number, y: number, rx: number, ry: number, colour: string, alpha: number): void =>
  spot(pen, x, y, Math.max(0.01, rx), Math.max(0.01, ry), colour, alpha);

/** Square specks, written into the pixels: single rectangles would take seconds. */
export function speckle(
  g: Random,
  pen: Pen,
  w: number,
  h: number,
  count: number,
  dark: number,
  light: number,
  size = 2,
): void {
  // The picture is read once, changed in memory and written back once, so whatever was painted
  // before shows through the specks.
  const picture = pen.getImageData(0, 0, w, h);
  const { data } = picture;
  for (let index = 0; index < Math.floor(count); index++) {
    // Five random numbers go into a speck, in this order. Taking one more or fewer would change
    // all later specks and whatever the caller draws with the same `g`.
    const isDark = g() < 0.5;
    const alpha = (isDark ? dark : light) * g();
    const side = 1 + Math.floor(g() * size);
    const [left, top] = [Math.floor(g() * w), Math.floor(g() * h)];
    // Specks are cut off at the edges. Without the limit on `x`, one at the right edge would run
    // on into the start of the next row.
    for (let y = top; y < Math.min(h, top + side); y++)
      for (let x = left; x < Math.min(w, left + side); x++) {
        const at = (y * w + x) * 4;
        // Red, green and blue are mixed and opacity stays as it was. At an alpha of 0.2 a value of
        // 100 becomes 80 under a dark speck and 131 under a light one.
        for (let part = 0; part < 3; part++)
          data[at + part] = data[at + part]! * (1 - alpha) + (isDark ? 0 : 255 * alpha);
      }
  }
  pen.putImageData(picture, 0, 0);
}

/**
 * `colour` must hold a capital A where its opacity belongs; with `alpha` 0.35 and a draw of 0.5
 * the streak starts at 0.175 and fades to nothing. Streaks begin in the upper 60 per cent and may
 * run off the lower edge.
 */
export function streaks(g: Random, pen: Pen, w: number, h: number, count: number, colour: string, alpha: number): void {
  for (let index = 0; index < count; index++) {
    const [x, top] = [g() * w, g() * 0.6 * h];
    const length = h * (0.15 + 0.5 * g());
    const fill = pen.createLinearGradient(0, top, 0, top + length);
    fill.addColorStop(0, colour.replace('A', String(alpha * g())));
    fill.addColorStop(1, colour.replace('A', '0'));
    pen.fillStyle = fill;
    pen.fillRect(x, top, 2 + g() * 0.04 * w, length);
  }
}

type Points = readonly (readonly [number, number])[];
/**
 * Three points make a curve that is pulled towards the second without touching it; any other
 * number is joined by straight lines. At least one point is required.
 */
export function line(pen: Pen, points: Points, width: number, colour: string): void {
  const [first, second, third] = points;
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  pen.lineWidth = width;
  pen.strokeStyle = colour;
  pen.beginPath();
  pen.moveTo(...first!);
  if (points.length === 3) pen.quadraticCurveTo(...second!, ...third!);
  else for (const point of points.slice(1)) pen.lineTo(...point);
  pen.stroke();
}
const oval = (pen: Pen, x: number, y: number, rx: number, ry: number, turn: number, colour: string) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fill();
};
const fill = (pen: Pen, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};

export const hairStrands: TexturePainter = (pen, w, h) => {
  const g = rand(808);
  gradient(pen, w, h, [
    [0, '#36301e'],
    [0.5, '#28221a'],
    [1, '#3e3420'],
  ]);
  // The second comparison draws a fresh number, so about 30 per cent of the strands take the first
  // colour and 35 per cent each of the others. A strand bends by at most 3 per cent of the width
  // and ends half as far to the other side.
  for (let strand = 0; strand < 900; strand++) {
    const x = g() * w;
    const colour =
      g() < 0.3
        ? `rgba(96,84,52,${0.25 + 0.35 * g()})`
        : g() < 0.5
          ? `rgba(140,108,62,${0.2 + 0.3 * g()})`
          : `rgba(12,10,8,${0.3 + 0.4 * g()})`;
    const wob = (g() - 0.5) * 0.06 * w;
    const points: Points = [
      [x, 0],
      [x + wob, h / 2],
      [x - wob / 2, h],
    ];
    line(pen, points, 0.6 + 1.6 * g(), colour);
  }
};

export interface BrickOptions {
  seed?: number;
  mortar?: string;
  rows?: number;
  cols?: number;
  base?: readonly [number, number, number];
}
/**
 * Odd rows are shifted by half a brick, and counting columns from -1 fills the gap this leaves at
 * the left. Bricks that fall outside the picture still use up random numbers, so other loop bounds
 * would recolour the wall. About one brick in ten loses a quarter of its red.
 */
export const brick =
  ({ seed = 31, mortar = '#6a5e54', rows = 16, cols = 4, base = [128, 66, 48] }: BrickOptions = {}): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, mortar);
    const [bw, bh] = [w / cols, h / rows];
    for (let row = 0; row < rows; row++)
      for (let column = -1; column <= cols; column++) {
        const v = 0.78 + 0.32 * g();
        const tint = g() < 0.1 ? 0.75 : 1;
        pen.fillStyle = `rgb(${[base[0] * v * tint, base[1] * v, base[2] * v].map(Math.round).join(',')})`;
        pen.fillRect((column + (row % 2) / 2) * bw + 1.5, row * bh + 1.5, bw - 3, bh - 3);
      }
    speckle(g, pen, w, h, 0.12 * w * h, 0.25, 0.08, 2);
    streaks(g, pen, w, h, 18, 'rgba(20,16,12,A)', 0.35);
  };

/**
 * Courses of stone with two or three upright joints in each. A joint lies in the left half of its
 * share of the width, which keeps them apart: the second of three, with a draw of 0.4, stands at
 * 1.2 / 3, or 0.4 of the width.
 */
export const granite =
  ({ seed = 44, base = '#7c7a74', rows = 3 } = {}): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, base);
    speckle(g, pen, w, h, 0.5 * w * h, 0.32, 0.22, 2);
    const high = h / rows;
    for (let row = 0; row < rows; row++) {
      pen.fillStyle = 'rgba(30,28,26,0.55)';
      pen.fillRect(0, row * high, w, 2);
      const n = 2 + Math.floor(2 * g());
      for (let joint = 0; joint < n; joint++) pen.fillRect(((joint + 0.5 * g()) / n) * w, row * high, 2, high);
    }
    streaks(g, pen, w, h, 30, 'rgba(15,14,12,A)', 0.4);
  };

export const steps: TexturePainter = (pen, w, h) => {
  const g = rand(71);
  fill(pen, w, h, '#b4b6b4');
  speckle(g, pen, w, h, 0.3 * w * h, 0.16, 0.1, 3);
  for (let stain = 0; stain < 40; stain++) {
    const colour = `rgba(30,30,28,${0.05 + 0.1 * g()})`;
    oval(pen, g() * w, g() * h, 2 + 14 * g(), 1 + 4 * g(), g() * Math.PI, colour);
  }
};

export const asphalt: TexturePainter = (pen, w, h) => {
  const g = rand(93);
  fill(pen, w, h, '#4a4a4c');
  speckle(g, pen, w, h, 0.7 * w * h, 0.4, 0.15, 2);
  for (let patch = 0; patch < 20; patch++) {
    const colour = `rgba(20,20,22,${0.1 + 0.15 * g()})`;
    oval(pen, g() * w, g() * h, 10 + 40 * g(), 5 + 20 * g(), g() * Math.PI, colour);
  }
};

/**
 * The joints are centred on the edges, so half of an outer joint is cut off and the neighbouring
 * tile supplies the rest. At the scale `floor` uses by default the picture covers two metres,
 * which makes a slab one metre wide.
 */
export const sidewalk: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#8e8c86');
  speckle(rand(57), pen, w, h, 0.4 * w * h, 0.3, 0.2, 2);
  pen.fillStyle = 'rgba(40,38,36,0.6)';
  for (const share of [0, 0.5, 1]) {
    pen.fillRect(0, share * h - 1, w, 2);
    pen.fillRect(share * w - 1, 0, 2, h);
  }
};

export const wood: TexturePainter = (pen, w, h) => {
  const g = rand(212);
  const stops = [
    [0, '#3a2412'],
    [0.5, '#5a3618'],
    [1, '#3a2412'],
  ] as const;
  gradient(pen, w, h, stops, true);
  for (let grain = 0; grain < 160; grain++) {
    const x = g() * w;
    const points: Points = [
      [x, 0],
      [x + (g() - 0.5) * 20, h / 2],
      [x + (g() - 0.5) * 10, h],
    ];
    const width = 0.6 + 2 * g();
    line(pen, points, width, g() < 0.5 ? `rgba(20,10,4,${0.2 + 0.3 * g()})` : `rgba(140,90,40,${0.1 + 0.2 * g()})`);
  }
  for (let glow = 0; glow < 26; glow++)
    soft(pen, g() * w, g() * h, 6 + 20 * g(), 30 + 80 * g(), 'rgba(230,170,90,A)', 0.08 + 0.1 * g());
  // Dark edges go on last, over grain and glow, so that two panels side by side read as two leaves
  // of a door.
  pen.fillStyle = 'rgba(10,6,2,0.85)';
  for (const x of [0, w - 3]) pen.fillRect(x, 0, 3, h);
};

export const steel: TexturePainter = (pen, w, h) => {
  const g = rand(339);
  fill(pen, w, h, '#5a5648');
  speckle(g, pen, w, h, 0.5 * w * h, 0.3, 0.15, 3);
  // Inside this loop `spot` is the counter and hides the imported painter of that name.
  for (let spot = 0; spot < 40; spot++) {
    const colour = `rgba(${Math.round(90 + 40 * g())},${Math.round(60 + 20 * g())},30,${0.15 + 0.25 * g()})`;
    oval(pen, g() * w, g() * h, 2 + 10 * g(), 2 + 16 * g(), 0, colour);
  }
  streaks(g, pen, w, h, 16, 'rgba(30,20,10,A)', 0.4);
};

export const puff: TexturePainter = (pen, w, h) => {
  const g = rand(5150);
  fill(pen, w, h, '#000');
  for (let blob = 0; blob < 40; blob++) {
    // Blobs sit within 0.22 of the width from the middle and are at most 0.22 in radius, so they
    // end short of the border.
    const [a, d] = [g() * 2 * Math.PI, g() * 0.22 * w];
    const [x, y] = [w / 2 + d * Math.cos(a), h / 2 + d * Math.sin(a)];
    soft(pen, x, y, w * (0.08 + 0.14 * g()), h * (0.08 + 0.14 * g()), 'rgba(255,255,255,A)', 0.1 + 0.12 * g());
  }
  // The rim is darkened to full black at half the width, and the corners beyond it take the same
  // last colour. No square outline is left around the cloud.
  const edge = pen.createRadialGradient(w / 2, h / 2, 0.35 * w, w / 2, h / 2, w / 2);
  edge.addColorStop(0, 'rgba(0,0,0,0)');
  edge.addColorStop(1, '#000');
  // A gradient is as good a fill style as a string; the cast is there because `fill` is declared
  // for strings.
  fill(pen, w, h, edge as unknown as string);
};

export const ivy: TexturePainter = (pen, w, h) => {
  const g = rand(919);
  // Nothing is painted between the leaves, so the gaps stay transparent.
  pen.clearRect(0, 0, w, h);
  for (let leaf = 0; leaf < 900; leaf++) {
    // Multiplying two random numbers crowds the leaves towards the top and thins them out below.
    const [x, y] = [g() * w, g() * h * (0.3 + 0.7 * g())];
    const colour = `rgb(${[40 + 40 * g(), 70 + 50 * g(), 30 + 20 * g()].map(Math.round).join(',')})`;
    oval(pen, x, y, 3 + 5 * g(), 2 + 4 * g(), g() * Math.PI, colour);
  }
};

/**
 * Sizes and positions are shares of the height. At 192 pixels the first text is 50 pixels tall and
 * sits at 0.18, the middle of the red band that ends at 0.36.
 */
export const storeSign: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#d8b018');
  pen.fillStyle = '#b81e1a';
  pen.fillRect(0, 0, w, 0.36 * h);
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  for (const [text, size, y, colour] of [
    ['HOT DOGS', 0.26, 0.18, '#fff4d0'],
    ['SODA · PRETZELS', 0.2, 0.62, '#2a1a10'],
  ] as const) {
    pen.font = `bold ${Math.round(size * h)}px Arial, sans-serif`;
    pen.fillStyle = colour;
    pen.fillText(text, w / 2, y * h);
  }
};

export const woodPanel: TexturePainter = (pen, w, h) => {
  const g = rand(477);
  fill(pen, w, h, '#7a5a34');
  for (let band = 0; band < 6; band++) {
    pen.fillStyle = `rgba(${Math.round(60 + 40 * g())},${Math.round(40 + 20 * g())},20,0.6)`;
    pen.fillRect(0, (band / 6) * h, w, 3);
  }
  for (let scratch = 0; scratch < 120; scratch++) {
    const points: Points = [
      [g() * w, g() * h],
      [g() * w, g() * h],
    ];
    line(pen, points, 0.5, 'rgba(40,24,10,0.25)');
  }
};

/** 3.2 metres of a house: brick around a window, in which somebody may be at home. */
export const storey =
  (seed: number, base: readonly [number, number, number], curtain: string): TexturePainter =>
  (pen, w, h) => {
    // The brick comes first because the window is laid over it: frame, glass, curtains, bars, then
    // the shadow. With 32 rows to 3.2 metres a course is ten centimetres high.
    brick({ seed, rows: 32, cols: 10, base })(pen, w, h);
    const [x, y, a, b] = [0.3 * w, 0.2 * h, 0.4 * w, 0.52 * h];
    pen.fillStyle = '#cfc4ac';
    pen.fillRect(x - 0.04 * w, y - 0.05 * h, a + 0.08 * w, b + 0.1 * h);
    const glass = pen.createLinearGradient(x, y, x + a, y + b);
    glass.addColorStop(0, '#8fb4c4');
    glass.addColorStop(0.5, '#3c5868');
    glass.addColorStop(1, '#22343e');
    pen.fillStyle = glass;
    pen.fillRect(x, y, a, b);
    pen.fillStyle = curtain;
    // The curtains take 24 per cent of the glass on either side and leave 52 per cent open.
    pen.fillRect(x, y, 0.24 * a, b);
    pen.fillRect(x + 0.76 * a, y, 0.24 * a, b);
    pen.fillStyle = '#efe6d0';
    pen.fillRect(x + a / 2 - 2, y, 4, b);
    pen.fillRect(x, y + 0.34 * b, a, 4);
    pen.fillStyle = 'rgba(0,0,0,0.3)';
    // The shadow begins exactly where the frame ends, at 0.77 of the height.
    pen.fillRect(x - 0.04 * w, y + b + 0.05 * h, a + 0.08 * w, 0.03 * h);
  };

export const notice =
  (
    rows: readonly (readonly [text: string, size: number, y: number, colour: string])[],
    ground: string,
  ): TexturePainter =>
  (pen, w, h) => {
    // Text sizes are shares of the height, so 0.66 on a sign 64 pixels high gives letters of about
    // 42.
    fill(pen, w, h, ground);
    for (const [text, size, y, colour] of rows) letters(pen, text, w / 2, y * h, size * h, colour, { weight: 800 });
  };
