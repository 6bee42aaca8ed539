/*
 * Builds doors as lists of solids around the middle of their tile, with z counted up from the
 * floor. The id picks the kind: a grate that rises, a blast door that is either whole or fallen,
 * and for other ids a panel that slides aside. A list holds one moment, so movement means asking
 * again with another value of open.
 */
import type { Vector } from '#lib/vector.ts';
import type { Skin, Solid } from './solids.ts';

const iron: Skin = { colour: [92, 98, 98], gloss: 0.4 };
const brass: Skin = { colour: [190, 150, 70], gloss: 0.9 };

/**
 * Twelve rods close the rim in steps of 30 degrees; three more run through the middle at 0, 60 and
 * 120 degrees and look like six spokes.
 */
const wheel = ([x, y, z]: Vector, radius: number, skin: Skin): Solid[] => [
  ...Array.from({ length: 12 }, (_, at): Solid => {
    const [one, next] = [at, at + 1].map((corner) => (corner * Math.PI) / 6) as [number, number];
    return {
      ...skin,
      from: [x + Math.cos(one) * radius, y, z + Math.sin(one) * radius],
      to: [x + Math.cos(next) * radius, y, z + Math.sin(next) * radius],
      thick: 1.2,
    };
  }),
  ...[0, 1, 2].map((at): Solid => {
    const angle = (at * Math.PI) / 3;
    const [aside, up] = [Math.cos(angle) * radius, Math.sin(angle) * radius];
    return { ...skin, from: [x - aside, y, z - up], to: [x + aside, y, z + up], thick: 0.8 };
  }),
];

const rivets = (y: number): Solid[] =>
  [-18, 18].flatMap((x) => [8, 20, 32, 44, 56].map((z): Solid => ({ ...iron, at: [x, y, z], size: 1.3 })));

/** A door across the way; `open` runs from 0 to 1. The blast door does not open, it falls. */
export function doorModel(id: string, open: number): Solid[] {
  if (id === 'door_store') {
    // The bars keep their upper end and shorten from below: half open they reach from 26 to 62,
    // fully open from 52.
    const lift = open * 52;
    return [
      { ...iron, at: [0, 0, 62], half: [23, 4, 3] },
      ...Array.from(
        { length: 9 },
        (_, bar): Solid => ({ ...iron, from: [-20 + bar * 5, 0, lift], to: [-20 + bar * 5, 0, 62], thick: 1.1 }),
      ),
      ...(open < 0.8
        ? [20, 42].map((z): Solid => ({ ...iron, at: [0, 0, Math.min(60, z + lift)], half: [21, 1, 1.2] }))
        : []),
    ];
  }
  const frame: Solid[] = [-24, 24].map((x) => ({ ...iron, colour: [78, 80, 78], at: [x, 0, 33], half: [3.4, 7, 33] }));
  if (id === 'door_blast') {
    const stripes = (across: number, along: number, side: number): Vector | undefined => {
      if (side === 2 || Math.abs(along) < 0.62) return undefined;
      // The 20 keeps the sum positive; a negative remainder would be below 1 and give yellow
      // throughout.
      return (across * 5 + along * 2 + 20) % 2 < 1 ? [214, 168, 40] : [38, 34, 30];
    };
    // Any value above 0 already shows the wreck; there is nothing in between.
    if (open) {
      const debris = [
        [-12, 9, 0.5],
        [10, 13, 1.2],
        [2, -9, 2.2],
      ] as const;
      return [
        ...frame,
        { ...iron, colour: [70, 64, 58], at: [-15, 7, 20], half: [9, 2.6, 22], turn: [0.5, 0.24, 0.4] },
        ...debris.map(
          ([x, y, turn]): Solid => ({
            ...iron,
            colour: [62, 56, 50],
            at: [x, y, 2],
            half: [7, 5, 1.6],
            turn: [turn, 0.2],
          }),
        ),
      ];
    }
    return [
      ...frame,
      { ...iron, colour: [112, 104, 92], at: [0, 0, 33], half: [21, 4.6, 32], paint: stripes },
      ...wheel([0, 6.4, 34], 9, { colour: [150, 52, 40], gloss: 0.5 }),
      ...rivets(4.8),
    ];
  }
  // The panel narrows as it moves: half open its middle is at -19 and its half width 11.97 instead
  // of 21.
  const aside = open * 38;
  return [
    ...frame,
    { ...iron, colour: [78, 80, 78], at: [0, 0, 67], half: [27, 7, 2.6] },
    { ...iron, colour: [88, 112, 104], at: [-aside, 0, 32], half: [21 * (1 - open * 0.86), 3.6, 32] },
    ...(open < 0.3 ? [...wheel([-aside, 5.4, 34], 8, brass), ...rivets(3.8)] : []),
    { colour: open ? [90, 240, 120] : [255, 70, 44], glow: true, at: [24, 8, 44], size: 1.8 },
  ];
}
