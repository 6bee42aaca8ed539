/*
 * Paints a still night landscape and, apart from it, the light that moves over it. paintVista
 * fills the pixels from far to near, so later shapes cover earlier ones, and some sand is painted
 * a second time to bury what stands in it. Ships, tower and walkers write through one function
 * that rounds, bounds and coarsens the colours. The dune crests are shared by the ground, the
 * burying and the walkers' feet, and lantern ties the beam of shineBeam to the painted tower.
 */
import { createSurface } from '#lib/canvas.ts';
import { cloud, clouds, speck } from '#lib/noise.ts';
import type { Vector } from '#lib/vector.ts';

/** The dry sea at night: painted small and shown large, so that each dot is seen. */
export const vistaWidth = 400;
export const vistaHeight = 288;
const horizon = 150;

/**
 * A share of 0 gives the first colour and 1 the other; it is not limited here.
 */
const mixed = (one: Vector, other: Vector, share: number): Vector => [
  one[0] + (other[0] - one[0]) * share,
  one[1] + (other[1] - one[1]) * share,
  one[2] + (other[2] - one[2]) * share,
];

/** Colours on a scale: the share chooses between neighbours. */
function along(scale: readonly Vector[], share: number): Vector {
  // Stops just short of the last colour, so that a next neighbour exists. With six colours a share
  // of 1 becomes 4.999, and 0.5 becomes 2.5, halfway between the third and the fourth.
  const at = Math.min(scale.length - 1.001, Math.max(0, share * (scale.length - 1)));
  return mixed(scale[Math.floor(at)]!, scale[Math.floor(at) + 1]!, at % 1);
}

const sky: readonly Vector[] = [
  [10, 12, 34],
  [20, 22, 58],
  [44, 36, 84],
  [98, 54, 88],
  [176, 84, 70],
  [236, 150, 86],
];
const sand: readonly Vector[] = [
  [20, 18, 40],
  [46, 34, 58],
  [92, 62, 66],
  [154, 102, 78],
  [206, 152, 104],
];

/**
 * The crest swings around row top by about height either way, in waves whose length follows wide.
 * near runs from 0 far off to 1 in front and governs haze, ripples and how deep the light reaches.
 */
interface Dune {
  top: number;
  height: number;
  wide: number;
  seed: number;
  near: number;
}
/**
 * Must stay in order from far to near: ground() takes the last match, and paintVista picks dunes
 * by their place in the list.
 */
const dunes: readonly Dune[] = [
  { top: 152, height: 7, wide: 120, seed: 3, near: 0 },
  { top: 164, height: 12, wide: 150, seed: 9, near: 0.25 },
  { top: 186, height: 18, wide: 190, seed: 17, near: 0.5 },
  { top: 216, height: 26, wide: 240, seed: 25, near: 0.75 },
  { top: 250, height: 30, wide: 300, seed: 40, near: 1 },
];

/** Lines that hundreds of points of each column ask for are reckoned once a column. */
function eachColumn(heightAt: (x: number) => number): (x: number) => number {
  // Indexed by column, so x has to be a whole number from 0 up.
  const known: number[] = [];
  return (x) => (known[x] ??= heightAt(x));
}

const crests = new Map(
  dunes.map((dune) => {
    const { top, height, wide, seed } = dune;
    const crest = (x: number) =>
      top + height * (1 - 2 * cloud(x / wide, seed * 1.7, seed)) + 3 * (cloud(x / 24, seed, seed) - 0.5);
    return [dune, eachColumn(crest)];
  }),
);
const crestOf = (dune: Dune, x: number) => crests.get(dune)!(x);

/**
 * Flat at row 144 as far as column 190; from there the mountains grow to their full height at
 * column 320.
 */
const ridge = eachColumn(
  (x) => horizon - 6 - 46 * clouds(x / 110 + 3, 0.5, 71) * Math.min(1, Math.max(0, (x - 190) / 130)),
);

function ground(x: number, y: number): Vector {
  let found: Dune | undefined;
  // Goes on after a match, because a nearer dune hides the ones behind it.
  for (const dune of dunes) if (y >= crestOf(dune, x)) found = dune;
  if (!found) return sand[1]!;
  const crest = crestOf(found, x);
  // Rows count downwards, so a positive slope means the crest sinks to the right; that side is
  // darker.
  const slope = crestOf(found, x + 2) - crest;
  const depth = (y - crest) / (20 + found.near * 34);
  const ripple =
    Math.sin((y * (1.3 - found.near * 0.75) + 5 * cloud(x / 26, y / 16, found.seed)) * 1.9) * 0.05 * (0.4 + found.near);
  // Light fades below the crest, over 20 rows for the farthest dune and 54 for the nearest, and
  // the first row or so gets a bright rim. The sum may leave 0 to 1, which along() takes care of.
  const lit = 0.5 - slope * 0.34 - depth * 0.46 + ripple + (1 - found.near) * 0.16 + (y - crest < 1.4 ? 0.2 : 0);
  return mixed(along(sand, lit), [70, 48, 84], (1 - found.near) * 0.35);
}

type Put = (x: number, y: number, colour: Vector) => void;

/** Ships that wait for the sea; people live in them, so some windows are lit. */
function ship(put: Put, left: number, keel: number, size: number, tilt: number, seed: number): void {
  const length = 74 * size;
  for (let across = 0; across < length; across++) {
    const share = across / length;
    // The deck is 13 above the keel, rising to about 18 at the left end and nearly 20 at the
    // right, times the size. The tilt moves each column down or up as a whole.
    const deck =
      keel - (13 + 6 * Math.max(0, share - 0.72) * 4 + 3 * Math.max(0, 0.14 - share) * 12) * size + across * tilt;
    // The last 12 percent of the keel curve upwards, by up to 9.6 times the size.
    const bottom = keel + across * tilt - (share > 0.88 ? (share - 0.88) * 80 * size : 0);
    for (let y = Math.floor(deck); y < bottom; y++) {
      const rust = clouds(across / 9 + seed, y / 5, seed);
      const low = (y - deck) / (bottom - deck);
      const hull: Vector = low > 0.62 ? [104, 42, 38] : [50, 50, 70];
      put(left + across, y, mixed(mixed(hull, [128, 70, 48], rust > 0.55 ? 0.6 : 0.1), [14, 12, 30], 0.3 + 0.35 * low));
      if (y === Math.floor(deck)) put(left + across, y, [196, 136, 104]);
    }
  }
  // Measures are those of a ship of size 1, counted from its left end and from 12 above the keel.
  // The first column and the top row are brightened as edges.
  const box = (from: number, to: number, low: number, high: number, colour: Vector) => {
    for (let across = from * size; across < to * size; across++)
      for (let up = low * size; up < high * size; up++) {
        const light = across < from * size + 1 ? 1.6 : up > high * size - 1.2 ? 1.4 : 1;
        put(left + across, keel - 12 * size - up + across * tilt, [
          colour[0] * light,
          colour[1] * light,
          colour[2] * light,
        ]);
      }
  };
  box(6, 22, 0, 9, [74, 66, 82]);
  box(8, 19, 9, 15, [88, 76, 88]);
  box(11, 15, 15, 23, [110, 50, 44]);
  box(36, 37, 0, 20, [44, 38, 54]);
  box(56, 57, 0, 17, [44, 38, 54]);
  for (let window = 0; window < 9; window++) {
    if (speck(window, seed, 5) < 0.35) continue;
    // Windows 0 to 4 form the lower row and 5 to 8 the upper one, 2.9 apart. Window 7 is the third
    // of the upper row, at 13.8 across and 11.5 up.
    const [across, up] = [(8 + (window % 5) * 2.9) * size, (window > 4 ? 11.5 : 4.5) * size];
    put(left + across, keel - 12 * size - up + across * tilt, [255, 206, 112]);
    put(left + across + 1, keel - 12 * size - up + across * tilt, [232, 160, 76]);
  }
}

export const lantern = { x: 92, y: 62 };

function lighthouse(put: Put, isLit: boolean): void {
  const foot = 176;
  for (let y = lantern.y + 8; y < foot; y++) {
    const share = (y - lantern.y) / (foot - lantern.y);
    const half = 5 + share * 5.5;
    const isRed = Math.floor((y - lantern.y) / 15) % 2 === 0;
    for (let aside = -half; aside <= half; aside++) {
      // Brightest halfway between middle and right edge, at 1.1; the left edge falls to 0.38 and
      // the right one to about 0.91, which makes the tower look round.
      const round = 0.38 + 0.72 * Math.max(0, Math.cos((aside / half) * 1.5 - 0.75));
      const colour: Vector = isRed ? [166, 54, 50] : [204, 188, 184];
      put(lantern.x + aside, y, [colour[0] * round, colour[1] * round * 0.94, colour[2] * round]);
    }
  }
  const rows: [from: number, to: number, half: number, colour: Vector][] = [
    [6, 8, 9, [70, 60, 76]],
    [-3, 6, 5, isLit ? [255, 244, 190] : [34, 40, 62]],
    [-5, -3, 7, [84, 40, 46]],
    [-8, -5, 5, [104, 48, 50]],
    [-10, -8, 2, [104, 48, 50]],
    [-15, -10, 0.5, [60, 50, 66]],
  ];
  for (const [from, to, half, colour] of rows)
    for (let y = from; y < to; y++)
      for (let aside = -half; aside <= half; aside++)
        put(lantern.x + aside, lantern.y + y, aside < -half + 2 ? mixed(colour, [255, 190, 150], 0.4) : colour);
  for (const aside of [-5, 0, 5]) for (let y = -3; y < 6; y++) put(lantern.x + aside, lantern.y + y, [40, 34, 48]);
  for (const [x, y] of [
    [92, 112],
    [90, 140],
  ] as const) {
    put(x, y, [255, 200, 110]);
    put(x, y + 1, [220, 150, 80]);
  }
}

/** Somebody small with a spear, on the way to the mountains; perhaps two. */
function walker(put: Put, x: number, y: number, coat: Vector): void {
  // A dot lets the background through, a bar is the spear, and the two lowest rows are legs. y is
  // the row just below the feet.
  const rows = ['..#...', '.###..', '.###.|', '.####|', '.###.|', '.###.|', '.#.#.|', '.#.#.|'];
  rows.forEach((row, down) => {
    [...row].forEach((mark, across) => {
      if (mark === '.') return;
      put(x + across, y - rows.length + down, mark === '|' ? [60, 40, 40] : down < 6 ? coat : [30, 24, 40]);
    });
  });
}

/** The picture without its light, which moves. */
export function paintVista(isLit: boolean, walkers: number): HTMLCanvasElement {
  const { canvas, context } = createSurface(vistaWidth, vistaHeight);
  const image = context.createImageData(vistaWidth, vistaHeight);
  const scatter = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];
  const put: Put = (left, top, colour) => {
    const [x, y] = [Math.round(left), Math.round(top)];
    // Without this a point beyond the right edge would land at the start of the next row.
    if (x < 0 || y < 0 || x >= vistaWidth || y >= vistaHeight) return;
    // The grain runs from about -5.6 to 5.6 in a pattern of 4 by 4 before rounding to steps of 12.
    // A flat 30 so comes out as 24 on half of the pixels and 36 on the others.
    const grain = ((scatter[(y & 3) * 4 + (x & 3)]! + 0.5) / 16 - 0.5) * 12;
    const at = (y * vistaWidth + x) * 4;
    for (let channel = 0; channel < 3; channel++)
      image.data[at + channel] = Math.round((colour[channel]! + grain) / 12) * 12;
    image.data[at + 3] = 255;
  };
  for (let y = 0; y < vistaHeight; y++) {
    for (let x = 0; x < vistaWidth; x++) {
      if (y >= crestOf(dunes[0]!, x)) put(x, y, ground(x, y));
      else if (y > ridge(x))
        put(
          x,
          y,
          mixed([34, 26, 60], [120, 64, 84], Math.min(1, (y - ridge(x)) / 60) * 0.8 + 0.2 * clouds(x / 8, y / 14, 5)),
        );
      else {
        const haze = clouds(x / 60, y / 9, 12);
        put(x, y, along(sky, (y / horizon) ** 1.25 + (haze - 0.5) * 0.12));
        if (y < 112 && speck(x, y, 30) > 0.9965) put(x, y, speck(x, y, 31) > 0.7 ? [255, 250, 230] : [140, 140, 190]);
      }
    }
  }
  ship(put, 300, 172, 0.72, -0.03, 4);
  ship(put, 176, 182, 1, 0.05, 8);
  lighthouse(put, isLit);
  // Sand goes over the foot of the lighthouse again, from row 173 at its middle and a little lower
  // to the sides, so it seems to stand in the dune.
  for (let y = 168; y < 190; y++)
    for (let x = 60; x < 130; x++)
      if (y > crestOf(dunes[2]!, x) || y > 172 + Math.abs(x - 92) * 0.12) put(x, y, ground(x, y));
  ship(put, 18, 214, 1.5, 0.02, 13);
  for (let y = 200; y < vistaHeight; y++)
    for (let x = 0; x < vistaWidth; x++) if (y > crestOf(dunes[3]!, x)) put(x, y, ground(x, y));
  // One coat for each walker, so walkers may be at most two.
  const coats: Vector[] = [
    [226, 176, 62],
    [176, 150, 84],
  ];
  for (let one = 0; one < walkers; one++) {
    const x = 162 - one * 17;
    walker(put, x, crestOf(dunes[3]!, x) + 2, coats[one]!);
  }
  context.putImageData(image, 0, 0);
  return canvas;
}

/** The beam that goes round, and what it does to the sand. */
export function shineBeam(context: CanvasRenderingContext2D, seconds: number): void {
  const angle = seconds * 0.55;
  // reach is how far the beam extends sideways, negative to the left; facing is 1 when it points
  // at the viewer and -1 when it points away.
  const [reach, facing] = [Math.cos(angle) * 430, Math.sin(angle)];
  const spread = 14 + 26 * Math.max(0, facing);
  context.save();
  context.globalCompositeOperation = 'lighter';
  for (const [side, strength] of [
    [1, 0.5],
    [-1, 0.34],
  ] as const) {
    // Two opposite beams, the second weaker. The one towards the viewer dips by up to 40 rows
    // while the other rises.
    const tip = lantern.x + reach * side;
    const fade = context.createLinearGradient(lantern.x, lantern.y, tip, lantern.y + 24 * facing * side);
    fade.addColorStop(0, `rgba(255, 236, 170, ${strength})`);
    fade.addColorStop(1, 'rgba(255, 210, 130, 0)');
    context.fillStyle = fade;
    context.beginPath();
    context.moveTo(lantern.x, lantern.y - 3);
    context.lineTo(tip, lantern.y - spread + 40 * facing * side);
    context.lineTo(tip, lantern.y + spread + 40 * facing * side);
    context.lineTo(lantern.x, lantern.y + 4);
    context.fill();
  }
  const glow = context.createRadialGradient(
    lantern.x,
    lantern.y + 1,
    1,
    lantern.x,
    lantern.y + 1,
    30 + 8 * Math.abs(facing),
  );
  glow.addColorStop(0, 'rgba(255, 244, 200, 0.95)');
  glow.addColorStop(0.25, 'rgba(255, 214, 130, 0.4)');
  glow.addColorStop(1, 'rgba(255, 190, 100, 0)');
  context.fillStyle = glow;
  context.fillRect(lantern.x - 50, lantern.y - 50, 100, 100);
  const spot = lantern.x + reach * 0.7;
  const pool = context.createRadialGradient(spot, 0, 0, spot, 0, 80);
  // Gone once facing falls to -0.4, when the beam points well away from the sand; at most about
  // 0.25.
  pool.addColorStop(0, `rgba(255, 220, 150, ${0.18 * Math.max(0, facing + 0.4)})`);
  pool.addColorStop(1, 'rgba(255, 220, 150, 0)');
  // Presses the round pool flat, to 80 across and about 26 down from its middle, around row 200.
  // It replaces the caller's own transform, so the context is expected in the coordinates of the
  // vista; the restore brings that transform back.
  context.setTransform(1, 0, 0, 0.32, 0, 200);
  context.fillStyle = pool;
  context.fillRect(spot - 90, -90, 180, 180);
  context.restore();
}
