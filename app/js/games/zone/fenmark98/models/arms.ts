import { ball, block, box, can, hoop, rod, tube } from './make.ts';
import type { ShapeRow } from './shapes.ts';

const gun = '#5c5f66';
const dark = '#3e4045';
const wood = '#8a5630';
const pale = '#a8744a';
const black = '#2c2d31';

/** A magazine that curves forward, in three pieces. */
const banana = (x: number, z: number, colour: string, long = 0.062, wide = 0.017): ShapeRow[] => [
  box(x, z - long * 0.4, wide, long * 0.45, 0.01, colour, 'metal', -0.12),
  box(x + long * 0.17, z - long * 1.15, wide, long * 0.42, 0.01, colour, 'metal', -0.3),
  box(x + long * 0.45, z - long * 1.78, wide, long * 0.32, 0.01, colour, 'metal', -0.46),
];
const grip = (x: number, z: number, colour: string, finish: 'wood' | 'rubber' = 'wood', long = 0.05): ShapeRow =>
  box(x, z - long, 0.0155, long, 0.013, colour, finish, 0.26);
const guard = (x: number, z: number): ShapeRow[] => [
  hoop(x, z, 0.02, 0.0028, dark),
  box(x - 0.002, z + 0.006, 0.002, 0.011, 0.003, dark, 'metal', -0.2),
];
const tape = (x: number, z: number, colour = '#2c5c9c'): ShapeRow => box(x, z, 0.012, 0.021, 0.0215, colour, 'rubber');
const scope = (from: number, to: number, z: number): ShapeRow[] => [
  tube(from, to, z, 0.0115, black, 'metal'),
  tube(to - 0.012, to + 0.026, z, 0.0185, black, 'metal'),
  tube(from - 0.02, from + 0.012, z, 0.0155, black, 'metal'),
  tube(to + 0.0262, to + 0.0268, z, 0.016, '#5a8cc8', 'glass'),
  box((from + to) / 2 - 0.028, z - 0.018, 0.005, 0.012, 0.006, dark, 'metal'),
  box((from + to) / 2 + 0.028, z - 0.018, 0.005, 0.012, 0.006, dark, 'metal'),
  can((from + to) / 2, 0, z + 0.01, z + 0.022, 0.007, dark, 'metal'),
];

const pistol = (slide = gun): ShapeRow[] => [
  box(0, 0.03, 0.083, 0.0145, 0.0125, slide, 'steel'),
  box(0.006, 0.009, 0.07, 0.0085, 0.0115, dark, 'metal'),
  box(-0.049, -0.032, 0.0215, 0.045, 0.0125, '#5c3420', 'wood', 0.2),
  ball(-0.051, -0.0138, -0.03, [0.007, 0.003, 0.007], '#d0b060', 'brass'),
  tube(0.08, 0.09, 0.031, 0.0065, dark),
  box(0.072, 0.047, 0.004, 0.003, 0.002, dark, 'metal'),
  box(-0.076, 0.047, 0.005, 0.003, 0.006, dark, 'metal'),
  box(-0.055, 0.031, 0.02, 0.011, 0.0132, dark, 'metal'),
  ...guard(0.0, -0.014),
];

const kalash = (barrel: number, colour: string, stock: ShapeRow[]): ShapeRow[] => [
  box(0, 0.02, 0.115, 0.0225, 0.0165, gun, 'metal'),
  box(-0.008, 0.043, 0.105, 0.008, 0.014, dark, 'metal'),
  tube(0.11, barrel, 0.024, 0.0078, dark),
  tube(0.11, barrel - 0.09, 0.045, 0.0088, dark),
  box(0.185, 0.018, 0.075, 0.017, 0.0185, colour, 'wood'),
  box(0.185, 0.045, 0.062, 0.0105, 0.0155, colour, 'wood'),
  box(barrel - 0.06, 0.048, 0.004, 0.02, 0.004, dark, 'metal'),
  tube(barrel, barrel + 0.035, 0.024, 0.0115, dark),
  box(0.086, 0.058, 0.016, 0.006, 0.006, dark, 'metal'),
  grip(-0.096, -0.006, colour),
  ...guard(-0.045, -0.014),
  ...stock,
];

/** Everything that shoots or cuts, with the muzzle to the right. */
export const arms: Readonly<Record<string, () => ShapeRow[]>> = {
  knife: () => [
    box(0, 0.052, 0.0125, 0.052, 0.0022, '#b8bcc0', 'steel'),
    box(0.0035, 0.108, 0.0078, 0.011, 0.002, '#c4c8cc', 'steel', 0.5),
    box(0, -0.003, 0.022, 0.0045, 0.007, '#b08c40', 'brass'),
    can(0, 0, -0.076, -0.006, 0.0115, '#7a4a28', 'wood'),
    ball(0, 0, -0.08, [0.0125, 0.0125, 0.009], '#b08c40', 'brass'),
  ],
  cleaver: () => [
    box(0.006, 0.1, 0.0235, 0.1, 0.0026, '#8c8e8c', { mat: 'rust', ink: '#6a4a34' }),
    box(0.016, 0.206, 0.0155, 0.02, 0.0025, '#9a9c9a', 'steel', 0.5),
    box(0, -0.004, 0.017, 0.007, 0.008, dark, 'metal'),
    ...[0, 1, 2, 3, 4, 5].map((at) =>
      can(0, 0, -0.1 + at * 0.016, -0.087 + at * 0.016, at % 2 ? 0.0125 : 0.0136, '#4c4a38', 'cloth'),
    ),
  ],
  baken: () => pistol(),
  baken_s: () => [
    ...pistol(dark),
    tube(0.088, 0.215, 0.031, 0.0155, black, 'metal'),
    tube(0.207, 0.217, 0.031, 0.0165, gun),
  ],
  lotsman: () => [
    tube(0.02, 0.155, 0.046, 0.0092, '#8c9096', 'steel'),
    box(0.08, 0.06, 0.072, 0.005, 0.0045, '#7c8086', 'steel'),
    tube(-0.028, 0.026, 0.036, 0.0245, '#9a9ea4', 'steel'),
    ...[0, 1, 2].map((at) => tube(-0.012, 0.024, 0.024 + at * 0.012, 0.0045, dark, 'metal', -0.021)),
    box(-0.048, 0.036, 0.022, 0.026, 0.012, '#8c9096', 'steel'),
    box(0.0, 0.004, 0.046, 0.006, 0.009, '#7c8086', 'steel'),
    box(-0.07, -0.026, 0.021, 0.047, 0.0145, '#6a3a20', 'wood', 0.34),
    box(-0.066, 0.07, 0.007, 0.012, 0.004, dark, 'metal', -0.5),
    box(0.148, 0.07, 0.006, 0.006, 0.002, dark, 'metal'),
    ...guard(-0.016, -0.012),
  ],
  shurup: () => [
    tube(-0.11, 0.13, 0.02, 0.0195, '#6c6a5e', { mat: 'rust', ink: '#6a4830' }),
    tube(0.13, 0.22, 0.02, 0.0088, dark),
    ...[0.15, 0.172, 0.194].map((x) => tube(x, x + 0.009, 0.02, 0.0135, gun)),
    box(0.042, -0.075, 0.0125, 0.075, 0.0095, gun, 'metal'),
    grip(-0.062, -0.0, '#3c3a34', 'rubber'),
    ...guard(-0.018, -0.018),
    rod([-0.11, 0, 0.03], [-0.235, 0, 0.012], 0.0045, dark, 'metal'),
    rod([-0.11, 0, 0.006], [-0.235, 0, -0.05], 0.0045, dark, 'metal'),
    box(-0.238, -0.018, 0.0045, 0.037, 0.011, dark, 'metal'),
    tape(0.09, 0.02),
    box(0.205, 0.036, 0.003, 0.01, 0.003, dark, 'metal'),
    ball(0.0, -0.02, 0.024, 0.0058, '#b0a070', 'brass'),
  ],
  obrez: () => [
    tube(0, 0.21, 0.028, 0.0115, gun, 'steel', -0.011),
    tube(0, 0.21, 0.028, 0.0115, gun, 'steel', 0.011),
    box(-0.02, 0.022, 0.032, 0.021, 0.0185, '#6c6e70', 'steel'),
    box(0.07, 0.008, 0.058, 0.0125, 0.018, wood, 'wood'),
    box(-0.078, 0.002, 0.037, 0.019, 0.0165, wood, 'wood', -0.32),
    box(-0.122, -0.026, 0.025, 0.0185, 0.0155, wood, 'wood', -0.75),
    ...guard(-0.024, -0.012),
  ],
  twin: () => [
    tube(0.02, 0.52, 0.03, 0.0098, gun, 'steel', -0.0096),
    tube(0.02, 0.52, 0.03, 0.0098, gun, 'steel', 0.0096),
    box(0, 0.024, 0.037, 0.019, 0.0165, '#74767a', 'steel'),
    box(0.13, 0.014, 0.088, 0.0115, 0.0165, pale, 'wood'),
    box(-0.075, 0.014, 0.046, 0.0155, 0.0155, pale, 'wood', -0.14),
    box(-0.19, -0.012, 0.082, 0.0285, 0.0155, pale, 'wood', -0.13),
    box(-0.273, -0.022, 0.006, 0.034, 0.016, black, 'rubber', -0.13),
    ...guard(-0.012, -0.008),
    ball(0.51, 0, 0.043, 0.0035, '#d0b060', 'brass'),
  ],
  pump: () => [
    tube(0.04, 0.46, 0.036, 0.0105, gun, 'steel'),
    tube(0.04, 0.4, 0.012, 0.0112, dark),
    box(-0.012, 0.024, 0.075, 0.0225, 0.0165, dark, 'metal'),
    ...[0, 1, 2, 3, 4, 5, 6].map((at) =>
      tube(0.15 + at * 0.0175, 0.163 + at * 0.0175, 0.012, 0.019, '#3a2a1e', 'rubber'),
    ),
    grip(-0.102, -0.002, black, 'rubber', 0.046),
    box(-0.19, 0.0, 0.085, 0.021, 0.0145, black, 'rubber', -0.1),
    box(-0.277, -0.008, 0.006, 0.029, 0.0155, '#5a2c24', 'rubber', -0.1),
    box(-0.006, 0.027, 0.02, 0.007, 0.017, '#8c8e92', 'steel'),
    ...guard(-0.045, -0.014),
    ...[0, 1, 2, 3].map((at) =>
      tube(-0.21 + at * 0.018, -0.196 + at * 0.018, 0.004, 0.0075, '#b03c2c', 'plain', -0.02),
    ),
  ],
  kamysh: () => [
    ...kalash(0.28, '#6a4428', [
      rod([-0.11, 0, 0.03], [-0.27, 0, 0.016], 0.0048, dark, 'metal'),
      rod([-0.11, 0, 0.004], [-0.27, 0, -0.04], 0.0048, dark, 'metal'),
      box(-0.273, -0.01, 0.005, 0.035, 0.012, dark, 'metal'),
    ]),
    ...banana(0.028, -0.004, '#6c3c24'),
    tube(0.285, 0.345, 0.024, 0.0155, gun),
  ],
  osoka: () => [
    ...kalash(0.42, wood, [
      box(-0.2, 0.006, 0.088, 0.0195, 0.0155, wood, 'wood', -0.08),
      box(-0.282, -0.004, 0.008, 0.034, 0.016, dark, 'metal'),
    ]),
    ...banana(0.028, -0.004, '#7a4428'),
    box(0.02, 0.078, 0.036, 0.0155, 0.0145, black, 'metal'),
    box(0.02, 0.06, 0.024, 0.006, 0.008, dark, 'metal'),
    block([0.0565, 0, 0.079], [0.0006, 0.0115, 0.0115], '#c05030', 'glass'),
  ],
  sazan: () => [
    ...kalash(0.44, '#4c5040', [
      box(-0.2, 0.004, 0.088, 0.0265, 0.0165, '#4c5040', 'rubber', -0.07),
      box(-0.29, -0.004, 0.008, 0.038, 0.0165, black, 'rubber'),
    ]),
    box(0.03, -0.05, 0.0235, 0.052, 0.0125, gun, 'metal', -0.1),
    rod([0.3, -0.01, 0.005], [0.37, -0.03, -0.1], 0.0042, dark, 'metal'),
    rod([0.3, 0.01, 0.005], [0.38, 0.04, -0.095], 0.0042, dark, 'metal'),
    tube(0.455, 0.5, 0.024, 0.0145, gun),
  ],
  vydra: () => [
    box(0, 0.02, 0.1, 0.021, 0.0165, dark, 'metal'),
    tube(0.09, 0.36, 0.024, 0.0205, black, 'metal'),
    ...[0.13, 0.2, 0.27, 0.34].map((x) => tube(x, x + 0.004, 0.024, 0.0214, gun)),
    box(0.11, 0.004, 0.044, 0.0125, 0.0185, '#3c3e38', 'rubber'),
    box(0.026, -0.048, 0.0165, 0.05, 0.0105, gun, 'metal', -0.14),
    grip(-0.086, -0.006, '#3a2c20'),
    rod([-0.095, 0, 0.026], [-0.25, 0, 0.02], 0.0052, dark, 'metal'),
    rod([-0.095, 0, 0.004], [-0.25, 0, -0.042], 0.0052, dark, 'metal'),
    box(-0.252, -0.011, 0.006, 0.036, 0.013, '#3a2c20', 'wood'),
    ...guard(-0.042, -0.014),
    ...scope(-0.05, 0.07, 0.075),
  ],
  heronry: () => [
    tube(0.04, 0.66, 0.026, 0.0082, gun, 'steel'),
    tube(0.66, 0.72, 0.026, 0.0128, dark),
    box(-0.01, 0.024, 0.098, 0.0165, 0.0155, dark, 'metal'),
    box(0.18, 0.013, 0.13, 0.0135, 0.0175, wood, 'wood'),
    box(0.036, -0.016, 0.03, 0.022, 0.0115, gun, 'metal'),
    box(-0.11, 0.0, 0.03, 0.0155, 0.0155, wood, 'wood', -0.4),
    box(-0.22, 0.0, 0.092, 0.011, 0.0155, wood, 'wood', 0.02),
    box(-0.235, -0.045, 0.078, 0.0085, 0.0145, wood, 'wood', -0.2),
    box(-0.31, -0.024, 0.0085, 0.0405, 0.0155, dark, 'rubber'),
    grip(-0.125, -0.008, wood, 'wood', 0.036),
    rod([-0.05, -0.015, 0.03], [-0.06, -0.045, 0.012], 0.0042, '#a0a4a8', 'steel'),
    ball(-0.061, -0.048, 0.01, 0.0075, '#a0a4a8', 'steel'),
    ...guard(-0.062, -0.006),
    ...scope(-0.06, 0.11, 0.075),
  ],
};
