/*
 * Turns a time of the film into the record of what is to be drawn. A list of cuts picks the shot,
 * the shot builds its own stage, and shadows are added to the result; shortly before two of the
 * cuts the coming shot is built as well and handed along as a dissolve. Nothing is remembered
 * between calls, so times can be asked for in any order. The shadows tell the truth about who
 * somebody is: whoever is marked as somebody else throws the infiltrator's.
 */
import { V3 } from '#lib/gpu/matrices.ts';
import {
  bellShot,
  boardShot,
  climbShot,
  codeFacesShot,
  codeShot,
  crashShot,
  fireShot,
  gunsShot,
  helpfulShot,
  hulmarRunShot,
  hulmarYellShot,
  keysShot,
  legsShot,
  likeMeShot,
  lostCountShot,
  oneOfYouShot,
  pastAllShot,
  quietShot,
  reliefShot,
  selfRespectShot,
  shoulderShot,
  signsShot,
  slinqueDoorShot,
  slinqueLowShot,
  thankYouShot,
  tidyShot,
  whip2Shot,
  whipShot,
  whoHoldsShot,
  whoIsThatShot,
  yoursShot,
} from './act1.ts';
import {
  allAimShot,
  betterMeShot,
  cameOutWellShot,
  coldShot,
  convenientShot,
  dryFishShot,
  firedTwiceShot,
  howDoYouKnowShot,
  knifeShot,
  mapBackShot,
  mineShot,
  noWomenShot,
  passShot,
  photoCardShot,
  photosTableShot,
  sameShopShot,
  sheLiesShot,
  sinceMarchShot,
  throwShot,
  tossShot,
  trioShot,
  trioTableShot,
  twoLookShot,
  womanShot,
  zippetAngryShot,
  zippetSeatShot,
} from './act2.ts';
import {
  anyoneScene,
  becomesShot,
  corridorRedShot,
  fallShot,
  farselCloseShot,
  farselTurnShot,
  fightShot,
  grabShot,
  grappleShot,
  gunShot,
  headshotShot,
  hutInShot,
  hutTableShot,
  hutWindowScene,
  salvikFaceShot,
  salvikFightScene,
  sappedShot,
  sapperShot,
  sentryDeadShot,
  sentryShot,
  shadowShot,
  slinqueHutShot,
  slinqueHutWideShot,
  soHeIsShot,
  stabShot,
  thisRoomShot,
  tinkrelShot,
  topDownShot,
} from './act3.ts';
import {
  allAlongShot,
  askHimShot,
  cardsShot,
  doneShot,
  everybodyIsShot,
  greetingsShot,
  guardedShot,
  knewTooMuchShot,
  leavesShot,
  lookDownShot,
  marchShot,
  mayIShot,
  noAnswerShot,
  notTalkingShot,
  opensShot,
  shadowSmokesShot,
  twoOfThemShot,
  wagesShot,
  whatIfShot,
  whoBrokeShot,
} from './act4.ts';
import { ease, seg, standPose, stateOf } from './shots.ts';
import type { HeroEntry, ShotOf, SlinqueStage } from './stage-types.ts';

/** Cuts lie on pictures of a clock of 24 a second. */
const cuts: readonly (readonly [from: number, shot: ShotOf])[] = [
  [0, bellShot],
  [1.666, signsShot],
  [3.875, boardShot],
  [5.958, likeMeShot],
  [7, legsShot],
  [8.333, climbShot],
  [9.5, whipShot],
  [9.875, fireShot],
  [11.875, whip2Shot],
  [12.541, codeShot],
  [14.375, codeFacesShot],
  [15.833, quietShot],
  [17.5, keysShot],
  [18.958, lostCountShot],
  [19.625, hulmarRunShot],
  [20.25, hulmarYellShot],
  [20.958, shoulderShot],
  [22, crashShot],
  [23.75, reliefShot],
  [25.583, helpfulShot],
  [27.083, whoHoldsShot],
  [28.416, slinqueDoorShot],
  [30.291, gunsShot],
  [31.333, yoursShot],
  [32.916, whoIsThatShot],
  [34.041, slinqueLowShot],
  [36.541, pastAllShot],
  [39.75, oneOfYouShot],
  [43.041, selfRespectShot],
  [45.25, thankYouShot],
  [46.25, tidyShot],
  [47.541, throwShot],
  [47.916, knifeShot],
  [49.416, coldShot],
  [50.416, zippetSeatShot],
  [52.5, mineShot],
  [53.083, allAimShot],
  [54.333, sameShopShot],
  [57.5, convenientShot],
  [58.833, firedTwiceShot],
  [62.208, betterMeShot],
  [65.041, passShot],
  [66.916, trioShot],
  [68.291, womanShot],
  [70.458, noWomenShot],
  [72.083, sheLiesShot],
  [73.791, tossShot],
  [73.916, photosTableShot],
  [75.083, photoCardShot],
  [77.458, trioTableShot],
  [80.125, sinceMarchShot],
  [82.291, cameOutWellShot],
  [85.25, twoLookShot],
  [86.125, zippetAngryShot],
  [88.333, dryFishShot],
  [90.25, howDoYouKnowShot],
  [92.875, mapBackShot],
  [95.791, shadowShot],
  [96.916, corridorRedShot],
  [98.791, sentryShot],
  [100.458, sapperShot],
  [101.416, sappedShot],
  [102.416, sentryDeadShot],
  [104.083, tinkrelShot],
  [105.666, gunShot],
  [107, hutWindowScene],
  [110.291, hutInShot],
  [112.041, farselTurnShot],
  [112.583, hutTableShot],
  [113.25, slinqueHutShot],
  [115.083, farselCloseShot],
  [116.625, fightShot],
  [118.125, stabShot],
  [119.083, grappleShot],
  [120.583, slinqueHutWideShot],
  [121.708, anyoneScene],
  [125.5, salvikFightScene],
  [126.875, grabShot],
  [128.083, becomesShot],
  [129.208, salvikFaceShot],
  [131.25, fallShot],
  [131.958, topDownShot],
  [134.333, soHeIsShot],
  [137.958, thisRoomShot],
  [142.75, headshotShot],
  [143.5, doneShot],
  [145.041, lookDownShot],
  [146.833, everybodyIsShot],
  [148.166, allAlongShot],
  [153.083, knewTooMuchShot],
  [157.458, whatIfShot],
  [158.541, askHimShot],
  [160.833, noAnswerShot],
  [161.666, notTalkingShot],
  [163.375, mayIShot],
  [165.583, opensShot],
  [167.458, wagesShot],
  [168.791, marchShot],
  [169.916, guardedShot],
  [173.333, whoBrokeShot],
  [175.125, twoOfThemShot],
  [176.083, shadowSmokesShot],
  [177.583, greetingsShot],
  [180, () => ({ shot: 'lineup', kind: 'lineup' })],
  [191, leavesShot],
  [192.541, cardsShot],
];
/**
 * For whoever has to visit each shot once.
 */
export const cutTimes = cuts.map(([from]) => from);

/** The two ways into the night go through smoke. */
const dissolves: readonly (readonly [from: number, to: number, next: ShotOf])[] = [
  [95.5, 95.791, shadowShot],
  [121.375, 121.708, anyoneScene],
];

// ── The detail that never lies ──

/** An infiltrator can borrow anything. What he throws is his own. */
function thrownBy(entry: HeroEntry): HeroEntry {
  // Anybody honest throws his own shadow and goes through unchanged.
  if (!entry.isSomebodyElse) return entry;
  const { pose, m } = entry.st;
  // Only the place on the floor is kept. The height is left out, because `standPose` adds that of
  // the infiltrator's own legs.
  const [x, , z] = m.pts.pelvis;
  // A pose without a direction looks along +z. The angle is the reverse of `axes`: a `fwd` of [1,
  // 0, 0] gives a quarter turn.
  const [fx = 0, , fz = 1] = pose.fwd ?? [];
  // The bend of the body is carried over so that the shadow leans along with its owner; hands and
  // what they hold are not.
  const st = stateOf(
    'slinque',
    standPose('slinque', { at: [x, 0, z], yaw: Math.atan2(fx, fz), sp: pose.sp ?? [0, 0, 0] }),
  );
  return { who: 'slinque', team: 'red', st };
}
/**
 * The light comes down at a slant, so the shadow falls beside the feet and not under them.
 */
const ownFloor = V3.norm([0.72, -0.62, 0.3]);
/** Behind the table everybody stands before a wall; elsewhere the floor shows who somebody is. */
function withShadows(stage: SlinqueStage): SlinqueStage {
  const { set, heroes = [], floorShadow, hideHeroes, camera } = stage;
  // A shot that brings its own shadow keeps it. Without a camera or a set there is nothing to
  // throw one on, and two sets go without.
  if (floorShadow || hideHeroes || !camera || !set || set === 'alarm' || set === 'stairs') return stage;
  // Hips between 0.55 and 1.2 mean somebody on his feet: this leaves out those who lie, and those
  // who are up in the air or on something.
  const standing = heroes.filter(
    ({ opts, st }) => !opts?.noHead && st.m.pts.pelvis[1] > 0.55 && st.m.pts.pelvis[1] < 1.2,
  );
  // The wall is used only for a group at the base with at least one of them behind the table, and
  // only if the camera looks from the front. Everybody near the wall then throws a shadow, which
  // lets the false one stand out among the true ones.
  if (
    set === 'base' &&
    standing.length > 1 &&
    standing.some(({ st }) => st.m.pts.pelvis[2] < -0.2 && st.m.pts.pelvis[0] > 2.5) &&
    camera.eye[2] > 0.9
  ) {
    const people = standing.filter(({ st }) => st.m.pts.pelvis[2] < 0.3 && st.m.pts.pelvis[0] > 2.5).map(thrownBy);
    return { ...stage, floorShadow: { heroes: people, wall: -2.486, lamp: [2.3, 1.15, 2.7] } };
  }
  // On the floor only infiltrators get one, disguised or not; with nobody of that kind the stage
  // goes back as it came.
  const own = standing.filter(({ who, isSomebodyElse }) => who === 'slinque' || isSomebodyElse).map(thrownBy);
  // Slightly above the floor, so that the two surfaces do not fight for the same pixels.
  return own.length > 0 ? { ...stage, floorShadow: { heroes: own, dir: ownFloor, y: 0.008 } } : stage;
}

/**
 * The cuts must be in order of time, since the last one that has begun counts. Times before 0 get
 * the first shot, and the last shot goes on without end.
 */
const shotAt = (t: number): ShotOf => (cuts.findLast(([from]) => from <= t) ?? cuts[0]!)[1];
export const SlinqueScript = {
  stage(t: number): SlinqueStage {
    // The shot gets the time of the film, not the time since its cut.
    const now = withShadows(shotAt(t)(t));
    // The end is not included: at 95.791 the cut itself has brought the new shot, and a dissolve
    // would mix it with itself.
    const change = dissolves.find(([from, to]) => t >= from && t < to);
    if (!change) return now;
    const [from, to, next] = change;
    // The next shot is asked for times before its own cut, from 95.5 or 121.375 on, so it has to
    // give a sound picture there too. It gets its shadows as well, or they would pop up at the
    // cut.
    return { ...now, dissolve: { k: ease(seg(t, from, to)), to: withShadows(next(t)) } };
  },
};
