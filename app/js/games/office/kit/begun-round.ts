import { BegunGame } from '#kits/games/desktop/begun-game.ts';
import { record, type Shape, type State } from '#lib/saved-state.ts';
import type { WindowRecord } from '#shell/windows.ts';

interface RoundOptions {
  /** In web storage. */
  key: string;
  /** The id of the game's window. */
  window: string;
  /** What a record may hold: anything else is no round. */
  shape: Shape;
  /** The round as plain values; nothing when none is begun. */
  record(): State | undefined;
  /** Begins anew, or goes on with what was left. */
  begin(left: State | undefined): void;
  /** In seconds. */
  playTime(): number;
}

/** Seconds after which a round would be missed. */
const long = 60;

/** The round of a small game, which outlives its window: what still moves on the screen is not kept, but follows from it. */
export class BegunRound {
  private readonly game: BegunGame;
  private readonly options: RoundOptions;
  private left: State | undefined;

  constructor(options: RoundOptions) {
    const isRound = record(options.shape);
    this.options = options;
    this.game = new BegunGame({
      key: options.key,
      window: options.window,
      record: () => options.record(),
      lay: (stored) => {
        this.left = isRound(stored) ? (stored as State) : undefined;
      },
      goOn: () => options.begin(this.left),
      isLong: () => options.playTime() >= long,
    });
  }

  /** The window is built, and lacks only its round. */
  open(opened: WindowRecord): void {
    opened.life.onEnd(() => {
      this.left = this.options.record(); // Also when web storage has no room for it.
    });
    this.game.open(opened);
  }

  /** Before another round takes its place. */
  giveUp(begin: () => void): void {
    this.game.giveUp(begin);
  }
}
