/*
 * Paints the pictures that cover surfaces: stone, wood, felt, food, glass, fur, steam and light.
 * Small helpers draw spots and grains, and painters use them on a canvas context after first
 * covering or clearing the whole picture. Those that need chance start it from a fixed seed, so
 * the order of the random draws is part of the picture. At the end the painters are gathered in
 * one table, joined with their sizes and options, and exported as surfaces; nothing is painted
 * while that table is made.
 */
import { soft, stains } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TextureOptions, TexturePainter } from '#lib/gpu/renderer.ts';
import type { Random } from '#lib/random.ts';
import { cartonLabel, labels, mayoLabel, noodleLabel, portrait, storePicture, streamPicture, text } from './labels.ts';

type Pen = CanvasRenderingContext2D;

// ── What painters are made of ──

/** A ragged spot: ten corners, each with a chance of its own. */
export function blob(ctx: Pen, x: number, y: number, r: number, g: Random, k = 0.35): void {
  // A k of 0 counts as not given and becomes 0.35. The radius then varies by half of k either way:
  // with 0.6, a corner lies between 0.7 and 1.3 times r from the middle.
  const rough = k || 0.35;
  ctx.beginPath();
  // Eleven points are set, the last at the angle of the first but with a chance of its own, so
  // each spot takes eleven draws from g. Changing that number would alter whatever is drawn after
  // it from the same g. The colour is the caller's to set beforehand.
  for (let i = 0; i <= 10; i++) {
    const a = (i * 2 * Math.PI) / 10;
    const far = r * (1 - rough / 2 + g() * rough);
    ctx.lineTo(x + Math.cos(a) * far, y + Math.sin(a) * far);
  }
  ctx.closePath();
  ctx.fill();
}
/**
 * The list must not be empty: index 0 would then give undefined, and the exclamation mark hides
 * that from the type checker.
 */
const pick = <T>(list: readonly T[], g: Random): T => list[Math.floor(g() * list.length)]!;
const fill = (ctx: Pen, w: number, h: number, colour: string) => {
  ctx.fillStyle = colour;
  ctx.fillRect(0, 0, w, h);
};
/** Grains of stone. */
function speck(ctx: Pen, w: number, h: number, g: Random, count: number, colours: readonly string[], scale: number) {
  for (let at = 0; at < count; at++) {
    ctx.fillStyle = pick(colours, g);
    const size = (0.6 + 1.6 * g()) * scale;
    ctx.fillRect(g() * w, g() * h, size, size);
  }
}

const granite: TexturePainter = (ctx, w, h) => {
  const g = rand(11);
  fill(ctx, w, h, '#18191c');
  for (let at = 0; at < 40; at++) {
    ctx.fillStyle = `rgba(${40 + 20 * g()},${40 + 20 * g()},${44 + 20 * g()},0.35)`;
    blob(ctx, g() * w, g() * h, 10 + 30 * g(), g, 0.6);
  }
  // The number of grains follows the area: 512 by 512 gives about 5,768. Their size follows the
  // width, while the clouds above are measured in plain pixels.
  speck(ctx, w, h, g, w * h * 0.022, ['#b8b8bc', '#8a8a90', '#5c5c62', '#e0e0e4', '#6a6a70'], w / 512);
};
const bubbles: TexturePainter = (ctx, w, h) => {
  // Here and in several painters below, s is the width over 256, so sizes are written as if for a
  // 256-pixel picture and grow along with it.
  const [g, s] = [rand(40), w / 256];
  fill(ctx, w, h, '#000');
  for (let at = 0; at < 700; at++) {
    const r = (0.6 + 2.2 * g()) * s;
    ctx.strokeStyle = `rgba(255,255,255,${0.25 + 0.5 * g()})`;
    // Small rings would come out thinner than a pixel and fade, so the stroke never goes below 1.
    ctx.lineWidth = Math.max(1, 0.4 * r);
    ctx.beginPath();
    ctx.arc(g() * w, g() * h, r, 0, 2 * Math.PI);
    ctx.stroke();
  }
};
const lumps: TexturePainter = (ctx, w, h) => {
  const [g, s] = [rand(41), w / 256];
  // Clearing instead of filling leaves the ground transparent, so that only the lumps cover what
  // lies beneath.
  ctx.clearRect(0, 0, w, h);
  for (let at = 0; at < 70; at++) {
    const r = (6 + 16 * g()) * s;
    ctx.fillStyle = pick(['#8c1a10', '#a2241a', '#7a140c'], g);
    // The place is kept because the highlight needs it again: it sits up and to the left of the
    // same lump, at about a quarter of its size.
    const [x, y] = [g() * w, g() * h];
    blob(ctx, x, y, r, g, 0.5);
    ctx.fillStyle = 'rgba(255, 110, 80, 0.8)';
    blob(ctx, x - 0.25 * r, y - 0.3 * r, 0.28 * r, g, 0.4);
  }
};
const noodles: TexturePainter = (ctx, w, h) => {
  const g = rand(42);
  fill(ctx, w, h, '#d8b276');
  for (let i = 0; i < 220; i++) {
    const [x, y] = [g() * w, g() * h];
    ctx.strokeStyle = pick(['#b88e56', '#e8c890', '#c8a066', '#f0d6a0'], g);
    ctx.lineWidth = 1.5 + 1.5 * g();
    ctx.beginPath();
    // Nine points, 6 pixels apart, make a strand 48 pixels long; adding i shifts the wave, so
    // neighbours do not bend alike.
    for (let k = 0; k < 9; k++) ctx.lineTo(x + k * 6, y + 4 * Math.sin(1.6 * k + i));
    ctx.stroke();
  }
};
const seasoning: TexturePainter = (ctx, w, h) => {
  const [g, s] = [rand(43), w / 256];
  ctx.clearRect(0, 0, w, h);
  for (let at = 0; at < 260; at++) {
    // The square root spreads the flakes evenly over the disc. With g() alone they would crowd in
    // the middle, since an inner ring has less area than an outer one.
    const [a, far, side] = [2 * Math.PI * g(), Math.sqrt(g()) * 0.42 * w, (1 + 2.5 * g()) * s];
    ctx.fillStyle = pick(['#6a1a10', '#3a5a20', '#8a2a14', '#2a2a1a', '#5a7a2a'], g);
    ctx.fillRect(w / 2 + Math.cos(a) * far, h / 2 + Math.sin(a) * far * 0.8, side, side);
  }
};
const onion: TexturePainter = (ctx, w, h) => {
  const [g, s] = [rand(44), w / 256];
  ctx.clearRect(0, 0, w, h);
  for (let at = 0; at < 420; at++) {
    // At 256 pixels the farthest piece begins about 113 from the middle and is at most 8.4 long,
    // so none is cut off by the edge.
    const [a, far] = [2 * Math.PI * g(), Math.sqrt(g()) * 0.44 * w];
    ctx.fillStyle = pick(['#efe8d4', '#e4dcc0', '#f8f4e8', '#d8ceb0'], g);
    const side = (3 + 4 * g()) * s;
    ctx.fillRect(w / 2 + Math.cos(a) * far, h / 2 + Math.sin(a) * far, side, side * (0.6 + 0.6 * g()));
  }
};
const spill: TexturePainter = (ctx, w, h) => {
  const g = rand(45);
  ctx.clearRect(0, 0, w, h);
  ctx.fillStyle = 'rgba(70, 40, 24, 1)';
  // The two large spots overlap into one puddle. Even at their widest they end near 0.75 and 0.80
  // of the width, so the transparent border stays whole.
  blob(ctx, 0.45 * w, 0.5 * h, 0.24 * w, g, 0.5);
  blob(ctx, 0.62 * w, 0.42 * h, 0.14 * w, g, 0.6);
  for (let at = 0; at < 30; at++) blob(ctx, (0.2 + 0.6 * g()) * w, (0.2 + 0.6 * g()) * h, (0.01 + 0.03 * g()) * w, g);
  ctx.fillStyle = '#c8621e';
  for (let at = 0; at < 12; at++) blob(ctx, (0.4 + 0.2 * g()) * w, (0.4 + 0.2 * g()) * h, (0.008 + 0.02 * g()) * w, g);
};
const splatter: TexturePainter = (ctx, w, h) => {
  const [g, s] = [rand(46), w / 256];
  fill(ctx, w, h, '#eeeeea');
  for (let at = 0; at < 160; at++) {
    ctx.fillStyle = pick(['#b8281a', '#c84a2a', '#8a1a10', '#d8704a'], g);
    // Multiplying two draws favours small drops: the size runs from 0.8 to 7.8, but its average is
    // only about 2.55.
    blob(ctx, g() * w, g() * h, (0.8 + 7 * g() * g()) * s, g, 0.6);
  }
};
const floral: TexturePainter = (ctx, w, h) => {
  const g = rand(49);
  fill(ctx, w, h, '#d8b8c8');
  for (let at = 0; at < 60; at++) {
    const [x, y] = [g() * w, g() * h];
    ctx.fillStyle = pick(['#a86a9a', '#c88ab4', '#8a5a8a', '#e8c8d8'], g);
    for (let petal = 0; petal < 5; petal++) {
      const a = (petal * 2 * Math.PI) / 5;
      ctx.beginPath();
      // The petal is turned by the same angle at which it is placed, so its long side points away
      // from the middle of the flower.
      ctx.ellipse(x + 9 * Math.cos(a), y + 9 * Math.sin(a), 8, 5, a, 0, 2 * Math.PI);
      ctx.fill();
    }
  }
};
const needles: TexturePainter = (ctx, w, h) => {
  const g = rand(50);
  fill(ctx, w, h, '#16241a');
  ctx.lineWidth = 1.5;
  for (let at = 0; at < 1400; at++) {
    // Angles run from 54 to 126 degrees. As y grows downwards on a canvas, each needle hangs down,
    // at most 36 degrees off the vertical.
    const [x, y, a] = [g() * w, g() * h, Math.PI * (0.3 + 0.4 * g())];
    ctx.strokeStyle = pick(['#1e3424', '#2a4a30', '#0e1a12', '#365a3c'], g);
    ctx.beginPath();
    ctx.moveTo(x, y);
    ctx.lineTo(x + 7 * Math.cos(a), y + 7 * Math.sin(a));
    ctx.stroke();
  }
};
const steam: TexturePainter = (ctx, w, h) => {
  const [g, s] = [rand(51), w / 256];
  fill(ctx, w, h, '#000');
  for (let at = 0; at < 26; at++) {
    // The radius is drawn first because the place depends on it: a puff of radius 40 in a
    // 256-pixel picture has its middle between 40 and 216.
    const r = (20 + 50 * g()) * s;
    // Kept within the picture: a cloud has no straight edges.
    const place = (side: number) => r + g() * Math.max(0, side - 2 * r);
    soft(ctx, place(w), place(h), r, r, '#ffffff', 0.35);
  }
};

const reflection: TexturePainter = (ctx, w, h) => {
  fill(ctx, w, h, '#000');
  // Set after the black ground, so that only the strokes are blurred. The context keeps its
  // filter, which is why it is put back to none at the end.
  ctx.filter = `blur(${Math.round(0.02 * w)}px)`;
  ctx.lineWidth = 0.018 * w;
  for (let i = 0; i < 14; i++) {
    const k = i / 13;
    // The arcs are faint at both sides of the band and brightest in the middle: 0.15 for the first
    // and last, almost 1 for the two central ones. They lie closer together than their own width,
    // so they merge into one soft stripe.
    ctx.strokeStyle = `rgba(255,255,255,${0.15 + 0.85 * Math.sin(Math.PI * k)})`;
    ctx.beginPath();
    // With y pointing down, angles from 0.05 to 0.95 of pi trace the lower half of the circle.
    ctx.arc(w / 2, h / 2, w * (0.28 + 0.1 * k), 0.05 * Math.PI, 0.95 * Math.PI);
    ctx.stroke();
  }
  ctx.filter = 'none';
};
const glow: TexturePainter = (ctx, w, h) => {
  fill(ctx, w, h, '#000');
  const light = ctx.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, w / 2);
  light.addColorStop(0, 'rgba(255,255,255,1)');
  light.addColorStop(0.35, 'rgba(255,255,255,0.6)');
  // The light reaches zero at half the width, exactly where the circle touches the edges, so no
  // bright border shows and the corners stay black.
  light.addColorStop(1, 'rgba(255,255,255,0)');
  ctx.fillStyle = light;
  ctx.fillRect(0, 0, w, h);
};
const tiles: TexturePainter = (ctx, w, h) => {
  fill(ctx, w, h, '#e8e6e0');
  ctx.strokeStyle = '#c8c4bc';
  ctx.lineWidth = 3;
  // Five lines for four tiles: those at 0 and at the far edge are half cut off, and the halves
  // meet as one full joint when the picture repeats.
  for (let at = 0; at <= 4; at++) {
    ctx.beginPath();
    ctx.moveTo((at * w) / 4, 0);
    ctx.lineTo((at * w) / 4, h);
    ctx.moveTo(0, (at * h) / 4);
    ctx.lineTo(w, (at * h) / 4);
    ctx.stroke();
  }
};
const tattoo: TexturePainter = (ctx, w, h) => {
  fill(ctx, w, h, '#edbca8');
  ctx.fillStyle = 'rgba(30, 34, 44, 0.85)';
  for (const y0 of [0.25 * h, 0.65 * h]) {
    ctx.beginPath();
    ctx.moveTo(0, y0);
    // The upper edge runs left to right, with odd and even points at different heights to make the
    // barbs. Both 0 and 8 are even, so the two sides end at the same height and the band joins up
    // when it repeats.
    for (let i = 0; i <= 8; i++) {
      const [x, odd] = [(i * w) / 8, i % 2 === 1];
      ctx.quadraticCurveTo(x - w / 16, y0 - 0.14 * h * (odd ? 1 : -0.4), x, odd ? y0 + 0.05 * h : y0 - 0.02 * h);
    }
    ctx.lineTo(w, y0 + 0.12 * h);
    // The lower edge goes back from right to left, so that both edges form one closed outline that
    // can be filled.
    for (let i = 8; i >= 0; i--) {
      const x = (i * w) / 8;
      ctx.quadraticCurveTo(x + w / 16, y0 + 0.2 * h * (i % 2 ? 1 : 0.4), x, y0 + 0.1 * h);
    }
    ctx.closePath();
    ctx.fill();
  }
};
const lid: TexturePainter = (ctx, w, h) => {
  const metal = ctx.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, w / 2);
  for (const [at, colour] of [
    [0, '#d8dade'],
    [0.7, '#b8bcc2'],
    [0.86, '#e4e6ea'],
    [0.94, '#9a9ea4'],
    [1, '#c8ccd2'],
  ] as const)
    metal.addColorStop(at, colour);
  // The gradient ends at half the width; the corners beyond it take its last colour.
  ctx.fillStyle = metal;
  ctx.fillRect(0, 0, w, h);
  ctx.strokeStyle = 'rgba(120, 124, 130, 0.6)';
  ctx.lineWidth = 0.01 * w;
  for (const r of [0.3, 0.38]) {
    ctx.beginPath();
    ctx.arc(w / 2, h / 2, r * w, 0, 2 * Math.PI);
    ctx.stroke();
  }
};

// ── Painters by their colours ──

const wood =
  (base: string, grain: string, seed: number): TexturePainter =>
  (ctx, w, h) => {
    const g = rand(seed);
    fill(ctx, w, h, base);
    for (let i = 0; i < 90; i++) {
      const y = g() * h;
      ctx.lineWidth = 1 + 2.5 * g();
      // The grain colour carries a capital A where its opacity belongs, and each line puts in a
      // value from 0.05 to 0.17. The capital matters: a small a would match the one in "rgba"
      // first.
      ctx.strokeStyle = grain.replace('A', (0.05 + 0.12 * g()).toFixed(3));
      ctx.beginPath();
      for (let step = 0; step <= 16; step++) {
        const x = (step / 16) * w;
        // A slow wave, shifted by i for each line, gives the bend, and up to one pixel of chance
        // at each point roughens it.
        ctx.lineTo(x, y + 0.012 * h * Math.sin((6 * x) / w + i) + (g() - 0.5) * 2);
      }
      ctx.stroke();
    }
  };
const felt =
  (base: string, light: string, dark: string, seed: number): TexturePainter =>
  (ctx, w, h) => {
    const g = rand(seed);
    fill(ctx, w, h, base);
    ctx.lineWidth = 1;
    // One fibre for about every 17 pixels: a 512-pixel square gets 15,729. They are 1 to 4 pixels
    // long whatever the size of the picture.
    for (let at = 0; at < w * h * 0.06; at++) {
      const x = g() * w;
      const y = g() * h;
      const a = g() * Math.PI;
      const long = 1 + 3 * g();
      ctx.strokeStyle = g() < 0.5 ? light : dark;
      ctx.beginPath();
      ctx.moveTo(x, y);
      ctx.lineTo(x + Math.cos(a) * long, y + Math.sin(a) * long);
      ctx.stroke();
    }
  };
/**
 * One scatter of spots: n of them, with radii from r0 to r1 as measured on a 256-pixel picture,
 * and k for the raggedness that blob takes.
 */
type Layer = readonly [n: number, r0: number, r1: number, colours: readonly string[], k: number];
const foodBase =
  (base: string, seed: number, layers: readonly Layer[]): TexturePainter =>
  (ctx, w, h) => {
    const [g, s] = [rand(seed), w / 256];
    fill(ctx, w, h, base);
    // Layers are painted in the order given, later ones on top. Hence the broad patches of a soup
    // come first and its small green bits last.
    for (const [n, r0, r1, colours, k] of layers) {
      for (let at = 0; at < n; at++) {
        ctx.fillStyle = pick(colours, g);
        const [x, y] = [g() * w, g() * h];
        blob(ctx, x, y, (r0 + g() * (r1 - r0)) * s, g, k);
      }
    }
  };
const wall =
  (base: string, seed: number): TexturePainter =>
  (ctx, w, h) => {
    const g = rand(seed);
    fill(ctx, w, h, base);
    for (let at = 0; at < 200; at++) {
      // Half the spots darken and half lighten, at 2 to 5 percent opacity, so the wall looks
      // uneven but keeps its base colour.
      const shade = g() < 0.5 ? 0 : 255;
      ctx.fillStyle = `rgba(${shade},${shade},${shade},${0.02 + 0.03 * g()})`;
      blob(ctx, g() * w, g() * h, 4 + 20 * g(), g, 0.8);
    }
  };

const glass: TexturePainter = (ctx, w, h) => {
  fill(ctx, w, h, '#101216');
  const rings = [
    [0.2, 0.5],
    [0.8, 0.5],
  ] as const;
  // Each hob gets three thin circles and then a red glow laid over them. The middles are at 0.2
  // and 0.8 of the width and the rings reach 0.155, so the two never touch.
  for (const [x, y] of rings) {
    for (const r of [0.15, 0.155, 0.09]) {
      ctx.strokeStyle = 'rgba(190,196,210,0.55)';
      ctx.lineWidth = 0.003 * w;
      ctx.beginPath();
      ctx.arc(x * w, y * h, r * w, 0, 2 * Math.PI);
      ctx.stroke();
    }
    soft(ctx, x * w, y * h, 0.16 * w, 0.16 * w, '#e0401c', 0.5);
  }
  text(ctx, '− 5 +', 0.5 * w, 0.94 * h, `700 ${0.04 * h}px Arial`, 'rgba(220,60,40,0.95)', 'center');
};
const tabby: TexturePainter = (ctx, w, h) => {
  const g = rand(52);
  fill(ctx, w, h, '#c8883e');
  stains(ctx, w, h, g, { count: 30, colours: ['#e0a860', '#b87430'], radius: [14, 40], alpha: 0.5 });
  ctx.strokeStyle = 'rgba(96,48,18,0.8)';
  ctx.lineCap = 'round';
  for (let i = 0; i < 13; i++) {
    ctx.lineWidth = 5 + 6 * g();
    // Each of the 13 stripes runs through the middle of its own band, so none lies on the upper or
    // lower edge.
    const y = (i + 0.5) * (h / 13);
    ctx.beginPath();
    for (let x = 0; x <= w; x += w / 10) ctx.lineTo(x, y + 5 * Math.sin(x / 19 + i * 2));
    ctx.stroke();
  }
  // The stripes leave a thick line behind, so the width is set back to 1 before the hairs. These
  // go on last and break up the edges of the stripes.
  ctx.lineWidth = 1;
  for (let at = 0; at < 900; at++) {
    const [x, y] = [g() * w, g() * h];
    ctx.strokeStyle = g() < 0.5 ? 'rgba(255,220,170,0.4)' : 'rgba(90,44,16,0.35)';
    ctx.beginPath();
    ctx.moveTo(x, y);
    ctx.lineTo(x + 2, y + 6);
    ctx.stroke();
  }
};
/** A potato on which somebody looks at you. */
const sticker: TexturePainter = (ctx, w, h) => {
  // What lies outside the oval stays transparent. At 0.49 of each side, the oval stops just short
  // of the edge.
  ctx.clearRect(0, 0, w, h);
  ctx.fillStyle = '#fffdf4';
  ctx.beginPath();
  ctx.ellipse(w / 2, h / 2, w * 0.49, h * 0.49, 0, 0, 2 * Math.PI);
  ctx.fill();
  portrait(ctx, w / 2, h * 0.56, w * 0.32, 'wink');
};

/**
 * Checking with satisfies makes each value a painter yet keeps the exact names, from which
 * TextureKey is made. The labels are spread in first, so an entry below with the same name would
 * replace one of them. The seeds differ from painter to painter, which keeps two walls or two
 * woods from sharing one pattern.
 */
const painters = {
  ...labels,
  store: storePicture,
  stream: streamPicture,
  mayo: mayoLabel,
  noodleLid: noodleLabel,
  carton: cartonLabel,
  sticker,
  granite,
  graniteInner: wall('#3a3b40', 12),
  glass,
  wood: wood('#b98a5a', 'rgba(92,54,24,A)', 21),
  board: wood('#d8b07a', 'rgba(130,84,40,A)', 22),
  felt: felt('#3f7f78', 'rgba(150,210,200,0.5)', 'rgba(20,60,56,0.5)', 23),
  feltSun: felt('#c8a04a', 'rgba(255,230,160,0.5)', 'rgba(120,80,20,0.5)', 24),
  reflection,
  glow,
  water: foodBase('#8fb0ae', 30, [[60, 8, 30, ['#9abcb8', '#86a6a6', '#a4c4be'], 0.5]]),
  bubbles,
  broth: foodBase('#b8863a', 31, [
    [70, 8, 34, ['#c8964a', '#a87630', '#b88a40'], 0.5],
    [90, 1.5, 5, ['#e8c070', '#f0d088'], 0.3],
    [26, 2, 5, ['#4a6a2a', '#5a7a34'], 0.8],
  ]),
  soup: foodBase('#b05a2a', 32, [
    [60, 10, 34, ['#bc6430', '#a04e22', '#b4602c'], 0.5],
    [60, 2, 7, ['#e08a40', '#e89a4c'], 0.3],
    [40, 4, 11, ['#d8b890', '#c8a47c', '#8a94a0'], 0.6],
    [34, 1.5, 4, ['#4a7a2e', '#3a6a28'], 0.9],
  ]),
  potatoSoup: foodBase('#d8b868', 33, [
    [60, 10, 34, ['#e0c274', '#ccac5c'], 0.5],
    [34, 7, 15, ['#f0dc94', '#f6e4a4'], 0.45],
    [22, 4, 10, ['#c8a484', '#98a0a8'], 0.6],
    [44, 1.5, 4, ['#4a8a34', '#3a7a2c'], 0.9],
  ]),
  creamy: foodBase('#f4ecd8', 34, [
    [50, 10, 30, ['#fbf6ea', '#ece0c4'], 0.6],
    [20, 1.5, 4, ['#7aa050'], 0.9],
  ]),
  sauce: foodBase('#8c2414', 35, [
    [60, 8, 26, ['#9c3020', '#7c1c10'], 0.5],
    [50, 1.5, 6, ['#e0603a', '#f08050'], 0.3],
  ]),
  oil: foodBase('#4a4230', 36, [[50, 4, 18, ['#6a5c38', '#584c32'], 0.4]]),
  lumps,
  noodles,
  seasoning,
  onion,
  spill,
  splatter,
  tiles,
  wallWhite: wall('#e6e0d2', 47),
  floral,
  needles,
  tabby,
  steam,
  tattoo,
  lid,
} satisfies Record<string, TexturePainter>;
export type TextureKey = keyof typeof painters;
/**
 * Object.keys is typed as plain strings, so the cast brings back the names that the table really
 * has.
 */
export const textureKeys = Object.keys(painters) as TextureKey[];

const wide = { clamp: true };
/**
 * Only pictures that differ from the default need a row. Some painters measure in plain pixels,
 * felt and granite among them, so a new size here also changes how coarse they look.
 */
const sizes: Partial<Record<TextureKey, readonly [size: number, height: number, options?: TextureOptions]>> = {
  store: [1024, 576, wide],
  stream: [1024, 576, wide],
  canNatural: [1024, 256],
  canTomato: [1024, 256],
  canDromik: [1024, 256],
  tub: [1024, 256],
  glass: [1024, 1024],
  mayo: [512, 768, wide],
  noodleLid: [512, 384, wide],
  carton: [512, 256, wide],
  wood: [512, 512],
  board: [512, 512],
  felt: [512, 512],
  feltSun: [512, 512],
  granite: [512, 512],
  graniteInner: [512, 512],
  jarSauce: [256, 128],
  jarPaste: [256, 128],
  jarPickles: [256, 128],
  soda: [256, 128],
  reflection: [256, 256, wide],
  glow: [256, 256, wide],
  steam: [256, 256, wide],
  sticker: [256, 256, wide],
};
/** Width and height of a picture; one that is not named is 256 on both sides and repeats. */
export const texSize = (key: string): readonly [number, number] => {
  // The key may be any string: the cast does not check it, and an unknown name falls back to 256
  // by 256 like an unlisted one.
  const [w, h] = sizes[key as TextureKey] ?? [256, 256];
  return [w, h];
};
/**
 * Rows without a third value, such as canNatural, give empty options, just as a name without a row
 * does.
 */
export const texOpts = (key: string): TextureOptions => sizes[key as TextureKey]?.[2] ?? {};

/**
 * Each name leads to width, height, painter and options, in that order; glow, for example, becomes
 * 256, 256, its painter and clamp. A painter added to the table above turns up here by itself.
 */
export const surfaces: TextureEntries = Object.fromEntries(
  textureKeys.map((key) => [key, [...texSize(key), painters[key], texOpts(key)] as const]),
);
