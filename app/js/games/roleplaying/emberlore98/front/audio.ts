/*
 * Makes sound effects and music from oscillators and filtered noise, and has lines read aloud by
 * the browser's speech synthesis. A first call to ensure builds the shared graph: music and
 * effects each have a gain that feeds the master gain, beside a small reverb. From then on play
 * picks a recipe from the effects table, and music starts a timer that schedules notes from tracks
 * a little ahead; both end in osc and nz, which create short-lived nodes at exact times on the
 * context's clock. Without a running context both stay silent, while speech needs no context at
 * all.
 */
import { wakeSound } from '#kits/games/sound-card.ts';
import { tracks } from './tracks.ts';

export interface Speaker {
  key: string;
  sex?: string;
  race?: string;
  narr?: boolean;
}
/**
 * In osc, to is the frequency reached at the end of a slide, det a shift in cents, a the attack in
 * seconds, filt a lowpass cutoff in hertz, and rev sends a copy into the reverb.
 */
interface NoteOptions {
  to?: number;
  det?: number;
  a?: number;
  filt?: number;
  rev?: boolean;
}
/**
 * Here to and q belong to the filter, not to a tone: noise has no pitch, so moving the filter is
 * what makes it rise or fall.
 */
interface NoiseOptions {
  to?: number;
  q?: number;
  a?: number;
}

/**
 * Added to the base pitch in say; a race not listed adds nothing. An ogre with sex m starts from
 * 0.9 - 0.5 = 0.4.
 */
export const RACE_PITCH: Readonly<Record<string, number>> = {
  dwarf: -0.16,
  elf: 0.08,
  troll: -0.28,
  ogre: -0.5,
  goblin: 0.42,
  golem: -0.45,
  mute: -0.1,
};
/**
 * Browser voices carry no sex, so pickVoice guesses it from the voice's name.
 */
const women = /female|woman|irina|milena|alyona|elena|katya|anna|zira|samantha|susan|hazel|tatyana|svetlana/i;

/** The same text always makes the same whole number. */
export function hashOf(text: string): number {
  // FNV-1a over UTF-16 code units. Math.imul keeps the low 32 bits of the product, which ordinary
  // multiplication would round away.
  let mixed = 2166136261;
  for (let at = 0; at < text.length; at++) mixed = Math.imul(mixed ^ text.charCodeAt(at), 16777619);
  // Folds high bits into the low ones, which the modulo in the callers relies on, and makes the
  // result unsigned so that it can serve as an array index.
  return (mixed ^ (mixed >>> 13)) >>> 0;
}

/**
 * An effect schedules its nodes relative to t, in seconds on the context's clock, and connects
 * them to out; it returns before anything is heard.
 */
type Effect = (audio: Audio, t: number, out: AudioNode) => void;
/**
 * Two notes that overlap: the second starts 0.11 seconds in, before the first has faded at about
 * 0.16.
 */
const two =
  (a: number, b: number, wave: OscillatorType = 'triangle'): Effect =>
  (audio, t, out) => {
    audio.osc(wave, a, t, 0.16, 0.18, out, { rev: true });
    audio.osc(wave, b, t + 0.11, 0.34, 0.18, out, { rev: true });
  };
/**
 * Noise through a bandpass whose centre slides from one frequency to the other, with a soft start
 * of 0.03 seconds.
 */
const whoosh =
  (from: number, to: number, seconds: number, level: number): Effect =>
  (audio, t, out) =>
    audio.nz(t, seconds, level, 'bandpass', from, out, { to, q: 1.2, a: 0.03 });

/** A few quiet players together fill a room. */
const fullness = 2.2;

/** How each sound is made, from notes and bursts. */
const effects: Readonly<Record<string, Effect>> = {
  swing: whoosh(700, 2100, 0.16, 0.28),
  bow: (audio, t, out) => {
    audio.osc('triangle', 310, t, 0.09, 0.2, out, { to: 150 });
    audio.nz(t + 0.02, 0.2, 0.16, 'bandpass', 2600, out, { to: 900 });
  },
  staff: (audio, t, out) => {
    audio.osc('sine', 420, t, 0.3, 0.16, out, { to: 980, rev: true });
    audio.osc('triangle', 633, t, 0.26, 0.07, out, { to: 1300, det: 7 });
  },
  splash: (audio, t, out) => {
    audio.nz(t, 0.3, 0.24, 'bandpass', 900, out, { to: 2400, q: 0.8 });
    audio.osc('sine', 520, t + 0.05, 0.2, 0.12, out, { to: 1100, rev: true });
  },
  throw: whoosh(400, 1300, 0.24, 0.5),
  hit: (audio, t, out) => {
    audio.osc('triangle', 170, t, 0.1, 0.32, out, { to: 62 });
    audio.nz(t, 0.08, 0.3, 'lowpass', 1700, out, { to: 500 });
  },
  hit_crit: (audio, t, out) => {
    audio.osc('triangle', 210, t, 0.17, 0.42, out, { to: 46 });
    audio.nz(t, 0.16, 0.42, 'lowpass', 3600, out, { to: 600 });
    audio.osc('square', 1900, t + 0.01, 0.12, 0.05, out, { to: 2500, rev: true });
  },
  sustain: (audio, t, out) => {
    // The index from entries staggers the chord: 262 Hz at once, 392 after 0.05 seconds, 523 after
    // 0.1.
    for (const [at, f] of [262, 392, 523].entries())
      audio.osc('sine', f, t + at * 0.05, 0.6, 0.1, out, { a: 0.06, rev: true });
  },
  ability: (audio, t, out) => {
    // whoosh only builds an effect, so the result has to be called here with the same audio, time
    // and output.
    whoosh(500, 1500, 0.2, 0.2)(audio, t, out);
    audio.osc('triangle', 350, t, 0.22, 0.1, out, { to: 520, rev: true });
  },
  heal: (audio, t, out) => {
    for (const [at, f] of [523, 659, 784, 1047].entries())
      audio.osc('sine', f, t + at * 0.07, 0.42, 0.1, out, { a: 0.02, rev: true });
  },
  fire: (audio, t, out) => {
    audio.nz(t, 0.6, 0.36, 'lowpass', 500, out, { to: 1900, a: 0.05 });
    audio.osc('sawtooth', 90, t, 0.45, 0.1, out, { to: 45, filt: 420 });
  },
  cold: (audio, t, out) => {
    // Five overlapping tones starting at 1500, 1920, 2340, 2760 and 3180 Hz, each sliding upwards,
    // the first to 2300 and the last to 3500.
    for (let at = 0; at < 5; at++)
      audio.osc('sine', 1500 + at * 420, t + at * 0.045, 0.26, 0.06, out, { to: 2300 + at * 300, rev: true });
    audio.nz(t, 0.34, 0.13, 'highpass', 4200, out);
  },
  spirit: (audio, t, out) => {
    audio.osc('sine', 300, t, 0.7, 0.14, out, { to: 180, det: 12, a: 0.05, rev: true });
    audio.osc('sine', 453, t, 0.6, 0.09, out, { to: 680, a: 0.08, rev: true });
  },
  nature: (audio, t, out) => {
    audio.nz(t, 0.5, 0.34, 'lowpass', 220, out, { to: 900 });
    audio.osc('triangle', 75, t, 0.5, 0.3, out, { to: 40 });
  },
  phys: whoosh(600, 1500, 0.18, 0.5),
  combat: (audio, t, out) => {
    for (const [at, f] of [147, 147, 196].entries())
      audio.osc('sawtooth', f, t + at * 0.15, 0.24, 0.17, out, { filt: 1100, rev: true });
    audio.nz(t, 0.3, 0.32, 'lowpass', 190, out);
  },
  equip: (audio, t, out) => {
    audio.nz(t, 0.07, 0.22, 'bandpass', 2900, out, { q: 3 });
    audio.osc('square', 840, t + 0.05, 0.06, 0.04, out, { to: 500, filt: 1900 });
  },
  coins: (audio, t, out) => {
    // The remainder scatters the pitches without chance: 2100, 2677, 2154 and 2731 Hz, the same at
    // each playing.
    for (let at = 0; at < 4; at++)
      audio.osc('triangle', 2100 + ((at * 577) % 1100), t + at * 0.05, 0.11, 0.09, out, { rev: true });
  },
  craft: (audio, t, out) => {
    for (const at of [0, 0.2, 0.36]) {
      audio.osc('triangle', 940, t + at, 0.2, 0.14, out, { to: 900, rev: true });
      audio.nz(t + at, 0.04, 0.26, 'highpass', 2400, out);
    }
  },
  quest: two(587, 880),
  quest_done: (audio, t, out) => {
    // The fifth note, index 4, is held for 0.9 seconds to close the phrase; the others last 0.2.
    for (const [at, f] of [392, 523, 659, 784, 1047].entries())
      audio.osc('triangle', f, t + at * 0.1, at === 4 ? 0.9 : 0.2, 0.17, out, { rev: true });
  },
  level: (audio, t, out) => {
    for (const [at, f] of [330, 440, 554, 659, 880].entries())
      audio.osc('triangle', f, t + at * 0.09, 0.3, 0.14, out, { rev: true });
  },
  door: (audio, t, out) => {
    audio.osc('sawtooth', 90, t, 0.5, 0.13, out, { to: 165, filt: 800, a: 0.08 });
    audio.nz(t + 0.42, 0.1, 0.28, 'lowpass', 480, out);
  },
  door_close: (audio, t, out) => {
    audio.osc('sawtooth', 160, t, 0.22, 0.05, out, { to: 95, filt: 700 });
    // The thud, noise and a low tone together, waits 0.2 seconds, until the creak above has almost
    // died away.
    audio.nz(t + 0.2, 0.14, 0.48, 'lowpass', 320, out);
    audio.osc('triangle', 72, t + 0.2, 0.17, 0.34, out, { to: 45 });
  },
  page: (audio, t, out) => {
    audio.nz(t, 0.15, 0.18, 'highpass', 1700, out, { to: 3900, a: 0.03 });
    audio.nz(t + 0.1, 0.08, 0.12, 'bandpass', 1200, out);
  },
  open: two(220, 330, 'sine'),
  unlock: (audio, t, out) => {
    audio.nz(t, 0.04, 0.28, 'bandpass', 3100, out, { q: 4 });
    audio.osc('square', 1250, t + 0.09, 0.08, 0.06, out, { filt: 2600 });
  },
  locked: two(160, 150, 'square'),
  eat: (audio, t, out) => {
    for (const at of [0, 0.17, 0.33]) audio.nz(t + at, 0.08, 0.7, 'bandpass', 900, out, { q: 2 });
  },
  drink: (audio, t, out) => {
    // Each short note slides up by half its own frequency, the first from 290 to 435 Hz.
    for (const [at, f] of [290, 330, 380].entries())
      audio.osc('sine', f, t + at * 0.12, 0.09, 0.19, out, { to: f * 1.5 });
  },
  rest: (audio, t, out) => {
    // Notes start 0.4 seconds apart but sound for about 0.9, so each melts into the next.
    for (const [at, f] of [392, 330, 262].entries())
      audio.osc('sine', f, t + at * 0.4, 0.8, 0.13, out, { a: 0.1, rev: true });
  },
  click: (audio, t, out) => audio.osc('triangle', 620, t, 0.04, 0.09, out, { to: 480 }),
  bark: (audio, t, out) => {
    for (const at of [0, 0.19]) {
      audio.osc('sawtooth', 430, t + at, 0.1, 0.2, out, { to: 210, filt: 1500 });
      audio.nz(t + at, 0.07, 0.15, 'bandpass', 1100, out);
    }
  },
  bell: (audio, t, out) => {
    // Pairs of frequency and level struck together. The upper ones are not exact multiples of 196,
    // which gives a metallic ring, and they get quieter as they rise.
    for (const [f, level] of [
      [196, 0.24],
      [392.6, 0.12],
      [541, 0.08],
      [812, 0.05],
    ] as const)
      audio.osc('sine', f, t, 2, level, out, { rev: true });
  },
  spoon: (audio, t, out) => {
    for (const at of [0, 0.13, 0.26]) audio.osc('triangle', 1480, t + at, 0.16, 0.15, out, { to: 1420, rev: true });
  },
};
/**
 * Taken from the table itself, so a new effect is listed without further work.
 */
export const effectNames: readonly string[] = Object.keys(effects);

/** Everything is made as it sounds; lines are read by the machine's own voices. */
export class Audio {
  /**
   * False where the browser has no Web Audio, and after destroy, so that ensure cannot open
   * another context.
   */
  ok = typeof AudioContext !== 'undefined';
  ctx: AudioContext | null = null;
  /**
   * Changing these alters nothing in the running graph until setVolumes copies them; say reads
   * master directly.
   */
  vol = { master: 0.8, music: 0.5, sfx: 0.8 };
  /**
   * m, f and narr hold exact names of voices; where no installed voice matches, pickVoice chooses
   * by itself. The value 'off' in narr silences the narrator.
   */
  speech = { on: true, vol: 0.9, rate: 1, m: '', f: '', narr: '' };
  track: string | null = null;
  /**
   * The context time at which the next unscheduled step of the tune begins; step is its index in
   * the tune, and timer the interval that drives playOn.
   */
  next = 0;
  step = 0;
  timer = 0;
  /**
   * When each effect was last started, by id, in context seconds; play uses it to drop doubles.
   */
  last: Record<string, number> = {};
  utt: SpeechSynthesisUtterance | null = null;
  /**
   * One stretch of noise made in ensure and shared by all bursts.
   */
  private noise: AudioBuffer | null = null;
  private reverb: AudioNode | null = null;
  private outs: { master: GainNode; music: GainNode; sfx: GainNode } | null = null;

  constructor() {
    // Some browsers load their voices in the background and return an empty list at first, so
    // asking early lets them be ready by the first line.
    if (typeof speechSynthesis !== 'undefined') speechSynthesis.getVoices();
  }

  /** The first need of it must come from a click or a key. */
  ensure(): AudioContext | null {
    if (!this.ok) return null;
    // Built once: later calls hand the same context to wakeSound and return it, so calling this
    // often adds no nodes.
    if (this.ctx) {
      wakeSound(this.ctx);
      return this.ctx;
    }
    const ctx = new AudioContext();
    this.ctx = ctx;
    const gain = (to: AudioNode) => {
      const node = ctx.createGain();
      node.connect(to);
      return node;
    };
    // Music and effects pass through their own gain and then through master, so master scales
    // both.
    const master = gain(ctx.destination);
    this.outs = { master, music: gain(master), sfx: gain(master) };
    this.setVolumes();
    // Three seconds outlast any burst made here: nz begins at most 0.5 seconds in, and the longest
    // effect needs about 0.7 more, so the buffer need not loop.
    this.noise = ctx.createBuffer(1, ctx.sampleRate * 3, ctx.sampleRate);
    const samples = this.noise.getChannelData(0);
    // White noise: independent samples from -1 up to, but not including, 1.
    for (let at = 0; at < samples.length; at++) samples[at] = Math.random() * 2 - 1;
    // A small stone room: two echoes that feed each other.
    const room = ctx.createGain();
    const wet = gain(master);
    wet.gain.value = 0.28;
    // Pairs of delay in seconds and feedback. The feedback must stay below 1, or the echo would
    // grow instead of fading.
    for (const [seconds, back] of [
      [0.083, 0.42],
      [0.137, 0.36],
    ] as const) {
      const delay = ctx.createDelay(0.5);
      delay.delayTime.value = seconds;
      const again = ctx.createGain();
      again.gain.value = back;
      const soft = ctx.createBiquadFilter();
      soft.frequency.value = 2300;
      // Each delay feeds back into itself through the lowpass, so every repeat is duller and
      // quieter: 0.42 of the level after 83 ms, about 0.18 after 166. Web Audio permits such a
      // loop because it contains a delay node.
      room.connect(delay).connect(soft).connect(again).connect(delay);
      soft.connect(wet);
    }
    this.reverb = room;
    return ctx;
  }
  /**
   * Does nothing before the graph exists; ensure calls it once the gains are there, so volumes set
   * earlier are not lost.
   */
  setVolumes(): void {
    if (!this.outs) return;
    this.outs.master.gain.value = this.vol.master;
    this.outs.music.gain.value = this.vol.music;
    this.outs.sfx.gain.value = this.vol.sfx;
  }

  /**
   * A linear rise during the attack, then an exponential fall lasting the given seconds. An
   * exponential ramp cannot end at zero, hence the tiny end value. The caller must have checked
   * that ctx exists.
   */
  private envelope(t: number, seconds: number, level: number, attack: number): GainNode {
    const shape = this.ctx!.createGain();
    shape.gain.setValueAtTime(0.0001, t);
    shape.gain.linearRampToValueAtTime(level, t + attack);
    shape.gain.exponentialRampToValueAtTime(0.0006, t + attack + seconds);
    return shape;
  }
  /**
   * One note: oscillator, envelope, optional lowpass, then out. The nodes serve once, since an
   * oscillator cannot be started again.
   */
  osc(
    wave: OscillatorType,
    f: number,
    t: number,
    seconds: number,
    level: number,
    out: AudioNode,
    options: NoteOptions = {},
  ): void {
    const { ctx } = this;
    if (!ctx) return;
    const { to, det, a = 0.005, filt, rev } = options;
    const voice = ctx.createOscillator();
    voice.type = wave;
    voice.frequency.setValueAtTime(f, t);
    // The floor of 20 Hz keeps the target above zero, which an exponential ramp requires.
    if (to !== undefined) voice.frequency.exponentialRampToValueAtTime(Math.max(20, to), t + seconds);
    if (det) voice.detune.value = det;
    const shape = this.envelope(t, seconds, level, a);
    voice.connect(shape);
    if (filt) {
      const low = ctx.createBiquadFilter();
      low.frequency.value = filt;
      shape.connect(low).connect(out);
    } else shape.connect(out);
    // The reverb gets its copy from the envelope, before the lowpass, in addition to the direct
    // path.
    if (rev && this.reverb) shape.connect(this.reverb);
    voice.start(t);
    // Stops just after the fade so that nothing is cut off. With the default attack, a note of 0.1
    // seconds fades by 0.105 and stops at 0.155.
    voice.stop(t + a + seconds + 0.05);
  }
  /**
   * One burst: the shared noise through a filter and an envelope. It takes the same envelope as
   * osc but has no way into the reverb.
   */
  nz(
    t: number,
    seconds: number,
    level: number,
    kind: BiquadFilterType,
    f: number,
    out: AudioNode,
    options: NoiseOptions = {},
  ): void {
    const { ctx } = this;
    if (!ctx) return;
    const { to, q, a = 0.003 } = options;
    const voice = ctx.createBufferSource();
    voice.buffer = this.noise;
    const filter = ctx.createBiquadFilter();
    filter.type = kind;
    filter.frequency.setValueAtTime(f, t);
    if (to !== undefined) filter.frequency.exponentialRampToValueAtTime(to, t + seconds);
    if (q !== undefined) filter.Q.value = q;
    voice
      .connect(filter)
      .connect(this.envelope(t, seconds, level, a))
      .connect(out);
    // A random start within the first half second keeps repeated bursts from sounding identical.
    voice.start(t, Math.random() * 0.5);
    // The attack is not counted here, so it must stay under 0.1 seconds or the tail is cut; the
    // longest attack in the table is 0.05.
    voice.stop(t + seconds + 0.1);
  }

  /** The same sound twice at once is one sound. */
  play(id: string): void {
    const { ctx, outs } = this;
    const effect = effects[id];
    // An unknown id is ignored. A suspended context is skipped too, because its clock stands still
    // and the effects would pile up and sound together on waking.
    if (!ctx || !outs || !effect || ctx.state !== 'running') return;
    const now = ctx.currentTime;
    // The fallback of -1 lets a first play through even at time zero. After that, the same id
    // within 45 ms is dropped, while different ids may overlap freely.
    if (now - (this.last[id] ?? -1) < 0.045) return;
    this.last[id] = now;
    // Five milliseconds ahead, so that the first ramps do not begin in the past.
    effect(this, now + 0.005, outs.sfx);
  }

  // ── Music ──

  music(name: string): void {
    // Asking for the tune already playing lets it go on instead of starting over.
    if (name === this.track) return;
    this.stop();
    this.track = name;
    this.step = 0;
    // Zero lies behind a running clock, so the first useful tick of playOn moves the start to just
    // ahead of now.
    this.next = 0;
    // Ticks come every 90 ms but notes are laid 350 ms ahead, so a late tick leaves no gap.
    this.timer = window.setInterval(() => this.playOn(), 90);
  }
  /** Sets the notes of the next moment; a browser that sleeps sets none, and nothing is made up for. */
  private playOn(): void {
    const { ctx, outs, track } = this;
    const tune = tracks[track ?? ''];
    if (!ctx || !outs || !tune || ctx.state !== 'running') return;
    // Falling behind moves the start forward without advancing step, so the tune resumes where it
    // left off.
    if (this.next < ctx.currentTime) this.next = ctx.currentTime + 0.06;
    // One step is a quarter of a beat: at 120 beats a minute, 15 / 120 = 0.125 seconds.
    const length = 15 / tune.bpm;
    // At 0.125 seconds a step, a fresh start lays steps at 0.06, 0.185 and 0.31 seconds from now;
    // the next, at 0.435, waits for a later tick.
    while (this.next < ctx.currentTime + 0.35) {
      for (const { by, f, d, vol: own } of tune.at(this.step)) {
        const vol = own * fullness;
        const t = this.next;
        // d counts steps, not seconds, so the tempo stretches notes as well as the gaps between
        // them.
        const seconds = d * length;
        if (by === 'pluck')
          this.osc('triangle', f, t, Math.max(0.3, seconds * 1.4), vol, outs.music, { filt: 2400, rev: true });
        else if (by === 'flute') this.osc('sine', f, t, seconds, vol, outs.music, { a: 0.06, rev: true });
        else if (by === 'reed')
          this.osc('sawtooth', f, t, seconds, vol * 0.6, outs.music, { a: 0.05, filt: 1100, rev: true });
        else if (by === 'strings') {
          // Two copies, 7 cents below and above, beat slowly against each other and sound wider
          // than one; each is quieter to make up for the pair.
          for (const det of [-7, 7])
            this.osc('sawtooth', f, t, seconds * 1.1, vol * 0.4, outs.music, { a: 0.25, filt: 900, det, rev: true });
        } else if (by === 'bass') this.osc('triangle', f, t, seconds, vol, outs.music, { a: 0.01, filt: 500 });
        else if (by === 'bell') this.osc('sine', f, t, 1.4, vol, outs.music, { rev: true });
        else if (by === 'drum') {
          // The skin is a tone that drops to 45 percent of its pitch, the stick a burst of dull
          // noise. Any player not named in this chain falls through to the bright noise below.
          this.osc('sine', f, t, 0.17, vol, outs.music, { to: f * 0.45 });
          this.nz(t, 0.05, vol * 0.4, 'lowpass', 900, outs.music);
        } else this.nz(t, 0.05, vol, 'highpass', 5200, outs.music);
      }
      // Wraps to the first step, so the tune repeats until stop.
      this.step = (this.step + 1) % tune.length;
      this.next += length;
    }
  }
  /**
   * Ends the scheduling only: notes already laid, up to 0.35 seconds ahead, still sound. Clearing
   * track lets the same tune be started again.
   */
  stop(): void {
    window.clearInterval(this.timer);
    this.track = null;
  }

  // ── Speech ──

  pickVoice({ key, sex, narr }: Speaker): SpeechSynthesisVoice | null {
    const all = typeof speechSynthesis === 'undefined' ? [] : speechSynthesis.getVoices();
    // Russian voices are preferred; with none installed, every voice is a candidate.
    const own = all.filter(({ lang }) => lang.toLowerCase().startsWith('ru'));
    const voices = own.length > 0 ? own : all;
    // Being the narrator outranks sex, and a speaker without a sex counts as m.
    const kind = narr ? 'narr' : sex === 'f' ? 'f' : 'm';
    const chosen = voices.find(({ name }) => name === this.speech[kind]);
    if (chosen) return chosen;
    // The narrator shares the voices whose names do not look female.
    const fitting = voices.filter(({ name }) => women.test(name) === (kind === 'f'));
    const pool = fitting.length > 0 ? fitting : voices;
    // The key's hash keeps one voice for one speaker while the list stays the same: hash 10 among
    // four voices gives index 2. With no voices the remainder is NaN, the lookup finds nothing,
    // and the result is null.
    return pool[hashOf(key) % pool.length] ?? null;
  }

  /**
   * Silences the previous line first, even when the new one will not be spoken. True means the
   * line was handed to the browser, not that it has been heard.
   */
  say(text: string, speaker: Speaker): boolean {
    this.hush();
    const { speech, vol } = this;
    const isSilent = speaker.narr && speech.narr === 'off';
    if (typeof speechSynthesis === 'undefined' || !speech.on || !text || isSilent || window.soundSys?.muted)
      return false;
    // Speech does not pass through the audio graph, so master is multiplied in here: 0.8 * 0.9 =
    // 0.72.
    const volume = Math.min(1, vol.master * speech.vol);
    if (volume <= 0) return false;
    const h = hashOf(speaker.key);
    const { narr, sex, race = '' } = speaker;
    // The hash moves the pitch by -0.08 to 0.08, the same for each line of one speaker. A dwarf
    // woman whose remainder is 12 gets 1.15 - 0.16 + 0.04 = 1.03.
    const pitch = narr ? 1 : (sex === 'f' ? 1.15 : 0.9) + (RACE_PITCH[race] ?? 0) + ((h % 17) - 8) * 0.01;
    // Dividing by 32 takes other bits of the hash, so tempo varies apart from pitch, by up to 5
    // percent either way. The narrator has a fixed, slightly slower pace.
    const rate = speech.rate * (narr ? 0.95 : 1 + ((Math.floor(h / 32) % 11) - 5) * 0.01);
    try {
      const utterance = new SpeechSynthesisUtterance(text);
      const voice = this.pickVoice(speaker);
      if (voice) utterance.voice = voice;
      utterance.lang = voice?.lang ?? 'ru-RU';
      utterance.volume = volume;
      utterance.pitch = Math.min(2, Math.max(0.1, pitch));
      utterance.rate = Math.min(2, Math.max(0.5, rate));
      this.utt = utterance;
      speechSynthesis.speak(utterance);
      return true;
    } catch {
      return false;
    }
  }
  /**
   * Cancels the browser's whole speech queue, not just the current utterance.
   */
  hush(): void {
    this.utt = null;
    if (typeof speechSynthesis !== 'undefined') speechSynthesis.cancel();
  }

  /**
   * Final for this object: with ok false, ensure returns null from now on. Closing may be refused,
   * for instance when the context is already closed, and that is ignored.
   */
  destroy(): void {
    this.stop();
    this.hush();
    this.ctx?.close().catch(() => {});
    this.ctx = null;
    this.ok = false;
  }
}
