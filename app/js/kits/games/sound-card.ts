import { Lifetime } from '#lib/lifetime.ts';
import { type EffectName, type EffectOptions, makeEffect } from '#lib/music/effects.ts';
import type { Song } from '#lib/music/notation.ts';
import { type Playing, playSong } from '#lib/music/play-song.ts';
import { Sampler, type Samples } from '#lib/music/samples.ts';
import { createNoise, type Noise, type Note, playNoise, playNote } from '#lib/voice.ts';
import { type Hearing, hearing, type Whereabouts } from './hearing.ts';
import { beep, type Stroke, strike } from './strokes.ts';
import { type Theme, Themes } from './themes.ts';
import { arrange, type Tune, themeOf } from './tunes.ts';

/**
 * How a game sounds.
 *
 *     const sounds = createSoundCard({
 *       sounds: {
 *         shot: 'rifle',                                        // one of 175 that are there
 *         step: ['stepWood', { pitch: 1.2 }],
 *         jump: [{ f: 260, to: 720, dur: 0.16, wave: 'square' }], // gliding tones and bursts of noise, made as it plays
 *         growl: (s) => s.norm(s.formants(s.noise(0.6), [[300, 60, 1]])), // samples, made once
 *       },
 *       music: { menu: { bpm: 92, chords: 'Dm Bb C A', parts }, level: song },
 *       hears: hearing.natural(0.09, 70),
 *     });
 *     sounds.play('shot', { distance: 12, side: -0.3 });
 *     sounds.music('menu');
 *
 * The machine lets nothing sound before somebody has clicked or pressed a key; the card waits for that by itself, and
 * music that was asked for begins then. `destroy` ends everything and may be called twice.
 */
export type Recipe = EffectName | readonly [EffectName, EffectOptions] | readonly Part[] | ((s: Sampler) => Samples);
/** A tone or a burst: short to write (`strokes.ts`), or with the whole course of its pitch and level (`lib/voice`). */
export type Part = Stroke | Note | Noise;
/** A recording is a song that was sung aside (`lib/music/record`); it may be laid beside the others when it is ready. */
export type Music = Tune | Theme | Song | AudioBuffer;

export interface SoundCardOptions<Name extends string, Title extends string> {
  sounds: Readonly<Record<Name, Recipe>>;
  music?: Readonly<Record<Title, Music>>;
  hears?: Hearing;
  volumes?: Partial<Volumes>;
  /** A sound that comes again within so many seconds is not played twice. */
  apart?: number;
}
/** 0 to 1 as a player sets them; the ear takes half for half. */
export interface Volumes {
  all: number;
  effects: number;
  music: number;
}
export interface Placed extends Partial<Whereabouts> {
  level?: number;
  pan?: number;
  /** 2 is an octave higher. */
  pitch?: number;
}

/** What exists only once the machine may sound. */
interface Desk {
  context: AudioContext;
  buses: Record<keyof Volumes, GainNode>;
  noise: AudioBuffer;
  themes: Themes;
}

export class SoundCard<Name extends string, Title extends string = string> {
  readonly life = new Lifetime();
  readonly volumes: Volumes;
  /** The title that plays, or waits until it may. */
  playing: Title | undefined;
  private readonly options: SoundCardOptions<Name, Title>;
  private desk: Desk | undefined;
  private readonly buffers = new Map<string, AudioBuffer>();
  private readonly loops = new Map<Name, GainNode>();
  private readonly lastPlayed = new Map<Name, number>();
  private readonly themes = new Map<Title, Theme | undefined>();
  private song: Playing | undefined;
  private isMuted = false;
  private isResting = false;

  constructor(options: SoundCardOptions<Name, Title>) {
    this.options = options;
    this.volumes = { all: 1, effects: 1, music: 0.7, ...options.volumes };
    if (typeof document === 'undefined') return;
    const first = new AbortController();
    const wake = () => {
      if (this.wake()) first.abort();
    };
    for (const event of ['pointerdown', 'keydown'] as const)
      document.addEventListener(event, wake, { capture: true, signal: first.signal });
    this.life.onEnd(() => first.abort());
  }

  /** Undefined until the first click or key, and on a machine without sound. */
  get context(): AudioContext | undefined {
    return this.desk?.context;
  }

  /** What is connected here follows the volume of the effects. */
  get output(): AudioNode | undefined {
    return this.desk?.buses.effects;
  }

  /** Makes the card ready; call it from a click if a sound must come at once. Answers whether there is one. */
  wake(): boolean {
    if (this.life.ended) return false;
    if (this.desk) {
      if (!this.isResting && this.desk.context.state === 'suspended') wakeSound(this.desk.context);
      return true;
    }
    let context: AudioContext;
    try {
      context = new AudioContext();
    } catch {
      return false;
    }
    this.life.onEnd(() => void context.close());
    const bus = (into: AudioNode) => {
      const gain = new GainNode(context);
      gain.connect(into);
      return gain;
    };
    const all = bus(context.destination);
    const buses = { all, effects: bus(all), music: bus(all) };
    const noise = createNoise(context, 1);
    this.desk = { context, buses, noise, themes: new Themes(buses.music, noise) };
    this.life.onEnd(() => {
      this.song?.stop();
      this.desk?.themes.stop(0);
    });
    this.applyVolumes(0);
    if (this.isResting) void context.suspend();
    const { playing } = this;
    this.playing = undefined;
    this.music(playing);
    this.life.after(50, () => this.warm());
    return true;
  }

  // ── Effects ──

  /** Answers whether it can be heard. Before the first click nothing can. */
  play(name: Name, place: Placed = {}): boolean {
    const { desk, options } = this;
    const now = this.context?.currentTime ?? 0;
    if (!desk || now - (this.lastPlayed.get(name) ?? Number.NEGATIVE_INFINITY) < (options.apart ?? 0.025)) return false;
    const output = this.place(place);
    if (!output) return false;
    this.lastPlayed.set(name, now);
    const recipe = options.sounds[name];
    if (isLive(recipe)) {
      this.strike(recipe, output);
      return true;
    }
    const buffer = this.bufferOf(name, desk);
    const source = new AudioBufferSourceNode(desk.context, { buffer, playbackRate: place.pitch ?? 1 });
    source.connect(output);
    source.start();
    return true;
  }

  /** Something to play into that is heard from a place; nothing when nobody would hear it. */
  place({ distance, side = 0, level = 1, pan }: Placed): AudioNode | undefined {
    const { desk } = this;
    const { hears = hearing.natural(0.09) } = this.options;
    const gain = distance === undefined ? level : level * hears.level(distance);
    if (!desk || this.isMuted || this.isResting || gain <= 0.004) return undefined;
    const aside = new StereoPannerNode(desk.context, { pan: Math.max(-1, Math.min(1, pan ?? side * hears.pan)) });
    aside.connect(new GainNode(desk.context, { gain })).connect(desk.buses.effects);
    return aside;
  }

  /** Tones and bursts that have no name, into the effects or a node of the game's own. */
  strike(parts: readonly Part[], output = this.output): void {
    if (!this.desk || !output) return;
    const start = this.desk.context.currentTime;
    for (const part of parts) {
      if ('dur' in part) strike(output, this.desk.noise, start, part);
      else if ('pitch' in part) playNote(output, start, part);
      else playNoise(output, start, part);
    }
  }

  /** The little speaker inside the machine: pairs of hertz and milliseconds. */
  beep(beeps: readonly (readonly [number, number])[], output = this.output): void {
    if (this.desk && output && !this.isMuted) beep(output, this.desk.context.currentTime, beeps);
  }

  /** A sound that goes round: wind, an engine, a fire. It glides to its level, and is begun when that is above 0. */
  loop(name: Name, level: number, glide = 0.4): void {
    const { desk } = this;
    if (!desk) return;
    let gain = this.loops.get(name);
    if (!gain) {
      if (level <= 0.001) return;
      gain = new GainNode(desk.context, { gain: 0 });
      gain.connect(desk.buses.effects);
      const source = new AudioBufferSourceNode(desk.context, { buffer: this.bufferOf(name, desk, true), loop: true });
      source.connect(gain);
      source.start();
      this.loops.set(name, gain);
    }
    gain.gain.setTargetAtTime(level, desk.context.currentTime, glide);
  }

  stopLoops(glide = 0.1): void {
    for (const name of this.loops.keys()) this.loop(name, 0, glide);
  }

  /** Makes all buffers before they are needed, a few milliseconds at a time, so that no first shot stutters. */
  private warm(milliseconds = 8): void {
    const { desk } = this;
    if (!desk) return;
    const names = (Object.keys(this.options.sounds) as Name[]).filter(
      (name) => !isLive(this.options.sounds[name]) && !this.buffers.has(name),
    );
    const next = () => {
      const begun = performance.now();
      while (names.length > 0 && performance.now() - begun < milliseconds) this.bufferOf(names.shift()!, desk);
      if (names.length > 0) this.life.after(30, next);
    };
    next();
  }

  private bufferOf(name: Name, desk: Desk, isLoop = false): AudioBuffer {
    const { context } = desk;
    const key = isLoop ? `${name}, round and round` : name;
    const known = this.buffers.get(key);
    if (known) return known;
    const samples = isLoop
      ? new Sampler(context.sampleRate).loop(this.bufferOf(name, desk).getChannelData(0))
      : samplesOf(this.options.sounds[name], context.sampleRate);
    const buffer = context.createBuffer(1, samples.length, context.sampleRate);
    buffer.getChannelData(0).set(samples);
    this.buffers.set(key, buffer);
    return buffer;
  }

  // ── Music ──

  /** Plays a title from its beginning, over and over; the one that plays already goes on. Without a title it ends. */
  music(title?: Title): void {
    if (title === this.playing) return;
    this.playing = title;
    const { desk, options } = this;
    if (!desk) return;
    this.song?.stop();
    this.song = undefined;
    const piece = title === undefined ? undefined : options.music?.[title];
    if (piece && 'sections' in piece) {
      desk.themes.stop();
      this.song = playSong(desk.buses.music, piece, undefined, () => piece);
      return;
    }
    if (piece instanceof AudioBuffer) {
      desk.themes.play(recorded(piece));
      return;
    }
    if (title !== undefined && piece && !this.themes.has(title))
      this.themes.set(title, 'chords' in piece ? themeOf(arrange(piece)) : piece);
    desk.themes.play(title === undefined ? undefined : this.themes.get(title));
  }

  // ── Volumes, rest and end ──

  setVolumes(volumes: Partial<Volumes>): void {
    Object.assign(this.volumes, volumes);
    this.applyVolumes();
  }

  mute(isMuted: boolean): void {
    this.isMuted = isMuted;
    this.applyVolumes();
  }

  private applyVolumes(glide = 0.02): void {
    const { desk } = this;
    if (!desk) return;
    for (const [name, bus] of Object.entries(desk.buses) as [keyof Volumes, GainNode][]) {
      const gain = name === 'all' && this.isMuted ? 0 : this.volumes[name] ** 1.6;
      if (glide === 0) bus.gain.value = gain;
      else bus.gain.setTargetAtTime(gain, desk.context.currentTime, glide);
    }
  }

  /** A game that stands still is silent; everything goes on where it was. */
  rest(isResting: boolean): void {
    this.isResting = isResting;
    if (isResting) void this.desk?.context.suspend();
    else wakeSound(this.desk?.context);
  }

  destroy(): void {
    this.life.end();
    this.desk = undefined;
  }
}

/** For sounds without a card. The context may be closed before it sounds again: that is nobody's fault. */
export const wakeSound = (context?: AudioContext | null): void => void context?.resume().catch(() => {});

export const createSoundCard = <Name extends string, Title extends string = never>(
  options: SoundCardOptions<Name, Title>,
): SoundCard<Name, Title> => new SoundCard(options);

const recorded = (buffer: AudioBuffer): Theme => ({
  step: buffer.duration,
  play: () => {},
  drone: ({ output }) => {
    const source = new AudioBufferSourceNode(output.context, { buffer, loop: true });
    source.connect(output);
    source.start();
    return [source];
  },
});

/** Made anew each time it plays. */
const isLive = (recipe: Recipe): recipe is readonly Part[] => Array.isArray(recipe) && typeof recipe[0] !== 'string';

function samplesOf(recipe: Recipe, rate: number): Samples {
  if (typeof recipe === 'function') return recipe(new Sampler(rate));
  if (typeof recipe === 'string') return makeEffect(recipe, rate);
  const [name, options] = recipe as readonly [EffectName, EffectOptions];
  return makeEffect(name, rate, options);
}
