import { Memory, type Progress, worthSparing } from './memory.ts';
import type { Panels } from './panels.ts';
import { PlayClock } from './play-clock.ts';
import { type LargeSaves, type Save, type Saves, type Slot, timeAfter } from './saves.ts';
import { setDoor } from './spared.ts';
import type { Host, Stage } from './stage.ts';
import type { Line } from './words.ts';

/** A moment that somebody can come back to. */
export interface Place<Data> {
  data: Data;
  name?: string;
  picture?: string | undefined;
}

/** A place as it is to be written, with the seconds that its game had been played. */
interface Moment<Data> extends Place<Data> {
  time: number;
  played: number;
}

/** What lives that lie side by side need of a shelf. */
export type Shelf<Data> = Pick<Saves<Data>, 'newest' | 'list' | 'load' | 'save' | 'remove' | 'move'>;

interface BookmarkOptions<Data> {
  /** A game with a shelf of its own hands in one that answers in the same way. */
  saves: Pick<Saves<Data>, keyof Saves<Data>> | LargeSaves<Data> | Shelf<Data>;
  /** Where heroes or worlds lie side by side: the slot of the one that is played. None has to make room for another. */
  slot?(): Slot;
  /** Where a life has older records beside its own: the slot in which it goes on, and a newer game there is spared. */
  slotOf?(data: Data): Slot;
  /** F5 used to write into a numbered slot: F9 finds the newest of them as long as there is no record of F5's own. */
  wasQuickNumbered?: boolean;
  /** Of a game that writes past its bookmark, too: whether this window has written what lies there. */
  isOwn?(slot: Slot): boolean;
  /** Tells and asks; a game that draws its own questions hands in those. */
  panels: Pick<Panels, 'message' | 'question'> & Partial<Pick<Panels, 'close'>>;
  /**
   * Where "Continue" leads from this moment: after the end of a chapter, to the next one. Nothing in a menu, and in what
   * no save can tell, a fight or a talk. Whoever saves by hand may be allowed more.
   */
  here(isAsked?: boolean): Place<Data> | undefined;
  /** Plays on from a record, and hears in which slot it lies. Answers `false` when it cannot: then nothing has changed. */
  open(data: Data, slot: Slot): unknown;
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
    'Отложить прежнюю игру не удалось: нет места. Начать эту вместо неё?',
    'There is no room to set aside the game you have begun. Play this one in its place?',
  ],
  elsewhere: [
    'Эту игру продолжали в другом окне. Взять её оттуда?',
    'This game was played on in another window. Take it up from there?',
  ],
  apart: [
    'Эту игру продолжали и в другом окне. Та отложена: её найдёте в списке записей.',
    'This game was played on in another window, too. That one is set aside: you will find it in the list of saves.',
  ],
} satisfies Record<string, Line>;

/** In seconds of play. */
const often = 60;

/** Small saves answer at once, and what follows them happens at once, too. */
const after = <Value, Result>(
  value: Value | Promise<Value>,
  act: (value: Value) => Result | Promise<Result>,
): Result | Promise<Result> => (value instanceof Promise ? value.then(act) : act(value));

/**
 * Where somebody was. It is kept after each minute of play, and when he goes to the menu, turns to another window, closes
 * this one or leaves the machine. Before what no save can tell, the game calls `keep`: that is where he comes back to.
 *
 * It is also the only way to a record: whichever game is taken up or begun, the newer one that it would write over waits
 * in a slot of its own.
 */
export class Bookmark<Data> {
  private readonly options: BookmarkOptions<Data>;
  private readonly stage: Stage;
  private readonly clock: PlayClock;
  private sinceKept = 0;
  /** When the game was looked at last, by its time in front. */
  private notedAt: number | undefined;
  /** What is not written yet, or was refused, by its slot. */
  private readonly unwritten = new Map<Slot, Moment<Data>>();
  /** Large records on their way to the disk, by their slot: what appears there may be this window's own. */
  private readonly underWay = new Map<Slot, Promise<void>>();
  private readonly memory: Memory;
  /** Until it is known what lies on the disk: nothing is written before. */
  private listing: Promise<void> | undefined;
  /** Where a game was begun meanwhile. */
  private begunEarly: Slot | undefined;
  /** What the game had been played when it was begun or taken up, less what the clock told then. */
  private playedBefore = 0;
  private hasTold = false;
  private isAsking = false;
  private isComingBack = false;
  private isBeginning = false;
  /** The player closes the window, though something will be lost. */
  private hasAgreed = false;
  private isLooking = false;

  constructor(stage: Stage, options: BookmarkOptions<Data>) {
    this.options = options;
    this.clock = new PlayClock(stage);
    this.memory = new Memory(() => options.saves.list);
    setDoor<Data>(options.saves, this);
    if ('ready' in options.saves) this.listing = options.saves.ready.catch(() => {}).then(() => this.listed());
    const { life, host } = stage;
    this.stage = stage;
    stage.onRest(() => (stage.isActive ? void this.comeBack() : this.keepAll()));
    life.onEnd(() => this.keepAll());
    addEventListener('pagehide', () => this.keepAll(), { signal: life.signal });
    addEventListener('focus', () => void this.comeBack(), { signal: life.signal }); // Two windows may be seen at once.
    addEventListener('beforeunload', (event) => this.hasTold && this.wouldLose() && event.preventDefault(), {
      signal: life.signal,
    });
    host.beforeClose?.(() => this.hasAgreed || !this.wouldLose() || this.askToLose(host));
  }

  /** Called with the seconds that were played. */
  step(seconds: number): void {
    this.clock.step(seconds);
    this.sinceKept += seconds;
    if (this.sinceKept >= often) this.keep();
  }

  keep(): void {
    if (this.note()) this.write();
  }

  private get place(): Place<Data> | undefined {
    if (this.isLooking) return undefined;
    this.isLooking = true; // A photograph for the list draws a frame, and frames call `step`.
    try {
      return this.options.here();
    } finally {
      this.isLooking = false; // One failure must not be the last thing that was kept.
    }
  }

  /** Notes where one is, if that can be told. */
  private note(): boolean {
    const { inFront } = this.clock;
    const { place, played, options } = this;
    if (!place) return false;
    this.sinceKept = 0;
    this.notedAt = inFront;
    this.unwritten.set(this.slot, { ...place, played, time: timeAfter(options.saves.list) });
    return true;
  }

  /** Nobody plays in a window that he has not looked at since. */
  private get hasNews(): boolean {
    return this.stage.isActive || this.clock.inFront !== this.notedAt;
  }

  /** Also what waits since an earlier moment. */
  private keepAll(): void {
    if (this.hasNews) this.note();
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

  /** In seconds, on all evenings. */
  get played(): number {
    return Math.round(this.playedBefore + this.clock.played);
  }

  // ── Writing ──

  /** Whoever was quick to begin a new game misses what lies there as much as others do. */
  private async listed(): Promise<void> {
    const { begunEarly: own, memory } = this;
    const { saves } = this.options;
    const there = own === undefined ? undefined : memory.find(own);
    const quick = own === undefined ? undefined : this.missedQuick;
    const isMissed = there && !there.isDamaged && memory.isMissed(there, quick);
    const isSafe = !isMissed || (await saves.move(own!, memory.placeBeside(this.all)));
    if (quick) await saves.move('quick', memory.placeBeside(this.all));
    if (own !== undefined && isSafe) memory.meet(own);
    this.listing = undefined;
    this.write();
  }

  private put(slot: Slot, { data, name, picture, played }: Moment<Data>): boolean | Promise<boolean> {
    const { saves } = this.options;
    return slot === 'auto' && 'auto' in saves
      ? saves.auto(data, name, picture, played)
      : saves.save(slot, name ?? '', data, picture, played);
  }

  /** What was refused before is tried again: there may be room now. */
  private write(): void {
    if (this.listing) return;
    for (const [slot, moment] of [...this.unwritten]) {
      const leftBehind = this.leftBehind(slot);
      if (leftBehind === undefined) this.tryToWrite(slot, moment, this.put(slot, moment));
      // Who has only looked into a forgotten window goes on with the game that he has played in the other one.
      else if (moment.played - leftBehind < worthSparing) this.unwritten.delete(slot);
      else this.tryToWrite(slot, moment, this.writeBeside(slot));
    }
  }

  /** Both windows were played: nobody can know which game is the right one. */
  private writeBeside(slot: Slot): boolean | Promise<boolean> {
    return after(this.spare(slot), (isSafe) => {
      if (isSafe && !this.isAsking) queueMicrotask(() => void this.options.panels.message(texts.apart));
      const latest = this.unwritten.get(slot); // Whoever closes the window meanwhile has written a later one.
      return isSafe && (!latest || this.put(slot, latest));
    });
  }

  private tryToWrite(slot: Slot, moment: Moment<Data>, written: boolean | Promise<boolean>): void {
    const told = after(written, (isWritten) => {
      if (isWritten) this.memory.meet(slot, moment.played);
      if (isWritten && this.unwritten.get(slot) === moment) this.unwritten.delete(slot);
      // In a moment: the game may be opening its menu, which would cover the message or close it.
      if (!isWritten && !this.hasTold && !this.isAsking)
        queueMicrotask(() => void this.options.panels.message(texts.refused));
      this.hasTold = !isWritten || (this.hasTold && this.unwritten.size > 0);
    });
    if (!(told instanceof Promise)) return;
    this.underWay.set(slot, told);
    void told.then(() => this.underWay.get(slot) === told && this.underWay.delete(slot));
  }

  /** Set when another window has written what lies there. */
  private leftBehind(slot: Slot): number | undefined {
    return this.underWay.has(slot) || this.options.isOwn?.(slot) ? undefined : this.memory.leftBehind(slot);
  }

  /** Another window may have played on while this one was covered. */
  private async comeBack(): Promise<void> {
    const { saves, panels } = this.options;
    if ('refresh' in saves) {
      await Promise.all(this.underWay.values());
      await saves.refresh();
      await this.listing; // Until then, what lies there looks like another window's.
    }
    const { slot } = this;
    const { life, isActive } = this.stage;
    if (life.ended || !isActive || this.isComingBack || this.leftBehind(slot) === undefined || !this.place) return;
    this.isComingBack = true;
    const isWanted = await panels.question(texts.elsewhere);
    this.isComingBack = false;
    if (!isWanted) {
      this.memory.goApart(slot);
      this.keep(); // A closing page could not move the other one aside any more.
      return;
    }
    panels.close?.();
    this.leaveWaiting(slot);
    this.goOn(slot);
  }

  /** What the disk has refused waits beside the game that is taken up in its place. */
  private leaveWaiting(slot: Slot): void {
    const waiting = this.unwritten.get(slot);
    this.unwritten.delete(slot);
    if (waiting && this.hasPlaces && this.memory.isMissed({ ...waiting, slot }))
      this.unwritten.set(this.memory.placeBeside(this.all), waiting);
  }

  /** What the disk has refused is remembered as long as the window is open: a list of lives shows it, too. */
  waiting(slot: Slot): Data | undefined {
    return this.unwritten.get(slot)?.data;
  }

  // ── Taking up ──

  /** Whether the menu offers to go on. */
  get isThere(): boolean {
    return this.unwritten.size > 0 || !!this.options.saves.newest;
  }

  /**
   * Takes up what was played last, or what stands in a slot; it tells when nothing can be read. Answers whether there was
   * such a record, at once where the saves are small.
   */
  goOn(slot?: Slot, open = this.options.open): boolean | Promise<boolean> {
    const from = slot ?? this.latest;
    return from !== undefined && this.takeUp(from, open, slot === undefined);
  }

  private takeUp(slot: Slot, open: BookmarkOptions<Data>['open'], mayBeOlder: boolean): boolean | Promise<boolean> {
    const { saves, panels } = this.options;
    const waiting = this.unwritten.get(slot);
    // The game plays on with what it is given; this must stay what it was.
    if (waiting) return this.enter(slot, structuredClone(waiting.data), open);
    return after<Data | undefined, boolean>(saves.load(slot), (data) => {
      if (data !== undefined) return this.enter(slot, data, open);
      const next = mayBeOlder ? this.latest : undefined;
      if (next !== undefined && next !== slot) return this.takeUp(next, open, true);
      void panels.message(texts.unreadable);
      return false;
    });
  }

  private enter(taken: Slot, data: Data, open: BookmarkOptions<Data>['open']): boolean | Promise<boolean> {
    const { slot, slotOf } = this.options;
    const own = slot ? (slotOf?.(data) ?? taken) : 'auto';
    const { time = 0, played } = this.unwritten.get(taken) ?? this.memory.find(taken) ?? {};
    return after(own === taken || this.makeRoom(own, { slot: taken, time, played }), (hasRoom) => {
      if (!hasRoom) return false;
      const [playedBefore, stay] = [this.playedBefore, this.memory.before];
      // Older records do not tell: nobody keeps what is worth nothing.
      const from = { slot: taken, time, played: played ?? worthSparing };
      if (own === taken) this.startFrom(own, from.played, time);
      else this.startFrom(own, from.played, undefined, from);
      const isOpen = open(data, taken) !== false;
      if (!isOpen) {
        this.playedBefore = playedBefore;
        stay();
      }
      return isOpen;
    });
  }

  /** From now on another game is played. */
  private startFrom(own: Slot, played: number, since?: number, safe?: Required<Progress>): void {
    this.playedBefore = played - this.clock.played;
    this.notedAt = this.clock.inFront;
    this.sinceKept = 0;
    this.memory.begin(since ?? timeAfter(this.options.saves.list), safe);
    this.memory.meet(own, played);
  }

  /** The newer game there moves aside; if that cannot be, the player is asked. */
  private makeRoom(own: Slot, taken?: Progress): boolean | Promise<boolean> {
    const { memory } = this;
    const { saves, panels } = this.options;
    if (this.slot === own && this.hasNews) this.note();
    const there = memory.find(own);
    const noted = this.unwritten.get(own);
    const waiting = noted && memory.isMissed({ ...noted, slot: own }, taken) ? noted : undefined;
    const isMissed = there && !there.isDamaged && memory.isMissed(there, taken);
    const isFromElsewhere = this.leftBehind(own) !== undefined;
    const placeFor = (save: Omit<Progress, 'slot'>) => memory.placeFor({ ...save, slot: own }, this.all, taken?.slot);
    const place =
      isMissed && (isFromElsewhere ? memory.placeBeside(this.all, taken?.slot) : placeFor(waiting ?? there));
    return after(!place || saves.move(own, place), (isSafe) => {
      this.unwritten.delete(own);
      // It follows what was written before, and takes its place.
      if (waiting) this.unwritten.set((!isFromElsewhere && place) || placeFor(waiting), waiting);
      this.write();
      const hasRoom = isSafe || panels.question(texts.forget, { enter: 1 });
      return 'prepare' in saves && memory.find(own) ? saves.prepare(own).then(() => hasRoom) : hasRoom;
    });
  }

  /** What another window has written waits where it can be found. */
  private spare(slot: Slot): boolean | Promise<boolean> {
    const { saves } = this.options;
    if (this.hasPlaces) return saves.move(slot, this.memory.placeBeside(this.all));
    const beside = 'slots' in saves ? Array.from({ length: saves.slots }, (_, at) => at) : [`${slot}_${Date.now()}`];
    const free = beside.find((one) => this.all.every((save) => save.slot !== one));
    return free !== undefined && saves.move(slot, free);
  }

  /** Lives that lie side by side have no places for those that were left. */
  private get hasPlaces(): boolean {
    return !this.options.slot || !!this.options.slotOf;
  }

  /** With what only this window remembers. */
  private get all(): Progress[] {
    const waiting = [...this.unwritten].map(([slot, { time, played }]) => ({ slot, time, played }));
    return [...waiting, ...this.options.saves.list.filter(({ slot }) => !this.unwritten.has(slot))];
  }

  private get latest(): Slot | undefined {
    // Whoever falls right after he has taken up an older record wants that one, not the newer game he left for it.
    const source = this.unwritten.has(this.slot) ? undefined : this.memory.sourceOf(this.slot);
    if (source !== undefined) return source;
    const { newest } = this.options.saves;
    const waiting = [...this.unwritten].map(([slot, { time }]) => ({ slot, time }));
    return [...waiting, ...(newest ? [newest] : [])].reduce<Pick<Save, 'slot' | 'time'> | undefined>(
      (best, one) => (best && best.time >= one.time ? best : one),
      undefined,
    )?.slot;
  }

  // ── The player's own record, new games, and the end ──

  /**
   * What F5 does: a record of the player's own, which nothing else writes over. Resolves with whether it is kept; a full
   * disk is told, and where nothing can be kept it answers `false` at once.
   */
  async quickSave(): Promise<boolean> {
    const { saves, panels, here } = this.options;
    const { played } = this;
    const place = here(true);
    if (!place) return false;
    const isKept = await saves.save('quick', place.name ?? '', place.data, place.picture, played);
    if (isKept) this.memory.keepSafe('quick', played);
    else void panels.message(texts.notKept);
    return isKept;
  }

  private get quickSlot(): Slot {
    const { saves, wasQuickNumbered } = this.options;
    if (!wasQuickNumbered || this.memory.find('quick')) return 'quick';
    const numbered = saves.list.filter(({ slot, isDamaged }) => typeof slot === 'number' && !isDamaged);
    return numbered.sort((one, other) => other.time - one.time)[0]?.slot ?? 'quick';
  }

  /** What F9 does: back to exactly what F5 has kept. Resolves with whether there was such a thing. */
  async quickLoad(): Promise<boolean> {
    const { quickSlot } = this;
    const { saves, panels, open } = this.options;
    const data = await saves.load(quickSlot);
    if (data === undefined) return false;
    return this.enter(quickSlot, data, (...found) => {
      panels.close?.(); // One that was open belongs to the moment that is gone.
      return open(...found);
    });
  }

  /** What F5 has kept of the game before, and the next F5 would write over. */
  private get missedQuick(): Save | undefined {
    const quick = this.options.slot ? undefined : this.memory.find('quick');
    return quick && !quick.isDamaged && (quick.played ?? worthSparing) >= worthSparing ? quick : undefined;
  }

  /**
   * Starts a new game, or a part of the old one anew. Whoever had begun another one finds it in the list. Lives that lie
   * side by side make no room, but for one that begins anew in the slot it had.
   */
  begin(start: () => void, anew?: Slot): void {
    const { slot, saves } = this.options;
    if (this.isBeginning) return;
    const own = slot ? anew : 'auto';
    if (own === undefined) {
      start();
      return;
    }
    if (this.listing) {
      this.begunEarly = own;
      this.startFrom(own, 0);
      this.notedAt = undefined;
      start();
      return;
    }
    this.isBeginning = true; // Large records take a moment to move.
    const { missedQuick } = this;
    void after(this.makeRoom(own, missedQuick), (hasRoom) =>
      after(!hasRoom || !missedQuick || saves.move('quick', this.memory.placeBeside(this.all)), () => {
        this.isBeginning = false;
        if (!hasRoom) return;
        this.startFrom(own, 0);
        this.notedAt = undefined;
        start();
      }),
    );
  }

  /** The tale is over, and nobody goes on with it; or this one of several lives is given up. */
  finish(life?: Slot): void {
    const slot = life ?? this.slot;
    this.unwritten.delete(slot);
    if (life === undefined && this.leftBehind(slot) !== undefined) return; // Another window plays on there.
    this.memory.forget(slot);
    void after(this.options.saves.remove(slot), () => this.write());
  }
}
