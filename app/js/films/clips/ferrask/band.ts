import { ease, lerp, rise } from '#kits/films/frame.ts';
import { blinkAt, heldTo, singingFace } from '#kits/films/song.ts';
import { hash } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { hand } from '../kit/cast/acting.ts';
import { Ferrask } from '../kit/cast/arm.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { CastActor, CastPose } from '../kit/cast/types.ts';
import { STICK } from './cast.ts';
import { bar, beatAt, DARK, LIGHT, music, song } from './shots.ts';

const { sin, PI } = Math;
type Side = 'L' | 'R';

/** Whether there is current: it flickers before it fails. */
export const powerAt = (t: number): number =>
  t < DARK - 0.9 || t >= LIGHT ? 1 : t >= DARK ? 0 : hash(Math.floor(t * 14), 3) < 0.45 ? 0.25 : 0.9;
export const isDark = (t: number): boolean => t >= DARK && t < LIGHT;

// ── Drums ──

export const RISER = 0.36;
export const SEAT = [0, -2.45] as const;
/** Where the tip of a stick strikes, seen from the floor under the stool. */
const kit = {
  snare: [0.1, 0.66, 0.4],
  hat: [0.43, 0.87, 0.36],
  highTom: [0.15, 0.84, 0.63],
  tom: [-0.46, 0.64, 0.3],
  ride: [-0.5, 0.98, 0.56],
  crash: [0.46, 1.12, 0.62],
  restL: [0.13, 0.82, 0.4],
  restR: [-0.13, 0.82, 0.4],
} as const;
export type Drum = keyof typeof kit;
const onStage = ([x, y, z]: readonly [number, number, number]): V => [x + SEAT[0], y + RISER, z + SEAT[1]];
export const KIT = Object.fromEntries(Object.entries(kit).map(([name, at]) => [name, onStage(at)])) as Record<Drum, V>;
/** How high a stick is lifted on its way to each of them. */
export const STROKE: Record<Drum, number> = {
  snare: 0.2,
  hat: 0.13,
  highTom: 0.2,
  tom: 0.22,
  ride: 0.15,
  crash: 0.2,
  restL: 0.05,
  restR: 0.05,
};
/** Seconds in which a stick leaves for its rest, or comes back. */
export const LEAVE = 0.35;

export interface Hit {
  t: number;
  at: Drum;
}
export interface StickState {
  side: Side;
  from: Drum;
  to: Drum;
  w: number;
  lift: number;
  height: number;
  tip: V;
}

export function stickState(list: readonly Hit[], t: number, side: Side): StickState {
  const rest: Drum = `rest${side}`;
  let low = 0;
  let high = list.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (list[middle]!.t <= t) low = middle + 1;
    else high = middle;
  }
  const [a, b] = [list[low - 1], list[low]];
  let [from, to, w, lift]: [Drum, Drum, number, number] = [rest, rest, 0, 1];
  if (a && b && b.t - a.t <= 0.9) {
    const u = (t - a.t) / (b.t - a.t);
    [from, to, w, lift] = [a.at, b.at, ease(u), sin(PI * u)];
  } else if (a && t - a.t < LEAVE) {
    const u = (t - a.t) / LEAVE;
    [from, to, w, lift] = [a.at, rest, ease(u), sin((PI / 2) * u)];
  } else if (b && b.t - t < LEAVE) {
    const u = (b.t - t) / LEAVE;
    [from, to, w, lift] = [rest, b.at, ease(1 - u), sin((PI / 2) * u)];
  }
  const height = lerp(STROKE[from], STROKE[to], w) * lift;
  const tip = V3.add(V3.lerp(KIT[from], KIT[to], w), [0, height, 0]);
  return { side, from, to, w, lift, height, tip };
}

/** What one hears is what she hits: the right hand keeps time, the left one answers, fast ones take turns. */
function hitLists(): Record<Side, Hit[]> {
  const lists: Record<Side, Hit[]> = { L: [], R: [] };
  const add = (side: Side, at: Drum, times: readonly number[]) => {
    for (const t of times) if (!lists[side].some((hit) => Math.abs(hit.t - t) < 0.07)) lists[side].push({ t, at });
  };
  const of = (drum: string) => song.hitsOf(drum);
  add('R', 'crash', of('crash'));
  add('R', 'tom', of('tom'));
  add('L', 'highTom', of('highTom'));
  const blows = [...of('snare'), ...of('rim')].sort((one, other) => one - other);
  let last = Number.NEGATIVE_INFINITY;
  for (const t of blows) {
    const isQuick = t - last < 0.16;
    add(isQuick ? 'R' : 'L', 'snare', [t]);
    last = isQuick ? Number.NEGATIVE_INFINITY : t;
  }
  add('R', 'ride', of('ride'));
  add('R', 'hat', [...of('openHat'), ...of('hat')]);
  for (const list of Object.values(lists)) list.sort((one, other) => one.t - other.t);
  return lists;
}
let hits: Record<Side, Hit[]> | undefined;

const seated: CastPose = {
  x: SEAT[0],
  z: SEAT[1],
  lift: RISER,
  spine: [0.1, 0, 0],
  hipL: [1.36, 0, 0.32],
  hipR: [1.36, 0, 0.32],
  knL: [1.42, 0, 0],
  knR: [1.42, 0, 0],
};
let fromStage: Float32Array | undefined;

/** The arm that holds a stick with its tip over a drum. */
function drumArm(side: Side, drum: Drum, isUp: boolean): readonly number[] {
  fromStage ??= Ferrask.invRigid(Cast.solve('polly', seated).torso);
  const k = side === 'L' ? 1 : -1;
  const tip = V3.add(KIT[drum], [0, isUp ? STROKE[drum] : 0, 0]);
  const elbow = onStage([k * 0.3, 0.72, 0.02]);
  const grip = V3.add(tip, V3.mul(V3.norm(V3.sub(elbow, tip)), STICK));
  return Ferrask.arm('polly', side, `${drum} ${isUp}`, M4.point(fromStage, grip), [0.5, -0.1, 0.3, 1.2]);
}
const blend = (a: readonly number[], b: readonly number[], k: number) => a.map((part, at) => lerp(part, b[at]!, k));

export interface Stick extends StickState {
  hand?: V;
}
export interface Drummer extends CastActor {
  sticks: Stick[];
}

function drummer(t: number): Drummer {
  hits ??= hitLists();
  const loud = music.energyAt(t);
  const pose: CastPose = { ...seated, grips: 'hold', blink: blinkAt(t, 4), hair: 0.5 * sin(PI * beatAt(t)) * loud };
  pose.neck = [0.1 + 0.16 * song.punch(t) * loud, 0.14 * sin((PI * beatAt(t)) / 4), 0.05 * sin(PI * beatAt(t))];
  pose.face = isDark(t) ? 'calm' : loud > 0.95 ? 'grin' : 'happy';
  if (music.mouth('band', t).open > 0) pose.face = singFace(t, 'grit', 'band');
  // Her right foot is on the pedal.
  const kick = song.stickAt('kick', t, 0.16);
  pose.knR = [1.36 + 0.1 * kick, 0, 0];
  pose.hipR = [1.42 - 0.1 * kick, 0, 0.32];
  const sticks = (['L', 'R'] as const).map((side): Stick => {
    const state = stickState(hits![side], t, side);
    const at = (drum: Drum) => blend(drumArm(side, drum, false), drumArm(side, drum, true), state.lift);
    Ferrask.setArm(pose, side, blend(at(state.from), at(state.to), state.w));
    return state;
  });
  return { id: 'polly', form: 'polly', pose, sticks };
}

/** A stick from the hand that holds it to where it strikes. */
export function stickPlace(actor: Drummer, stick: Stick): Matrix {
  const fore = actor.m![`fore${stick.side}`];
  stick.hand = M4.point(fore, [0, -Ferrask.dimsOf('polly').fore - 0.035, 0.004]);
  const up = V3.norm(V3.sub(stick.hand, stick.tip));
  const x = V3.norm(V3.cross(up, [0, 0, 1]));
  const z = V3.cross(x, up);
  return new Float32Array([...x, 0, ...up, 0, ...z, 0, ...stick.hand, 1]);
}

// ── Guitars ──

const soloAt = (t: number) => rise(t, 140.3, 140.85) * (1 - rise(t, 159.7, 160.2));

export const GUITAR = [-1.5, -0.95] as const;
export const BASS = [1.5, -1] as const;

function guitarist(t: number): CastActor {
  const b = beatAt(t);
  const solo = soloAt(t);
  const pose: CastPose = {
    x: GUITAR[0],
    z: GUITAR[1],
    ry: 0.14,
    spine: [0.07, 0.04, 0.01 * sin(PI * b)],
    neck: [0.24 + 0.02 * song.bob(t), 0.12, 0.04],
    knL: [0.04, 0, 0],
    knR: [0.04, 0, 0],
    face: 'blank',
    blink: blinkAt(t, 0.7),
    grips: { L: 'claw', R: 'pinch' },
  };
  if (isDark(t)) {
    // She waits. It is all the same to her.
    pose.neck = [0.05, 0.5 * sin((t - DARK) * 0.5), 0.04];
    return { id: 'tamsel', form: 'tamselWitch', pose, props: [Ferrask.play(pose, 'tamselWitch', 'gtrTamsel')] };
  }
  const run = 0.5 + 0.3 * sin(3.1 * t) + 0.12 * sin(7.7 * t + 1.3);
  const fret = lerp(
    song.glide(t, 1, (i) => 0.2 + 0.5 * hash(i, 5), 0.1),
    run,
    solo,
  );
  const strum = lerp(song.strumAt(t, 1, 0.8), song.strumAt(t, 2, 0.3), solo);
  return {
    id: 'tamsel',
    form: 'tamselWitch',
    pose,
    props: [Ferrask.play(pose, 'tamselWitch', 'gtrTamsel', { fret, strum })],
  };
}

const bassFrets = [0.1, 0.55, 0.35, 0.75];
function bassist(t: number): CastActor {
  const b = beatAt(t);
  const punch = song.punch(t) * music.energyAt(t);
  const pose: CastPose = {
    x: BASS[0],
    z: BASS[1],
    ry: -0.16,
    spine: [0.06 + 0.03 * punch, -0.05, 0.02 * sin((PI * b) / 2)],
    neck: [0.18 + 0.14 * punch, -0.08, 0],
    knL: [0.08 + 0.08 * punch, 0, 0],
    knR: [0.08 + 0.08 * punch, 0, 0],
    hipL: [0.04 + 0.04 * punch, 0, 0.05],
    hipR: [0.04 + 0.04 * punch, 0, 0.05],
    face: isDark(t) ? 'surprised' : 'calm',
    blink: blinkAt(t, 0.4),
    grips: { L: 'claw', R: 'claw' },
  };
  if (music.mouth('band', t).open > 0) pose.face = 'sing';
  const fret = song.glide(t, 4, (i) => bassFrets[((i % 4) + 4) % 4]!, 0.15);
  const playing = isDark(t) ? {} : { fret, strum: song.strumAt(t, 1, 0.5), range: 0.6 };
  return { id: 'borvane', form: 'borvaneBass', pose, props: [Ferrask.play(pose, 'borvaneBass', 'bass', playing)] };
}

// ── Voice ──

export type Mood = 'soft' | 'beam' | 'grit' | 'shout' | 'calm';
/** Drawn twelve times a second. */
export function singFace(time: number, mood: Mood, who = 'ellen'): string {
  const t = heldTo(time);
  const v = song.voiceAt(who, t);
  const silent = mood === 'soft' || mood === 'beam' ? 'smile' : mood === 'grit' ? 'grit' : 'calm';
  if (v <= 0) return silent;
  if (mood === 'shout') return v > 0.3 ? 'shout' : 'grit';
  const loudest = mood === 'soft' ? 'sing' : mood === 'beam' ? 'beam' : 'belt';
  return singingFace(
    v,
    [
      [0.86, loudest],
      [0.52, mood === 'beam' ? 'beam' : 'sing'],
      [0.2, 'say'],
    ],
    silent,
  );
}

export const SINGER = [0, -0.6] as const;
/** Before her mouth. */
export const MIC: V = [0, 1.425, SINGER[1] + 0.215];

/** What her hands do, two bars each: on the stand, into the air, to those below. */
const gestures: readonly ((p: CastPose, t: number) => void)[] = [
  (p) => {
    hand(p, 'ellen', 'L', 'mic', [0.035, 0.36, 0.235]);
    hand(p, 'ellen', 'R', 'micLow', [-0.03, 0.28, 0.24]);
  },
  (p, t) => {
    hand(p, 'ellen', 'L', 'mic', [0.035, 0.36, 0.235]);
    p.shR = [2.5 + 0.25 * song.punch(t), 0, -0.2];
    p.elR = [0.5 - 0.35 * song.punch(t), 0, 0];
    p.grips = { R: 'fist', L: 'hold' };
  },
  (p, t) => {
    hand(p, 'ellen', 'R', 'micR', [-0.035, 0.36, 0.235]);
    p.shL = [1.45 + 0.06 * sin(t * 3), 0.3, 0];
    p.elL = [0.12, 0, 0];
    p.grips = { L: 'point', R: 'hold' };
  },
  (p, t) => {
    for (const side of ['L', 'R'] as const) {
      p[`sh${side}`] = [1.2, 0.95, 0.1 * song.bob(t)];
      p[`el${side}`] = [0.4, 0, 0];
    }
    p.grips = 'spread';
  },
  (p, t) => {
    hand(p, 'ellen', 'L', 'mic', [0.035, 0.36, 0.235]);
    hand(p, 'ellen', 'R', 'hip', [-0.17, 0.02, 0.04]);
    p.hipL = [0.25 * song.punch(t), 0, 0.08];
    p.knL = [0.5 * song.punch(t), 0, 0];
  },
];

export function singer(t: number, mood: Mood = 'calm'): CastActor {
  const b = beatAt(t);
  const loud = music.energyAt(t);
  const pose: CastPose = {
    x: SINGER[0],
    z: SINGER[1],
    spine: [0.03 + 0.03 * song.punch(t) * loud, 0, 0.035 * sin((PI * b) / 2)],
    neck: [-0.03 + 0.05 * song.punch(t) * loud, 0.1 * sin((PI * b) / 8), 0.06 * sin((PI * b) / 2)],
    hipL: [0.02, 0, 0.06],
    hipR: [0.02, 0, 0.06],
    face: singFace(t, mood),
    blink: blinkAt(t, 2),
    hair: 0.25 * sin((PI * b) / 2) * loud,
    grips: 'hold',
  };
  if (isDark(t)) {
    // Without a microphone one steps to the edge.
    pose.z = lerp(SINGER[1], 0.02, rise(t, DARK + 0.8, DARK + 2.6));
    pose.x = lerp(0, 0.28, rise(t, DARK + 0.8, DARK + 2.6));
    const calls = rise(t, DARK + 1.8, DARK + 2.8);
    const near = Ferrask.arm('ellen', 'R', 'chest', [-0.02, 0.3, 0.17]);
    Ferrask.setArm(pose, 'R', blend([0.1, 0, 0.1, 0.2], near, calls));
    pose.shL = [lerp(0.1, 0.5, calls), 0, lerp(0.1, 0.5, calls)];
    pose.elL = [0.4, 0, 0];
    pose.grips = 'open';
    pose.face = singFace(t, 'soft');
    if (t > bar(84)) pose.neck = [0.02, -0.1, 0.1];
    return { id: 'ellen', form: 'ellen', pose };
  }
  const isSolo = t >= LIGHT && t < bar(98.5);
  if (isSolo) {
    // The solo belongs to somebody else; she dances beside the bass.
    // She is back at the microphone when she has to sing.
    const back = rise(t, bar(98), bar(98.5));
    pose.x = lerp(0.62, SINGER[0], back);
    pose.z = lerp(-0.45, SINGER[1], back);
    pose.ry = lerp(-0.5, 0, back);
    pose.face = 'laugh';
    const up = song.bob(t);
    for (const side of ['L', 'R'] as const) {
      pose[`sh${side}`] = [2.3 + 0.4 * up, 0, -0.25];
      pose[`el${side}`] = [0.5, 0, 0];
    }
    pose.lift = 0.07 * Math.abs(sin(PI * b));
    pose.hipL = [0.3 * up, 0, 0.05];
    pose.knL = [0.55 * up, 0, 0];
    pose.grips = 'fist';
    return { id: 'ellen', form: 'ellen', pose };
  }
  gestures[Math.floor(Math.max(0, b) / 8) % gestures.length]!(pose, t);
  return { id: 'ellen', form: 'ellen', pose };
}

/** All four, as one hears them. */
export const band = (t: number, mood?: Mood): CastActor[] => [singer(t, mood), guitarist(t), bassist(t), drummer(t)];
