import type { Kit, PartName } from '../types.ts';

/** What a body can still do. */
export interface Caps {
  bow: boolean;
  weapon: boolean;
  twoHanded: boolean;
  carry: boolean;
  stand: boolean;
  /** Seconds to bandage oneself; nothing for who cannot. */
  bindSelf: number | null;
  bindOther: boolean;
  /** How he gets along. */
  way: 'walk' | 'crutch' | 'hop' | 'crawl';
  stands: boolean;
  legs: { l: boolean; r: boolean };
  /** His speed, where a whole body has 1. */
  pace: number;
  mayRun: boolean;
  /** Seeing hands: those that feel what they hold. */
  hands: number;
  eyes: number;
}

type Limb = 'own' | 'iron' | 'hinge' | 'hook' | 'carved' | 'peg' | 'willow' | 'none';

const limb = ({ cut, pros }: Kit, upper: PartName, lower: PartName): Limb =>
  upper in cut || lower in cut ? 'none' : (pros[lower] ?? 'own');

/** How well each kind carries, and whether one can run on it. */
const carries: Readonly<Record<Limb, readonly [pace: number, mayRun: boolean]>> = {
  own: [1, true],
  hinge: [0.92, true],
  willow: [0.84, true],
  iron: [0.78, false],
  peg: [0.66, false],
  hook: [0.6, false],
  carved: [0.6, false],
  none: [0, false],
};

const known = new WeakMap<Kit, { key: string; caps: Caps }>();

export function caps(kit: Kit, hasCrutch = true): Caps {
  const { cut, pros, eyes } = kit;
  let key = hasCrutch ? 'c' : '';
  for (const part in cut) key += part;
  for (const part in pros) key += part + pros[part as PartName];
  for (const eye in eyes) key += eye;
  const before = known.get(kit);
  if (before?.key === key) return before.caps;
  const made = read(kit, hasCrutch);
  known.set(kit, { key, caps: made });
  return made;
}

function read(kit: Kit, hasCrutch: boolean): Caps {
  const [la, ra] = [limb(kit, 'lArm', 'lFore'), limb(kit, 'rArm', 'rFore')];
  const [ll, rl] = [limb(kit, 'lThigh', 'lShin'), limb(kit, 'rThigh', 'rShin')];
  const feels = (arm: Limb) => arm === 'own';
  const grips = (arm: Limb) => arm === 'own' || arm === 'iron' || arm === 'hook';
  // A hook holds a knife and a bucket, and no long shaft.
  const isFirm = (arm: Limb) => arm === 'own' || arm === 'iron';
  const hands = Number(feels(la)) + Number(feels(ra));
  const gripping = Number(grips(la)) + Number(grips(ra));
  const arms = Number(la !== 'none') + Number(ra !== 'none');
  const legs = { l: ll !== 'none', r: rl !== 'none' };
  const count = Number(legs.l) + Number(legs.r);
  const way = count === 2 ? 'walk' : count === 0 ? 'crawl' : hasCrutch && arms > 0 ? 'crutch' : 'hop';
  return {
    bow: hands === 2,
    weapon: gripping > 0,
    twoHanded: isFirm(la) && isFirm(ra),
    carry: gripping > 0 && count === 2,
    stand: count === 2,
    bindSelf: hands === 2 ? 3.2 : hands === 1 ? (arms === 2 ? 5 : 7) : gripping > 0 ? 10 : null,
    bindOther: gripping > 0 || hands > 0,
    way,
    stands: count > 0,
    legs,
    pace: count === 2 ? Math.min(carries[ll][0], carries[rl][0]) : 1,
    mayRun: count === 2 && carries[ll][1] && carries[rl][1],
    hands,
    eyes: 2 - Object.keys(kit.eyes).length,
  };
}
