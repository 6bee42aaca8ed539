/*
 * Decides what is on screen at film time t. Two tables hold start times: one for the ordinary
 * shots, each with the function that builds it, and one for the finale, whose names are passed on
 * to shotLineup. stage asks the latest part first: cards from 82, the finale from 71, and the
 * shots before that. Each answer carries a kind, by which the caller can tell the three shapes
 * apart.
 */
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { cam, seg } from '../kit/stage.ts';
import { presets, zippetFace } from './acting.ts';
import {
  hallZippet,
  shotClose,
  shotCrouch,
  shotDoor,
  shotEnemies,
  shotGrin,
  shotLedge,
  shotOut,
  shotPillar,
  shotRoof,
  shotTrack,
  shotYard,
} from './action.ts';
import {
  gapBucket,
  gapDoorstep,
  gapFace,
  gapFish,
  gapForce,
  gapHello,
  gapHose,
  gapLabel,
  gapLaps,
  gapOver,
  gapPads,
  gapParcel,
  gapPlayers,
  gapSign,
  gapSoft,
  gapUnder,
  gapWashing,
  players,
} from './gaps.ts';
import type { Shot3d } from './shot.ts';
import {
  type CardShot,
  type FinaleStage,
  shotArms,
  shotCards,
  shotLineup,
  shotPoster,
  shotTalk1,
  shotTalk2,
  shotTalk3,
  shotTalk4,
  shotTalk5,
  shotTalk6,
  shotTalk7,
  shotTalk8,
} from './talk.ts';

export type ZippetStage =
  | (Shot3d & { kind: '3d'; shot: string; t: number })
  | (FinaleStage & { kind: 'lineup'; t: number })
  | (CardShot & { kind: 'card'; t: number });

/** Through the dark, and once around himself. */
function shotHall(t: number): Shot3d {
  const zippet = hallZippet(t);
  const { pelvis } = zippet.m.pts;
  const k = seg(t, 25.874, 27.458);
  // The eye glides from z 1.1 to 3.4 by 27.458, just when the next cut comes, while the aim stays
  // tied to his pelvis.
  const eye: V = [-1.6 + 0.1 * k, 0.62, 1.1 + 2.3 * k];
  return {
    set: 'hall',
    env: 'dark',
    zippet,
    face: zippetFace(t, presets.grit),
    actors: players(t),
    props: [{ kind: 'tiles', M: M4.translate(2.7, 0.726, 0.9) }],
    camera: cam(eye, V3.add(pelvis, [0.35, 0.12, 0.1]), 48, -0.06),
    blur: 0.15,
  };
}

type Maker = (t: number) => Shot3d;
/**
 * Must stay in ascending order, because the lookup takes the last row whose time has come. A shot
 * has no end time of its own: it lasts until the next row. gapPlayers stands twice, so 28.45
 * counts as a cut though the same maker goes on.
 */
const cuts: readonly (readonly [from: number, shot: string, make: Maker])[] = [
  [0, 'door', shotDoor],
  [5.124, 'crouch', shotCrouch],
  [6.874, 'enemies', shotEnemies],
  [11.749, 'grin', shotGrin],
  [13.666, 'out', shotOut],
  [15, 'label', gapLabel],
  [15.9, 'hello', gapHello],
  [17, 'hose', gapHose],
  [18.1, 'over', gapOver],
  [19.083, 'pillar', shotPillar],
  [19.708, 'track', shotTrack],
  [20.541, 'yard', shotYard],
  [21.791, 'close', shotClose],
  [22.874, 'roof', shotRoof],
  [24.124, 'under', gapUnder],
  [25, 'soft', gapSoft],
  [25.874, 'hall', shotHall],
  [27.458, 'players', gapPlayers],
  [28.45, 'sentry', gapPlayers],
  [29.4, 'fish', gapFish],
  [30.4, 'ledge', shotLedge],
  [31.416, 'poster', shotPoster],
  [40.3, 'laps', gapLaps],
  [41.4, 'washing', gapWashing],
  [42.6, 'parcel', gapParcel],
  [44.5, 'talk1', shotTalk1],
  [46.87, 'sameFace', gapFace],
  [48.05, 'bucket', gapBucket],
  [49.12, 'talk2', shotTalk2],
  [51.6, 'sign', gapSign],
  [53.33, 'talk3', shotTalk3],
  [55.3, 'force', gapForce],
  [57.42, 'talk4', shotTalk4],
  [58.75, 'talk5', shotTalk5],
  [62.29, 'talk6', shotTalk6],
  [64.17, 'talk7', shotTalk7],
  [65.87, 'talk8', shotTalk8],
  [67.2, 'doorstep', gapDoorstep],
  [68.2, 'pads', gapPads],
  [69.333, 'arms', shotArms],
];
const finale: readonly (readonly [from: number, which: string])[] = [
  [71, 'endA'],
  [72.4, 'endB'],
  [73.9, 'rowLeft'],
  [75.3, 'endC'],
  [77.375, 'logoA'],
  [78, 'logoB'],
];
/**
 * 82, 88 and 91 repeat the limits in stage and shotCards; change them together.
 */
export const cutTimes = [...cuts, ...finale].map(([from]) => from).concat(82, 88, 91);

export function stage(t: number): ZippetStage {
  if (t >= 82) return { ...shotCards(t), kind: 'card', t };
  const end = finale.findLast(([from]) => from <= t);
  if (end) return { ...shotLineup(t, end[1]), kind: 'lineup', t };
  // Before the first row nothing is found, so a negative t shows the door.
  const [, shot, make] = cuts.findLast(([from]) => from <= t) ?? cuts[0]!;
  return { ...make(t), kind: '3d', shot, t };
}
