/*
 * Paints the pictures of a status bar: large and small digits, the bar with its sunken wells, two
 * keys, a skull, and a miner's face in several states of damage. Control starts in paintHud, which
 * calls one painter per picture and hands the result to put under a name built from a prefix and
 * numbers. Within a painter later strokes cover earlier ones, so the order of calls is the order
 * of layers.
 */
import { FACES } from '../face.ts';
import { blob, limb, line, text3 } from './marks.ts';
import { rng } from './noise.ts';
import { C, R } from './palette.ts';
import { Pic, shift } from './pic.ts';
import { bevel, grime, rivets, speckle } from './recipes.ts';

type Put = (name: string, pic: Pic) => void;

/** Large figures of 6 × 8 points, each as wide as two pixels. */
const figures: Readonly<Record<string, readonly string[]>> = {
  0: ['.####.', '##..##', '##..##', '##.###', '###.##', '##..##', '##..##', '.####.'],
  1: ['..##..', '.###..', '####..', '..##..', '..##..', '..##..', '..##..', '######'],
  2: ['.####.', '##..##', '....##', '...##.', '..##..', '.##...', '##....', '######'],
  3: ['#####.', '....##', '....##', '..###.', '....##', '....##', '##..##', '.####.'],
  4: ['...###', '..####', '.##.##', '##..##', '######', '....##', '....##', '....##'],
  5: ['######', '##....', '#####.', '....##', '....##', '....##', '##..##', '.####.'],
  6: ['..###.', '.##...', '##....', '#####.', '##..##', '##..##', '##..##', '.####.'],
  7: ['######', '....##', '....##', '...##.', '..##..', '..##..', '.##...', '.##...'],
  8: ['.####.', '##..##', '##..##', '.####.', '##..##', '##..##', '##..##', '.####.'],
  9: ['.####.', '##..##', '##..##', '.#####', '....##', '....##', '...##.', '.###..'],
  '%': ['##..##', '##..##', '...##.', '..##..', '..##..', '.##...', '##..##', '##..##'],
};

/**
 * A figure of 6 × 8 points becomes 12 × 16 pixels; the two spare pixels each way hold a margin and
 * the shadow. The point in column 5, row 7 has its face at x 11–12, y 15–16 and its shadow at x
 * 12–13, y 16–17, which just fits 14 × 18.
 */
function bigFigure(rows: readonly string[]): Pic {
  const pic = new Pic(14, 18);
  rows.forEach((row, y) => {
    [...row].forEach((cell, x) => {
      if (cell === '#') pic.rect(x * 2 + 2, y * 2 + 2, 2, 2, C(R.GRAY, 1));
    });
  });
  // The faces go over the shadows, one pixel up and to the left, so a shadow shows only where no
  // face covers it.
  rows.forEach((row, y) => {
    [...row].forEach((cell, x) => {
      if (cell !== '#') return;
      // The shade falls from 11.55 in the top row of pixels to 4.8 in the bottom one. A point
      // without a left neighbour gets 2 more on its left column; at x = 0 the neighbour is
      // undefined, which counts as a gap.
      pic.rect(x * 2 + 1, y * 2 + 1, 2, 2, (px, py) =>
        C(R.RED, 12 - py * 0.45 + (px === x * 2 + 1 && !(row[x - 1] === '#') ? 2 : 0)),
      );
    });
  });
  return pic;
}

function smallFigure(figure: string, ramp: number, shade: number): Pic {
  const pic = new Pic(4, 6);
  text3(pic, figure, 0, 0, C(ramp, shade), 1);
  return pic;
}

function bar(): Pic {
  const pic = grime(speckle(320, 32, R.STEEL, 6, 601, 1.2), 602, 1, 0);
  // Left edge and width of each well. Neighbours leave two pixels of steel between them: 2 + 46 =
  // 48, and the next begins at 50.
  const wells = [
    [2, 46],
    [50, 58],
    [110, 36],
    [148, 28],
    [178, 58],
    [238, 14],
    [254, 64],
  ] as const;
  for (const [x, w] of wells) {
    pic.rect(x, 1, w, 30, (_column, y) => C(R.GRAY, y < 4 ? 1 : 3));
    bevel(pic, x, 1, w, 30, -2);
  }
  // The rivets sit in the gaps between the wells, at 48, 108, 146 and so on, so moving a well
  // means moving its rivets.
  rivets(pic, [
    [48, 3],
    [108, 3],
    [146, 3],
    [176, 3],
    [236, 3],
    [252, 3],
    [48, 27],
    [108, 27],
    [236, 27],
    [252, 27],
  ]);
  limb(pic, 20, 27, 26, 27, 1.6, 1.6, R.YELLOW, 10);
  limb(pic, 26, 27, 28, 27, 1.4, 0.6, R.RED, 9);
  pic.rect(76, 24, 2, 6, C(R.RED, 10)).rect(74, 26, 6, 2, C(R.RED, 10));
  pic.rect(204, 24, 6, 4, C(R.GREEN, 9)).rect(205, 28, 4, 1, C(R.GREEN, 8)).rect(206, 29, 2, 1, C(R.GREEN, 7));
  // A bullet, a shell, a rocket, a cell: they need no language.
  pic.rect(259, 6, 4, 3, C(R.YELLOW, 9)).rect(263, 6, 2, 3, C(R.TAN, 6));
  pic.rect(259, 12, 2, 3, C(R.YELLOW, 9)).rect(261, 12, 5, 3, C(R.RED, 9));
  pic.rect(259, 18, 5, 3, C(R.GRAY, 10)).rect(264, 19, 2, 1, C(R.RED, 10));
  pic.rect(259, 24, 6, 3, C(R.GREEN, 9)).rect(265, 25, 1, 1, C(R.TAN, 10));
  // The slashes start at y 5, 11, 17 and 23, in step with the ammunition marks at 6, 12, 18 and
  // 24.
  for (let row = 0; row < 4; row++) text3(pic, '/', 291, 5 + row * 6, C(R.TAN, 6));
  return pic;
}

interface Mood {
  /** Where the eyes look: -1 to 1. */
  glance?: number;
  /** Which way the head is turned. */
  turn?: number;
  mouth?: 'line' | 'open' | 'grin' | 'teeth';
  /**
   * Both 'shut' and 'gold' leave out the pupil; 'shut' also leaves out the swelling of a badly
   * hurt face.
   */
  eyes?: 'open' | 'shut' | 'gold';
}

/** A miner in his helmet, and what the day has made of him. */
function face(state: number, { glance = 0, turn = 0, mouth = 'line', eyes = 'open' }: Mood): Pic {
  const pic = new Pic(28, 30);
  // A turn moves the face by 1.5 pixels, and the lamp, eyes and nose by more, which makes the head
  // look round.
  const x = 14 + turn * 1.5;
  blob(pic, x, 18, 8.5, 10.5, R.SKIN, 9 - state * 0.6);
  // The ear on the side the head turns to is hidden. With turn 0 neither side equals the sign, so
  // both are drawn.
  for (const side of [-1, 1]) if (side !== Math.sign(turn)) blob(pic, 14 + side * 8.6, 18, 1.8, 3, R.SKIN, 7);
  blob(pic, 14, 8, 11, 7, R.ORANGE, 8);
  pic.rect(2, 10, 24, 2, C(R.ORANGE, 5));
  blob(pic, x + turn * 2, 6, 3, 3, R.GRAY, 5);
  // From state 3 on the lamp is nearly out: shade 8 in place of 15.
  blob(pic, x + turn * 2, 6, 2, 2, R.YELLOW, state < 3 ? 15 : 8, 2);
  const eyeY = 16;
  for (const side of [-1, 1]) {
    const eyeX = Math.round(x + side * 4 + turn * 1.5);
    pic.rect(eyeX - 2, eyeY - 2, 4, 1, C(R.BROWN, 4));
    if (eyes === 'shut') {
      pic.rect(eyeX - 2, eyeY + 1, 4, 1, C(R.BROWN, 3));
      continue;
    }
    pic.rect(eyeX - 2, eyeY, 4, 2, C(eyes === 'gold' ? R.YELLOW : R.GRAY, 14));
    // The eye covers eyeX - 2 to eyeX + 1. A pupil two pixels wide stays inside it only while
    // glance and turn add up to -1 to 1.
    if (eyes === 'open') pic.rect(eyeX - 1 + Math.round(glance + turn), eyeY, 2, 2, C(R.BLUE, 4));
    // From state 3 on the eye on the left of the picture swells. The bruise is painted over the
    // finished eye and leaves a dark slit.
    if (state > 2 && side < 0) {
      blob(pic, eyeX, eyeY + 1, 3, 2.4, R.PURPLE, 5, 3);
      pic.rect(eyeX - 1, eyeY + 1, 3, 1, C(R.GRAY, 2));
    }
  }
  blob(pic, x + turn * 2.5, 20, 1.8, 2.2, R.SKIN, 10);
  // The moustache is the last to lose heart.
  limb(pic, x + turn - 4, 23 + state * 0.3, x + turn + 4, 23 + state * 0.3, 1.3, 1.3, R.BROWN, 5, 3);
  const lip = Math.round(x + turn);
  if (mouth === 'line') pic.rect(lip - 2, 25, 5, 1, C(R.RED, 4));
  else if (mouth === 'open') blob(pic, lip + 0.5, 26, 2.4, 2, R.RED, 3, 1);
  else {
    pic.rect(lip - 3, 25, 7, 2, C(R.TAN, 14));
    for (let tooth = -2; tooth < 4; tooth += 2) pic.rect(lip + tooth, 25, 1, 2, C(R.GRAY, mouth === 'teeth' ? 4 : 8));
  }
  // The seed is fixed, so for the same turn of the head a worse state repeats the cuts of a better
  // one and adds three per step.
  const random = rng(611);
  for (let cut = 0; cut < state * 3; cut++) {
    const [cutX, cutY] = [Math.round(x - 7 + random() * 14), Math.round(12 + random() * 12)];
    // A cut starts only on a painted pixel, and is one to five pixels long.
    if (pic.get(cutX, cutY)) line(pic, cutX, cutY, cutX, cutY + Math.round(random() * 4), C(R.RED, 7));
  }
  if (state > 1)
    for (let spot = 0; spot < 30; spot++) pic.tint(Math.round(random() * 28), Math.round(random() * 30), -2);
  return pic;
}

function key(ramp: number): Pic {
  const pic = new Pic(9, 8);
  pic.rect(1, 1, 7, 5, C(ramp, 10)).rect(2, 2, 2, 3, C(R.TAN, 13)).rect(1, 6, 7, 1, C(ramp, 5));
  return pic;
}

function skull(): Pic {
  const pic = new Pic(9, 8);
  blob(pic, 4.5, 3.6, 3.6, 3.4, R.RED, 10, 4);
  return pic.rect(3, 6, 4, 2, C(R.RED, 9)).rect(2, 3, 2, 2, C(R.GRAY, 1)).rect(5, 3, 2, 2, C(R.GRAY, 1));
}

export function paintHud(put: Put): void {
  for (const [figure, rows] of Object.entries(figures)) put(`STTNUM${figure}`, bigFigure(rows));
  for (let figure = 0; figure < 10; figure++) {
    put(`STYSNUM${figure}`, smallFigure(String(figure), R.YELLOW, 11));
    put(`STGNUM${figure}`, smallFigure(String(figure), R.GRAY, 6));
  }
  put('STBAR', bar());
  put('STKEYS0', key(R.BLUE));
  put('STKEYS1', key(R.YELLOW));
  put('STKEYS2', skull());
  for (let state = 0; state < FACES; state++) {
    // The index goes into the name, not the glance: 0 looks ahead, 1 to the left of the picture, 2
    // to the right.
    [0, -1, 1].forEach((glance, at) => {
      put(`STFLOOK${state}${at}`, face(state, { glance }));
    });
    put(`STFLEFT${state}`, face(state, { turn: -1, mouth: 'open' }));
    put(`STFRIGHT${state}`, face(state, { turn: 1, mouth: 'open' }));
    put(`STFOUCH${state}`, face(state, { mouth: 'open', eyes: 'shut' }));
    put(`STFGRIN${state}`, face(state, { mouth: 'grin' }));
    put(`STFRAGE${state}`, face(state, { mouth: 'teeth' }));
  }
  put('STFGOD', face(0, { eyes: 'gold', mouth: 'grin' }));
  const dead = face(4, { eyes: 'shut', mouth: 'open' });
  // Empty pixels are 0 and must stay so; only painted ones are darkened by two shades.
  dead.px.forEach((colour, at) => {
    if (colour) dead.px[at] = shift(colour, -2);
  });
  put('STFDEAD', dead);
}
