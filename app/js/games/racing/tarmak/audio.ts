import { EngineVoice } from '#kits/games/engine-voice.ts';
import { createSoundCard, type Part, type SoundCard } from '#kits/games/sound-card.ts';
import type { Heard } from './rules/physics.ts';

/** One tone through a gain of its own, which falls to nearly nothing. */
interface Shot {
  wave: OscillatorType;
  pitch: number;
  gain: number;
  /** The level at the end of the ramp, when that is, and when the tone stops. */
  ramp: readonly [level: number, at: number];
  stop: number;
  /** Falls to a lower pitch. */
  falls?: readonly [pitch: number, at: number];
}
const shots = {
  clunk: { wave: 'triangle', pitch: 140, falls: [30, 0.08], gain: 0.4, ramp: [0.001, 0.09], stop: 0.1 },
  amber: { wave: 'sine', pitch: 440, gain: 0.25, ramp: [0.001, 0.12], stop: 0.12 },
  green: { wave: 'sine', pitch: 880, gain: 0.35, ramp: [0.001, 0.35], stop: 0.35 },
  foul: { wave: 'sawtooth', pitch: 110, gain: 0.4, ramp: [0.01, 0.6], stop: 0.6 },
  click: { wave: 'sine', pitch: 800, gain: 0.15, ramp: [0.001, 0.04], stop: 0.04 },
} as const satisfies Record<string, Shot>;

const backfire: readonly Part[] = [
  { noise: true, type: 'lowpass', f: 900, to: 160, dur: 0.05, vol: 0.5, r: 0.08 },
  { at: 0.07, noise: true, type: 'bandpass', f: 1500, dur: 0.02, vol: 0.22, r: 0.04 },
];

/** The motor with its blower, the tyres, the tree. All levels lie under a master gain of 0.35. */
export class TarmakAudio implements Heard {
  enabled = true;
  isPlayingEngine = false;
  currentRpm = 1000;
  private card: SoundCard<'crowd', never> | undefined;
  private master: GainNode | undefined;
  private voice: EngineVoice | undefined;

  /** Makes the card once; it wakes with the first click or key, and is silent on a machine without sound. */
  init(): void {
    this.card ??= createSoundCard({
      sounds: { crowd: 'crowdCheers' },
    });
  }

  get context(): AudioContext | undefined {
    return this.card?.context;
  }

  ensureContext(): boolean {
    this.init();
    const { card } = this;
    if (!card?.wake() || !card.context || !card.output) return false;
    if (!this.master) {
      this.master = new GainNode(card.context, { gain: 0.35 });
      this.master.connect(card.output);
    }
    return true;
  }

  startEngine(): void {
    if (this.isPlayingEngine || !this.enabled || !this.ensureContext()) return;
    this.voice = new EngineVoice(this.master!);
    this.voice.start(
      { cylinders: 8, sub: 0.9, rough: 0.9, blower: 1.5, tyres: 6, level: 0.9 },
      { rpm: this.currentRpm, load: 0 },
    );
    this.isPlayingEngine = true;
  }

  updateEngine(rpm: number, throttle: number, isSpinning: boolean, hasNitrous: boolean): void {
    this.currentRpm = rpm;
    this.voice?.follow({ rpm, load: throttle, slip: isSpinning ? 1 : 0, nitrous: hasNitrous ? 1 : 0 });
  }

  stopEngine(): void {
    if (!this.isPlayingEngine) return;
    this.voice?.stop();
    this.voice = undefined;
    this.isPlayingEngine = false;
  }

  playShiftClunk(): void {
    this.shoot(shots.clunk);
    this.playBackfire();
  }
  playBackfire(): void {
    if (this.enabled && this.ensureContext()) this.card!.strike(backfire, this.master);
  }
  playTreeAmber(): void {
    this.shoot(shots.amber);
  }
  playTreeGreen(): void {
    this.shoot(shots.green);
  }
  playTreeFoul(): void {
    this.shoot(shots.foul);
  }
  playClick(): void {
    this.shoot(shots.click);
  }
  playCrowd(): void {
    if (this.enabled) this.card?.play('crowd', { level: 0.35 });
  }

  private shoot({ wave, pitch, falls, gain, ramp, stop }: Shot): void {
    if (!this.enabled || !this.ensureContext()) return;
    const { context } = this.card!;
    const now = context!.currentTime;
    const tone = new OscillatorNode(context!, { type: wave, frequency: pitch });
    tone.frequency.setValueAtTime(pitch, now);
    if (falls) tone.frequency.exponentialRampToValueAtTime(falls[0], now + falls[1]);
    const level = new GainNode(context!, { gain });
    level.gain.setValueAtTime(gain, now);
    level.gain.exponentialRampToValueAtTime(ramp[0], now + ramp[1]);
    tone.connect(level).connect(this.master!);
    tone.start(now);
    tone.stop(now + stop);
    tone.onended = () => level.disconnect();
  }

  setVolume(share: number): void {
    this.card?.setVolumes({ all: share });
  }
  rest(isResting: boolean): void {
    this.card?.rest(isResting);
  }

  /** Gives the sound card back: the browser has only a few. */
  destroy(): void {
    this.stopEngine();
    this.card?.destroy();
    this.card = this.master = undefined;
  }
}
