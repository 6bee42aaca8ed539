import type { Recipe } from '#kits/games/sound-card.ts';

/** Eight notes on a banjo, which is seven too many. */
const picked = [67, 71, 74, 79, 74, 71, 78, 79] as const;

export const sounds: Readonly<Record<string, Recipe>> = {
  banjo: (s) =>
    s.norm(s.mix(...picked.map((key, at) => [s.pluck(0.7, key, { bright: 0.9, ring: 0.5 }), at * 0.15, 0.8] as const))),
};
