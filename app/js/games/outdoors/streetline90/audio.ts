/*
 * Makes all the sound of the game: named effects, the motor of the driven car, and radio music
 * composed while it plays. Effects go through the sound card, while drums and notes are built from
 * two pieces, a filtered burst of noise and an oscillator with an envelope. drive() and music()
 * are meant to be called again and again: the first follows the car's speed, the second plans the
 * next fifth of a second of notes. The radio has its own volume, apart from the effects.
 */
import { EngineVoice } from '#kits/games/engine-voice.ts';
import { createSoundCard } from '#kits/games/sound-card.ts';
import { RADIO, type Station } from './radio.ts';
import { RNG } from './rules/core.ts';
import type { Car } from './rules/records.ts';
import { VEHICLES } from './rules/vehicles.ts';

/** Sounds that are there, and sounds of this town's own. */
const sounds = {
  click: 'typing',
  move: 'hover',
  choose: 'accept',
  back: 'cancel',
  pickup: 'pickUp',
  garage: 'robotStep',
  fail: 'sadTrombone',
  pass: 'tada',
  phone: 'hangUp',
  ringing: 'telephone',
  frenzy: 'alarm',
  door: 'doorClose',
  crank: 'engineStart',
  glass: 'glass',
  punch: 'punch',
  stick: 'slap',
  pistol: 'shot',
  sawn: ['blast', { pitch: 1.5 }],
  smg: ['shot', { pitch: 1.5 }],
  rifle: 'rifle',
  throw: 'whoosh',
  rocket: 'fuse',
  cannon: 'cannon',
  boom: 'blast',
  splash: 'splash',
  clank: 'clang',
  crash: 'crash',
  hit: 'punch',
  thud: 'bodyFall',
  bell: 'bell',
  siren: 'siren',
  gasp: 'scream',
  rain: 'rain',
  city: 'city',
  birds: 'birds',
  step: 'stepStone',
  // What one hears without seeing who it is.
  dog: 'dog',
  cat: 'cat',
  crow: 'crow',
  rooster: 'rooster',
  duck: 'duck',
  frog: 'frog',
  owl: 'owl',
  crickets: 'crickets',
  train: 'train',
  whistle: 'steamWhistle',
  crowd: 'crowdTalks',
  laugh: 'crowdLaughs',
  claps: 'crowdClaps',
  drum: 'drumroll',
  elephant: 'elephant',
  hammer: 'clang',
  drill: 'drill',
  knock: 'knock',
  creak: 'doorCreak',
  carpet: 'slap',
  school: 'schoolBell',
  gong: 'gong',
  pour: 'pour',
  sneeze: 'sneeze',
  cheers: 'crowdCheers',
  typing: 'typing',
  hornSmall: [{ f: 640, dur: 0.24, wave: 'square', vol: 0.14 }],
  horn: [
    { f: 392, dur: 0.42, wave: 'sawtooth', vol: 0.13 },
    { f: 494, dur: 0.42, wave: 'square', vol: 0.07 },
  ],
  hornBig: [
    { f: 147, dur: 0.8, wave: 'sawtooth', vol: 0.2 },
    { f: 185, dur: 0.8, wave: 'sawtooth', vol: 0.14 },
  ],
  hornMilitia: [{ f: 480, to: 980, dur: 0.5, wave: 'sawtooth', vol: 0.12 }],
  quack: [{ f: 300, to: 210, dur: 0.16, wave: 'sawtooth', vol: 0.2 }],
  skid: [{ noise: true, type: 'bandpass', f: 1500, to: 1100, q: 5, dur: 0.25, vol: 0.12 }],
  wanted: [
    { f: 520, dur: 0.12, wave: 'square', vol: 0.1 },
    { at: 0.16, f: 780, dur: 0.2, wave: 'square', vol: 0.1 },
  ],
  cash: [
    { f: 1320, dur: 0.08, wave: 'triangle', vol: 0.2 },
    { at: 0.08, f: 1760, dur: 0.16, wave: 'triangle', vol: 0.2 },
  ],
} as const;
export type SoundName = keyof typeof sounds;
/**
 * Narrows any string to a known name. Callers may pass names that are not in the table, and sfx()
 * and at() then stay silent.
 */
const isSound = (name: string): name is SoundName => name in sounds;

/**
 * Note numbers as in MIDI: 69 is 440 Hz and every 12 steps double it, so 57 gives 220 and 81 gives
 * 880.
 */
const hz = (note: number) => 440 * 2 ** ((note - 69) / 12);

/** Effects, motors, and five stations of which each plays one song. */
export class Audio {
  readonly card = createSoundCard({ sounds: sounds as never as Record<SoundName, 'click'>, apart: 0.05 });
  curStation = 1;
  step = 0;
  nextNote = 0;
  rng = new RNG(1);
  lead: (number | null)[] = [];
  private noiseBuffer: AudioBuffer | undefined;
  private radioBus: GainNode | undefined;
  private engine: EngineVoice | undefined;
  private engineOf: Car | undefined;
  private radioLevel = 0.6;

  get ctx(): AudioContext | undefined {
    return this.card.context;
  }
  get sfxBus(): AudioNode | undefined {
    return this.card.output;
  }
  /** Shared by every burst. */
  get noise(): AudioBuffer {
    // Two seconds of white noise, made at the first use and kept. It needs an audio context, so
    // noiseHit() checks for one before it asks.
    if (!this.noiseBuffer) {
      const { sampleRate } = this.ctx!;
      this.noiseBuffer = this.ctx!.createBuffer(1, sampleRate * 2, sampleRate);
      const data = this.noiseBuffer.getChannelData(0);
      for (let at = 0; at < data.length; at++) data[at] = Math.random() * 2 - 1;
    }
    return this.noiseBuffer;
  }

  /**
   * The power makes the slider feel more even to the ear: 1 gives a gain of 0.5, 0.6 about 0.22.
   * Before the radio has played there is no bus, so the level is stored and playStep() applies the
   * same formula; change both together.
   */
  setVolumes(effects: number, music: number): void {
    this.card.setVolumes({ effects });
    this.radioLevel = music;
    if (this.radioBus) this.radioBus.gain.value = music ** 1.6 * 0.5;
  }

  sfx(name: string, volume = 1): void {
    if (isSound(name)) this.card.play(name, { level: volume });
  }

  /** Something in the street, heard from where it is. */
  at(name: string, dx: number, dy: number, level = 1): void {
    // Loudness falls with the square of the distance: half at 260, a fifth at 520, nothing from
    // 1500 on. The pan reaches its limit of 0.8 when the source is 480 to the side.
    const away = Math.hypot(dx, dy);
    if (away < 1500 && isSound(name))
      this.card.play(name, { level: level / (1 + (away / 260) ** 2), pan: Math.max(-0.8, Math.min(0.8, dx / 600)) });
  }

  /** The motor of the car that is driven; none for whoever walks. */
  drive(car: Car | null, dt: number): void {
    const { sfxBus } = this;
    if (!sfxBus) return;
    this.engine ??= new EngineVoice(sfxBus);
    // Forgetting the car after stopping means stop() is called once, not in each frame on foot,
    // and that getting in again starts the motor afresh.
    if (!car || car.dead) {
      if (this.engineOf) this.engine.stop();
      this.engineOf = undefined;
      return;
    }
    const { engine, max } = VEHICLES[car.mid]!;
    if (this.engineOf !== car) {
      this.engineOf = car;
      this.engine.start({ level: 0.26, ...engine });
    }
    const gears = 4;
    const share = Math.min(1.1, Math.abs(car.fwd) / max);
    // Speed is cut into four gears, and the revs climb within each and drop at the change. At a
    // share of 0.6 the product is 2.4, so gear 2 with 0.4 of its climb: 850 + 920 + 640 = 2410,
    // and 350 more under throttle. Above full speed the gear stays at 3 and the revs go on rising.
    const gear = Math.min(gears - 1, Math.floor(share * gears));
    const rpm = 850 + (share * gears - gear) * 2300 + gear * 320 + (car.ctl.thr ? 350 : 0) + dt;
    this.engine.follow({ rpm, load: Math.abs(car.ctl.thr), slip: Math.abs(car.lat) > 62 && !car.m.boat ? 0.8 : 0 });
  }

  // ── Two things of which all else is made ──

  env(gain: AudioParam, t: number, attack: number, peak: number, duration: number): void {
    // Exponential ramps cannot start from or reach zero, so 0.0001 stands for silence. The end is
    // kept at least 0.01 after the attack, so a very short sound still has its ramps in order.
    gain.setValueAtTime(0.0001, t);
    gain.exponentialRampToValueAtTime(Math.max(0.0002, peak), t + attack);
    gain.exponentialRampToValueAtTime(0.0001, t + Math.max(attack + 0.01, duration));
  }

  noiseHit(
    t: number,
    duration: number,
    frequency: number,
    q = 1,
    peak = 0.3,
    type: BiquadFilterType = 'lowpass',
    destination = this.sfxBus,
  ): void {
    const { ctx } = this;
    if (!ctx || !destination) return;
    // Random speed and starting point keep repeated hits from sounding alike. With at most 0.5
    // seconds skipped and a rate up to 1.4, bursts of about one second still fit in the buffer.
    const player = new AudioBufferSourceNode(ctx, { buffer: this.noise, playbackRate: 0.6 + Math.random() * 0.8 });
    const filter = new BiquadFilterNode(ctx, { type, frequency, Q: q });
    const gain = new GainNode(ctx, { gain: 0 });
    this.env(gain.gain, t, 0.002, peak, duration);
    player.connect(filter).connect(gain).connect(destination);
    player.start(t, Math.random() * 0.5);
    player.stop(t + duration + 0.05);
  }

  tone(
    t: number,
    frequency: number,
    duration: number,
    type: OscillatorType = 'square',
    peak = 0.2,
    destination = this.sfxBus,
    slide?: number,
  ): void {
    const { ctx } = this;
    if (!ctx || !destination) return;
    const oscillator = new OscillatorNode(ctx, { type, frequency });
    // Fixes the pitch at time t, so that the slide starts from there. The target is kept at 20 Hz
    // or more, since the ramp needs a positive value.
    oscillator.frequency.setValueAtTime(frequency, t);
    if (slide !== undefined) oscillator.frequency.exponentialRampToValueAtTime(Math.max(20, slide), t + duration);
    const gain = new GainNode(ctx, { gain: 0 });
    this.env(gain.gain, t, 0.005, peak, duration);
    oscillator.connect(gain).connect(destination);
    oscillator.start(t);
    oscillator.stop(t + duration + 0.05);
  }

  // ── The radio ──

  music(index: number, on: boolean): void {
    const station = RADIO[index];
    const { ctx } = this;
    // Turning the radio off only stops the planning; notes already scheduled ring out. Step and
    // melody are kept, so the same station goes on where it left off.
    if (!on || !station || station.id === 'off' || !ctx) {
      this.nextNote = 0;
      return;
    }
    // Another station begins from its first step, with the generator seeded anew, so its melody is
    // the same at each return.
    if (index !== this.curStation || !this.lead.length) {
      this.curStation = index;
      this.step = 0;
      this.nextNote = 0;
      this.rng = new RNG(station.seed);
      this.makeSong(station);
    }
    // One step is a sixteenth note: at 120 beats a minute, 0.125 seconds.
    const length = 60 / station.bpm / 4;
    // After a pause the plan is behind the clock. It jumps to just ahead of now, as otherwise all
    // the missed steps would sound at once.
    if (this.nextNote < ctx.currentTime) this.nextNote = ctx.currentTime + 0.05;
    for (; this.nextNote < ctx.currentTime + 0.2; this.nextNote += length)
      this.playStep(station, this.step++, this.nextNote, length);
  }

  makeSong(station: Station): void {
    const { rng } = this;
    this.lead = Array.from({ length: 64 }, () => {
      if (!rng.chance(station.id === 'rock' ? 0.35 : 0.5)) return null;
      const note = rng.pick(station.scale);
      return note + (rng.chance(0.3) ? 12 : 0);
    });
  }

  playStep(station: Station, step: number, t: number, length: number): void {
    if (!this.radioBus) {
      // The bus goes straight to the context's destination and not through the card's output,
      // which keeps it out of the effects' volume.
      this.radioBus = new GainNode(this.ctx!, { gain: this.radioLevel ** 1.6 * 0.5 });
      this.radioBus.connect(this.ctx!.destination);
    }
    const bus = this.radioBus;
    const { bass, kick, snare, hat, scale, lead, chord, level } = station;
    // Position in the bar, and which of the four bars: step 100 is position 4 of bar 2, counted
    // from zero.
    const [at, bar] = [step % 16, Math.floor(step / 16) % 4];
    // Every eighth time round, everybody but the drummer takes a breath.
    const isBreak = Math.floor(step / 64) % 8 === 7;
    if (kick[at] === 'x') this.tone(t, 130, 0.16, 'sine', 0.6 * level, bus, 42);
    if (snare[at] === 'x') this.noiseHit(t, 0.13, 1800, 0.8, 0.3 * level, 'bandpass', bus);
    if (hat[at] === 'x') this.noiseHit(t, 0.04, 7000, 0.7, 0.1 * level, 'highpass', bus);
    // Drums are already placed above, so only bass, chord and melody rest. The first such stretch
    // is steps 448 to 511.
    if (isBreak) return;
    const ground = scale[0]! - 24 + bass[bar]!;
    // Bass falls on every beat, and above 110 beats a minute also halfway between them. At
    // positions 6 and 14 it leaps up an octave.
    if (at % 4 === 0 || (at % 4 === 2 && station.bpm > 110))
      this.tone(t, hz(ground + (at % 8 === 6 ? 12 : 0)), length * 2.6, 'triangle', 0.32 * level, bus);
    // A root, a fifth and a third. The third is minor (3) when the bass stands on 9 or the scale
    // has a minor third, otherwise major (4).
    if (at === 0 || (at === 8 && station.bpm > 90))
      for (const step3 of [0, 7, bass[bar] === 9 || scale.includes(scale[0]! + 3) ? 3 : 4])
        this.tone(t, hz(ground + 12 + step3), length * 7, chord, 0.05 * level, bus);
    const note = this.lead[step % 64];
    if (note !== null && note !== undefined) this.tone(t, hz(note), length * 1.8, lead, 0.1 * level, bus);
  }

  destroy(): void {
    this.engine?.stop();
    this.card.destroy();
  }
}
