import { K } from '#kits/films/kit.ts';
import { gradient, letters, soft } from '#kits/films/painters.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture, TextureOptions, TexturePainter } from '#lib/gpu/renderer.ts';

/** The room in metres: its right wall has a step at `SIDE`. */
export const LEFT = -2.8;
export const RIGHT = 2.7;
export const BACK = -3.4;
export const FRONT = -1.3;
export const SIDE = 0.72;
export const CEIL = 2.65;
const glass = { from: -2.39, to: -0.02, sill: 0.75 };

// ── Pictures ──

export const texTulle: TexturePainter = (pen, w, h) => {
  const g = rand(5);
  pen.fillStyle = '#faf7f0';
  pen.fillRect(0, 0, w, h);
  for (let x = 0; x < w; x++) {
    const k = (0.5 + 0.5 * Math.sin((8 * Math.PI * x) / w)) ** 3;
    pen.fillStyle = `rgba(120,108,86,${0.02 + 0.38 * k})`;
    pen.fillRect(x, 0, 1, h);
  }
  pen.fillStyle = 'rgba(205,196,176,0.9)';
  for (let flower = 0; flower < 26; flower++) {
    const [x, y] = [g() * w, g() * h];
    for (let leaf = 0; leaf < 5; leaf++) {
      const a = (2 * Math.PI * leaf) / 5;
      pen.beginPath();
      pen.ellipse(x + 3 * Math.cos(a), y + 3 * Math.sin(a), 2.4, 1.4, a, 0, 2 * Math.PI);
      pen.fill();
    }
  }
};

export const texParquet: TexturePainter = (pen, w, h) => {
  const g = rand(17);
  pen.fillStyle = '#b8864e';
  pen.fillRect(0, 0, w, h);
  const [wide, high] = [w / 8, h / 2];
  for (let row = 0; row < 2; row++) {
    for (let column = 0; column < 8; column++) {
      const [x, y] = [column * wide, row * high + (column % 2 ? high / 2 : 0)];
      const t = 0.85 + 0.3 * g();
      const colour = `rgb(${[184, 134, 78].map((part) => Math.round(part * t)).join(',')})`;
      const grain = Array.from({ length: 4 }, () => [x + 2 + g() * (wide - 4), x + 2 + g() * (wide - 4)] as const);
      // A plank that leaves the picture below comes in again above.
      for (const top of y + high > h ? [y, y - h] : [y]) {
        pen.fillStyle = colour;
        pen.fillRect(x, top, wide - 1, high - 1);
        pen.strokeStyle = 'rgba(110,70,30,0.25)';
        pen.beginPath();
        for (const [from, to] of grain) {
          pen.moveTo(from, top);
          pen.lineTo(to, top + high - 1);
        }
        pen.stroke();
      }
    }
  }
};

export const texPlaid: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#c03a2c';
  pen.fillRect(0, 0, w, h);
  for (let at = 0; at < 4; at++) {
    pen.fillStyle = 'rgba(90,18,12,0.3)';
    pen.fillRect((at * w) / 4 + w / 12, 0, w / 10, h);
  }
  for (let at = 0; at < 4; at++) {
    pen.fillStyle = 'rgba(244,232,214,0.95)';
    pen.fillRect((at * w) / 4, 0, 4, h);
    pen.fillRect(0, (at * h) / 4, w, 4);
    pen.fillStyle = 'rgba(30,10,8,0.7)';
    pen.fillRect((at * w) / 4 + 7, 0, 2, h);
    pen.fillRect(0, (at * h) / 4 + 7, w, 2);
  }
};

export const texSmallPoster: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#c23a20';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#1a1212';
  pen.beginPath();
  pen.ellipse(0.5 * w, 0.35 * h, 0.3 * w, 0.2 * h, 0, 0, 2 * Math.PI);
  pen.fill();
  for (const [word, y] of [
    ['ДИКИЙ', 0.78],
    ['КАНЬОН', 0.92],
  ] as const)
    letters(pen, word, w / 2, y * h, Math.round(0.17 * w), '#f0e6d2', { font: 'Georgia, serif' });
};

export const texYellow: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#e2b437';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#c47a28';
  pen.beginPath();
  pen.arc(0.6 * w, 0.45 * h, 0.3 * w, 0, 2 * Math.PI);
  pen.fill();
  pen.fillStyle = '#20304a';
  pen.fillRect(0.25 * w, 0, 0.22 * w, 0.8 * h);
  pen.fillStyle = '#f2f2f2';
  for (let at = 0; at < 6; at++) pen.fillRect(0.25 * w, 0.13 * h * at + 0.03 * h, 0.22 * w, 0.03 * h);
};

export const texLeather: TexturePainter = (pen, w, h) => {
  const g = rand(23);
  pen.fillStyle = '#8a979e';
  pen.fillRect(0, 0, w, h);
  for (let at = 0; at < 300; at++) {
    pen.fillStyle = g() < 0.5 ? 'rgba(60,62,66,0.08)' : 'rgba(220,222,224,0.08)';
    pen.fillRect(g() * w, g() * h, 2 + 6 * g(), 1 + 3 * g());
  }
  pen.strokeStyle = 'rgba(30,30,34,0.55)';
  pen.lineWidth = 1.5;
  for (let crease = 0; crease < 9; crease++) {
    let [x, y] = [g() * w, g() * h];
    pen.beginPath();
    pen.moveTo(x, y);
    for (let at = 0; at < 4; at++) {
      x += (g() - 0.5) * 24;
      y += 4 + 10 * g();
      pen.lineTo(x, y);
    }
    pen.stroke();
  }
};

export const texRug: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#b9ae94';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = '#4a5a6a';
  pen.lineWidth = 4;
  pen.strokeRect(6, 6, w - 12, h - 12);
  pen.strokeStyle = '#7a5040';
  pen.lineWidth = 2;
  for (let at = 0; at < 5; at++) {
    pen.beginPath();
    pen.ellipse(w / 2, h / 2, w * (0.12 + 0.07 * at), h * (0.1 + 0.06 * at), 0, 0, 2 * Math.PI);
    pen.stroke();
  }
};

/** Wallpaper with a stripe, as all rooms of the house have it. */
const texWall: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#cdbf9e';
  pen.fillRect(0, 0, w, h);
  for (let at = 0; at < 8; at++) {
    pen.fillStyle = at % 2 ? 'rgba(150,120,80,0.16)' : 'rgba(255,250,235,0.16)';
    pen.fillRect((at * w) / 8, 0, w / 8, h);
    for (let y = 0; y < 6; y++)
      soft(pen, ((at + 0.5) * w) / 8, ((y + (at % 2) / 2) * h) / 6 + 8, 6, 9, '120,84,56', 0.3);
  }
};

/** The cardboard sheriff. */
const texWestern: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  const shape = (colour: string, points: readonly (readonly [number, number])[]) => {
    pen.fillStyle = colour;
    pen.beginPath();
    for (const [x, y] of points) pen.lineTo(x * w, y * h);
    pen.fill();
  };
  const round = (colour: string, x: number, y: number, rx: number, ry: number) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(x * w, y * h, rx * w, ry * h, 0, 0, 2 * Math.PI);
    pen.fill();
  };
  shape('#3a4a6a', [
    [0.3, 0.55],
    [0.7, 0.55],
    [0.74, 0.97],
    [0.54, 0.97],
    [0.5, 0.66],
    [0.46, 0.97],
    [0.26, 0.97],
  ]);
  shape('#8a5a30', [
    [0.22, 0.27],
    [0.78, 0.27],
    [0.84, 0.58],
    [0.7, 0.6],
    [0.3, 0.6],
    [0.16, 0.58],
  ]);
  shape('#e8dcc0', [
    [0.42, 0.26],
    [0.58, 0.26],
    [0.56, 0.57],
    [0.44, 0.57],
  ]);
  shape('#b82c28', [
    [0.4, 0.25],
    [0.6, 0.25],
    [0.5, 0.36],
  ]);
  round('#e8c040', 0.33, 0.38, 0.05, 0.025);
  round('#d8a078', 0.5, 0.19, 0.13, 0.075);
  shape('#5a3418', [
    [0.14, 0.135],
    [0.86, 0.135],
    [0.7, 0.1],
    [0.66, 0.02],
    [0.5, 0.04],
    [0.34, 0.02],
    [0.3, 0.1],
  ]);
  shape('#3a2010', [
    [0.38, 0.215],
    [0.5, 0.2],
    [0.62, 0.215],
    [0.58, 0.232],
    [0.5, 0.215],
    [0.42, 0.232],
  ]);
  for (const x of [0.45, 0.55]) round('#1a1010', x, 0.175, 0.014, 0.008);
  shape('#2a1810', [
    [0.24, 0.56],
    [0.76, 0.56],
    [0.76, 0.6],
    [0.24, 0.6],
  ]);
};

const texScreen: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#1a2a5a'],
    [1, '#3a1a4a'],
  ]);
  letters(pen, 'КАРАОКЕ', w / 2, h * 0.3, h * 0.18, '#ffe070');
  letters(pen, 'выше труб и проводов', w / 2, h * 0.62, h * 0.09, '#fff');
};

// ── Things ──

type Point = readonly number[];
const quadUv = (
  b: Builder,
  corners: readonly [Point, Point, Point, Point],
  [u, v]: Point,
  colour: readonly number[] = [1, 1, 1, 0],
) =>
  b.quad(...corners, colour, [
    [0, 0],
    [u!, 0],
    [u!, v!],
    [0, v!],
  ]);
/** An upright wall between two places of the floor, seen from its left when one goes from the first to the second. */
const wall = (b: Builder, [x0, z0]: Point, [x1, z1]: Point, low: number, high: number, uv: Point) =>
  quadUv(
    b,
    [
      [x0!, low, z0!],
      [x1!, low, z1!],
      [x1!, high, z1!],
      [x0!, high, z0!],
    ],
    uv,
  );

export function buildWalls(b: Builder): void {
  wall(b, [LEFT, BACK], [glass.from, BACK], 0, CEIL, [1, 2]);
  wall(b, [glass.to, BACK], [SIDE, BACK], 0, CEIL, [0.6, 2]);
  wall(b, [glass.from, BACK], [glass.to, BACK], 0, glass.sill, [2, 0.5]);
  wall(b, [SIDE, BACK], [SIDE, FRONT], 0, CEIL, [1.5, 2]);
  wall(b, [SIDE, FRONT], [RIGHT, FRONT], 0, CEIL, [1.6, 2]);
  wall(b, [LEFT, 2], [LEFT, BACK], 0, CEIL, [4, 2]);
}

export function buildTulle(b: Builder): void {
  const [strips, low, high] = [40, glass.sill, CEIL - 0.08];
  const edge = (at: number) =>
    [glass.from + ((glass.to - glass.from) * at) / strips, BACK + 0.12 + (at % 2 ? 0.05 : 0)] as const;
  for (let at = 0; at < strips; at++) {
    const [[x0, z0], [x1, z1]] = [edge(at), edge(at + 1)];
    const normal = V3.norm([at % 2 ? 0.5 : -0.5, 0, 1]);
    const [u0, u1] = [(4 * at) / strips, (4 * (at + 1)) / strips];
    b.quad(
      [x0, low, z0],
      [x1, low, z1],
      [x1, high, z1],
      [x0, high, z0],
      [1.02, 1, 0.96, 0.45],
      [
        [u0, 0],
        [u1, 0],
        [u1, 3],
        [u0, 3],
      ],
      [normal, normal, normal, normal],
    );
  }
  b.at((glass.from + glass.to) / 2, high + 0.03, BACK + 0.14, () => b.box(2.67, 0.05, 0.08, [0.75, 0.68, 0.5, 0]));
}

export function buildBlanket(b: Builder): void {
  const g = rand(9);
  const heights: number[][] = [];
  for (let j = 0; j < 13; j++) {
    heights.push([]);
    for (let i = 0; i < 11; i++) heights[j]!.push(0.46 + 0.04 * g() + 0.03 * Math.sin(1.3 * i + j));
  }
  const place = (i: number, j: number): Point => {
    const hangs = i === 10;
    return [-2.6 + (1.52 * i) / 10 + (hangs ? 0.03 : 0), heights[j]![i]! - (hangs ? 0.12 : 0), -3.2 + (2.78 * j) / 12];
  };
  for (let j = 0; j < 12; j++)
    for (let i = 0; i < 10; i++)
      b.quad(
        place(i, j + 1),
        place(i + 1, j + 1),
        place(i + 1, j),
        place(i, j),
        [1, 1, 1, 0.08],
        [
          [i, j + 1],
          [i + 1, j + 1],
          [i + 1, j],
          [i, j],
        ].map(([u, v]) => [(1.5 * u!) / 10, (2.5 * v!) / 12]),
      );
}

const wood = [0.45, 0.28, 0.16, 0] as const;
export function buildLamp(b: Builder): void {
  b.at(-2.5, 0, -2.9, () => b.prism(8, 0.16, 0.16, 0, 0.12, 0.12, 0.05, wood));
  K.tube(
    b,
    [
      [-2.5, 0.05, -2.9],
      [-2.5, 0.6, -2.9],
      [-2.52, 1.1, -2.9],
      [-2.5, 1.6, -2.9],
    ],
    [0.025, 0.03, 0.022, 0.02],
    6,
    wood,
  );
  for (let at = 0; at < 6; at++)
    b.at(-2.5, 0.4 + 0.2 * at, -2.9, () => b.ellipsoid(0.045, 0.04, 0.045, 6, 3, shade(wood, 1.15)));
  b.at(-2.5, 0, -2.9, () =>
    b.prism(12, 0.3, 0.3, 1.55, 0.18, 0.18, 1.87, [1.05, 0.96, 0.82, 0.55], { capTop: false, capBottom: false }),
  );
}

export function buildMicStand(b: Builder): void {
  const black = [0.06, 0.06, 0.07, 0];
  b.at(0.96, 0, 0.62, () => b.box(0.5, 0.74, 0.55, [0.42, 0.28, 0.18, 0], { base: true }));
  b.at(0.98, 0.74, 0.62, () => {
    b.prism(10, 0.06, 0.06, 0, 0.06, 0.06, 0.03, black);
    b.prism(8, 0.01, 0.01, 0.03, 0.01, 0.01, 0.31, black);
    b.prism(12, 0.045, 0.045, 0.26, 0.045, 0.045, 0.44, black);
  });
  b.push(M4.translate(0.84, 1.07, 0.62), M4.rotY(0.6));
  K.discXY(b, 0, 0, 0, 0.08, 14, [0.05, 0.05, 0.06, 0.1]);
  b.pop();
}

const furniture: Record<string, (b: Builder) => unknown> = {
  walls: buildWalls,
  floor: (b) =>
    quadUv(
      b,
      [
        [LEFT, 0, 2.6],
        [RIGHT, 0, 2.6],
        [RIGHT, 0, BACK],
        [LEFT, 0, BACK],
      ],
      [3.5, 4],
    ),
  ceiling: (b) => b.quad([LEFT, CEIL, BACK], [RIGHT, CEIL, BACK], [RIGHT, CEIL, 2], [LEFT, CEIL, 2], 0xe8e2d4),
  tulle: buildTulle,
  radiator: (b) => {
    for (let at = 0; at < 10; at++)
      b.at(-1.95 + at * 0.14, 0.14, BACK + 0.1, () => b.box(0.11, 0.5, 0.1, 0xe6e2d6, { base: true }));
    b.at((glass.from + glass.to) / 2, glass.sill, BACK + 0.12, () => b.box(2.5, 0.04, 0.26, 0xf0ece2));
  },
  bed: (b) => {
    b.at(-1.84, 0.05, -1.8, () => b.box(1.56, 0.28, 2.9, 0x6a4426, { base: true }));
    b.at(-1.84, 0.3, -1.8, () => b.box(1.5, 0.16, 2.8, 0xe8e4da, { base: true }));
    b.at(-1.84, 0, -3.27, () => b.box(1.6, 0.95, 0.06, 0x5a381e, { base: true }));
    b.push(M4.translate(-1.9, 0.56, -2.95), M4.rotX(-0.35));
    b.ellipsoid(0.42, 0.1, 0.24, 14, 8, 0xf4f0e6).pop();
  },
  blanket: buildBlanket,
  lamp: buildLamp,
  rug: (b) =>
    quadUv(
      b,
      [
        [-1, 0.008, 0.95],
        [0.7, 0.008, 0.95],
        [0.7, 0.008, -0.75],
        [-1, 0.008, -0.75],
      ],
      [1, 1],
    ),
  // Seen from its foot, so that it can fall.
  standee: (b) => {
    b.at(0, 0.82, -0.012, () => b.box(0.5, 1.6, 0.01, 0xa88458));
    b.push(M4.translate(0, 0.3, -0.14), M4.rotX(0.42));
    b.box(0.1, 0.66, 0.01, 0x8a6a44).pop();
  },
  standeeFront: (b) =>
    quadUv(
      b,
      [
        [-0.36, 0, 0],
        [0.36, 0, 0],
        [0.36, 1.72, 0],
        [-0.36, 1.72, 0],
      ],
      [1, 1],
    ),
  picture: (b) =>
    quadUv(
      b,
      [
        [1.0, 1.35, FRONT + 0.02],
        [1.42, 1.35, FRONT + 0.02],
        [1.42, 1.93, FRONT + 0.02],
        [1.0, 1.93, FRONT + 0.02],
      ],
      [1, 1],
    ),
  yellow: (b) =>
    quadUv(
      b,
      [
        [1.62, 1.25, FRONT + 0.02],
        [2.18, 1.25, FRONT + 0.02],
        [2.18, 2.05, FRONT + 0.02],
        [1.62, 2.05, FRONT + 0.02],
      ],
      [1, 1],
    ),
  hat: (b) => {
    b.ellipsoid(0.2, 0.02, 0.16, 16, 5, 0x6a4020);
    b.at(0, 0.05, 0, () => b.ellipsoid(0.1, 0.08, 0.12, 14, 8, 0x7a4a26));
    b.at(0, 0.02, 0, () => b.prism(14, 0.103, 0.122, 0, 0.1, 0.118, 0.025, 0x2a1810));
  },
  monitor: (b) => {
    b.at(1.02, 0, -1.0, () => b.box(0.62, 0.7, 0.42, 0x8a6440, { base: true }));
    b.at(1.02, 0.7, -1.05, () => {
      b.box(0.24, 0.05, 0.22, 0xcfc8b4, { base: true });
      b.at(0, 0.05, 0, () => b.box(0.42, 0.36, 0.3, 0xd8d2c0, { base: true }));
    });
  },
  screen: (b) =>
    quadUv(
      b,
      [
        [0.85, 0.8, -0.895],
        [1.19, 0.8, -0.895],
        [1.19, 1.07, -0.895],
        [0.85, 1.07, -0.895],
      ],
      [1, 1],
      [1, 1, 1, 0.9],
    ),
  recliner: (b) => {
    const grey = [1, 1, 1, 0] as const;
    b.push(M4.translate(1.95, 0, -0.35), M4.rotY(-0.75));
    b.at(0, 0.12, 0.05, () => b.box(0.62, 0.3, 0.62, grey, { base: true }));
    b.push(M4.translate(0, 0.42, -0.28), M4.rotX(-0.28));
    b.box(0.66, 0.72, 0.18, grey, { base: true });
    b.at(0, 0.62, 0.05, () => b.ellipsoid(0.27, 0.1, 0.1, 12, 7, grey));
    b.pop();
    for (const side of [-1, 1]) b.at(side * 0.38, 0.12, 0.04, () => b.box(0.14, 0.46, 0.7, grey, { base: true }));
    b.at(0, 0.14, 0.52, () => b.box(0.56, 0.24, 0.16, grey, { base: true }));
    b.pop();
  },
  desk: buildMicStand,
};

/** What is painted on what, and how large. */
const surfaces: Record<
  string,
  readonly [painter: TexturePainter, width: number, height: number, options?: TextureOptions]
> = {
  walls: [texWall, 256, 256],
  floor: [texParquet, 256, 256],
  tulle: [texTulle, 128, 128],
  blanket: [texPlaid, 128, 128],
  rug: [texRug, 256, 256],
  standeeFront: [texWestern, 256, 512, { clamp: true }],
  picture: [texSmallPoster, 128, 176, { clamp: true }],
  yellow: [texYellow, 128, 180, { clamp: true }],
  screen: [texScreen, 160, 120, { clamp: true }],
  recliner: [texLeather, 128, 128],
};

export interface BedroomSet {
  T: Record<string, Texture>;
  M: Record<string, Mesh>;
}

export const build = (r: Renderer): BedroomSet => ({
  M: Object.fromEntries(Object.entries(furniture).map(([name, fill]) => [name, r.build(fill)])),
  T: Object.fromEntries(
    Object.entries(surfaces).map(([name, [painter, width, height, options]]) => [
      name,
      r.texture(width, painter, { height, ...options }),
    ]),
  ),
});

/** Where things stand that can be moved by a loud voice. */
export const standeePlace = M4.chain(M4.translate(0.28, 0, -2.6), M4.rotY(-0.15));
const resting: Record<string, Matrix> = {
  standee: standeePlace,
  standeeFront: standeePlace,
  hat: M4.chain(M4.translate(1.02, 1.12, -1.05), M4.rotY(0.5)),
};

export function draw(r: Renderer, R: BedroomSet, moved: Readonly<Record<string, Matrix>> = {}): void {
  for (const name of Object.keys(furniture)) {
    const texture = R.T[name];
    const options = name === 'standeeFront' ? { texture, blend: true } : texture ? { texture } : {};
    r.draw(R.M[name]!, moved[name] ?? resting[name] ?? null, options);
  }
}
