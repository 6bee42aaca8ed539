/*
 * Turns a house into boxes, leaning quads, flat outlines and a signboard that make it recognisable
 * from afar, and appends them to an Out. A text table becomes LANDMARKS, which gives a house id
 * its sign, colours and list of parts. buildLandmark measures the house once as a Front, runs the
 * drawing function of each listed part on it, then hangs the sign on the front and on the back.
 * The parts give their places relative to the door, and Front turns these into world coordinates,
 * so one description serves houses facing either way. A house whose id is not in the table gets a
 * porch drawn from its place instead.
 */
import { placeHash, rows } from '../rules/core.ts';
import * as House from '../rules/house.ts';
import type { House as HouseRecord } from '../rules/types.ts';
import { STYLES, styleOf } from '../tables/styles.ts';
import { boundsOf, box3, flatQuad, type Out } from './mesh.ts';

interface Landmark {
  /** What its sign says, on which ground and in which ink. */
  sign: string;
  ground: string;
  ink: string;
  /** What stands before it and on its roof. */
  parts: string[];
}

/** Lot | sign | ground and ink | what makes it known from afar */
const text = `
press|ВЕЧЕРНИЙ ЗАТОН|#efe7d2 #2a2620|letters awning:dark
townhall|РАТУША|#2f5a48 #ffe9a0|columns tower flag
police|УЧАСТОК|#26418f #ffffff|lamp:blue flag aerial
fire|ПОЖАРНАЯ ЧАСТЬ|#b8281c #ffffff|gates hosetower
hospital|БОЛЬНИЦА|#ffffff #c0281c|canopy shape:cross
bank|ДЕБЕТ|#1f3a2c #e8d078|columns
lab|ИНСТИТУТ ПОГОДЫ|#e9eef4 #26418f|aerial dome vane
restaurant|КАМБАЛА|#a8402c #fff3d0|awning:red shape:fish
stadium|НИЧЬЯ|#2c7a46 #ffffff|pitch
hall|ФИЛАРМОНИЯ|#5a2440 #ffe9c0|columns shape:note
cannery|КИЛЬКА|#24587a #ffffff|stacks shape:fish
warehouse|СКЛАД №0|#6a6458 #f4e8a8|gates
school|ШКОЛА №1|#7a3024 #fff3d0|canopy flag belfry
shop|УТРО|#e8a020 #40200c|awning:red
cafe|ПЕНКА|#6a4630 #fff3e0|awning:green shape:cup
books|ПЕРЕПЛЁТ|#2c3c66 #f4e8c0|awning:blue
cinema|ВОЛНА|#30204a #ffd84a|marquee
museum|МУЗЕЙ ЗАТОНА|#e8e0cc #5a3a22|columns shape:anchor
library|БИБЛИОТЕКА|#40503c #f4ecd0|columns
market|РЫНОК|#c06a20 #ffffff|awning:green
pier|ЛОДКИ|#24587a #ffffff|shape:anchor
hostel|ДОМ ОДИНОКИХ ЛЮДЕЙ|#8a5a34 #fff3d0|canopy
hotel|СЕЗОН|#a02c48 #ffe9c0|canopy flag
bakery|КОРОЧКА|#a8682c #fff3d0|awning:yellow
barber|ВИХОР|#ffffff #c0281c|awning:blue
laundry|ПАРА|#4c8ab0 #ffffff|awning:blue
post|ПОЧТА|#26418f #ffe070|canopy
pharmacy|БУДЬТЕ|#2c7a46 #ffffff|shape:cross awning:green
repair|ЕЩЁ ПОСЛУЖИТ|#4a4642 #ffd84a|gates
vet|ВЕТЕРИНАР|#ffffff #2c7a46|canopy
chess_club|ПАТ|#f4ecd8 #2a2620|canopy
sauna|БАНЯ №2|#7a4f33 #fff3d0|stacks
depot|АВТОБУСЫ|#e8c030 #2a2620|gates
garage1|МОТОР|#4a4642 #ffffff|gates
garage2|МОТОР-2|#4a4642 #ffb0a0|gates
dacha3|ПРОДАЁТСЯ|#fff8e0 #c0281c|porch
`;

/**
 * The position of a row in the text becomes `at`, and Front.sign derives the sign's picture and
 * its place in that picture from it alone. Inserting or moving a row therefore shifts the signs of
 * the rows after it, and the code that paints the pictures has to count in the same order.
 */
export const LANDMARKS: ReadonlyMap<string, Landmark & { at: number }> = new Map(
  rows(text).map(([id, sign, colours, parts], at) => {
    // The third column holds two colours parted by one space, the ground first. The fourth is
    // split at spaces only, so `awning:dark` stays one entry here and is taken apart at its colon
    // in buildLandmark.
    const [ground = '', ink = ''] = colours!.split(' ');
    return [id!, { sign: sign!, ground, ink, parts: parts!.split(' '), at }];
  }),
);
/** So many signs lie one below the other in a picture. */
export const SIGNS_EACH = 4;

/**
 * Used only to cap a row of columns at two storeys, 5.2 high, however tall the house is.
 */
const STOREY = 2.6;
/** Outlines that stand on a roof: pairs across and up. */
const shapes: Readonly<Record<string, readonly (readonly number[])[]>> = {
  cross: [
    [-0.35, 0.2, 0.35, 0.2, 0.35, 2.4, -0.35, 2.4],
    [-1.1, 0.95, 1.1, 0.95, 1.1, 1.65, -1.1, 1.65],
  ],
  fish: [
    [-1.6, 1.1, -0.9, 0.55, 0.1, 0.4, 1.1, 0.7, 1.7, 1.15, 1.1, 1.6, 0.1, 1.95, -0.9, 1.7],
    [-1.4, 1.1, -2.4, 0.4, -2.15, 1.1, -2.4, 1.9],
  ],
  cup: [
    [-0.8, 0.3, 0.8, 0.3, 1, 1.7, -1, 1.7],
    [0.9, 0.6, 1.5, 0.8, 1.5, 1.4, 0.95, 1.5],
    [-1.2, 0.15, 1.2, 0.15, 1.2, 0.3, -1.2, 0.3],
  ],
  note: [
    [-1, 0.3, -0.3, 0.3, -0.3, 0.9, -1, 0.9],
    [0.5, 0.1, 1.2, 0.1, 1.2, 0.7, 0.5, 0.7],
    [-0.45, 0.6, -0.3, 0.6, -0.3, 2.4, -0.45, 2.4],
    [1.05, 0.4, 1.2, 0.4, 1.2, 2.2, 1.05, 2.2],
    [-0.45, 2.1, 1.2, 1.9, 1.2, 2.3, -0.45, 2.5],
  ],
  anchor: [
    [-0.14, 0.3, 0.14, 0.3, 0.14, 2.4, -0.14, 2.4],
    [-0.7, 1.85, 0.7, 1.85, 0.7, 2.05, -0.7, 2.05],
    [-1.1, 1.1, -0.85, 0.5, 0, 0.15, 0.85, 0.5, 1.1, 1.1, 0.7, 0.8, 0, 0.5, -0.7, 0.8],
  ],
};
/**
 * Each name in `shapes` needs an entry here too, because the `shape` part reads the ink without a
 * fallback.
 */
const shapeInk: Readonly<Record<string, string>> = {
  cross: 'redroof',
  fish: 'mint',
  cup: 'white',
  note: 'yellow',
  anchor: 'dark',
};

type Span = readonly [from: number, to: number];

/** The front of a house: `along` runs across it from its door, `ahead` towards the street. */
class Front {
  /**
   * `eaves` and `ground` are heights in the world, not above one another, so a part adds its own
   * height to one of them. `half` is the distance from the door axis to the nearer corner, which
   * makes plus or minus `half` fit on the wall even when the door is off centre. `deep` and `wide`
   * measure the built rooms, not the lot.
   */
  readonly eaves: number;
  readonly ground: number;
  readonly half: number;
  readonly deep: number;
  readonly wide: number;
  private readonly out: Out;
  private readonly x: number;
  private readonly z: number;
  private readonly way: 1 | -1;

  /**
   * Finds the street side from the doors. With `isBack` the opposite wall is taken, while the axis
   * stays that of the doors, so front and back share the same `half`.
   */
  constructor(out: Out, house: HouseRecord, isBack = false) {
    // Room numbers are reduced to 1 or 0, so the bounds enclose the rooms of the ground floor and
    // leave out the open ground of the lot.
    const rooms = House.rooms(house, 0).map((room) => (room > 0 ? 1 : 0));
    const box = boundsOf(rooms, house.w, house.d);
    // Only doors in walls that run along x and lie on the outer northern or southern edge count;
    // inner doors and doors to the side cannot make a front.
    const doors = [...house.floors[0]!.walls.values()].filter(
      ({ cut, z0, z1 }) => cut?.kind === 'door' && z0 === z1 && (z0 === box.z0 || z0 === box.z1),
    );
    // The first such door decides which edge is the front. Without one, the edge with the larger z
    // is taken.
    const line = doors[0]?.z0 ?? box.z1;
    const isNorth = (line === box.z0) !== isBack;
    this.out = out;
    this.way = isNorth ? -1 : 1;
    // Several doors in the front are averaged: doors from 3 to 4 and from 7 to 8 have their
    // middles at 3.5 and 7.5, so the axis lies at 5.5. Without doors it is the middle of the
    // building.
    const across = doors.filter(({ z0 }) => z0 === line).map(({ x0, x1 }) => (x0 + x1) / 2);
    this.x =
      house.x + (across.length ? across.reduce((sum, one) => sum + one, 0) / across.length : box.x0 + box.sx / 2);
    this.z = house.z + (isNorth ? box.z0 : box.z1);
    this.ground = house.base;
    this.eaves = House.floorY(house, house.floors.length);
    // If the rooms reach from 0 to 12 and the axis is at 4, this is min(4, 8) = 4.
    this.half = Math.min(this.x - house.x - box.x0, house.x + box.x1 - this.x);
    this.deep = box.sz;
    this.wide = box.sx;
  }

  /**
   * Both directions change sign together on a northern front, which is a half turn and not a
   * mirroring. Positive `along` is thus the right hand of somebody looking at the house from the
   * street, on either side, and corners keep their order of turning.
   */
  point(along: number, ahead: number, y: number): readonly [number, number, number] {
    return [this.x + along * this.way, y, this.z + ahead * this.way];
  }
  /**
   * Takes its spans from the front, with negative `ahead` lying inside or above the house. Heights
   * are those of the world.
   */
  box(along: Span, ahead: Span, [low, high]: Span, style: string): void {
    const [a, b] = [this.point(along[0], ahead[0], 0), this.point(along[1], ahead[1], 0)];
    // On a northern front the ends of both spans swap, so they are sorted again; box3 gives its
    // faces their normals by assuming that x0 and z0 are the smaller ones.
    const area = [Math.min(a[0], b[0]), Math.min(a[2], b[2]), Math.max(a[0], b[0]), Math.max(a[2], b[2])] as const;
    // The lower edge is passed as the base and the box starts at 0 above it. Shade and surface
    // pattern therefore count from the foot of each box, even when it stands on a roof.
    box3(this.out, area, low, 0, high - low, styleOf(style));
  }
  /** A surface that leans from the wall. */
  slope(along: Span, ahead: Span, high: Span, style: string): void {
    // The first values of `ahead` and `high` belong together as the upper edge by the wall, the
    // second ones as the edge towards the street.
    const [a, b] = along;
    flatQuad(
      this.out,
      [
        this.point(a, ahead[0], high[0]),
        this.point(b, ahead[0], high[0]),
        this.point(b, ahead[1], high[1]),
        this.point(a, ahead[1], high[1]),
      ],
      [0, 0.9, 0.4 * this.way],
      styleOf(style),
      0,
    );
  }
  /** An upright outline that is seen from both sides. */
  outline(points: readonly number[], ahead: number, y: number, style: string): void {
    const row = styleOf(style);
    const corners = Array.from({ length: points.length / 2 }, (_, at) => {
      const [across, up] = [points[at * 2]!, points[at * 2 + 1]!];
      return this.out.vert(this.point(across, ahead, y + up), across, up, [0, 0.3, this.way], 1, row, 0);
    });
    // A fan from the first corner fills the outline, so n corners give n - 2 triangles: eight
    // numbers are four corners and two triangles.
    for (let at = 1; at + 1 < corners.length; at++) this.out.tri(corners[0]!, corners[at]!, corners[at + 1]!);
  }
  /** A round or square part of a dome, a spire or a tent. */
  ring(along: number, ahead: number, r0: number, r1: number, y0: number, y1: number, style: string, sides = 12): void {
    const row = styleOf(style);
    const corner = (turn: number, r: number, y: number) => {
      // The half step turns the corners off the axes. With four sides they lie at 45, 135, 225 and
      // 315 degrees, so the square has its sides parallel to the walls.
      const angle = ((turn + 0.5) * 2 * Math.PI) / sides;
      const [c, s] = [Math.cos(angle), Math.sin(angle)];
      return this.out.vert(
        this.point(along + r * c, ahead + r * s, y),
        turn,
        y,
        [c * this.way * 0.8, 0.6, s * this.way * 0.8],
        1,
        row,
        0,
      );
    };
    // Every side makes its own four corners, and the last one runs on to `turn` = `sides` instead
    // of back to 0, so the pattern does not jump at the seam. With r1 = 0 the upper edge shrinks
    // to a point and closes a dome or a spire.
    for (let side = 0; side < sides; side++)
      this.out.quad(corner(side, r0, y0), corner(side + 1, r0, y0), corner(side + 1, r1, y1), corner(side, r1, y1));
  }
  /** From behind it reads the other way round, as if painted on both sides. */
  sign(at: number, width: number, ahead: number, [low, high]: Span, isBehind = false): void {
    // Pictures of signs take the rows after the ordinary styles. For `at` = 6 this is row
    // STYLES.length + 1 and place 2 in it, so v runs from 2.03 / 4 = 0.5075 to 2.97 / 4 = 0.7425.
    // The margin of 0.03 keeps the neighbouring signs out of the edges.
    const row = STYLES.length + Math.floor(at / SIGNS_EACH);
    const [top, foot] = [((at % SIGNS_EACH) + 0.03) / SIGNS_EACH, ((at % SIGNS_EACH) + 0.97) / SIGNS_EACH];
    // Read from outside, the right end of a northern front lies in the west.
    const corner = (along: number, y: number, u: number, v: number) =>
      this.out.vert(this.point(along, ahead, y), u, v, [0, 0.25, this.way], 1.08, row, 0);
    const half = width / 2;
    // Seen from behind, left and right change places, so u has to run the other way for the
    // letters to read properly.
    const [left, right] = isBehind ? [0.995, 0.005] : [0.005, 0.995];
    this.out.quad(
      corner(-half, low, left, foot),
      corner(half, low, right, foot),
      corner(half, high, right, top),
      corner(-half, high, left, top),
    );
  }
}

const awnings: Readonly<Record<string, string>> = {
  red: 'redroof',
  green: 'copper',
  blue: 'blue',
  yellow: 'yellow',
  dark: 'slate',
};

/**
 * Each function draws one part and gets what follows the colon in the table, or an empty string if
 * there is no colon. Parts know nothing of each other, so a house may combine them freely.
 */
const parts: Readonly<Record<string, (front: Front, more: string) => void>> = {
  awning: (front, colour) => {
    const half = Math.min(front.half - 0.3, 5.6);
    // Stripes are 0.8 wide, and the 0.1 spares a stripe that would cover only a sliver. A `half`
    // of 5.6 gives exactly 14 stripes; a `half` of 5 gives 13, of which the last reaches 0.4 past
    // the right end.
    for (let at = 0; at * 0.8 < 2 * half - 0.1; at++) {
      const from = -half + at * 0.8;
      const style = at % 2 ? 'band' : (awnings[colour] ?? 'redroof');
      front.slope([from, from + 0.8], [0.1, 1.3], [front.ground + 2.5, front.ground + 2.05], style);
      // The hanging edge reaches to 2.06, just above the lower rim of the slope at 2.05, so no gap
      // opens between them.
      front.box([from, from + 0.8], [1.27, 1.32], [front.ground + 1.85, front.ground + 2.06], style);
    }
  },
  columns: (front) => {
    // The columns end 0.2 below the eaves or below two storeys, whichever is lower. columnsTop
    // repeats this reckoning to place the sign, so the two have to be changed together.
    const high = Math.min(front.eaves - front.ground, 2 * STOREY) - 0.2;
    const half = 4.2;
    for (const along of [-3.8, -2.2, 2.2, 3.8]) {
      front.box([along - 0.22, along + 0.22], [1.3, 1.74], [front.ground, front.ground + high], 'band');
      front.box([along - 0.32, along + 0.32], [1.2, 1.84], [front.ground, front.ground + 0.25], 'cap');
      front.box([along - 0.32, along + 0.32], [1.2, 1.84], [front.ground + high - 0.2, front.ground + high], 'cap');
    }
    const top = front.ground + high;
    front.box([-half, half], [0, 1.95], [top, top + 0.45], 'band');
    front.outline([-half, 0, half, 0, 0, 1.5], 1.9, top + 0.45, 'cap');
    // Lies 0.01 above the top of the slab, because two faces at the same height would flicker.
    front.slope([-half, 0], [0, 1.95], [top + 0.46, top + 0.46], 'cap');
    front.slope([0, half], [0, 1.95], [top + 0.46, top + 0.46], 'cap');
  },
  canopy: (front) => {
    const top = front.ground + 2.35;
    front.box([-2.4, 2.4], [0.05, 1.7], [top, top + 0.16], 'band');
    for (const along of [-2.2, 2.2]) front.box([along - 0.08, along + 0.08], [1.45, 1.61], [front.ground, top], 'trim');
  },
  porch: (front) => porch(front, 1.3, false),
  flag: (front) => {
    const from = front.eaves + 0.4;
    front.box([front.half - 1.05, front.half - 0.95], [-1, -0.9], [from, from + 4], 'band');
    front.outline([0, 0, 1.6, 0.12, 1.6, 1.1, 0, 1], -0.95, from + 2.9, 'blue');
  },
  tower: (front) => {
    const from = front.eaves + 0.6;
    // Counted from the front wall, minus half the depth is the middle of the house.
    const back = -front.deep / 2;
    front.box([-1.6, 1.6], [back - 1.6, back + 1.6], [from, from + 5.4], 'cream');
    front.box([-1.8, 1.8], [back - 1.8, back + 1.8], [from + 5.4, from + 5.7], 'band');
    // The dials stand 0.03 before the walls of the tower at 1.6, and the hands a little further
    // out still at 1.63 * 1.01, about 1.646, so that neither sinks into what lies behind it.
    for (const side of [-1.63, 1.63]) {
      // Ten past eight, for ever.
      front.outline(disc(1.1), back + side, from + 4, 'white');
      front.outline([-0.06, 0, 0.06, 0, 0.1, 0.75, -0.02, 0.75], back + side * 1.01, from + 4, 'dark');
      front.outline([0, -0.08, 0, 0.08, -0.6, -0.3, -0.6, -0.42], back + side * 1.01, from + 4, 'dark');
    }
    roofOver(front, 0, back, 1.9, from + 5.7, 2.4, 'copper');
  },
  belfry: (front) => {
    const back = -front.deep / 2;
    const from = front.eaves + 2;
    for (const along of [-0.7, 0.7])
      for (const ahead of [-0.7, 0.7])
        front.box([along - 0.1, along + 0.1], [back + ahead - 0.1, back + ahead + 0.1], [from, from + 3.4], 'band');
    front.box([-0.35, 0.35], [back - 0.35, back + 0.35], [from + 2.3, from + 3], 'yellow');
    roofOver(front, 0, back, 1.1, from + 3.4, 1.2, 'redroof');
  },
  hosetower: (front) => {
    // The band on top is 1.25 to each side, so its outer edge ends at `half` - 0.15, inside the
    // nearer corner of the house.
    const along = front.half - 1.4;
    front.box([along - 1.1, along + 1.1], [-3, -0.8], [front.eaves, front.eaves + 4.5], 'brick');
    front.box([along - 1.25, along + 1.25], [-3.15, -0.65], [front.eaves + 4.5, front.eaves + 4.8], 'band');
  },
  gates: (front) => {
    for (const along of [-4.6, 4.6]) {
      // A gate reaches out to 4.6 + 1.3 = 5.9. As both lie equally far from the door, a front with
      // a smaller `half` gets neither.
      if (Math.abs(along) + 1.3 > front.half) continue;
      front.box([along - 1.3, along + 1.3], [0.05, 0.14], [front.ground, front.ground + 2.3], 'redroof');
      for (const high of [0.75, 1.5])
        front.box([along - 1.3, along + 1.3], [0.13, 0.17], [front.ground + high, front.ground + high + 0.06], 'band');
    }
  },
  aerial: (front) => {
    const back = -front.deep / 2;
    const from = front.eaves;
    front.box([-3.06, -2.94], [back - 0.06, back + 0.06], [from, from + 5], 'dark');
    for (const high of [3, 3.8, 4.6])
      front.box([-3.9, -2.1], [back - 0.04, back + 0.04], [from + high, from + high + 0.07], 'dark');
  },
  vane: (front) => {
    const from = front.eaves;
    front.box([4.94, 5.06], [-2.06, -1.94], [from, from + 3], 'band');
    front.outline([-0.2, 0, 1.6, 0.25, 1.6, 0.55, -0.2, 0.8], -2, from + 2.4, 'redroof');
  },
  dome: (front) => {
    const back = -front.deep / 2;
    const rings = [
      [2.1, 0],
      [2, 0.8],
      [1.6, 1.5],
      [0.9, 1.95],
      [0, 2.1],
    ] as const;
    // Neighbouring pairs of radius and height make four bands, each starting where the one below
    // it ends.
    for (let ring = 0; ring + 1 < rings.length; ring++) {
      const [[r0, y0], [r1, y1]] = [rings[ring]!, rings[ring + 1]!];
      front.ring(1, back, r0, r1, front.eaves + 0.1 + y0, front.eaves + 0.1 + y1, 'white');
    }
  },
  lamp: (front) => {
    for (const along of [-1.7, 1.7]) {
      front.box([along - 0.05, along + 0.05], [0.1, 0.5], [front.ground + 2, front.ground + 2.08], 'dark');
      front.box([along - 0.16, along + 0.16], [0.35, 0.67], [front.ground + 1.95, front.ground + 2.35], 'blue');
    }
  },
  stacks: (front) => {
    const back = -front.deep / 2;
    for (const along of front.half > 10 ? [-7, -3.6] : [-3]) {
      front.box([along - 0.6, along + 0.6], [back - 0.6, back + 0.6], [front.eaves, front.eaves + 6.5], 'brick');
      front.box([along - 0.7, along + 0.7], [back - 0.7, back + 0.7], [front.eaves + 5.2, front.eaves + 5.6], 'band');
      front.box([along - 0.7, along + 0.7], [back - 0.7, back + 0.7], [front.eaves + 6.5, front.eaves + 6.7], 'dark');
    }
  },
  marquee: (front) => {
    front.box([-4.4, 4.4], [0.05, 1.8], [front.ground + 2.3, front.ground + 2.5], 'yellow');
    // The last lamp belongs at 4.2. The limit lies 0.1 beyond it, so rounding in the repeated sum
    // cannot drop the thirteenth lamp.
    for (let along = -4.2; along < 4.3; along += 0.7)
      front.box([along, along + 0.2], [1.8, 1.9], [front.ground + 2.32, front.ground + 2.48], 'glasslit');
    const blade = front.half - 0.6;
    front.box([blade - 0.12, blade + 0.12], [0.1, 1.5], [front.ground + 2.9, front.eaves + 2.2], 'redroof');
    for (let high = front.ground + 3.2; high < front.eaves + 2; high += 0.6)
      front.box([blade - 0.16, blade + 0.16], [1.4, 1.56], [high, high + 0.25], 'glasslit');
  },
  letters: (front) => {
    front.box([-4, 4], [-0.5, -0.4], [front.eaves + 0.5, front.eaves + 0.7], 'dark');
    front.box([-3.6, -3.5], [-0.5, -0.4], [front.eaves, front.eaves + 0.6], 'dark');
    front.box([3.5, 3.6], [-0.5, -0.4], [front.eaves, front.eaves + 0.6], 'dark');
    // Takes the sign of `press` by name, whatever house is being drawn, so that row has to stay in
    // the table.
    const [{ at }, high] = [LANDMARKS.get('press')!, [front.eaves + 0.7, front.eaves + 2.4]] as const;
    front.sign(at, 8, -0.39, high);
    // The two signs lie 0.01 outside the front and back of the beam, which reaches from -0.5 to
    // -0.4.
    front.sign(at, 8, -0.51, high, true);
  },
  /** One looks into the stadium from above, like everybody who has no ticket. */
  pitch: (front) => {
    const { half, deep, eaves } = front;
    const steps = 4;
    // Four frames, one inside the other, form the stands. The outermost rises 2.3 above the eaves
    // and each further one 0.55 less, so the innermost ends at 0.65.
    for (let step = 0; step < steps; step++) {
      const [from, to] = [step * 0.95, (step + 1) * 0.95];
      const top = eaves + 2.3 - step * 0.55;
      const style = step % 2 ? 'band' : 'blue';
      front.box([-half + from, half - from], [-to, -from], [eaves, top], style);
      front.box([-half + from, half - from], [-deep + from, -deep + to], [eaves, top], style);
      front.box([-half + from, -half + to], [-deep + from, -from], [eaves, top], style);
      front.box([half - to, half - from], [-deep + from, -from], [eaves, top], style);
    }
    const edge = steps * 0.95;
    // Half the length and half the breadth of the field left inside the stands. With `half` 12 and
    // a depth of 16 they are 12 - 3.8 = 8.2 and 8 - 3.8 = 4.2, and each of the ten stripes is 1.64
    // wide.
    const [x, z] = [half - edge, deep / 2 - edge];
    const middle = -deep / 2;
    const high = eaves + 0.14;
    const stripes = 10;
    for (let at = 0; at < stripes; at++) {
      const from = -x + (2 * x * at) / stripes;
      front.box([from, from + (2 * x) / stripes], [middle - z, middle + z], [eaves, high], at % 2 ? 'turf' : 'turf2');
    }
    // Lines rise 0.02 above the turf, so they show on it instead of sharing its surface.
    const line = (along: Span, ahead: Span) => front.box(along, ahead, [high, high + 0.02], 'band');
    line([-0.07, 0.07], [middle - z + 0.4, middle + z - 0.4]);
    for (const side of [-1, 1]) {
      line([-x + 0.4, x - 0.4], [middle + side * (z - 0.45) - 0.07, middle + side * (z - 0.45) + 0.07]);
      const goal = side * (x - 0.45);
      line([goal - 0.07, goal + 0.07], [middle - z + 0.4, middle + z - 0.4]);
      const box = side * (x - 2.4);
      line([box - 0.06, box + 0.06], [middle - 1.6, middle + 1.6]);
      for (const ahead of [-1.6, 1.6])
        line([Math.min(goal, box), Math.max(goal, box)], [middle + ahead - 0.06, middle + ahead + 0.06]);
      for (const ahead of [-0.7, 0.7])
        front.box(
          [goal - 0.05, goal + 0.05],
          [middle + ahead - 0.05, middle + ahead + 0.05],
          [high, high + 1],
          'white',
        );
      front.box([goal - 0.05, goal + 0.05], [middle - 0.75, middle + 0.75], [high + 1, high + 1.1], 'white');
      for (const ahead of [-0.6, -deep + 0.6]) {
        const mast = side * (half - 0.6);
        front.box([mast - 0.1, mast + 0.1], [ahead - 0.1, ahead + 0.1], [eaves, eaves + 6], 'dark');
        front.box([mast - 0.8, mast + 0.8], [ahead - 0.15, ahead + 0.15], [eaves + 6, eaves + 6.9], 'glasslit');
      }
    }
  },
  shape: (front, name) => {
    front.box([-0.07, 0.07], [-0.1, 0], [front.eaves - 0.3, front.eaves + 1.4], 'dark');
    // An unknown name leaves only the post, since the empty list also keeps the ink from being
    // looked up.
    for (const points of shapes[name] ?? []) front.outline(points, 0.12, front.eaves + 1.1, shapeInk[name]!);
  },
};

/**
 * Sixteen corners in the flat list of pairs that Front.outline expects. The tower names this
 * constant further up, which works because its function runs only when buildLandmark is called,
 * after the module has been loaded.
 */
const disc = (r: number): number[] =>
  Array.from({ length: 16 }, (_, at) => [r * Math.cos((at * Math.PI) / 8), r * Math.sin((at * Math.PI) / 8)]).flat();

/**
 * A pyramid over a square that is 2 * `half` wide. `high` is its rise above `low`, not a height in
 * the world.
 */
function roofOver(front: Front, along: number, ahead: number, half: number, low: number, high: number, style: string) {
  // A ring is measured to its corners, which lie on the diagonals here: for `half` 1.9 the radius
  // is about 2.69, and the sides come out at 1.9.
  front.ring(along, ahead, half * Math.SQRT2, 0, low, low + high, style, 4);
}

/**
 * Both kinds share slab and posts. A balcony puts a railing on the slab, otherwise a leaning roof
 * covers it and juts out 0.12 on each side.
 */
function porch(front: Front, half: number, isBalcony: boolean): void {
  const top = front.ground + 2.42;
  front.box([-half, half], [0.08, 1.35], [top, top + 0.12], 'band');
  for (const along of [-half + 0.08, half - 0.08])
    front.box([along - 0.06, along + 0.06], [1.2, 1.32], [front.ground, top], 'trim');
  if (isBalcony) {
    front.box([-half, half], [1.27, 1.33], [top + 0.75, top + 0.83], 'trim');
    for (const along of [-half, half - 0.06])
      front.box([along, along + 0.06], [0.08, 1.33], [top + 0.75, top + 0.83], 'trim');
    for (let along = -half; along < half; along += 0.3)
      front.box([along, along + 0.05], [1.28, 1.32], [top + 0.1, top + 0.76], 'trim');
  } else front.slope([-half - 0.12, half + 0.12], [0.08, 1.5], [top + 0.75, top + 0.14], 'slate');
}

/** What tells one house of the town from the next: signs, columns, a tower, or at least a porch. */
export function buildLandmark(out: Out, house: HouseRecord): void {
  // Front reads the ground floor without checking, so a lot with nothing built on it has to leave
  // here.
  if (house.floors.length === 0) return;
  const front = new Front(out, house);
  const mark = LANDMARKS.get(house.id);
  if (!mark) {
    const draw = placeHash(house.x, house.z, 5);
    // The same draw picks width and balcony. At 0.35 a house of two floors gets the narrow 0.95
    // with a balcony; at 0.8 it gets 2.6, or `front.half` if that is less.
    const half = draw < 0.4 ? 0.95 : Math.min(front.half, draw < 0.7 ? 1.6 : 2.6);
    porch(front, half, house.floors.length > 1 && draw > 0.3);
    return;
  }
  for (const part of mark.parts) {
    const [name = '', more = ''] = part.split(':');
    // A name without a drawing function is passed over silently.
    parts[name]?.(front, more);
  }
  const isHigh = house.floors.length > 1;
  // Signs of more than nine characters get the long board, spaces included. A narrow front
  // shortens either: with `half` 2.5 the board is 4.4 wide.
  const width = Math.min(2 * front.half - 0.6, mark.sign.length > 9 ? 7.2 : 5.4);
  // On low houses it stands on the ridge, and is read from both sides.
  const { form, pitch } = house.roof;
  // The roof is taken to rise over half of the shorter side. A pitch of 0.5 on a house 12 wide and
  // 8 deep puts this at 0.5 * 8 / 2 - 0.1 = 1.9 above the eaves.
  const ridge = front.eaves + (form === 'flat' ? 0.4 : (pitch * Math.min(front.wide, front.deep)) / 2 - 0.1);
  const low = isHigh ? front.ground + 2.55 : ridge;
  for (const side of [front, new Front(out, house, true)]) {
    // On a low house both signs stand 0.06 to either side of the middle line, and their dark
    // boards fall into the same place between them. On a higher one with columns the front sign
    // moves out to 1.97, just before the slab that ends at 1.95.
    const ahead = isHigh ? (mark.parts.includes('columns') && side === front ? 1.97 : 0.14) : 0.06 - front.deep / 2;
    const from = mark.parts.includes('columns') && side === front ? front.ground + columnsTop(front) : low;
    side.box([-width / 2 - 0.08, width / 2 + 0.08], [ahead - 0.1, ahead - 0.02], [from - 0.06, from + 1.06], 'dark');
    side.sign(mark.at, width, ahead, [from, from + 1]);
  }
}
/**
 * With eaves 5.2 above the ground the slab over the columns fills 5.0 to 5.45. This gives 4.45, so
 * a sign 1 high ends level with the top of the slab.
 */
const columnsTop = (front: Front): number => Math.min(front.eaves - front.ground, 2 * STOREY) - 0.75;
