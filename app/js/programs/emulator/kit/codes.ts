/** What somebody has entered last, with the newest at the end: no more than a secret code has. */
export const enter = <T>(entered: readonly T[], next: T, code: readonly T[]): T[] =>
  [...entered, next].slice(-code.length);

export const isCode = <T>(entered: readonly T[], code: readonly T[]): boolean => entered.join() === code.join();
