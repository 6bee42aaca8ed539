/*
 * Names the four pads of the sampler and makes their sounds with Web Audio. A call of play picks
 * the recipe of a pad, which starts one or two sources through tone and noise at given times on
 * the context's clock, in seconds. Each source is put on one shared list, so steps may be
 * scheduled well ahead and still be cut off together by silence.
 */
import { createNoise, filtered, glide, playNote } from '#lib/voice.ts';

/**
 * PadKind is derived from these names, so a new one must also get a recipe in play and a label in
 * papers.ts before the program compiles. Their order is that of the rows in the sampler.
 */
export const padKinds = ['bass', 'break', 'acid', 'siren'] as const;
export type PadKind = (typeof padKinds)[number];
/**
 * The cast only satisfies includes; a value that is not a string is simply not found.
 */
export const isPad = (name: unknown): name is PadKind => padKinds.includes(name as PadKind);

/** Hertz, or where a glide begins and ends. */
type Range = number | readonly [from: number, to: number];
const courseOf = (range: Range, seconds: number) =>
  typeof range === 'number' ? range : glide(range[0], range[1], seconds);

interface ToneRules {
  wave: OscillatorType;
  pitch: Range;
  length: number;
  /**
   * Gain at the start, from which tone lets it sink to 0.001 over the length.
   */
  level: number;
  /** A low-pass filter that opens while the tone dies away. */
  filter?: { quality: number; cutoff: Range };
}

/** Sounds on one audio context, remembered so that all of them can be silenced at once. */
export class PadVoices {
  private sources: AudioScheduledSourceNode[] = [];

  tone(context: BaseAudioContext, start: number, { wave, pitch, length, level, filter }: ToneRules): void {
    const output = filter
      ? filtered(context.destination, start, {
          type: 'lowpass',
          frequency: courseOf(filter.cutoff, length),
          quality: filter.quality,
        })
      : context.destination;
    // The note is held 0.02 seconds beyond its fade, so it is not cut before it has died away: a
    // bass of 0.45 lasts 0.47.
    const note = { wave, pitch: courseOf(pitch, length), level: glide(level, 0.001, length), length: length + 0.02 };
    this.sources.push(playNote(output, start, note));
  }

  noise(context: BaseAudioContext, start: number, length: number, level: number): void {
    const source = context.createBufferSource();
    source.buffer = createNoise(context, length);
    const gain = context.createGain();
    gain.gain.setValueAtTime(level, start);
    // An exponential ramp cannot reach zero, hence 0.001. It starts from the value set just
    // before, so that line is needed too.
    gain.gain.exponentialRampToValueAtTime(0.001, start + length);
    source.connect(gain).connect(context.destination);
    source.start(start);
    this.sources.push(source);
  }

  play(context: BaseAudioContext, pad: PadKind, start: number): void {
    const tone = (rules: ToneRules, later = 0) => this.tone(context, start + later, rules);
    // The recipes are functions, so building the table makes no sound; only the chosen one is run.
    const pads: Record<PadKind, () => void> = {
      bass: () => {
        tone({ wave: 'sine', pitch: [95, 38], length: 0.45, level: 0.4 });
        tone({ wave: 'square', pitch: [55, 50], length: 0.3, level: 0.05 });
      },
      break: () => {
        tone({ wave: 'sine', pitch: [160, 50], length: 0.12, level: 0.35 });
        this.noise(context, start, 0.16, 0.22);
      },
      acid: () => {
        const filter = { quality: 14, cutoff: [300, 2600] } as const;
        tone({ wave: 'sawtooth', pitch: 110, length: 0.4, level: 0.14, filter });
      },
      siren: () => {
        tone({ wave: 'sawtooth', pitch: [600, 1200], length: 0.5, level: 0.07 });
        // Begins as the rising half ends, so the siren climbs from 600 to 1200, falls back and
        // lasts one second.
        tone({ wave: 'sawtooth', pitch: [1200, 600], length: 0.5, level: 0.07 }, 0.5);
      },
    };
    pads[pad]();
  }

  silence(): void {
    // Without a time, stop takes effect at once and also cancels sources whose start still lies
    // ahead.
    for (const source of this.sources) source.stop();
    this.sources = [];
  }
}
