import type { EffectName, EffectOptions } from './effects.ts';
import { readMelody, readSong, type Section, type Song } from './notation.ts';
import type { Throat } from './singer.ts';
import { type MouthShape, mouthAt, readSinging, readWords, type SungNote } from './singing.ts';

export interface VocalPart {
  /** Who sings; `all` is everybody. */
  singer: string;
  /** A first bar that is not whole is an upbeat: it is sung before the section begins. */
  melody: string;
  /** Lines stand apart by ` / `. */
  words: string;
  /** Sung behind somebody else: nobody reads these words along. */
  isBehind?: boolean;
}

/** The music of a film: a tune, who sings what in its sections, and how long it all lasts. */
export interface Score {
  song: Song;
  /** Seconds before the first beat. */
  offset: number;
  /** Of the film, in seconds. */
  duration: number;
  vocals: Readonly<Record<string, readonly VocalPart[]>>;
  singers: Readonly<Record<string, Throat & { level?: number; pan?: number }>>;
  /** Named sounds beside the music, at seconds of the film. */
  effects?: readonly (readonly [
    at: number,
    sound: EffectName,
    place?: EffectOptions & { level?: number; pan?: number },
  ])[];
}

/** Sixteenths that are sung before the first whole bar. */
export function upbeatOf(melody: string, bar = 16): number {
  const [first = '', ...others] = melody.split('|');
  const length = readMelody(first).reduce((sum, note) => sum + note.length, 0);
  return others.length > 0 && length < bar ? length : 0;
}

/** A section of a tune without the player who stands in for a singer. */
export function accompaniment({ sections }: Song, name: string, lead = 'voice'): Section {
  const { [lead]: _lead, ...others } = sections[name]!;
  return others as Section;
}

interface ScoreSection {
  name: string;
  /** Seconds of the film. */
  at: number;
  end: number;
}
interface SungLine {
  singer: string;
  text: string;
  at: number;
  end: number;
}

/** A score as films use it: when each part begins, who sings, and how loud it is. */
export class ScoreReader {
  readonly sections: readonly ScoreSection[];
  readonly lines: readonly SungLine[];
  readonly beat: number;
  private readonly notes = new Map<string, SungNote[]>();
  private readonly energy: Float32Array;
  private readonly step: number;
  private readonly offset: number;

  constructor(score: Score) {
    const { song, offset, duration, vocals } = score;
    const sheet = readSong(song);
    this.step = sheet.step;
    this.offset = offset;
    this.beat = sheet.step * 4;
    const lines: SungLine[] = [];
    let at = offset;
    this.sections = song.form
      .trim()
      .split(/\s+/)
      .map((name) => {
        const bars = song.sections[name]!.chords.trim().split(/\s+/).length;
        const section = { name, at, end: at + bars * (song.bar ?? 16) * sheet.step };
        for (const part of vocals[name] ?? [])
          this.addPart(part, at - upbeatOf(part.melody, song.bar) * sheet.step, lines);
        at = section.end;
        return section;
      });
    this.lines = lines.sort((one, other) => one.at - other.at);
    for (const notes of this.notes.values()) notes.sort((one, other) => one.at - other.at);
    this.energy = new Float32Array(Math.ceil((duration - offset) / sheet.step) + 8);
    for (const event of sheet.events) {
      const index = Math.floor(event.at / sheet.step + 0.01);
      if (event.drum && index < this.energy.length) this.energy[index]! += event.velocity;
    }
  }

  private addPart({ singer, melody, words, isBehind }: VocalPart, from: number, lines: SungLine[]): void {
    const notes = readSinging(melody, words, this.step, from);
    this.notes.set(singer, [...(this.notes.get(singer) ?? []), ...notes]);
    if (isBehind) return;
    let used = 0;
    for (const text of words.split(' / ')) {
      const count = readWords(text).length;
      const [first, last] = [notes[used]!, notes[used + count - 1]!];
      lines.push({ singer, text: text.replace(/\s*_/g, ''), at: first.at, end: last.at + last.length });
      used += count;
    }
  }

  notesOf(singer: string): readonly SungNote[] {
    return this.notes.get(singer) ?? [];
  }

  get singers(): string[] {
    return [...this.notes.keys()];
  }

  /** Where a part of the tune begins; parts that come again are counted from 0. */
  start(name: string, count = 0): number {
    const section = this.sections.filter((each) => each.name === name)[count];
    if (!section) throw new Error(`The tune has no ${name} ${count}`);
    return section.at;
  }

  /** The mouth of a singer, also while everybody sings. */
  mouth(singer: string, time: number): MouthShape {
    const own = mouthAt(this.notesOf(singer), time);
    return own.open > 0 ? own : mouthAt(this.notesOf('all'), time);
  }

  /** The line that is sung. */
  lineAt(time: number): SungLine | undefined {
    return this.lines.findLast((line) => line.at - 0.2 <= time && time < line.end + 0.4);
  }

  /** How much the drums do around a time, about 0 to 1. */
  energyAt(time: number): number {
    const at = (time - this.offset) / this.step;
    let sum = 0;
    for (let index = Math.floor(at) - 8; index < at + 8; index++) sum += this.energy[index] ?? 0;
    return Math.min(1, sum / 14);
  }
}
