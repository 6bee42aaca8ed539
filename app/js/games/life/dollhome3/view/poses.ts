/*
 * Turns the name of a sim's animation and the time into a Pose, the set of limb and body values
 * from which a figure is built. poseOf makes a neutral pose, lets one entry of moves change it in
 * place, and then adds lying and blinking. The moves are pure functions of time and sim, keeping
 * no state between calls. Many start from a shared helper such as walkPose, sitting or crouching
 * and then overwrite parts of it, so the order of the assignments within a move decides the
 * result.
 */
import type { Sim } from '../rules/sim.ts';

/** A limb: how far it swings forward, how far it is spread, how much it bends in its middle. */
export type Limb = [swing: number, spread: number, bend: number];

/**
 * The first four are the left and right leg and the left and right arm. Angles are in radians.
 * Knees bend with negative numbers and elbows with positive ones.
 */
export interface Pose {
  lL: Limb;
  lR: Limb;
  aL: Limb;
  aR: Limb;
  bob: number;
  lean: number;
  /** Of the shoulders against the hips. */
  twist: number;
  side: number;
  /**
   * Positive bows the head, as in reading, and negative lifts it, as in drinking.
   */
  nod: number;
  turn: number;
  tilt: number;
  /** How far the hips are lowered. */
  drop: number;
  /** Lies on his back (1) or his face (−1). */
  lie: number;
  /**
   * May grow without end, as it does in the move of the same name, where it is seven times the
   * seconds.
   */
  spin: number;
  /** 0 even, 1 smiles, 2 open, 3 turned down. */
  mouth: number;
  /**
   * True means closed. A move that leaves it false lets poseOf add the blinking.
   */
  lids: boolean;
}

/**
 * Makes new arrays at each call. Some moves add to a limb in place, and with shared arrays these
 * changes would pile up from picture to picture.
 */
const newPose = (): Pose => ({
  lL: [0, 0.03, -0.04],
  lR: [0, 0.03, -0.04],
  aL: [0.02, 0.09, 0.16],
  aR: [0.02, 0.09, 0.16],
  bob: 0,
  lean: 0,
  twist: 0,
  side: 0,
  nod: 0,
  turn: 0,
  tilt: 0,
  drop: 0,
  lie: 0,
  spin: 0,
  mouth: 0,
  lids: false,
});

const { sin, cos, abs, max, PI } = Math;

/**
 * Sets all four limbs, bob and lean, so whoever wants other arms or another lean has to set them
 * after this call.
 */
function walkPose(pose: Pose, phase: number, amplitude: number, running: boolean): void {
  const A = amplitude;
  const s = sin(phase);
  // The knee runs 1.2 radians ahead of the thigh and bends one way only, since max cuts off the
  // other half. With amplitude 0.5 and phase PI / 2 the left thigh is at 0.5 and its knee at about
  // -0.3, while the right knee keeps its least bend of -0.05.
  pose.lL = [A * s, 0.02, -1.4 * A * max(0, sin(phase + 1.2)) - 0.05];
  pose.lR = [-A * s, 0.02, -1.4 * A * max(0, sin(phase + 1.2 + PI)) - 0.05];
  // Each arm swings against the leg of its own side, at four fifths of its width.
  pose.aL = [-0.8 * A * s, 0.1, running ? 1.3 : 0.25];
  pose.aR = [0.8 * A * s, 0.1, running ? 1.3 : 0.25];
  // abs gives two rises in each full cycle, one for each step.
  pose.bob = abs(s) * (running ? 0.05 : 0.025);
  pose.lean = running ? 0.18 : 0.03;
}

/**
 * Changes the pose it is given and returns nothing. t is in seconds; sim serves for what depends
 * on the person, such as the mood or a shift by id.
 */
type Move = (p: Pose, t: number, sim: Sim) => void;

/**
 * Writes two separate arrays, so that one arm can be changed afterwards without the other.
 */
const both = (p: Pose, swing: number, spread: number, bend: number): void => {
  p.aL = [swing, spread, bend];
  p.aR = [swing, spread, bend];
};
/**
 * The thighs point forward by 1.48 and the knees bend back by 1.42, so the lower legs hang almost
 * straight down. It sets the arms as well, so moves with hands of their own set them afterwards.
 */
const sitting = (p: Pose): void => {
  p.lL = [1.48, 0.1, -1.42];
  p.lR = [1.48, 0.1, -1.42];
  both(p, 0.35, 0.1, 0.6);
};
/**
 * One knee is up and the other lower. The arms are left alone for the caller to set.
 */
const crouching = (p: Pose): void => {
  p.lL = [1.5, 0.25, -2.3];
  p.lR = [0.5, 0.15, -2];
  p.drop = 0.42;
  p.lean = 0.35;
};
/**
 * The hips go down by 0.74 here, whereas sitting on a chair leaves drop alone because People fits
 * the body to the seat.
 */
const floorSit = (p: Pose): void => {
  p.lL = [1.35, 0.55, -2.2];
  p.lR = [1.35, 0.55, -2.2];
  p.drop = 0.74;
};
const talkHands = (p: Pose, t: number): void => {
  // The rates of the sines are unlike one another, so the gesture does not visibly repeat.
  p.aR = [0.6 + 0.25 * sin(t * 3.1), 0.25 + 0.15 * sin(t * 2.3), 1.3 + 0.4 * sin(t * 4.1)];
  p.aL = [0.25 + 0.15 * sin(t * 2.7 + 1), 0.18, 0.9 + 0.3 * sin(t * 3.3)];
  p.nod = 0.06 * sin(t * 3.3);
  p.turn = 0.1 * sin(t * 1.3);
  // Switches between open and smiling about 1.75 times a second, without any passage between the
  // two.
  p.mouth = sin(t * 11) > 0 ? 2 : 1;
};
/** Seated, then something else from the hips up. */
const seated =
  (move: Move): Move =>
  (p, t, sim) => {
    // The move runs first and its legs and drop are then replaced, so even one made for standing
    // ends up on the chair. Arms, head, lean and mouth stay as the move left them.
    move(p, t, sim);
    const { lL, lR } = newPose();
    Object.assign(p, { lL, lR, drop: 0 });
    p.lL = [1.48, 0.1, -1.42];
    p.lR = [1.48, 0.1, -1.42];
  };

const talk: Move = (p, t) => talkHands(p, t);
const laugh: Move = (p, t) => {
  both(p, 0.5, 0.2, 1.5);
  // Body, head and bob follow the same sine, so they shake together, about twice a second.
  p.lean = -0.08 + 0.06 * sin(t * 13);
  p.nod = -0.22 + 0.08 * sin(t * 13);
  p.bob = 0.01 * abs(sin(t * 13));
  p.mouth = 2;
  p.lids = true;
};
const eat: Move = (p, t) => {
  // The hand rests for half of each cycle of about 3.9 seconds, because max cuts off the negative
  // half. At the top the arm swings to 1.05 with the elbow at 2.2.
  const up = max(0, sin(t * 1.6));
  p.aL = [0.75, 0.12, 1.35];
  p.aR = [0.7 + 0.35 * up, 0.1, 1.3 + 0.9 * up];
  p.nod = 0.16 - 0.1 * up;
  // Opens the mouth just around the top of the movement, for a little over half a second.
  p.mouth = up > 0.9 ? 2 : 0;
};
const read: Move = (p, t) => {
  both(p, 0.85, -0.05, 1.25);
  p.nod = 0.32 + 0.02 * sin(t * 0.7);
  p.turn = 0.06 * sin(t * 0.9);
};
const type: Move = (p, t) => {
  p.aL = [0.75, 0.02, 0.95 + 0.1 * abs(sin(t * 9))];
  // The shift of 1.4 makes the hands strike in turn and not together.
  p.aR = [0.75, 0.02, 0.95 + 0.1 * abs(sin(t * 9 + 1.4))];
  p.nod = 0.12;
};
/**
 * Leaves the legs and drop alone, which is what lets write_floor lay it over a sitting pose.
 */
const write: Move = (p, t) => {
  p.aR = [0.75, -0.08 + 0.06 * sin(t * 7), 1.05];
  p.aL = [0.7, -0.05, 1.1];
  p.nod = 0.42;
  p.lean = 0.14;
};
const watch: Move = (p, t, sim) => {
  both(p, 0.25, 0.12, 0.75);
  // The id shifts the phase, so that people before the same screen do not nod in time with each
  // other.
  p.nod = 0.03 * sin(t * 0.5 + sim.id);
  p.mouth = sin(t * 0.23 + sim.id) > 0.6 ? 1 : 0;
};
const dance: Move = (p, t, sim) => {
  const b = t * 5.2 + sim.id;
  // Gives the legs their steps; the arms and the bob it sets are replaced below.
  walkPose(p, b, 0.35, false);
  p.aL = [0.8 + 0.5 * sin(b), 0.5, 1.3];
  p.aR = [0.8 - 0.5 * sin(b), 0.5, 1.3];
  p.side = 0.1 * sin(b);
  // At half the rate of the steps, so the shoulders need two cycles of the legs to come round.
  p.twist = 0.28 * sin(b / 2);
  p.bob = 0.05 * abs(sin(b));
  p.mouth = 1;
};
/**
 * Makes a move that strikes at the given rate. Swing and bend run against each other: raised, the
 * arm is at 1.6 with the elbow at 0.7, and lowered it is at 0.4 with the elbow at 1.7.
 */
const hammering =
  (speed: number): Move =>
  (p, t) => {
    p.aR = [1 + 0.6 * sin(t * speed), 0.05, 1.2 - 0.5 * sin(t * speed)];
    p.aL = [0.8, 0.02, 0.9];
    p.nod = 0.28;
    p.lean = 0.12;
  };
/**
 * Eyes closed and a faint bob as breath. sleep and woohoo use it as it is, and lie changes parts
 * of it.
 */
const lying: Move = (p, t) => {
  p.lie = 1;
  p.lids = true;
  p.aL = [0.5, 0.06, 1.2 + 0.04 * sin(t)];
  p.aR = [0.06, 0.14, 0.2];
  p.bob = 0.006 * sin(t * 1.3);
};

/** What everybody does with himself. `t` runs in real seconds, so that nobody hurries when the clock does. */
export const moves: Readonly<Record<string, Move>> = {
  idle: (p, t, sim) => {
    const u = t + sim.id * 1.7;
    p.side = 0.025 * sin(u * 0.6);
    // Each half adds something just while its sine is above 0.5, so the head mostly looks ahead
    // and now and then turns by up to 0.15 to one side or the other.
    p.turn = 0.3 * max(0, sin(u * 0.31) - 0.5) - 0.3 * max(0, sin(u * 0.23 + 2) - 0.5);
    p.bob = 0.004 * sin(u * 1.9);
    // Added to the resting arms of the fresh pose, not set, so the sway stays around their normal
    // place.
    p.aL[0] += 0.04 * sin(u * 0.9);
    p.aR[0] -= 0.04 * sin(u * 0.8);
    // A mood of 50 smiles, 0 is even and -30 turns the mouth down; below -35 the head hangs as
    // well.
    p.mouth = sim.mood > 35 ? 1 : sim.mood < -25 ? 3 : 0;
    if (sim.mood < -35) p.nod = 0.16;
  },
  wait: (p, t) => {
    p.aL = [0.35, -0.1, 1.7];
    p.aR = [0.35, -0.1, 1.6];
    // The foot taps during half of each cycle and rests in the other.
    p.lR = [0.1, 0.05, -0.1 - 0.1 * max(0, sin(t * 6))];
    p.turn = 0.35 * sin(t * 0.7);
  },
  walk: (p, t) => walkPose(p, t * 7.4, 0.5, false),
  run: (p, t) => walkPose(p, t * 11.5, 0.85, true),
  sneak: (p, t) => {
    walkPose(p, t * 4.2, 0.45, false);
    p.drop = 0.1;
    p.lean = 0.35;
    // Comes after walkPose, which would otherwise swing the arms; the same holds for the other
    // walks that hold something or throw up their hands.
    both(p, 0.9, 0.1, 1.5);
  },
  walk_baby: (p, t) => {
    walkPose(p, t * 6.4, 0.4, false);
    both(p, 0.7, -0.12, 1.5);
  },
  panic_run: (p, t) => {
    walkPose(p, t * 13, 0.85, true);
    both(p, 2.7, 0.3 + 0.3 * sin(t * 14), 0.4);
    p.mouth = 2;
  },
  climb_stairs: (p, t) => {
    walkPose(p, t * 6.4, 0.62, false);
    p.lean = 0.12;
  },
  sit: (p, t, sim) => {
    sitting(p);
    moves.idle!(p, t, sim);
    // Called again to undo the arm sway from idle, while the glances, the slight sideways shift
    // and the mouth remain.
    sitting(p);
    p.lean = -0.06;
  },
  sit_talk: seated(talk),
  sit_eat: seated(eat),
  sit_watch: seated(watch),
  read_stand: read,
  write,
  sit_read: seated(read),
  sit_type: seated(type),
  sit_write: seated(write),
  sit_think: seated((p, t) => {
    p.aR = [1, -0.05, 2.1];
    p.aL = [0.8, -0.2, 1.4];
    p.nod = 0.3 + 0.04 * sin(t * 0.6);
    p.lean = 0.2;
  }),
  sit_rock: (p, t) => {
    sitting(p);
    p.lean = 0.14 * sin(t * 1.6) - 0.1;
  },
  sit_toilet: seated((p) => {
    both(p, 0.7, 0, 1.2);
    p.lean = 0.2;
    p.nod = 0.2;
  }),
  sit_ground: (p) => {
    floorSit(p);
    both(p, 0.9, 0, 1);
  },
  sleep: lying,
  lie: (p, t, sim) => {
    lying(p, t, sim);
    // Replaces the closed eyes of lying, so that somebody may lie there awake. Crying closes them
    // again and goes before the waving limbs, even for a sleeper.
    p.lids = sim.sleeping;
    if (sim.crying) {
      both(p, 1.4 + 0.4 * sin(t * 8), 0.4, 0.8);
      p.mouth = 2;
      p.lids = true;
    } else if (!sim.sleeping) {
      p.aL = [1.2 + 0.3 * sin(t * 2), 0.3, 0.9];
      p.lL = [0.5 + 0.3 * sin(t * 2.4), 0.2, -0.8];
      p.mouth = 1;
    }
  },
  lie_awake: (p, t) => {
    p.lie = 1;
    both(p, 2.7, 0.55, 2);
    p.lR = [0.5, 0.05, -0.9 + 0.1 * sin(t * 1.5)];
  },
  pass_out: (p) => {
    // On the face. poseOf puts sims on their backs only where lie is still 0, so this survives on
    // a bed too.
    p.lie = -1;
    p.lids = true;
    p.aL = [2.4, 0.4, 0.5];
  },
  bench: (p, t) => {
    p.lie = 1;
    // Runs from 0 to 1. The elbows go from 1.5 to 0.1 as the weight rises, and the mouth opens in
    // the last part of the lift.
    const up = 0.5 + 0.5 * sin(t * 2.2);
    both(p, 1.5, 0.25, 1.5 - 1.4 * up);
    p.mouth = up > 0.7 ? 2 : 0;
  },
  bathe: (p, t) => {
    p.lL = [1.25, 0.06, -0.4];
    p.lR = [1.25, 0.06, -0.5];
    both(p, 0.4, 0.55, 0.5);
    p.lean = -0.45;
    p.mouth = 1;
    p.nod = 0.1 * sin(t * 0.4);
  },
  soak: seated((p) => {
    both(p, 0.1, 1.1, 0.3);
    p.lean = -0.2;
    p.mouth = 1;
  }),
  woohoo: lying,
  shower: (p, t) => {
    p.aL = [2.4 + 0.3 * sin(t * 5), 0.2, 2];
    p.aR = [2.4 + 0.3 * sin(t * 5 + 2), 0.2, 2];
    p.turn = 0.2 * sin(t);
    p.lids = true;
  },
  shower_sing: (p, t) => {
    p.aR = [1.1, 0, 2.1];
    p.aL = [1 + 0.6 * sin(t * 2), 0.7, 0.7];
    p.nod = -0.25;
    p.mouth = sin(t * 6) > -0.3 ? 2 : 1;
  },
  stand_wash: (p, t) => {
    // The spreads have opposite signs in their sines, so one hand moves out while the other moves
    // in.
    p.aL = [0.85, -0.05 + 0.07 * sin(t * 8), 0.9];
    p.aR = [0.85, -0.05 - 0.07 * sin(t * 8), 0.9];
    p.nod = 0.35;
    p.lean = 0.1;
  },
  brush_teeth: (p, t) => {
    p.aR = [1.2, 0.2, 2.25 + 0.16 * sin(t * 14)];
    p.aL = [0.6, 0.1, 0.8];
    p.mouth = 2;
  },
  fridge: (p) => {
    p.aR = [1.15, 0.1, 0.4];
    p.aL = [0.9, 0.3, 0.3];
    p.lean = 0.25;
    p.nod = 0.2;
  },
  stand_chop: hammering(11),
  cook: (p, t) => {
    p.aR = [0.9, 0.1 + 0.18 * sin(t * 4), 1];
    p.aL = [0.75, 0.1, 0.9];
    p.nod = 0.32;
    p.turn = 0.2 * max(0, sin(t * 0.6));
  },
  // eat does not look at its sim, so an empty object will do. watch or dance would get no id here,
  // and their sines would become NaN.
  taste: (p, t) => eat(p, t, {} as Sim),
  carry_dish: (p) => both(p, 0.9, 0.05, 1.2),
  eat_stand: eat,
  drink: (p, t) => {
    const up = max(0, sin(t * 1.4));
    p.aR = [0.8 + 0.5 * up, 0.05, 1.3 + 0.8 * up];
    // The head goes back in step with the rising hand, and is level while the hand rests.
    p.nod = -0.28 * up;
  },
  bend_drink: (p) => {
    p.lean = 0.85;
    both(p, 0.4, 0.2, 0.4);
  },
  reach: (p, t) => {
    p.aR = [1.25 + 0.1 * sin(t * 4), 0.05, 0.35];
    p.lean = 0.14;
  },
  reach_up: (p) => {
    p.aR = [2.9, 0.1, 0.1];
    p.aL = [2.5, 0.15, 0.4];
    p.nod = -0.4;
    p.bob = 0.04;
  },
  // void discards the assigned array, as a move is to return nothing.
  press_button: (p) => void (p.aR = [1.5, 0, 0.2]),
  // Pulls from 1.9 down to 1.1 and back in half of the cycle, then waits above.
  pull_lever: (p, t) => void (p.aR = [1.9 - 0.8 * max(0, sin(t * 1.6)), 0.3, 0.3]),
  repair: (p, t) => {
    crouching(p);
    p.aR = [1 + 0.35 * sin(t * 9), 0.05, 0.9];
    p.aL = [1.1, 0, 0.7];
  },
  hammer: hammering(8),
  scrub: (p, t) => {
    crouching(p);
    p.aR = [1.1, 0.3 * sin(t * 9), 0.5];
    p.aL = [0.9, 0.2, 0.4];
  },
  mop: (p, t) => {
    both(p, 0.8 + 0.3 * sin(t * 3), -0.1, 1);
    p.twist = 0.25 * sin(t * 3);
    p.lean = 0.2;
  },
  iron: (p, t) => {
    p.aR = [0.9, 0.35 * sin(t * 2.4), 0.7];
    p.nod = 0.35;
  },
  sew: type,
  knit: (p, t) => {
    p.aL = [0.65, -0.2, 1.5 + 0.12 * sin(t * 7)];
    p.aR = [0.65, -0.2, 1.5 - 0.12 * sin(t * 7)];
    p.nod = 0.38;
  },
  pottery: (p, t) => {
    both(p, 0.95, -0.12, 0.9 + 0.05 * sin(t * 3));
    p.lean = 0.3;
    p.nod = 0.3;
  },
  paint: (p, t) => {
    p.aR = [1.45 + 0.22 * sin(t * 1.7), 0.16 * sin(t * 2.9), 0.4];
    p.aL = [0.6, -0.1, 1.6];
    p.tilt = 0.14 * sin(t * 0.5);
  },
  type_stand: type,
  play_piano: (p, t) => {
    // The two hands move at different rates, 1.7 against 1.3 sideways and 9 against 8 on the keys,
    // so they seem to play separate parts.
    p.aL = [0.85, 0.2 + 0.2 * sin(t * 1.7), 0.8 + 0.12 * sin(t * 9)];
    p.aR = [0.85, 0.2 - 0.2 * sin(t * 1.3), 0.8 + 0.12 * sin(t * 8 + 1)];
    p.side = 0.06 * sin(t * 1.4);
    p.nod = 0.14 + 0.06 * sin(t * 2.8);
  },
  play_guitar: (p, t) => {
    p.aL = [0.9, 0.5, 1.7];
    p.aR = [0.25 + 0.12 * sin(t * 9), -0.15, 1.75];
    p.nod = 0.2 + 0.07 * sin(t * 4.5);
    // Changes just the knee of the resting leg, at the rate of the nodding head, so the foot keeps
    // the beat.
    p.lR[2] = -0.1 - 0.12 * max(0, sin(t * 4.5));
  },
  air_guitar: (p, t) => {
    moves.play_guitar!(p, t, {} as Sim);
    p.lean = -0.22;
    p.mouth = 2;
  },
  drums: (p, t) => {
    p.aL = [0.9 + 0.4 * sin(t * 12), 0.25, 1];
    p.aR = [0.9 + 0.4 * sin(t * 12 + 2), 0.25, 1];
    p.nod = 0.12 * sin(t * 12);
  },
  listen: (p, t) => {
    p.nod = 0.08 * max(0, sin(t * 1.8));
    p.tilt = 0.07;
    p.aL = [0.3, -0.1, 1.5];
    p.aR = [0.3, -0.08, 1.4];
  },
  dance,
  dance_small: (p, t, sim) => {
    dance(p, t, sim);
    both(p, 0.4, 0.2, 1.4);
  },
  dance_wild: (p, t, sim) => {
    dance(p, t * 1.15, sim);
    // Takes the place of the arms from dance, while its steps, twist and sideways swing remain at
    // a slightly quicker pace.
    both(p, 2.5 + 0.3 * sin(t * 6), 0.45 + 0.2 * sin(t * 3), 0.5);
    // Whirls for about 1.6 seconds in every 7.9 and faces ahead for the rest.
    p.spin = sin(t * 0.8) > 0.8 ? t * 5 : 0;
  },
  slow_dance: (p, t) => {
    both(p, 1.25, 0.1, 0.7);
    p.side = 0.1 * sin(t * 1.3);
    p.lids = true;
    p.mouth = 1;
  },
  treadmill: (p, t) => walkPose(p, t * 11, 0.75, true),
  punch: (p, t) => {
    // The elbows follow opposite halves of one cosine: while one arm bends up to 1.7, the other is
    // held at 0.1, nearly straight.
    p.aR = [1.4, 0, max(0.1, 1.7 * cos(t * 8))];
    p.aL = [1.4, 0, max(0.1, -1.7 * cos(t * 8))];
    p.twist = 0.35 * sin(t * 8);
    p.lL = [0.3, 0.1, -0.3];
    p.lR = [-0.3, 0.1, -0.3];
  },
  swim: (p, t) => {
    // Nearly flat on the face. Being other than 0, it also keeps poseOf from turning the swimmer
    // over.
    p.lie = -0.94;
    // The angle grows with the time, so the arms go round fully and do not swing to and fro; they
    // stay half a turn apart.
    p.aL = [t * 3.2, 0.2, 0.2];
    p.aR = [t * 3.2 + PI, 0.2, 0.2];
    p.lL = [0.25 * sin(t * 9), 0.02, -0.1];
    p.lR = [-0.25 * sin(t * 9), 0.02, -0.1];
    p.nod = -0.6;
  },
  dive: (p) => {
    p.lie = -0.6;
    both(p, 3, 0, 0);
  },
  swing: (p, t) => {
    sitting(p);
    const s = sin(t * 2);
    // As the legs go forward the knees straighten and the body leans back: at s = 1 the knees are
    // at -0.3 and the lean is -0.25.
    p.lL = [1.5 + 0.3 * s, 0.05, -1.2 + 0.9 * s];
    p.lR = [1.5 + 0.3 * s, 0.05, -1.2 + 0.9 * s];
    both(p, 1.6, 0.35, 1.6);
    p.lean = -0.25 * s;
    p.mouth = 2;
  },
  ride_toy: (p, t) => {
    p.lL = [1.2, 0.55, -1.5];
    p.lR = [1.2, 0.55, -1.5];
    both(p, 1, 0.05, 0.6);
    p.lean = 0.25 * sin(t * 5);
    p.mouth = 2;
  },
  trampoline: (p, t) => {
    const up = abs(sin(t * 3));
    // A negative drop lifts the hips, here by up to 0.9. abs makes every half cycle a jump, close
    // to one a second.
    p.drop = -0.9 * up;
    both(p, 0.6 + 2 * up, 0.7, 0.4);
    p.lL = [0.4 * up, 0.1, -0.8 * up];
    p.lR = [0.4 * up, 0.1, -0.8 * up];
    p.mouth = 2;
  },
  jump: (p, t) => {
    // The same way of lifting as on the trampoline, but lower and quicker: 0.3 at most, about 1.6
    // times a second.
    p.drop = -0.3 * abs(sin(t * 5));
    both(p, 2.6, 0.4, 0.3);
    p.mouth = 2;
  },
  slide: (p) => {
    sitting(p);
    both(p, 2.7, 0.4, 0.2);
    p.mouth = 2;
  },
  play_floor: (p, t) => {
    floorSit(p);
    p.aL = [1 + 0.3 * sin(t * 4), 0, 0.8];
    p.aR = [1 - 0.3 * sin(t * 4), 0, 0.8];
    p.nod = 0.3;
    p.mouth = 1;
  },
  toddler_play: (p, t) => {
    floorSit(p);
    // Both hands come down on it at once.
    const up = Math.max(0, sin(t * 5));
    both(p, 0.9 + 0.9 * up, 0.15, 0.5);
    p.nod = 0.25 - 0.3 * up;
    p.mouth = up > 0.5 ? 2 : 1;
  },
  write_floor: (p, t, sim) => {
    floorSit(p);
    // Sets arms, nod and lean only, so the crossed position from floorSit stays.
    write(p, t, sim);
  },
  crouch_play: (p, t) => {
    crouching(p);
    both(p, 1.1 + 0.15 * sin(t * 4), 0.05, 0.6);
  },
  crouch_call: (p, t) => {
    crouching(p);
    p.aR = [1.1, 0.1, 0.4 + 0.3 * sin(t * 7)];
    p.mouth = 2;
  },
  garden: (p, t) => {
    crouching(p);
    both(p, 1.05, 0.1 + 0.1 * sin(t * 5), 0.4);
    p.nod = 0.3;
  },
  dig: (p, t) => {
    both(p, 0.9 - 0.4 * sin(t * 2.4), 0, 0.7);
    p.lean = 0.35 + 0.2 * sin(t * 2.4);
  },
  water: (p, t) => {
    p.aR = [1.05, 0.1 * sin(t * 1.3), 0.4];
    p.lean = 0.2;
    p.nod = 0.35;
  },
  fish: (p, t) => {
    both(p, 0.75 + 0.03 * sin(t * 1.2), -0.08, 1.05);
    p.lR = [0.12, 0.06, -0.12];
    p.nod = 0.1;
  },
  telescope: (p) => {
    p.lean = 0.42;
    p.aR = [1.3, 0, 1.2];
    p.aL = [0.9, 0.1, 1.1];
  },
  billiards: (p, t) => {
    p.lean = 0.9;
    p.aL = [1.9, 0, 0.1];
    p.aR = [0.6 + 0.3 * sin(t * 2), 0.1, 1.5];
    p.nod = -0.6;
  },
  throw: (p, t) => {
    const s = sin(t * 2.5);
    // The elbow straightens just in the forward half of the swing, from 1.5 down to 0.3 at the
    // farthest point.
    p.aR = [1.8 + 0.7 * s, 0.1, 1.5 - 1.2 * max(0, s)];
    p.twist = 0.2 * s;
  },
  pinball: (p, t) => {
    both(p, 0.85, 0.25, 0.75);
    p.side = 0.05 * sin(t * 7);
    p.nod = 0.32;
  },
  play_pad: (p, t) => {
    both(p, 0.65, -0.2, 1.45);
    p.side = 0.06 * sin(t * 3);
    p.mouth = sin(t) > 0.5 ? 2 : 0;
  },
  watch,
  look: (p, t) => {
    p.aL = [-0.2, 0.05, 0.9];
    p.aR = [-0.2, 0.05, 0.9];
    p.tilt = 0.16 * sin(t * 0.6);
  },
  look_around: (p, t) => void (p.turn = 0.8 * sin(t * 1.1)),
  look_far: (p) => {
    p.aR = [1.9, -0.2, 2.1];
    p.nod = -0.08;
  },
  peek_look: (p, t) => {
    p.aR = [1.45, 0.35, 0.6];
    p.side = 0.2;
    p.turn = -0.3 + 0.15 * sin(t);
  },
  mirror: (p, t) => {
    // The gestures of talking at four fifths of their pace, with the nod then fixed.
    talkHands(p, t * 0.8);
    p.nod = -0.1;
  },
  preen: (p, t) => {
    p.aR = [2.1, -0.2, 2.2 + 0.15 * sin(t * 3)];
    p.aL = [0.1, 0.4, 1.5];
    p.side = 0.1;
    p.turn = 0.3 * sin(t * 0.9);
    p.mouth = 1;
  },
  spin: (p, t) => {
    both(p, 0.5, 1.1, 0.3);
    p.spin = t * 7;
  },
  fortune: (p, t) => {
    p.aL = [1 + 0.12 * sin(t * 2), 0.1, 0.9];
    p.aR = [1 + 0.12 * sin(t * 2 + 2), 0.1, 0.9];
    p.nod = 0.35;
  },
  warm_hands: (p) => {
    both(p, 1.2, 0.05, 0.3);
    p.mouth = 1;
  },
  kick: (p, t) => {
    p.lR = [1.1 * max(0, sin(t * 4)), 0.05, -0.2];
    p.lean = -0.15;
    p.mouth = 3;
  },
  climb_tree: (p, t) => {
    // Lifts the body by between 0.4 and 1.0, while arm and leg of the same side go up together.
    p.drop = -0.7 - 0.3 * sin(t * 0.7);
    p.aL = [2.5 + 0.4 * sin(t * 4), 0.1, 0.6];
    p.aR = [2.5 - 0.4 * sin(t * 4), 0.1, 0.6];
    p.lL = [0.9 + 0.5 * sin(t * 4), 0.3, -1.3];
    p.lR = [0.9 - 0.5 * sin(t * 4), 0.3, -1.3];
  },
  rummage: (p, t) => {
    p.lean = 0.8;
    both(p, 0.9 + 0.3 * sin(t * 7), 0.1, 0.5);
  },
  phone: (p, t) => {
    talkHands(p, t);
    // Overrides one arm of talkHands to hold the receiver; the other goes on gesturing.
    p.aR = [0.95, 0.25, 2.3];
    p.tilt = -0.12;
  },
  rock_crib: (p, t) => void both(p, 0.9 + 0.15 * sin(t * 2), 0.1, 0.6),
  rock: (p, t) => {
    both(p, 0.75, -0.15, 1.55);
    p.side = 0.12 * sin(t * 1.8);
    p.nod = 0.35;
    p.mouth = 1;
  },
  rock_air: (p, t) => moves.rock!(p, t, {} as Sim),
  feed: (p) => {
    p.aL = [0.75, -0.15, 1.55];
    p.aR = [1, -0.12, 1.4];
    p.nod = 0.4;
    p.mouth = 1;
  },
  pick_up: (p, t) => {
    p.lean = 0.7 - 0.3 * sin(t * 2);
    both(p, 0.8, 0, 0.3);
  },
  toss: (p, t) => {
    both(p, 2.2 + 0.6 * sin(t * 5), 0.05, 0.4);
    p.nod = -0.4;
    p.mouth = 2;
  },
  // Talking.
  talk,
  explain: (p, t) => {
    talkHands(p, t);
    p.aL = [0.9 + 0.3 * sin(t * 2), 0.35, 1];
  },
  whisper: (p, t) => {
    p.lean = 0.24;
    p.aR = [1.5, 0.1, 2.1];
    p.turn = 0.15 * sin(t * 2);
    p.mouth = sin(t * 9) > 0 ? 2 : 0;
  },
  recite: (p, t) => {
    p.aR = [1.5, 0.5 + 0.2 * sin(t), 0.3];
    p.aL = [0.6, -0.2, 2];
    p.nod = -0.16;
    p.mouth = sin(t * 6) > 0 ? 2 : 1;
  },
  sing: (p, t) => {
    both(p, 0.8, 0.5 + 0.15 * sin(t * 1.5), 0.7);
    p.nod = -0.2;
    p.side = 0.08 * sin(t * 1.5);
    p.mouth = 2;
  },
  call: (p) => {
    both(p, 1.7, 0.2, 2);
    p.mouth = 2;
  },
  tell_joke: (p, t) => {
    talkHands(p, t * 1.3);
    p.lean = 0.08 * sin(t * 2);
  },
  imitate: (p, t) => {
    both(p, 0.1, 0.7, 1.8);
    p.lean = -0.2;
    p.turn = 0.4 * sin(t * 3);
    p.mouth = 2;
  },
  laugh,
  nod: (p, t) => {
    p.nod = 0.2 * max(0, sin(t * 4));
    p.mouth = 1;
  },
  sad_nod: (p, t) => {
    p.nod = 0.35 + 0.06 * sin(t * 3);
    p.mouth = 3;
  },
  shake_head: (p, t) => {
    p.turn = 0.4 * sin(t * 6);
    p.mouth = 3;
  },
  shrug: (p, t) => {
    // Shoulders are at rest for half of each cycle, and arms and tilt rise from the same value.
    const up = max(0, sin(t * 2));
    both(p, 0.4, 0.4 * up, 1.5);
    p.tilt = 0.2 * up;
  },
  gasp: (p) => {
    both(p, 1.5, 0.05, 2.1);
    p.lean = -0.14;
    p.mouth = 2;
  },
  think: (p, t) => {
    p.aR = [1, 0, 2.1];
    p.aL = [0.5, -0.3, 1.6];
    p.nod = -0.12;
    p.turn = 0.2 * sin(t * 0.7);
  },
  clap: (p, t) => {
    const open = abs(sin(t * 9));
    // The hands meet wherever the sine passes 0, which is nearly three times a second, and are at
    // most 0.18 apart in spread.
    both(p, 1, 0.28 * open - 0.1, 1.1);
    p.mouth = 1;
  },
  bow: (p, t) => void (p.lean = 0.7 * abs(sin(t * 1.2))),
  wave_a: (p, t) => {
    p.aR = [0.1, 2.45 + 0.28 * sin(t * 9), 0.2]; // To the side: nobody waves before his own face.
    p.mouth = 1;
  },
  handshake: (p, t) => {
    p.aR = [0.9 + 0.1 * sin(t * 9), -0.05, 0.6];
    p.mouth = 1;
  },
  pat: (p, t) => void (p.aR = [1.35 + 0.12 * sin(t * 6), 0.1, 0.5]),
  hug: (p) => {
    both(p, 1.35, 0.05, 0.95);
    p.lean = 0.1;
    p.lids = true;
    p.mouth = 1;
  },
  kiss: (p) => {
    both(p, 1.2, 0.12, 0.9);
    p.lean = 0.12;
    p.tilt = 0.2;
    p.lids = true;
  },
  hold_hands: (p, t) => {
    both(p, 0.85, 0.02, 0.55);
    p.side = 0.04 * sin(t * 1.2);
    p.mouth = 1;
  },
  shy: (p, t) => {
    p.nod = 0.26;
    p.turn = 0.25 * sin(t);
    both(p, 0.2, -0.15, 0.6);
    p.lR = [0.15, -0.08, -0.3];
    p.mouth = 1;
  },
  wink: (p, t) => {
    p.tilt = 0.22;
    p.aL = [0.1, 0.5, 1.6];
    p.aR = [1.6, 0.2, 1.7 + 0.3 * sin(t * 3)];
    p.mouth = 1;
  },
  lean_in: (p) => {
    p.lean = 0.2;
    p.aL = [0.1, 0.5, 1.6];
    p.mouth = 1;
  },
  dreamy: (p, t) => {
    both(p, 0.9, -0.2, 2);
    p.nod = -0.2;
    p.tilt = 0.15 * sin(t * 0.7);
    p.mouth = 1;
  },
  hand_heart: (p) => {
    p.aR = [0.7, -0.3, 2];
    p.aL = [0.6, 0.5, 0.5];
    p.mouth = 1;
  },
  kneel: (p) => {
    // One thigh points forward while the other stays upright with its shin bent back; drop brings
    // the hips down to match.
    p.lL = [1.5, 0.05, -1.5];
    p.lR = [0, 0.05, -1.5];
    p.drop = 0.4;
    p.aR = [1.7, 0, 0.3];
    p.nod = -0.3;
  },
  give: (p) => void both(p, 1.1, -0.02, 0.5),
  take: (p) => {
    both(p, 1, 0, 0.7);
    p.mouth = 1;
  },
  trick: (p, t) => {
    p.aL = [1.2, 0.3, 0.9 + 0.4 * sin(t * 5)];
    p.aR = [1.2, 0.3, 0.9 - 0.4 * sin(t * 5)];
    p.mouth = 1;
  },
  toast: (p, t) => {
    p.aR = [1.8 + 0.15 * sin(t * 2), 0.1, 0.5];
    p.mouth = 2;
  },
  beg: (p) => {
    both(p, 1, -0.25, 1.6);
    p.lean = 0.1;
    p.mouth = 3;
  },
  pinky: (p) => void (p.aR = [1.2, -0.08, 0.8]),
  peekaboo: (p, t) => {
    // The hands jump between the two places and do not glide, so the face is covered and bared at
    // a stroke.
    both(p, 1.5, sin(t * 2.4) > 0 ? 0 : 0.6, 2.1);
    p.lean = 0.3;
    p.mouth = 2;
  },
  argue: (p, t) => {
    p.aR = [1.2 + 0.5 * sin(t * 7), 0.1, 0.6];
    p.aL = [0.8 + 0.4 * sin(t * 6 + 2), 0.4, 0.9];
    p.lean = 0.14;
    p.mouth = sin(t * 10) > 0 ? 2 : 3;
  },
  point_at: (p, t) => {
    p.aR = [1.5 + 0.08 * sin(t * 9), 0, 0.05];
    p.aL = [0.1, 0.5, 1.7];
    p.mouth = 2;
  },
  point_up: (p) => {
    p.aR = [2.7, 0.05, 0.1];
    p.nod = -0.3;
  },
  wag_finger: (p, t) => {
    p.aR = [1.3, 0.1 + 0.16 * sin(t * 9), 1.3];
    p.aL = [0.1, 0.5, 1.7];
    p.mouth = 2;
  },
  insulted: (p) => {
    p.lean = -0.14;
    p.aR = [0.8, -0.25, 2];
    p.mouth = 3;
  },
  slap: (p, t) => {
    p.aR = [1.4, 0.9 * sin(t * 7), 0.4];
    p.twist = 0.4 * sin(t * 7);
  },
  fight: (p, t) => {
    // punch reads nothing from its sim, so the empty object is enough. It leaves spin and mouth
    // alone, which are set after it.
    moves.punch!(p, t * 1.4, {} as Sim);
    p.spin = t * 3;
    p.mouth = 3;
  },
  cross_arms: (p) => {
    both(p, 0.5, -0.35, 1.9);
    p.turn = 0.3;
    p.mouth = 3;
  },
  cry: (p, t) => {
    both(p, 1.4, 0, 2.2);
    p.nod = 0.4 + 0.05 * sin(t * 9);
    p.mouth = 2;
    p.lids = true;
  },
  startle: (p, t) => {
    p.drop = -0.08 * max(0, sin(t * 6));
    both(p, 1.6, 0.5, 0.8);
    p.mouth = 2;
  },
  panic: (p, t) => {
    both(p, 2.6, 0.3 + 0.2 * sin(t * 13), 1.2);
    p.turn = 0.5 * sin(t * 7);
    walkPose(p, t * 12, 0.3, false);
    // walkPose has just put its own swinging arms in place, so the raised ones are set after it.
    both(p, 2.6, 0.3 + 0.2 * sin(t * 13), 1.2);
    p.mouth = 2;
  },
  spray: (p, t) => {
    both(p, 1, 0.08 * sin(t * 3), 0.6);
    p.lean = 0.12;
  },
  reap: (p, t) => {
    both(p, 0.8 + 0.1 * sin(t), 0.05, 1);
    p.nod = 0.2;
  },
  ghost: (p, t) => {
    both(p, 1.5 + 0.1 * sin(t), 0.1, 0.2);
    // Hovers between 0.19 and 0.31 above the ground, rising and sinking slowly.
    p.drop = -0.25 - 0.06 * sin(t * 1.3);
  },
  mourn: (p) => {
    both(p, 0.4, -0.25, 0.9);
    p.nod = 0.45;
    p.lids = true;
  },
  count_money: (p, t) => {
    p.aL = [0.75, -0.15, 1.5];
    p.aR = [0.75, -0.15, 1.5 + 0.12 * sin(t * 8)];
    p.nod = 0.35;
  },
  show_size: (p, t) => {
    both(p, 1.2, 0.35 + 0.25 * abs(sin(t)), 0.4);
    p.mouth = 2;
  },
  // What somebody is like.
  shake_fist: (p, t) => {
    p.aR = [2, 0.2, 1.5 + 0.25 * sin(t * 11)];
    p.mouth = 3;
  },
  sigh: (p, t) => {
    p.nod = 0.3 + 0.1 * sin(t * 1.4);
    p.lean = 0.08;
    p.mouth = 3;
  },
  stretch: (p, t) => {
    both(p, 3, 0.15, 0.1);
    p.side = 0.3 * sin(t * 1.8);
  },
  yawn: (p) => {
    p.aR = [1.5, 0.1, 2.3];
    p.aL = [2.6, 0.6, 0.8];
    p.nod = -0.25;
    p.mouth = 2;
    p.lids = true;
  },
  rub_belly: (p, t) => {
    p.aR = [0.35, -0.35 + 0.1 * sin(t * 5), 1.5];
    p.mouth = 1;
  },
  frame_hands: (p) => {
    both(p, 1.55, 0, 0.9);
    p.tilt = 0.2;
  },
  type_air: type,
  knock: (p, t) => void (p.aR = [1.3, 0, 1 + 0.3 * sin(t * 9)]),
  trip: (p, t) => {
    p.lean = 0.5 * abs(sin(t * 3));
    both(p, 1.4, 0.7, 0.3);
    p.mouth = 2;
  },
  dust: (p, t) => {
    p.aR = [1.45, 0.2 * sin(t * 2), 0.3];
    p.nod = 0.1;
  },
  scratch: (p, t) => {
    p.aR = [0.4, 0.5, 2 + 0.1 * sin(t * 14)];
    p.side = 0.1;
  },
  smell_air: (p, t) => {
    p.lean = 0.3;
    p.nod = -0.1 + 0.08 * sin(t * 3);
    p.lids = true;
    p.mouth = 1;
  },
  breathe: (p, t) => {
    both(p, 0.2, 0.6 + 0.3 * sin(t * 1.3), 0.15);
    p.nod = -0.2;
    p.lids = true;
  },
  flex: (p, t) => {
    both(p, 0.2, 1.5, 2 + 0.15 * sin(t * 5));
    p.mouth = 1;
  },
  stomp: (p, t) => {
    // Thigh and knee share one half wave, so the foot is lifted and set down again before a pause
    // of equal length.
    p.lR = [0.5 * max(0, sin(t * 5)), 0.05, -0.8 * max(0, sin(t * 5))];
    both(p, -0.1, 0.2, 0.5);
    p.mouth = 3;
  },
  meditate: (p) => {
    floorSit(p);
    both(p, 0.5, 0.35, 0.9);
    p.lids = true;
  },
  fret: (p, t) => {
    both(p, 0.7, -0.25, 1.9 + 0.08 * sin(t * 12));
    p.turn = 0.5 * sin(t * 2.5);
    p.mouth = 3;
  },
  suspicious: (p, t) => {
    p.turn = 0.35 * sin(t * 1.1);
    p.lean = 0.12;
    both(p, 0.4, -0.3, 1.8);
    p.mouth = 3;
  },
  cover_ears: (p) => {
    both(p, 2.7, -0.12, 2.15);
    p.lids = true;
    p.mouth = 3;
  },
  nose_up: (p) => {
    p.nod = -0.4;
    both(p, -0.25, 0.1, 0.6);
  },
  check_watch: (p) => {
    p.aL = [0.9, -0.2, 1.5];
    p.nod = 0.3;
  },
  evil_laugh: (p, t) => {
    both(p, 0.8, -0.22, 1.9 + 0.1 * sin(t * 12));
    p.nod = 0.15;
    p.mouth = 1;
  },
  back_off: (p) => {
    both(p, 1.1, 0.2, 1.3);
    p.lean = -0.2;
  },
  coin_flip: (p, t) => {
    p.aR = [0.8 + 0.35 * max(0, sin(t * 3)), 0.1, 1.3];
    // The head follows the coin up, in step with the hand that throws it.
    p.nod = -0.2 * max(0, sin(t * 3));
  },
  get_in: (p) => {
    p.lean = 0.4;
    p.lL = [0.8, 0.1, -1];
  },
};

/** Somebody's pose at this moment; whoever is carried or seated takes it from that. */
export function poseOf(sim: Sim, time: number): Pose {
  const pose = newPose();
  // Shifts people by up to 2.22 seconds, so that the same move does not run in step for a whole
  // group. Id 9 gives 9 % 7 = 2 and so 0.74 seconds.
  const t = time + (sim.id % 7) * 0.37;
  const isAtRest = sim.anim === 'idle' && sim.sitH > 0;
  // Somebody idle on a seat gets the seated move, and a name without an entry falls back to idle.
  (moves[isAtRest ? 'sit' : sim.anim] ?? moves.idle!)(pose, t, sim);
  // Makes anyone on a bed lie on his back, unless the move has already chosen how he lies.
  if (sim.lieH > 0 && pose.lie === 0) pose.lie = 1;
  // Blinks for about 0.12 seconds in every 3.4, at another moment for different ids. Eyes that a
  // move has closed stay closed.
  if (!pose.lids) pose.lids = (t * 0.29 + sim.id * 0.61) % 1 < 0.035;
  return pose;
}
