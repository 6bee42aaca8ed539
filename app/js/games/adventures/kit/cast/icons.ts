import { C } from '../paint/palette.ts';
import type { Icon } from '../records.ts';

/** What lies in pockets and stands in conversations in every case, by id. */
export const icons: Readonly<Record<string, Icon>> = {
  box: (pen) => pen.part(pen.rect(3, 6, 18, 12), C.oak),
  boxOpen: (pen) => {
    pen.part(pen.rect(3, 9, 18, 9), C.oak);
    pen.part(pen.rect(1, 3, 22, 5), C.oak, { b: 3 });
  },
};
