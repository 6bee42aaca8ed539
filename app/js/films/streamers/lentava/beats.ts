// Who passes by, and when.

import type { WalkerKind } from './cast.ts';
import type { CarKind } from './world.ts';

/** A car passes x = `xc` at a time; without a speed it drives 11 metres a second. */
export type TrafficRow = readonly [tc: number, kind: CarKind, col: number, dir: 1 | -1, xc: number, speed?: number];
export type WalkerRow = readonly [
  t0: number,
  t1: number,
  kind: WalkerKind,
  from: readonly [number, number],
  to: readonly [number, number],
];

export const B: { TRAFFIC: readonly TrafficRow[]; WALKERS: readonly WalkerRow[] } = {
  TRAFFIC: [
    [2, 'saloon', 0x3a5a8a, 1, 30],
    [9.2, 'estate', 0xb84a34, -1, 16],
    [14.5, 'small', 0xe0d8c8, 1, 12, 9],
    [21, 'truck', 0xffffff, -1, 8, 8],
    [29.5, 'saloon', 0x2f6a50, -1, 2, 10],
    [33.4, 'small', 0xd8a83a, 1, 2],
    [40, 'estate', 0x6a4a7a, 1, -4],
    [46.5, 'saloon', 0x3a3e48, -1, -4],
    [54, 'truck', 0xffffff, -1, -12, 9],
    [60.5, 'small', 0x3a8a9a, -1, -18],
    [68, 'saloon', 0xa83a3a, -1, -20],
    [76, 'estate', 0xd8d0c0, -1, -26],
    // They honk out of respect.
    [81.6, 'saloon', 0x2f5a8a, 1, -34, 12],
    [83.2, 'small', 0xc84a3a, 1, -34, 12],
    // Slowly, letter by letter: quicker, the whole picture would flash.
    [84.6, 'truck', 0xffffff, -1, -35, 3.2],
    [85.6, 'estate', 0x4a6a3a, 1, -34, 14],
    [104, 'saloon', 0x8a8c94, -1, -36],
    [113, 'small', 0xe8b83a, 1, -36],
    [121, 'saloon', 0x3a5a8a, 1, -36],
    [125, 'truck', 0xffffff, -1, -30, 9],
  ],
  WALKERS: [
    [0, 17, 'man', [30, 5.9], [48, 5.9]],
    [4, 20, 'granny', [2, 6], [12.5, 5.9]],
    // The same pram, three times.
    [20.4, 33, 'pram', [15.5, 6], [-6, 6]],
    [26, 44, 'student', [-9, 4.3], [14, 4.3]],
    [35, 60, 'granny', [9, -6.4], [-8, -6.4]],
    [44, 58, 'dandy', [-18, 5.9], [0, 5.9]],
    [54.6, 68, 'pram', [-7.2, 6], [-32.7, 6]],
    [57, 78, 'lady', [-37, 5.9], [-12, 5.9]],
    [72, 92, 'man', [-30, -6.6], [-52, -6.6]],
    [84, 98, 'student', [-46, -6], [-28, -6]],
    [96.6, 110.5, 'pram', [-37.6, -11.2], [-50, -7]],
    [108, 128, 'lady', [-26, -6.2], [-46, -6.2]],
  ],
};
