/** Palette indices from dark to light. */
export type Ramp = readonly number[];

/** The middle colour of each ramp, from which its shadows are mixed, and its lightest one. */
const ramps = {
  red: '#c03a30 #ffa07c',
  sky: '#5a9cd0 #d4f2fc',
  night: '#34396e #8088c8',
  gold: '#c08c2c #ffe07c',
  yellow: '#e0b434 #fff4a0',
  pink: '#dc7c94 #ffd0d0',
  orange: '#d86c28 #ffc878',
  cream: '#d8c098 #fff8e0',
  wood: '#80502f #cf9a66',
  eye: '#7c9c50 #ecf4c4',
  green: '#4a8c44 #b0dc7c',
  blue: '#3c62b8 #94c0f8',
  oak: '#a06a34 #e6b878',
  stone: '#86807c #d8d4c4',
  navy: '#304478 #7c98cc',
  sand: '#b89868 #f0dcac',
  skin: '#d8986c #ffdcb4',
  suit: '#58648a #a8b8d8',
  purple: '#704a9c #c09ce4',
  mint: '#5cb094 #ccf8dc',
  plimbw: '#c8c4d4 #ffffff',
  plum: '#683458 #b87498',
  hair: '#60402c #ac8050',
  fur: '#a46a34 #e8b068',
  cheese: '#ecb434 #fff494',
  neonA: '#e4409c #ffb8e4',
  neonB: '#2cb8cc #b4fcfc',
  teal: '#30807c #8cd8c8',
  olive: '#7c7a34 #c8c874',
  rat: '#7c7078 #c4b8bc',
  slime: '#70ac2c #d4fc68',
  tvA: '#46647c #a4c8d8',
  tvB: '#5c7054 #bcd0a8',
  rose: '#b45468 #f4a8a4',
  lilac: '#9c84c0 #e0d4f8',
  orchid: '#b050a4 #f0ace8',
  brick: '#96503c #d08c70',
  glow: '#f0cc64 #fffcd4',
  pale: '#b4b8a4 #f0f0e0',
  pistachio: '#94b46c #d8ecac',
  dskin: '#885440 #c49070',
  // What other years need.
  raven: '#2c2a3c #6c6c88',
  steel: '#7c8ca4 #dce8f4',
  dusk: '#8c4c88 #fcb480',
  char: '#3c3c48 #84848c',
  vest: '#d8502c #ffb070',
  maroon: '#80283c #d07078',
} as const;

/** PAL0: 256 colours of three bytes each; 0 is transparent. */
export const PAL0 = new Uint8Array(768);
/** For each index the next darker, and the next lighter, colour of its ramp. */
export const DARKER = Uint8Array.from({ length: 256 }, (_, at) => at);
export const LIGHTER = Uint8Array.from({ length: 256 }, (_, at) => at);

type Colour = readonly [red: number, green: number, blue: number];
const read = (hex: string): Colour =>
  [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16)) as unknown as Colour;

/** Lightness, chroma and hue as the eye tells them apart (OKLCH): mixed there, shadows stay colourful. */
function seen(colour: Colour): Colour {
  const [r, g, b] = colour.map((part) => (part / 255) ** 2.2) as unknown as Colour;
  const l = Math.cbrt(0.4122 * r + 0.5363 * g + 0.0514 * b);
  const m = Math.cbrt(0.2119 * r + 0.6807 * g + 0.1074 * b);
  const s = Math.cbrt(0.0883 * r + 0.2817 * g + 0.63 * b);
  const [a, c] = [1.978 * l - 2.4286 * m + 0.4506 * s, 0.0259 * l + 0.7828 * m - 0.8087 * s];
  return [0.2105 * l + 0.7936 * m - 0.0041 * s, Math.hypot(a, c), Math.atan2(c, a)];
}

function shown([lightness, chroma, hue]: Colour): Colour {
  const [a, c] = [chroma * Math.cos(hue), chroma * Math.sin(hue)];
  const l = (lightness + 0.3963 * a + 0.2158 * c) ** 3;
  const m = (lightness - 0.1056 * a - 0.0639 * c) ** 3;
  const s = (lightness - 0.0895 * a - 1.2915 * c) ** 3;
  const linear = [
    4.0767 * l - 3.3077 * m + 0.231 * s,
    -1.2684 * l + 2.6098 * m - 0.3413 * s,
    -0.0042 * l - 0.7034 * m + 1.7076 * s,
  ];
  return linear.map((part) => Math.round(255 * Math.min(1, Math.max(0, part)) ** (1 / 2.2))) as unknown as Colour;
}

/** The way round the colour wheel from one hue to another, by the shorter side. */
const turn = (from: number, to: number): number => Math.atan2(Math.sin(to - from), Math.cos(to - from));

let used = 1;
function add(colour: Colour): number {
  PAL0.set(colour, used * 3);
  return used++;
}

const black = add([12, 10, 18]);
const white = add([255, 255, 255]);

function ramp(colours: readonly Colour[]): number[] {
  const made = colours.map(add);
  made.forEach((index, at) => {
    DARKER[index] = made[at - 1] ?? black;
    LIGHTER[index] = made[at + 1] ?? index;
  });
  return made;
}

/** Shadows lean towards violet, as they do in the evening. */
const violet = -1.05;

function mixed(colours: string): number[] {
  const [middle, light] = colours.split(' ').map((hex) => seen(read(hex))) as [Colour, Colour];
  const [lightness, chroma, hue] = middle;
  const darker = (share: number, colourful: number, lean: number) =>
    shown([lightness * share, chroma * colourful + 0.012, hue + turn(hue, violet) * lean]);
  const between = [
    (lightness + light[0]) / 2,
    (chroma + light[1]) / 2 + 0.008,
    hue + turn(hue, light[2]) * (light[1] < 0.02 ? 0 : 0.4),
  ] as const;
  return ramp([darker(0.46, 0.72, 0.24), darker(0.73, 0.94, 0.1), shown(middle), shown(between), shown(light)]);
}

type Five = readonly [number, number, number, number, number];
type Six = readonly [number, number, number, number, number, number];
type Name = keyof typeof ramps;

const grey = ramp(['#201e2a', '#44424e', '#6c6a74', '#98969c', '#c8c6c8', '#f4f2ee'].map(read));
const cycle = ['#e8342c', '#f08a28', '#f4e040', '#58c840', '#38c8d0', '#3c68e0', '#9c40d8', '#f054b0'].map((hex) =>
  add(read(hex)),
);

/** All ramps by name, and the few single colours. */
export const C = {
  black,
  white,
  pupil: black,
  lamp: add([255, 246, 176]),
  grey: grey as unknown as Six,
  /** A wheel of eight colours, to be read modulo 8. */
  cycle: cycle as Ramp,
  ...(Object.fromEntries(Object.entries(ramps).map(([name, colours]) => [name, mixed(colours)])) as unknown as Record<
    Name,
    Five
  >),
  ledR: add([255, 82, 56]),
  ledG: add([92, 255, 116]),
};

/** What each voice is written in. A case adds its own. */
export const COLORS: Record<string, number> = {
  drovik: C.orange[4],
  plimb: C.white,
  vottle: C.mint[4],
  quenna: C.rose[4],
  nibbet: C.rat[4],
  rats: C.rat[4],
  flinder: C.yellow[4],
  ofrey: C.sky[4],
  zenock: C.green[4],
  tollup: C.lilac[4],
  oddrick: C.sky[4],
  wembric: C.green[4],
  cuddly: C.sky[4],
  guard: C.stone[4],
  lovey: C.pink[4],
  pabbet: C.mint[4],
  borrel: C.gold[4],
  dorrin: C.olive[4],
  harnic: C.cream[4],
  gavelton: C.stone[4],
  tessick: C.slime[4],
  brommet: C.sand[4],
  vessin: C.oak[4],
  /** The sergeant, seen and heard. */
  roach: C.fur[4],
  roachvoice: C.fur[4],
  chief: C.blue[4],
  mother: C.pink[4],
  passer: C.grey[4],
};
