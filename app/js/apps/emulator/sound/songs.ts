export interface Tune {
  /** Hertz, one for each step; 0 is a rest. */
  notes: readonly number[];
  /** Starts over whenever the melody does. */
  bass?: readonly number[];
  /** Milliseconds of a step. */
  tempo: number;
  wave: OscillatorType;
  bassWave?: OscillatorType;
}

const semitones: Record<string, number> = { c: 0, d: 2, e: 4, f: 5, g: 7, a: 9, b: 11 };

/** `a4 c#5 . e5-`: a note for each word; a point rests a step, so does each dash behind a note. */
export function melody(text: string): number[] {
  return text
    .replace(/\|/g, ' ')
    .trim()
    .split(/\s+/)
    .flatMap((word) => {
      const [, name = '', sharp, octave, held = ''] = /^([a-g])([#b]?)(\d)(-*)$/.exec(word) ?? [];
      if (!name) return [0];
      const half = (semitones[name] ?? 0) + (sharp === '#' ? 1 : sharp === 'b' ? -1 : 0) + 12 * (Number(octave) - 4);
      const pitch = Math.round(44000 * 2 ** ((half - 9) / 12)) / 100;
      return [pitch, ...Array.from(held, () => 0)];
    });
}

const songs: Record<string, Tune> = {
  // What a cartridge without music of its own plays.
  '': { notes: melody('c4 e4 g4 c5 g4 e4 c4 . d4 f4 a4 d5 a4 f4 d4 .'), tempo: 150, wave: 'square' },
};

/** A tune is asked for by the rom id, or by the id, a slash and the name of the occasion. */
export function songOf(name: string): Tune {
  return (Object.hasOwn(songs, name) && songs[name]) || songs[name.split('/')[0] ?? ''] || songs['']!;
}
