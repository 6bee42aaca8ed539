import { TunePlayer } from '#kits/sites/tune-player.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import type { Song } from '#lib/music/notation.ts';
import { playNote, tone } from '#lib/voice.ts';
import { paintMoment } from './film.ts';
import { episodes, lengthOf } from './scripts.ts';
import { episodeSongs } from './tunes.ts';

/** The others play by night; from the sixth, somebody has taken the sound. */
const songFor: Readonly<Record<number, Song | null>> = {
  5: episodeSongs.game,
  6: null,
  7: episodeSongs.game,
  9: episodeSongs.sea,
  10: episodeSongs.sea,
  13: episodeSongs.sea,
  15: episodeSongs.game,
  16: episodeSongs.sea,
};

/** Before it is started, an episode shows this moment. */
export const posterTime = 10;

/** Plays an episode by drawing it; its clock runs only while it plays. */
export class EpisodePlayer {
  time = 0;
  isPlaying = false;
  readonly duration: number;
  /** Called with each frame and after each jump. */
  onTime: () => void = () => {};
  private readonly number: number;
  private readonly context: CanvasRenderingContext2D;
  private readonly music = new TunePlayer();
  /** When she says it. */
  private readonly dings: readonly number[];

  constructor(canvas: HTMLCanvasElement, number: number, life: Lifetime) {
    this.number = number;
    this.context = canvas.getContext('2d')!;
    const episode = episodes[number - 1]!;
    this.duration = lengthOf(episode);
    let at = 0;
    this.dings = episode.shots.flatMap(({ seconds, english: text }) => {
      const from = at + 0.4;
      at += seconds;
      return [...text.matchAll(/\bding\b/gi)].map((_, index) => from + index * 0.9);
    });
    life.frames((seconds) => {
      if (!this.isPlaying) return;
      const before = this.time;
      this.time += Math.min(seconds, 0.2); // A window that was hidden goes on where it was.
      if (this.dings.some((at) => before < at && at <= this.time)) this.ding();
      if (this.time >= this.duration) this.pause();
      this.show();
    });
    life.onEnd(() => this.music.stop());
  }

  show(): void {
    const isUntouched = this.time === 0 && !this.isPlaying;
    paintMoment(this.context, this.number, isUntouched ? posterTime : Math.min(this.time, this.duration - 0.01));
    this.onTime();
  }

  private ding(): void {
    const context = this.music.audio();
    if (!context) return;
    for (const [pitch, level] of [
      [2349, 0.16],
      [3951, 0.07],
      [6271, 0.03],
    ] as const)
      playNote(context.destination, context.currentTime + 0.01, tone('sine', pitch, level, 1.1));
  }

  toggle(): void {
    if (this.isPlaying) {
      this.pause();
      this.show();
      return;
    }
    if (this.time >= this.duration) this.time = 0;
    this.isPlaying = true;
    const song = songFor[this.number];
    if (song !== null) this.music.play('episode', song ?? episodeSongs.night, () => {});
    this.onTime();
  }

  pause(): void {
    this.isPlaying = false;
    this.music.stop();
  }

  seek(seconds: number): void {
    this.time = Math.max(0, Math.min(this.duration, seconds));
    this.show();
  }
}
