/** All that is heard, made as it plays. */
import { wakeSound } from '#kits/games/sound-card.ts';
import { Pulse } from '#kits/games/themes.ts';
import { createNoise } from '#lib/voice.ts';
import { bell, createEcho, drum, type Hall, pluck } from '../../kit/voices.ts';
import { type EffectMaker, effectFor } from './effects.ts';
import { THEMES, type Theme, type ThemeRecord, tuneAt } from './themes.ts';

/**
 * Plays music and effects through one AudioContext, which exists from a successful wake until
 * close. Music and effects have a gain node apiece, and both run into one compressor. For music a
 * timer calls tick, which asks the pulse for the steps now due, and playStep sounds them at the
 * times it is given. Effects come in through sfx, which hands the maker this object, the present
 * time and a place to sound into. A theme or volume set before wake is kept and applied there.
 */
const silent = 0.0001;
/**
 * Note 69 is 440 Hz and twelve half tones double it, so 57 gives 220.
 */
export const hertz = (note: number): number => 440 * 2 ** ((note - 69) / 12);
/**
 * The order matters: the numbers in a theme's pick are indices into this array. The third lies
 * above the octave, at 15 or 16.
 */
const chord = (minor: 0 | 1) => [0, 7, 12, minor ? 15 : 16, 19];
const string = { second: 2.001, late: 0, attack: 0.005, decay: 1.4, quality: 1, closed: 1.2, lowest: 20, closing: 0.5 };

export class Audio {
  ctx: AudioContext | undefined;
  fx!: GainNode;
  mus!: GainNode;
  verb!: GainNode;
  noise!: AudioBuffer;
  theme: Theme | undefined;
  private pulse: Pulse | undefined;
  private timer: ReturnType<typeof setInterval> | undefined;
  private volumes = { music: 0.7, effects: 0.8 };
  private readonly lastPlayed = new Map<string, number>();
  private pad: { gain: GainNode; voices: OscillatorNode[] } | undefined;
  private isOver = false;

  /** The machine lets a page sound from its first click or key on. */
  wake(): void {
    // After close no new context may be made, even if another key is pressed.
    if (this.ctx || this.isOver) return;
    try {
      this.ctx = new AudioContext();
    } catch {
      // ctx is still undefined here, so the next call tries again.
      return;
    }
    const { ctx } = this;
    const soft = new DynamicsCompressorNode(ctx, { threshold: -16, ratio: 5 });
    soft.connect(ctx.destination);
    this.fx = new GainNode(ctx);
    this.mus = new GainNode(ctx);
    this.fx.connect(soft);
    this.mus.connect(soft);
    this.verb = createEcho(this.mus, 0.31, 0.45, 0.32);
    this.noise = createNoise(ctx, 2);
    this.setVolumes(this.volumes.music, this.volumes.effects);
    this.timer = setInterval(() => this.tick(), 60);
    // setTheme returns at once for the theme already set. One chosen before the context existed is
    // therefore forgotten and set anew, or it would never start.
    const { theme } = this;
    this.theme = undefined;
    this.setTheme(theme);
  }

  /** Both from 0 to 1; the ear takes half for half. */
  setVolumes(music: number, effects: number): void {
    this.volumes = { music, effects };
    if (!this.ctx) return;
    // The power makes half the volume a gain of 0.33, while 0 and 1 stay as they are.
    this.mus.gain.value = music ** 1.6;
    this.fx.gain.value = effects ** 1.6;
  }

  rest(isResting: boolean): void {
    if (isResting) void this.ctx?.suspend();
    else wakeSound(this.ctx);
  }

  close(): void {
    if (this.isOver) return;
    this.isOver = true;
    clearInterval(this.timer);
    void this.ctx?.close();
    // Without a context tick, sfx and setTheme find nothing to play on and return.
    this.ctx = undefined;
  }

  // ── Voices ──

  /** Rises to its peak within the attack and dies away by the end. */
  env({ gain }: GainNode, t: number, attack: number, dur: number, peak: number): void {
    // An exponential ramp can neither start from zero nor reach it, hence the tiny value at both
    // ends. The peak must be above zero too, and the attack shorter than dur.
    gain.setValueAtTime(silent, t);
    gain.linearRampToValueAtTime(peak, t + attack);
    gain.exponentialRampToValueAtTime(silent, t + dur);
  }

  osc(
    type: OscillatorType,
    f: number,
    t: number,
    dur: number,
    peak: number,
    dest: AudioNode = this.fx,
    f2?: number,
  ): OscillatorNode {
    // Needs a context: tick and sfx look for one before anything is sounded.
    const ctx = this.ctx!;
    const voice = new OscillatorNode(ctx, { type });
    voice.frequency.setValueAtTime(f, t);
    // The floor of 20 keeps the target of the ramp above zero. Without f2 the pitch stays level.
    if (f2) voice.frequency.exponentialRampToValueAtTime(Math.max(20, f2), t + dur);
    const gain = new GainNode(ctx, { gain: 0 });
    // Short sounds get a shorter attack: for 0.03 seconds it is 0.006, not 0.01.
    this.env(gain, t, Math.min(0.01, 0.2 * dur), dur, peak);
    voice.connect(gain).connect(dest);
    voice.start(t);
    voice.stop(t + dur + 0.05);
    return voice;
  }

  nz(
    t: number,
    dur: number,
    peak: number,
    type: BiquadFilterType = 'lowpass',
    f = 1000,
    f2?: number,
    q = 1,
    dest: AudioNode = this.fx,
  ): void {
    const ctx = this.ctx!;
    // Looped, so that a burst may outlast the buffer; the random offset at the start keeps bursts
    // from sounding alike.
    const source = new AudioBufferSourceNode(ctx, { buffer: this.noise, loop: true });
    const filter = new BiquadFilterNode(ctx, { type, Q: q });
    filter.frequency.setValueAtTime(f, t);
    if (f2) filter.frequency.exponentialRampToValueAtTime(Math.max(30, f2), t + dur);
    const gain = new GainNode(ctx, { gain: 0 });
    this.env(gain, t, Math.min(0.02, 0.2 * dur), dur, peak);
    source.connect(filter).connect(gain).connect(dest);
    source.start(t, Math.random());
    source.stop(t + dur + 0.05);
  }

  pluck(f: number, t: number, vol: number): void {
    pluck(this.hall, f, t, vol, string);
  }
  private get hall(): Hall {
    return { music: this.mus, echo: this.verb };
  }

  // ── Music ──

  setTheme(theme: Theme | undefined): void {
    // Asking again for the theme that plays does not start it over.
    if (theme === this.theme) return;
    this.theme = theme;
    const { ctx } = this;
    if (!ctx) return;
    this.endPad();
    this.pulse = undefined;
    const record = theme && THEMES[theme];
    if (!record) return;
    // A step lasts half a beat: 0.5 seconds at 60 bpm. The first one comes 0.4 seconds from now.
    this.pulse = new Pulse(60 / record.bpm / 2, ctx.currentTime + 0.4);
    if (record.pad) this.beginPad(record.pad);
  }

  tick(): void {
    const { ctx, theme, pulse } = this;
    const record = theme && THEMES[theme];
    if (!ctx || !record || !pulse || ctx.state !== 'running') return;
    // Voices are set for the time that comes with the step, not for the moment the timer fires, so
    // a late timer need not upset the rhythm.
    pulse.due(ctx.currentTime, (step, at) => this.playStep(record, step, at, 60 / record.bpm / 2));
  }

  playStep(record: ThemeRecord, step: number, time: number, length: number): void {
    const { bars, pick, drums, bell: ringing, volume = 1 } = record;
    // Eight steps make a bar, and the bars go round. In the cave step 36 is bar 4, which is bar 0
    // again with root 33; pick 4 there is 1, the fifth, so note 40 sounds.
    const [root, minor] = bars[Math.floor(step / 8) % bars.length]!;
    const string = pick[step % 8]!;
    if (string >= 0) this.pluck(hertz(root + chord(minor)[string]!), time, (step % 8 ? 0.07 : 0.12) * volume);
    const note = tuneAt(record, step);
    if (note) {
      this.pluck(hertz(note), time, 0.13 * volume);
      // The tune is doubled by a soft sine that goes to the echo alone and outlasts its step.
      this.osc('sine', hertz(note), time, length * 3.4, 0.022 * volume, this.verb);
    }
    const beat = drums?.[step % 8];
    if (beat) drum(this.hall, time, beat * volume);
    // Light beats, such as the 0.12 of the wild, get a short hiss on top; a beat of 0 is a rest.
    if (beat && beat < 0.15) this.nz(time, 0.07, 0.05, 'highpass', 4200, undefined, 1, this.mus);
    if (ringing && step % ringing[0] === 0) bell(this.hall, hertz(ringing[1]), time, 0.06 * volume);
  }

  private beginPad(notes: readonly number[]): void {
    const ctx = this.ctx!;
    const gain = new GainNode(ctx, { gain: 0 });
    // An approach with a time constant of 2.5 seconds: the pad is nearly at full strength after
    // some 7.5.
    gain.gain.setTargetAtTime(0.035, ctx.currentTime, 2.5);
    const dark = new BiquadFilterNode(ctx, { type: 'lowpass', frequency: 320, Q: 2 });
    dark.connect(gain).connect(this.mus);
    // Two saws to a note, five cents below and above it, beat slowly against each other.
    const voices = notes.flatMap((note) =>
      [-5, 5].map((detune) => new OscillatorNode(ctx, { type: 'sawtooth', frequency: hertz(note), detune })),
    );
    for (const voice of voices) {
      voice.connect(dark);
      voice.start();
    }
    this.pad = { gain, voices };
  }
  private endPad(): void {
    if (!this.pad || !this.ctx) return;
    const now = this.ctx.currentTime;
    this.pad.gain.gain.cancelScheduledValues(now);
    // After two seconds, five time constants, less than a hundredth is left, so stopping the
    // voices makes no click.
    this.pad.gain.gain.setTargetAtTime(0, now, 0.4);
    for (const voice of this.pad.voices) voice.stop(now + 2);
    this.pad = undefined;
  }

  // ── Effects ──

  /** `east` and `south` tell how many cells away from the hero it sounds. */
  sfx(name: string, east = 0, south = 0): void {
    const { ctx } = this;
    const make: EffectMaker | undefined = ctx && effectFor(name);
    if (!ctx || !make || ctx.state !== 'running') return;
    const now = ctx.currentTime;
    // The same name again within 45 milliseconds is dropped. The -1 lets a first call through even
    // when the clock stands at 0.
    if (now - (this.lastPlayed.get(name) ?? -1) < 0.045) return;
    const away = Math.hypot(east, south);
    if (away > 24) return;
    // Noted after the test of distance, so that a sound too far off does not silence a near one of
    // the same name.
    this.lastPlayed.set(name, now);
    // Ten cells east give 0.5 to the right, and equal steps east and south stay in the middle.
    const place = new StereoPannerNode(ctx, { pan: Math.max(-0.8, Math.min(0.8, (east - south) * 0.05)) });
    // Seven cells away halves the sound, and fourteen leave a fifth.
    place.connect(new GainNode(ctx, { gain: 1 / (1 + (away / 7) ** 2) })).connect(this.fx);
    make(this, now, place);
  }
}
