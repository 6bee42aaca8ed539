/** The ramps of the palette. A colour's high four bits choose the ramp, its low four the shade: 1 is dark, 15 bright. */
export const R = {
  GRAY: 0,
  RED: 1,
  ORANGE: 2,
  YELLOW: 3,
  STEEL: 4,
  BROWN: 5,
  OLIVE: 6,
  CYAN: 7,
  GREEN: 8,
  SKIN: 9,
  TAN: 10,
  RUST: 11,
  BLUE: 12,
  PURPLE: 13,
  FLESH: 14,
  PAINT: 15,
} as const;

type Triple = readonly [red: number, green: number, blue: number];

/** Each ramp from its darkest over its own colour to its brightest. */
const ramps: readonly (readonly [Triple, Triple, Triple])[] = [
  [
    [8, 8, 10],
    [118, 114, 108],
    [255, 252, 240],
  ],
  [
    [24, 2, 4],
    [164, 20, 14],
    [255, 128, 96],
  ],
  [
    [36, 8, 0],
    [206, 86, 12],
    [255, 214, 120],
  ],
  [
    [40, 24, 0],
    [206, 154, 28],
    [255, 250, 190],
  ],
  [
    [8, 11, 18],
    [92, 106, 124],
    [222, 234, 244],
  ],
  [
    [16, 8, 4],
    [112, 74, 40],
    [226, 186, 132],
  ],
  [
    [10, 12, 4],
    [92, 96, 48],
    [206, 208, 142],
  ],
  [
    [2, 16, 26],
    [26, 146, 176],
    [206, 255, 255],
  ],
  [
    [2, 16, 4],
    [44, 142, 34],
    [196, 255, 128],
  ],
  [
    [30, 14, 10],
    [190, 126, 90],
    [255, 222, 188],
  ],
  [
    [24, 18, 10],
    [166, 144, 104],
    [248, 236, 200],
  ],
  [
    [20, 7, 4],
    [134, 62, 30],
    [232, 158, 98],
  ],
  [
    [4, 6, 26],
    [44, 72, 164],
    [176, 204, 255],
  ],
  [
    [14, 4, 20],
    [108, 50, 124],
    [230, 176, 240],
  ],
  [
    [26, 6, 8],
    [166, 72, 66],
    [252, 190, 172],
  ],
  [
    [8, 18, 15],
    [78, 124, 104],
    [194, 222, 200],
  ],
];

/** Composes a colour from a ramp and a shade. */
export function C(ramp: number, shade: number): number {
  return (ramp << 4) | Math.max(1, Math.min(15, Math.round(shade)));
}

function colourOf(index: number): Triple {
  const [dark, middle, bright] = ramps[index >> 4]!;
  const shade = ((index & 15) - 1) / 14;
  const [from, to, share] = shade < 0.55 ? [dark, middle, shade / 0.55] : [middle, bright, (shade - 0.55) / 0.45];
  return [0, 1, 2].map((part) => from[part]! + (to[part]! - from[part]!) * share) as unknown as Triple;
}

/** Red, green and blue of all 256 colours. */
export const PALETTE: readonly Triple[] = Array.from({ length: 256 }, (_, index) => colourOf(index));
