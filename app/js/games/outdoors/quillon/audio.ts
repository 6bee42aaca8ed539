// The cat's ears: two tracks from the content folder, and effects that are made as they are heard.

import { wakeSound } from '#kits/games/sound-card.ts';
import { make } from '#lib/make.ts';
import { createNoise, playNote } from '#lib/voice.ts';

/**
 * Joined to the track's path by plain concatenation, so the slash at the end is needed.
 */
export const ASSET = 'content/Quillon/';
export const TRACKS = { day: 'Background music/1.mp3', night: 'Background music/2.mp3' } as const;
export type Track = keyof typeof TRACKS;

/**
 * A note sliding from `f` to `to` over `dur` seconds while it fades; without `to` the pitch holds.
 * `when` delays it, in seconds from the call.
 */
interface Tone {
  f: number;
  to?: number;
  dur: number;
  vol: number;
  type?: OscillatorType;
  when?: number;
}
/**
 * Noise through a band-pass filter whose centre moves from `f0` to `f1`; a higher `q` makes the
 * band narrower.
 */
interface Hiss {
  dur: number;
  vol: number;
  f0: number;
  f1?: number;
  when?: number;
  q?: number;
}
type Effect = { tones?: readonly Tone[]; hisses?: readonly Hiss[] };
/**
 * `as const satisfies` checks each entry against `Effect` yet keeps the literal keys, from which
 * `EffectName` is made. In `start` the third note has index 2, so it begins at 0.16 s and ends at
 * 0.26 s.
 */
const EFFECTS = {
  select: { tones: [{ f: 620, to: 780, dur: 0.05, vol: 0.2, type: 'square' }] },
  back: { tones: [{ f: 520, to: 340, dur: 0.08, vol: 0.2, type: 'square' }] },
  start: { tones: [523, 659, 784].map((f, at) => ({ f, dur: 0.1, vol: 0.2, type: 'square', when: at * 0.08 })) },
  jump: { tones: [{ f: 280, to: 620, dur: 0.13, vol: 0.2, type: 'square' }] },
  walljump: {
    tones: [{ f: 340, to: 760, dur: 0.12, vol: 0.2, type: 'square' }],
    hisses: [{ dur: 0.06, vol: 0.3, f0: 3000 }],
  },
  land: { hisses: [{ dur: 0.06, vol: 0.35, f0: 320, f1: 140 }] },
  dash: { hisses: [{ dur: 0.2, vol: 0.7, f0: 900, f1: 3600, q: 0.8 }] },
  bounce: { tones: [{ f: 180, to: 720, dur: 0.22, vol: 0.3, type: 'triangle' }] },
  coin: {
    tones: [
      { f: 988, dur: 0.06, vol: 0.16, type: 'square' },
      { f: 1319, dur: 0.14, vol: 0.16, type: 'square', when: 0.06 },
    ],
  },
  fish: {
    tones: [659, 784, 988, 1319, 1568].map((f, at) => ({ f, dur: 0.16, vol: 0.2, type: 'triangle', when: at * 0.08 })),
  },
  milk: {
    tones: [392, 523, 659].map((f, at) => ({ f, dur: 0.18, vol: 0.25, when: at * 0.1 })),
    hisses: [{ dur: 0.12, vol: 0.2, f0: 1800, f1: 900, when: 0.1, q: 6 }],
  },
  secret: {
    tones: [784, 740, 622, 880, 1047].map((f, at) => ({ f, dur: 0.12, vol: 0.16, type: 'triangle', when: at * 0.09 })),
  },
  stomp: {
    tones: [{ f: 300, to: 90, dur: 0.12, vol: 0.35, type: 'square' }],
    hisses: [{ dur: 0.09, vol: 0.6, f0: 1200, f1: 300 }],
  },
  kill: { tones: [{ f: 760, to: 190, dur: 0.2, vol: 0.16, type: 'square' }] },
  hurt: { tones: [{ f: 740, to: 420, dur: 0.22, vol: 0.3, type: 'sawtooth' }] },
  die: { tones: [{ f: 620, to: 110, dur: 0.55, vol: 0.3, type: 'triangle' }] },
  drown: { tones: [{ f: 400, to: 90, dur: 0.4, vol: 0.2 }], hisses: [{ dur: 0.45, vol: 0.8, f0: 1600, f1: 240 }] },
  over: { tones: [392, 349, 311, 262].map((f, at) => ({ f, dur: 0.3, vol: 0.25, type: 'triangle', when: at * 0.2 })) },
  respawn: { tones: [{ f: 260, to: 520, dur: 0.2, vol: 0.16 }] },
  bark: {
    tones: [
      { f: 310, to: 160, dur: 0.09, vol: 0.35, type: 'sawtooth' },
      { f: 330, to: 150, dur: 0.1, vol: 0.35, type: 'sawtooth', when: 0.15 },
    ],
  },
  brickfall: { hisses: [{ dur: 0.08, vol: 0.35, f0: 700, f1: 300, q: 3 }] },
  crumble: { hisses: [{ dur: 0.3, vol: 0.5, f0: 900, f1: 160, q: 0.7 }] },
  car: { tones: [{ f: 90, to: 130, dur: 0.45, vol: 0.2, type: 'sawtooth' }] },
  carout: { hisses: [{ dur: 0.25, vol: 0.6, f0: 500, f1: 120 }] },
  end: {
    tones: [523, 659, 784, 1047, 784, 1047].map((f, at) => ({
      f,
      dur: at > 4 ? 0.5 : 0.13,
      vol: 0.22,
      type: 'square',
      when: at * 0.11,
    })),
  },
  meow: {
    tones: [
      { f: 520, to: 780, dur: 0.14, vol: 0.2, type: 'triangle' },
      { f: 780, to: 430, dur: 0.3, vol: 0.2, type: 'triangle', when: 0.13 },
    ],
  },
} as const satisfies Record<string, Effect>;
export type EffectName = keyof typeof EFFECTS;

export class Audio {
  sfx: number;
  music: number;
  ctx: AudioContext | undefined;
  out: GainNode | undefined;
  noise: AudioBuffer | undefined;
  track: Track | undefined;
  el: HTMLAudioElement | undefined;
  rate = 1;
  private isResting = false;

  constructor({ sfx, music }: { sfx: number; music: number }) {
    this.sfx = sfx;
    this.music = music;
  }

  /**
   * The context is made on first need and kept, with its gain and noise. Where there is no Web
   * Audio the result is undefined, and callers must bear that.
   */
  ensure(): AudioContext | undefined {
    if (this.ctx) return this.ctx;
    if (typeof AudioContext === 'undefined') return undefined;
    this.ctx = new AudioContext();
    // Full volume gives a gain of 0.5; `setVolumes` must keep the same factor.
    this.out = new GainNode(this.ctx, { gain: this.sfx * 0.5 });
    this.out.connect(this.ctx.destination);
    this.noise = createNoise(this.ctx, 0.5);
    return this.ctx;
  }

  // ── Music ──

  play(track?: Track, rate = 1): void {
    if (typeof HTMLAudioElement === 'undefined') return;
    // The default covers a missing rate, this also a rate of 0.
    const speed = rate || 1;
    // Asking again for the track that is on does not restart it, only its speed may change, so
    // repeated calls do no harm.
    if (this.el && track === this.track) {
      if (speed !== this.rate) this.el.playbackRate = speed;
      this.rate = speed;
      return;
    }
    this.stopMusic();
    if (!track) return;
    const el = make('audio');
    // The order counts: setting `src` puts `playbackRate` back to its default, so the speed has to
    // follow it.
    Object.assign(el, { src: ASSET + TRACKS[track], loop: true, volume: this.loudness, playbackRate: speed });
    Object.assign(this, { el, track, rate: speed });
    this.begin();
  }
  private get loudness(): number {
    // An audio element throws on a volume above 1. A setting of 1 gives 0.8, and from 1.25 upwards
    // the cap holds.
    return Math.min(1, 0.8 * this.music);
  }
  private begin(): void {
    // A refused start is swallowed here; `sfxPlay` calls this again, so the music gets another
    // chance with the next effect.
    if (this.music > 0 && !this.isResting) this.el?.play().catch(() => {}); // Before the first click it may not.
  }
  stopMusic(): void {
    this.el?.pause();
    this.el?.removeAttribute('src');
    this.el = undefined;
    this.track = undefined;
  }

  setVolumes({ sfx = this.sfx, music = this.music }: { sfx?: number; music?: number }): void {
    Object.assign(this, { sfx, music });
    // Before the first effect there is no gain node; `ensure` then reads the stored `sfx`.
    if (this.out) this.out.gain.value = sfx * 0.5;
    if (!this.el) return;
    this.el.volume = this.loudness;
    // Pausing keeps the place in the track, so raising the volume later goes on from there.
    if (music === 0) this.el.pause();
    else if (this.el.paused) this.begin();
  }

  /** A game that stands still is silent. */
  rest(isResting: boolean): void {
    // Set first, because `begin` below refuses to play while this is true.
    this.isResting = isResting;
    if (isResting) {
      this.el?.pause();
      // Suspending stops the context's clock, so notes already scheduled wait instead of running
      // out unheard.
      void this.ctx?.suspend();
    } else {
      wakeSound(this.ctx);
      this.begin();
    }
  }

  // ── Effects ──

  hiss(dur: number, vol: number, f0: number, f1?: number, when = 0, q = 1.2): void {
    const { ctx, out, noise } = this;
    if (!ctx || !out || !noise) return;
    const start = ctx.currentTime + when;
    const source = new AudioBufferSourceNode(ctx, { buffer: noise });
    const filter = new BiquadFilterNode(ctx, { type: 'bandpass', frequency: f0, Q: q });
    // A ramp starts from the event before it; this one pins the beginning to `start`, also when
    // `when` delays the hiss.
    filter.frequency.setValueAtTime(f0, start);
    if (f1) filter.frequency.exponentialRampToValueAtTime(f1, start + dur);
    const gain = new GainNode(ctx);
    gain.gain.setValueAtTime(vol, start);
    // An exponential ramp cannot reach zero, so it ends at a level too low to hear.
    gain.gain.exponentialRampToValueAtTime(0.0001, start + dur);
    source.connect(filter).connect(gain).connect(out);
    source.start(start);
    source.stop(start + dur + 0.02);
  }
  sfxPlay(name: EffectName): void {
    // Stands before `ensure`, so a muted game does not create an audio context for its effects.
    if (this.sfx === 0 || this.isResting) return;
    const ctx = this.ensure();
    if (!ctx || !this.out) return;
    wakeSound(ctx);
    this.begin();
    // The wider type lets an entry leave out either list, which then counts as empty.
    const { tones = [], hisses = [] }: Effect = EFFECTS[name];
    for (const { f, to = f, dur, vol, type = 'sine', when = 0 } of tones)
      playNote(this.out, ctx.currentTime, {
        wave: type,
        length: dur + 0.02,
        at: when,
        pitch: [
          [0, f],
          [dur, to],
        ],
        level: [
          [0, vol],
          [dur, 0.0001],
        ],
      });
    // A missing `when` or `q` arrives as undefined and takes the defaults of `hiss`, 0 and 1.2.
    for (const { dur, vol, f0, f1, when, q } of hisses) this.hiss(dur, vol, f0, f1, when, q);
  }

  destroy(): void {
    this.stopMusic();
    void this.ctx?.close();
    // A closed context cannot be used again; with the field cleared, `hiss` does nothing and
    // `ensure` would build a new one.
    this.ctx = undefined;
  }
}
