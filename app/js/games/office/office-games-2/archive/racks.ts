/** What stands on the racks, top row first: the digit is the number of hits that a folder needs. */
export const racks: readonly (readonly string[])[] = [
  ['1111111111', '1111111111', '1111111111', '1111111111'],
  ['2222222222', '1010101010', '0101010101', '1010101010', '2222222222'],
  ['0000110000', '0001111000', '0011221100', '0111111110', '1111111111'],
  ['2222222222', '2000000002', '2011111102', '2000000002', '1111111111'],
];

/** From this rack on, the two top rows are packed twice as tight. */
export const tightFrom = 5;
