/*
 * Makes the game's music and effects as they are needed, out of Web Audio oscillators and noise.
 * Audio owns one context, which ensure creates only after wake, and leads a music gain and an
 * effects gain into one compressor. For music, a timer calls tick, which lays out steps of the
 * current score a little ahead of the audio clock. For effects, play looks up an id in a table
 * whose entries call tone, noise and voice. After destroy nothing can be started again.
 */
import { wakeSound } from '#kits/games/sound-card.ts';
import { speck } from '#lib/noise.ts';
import { createNoise } from '#lib/voice.ts';
import { bell, createEcho, drum, type Hall, pluck } from '../kit/voices.ts';
import type { ThemeId } from './rules/level.ts';

export type Track = 'menu' | 'town' | 'dungeon' | 'caves' | 'hell';

/**
 * An exponential ramp cannot start from or reach zero, so fades use this instead.
 */
const silent = 0.0001;
/** Notes are laid out so many seconds ahead of the clock. */
const ahead = 0.25;

/**
 * Notes are MIDI numbers: 69 is 440 Hz, 81 is 880, 57 is 220. Fractions work too, as 38.08 in the
 * drone of the caves shows.
 */
const hertz = (note: number) => 440 * 2 ** ((note - 69) / 12);

// Bars of eight steps: the lowest note, and whether the third above it is minor.
const townBars: readonly (readonly [root: number, minor: boolean])[] = [
  [50, true],
  [48, false],
  [46, false],
  [45, false],
  [50, true],
  [53, false],
  [43, true],
  [45, false],
  [53, false],
  [48, false],
  [43, true],
  [50, true],
  [46, false],
  [53, false],
  [45, false],
  [50, true],
];
// One note for every second step, 0 for a rest.
const townTune = [
  69, 0, 74, 72, 72, 0, 67, 69, 70, 0, 69, 67, 69, 0, 0, 0, 69, 0, 74, 77, 76, 0, 74, 72, 70, 0, 74, 70, 69, 0, 0, 73,
  72, 0, 77, 76, 76, 74, 72, 0, 74, 0, 70, 72, 74, 0, 69, 0, 70, 72, 74, 77, 76, 0, 72, 69, 70, 0, 69, 67, 62, 0, 0, 0,
];

/**
 * The step counts on without end, so each score wraps it by itself; at is a time in seconds on the
 * audio clock.
 */
type Score = (hall: Hall, step: number, at: number) => void;

/**
 * length is the seconds one step lasts, so a town bar of eight steps takes 2.16. drone lists the
 * notes held underneath.
 */
const scores: Readonly<Record<Track, { length: number; drone?: readonly number[]; play: Score }>> = {
  town: {
    length: 0.27,
    // Sixteen bars of eight steps and 64 tune notes on every second step both last 128 steps, so
    // harmony and tune come round together. Lengthen one and they drift apart.
    play: (hall, step, at) => {
      const [root, minor] = townBars[Math.floor(step / 8) % townBars.length]!;
      // Semitones above the root, up and down again; 15 or 16 is the minor or major third an
      // octave higher.
      const chord = [0, 7, 12, minor ? 15 : 16, 19, minor ? 15 : 16, 12, 7];
      pluck(hall, hertz(root + chord[step % 8]!), at, step % 8 === 0 ? 0.13 : 0.075);
      // Step 4 reads entry 2, which is 74; odd steps give 0 and stay silent. The tune sounds in
      // rounds 0 and 1 and is left out in round 2, steps 256 to 383.
      const note = step % 2 === 0 ? townTune[(step / 2) % townTune.length]! : 0;
      // The second time round the tune rests, and the strings are heard.
      if (note && Math.floor(step / 128) % 3 !== 2)
        pluck(hall, hertz(note), at + speck(step, 0) * 0.012, 0.12, { decay: 2.1 });
    },
  },
  menu: {
    length: 0.42,
    drone: [38, 45],
    // One round is 32 steps of 0.42 seconds, about 13 seconds, with a bell at each half and a
    // single drum at step 24.
    play: (hall, step, at) => {
      const tune = [
        62, 0, 0, 65, 69, 0, 68, 0, 62, 0, 0, 60, 61, 0, 0, 0, 62, 0, 0, 65, 70, 0, 69, 0, 65, 0, 64, 0, 61, 0, 0, 0,
      ];
      const note = tune[step % 32]!;
      if (note) pluck(hall, hertz(note), at, 0.12, { decay: 2.8 });
      if (step % 16 === 0) bell(hall, hertz(50), at, 0.09);
      if (step % 32 === 24) drum(hall, at, 0.22);
    },
  },
  dungeon: {
    length: 0.5,
    drone: [33, 40],
    play: (hall, step, at) => {
      const scale = [45, 48, 50, 51, 52, 57, 60, 63];
      const bar = Math.floor(step / 16);
      // Few notes; a phrase comes back once before it is forgotten.
      const chance = speck(step % 16, Math.floor(bar / 2), 3);
      // A chance of 0.1 picks entry 4, which is 52. Even bars add an octave and make it 64, so the
      // phrase returns lower in the odd bar. The limit of 0.2 keeps the index below 8.
      if (chance < 0.2)
        pluck(hall, hertz(scale[Math.floor(chance * 40) % 8]! + (bar % 2 ? 0 : 12)), at, 0.09, { decay: 2.6 });
      // This falls on even bars only, so bar % 4 is 0 or 2 and the two bells take turns.
      if (step % 32 === 0) bell(hall, hertz(bar % 4 ? 57 : 51), at, 0.05);
      if (step % 24 === 12) drum(hall, at, 0.16);
    },
  },
  caves: {
    length: 0.34,
    drone: [31, 38.08],
    play: (hall, step, at) => {
      const chance = speck(step, 7, 5);
      // The limit of 0.1 times 40 keeps the index within the four notes: 0.06 gives 2, hence 86.
      if (chance < 0.1) pluck(hall, hertz([79, 82, 86, 91][Math.floor(chance * 40)]!), at, 0.05, { decay: 0.5 });
      // Drawn once for each group of six steps and used on its first: 0.25 gives index 2, the note
      // 50.
      const slow = speck(Math.floor(step / 6), 1, 9);
      if (step % 6 === 0 && slow < 0.4)
        pluck(hall, hertz([43, 46, 50, 55][Math.floor(slow * 10)]!), at, 0.11, { decay: 3 });
      if (step % 48 === 30) bell(hall, hertz(62), at, 0.035);
    },
  },
  hell: {
    length: 0.26,
    drone: [29, 35, 41.1],
    play: (hall, step, at) => {
      if ([0, 3, 6, 10, 12].includes(step % 16)) drum(hall, at, step % 16 === 0 ? 0.42 : 0.24);
      const bar = Math.floor(step / 16);
      const riff = [41, 0, 0, 42, 0, 0, 47, 0, 0, 0, 46, 0, 42, 0, 0, 0][step % 16]!;
      // The riff is silent in the first of every four bars, which leaves the drums alone.
      if (riff && bar % 4 > 0) pluck(hall, hertz(riff), at, 0.13, { decay: 0.9 });
      if (step % 64 === 0) bell(hall, hertz(47), at, 0.07);
      if (step % 64 === 40) bell(hall, hertz(53), at, 0.05);
    },
  },
};

interface Drone {
  gain: GainNode;
  /**
   * Kept because oscillators run until stopped; begin needs them to end the old drone.
   */
  nodes: AudioScheduledSourceNode[];
}

type Details = Readonly<Record<string, unknown>>;

/** All music and sound of the game, made as it plays. */
export class Audio {
  ctx: AudioContext | undefined;
  /**
   * These nodes do not exist until ensure has made the context, so methods check ctx before they
   * touch them.
   */
  music!: GainNode;
  sfx!: GainNode;
  delay!: GainNode;
  noiseBuf!: AudioBuffer;
  track: Track | undefined;
  drone: Drone | null = null;
  step = 0;
  nextTime = 0;
  /** The part of the dungeon, for what one hears between the notes. */
  place: ThemeId = 'town';
  /**
   * Remembered even while there is no context; ensure applies them when it makes one.
   */
  private volumes = { music: 0.7, sfx: 0.8 };
  private timer: ReturnType<typeof setInterval> | undefined;
  private isAwake = false;
  private isOver = false;

  /** From the first click or key on, the machine lets the game be heard. */
  wake(): void {
    if (this.isAwake || this.isOver) return;
    this.isAwake = true;
    // A track may have been asked for while nothing could sound yet; it begins now.
    if (this.track && this.ensure()) this.begin(this.track);
  }

  /**
   * Tells whether sound can be made, and builds the whole chain on first success. If the context
   * cannot be created, ctx stays undefined and a later call tries again.
   */
  ensure(): boolean {
    if (!this.isAwake || this.isOver) return false;
    if (this.ctx) return true;
    try {
      this.ctx = new AudioContext();
    } catch {
      return false;
    }
    const { ctx } = this;
    this.music = new GainNode(ctx);
    this.sfx = new GainNode(ctx);
    // Both gains pass through it, so many sounds at once are pressed down above -14 dB.
    const soft = new DynamicsCompressorNode(ctx, { threshold: -14, ratio: 5 });
    this.music.connect(soft);
    this.sfx.connect(soft);
    soft.connect(ctx.destination);
    this.delay = createEcho(this.music);
    this.noiseBuf = createNoise(ctx, 2);
    this.setVolumes(this.volumes);
    // A tick every 60 ms against 250 ms of notes laid out in advance: a few late ticks leave no
    // gap.
    this.timer = setInterval(() => this.tick(), 60);
    return true;
  }

  setVolumes(volumes: { music: number; sfx: number }): void {
    this.volumes = volumes;
    if (!this.ctx) return;
    // The power makes the slider gentler at the low end: 0.7 gives a gain of about 0.68, and 0
    // gives silence.
    this.music.gain.value = 1.2 * volumes.music ** 1.6;
    this.sfx.gain.value = 1.6 * volumes.sfx ** 1.6;
  }

  rest(isResting: boolean): void {
    // A suspended context also stops its clock, and tick does nothing until it runs again.
    if (isResting) void this.ctx?.suspend();
    else wakeSound(this.ctx);
  }

  destroy(): void {
    if (this.isOver) return;
    this.isOver = true;
    clearInterval(this.timer);
    void this.ctx?.close();
  }

  // ── Music ──

  setMusic(track: Track): void {
    // Asking for the track that already plays must not start it over.
    if (track === this.track) return;
    this.track = track;
    if (this.ensure()) this.begin(track);
  }

  private begin(track: Track): void {
    const now = this.ctx!.currentTime;
    if (this.drone) {
      const { gain, nodes } = this.drone;
      // Fades the old drone with a time constant of 0.5 seconds and stops it after 2.5, when less
      // than a hundredth is left. An immediate stop would click.
      gain.gain.cancelScheduledValues(now);
      gain.gain.setTargetAtTime(0, now, 0.5);
      for (const node of nodes) node.stop(now + 2.5);
      this.drone = null;
    }
    this.step = 0;
    this.nextTime = now + 0.3;
    if (scores[track].drone) this.startDrone(track);
  }

  private startDrone(track: Track): void {
    const ctx = this.ctx!;
    const gain = new GainNode(ctx, { gain: 0 });
    gain.gain.setTargetAtTime(0.05, ctx.currentTime, 2);
    const filter = new BiquadFilterNode(ctx, { type: 'lowpass', frequency: track === 'hell' ? 420 : 260, Q: 3 });
    const sway = new OscillatorNode(ctx, { frequency: 0.07 });
    const depth = new GainNode(ctx, { gain: 110 });
    // Swings the filter's cutoff by 110 Hz either way, over some 14 seconds: 260 moves between 150
    // and 370.
    sway.connect(depth).connect(filter.frequency);
    // The sway is listed with the voices so that it starts and stops with them.
    const nodes: AudioScheduledSourceNode[] = [sway];
    for (const [index, note] of scores[track].drone!.entries()) {
      // Two voices a few cents apart beat slowly against each other; a single one would stand
      // still.
      for (const detune of [-6, 5]) {
        const voice = new OscillatorNode(ctx, {
          type: index ? 'triangle' : 'sawtooth',
          frequency: hertz(note),
          detune,
        });
        voice.connect(filter);
        nodes.push(voice);
      }
    }
    filter.connect(gain).connect(this.music);
    for (const node of nodes) node.start();
    this.drone = { gain, nodes };
  }

  private tick(): void {
    const { ctx, track } = this;
    if (!ctx || !track || ctx.state !== 'running') return;
    const now = ctx.currentTime;
    if (this.nextTime < now) this.nextTime = now + 0.02; // What was missed in a pause is not made up for.
    const hall: Hall = { music: this.music, echo: this.delay };
    // Times grow by the score's own length and not by when the timer fires, so an uneven timer
    // does not disturb the rhythm.
    for (; this.nextTime < now + ahead; this.nextTime += scores[track].length) {
      scores[track].play(hall, this.step, this.nextTime);
      this.murmur(this.step++);
    }
  }

  /** Between the notes: a stair that creaks, a lid that moves, drops, somebody's whisper. */
  private murmur(step: number): void {
    // Most steps end here. The draw depends on the step alone, while the sound depends on place; a
    // place without a branch, such as town, stays quiet.
    if (speck(step, 3, 21) > 0.035) return;
    const later = speck(step, 4, 21) * 0.3;
    if (this.place === 'cathedral') this.tone(180 + speck(step, 5) * 60, 0.5, 'sawtooth', 0.012, 260, later);
    else if (this.place === 'catacombs') this.noise(1.1, 0.05, 260, 'bandpass', 160, later, 4);
    else if (this.place === 'caves') this.tone(1500 + speck(step, 6) * 900, 0.09, 'sine', 0.05, 2600, later);
    else if (this.place === 'hell') this.noise(0.9, 0.05, 1800, 'bandpass', 900, later, 7);
  }

  // ── Voices of the effects ──

  tone(frequency: number, duration: number, type: OscillatorType = 'square', volume = 0.1, end = 0, delay = 0): void {
    const { ctx } = this;
    if (!ctx) return;
    const at = ctx.currentTime + delay;
    const voice = new OscillatorNode(ctx, { type });
    voice.frequency.setValueAtTime(frequency, at);
    // An end of 0 means no slide. Other values are held at 20 or more, because the ramp cannot go
    // to zero.
    if (end) voice.frequency.exponentialRampToValueAtTime(Math.max(20, end), at + duration);
    const gain = new GainNode(ctx, { gain: 0 });
    gain.gain.setValueAtTime(volume, at);
    gain.gain.exponentialRampToValueAtTime(silent, at + duration);
    voice.connect(gain).connect(this.sfx);
    voice.start(at);
    // Stops just after the fade is over, so the cut is not heard.
    voice.stop(at + duration + 0.02);
  }

  /**
   * Filtered noise whose end moves the filter as it moves the pitch in tone, with 0 again for no
   * movement; Q narrows the band.
   */
  noise(
    duration: number,
    volume = 0.2,
    frequency = 1000,
    type: BiquadFilterType = 'lowpass',
    end = 0,
    delay = 0,
    Q = 1,
  ): void {
    const { ctx } = this;
    if (!ctx) return;
    const at = ctx.currentTime + delay;
    const source = new AudioBufferSourceNode(ctx, { buffer: this.noiseBuf, loop: true });
    const filter = new BiquadFilterNode(ctx, { type, Q });
    filter.frequency.setValueAtTime(frequency, at);
    if (end) filter.frequency.exponentialRampToValueAtTime(Math.max(30, end), at + duration);
    const gain = new GainNode(ctx, { gain: 0 });
    gain.gain.setValueAtTime(volume, at);
    gain.gain.exponentialRampToValueAtTime(silent, at + duration);
    source.connect(filter).connect(gain).connect(this.sfx);
    // A random start in the looped buffer keeps repeated noises from sounding identical.
    source.start(at, Math.random() * 0.5);
    source.stop(at + duration + 0.02);
  }

  /**
   * A sawtooth throat through a band filter for the mouth. The pitch sinks to 70 percent, and a
   * wobble of 23 Hz shakes it by 15 percent of the starting pitch.
   */
  voice(pitch: number, duration: number, volume = 0.12, vowel = 700): void {
    const { ctx } = this;
    if (!ctx) return;
    const at = ctx.currentTime;
    const throat = new OscillatorNode(ctx, { type: 'sawtooth' });
    throat.frequency.setValueAtTime(pitch, at);
    throat.frequency.linearRampToValueAtTime(pitch * 0.7, at + duration);
    const wobble = new OscillatorNode(ctx, { frequency: 23 });
    wobble.connect(new GainNode(ctx, { gain: pitch * 0.15 })).connect(throat.frequency);
    const mouth = new BiquadFilterNode(ctx, { type: 'bandpass', frequency: vowel, Q: 4 });
    const gain = new GainNode(ctx, { gain: 0 });
    // Starts at silent, not 0, so that the exponential rise of 0.03 seconds can work.
    gain.gain.setValueAtTime(silent, at);
    gain.gain.exponentialRampToValueAtTime(volume, at + 0.03);
    gain.gain.exponentialRampToValueAtTime(silent, at + duration);
    throat.connect(mouth).connect(gain).connect(this.sfx);
    throat.start(at);
    throat.stop(at + duration + 0.05);
    wobble.start(at);
    wobble.stop(at + duration);
  }

  /** Plays what the rules have told of. */
  play(id: string, details: Details = {}): void {
    // An id without an entry makes no sound and raises no error.
    if (this.ensure()) effects[id]?.(this, details);
  }
}

/** Throats of monsters by their figure: pitch and vowel. */
const throats: Readonly<Record<string, readonly [pitch: number, vowel: number]>> = {
  skull: [150, 1500],
  crowned: [80, 900],
  plain: [85, 520],
  beast: [140, 760],
  demon: [70, 640],
  hood: [170, 1100],
  helmet: [95, 420],
  bat: [900, 2600],
  rat: [700, 2200],
  slime: [110, 300],
  spider: [320, 2800],
  hound: [130, 900],
  mushroom: [190, 600],
};
/**
 * A missing or unknown look falls back to the plain throat.
 */
const throatOf = ({ look }: Details) => throats[String(look)] ?? throats.plain!;

/** All blades are one fork: a short clear ring over the blow. */
const ring = (audio: Audio, volume: number, pitch = 1) => {
  // pitch moves both partials together, so the blade keeps its colour: hit varies it between 0.95
  // and 1.05, block lowers it to 0.8.
  audio.tone(2210 * pitch, 0.32, 'sine', volume);
  audio.tone(3370 * pitch, 0.2, 'sine', volume * 0.5);
};

/**
 * step is the delay in seconds from one note to the next. Six notes at 0.1 start within half a
 * second and overlap, as each lasts 0.35.
 */
const notes = (
  audio: Audio,
  list: readonly number[],
  step: number,
  volume: number,
  type: OscillatorType = 'triangle',
) => list.forEach((note, index) => void audio.tone(hertz(note), 0.35, type, volume, 0, index * step));

/**
 * Details come untyped from the rules, so entries convert a field with String or just test it.
 */
const effects: Readonly<Record<string, (audio: Audio, details: Details) => void>> = {
  pickup: (a) => a.tone(520, 0.08, 'triangle', 0.12, 760),
  place: (a) => a.noise(0.07, 0.396, 700, 'lowpass', 300),
  cant: (a) => a.voice(150, 0.22, 0.56, 480),
  miss: (a) => a.noise(0.14, 0.264, 1400, 'bandpass', 500, 0, 1.5),
  swing: (a, { isShot }) =>
    isShot ? a.tone(190, 0.12, 'triangle', 0.14, 90) : a.noise(0.16, 0.22, 500, 'bandpass', 1900, 0, 1.4),
  hit: (a) => {
    a.noise(0.1, 0.748, 900, 'lowpass', 200);
    ring(a, 0.035, 0.95 + Math.random() * 0.1);
  },
  block: (a) => {
    a.noise(0.05, 0.25, 3000, 'highpass');
    ring(a, 0.09, 0.8);
  },
  wound: (a) => a.noise(0.12, 1.5, 500, 'lowpass', 140),
  mattack: (a, details) => {
    const [pitch, vowel] = throatOf(details);
    a.voice(pitch * (0.9 + Math.random() * 0.2), 0.22, 0.4, vowel);
  },
  death: (a, details) => {
    const [pitch, vowel] = throatOf(details);
    a.voice(pitch * 1.1, 0.55, 0.6, vowel);
    // Bones fall apart as six short clicks between 0.05 and 0.325 seconds; other bodies land with
    // one dull thud.
    if (details.look === 'skull')
      for (let bone = 0; bone < 6; bone++)
        a.tone(700 + Math.random() * 900, 0.05, 'square', 0.03, 300, 0.05 + bone * 0.055);
    else a.noise(0.3, 0.44, 380, 'lowpass', 90, 0.12);
  },
  // The cry comes first, the body strikes the ground half a second later, and three sinking notes
  // run underneath until about one second.
  fall: (a) => {
    a.voice(180, 1.1, 0.8, 600);
    a.noise(0.4, 0.88, 300, 'lowpass', 60, 0.5);
    notes(a, [50, 46, 38], 0.35, 0.1, 'sine');
  },
  rise: (a) => {
    // Seven clicks climbing from 300 to 840 Hz.
    for (let bone = 0; bone < 7; bone++) a.tone(300 + bone * 90, 0.05, 'square', 0.025, 0, bone * 0.045);
  },
  teleport: (a) => a.tone(260, 0.35, 'sine', 0.14, 1900),
  explode: (a) => {
    a.noise(0.7, 0.8, 900, 'lowpass', 60);
    a.tone(80, 0.5, 'sine', 0.35, 28);
  },
  barrel: (a) => {
    a.noise(0.2, 0.88, 1300, 'bandpass', 300);
    for (let plank = 0; plank < 4; plank++)
      a.tone(190 + Math.random() * 160, 0.07, 'triangle', 0.12, 90, 0.03 + plank * 0.05);
  },
  stairs: (a) => {
    // Five treads 0.19 seconds apart, each 40 Hz duller than the one before, from 420 down to 260.
    for (let tread = 0; tread < 5; tread++) a.noise(0.09, 0.44, 420 - tread * 40, 'lowpass', 120, tread * 0.19);
    a.tone(210, 0.3, 'sawtooth', 0.02, 290, 0.4);
  },
  // Half a tone higher than it used to be; the neighbours are grateful.
  gold: (a) => [2217, 2794, 3322].forEach((pitch, at) => void a.tone(pitch, 0.16, 'sine', 0.06, 0, at * 0.045)),
  break: (a) => {
    a.noise(0.3, 0.3, 2500, 'highpass');
    a.tone(900, 0.4, 'sawtooth', 0.08, 120);
  },
  learn: (a) => notes(a, [62, 69, 74], 0.09, 0.08),
  levelup: (a) => notes(a, [57, 62, 66, 69, 74, 78], 0.1, 0.1),
  door: (a) => {
    // Boris, in person.
    a.voice(240, 0.5, 0.36, 1100);
    a.noise(0.14, 0.55, 300, 'lowpass', 90, 0.42);
  },
  chest: (a) => {
    a.voice(330, 0.25, 0.24, 1300);
    a.noise(0.1, 0.55, 500, 'lowpass', 150, 0.2);
  },
  coffin: (a) => a.noise(0.9, 1.3, 300, 'bandpass', 140, 0, 3),
  click: (a) => [0, 0.16, 0.32, 0.48].forEach((at) => void a.tone(1700, 0.03, 'square', 0.08, 0, at)),
  shrine: (a) => notes(a, [74, 81, 86], 0.16, 0.07, 'sine'),
  page: (a) => a.noise(0.2, 0.308, 2600, 'bandpass', 4200, 0, 1.2),
  portal: (a) => {
    a.tone(110, 1, 'sine', 0.16, 440);
    a.noise(0.9, 0.22, 600, 'bandpass', 2400, 0, 3);
  },
  well: (a) => a.tone(700, 0.4, 'sine', 0.08, 260, 0.5),
  // The offset serves twice, as delay and as pitch: the gulps start at 280, 350 and 420 Hz.
  potion: (a) => [0, 0.1, 0.2].forEach((at) => void a.tone(280 + at * 700, 0.1, 'sine', 0.13, 190, at)),
  heal: (a) => notes(a, [67, 71, 74], 0.12, 0.07, 'sine'),
  repair: (a) => [0, 0.22, 0.36].forEach((at) => void a.tone(1300, 0.22, 'triangle', 0.1, 1240, at)),
  summon: (a) => a.voice(90, 0.7, 0.56, 400),
  shoot: (a, { kind }) =>
    kind === 'arrow' ? a.tone(210, 0.12, 'triangle', 0.1, 90) : a.noise(0.3, 0.352, 700, 'bandpass', 1800),
  cast: (a, { spell }) => {
    // The goose leaves early, before the tests by family. Lightning spells are listed by name,
    // fire spells go by how their id begins, and any other id, a new one included, gets the
    // two-note chime.
    if (spell === 'goose') {
      a.voice(430, 0.22, 1, 1000);
      return;
    }
    const isLight = ['lightning', 'chainlightning', 'nova', 'flash'].includes(String(spell));
    if (isLight) {
      a.noise(0.28, 0.616, 4000, 'highpass', 900);
      a.tone(120, 0.22, 'sawtooth', 0.09, 60);
    } else if (String(spell).startsWith('fire')) a.noise(0.4, 0.66, 400, 'bandpass', 1600);
    else notes(a, [69, 76], 0.08, 0.07, 'sine');
  },
  menu: (a) => a.tone(330, 0.05, 'triangle', 0.08),
  choose: (a) => {
    a.noise(0.08, 0.44, 600, 'lowpass', 200);
    a.tone(165, 0.2, 'triangle', 0.12, 110);
  },
  honk: (a) => a.voice(420, 0.18, 0.64, 950),
};
