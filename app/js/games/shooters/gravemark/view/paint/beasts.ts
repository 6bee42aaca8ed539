/*
 * Paints four beasts from simple shapes, one picture for each pose and side. Each has a function
 * that builds a single picture from a few numbers, such as stride, how far the mouth is open and
 * whether it is hurt, and an exported one that runs through the poses and hands the results to
 * put. Names are made of a code, a frame letter and a view: F for front, S for side, B for back.
 * Shapes are laid down from back to front, so the order of the calls decides what covers what.
 * Attack, pain and death have no back view.
 */
import { deathFrames, type View } from './human.ts';
import { blob, edge, limb, line, poly } from './marks.ts';
import { rng } from './noise.ts';
import { C, R } from './palette.ts';
import { Pic } from './pic.ts';

type Put = (name: string, pic: Pic) => void;

/**
 * Left and right stride for the four walking frames. The legs are opposed in the first and third
 * and pass each other in the second and fourth.
 */
const steps = [
  [0.8, -0.8],
  [0, 0],
  [-0.8, 0.8],
  [0, 0],
] as const;

// ── The shock worker: a jaw on two legs ──

function jaws(view: View, [left, right]: readonly [number, number], open: number, hurt = false): Pic {
  const pic = new Pic(84, 64).origin(42, 64);
  const x = 42;
  const side = view === 'S';
  // From the side the stride moves the foot along, 0.8 giving 8.8 pixels. From front or back it
  // can only lift it, by 3.2 pixels, and a negative stride leaves the foot on the ground.
  const leg = (which: number, stride: number) => {
    const hip = x + (side ? -2 : which * 13);
    const foot = hip + (side ? stride * 11 : which * 3);
    limb(pic, hip, 36, hip + (side ? -3 : which * 3), 50, 8, 6, R.FLESH, 7);
    limb(pic, hip + (side ? -3 : which * 3), 50, foot, 58 - (side ? 0 : Math.max(0, stride) * 4), 5, 4, R.FLESH, 6);
    blob(pic, foot + (side ? 3 : 0), 60 - (side ? 0 : Math.max(0, stride) * 4), 6, 3, R.GRAY, 3);
  };
  leg(-1, left);
  leg(1, right);
  // A body that is all head; a helmet sits on it, much too small.
  blob(pic, x - (side ? 4 : 0), 30, side ? 23 : 25, 21, R.FLESH, hurt ? 9 : 7, 6, 0.8, 5);
  // The remainder scatters the heights without a random generator: 0, 7, 5, 3, 1, 8, 6 below row
  // 16.
  for (let wart = 0; wart < 7; wart++) blob(pic, x - 16 + wart * 6, 16 + ((wart * 7) % 9), 1.7, 1.7, R.FLESH, 5);
  if (view === 'B') {
    for (let spine = 0; spine < 5; spine++) limb(pic, x, 16 + spine * 7, x, 12 + spine * 7, 3, 0.8, R.TAN, 10);
  } else {
    const middle = side ? x + 10 : x;
    const half = side ? 13 : 20;
    // Half the height of the mouth: 5.35 when walking at 0.15, 13 when wide open.
    const gape = 4 + open * 9;
    blob(pic, middle, 33, half, gape, R.RED, 3, 2);
    blob(pic, middle, 33 + gape * 0.4, half * 0.6, gape * 0.5, R.RED, 8, 4);
    for (let tooth = -3; tooth <= 3; tooth++) {
      const toothX = middle + (tooth * half) / 3.6;
      // The height of the mouth's ellipse at this tooth, so that teeth stand on its rim. Dividing
      // by 3.6 keeps the outermost ones off the corners, where the height would be 0: at a gape of
      // 13, tooth 3 still has about 7.2.
      const bend = gape * Math.sqrt(Math.max(0, 1 - (tooth / 3.6) ** 2));
      limb(pic, toothX, 33 - bend, toothX, 33 - bend + 6, 2, 0.6, R.TAN, 12);
      // One pixel to the right of the upper tooth, so that the two rows do not meet point to
      // point.
      limb(pic, toothX + 1, 33 + bend, toothX + 1, 33 + bend - 6, 2, 0.6, R.TAN, 12);
    }
    // One eye is enough from the side. Eyes move up by as much as two pixels as the mouth opens.
    for (const eye of side ? [2] : [-9, 9]) {
      blob(pic, middle + eye, 19 - open * 2, 3.4, 2.6, R.YELLOW, 12, 3);
      pic.rect(Math.round(middle + eye - 1), Math.round(18 - open * 2), 2, 3, C(R.GRAY, 1));
    }
  }
  blob(pic, x - (side ? 5 : 0), 10, 11, 6, R.ORANGE, 9);
  pic.rect(x - 13 - (side ? 4 : 0), 12, 26, 2, C(R.ORANGE, 6));
  blob(pic, x + (side ? 5 : 0), 8, 2.4, 2.4, R.YELLOW, view === 'B' ? 6 : 14, 3);
  return edge(pic);
}

export function paintJaws(put: Put): void {
  for (const view of ['F', 'S', 'B'] as const) {
    steps.forEach((stride, at) => {
      put(`JAWS${'ABCD'[at]}${view}`, jaws(view, stride, 0.15));
    });
    // From behind there are the walking frames and no more.
    if (view === 'B') continue;
    put(`JAWSE${view}`, jaws(view, [0, 0], 1));
    // Equal strides, unlike in walking: from the front both feet are lifted by 1.6 pixels, with
    // the mouth almost shut.
    put(`JAWSF${view}`, jaws(view, [0.4, 0.4], 0.05));
  }
  put('JAWSGF', jaws('F', [0.3, -0.3], 0.7, true));
  // The fall is made from the finished hurt picture. The letters are looked up by index, so their
  // number has to keep up with the count of frames.
  deathFrames(jaws('F', [0, 0], 0.9, true), 5).forEach((pic, at) => {
    put(`JAWS${'HIJKL'[at]}F`, pic);
  });
}

// ── The lamp on duty ──

function lamp(view: View, flame: number, open: number, hurt = false): Pic {
  // The origin lies six rows above the lower edge, not on it as with the jaws.
  const pic = new Pic(56, 60).origin(28, 54);
  // The flame number is nothing but a seed: another number gives other tongues, and going through
  // the frames makes them flicker.
  const random = rng(flame * 7 + 11);
  const back = view === 'S' ? -9 : 0;
  // A share of 0 is the root of the fire, 1 its tip. Towards the tip tongues get smaller, dimmer
  // and closer together, and from the side they trail back by up to 12.6 pixels. They come first
  // because lamp and skull stand in front of them.
  for (let tongue = 0; tongue < 16; tongue++) {
    const share = random();
    const x = 28 + (random() - 0.5) * 26 * (1 - share * 0.6) + back * share * 1.4;
    blob(pic, x, 26 - share * 22, 5 - share * 3.4, 6 - share * 3, tongue % 3 ? R.ORANGE : R.YELLOW, 12 - share * 4, 3);
  }
  // A miner's lamp with a skull for a bulb.
  pic.rect(16, 12, 24, 4, C(R.YELLOW, 7)).rect(16, 46, 24, 5, C(R.YELLOW, 6));
  limb(pic, 21, 12, 28, 5, 1.3, 1.3, R.YELLOW, 8);
  limb(pic, 35, 12, 28, 5, 1.3, 1.3, R.YELLOW, 8);
  blob(pic, 28, 28, 12, 12, R.TAN, hurt ? 9 : 13, 5);
  pic.rect(21, 36, 14, 6, C(R.TAN, 11));
  if (view !== 'B') {
    const shiftX = view === 'S' ? 5 : 0;
    for (const eye of view === 'S' ? [0] : [-5, 5])
      blob(pic, 28 + eye + shiftX, 28, 3.2, 3.8, R.RED, hurt ? 13 : 5, -4);
    pic.rect(27 + shiftX, 33, 2, 3, C(R.GRAY, 2));
    // Whole rows: 0.2 opens the jaw by 1, and 1 opens it by 5.
    const jaw = Math.round(open * 5);
    pic.rect(22 + shiftX / 2, 38, 12, 1 + jaw, C(R.GRAY, 1));
    for (let tooth = 0; tooth < 5; tooth++) pic.rect(23 + tooth * 2 + Math.round(shiftX / 2), 37, 1, 2, C(R.TAN, 14));
  }
  // The bars come after the skull, which hangs behind them.
  for (const bar of [16, 39]) pic.rect(bar, 14, 2, 34, C(R.YELLOW, 9));
  return edge(pic, 2);
}

export function paintLamp(put: Put): void {
  for (const view of ['F', 'S', 'B'] as const) {
    put(`LAMPA${view}`, lamp(view, 1, 0.2));
    put(`LAMPB${view}`, lamp(view, 2, 0.2));
    put(`LAMPC${view}`, lamp(view, 3, 1));
    put(`LAMPD${view}`, lamp(view, 4, 0.8));
  }
  put('LAMPEF', lamp('F', 5, 1, true));
  const random = rng(77);
  // Drawn once, before the loop, so that each shard keeps its direction and size through all six
  // frames. New random numbers in each frame would make them jump about.
  const shards = Array.from({ length: 22 }, () => [random() * 6.3, 6 + random() * 22, 1 + random() * 3] as const);
  for (let at = 0; at < 6; at++) {
    // Runs from 1/6 to 1, so the first frame is already under way. The flash lasts for two frames
    // and the fire cloud for four; after that there are just shards.
    const share = (at + 1) / 6;
    const pic = new Pic(72, 72).origin(36, 58);
    if (share < 0.75) blob(pic, 36, 36, 8 + 20 * share, 8 + 18 * share, R.ORANGE, 14 - share * 7, 4, 3, at + 1);
    if (share < 0.5) blob(pic, 36, 36, 14 * (1 - share), 14 * (1 - share), R.YELLOW, 15, 2);
    // Distance grows evenly with the share but the fall with its square, up to 16 pixels, which
    // bends the paths downwards.
    for (const [angle, far, size] of shards)
      blob(
        pic,
        36 + Math.cos(angle) * far * share * 1.3,
        36 + Math.sin(angle) * far * share + share * share * 16,
        size,
        size,
        size > 2.4 ? R.TAN : R.YELLOW,
        11 - share * 3,
        4,
      );
    put(`LAMP${'FGHIJK'[at]}`, pic);
  }
}

// ── The boiler ──

function boiler(view: View, open: number, hurt = 0): Pic {
  // Eight rows lie below the origin.
  const pic = new Pic(84, 78).origin(42, 70);
  const x = 42;
  const y = 38;
  const side = view === 'S';
  limb(pic, x - 8, 14, x - 8, 4, 4, 4, R.STEEL, 6);
  blob(pic, x - 8, 3, 6, 2.4, R.STEEL, 9);
  limb(pic, x + 14, 16, x + 22, 8, 2.4, 2.4, R.RUST, 7);
  limb(pic, x + 22, 8, x + 30, 14, 2.4, 2.4, R.RUST, 7);
  blob(pic, x, y, 31, 30, R.RUST, hurt ? 9 : 7, 7, 1.4, 9);
  for (const band of [-14, 12]) {
    // Half the width of the round body at the height of the band, so that the band ends where the
    // body does: about 27.7 at -14.
    const half = Math.sqrt(31 ** 2 - band ** 2);
    for (let dx = -half; dx < half; dx++) {
      // Brightest eight pixels left of the middle, and one shade darker for every six pixels away
      // from there.
      pic.rect(Math.round(x + dx), y + band, 1, 4, C(R.STEEL, 9 - Math.abs(dx + 8) / 6));
      // A rivet on each eighth column.
      if (Math.round(dx) % 8 === 0) pic.rect(Math.round(x + dx), y + band + 1, 2, 2, C(R.STEEL, 13));
    }
  }
  // Gauge and furnace door are on the front, so the back gets a plain hatch and is done.
  if (view === 'B') {
    blob(pic, x, y, 9, 9, R.RED, 7);
    blob(pic, x, y, 5, 5, R.RUST, 4, 2);
    return edge(pic);
  }
  const middle = side ? x + 15 : x;
  const half = side ? 12 : 17;
  // One gauge for an eye; its needle shows the mood.
  blob(pic, middle, y - 10, side ? 7 : 10, 10, R.STEEL, 7);
  blob(pic, middle, y - 10, side ? 5.4 : 8, 8, R.TAN, hurt ? 9 : 14, 2);
  // An angle in radians, with y pointing down: -2.4 is up and to the left when calm, -0.2 almost
  // level to the right at full attack. Pain pushes it further on.
  const needle = -2.4 + open * 2.2 + hurt;
  line(
    pic,
    middle,
    y - 10,
    middle + 6 * Math.cos(needle) * (side ? 0.6 : 1),
    y - 10 + 6 * Math.sin(needle),
    C(R.RED, 8),
    2,
  );
  // A furnace door for a mouth.
  const gape = 4 + open * 9;
  // The fire gets brighter as the door opens, from shade 8 to 13.
  blob(pic, middle, y + 14, half, gape, R.ORANGE, 8 + open * 5, 4);
  blob(pic, middle, y + 15, half * 0.6, gape * 0.6, R.YELLOW, 10 + open * 5, 3);
  for (let bar = -2; bar <= 2; bar++) {
    // Bars follow the rim of the mouth. The divisor has to stay above the largest bar, 2, or the
    // root would reach 0 or turn into NaN.
    const bend = gape * Math.sqrt(1 - (bar / 2.9) ** 2);
    limb(
      pic,
      middle + (bar * half) / 2.7,
      y + 14 - bend,
      middle + (bar * half) / 2.7,
      y + 14 - bend + 5,
      1.8,
      1,
      R.GRAY,
      3,
    );
    limb(
      pic,
      middle + (bar * half) / 2.7,
      y + 14 + bend,
      middle + (bar * half) / 2.7,
      y + 14 + bend - 5,
      1.8,
      1,
      R.GRAY,
      3,
    );
  }
  return edge(pic);
}

export function paintBoiler(put: Put): void {
  for (const view of ['F', 'S', 'B'] as const) {
    put(`BOILA${view}`, boiler(view, 0));
    if (view === 'B') continue;
    put(`BOILB${view}`, boiler(view, 0.35));
    put(`BOILC${view}`, boiler(view, 0.7));
    put(`BOILD${view}`, boiler(view, 1));
  }
  put('BOILEF', boiler('F', 0.5, 1));
  // Here hurt is an amount: 0.5 moves the needle half as far as 1, while the pale gauge and
  // lighter body are the same for both.
  put('BOILFF', boiler('F', 0.2, 0.5));
  const random = rng(88);
  // Fixed before the loop, as with the lamp's shards, so that plates travel and do not jump.
  const plates = Array.from({ length: 16 }, () => [random() * 6.3, 10 + random() * 20, 3 + random() * 5] as const);
  for (let at = 0; at < 6; at++) {
    const share = (at + 1) / 6;
    const pic = new Pic(100, 78).origin(50, 78);
    // The middle sinks from about 36 to 64 while the body is pressed flat.
    const y = 30 + share * 34;
    if (share < 1) blob(pic, 50, y, 30 + share * 6, 30 * (1 - share * 0.65), R.RUST, 7, 7, 2, at + 3);
    if (share < 0.7) blob(pic, 50, y - 4, 20 * share + 8, 18 * (1 - share), R.YELLOW, 14, 4);
    for (const [angle, far, size] of plates) {
      const px = 50 + Math.cos(angle) * far * (0.5 + share);
      // The upward and downward spread shrinks to nothing, so in the last frame all plates lie on
      // row 74. The limit of 76 keeps them near the floor on the way.
      const py = Math.min(76, y + Math.sin(angle) * far * (1 - share) + share * 10);
      blob(pic, px, py, size, size * (share === 1 ? 0.5 : 0.8), size > 5 ? R.RUST : R.STEEL, 7);
    }
    // 6 / 6 is exactly 1, so the comparison holds in the last frame, which gets a glowing puddle
    // in place of the body.
    if (share === 1) for (let drop = 0; drop < 7; drop++) blob(pic, 26 + drop * 8, 75, 7, 2.4, R.ORANGE, 7, 3);
    put(`BOIL${'GHIJKL'[at]}`, edge(pic));
  }
}

// ── The accountant: half a person, a desk, six legs ──

function accountant(view: View, step: number, fires: number, hurt = false): Pic {
  const pic = new Pic(112, 72).origin(56, 72);
  const x = 56;
  const side = view === 'S';
  // Three pairs: the half of the number, rounded down, gives the place along the body (-1, 0, 1),
  // and odd or even gives the side.
  for (let leg = 0; leg < 6; leg++) {
    const way = leg % 2 ? 1 : -1;
    const along = (Math.floor(leg / 2) - 1) * (side ? 20 : 7);
    // Neighbouring numbers swing against each other. Just odd or even counts in step, so frames A
    // and C are alike, and so are B and D.
    const swing = ((leg + step) % 2 ? 1 : -1) * 4;
    const root = side ? x + along : x + way * 20;
    const knee = side ? root + along * 0.4 + swing : x + way * (36 + Math.abs(along) * 0.6);
    const foot = side ? knee + along * 0.3 + swing : x + way * (44 + along * 0.9) + swing * 0.5;
    limb(pic, root, 44, knee, 32 + Math.abs(along) / 4, 3.6, 2.6, R.BROWN, 6);
    // A foot that swings forward is held four pixels off the ground.
    limb(pic, knee, 32 + Math.abs(along) / 4, foot, 70 - (swing > 0 ? 4 : 0), 2.6, 1, R.BROWN, 8);
  }
  // The clerk who has grown together with it.
  const headX = side ? x - 8 : x;
  // From the side the clerk sits eight pixels back, which leaves room for the abacus in front.
  limb(pic, headX, 38, headX, 24, 10, 9, R.PAINT, hurt ? 8 : 6);
  blob(pic, headX, 13, 8, 9, R.SKIN, hurt ? 11 : 9);
  pic.rect(headX - 8, 6, 16, 3, C(R.GREEN, 6));
  if (view !== 'B') {
    const look = side ? 4 : 0;
    for (const eye of side ? [0] : [-4, 4]) {
      blob(pic, headX + eye + look, 13, 3, 3, R.CYAN, 13, 3);
      pic.rect(Math.round(headX + eye + look), 13, 1, 1, C(R.GRAY, 1));
    }
    pic.rect(headX - 3 + look, 19, 7, 2, C(R.GRAY, 2));
    if (!side)
      poly(
        pic,
        [
          [x - 2, 24],
          [x + 2, 24],
          [x + 3, 36],
          [x - 3, 36],
        ],
        C(R.RED, 7),
      );
  } else blob(pic, headX, 11, 8, 7, R.BROWN, 5);
  // The desk, and the abacus that does the talking.
  const half = side ? 34 : 27;
  // The colour is worked out per column: brightest nine pixels left of the middle, darker to both
  // sides.
  pic.rect(x - half, 38, half * 2, 5, (px) => C(R.BROWN, 10 - Math.abs(px - x + 9) / 9));
  // Dark seams at 18 pixels left of the middle, at the middle and 18 right of it divide the
  // drawers.
  pic.rect(x - half + 3, 43, half * 2 - 6, 12, (px) => C(R.BROWN, 6 - ((px - x + 90) % 18 === 0 ? 3 : 0)));
  // From behind the clerk and desk hide the abacus.
  if (view === 'B') return edge(pic);
  const left = side ? x + 14 : x - 14;
  const wide = side ? 16 : 28;
  pic
    .rect(left, 26, wide, 14, C(R.GRAY, 2))
    .rect(left, 25, wide, 2, C(R.BROWN, 9))
    .rect(left, 39, wide, 2, C(R.BROWN, 9));
  // Six beads a row from the front, three from the side. Rows are shifted by a pixel in turn, and
  // firing swaps which ones, so the beads click across.
  for (let row = 0; row < 3; row++)
    for (let bead = 0; bead < wide / 4 - 1; bead++)
      blob(
        pic,
        left + 3 + bead * 4 + ((row + fires) % 2),
        30 + row * 4,
        1.8,
        1.8,
        bead % 3 === 2 ? R.GRAY : R.ORANGE,
        9,
        4,
      );
  // Comes last, since the flash has to cover the beads.
  if (fires) {
    blob(pic, left + wide / 2, 33, 8, 7, R.CYAN, 13, 4);
    blob(pic, left + wide / 2, 33, 4, 3.6, R.GRAY, 15, 1);
  }
  return edge(pic);
}

export function paintAccountant(put: Put): void {
  for (const view of ['F', 'S', 'B'] as const) {
    for (let step = 0; step < 4; step++) put(`ACCT${'ABCD'[step]}${view}`, accountant(view, step, 0));
    if (view === 'B') continue;
    put(`ACCTE${view}`, accountant(view, 0, 0));
    put(`ACCTF${view}`, accountant(view, 0, 1));
  }
  put('ACCTGF', accountant('F', 1, 0, true));
  // Starts from the hurt front view with the abacus at rest.
  deathFrames(accountant('F', 0, 0, true), 5, R.CYAN).forEach((pic, at) => {
    put(`ACCT${'HIJKL'[at]}F`, pic);
  });
}
