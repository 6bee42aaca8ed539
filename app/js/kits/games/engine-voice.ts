import { createNoise } from '#lib/voice.ts';

/** What a motor is like. */
export interface EngineProfile {
  /** The main wave; a second one beside it makes it fuller. */
  wave?: OscillatorType;
  cylinders?: number;
  /** Loudness of the tone an octave below, and how uneven it runs, 0 to 1. */
  sub?: number;
  rough?: number;
  /** Loudness of a compressor's whine. */
  blower?: number;
  /** Loudness of sliding tyres; 1 lies a little under the motor of a street car. */
  tyres?: number;
  level?: number;
}
/** What it does at the moment: turns a minute; gas, sliding tyres and nitrous from 0 to 1. */
export interface EngineState {
  rpm: number;
  load: number;
  slip?: number;
  nitrous?: number;
}

interface Running {
  sources: AudioScheduledSourceNode[];
  follow(state: EngineState): void;
  /** Everything that is heard of it. */
  outs: readonly GainNode[];
}

/** A motor that is heard for as long as it runs: two waves, one below, one that roughens them, and the tyres' noise. */
export class EngineVoice {
  private readonly output: AudioNode;
  private running: Running | undefined;

  /** `output` is a sound card's, so that volume and mute are its own. */
  constructor(output: AudioNode) {
    this.output = output;
  }

  get isRunning(): boolean {
    return this.running !== undefined;
  }

  /** Another profile takes over where a motor runs already. */
  start(profile: EngineProfile = {}, state: EngineState = { rpm: 900, load: 0 }): void {
    this.stop();
    this.running = ignite(this.output, profile);
    this.follow(state);
  }

  /** Call it with each frame; everything glides. */
  follow(state: EngineState): void {
    this.running?.follow(state);
  }

  stop(): void {
    const { running } = this;
    if (!running) return;
    this.running = undefined;
    const now = this.output.context.currentTime;
    for (const { gain } of running.outs) {
      gain.cancelScheduledValues(now);
      gain.setTargetAtTime(0, now, 0.05);
    }
    for (const source of running.sources) source.stop(now + 0.3);
    running.sources[0]!.onended = () => {
      for (const out of running.outs) out.disconnect();
    };
  }
}

function ignite(output: AudioNode, profile: EngineProfile): Running {
  const {
    wave = 'sawtooth',
    cylinders = 4,
    sub = 0.5,
    rough = 0.3,
    blower = 0,
    tyres: squeals = 1,
    level = 0.3,
  } = profile;
  const { context } = output;
  const out = new GainNode(context, { gain: 0 });
  const exhaust = new BiquadFilterNode(context, { type: 'lowpass', frequency: 400, Q: 1.2 });
  exhaust.connect(out).connect(output);
  const sources: AudioScheduledSourceNode[] = [];
  const voice = (type: OscillatorType, gain: number, connect: (loud: GainNode) => unknown) => {
    const oscillator = new OscillatorNode(context, { type });
    const loud = new GainNode(context, { gain });
    oscillator.connect(loud);
    connect(loud);
    sources.push(oscillator);
    return { pitch: oscillator.frequency, loud: loud.gain };
  };
  const intoExhaust = (loud: GainNode) => loud.connect(exhaust);
  const main = voice(wave, 0.5, intoExhaust);
  const other = voice(wave === 'square' ? 'sawtooth' : 'square', 0.22, intoExhaust);
  const below = voice('triangle', sub * 0.6, intoExhaust);
  const unevenness = voice('sine', 0, (loud) => loud.connect(out.gain));
  const whine = voice('triangle', 0, (loud) => loud.connect(out));
  const tyres = new AudioBufferSourceNode(context, { buffer: createNoise(context, 1.5), loop: true });
  const rubber = new BiquadFilterNode(context, { type: 'bandpass', frequency: 1400, Q: 4 });
  const squeal = new GainNode(context, { gain: 0 });
  tyres.connect(rubber).connect(squeal).connect(output);
  sources.push(tyres);
  for (const source of sources) source.start();

  const glide = (parameter: AudioParam, value: number, seconds = 0.04) =>
    parameter.setTargetAtTime(value, context.currentTime, seconds);
  return {
    sources,
    outs: [out, squeal],
    follow({ rpm, load, slip = 0, nitrous = 0 }) {
      // Each cylinder fires every second turn.
      const pitch = Math.max(8, (rpm / 60) * (cylinders / 2));
      glide(main.pitch, pitch);
      glide(other.pitch, pitch * 1.007);
      glide(below.pitch, pitch / 2);
      glide(unevenness.pitch, Math.max(4, rpm / 120));
      glide(unevenness.loud, rough * 0.25 * level * (1 - load * 0.6));
      glide(exhaust.frequency, 260 + pitch * 2.2 + load * 1500 + nitrous * 1400);
      glide(out.gain, level * (0.45 + load * 0.45 + nitrous * 0.2));
      glide(whine.pitch, 300 + rpm * 0.32);
      glide(whine.loud, blower * 0.16 * (0.3 + load * 0.7));
      glide(squeal.gain, slip * 0.35 * squeals, 0.08);
    },
  };
}
