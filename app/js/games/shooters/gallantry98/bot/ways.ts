/**
 * Chances with which the bot finishes each mission, one for each difficulty: quietly, with whether it cuts the sirens
 * first, and loudly. Whoever changes a mission or its people finds new ones by trying.
 */
export const ways: Readonly<
  Record<string, { quiet: readonly (readonly [seed: number, cuts: 0 | 1])[]; loud: readonly number[] }>
> = {
  landing: {
    quiet: [
      [2, 1],
      [3, 1],
      [3, 1],
    ],
    loud: [1, 1, 2],
  },
  harbour: {
    quiet: [
      [1, 0],
      [1, 0],
      [1, 0],
    ],
    loud: [1, 3, 1],
  },
  railyard: {
    quiet: [
      [1, 0],
      [2, 0],
      [5, 0],
    ],
    loud: [1, 1, 3],
  },
  castle: {
    quiet: [
      [1, 0],
      [1, 0],
      [1, 0],
    ],
    loud: [1, 1, 1],
  },
  village: {
    quiet: [
      [1, 1],
      [1, 1],
      [1, 1],
    ],
    loud: [1, 1, 2],
  },
  forest: {
    quiet: [
      [1, 0],
      [1, 1],
      [1, 1],
    ],
    loud: [1, 1, 1],
  },
  nordhausen: {
    quiet: [
      [2, 0],
      [1, 0],
      [1, 1],
    ],
    loud: [2, 1, 3],
  },
  bridge: {
    quiet: [
      [1, 0],
      [1, 0],
      [1, 0],
    ],
    loud: [1, 1, 1],
  },
};
