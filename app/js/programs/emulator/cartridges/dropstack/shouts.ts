/** What is called out for one to four rows at once; a state keeps the Russian word. */
export const rowShouts = ['', 'РЯД', 'ДВА', 'ТРИ', 'СТЕНА'] as const;
/** When the shaft was full and stands empty again. */
export const fullShout = 'С НУЛЯ';

export const englishShouts: Readonly<Record<string, string | undefined>> = {
  РЯД: 'ROW',
  ДВА: 'TWO',
  ТРИ: 'THREE',
  СТЕНА: 'WALL',
  [fullShout]: 'AFRESH',
};
