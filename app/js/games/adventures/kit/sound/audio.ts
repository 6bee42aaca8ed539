import { createSoundCard, type Recipe, type SoundCard } from '#kits/games/sound-card.ts';
import type { Song } from '#lib/music/notation.ts';
import { recordAside } from '#lib/music/record.ts';
import type { Score } from '#lib/music/score.ts';
import { SOUNDS } from './effects.ts';
import { bandSong, songOf, type Theme } from './score.ts';
import { THEMES } from './themes.ts';

/** What a case may bring: its own music and sounds lie over those of the series. */
export interface Heard {
  THEMES?: Readonly<Record<string, Theme>>;
  SOUNDS?: Readonly<Record<string, Recipe>>;
  /** What `rehearse` has sung, by the ids of the themes whose place it takes. */
  SONGS?: Readonly<Record<string, () => Score>>;
}

const sampleRate = 32000;

/** The band waits so long before its first note. */
const upbeat = 0.08;

/** Plays what the scripts ask for by name. */
export class Audio {
  readonly card: SoundCard<string, string>;
  private readonly sounds: Readonly<Record<string, Recipe>>;
  private readonly themes: Readonly<Record<string, Theme>>;
  private readonly scores: Readonly<Record<string, () => Score>>;
  /** Songs are written out when they are first played; those with words are recordings. */
  private readonly songs: Record<string, Song | AudioBuffer> = {};
  private readonly rehearsed = new Set<string>();
  private readonly end = new AbortController();
  private playing: string | undefined;
  /** When it began, on the context's clock; nothing while the machine may not sound yet. */
  private begun: number | undefined;

  constructor({ THEMES: themes, SOUNDS: sounds, SONGS: scores = {} }: Heard = {}) {
    this.scores = scores;
    this.themes = { ...THEMES, ...themes };
    this.sounds = { ...SOUNDS, ...sounds };
    this.card = createSoundCard<string, string>({ sounds: this.sounds, music: this.songs });
  }

  get ctx(): AudioContext | undefined {
    return this.card.context;
  }

  /** The bus of the effects. */
  get sbus(): AudioNode | undefined {
    return this.card.output;
  }

  sfx(id: string): void {
    if (Object.hasOwn(this.sounds, id)) this.card.play(id);
  }

  /** Has a song sung in another thread. Until it is ready, and where nobody can sing, `music` plays its theme without words. */
  rehearse(id: string): void {
    const score = Object.hasOwn(this.scores, id) ? this.scores[id] : undefined;
    if (!score || this.rehearsed.has(id)) return;
    this.rehearsed.add(id);
    recordAside({ score: score(), sampleRate }, { signal: this.end.signal }).then(
      (recording) => {
        this.songs[id] = recording;
      },
      (error: unknown) => console.warn('A song could not be sung', error),
    );
  }

  /** The theme that plays already goes on; an unknown one is silence. */
  music(id: string): void {
    if (id === this.playing) return;
    const theme = Object.hasOwn(this.themes, id) ? this.themes[id] : undefined;
    if (theme) this.songs[id] ??= bandSong(id, theme);
    this.playing = theme ? id : undefined;
    this.begun = undefined;
    this.card.music(this.playing);
    this.update();
  }

  /** Called at every step: the clock runs only once the machine may sound. */
  update(): void {
    const { playing, ctx } = this;
    if (playing !== undefined && ctx) this.begun ??= ctx.currentTime + (this.durationOf(playing) ? 0 : upbeat);
  }

  /** The playing theme and its seconds, which begin again with it. */
  get position(): { id: string; t: number } | null {
    const { playing, begun, ctx } = this;
    if (playing === undefined || begun === undefined || !ctx) return null;
    const theme = this.themes[playing]!;
    const seconds = this.durationOf(playing) ?? (songOf(theme).total * 15) / theme.bpm;
    return { id: playing, t: Math.max(0, ctx.currentTime - begun) % seconds };
  }

  /** Only a recording has one of its own. */
  private durationOf(id: string): number | undefined {
    const song = this.songs[id];
    return song && 'duration' in song ? song.duration : undefined;
  }

  destroy(): void {
    this.end.abort();
    this.card.destroy();
  }
}
