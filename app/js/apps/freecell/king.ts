import { type Bitmap, type Context, paintArt, rowsOf, smoothly } from '../../shell/cards/bitmap.ts';
import { faces, heads } from '../../shell/cards/court-heads.ts';

export const kingSize = 50;

const mouth = 15; // The row of the head with the mouth.
const hair = { a: '#e07030', A: '#a03c10' };

/** He looks where the pointer is, and shows his teeth only to a winner. */
export function paintKing(context: Context, mood: 'left' | 'right' | 'smile'): void {
  const head = heads.K.hearts.map((row, index) => {
    if (mood !== 'smile') return row;
    if (index === mouth) return row.replace('rrrrr', '99999');
    return index === mouth - 1 ? row.replace('AAAAA', 'AaaaA') : row;
  });
  const face = faces.K.map((row) =>
    row.replaceAll('LR', { left: '09', right: '90', smile: '00' }[mood]).replaceAll('q', mood === 'smile' ? 'x' : 'q'),
  );
  const art = merged(head, face, 6, 7);
  context.fillStyle = '#f0d890';
  context.fillRect(0, 0, kingSize, kingSize);
  paintArt(context, smoothly(rowsOf(art.join('\n')), 2), 2, 3, hair);
}

/** Puts one drawing behind another. */
function merged(front: Bitmap, behind: Bitmap, x: number, y: number): string[] {
  return front.map((row, index) =>
    [...row].map((ink, column) => (ink === '.' ? (behind[index - y]?.[column - x] ?? '.') : ink)).join(''),
  );
}
