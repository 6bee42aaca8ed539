import type { Stage } from './stage.ts';

/** How long a game was before its player's eyes, and how long he has played it. */
export class PlayClock {
  private readonly stage: Stage;
  private sum = 0;
  private since: number | undefined;
  private stepped: number | undefined;

  constructor(stage: Stage) {
    this.stage = stage;
    this.look();
    stage.onRest(() => this.look());
    // A page in the background draws no frames, which would tell that the game rests.
    document.addEventListener('visibilitychange', () => this.look(), { signal: stage.life.signal });
  }

  private look(): void {
    this.sum = this.inFront;
    this.since = this.stage.isActive ? performance.now() : undefined;
  }

  /** In seconds. */
  get inFront(): number {
    return this.sum + (this.since === undefined ? 0 : (performance.now() - this.since) / 1000);
  }

  step(seconds: number): void {
    this.stepped = (this.stepped ?? this.inFront) + seconds; // It goes on from what was told before.
  }

  /** In seconds; some games do not tell theirs. */
  get played(): number {
    return this.stepped ?? this.inFront;
  }
}
