// The audience: six heads, awake.
import { mouthOf } from '#kits/films/speech.ts';
import { hash, pulse } from '#kits/films/tracks.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import { clamp, ease, steps } from '../kit/stage.ts';
import type { CastFace, CastId } from '../kit/types.ts';
import { sneeze, speech } from './script.ts';
import { SPIKES } from './sets.ts';
import type { HeadRecord } from './shot.ts';

/** Height of their middles. */
const level = 1.36;
/**
 * A record with M is taken as it is, and x and the three angles are then ignored; this is how the
 * runner leaves his spike. Otherwise roll is applied first, then pitch, then yaw, and the head is
 * moved to its place last.
 */
export const headMatrix = ({ M, x = 0, yaw = 0, pitch = 0, roll = 0 }: HeadRecord): Matrix =>
  M ?? M4.chain(M4.translate(x, level, 0), M4.rotY(yaw), M4.rotX(pitch), M4.rotZ(roll));

/** What a head looks like when nobody tells it anything. */
export const HEAD_FACES: Partial<Record<CastId, CastFace>> = {
  zippet: { mouth: 'shut', brows: 'up' },
  hulmar: { mouth: 'smile' },
  salvik: { mouth: 'frown', brows: 'flat' },
  grennik: { mouth: 'shut', brows: 'sad' },
  man: { mouth: 'shut', eyes: 'half', brows: 'flat' },
};
export const HEAD_WEAR: Partial<Record<CastId, string>> = { salvik: 'glasses' };

/**
 * `who` is the name under which lines are looked up in `speech`, `cls` the figure that is drawn.
 * They differ for the drummer, whose figure is `man`.
 */
interface Pupil {
  cls: CastId;
  who: string;
  x: number;
  roll: number;
}
/**
 * The fourth spike is passed over and stays free.
 */
const [far, second, third, , fifth, sixth, last] = SPIKES;
/**
 * The index sets each one's delay, blink and hop, so a new order changes the timing as well.
 */
export const pupils: readonly Pupil[] = [
  { cls: 'torchel', who: 'torchel', x: far, roll: 0.05 },
  { cls: 'salvik', who: 'salvik', x: second, roll: -0.04 },
  { cls: 'hulmar', who: 'hulmar', x: third, roll: 0.03 },
  { cls: 'zippet', who: 'zippet', x: fifth, roll: -0.06 },
  { cls: 'grennik', who: 'grennik', x: sixth, roll: 0.04 },
  { cls: 'man', who: 'drummer', x: last, roll: -0.03 },
];

/** Everybody looks at whoever speaks, some a little later. */
const turns = pupils.map(({ who, x }, at) => {
  const keys = speech.flatMap((line): [number, number][] => {
    const other = pupils.find((pupil) => pupil.who === line.who);
    // With the speaker outside the row, or when speaking himself, a head faces about x = 0.2.
    // Otherwise it turns towards the speaker, by 0.85 at most: a distance of 0.4 gives about 0.54,
    // a distance of 1 already meets the limit.
    const turn =
      !other || line.who === who ? 0.12 * (0.2 - x) : clamp(1.1 * Math.atan2(other.x - x, 0.75), -0.85, 0.85);
    // The delay after a line begins runs from 0.12 to 0.33 seconds in four steps, so that the
    // heads do not turn as one.
    return [[line.at + 0.12 + 0.07 * ((at * 5) % 4), turn]];
  });
  return steps<number>([[0, 0], ...keys], 0.28);
});

/**
 * The first case that fits wins: sneeze, itch, fright, speech, blink. So nobody blinks while he
 * talks.
 */
function faceOf({ cls, who }: Pupil, at: number, t: number): CastFace {
  const own = HEAD_FACES[cls] ?? {};
  const { open } = mouthOf(speech, who, t);
  if (who === 'grennik') {
    if (t > sneeze && t < sneeze + 0.32) return { mouth: 'scream', open: 1, eyes: 'shut', brows: 'angry' };
    const itches = Math.max(pulse(t, 74.9, 77.2), pulse(t, 83.5, sneeze + 0.1));
    if (itches > 0.02) return { mouth: 'o', open: Math.max(0.35, Math.min(1, open * 2)), eyes: 'shut', brows: 'sad' };
  }
  // Holds for the one who sneezed as well, once his own 0.32 seconds are over.
  if (t > sneeze + 0.08 && t < sneeze + 0.75) return { mouth: 'o', open: 0.5, eyes: 'wide', brows: 'up' };
  if (open > 0.04) return { ...own, mouth: 'open', open: Math.min(1, 1.7 * open) };
  // The pause between blinks grows along the row, from 2.6 to 5.1 seconds, which keeps the eyes
  // from closing together.
  const blink = (t + 1.7 * at + hash(at) * 2) % (2.6 + 0.5 * at) < 0.13;
  return blink ? { ...own, eyes: 'shut' } : own;
}

export function headsOnGate(t: number): readonly HeadRecord[] {
  // Full at the sneeze, then dying away quickly: about 0.37 is left after 0.2 seconds.
  const blow = t < sneeze ? 0 : Math.exp(-(t - sneeze) * 5);
  return pupils.flatMap((pupil, at): HeadRecord[] => {
    const { cls, who, x, roll } = pupil;
    // From here on `runnerLeaves` supplies this head, so it must drop out of the row.
    if (who === 'zippet' && t > leaves) return [];
    const speaks = mouthOf(speech, who, t).open;
    const itch = who === 'grennik' ? Math.max(pulse(t, 74.9, 77), pulse(t, 83.6, sneeze)) : 0;
    const thrown = who === 'grennik' && t > sneeze ? 0.7 * blow : 0;
    // The helmets jump one after another along the row, 0.02 seconds apart; each is up for 0.45
    // seconds and reaches 0.13 halfway.
    const since = t - sneeze - 0.02 * at;
    const hop = since > 0 && since < 0.45 ? 0.13 * Math.sin((since / 0.45) * Math.PI) : 0;
    return [
      {
        cls,
        x,
        yaw: turns[at]!(t) + (who === 'grennik' ? -0.5 * blow : 0),
        pitch: 0.02 * Math.sin(1.3 * t + at) - 0.1 * speaks - 0.35 * itch + thrown,
        roll: roll + 0.1 * blow * Math.sin(30 * (t - sneeze) + at),
        hop,
        face: faceOf(pupil, at, t),
        ...(who === 'drummer' && { plume: true }),
      },
    ];
  });
}

// ── He has asked three times ──

const leaves = sneeze + 0.06;
/** The runner's way out: over the ground, and a last look back. */
export function runnerLeaves(t: number): HeadRecord | null {
  const u = t - leaves;
  if (u < 0) return null;
  const rolls = ease(clamp(u / 0.6));
  // Just x and z are taken from this line; the height is worked out on its own below.
  const [from, to] = [
    [fifth, level, 0],
    [0.72, 0.15, 1.35],
  ];
  const flat = V3.lerp(from!, to!, rolls);
  // Thrown up a little, then falling: he reaches the floor height of 0.15 after roughly 0.48
  // seconds and is held there. The bounce starts at 0.52, once he is down.
  const y = Math.max(0.15, level + 0.6 * u - 4.9 * u * u * 1.35);
  const bounce = u > 0.52 && u < 0.8 ? 0.12 * Math.sin(((u - 0.52) / 0.28) * Math.PI) : 0;
  // One whole turn about x, finished at 0.6 seconds, so he ends upright again.
  const M = M4.chain(
    M4.translate(flat[0], y + bounce, flat[2]),
    M4.rotY(0.25 * rolls),
    M4.rotX(2 * Math.PI * rolls),
    M4.rotZ(0.12 * rolls),
  );
  const { open } = mouthOf(speech, 'zippet', t);
  return { cls: 'zippet', M, face: { mouth: 'grin', open: Math.max(0.25, Math.min(1, 2 * open)), brows: 'up' } };
}
