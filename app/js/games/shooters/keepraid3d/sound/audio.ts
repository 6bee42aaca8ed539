import { beepsOf, playEffect } from './effects.ts';
import { type MusicEvent, playMusicNote } from './instruments.ts';
import { type Track, tracks } from './tunes.ts';
import { pcBeeps } from './voices.ts';

export interface SoundOptions {
  /** How effects sound: off, the machine's speaker, or a synthesiser card. */
  sfx: 'off' | 'pc' | 'adlib';
  /** Shots as if recorded. */
  digi: boolean;
  music: boolean;
  /** 0 to 10. */
  volSfx: number;
  volMusic: number;
}

/** How far ahead music is laid out, and how late a note may still begin, in seconds. */
const AHEAD = 0.3;
const LATE = 0.05;

/** All sound of the game, made at the moment it plays. A machine without audio stays silent. */
export class Audio {
  readonly options: SoundOptions;
  track: Track | undefined;
  trackName: string | undefined;
  private context: AudioContext | undefined;
  private sfxBus: GainNode | undefined;
  private musBus: GainNode | undefined;
  private noise: AudioBuffer | undefined;
  private musicGain: GainNode | undefined;
  private timer: ReturnType<typeof setInterval> | undefined;
  private evI = 0;
  private loopStart = 0;
  private closed = false;

  constructor(options: SoundOptions) {
    this.options = options;
  }

  ensure(): AudioContext | undefined {
    if (this.closed) return undefined;
    if (this.context) {
      if (this.context.state === 'suspended') void this.context.resume();
      return this.context;
    }
    try {
      this.context = new AudioContext();
    } catch {
      return undefined;
    }
    const { context } = this;
    this.sfxBus = new GainNode(context);
    this.musBus = new GainNode(context);
    this.sfxBus.connect(context.destination);
    this.musBus.connect(context.destination);
    this.noise = context.createBuffer(1, context.sampleRate, context.sampleRate);
    this.noise.getChannelData(0).forEach((_, at, samples) => {
      samples[at] = Math.random() * 2 - 1;
    });
    this.applyVolumes();
    if (this.options.music) this.startScheduler();
    return context;
  }

  applyVolumes(): void {
    const gain = (step: number) => (step / 10) ** 1.6;
    if (this.sfxBus) this.sfxBus.gain.value = 0.6 * gain(this.options.volSfx);
    if (this.musBus) this.musBus.gain.value = 0.45 * gain(this.options.volMusic);
  }

  play(name: string, vol = 1, pan = 0): void {
    const { context, sfxBus, noise, options } = this;
    if (!context || !sfxBus || !noise || options.sfx === 'off' || vol <= 0.01) return;
    const place = new StereoPannerNode(context, { pan });
    const gain = new GainNode(context, { gain: vol });
    place.connect(gain).connect(sfxBus);
    const start = context.currentTime;
    if (options.sfx === 'pc') pcBeeps(place, start, beepsOf(name));
    else playEffect(place, noise, start, name, options.digi);
  }

  // Music

  playMusic(name: string): void {
    if (this.trackName === name && this.timer !== undefined) return;
    this.stopMusic();
    const track = tracks(name);
    // Without a note or a length the loop would never come to its end.
    if (!track || track.ev.length === 0 || !(track.len > 0)) return;
    this.trackName = name;
    this.track = track;
    if (this.options.music) this.startScheduler();
  }

  private startScheduler(): void {
    const { context, musBus } = this;
    if (!context || !musBus || !this.track || this.timer !== undefined) return;
    this.evI = 0;
    this.loopStart = context.currentTime + 0.1;
    this.musicGain = new GainNode(context);
    this.musicGain.connect(musBus);
    this.timer = setInterval(() => this.schedule(), 50);
    this.schedule();
  }

  private schedule(): void {
    const { context, track, musicGain, noise } = this;
    if (!context || !track || !musicGain || !noise) return;
    const sixteenth = 60 / track.bpm / 4;
    const now = context.currentTime;
    for (;;) {
      if (this.evI >= track.ev.length) {
        this.evI = 0;
        this.loopStart += track.len * sixteenth;
      }
      const event = track.ev[this.evI] as MusicEvent;
      const time = this.loopStart + event.t * sixteenth;
      if (time > now + AHEAD) return;
      if (time >= now - LATE) playMusicNote(musicGain, noise, Math.max(now, time), event, sixteenth);
      this.evI++;
    }
  }

  stopMusic(keepName = false): void {
    clearInterval(this.timer);
    this.timer = undefined;
    const gain = this.musicGain;
    this.musicGain = undefined;
    if (gain) {
      gain.gain.setTargetAtTime(0, gain.context.currentTime, 0.05);
      setTimeout(() => gain.disconnect(), 400);
    }
    if (keepName) return;
    this.trackName = undefined;
    this.track = undefined;
  }

  /** After a change of the options: volumes, and whether music plays. */
  apply(): void {
    this.applyVolumes();
    if (this.options.music) this.startScheduler();
    else this.stopMusic(true);
  }

  /** A game that stands still is silent. */
  rest(isResting: boolean): void {
    if (isResting) void this.context?.suspend();
    else void this.context?.resume();
  }

  destroy(): void {
    this.stopMusic();
    this.closed = true;
    void this.context?.close();
    this.context = undefined;
  }
}
