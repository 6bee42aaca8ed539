/*
 * Builds a Web Audio graph and plays the game's sound through it: an engine voice and looping
 * noises that follow the car, short effects made from tones and noise bursts, and a radio whose
 * music is worked out note by note. The graph does not exist until the first press or key, so the
 * methods return early or only store what they are told before then. Sources run through a gain
 * into one of four buses, then the master, a compressor and the speakers. The radio needs
 * schedule() called often; it hands each due step to playStep, which plays back through the band
 * field here.
 */
import { speech } from '#kits/games/babble.ts';
import { type EngineProfile, EngineVoice } from '#kits/games/engine-voice.ts';
import { Sampler } from '#lib/music/samples.ts';
import { createNoise } from '#lib/voice.ts';
import type { EngineKind } from '../cars/catalogue.ts';
import { clamp, rng } from '../core/math.ts';
import { BARS, type Band, type NowPlaying, playStep, type Song, songOf, type Voice } from './radio.ts';
import { STATIONS } from './stations.ts';

/**
 * Timbre settings handed to EngineVoice, one entry for each engine kind. The Record type makes the
 * compiler ask for an entry here when a kind is added; setEngineType also falls back to i4 if a
 * kind from loose data is not found.
 */
export const ENGINES: Readonly<Record<EngineKind, EngineProfile>> = {
  i2: { wave: 'square', cylinders: 2, sub: 0.7, rough: 0.9, level: 0.26 },
  i4: { wave: 'sawtooth', cylinders: 4, sub: 0.45, rough: 0.32, level: 0.27 },
  i5: { wave: 'sawtooth', cylinders: 5, sub: 0.6, rough: 0.55, blower: 0.3, level: 0.28 },
  i6: { wave: 'sawtooth', cylinders: 6, sub: 0.4, rough: 0.16, level: 0.27 },
  v8: { wave: 'sawtooth', cylinders: 4, sub: 1, rough: 0.8, level: 0.33 },
  v12: { wave: 'sawtooth', cylinders: 12, sub: 0.3, rough: 0.08, level: 0.27 },
  rot: { wave: 'square', cylinders: 6, sub: 0.2, rough: 0.4, level: 0.22 },
  dsl: { wave: 'square', cylinders: 4, sub: 0.9, rough: 1, level: 0.28 },
};

/**
 * Names of the gain nodes between the sounds and the master. They are also the keys of the targets
 * in setVolumes, so a new bus has to be added there and in wake() too.
 */
type Bus = 'engBus' | 'sfx' | 'amb' | 'music';
/**
 * Levels as set from outside, kept apart from the gains really applied: setVolumes scales music by
 * 0.45 before it reaches its bus.
 */
interface Volumes {
  master: number;
  engine: number;
  sfx: number;
  ambient: number;
  music: number;
}
type LoopName = 'tire' | 'gravel' | 'wind' | 'rain' | 'hiss' | 'crowd' | 'fireL' | 'scrapeL';
/**
 * Filter type, frequency, Q and bus for each endless noise. They all play the same noise buffer,
 * so the filter alone gives each its character, and follow() only moves their gains.
 */
const loops: Readonly<Record<LoopName, readonly [BiquadFilterType, number, number, Bus]>> = {
  tire: ['bandpass', 1400, 4, 'sfx'],
  gravel: ['lowpass', 500, 0.7, 'sfx'],
  wind: ['lowpass', 350, 0.5, 'sfx'],
  rain: ['highpass', 3000, 0.5, 'amb'],
  hiss: ['bandpass', 1900, 0.9, 'sfx'],
  crowd: ['bandpass', 520, 1.1, 'amb'],
  fireL: ['bandpass', 700, 0.6, 'sfx'],
  scrapeL: ['bandpass', 2600, 2.5, 'sfx'],
};
/** How an instrument is made up. */
interface VoiceSound {
  /**
   * Wave shape of the oscillators; bright is the cutoff in hertz of the lowpass they run through.
   */
  type: OscillatorType;
  bright: number;
  /** Seconds until it is loud. */
  attack: number;
  /** By itself, as a string does. */
  dies: boolean;
}
/**
 * Read by band.note for each note. Those that die fade over the whole length of the note, while
 * the others hold their volume and are let go at its end.
 */
const voices: Readonly<Record<Voice, VoiceSound>> = {
  bass: { type: 'sawtooth', bright: 520, attack: 0.006, dies: false },
  pad: { type: 'sawtooth', bright: 900, attack: 0.25, dies: false },
  pluck: { type: 'triangle', bright: 3200, attack: 0.003, dies: true },
  lead: { type: 'square', bright: 1900, attack: 0.012, dies: false },
  organ: { type: 'square', bright: 1700, attack: 0.006, dies: true },
  guitar: { type: 'sawtooth', bright: 1900, attack: 0.004, dies: true },
  piano: { type: 'triangle', bright: 2600, attack: 0.003, dies: true },
  accordion: { type: 'square', bright: 2100, attack: 0.03, dies: false },
};

/**
 * What follow() needs to know of one frame. Speed is compared with fixed values there (24, 30, 55
 * and 60), while rain, wet, scrape, fire and crowd are multiplied straight into gains without a
 * clamp, so they have to arrive within 0 to 1.
 */
export interface Hearing {
  rpm: number;
  load: number;
  slip: number;
  speed: number;
  loose: boolean;
  isInWater: boolean;
  rain: number;
  wet: number;
  scrape: number;
  inside: boolean;
  /** The engine burns, and people stand round a stage: from 0 to 1. */
  fire: number;
  crowd: number;
}

/** All that is heard. Without a machine that can sound, every call does nothing. */
export class Audio {
  readonly vol: Volumes = { master: 0.8, engine: 0.9, sfx: 0.8, ambient: 0.8, music: 0.6 };
  /**
   * 0 is the radio switched off; station n is STATIONS[n - 1].
   */
  station = 0;
  nowPlaying: NowPlaying | null = null;
  onTrack: (now: NowPlaying) => void = () => {};
  onTalk: (text: string, dj: string, seconds: number) => void = () => {};
  /** What people say of barns that nobody has opened yet. */
  rumours: () => readonly string[] = () => [];
  song: Song | null = null;
  /**
   * Doubles as the sign that sound is possible: it is undefined before the first press, after a
   * failed start and after destroy().
   */
  private context: AudioContext | undefined;
  private readonly buses = new Map<Bus | 'master', GainNode>();
  private readonly gains = new Map<LoopName, GainNode>();
  private noise: AudioBuffer | undefined;
  private engine: EngineVoice | undefined;
  /**
   * Remembered even without a context, so that wake() can start the right engine later.
   */
  private engineKind: EngineKind | undefined;
  private track = -1;
  private step = 0;
  /**
   * Audio clock time of the next sixteenth; 0 means that schedule() has to begin afresh from the
   * present.
   */
  private nextAt = 0;
  /**
   * Audio clock time before which no music is planned, so that the talk between two songs is heard
   * alone.
   */
  private quietUntil = 0;
  private talks = 0;
  /**
   * Its signal holds the document listeners; aborting it in destroy() takes both away at once.
   */
  private readonly first = new AbortController();

  constructor() {
    // The machine lets nothing sound before somebody has pressed something.
    for (const event of ['pointerdown', 'keydown'] as const)
      document.addEventListener(event, () => this.wake(), { capture: true, signal: this.first.signal });
  }

  /**
   * Runs with each press or key, not just the first, so a context that was suspended gets going
   * again. The graph is built once, in an order that matters: buses and noise before the loops
   * that use them, then volumes, engine and radio.
   */
  private wake(): void {
    if (this.context) {
      if (this.context.state === 'suspended') void this.context.resume().catch(() => {});
      return;
    }
    try {
      const context = new AudioContext();
      this.context = context;
      // Starts silent; setVolumes({}) below glides it up to the stored level, so nothing clicks
      // when the sound begins.
      const master = new GainNode(context, { gain: 0 });
      const press = new DynamicsCompressorNode(context, { threshold: -12, ratio: 6 });
      master.connect(press).connect(context.destination);
      this.buses.set('master', master);
      for (const name of ['engBus', 'sfx', 'amb', 'music'] as const) {
        const bus = new GainNode(context);
        bus.connect(master);
        this.buses.set(name, bus);
      }
      this.noise = createNoise(context, 2);
      this.buildLoops();
      this.setVolumes({});
      // The kind may have been chosen before there was an engine to start. setEngineType ignores a
      // kind that is already set, so the field is cleared first, or the engine would stay silent.
      const kind = this.engineKind;
      this.engineKind = undefined;
      if (kind) this.setEngineType(kind);
      if (this.station) this.pickTrack();
    } catch {
      this.context = undefined; // A machine without sound.
    }
  }

  /**
   * Stores the finite values, with negative ones raised to 0, and glides the buses towards them.
   * An empty object changes nothing and just applies what is stored, as wake() does.
   */
  setVolumes(wanted: Partial<Volumes>): void {
    for (const [name, value] of Object.entries(wanted) as [keyof Volumes, number][])
      if (Number.isFinite(value)) this.vol[name] = Math.max(0, value);
    const { context, vol } = this;
    if (!context) return;
    // Music is held down to sit under the rest: the default of 0.6 becomes a gain of 0.27.
    const targets = { master: vol.master, engBus: vol.engine, sfx: vol.sfx, amb: vol.ambient, music: 0.45 * vol.music };
    for (const [name, value] of Object.entries(targets))
      this.buses.get(name as Bus)!.gain.setTargetAtTime(value, context.currentTime, 0.05);
  }

  /**
   * Needs the context, the noise and the buses, so wake() calls it last of these. The sources
   * start once and never stop; silence is a gain of 0.
   */
  buildLoops(): void {
    const context = this.context!;
    for (const [name, [type, frequency, Q, bus]] of Object.entries(loops) as [LoopName, (typeof loops)[LoopName]][]) {
      const source = new AudioBufferSourceNode(context, { buffer: this.noise!, loop: true });
      const gain = new GainNode(context, { gain: 0 });
      source.connect(new BiquadFilterNode(context, { type, frequency, Q })).connect(gain).connect(this.buses.get(bus)!);
      source.start();
      this.gains.set(name, gain);
    }
    this.engine = new EngineVoice(this.buses.get('engBus')!);
  }

  /**
   * Calling this again with the same kind does nothing, so the engine is not restarted. Before
   * wake() it only records the kind.
   */
  setEngineType(kind: EngineKind): void {
    if (kind === this.engineKind) return;
    this.engineKind = kind;
    this.engine?.start(ENGINES[kind] ?? ENGINES.i4);
  }

  /** With each frame: the car, the road under it and the sky over it. */
  follow(now: Hearing | null): void {
    const { context } = this;
    if (!context) return;
    // Glides with a time constant of 0.08 s instead of jumping, because a step in gain at each
    // frame would be heard as crackle.
    const set = (name: LoopName, value: number) =>
      this.gains.get(name)!.gain.setTargetAtTime(value, context.currentTime, 0.08);
    // Without a car the loops fade out and the engine drops to a low idle; neither is stopped, so
    // the next frame with a car brings them back.
    if (!now) {
      for (const name of this.gains.keys()) set(name, 0);
      this.engine?.follow({ rpm: 400, load: 0 });
      return;
    }
    // Inside the car, tyres, wind, rain and crowd are heard at 55 percent; the other loops and the
    // engine stay as loud.
    const muffled = now.inside ? 0.55 : 1;
    this.engine?.follow({ rpm: now.rpm, load: now.load });
    // Tyres squeal on firm ground only. A slip of 1 gives 0.5, capped to 0.4, and a fully wet road
    // leaves 40 percent of that, 0.16.
    set('tire', now.loose ? 0 : clamp(now.slip * 0.5, 0, 0.4) * (1 - 0.6 * now.wet) * muffled);
    // Loose ground is loud early: at speed 12 the gain is 0.25. On firm ground the same loop is a
    // faint roll, 0.02 at that speed.
    set('gravel', now.loose ? clamp(now.speed / 24, 0, 1) * 0.5 : clamp(now.speed / 60, 0, 1) * 0.1);
    // Grows with the square of the speed, so half of 55 gives a quarter of the full 0.5, which is
    // 0.125.
    set('wind', clamp((now.speed / 55) ** 2, 0, 1) * 0.5 * muffled);
    set('rain', now.rain * 0.24 * muffled);
    set('hiss', now.wet * clamp(now.speed / 30, 0, 1) * 0.13 + (now.isInWater ? 0.3 : 0));
    set('scrapeL', now.scrape * 0.3);
    set('fireL', now.fire * 0.4);
    // Squared, so a thin crowd is nearly silent: 0.5 gives 0.055 and 1 gives 0.22.
    set('crowd', now.crowd ** 2 * 0.22 * muffled);
  }

  // ── One after the other ──

  burst(
    frequency: number,
    type: BiquadFilterType,
    duration: number,
    volume: number,
    Q = 1,
    delay = 0,
    bus: Bus = 'sfx',
  ): void {
    // Noise and context are set together in wake(), so the check of the context covers both.
    const { context, noise } = this;
    if (!context) return;
    const at = context.currentTime + delay;
    // Looped, so that a burst such as the long roll of thunder does not depend on how long the
    // buffer is.
    const source = new AudioBufferSourceNode(context, { buffer: noise!, loop: true });
    const gain = this.envelope(at, 0.005, duration, volume);
    source.connect(new BiquadFilterNode(context, { type, frequency, Q })).connect(gain).connect(this.buses.get(bus)!);
    // A random place in the noise keeps repeated bursts from sounding exactly alike.
    source.start(at, Math.random());
    // The 0.05 s beyond the fade lets the envelope finish before the source is cut off.
    source.stop(at + duration + 0.05);
  }

  tone(
    frequency: number,
    duration: number,
    volume: number,
    wave: OscillatorType = 'sine',
    delay = 0,
    slide = 0,
    bus: Bus = 'sfx',
  ): void {
    const { context } = this;
    if (!context) return;
    const at = context.currentTime + delay;
    const source = new OscillatorNode(context, { type: wave, frequency });
    // slide is a factor on the pitch, not a distance: the kick asks for 128 Hz and 0.34, and falls
    // to about 43.5 Hz. 0 means a steady pitch, and the floor of 20 keeps the target of the
    // exponential ramp above zero.
    if (slide) source.frequency.exponentialRampToValueAtTime(Math.max(20, frequency * slide), at + duration);
    source.connect(this.envelope(at, 0.004, duration, volume)).connect(this.buses.get(bus)!);
    source.start(at);
    source.stop(at + duration + 0.05);
  }

  /**
   * Rises in a straight line to the volume and then falls exponentially to a thousandth of it.
   * Shared by burst and tone, which both call it only after checking the context.
   */
  private envelope(at: number, attack: number, duration: number, volume: number): GainNode {
    const gain = new GainNode(this.context!, { gain: 0 });
    gain.gain.setValueAtTime(0, at);
    gain.gain.linearRampToValueAtTime(volume, at + attack);
    // An exponential ramp cannot reach zero, hence the floor of 0.0001. The later of the two end
    // times keeps the fall behind the attack even for a very short duration.
    gain.gain.exponentialRampToValueAtTime(Math.max(1e-4, volume * 0.001), at + Math.max(duration, attack + 0.01));
    return gain;
  }

  /**
   * Looks the name up in the effects table below; a name that is not in it is passed over in
   * silence.
   */
  play(name: string, volume = 1): void {
    effects[name]?.(this, volume);
  }

  // ── The radio ──

  setStation(station: number): void {
    // Wraps both ways over the stations and the off position. The second addition is for negative
    // numbers, as % keeps their sign: with 5 stations, -1 becomes 5 and 6 becomes 0.
    this.station = ((station % (STATIONS.length + 1)) + STATIONS.length + 1) % (STATIONS.length + 1);
    // Cleared before the return for "off", so that schedule() finds no song and stops planning
    // notes.
    this.nextAt = 0;
    this.song = null;
    this.nowPlaying = null;
    if (!this.station) return;
    this.burst(2400, 'bandpass', 0.35, 0.2, 1, 0, 'music');
    // Each station goes on where it is by now, not where one left it.
    this.track = Math.floor(Date.now() / 97000 + this.station * 2) % 6;
    // pickTrack moves on by one before it reads, so the song heard is the one after the number
    // worked out above.
    this.pickTrack();
  }

  /**
   * Goes to the next track of the station, round to the first after the last, and makes its song
   * anew with the bar count at 0. With the radio off there is no station and nothing changes.
   */
  pickTrack(isAnnounced = true): void {
    const station = STATIONS[this.station - 1];
    if (!station) return;
    this.track = (this.track + 1) % station.tracks.length;
    this.song = songOf(this.station, this.track);
    this.step = 0;
    const [title, artist] = station.tracks[this.track]!;
    this.nowPlaying = { station: station.name, dj: station.dj, title, artist };
    if (isAnnounced) this.onTrack(this.nowPlaying);
  }

  /** Somebody says something to somebody else. */
  private talk(): number {
    const station = STATIONS[this.station - 1]!;
    const { context } = this;
    const rumours = this.rumours();
    // Counts over all stations. Odd numbers take rumours in turn, so 1, 3 and 5 give rumours 0, 1
    // and 2; even ones, or a lack of rumours, take a line of the station.
    const at = this.talks++;
    // Every other time, somebody has heard of a barn.
    const text =
      at % 2 && rumours.length
        ? rumours[(at >> 1) % rumours.length]!
        : station.talk[(at + this.station * 3) % station.talk.length]!;
    // Longer lines take longer: 60 characters give 1.4 + 3.3 = 4.7 seconds.
    const seconds = 1.4 + text.length * 0.055;
    const sampler = new Sampler(22050);
    const samples = speech(sampler, station.voice, seconds, text.length * 7 + this.station);
    // The rate has to match the one the sampler was made with, or the voice would come out at
    // another speed and pitch.
    const buffer = context!.createBuffer(1, samples.length, 22050);
    buffer.copyToChannel(new Float32Array(samples), 0);
    const source = new AudioBufferSourceNode(context!, { buffer });
    const gain = new GainNode(context!, { gain: 0.7 });
    source
      .connect(new BiquadFilterNode(context!, { type: 'bandpass', frequency: 1300, Q: 0.5 }))
      .connect(gain)
      .connect(this.buses.get('music')!);
    source.start();
    this.onTalk(text, station.dj, seconds);
    return buffer.duration + 0.5;
  }

  /** Called again and again; plays what is due within the next moment, at its exact time. */
  schedule(): void {
    const { context, song } = this;
    const station = STATIONS[this.station - 1];
    // The clock of a suspended context stands still, so nothing is planned until it runs again.
    if (!context || !station || !song || context.state !== 'running') return;
    const now = context.currentTime;
    if (now < this.quietUntil) return;
    // Begins afresh after a change of song, or when calls were missed for more than 0.2 s.
    // Otherwise the loop would catch up by playing all the missed steps at once.
    if (!this.nextAt || this.nextAt < now - 0.2) this.nextAt = now + 0.05;
    while (this.nextAt < now + 0.12) {
      playStep(this.band, station, song, this.step, this.nextAt);
      // Four steps to a beat: at 120 beats per minute a step is 0.125 s.
      this.nextAt += 60 / station.bpm / 4;
      this.step++;
      if (this.step < 16) continue;
      this.step = 0;
      song.bars++;
      // BARS is 48, so a song at 120 beats per minute, with 2 s to a bar, ends after 96 s.
      if (song.bars < BARS) continue;
      // Silence runs from now until the talk is over, and nextAt of 0 makes the new song start on
      // the first call after it.
      this.quietUntil = now + this.talk();
      this.nextAt = 0;
      this.pickTrack();
      // The local song is the finished one, so the loop must not go on with it.
      return;
    }
  }

  /**
   * The instruments playStep plays on. Arrow functions keep this bound, and context may be taken
   * as present because schedule() checks it first.
   */
  private readonly band: Band = {
    note: (midi, at, length, volume, voice) => {
      const context = this.context!;
      const { type, bright, attack, dies } = voices[voice];
      // Note 69 is 440 Hz and 12 notes double it, so 57 gives 220 Hz.
      const frequency = 440 * 2 ** ((midi - 69) / 12);
      const gain = new GainNode(context, { gain: 0 });
      gain.gain.setValueAtTime(0, at);
      gain.gain.linearRampToValueAtTime(volume, at + attack);
      if (dies) gain.gain.exponentialRampToValueAtTime(volume * 0.01, at + length + 0.12);
      else gain.gain.setTargetAtTime(0, at + length, 0.05);
      const filter = new BiquadFilterNode(context, { type: 'lowpass', frequency: bright, Q: 1.4 });
      // The bass starts bright and closes to half its cutoff, which gives each note a plucked
      // front.
      if (voice === 'bass') filter.frequency.setTargetAtTime(bright * 0.5, at, 0.08);
      filter.connect(gain).connect(this.buses.get('music')!);
      // Two oscillators 14 cents apart beat against each other and sound fuller; the other voices
      // make do with one.
      for (const detune of voice === 'pad' || voice === 'accordion' || voice === 'guitar' ? [-7, 7] : [0]) {
        const source = new OscillatorNode(context, { type, frequency, detune });
        source.connect(filter);
        source.start(at);
        // 0.4 s after the end is eight time constants of the release, so the cut cannot be heard.
        source.stop(at + length + 0.4);
      }
    },
    drum: (kind, at, volume) => {
      const context = this.context!;
      // tone and burst take a delay and add the clock themselves, so the exact time is turned back
      // into one. A time already past plays at once.
      const delay = Math.max(0, at - context.currentTime);
      if (kind === 'kick') this.tone(128, 0.24, volume * 0.9, 'sine', delay, 0.34, 'music');
      else if (kind === 'snare' || kind === 'clap') {
        this.burst(kind === 'clap' ? 1500 : 2300, 'bandpass', 0.17, volume * 0.75, 0.8, delay, 'music');
        if (kind === 'snare') this.tone(190, 0.09, volume * 0.4, 'triangle', delay, 0.7, 'music');
      } else
        this.burst(
          kind === 'ride' ? 5200 : 8000,
          'highpass',
          kind === 'hat' ? 0.045 : kind === 'open' ? 0.16 : 0.3,
          volume * (kind === 'ride' ? 0.5 : 0.8),
          0.7,
          delay,
          'music',
        );
    },
  };

  /**
   * Suspending stops the audio clock as well, so planned notes wait and go on where they were.
   */
  rest(isResting: boolean): void {
    if (!this.context) return;
    void (isResting ? this.context.suspend() : this.context.resume()).catch(() => {});
  }

  /**
   * The listeners go first, or a later press would build a new context. After this the methods act
   * as if no sound had ever started.
   */
  destroy(): void {
    this.first.abort();
    this.engine?.stop();
    void this.context?.close();
    this.context = undefined;
  }
}

type Effect = (audio: Audio, volume: number) => void;
/**
 * Each effect is a few layered tones and bursts, with the caller's volume scaling every layer. The
 * delay argument strings them into tunes: in win the notes start 0.12 s apart and the fourth is
 * held.
 */
const effects: Readonly<Record<string, Effect>> = {
  blip: (a, v) => a.tone(620, 0.06, 0.12 * v, 'triangle'),
  back: (a, v) => a.tone(420, 0.1, 0.14 * v, 'triangle', 0, 0.7),
  select: (a, v) => {
    a.tone(620, 0.07, 0.14 * v, 'triangle');
    a.tone(930, 0.12, 0.14 * v, 'triangle', 0.06);
  },
  beep: (a, v) => a.tone(440, 0.24, 0.3 * v, 'square'),
  go: (a, v) => a.tone(880, 0.6, 0.32 * v, 'square'),
  // The second tone is one and a half times the first, a fifth up, as in select.
  gate: (a, v) => {
    a.tone(740, 0.1, 0.16 * v, 'triangle');
    a.tone(1110, 0.18, 0.16 * v, 'triangle', 0.07);
  },
  bank: (a, v) => {
    for (const [k, f] of [523, 659, 784].entries()) a.tone(f, 0.16, 0.14 * v, 'triangle', k * 0.07);
  },
  win: (a, v) => {
    for (const [k, f] of [523, 659, 784, 1047].entries()) a.tone(f, k === 3 ? 0.7 : 0.16, 0.17 * v, 'square', k * 0.12);
  },
  done: (a, v) => {
    for (const [k, f] of [523, 494, 440].entries()) a.tone(f, 0.24, 0.15 * v, 'triangle', k * 0.16);
  },
  glass: (a, v) => {
    a.burst(5200, 'highpass', 0.3, 0.5 * v, 0.7);
    for (let k = 0; k < 5; k++) a.tone(2400 + k * 510, 0.12, 0.06 * v, 'sine', k * 0.03);
  },
  cough: (a, v) => {
    a.burst(190, 'lowpass', 0.12, 0.7 * v, 1.2);
    a.tone(52, 0.1, 0.4 * v, 'sawtooth', 0, 0.5);
  },
  theirHorn: (a, v) => {
    for (const f of [349, 440]) a.tone(f, 0.42, 0.12 * v, 'sawtooth');
  },
  tramBell: (a, v) => {
    // Three strikes 0.16 s apart, each of two high pitches, and each ringing on into the next.
    for (const at of [0, 0.16, 0.32]) for (const f of [1760, 2630]) a.tone(f, 0.4, 0.1 * v, 'sine', at);
  },
  shutter: (a, v) => {
    a.burst(3200, 'bandpass', 0.04, 0.4 * v, 2);
    a.burst(2100, 'bandpass', 0.06, 0.34 * v, 2, 0.09);
  },
  rustle: (a, v) => a.burst(2600, 'bandpass', 0.4, 0.3 * v, 0.5),
  // Three layers make the blow: a low body, a short bright scrape just after it, and a falling
  // bass tone.
  crunch: (a, v) => {
    a.burst(700, 'lowpass', 0.35, 0.9 * v, 0.8);
    a.burst(3400, 'bandpass', 0.18, 0.3 * v, 1.2, 0.02);
    a.tone(74, 0.25, 0.6 * v, 'sine', 0, 0.5);
  },
  thud: (a, v) => {
    a.tone(62, 0.16, 0.5 * v, 'sine', 0, 0.6);
    a.burst(300, 'lowpass', 0.12, 0.4 * v);
  },
  knock: (a, v) => {
    a.burst(1800, 'bandpass', 0.14, 0.5 * v, 1.6);
    a.tone(240, 0.1, 0.2 * v, 'triangle', 0, 0.6);
  },
  splash: (a, v) => {
    a.burst(900, 'lowpass', 1.1, 0.8 * v, 0.4);
    a.burst(3600, 'highpass', 0.9, 0.26 * v, 0.5, 0.08);
  },
  shift: (a, v) => a.burst(1100, 'bandpass', 0.05, 0.13 * v, 2),
  horn: (a, v) => {
    for (const f of [392, 494]) a.tone(f, 0.5, 0.2 * v, 'sawtooth');
  },
  rewind: (a, v) => a.tone(900, 0.5, 0.12 * v, 'sawtooth', 0, 0.3),
  thunder: (a, v) => {
    // Seeded by the volume, so thunder of the same strength rolls the same way each time: one long
    // rumble and five weaker ones within about two seconds.
    const random = rng(Math.floor(v * 1000));
    a.burst(240, 'lowpass', 3.4, 0.9 * v, 0.5, 0, 'amb');
    for (let k = 0; k < 5; k++)
      a.burst(150 + random() * 300, 'lowpass', 1.2, 0.5 * v * random(), 0.6, random() * 2, 'amb');
  },
  key: (a, v) => {
    a.burst(2400, 'bandpass', 0.04, 0.2 * v, 3);
    // Seven rising pulses from 0.2 s on, 0.11 s apart, after the click. They go to the engine bus,
    // so the engine volume governs them.
    for (let k = 0; k < 7; k++) a.tone(58 + k * 3, 0.09, 0.3 * v, 'sawtooth', 0.2 + k * 0.11, 1.25, 'engBus');
  },
};
