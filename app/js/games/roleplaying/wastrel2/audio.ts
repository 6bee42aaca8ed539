import { Lifetime } from '#lib/lifetime.ts';
import { createNoise, glide, type Note, playNote } from '#lib/voice.ts';

/** A struck tone: it falls evenly from its peak until it is hardly heard. */
const fading = (wave: OscillatorType, pitch: Note['pitch'], peak: number, length: number, at = 0): Note => ({
  wave,
  pitch,
  at,
  length,
  level: glide(peak, 0.01, length, 'linear'),
});

export class WastrelAudio {
  enabled = true;
  ctx: AudioContext | null = null;
  ambientOsc: OscillatorNode | null = null;
  ambientGain: GainNode | null = null;
  private life = new Lifetime();

  /** Makes or wakes the audio context; without a sound card it stays missing. */
  init(): void {
    try {
      this.ctx ??= new AudioContext();
      if (this.ctx.state === 'suspended') void this.ctx.resume();
    } catch {
      this.ctx = null;
    }
  }

  private play(...notes: Note[]): boolean {
    if (!this.enabled) return false;
    this.init();
    if (!this.ctx) return false;
    for (const note of notes) playNote(this.ctx.destination, this.ctx.currentTime, note);
    return true;
  }

  playPunch(): void {
    if (this.play(fading('triangle', glide(140, 40, 0.12), 0.4, 0.12))) this.playNoise(0.08, 0.25);
  }

  playSpear(): void {
    if (this.play(fading('sine', glide(400, 120, 0.14), 0.3, 0.14)))
      this.life.after(40, () => this.playNoise(0.07, 0.2));
  }

  playCrit(): void {
    if (this.play(fading('sawtooth', glide(320, 50, 0.25), 0.4, 0.25))) this.playNoise(0.2, 0.45);
  }

  playScorpion(): void {
    if (this.play(fading('sawtooth', glide(650, 200, 0.15, 'linear'), 0.25, 0.15))) this.playNoise(0.12, 0.2);
  }

  playTrapTrigger(): void {
    const click = [
      [0, 900],
      [0.03, 450, 'step'],
    ] as const;
    if (this.play(fading('square', click, 0.3, 0.08))) this.life.after(70, () => this.playSpear());
  }

  playTrapDisarm(): void {
    const steps = [
      [0, 500],
      [0.06, 750, 'step'],
      [0.12, 1000, 'step'],
    ] as const;
    this.play(fading('triangle', steps, 0.25, 0.18));
  }

  playExplosion(): void {
    if (this.play(fading('sawtooth', glide(100, 20, 1.2), 0.8, 1.2))) this.playNoise(0.9, 0.7);
  }

  playTimerTick(): void {
    this.play(fading('square', 1200, 0.15, 0.03));
  }

  playLevelUp(): void {
    const chord = [261.63, 329.63, 392, 523.25];
    this.play(...chord.map((pitch, index) => fading('triangle', pitch, 0.25, 0.2, index * 0.1)));
  }

  /** A burst that has been scheduled sounds even if the sound was switched off since. */
  playNoise(duration: number, volume: number): void {
    if (!this.ctx) return;
    const source = this.ctx.createBufferSource();
    source.buffer = createNoise(this.ctx, duration, (sample, samples) => Math.exp(-sample / (0.4 * samples)));
    const gain = this.ctx.createGain();
    gain.gain.value = volume;
    source.connect(gain).connect(this.ctx.destination);
    source.start();
  }

  playUI(name: 'open' | 'click'): void {
    if (name === 'open')
      this.play(fading('triangle', glide(220, 330, 0.09), 0.16, 0.11), fading('sine', 660, 0.07, 0.12, 0.07));
    else this.play(fading('square', glide(950, 500, 0.02), 0.07, 0.025));
  }

  startAmbient(): void {
    if (!this.enabled || this.ambientOsc) return;
    this.init();
    try {
      const context = this.ctx!;
      this.ambientGain = context.createGain();
      this.ambientGain.gain.value = 0.03;
      this.ambientGain.connect(context.destination);
      this.ambientOsc = context.createOscillator();
      this.ambientOsc.frequency.value = 55;
      this.ambientOsc.connect(this.ambientGain);
      this.ambientOsc.start();
    } catch (error) {
      console.warn('Ambient start failed', error);
    }
  }

  destroy(): void {
    this.life.end();
    this.life = new Lifetime();
    void this.ctx?.close();
    this.ctx = this.ambientOsc = this.ambientGain = null;
  }
}
