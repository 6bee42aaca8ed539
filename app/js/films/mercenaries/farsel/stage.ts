/*
 * Answers what is to be seen at a given second of the film. Three tables, each sorted by starting
 * time, cover it one after the other: the shots of the story, the row from 77 and the cards from
 * 87. The entry in force is the last one that has begun, so a shot lasts until the next starts and
 * no end is written down. Nothing is remembered between calls, so times may be asked for in any
 * order.
 */
import { M4 } from '#lib/gpu/matrices.ts';
import { type LineupStage, lineupAt } from '../kit/lineup.ts';
import { cam, type Shot } from '../kit/stage.ts';
import {
  shotBobble,
  shotBoss,
  shotClock,
  shotCordRuns,
  shotDrive1,
  shotDrive1b,
  shotDrive2a,
  shotDrive2b,
  shotDrive2c,
  shotHears,
  shotMirror,
  shotMissed,
  shotNotFunny,
  shotPhotos,
  shotRoad,
  shotTown,
} from './act1.ts';
import {
  shotBeak,
  shotBolt1,
  shotBolt2,
  shotClimb,
  shotCourier,
  shotDoor,
  shotDrive3,
  shotFell,
  shotFinger,
  shotHungUp,
  shotHut,
  shotLedge,
  shotLemon,
  shotNobody,
  shotPerch,
  shotPhoneA,
  shotPhoneB,
  shotPhoneC,
  shotPhoneD,
  shotPhoneWide,
  shotPolite,
  shotScope1,
  shotScope2,
  shotScope3,
  shotScope4,
  shotSees,
  shotSilence,
  shotStrikes,
  shotWaits,
} from './act2.ts';
import { clamped, type FarselState, farselFace, farselState, listening, rifleHands, standPose, X } from './acting.ts';
import type { FarselShot, Maker } from './shot.ts';

export interface FarselStage extends FarselShot {
  kind: '3d' | 'black' | 'card' | 'lineup';
  shot: string;
  t: number;
  row?: LineupStage;
}

/**
 * The list must stay in ascending order. If an entry for 10 stood after the one for 12.1,
 * `findLast` would choose it at 12.5 as well, and the later shot would be skipped.
 */
type Cut = readonly [from: number, shot: string, make: Maker];
/**
 * `shotBoss` and `shotWaits` are called right here and hand back the maker. The time given to
 * `shotBoss` is on the film's clock and lies inside its shot: 35.9 between 34.9 and 36.4, 69.9
 * between 69.25 and 70.55.
 */
const cuts: readonly Cut[] = [
  [0, 'black', () => ({ kind: 'black' })],
  [0.75, 'road', shotRoad],
  [4.83, 'drive1', shotDrive1],
  [7.3, 'bobble', shotBobble],
  [9.95, 'confirmed', shotDrive1b],
  [12.1, 'clock', shotClock],
  [13.15, 'hears', shotHears],
  [14.25, 'phoneA', shotPhoneA],
  [17.3, 'phoneB', shotPhoneB],
  [19.15, 'phoneC', shotPhoneC],
  [20.95, 'phoneD', shotPhoneD],
  [22.6, 'scope1', shotScope1],
  [24.75, 'mirror', shotMirror],
  [26.85, 'photos', shotPhotos],
  [27.65, 'notFunny', shotNotFunny],
  [28.5, 'cordRuns', shotCordRuns],
  [30, 'drive2a', shotDrive2a],
  [31.8, 'town', shotTown],
  [33.5, 'drive2b', shotDrive2b],
  [34.9, 'boss', shotBoss(35.9)],
  [36.4, 'drive2c', shotDrive2c],
  [38.9, 'missed', shotMissed],
  [39.96, 'phoneWide', shotPhoneWide],
  [42.65, 'silence', shotSilence],
  [43.85, 'polite', shotPolite],
  [45.7, 'waits', shotWaits(false)],
  [47.05, 'waitsOn', shotWaits(true)],
  [48.35, 'climb', shotClimb],
  [50.9, 'perch', shotPerch],
  [53.1, 'finger', shotFinger],
  [54, 'scope2', shotScope2],
  [57.3, 'hut', shotHut],
  [58.7, 'lemon', shotLemon],
  [59.75, 'courier', shotCourier],
  [61.2, 'nobody', shotNobody],
  [62.75, 'door', shotDoor],
  [63.25, 'beak', shotBeak],
  [63.95, 'strikes', shotStrikes],
  [64.55, 'fell', shotFell],
  [66.45, 'drive3', shotDrive3],
  [69.25, 'yes', shotBoss(69.9)],
  [70.55, 'ledge', shotLedge],
  [72.1, 'sees', shotSees],
  [73.22, 'bolt1', shotBolt1],
  [73.8, 'scope3', shotScope3],
  [74.42, 'bolt2', shotBolt2],
  [74.85, 'scope4', shotScope4],
  [75.75, 'hungUp', shotHungUp],
];

// ── The row ──

/** He is in it, only not as near as the others. */
const FAR = [-0.95, 0, 3.1] as const;
/**
 * His head is straight at 78 and swings from side to side about once in seven seconds.
 */
const distant = (t: number): FarselState =>
  listening(
    standPose(FAR, Math.PI - 0.1, {
      sp: [0.02, 0, 0],
      nk: [0.02, 0.5 * Math.sin((t - 78) * 0.9), -0.05],
      spread: 0.05,
    }),
    'hip',
  );
/**
 * Hands and rifle come from the same matrix, so he keeps hold of it wherever it is moved. No time
 * goes in: he stands still.
 */
const inRow = (): FarselState => {
  const pose = standPose([-0.6, 0, -0.5], 0.08, { sp: [0, 0, 0], nk: [0, 0, -0.28], spread: 0.06 });
  const rifle = M4.chain(M4.translate(-0.58, 1.13, -0.16), M4.rotY(0.9), M4.rotX(-0.5));
  return clamped(farselState(pose, rifleHands(rifle), { rifle }));
};

/**
 * Where no camera is given, the one of the line-up itself is used.
 */
const row: readonly (readonly [from: number, shot: string, camera: ((u: number) => Shot) | undefined])[] = [
  // A gap between two who look at it.
  [77, 'gap', (u) => cam([-0.5, 1.42, 2 - 0.04 * u], [-0.5, 1.38, -0.5], 40)],
  [78.35, 'distance', (u) => cam([-0.45 + 0.04 * u, 1.74, 4.6], [0.1, 1.2, -0.3], 44)],
  [80.3, 'rowRight', undefined],
  [81.7, 'hisFace', (u) => cam([-0.55, 1.68, 2.1 + 0.03 * u], [FAR[0], 1.7, FAR[2]], 34)],
  [83.375, 'logoA', undefined],
  [84, 'logoB', undefined],
];
function shotRow(t: number): FarselStage {
  const [from, shot, camera] = row.findLast(([at]) => at <= t) ?? row[0]!;
  const st = lineupAt(t - 1, ['farsel']);
  // The same moment as the start of `logoA`; if one is moved, the other must follow, or he changes
  // places in mid-shot.
  const isNear = t >= 83.375;
  const farsel = isNear ? inRow() : distant(t);
  // A copy, so that what `lineupAt` returned is left as it was.
  const own = camera ? { ...st, camera: camera(t - from), blur: shot === 'hisFace' ? 0 : 0.05 } : st;
  return {
    kind: 'lineup',
    shot,
    t,
    farsel,
    face: farselFace(t, shot === 'hisFace' ? X.proud : X.firm),
    row: own,
    camera: own.camera,
  };
}

// ── Cards ──

const cards: readonly (readonly [from: number, tex: string])[] = [
  [87, 'retail'],
  [89.4, 'boxes'],
  [90.9, 'boxesBird'],
  [91.45, 'boxes'],
  [91.75, 'ostler'],
];

/**
 * The tables follow one another in time, so this list is ascending too. It also holds mere changes
 * of card, such as the bird at 90.9.
 */
export const cutTimes = [...cuts, ...row, ...cards].map(([from]) => from);

/**
 * The latest part is tested first, so each later test can rely on the time being below that limit.
 * A time before 0 falls back to black.
 */
export function stage(t: number): FarselStage {
  if (t >= 87) {
    // There is always a card to find, because the first one starts at 87, the very limit tested
    // above.
    const [, tex] = cards.findLast(([from]) => from <= t)!;
    return { kind: 'card', shot: tex, t, cards: [{ tex }] };
  }
  if (t >= 77) return shotRow(t);
  const [from, shot, make] = cuts.findLast(([at]) => at <= t) ?? cuts[0]!;
  // The order matters: a maker may replace '3d', as the black opening does, but it cannot replace
  // `shot` or `t`. At 5.83 `shotDrive1` is given 5.83 and 1.
  return { kind: '3d', ...make(t, t - from), shot, t };
}
