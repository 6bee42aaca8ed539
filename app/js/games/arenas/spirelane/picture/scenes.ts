import { fillBox, fillDisc, fillShape } from '#lib/canvas.ts';
import { between, mulberry32, type Random } from '#lib/random.ts';

type Pen = CanvasRenderingContext2D;
/** Paints something of a backdrop; places are parts of its width and height. */
type Prop = (pen: Pen, w: number, h: number, random: Random) => void;

interface Scene {
  sky: readonly [top: string, bottom: string];
  ground: readonly [top: string, bottom: string];
  /** Where they meet. */
  at: number;
  light: string;
  props: readonly Prop[];
}

const shape = (pen: Pen, w: number, h: number, colour: string, points: readonly number[]) => {
  const list: [number, number][] = [];
  for (let at = 0; at < points.length; at += 2) list.push([points[at]! * w, points[at + 1]! * h]);
  fillShape(pen, colour, list);
};
const box = (pen: Pen, w: number, h: number, colour: string, x: number, y: number, width: number, height: number) =>
  fillBox(pen, colour, x * w, y * h, width * w, height * h);
const disc = (pen: Pen, w: number, h: number, colour: string, x: number, y: number, r: number) =>
  fillDisc(pen, colour, x * w, y * h, r * h);

const glow =
  (colour: string, x: number, y: number, r: number): Prop =>
  (pen, w, h) => {
    const light = pen.createRadialGradient(x * w, y * h, 0, x * w, y * h, r * h);
    light.addColorStop(0, colour);
    light.addColorStop(1, 'rgba(0,0,0,0)');
    pen.fillStyle = light;
    pen.fillRect(0, 0, w, h);
  };
const specks =
  (colours: readonly string[], count: number, size: number, top = 0, bottom = 1): Prop =>
  (pen, w, h, random) => {
    for (let each = 0; each < count; each++)
      disc(
        pen,
        w,
        h,
        colours[each % colours.length]!,
        random(),
        top + random() * (bottom - top),
        size * (0.4 + random() * 0.8),
      );
  };
const hills =
  (colour: string, y: number, rise: number, count = 4): Prop =>
  (pen, w, h, random) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(0, h);
    pen.lineTo(0, y * h);
    for (let each = 0; each < count; each++) {
      const from = (each / count) * w;
      const to = ((each + 1) / count) * w;
      pen.quadraticCurveTo((from + to) / 2, (y - rise * (0.5 + random())) * h, to, y * h);
    }
    pen.lineTo(w, h);
    pen.fill();
  };
/** The two towns of the game, each one tower too many. */
const spires =
  (colour: string, lit: string, y: number, size: number, count = 6): Prop =>
  (pen, w, h, random) => {
    for (let each = 0; each < count; each++) {
      const x = (each + 0.2 + random() * 0.6) / count;
      const high = size * (0.5 + random() * 0.7);
      const wide = 0.022 + random() * 0.02;
      shape(pen, w, h, colour, [
        x - wide,
        y,
        x - wide * 0.7,
        y - high * 0.6,
        x - wide,
        y - high * 0.6,
        x,
        y - high,
        x + wide,
        y - high * 0.6,
        x + wide * 0.7,
        y - high * 0.6,
        x + wide,
        y,
      ]);
      for (let row = 0; row < 3; row++)
        if (random() < 0.7) box(pen, w, h, lit, x - 0.005, y - high * (0.15 + row * 0.14), 0.01, high * 0.06);
    }
  };
const curtains =
  (colour: string, dark: string): Prop =>
  (pen, w, h) => {
    for (const side of [0, 1]) {
      for (let fold = 0; fold < 4; fold++) {
        const x = (value: number) => (side ? 1 - value : value);
        const from = fold * 0.055;
        shape(pen, w, h, fold % 2 ? colour : dark, [
          x(from),
          0,
          x(from + 0.06),
          0,
          x(from * 0.75 + 0.045),
          1,
          x(from * 0.75 - 0.01),
          1,
        ]);
      }
    }
    for (let swag = 0; swag < 5; swag++) {
      pen.fillStyle = swag % 2 ? colour : dark;
      pen.beginPath();
      pen.ellipse((swag + 0.5) * 0.2 * w, 0, 0.11 * w, 0.14 * h, 0, 0, Math.PI * 2);
      pen.fill();
    }
    for (let swag = 0; swag <= 5; swag++) box(pen, w, h, '#e8c050', swag * 0.2 - 0.006, 0, 0.012, 0.13);
  };
const beams =
  (colour: string): Prop =>
  (pen, w, h) => {
    for (const [x, to] of [
      [0.2, 0.5],
      [0.8, 0.45],
      [0.5, 0.55],
    ] as const)
      shape(pen, w, h, colour, [x - 0.01, 0, x + 0.01, 0, to + 0.16, 1, to - 0.16, 1]);
  };
const boards =
  (dark: string, from: number): Prop =>
  (pen, w, h) => {
    for (let each = 0; each <= 14; each++)
      shape(pen, w, h, dark, [
        0.5 + (each - 7) * 0.07,
        from,
        0.5 + (each - 7) * 0.07 + 0.003,
        from,
        0.5 + (each - 7) * 0.16 + 0.006,
        1,
        0.5 + (each - 7) * 0.16,
        1,
      ]);
  };
const trees =
  (leaf: string, light: string, trunk: string, y: number, size: number, count = 7): Prop =>
  (pen, w, h, random) => {
    for (let each = 0; each < count; each++) {
      const x = (each + random()) / count;
      const high = size * (0.7 + random() * 0.6);
      box(pen, w, h, trunk, x - 0.008, y - high * 0.5, 0.016, high * 0.5);
      disc(pen, w, h, leaf, x, y - high * 0.75, high * 0.36);
      disc(pen, w, h, light, x - 0.015, y - high * 0.85, high * 0.22);
    }
  };
const firs =
  (colour: string, snow: string, y: number, size: number, count = 8): Prop =>
  (pen, w, h, random) => {
    for (let each = 0; each < count; each++) {
      const x = (each + random()) / count;
      const high = size * (0.7 + random() * 0.6);
      for (let tier = 0; tier < 3; tier++) {
        const top = y - high + tier * high * 0.25;
        const wide = 0.025 + tier * 0.014;
        shape(pen, w, h, colour, [x, top, x + wide, top + high * 0.42, x - wide, top + high * 0.42]);
        shape(pen, w, h, snow, [x, top, x + wide * 0.45, top + high * 0.18, x - wide * 0.5, top + high * 0.2]);
      }
    }
  };
const shelves =
  (wood: string, colours: readonly string[], rows = 5): Prop =>
  (pen, w, h, random) => {
    for (let row = 0; row < rows; row++) {
      const foot = (0.72 * (row + 1)) / rows;
      for (let x = 0.01; x < 1; x += 0.02 + random() * 0.015) {
        const high = (0.72 / rows) * (0.55 + random() * 0.32);
        box(pen, w, h, colours[Math.floor(random() * colours.length)]!, x, foot - high, 0.015 + random() * 0.012, high);
      }
      box(pen, w, h, wood, 0, foot, 1, 0.016);
    }
    for (const x of [0, 0.33, 0.66, 0.985]) box(pen, w, h, wood, x, 0, 0.015, 0.74);
  };
const tiles =
  (one: string, other: string): Prop =>
  (pen, w, h) => {
    for (let row = 0; row < 7; row++)
      for (let column = 0; column < 14; column++)
        box(pen, w, h, (row + column) % 2 ? one : other, column / 14, row * 0.1, 1 / 14, 0.1);
  };
const mirrors =
  (frame: string, glass: string): Prop =>
  (pen, w, h, random) => {
    for (const x of [0.04, 0.24, 0.62, 0.84]) {
      const high = 0.45 + random() * 0.15;
      pen.fillStyle = frame;
      pen.beginPath();
      pen.ellipse((x + 0.06) * w, 0.4 * h, 0.085 * w, high * 0.66 * h, 0, 0, Math.PI * 2);
      pen.fill();
      pen.fillStyle = glass;
      pen.beginPath();
      pen.ellipse((x + 0.06) * w, 0.4 * h, 0.068 * w, high * 0.59 * h, 0, 0, Math.PI * 2);
      pen.fill();
      shape(pen, w, h, 'rgba(255,255,255,0.4)', [x + 0.03, 0.5, x + 0.08, 0.2, x + 0.095, 0.2, x + 0.045, 0.5]);
    }
  };
const bursts =
  (colours: readonly string[]): Prop =>
  (pen, w, h, random) => {
    for (let each = 0; each < 7; each++) {
      const [x, y, r] = [random(), random() * 0.5, 0.08 + random() * 0.12];
      for (let ray = 0; ray < 16; ray++) {
        const angle = (ray / 16) * Math.PI * 2;
        for (let step = 0.4; step <= 1; step += 0.2)
          fillDisc(
            pen,
            colours[each % colours.length]!,
            x * w + Math.cos(angle) * r * step * h,
            y * h + Math.sin(angle) * r * step * h,
            Math.max(1, h * 0.004 * step),
          );
      }
    }
  };
const windows =
  (wall: string, lit: string): Prop =>
  (pen, w, h, random) => {
    for (let each = 0; each < 6; each++) {
      const high = 0.35 + random() * 0.35;
      const x = each / 6;
      box(pen, w, h, wall, x + 0.004, 0.74 - high, 0.155, high);
      for (let row = 0; row < 7; row++)
        for (let column = 0; column < 4; column++)
          if (random() < 0.55 && row * 0.08 + 0.05 < high)
            box(pen, w, h, lit, x + 0.02 + column * 0.035, 0.74 - high + 0.03 + row * 0.08, 0.018, 0.04);
    }
  };
const stripes =
  (one: string, other: string): Prop =>
  (pen, w, h) => {
    for (let each = 0; each < 12; each++)
      shape(pen, w, h, each % 2 ? one : other, [0.5, -0.15, (each - 1) / 10, 0.62, each / 10, 0.62]);
    for (let each = 0; each < 12; each++) disc(pen, w, h, each % 2 ? one : other, each / 11, 0.62, 0.05);
  };
const moon =
  (colour: string, x: number, y: number, r: number): Prop =>
  (pen, w, h) => {
    disc(pen, w, h, colour, x, y, r);
    disc(pen, w, h, 'rgba(0,0,0,0.08)', x + r * 0.2, y + r * 0.2, r * 0.22);
    disc(pen, w, h, 'rgba(0,0,0,0.08)', x - r * 0.25, y - r * 0.1, r * 0.14);
  };
const clouds =
  (colour: string, top: number, bottom: number): Prop =>
  (pen, w, h, random) => {
    for (let each = 0; each < 9; each++) {
      const [x, y] = [random(), top + random() * (bottom - top)];
      for (let puff = -2; puff <= 2; puff++)
        disc(pen, w, h, colour, x + puff * 0.035, y - (2 - Math.abs(puff)) * 0.018, 0.05 - Math.abs(puff) * 0.01);
    }
  };
const table =
  (colour: string, things: readonly string[]): Prop =>
  (pen, w, h, random) => {
    box(pen, w, h, colour, 0, 0.62, 1, 0.12);
    box(pen, w, h, 'rgba(255,255,255,0.25)', 0, 0.62, 1, 0.012);
    for (let each = 0; each < 11; each++) {
      const high = 0.05 + random() * 0.1;
      box(
        pen,
        w,
        h,
        things[between(random, 0, things.length - 1)]!,
        0.02 + each * 0.09,
        0.62 - high,
        0.03 + random() * 0.03,
        high,
      );
    }
  };

const scene = (sky: Scene['sky'], ground: Scene['ground'], at: number, light: string, ...props: Prop[]): Scene => ({
  sky,
  ground,
  at,
  light,
  props,
});

export const SCENES = {
  rift: scene(
    ['#3858b8', '#f0b8d8'],
    ['#58a868', '#285848'],
    0.68,
    '#ffe0f0',
    glow('rgba(255,240,200,0.7)', 0.7, 0.45, 0.6),
    spires('#8878c8', '#ffe080', 0.7, 0.42),
    hills('#4c9868', 0.74, 0.06),
    trees('#2c7858', '#58b070', '#5a4038', 0.84, 0.16),
  ),
  stage: scene(
    ['#401028', '#a03048'],
    ['#b87848', '#5a3020'],
    0.72,
    '#ffd8a0',
    glow('rgba(255,220,140,0.6)', 0.5, 0.3, 0.8),
    boards('#6a3c28', 0.72),
    beams('rgba(255,240,190,0.13)'),
    curtains('#c02840', '#881830'),
  ),
  kitchen: scene(
    ['#f0e0c8', '#d8c0a0'],
    ['#b87850', '#6a4030'],
    0.74,
    '#fff0c8',
    tiles('#f8f0e0', '#e8d8c0'),
    table('#8a5a3a', ['#d84838', '#e8c050', '#50a060', '#f4f4f0', '#a0a8b4']),
  ),
  lake: scene(
    ['#182048', '#7868a8'],
    ['#405898', '#141c40'],
    0.56,
    '#c0d0ff',
    moon('#f4f0d8', 0.3, 0.22, 0.1),
    hills('#28305c', 0.58, 0.08),
    specks(['rgba(255,255,255,0.25)'], 40, 0.006, 0.6, 0.95),
    trees('#1c2848', '#2c3c60', '#10182c', 0.62, 0.2, 5),
  ),
  winter: scene(
    ['#3868a8', '#c8e0f8'],
    ['#f4faff', '#a0c0e0'],
    0.68,
    '#e0f4ff',
    spires('#6888b8', '#ffd060', 0.7, 0.3, 5),
    firs('#2a6858', '#f4faff', 0.76, 0.32),
    specks(['#ffffff'], 110, 0.008),
  ),
  fireworks: scene(
    ['#101038', '#583878'],
    ['#383058', '#181430'],
    0.76,
    '#ffc080',
    bursts(['#ffe060', '#ff6090', '#60e0ff', '#90ff80']),
    spires('#201c44', '#ffd060', 0.78, 0.34, 8),
  ),
  garden: scene(
    ['#78c0f0', '#e8f8e0'],
    ['#80c860', '#3c8048'],
    0.62,
    '#fff8d0',
    clouds('rgba(255,255,255,0.8)', 0.08, 0.3),
    trees('#3c9048', '#78c860', '#6a4a30', 0.7, 0.3, 6),
    hills('#58a850', 0.74, 0.05, 6),
    specks(['#ff80b0', '#ffe060', '#ffffff', '#c080ff'], 70, 0.012, 0.74, 1),
  ),
  circus: scene(
    ['#e8b050', '#f0d8a0'],
    ['#d8a868', '#8a5a38'],
    0.68,
    '#ffe8a0',
    stripes('#d02838', '#f8f0e0'),
    specks(['#ffe060'], 24, 0.009, 0.6, 0.66),
  ),
  space: scene(
    ['#080820', '#402868'],
    ['#6858a8', '#282050'],
    0.8,
    '#c0d0ff',
    specks(['#ffffff', '#a0d0ff', '#ffd0f0'], 130, 0.005, 0, 0.8),
    moon('#f0a070', 0.24, 0.28, 0.13),
    glow('rgba(190,90,255,0.4)', 0.75, 0.3, 0.5),
    hills('#504888', 0.82, 0.05),
  ),
  city: scene(
    ['#2c3868', '#f09078'],
    ['#585868', '#282838'],
    0.74,
    '#ffc8a0',
    windows('#343a5c', '#ffd870'),
    specks(['rgba(255,255,255,0.3)'], 20, 0.004, 0.78, 1),
  ),
  library: scene(
    ['#4a2c20', '#6a4028'],
    ['#8a5838', '#3c2418'],
    0.74,
    '#ffd8a0',
    shelves('#382014', ['#a83838', '#386898', '#48885a', '#c89848', '#6a4888']),
    glow('rgba(255,200,110,0.5)', 0.75, 0.3, 0.6),
  ),
  office: scene(
    ['#c8d0c8', '#a8b4ac'],
    ['#788088', '#404850'],
    0.74,
    '#f0fff0',
    shelves('#78807c', ['#d8dcd0', '#c03030', '#3058a0', '#e8e4d0', '#488858'], 4),
    table('#b8a888', ['#e8e8e0', '#a0a8a0', '#d8d0b8']),
  ),
  beach: scene(
    ['#38a8f0', '#c8f0ff'],
    ['#f8e0a0', '#d8a860'],
    0.66,
    '#fff8d0',
    moon('#fff8b0', 0.78, 0.16, 0.08),
    clouds('rgba(255,255,255,0.85)', 0.1, 0.3),
    (pen, w, h) => box(pen, w, h, '#20a0b8', 0, 0.5, 1, 0.16),
    trees('#28905a', '#58c070', '#a07848', 0.7, 0.3, 3),
  ),
  cinema: scene(
    ['#181420', '#302438'],
    ['#581828', '#280c18'],
    0.66,
    '#d0e0ff',
    (pen, w, h) => box(pen, w, h, '#e8ecf4', 0.14, 0.06, 0.72, 0.44),
    beams('rgba(220,230,255,0.16)'),
    hills('#801c30', 0.74, 0.06, 9),
    hills('#a02438', 0.88, 0.07, 7),
  ),
  clouds: scene(
    ['#78b0f8', '#ffe0f0'],
    ['#ffffff', '#e0c8f0'],
    0.72,
    '#fff0ff',
    glow('rgba(255,240,180,0.8)', 0.5, 0.2, 0.6),
    clouds('#ffffff', 0.2, 0.9),
    clouds('rgba(255,220,240,0.8)', 0.6, 1),
  ),
  forest: scene(
    ['#e8a048', '#f8d890'],
    ['#a86030', '#583018'],
    0.7,
    '#ffe0a0',
    trees('#b84820', '#e88830', '#4a2c1c', 0.76, 0.5, 8),
    trees('#d87028', '#f8b048', '#3c2418', 0.84, 0.3, 6),
    specks(['#f8b040', '#e06020'], 60, 0.01),
  ),
  clinic: scene(
    ['#d0f0ec', '#a8dcd4'],
    ['#e8f4f4', '#90b8b8'],
    0.74,
    '#f0ffff',
    tiles('#e0f8f4', '#c8ece8'),
    (pen, w, h) => {
      box(pen, w, h, '#ffffff', 0.07, 0.14, 0.2, 0.3);
      box(pen, w, h, '#e03848', 0.15, 0.2, 0.04, 0.18);
      box(pen, w, h, '#e03848', 0.115, 0.26, 0.11, 0.06);
    },
    table('#78a8a8', ['#60d0a0', '#f0f0f0', '#e05060', '#5090c0']),
  ),
  night: scene(
    ['#0c0c20', '#383060'],
    ['#282848', '#0c0c1c'],
    0.72,
    '#b0c0ff',
    moon('#e0f0b0', 0.72, 0.2, 0.12),
    specks(['#ffffff'], 40, 0.004, 0, 0.5),
    spires('#181830', '#90ff70', 0.74, 0.4, 7),
    hills('#1c1c38', 0.78, 0.05),
  ),
  salon: scene(
    ['#f8d0e0', '#f0a8c8'],
    ['#a04878', '#582048'],
    0.74,
    '#fff0f8',
    mirrors('#e8c050', '#d0f0ff'),
    table('#c87098', ['#ffffff', '#ff5090', '#50c0d0', '#ffe060']),
  ),
  tournament: scene(
    ['#58a8e8', '#e0f0f8'],
    ['#90c060', '#487838'],
    0.7,
    '#fffce0',
    clouds('rgba(255,255,255,0.8)', 0.06, 0.24),
    (pen, w, h) => {
      for (let each = 0; each < 7; each++) {
        const colour = ['#d83040', '#3860c0', '#e8c040'][each % 3]!;
        shape(pen, w, h, colour, [each / 7, 0.68, each / 7 + 0.07, 0.36, each / 7 + 0.14, 0.68]);
        shape(pen, w, h, '#f8f0e0', [each / 7 + 0.045, 0.68, each / 7 + 0.07, 0.36, each / 7 + 0.095, 0.68]);
      }
    },
    hills('#68a048', 0.74, 0.03),
  ),
  desert: scene(
    ['#e87850', '#ffd890'],
    ['#e0a060', '#a05830'],
    0.68,
    '#ffe0b0',
    moon('#fff0a0', 0.3, 0.34, 0.1),
    hills('#b05838', 0.7, 0.16, 5),
    (pen, w, h) => {
      for (const [x, size] of [
        [0.1, 0.22],
        [0.86, 0.28],
      ] as const) {
        box(pen, w, h, '#3c7848', x, 0.8 - size, 0.025, size);
        box(pen, w, h, '#3c7848', x - 0.035, 0.8 - size * 0.7, 0.035, 0.03);
        box(pen, w, h, '#3c7848', x - 0.035, 0.8 - size * 0.9, 0.016, size * 0.24);
      }
    },
  ),
  swamp: scene(
    ['#486858', '#b8d088'],
    ['#587848', '#203828'],
    0.6,
    '#e0ffb0',
    trees('#284838', '#3c6848', '#20302c', 0.68, 0.42, 6),
    (pen, w, h, random) => {
      for (let each = 0; each < 16; each++) {
        pen.fillStyle = each % 2 ? '#78a850' : '#5c9048';
        pen.beginPath();
        pen.ellipse(random() * w, (0.7 + random() * 0.3) * h, 0.05 * w, 0.014 * h, 0, 0, Math.PI * 2);
        pen.fill();
      }
    },
    specks(['#f0ff90'], 24, 0.007),
  ),
  mirrors: scene(
    ['#2c4878', '#78b8d0'],
    ['#a0d0d8', '#385878'],
    0.74,
    '#d8ffff',
    mirrors('#e8c860', '#c0f0ff'),
    boards('rgba(255,255,255,0.3)', 0.74),
  ),
} satisfies Record<string, Scene>;
export type SceneKey = keyof typeof SCENES;

export function paintScene(pen: Pen, width: number, height: number, key: SceneKey, seed: number): void {
  const { sky, ground, at, props }: Scene = SCENES[key];
  const random = mulberry32(seed);
  const fill = (colours: readonly [string, string], from: number, to: number) => {
    const paint = pen.createLinearGradient(0, from * height, 0, to * height);
    paint.addColorStop(0, colours[0]);
    paint.addColorStop(1, colours[1]);
    pen.fillStyle = paint;
    pen.fillRect(0, from * height, width, (to - from) * height + 1);
  };
  fill(sky, 0, at);
  fill(ground, at, 1);
  for (const prop of props) prop(pen, width, height, random);
}
