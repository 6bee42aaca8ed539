/*
 * Plays everything one hears in the game: a tune for the menu or the district, the rain, the motor
 * of the player and the single sounds of race events. A sound card holds effects, loops and music,
 * while the motor is a voice of its own that feeds the output of that card. Starting a race
 * chooses tune and rain, following it keeps the motor in step with the car, and telling it an
 * event plays one sound. Going quiet drops the motor, so the next race builds one that suits its
 * car.
 */
import { EngineVoice } from '#kits/games/engine-voice.ts';
import { createSoundCard, type SoundCard } from '#kits/games/sound-card.ts';
import type { Tune } from '#kits/games/tunes.ts';
import { clamp } from '#lib/numbers.ts';
import type { Race, RaceEvent } from './rules/race.ts';

/**
 * Sixteen signs, as many as the bass and pluck figures of the harbour piece have, beside which it
 * plays.
 */
const beat = 'k--hs-h-k-khs-hh';
/** Four pieces for six nights, and one for whoever has not left yet. */
const music = {
  title: {
    bpm: 84,
    chords: 'Dm Bb F C Dm Bb Gm A7',
    parts: [
      { by: 'strings', vol: 0.16, figure: '1--------------- 3---------------', octave: 4 },
      { by: 'bass', vol: 0.32, figure: '1-----1---5-----', octave: 2 },
      { by: 'pluck', vol: 0.13, figure: '1.5.8.5.3.5.8.5.', octave: 4 },
      {
        by: 'lead',
        vol: 0.13,
        tune: 'a4:6 f4:2 e4:4 d4:4 | f4:8 g4:4 f4:4 | c5:6 a4:2 g4:4 f4:4 | g4:12 .:4 | a4:6 f4:2 e4:4 d4:4 | d5:8 c5:4 a#4:4 | a#4:6 a4:2 g4:4 f4:4 | e4:8 c#4:4 e4:4',
      },
      { by: 'drum', vol: 0.2, figure: 'k-------s-------' },
    ],
  },
  harbour: {
    bpm: 112,
    chords: 'Am Am F G Am Am Dm E7',
    parts: [
      { by: 'drum', vol: 0.3, figure: beat },
      { by: 'bass', vol: 0.36, figure: '1.11..1.1.11..5.', octave: 2 },
      { by: 'pluck', vol: 0.13, figure: '..8...5...8.5.3.', octave: 4 },
      { by: 'organ', vol: 0.08, figure: '3-------5-------', octave: 4 },
      {
        by: 'lead',
        vol: 0.12,
        tune: '.:4 e5:2 d5:2 c5:4 a4:4 | .:4 e5:2 d5:2 c5:2 d5:2 e5:4 | f5:6 e5:2 c5:4 a4:4 | g4:4 b4:4 d5:8 | .:4 e5:2 d5:2 c5:4 a4:4 | a5:6 g5:2 e5:8 | f5:4 e5:4 d5:4 f5:4 | e5:8 g#4:8',
      },
    ],
  },
  arcade: {
    bpm: 126,
    chords: 'F#m D A E F#m D Bm C#7',
    parts: [
      { by: 'drum', vol: 0.32, figure: 'k-h-k-h-k-h-k-hh k-h-k-h-k-h-s-ss' },
      { by: 'bass', vol: 0.34, figure: '1.8.1.8.1.8.1.8.', octave: 2 },
      { by: 'pluck', vol: 0.15, figure: '1358531385835318', octave: 4 },
      { by: 'strings', vol: 0.1, figure: '5---------------', octave: 4 },
      {
        by: 'lead',
        vol: 0.12,
        tune: 'c#5:3 c#5:3 a4:2 f#4:8 | d5:3 d5:3 c#5:2 a4:8 | e5:3 e5:3 c#5:2 a4:4 b4:4 | b4:12 .:4 | c#5:3 c#5:3 a4:2 f#4:8 | d5:3 f#5:3 e5:2 d5:8 | b4:4 c#5:4 d5:4 f#5:4 | f5:8 g#4:8',
      },
    ],
  },
  cobbles: {
    bpm: 98,
    chords: 'Gm Eb Cm D7 Gm Bb F D7',
    parts: [
      { by: 'drum', vol: 0.26, figure: 'k--h--s-h-k---sh' },
      { by: 'bass', vol: 0.36, figure: '1--1--5-8--5--3-', octave: 2 },
      { by: 'organ', vol: 0.1, figure: '..3-..3-..5-..3-', octave: 4 },
      {
        by: 'flute',
        vol: 0.14,
        tune: 'd5:6 a#4:2 g4:8 | g4:4 a#4:4 d#5:6 d5:2 | c5:6 d#5:2 d5:4 c5:4 | a4:8 f#4:8 | d5:6 a#4:2 g4:4 d5:4 | f5:6 d5:2 a#4:8 | a4:4 c5:4 f5:4 d#5:4 | d5:12 .:4',
      },
    ],
  },
  towers: {
    bpm: 134,
    chords: 'Em C Am B7 Em G D B7',
    parts: [
      { by: 'drum', vol: 0.32, figure: 'k-h-s-hkk-h-s-hh' },
      { by: 'bass', vol: 0.36, figure: '1111..1.1111..57', octave: 2 },
      { by: 'brass', vol: 0.09, figure: '1-----1-....3-5-', octave: 4 },
      { by: 'pluck', vol: 0.12, figure: '8.5.3.5.8.5.3.1.', octave: 5 },
      {
        by: 'lead',
        vol: 0.13,
        tune: 'b4:2 e5:2 g5:4 f#5:4 e5:4 | e5:6 d5:2 c5:8 | c5:4 e5:4 a5:4 g5:4 | f#5:8 d#5:8 | b4:2 e5:2 g5:4 b5:8 | a5:4 g5:4 d5:8 | f#5:4 a5:4 g5:4 f#5:4 | d#5:8 b4:8',
      },
    ],
  },
} as const satisfies Record<string, Tune>;
type Title = keyof typeof music;
/**
 * Looked up by the number of the district, 0 to 5, so the order must match that of the districts.
 * Harbour and arcade serve two nights each.
 */
const pieces: readonly Title[] = ['harbour', 'arcade', 'harbour', 'cobbles', 'arcade', 'towers'];

/**
 * The keys are also the kinds of race events, since tell plays an event by its kind. Renaming one
 * here means renaming the event too; go, rain, pick and buy are asked for by other names than an
 * event's kind.
 */
const sounds = {
  count: [{ f: 520, dur: 0.16, wave: 'square', vol: 0.2 }],
  go: [{ f: 1040, dur: 0.5, wave: 'square', vol: 0.22 }],
  horn: 'horn',
  whistle: [
    { f: 2350, to: 2500, dur: 0.16, wave: 'triangle', vol: 0.22 },
    { at: 0.2, f: 2480, to: 2250, dur: 0.5, wave: 'triangle', vol: 0.24 },
  ],
  bump: 'crash',
  wall: 'clang',
  miss: 'whoosh',
  land: 'bodyFall',
  freed: 'whoosh',
  lap: [
    { f: 660, dur: 0.12, vol: 0.2 },
    { at: 0.12, f: 990, dur: 0.3, vol: 0.2 },
  ],
  finish: 'crowdCheers',
  drift: 'bonus',
  secret: 'sparkle',
  rain: 'rain',
  pick: [{ f: 420, to: 640, dur: 0.07, vol: 0.14, wave: 'triangle' }],
  buy: 'till',
} as const;

/** How loud each has to be, so that one hears it over the motor and the music. */
const besideMotor: Readonly<Partial<Record<RaceEvent['kind'], number>>> = {
  count: 1.7,
  horn: 1.8,
  whistle: 1.5,
  bump: 1.3,
  wall: 2.2,
  miss: 4,
  land: 0.7,
  lap: 1.8,
  finish: 1.8,
  drift: 1.7,
  secret: 3,
};

/** Motor, street and radio. */
export class Sound {
  readonly card: SoundCard<keyof typeof sounds, Title> = createSoundCard({ sounds, music, volumes: { music: 0.5 } });
  /**
   * Exists only from the first follow with an output until quiet.
   */
  private voice: EngineVoice | undefined;

  /**
   * Both settings count in tenths: 7 becomes 0.7.
   */
  setVolumes(effects: number, tunes: number): void {
    this.card.setVolumes({ effects: effects / 10, music: tunes / 10 });
  }

  menu(): void {
    this.quiet();
    this.card.music('title');
  }

  /** A race begins: its district has a piece of its own. */
  start(race: Race): void {
    this.card.music(pieces[race.plan.district]);
    // The loop is set for a dry race too, with level 0, so that rain from the race before does not
    // go on.
    this.card.loop('rain', race.plan.isWet ? 0.3 : 0);
  }

  quiet(): void {
    this.voice?.stop();
    // Without this, follow would keep the stopped voice and never start another.
    this.voice = undefined;
    this.card.stopLoops();
  }

  follow(race: Race): void {
    const { car, controls } = race.player;
    // While the card has no output yet, this is tried again at each call and the race runs on
    // without a motor.
    if (!this.voice && this.card.output) {
      this.voice = new EngineVoice(this.card.output);
      // The voice is chosen once by weight: above 1450 it has eight cylinders and sounds deeper
      // and rougher, and at 1450 or less it has four.
      const isLarge = car.mass > 1450;
      this.voice.start({
        cylinders: isLarge ? 8 : 4,
        sub: isLarge ? 0.8 : 0.45,
        rough: isLarge ? 0.6 : 0.25,
        level: 0.36,
        tyres: 1.8,
      });
    }
    // A slip of 4.5 to either side gives 0.5. Any drift is heard with at least 0.15, and slip
    // without a drift is silent.
    const slides = car.isDrifting ? clamp(Math.abs(car.slip) / 9, 0.15, 1) : 0;
    this.voice?.follow({ rpm: car.rpm, load: controls.throttle, slip: slides, nitrous: car.isBurning ? 1 : 0 });
  }

  /**
   * Events with a place are heard from there, those without one straight ahead. An event that has
   * an id but no place is passed over.
   */
  tell(race: Race, event: RaceEvent): void {
    const { card } = this;
    const { car } = race.player;
    const louder = besideMotor[event.kind] ?? 1;
    // The countdown has one kind for two sounds: when left reaches 0, the start signal is played.
    if (event.kind === 'count') card.play(event.left ? 'count' : 'go', { level: louder });
    else if ('x' in event) {
      const [dx, dz] = [event.x - car.x, event.z - car.z];
      const distance = Math.hypot(dx, dz);
      // Share of the way that lies to the right of the car, from −1 to 1. A car with yaw 0 looks
      // along +z and has −x on its right, so an event at dx −10 and dz 0 gives 1. Dividing by at
      // least 1 keeps it finite when the event is at the car itself.
      const right = (-dx * Math.cos(car.yaw) + dz * Math.sin(car.yaw)) / Math.max(1, distance);
      // A bump with force 7 gets 0.5 × 1.3 = 0.65. The limits keep a light touch audible and a
      // heavy one from drowning the rest.
      card.play(event.kind, { distance, side: right, level: louder * clamp(event.force / 14, 0.3, 0.9) });
    } else if (!('id' in event)) card.play(event.kind, { level: louder });
  }

  destroy(): void {
    this.quiet();
    this.card.destroy();
  }
}
