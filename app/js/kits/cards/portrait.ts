import { type Bitmap, type Context, paintArt, rect, smoothly } from './bitmap.ts';

export const portraitSize = 50;

export interface Portrait {
  /** Hat and hair, 23 pixels wide, with a hole for the face. */
  head: Bitmap;
  face: Bitmap;
  /** Light and dark. */
  hair: readonly [string, string];
  behind: string;
  looks: 'left' | 'right' | 'closed';
}

/** A head at twice the size that it has on a card. */
export function paintPortrait(context: Context, { head, face, hair, behind, looks }: Portrait): void {
  const eyes = { left: '09', right: '90', closed: '00' }[looks];
  const open = face.map((row) => row.replaceAll('LR', eyes));
  const art = head.map((row, y) =>
    [...row].map((ink, x) => (ink === '.' ? (open[y - 7]?.[x - 6] ?? '.') : ink)).join(''),
  );
  rect(context, 0, 0, portraitSize, portraitSize, behind);
  paintArt(context, smoothly(art, 2), 2, 3, { a: hair[0], A: hair[1] });
}
