// Every surface is painted when it is first asked for, the same each time.
import { mulberry32 } from '#lib/random.ts';
import { hash2 } from '../rules/math.ts';

type Pen = CanvasRenderingContext2D;
type Rgb = readonly [number, number, number];
/**
 * Fills a square of s by s pixels. Many painters below use fixed positions, so they fit just the
 * size that sizeOf gives for their name.
 */
export type Painter = (ctx: Pen, s: number) => void;

/**
 * Filled by the calls to reg while this module loads. A name registered twice keeps the later
 * painter.
 */
const painters = new Map<string, Painter>();
export const reg = (name: string, painter: Painter): void => void painters.set(name, painter);
/** Metres of a wall that one repeat covers. */
export const worldSize: Record<string, number> = {};
/**
 * Marks cut-out pictures such as reeds, puffs and splats, which must not repeat: their edges would
 * otherwise pick up colour from the opposite side.
 */
export const flags: Record<string, { clamp?: boolean }> = {};
/**
 * Goes by the start of the name, so facade2 and facade3 are 128 pixels wide as well, and so would
 * be any new name that begins like these.
 */
export const sizeOf = (name: string): number => (/^(facade|shopfront|bookcase)/.test(name) ? 128 : 64);
/**
 * Signs and skies count as present although no painter is registered for them; paintSign and
 * paintSky below draw those.
 */
export const hasTexture = (name: string): boolean => painters.has(name) || /^(sign:|sky:)/.test(name);
/**
 * Falls back to concrete for an unknown name, so that entry has to stay. The function paint has no
 * such fallback.
 */
export const painterOf = (name: string): Painter => painters.get(name) ?? painters.get('concrete')!;

/** The painted canvas of a name, or nothing for one without a painter. */
export function paint(name: string): HTMLCanvasElement | undefined {
  // A new canvas is made on every call and none is kept here, so a caller that wants to reuse one
  // must hold on to it. Names of signs and skies end here with undefined.
  const painter = painters.get(name);
  if (!painter) return undefined;
  const size = sizeOf(name);
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  painter(canvas.getContext('2d')!, size);
  return canvas;
}

const css = ([r, g, b]: Rgb, alpha = 1) => `rgba(${r},${g},${b},${alpha})`;

// ── What most of them are made of ──

export function noise(ctx: Pen, s: number, [r, g, b]: Rgb, amp: number, seed = 1, grain = 1): void {
  // Two layers make the surface: a shift for each pixel, up to half of amp × grain either way, and
  // a coarser one that blocks of four by four pixels share. The fixed seed makes a texture come
  // out the same each time; the hash is moved by 7 × seed so that the blocks differ between
  // textures too.
  const random = mulberry32(seed);
  const image = ctx.createImageData(s, s);
  for (let y = 0; y < s; y++)
    for (let x = 0; x < s; x++) {
      const n =
        (random() - 0.5) * amp * grain + (hash2(Math.floor(x / 4) + 7 * seed, Math.floor(y / 4)) - 0.5) * amp * 0.8;
      // Values below 0 or above 255 need no care, as image data clamps them.
      image.data.set([r + n, g + n, b + n, 255], (y * s + x) * 4);
    }
  // Replaces whatever the canvas held instead of blending with it, so noise has to come first in a
  // painter.
  ctx.putImageData(image, 0, 0);
}

/**
 * Roughens what is already drawn, and so comes last. The three colours of a pixel move by the same
 * amount, which changes its brightness but hardly its hue; alpha is left alone.
 */
export function grainOver(ctx: Pen, w: number, h: number, amount: number, seed: number): void {
  const random = mulberry32(seed);
  const image = ctx.getImageData(0, 0, w, h);
  for (let at = 0; at < image.data.length; at += 4) {
    const by = (random() * 2 - 1) * amount;
    for (let part = 0; part < 3; part++) image.data[at + part]! += by;
  }
  ctx.putImageData(image, 0, 0);
}

/**
 * Soft round spots, which may overlap and grow darker where they do. The colour must be written as
 * rgba with its alpha last, because the fade is made from that text.
 */
export function stains(ctx: Pen, s: number, count: number, colour: string, seed: number, maxR = 0.25): void {
  const random = mulberry32(seed);
  for (let at = 0; at < count; at++) {
    // The radius is at least one pixel, so that a tiny random number still leaves a spot.
    const [x, y, r] = [random() * s, random() * s, Math.max(1, random() * s * maxR)];
    const glow = ctx.createRadialGradient(x, y, 0, x, y, r);
    glow.addColorStop(0, colour);
    // Turns rgba(60,60,40,0.18) into rgba(60,60,40,0). The outer stop must be fully clear, as its
    // colour goes on beyond the radius and the whole square is filled for each spot. A hex colour
    // would not match, and would cover everything.
    glow.addColorStop(1, colour.replace(/[\d.]+\)$/, '0)'));
    ctx.fillStyle = glow;
    ctx.fillRect(0, 0, s, s);
  }
}

export function bricks(
  ctx: Pen,
  s: number,
  rows: number,
  cols: number,
  [r, g, b]: Rgb,
  mortar: string,
  seed: number,
  jitter = 18,
): void {
  // Mortar is laid over the whole square first; the bricks are then drawn a pixel short on each
  // side, which leaves joints two pixels wide.
  const random = mulberry32(seed);
  ctx.fillStyle = mortar;
  ctx.fillRect(0, 0, s, s);
  const [w, h] = [s / cols, s / rows];
  // Odd rows are shifted by half a brick, and the column −1 fills the gap that this opens on the
  // left. With 4 bricks in 64 pixels that one starts at −7 and shows its last 7 pixels.
  for (let row = 0; row < rows; row++)
    for (let col = -1; col <= cols; col++) {
      const k = (random() - 0.5) * jitter;
      // Red shifts most and blue least, so lighter bricks are also warmer. Rounding comes before
      // css, which writes the numbers just as it gets them.
      ctx.fillStyle = css([r + k, g + 0.8 * k, b + 0.6 * k].map(Math.round) as unknown as Rgb);
      ctx.fillRect(col * w + (row % 2 ? w / 2 : 0) + 1, row * h + 1, w - 2, h - 2);
    }
  grainOver(ctx, s, s, 8, seed + 1);
}

export function panels(ctx: Pen, s: number, n: number, base: Rgb, line: string, seed: number): void {
  noise(ctx, s, base, 14, seed);
  ctx.fillStyle = line;
  // Lines start at 0 and none is drawn at s, since the next repeat brings its own: for n = 2 on 64
  // pixels they lie at 0 and 32.
  for (let at = 0; at < n; at++) {
    ctx.fillRect(Math.round((at * s) / n), 0, 1, s);
    ctx.fillRect(0, Math.round((at * s) / n), s, 1);
  }
}

/** Dirt that has run down. */
export function drips(ctx: Pen, s: number, count: number, colour: string, seed: number): void {
  // Streaks begin in the upper half and are up to 0.6 of the square long; what runs past the lower
  // edge is cut off.
  const random = mulberry32(seed);
  ctx.fillStyle = colour;
  for (let at = 0; at < count; at++)
    ctx.fillRect(
      Math.floor(random() * s),
      Math.floor(random() * s * 0.5),
      1 + Math.floor(random() * 2),
      random() * s * 0.6,
    );
}

/** Dots on a square that repeats: leaves, gravel, rust. */
function dots(ctx: Pen, s: number, count: number, colours: readonly string[], size: number, seed: number): void {
  // Radii run from half to one and a half times size. The random numbers are drawn in a fixed
  // order, so one more call in the loop would change every later dot.
  const random = mulberry32(seed);
  for (let at = 0; at < count; at++) {
    ctx.fillStyle = colours[Math.floor(random() * colours.length)]!;
    const r = size * (0.5 + random());
    const [x, y] = [random() * s, random() * s];
    // Draws the dot again one square away in four directions, so that one cut by an edge comes
    // back at the opposite edge. A dot at x = 63 with radius 3 also appears at −1, and the seam
    // does not show.
    for (const [dx, dy] of [
      [0, 0],
      [s, 0],
      [-s, 0],
      [0, s],
      [0, -s],
    ] as const) {
      ctx.beginPath();
      // The loop counter serves as an angle, so that the dots lie in different directions. An end
      // angle of 7 is more than a full turn and closes the ellipse, here and in the shapes below.
      ctx.ellipse(x + dx, y + dy, r, r * 0.8, at, 0, 7);
      ctx.fill();
    }
  }
}

/**
 * Leaves its colour set on the context, so code that calls fillRect itself afterwards must choose
 * its colour again.
 */
const fill = (ctx: Pen, colour: string, x: number, y: number, w: number, h: number) => {
  ctx.fillStyle = colour;
  ctx.fillRect(x, y, w, h);
};

// ── Streets and houses ──

reg('cobble', (ctx, s) => {
  noise(ctx, s, [70, 68, 64], 12, 12);
  const random = mulberry32(13);
  for (let j = 0; j < 8; j++)
    for (let i = 0; i < 8; i++) {
      const k = (random() * 2 - 1) * 15;
      ctx.fillStyle = css([112 + k, 108 + k, 100 + k].map(Math.round) as unknown as Rgb);
      ctx.beginPath();
      // Stones about 7 pixels wide on a grid of 8 let the dark ground show through as joints; odd
      // rows are moved by 2 to break up the lines.
      ctx.ellipse(8 * i + 4 + (j % 2 ? 2 : 0), 8 * j + 4, 3.5, 3.3, 0, 0, 7);
      ctx.fill();
    }
});
reg('facade', (ctx, s) => {
  noise(ctx, s, [150, 146, 128], 16, 29);
  stains(ctx, s, 6, 'rgba(60,60,40,0.18)', 30);
  const random = mulberry32(31);
  for (let j = 0; j < 2; j++)
    for (let i = 0; i < 2; i++) {
      // Each window has a field of 64 by 64 pixels. As 128 pixels cover 6.4 metres, a storey comes
      // to 3.2.
      const [x, y] = [64 * i + 16, 64 * j + 14];
      // About one window in four. The seed is fixed, so the same windows are lit wherever this
      // wall is used.
      const isLit = random() < 0.25;
      // From back to front: a frame three pixels wider all round, then the pane, the bars and the
      // sill. In another order the frame would cover the glass.
      fill(ctx, '#5a5850', x - 3, y - 3, 38, 40);
      fill(ctx, isLit ? '#d8c890' : '#28303a', x, y, 32, 34);
      const cross = isLit ? '#b8a870' : '#3a4450';
      fill(ctx, cross, x + 15, y, 2, 34);
      fill(ctx, cross, x, y + 12, 32, 2);
      fill(ctx, '#6a665a', x - 5, y + 36, 42, 4);
    }
  drips(ctx, s, 8, 'rgba(50,50,30,0.12)', 32);
});
reg('facade2', (ctx, s) => {
  bricks(ctx, s, 16, 6, [120, 70, 55], '#6a6258', 33);
  const random = mulberry32(34);
  for (let j = 0; j < 2; j++)
    for (let i = 0; i < 2; i++) {
      const [x, y] = [64 * i + 18, 64 * j + 12];
      fill(ctx, '#c8c0a8', x - 4, y - 4, 36, 44);
      fill(ctx, random() < 0.2 ? '#e0cf98' : '#223038', x, y, 28, 36);
      fill(ctx, '#c8c0a8', x + 13, y, 2, 36);
    }
});
reg('facade3', (ctx, s) => {
  noise(ctx, s, [118, 132, 128], 14, 35);
  stains(ctx, s, 6, 'rgba(30,40,40,0.2)', 36);
  const random = mulberry32(37);
  for (let j = 0; j < 2; j++)
    for (let i = 0; i < 3; i++) {
      // Three windows at a pitch of 42: the last starts at 92 and ends at 118, inside the 128
      // pixels.
      const [x, y] = [42 * i + 8, 64 * j + 16];
      fill(ctx, '#50585a', x - 2, y - 2, 30, 34);
      const isLit = random() < 0.2;
      fill(ctx, isLit ? '#d8c890' : '#1e2830', x, y, 26, 30);
      // Lit windows have no blinds, and about four in ten of the dark ones do. The second random
      // number is drawn just for dark windows, so a change to the odds of light also moves what
      // follows.
      if (isLit || random() >= 0.4) continue;
      fill(ctx, '#6e7a70', x, y, 26, 30);
      for (let slat = 0; slat < 6; slat++) fill(ctx, '#4a544c', x, y + slat * 5, 26, 1);
    }
});
reg('shopfront', (ctx, s) => {
  noise(ctx, s, [110, 104, 94], 14, 38);
  fill(ctx, '#2a3440', 8, 40, 112, 80);
  for (let i = 0; i < 4; i++) fill(ctx, '#48525e', 8 + 28 * i, 40, 3, 80);
  fill(ctx, '#6a4a30', 4, 18, 120, 18);
  ctx.fillStyle = '#d8c8a0';
  ctx.font = 'bold 12px Arial';
  ctx.fillText('ПРОДУКТЫ', 30, 32);
});
// All three show two storeys, and share one scale so that storeys line up between neighbouring
// houses.
for (const name of ['facade', 'facade2', 'facade3']) worldSize[name] = 6.4;
worldSize.shopfront = 4;

/**
 * Fits a canvas of 64 pixels: tiles of 16, four each way. The fifth line falls at 64, just
 * outside.
 */
const grout = (ctx: Pen, colour: string) => {
  for (let at = 0; at < 5; at++) {
    fill(ctx, colour, at * 16, 0, 1, 64);
    fill(ctx, colour, 0, at * 16, 64, 1);
  }
};
reg('tile', (ctx, s) => {
  noise(ctx, s, [150, 140, 120], 10, 43);
  grout(ctx, 'rgba(60,50,40,0.6)');
  stains(ctx, s, 4, 'rgba(60,50,30,0.2)', 44);
});
reg('tile_green', (ctx, s) => {
  noise(ctx, s, [110, 150, 130], 10, 46);
  grout(ctx, 'rgba(40,60,50,0.7)');
  stains(ctx, s, 4, 'rgba(40,40,20,0.2)', 47);
});
// Also what painterOf gives for names that it does not know.
reg('concrete', (ctx, s) => {
  noise(ctx, s, [122, 120, 114], 18, 1);
  stains(ctx, s, 5, 'rgba(50,48,40,0.2)', 2);
  // One dark row at the lower edge makes a joint wherever the texture repeats.
  fill(ctx, 'rgba(40,40,36,0.35)', 0, s - 1, s, 1);
});
reg('plaster', (ctx, s) => {
  noise(ctx, s, [176, 168, 148], 9, 3);
  stains(ctx, s, 4, 'rgba(110,96,60,0.16)', 4);
  drips(ctx, s, 3, 'rgba(90,80,50,0.1)', 5);
});
/** Institute walls: green below, whitewash above. */
reg('plaster_green', (ctx, s) => {
  noise(ctx, s, [186, 180, 160], 9, 6);
  const random = mulberry32(7);
  // Painted pixel by pixel so that the green has its own grain and hides the whitewash beneath it
  // completely.
  for (let y = 46; y < s; y++)
    for (let x = 0; x < s; x++) {
      const k = random() * 10;
      fill(ctx, css([78 + k, 112 + k, 96 + k].map(Math.round) as unknown as Rgb), x, y, 1, 1);
    }
  fill(ctx, '#4c6a5c', 0, 45, s, 1);
  drips(ctx, s, 3, 'rgba(60,60,40,0.14)', 8);
});
// One picture is 5.4 metres high and green fills its lowest 18 of 64 rows, so on a wall that
// starts at height 0 the green reaches up about 1.5 metres.
worldSize.plaster_green = 5.4;
reg('roof', (ctx, s) => {
  noise(ctx, s, [74, 72, 70], 22, 9);
  stains(ctx, s, 6, 'rgba(30,30,30,0.35)', 10);
});
reg('brick', (ctx, s) => bricks(ctx, s, 8, 4, [132, 78, 60], '#8a8070', 11));
reg('asphalt', (ctx, s) => {
  noise(ctx, s, [72, 72, 74], 20, 14);
  stains(ctx, s, 4, 'rgba(20,20,22,0.3)', 15);
});
reg('carpet', (ctx, s) => {
  noise(ctx, s, [122, 38, 40], 16, 16);
  for (let at = 0; at < 4; at++) fill(ctx, 'rgba(210,170,90,0.45)', 4 + at * 16, 4, 4, 4);
  fill(ctx, 'rgba(210,170,90,0.4)', 0, s - 6, s, 2);
});

// ── Wood ──

const boards = (ctx: Pen, s: number, count: number, base: Rgb, seed: number) => {
  // Each board gets a darkness of its own, four strokes of grain, a joint on its left and one
  // cross cut at a random height. A count of 1 gives a plain surface without joints inside, as the
  // door and the bookcase need it.
  const random = mulberry32(seed);
  noise(ctx, s, base, 8, seed);
  for (let at = 0; at < count; at++) {
    const x = (at * s) / count;
    const k = random() * 0.25;
    fill(ctx, `rgba(20,10,0,${k})`, x, 0, s / count, s);
    for (let grain = 0; grain < 4; grain++)
      fill(ctx, 'rgba(30,14,4,0.18)', x + random() * (s / count), random() * s, 1, s * 0.5);
    fill(ctx, 'rgba(20,10,4,0.7)', x, 0, 1, s);
    fill(ctx, 'rgba(20,10,4,0.6)', x, random() * s, s / count, 1);
  }
};
reg('wood', (ctx, s) => boards(ctx, s, 4, [138, 98, 58], 17));
reg('wood_dark', (ctx, s) => boards(ctx, s, 4, [86, 56, 34], 18));
reg('parquet', (ctx, s) => {
  const random = mulberry32(19);
  for (let j = 0; j < 4; j++)
    for (let i = 0; i < 4; i++)
      for (let slat = 0; slat < 4; slat++) {
        const k = random() * 26;
        const colour = css([140 + k, 94 + k * 0.8, 52 + k * 0.5].map(Math.round) as unknown as Rgb);
        // Blocks of four slats lie crosswise in turn, like a chessboard. Slats of 3.5 on a pitch
        // of 4 leave a thin seam.
        if ((i + j) % 2) fill(ctx, colour, i * 16, j * 16 + slat * 4, 15.5, 3.5);
        else fill(ctx, colour, i * 16 + slat * 4, j * 16, 3.5, 15.5);
      }
  grainOver(ctx, s, s, 6, 20);
});
reg('door_wood', (ctx, s) => {
  boards(ctx, s, 1, [120, 78, 44], 21);
  for (const y of [5, 36]) {
    // A dark outline and a light one, shifted by a pixel, make the panel look carved. The halves
    // put a line one pixel wide onto whole pixels; at whole numbers it would blur over two.
    ctx.strokeStyle = 'rgba(40,20,8,0.8)';
    ctx.strokeRect(9.5, y + 0.5, 45, 22);
    ctx.strokeStyle = 'rgba(220,170,110,0.3)';
    ctx.strokeRect(10.5, y + 1.5, 45, 22);
  }
  fill(ctx, '#c8a84a', 54, 32, 5, 3);
});
reg('crate', (ctx, s) => {
  boards(ctx, s, 5, [150, 108, 62], 22);
  ctx.fillStyle = '#6a4526';
  for (const [x, y, w, h] of [
    [0, 0, s, 7],
    [0, s - 7, s, 7],
    [0, 0, 7, s],
    [s - 7, 0, 7, s],
  ] as const)
    ctx.fillRect(x, y, w, h);
  // The brace goes over the frame and the nails over both, so this order matters.
  ctx.strokeStyle = '#6a4526';
  ctx.lineWidth = 6;
  ctx.beginPath();
  ctx.moveTo(4, s - 4);
  ctx.lineTo(s - 4, 4);
  ctx.stroke();
  ctx.lineWidth = 1;
  for (const [x, y] of [
    [3, 3],
    [s - 5, 3],
    [3, s - 5],
    [s - 5, s - 5],
  ] as const)
    fill(ctx, '#2a2018', x, y, 2, 2);
});
reg('bookcase', (ctx, s) => {
  boards(ctx, s, 1, [70, 44, 26], 23);
  const random = mulberry32(24);
  const colours = ['#7a2a22', '#2a4a5a', '#6a6a3a', '#3a5a3a', '#8a6a3a', '#4a3450', '#b09a6a'];
  for (let shelf = 0; shelf < 4; shelf++) {
    fill(ctx, '#1c120a', 4, shelf * 32 + 4, 120, 25);
    // Has no step of its own, because x moves on by the width of the book just placed. Widths are
    // 3 to 8 pixels, and the last book may start at 117.
    for (let x = 5; x < 118; ) {
      const w = 3 + Math.floor(random() * 6);
      const h = 15 + Math.floor(random() * 9);
      // About one place in twelve stays empty, and still takes up its width.
      if (random() < 0.92) {
        // Books stand on the line at 29 of their shelf's 32 pixels and rise from it, so they
        // differ at the top: heights of 15 to 23 fit the dark recess of 25.
        fill(ctx, colours[Math.floor(random() * colours.length)]!, x, shelf * 32 + 29 - h, w, h);
        fill(ctx, 'rgba(240,220,160,0.5)', x + 1, shelf * 32 + 32 - h, w - 2, 1);
      }
      x += w + 1;
    }
  }
});
// Four shelves over 2.4 metres, 0.6 for each.
worldSize.bookcase = 2.4;
reg('bark', (ctx, s) => boards(ctx, s, 7, [84, 66, 48], 25));
reg('sawdust', (ctx, s) => {
  noise(ctx, s, [186, 152, 96], 22, 26);
  dots(ctx, s, 60, ['rgba(120,84,40,0.5)', 'rgba(230,200,140,0.6)'], 1.4, 27);
});
reg('cardboard', (ctx, s) => {
  noise(ctx, s, [168, 132, 86], 8, 28);
  fill(ctx, 'rgba(210,190,150,0.8)', 0, 28, s, 7);
  ctx.fillStyle = '#5a3a1a';
  ctx.font = 'bold 9px Arial';
  ctx.fillText('ВЕРХ ↑', 12, 55);
});

// ── Ground and plants ──

reg('sand', (ctx, s) => {
  noise(ctx, s, [198, 174, 124], 14, 50);
  for (let at = 0; at < 8; at++) {
    ctx.strokeStyle = 'rgba(120,96,58,0.16)';
    ctx.beginPath();
    // One whole wave fits the width, so a ripple leaves the right edge at the height where it
    // enters on the left. The first lineTo of a new path just sets the starting point.
    for (let x = 0; x <= s; x += 4) ctx.lineTo(x, at * 8 + 4 + Math.sin((x / s) * Math.PI * 2 + at) * 2);
    ctx.stroke();
  }
});
reg('rock', (ctx, s) => {
  noise(ctx, s, [122, 114, 102], 26, 51);
  stains(ctx, s, 8, 'rgba(50,44,38,0.3)', 52);
  const random = mulberry32(53);
  ctx.strokeStyle = 'rgba(40,34,28,0.5)';
  for (let at = 0; at < 6; at++) {
    ctx.beginPath();
    let [x, y] = [random() * s, random() * s];
    ctx.moveTo(x, y);
    // Each step adds −4 to 12 across and −8 to 8 down, so cracks wander but drift to the right.
    // The sums are stored as they are passed, and the next step goes on from there.
    for (let step = 0; step < 4; step++) ctx.lineTo((x += random() * 16 - 4), (y += random() * 16 - 8));
    ctx.stroke();
  }
});
worldSize.rock = 5;
reg('dirt', (ctx, s) => {
  noise(ctx, s, [104, 84, 60], 22, 54);
  dots(ctx, s, 26, ['rgba(70,54,38,0.6)', 'rgba(140,120,92,0.5)'], 2, 55);
});
reg('grass', (ctx, s) => {
  noise(ctx, s, [86, 104, 54], 24, 56);
  const random = mulberry32(57);
  // Short upright blades in a lighter and a darker green, 2 to 6 pixels long, over the noisy
  // ground.
  for (let at = 0; at < 140; at++)
    fill(
      ctx,
      random() < 0.5 ? 'rgba(120,140,70,0.6)' : 'rgba(50,66,30,0.6)',
      random() * s,
      random() * s,
      1,
      2 + random() * 4,
    );
});
reg('hedge', (ctx, s) => {
  noise(ctx, s, [44, 62, 32], 26, 58);
  dots(ctx, s, 90, ['#4a6a34', '#2e4622', '#5c7a40'], 2.4, 59);
});
reg('leaves', (ctx, s) => {
  // Starts from nothing rather than from noise: the gaps between leaves must stay clear, so that
  // the shader's alpha test can cut them out.
  ctx.clearRect(0, 0, s, s);
  dots(ctx, s, 200, ['#3c5a2c', '#4e6e38', '#2e4622', '#62823f'], 3, 60);
});
reg('reeds', (ctx, s) => {
  ctx.clearRect(0, 0, s, s);
  const random = mulberry32(61);
  for (let at = 0; at < 26; at++) {
    const x = random() * s;
    const top = random() * 26;
    ctx.strokeStyle = random() < 0.5 ? '#8a8a4a' : '#6a7238';
    ctx.lineWidth = 2;
    ctx.beginPath();
    ctx.moveTo(x, s);
    // Stalks are rooted at the lower edge and bend by way of a point at half height to a tip up to
    // 6 pixels aside.
    ctx.quadraticCurveTo(x + random() * 6 - 3, s / 2, x + random() * 12 - 6, top);
    ctx.stroke();
    // Every fourth stalk carries a brown head, starting with the first.
    if (at % 4 === 0) fill(ctx, '#5a3a20', x - 2, top + 4, 4, 12);
  }
  ctx.lineWidth = 1;
});
// Without this the roots at the lower edge could show as a line above the tips.
flags.reeds = { clamp: true };
reg('water', (ctx, s) => {
  noise(ctx, s, [58, 92, 104], 16, 62);
  for (let at = 0; at < 10; at++) {
    ctx.strokeStyle = at % 2 ? 'rgba(170,210,216,0.22)' : 'rgba(20,50,64,0.3)';
    ctx.lineWidth = 2;
    ctx.beginPath();
    // Two whole waves across, so the ends meet as in the sand. Ten lines at a pitch of 6.4 fill
    // the 64 pixels evenly from top to bottom.
    for (let x = 0; x <= s; x += 4) ctx.lineTo(x, at * 6.4 + 3 + Math.sin((x / s) * Math.PI * 4 + at * 2) * 2.4);
    ctx.stroke();
  }
  ctx.lineWidth = 1;
});
reg('sludge', (ctx, s) => {
  noise(ctx, s, [96, 122, 34], 24, 63);
  dots(ctx, s, 24, ['rgba(170,200,60,0.5)', 'rgba(60,80,20,0.6)'], 4, 64);
});

// ── Metal ──

reg('metal', (ctx, s) => {
  panels(ctx, s, 2, [108, 112, 116], 'rgba(40,44,48,0.7)', 65);
  // The plates are 32 pixels wide, so 3 and 35 put a rivet at the same spot of each.
  for (const x of [3, 35]) for (const y of [3, 35]) fill(ctx, 'rgba(30,32,36,0.8)', x, y, 2, 2);
});
reg('metal_rust', (ctx, s) => {
  noise(ctx, s, [112, 84, 62], 24, 66);
  stains(ctx, s, 8, 'rgba(130,60,24,0.5)', 67);
  drips(ctx, s, 8, 'rgba(70,34,16,0.35)', 68);
});
reg('grate', (ctx, s) => {
  noise(ctx, s, [70, 72, 74], 10, 69);
  for (let at = 0; at < 8; at++) fill(ctx, '#1c1e20', 0, at * 8, s, 4);
  for (let at = 0; at < 4; at++) fill(ctx, '#5c6064', at * 16, 0, 3, s);
});
reg('door_metal', (ctx, s) => {
  noise(ctx, s, [96, 104, 108], 10, 70);
  ctx.strokeStyle = 'rgba(30,36,40,0.8)';
  ctx.strokeRect(5.5, 4.5, 53, 56);
  fill(ctx, 'rgba(30,36,40,0.8)', 31, 4, 2, 56);
  for (let at = 0; at < 6; at++) fill(ctx, at % 2 ? '#222' : '#c8a020', 6 + at * 9, 54, 9, 5);
});
reg('hazard', (ctx, s) => {
  fill(ctx, '#c89a1c', 0, 0, s, s);
  ctx.fillStyle = '#201c16';
  // A stripe is 8 wide on a pitch of 16 and leans 32 to the right, two pitches, so that it meets
  // another stripe when the picture repeats above. Starting at −2 fills the upper left corner,
  // where that stripe ends at 0 to 8.
  for (let at = -2; at < 5; at++) {
    ctx.beginPath();
    ctx.moveTo(at * 16, s);
    ctx.lineTo(at * 16 + 8, s);
    ctx.lineTo(at * 16 + 40, 0);
    ctx.lineTo(at * 16 + 32, 0);
    ctx.fill();
  }
  grainOver(ctx, s, s, 10, 71);
});
reg('dominion', (ctx, s) => {
  noise(ctx, s, [52, 58, 66], 10, 73);
  fill(ctx, '#3a4048', 0, 0, s, 4);
  fill(ctx, '#3a4048', 0, s - 4, s, 4);
  fill(ctx, '#6a7482', 4, 8, s - 8, 2);
  fill(ctx, '#6a7482', 4, s - 12, s - 8, 2);
  fill(ctx, '#2a3038', s / 2 - 1, 10, 2, s - 22);
  fill(ctx, 'rgba(90,180,230,0.9)', 8, s / 2 - 1, 8, 2);
  fill(ctx, 'rgba(90,180,230,0.9)', s - 16, s / 2 - 1, 8, 2);
});
reg('dominion_wall', (ctx, s) => {
  noise(ctx, s, [46, 52, 60], 8, 75);
  for (let i = 0; i < 4; i++) fill(ctx, i % 2 ? '#3a4048' : '#4a525c', 32 * i, 0, 30, s);
  // The bright rows go on before the dark joints below, which therefore cut them into pieces.
  for (let j = 0; j < s / 32; j++) fill(ctx, 'rgba(100,190,240,0.8)', 0, 32 * j + 14, s, 2);
  for (let i = 0; i < 4; i++) fill(ctx, '#20262c', 32 * i + 30, 0, 2, s);
});
worldSize.dominion_wall = 3;
reg('dominion_floor', (ctx, s) => panels(ctx, s, 2, [62, 68, 76], 'rgba(110,180,220,0.4)', 76));
reg('synth', (ctx, s) => {
  noise(ctx, s, [128, 134, 128], 12, 77);
  stains(ctx, s, 5, 'rgba(50,60,56,0.4)', 78);
});
reg('synth_dark', (ctx, s) => {
  noise(ctx, s, [58, 64, 66], 12, 79);
  fill(ctx, 'rgba(130,140,144,0.35)', 0, 20, s, 1);
});
reg('grel', (ctx, s) => {
  noise(ctx, s, [92, 104, 96], 18, 80);
  stains(ctx, s, 8, 'rgba(40,60,52,0.5)', 81, 0.2);
  for (let at = 0; at < 5; at++) fill(ctx, 'rgba(30,40,36,0.5)', 0, at * 13, s, 2);
});
reg('gun', (ctx, s) => noise(ctx, s, [50, 52, 56], 12, 82));
reg('gun_light', (ctx, s) => noise(ctx, s, [148, 152, 156], 14, 83));
reg('gg', (ctx, s) => {
  noise(ctx, s, [176, 112, 44], 14, 84);
  fill(ctx, '#5a3a1c', 0, 26, s, 3);
  fill(ctx, '#f0c060', 6, 8, 20, 4);
});
reg('saw', (ctx, s) => {
  noise(ctx, s, [170, 172, 172], 18, 85);
  for (let at = 0; at < 8; at++) fill(ctx, 'rgba(90,92,94,0.4)', 0, at * 8, s, 1);
});
reg('tire', (ctx, s) => {
  noise(ctx, s, [34, 34, 36], 10, 86);
  for (let at = 0; at < 8; at++) fill(ctx, '#18181a', at * 8, 0, 3, s);
});
reg('car_paint', (ctx, s) => {
  noise(ctx, s, [120, 128, 104], 8, 87);
  stains(ctx, s, 4, 'rgba(110,60,30,0.4)', 88);
});
reg('car_glass', (ctx, s) => noise(ctx, s, [44, 60, 70], 8, 89));
reg('white_enamel', (ctx, s) => {
  noise(ctx, s, [214, 212, 204], 6, 91);
  stains(ctx, s, 2, 'rgba(160,110,50,0.25)', 92, 0.15);
  fill(ctx, 'rgba(90,90,88,0.7)', 0, 20, s, 1);
  fill(ctx, '#8a8c90', 54, 24, 3, 14);
});
reg('barrel', (ctx, s) => {
  noise(ctx, s, [58, 92, 112], 14, 93);
  stains(ctx, s, 6, 'rgba(110,60,30,0.4)', 94);
  for (const y of [2, 21, 42, 60]) fill(ctx, 'rgba(20,30,36,0.5)', 0, y, s, 2);
});
reg('canister', (ctx, s) => {
  noise(ctx, s, [176, 46, 34], 12, 95);
  fill(ctx, '#f0e0b0', 0, 24, s, 16);
  ctx.fillStyle = '#a02a1c';
  ctx.font = 'bold 12px Arial';
  ctx.fillText('ОГНЕОПАСНО', -8, 36);
});
reg('soda', (ctx, s) => {
  noise(ctx, s, [190, 60, 48], 8, 96);
  fill(ctx, '#f0ece0', 6, 6, 36, 22);
  ctx.fillStyle = '#b02a20';
  ctx.font = 'bold 10px Arial';
  ctx.fillText('ВОДА', 9, 17);
  ctx.fillText('3 коп', 9, 26);
  fill(ctx, '#20242a', 46, 8, 12, 30);
  fill(ctx, '#15181c', 10, 42, 26, 14);
});
reg('melon', (ctx, s) => {
  noise(ctx, s, [54, 108, 44], 10, 97);
  for (let at = 0; at < 8; at++) fill(ctx, 'rgba(20,52,20,0.7)', at * 8, 0, 3, s);
});
reg('books', (ctx, s) => {
  for (let at = 0; at < 6; at++) {
    // The list has one colour for each pass of the loop, so the two must change together.
    fill(ctx, ['#7a2a22', '#2a4a5a', '#8a6a3a', '#3a5a3a', '#4a3450', '#6a6a3a'][at]!, 0, at * 11, s, 10);
    fill(ctx, 'rgba(240,220,160,0.6)', 8, at * 11 + 4, 30, 2);
  }
});
reg('glass', (ctx, s) => {
  // The pane is opaque here; how much shows through it depends on the blending with which a face
  // is drawn.
  noise(ctx, s, [150, 176, 184], 4, 98);
  ctx.fillStyle = 'rgba(255,255,255,0.5)';
  ctx.beginPath();
  ctx.moveTo(10, s);
  ctx.lineTo(30, s);
  ctx.lineTo(60, 0);
  ctx.lineTo(48, 0);
  ctx.fill();
});
reg('field', (ctx, s) => {
  noise(ctx, s, [90, 130, 160], 60, 99);
  for (let at = 0; at < 8; at++) fill(ctx, 'rgba(220,240,255,0.5)', 0, at * 8, s, 1);
});

// ── People and animals ──

const cloth = (name: string, base: Rgb, seed: number) =>
  reg(name, (ctx, s) => {
    noise(ctx, s, base, 14, seed);
    for (let at = 0; at < 16; at++) fill(ctx, 'rgba(0,0,0,0.07)', at * 4, 0, 1, s);
  });
cloth('cloth_red', [150, 46, 38], 100);
cloth('cloth_blue', [62, 76, 104], 101);
cloth('cloth_green', [88, 98, 66], 102);
cloth('cloth_brown', [106, 82, 56], 103);
cloth('cloth_grey', [92, 92, 94], 104);
cloth('skin', [206, 164, 132], 105);
cloth('skin_dead', [140, 148, 112], 106);
cloth('coat', [214, 212, 200], 107);
cloth('armour', [74, 82, 90], 108);
cloth('armour_light', [186, 190, 188], 109);
cloth('black', [22, 22, 24], 110);
reg('coat_dirty', (ctx, s) => {
  noise(ctx, s, [176, 170, 146], 16, 111);
  // Two layers with different seeds, so that the red and the green spots do not lie on the same
  // places.
  stains(ctx, s, 6, 'rgba(110,30,20,0.5)', 112, 0.2);
  stains(ctx, s, 5, 'rgba(60,70,30,0.4)', 113, 0.3);
});
reg('medic', (ctx, s) => {
  noise(ctx, s, [206, 204, 196], 10, 114);
  fill(ctx, '#b02a24', 26, 14, 12, 36);
  fill(ctx, '#b02a24', 14, 26, 36, 12);
});
reg('leapmite', (ctx, s) => {
  noise(ctx, s, [182, 150, 96], 20, 115);
  stains(ctx, s, 6, 'rgba(110,60,40,0.4)', 116);
});
reg('leapmite_dark', (ctx, s) => noise(ctx, s, [108, 78, 54], 20, 117));
reg('sandmite', (ctx, s) => {
  noise(ctx, s, [146, 126, 74], 18, 118);
  for (let at = 0; at < 7; at++) fill(ctx, 'rgba(60,44,20,0.5)', 0, at * 9, s, 2);
});
reg('wing', (ctx, s) => {
  noise(ctx, s, [190, 196, 170], 20, 119);
  for (let at = 0; at < 8; at++) fill(ctx, 'rgba(90,80,50,0.5)', at * 8, 0, 1, s);
});
reg('pippet', (ctx, s) => {
  noise(ctx, s, [226, 176, 70], 14, 120);
  dots(ctx, s, 24, ['rgba(250,214,120,0.7)', 'rgba(190,130,40,0.5)'], 3, 121);
});
reg('poster', (ctx, s) => {
  noise(ctx, s, [200, 196, 180], 10, 90);
  fill(ctx, '#3a4a58', 8, 8, 48, 36);
  ctx.fillStyle = '#c8b8a0';
  ctx.beginPath();
  ctx.ellipse(32, 26, 10, 13, 0, 0, 7);
  ctx.fill();
  fill(ctx, '#8a8a8a', 22, 13, 20, 5);
  ctx.fillStyle = '#202020';
  ctx.font = 'bold 8px Arial';
  // With this setting, 32 is the middle of the line and not its start. The last number given to
  // fillText is a greatest width, to which longer text is squeezed.
  ctx.textAlign = 'center';
  ctx.fillText('СВОБОДА', 32, 53, 56);
  ctx.fillText('ЕСТЬ ПОРЯДОК', 32, 61, 58);
});
worldSize.poster = 0.9;
worldSize.screen = 1;
reg('screen', (ctx, s) => {
  fill(ctx, '#10181c', 0, 0, s, s);
  fill(ctx, '#4a7090', 4, 4, s - 8, s - 8);
  ctx.fillStyle = '#c8b8a0';
  ctx.beginPath();
  ctx.ellipse(32, 30, 12, 16, 0, 0, 7);
  ctx.fill();
  fill(ctx, '#9a9a9a', 20, 14, 24, 6);
  fill(ctx, '#9a9a9a', 22, 40, 20, 5);
  // Lightens every second row, like the lines of a tube.
  for (let y = 0; y < s; y += 2) fill(ctx, 'rgba(255,255,255,0.08)', 0, y, s, 1);
});

// ── Light, and what only glows ──

const glowing = (name: string, [r, g, b]: Rgb) =>
  reg(name, (ctx, s) => {
    const glow = ctx.createRadialGradient(s / 2, s / 2, 2, s / 2, s / 2, s * 0.7);
    glow.addColorStop(0, '#fff');
    glow.addColorStop(1, css([r, g, b]));
    ctx.fillStyle = glow;
    ctx.fillRect(0, 0, s, s);
  });
glowing('light', [255, 244, 214]);
glowing('light_red', [235, 60, 40]);
glowing('light_green', [80, 220, 110]);
glowing('light_blue', [90, 180, 255]);
glowing('light_orange', [255, 160, 50]);
/** For particles: white in the middle, nothing at the edge. */
reg('puff', (ctx, s) => {
  ctx.clearRect(0, 0, s, s);
  // The radius is half the side, so the puff has faded to nothing where it touches the edges, and
  // its square does not show.
  const glow = ctx.createRadialGradient(s / 2, s / 2, 0, s / 2, s / 2, s / 2);
  glow.addColorStop(0, 'rgba(255,255,255,1)');
  glow.addColorStop(0.5, 'rgba(255,255,255,0.6)');
  glow.addColorStop(1, 'rgba(255,255,255,0)');
  ctx.fillStyle = glow;
  ctx.fillRect(0, 0, s, s);
});
flags.puff = { clamp: true };
// The shader multiplies texture and light, so white leaves the colour of the corners as it is.
reg('white', (ctx, s) => fill(ctx, '#fff', 0, 0, s, s));
/**
 * Scatters 22 blobs, big ones in the middle and smaller ones further out. The colour is
 * translucent and each blob is filled by itself, so the middle, where many overlap, grows densest.
 */
const splat = (name: string, colour: string, seed: number) => {
  reg(name, (ctx, s) => {
    ctx.clearRect(0, 0, s, s);
    const random = mulberry32(seed);
    ctx.fillStyle = colour;
    for (let at = 0; at < 22; at++) {
      // The outermost centre lies at about 0.42 of the side, 27 of 64 pixels, and its blob is at
      // most about 2 wide from there. The splat thus stays clear of the edge at 32.
      const far = (at / 22) * s * 0.44;
      const angle = random() * 7;
      ctx.beginPath();
      ctx.arc(
        s / 2 + Math.cos(angle) * far,
        s / 2 + Math.sin(angle) * far,
        Math.max(1, (1 - at / 24) * s * 0.17 * (0.5 + random())),
        0,
        7,
      );
      ctx.fill();
    }
  });
  flags[name] = { clamp: true };
};
splat('decal_blood', 'rgba(96,8,6,0.85)', 130);
splat('decal_alienblood', 'rgba(170,160,30,0.85)', 131);
splat('decal_scorch', 'rgba(14,12,10,0.55)', 132);
splat('decal_hole', 'rgba(16,16,16,0.9)', 133);

// ── Signs and skies ──

/** Letters by a hand in a hurry, each a little askew. */
function scrawl(line: string, x: number, y: number, ctx: Pen): void {
  // The seed comes from the length and the first letter, so a sign looks the same each time it is
  // painted.
  const random = mulberry32(line.length * 17 + line.charCodeAt(0));
  // Letters are set one by one around their own centres, so the left end of the line has to be
  // found first. This counts on the textAlign of center that paintSign sets.
  let left = x - ctx.measureText(line).width / 2;
  for (const letter of line) {
    const wide = ctx.measureText(letter).width;
    // Move and turn are undone after each letter; otherwise they would add up along the line.
    ctx.save();
    ctx.translate(left + wide / 2, y + random() * 4 - 2);
    ctx.rotate(random() * 0.2 - 0.1);
    ctx.fillText(letter, 0, 0);
    ctx.restore();
    left += wide;
  }
}

/** The space nearest to the middle, or −1. */
function middleSpace(text: string): number {
  const far = (at: number) => Math.abs(at - text.length / 2);
  let best = -1;
  for (let at = text.indexOf(' '); at >= 0; at = text.indexOf(' ', at + 1))
    if (best < 0 || far(at) < far(best)) best = at;
  return best;
}
/**
 * Needs a canvas of 256 by 64, as all its places are fixed. The order is ground, border, letters
 * and then grain, so that the letters look as worn as the rest.
 */
export function paintSign(ctx: Pen, text: string, bg: string, fg: string): void {
  // The word card is not a colour here but a mark for brown board written on by hand, without a
  // border.
  const isByHand = bg === 'card';
  fill(ctx, isByHand ? '#bb9e70' : bg, 0, 0, 256, 64);
  if (!isByHand) {
    ctx.strokeStyle = 'rgba(255,255,255,0.25)';
    ctx.lineWidth = 3;
    ctx.strokeRect(3, 3, 250, 58);
  }
  ctx.fillStyle = fg;
  ctx.textAlign = 'center';
  ctx.textBaseline = 'middle';
  // A short word fills its sign, and much text takes two lines.
  const half = text.length > 17 ? middleSpace(text) : -1;
  // The space at the break is dropped. With no space, or just one at the very start, the text
  // stays on one line.
  const lines = half > 0 ? [text.slice(0, half), text.slice(half + 1)] : [text];
  let size = lines.length > 1 ? 26 : 44;
  // Sets the font as well as measuring with it, and the letters are later written in whichever
  // font was set last.
  const isWide = () => {
    ctx.font = `bold ${size}px Arial`;
    return lines.some((line) => ctx.measureText(line).width > 236);
  };
  // The test must come before the limit: at size 10 it still runs once and sets that font. With
  // the two swapped, the text would be written at 12. At 10 the shrinking ends, even if a line is
  // still too wide.
  while (isWide() && size > 10) size -= 2;
  const write = isByHand ? scrawl : (line: string, x: number, y: number) => ctx.fillText(line, x, y);
  // Two lines stand at 20 and 46, a single one at 33, just below the middle.
  for (const [at, line] of lines.entries()) write(line, 128, lines.length > 1 ? 20 + at * 26 : 33, ctx);
  grainOver(ctx, 256, 64, 9, 31 * text.length + 7);
}

/**
 * The colours of a sky: low at the horizon, top overhead. The number in clouds is how many are
 * scattered on each side of the box.
 */
interface SkyLook {
  top: Rgb;
  low: Rgb;
  cloud: Rgb;
  clouds: number;
  stars?: boolean;
}
/**
 * An unknown kind is painted as day, so that entry must stay.
 */
const skies: Readonly<Record<string, SkyLook>> = {
  day: { top: [78, 126, 178], low: [186, 204, 208], cloud: [236, 238, 236], clouds: 14 },
  dusk: { top: [58, 56, 98], low: [226, 132, 74], cloud: [236, 150, 110], clouds: 12 },
  night: { top: [6, 9, 20], low: [22, 30, 46], cloud: [30, 38, 54], clouds: 8, stars: true },
  dawn: { top: [92, 112, 160], low: [244, 178, 128], cloud: [250, 200, 176], clouds: 12 },
  storm: { top: [48, 56, 64], low: [104, 112, 116], cloud: [66, 74, 80], clouds: 30 },
  void: { top: [4, 6, 14], low: [14, 24, 40], cloud: [20, 40, 70], clouds: 4, stars: true },
};

/**
 * Gives a at 0 and b at 1. It does not limit part itself; the caller does.
 */
const mixed = (a: Rgb, b: Rgb, part: number): Rgb => [
  a[0] + (b[0] - a[0]) * part,
  a[1] + (b[1] - a[1]) * part,
  a[2] + (b[2] - a[2]) * part,
];

/** Fills a side of the box by the height above the horizon, so that its edges and corners do not show. */
function paintHeights(ctx: Pen, s: number, isUp: boolean, colour: (height: number) => string): void {
  // The height is the upward share of a unit direction, which does not change evenly over a flat
  // side. Several stops follow its curve, where two would cut straight across.
  const steps = [0, 0.15, 0.3, 0.45, 0.6, 0.8, 1];
  if (isUp) {
    // The radius reaches the corners. With half a side as unit, a step lies step × √2 from the
    // middle, so the height falls from 1 in the middle to 1 / √3, about 0.58, in a corner.
    const shade = ctx.createRadialGradient(s / 2, s / 2, 0, s / 2, s / 2, s * Math.SQRT1_2);
    for (const step of steps) shade.addColorStop(step, colour(1 / Math.hypot(1, step * Math.SQRT2)));
    ctx.fillStyle = shade;
    ctx.fillRect(0, 0, s, s);
    return;
  }
  for (let x = 0; x < s; x++) {
    // Where the middle of this column lies, from −1 to 1. A side is painted in columns because
    // height falls towards its edges as well: its top is at 0.71 in the middle and nearly 0.58 in
    // the corners, just as on the side above.
    const across = (2 * x + 1) / s - 1;
    // Ends at half height, which is the horizon. Below it the last colour goes on, so the lower
    // half is plain.
    const shade = ctx.createLinearGradient(0, 0, 0, s / 2);
    for (const step of steps) shade.addColorStop(step, colour((1 - step) / Math.hypot(1, across, 1 - step)));
    ctx.fillStyle = shade;
    ctx.fillRect(x, 0, 1, s);
  }
}

/** One side of the box around the world: `up`, or one of four that meet in the colours of the horizon. */
export function paintSky(ctx: Pen, s: number, kind: string, face: string): void {
  const { top, low, cloud, clouds, stars } = skies[kind] ?? skies.day!;
  // Made from the first two letters of the face, so sides that differ in them get different stars
  // and clouds. A name of one letter counts 0 for the second.
  const random = mulberry32(200 + (face.codePointAt(0) ?? 0) * 7 + (face.codePointAt(1) ?? 0));
  // The full top colour is reached at a height of 0.72, so 0.36 is halfway between the two.
  paintHeights(ctx, s, face === 'up', (height) => css(mixed(low, top, Math.min(1, height / 0.72))));
  // Stars on the four sides stay in the upper 0.48, above the horizon; overhead they may lie
  // anywhere.
  if (stars)
    for (let at = 0; at < 90; at++)
      fill(ctx, `rgba(255,255,255,${random() * 0.8})`, random() * s, random() * s * (face === 'up' ? 1 : 0.48), 1, 1);
  for (let at = 0; at < clouds; at++) {
    // Centres keep 0.12 of the side away from the left and right edges, and a cloud reaches at
    // most 0.13, so it has all but faded at the seam. On the four sides they stay between 0.1 and
    // 0.43 of the height, above the horizon.
    const [x, y] = [s * (0.12 + random() * 0.76), s * (face === 'up' ? 0.12 + random() * 0.76 : 0.1 + random() * 0.33)];
    const w = s * (0.05 + random() * 0.08);
    // Drawn around the origin, so that the move and the squeeze below apply to the gradient too: a
    // round glow becomes a flat cloud, flatter near the horizon than overhead.
    const glow = ctx.createRadialGradient(0, 0, 0, 0, 0, w);
    glow.addColorStop(0, css(cloud, 0.5));
    glow.addColorStop(1, css(cloud, 0));
    ctx.save();
    ctx.translate(x, y);
    ctx.scale(1, face === 'up' ? 0.7 : 0.28);
    ctx.fillStyle = glow;
    ctx.fillRect(-w, -w, w * 2, w * 2);
    ctx.restore();
  }
}
