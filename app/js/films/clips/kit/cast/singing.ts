import { ease } from '#kits/films/frame.ts';
import type { SongTime } from '#kits/films/song.ts';
import { hash } from '#kits/films/tracks.ts';
import { clamp } from '#lib/numbers.ts';
import { type ArmAngles, Ferrask } from './arm.ts';
import type { CastActor, CastPose } from './types.ts';

type Side = 'L' | 'R';
const sides = ['L', 'R'] as const;

/** Two arms of a line: the one that tells, and the other. `heart` lies on the chest. */
const gestures: readonly (readonly [tells: ArmAngles | 'heart', other: ArmAngles])[] = [
  [
    [0.95, 0.45, 0.12, 0.75],
    [0.3, 0.1, 0.18, 0.95],
  ],
  ['heart', [0.25, 0.1, 0.2, 0.6]],
  [
    [0.75, 0.8, 0.22, 0.65],
    [0.75, 0.8, 0.22, 0.65],
  ],
  [
    [1.8, 0.4, 0.12, 0.8],
    [0.35, 0.15, 0.2, 1.05],
  ],
];
const hanging: ArmAngles = [0.04, 0, 0.09, 0.12];

interface Phrase {
  from: number;
  to: number;
}
interface Sung {
  phrases: readonly Phrase[];
  strokes: readonly number[];
}
const known = new WeakMap<SongTime, Map<string, Sung>>();

/** When somebody sings without a longer rest, and the notes that carry the beat. */
function sungBy(song: SongTime, who: string): Sung {
  const voices = known.get(song) ?? new Map<string, Sung>();
  known.set(song, voices);
  const kept = voices.get(who);
  if (kept) return kept;
  const phrases: Phrase[] = [];
  const strokes: number[] = [];
  for (const { at, length } of song.reader.notesOf(who)) {
    const last = phrases.at(-1);
    if (last && at - last.to < 1.2) last.to = at + length;
    else phrases.push({ from: at, to: at + length });
    const beat = song.beatAt(at) + 0.05;
    const isStressed = beat - Math.floor(beat) < 0.12 && (Math.floor(beat) % 2 === 0 || length > 1.4 * song.beat);
    if (isStressed && at - (strokes.at(-1) ?? Number.NEGATIVE_INFINITY) > 0.5) strokes.push(at);
  }
  const sung = { phrases, strokes };
  voices.set(who, sung);
  return sung;
}

const mix = (a: ArmAngles, b: ArmAngles, k: number): ArmAngles => a.map((angle, at) => angle + (b[at]! - angle) * k);

function armOf(form: string, side: Side, line: number): ArmAngles {
  const isLeft = hash(line, 3) < 0.35;
  const [tells, other] = gestures[Math.floor(hash(line, 8) * gestures.length)]!;
  const angles = (side === 'L') === isLeft ? tells : other;
  if (angles !== 'heart') return angles;
  return Ferrask.arm(
    form,
    side,
    'sings from the heart',
    [side === 'L' ? 0.03 : -0.03, 0.29, 0.15],
    [0.5, -0.5, 0.4, 1.9],
  );
}

/** How far an arm hangs: whoever does something with it goes on doing so. */
function hangs([x, , z, elbow]: ArmAngles): number {
  return ease(1.6 - 2.2 * (Math.abs(x! - 0.1) + Math.abs(z! - 0.1) + 0.6 * Math.abs(elbow! - 0.2)));
}

/**
 * Arms of somebody who sings and has nothing else to do with them: a gesture for each four beats, whose strokes fall on the
 * stressed notes. Arms that the pose has given a place keep it; `free` names one that may leave it.
 */
export function singWithHands(
  { pose, form }: Pick<CastActor, 'pose' | 'form'>,
  song: SongTime,
  who: string,
  t: number,
  free?: Side,
): void {
  const { phrases, strokes } = sungBy(song, who);
  const phrase = phrases.findLast(({ from }) => from - 0.45 <= t);
  if (!phrase) return;
  const up = ease((t - phrase.from + 0.45) / 0.5) * (1 - ease((t - phrase.to - 0.15) / 0.7));
  if (up <= 0) return;
  const last = strokes.findLast((at) => at - 0.1 <= t);
  // The hand is lifted before its stroke, falls on it, and comes back.
  const since = last === undefined ? 9 : t - last;
  const stroke = since < 0 ? -0.6 * ease(1 + since / 0.1) : (1.6 * ease(since / 0.1) - 0.6) * Math.exp(-since * 4.5);
  const place = song.beatAt(t) / 4;
  const line = Math.floor(place);
  for (const side of sides) {
    const own = armIn(pose, side);
    const k = up * (side === free ? 1 : hangs(own));
    if (k <= 0) continue;
    const [x, y, z, elbow] = mix(armOf(form, side, line - 1), armOf(form, side, line), ease((place - line) / 0.18));
    Ferrask.setArm(
      pose,
      side,
      mix(own, [x! - 0.13 * stroke, y!, z! + 0.03 * stroke, Math.max(0.05, elbow! - 0.1 * stroke)], clamp(k)),
    );
  }
}

function armIn(pose: CastPose, side: Side): ArmAngles {
  const [x, y, z] = pose[`sh${side}`] ?? hanging;
  return [x!, y!, z!, pose[`el${side}`]?.[0] ?? hanging[3]!];
}
