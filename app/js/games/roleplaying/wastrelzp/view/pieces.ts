import type { Piece, Tint } from '../land/pieces.ts';
import { hash2 } from '../rules/core.ts';
import type { Triple3 } from '../rules/records.ts';
import { M4, vec } from './m4.ts';
import { FACE0, FOLIAGE, FOLIAGE0, material, SIGN_LAYER0, SIGN_SHEETS } from './materials.ts';
import type { MeshBuilder, Radius, UV } from './mesh.ts';

const white: Tint = [128, 128, 128];
const grey: Tint = [90, 90, 90];
const pole: Tint = [100, 80, 60];
const unit: readonly UV[] = [
  [0, 0],
  [0, 1],
  [1, 1],
  [1, 0],
];

export function use(mb: MeshBuilder, name: string, tint: Tint = white): void {
  mb.setMat(material(name));
  mb.setTint(...tint);
}
export function boxAt(
  mb: MeshBuilder,
  name: string,
  tint: Tint,
  at: Triple3,
  size: Triple3,
  yaw = 0,
  uvScale = 0.5,
): void {
  use(mb, name, tint);
  mb.box(at, size, yaw, uvScale);
}
export function quadF(mb: MeshBuilder, corners: readonly Triple3[], normal: Triple3, uv: readonly UV[] = unit): void {
  const [a, b, c] = corners as [Triple3, Triple3, Triple3];
  const isRight = vec.dot(vec.cross(vec.sub(b, a), vec.sub(c, a)), normal) >= 0;
  mb.quad(isRight ? corners : corners.toReversed(), vec.norm(normal), isRight ? uv : uv.toReversed());
}
export function quad2(mb: MeshBuilder, corners: readonly Triple3[], normal: Triple3, uv: readonly UV[] = unit): void {
  quadF(mb, corners, normal, uv);
  quadF(mb, corners, vec.mul(normal, -1), uv);
}
export function triF(
  mb: MeshBuilder,
  [a, b, c]: readonly [Triple3, Triple3, Triple3],
  normal: Triple3,
  [uvA, uvB, uvC]: readonly [UV, UV, UV],
): void {
  const n = vec.norm(normal);
  const [i, j, k] = [mb.v(a, n, uvA), mb.v(b, n, uvB), mb.v(c, n, uvC)];
  if (vec.dot(vec.cross(vec.sub(b, a), vec.sub(c, a)), n) >= 0) mb.tri(i, j, k);
  else mb.tri(i, k, j);
}
export function local(mb: MeshBuilder, x: number, y: number, z: number, yaw: number, build: () => void): void {
  const start = mb.n;
  build();
  mb.transformFrom(start, M4.trs(x, y, z, -yaw));
}

// ── Signs ──

/** Every text that stands on a sign, in the order in which signs were built. */
export const SIGNS: string[] = [];
export function signIndex(text: string): number {
  const at = SIGNS.indexOf(text);
  return at >= 0 ? at : SIGNS.push(text) - 1;
}
export function signQuad(mb: MeshBuilder, text: string, w: number, h: number): void {
  const i = signIndex(text);
  const sheet = Math.min(SIGN_SHEETS - 1, Math.floor(i / 4));
  const row = i % 4;
  mb.setMat(FACE0 + SIGN_LAYER0 + sheet);
  mb.setTint(...white);
  const [top, bottom] = [row * 0.25 + 0.004, row * 0.25 + 0.246];
  quadF(
    mb,
    [
      [-w / 2, 0, 0],
      [-w / 2, h, 0],
      [w / 2, h, 0],
      [w / 2, 0, 0],
    ],
    [0, 0, -1],
    [
      [1, bottom],
      [1, top],
      [0, top],
      [0, bottom],
    ],
  );
}

// ── Building blocks ──

/** A post stands at both ends of each. */
export const fenceSections = (metres: number): number => Math.max(1, Math.ceil(metres / 3));
const segLen = ({ x, z, x2 = x, z2 = z }: Piece): number => Math.hypot(x2 - x, z2 - z);
const segYaw = ({ x, z, x2 = x, z2 = z }: Piece): number => Math.atan2(z2 - z, x2 - x);

interface Gable {
  /** Half of the house across and along. */
  half: readonly [hw: number, hd: number];
  h: number;
  rise: number;
  eaves: number;
  roof: readonly [name: string, tint: Tint];
  wall: readonly [name: string, tint: Tint];
}
export function gable(mb: MeshBuilder, { half: [hw, hd], h, rise: rh, eaves: e, roof, wall }: Gable): void {
  use(mb, ...roof);
  const W = 2 * hw + 2 * e;
  for (const s of [-1, 1])
    quad2(
      mb,
      [
        [-(hw + e), h - 0.12, s * (hd + e)],
        [-(hw + e), h + rh, 0],
        [hw + e, h + rh, 0],
        [hw + e, h - 0.12, s * (hd + e)],
      ],
      [0, hd + e, s * rh],
      [
        [0, 0],
        [0, 1.5],
        [W / 2, 1.5],
        [W / 2, 0],
      ],
    );
  use(mb, ...wall);
  for (const s of [-1, 1])
    triF(
      mb,
      [
        [s * hw, h, -hd],
        [s * hw, h, hd],
        [s * hw, h + rh, 0],
      ],
      [s, 0, 0],
      [
        [0, h / 2],
        [hd, h / 2],
        [hd / 2, (h + rh) / 2],
      ],
    );
}

function tower(mb: MeshBuilder, { h = 8 }: Piece): void {
  use(mb, 'logs');
  for (const x of [-1.6, 1.6]) for (const z of [-1.6, 1.6]) mb.cyl([x, -0.3, z], [0.18, 0.16], h + 2.4, 6, 0.5, false);
  boxAt(mb, 'wood', [128, 110, 90], [0, h - 0.2, 0], [4, 0.2, 4]);
  use(mb, 'logs');
  for (const s of [-2, 2]) {
    mb.box([0, h, s], [4, 1.1, 0.12]);
    mb.box([s, h, 0], [0.12, 1.1, 4]);
  }
  use(mb, 'thatch');
  mb.cyl([0, h + 2.1, 0], [3, 0.1], 1.9, 4, 0.5, true);
  use(mb, 'logs');
  for (let k = 0; k < 4; k++) mb.box([0, 2 * k, 1.9], [1.6, 0.12, 0.12]);
}

function crown(
  mb: MeshBuilder,
  n: number,
  [r0, rStep]: readonly [first: number, step: number],
  [y0, yStep]: readonly [first: number, step: number],
  size: number,
  tint: Tint,
): void {
  mb.setMat(FOLIAGE0 + FOLIAGE.oak);
  mb.setTint(...tint, 255);
  const half = size / 2;
  for (let i = 0; i < n; i++) {
    const a = 2.4 * i;
    const [c, s] = [Math.cos(a), Math.sin(a)];
    const [r, y] = [r0 + rStep * (i % 5), y0 + yStep * (i % 7)];
    const at = (side: number, up: number): Triple3 => [c * (r + side * half), y + up * half, s * (r + side * half)];
    const corners = [at(-1, -1), at(-1, 1), at(1, 1), at(1, -1)];
    const uv: UV[] = [
      [0, 1],
      [0, 0],
      [1, 0],
      [1, 1],
    ];
    mb.quad(corners, vec.norm([-0.3 * s, 0.9, 0.3 * c]), uv);
    mb.quad(corners.toReversed(), vec.norm([0.3 * s, 0.9, -0.3 * c]), uv.toReversed());
  }
}
/** Branches: rolled out of the trunk, turned around it, lifted. */
function branch(mb: MeshBuilder, i: number, r: Radius, length: number, roll: number, yaw: number, y: number): void {
  const start = mb.n;
  mb.cyl([0, 0, 0], r, length, 6, 0.4, false);
  mb.transformFrom(start, M4.mul(M4.trs(0, y, 0, yaw * i), M4.trs(0, 0, 0, 0, 0, -roll)));
}

type Builder = (mb: MeshBuilder, piece: Piece) => void;

const along = (p: Piece, t: number): [number, number] => [((p.x2 ?? p.x) - p.x) * t, ((p.z2 ?? p.z) - p.z) * t];
const wheels = (mb: MeshBuilder, w: number, places: readonly number[], r = 0.34) => {
  for (const x of [-w / 2, w / 2])
    for (const z of places) {
      const start = mb.n;
      use(mb, 'rubber', [44, 44, 46]);
      mb.cyl([0, -0.1, 0], r, 0.2, 10, 0.5, true);
      mb.transformFrom(start, M4.trs(x, r, z, 0, 0, Math.PI / 2));
    }
};

const builders: Readonly<Record<string, Builder>> = {
  stall(
    mb,
    {
      tint = white,
      goods = [
        [180, 140, 90],
        [200, 80, 50],
        [120, 150, 80],
        [210, 200, 120],
        [150, 100, 70],
      ],
      sign,
    },
  ) {
    boxAt(mb, 'wood', [140, 116, 86], [0, 0, 0], [2.6, 0.95, 1.2]);
    for (const x of [-1.25, 1.25])
      for (const z of [-0.55, 0.55]) boxAt(mb, 'wood', pole, [x, 0.95, z], [0.08, 1.45, 0.08]);
    use(mb, 'awning', tint);
    quad2(
      mb,
      [
        [-1.4, 2.25, -0.95],
        [-1.4, 2.5, 0.7],
        [1.4, 2.5, 0.7],
        [1.4, 2.25, -0.95],
      ],
      [0, 1, -0.15],
      [
        [0, 0],
        [0, 1],
        [2, 1],
        [2, 0],
      ],
    );
    for (let i = 0; i < 5; i++)
      boxAt(mb, 'cloth', goods[i % goods.length]!, [-1 + 0.5 * i, 0.95, -0.1], [0.36, 0.16 + 0.08 * (i % 3), 0.36]);
    if (sign) local(mb, 0, 1.95, -0.98, 0, () => signQuad(mb, sign, 2.4, 0.32));
  },
  kiosk(mb, { tint = [80, 110, 120], sign }) {
    boxAt(mb, 'paintGreen', tint, [0, 0, 0], [2.6, 0.9, 2.2]);
    boxAt(mb, 'glass', [70, 80, 90], [0, 0.9, 0], [2.5, 1.4, 2.1]);
    boxAt(mb, 'paintGreen', tint, [0, 2.3, 0], [2.8, 0.36, 2.4]);
    if (sign) local(mb, 0, 2.3, -1.22, 0, () => signQuad(mb, sign, 2.6, 0.36));
  },
  busstop(mb, { sign }) {
    const c: Tint = [150, 150, 150];
    boxAt(mb, 'concrete', c, [0, 0, 0.6], [3, 2.5, 0.15]);
    boxAt(mb, 'concrete', c, [0, 2.5, 0], [3.2, 0.15, 1.4]);
    for (const x of [-1.45, 1.45]) boxAt(mb, 'concrete', c, [x, 0, 0], [0.12, 2.5, 1.3]);
    boxAt(mb, 'wood', [130, 100, 70], [0, 0.45, 0.35], [2.6, 0.08, 0.4]);
    if (sign) local(mb, 0, 2.66, -0.71, 0, () => signQuad(mb, sign, 3, 0.5));
  },
  fence(mb, p) {
    const { h = 2, mat = 'corrugated', tint = white } = p;
    const L = segLen(p);
    boxAt(mb, mat, tint, [along(p, 0.5)[0], -0.1, along(p, 0.5)[1]] as const, [L, h + 0.1, 0.06], segYaw(p), 0.5);
    const n = fenceSections(L);
    for (let i = 0; i <= n; i++) {
      const [x, z] = along(p, i / n);
      boxAt(mb, 'wood', pole, [x, -0.2, z], [0.1, h + 0.35, 0.1]);
    }
  },
  picket(mb, p) {
    const { h = 1.2, tint } = p;
    const L = segLen(p);
    const [mx, mz] = along(p, 0.5);
    for (const y of [0.3, h - 0.3]) boxAt(mb, 'wood', tint ?? [120, 100, 76], [mx, y, mz], [L, 0.08, 0.04], segYaw(p));
    const n = Math.max(1, Math.round(L / 0.22));
    for (let i = 0; i < n; i++) {
      const [x, z] = along(p, (i + 0.5) / n);
      boxAt(mb, 'wood', tint ?? [130, 110, 84], [x, -0.1, z], [0.1, h + 0.1 + 0.05 * (i % 2), 0.03], segYaw(p));
    }
  },
  palisade(mb, p) {
    const { h = 3.6, tint = white } = p;
    const n = Math.max(1, Math.round(segLen(p) / 0.32));
    use(mb, 'logs', tint);
    for (let i = 0; i < n; i++) {
      const [x, z] = along(p, (i + 0.5) / n);
      const hh = h + 0.4 * hash2(i, 7, 1);
      mb.cyl([x, -0.4, z], 0.16, hh + 0.1, 5, 0.5, false);
      mb.cyl([x, hh - 0.3, z], [0.16, 0], 0.4, 5, 0.5, false);
    }
  },
  ruinwall(mb, p) {
    const { h = 3, mat = 'brickRed', tint = white, thick = 0.5 } = p;
    const L = segLen(p);
    const n = Math.max(1, Math.round(L / 1.5));
    for (let i = 0; i < n; i++) {
      const [x, z] = along(p, (i + 0.5) / n);
      const hb = h * (0.35 + 0.65 * hash2(i, 3, Math.round(p.x)));
      boxAt(mb, mat, tint, [x, -0.3, z], [L / n + 0.05, hb + 0.3, thick], segYaw(p), 0.5);
    }
  },
  wire(mb, p) {
    use(mb, 'metalGrey', grey);
    const n = Math.max(2, Math.ceil(segLen(p) / 0.5));
    for (let i = 0; i < n; i++) {
      const [x, z] = along(p, i / n);
      const start = mb.n;
      mb.cyl([0, 0, 0], 0.015, 1.6, 3, 0.5, false);
      mb.transformFrom(start, M4.trs(x, 0.45 + 0.1 * Math.sin(i), z, 0.9 * i, 1.2, 0.3));
    }
  },
  tank(mb) {
    boxAt(mb, 'granite', white, [0, -0.3, 0], [3.6, 2.1, 7.2]);
    boxAt(mb, 'paintGreen', [70, 90, 60], [0, 1.8, 0], [3, 1, 6.2]);
    for (const x of [-1.4, 1.4]) boxAt(mb, 'rubber', [50, 50, 50], [x, 1.75, 0], [0.6, 0.8, 6.4]);
    use(mb, 'paintGreen', [70, 90, 60]);
    mb.cyl([0, 2.8, 0.4], [1.2, 1], 0.8, 10, 0.5, true);
    const start = mb.n;
    mb.cyl([0, 0, 0], 0.09, 4.2, 6, 0.5, true);
    mb.transformFrom(start, M4.trs(0, 3.25, 0.2, 0, -Math.PI / 2 + 0.08, 0));
    boxAt(mb, 'paintRed', [200, 40, 30], [1.51, 2.1, 0.4], [0.02, 0.4, 0.4]);
  },
  tent(mb, { size: [w, h, d] = [3, 2.2, 4], tint = white }) {
    use(mb, 'canvas', tint);
    const uv: UV[] = [
      [0, 0],
      [0, 1],
      [2, 1],
      [2, 0],
    ];
    quad2(
      mb,
      [
        [-w / 2, 0, -d / 2],
        [0, h, -d / 2],
        [0, h, d / 2],
        [-w / 2, 0, d / 2],
      ],
      [-h, w / 2, 0],
      uv,
    );
    quad2(
      mb,
      [
        [w / 2, 0, d / 2],
        [0, h, d / 2],
        [0, h, -d / 2],
        [w / 2, 0, -d / 2],
      ],
      [h, w / 2, 0],
      uv,
    );
    for (const s of [1, -1] as const)
      triF(
        mb,
        [
          [-w / 2, 0, d / 2],
          [w / 2, 0, d / 2],
          [0, h, d / 2],
        ],
        [0, 0, s],
        [
          [0, 0],
          [1, 0],
          [0.5, 1],
        ],
      );
  },
  pole(mb, { h = 8, flag = 'paintRed', flagTint = [200, 40, 30] }) {
    use(mb, 'metalGrey', [110, 110, 110]);
    mb.cyl([0, -0.2, 0], [0.07, 0.05], h + 0.2, 6, 0.5, true);
    use(mb, flag, flagTint);
    quad2(
      mb,
      [
        [0.05, h - 1.6, 0],
        [0.05, h - 0.2, 0],
        [2.1, h - 0.3, 0.2],
        [2.1, h - 1.5, 0.2],
      ],
      [0, 0, -1],
    );
  },
  sign(mb, { text = '', w = 3, hh = 0.6, y0 = 1.4, posts = true }) {
    if (posts)
      for (const s of [-1, 1]) boxAt(mb, 'metalGrey', grey, [s * 0.42 * w, -0.2, 0.05], [0.08, y0 + hh + 0.2, 0.08]);
    local(mb, 0, y0, 0, 0, () => {
      signQuad(mb, text, w, hh);
      use(mb, 'metalGrey', [80, 80, 80]);
      quadF(
        mb,
        [
          [w / 2, 0, 0.02],
          [w / 2, hh, 0.02],
          [-w / 2, hh, 0.02],
          [-w / 2, 0, 0.02],
        ],
        [0, 0, 1],
      );
    });
  },
  banner(mb, { text = '', w = 6, hh = 1, y0 }) {
    const y = y0 || 3;
    use(mb, 'metalGrey', grey);
    for (const s of [-1, 1]) mb.cyl([(s * w) / 2, -0.2, 0], 0.06, y + hh + 0.4, 5, 0.5, true);
    local(mb, 0, y, 0, 0, () => signQuad(mb, text, w, hh));
    local(mb, 0, y, 0.01, Math.PI, () => signQuad(mb, text, w, hh));
  },
  pear(mb) {
    use(mb, 'bark', [110, 100, 90]);
    mb.cyl([0, -0.4, 0], [0.75, 0.5], 4.2, 10, 0.4, false);
    for (let i = 0; i < 6; i++) branch(mb, i, [0.32, 0.08], 4.4, 0.65 + 0.25 * (i % 2), 1.05, 3.4 + 0.4 * (i % 3));
    crown(mb, 34, [2, 0.6], [5.5, 0.5], 3.2, [140, 150, 120]);
    for (let i = 0; i < 26; i++) {
      const [a, r] = [1.9 * i, 1.5 + 0.8 * (i % 4)];
      boxAt(
        mb,
        'paintRed',
        [210, 190, 80],
        [Math.cos(a) * r, 4.6 + 0.55 * (i % 5), Math.sin(a) * r],
        [0.14, 0.18, 0.14],
        a,
        1,
      );
    }
  },
  bigoak(mb, { dead }) {
    use(mb, 'bark', [90, 86, 80]);
    mb.cyl([0, -0.5, 0], [1.4, 0.9], 6, 12, 0.3, false);
    for (let i = 0; i < 7; i++) branch(mb, i, [0.5, 0.12], 7 + (i % 3), 0.75 + 0.3 * (i % 2), 0.9, 4.5 + 0.6 * (i % 3));
    if (!dead) crown(mb, 40, [3, 1], [8, 0.8], 4.5, [128, 140, 110]);
  },
  pier(mb, p) {
    const { w = 2.4, deckY = 0.6 } = p;
    const [L, yaw] = [segLen(p), segYaw(p)];
    const [mx, mz] = along(p, 0.5);
    boxAt(mb, 'wood', [128, 116, 100], [mx, deckY - 0.15, mz], [L, 0.15, w], yaw, 0.5);
    // Beams along both edges, and bollards to tie a boat to.
    for (const s of [-1, 1]) {
      const [bx, bz] = [mx - Math.sin(yaw) * s * 0.5 * w, mz + Math.cos(yaw) * s * 0.5 * w];
      boxAt(mb, 'logs', [96, 84, 72], [bx, deckY - 0.3, bz], [L, 0.42, 0.14], yaw, 0.5);
    }
    const stops = Math.max(2, Math.floor(L / 9));
    for (let i = 0; i <= stops; i++) {
      const [x, z] = along(p, 0.02 + (0.96 * i) / stops);
      const s = i % 2 ? 1 : -1;
      const [px, pz] = [x - Math.sin(yaw) * s * 0.4 * w, z + Math.cos(yaw) * s * 0.4 * w];
      boxAt(mb, 'metalGrey', [84, 78, 74], [px, deckY, pz], [0.2, 0.42, 0.2], yaw);
      boxAt(mb, 'metalGrey', [70, 64, 62], [px, deckY + 0.42, pz], [0.34, 0.1, 0.28], yaw);
    }
    const n = Math.max(1, Math.ceil(L / 3));
    for (let i = 0; i <= n; i++)
      for (const s of [-1, 1]) {
        const [x, z] = along(p, i / n);
        boxAt(
          mb,
          'logs',
          [100, 90, 80],
          [x - Math.sin(yaw) * s * 0.45 * w, -7, z + Math.cos(yaw) * s * 0.45 * w],
          [0.2, deckY + 7, 0.2],
        );
      }
  },
  hydrofoil(mb) {
    const w: Tint = [200, 196, 186];
    boxAt(mb, 'robotPaint', w, [0, 0, 0], [5, 2.2, 26], 0, 0.3);
    boxAt(mb, 'glass', [60, 70, 80], [0, 2.2, -2], [4.4, 1.6, 18], 0, 0.3);
    boxAt(mb, 'robotPaint', w, [0, 3.8, -2], [4.6, 0.2, 18.5], 0, 0.3);
    boxAt(mb, 'paintRed', [190, 40, 30], [0, 1.6, 0], [5.05, 0.2, 26.05], 0, 0.3);
    for (const z of [-9, 8]) boxAt(mb, 'rust', white, [0, -0.6, z], [6, 0.15, 1.2]);
    local(mb, 2.54, 2.6, -6, Math.PI / 2, () => signQuad(mb, '^РАКЕТА-77', 5, 0.7));
  },
  pylon(mb) {
    use(mb, 'metalGrey', [100, 104, 104]);
    for (const x of [-2, 2])
      for (const z of [-2, 2]) {
        const start = mb.n;
        mb.cyl([0, 0, 0], [0.12, 0.08], 26, 4, 0.5, false);
        mb.transformFrom(start, M4.trs(x, -0.3, z, Math.atan2(x, z), -0.07, 0));
      }
    for (const y of [18, 22, 25]) mb.box([0, y, 0], [12 - 0.6 * (y - 18), 0.25, 0.4]);
  },
  well(mb) {
    use(mb, 'logs');
    mb.cyl([0, -0.2, 0], 0.8, 1, 8, 0.5, false);
    use(mb, 'rubber', [30, 36, 40]);
    mb.cyl([0, 0.1, 0], 0.78, 0.02, 8, 0.5, true);
    for (const x of [-0.75, 0.75]) boxAt(mb, 'wood', [110, 90, 70], [x, 0, 0], [0.12, 2.1, 0.12]);
    boxAt(mb, 'logs', white, [0, 1.75, 0], [1.6, 0.18, 0.18]);
    use(mb, 'roofTin', [100, 110, 100]);
    for (const s of [-1, 1])
      quad2(
        mb,
        [
          [s * 0.9, 2, s * 0.7],
          [s * 0.9, 2.5, 0],
          [-s * 0.9, 2.5, 0],
          [-s * 0.9, 2, s * 0.7],
        ],
        [0, 1, s * 0.7],
      );
  },
  tower,
  shed(mb, { tint = [128, 112, 92] }) {
    boxAt(mb, 'wood', tint, [0, -0.2, 0], [4.2, 2.4, 3.2]);
    gable(mb, { half: [2.1, 1.6], h: 2.2, rise: 1, eaves: 0.3, roof: ['slate', white], wall: ['wood', tint] });
    boxAt(mb, 'wood', [90, 74, 58], [0.6, 0, -1.62], [1, 1.9, 0.06]);
  },
  arch(mb, { text = '', w = 9, h = 4.4, tint = white }) {
    for (const s of [-1, 1]) boxAt(mb, 'robotPaint', tint, [(s * w) / 2, -0.3, 0], [0.5, h + 0.3, 0.5]);
    boxAt(mb, 'robotPaint', tint, [0, h, 0], [w + 0.9, 0.9, 0.4]);
    local(mb, 0, h + 0.08, -0.21, 0, () => signQuad(mb, text, w, 0.72));
    local(mb, 0, h + 0.08, 0.21, Math.PI, () => signQuad(mb, text, w, 0.72));
  },
  car(mb, { tint = white }) {
    wheels(mb, 1.4, [-1.2, 1.2], 0.3);
    boxAt(mb, 'rust', tint, [0, 0.32, 0], [1.62, 0.56, 3.9]);
    boxAt(mb, 'glass', [56, 64, 70], [0, 0.88, 0.15], [1.4, 0.46, 1.9]);
    boxAt(mb, 'rust', tint, [0, 1.34, 0.15], [1.44, 0.07, 1.95]);
    for (const x of [-0.55, 0.55]) boxAt(mb, 'metalGrey', [190, 186, 170], [x, 0.58, -1.96], [0.24, 0.18, 0.06]);
    boxAt(mb, 'metalGrey', [150, 150, 150], [0, 0.34, -1.98], [1.6, 0.1, 0.1]);
  },
  bus(mb, { tint = white }) {
    wheels(mb, 2.2, [-3.1, 2.8], 0.46);
    boxAt(mb, 'paintRed', tint, [0, 0.5, 0], [2.5, 1.1, 9.8]);
    boxAt(mb, 'glass', [60, 70, 78], [0, 1.6, 0], [2.42, 0.86, 9.6]);
    boxAt(mb, 'paintRed', tint, [0, 2.46, 0], [2.5, 0.36, 9.8]);
    for (let z = -4; z <= 4; z += 2) boxAt(mb, 'paintRed', tint, [0, 1.6, z], [2.5, 0.9, 0.12]);
  },
  tram(mb, { tint = white }) {
    wheels(mb, 1.6, [-4, -2.4, 2.4, 4], 0.4);
    boxAt(mb, 'paintRed', tint, [0, 0.56, 0], [2.5, 1, 12.8]);
    boxAt(mb, 'paintRed', [210, 200, 176], [0, 1.56, 0], [2.5, 0.16, 12.8]);
    boxAt(mb, 'glass', [60, 68, 76], [0, 1.72, 0], [2.42, 0.9, 12.6]);
    for (let z = -6; z <= 6; z += 1.5) boxAt(mb, 'paintRed', [210, 200, 176], [0, 1.72, z], [2.5, 0.9, 0.14]);
    boxAt(mb, 'roofTin', white, [0, 2.62, 0], [2.4, 0.3, 12.4]);
    boxAt(mb, 'metalGrey', grey, [0, 2.92, -1], [0.06, 0.9, 0.06]);
    boxAt(mb, 'metalGrey', grey, [0, 3.8, -1], [1.4, 0.05, 0.05]);
  },
  tankwagon(mb) {
    wheels(mb, 1.8, [-4, -2.6, 2.6, 4], 0.45);
    boxAt(mb, 'rust', [100, 90, 84], [0, 0.8, 0], [2.4, 0.3, 10.8]);
    const start = mb.n;
    use(mb, 'rust', [118, 124, 130]);
    mb.cyl([0, -5, 0], 1.35, 10, 14, 0.4, true);
    mb.transformFrom(start, M4.trs(0, 2.4, 0, 0, Math.PI / 2, 0));
    use(mb, 'rust', [118, 124, 130]);
    mb.cyl([0, 3.6, 0], 0.5, 0.5, 10, 0.5, true);
  },
  boat(mb, { tint = [110, 130, 120] }) {
    boxAt(mb, 'wood', tint, [0, 0, 0.3], [1.5, 0.16, 3.8]);
    for (const s of [-1, 1]) boxAt(mb, 'wood', tint, [s * 0.74, 0, 0.3], [0.08, 0.62, 3.8], s * 0.04);
    boxAt(mb, 'wood', tint, [0, 0, 2.2], [1.5, 0.62, 0.08]);
    boxAt(mb, 'wood', tint, [0.36, 0, -2], [0.08, 0.66, 1.1], 0.72);
    boxAt(mb, 'wood', tint, [-0.36, 0, -2], [0.08, 0.66, 1.1], -0.72);
    for (const z of [-0.8, 0.9]) boxAt(mb, 'wood', [150, 130, 96], [0, 0.36, z], [1.4, 0.06, 0.3]);
  },
  crates(mb) {
    const w: Tint = [140, 120, 90];
    boxAt(mb, 'wood', w, [-0.45, 0, 0], [0.9, 0.66, 0.9], 0.04, 1);
    boxAt(mb, 'wood', [126, 106, 80], [0.5, 0, 0.1], [0.8, 0.58, 0.8], -0.12, 1);
    boxAt(mb, 'wood', [150, 130, 100], [-0.1, 0.66, 0.02], [0.8, 0.6, 0.8], 0.3, 1);
  },
  barrel(mb, { tint = [130, 90, 70] }) {
    use(mb, 'rust', tint);
    mb.cyl([0, 0, 0], 0.3, 0.9, 12, 1, true);
    use(mb, 'metalGrey', grey);
    for (const y of [0.28, 0.6]) mb.cyl([0, y, 0], 0.315, 0.04, 12, 1, false);
  },
  sandbags(mb, p) {
    const [L, yaw] = [segLen(p), segYaw(p)];
    const [x, z] = along(p, 0.5);
    boxAt(mb, 'sandbag', white, [x, -0.1, z], [L, 0.66, 0.7], yaw, 0.6);
    boxAt(mb, 'sandbag', white, [x, 0.56, z], [L * 0.94, 0.46, 0.5], yaw, 0.6);
  },
  concrete(mb) {
    boxAt(mb, 'concrete', white, [0, -0.1, 0], [3, 1.1, 0.44]);
    boxAt(mb, 'paintRed', [190, 60, 44], [0, 0.66, -0.23], [2.6, 0.16, 0.02]);
  },
  table(mb) {
    boxAt(mb, 'wood', [130, 106, 78], [0, 0.7, 0], [1.8, 0.07, 0.9]);
    for (const x of [-0.7, 0.7]) boxAt(mb, 'wood', pole, [x, 0, 0], [0.12, 0.7, 0.6]);
    boxAt(mb, 'cloth', [210, 206, 190], [0.3, 0.77, 0.1], [0.3, 0.02, 0.2], 0.4);
  },
  bench(mb) {
    for (const x of [-0.7, 0.7]) boxAt(mb, 'concrete', white, [x, 0, 0], [0.12, 0.42, 0.4]);
    for (const z of [-0.14, 0.02, 0.18]) boxAt(mb, 'wood', [96, 128, 104], [0, 0.42, z], [1.8, 0.05, 0.12]);
    boxAt(mb, 'wood', [96, 128, 104], [0, 0.7, 0.27], [1.8, 0.2, 0.04]);
    for (const x of [-0.7, 0.7]) boxAt(mb, 'metalGrey', grey, [x, 0.42, 0.26], [0.05, 0.5, 0.05]);
  },
  statue(mb) {
    boxAt(mb, 'granite', white, [0, -0.3, 0], [2.2, 0.7, 2.2]);
    boxAt(mb, 'granite', white, [0, 0.4, 0], [1.4, 2.2, 1.4]);
    use(mb, 'paintGreen', [110, 130, 116]);
    mb.cyl([-0.16, 2.6, 0], [0.13, 0.15], 1, 8, 0.5, true);
    mb.cyl([0.16, 2.6, 0.06], [0.13, 0.15], 1, 8, 0.5, true);
    mb.cyl([0, 3.5, 0], [0.32, 0.36], 0.9, 10, 0.5, true);
    mb.cyl([0, 4.42, 0], 0.1, 0.14, 8, 0.5, false);
    mb.cyl([0, 4.52, 0], [0.16, 0.15], 0.3, 10, 0.5, true);
    const start = mb.n;
    mb.cyl([0, 0, 0], [0.1, 0.07], 1.1, 8, 0.5, true);
    mb.transformFrom(start, M4.trs(0.36, 4.2, 0, 0, -0.9, -0.5));
    mb.cyl([-0.42, 3.5, 0], [0.08, 0.1], 0.8, 8, 0.5, true);
  },
  dovecote(mb) {
    for (const x of [-0.8, 0.8]) for (const z of [-0.8, 0.8]) boxAt(mb, 'wood', pole, [x, -0.2, z], [0.14, 2.4, 0.14]);
    boxAt(mb, 'wood', [90, 130, 150], [0, 2.1, 0], [2, 1.4, 2]);
    local(mb, 0, 0, 0, 0, () =>
      gable(mb, {
        half: [1, 1],
        h: 3.5,
        rise: 0.8,
        eaves: 0.2,
        roof: ['roofTin', white],
        wall: ['wood', [90, 130, 150]],
      }),
    );
    for (let i = 0; i < 3; i++) boxAt(mb, 'rubber', [30, 28, 26], [-0.6 + 0.6 * i, 2.7, -1.01], [0.3, 0.34, 0.02]);
    for (let i = 0; i < 4; i++)
      boxAt(
        mb,
        'feather',
        [230, 230, 236],
        [-0.7 + 0.5 * i, 4.3 - Math.abs(i - 1.5) * 0.02, -0.2 + 0.1 * i],
        [0.12, 0.14, 0.26],
        i,
      );
  },
  grave(mb, { tint = white }) {
    boxAt(mb, 'debris', [120, 110, 90], [0, -0.1, 0.4], [0.8, 0.24, 1.7]);
    boxAt(mb, 'granite', tint, [0, 0, -0.55], [0.7, 0.95, 0.14]);
    boxAt(mb, 'paintRed', [150, 110, 90], [0.1, 0.14, 0.1], [0.2, 0.16, 0.2], 0.5);
  },
  stove(mb) {
    boxAt(mb, 'brickRed', white, [0, -0.1, 0], [1.1, 0.9, 1.1]);
    boxAt(mb, 'metalGrey', [60, 58, 56], [0, 0.8, 0], [0.9, 0.04, 0.9]);
    use(mb, 'metalGrey', [70, 66, 64]);
    mb.cyl([0.1, 0.84, 0], [0.24, 0.28], 0.3, 10, 0.5, false);
    boxAt(mb, 'brickRed', white, [0.36, 0.8, 0.36], [0.3, 1.3, 0.3]);
    use(mb, 'glow', [255, 130, 40]);
    mb.box([0, 0.2, -0.56], [0.4, 0.22, 0.02]);
  },
  swing(mb) {
    use(mb, 'metalGrey', [170, 90, 70]);
    mb.cyl([0, 0, 0], 0.07, 0.5, 6);
    const start = mb.n;
    boxAt(mb, 'wood', [180, 90, 70], [0, 0, 0], [3, 0.07, 0.24]);
    mb.transformFrom(start, M4.trs(0, 0.5, 0, 0, 0, 0.14));
  },
  gatehouse(mb, { tint = [80, 130, 140] }) {
    boxAt(mb, 'wood', tint, [0, -0.2, 0], [2.2, 1.2, 2.2]);
    boxAt(mb, 'glass', [70, 80, 88], [0, 1, 0], [2.1, 1, 2.1]);
    boxAt(mb, 'wood', tint, [0, 2, 0], [2.3, 0.4, 2.3]);
    boxAt(mb, 'roofTin', white, [0, 2.4, 0], [2.7, 0.12, 2.7]);
    boxAt(mb, 'paintRed', [200, 60, 46], [-3.6, 0.9, -0.6], [5, 0.12, 0.1]);
  },
  reels(mb) {
    for (const x of [-0.7, 0.7]) {
      const start = mb.n;
      use(mb, 'wood', [140, 120, 90]);
      mb.cyl([0, -0.06, 0], 1, 0.12, 14, 0.5, true);
      mb.transformFrom(start, M4.trs(x, 1, 0, 0, 0, Math.PI / 2));
    }
    const start = mb.n;
    use(mb, 'rubber', [50, 48, 46]);
    mb.cyl([0, -0.7, 0], 0.6, 1.4, 12, 0.5, false);
    mb.transformFrom(start, M4.trs(0, 1, 0, 0, 0, Math.PI / 2));
  },
  lamp(mb) {
    use(mb, 'metalGrey', [96, 100, 96]);
    mb.cyl([0, -0.3, 0], [0.09, 0.06], 5.8, 6, 0.5, false);
    mb.box([0, 5.4, -0.5], [0.06, 0.06, 1.1]);
    boxAt(mb, 'metalGrey', grey, [0, 5.3, -1], [0.24, 0.12, 0.5]);
    use(mb, 'glow', [255, 206, 130]);
    mb.box([0, 5.26, -1], [0.18, 0.04, 0.4]);
  },
  mast(mb, { h = 46 }) {
    for (let k = 0; k < 12; k++) {
      use(mb, 'paintRed', k % 2 ? [206, 60, 44] : [214, 210, 200]);
      const [w, next] = [1.5 * (1 - k / 13), 1.5 * (1 - (k + 1) / 13)];
      const [y, high] = [(k * h) / 12, h / 12];
      for (const x of [-1, 1])
        for (const z of [-1, 1]) {
          const start = mb.n;
          mb.cyl([0, 0, 0], [0.08, 0.07], Math.hypot(high, w - next), 4, 0.5, false);
          mb.transformFrom(start, M4.trs(x * w, y, z * w, 0, (-z * (w - next)) / high, (x * (w - next)) / high));
        }
      for (const s of [-1, 1]) {
        mb.box([0, y, s * w], [2 * w, 0.07, 0.07]);
        mb.box([s * w, y, 0], [0.07, 0.07, 2 * w]);
      }
    }
    use(mb, 'glow', [255, 50, 40]);
    mb.box([0, h, 0], [0.4, 0.4, 0.4]);
  },
  /** Bulbs on a wire that hangs through between two posts. */
  garland(mb, p) {
    const L = segLen(p);
    const n = Math.ceil(L / 1.1);
    const sag = (t: number) => (p.h ?? 4) - 4 * t * (1 - t) * Math.min(1.2, L / 14);
    for (let i = 0; i <= n; i++) {
      const t = i / n;
      const [x, z] = along(p, t);
      const y = sag(t);
      const tint = (
        [
          [255, 214, 130],
          [255, 120, 80],
          [130, 220, 150],
          [130, 180, 255],
        ] as const
      )[i % 4]!;
      boxAt(mb, 'glow', tint, [x, y - 0.12, z], [0.1, 0.13, 0.1]);
      boxAt(mb, 'rubber', [40, 40, 40], [x, y, z], [0.05, 0.05, 0.05]);
      if (i === n) break;
      const next = (i + 1) / n;
      const [nx, nz] = along(p, next);
      const ny = sag(next);
      use(mb, 'rubber', [30, 30, 30]);
      quad2(
        mb,
        [
          [x, y, z],
          [x, y + 0.022, z],
          [nx, ny + 0.022, nz],
          [nx, ny, nz],
        ],
        [nz - z, 0, x - nx],
      );
    }
    for (const t of [0, 1]) {
      const [x, z] = along(p, t);
      boxAt(mb, 'wood', pole, [x, -0.2, z], [0.12, (p.h ?? 4) + 0.3, 0.12]);
    }
  },
  heap(mb, { x, z }) {
    use(mb, 'debris', [132, 122, 108]);
    mb.cyl([0, -0.3, 0], [3.1, 1.1], 1.7, 11, 0.5, false);
    mb.cyl([0.3, 1.4, 0.2], [1.15, 0.2], 0.7, 9, 0.5, true);
    const things = ['rust', 'wood', 'paintRed', 'metalGrey', 'plasterWhite', 'paintGreen'] as const;
    for (let i = 0; i < 22; i++) {
      const [a, b] = [hash2(i, Math.round(x), 5) * 6.28, hash2(i, Math.round(z), 6)];
      const away = 0.5 + 2.5 * b;
      const size = 0.2 + 0.5 * hash2(i, 3, 7);
      const high = Math.max(0, 1.9 - away * 0.72);
      const tint: Tint = [90 + 90 * b, 80 + 70 * hash2(i, 8, 8), 70 + 60 * hash2(i, 9, 9)];
      const name = things[i % things.length]!;
      boxAt(
        mb,
        name,
        tint,
        [Math.cos(a) * away, high - 0.1, Math.sin(a) * away],
        [size, size * 0.6, size * 1.4],
        a * 3,
      );
    }
    // Whoever lives here has hung something out.
    boxAt(mb, 'wood', pole, [0.2, 1.6, 0.2], [0.06, 1.5, 0.06]);
    boxAt(mb, 'cloth', [170, 90 + 60 * hash2(Math.round(x), 1, 2), 70], [0.45, 2.6, 0.2], [0.5, 0.4, 0.02]);
  },
  silo(mb, { h = 27 }) {
    use(mb, 'concrete', [150, 146, 136]);
    mb.cyl([0, -1, 0], 2.7, h + 1, 16, 0.25, false);
    use(mb, 'roofTin', [110, 104, 98]);
    mb.cyl([0, h, 0], [2.85, 0.5], 1.6, 16, 0.25, true);
    for (let y = 4; y < h; y += 5.5) {
      use(mb, 'rust', [110, 84, 66]);
      mb.cyl([0, y, 0], 2.76, 0.16, 16, 0.25, false);
    }
  },
  chimney(mb, { h = 42 }) {
    use(mb, 'brickRed');
    mb.cyl([0, -1, 0], [2.6, 1.6], h + 1, 16, 0.25, false);
    use(mb, 'paintRed', [200, 70, 50]);
    mb.cyl([0, h - 5, 0], [1.76, 1.7], 2, 16, 0.25, false);
    use(mb, 'rubber', [24, 22, 20]);
    mb.cyl([0, h - 0.05, 0], 1.5, 0.02, 16, 0.25, true);
  },
};

/** Builds a piece in its own frame, then puts it into the world. */
export function buildPieceMesh(mb: MeshBuilder, piece: Piece, ground: number): void {
  const build = builders[piece.kind];
  if (!build) return;
  const start = mb.n;
  build(mb, piece);
  mb.transformFrom(start, M4.trs(piece.x, piece.y ?? ground, piece.z, piece.x2 === undefined ? -(piece.yaw ?? 0) : 0));
  mb.setTint(...white);
}
