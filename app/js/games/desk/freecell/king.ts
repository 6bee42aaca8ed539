import type { Context } from '#kits/cards/bitmap.ts';
import { faces, heads } from '#kits/cards/court-heads.ts';
import { paintPortrait } from '#kits/cards/portrait.ts';

const mouth = 15; // The row of the head with the mouth.

/** He looks where the pointer is, and shows his teeth only to a winner. */
export function paintKing(context: Context, mood: 'left' | 'right' | 'smile'): void {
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
    looks: smiles ? 'closed' : mood,
  });
}
