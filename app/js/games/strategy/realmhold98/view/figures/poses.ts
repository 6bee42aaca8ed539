/*
 * Turns a movement and a picture number into shifts and turns of joints, keyed by the name of a
 * part group. poseOf picks a builder from the moves table; the builder makes a fresh record, and
 * legs and air write into that same record instead of returning one. Order counts: where air is
 * called it comes last, because it keeps what joints.all already holds but puts its own dz over
 * it. Nothing is kept between calls, so the same figure, move and frame give the same pose.
 */
import type { Joint, Pose } from '#kits/games/solids.ts';
import type { Figure } from './kit.ts';

export type Move = 'stand' | 'walk' | 'strike' | 'shoot' | 'hit' | 'fall';
/** Pictures of each movement; the last one of a fall is how the dead lie. */
export const frames: Readonly<Record<Move, number>> = { stand: 2, walk: 4, strike: 4, shoot: 3, hit: 1, fall: 3 };

type Joints = Record<string, Joint>;

/**
 * Swings the legs for two gaits and leaves the record alone for the others. In a beast leg1 goes
 * with leg4 and leg2 with leg3, so diagonal legs move together. Comparing the names as text puts
 * leg1 and leg2 at the front pivot, 18, and the other two at -20.
 */
function legs({ walks, hip }: Figure, joints: Joints, wave: number): void {
  if (walks === 'person') {
    joints.legL = { pivot: hip, rot: wave * 0.6 };
    joints.legR = { pivot: hip, rot: -wave * 0.6 };
  }
  if (walks === 'beast') {
    for (const [leg, way] of [
      ['leg1', 1],
      ['leg2', -1],
      ['leg3', -1],
      ['leg4', 1],
    ] as const)
      joints[leg] = { pivot: [leg < 'leg3' ? 18 : -20, 0, hip[2]], rot: way * wave * 0.5 };
  }
}

/** How high somebody floats, and how the wings stand. */
function air({ walks, shoulder, hip }: Figure, joints: Joints, share: number, speed = 1): void {
  if (walks !== 'fly' && walks !== 'float') return;
  const wave = Math.sin(share * 2 * Math.PI);
  // The spread keeps a lean or push set earlier, but dz is replaced, so a lift given by the caller
  // is lost on somebody airborne.
  joints.all = { ...joints.all, dz: 12 + wave * 4 * speed };
  joints.wingL = { pivot: [0, -4, shoulder[2]], roll: -wave * 0.5 };
  joints.wingR = { pivot: [0, 4, shoulder[2]], roll: wave * 0.5 };
  joints.tail = { pivot: hip, rot: wave * 0.12 };
}

const rest = ({ shoulder, rest: lean }: Figure): Joint => (lean ? { pivot: shoulder, rot: -lean } : {});

const stand = (figure: Figure, frame: number): Joints => {
  const breath = frame * 1.2;
  const joints: Joints = {
    head: { dz: breath },
    rider: { dz: breath },
    armL: { dz: breath * 0.6 },
    armR: { dz: breath * 0.6, ...rest(figure) },
  };
  if (figure.walks !== 'tread') joints.body = { dz: breath * 0.5 };
  joints.tail = { pivot: figure.hip, yaw: frame * 0.16 };
  // The added quarter puts the two pictures at the top and the bottom of the wave, 16 and 8 high.
  // Without it both would fall where the sine is 0 and the height would not change.
  air(figure, joints, frame / 2 + 0.25);
  return joints;
};

const walk = (figure: Figure, frame: number): Joints => {
  const share = frame / frames.walk;
  // The four pictures give 0, 1, 0 and -1. Math.abs of that lifts the body twice in a cycle, once
  // for each step.
  const wave = Math.sin(share * 2 * Math.PI);
  const joints: Joints = {};
  legs(figure, joints, wave);
  const { walks, shoulder, neck } = figure;
  if (walks === 'hop') joints.all = { dz: Math.abs(wave) * 12, pivot: [0, 0, 0], rot: wave * 0.12 };
  else if (walks === 'tread') joints.all = { pivot: [0, 0, 0], roll: wave * 0.07, dz: Math.abs(wave) * 2 };
  else if (walks === 'creep') joints.all = { dz: Math.abs(wave) * 1.5, pivot: [0, 0, 0], yaw: wave * 0.12 };
  else if (walks === 'roll') joints.all = { pivot: [0, 0, 0], rot: wave * 0.03, dz: Math.abs(wave) };
  else joints.all = { dz: Math.abs(wave) * 2.5 };
  if (walks === 'person') {
    joints.armL = { pivot: [0, -shoulder[1], shoulder[2]], rot: -wave * 0.4 };
    joints.armR = { pivot: shoulder, rot: wave * 0.22 - (figure.rest ?? 0) };
  }
  joints.head = { pivot: neck, rot: walks === 'beast' ? wave * 0.08 : 0 };
  joints.wheel = { pivot: figure.hip, rot: (share * Math.PI) / 2 };
  air(figure, joints, share, 1.4);
  return joints;
};

/** Back, and then forward with all one's weight. */
const turns = [-0.9, -1.5, 0.55, 0.2];
const strike = (figure: Figure, frame: number): Joints => {
  const { shoulder, neck, strikes } = figure;
  // Pictures 0 and 1 are below 0 and draw back, 2 and 3 are above it and carry the blow; the lean
  // and the legs below go by that sign.
  const turn = turns[frame] ?? 0;
  const ahead = [-5, -8, 14, 7][frame] ?? 0;
  const joints: Joints = { all: { pivot: [0, 0, 0], da: ahead, rot: turn > 0 ? 0.14 : -0.08 } };
  if (strikes === 'swing') {
    joints.armR = { pivot: shoulder, rot: turn };
    joints.armL = { pivot: [0, -shoulder[1], shoulder[2]], rot: -turn * 0.3 };
  }
  if (strikes === 'thrust')
    joints.armR = { pivot: shoulder, da: [-8, -14, 20, 10][frame] ?? 0, rot: turn > 0 ? 0.15 : -0.1 };
  if (strikes === 'bite') joints.head = { pivot: neck, rot: [-0.35, -0.5, 0.42, 0.15][frame] ?? 0, da: ahead * 0.5 };
  // This replaces the joint set above as a whole, so it has to stand before air, which adds its
  // height to the final lean.
  if (strikes === 'slam')
    joints.all = {
      pivot: [-10, 0, 0],
      rot: [-0.16, -0.3, 0.3, 0.12][frame] ?? 0,
      da: ahead * 1.3,
      dz: [3, 8, 0, 0][frame] ?? 0,
    };
  legs(figure, joints, turn > 0 ? 0.6 : -0.3);
  air(figure, joints, 0.3);
  return joints;
};

const shoot = (figure: Figure, frame: number): Joints => {
  const { shoulder, shoots = 'aim', neck } = figure;
  const joints: Joints = {};
  const left = { pivot: [0, -shoulder[1], shoulder[2]] as const };
  if (shoots === 'bow') {
    joints.armL = { ...left, rot: -0.75 };
    joints.armR = { pivot: shoulder, rot: -0.7, da: [0, -9, 3][frame] ?? 0 };
  }
  if (shoots === 'throw') joints.armR = { pivot: shoulder, rot: [-1.6, -2.3, 0.2][frame] ?? 0 };
  if (shoots === 'aim') joints.armR = { pivot: shoulder, da: [0, 2, -7][frame] ?? 0, rot: -0.3 };
  joints.all = { da: [0, 0, -4][frame] ?? 0, pivot: [0, 0, 0], rot: frame === 2 ? -0.07 : 0 };
  joints.head = { pivot: neck, rot: frame === 1 ? -0.1 : 0 };
  air(figure, joints, 0.25);
  return joints;
};

const hit = (figure: Figure): Joints => {
  const joints: Joints = {
    all: { pivot: [0, 0, 0], rot: -0.24, da: -7 },
    head: { pivot: figure.neck, rot: -0.25 },
    armR: { pivot: figure.shoulder, rot: -0.6 },
  };
  air(figure, joints, 0.1);
  return joints;
};

/**
 * air is not called here, so a flier comes down to the ground. Share is 1 in the last picture, and
 * a higher number gives the same lying pose.
 */
const fall = ({ walks }: Figure, frame: number): Joints => {
  const share = [0.35, 0.75, 1][frame] ?? 1;
  if (walks === 'beast' || walks === 'creep' || walks === 'roll')
    return { all: { roll: 1.35 * share, dz: 9 * share, pivot: [0, 0, 0] } };
  if (walks === 'tread') return { all: { rot: -1.2 * share, dz: 8 * share, pivot: [-10, 0, 0] } };
  return { all: { rot: -1.42 * share, dz: 8 * share, pivot: [0, 0, 0] } };
};

const moves: Readonly<Record<Move, (figure: Figure, frame: number) => Joints>> = {
  stand,
  walk,
  strike,
  shoot,
  hit,
  fall,
};

/** How the groups of a figure stand at a moment of a movement. */
export const poseOf = (figure: Figure, move: Move, frame: number): Pose => moves[move](figure, frame);
