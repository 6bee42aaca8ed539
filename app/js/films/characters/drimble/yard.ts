/*
 * Paints the textures and builds the meshes of a courtyard, then draws them as the setting of a
 * film. buildYard turns each entry of builders into a mesh under the same name and adds the
 * textures; draw takes that result and must come after it. Shapes are placed in world coordinates,
 * so draw passes no matrices. Chance comes from seeded generators, which keeps the look the same
 * from run to run as long as the order of their calls is kept. The peep ring, the sparrow and the
 * half leaf are separate builders for others to use.
 */
import { letters } from '#kits/films/painters.ts';
import { put } from '#kits/films/things/build.ts';
import { flowers, stone } from '#kits/films/things/nature.ts';
import { wordingOf } from '#kits/films/wording.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { BASE, sphereAt } from './cast.ts';

export const COL = { leafDark: 0x2c5638, leafMid: 0x4c8a46, leafBright: 0x94c260 } as const;

export const texBambooScreen: TexturePainter = (pen, w, h) => {
  const reed = pen.createLinearGradient(0, 0, 0, h);
  reed.addColorStop(0, '#b5976c');
  reed.addColorStop(0.5, '#d5b98c');
  reed.addColorStop(1, '#a68960');
  pen.fillStyle = reed;
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = '#4e392a';
  pen.lineWidth = 6;
  pen.strokeRect(3, 3, w - 6, h - 6);
  pen.beginPath();
  for (const x of [w / 3, (2 * w) / 3]) {
    pen.moveTo(x, 0);
    pen.lineTo(x, h);
  }
  pen.stroke();
  pen.strokeStyle = 'rgba(92,68,44,0.35)';
  pen.lineWidth = 1.5;
  pen.beginPath();
  for (let y = 6; y < h - 6; y += 5) {
    pen.moveTo(4, y);
    pen.lineTo(w - 4, y);
  }
  pen.stroke();
};

const texFloor: TexturePainter = (pen, w, h) => {
  const g = rand(41);
  pen.fillStyle = '#8a8272';
  pen.fillRect(0, 0, w, h);
  for (let row = 0; row < 6; row++)
    for (let column = 0; column < 5; column++) {
      const [x, y] = [(column + (row % 2) / 2) * (w / 5), row * (h / 6)];
      // The tint is drawn once for a stone, before its two copies, so both halves of a stone cut
      // by the edge match. In row 1, column 4 starts at 0.9 w and runs to 1.1 w; the copy shifted
      // by -w fills 0 to 0.1 w, and the pattern repeats without a seam.
      const k = Math.round(168 + g() * 34);
      pen.fillStyle = `rgb(${k} ${k - 8} ${k - 26})`;
      for (const shift of [0, -w]) {
        pen.beginPath();
        pen.roundRect(x + shift + 3, y + 3, w / 5 - 6, h / 6 - 6, 9);
        pen.fill();
      }
    }
};
const texWall: TexturePainter = (pen, w, h) => {
  const g = rand(43);
  pen.fillStyle = '#ece2cc';
  pen.fillRect(0, 0, w, h);
  for (let at = 0; at < 60; at++) {
    pen.fillStyle = `rgba(150,120,80,${0.03 + 0.06 * g()})`;
    pen.beginPath();
    pen.ellipse(g() * w, g() * h, 8 + 30 * g(), 4 + 12 * g(), 0, 0, 2 * Math.PI);
    pen.fill();
  }
  pen.fillStyle = '#6a4a34';
  pen.fillRect(0, h * 0.94, w, h * 0.06);
};
const texRoof: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#4a6478';
  pen.fillRect(0, 0, w, h);
  for (let row = 0; row < 8; row++)
    for (let column = 0; column < 8; column++) {
      const [x, y] = [(column + (row % 2) / 2) * (w / 8), row * (h / 8)];
      for (const shift of [0, -w]) {
        // One tile in four is lighter, and the factor 3 shifts the light ones from row to row:
        // column 0 in row 0, column 1 in row 1.
        pen.fillStyle = (row * 3 + column) % 4 ? '#5f7e94' : '#6f90a6';
        pen.beginPath();
        pen.ellipse(x + shift + w / 16, y, w / 17, h / 8.6, 0, 0, Math.PI);
        pen.fill();
      }
    }
};

const said = wordingOf({ ПРОПАЛО: 'LOST', 'бюро находок': 'lost property' });
/** What somebody misses, and where one telephones who has found it. Nobody has thought of the size. */
const texNotice: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#fffaf0';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = '#c42a34';
  pen.lineWidth = w * 0.03;
  pen.strokeRect(w * 0.04, h * 0.035, w * 0.92, h * 0.93);
  letters(pen, said('ПРОПАЛО'), w / 2, h * 0.15, h * 0.14, '#c42a34', { width: w * 0.82 });
  pen.strokeStyle = '#8a5a1e';
  pen.lineWidth = w * 0.085;
  const ring = () => {
    pen.beginPath();
    pen.ellipse(w / 2, h * 0.55, w * 0.2, w * 0.2, 0, 0, 2 * Math.PI);
    pen.stroke();
  };
  ring();
  pen.strokeStyle = '#f0bc48';
  pen.lineWidth = w * 0.055;
  ring();
  pen.fillStyle = '#5ab4e8';
  pen.beginPath();
  // Both offsets are multiples of w, so the stone keeps its shape on a canvas that is not square.
  // On an empty path the first lineTo acts as moveTo, and fill closes the outline by itself.
  for (const [x, y] of [
    [-0.1, -0.3],
    [0.1, -0.3],
    [0.15, -0.24],
    [0, -0.1],
    [-0.15, -0.24],
  ] as const)
    pen.lineTo(w * (0.5 + x), h * 0.55 + w * y);
  pen.fill();
  letters(pen, `☎ ${said('бюро находок')}`, w / 2, h * 0.87, h * 0.085, '#34323c', { width: w * 0.84 });
};

export function addFoliageCluster(
  b: Builder,
  cx: number,
  cy: number,
  cz: number,
  rx: number,
  ry: number,
  rz: number,
  seed: number,
): void {
  const g = rand(seed);
  for (let ball = 0; ball < 14; ball++) {
    const a = 2 * Math.PI * g();
    const u = (g() - 0.4) * 1.4;
    const r = 0.35 + 0.65 * g();
    const at = [cx + Math.cos(a) * rx * r, cy + u * ry * 0.65, cz + Math.sin(a) * rz * r];
    const radius = (0.14 + 0.16 * g()) * Math.min(rx, rz) * 1.5;
    // Higher balls tend to be brighter, with some chance mixed in. For u = 0 and a draw of 0.5 the
    // sum is 1.12 + 0.35 = 1.47, which picks leafMid. With u below 0.84 the sum stays under 3; the
    // cap at 2 protects the lookup if those ranges are widened.
    const index = Math.min(2, Math.floor((u + 0.8) * 1.4 + 0.7 * g()));
    sphereAt(b, at, radius, 7, 5, [COL.leafDark, COL.leafMid, COL.leafBright][index]!);
  }
}

/** A band between two ellipses of a frame of 640 by 360. */
export function addPeepRing(
  b: Builder,
  r0: number,
  r1: number,
  inner: readonly number[],
  outer: readonly number[] = inner,
): void {
  // At r = 1 the ellipse is 612 wide and 404 high, so it fits the frame in width but runs past it
  // above and below. Step 64 meets step 0 and closes the band.
  const at = (i: number, r: number) => {
    const a = (2 * Math.PI * i) / 64;
    return [320 + Math.cos(a) * 306 * r, 180 + Math.sin(a) * 202 * r, 0];
  };
  const [near, far] = [inner, outer].map((colour) => [...colour.slice(0, 3), 1]);
  const normals = Array.from({ length: 4 }, () => [0, 0, 1]);
  for (let i = 0; i < 64; i++)
    b.quad(at(i, r0), at(i + 1, r0), at(i + 1, r1), at(i, r1), [near!, near!, far!, far!], null, normals);
}

/**
 * The keys matter: Yard takes its mesh names from them. A builder added here gets its mesh from
 * buildYard, but it appears only once draw draws it too.
 */
const builders = {
  mSky: (b: Builder) =>
    b.ellipsoid(30, 30, 30, 20, 16, 0, {
      colorAt: ([, y]) => {
        const k = Math.max(0, Math.min(1, y / 14));
        return [0.93 - 0.5 * k, 0.95 - 0.24 * k, 0.9 + 0.06 * k, 1];
      },
    }),
  mFloor: (b: Builder) =>
    b.grid(10, 10, (u, v) => b.vertex([(u - 0.5) * 9, 0, 2.5 - v * 7], [0, 1, 0], [1, 1, 1, 0], u * 4, v * 3)),
  mBackWall(b: Builder) {
    b.quad([-5, 0, -3.4], [5, 0, -3.4], [5, 1.35, -3.4], [-5, 1.35, -3.4], 0xffffff, [
      [0, 0],
      [5, 0],
      [5, 1],
      [0, 1],
    ]);
  },
  mScreens(b: Builder) {
    const screen = (x: number, z: number, yaw: number, w: number, h: number) =>
      put(b, [x, z, yaw], () => b.quad([-w / 2, 0.04, 0], [w / 2, 0.04, 0], [w / 2, h, 0], [-w / 2, h, 0], 0xffffff));
    screen(-1.55, -2.3, 0.16, 1.7, 1.72);
    screen(0.15, -2.5, 0, 1.62, 1.62);
    screen(1.85, -2.3, -0.16, 1.7, 1.78);
    screen(-2.7, -1.1, 1.2, 1.6, 1.7);
    screen(2.8, -1.1, -1.2, 1.6, 1.7);
  },
  // It has the yaw of the left screen and stands a little in front of it, so the two surfaces do
  // not coincide. Its 0.72 by 0.88 is close to the proportions of the 256 by 312 texture, which
  // keeps the painted ring round.
  mNotice: (b: Builder) =>
    put(b, [-1.42, -2.26, 0.16], () =>
      b.quad([-0.36, 0.72, 0], [0.36, 0.72, 0], [0.36, 1.6, 0], [-0.36, 1.6, 0], 0xffffff),
    ),
  mRoofs(b: Builder) {
    const slope = (x: number, z: number, w: number, low: number, high: number) => {
      const deep = (high - low) * 1.3;
      // The upper edge is only 0.8 w long, so its texture range shrinks with it: at x = -0.4 w, u
      // is (0.5 - 0.4) * 0.8 w = 0.08 w. Both edges get 0.8 of a texture per unit, and the tiles
      // stay upright instead of fanning out.
      const uv = [
        [0, 0],
        [w * 0.8, 0],
        [w * 0.72, 1],
        [0.08 * w, 1],
      ];
      b.quad(
        [x - w / 2, low, z],
        [x + w / 2, low, z],
        [x + w * 0.4, high, z - deep],
        [x - w * 0.4, high, z - deep],
        0xffffff,
        uv,
      );
    };
    slope(-1.9, -4.2, 3.4, 1.95, 3);
    slope(2.1, -5, 3.8, 2.2, 3.4);
  },
  mYard(b: Builder) {
    // Under the roofs there are houses.
    put(b, [-1.9, -4.6], () => b.box(2.9, 2, 0.6, 0xe6dcc6, { base: true }));
    put(b, [2.1, -5.4], () => b.box(3.3, 2.3, 0.6, 0xdcd0ba, { base: true }));
    // The windows are centred 0.02 in front of the walls: the left house has its front at -4.6 +
    // 0.3 = -4.3, its windows lie at -4.28.
    for (const [x, y, z] of [
      [-2.4, 1.72, -4.28],
      [-1.3, 1.72, -4.28],
      [1.6, 1.95, -5.08],
      [2.8, 1.95, -5.08],
    ] as const)
      b.at(x, y, z, () => b.box(0.5, 0.4, 0.04, 0x5a4a3c));
    // The barrel of the telephone.
    const [bx, by, bz] = BASE;
    // Only x and z of BASE are moved to; its y serves as the height of the barrel, so the barrel
    // stands on the ground and ends where the telephone begins.
    b.push(M4.translate(bx, 0, bz));
    b.prism(14, 0.15, 0.15, 0, 0.19, 0.19, by * 0.5, 0x9a6a3e);
    b.prism(14, 0.19, 0.19, by * 0.5, 0.155, 0.155, by, 0x9a6a3e, { topColor: 0xb88650 });
    for (const y of [0.12, 0.56]) b.prism(14, 0.185, 0.185, by * y, 0.188, 0.188, by * y + 0.035, 0x4a4a50);
    b.pop();
    put(b, [1.15, -1.5, 0.3], () => stone(b, 0.5, 0x9a968a, 3));
    put(b, [-1.35, -1.35], () => flowers(b, 0, 0, 0.4, 12));
    const clusters = [
      [-2.3, 0.5, -1.7, 0.7, 0.8, 0.5, 11],
      [2.25, 0.55, -1.75, 0.75, 0.85, 0.5, 12],
      [-0.75, 1.82, -2.9, 0.8, 0.5, 0.4, 13],
      [1.05, 1.86, -3, 0.9, 0.6, 0.4, 14],
      [2.75, 2.05, -2.9, 0.8, 0.8, 0.5, 15],
      [-2.85, 2, -2.8, 0.8, 0.8, 0.5, 16],
      [0.75, 0.25, -2.1, 0.42, 0.4, 0.28, 17],
    ] as const;
    for (const [x, y, z, rx, ry, rz, seed] of clusters) addFoliageCluster(b, x, y, z, rx, ry, rz, seed);
  },
} satisfies Record<string, (b: Builder) => unknown>;

export type Yard = Record<keyof typeof builders, Mesh> &
  Record<'tFloor' | 'tWall' | 'tScreen' | 'tRoof' | 'tNotice', Texture>;
export const buildYard = (r: Renderer): Yard => ({
  ...(Object.fromEntries(Object.entries(builders).map(([name, build]) => [name, r.build(build)])) as Record<
    keyof typeof builders,
    Mesh
  >),
  tFloor: r.texture(256, texFloor),
  tWall: r.texture(256, texWall, { height: 128 }),
  tScreen: r.texture(192, texBambooScreen, { height: 192 }),
  tRoof: r.texture(128, texRoof),
  tNotice: r.texture(256, texNotice, { height: 312, clamp: true }),
});

export function draw(r: Renderer, yard: Yard): void {
  // The sky is a dome of radius 30, far behind everything else, and is left out of the fog so that
  // its gradient stays visible.
  r.draw(yard.mSky, null, { noFog: true });
  r.draw(yard.mFloor, null, { texture: yard.tFloor });
  r.draw(yard.mBackWall, null, { texture: yard.tWall });
  r.draw(yard.mScreens, null, { texture: yard.tScreen });
  r.draw(yard.mNotice, null, { texture: yard.tNotice });
  r.draw(yard.mRoofs, null, { texture: yard.tRoof });
  r.draw(yard.mYard);
}

/** It sits on a screen, with its feet at the origin. */
export function buildSparrow(b: Builder): void {
  const [brown, pale] = [0x8a5a38, 0xe0ccb0];
  // The front is +z. The brown back is set higher and further back than the pale belly, so the
  // belly shows below and at the breast.
  sphereAt(b, [0, 0.05, 0], 0.045, 12, 9, pale, M4.chain(M4.rotX(-0.35), M4.scale(0.9, 0.92, 1.25)));
  sphereAt(b, [0, 0.064, -0.012], 0.044, 12, 9, brown, M4.chain(M4.rotX(-0.35), M4.scale(0.96, 0.86, 1.2)));
  sphereAt(b, [0, 0.108, 0.036], 0.03, 12, 9, 0x6a3a24);
  sphereAt(b, [0, 0.1, 0.044], 0.027, 10, 8, pale);
  for (const side of [-1, 1]) sphereAt(b, [side * 0.02, 0.112, 0.057], 0.0055, 6, 5, 0x101010);
  b.push(M4.translate(0, 0.105, 0.068), M4.rotX(Math.PI / 2));
  b.prism(5, 0.008, 0.008, 0, 0.0008, 0.0008, 0.022, 0x3a3028).pop();
  b.push(M4.translate(0, 0.05, -0.075), M4.rotX(0.35));
  b.box(0.026, 0.008, 0.075, 0x5a3a24).pop();
}

/** Cut along its middle. */
export function buildHalfLeaf(b: Builder): void {
  // The outline runs from y = 0.024 down to -0.024 and is widest, 0.013, at the fifth point. Its
  // ends lie on x = 0, so the first and last quads shrink to triangles, and the straight side is
  // the cut.
  const edge = Array.from({ length: 9 }, (_, at) => [
    0.013 * Math.sin((at / 8) * Math.PI) ** 0.8,
    0.024 - (at / 8) * 0.048,
    0,
  ]);
  for (let at = 0; at < 8; at++) {
    const [from, to] = [edge[at]!, edge[at + 1]!];
    b.quad([0, from[1]!, 0], from, to, [0, to[1]!, 0], at % 2 ? COL.leafBright : 0x7aae4c);
  }
}
