// Small things that are painted and not loaded.
import { createSurface, fillBox, filler } from '#lib/canvas.ts';

type Canvas = HTMLCanvasElement;
type Pen = CanvasRenderingContext2D;

/**
 * Puts the letter at column x of row y down as one dot in its palette colour. A letter without a
 * palette entry stays transparent, and so does whatever the rows don't reach: `makeSpikes` gives
 * eight empty strings for its upper half. Nothing compares the rows with `width` and `height`;
 * dots beyond the surface are simply lost.
 */
export function px(
  width: number,
  height: number,
  rows: readonly string[],
  palette: Readonly<Record<string, string>>,
): Canvas {
  const { canvas, context } = createSurface(width, height);
  for (const [y, row] of rows.entries())
    for (const [x, letter] of [...row].entries()) {
      // Dot and space are sorted out before the lookup, so a palette entry under either would have
      // no effect.
      const colour = letter === '.' || letter === ' ' ? undefined : palette[letter];
      if (colour) fillBox(context, colour, x, y, 1, 1);
    }
  return canvas;
}

/** Capitals of 3 × 5 dots, row by row. */
export const GLYPHS: Readonly<Record<string, string>> = {
  ' ': '000000000000000',
  A: '010101111101101',
  B: '110101110101110',
  C: '011100100100011',
  D: '110101101101110',
  E: '111100110100111',
  F: '111100110100100',
  G: '011100101101011',
  H: '101101111101101',
  I: '111010010010111',
  J: '001001001101010',
  K: '101101110101101',
  L: '100100100100111',
  M: '101111111101101',
  N: '110101101101101',
  O: '010101101101010',
  P: '110101110100100',
  Q: '010101101110011',
  R: '110101110101101',
  S: '011100010001110',
  T: '111010010010010',
  U: '101101101101111',
  V: '101101101101010',
  W: '101101111111101',
  X: '101101010101101',
  Y: '101101010010010',
  Z: '111001010100111',
  0: '111101101101111',
  1: '010110010010111',
  2: '110001010100111',
  4: '101101111001001',
  9: '111101111001110',
};
/**
 * Each letter takes four dots, three for the glyph and one for the gap. The returned width leaves
 * out the last gap: 'FISH 24' has 7 letters and gives 27, an empty text gives −1. A letter without
 * a glyph is a blank that still takes its place. The pen keeps the new fill colour afterwards.
 */
export function microText(pen: Pen, text: string, x: number, y: number, colour: string): number {
  pen.fillStyle = colour;
  // The running number of a mark gives its place in the glyph: dot 7 lies in column 7 % 3 = 1 and
  // row floor(7 / 3) = 2.
  for (const [at, letter] of [...text.toUpperCase()].entries())
    for (const [dot, mark] of [...(GLYPHS[letter] ?? GLYPHS[' ']!)].entries())
      if (mark === '1') pen.fillRect(x + at * 4 + (dot % 3), y + Math.floor(dot / 3), 1, 1);
  return text.length * 4 - 1;
}

/** Steel in every land: nothing that grows looks like it. */
export const makeSpikes = (): Canvas =>
  px(
    16,
    16,
    [
      ...Array.from({ length: 8 }, () => ''),
      '...lm......lm...',
      '...lm......lm...',
      '..llmd....llmd..',
      '..llmd....llmd..',
      '..llmd....llmd..',
      '.lllmdd..lllmdd.',
      '.lllmdd..lllmdd.',
      '.lllmdd..lllmdd.',
    ],
    { l: '#ffffff', m: '#b4c0d0', d: '#64708a' },
  );

const cardboard = { o: '#3b2410', b: '#c8894a', d: '#a86a34', l: '#e2aa64' };
/**
 * Both states have the same size, so a box that is drawn by its foot doesn't shift when the
 * renderer changes from one to the other.
 */
export const makeBox = (isOpen: boolean): Canvas =>
  px(
    16,
    12,
    isOpen
      ? [
          'oo...........oo.',
          'olo.........olo.',
          'ollo.......ollo.',
          'olllo.....olllo.',
          'oooooooooooooooo',
          'oddddddddddddddo',
          'obbbbbbdobbbbbbo',
          'obbbbbbbbbbbbbbo',
          'obbbboooooobbbbo',
          'obbbbbbbbbbbbbbo',
          'oddddddddddddddo',
          'oooooooooooooooo',
        ]
      : [
          '................',
          '................',
          'ooooooooooooooo.',
          'olllllllllllllo.',
          'odddddddodddddo.',
          'obbbbbbbobbbbbo.',
          'obbbbbbbbbbbbbo.',
          'obbbbbboobbbbbo.',
          'obbbbbbbbbbbbbo.',
          'obbbbbbbbbbbbbo.',
          'odddddddddddddo.',
          'ooooooooooooooo.',
        ],
    cardboard,
  );
/**
 * Eight rows on a surface ten high leave the lowest two empty. `drawCell` makes up for that by
 * putting the foot at 18 instead of 16, which sets the bowl on the lower edge of its cell.
 */
export const makeMilk = (): Canvas =>
  px(
    12,
    10,
    [
      '............',
      '..oooooooo..',
      '.ommmhhmmmo.',
      'obmmmmmmmmbo',
      'obbbbbbbbbbo',
      '.obbbbbbbso.',
      '..obbbbsso..',
      '...oooooo...',
    ],
    { o: '#1d2b53', m: '#fff1e8', h: '#ffffff', b: '#3a7bd5', s: '#2858a8' },
  );
export const makeSign = (): Canvas =>
  px(
    16,
    16,
    [
      '................',
      '.oooooooooooooo.',
      '.obbbbbbbbbbbbo.',
      '.obllllllllllbo.',
      '.obllllllllllbo.',
      '.obllllllllllbo.',
      '.obbbbbbbbbbbbo.',
      '.oooooooooooooo.',
      ...Array.from({ length: 6 }, () => '.......pp.......'),
      '......pppp......',
    ],
    { o: '#3b2410', b: '#c8894a', l: '#e2aa64', p: '#7a4a24' },
  );
/**
 * The gaps between the bars stay transparent, so a cat painted before the cage shows through it.
 */
export function makeCage(): Canvas {
  const { canvas, context } = createSurface(24, 24);
  const box = filler(context);
  for (const y of [0, 21]) {
    box('#3a3552', 0, y, 24, 3);
    box('#8f8aa8', 1, y + 1, 22, 1);
  }
  // Six bars, at 1, 5 and so on to 21. Each begins below the upper rail at 3 and is 18 high, so it
  // ends exactly where the lower rail begins at 21.
  for (let x = 1; x < 24; x += 4) {
    box('#2a263c', x, 3, 2, 18);
    box('#b8b4cc', x, 3, 1, 18);
  }
  // The lock comes after the bars because it overlaps two of them, those at 9 and 13.
  box('#ffd34a', 10, 11, 4, 5);
  box('#8a5a10', 11, 13, 2, 2);
  return canvas;
}
/**
 * An odd `k` has the spoke upright, an even one has it lying; changing between the two looks like
 * turning.
 */
export function makeWheel(k: number): Canvas {
  const { canvas, context } = createSurface(12, 12);
  const box = filler(context);
  context.fillStyle = '#121018';
  // The middle of twelve dots is 5.5. The dot at (0, 5) is about 5.52 away and belongs to the
  // tyre, the corner (0, 0) is about 7.8 away and stays transparent.
  for (let y = 0; y < 12; y++)
    for (let x = 0; x < 12; x++) if (Math.hypot(x - 5.5, y - 5.5) < 6) context.fillRect(x, y, 1, 1);
  box('#6a6680', 4, 4, 4, 4);
  if (k % 2) box('#b8b4cc', 5, 2, 2, 8);
  else box('#b8b4cc', 2, 5, 8, 2);
  return canvas;
}
/**
 * Later boxes cover earlier ones, so the order counts: the dark ground remains visible as a frame
 * one dot wide.
 */
export function makeVent(): Canvas {
  const { canvas, context } = createSurface(16, 16);
  const box = filler(context);
  box('#12181c', 0, 0, 16, 16);
  box('#414b4f', 1, 1, 14, 14);
  box('#8a969c', 1, 1, 14, 1);
  for (const x of [2, 5, 8, 11]) box('#12181c', x, 2, 2, 4);
  box('#30383c', 1, 8, 14, 7);
  for (const x of [1, 5, 9, 13]) box('#f2d24a', x, 8, 2, 2);
  return canvas;
}
/**
 * An odd `k` gives an upright cross, an even one a diagonal cross. The hub is painted last, over
 * the place where the blades meet.
 */
export function makeFan(k: number): Canvas {
  const { canvas, context } = createSurface(16, 16);
  const box = filler(context);
  box('#0b0a18', 0, 0, 16, 16);
  box('#3a3552', 1, 1, 14, 14);
  box('#1b1530', 2, 2, 12, 12);
  if (k % 2) {
    box('#41f2ff', 3, 7, 10, 2);
    box('#41f2ff', 7, 3, 2, 10);
  } else
    for (let i = 0; i < 8; i++) {
      // The two strokes run from 3 and 11 in row 3 to 10 and 4 in row 10, so they stay within the
      // dark field.
      box('#41f2ff', 3 + i, 3 + i, 2, 1);
      box('#41f2ff', 11 - i, 3 + i, 2, 1);
    }
  box('#c07aff', 7, 7, 2, 2);
  return canvas;
}
export const makeDropper = (): Canvas =>
  px(
    16,
    16,
    [
      'oooooooooooooooo',
      'oyyyyyyyyyyyyyyo',
      'oooooooooooooooo',
      '.oooooooooooooo.',
      '..oooooooooooo..',
      '...oooooooooo...',
      '...ollllllllo...',
      '...obbsbbbsbo...',
      '...obbbbsbbbo...',
      '...osbbbbbbso...',
      '...oooooooooo...',
    ],
    { o: '#12181c', y: '#f2d24a', l: '#8a969c', b: '#b5562e', s: '#d8784a' },
  );
/**
 * One of sixteen steps of a belt. The marks move one dot with each `k` and are back at their start
 * after sixteen, so the frames can run in a circle without a jump. The rollers don't depend on
 * `k`.
 */
export function makeConveyor(k: number, dir: number): Canvas {
  const { canvas, context } = createSurface(16, 16);
  const box = filler(context);
  box('#12181c', 0, 0, 16, 16);
  box('#30383c', 0, 1, 16, 5);
  box('#414b4f', 0, 7, 16, 9);
  for (const x of [2, 8, 14]) box('#12181c', x, 10, 3, 3);
  for (let i = 0; i < 3; i++) {
    // The remainder keeps the sign in JavaScript, hence the second round: `i` 0, `k` 3 and `dir`
    // −1 give −3, then 13.
    const x = (((6 * i + k * dir) % 16) + 16) % 16;
    // A column of three dots with a single dot ahead of it makes an arrowhead; the two change
    // places when the belt runs left.
    box('#f2d24a', dir > 0 ? x : x + 1, 2, 1, 3);
    box('#f2d24a', dir > 0 ? x + 1 : x, 3, 1, 1);
  }
  return canvas;
}
/**
 * An unlit bar ignores `colour` and takes a fixed dark tone.
 */
export function makeNeonBar(isOn: boolean, colour: string): Canvas {
  const { canvas, context } = createSurface(16, 16);
  const box = filler(context);
  box('#0b0a18', 0, 0, 16, 6);
  box(isOn ? colour : '#2d2249', 1, 1, 14, 3);
  if (isOn) box('#ffffff', 2, 2, 12, 1);
  box('#3a3552', 3, 6, 2, 2);
  box('#3a3552', 11, 6, 2, 2);
  return canvas;
}
export function makeSignNeon(text: string, colour: string): Canvas {
  // The text is 4n − 1 wide and has three dots on either side, which makes 4n + 5: 33 for 'FISH
  // 24'.
  const width = 4 * text.length + 5;
  const { canvas, context } = createSurface(width, 11);
  const box = filler(context);
  box('#0b0a18', 0, 0, width, 11);
  for (const y of [1, 9]) box(colour, 1, y, width - 2, 1);
  for (const x of [1, width - 2]) box(colour, x, 1, 1, 9);
  microText(context, text, 3, 3, '#ffffff');
  return canvas;
}
export const makeCrack = (): Canvas =>
  px(
    16,
    16,
    [
      '................',
      '.......o........',
      '.......oo.......',
      '........o.......',
      '.......oo.......',
      '......oo........',
      '......o.oo......',
      '.....oo..oo.....',
      '.....o....o.....',
      '....oo....oo....',
      '....o......o....',
      '...o........o...',
    ],
    { o: '#120a18' },
  );

/**
 * A text may use just the characters in `GLYPHS`; another one would leave a blank in the sign.
 */
const signs = [
  ['FISH 24', '#41f2ff'],
  ['MILK BAR', '#c07aff'],
  ['HOTEL MAT', '#ffd34a'],
  ['NO DOGS', '#7aff8a'],
] as const;
/**
 * Derived from the function, so a picture added there is known to the type as well.
 */
export type Props = ReturnType<typeof makeProps>;
/**
 * Paints the whole set anew at each call, so the result is worth keeping. The renderer relies on
 * the order and the keys: a shut box comes before an open one, and the belts are found by the
 * letter of the cell and need all sixteen steps.
 */
export const makeProps = () => ({
  spikes: makeSpikes(),
  boxes: [makeBox(false), makeBox(true)] as const,
  milk: makeMilk(),
  sign: makeSign(),
  cage: makeCage(),
  wheels: [makeWheel(0), makeWheel(1)] as const,
  vent: makeVent(),
  fans: [makeFan(0), makeFan(1)] as const,
  dropper: makeDropper(),
  belts: {
    '>': Array.from({ length: 16 }, (_, k) => makeConveyor(k, 1)),
    '<': Array.from({ length: 16 }, (_, k) => makeConveyor(k, -1)),
  },
  tubes: {
    off: makeNeonBar(false, '#ffd34a'),
    yellow: makeNeonBar(true, '#ffd34a'),
    blue: makeNeonBar(true, '#41f2ff'),
  },
  signs: signs.map(([text, colour]) => makeSignNeon(text, colour)),
  crack: makeCrack(),
});
