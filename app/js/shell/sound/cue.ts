import { type Noise, type Note, playNoise, playNote } from '../../lib/voice.ts';

/** Notes and noises that begin together; a cue left to chance makes them anew each time. */
export type Cue = readonly Sound[] | (() => readonly Sound[]);
export type Sound = Note | (Noise & { noise: true });

export function playCue(output: AudioNode, start: number, cue: Cue): void {
  for (const sound of typeof cue === 'function' ? cue() : cue) {
    if ('noise' in sound) playNoise(output, start, sound);
    else playNote(output, start, sound);
  }
}
