import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import * as shots from './shots.ts';
import { lyricAt, STEP } from './song.ts';

/** Bars, what is seen for so long, and in which way. The cuts lie on the first beat. */
const schedule: readonly (readonly [bars: number, shot: shots.Shot, mode?: number])[] = [
  // Before the first word.
  [1, shots.shotPlimb],
  [3, shots.shotShelfPan],
  // There is no door, and no room behind it.
  [2, shots.shotSignLie],
  [2, shots.shotPortrait],
  [3, shots.shotCouchStand],
  [3, shots.shotGlobeDrovik],
  [2, shots.shotFire],
  [2, shots.shotDoorway],
  [2, shots.shotPortraitSpot],
  // All of them.
  [3, shots.shotWide],
  [2, shots.shotStage, 0],
  [2, shots.shotDome],
  [1, shots.shotFlag, 1],
  // About the picture over the door that is not there.
  [2, shots.shotFaceSide],
  [3, shots.shotCouchLie],
  [3, shots.shotPlimbCrowd],
  [2, shots.shotEagle],
  [2, shots.shotSeal, 0],
  [4, shots.shotMarch],
  [2, shots.shotStage, 1],
  [2, shots.shotFlag, 0],
  [2, shots.shotStage, 2],
  [2, shots.shotFlag, 2],
  // In the water.
  [3, shots.shotPoolSide],
  [3, shots.shotPoolTop],
  [2, shots.shotPoolRise],
  // Nobody sings; everybody dances.
  [2, shots.shotStar],
  [1, shots.shotStarField],
  [1, shots.shotFlag, 3],
  [2, shots.shotSeal, 1],
  [2, shots.shotDoorLow],
  // Once more, faster.
  [1, shots.shotDoorOpen],
  [1, shots.shotStage, 0],
  [1, shots.shotDome],
  [1, shots.shotCouchLie],
  [1, shots.shotFlag, 1],
  [1, shots.shotStage, 1],
  [1, shots.shotFlag, 2],
  [1, shots.shotStarField],
  // Through the door.
  [4, shots.shotExit],
];

let start = 0;
export const cuts = schedule.map(([bars, shot, mode = 0]) => {
  const from = start;
  start += bars * 16 * STEP;
  return { from, to: start, shot, mode };
});

export const show: CloseupPainter = (frame, _game, { clock }) => {
  const T = Number(clock);
  const { from, shot, mode } = cuts.findLast((cut) => cut.from <= T) ?? cuts[0]!;
  shot(frame, T - from, T, mode);
  const lyric = lyricAt(T);
  if (lyric) font.drawCentered(frame, lyric.text, 160, 186, C.yellow[4], C.black);
};
