import type { Playing } from '#shell/music/sound-card.ts';
import { bands } from './equaliser.ts';

export interface SoundSettings {
  volume: number;
  pan: number;
  eqEnabled: boolean;
  preamp: number;
  eqGains: readonly number[];
}

const gainOf = (decibels: number) => 10 ** (decibels / 20);

interface Chain<Context extends BaseAudioContext = BaseAudioContext> {
  context: Context;
  /** Everything that plays goes in here. */
  input: GainNode;
  filters: BiquadFilterNode[];
  panner: StereoPannerNode;
  volume: GainNode;
  analyser: AnalyserNode;
}

/** The way of the sound: equaliser, balance, what the pictures are drawn from, volume. */
export function createChain<Context extends BaseAudioContext>(context: Context): Chain<Context> {
  const input = context.createGain();
  const filters = bands.map((frequency, index) => {
    const filter = context.createBiquadFilter();
    filter.type = index === 0 ? 'lowshelf' : index === bands.length - 1 ? 'highshelf' : 'peaking';
    filter.frequency.value = Math.min(frequency, context.sampleRate * 0.45);
    filter.Q.value = 1.1;
    return filter;
  });
  const panner = context.createStereoPanner();
  const volume = context.createGain();
  const analyser = context.createAnalyser();
  analyser.fftSize = 1024;
  analyser.smoothingTimeConstant = 0.6;
  analyser.minDecibels = -82;
  analyser.maxDecibels = -14;
  const line = [input, ...filters, panner, analyser, volume];
  for (const [at, node] of line.entries()) node.connect(line[at + 1] ?? context.destination);
  return { context, input, filters, panner, volume, analyser };
}

export function adjustChain(chain: Chain, { eqEnabled, preamp, eqGains, pan, volume: level }: SoundSettings): void {
  const { context, input, filters, panner, volume } = chain;
  const turn = (parameter: AudioParam, value: number) =>
    context.state === 'running'
      ? parameter.setTargetAtTime(value, context.currentTime, 0.015) // A sudden step would click.
      : parameter.setValueAtTime(value, context.currentTime);
  turn(input.gain, eqEnabled ? gainOf(preamp) : 1);
  for (const [index, filter] of filters.entries()) turn(filter.gain, eqEnabled ? (eqGains[index] ?? 0) : 0);
  turn(panner.pan, pan);
  turn(volume.gain, level ** 1.6); // Ears count loudness in steps, not in sums.
}

/** What is heard of the player: a sound file or the sound card, through the equaliser, the balance and the volume. */
export class PlayerSound {
  readonly audio = new Audio();
  private chain: Chain<AudioContext> | undefined;
  private card: Playing | undefined;
  private startedAt = 0;
  private readonly settings: () => SoundSettings;

  constructor(settings: () => SoundSettings) {
    this.settings = settings;
    this.audio.crossOrigin = 'anonymous'; // What another server does not permit to be read would be silent here.
    this.audio.preload = 'auto';
  }

  get analyser(): AnalyserNode | undefined {
    return this.chain?.analyser;
  }

  /** Made with the first sound: a page may not have one before it was touched. */
  private connected(): Chain<AudioContext> {
    if (!this.chain) {
      this.chain = createChain(new AudioContext());
      this.chain.context.createMediaElementSource(this.audio).connect(this.chain.input);
    }
    this.adjust();
    return this.chain;
  }

  /** Puts the controls' values on the sound. */
  adjust(): void {
    if (this.chain) adjustChain(this.chain, this.settings());
  }

  /** Plays an address from its start; fails when it cannot be read. */
  async playAddress(address: string): Promise<void> {
    this.stop();
    const { context } = this.connected();
    void context.resume();
    this.audio.src = address;
    await this.audio.play();
  }

  /** Lets the sound card play; `next` follows the tune when the program on the air never ends. */
  playCard(start: (output: AudioNode) => Playing): void {
    this.stop();
    const { context, input } = this.connected();
    void context.resume();
    this.startedAt = context.currentTime;
    this.card = start(input);
  }

  /** Seconds that the sound card has played. */
  get cardTime(): number {
    return this.chain && this.card ? this.chain.context.currentTime - this.startedAt : 0;
  }

  pause(): void {
    this.audio.pause();
    void this.chain?.context.suspend();
  }

  resume(): void {
    void this.chain?.context.resume();
    if (!this.card && this.audio.getAttribute('src')) this.audio.play().catch(() => {});
  }

  stop(): void {
    this.card?.stop();
    this.card = undefined;
    this.audio.pause();
    if (this.audio.getAttribute('src')) {
      this.audio.removeAttribute('src');
      this.audio.load(); // Lets go of the file, and of a stream's connection.
    }
  }

  /** With the window: a stopped player takes nothing from the machine. */
  rest(): void {
    this.stop();
    const isQuiet = () => !this.card && this.audio.paused;
    setTimeout(() => isQuiet() && this.chain?.context.suspend(), 100); // The last tone dies away first.
  }
}
