/*
 * Synthesises the game's sound with Web Audio from oscillators and filtered noise. Nothing sounds
 * until unlock() has built the context, the five bus gains and the noise buffer. Effects go from
 * sfx() or ui() through make() to a recipe in the effects table, which calls back into tone(),
 * hiss() and pluck(). Music is a step sequencer: modeMusic() picks a tune and starts a timer, and
 * schedule() queues its sixteenths slightly ahead on the context's clock. Both end in the buses,
 * whose levels setVolumes() controls.
 */
import { mulberry32 } from '#lib/random.ts';
import { Rng } from '../rules/core.ts';

/**
 * Levels are clamped to the range 0 to 1 when applied. Muting is separate from the level, so
 * unmuting brings the old level back.
 */
export interface SoundSettings {
  voices: number;
  sfx: number;
  music: number;
  ambient: number;
  muteVoices: boolean;
  muteSfx: boolean;
  muteMusic: boolean;
  muteAmbient: boolean;
}

export const quiet: SoundSettings = {
  voices: 0.8,
  sfx: 0.8,
  music: 0.5,
  ambient: 0.6,
  muteVoices: false,
  muteSfx: false,
  muteMusic: false,
  muteAmbient: false,
};

/**
 * The 'ui' bus has no setting of its own; it follows the sfx level and mute.
 */
type Bus = 'voices' | 'sfx' | 'ui' | 'music' | 'ambient';

/**
 * A tune written as patterns over a bar of sixteen steps, numbered 0 to 15. The chord list must
 * not be empty, since bars wrap around its length, and each chord needs at least three notes
 * because the bass reads the third.
 */
interface Tune {
  bpm: number;
  /**
   * Share of a sixteenth by which odd steps sound late; 0 plays straight.
   */
  swing: number;
  /**
   * MIDI note number, so 57 is the A at 220 Hz.
   */
  root: number;
  /** Semitones above the root, a bar each. */
  chords: readonly (readonly number[])[];
  /** Sixteenths on which bass, chords and brushes sound. */
  bass: readonly number[];
  strum: readonly number[];
  brush: readonly number[];
  lead: 'pluck' | 'whistle' | 'bell' | 'organ';
  /**
   * Gain the tune fades up to; 1 when left out.
   */
  loud?: number;
}

const major = [0, 4, 7];
const minor = [0, 3, 7];
/**
 * Moves a chord shape up by some semitones: on(9, minor) gives 9, 12, 16, still relative to the
 * tune's root.
 */
const on = (root: number, kind: readonly number[]) => kind.map((note) => note + root);

/**
 * Keys are the names passed to modeMusic(). The 'live' entry must stay, because unknown names fall
 * back to it.
 */
const TUNES: Readonly<Record<string, Tune>> = {
  menu: {
    bpm: 92,
    swing: 0.2,
    root: 57,
    chords: [on(0, major), on(9, minor), on(5, major), on(7, major)],
    bass: [0, 6, 8],
    strum: [4, 12, 14],
    brush: [4, 12],
    lead: 'bell',
  },
  live: {
    bpm: 84,
    swing: 0.28,
    root: 55,
    chords: [
      on(0, major),
      on(4, minor),
      on(5, major),
      on(0, major),
      on(9, minor),
      on(2, minor),
      on(7, major),
      on(7, major),
    ],
    bass: [0, 8],
    strum: [4, 10, 12],
    brush: [2, 6, 10, 14],
    lead: 'pluck',
    loud: 0.75,
  },
  buy: {
    bpm: 112,
    swing: 0.3,
    root: 60,
    chords: [on(0, major), on(2, minor), on(7, major), on(0, major)],
    bass: [0, 3, 8, 11],
    strum: [2, 6, 10, 14],
    brush: [0, 3, 6, 8, 11, 14],
    lead: 'organ',
  },
  build: {
    bpm: 104,
    swing: 0.12,
    root: 53,
    chords: [on(0, major), on(5, major), on(9, minor), on(7, major)],
    bass: [0, 3, 6, 8, 11],
    strum: [4, 7, 12, 15],
    brush: [0, 4, 6, 8, 12],
    lead: 'whistle',
  },
  wardrobe: {
    bpm: 126,
    swing: 0.24,
    root: 58,
    chords: [on(0, major), on(9, minor), on(2, minor), on(7, major)],
    bass: [0, 6, 8, 14],
    strum: [4, 12],
    brush: [4, 8, 12],
    lead: 'bell',
  },
  map: {
    bpm: 72,
    swing: 0,
    root: 50,
    chords: [on(0, major), on(5, major), on(2, minor), on(7, major)],
    bass: [0],
    strum: [0, 8],
    brush: [],
    lead: 'whistle',
    loud: 0.9,
  },
  // What comes out of somebody's loudspeakers.
  romance: {
    bpm: 66,
    swing: 0,
    root: 52,
    chords: [on(0, minor), on(5, minor), on(7, major), on(0, minor)],
    bass: [0, 8],
    strum: [0, 4, 8, 12],
    brush: [],
    lead: 'whistle',
  },
  disco: {
    bpm: 120,
    swing: 0,
    root: 57,
    chords: [on(0, minor), on(8, major), on(3, major), on(10, major)],
    bass: [0, 2, 4, 6, 8, 10, 12, 14],
    strum: [2, 6, 10, 14],
    brush: [0, 4, 8, 12, 2, 6, 10, 14],
    lead: 'organ',
  },
  brass: {
    bpm: 108,
    swing: 0,
    root: 58,
    chords: [on(0, major), on(0, major), on(7, major), on(0, major)],
    bass: [0, 8],
    strum: [4, 12],
    brush: [0, 4, 8, 12],
    lead: 'organ',
  },
  rock: {
    bpm: 132,
    swing: 0,
    root: 52,
    chords: [on(0, minor), on(3, major), on(10, major), on(5, major)],
    bass: [0, 2, 4, 6, 8, 10, 12, 14],
    strum: [0, 3, 8, 11],
    brush: [4, 12],
    lead: 'organ',
  },
  lullaby: {
    bpm: 60,
    swing: 0.1,
    root: 62,
    chords: [on(0, major), on(5, major), on(0, major), on(7, major)],
    bass: [0],
    strum: [4, 8, 12],
    brush: [],
    lead: 'bell',
  },
  jazz: {
    bpm: 100,
    swing: 0.33,
    root: 55,
    chords: [on(2, [0, 3, 7, 10]), on(7, [0, 4, 7, 10]), on(0, [0, 4, 7, 11]), on(9, [0, 3, 7, 10])],
    bass: [0, 4, 8, 12],
    strum: [6, 14],
    brush: [0, 4, 6, 8, 12, 14],
    lead: 'bell',
  },
};

/**
 * The tune now playing and its place in time.
 */
interface Track {
  def: Tune;
  /**
   * The name asked for, which differs from the tune's own when the fallback was used.
   */
  key: string;
  rng: Rng;
  /**
   * Sixteenths since the tune began. It is not wrapped, because both bar and position are derived
   * from it.
   */
  step: number;
  /**
   * When the next sixteenth is due, in seconds of the context's clock and without swing.
   */
  next: number;
  /**
   * One bar of melody, as semitones or null for a rest.
   */
  phrase: (number | null)[];
  /**
   * Each tune has its own gain, so the old one can fade out while the new one fades in.
   */
  gain: GainNode;
}

/**
 * Turns a MIDI note into hertz. Note 69 is 440, and twelve notes lower halves it, so 57 is 220.
 */
const mtof = (note: number): number => 440 * 2 ** ((note - 69) / 12);
/**
 * Steps the melody may use, a major pentatonic running a little over an octave.
 */
const scale = [0, 2, 4, 7, 9, 12, 14, 16];

/** All sounds of the game, made as they are heard. */
export class Audio {
  context: AudioContext | undefined;
  settings: SoundSettings;
  track: Track | undefined;
  /**
   * Empty until unlock() fills it, which is why code that plays checks the context or ready first.
   */
  private readonly buses = {} as Record<Bus, GainNode>;
  private noise: AudioBuffer | undefined;
  private timer: ReturnType<typeof setInterval> | undefined;
  /** The last tune, which dies away. */
  private faded: GainNode | undefined;
  /**
   * Remembers a tune requested before the first click, so that unlock() can start it.
   */
  private wanted = '';
  /**
   * When each effect last started, by name. Both effect buses share it.
   */
  private readonly last = new Map<string, number>();

  constructor(settings: SoundSettings = quiet) {
    this.settings = settings;
  }

  /**
   * False before unlock(), while suspended and after destroy().
   */
  get ready(): boolean {
    return this.context?.state === 'running';
  }

  /** Called from a click: browsers let no page sound before one. */
  unlock(): void {
    // Later clicks skip the building and at most resume a suspended context.
    if (!this.context) {
      const context = new AudioContext();
      this.context = context;
      for (const bus of ['voices', 'sfx', 'ui', 'music', 'ambient'] as const) {
        this.buses[bus] = context.createGain();
        // Buses start silent; setVolumes() below then glides them up to their levels.
        this.buses[bus].gain.value = 0;
        this.buses[bus].connect(context.destination);
      }
      // The seed is fixed, so the noise is the same in every session.
      const draw = mulberry32(5);
      // Two seconds of mono noise, shared by all hisses.
      this.noise = context.createBuffer(1, context.sampleRate * 2, context.sampleRate);
      const samples = this.noise.getChannelData(0);
      for (let at = 0; at < samples.length; at++) samples[at] = draw() * 2 - 1;
      // Both calls need the buses to exist: the first sets their gains, the second connects a tune
      // to one of them.
      this.setVolumes(this.settings);
      if (this.wanted) this.modeMusic(this.wanted);
    }
    if (this.context.state === 'suspended') void this.context.resume();
  }

  /**
   * Before unlock() it only stores the settings, and unlock() applies them. The factors balance
   * the buses against each other: with the defaults music ends at 0.5 × 0.5 = 0.25 and ui at 0.55
   * × 0.8 = 0.44.
   */
  setVolumes(settings: SoundSettings): void {
    this.settings = settings;
    if (!this.context) return;
    const level = (value: number, isMute: boolean) => (isMute ? 0 : Math.max(0, Math.min(1, value)));
    const sfx = level(settings.sfx, settings.muteSfx);
    const targets: Record<Bus, number> = {
      voices: 0.9 * level(settings.voices, settings.muteVoices),
      sfx: 0.8 * sfx,
      ui: 0.55 * sfx,
      music: 0.5 * level(settings.music, settings.muteMusic),
      ambient: 0.7 * level(settings.ambient, settings.muteAmbient),
    };
    // The change approaches its target smoothly, covering about 95 percent in 0.15 seconds, so
    // moving a slider does not crackle.
    for (const bus of Object.keys(targets) as Bus[])
      this.buses[bus].gain.setTargetAtTime(targets[bus], this.context.currentTime, 0.05);
  }

  /**
   * Loudness of one sound: a straight rise, a hold and an exponential fall. It starts and ends at
   * 0.0001 and not at zero because an exponential ramp cannot reach zero.
   */
  private env(t: number, attack: number, peak: number, hold: number, fall: number): GainNode {
    const gain = this.context!.createGain();
    gain.gain.setValueAtTime(0.0001, t);
    gain.gain.linearRampToValueAtTime(Math.max(0.0001, peak), t + attack);
    // Pins the level at the end of the hold. Without this event the fall would begin right after
    // the attack.
    gain.gain.setValueAtTime(Math.max(0.0001, peak), t + attack + hold);
    gain.gain.exponentialRampToValueAtTime(0.0001, t + attack + hold + fall);
    return gain;
  }

  /**
   * Plays one oscillator note that starts at t on the context's clock, gliding from f0 to f1 if f1
   * is given.
   */
  tone(
    dest: AudioNode,
    wave: OscillatorType,
    f0: number,
    f1: number | undefined,
    t: number,
    length: number,
    volume: number,
    attack = 0.005,
  ): OscillatorNode {
    const oscillator = this.context!.createOscillator();
    oscillator.type = wave;
    oscillator.frequency.setValueAtTime(f0, t);
    // The check for f1 also keeps out 0, for which an exponential ramp throws.
    if (f1 && f1 !== f0) oscillator.frequency.exponentialRampToValueAtTime(f1, t + length);
    // The envelope lasts the attack plus the length. A note of 0.5 seconds with the default attack
    // has faded by 0.505 and its oscillator stops at 0.55, so the stop makes no click.
    const gain = this.env(t, attack, volume, length * 0.25, length * 0.75);
    oscillator.connect(gain).connect(dest);
    oscillator.start(t);
    oscillator.stop(t + length + 0.05);
    return oscillator;
  }

  /**
   * Plays a burst of the shared noise through a filter, whose frequency slides from f0 to f1 or
   * stays put without f1.
   */
  hiss(
    dest: AudioNode,
    t: number,
    length: number,
    volume: number,
    type: BiquadFilterType = 'bandpass',
    f0 = 1200,
    f1?: number,
    q = 1,
  ): void {
    const source = this.context!.createBufferSource();
    source.buffer = this.noise!;
    // Looping lets a burst outlast the two-second buffer, as the 2.8 seconds of thunder do.
    source.loop = true;
    const filter = this.context!.createBiquadFilter();
    filter.type = type;
    filter.Q.value = q;
    filter.frequency.setValueAtTime(f0, t);
    if (f1) filter.frequency.exponentialRampToValueAtTime(f1, t + length);
    // Very short bursts get a shorter attack: 0.02 seconds of noise rises in 0.004, not 0.02.
    const gain = this.env(t, Math.min(0.02, length / 5), volume, length * 0.3, length * 0.7);
    source.connect(filter).connect(gain).connect(dest);
    // A random starting point keeps quick repeats from sounding identical.
    source.start(t, Math.random() * 1.5);
    source.stop(t + length + 0.05);
  }

  /**
   * Plays MIDI notes one after another, step seconds apart; a small step such as 0.018 makes them
   * a strummed chord.
   */
  pluck(dest: AudioNode, notes: readonly number[], t0: number, step: number, volume: number): void {
    notes.map((note, at) =>
      this.string(dest, 'sawtooth', mtof(note), t0 + at * step, [8, 1.2, 0.4], [0.003, 0.02, 0.6], volume, 0.7),
    );
  }

  /**
   * A shorter, squarer pluck for melodies. It takes hertz, unlike pluck(), which takes note
   * numbers.
   */
  pluckNote(dest: AudioNode, frequency: number, t: number, volume: number): void {
    this.string(dest, 'square', frequency, t, [6, 1.1, 0.18], [0.002, 0.01, 0.2], volume, 0.3);
  }

  /**
   * Imitates a plucked string: the lowpass opens at from times the pitch and closes to to times
   * the pitch within the given seconds, so the note starts bright and dulls. The length must cover
   * attack, hold and fall together, as 0.7 covers 0.623 for pluck(), or the note is cut off.
   */
  private string(
    dest: AudioNode,
    wave: OscillatorType,
    f: number,
    t: number,
    [from, to, within]: readonly [number, number, number],
    [attack, hold, fall]: readonly [number, number, number],
    volume: number,
    length: number,
  ): void {
    const oscillator = this.context!.createOscillator();
    oscillator.type = wave;
    oscillator.frequency.value = f;
    const filter = this.context!.createBiquadFilter();
    filter.type = 'lowpass';
    // The cap takes effect for plucks above 1500 Hz, where eight times the pitch would pass
    // 12,000.
    filter.frequency.setValueAtTime(Math.min(12_000, f * from), t);
    filter.frequency.exponentialRampToValueAtTime(f * to, t + within);
    oscillator
      .connect(filter)
      .connect(this.env(t, attack, volume, hold, fall))
      .connect(dest);
    oscillator.start(t);
    oscillator.stop(t + length);
  }

  /** Somebody says something that nobody understands: high or low, kindly or not. */
  babble(pitch: number, isFemale: boolean, isAngry: boolean, volume: number): void {
    if (!this.ready || volume <= 0) return;
    const { context, buses } = this;
    // For a female voice pitch 0 gives 156 Hz and pitch 1 gives 256; for the other about 92 and
    // 151.
    const base = (isFemale ? 200 : 118) * (0.78 + 0.5 * pitch);
    // The whole utterance is queued at once, and t walks along it syllable by syllable.
    let t = context!.currentTime + 0.01;
    // Three to seven syllables.
    const syllables = 3 + Math.floor(Math.random() * 5);
    for (let at = 0; at < syllables; at++) {
      const length = 0.07 + Math.random() * 0.09;
      // Angry speech sinks steadily, by 0.04 a syllable. Calm speech sways by up to 16 percent,
      // and pitch shifts the wave so that voices differ in melody too.
      const melody = isAngry ? 1.1 - 0.04 * at : 1 + 0.16 * Math.sin(at * 1.9 + pitch * 9);
      // Each pair holds the two resonances, in hertz, that make a buzz sound like a vowel.
      const vowel = [
        [700, 1150],
        [420, 2000],
        [320, 2300],
        [500, 900],
        [360, 760],
      ][Math.floor(Math.random() * 5)]!;
      const oscillator = context!.createOscillator();
      oscillator.type = 'sawtooth';
      oscillator.frequency.setValueAtTime(base * melody, t);
      // A calm speaker's last syllable rises by 22 percent, like a question; the others sag by 5.
      oscillator.frequency.linearRampToValueAtTime(
        base * melody * (at === syllables - 1 && !isAngry ? 1.22 : 0.95),
        t + length,
      );
      const out = this.env(t, 0.012, volume * (isAngry ? 0.34 : 0.24), length * 0.5, length * 0.6);
      // Both filters take the same oscillator side by side, and their outputs add up in the
      // envelope.
      for (const [formant, f] of vowel.entries()) {
        const filter = context!.createBiquadFilter();
        filter.type = 'bandpass';
        filter.frequency.value = f * (isFemale ? 1.14 : 1);
        filter.Q.value = formant ? 7 : 5;
        oscillator.connect(filter).connect(out);
      }
      out.connect(buses.voices);
      oscillator.start(t);
      oscillator.stop(t + length * 1.4 + 0.05);
      // Four syllables in ten, on average, begin with a little breath, like a consonant.
      if (Math.random() < 0.4) this.hiss(buses.voices, t, 0.03, volume * 0.06, 'highpass', 3500);
      // A gap of 0.02 seconds keeps syllables together, and the occasional 0.09 sounds like a
      // break between words.
      t += length + (Math.random() < 0.2 ? 0.09 : 0.02);
    }
  }

  sfx(name: string, volume = 1): void {
    this.make(name, volume, 'sfx');
  }

  /**
   * For the interface's own sounds, played at full volume on their own bus.
   */
  ui(name: string): void {
    this.make(name, 1, 'ui');
  }

  /**
   * Unknown names and calls made before sound is running are dropped silently; they are not queued
   * for later.
   */
  private make(name: string, volume: number, bus: Bus): void {
    const recipe = effects[name];
    if (!this.ready || !recipe || volume <= 0) return;
    const now = this.context!.currentTime;
    // The default of -1 lets an effect through on its first call, even when the clock still reads
    // 0.
    if (now - (this.last.get(name) ?? -1) < 0.06) return; // Twenty at once are one.
    this.last.set(name, now);
    // Starting 5 milliseconds ahead keeps the attack from lying in the past.
    recipe(this, this.buses[bus], now + 0.005, volume);
  }

  // Music.

  modeMusic(mode: string): void {
    // Stored before the context is checked, so the request is not lost.
    this.wanted = mode;
    if (!this.context) return;
    const def = TUNES[mode] ?? TUNES.live!;
    // Asking for the tune already playing changes nothing, so callers may repeat themselves.
    if (this.track?.key === mode) return;
    // The old tune takes 1.2 seconds to fade while the new one rises over 1.4, so they overlap.
    this.stopMusic(false);
    const gain = this.context.createGain();
    gain.gain.setValueAtTime(0.0001, this.context.currentTime);
    gain.gain.linearRampToValueAtTime(def.loud ?? 1, this.context.currentTime + 1.4);
    gain.connect(this.buses.music);
    // The melody's seed depends only on the length of the name, 4 × 31 + 7 = 131 for 'live', so a
    // tune begins with the same phrase each time.
    this.track = {
      def,
      key: mode,
      rng: new Rng(mode.length * 31 + 7),
      step: 0,
      next: this.context.currentTime + 0.2,
      phrase: [],
      gain,
    };
    this.track.phrase = this.makePhrase(this.track);
    // Ticks every 90 ms against 0.35 seconds of notes queued ahead, so a late tick or two leaves
    // no hole.
    this.timer = setInterval(() => this.schedule(), 90);
  }

  /**
   * Stops queuing and fades out, in 0.05 seconds if now is set and 1.2 otherwise. Notes already
   * queued still run, but under the falling gain.
   */
  stopMusic(now: boolean): void {
    clearInterval(this.timer);
    this.timer = undefined;
    const { track, context } = this;
    this.track = undefined;
    if (!track || !context) return;
    const { gain } = track.gain;
    // Drops a fade-in still under way and pins the present level, so the fade starts from what is
    // heard, without a jump.
    gain.cancelScheduledValues(context.currentTime);
    gain.setValueAtTime(Math.max(0.0001, gain.value), context.currentTime);
    gain.linearRampToValueAtTime(0.0001, context.currentTime + (now ? 0.05 : 1.2));
    // The node that faded before this one is cut off now, so one outgoing tune at most stays
    // connected.
    this.faded?.disconnect();
    this.faded = track.gain;
  }

  /**
   * Writes sixteen steps as a random walk over the scale, so neighbouring notes lie close
   * together. About 38 percent are rests, and the walk waits during them. At the ends it is
   * clamped: from index 6 a move of 2 stops at 7, which is 16 semitones.
   */
  makePhrase(track: Pick<Track, 'rng'>): (number | null)[] {
    let at = 2 + track.rng.int(0, 3);
    return Array.from({ length: 16 }, () => {
      if (track.rng.next() < 0.38) return null;
      at = Math.max(0, Math.min(scale.length - 1, at + track.rng.int(-2, 2)));
      return scale[at]!;
    });
  }

  /**
   * Queues every sixteenth due within the next 0.35 seconds. Timers are too uneven to play by, so
   * they only decide when to queue, and the context's clock decides when a note sounds.
   */
  schedule(): void {
    const { track, context } = this;
    if (!track || !this.ready || !context) return;
    // At 120 beats a minute this is 60 / 120 / 4 = 0.125 seconds.
    const sixteenth = 60 / track.def.bpm / 4;
    // After a long stall the tune goes on from the present; otherwise all the missed notes would
    // burst out together.
    if (track.next < context.currentTime - 0.5) track.next = context.currentTime + 0.05;
    while (track.next < context.currentTime + 0.35) {
      const bar = Math.floor(track.step / 16);
      const position = track.step % 16;
      // Swing shifts only the sound, not track.next, so the delay does not add up. In the menu
      // tune it is 0.2 of 0.163 seconds, about 33 ms.
      const late = position % 2 ? track.def.swing * sixteenth : 0;
      this.playStep(track, bar, position, track.next + late, sixteenth);
      track.step++;
      track.next += sixteenth;
      // A new phrase every sixteen bars, which is 32 seconds at 120 beats a minute.
      if (track.step % 256 === 0) track.phrase = this.makePhrase(track);
    }
  }

  /**
   * Sounds whatever the patterns hold for one sixteenth. Everything goes through the track's own
   * gain, so stopMusic() can fade it as a whole.
   */
  private playStep(track: Track, bar: number, position: number, t: number, length: number): void {
    const { def, gain, phrase } = track;
    const chord = def.chords[bar % def.chords.length]!;
    // Two octaves below the root: the chord's first note on the first step and its third note
    // later. In 'live' the opening chord gives 55 - 24 + 0 = 31, then 38.
    if (def.bass.includes(position))
      this.tone(gain, 'triangle', mtof(def.root - 24 + chord[position === 0 ? 0 : 2]!), undefined, t, length * 3, 0.3);
    if (def.strum.includes(position))
      this.pluck(
        gain,
        chord.map((note) => note + def.root),
        t,
        0.018,
        0.075,
      );
    // Steps 4 and 12 let lower noise through and sound like a heavier stroke.
    if (def.brush.includes(position)) this.hiss(gain, t, 0.05, 0.05, 'highpass', position % 8 === 4 ? 2600 : 6000);
    // The one-bar phrase repeats in each bar until it is replaced. Zero is a real note, the root
    // itself, so rests are tested against null and not by truth. The first two bars leave the
    // accompaniment alone.
    const note = phrase[position];
    // The tune rests every fourth bar, as whoever hums it does.
    if (note === null || note === undefined || bar % 4 === 3 || bar < 2) return;
    const f = mtof(def.root + 12 + note);
    // The lead's character is set here: a bell adds a short high overtone, a whistle slides down
    // from 1 percent sharp, and anything else plays as an organ.
    if (def.lead === 'pluck') this.pluckNote(gain, f, t, 0.1);
    else if (def.lead === 'bell')
      this.tone(gain, 'sine', f * 2, undefined, t, 0.7, 0.07),
        this.tone(gain, 'sine', f * 5.4, undefined, t, 0.2, 0.02);
    else if (def.lead === 'whistle') this.tone(gain, 'sine', f * 1.01, f, t, length * 2.6, 0.11, 0.03);
    else this.tone(gain, 'square', f, undefined, t, length * 1.7, 0.035, 0.01);
  }

  /**
   * Suspending freezes the context's clock, so queued notes wait and go on after the resume. The
   * timer keeps ticking meanwhile, but schedule() returns because ready is false.
   */
  rest(isAway: boolean): void {
    if (isAway) void this.context?.suspend();
    else if (this.context) void this.context.resume();
  }

  /**
   * With the context gone, ready is false, so later calls for effects or speech do nothing.
   */
  destroy(): void {
    clearInterval(this.timer);
    void this.context?.close();
    this.context = undefined;
    this.track = undefined;
  }
}

/**
 * A recipe queues its whole sound at once, from time t on the context's clock into dest, scaled by
 * v. What it returns is ignored, which allows the comma and map expressions below.
 */
type Effect = (a: Audio, dest: AudioNode, t: number, v: number) => void;
/**
 * Notes start 0.09 seconds apart but last 0.5, so they ring into one another.
 */
const chime =
  (...notes: readonly number[]): Effect =>
  (a, dest, t, v) =>
    notes.map((note, at) => a.tone(dest, 'sine', mtof(note), undefined, t + at * 0.09, 0.5, 0.2 * v));
/**
 * Evenly spaced knocks that alternate 10 percent below and above f. For 'build' they start at 810,
 * 990 and 810 Hz and each slides down to 540.
 */
const taps =
  (count: number, gap: number, f: number, length = 0.06): Effect =>
  (a, dest, t, v) => {
    for (let at = 0; at < count; at++)
      a.hiss(dest, t + at * gap, length, 0.4 * v, 'bandpass', f * (0.9 + 0.2 * (at % 2)), f * 0.6, 3);
  };

/**
 * Looked up by name in make(), which checks that sound is running; the recipes themselves rely on
 * that. Those without a v parameter play equally loud whatever volume is asked for.
 */
export const effects: Readonly<Record<string, Effect>> = {
  click: (a, dest, t) => a.tone(dest, 'square', 900, 620, t, 0.04, 0.12),
  cancel: (a, dest, t) => a.tone(dest, 'triangle', 480, 260, t, 0.12, 0.25),
  queue: (a, dest, t) => (
    a.tone(dest, 'triangle', 660, undefined, t, 0.07, 0.22),
    a.tone(dest, 'triangle', 990, undefined, t + 0.06, 0.1, 0.2)
  ),
  deny: (a, dest, t) => (
    a.tone(dest, 'square', 190, 170, t, 0.11, 0.16), a.tone(dest, 'square', 150, 130, t + 0.12, 0.15, 0.16)
  ),
  pick: (a, dest, t) => a.tone(dest, 'sine', 420, 760, t, 0.09, 0.25),
  buy: (a, dest, t) => (
    a.hiss(dest, t, 0.07, 0.22, 'highpass', 3000),
    a.tone(dest, 'sine', 1568, undefined, t + 0.05, 0.35, 0.2),
    a.tone(dest, 'sine', 2093, undefined, t + 0.11, 0.4, 0.16)
  ),
  sell: (a, dest, t) =>
    [0, 1, 2, 3].map((at) => a.tone(dest, 'sine', 1900 + at * 160, undefined, t + at * 0.05, 0.12, 0.12)),
  build: taps(3, 0.09, 900),
  // taps() returns a recipe, so it is called at once with the same arguments to lay knocks over
  // the rumble.
  demolish: (a, dest, t, v) => (a.hiss(dest, t, 0.5, 0.5 * v, 'lowpass', 900, 120), taps(4, 0.08, 500)(a, dest, t, v)),
  paint: (a, dest, t, v) => (
    a.hiss(dest, t, 0.25, 0.25 * v, 'bandpass', 1800, 2600, 2),
    a.hiss(dest, t + 0.28, 0.22, 0.25 * v, 'bandpass', 2600, 1700, 2)
  ),
  meow: (a, dest, t, v) => (
    a.tone(dest, 'triangle', 520, 840, t, 0.16, 0.3 * v), a.tone(dest, 'triangle', 840, 430, t + 0.15, 0.42, 0.26 * v)
  ),
  skillup: chime(72, 76, 79, 84),
  ltw: chime(60, 67, 72, 76, 79, 84, 88, 91),
  wish: chime(79, 84),
  chime: chime(76, 72, 79),
  promotion: chime(67, 72, 76, 79),
  birthday: chime(72, 72, 74, 72, 77, 76),
  // Each melody note carries a major triad, so three oscillators start every 0.26 seconds at a low
  // volume each.
  wedding: (a, dest, t, v) => {
    for (const [at, note] of [60, 65, 65, 65, 60, 67, 64, 65].entries())
      for (const more of [0, 4, 7])
        a.tone(dest, 'triangle', mtof(note + more), undefined, t + at * 0.26, 0.5, 0.09 * v);
  },
  // Beeps of 0.21 seconds every 0.22 alternate between 740 and 980 Hz with hardly a gap.
  fire_alarm: (a, dest, t, v) =>
    [0, 1, 2, 3, 4, 5].map((at) =>
      a.tone(dest, 'square', at % 2 ? 980 : 740, undefined, t + at * 0.22, 0.21, 0.13 * v),
    ),
  burglar_alarm: (a, dest, t, v) =>
    [0, 1, 2, 3].map((at) => a.tone(dest, 'sawtooth', 600, 1300, t + at * 0.4, 0.38, 0.12 * v)),
  teleport: (a, dest, t, v) => (
    a.tone(dest, 'sine', 200, 2400, t, 0.7, 0.22 * v), a.hiss(dest, t, 0.8, 0.15 * v, 'bandpass', 500, 5000, 4)
  ),
  fridge: (a, dest, t, v) => (
    a.hiss(dest, t, 0.12, 0.3 * v, 'lowpass', 500), a.tone(dest, 'sine', 95, 90, t + 0.1, 0.9, 0.16 * v)
  ),
  // The starting pitch cycles through 240, 300 and 360 Hz, and each blip rises to 420.
  coffee: (a, dest, t, v) =>
    [0, 1, 2, 3, 4, 5, 6].map((at) => a.tone(dest, 'sine', 240 + 60 * (at % 3), 420, t + at * 0.17, 0.1, 0.13 * v)),
  dial: (a, dest, t, v) =>
    [697, 1209, 852, 1336, 770].map((f, at) => a.tone(dest, 'sine', f, undefined, t + at * 0.13, 0.1, 0.13 * v)),
  flush: (a, dest, t, v) => a.hiss(dest, t, 1.7, 0.4 * v, 'bandpass', 1300, 260, 0.8),
  water: (a, dest, t, v) => a.hiss(dest, t, 2.2, 0.2 * v, 'highpass', 2600, 2000),
  splash: (a, dest, t, v) => (
    a.hiss(dest, t, 0.5, 0.5 * v, 'bandpass', 900, 2600, 0.7), a.tone(dest, 'sine', 160, 70, t, 0.2, 0.25 * v)
  ),
  cast: (a, dest, t, v) => (
    a.hiss(dest, t, 0.25, 0.2 * v, 'bandpass', 1200, 4200, 3), a.tone(dest, 'sine', 500, 240, t + 0.4, 0.09, 0.15 * v)
  ),
  chop: taps(7, 0.13, 1300, 0.04),
  sizzle: (a, dest, t, v) => a.hiss(dest, t, 2.6, 0.16 * v, 'highpass', 4200, 3600),
  hammer: taps(4, 0.24, 1900, 0.05),
  typing: taps(9, 0.08, 3200, 0.02),
  punch: taps(3, 0.22, 260, 0.12),
  billiards: (a, dest, t, v) => [0, 0.25, 0.33].map((at) => a.tone(dest, 'sine', 1500, 1300, t + at, 0.04, 0.3 * v)),
  pinball: (a, dest, t, v) =>
    [880, 1320, 1100, 1760, 990].map((f, at) => a.tone(dest, 'square', f, undefined, t + at * 0.11, 0.06, 0.07 * v)),
  slots: (a, dest, t, v) => (
    taps(8, 0.09, 1500, 0.03)(a, dest, t, v), a.tone(dest, 'sine', 1318, undefined, t + 0.9, 0.3, 0.16 * v)
  ),
  train: (a, dest, t, v) => (
    taps(8, 0.16, 700, 0.06)(a, dest, t, v), a.tone(dest, 'square', 880, undefined, t + 0.2, 0.4, 0.05 * v)
  ),
  blender: (a, dest, t, v) => (
    a.tone(dest, 'sawtooth', 140, 330, t, 1.4, 0.1 * v), a.hiss(dest, t, 1.4, 0.2 * v, 'bandpass', 900, 2200)
  ),
  piano: (a, dest, t, v) =>
    [60, 64, 67, 72, 67, 64].map((note, at) =>
      a.tone(dest, 'triangle', mtof(note), undefined, t + at * 0.2, 0.6, 0.2 * v),
    ),
  guitar: (a, dest, t, v) => (
    a.pluck(dest, [52, 59, 64, 67, 71, 76], t, 0.04, 0.12 * v),
    a.pluck(dest, [57, 64, 69, 72, 76], t + 0.7, 0.04, 0.12 * v)
  ),
  // Steps 0 and 4 are a drum, a sine dropping from 130 to 50 Hz. Odd steps are bright noise, and
  // steps 2 and 6 a duller one.
  drums: (a, dest, t, v) =>
    [0, 1, 2, 3, 4, 5, 6, 7].map((at) =>
      at % 4
        ? a.hiss(dest, t + at * 0.17, 0.08, 0.3 * v, 'highpass', at % 2 ? 5000 : 1600)
        : a.tone(dest, 'sine', 130, 50, t + at * 0.17, 0.2, 0.5 * v),
    ),
  parrot: (a, dest, t, v) => [0, 0.22, 0.36].map((at) => a.tone(dest, 'sawtooth', 1100, 1900, t + at, 0.12, 0.08 * v)),
  // Multiplying by 7 shuffles the order without chance: the blips start at 300, 660, 540 and 420
  // Hz, and all fall to 260.
  tv: (a, dest, t, v) =>
    [0, 1, 2, 3].map((at) => a.tone(dest, 'square', 300 + 120 * ((at * 7) % 4), 260, t + at * 0.12, 0.1, 0.03 * v)),
  call: (a, dest, t, v) => (
    a.tone(dest, 'triangle', 520, 640, t, 0.25, 0.2 * v), a.tone(dest, 'triangle', 640, 420, t + 0.28, 0.4, 0.2 * v)
  ),
  lullaby: (a, dest, t, v) =>
    [72, 76, 74, 72, 67].map((note, at) => a.tone(dest, 'sine', mtof(note), undefined, t + at * 0.33, 0.5, 0.1 * v)),
  // The long rumble and the short crack begin together, 0.2 seconds after the call.
  thunder: (a, dest, t, v) => (
    a.hiss(dest, t + 0.2, 2.8, 0.9 * v, 'lowpass', 420, 60), a.hiss(dest, t + 0.2, 0.3, 0.4 * v, 'bandpass', 1500, 300)
  ),
  // Each note lasts 1.1 seconds and the next begins after 0.7, so they overlap; the slower attack
  // of 0.1 makes them swell.
  reaper: (a, dest, t, v) =>
    [45, 44, 42].map((note, at) => a.tone(dest, 'sawtooth', mtof(note), undefined, t + at * 0.7, 1.1, 0.1 * v, 0.1)),
  hello: chime(67, 71),
  notice: (a, dest, t) => a.tone(dest, 'sine', 1046, undefined, t, 0.16, 0.12),
};
