// Which shot is on the screen. Those of the titles begin when they begin; what lies between them is cut on the beat.
import * as one from './act1.ts';
import * as two from './act2.ts';
import * as three from './act3.ts';
import type { CreditLine } from './art.ts';
import { beat, blank, clamp, ramp, type Shot, type Stage } from './stage.ts';
import * as own from './story.ts';

/**
 * In seconds. The score in `music.ts` states the same 100 by itself, so both have to change
 * together.
 */
export const DURATION = 100;

/**
 * An entry has no end: it holds until the next one starts, and the last until `DURATION`. The
 * starts must rise strictly and the first must be 0. Many shots subtract their own start again
 * inside, so a start moved here has to be moved there, too.
 */
export const timeline: readonly (readonly [from: number, name: string, shot: Shot])[] = [
  [0, 'townNight', one.townNight],
  [1.292, 'castleGate', one.castleGate],
  [3.002, 'nightField', one.nightField],
  [4.712, 'streets', one.streets],
  ...one.CARDS.map(({ t0, who }, i) => [t0, `card ${who}`, one.cardShot(i)] as const),
  [7.757, 'tobiruSky', one.tobiruSky],
  [9.175, 'tobiruReach1', one.tobiruReach1],
  [9.342, 'tobiruReach2', one.tobiruReach2],
  [beat(20), 'lastBun', own.lastBun],
  [beat(22), 'thief', own.thief],
  [beat(23.5), 'crumb', own.crumb],
  ...own.LAND_STARTS.map((from, i) => [from, `land ${i}`, own.landShot(i)] as const),
  [24.62, 'hill', one.hill],
  [beat(54), 'growl', own.growl],
  [beat(57), 'birds', own.birds],
  [beat(59), 'ants', own.ants],

  [30.28, 'barn', two.barn],
  [31.906, 'tobiruKnife', two.tobiruKnife],
  [beat(67), 'cheeseRolls', own.cheeseRolls],
  [33.908, 'lyingField', two.lyingField],
  [beat(72), 'cheesePasses', own.cheesePasses],
  [beat(74), 'overTheHill', own.overTheHill],
  [37.203, 'garvelleStreet', two.garvelleStreet],
  [beat(79), 'notice', own.notice],
  [beat(81), 'purse', own.purse],
  [beat(83), 'idea', own.idea],
  [beat(85.5), 'whoMe', own.whoMe],
  [beat(87), 'forks', own.forks],
  [beat(88.5), 'curtain', own.curtain],
  [44.335, 'footstep', two.footstep],
  [beat(92), 'danceWide', own.danceWide],
  [beat(94), 'danceNear', own.danceNear],
  [beat(96), 'ovation', own.ovation],
  [48.756, 'nimbethSpin', two.nimbethSpin],
  [49.507, 'nimbethArms', two.nimbethArms],
  [50, 'bubbleChest', two.bubbleChest],
  [51.175, 'chestHand', two.chestHand],

  [52.969, 'nimbethSkyBack', three.nimbethSkyBack],
  [53.553, 'nimbethShout', three.nimbethShout],
  [53.97, 'dagger', three.dagger],
  [54.387, 'tobiruPoint', three.tobiruPoint],
  [beat(112), 'altar', own.altar],
  [56.18, 'golemHead', three.golemHead],
  [56.681, 'garvelleCharge', three.garvelleCharge],
  [beat(116.5), 'stuck', own.stuck],
  [beat(118.5), 'wakes', own.wakes],
  [beat(120), 'allRun', own.allRun],
  [beat(122), 'everything', own.everything],
  [beat(125), 'hiccup', own.hiccup],
  [62.27, 'explosionSmoke', three.explosionSmoke],
  [62.75, 'garvellePass', three.garvellePass],
  [63.354, 'garvelleBlown', three.garvelleBlown],
  [beat(131), 'watching', own.watching],
  [beat(132.5), 'highUp', own.highUp],
  [66.19, 'kaboomaCliff', three.kaboomaCliff],
  [beat(136.5), 'kaboomaFace', three.kaboomaFace],
  [67.942, 'nimbethNight', three.nimbethNight],
  [68.484, 'circles', three.circles],
  [69.986, 'pillar', three.pillar],
  [70.361, 'blast', three.blast],
  [71.1, 'white', own.white],
  [beat(146.5), 'crater', own.crater],
  [beat(150.5), 'burgerNear', own.burgerNear],
  [beat(153), 'rim', own.rim],
  [76.826, 'tobiruSmile', three.tobiruSmile],
  [78.995, 'swordSky', three.swordSky],
  [beat(163), 'ulmi', three.ulmi],
  [81.664, 'tessik', three.tessik],
  [82.206, 'morgrel', three.morgrel],
  [beat(169), 'morgrelNapkin', three.morgrelNapkin],
  [84.083, 'pimsa', three.pimsa],
  [beat(172.5), 'dorabel', three.dorabel],
  [85.668, 'finale', (t) => own.lastView(t, three.finale(t))],
  [91, 'endScreen', own.endScreen],
];

/**
 * The last start that is not later than `t`. At 9.3 that is `tobiruReach1` (9.175), as
 * `tobiruReach2` waits until 9.342. Before the first start it would be -1, which is why both
 * callers clamp first.
 */
const indexAt = (t: number) => timeline.findLastIndex(([from]) => from <= t);
export const shotNameAt = (time: number): string => {
  const index = indexAt(clamp(time, 0, DURATION));
  return `${index + 1} ${timeline[index]![1]}`;
};

/** All that is seen at a time. */
export function stage(time: number): Stage {
  const t = clamp(time, 0, DURATION);
  const view = timeline[indexAt(t)]?.[2](t) ?? blank();
  // The ramp begins before the film does, so the first picture is already a fifth of the way in
  // instead of black. It replaces whatever fade the shot has set.
  return t < 0.4 ? { ...view, fade: ramp(t, -0.1, 0.4) } : view;
}

/** Who did what. Whoever can read it learns that all of them were hungry. */
export interface Credit {
  from: number;
  to: number;
  lines: readonly CreditLine[];
  col: string;
  edge: string;
}
const credit = (from: number, to: number, side: 'left' | 'right', what: string, who: string, edge: string): Credit => {
  const [small, large] = [44, 62];
  // Both lines share one block, as wide as the wider of them. Spreading the text counts whole
  // characters, and each takes 1.08 of its size.
  const width = Math.max([...what].length * small, [...who].length * large) * 1.08;
  const x = side === 'left' ? 96 : 1824 - width;
  const line = (text: string, y: number, size: number): CreditLine => {
    const own = [...text].length * size * 1.08;
    // On the right the lines end together at 1824. For the last credit the block is 5 * 62 * 1.08
    // = 334.8 wide and begins at 1489.2; its single small character takes 47.52 and begins at
    // 1776.48.
    const left = side === 'left' ? x : x + width - own;
    return [text, left, y, left + own, y + size];
  };
  return { from, to, lines: [line(what, 836, small), line(who, 896, large)], col: '#ffffff', edge };
};
/**
 * Times are seconds of the film, and no two blocks overlap. A new text needs strokes for its
 * characters, or the test that looks through all texts fails.
 */
export const CREDITS: readonly Credit[] = [
  credit(25.8, 28.2, 'left', '原作', 'クリャーチャ・アペチート', '#3a6a8a'),
  credit(30.5, 33, 'right', '音響監督', 'ジヴォート・ブルチャーロ', '#a03a2a'),
  credit(34.1, 36.9, 'left', '音響効果', '森ロシカ', '#9a6a1a'),
  credit(37.25, 38.9, 'right', '制作統括', 'ポヴァル・プロスパール', '#5a3a7a'),
  credit(45.5, 48.6, 'left', '協力', 'スタローヴァヤ 5', '#2a5a8a'),
  credit(59.2, 62, 'left', '監督', 'ゴロド・ニェ・チョートカ', '#7a3a2a'),
  credit(79.1, 81.5, 'right', '作', 'ドバーフカ', '#3a6a8a'),
];
