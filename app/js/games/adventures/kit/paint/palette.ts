/** Palette indices from dark to light. */
export type Ramp = readonly number[];

/** The middle colour of each ramp, from which its five steps are mixed; a second colour is its lightest step. */
const ramps = {
  red: '#b8322c #f08a70',
  sky: '#4f8fc4 #c4ecf8',
  night: '#2b2f5c #6a74b4',
  gold: '#b98a2a #f6d978',
  yellow: '#d8b030 #fff29a',
  pink: '#d0708c #ffc4cc',
  orange: '#cf6a24 #ffbe6c',
  cream: '#d2bc90 #fff6dc',
  wood: '#7c4c2c #c89462',
  eye: '#6a8f4a #e8f4c0',
  green: '#3f8440 #a4dc78',
  blue: '#3458a8 #8cb4f0',
  oak: '#946030 #dcae70',
  stone: '#7d7a78 #cfccc0',
  navy: '#2a3a62 #6c84b8',
  sand: '#b09464 #ecd8a4',
  skin: '#d09468 #fcd8ac',
  suit: '#4c566c #98a4b8',
  purple: '#6c4490 #b890dc',
  mint: '#5cb090 #c8f8dc',
  plimbw: '#c0bcc4 #ffffff',
  plum: '#5c2c50 #a86890',
  hair: '#5c3a28 #a47850',
  fur: '#96642c #dca860',
  cheese: '#e0a830 #fff08c',
  neonA: '#e03c9c #ffb0e0',
  neonB: '#28b4c8 #b0fcfc',
  teal: '#2c7c7c #84d0c4',
  olive: '#74742c #c0c06c',
  rat: '#74686c #b8acac',
  slime: '#6cac28 #d0fc64',
  tvA: '#405c78 #9cc0d4',
  tvB: '#586c50 #b4ccA0',
  rose: '#a84c5c #ec9ca0',
  lilac: '#9880bc #dcccf4',
  orchid: '#a84ca0 #eca4e0',
  brick: '#8c4434 #c8846c',
  glow: '#e8c860 #fffcd0',
  pale: '#b0b4a0 #ecf0dc',
  pistachio: '#90b068 #d4eca8',
  dskin: '#84503c #c08c6c',
} as const;

/** PAL0: 256 colours of three bytes each; 0 is transparent. */
export const PAL0 = new Uint8Array(768);
/** For each index the next darker, and the next lighter, colour of its ramp. */
export const DARKER = Uint8Array.from({ length: 256 }, (_, at) => at);
export const LIGHTER = Uint8Array.from({ length: 256 }, (_, at) => at);

type Colour = readonly [red: number, green: number, blue: number];
const read = (hex: string): Colour =>
  [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16)) as unknown as Colour;
const mix = (one: Colour, other: Colour, share: number): Colour =>
  one.map((part, at) => Math.round(part + (other[at]! - part) * share)) as unknown as Colour;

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

const shadow: Colour = [20, 14, 38];
function mixed(colours: string): number[] {
  const [middle, light] = colours.split(' ').map(read) as [Colour, Colour];
  return ramp([mix(middle, shadow, 0.66), mix(middle, shadow, 0.34), middle, mix(middle, light, 0.5), light]);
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
};
