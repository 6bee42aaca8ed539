// Which shot is on the screen. Times of the trailer's own shots are given; what lies between them is cut on half beats.
import * as one from './act1.ts';
import * as two from './act2.ts';
import * as three from './act3.ts';
import * as counter from './cloakroom.ts';
import * as between from './interludes.ts';
import { duration } from './lines.ts';
import type { Scene } from './shots.ts';

/**
 * Title cards stand in the timeline like any other shot: functions of time, with a start of their
 * own.
 */
const { cards } = between;

/** The clock at an hour, seen from near its top. */
const hour =
  (t0: number, t1: number, numeral: number, side = 1): one.ShotAt =>
  (t) =>
    two.clockShot(t, t0, t1, numeral, [0.08 * side, 0.98, 0], [0.5 * side, 0.72, 2.1]);
/**
 * Binds a helmet shot to its own stretch of time, texture, tint and pair of zooms, leaving a
 * function of time alone, as the timeline wants it. As with `hour`, `t0` and `t1` repeat the start
 * of the entry and the start of the one after it: `helmet1` runs from 82.38 to 83.38, where
 * `helmet2` begins. Moving such a cut means changing the number in each of these places.
 */
const helmet =
  (t0: number, t1: number, tex: string, tint: readonly number[], zoom: readonly [number, number]): one.ShotAt =>
  (t) =>
    three.helmetShot(t, t0, t1, tex, tint, zoom);

/**
 * An entry gives only its start. A shot lasts until the next one begins, so `darkFight` is on from
 * 37.15 to 37.75 s, and the last one stays until `duration`. The starts have to rise without
 * repeats, because the search in `shotAt` relies on it: of two entries with the same start, the
 * earlier would never be seen. The first has to start at 0, so that every moment has a shot.
 */
export const timeline: readonly (readonly [from: number, name: string, shot: one.ShotAt])[] = [
  [0, 'studioIntro', one.studioIntro],
  [2.45, 'handGlow', one.handGlow],
  [5.95, 'guardsHall', one.guardsHall],
  [8.35, 'handGlow2', one.handGlow2],
  [10.62, 'chandelierGuard', one.chandelierGuard],
  [14.25, 'tokenToss', between.tokenToss],
  [15.58, 'pinkDoor', one.pinkDoor],
  [17.18, 'signBehindGuard', between.signBehindGuard],
  [18.18, 'demand', between.demand],
  [19.58, 'reply', between.reply],
  [20.35, 'petalWhip', one.petalWhip],
  [21.05, 'corridorGuards', one.corridorGuards],
  [21.95, 'stairGuards', one.stairGuards],
  [24.42, 'laserWide', between.laserWide],
  [25.78, 'laserFeet', between.laserFeet],
  [26.98, 'oneLady', cards.oneLady],
  [27.58, 'laserLimbo', between.laserLimbo],
  [29.18, 'oneNumber', cards.oneNumber],
  [29.78, 'guardWatch', between.guardWatch],
  [31.18, 'eye', cards.eye],
  [31.78, 'untilSix', cards.untilSix],
  [32.42, 'guardAimDark', one.guardAimDark],
  [33, 'overShoulder', one.overShoulder],
  [33.3, 'armorClose', one.armorClose],
  [33.78, 'ghostTurn', between.ghostTurn],
  [35.18, 'warmWalk', between.warmWalk],
  [36.48, 'corridorBack', one.corridorBack],

  [37.15, 'darkFight', two.darkFight],
  [37.75, 'pinkPetalFlash', two.pinkPetalFlash],
  [38.38, 'six', cards.six],
  [38.98, 'gem', cards.gem],
  [39.78, 'name', cards.name],
  [40.75, 'lyingTop', two.lyingTop],
  [41.8, 'faceSideways', two.faceSideways],
  [42.98, 'falling', between.falling],
  [44.18, 'umbrellaMemory', between.umbrellaMemory],
  [45.18, 'inTheRain', between.inTheRain],
  [46, 'whiteBlast', two.whiteBlast],
  [46.4, 'clock15', hour(46.4, 47.38, 15)],
  [47.38, 'guardsRun', between.guardsRun],
  [48.75, 'nightClose', two.nightClose],
  [49.48, 'katanaFace', two.katanaFace],
  [50.18, 'guardClose', two.guardClose],
  [51.05, 'guardFire', two.guardFire],
  [51.58, 'clock16', hour(51.58, 51.98, 16, -1)],
  [51.98, 'smokeWalk', two.smokeWalk],
  [52.42, 'guardSlash', two.guardSlash],
  [52.95, 'guardWow', between.guardWow],
  [53.35, 'guardFront', two.guardFront],
  [53.88, 'sabrelJump', two.sabrelJump],
  [54.58, 'smgCorridor', two.smgCorridor],
  [55.75, 'closeFight', two.closeFight],
  [56.38, 'corridorGun', two.corridorGun],
  [57.2, 'backClose', two.backClose],
  [57.75, 'corridorDark', two.corridorDark],
  [58.38, 'smgClose', two.smgClose],
  [58.78, 'behindTheStand', between.behindTheStand],
  [59.78, 'nobodyHurt', cards.nobodyHurt],
  [61.05, 'upsideDown', two.upsideDown],
  [61.98, 'clock17', hour(61.98, 62.78, 17)],
  [62.78, 'tiptoe', between.tiptoe],
  [64.18, 'liftButton', between.liftButton],

  [64.98, 'liftDoor', three.liftDoor],
  [67.58, 'liftTop', three.liftTop],
  [69.55, 'legsWalk', three.legsWalk],
  [71.4, 'spider', cards.spider],
  [71.98, 'bwWebCenter', three.bwWebCenter],
  [73.18, 'bwWebGuards', three.bwWebGuards],
  [74.78, 'bwKaleido', three.bwKaleido],
  [75.35, 'bwTorso', three.bwTorso],
  [75.95, 'katanaBokeh', three.katanaBokeh],
  [76.98, 'redFlares', three.redFlares],
  [77.78, 'redRun', three.redRun],
  [78.85, 'clock18', hour(78.85, 79.55, 18, -1)],
  [79.55, 'crackFace', three.crackFace],
  [79.98, 'gunRaised', three.gunRaised],
  [80.75, 'laserWeb', three.laserWeb],
  [81.38, 'legsGuards', three.legsGuards],
  [82.38, 'helmet1', helmet(82.38, 83.38, 'spiral', [0.9, 0.8, 0.9], [1.1, 0.62])],
  [83.38, 'helmet2', helmet(83.38, 84.48, 'emblemDark', [1, 0.9, 1], [0.62, 0.5])],
  [84.48, 'helmet3', helmet(84.48, 85.48, 'crystal', [0.9, 0.9, 0.9], [0.5, 0.95])],
  [85.48, 'spotlight', three.spotlight],
  [86.38, 'screenSmile', three.screenSmile],
  [87.35, 'entracte', three.entracte],
  [87.98, 'blurFace', three.blurFace],
  [88.88, 'audience', between.audience],
  [90.18, 'diva', between.diva],
  [91.38, 'boots', three.boots],
  [92.98, 'glassesAdjust', three.glassesAdjust],
  [93.98, 'surprised', three.surprised],
  [94.58, 'smallPrint', between.smallPrint],
  [95.78, 'hurt', between.hurt],
  [96.6, 'endScreen', three.endScreen],
  [97.35, 'notTheEnd', cards.notTheEnd],
  [98.15, 'redHallWalk', three.redHallWalk],
  [100.38, 'fallenGuard', three.fallenGuard],
  [101.18, 'pointing', between.pointing],
  [102.18, 'theSign', between.theSign],
  [103.18, 'coinClose', three.coinClose],
  [104.18, 'arrival', counter.arrival],
  [105.38, 'handsItIn', counter.handsItIn],
  [106.38, 'late', counter.late],
  [108.38, 'please', counter.please],
  [109.38, 'relents', counter.relents],
  [110.58, 'opened', counter.opened],
  [111.58, 'theLoop', counter.theLoop],
  [112.58, 'profileSmile', three.profileSmile],
  [113.95, 'logo', three.logo],
];

/**
 * Finds the shot for a moment of the film and has it build its scene. It remembers nothing between
 * calls, so times may be asked for in any order, as when somebody jumps back.
 */
export function shotAt(time: number): { name: string; index: number; scene: Scene } {
  // A time before the film gives its first frame, and one past the end holds the last: 200 becomes
  // 118.6, which is still `logo`.
  const t = Math.max(0, Math.min(duration, time));
  // Searches from the end for the latest start that is not after `t`. A cut belongs to the new
  // shot: 2.44 s is still `studioIntro`, while 2.45 s is already `handGlow`.
  const index = timeline.findLastIndex(([from]) => from <= t);
  // The `!` rests on the clamp above and on the entry at 0: any real number finds at least that
  // one.
  const [, name, shot] = timeline[index]!;
  // A shot gets the time of the film, not the time since its cut. That is why the clocks and
  // helmets above carry their own start and end.
  return { name, index, scene: shot(t) };
}
