/*
 * Makes sound effects out of oscillators and filtered noise with Web Audio, and leaves the music
 * to Themes. play looks an effect up and splits it between tone and noiseBurst, while music only
 * notes a wish that update carries out on a later frame. Everything hangs on the context built by
 * ensure: play and update do not build it and stay silent until it is there. Effects go straight
 * to master, music through a gain of its own first.
 */
import { wakeSound } from '#kits/games/sound-card.ts';
import { Themes } from '#kits/games/themes.ts';
import { arrange, type Tune, themeOf } from '#kits/games/tunes.ts';
import { createNoise } from '#lib/voice.ts';
import { tunes } from './data/tunes.ts';

/**
 * Times are in seconds, counted from the start of the effect, and pitches in hertz. With slide the
 * pitch glides there by the end: click goes from 620 to 480 within 0.05 seconds.
 */
type Blip = readonly [
  at: number,
  frequency: number,
  seconds: number,
  wave: OscillatorType,
  volume: number,
  slide?: number,
];
/**
 * Noise through a band-pass filter around centre; a higher quality makes the band narrower and
 * closer to a tone. Left out, it is 1.
 */
type Burst = readonly [at: number, seconds: number, volume: number, centre: number, quality?: number];
interface Effect {
  tones?: readonly Blip[];
  noise?: readonly Burst[];
}
/**
 * Offsets inside an effect may overlap. In level each note lasts 0.14 seconds or longer and the
 * next starts 0.12 after it, so the notes run into each other.
 */
const effects: Readonly<Record<string, Effect>> = {
  click: { tones: [[0, 620, 0.05, 'square', 0.06, 480]] },
  alert: {
    tones: [
      [0, 440, 0.16, 'sawtooth', 0.12, 660],
      [0.17, 440, 0.22, 'sawtooth', 0.12, 700],
    ],
  },
  journal: {
    tones: [
      [0, 659, 0.14, 'triangle', 0.16],
      [0.11, 880, 0.3, 'triangle', 0.16],
    ],
  },
  rest: {
    tones: [
      [0, 330, 0.5, 'sine', 0.15, 220],
      [0.3, 440, 0.7, 'sine', 0.12, 330],
    ],
  },
  door: { tones: [[0, 120, 0.3, 'sawtooth', 0.07, 210]], noise: [[0, 0.34, 0.22, 900, 0.8]] },
  locked: {
    tones: [
      [0, 160, 0.08, 'square', 0.14, 120],
      [0.11, 160, 0.1, 'square', 0.14, 100],
    ],
  },
  unlock: {
    tones: [
      [0, 900, 0.05, 'square', 0.08],
      [0.07, 1300, 0.12, 'triangle', 0.14],
    ],
    noise: [[0, 0.05, 0.2, 2600, 2]],
  },
  open: { tones: [[0, 240, 0.12, 'triangle', 0.14, 380]], noise: [[0.02, 0.1, 0.1, 1500]] },
  explode: {
    tones: [[0, 110, 0.9, 'sawtooth', 0.3, 20]],
    noise: [
      [0, 0.9, 0.6, 260, 0.5],
      [0, 0.25, 0.35, 1800, 0.6],
    ],
  },
  buy: {
    tones: [
      [0, 1046, 0.07, 'square', 0.07],
      [0.06, 1568, 0.16, 'square', 0.07],
    ],
  },
  blaster: { tones: [[0, 1500, 0.16, 'sawtooth', 0.1, 180]], noise: [[0, 0.06, 0.14, 3200]] },
  hit: { tones: [[0, 190, 0.1, 'triangle', 0.2, 70]], noise: [[0, 0.09, 0.24, 700, 0.8]] },
  heal: {
    tones: [
      [0, 523, 0.2, 'sine', 0.13],
      [0.08, 784, 0.3, 'sine', 0.12],
    ],
  },
  tide: {
    tones: [[0, 220, 0.7, 'sine', 0.16, 520]],
    noise: [
      [0, 0.8, 0.22, 600, 0.7],
      [0.2, 0.6, 0.12, 1700, 0.7],
    ],
  },
  good: {
    tones: [
      [0, 587, 0.12, 'triangle', 0.15],
      [0.1, 740, 0.12, 'triangle', 0.15],
      [0.2, 988, 0.3, 'triangle', 0.14],
    ],
  },
  bad: {
    tones: [
      [0, 311, 0.18, 'triangle', 0.15, 290],
      [0.17, 220, 0.34, 'triangle', 0.15, 180],
    ],
  },
  level: {
    tones: [
      [0, 392, 0.14, 'square', 0.07],
      [0.12, 523, 0.14, 'square', 0.07],
      [0.24, 659, 0.14, 'square', 0.07],
      [0.36, 784, 0.4, 'square', 0.08],
    ],
  },
  card: { noise: [[0, 0.05, 0.2, 3600, 1.2]], tones: [[0, 300, 0.04, 'triangle', 0.05]] },
  boost: { tones: [[0, 180, 0.5, 'sawtooth', 0.12, 620]], noise: [[0, 0.4, 0.2, 1200]] },
  shift: { tones: [[0, 260, 0.1, 'square', 0.09, 150]], noise: [[0, 0.06, 0.14, 800]] },
  bell: {
    tones: [
      [0, 196, 2.2, 'sine', 0.26],
      [0, 392.6, 1.6, 'sine', 0.13],
      [0, 541, 0.9, 'sine', 0.08],
    ],
  },
};

/** All sounds are made as they play. Nothing is built before somebody has clicked or pressed a key. */
export class Audio {
  /**
   * False where the browser has no AudioContext, after building one has failed, and after destroy.
   * From then on ensure refuses.
   */
  enabled = typeof AudioContext !== 'undefined';
  /**
   * Asked by play alone; whoever calls tone or noiseBurst directly has to ask for it first.
   */
  soundOn = true;
  /**
   * Can be switched at any time, since update reads it on each call.
   */
  musicOn = true;
  ctx: AudioContext | null = null;
  master: GainNode | null = null;
  musicGain: GainNode | null = null;
  /**
   * One buffer that serves all bursts and the themes.
   */
  noise: AudioBuffer | null = null;
  private themes: Themes | null = null;
  private wanted = '';
  /**
   * What update acted on last. It differs from wanted between a call of music and the next update,
   * and while music is off.
   */
  private playing = '';
  /**
   * Arranged themes by id, so that each tune is arranged once. Ids without a tune are kept as
   * undefined, which is why update asks has and not get.
   */
  private readonly known = new Map<string, ReturnType<typeof themeOf>>();

  /**
   * Builds the context and the chain of gains at the first call; later calls just answer true.
   * Call it from a click or key handler, because browsers hold back audio that starts without one.
   */
  ensure(): boolean {
    if (!this.enabled) return false;
    if (this.ctx) return true;
    try {
      this.ctx = new AudioContext();
    } catch {
      // A browser that refuses once is not asked again: every later sound ends at the first line
      // of this method.
      this.enabled = false;
      return false;
    }
    const { ctx } = this;
    this.master = new GainNode(ctx, { gain: 0.6 });
    this.master.connect(ctx.destination);
    // Music passes both gains, so it comes out at 0.8 * 0.6 = 0.48, while effects get 0.6.
    this.musicGain = new GainNode(ctx, { gain: 0.8 });
    this.musicGain.connect(this.master);
    this.noise = createNoise(ctx, 1);
    this.themes = new Themes(this.musicGain, this.noise);
    return true;
  }

  /**
   * Plays one note that swells within a hundredth of a second and then dies away until its end. It
   * builds the context if need be. at is an absolute time of the context, unlike the delay of
   * noiseBurst; volume must be above zero and seconds longer than 0.01 for the ramps to work.
   */
  tone(
    frequency: number,
    seconds: number,
    wave: OscillatorType = 'sine',
    volume = 0.2,
    slide?: number,
    into?: AudioNode,
    at?: number,
  ): void {
    if (!this.ensure()) return;
    const ctx = this.ctx!;
    const start = at ?? ctx.currentTime;
    const end = start + seconds;
    const oscillator = new OscillatorNode(ctx, { type: wave, frequency });
    if (slide !== undefined) {
      // Pins the starting pitch to the start of the note; otherwise the glide would count from an
      // earlier event and not from the note itself.
      oscillator.frequency.setValueAtTime(frequency, start);
      // An exponential ramp cannot reach zero, so the pitch stops at 20 hertz, about where hearing
      // ends.
      oscillator.frequency.exponentialRampToValueAtTime(Math.max(20, slide), end);
    }
    const gain = new GainNode(ctx, { gain: 0.0001 });
    // For the same reason the loudness starts and ends at 0.0001 and not at nothing. The short
    // rise avoids the click of a sudden start.
    gain.gain.setValueAtTime(0.0001, start);
    gain.gain.exponentialRampToValueAtTime(volume, start + 0.01);
    gain.gain.exponentialRampToValueAtTime(0.0001, end);
    oscillator.connect(gain).connect(into ?? this.master!);
    oscillator.start(start);
    // Stops a little after the fade has ended, so the cut is not heard.
    oscillator.stop(end + 0.05);
  }

  /**
   * A burst is loudest at its start and fades from there, with no rise as in tone. delay counts
   * from now.
   */
  noiseBurst(seconds: number, volume = 0.3, centre = 1000, quality = 1, delay = 0): void {
    if (!this.ensure()) return;
    const ctx = this.ctx!;
    const start = ctx.currentTime + delay;
    // Looped, so a burst can last longer than the noise buffer does.
    const source = new AudioBufferSourceNode(ctx, { buffer: this.noise!, loop: true });
    const band = new BiquadFilterNode(ctx, { type: 'bandpass', frequency: centre, Q: quality });
    const gain = new GainNode(ctx, { gain: volume });
    gain.gain.setValueAtTime(volume, start);
    gain.gain.exponentialRampToValueAtTime(0.0001, start + seconds);
    source.connect(band).connect(gain).connect(this.master!);
    // Starting somewhere in the first half second of the noise keeps repeated bursts from sounding
    // alike.
    source.start(start, Math.random() * 0.5);
    source.stop(start + seconds + 0.05);
  }

  /**
   * Unknown ids, sound switched off and a context not yet built all end in silence, without an
   * error.
   */
  play(id: string): void {
    const effect = effects[id];
    if (!effect || !this.soundOn || !this.ctx) return;
    // Read once so that all tones keep their distances: they get now + at, while noiseBurst gets
    // the bare offset and adds the time itself.
    const now = this.ctx.currentTime;
    for (const [at, frequency, seconds, wave, volume, slide] of effect.tones ?? [])
      this.tone(frequency, seconds, wave, volume, slide, undefined, now + at);
    for (const [at, seconds, volume, centre, quality] of effect.noise ?? [])
      this.noiseBurst(seconds, volume, centre, quality, at);
  }

  /**
   * Can be called as often as one likes; of several wishes between two updates the last one
   * counts.
   */
  music(id: string): void {
    this.wanted = id;
  }

  /** Once a frame: begins what was asked for, and falls silent when music is off. */
  update(): void {
    if (!this.themes) return;
    const next = this.musicOn ? this.wanted : '';
    // Leaves a running theme alone. Without this it would begin again on every frame.
    if (next === this.playing) return;
    this.playing = next;
    if (!this.known.has(next)) {
      const tune: Tune | undefined = tunes[next];
      // An id without a tune gives undefined here, and the music then stops below.
      this.known.set(next, tune && themeOf(arrange(tune)));
    }
    const theme = this.known.get(next);
    if (theme) this.themes.play(theme);
    else this.themes.stop();
  }

  /**
   * Suspending halts the context's clock, so notes that are already planned wait and go on
   * afterwards instead of being lost.
   */
  rest(isResting: boolean): void {
    if (isResting) void this.ctx?.suspend();
    else wakeSound(this.ctx);
  }

  destroy(): void {
    // Comes first in effect for good: with enabled off, ensure can no longer build a new context
    // when a late sound is asked for.
    this.enabled = false;
    // The themes have to stop before their context is closed.
    this.themes?.stop(0);
    this.themes = null;
    void this.ctx?.close();
    this.ctx = null;
  }
}
