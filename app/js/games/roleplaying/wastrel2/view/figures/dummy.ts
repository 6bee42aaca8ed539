/*
 * Builds the solids of the training dummy for one moment of an action. Action and share first
 * become a few amounts such as strike, dead and hurt, and these feed up, which places body points
 * by height so that torso, mask and lenses bend as one. The trolley and wheels use fixed points
 * and stay put. The arm hangs from a shoulder placed by up, while the blow moves the hand.
 */
import { add, type Vector } from '#lib/vector.ts';
import type { Skin, Solid } from '../solids.ts';
import type { Action } from './human.ts';
import { jointOf, limb } from './joints.ts';

const cloth: Skin = { colour: [168, 150, 112] };
const seam: Skin = { colour: [110, 92, 64] };
const iron: Skin = { colour: [92, 100, 104], gloss: 0.6 };
const rubber: Skin = { colour: [44, 48, 44], gloss: 0.35 };
const wave = (share: number) => Math.sin(share * 2 * Math.PI);

/** The training dummy: a sewn torso in a gas mask on a trolley, with one working arm. */
export function dummy(action: Action, share: number): Solid[] {
  const strike = action === 'strike' ? Math.sin(Math.min(1, share * 1.1) * Math.PI) : 0;
  const dead = action === 'die' ? Math.min(1, share * 1.2) ** 2 : 0;
  const hurt = action === 'hurt' ? Math.sin(share * Math.PI) : 0;
  const tremble = action === 'walk' ? wave(share * 2) * 0.7 : action === 'stand' ? wave(share) * 0.4 : 0;
  const bend = strike * 7 - hurt * 8 + dead * 26;
  // Bends a point by its height: not at all at 16, fully at 62, with the square in between. When
  // dead is 1, height 62 ends 33.8 ahead and about 33.5 up, so the body folds over instead of
  // tipping stiffly.
  const up = (height: number, aside = 0, ahead = 0): Vector => {
    const share = (height - 16) / 46;
    return [
      ahead + bend * share * share * 1.3 + tremble * share,
      aside,
      16 + (height - 16) * (1 - dead * 0.62 * share),
    ];
  };
  const solids: Solid[] = [
    {
      ...iron,
      at: [0, 0, 8],
      half: [11, 9, 2.4],
      paint: (_, along, side) => (side !== 2 && along > 0 ? [190, 150, 40] : undefined),
    },
    limb([0, 0, 10], up(30), 2.4, 2, iron),
    { ...cloth, at: up(30), size: [7.4, 8.4, 7] },
    { ...cloth, at: up(41), size: [7.6, 9.6, 9] },
    limb(up(49), up(55), 3, 3, cloth),
    { ...rubber, at: up(60), size: [6, 5.6, 7] },
    limb(up(57, 0, 4), up(52, 0, 9), 2.8, 2.5, rubber),
    { ...iron, flat: true, from: up(53, 0, 8), to: up(50, 0, 11.5), thick: 3.6, thin: 3.6 },
  ];
  // The glow goes out once dead passes 0.6, at a share of about 0.65.
  const lens: Skin = dead > 0.6 ? { colour: [60, 20, 16] } : { colour: [255, 74, 40], glow: true };
  for (const side of [1, -1]) {
    solids.push({ ...iron, at: up(61.5, 2.7 * side, 4.3), size: 2.3 });
    solids.push({ ...lens, at: up(61.5, 2.7 * side, 5.6), size: 1.5 });
    solids.push(limb(up(47, 0, 7), up(24, 0, 6.5), 0.5, 0.5, seam));
    for (const ahead of [8, -8]) {
      const hub: Vector = [ahead, 9.5 * side, 4.5];
      solids.push({ ...rubber, flat: true, from: hub, to: add(hub, [0, 2.6 * side, 0]), thick: 4.5, thin: 4.5 });
    }
  }
  // A painted target, as on every training dummy.
  for (const [size, colour] of [
    [4.6, [200, 196, 180]],
    [2.8, [186, 44, 34]],
  ] as const) {
    // The smaller disc is centred further ahead, 7.22 against 6.47, so the larger one doesn't
    // cover it.
    solids.push({ colour, at: up(41, 0, 7.4 - size * 0.42 + 1), size: [2.1, size, size] });
  }
  const stump = up(46, -9);
  solids.push(limb(stump, add(stump, [1, -3, -9]), 3.2, 2.4, cloth));
  const shoulder = up(46, 9);
  // Measured from the shoulder, the hand goes from [8, 4, -8] at rest to [27, -2, -2] at full
  // strike.
  const hand: Vector = add(shoulder, [8 + strike * 19, 4 - strike * 6, -8 + strike * 6 - dead * 18]);
  const elbow = jointOf(shoulder, hand, 13, 13, [-0.4, 1, 0.3]);
  solids.push({ ...iron, at: shoulder, size: 3.4 }, limb(shoulder, elbow, 2, 1.8, iron), {
    ...iron,
    at: elbow,
    size: 2.6,
  });
  solids.push(limb(elbow, hand, 1.8, 1.6, iron));
  for (const side of [1, -1]) solids.push(limb(hand, add(hand, [7, 2.6 * side, 0]), 1.4, 0.8, iron));
  return solids;
}
