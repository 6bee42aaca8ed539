// Games that take the whole picture, and what they draw alike.
import type { Buf } from '../../kit/paint/buffer.ts';
import { font, largeFont } from '../../kit/paint/font.ts';
import { PAL0, type Ramp } from '../../kit/paint/palette.ts';
import { BAYER, frameRect, rectFill } from '../../kit/paint/tools.ts';
import type { ModeObject, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import type { Renderer } from '../../kit/stage/renderer.ts';
import { C } from '../palette.ts';

/**
 * Full-screen modes with one ending, and the drawing that overlays share: bevelled panels, printed
 * photographs, seven-stroke digits and newspaper pages. A script hands an overlay to play, which
 * gives it the game and an ending callback before entering its mode. When the overlay closes
 * itself, that callback starts a new script that leaves the mode first and then goes on with
 * whatever the caller wanted next. The newspaper is the overlay built here: its pages are plain
 * drawing functions, made from text by pageOf, and the reader only keeps which one is open and for
 * how long.
 */
export abstract class Overlay<Result> implements ModeObject {
  abstract readonly kind: string;
  g!: Game;
  ended?: (result?: Result) => void;
  private isClosed = false;
  abstract render(frame: Buf, game: Game, renderer: Renderer): void;

  close(result?: Result): void {
    // Closing twice must not start the follow-up script twice. PaperReader, for one, calls close
    // on every update while the game is skipping.
    if (this.isClosed) return;
    this.isClosed = true;
    this.ended?.(result);
  }
}

/** Opens an overlay; what follows it gets its result, or nothing when it was left. */
export function* play<Result>(g: Game, overlay: Overlay<Result>, next: (result?: Result) => Script): Script {
  // Both fields are set before the mode is entered, because update, click and close use them as
  // soon as the overlay is live.
  overlay.g = g;
  // close is called from plain methods such as update and click, which cannot yield, so the rest
  // runs as a script of its own. The mode is left before next starts, so next may open another
  // overlay.
  overlay.ended = (result) =>
    void g.run(
      function* () {
        yield* g.leaveMode();
        yield* next(result);
      },
      { name: overlay.kind },
    );
  yield* g.enterMode(overlay.kind, () => overlay);
}

export function bevel(f: Buf, [x, y, w, h]: readonly [number, number, number, number], ramp: Ramp): void {
  rectFill(f, x, y, w, h, ramp[1]!);
  // Light falls from the upper left. The order settles the corners: the left edge overwrites the
  // lower left one with the light tone, the right edge overwrites the upper right one with the
  // dark. The black frame lies one pixel outside the given box.
  rectFill(f, x, y, w, 1, ramp[3]!);
  rectFill(f, x, y + h - 1, w, 1, ramp[0]!);
  rectFill(f, x, y, 1, h, ramp[3]!);
  rectFill(f, x + w - 1, y, 1, h, ramp[0]!);
  frameRect(f, x - 1, y - 1, w + 2, h + 2, C.black);
}

/** A photograph as a newspaper prints it. */
export function halftone(
  f: Buf,
  [x0, y0, w, h]: readonly [number, number, number, number],
  src: (x: number, y: number) => number = () => 0,
): void {
  for (let y = 0; y < h; y++)
    for (let x = 0; x < w; x++) {
      const v = src(x, y);
      // Index 0 counts as bare paper and gets a pale tone with a light of about 0.74, so a picture
      // may leave places unpainted.
      const [r, g, b] = v ? [PAL0[v * 3]!, PAL0[v * 3 + 1]!, PAL0[v * 3 + 2]!] : [200, 190, 160];
      const light = (0.3 * r + 0.59 * g + 0.11 * b) / 255;
      const d = BAYER[(y % 4) * 4 + (x % 4)]!;
      // One Bayer value gives both thresholds. With d = 0.5, a light under 0.45 prints ink, one
      // from there to 0.5 prints grey paper, and anything brighter stays clean paper.
      f.set(x0 + x, y0 + y, light < 0.9 * d ? C.hair[0] : light < 0.2 + 0.6 * d ? C.cream[1] : C.cream[3]);
    }
}

const segments = [0x3f, 0x06, 0x5b, 0x4f, 0x66, 0x6d, 0x7d, 0x07, 0x7f, 0x6f];
/** Which of the seven strokes of a digit are lit. */
export const litOf = (d: number): boolean[] =>
  Array.from({ length: 7 }, (_, bit) => (((segments[d] ?? 0) >> bit) & 1) === 1);
export function seg(f: Buf, x: number, y: number, d: number, { col = C.ledR, w = 14, h = 24 } = {}): void {
  const t = 3;
  // The index of a place is the bit that lights it, so this order must agree with the digit table:
  // top, right upper, right lower, bottom, left lower, left upper, middle.
  const places = [
    [t, 0, w - 2 * t, t],
    [w - t, t, t, h / 2 - t],
    [w - t, h / 2, t, h / 2 - t],
    [t, h - t, w - 2 * t, t],
    [0, h / 2, t, h / 2 - t],
    [0, t, t, h / 2 - t],
    [t, h / 2 - 1, w - 2 * t, t],
  ] as const;
  for (const [bit, isLit] of litOf(d).entries()) {
    const [left, top, wide, high] = places[bit]!;
    // Dark strokes are painted too, so a new digit fully replaces the one drawn there before. A d
    // outside 0 to 9 finds no entry and shows all seven dark.
    rectFill(f, x + left, y + top, wide, high, isLit ? col : C.grey[0]);
  }
}

// ── The newspaper ──

export type Page = (frame: Buf, game: Game) => void;

export class PaperReader extends Overlay<true> {
  readonly kind = 'paper';
  readonly pages: readonly Page[];
  i = 0;
  t = 0;
  constructor(pages: readonly Page[]) {
    super();
    this.pages = pages;
  }
  update(seconds: number): void {
    this.t += seconds;
    // Skipping closes without a result, while Escape and the last page give true. readPapers goes
    // on with its next in either case.
    if (this.g.skipping) this.close();
  }
  click(): void {
    // A page has to be open for 0.2 seconds before it can be turned, so one hasty press does not
    // turn two. Keys and autoplay come through here as well.
    if (this.t < 0.2) return;
    this.i++;
    this.t = 0;
    this.g.sfx('flip');
    if (this.i >= this.pages.length) this.close(true);
  }
  key(name: string): boolean {
    if (name === 'Escape') this.close(true);
    else if (name === ' ' || name === 'Enter') this.click();
    else return false;
    return true;
  }
  autoplay(): void {
    this.click();
  }
  render(frame: Buf, game: Game, renderer: Renderer): void {
    frame.px.fill(C.wood[0]);
    for (let y = 0; y < frame.h; y += 2) for (let x = (y / 2) % 2; x < frame.w; x += 2) frame.set(x, y, C.wood[1]);
    const { pages } = this;
    // After the last turn i equals the number of pages, and a frame may still be drawn before the
    // mode is left, so the last page stays up. There must be at least one page.
    const at = Math.min(this.i, pages.length - 1);
    pages[at]!(frame, game);
    if (pages.length > 1) font.drawCentered(frame, `${at + 1} / ${pages.length}`, 320, 458, C.cream[3]);
    renderer.pointer(game, true);
  }
}
export const readPapers = (g: Game, pages: readonly Page[], next: () => Script): Script =>
  play(g, new PaperReader(pages), next);

// ── Its pages ──

interface Story {
  head: string;
  text: string;
}
export interface PageText {
  date: string;
  /** Across the whole page. */
  main: Story;
  /** Painted above the first column. */
  photo?: (x: number, y: number) => number;
  under?: string;
  /** Two side by side, row below row. */
  columns: readonly (readonly [Story, Story])[];
  notices?: readonly string[];
}
const [left, right, top] = [60, 580, 14];
export const pageOf =
  ({ date, main, photo, under, columns, notices = [] }: PageText): Page =>
  (f) => {
    rectFill(f, left - 10, top - 6, right - left + 20, 446, C.cream[3]);
    frameRect(f, left - 10, top - 6, right - left + 20, 446, C.cream[1]);
    const ink = C.hair[0];
    // Returns the y just below the text, which is how everything under it finds its place: three
    // rows begun at 100 give 133.
    const write = (text: string, x: number, y: number, width: number): number => {
      const rows = font.wrap(text, width);
      for (const [row, line] of rows.entries()) font.draw(f, line, x, y + row * 11, ink, 0);
      return y + rows.length * 11;
    };
    largeFont.drawCentered(f, 'ВЕСТНИК КЛЕЙВЕРА', 320, top, ink, 0);
    rectFill(f, left, top + 20, right - left, 1, ink);
    font.drawCentered(f, `${date}. Цена два цента, совесть отдельно`, 320, top + 24, ink, 0);
    rectFill(f, left, top + 34, right - left, 2, ink);
    let y = top + 42;
    for (const line of largeFont.wrap(main.head, right - left)) {
      largeFont.drawCentered(f, line, 320, y, ink, 0);
      y += 20;
    }
    y += 4;
    // (580 - 60 - 16) / 2 = 252, the width of a column and of a photograph.
    const half = (right - left - 16) / 2;
    const begin = y;
    let first = y;
    if (photo) {
      halftone(f, [left, y, half, 104], photo);
      frameRect(f, left, y, half, 104, ink);
      first = write(under ?? '', left, y + 108, half) + 4;
    }
    const rest = write(main.text, photo ? left + half + 16 : left, begin, photo ? half : right - left);
    // The columns begin under whichever reaches lower, the picture with its caption or the main
    // text. Without a photo, first is still the starting y and the text decides.
    const below = Math.max(first, rest) + 6;
    rectFill(f, left, below - 3, right - left, 1, ink);
    let foot = below;
    for (const pair of columns) {
      // Both stories of a pair start at the same foot. It moves on only after both are written, to
      // below the longer one, so rows of stories stay level.
      const feet = pair.map(({ head, text }, at) => {
        const x = left + at * (half + 16);
        let line = foot;
        for (const words of font.wrap(head.toUpperCase(), half)) {
          for (const thick of [0, 1]) font.draw(f, words, x + thick, line, ink, 0);
          line += 11;
        }
        return write(text, x, line + 2, half);
      });
      foot = Math.max(...feet) + 7;
    }
    if (notices.length) rectFill(f, left, foot, right - left, 1, ink);
    foot += 5;
    for (const notice of notices) foot = write(notice, left, foot, right - left) + 2;
  };
