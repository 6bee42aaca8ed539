/*
 * Tells for any moment where the singer, the guard and the nine of the first row are and how they
 * hold themselves. Dancers get a pose from their timetable through `castPose`, and scenes tied to
 * bars of the song then overwrite arms, neck, face or props. These changes have to come after
 * `castPose`, and among them the last one wins. The same three dances serve everybody, so their
 * tables of arms are shared. Everything follows from the time, so frames can be asked for in any
 * order.
 */
import { ease, rise } from '#kits/films/frame.ts';
import { blinkAt } from '#kits/films/song.ts';
import { Ferrask } from '../kit/cast/arm.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { CastActor, CastPose, Triple } from '../kit/cast/types.ts';
import { castDance, castPose, danceFace } from '../kit/dance.ts';
import { ARMS, DANCE, GRIPS, HALL, LEGS, MOVES } from './moves.ts';
import { BACK, bar, DARK, music, song, TORCH } from './shots.ts';

const { sin, PI } = Math;
/** The hall lies so far below the stage, whose edge is at `EDGE`. */
export const FLOOR = -1.15;
/**
 * z grows towards the hall: the guard at 2.55 and the row from 4.1 on are beyond the edge and
 * stand on FLOOR.
 */
export const EDGE = 2;

const tables = { song, arms: ARMS, legs: LEGS, moves: MOVES };
export const dance = castDance({ ...tables, form: 'nerraKelpin' });
/**
 * Two dances for the whole hall: `him` for the guard, the uncle and the fans with even numbers,
 * `her` for the others. Arms are solved for the two forms named here, whatever form the dancer
 * has.
 */
const halls = {
  him: castDance({ ...tables, form: 'kelpinGuard', scale: 1.06, blend: 0.4 }),
  her: castDance({ ...tables, form: 'crowd1', blend: 0.4 }),
};
const dances = [dance, halls.him, halls.her];
/** What somebody dances at a time. */
const moveAt = (list: typeof DANCE, t: number) =>
  list[
    Math.max(
      0,
      list.findLastIndex(([from]) => from <= t),
    )
  ]![1];
export const warmArms = (): void => dances.forEach((each) => void each.warm());

// ── The singer ──

/** When she stands where, and where she looks: she glides from one mark to the next within a second. */
const marks = [
  [0, 0, 0.2, 0],
  [bar(8), -0.9, 0.4, 0.12],
  [bar(12), 1.2, 0.1, -0.1],
  [bar(16), 0.5, 0.6, 0],
  [bar(22), 0, 0.2, 0],
  [bar(42), 0.9, 0.1, -0.1],
  [bar(46), -0.7, 0.5, 0.1],
  [bar(54), 0.3, 0.8, 0],
  [bar(58), 0, 0.2, 0],
  [bar(81.4), -0.34, 1.56, -0.3],
  [bar(90), 0, 0.4, 0],
  [bar(94.5), 0.1, 1.3, -0.15],
  [bar(104), 0, 1.1, 0],
  [BACK, -0.62, 0.5, 0.05],
] as const;
/**
 * Glides from the previous mark to the current one: at bar 12 she is still at x = -0.9, and 1.1 s
 * later at 1.2. The glide starts from the previous mark and not from where she happens to be, so
 * marks closer than 1.1 s would make her jump. At the first mark both ends are the same and she
 * stands still.
 */
export function placeAt(t: number): { x: number; z: number; ry: number } {
  const next = marks.findLastIndex(([at]) => at <= t);
  const [at, x1, z1, ry1] = marks[Math.max(0, next)]!;
  const [, x0, z0, ry0] = marks[Math.max(0, next - 1)]!;
  const k = ease((t - at) / 1.1);
  return { x: x0 + (x1 - x0) * k, z: z0 + (z1 - z0) * k, ry: ry0 + (ry1 - ry0) * k };
}

/** Without current nobody hears her: she finds out in the middle of a word. */
export function nerra(t: number): CastActor {
  const danced = dance.at(DANCE, t);
  const place = placeAt(t);
  const e = 0.4 + 0.6 * music.energyAt(t);
  const b = song.beatAt(t);
  // Half a wave for each beat, so hair and skirt swing one way on one beat and back on the next.
  // With no energy in the music `e` is 0.4, and they still move a little.
  const pose = castPose(danced, place, { hair: 0.35 * sin(PI * b) * e, skirtSwing: 0.12 * sin(PI * b) * e });
  pose.face = danceFace(song, 'nerra', t, danced);
  pose.grips = GRIPS[moveAt(DANCE, t)] ?? 'relax';
  // The same bars as `crouch` in DANCE; if one is moved, the other has to follow.
  const isCrouching = t >= bar(82) && t < bar(90);
  if (isCrouching) {
    // Over his shoulder, to see what he will not show.
    const leans = rise(t, bar(84), bar(85.5));
    pose.neck = [-0.2 + 0.08 * leans, -0.22 * leans, -0.2 * leans];
    if (t > bar(88.9)) pose.face = 'oneBrow';
  } else if (t > DARK && t < bar(104)) {
    const wonders = rise(t, DARK + 0.3, DARK + 0.9);
    const touched = rise(t, bar(96.5), bar(98));
    // She taps at the wire before her mouth, then lets it be.
    const taps = Math.min(rise(t, bar(92.2), bar(92.7)), 1 - rise(t, bar(94.2), bar(95)));
    // Goes from the hanging arm at `k` 0 to the named pose at 1, through all the angles. It starts
    // from `down` because the dance has her waiting with both arms down here.
    const arm = (name: string, side: 'L' | 'R', k: number) => {
      const [from, to] = [dance.armOf('down', side, b), dance.armOf(name, side, b)];
      Ferrask.setArm(
        pose,
        side,
        from.map((angle, at) => angle + (to[at]! - angle) * k),
      );
    };
    arm('cheeks', 'R', taps);
    arm('heart', 'L', touched);
    // At 0 this would set the right arm back to hanging and wipe out the tapping of the line
    // above. The tapping is over by bar 95 and the touch begins at 96.5, so the two do not compete
    // for the arm.
    if (touched > 0) arm('heart', 'R', touched);
    pose.neck = [0.12 * wonders * (1 - touched) - 0.06 * touched, 0.3 * sin(t * 0.8) * touched, 0.1 * touched];
    pose.face = touched > 0.5 ? (t > bar(101.5) ? 'laugh' : 'soft') : taps > 0.3 ? 'ooh' : 'surprised';
    if (blinkAt(t, 3) > 0.5) pose.blink = true;
  }
  return { id: 'nerra', form: 'nerraKelpin', pose };
}

// ── The guard ──

export const GUARD = [-0.72, 2.55] as const;
const clasped: Triple = [0.015, 0.03, 0.19];
const hold = (pose: CastPose, side: 'L' | 'R', name: string, place: Triple) =>
  Ferrask.setArm(pose, side, Ferrask.arm('kelpinGuard', side, name, place, [0.5, -0.5, 0.2, 0.9]));
/**
 * Blends from the arm as the pose has it now, three shoulder angles and the first of the elbow, so
 * these must have been set before. `k` 0 changes nothing, and 1 gives the arm of the dance.
 */
const guardArm = (pose: CastPose, side: 'L' | 'R', name: string, k = 1) => {
  const to = halls.him.armOf(name, side, 0);
  const from = [...(pose[`sh${side}`] as readonly number[]), pose[`el${side}`]![0]!];
  Ferrask.setArm(
    pose,
    side,
    from.map((angle, at) => angle + (to[at]! - angle) * k),
  );
};

/** All that he does on duty is a move of the dance, if one knows it. */
export function guard(t: number): CastActor {
  const b = song.beatAt(t);
  const [x, z] = GUARD;
  // Times are asked from the latest back. Several of the tests have only a lower bound, so in
  // another order an early scene would swallow those after it.
  if (t >= BACK) {
    const danced = halls.him.at(HALL, t);
    const pose = castPose(danced, { x: 0.62, z: 0.45, ry: -0.05 }, { face: t > bar(118.5) ? 'oneBrow' : 'duty' });
    if (t > bar(114) && t <= bar(118.5)) pose.face = 'grin';
    return { id: 'guard', form: 'kelpinGuard', pose };
  }
  if (t >= bar(108)) {
    // His own rise and fall is added to the floor's depth, or he would dance without leaving the
    // ground.
    const danced = halls.him.at(HALL, t);
    return {
      id: 'guard',
      form: 'kelpinGuard',
      pose: castPose(danced, { x, z }, { lift: FLOOR + danced.dy, face: 'duty' }),
    };
  }
  const pose: CastPose = { x, z, ry: 0, lift: FLOOR, face: 'duty', blink: blinkAt(t, 8), grips: 'fist' };
  pose.hipL = [0, 0, 0.1];
  pose.hipR = [0, 0, 0.1];
  pose.neck = [0.02, 0.3 * sin(t * 0.5), 0];
  // Clasped first, since the scenes below blend his arms from here.
  hold(pose, 'L', 'clasped', clasped);
  hold(pose, 'R', 'clasped', clasped);
  const actor: CastActor = { id: 'guard', form: 'kelpinGuard', pose };
  if (t >= TORCH) {
    // For the first time this evening he looks at what he guards.
    pose.ry = PI * ease((t - TORCH) / 0.8);
    guardArm(pose, 'R', 'call', rise(t, TORCH + 0.3, TORCH + 1.1));
    pose.neck = [-0.22, 0.05, 0];
    pose.face = t > bar(95) ? 'oneBrow' : 'duty';
    actor.props = [{ id: 'kelpinTorch', part: 'foreR', at: [0, -0.34, 0.01], rot: [0, 0, 0] }];
  } else if (t >= DARK) {
    pose.face = 'surprised';
    pose.neck = [-0.25, 0, 0];
  } else if (t >= bar(82)) {
    pose.neck = [0, 0.04, 0];
    if (t > 131.7) pose.face = 'oneBrow';
  } else if (t >= bar(62) && t < bar(64)) {
    guardArm(pose, 'L', 'phone', rise(t, bar(62), bar(62.4)));
    pose.neck = [0.04, -0.1, 0.12];
  } else if (t >= bar(56) && t < bar(58)) {
    // Up between bars 56.2 and 56.8, held, and down again by bar 58, just where the branch ends,
    // so the arms do not jump.
    const k = Math.min(rise(t, bar(56.2), bar(56.8)), 1 - rise(t, bar(57.5), bar(58)));
    guardArm(pose, 'L', 'star', k);
    guardArm(pose, 'R', 'star', k);
    pose.neck = [-0.2 * k, 0, 0];
    if (k > 0.4) pose.face = 'yawn';
    pose.grips = 'relax';
  } else if (t >= bar(48) && t < bar(50)) {
    const turn = ease((t - 76.55) / 0.95);
    // A whole turn in 0.95 s. It ends at 2 * PI, which looks the same as 0, so nothing is seen
    // when the branch is left. The arms open with the sine, widest halfway and closed at both
    // ends.
    pose.ry = 2 * PI * turn;
    const out = sin(PI * turn);
    guardArm(pose, 'L', 'out', out * 0.7);
    guardArm(pose, 'R', 'out', out * 0.7);
    pose.neck = [0, turn < 1 ? 0 : 0.55 * rise(t, 77.6, 78), 0];
    if (turn === 1) pose.face = 'blank';
  } else if (t >= bar(38) && t < bar(42)) {
    const k = rise(t, bar(38), bar(39.5));
    pose.neck = [0.02 + 0.13 * k * song.bob(t), 0.06, 0.03 * k * sin(PI * b)];
  }
  return actor;
}

// ── The first row ──

export const UNCLE = [0.85, 4.15] as const;
const count = 9;
/** A bite is gone for the rest of the song; at last the neighbour has it, and he has her light. */
const sausageAt = (t: number) =>
  t < 111 ? 'kelpinSausage' : t < bar(100) ? 'kelpinSausageBitten' : 'kelpinSausageEnd';

function uncle(t: number): CastActor {
  const danced = halls.him.at(HALL, t);
  const pose = castPose(danced, { x: UNCLE[0], z: UNCLE[1], ry: PI }, { face: danceFace(song, 'hall', t, danced) });
  pose.lift = FLOOR + danced.dy;
  // The same moment as for fan 4 in `firstRow`.
  const hasSwapped = t >= BACK;
  const actor: CastActor = {
    id: 'uncle',
    form: 'kelpinUncle',
    pose,
    props: [{ id: hasSwapped ? 'kelpinStick1' : sausageAt(t), part: 'foreR', at: [0, -0.33, 0.012] }],
  };
  pose.grips = { L: 'relax', R: 'fist' };
  if (t >= bar(15.8) && t < bar(18)) {
    // He came as he was.
    const sways = 0.3 * sin(PI * song.beatAt(t));
    pose.shR = [2.75, 0, -0.15 + sways];
    pose.elR = [0.3, 0, 0];
    pose.face = 'beam';
  }
  if (t > bar(18) && t < bar(22)) pose.face = 'laugh';
  if (t >= bar(70) && t < bar(72)) {
    const k = Math.min(rise(t, bar(70.2), bar(70.8)), 1 - rise(t, bar(71.1), bar(71.6)));
    // The hand's goal is close to the spot on the torso where the sausage is pinned below, so hand
    // and sausage meet as `k` nears 1. Move one and the other must follow.
    const to = Ferrask.arm('kelpinUncle', 'R', 'bite', [-0.12, 0.35, 0.2], [0.4, 0.1, 0.15, 2.3]);
    const from = halls.him.armOf('hip', 'R', 0);
    Ferrask.setArm(
      pose,
      'R',
      from.map((angle, at) => angle + (to[at]! - angle) * k),
    );
    pose.neck = [0.1 * k, 0, 0.08 * k];
    // At the mouth it no longer follows the hand.
    if (k > 0.6) Object.assign(actor.props![0]!, { part: 'torso', at: [-0.125, 0.37, 0.23], rot: [0.25, 0, PI - 0.5] });
    pose.face = k > 0.75 ? 'shout' : t > bar(71.2) ? (song.bob(t * 1.5) > 0.5 ? 'bliss' : 'happy') : 'happy';
  }
  return actor;
}

export function firstRow(t: number): CastActor[] {
  return Array.from({ length: count }, (_, at): CastActor => {
    if (at === 5) return uncle(t);
    const form = `crowd${at % 8}`;
    const isHim = (at % 8) % 2 === 0;
    // Neighbours lag by 0, 0.06, 0.12 or 0.18 s, so the row does not move as one body. Only the
    // dance is late; faces and props go by the true time.
    const late = 0.06 * ((at * 5) % 4);
    const danced = (isHim ? halls.him : halls.her).at(HALL, t - late);
    // Place 5 comes out at -3.15 + 4 = 0.85, the x of UNCLE, who stands there instead of a fan.
    const x = -3.15 + at * 0.8;
    const pose = castPose(danced, { x, z: 4.1 + 0.3 * ((at * 3) % 2), ry: PI - x * 0.07 });
    pose.lift = FLOOR + danced.dy;
    pose.face = t > DARK && t < bar(95.5) ? 'surprised' : danceFace(song, 'hall', t, danced);
    pose.blink = blinkAt(t, at);
    pose.grips = { L: 'relax', R: 'fist' };
    // The dance's own nod is kept, with the head tipped back by 0.2 towards the higher stage.
    pose.neck = [(danced.neck[0] ?? 0) - 0.2, danced.neck[1]!, danced.neck[2]!];
    // Until BACK fan 4 holds `kelpinStick1`, as 4 % 3 is 1, and that is the stick the uncle has
    // from then on. With two different moments the stick or the sausage would be seen twice or not
    // at all.
    const isFed = at === 4 && t >= BACK;
    const id = isFed ? 'kelpinSausageEnd' : `kelpinStick${at % 3}`;
    return { id: `fan${at}`, form, pose, props: [{ id, part: 'foreR', at: [0, isHim ? -0.33 : -0.31, 0.012] }] };
  });
}

/** Head and hips are known before anything is drawn. */
export const placed = (actor: CastActor): CastActor => {
  // Writes into the actor itself; what is returned is the same object, so the call fits into an
  // expression.
  Cast.place(actor);
  return actor;
};
