import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;
const SANS = 'Arial, "Liberation Sans", sans-serif';

const fill = (pen: Pen, colour: string, x: number, y: number, w: number, h: number) => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};
const oval = (pen: Pen, colour: string, x: number, y: number, rx: number, ry: number, turn = 0) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fill();
};
const knitted = (pen: Pen, w: number, h: number, share: number, seed: number, dark: string, bright: string) => {
  const g = rand(seed);
  for (let at = 0; at < w * h * share; at++) {
    pen.fillStyle = g() < 0.5 ? dark : bright;
    pen.fillRect(Math.floor(g() * w), Math.floor(g() * h), 1, 2);
  }
};

/** Bands of the sweater, as shares of its height from below. */
export const STRIPES = [
  [0, 0.13, '#7a2420'],
  [0.13, 0.19, '#e8d6a8'],
  [0.19, 0.36, '#a8382c'],
  [0.36, 0.41, '#e8d6a8'],
  [0.41, 0.55, '#2c4a6a'],
  [0.55, 0.6, '#e8d6a8'],
  [0.6, 0.78, '#a8382c'],
  [0.78, 0.83, '#e8d6a8'],
  [0.83, 1, '#7a2420'],
] as const;

export const sweaterTex: TexturePainter = (pen, w, h) => {
  for (const [a, b, colour] of STRIPES) fill(pen, colour, 0, (1 - b) * h, w, (b - a) * h + 1);
  knitted(pen, w, h, 0.25, 5, 'rgba(0,0,0,0.06)', 'rgba(255,255,255,0.06)');
};
export const knitTex =
  (base: string): TexturePainter =>
  (pen, w, h) => {
    fill(pen, base, 0, 0, w, h);
    knitted(pen, w, h, 0.3, 9, 'rgba(0,0,0,0.12)', 'rgba(255,255,255,0.05)');
  };

export const grassTex: TexturePainter = (pen, w, h) => {
  fill(pen, '#3e5420', 0, 0, w, h);
  const g = rand(31);
  pen.lineWidth = 1;
  for (let blade = 0; blade < 2600; blade++) {
    const x = g() * w;
    const y = g() * h;
    const side = g() * 2 - 1;
    const length = 2 + 7 * g();
    const k = g();
    pen.strokeStyle = k < 0.3 ? '#34481c' : k < 0.7 ? '#5e7630' : k < 0.95 ? '#7a8e3a' : '#c8c8a8';
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + side, y - length);
    pen.stroke();
  }
  for (let speck = 0; speck < 40; speck++) fill(pen, g() < 0.6 ? '#e8e6d8' : '#d8c860', g() * w, g() * h, 2, 2);
};
export const tuftTex: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  const g = rand(77);
  pen.lineWidth = 2;
  for (let blade = 0; blade < 90; blade++) {
    const [x, length] = [g() * w, (0.35 + 0.6 * g()) * h];
    pen.strokeStyle = g() < 0.5 ? '#4e6c30' : g() < 0.8 ? '#6c8a40' : '#8aa456';
    pen.beginPath();
    pen.moveTo(x, h);
    pen.quadraticCurveTo(x + 10 * g() - 5, h - length / 2, x + 18 * g() - 9, h - length);
    pen.stroke();
  }
};
export const plankTex: TexturePainter = (pen, w, h) => {
  const g = rand(12);
  for (let x = 0; x < w; x += 8) {
    const v = 70 + Math.floor(30 * g());
    fill(pen, `rgb(${v},${v - 8},${v - 14})`, x, 0, 7, h);
    fill(pen, '#2a2622', x + 7, 0, 1, h);
  }
  for (let streak = 0; streak < 300; streak++) {
    const colour = g() < 0.5 ? 'rgba(0,0,0,0.15)' : 'rgba(255,255,255,0.08)';
    fill(pen, colour, Math.floor(g() * w), Math.floor(g() * h), 1, 3 + 8 * g());
  }
};
export const wallpaperTex: TexturePainter = (pen, w, h) => {
  fill(pen, '#d6cdbf', 0, 0, w, h);
  const g = rand(44);
  for (let at = 0; at < 1400; at++) {
    const x = g() * w;
    const y = g() * h;
    const rx = 1 + 3 * g();
    const ry = 1 + 2 * g();
    const turn = g() * Math.PI;
    oval(pen, g() < 0.5 ? 'rgba(160,146,128,0.35)' : 'rgba(255,250,240,0.5)', x, y, rx, ry, turn);
  }
};
export const posterTex: TexturePainter = (pen, w, h) => {
  fill(pen, '#c8461e', 0, 0, w, h);
  fill(pen, '#e8eef2', 0.08 * w, 0.08 * h, 0.84 * w, 0.84 * h);
  fill(pen, '#aab8c4', 0.08 * w, 0.7 * h, 0.84 * w, 0.22 * h);
  for (const [x, rw, colour] of [
    [0.32, 0.2, '#3c9a3a'],
    [0.5, 0.17, '#2a3c8a'],
  ] as const) {
    const [cx, r] = [x * w, rw * w];
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(cx - 0.8 * r, 0.72 * h);
    pen.quadraticCurveTo(cx - r, 0.5 * h, cx - 0.6 * r, 0.2 * h);
    pen.lineTo(cx + 0.6 * r, 0.2 * h);
    pen.quadraticCurveTo(cx + r, 0.5 * h, cx + 0.8 * r, 0.72 * h);
    pen.fill();
  }
  oval(pen, '#e8a020', 0.62 * w, 0.18 * h, 0.12 * w, 0.1 * h, 0.3);
};
export const asphaltTex: TexturePainter = (pen, w, h) => {
  fill(pen, '#4c4c4e', 0, 0, w, h);
  const g = rand(51);
  for (let at = 0; at < w * h * 0.5; at++) {
    const isDark = g() < 0.5;
    const alpha = 0.3 * g();
    const colour = isDark ? `rgba(20,20,22,${alpha})` : `rgba(160,158,154,${alpha})`;
    fill(pen, colour, Math.floor(g() * w), Math.floor(g() * h), 1, 1);
  }
};
export const snowTex: TexturePainter = (pen, w, h) => {
  fill(pen, '#dfe2e6', 0, 0, w, h);
  const g = rand(71);
  for (let at = 0; at < 1600; at++) {
    const colour = g() < 0.6 ? 'rgba(150,156,166,0.35)' : 'rgba(255,255,255,0.6)';
    fill(pen, colour, g() * w, g() * h, 1 + 3 * g(), 1);
  }
  pen.strokeStyle = 'rgba(120,124,134,0.4)';
  pen.lineWidth = 3;
  for (let rut = 0; rut < 6; rut++) {
    pen.beginPath();
    pen.moveTo(g() * w, 0);
    pen.bezierCurveTo(g() * w, 0.3 * h, g() * w, 0.6 * h, g() * w, h);
    pen.stroke();
  }
};
export const glassTex: TexturePainter = (pen, w, h) => {
  const pane = pen.createLinearGradient(0, 0, 0, h);
  pane.addColorStop(0, '#5a6470');
  pane.addColorStop(1, '#14161a');
  pen.fillStyle = pane;
  pen.fillRect(0, 0, w, h);
  const g = rand(83);
  pen.strokeStyle = 'rgba(10,10,12,0.9)';
  for (let crack = 0; crack < 14; crack++) {
    let x = g() * w;
    for (let step = 0; step < 6; step++) {
      pen.lineWidth = 3 - (2 * step) / 5;
      pen.beginPath();
      pen.moveTo(x, h * (1 - 0.15 * step));
      x += 30 * g() - 15;
      pen.lineTo(x, h * (1 - 0.15 * (step + 1)));
      pen.stroke();
    }
  }
};
export const badgeTex: TexturePainter = (pen, w, h) => {
  fill(pen, '#101012', 0, 0, w, h);
  for (const [radius, colour] of [
    [0.46, '#c8ccd2'],
    [0.4, '#1a1a1e'],
    [0.27, '#e8eaee'],
  ] as const)
    oval(pen, colour, w / 2, h / 2, radius * w, radius * w);
  pen.fillStyle = '#3a78c8';
  pen.beginPath();
  for (const [x, y] of [
    [0, -0.27],
    [0.1, 0],
    [0, 0.27],
    [-0.1, 0],
  ] as const)
    pen.lineTo((0.5 + x) * w, h / 2 + y * w);
  pen.fill();
};

// ── Her room and her face ──

export const wallTex: TexturePainter = (pen, w, h) => {
  const light = pen.createLinearGradient(0, h, w, 0);
  light.addColorStop(0, '#f0d6c6');
  light.addColorStop(0.5, '#faeee4');
  light.addColorStop(1, '#e6e0da');
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
  for (let petal = 0; petal < 7; petal++) {
    const turn = petal * 0.55;
    const [x, y] = [0.05 * w + 18 * Math.cos(turn), 0.55 * h + 18 * Math.sin(turn)];
    oval(pen, 'rgba(150,130,120,0.3)', x, y, 22, 4, turn);
  }
  fill(pen, 'rgba(120,118,120,0.5)', 0.84 * w, 0, 0.16 * w, 0.16 * h);
  fill(pen, 'rgba(120,118,120,0.5)', 0.9 * w, 0.16 * h, 0.03 * w, 0.05 * h);
  for (let slat = 0; slat < 4; slat++)
    fill(pen, 'rgba(90,88,92,0.5)', (0.86 + 0.035 * slat) * w, 0.02 * h, 0.012 * w, 0.11 * h);
};
export const boxTex: TexturePainter = (pen, w, h) => {
  fill(pen, '#d8e8f0', 0, 0, w, h);
  const colours = ['#f0a040', '#e86080', '#60b0e0', '#f0e070', '#a0d880', '#c080e0', '#ffffff'];
  const g = rand(17);
  pen.globalAlpha = 0.6;
  for (let at = 0; at < 90; at++) {
    const colour = colours[Math.floor(g() * colours.length)]!;
    const [x, y, rx, ry] = [g() * w, g() * h, 3 + 10 * g(), 2 + 8 * g()];
    oval(pen, colour, x, y, rx, ry, g() * Math.PI);
  }
  pen.globalAlpha = 1;
};

/** One large eye; the other one is its mirror image. */
const girlEye =
  (mood: 'open' | 'shut' | 'cross'): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    pen.lineCap = 'round';
    pen.strokeStyle = '#3a1c1c';
    if (mood === 'shut') {
      pen.lineWidth = 0.07 * h;
      pen.beginPath();
      pen.ellipse(0.5 * w, 0.42 * h, 0.36 * w, 0.24 * h, 0, 0.15, Math.PI - 0.15);
      pen.stroke();
      return;
    }
    pen.save();
    pen.beginPath();
    pen.ellipse(0.5 * w, 0.54 * h, 0.34 * w, 0.42 * h, 0, 0, 2 * Math.PI);
    pen.clip();
    fill(pen, '#fffdf8', 0, 0, w, h);
    const iris = pen.createLinearGradient(0, 0.2 * h, 0, 0.95 * h);
    iris.addColorStop(0, '#143a7a');
    iris.addColorStop(1, '#7ad0f0');
    pen.fillStyle = iris;
    pen.beginPath();
    pen.ellipse(0.5 * w, 0.56 * h, 0.25 * w, 0.34 * h, 0, 0, 2 * Math.PI);
    pen.fill();
    oval(pen, '#0c1a3a', 0.5 * w, 0.54 * h, 0.11 * w, 0.17 * h);
    oval(pen, '#ffffff', 0.4 * w, 0.38 * h, 0.085 * w, 0.1 * h);
    oval(pen, '#ffffff', 0.6 * w, 0.72 * h, 0.045 * w, 0.05 * h);
    if (mood === 'cross') fill(pen, '#fbdcc6', 0, 0, w, 0.34 * h);
    pen.restore();
    pen.lineWidth = 0.075 * h;
    pen.beginPath();
    if (mood === 'cross') {
      pen.moveTo(0.14 * w, 0.3 * h);
      pen.lineTo(0.86 * w, 0.38 * h);
    } else pen.ellipse(0.5 * w, 0.5 * h, 0.36 * w, 0.4 * h, 0, Math.PI + 0.35, 2 * Math.PI - 0.35);
    pen.stroke();
  };

/** White in the middle and soon gone: drawn additively, it only adds light. */
export const glowTex: TexturePainter = (pen, w, h) => {
  fill(pen, '#000', 0, 0, w, h);
  const light = pen.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, w / 2);
  light.addColorStop(0, '#fff');
  light.addColorStop(0.75, '#9a9a9a');
  light.addColorStop(0.92, '#6a6a6a');
  light.addColorStop(1, '#000');
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
};

/** A line of the thanks; it leans around its own middle. */
export const lineTex =
  (text: string, font: string, w: number, h: number, skew = 0): TexturePainter =>
  (pen, cw, ch) => {
    pen.clearRect(0, 0, cw, ch);
    pen.save();
    pen.scale(cw / w, ch / h);
    pen.transform(1, 0, -skew, 1, (skew * h) / 2, 0);
    pen.font = font;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.fillStyle = '#fff';
    pen.fillText(text, w / 2, h / 2);
    pen.restore();
  };

const sign =
  (text: string, ground: string, colour: string, size = 0.6): TexturePainter =>
  (pen, w, h) => {
    fill(pen, ground, 0, 0, w, h);
    pen.font = `900 ${size * h}px ${SANS}`;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.fillStyle = colour;
    pen.fillText(text, w / 2, h / 2 + 0.03 * h, w * 0.94);
  };
/** What his television has shown since autumn. */
const paused: TexturePainter = (pen, w, h) => {
  fill(pen, '#14203a', 0, 0, w, h);
  fill(pen, '#2a6a3a', 0, 0.74 * h, w, 0.26 * h);
  for (let x = 0; x < 5; x++) fill(pen, '#c87a3a', (0.08 + x * 0.2) * w, 0.52 * h, 0.08 * w, 0.08 * h);
  pen.textAlign = 'center';
  pen.fillStyle = '#fff';
  pen.font = `900 ${0.2 * h}px ${SANS}`;
  pen.fillText('ПАУЗА', w / 2, 0.3 * h);
  pen.fillStyle = '#ffd84a';
  pen.font = `bold ${0.1 * h}px ${SANS}`;
  pen.fillText('ИГРОК 2 ЖДЁТ 112 ДНЕЙ', w / 2, 0.44 * h);
};

const font = `900 72px Impact, "Arial Narrow", ${SANS}`;
export const surfaces: TextureEntries = {
  sweater: [256, 256, sweaterTex],
  hoodie: [128, 128, knitTex('#2c2c34')],
  parka: [128, 128, knitTex('#4a5a44')],
  grass: [512, 512, grassTex],
  tuft: [256, 128, tuftTex, { clamp: true }],
  plank: [256, 256, plankTex],
  wallpaper: [256, 256, wallpaperTex],
  poster: [192, 256, posterTex],
  asphalt: [256, 256, asphaltTex],
  snow: [512, 512, snowTex],
  glass: [256, 128, glassTex],
  badge: [128, 128, badgeTex],
  wall: [512, 384, wallTex],
  box: [256, 256, boxTex],
  eyeOpen: [128, 160, girlEye('open'), { clamp: true }],
  eyeShut: [128, 160, girlEye('shut'), { clamp: true }],
  eyeCross: [128, 160, girlEye('cross'), { clamp: true }],
  glow: [128, 128, glowTex, { clamp: true }],
  paused: [256, 192, paused],
  token: [256, 64, sign('1 ЖЕТОН = 1 МИНУТА', '#f4f0e0', '#2a3c8a', 0.5)],
  thanks0: [1024, 256, lineTex('СПАСИБО,', font, 512, 128, 0.12), { clamp: true }],
  thanks1: [1024, 256, lineTex('ЧТО ЖДАЛИ!', font, 512, 128, 0.12), { clamp: true }],
};
