// What a shot is made of: a place, people in it who do something, and a camera.
import type { EyeName } from '#kits/films/portrait/face.ts';
import type { V } from '#lib/gpu/matrices.ts';
import type { Crop, Framing, Rect, ShotCamera } from './camera.ts';
import type { ShotPose } from './cast.ts';
import { MOVES, type MoveName } from './moves.ts';
import { LOOKS, type LookId } from './people.ts';
import type { SetKey } from './sets.ts';

export type PropName = 'gun' | 'bottle' | 'phone' | 'paper' | 'clipboard' | 'cane' | 'glass' | 'empty';
export interface Actor {
  look: LookId;
  pose: ShotPose;
  prop?: PropName;
  eyes?: EyeName;
  smile?: number;
}

export interface Shot {
  start: number;
  end: number;
  set: SetKey;
  /** The parts of the frame that show it, and which window of its picture each shows. */
  rects: readonly Rect[];
  crop?: Crop;
  /** An own camera, or one before the first actor's head. */
  camera: Framing | ShotCamera;
  actors(t: number): readonly Actor[];
  /** The board of the chemistry room hangs there; a glass stands on the sheet; an office is seen from the street. */
  things?: readonly ('board' | 'still life' | 'office')[];
  isDark?: boolean;
  /** What is written into its first panel. */
  word?: readonly [ru: string, en: string];
}

export const LAYOUTS = {
  one: [[0, 0, 1, 1]],
  halves: [
    [0, 0, 0.5, 1],
    [0.5, 0, 0.5, 1],
  ],
  rows: [
    [0, 0, 1, 0.5],
    [0, 0.5, 1, 0.5],
  ],
  thirds: [
    [0, 0, 1 / 3, 1],
    [1 / 3, 0, 1 / 3, 1],
    [2 / 3, 0, 1 / 3, 1],
  ],
  quarters: [
    [0, 0, 0.25, 1],
    [0.25, 0, 0.25, 1],
    [0.5, 0, 0.25, 1],
    [0.75, 0, 0.25, 1],
  ],
  grid: [
    [0, 0, 0.5, 0.5],
    [0.5, 0, 0.5, 0.5],
    [0, 0.5, 0.5, 0.5],
    [0.5, 0.5, 0.5, 0.5],
  ],
  left: [
    [0, 0, 0.62, 1],
    [0.62, 0, 0.38, 0.5],
    [0.62, 0.5, 0.38, 0.5],
  ],
  right: [
    [0.38, 0, 0.62, 1],
    [0, 0, 0.38, 0.5],
    [0, 0.5, 0.38, 0.5],
  ],
  stack: [
    [0, 0, 1, 0.34],
    [0, 0.34, 1, 0.33],
    [0, 0.67, 1, 0.33],
  ],
} as const satisfies Record<string, readonly Rect[]>;

/** Where somebody stands, or sits, in each place. */
const MARKS: Record<SetKey, V> = {
  drive: [-0.5, 0, 0.6],
  kelbrantAd: [0.22, 0, -0.35],
  house: [0, 0, 0],
  tent: [-0.25, 0, -0.05],
  junk: [0, 0, 0],
  leather: [0, -0.74, 0.02],
  blinds: [-0.15, -1.62, 0.62],
  gunRoom: [0, 0, -0.5],
  hospital: [0, -0.2, -0.5],
  desert: [0, 0, 0],
  kitchen: [-0.7, -0.42, -0.72],
  fence: [-0.6, 0, 0.7],
  hall: [0.35, 0, -0.2],
  blueRoom: [0, -0.46, -1.08],
  ringTable: [0, 0, 0],
  shelves: [0, 0, 0],
  drums: [-0.06, 0, 0.85],
};

export interface TakeMore extends Partial<Framing> {
  at?: V;
  turn?: number;
  prop?: PropName;
  eyes?: EyeName;
  smile?: number;
  crop?: Crop;
  with?: readonly (readonly [
    LookId,
    MoveName,
    V,
    Partial<Pick<Actor, 'prop' | 'eyes' | 'smile'>> & { turn?: number },
  ])[];
  things?: Shot['things'];
  isDark?: boolean;
  word?: Shot['word'];
  camera?: ShotCamera;
}
export type Take = Omit<Shot, 'start' | 'end' | 'rects'>;

/** Moves that say by themselves where in the room they are. */
const placed: readonly MoveName[] = ['danceSuit', 'jump', 'think', 'lunge', 'write'];

function actorOf(look: LookId, move: MoveName, at: V, turn: number): (t: number) => ShotPose {
  const { who } = LOOKS[look];
  return (t) => {
    const pose: ShotPose = MOVES[move](t, who);
    if (placed.includes(move)) return pose;
    const [x = 0, y = 1, z = 0] = pose.pos ?? [0, 1, 0];
    return { ...pose, pos: [x + at[0], y + at[1], z + at[2]], yaw: (pose.yaw ?? 0) + turn };
  };
}

/** Somebody in a place. `f` is how large his head is. */
export function take(set: SetKey, look: LookId, move: MoveName, f: number, more: TakeMore = {}): Take {
  const {
    at = MARKS[set],
    turn = 0,
    prop,
    eyes,
    smile,
    crop,
    with: others = [],
    things,
    isDark,
    word,
    camera,
    ...framing
  } = more;
  const first = actorOf(look, move, at, turn);
  const rest = others.map(([id, does, place, { turn: way = 0, ...own }]) => ({
    id,
    pose: actorOf(id, does, place, way),
    own,
  }));
  return {
    set,
    camera: camera ?? { f, y: 0.42, ...framing },
    actors: (t) => [
      { look, pose: first(t), ...(prop && { prop }), ...(eyes && { eyes }), ...(smile !== undefined && { smile }) },
      ...rest.map(({ id, pose, own }) => ({ look: id, pose: pose(t), ...own })),
    ],
    ...(crop && { crop }),
    ...(things && { things }),
    ...(isDark && { isDark }),
    ...(word && { word }),
  };
}
