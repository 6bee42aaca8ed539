import { gradient, letters, type Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { artOf, COND, vardune2Words } from '../kit/art.ts';
import { MetalArt } from '../kit/tinkrel-art.ts';

type Tone = readonly [number, number, number];
const rgba = ([r, g, b]: Tone, alpha: number) => `rgba(${r}, ${g}, ${b}, ${alpha})`;
const fill = (pen: Pen, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};

/** Grains a surface. */
function speckle(pen: Pen, w: number, h: number, seed: number, count: number, light: Tone, dark: Tone, size: number) {
  const g = rand(seed);
  for (let speck = 0; speck < count; speck++) {
    pen.fillStyle = rgba(g() < 0.5 ? light : dark, 0.06 + 0.16 * g());
    pen.fillRect(g() * w, g() * h, size, size);
  }
}

const say = (pen: Pen, text: TextPair, x: number, y: number, size: number, colour: string, width?: number) =>
  letters(pen, inLanguage(text), x, y, size, colour, { weight: 700, ...(width && { width }) });

// ── His things ──

const fretboard: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#21140e');
  speckle(pen, w, h, 71, 600, [90, 60, 40], [0, 0, 0], 2);
  const line = (n: number) => 1.35 * w * (1 - 0.944 ** n);
  pen.fillStyle = '#b8b4aa';
  for (let n = 1; n <= 16; n++) pen.fillRect(line(n), 0, Math.max(2, 0.006 * w), h);
  pen.fillStyle = '#e6e0d2';
  for (const n of [3, 5, 7, 9]) {
    pen.beginPath();
    pen.arc((line(n) + line(n + 1)) / 2, h / 2, 0.12 * h, 0, 2 * Math.PI);
    pen.fill();
  }
};

const guitarTop: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f4cf94');
  const g = rand(77);
  for (let line = 0; line < 150; line++) {
    pen.fillStyle = rgba(g() < 0.5 ? [160, 100, 46] : [255, 236, 190], 0.08 + 0.16 * g());
    pen.fillRect(0, g() * h, w, 1 + 2 * g());
  }
  const edge = pen.createRadialGradient(0.4 * w, h / 2, 0.2 * w, 0.42 * w, h / 2, 0.62 * w);
  edge.addColorStop(0, 'rgba(120, 50, 16, 0)');
  edge.addColorStop(1, 'rgba(110, 40, 12, 0.75)');
  fill(pen, w, h, edge as unknown as string);
  const [x, y] = [0.7 * w, h / 2];
  for (const [radius, colour] of [
    [0.108, '#3a1c0e'],
    [0.102, '#f0e0b8'],
    [0.094, '#3a1c0e'],
    [0.086, '#c8502c'],
    [0.08, '#3a1c0e'],
    [0.074, '#0e0806'],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(x, y, radius * w, 0, 2 * Math.PI);
    pen.fill();
  }
  // What keeps the pick from the wood, with the marks of sixteen years.
  pen.fillStyle = '#2c1610';
  pen.beginPath();
  pen.moveTo(0.62 * w, 0.4 * h);
  pen.quadraticCurveTo(0.5 * w, 0.42 * h, 0.47 * w, 0.27 * h);
  pen.quadraticCurveTo(0.58 * w, 0.2 * h, 0.7 * w, 0.385 * h);
  pen.fill();
  pen.strokeStyle = 'rgba(255, 240, 210, 0.5)';
  for (let scratch = 0; scratch < 30; scratch++) {
    const [px, py] = [(0.38 + 0.2 * g()) * w, (0.56 + 0.2 * g()) * h];
    pen.beginPath();
    pen.moveTo(px, py);
    pen.lineTo(px + 14 * (g() - 0.3), py + 26 * g());
    pen.stroke();
  }
};

const label: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#ece4cc');
  pen.fillStyle = '#3a5a9a';
  pen.fillRect(0, 0, w, h / 10);
  pen.fillRect(0, 0.9 * h, w, h / 10);
  pen.beginPath();
  for (let corner = 0; corner < 10; corner++) {
    const [a, radius] = [(corner / 10) * 2 * Math.PI - Math.PI / 2, (corner % 2 ? 0.42 : 1) * 0.16 * h];
    pen.lineTo(0.5 * w + Math.cos(a) * radius, 0.34 * h + Math.sin(a) * radius);
  }
  pen.fill();
  pen.font = `italic bold ${Math.round(0.17 * h)}px Georgia, serif`;
  pen.textAlign = 'center';
  pen.textBaseline = 'alphabetic';
  pen.fillText('Tarq', 0.5 * w, 0.66 * h);
  pen.fillText('Streak', 0.5 * w, 0.83 * h);
};

const truck: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#4a5662');
  const g = rand(101);
  for (let blotch = 0; blotch < 40; blotch++) {
    const [x, y] = [g() * w, g() * h];
    const radius = w * (0.04 + 0.12 * g());
    const spot = pen.createRadialGradient(x, y, 0, x, y, radius);
    const isLight = g() < 0.4;
    spot.addColorStop(0, isLight ? 'rgba(150, 160, 170, 0.18)' : 'rgba(30, 26, 24, 0.28)');
    spot.addColorStop(1, isLight ? 'rgba(150, 160, 170, 0)' : 'rgba(30, 26, 24, 0)');
    pen.fillStyle = spot;
    pen.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
  }
  speckle(pen, w, h, 102, 1400, [200, 205, 210], [20, 18, 16], 2);
  pen.strokeStyle = 'rgba(190, 195, 200, 0.25)';
  pen.lineWidth = 1;
  for (let scratch = 0; scratch < 30; scratch++) {
    const [x, y] = [g() * w, g() * h];
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + 24 * (g() - 0.5), y + 6 * (g() - 0.5));
    pen.stroke();
  }
};

const lockers: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#4e8a90');
  speckle(pen, w, h, 104, 800, [200, 230, 230], [20, 40, 40], 2);
  pen.fillStyle = 'rgba(20, 40, 44, 0.6)';
  pen.fillRect(0, 0.46 * h, w, 0.08 * h);
  pen.fillStyle = '#c8ccc4';
  for (const x of [0.2, 0.72]) pen.fillRect(x * w, 0.42 * h, 0.08 * w, 0.16 * h);
};

const rust: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#b8a08a');
  const g = rand(107);
  for (let board = 0; board < 8; board++) {
    pen.fillStyle = rgba([70, 40, 24], 0.05 + 0.2 * g());
    pen.fillRect(0, (board / 8) * h, w, h / 8);
    pen.fillStyle = 'rgba(30, 18, 12, 0.6)';
    pen.fillRect(0, (board / 8) * h, w, 2);
  }
  speckle(pen, w, h, 108, 2400, [230, 180, 140], [70, 30, 14], 2);
};

/** Oranges came in it. Since then it has been furniture. */
const crate: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#b98a56');
  const g = rand(109);
  for (let board = 0; board < 4; board++) {
    const y = (board / 4) * h;
    pen.fillStyle = rgba(g() < 0.5 ? [90, 54, 28] : [230, 184, 130], 0.12 + 0.14 * g());
    pen.fillRect(0, y, w, h / 4);
    for (let grain = 0; grain < 22; grain++) {
      pen.fillStyle = rgba([80, 46, 22], 0.06 + 0.14 * g());
      pen.fillRect(0, y + (g() * h) / 4, w, 1 + g());
    }
    pen.fillStyle = '#3a2414';
    pen.fillRect(0, y, w, 3);
  }
  pen.fillStyle = '#a0723e';
  for (const x of [0, w - 26]) pen.fillRect(x, 0, 26, h);
  pen.fillStyle = '#4a3a2c';
  for (const x of [13, w - 13]) for (let at = 0; at < 4; at++) pen.fillRect(x - 2, ((at + 0.5) / 4) * h, 5, 5);
  pen.globalAlpha = 0.75;
  say(pen, ['НЕ ТРЯСТИ', 'DO NOT SHAKE'], w / 2, 0.38 * h, 0.13 * h, '#7a2418', 0.74 * w);
  say(pen, ['ПУЛИ И НОТЫ', 'BULLETS AND NOTES'], w / 2, 0.64 * h, 0.1 * h, '#7a2418', 0.74 * w);
};

/** What the counter counts. */
const plate: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#d8c890');
  speckle(pen, w, h, 113, 700, [255, 250, 220], [60, 44, 20], 2);
  pen.strokeStyle = '#3a2c18';
  pen.lineWidth = 5;
  pen.strokeRect(8, 8, w - 16, h - 16);
  say(pen, ['СЛУШАТЕЛЕЙ', 'LISTENERS'], w / 2, h * 0.53, h * 0.48, '#2a1c10', w - 50);
};

/** What he plays from. Somebody has written into it where to look innocent. */
const notes: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f2e8cc');
  speckle(pen, w, h, 114, 300, [255, 255, 240], [150, 120, 70], 2);
  const g = rand(116);
  pen.fillStyle = '#2a2018';
  for (const top of [0.3, 0.68]) {
    for (let line = 0; line < 5; line++) pen.fillRect(0.05 * w, (top + line * 0.045) * h, 0.9 * w, 1.5);
    for (let note = 0; note < 15; note++) {
      const [x, y] = [(0.1 + 0.056 * note) * w, (top + 0.19 * g()) * h];
      pen.beginPath();
      pen.ellipse(x, y, 6.5, 4.8, -0.4, 0, 7);
      pen.fill();
      pen.fillRect(x + 4.5, y - 26, 2, 26);
    }
  }
  say(pen, ['ВЕЧЕР ДЛЯ ВСЕХ', 'AN EVENING FOR ALL'], w / 2, 0.13 * h, 0.14 * h, '#7a2418', 0.7 * w);
};

/** Eleven cells: 0 at the top, then 9 to 0. */
export function digitStrip(pen: Pen, w: number, h: number): void {
  fill(pen, w, h, '#141210');
  const cell = h / 11;
  pen.font = `bold ${Math.round(0.78 * cell)}px "Courier New", "Liberation Mono", monospace`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  for (let i = 0; i <= 10; i++) {
    const round = pen.createLinearGradient(0, i * cell, 0, (i + 1) * cell);
    round.addColorStop(0, '#2a2622');
    round.addColorStop(0.5, '#3c3732');
    round.addColorStop(1, '#2a2622');
    pen.fillStyle = round;
    pen.fillRect(0, i * cell, w, cell);
    pen.fillStyle = '#efe6d2';
    pen.fillText(String((10 - i) % 10), w / 2, (i + 0.54) * cell);
  }
}

const sign: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#e8d8b0');
  speckle(pen, w, h, 115, 1600, [255, 250, 230], [90, 60, 30], 2);
  pen.fillStyle = 'rgba(90, 50, 24, 0.35)';
  pen.fillRect(0, h * 0.5, w, 3);
  say(pen, ['КОНЦЕРТ', 'CONCERT'], w / 2, 0.27 * h, 0.36 * h, '#a8321e', w - 40);
  say(pen, ['ВХОД СВОБОДНЫЙ', 'FREE ADMISSION'], w / 2, 0.6 * h, 0.17 * h, '#2a2018', w - 60);
  say(pen, ['просьба соблюдать тишину', 'silence, please'], w / 2, 0.83 * h, 0.12 * h, '#2a2018', w - 60);
  // Somebody did not.
  const g = rand(12);
  for (let hole = 0; hole < 9; hole++) {
    const [x, y] = [(0.06 + 0.88 * g()) * w, (0.72 + 0.24 * g()) * h];
    pen.fillStyle = '#8a7a5c';
    pen.beginPath();
    pen.arc(x, y, 9, 0, 7);
    pen.fill();
    pen.fillStyle = '#1a120c';
    pen.beginPath();
    pen.arc(x, y, 5.5, 0, 7);
    pen.fill();
  }
};

// ── The desert ──

const dirt: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#4e2e24');
  const g = rand(111);
  for (let blotch = 0; blotch < 260; blotch++) {
    const [x, y] = [g() * w, g() * h];
    const r = 3 + 14 * g();
    const tone: Tone = g() < 0.5 ? [60, 34, 24] : [150, 100, 74];
    pen.fillStyle = rgba(tone, 0.18 + 0.25 * g());
    pen.beginPath();
    pen.ellipse(x, y, r, r * (0.5 + 0.5 * g()), Math.PI * g(), 0, 2 * Math.PI);
    pen.fill();
  }
  for (let pebble = 0; pebble < 160; pebble++) {
    const [x, y] = [g() * w, g() * h];
    const r = 1.5 + 4 * g();
    pen.fillStyle = rgba(g() < 0.5 ? [180, 140, 110] : [40, 24, 18], 0.6);
    pen.beginPath();
    pen.arc(x, y, r, 0, 2 * Math.PI);
    pen.fill();
  }
  speckle(pen, w, h, 112, 3000, [200, 150, 120], [30, 16, 10], 2);
};

const cliff: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#7a4834');
  const g = rand(121);
  for (let layer = 0; layer < 40; layer++) {
    const y = g() * h;
    pen.fillStyle = rgba(g() < 0.5 ? [60, 32, 22] : [160, 104, 80], 0.12 + 0.14 * g());
    pen.fillRect(0, y, w, 3 + 14 * g());
  }
  for (let crack = 0; crack < 90; crack++) {
    pen.fillStyle = rgba([40, 22, 16], 0.1 + 0.2 * g());
    pen.fillRect(g() * w, g() * h, 2 + 4 * g(), 10 + 40 * g());
  }
  speckle(pen, w, h, 122, 1600, [200, 140, 110], [30, 16, 10], 2);
};

const mesas: TexturePainter = (pen, w, h) => {
  for (const [tone, alpha, base, rise, seed] of [
    [[150, 120, 150], 0.9, 0.55, 0.45, 152],
    [[112, 90, 120], 0.95, 0.75, 0.35, 153],
  ] as const) {
    const g = rand(seed);
    let [x, top] = [0, base * h];
    pen.fillStyle = rgba(tone, alpha);
    pen.beginPath();
    pen.moveTo(0, h);
    pen.lineTo(0, top);
    while (x < w) {
      const isFlat = g() < 0.55;
      const step = w * (0.02 + 0.06 * g());
      if (!isFlat) top = h * (base - rise * g());
      pen.lineTo(x, top);
      x += step;
      pen.lineTo(x, top);
    }
    pen.lineTo(x, h);
    pen.fill();
  }
};

const yucca: TexturePainter = (pen, w, h) => {
  const g = rand(181);
  pen.strokeStyle = '#1c1416';
  pen.lineCap = 'round';
  pen.lineWidth = 0.022 * w;
  for (let leaf = 0; leaf < 26; leaf++) {
    const a = -Math.PI / 2 + 2.6 * (g() - 0.5);
    const length = h * (0.3 + 0.45 * g());
    pen.beginPath();
    pen.moveTo(0.5 * w, 0.98 * h);
    pen.lineTo(0.5 * w + Math.cos(a) * length, 0.98 * h + Math.sin(a) * length);
    pen.stroke();
  }
};

/** Only its upper half is above the horizon. */
const sunset: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#2c3a6a'],
    [0.2, '#5a5a8e'],
    [0.32, '#a8709a'],
    [0.41, '#ec8c68'],
    [0.47, '#ffc06a'],
    [0.5, '#ffdc96'],
    [0.53, '#b87858'],
    [1, '#5a3a30'],
  ]);
  // The sun goes down behind the road.
  const [x, y] = [0.44 * w, 0.485 * h];
  const sun = pen.createRadialGradient(x, y, 0, x, y, 0.2 * w);
  sun.addColorStop(0, 'rgba(255, 250, 220, 1)');
  sun.addColorStop(0.09, 'rgba(255, 244, 196, 1)');
  sun.addColorStop(0.12, 'rgba(255, 214, 130, 0.65)');
  sun.addColorStop(1, 'rgba(255, 170, 90, 0)');
  fill(pen, w, 0.51 * h, sun as unknown as string);
  const g = rand(161);
  for (let cloud = 0; cloud < 46; cloud++) {
    const [cx, cy, wide] = [g() * w, (0.24 + 0.21 * g()) * h, (0.02 + 0.09 * g()) * w];
    pen.fillStyle = rgba(g() < 0.5 ? [255, 190, 150] : [120, 70, 110], 0.1 + 0.24 * g());
    pen.beginPath();
    pen.ellipse(cx, cy, wide, 1.5 + 3.5 * g(), 0, 0, 7);
    pen.fill();
  }
};
const night: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#070b1e'],
    [0.3, '#111a3c'],
    [0.44, '#28305e'],
    [0.5, '#4a4470'],
    [0.54, '#1c1626'],
    [1, '#0c0a10'],
  ]);
  const g = rand(163);
  for (let star = 0; star < 620; star++) {
    const size = g() < 0.07 ? 2.4 : 1 + 0.7 * g();
    pen.fillStyle = rgba(g() < 0.3 ? [255, 226, 190] : [226, 234, 255], 0.3 + 0.7 * g());
    pen.fillRect(g() * w, g() * 0.485 * h, size, size);
  }
  const [x, y, r] = [0.585 * w, 0.33 * h, 0.012 * w];
  pen.fillStyle = '#f6eed0';
  pen.beginPath();
  pen.arc(x, y, r, 0, 7);
  pen.fill();
  pen.fillStyle = '#10183a';
  pen.beginPath();
  pen.arc(x + 0.5 * r, y - 0.25 * r, 0.9 * r, 0, 7);
  pen.fill();
};

// ── Cards ──

/** The game's name, as if it were cut out of amber. */
export function smallLogo(pen: Pen, x: number, y: number, h: number): void {
  pen.save();
  const put = (px: number, py: number, colour: string) => vardune2Words(pen, px, py, Math.round(h), colour, false);
  for (let i = 8; i >= 1; i--) put(x - 0.03 * i * h, y + 0.04 * i * h, i > 4 ? '#6e3618' : '#b0602a');
  put(x, y, '#e8933e');
  pen.restore();
}

const title: TexturePainter = (pen, w, h) => {
  pen.scale(w / 960, h / 540);
  gradient(pen, 960, 540, [
    [0, '#3a2a50'],
    [0.42, '#b05a50'],
    [0.66, '#f0a050'],
    [0.67, '#5a2c22'],
    [1, '#241310'],
  ]);
  const sun = pen.createRadialGradient(690, 350, 20, 690, 350, 330);
  sun.addColorStop(0, '#fff2c0');
  sun.addColorStop(0.24, '#ffd880');
  sun.addColorStop(0.26, 'rgba(255, 190, 100, 0.5)');
  sun.addColorStop(1, 'rgba(255, 160, 80, 0)');
  pen.fillStyle = sun;
  pen.fillRect(0, 0, 960, 362);
  pen.fillStyle = '#2c1620';
  for (const [x, top, wide] of [
    [0, 300, 150],
    [150, 332, 60],
    [800, 286, 110],
    [910, 320, 50],
  ] as const)
    pen.fillRect(x, top, wide, 364 - top);
  pen.font = `bold 122px ${COND}`;
  pen.textBaseline = 'alphabetic';
  pen.textAlign = 'left';
  const name = inLanguage(['ТИНКРЕЛ', 'TINKREL']);
  for (let i = 6; i >= 0; i--) {
    pen.fillStyle = i ? '#40141a' : '#fff0d0';
    pen.fillText(name, 390 - i * 1.4, 210 + i * 1.8);
  }
  say(pen, ['ЛИЧНОЕ ДЕЛО № 6', 'PERSONAL FILE No. 6'], 630, 70, 36, '#ffe2b0', 440);
  say(pen, ['чинит, сторожит, играет', 'repairs, guards, plays'], 630, 250, 30, '#40141a', 440);
  smallLogo(pen, 560, 498, 42);
};

const boxFront =
  (isNamed: boolean): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, '#b0392a');
    speckle(pen, w, h, 117, 1500, [240, 140, 110], [50, 10, 6], 2);
    pen.fillStyle = 'rgba(30, 8, 4, 0.4)';
    for (const y of [0.36, 0.68]) pen.fillRect(0, y * h, w, 3);
    if (isNamed) say(pen, ['ТИНКРЕЛ', 'TINKREL'], w * 0.5, h * 0.68, h * 0.3, '#f4e2b8', w * 0.7);
    else say(pen, ['НЕ САДИТЬСЯ', 'DO NOT SIT'], w * 0.5, h * 0.82, h * 0.17, '#f4e2b8', w * 0.6);
  };

/** How the staff office saw the evening. */
const report: TexturePainter = (pen, w, h) => {
  pen.scale(w / 960, h / 540);
  fill(pen, 960, 540, '#2c2430');
  const g = rand(119);
  for (let line = 0; line < 70; line++) {
    pen.fillStyle = rgba(g() < 0.5 ? [90, 70, 90] : [10, 6, 12], 0.12);
    pen.fillRect(0, g() * 540, 960, 2 + 8 * g());
  }
  pen.translate(480, 270);
  pen.rotate(0.014);
  pen.fillStyle = 'rgba(0, 0, 0, 0.4)';
  pen.fillRect(-322, -228, 664, 480);
  pen.fillStyle = '#f2e8d0';
  pen.fillRect(-332, -238, 664, 480);
  const mono = '"Courier New", "Liberation Mono", monospace';
  pen.textBaseline = 'alphabetic';
  const row = (text: TextPair, y: number, size: number, colour: string, align: CanvasTextAlign = 'left') => {
    pen.font = `bold ${size}px ${mono}`;
    pen.textAlign = align;
    pen.fillStyle = colour;
    pen.fillText(inLanguage(text), align === 'left' ? -296 : 296, y);
  };
  row(['ОТЧЁТ О КОНЦЕРТЕ', 'CONCERT REPORT'], -180, 40, '#2a2028');
  pen.fillRect(-296, -162, 592, 4);
  for (const [at, [left, right]] of (
    [
      [
        ['Пришло', 'Came'],
        ['100 000', '100,000'],
      ],
      [
        ['Дошло', 'Arrived'],
        ['1', '1'],
      ],
      [
        ['Хлопало', 'Clapped'],
        ['1', '1'],
      ],
      [
        ['Пушки', 'The guns'],
        ['тоже хлопали', 'clapped, too'],
      ],
    ] as const
  ).entries()) {
    row(left, -100 + at * 62, 34, '#3a3a5a');
    row(right, -100 + at * 62, 34, '#7a2418', 'right');
  }
  row(['Вывод: акустика хорошая.', 'Result: good acoustics.'], 186, 32, '#2a2028');
};

export const TinkrelArt = artOf(
  {
    fretboard,
    guitarTop,
    label,
    truck,
    lockers,
    rust,
    crate,
    plate,
    notes,
    digits: digitStrip,
    sign,
    dirt,
    cliff,
    mesas,
    yucca,
    sunset,
    night,
    title,
    toolFront: boxFront(false),
    toolName: boxFront(true),
    report,
  },
  {
    fretboard: [1024, 128],
    guitarTop: [512, 512],
    label: [256, 128],
    plate: [512, 144],
    notes: [512, 205],
    digits: [64, 880],
    sign: [640, 320],
    dirt: [512, 512],
    mesas: [2048, 256],
    sunset: [2048, 1024],
    night: [2048, 1024],
    title: [1440, 810],
    toolFront: [512, 218],
    toolName: [512, 218],
    report: [1440, 810],
    crate: [384, 320],
  },
  ['dirt', 'cliff', 'mesas', 'truck', 'rust', 'digits', 'sunset', 'night'],
  MetalArt,
);
