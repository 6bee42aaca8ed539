import { tone } from '#lib/voice.ts';
import { soundSys } from '#shell/sound.ts';

/** Notes one after the other, each `step` seconds later; 0 is a rest. */
export function playJingle(
  pitches: readonly number[],
  step = 0.09,
  wave: OscillatorType = 'square',
  level = 0.04,
): void {
  const notes = pitches.map((pitch, index) => tone(wave, pitch || 1, pitch ? level : 0.0001, step * 1.6, index * step));
  soundSys.play(notes.filter((_, index) => pitches[index]));
}
