import { machines } from './effects/machines.ts';
import { nature } from './effects/nature.ts';
import { people } from './effects/people.ts';
import { signs } from './effects/signs.ts';
import type { Effect } from './effects/strokes.ts';
import { things } from './effects/things.ts';
import { loudestMoment } from './loudness.ts';
import { Sampler, type Samples } from './samples.ts';

/** All sounds that films and games can call by name. */
export const effects = { ...people, ...things, ...machines, ...nature, ...signs };
export type EffectName = keyof typeof effects;
export const effectNames = Object.keys(effects) as EffectName[];
export const effectOf = (name: EffectName): Effect => effects[name];

export interface EffectOptions {
  /** For sounds that go on: rain, engines, crowds. */
  seconds?: number;
  /** 2 is an octave higher and half as long; small things sound higher than large ones. */
  pitch?: number;
  /** Another one of the same kind: no two steps are alike. */
  seed?: number;
}

/** What a voice has, see `loudestMoment`. */
const voice = -19;

/** A named sound, as loud to the ear as it should be beside a voice. */
export function makeEffect(
  name: EffectName,
  rate: number,
  { seconds, pitch = 1, seed = 1 }: EffectOptions = {},
): Samples {
  const { make, level, seconds: usual = 1 } = effectOf(name);
  const s = new Sampler(rate / pitch); // Played back at the full rate it becomes higher.
  const sound = s.norm(make(s, (seconds ?? usual) * pitch, seed), 0.95);
  const wanted = voice + 20 * Math.log10(level / 0.5);
  const gain = Math.min(1, 10 ** ((wanted - loudestMoment(sound, rate)) / 20)); // A click cannot be louder than it is high.
  return sound.map((sample) => sample * gain);
}
