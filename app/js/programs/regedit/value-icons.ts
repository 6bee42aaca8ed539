import type { IconArt } from '#shell/icons.ts';

/** Texts and numbers in the list of values. */
export const valueIcons: Record<string, IconArt> = {
  'regedit-text': {
    large: `
................
..4444444444444.
..4999999999994.
..4999999999994.
..4999999X99994.
..4999999X99994.
..49XXX99X99994.
..49999X9XXX994.
..49XXXX9X99X94.
..4X999X9X99X94.
..4X99XX9X99X94.
..49XX9X9XXX994.
..4999999999994.
..4999999999994.
..4444444444444.
................
`,
  },
  'regedit-number': {
    large: `
................
..4444444444444.
..4999999999994.
..4DDD99D999D94.
..4D9D9DD99DD94.
..4D9D99D999D94.
..4D9D99D999D94.
..4DDD9DDD9DDD4.
..4999999999994.
..49D999D99DDD4.
..4DD99DD99D9D4.
..49D999D99D9D4.
..49D999D99D9D4.
..4DDD9DDD9DDD4.
..4999999999994.
..4444444444444.
`,
  },
};
