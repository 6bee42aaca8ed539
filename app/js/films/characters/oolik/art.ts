/*
 * Paints the textures of the café: floor, counter, window, jukebox, books, coin, guitar and the
 * changeable eyes and mouths. Each painter gets a pen and the size of its canvas, and most
 * measures are shares of that size, while some line widths and gaps are fixed pixels. Chance comes
 * from seeded generators, so a painter gives the same picture every time it runs. For faces, a
 * word such as `angry-left` or `grin` is looked up in a table of numbers, and these numbers bend
 * one common drawing.
 */
import { sheer, specks as speckle } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;
type Stops = readonly (readonly [at: number, colour: string])[];

/**
 * The gradient's line is given in canvas coordinates, not relative to the shape it fills. A tile
 * therefore has to make its own gradient.
 */
function fade(pen: Pen, [x0, y0, x1, y1]: readonly [number, number, number, number], stops: Stops): CanvasGradient {
  const light = pen.createLinearGradient(x0, y0, x1, y1);
  for (const [at, colour] of stops) light.addColorStop(at, colour);
  return light;
}

const fill = (pen: Pen, w: number, h: number, style: string | CanvasGradient): void => {
  pen.fillStyle = style;
  pen.fillRect(0, 0, w, h);
};

/** A filled ellipse with a soft rim. */
export function blob(pen: Pen, x: number, y: number, rx: number, ry: number, turn: number, colour: string): void {
  // The ellipse remains the current path after filling, and `claw` relies on this to outline its
  // palm.
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, Math.abs(rx), Math.abs(ry), turn, 0, 2 * Math.PI);
  pen.fill();
}

export const specks = (pen: Pen, w: number, h: number, seed: number, count: number, alpha: number): void =>
  speckle(pen, w, h, rand(seed), { count: Math.floor(count), alpha: alpha * 2 });

// ── The room ──

export const checker: TexturePainter = (pen, w, h) => {
  // The tile is half the width in both directions, so the canvas has to be square for the four
  // tiles to cover it.
  const s = w / 2;
  for (let i = 0; i < 2; i++) {
    for (let j = 0; j < 2; j++) {
      const [from, to] = (i + j) % 2 ? ['#26262c', '#16161a'] : ['#f2f0ea', '#dcd9d2'];
      pen.fillStyle = fade(
        pen,
        [i * s, j * s, (i + 1) * s, (j + 1) * s],
        [
          [0, from!],
          [1, to!],
        ],
      );
      pen.fillRect(i * s, j * s, s, s);
    }
  }
  pen.strokeStyle = 'rgba(120,120,130,0.35)';
  pen.lineWidth = 1;
  // The joints on the outer edges lie half outside the canvas. Two copies side by side complete
  // each other to one full line.
  for (const at of [0, s, 2 * s]) {
    pen.beginPath();
    pen.moveTo(at, 0);
    pen.lineTo(at, h);
    pen.moveTo(0, at);
    pen.lineTo(w, at);
    pen.stroke();
  }
  specks(pen, w, h, 7, 0.08 * w * h, 0.05);
};

export const counterTiles: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#8fa6bf');
  const s = w / 4;
  for (let j = 0; j < 4; j++) {
    // The shading runs downwards only, so one gradient serves all four tiles of a row. Each tile
    // leaves 2 pixels free around it, which makes joints of 4.
    pen.fillStyle = fade(
      pen,
      [0, j * s, 0, (j + 1) * s],
      [
        [0, '#f4f6f8'],
        [1, '#d9e0e8'],
      ],
    );
    for (let i = 0; i < 4; i++) pen.fillRect(i * s + 2, j * s + 2, s - 4, s - 4);
  }
};

/** The town behind the window. */
export const sky: TexturePainter = (pen, w, h) => {
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [0, 0, 0, h],
      [
        [0, '#7fc6e6'],
        [0.55, '#a6dcf0'],
        [1, '#cdeef8'],
      ],
    ),
  );
  // One generator feeds houses, clouds and bushes in turn. An extra draw anywhere shifts
  // everything painted after it.
  const g = rand(17);
  for (let house = 0; house < 18; house++) {
    const [x, width, high] = [g() * w, 20 + 60 * g(), h * (0.25 + 0.5 * g())];
    const colour = [150 + 40 * g(), 200 + 30 * g(), 225 + 25 * g()];
    pen.fillStyle = `rgba(${colour.join()},0.55)`;
    pen.fillRect(x, h - high, width, high);
  }
  for (let cloud = 0; cloud < 10; cloud++) {
    const [x, y, rx, ry] = [g() * w, h * (0.15 + 0.3 * g()), 30 + 50 * g(), 8 + 10 * g()];
    blob(pen, x, y, rx, ry, 0, 'rgba(255,255,255,0.35)');
  }
  for (let bush = 0; bush < 6; bush++)
    blob(pen, g() * w, 0.88 * h, 26 + 30 * g(), 18 + 12 * g(), 0, 'rgba(110,190,150,0.45)');
};

export const ceiling: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#e9eef0');
  pen.strokeStyle = 'rgba(120,140,150,0.5)';
  pen.lineWidth = 2;
  pen.strokeRect(0, 0, w, h);
  specks(pen, w, h, 5, 0.05 * w * h, 0.08);
};

// ── The jukebox ──

export const grille: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#2c1a14');
  const lines = (colour: string, width: number, shift: number, leads: readonly number[]) => {
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    // A line leans by a whole width, either way, so the starts have to run from one width before
    // the canvas to one behind it. Fewer would leave the corners bare. Seven gaps fit the width
    // exactly, so the lattice continues across the side edges.
    for (let i = -7; i <= 14; i++) {
      const x = (i / 7) * w + shift;
      for (const lead of leads) {
        pen.beginPath();
        pen.moveTo(x, 0);
        pen.lineTo(x + lead * w, h);
        pen.stroke();
      }
    }
  };
  lines('#c9b26a', 3, 0, [1, -1]);
  lines('rgba(120,200,140,0.6)', 1, 4, [1]);
};

export const swirl: TexturePainter = (pen, w, h) => {
  const [x, y, r] = [w / 2, h / 2, 0.48 * w];
  blob(pen, x, y, r, r, 0, '#ffffff');
  pen.fillStyle = '#d4202a';
  for (let blade = 0; blade < 6; blade++) {
    // Six blades stand about 1.05 radians apart and each takes 0.42, so red covers two fifths of
    // the disc.
    const a = (2 * Math.PI * blade) / 6;
    pen.beginPath();
    pen.moveTo(x, y);
    for (let k = 0; k <= 12; k++)
      pen.lineTo(x + (Math.cos(a + (0.9 * k) / 12) * r * k) / 12, y + (Math.sin(a + (0.9 * k) / 12) * r * k) / 12);
    // The path goes out along one edge and must come back along the other from rim to centre;
    // counting upwards here would make the blade cross itself.
    for (let k = 12; k >= 0; k--) {
      const angle = a + 0.42 + (0.9 * k) / 12;
      pen.lineTo(x + (Math.cos(angle) * r * k) / 12, y + (Math.sin(angle) * r * k) / 12);
    }
    pen.fill();
  }
  pen.strokeStyle = '#b8b8b8';
  pen.lineWidth = 0.02 * w;
  pen.beginPath();
  pen.arc(x, y, r, 0, 2 * Math.PI);
  pen.stroke();
};

export const stripes: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f6f2ee');
  pen.fillStyle = '#d1252c';
  // A band drops by half the height across the width, which is exactly two steps of a quarter. Its
  // right end thus meets another band's left end when the texture repeats. The negative starts
  // fill the top right corner.
  for (let i = -4; i <= 7; i++) {
    const y = (i / 4) * h;
    pen.beginPath();
    pen.moveTo(0, y);
    pen.lineTo(w, y + 0.5 * h);
    pen.lineTo(w, y + 0.62 * h);
    pen.lineTo(0, y + 0.12 * h);
    pen.fill();
  }
};

// ── Things ──

export const leather =
  (base: string): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, base);
    fill(
      pen,
      w,
      h,
      fade(
        pen,
        [0, 0, 0, h],
        [
          [0, 'rgba(255,255,255,0.22)'],
          [0.4, 'rgba(255,255,255,0)'],
          [1, 'rgba(0,0,0,0.25)'],
        ],
      ),
    );
    specks(pen, w, h, 41, 0.06 * w * h, 0.05);
  };

/** Letters as on old books; `spacing` parts them. */
export function serif(pen: Pen, text: string, x: number, y: number, px: number, colour: string, spacing = 0): void {
  pen.font = `bold ${px}px "Times New Roman", Georgia, serif`;
  pen.fillStyle = colour;
  pen.textBaseline = 'middle';
  // Canvas can centre a whole word, but parted letters are set one by one from their left edges.
  pen.textAlign = spacing ? 'left' : 'center';
  if (!spacing) {
    pen.fillText(text, x, y);
    return;
  }
  // The font must be set before this, since the widths are measured with it.
  const widths = [...text].map((letter) => pen.measureText(letter).width);
  // Widths of 10, 12 and 8 with a spacing of 2 make 34, so the first letter starts 17 to the left
  // of `x`. The spacing counts only between letters, not after the last.
  let at = x - (widths.reduce((sum, width) => sum + width, 0) + spacing * (widths.length - 1)) / 2;
  [...text].forEach((letter, index) => {
    pen.fillText(letter, at, y);
    at += widths[index]! + spacing;
  });
}

/** Rows of bars that look like print from afar. */
export function textLines(
  pen: Pen,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  step: number,
  seed: number,
  ink: string,
): void {
  const g = rand(seed);
  pen.fillStyle = ink;
  // `step` must be positive, or the loop never ends.
  for (let y = y0; y < y1; y += step) {
    // About one row in eight ends early, by up to two fifths of the width, like the last line of a
    // paragraph.
    const end = g() < 0.12 ? x1 - 0.4 * (x1 - x0) * g() : x1;
    let x = x0;
    while (x < end) {
      const width = 4 + 14 * g();
      // The last bar is cut at the end of the row, so the right margin stays straight.
      pen.fillRect(x, y, Math.min(width, end - x), 0.45 * step);
      x += width + 3 + 2 * g();
    }
  }
}

/** The arm of somebody in a drawing. */
export function limb(pen: Pen, points: readonly (readonly number[])[], width: number, colour: string, edge: string) {
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  // The edge goes first and is 3 wider, so the colour on top leaves a rim of 1.5 on either side.
  // The other way round it would hide the colour.
  for (const [paint, wide] of [
    [edge, width + 3],
    [colour, width],
  ] as const) {
    pen.strokeStyle = paint;
    pen.lineWidth = wide;
    pen.beginPath();
    points.forEach(([x, y], at) => {
      if (at) pen.lineTo(x!, y!);
      else pen.moveTo(x!, y!);
    });
    pen.stroke();
  }
}

/** The hand of somebody in a drawing. */
export function claw(pen: Pen, x: number, y: number, angle: number, s: number, colour: string, edge: string): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(angle);
  blob(pen, 0, 0, 7 * s, 6 * s, 0, colour);
  pen.strokeStyle = edge;
  pen.lineWidth = 1.5;
  // Strokes the palm's ellipse, which `blob` has left as the current path. Nothing that begins a
  // new path may come between.
  pen.stroke();
  pen.lineCap = 'round';
  for (const d of [-0.7, 0, 0.7]) {
    for (const [paint, width] of [
      [edge, 4.5 * s],
      [colour, 3 * s],
    ] as const) {
      pen.strokeStyle = paint;
      pen.lineWidth = width;
      pen.beginPath();
      pen.moveTo(6 * s * Math.cos(d), 6 * s * Math.sin(d));
      // A finger starts at the palm's rim and ends 0.6 radians further round, so all three curl
      // the same way.
      const [far, end] = [13 * s, d + 0.6];
      pen.quadraticCurveTo(far * Math.cos(d), far * Math.sin(d), far * Math.cos(end), far * Math.sin(end));
      pen.stroke();
    }
  }
  pen.restore();
}

export const historyCover: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#d8b98a');
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [0, 0, w, 0],
      [
        [0, 'rgba(90,60,30,0.35)'],
        [0.12, 'rgba(90,60,30,0)'],
        [1, 'rgba(90,60,30,0.15)'],
      ],
    ),
  );
  pen.strokeStyle = 'rgba(110,76,40,0.6)';
  pen.lineWidth = 3;
  pen.strokeRect(0.1 * w, 0.06 * h, 0.82 * w, 0.88 * h);
  serif(pen, 'HISTORY', 0.52 * w, 0.42 * h, 0.17 * w, '#5a3a1c', 1);
  specks(pen, w, h, 61, 0.05 * w * h, 0.08);
};

/** Two knights who want the same thing: the page at which the history book always opens. */
export const historyPage: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f2e8d2');
  textLines(pen, 0.08 * w, 0.62 * h, 0.92 * w, 0.95 * h, 0.045 * h, 3, 'rgba(70,50,40,0.7)');
  // One drawing, mirrored by `side`: the bodies stand at 0.2 and 0.8 of the width and both arms
  // reach inwards, to 0.4 and 0.6.
  for (const [side, colour] of [
    [-1, '#a33a2c'],
    [1, '#3a5a8a'],
  ] as const) {
    const x = w * (0.5 + side * 0.3);
    limb(
      pen,
      [
        [x, 0.5 * h],
        [x, 0.3 * h],
      ],
      0.12 * w,
      colour,
      '#3a2a20',
    );
    limb(
      pen,
      [
        [x, 0.33 * h],
        [x - side * 0.12 * w, 0.26 * h],
        [x - side * 0.2 * w, 0.3 * h],
      ],
      0.05 * w,
      colour,
      '#3a2a20',
    );
    // The right knight's claw is turned by half a circle so that its fingers point to the middle
    // as well.
    claw(pen, x - side * 0.21 * w, 0.3 * h, side > 0 ? Math.PI : 0, w / 220, '#e8c49a', '#3a2a20');
    blob(pen, x, 0.19 * h, 0.07 * w, 0.075 * h, 0, '#e8c49a');
  }
};

export const dictCover: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#1f3b2a');
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [0, 0, 0, h],
      [
        [0, 'rgba(255,255,255,0.12)'],
        [1, 'rgba(0,0,0,0.3)'],
      ],
    ),
  );
  serif(pen, 'DICTIONARY', 0.5 * w, 0.5 * h, 0.11 * w, '#d9c27a', 2);
  // The two rules have no colour of their own: they take the gold that `serif` has left on the
  // pen, so they must follow it.
  pen.fillRect(0.14 * w, 0.58 * h, 0.72 * w, 0.012 * h);
  pen.fillRect(0.14 * w, 0.42 * h, 0.72 * w, 0.012 * h);
};

export const nameTag: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#20232c');
  pen.strokeStyle = '#c8ccd4';
  pen.lineWidth = 3;
  // Inset by 2 with a line of 3, the frame ends half a pixel inside the canvas and is not cut.
  pen.strokeRect(2, 2, w - 4, h - 4);
  pen.font = `bold ${Math.round(0.62 * h)}px Arial, sans-serif`;
  pen.fillStyle = '#f2f2f2';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillText('Drovik', w / 2, 0.54 * h);
};

/** A soft bar of light on black. */
export const shaft: TexturePainter = (pen, w, h) => {
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [0, 0, w, 0],
      [
        [0, '#000000'],
        [0.3, '#6a6a6a'],
        [0.5, '#a0a0a0'],
        [0.7, '#6a6a6a'],
        [1, '#000000'],
      ],
    ),
  );
  // A second pass dims the ends of the bar. At the top, black at 0.75 leaves a quarter of the
  // light: 160 in the middle becomes 40.
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [0, 0, 0, h],
      [
        [0, 'rgba(0,0,0,0.75)'],
        [0.25, 'rgba(0,0,0,0)'],
        [1, 'rgba(0,0,0,0.2)'],
      ],
    ),
  );
};

export const coinFace: TexturePainter = (pen, w, h) => {
  // The inner circle is a point up and to the left of the centre, which puts the gleam there while
  // the rim darkens evenly.
  const light = pen.createRadialGradient(0.4 * w, 0.35 * h, 0, w / 2, h / 2, w / 2);
  light.addColorStop(0, '#ffffff');
  light.addColorStop(0.6, '#c9ccd2');
  light.addColorStop(1, '#7e828a');
  fill(pen, w, h, light);
  pen.strokeStyle = 'rgba(80,84,92,0.8)';
  pen.lineWidth = 0.04 * w;
  pen.beginPath();
  pen.arc(w / 2, h / 2, 0.4 * w, 0, 2 * Math.PI);
  pen.stroke();
  blob(pen, w / 2, h / 2, 0.16 * w, 0.2 * h, 0, 'rgba(110,114,122,0.6)');
};

export const guitarBody: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#c3202a');
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [0, 0, w, h],
      [
        [0, 'rgba(255,255,255,0.25)'],
        [0.5, 'rgba(255,255,255,0)'],
        [1, 'rgba(0,0,0,0.25)'],
      ],
    ),
  );
};

// ── Faces ──

/** What a face is painted with. */
export interface FacePaint {
  /**
   * Also the colour of the lids, which are painted over the eyeball, so it should match the face
   * around the eyes.
   */
  skin: string;
  iris: string;
  brow: string;
  lips: string;
  lashes?: boolean;
  /** How thick the brows are, 1 as usual. */
  brows?: number;
  freckles?: boolean;
}

interface Eyes {
  /** How far the lids come down, and the lower ones up. */
  lid?: number;
  under?: number;
  /** Brows: raised, and lowered towards the nose. */
  up?: number;
  frown?: number;
  big?: number;
  shut?: 'sleep' | 'joy';
}
/**
 * Only what differs from an open eye is listed; the rest counts as 0. `sad` has a negative frown,
 * which lifts the brows towards the nose instead of lowering them.
 */
const eyeStates: Record<string, Eyes> = {
  open: {},
  closed: { shut: 'sleep' },
  joy: { shut: 'joy', up: 0.5 },
  angry: { lid: 0.24, under: 0.1, frown: 1, up: -0.4 },
  sad: { lid: 0.22, frown: -1, up: 0.3 },
  wide: { big: 0.18, up: 1 },
  half: { lid: 0.46, up: 0.1 },
  squint: { lid: 0.34, under: 0.3, frown: 0.5 },
  dream: { lid: 0.18, frown: -0.5, up: 0.7, big: 0.06 },
};

/** `angry`, or with a place to look at: `angry-left`; `left` alone is an open eye. Left is where the viewer sees it. */
export function readEyes(state: string): Eyes & { gaze: number; high: number } {
  const words = state.split('-');
  const gaze = words.includes('left') ? -1 : words.includes('right') ? 1 : 0;
  const high = words.includes('up') ? 1 : words.includes('down') ? -1 : 0;
  // A word missing from the table spreads to nothing, which leaves an open eye. That is how `left`
  // alone works: it is both the unknown state and the direction.
  return { ...eyeStates[words[0]!], gaze, high };
}

/** Eyes and brows, seen from the front: the figure's left eye stands at the right. */
export const eyesTex =
  (look: FacePaint, state: string): TexturePainter =>
  (pen, w, h) => {
    const { lid = 0, under = 0, up = 0, frown = 0, big = 0, shut, gaze, high } = readEyes(state);
    pen.clearRect(0, 0, w, h);
    pen.lineCap = 'round';
    for (const side of [-1, 1]) {
      const [x, y] = [w * (0.5 + side * 0.215), h * 0.63];
      const [rx, ry] = [w * 0.115 * (1 + big), h * 0.285 * (1 + big)];
      blob(pen, x, y + h * 0.02, rx * 1.16, ry * 1.12, 0, sheer(look.brow, 0.14));
      if (shut) {
        pen.strokeStyle = look.brow;
        pen.lineWidth = h * 0.055;
        pen.beginPath();
        // With y pointing down, these angles cut out the upper part of a circle, an arch for joy.
        // The other branch takes the lower part, a lid hanging in sleep.
        if (shut === 'joy') pen.arc(x, y + h * 0.16, rx, Math.PI * 1.14, Math.PI * 1.86);
        else pen.arc(x, y - h * 0.12, rx, Math.PI * 0.16, Math.PI * 0.84);
        pen.stroke();
      } else {
        pen.save();
        pen.beginPath();
        pen.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
        // Everything up to the restore is kept inside the eye. White and lids can therefore be
        // painted generously without touching the face.
        pen.clip();
        fill(pen, w, h, '#fbfaf5');
        // Both irises move the same way with the gaze, but each also sits a little towards the
        // nose, by 0.08 of the eye's half width.
        const [ix, iy] = [x + gaze * rx * 0.42 - side * rx * 0.08, y + h * 0.02 - high * ry * 0.4];
        blob(pen, ix, iy, rx * 0.6, ry * 0.66, 0, look.iris);
        blob(pen, ix, iy, rx * 0.34, ry * 0.38, 0, '#14100f');
        blob(pen, ix - rx * 0.2, iy - ry * 0.26, rx * 0.17, ry * 0.17, 0, '#ffffff');
        pen.fillStyle = look.skin;
        // A lid of 0 is the upper rim and 1 the lower one. `half`, with 0.46, ends just above the
        // middle, at 0.08 of the half height.
        const top = y - ry + 2 * ry * lid;
        pen.beginPath();
        pen.moveTo(x - rx * 1.2, y - ry * 1.3);
        pen.lineTo(x + rx * 1.2, y - ry * 1.3);
        // The factor `side` mirrors the slant, so a positive frown lowers the lid at the nose on
        // both eyes.
        pen.lineTo(x + rx * 1.2, top + side * frown * -ry * 0.46);
        pen.lineTo(x - rx * 1.2, top + side * frown * ry * 0.46);
        pen.fill();
        // Even at 0 this ellipse would reach a tenth of the half height into the eye, hence the
        // condition.
        if (under) blob(pen, x, y + ry * (1.9 - under), rx * 1.4, ry, 0, look.skin);
        pen.restore();
        pen.strokeStyle = '#241a18';
        pen.lineWidth = h * (look.lashes ? 0.05 : 0.032);
        pen.beginPath();
        // Flattens the lash line as the lid comes down: 0.46 gives about 0.6, so the arc keeps two
        // fifths of its height. The cap keeps it from turning inside out.
        const bend = Math.min(0.85, lid * 1.3);
        pen.ellipse(x, y, rx, ry * (1 - bend), 0, Math.PI * 1.04, Math.PI * 1.96);
        pen.stroke();
        if (look.lashes) {
          for (const [far, rise] of [
            [1.24, 0.5],
            [1.08, 0.86],
          ] as const) {
            pen.beginPath();
            pen.moveTo(x + side * rx * 0.84, y - ry * 0.5 * (1 - bend));
            pen.lineTo(x + side * rx * far, y - ry * rise * (1 - bend));
            pen.stroke();
          }
        }
      }
      pen.strokeStyle = look.brow;
      pen.lineWidth = h * 0.075 * (look.brows ?? 1);
      const base = h * 0.2 - up * h * 0.08;
      pen.beginPath();
      // The stroke begins at the nose, and a frown of 1 lowers that end by 0.15 of the height
      // while the outer end rises by 0.05.
      pen.moveTo(x - side * rx * 0.95, base + frown * h * 0.15);
      pen.quadraticCurveTo(
        x + side * rx * 0.1,
        base - h * 0.07,
        x + side * rx * 1.1,
        base + h * 0.05 - frown * h * 0.05,
      );
      pen.stroke();
    }
    if (look.freckles) {
      // A new generator with a fixed seed keeps the freckles in place when the expression changes.
      const g = rand(4);
      for (let at = 0; at < 14; at++) {
        const side = at % 2 ? 1 : -1;
        blob(pen, w * (0.5 + side * (0.14 + g() * 0.24)), h * (0.93 + g() * 0.06), 2.4, 2.4, 0, 'rgba(170,80,40,0.7)');
      }
    }
  };

interface Mouth {
  /** Corners up. */
  smile?: number;
  wide?: number;
  open?: number;
  teeth?: boolean;
  round?: boolean;
  aside?: number;
}
/**
 * As with the eyes, missing numbers are 0. `open` is the shape's own opening, which speech can
 * widen but not close.
 */
const mouths: Record<string, Mouth> = {
  flat: {},
  smile: { smile: 0.8 },
  grin: { smile: 1, open: 0.3, teeth: true, wide: 0.2 },
  open: { open: 0.45, smile: 0.15 },
  talk: { smile: 0.1 },
  shout: { open: 0.92, wide: 0.2 },
  frown: { smile: -0.8 },
  o: { open: 0.6, round: true },
  teeth: { open: 0.2, teeth: true, wide: 0.25, smile: -0.2 },
  smirk: { smile: 0.5, aside: 1 },
  pout: { smile: -0.4, wide: -0.4 },
};

export const mouthTex =
  (look: FacePaint, shape: string, opening = 0): TexturePainter =>
  (pen, w, h) => {
    const { smile = 0, wide = 0, open = 0, teeth, round, aside = 0 } = mouths[shape] ?? mouths.flat!;
    pen.clearRect(0, 0, w, h);
    // The larger of the two openings wins. `shout`, with 0.92, opens about 0.57 of the height even
    // in silence.
    const gap = Math.max(open, opening) * h * 0.62;
    // Speaking narrows the mouth by up to 14 per cent as it opens. A round mouth has its own width
    // and ignores `wide`.
    const half = w * (round ? 0.13 : 0.24 * (1 + wide * 0.5)) * (1 - opening * 0.14);
    const [x, y] = [w * (0.5 + aside * 0.05), h * 0.42];
    const lift = smile * h * 0.13;
    // A smile raises both corners alike. A smirk then lowers the left one and raises the right
    // one, as the viewer sees them.
    const left = [x - half, y - lift + (aside ? h * 0.06 : 0)] as const;
    const right = [x + half, y - lift - (aside ? h * 0.05 : 0)] as const;
    const line = (low: number) => {
      pen.moveTo(...left);
      pen.quadraticCurveTo(x, y + lift * 0.9 + low, ...right);
    };
    pen.lineCap = 'round';
    pen.lineJoin = 'round';
    // Anything narrower than a twentieth of the height is drawn as a closed mouth, by the strokes
    // at the end.
    if (gap > h * 0.05) {
      pen.beginPath();
      if (round) pen.ellipse(x, y + gap * 0.2, half * 0.85, gap * 0.62, 0, 0, 2 * Math.PI);
      else {
        pen.moveTo(...left);
        pen.quadraticCurveTo(x, y + lift * 0.5 - gap * 0.3, ...right);
        pen.bezierCurveTo(x + half * 0.8, y + lift + gap * 1.25, x - half * 0.8, y + lift + gap * 1.25, ...left);
      }
      pen.closePath();
      pen.fillStyle = '#4a1218';
      pen.fill();
      pen.save();
      // Tongue and teeth are simple shapes larger than what shows of them; the opening cuts them
      // off.
      pen.clip();
      blob(pen, x, y + lift + gap * 1.05, half * 0.62, gap * 0.45, 0, '#d8606a');
      // Wide speech shows the upper teeth even in shapes that have none of their own.
      if (teeth || opening > 0.2) {
        pen.fillStyle = '#fbf8ee';
        pen.fillRect(x - half, y - h * 0.3, half * 2, h * 0.3 + lift * 0.45 + (teeth ? gap * 0.16 : 0) + 2);
      }
      pen.restore();
      pen.strokeStyle = look.lips;
      pen.lineWidth = h * 0.055;
      pen.stroke();
      return;
    }
    // The closed mouth is one curve stroked twice: the broad lips first, then a thin dark line
    // that leaves 0.03 of the height of lip above and below.
    pen.beginPath();
    line(0);
    pen.strokeStyle = look.lips;
    pen.lineWidth = h * 0.1;
    pen.stroke();
    pen.beginPath();
    line(0);
    pen.strokeStyle = '#5a2420';
    pen.lineWidth = h * 0.04;
    pen.stroke();
  };
