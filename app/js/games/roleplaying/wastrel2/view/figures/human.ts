/*
 * Builds a person out of solids for one moment of an action, with x ahead, y towards the right
 * hand's side and z up. Action and share become strike, step, breath, lean and bob, which set the
 * hips, chest, neck and head; legs, clothes and arms are then hung on those points. holdOf
 * supplies the hands and weapon, headOf the face, hair and hat. Dying has no pose of its own: the
 * finished standing figure is tipped over as a whole, so that step has to come last.
 */
import { add, mix, normalize, scale, subtract, type Vector } from '#lib/vector.ts';
import type { Skin, Solid } from '../solids.ts';
import { jointOf, limb, tipped } from './joints.ts';

export type Action = 'stand' | 'walk' | 'strike' | 'hurt' | 'die';

export interface HumanLook {
  /**
   * Not seen on the body of a striped look, which gets a pale shirt and bare forearms, but still
   * used for a hat without hatColour.
   */
  coat: Vector;
  /** How far the coat reaches down: 0 a jacket, 1 to the ankles. */
  coatLength: number;
  trousers: Vector;
  skin: Vector;
  hair: Vector;
  hat?: 'hood' | 'cap' | 'knitted';
  hatColour?: Vector;
  beard?: Vector;
  scarf?: Vector;
  braid?: boolean;
  striped?: boolean;
  vest?: boolean;
  /** 1 is usual. */
  bulk: number;
  /**
   * 'spear', 'harpoon' and 'wrench' have holds of their own; any other name is drawn as bare
   * fists.
   */
  weapon: string;
}

const boots: Skin = { colour: [46, 40, 36], gloss: 0.25 };
const steel: Skin = { colour: [176, 186, 192], gloss: 0.8 };
const wood: Skin = { colour: [126, 88, 54] };
const wave = (share: number) => Math.sin(share * 2 * Math.PI);

interface Hold {
  right: Vector;
  left: Vector;
  weapon: Solid[];
}

/** `from` a hand along a direction, so far forward and so far back. */
const pole = (hand: Vector, way: Vector, forward: number, back: number): [Vector, Vector] => [
  add(hand, scale(way, -back)),
  add(hand, scale(way, forward)),
];

function spear(hand: Vector, way: Vector, forward: number, back: number): Solid[] {
  const [end, head] = pole(hand, normalize(way), forward, back);
  const tip = add(head, scale(normalize(way), 9));
  // At right angles to the shaft, for the barbs. The 0.01 keeps the vector from having no length
  // when way points straight up.
  const side: Vector = normalize([-way[1], way[0], 0.01]);
  const barb = (sign: number): Solid =>
    limb(add(head, scale(side, 2.4 * sign)), add(tip, scale(side, 1.5 * sign)), 0.9, 0.4, steel);
  return [limb(end, head, 1.15, 1, wood), limb(head, tip, 1, 0.4, steel), barb(1), barb(-1)];
}

/** Both hands and what they hold. `strike` runs from 0 to 1 and back inside the blow. */
function holdOf(weapon: string, shoulder: number, swing: number, strike: number): Hold {
  // Any strike but 0 picks the blow's pose, so 0 has to mean that no blow is going on.
  if (weapon === 'spear') {
    const way: Vector = strike ? [1, -0.12, 0.02] : [0.16, 0.1, 1];
    const right: Vector = strike ? [-4 + 20 * strike, 7 - 4 * strike, 37 + 2 * strike] : [7 + swing, 12, 32];
    const left: Vector = strike ? add(right, [11, -4, 0]) : [-swing * 2.2, -10, 25];
    return { right, left, weapon: spear(right, way, strike ? 22 : 26, strike ? 22 : 26) };
  }
  if (weapon === 'harpoon') {
    const right: Vector = strike ? [5 - 3 * strike, 6, 42] : [6, 8, 32 + swing * 0.3];
    const way = normalize(strike ? [1, -0.1, 0] : [1, -0.35, -0.2]);
    const [end, muzzle] = pole(right, way, 24, 9);
    const across: Vector = [-way[1], way[0], 0];
    const bow = (sign: number) =>
      limb(muzzle, add(muzzle, add(scale(across, 9 * sign), scale(way, -5))), 1, 0.7, steel);
    return {
      right,
      left: add(right, scale(way, 12)),
      weapon: [
        limb(end, muzzle, 1.9, 1.4, wood),
        limb(right, add(muzzle, scale(way, 6)), 0.8, 0.6, steel),
        bow(1),
        bow(-1),
      ],
    };
  }
  if (weapon === 'wrench') {
    // A half wave over strike itself, so the hand is highest halfway and low again at the peak:
    // height 44.5 at strike 0.5, 28 at 1. Meanwhile way turns from mostly upward to forward and
    // down.
    const raised = strike ? wave(strike / 2) : 0;
    const right: Vector = [6 + 12 * strike, 9 - 5 * strike, 28 + 22 * raised * (1 - strike * 0.5) + swing * 0.3];
    const way = normalize([0.5 + strike, -0.1, 1 - strike * 1.5]);
    const [end, head] = pole(right, way, 14, 3);
    return {
      right,
      left: [-swing * 2, -10, 26],
      weapon: [
        limb(end, head, 1.4, 1.6, { ...steel, colour: [150, 70, 48] }),
        { ...steel, at: head, size: [2.4, 2.4, 3.4] },
      ],
    };
  }
  // Both fists jump into a guard as soon as a blow starts: the left stays 9 ahead, while the right
  // goes on from 4 to 19.
  const guard = strike ? 1 : 0;
  return {
    right: [swing * 2 + guard * (4 + 15 * strike), 10 - 6 * guard, 26 + 14 * guard],
    left: [-swing * 2 + guard * 9, -10 + 5 * guard, 26 + 13 * guard + shoulder * 0],
    weapon: [],
  };
}

/** One moment of a person: `share` runs from 0 to 1 through the action. */
export function human(look: HumanLook, action: Action, share: number): Solid[] {
  const { bulk } = look;
  const walking = action === 'walk';
  // Peaks at a share of 0.43 and is over by about 0.87. At share 0 the sine is exactly 0, which
  // holdOf would take for no blow, so 0.01 keeps that first moment in the fighting pose.
  const strike = action === 'strike' ? Math.sin(Math.min(1, share * 1.15) * Math.PI) || 0.01 : 0;
  const step = walking ? wave(share) : 0;
  const breath = action === 'stand' ? wave(share) * 0.35 : 0;
  const lean = (walking ? 2.5 : 0) + strike * 6 - (action === 'hurt' ? 7 * Math.sin(share * Math.PI) : 0);
  // Walking dips twice in a cycle, whenever the feet are furthest apart; a blow sinks the body by
  // up to 3.
  const bob = walking ? Math.abs(wave(share)) * -1.2 + 0.6 : -strike * 3;

  // Each point takes a larger part of lean than the one below it, so the body bends: a lean of 6
  // moves the hips 1.2, the chest 4.8, the neck 6 and the head 7.6.
  const hips: Vector = [lean * 0.2, 0, 31 + bob];
  const chest: Vector = [lean * 0.8, 0, 47 + bob + breath];
  const neck: Vector = [lean, 0, 54 + bob + breath];
  const head: Vector = [lean * 1.1 + 1, 0, 61 + bob + breath];
  const solids: Solid[] = [];

  const trousers: Skin = { colour: look.trousers };
  const coat: Skin = { colour: look.coat, gloss: 0.18 };
  for (const side of [1, -1]) {
    const hip = add(hips, [0, 4.2 * side, -1]);
    // In a blow the right foot goes 9 back and the left 10 ahead; both are there by half strike
    // and hold through the peak.
    const stride = strike ? (side > 0 ? -9 : 10) * Math.min(1, strike * 2) : step * 11 * side;
    // The cosine is positive while this foot's stride grows, so a foot is raised as it moves ahead
    // and stays down as it moves back.
    const lift = walking ? Math.max(0, Math.cos(share * 2 * Math.PI) * side) * 5 : 0;
    const foot: Vector = [stride, 4.6 * side, 4 + lift];
    const knee = jointOf(hip, foot, 15, 14.5, [1, 0, 0.2]);
    solids.push(limb(hip, knee, 4.4 * bulk, 3.5, trousers), limb(knee, add(foot, [0, 0, 3]), 3.5, 3, trousers));
    solids.push(limb(mix(knee, foot, 0.45), foot, 3.7, 3.3, boots));
    solids.push({ ...boots, at: add(foot, [2.6, 0, -1.6]), size: [5.4, 2.9, 2.5] });
  }

  const shirt: Skin = look.striped ? { colour: [224, 226, 222] } : coat;
  solids.push({ ...shirt, at: mix(hips, chest, 0.35), size: [5.4 * bulk, 7 * bulk, 8] });
  solids.push({ ...shirt, at: chest, size: [6.2 * bulk, 9 * bulk, 8.6] });
  if (look.striped) {
    for (const height of [0.05, 0.35, 0.65, 0.95]) {
      const at = mix(hips, chest, height);
      solids.push({ colour: [44, 62, 104], at, size: [6.3 * bulk, (7.9 + height) * bulk, 1.1] });
    }
  } else {
    // Height of the coat's lower edge: 24 for a length of 0, 11.25 for zhora's 0.75 and 7 for 1.
    const hem = 24 - 17 * look.coatLength;
    const sway = walking ? wave(share + 0.2) * 1.5 : 0;
    solids.push({
      ...coat,
      flat: true,
      from: [hips[0] - 0.5 - sway, 0, hem + bob],
      to: add(chest, [0, 0, -4]),
      thick: 8.6 + look.coatLength * 1.8,
      thin: 7 * bulk,
    });
    solids.push({ colour: [62, 46, 34], at: add(hips, [0, 0, 2]), size: [7.6 * bulk, 8.3 * bulk, 1.4] });
    solids.push({ colour: [190, 160, 90], gloss: 0.8, at: add(hips, [7.2 * bulk, 0, 2]), size: 1.2 });
  }
  if (look.vest) {
    const cork: Skin = { colour: [214, 92, 30] };
    for (const side of [1, -1]) {
      solids.push({ ...cork, at: add(chest, [3.4, 4.6 * side, -2]), half: [3.4, 3.5, 7.4], turn: [0.12 * side] });
      solids.push({ ...cork, at: add(chest, [-3.6, 4.6 * side, -2]), half: [3.2, 3.5, 7.4] });
    }
  }

  const hold = holdOf(look.weapon, chest[2], step * 5, strike);
  for (const [side, hand] of [
    [1, hold.right],
    [-1, hold.left],
  ] as const) {
    const shoulder = add(chest, [0, 9.2 * bulk * side, 3.5]);
    // holdOf knows nothing of lean and bob, so they are added here. The weapon below gets the very
    // same shift; change one alone and it slides out of the hand.
    const shifted = add(hand, [lean * 0.4, 0, bob]);
    const elbow = jointOf(shoulder, shifted, 12, 12, [-0.7, side * 0.7, -0.5]);
    solids.push(limb(shoulder, elbow, 3.7 * bulk, 3.1 * bulk, shirt));
    solids.push(limb(elbow, shifted, 3.1 * bulk, 2.3, look.striped ? { colour: look.skin } : coat));
    solids.push({ colour: look.skin, at: shifted, size: 2.5 });
  }
  for (const solid of hold.weapon) {
    const shift: Vector = [lean * 0.4, 0, bob];
    solids.push(
      'from' in solid
        ? { ...solid, from: add(solid.from, shift), to: add(solid.to, shift) }
        : { ...solid, at: add(solid.at, shift) },
    );
  }
  solids.push(...headOf(look, neck, head));

  if (action !== 'die') return solids;
  // The fall speeds up and is complete from a share of 0.83, after which the body lies still. At
  // 0.5 it has reached 0.36.
  const fallen = Math.min(1, share * 1.2) ** 2;
  return tipped(solids, fallen * 1.5, fallen * 5);
}

function headOf(look: HumanLook, neck: Vector, head: Vector): Solid[] {
  const skin: Skin = { colour: look.skin };
  const hair: Skin = { colour: look.hair };
  // Without a colour of its own the hat matches the coat, as vossley's hood does.
  const hat: Skin = { colour: look.hatColour ?? look.coat, gloss: 0.15 };
  const solids: Solid[] = [
    limb(subtract(neck, [0, 0, 2]), head, 2.8, 3, skin),
    { ...skin, at: head, size: [5.2, 4.7, 6] },
    { ...skin, at: add(head, [5.2, 0, -0.6]), size: [1.4, 1.1, 1.4] },
    { colour: [34, 26, 24], at: add(head, [4.4, 2, 0.9]), size: [0.9, 0.9, 0.7] },
    { colour: [34, 26, 24], at: add(head, [4.4, -2, 0.9]), size: [0.9, 0.9, 0.7] },
  ];
  if (look.beard) {
    solids.push({ colour: look.beard, at: add(head, [3, 0, -4]), size: [3.6, 3.7, 4.2] });
    solids.push({ colour: look.beard, at: add(head, [4, 0, -7.5]), size: [2.4, 2.4, 4] });
  }
  if (look.scarf) {
    solids.push({ colour: look.scarf, at: add(neck, [0.5, 0, 0]), size: [5.6, 6, 2.9] });
    solids.push(limb(add(neck, [-4, 3, 0]), add(neck, [-7, 5, -12]), 2.2, 1.6, { colour: look.scarf }));
  }
  if (look.hat === 'hood') {
    solids.push({ ...hat, at: add(head, [-1.9, 0, 1.3]), size: [6, 6.1, 7] });
    solids.push({ ...hat, at: add(neck, [-4, 0, 0]), size: [4.6, 6, 3.6] });
  } else {
    // Under a hat the hair sits lower and flatter, 0.4 and 4.8 against 1.6 and 5.6, so that it
    // doesn't poke through the top. A hood replaces it altogether.
    solids.push({ ...hair, at: add(head, [-1.2, 0, look.hat ? 0.4 : 1.6]), size: [5.3, 5.2, look.hat ? 4.8 : 5.6] });
  }
  if (look.hat === 'knitted') {
    solids.push({ ...hat, at: add(head, [-0.6, 0, 3.4]), size: [5.9, 5.6, 4.6] });
    solids.push({ ...hat, at: add(head, [-0.3, 0, 1.8]), size: [6.2, 5.9, 1.6] });
  }
  if (look.hat === 'cap') {
    const black: Skin = { colour: [28, 30, 40], gloss: 0.7 };
    solids.push({
      ...hat,
      flat: true,
      from: add(head, [-0.5, 0, 2.6]),
      to: add(head, [-0.8, 0, 6.6]),
      thick: 5.7,
      thin: 7.6,
    });
    solids.push({ ...black, at: add(head, [4.6, 0, 2.9]), size: [3.8, 4.6, 0.8], turn: [0, 0.3] });
    solids.push({ colour: [226, 186, 84], gloss: 1, at: add(head, [5.8, 0, 4.4]), size: 1.3 });
  }
  if (look.braid) solids.push(limb(add(head, [-4, 2, -1]), add(neck, [-7, 4, -13]), 2.2, 1.2, hair));
  return solids;
}
