/*
 * Paints the pictures of the clip on 2D canvases, out of flat fills, paths and gradients. The
 * table at the end gives a canvas size, a painter and options for each key, and the painter gets
 * its pen together with that width and height. Measures are largely shares of w and h, while
 * grain, books and dimples count in pixels. Later shapes cover earlier ones, so the order of the
 * calls is the order of depth. Styles stay set on the pen; only a transform or a clip is put
 * between save and restore.
 */
import { gradient, letters, soft } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;
const { cos, PI, round, sin } = Math;

const fill = (pen: Pen, colour: string, x: number, y: number, w: number, h: number) => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};
/**
 * The path is still current after the fill, so a caller can stroke the same outline without
 * building it again, as drawBadges does for its rims.
 */
const oval = (pen: Pen, colour: string, x: number, y: number, rx: number, ry = rx, turn = 0) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * PI);
  pen.fill();
};
/**
 * On an empty path the first lineTo only sets the starting point, and fill closes the outline by
 * itself, so neither moveTo nor closePath is needed.
 */
const shape = (pen: Pen, colour: string, ...points: readonly (readonly [number, number])[]) => {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.fill();
};
/**
 * Ten corners, 36 degrees apart, alternate between the outer and the inner radius. Canvas y grows
 * downwards, so the quarter turn taken off puts the first tip at the top when turn is 0.
 */
function star(pen: Pen, colour: string, x: number, y: number, outer: number, inner: number, turn = 0): void {
  shape(
    pen,
    colour,
    ...Array.from({ length: 10 }, (_, at) => {
      const angle = turn - PI / 2 + (at * PI) / 5;
      const r = at % 2 ? inner : outer;
      return [x + cos(angle) * r, y + sin(angle) * r] as const;
    }),
  );
}
/**
 * Each cell of 2 by 2 pixels takes one random number, whose distance from the middle becomes the
 * opacity. With an amplitude of 0.12, a draw of 0.25 gives a tone of -0.5, hence black at 0.060;
 * draws above 0.5 lighten instead.
 */
function noise(pen: Pen, w: number, h: number, colour: string, seed: number, amplitude: number): void {
  fill(pen, colour, 0, 0, w, h);
  const g = rand(seed);
  for (let y = 0; y < h; y += 2)
    for (let x = 0; x < w; x += 2) {
      const tone = g() * 2 - 1;
      fill(pen, `rgba(${tone > 0 ? '255,255,255' : '0,0,0'},${(Math.abs(tone) * amplitude).toFixed(3)})`, x, y, 2, 2);
    }
}

export const drawRug: TexturePainter = (pen, w, h) => {
  noise(pen, w, h, '#1c2452', 31, 0.12);
  // The radii follow both sides of the canvas, the thickness only its width. The pale ring reaches
  // 0.025 to either side of 0.44, from 0.415 to 0.465, so the thin gold ones at 0.414 and 0.466
  // hem its edges and have to move with it.
  const ring = (share: number, width: number, colour: string) => {
    pen.strokeStyle = colour;
    pen.lineWidth = width * w;
    pen.beginPath();
    pen.ellipse(w / 2, h / 2, share * w, share * h, 0, 0, 2 * PI);
    pen.stroke();
  };
  ring(0.44, 0.05, '#d8dcea');
  ring(0.414, 0.006, '#e0b040');
  ring(0.466, 0.006, '#e0b040');
  for (let i = 0; i < 40; i++) {
    const angle = (2 * PI * i) / 40;
    // Turned by its own place on the ring, a star points its first tip along the ring and not
    // outwards: at angle 0, on the right, the tip looks up.
    star(pen, '#e8b030', w / 2 + cos(angle) * 0.44 * w, h / 2 + sin(angle) * 0.44 * h, 0.016 * w, 0.007 * w, angle);
  }
  // In the middle the bird of this state: it has a fish, and lets nobody see it.
  shape(
    pen,
    '#e0b040',
    [0.5 * w, 0.36 * h],
    [0.62 * w, 0.46 * h],
    [0.78 * w, 0.4 * h],
    [0.7 * w, 0.54 * h],
    [0.56 * w, 0.58 * h],
    [0.5 * w, 0.68 * h],
    [0.44 * w, 0.58 * h],
    [0.3 * w, 0.54 * h],
    [0.22 * w, 0.4 * h],
    [0.38 * w, 0.46 * h],
  );
  oval(pen, '#d8dcea', 0.5 * w, 0.37 * h, 0.035 * w, 0.04 * h);
  shape(pen, '#e8862c', [0.53 * w, 0.36 * h], [0.58 * w, 0.39 * h], [0.52 * w, 0.4 * h]);
  oval(pen, '#8ab0d8', 0.5 * w, 0.65 * h, 0.06 * w, 0.02 * h);
};

export const drawFlagSmall: TexturePainter = (pen, w, h) => {
  // Stripes are 160 / 13, or about 12.3 pixels, high, so their edges fall between pixels. The
  // extra half pixel lets each one reach under the next and keeps the background from showing
  // through the seam.
  for (let stripe = 0; stripe < 13; stripe++)
    fill(pen, stripe % 2 ? '#f4f0ea' : '#c8202a', 0, (stripe * h) / 13, w, h / 13 + 0.5);
  fill(pen, '#26307a', 0, 0, 0.42 * w, 0.54 * h);
  // Odd rows are shifted by 0.03 w. Their last star stands at 0.04 + 0.33 + 0.03 = 0.40 w and with
  // its radius of 0.018 w just stays on the blue, which ends at 0.42 w.
  for (let row = 0; row < 5; row++)
    for (let i = 0; i < 6; i++)
      star(
        pen,
        '#ffffff',
        0.04 * w + 0.066 * w * i + (row % 2 ? 0.03 * w : 0),
        0.06 * h + 0.1 * h * row,
        0.018 * w,
        0.008 * w,
      );
};

export const drawTank: TexturePainter = (pen, w, h) => {
  // The stops at 0.55 and 0.56 almost meet, which makes an edge there instead of a slow blend.
  gradient(pen, w, h, [
    [0, '#9ab4c8'],
    [0.55, '#e8d8b0'],
    [0.56, '#c8a070'],
    [1, '#a87848'],
  ]);
  fill(pen, '#4a4a30', 0.25 * w, 0.55 * h, 0.5 * w, 0.16 * h);
  fill(pen, '#4a4a30', 0.36 * w, 0.44 * h, 0.26 * w, 0.13 * h);
  fill(pen, '#4a4a30', 0.58 * w, 0.48 * h, 0.32 * w, 0.035 * h);
  // Wheels are 0.07 w across and 0.08 w apart, which leaves a narrow gap between them. They come
  // after the hull because they lie on its lower edge.
  for (let i = 0; i < 6; i++) oval(pen, '#2a2a1a', (0.3 + 0.08 * i) * w, 0.7 * h, 0.035 * w);
  oval(pen, 'rgba(240,220,180,0.5)', 0.18 * w, 0.66 * h, 0.14 * w, 0.08 * h);
};

const badges = ['#e04040', '#40a060', '#e0b040', '#4060c0', '#c060c0', '#40b0c0', '#e07030', '#f0f0f0', '#80c040'];
export const drawBadges: TexturePainter = (pen, w, h) => {
  fill(pen, '#2a4a5a', 0, 0, w, h);
  // The index runs through rows of three: badge 5 gets column 2 and row 1, so 0.78 w and 0.46 h.
  // The grid has room for nine; a tenth would land at 0.98 h, below the bar.
  for (const [at, colour] of badges.entries()) {
    const [x, y] = [w * (0.22 + 0.28 * (at % 3)), h * (0.2 + 0.26 * Math.floor(at / 3))];
    oval(pen, colour, x, y, 0.09 * w);
    pen.strokeStyle = '#f0e0b0';
    pen.lineWidth = 2;
    // Strokes the path that oval has left behind; anything that begins a new path in between would
    // take the rim away.
    pen.stroke();
  }
  fill(pen, '#f0e0b0', 0.25 * w, 0.88 * h, 0.5 * w, 0.05 * h);
};

export const drawWarSign: TexturePainter = (pen, w, h) => {
  // Nothing is filled behind the word, so all but the letters stays transparent.
  pen.clearRect(0, 0, w, h);
  pen.save();
  pen.translate(w / 2, 0.54 * h);
  // Widens the letters by 15 percent without making them taller. As the origin has already been
  // moved to the middle, they grow evenly to both sides.
  pen.scale(1.15, 1);
  pen.font = `bold ${round(0.82 * h)}px Georgia, "Times New Roman", serif`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = pen.strokeStyle = '#ff3a26';
  pen.lineWidth = 6;
  pen.fillText('WAR', 0, 0);
  pen.strokeText('WAR', 0, 0);
  pen.restore();
};

export const drawPlate: TexturePainter = (pen, w, h) => {
  fill(pen, '#f0c8c8', 0, 0, w, h);
  const size = w / 128; // Its letters were measured on a plate of 128 points.
  letters(pen, 'MR. PRESIDENT', w / 2, 0.42 * h, 13 * size, '#2a1a1a', { font: 'Georgia, "Times New Roman", serif' });
  letters(pen, 'CEO OF THE USA', w / 2, 0.8 * h, 7 * size, '#2a1a1a', { weight: 'normal' });
};

/**
 * White reaches out to 0.42 - soften of the width and fades to black at 0.42: with 0.06 the fade
 * begins at 0.36, with 0.26 already at 0.16. A value above 0.42 would make the inner radius
 * negative, and the canvas throws on that.
 */
export const drawSpot =
  (soften: number): TexturePainter =>
  (pen, w, h) => {
    fill(pen, '#000', 0, 0, w, h);
    const light = pen.createRadialGradient(w / 2, h / 2, w * (0.42 - soften), w / 2, h / 2, 0.42 * w);
    light.addColorStop(0, '#fff');
    light.addColorStop(1, '#000');
    pen.fillStyle = light;
    pen.beginPath();
    pen.arc(w / 2, h / 2, 0.42 * w, 0, 2 * PI);
    pen.fill();
  };

export const drawSpots3: TexturePainter = (pen, w, h) => {
  fill(pen, '#000', 0, 0, w, h);
  for (const [x, y] of [
    [0.18, 0.5],
    [0.52, 0.42],
    [0.84, 0.56],
  ] as const) {
    const light = pen.createRadialGradient(x * w, y * h, 0.06 * w, x * w, y * h, 0.12 * w);
    light.addColorStop(0, '#fff');
    light.addColorStop(1, '#000');
    pen.fillStyle = light;
    pen.beginPath();
    pen.arc(x * w, y * h, 0.12 * w, 0, 2 * PI);
    pen.fill();
  }
};

/**
 * Black everywhere except for a transparent opening with a rounded top and square lower corners.
 * At 512 pixels the opening is about 251 wide and r about 105, so some 40 pixels of straight edge
 * remain between the two arcs; a factor above 0.5 would make them collide.
 */
export const drawIris: TexturePainter = (pen, w, h) => {
  fill(pen, '#000', 0, 0, w, h);
  const [left, right, top, bottom] = [0.22 * w, 0.71 * w, 0.03 * h, 0.97 * h];
  const r = 0.42 * (right - left);
  pen.save();
  pen.beginPath();
  pen.moveTo(left, bottom);
  pen.lineTo(left, top + r);
  pen.arcTo(left, top, left + r, top, r);
  pen.lineTo(right - r, top);
  pen.arcTo(right, top, right, top + r, r);
  pen.lineTo(right, bottom);
  pen.closePath();
  pen.clip();
  // The clip limits the clearing to the opening although the whole canvas is named. The restore
  // after it lifts the clip again, which would otherwise hold for later drawing too.
  pen.clearRect(0, 0, w, h);
  pen.restore();
};

export const drawWater: TexturePainter = (pen, w, h) => {
  fill(pen, '#1aa6e6', 0, 0, w, h);
  const g = rand(9);
  pen.strokeStyle = 'rgba(190,240,255,0.28)';
  pen.lineWidth = 2;
  for (let arc = 0; arc < 22; arc++) {
    const x = g() * w;
    const y = g() * h;
    const r = 8 + 20 * g();
    // Position, size and turn are drawn in this order for each arc, so one more draw in between
    // would rearrange the whole water.
    const turn = g() * PI;
    pen.beginPath();
    pen.ellipse(x, y, r, 0.6 * r, turn, 0, 1.3 * PI);
    pen.stroke();
  }
};

export const drawLeather: TexturePainter = (pen, w, h) => {
  fill(pen, '#7a161c', 0, 0, w, h);
  // Odd rows start 8 pixels further right, half a step, so their dimples sit between those of the
  // row above. A dimple ends at radius 6 inside its square of 16, and beyond that the gradient is
  // transparent.
  for (let row = 0; 8 + row * 16 < h + 8; row++)
    for (let x = 8 + (row % 2) * 8; x < w + 8; x += 16) {
      const y = 8 + row * 16;
      const dimple = pen.createRadialGradient(x, y, 0, x, y, 6);
      dimple.addColorStop(0, 'rgba(30,0,0,0.4)');
      dimple.addColorStop(1, 'rgba(40,0,0,0)');
      pen.fillStyle = dimple;
      pen.fillRect(x - 8, y - 8, 16, 16);
    }
};

export const drawBooks: TexturePainter = (pen, w, h) => {
  fill(pen, '#2a1a12', 0, 0, w, h);
  const g = rand(12);
  // The step is the width of the book just drawn, at least 6 pixels, so the loop comes to an end.
  // One pixel less is painted than stepped, which leaves a dark gap between spines; the last book
  // may be cut off by the edge.
  for (let x = 0; x < w; ) {
    const width = 6 + Math.floor(8 * g());
    // Books of the set share one colour and one height. The others draw two more numbers, for
    // colour and top, so changing the share of the set also changes all that follows on the shelf.
    const isSet = g() < 0.55;
    const colour = isSet ? '#1e2a6e' : ['#8a1e1e', '#2a6a3a', '#c8a050', '#3a3a6a'][Math.floor(4 * g())]!;
    const top = isSet ? 4 : Math.floor(12 * g());
    fill(pen, colour, x, top, width - 1, h - top);
    for (const y of [top + 6, h - 10]) fill(pen, '#e0c060', x + 1, y, width - 3, 2);
    x += width;
  }
};

// ── Posters ──

/** As he is to be remembered: the chin is borrowed. */
const portrait: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#d83a2c'],
    [0.6, '#f0a83a'],
    [1, '#f4d890'],
  ]);
  // The half circle above the centre is cut into 18 sectors of 10 degrees, and every second one is
  // painted. Angles run from -PI to 0 because negative sines point up on a canvas.
  for (let ray = 0; ray < 18; ray += 2) {
    const [a, b] = [ray, ray + 1].map((at) => -PI + (at / 18) * PI);
    shape(
      pen,
      'rgba(255,240,200,0.28)',
      [w / 2, 0.6 * h],
      [w / 2 + cos(a!) * w * 1.4, 0.6 * h + sin(a!) * w * 1.4],
      [w / 2 + cos(b!) * w * 1.4, 0.6 * h + sin(b!) * w * 1.4],
    );
  }
  shape(
    pen,
    '#26345a',
    [0.02 * w, h],
    [0.1 * w, 0.8 * h],
    [0.36 * w, 0.7 * h],
    [0.64 * w, 0.7 * h],
    [0.9 * w, 0.8 * h],
    [0.98 * w, h],
  );
  shape(pen, '#f6f4ee', [0.4 * w, 0.7 * h], [0.6 * w, 0.7 * h], [0.5 * w, 0.9 * h]);
  shape(
    pen,
    '#b8242c',
    [0.47 * w, 0.73 * h],
    [0.53 * w, 0.73 * h],
    [0.55 * w, 0.92 * h],
    [0.5 * w, 0.97 * h],
    [0.45 * w, 0.92 * h],
  );
  // From the eyes upwards it is him.
  oval(pen, '#b8b4b0', 0.5 * w, 0.3 * h, 0.22 * w, 0.16 * h);
  // The face lies lower than the grey oval behind it: its top is at 0.23 h, the other's at 0.14 h,
  // and what remains in between is the hair.
  oval(pen, '#f2c6a8', 0.5 * w, 0.4 * h, 0.2 * w, 0.17 * h);
  shape(
    pen,
    '#e8b040',
    [0.3 * w, 0.44 * h],
    [0.7 * w, 0.44 * h],
    [0.69 * w, 0.58 * h],
    [0.56 * w, 0.72 * h],
    [0.47 * w, 0.73 * h],
    [0.34 * w, 0.6 * h],
  );
  shape(pen, '#c88820', [0.32 * w, 0.52 * h], [0.69 * w, 0.51 * h], [0.56 * w, 0.55 * h], [0.44 * w, 0.56 * h]);
  // Eyes and brows mirror around the middle, but both pupils are moved 0.015 w the same way, so he
  // looks aside. The inner end of a brow is lower than the outer, which makes him frown.
  for (const side of [-1, 1]) {
    oval(pen, '#ffffff', (0.5 + side * 0.085) * w, 0.38 * h, 0.045 * w, 0.03 * h);
    oval(pen, '#2a4a2a', (0.515 + side * 0.085) * w, 0.375 * h, 0.02 * w, 0.02 * h);
    pen.strokeStyle = '#8a8684';
    pen.lineWidth = 0.02 * w;
    pen.beginPath();
    pen.moveTo((0.5 + side * 0.14) * w, 0.325 * h);
    pen.lineTo((0.5 + side * 0.04) * w, 0.345 * h);
    pen.stroke();
  }
  star(pen, '#f4e8c0', 0.2 * w, 0.9 * h, 0.05 * w, 0.022 * w);
  star(pen, '#f4e8c0', 0.29 * w, 0.91 * h, 0.05 * w, 0.022 * w);
  pen.strokeStyle = '#f6ecd0';
  pen.lineWidth = 0.03 * w;
  // Half of the line falls outside the canvas, so of its 0.03 w only 0.015 w is seen as a frame.
  pen.strokeRect(0, 0, w, h);
};

const giveMe: TexturePainter = (pen, w, h) => {
  fill(pen, '#f2ead6', 0, 0, w, h);
  // On the canvas of 512 by 384 both margins come to 15.36 pixels, so the cream border is equally
  // wide all around. Another ratio of the sides would need other shares.
  fill(pen, '#26345a', 0.03 * w, 0.04 * h, 0.94 * w, 0.92 * h);
  for (let ray = 0; ray < 24; ray += 2) {
    const [a, b] = [ray, ray + 1].map((at) => (at / 24) * 2 * PI);
    shape(
      pen,
      'rgba(90,130,200,0.35)',
      [w / 2, h / 2],
      [w / 2 + cos(a!) * w, h / 2 + sin(a!) * w],
      [w / 2 + cos(b!) * w, h / 2 + sin(b!) * w],
    );
  }
  const font = '"Arial Black", "Liberation Sans", sans-serif';
  letters(pen, 'GIVE ME', w / 2, 0.26 * h, 0.3 * h, '#ff4a36', {
    font,
    width: 0.86 * w,
    outline: '#fff6e0',
    outlineWidth: 0.03 * h,
  });
  letters(pen, 'A BREAK', w / 2, 0.6 * h, 0.3 * h, '#ffd23a', {
    font,
    width: 0.86 * w,
    outline: '#fff6e0',
    outlineWidth: 0.03 * h,
  });
  letters(pen, 'подпись: президент', w / 2, 0.86 * h, 0.09 * h, '#fff6e0', { width: 0.6 * w });
};

/**
 * Cells are w / 8 in both directions, so the pattern fits a square canvas. Four strips lie in
 * each, across or along by turns, and since the count is even, this alternation also goes on over
 * the edge when the floor is tiled.
 */
const parquet: TexturePainter = (pen, w, h) => {
  const g = rand(17);
  const count = 8;
  const side = w / count;
  for (let y = 0; y < count; y++)
    for (let x = 0; x < count; x++) {
      const isAcross = (x + y) % 2 === 0;
      for (let strip = 0; strip < 4; strip++) {
        const tone = 0.85 + 0.25 * g();
        const colour = `rgb(${[176, 120, 70].map((part) => round(part * tone)).join(' ')})`;
        const at = (strip * side) / 4;
        if (isAcross) fill(pen, colour, x * side, y * side + at, side - 1, side / 4 - 1);
        else fill(pen, colour, x * side + at, y * side, side / 4 - 1, side - 1);
      }
    }
  void h;
};

/** Land as one remembers it from school. */
const continents: TexturePainter = (pen, w, h) => {
  fill(pen, '#3a8ab8', 0, 0, w, h);
  const g = rand(44);
  // Each land keeps to its own ninth of the width, between 0.3 and 0.7 of it, and its centre to
  // the middle half of the height. The seven ovals around that centre may reach further.
  for (let land = 0; land < 9; land++) {
    const [x, y] = [((land + 0.3 + 0.4 * g()) / 9) * w, h * (0.25 + 0.5 * g())];
    const colour = ['#d8b868', '#b8c070', '#d89a5a'][land % 3]!;
    for (let part = 0; part < 7; part++)
      for (const shift of [-w, 0, w])
        oval(
          pen,
          colour,
          x + shift + (g() - 0.5) * w * 0.1,
          y + (g() - 0.5) * h * 0.34,
          w * (0.015 + 0.03 * g()),
          h * (0.05 + 0.1 * g()),
        );
  }
  pen.strokeStyle = 'rgba(255,240,200,0.35)';
  pen.lineWidth = 1.5;
  for (let at = 1; at < 12; at++) {
    pen.beginPath();
    pen.moveTo((at * w) / 12, 0);
    pen.lineTo((at * w) / 12, h);
    pen.moveTo(0, (at * h) / 12);
    pen.lineTo(w, (at * h) / 12);
    pen.stroke();
  }
};

/** Every day has been taken; only the one in red stands there as if it were free. */
const calendar: TexturePainter = (pen, w, h) => {
  fill(pen, '#fffdf4', 0, 0, w, h);
  fill(pen, '#b8242c', 0, 0, w, h * 0.2);
  letters(pen, 'НОЯБРЬ', w / 2, h * 0.105, h * 0.12, '#ffffff');
  // Row and day together choose the note, so the words move one day to the left each week. The
  // question mark falls where they add up to 6: on the 7th, 13th, 19th and 25th.
  const notes = ['БАЛ', 'ВАЛЬС', 'САЛЮТ', 'МАСЛО', 'РЕЧЬ', 'ПОЮТ', '?'];
  for (let row = 0; row < 4; row++)
    for (let day = 0; day < 7; day++) {
      const [x, y] = [((day + 0.5) * w) / 7, h * (0.3 + row * 0.185)];
      pen.strokeStyle = '#d8d0bc';
      pen.strokeRect((day * w) / 7, y - h * 0.09, w / 7, h * 0.185);
      letters(pen, String(row * 7 + day + 1), x, y - h * 0.035, h * 0.065, day > 4 ? '#c8202a' : '#2a2a34');
      letters(pen, notes[(day + row) % 7]!, x, y + h * 0.04, h * 0.038, '#3a5ab0', { width: w * 0.125 });
      pen.strokeStyle = 'rgba(200,32,42,0.75)';
      pen.lineWidth = 3;
      pen.beginPath();
      pen.moveTo(x - w * 0.055, y + h * 0.07);
      pen.lineTo(x + w * 0.055, y - h * 0.07);
      pen.stroke();
      // Without this the frame of the next cell would be drawn as thick as the stroke that crosses
      // out the day.
      pen.lineWidth = 1;
    }
};

const glow: TexturePainter = (pen, w, h) => {
  fill(pen, '#000', 0, 0, w, h);
  soft(pen, w / 2, h / 2, w / 2, h / 2, '#666666');
};

/** How many times wider the dark around a spot is than its own square. */
export const darkness = 4;
/**
 * The painter is given a quarter of each side and moved to the middle: of 512 pixels it gets 128,
 * starting at 192. There is no clip, so it has to keep within the size it is handed.
 */
const amidDark =
  (painter: TexturePainter): TexturePainter =>
  (pen, w, h) => {
    fill(pen, '#000', 0, 0, w, h);
    pen.save();
    pen.translate((w - w / darkness) / 2, (h - h / darkness) / 2);
    painter(pen, w / darkness, h / darkness);
    pen.restore();
  };

/**
 * Sizes are not free to change everywhere: a larger canvas gives more books, dimples and grain
 * instead of larger ones. Entries without clamp are water, leather, books, parquet and continents.
 */
export const TEXTURES: TextureEntries = {
  rug: [512, 512, drawRug, { clamp: true }],
  flagSmall: [256, 160, drawFlagSmall, { clamp: true }],
  tank: [256, 160, drawTank, { clamp: true }],
  badges: [160, 160, drawBadges, { clamp: true }],
  warSign: [512, 256, drawWarSign, { clamp: true }],
  plate: [256, 64, drawPlate, { clamp: true }],
  spot: [256, 256, drawSpot(0.06), { clamp: true }],
  spotSoft: [256, 256, drawSpot(0.26), { clamp: true }],
  /** The same with darkness around them: beyond its pattern a light would go on. */
  spotWide: [512, 512, amidDark(drawSpot(0.06)), { clamp: true }],
  spotSoftWide: [512, 512, amidDark(drawSpot(0.26)), { clamp: true }],
  spots3: [256, 256, drawSpots3, { clamp: true }],
  iris: [512, 288, drawIris, { clamp: true }],
  water: [256, 256, drawWater],
  leather: [128, 128, drawLeather],
  books: [512, 64, drawBooks],
  portrait: [384, 512, portrait, { clamp: true }],
  giveMe: [512, 384, giveMe, { clamp: true }],
  parquet: [256, 256, parquet],
  continents: [512, 256, continents],
  calendar: [384, 320, calendar, { clamp: true }],
  glow: [128, 128, glow, { clamp: true }],
};
