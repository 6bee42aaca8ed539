/*
 * Gives the match its effects, its music and its announcer's voice through one object. Two
 * constant tables describe the effects and the tunes; their keys become the name types, and both
 * tables are handed to a sound card when an Audio is built. Effects and tunes go through that
 * card, while spoken lines go through a separate Speech, so resting, volume and teardown have to
 * deal with both. Effects are asked for by plain string and unknown names are dropped; tunes are
 * checked by the compiler. The language field is shared state that the next spoken line reads.
 */
import { hearing } from '#kits/games/hearing.ts';
import { createSoundCard, type SoundCard } from '#kits/games/sound-card.ts';
import { Speech } from '#kits/games/speech.ts';

/**
 * An entry takes one of three shapes: the name of a ready sound, a name with adjustments such as
 * pitch or seconds, or a list of notes with their own frequency, length, wave and volume. A note's
 * at is its start within the effect, so notes may overlap: in levelup the first lasts 0.09 and the
 * second begins at 0.08, while the third begins at 0.16 and ends at 0.40. In donkey the first ends
 * at 0.22 and the second waits until 0.24, which leaves a short gap. The const assertion keeps
 * names literal and the pairs as tuples.
 */
const sounds = {
  click: 'click',
  levelup: [
    { f: 523, dur: 0.09, wave: 'triangle', vol: 0.3 },
    { at: 0.08, f: 659, dur: 0.09, wave: 'triangle', vol: 0.3 },
    { at: 0.16, f: 784, dur: 0.24, wave: 'triangle', vol: 0.35 },
  ],
  learn: [{ f: 880, to: 1320, dur: 0.12, wave: 'triangle', vol: 0.25 }],
  sell: 'coin',
  buy: ['coin', { pitch: 1.2 }],
  gold: [
    { f: 1320, dur: 0.05, wave: 'triangle', vol: 0.16 },
    { at: 0.05, f: 1760, dur: 0.08, wave: 'triangle', vol: 0.16 },
  ],
  glyph: 'powerUp',
  respawn: 'magic',
  pickup: 'pickUp',
  chain: 'zap',
  chest_rattle: 'lock',
  chest_open: 'tada',
  horn: 'honk',
  shoot: ['arrow', { pitch: 1.3 }],
  hit: 'punch',
  hitStone: ['sword', { pitch: 1.1 }],
  heroDies: 'gasp',
  collapse: 'crash',
  tree: 'stepWood',
  tp: 'teleport',
  arrive: 'poof',
  rune: 'sparkle',
  item: 'accept',
  fail: 'error',
  donkey: [
    { f: 420, to: 760, dur: 0.22, wave: 'sawtooth', vol: 0.14 },
    { at: 0.24, f: 380, to: 210, dur: 0.36, wave: 'sawtooth', vol: 0.16 },
  ],
  hook: 'whoosh',
  slam: 'cannon',
  blast: 'blast',
  snipe: 'rifle',
  bell: 'churchBell',
  cast_nuke: 'magic',
  cast_disable: 'curse',
  cast_area: 'charge',
  cast_self: 'powerUp',
  cast_save: 'sparkle',
  cast_heal: 'sparkle',
  cast_execute: 'sword',
  cast_snipe: 'charge',
  cast_escape: 'poof',
  cast_farm: 'curse',
  cast_mine: 'stepGravel',
  cast_hook: 'whoosh',
  cast_big: 'thunder',
  order: [{ f: 300, dur: 0.03, wave: 'square', vol: 0.06 }],
  attackOrder: [{ f: 200, dur: 0.04, wave: 'square', vol: 0.08 }],
  select: 'hover',
  ping: 'bell',
  chat: ['typing', { seconds: 0.1 }],
  deny: [{ f: 240, to: 160, dur: 0.1, wave: 'square', vol: 0.12 }],
  kill: ['sword', { pitch: 0.8 }],
  first: 'gong',
  streak: 'drumroll',
  towerDown: 'victory',
  towerLost: 'sadTrombone',
  lessonStep: 'bonus',
  mineClick: 'switch',
  scan: 'beep',
  buyback: 'alarmClock',
  heal: 'bubbles',
  blink: 'teleport',
} as const;
/**
 * Follows the keys of the table, so a new effect needs no second list. It guards little at the
 * call, though: play takes any string, so a renamed key leaves old callers compiling and silent.
 */
export type SoundName = keyof typeof sounds;

/**
 * Shared by the title and victory tunes, so a change to the beat or its volume is heard in both.
 * The figure is sixteen characters long, like the other figures below.
 */
const march = { by: 'drum', figure: 'k..hs..hk.khs..h', vol: 0.22 } as const;
/**
 * The written melodies add up to bars of sixteen steps, the same length as a figure: d5:4 f5:4
 * a5:6 g5:2 makes 16. Where a melody runs the whole way, its bars match the chords in number. In
 * match, for instance, each .:64 is four silent bars, and with the eight played ones that gives 16
 * bars for 16 chords. The victory brass has four bars for eight chords, which are D G A D twice
 * over. Melodies name their pitches outright, so after changing a chord, check the notes over that
 * bar too.
 */
const tunes = {
  title: {
    bpm: 96,
    chords: 'Dm Bb C Dm Gm Dm A Dm',
    parts: [
      march,
      { by: 'bass', figure: '1--.1-5.1--.8-5.', octave: 2, vol: 0.32 },
      { by: 'strings', figure: '1-------5-------', octave: 4, vol: 0.1 },
      {
        by: 'flute',
        tune: 'd5:4 f5:4 a5:6 g5:2 | f5:6 e5:2 d5:8 | e5:4 g5:4 c6:6 a5:2 | a5:12 .:4 | g5:4 a5:2 a#5:2 d6:8 | a5:6 f5:2 d5:8 | e5:4 c#5:4 e5:4 a5:4 | d5:12 .:4',
        vol: 0.17,
      },
      { by: 'pluck', figure: '1.5.8.5.3.5.8.5.', octave: 4, vol: 0.1 },
    ],
  },
  pick: {
    bpm: 118,
    chords: 'Am F G Am Am F E7 E7',
    parts: [
      { by: 'drum', figure: 'k.hhs.hkk.hhs.hh', vol: 0.2 },
      { by: 'bass', figure: '1.1.5.1.1.1.8.5.', octave: 2, vol: 0.3 },
      { by: 'pluck', figure: '1.3.5.8.5.3.5.8.', octave: 4, vol: 0.12 },
      { by: 'brass', figure: '....1---....5---', octave: 3, vol: 0.09 },
    ],
  },
  match: {
    bpm: 76,
    chords: 'Dm Dm C C Bb C Dm Dm F C Gm Dm Bb C A A',
    parts: [
      { by: 'pluck', figure: '1...5...8...5...', octave: 3, vol: 0.09 },
      { by: 'strings', figure: '1---------------', octave: 4, vol: 0.05 },
      {
        by: 'flute',
        tune: '.:64 d5:8 f5:4 e5:4 | d5:16 | c5:8 e5:4 d5:4 | a4:16 | .:64 | f5:6 e5:2 d5:8 | g5:6 f5:2 e5:8 | e5:8 c#5:8 | a4:16',
        vol: 0.08,
      },
      { by: 'drum', figure: 't.......t...t...', vol: 0.06 },
    ],
  },
  victory: {
    bpm: 112,
    chords: 'D G A D D G A D',
    parts: [
      march,
      { by: 'brass', tune: 'd4:2 d4:2 f#4:4 a4:4 d5:4 | b4:4 g4:4 b4:8 | a4:4 c#5:4 e5:8 | d5:16', vol: 0.2 },
      { by: 'bass', figure: '1-1-5-5-8-5-1---', octave: 2, vol: 0.3 },
      { by: 'bell', figure: '8.......5.......', octave: 5, vol: 0.1 },
    ],
  },
  defeat: {
    bpm: 66,
    chords: 'Dm Gm Dm A Dm Bb A Dm',
    parts: [
      { by: 'organ', figure: '1-------3-------', octave: 3, vol: 0.13 },
      {
        by: 'flute',
        tune: 'f5:8 e5:4 d5:4 | a#4:12 d5:4 | a4:16 | c#5:12 e5:4 | d5:8 a4:8 | f4:8 a#4:8 | a4:8 g4:4 e4:4 | d4:16',
        vol: 0.14,
      },
    ],
  },
} as const;
/**
 * Used directly as the parameter of playTune, so a misspelt tune is a compile error, unlike a
 * misspelt effect.
 */
export type TuneName = keyof typeof tunes;

/** What is heard of the match, and who speaks. */
export class Audio {
  /**
   * Built together with the Audio and owned by it, which is why destroy must release it. The two
   * type arguments tie the card's names to the keys of the tables passed in here.
   */
  private readonly card: SoundCard<SoundName, TuneName> = createSoundCard({
    sounds,
    music: tunes,
    hears: hearing.natural(0.0016, 2600),
    apart: 0.06,
  });
  /**
   * The announcer's voice stands apart from the card, so nothing done to the card reaches it;
   * rest, setVolumes and destroy each call it as well.
   */
  private readonly speech = new Speech();
  /**
   * Read afresh at each speak, so a change counts from the next line on. It tells the voice which
   * language to use and translates nothing: the caller must pass text already in that language.
   */
  language: 'ru' | 'en' = 'ru';

  /**
   * A name missing from the table is ignored without an error, so callers may pass names put
   * together at run time. Object.hasOwn also turns away inherited names such as toString, which
   * the in operator would let through, and that check is what makes the cast to SoundName hold.
   */
  play(name: string, place: { distance?: number; side?: number; level?: number } = {}): void {
    if (Object.hasOwn(sounds, name)) this.card.play(name as SoundName, place);
  }
  /**
   * Asking for the tune already playing does nothing, so a screen may call this repeatedly without
   * sending the music back to its first bar.
   */
  playTune(name: TuneName): void {
    if (this.card.playing !== name) this.card.music(name);
  }
  /**
   * Passing undefined in place of a tune name is how the card is told to have no music; effects
   * and speech are not addressed here.
   */
  stopTune(): void {
    this.card.music(undefined);
  }
  /**
   * Hushes before speaking, so a new announcement cuts off the one under way instead of waiting
   * behind it. Two calls close together may leave just the second to be heard in full.
   */
  speak(text: string): void {
    this.speech.hush();
    this.speech.say(text, { key: 'lanewar_announcer', language: this.language, sex: 'man', pitch: 0.7, pace: 0.95 });
  }
  /**
   * Music is scaled to four fifths of what is asked, so 1 becomes 0.8 and 0.5 becomes 0.4, while
   * effects pass unchanged. The voice is given no level at all: it is muted when sfx is exactly 0
   * and unmuted at any other value, so turning effects down to 0.1 does not make it quieter. The
   * music setting has no bearing on it.
   */
  setVolumes(sfx: number, music: number): void {
    this.card.setVolumes({ effects: sfx, music: music * 0.8 });
    this.speech.mute(sfx === 0);
  }
  /**
   * The card is told of both the pause and the return, but the voice is just cut off at the pause.
   * An interrupted line is not taken up again by rest(false), and speak does not check for a pause
   * itself.
   */
  rest(isResting: boolean): void {
    this.card.rest(isResting);
    if (isResting) this.speech.hush();
  }
  /**
   * Releases both the card and the voice, since this object made them both. Call it last; the
   * fields are not cleared, so later calls would still reach the destroyed objects.
   */
  destroy(): void {
    this.card.destroy();
    this.speech.destroy();
  }
}
