import { mulberry32 } from '#lib/random.ts';
import { sprites } from './back-sprites.ts';
import { type Context, paintArt, rect } from './bitmap.ts';

/** What the frame of a back leaves free. */
const left = 4;
const top = 4;
const width = 63;
const height = 88;

/** The order in which the pixels of a small square change from one colour to the next. */
const threshold = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5].map((step) => (step + 0.5) / 16);

/** A row of colours that go over into each other in dots; `place` runs from 0 to 1. */
function blend(colors: readonly string[], place: number, x: number, y: number): string {
  const steps = Math.max(0, Math.min(0.9999, place)) * (colors.length - 1);
  const first = Math.floor(steps);
  return colors[steps - first > threshold[(y % 4) * 4 + (x % 4)]! ? first + 1 : first]!;
}

/** Asks for the colour of each pixel; an empty answer leaves it. */
function paint(ctx: Context, color: (x: number, y: number) => string | undefined): void {
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const ink = color(x, y);
      if (ink) rect(ctx, left + x, top + y, 1, 1, ink);
    }
  }
}

const put = (ctx: Context, sprite: readonly string[], x: number, y: number) => paintArt(ctx, sprite, left + x, top + y);

/** Keeps a painter inside the frame. */
const framed = (painter: (ctx: Context) => void) => (ctx: Context) => {
  ctx.save();
  ctx.beginPath();
  ctx.rect(left, top, width, height);
  ctx.clip();
  painter(ctx);
  ctx.restore();
};

const disc = (x: number, y: number, cx: number, cy: number, radius: number) => Math.hypot(x - cx, y - cy) < radius;

function stars(ctx: Context, seed: number, count: number, depth: number): void {
  const random = mulberry32(seed);
  for (let star = 0; star < count; star++) {
    const x = Math.floor(random() * width);
    const y = Math.floor(random() * depth);
    rect(ctx, left + x, top + y, 1, 1, random() < 0.3 ? '#ffffff' : '#8090d0');
  }
}

const cloud = (ctx: Context, x: number, y: number, size: number) =>
  paint(ctx, (px, py) => {
    const puffs: [number, number, number][] = [
      [x, y, size],
      [x + size * 1.2, y - size * 0.5, size * 1.2],
      [x + size * 2.5, y, size],
    ];
    if (py > y + size * 0.45) return undefined;
    if (!puffs.some(([cx, cy, radius]) => disc(px, py, cx, cy, radius))) return undefined;
    return py > y + size * 0.1 ? '#c8e0f8' : '#ffffff';
  });

export const backs: Readonly<Record<string, (ctx: Context) => void>> = {
  /** Blue ribbons, over and under. */
  weave: framed((ctx) =>
    paint(ctx, (x, y) => {
      const [column, row] = [Math.floor(x / 7), Math.floor(y / 8)];
      const lies = (column + row) % 2 === 0;
      const across = lies ? y % 8 : x % 7;
      const along = lies ? x % 7 : y % 8;
      if (across === 0 || across === (lies ? 7 : 6)) return '#0c2058';
      if (along === 0 || along === (lies ? 6 : 7)) return '#1c4498';
      if (across === 2) return '#c8e0ff';
      return across === (lies ? 6 : 5) ? '#2858b0' : '#4488e0';
    }),
  ),

  tiles: framed((ctx) => {
    for (let y = -3; y < height; y += 16)
      for (let x = 1; x < width + 15; x += 15) put(ctx, sprites.tile, x - 15 + 14, y);
  }),

  scales: framed((ctx) =>
    paint(ctx, (x, y) => {
      for (let row = Math.floor(y / 5) + 2; row >= 0; row--) {
        const shift = row % 2 === 0 ? 0 : 5;
        const cx = Math.round((x - shift) / 10) * 10 + shift;
        const distance = Math.hypot(x - cx, y - row * 5 + 4);
        if (distance > 6.2 || y > row * 5 + 2) continue;
        if (distance > 5.2) return '#f0d060';
        return distance > 3.4 ? '#107870' : distance > 2 ? '#18a098' : '#60d8c0';
      }
      return '#107870';
    }),
  ),

  ivy: framed((ctx) => {
    rect(ctx, left, top, width, height, '#083820');
    paint(ctx, (x, y) => (Math.round(4 * Math.sin(y / 7)) + 10 === x % 21 ? '#58803c' : undefined));
    for (let row = 0; row < 7; row++) {
      for (let column = 0; column < 4; column++) {
        put(ctx, sprites.leaf, column * 21 + (row % 2 === 0 ? -1 : 10) - 5, row * 13 + 1);
      }
    }
  }),

  night: framed((ctx) => {
    paint(ctx, (x, y) => blend(['#04082c', '#101c60', '#28409c', '#7068b8'], y / 56, x, y));
    stars(ctx, 7, 46, 46);
    paint(ctx, (x, y) => {
      if (!disc(x, y, 44, 17, 10)) return undefined;
      if (disc(x, y, 40, 14, 2.5) || disc(x, y, 47, 20, 2) || disc(x, y, 46, 12, 1.5)) return '#e0d080';
      return disc(x, y, 42.5, 15.5, 9.5) ? '#fff8c8' : '#f0e098';
    });
    paint(ctx, (x, y) => (y > 46 + 5 * Math.sin(x / 9 + 1) && y < 60 ? '#101840' : undefined));
    put(ctx, sprites.house, 9, 44);
    paint(ctx, (x, y) => {
      if (y < 56) return undefined;
      const gleam = Math.abs(x - 44 + 2 * Math.sin(y * 1.7)) < 3 + (y - 56) / 5 && y % 3 !== 0;
      const window = (Math.abs(x - 12) < 1 || Math.abs(x - 18) < 1) && y < 70 && y % 2 === 0;
      if (window) return '#c8a030';
      return gleam ? '#d8cc90' : blend(['#283c90', '#101c58', '#040828'], (y - 56) / 32, x, y);
    });
  }),

  lighthouse: framed((ctx) => {
    paint(ctx, (x, y) => blend(['#2c2060', '#803878', '#e06860', '#ffb060', '#ffe090'], y / 64, x, y));
    paint(ctx, (x, y) => {
      const beam = x < 34 && Math.abs(y - 27 + (34 - x) * 0.12) < 1 + (34 - x) * 0.17;
      return beam && (x + y) % 2 === 0 ? '#fff4b0' : undefined;
    });
    paint(ctx, (x, y) => (y > 58 - 8 * Math.exp(-(((x - 42) / 14) ** 2)) && y < 72 ? '#28182c' : undefined));
    put(ctx, sprites.lightTower, 35, 18);
    paint(ctx, (x, y) => {
      if (y < 62) return undefined;
      const wave = y + Math.round(1.5 * Math.sin(x / 3.5 + y));
      if (wave % 7 === 0) return '#ffc890';
      return blend(['#a04c70', '#402c70', '#181848'], (y - 62) / 26, x, y);
    });
  }),

  aquarium: framed((ctx) => {
    paint(ctx, (x, y) => blend(['#80e8f0', '#30b0d8', '#1068b0', '#083078'], y / 88, x, y));
    paint(ctx, (x, y) => ((x + y / 3) % 17 < 3 && y < 50 && (x + y) % 2 === 0 ? '#b0f8f8' : undefined));
    paint(ctx, (x, y) => {
      const weed = [6, 12, 50, 57].find((at, index) => {
        const reach = 38 + 13 * (index % 2);
        return y > reach && Math.abs(x - at - 2.4 * Math.sin(y / 5 + index)) < 1.6 + (y % 5 === 0 ? 1 : 0);
      });
      return weed === undefined ? undefined : weed % 2 === 0 ? '#38b048' : '#187838';
    });
    paint(ctx, (x, y) => {
      const sand = 80 + 2 * Math.sin(x / 8);
      return y > sand ? ((x * 7 + y * 13) % 9 === 0 ? '#c8a050' : '#f0d890') : undefined;
    });
    put(ctx, sprites.fish, 20, 30);
    put(ctx, sprites.smallFish, 38, 52);
    put(ctx, sprites.smallFish, 26, 60);
    put(ctx, sprites.smallFish, 42, 14);
    for (const [x, y, radius] of [
      [16, 24, 2.6],
      [14, 15, 2],
      [17, 8, 1.6],
      [36, 45, 1.6],
    ] as const) {
      paint(ctx, (px, py) => (disc(px, py, x, y, radius) && !disc(px, py, x, y, radius - 1) ? '#ffffff' : undefined));
    }
  }),

  meadow: framed((ctx) => {
    paint(ctx, (x, y) => blend(['#3080e0', '#68b0f8', '#c8e8ff'], y / 54, x, y));
    cloud(ctx, 8, 14, 5);
    cloud(ctx, 38, 26, 6);
    paint(ctx, (x, y) => (y > 50 + 5 * Math.sin(x / 11) ? '#78b848' : undefined));
    paint(ctx, (x, y) => {
      if (y < 58 + 4 * Math.sin(x / 13 + 3)) return undefined;
      const speck = (x * 31 + y * 17) % 23;
      if (speck === 0 && y > 62) return '#ffffff';
      return speck % 6 === 1 ? '#389830' : '#50b038';
    });
    put(ctx, sprites.sheep, 34, 45);
    put(ctx, sprites.sheep, 7, 58);
    put(ctx, sprites.sheep, 32, 69);
  }),

  cat: framed((ctx) => {
    paint(ctx, (x, y) => (y < 66 ? ((x + 3) % 9 < 4 ? '#f0c8a0' : '#f8dcc0') : undefined));
    paint(ctx, (x, y) =>
      y < 66 ? undefined : y === 66 ? '#582c10' : (y + (x % 29 === 0 ? 1 : 0)) % 7 === 0 ? '#98582c' : '#b87040',
    );
    put(ctx, sprites.monitor, 16, 47);
    put(ctx, sprites.cat, 18, 37);
    paint(ctx, (x, y) => {
      const letters: [number, number, number][] = [
        [45, 30, 4],
        [50, 21, 5],
        [54, 9, 7],
      ];
      const sleeping = letters.some(([at, above, size]) => {
        const [dx, dy] = [x - at, y - above];
        if (dx < 0 || dy < 0 || dx >= size || dy >= size) return false;
        return dy === 0 || dy === size - 1 || dx === size - 1 - dy;
      });
      return sleeping ? '#803820' : undefined;
    });
  }),

  circuit: framed((ctx) => {
    rect(ctx, left, top, width, height, '#0c5834');
    const random = mulberry32(98);
    for (let trace = 0; trace < 46; trace++) {
      let x = 1 + Math.floor(random() * 15) * 4;
      let y = 1 + Math.floor(random() * 21) * 4;
      rect(ctx, left + x - 1, top + y - 1, 3, 3, '#e0c860');
      rect(ctx, left + x, top + y, 1, 1, '#083820');
      const [dx, dy] = random() < 0.5 ? [0, 1] : [1, 0];
      for (let step = 3 + Math.floor(random() * 22); step > 0; step--) {
        x += dx;
        y += dy;
        if (step % 9 === 0) x += 1;
        if (step > 1) rect(ctx, left + x, top + y, 1, 1, '#58b070');
      }
    }
    for (const [x, y, w, h] of [
      [17, 27, 29, 31],
      [6, 8, 16, 8],
      [38, 72, 18, 8],
    ] as const) {
      for (let pin = 2; pin < w - 1; pin += 3) {
        rect(ctx, left + x + pin, top + y - 2, 1, h + 4, '#d8d8e0');
      }
      rect(ctx, left + x, top + y, w, h, '#181820');
      rect(ctx, left + x, top + y, w, 1, '#484858');
      rect(ctx, left + x + 2, top + y + h - 3, 1, 1, '#c0c0c0');
    }
    paint(ctx, (x, y) => {
      const around = Math.hypot(x - 31, y - 42);
      return around < 9 && around > 6 ? '#d0d0d8' : undefined;
    });
  }),

  balloon: framed((ctx) => {
    paint(ctx, (x, y) => blend(['#3068c8', '#70a8f0', '#c0e0ff', '#ffe8c8'], y / 88, x, y));
    cloud(ctx, 40, 22, 6);
    cloud(ctx, 4, 58, 5);
    put(ctx, sprites.balloon, 16, 18);
    cloud(ctx, 30, 74, 8);
    cloud(ctx, -4, 86, 9);
  }),

  city: framed((ctx) => {
    paint(ctx, (x, y) => blend(['#080818', '#181848', '#402868', '#883868'], y / 80, x, y));
    stars(ctx, 12, 30, 30);
    const random = mulberry32(1998);
    for (const [shade, lit, ground, tall] of [
      ['#201c48', '#605890', 88, 62],
      ['#0c0c24', '#ffd868', 88, 46],
    ] as const) {
      for (let x = -2; x < width; ) {
        const wide = 8 + Math.floor(random() * 3) * 3;
        const high = tall - Math.floor(random() * 26);
        rect(ctx, left + x, top + ground - high, wide, high, shade);
        if (random() < 0.4) rect(ctx, left + x + Math.floor(wide / 2), top + ground - high - 6, 1, 6, shade);
        for (let y = ground - high + 2; y < ground - 2; y += 4) {
          for (let column = x + 1; column < x + wide - 2; column += 3) {
            if (random() < 0.42) rect(ctx, left + column, top + y, 2, 2, random() < 0.15 ? '#a8f0f0' : lit);
          }
        }
        x += wide + (random() < 0.3 ? 1 : 0);
      }
    }
  }),
};

/** In the order in which they are offered. */
export const backDesigns = Object.keys(backs);
