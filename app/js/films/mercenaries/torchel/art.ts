// Pictures of both worlds, and the two round windows between them.
import { gradient, type Pen, soft } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage } from '#shell/texts.ts';
import { artOf, COND, gameName } from '../kit/art.ts';
import { GrennikPaints, lumps } from '../kit/grennik-art.ts';

export const SANS = 'Arial, "Liberation Sans", sans-serif';
const SLAB = '"Rockwell", "Roboto Slab", "DejaVu Serif", "Liberation Serif", Georgia, serif';
const { PI } = Math;

// ── Drawing kit ──

const ellipse = (pen: Pen, x: number, y: number, rx: number, ry: number, colour: string, turn = 0) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * PI);
  pen.fill();
};
const radial = (pen: Pen, w: number, h: number, stops: readonly (readonly [number, string])[], r0 = 0, r1 = w / 2) => {
  const fill = pen.createRadialGradient(w / 2, h / 2, r0, w / 2, h / 2, r1);
  for (const [at, colour] of stops) fill.addColorStop(at, colour);
  pen.fillStyle = fill;
  pen.fillRect(0, 0, w, h);
};
const black = (pen: Pen, w: number, h: number) => {
  pen.fillStyle = '#000';
  pen.fillRect(0, 0, w, h);
};

/** Short curved strokes of a brush, mostly one way. */
export function strokes(
  pen: Pen,
  w: number,
  h: number,
  seed: number,
  n: number,
  colours: readonly string[],
  [thin, thick]: readonly [number, number],
  length: number,
  angle: number,
  alpha: number,
): void {
  const g = rand(seed);
  pen.lineCap = 'round';
  for (let at = 0; at < n; at++) {
    const [x, y] = [w * g(), h * g()];
    const a = angle + 0.9 * (g() - 0.5);
    const l = length * (0.4 + g());
    pen.strokeStyle = colours[Math.floor(g() * colours.length)]!;
    pen.globalAlpha = alpha * (0.4 + 0.6 * g());
    pen.lineWidth = thin + g() * (thick - thin);
    const [dx, dy] = [l * Math.cos(a), l * Math.sin(a)];
    pen.beginPath();
    pen.moveTo(x, y);
    pen.quadraticCurveTo(x + dx / 2 + 0.3 * l * (g() - 0.5), y + dy / 2 + 0.3 * l * (g() - 0.5), x + dx, y + dy);
    pen.stroke();
  }
  pen.globalAlpha = 1;
}
export function paintedSky(pen: Pen, w: number, h: number, top: string, mid: string, low: string, seed: number): void {
  gradient(pen, w, h, [
    [0, top],
    [0.55, mid],
    [1, low],
  ]);
  strokes(pen, w, 0.9 * h, seed, 140, ['#ffffff', '#d8f0ff', '#a8d8f8'], [2, 7], 0.12 * w, -0.05, 0.35);
}
export function cracked(pen: Pen, w: number, h: number, base: string, line: string, seed: number): void {
  pen.fillStyle = base;
  pen.fillRect(0, 0, w, h);
  const dots = rand(seed);
  for (let dot = 0; dot < w * h * 0.2; dot++) {
    pen.fillStyle = dots() > 0.5 ? 'rgba(255,240,220,0.12)' : 'rgba(40,20,10,0.16)';
    pen.fillRect(w * dots(), h * dots(), 2, 2);
  }
  const g = rand(seed + 1);
  pen.strokeStyle = line;
  for (let crack = 0; crack < 46; crack++) {
    let [x, y] = [w * g(), h * g()];
    pen.lineWidth = 0.6 + 1.2 * g();
    pen.beginPath();
    pen.moveTo(x, y);
    for (let step = 0; step < 5; step++) {
      x += (g() - 0.5) * 60;
      y += (g() - 0.5) * 60;
      pen.lineTo(x, y);
    }
    pen.stroke();
  }
}

interface Glyph {
  w: number;
  draw(pen: Pen): void;
}
const bars =
  (...list: readonly (readonly [x: number, y: number, w: number, h: number])[]) =>
  (pen: Pen) => {
    for (const [x, y, w, h] of list) pen.fillRect(x, y, w, h);
  };
/** Capitals with heavy feet, in a box 100 high. */
export const GLYPHS: Readonly<Record<string, Glyph>> = {
  Т: { w: 96, draw: bars([0, 0, 96, 17], [0, 0, 13, 34], [83, 0, 13, 34], [34, 0, 28, 100], [20, 85, 56, 15]) },
  О: {
    w: 104,
    draw(pen) {
      pen.beginPath();
      pen.ellipse(52, 50, 52, 51, 0, 0, 2 * PI);
      pen.ellipse(52, 50, 23, 34, 0, 0, 2 * PI);
      pen.fill('evenodd');
    },
  },
  Р: {
    w: 108,
    draw(pen) {
      pen.beginPath();
      pen.moveTo(0, 0);
      pen.lineTo(66, 0);
      pen.ellipse(66, 31, 42, 31, 0, -PI / 2, PI / 2);
      for (const [x, y] of [
        [42, 62],
        [42, 85],
        [60, 85],
        [60, 100],
        [0, 100],
        [0, 85],
        [14, 85],
        [14, 15],
        [0, 15],
      ] as const)
        pen.lineTo(x, y);
      pen.closePath();
      pen.moveTo(42, 15);
      pen.lineTo(62, 15);
      pen.ellipse(62, 31, 18, 16, 0, -PI / 2, PI / 2);
      pen.lineTo(42, 47);
      pen.closePath();
      pen.fill('evenodd');
    },
  },
  Ч: {
    w: 98,
    draw: bars([0, 0, 44, 14], [8, 0, 27, 52], [8, 42, 66, 17], [62, 0, 28, 100], [54, 0, 44, 14], [50, 86, 48, 14]),
  },
  Е: {
    w: 86,
    draw: bars(
      [0, 0, 84, 15],
      [14, 0, 28, 100],
      [0, 85, 86, 15],
      [71, 0, 13, 32],
      [73, 68, 13, 32],
      [30, 42, 36, 15],
      [54, 34, 12, 31],
    ),
  },
  Л: {
    w: 108,
    draw(pen) {
      bars([62, 0, 28, 100], [52, 86, 56, 14], [18, 0, 80, 15], [0, 86, 38, 14])(pen);
      pen.beginPath();
      for (const [x, y] of [
        [28, 8],
        [54, 8],
        [36, 94],
        [8, 94],
      ] as const)
        pen.lineTo(x, y);
      pen.fill();
    },
  },
};
export function slabWord(
  pen: Pen,
  word: string,
  x: number,
  y: number,
  h: number,
  gap: number,
  colour: string,
  stretch = 1,
): number {
  const k = h / 100;
  let at = x;
  for (const letter of word) {
    const { w, draw } = GLYPHS[letter]!;
    pen.save();
    pen.translate(at, y);
    pen.scale(k * stretch, k);
    pen.fillStyle = colour;
    pen.strokeStyle = colour;
    draw(pen);
    pen.restore();
    at += (w + gap) * k * stretch;
  }
  return at - x;
}
/** The game's name in one line. */
export function gameWords(pen: Pen, x: number, y: number, h: number, fill: string): void {
  pen.font = `${Math.round(h)}px ${COND}`;
  pen.textAlign = 'left';
  pen.textBaseline = 'alphabetic';
  pen.fillStyle = fill;
  pen.fillText(gameName[0], x, y);
  pen.fillText(gameName[1], x + pen.measureText(gameName[0]).width + 0.22 * h, y);
}
export function flameIcon(pen: Pen, x: number, y: number, s: number): void {
  pen.save();
  pen.translate(x, y);
  pen.scale(s, s);
  pen.fillStyle = '#f2782a';
  pen.beginPath();
  pen.moveTo(0, 60);
  pen.bezierCurveTo(20, 40, 52, 46, 62, 20);
  pen.bezierCurveTo(66, 40, 80, 42, 92, 0);
  pen.bezierCurveTo(100, 30, 96, 58, 70, 74);
  pen.bezierCurveTo(52, 86, 20, 84, 0, 60);
  pen.fill();
  pen.fillStyle = '#ffb066';
  pen.beginPath();
  pen.moveTo(24, 66);
  pen.bezierCurveTo(40, 58, 58, 60, 66, 44);
  pen.bezierCurveTo(70, 58, 60, 70, 46, 74);
  pen.closePath();
  pen.fill();
  pen.restore();
}
export function flumbetSketch(pen: Pen, x: number, y: number, s: number, colour: string): void {
  pen.save();
  pen.translate(x, y);
  pen.scale(s, s);
  pen.strokeStyle = colour;
  pen.lineWidth = 2.2;
  pen.lineJoin = 'round';
  const line = (...points: readonly (readonly [number, number])[]) => {
    pen.beginPath();
    for (const [px, py] of points) pen.lineTo(px, py);
    pen.stroke();
  };
  for (const [cx, cy, rx, ry] of [
    [0, 10, 22, 16],
    [22, -12, 12, 11],
  ] as const) {
    pen.beginPath();
    pen.ellipse(cx, cy, rx, ry, 0, 0, 2 * PI);
    pen.stroke();
  }
  line([26, -24], [30, -40], [32, -23]);
  for (const leg of [-14, -4, 8, 16]) line([leg, 22], [leg, 34]);
  pen.beginPath();
  pen.moveTo(-20, 6);
  pen.quadraticCurveTo(-34, 0, -30, 14);
  pen.stroke();
  pen.restore();
}

// ── The sweet world ──

function landCloud(pen: Pen, w: number, h: number): void {
  const g = rand(31);
  const discs = Array.from({ length: 9 }, (_, i) => {
    const rise = Math.sin((PI * i) / 8);
    const x = w * (0.16 + 0.085 * i + 0.04 * (g() - 0.5));
    const y = h * (0.62 - 0.26 * rise + 0.06 * (g() - 0.5));
    return [x, y, h * (0.16 + 0.18 * rise + 0.06 * g())] as const;
  });
  for (const [x, y, r] of discs) ellipse(pen, x, y + 0.18 * r, r, r, '#c4d8ee');
  pen.fillRect(0.12 * w, 0.62 * h, 0.76 * w, 0.16 * h);
  for (const [x, y, r] of discs) ellipse(pen, x, y - 0.08 * r, 0.92 * r, 0.92 * r, '#ffffff');
  pen.globalCompositeOperation = 'source-atop';
  strokes(pen, w, h, 32, 50, ['#e4f0fc', '#ffffff', '#b8cde6'], [2, 6], 0.12 * w, 0.1, 0.5);
  pen.globalCompositeOperation = 'source-over';
}
function landGrass(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#7fc65a';
  pen.fillRect(0, 0, w, h);
  strokes(pen, w, h, 41, 260, ['#6ab448', '#94d468', '#a8dc74', '#5aa040', '#c4e48a'], [3, 9], 40, -1.2, 0.55);
  const g = rand(42);
  for (let dot = 0; dot < 40; dot++) {
    const [x, y, r] = [w * g(), h * g(), 1.5 + 2.5 * g()];
    ellipse(pen, x, y, r, r, ['#ffffff', '#ffe46a', '#f6a8d0', '#a8c8ff'][dot % 4]!);
  }
}
function landHill(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#9ad46e';
  pen.fillRect(0, 0, w, h);
  pen.globalAlpha = 0.55;
  for (let band = 0; band < 9; band++) {
    const y = (band / 9) * h;
    pen.fillStyle = ['#b8e07a', '#8acb60', '#d8ec98', '#78bc58'][band % 4]!;
    pen.beginPath();
    for (let x = 0; x <= w; x += 16) pen.lineTo(x, y + 8 * Math.sin(0.03 * x + band));
    pen.lineTo(w, y + h / 18);
    pen.lineTo(0, y + h / 18);
    pen.fill();
  }
  pen.globalAlpha = 1;
  strokes(pen, w, h, 43, 120, ['#ffffff', '#c8e890'], [2, 5], 30, 0, 0.3);
}
function candyHill(pen: Pen, w: number, h: number): void {
  for (let stripe = 0; stripe < 12; stripe++) {
    pen.fillStyle = ['#f8b4cc', '#fff0f4', '#c8b0f0', '#fff6d8', '#a8dcf4', '#ffffff'][stripe % 6]!;
    pen.fillRect(0, (stripe * h) / 12, w, h / 12 + 1);
  }
  strokes(pen, w, h, 44, 80, ['#ffffff', '#f4d0e0'], [2, 6], 40, 0, 0.35);
}
function petals(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#f4d6c8';
  pen.fillRect(0, 0, w, h);
  const g = rand(52);
  for (let petal = 0; petal < 420; petal++)
    ellipse(
      pen,
      w * g(),
      h * g(),
      3 + 6 * g(),
      2 + 3 * g(),
      ['#f49ab0', '#f6b48a', '#fbd0d8', '#e8788e', '#ffe0a0', '#f4c0e0'][petal % 6]!,
      6 * g(),
    );
}
const flower =
  (petal: string, mid: string): TexturePainter =>
  (pen, w, h) => {
    const each = (draw: (a: number) => void) => {
      for (let at = 0; at < 5; at++) draw((2 * PI * at) / 5);
    };
    each((a) =>
      ellipse(pen, w / 2 + 0.24 * w * Math.cos(a), h / 2 + 0.24 * h * Math.sin(a), 0.22 * w, 0.15 * h, petal, a),
    );
    each((a) =>
      ellipse(
        pen,
        w / 2 + 0.26 * w * Math.cos(a),
        h / 2 + 0.22 * h * Math.sin(a),
        0.1 * w,
        0.05 * h,
        'rgba(255,255,255,0.4)',
        a,
      ),
    );
    ellipse(pen, w / 2, h / 2, 0.1 * w, 0.1 * h, mid);
  };
const swirl =
  (...colours: readonly string[]): TexturePainter =>
  (pen, w, h) => {
    const arms = 2 * colours.length;
    for (let arm = 0; arm < arms; arm++) {
      pen.fillStyle = colours[arm % colours.length]!;
      pen.beginPath();
      const at = (r: number, turn: number) =>
        pen.lineTo(w / 2 + r * w * Math.cos(turn), h / 2 + r * h * Math.sin(turn));
      for (let step = 0; step <= 24; step++) at((0.52 * step) / 24, (2 * PI * arm) / arms + (3.4 * step) / 24);
      for (let step = 24; step >= 0; step--) at((0.52 * step) / 24, (2 * PI * (arm + 1.03)) / arms + (3.4 * step) / 24);
      pen.fill();
    }
    ellipse(pen, 0.36 * w, 0.3 * h, 0.12 * w, 0.05 * h, 'rgba(255,255,255,0.5)', -0.7);
  };
function sparkle(pen: Pen, w: number, h: number): void {
  black(pen, w, h);
  pen.fillStyle = '#fff';
  pen.beginPath();
  for (let corner = 0; corner < 8; corner++) {
    const [a, r] = [(PI * corner) / 4 - PI / 2, corner % 2 ? 0.09 : 0.48];
    pen.lineTo(w / 2 + r * w * Math.cos(a), h / 2 + r * w * Math.sin(a));
  }
  pen.fill();
  soft(pen, w / 2, h / 2, 0.22 * w, 0.22 * h, '#ffffff');
}
function bubble(pen: Pen, w: number, h: number): void {
  black(pen, w, h);
  radial(
    pen,
    w,
    h,
    [
      [0, '#000'],
      [0.7, 'rgb(120,140,170)'],
      [0.9, 'rgb(220,230,255)'],
      [1, '#000'],
    ],
    0.3 * w,
    0.48 * w,
  );
  ellipse(pen, w / 2 - 0.16 * w, h / 2 - 0.18 * h, 0.1 * w, 0.05 * h, '#ffffff', -0.7);
}
function landRoof(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#5c8ed8';
  pen.fillRect(0, 0, w, h);
  for (let row = 0; row * 16 < h; row++)
    for (let x = (row % 2) * 8 - 16; x < w; x += 16) {
      pen.fillStyle = 'rgba(30,60,130,0.35)';
      pen.beginPath();
      pen.arc(x + 8, row * 16 + 12, 8, 0, PI);
      pen.fill();
    }
  strokes(pen, w, h, 74, 40, ['#a8c8f4'], [2, 4], 30, 0, 0.3);
}
function landWindow(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#7aa0c8';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#cfe6f8';
  for (const [x, y] of [
    [0.12, 0.1],
    [0.56, 0.1],
    [0.12, 0.54],
    [0.56, 0.54],
  ] as const)
    pen.fillRect(x * w, y * h, 0.32 * w, 0.36 * h);
  pen.fillStyle = '#ffffff';
  pen.fillRect(0.16 * w, 0.14 * h, 0.1 * w, 0.08 * h);
}
function bread(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#f2dcae';
  pen.fillRect(0, 0, w, h);
  const g = rand(81);
  for (let pore = 0; pore < 70; pore++)
    ellipse(
      pen,
      w * g(),
      h * g(),
      2 + 5 * g(),
      1.5 + 3 * g(),
      `rgba(190,150,90,${(0.3 + 0.3 * g()).toFixed(2)})`,
      6 * g(),
    );
  strokes(pen, w, h, 82, 50, ['#fff4d8'], [2, 5], 20, 0, 0.4);
}
function shell(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#8ec4ec';
  pen.fillRect(0, 0, w, h);
  for (const [colour, width] of [
    ['#f08a4a', 0.07],
    ['#ffffff', 0.025],
  ] as const) {
    pen.strokeStyle = colour;
    pen.lineWidth = width * w;
    pen.beginPath();
    for (let at = 0; at <= 160; at++) {
      const k = at / 160;
      const r = 0.06 * w + 0.38 * w * k;
      pen.lineTo(w / 2 + r * Math.cos(4.2 * PI * k), h / 2 + r * Math.sin(4.2 * PI * k));
    }
    pen.stroke();
  }
}
function rainbow(pen: Pen, w: number, h: number): void {
  const colours = ['255,120,150', '255,180,110', '255,236,130', '160,232,150', '130,206,255', '190,160,250'];
  const fill = pen.createLinearGradient(0, 0, w, 0);
  fill.addColorStop(0, `rgba(${colours[0]},0)`);
  for (const [at, colour] of colours.entries()) fill.addColorStop(0.1 + (0.8 * at) / 5, `rgba(${colour},0.95)`);
  fill.addColorStop(1, `rgba(${colours[5]},0)`);
  pen.fillStyle = fill;
  pen.fillRect(0, 0, w, h);
}
/** Three layers around all that he sees: a haze, ribbons, and sweets in the corners. */
function frameC(pen: Pen, w: number, h: number): void {
  radial(
    pen,
    w,
    h,
    [
      [0, 'rgba(255,220,240,0)'],
      [0.55, 'rgba(255,220,240,0)'],
      [1, 'rgba(255,190,226,1)'],
    ],
    0,
    0.62 * w,
  );
}
function frameB(pen: Pen, w: number, h: number): void {
  for (const [at, colour] of ['#fbc4dc', '#fff2c8', '#c8e8fb'].entries()) {
    pen.strokeStyle = colour;
    pen.lineWidth = 0.012 * h;
    for (const side of [0, 1]) {
      pen.beginPath();
      for (let x = 0; x <= w; x += 12) {
        const edge = (0.012 + 0.014 * at) * h + 0.008 * h * Math.sin((x / w) * 22 + at * 2 + side);
        pen.lineTo(x, side ? h - edge : edge);
      }
      pen.stroke();
    }
  }
}
function frameA(pen: Pen, w: number, h: number): void {
  const g = rand(91);
  for (const [sx, sy] of [
    [0, 0],
    [1, 0],
    [0, 1],
    [1, 1],
  ] as const) {
    pen.save();
    pen.translate(sx * w, sy * h);
    pen.scale(sx ? -1 : 1, sy ? -1 : 1);
    for (let leaf = 0; leaf < 9; leaf++) {
      const a = (leaf / 8) * (PI / 2);
      const far = h * (0.07 + 0.05 * g());
      ellipse(
        pen,
        far * Math.cos(a),
        far * Math.sin(a),
        0.055 * h,
        0.02 * h,
        ['#a8dc8a', '#8acb78', '#c4ecaa'][leaf % 3]!,
        a,
      );
    }
    for (const [x, y, s, petal] of [
      [0.05, 0.05, 0.11, '#f88ab4'],
      [0.16, 0.035, 0.07, '#ffffff'],
      [0.035, 0.16, 0.07, '#8ec8fa'],
      [0.115, 0.1, 0.05, '#ffd86a'],
    ] as const) {
      pen.save();
      pen.translate((x - s / 2) * h, (y - s / 2) * h);
      flower(petal, '#ffcf50')(pen, s * h, s * h);
      pen.restore();
    }
    pen.restore();
  }
}

// ── The other one ──

const slats =
  (n: number, base: string, stops: readonly (readonly [number, string])[]): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = base;
    pen.fillRect(0, 0, w, h);
    for (let slat = 0; slat < n; slat++) {
      const [x, wide] = [(slat * w) / n, w / n - 2];
      const fill = pen.createLinearGradient(x, 0, x + wide, 0);
      for (const [at, colour] of stops) fill.addColorStop(at, colour);
      pen.fillStyle = fill;
      pen.fillRect(x, 0, wide, h);
    }
  };
function leaf(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#fff';
  pen.beginPath();
  pen.moveTo(0.5 * w, 0.98 * h);
  pen.bezierCurveTo(0.02 * w, 0.6 * h, 0.12 * w, 0.12 * h, 0.5 * w, 0.02 * h);
  pen.bezierCurveTo(0.88 * w, 0.12 * h, 0.98 * w, 0.6 * h, 0.5 * w, 0.98 * h);
  pen.fill();
}
function flameTongue(pen: Pen, w: number, h: number): void {
  black(pen, w, h);
  const fill = pen.createRadialGradient(w / 2, 0.72 * h, 0, w / 2, 0.6 * h, 0.5 * h);
  for (const [at, colour] of [
    [0, 'rgb(255,250,214)'],
    [0.2, 'rgb(255,206,90)'],
    [0.5, 'rgb(236,110,26)'],
    [0.8, 'rgb(90,20,4)'],
    [1, '#000'],
  ] as const)
    fill.addColorStop(at, colour);
  pen.fillStyle = fill;
  pen.beginPath();
  pen.moveTo(w / 2, 0);
  pen.bezierCurveTo(0.62 * w, 0.3 * h, 0.98 * w, 0.55 * h, 0.82 * w, 0.86 * h);
  pen.bezierCurveTo(0.7 * w, h, 0.3 * w, h, 0.18 * w, 0.86 * h);
  pen.bezierCurveTo(0.02 * w, 0.55 * h, 0.38 * w, 0.3 * h, w / 2, 0);
  pen.fill();
}
function pilot(pen: Pen, w: number, h: number): void {
  black(pen, w, h);
  const fill = pen.createRadialGradient(w / 2, 0.75 * h, 0, w / 2, 0.6 * h, 0.5 * h);
  for (const [at, colour] of [
    [0, 'rgb(230,245,255)'],
    [0.25, 'rgb(80,140,255)'],
    [0.6, 'rgb(20,40,180)'],
    [1, '#000'],
  ] as const)
    fill.addColorStop(at, colour);
  pen.fillStyle = fill;
  pen.beginPath();
  pen.moveTo(w / 2, 0);
  pen.bezierCurveTo(0.7 * w, 0.4 * h, 0.9 * w, 0.7 * h, 0.7 * w, 0.95 * h);
  pen.lineTo(0.3 * w, 0.95 * h);
  pen.bezierCurveTo(0.1 * w, 0.7 * h, 0.3 * w, 0.4 * h, w / 2, 0);
  pen.fill();
}
/** A ragged ball, for what comes out of the nozzle. */
function fireball(pen: Pen, w: number, h: number): void {
  black(pen, w, h);
  pen.globalCompositeOperation = 'lighter';
  const g = rand(111);
  for (let blob = 0; blob < 16; blob++) {
    const [a, far] = [6.3 * g(), 0.24 * w * g()];
    soft(
      pen,
      w / 2 + far * Math.cos(a),
      h / 2 + far * Math.sin(a),
      w * (0.1 + 0.13 * g()),
      w * (0.1 + 0.13 * g()),
      blob % 3 ? '#c8661e' : '#ffd890',
      0.55,
    );
  }
  pen.globalCompositeOperation = 'source-over';
}
function burnHole(pen: Pen, w: number, h: number): void {
  const g = rand(121);
  for (const [scale, colour] of [
    [1, '#3a1c0c'],
    [0.9, '#1c0c06'],
    [0.78, '#8a2a08'],
    [0.7, '#e0661c'],
    [0.58, '#ffb04a'],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    for (let at = 0; at <= 28; at++) {
      const a = (2 * PI * at) / 28;
      const r = 0.4 * w * scale * (0.78 + 0.11 * Math.sin(3 * a + 1) + 0.22 * g());
      pen.lineTo(w / 2 + r * Math.cos(a), h / 2 + ((r * h) / w) * Math.sin(a));
    }
    pen.fill();
  }
}
const centred = (pen: Pen, text: string, x: number, y: number, font: string, colour: string, width?: number) => {
  pen.font = font;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = colour;
  pen.fillText(text, x, y, width);
};
function poster(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#e8dcc4';
  pen.fillRect(0, 0, w, h);
  centred(pen, 'WANTED', w / 2, 0.14 * h, `bold ${0.16 * h}px ${SANS}`, '#7a2a20', 0.92 * w);
  pen.fillStyle = '#5a4a3a';
  pen.fillRect(0.2 * w, 0.28 * h, 0.6 * w, 0.45 * h);
  centred(pen, '$ 500', w / 2, 0.88 * h, `bold ${0.08 * h}px Georgia, serif`, '#7a2a20');
}
function notice(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#f2eee0';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = '#8a3424';
  pen.lineWidth = 0.012 * w;
  pen.strokeRect(0.05 * w, 0.04 * h, 0.9 * w, 0.92 * h);
  const ru = [
    'ОТОПЛЕНИЕ',
    'включается',
    'по письменной заявке.',
    'Заявка пишется',
    'тёплыми руками.',
    'Кабинет 9',
  ] as const;
  const en = ['HEATING', 'is turned on', 'by written request.', 'Write it', 'with warm hands.', 'Room 9'] as const;
  const sizes = [0.094, 0.066, 0.066, 0.066, 0.066, 0.046];
  const heights = [0.17, 0.33, 0.43, 0.6, 0.7, 0.88];
  for (const [at, line] of ru.map((line, each) => inLanguage([line, en[each]!])).entries())
    centred(
      pen,
      line,
      w / 2,
      heights[at]! * h,
      `${at === 0 ? 'bold ' : ''}${sizes[at]! * h}px ${SLAB}`,
      at === 0 ? '#8a2c1c' : '#2c2a30',
      0.84 * w,
    );
  // Somebody has tried.
  pen.strokeStyle = 'rgba(60,80,150,0.7)';
  pen.lineWidth = 0.006 * w;
  pen.beginPath();
  for (let at = 0; at < 60; at++)
    pen.lineTo(w * (0.16 + 0.0065 * at), h * (0.79 + 0.012 * Math.sin(1.9 * at) + 0.0003 * at));
  pen.stroke();
}
function wallpaper(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#9aa89c';
  pen.fillRect(0, 0, w, h);
  for (let stripe = 0; stripe < 8; stripe++) {
    pen.fillStyle = stripe % 2 ? 'rgba(255,255,255,0.09)' : 'rgba(40,50,40,0.05)';
    pen.fillRect((stripe * w) / 8, 0, w / 8, h);
    for (let row = 0; row < 4; row++)
      ellipse(
        pen,
        ((stripe + 0.5) * w) / 8,
        ((row + (stripe % 2) / 2 + 0.25) * h) / 4,
        0.014 * w,
        0.022 * h,
        'rgba(230,226,190,0.4)',
      );
  }
}

// ── His eyepieces ──

const eyes = (w: number, h: number, draw: (x: number, y: number, r: number) => void) => {
  for (const x of [236, 724]) draw((x / 960) * w, 0.5 * h, (228 / 960) * w);
};
function lensMask(pen: Pen, w: number, h: number): void {
  black(pen, w, h);
  pen.globalCompositeOperation = 'destination-out';
  eyes(w, h, (x, y, r) => ellipse(pen, x, y, r, r, '#000'));
  pen.globalCompositeOperation = 'source-over';
}
function lensShade(pen: Pen, w: number, h: number): void {
  eyes(w, h, (x, y, r) => {
    pen.strokeStyle = '#000';
    pen.lineWidth = 0.16 * r;
    pen.beginPath();
    pen.arc(x, y, 0.92 * r, 0, 2 * PI);
    pen.stroke();
  });
}

// ── Cards ──

function title(pen: Pen, w: number, h: number): void {
  pen.save();
  pen.scale(w / 960, h / 540);
  gradient(pen, 960, 540, [
    [0, '#e6d2aa'],
    [1, '#d0b282'],
  ]);
  const g = rand(13);
  for (let spot = 0; spot < 500; spot++) {
    pen.fillStyle = `rgba(90,60,30,${(0.03 + 0.06 * g()).toFixed(3)})`;
    pen.fillRect(960 * g(), 540 * g(), 1 + 5 * g(), 1 + 2 * g());
  }
  const number = inLanguage(['ЛИЧНОЕ ДЕЛО № 3', 'PERSONAL FILE No. 3']);
  centred(pen, number, 480, 118, `bold 34px ${SLAB}`, '#7a4a2c');
  const name = inLanguage(['ТОРЧЕЛ', 'TORCHEL']);
  const wide = slabWord(pen, name, 0, -400, 122, 9, '#000');
  const x = 480 - wide / 2 + 6;
  slabWord(pen, name, x + 6, 202, 122, 9, 'rgba(90,40,20,0.35)');
  slabWord(pen, name, x, 196, 122, 9, '#8a2c1c');
  centred(
    pen,
    inLanguage(['Особые приметы: тёплый человек', 'Distinguishing marks: a warm person']),
    480,
    392,
    `italic 27px ${SLAB}`,
    '#5a3a24',
  );
  flameIcon(pen, 118, 66, 1.05);
  flumbetSketch(pen, 822, 112, 1.25, '#c06a8a');
  // A corner has been near him.
  pen.save();
  pen.translate(806, 396);
  burnHole(pen, 260, 230);
  pen.restore();
  pen.strokeStyle = '#8a6a44';
  pen.lineWidth = 3;
  pen.strokeRect(26, 26, 908, 488);
  gameWords(pen, 62, 492, 26, '#7a5a3a');
  pen.restore();
}
function dralk(pen: Pen, w: number, h: number): void {
  pen.save();
  pen.scale(w / 960, h / 540);
  black(pen, 960, 540);
  soft(pen, 480, 250, 420, 240, '#3a2418', 0.9);
  // A reel of film that has caught fire at its end.
  ellipse(pen, 480, 190, 84, 84, '#e8dcc8');
  ellipse(pen, 480, 190, 76, 76, '#1a1412');
  for (let hole = 0; hole < 5; hole++) {
    const a = (2 * PI * hole) / 5 - PI / 2;
    ellipse(pen, 480 + 44 * Math.cos(a), 190 + 44 * Math.sin(a), 20, 20, '#e8dcc8');
  }
  ellipse(pen, 480, 190, 11, 11, '#e8dcc8');
  pen.fillStyle = '#e8dcc8';
  pen.fillRect(480, 258, 150, 16);
  pen.fillStyle = '#1a1412';
  for (let x = 486; x < 628; x += 12) pen.fillRect(x, 262, 6, 8);
  flameIcon(pen, 596, 196, 0.9);
  centred(pen, 'DRALK', 480, 340, `84px ${COND}`, '#f6ead6');
  centred(
    pen,
    inLanguage(['Снимает всё. Даже ответственность.', 'Takes any shot. Takes no responsibility.']),
    480,
    404,
    `italic 26px ${SLAB}`,
    '#c09a70',
  );
  pen.restore();
}

const glowing =
  (stops: readonly (readonly [number, string])[]): TexturePainter =>
  (pen, w, h) => {
    black(pen, w, h);
    radial(pen, w, h, stops);
  };
const dusk =
  (
    stops: readonly (readonly [number, string])[],
    share: number,
    seed: number,
    n: number,
    colours: readonly string[],
    widths: readonly [number, number],
    angle: number,
    alpha: number,
  ): TexturePainter =>
  (pen, w, h) => {
    gradient(pen, w, h, stops);
    strokes(pen, w, share * h, seed, n, colours, widths, 0.2 * w, angle, alpha);
  };

export const TorchelArt = artOf(
  {
    title,
    dralk,
    notice,
    wallpaper,
    landSky: (pen, w, h) => paintedSky(pen, w, h, '#5cacee', '#96d2fa', '#ffdcec', 21),
    landSkyRose: (pen, w, h) => paintedSky(pen, w, h, '#98a8f2', '#f0b8e6', '#ffe4c8', 22),
    landCloud,
    landGrass,
    landHill,
    candyHill,
    petals,
    flowerPink: flower('#f88ab4', '#ffe070'),
    flowerBlue: flower('#7ab8f8', '#fff4c0'),
    flowerWhite: flower('#ffffff', '#ffc850'),
    swirl: swirl('#f8648c', '#ffffff'),
    swirlY: swirl('#ffc83c', '#fff6d8', '#fa9a4a'),
    swirlR: swirl('#ee4a5a', '#ffe6e6'),
    swirlG: swirl('#6acb6a', '#f2ffe8'),
    swirlP: swirl('#a070e0', '#f6ecff', '#f88ac8'),
    sparkle,
    bubble,
    landRoof,
    landWindow,
    bread,
    shell,
    rainbow,
    cream: (pen, w, h) => {
      pen.fillStyle = '#fffaf0';
      pen.fillRect(0, 0, w, h);
      strokes(pen, w, h, 75, 60, ['#f6e4d0', '#ffffff'], [3, 8], 40, 0, 0.5);
    },
    frameA,
    frameB,
    frameC,
    blinds: slats(10, '#c8ccd0', [
      [0, '#9ca2a8'],
      [0.3, '#eef0f2'],
      [0.75, '#d8dce0'],
      [1, '#8a9096'],
    ]),
    leaf,
    cracked: (pen, w, h) => cracked(pen, w, h, '#9a7656', '#5a3c28', 95),
    duskSky: dusk(
      [
        [0, '#6a4a3c'],
        [0.45, '#c87a48'],
        [0.75, '#f0b070'],
        [1, '#f6d6a0'],
      ],
      0.7,
      91,
      60,
      ['#a8644a', '#e8a070', '#7a5446'],
      [4, 14],
      0,
      0.25,
    ),
    smokeSky: dusk(
      [
        [0, '#2a2226'],
        [0.5, '#5a4038'],
        [0.8, '#b06a3a'],
        [1, '#e0904a'],
      ],
      0.8,
      92,
      80,
      ['#3a3034', '#6a5048', '#2a2428'],
      [6, 20],
      0.05,
      0.35,
    ),
    flameTongue,
    pilot,
    fireball,
    smokeLump: lumps(141, '#c8c2bc', '#a49c96', '#847c78'),
    ember: glowing([
      [0, 'rgb(255,240,180)'],
      [0.3, 'rgb(255,150,40)'],
      [1, '#000'],
    ]),
    flare: glowing([
      [0, 'rgb(235,245,255)'],
      [0.2, 'rgb(150,175,205)'],
      [0.55, 'rgb(40,54,72)'],
      [1, '#000'],
    ]),
    lensMask,
    lensShade,
    lensRim(pen, w, h) {
      black(pen, w, h);
      radial(
        pen,
        w,
        h,
        [
          [0, '#000'],
          [0.55, 'rgb(150,170,190)'],
          [1, '#000'],
        ],
        0.36 * w,
        0.5 * w,
      );
    },
    burnHole,
    poster,
  },
  {
    title: [960, 540],
    dralk: [960, 540],
    notice: [416, 512],
    landSky: [512, 512],
    landSkyRose: [512, 512],
    duskSky: [512, 512],
    smokeSky: [512, 512],
    landCloud: [320, 192],
    landGrass: [512, 512],
    cracked: [512, 512],
    petals: [512, 512],
    flameTongue: [96, 192],
    pilot: [64, 128],
    fireball: [128, 128],
    ember: [32, 32],
    sparkle: [64, 64],
    rainbow: [64, 16],
    frameA: [960, 540],
    frameB: [960, 540],
    frameC: [240, 135],
    lensMask: [960, 540],
    lensShade: [960, 540],
    lensRim: [520, 520],
    poster: [256, 384],
  },
  [
    'landSky',
    'landSkyRose',
    'duskSky',
    'smokeSky',
    'landGrass',
    'landHill',
    'candyHill',
    'petals',
    'landRoof',
    'cracked',
    'wallpaper',
    'cream',
    'bread',
  ],
  GrennikPaints,
);
