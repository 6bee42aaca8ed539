/*
 * Builds the solids of a scorpion for one moment of an action, where share runs from 0 to 1
 * through that action. The action is first turned into a few strengths, such as strike, hurt and
 * dead, which are 0 for other actions. These set the height and forward shift that the helper at
 * adds to body points, and then bend legs, claws and tail. In this model x points forward, y to
 * the side and z up. Nothing is kept between calls, so equal arguments give equal solids.
 */
import { add, mix, type Vector } from '#lib/vector.ts';
import type { Skin, Solid } from '../solids.ts';
import type { Action } from './human.ts';
import { jointOf, limb } from './joints.ts';

export interface ScorpionLook {
  shell: Vector;
  legs: Vector;
  sting: Vector;
}

const wave = (share: number) => Math.sin(share * 2 * Math.PI);

/** One moment of a scorpion; the tail strikes over its head. */
export function scorpion(look: ScorpionLook, action: Action, share: number): Solid[] {
  const shell: Skin = { colour: look.shell, gloss: 0.55 };
  const pale: Skin = { colour: look.legs, gloss: 0.3 };
  // The blow is strongest at a share of about 0.45 and over by 0.91, which leaves a short rest
  // before the action ends.
  const strike = action === 'strike' ? Math.sin(Math.min(1, share * 1.1) * Math.PI) : 0;
  const hurt = action === 'hurt' ? Math.sin(share * Math.PI) : 0;
  const dead = action === 'die' ? Math.min(1, share * 1.3) : 0;
  const breath = action === 'stand' ? wave(share) * 0.6 : 0;
  const height = 9 + breath - hurt * 3 - dead * 5;
  const ahead = strike * 5 - hurt * 4;
  const at = (x: number, y: number, z: number): Vector => [x + ahead, y, z + height];
  const solids: Solid[] = [
    { ...shell, at: at(8, 0, 0), size: [8, 6.6, 4] },
    { ...shell, at: at(0, 0, 0.6), size: [7, 7.4, 4.4] },
    { ...shell, at: at(-7, 0, 0.4), size: [6.4, 6.4, 4] },
    { ...shell, at: at(-13, 0, 0.4), size: [4.8, 4.8, 3.4] },
    { colour: [250, 210, 90], glow: true, at: at(14, 2, 2.4), size: 1 },
    { colour: [250, 210, 90], glow: true, at: at(14, -2, 2.4), size: 1 },
  ];

  // Plates across the back.
  for (const x of [4.5, -0.5, -5.5]) solids.push({ ...pale, at: at(x, 0, 3.3), size: [1.1, 5, 1.3] });

  for (const side of [1, -1]) {
    for (let pair = 0; pair < 4; pair++) {
      const phase = wave(share + (pair % 2 ? 0.5 : 0) + (side > 0 ? 0 : 0.25));
      const stepped = action === 'walk' ? phase * 4 : 0;
      const lift = action === 'walk' ? Math.max(0, wave(share + (pair % 2 ? 0.75 : 0.25))) * 3 : 0;
      const from = at(7 - pair * 5, 5 * side, -1);
      const spread = 18 - dead * 9;
      // Feet do not go through at: they keep to the ground while the body sinks or breathes, and
      // follow only 0.3 of its lunge.
      const foot: Vector = [12 - pair * 9 + stepped + ahead * 0.3, spread * side, lift + dead * 4];
      const knee = jointOf(from, foot, 11, 12, [0, side * 0.2, 1]);
      solids.push(limb(from, knee, 1.9, 1.5, pale), limb(knee, foot, 1.5, 0.7, pale));
    }
    // Claws.
    const open = 2.4 + strike * 2 + breath;
    const shoulder = at(12, 5 * side, 0);
    const hand = at(24 + strike * 6, (11 - strike * 6) * side, 1 - dead * 3);
    const elbow = jointOf(shoulder, hand, 10, 9, [0, side, 0.4]);
    solids.push(limb(shoulder, elbow, 2.2, 2, shell), limb(elbow, hand, 2, 2.6, shell));
    solids.push({ ...shell, at: hand, size: [5, 3.8, 3.2], turn: [-0.3 * side] });
    // The tips stand 1.6 times open apart: 3.84 at rest, before breath is added, and 7.04 at the
    // height of a strike.
    solids.push(limb(add(hand, [3, 1.6, 0]), add(hand, [10, open * 0.8 - side, 0]), 1.7, 0.6, shell));
    solids.push(limb(add(hand, [3, -1.6, 0]), add(hand, [10, -open * 0.8 - side, 0]), 1.7, 0.6, shell));
  }

  // The tail: a curve over the back that whips forward.
  const base = at(-15, 0, 1);
  const curl = (1 - dead) * (1 + hurt * 0.3);
  const top: Vector = add(base, [-9 + strike * 15, breath, 22 * curl]);
  const end: Vector = add(base, [4 + strike * 42 - dead * 24, breath * 2, (24 - strike * 15) * curl - dead * 3]);
  // The inner share hides the outer one: here it runs along the tail, from base at 0 to end at 1,
  // pulled towards top in between.
  const along = (share: number) => mix(mix(base, top, Math.min(1, share * 1.25)), mix(top, end, share), share);
  let before = base;
  for (let link = 1; link <= 6; link++) {
    const next = along(link / 6);
    solids.push(
      limb(before, next, 3.2 - link * 0.25, 2.7 - link * 0.25, link % 2 ? shell : { ...shell, colour: look.legs }),
    );
    before = next;
  }
  solids.push({ colour: look.sting, gloss: 0.9, at: before, size: 2.8 });
  solids.push(limb(before, add(before, [5, 0, -5 + dead * 3]), 1.8, 0.4, { colour: [36, 18, 20], gloss: 0.9 }));
  return solids;
}
