import { bitmap, type Context, rowsOf } from '#kits/cards/bitmap.ts';
import { faces, heads } from '#kits/cards/court-heads.ts';
import { paintPortrait } from '#kits/cards/portrait.ts';

const mouth = 15; // The row of the head with the mouth.

const snore = rowsOf(`
  XXXXX
  ...X.
  ..X..
  .X...
  XXXXX`);

/** He looks where the pointer is, shows his teeth only to a winner, and sleeps when nobody plays. */
export function paintKing(context: Context, mood: 'left' | 'right' | 'smile' | 'asleep'): void {
  const smiles = mood === 'smile';
  const head = heads.K.hearts.map((row, index) => {
    if (smiles && index === mouth) return row.replace('rrrrr', '99999');
    return smiles && index === mouth - 1 ? row.replace('AAAAA', 'AaaaA') : row;
  });
  paintPortrait(context, {
    head,
    face: faces.K.map((row) => (smiles ? row.replaceAll('q', 'x') : row)),
    hair: ['#e07030', '#a03c10'],
    behind: '#f0d890',
    looks: smiles || mood === 'asleep' ? 'closed' : mood,
  });
  if (mood !== 'asleep') return;
  bitmap(context, snore, 42, 9, '#303080');
  bitmap(context, snore, 44, 2, '#303080');
}
