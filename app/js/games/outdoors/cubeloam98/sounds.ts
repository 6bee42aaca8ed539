/*
 * Synthesizes the game's sounds and plays its music without any recordings. Tables of grounds and
 * throats are unfolded at load time into recipes, lists of noise bursts and tones, which join the
 * hand-written ones in a single record. Audio looks a recipe up by name and schedules its parts on
 * the audio clock, each through a short chain of nodes of its own. The private field out decides
 * where those chains lead: to a panner for a sound with a place, to the music level for a melody,
 * otherwise to the master level. Until init has succeeded, playing does nothing.
 */
import { wakeSound } from '#kits/games/sound-card.ts';
import { createNoise } from '#lib/voice.ts';
import { pieces } from './music.ts';

/** A burst of noise, or a tone: when, how long, pitch, and the rest in the order of `noise` and `tone`. */
type Burst = readonly ['n', at: number, dur: number, freq: number, q: number, vol: number, type?: BiquadFilterType];
/**
 * The slide is in hertz and is added to the pitch by the end of the tone: 420 with a slide of 520
 * glides up to 940. The last number is the attack in seconds.
 */
type Tone = readonly [
  't',
  at: number,
  dur: number,
  freq: number,
  type: OscillatorType,
  vol: number,
  slide?: number,
  a?: number,
];
type Recipe = readonly (Burst | Tone)[];

/** What one walks on and digs: pitch, width, length, and what rings along. */
const grounds: Readonly<Record<string, readonly [freq: number, q: number, dur: number, ring?: number]>> = {
  stone: [900, 1.2, 0.07, 210],
  wood: [420, 2.4, 0.08, 150],
  grass: [2300, 0.7, 0.09],
  dirt: [620, 0.8, 0.1],
  sand: [3200, 0.5, 0.13],
  gravel: [1700, 0.9, 0.13],
  glass: [3800, 5, 0.05, 1700],
  wool: [380, 0.6, 0.09],
  snow: [1300, 0.8, 0.14],
  leaves: [2900, 0.6, 0.12],
  metal: [1500, 6, 0.06, 520],
  water: [700, 1.6, 0.16],
};

/**
 * Filled under step_, place_ and break_ plus the ground's name, so one row in grounds yields three
 * sounds.
 */
const underfoot: Record<string, Recipe> = {};
for (const [name, [freq, q, dur, ring]] of Object.entries(grounds)) {
  // A ground without a ring adds nothing. Otherwise the tone drops by 30% as it fades, for stone
  // from 210 to 147 Hz.
  const rings = (vol: number, length: number): Tone[] =>
    ring ? [['t', 0, length, ring, 'triangle', vol, -ring * 0.3]] : [];
  // Two bursts, heel and toe: on stone 900 Hz for 0.07 s, then 630 Hz at half the volume, starting
  // after 0.042 s.
  underfoot[`step_${name}`] = [
    ['n', 0, dur, freq, q, 0.16],
    ['n', dur * 0.6, dur * 0.6, freq * 0.7, q, 0.08],
    ...rings(0.02, 0.04),
  ];
  underfoot[`place_${name}`] = [['n', 0, dur, freq * 0.75, q, 0.34], ...rings(0.1, 0.07)];
  // Three overlapping bursts at different pitches, so that it crumbles instead of knocking once.
  underfoot[`break_${name}`] = [
    ['n', 0, dur * 1.3, freq, q, 0.42],
    ['n', 0.05, dur * 1.6, freq * 0.7, q, 0.3],
    ['n', 0.11, dur * 1.4, freq * 1.2, q, 0.18],
    ...rings(0.12, 0.1),
  ];
}

/** A throat: pitch, length, wave, where the pitch goes, and how hoarse it is. */
const throats: Readonly<
  Record<
    string,
    readonly (readonly [at: number, freq: number, dur: number, wave: OscillatorType, slide: number, hoarse: number])[]
  >
> = {
  sheep: [
    [0, 330, 0.5, 'sawtooth', -50, 0.1],
    [0.1, 345, 0.35, 'sawtooth', -60, 0.06],
  ],
  cow: [
    [0, 128, 0.9, 'sawtooth', 46, 0.06],
    [0.08, 131, 0.8, 'square', 40, 0],
  ],
  goose: [
    [0, 520, 0.12, 'sawtooth', -120, 0.12],
    [0.2, 480, 0.16, 'sawtooth', -140, 0.12],
  ],
  boar: [
    [0, 95, 0.14, 'sawtooth', -20, 0.24],
    [0.2, 110, 0.18, 'sawtooth', -34, 0.26],
  ],
  hare: [
    [0, 1500, 0.05, 'triangle', 400, 0.02],
    [0.09, 1700, 0.05, 'triangle', 300, 0.02],
  ],
  donkey: [
    [0, 520, 0.34, 'sawtooth', 190, 0.1],
    [0.4, 210, 0.42, 'sawtooth', -60, 0.16],
    [0.9, 500, 0.3, 'sawtooth', 160, 0.1],
  ],
  hedgehog: [
    [0, 800, 0.04, 'triangle', 60, 0.2],
    [0.08, 820, 0.04, 'triangle', 60, 0.2],
    [0.16, 840, 0.04, 'triangle', 60, 0.2],
  ],
  walker: [
    [0, 92, 0.8, 'sawtooth', -22, 0.16],
    [0.2, 140, 0.6, 'triangle', -40, 0.04],
  ],
  archer: [
    [0, 640, 0.05, 'square', -200, 0.3],
    [0.08, 700, 0.04, 'square', -200, 0.3],
    [0.15, 580, 0.06, 'square', -200, 0.3],
  ],
  weaver: [
    [0, 1900, 0.3, 'sawtooth', -900, 0.2],
    [0.05, 210, 0.3, 'square', -90, 0.1],
  ],
  mire: [
    [0, 62, 0.9, 'sine', 34, 0.3],
    [0.3, 88, 0.5, 'sine', 60, 0.2],
  ],
  hisskin: [[0, 2400, 1.3, 'sine', 1600, 0.5]],
  boat: [[0, 180, 0.1, 'triangle', -50, 0.2]],
};
const voices: Record<string, Recipe> = {};
for (const [name, calls] of Object.entries(throats)) {
  // Length stretches the starts as well as the durations, which keeps the rhythm of a call. Fall
  // is a share of the raised or lowered pitch and comes on top of the creature's own slide: a
  // dying sheep starts at 330 × 0.85 = 280.5 Hz and slides by −42.5 − 140.25, down to about 98 Hz.
  // A hoarseness of 0 leaves out the burst of noise.
  const call = (pitch: number, length: number, fall: number, level: number): Recipe =>
    calls.flatMap(([at, freq, dur, wave, slide, hoarse]): (Burst | Tone)[] => [
      [
        't',
        at * length,
        dur * length,
        freq * pitch,
        wave,
        (wave === 'sine' ? 0.1 : 0.07) * level,
        slide * pitch + fall * freq * pitch,
        0.03,
      ],
      ...(hoarse ? [['n', at * length, dur * length, freq * pitch * 2.5, 1.2, hoarse * level] as const] : []),
    ]);
  voices[name] = call(1, 1, 0, 1);
  voices[`${name}_hurt`] = call(1.28, 0.5, 0.1, 1.3);
  voices[`${name}_death`] = call(0.85, 1.2, -0.5, 1.2);
}

/**
 * Each overtone's share sets both its loudness and its length, so the high ones die first. For
 * bell(392, 0.3, 5) the lowest rings for 5 s, while the highest, at 4.2 times the pitch, has a
 * volume of 0.054 and lasts 2.54 s.
 */
const bell = (freq: number, vol: number, dur: number): Recipe =>
  (
    [
      [1, 1],
      [2.02, 0.6],
      [2.41, 0.42],
      [3.01, 0.3],
      [4.2, 0.18],
    ] as const
  ).map(([ratio, share]): Tone => ['t', 0, dur * (0.4 + share * 0.6), freq * ratio, 'sine', vol * share, 0, 0.004]);

/**
 * Names written out below the two spreads win over generated ones, so a new ground or creature
 * must not produce a name that is already here.
 */
export const sounds: Readonly<Record<string, Recipe>> = {
  ...underfoot,
  ...voices,
  click: [['t', 0, 0.03, 720, 'square', 0.05, -300]],
  pop: [['t', 0, 0.07, 420, 'sine', 0.16, 520]],
  hurt: [
    ['t', 0, 0.14, 230, 'sawtooth', 0.14, -120],
    ['n', 0, 0.1, 500, 1, 0.3],
  ],
  bow: [
    ['n', 0, 0.14, 1900, 1.5, 0.2],
    ['t', 0, 0.12, 260, 'triangle', 0.16, -130],
  ],
  arrow: [
    ['n', 0, 0.05, 900, 2, 0.4],
    ['t', 0.01, 0.12, 170, 'triangle', 0.14, -40],
  ],
  break_tool: [
    ['n', 0, 0.07, 2600, 4, 0.4],
    ['n', 0.06, 0.14, 1400, 2, 0.3],
    ['t', 0, 0.14, 900, 'triangle', 0.08, -600],
  ],
  achievement: [
    ['t', 0, 0.5, 523, 'triangle', 0.1],
    ['t', 0.12, 0.5, 659, 'triangle', 0.1],
    ['t', 0.24, 0.9, 988, 'triangle', 0.1],
  ],
  chest: [
    ['t', 0, 0.24, 190, 'sawtooth', 0.04, 90, 0.05],
    ['n', 0.2, 0.06, 480, 2, 0.3],
  ],
  door: [
    ['n', 0, 0.07, 360, 2, 0.5],
    ['t', 0.02, 0.16, 150, 'triangle', 0.16, -40],
  ],
  bell: bell(392, 0.3, 5),
  lamp: [
    ['n', 0, 0.3, 500, 0.7, 0.3],
    ['t', 0.05, 1.6, 196, 'sine', 0.12, 98, 0.5],
    ['t', 0.25, 1.8, 392, 'sine', 0.08, 4, 0.6],
  ],
  eat: [0, 0.14, 0.28].flatMap((at): Burst[] => [
    ['n', at, 0.07, 1100, 1, 0.3],
    ['n', at + 0.04, 0.05, 500, 1, 0.2],
  ]),
  pour: [
    ['n', 0, 0.35, 900, 1.6, 0.3],
    ['t', 0.04, 0.3, 380, 'sine', 0.06, 340, 0.05],
  ],
  fuse: [['n', 0, 1.4, 4200, 0.8, 0.16, 'highpass']],
  explosion: [
    ['n', 0, 1.5, 190, 0.5, 1.2, 'lowpass'],
    ['n', 0, 0.3, 1200, 0.5, 0.6],
    ['t', 0, 0.9, 90, 'sine', 0.6, -60],
  ],
  shears: [
    ['n', 0, 0.05, 4200, 4, 0.3],
    ['n', 0.11, 0.05, 3800, 4, 0.3],
  ],
  saddle: [
    ['n', 0, 0.12, 500, 1, 0.3],
    ['t', 0.02, 0.1, 240, 'triangle', 0.06, -40],
  ],
  kite: [['n', 0, 0.9, 1200, 0.7, 0.22]],
  splash: [
    ['n', 0, 0.5, 1000, 0.6, 0.5],
    ['n', 0.1, 0.5, 500, 0.8, 0.3],
  ],
  bird: [
    ['t', 0, 0.1, 2500, 'sine', 0.1, 900],
    ['t', 0.14, 0.08, 3200, 'sine', 0.09, -600],
    ['t', 0.27, 0.14, 2800, 'sine', 0.08, 500],
  ],
  cricket: [0, 0.06, 0.12, 0.5, 0.56, 0.62].map((at): Tone => ['t', at, 0.05, 4300, 'triangle', 0.05]),
  owl: [
    ['t', 0, 0.32, 392, 'sine', 0.13, -16, 0.07],
    ['t', 0.55, 0.7, 370, 'sine', 0.13, -34, 0.1],
  ],
  drip: [
    ['t', 0, 0.07, 1300, 'sine', 0.16, 1100],
    ['t', 0.16, 0.05, 1500, 'sine', 0.05, 1000],
  ],
  // Somebody at sea who has seen a light.
  horn: [0, 2.6].flatMap((at): Tone[] => [
    ['t', at, 2.1, 87, 'sawtooth', 0.12, -3, 0.25],
    ['t', at, 2.1, 130.5, 'triangle', 0.2, -4, 0.25],
  ]),
  // Somebody who has been down here for long.
  sigh: [
    ['n', 0, 1.9, 520, 2.4, 0.22],
    ['n', 0.25, 1.7, 1050, 3, 0.1],
    ['t', 0.1, 1.5, 148, 'sine', 0.03, -42, 0.5],
  ],
};

/** Heard from so far. */
const reaches: Readonly<Record<string, number>> = { bell: 160, explosion: 90, horn: 160, donkey: 40 };

/** Makes every sound at the moment it plays, out of bursts and tones. */
export class Audio {
  ctx: AudioContext | undefined;
  master: GainNode | undefined;
  musicGain: GainNode | undefined;
  volume = 0.7;
  musicVolume = 0.5;
  /** Where the listener looks, for left and right. */
  yaw = 0;
  /**
   * Set only for the length of one synchronous call and then cleared; left standing, it would send
   * later sounds to the wrong place.
   */
  private out: AudioNode | undefined;
  private noiseBuffer: AudioBuffer | undefined;
  /**
   * Seconds of silence still to pass before the next piece; they count down only while the context
   * is running.
   */
  private quiet = 40;
  /**
   * Index into pieces, or −1 while no music is playing.
   */
  private piece = -1;
  private bar = 0;
  /**
   * Time on the audio clock at which the next bar begins.
   */
  private barAt = 0;

  /** Call it from a click or a key: before, the machine lets nothing sound. */
  init(): void {
    if (this.ctx) return;
    try {
      // If the constructor throws, ctx stays undefined: the game goes on silently and a later init
      // may try again.
      this.ctx = new AudioContext();
    } catch {
      return;
    }
    this.master = new GainNode(this.ctx, { gain: this.volume });
    this.musicGain = new GainNode(this.ctx, { gain: this.musicVolume });
    // Both levels go straight to the output side by side, so the master volume does not touch the
    // music.
    for (const level of [this.master, this.musicGain]) level.connect(this.ctx.destination);
    this.noiseBuffer = createNoise(this.ctx, 2);
    wakeSound(this.ctx);
  }

  /**
   * Works before init too: the number is kept, and init builds the gain node with it.
   */
  setVolume(level: number): void {
    this.volume = level;
    if (this.master) this.master.gain.value = level;
  }
  setMusicVolume(level: number): void {
    this.musicVolume = level;
    if (this.musicGain) this.musicGain.gain.value = level;
  }
  rest(isResting: boolean): void {
    // Suspending stops the audio clock, so notes already scheduled wait and go on afterwards.
    if (isResting) void this.ctx?.suspend();
    else wakeSound(this.ctx);
  }

  /** Up within the attack, then down to nothing. */
  private env(gain: AudioParam, t: number, a: number, dur: number, peak: number): void {
    // An exponential ramp cannot end at zero, hence 0.0001 for silence. The end is held at least
    // 0.01 s behind the peak, even when the attack is longer than the sound.
    gain.setValueAtTime(0.0001, t);
    gain.linearRampToValueAtTime(peak, t + a);
    gain.exponentialRampToValueAtTime(0.0001, t + Math.max(dur, a + 0.01));
  }

  noise(t: number, dur: number, freq: number, q: number, vol: number, type: BiquadFilterType = 'bandpass'): void {
    const { ctx, noiseBuffer } = this;
    if (!ctx || !noiseBuffer) return;
    // Looped, so that a sound may outlast the buffer.
    const source = new AudioBufferSourceNode(ctx, { buffer: noiseBuffer, loop: true });
    const gain = new GainNode(ctx, { gain: 0 });
    this.env(gain.gain, t, 0.005, dur, vol);
    source
      .connect(new BiquadFilterNode(ctx, { type, frequency: freq, Q: q }))
      .connect(gain)
      .connect(this.out ?? this.master!);
    // A random starting point keeps repeated steps from sounding exactly alike.
    source.start(t, Math.random());
    source.stop(t + dur + 0.1);
  }

  tone(t: number, dur: number, freq: number, type: OscillatorType, vol: number, slide = 0, a = 0.01): void {
    const { ctx } = this;
    if (!ctx) return;
    const oscillator = new OscillatorNode(ctx, { type });
    oscillator.frequency.setValueAtTime(freq, t);
    // The target must stay above zero for an exponential ramp, so a slide larger than the pitch
    // ends at 20 Hz.
    if (slide) oscillator.frequency.exponentialRampToValueAtTime(Math.max(20, freq + slide), t + dur);
    const gain = new GainNode(ctx, { gain: 0 });
    this.env(gain.gain, t, a, dur, vol);
    oscillator.connect(gain).connect(this.out ?? this.master!);
    oscillator.start(t);
    oscillator.stop(t + dur + 0.1);
  }

  /**
   * Pitch scales frequencies and slides but not durations. An unknown name is passed over
   * silently. Nothing is scheduled while suspended, since the clock stands still and everything
   * asked for meanwhile would sound at once on waking.
   */
  play(name: string, level = 1, pitch = 1): void {
    const recipe = sounds[name];
    if (!this.ctx || !recipe || this.ctx.state === 'suspended') return;
    const now = this.ctx.currentTime + 0.005;
    for (const part of recipe)
      if (part[0] === 'n') this.noise(now + part[1], part[2], part[3] * pitch, part[4], part[5] * level, part[6]);
      else
        this.tone(now + part[1], part[2], part[3] * pitch, part[4], part[5] * level, (part[6] ?? 0) * pitch, part[7]);
  }

  playAt(name: string, x: number, y: number, z: number, lx: number, ly: number, lz: number): void {
    const away = Math.hypot(x - lx, y - ly, z - lz);
    const reach = reaches[name] ?? 24;
    // Loudness falls faster than in a straight line: halfway, 12 blocks off with the usual reach
    // of 24, it is 0.5 to the power 1.5, about 0.35. Below 0.02, here beyond some 22 blocks, no
    // nodes are made.
    const level = Math.max(0, 1 - away / reach) ** 1.5;
    if (!this.ctx || level < 0.02) return;
    // To the right of who looks along −z lies +x.
    const right = ((x - lx) * Math.cos(this.yaw) - (z - lz) * Math.sin(this.yaw)) / Math.max(1.5, away);
    // The division by at least 1.5 keeps a sound right beside the listener from jumping between
    // the ears, and 0.8 leaves a little in the far ear.
    const pan = new StereoPannerNode(this.ctx, { pan: Math.max(-1, Math.min(1, right * 0.8)) });
    pan.connect(this.master!);
    this.out = pan;
    this.play(name, level, 0.94 + Math.random() * 0.12);
    this.out = undefined;
  }

  // ── Music that comes when one has forgotten about it ──

  follow(seconds: number): void {
    // Has to be called again and again with the seconds passed; each call schedules one bar at
    // most.
    const { ctx } = this;
    if (ctx?.state !== 'running') return;
    if (this.piece < 0) {
      this.quiet -= seconds;
      if (this.quiet > 0) return;
      this.piece = Math.floor(Math.random() * pieces.length);
      this.bar = 0;
      this.barAt = ctx.currentTime + 0.2;
    }
    // A bar is written about half a second ahead, so calls spaced wider than that can make its
    // first notes late.
    if (ctx.currentTime < this.barAt - 0.5) return;
    const { beat, bars, wave } = pieces[this.piece]!;
    const bar = bars[this.bar]!;
    this.out = this.musicGain;
    // The low notes enter 0.06 s apart, like a slowly struck chord, and are held for seven of the
    // eight beats.
    for (const [at, note] of bar.low.entries())
      this.tone(this.barAt + at * 0.06, beat * 7, note, 'sine', 0.07, 0, 0.12);
    for (const [at, note] of bar.high.entries()) {
      // A place in the list is a beat, so an empty note is a rest and still takes its time.
      if (!note) continue;
      this.tone(this.barAt + at * beat, beat * 4, note, wave, 0.08, 0, 0.02);
      // A faint echo, three quarters of a beat later and at roughly a quarter of the volume.
      this.tone(this.barAt + at * beat + beat * 0.75, beat * 3, note, 'sine', 0.022, 0, 0.05);
    }
    this.out = undefined;
    // Added to the planned time, not to the current one, so late calls do not make the beat drift.
    // With a beat of 0.5 s a bar lasts 4 s.
    this.barAt += beat * 8;
    if (++this.bar < bars.length) return;
    this.piece = -1;
    // Four to nine minutes of quiet until another piece is drawn.
    this.quiet = 240 + Math.random() * 300;
  }

  destroy(): void {
    void this.ctx?.close();
    // With ctx cleared the playing methods return early, and init can build a new context.
    this.ctx = undefined;
  }
}
