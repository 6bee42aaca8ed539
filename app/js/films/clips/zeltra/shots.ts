import type { Shot } from '#kits/films/frame.ts';

export const BPM = 85;
export const BEAT0 = 0.105;
export const DURATION = 224.05;
export const beatAt = (time: number): number => ((time - BEAT0) * BPM) / 60;
/** When a bar begins. */
export const bar = (count: number): number => BEAT0 + (count * 4 * 60) / BPM;

export interface ZeltraShot extends Shot {
  /** What the glowing cubes spell. */
  word?: string;
}

/** Cameras one after the other, each for so many bars from where the last one ended. */
const cut = (
  scene: string,
  from: number,
  ...cams: readonly (readonly [cam: string, bars: number, word?: string])[]
) => {
  let at = from;
  return cams.map(([cam, bars, word]): ZeltraShot => {
    const start = bar(at);
    at += bars;
    return { scene, cam, start, end: bar(at), ...(word && { word }) };
  });
};
const shot = (scene: string, cam: string, start: number, end: number): ZeltraShot => ({ scene, cam, start, end });
const words = (from: number, cam: string) => cut('word', from, [cam, 0.5, 'ВЫШЕ'], [`${cam}2`, 0.5, 'КРЫШ']);

export const SHOTS: readonly ZeltraShot[] = [
  // The clapper, and a camcorder that looks at the band.
  shot('set', 'wide', 0, bar(1)),
  shot('set', 'slate', bar(1), bar(2)),
  shot('set', 'camcorder', bar(2), 8.3),
  // Roofs at night, and a shaft that nobody saw.
  shot('roofs', 'far', 8.3, bar(4)),
  shot('roofs', 'pair', bar(4), 12.87),
  shot('roofs', 'side', 12.87, 15.4),
  shot('roofs', 'face', 15.4, 17.4),
  shot('roofs', 'edge', 17.4, 18.4),
  shot('roofs', 'shaft', 18.4, 19.95),
  // Away in the van.
  shot('drive', 'garage', 19.95, bar(8)),
  ...cut('drive', 8, ['robot', 1], ['inside', 1], ['side', 1], ['pass', 1]),
  ...words(12, 'front'),
  ...cut('burst', 13, ['fly', 0.5], ['cheer', 0.5]),
  ...cut('stage', 14, ['wide', 1]),
  ...cut('burst', 15, ['kick', 0.5]),
  ...cut('stage', 15.5, ['miro', 0.5]),
  ...words(16, 'below'),
  ...cut('burst', 17, ['punch', 0.5], ['hit', 0.5]),
  ...cut('stage', 18, ['guitar', 0.5]),
  ...cut('burst', 18.5, ['dive', 0.5]),
  ...cut('stage', 19, ['crane', 1]),
  // The robot, a fight, and a motorbike.
  ...cut('street', 20, ['reveal', 1], ['visor', 1], ['duel', 1], ['ring', 1]),
  ...cut('bike', 24, ['start', 1], ['side', 1], ['behind', 1], ['ramp', 1]),
  ...words(28, 'front'),
  ...cut('burst', 29, ['cool', 0.5], ['kick', 0.5]),
  ...cut('stage', 30, ['drums', 1], ['crowd', 1]),
  ...words(32, 'below'),
  ...cut('stage', 33, ['duo', 1]),
  ...cut('burst', 34, ['cheer', 0.5], ['dive', 0.5]),
  ...cut('stage', 35, ['crane', 1]),
  // A guitar between diamonds.
  ...cut('solo', 36, ['front', 1], ['hands', 1], ['dancers', 1], ['leap', 1]),
  // A hang glider made of a tent.
  ...cut(
    'glide',
    40,
    ['start', 1],
    ['front', 1],
    ['above', 1],
    ['teo', 1],
    ['side', 1],
    ['nails', 1],
    ['below', 1],
    ['break', 1],
  ),
  ...cut('glide', 48, ['fall', 1], ['sea', 1]),
  // On the ground of the sea.
  ...cut('deep', 50, ['wide', 1.5], ['miro', 1], ['reach', 1.5], ['debris', 1], ['tv', 1.5], ['lamp', 1.5]),
  ...cut('climb', 58, ['below', 1], ['hand', 1], ['side', 1], ['top', 1]),
  // Dawn on the roof, and everybody is there, also the robot.
  ...cut(
    'dawn',
    62,
    ['wide', 1],
    ['miro', 1],
    ['drummer', 1],
    ['round', 1],
    ['robot', 1],
    ['guitar', 1],
    ['line', 1],
    ['crane', 1],
  ),
  // The town was a model.
  ...cut(
    'finale',
    70,
    ['model', 1],
    ['line', 0.5],
    // As long as one needs to read who it is, and to see how he leaves.
    ['teo', 0.875],
    ['ruvo', 0.875],
    ['lev', 0.875],
    ['bo', 0.875],
    ['miro', 0.875],
    ['nika', 0.875],
    ['all', 1.25],
  ),
  shot('finale', 'slate', bar(78), DURATION),
];
