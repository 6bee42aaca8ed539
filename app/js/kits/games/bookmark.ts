import type { Panels } from './panels.ts';
import { type LargeSaves, type Save, type Saves, type Slot, setAside, spareNewer } from './saves.ts';
import type { Host, Stage } from './stage.ts';
import type { Line } from './words.ts';

/** A moment that somebody can come back to. */
export interface Place<Data> {
  data: Data;
  name?: string;
  picture?: string | undefined;
}

/** What lives that lie side by side need of a shelf. */
export type Shelf<Data> = Pick<Saves<Data>, 'newest' | 'load' | 'save' | 'remove'>;

interface BookmarkOptions<Data> {
  /** A game with a shelf of its own hands in one that answers in the same way. */
  saves: Pick<Saves<Data>, keyof Saves<Data>> | LargeSaves<Data> | Shelf<Data>;
  /** Where heroes or worlds lie side by side: the slot of the one that is played. None has to make room for another. */
  slot?(): Slot;
  /** Where a life has older records beside its own: the slot in which it goes on, and a newer game there is spared. */
  slotOf?(data: Data): Slot;
  /** Tells and asks; a game that draws its own questions hands in those. */
  panels: Pick<Panels, 'message' | 'question'> & Partial<Pick<Panels, 'close'>>;
  /**
   * Where "Continue" leads from this moment: after the end of a chapter, to the next one. Nothing in a menu, and in what
   * no save can tell, a fight or a talk. Whoever saves by hand may be allowed more.
   */
  here(isAsked?: boolean): Place<Data> | undefined;
  open(data: Data): void;
}

const texts = {
  refused: [
    'Записать игру не удалось: нет места. Пока окно открыто, она помнит всё сама.',
    'There is no room to save the game. It remembers everything as long as its window is open.',
  ],
  notKept: [
    'Записать не удалось: нет места. Прежняя запись цела.',
    'There is no room to save the game. What was saved before is still there.',
  ],
  unreadable: ['Эту запись игра прочитать не смогла.', 'The game could not read this save.'],
  lose: [
    'Записать игру не удалось: нет места. Закрыть и потерять то, что не записано?',
    'There is no room to save the game. Close it and lose what is not saved?',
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

/** One after the other, as long as they succeed. */
function allOf(deeds: readonly (() => boolean | Promise<boolean>)[], done: (isWell: boolean) => void): void {
  const [deed, ...others] = deeds;
  if (deed) after(deed(), (isWell) => (isWell ? allOf(others, done) : done(false)));
  else done(true);
}

/**
 * Where somebody was. It is kept after each minute of play, and when he goes to the menu, turns to another window, closes
 * this one or leaves the machine. Before what no save can tell, the game calls `keep`: that is where he comes back to.
 */
export class Bookmark<Data> {
  private readonly options: BookmarkOptions<Data>;
  private sinceKept = 0;
  /** What is not written yet, or was refused, by its slot. */
  private readonly unwritten = new Map<Slot, Place<Data> & { time: number }>();
  private hasTold = false;
  private isAsking = false;
  private isBeginning = false;
  /** The player closes the window, though something will be lost. */
  private hasAgreed = false;
  private isLooking = false;

  constructor(stage: Stage, options: BookmarkOptions<Data>) {
    this.options = options;
    const { life, host } = stage;
    stage.onRest(() => stage.isActive || this.keepAll());
    life.onEnd(() => this.keepAll());
    addEventListener('pagehide', () => this.keepAll(), { signal: life.signal });
    addEventListener('beforeunload', (event) => this.hasTold && this.wouldLose() && event.preventDefault(), {
      signal: life.signal,
    });
    host.beforeClose?.(() => this.hasAgreed || !this.wouldLose() || this.askToLose(host));
  }

  /** Called with the seconds that were played. */
  step(seconds: number): void {
    this.sinceKept += seconds;
    if (this.sinceKept >= often) this.keep();
  }

  keep(): void {
    if (this.note()) this.write();
  }

  /** Notes where one is, if that can be told. */
  private note(): boolean {
    if (this.isLooking) return false;
    let place: Place<Data> | undefined;
    this.isLooking = true; // A photograph for the list draws a frame, and frames call `step`.
    try {
      place = this.options.here();
    } finally {
      this.isLooking = false; // One failure must not be the last thing that was kept.
    }
    if (!place) return false;
    this.sinceKept = 0;
    this.unwritten.set(this.slot, { ...place, time: Date.now() });
    return true;
  }

  /** Also what waits since an earlier moment. */
  private keepAll(): void {
    this.note();
    this.write();
  }

  /** Whether the disk goes on refusing what is played. */
  private wouldLose(): boolean {
    const { isAsking } = this;
    this.isAsking = true;
    this.keepAll();
    this.isAsking = isAsking;
    return this.hasTold && this.unwritten.size > 0;
  }

  private askToLose(host: Host): boolean {
    const ask = async () => {
      this.hasAgreed = await this.options.panels.question(texts.lose, { enter: 1 });
      this.isAsking = false;
      if (this.hasAgreed) host.onExit?.();
    };
    if (!this.isAsking) void ask();
    this.isAsking = true; // Whoever clicks twice is asked once.
    return false;
  }

  private get slot(): Slot {
    return this.options.slot?.() ?? 'auto';
  }

  private put(slot: Slot, { data, name, picture }: Place<Data>): boolean | Promise<boolean> {
    const { saves, slot: own } = this.options;
    return own || !('auto' in saves) ? saves.save(slot, name ?? '', data, picture) : saves.auto(data, name, picture);
  }

  /** What was refused before is tried again: there may be room now. */
  private write(): void {
    for (const [slot, place] of [...this.unwritten])
      after(this.put(slot, place), (isWritten) => {
        if (isWritten && this.unwritten.get(slot) === place) this.unwritten.delete(slot);
        // In a moment: the game may be opening its menu, which would cover the message or close it.
        if (!isWritten && !this.hasTold && !this.isAsking)
          queueMicrotask(() => void this.options.panels.message(texts.refused));
        this.hasTold = !isWritten || (this.hasTold && this.unwritten.size > 0);
      });
  }

  /** What the disk has refused is remembered as long as the window is open: a list of lives shows it, too. */
  waiting(slot: Slot): Data | undefined {
    return this.unwritten.get(slot)?.data;
  }

  /** Whether the menu offers to go on. */
  get isThere(): boolean {
    return this.unwritten.size > 0 || !!this.options.saves.newest;
  }

  /** Takes up what was played last, or what stands in a slot; it tells when nothing can be read. */
  goOn(slot?: Slot): void {
    const from = slot ?? this.latest;
    if (from !== undefined) this.takeUp(from, slot === undefined);
  }

  private takeUp(slot: Slot, mayBeOlder: boolean): void {
    const { saves, open, panels } = this.options;
    const unwritten = this.unwritten.get(slot);
    if (unwritten) {
      open(structuredClone(unwritten.data)); // The game plays on with what it is given; this must stay what it was.
      return;
    }
    after(saves.load(slot), (data) => {
      if (data !== undefined) {
        after(this.spareNewer(slot, data), () => open(data));
        return;
      }
      const next = mayBeOlder ? this.latest : undefined;
      if (next !== undefined && next !== slot) this.takeUp(next, true);
      else void panels.message(texts.unreadable);
    });
  }

  private spareNewer(taken: Slot, data: Data): boolean | Promise<boolean> {
    const { saves, slot, slotOf } = this.options;
    const own = slot ? slotOf?.(data) : 'auto';
    return own === undefined || !('move' in saves) || spareNewer(saves, taken, own);
  }

  private get latest(): Slot | undefined {
    const { newest } = this.options.saves;
    const waiting = [...this.unwritten].map(([slot, { time }]) => ({ slot, time }));
    return [...waiting, ...(newest ? [newest] : [])].reduce<Pick<Save, 'slot' | 'time'> | undefined>(
      (best, one) => (best && best.time >= one.time ? best : one),
      undefined,
    )?.slot;
  }

  /**
   * What F5 does: a record of the player's own, which nothing else writes over. Resolves with whether it is kept; a full
   * disk is told, and where nothing can be kept it answers `false` at once.
   */
  async quickSave(): Promise<boolean> {
    const place = this.options.here(true);
    if (!place) return false;
    const isKept = await this.options.saves.save('quick', place.name ?? '', place.data, place.picture);
    if (!isKept) void this.options.panels.message(texts.notKept);
    return isKept;
  }

  /** What F9 does: back to exactly what F5 has kept. Resolves with whether there was such a thing. */
  async quickLoad(): Promise<boolean> {
    const data = await this.options.saves.load('quick');
    if (data === undefined) return false;
    const spared = this.spareNewer('quick', data);
    if (spared instanceof Promise) await spared; // Small records answer at once.
    this.unwritten.delete(this.slot);
    this.options.panels.close?.(); // One that was open belongs to the moment that is gone.
    this.options.open(data);
    return true;
  }

  /** Starts a new game. The one that was begun moves into free slots; without them, the player is asked. */
  begin(start: () => void): void {
    const { saves, panels, slot } = this.options;
    if (slot || !('move' in saves)) {
      start();
      return;
    }
    if (this.isBeginning) return;
    this.isBeginning = true; // Large records take a moment to move.
    const begin = () => {
      this.unwritten.clear();
      start();
    };
    const ask = async () => (await panels.question(texts.forget, { enter: 1 })) && begin();
    const once = [...this.unwritten].map(([own, place]) => this.put.bind(this, own, place));
    allOf([...once, () => setAside(saves, 'auto'), () => setAside(saves, 'quick')], (isSafe) => {
      this.isBeginning = false;
      if (isSafe) begin();
      else void ask();
    });
  }

  /** The tale is over, and nobody goes on with it; or this one of several lives is given up. */
  finish(slot = this.slot): void {
    this.unwritten.delete(slot);
    after(this.options.saves.remove(slot), () => this.write());
  }
}
