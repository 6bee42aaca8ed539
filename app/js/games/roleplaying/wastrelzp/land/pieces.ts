/*
 * Holds what is placed by hand at each site and works out how much ground a piece takes.
 * sitePieces gives every entry of yards a fresh Yard; its put, line and many turn places in the
 * site's own frame into world places and collect the pieces in order. Apart from that, pieceBox
 * gives any piece a box or a circle from the tables of sizes, and footprint turns it into an
 * outline for pieces that stop a body. A kind is only a string, so a new one needs its entries in
 * those tables.
 */
import { type Point, type Poly, polyArea } from '../rules/core.ts';
import { type Site, siteOf, siteToWorld } from './sites.ts';

/**
 * Red, green and blue.
 */
export type Tint = readonly [number, number, number];

/** Something placed by hand: its kind names who builds it. */
export interface Piece {
  kind: string;
  x: number;
  z: number;
  /**
   * Optional height of the base, which pieceBox and footprint do not look at.
   */
  y?: number;
  yaw?: number;
  /**
   * With z2 the far end of a piece that runs between two points; when left out, pieceBox takes it
   * to be the near end.
   */
  x2?: number;
  z2?: number;
  /**
   * Takes the place of the usual height for segments, round pieces and towers; other kinds keep
   * the height of their table.
   */
  h?: number;
  w?: number;
  d?: number;
  hh?: number;
  y0?: number;
  /**
   * Width, height and depth, in that order, while the sizes table puts the height last. In
   * pieceBox only a tent reads it.
   */
  size?: [number, number, number];
  thick?: number;
  deckY?: number;
  tint?: Tint;
  mat?: string;
  goods?: Tint[];
  flag?: string;
  flagTint?: Tint;
  dead?: boolean;
  /**
   * Only an explicit false makes a sign passable; left out, the sign is solid.
   */
  posts?: boolean;
  text?: string;
  sign?: string;
  /**
   * Gives a piece's footprint the mark that the kinds in BUILDING have anyway.
   */
  clears?: boolean;
}

const always = () => true;
/** Which kinds stop a body, and when. */
export const PIECE_SOLID: Readonly<Record<string, (piece: Piece) => boolean>> = {
  stall: always,
  kiosk: always,
  busstop: always,
  fence: always,
  picket: always,
  palisade: always,
  ruinwall: always,
  tank: always,
  tent: always,
  pole: always,
  pear: always,
  bigoak: always,
  hydrofoil: always,
  pylon: always,
  well: always,
  tower: always,
  shed: always,
  car: always,
  crates: always,
  barrel: always,
  sandbags: always,
  tram: always,
  table: always,
  bench: always,
  mast: always,
  statue: always,
  bus: always,
  dovecote: always,
  grave: always,
  stove: always,
  concrete: always,
  swing: always,
  gatehouse: always,
  lamp: always,
  chimney: always,
  silo: always,
  heap: always,
  reels: always,
  boat: always,
  tankwagon: always,
  // Passable throughout, so a gate can span a road without closing it.
  arch: () => false,
  sign: ({ posts }) => posts !== false,
};
/**
 * Kinds whose footprint has clears set without the piece asking for it.
 */
export const BUILDING: ReadonlySet<string> = new Set([
  'kiosk',
  'shed',
  'tower',
  'tram',
  'bus',
  'gatehouse',
  'hydrofoil',
  'tankwagon',
]);

/**
 * A round piece has r, with both sides and the turn at 0; the others have sides and no r.
 */
interface PieceBox {
  cx: number;
  cz: number;
  sx: number;
  sz: number;
  yaw: number;
  r?: number;
  h: number;
}
/**
 * Kinds measured from end to end. Garland and path are also laid with line but are not here;
 * having no entry in PIECE_SOLID, they get no footprint.
 */
const segments = new Set(['fence', 'picket', 'palisade', 'ruinwall', 'wire', 'pier', 'sandbags']);

/** Width, depth and height of what stands on one point. */
const sizes: Readonly<Record<string, readonly [number, number, number]>> = {
  stall: [2.8, 1.4, 2.4],
  kiosk: [2.6, 2.2, 2.7],
  busstop: [3, 1.4, 2.6],
  tank: [3.6, 7.2, 3.6],
  hydrofoil: [5, 26, 4],
  well: [1.7, 1.7, 1],
  shed: [4.4, 3.4, 2.6],
  car: [1.7, 4, 1.45],
  crates: [1.9, 1.2, 1.3],
  tram: [2.5, 13, 3.2],
  bus: [2.5, 10, 3],
  table: [1.8, 0.9, 0.8],
  bench: [1.8, 0.5, 0.48],
  statue: [2.2, 2.2, 6],
  dovecote: [2, 2, 4],
  grave: [0.9, 1.8, 1],
  stove: [1.2, 1.2, 1.6],
  concrete: [3, 0.5, 1.2],
  swing: [3, 0.8, 0.6],
  gatehouse: [2.4, 2.4, 2.8],
  reels: [2.4, 1.6, 2.2],
  boat: [1.7, 5, 0.9],
  tankwagon: [2.8, 11, 3.8],
  tower: [4, 4, 6],
  sign: [2.8, 0.3, 2],
};
/**
 * Radius, then usual height, for pieces that look the same from all sides to a body walking into
 * them.
 */
const radii: Readonly<Record<string, readonly [number, number]>> = {
  pole: [0.12, 8],
  pear: [0.75, 5],
  bigoak: [1.4, 8],
  pylon: [2.4, 3],
  barrel: [0.35, 0.95],
  mast: [1.6, 40],
  lamp: [0.12, 6],
  chimney: [2.6, 42],
  silo: [2.7, 27],
  heap: [2.7, 2],
};

/**
 * The tests run from special to general: segments, round pieces, tents, then the table. Only the
 * plan and height come out; the base height is left to the caller.
 */
export function pieceBox(piece: Piece): PieceBox {
  const { kind, x, z, x2 = x, z2 = z, yaw = 0, size, thick, h } = piece;
  if (segments.has(kind)) {
    const L = Math.hypot(x2 - x, z2 - z);
    // The piece's own thickness goes first, then that of its kind; fence, picket, wire and pier
    // share 0.12.
    const deep = thick ?? (kind === 'sandbags' ? 0.7 : kind === 'palisade' ? 0.34 : kind === 'ruinwall' ? 0.5 : 0.12);
    // Fence, wire and pier are not listed and so are 2 m high, unless the piece has its own h.
    const usual = { picket: 1.2, palisade: 3.6, ruinwall: 1.8, sandbags: 1.1 }[kind] ?? 2;
    // The box sits midway and turns along the line, whatever yaw the piece has. From 0,0 to 6,8 it
    // is 10 long, with its middle at 3,4.
    return { cx: (x + x2) / 2, cz: (z + z2) / 2, sx: L, sz: deep, yaw: Math.atan2(z2 - z, x2 - x), h: h ?? usual };
  }
  const round = radii[kind];
  if (round) return { cx: x, cz: z, sx: 0, sz: 0, yaw: 0, r: round[0], h: h ?? round[1] };
  if (kind === 'tent') return { cx: x, cz: z, sx: size?.[0] ?? 3, sz: size?.[2] ?? 4, yaw, h: size?.[1] ?? 2.2 };
  // An unlisted kind counts as a cube of 1 m.
  const [sx, sz, high] = sizes[kind] ?? [1, 1, 1];
  // A sign takes its width from w, or 3, and a tower its height from h, or 8, instead of the
  // table's numbers.
  return { cx: x, cz: z, sx: kind === 'sign' ? (piece.w ?? 3) : sx, sz, yaw, h: kind === 'tower' ? (h ?? 8) : high };
}

/**
 * The circle of radius r holds the whole piece, so it serves as a quick first test. Without poly
 * the circle is the exact shape.
 */
export interface Footprint {
  cx: number;
  cz: number;
  r: number;
  clears: boolean;
  poly?: Poly;
}

/** The ground that a solid piece takes. */
export function footprint(piece: Piece): Footprint | null {
  // A kind missing from the table counts as passable, just like one whose test says no, so callers
  // must be ready for null.
  if (!PIECE_SOLID[piece.kind]?.(piece)) return null;
  const b = pieceBox(piece);
  const clears = BUILDING.has(piece.kind) || !!piece.clears;
  if (b.r) return { cx: piece.x, cz: piece.z, r: b.r, clears };
  // Half sides, because the corners are turned about the middle before they are moved into place.
  const [c, s, hx, hz] = [Math.cos(b.yaw), Math.sin(b.yaw), b.sx / 2, b.sz / 2];
  const poly = (
    [
      [-hx, -hz],
      [hx, -hz],
      [hx, hz],
      [-hx, hz],
    ] as const
  ).map(([x, z]): Point => [b.cx + x * c - z * s, b.cz + x * s + z * c]);
  // The corners are put in one winding, with an area that is not negative, so that readers can
  // rely on which side is inside. The radius is half the diagonal: a bus of 2.5 by 10 gets about
  // 5.15.
  return { cx: b.cx, cz: b.cz, poly: polyArea(poly) < 0 ? poly.reverse() : poly, r: Math.hypot(hx, hz), clears };
}

/**
 * Kind and place are left out, so the extras cannot overwrite what put and line work out.
 */
type More = Omit<Partial<Piece>, 'kind' | 'x' | 'z'>;

/** Places pieces in a site's own frame. */
class Yard {
  /**
   * In the order of the calls; each of the methods below returns the yard, so calls can be
   * chained.
   */
  readonly pieces: Piece[] = [];
  private readonly site: Site;
  constructor(id: string) {
    this.site = siteOf(id);
  }
  put(kind: string, lx: number, lz: number, yaw = 0, more: More = {}): this {
    const [x, z] = siteToWorld(this.site, lx, lz);
    // The turn is given relative to the site. The extras are spread last, so a yaw among them
    // would replace the sum and count in the world's frame.
    this.pieces.push({ kind, x, z, yaw: yaw + this.site.yaw, ...more });
    return this;
  }
  /** From place to place; a gap between two lists stays open. */
  line(kind: string, places: readonly Point[], more: More = {}): this {
    // Each pair of neighbours makes one piece, so four places give three pieces and a single place
    // gives none.
    for (let i = 1; i < places.length; i++) {
      const [x, z] = siteToWorld(this.site, ...places[i - 1]!);
      const [x2, z2] = siteToWorld(this.site, ...places[i]!);
      this.pieces.push({ kind, x, z, x2, z2, ...more });
    }
    return this;
  }
  many(kind: string, places: readonly (readonly [number, number, number?])[], more: More = {}): this {
    // A missing turn counts as 0. The extras are spread into each piece, but an array among them,
    // such as a tint, is one object shared by all, so changing it in one piece changes the rest.
    for (const [lx, lz, yaw = 0] of places) this.put(kind, lx, lz, yaw, more);
    return this;
  }
}

const red: Tint = [190, 60, 44];
const blue: Tint = [70, 110, 160];
const green: Tint = [84, 130, 84];
const ochre: Tint = [200, 160, 80];
/**
 * A quarter turn in radians.
 */
const q = Math.PI / 2;

/**
 * The keys are site ids, which the Yard constructor looks up with siteOf. Places are in metres
 * from the site's own middle and turn with it.
 */
const yards: Readonly<Record<string, (yard: Yard) => void>> = {
  // The paths meet at shared places, 2,-14 and 2,30, so that the walks join without a gap.
  vozn: (yard) =>
    yard
      .line(
        'garland',
        [
          [-3, 22],
          [14, 30],
          [-2, 34],
        ],
        { h: 3.6 },
      )
      .line(
        'path',
        [
          [2, -40],
          [2, -14],
          [6, 6],
          [2, 30],
          [-20, 46],
        ],
        { w: 2.6 },
      )
      .line(
        'path',
        [
          [-46, -16],
          [-20, -12],
          [2, -14],
          [44, -12],
        ],
        { w: 2 },
      )
      .line(
        'path',
        [
          [2, 30],
          [20, 50],
        ],
        { w: 2 },
      )
      .line(
        'path',
        [
          [2, 30],
          [2, 84],
        ],
        { w: 4, mat: 'asphalt' },
      )
      .put('kiosk', 26, -22, -0.4, { sign: 'СОКИ-ВОДЫ', tint: blue })
      .put('stall', -26, -18, 0.5, { sign: 'У ТАМАРЫ', tint: red })
      .put('well', 6, 6)
      .put('dovecote', -34, 28, 0.3)
      .many('bench', [
        [-46, -20, q],
        [-46, 8, q],
        [46, -12, -q],
        [12, 20],
        [0, 20],
      ])
      .put('table', 6, 24, 0.1)
      .put('swing', 24, 22, 0.4)
      .put('car', 38, 34, 0.2, { tint: [150, 160, 120] })
      .put('car', -38, 46, 1.4, { tint: [170, 90, 60] })
      .many('lamp', [
        [-20, -36],
        [24, -38],
        [-42, 40],
        [42, 20],
      ])
      .put('stove', 12, 38, 0.2)
      .put('crates', -18, -34, 0.2)
      .many('barrel', [
        [-16, -32],
        [31, -24],
        [10, 40],
      ])
      .line('picket', [
        [-44, 16],
        [-44, 36],
        [-20, 38],
      ])
      .line('picket', [
        [34, -20],
        [44, -20],
      ])
      .put('sign', -12, -40, 0, { text: 'ВХОД. ВЫХОД ТАМ ЖЕ', w: 3, hh: 0.5, y0: 1.4 })
      .put('banner', 0, 74, 0, { text: 'ВОЗНЕСЕНКА ЖДЁТ ГОСТЕЙ. С ЧЕМ?', w: 8, hh: 0.9, y0: 3.6 }),
  // Two fence runs leave a gate between x -6 and 6 at z 44, with the gatehouse just inside it. The
  // second run ends where the first begins, which closes the rest.
  komend: (yard) =>
    yard
      .line(
        'fence',
        [
          [-50, -46],
          [-50, 44],
          [-6, 44],
        ],
        { h: 2.4, mat: 'concrete', tint: [150, 150, 144] },
      )
      .line(
        'fence',
        [
          [6, 44],
          [52, 44],
          [52, -46],
          [-50, -46],
        ],
        { h: 2.4, mat: 'concrete', tint: [150, 150, 144] },
      )
      .put('gatehouse', 10, 40)
      .put('pole', -12, -16, 0, { h: 10, flag: 'cloth', flagTint: [60, 120, 130] })
      .many('concrete', [
        [-10, 54, 0.1],
        [9, 58, -0.2],
      ])
      .line('sandbags', [
        [-8, 36],
        [-3, 36],
      ])
      .line('sandbags', [
        [14, 34],
        [20, 34],
      ])
      .many(
        'tent',
        [
          [-22, 22, q],
          [-22, 30, q],
        ],
        { tint: [120, 128, 96], size: [3.4, 2.3, 5] },
      )
      .put('bus', 26, 30, 0.1, { tint: [120, 140, 120] })
      .many('lamp', [
        [-30, -14],
        [30, -14],
        [8, 30],
      ])
      .many('bench', [
        [-6, -20],
        [6, -20],
      ])
      .put('tower', -44, 38, 0, { h: 6 })
      .put('sign', -14, 47.5, Math.PI, { text: 'КОМЕНДАТУРА. ПРИЁМ ПО ОЧЕРЕДИ', w: 5, hh: 0.6, y0: 1.6 }),
  // One site furnishes both ends of the bridge, so the second arch lies 234 m away along x in the
  // same frame. Arches are passable, and the two rows of sandbags leave 16 m between them.
  most: (yard) =>
    yard
      .put('arch', 2, 2, q, { text: 'КОМЕНДАТУРА. ПРОЕЗД 5', w: 9, h: 4.2, tint: [60, 120, 130] })
      .put('arch', -232, 18, q, { text: 'СЕЧЬ. ПРОХОД ТОЖЕ 5', w: 8, h: 4.2, tint: [170, 60, 50] })
      .line('sandbags', [
        [4, 10],
        [10, 10],
      ])
      .line('sandbags', [
        [4, -6],
        [10, -6],
      ])
      .many('lamp', [
        [12, 9],
        [12, -5],
      ])
      .put('table', 9, -9, q)
      .many('barrel', [
        [7, -11],
        [8, 12],
      ])
      .put('sign', 20, 12, q, { text: 'МОСТ ОДИН, ВОРОТ ДВОЕ', w: 4, hh: 0.5, y0: 1.5 }),
  sich: (yard) => {
    // Twenty-four steps of 15 degrees on an oval of 66 by 62, starting at 0,-62. The twenty-fifth
    // point repeats the first, so the last run closes the ring.
    const ring = Array.from({ length: 25 }, (_, i): Point => {
      const a = (i / 24) * 2 * Math.PI - q;
      return [Math.cos(a) * 66, Math.sin(a) * 62];
    });
    // Leaving out point 6 opens a gate of about 32 m towards positive x. Points 12 and 13 lie in
    // different runs, which leaves a second gap of about 17 m near 0,62.
    yard.line('palisade', ring.slice(0, 6)).line('palisade', ring.slice(7, 13)).line('palisade', ring.slice(13));
    yard.line(
      'garland',
      [
        [4, 12],
        [24, 14],
        [24, 26],
      ],
      { h: 3.4 },
    );
    yard
      .many(
        'tower',
        [
          [58, 22],
          [-58, 22],
        ],
        { h: 6 },
      )
      .put('pole', 0, 2, 0, { h: 11, flag: 'cloth', flagTint: [170, 44, 60] })
      .put('stove', 14, 14, 0.3)
      .many('table', [
        [8, 18],
        [20, 20, 0.4],
      ])
      .many('bench', [
        [8, 16.8],
        [8, 19.2],
        [20, 21.4, 0.4],
      ])
      .put('well', -14, 8)
      .many(
        'tent',
        [
          [24, 36, 0.4],
          [34, 30, 0.8],
        ],
        { tint: [190, 180, 150], size: [4, 2.6, 5] },
      )
      .many('barrel', [
        [33, -10],
        [34, -11],
        [-32, 8],
      ])
      .put('crates', -30, 10, 0.2)
      .many('boat', [
        [66, -44, 0.4],
        [72, -40, 0.6],
      ])
      .put('sign', 70, -20, q, { text: 'ЗАХОДИ. ВЫЙДЕШЬ ЛИ, ТВОЁ ДЕЛО', w: 5, hh: 0.5, y0: 1.6 });
  },
  dub: (yard) =>
    yard
      .put('bigoak', 0, 0)
      .many('bench', [
        [4, 3, 0.6],
        [-5, 2, -0.8],
      ])
      .put('table', 5, 6, 0.2),
  coop: (yard) => {
    const signs = ['КАВУНЫ', 'СЕМЕЧКИ', 'ГВОЗДИ', 'СНЫ НЕДОРОГО', 'ОБУВЬ ЛЕВАЯ', 'ОБУВЬ ПРАВАЯ', 'РЫБА', 'ТКАНИ'];
    // Two rows of four, 15 m apart along x and 18 across, the second turned half round; the
    // colours repeat by column. Sign 5, at index 4, stands at -30,18. A ninth sign would land on
    // that same place, so more signs need a wider grid.
    for (const [i, text] of signs.entries())
      yard.put('stall', -30 + (i % 4) * 15, i < 4 ? 0 : 18, i < 4 ? 0 : Math.PI, {
        sign: text,
        tint: [red, blue, green, ochre][i % 4]!,
      });
    // The garlands hang over the aisle, between the rows of stalls at z 0 and 18.
    for (const z of [4, 14])
      yard.line(
        'garland',
        [
          [-36, z],
          [-12, z],
          [12, z],
        ],
        { h: 4.2 },
      );
    yard
      .many('kiosk', [[-40, 44, 0.2]], { sign: 'ОБМЕН', tint: green })
      .put('kiosk', 34, 46, -0.2, { sign: 'ПИРОЖКИ', tint: ochre })
      .many('lamp', [
        [-36, 10],
        [0, 9],
        [36, 10],
      ])
      .many('crates', [
        [-22, -26],
        [10, -28],
        [38, 2, 0.3],
      ])
      .many('barrel', [
        [24, -28],
        [25, -27],
        [-8, 30],
      ])
      .many(
        'car',
        [
          [-20, 58, 1.3],
          [12, 60, 1.8],
        ],
        { tint: [130, 130, 150] },
      )
      .put('arch', 0, 74, 0, { text: 'КООПЕРАТИВ «ЗАРЯ». ДАВАЙТЕ ДОГОВОРИМСЯ', w: 14, h: 5, tint: [200, 120, 50] });
  },
  // The fence stays open between x -10 and 8, where the two runs end at z 22.
  ges: (yard) =>
    yard
      .many('pylon', [
        [-44, 34],
        [50, 38],
      ])
      .line(
        'fence',
        [
          [-44, 10],
          [-44, 20],
          [-10, 22],
        ],
        { h: 2.2, mat: 'corrugated', tint: [130, 140, 130] },
      )
      .line(
        'fence',
        [
          [8, 22],
          [52, 20],
          [52, 0],
        ],
        { h: 2.2, mat: 'corrugated', tint: [130, 140, 130] },
      )
      .many('reels', [
        [30, 10, 0.4],
        [36, 14, 1.2],
      ])
      .many('lamp', [
        [-14, -4],
        [24, -4],
      ])
      .put('statue', -26, 4, 0)
      .put('banner', 0, 26, Math.PI, { text: 'ПЛАН НА ВЧЕРА ВЫПОЛНЕН. СПАСИБО, ЧТО СПРОСИЛИ', w: 12, hh: 1, y0: 3.4 }),
  // The first pier ends at x -209, and the hydrofoil, 5 m wide about x -214, lies some 2.5 m
  // beyond it. Piers are not in PIECE_SOLID, so they yield no footprint; their walking height is
  // in deckY.
  port: (yard) =>
    yard
      .put('hydrofoil', -214, 6, 0.05, { y: 0.1 })
      .line(
        'pier',
        [
          [-118, -10],
          [-209, -8],
        ],
        { w: 3.4, deckY: 1.9, y: 0 },
      )
      .line(
        'pier',
        [
          [-116, 40],
          [-176, 42],
        ],
        { w: 2.6, deckY: 1.7, y: 0 },
      )
      .many('boat', [
        [-128, 56, 0.4],
        [-126, 64, 0.7],
      ])
      .many('crates', [
        [2, 20],
        [4, 30, 0.4],
        [10, 16, 1],
      ])
      .many('lamp', [
        [-30, -10],
        [-30, 30],
      ])
      .many('barrel', [
        [-8, 24],
        [-7, 25],
        [-9, 25.5],
      ])
      .put('kiosk', -18, -24, 0.3, { sign: 'КАССА', tint: blue }),
  cirk: (yard) =>
    yard
      .line(
        'garland',
        [
          [-26, 24],
          [-9, 30],
          [9, 30],
          [26, 24],
        ],
        { h: 4.6 },
      )
      .many('lamp', [
        [-24, 30],
        [24, 30],
      ])
      .put('kiosk', -20, 36, 0.2, { sign: 'БИЛЕТЫ', tint: red })
      .many('bench', [
        [10, 38],
        [16, 38],
      ])
      .put('banner', 0, 44, 0, { text: 'СЕГОДНЯ ВСЕ ЖИВЫ. СПЕШИТЕ', w: 10, hh: 1, y0: 4 }),
  // The chimney has no h and so takes the usual 42 m. Between the two fence runs the way in is 20
  // m wide, with the statue on its axis.
  zavod: (yard) =>
    yard
      .put('chimney', 84, -40)
      .many('tankwagon', [
        [-84, 20],
        [-84, 34],
      ])
      .many('reels', [
        [0, 30, 0.3],
        [12, 26, 1.1],
      ])
      .many('crates', [
        [-10, 24],
        [-4, 30, 0.5],
        [20, 36],
      ])
      .line(
        'fence',
        [
          [-90, 84],
          [-10, 84],
        ],
        { h: 2.6, mat: 'concrete', tint: [140, 138, 130] },
      )
      .line(
        'fence',
        [
          [10, 84],
          [90, 84],
        ],
        { h: 2.6, mat: 'concrete', tint: [140, 138, 130] },
      )
      .put('statue', 0, 44)
      .many('car', [[30, 44, 0.5]], { tint: [110, 120, 130] }),
  voronka: (yard) => {
    // Eleven walls at steps of 0.57 radians: the last is at 5.7, short of the full turn of 6.28,
    // so none falls on the first.
    for (let i = 0; i < 11; i++) {
      const a = i * 0.57;
      // The distance goes through 56, 70 and 84 m in turn, which breaks up the ring.
      const at: Point = [Math.cos(a) * (56 + (i % 3) * 14), Math.sin(a) * (56 + (i % 3) * 14)];
      // Each wall is 9 m long and turned 1.4 radians from the ray, so it runs almost across it.
      // Heights go through 3, 4 and 5 in step with the distance: wall 4 stands at 70 m and is 4 m
      // high.
      yard.line('ruinwall', [at, [at[0] + Math.cos(a + 1.4) * 9, at[1] + Math.sin(a + 1.4) * 9]], { h: 3 + (i % 3) });
    }
    yard
      .many(
        'car',
        [
          [40, 24, 0.7],
          [-30, 50, 2.1],
        ],
        { tint: [90, 70, 60] },
      )
      .put('tram', -60, -10, 0.9, { tint: [120, 70, 50] });
  },
  tank: (yard) =>
    yard
      .put('tank', 0, 0, 0.4)
      .many('bench', [
        [7, 4, -q],
        [-7, 3, q],
      ])
      .many('lamp', [
        [8, -6],
        [-8, -6],
      ]),
  grusha: (yard) =>
    yard
      .put('pear', 0, 0)
      .many('bench', [
        [3, 3, 0.7],
        [-4, 3, -0.7],
      ])
      .put('table', 0, 6),
  // The mast's own h of 46 replaces the usual 40. The fence guards two sides only.
  radio: (yard) =>
    yard
      .put('mast', 0, 0, 0, { h: 46 })
      .line(
        'fence',
        [
          [-16, -16],
          [16, -16],
          [16, 0],
        ],
        { h: 1.8, mat: 'corrugated' },
      )
      .put('reels', 12, 20, 0.4),
  // The picket leaves a gate of 6 m between x -2 and 4 at z 22; the two runs meet again at -30,-24
  // and close the rest.
  dacha: (yard) =>
    yard
      .line('picket', [
        [-30, -24],
        [30, -24],
        [30, 22],
        [4, 22],
      ])
      .line('picket', [
        [-2, 22],
        [-30, 22],
        [-30, -24],
      ])
      .put('well', 8, 4)
      .put('shed', 20, -12, 0.1)
      .put('stove', -4, 8),
  kladb: (yard) => {
    // Six rows of seven, 11 m apart along x and 12 along z. Odd numbers are shifted by 1 m, and as
    // seven is odd the shift changes sides from row to row. Grave 9 stands at -21,-34 with a turn
    // of 0.2 and a first tint value of 132.
    for (let i = 0; i < 42; i++)
      yard.put('grave', -44 + (i % 7) * 11 + (i % 2), -46 + Math.floor(i / 7) * 12, (i % 5) * 0.05, {
        tint: [120 + (i % 4) * 12, 124, 126],
      });
    yard
      .line('picket', [
        [-56, -56],
        [50, -56],
      ])
      .put('bigoak', 40, 40, 0, { dead: true });
  },
  // The wagons and the tram are turned by a quarter, so their long sides run along x. The two
  // wagons, 11 m long and 14 m from middle to middle, leave 3 m between them.
  vokzal: (yard) =>
    yard
      .many('tankwagon', [
        [-40, 26, q],
        [-26, 26, q],
      ])
      .many('tram', [[6, 27, q]], { tint: [90, 110, 90] })
      .many('bench', [
        [-16, -14],
        [-8, -14],
        [10, -14],
      ])
      .many('lamp', [
        [-20, -10],
        [20, -10],
      ])
      .put('statue', 0, 0)
      .put('kiosk', 30, -4, 0.2, { sign: 'В ДОРОГУ', tint: green }),
  // The picket opens for 12 m, between x -6 and 6, with the lamp inside on the middle line.
  shkola: (yard) =>
    yard
      .put('statue', -14, 12)
      .many('bench', [
        [4, 8],
        [10, 8],
      ])
      .put('swing', 22, 18)
      .many('lamp', [[0, 16]])
      .line('picket', [
        [-34, 30],
        [-6, 30],
      ])
      .line('picket', [
        [6, 30],
        [34, 30],
      ]),
  banya: (yard) => yard.put('stove', 14, -4).put('barrel', 12, 2).put('bench', -6, 3).put('crates', -13, -4, 0.2),
  kino: (yard) =>
    yard
      .line(
        'garland',
        [
          [-20, 12],
          [0, 18],
          [20, 12],
        ],
        { h: 4.4 },
      )
      .many('bench', [
        [-10, 14],
        [10, 14],
      ])
      .many('lamp', [
        [-14, 18],
        [14, 18],
      ])
      .put('banner', 0, 24, 0, { text: 'ЗАВТРА В КИНО: ВЧЕРА', w: 8, hh: 0.9, y0: 3.4 }),
  nasos: (yard) =>
    yard
      .many('barrel', [
        [9, 2],
        [10, 3],
      ])
      .put('reels', -12, 4, 0.3)
      .line(
        'fence',
        [
          [-16, 8],
          [-2, 8],
        ],
        { h: 1.8, mat: 'corrugated' },
      ),
  // The pier runs 86 m out along x; deckY gives its deck 1.5 m, while y keeps its base at 0.
  baken: (yard) =>
    yard
      .line(
        'pier',
        [
          [-44, 4],
          [-130, 6],
        ],
        { w: 2, deckY: 1.5, y: 0 },
      )
      .many('boat', [[-40, 12, 0.5]])
      .put('stove', -2, 8)
      .line('picket', [
        [-8, 12],
        [18, 12],
      ]),
  // The fence opens for 12 m between x -6 and 6, and the tower stands inside by its far end.
  ferma: (yard) =>
    yard
      .put('tower', -58, 30, 0, { h: 6 })
      .many('crates', [
        [0, 34],
        [30, 30, 0.3],
      ])
      .line(
        'fence',
        [
          [-60, 46],
          [-6, 46],
        ],
        { h: 1.8, mat: 'corrugated' },
      )
      .line(
        'fence',
        [
          [6, 46],
          [66, 46],
        ],
        { h: 1.8, mat: 'corrugated' },
      ),
  // The first three trams stand side by side and share one tint; the fourth is put on its own
  // because its tint differs.
  depo: (yard) =>
    yard
      .many(
        'tram',
        [
          [-18, 22, 0.02],
          [-6, 24],
          [8, 20, -0.03],
        ],
        { tint: red },
      )
      .put('tram', 40, 26, 0.3, { tint: ochre })
      .put('reels', 28, 24)
      .many('lamp', [
        [-28, 14],
        [28, 12],
      ]),
  // Silos have a radius of 2.7 and stand 7 m apart, so 1.6 m stays open between neighbours. The
  // two groups leave 16.6 m in the middle.
  elevator: (yard) =>
    yard
      .many('silo', [
        [-25, 9],
        [-18, 9],
        [-11, 9],
        [11, 9],
        [18, 9],
        [25, 9],
      ])
      .many('crates', [
        [-18, 18],
        [10, 18],
      ])
      .put('tankwagon', 0, 22, q)
      .put('shed', 30, 10, -0.3),
  gai: (yard) =>
    yard
      .many('bench', [
        [-10, 4],
        [4, 12, 1],
        [20, -8, 2],
      ])
      .put('statue', 0, -10)
      .many('lamp', [
        [-8, 0],
        [10, 6],
        [24, -14],
      ])
      .put('swing', -22, 18),
  skaly: (yard) => yard.put('tent', 6, 6, 0.6, { tint: [200, 150, 70] }).put('stove', 2, 9),
  hutor: (yard) =>
    yard
      .put('well', 2, 8)
      .put('shed', -2, -22)
      .line('picket', [
        [-34, 18],
        [-4, 18],
      ])
      .line('picket', [
        [4, 18],
        [34, 18],
      ])
      .put('dovecote', 24, 10),
  teplicy: (yard) =>
    yard
      .many('barrel', [
        [-34, 16],
        [34, 14],
      ])
      .put('tankwagon', 44, 4, 0)
      .put('shed', -42, 10, 0.2),
  observ: (yard) =>
    yard
      .many('bench', [
        [-8, 14],
        [8, 14],
      ])
      .put('lamp', 0, 16)
      .put('statue', -18, 6),
  // Heaps are round to pieceBox, so their turns have no effect on the ground they take. They stand
  // round the outside, with the wrecks in the middle.
  svalka: (yard) =>
    yard
      .many('heap', [
        [-28, 36, 0.3],
        [-2, 42, 1.2],
        [24, 42, 2],
        [42, 26, 0.8],
        [42, -10, 2.6],
        [12, -26, 1.7],
        [-8, -40, 0.1],
      ])
      .many(
        'car',
        [
          [0, 4, 0.3],
          [8, 10, 1.2],
          [14, -2, 2],
          [4, 18, 0.8],
          [20, 14, 2.6],
        ],
        { tint: [120, 90, 70] },
      )
      .many('bus', [[-14, 18, 0.6]], { tint: [140, 110, 60] })
      .many('crates', [
        [24, 0],
        [-4, -10, 0.4],
      ])
      .many('barrel', [
        [2, -6],
        [3, -7],
        [10, 22],
        [-22, -2],
      ]),
  plyazh: (yard) =>
    yard
      .many('tent', [[2, 2, 0.3]], { tint: [90, 150, 190] })
      .many('boat', [[20, -8, 0.9]])
      .put('bench', -4, 6, 0.3),
  biblio: (yard) =>
    yard
      .many('bench', [
        [-6, 6],
        [6, 6],
      ])
      .put('lamp', 0, 10),
  apteka: (yard) => yard.put('bench', 4, 5).put('lamp', -6, 8),
  // The buses are turned so that their 10 m run along x; at z 14 and 18, with a width of 2.5, they
  // leave 1.5 m between them.
  avtobus: (yard) =>
    yard
      .many(
        'bus',
        [
          [-10, 14, q],
          [6, 18, q],
        ],
        { tint: [200, 170, 90] },
      )
      .many('busstop', [[24, 8]], { sign: 'МАРШРУТ 98' })
      .many('lamp', [
        [-16, 6],
        [16, 6],
      ]),
};

/** What stands at the sites. */
export const sitePieces = (): Piece[] =>
  Object.entries(yards).flatMap(([id, furnish]) => {
    // A new Yard for each site keeps frames and lists apart. Every call builds all pieces anew, so
    // changes made to an earlier result are not carried over.
    const yard = new Yard(id);
    furnish(yard);
    return yard.pieces;
  });
