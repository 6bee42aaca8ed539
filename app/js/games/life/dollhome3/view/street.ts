/*
 * Builds the town's buildings and vehicles as triangles and supplies the atlas recipes for the
 * name boards. `rabbit` stacks plinth, walls, floor bands and entrance, then hands a House record
 * to one of three roof builders. Its board asks for the cells `sign_…_0` and `sign_…_1`, whose
 * names `signRecipes` makes from the table of texts, so a building's sign must be spelled exactly
 * as in that table. `carOf` runs `carModel` once for each combination of kind, paint and night and
 * keeps the finished array for the whole module.
 */
import { type Colour, col, Geo, mulCol, type Point } from '../../kit/geo.ts';
import type { Recipe } from '../../kit/surfaces.ts';
import type { Building } from '../tables/objects.ts';

const WHITE: Colour = [0.96, 0.96, 0.95];
const DARK: Colour = [0.14, 0.14, 0.17];

/** What stands over the doors of town buildings: two cells each. */
const signs: Readonly<Record<string, string>> = {
  rb_school: 'ШКОЛА',
  rb_hall: 'МЭРИЯ',
  rb_hospital: 'БОЛЬНИЦА',
  rb_diner: 'У ПОЛИНЫ',
  rb_office: 'ДЕЛА',
  rb_police: 'УЧАСТОК',
  rb_theatre: 'ТЕАТР',
  rb_paper: 'ВЕСТНИК',
  rb_stadium: 'СТАДИОН',
  rb_shop: 'ПРОДУКТЫ',
};

/**
 * Each text gives two recipes, such as `sign_ТЕАТР_0` and `sign_ТЕАТР_1`, so ten texts fill twenty
 * cells.
 */
export const signRecipes: readonly (readonly [string, Recipe])[] = Object.values(signs).flatMap((text) =>
  [0, 1].map((part): readonly [string, Recipe] => [
    `sign_${text}_${part}`,
    (pen, w, h) => {
      pen.fillStyle = '#2a3550';
      pen.fillRect(0, 0, w, h);
      pen.save();
      // Both halves write the whole word. The shift puts its middle on the right edge of part 0
      // and on the left edge of part 1, so the word joins up when the cells lie side by side.
      pen.translate(-part * w, 0);
      pen.fillStyle = '#f6ead0';
      pen.font = 'bold 44px Arial, "Liberation Sans", sans-serif';
      pen.textBaseline = 'middle';
      const width = pen.measureText(text).width;
      pen.translate(w, h / 2 + 2);
      // Long names are squeezed and short ones stay as they are: with cells 64 wide there is room
      // for 116, so a word of 232 is halved.
      pen.scale(Math.min(1, (2 * w - 12) / width), 1.2);
      pen.fillText(text, -width / 2, 0);
      pen.restore();
    },
  ]),
);

/** Half its width and depth, where its roof begins, and the colours of both. */
interface House {
  hw: number;
  hd: number;
  z: number;
  wall: Colour;
  roof: Colour;
  width: number;
}

function gableRoof(g: Geo, { hw, hd, z, wall, roof, width }: House): void {
  // The ridge rises 0.6 of this above `z`: a half depth of 4 is capped at 3.2 and gives 1.92.
  const peak = Math.min(hd, 3.2);
  for (const way of [-1, 1]) {
    // Strips about 2 units wide keep the shingles from being stretched: the overhang makes the
    // roof as long as `width`, so a width of 10 gives five strips of 2.
    const parts = Math.round(width / 2);
    for (let part = 0; part < parts; part++) {
      const [a, b] = [-hw - 0.3 + ((2 * hw + 0.6) * part) / parts, -hw - 0.3 + ((2 * hw + 0.6) * (part + 1)) / parts];
      g.quad(
        [a, way * (hd + 0.3), z - 0.1],
        [b, way * (hd + 0.3), z - 0.1],
        [b, 0, z + peak * 0.6],
        [a, 0, z + peak * 0.6],
        roof,
        { n: [0, way * 0.5, 0.86], cell: 'shingles' },
      );
    }
  }
  // The last two corners are the same point, which makes the quad a triangle. It ends at 0.58 of
  // the peak, just under the slopes at 0.6, so that the wall doesn't poke through them.
  for (const x of [-hw, hw])
    g.quad([x, -hd, z - 0.04], [x, hd, z - 0.04], [x, 0, z + peak * 0.58], [x, 0, z + peak * 0.58], wall, {
      n: [Math.sign(x), 0, 0],
    });
}

function sawRoof(g: Geo, { hw, hd, z, wall, roof }: House): void {
  const teeth = 3;
  for (let tooth = 0; tooth < teeth; tooth++) {
    // Each tooth climbs from `a` to `b` and drops straight down there: with a half width of 6 the
    // first runs from -6 to -2. The upright face at `b` gets the pale glass colour, and the two
    // triangles close the ends.
    const [a, b] = [-hw + (2 * hw * tooth) / teeth, -hw + (2 * hw * (tooth + 1)) / teeth];
    g.quad([a, hd, z], [a, -hd, z], [b, -hd, z + 1.2], [b, hd, z + 1.2], roof, {
      n: [-0.4, 0, 0.9],
      cell: 'shingles',
    });
    g.quad([b, hd, z], [b, -hd, z], [b, -hd, z + 1.2], [b, hd, z + 1.2], [0.6, 0.75, 0.82], { n: [1, 0, 0], e: 0.2 });
    for (const y of [-hd, hd])
      g.quad([a, y, z], [b, y, z], [b, y, z + 1.2], [b, y, z + 1.2], wall, { n: [0, Math.sign(y), 0] });
  }
}

function dome(g: Geo, { hw, hd, z, wall, roof }: House): void {
  // Half of the smaller half side, so the drum stays within the roof: 5 by 4 gives a radius of 2.
  const r = Math.min(hd, hw) * 0.5;
  g.cyl(0, 0, z, z + 1.2, r, r, 14, wall, { cell: 'stripes' });
  g.sphere(0, 0, z + 1.2, r * 1.04, r * 1.04, r * 0.9, 14, 6, roof, { lat1: Math.PI / 2 });
  // The pole starts at 0.85 of the radius, a little inside the cap that is 0.9 high, so no gap
  // shows at its foot.
  g.rod([0, 0, z + 1.2 + r * 0.85], [0, 0, z + 2.7 + r * 0.85], 0.05, 0.03, [0.85, 0.7, 0.3]);
  g.quad(
    [0.03, 0, z + 2 + r * 0.85],
    [0.95, 0, z + 2.05 + r * 0.85],
    [0.95, 0, z + 2.6 + r * 0.85],
    [0.03, 0, z + 2.65 + r * 0.85],
    [0.8, 0.25, 0.22],
  );
  // The clock stands 0.03 in front of the drum, otherwise the two surfaces would fight for the
  // same depth.
  g.panel(-0.5, 0.5, z + 0.1, z + 1.1, r + 0.03, WHITE, { cell: 'clock' });
}

function flatRoof(g: Geo, house: House, isDome: boolean): void {
  const { hw, hd, z, wall, roof } = house;
  g.block(-hw, hw, -hd, hd, z - 0.1, z + 0.06, mulCol(roof, 0.9), { cell: 'rock' });
  // The far parapets start 0.14 inside the edge, which is their thickness, so all four stay within
  // the walls' outline.
  for (const y of [-hd, hd - 0.14]) g.block(-hw, hw, y, y + 0.14, z, z + 0.5, mulCol(wall, 0.92));
  for (const x of [-hw, hw - 0.14]) g.block(x, x + 0.14, -hd, hd, z, z + 0.5, mulCol(wall, 0.92));
  if (isDome) dome(g, house);
  else
    for (const [x, y] of [
      [-hw * 0.5, -hd * 0.3],
      [hw * 0.4, hd * 0.2],
    ] as const)
      g.block(x - 0.6, x + 0.6, y - 0.5, y + 0.5, z, z + 0.7, [0.6, 0.62, 0.64], { cell: 'metal' });
}

/** A building that people enter, as its description tells. Its front is at +y. */
export function rabbit(g: Geo, building: Building, width: number, depth: number): number {
  // The walls keep 0.3 clear of the plot's edge and the plinth reaches 0.2 beyond them: a width of
  // 10 puts walls at 4.7 and plinth at 4.9.
  const [hw, hd] = [width / 2 - 0.3, depth / 2 - 0.3];
  const wall = col(building.wall);
  const roof = col(building.roof);
  const storey = 2.7;
  const top = 0.3 + building.floors * storey;
  g.block(-hw - 0.2, hw + 0.2, -hd - 0.2, hd + 0.2, 0, 0.3, mulCol(wall, 0.6), { cell: 'rock' });
  const side = (from: Point, to: Point, n: Point) => {
    const length = Math.hypot(to[0] - from[0], to[1] - from[1]);
    // Each storey is cut into pieces near 2.6 long, so the windows in the cell repeat instead of
    // stretching: 9.4 gives four pieces of 2.35. Even a very short wall gets one.
    const parts = Math.max(1, Math.round(length / 2.6));
    for (let floor = 0; floor < building.floors; floor++)
      for (let part = 0; part < parts; part++) {
        const at = (share: number, z: number): Point => [
          from[0] + (to[0] - from[0]) * share,
          from[1] + (to[1] - from[1]) * share,
          z,
        ];
        const [a, b] = [part / parts, (part + 1) / parts];
        const [low, high] = [0.3 + floor * storey, 0.3 + (floor + 1) * storey];
        g.quad(at(a, low), at(b, low), at(b, high), at(a, high), WHITE, { n, cell: building.cell });
      }
  };
  // Taken as a ring, each wall starts at the corner where another one ends. Swapping the ends of a
  // single wall would mirror its cell and turn its winding round.
  side([-hw, hd, 0], [hw, hd, 0], [0, 1, 0]);
  side([hw, -hd, 0], [-hw, -hd, 0], [0, -1, 0]);
  side([hw, hd, 0], [hw, -hd, 0], [1, 0, 0]);
  side([-hw, -hd, 0], [-hw, hd, 0], [-1, 0, 0]);
  for (let floor = 1; floor <= building.floors; floor++)
    g.block(
      -hw - 0.07,
      hw + 0.07,
      -hd - 0.07,
      hd + 0.07,
      0.22 + floor * storey,
      0.34 + floor * storey,
      mulCol(wall, 0.8),
    );
  // The way in, with a step, a canopy and a name.
  g.block(-1.1, 1.1, hd, hd + 0.28, 0, 0.16, [0.75, 0.72, 0.66], { cell: 'rock' });
  g.block(-0.85, 0.85, hd, hd + 0.05, 0.3, 2.3, DARK);
  // Two glass leaves 0.74 wide, with 0.08 of the dark door showing between them. They lie in front
  // of its face, which ends at 0.05.
  for (const x of [-0.78, 0.04]) g.block(x, x + 0.74, hd + 0.05, hd + 0.07, 0.34, 2.22, [0.5, 0.68, 0.76], { e: 0.25 });
  g.block(-1.25, 1.25, hd, hd + 0.75, 2.4, 2.52, roof);
  // Half the length of the board; narrow buildings get 0.8 of their half width. The board hangs at
  // 0.12 because the first floor band juts out 0.07 at the same height and would cut through it.
  const name = Math.min(2.6, hw * 0.8);
  for (const part of [0, 1])
    g.panel(part ? 0 : -name, part ? name : 0, 2.62, 3.28, hd + 0.12, WHITE, {
      cell: `sign_${building.sign}_${part}`,
      e: 0.35,
    });
  // This is the upper face of the last floor band: two storeys give 5.7 for the walls and 5.74
  // here, so the roof sits on the band.
  const z = top + 0.34 - 0.3;
  const house: House = { hw, hd, z, wall, roof, width };
  if (building.shape === 'gable') gableRoof(g, house);
  else if (building.shape === 'saw') sawRoof(g, house);
  else flatRoof(g, house, building.shape === 'dome');
  return z + 2;
}

const wheels = (g: Geo, x: number, y0: number, y1: number, r: number): void => {
  for (const side of [-x, x])
    for (const y of [y0, y1]) {
      // The axle lies at the height of the radius, so the tyre just touches the ground at zero.
      g.rod([side - 0.09, y, r], [side + 0.09, y, r], r, r, DARK, 12);
      for (const out of [-0.1, 0.1])
        g.rod([side + out, y, r], [side + out * 1.03, y, r], r * 0.5, r * 0.5, [0.75, 0.76, 0.78], 8);
      // Ten wedges of 36 degrees in two shades cover the tyre's side. They lie at 0.095, between
      // the tyre's end at 0.09 and the hub at 0.1, so none of the three hides another by chance.
      for (const out of [-0.095, 0.095])
        for (let part = 0; part < 10; part++) {
          const [t0, t1] = [(part * Math.PI) / 5, ((part + 1) * Math.PI) / 5];
          g.tri(
            [side + out, y, r],
            [side + out, y + r * Math.cos(t0), r + r * Math.sin(t0)],
            [side + out, y + r * Math.cos(t1), r + r * Math.sin(t1)],
            part % 2 ? DARK : [0.3, 0.3, 0.32],
            { n: [Math.sign(out), 0, 0] },
          );
        }
    }
};

/** What drives through the town: +y is ahead. */
function carModel(g: Geo, kind: string, paint: string, isNight: boolean): void {
  // Only the ordinary car at the end wears this paint; bus, truck, van, scooter and police have
  // colours of their own. A kind that isn't named here also ends up as the ordinary car.
  const c = col(paint);
  const glass: Colour = [0.32, 0.42, 0.5];
  const lamps = (y: number, z: number, x: number, back: number) => {
    for (const side of [-x, x]) {
      g.sphere(side, y, z, 0.1, 0.04, 0.07, 8, 5, [1, 0.96, 0.8], { e: isNight ? 1 : 0.3 });
      g.block(side - 0.1, side + 0.1, back - 0.02, back + 0.01, z - 0.05, z + 0.05, [0.85, 0.12, 0.1], {
        e: isNight ? 0.8 : 0.2,
      });
    }
  };
  if (kind === 'bus' || kind === 'truck' || kind === 'van') {
    const long = kind === 'van' ? 2 : 3;
    const high = kind === 'van' ? 1.95 : 2.4;
    const body = col(kind === 'bus' ? '#e8b830' : kind === 'truck' ? '#c8322a' : '#d8dce0');
    g.block(-0.92, 0.92, -long, long, 0.42, high, body);
    g.block(-0.88, 0.88, -long + 0.06, long - 0.06, high, high + 0.1, mulCol(body, 0.9));
    // Windows are set back from the front every 1.05 and are 0.85 long. The bus has five on each
    // side, the last ending at -2.3, still within its half length of 3.
    for (const x of [-0.93, 0.93])
      for (let win = 0; win < (kind === 'bus' ? 5 : 1); win++)
        g.block(x - 0.01, x + 0.01, long - 1.1 - win * 1.05, long - 0.25 - win * 1.05, high - 0.95, high - 0.3, glass, {
          e: isNight ? 0.5 : 0.15,
        });
    g.block(-0.78, 0.78, long, long + 0.02, high - 1, high - 0.25, glass, { e: 0.15 });
    g.block(-0.94, 0.94, -long, long, 0.85, 0.93, kind === 'bus' ? DARK : WHITE);
    lamps(long + 0.02, 0.65, 0.68, -long);
    wheels(g, 0.8, -long * 0.6, long * 0.62, 0.36);
    if (kind === 'truck')
      g.beam([-0.3, -long, high + 0.2], [-0.3, long, high + 0.3], 0.05, WHITE),
        g.beam([0.3, -long, high + 0.2], [0.3, long, high + 0.3], 0.05, WHITE);
    return;
  }
  if (kind === 'scooter') {
    g.loft(
      [
        [0.3, 0.14, 0.5],
        [0.55, 0.13, 0.4, 0, -0.1],
        [0.7, 0.1, 0.3, 0, -0.15],
      ],
      10,
      [0.8, 0.25, 0.2],
    );
    g.rod([0, 0.45, 0.3], [0, 0.35, 1.05], 0.04, 0.03, DARK);
    g.block(-0.25, 0.25, -0.75, -0.3, 0.7, 1.15, WHITE);
    wheels(g, 0, -0.5, 0.5, 0.22);
    return;
  }
  const isPolice = kind === 'police';
  const shell = isPolice ? col('#f0f0f0') : c;
  g.loft(
    [
      [0.3, 0.8, 1.95],
      [0.46, 0.88, 2.05],
      [0.72, 0.88, 2.02],
      [0.86, 0.78, 1.85],
    ],
    20,
    shell,
  );
  g.block(-0.82, 0.82, -1.9, 1.9, 0.34, 0.8, shell);
  g.loft(
    [
      [0.8, 0.74, 1.15, 0, -0.2],
      [1.2, 0.66, 0.86, 0, -0.26],
      [1.34, 0.58, 0.7, 0, -0.26],
    ],
    18,
    glass,
    { e: 0.12 },
  );
  g.loft(
    [
      [1.3, 0.62, 0.78, 0, -0.26],
      [1.4, 0.52, 0.62, 0, -0.26],
    ],
    16,
    shell,
  );
  if (isPolice) {
    g.block(-0.84, 0.84, -0.9, 0.7, 0.4, 0.78, [0.16, 0.26, 0.5]);
    g.block(-0.4, -0.02, -0.36, -0.16, 1.4, 1.54, [0.9, 0.15, 0.12], { e: 0.9 });
    g.block(0.02, 0.4, -0.36, -0.16, 1.4, 1.54, [0.15, 0.3, 0.95], { e: 0.9 });
  }
  g.block(-0.7, 0.7, 1.98, 2.1, 0.32, 0.42, [0.75, 0.76, 0.8]);
  g.block(-0.7, 0.7, -2.1, -1.98, 0.32, 0.42, [0.75, 0.76, 0.8]);
  lamps(2, 0.6, 0.58, -2.02);
  wheels(g, 0.76, -1.25, 1.25, 0.32);
}

const built = new Map<string, Float32Array>();
/**
 * The same array goes to every caller that asks for the same key, so it must not be written to.
 * The atlas is not part of the key: callers have to pass atlases whose cells lie in the same
 * places.
 */
export function carOf(kind: string, paint: string, isNight: boolean, atlas: Geo['atlas']): Float32Array {
  const key = `${kind}${paint}${isNight}`;
  let made = built.get(key);
  if (!made) {
    const g = new Geo(atlas);
    carModel(g, kind, paint, isNight);
    built.set(key, (made = g.toArray()));
  }
  return made;
}
