import type { Panels } from './panels.ts';
import type { LargeSaves, Saves } from './saves.ts';
import type { Stage } from './stage.ts';
import type { Line } from './words.ts';

/** A moment that somebody can come back to. */
export interface Place<Data> {
  data: Data;
  name?: string;
  picture?: string | undefined;
}

interface BookmarkOptions<Data> {
  saves: Saves<Data> | LargeSaves<Data>;
  /** Tells and asks; a game that draws its own questions hands in those. */
  panels: Pick<Panels, 'message' | 'question'>;
  /**
   * Where "Continue" leads from this moment: after the end of a chapter, to the next one. Nothing in a menu, and in what
   * no save can tell, a fight or a talk.
   */
  here(): Place<Data> | undefined;
  open(data: Data): void;
}

const texts = {
  refused: [
    'Записать игру не удалось: нет места. Пока окно открыто, она помнит всё сама.',
    'There is no room to save the game. It remembers everything as long as its window is open.',
  ],
  forget: [
    'Для прежней игры нет свободной записи. Начать новую вместо неё?',
    'There is no free slot for the game you have begun. Start a new one in its place?',
  ],
} satisfies Record<string, Line>;

/** In seconds of play. */
const often = 60;

/** Small saves answer at once, and what follows them happens at once, too. */
const after = <Value>(value: Value | Promise<Value>, act: (value: Value) => void) =>
  value instanceof Promise ? void value.then(act) : act(value);

/**
 * Where somebody was. It is kept after each minute of play, and when he goes to the menu, turns to another window, closes
 * this one or leaves the machine. Before what no save can tell, the game calls `keep`: that is where he comes back to.
 */
export class Bookmark<Data> {
  private readonly options: BookmarkOptions<Data>;
  private sinceKept = 0;
  /** What is not written yet, or was refused. */
  private unwritten: Place<Data> | undefined;
  private hasTold = false;

  constructor(stage: Stage, options: BookmarkOptions<Data>) {
    this.options = options;
    const keep = () => this.keep();
    stage.onRest(() => stage.isActive || keep());
    stage.life.onEnd(keep);
    addEventListener('pagehide', keep, { signal: stage.life.signal });
  }

  /** Called with the seconds that were played. */
  step(seconds: number): void {
    this.sinceKept += seconds;
    if (this.sinceKept >= often) this.keep();
  }

  keep(): void {
    const place = this.options.here();
    if (!place) return;
    this.sinceKept = 0;
    this.unwritten = place;
    after(this.options.saves.auto(place.data, place.name, place.picture), (isWritten) => {
      if (isWritten && this.unwritten === place) this.unwritten = undefined;
      if (!isWritten && !this.hasTold) void this.options.panels.message(texts.refused);
      this.hasTold = !isWritten;
    });
  }

  /** Whether the menu offers to go on. */
  get isThere(): boolean {
    return !!this.unwritten || !!this.options.saves.newest;
  }

  goOn(): void {
    const { saves, open } = this.options;
    const { newest } = saves;
    if (this.unwritten) open(this.unwritten.data);
    else if (newest) after(saves.load(newest.slot), (data) => data !== undefined && open(data));
  }

  /** Starts a new game. The one that was begun moves into a free slot; without one, the player is asked. */
  begin(start: () => void): void {
    const { saves, panels } = this.options;
    const old = saves.list.find(({ slot, isDamaged }) => slot === 'auto' && !isDamaged);
    const begin = () => {
      this.unwritten = undefined;
      start();
    };
    if (!old && !this.unwritten) return void begin();
    const ask = async () => (await panels.question(texts.forget, { enter: 1 })) && begin();
    const slots = Array.from({ length: saves.slots }, (_, slot) => slot);
    const free = slots.find((slot) => saves.list.every((save) => save.slot !== slot));
    if (free === undefined) return void ask();
    after(this.unwritten?.data ?? saves.load('auto'), (data) => {
      if (data === undefined) return begin();
      const name = this.unwritten?.name ?? old?.name ?? '';
      after(saves.save(free, name, data, this.unwritten?.picture ?? old?.picture), (isWritten) =>
        isWritten ? begin() : void ask(),
      );
    });
  }

  /** The tale is over, and nobody goes on with it. */
  finish(): void {
    this.unwritten = undefined;
    void this.options.saves.remove('auto');
  }
}
