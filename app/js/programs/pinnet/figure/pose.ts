import type { Mouth } from './mouths.ts';
import type { Point } from './raster.ts';

/** How the figure stands at one moment. All lengths are pixels. */
export interface Pose {
  /** To the right of its place, and above the ground. */
  x: number;
  hop: number;
  /** Radians by which the head is bent to the right; the feet stay. */
  bend: number;
  /** 1 is at rest; smaller is pressed together, larger stretched. */
  tall: number;
  /** 1 faces the user, 0 shows the edge, -1 the back. */
  turn: number;
  /** Where the eyes look, each from -1 to 1; `squint` turns both toward the nose. */
  lookX: number;
  lookY: number;
  squint: number;
  /** 0 is wide awake, 1 closed. */
  lid: number;
  browUp: number;
  /** Positive is worried, negative is stern. */
  browTilt: number;
  mouth: Mouth;
  /** How far the free end of the wire, its hand, has left its place beside the body. */
  handX: number;
  handY: number;
  /** What the hand holds. */
  held?: Thing | undefined;
  /** Lines it has written on the memo, 0 to 3. */
  written: number;
  blush: boolean;
  /** What flies about, from its place on the ground. */
  flying: readonly { thing: Thing; x: number; up: number }[];
  worn: readonly Worn[];
}

export type Thing =
  | 'pencil'
  | 'lens'
  | 'disk'
  | 'letter'
  | 'paper-ball'
  | 'cup'
  | 'sign'
  | 'dot'
  | 'star'
  | 'spark'
  | 'sleep'
  | 'sleep-small'
  | 'note'
  | 'drop'
  | 'bulb';

/** What it wears for a while; its wardrobe is drawn over the figure. */
export type Worn = 'glasses' | 'headphones' | 'halo';

export const standing: Readonly<Pose> = {
  x: 0,
  hop: 0,
  bend: 0,
  tall: 1,
  turn: 1,
  lookX: 0,
  lookY: 0,
  squint: 0,
  lid: 0,
  browUp: 0,
  browTilt: 0,
  mouth: 'smile',
  handX: 0,
  handY: 0,
  written: 0,
  blush: false,
  flying: [],
  worn: [],
};

/** The picture is larger than the figure, so that it has room to move. */
export const width = 128;
export const height = 128;
export const groundX = 62;
export const groundY = 122;

/** Puts a point of the figure, given by its distance from the middle and its height, on the picture. */
export type Place = (x: number, up: number) => Point;

export function placing({ x, hop, bend, tall, turn }: Pose): Place {
  const wide = turn * (1 + (1 - tall) * 0.5);
  const curve = bend / 80;
  return (across, up) => {
    const along = up * tall;
    const angle = curve * along;
    const middleX = curve ? (1 - Math.cos(angle)) / curve : 0;
    const middleY = curve ? Math.sin(angle) / curve : along;
    return [
      groundX + x + middleX + across * wide * Math.cos(angle),
      groundY - hop - middleY + across * wide * Math.sin(angle),
    ];
  };
}

/** Where clothes are fastened: the top of the head, the middle between the eyes, the edge of the memo, the ground. */
export const fastenings = {
  head: [3, 83],
  eyes: [3, 60],
  neck: [1, 27],
  feet: [0, 0],
} as const satisfies Record<string, Point>;
export type Slot = keyof typeof fastenings;
