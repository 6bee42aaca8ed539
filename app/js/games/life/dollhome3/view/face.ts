/*
 * Models a head in its own space, with y towards the face and z up, by adding simple solids to a
 * Geo. The skull with nose, brows, beard, glasses, hair and hat is one build; eyes and mouth are
 * separate ones, so that an expression can change by picking another ready part. Most features are
 * placed relative to figure.face, the front of the face, so that they move with it.
 */
import { type Colour, col, type Geo, mixCol, mulCol } from '../../kit/geo.ts';
import type { Sim } from '../rules/sim.ts';
import type { Figure } from './figure.ts';
import { buildHair } from './hair.ts';

export function head(g: Geo, figure: Figure, sim: Sim): void {
  const { look, f, outfit, skin, small, top, old, jaw, face } = figure;
  // Rings from chin to crown. The jaw shapes only the second and third, so the skull above stays
  // the same.
  g.loft(
    [
      [0.006, 0.03, 0.04, 0, 0.024],
      [0.028, jaw * 0.74, 0.076, 0, 0.02],
      [0.058, jaw, 0.094, 0, 0.008],
      [0.1, 0.094, 0.106, 0, 0],
      [0.15, 0.099, 0.112, 0, -0.004],
      [0.2, 0.093, 0.104, 0, -0.006],
      [0.238, 0.066, 0.074, 0, -0.008],
      [0.256, 0.02, 0.024, 0, -0.008],
    ],
    14,
    skin,
  );
  const nose = 0.011 + 0.008 * look.nose;
  g.sphere(0, face + 0.012, 0.104, nose, 0.016 + 0.01 * look.nose, 0.014, 8, 5, mulCol(skin, 0.97));
  g.rod([0, face + 0.004, 0.138], [0, face + 0.013, 0.108], 0.008, nose * 0.8, mulCol(skin, 1), 5);
  for (const side of [-1, 1]) {
    g.sphere(side * 0.1, -0.006, 0.118, 0.014, 0.02, 0.027, 7, 5, mulCol(skin, 0.94));
    // Cheeks keep a little colour.
    g.sphere(
      side * 0.053,
      face - 0.0292,
      0.097,
      0.019,
      0.0085,
      0.014,
      8,
      5,
      mixCol(skin, [0.93, 0.5, 0.46], f || small ? 0.2 : 0.08),
    );
    const brow = old ? mixCol(look.hairColor, '#d8d8dc', 0.5) : mulCol(look.hairColor, 0.8);
    // Heights of the brow's inner and outer ends: style 2 rises outwards by 0.004, style 1 falls
    // by 0.002 and the rest by 0.005.
    const [inner, outer] = look.brows === 1 ? [0.176, 0.174] : look.brows === 2 ? [0.172, 0.176] : [0.178, 0.173];
    g.beam([side * 0.018, face + 0.006, inner], [side * 0.058, face - 0.012, outer], f ? 0.0032 : 0.0052, brow, {
      n: [0, 1, 0.2],
    });
  }
  if (old)
    for (const side of [-1, 1])
      g.beam([side * 0.03, face + 0.002, 0.09], [side * 0.04, face - 0.008, 0.066], 0.0016, mulCol(skin, 0.78), {
        n: [0, 1, 0],
      });
  beardOf(g, look.beard, col(look.hairColor), jaw, face);
  glassesOf(g, look.glasses, face);
  buildHair(g, sim);
  if (outfit.hat)
    g.loft(
      [
        [0.2, 0.118, 0.13, 0, 0],
        [0.26, 0.12, 0.13, 0, 0],
        [0.285, 0.08, 0.09, 0, 0],
      ],
      14,
      top,
    ),
      g.quad([-0.09, 0.1, 0.205], [0.09, 0.1, 0.205], [0.06, 0.19, 0.195], [-0.06, 0.19, 0.195], [0.1, 0.1, 0.14], {
        n: [0, 0, 1],
      });
}

export function eyes(g: Geo, figure: Figure, isShut: boolean): void {
  const { look, f, skin, face } = figure;
  for (const side of [-1, 1]) {
    const [x, y, z] = [side * 0.038, face - 0.0005, 0.134];
    if (isShut) {
      g.sphere(x, y - 0.002, z, 0.022, 0.008, 0.014, 8, 5, mulCol(skin, 0.93));
      g.beam([x - 0.018, y + 0.006, z - 0.006], [x + 0.018, y + 0.006, z - 0.006], 0.0022, [0.2, 0.13, 0.1], {
        n: [0, 1, 0],
      });
      continue;
    }
    // Each layer must stand a little further out than the one before, or it would be hidden: the
    // fronts of white, iris, pupil and glint lie at y + 0.007, 0.0093, 0.0107 and 0.0118.
    g.sphere(x, y - 0.001, z, 0.0235, 0.008, 0.0205, 10, 6, [0.98, 0.98, 0.97]);
    g.sphere(x - side * 0.001, y + 0.0045, z, 0.0125, 0.0048, 0.0145, 9, 5, look.eyes);
    g.sphere(x - side * 0.001, y + 0.0075, z, 0.0068, 0.0032, 0.0078, 7, 4, [0.05, 0.05, 0.07]);
    // Shifted the same way in both eyes, not mirrored by side, as the reflection of one light
    // would be.
    g.sphere(x + 0.004, y + 0.0102, z + 0.005, 0.0026, 0.0016, 0.0026, 5, 3, [1, 1, 1], { e: 0.8 });
    for (const [a, b] of [
      [-0.021, -0.008],
      [-0.008, 0.008],
      [0.008, 0.021],
    ] as const) {
      // A parabola along the white's upper edge: 0.0205 above the centre in the middle, about
      // 0.0134 at the corners, where dx is 0.021.
      const lash = (dx: number): [number, number, number] => [x + dx, y + 0.004, z + 0.0205 - 16 * dx * dx];
      g.beam(lash(a), lash(b), f ? 0.0034 : 0.002, [0.16, 0.1, 0.09], { n: [0, 1, 0.4] });
    }
  }
}

export const mouth = (g: Geo, kind: number, y: number): void => {
  const lip: Colour = [0.68, 0.3, 0.28];
  const z = 0.068;
  if (kind === 2) {
    g.sphere(0, y, z - 0.002, 0.021, 0.006, 0.017, 9, 5, [0.36, 0.1, 0.1]);
    g.sphere(0, y + 0.002, z + 0.008, 0.015, 0.005, 0.004, 7, 3, [0.97, 0.96, 0.93]);
    return;
  }
  const curve = kind === 1 ? 0.013 : kind === 3 ? -0.01 : 0.0045;
  for (let part = 0; part < 4; part++) {
    const at = (i: number): [number, number, number] => {
      const x = -0.026 + i * 0.013;
      // The ends lie half of curve above z and the middle half below: kind 1 gives 0.0745 and
      // 0.0615, a smile, while the negative curve of kind 3 gives 0.063 and 0.073. The y term
      // draws the corners back round the face by about 0.002.
      return [x, y - 3.2 * x * x, z + curve * ((i - 2) / 2) ** 2 - curve * 0.5];
    };
    g.beam(at(part), at(part + 1), 0.0042, lip, { n: [0, 1, 0] });
  }
};

function beardOf(g: Geo, kind: string, colour: Colour, jaw: number, face: number): void {
  if (!kind) return;
  if (kind === 'stubble') {
    // A thin shell: at its widest 1.01 times the jaw, it barely leaves the skin.
    g.loft(
      [
        [0.018, jaw * 0.7, 0.07, 0, 0.024],
        [0.04, jaw * 0.98, 0.088, 0, 0.016],
        [0.062, jaw * 1.01, 0.0935, 0, 0.009],
      ],
      14,
      mixCol(colour, '#c8a088', 0.72),
    );
    return;
  }
  // The comma makes both rods one statement, so the test holds for both halves of the moustache.
  if (kind !== 'goatee')
    g.rod([-0.032, face + 0.004, 0.084], [0, face + 0.011, 0.09], 0.007, 0.009, colour, 6),
      g.rod([0.032, face + 0.004, 0.084], [0, face + 0.011, 0.09], 0.007, 0.009, colour, 6);
  if (kind === 'moustache') return;
  if (kind === 'goatee') g.sphere(0, face - 0.006, 0.034, 0.027, 0.02, 0.026, 8, 5, colour);
  else {
    const low = kind === 'long' ? -0.09 : -0.014;
    // The top ring's front is at 0.06 - 0.012 = 0.048, well inside the skull's 0.1 or so, so the
    // beard sinks into the face before it reaches the mouth.
    g.loft(
      [
        [low, 0.035, 0.03, 0, 0.07],
        [0.01, jaw * 0.86, 0.082, 0, 0.028],
        [0.044, jaw * 1.07, 0.1, 0, 0.013],
        [0.084, jaw * 1.1, 0.06, 0, -0.012],
      ],
      14,
      colour,
      { cell: 'fabric' },
    );
  }
}

function glassesOf(g: Geo, kind: string, face: number): void {
  if (!kind) return;
  const frame: Colour = kind === 'round' ? [0.75, 0.6, 0.25] : [0.12, 0.12, 0.14];
  for (const side of [-1, 1]) {
    const at = (i: number): [number, number, number] => {
      // Eight steps close the rim, as at(8) meets at(0). Frames that aren't round start half a
      // step further, which puts a level edge at the top and not a corner.
      const angle = (i * Math.PI) / 4 + (kind === 'round' ? 0 : Math.PI / 8);
      return [
        side * 0.039 + 0.029 * Math.cos(angle),
        face + 0.014,
        0.133 + (kind === 'round' ? 0.027 : 0.021) * Math.sin(angle),
      ];
    };
    for (let part = 0; part < 8; part++) g.beam(at(part), at(part + 1), 0.0026, frame, { n: [0, 1, 0.2] });
    if (kind === 'sun') g.sphere(side * 0.039, face + 0.013, 0.133, 0.027, 0.003, 0.021, 8, 4, [0.1, 0.1, 0.14]);
    // The side piece runs back to the ear, which head sets 0.1 from the middle.
    g.beam([side * 0.066, face + 0.012, 0.14], [side * 0.102, 0, 0.138], 0.0026, frame);
  }
  g.beam([-0.011, face + 0.016, 0.138], [0.011, face + 0.016, 0.138], 0.0026, frame);
}
