import type { TextPair } from '#shell/texts.ts';

/** Where a pattern is drawn: `phase` alternates by itself in the high-voltage pattern. */
interface Canvas {
  context: CanvasRenderingContext2D;
  width: number;
  height: number;
  subMode: number;
  phase: boolean;
}

export interface Pattern {
  id: string;
  title: TextPair;
  /** What to look for. */
  hint: TextPair;
  subModes: number;
  draw(canvas: Canvas): void;
}

const ground = ({ context, width, height }: Canvas, colour = '#000') => {
  context.fillStyle = colour;
  context.fillRect(0, 0, width, height);
  context.fillStyle = context.strokeStyle = colour === '#fff' ? '#000' : '#fff';
  context.lineWidth = 1;
};

function circle({ context }: Canvas, x: number, y: number, radius: number): void {
  context.beginPath();
  context.arc(x, y, radius, 0, 7);
  context.stroke();
}

function drawGeometry(canvas: Canvas): void {
  const { context, width, height, subMode } = canvas;
  ground(canvas);
  const cell = Math.floor(height / 12);
  const [left, top] = [Math.floor((width % cell) / 2), Math.floor((height % cell) / 2)];
  if (subMode === 0) {
    for (let x = left; x < width; x += cell) context.fillRect(x, 0, 1, height);
    for (let y = top; y < height; y += cell) context.fillRect(0, y, width, 1);
    context.strokeRect(0.5, 0.5, width - 1, height - 1);
  }
  const big = height / 2 - cell / 2;
  const small = cell * 1.5;
  circle(canvas, width / 2, height / 2, big);
  for (const x of [small + 4, width - small - 4]) {
    for (const y of [small + 4, height - small - 4]) circle(canvas, x, y, small);
  }
  context.fillRect(width / 2 - 20, height / 2, 41, 1);
  context.fillRect(width / 2, height / 2 - 20, 1, 41);
}

function drawConvergence(canvas: Canvas): void {
  const { context, width, height, subMode } = canvas;
  ground(canvas);
  const colours = [
    ['#ff0000', '#00ff00', '#0000ff'],
    ['#ff0000', '#0000ff'],
    ['#00ff00', '#ff00ff'],
  ][subMode] ?? ['#ffffff'];
  const cell = Math.floor(height / 9);
  let turn = 0;
  for (let y = Math.floor(cell / 2); y < height; y += cell) {
    for (let x = Math.floor(cell / 2); x < width; x += cell) {
      context.fillStyle = colours[turn % colours.length] ?? '#fff';
      context.fillRect(x - 12, y, 25, 1);
      context.fillRect(x, y - 12, 1, 25);
      turn++;
    }
    turn++;
  }
}

const pure = ['#ffffff', '#ff0000', '#00ff00', '#0000ff', '#000000'];

function drawBars(canvas: Canvas): void {
  const { context, width, height, subMode } = canvas;
  ground(canvas);
  const colours = ['#c0c0c0', '#c0c000', '#00c0c0', '#00c000', '#c000c0', '#c00000', '#0000c0', '#000000'];
  const wide = width / colours.length;
  colours.forEach((colour, index) => {
    context.fillStyle = colour;
    context.fillRect(Math.floor(index * wide), 0, Math.ceil(wide), subMode === 0 ? height : height * 0.66);
  });
  if (subMode === 0) return;
  ['#0000c0', '#000000', '#c000c0', '#000000', '#00c0c0', '#000000', '#c0c0c0', '#000000'].forEach((colour, index) => {
    context.fillStyle = colour;
    context.fillRect(Math.floor(index * wide), height * 0.66, Math.ceil(wide), height * 0.1);
  });
  for (let step = 0; step < 16; step++) {
    const light = step * 17;
    context.fillStyle = `rgb(${light} ${light} ${light})`;
    context.fillRect(Math.floor((step * width) / 16), height * 0.76, Math.ceil(width / 16), height * 0.24);
  }
}

function drawLight(canvas: Canvas): void {
  const { context, width, height, subMode } = canvas;
  ground(canvas);
  if (subMode === 2) {
    const run = context.createLinearGradient(0, 0, width, 0);
    run.addColorStop(0, '#000');
    run.addColorStop(1, '#fff');
    context.fillStyle = run;
    context.fillRect(0, 0, width, height);
    return;
  }
  // Steps near black, then near white: whoever sees them all has set the monitor right.
  const [columns, rows] = [8, 2];
  for (let step = 0; step < columns * rows; step++) {
    const light = subMode === 0 ? step * 3 : 255 - step * 3;
    const [x, y] = [step % columns, Math.floor(step / columns)];
    context.fillStyle = `rgb(${light} ${light} ${light})`;
    context.fillRect((x * width) / columns, (y * height) / rows, width / columns, height / rows);
    context.fillStyle = subMode === 0 ? '#606060' : '#a0a0a0';
    context.font = '12px "Courier New", monospace';
    context.textAlign = 'center';
    context.fillText(String(light), ((x + 0.5) * width) / columns, ((y + 0.5) * height) / rows);
  }
}

function drawMoire(canvas: Canvas): void {
  const { context, width, height, subMode } = canvas;
  ground(canvas);
  if (subMode === 0) {
    for (let x = 0; x < width; x += 2) context.fillRect(x, 0, 1, height);
  } else if (subMode === 1) {
    for (let y = 0; y < height; y += 2) {
      for (let x = (y / 2) % 2; x < width; x += 4) context.fillRect(x, y, 2, 1);
    }
  } else {
    const most = Math.hypot(width, height) / 2;
    for (let radius = 3; radius < most; radius += 3) circle(canvas, width / 2, height / 2, radius);
  }
}

function drawSharpness(canvas: Canvas): void {
  const { context, width, height, subMode } = canvas;
  ground(canvas);
  if (subMode !== 0) {
    for (let y = 0; y < height; y += 4) {
      context.fillRect(0, y, width / 2, 1);
      context.fillRect(width / 2, y, width / 2, 2);
    }
    return;
  }
  const band = (width - 40) / 6;
  context.font = '12px "Courier New", monospace';
  context.textAlign = 'center';
  [1, 2, 3, 4, 6, 8].forEach((line, index) => {
    const left = 20 + index * band;
    for (let x = 0; x < band - 12; x += line * 2) context.fillRect(left + x, 30, line, height - 90);
    context.fillText(`${line}px (${Math.round(68 / line)} МГц)`, left + (band - 12) / 2, height - 42);
  });
}

function drawFocus(canvas: Canvas): void {
  const { context, width, height, subMode } = canvas;
  ground(canvas);
  if (subMode === 0) {
    context.font = '13px "Courier New", monospace';
    context.textAlign = 'left';
    for (let y = 18; y < height - 16; y += 20) {
      for (let x = 14; x < width - 18; x += 22) context.fillText('@', x, y);
    }
    return;
  }
  for (let y = 8; y < height; y += 8) {
    for (let x = 8; x < width; x += 8) context.fillRect(x, y, 2, 2);
  }
}

const sample = 'Tessmark Monitor Test • Quorvex Orvane • Проверка фокусировки и читаемости мелкого кегля 0123456789 ';

function drawReadability(canvas: Canvas): void {
  const { context, height, subMode } = canvas;
  ground(canvas, subMode === 1 ? '#fff' : '#000');
  context.font = '11px Arial, "Liberation Sans", sans-serif';
  context.textAlign = 'left';
  for (let y = 14; y < height - 10; y += 14) context.fillText(sample.repeat(3), 8, y);
}

/** The picture must not breathe when much white appears at once. */
function drawHighVoltage(canvas: Canvas): void {
  const { context, width, height, subMode, phase } = canvas;
  ground(canvas);
  const edge = Math.round(height * 0.06);
  context.strokeRect(edge + 0.5, edge + 0.5, width - 2 * edge - 1, height - 2 * edge - 1);
  context.strokeRect(edge + 4.5, edge + 4.5, width - 2 * edge - 9, height - 2 * edge - 9);
  if (!phase) return;
  const inner = edge + 12;
  const [wide, tall] = [width - 2 * inner, height - 2 * inner];
  if (subMode === 0) context.fillRect(inner, inner, wide, tall);
  else if (subMode === 1) context.fillRect(inner, inner, wide, tall / 2);
  else for (let x = 0; x < wide; x += 40) context.fillRect(inner + x, inner, 20, tall);
}

/** All patterns, in the order in which one looks at a new monitor. */
export const patterns: readonly Pattern[] = [
  {
    id: 'geometry',
    title: ['Геометрия', 'Geometry'],
    hint: [
      'Круги круглые, линии прямые, рамка видна целиком.',
      'Round circles, straight lines, and the whole frame in sight.',
    ],
    subModes: 2,
    draw: drawGeometry,
  },
  {
    id: 'convergence',
    title: ['Сведение лучей', 'Convergence'],
    hint: [
      'Цветные кресты стоят ровными рядами, и в углах тоже.',
      'The colored crosses stand in straight rows, in the corners too.',
    ],
    subModes: 4,
    draw: drawConvergence,
  },
  {
    id: 'purity',
    title: ['Чистота цвета', 'Color Purity'],
    hint: [
      'Весь экран одного цвета. Пятна лечатся размагничиванием.',
      'The whole screen in one color. Degaussing helps against stains.',
    ],
    subModes: pure.length,
    draw: (canvas) => ground(canvas, pure[canvas.subMode] ?? '#ffffff'),
  },
  {
    id: 'bars',
    title: ['Цветные полосы', 'Color Bars'],
    hint: ['Восемь полос, у каждой свой цвет.', 'Eight bars, each with a color of its own.'],
    subModes: 2,
    draw: drawBars,
  },
  {
    id: 'light',
    title: ['Яркость и контраст', 'Brightness & Contrast'],
    hint: ['Должны различаться все ступени.', 'All steps should differ from one another.'],
    subModes: 3,
    draw: drawLight,
  },
  {
    id: 'moire',
    title: ['Муар', 'Moiré'],
    hint: ['Волны и разводы на узоре: это и есть муар.', 'Waves and stains on the pattern are what is called moiré.'],
    subModes: 3,
    draw: drawMoire,
  },
  {
    id: 'sharpness',
    title: ['Чёткость', 'Sharpness'],
    hint: ['Самые тонкие линии не сливаются в серое.', 'Even the thinnest lines do not merge into gray.'],
    subModes: 2,
    draw: drawSharpness,
  },
  {
    id: 'focus',
    title: ['Фокусировка', 'Focus'],
    hint: [
      'Знаки в углах такие же резкие, как в середине.',
      'The characters in the corners are as sharp as those in the middle.',
    ],
    subModes: 2,
    draw: drawFocus,
  },
  {
    id: 'readability',
    title: ['Читаемость', 'Readability'],
    hint: ['Мелкий текст читается без прищура.', 'Small text can be read without squinting.'],
    subModes: 2,
    draw: drawReadability,
  },
  {
    id: 'highvoltage',
    title: ['Высокое напряжение', 'High Voltage'],
    hint: ['Рамка не дышит, когда вспыхивает белое.', 'The frame does not breathe when the white flashes up.'],
    subModes: 3,
    draw: drawHighVoltage,
  },
];
