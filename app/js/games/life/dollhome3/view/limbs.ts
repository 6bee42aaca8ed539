/*
 * Builds the parts of a dressed body as geometry. Each exported function adds one part to the Geo
 * it is given, with measures and colours from the Figure, and neither returns anything nor keeps
 * state. Parts are mostly lofts through rings, listed from the bottom up as height, half width,
 * half depth and an optional shift sideways and forward. Height is z, and y grows towards the
 * front. Limbs hang down from their own zero point and reach a little above it, so placing them is
 * left to the caller.
 */
import { type Colour, type Geo, mulCol, type Ring } from '../../kit/geo.ts';
import { type Figure, SHIN, THIGH } from './figure.ts';

const segments = 9;

/**
 * The belly both deepens a ring and shifts it, so that it grows forward and not back. With a belly
 * of 0.1 the ring at height 0.1 gains 0.07 in depth and moves 0.08 ahead: the front comes out by
 * 0.15 while the back goes in by 0.01. From 0.32 upwards it has no effect.
 */
function ringsOf({ fit, f, small, wide, waist, hips, deep, belly }: Figure): Ring[] {
  return [
    [0.02, hips * 0.98, deep * 1.06 + belly * 0.3, 0, belly * 0.4],
    [0.1, waist + 0.01, deep * 0.98 + belly * 0.7, 0, belly * 0.8],
    [0.2, waist + 0.004, deep * 0.94 + belly * 0.6, 0, belly * 0.6],
    [0.32, wide * 0.94, deep * 1.12 + (f && !small ? 0.022 : 0.01 * fit), 0, f && !small ? 0.022 : 0.008],
    [0.4, wide * 1.03, deep * 1.02, 0, 0],
    [0.445, wide * 1.07, deep * 0.88, 0, -0.002],
    [0.478, wide * 1.0, deep * 0.74, 0, -0.004],
    [0.502, wide * 0.78, deep * 0.66, 0, -0.004],
    [0.52, wide * 0.46, deep * 0.6, 0, -0.004],
    [0.534, 0.056, 0.054, 0, -0.004],
  ];
}

export function torso(g: Geo, figure: Figure): void {
  const { skin, top, cloth } = figure;
  g.loft(ringsOf(figure), segments + 3, top, { cell: cloth });
  g.loft(
    [
      [0.5, 0.05, 0.05],
      [0.6, 0.043, 0.046],
    ],
    8,
    skin,
  );
  clothes(g, figure);
}

/** What of a top stands out from the body. */
function clothes(g: Geo, figure: Figure): void {
  const { outfit, skin, top, wide, deep, belly } = figure;
  // Skin laid over the top's shoulders. It begins inside the cloth at 0.44 and comes out near 0.5,
  // which leaves the edge of the garment there.
  if (outfit.top === 'tank' || outfit.top === 'swimsuit')
    g.loft(
      [
        [0.44, wide * 0.99, deep * 0.99],
        [0.5, wide * 0.8, deep * 0.76],
        [0.532, 0.062, 0.058],
      ],
      segments + 3,
      skin,
    );
  if (outfit.top === 'jacket' || outfit.top === 'shirt' || outfit.top === 'polo') front(g, figure);
  if (outfit.top === 'hoodie')
    g.loft(
      [
        [0.47, 0.1, 0.07, 0, -0.08],
        [0.54, 0.11, 0.08, 0, -0.07],
        [0.6, 0.07, 0.05, 0, -0.06],
      ],
      10,
      mulCol(top, 0.9),
    );
  // The body's own rings, slightly enlarged, so the vest follows the belly and lies outside the
  // top. A half width of 0.2 becomes 0.2 × 1.035 + 0.004 = 0.211. The slice ends at height 0.478
  // and leaves the upper shoulders and neck free.
  if (outfit.top === 'vest')
    g.loft(
      ringsOf(figure)
        .slice(0, 7)
        .map(([z, rx, ry, x = 0, y = 0]): Ring => [z, rx * 1.035 + 0.004, ry * 1.05 + 0.005, x, y]),
      segments + 3,
      mulCol(top, 0.62),
      { cell: 'fabric' },
    );
  if (outfit.top === 'apron')
    g.quad(
      [-0.1, deep * 1.2 + belly, 0.02],
      [0.1, deep * 1.2 + belly, 0.02],
      [0.07, deep * 1.16, 0.42],
      [-0.07, deep * 1.16, 0.42],
      [0.95, 0.94, 0.9],
      { n: [0, 1, 0] },
    );
}

/** Collar, tie and buttons. */
function front(g: Geo, figure: Figure): void {
  const { outfit, top, deep, belly } = figure;
  // Just ahead of the chest. What lies on top must have a greater y, or it would sink into the
  // layer below.
  const y = deep * 1.1 + 0.012;
  const shirt: Colour = outfit.top === 'jacket' ? [0.95, 0.95, 0.93] : mulCol(top, 1.2);
  if (outfit.top === 'jacket')
    g.quad([-0.045, y, 0.47], [0.045, y, 0.47], [0.012, y + 0.012, 0.2], [-0.012, y + 0.012, 0.2], shirt, {
      n: [0, 1, 0],
    });
  // Starts 0.006 ahead of the shirt front of a jacket and stays ahead of it all the way down.
  if (outfit.tie)
    g.quad(
      [-0.014, y + 0.006, 0.49],
      [0.014, y + 0.006, 0.49],
      [0.02, y + 0.016, 0.22],
      [-0.02, y + 0.016, 0.22],
      outfit.tie,
      { n: [0, 1, 0] },
    );
  // The sign of `side` mirrors one half of the collar onto the other.
  for (const side of [-1, 1])
    g.quad(
      [side * 0.012, 0.07, 0.535],
      [side * 0.075, 0.045, 0.535],
      [side * 0.06, deep * 0.95, 0.47],
      [side * 0.014, y, 0.455],
      outfit.top === 'jacket' ? mulCol(top, 1.2) : shirt,
      { n: [0, 0.8, 0.6] },
    );
  // The belly is added to y, or a round one would swallow the buttons.
  for (const z of [0.14, 0.24, 0.34])
    g.sphere(0, deep * 1.02 + belly + 0.006, z, 0.006, 0.004, 0.006, 5, 3, mulCol(shirt, 0.7));
}

export function pelvis(g: Geo, figure: Figure): void {
  const { preg, outfit, skin, top, bottom, waist, hips, deep, isDress, isSkirt, legs, belly } = figure;
  // A dress carries on in the colour of the top. Without trousers the swimsuit carries on too, and
  // otherwise skin shows.
  const colour = isDress ? top : legs === 'none' ? (outfit.top === 'swimsuit' ? top : skin) : bottom;
  g.loft(
    [
      [-0.09, hips * 0.8, deep * 0.9],
      [-0.03, hips, deep * 1.08],
      [0.016, hips * 0.97, deep * 1.03 + 0.05 * preg],
      [0.05, waist * 0.9, deep * 0.86 + 0.05 * preg],
    ],
    segments + 2,
    colour,
  );
  // Whoever tucks his shirt in shows his belt.
  if (outfit.top === 'shirt' && !isSkirt && legs !== 'none')
    g.loft(
      [
        [0.012, hips * 1.07, deep * 1.16 + belly],
        [0.042, hips * 1.06, deep * 1.15 + belly],
      ],
      segments + 2,
      mulCol(colour, 0.6),
    );
}

export function thigh(g: Geo, figure: Figure): void {
  const { skin, bottom, cloth, isDress, isSkirt, skirt, isLongSkirt, legs, isBareLeg, thick } = figure;
  const cover = isSkirt ? skirt : isBareLeg && legs === 'none' ? skin : bottom;
  // Each thigh carries a skirt of its own around it, with bare skin inside. The hem has a fixed
  // width, while the upper edge follows the thickness of the leg. Nothing after this branch may
  // run, or trousers would be added over the skirt.
  if (isSkirt) {
    g.loft(
      [
        [-0.01 - (isLongSkirt ? THIGH : 0.36), 0.135, 0.14],
        [-0.16, 0.118, 0.125],
        [0.03, thick + 0.03, thick + 0.035],
      ],
      segments,
      cover,
      { cell: isDress ? cloth : 'white' },
    );
    g.loft(
      [
        [-THIGH, thick * 0.68, thick * 0.7],
        [-0.2, thick * 0.9, thick * 0.92],
      ],
      7,
      skin,
    );
    return;
  }
  const isShort = legs === 'shorts' || legs === 'trunks';
  if (isShort) {
    g.loft(
      [
        [-THIGH, thick * 0.68, thick * 0.72],
        [-0.2, thick * 0.94, thick * 0.96],
      ],
      7,
      skin,
    );
    g.loft(
      [
        [legs === 'trunks' ? -0.14 : -0.27, thick + 0.016, thick + 0.018],
        [0.02, thick * 1.12, thick * 1.14],
      ],
      segments,
      cover,
    );
    return;
  }
  // Added and not multiplied, so cloth stands off equally far from thin and thick legs. With a
  // thickness of 0.07, pyjamas measure 0.07 × 0.96 + 0.014 = 0.081 at height -0.2.
  const slack = legs === 'none' ? 0 : legs === 'sweatpants' || legs === 'pyjamas' ? 0.014 : 0.006;
  g.loft(
    [
      [-THIGH, thick * 0.7 + slack, thick * 0.74 + slack],
      [-0.2, thick * 0.96 + slack, thick + slack],
      [0.02, thick * 1.12 + slack, thick * 1.14 + slack],
    ],
    segments,
    cover,
    { cell: legs === 'pyjamas' ? 'stripes' : 'white' },
  );
}

export function shin(g: Geo, figure: Figure): void {
  const { fat, skin, bottom, cloth, isDress, skirt, isLongSkirt, legs, isBareLeg } = figure;
  const calf = 0.05 + 0.016 * fat;
  const slack = legs === 'jeans' ? 0.006 : 0.012;
  // The upper ring has the size of the hem in `thigh`, 0.135 by 0.14, so the two pieces of a long
  // skirt meet without a step. The leg is still drawn inside.
  if (isLongSkirt)
    g.loft(
      [
        [-SHIN + 0.05, 0.15, 0.155],
        [0, 0.135, 0.14],
      ],
      segments,
      skirt,
      { cell: isDress ? cloth : 'white' },
    );
  const isSkin = isBareLeg;
  const colour = isSkin ? skin : bottom;
  const more = isSkin ? 0 : slack;
  // The calf is shifted back by up to 0.01, which gives the leg its curve.
  g.loft(
    [
      [-SHIN + 0.02, calf * 0.64 + more, calf * 0.7 + more],
      [-0.26, calf * 0.92 + more, calf + more, 0, -0.008],
      [-0.1, calf * 1.06 + more, calf * 1.16 + more, 0, -0.01],
      [0.02, calf * 1.06 + more, calf * 1.1 + more],
    ],
    8,
    colour,
    { cell: legs === 'pyjamas' ? 'stripes' : 'white' },
  );
}

export function foot(g: Geo, figure: Figure): void {
  const { outfit, shoes } = figure;
  const colour = shoes;
  // The lower rings sit 0.045 ahead of the ankle: with a half depth of 0.105 they reach 0.15
  // forward but only 0.06 back.
  g.loft(
    [
      [-0.062, 0.046, 0.105, 0, 0.045],
      [-0.038, 0.046, 0.104, 0, 0.045],
      [-0.004, 0.036, 0.062, 0, 0.012],
      [0.03, 0.034, 0.04, 0, -0.004],
    ],
    9,
    colour,
  );
  // A sole, 0.003 wider and 0.01 lower than the shoe and half as bright. Bare feet go without.
  if (outfit.shoes !== 'skin')
    g.loft(
      [
        [-0.072, 0.049, 0.11, 0, 0.045],
        [-0.056, 0.049, 0.11, 0, 0.045],
      ],
      9,
      mulCol(colour, 0.5),
    );
}

export function arm(g: Geo, figure: Figure): void {
  const { skin, isLong, cloth, upper, sleeve } = figure;
  g.loft(
    [
      [-0.27, upper * 0.76, upper * 0.8],
      [-0.12, upper * 0.94, upper],
      [-0.02, upper * 1.04, upper * 1.06],
      [0.02, upper * 0.98, upper],
      [0.038, upper * 0.72, upper * 0.74],
      [0.048, upper * 0.3, upper * 0.3],
    ],
    8,
    isLong ? sleeve : skin,
    { cell: isLong ? cloth : 'white' },
  );
  // This compares the arrays themselves, not their numbers. An arm counts as bare when `sleeve` is
  // the very same array as `skin`; a copy with equal values would get a sleeve in the colour of
  // skin.
  if (!isLong && sleeve !== skin)
    g.loft(
      [
        [-0.14, upper * 1.22, upper * 1.26],
        [-0.02, upper * 1.16, upper * 1.2],
        [0.02, upper * 1.06, upper * 1.08],
        [0.04, upper * 0.78, upper * 0.78],
        [0.052, upper * 0.3, upper * 0.3],
      ],
      8,
      sleeve,
      { cell: cloth },
    );
}

export function fore(g: Geo, figure: Figure): void {
  const { fat, skin, isLong, cloth, upper, sleeve } = figure;
  // A long sleeve adds 0.008 here, so its cuff stands off from the wrist.
  const wrist = 0.029 + 0.006 * fat;
  g.loft(
    [
      [-0.22, wrist + (isLong ? 0.008 : 0), wrist + (isLong ? 0.008 : 0)],
      [-0.09, upper * 0.78, upper * 0.82],
      [0.015, upper * 0.78, upper * 0.8],
    ],
    8,
    isLong ? sleeve : skin,
    { cell: isLong ? cloth : 'white' },
  );
  // The hand reaches up to -0.217, just past the end of the forearm at -0.22, so no gap shows. It
  // is skin under long sleeves, too.
  g.sphere(0, 0.004, -0.262, 0.03, 0.022, 0.045, 8, 5, skin);
  g.rod([0.012, 0.014, -0.24], [0.022, 0.036, -0.272], 0.0105, 0.009, skin, 5);
}
