/** The texture of a switch's other position. */
const pairs = [
  ['SWITCH', 'SWITCH_ON'],
  ['LEVER', 'LEVER_ON'],
  ['BREAKER', 'BREAKER_ON'],
  ['CALL', 'CALL_ON'],
  ['EXITPLATE', 'EXITPLATE_ON'],
] as const;

export const SWITCHES: Readonly<Record<string, string>> = Object.fromEntries(
  pairs.flatMap(([off, on]) => [
    [off, on],
    [on, off],
  ]),
);
