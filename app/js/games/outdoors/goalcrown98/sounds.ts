/*
 * Describes the game's sounds and music as data for one sound card and decides when the noises of
 * a penalty series are due. The audio class builds the card once and keeps it public, so that the
 * app can play effects, loop the crowd or change the music on it directly. Two small helpers on it
 * cover the whistle and the kick, whose loudness follows the power. The shoot-out class shares
 * that same card: called after the steps of a frame, it compares the phase before with the phase
 * now and turns a change into a sound.
 */
import { createSoundCard, type SoundCard } from '#kits/games/sound-card.ts';
import { menuSounds } from '../kit/sounds.ts';
import type { MatchSound } from './rules/match.ts';
import type { PenaltyShootout } from './rules/shootout.ts';

/**
 * The app plays what a match reports by its own name, so a new MatchSound also needs an entry in
 * the table below.
 */
type Name = MatchSound | 'crowd' | 'move' | 'choose' | 'rain' | 'heart' | 'whistleLong';
type Title = 'menu' | 'cup';

/**
 * One blow is two tones 130 Hz apart with a band of noise over them, all starting at `at`. The
 * offset lets blows be joined into one sound: `end` has them at 0, 0.36 and 0.72 seconds, and the
 * last one stops at 1.72.
 */
const whistle = (at: number, dur: number) => [
  { at, f: 2350, dur, vol: 0.2, wave: 'square' as const, index: 0.5, ratio: 0.012, a: 0.01, r: 0.04 },
  { at, f: 2480, dur, vol: 0.12, wave: 'sine' as const, a: 0.01, r: 0.04 },
  { at, noise: true as const, f: 2600, q: 3, dur, vol: 0.12 },
];

/** What a stadium sounds like. */
export class Audio {
  readonly card: SoundCard<Name, Title>;

  /**
   * The volumes are fractions: the app divides its settings by ten, so a setting of 8 arrives as
   * 0.8.
   */
  constructor(volumes: { all: number; music: number }) {
    this.card = createSoundCard<Name, Title>({
      sounds: {
        kick: [
          { f: 170, to: 62, dur: 0.07, vol: 0.6, r: 0.05 },
          { noise: true, f: 900, q: 0.8, dur: 0.02, vol: 0.3 },
        ],
        tackle: [
          { noise: true, type: 'lowpass', f: 700, dur: 0.12, vol: 0.4 },
          { f: 120, to: 60, dur: 0.06, vol: 0.3 },
        ],
        save: [
          { noise: true, f: 520, q: 0.7, dur: 0.05, vol: 0.5 },
          { f: 140, to: 70, dur: 0.05, vol: 0.35 },
        ],
        post: [{ f: 620, dur: 0.04, vol: 0.4, index: 2.4, ratio: 2.76, idecay: 0.3, r: 0.7, sus: 0.3 }],
        whistle: whistle(0, 0.32),
        whistleLong: [...whistle(0, 0.22), ...whistle(0.3, 0.7)],
        end: [...whistle(0, 0.25), ...whistle(0.36, 0.25), ...whistle(0.72, 1)],
        goal: ['crowdCheers', { seconds: 4.5 }],
        clap: ['crowdClaps', { seconds: 3 }],
        sigh: ['crowdSighs', { seconds: 1.6 }],
        boo: ['crowdBoos', { seconds: 1.6 }],
        crowd: ['crowdTalks', { seconds: 7 }],
        rain: ['rain', { seconds: 5 }],
        heart: [
          { f: 62, to: 44, dur: 0.09, vol: 0.8, r: 0.06 },
          { at: 0.17, f: 56, to: 40, dur: 0.09, vol: 0.5, r: 0.06 },
        ],
        ...menuSounds(520),
      },
      music: {
        menu: {
          bpm: 124,
          chords: 'F C Dm Bb F C Bb C F Am Dm Bb Gm C F F',
          parts: [
            {
              by: 'brass',
              vol: 0.13,
              tune: 'a4:4 c5:4 f5:6 e5:2 | g5:6 e5:2 c5:8 | f5:4 e5:2 d5:2 a4:8 | bb4:4 d5:4 f5:4 d5:4 | c5:4 a4:4 f5:6 g5:2 | e5:8 g5:4 c5:4 | d5:4 bb4:4 f5:4 d5:4 | e5:12 .:4 | f5:4 c5:2 a4:2 f5:4 a5:4 | e5:6 c5:2 a4:8 | d5:4 f5:4 a5:6 f5:2 | g5:4 f5:4 d5:8 | bb4:4 d5:4 g5:4 bb4:4 | c5:4 e5:4 g5:4 e5:4 | f5:8 a5:4 c5:4 | f5:12 .:4',
            },
            { by: 'bass', vol: 0.2, figure: '1.1.5.1.1.1.5.8.', octave: 2 },
            { by: 'strings', vol: 0.05, figure: '3---------------', octave: 4 },
            { by: 'pluck', vol: 0.06, figure: '1.3.5.3.8.5.3.5.', octave: 4 },
            { by: 'drum', vol: 0.2, figure: 'k.h.s.h.k.k.s.hh k.h.s.h.k.k.s.st' },
          ],
        },
        cup: {
          bpm: 96,
          chords: 'F Bb C F Dm Gm C F',
          parts: [
            {
              by: 'brass',
              vol: 0.16,
              tune: 'f4:4 a4:4 c5:8 | d5:6 c5:2 bb4:8 | c5:4 e5:4 g5:8 | f5:12 .:4 | a5:6 g5:2 f5:8 | bb4:4 d5:4 g5:8 | e5:4 g5:4 c5:8 | f5:14 .:2',
            },
            { by: 'organ', vol: 0.08, figure: '1---3---5---8---', octave: 3 },
            { by: 'strings', vol: 0.07, figure: '5---------------', octave: 4 },
            { by: 'bass', vol: 0.2, figure: '1-------1-------', octave: 2 },
            { by: 'drum', vol: 0.22, figure: 'k.......s.......' },
          ],
        },
      },
      volumes,
    });
  }

  playWhistle(isLong = false): void {
    this.card.play(isLong ? 'whistleLong' : 'whistle');
  }

  /**
   * Even the weakest kick stays audible: power 0 gives level 0.35, 0.8 gives 0.87 and 1 gives 1.
   */
  playKick(power: number): void {
    this.card.play('kick', { level: 0.35 + 0.65 * power });
  }
}

/** What one hears at penalties: the crowd, one's own heart, and what became of the shot. */
export class ShootoutSounds {
  private readonly audio: Audio;
  /** Seconds until the heart beats again. */
  private beat = 0;

  constructor(audio: Audio) {
    this.audio = audio;
  }

  /** After each frame, with the phase in which it began. */
  hear({ phase, nerves, last, turn }: PenaltyShootout, before: PenaltyShootout['phase'], seconds: number): void {
    const { audio } = this;
    audio.card.loop('crowd', 0.16);
    // The countdown also runs while no shot is being prepared. It is then below zero by the next
    // aim, and the heart beats at once.
    this.beat -= seconds;
    if (this.beat <= 0 && (phase === 'aim' || phase === 'run')) {
      // Nerves make the heart faster and louder: at 0 it beats once a second at level 0.3, at 0.8
      // every 0.56 seconds at level 0.86.
      this.beat = 1 - nerves * 0.55;
      audio.card.play('heart', { level: 0.3 + nerves * 0.7 });
    }
    // From here on a sound belongs to the moment a phase begins. Without this return it would
    // start again in each frame of the phase.
    if (before === phase) return;
    if (phase === 'flight') audio.playKick(0.8);
    if (phase === 'run') audio.playWhistle();
    if (phase !== 'told') return;
    // A home goal gets the full cheer, an away goal mere clapping. After a miss the post is heard
    // if it was hit, otherwise the crowd sighs.
    if (last === 'goal') audio.card.play(turn === 'home' ? 'goal' : 'clap');
    else audio.card.play(last === 'post' ? 'post' : 'sigh');
  }
}
