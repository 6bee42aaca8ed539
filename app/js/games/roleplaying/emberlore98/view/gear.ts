/*
 * Builds the geometry of held items and adds it to the parts of a figure. `putInHands` looks up
 * the equipped items and picks the part, `weapon` chooses a builder from the item's icon, and the
 * builders append shapes to batches named by texture. Coordinates are local to the part: most
 * weapons run along +z with their axis at y -0.045, while a staff stands along y and a shield
 * faces +x. Colours and special shapes are chosen by item id, so renaming an id can change how the
 * item looks.
 */
import type { Look } from '../rules/types.ts';
import { ITEMS } from '../tables/items.ts';
import type { Batches, Colour, P3 } from './geo.ts';
import type { Figure } from './models.ts';

type Equipment = Readonly<Record<string, string | null | undefined>>;
const steel: Colour = '#c4cad4';
/**
 * Matches pieces of the id, and the first hit wins: an id with both "shadow" and "bone" gets the
 * grey of the first test. Ids without a match fall back to steel.
 */
const metalOf = (id: string): Colour =>
  /grey|silence|shadow/.test(id)
    ? '#7a7e8c'
    : /ember/.test(id)
      ? '#e8703a'
      : /brundak|dwarf/.test(id)
        ? '#d8b88a'
        : /bone/.test(id)
          ? '#e8e0c8'
          : steel;

/** Blades point forward out of the fist. */
function blade(on: Batches, id: string, long: number, wide: number): void {
  const col = metalOf(id);
  const metal = on.of('metal');
  // `long` is measured from the guard at z 0.09. A sword with 0.62 ends at 0.71; its edges narrow
  // to 80% of their width at z 0.618 and from there run together into the tip.
  const tip: P3 = [0, -0.045, 0.09 + long];
  // The two passes mirror x, giving a flat diamond section: ridges at x ±0.012 and cutting edges
  // at x 0, `wide` above and below the axis.
  for (const side of [1, -1]) {
    metal.quad(
      [0, -0.045 - wide, 0.1],
      [side * 0.012, -0.045, 0.1],
      [side * 0.009, -0.045, 0.06 + long * 0.9],
      [0, -0.045 - wide * 0.8, 0.06 + long * 0.9],
      undefined,
      undefined,
      col,
    );
    metal.quad(
      [side * 0.012, -0.045, 0.1],
      [0, -0.045 + wide, 0.1],
      [0, -0.045 + wide * 0.8, 0.06 + long * 0.9],
      [side * 0.009, -0.045, 0.06 + long * 0.9],
      undefined,
      undefined,
      col,
    );
    metal.tri(
      [side * 0.009, -0.045, 0.06 + long * 0.9],
      [0, -0.045 + wide * 0.8, 0.06 + long * 0.9],
      tip,
      [0, 0],
      [1, 0],
      [0.5, 1],
      undefined,
      col,
    );
    metal.tri(
      [0, -0.045 - wide * 0.8, 0.06 + long * 0.9],
      [side * 0.009, -0.045, 0.06 + long * 0.9],
      tip,
      [0, 0],
      [1, 0],
      [0.5, 1],
      undefined,
      col,
    );
  }
  // The guard scales with the blade, reaching 2.6 times `wide` to either side, or about 0.068 for
  // a sword. Grip and pommel have fixed sizes, so they fit the same fist for every blade.
  metal.rod([0, -0.045 - wide * 2.6, 0.09], [0, -0.045 + wide * 2.6, 0.09], 0.013, 0.013, { segs: 6, col: '#c89a4a' });
  on.of('leather').rod([0, -0.045, -0.07], [0, -0.045, 0.09], 0.016, 0.016, { segs: 6, col: '#4a2e1a' });
  metal.ball(0, -0.045, -0.08, 0.021, 0.021, 0.021, { segs: 7, rows: 5, col: '#c89a4a' });
}
function hafted(on: Batches, id: string, kind: string, long: number): void {
  const col = metalOf(id);
  on.of('grain').rod([0, -0.045, -0.16], [0, -0.045, long], 0.016, 0.014, { segs: 6, col: '#7a5230' });
  const metal = on.of('metal');
  if (kind === 'axe' || kind === 'greataxe') {
    const size = kind === 'axe' ? 1 : 1.5;
    // An axe has one blade, towards +y; a greataxe has two, each half as large again.
    for (const side of kind === 'axe' ? [1] : [1, -1])
      for (const face of [1, -1]) {
        // Corners of one cheek of the blade, from the thick root at x 0.014 to the thin edge at
        // 0.002 and back. `face` mirrors it to the other cheek.
        const [a, b, c, d]: [P3, P3, P3, P3] = [
          [face * 0.014, -0.045 + side * 0.02, long - 0.1 * size],
          [face * 0.002, -0.045 + side * 0.15 * size, long - 0.14 * size],
          [face * 0.002, -0.045 + side * 0.15 * size, long + 0.06 * size],
          [face * 0.014, -0.045 + side * 0.02, long],
        ];
        // Mirroring in x or in y reverses the winding, and doing both restores it. Reversing the
        // corners when `face` and `side` differ keeps the cheeks facing outwards.
        metal.quad(...(face * side > 0 ? ([a, b, c, d] as const) : ([d, c, b, a] as const)), undefined, undefined, col);
      }
  } else if (kind === 'ladle') {
    // Kitchen tools share one icon, so the id tells them apart; any other id gets a ladle's bowl.
    if (id === 'frying_pan')
      metal.tube(
        [
          [0, -0.07, long + 0.1, 0.12, 0.12],
          [0, -0.03, long + 0.1, 0.135, 0.135],
        ],
        { segs: 14, col: '#3a3a40' },
      );
    else if (id === 'rolling_pin')
      on.of('grain').rod([0, -0.045, long - 0.2], [0, -0.045, long + 0.12], 0.045, 0.045, { segs: 10, col: '#c89a64' });
    else metal.ball(0, -0.06, long + 0.05, 0.065, 0.05, 0.065, { segs: 10, rows: 6, col: '#b0a890' });
  } else if (kind === 'maul') metal.box([-0.07, -0.135, long - 0.06], [0.07, 0.045, long + 0.08], col);
  else {
    // Also the fallback for any kind not handled above. The six spikes start at radius 0.04,
    // inside the ball of 0.056, so no gap shows, and end at 0.09.
    metal.ball(0, -0.045, long, 0.056, 0.056, 0.056, { segs: 9, rows: 6, col });
    for (let at = 0; at < 6; at++) {
      const turn = (at / 6) * Math.PI * 2;
      metal.rod(
        [Math.sin(turn) * 0.04, -0.045 + Math.cos(turn) * 0.04, long],
        [Math.sin(turn) * 0.09, -0.045 + Math.cos(turn) * 0.09, long],
        0.016,
        0.002,
        { segs: 4, col },
      );
    }
  }
}
const glows: Readonly<Record<string, Colour>> = {
  fire: '#ffb050',
  cold: '#a8e0ff',
  nature: '#b0e070',
  spirit: '#d0a8ff',
};

/** Standing upright, as long as its owner. */
function staff(on: Batches, id: string, element: string): void {
  const wood: Colour = id === 'staff_frost' ? '#8aa8b8' : id === 'staff_ember' ? '#5a2a1a' : '#8a6240';
  on.of('grain').line(
    [
      [0, -0.78, 0.03],
      [0.006, -0.1, 0.03],
      [-0.008, 0.5, 0.03],
      [0, 0.82, 0.03],
    ],
    0.018,
    0.022,
    { segs: 7, col: wood },
  );
  // Three prongs, 120° apart, bulge to radius 0.06 at y 0.88 and close in to 0.03 at 0.98, forming
  // a cage around the glowing ball at 0.89.
  for (let at = 0; at < 3; at++) {
    const turn = (at / 3) * Math.PI * 2;
    on.of('grain').line(
      [
        [0, 0.8, 0.03],
        [Math.sin(turn) * 0.06, 0.88, 0.03 + Math.cos(turn) * 0.06],
        [Math.sin(turn) * 0.03, 0.98, 0.03 + Math.cos(turn) * 0.03],
      ],
      0.013,
      0.005,
      { segs: 5, col: wood },
    );
  }
  // An element missing from `glows` gives a white ball.
  on.of('plain').ball(0, 0.89, 0.03, 0.036, 0.042, 0.036, { segs: 8, rows: 6, col: glows[element] ?? '#ffffff' });
}
function bow(on: Batches, id: string): void {
  const col: Colour = id === 'bow_crow' ? '#2a2a34' : id === 'longbow_sylvar' ? '#6a8a4a' : '#8a5a34';
  const size = id === 'shortbow_iron' ? 0.8 : 1.05;
  const bend = Array.from({ length: 9 }, (_, at): P3 => {
    // Runs from -1 to 1 over nine points, so the stave is a parabola in y along z. The extra dip
    // of 0.04 touches just the two ends, as the next points sit at ±0.75: heights go from -0.13 in
    // the middle to -0.0175 and then 0.03. The string joins those ends, so changing the point
    // count means changing `bend[8]` too.
    const share = (at - 4) / 4;
    return [0, -0.13 + share * share * 0.2 - (Math.abs(share) > 0.95 ? 0.04 : 0), 0.02 + share * 0.62 * size];
  });
  on.of('grain').line(bend, 0.016, 0.012, { segs: 6, col });
  on.of('plain').line([bend[0]!, bend[8]!], 0.003, 0.003, { segs: 3, col: '#e8e0cc' });
}

function shield(on: Batches, id: string): void {
  // Pushes the shield off the arm's axis towards +x, the side its face points to.
  const x = 0.075;
  const metal = on.of('metal');
  if (id === 'shield_oak' || id === 'shield_door') {
    const big = id === 'shield_door' ? 1.25 : 1;
    on.of('wood').box([x, -0.5 * big, -0.24 * big], [x + 0.05, 0.24 * big, 0.24 * big], '#d8b890', { uv: 1.4 });
    for (const y of [-0.36, 0.08])
      metal.box([x + 0.048, (y - 0.03) * big, -0.25 * big], [x + 0.062, (y + 0.03) * big, 0.25 * big], '#5a5a60');
    metal.ball(x + 0.07, -0.14, 0.15 * big, 0.026, 0.026, 0.026, { segs: 8, rows: 5, col: '#d8b04a' });
    return;
  }
  const r = id === 'buckler_iron' ? 0.2 : 0.28;
  const isDrop = id === 'kite_iron' || id === 'shield_karn';
  const rim = (at: number): P3 => {
    const turn = (at / 18) * Math.PI * 2;
    // Stretches the lower half into a drop. With r 0.28 the top stays at y 0.18 and the bottom
    // reaches -0.59. There is no step where the halves meet, because the cosine is 0 there.
    const down = Math.cos(turn) < 0 && isDrop ? 1.75 : 1;
    return [x, -0.1 + Math.cos(turn) * r * down, Math.sin(turn) * r * (isDrop ? 0.86 : 1)];
  };
  const col: Colour =
    id === 'shield_karn' ? '#8a3424' : id === 'shield_lid' ? '#c88a4a' : id === 'kite_iron' ? '#5a6a8a' : '#8a7458';
  // Eighteen wedges of 20° rise to a shared middle point 0.07 in front of the rim, making a
  // shallow cone. The last one asks for `rim(18)`, a full turn that lands on `rim(0)` and closes
  // the circle.
  for (let at = 0; at < 18; at++) {
    const [a, b] = [rim(at), rim(at + 1)];
    const middle: P3 = [x + 0.07, -0.12, 0];
    // The second triangle repeats the first with its rim corners swapped, so the shield also has
    // an inside, in a darker brown.
    const face = on.of(id === 'shield_lid' ? 'metal' : 'grain');
    face
      .tri(a, b, middle, [0, 0], [0.3, 0], [0.15, 0.5], undefined, col)
      .tri(b, a, middle, [0, 0], [0.3, 0], [0.15, 0.5], undefined, '#5a4430');
    metal.rod(a, b, 0.014, 0.014, { segs: 5, col: '#a4a8b0' });
  }
  // The boss sits on the point where the wedges meet.
  metal.ball(x + 0.07, -0.12, 0, 0.03, 0.052, 0.052, {
    segs: 9,
    rows: 6,
    col: id === 'shield_karn' ? '#e8b04a' : '#b4b8c0',
  });
}

function weapon(on: Batches, id: string): void {
  const item = ITEMS[id];
  if (!item) return;
  // An item without an icon falls through to `hafted` and gets the spiked ball. Two-handedness is
  // tested before the kind, so a two-handed ladle would be 0.78 long, not 0.3.
  const kind = item.icon ?? '';
  if (kind === 'sword') blade(on, id, 0.62, 0.026);
  else if (kind === 'greatsword') blade(on, id, 0.98, 0.036);
  else if (kind === 'dagger') blade(on, id, 0.28, 0.02);
  else if (kind === 'staff') staff(on, id, item.staff ?? 'spirit');
  else if (kind === 'bow') bow(on, id);
  else hafted(on, id, kind, item.hands === 2 ? 0.78 : kind === 'ladle' ? 0.3 : 0.46);
}

export function putInHands(figure: Figure, equip: Equipment | null, look: Look): void {
  const main = ITEMS[equip?.main ?? ''];
  const off = ITEMS[equip?.off ?? ''];
  // A bow goes into the left hand, any other main weapon into the right. A shield hangs on the
  // left lower arm instead of the hand, so it follows the arm and not the wrist.
  if (main) weapon(figure.part(main.bow ? 'handL' : 'handR'), main.id);
  if (off?.type === 'shield') shield(figure.part('larmL'), off.id);
  else if (off) weapon(figure.part('handL'), off.id);
  // The quiver belongs to the bow: a slanted leather tube behind the torso, at negative z, with
  // three pale shafts starting at its upper end.
  if (main?.bow) {
    const back = figure.part('torso');
    back.of('leather').rod([0.07, 0.06, -0.15], [-0.09, 0.42, -0.15], 0.05, 0.056, { segs: 8, col: '#6a4428' });
    for (const [x, z] of [
      [-0.09, -0.14],
      [-0.11, -0.17],
      [-0.075, -0.17],
    ] as const)
      back.of('cloth').rod([x, 0.42, z], [x - 0.05, 0.53, z], 0.012, 0.014, { segs: 4, col: '#e8e0d0' });
  }
  // Things held by the look itself are added to whatever is equipped and do not replace it. The
  // ladle uses the same length of 0.3 that `weapon` gives a one-handed one.
  if (look.held === 'ladle') hafted(figure.part('handR'), 'ladle', 'ladle', 0.3);
  if (look.held === 'book') figure.part('handL').of('leather').box([-0.02, -0.12, 0.02], [0.05, -0.02, 0.2], '#7a2a2a');
  if (look.held === 'mug')
    figure
      .part('handR')
      .of('grain')
      .tube(
        [
          [0, -0.11, 0.06, 0.045, 0.045],
          [0, 0.01, 0.06, 0.05, 0.05],
        ],
        { col: '#a87a4a' },
      );
}
