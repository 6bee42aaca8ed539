/*
 * Chooses the picture, its frame and its mirroring from the cat's state, direction and clock,
 * without changing the cat. Frame numbers may grow without limit, since pictureOf takes the
 * remainder by the number of pictures. Westward postures reuse the eastward drawings, mirrored.
 */
import type { Cat } from './cat.ts';
import type { Direction, Side } from './places.ts';

/** Which picture shows the cat. */
export interface Posture {
  name: string;
  frame: number;
  /** The pictures look to the east. */
  isMirrored: boolean;
}

const runningTo: Readonly<Record<Direction, readonly [name: string, isMirrored: boolean]>> = {
  n: ['n', false],
  ne: ['ne', false],
  e: ['e', false],
  se: ['se', false],
  s: ['s', false],
  sw: ['se', true],
  w: ['e', true],
  nw: ['ne', true],
};
const scratchingAt: Readonly<Record<Side, readonly [name: string, isMirrored: boolean]>> = {
  n: ['ceiling', false],
  s: ['floor', false],
  e: ['wall', false],
  w: ['wall', true],
};

/** A round of glances, blinks and flicks of the tail: picture of `sit` and milliseconds. */
const sitting: readonly (readonly [frame: number, milliseconds: number])[] = [
  [0, 2300],
  [1, 130],
  [0, 1500],
  [2, 240],
  [0, 240],
  [2, 240],
  [0, 1900],
  [3, 1100],
  [0, 400],
  [1, 130],
  [0, 120],
  [1, 130],
  [0, 2600],
  [4, 900],
];
const round = sitting.reduce((sum, [, milliseconds]) => sum + milliseconds, 0);

/**
 * Takes the spans off the time within the round until one goes below zero. At 2350 ms the first
 * leaves 50, the second leaves -80, so picture 1 is shown.
 */
function glance(clock: number): number {
  let left = clock % round;
  for (const [frame, milliseconds] of sitting) if ((left -= milliseconds) < 0) return frame;
  return 0;
}

const looksWest = (direction: Direction) => direction.endsWith('w');

export function postureOf(cat: Cat): Posture {
  const { state, direction, clock } = cat;
  const every = (milliseconds: number) => Math.floor(clock / milliseconds);
  const show = (name: string, frame: number, isMirrored = looksWest(direction)) => ({ name, frame, isMirrored });
  switch (state) {
    case 'running': {
      const [name, isMirrored] = runningTo[direction];
      return show(name, every(70), isMirrored);
    }
    case 'scratching': {
      const [name, isMirrored] = scratchingAt[cat.scratchSide ?? 's'];
      return show(name, every(110), isMirrored);
    }
    case 'sleeping':
      return show('sleep', every(1400));
    case 'purring':
      return show('purr', every(420));
    case 'washing':
      return show('wash', every(230));
    case 'yawning':
      // The mouth picture 1 is held from 300 to 1000 ms of the clock, with picture 0 before and
      // after.
      return show('yawn', clock < 300 || clock > 1000 ? 0 : 1);
    case 'playing':
      // Four steps of 75 ms go up and back through three pictures.
      return show('bat', [0, 1, 2, 1][every(75) % 4]!);
    case 'crouching':
      return show('crouch', every(100));
    case 'falling':
    case 'pouncing':
      return show('leap', 0);
    case 'alert':
      return show('alert', 0);
    case 'dragging':
      // The sign of the swing picks the picture, so the direction must not mirror it as well.
      return show('held', cat.swing > 0 ? 1 : 0, false);
    default:
      return cat.mood === 'offended' ? show('away', every(700)) : show('sit', glance(clock));
  }
}
