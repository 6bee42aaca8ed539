/*
 * Makes every sound of the game in the browser from noise and oscillators, without recordings.
 * Nothing is built until play or music calls ensure, which creates the context, the volume nodes
 * and a second of noise once. play looks up a recipe, places it around the listener and starts one
 * short-lived chain of nodes for each voice, all running into sfx. Tunes go through Themes into
 * mus, and both meet in master. After destroy no new context is made.
 */
import { wakeSound } from '#kits/games/sound-card.ts';
import { type Theme, Themes } from '#kits/games/themes.ts';
import { arrange, themeOf } from '#kits/games/tunes.ts';
import { clamp } from '#lib/numbers.ts';
import { SOUNDS } from './recipes.ts';
import { TUNES } from './tunes.ts';

export interface Place {
  /**
   * If either coordinate is missing, the sound has no place and is heard in the middle at full
   * strength.
   */
  x?: number | undefined;
  z?: number | undefined;
  vol?: number | undefined;
}

/** A burst of noise whose filter glides, or a tone that glides. */
export interface NoiseVoice {
  /**
   * Seconds to wait after the recipe begins, so one recipe can hold voices that follow each other.
   */
  at?: number;
  dur: number;
  f0: number;
  f1: number;
  q?: number;
  vol: number;
  type?: BiquadFilterType;
}
export interface ToneVoice {
  at?: number;
  dur: number;
  f0: number;
  f1: number;
  vol: number;
  /**
   * play knows a tone by the presence of wave or att; a voice with neither is played as noise.
   */
  wave?: OscillatorType;
  att?: number;
}

/**
 * An exponential ramp cannot reach zero, so fades end at this level, too low to be heard.
 */
const silent = 0.0008;

/** Everything that is heard is made when it is heard, from two voices. */
export class Audio {
  ctx: AudioContext | undefined;
  master: GainNode | undefined;
  sfx: GainNode | undefined;
  mus: GainNode | undefined;
  sfxVol: number;
  musicVol: number;
  noiseBuf: AudioBuffer | undefined;
  readonly listener = { x: 0, z: 0, yaw: 0 };
  private themes: Themes | undefined;
  /**
   * Tunes already arranged, by title, so going back to one does not work it out again.
   */
  private readonly known = new Map<string, Theme>();
  private title: string | undefined;
  private isEnded = false;

  constructor({ sfx, music }: { sfx: number; music: number }) {
    this.sfxVol = sfx;
    this.musicVol = music;
  }

  ensure(): AudioContext | undefined {
    if (this.ctx || this.isEnded) return this.ctx;
    try {
      this.ctx = new AudioContext();
    } catch {
      // Without a context the game goes on in silence, and the next call tries again.
      return undefined;
    }
    const { ctx } = this;
    const gain = (value: number, into: AudioNode) => {
      const node = new GainNode(ctx, { gain: value });
      node.connect(into);
      return node;
    };
    this.master = gain(1, ctx.destination);
    this.sfx = gain(this.sfxVol, this.master);
    this.mus = gain(this.musicVol, this.master);
    // As many samples as the rate has in a second, in one channel; the noise voices and the themes
    // share it.
    this.noiseBuf = ctx.createBuffer(1, ctx.sampleRate, ctx.sampleRate);
    const samples = this.noiseBuf.getChannelData(0);
    for (let at = 0; at < samples.length; at++) samples[at] = Math.random() * 2 - 1;
    this.themes = new Themes(this.mus, this.noiseBuf, 1.5);
    return ctx;
  }

  /** How loud, and how far to one side, something is heard. */
  spatial(x?: number, z?: number): { g: number; pan: number } {
    if (x === undefined || z === undefined) return { g: 1, pan: 0 };
    const { listener } = this;
    const [dx, dz] = [x - listener.x, z - listener.z];
    const d = Math.hypot(dx, dz);
    // How far the sound lies to the listener's right, from -1 to 1: with yaw 0 that is along +x.
    // Closer than 0.5 it stays in the middle, which also keeps a distance of 0 out of the
    // division.
    const side = d < 0.5 ? 0 : clamp((dx * Math.cos(listener.yaw) + dz * Math.sin(listener.yaw)) / d, -1, 1);
    // At 30 away the loudness is 0.5 ** 1.6, about 0.33, and from 60 on it is 0. The pan stops at
    // 0.7, so the other ear still hears something.
    return { g: Math.max(0, 1 - d / 60) ** 1.6, pan: 0.7 * side };
  }

  noise(dest: AudioNode, t0: number, { dur, f0, f1, q = 1, vol, type = 'bandpass' }: NoiseVoice): void {
    const { ctx, noiseBuf } = this;
    if (!ctx || !noiseBuf) return;
    // Longer bursts would run out of the one second there is: it goes round.
    const source = new AudioBufferSourceNode(ctx, { buffer: noiseBuf, loop: true });
    const filter = new BiquadFilterNode(ctx, { type, Q: q, frequency: f0 });
    // The ramp starts from the last set value, so the beginning is pinned at t0; the levels are
    // pinned the same way.
    filter.frequency.setValueAtTime(f0, t0);
    filter.frequency.exponentialRampToValueAtTime(Math.max(30, f1), t0 + dur);
    const level = new GainNode(ctx, { gain: vol });
    level.gain.setValueAtTime(vol, t0);
    level.gain.exponentialRampToValueAtTime(silent, t0 + dur);
    source.connect(filter).connect(level).connect(dest);
    // Starts somewhere in the first half of the noise, so that repeated bursts are not exact
    // copies.
    source.start(t0, Math.random() * 0.5);
    source.stop(t0 + dur + 0.05);
  }

  tone(dest: AudioNode, t0: number, { dur, f0, f1, vol, wave = 'sine', att = 0.01 }: ToneVoice): void {
    const { ctx } = this;
    if (!ctx) return;
    const source = new OscillatorNode(ctx, { type: wave, frequency: f0 });
    source.frequency.setValueAtTime(f0, t0);
    source.frequency.exponentialRampToValueAtTime(Math.max(20, f1), t0 + dur);
    const level = new GainNode(ctx, { gain: 0.0001 });
    level.gain.setValueAtTime(0.0001, t0);
    // Rising over att instead of jumping to full volume avoids a click.
    level.gain.linearRampToValueAtTime(vol, t0 + att);
    level.gain.exponentialRampToValueAtTime(silent, t0 + dur);
    source.connect(level).connect(dest);
    source.start(t0);
    source.stop(t0 + dur + 0.05);
  }

  play(name: string, { x, z, vol = 1 }: Place = {}): void {
    const recipe = SOUNDS[name];
    const { g, pan } = this.spatial(x, z);
    // Browsers hold sound back until the user has done something on the page, so this is asked
    // before ensure creates a context.
    if (!recipe || g * vol < 0.01 || !navigator.userActivation?.hasBeenActive) return;
    const ctx = this.ensure();
    if (!ctx || ctx.state === 'closed') return;
    const level = new GainNode(ctx, { gain: g * vol });
    level.connect(new StereoPannerNode(ctx, { pan })).connect(this.sfx!);
    // One factor from 0.94 to 1.06 for the whole recipe: repeats differ a little, while the voices
    // keep their intervals.
    const pitch = 0.94 + Math.random() * 0.12;
    for (const voice of recipe) {
      const start = ctx.currentTime + (voice.at ?? 0);
      const own = { ...voice, f0: voice.f0 * pitch, f1: voice.f1 * pitch };
      if ('wave' in own || 'att' in own) this.tone(level, start, own as ToneVoice);
      else this.noise(level, start, own as NoiseVoice);
    }
  }

  /** One of the tunes, round and round; without a title it ends. */
  music(title?: string): void {
    // The title is stored only past this line, so a tune asked for before the first click can be
    // asked for again later. Asking for the tune that already plays does not restart it.
    if (!navigator.userActivation?.hasBeenActive || !this.ensure() || title === this.title) return;
    this.title = title;
    const tune = title ? TUNES[title] : undefined;
    const made = title && tune && !this.known.has(title) ? themeOf(arrange(tune)) : undefined;
    if (title && made) this.known.set(title, made);
    // A title without a tune finds nothing here, and the music stops as it does without a title.
    const theme = this.known.get(title ?? '');
    if (theme) this.themes?.play(theme);
    else this.themes?.stop();
  }

  /**
   * Works before there is a context too: the numbers are kept and ensure builds the nodes with
   * them.
   */
  setVolumes(sfx: number, music: number): void {
    this.sfxVol = sfx;
    this.musicVol = music;
    if (this.sfx) this.sfx.gain.value = sfx;
    if (this.mus) this.mus.gain.value = music;
  }

  rest(isResting: boolean): void {
    if (isResting) void this.ctx?.suspend();
    else wakeSound(this.ctx);
  }

  destroy(): void {
    // Set first, so that a later play or music cannot bring up a new context through ensure.
    this.isEnded = true;
    this.themes?.stop(0);
    if (this.ctx && this.ctx.state !== 'closed') void this.ctx.close();
  }
}
