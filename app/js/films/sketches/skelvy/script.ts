import { mouthAt } from '#lib/music/singing.ts';
import { clamp } from '#lib/numbers.ts';
import { speech } from './lines.ts';
import type { Placed, Present } from './looking.ts';
import { tugged } from './moves.ts';
import type { FreeProp } from './props.ts';
import { handKeyed, owlPath, SHOTS, standardFov, trackingCamera } from './track.ts';

// ── Voices ──

const ALPHABET = '0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ';
const perSecond = 20;

/** Lines as they move mouths: when, who, and a sign for each twentieth of a second. */
export const SPEECH: readonly (readonly [t0: number, who: string, str: string])[] = speech.map(
  ({ at, end, who, notes }) => {
    const samples = Math.ceil((end - at) * perSecond) + 3;
    const signs = Array.from({ length: samples }, (_, sample) => {
      const { open } = mouthAt(notes, at + sample / perSecond);
      return ALPHABET[Math.round(clamp(open) * 61)]!;
    });
    return [at, who, signs.join('')];
  },
);

/** Who speaks, and how loud the voice is: 0 to 1. */
export function speechAt(t: number, lines = SPEECH): { who: string; v: number } {
  for (const [t0, who, str] of lines) {
    const x = (t - t0) * perSecond;
    if (x < 0 || x >= str.length - 1) continue;
    const i = Math.floor(x);
    const [a, b] = [i, i + 1].map((at) => Math.max(0, ALPHABET.indexOf(str[at]!)) / 61) as [number, number];
    return { who, v: a + (b - a) * (x - i) };
  }
  return { who: '', v: 0 };
}

/** The camera of a shot. Asked for before its shot has begun, it waits on its first place. */
export function shotCamera(i: number, t: number, cast: Present): Placed {
  const [start, , who, framing] = SHOTS[i]!;
  const time = Math.max(t, start);
  const camera = handKeyed(who, time) ?? trackingCamera(who, framing, time, start, cast);
  return camera ?? { eye: [-2.3, 1.1, -1.6], at: [-2.6, 1.2, -2.3], fov: standardFov, roll: 0 };
}

// ── Things that nobody holds alone ──

export function propsAt(t: number, cast: Present): FreeProp[] {
  const props: FreeProp[] = [];
  if (t >= 40.9 && t < 43.1) {
    const rot = [0, 0.15 + 0.2 * Math.sin(2.5 * t), 0.1 * Math.sin(7 * t)];
    props.push({ item: 'owl', pos: owlPath(t), rot, letter: t < 42.95 });
  }
  if (t >= 60.2) props.push({ item: 'letter', pos: [-2.15, 0.765, -2], rot: [-Math.PI / 2, 0.4, 0] });
  const [lad, warlock] = [cast.lad?.m, cast.warlock?.m];
  if (t >= 101 && t < 107.6 && lad && warlock) {
    const { place, yaw, tilt } = tugged(t);
    props.push({ item: 'diary', pos: place, rot: [0, yaw, tilt] });
  }
  return props;
}
