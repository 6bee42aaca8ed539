import { type Context, paintArt, rowsOf } from './bitmap.ts';
import { faces, heads } from './court-heads.ts';
import { things } from './court-things.ts';
import type { Suit } from './signs.ts';

export const suitOrder: readonly Suit[] = ['clubs', 'diamonds', 'hearts', 'spades'];
export type CourtRank = 'J' | 'Q' | 'K';

export const half = { width: 45, height: 35 };
const middle = 22;

/** How far the body reaches to either side, row by row, from the neck down to the middle of the card. */
const outline = [4, 4, 4, 7, 11, 14, 16, 17, 18, 19, 20, 20, 21, 21, 21, 21, 21];
const firstRow = half.height - outline.length;

/** The cloth of a suit: the colour at a place of the chest, of a sleeve and of the band down the middle. */
interface Cloth {
  chest(x: number, row: number): string;
  sleeve: readonly [light: string, dark: string];
  band: readonly [light: string, dark: string];
}

/** A small pattern, repeated to all sides; every other row is set off by half of it. */
const repeated = (art: string) => {
  const rows = rowsOf(art);
  const [width, height] = [rows[0]!.length, rows.length];
  return (x: number, row: number): string => {
    const shift = Math.floor(row / height) % 2 === 0 ? 0 : width / 2;
    return rows[row % height]!.charAt((x + width * 9 + shift) % width);
  };
};

const cloths: Readonly<Record<Suit, Cloth>> = {
  clubs: {
    chest: repeated(`
      LLLlLL
      LLllLL
      LllLLL
      LLLLLL`),
    sleeve: ['w', 'n'],
    band: ['h', 'H'],
  },
  diamonds: {
    chest: repeated(`
      ooocoooo
      oocccooo
      occcccoo
      oocccooo
      ooocoooo`),
    sleeve: ['d', 'D'],
    band: ['9', '6'],
  },
  hearts: {
    chest: repeated(`
      XXXXXX
      XhXhXX
      XXhXXX
      XXXXXX`),
    sleeve: ['h', 'H'],
    band: ['9', 'q'],
  },
  spades: {
    chest: repeated(`
      BBBBBBBB
      BBByBBBB
      BByyyBBB
      BBByBBBB
      BBBBBBBB`),
    sleeve: ['v', 'V'],
    band: ['7', '5'],
  },
};

const hairs: Readonly<Record<CourtRank, Record<Suit, readonly [light: string, dark: string]>>> = {
  K: {
    clubs: ['#a06030', '#603010'],
    diamonds: ['#404040', '#101010'],
    hearts: ['#e07030', '#a03c10'],
    spades: ['#f0f0f0', '#a0a8b8'],
  },
  Q: {
    clubs: ['#c05020', '#803010'],
    diamonds: ['#303048', '#08081c'],
    hearts: ['#ffd860', '#c89020'],
    spades: ['#604080', '#301850'],
  },
  J: {
    clubs: ['#905020', '#582c08'],
    diamonds: ['#ffe080', '#d0a030'],
    hearts: ['#583018', '#301808'],
    spades: ['#383838', '#101010'],
  },
};

/** What lies over the cloth around the neck; nothing where the cloth is seen. `aside` counts from the middle. */
const collars: Readonly<Record<CourtRank, (aside: number, row: number) => string | undefined>> = {
  // White fur with black tails.
  K: (aside, row) => {
    const inner = Math.max(0, row - 6);
    const lower = Math.floor(5 + aside * 0.3);
    if (row < 2 || aside < inner || row > lower) return undefined;
    if (aside === inner || row === lower) return '0';
    if (aside % 5 === 3 && (row + Math.floor(aside / 5)) % 3 === 1) return '0';
    return row + 1 === lower ? '6' : '9';
  },
  // Skin, a chain with a stone, and lace.
  Q: (aside, row) => {
    const reach = row < 3 ? 3 : 9 - row;
    if (aside > reach + 2 || row > 10) return undefined;
    if (aside > reach) return row < 3 || aside === reach + 2 ? '0' : '9';
    if (row === 7 && aside === 0) return 'x';
    return row >= 3 && aside === 7 - row ? 'h' : 'f';
  },
  // Two white points below the neck.
  J: (aside, row) => {
    if (row < 3) return aside > 2 ? '0' : 'F';
    const lower = 6 + (aside > 3 ? 0 : aside / 2);
    if (aside > 7 || row > lower || aside < row - 4) return undefined;
    return aside === 7 || row + 1 > lower || aside === row - 4 ? '0' : '9';
  },
};

function robeInk(rank: CourtRank, suit: Suit, x: number, row: number): string {
  const { chest, sleeve, band } = cloths[suit];
  const aside = Math.abs(x - middle);
  const seam = 11 + Math.floor(row / 6);
  if (aside === outline[row] || aside >= (outline[row - 1] ?? 0)) return '0';
  const collar = collars[rank](aside, row);
  if (collar) return collar;
  if (aside === seam) return '0';
  if (aside > seam) return sleeve[(x + row) % 4 === 0 ? 1 : 0]!;
  if (rank !== 'Q' && aside <= 2) return aside === 2 ? '0' : band[row % 3 === 0 ? 1 : 0]!;
  return chest(x - middle, row);
}

function robe(rank: CourtRank, suit: Suit): string[] {
  return outline.map((reach, row) =>
    Array.from({ length: half.width }, (_, x) =>
      Math.abs(x - middle) > reach ? '.' : robeInk(rank, suit, x, row),
    ).join(''),
  );
}

/** The upper half of a court figure; the card shows it twice. */
export function courtHalf(ctx: Context, rank: CourtRank, suitIndex: number, x: number, y: number): void {
  const suit = suitOrder[suitIndex]!;
  const [hair, shade] = hairs[rank][suit];
  const inks = { a: hair, A: shade };
  const looksRight = suitIndex % 2 === 0;
  paintArt(ctx, robe(rank, suit), x, y + firstRow);
  paintArt(ctx, faces[rank], x + middle - 5, y + 7, looksRight ? { L: '#fff', R: '#000' } : { L: '#000', R: '#fff' });
  paintArt(ctx, heads[rank][suit], x + middle - 11, y, inks);
  paintArt(ctx, things[rank][suit], x + half.width - 12, y + 2, inks);
}
