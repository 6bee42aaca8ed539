import { M4 } from '#lib/gpu/matrices.ts';
import type { Meshes } from '#lib/gpu/meshes.ts';

/**
 * A thing is a row of shapes: a box `b`, an upright cylinder `c`, one that lies along z `z`, or a ball `s`, each with its
 * centre, half sizes and colour, and a turn about x. Its model and its icon are both made of them: muzzles and labels look
 * to −z.
 */
export type Shape = readonly [
  kind: 'b' | 'c' | 'z' | 's',
  x: number,
  y: number,
  z: number,
  hx: number,
  hy: number,
  hz: number,
  colour: number,
  turn?: number,
  /** Shines by itself. */
  glows?: boolean,
];

const steel = 0x3c4044;
const bright = 0x70747a;
const black = 0x1c1c1e;
const wood = 0x7a4e2a;
const dark = 0x543820;

interface Gun {
  /** Lengths of receiver, barrel and stock; how the magazine hangs, and what furniture is made of. */
  body: number;
  barrel: number;
  stock?: number;
  mag?: readonly [long: number, turn: number, wide?: number];
  wood?: number;
  metal?: number;
  scope?: number;
  drum?: boolean;
  twin?: boolean;
  muffler?: boolean;
  pump?: boolean;
}

function long({
  body,
  barrel,
  stock = 0.13,
  mag,
  wood: grain = wood,
  metal = steel,
  scope,
  drum,
  twin,
  muffler,
  pump,
}: Gun): Shape[] {
  const muzzle = -body - barrel;
  return [
    ['b', 0, 0.04, -body / 2 + 0.06, 0.018, 0.03, body / 2 + 0.04, metal],
    ['b', 0, 0.028, -body - 0.09, 0.02, 0.02, 0.09, grain],
    ...(twin
      ? ([
          ['z', -0.011, 0.045, (muzzle - body) / 2, 0.011, 0.011, barrel / 2 + 0.02, metal],
          ['z', 0.011, 0.045, (muzzle - body) / 2, 0.011, 0.011, barrel / 2 + 0.02, metal],
        ] as Shape[])
      : ([['z', 0, 0.045, (muzzle - body) / 2, 0.009, 0.009, barrel / 2, metal]] as Shape[])),
    ...(muffler ? ([['z', 0, 0.045, muzzle + 0.06, 0.024, 0.024, 0.14, black]] as Shape[]) : []),
    ...(pump
      ? ([
          ['z', 0, 0.02, muzzle + 0.16, 0.009, 0.009, 0.16, metal],
          ['b', 0, 0.022, -body - 0.14, 0.022, 0.022, 0.07, grain],
        ] as Shape[])
      : []),
    ['b', 0, -0.028, 0.075, 0.013, 0.046, 0.018, dark, -0.3],
    ['b', 0, 0.016, 0.1 + stock, 0.018, 0.036, stock, grain],
    ['b', 0, 0.082, -body * 0.2, 0.006, 0.012, 0.012, bright],
    ['b', 0, 0.072, muzzle + 0.03, 0.003, 0.02, 0.005, bright],
    ...(mag
      ? ([
          [
            'b',
            0,
            -0.04 - mag[0] / 2 + 0.03,
            -body * 0.45 - mag[1] * 0.1,
            mag[2] ?? 0.011,
            mag[0] / 2 + 0.02,
            0.024,
            black,
            mag[1],
          ],
        ] as Shape[])
      : []),
    ...(drum ? ([['s', 0, -0.04, -body * 0.45, 0.045, 0.062, 0.062, black]] as Shape[]) : []),
    ...(scope
      ? ([
          ['z', 0, 0.105, -0.04, 0.017, 0.017, scope, black],
          ['b', 0, 0.085, -0.04, 0.006, 0.014, 0.03, steel],
        ] as Shape[])
      : []),
  ];
}

const short = (length: number, metal = black, grip = dark): Shape[] => [
  ['b', 0, 0.045, -length / 2 + 0.03, 0.013, 0.016, length / 2, metal],
  ['b', 0, 0.022, -length / 2 + 0.05, 0.012, 0.01, length / 2 - 0.02, steel],
  ['b', 0, -0.02, 0.03, 0.013, 0.046, 0.02, grip, -0.24],
  ['b', 0, 0.066, -length + 0.05, 0.002, 0.005, 0.004, bright],
  ['b', 0, 0.066, 0.022, 0.006, 0.005, 0.004, bright],
];

const box = (colour: number, band: number, hz = 0.09, hy = 0.06): Shape[] => [
  ['b', 0, hy, 0, hz * 0.7, hy, hz, colour],
  ['b', 0, hy, 0, hz * 0.71, hy * 0.35, hz * 1.005, band],
];
const tin = (colour: number, band: number): Shape[] => [
  ['c', 0, 0.06, 0, 0.05, 0.06, 0.05, colour],
  ['c', 0, 0.06, 0, 0.0505, 0.028, 0.0505, band],
];
const bottle = (colour: number, label: number): Shape[] => [
  ['c', 0, 0.08, 0, 0.04, 0.08, 0.04, colour],
  ['c', 0, 0.2, 0, 0.016, 0.05, 0.016, colour],
  ['c', 0, 0.08, 0, 0.0405, 0.035, 0.0405, label],
];
const gem = (core: number, shell: number, spikes = 0): Shape[] => [
  ['s', 0, 0.08, 0, 0.055, 0.055, 0.055, core, 0, true],
  ...Array.from(
    { length: spikes },
    (_, at): Shape => ['b', 0, 0.08, 0, 0.012, 0.1, 0.012, shell, (at * Math.PI) / Math.max(1, spikes)],
  ),
  ['s', 0, 0.04, 0, 0.062, 0.03, 0.062, shell],
];
const bone = (colour: number): Shape[] => [
  ['c', 0, 0.05, 0, 0.022, 0.09, 0.022, colour, 1.1],
  ['s', 0, 0.03, 0.08, 0.035, 0.03, 0.035, 0x6a2a24],
];

export const GOODS: Readonly<Record<string, readonly Shape[]>> = {
  knife: [
    ['b', 0, 0.02, -0.12, 0.003, 0.016, 0.11, 0xb8bcc0],
    ['b', 0, 0.02, 0.05, 0.011, 0.014, 0.06, dark],
  ],
  shovel: [
    ['b', 0, 0.02, -0.2, 0.006, 0.075, 0.1, 0x5a6058],
    ['z', 0, 0.02, 0.06, 0.014, 0.014, 0.18, wood],
  ],
  pm: short(0.14, black, 0x6a3424),
  fort: short(0.16, 0x24262a, 0x2a2a2a),
  nagan: [...short(0.18, 0x34363a, wood), ['z', 0, 0.04, -0.02, 0.022, 0.022, 0.03, bright]],
  flare: [...short(0.12, 0xb84a24, 0x2a2a2a), ['z', 0, 0.045, -0.07, 0.022, 0.022, 0.07, 0xc85a2a]],
  obrez: [
    ['z', -0.011, 0.045, -0.12, 0.011, 0.011, 0.15, steel],
    ['z', 0.011, 0.045, -0.12, 0.011, 0.011, 0.15, steel],
    ['b', 0, 0.02, 0.02, 0.02, 0.03, 0.06, dark],
    ['b', 0, -0.02, 0.08, 0.016, 0.05, 0.022, wood, -0.5],
  ],
  pp91: long({ body: 0.18, barrel: 0.12, stock: 0.08, mag: [0.17, 0.05], wood: black }),
  toz: long({ body: 0.12, barrel: 0.62, twin: true }),
  pump: long({ body: 0.17, barrel: 0.46, wood: black, pump: true }),
  sks: long({ body: 0.2, barrel: 0.42, mag: [0.03, 0] }),
  mosin: long({ body: 0.2, barrel: 0.58, stock: 0.15 }),
  aks74u: long({ body: 0.2, barrel: 0.16, stock: 0.1, mag: [0.17, 0.22], wood: 0x8a4a24 }),
  ak74: long({ body: 0.22, barrel: 0.34, mag: [0.18, 0.22], wood: 0x7a4424 }),
  abakan: long({ body: 0.24, barrel: 0.34, mag: [0.18, 0.2], wood: 0x2a2c2e }),
  val: long({ body: 0.2, barrel: 0.3, stock: 0.1, mag: [0.13, 0.12], wood: 0x2a2c28, muffler: true, scope: 0.09 }),
  svd: long({ body: 0.22, barrel: 0.56, stock: 0.15, mag: [0.08, 0.1], scope: 0.13 }),
  rpk: long({ body: 0.24, barrel: 0.48, stock: 0.14, drum: true }),
  f1: [
    ['s', 0, 0.05, 0, 0.034, 0.046, 0.034, 0x4a5234],
    ['c', 0, 0.1, 0, 0.012, 0.016, 0.012, bright],
    ['b', 0.018, 0.09, 0, 0.004, 0.034, 0.007, bright],
  ],
  rgd5: [
    ['s', 0, 0.05, 0, 0.034, 0.04, 0.034, 0x5a6a3c],
    ['c', 0, 0.096, 0, 0.011, 0.016, 0.011, bright],
    ['b', 0.018, 0.085, 0, 0.004, 0.03, 0.007, bright],
  ],
  bolt: [
    ['z', 0, 0.02, 0, 0.011, 0.011, 0.035, 0x9a9284],
    ['z', 0, 0.02, -0.034, 0.021, 0.021, 0.009, 0x8a8274],
    ['b', 0, 0.05, 0.02, 0.001, 0.03, 0.008, 0xe8e4dc, 0.5],
  ],
  binoc: [
    ...[-0.036, 0.036].flatMap((x): Shape[] => [
      ['z', x, 0.04, 0, 0.024, 0.024, 0.06, 0x3e4438],
      ['z', x, 0.04, 0.064, 0.031, 0.031, 0.014, 0x6c7462],
      ['z', x, 0.04, -0.072, 0.017, 0.017, 0.018, 0x8a8f80],
    ]),
    ['b', 0, 0.045, 0, 0.016, 0.012, 0.03, steel],
  ],
  detector: [
    ['b', 0, 0.05, 0, 0.05, 0.022, 0.08, 0x5a6a4a],
    ['b', 0, 0.074, -0.02, 0.034, 0.003, 0.03, 0x7ad880, 0, true],
    ['c', 0.036, 0.12, -0.07, 0.004, 0.06, 0.004, bright],
  ],
  shmel: [
    ['b', 0, 0.07, 0, 0.08, 0.05, 0.12, 0xc8a030],
    ['b', 0, 0.07, 0.04, 0.081, 0.051, 0.02, black],
    ['b', 0, 0.122, -0.04, 0.05, 0.003, 0.04, 0x7ad880, 0, true],
  ],
  pda: [
    ['b', 0, 0.012, 0, 0.045, 0.01, 0.07, 0x2a2e34],
    ['b', 0, 0.023, -0.01, 0.035, 0.002, 0.045, 0x6a9a7a, 0, true],
  ],
  jacket: [
    ['b', 0, 0.05, 0, 0.12, 0.05, 0.14, 0x6a6048],
    ['b', 0, 0.1, 0, 0.04, 0.012, 0.05, 0x4a4232],
  ],
  neighbour: [
    ['b', 0, 0.05, 0, 0.12, 0.05, 0.14, 0x4a3424],
    ['b', 0, 0.1, 0, 0.04, 0.012, 0.05, 0x2e2018],
  ],
  fog: [
    ['b', 0, 0.06, 0, 0.13, 0.06, 0.15, 0x4e5a4c],
    ['s', 0, 0.14, 0, 0.06, 0.05, 0.06, 0x2c322c],
  ],
  plate: [
    ['b', 0, 0.08, 0, 0.14, 0.08, 0.15, 0x3c4236],
    ['b', 0, 0.12, -0.152, 0.08, 0.03, 0.004, 0x5a6050],
  ],
  aquarium: [
    ['b', 0, 0.06, 0, 0.13, 0.06, 0.15, 0xc87830],
    ['s', 0, 0.18, 0, 0.09, 0.09, 0.09, 0xa8c8d0],
  ],
  bandage: [
    ['z', 0, 0.04, 0, 0.035, 0.035, 0.03, 0xe8e4d8],
    ['z', 0, 0.04, 0, 0.012, 0.012, 0.031, 0xa8a498],
  ],
  medkit: box(0xc8583c, 0xf0ece0),
  medkit_army: box(0x4a5a3a, 0xf0ece0, 0.1, 0.07),
  antirad: box(0xd8c850, 0x2a2a20, 0.05, 0.035),
  drops: bottle(0x7a5a2a, 0xe8dcb8),
  vodka: bottle(0xc8dcdc, 0xe8e8e0),
  tea: [
    ['c', 0, 0.1, 0, 0.04, 0.1, 0.04, 0x8a3a34],
    ['c', 0, 0.22, 0, 0.034, 0.025, 0.034, 0xc8c8c0],
  ],
  bread: [
    ['s', 0, 0.05, 0, 0.05, 0.045, 0.14, 0xb07838],
    ['b', 0, 0.092, 0, 0.006, 0.004, 0.09, 0xd8a860],
  ],
  sausage: [
    ['z', 0, 0.035, 0, 0.033, 0.033, 0.13, 0x9a3c2c],
    ['s', 0, 0.035, -0.13, 0.03, 0.03, 0.025, 0xb85a44],
  ],
  tourist: tin(0xa8a8a0, 0x4a7a4a),
  milk: tin(0xe8e8ec, 0x3c68a8),
  soup: [
    ['c', 0, 0.03, 0, 0.075, 0.03, 0.075, 0xd8d4c8],
    ['c', 0, 0.06, 0, 0.066, 0.003, 0.066, 0xc86a3a],
  ],
  button: gem(0xd8c8a0, 0x8a6a4a),
  fuse: gem(0xf0f0ff, 0x7a9ad8, 2),
  battery: [
    ['c', 0, 0.09, 0, 0.04, 0.08, 0.04, 0x3ad890, 0, true],
    ['c', 0, 0.18, 0, 0.014, 0.012, 0.014, 0xd8c070],
  ],
  plumb: [
    ['s', 0, 0.06, 0, 0.05, 0.07, 0.05, 0x8a8a98, 0, true],
    ['c', 0, 0.18, 0, 0.004, 0.06, 0.004, 0xd8d0b8],
  ],
  feather: [
    ['b', 0, 0.1, 0, 0.004, 0.12, 0.034, 0xe8f0ff, 0.5, true],
    ['b', 0, 0.08, 0, 0.006, 0.13, 0.004, 0xa8b0c0, 0.5],
  ],
  drop: gem(0xff9a3a, 0xc85a24),
  pie: [
    ['s', 0, 0.05, 0, 0.055, 0.04, 0.1, 0xe8a850, 0, true],
    ['b', 0, 0.085, 0, 0.01, 0.006, 0.07, 0xb87830],
  ],
  pip: gem(0x9ae050, 0x4a5a2a),
  ear: gem(0xe8a8a0, 0x9a5a5a, 1),
  minute: [
    ['c', 0, 0.08, 0, 0.06, 0.012, 0.06, 0xf0e090, 1.3, true],
    ['b', 0, 0.1, -0.016, 0.003, 0.03, 0.003, black],
  ],
  bell: [
    ['c', 0, 0.07, 0, 0.05, 0.05, 0.05, 0xf0c860, 0, true],
    ['s', 0, 0.13, 0, 0.03, 0.024, 0.03, 0xb88a30],
  ],
  receipt: [['b', 0, 0.08, 0, 0.002, 0.08, 0.05, 0xf8f8f0, 0.3, true]],
  tail: bone(0x5a4a38),
  tusk: bone(0xe8e0cc),
  beak: bone(0xc89a40),
  claw: bone(0xd8d0bc),
  horn: bone(0x5a4a34),
  gland: [['s', 0, 0.05, 0, 0.06, 0.05, 0.07, 0xc8b878]],
  glint: [
    ['s', 0, 0.05, 0, 0.045, 0.045, 0.045, 0xf0b840, 0, true],
    ['s', 0, 0.05, -0.035, 0.016, 0.02, 0.014, black],
  ],
  stamp: [
    ['b', 0, 0.03, 0, 0.003, 0.05, 0.045, 0xe8e0d0, 0.6],
    ['b', 0, 0.03, 0, 0.004, 0.034, 0.03, 0x3a5a9a, 0.6],
  ],
  spoon: [
    ['s', 0, 0.02, -0.1, 0.03, 0.01, 0.045, 0xd0d4d8],
    ['b', 0, 0.02, 0.03, 0.006, 0.004, 0.1, 0xd0d4d8],
  ],
  fyodor_spoon: [
    ['s', 0, 0.02, -0.1, 0.032, 0.012, 0.045, 0xa87848],
    ['b', 0, 0.02, 0.03, 0.008, 0.005, 0.1, 0x946838],
    ['b', 0, 0.026, 0.09, 0.009, 0.003, 0.006, 0x4a3420],
  ],
  radio: [...box(0x8a3a2a, 0xd8c8a0, 0.11, 0.07), ['c', 0.06, 0.24, 0.08, 0.003, 0.12, 0.003, bright]],
  lamp: [
    ['c', 0, 0.04, 0, 0.05, 0.04, 0.05, 0x6a7a4a],
    ['c', 0, 0.13, 0, 0.036, 0.06, 0.036, 0xf0d890, 0, true],
    ['c', 0, 0.21, 0, 0.045, 0.012, 0.045, 0x4a5a34],
  ],
  cards: box(0xb83038, 0xf0ece0, 0.04, 0.014),
  gnome: [
    ['c', 0, 0.06, 0, 0.05, 0.06, 0.05, 0x3a6a9a],
    ['s', 0, 0.15, 0, 0.04, 0.04, 0.04, 0xe0b090],
    ['c', 0, 0.21, 0, 0.034, 0.05, 0.034, 0xb83028],
  ],
  keys: [
    ['c', 0, 0.03, 0, 0.03, 0.004, 0.03, 0xc8a850, 1.4],
    ['b', 0, 0.02, -0.06, 0.004, 0.008, 0.045, 0xb8984a],
  ],
  tape: [
    ['z', 0, 0.045, 0, 0.045, 0.045, 0.016, 0x2a5a9a],
    ['z', 0, 0.045, 0, 0.022, 0.022, 0.017, 0xd8d0b8],
  ],
  receipt98: [
    ['b', 0, 0.05, 0, 0.002, 0.05, 0.09, 0xe8dcb0],
    ['b', -0.003, 0.06, 0, 0.001, 0.006, 0.06, 0x6a4a3a],
  ],
  flash_quillan: [
    ['c', 0, 0.08, 0, 0.02, 0.08, 0.02, 0x3a3a3e],
    ['z', 0, 0.2, 0, 0.07, 0.07, 0.02, 0xd8dce0],
    ['s', 0, 0.2, -0.02, 0.026, 0.026, 0.016, 0xf8f4d8, 0, true],
  ],
  kettle: [
    ['s', 0, 0.09, 0, 0.1, 0.085, 0.1, 0x3a7a9a],
    ['b', 0, 0.11, -0.12, 0.014, 0.014, 0.05, 0x3a7a9a, 0.6],
    ['b', 0, 0.2, 0, 0.01, 0.008, 0.06, black],
  ],
  strings: [
    ['c', 0, 0.05, 0, 0.06, 0.003, 0.06, 0xd8c070, 1.3],
    ['c', 0, 0.05, 0, 0.045, 0.004, 0.045, 0x3a3024, 1.3],
  ],
  lid: [
    ['c', 0, 0.02, 0, 0.14, 0.012, 0.14, 0xd0d4d8],
    ['s', 0, 0.045, 0, 0.02, 0.02, 0.02, black],
  ],
  letter: [
    ['b', 0, 0.05, 0, 0.003, 0.05, 0.08, 0xf0ece0],
    ['b', -0.004, 0.075, -0.055, 0.001, 0.016, 0.014, 0xb83038],
  ],
  boot: [
    ['c', 0, 0.17, 0.04, 0.055, 0.15, 0.055, 0x5a3a24],
    ['b', 0, 0.05, -0.05, 0.05, 0.045, 0.12, 0x4a2e1c],
    ['b', 0, 0.24, -0.02, 0.03, 0.03, 0.004, 0xe8c8c8],
  ],
  valve: [
    ['c', 0, 0.08, 0, 0.032, 0.06, 0.032, 0xf0b870, 0, true],
    ['c', 0, 0.02, 0, 0.034, 0.02, 0.034, 0x2a2420],
  ],
  postbag: [
    ['b', 0, 0.11, 0, 0.07, 0.1, 0.14, 0x7a5a34],
    ['b', -0.071, 0.14, 0, 0.003, 0.05, 0.13, 0x5a4024],
  ],
  note: [
    ['b', 0, 0.04, 0, 0.002, 0.04, 0.06, 0xf0ecd8],
    ['b', -0.003, 0.045, 0, 0.001, 0.005, 0.04, 0x2a3a7a],
  ],
  passmark: [
    ['b', 0, 0.05, 0, 0.002, 0.05, 0.09, 0xe8dcb0],
    ['z', -0.003, 0.05, 0.03, 0.002, 0.028, 0.028, 0xb83038],
  ],
  excavator: [
    ['b', 0, 0.02, -0.05, 0.004, 0.012, 0.07, 0xd8a830],
    ['c', 0, 0.02, 0.05, 0.03, 0.005, 0.03, 0xb83028, 1.5],
  ],
};

/** A box of rounds, its label in a colour of its own: whoever has no model is one. */
const labels: Readonly<Record<string, number>> = {
  '9x18': 0xc8b060,
  '9x18p': 0xd8643c,
  '762n': 0x8a6ab0,
  '545': 0x6a9a58,
  '545bp': 0x3a6ab0,
  '762': 0xd89a3c,
  '762r': 0x4a8a9a,
  '12buck': 0xc84038,
  '12slug': 0x9a2c5a,
  '9x39': 0x2c2c30,
  flares: 0xf0e070,
};
const roundsBox = (label: number): readonly Shape[] => [
  ['b', 0, 0.05, 0, 0.06, 0.05, 0.09, 0x6a7048],
  ['b', 0, 0.05, 0, 0.061, 0.026, 0.075, label],
  ['c', 0.02, 0.115, -0.02, 0.01, 0.02, 0.01, 0xc89a40],
  ['c', -0.02, 0.115, 0.02, 0.01, 0.02, 0.01, 0xc89a40],
];
export const shapesOf = (id: string): readonly Shape[] => GOODS[id] ?? roundsBox(labels[id] ?? 0xc8b060);

const shine = (colour: number) => [16, 8, 0].map((bits) => (((colour >> bits) & 255) / 255) * 1.25);

export function buildThing(m: Meshes, id: string): void {
  for (const [kind, x, y, z, hx, hy, hz, colour, turn = 0, glows] of shapesOf(id)) {
    const paint = glows ? ([...shine(colour), 1] as const) : colour;
    m.with(M4.chain(M4.translate(x, y, z), M4.rotX(kind === 'z' ? -Math.PI / 2 + turn : turn)), (at) => {
      if (kind === 'b') at.cbox(0, 0, 0, hx, hy, hz, paint);
      else if (kind === 's') at.sphere(0, 0, 0, hx, hy, hz, 9, 6, paint);
      else if (kind === 'c') at.cyl(0, -hy, 0, hx, hx, hy * 2, 9, paint);
      else at.cyl(0, -hz, 0, hx, hx, hz * 2, 8, paint);
    });
  }
}

const css = (colour: number, light: number) =>
  `rgb(${[16, 8, 0].map((bits) => Math.min(255, Math.round(((colour >> bits) & 255) * light))).join(' ')})`;

const icons = new Map<string, string>();

/** The same shapes seen from the side, as the address of a picture. */
export function itemIcon(id: string, width: number, height: number): string {
  const key = `${id} ${width} ${height}`;
  const known = icons.get(key);
  if (known) return known;
  const shapes = shapesOf(id);
  const canvas = Object.assign(document.createElement('canvas'), { width: width * 2, height: height * 2 });
  const pen = canvas.getContext('2d')!;
  const reach = (turn: number, hy: number, hz: number) =>
    [
      Math.abs(hz * Math.cos(turn)) + Math.abs(hy * Math.sin(turn)),
      Math.abs(hy * Math.cos(turn)) + Math.abs(hz * Math.sin(turn)),
    ] as const;
  let [left, right, low, high] = [9, -9, 9, -9];
  for (const [kind, , y, z, hx, hy, hz, , turn = 0] of shapes) {
    const [w, h] = reach(turn, kind === 'z' ? hx : hy, kind === 'c' ? hx : hz);
    [left, right, low, high] = [
      Math.min(left, z - w),
      Math.max(right, z + w),
      Math.min(low, y - h),
      Math.max(high, y + h),
    ];
  }
  const scale = Math.min((width * 2 - 14) / (right - left), (height * 2 - 14) / (high - low), 900);
  pen.translate(width, height);
  pen.scale(scale, -scale);
  pen.translate(-(left + right) / 2, -(low + high) / 2);
  const draw = (grow: number, colourOf: (colour: number, y: number, h: number) => string | CanvasGradient) => {
    for (const [kind, , y, z, hx, hy, hz, colour, turn = 0] of [...shapes].sort((a, b) => b[1] - a[1])) {
      const [w, h] = [(kind === 'c' ? hx : hz) + grow, (kind === 'z' ? hx : hy) + grow];
      pen.save();
      pen.translate(z, y);
      pen.rotate(-turn);
      pen.fillStyle = colourOf(colour, 0, h);
      pen.beginPath();
      if (kind === 's') pen.ellipse(0, 0, w, h, 0, 0, 7);
      else pen.rect(-w, -h, w * 2, h * 2);
      pen.fill();
      pen.restore();
    }
  };
  draw(3 / scale, () => 'rgb(0 0 0 / 70%)');
  draw(0, (colour, _, h) => {
    const shade = pen.createLinearGradient(0, h, 0, -h);
    shade.addColorStop(0, css(colour, 1.45));
    shade.addColorStop(0.5, css(colour, 1.15));
    shade.addColorStop(1, css(colour, 0.7));
    return shade;
  });
  const address = canvas.toDataURL();
  icons.set(key, address);
  return address;
}
