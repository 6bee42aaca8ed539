import type { Random } from '#lib/random.ts';
import { bestHeat } from './car.ts';
import { somewhere, type TarmakPhysics } from './physics.ts';

/** How somebody drives: also whoever is seen behind the title. */
export interface Foot {
  /** Seconds between green and the foot; below 0 for whoever starts on the last amber. */
  reaction: number;
  shiftRpm: number;
  /** Degrees beside the best ones to which he warms, and the gear from which he uses nitrous. */
  heat: number;
  nitrousGear: number;
  nitrousFrom: number;
  /** Holds the motor up at the line. */
  revs: boolean;
  /** Seconds that he lets the other one wait. */
  waits: number;
  burns: number;
}
export const goodFoot: Foot = {
  reaction: 0.24,
  shiftRpm: 7650,
  heat: 6,
  nitrousGear: 2,
  nitrousFrom: 0,
  revs: false,
  waits: 0,
  burns: 0,
};

/** Drives the player's car with his keys, and sees no more than a player does. */
export class Driver {
  private readonly foot: Foot;
  private readonly random: Random;
  private reaction = 0;
  private shiftAt = 0;
  private wasWarm = false;

  constructor(foot: Partial<Foot> = {}, random: Random = Math.random) {
    this.foot = { ...goodFoot, ...foot };
    this.random = random;
  }

  drive(race: TarmakPhysics): void {
    const { player, controls, setup, clock, greenTimestamp, treeState } = race;
    const { foot, random } = this;
    if (clock === 0) {
      this.reaction = foot.reaction + somewhere(random, -0.03, 0.05);
      this.shiftAt = foot.shiftRpm + somewhere(random, -120, 120);
      this.wasWarm = false;
    }
    if (player.hasLaunched) {
      Object.assign(controls, {
        gas: true,
        lineLock: false,
        nitrous: player.gear >= foot.nitrousGear && player.pos >= foot.nitrousFrom,
      });
      const isDue = player.hasFinished ? player.coasted > 0.3 : player.rpm >= this.shiftAt && player.shiftTime === 0;
      if (isDue) race.shiftUp();
      return;
    }
    if (player.heat >= bestHeat(setup) + foot.heat && race.burnTime >= foot.burns) this.wasWarm = true;
    if (!this.wasWarm) Object.assign(controls, { gas: true, lineLock: true });
    else if (player.pos < 0)
      Object.assign(controls, { gas: player.pos < -4 || race.rivalWaited >= foot.waits, lineLock: false });
    else {
      const isCounting = treeState.countdownTimer > 0;
      const sinceGreen = greenTimestamp > 0 ? clock - greenTimestamp : isCounting ? -treeState.countdownTimer : -9;
      const isDue = sinceGreen >= this.reaction;
      const holds = foot.revs && race.state === 'TREE';
      Object.assign(controls, { gas: isDue || holds, lineLock: foot.revs && !isDue });
    }
  }
}

/** A whole race, without a page. */
export function driveRace(race: TarmakPhysics, driver: Driver, mode: 'race' | 'test' = 'race', seconds = 1 / 60): void {
  race.resetRace(mode);
  for (let steps = 0; race.state !== 'FINISHED'; steps++) {
    if (steps > 90 / seconds) throw new Error(`nobody arrives: ${race.state} at ${race.player.pos}`);
    driver.drive(race);
    race.update(seconds);
  }
}
