/*
 * Poses the five figures of a street fight for a given moment, worked out from the time alone.
 * BLOWS sets the blows on beats; fight turns it into the seconds since each blow, negative before
 * it lands, and those four numbers drive the run-ups, the hits and the falls. Cheer and fright are
 * laid over the finished poses at the end. lastBlow reads the same table, so whoever asks it stays
 * in step with the figures.
 */
import { kickOut, knockOver, punch, recoil, startle } from '#kits/films/acting/joints.ts';
import { struck } from '#kits/films/acting/reactions.ts';
import type { Pose } from '#kits/films/figure/bones.ts';
import { ease, lerp } from '#kits/films/frame.ts';
import { clamp } from '#lib/numbers.ts';
import { base, poses } from './poses.ts';
import { BEAT0, BPM, beatAt } from './shots.ts';

const timeOf = (beat: number) => BEAT0 + (beat * 60) / BPM;
/**
 * Beats are counted from 0, so 22 bars of four put the fight's first beat at 88 and the blows at
 * 89, 90, 91 and 93.
 */
const first = 22 * 4;

/** Each blow falls on a beat. Who takes it, and when. */
export const BLOWS = [
  { at: timeOf(first + 1), on: 'robot' },
  { at: timeOf(first + 2), on: 'ruvo' },
  { at: timeOf(first + 3), on: 'robot' },
  { at: timeOf(first + 5), on: 'robot' },
] as const;
const wakes = timeOf(first + 6.5);

/** The last blow, and how long ago it was. */
export function lastBlow(t: number): { on: string; since: number } | undefined {
  // findLast needs BLOWS in order of time. A blow counts for 0.7 s; before the first, or later
  // than that, the answer is undefined.
  const blow = BLOWS.findLast(({ at }) => at <= t);
  return blow && t - blow.at < 0.7 ? { on: blow.on, since: t - blow.at } : undefined;
}

/**
 * The band against the robot: Teo hits it, it throws Ruvo over the street, Lev kicks it, Nika jumps it down. They
 * celebrate too early.
 */
export function fight(time: number): Record<'robot' | 'teo' | 'ruvo' | 'lev' | 'nika', Pose> {
  // Everybody stops for two pictures when a blow lands.
  const t = struck(
    time,
    BLOWS.map(({ at }) => at),
  );
  // From here on t has to be used and not time, or a figure would move on while the others are
  // held.
  const b = beatAt(t);
  const [punched, thrown, kicked, downed] = BLOWS.map(({ at }) => t - at) as [number, number, number, number];
  // Rises from 0.35 to 0.65 s after the last blow, and is gone 0.15 s after wakes.
  const won = ease((t - BLOWS[3].at - 0.35) / 0.3) * (1 - ease((t - wakes) / 0.15));
  const guard = (x: number, z: number, yaw: number) => {
    const pose = poses.bounce(base(x, z, yaw), b, 0.5);
    pose.shL = [1.05, 0.45, 0.1];
    pose.shR = [1.05, 0.45, 0.1];
    pose.elL = [2, 0, 0];
    pose.elR = [2, 0, 0];
    pose.mood = 'angry';
    return pose;
  };
  const after = (pose: Pose, late: number) => {
    if (won > 0.02) {
      // The copy is shallow: it keeps the old arm angles only as long as cheer assigns new arrays
      // and does not write into the old ones.
      const calm = { ...pose };
      poses.cheer(pose, b + late);
      for (const joint of ['shL', 'shR', 'elL', 'elR'] as const)
        pose[joint] = pose[joint].map((angle, at) => lerp(calm[joint][at]!, angle, won)) as Pose['shL'];
      pose.mood = 'happy';
    }
    if (t > wakes) {
      startle(pose, t - wakes - late * 0.2);
      pose.mood = 'scared';
    }
    return pose;
  };

  const robot = poses.robotSwing(base(0, 0, Math.PI), b * 0.5, 0.35);
  // It turns to each of them in time.
  const turns = [
    [BLOWS[1].at - 0.45, -0.55],
    [BLOWS[2].at - 0.4, 0.3],
    [BLOWS[3].at - 0.6, -1.5],
  ] as const;
  // Each turn starts from the yaw that the one before it left, so the order of the list matters: π
  // - 0.55, then π + 0.3, then π - 1.5.
  robot.ry = turns.reduce((yaw, [from, to]) => lerp(yaw, Math.PI + to, ease((t - from) / 0.3)), Math.PI);
  // Its left arm sweeps Ruvo away like a cup from a table.
  const sweep = ease((thrown + 0.12) / 0.16) * (1 - ease((thrown - 0.3) / 0.5));
  const lifts = ease((thrown + 0.55) / 0.35) * (1 - ease((thrown + 0.12) / 0.1));
  robot.spine = [robot.spine[0], robot.spine[1] * (1 - sweep) - 0.6 * lifts + 0.7 * sweep, 0];
  robot.shL = [lerp(robot.shL[0], 1.35, Math.max(lifts, sweep)), lerp(0.3, -1, sweep), lerp(0.2, 0.3, sweep)];
  robot.elL = [lerp(0.5, 0.1, sweep), 0, 0];
  recoil(robot, punched, [0.1, 1], 0.9);
  recoil(robot, kicked, [-0.6, 0.8], 1.1);
  knockOver(robot, downed, [-1, 0.1], { far: 1.1, high: 0.25, lies: wakes - BLOWS[3].at - 0.45 });

  const teo = punch(guard(-0.15, -1.32, 0.1), punched, 'R', 0.4);
  const runs = ease((thrown + 0.8) / 0.7);
  const ruvo = guard(lerp(-2.9, -1, runs), lerp(1.1, 0.12, runs), 1.95);
  if (thrown < 0 && runs > 0 && runs < 1) poses.run(ruvo, b * 2);
  knockOver(ruvo, thrown, [-0.97, 0.24], { far: 1.5, high: 0.75, lies: 1.6 });
  const lev = kickOut(guard(0.95, -1.2, -0.7), kicked, 'R', 0.35);
  const leap = clamp((downed + 0.62) / 0.62);
  const nika = guard(lerp(2.6, 0.85, leap), lerp(0.5, 0.1, leap), -1.5);
  if (leap > 0 && leap < 1) {
    // Halfway, 0.31 s before the blow, leap is 0.5 and y is 0.6 + 0.175 = 0.775.
    Object.assign(nika, { ground: false, y: 4 * leap * (1 - leap) * 0.6 + 0.35 * leap, pivot: 1, rx: -0.75 * leap });
    nika.hipL = nika.hipR = [lerp(0.3, 1.35, leap), 0, 0.08];
    nika.knL = nika.knR = [lerp(1.5, 0.1, leap), 0, 0];
  } else if (downed >= 0) {
    const lands = 1 - ease(downed / 0.35);
    nika.hipL = nika.hipR = [0.2 + 0.8 * lands, 0, 0.15];
    nika.knL = nika.knR = [0.3 + 1.1 * lands, 0, 0];
  }
  return {
    robot,
    teo: after(teo, 0),
    ruvo: thrown < 0 ? ruvo : after(ruvo, 0.3),
    lev: after(lev, 0.5),
    nika: after(nika, 0.2),
  };
}
