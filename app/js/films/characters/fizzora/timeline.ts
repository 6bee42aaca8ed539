/*
 * Turns a moment of the film into a full description of what is seen then. The time is first held
 * within the film, then one of four sources answers: darkness, the credit cards, a shot from the
 * table or the closing logo. What they all share, such as the voice and the clock of the slimes,
 * is added last. Nothing is kept between calls here, so moments can be asked for in any order.
 * Shots are given film time, not the time since their own start.
 */
import { CARDS, cardAt } from './credits.ts';
import type { Shot } from './first.ts';
import * as first from './first.ts';
import { DURATION, VISUAL_END, VOICE } from './lines.ts';
import * as own from './own.ts';
import { blank, clamp, type Scene } from './scene.ts';
import * as second from './second.ts';

/** From when to when, and what is seen. */
export const SHOTS: readonly (readonly [start: number, end: number, shot: Shot])[] = [
  [14.23, 20.8, first.plazaDance],
  [20.8, 24.25, first.lattice],
  [24.25, 25.6, first.titleCard],
  [25.6, 27.2, own.dueDate],
  [27.2, 28.3, own.firstLook],
  [28.3, 30.1, own.dash],
  [30.1, 30.9, first.smokeProfile],
  [30.9, 31.45, first.runToward],
  [31.45, 32.05, own.comicText],
  [32.05, 32.6, own.comicPicture],
  [32.6, 33.6, first.backpackClose],
  [33.6, 34.9, own.question],
  [34.9, 35.5, first.poffelLow],
  [35.5, 36.6, first.blastFront],
  [36.6, 37.7, own.politeFlight],
  [37.7, 38.7, own.secondLook],
  [38.7, 39.6, first.fireSweep],
  [39.6, 40.6, first.runLeft],
  [40.6, 41.88, own.jellyQueue],
  [41.88, 42.45, first.slimeHit],
  [42.45, 43.45, first.grassWide],
  [43.45, 44.9, first.castleSide],
  [44.9, 46.28, first.frontArmsOut],
  [46.28, 48.13, first.harluneLegsShot],
  [48.13, 52.3, first.harluneFace],
  [52.3, 54.5, own.mourning],
  [54.5, 56.48, own.hallWalk],
  [56.48, 60.87, second.hallNear],
  [60.87, 61.1, own.stampShot],
  [61.1, 62.58, second.fizzoraFaceClose],
  [62.58, 64, second.armsOutFront],
  [64, 65, second.wallRun],
  [65, 66.2, own.golemWakes],
  [66.2, 67.3, own.golemHush],
  [67.3, 68.7, own.tiptoe],
  [68.7, 69.6, own.softBlast],
  [69.6, 70.35, own.thirdLook],
  [70.35, 70.52, second.purpleThrow],
  [70.52, 71.25, second.sigilBlast],
  [71.25, 72.1, own.readsRunning],
  [72.1, 73.3, own.bannerShot],
  [73.3, 74.25, second.archRuins],
  [74.25, 74.9, second.frontShoot],
  [74.9, 75.35, second.clubAttack],
  [75.35, 76.33, second.whiteFlash],
  [76.33, 77.88, second.sunsetIce],
  [77.88, 79.8, second.nightFire],
  [79.8, 81.5, second.riverTree],
  [81.5, 82.97, second.goldBlast],
  [82.97, 84.9, second.sunsetBack],
  [84.9, 86.4, second.sunsetWide],
  [86.4, 87, second.bootsSide],
  [87, 88.1, own.handOver],
  [88.1, 90.72, own.reading],
  [90.72, VISUAL_END, second.sunsetPortrait],
];

function sceneAt(t: number): Scene {
  if (t < 4.57) return blank({ kind: 'black', set: 'none' });
  // Asked before the table is searched, so at VISUAL_END itself the logo wins. logoK is the time
  // passed since then, not a share from 0 to 1.
  if (t >= VISUAL_END) return blank({ kind: 'logo', set: 'none', logoK: t - VISUAL_END });
  if (t < 14.23) {
    const card = cardAt(t);
    const entry = CARDS[card];
    // The share of the card's own span that has passed: a card from 5 to 9 gives 0.25 at time 6.
    // Without an entry it stays 0.
    const cardK = entry ? (t - entry.t0) / (entry.t1 - entry.t0) : 0;
    return blank({ kind: 'cards', set: 'none', card, cardK });
  }
  // A shot owns its start but not its end: 20.8 finds first.lattice, not first.plazaDance. If no
  // row matches, the last shot answers, so a gap left in the table shows the ending instead of
  // failing.
  const [, , shot] = SHOTS.find(([start, end]) => start <= t && end > t) ?? SHOTS.at(-1)!;
  return shot(t);
}

/** All that is seen at a time; the same time always gives the same. */
export function stage(time: number): Scene {
  const t = clamp(time, 0, DURATION);
  const scene = sceneAt(t);
  // A slime with a t of its own keeps it, because its fields are spread after the shared one.
  const breathing = scene.slimes.map((slime) => ({ t, ...slime }));
  // Here t comes after the spread, so the clamped time replaces whatever the shot has set. A shot
  // without env takes its tod instead.
  return { ...scene, slimes: breathing, t, env: scene.env ?? scene.tod, voice: VOICE(t) };
}
