/** A point of a parameter's course: seconds from the note's start, value, and how the value is reached. */
export type Point = readonly [at: number, value: number, ramp?: Ramp];
type Ramp = 'exponential' | 'linear' | 'step';

export interface Note {
  /** Seconds from the start of the phrase; 0 when left out. */
  at?: number;
  wave?: OscillatorType;
  /** Hertz at the start, or the whole course of the pitch. */
  pitch: number | readonly Point[];
  level: readonly Point[];
  /** Where the sound ends, in seconds from the note's start. */
  length: number;
}

export interface Noise extends Omit<Note, 'wave' | 'pitch'> {
  filter?: Filter;
}

export interface Filter {
  type: BiquadFilterType;
  frequency: number | readonly Point[];
  quality?: number;
}

/** `course([0, 440], [0.1, 550, 'linear'])`: points written in one line. */
export const course = (...points: Point[]): readonly Point[] => points;

/** From one value to another; as a level, something struck that dies away. An exponential course never reaches 0. */
export const glide = (from: number, to: number, seconds: number, ramp?: Ramp): readonly Point[] =>
  course([0, from], [seconds, to, ramp]);

/** A struck note: loud at once, then dying away for its whole length. */
export const tone = (wave: OscillatorType, pitch: Note['pitch'], peak: number, length: number, at = 0): Note => ({
  wave,
  pitch,
  at,
  level: glide(peak, 0.001, length),
  length,
});

/** Lets a parameter run through its points; the first one is where it begins, later ones are exponential ramps. */
export function follow(parameter: AudioParam, start: number, course: number | readonly Point[]): void {
  const points: readonly Point[] = typeof course === 'number' ? [[0, course]] : course;
  points.forEach(([at, value, ramp = 'exponential'], index) => {
    if (index === 0 || ramp === 'step') parameter.setValueAtTime(value, start + at);
    else if (ramp === 'linear') parameter.linearRampToValueAtTime(value, start + at);
    else parameter.exponentialRampToValueAtTime(value, start + at);
  });
}

/** One oscillator with its level, played into `output`. `start` is a time on the context's clock. */
export function playNote(output: AudioNode, start: number, note: Note): OscillatorNode {
  const begin = start + (note.at ?? 0);
  const oscillator = output.context.createOscillator();
  oscillator.type = note.wave ?? 'sine';
  follow(oscillator.frequency, begin, note.pitch);
  sound(oscillator, output, begin, note);
  return oscillator;
}

/** White noise, usually through a filter. */
export function playNoise(output: AudioNode, start: number, noise: Noise): AudioBufferSourceNode {
  const begin = start + (noise.at ?? 0);
  const source = output.context.createBufferSource();
  source.buffer = createNoise(output.context, Math.min(noise.length, 2));
  source.loop = noise.length > 2;
  sound(source, noise.filter ? filtered(output, begin, noise.filter) : output, begin, noise);
  return source;
}

/** A buffer of noise; `shape` answers how loud it is at a sample of so many. */
export function createNoise(
  context: BaseAudioContext,
  seconds: number,
  shape: (sample: number, samples: number) => number = () => 1,
  random: () => number = Math.random,
): AudioBuffer {
  const samples = Math.max(1, Math.floor(context.sampleRate * seconds));
  const buffer = context.createBuffer(1, samples, context.sampleRate);
  const values = buffer.getChannelData(0);
  for (let sample = 0; sample < samples; sample++) values[sample] = (random() * 2 - 1) * shape(sample, samples);
  return buffer;
}

/** What is connected to the answer sounds in `output` through the filter. */
export function filtered(output: AudioNode, start: number, filter: Filter): BiquadFilterNode {
  const node = output.context.createBiquadFilter();
  node.type = filter.type;
  follow(node.frequency, start, filter.frequency);
  if (filter.quality !== undefined) node.Q.value = filter.quality;
  node.connect(output);
  return node;
}

function sound(source: AudioScheduledSourceNode, output: AudioNode, begin: number, { level, length }: Noise): void {
  const gain = output.context.createGain();
  gain.gain.value = 0; // Else the sample before its beginning is heard, as a click.
  follow(gain.gain, begin, level);
  source.connect(gain);
  gain.connect(output);
  source.start(begin);
  source.stop(begin + length);
}
