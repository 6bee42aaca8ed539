// How somebody sits, stands and looks, in the few words of a shot table.
import type { Acting, Grip } from '#kits/films/person/person.ts';
import { type Pose, posture } from '#kits/films/rig.ts';

/** The names are those that a script uses; a number opens the mouth so far. */
export interface Mien {
  eyes?: keyof typeof eyes | undefined;
  brows?: keyof typeof brows | undefined;
  mouth?: keyof typeof mouths | number | undefined;
  gaze?: keyof typeof gazes | undefined;
  gL?: Grip | 'fist' | undefined;
  gR?: Grip | 'fist' | undefined;
}
const eyes = {
  open: {},
  half: { lids: 0.45 },
  shut: { lids: 1 },
  squint: { lids: 0.25, squint: 0.8 },
  wide: { lids: -0.9, pupils: 0.8 },
} as const;
const brows = {
  flat: {},
  up: { brows: 0.8 },
  sad: { brows: 0.3, worry: 1 },
  furrow: { brows: -0.6, worry: -0.9 },
} as const;
const mouths = {
  shut: {},
  smile: { smile: 0.8, wide: 0.4 },
  talk: { open: 0.45 },
  open: { open: 0.6 },
  shout: { open: 1, wide: 0.3 },
  grimace: { teeth: 1, open: 0.3, wide: 0.6, smile: -0.4 },
  sad: { smile: -0.8 },
  round: { open: 0.4, wide: -0.8 },
} as const;
const gazes = { c: [0, 0], d: [0, -0.4], u: [0, 0.4], l: [0.45, 0], r: [-0.45, 0] } as const;

export const actingOf = ({
  eyes: eye = 'open',
  brows: brow = 'flat',
  mouth = 'shut',
  gaze = 'c',
  gL = 'open',
  gR = 'open',
}: Mien): Acting => ({
  ...eyes[eye],
  ...brows[brow],
  ...(typeof mouth === 'number' ? { open: mouth } : mouths[mouth]),
  gaze: gazes[gaze],
  grips: { L: gL === 'open' ? 'relax' : gL, R: gR === 'open' ? 'relax' : gR },
});

export interface Body extends Pose, Mien {
  outfit?: string | undefined;
  hat?: boolean | undefined;
  hair?: 'slick' | 'messy' | undefined;
  hideL?: boolean | undefined;
  hideR?: boolean | undefined;
  noLegs?: boolean | undefined;
  glasses?: boolean | undefined;
}
export interface BodyKeys extends Body {
  tilt?: number;
  sit?: boolean;
}

/** On a chair, a bed or a sofa: thighs ahead, feet below the knees. */
export const SIT: Pose = { fL: [0.17, -0.47, 0.43], fR: [-0.17, -0.47, 0.43], kL: [0.25, 0.5, 1], kR: [-0.25, 0.5, 1] };

/** A pose out of a few words: turned, tipped, seated, and whatever else is said. */
export function body({ yaw = 0, tilt = 0, roll = 0, sit, ...own }: BodyKeys): Body {
  return {
    ...posture({ yaw, lean: tilt, roll }),
    sp: [0, 0, 0],
    nk: [0, 0, 0],
    eyes: 'open',
    brows: 'flat',
    mouth: 'shut',
    gaze: 'c',
    gL: 'open',
    gR: 'open',
    ...(sit && SIT),
    ...own,
  };
}
