import { Form } from './form.ts';
import type { Model } from './model.ts';
import { type Swatch, swatch } from './pictures.ts';

/** What all things are made of. */
export const propSwatches: readonly Swatch[] = [
  ...([
    ['metal', '#7a8498'],
    ['rivets', '#5a6a84'],
    ['wood', '#a87848'],
    ['metal', '#e0b860'],
  ] as const),
  ...([
    ['glow', '#6ae0ff'],
    ['glow', '#ffb050'],
    ['screen', '#12383a', '#5af0b0'],
    ['stripes', '#e0b040', '#2c2a30'],
  ] as const),
  ...([
    ['cloth', '#c87a8a'],
    ['knit', '#8aa8c8', '#5a7898'],
    ['glass', '#a8d8f0'],
    ['shell', '#fff0d8', '#d8a878'],
  ] as const),
  ...([
    ['metal', '#c84a3a'],
    ['dial', '#8a94a8'],
    ['grille', '#5a6478'],
    ['plain', '#f0f0f4'],
  ] as const),
];

const builders: Readonly<Record<string, (on: (stuff: number) => Form) => void>> = {
  prop_anchor(on) {
    on(0).limb(
      [
        [0, 0.3, 0, 0.7],
        [0, 0.22, 0, 0.95],
        [0, 0.02, 0, 1.05],
      ],
      { sides: 8 },
    );
    on(3).limb(
      [
        [0, 0.34, 0, 0.72],
        [0, 0.28, 0, 0.76],
      ],
      { sides: 8, isOpen: true },
    );
    on(4).limb(
      [
        [0, 2.5, 0, 0.01],
        [0, 1.7, 0, 0.34],
        [0, 0.8, 0, 0.02],
      ],
      { sides: 6 },
    );
    for (let at = 0; at < 3; at++) {
      const angle = (at * Math.PI * 2) / 3;
      const [s, c] = [Math.sin(angle), Math.cos(angle)];
      on(3).limb(
        [
          [s * 0.66, 0.3, c * 0.66, 0.08],
          [s * 0.8, 1.2, c * 0.8, 0.06],
          [s * 0.5, 2.1, c * 0.5, 0.02],
        ],
        { sides: 6 },
      );
    }
  },
  prop_beacon(on) {
    on(0).limb(
      [
        [0, 0.12, 0, 0.34],
        [0, 0.0, 0, 0.42],
      ],
      { sides: 9 },
    );
    on(1).limb(
      [
        [0, 1.0, 0, 0.16],
        [0, 0.12, 0, 0.2],
      ],
      { sides: 8 },
    );
    on(5).ball([0, 1.2, 0], [0.22, 0.26, 0.22], { nu: 10, nv: 8 });
    on(3).limb(
      [
        [0, 1.48, 0, 0.05],
        [0, 1.42, 0, 0.2],
      ],
      { sides: 9 },
    );
  },
  prop_capsule(on) {
    on(0).box([0, 0.15, 0], [1, 0.3, 2.3], 0.9);
    on(10).ball([0, 0.5, 0], [0.48, 0.5, 1.1], { nu: 14, nv: 6, rise: [0, 0.5] });
    on(9).box([0, 0.36, 0.1], [0.8, 0.16, 1.9]);
  },
  prop_chest(on) {
    on(2).box([0, 0.36, 0], [1.5, 0.7, 0.95]);
    on(2).limb(
      [
        [-0.74, 0.72, 0, 0.47, 0.36],
        [0.74, 0.72, 0, 0.47, 0.36],
      ],
      { sides: 12 },
    );
    for (const x of [-0.55, 0.55]) {
      on(3).box([x, 0.37, 0], [0.14, 0.75, 1.0]);
      on(3).limb(
        [
          [x - 0.07, 0.72, 0, 0.5, 0.39],
          [x + 0.07, 0.72, 0, 0.5, 0.39],
        ],
        { sides: 12 },
      );
    }
    on(5).box([0, 0.68, -0.5], [0.24, 0.26, 0.08]);
  },
  prop_crate(on) {
    on(9).limb(
      [
        [0, 0.86, 0, 0.1],
        [0, 0.78, 0, 0.2],
        [0, 0.62, 0, 0.14],
        [0, 0.5, 0, 0.34],
        [0, 0.2, 0, 0.42],
        [0, 0.0, 0, 0.36],
      ],
      { sides: 10 },
    );
    on(2).limb(
      [
        [0, 0.68, 0, 0.16],
        [0, 0.63, 0, 0.17],
      ],
      { sides: 9, isOpen: true },
    );
  },
  prop_curio(on) {
    on(3).limb(
      [
        [0, 0.42, 0, 0.05],
        [0, 0.36, 0, 0.08],
        [0, 0.3, 0, 0.05],
        [0, 0.26, 0, 0.2],
        [0, 0.02, 0, 0.22],
      ],
      { sides: 10 },
    );
    on(4).ball([0, 0.66, 0], [0.06, 0.09, 0.06], { nu: 7, nv: 6 });
  },
  prop_lift(on) {
    on(1).limb(
      [
        [0, 0.2, 0, 1.7],
        [0, 0.0, 0, 1.9],
      ],
      { sides: 16 },
    );
    on(4).limb(
      [
        [0, 0.24, 0, 1.3],
        [0, 0.2, 0, 1.3],
      ],
      { sides: 16 },
    );
    for (const x of [-1.35, 1.35]) on(0).box([x, 1.9, 0.9], [0.4, 3.5, 0.5], 0.85);
    on(1).box([0, 3.7, 0.9], [3.4, 0.5, 0.7], 0.9);
    on(6).box([0, 3.7, 0.53], [1.5, 0.3, 0.06]);
    on(10).box([0, 1.9, 1.0], [2.3, 3.2, 0.1]);
    on(3).limb(
      [
        [0, 3.5, 0, 1.5],
        [0, 3.4, 0, 1.56],
      ],
      { sides: 16, isOpen: true },
    );
    for (const x of [-1.12, 1.12]) on(5).box([x, 1.8, 0.72], [0.08, 2.6, 0.08]);
  },
  prop_nest(on) {
    for (let at = 0; at < 11; at++) {
      const angle = (at / 11) * Math.PI * 2;
      on(at % 2 ? 8 : 9).ball(
        [Math.sin(angle) * 0.72, 0.2 + (at % 3) * 0.05, Math.cos(angle) * 0.72],
        [0.36, 0.2, 0.34],
        { nu: 7, nv: 5 },
      );
    }
    on(8).ball([0, 0.1, 0], [0.7, 0.12, 0.7], { nu: 9, nv: 5 });
    on(11).ball([0.12, 0.34, 0.05], [0.2, 0.27, 0.2], { nu: 9, nv: 7 });
  },
  prop_panel(on) {
    on(0).box([0, 0.75, 0], [1.3, 1.1, 0.14], 0.96);
    on(14).box([0, 0.7, -0.08], [1.05, 0.62, 0.04]);
    on(13).box([0.38, 1.12, -0.09], [0.26, 0.26, 0.05]);
    on(5).box([-0.36, 1.14, -0.09], [0.3, 0.1, 0.05]);
    for (const x of [-0.5, 0.5]) on(0).box([x, 0.12, 0], [0.12, 0.26, 0.2]);
  },
  prop_podium(on) {
    on(3).limb(
      [
        [0, 0.24, 0, 1.2],
        [0, 0.18, 0, 1.3],
      ],
      { sides: 20 },
    );
    on(0).limb(
      [
        [0, 0.18, 0, 1.3],
        [0, 0.0, 0, 1.45],
      ],
      { sides: 20 },
    );
  },
  prop_rift(on) {
    on(4).limb(
      [
        [0, 2.4, 0, 0.02],
        [0.12, 1.8, 0, 0.24, 0.08],
        [-0.1, 1.2, 0, 0.32, 0.1],
        [0.1, 0.6, 0, 0.2, 0.07],
        [0, 0.1, 0, 0.02],
      ],
      { sides: 8 },
    );
  },
  prop_terminal(on) {
    on(1).box([0, 0.5, 0.05], [0.7, 1, 0.5], 0.86);
    on(0).box([0, 1.22, 0.02], [0.8, 0.5, 0.4], 0.9);
    on(6).box([0, 1.24, -0.17], [0.62, 0.36, 0.06]);
    on(14).box([0, 0.9, -0.27], [0.6, 0.05, 0.24]);
  },
  prop_vendor(on) {
    on(12).box([0, 1.05, 0.1], [1.3, 2.1, 0.8]);
    on(10).box([-0.14, 1.3, -0.31], [0.84, 1.2, 0.06]);
    for (let row = 0; row < 3; row++)
      for (let column = 0; column < 3; column++)
        on([5, 8, 3, 9][(row + column * 2) % 4]!).box(
          [-0.42 + column * 0.28, 0.92 + row * 0.37, -0.355],
          [0.17, 0.2, 0.03],
        );
    on(6).box([0.46, 1.5, -0.32], [0.26, 0.3, 0.05]);
    on(5).box([0, 2.0, -0.32], [1.1, 0.16, 0.05]);
    on(14).box([0, 0.42, -0.32], [0.9, 0.3, 0.06]);
    on(4).ball([0.46, 1.2, -0.33], [0.05, 0.05, 0.04], { nu: 8, nv: 5 });
  },
  prop_bed(on) {
    on(9).box([0, 0.5, 0.1], [0.9, 0.12, 1.6]);
    on(15).box([0, 0.58, -0.75], [0.7, 0.16, 0.4], 0.85);
  },
  prop_umbrella(on) {
    on(12).limb(
      [
        [0, 1.28, 0, 0.02],
        [0, 1.2, 0, 0.16],
        [0, 1.05, 0, 0.42],
        [0, 0.86, 0, 0.62],
      ],
      { sides: 8, isOpen: true, isCloth: true },
    );
    on(2).limb(
      [
        [0, 1.36, 0, 0.014],
        [0, 0.16, 0, 0.018],
        [0.03, 0.06, 0, 0.02],
        [0.1, 0.05, 0, 0.02],
        [0.13, 0.14, 0, 0.016],
      ],
      { sides: 6 },
    );
  },
  prop_hat(on) {
    on(1).limb(
      [
        [0, 0.52, 0, 0.27],
        [0, 0.46, 0, 0.28],
        [0, 0.06, 0, 0.23],
        [0, 0.05, 0, 0.42],
        [0, 0.02, 0, 0.42],
      ],
      { sides: 14 },
    );
    on(12).limb(
      [
        [0, 0.17, 0, 0.253],
        [0, 0.07, 0, 0.242],
      ],
      { sides: 14, isOpen: true },
    );
  },
  prop_weight(on) {
    on(0).limb(
      [
        [0, 0.42, 0, 0.09],
        [0, 0.36, 0, 0.1],
        [0, 0.32, 0, 0.05],
        [0, 0.28, 0, 0.2],
        [0, 0.0, 0, 0.24],
      ],
      { sides: 12 },
    );
    on(3).limb(
      [
        [0, 0.2, 0, 0.222],
        [0, 0.12, 0, 0.232],
      ],
      { sides: 12, isOpen: true },
    );
  },
  kit_floor: (on) => void on(1).box([0, -0.1, 0], [4, 0.2, 4]),
  kit_pillar(on) {
    on(0).limb(
      [
        [0, 4, 0, 0.5],
        [0, 3.7, 0, 0.36],
        [0, 0.3, 0, 0.36],
        [0, 0, 0, 0.5],
      ],
      { sides: 8 },
    );
  },
  kit_wall: (on) => void on(14).box([0, 1.5, 0], [4, 3, 0.3]),
};

export const props = (): Model[] =>
  Object.entries(builders).map(([id, build]) => {
    const form = new Form();
    build((stuff) => form.with(swatch(stuff)));
    return { id, form, bones: [], tex: 'props', moves: false };
  });

/** What weapons and hats are cut from. */
export const weaponSwatches: readonly Swatch[] = [
  ...([
    ['wood', '#8a5a34'],
    ['metal', '#b8c4d8'],
    ['metal', '#e0b860'],
    ['glow', '#7ae8ff'],
  ] as const),
  ...([
    ['plain', '#f0a83a'],
    ['plain', '#2c3250'],
    ['cloth', '#d84a5a'],
    ['plain', '#f4f4f8'],
  ] as const),
];
