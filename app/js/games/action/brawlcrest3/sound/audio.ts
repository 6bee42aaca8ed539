/*
 * Makes the game's effects, shouts and music from noise and oscillators, with the browser's speech
 * for the announcer. Nothing sounds until resume has built the AudioContext after a key; until
 * then calls return early, though music remembers its title so that begin can start it. Effects
 * and shouts run through the sfx gain, music through mus, and both through one compressor. Music
 * is written ahead of time: a timer calls schedule, which hands the next sixteenths to playStep.
 * After destroy no new context is made.
 */
import { wakeSound } from '#kits/games/sound-card.ts';
import { Rng } from '../rules/core.ts';
import { playStep } from './sequencer.ts';
import { SCALES, TRACKS, type Track } from './tracks.ts';

export interface BuiltTrack extends Track {
  /**
   * The notes of the named scale, or of minor where the name is unknown.
   */
  scaleN: readonly number[];
  /**
   * Sixteen entries, one for each sixteenth of a bar: a number for a note, −1 for a rest.
   */
  motif: number[];
  motif2: number[];
  rhythm: number[];
  /** Seconds of a sixteenth note. */
  spb: number;
}

/** The same description always gives the same tune. */
export function buildTrack(tr: Track): BuiltTrack {
  // Motif, variation and rhythm draw from this one generator in turn, so another draw, or another
  // order, would change the tunes that follow from the same seed.
  const rng = new Rng(tr.seed * 7919);
  const steps = Array.from({ length: 16 });
  const motif = steps.map(() => (rng.chance(0.62) ? rng.int(0, 7) : -1));
  // A variation on the first motif: about three in ten rests become notes, and three in ten notes
  // move a little up or down.
  const motif2 = motif.map((v) => {
    if (v === -1) return rng.chance(0.3) ? rng.int(0, 7) : -1;
    return rng.chance(0.3) ? v + rng.int(-2, 2) : v;
  });
  const rhythm = steps.map(() => (rng.chance(0.25) ? 2 : 1));
  // A beat has four sixteenths, so 120 beats a minute give 0.125 seconds.
  return { ...tr, scaleN: SCALES[tr.scale] ?? SCALES.minor!, motif, motif2, rhythm, spb: 60 / tr.bpm / 4 };
}

export type SoundName =
  | 'menu'
  | 'ok'
  | 'back'
  | 'deny'
  | 'unlock'
  | 'light'
  | 'heavy'
  | 'kick'
  | 'block'
  | 'parry'
  | 'whiff'
  | 'thud'
  | 'bigthud'
  | 'grab'
  | 'break'
  | 'step'
  | 'jump'
  | 'gong'
  | 'ko'
  | 'ball'
  | 'pick'
  | 'bell';
export type VoiceLine = 'attack' | 'hurt' | 'win' | 'ko';

/** Pitch in hertz, two formants, how rough, and how slow somebody shouts. */
const throats: Readonly<Record<string, readonly [number, number, number, number, number]>> = {
  zinaida: [232, 690, 1450, 0.08, 1.12],
  ernest: [138, 560, 1420, 0.12, 1.1],
  gavrila: [118, 640, 1120, 0.34, 0.9],
  magda: [205, 520, 980, 0.22, 1.3],
  bruno: [96, 600, 1040, 0.4, 1.0],
  mirra: [318, 840, 1820, 0.04, 0.95],
  otilia: [262, 760, 1640, 0.08, 0.85],
  baltazar: [104, 540, 940, 0.28, 1.2],
  lukerya: [372, 900, 2050, 0.05, 0.78],
  khariton: [88, 470, 860, 0.18, 1.35],
  sabina: [288, 700, 1540, 0.1, 1.2],
  tikhon: [146, 500, 1180, 0.42, 1.25],
  agnia: [244, 620, 1720, 0.1, 0.82],
  genzo: [164, 610, 1300, 0.46, 0.9],
  yarmila: [196, 740, 1260, 0.3, 1.05],
  valdemar: [152, 720, 1600, 0.08, 1.0],
  strazh: [58, 320, 640, 0.8, 1.5],
  colossus: [72, 430, 780, 0.55, 1.3],
  colossus2: [124, 480, 1020, 0.45, 1.2],
  liu: [176, 560, 1360, 0.06, 0.7],
  // Those who only work on the floors share a few.
  w1: [250, 720, 1500, 0.1, 1],
  w2: [300, 820, 1750, 0.05, 0.9],
  w3: [225, 640, 1300, 0.2, 1.1],
  m1: [120, 620, 1150, 0.25, 1],
  m2: [98, 520, 980, 0.35, 1.15],
  m3: [142, 700, 1300, 0.15, 0.9],
  m4: [84, 460, 850, 0.5, 1.3],
  m5: [130, 540, 1500, 0.1, 1],
  old: [160, 600, 1250, 0.4, 1.1],
};
/**
 * The ids that have a throat of their own; voice gives anybody else that of m1.
 */
export const VOICES: readonly string[] = Object.keys(throats);

/**
 * The word boundaries matter: without them "male" would also be found in "female".
 */
const maleVoices = /\b(male|david|mark|george)\b/i;
/**
 * Takes both ways of writing the language, en-US as well as en_US.
 */
const englishHere = /^en[-_](us|gb)/i;

/** All sound is made while it plays, from noise and gliding tones. */
export class Audio {
  ctx: AudioContext | undefined;
  noise: AudioBuffer | undefined;
  sfx: GainNode | undefined;
  mus: GainNode | undefined;
  vol = { sfx: 0.8, music: 0.6, voice: 0.8 };
  announcer = true;
  /**
   * Turns false when speaking has once thrown an error, and from then on the announcer is a gong.
   */
  speechOk = true;
  /**
   * The tune asked for last, kept even while there is no context to play it.
   */
  private title = '';
  private track: BuiltTrack | undefined;
  private at = 0;
  /**
   * When the next sixteenth is due, on the clock of the context and not of the page.
   */
  private next = 0;
  private timer: ReturnType<typeof setInterval> | undefined;
  private isEnded = false;
  private isResting = false;

  /** Called with every key: a machine is silent until somebody has touched it. */
  resume(): void {
    if (this.isEnded || this.isResting) return;
    if (!this.ctx) this.begin();
    else if (this.ctx.state === 'suspended') wakeSound(this.ctx);
  }

  private begin(): void {
    try {
      this.ctx = new AudioContext();
    } catch {
      // The context stays undefined, so the game goes on silently and the next key tries again.
      return; // A machine without sound.
    }
    const { ctx } = this;
    // Two seconds of noise, made once and shared by every noisy sound; nz loops it and filters it
    // anew.
    const length = Math.ceil(ctx.sampleRate * 2);
    this.noise = ctx.createBuffer(1, length, ctx.sampleRate);
    const samples = this.noise.getChannelData(0);
    for (let at = 0; at < length; at++) samples[at] = Math.random() * 2 - 1;
    // Holds down the peaks when many sounds fall together.
    const press = new DynamicsCompressorNode(ctx, { threshold: -14, ratio: 5 });
    press.connect(ctx.destination);
    this.sfx = new GainNode(ctx);
    this.mus = new GainNode(ctx);
    this.sfx.connect(press);
    this.mus.connect(press);
    this.setVolumes();
    const { title } = this;
    // music returns at once for a title it already has, so the remembered one must be cleared
    // before it is asked for again.
    this.title = '';
    this.music(title);
  }

  setVolumes(vol: Partial<Audio['vol']> = {}): void {
    Object.assign(this.vol, vol);
    // The power makes low settings quieter than a straight line would: 0.8 becomes a gain of about
    // 1.4. Voices have no gain node of their own; voice multiplies vol.voice into each cry, which
    // then passes through this one too.
    if (this.sfx) this.sfx.gain.value = this.vol.sfx ** 1.6 * 2;
    if (this.mus) this.mus.gain.value = this.vol.music ** 1.6 * 0.4;
  }

  rest(isResting: boolean): void {
    this.isResting = isResting;
    if (isResting) {
      // The clock of the context stands still while it is suspended, so notes already planned wait
      // and sound after the rest.
      void this.ctx?.suspend();
      this.hush();
    } else if (this.ctx) wakeSound(this.ctx);
  }

  destroy(): void {
    if (this.isEnded) return;
    this.isEnded = true;
    clearInterval(this.timer);
    this.hush();
    void this.ctx?.close();
    this.ctx = undefined;
  }

  // ── Two primitives ──

  env(gain: GainNode, t: number, attack: number, peak: number, dur: number): void {
    // An exponential ramp can't start from or reach zero, so 0.0001 serves as silence. The end
    // lies at least 0.01 seconds after the attack, which keeps the two ramps in order for very
    // short sounds.
    gain.gain.setValueAtTime(0.0001, t);
    gain.gain.linearRampToValueAtTime(Math.max(0.0001, peak), t + attack);
    gain.gain.exponentialRampToValueAtTime(0.0001, t + Math.max(dur, attack + 0.01));
  }

  nz(
    t: number,
    dur: number,
    type: BiquadFilterType,
    freq: number,
    q = 1,
    peak = 1,
    dest: AudioNode | undefined = this.sfx,
    rate = 1,
    sweep?: number,
  ): GainNode | undefined {
    const { ctx, noise } = this;
    if (!ctx || !noise || !dest) return undefined;
    const source = new AudioBufferSourceNode(ctx, { buffer: noise, playbackRate: rate, loop: true });
    const filter = new BiquadFilterNode(ctx, { type, Q: q });
    filter.frequency.setValueAtTime(freq, t);
    // The filter glides from freq to sweep during the sound: downwards it is a blow, upwards a
    // swish. The floor of 40 keeps the target above zero, as the ramp needs.
    if (sweep !== undefined) filter.frequency.exponentialRampToValueAtTime(Math.max(40, sweep), t + dur);
    const gain = new GainNode(ctx, { gain: 0 });
    this.env(gain, t, 0.003, peak, dur);
    source.connect(filter).connect(gain).connect(dest);
    // Starts somewhere in the first second of the noise, so that a repeated blow does not sound
    // the same each time.
    source.start(t, Math.random());
    source.stop(t + dur + 0.05);
    return gain;
  }

  osc(
    t: number,
    type: OscillatorType,
    f0: number,
    f1: number | undefined,
    dur: number,
    peak: number,
    dest: AudioNode | undefined = this.sfx,
    a = 0.004,
  ): GainNode | undefined {
    const { ctx } = this;
    if (!ctx || !dest) return undefined;
    const tone = new OscillatorNode(ctx, { type });
    tone.frequency.setValueAtTime(f0, t);
    // Without f1 the pitch stays where it is; with it, the tone slides there and never below 20
    // hertz.
    if (f1 !== undefined) tone.frequency.exponentialRampToValueAtTime(Math.max(20, f1), t + dur);
    const gain = new GainNode(ctx, { gain: 0 });
    this.env(gain, t, a, peak, dur);
    tone.connect(gain).connect(dest);
    tone.start(t);
    tone.stop(t + dur + 0.05);
    return gain;
  }

  drum(t: number, kind: string, vol: number): void {
    // Drums go to the music gain, so they follow its volume and not that of the effects.
    const { mus } = this;
    if (kind === 'k') {
      this.osc(t, 'sine', 150, 42, 0.18, 0.9 * vol, mus);
      this.nz(t, 0.02, 'lowpass', 2000, 1, 0.2 * vol, mus);
    } else if (kind === 's') {
      this.nz(t, 0.14, 'bandpass', 1800, 0.8, 0.45 * vol, mus);
      this.osc(t, 'triangle', 220, 160, 0.08, 0.3 * vol, mus);
    } else if (kind === 'h') this.nz(t, 0.03, 'highpass', 7000, 1, 0.18 * vol, mus);
    else if (kind === 'o') this.nz(t, 0.18, 'highpass', 6000, 1, 0.16 * vol, mus);
    else if (kind === 't') {
      this.osc(t, 'sine', 90, 55, 0.3, 0.8 * vol, mus);
      this.nz(t, 0.06, 'lowpass', 700, 1, 0.35 * vol, mus);
    }
  }

  // ── Effects ──

  play(name: SoundName): void {
    const { ctx } = this;
    if (!ctx || this.isResting) return;
    const t = ctx.currentTime + 0.001;
    // The notes start one after another, gap seconds apart: ok plays 520 at once, 780 after 0.045
    // and 1040 after 0.09 seconds. With a gap of 0 they sound together.
    const chord = (notes: readonly number[], gap: number, wave: OscillatorType, peak = 0.18, dur = 0.16) =>
      notes.forEach((note, at) => {
        this.osc(t + at * gap, wave, note, undefined, dur, peak);
      });
    // Functions, so that just the one asked for makes any nodes. The type demands a recipe for
    // every SoundName.
    const recipes: Record<SoundName, () => void> = {
      menu: () => chord([520], 0, 'square', 0.16, 0.05),
      ok: () => chord([520, 780, 1040], 0.045, 'square', 0.1),
      back: () => chord([620, 410], 0.05, 'square', 0.09),
      deny: () => chord([150, 142], 0.09, 'sawtooth', 0.14, 0.12),
      unlock: () => chord([392, 494, 587, 784, 988], 0.09, 'triangle', 0.3, 0.5),
      light: () => {
        this.nz(t, 0.07, 'bandpass', 1500, 0.9, 0.7, this.sfx, 1, 500);
        this.osc(t, 'sine', 190, 80, 0.09, 0.5);
      },
      heavy: () => {
        this.nz(t, 0.16, 'lowpass', 2600, 0.8, 0.9, this.sfx, 0.9, 200);
        this.osc(t, 'sine', 150, 42, 0.2, 0.9);
        this.nz(t, 0.03, 'highpass', 3800, 1, 0.5);
      },
      kick: () => {
        this.nz(t, 0.11, 'bandpass', 900, 0.8, 0.9, this.sfx, 0.85, 260);
        this.osc(t, 'triangle', 170, 52, 0.14, 0.7);
      },
      block: () => {
        this.nz(t, 0.05, 'bandpass', 700, 1.5, 0.6);
        this.osc(t, 'triangle', 130, 95, 0.07, 0.4);
      },
      parry: () => {
        for (const f of [1180, 1770, 2380]) this.osc(t, 'sine', f, f * 0.99, 0.35, 0.14);
        this.nz(t, 0.05, 'highpass', 4000, 1, 0.3);
      },
      whiff: () => this.nz(t, 0.13, 'bandpass', 600, 1.4, 0.8, this.sfx, 1, 2200),
      thud: () => this.osc(t, 'sine', 95, 44, 0.16, 0.6),
      bigthud: () => {
        this.osc(t, 'sine', 82, 32, 0.34, 1);
        this.nz(t, 0.2, 'lowpass', 420, 1, 0.6);
      },
      grab: () => this.nz(t, 0.1, 'bandpass', 2400, 0.7, 0.4, this.sfx, 0.7, 700),
      break: () => {
        this.nz(t, 0.1, 'highpass', 2200, 1, 0.4);
        this.osc(t, 'square', 300, 620, 0.1, 0.14);
      },
      step: () => this.nz(t, 0.03, 'lowpass', 420, 1, 0.12),
      jump: () => this.nz(t, 0.1, 'bandpass', 420, 1, 0.16, this.sfx, 1, 1200),
      gong: () => {
        for (const [f, k] of [
          [98, 0.22],
          [147, 0.13],
          [221, 0.11],
          [338, 0.07],
          [502, 0.04],
        ] as const)
          this.osc(t, 'sine', f, f * 0.985, 1.9, k);
        this.nz(t, 0.5, 'bandpass', 900, 0.6, 0.16);
      },
      ko: () => {
        this.osc(t, 'sawtooth', 220, 40, 0.8, 0.3);
        this.nz(t, 0.6, 'lowpass', 3200, 0.7, 0.7, this.sfx, 1, 90);
        this.osc(t, 'sine', 70, 28, 0.8, 0.9);
      },
      ball: () => this.osc(t, 'sine', 330, 170, 0.14, 0.5),
      pick: () => chord([660, 880], 0.06, 'triangle', 0.24),
      bell: () => {
        for (const f of [1040, 1568, 2090]) this.osc(t, 'triangle', f, f, 0.7, 0.16);
      },
    };
    recipes[name]();
  }

  /** A throat is a rough tone before two narrow filters. */
  voice(id: string, line: VoiceLine): void {
    const { ctx, sfx } = this;
    if (!ctx || !sfx || this.isResting) return;
    const [pitch, f1, f2, rough, slow] = throats[id] ?? throats.m1!;
    const t = ctx.currentTime + 0.001;
    // One shout, gliding from one pitch to another. The same sawtooth runs through two filters,
    // the second at 0.55 of the strength, and vowel moves both formants together to open or close
    // the mouth. For lukerya an attack slides from 465 to about 335 hertz and lasts 0.117 seconds.
    const cry = (from: number, f: number, to: number, dur: number, peak: number, vowel = 1) => {
      for (const [formant, level] of [
        [f1 * vowel, 1],
        [f2 * vowel, 0.55],
      ] as const) {
        const filter = new BiquadFilterNode(ctx, { type: 'bandpass', frequency: formant, Q: 5 });
        filter.connect(sfx);
        this.osc(t + from, 'sawtooth', f, to, dur * slow, 0.55 * peak * level * this.vol.voice, filter, 0.015);
        // A throat above 0.05 gets breath as well, noise in the same formants, louder the rougher
        // it is.
        if (rough > 0.05)
          this.nz(t + from, dur * slow, 'bandpass', formant, 3, 0.55 * peak * rough * level * this.vol.voice, filter);
      }
    };
    if (line === 'attack') cry(0, pitch * 1.25, pitch * 0.9, 0.15, 0.9, 1.1);
    else if (line === 'hurt') cry(0, pitch * 1.5, pitch * 0.8, 0.22, 0.9, 0.9);
    else if (line === 'ko') cry(0, pitch * 1.7, pitch * 0.55, 0.85, 1, 1.05);
    else {
      cry(0, pitch * 1.1, pitch * 1.3, 0.16, 0.8);
      // The starts stretch with slow as the lengths do, so the three cries keep their gaps: for
      // strazh, with 1.5, they come at 0, 0.3 and 0.66 seconds.
      cry(0.2 * slow, pitch * 1.5, pitch * 1.4, 0.18, 0.9, 1.15);
      cry(0.44 * slow, pitch * 1.8, pitch * 1.05, 0.42, 1, 0.95);
    }
  }

  // ── Music ──

  /** Plays a tune from its beginning; the one that plays already goes on. */
  music(title: string): void {
    if (title === this.title) return;
    // Set before the checks below, so that a tune asked for too early is remembered, and an
    // unknown title simply stops the old one.
    this.title = title;
    clearInterval(this.timer);
    this.timer = undefined;
    const tr = TRACKS[title];
    if (!this.ctx || !tr) return;
    this.track = buildTrack(tr);
    this.at = 0;
    this.next = this.ctx.currentTime + 0.08;
    this.timer = setInterval(() => this.schedule(), 60);
  }

  private schedule(): void {
    const { ctx, track } = this;
    if (!ctx || !track || this.isResting) return;
    // After a long delay of the timer the tune goes on from now, instead of playing all the missed
    // notes in one heap.
    if (this.next < ctx.currentTime) this.next = ctx.currentTime + 0.03;
    // Plans up to 0.24 seconds ahead while the timer comes every 60 milliseconds, so a tick that
    // is somewhat late leaves no hole in the music.
    while (this.next < ctx.currentTime + 0.24) {
      // Swing delays the third sixteenth of every four: 0.2 at 0.125 seconds makes it 25
      // milliseconds late. It is added to the note and not to next, so the beat itself does not
      // drift.
      const late = this.at % 4 === 2 ? (track.swing ?? 0) * track.spb : 0;
      playStep(this, track, this.at, this.next + late);
      this.at++;
      this.next += track.spb;
    }
  }

  // ── The announcer ──

  say(text: string, rate = 0.9): void {
    if (!this.announcer || this.isResting || this.isEnded) return;
    const machine = typeof speechSynthesis === 'undefined' ? undefined : speechSynthesis;
    const voices = this.speechOk && machine ? machine.getVoices() : [];
    // Nobody there who could speak: then it is a gong.
    if (!machine || voices.length === 0) {
      this.play('gong');
      return;
    }
    try {
      const words = new SpeechSynthesisUtterance(text);
      words.lang = 'en-US';
      words.rate = rate;
      words.pitch = 0.6;
      // The browser takes volumes up to 1; the usual 0.8 gives 0.96.
      words.volume = Math.min(1, this.vol.voice * 1.2);
      // First a British or American voice with a man's name, then any English one; if there is
      // none, the browser chooses by the language.
      const voice =
        voices.find(({ lang, name }) => englishHere.test(lang) && maleVoices.test(name)) ??
        voices.find(({ lang }) => /^en/i.test(lang));
      if (voice) words.voice = voice;
      // Speech queues up by itself, so the old words are cut off to let the new ones come in time.
      machine.cancel();
      machine.speak(words);
    } catch {
      this.speechOk = false;
    }
  }

  private hush(): void {
    if (typeof speechSynthesis !== 'undefined' && this.speechOk) speechSynthesis.cancel();
  }
}
