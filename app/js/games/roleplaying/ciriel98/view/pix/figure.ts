/*
 * Draws people in two sizes: a large figure for a fight and a small one for the field. Both take
 * their colours and features from a look and paint in layers, where whatever comes later covers
 * what came before. The fighter is built looking right from a pose, mirrored, given his weapon and
 * only then outlined. The walker is drawn directly for front, back or side, and only the left side
 * is mirrored. Mirroring and turning are one pixel-moving function, which also serves the beasts.
 */
import type { Direction } from '../../rules/state.ts';
import { Raster } from '../art/raster.ts';
import { lookOf, type PixLook } from './looks.ts';

type Point = readonly [x: number, y: number];
/**
 * Callers fill S and s from the two colours of the look's tails, not from its skin.
 */
type Strand = { o: string; S: string; s: string };

/** A head-tail, four pixels wide; below the sixth row it sways aside. */
export function strand(raster: Raster, palette: Strand, x: number, top: number, length: number, dx: number): void {
  // The sway starts at row index 6, so a strand of 5 hangs straight and one of 11 has its last
  // five rows moved by dx.
  for (let row = 0; row < length; row++) {
    const left = x + (row > 5 ? dx : 0);
    raster.set(left, top + row, palette.o);
    raster.set(left + 1, top + row, palette.S);
    raster.set(left + 2, top + row, row < 2 ? palette.s : palette.S);
    raster.set(left + 3, top + row, palette.o);
  }
  // The tip closes the strand one row below its length, so a length of 11 takes up 12 rows.
  const left = x + (length > 5 ? dx : 0);
  raster.set(left + 1, top + length, palette.o);
  raster.set(left + 2, top + length, palette.o);
}

/**
 * Hands are places on the fighter's 58 by 56 canvas before mirroring. The hand field tells which
 * of them holds the weapon.
 */
export interface Pose {
  hand: 'b' | 'f';
  bhand: Point;
  fhand: Point;
  /** Of the blade, in degrees. */
  saber: number;
  /**
   * Moves the trunk and head by whole pixels, but the hands by only 0.3 of it, and the feet not at
   * all.
   */
  lean: number;
  /**
   * Lowers trunk and hips. The hands do not follow, so a pose has to lower them itself, as idle1
   * does.
   */
  drop: number;
  /**
   * Columns counted from 22, the middle of the figure before any lean.
   */
  feet: readonly [back: number, front: number];
}
/**
 * The length is in pixels from the hand to the tip. Hilt, grip and tip are colours, and a part
 * without one is left out.
 */
interface Weapon {
  len: number;
  width: number;
  col: string;
  hilt?: string;
  grip?: string;
  tip?: string;
}
export const WEAPONS: Readonly<Record<string, Weapon>> = {
  blade: { len: 17, width: 2, col: '#c8f4e0', hilt: '#8a7a60', tip: '#ffffff' },
  rapier: { len: 19, width: 1, col: '#e4e8f0', hilt: '#d8b05c' },
  staff: { len: 22, width: 2, col: '#8c6c4c', hilt: '#8c6c4c', tip: '#d8a050' },
  ladle: { len: 12, width: 1, col: '#c8c8c4', tip: '#f0f0e8', hilt: '#c8c8c4' },
  pick: { len: 13, width: 2, col: '#8c6a4c', tip: '#c8ccd4' },
  blaster: { len: 8, width: 2, col: '#6c7078', grip: '#3c3c44', tip: '#ffb060' },
  knife: { len: 8, width: 1, col: '#dce4ec', hilt: '#5c4434' },
  lamp: { len: 5, width: 1, col: '#8c7c64', tip: '#ffe08c' },
  net: { len: 10, width: 1, col: '#b0a080', tip: '#e0d4b0' },
  hook: { len: 12, width: 1, col: '#8c7c6c', tip: '#c8ccd4' },
};

/**
 * Paints on a raster that looks left already, with hands and angle mirrored by the caller. A kind
 * without an entry leaves the hands empty.
 */
export function weapon(raster: Raster, pose: Pose, kind: string, frame: string): void {
  const rule = WEAPONS[kind];
  if (!rule) return;
  const [x, y] = pose.hand === 'b' ? pose.bhand : pose.fhand;
  // Rows grow downwards, so positive angles point down and 180 points left. The blaster ignores
  // the pose: it is level in an attack and lowered otherwise, and its angles are given for the
  // mirrored picture.
  const angle = ((kind === 'blaster' ? (frame.startsWith('attack') ? 180 : 125) : pose.saber) * Math.PI) / 180;
  const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
  // A blade of 17 at 242 degrees, the mirrored idle angle, ends about 8 columns left of the hand
  // and 15 rows above it.
  const end: Point = [x + dx * rule.len, y + dy * rule.len];
  // The middle point lies on the line itself, which keeps the curve straight.
  const middle: Point = [(x + end[0]) / 2, (y + end[1]) / 2];
  // The hilt runs three pixels backwards from the hand, against the blade.
  if (rule.hilt) raster.curve([x, y], [x - dx * 1.5, y - dy * 1.5], [x - dx * 3, y - dy * 3], 2, rule.hilt);
  if (rule.grip) raster.rect(x - 1, y, 2, 3, rule.grip);
  raster.curve([x, y], middle, end, rule.width, rule.col);
  if (rule.tip) raster.set(...end, rule.tip);
}

/** Turns a picture that looks to the right. */
export function turn(raster: Raster, direction: Direction): Raster {
  // This is the same raster, not a copy, so painting on the result changes the source.
  if (direction === 'right') return raster;
  const { w, h } = raster;
  const isFlat = direction === 'left';
  // A quarter turn swaps width and height.
  const turned = new Raster(isFlat ? w : h, isFlat ? h : w);
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      const from = (y * w + x) * 4;
      // Pixels with zero alpha are skipped.
      if (!raster.data[from + 3]) continue;
      // The right edge of the source becomes the bottom for down and the top for up. Mirrored at
      // width 58, column 0 goes to 57.
      const [toX, toY] = isFlat ? [w - 1 - x, y] : direction === 'down' ? [h - 1 - y, x] : [y, w - 1 - x];
      turned.data.set(raster.data.subarray(from, from + 4), (toY * turned.w + toX) * 4);
    }
  }
  return turned;
}

/**
 * The other poses spread this one and name only what differs, so a change here reaches each of
 * them.
 */
const base: Pose = { hand: 'f', bhand: [17, 32], fhand: [31, 31], saber: -62, lean: 0, drop: 0, feet: [-5, 4] };
/**
 * The keys are frame names. A frame without a pose gets the base one in a fight.
 */
export const POSES: Readonly<Record<string, Pose>> = {
  idle0: base,
  idle1: { ...base, drop: 1, fhand: [31, 32], bhand: [17, 33] },
  ready: { ...base, lean: 1, drop: 2, fhand: [33, 28], saber: -30, feet: [-7, 6] },
  attack0: { ...base, lean: -3, fhand: [19, 20], bhand: [26, 30], saber: -140, feet: [-6, 6] },
  attack1: { ...base, lean: 5, drop: 2, fhand: [39, 27], bhand: [17, 28], saber: 8, feet: [-9, 9] },
  cast: { ...base, lean: 1, hand: 'b', fhand: [39, 23], bhand: [16, 33], saber: 70, feet: [-5, 5] },
  guard: { ...base, drop: 2, fhand: [33, 25], bhand: [30, 33], saber: -98, feet: [-6, 4] },
  hurt: { ...base, lean: -5, drop: 2, fhand: [24, 37], bhand: [14, 27], saber: 100, feet: [-4, 5] },
};

/**
 * The head looks right, with x and y at the middle of the face. Hair is laid over the skin, then
 * part of the face is painted again on top of it, and the eye after that.
 */
function head(raster: Raster, x: number, y: number, look: PixLook): void {
  const { S, s, H, hat, beard, C, D, o } = look;
  raster.ellipse(x, y, 5, 6, S);
  raster.rect(x + 1, y - 3, 3, 5, s);
  raster.ellipse(x - 1, y - 3, 6, 4, H);
  raster.rect(x - 6, y - 3, 3, 7, H);
  raster.rect(x + 2, y - 1, 4, 3, S);
  raster.rect(x + 3, y, 1, 2, o);
  raster.set(x + 5, y + 1, S);
  if (beard) {
    raster.ellipse(x + 2, y + 5, 4, 4, H);
    raster.rect(x + 3, y + 3, 2, 1, o);
  }
  // Hats come last, over hair and beard. The hood covers the face too, so it has to paint skin and
  // eye once more.
  const hats: Readonly<Record<string, () => void>> = {
    helmet: () => {
      raster.ellipse(x, y - 4, 7, 4, D);
      raster.rect(x - 7, y - 2, 14, 2, C);
    },
    cap: () => {
      raster.rect(x - 6, y - 8, 11, 4, D);
      raster.rect(x + 2, y - 5, 7, 2, o);
    },
    hood: () => {
      raster.ellipse(x - 1, y - 3, 7, 6, D);
      raster.rect(x - 7, y - 2, 5, 9, D);
      raster.rect(x + 1, y - 2, 5, 5, S);
      raster.rect(x + 3, y - 1, 1, 2, o);
    },
    bun: () => raster.ellipse(x - 3, y - 10, 3, 3, H),
    knot: () => raster.rect(x - 2, y - 12, 3, 5, H),
    kerchief: () => {
      raster.ellipse(x - 1, y - 4, 6, 4, '#c8603c');
      raster.rect(x - 7, y - 2, 3, 6, '#c8603c');
    },
    spikes: () => {
      for (const [dx, dy] of [
        [-7, -7],
        [-3, -10],
        [2, -10],
        [6, -7],
        [-8, -2],
      ] as const)
        raster.rect(x + dx, y + dy, 3, 5, H);
    },
    tuft: () => {
      raster.rect(x - 2, y - 11, 3, 6, H);
      raster.rect(x - 10, y - 3, 5, 3, S);
    },
    braids: () => {
      raster.rect(x - 8, y, 3, 11, H);
      raster.rect(x - 8, y + 9, 3, 2, D);
    },
    knitted: () => {
      raster.ellipse(x - 1, y - 5, 7, 5, '#a8553f');
      raster.rect(x - 8, y - 4, 14, 3, '#d8a468');
    },
    lamp: () => {
      raster.ellipse(x, y - 5, 7, 4, '#d8a03c');
      raster.rect(x + 4, y - 6, 3, 3, '#fff0b0');
    },
  };
  // Without a hat no entry is found and the optional call does nothing.
  hats[hat ?? '']?.();
}

/** Somebody in a fight, looking to the left, the feet at the bottom. The body is drawn to the right, then turned. */
export function battle(lookId: string, frame: string, weaponKind: string): Raster {
  const look = lookOf(lookId);
  const { S, C, c, D, B, o, tails, big = 0, small, skirt, apron } = look;
  const raster = new Raster(58, 56);
  const pose = POSES[frame] ?? base;
  // Negative is higher: big 2 raises the trunk by 4, while small lowers it by 5 and wins over big.
  const up = small ? 5 : -big * 2;
  const x = 22 + pose.lean;
  const top = 24 + pose.drop + up;
  // The hands follow the height only in part: for big 2 they rise by 2.4 while the shoulders rise
  // by 4.
  const shift = ([px, py]: Point): Point => [px + pose.lean * 0.3, py + up * 0.6];
  const wide = 7 + big * 2;
  const far = shift(pose.bhand);
  // The far arm is painted first so that the trunk covers its shoulder.
  raster.curve([x - wide + 2, top + 3], [x - wide, top + 9], far, 4, D);
  raster.rect(far[0] - 1, far[1] - 1, 3, 3, S);
  // The first foot is the back one and gets the dark cloth. Feet are set from column 22, not from
  // x, so leaning does not make them slide.
  for (const [at, foot] of pose.feet.entries()) {
    const hip = x + (at ? 2 : -4);
    raster.curve([hip, 39 + pose.drop], [hip + foot * 0.2, 45], [22 + foot, 51], 4 + Math.min(1, big), at ? C : D);
    raster.rect(20 + foot, 49, 7 + Math.min(1, big), 5, B);
  }
  // A raised trunk grows by as much as it was raised, which keeps its lower edge in place: for big
  // 2 it is 20 + 22 = 42, as 24 + 18 is otherwise.
  raster.rect(x - wide, top, wide * 2, 18 - Math.min(0, up), C);
  raster.rect(x - wide + 1, top - 1, wide * 2 - 2, 1, C);
  raster.rect(x + wide - 5, top + 1, 3, 12, c);
  raster.rect(x - wide, top + 13, wide * 2, 2, D);
  if (skirt) {
    for (let row = 0; row < 11; row++)
      raster.rect(x - wide - row * 0.3, top + 15 + row, wide * 2 + row * 0.7, 1, row % 4 ? C : D);
  }
  if (apron) raster.rect(x - 2, top + 4, wide, 20, apron);
  if (big > 1) {
    raster.ellipse(x - wide, top + 2, 5, 4, c);
    raster.ellipse(x + wide - 1, top + 2, 5, 4, c);
    raster.rect(x - wide + 2, top - 2, wide * 2 - 3, 4, D);
  }
  // One strand goes under the head and the other over it. Of the poses only attack1 leans by more
  // than 3, and there they fly back.
  if (tails) strand(raster, { o, S: tails[0], s: tails[1] }, x - 10, top - 11, 20, pose.lean > 3 ? -5 : -2);
  head(raster, x + 1, top - 7, look);
  if (tails) strand(raster, { o, S: tails[0], s: tails[1] }, x - 5, top - 10, 18, pose.lean > 3 ? -5 : -1);
  const near = shift(pose.fhand);
  raster.curve([x + wide - 5, top + 4], [(x + near[0]) / 2 + 3, (top + near[1]) / 2 + 5], near, 4, c);
  raster.rect(near[0] - 1, near[1] - 1, 4, 3, S);
  const turned = turn(raster, 'left');
  // The raster was mirrored but these points were not, so they get the same rule as in turn:
  // column 31 becomes 26.
  const across = ([px, py]: Point): Point => [raster.w - 1 - px, py];
  // The weapon is painted after the turn, over the body. The spread makes a new pose and leaves
  // the shared table alone.
  weapon(turned, { ...pose, fhand: across(near), bhand: across(far), saber: 180 - pose.saber }, weaponKind, frame);
  return turned.outline(o);
}

/** Somebody on the field: 20 by 26, seen from the front, the back or the side. */
export function walker(lookId: string, direction: Direction, frame: string): Raster {
  const look = lookOf(lookId);
  const { S, s, H, C, c, D, B, o, tails, hat, beard, big = 0, small, skirt, apron } = look;
  // Holds the figure with one free pixel on each side for the outline.
  const raster = new Raster(22, 28);
  const isSide = direction === 'left' || direction === 'right';
  // The last character of the frame picks the phase: walk1 steps by 2, walk3 by -2, and the even
  // ones stand.
  const step = frame.startsWith('walk') ? [0, 2, 0, -2][Number(frame.at(-1)) % 4]! : 0;
  const bob = frame === 'idle1' || (frame.startsWith('walk') && Number(frame.at(-1)) % 2) ? 1 : 0;
  const lift = small ? 3 : 0;
  const x = 11;
  // A small figure starts 3 rows lower and its trunk is 3 rows shorter, so it still meets the legs
  // at row 22.
  const top = 12 + bob + lift;
  const half = 4 + Math.min(2, big);
  if (isSide) {
    raster.rect(x - 2 - step, 22, 3, 4, D);
    raster.rect(x - 1 + step, 22, 3, 4, C);
    raster.rect(x - 2 - step, 25, 4, 2, B);
    raster.rect(x - 1 + step, 25, 4, 2, B);
  } else {
    // From the front or back a step lifts one foot: the left at 2, the right at -2. From the side
    // the feet part instead.
    raster.rect(x - 4, 22 - Math.max(0, step), 3, 4, D);
    raster.rect(x + 1, 22 - Math.max(0, -step), 3, 4, D);
    raster.rect(x - 4, 25 - Math.max(0, step), 3, 2, B);
    raster.rect(x + 1, 25 - Math.max(0, -step), 3, 2, B);
  }
  raster.rect(x - half, top, half * 2, 10 - lift, C);
  raster.rect(x - half, top, half * 2, 1, c);
  raster.rect(x + half - 2, top + 1, 2, 9 - lift, D);
  raster.rect(x - half, top + 6, half * 2, 1, D);
  if (direction === 'down' && !apron) for (const button of [2, 4]) raster.set(x, top + button, s);
  if (skirt) raster.rect(x - half - 1, top + 7, half * 2 + 2, 6 - lift * 0.5, C);
  if (apron && direction !== 'up') raster.rect(x - 2, top + 2, 5, 10, apron);
  const arm = Math.round(step / 2);
  if (isSide) raster.rect(x - 1 + arm, top + 1, 3, 6, c);
  else {
    raster.rect(x - half - 2, top + 1 + arm, 2, 6, c);
    raster.rect(x + half, top + 1 - arm, 2, 6, c);
  }
  const y = top - 5;
  // From behind the strands go under the head, and from the front over it.
  if (tails && direction === 'up')
    for (const off of [-6, 2]) strand(raster, { o, S: tails[0], s: tails[1] }, x + off, y, 11, 0);
  raster.ellipse(x, y, 4, 5, direction === 'up' ? H : S);
  if (direction !== 'up') raster.rect(x - 2, y - 1, 5, 4, s);
  raster.ellipse(x, y - 3, 5, 3, H);
  if (isSide) {
    raster.rect(x - 5, y - 3, 4, 6, H);
    raster.set(x + 2, y, o);
    raster.set(x + 2, y + 1, o);
  } else if (direction === 'down') {
    raster.rect(x - 2, y, 1, 2, o);
    raster.rect(x + 2, y, 1, 2, o);
  }
  if (beard && direction !== 'up') raster.rect(x - 2 + (isSide ? 2 : 0), y + 3, 5, 3, H);
  if (tails && direction === 'down')
    for (const off of [-8, 4]) strand(raster, { o, S: tails[0], s: tails[1] }, x + off, y - 1, 10, 0);
  if (tails && isSide) strand(raster, { o, S: tails[0], s: tails[1] }, x - 6, y - 1, 12, step ? -1 : 0);
  const hats: Readonly<Record<string, () => void>> = {
    helmet: () => raster.ellipse(x, y - 4, 5, 3, D),
    lamp: () => {
      raster.ellipse(x, y - 4, 5, 3, '#d8a03c');
      if (direction !== 'up') raster.rect(x - 1 + (isSide ? 3 : 0), y - 5, 3, 2, '#fff0b0');
    },
    cap: () => {
      raster.rect(x - 4, y - 6, 9, 3, D);
      if (direction === 'down') raster.rect(x - 4, y - 3, 9, 1, o);
    },
    hood: () => {
      raster.ellipse(x, y - 3, 5, 4, D);
      raster.rect(x - 5, y - 2, 2, 7, D);
      raster.rect(x + 4, y - 2, 2, 7, D);
    },
    kerchief: () => raster.ellipse(x, y - 4, 5, 3, '#c8603c'),
    knitted: () => {
      raster.ellipse(x, y - 4, 5, 3, '#a8553f');
      raster.rect(x - 5, y - 3, 11, 2, '#d8a468');
    },
    bun: () => raster.ellipse(x - (isSide ? 3 : 0), y - 7, 2, 2, H),
    knot: () => raster.rect(x - 1, y - 9, 3, 4, H),
    spikes: () => {
      for (const off of [-5, -2, 2, 5]) raster.rect(x + off, y - 8, 2, 4, H);
    },
    tuft: () => raster.rect(x - 1, y - 9, 3, 4, H),
    braids: () => {
      raster.rect(x - 6, y + 1, 2, 8, H);
      raster.rect(x + 5, y + 1, 2, 8, H);
    },
  };
  hats[hat ?? '']?.();
  const whole = raster.outline(o);
  // Both sides are drawn looking right. Front and back must not pass through turn, which would lay
  // them on their side.
  return direction === 'left' ? turn(whole, 'left') : whole;
}
