/*
 * Paints the surfaces of the sets on a canvas: grounds, skies, labels and faces. Each painter gets
 * a pen and the size, and those that scatter details draw their chance from a generator with a
 * fixed seed, created inside the painter, so a repeated painting comes out the same. The order of
 * the random draws is therefore part of the picture: one extra call shifts whatever is drawn after
 * it. The table at the end binds names to sizes and painters, and the type of valid names is
 * derived from it.
 */
import { gradient, type Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import type { Random } from '#lib/random.ts';
import type { Daytime } from './scene.ts';
import { SUN_TO_FRONT } from './second.ts';

export const FONT = 'Arial, "Liberation Sans", sans-serif';
const { sin: S, cos: C, abs, floor, PI } = Math;
type Triple = readonly [number, number, number];
export interface CloudTint {
  main: Triple;
  shade: Triple;
}

/** Nine puffs, their shadows first. */
export function cloud(ctx: Pen, g: Random, cx: number, cy: number, sc: number, alpha: number, tint: CloudTint): void {
  // Shift and scale apply to this cloud alone; restore must undo them, or the next cloud would be
  // placed relative to this one.
  ctx.save();
  ctx.translate(cx, cy);
  // The smaller vertical scale flattens the round puffs into ellipses.
  ctx.scale(sc, 0.55 * sc);
  // The puffs are fixed once and then used for both coats, so shadow and cloud have the same
  // shape. Centres lie 20 apart; the middle puff sits 28 higher than the outer two, before jitter,
  // and has a radius of 30 to 42 against their 18 to 30.
  const puffs = Array.from({ length: 9 }, (_, i) => {
    const far = abs(i - 4);
    const x = 20 * (i - 4) + 14 * (g() - 0.5);
    const y = -7 * (4 - far) + 10 * (g() - 0.5);
    return [x, y, 30 - 3 * far + 12 * g()] as const;
  });
  const fill = (colour: Triple, strength: number, dx: number, dy: number, size: number) => {
    ctx.fillStyle = `rgba(${colour.join(',')},${strength})`;
    for (const [x, y, radius] of puffs) {
      ctx.beginPath();
      ctx.arc(x + dx, y + dy, radius * size, 0, 2 * PI);
      ctx.fill();
    }
  };
  // The shadow lies 4 to the right and 12 down at full size, and the main coat is shrunk to 0.92,
  // so a darker rim shows along the lower edge.
  fill(tint.shade, 0.85 * alpha, 4, 12, 1);
  fill(tint.main, alpha, 0, 0, 0.92);
  ctx.restore();
}

// ── Grounds ──

export const plazaTex: TexturePainter = (ctx, w, h) => {
  ctx.fillStyle = '#5a6a86';
  ctx.fillRect(0, 0, w, h);
  const g = rand(151);
  // The slab size comes from the width and serves both directions, so the surface has to be square
  // to be filled exactly.
  const s = w / 4;
  for (let i = 0; i < 4; i++)
    for (let j = 0; j < 4; j++) {
      // Gives 118 to 151, which makes slabs from rgb(96,112,140) to rgb(129,145,173). The inset of
      // 3 on each side leaves joints of 6 pixels in the base colour.
      const v = 118 + floor(34 * g());
      ctx.fillStyle = `rgb(${v - 22},${v - 6},${v + 22})`;
      ctx.fillRect(i * s + 3, j * s + 3, s - 6, s - 6);
      ctx.fillStyle = 'rgba(255,255,255,0.14)';
      ctx.fillRect(i * s + 3, j * s + 3, s - 6, 5);
    }
  // The specks come last so that they lie over joints as well as slabs.
  for (let i = 0; i < 500; i++) {
    ctx.fillStyle = g() < 0.5 ? 'rgba(40,60,80,0.18)' : 'rgba(255,255,255,0.14)';
    ctx.fillRect(g() * w, g() * h, 2 + 3 * g(), 1 + 2 * g());
  }
};

export const hexTex: TexturePainter = (ctx, w, h) => {
  ctx.fillStyle = '#6a6a62';
  ctx.fillRect(0, 0, w, h);
  const g = rand(171);
  const r = w / 4;
  ctx.strokeStyle = 'rgba(60,60,52,0.8)';
  ctx.lineWidth = 3;
  // Rows and columns begin at -1 and run past the far edge, so stones cut by the border are
  // painted too.
  for (let row = -1; row <= 6; row++)
    for (let column = -1; column <= 5; column++) {
      // Odd rows are shifted by 0.78 r. In JavaScript -1 % 2 is -1, so the row above the top edge
      // shifts to the left while rows 1, 3 and 5 shift to the right.
      const [x, y] = [1.35 * r * column + 0.78 * r * (row % 2), 0.78 * r * row];
      const v = 140 + floor(40 * g());
      ctx.fillStyle = `rgb(${v},${v - 2},${v - 14})`;
      ctx.beginPath();
      for (let k = 0; k < 6; k++) {
        // The sixth of PI turns the stones so that a corner points straight up and down. On a
        // fresh path the first lineTo only sets the starting point, so no moveTo is needed.
        const angle = (k * PI) / 3 + PI / 6;
        ctx.lineTo(x + 0.5 * r * C(angle), y + 0.5 * r * S(angle));
      }
      ctx.closePath();
      ctx.fill();
      ctx.stroke();
    }
};

export const checkerTex: TexturePainter = (ctx, w) => {
  const s = w / 4;
  for (let i = 0; i < 4; i++)
    for (let j = 0; j < 4; j++) {
      // Four squares a side is an even number, so the colours still alternate where the texture
      // repeats.
      ctx.fillStyle = (i + j) % 2 ? '#8a8e98' : '#eceae4';
      ctx.fillRect(i * s, j * s, s, s);
      ctx.fillStyle = 'rgba(0,0,0,0.05)';
      ctx.fillRect(i * s, j * s, s, 3);
    }
};

export const waterTex: TexturePainter = (ctx, w, h) => {
  gradient(ctx, w, h, [
    [0, '#3a9ad8'],
    [1, '#5ac0e8'],
  ]);
  const g = rand(191);
  ctx.fillStyle = 'rgba(255,255,255,0.35)';
  for (let i = 0; i < 300; i++) ctx.fillRect(g() * w, g() * h, 3 + 14 * g(), 1);
};

export const mountainsTex: TexturePainter = (ctx, w, h) => {
  const g = rand(211);
  // The sky above the ridges stays transparent, so whatever lies behind the surface can show
  // through.
  ctx.clearRect(0, 0, w, h);
  const ranges = [
    ['#7a96c0', 0.5, 0.34],
    ['#5a8a78', 0.7, 0.22],
  ] as const;
  // The far, blue range is painted first and the lower, greener one covers its foot. The index n
  // shifts the waves, so the two ridges do not run in parallel.
  ranges.forEach(([colour, base, height], n) => {
    ctx.fillStyle = colour;
    ctx.beginPath();
    ctx.moveTo(0, h);
    for (let x = 0; x <= w; x += 16) {
      // abs folds the valleys of the waves up into further peaks. The sum stays below 0.95, so the
      // far range climbs at most from 0.5 h to about 0.18 h and never touches the upper edge.
      const rise = abs(0.6 * S(0.011 * x + 2 * n) + 0.3 * S(0.027 * x + n) + 0.1 * (g() - 0.5));
      ctx.lineTo(x, base * h - rise * height * h);
    }
    ctx.lineTo(w, h);
    ctx.fill();
  });
  // A pale strip of haze over the lowest 8 percent.
  ctx.fillStyle = 'rgba(255,255,255,0.18)';
  ctx.fillRect(0, 0.92 * h, w, 0.08 * h);
};

/**
 * rx and ry are half the width and height. fill closes the open outline by itself.
 */
const diamond = (ctx: Pen, x: number, y: number, rx: number, ry: number, colour: string) => {
  ctx.fillStyle = colour;
  ctx.beginPath();
  ctx.moveTo(x - rx, y);
  ctx.lineTo(x, y - ry);
  ctx.lineTo(x + rx, y);
  ctx.lineTo(x, y + ry);
  ctx.fill();
};
export const latticeTex: TexturePainter = (ctx, w, h) => {
  ctx.fillStyle = '#58667a';
  ctx.fillRect(0, 0, w, h);
  const [cw, ch] = [w / 4, h / 4];
  for (let i = 0; i < 4; i++)
    for (let j = 0; j < 4; j++) {
      const [x, y] = [(i + 0.5) * cw, (j + 0.5) * ch];
      // The dark diamond reaches 0.4 of a cell to each side, less than half, so the base colour
      // remains as bars between neighbours. The lighter one must follow it to stay visible.
      diamond(ctx, x, y, 0.4 * cw, 0.42 * ch, '#34425a');
      diamond(ctx, x, y, 0.23 * cw, 0.25 * ch, '#6a86b8');
    }
};

/**
 * Points are fractions of width and height with 0, 0 at the top left, so an outline keeps its
 * place at any size.
 */
const outline = (ctx: Pen, w: number, h: number, colour: string, points: readonly (readonly number[])[]) => {
  ctx.fillStyle = colour;
  ctx.beginPath();
  for (const [x, y] of points) ctx.lineTo(x! * w, y! * h);
  ctx.fill();
};
export const paintingTex: TexturePainter = (ctx, w, h) => {
  gradient(ctx, w, h, [
    [0, '#9ac0e0'],
    [1, '#e8f0f8'],
  ]);
  outline(ctx, w, h, '#6e8cb0', [
    [0, 1],
    [0.25, 0.35],
    [0.42, 0.65],
    [0.68, 0.25],
    [1, 0.7],
    [1, 1],
  ]);
  // The two snow caps start from the peaks of the range above, (0.25, 0.35) and (0.68, 0.25). Move
  // a peak and its cap has to go along.
  outline(ctx, w, h, '#f4f8ff', [
    [0.25, 0.35],
    [0.3, 0.5],
    [0.2, 0.5],
  ]);
  outline(ctx, w, h, '#f4f8ff', [
    [0.68, 0.25],
    [0.75, 0.45],
    [0.6, 0.45],
  ]);
};

const meadow =
  (base: string, blades: readonly string[], seed: number): TexturePainter =>
  (ctx, w, h) => {
    ctx.fillStyle = base;
    ctx.fillRect(0, 0, w, h);
    // Created per painting and not per meadow, so a second call starts again from the same seed.
    const g = rand(seed);
    for (let i = 0; i < 1500; i++) {
      ctx.fillStyle = blades[floor(g() * blades.length)]!;
      ctx.fillRect(g() * w, g() * h, 1 + 2 * g(), 2 + 5 * g());
    }
  };
const pathTex: TexturePainter = (ctx, w, h) => {
  ctx.fillStyle = '#d8b888';
  ctx.fillRect(0, 0, w, h);
  const g = rand(231);
  for (let i = 0; i < 260; i++) {
    ctx.fillStyle = ['#c8a274', '#e8cca0', '#b89468'][floor(g() * 3)]!;
    ctx.beginPath();
    ctx.ellipse(g() * w, g() * h, 2 + 5 * g(), 1 + 3 * g(), 0, 0, 2 * PI);
    ctx.fill();
  }
  // Green borders, each 9 percent of the width, painted over the pebbles so that none lies in the
  // grass.
  for (const [x, width] of [
    [0, 0.09],
    [0.91, 0.09],
  ] as const) {
    ctx.fillStyle = '#9ab45a';
    ctx.fillRect(x * w, 0, width * w, h);
  }
};

// ── Skies ──

interface SkyLook {
  /**
   * Colour stops run from 0 at the top of the sky to 1 at the horizon.
   */
  stops: readonly (readonly [number, string])[];
  tint: CloudTint;
  clouds: number;
  /**
   * Left out where there are none; the painter then counts 0.
   */
  stars?: number;
}
/**
 * The Record type demands a look for each Daytime, so a new time of day will not compile until its
 * sky is described.
 */
const skies: Record<Daytime, SkyLook> = {
  day: {
    stops: [
      [0, '#2f7fd6'],
      [0.55, '#6cb6ee'],
      [0.86, '#cdeaf8'],
      [1, '#e6f4f4'],
    ],
    tint: { main: [255, 255, 255], shade: [178, 208, 236] },
    clouds: 17,
  },
  purple: {
    stops: [
      [0, '#2a1c66'],
      [0.5, '#7a3fa6'],
      [0.8, '#e07ab4'],
      [1, '#ffc49a'],
    ],
    tint: { main: [255, 170, 196], shade: [130, 74, 158] },
    clouds: 14,
    stars: 60,
  },
  night: {
    stops: [
      [0, '#0a1038'],
      [0.6, '#1c2c68'],
      [1, '#3c5490'],
    ],
    tint: { main: [74, 92, 150], shade: [34, 44, 92] },
    clouds: 9,
    stars: 320,
  },
  sunset: {
    stops: [
      [0, '#46508e'],
      [0.45, '#c46a7e'],
      [0.78, '#ff9a52'],
      [1, '#ffd27a'],
    ],
    tint: { main: [255, 190, 130], shade: [206, 98, 92] },
    clouds: 13,
  },
};

/** The whole horizon once around; the sun of the evening stands where `SUN_TO_FRONT` leads it before the camera. */
const skyTex =
  (time: Daytime): TexturePainter =>
  (ctx, w, h) => {
    const { stops, tint, clouds, stars = 0 } = skies[time];
    gradient(ctx, w, h, stops);
    // The seed follows the length of the name: 303 for day, 305 for night, 306 for both purple and
    // sunset. Those two still differ, because the 60 purple stars use up 240 numbers before the
    // clouds begin. Changing a number of stars therefore also moves the clouds.
    const g = rand(300 + time.length);
    for (let i = 0; i < stars; i++) {
      ctx.fillStyle = `rgba(255,255,240,${0.35 + 0.65 * g()})`;
      // The fourth power keeps most stars near 1 pixel: a draw of 0.5 gives 1.11, and only one
      // close to 1 approaches 2.8.
      const size = 1 + 1.8 * g() ** 4;
      // The exponent crowds the stars towards the top. A draw of 0.5 lands at 0.34 h instead of
      // 0.45 h.
      ctx.fillRect(g() * w, g() ** 1.4 * h * 0.9, size, size);
    }
    if (time === 'sunset' || time === 'night') {
      const isSun = time === 'sunset';
      // The width stands for a full turn, so an angle becomes a place by dividing by 2 PI: 0.9
      // gives x = 293 on a sky 2048 wide. The moon has its own 0.9 and stays put if SUN_TO_FRONT
      // is changed.
      const [x, y, r] = [((isSun ? SUN_TO_FRONT : 0.9) / (2 * PI)) * w, (isSun ? 0.83 : 0.58) * h, 0.016 * w];
      const glow = ctx.createRadialGradient(x, y, r * 0.6, x, y, r * (isSun ? 7 : 4));
      glow.addColorStop(0, isSun ? 'rgba(255,250,200,0.95)' : 'rgba(220,230,255,0.5)');
      glow.addColorStop(1, 'rgba(255,220,150,0)');
      ctx.fillStyle = glow;
      // The square reaches 8 r, beyond the glow's 7 r or 4 r. Outside the glow the last stop is
      // fully transparent, so no edge shows.
      ctx.fillRect(x - r * 8, y - r * 8, r * 16, r * 16);
      ctx.fillStyle = isSun ? '#fffbe0' : '#f2f0d8';
      ctx.beginPath();
      ctx.ellipse(x, y, r, r * 1.15, 0, 0, 2 * PI);
      ctx.fill();
    }
    for (let i = 0; i < clouds; i++) {
      // The horizon is divided into as many slots as there are clouds, and each centre stays
      // between 0.2 and 0.8 of its own slot. That spreads them around the circle without bunching.
      // Their centres lie in the lower half, from 0.5 h to 0.88 h.
      const [x, y, size] = [((i + 0.2 + 0.6 * g()) / clouds) * w, (0.5 + 0.38 * g()) * h, 0.45 + 0.55 * g()];
      // Those at the seam are painted on both sides of it.
      const seed = floor(g() * 1e6);
      // Each copy gets a new generator from the same seed and so the same nine puffs. One
      // generator shared by the three would give halves that do not meet.
      for (const shift of [-w, 0, w]) cloud(ctx, rand(seed), x + shift, y, size * (h / 420), 0.92, tint);
    }
  };

// ── Small things ──

export const bookLabel: TexturePainter = (ctx, w, h) => {
  ctx.fillStyle = '#3a6a9a';
  ctx.fillRect(0, 0, w, h);
  ctx.strokeStyle = '#e8c060';
  ctx.lineWidth = w * 0.02;
  ctx.strokeRect(w * 0.05, h * 0.04, w * 0.9, h * 0.92);
  ctx.fillStyle = '#fdf6e4';
  ctx.fillRect(w * 0.09, h * 0.1, w * 0.82, h * 0.8);
  ctx.textAlign = 'center';
  ctx.textBaseline = 'middle';
  // Height on the label is a fraction of h, the letter size a fraction of w. The last argument of
  // fillText squeezes a line that would be wider than 0.76 w, so it stays on the paper.
  const line = (text: string, y: number, size: number, colour: string) => {
    ctx.fillStyle = colour;
    ctx.font = `900 ${size * w}px ${FONT}`;
    ctx.fillText(text, w / 2, y * h, w * 0.76);
  };
  line('ВЕРНУТЬ', 0.24, 0.15, '#3a2a2a');
  line('СЕГОДНЯ', 0.46, 0.19, '#c8242a');
  line('до 18:00', 0.7, 0.17, '#3a2a2a');
  ctx.fillStyle = '#c8242a';
  ctx.fillRect(w * 0.15, h * 0.565, w * 0.7, h * 0.014);
};

export const clockFace: TexturePainter = (ctx, w, h) => {
  ctx.fillStyle = '#fffaf0';
  ctx.fillRect(0, 0, w, h);
  ctx.fillStyle = '#4a2a20';
  ctx.textAlign = 'center';
  ctx.textBaseline = 'middle';
  ctx.font = `900 ${0.15 * w}px ${FONT}`;
  for (let hour = 1; hour <= 12; hour++) {
    const angle = (hour / 12) * 2 * PI;
    // Sine for x and minus cosine for y put twelve at the top and run clockwise: hour 3 has a
    // quarter turn and lands at 0.88 w, 0.5 h.
    const [x, y] = [w / 2 + S(angle) * w * 0.38, h / 2 - C(angle) * h * 0.38];
    if (hour % 3 === 0) {
      // Six o'clock is all that matters here.
      ctx.fillStyle = hour === 6 ? '#d8242a' : '#4a2a20';
      ctx.fillText(String(hour), x, y);
    } else ctx.fillRect(x - w * 0.015, y - h * 0.015, w * 0.03, h * 0.03);
  }
};

/**
 * The white highlight is shifted to the upper left in both eyes and not mirrored, as if one light
 * fell on the face. apart is the distance of each eye from the middle.
 */
const eyePair = (ctx: Pen, w: number, h: number, y: number, apart: number, rx: number, ry: number) => {
  for (const side of [-1, 1]) {
    ctx.fillStyle = '#2c1828';
    ctx.beginPath();
    ctx.ellipse(w / 2 + side * apart * w, y * h, rx * w, ry * h, 0, 0, 2 * PI);
    ctx.fill();
    ctx.fillStyle = '#fff';
    ctx.beginPath();
    ctx.ellipse(
      w / 2 + side * apart * w - rx * w * 0.3,
      (y - ry * 0.4) * h,
      rx * w * 0.36,
      ry * h * 0.32,
      0,
      0,
      2 * PI,
    );
    ctx.fill();
  }
};
/** Wants to know something. */
const slimeFace: TexturePainter = (ctx, w, h) => {
  eyePair(ctx, w, h, 0.42, 0.2, 0.075, 0.13);
  ctx.fillStyle = '#7a2a48';
  ctx.beginPath();
  ctx.ellipse(w / 2, 0.68 * h, 0.07 * w, 0.075 * h, 0, 0, 2 * PI);
  ctx.fill();
  ctx.fillStyle = 'rgba(255,120,150,0.45)';
  for (const side of [-1, 1]) {
    ctx.beginPath();
    ctx.ellipse(w / 2 + side * 0.32 * w, 0.6 * h, 0.07 * w, 0.04 * h, 0, 0, 2 * PI);
    ctx.fill();
  }
};
/** Does not know what it is, and is glad. */
const poffelFace: TexturePainter = (ctx, w, h) => {
  eyePair(ctx, w, h, 0.42, 0.17, 0.07, 0.11);
  ctx.strokeStyle = '#2c1828';
  ctx.lineWidth = w * 0.03;
  ctx.lineCap = 'round';
  ctx.beginPath();
  // Two shallow bows that meet in the middle. A quadratic curve goes only halfway to its control
  // point, so the lips sink to 0.67 h, not 0.72 h.
  ctx.moveTo(0.4 * w, 0.62 * h);
  ctx.quadraticCurveTo(0.45 * w, 0.72 * h, 0.5 * w, 0.62 * h);
  ctx.quadraticCurveTo(0.55 * w, 0.72 * h, 0.6 * w, 0.62 * h);
  ctx.stroke();
};

/**
 * Width and height are the canvas size in pixels that the painter receives. clamp is set for the
 * ranges, the painting and the two faces, and left out for the grounds and skies.
 */
type Entry = readonly [width: number, height: number, painter: TexturePainter, clamp?: boolean];
/** All surfaces of the sets by name. */
export const surfaces = {
  plaza: [512, 512, plazaTex],
  hex: [512, 512, hexTex],
  checker: [256, 256, checkerTex],
  water: [256, 256, waterTex],
  mountains: [1024, 256, mountainsTex, true],
  lattice: [256, 256, latticeTex],
  painting: [512, 288, paintingTex, true],
  grass: [256, 256, meadow('#7cb84e', ['#8cc85a', '#6ca844', '#9ad468', '#74b04a'], 241)],
  dry: [256, 256, meadow('#bcb45c', ['#ccc46a', '#a8a44e', '#d8cc78', '#9ca850'], 251)],
  path: [128, 128, pathTex],
  slimeFace: [128, 128, slimeFace, true],
  poffelFace: [128, 128, poffelFace, true],
  'sky:day': [2048, 512, skyTex('day')],
  'sky:purple': [2048, 512, skyTex('purple')],
  'sky:night': [2048, 512, skyTex('night')],
  'sky:sunset': [2048, 512, skyTex('sunset')],
} as const satisfies Record<string, Entry>;
/**
 * Taken from the keys of the table, which keeps them as literals through as const satisfies. A new
 * entry extends this type by itself, and a misspelt name fails to compile.
 */
export type Surface = keyof typeof surfaces;
