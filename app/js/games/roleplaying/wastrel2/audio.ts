/*
 * Describes the game's effects as short lists of tones and noise, and plays them by name through
 * one sound card. An effect passes through `play` to `wake`, which creates the card on first need
 * and gives it out only while sound is enabled and the card agrees to wake. The drone is built by
 * hand from audio nodes on that card's context. Volume, rest and the shrine's background sounds
 * act only on a card that already exists, so before the first effect or drone they make no sound.
 */
import { createSoundCard, type SoundCard } from '#kits/games/sound-card.ts';
import { glide, type Noise, type Note } from '#lib/voice.ts';

/** A struck tone: it falls evenly from its peak until it is hardly heard. */
const fading = (wave: OscillatorType, pitch: Note['pitch'], peak: number, length: number, at = 0): Note => ({
  wave,
  pitch,
  at,
  length,
  level: glide(peak, 0.01, length, 'linear'),
});
/**
 * The noise falls to 8 percent of its own peak, for example from 0.25 to 0.02, so loud and quiet
 * bursts fade in the same proportion.
 */
const burst = (length: number, peak: number, at = 0): Noise => ({
  at,
  length,
  level: glide(peak, peak * 0.08, length),
});

const spear = [fading('sine', glide(400, 120, 0.14), 0.3, 0.14), burst(0.07, 0.2, 0.04)];
/**
 * Copies the parts with a later start and leaves the originals alone, as `spear` is also an effect
 * of its own. A missing start counts as 0; in the trap, the burst at 0.04 moves to 0.11.
 */
const later = (parts: readonly (Note | Noise)[], seconds: number) =>
  parts.map((part) => ({ ...part, at: (part.at ?? 0) + seconds }));
/**
 * The keys are the only names `play` accepts, so a misspelled one does not compile. The notes of
 * `levelUp` start 0.1 seconds apart and last 0.2, so neighbors overlap and the whole ends after
 * 0.5.
 */
const sounds = {
  punch: [fading('triangle', glide(140, 40, 0.12), 0.4, 0.12), burst(0.08, 0.25)],
  spear,
  crit: [fading('sawtooth', glide(320, 50, 0.25), 0.4, 0.25), burst(0.2, 0.45)],
  scorpion: [fading('sawtooth', glide(650, 200, 0.15, 'linear'), 0.25, 0.15), burst(0.12, 0.2)],
  trap: [
    fading(
      'square',
      [
        [0, 900],
        [0.03, 450, 'step'],
      ],
      0.3,
      0.08,
    ),
    ...later(spear, 0.07),
  ],
  disarm: [
    fading(
      'triangle',
      [
        [0, 500],
        [0.06, 750, 'step'],
        [0.12, 1000, 'step'],
      ],
      0.25,
      0.18,
    ),
  ],
  explosion: [fading('sawtooth', glide(100, 20, 1.2), 0.8, 1.2), burst(0.9, 0.7)],
  tick: [fading('square', 1200, 0.15, 0.03)],
  levelUp: [261.63, 329.63, 392, 523.25].map((pitch, index) => fading('triangle', pitch, 0.25, 0.2, index * 0.1)),
  open: [fading('triangle', glide(220, 330, 0.09), 0.16, 0.11), fading('sine', 660, 0.07, 0.12, 0.07)],
  drip: 'drip',
  fire: 'fire',
  click: [fading('square', glide(950, 500, 0.02), 0.07, 0.025)],
} as const;

/** The game's sounds. The desktop's mixer reaches the drone of the temple by its names. */
export class WastrelAudio {
  /**
   * Read only in `wake`: clearing it keeps new effects and the drone from starting, but does not
   * stop what is already running.
   */
  enabled = true;
  ambientOsc: OscillatorNode | null = null;
  ambientGain: GainNode | null = null;
  private card: SoundCard<keyof typeof sounds> | undefined;
  /**
   * Kept outside the card, so a volume set before the card exists, or before `destroy`, still
   * applies to the next one.
   */
  private volume = 1;

  get ctx(): AudioContext | null {
    return this.card?.context ?? null;
  }

  /** The card, when the game may sound and the machine can. */
  private wake(): SoundCard<keyof typeof sounds> | undefined {
    if (!this.enabled) return undefined;
    // If the card will not wake, it is kept, and the next sound tries the same one again.
    this.card ??= createSoundCard({ sounds, volumes: { all: this.volume } });
    return this.card.wake() ? this.card : undefined;
  }

  private play(name: keyof typeof sounds): void {
    this.wake()?.play(name);
  }

  /** From 0 to 1. */
  setVolume(volume: number): void {
    this.volume = volume;
    this.card?.setVolumes({ all: volume });
  }

  playPunch(): void {
    this.play('punch');
  }
  playSpear(): void {
    this.play('spear');
  }
  playCrit(): void {
    this.play('crit');
  }
  playScorpion(): void {
    this.play('scorpion');
  }
  playTrapTrigger(): void {
    this.play('trap');
  }
  playTrapDisarm(): void {
    this.play('disarm');
  }
  playExplosion(): void {
    this.play('explosion');
  }
  playTimerTick(): void {
    this.play('tick');
  }
  playLevelUp(): void {
    this.play('levelUp');
  }
  playUI(name: 'open' | 'click'): void {
    this.play(name);
  }

  startAmbient(): void {
    // While a drone exists, a further call does nothing, so two never sound at once. If there is
    // no card yet, the fields stay null and a later call can try again.
    const card = this.ambientOsc ? undefined : this.wake();
    if (!card?.context || !card.output) return;
    const { context, output } = card;
    this.ambientGain = new GainNode(context, { gain: 0.03 });
    this.ambientOsc = new OscillatorNode(context, { frequency: 55 });
    this.ambientOsc.connect(this.ambientGain).connect(output);
    this.ambientOsc.start();
  }

  /** The shrine by itself: fire that crackles nearby, 0 to 1, and now and then water that has found a way. */
  breathe(fire: number, drip?: { distance: number; side: number }): void {
    this.card?.loop('fire', 0.35 * fire);
    // The pitch grows with the distance from the middle on either side: 0.8 at side 0, 1.05 at
    // -0.5 or 0.5.
    if (drip) this.card?.play('drip', { ...drip, pitch: 0.8 + 0.5 * Math.abs(drip.side) });
  }

  rest(isResting: boolean): void {
    this.card?.rest(isResting);
  }

  destroy(): void {
    this.card?.destroy();
    this.card = undefined; // The game can be opened again.
    // The nodes belong to the old card's context. Without clearing them, `startAmbient` would take
    // the drone for running and stay silent after reopening.
    this.ambientOsc = this.ambientGain = null;
  }
}
