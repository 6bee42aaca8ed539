import type { Lifetime } from '../../lib/lifetime.ts';
import type { Song } from '../../lib/music/notation.ts';
import { TunePlayer } from '../../shell/sites/kit/tune-player.ts';
import { paintMoment } from './film.ts';
import { episodes, lengthOf } from './scripts.ts';
import { episodeSongs } from './tunes.ts';

const songFor: Readonly<Record<number, Song>> = {
  5: episodeSongs.game,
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

  constructor(canvas: HTMLCanvasElement, number: number, life: Lifetime) {
    this.number = number;
    this.context = canvas.getContext('2d')!;
    this.duration = lengthOf(episodes[number - 1]!);
    life.frames((seconds) => {
      if (!this.isPlaying) return;
      this.time += Math.min(seconds, 0.2); // A window that was hidden goes on where it was.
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

  toggle(): void {
    if (this.isPlaying) {
      this.pause();
      this.show();
      return;
    }
    if (this.time >= this.duration) this.time = 0;
    this.isPlaying = true;
    const song = songFor[this.number] ?? episodeSongs.night;
    this.music.play('episode', song, () => {});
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
