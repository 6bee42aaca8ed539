/*
 * Makes effects, lasting noises and music with Web Audio, without recorded files. A first click or
 * key calls wake, which creates the context, the noise and the two output gains that all the rest
 * needs. An effect is a list of strokes, each played as a burst of filtered noise, a tone or a
 * glide through a gain placed in space. Music schedules the notes of a theme ahead on a gain of
 * its own, so that it can be faded as one. While the context is not running, effects, beds and new
 * music are dropped and not queued.
 */
import { clamp } from '#lib/numbers.ts';
import { rng } from '../core.ts';
import type { Place, Team } from '../types.ts';
import { SOUNDS, type SoundName, type Stroke } from './recipes.ts';
import { type Instrument, LEAD, notesOf, pitchOf, THEMES } from './themes.ts';

/** Where ears are, and which way is right. */
export interface Listener {
  eye: Place;
  /**
   * Expected to have length 1, since the pan divides by the distance alone.
   */
  right: Place;
}
interface Options {
  at?: Place | undefined;
  ear?: Listener | undefined;
  /**
   * The distance at which the sound has died away. Without it the sound grows weaker with distance
   * but does not end.
   */
  far?: number;
  power?: number;
  /**
   * Only thunder makes use of it.
   */
  near?: boolean;
  /** 1 is as it was written. */
  pitch?: number;
}

/**
 * Stands for silence, because an exponential ramp can neither start from zero nor reach it.
 */
const quiet = 0.0001;

/** Everything that is heard: made while the game runs, from one second of noise and from oscillators. */
export class Sound {
  volume = 0.8;
  musicVolume = 0.55;
  ctx: AudioContext | undefined;
  noise: AudioBuffer | undefined;
  master: GainNode | undefined;
  musicBus: GainNode | undefined;
  /**
   * The level is the last one aimed at, not what the gain has reached by now.
   */
  readonly beds = new Map<string, { g: GainNode; level: number }>();
  song: { name: string; out: GainNode; end: number } | null = null;
  private isDestroyed = false;
  /**
   * Remembered so that a call of wake during a pause does not start the sound again.
   */
  private isResting = false;
  private readonly waking = new AbortController();

  constructor() {
    // Nothing may sound before a click or a key.
    if (typeof document === 'undefined') return;
    // The listeners capture, so a handler further in that stops the event cannot keep the sound
    // asleep.
    const wake = () => this.wake();
    for (const event of ['pointerdown', 'keydown'] as const)
      document.addEventListener(event, wake, { capture: true, signal: this.waking.signal });
  }

  wake(): boolean {
    if (this.isDestroyed) return false;
    if (this.ctx) {
      if (this.ctx.state === 'suspended' && !this.isResting) void this.ctx.resume();
      return true;
    }
    // If no context can be made, the listeners stay, and the next press tries again.
    try {
      this.ctx = new AudioContext();
    } catch {
      return false;
    }
    const { ctx } = this;
    this.noise = ctx.createBuffer(1, ctx.sampleRate, ctx.sampleRate);
    const samples = this.noise.getChannelData(0);
    const random = rng(31);
    // Spreads 0 to 1 over -1 to 1: 0.75 becomes 0.5. The generator has a fixed seed, so the noise
    // is the same each time.
    for (let at = 0; at < samples.length; at++) samples[at] = 2 * random() - 1;
    this.master = new GainNode(ctx, { gain: this.volume });
    this.musicBus = new GainNode(ctx, { gain: this.musicVolume });
    this.master.connect(ctx.destination);
    this.musicBus.connect(ctx.destination);
    // Only a successful start takes the listeners away.
    this.waking.abort();
    return true;
  }

  setVolumes(volume: number, music: number): void {
    // Kept even before there is a context; wake builds the gains from these values.
    this.volume = volume;
    this.musicVolume = music;
    if (this.master) this.master.gain.value = volume;
    if (this.musicBus) this.musicBus.gain.value = music;
  }

  rest(isResting: boolean): void {
    this.isResting = isResting;
    if (this.ctx) void (isResting ? this.ctx.suspend() : this.ctx.resume());
  }

  /** How loud a place is, and on which side. */
  static placed(at: Place | undefined, ear: Listener | undefined, far?: number): { level: number; pan: number } {
    if (!at || !ear) return { level: 1, pan: 0 };
    const way = [at[0] - ear.eye[0], at[1] - ear.eye[1], at[2] - ear.eye[2]] as const;
    const d = Math.hypot(...way);
    // With far 40, a sound 20 away has 0.5 to the power 1.6, about 0.33. Without far the level
    // halves at a distance of about 5.5, where d * d is 30.
    const level = far ? Math.max(0, 1 - d / far) ** 1.6 : 1 / (1 + (d * d) / 30);
    const side = way[0] * ear.right[0] + way[2] * ear.right[2];
    // At less than 0.2 the direction means little, so the sound stays in the middle. Elsewhere 0.8
    // is the limit, which leaves something for the farther ear.
    return { level, pan: d < 0.2 ? 0 : 0.8 * clamp(side / d, -1, 1) };
  }

  bus(at: Place | undefined, ear: Listener | undefined, far?: number): GainNode {
    const ctx = this.ctx!;
    const { level, pan } = Sound.placed(at, ear, far);
    const gain = new GainNode(ctx, { gain: level });
    // Where the browser has no stereo panner, the sound keeps its level and loses only its side.
    if ('createStereoPanner' in ctx) gain.connect(new StereoPannerNode(ctx, { pan })).connect(this.master!);
    else gain.connect(this.master!);
    return gain;
  }

  burst(
    out: AudioNode,
    at: number,
    long: number,
    peak: number,
    type: BiquadFilterType,
    from: number,
    to?: number,
    q = 0.8,
  ): void {
    const ctx = this.ctx!;
    const filter = new BiquadFilterNode(ctx, { type, frequency: from, Q: q });
    if (to) {
      filter.frequency.setValueAtTime(from, at);
      filter.frequency.exponentialRampToValueAtTime(to, at + long);
    }
    const gain = new GainNode(ctx, { gain: quiet });
    gain.gain.setValueAtTime(quiet, at);
    // The rise takes 12 ms or a fifth of the length, whichever is shorter: a burst of 0.05 s rises
    // in 0.01 s.
    gain.gain.exponentialRampToValueAtTime(Math.max(quiet, peak), at + Math.min(0.012, long / 5));
    gain.gain.exponentialRampToValueAtTime(quiet, at + long);
    // The start below may be up to 0.5 s into one second of noise. A burst of up to 0.4 s, with
    // 0.05 s to spare, still fits in the rest; longer ones must loop.
    const source = new AudioBufferSourceNode(ctx, { buffer: this.noise!, loop: long > 0.4 });
    source.connect(filter).connect(gain).connect(out);
    source.start(at, Math.random() * 0.5);
    source.stop(at + long + 0.05);
  }

  tone(out: AudioNode, at: number, pitch: number, long: number, peak: number, wave: OscillatorType = 'sine'): void {
    // The same pitch at both ends and a rise of 4 ms make it sound struck or plucked.
    this.swell(out, at, pitch, pitch, long, peak, wave, 0.004);
  }
  glide(
    out: AudioNode,
    at: number,
    from: number,
    to: number,
    long: number,
    peak: number,
    wave: OscillatorType = 'sine',
    band?: number,
  ): void {
    // Rises softly, over a quarter of the length but at most 0.05 s.
    this.swell(out, at, from, to, long, peak, wave, Math.min(0.05, long / 4), band);
  }

  private swell(
    out: AudioNode,
    at: number,
    from: number,
    to: number,
    long: number,
    peak: number,
    wave: OscillatorType,
    rise: number,
    band?: number,
  ): void {
    const ctx = this.ctx!;
    const oscillator = new OscillatorNode(ctx, { type: wave, frequency: from });
    if (to !== from) {
      oscillator.frequency.setValueAtTime(from, at);
      oscillator.frequency.exponentialRampToValueAtTime(to, at + long);
    }
    const gain = new GainNode(ctx, { gain: quiet });
    gain.gain.setValueAtTime(quiet, at);
    gain.gain.exponentialRampToValueAtTime(Math.max(quiet, peak), at + rise);
    gain.gain.exponentialRampToValueAtTime(quiet, at + long);
    const through = band
      ? oscillator.connect(new BiquadFilterNode(ctx, { type: 'bandpass', frequency: band, Q: 1.5 }))
      : oscillator;
    through.connect(gain).connect(out);
    oscillator.start(at);
    // Stops a little after the fade has ended, so the cut is not heard.
    oscillator.stop(at + long + 0.05);
  }

  /** Noise that goes on, at a level. */
  bed(name: string, wanted: number, low: number, high: number): void {
    const { ctx } = this;
    if (ctx?.state !== 'running') return;
    const level = clamp(wanted);
    let bed = this.beds.get(name);
    if (!bed) {
      // A bed that would not be heard is not created at all.
      if (level < 0.002) return;
      const g = new GainNode(ctx, { gain: 0 });
      const source = new AudioBufferSourceNode(ctx, { buffer: this.noise!, loop: true });
      // The cutoffs count only here, when the bed is made; later calls under the same name change
      // nothing but its level.
      source
        .connect(new BiquadFilterNode(ctx, { type: 'highpass', frequency: low }))
        .connect(new BiquadFilterNode(ctx, { type: 'lowpass', frequency: high }))
        .connect(g)
        .connect(this.master!);
      source.start(0, Math.random());
      bed = { g, level: 0 };
      this.beds.set(name, bed);
    }
    // Tiny changes are skipped, so frequent calls do not crowd the gain with new targets.
    if (Math.abs(level - bed.level) < 0.002) return;
    bed.level = level;
    // Moves towards the level gradually, covering about 63% of the way in 0.8 s.
    bed.g.gain.setTargetAtTime(level, ctx.currentTime, 0.8);
  }
  rain = (level: number): void => this.bed('rain', level * 0.2, 900, 7000);

  play(kind: SoundName | 'thunder', { at, ear, far, power = 1, near = false, pitch = 1 }: Options = {}): void {
    const { ctx } = this;
    // Sounds too faint at the ear are dropped before any node is made.
    if (ctx?.state !== 'running' || Sound.placed(at, ear, far).level * power < 0.006) return;
    const out = this.bus(at, ear, far);
    if (kind === 'thunder') {
      this.thunder(out, ctx.currentTime, power, near);
      return;
    }
    // The gain already holds the level for the distance, so power is multiplied in. Thunder has
    // left by now and puts power into its peaks instead.
    out.gain.value *= power;
    for (const stroke of SOUNDS[kind] as readonly Stroke[]) this.strike(out, ctx.currentTime, stroke, pitch);
  }

  private strike(out: AudioNode, now: number, stroke: Stroke, pitch: number): void {
    // The first element tells the kind and fixes the order of the rest; the second is the delay.
    // Pitch scales the frequencies but not the lengths. An absent end frequency stays absent, so
    // such a burst does not sweep.
    if (stroke[0] === 'b')
      this.burst(
        out,
        now + stroke[1],
        stroke[2],
        stroke[3],
        stroke[4],
        stroke[5] * pitch,
        stroke[6] && stroke[6] * pitch,
        stroke[7],
      );
    else if (stroke[0] === 't') this.tone(out, now + stroke[1], stroke[2] * pitch, stroke[3], stroke[4], stroke[5]);
    else
      this.glide(
        out,
        now + stroke[1],
        stroke[2] * pitch,
        stroke[3] * pitch,
        stroke[4],
        stroke[5],
        stroke[6],
        stroke[7],
      );
  }

  /** The nearer it struck, the sharper it begins. */
  private thunder(out: GainNode, now: number, power: number, near: boolean): void {
    if (near) {
      this.burst(out, now, 0.24, 0.9 * power, 'highpass', 900, 400);
      this.burst(out, now + 0.06, 0.5, 0.8 * power, 'lowpass', 1600, 200);
    }
    // Five overlapping rolls, each longer and weaker than the one before: the last starts 1.68 s
    // after the first, lasts 2.7 s and has a peak of 0.24 times power.
    for (let roll = 0; roll < 5; roll++)
      this.burst(
        out,
        now + roll * 0.42 + (near ? 0.1 : 0),
        1.5 + roll * 0.3,
        (0.6 - roll * 0.09) * power,
        'lowpass',
        near ? 420 : 210,
        70,
        0.6,
      );
  }

  // ── Music ──

  music(name: string, side?: Team): number {
    const { ctx } = this;
    const theme = THEMES[name];
    if (ctx?.state !== 'running' || !theme) return 0;
    // The old song fades while the new one begins, each on its own gain.
    this.stopMusic(0.4);
    const out = new GainNode(ctx, { gain: 1 });
    out.connect(this.musicBus!);
    // The unit of length is half a beat: 0.25 s at 120 beats a minute.
    const unit = 30 / theme.bpm;
    const start = ctx.currentTime + 0.1;
    let length = 0;
    for (const { inst, seq, gain } of theme.voices) {
      let at = 0;
      // In the alarm the leading voice takes the instrument of the given side.
      const instrument = inst === 'lead' && name === 'alarm' ? (side ? LEAD[side] : 'lead') : inst;
      for (const { name: note, length: units } of notesOf(seq)) {
        const long = units * unit;
        // A dash is a rest: it makes no sound, but the time below still moves on.
        if (note !== '-') {
          if (instrument === 'drum') this.hit(out, note, start + at, gain);
          else this.note(out, instrument, pitchOf(note), start + at, long * 0.95, gain);
        }
        at += long;
      }
      // Voices may differ in length, and the song ends with the longest.
      length = Math.max(length, at);
    }
    // The end is in the context's own time, which stands still while it is suspended.
    this.song = { name, out, end: start + length };
    return length;
  }

  private note(out: AudioNode, inst: Instrument, pitch: number, at: number, long: number, gain: number): void {
    switch (inst) {
      case 'lute':
        this.tone(out, at, pitch, Math.max(0.5, long * 1.6), gain, 'triangle');
        this.tone(out, at, pitch * 2.003, 0.3, gain * 0.3, 'triangle');
        break;
      case 'flute':
        this.glide(out, at, pitch * 0.99, pitch, long, gain, 'sine');
        this.glide(out, at, pitch * 2, pitch * 2, long * 0.8, gain * 0.16, 'sine');
        this.burst(out, at, Math.min(0.1, long), gain * 0.25, 'bandpass', pitch * 2, undefined, 4);
        break;
      case 'drone':
        // Two voices 0.4% apart beat slowly against each other: at 100 Hz the second is 100.4 Hz.
        // The third lies a fifth above.
        for (const [k, g] of [
          [1, 1],
          [1.004, 0.8],
          [1.5, 0.5],
        ] as const)
          this.glide(out, at, pitch * k, pitch * k, long * 1.2, gain * g, 'sawtooth', pitch * 3);
        break;
      case 'horn':
        this.glide(out, at, pitch * 0.985, pitch, long, gain, 'sawtooth', pitch * 2.4);
        this.glide(out, at, pitch, pitch, long, gain * 0.5, 'triangle');
        break;
      case 'fiddle':
      case 'lead':
        this.glide(out, at, pitch * 0.992, pitch, long, gain, 'sawtooth', pitch * 3.2);
        this.glide(out, at, pitch * 1.006, pitch * 1.003, long, gain * 0.5, 'sawtooth', pitch * 2);
        break;
      case 'bell':
        // The upper partials are not whole multiples of the pitch, which gives the ring of metal.
        // Even a short note rings for 1.4 s.
        for (const [k, g] of [
          [1, 1],
          [2.4, 0.4],
          [3.02, 0.25],
        ] as const)
          this.tone(out, at, pitch * k, Math.max(1.4, long), gain * g);
        break;
      default:
        this.tone(out, at, pitch, Math.max(0.3, long), gain, 'triangle');
    }
  }

  private hit(out: AudioNode, name: string, at: number, gain: number): void {
    // The low drum is a falling tone with a short thud of noise; any other name gives a dry stroke
    // of noise alone.
    if (name === 'low') {
      this.glide(out, at, 120, 52, 0.24, gain * 1.6);
      this.burst(out, at, 0.05, gain * 0.6, 'lowpass', 700);
    } else this.burst(out, at, 0.08, gain * 0.7, 'bandpass', 1900, 1300, 1.4);
  }

  stopMusic(seconds: number): void {
    const { ctx, song } = this;
    if (!ctx || !song) return;
    // A third of the time as the constant leaves about 5% when the seconds are over; the gain is
    // disconnected 0.4 s later. Notes already scheduled run on unheard.
    song.out.gain.setTargetAtTime(0, ctx.currentTime, seconds / 3);
    const { out } = song;
    setTimeout(() => out.disconnect(), seconds * 1000 + 400);
    this.song = null;
  }

  destroy(): void {
    // A second call must stop here, since closing a closed context is refused. The flag also keeps
    // wake from making a new one.
    if (this.isDestroyed) return;
    this.isDestroyed = true;
    this.waking.abort();
    if (this.ctx) void this.ctx.close();
  }
}
