/*
 * Keeps the cut list of a film as a table of rows, turns it into SHOTS, and tells which shot runs
 * at a time t and where its camera is. A row states its start alone: its end is the start of the
 * next row, or DURATION for the last, so the rows must stay in ascending order. Light and props
 * that a row leaves out come from street and plain. At run time cameraAt finds the shot, turns t
 * into progress through it and hands that to the shot's view.
 */
import { before, glide, hold, type Placed } from '#kits/films/cameras.ts';
import { daytimes } from '#kits/films/things/sky.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { Who } from './cast.ts';
import { DURATION } from './lines.ts';

export interface Props {
  /** When the door is how far open. */
  door: readonly (readonly [t: number, open: number])[];
  flag: readonly [x: number, z: number, yaw: number];
  /** The taxi drives past: when it is at x 0, and how fast. */
  taxi?: readonly [t: number, speed: number];
  /** Whose hair is being done. */
  capes?: boolean;
  suitcase?: 'hand' | 'stands';
}
/**
 * What a row becomes once its gaps are filled. view takes progress, 0 at start and 1 at end, not
 * seconds, while start and end are seconds of the whole film.
 */
export interface ShotRecord {
  index: number;
  start: number;
  end: number;
  o: { cast: readonly Who[]; env: Lighting; props: Props };
  view: (u: number) => Placed;
}

const noon = daytimes.noon.light;
const street: Lighting = {
  ...noon,
  sunDir: [-0.42, -0.72, -0.56],
  ambTop: [0.55, 0.6, 0.68],
  ambBottom: [0.42, 0.4, 0.38],
  fogNear: 40,
};
/** Seen from within, the sun has to come from the other side, or nobody would have a face. */
const window: Lighting = { ...street, sunDir: [0.3, -0.66, 0.62] };
/**
 * Spreads street first, so the sun's direction and the fog stay as they are outside; the sun's
 * colour is replaced and two lamps are added.
 */
const shop: Lighting = {
  ...street,
  sunColor: [0.5, 0.47, 0.42],
  points: [
    { pos: [-0.4, 2.7, -1.2], color: [0.9, 0.82, 0.66] },
    { pos: [0.9, 1.9, 0.3], color: [0.4, 0.42, 0.46] },
  ],
};

/**
 * Times count from the start of the film, as this one list goes into the props of every shot. Two
 * neighbours with the same value mark a rest: open from 17.5 to 19, shut from 20.2 to 55.6.
 */
const door: Props['door'] = [
  [0, 0],
  [16.9, 0],
  [17.5, 1],
  [19, 1],
  [20.2, 0],
  [55.6, 0],
  [56.4, 1],
];
/**
 * A row's props are laid over these key by key, so a row with just capes still has the door, the
 * flag and the suitcase in the hand.
 */
const plain: Props = { door, flag: [2.5, 2.3, 0.25], suitcase: 'hand' };

/**
 * Fixed points for the close views, not read from the figures: if somebody stands elsewhere, these
 * must be changed by hand. That is why the boy and the woman have a second entry for later shots.
 */
const heads = {
  dad: [-2.55, 1.6, 1.65],
  boy: [-1.75, 1.13, 1.85],
  boyLater: [-1.35, 1.13, 1.45],
  woman: [-3.75, 1.57, 2.1],
  womanNear: [-2.45, 1.57, 1.95],
  child: [-0.66, 1.22, 1.2],
  washed: [0.15, 1.39, -1.27],
} as const;

interface Row {
  start: number;
  /**
   * Names parted by single spaces. They are split and cast to Who without a check, so the compiler
   * does not catch a misspelt one.
   */
  cast: string;
  view: Placed | ((u: number) => Placed);
  env?: Lighting;
  props?: Partial<Props>;
}
const rows: readonly Row[] = [
  {
    start: 0,
    cast: 'dad boy',
    view: (u) => glide(hold([0.1, 1.75, 9.6], [-1.1, 1.05, 1], 36), hold([-0.4, 1.7, 8.4], [-1.4, 0.95, 1], 36), u),
  },
  { start: 3.6, cast: 'dad boy', view: before(heads.dad, 0.2, 2, 0.3, -0.05, 32) },
  { start: 5.55, cast: 'dad boy', view: before(heads.boy, 0.05, 1.7, -0.2, 0, 32) },
  { start: 7.1, cast: 'woman dad boy', view: hold([-4.3, 1.45, 7.3], [-4.6, 2.02, 2.5], 40) },
  { start: 9.2, cast: 'woman dad boy', view: hold([-4.1, 1.15, 4.9], [-4.55, 1.98, 2.6], 50) },
  { start: 10.75, cast: 'woman dad boy', view: hold([-1.9, 1.2, 5.4], [-2.25, 1.3, 1.8], 32) },
  { start: 12, cast: 'woman dad boy', view: hold([-1.3, 1.35, 8.1], [-1.6, 2, 1], 36) },
  { start: 14.7, cast: 'woman dad boy', view: hold([-2.2, 1.45, 5.6], [-3.05, 1.45, 2], 30) },
  {
    start: 17.2,
    cast: 'woman dad boy girl',
    view: (u) => glide(hold([-0.7, 1.5, 5.2], [0.35, 1.4, 0.5], 34), hold([-0.5, 1.5, 4.3], [0.5, 1.42, 0.6], 34), u),
  },
  { start: 20.1, cast: 'woman dad boy girl', view: before(heads.woman, 0.8, 1.7, -0.25, 0, 32) },
  {
    start: 22,
    cast: 'woman dad boy',
    view: hold([-1.15, 2.02, -1.1], [-1.38, 1.42, 0.92], 42),
    env: window,
    props: { taxi: [23.2, 5] },
  },
  { start: 24.3, cast: 'dad', view: hold([-2.05, 1.32, 0.72], [-1.48, 1.06, -0.14], 46) },
  {
    start: 26.1,
    cast: 'dad',
    view: (u) =>
      glide(hold([-1.35, 1.28, 1], [-0.72, 1.12, -0.14], 44), hold([-1.3, 1.18, 0.85], [-0.7, 1, -0.14], 42), u),
  },
  { start: 29, cast: 'dad boy', view: hold([-0.7, 1.4, 4.6], [-1, 1.3, 1.3], 30) },
  {
    start: 31.9,
    cast: 'dad boy',
    view: (u) => glide(before(heads.boyLater, 0.2, 1.6, 0.1, 0, 32), before(heads.boyLater, 0.2, 1.15, 0.1, 0, 32), u),
  },
  { start: 33.4, cast: 'dad boy', view: hold([-0.85, 1.2, 4], [-1, 1.05, 1.3], 30) },
  { start: 36.5, cast: 'dad boy', view: before(heads.boyLater, 0.2, 1.45, -0.25, 0, 32) },
  { start: 38.5, cast: 'dad boy girl', view: hold([-1.3, 1.25, 4.2], [-0.4, 1.2, 1.2], 31) },
  {
    start: 40.95,
    cast: 'dad boy girl',
    view: (u) =>
      glide(before(heads.child, -0.1, 1.5, 0.3, -0.04, 32), before(heads.child, -0.1, 1.25, 0.25, -0.04, 32), u),
  },
  { start: 44.2, cast: 'woman dad boy girl', view: hold([-1.9, 1.45, 6.4], [-1.9, 1.4, 1.8], 30) },
  { start: 48, cast: 'woman dad boy girl', view: hold([-1.9, 1.5, 4.9], [-2, 1.4, 1.8], 30) },
  {
    start: 51.75,
    cast: 'woman dad boy girl',
    view: (u) =>
      glide(before(heads.womanNear, 0.6, 1.8, 0.2, 0, 32), before(heads.womanNear, 0.6, 1.15, 0.2, 0, 32), u),
  },
  { start: 54.6, cast: 'woman dad boy girl', view: hold([-1, 1.5, 5.6], [-0.5, 1.45, 0.8], 36) },
  {
    start: 58,
    cast: 'woman dad girl',
    view: (u) =>
      glide(hold([-0.86, 1.58, -0.3], [0.12, 1.2, -1.9], 50), hold([-0.76, 1.56, -0.4], [0.14, 1.22, -1.9], 48), u),
    env: shop,
    props: { capes: true },
  },
  {
    start: 60.7,
    cast: 'woman dad girl',
    view: before(heads.washed, 0.471, 1.15, 0.15, 0.02, 32),
    env: shop,
    props: { capes: true },
  },
  {
    start: 63.1,
    cast: 'boy',
    // The factor makes the move arrive early: u * 1.6 is 1 at u = 0.625, about 3.1 of the shot's
    // 4.9 seconds. The next row holds the same end position, so change both together or the
    // picture jumps at 68.
    view: (u) =>
      glide(hold([-4.7, 1.2, 7.7], [-5.25, 1.72, 3.1], 40), hold([-4.92, 0.75, 5.5], [-5.27, 1.43, 3.2], 55), u * 1.6),
    env: street,
    props: { suitcase: 'stands' },
  },
  {
    start: 68,
    cast: 'boy',
    view: hold([-4.92, 0.75, 5.5], [-5.27, 1.43, 3.2], 55),
    env: street,
    props: { suitcase: 'stands' },
  },
];

export const SHOTS: readonly ShotRecord[] = rows.map(({ start, cast, view, env = street, props }, index) => ({
  index,
  start,
  end: rows[index + 1]?.start ?? DURATION,
  o: { cast: cast.split(' ') as Who[], env, props: { ...plain, ...props } },
  view: typeof view === 'function' ? view : () => view,
}));

/**
 * The last shot with start <= t wins, so at a cut the new shot already counts: t = 3.6 gives the
 * second one. For t = 2.7 the first shot, 0 to 3.6, gets u = 0.75. A t before the first start
 * falls back to the first shot.
 */
export function cameraAt(t: number): Placed & { shot: ShotRecord } {
  const shot = SHOTS.findLast(({ start }) => start <= t) ?? SHOTS[0]!;
  return { ...shot.view(clamp((t - shot.start) / (shot.end - shot.start))), shot };
}
