/*
 * Builds the game's sound out of oscillators and two buffers of random noise, with the browser's
 * speech for the presenter. The audio graph is made by init at the first mouse press or key; until
 * then the sound methods find no ctx or bus and stay silent. Effects run through sfx, looping beds
 * through amb and songs through tunes, and the three meet in master. update moves the radio on and
 * bends the beds to weather, water and height, while steps turns the player's way into footfalls.
 * heard gives spatial the pan, loudness and brightness of a place.
 */
import { clamp } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import type { Camera } from '../view/renderer.ts';
import { RADIO_STATIONS, TUNES, type Tune } from './stations.ts';

interface Owner {
  el: HTMLElement;
  cam: Camera;
  game: Game | undefined;
  settings: { volume: number; music: number; tts: boolean };
  /** A page lies over the game. */
  isMenu(): boolean;
  say?(lines: readonly string[]): void;
}
/**
 * Times are in seconds and frequencies in hertz. noise fills the gaps with ||, so a zero means the
 * default, and a sweep of zero means no sweep.
 */
interface NoiseOptions {
  delay?: number;
  brown?: boolean;
  rate?: number;
  type?: BiquadFilterType;
  freq?: number;
  q?: number;
  sweep?: number;
  gain?: number;
  attack?: number;
  out?: AudioNode;
}
/**
 * The two knobs of a looping bed that update turns while its source plays on.
 */
interface Voice {
  g: GainNode;
  f: BiquadFilterNode;
}
/** Who gets lines of the presenter: the story tells them. */
export type RadioLines = (game: Game, station: string, isIntro: boolean) => string[];

/** All that is heard: bursts, beds of wind and water, and the radio on the wrist. */
export class Audio {
  readonly ui: Owner;
  ctx: AudioContext | undefined;
  started = false;
  station: string | null = null;
  /**
   * Seconds until the radio does its next thing; they stand still while a menu is open.
   */
  radT = 0;
  /**
   * Counts the tunes begun since the station was chosen; its remainder picks the next one.
   */
  tuneI = 0;
  /**
   * Set once the presenter has spoken between two tunes, so that the next turn plays music instead
   * of asking him again.
   */
  djDone = false;
  ttsBroken = false;
  radioLines: RadioLines | undefined;
  private t = 0;
  /**
   * Ground covered since the last footfall, not time, in spite of its neighbour t.
   */
  private stepT = 0;
  private white: AudioBuffer | undefined;
  private brown: AudioBuffer | undefined;
  private master: GainNode | undefined;
  private sfx: GainNode | undefined;
  private amb: GainNode | undefined;
  private tunes: GainNode | undefined;
  private wind: Voice | undefined;
  private river: Voice | undefined;
  private hum: Voice | undefined;
  /**
   * The gain that the notes of the present tune pass through, kept so that stopTune can fade them
   * together.
   */
  private song: GainNode | undefined;
  private readonly listening = new AbortController();

  constructor(ui: Owner) {
    this.ui = ui;
    // Browsers hold sound back until the user acts, so the context is made or resumed inside an
    // input event. The listeners stay on, since a context can be suspended again later.
    const wake = () => {
      this.init();
      if (this.ctx?.state === 'suspended') void this.ctx.resume();
    };
    for (const type of ['mousedown', 'keydown']) ui.el.addEventListener(type, wake, { signal: this.listening.signal });
  }

  init(): void {
    if (this.started || typeof AudioContext === 'undefined') return;
    this.started = true;
    const ctx = new AudioContext();
    this.ctx = ctx;
    // Four seconds of mono sound each, filled once and shared by the bursts and beds.
    const [white, brown] = [0, 1].map(() => ctx.createBuffer(1, ctx.sampleRate * 4, ctx.sampleRate)) as [
      AudioBuffer,
      AudioBuffer,
    ];
    const [w, b] = [white.getChannelData(0), brown.getChannelData(0)];
    let last = 0;
    for (let i = 0; i < w.length; i++) {
      w[i] = Math.random() * 2 - 1;
      // A running sum of the white noise, which favours the low end; the division pulls it back
      // towards zero so that it does not wander off. From rest, a white sample of 0.5 gives about
      // 0.0098, and 3.5 times that is stored.
      last = (last + 0.02 * w[i]!) / 1.02;
      b[i] = last * 3.5;
    }
    this.white = white;
    this.brown = brown;
    const bus = (to: AudioNode, level: number) => {
      const gain = ctx.createGain();
      gain.gain.value = level;
      gain.connect(to);
      return gain;
    };
    this.master = bus(ctx.destination, this.ui.settings.volume);
    this.sfx = bus(this.master, 0.8);
    this.amb = bus(this.master, 0.5);
    this.tunes = bus(this.master, this.ui.settings.music);
    // Has to come last, as it needs both buffers and the amb bus.
    this.startAmbience();
  }
  /**
   * Before init there is no bus to change, and init reads the same settings itself.
   */
  setVolumes(): void {
    if (this.master) this.master.gain.value = this.ui.settings.volume;
    if (this.tunes) this.tunes.gain.value = this.ui.settings.music;
  }

  noise(duration: number, opts: NoiseOptions = {}): GainNode | undefined {
    const { ctx, sfx } = this;
    if (!ctx || !sfx) return undefined;
    // Starts, ramps and stops are all booked ahead on the clock of the audio context, so frame
    // rate does not shift them.
    const at = ctx.currentTime + (opts.delay || 0);
    const source = ctx.createBufferSource();
    source.buffer = (opts.brown ? this.brown : this.white)!;
    source.playbackRate.value = opts.rate || 1;
    const filter = ctx.createBiquadFilter();
    filter.type = opts.type || 'lowpass';
    filter.frequency.setValueAtTime(opts.freq || 2000, at);
    filter.Q.value = opts.q || 0.7;
    if (opts.sweep) filter.frequency.exponentialRampToValueAtTime(opts.sweep, at + duration);
    const gain = ctx.createGain();
    // Rises in a straight line from silence, by default within 3 ms, to avoid a click. The fall is
    // exponential, which cannot reach zero, so it ends at 0.001.
    gain.gain.setValueAtTime(0, at);
    gain.gain.linearRampToValueAtTime(opts.gain || 0.5, at + (opts.attack || 0.003));
    gain.gain.exponentialRampToValueAtTime(0.001, at + duration);
    source
      .connect(filter)
      .connect(gain)
      .connect(opts.out ?? sfx);
    // A random place in the buffer keeps repeated bursts from sounding alike. The source does not
    // loop, so offset and duration together must fit its four seconds at normal rate.
    source.start(at, Math.random() * 1.5);
    // Stops a little after the fade has ended, so the cut is not heard.
    source.stop(at + duration + 0.05);
    return gain;
  }
  tone(
    freq: number,
    duration: number,
    {
      type = 'square',
      gain = 0.15,
      sweep = 0,
      delay = 0,
      out,
    }: { type?: OscillatorType; gain?: number; sweep?: number; delay?: number; out?: AudioNode },
  ): void {
    const { ctx, sfx } = this;
    if (!ctx || !sfx) return;
    const at = ctx.currentTime + delay;
    const osc = ctx.createOscillator();
    osc.type = type;
    osc.frequency.setValueAtTime(freq, at);
    if (sweep) osc.frequency.exponentialRampToValueAtTime(sweep, at + duration);
    const level = ctx.createGain();
    level.gain.setValueAtTime(gain, at);
    level.gain.exponentialRampToValueAtTime(0.001, at + duration);
    osc.connect(level).connect(out ?? sfx);
    osc.start(at);
    osc.stop(at + duration + 0.03);
  }

  /** Several, each with its pitch and the time it waits. */
  private tones(list: readonly (readonly number[])[], duration: number, how: Parameters<Audio['tone']>[2]): void {
    // The delay of the list comes after the spread and so wins over one in how.
    for (const [freq = 440, delay = 0] of list) this.tone(freq, duration, { ...how, delay });
  }

  /** Where a sound goes in that is heard from a place. */
  spatial(x: number, y: number, z: number): { out: AudioNode; d: number } | undefined {
    const { ctx, sfx } = this;
    if (!ctx || !sfx) return undefined;
    const { pan, gain, freq, d } = heard(this.ui.cam, x, y, z);
    const level = ctx.createGain();
    level.gain.value = gain;
    const filter = ctx.createBiquadFilter();
    filter.frequency.value = freq;
    const panner = ctx.createStereoPanner();
    panner.pan.value = pan;
    level.connect(filter).connect(panner).connect(sfx);
    // Callers hand out to noise or tone as their target, and shot uses d to hold back the echo.
    // The place is measured once, so a sound does not follow a camera that turns while it plays.
    return { out: level, d };
  }

  /**
   * The beds start at gain 0 and loop without end; update is what makes them audible, by moving
   * gain and filter.
   */
  startAmbience(): void {
    const { ctx, amb } = this;
    if (!ctx || !amb) return;
    const voice = (buffer: AudioBuffer, type: BiquadFilterType, freq: number, q = 0.7): Voice => {
      const source = ctx.createBufferSource();
      source.buffer = buffer;
      source.loop = true;
      const f = ctx.createBiquadFilter();
      Object.assign(f, { type });
      f.frequency.value = freq;
      f.Q.value = q;
      const g = ctx.createGain();
      g.gain.value = 0;
      source.connect(f).connect(g).connect(amb);
      source.start();
      return { g, f };
    };
    this.wind = voice(this.brown!, 'lowpass', 500);
    this.river = voice(this.white!, 'lowpass', 900);
    this.hum = voice(this.brown!, 'bandpass', 120, 3);
  }

  uiSound(name: string): void {
    const sounds: Readonly<Record<string, () => void>> = {
      open: () => this.tone(330, 0.09, { gain: 0.06, sweep: 520 }),
      close: () => this.tone(420, 0.09, { gain: 0.05, sweep: 240 }),
      click: () => this.tone(700, 0.035, { gain: 0.05 }),
      targexNo: () => this.tone(130, 0.2, { gain: 0.09, type: 'sawtooth' }),
      targexQ: () => this.tone(880, 0.07, { gain: 0.06 }),
      targexGo: () => {
        this.tone(220, 0.5, { gain: 0.1, sweep: 70, type: 'sawtooth' });
        this.noise(0.5, { brown: true, freq: 900, sweep: 100, gain: 0.4 });
      },
      // A rising G major chord, its four notes a tenth of a second apart.
      level: () =>
        this.tones(
          [392, 494, 587, 784].map((freq, at) => [freq, at * 0.1]),
          0.32,
          { gain: 0.07, type: 'triangle' },
        ),
      coin: () =>
        this.tones(
          [
            [1900, 0],
            [2500, 0.05],
          ],
          0.14,
          { gain: 0.03, type: 'triangle' },
        ),
    };
    // A name that is not in the table makes no sound.
    sounds[name]?.();
  }

  shot(x: number, y: number, z: number, kind: string): void {
    const at = this.spatial(x, y, z);
    if (!at) return;
    const { out, d } = at;
    if (kind === 'arc') {
      this.tone(90, 0.25, { type: 'sawtooth', gain: 0.3, sweep: 2400, out });
      this.noise(0.25, { type: 'highpass', freq: 2500, gain: 0.5, out });
    } else if (kind === 'nail') this.noise(0.07, { freq: 3200, sweep: 700, gain: 0.5, out });
    else if (kind === 'spray') this.noise(0.16, { type: 'bandpass', freq: 1400, q: 0.5, gain: 0.3, attack: 0.03, out });
    else {
      // Whatever is not arc, nail or spray counts as a firearm, and the rifle is the longer and
      // louder one.
      const isBig = kind === 'rifle';
      this.noise(isBig ? 0.45 : 0.26, { freq: isBig ? 2600 : 3600, sweep: 180, gain: isBig ? 1.3 : 0.9, out });
      this.noise(0.05, { type: 'highpass', freq: 2600, gain: 0.6, out });
      // The low rumble trails the crack, and more so from afar: at distance 100 it waits 0.15 s
      // instead of 0.05.
      this.noise(isBig ? 1.2 : 0.7, {
        brown: true,
        freq: 500,
        sweep: 80,
        gain: 0.7,
        delay: 0.05 + d * 0.001,
        attack: 0.05,
        out,
      });
    }
  }
  thump(x: number, y: number, z: number, { freq = 300, gain = 0.5, time = 0.14 } = {}): void {
    const at = this.spatial(x, y, z);
    if (at) this.noise(time, { freq, sweep: freq * 0.3, gain, out: at.out });
  }
  cry(x: number, y: number, z: number, model: string): void {
    const out = this.spatial(x, y, z)?.out;
    if (!out) return;
    const cries: Readonly<Record<string, () => void>> = {
      dog: () =>
        this.tones(
          [
            [260, 0],
            [260, 0.2],
          ],
          0.13,
          { type: 'sawtooth', gain: 0.3, sweep: 130, out },
        ),
      bird: () => this.tone(640, 0.16, { type: 'sawtooth', gain: 0.16, sweep: 420, out }),
      rooster: () =>
        this.tones(
          [
            [520, 0],
            [760, 0.16],
            [900, 0.3],
          ],
          0.3,
          { type: 'sawtooth', gain: 0.2, out },
        ),
      gopher: () => this.tone(2400, 0.2, { type: 'sine', gain: 0.25, sweep: 3100, out }),
      goat: () =>
        this.tones(
          [
            [340, 0],
            [340, 0.09],
            [340, 0.18],
          ],
          0.08,
          { type: 'sawtooth', gain: 0.2, out },
        ),
      robot: () =>
        this.tones(
          [
            [440, 0],
            [440, 0.14],
            [440, 0.28],
          ],
          0.1,
          { gain: 0.2, out },
        ),
      vacuum: () => this.tone(110, 0.7, { type: 'sawtooth', gain: 0.2, sweep: 420, out }),
      cormorant: () => this.noise(0.25, { type: 'bandpass', freq: 800, q: 6, gain: 0.9, out }),
    };
    // A model without a cry of its own gets a thin hiss around 1900 Hz.
    (cries[model] ?? (() => this.noise(0.3, { type: 'bandpass', freq: 1900, q: 9, gain: 0.7, out })))();
  }
  blast(x: number, y: number, z: number): void {
    const out = this.spatial(x, y, z)?.out;
    if (!out) return;
    // Two layers: a long low rumble, and over it a short bright crack.
    this.noise(1.6, { brown: true, freq: 900, sweep: 50, gain: 2.4, out });
    this.noise(0.5, { freq: 5000, sweep: 200, gain: 1, out });
  }

  // ── The radio ──

  setStation(id?: string | null): void {
    this.station = id ?? null;
    this.tuneI = 0;
    this.djDone = false;
    this.stopTune();
    this.radT = 0.6;
    // A burst of static for the turning of the dial. It goes to the music bus, so the music volume
    // governs it.
    if (this.ctx) this.noise(0.4, { type: 'bandpass', freq: 1800, q: 0.4, gain: 0.12, out: this.tunes! });
    if (id) {
      const lines = this.djLine(id, true);
      this.ui.say?.(lines);
      // Leaves six seconds for the introduction, or hardly a pause when nobody has anything to
      // say. Switching off also comes through here, with no id.
      this.radT = lines.length > 0 ? 6 : 0.6;
    }
  }
  djLine(station: string, isIntro: boolean): string[] {
    const { game, settings } = this.ui;
    // The lines are returned whether or not they can be spoken, so that they can still be shown.
    // Without a game or a radioLines callback the list is empty.
    const lines = game && this.radioLines ? this.radioLines(game, station, isIntro) : [];
    if (lines.length > 0 && settings.tts && !this.ttsBroken && typeof speechSynthesis !== 'undefined') {
      try {
        const words = new SpeechSynthesisUtterance(lines.join(' '));
        words.lang = 'ru-RU';
        [words.rate, words.pitch] = station === 'plan' ? [0.92, 0.7] : [1.05, 1];
        // Speech does not pass through the audio graph, so the master volume has to be worked in
        // here.
        words.volume = settings.volume * 0.7;
        speechSynthesis.speak(words);
      } catch {
        // One failure turns speech off for the life of this object, instead of failing again at
        // each line.
        this.ttsBroken = true;
      }
    }
    return lines;
  }
  stopSpeech(): void {
    try {
      if (typeof speechSynthesis !== 'undefined') speechSynthesis.cancel();
    } catch {
      this.ttsBroken = true;
    }
  }
  updateRadio(dt: number, isMenu: boolean): void {
    if (!this.station || isMenu) return;
    this.radT -= dt;
    if (this.radT > 0) return;
    const station = RADIO_STATIONS.find(({ id }) => id === this.station);
    if (!station) return;
    // After two tunes tuneI is 2 and the presenter speaks for nine seconds. On the next turn
    // djDone lets the code go on to the third tune, and is cleared for the break after the fourth.
    if (this.tuneI > 0 && this.tuneI % 2 === 0 && !this.djDone) {
      this.ui.say?.(this.djLine(station.id, false));
      this.djDone = true;
      this.radT = 9;
      return;
    }
    this.djDone = false;
    const tune = TUNES[station.tunes[this.tuneI % station.tunes.length]!]!;
    this.tuneI++;
    // playTune books the notes and returns at once, so its length plus a gap of 1.5 s sets the
    // next turn.
    this.radT = this.playTune(tune) + 1.5;
  }
  private stopTune(): void {
    const { song, ctx } = this;
    if (song && ctx) {
      // The notes are already booked and run on unheard; fading their shared gain is what silences
      // them, softly enough to avoid a click.
      song.gain.cancelScheduledValues(ctx.currentTime);
      song.gain.setTargetAtTime(0, ctx.currentTime, 0.08);
    }
    this.song = undefined;
  }

  /** Plays a tune once, and answers how long it lasts. */
  playTune({ beat, bars, lead, bass, chords, drum, voice }: Tune): number {
    const notes = lead.trim().split(/\s+/);
    // Four beats to a bar: 16 bars at 0.34 s a beat last 21.76 s. The length is returned even
    // without sound, so the radio keeps its time.
    const length = bars * 4 * beat;
    const { ctx, tunes } = this;
    if (!ctx || !tunes) return length;
    this.stopTune();
    const out = ctx.createGain();
    out.gain.value = 0.5;
    // A wide band around 1300 Hz takes off the lows and highs, as a small speaker does.
    const tin = ctx.createBiquadFilter();
    tin.type = 'bandpass';
    tin.frequency.value = 1300;
    tin.Q.value = 0.35;
    out.connect(tin).connect(tunes);
    this.song = out;
    // Semitones to hertz from A at 220: 0 gives 220 and 12 gives 440.
    const pitch = (n: number) => 220 * 2 ** (n / 12);
    let at = 0.05;
    // The lead starts over until the length is filled. The small margin keeps rounding in the sum
    // of note times from adding one note too many.
    for (let turn = 0; at < length - 0.01; turn++) {
      const [name = '', long = '1'] = notes[turn % notes.length]!.split('/');
      const time = Number(long) * beat;
      // A dash is not played but still takes its time below. The lead sounds an octave above its
      // written number, so 0 is heard at 440 Hz.
      if (name !== '-')
        this.tone(pitch(Number(name) + 12), Math.min(1.4, time * 0.96), { type: voice, gain: 0.13, delay: at, out });
      at += time;
    }
    for (let n = 0; n < bars * 4; n++) {
      // Chord and bass change once a bar, and each list wraps by its own length.
      const chord = chords[Math.floor(n / 4) % chords.length]!;
      const root = bass[Math.floor(n / 4) % bass.length]!;
      // Even beats carry the bass, odd beats the chord. With root 0 the first beat is 110 Hz, and
      // the third lies a fifth higher, at about 165 Hz.
      if (n % 2 === 0)
        this.tone(pitch(root - 12 + (n % 4 === 2 ? 7 : 0)), beat * 0.9, {
          type: 'triangle',
          gain: 0.24,
          delay: 0.05 + n * beat,
          out,
        });
      else
        for (const one of chord)
          this.tone(pitch(root + one), beat * 0.4, { type: 'triangle', gain: 0.06, delay: 0.05 + n * beat, out });
      // A dull thud on the bass beats and a bright tick on the chord beats.
      if (drum)
        this.noise(0.05, {
          type: n % 2 ? 'highpass' : 'lowpass',
          freq: n % 2 ? 5000 : 160,
          gain: n % 2 ? 0.08 : 0.5,
          delay: 0.05 + n * beat,
          out,
        });
    }
    return length;
  }
  /** The tune of the title; without a name, silence. */
  music(name?: string): void {
    const tune = name && TUNES[name];
    // A name with no tune behind it also ends in silence.
    if (tune) this.playTune(tune);
    else this.stopTune();
  }

  // ── Each frame ──

  update(dt: number): void {
    const { ui, ctx } = this;
    if (!ctx) return;
    this.t += dt;
    this.updateRadio(dt, ui.isMenu());
    // The radio is moved on each frame, the beds about five times a second; their ramps smooth the
    // steps between.
    if (this.t < 0.2) return;
    this.t = 0;
    const { game, cam } = ui;
    // With no game yet, as at the title, the camera counts as being outdoors.
    const isOut = !game || game.cell.exterior;
    const now = ctx.currentTime;
    const wind = game?.wx?.wind ?? 0.3;
    const map = game?.world.map;
    // Off the map, or without one, water is taken to be 200 away, which makes the river faint.
    const water = map ? (map.distWater[map.cellIndex(cam.x, cam.z)] ?? 200) : 200;
    // Height adds wind from 8 up and has its full effect at 68.
    const high = clamp((cam.y - 8) / 60, 0, 1);
    this.wind?.g.gain.setTargetAtTime(isOut ? 0.12 + wind * 0.5 + high * 0.3 : 0.03, now, 0.6);
    this.wind?.f.frequency.setTargetAtTime(260 + wind * 700 + Math.sin(now * 0.6) * 90, now, 0.8);
    // At the water's edge the river has gain 0.16, and 30 away it has 0.08. Full rain adds another
    // 0.16 to the same bed.
    this.river?.g.gain.setTargetAtTime(
      isOut ? 0.16 / (1 + water / 30) + (game?.wx?.rain ?? 0) * 0.16 : 0.004,
      now,
      0.6,
    );
    this.hum?.g.gain.setTargetAtTime(isOut ? 0.03 : game?.cell.id === 'mashzal' ? 0.7 : 0.14, now, 0.6);
  }
  /** Feet on the ground. */
  steps(dt: number): void {
    const { game } = this.ui;
    if (!game) return;
    const { player } = game;
    const speed = Math.hypot(player.vx, player.vz);
    if (speed < 0.6 || player.vy !== 0) return;
    this.stepT += dt * speed;
    // A step falls after 1.75 units of way, or 2.5 when running, so pace sets the rhythm: at speed
    // 3.5 it is one each half second.
    if (this.stepT < (speed > 4.8 ? 2.5 : 1.75)) return;
    this.stepT = 0;
    const gain = (player.sneak ? 0.04 : 0.16) * (0.85 + Math.random() * 0.3);
    if (player.swim) this.noise(0.35, { freq: 700, sweep: 250, gain: gain * 2, attack: 0.06 });
    else this.noise(0.09, { freq: game.cell.exterior ? 900 : 420, sweep: 130, gain });
  }

  /**
   * Suspending stops the audio clock, so booked notes wait and go on afterwards. Speech is outside
   * that clock and has to be cancelled; it does not resume.
   */
  rest(isResting: boolean): void {
    if (!this.ctx) return;
    void (isResting ? this.ctx.suspend() : this.ctx.resume());
    if (isResting) this.stopSpeech();
  }
  /**
   * Takes both input listeners off and closes the context. With ctx gone the sound methods return
   * early, and started stays true, so init makes no new one.
   */
  destroy(): void {
    this.listening.abort();
    this.stopSpeech();
    void this.ctx?.close();
    this.ctx = undefined;
  }
}

/** How a place is heard from the camera. */
export function heard(cam: Pick<Camera, 'x' | 'y' | 'z' | 'yaw'>, x: number, y: number, z: number) {
  const [dx, dy, dz] = [x - cam.x, (y || cam.y) - cam.y, z - cam.z];
  const d = Math.hypot(dx, dy, dz);
  // Yaw 0 looks towards negative z, so a sound at positive x has an angle of 90 degrees and is
  // panned right. Front and back give the same pan.
  const angle = Math.atan2(dx, -dz) - cam.yaw;
  // At distance 12 the gain is halved, and at 25 the filter is down to 10000 Hz. The limits keep
  // some sound in the far ear and stop distant noises from turning wholly dull.
  return {
    d,
    pan: clamp(Math.sin(angle), -0.9, 0.9),
    gain: 1 / (1 + d / 12),
    freq: clamp(20000 / (1 + d / 25), 600, 20000),
  };
}
