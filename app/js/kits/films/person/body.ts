/*
 * Turns a person's look and measurements into the meshes of a body, drawn through a Builder that
 * the SkinBuilder hands over for each named ground. buildBody fills in defaults and goes piece by
 * piece from neck to hair, and the look's extras come last. Shirt, hips, belt, overs and print
 * start from the torso rows, so they share one trunk and differ mainly in how far each lies off
 * it. Limbs are measured downwards from 0 at shoulder or hip, so their ends are negative, and
 * clothes add to the bare limb's radius. Matrices are popped by the function that pushed them.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { lerp } from '../frame.ts';
import type { HeadShape } from '../head.ts';
import { K } from '../kit.ts';
import { cloth, cutRows, limbTube, profile, type Row, rowAt, surfaceAt, torsoRows } from './cloth.ts';
import { buildMane } from './hair.ts';
import type { Legs, Make, PersonLook, Piece, Place, Shoes, Top } from './look.ts';
import { buildOver, oversOf } from './overs.ts';
import type { Size } from './sizes.ts';
import type { Ground, SkinBuilder } from './skin.ts';

const sides = [
  ['L', 1],
  ['R', -1],
] as const;
const grounds: Partial<Record<Place, Ground>> = {
  chest: 'spine',
  pelvis: 'hem',
  armL: 'armL',
  armR: 'armR',
  legL: 'legL',
  legR: 'legR',
  footL: 'footL',
  footR: 'footR',
};

/** Everything but head and hands, as one skin. */
export function buildBody(skin: SkinBuilder, look: PersonLook, d: Size, shape: HeadShape): void {
  const { pieces = {}, extras = {} } = look;
  // A piece missing from the look gets the standard build. An entry that is there but falsy builds
  // nothing, so the piece is left out, and any other entry takes the place of the standard build.
  const own = (piece: Piece, build: () => void) => {
    const piecesOfFilm = pieces[piece];
    if (piecesOfFilm === undefined) build();
    else if (piecesOfFilm) addAll(skin, piecesOfFilm, d);
  };
  const top: Top = look.top ?? { colour: 0x7a8aa0 };
  const legs: Legs = look.legs ?? { colour: 0x34405a };
  // Torso and hips must get the same rows, or shirt and trousers would no longer meet at the
  // waist.
  const rows = torsoRows(d);
  own('neck', () => buildNeck(skin, look, d));
  own('torso', () => {
    buildTop(skin, look, top, rows, d);
    for (const over of oversOf(look)) buildOver(skin, over, rows, d);
  });
  own('arms', () => {
    for (const [side] of sides) skin.on(`arm${side}`, (b) => buildArm(b, look, top, d));
  });
  own('hips', () => buildHips(skin, legs, rows, d));
  own('legs', () => {
    for (const [side] of sides) skin.on(`leg${side}`, (b) => buildLeg(b, look, legs, d));
  });
  own('feet', () => {
    for (const [side] of sides)
      skin.on(`foot${side}`, (b) => {
        // Height is never scaled below 1, so small feet get shorter and narrower but still reach
        // the floor: at 0.8 the sole stays 0.076 under the ankle, at 1.2 it lies 0.0912 under it.
        b.push(M4.scale(d.feet, Math.max(1, d.feet), d.feet));
        buildFoot(b, look.shoes ?? { colour: 0x2a2624 }, look.skin);
        b.pop();
      });
  });
  own('hair', () => buildMane(skin, look, d, shape));
  // Extras are added whatever happened to the pieces above, even where a piece was replaced or
  // left out.
  addAll(skin, extras, d);
}

function addAll(skin: SkinBuilder, makes: Partial<Record<Place, Make>>, d: Size): void {
  for (const [place, make] of Object.entries(makes) as [Place, Make][]) {
    // A place without an entry in the table is passed over in silence, so a new place needs a
    // ground there before anything appears on it.
    const ground = grounds[place];
    if (ground) skin.on(ground, (b) => make(b, d));
  }
}

function buildNeck(skin: SkinBuilder, { skin: colour, scarf }: PersonLook, d: Size): void {
  const r = 0.049 * d.neck;
  skin.on('spine', (b) => {
    const heights = [-0.04, -0.005, 0.02, 0.045, 0.07, 0.1];
    b.grid(12, heights.length - 1, (u, v) => {
      // v comes as a fraction of the rows, and rounding turns it back into an index: 0.6 * 5 gives
      // 3, the height 0.045. The index also drives tone and lean, so the neck darkens and moves
      // forward as it rises.
      const at = Math.round(v * (heights.length - 1));
      const y = d.neckY + heights[at]!;
      // Running from -π to π puts the seam at the back, as angle 0 faces forward.
      const angle = (u * 2 - 1) * Math.PI;
      const [s, c] = [Math.sin(angle), Math.cos(angle)];
      // The lowest ring is a quarter wider and lies at neckY - 0.04, below the torso's top row at
      // neckY - 0.012, so no gap opens between neck and trunk.
      const wide = r * (at === 0 ? 1.25 : 1);
      return b.vertex(
        [s * wide, y, c * wide - 0.004 + at * 0.0015],
        [s, 0, c],
        readColour(shade(colour, 0.9 - at * 0.035)),
      );
    });
    if (scarf === undefined) return;
    for (const [y, thick] of [
      [-0.012, 0.03],
      [0.022, 0.026],
    ] as const) {
      // 17 points make 16 steps: the last point falls on the first and closes the ring.
      const ring = Array.from({ length: 17 }, (_, at) => {
        const angle = (at / 16) * 2 * Math.PI;
        return [Math.sin(angle) * (r + 0.026), d.neckY + y + 0.006 * Math.cos(angle), Math.cos(angle) * (r + 0.03)];
      });
      K.tube(
        b,
        ring,
        ring.map(() => thick),
        7,
        scarf,
      );
    }
    b.push(M4.translate(0.035, d.neckY - 0.12, d.depth * 1.06), M4.rotX(0.08), M4.rotZ(0.08));
    b.box(0.062, 0.22, 0.022, shade(scarf, 0.94)).pop();
  });
}

// ── The trunk ──

const topLayer = 0.004;

function buildTop(skin: SkinBuilder, look: PersonLook, top: Top, rows: readonly Row[], d: Size): void {
  const { colour, neck = 'round', stripes = [], buttons, tie, bowTie, loose = 0, collar = shade(colour, 1.1) } = top;
  // Whoever wears a belt has tucked the shirt in.
  const low = -d.chestY + (look.legs?.belt === undefined ? -0.024 : 0.014);
  const high = rows.at(-1)![0];
  // Brightness falls from 1 at the front to 0.86 at the back, and a little more below the chest,
  // where y is negative.
  const shaded = (paint: Colour) => (angle: number, y: number) =>
    shade(paint, 0.93 + 0.07 * Math.cos(angle) + (y < 0 ? 0.12 * y : 0));
  // These values only decide whether skin is drawn beneath: v and low exceed 0.02, the others do
  // not. The cut itself comes from the upper end and from the vee below.
  const opening = { round: 0.012, collar: 0.012, turtle: 0, v: 0.085, low: 0.045 }[neck];
  skin.on('spine', (b) => {
    // The chest itself shows where the cloth is cut low.
    if (opening > 0.02) cloth(b, cutRows(rows, d.shY * 0.5, high), 0, () => 0, shade(look.skin, 0.97), 18);
    // A low neck stops 45% of the way from shoulder to neck, a round one 0.008 under the top row,
    // and the others run all the way up.
    const end = neck === 'low' ? lerp(d.shY, d.neckY, 0.45) : high - (neck === 'round' ? 0.008 : 0);
    const body = cutRows(rows, low, end).map(([y, a, bb, c]): Row => {
      // Looseness counts in full on the lower trunk but only 0.4 of it higher up, so a value of
      // 0.02 adds 0.008 at the shoulders and the neckline stays close.
      const hang = loose * (y < d.shY * 0.6 ? 1 : 0.4);
      return [y, a + hang, bb + hang, c];
    });
    // Half the width of the cut at a height, which cloth turns into an angle. With shY at 0.25 it
    // opens at 0.155 and is about 0.059 to each side at shoulder height.
    const vee = (y: number) => (neck === 'v' ? Math.max(0, (y - d.shY * 0.62) * 0.62) : 0);
    cloth(b, body, topLayer, vee, shaded(colour), 18);
    for (const [from, to, paint] of stripes) {
      // Stripes are given as shares of the shirt, 0 at the hem and 1 at the shoulder. They are cut
      // from the body already loosened, so they follow its hang.
      const at = (share: number) => lerp(low, d.shY, share);
      cloth(b, cutRows(body, at(from), at(to)), topLayer + 0.0025, () => 0, shaded(paint), 18);
    }
    if (neck === 'round' || neck === 'low') neckBand(b, body, end, shade(colour, 0.82));
    if (neck === 'turtle') turtle(b, d, colour);
    if (neck === 'collar') buildCollar(b, rows, d, collar);
    // Depth of the shirt's middle line, looseness included. Buttons, tie and bow tie are set by
    // it, so they stay on the cloth over belly and bust.
    const front = (y: number) => surfaceAt(body, y, 0, topLayer)[2];
    if (buttons !== undefined)
      for (let at = 0; at < 5; at++) {
        const y = lerp(d.neckY - 0.06, -d.chestY + 0.04, at / 4);
        b.at(0, y, front(y) + 0.002, () => b.ellipsoid(0.0085, 0.0085, 0.004, 7, 4, buttons));
      }
    // A colour may itself be an array of four numbers, so only a length of 2 means a pair of
    // alternating colours. Anything else is wrapped as a single one.
    if (tie !== undefined) buildTie(b, front, d, typeof tie === 'object' && tie.length === 2 ? tie : [tie as Colour]);
    if (bowTie !== undefined) buildBowTie(b, front(d.neckY - 0.025), d, bowTie);
  });
}

/** The edge of a neckline. */
function neckBand(b: Builder, rows: readonly Row[], y: number, colour: Colour): void {
  // 18 steps match the shirt's 18 columns, so the band's points fall on the corners of the cloth's
  // upper edge. With fewer steps it would cut across between them.
  const ring = Array.from({ length: 19 }, (_, at) => surfaceAt(rows, y, (at / 18) * 2 * Math.PI, topLayer));
  K.tube(
    b,
    ring,
    ring.map(() => 0.0065),
    5,
    colour,
  );
}

function turtle(b: Builder, d: Size, colour: Colour): void {
  const r = 0.049 * d.neck + 0.011;
  for (const [y, thick] of [
    [-0.008, 0.017],
    [0.016, 0.015],
  ] as const) {
    const ring = Array.from({ length: 17 }, (_, at) => {
      const angle = (at / 16) * 2 * Math.PI;
      return [Math.sin(angle) * r, d.neckY + y, Math.cos(angle) * r - 0.002];
    });
    K.tube(
      b,
      ring,
      ring.map(() => thick),
      7,
      shade(colour, 0.96),
    );
  }
}

/** Two wings that lie around the neck and meet at the front. */
export function buildCollar(b: Builder, rows: readonly Row[], d: Size, colour: Colour, size = 1): void {
  const high = d.neckY + 0.004;
  const r = 0.049 * d.neck + 0.009;
  const paint = readColour(colour);
  for (const side of [1, -1]) {
    // Three rows make the fold: v = 0 stands inside against the neck, 0.5 is the crest, and 1 is
    // the outer edge that falls down.
    b.grid(9, 2, (u, v) => {
      // Each wing runs from 0.1 beside the front to π, so the two leave a narrow gap in front and
      // join at the back.
      const angle = (0.1 + u * (Math.PI - 0.1)) * side;
      const drop = v < 0.1 ? 0 : 1;
      // A narrow bell around u = 0.06 draws out the point near the front. There the edge drops
      // 0.072 at size 1, while halfway round it drops hardly more than 0.03.
      const tip = Math.exp(-((u - 0.06) * 6 * ((u - 0.06) * 6)));
      const y = v === 0.5 ? high + 0.012 : high - drop * (0.03 + tip * 0.042) * size;
      const wide = v === 0.5 ? r + 0.004 : r + drop * 0.018;
      const floor = surfaceAt(rows, Math.min(y, rows.at(-1)![0]), angle, topLayer + 0.008);
      const [x, z] = [Math.sin(angle) * wide, Math.cos(angle) * wide];
      // Where the trunk is wider than the collar's ring, the outer edge moves out to rest on it,
      // or it would sink into the shoulders.
      const isOut = v === 1 && Math.hypot(floor[0], floor[2]) > wide;
      return b.vertex(
        isOut ? [floor[0], y, floor[2]] : [x, v === 0 ? high - 0.015 : y, z],
        [Math.sin(angle), 0.35, Math.cos(angle)],
        paint,
      );
    });
  }
}

function buildTie(b: Builder, front: (y: number) => number, d: Size, colours: readonly Colour[]): void {
  const top = d.neckY - 0.018;
  const end = -d.chestY + 0.06;
  const strips = 14;
  for (let strip = 0; strip < strips; strip++) {
    const at = (k: number) => {
      const y = lerp(top - 0.02, end, k);
      // Half the width grows from 0.012 under the knot to 0.032 at the lower end, while the depth
      // follows the shirt.
      return [0.012 + 0.02 * k, y, front(y) + 0.007] as const;
    };
    const [[w0, y0, z0], [w1, y1, z1]] = [at(strip / strips), at((strip + 1) / strips)];
    const colour = colours[strip % colours.length]!;
    // The left side sits higher than the right, which slants the joints. As colours change with
    // each strip, two colours give slanting stripes.
    b.quad([-w1, y1 + 0.008, z1], [w1, y1 - 0.004, z1], [w0, y0 - 0.004, z0], [-w0, y0 + 0.008, z0], colour);
  }
  const [y, z] = [end, front(end) + 0.007];
  // The tip takes the two lower corners of the last strip, offsets included, so the slanted edge
  // closes without a gap.
  b.tri([-0.032, y + 0.008, z], [0, y - 0.028, z], [0.032, y - 0.004, z], colours[0]!);
  b.at(0, top - 0.012, front(top - 0.012) + 0.009, () => b.ellipsoid(0.017, 0.018, 0.011, 8, 6, colours[0]!));
}

function buildBowTie(b: Builder, z: number, d: Size, colour: Colour): void {
  b.push(M4.translate(0, d.neckY - 0.022, z + 0.012));
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.029, 0, 0), M4.rotZ(Math.PI / 2));
    b.prism(
      6,
      0.008,
      0.008,
      side > 0 ? -0.029 : 0.022,
      side > 0 ? 0.022 : 0.008,
      0.01,
      side > 0 ? 0.022 : -0.022,
      colour,
    );
    b.pop();
    b.at(side * 0.032, 0, 0, () => b.ellipsoid(0.026, 0.02, 0.011, 8, 6, colour));
  }
  b.ellipsoid(0.011, 0.013, 0.014, 8, 6, shade(colour, 0.75));
  b.pop();
}

/** A picture on the chest, as a skin of its own since it has a texture. */
export function buildPrint(skin: SkinBuilder, { printSize = 0.19, loose = 0 }: Top, d: Size): void {
  const rows = torsoRows(d);
  const middle = d.shY * 0.5;
  const body = cutRows(rows, middle - printSize / 2, middle + printSize / 2);
  // The half size over the trunk's half width serves as an angle, close enough near the front:
  // 0.095 over 0.19 gives 0.5, which reaches 0.091 to the side.
  const half = printSize / 2 / rowAt(rows, middle)[1];
  const white = [1, 1, 1, 0];
  // Adding the full looseness keeps the picture outside the shirt, which never hangs out further
  // than that.
  skin.on('spine', (b) => cloth(b, body, topLayer + 0.0045 + loose, () => 0, white, 8, { span: [-half, half] }));
}

// ── Arms ──

const armRadius = (d: Size) =>
  profile([
    [0.1, 0.015 * d.arms],
    [0.035, 0.043 * d.arms],
    [-0.03, 0.0495 * d.arms],
    [-d.upper * 0.45, 0.046 * d.arms],
    [-d.upper * 0.9, 0.038 * d.arms],
    [-d.upper - 0.05, 0.04 * d.arms],
    [-d.upper - d.fore * 0.6, 0.033 * d.arms],
    [-d.upper - d.fore, 0.025 * Math.sqrt(d.arms)],
  ]);

/** Bare skin below the sleeve, and the sleeve over it, from the neck to its end. */
function buildArm(b: Builder, look: PersonLook, top: Top, d: Size): void {
  const overs = oversOf(look);
  // Only the first sleeved over of these kinds covers the arm, and one that does not state its
  // sleeves counts as sleeved.
  const over = overs.find(
    ({ sleeves = 1, kind }) => sleeves > 0 && ['coat', 'jacket', 'robe', 'armour'].includes(kind),
  );
  const length = d.upper + d.fore;
  const bare = armRadius(d);
  const joints = [0, -d.upper] as const;
  // The arm starts a little inside the shoulder, but at most 60% of the way to the middle, so
  // narrow bodies do not get arms that cross.
  const root = Math.min(0.1, d.shX * 0.6);
  const sleeve = (colour: Colour, share: number, extra: number, bell: number, cuff?: Colour, isHidden = false) => {
    const end = -length * Math.min(0.985, share);
    const radius = (y: number) => {
      const down = Math.max(0, (y - -length * 0.45) / (end - -length * 0.45));
      return (
        bare(y) +
        extra * (y > 0.02 ? 0.6 : 1 - 0.45 * down * (bell > 0.02 ? 0 : 1)) +
        (share > 0.6 ? bell * down * down : bell * 0.5 * Math.max(0, y / end))
      );
    };
    const tone = (y: number) => shade(colour, 0.98 - 0.06 * Math.min(1, -y / length));
    // Under a coat only its end is seen.
    const to = isHidden ? end + 0.09 : root;
    limbTube(b, { from: end, to, joints, radius, colour: tone, isOpen: true, sides: 9 });
    // The cuff is 0.004 wider than the sleeve and reaches 0.003 past it, so it encloses the edge.
    if (cuff !== undefined) {
      const wide = (y: number) => radius(y) + 0.004;
      limbTube(b, { from: end - 0.003, to: end + 0.035, joints, radius: wide, colour: cuff, isOpen: true, sides: 9 });
    }
    return end;
  };
  const { sleeves = 1, sleeveColour = top.colour, cuffs, loose = 0 } = top;
  // A positive end stands for no sleeve at all, since real sleeve ends are negative. The last step
  // of this function relies on that.
  let end = 0.04;
  if (sleeves > 0)
    end = sleeve(sleeveColour, sleeves, 0.007 + loose * 0.5, sleeves < 0.6 ? 0.016 : 0.004, cuffs, over !== undefined);
  if (over) {
    const isRobe = over.kind === 'robe';
    const extra = isRobe ? 0.016 : 0.013;
    // The lower end wins, so bare skin begins at the longer of the two sleeves.
    end = Math.min(end, sleeve(over.colour, over.sleeves ?? 0.97, extra, isRobe ? 0.05 : 0.006, over.trim));
  }
  // Full sleeves end at 0.985 of the arm, past this limit, and no skin is drawn. Otherwise it
  // starts 0.03 inside the sleeve: with length 0.5 and half sleeves it runs from -0.504 up to
  // -0.22.
  if (end > -length * 0.97)
    limbTube(b, { from: -length - 0.004, to: end > 0 ? root : end + 0.03, joints, radius: bare, colour: look.skin });
}

// ── Hips and legs ──

const isSkirt = (kind: Legs['kind']) => kind === 'skirt' || kind === 'dress';

function buildHips(skin: SkinBuilder, legs: Legs, rows: readonly Row[], d: Size): void {
  const { kind = 'trousers', colour, belt } = legs;
  const waist = -d.chestY + 0.03;
  const low = cutRows(rows, rows[0]![0], waist);
  skin.on('spine', (b) => {
    cloth(
      b,
      low,
      0.002,
      () => 0,
      (_, y) => shade(colour, y < -d.chestY - 0.03 ? 1.1 : 0.99),
      18,
    );
    if (belt !== undefined) {
      cloth(b, cutRows(rows, waist - 0.03, waist + 0.008), 0.009, () => 0, belt, 18);
      b.at(0, waist - 0.011, surfaceAt(rows, waist - 0.01, 0, 0.011)[2], () =>
        b.box(0.042, 0.034, 0.008, [0.86, 0.76, 0.42, 0.1]),
      );
    }
  });
  // The skirt goes on its own ground instead of the spine, and its heights count from there.
  if (isSkirt(kind)) skin.on('hem', (b) => buildSkirt(b, legs, d));
}

/** Hangs from the waist, seen from the pelvis. */
function buildSkirt(b: Builder, { colour, length = 0.5, flare = 0.07, pleats = 0, stripe }: Legs, d: Size): void {
  const end = -(d.thigh + d.shin) * length;
  const steps = 7;
  const rows = Array.from({ length: steps + 1 }, (_, at): Row => {
    // Counting down from 1 at the hem to 0 at the waist makes the heights rise, as rowAt expects.
    // In falling order the normals cloth works out would point inwards.
    const k = 1 - at / steps;
    const y = lerp(0.05, end, k);
    const wide = Math.sqrt(k) * 0.03 + flare * k;
    return [
      y,
      lerp(d.waist * 1.02, d.hips, Math.min(1, k * 3)) + 0.009 + wide,
      d.depth * 1.07 + 0.009 + wide * 0.95,
      0,
    ];
  });
  // Pleats make one light wave each, and the cloth gets four columns per pleat, just enough to
  // meet each crest and each fold. Fewer columns would lose the pattern.
  const fold = (angle: number) =>
    pleats ? 0.87 + 0.22 * Math.max(0, Math.sin(angle * pleats)) : 0.94 + 0.06 * Math.cos(angle * 8);
  cloth(
    b,
    rows,
    0,
    () => 0,
    (angle, y) => shade(colour, fold(angle) * (1 + y * 0.12)),
    pleats ? pleats * 4 : 30,
  );
  // The first two rows are the lowest ones, so the stripe covers the bottom seventh.
  if (stripe !== undefined) cloth(b, rows.slice(0, 2), 0.003, () => 0, stripe, 30);
}

function buildLeg(b: Builder, look: PersonLook, legs: Legs, d: Size): void {
  const { kind = 'trousers', colour, flare = 0.008, stripe, socks, sockHeight = 0.4 } = legs;
  const whole = d.thigh + d.shin;
  const length = legs.length ?? (kind === 'shorts' ? 0.46 : 0.955);
  const joints = [0, -d.thigh] as const;
  const k = d.legs;
  // Like the arm's, these keys must stand in falling order. Every garment on the leg adds to this
  // radius.
  const bare = profile([
    [0.05, 0.04 * k],
    [-0.01, 0.057 * k],
    [-0.085, 0.082 * k],
    [-d.thigh * 0.5, 0.071 * k],
    [-d.thigh * 0.95, 0.051 * k],
    [-d.thigh - d.shin * 0.3, 0.051 * k],
    [-d.thigh - d.shin * 0.75, 0.036 * k],
    [-whole, 0.031 * k],
  ]);
  const root = 0.055;
  // Shorts count as bare as well: they get their own tube and the skin beneath it. Under trousers
  // no skin is drawn.
  const isBare = isSkirt(kind) || kind === 'bare' || kind === 'shorts';
  if (kind === 'trousers' || kind === 'shorts') {
    const end = -whole * length;
    // y / end runs from 0 at the hip to 1 at the hem, so the flare grows evenly downwards. Above
    // the hip it would turn negative and is held at 0.
    const radius = (y: number) =>
      bare(y) +
      0.006 +
      (kind === 'shorts' ? 0.014 : flare) * Math.max(0, y / end) +
      0.006 * clamp((-y - d.thigh * 0.8) / 0.15);
    limbTube(b, {
      from: end,
      to: root,
      joints,
      radius,
      colour: (y) => shade(colour, 1 + y * 0.09),
      isOpen: true,
      sides: 10,
    });
    if (stripe !== undefined)
      for (const x of [1, -1])
        b.grid(1, 14, (u, v) => {
          const y = lerp(end, 0, v);
          // The -x reverses the strip's direction on the inner or outer side, so both strips keep
          // the same face outwards.
          return b.vertex([x * (radius(y) + 0.002), y, (u - 0.5) * 0.022 * -x], [x, 0, 0], readColour(stripe));
        });
  }
  if (kind === 'tights') limbTube(b, { from: -whole + 0.01, to: root, joints, radius: bare, colour, sides: 9 });
  if (isBare) limbTube(b, { from: -whole + 0.01, to: root, joints, radius: bare, colour: look.skin, sides: 9 });
  if (socks !== undefined) {
    const to = -whole + d.shin * sockHeight;
    limbTube(b, { from: -whole + 0.01, to, joints, radius: (y) => bare(y) + 0.004, colour: socks, sides: 9 });
  }
  const { kind: shoe, colour: leather } = look.shoes ?? {};
  if (shoe === 'boots')
    limbTube(b, {
      from: -whole,
      to: -whole + d.shin * 0.55,
      joints,
      // The floor of 0.052 keeps the shaft from closing in on a thin ankle: 0.031 + 0.013 would be
      // only 0.044. A covered leg gets 0.008 more to leave room for the cloth.
      radius: (y) => Math.max(bare(y) + 0.013, 0.052) + (isBare ? 0 : 0.008),
      colour: leather!,
      sides: 10,
    });
}

// ── Shoes: seen from the ankle, 0.078 over the floor ──

export function buildFoot(b: Builder, { kind = 'shoes', colour, sole }: Shoes, skin: number): void {
  if (kind === 'bare') {
    b.at(0, -0.03, -0.008, () => b.ellipsoid(0.034, 0.045, 0.045, 9, 6, skin));
    b.at(0, -0.054, 0.055, () => b.ellipsoid(0.04, 0.026, 0.1, 10, 6, skin));
    // The toes end on a curve that reaches furthest near index 2: that one lies at 0.1396, the
    // last at 0.1276.
    for (let toe = 0; toe < 5; toe++)
      b.at(-0.029 + toe * 0.0145, -0.062, 0.142 - Math.abs(toe - 1.6) * 0.006, () =>
        b.ellipsoid(0.009, 0.011, 0.02, 6, 4, skin),
      );
    return;
  }
  const rubber = sole ?? (kind === 'sneakers' ? 0xf0eee8 : shade(colour, 0.45));
  // The upper part: an instep that falls to a round toe.
  const shape = [
    [-0.072, 0.03, 0.012, -0.036],
    [-0.05, 0.042, 0.042, -0.03],
    [-0.01, 0.044, 0.056, -0.018],
    [0.04, 0.044, 0.046, -0.03],
    [0.09, 0.049, 0.032, -0.042],
    [0.135, 0.047, 0.027, -0.046],
    [0.17, 0.033, 0.02, -0.05],
    [0.186, 0.004, 0.004, -0.054],
  ] as const;
  const paint = readColour(colour);
  b.grid(12, shape.length - 1, (u, v) => {
    const [z, rx, ry, cy] = shape[Math.round(v * (shape.length - 1))]!;
    const angle = u * 2 * Math.PI;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    const toe = kind === 'sneakers' && z > 0.11 ? readColour(rubber) : paint;
    // Heights are cut off at -0.07, which flattens the upper underneath: the ring at z = 0.09
    // would reach -0.074. The sole's underside lies 0.006 lower.
    return b.vertex([-s * rx, Math.max(-0.07, cy + c * ry), z], [-s, c, z > 0.1 ? 0.6 : z < -0.04 ? -0.8 : 0.15], toe);
  });
  const outline = [
    [-0.07, 0.034],
    [-0.02, 0.04],
    [0.05, 0.042],
    [0.11, 0.051],
    [0.16, 0.042],
    [0.19, 0.014],
  ] as const;
  const heel = kind === 'heels' ? 0.006 : 0;
  const tone = readColour(rubber);
  b.grid(1, outline.length - 1, (u, v) => {
    // The 5 is the last index of the outline, here and in the side walls, and must change with its
    // number of points.
    const [z, x] = outline[Math.round(v * 5)]!;
    return b.vertex([(u * 2 - 1) * -x, -0.076, z], [0, -1, 0], tone);
  });
  for (const side of [-1, 1])
    b.grid(1, outline.length - 1, (u, v) => {
      const [z, x] = outline[Math.round(v * 5)]!;
      return b.vertex([side * x, u ? -0.052 + heel : -0.076, z], [side, 0, z > 0.15 ? 0.9 : 0], tone);
    });
  // Closes the back, where the outline starts at z = -0.07 with a half width of 0.034.
  b.quad(
    [-0.034, -0.076, -0.07],
    [0.034, -0.076, -0.07],
    [0.034, -0.05, -0.07],
    [-0.034, -0.05, -0.07],
    rubber,
    null,
    Array(4).fill([0, 0, -1]),
  );
  if (kind === 'sneakers')
    for (let lace = 0; lace < 3; lace++) {
      const z = 0.03 + lace * 0.025;
      // Each lace lies 0.025 further forward and 0.0125 lower, and the tilt of 0.5 comes near that
      // slope, so they lie along the falling instep.
      b.push(M4.translate(0, 0.012 - lace * 0.0125, z), M4.rotX(0.5))
        .box(0.04, 0.006, 0.008, 0xffffff)
        .pop();
    }
}
