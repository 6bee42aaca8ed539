/*
 * Paints the cat, its yarn, prints, letters and symbols as plain rectangles on one canvas. Each
 * draw first sums up what would be seen in a string and returns if that equals the last one.
 * Otherwise it clears the squares noted by the previous draw and paints anew, while every part
 * notes the square it covers for the next round. A part that painted outside its noted square
 * would leave a trail behind.
 */
import type { Cat } from './cat.ts';
import type { Palette } from './coats.ts';
import { pictureOf, type Run } from './pictures.ts';
import { postureOf } from './posture.ts';

export const pictureSize = 32;

/** Fills one rectangle for each run of the picture. */
export function paintRuns(
  context: CanvasRenderingContext2D,
  runs: readonly Run[],
  palette: Palette,
  x: number,
  y: number,
  isMirrored = false,
): void {
  for (const [character, left, top, width] of runs) {
    context.fillStyle = palette[character] ?? '#000000';
    // A mirrored run starts as far from the right edge as it lay from the left: left 1 and width 2
    // give 32 - 1 - 2 = 29.
    context.fillRect(isMirrored ? x + pictureSize - left - width : x + left, y + top, width, 1);
  }
}

/** Draws the cat and what flies about it on a canvas over the whole screen, and there only where something has changed. */
export class CatPainter {
  private readonly context: CanvasRenderingContext2D;
  /**
   * Flat triples of left, top and size, one for each square painted by the last draw.
   */
  private covered: number[] = [];
  private shown = '';

  constructor(context: CanvasRenderingContext2D) {
    this.context = context;
  }

  /** What was drawn is gone, as after a change of size. */
  forget(): void {
    this.covered = [];
    this.shown = '';
  }

  draw(cat: Cat, palette: Palette): void {
    const posture = postureOf(cat);
    const [x, y] = [Math.round(cat.x) - pictureSize / 2, Math.round(cat.y) - pictureSize / 2];
    const { particles, sleepZzz, pawprints, prop } = cat;
    const isLively = particles.length + pawprints.length > 0 || prop;
    const letters = sleepZzz.map((letter) => `${Math.round(letter.x)},${Math.round(letter.y)}`).join();
    // With particles, prints or yarn about, the frame number stands for them all. Letters alone
    // are compared by their rounded places, so a sleeping cat is not painted again until one of
    // them reaches another pixel.
    const effects = isLively ? cat.frame : letters;
    // Two colours stand for the whole palette here; a coat that shares both with another would not
    // cause a new painting by itself.
    const shown = `${posture.name}${posture.frame}${posture.isMirrored}${x},${y}${palette.a}${palette.k}${effects}`;
    if (shown === this.shown) return;
    this.shown = shown;

    const { context, covered } = this;
    for (let at = 0; at < covered.length; at += 3) {
      const [left, top, size] = [covered[at]!, covered[at + 1]!, covered[at + 2]!];
      context.clearRect(left, top, size, size);
    }
    // Emptied in place, because the drawing methods below push to this same array through the
    // field.
    covered.length = 0;
    // The order is the depth: prints and yarn lie under the cat, letters and particles over it.
    for (const print of pawprints) this.drawPrint(print);
    if (prop) this.drawYarn(Math.round(prop.x), Math.round(prop.y), prop.x);
    covered.push(x, y, pictureSize);
    paintRuns(context, pictureOf(posture), palette, x, y, posture.isMirrored);
    for (const letter of sleepZzz) this.drawSymbol({ ...letter, symbol: 'z', color: '#ffffff' });
    for (const particle of particles) this.drawSymbol(particle);
    context.globalAlpha = 1;
  }

  private drawPrint({ x, y, alpha, angle }: { x: number; y: number; alpha: number; angle: number }): void {
    const { context } = this;
    const turn = (angle * Math.PI) / 180;
    // Turns a place given along and across the walking direction into screen pixels; at 90
    // degrees, one step along is one pixel down.
    const dot = (along: number, aside: number, size: number) =>
      context.fillRect(
        Math.round(x + Math.cos(turn) * along - Math.sin(turn) * aside),
        Math.round(y + Math.sin(turn) * along + Math.cos(turn) * aside),
        size,
        size,
      );
    context.globalAlpha = Math.max(0, alpha);
    context.fillStyle = '#20242e';
    dot(-1, 0, 2);
    for (const aside of [-2, 0, 2]) dot(aside === 0 ? 2 : 1, aside, 1);
    context.globalAlpha = 1;
    this.covered.push(Math.round(x) - 5, Math.round(y) - 5, 11);
  }

  private drawYarn(x: number, y: number, rolled: number): void {
    const { context } = this;
    const rows = [2, 4, 5, 6, 6, 6, 6, 6, 6, 5, 4, 2]; // Half the width of each row.
    rows.forEach((half, row) => {
      context.fillStyle = '#701830';
      context.fillRect(x - half, y - 6 + row, half * 2, 1);
      context.fillStyle = row > 8 ? '#b83050' : '#e84868';
      if (row > 0 && row < 11) context.fillRect(x - half + 1, y - 6 + row, half * 2 - 2, 1);
    });
    context.fillStyle = '#ffa0b4';
    // Six pixels of rolling turn the strands by one radian, and 1.57 sets them about a quarter
    // turn apart.
    const turn = rolled / 6;
    for (const strand of [0, 1, 2, 3]) {
      const angle = turn + strand * 1.57;
      context.fillRect(Math.round(x + Math.cos(angle) * 3) - 1, Math.round(y + Math.sin(angle) * 3), 3, 1);
    }
    this.covered.push(x - 8, y - 8, 16);
  }

  private drawSymbol(particle: { x: number; y: number; alpha: number; symbol: string; color: string }): void {
    const { context } = this;
    const [x, y] = [Math.round(particle.x), Math.round(particle.y)];
    context.globalAlpha = Math.max(0, particle.alpha);
    const rows = symbols[particle.symbol];
    if (rows) {
      // The dark pass comes first and is one pixel larger on each side, which leaves an outline
      // around the coloured pass.
      for (const colour of ['#20242e', particle.color]) {
        context.fillStyle = colour;
        const edge = colour === particle.color ? 0 : 1;
        rows.forEach((row, down) => {
          for (const { 0: run, index } of row.matchAll(/#+/g)) {
            context.fillRect(x + index - edge, y + down - edge, run.length + edge * 2, 1 + edge * 2);
          }
        });
      }
    }
    // The widest symbol has seven pixels and reaches from -1 to 8 with its outline, well inside
    // this square.
    this.covered.push(x - 2, y - 2, 13);
  }
}

/** Drawn here, so that they have hard edges and look the same with every font. */
const symbols: Readonly<Record<string, readonly string[]>> = {
  '♥': ['.##.##.', '#######', '#######', '.#####.', '..###..', '...#...'],
  '♪': ['..###', '..#.#', '..#..', '###..', '###..'],
  z: ['####', '..#.', '.#..', '####'],
  '✻': ['..#..', '#.#.#', '.###.', '#.#.#', '..#..'],
  '✶': ['..#..', '..#..', '#####', '..#..', '..#..'],
  '✳': ['#...#', '.#.#.', '..#..', '.#.#.', '#...#'],
};
