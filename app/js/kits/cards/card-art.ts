/*
 * Draws card faces and backs pixel by pixel and hands them out as PNG data addresses. Both go
 * through a keyed cache, which paints on a fresh canvas only when the key is new. A face is laid
 * down in layers: the outline with its fill first, then the corners, then pips or a court figure.
 * One shared painter is made at loading and also hung on window.
 */
import { backs } from './backs.ts';
import { bitmap, type Context, rect, smoothly } from './bitmap.ts';
import { type CourtRank, courtHalf, half, suitOrder } from './courts.ts';
import { glyphs, largePips, layouts, makersMark, type Rank, type Suit, smallPips } from './signs.ts';

export type { Rank, Suit } from './signs.ts';

export const W = 71;
export const H = 96;
const BLACK = '#000000';
const RED = '#d00010';

/** What stands in the corner of a Russian card. */
const russianLabels: Partial<Record<Rank, string>> = { A: 'Т', J: 'В', Q: 'Д', K: 'К' };

const language = () => window.i18n?.getLanguage() ?? 'ru';

/** Paints the playing cards of all games, each picture once. */
export class CardPainter {
  private readonly cache = new Map<string, string>();

  /** The picture of a face as a data address. */
  face(rank: Rank, suit: Suit): string {
    // The language belongs to the key because the corner letters depend on it: a jack shows В or
    // J. After a switch the old pictures stay cached and serve again.
    return this.cached(`f:${rank}:${suit}:${language()}`, (ctx) => {
      const color = suit === 'hearts' || suit === 'diamonds' ? RED : BLACK;
      this.outline(ctx, '#ffffff');
      this.corner(ctx, rank, suit, color);
      if (rank === 'A') this.pip(ctx, suit, 35, 48, color, false, suit === 'spades' ? 3 : 2);
      if (rank === 'A' && suit === 'spades') bitmap(ctx, makersMark, 27, 43, '#ffffff');
      for (const [x, y, flip] of layouts[rank] ?? []) this.pip(ctx, suit, x, y, color, flip, 1);
      if (rank === 'J' || rank === 'Q' || rank === 'K') this.drawCourt(ctx, rank, suit, suitOrder.indexOf(suit), color);
    });
  }

  /** The picture of a back; an unknown design is woven. */
  back(design: string): string {
    return this.cached(`b:${design}`, (ctx) => {
      this.outline(ctx, '#ffffff');
      // A plain lookup would also find inherited names such as toString; hasOwn sends them to the
      // weave.
      const paint = Object.hasOwn(backs, design) ? backs[design]! : backs.weave!;
      paint(ctx);
      rect(ctx, 3, 3, W - 6, 1, BLACK);
      rect(ctx, 3, H - 4, W - 6, 1, BLACK);
      rect(ctx, 3, 3, 1, H - 6, BLACK);
      rect(ctx, W - 4, 3, 1, H - 6, BLACK);
    });
  }

  private cached(key: string, paint: (ctx: Context) => void): string {
    let picture = this.cache.get(key);
    if (!picture) {
      picture = this.make(paint).toDataURL('image/png');
      this.cache.set(key, picture);
    }
    return picture;
  }

  make(painter: (ctx: Context) => void, width = W, height = H): HTMLCanvasElement {
    const canvas = document.createElement('canvas');
    canvas.width = width;
    canvas.height = height;
    painter(canvas.getContext('2d', { willReadFrequently: true })!);
    return canvas;
  }

  rankLabel(rank: Rank): string {
    return (language() === 'ru' && russianLabels[rank]) || rank;
  }

  outline(ctx: Context, fill: string): void {
    // The fill must come before the corner dots, or it would cover them. At the upper left (0,0),
    // (1,0) and (0,1) stay unpainted and (1,1) turns black, which rounds the card.
    rect(ctx, 1, 1, W - 2, H - 2, fill);
    for (const y of [0, H - 1]) rect(ctx, 2, y, W - 4, 1, BLACK);
    for (const x of [0, W - 1]) rect(ctx, x, 2, 1, H - 4, BLACK);
    for (const x of [1, W - 2]) for (const y of [1, H - 2]) rect(ctx, x, y, 1, 1, BLACK);
  }

  corner(ctx: Context, rank: Rank, suit: Suit, color: string): void {
    const glyph = glyphs[this.rankLabel(rank)] ?? glyphs[rank]!;
    const small = smallPips[suit];
    const gx = rank === '10' ? 2 : 3;
    bitmap(ctx, glyph, gx, 4, color);
    bitmap(ctx, small, 3, 15, color);
    // Mirrors the upper sign through the card's middle: rows 4 to 12 become 83 to 91, since 96 - 4
    // - 9 = 83.
    bitmap(ctx, glyph, W - gx - glyph[0]!.length, H - 4 - glyph.length, color, true);
    bitmap(ctx, small, W - 10, H - 15 - small.length, color, true);
  }

  /** A pip around its middle. */
  pip(ctx: Context, suit: Suit, x: number, y: number, color: string, flip: boolean, scale: number): void {
    const rows = smoothly(largePips[suit], scale);
    const left = x - Math.floor(rows[0]!.length / 2);
    const above = Math.floor(rows.length / 2);
    // The added 1 keeps the same row on y either way up, even without a true middle row: 12 rows
    // span y - 6 to y + 5 upright, y - 5 to y + 6 flipped.
    bitmap(ctx, rows, left, flip ? y - rows.length + 1 + above : y - above, color, flip);
  }

  /** A framed figure that stands on its own head. */
  drawCourt(ctx: Context, rank: CourtRank, suit: Suit, suitIndex: number, color: string): void {
    const small = smallPips[suit];
    rect(ctx, 12, 12, 47, 72, BLACK);
    rect(ctx, 13, 13, 45, 70, '#ffffff');
    const upper = this.make((figure) => this.courtHalf(figure, rank, suitIndex, 0, 0), half.width, half.height);
    ctx.drawImage(upper, 13, 13);
    ctx.save();
    // The origin goes to 13 + 45 and 13 + 70, just past the inside of the frame, so the half turn
    // lays the same picture over rows 48 to 82.
    ctx.translate(58, 83);
    ctx.rotate(Math.PI);
    ctx.drawImage(upper, 0, 0);
    ctx.restore();
    rect(ctx, 13, 48, 45, 1, BLACK);
    bitmap(ctx, small, 15, 15, color);
    bitmap(ctx, small, 49, 81 - small.length, color, true);
  }

  courtHalf(ctx: Context, rank: CourtRank, suitIndex: number, x: number, y: number): void {
    // The bare name means the imported function, so the method does not call itself.
    courtHalf(ctx, rank, suitIndex, x, y);
  }
}

export const CardArt = new CardPainter();

declare global {
  interface Window {
    CardArt?: CardPainter;
  }
}
window.CardArt = CardArt;
