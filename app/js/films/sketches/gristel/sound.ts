/*
 * Lays out the film's soundtrack as timed data: background beds, music and single effects,
 * exported with the cast, speech and duration from the script. Times come from three places: shot
 * starts looked up by name, moments shared with the picture, and plain seconds. Footsteps are
 * worked out instead of written down, by sampling the camera's path and marking a step whenever
 * enough ground is covered. All this is computed once, when the module loads.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { alone, finale, fitting, leaving, lurking, pursuit, roundabout, trailer } from './music.ts';
import { cast, duration, speech } from './script.ts';
import { cameraAt, moments, shotOf, shots, speedEnds } from './track.ts';

/**
 * Cues hang on these by small offsets, such as the lock at `opens - 0.3`, which is 4.7. Moving a
 * moment carries its sounds along, while cues written as plain seconds stay where they are.
 */
const { opens, pops, closes, falls, waves, turns, rolls, outages, breath, bumps, passes, sags, lands, sneeze, rouble } =
  moments;
/**
 * World shots are filed under their set, the others under their screen. That keeps `hill` at 102:
 * the closing shot uses the same set, but goes in as `end` and so doesn't overwrite it with 115.6.
 */
const startOf = Object.fromEntries(shots.map(({ set, screen, start }) => [screen === 'world' ? set : screen, start]));
/**
 * The `!` hides a misspelt name from the compiler; it would give undefined here and NaN in any sum
 * made with it.
 */
const at = (name: string): number => startOf[name]!;

/** When the player's feet come down. */
const footfalls = (from: number, to: number): number[] => {
  const times: number[] = [];
  // Distance starts at zero where the walk starts, so the first step sounds only after 0.72 units,
  // not at once.
  let [far, last] = [0, cameraAt(shotOf(from), from).eye];
  // The shot is looked up from `from` at each sample, so the range has to lie within a single
  // shot.
  for (let t = from + 0.05; t < to; t += 0.05) {
    const { eye } = cameraAt(shotOf(from), t);
    // Height is left out, so the bobbing of the head doesn't count as ground covered.
    const next = far + Math.hypot(eye[0] - last[0], eye[2] - last[2]);
    // A step falls where the distance passes a multiple of 0.72: going from 0.70 to 0.74 lifts the
    // floor from 0 to 1. One sample adds one step at most, however far the eye moved.
    if (Math.floor(next / 0.72) > Math.floor(far / 0.72)) times.push(t);
    [far, last] = [next, eye];
  }
  // Times come out in rising order, and the list is empty when the player covers less than 0.72.
  return times;
};
const walking = (name: string, sound: 'stepStone' | 'stepGravel' | 'stepGrass' | 'stepFloor'): EffectCue[] => {
  const shot = shots.find(({ set, screen }) => set === name && screen === 'world')!;
  // Stopping 0.1 short of the cut keeps a step from landing right on the next picture: the bunker
  // ends at 9.2, so its steps end before 9.1.
  return steps(sound, footfalls(shot.start, shot.end - 0.1), { level: 0.3 });
};

/** Feet of the monster, coming and going. */
const heavy = [72.5, 73.1, 73.7, 74.3, 74.9, 75.5, 81.3, 81.9, 82.5, 83.1];
const last = [108.2, 108.8, 109.4];

/**
 * Beds and music give start and end seconds after their name or piece, while an effect begins with
 * its single time. Some plain seconds depend on track.ts: 37.4 is where the rate falls to one
 * picture a second, and the disk cues at 38, 39 and 40 are the whole seconds at which that picture
 * changes. The `index < 2` test gives the first two outages a switch for off and on, but the third
 * only for off; its end at 72 lies past the cut to the factory at 71.6.
 */
export const sound: FilmSound = {
  duration,
  cast,
  speech,
  room: 0.6,
  beds: [
    ['room', at('bunker'), 6.4, 0.5],
    ['wind', 6.4, at('village'), 0.35],
    ['crickets', closes + 0.3, at('army'), 0.6],
    ['fire', at('army'), at('gate'), 0.25, -0.5],
    ['birds', at('gate'), at('ctrlOut'), 0.45],
    // A machine that thinks, and people who do not know what to say.
    ['fan', 37.4, speedEnds, 0.35],
    ['crickets', turns + 0.9, at('wheel'), 0.5],
    ['wind', at('wheel'), at('cellar'), 0.3],
    ['birds', at('bugs'), at('barrel'), 0.4],
    ['room', at('cellar'), at('factory'), 0.8],
    ['room', at('factory'), at('plant'), 0.5],
    ['wind', at('plant'), duration - 2.6, 0.4],
    ['crowdTalks', at('hill'), 105, 0.2, -0.5],
  ],
  music: [
    [trailer, at('bunker'), closes, 0.6, 0.05],
    [trailer, at('army'), at('ctrlOut'), 0.42, 0.2],
    [pursuit, at('ctrlOut'), 37.4, 0.5, 0.05],
    [fitting, at('inventory'), turns + 0.9, 0.5, 0.2],
    [roundabout, at('wheel'), rolls, 0.5, 0.1],
    [lurking, at('factory') + 0.2, breath, 0.4, 0.05],
    [leaving, 80.8, at('ctrlIn'), 0.32, 0.1],
    [alone, at('plant'), at('sign') + 0.2, 0.5, 0.1],
    [finale, 111.75, 117.6, 0.6, 0.02],
  ],
  effects: [
    [0.1, 'tada', { level: 0.35 }],
    [opens - 0.3, 'lock', { level: 0.8 }],
    [opens, 'doorCreak', { level: 0.8, seconds: 1.2, pitch: 0.7 }],
    ...pops.map((time, index): EffectCue => [time, 'pop', { level: 0.5, pitch: 0.8 + index * 0.07, seed: index + 1 }]),
    [7.9, 'stepMetal', { level: 0.7, pitch: 0.6 }],
    ...walking('bunker', 'stepStone'),
    ...walking('road', 'stepGravel'),
    [closes, 'switch', { level: 1.2 }],
    [closes + 0.05, 'tapeStop', { level: 0.5 }],
    [closes + 1.2, 'owl', { level: 0.5, pan: 0.4 }],
    ...walking('army', 'stepGravel'),
    ...falls.flatMap((time, index): EffectCue[] => [
      [time + 0.05, 'gasp', { level: 0.25, pan: -0.5 + index * 0.35, pitch: 0.8 + index * 0.05 }],
      [time + 0.6, 'bodyFall', { level: 0.6, pan: -0.5 + index * 0.35, seed: index + 1 }],
    ]),
    [18.9, 'snore', { level: 0.4, pan: -0.5, pitch: 0.9 }],
    [20.4, 'snore', { level: 0.35, pan: -0.2, pitch: 1.1 }],
    ...walking('gate', 'stepGrass'),
    [25, 'cloth', { level: 0.5, pan: 0.4 }],
    ...walking('village', 'stepGravel'),
    [waves, 'cloth', { level: 0.8 }],
    [waves + 0.1, 'ding', { level: 0.3 }],
    [at('ctrlOut'), 'engine', { level: 0.5, seconds: 4.8, pan: -0.3, pitch: 0.7 }],
    [37.3, 'tapeStop', { level: 0.8 }],
    // What one picture a second sounds like.
    ...[38, 39, 40].map((time): EffectCue => [time, 'disk', { level: 0.5, seconds: 0.25, seed: time }]),
    [speedEnds, 'zip', { level: 0.7 }],
    [43.7, 'writing', { level: 0.6, seconds: 0.5 }],
    [44.4, 'error', { level: 0.3 }],
    [at('model'), 'servo', { level: 0.3, seconds: 0.6 }],
    [turns, 'servo', { level: 0.5, seconds: 0.9 }],
    [turns + 0.9, 'scratch', { level: 0.5 }],
    [turns + 1.2, 'gasp', { level: 0.4 }],
    [at('wheel') + 0.5, 'doorCreak', { level: 0.25, seconds: 1.6, pitch: 0.5 }],
    [rolls - 0.25, 'clang', { level: 0.5, pitch: 1.6 }],
    [rolls + 0.4, 'blast', { level: 0.6, pitch: 0.6 }],
    [rolls + 0.7, 'train', { level: 0.25, seconds: 1, pan: 0.4, pitch: 0.7 }],
    ...steps('stepGrass', [57.9, 58.4, 58.9, 59.4, 59.9, 60.4, 60.9], { level: 0.5, pan: 0.4 }),
    ...[58.15, 59.15, 60.15, 61.1].map((time): EffectCue => [time, 'knock', { level: 0.35, pan: 0.4, seconds: 0.2 }]),
    [63.1, 'bell', { level: 0.25, pitch: 1.4 }],
    [64.55, 'bucket', { level: 0.8 }],
    [64.9, 'doorbell', { level: 0.25 }],
    ...outages.flatMap(([off, on], index): EffectCue[] => [
      [off, 'switch', { level: 1.1 }],
      ...(index < 2 ? ([[on, 'switch', { level: 0.9, pitch: 1.1 }]] as EffectCue[]) : []),
    ]),
    [outages[0]![1] + 0.02, 'suspense', { level: 0.3, seconds: 1 }],
    [outages[1]![1] + 0.1, 'paper', { level: 1 }],
    [69.9, 'cloth', { level: 0.6 }],
    ...steps('bodyFall', heavy, { level: 0.5, pitch: 0.55 }),
    [breath, 'gasp', { level: 0.8, pitch: 0.45, seconds: 1.2 }],
    [78.15, 'cork', { level: 0.5, pitch: 0.7 }],
    [bumps, 'bucket', { level: 0.8 }],
    [bumps + 0.55, 'can', { level: 0.9, pitch: 0.6 }],
    [84.85, 'click', { level: 0.8, pan: 0.3 }],
    [88.05, 'beep', { level: 0.2 }],
    [89.95, 'beep', { level: 0.2, pitch: 0.9 }],
    [90.6, 'slap', { level: 0.5, pan: -0.2 }],
    [passes - 0.2, 'train', { level: 0.4, seconds: 2.1, pitch: 0.6 }],
    ...walking('sign', 'stepGravel'),
    [sags - 0.1, 'clang', { level: 0.5, pitch: 1.5 }],
    [sags + 0.1, 'doorCreak', { level: 0.5, seconds: 0.8, pitch: 0.8 }],
    [at('monument'), 'train', { level: 0.45, seconds: 0.9, pitch: 0.65, pan: -0.5 }],
    [lands - 0.72, 'boing', { level: 0.6, pitch: 0.45 }],
    [lands, 'blast', { level: 0.7, pitch: 0.6 }],
    [lands + 0.15, 'gong', { level: 0.3 }],
    ...walking('hill', 'stepGrass'),
    [104.9, 'gasp', { level: 0.25, pitch: 0.8, pan: -0.2 }],
    [105.5, 'gasp', { level: 0.4, pitch: 0.9, pan: -0.2 }],
    [sneeze, 'sneeze', { level: 0.35, pan: -0.2 }],
    [sneeze + 0.9, 'slap', { level: 0.4, pan: -0.2 }],
    [108, 'crow', { level: 0.3, pan: 0.5 }],
    ...steps('bodyFall', last, { level: 0.45, pitch: 0.55 }),
    [110.1, 'gasp', { level: 0.7, pitch: 0.45 }],
    [rouble + 0.35, 'stepMetal', { level: 0.9, pitch: 0.6, pan: 0.3 }],
    [111.7, 'crowdClaps', { level: 0.4, seconds: 3, pan: -0.4 }],
    [115.6, 'stepMetal', { level: 0.7, pitch: 0.55 }],
  ],
};
