import { wordingOf } from '#kits/films/wording.ts';

/** Each gag takes a saying at its word. */
export const said = wordingOf({
  ВЫРОС: 'GREW UP',
  ПРИДАВИЛО: 'CRUSHED',
  КРУГОМ: 'TURNABOUT',
  'НА ГЛАЗАХ': 'THINNER BY THE MINUTE',
  РАЗДАВЛЕН: 'FLATTENED',
  'НА СЕДЬМОМ НЕБЕ': 'IN SEVENTH HEAVEN',
});
