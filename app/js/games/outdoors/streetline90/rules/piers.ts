/*
 * Places two fixed piers in the city and answers questions about their outline. Each plan is
 * written in the pier's own frame and turned into world coordinates when laid, which fills the
 * city's lists of piers, ground, moorings and buildings. The two queries read only the list of
 * piers, so they find nothing until the piers are laid.
 */
import type { City } from './city.ts';
import { type Box, inRing, type Ring, ringBox, type Spot } from './core.ts';
import { eachEdge, type Frame, grown, inFrame, placed, rectangle } from './shapes.ts';

/** Planks over the water, from the bank outwards. */
export interface Pier extends Frame {
  parts: Ring[];
  bb: Box;
}
/** A boat that belongs to a pier and comes back to it. */
export interface Mooring extends Spot {
  mid: string;
  a: number;
}

interface Plan {
  /** Where it leaves the bank, and which way. */
  at: Frame;
  /** Boards as x0, y0, x1, y1 in its own frame. */
  boards: readonly (readonly [number, number, number, number])[];
  /**
   * Positions and headings are relative to the pier: x runs along it, y across, and `a` is added
   * to the pier's own angle.
   */
  boats: readonly (readonly [mid: string, x: number, y: number, a: number])[];
  hut: { ring: readonly number[]; name: string; story: string; wall: string; roofC: string };
}

const plans: readonly Plan[] = [
  {
    at: { x: 7742, y: 5505, a: 0 },
    boards: [
      [-26, -14, 262, 14],
      [138, -124, 162, 124],
      [238, -46, 300, 46],
    ],
    boats: [
      ...([-1, 1] as const).flatMap((side) =>
        [46, 78, 108].flatMap(
          (across) =>
            [
              ['lebed', 116, across * side, Math.PI],
              ['lebed', 184, across * side, 0],
            ] as const,
        ),
      ),
      ['strizh', 322, 0, Math.PI / 2],
    ],
    hut: {
      ring: rectangle(-142, -66, -82, 74),
      name: 'Лодочная станция',
      story: 'Лебедей двенадцать. Тринадцатый прилетел сам и тоже катает.',
      wall: '#8ab0b8',
      roofC: '#3a6a84',
    },
  },
  {
    at: { x: 9818, y: 6965, a: Math.PI },
    boards: [
      [-26, -14, 190, 14],
      [150, -60, 230, 60],
    ],
    boats: [
      ['strizh', 76, 32, 0],
      ['strizh', 252, -6, Math.PI / 2],
      ['lebed', 76, -34, 0],
    ],
    hut: {
      ring: rectangle(-104, -60, -52, 62),
      name: 'Спасательная станция',
      story: 'На вышке бинокль. В бинокле лодочная станция. Там машут.',
      wall: '#e8e2d2',
      roofC: '#b8402e',
    },
  },
];

/** Lays both, with their huts and boats. */
export function layPiers(city: City): void {
  for (const { at, boards, boats, hut } of plans) {
    const parts = boards.map((board) => placed(at, rectangle(...board)));
    const xs = parts.flat();
    // The flat coordinates of all boards are joined, so one box surrounds the whole pier with 12
    // to spare.
    const pier: Pier = { ...at, parts, bb: grown(ringBox(xs), 12) };
    city.piers.push(pier);
    city.ground.push({ t: 'pier', pier, bb: pier.bb });
    for (const [mid, along, across, turn] of boats) {
      const [x, y] = inFrame(at, along, across);
      city.moorings.push({ mid, x, y, a: at.a + turn });
    }
    const { ring, name, story, wall, roofC } = hut;
    const house = city.addBuilding([placed(at, ring)], {
      lv: 2,
      style: 'e',
      roof: 'p',
      name,
      wall,
      roofC,
      kind: 'hut',
    });
    house.story = story;
  }
}

/**
 * The box rejects distant points cheaply before the boards are tested one by one.
 */
export const isOnPier = ({ piers }: City, x: number, y: number): boolean =>
  piers.some(
    ({ parts, bb }) => x > bb[0] && x < bb[2] && y > bb[1] && y < bb[3] && parts.some((part) => inRing(x, y, part)),
  );

/** Their edges, where one would step into the water. */
export function pierEdges(city: City, visit: (ax: number, ay: number, bx: number, by: number) => void): void {
  for (const { parts } of city.piers)
    for (const part of parts)
      eachEdge(part, (ax, ay, bx, by) => {
        const length = Math.hypot(bx - ax, by - ay);
        const [ux, uy] = [(bx - ax) / length, (by - ay) / length];
        // Edges are cut into pieces of 8 because one edge can run partly over land. A length of 20
        // gives 0 to 8, 8 to 16 and 16 to 20.
        for (let s = 0; s < length; s += 8) {
          const end = Math.min(length, s + 8);
          // The middle of the piece, (16 + 20) / 2 = 18 for the last one above. A point 3 outside
          // it decides for the whole piece, and without water there the piece is not visited.
          const [mx, my] = [ax + (ux * (s + end)) / 2, ay + (uy * (s + end)) / 2];
          // The parts are laid clockwise on the screen, so outside is on the left.
          if (city.isWater(mx + uy * 3, my - ux * 3)) visit(ax + ux * s, ay + uy * s, ax + ux * end, ay + uy * end);
        }
      });
}
