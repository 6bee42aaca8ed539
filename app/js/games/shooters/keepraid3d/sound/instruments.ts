import { type FmOptions, fm, nz } from './voices.ts';

export type Instrument = 'lead' | 'brass' | 'flute' | 'organ' | 'bell' | 'pluck' | 'bass' | 'strings' | 'drum';

export interface MusicEvent {
  /** Start, in sixteenths from the beginning of the loop. */
  t: number;
  by: Instrument;
  /** Hertz; for the drums the kind: 1 kick, 2 snare, 3 hat, 4 tom. */
  f: number;
  /** Length in sixteenths. */
  d: number;
  vol: number;
}

type Sound = Partial<Omit<FmOptions, 'f' | 'dur'>>;

const SOUNDS: Readonly<Record<Exclude<Instrument, 'drum'>, Sound>> = {
  lead: { wave: 'square', index: 0.4, ratio: 2, r: 0.08, sus: 0.6 },
  brass: { wave: 'sawtooth', index: 1.2, ratio: 1, idecay: 0.25, a: 0.02, r: 0.09, sus: 0.65 },
  flute: { wave: 'triangle', index: 0.25, ratio: 2, a: 0.03, r: 0.12, sus: 0.8 },
  organ: { wave: 'sine', index: 1.1, ratio: 2, a: 0.02, r: 0.14, sus: 0.9 },
  bell: { wave: 'sine', index: 2.2, ratio: 3.5, idecay: 0.3, r: 0.6, sus: 0.4 },
  pluck: { wave: 'triangle', index: 1.8, ratio: 1, idecay: 0.08, r: 0.14, sus: 0.3 },
  bass: { wave: 'triangle', index: 1.4, ratio: 1, idecay: 0.12, r: 0.05, sus: 0.7 },
  strings: { wave: 'sawtooth', index: 0.3, ratio: 1.005, a: 0.12, r: 0.25, sus: 0.8 },
};

export function playMusicNote(
  dest: AudioNode,
  noise: AudioBuffer,
  t: number,
  event: MusicEvent,
  sixteenth: number,
): void {
  const { by, f, d, vol } = event;
  if (by !== 'drum') fm(dest, t, { ...SOUNDS[by], f, dur: d * sixteenth * 0.92, vol });
  else if (f === 1) fm(dest, t, { f: 130, to: 42, dur: 0.09, index: 0.5, vol: vol * 1.3, r: 0.05 });
  else if (f === 4) fm(dest, t, { f: 170, to: 80, dur: 0.12, index: 0.4, vol, r: 0.08 });
  else if (f === 2) nz(dest, noise, t, { f: 1700, q: 0.6, dur: 0.05, vol, r: 0.09 });
  else nz(dest, noise, t, { type: 'highpass', f: 7000, dur: 0.012, vol: vol * 0.5, r: 0.03 });
}
