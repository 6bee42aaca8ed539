/** Where the music of an old crypt plays: straight into the room, and into its echo. */
export interface Hall {
  music: AudioNode;
  echo: AudioNode;
}

const silent = 0.0001;

/** What differs between the strings of two instruments. */
export interface StringKind {
  /** Pitch of the second oscillator as a multiple of the first, and how much later it begins. */
  second: number;
  late: number;
  attack: number;
  decay: number;
  quality: number;
  /** Where the filter closes to, as a multiple of the pitch and at least in hertz, and in how many seconds. */
  closed: number;
  lowest: number;
  closing: number;
}

const lute: StringKind = {
  second: 2.003,
  late: 0.004,
  attack: 0.006,
  decay: 1.6,
  quality: 2,
  closed: 1.5,
  lowest: 200,
  closing: 0.6,
};

/** A plucked string at a time of the context's clock. */
export function pluck(hall: Hall, pitch: number, at: number, volume: number, kind: Partial<StringKind> = {}): void {
  const { second, late, attack, decay, quality, closed, lowest, closing } = { ...lute, ...kind };
  const { context } = hall.music;
  const filter = new BiquadFilterNode(context, { type: 'lowpass', Q: quality });
  filter.frequency.setValueAtTime(pitch * 8, at);
  filter.frequency.exponentialRampToValueAtTime(Math.max(lowest, pitch * closed), at + closing);
  const gain = new GainNode(context, { gain: 0 });
  gain.gain.setValueAtTime(silent, at);
  gain.gain.exponentialRampToValueAtTime(volume, at + attack);
  gain.gain.exponentialRampToValueAtTime(silent, at + decay);
  for (const [type, frequency, start] of [
    ['sawtooth', pitch, at],
    ['triangle', pitch * second, at + late],
  ] as const) {
    const oscillator = new OscillatorNode(context, { type, frequency });
    oscillator.connect(filter);
    oscillator.start(start);
    oscillator.stop(at + decay + 0.1);
  }
  filter.connect(gain).connect(hall.music);
  gain.connect(hall.echo);
}

/** A bell of three partials that rings for four seconds. */
export function bell(hall: Hall, pitch: number, at: number, volume: number): void {
  const { context } = hall.music;
  const gain = new GainNode(context, { gain: 0 });
  gain.gain.setValueAtTime(silent, at);
  gain.gain.exponentialRampToValueAtTime(volume, at + 0.02);
  gain.gain.exponentialRampToValueAtTime(silent, at + 4);
  for (const ratio of [1, 2.76, 5.4]) {
    const oscillator = new OscillatorNode(context, { frequency: pitch * ratio });
    oscillator.connect(new GainNode(context, { gain: 1 / ratio })).connect(gain);
    oscillator.start(at);
    oscillator.stop(at + 4.1);
  }
  gain.connect(hall.music);
  gain.connect(hall.echo);
}

/** A large drum, without echo. */
export function drum(hall: Hall, at: number, volume: number): void {
  const { context } = hall.music;
  const oscillator = new OscillatorNode(context);
  oscillator.frequency.setValueAtTime(90, at);
  oscillator.frequency.exponentialRampToValueAtTime(35, at + 0.3);
  const gain = new GainNode(context, { gain: 0 });
  gain.gain.setValueAtTime(volume, at);
  gain.gain.exponentialRampToValueAtTime(silent, at + 0.4);
  oscillator.connect(gain).connect(hall.music);
  oscillator.start(at);
  oscillator.stop(at + 0.45);
}

/** The echo of a vault: what is played into the answer comes back again and again, each time softer. */
export function createEcho(output: AudioNode, delayTime = 0.36, feedback = 0.42, level = 0.35): GainNode {
  const { context } = output;
  const input = new GainNode(context);
  const delay = new DelayNode(context, { delayTime, maxDelayTime: 1 });
  const back = new GainNode(context, { gain: feedback });
  const dark = new BiquadFilterNode(context, { type: 'lowpass', frequency: 1800 });
  input.connect(delay).connect(dark).connect(back).connect(delay);
  dark.connect(new GainNode(context, { gain: level })).connect(output);
  return input;
}
