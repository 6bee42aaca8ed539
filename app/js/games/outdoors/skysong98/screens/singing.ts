import type { Lifetime } from '#lib/lifetime.ts';
import { recordAside } from '#lib/music/record.ts';
import { type Score, ScoreReader } from '#lib/music/score.ts';

/** A song that was put together in play: it is sung aside while the tale goes on, and then heard. */
export class Singing {
  readonly reader: ScoreReader;
  readonly score: Score;
  recording: AudioBuffer | undefined;
  /** Nobody could sing it: the words are read in silence. */
  hasFailed = false;
  /** Share that is done. */
  share = 0;
  time = 0;
  private readonly stop = new AbortController();

  constructor(score: Score, life: Lifetime, isSilent = false) {
    this.score = score;
    this.reader = new ScoreReader(score);
    if (isSilent) {
      this.hasFailed = true;
      return;
    }
    const { signal } = this.stop;
    life.onEnd(() => this.stop.abort());
    recordAside({ score, sampleRate: 32000 }, { signal, told: (share) => (this.share = share) }).then(
      (recording) => {
        this.recording = recording;
      },
      (error: unknown) => {
        console.warn('A song could not be sung', error);
        this.hasFailed = true;
      },
    );
  }

  get isReady(): boolean {
    return this.recording !== undefined || this.hasFailed;
  }

  get isOver(): boolean {
    return this.time > this.score.duration - 0.6;
  }

  mouth(singer: string): number {
    return this.reader.mouth(singer, this.time).open;
  }

  end(): void {
    this.stop.abort();
  }
}
