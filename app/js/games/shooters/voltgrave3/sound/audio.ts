/*
 * Turns recipes, spoken lines and music patterns into Web Audio nodes. A gesture calls `wake`,
 * which builds the context and two separate gains: effects and prepared speech run through
 * `master`, music through `musicBus`. `play` takes its buffer from `bufferOf`, which makes a
 * recipe's sound on first use and keeps it in `bufs`; `at` and `loop` go through `play`. Speech
 * made by `utter` lands in the same map under keys of its own, so `play` can sound it as well.
 * Music reaches `playStep` by way of `Themes`, one sixteenth at a time.
 */
import { wakeSound } from '#kits/games/sound-card.ts';
import { Themes } from '#kits/games/themes.ts';
import { type EffectName, makeEffect } from '#lib/music/effects.ts';
import { type Speaker, say, type Way } from '#lib/music/speaking.ts';
import { clamp } from '#lib/numbers.ts';
import type { Vec } from '../rules/records.ts';
import type { BotKey } from '../texts/cast.ts';
import { lines, SAY } from './announcer.ts';
import { type Recipe, type SampleAt, type SoundKey, type SoundState, sounds } from './recipes.ts';
import { type Track, tracks } from './tracks.ts';
import { announcer, cries } from './voices.ts';

export interface PlayOptions {
  /** 1 when left out; 0 is silent. */
  vol?: number;
  rate?: number;
  pan?: number;
  loop?: boolean;
}
export interface Listener {
  pos: Vec;
  yaw: number;
}
interface Playing {
  source: AudioBufferSourceNode;
  gain: GainNode;
}

/**
 * Half tones above the root for each sign of a pattern; the third is 3 in minor and 4 otherwise. A
 * sign missing here, such as `.`, looks up as undefined, and `playStep` takes that for a rest.
 */
const steps: Readonly<Record<string, (isMinor: boolean) => number>> = {
  1: () => 0,
  3: (isMinor) => (isMinor ? 3 : 4),
  5: () => 7,
  7: () => 10,
  8: () => 12,
};
const lowA = 55;

/** All that is heard. Without an audio context, which exists only after the first key or click, every call does nothing. */
export class Audio {
  ctx: AudioContext | undefined;
  master: GainNode | undefined;
  /**
   * Goes straight to the destination, not through `master`, so that the two volumes do not affect
   * each other.
   */
  musicBus: GainNode | undefined;
  readonly bufs = new Map<string, AudioBuffer>();
  vol = 0.8;
  musicVol = 0.6;
  speechOk = typeof speechSynthesis !== 'undefined';
  voice: SpeechSynthesisVoice | undefined;
  readonly SAY = SAY;
  private readonly loops = new Map<string, Playing>();
  /** What the announcer is saying. */
  private spoken: Playing | null = null;
  private themes: Themes | undefined;
  /**
   * The piece asked for, noted even while there is no context, so that `wake` can begin it.
   */
  private track: number | undefined;

  /** Call it from a gesture: before one, nothing may sound. */
  wake(): void {
    if (this.ctx) {
      // A click during a rest must not bring the sound back; that is left to `rest(false)`.
      if (this.ctx.state === 'suspended' && !this.isResting) wakeSound(this.ctx);
      return;
    }
    try {
      this.ctx = new AudioContext();
    } catch {
      return;
    }
    const { ctx } = this;
    this.master = new GainNode(ctx, { gain: this.vol });
    this.musicBus = new GainNode(ctx, { gain: this.musicVol * 0.5 });
    this.master.connect(ctx.destination);
    this.musicBus.connect(ctx.destination);
    this.themes = new Themes(this.musicBus, ctx.createBuffer(1, 1, ctx.sampleRate));
    const { track } = this;
    // Cleared first, since `startMusic` returns at once when asked for the track it already holds.
    this.track = undefined;
    if (track) this.startMusic(track);
  }

  // ── Sounds ──

  /** A sound of so many seconds, each sample reckoned by `fn`; its peak is always the same. */
  buf(len: number, fn: SampleAt): AudioBuffer | undefined {
    const { ctx } = this;
    if (!ctx) return undefined;
    const { sampleRate } = ctx;
    const count = Math.max(1, Math.floor(len * sampleRate));
    const buffer = ctx.createBuffer(1, count, sampleRate);
    const data = buffer.getChannelData(0);
    // A fixed seed gives the same noise each time a sound is made at the same sample rate.
    let seed = 12345;
    const rnd = () => {
      seed = (Math.imul(seed, 1103515245) + 12345) & 0x7fffffff;
      return (seed / 0x7fffffff) * 2 - 1;
    };
    const st: SoundState = { lp: 0, lp2: 0, ph: 0, ph2: 0, prev: 0, sr: sampleRate };
    let peak = 0;
    for (let at = 0; at < count; at++) {
      data[at] = fn(at / sampleRate, rnd, st, at / count);
      peak = Math.max(peak, Math.abs(data[at]!));
    }
    // Brings the loudest sample to 0.9: with a peak of 0.3 each one is tripled. Silence is left
    // out, as it would divide by zero.
    if (peak > 0) for (let at = 0; at < count; at++) data[at]! *= 0.9 / peak;
    return buffer;
  }

  private make(recipe: Recipe): AudioBuffer | undefined {
    if (typeof recipe === 'string') return this.named(recipe, 1);
    const [first, second] = recipe;
    // A number in second place means a library effect and its pitch; a function there means
    // seconds and samples.
    return typeof second === 'number' ? this.named(first as EffectName, second) : this.buf(first as number, second);
  }

  private named(name: EffectName, pitch: number): AudioBuffer | undefined {
    const { ctx } = this;
    if (!ctx) return undefined;
    const samples = makeEffect(name, ctx.sampleRate, { pitch });
    const buffer = ctx.createBuffer(1, samples.length, ctx.sampleRate);
    buffer.getChannelData(0).set(samples);
    return buffer;
  }

  private bufferOf(key: string): AudioBuffer | undefined {
    const known = this.bufs.get(key);
    // Speech has no recipe, so a key outside `sounds` gives only what is already in the map.
    // `hasOwn` keeps inherited names such as `toString` out.
    if (known || !Object.hasOwn(sounds, key)) return known;
    const made = this.make(sounds[key as SoundKey]);
    if (made) this.bufs.set(key, made);
    return made;
  }

  private isWarm = false;
  /** Makes sounds before they are needed, for a few milliseconds. */
  warm(milliseconds = 6): void {
    if (!this.ctx || this.isWarm) return;
    const until = performance.now() + milliseconds;
    for (const key of Object.keys(sounds)) {
      if (this.bufs.has(key)) continue;
      this.bufferOf(key);
      // Looked at after each sound, so a call makes at least one while some are missing, and may
      // overrun by the time that one takes.
      if (performance.now() > until) return;
    }
    this.isWarm = true;
  }

  play(key: string, o: PlayOptions = {}): Playing | null {
    const { ctx, master } = this;
    const buffer = this.bufferOf(key);
    if (!ctx || !master || !buffer) return null;
    const source = new AudioBufferSourceNode(ctx, { buffer, playbackRate: o.rate ?? 1, loop: o.loop ?? false });
    const gain = new GainNode(ctx, { gain: o.vol ?? 1 });
    source.connect(gain);
    if (o.pan !== undefined && typeof StereoPannerNode !== 'undefined')
      gain.connect(new StereoPannerNode(ctx, { pan: clamp(o.pan, -1, 1) })).connect(master);
    else gain.connect(master);
    source.start();
    return { source, gain };
  }

  at(key: string, pos?: Vec, listener?: Listener, o: PlayOptions = {}): Playing | null {
    if (!pos || !listener) return this.play(key, o);
    const [dx, dy, dz] = [pos[0] - listener.pos[0], pos[1] - listener.pos[1], pos[2] - listener.pos[2]];
    const far = Math.hypot(dx, dy, dz);
    // At 700 units the factor is 1.15 − 0.5 = 0.65. With a `vol` of 1 it sinks to the limit of
    // 0.01 at 1596 units, and from there on no node is made.
    const vol = (o.vol ?? 1) * clamp(1.15 - far / 1400);
    if (vol <= 0.01) return null;
    // Zero straight ahead or behind, −0.8 a quarter turn counterclockwise from the view. Within
    // 200 units the shift shrinks, to 0.4 at 100, so that a near sound does not leap from side to
    // side. It replaces a `pan` given in `o`.
    const pan = -Math.sin(Math.atan2(dy, dx) - listener.yaw) * Math.min(1, far / 200) * 0.8;
    return this.play(key, { ...o, vol, pan });
  }

  /** Goes on until `stopLoop`; called again, it only changes the volume. */
  loop(id: string, key: string, volume: number): void {
    const running = this.loops.get(id);
    if (running) {
      running.gain.gain.value = volume;
      return;
    }
    const begun = this.play(key, { vol: volume, loop: true });
    // Nothing is noted when `play` gives null, so the next call tries again.
    if (begun) this.loops.set(id, begun);
  }

  stopLoop(id: string): void {
    this.loops.get(id)?.source.stop();
    this.loops.delete(id);
  }

  // ── Voices ──

  /** Reckons what is spoken, once. It takes too long for the middle of a match. */
  private utter(key: string, text: string, speaker: Speaker, way?: Way): void {
    const { ctx, bufs } = this;
    if (!ctx || bufs.has(key) || !text) return;
    const rate = 22_050;
    const samples = say(text, speaker, rate, way);
    // The buffer keeps its own rate, which the source node converts when it plays. A length of 0
    // would throw, hence at least 1.
    const buffer = ctx.createBuffer(1, Math.max(1, samples.length), rate);
    buffer.getChannelData(0).set(samples);
    bufs.set(key, buffer);
  }

  /** The cries of those who will meet. */
  *learn(models: Iterable<BotKey>): Generator<void> {
    // Work is done only as the caller steps on, one cry per step, so it can be spread over time. A
    // model met twice is taken once.
    for (const model of new Set(models))
      for (const about of ['pain', 'death'] as const) {
        this.utter(`${about} ${model}`, cries[model][about], cries[model].voice, 'shout');
        yield;
      }
  }

  /** Whether the machine itself can say the announcer's lines. */
  private get isSpoken(): boolean {
    // Asked afresh each time, as a browser may fill its list of voices only some time after the
    // start.
    return this.speechOk && speechSynthesis.getVoices().some(({ lang }) => lang.startsWith('en'));
  }

  /** One more line of the announcer, where the machine will not say it. Call it while nobody plays. */
  rehearse(): void {
    if (!this.ctx || this.isSpoken) return;
    const next = Object.entries(lines).find(([key, [, , text]]) => text && !this.bufs.has(`line ${key}`));
    if (next) this.utter(`line ${next[0]}`, next[1][2], announcer);
  }

  // ── The announcer ──

  say(key: string): void {
    this.play('sting', { vol: 0.35 });
    const phrase = this.SAY[key];
    if (this.bufs.has(`line ${key}`) && !this.isSpoken) {
      this.spoken?.source.stop();
      this.spoken = this.play(`line ${key}`, { vol: 0.9 });
      return;
    }
    if (!this.speechOk || !phrase || this.vol <= 0 || !this.ctx) return;
    try {
      speechSynthesis.cancel();
      const words = new SpeechSynthesisUtterance(phrase);
      // Kept once found; while the list is still empty the search gives undefined, and the next
      // announcement looks again.
      this.voice ??= speechSynthesis
        .getVoices()
        .find(({ lang, name }) => lang.startsWith('en') && !/female|woman|zira|susan|hazel|samantha/i.test(name));
      if (this.voice) words.voice = this.voice;
      // The machine's speech bypasses `master`, so the volume is handed over here: 0.8 becomes
      // 0.88, and above about 0.91 the cap of 1 holds.
      Object.assign(words, { lang: 'en-GB', pitch: 0.15, rate: 0.82, volume: Math.min(1, 1.1 * this.vol) });
      speechSynthesis.speak(words);
    } catch {
      // A machine without a voice is no worse off than one without ears.
    }
  }

  // ── Music ──

  note(t: number, type: OscillatorType, f: number, len: number, vol: number, att: number, kick = false): void {
    const { ctx, musicBus } = this;
    if (!ctx || !musicBus) return;
    const tone = new OscillatorNode(ctx, { type, frequency: f });
    if (kick) {
      tone.frequency.setValueAtTime(f, t);
      // A kick falls to 35 per cent of its pitch within 0.12 s, 130 Hz to 45.5. An exponential
      // ramp cannot reach 0, which is also why the gain below starts and ends at 0.0001.
      tone.frequency.exponentialRampToValueAtTime(Math.max(20, 0.35 * f), t + 0.12);
    }
    const gain = new GainNode(ctx, { gain: 0.0001 });
    gain.gain.setValueAtTime(0.0001, t);
    gain.gain.linearRampToValueAtTime(vol, t + att);
    gain.gain.exponentialRampToValueAtTime(0.0001, t + len);
    const filter = new BiquadFilterNode(ctx, { type: 'lowpass', frequency: type === 'sawtooth' ? 900 : 4000 });
    tone.connect(gain).connect(filter).connect(musicBus);
    tone.start(t);
    tone.stop(t + len + 0.05);
  }

  private beat(key: SoundKey, t: number, vol: number): void {
    const buffer = this.bufferOf(key);
    if (!this.ctx || !this.musicBus || !buffer) return;
    const source = new AudioBufferSourceNode(this.ctx, { buffer });
    source.connect(new GainNode(this.ctx, { gain: vol })).connect(this.musicBus);
    source.start(t);
  }

  private playStep(track: Track, step: number, t: number): void {
    const { bars, bass, lead, answer, drums, sound } = track;
    const beat = 60 / track.bpm / 4;
    // With four bars, step 70 lies in bar 0 of round 1: 70 / 16 gives 4, which wraps to 0, and 70
    // / 64 gives 1.
    const bar = Math.floor(step / 16) % bars.length;
    const [root, isMinor] = bars[bar]!;
    const round = Math.floor(step / (16 * bars.length));
    // Each pattern wraps at its own length, so one of 10 signs shifts against the 16 steps of a
    // bar and meets it again after 80.
    const sign = (pattern: string) => pattern[step % pattern.length]!;
    // Root 3 in minor with the sign 3 makes 6 half tones; two octaves up that is 55 × 2^2.5, about
    // 311 Hz.
    const pitch = (name: string, octave: number) => lowA * 2 ** ((root + steps[name]!(isMinor)) / 12 + octave);
    if (steps[sign(bass)]) this.note(t, sound.bass, pitch(sign(bass), 0), beat * 1.9, 0.34, 0.008);
    // A tune that never rests is heard by nobody.
    if (lead && round % 4 !== 0 && steps[sign(lead)])
      this.note(t, sound.lead ?? 'square', pitch(sign(lead), 2), beat * 3, 0.13, 0.012);
    // The lead is silent in the first of every four rounds, the answer in the first two.
    if (answer && round % 4 > 1 && steps[sign(answer)])
      this.note(t, 'triangle', pitch(sign(answer), 3), beat * 2.4, 0.1, 0.01);
    if (sound.pad && step % 16 === 0)
      for (const name of ['1', '3', '5']) this.note(t, 'sawtooth', pitch(name, 1), beat * 16, 0.06, beat * 5);
    const drum = sign(drums);
    if (drum === 'k') this.note(t, 'sine', 130, 0.2, 0.7, 0.003, true);
    else if (drum === 's') this.beat('snare', t, 0.28);
    else if (drum === 'h') this.beat('hat', t, 0.12);
  }

  startMusic(track: number): void {
    if (track === this.track) return;
    this.track = track;
    const piece = tracks[track];
    if (!piece) this.themes?.stop();
    else this.themes?.play({ step: 60 / piece.bpm / 4, play: (step, at) => this.playStep(piece, step, at) });
  }

  // ── Volumes, rest and end ──

  setVolume(volume: number): void {
    this.vol = volume;
    if (this.master) this.master.gain.value = volume;
  }

  setMusic(volume: number): void {
    this.musicVol = volume;
    if (this.musicBus) this.musicBus.gain.value = volume * 0.5;
  }

  private isResting = false;
  rest(isResting: boolean): void {
    this.isResting = isResting;
    if (isResting) void this.ctx?.suspend();
    else wakeSound(this.ctx);
  }

  stopLoops(): void {
    for (const id of [...this.loops.keys()]) this.stopLoop(id);
  }

  stopAll(): void {
    this.stopLoops();
    this.themes?.stop(0.1);
    // Forgotten, so that the same track can be started again.
    this.track = undefined;
    if (this.speechOk) speechSynthesis.cancel();
  }

  destroy(): void {
    this.stopAll();
    // Only after `stopAll`, which still needs the flag to cut off speech.
    this.speechOk = false;
    this.ctx?.close().catch(() => {});
    this.ctx = undefined;
  }
}
