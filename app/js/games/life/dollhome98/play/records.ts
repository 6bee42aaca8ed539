import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import type { Panels } from '#kits/games/panels.ts';
import { LargeSaves, type Save, type Slot } from '#kits/games/saves.ts';
import { apply, file, type SaveFile } from '../rules/save.ts';
import type { UI } from '../ui.ts';

const SLOTS = 6;
const AUTO = ['auto', 'auto2', 'auto3'] as const;
/** So many milliseconds may be lost without a question. */
const SHORT = 20_000;
export const isAuto = (slot: Slot): boolean => AUTO.some((one) => one === slot);
/** Where the game writes by itself: first what is empty, then the oldest. */
function nextAuto(list: readonly Save[]): Slot {
  const timeOf = (slot: Slot) => list.find((one) => one.slot === slot)?.time ?? -1;
  return AUTO.reduce<Slot>((oldest, slot) => (timeOf(slot) < timeOf(oldest) ? slot : oldest), AUTO[0]);
}
const isFile = (data: unknown): data is SaveFile =>
  Number.isInteger(Object(data).version) && typeof Object(data).state === 'object';

/** Saves, and the one that stood in each place before. A file tells its version itself, so that a newer one is named. */
export class TownSaves extends LargeSaves<SaveFile> {
  private readonly backups = new LargeSaves<SaveFile>('dollhome98_backup', { slots: SLOTS, check: isFile });
  /** What the game writes over next is read before: a page that is being closed gets no answer any more. */
  private ahead: { slot: Slot; data: SaveFile | undefined } | undefined;
  private writing: Promise<unknown>;
  /** The moment that is being written: whoever leaves is kept twice, by the menu and by the window. */
  private now: { data: SaveFile; isKept: Promise<boolean> } | undefined;

  constructor() {
    super('dollhome98', { slots: SLOTS, check: isFile });
    this.writing = this.ready.then(() => this.lookAhead());
  }

  override save(slot: Slot, name: string, data: SaveFile, picture?: string, played?: number): Promise<boolean> {
    return this.write(() => slot, name, data, picture, played);
  }
  /** The game's own saves take turns in three places. */
  override auto(data: SaveFile, name = '', picture?: string, played?: number): Promise<boolean> {
    if (this.now?.data === data) return this.now.isKept;
    const isKept = this.write(() => nextAuto(this.list), name, data, picture, played);
    this.now = { data, isKept };
    void isKept.then(() => {
      if (this.now?.data === data) this.now = undefined;
    });
    return isKept;
  }

  /** One after the other; what stood there becomes the backup. If it cannot be read, the old backup stays. */
  private write(
    slotNow: () => Slot,
    name: string,
    data: SaveFile,
    picture?: string,
    played?: number,
  ): Promise<boolean> {
    const work = this.writing.then(async () => {
      const slot = slotNow();
      const before = this.ahead?.slot === slot ? this.ahead.data : await super.load(slot);
      this.ahead = undefined;
      const backup = before && this.backups.save(slot, name, before);
      const isKept = await super.save(slot, name, data, picture, played);
      await backup;
      return isKept;
    });
    this.writing = work.then(() => this.lookAhead());
    return work;
  }
  private async lookAhead(): Promise<void> {
    const slot = nextAuto(this.list);
    const data = this.list.some((one) => one.slot === slot) ? await super.load(slot) : undefined;
    this.ahead = { slot, data };
  }
  backup(slot: Slot): Promise<SaveFile | undefined> {
    return this.backups.load(slot);
  }
  /** If it cannot be read, what stood there before. */
  override async load(slot: Slot): Promise<SaveFile | undefined> {
    return (await super.load(slot)) ?? (this.isDamaged(slot) ? this.backup(slot) : undefined);
  }
  isDamaged(slot: Slot): boolean {
    return this.list.some((one) => one.slot === slot && one.isDamaged);
  }

  /** Of a life that is set aside only the last moment is kept. */
  override async move(from: Slot, to: Slot): Promise<boolean> {
    if (!isAuto(from)) return super.move(from, to);
    await this.writing;
    this.ahead = undefined;
    const own = this.list.filter(({ slot }) => isAuto(slot)).sort((one, other) => other.time - one.time);
    if (!own[0] || !(await super.move(own[0].slot, to))) return false;
    for (const { slot } of own.slice(1)) await this.remove(slot);
    await this.lookAhead();
    return true;
  }

  /** Nothing is being read or written any more. */
  get settled(): Promise<unknown> {
    return this.writing;
  }
  /** A record that was begun while the window closed is still written. */
  override async close(): Promise<void> {
    for (let last: unknown; last !== this.writing; await last) last = this.writing;
    await Promise.all([super.close(), this.backups.close()]);
  }
}

/** What somebody has saved, and where he comes back to. */
export class Records {
  readonly bookmark: Bookmark<SaveFile>;
  private readonly saves = new TownSaves();
  private readonly ui: UI;
  private readonly panels: Panels;
  /** What was taken up last and could not be played. */
  private broken: { slot: Slot; reason: string } | undefined;

  constructor(ui: UI, panels: Panels) {
    this.ui = ui;
    this.panels = panels;
    this.bookmark = new Bookmark(ui.stage, {
      saves: this.saves,
      panels,
      here: () => this.here(),
      open: (data, slot) => this.open(data, slot, this.saves.isDamaged(slot) ? 'файл не читается' : ''),
    });
    ui.stage.life.onEnd(() => void this.saves.close());
  }

  /** The list is known, with what was just left. */
  get ready(): Promise<unknown> {
    return this.saves.settled;
  }
  get list(): Save[] {
    return this.saves.list.filter(({ slot }) => !String(slot).includes('unreadable'));
  }
  get newest(): Save | undefined {
    return this.saves.newest;
  }
  get hasQuick(): boolean {
    return this.list.some(({ slot }) => slot === 'quick');
  }
  /** More would be lost now than a moment. */
  get isBehind(): boolean {
    return Date.now() - (this.newest?.time ?? 0) > SHORT;
  }
  /** What a record is called unless somebody says otherwise. */
  get name(): string {
    const { world } = this.ui.game;
    return `${world.family[0]!.surname}, день ${world.day + 1}`;
  }

  private here(): Place<SaveFile> | undefined {
    const { ui } = this;
    if (ui.mode !== 'play' || ui.dead) return undefined;
    return { data: file(ui.game, ui.savedView()), name: this.name, picture: ui.stage.snap() };
  }

  // Writing.

  async quickSave(): Promise<void> {
    if (await this.bookmark.quickSave()) this.tellKept(this.name);
  }
  /** Asks where and under what name; the list then tells of it. */
  choosePlace(): void {
    const { ui } = this;
    this.panels.save(
      this.saves,
      () => this.name,
      () => file(ui.game, ui.savedView()),
    );
  }
  private tellKept(name: string): void {
    this.ui.sound.play('save');
    this.ui.toast(`Сохранено: ${name}`);
  }

  // Taking up.

  /** What stands in a slot, or what was played last. */
  goOn(slot?: Slot): Promise<void> {
    return this.takeUp(() => this.bookmark.goOn(slot));
  }
  async quickLoad(): Promise<void> {
    if (this.hasQuick) await this.takeUp(() => this.bookmark.quickLoad());
    else this.ui.toast('Сначала сохраните: F5', true);
  }

  /** Instead of what cannot be played the town goes on from what stood in the same slot before. */
  private async takeUp(goOn: () => boolean | Promise<boolean>): Promise<void> {
    this.broken = undefined;
    if (await goOn()) return;
    const { broken, saves, bookmark, ui } = this;
    if (!broken) return;
    const { slot, reason } = broken;
    const before = await saves.backup(slot);
    if (ui.dead || (before && (await bookmark.goOn(slot, () => this.open(before, slot, reason))))) return;
    void this.panels.message(`Не удалось загрузить: ${reason}`);
  }

  /** With a reason, the record stands in for a damaged one. */
  private open(data: SaveFile, slot: Slot, reason: string): boolean {
    const { ui } = this;
    try {
      // A copy: the town lives on, and the record may still have to be written.
      ui.resume(apply(ui.game, structuredClone(data)).view);
    } catch (error) {
      this.broken = { slot, reason: reason || (error instanceof Error ? error.message : String(error)) };
      return false;
    }
    // An earlier record of the same evening has made room for the last one.
    if (!this.list.some((one) => one.slot === slot)) this.bookmark.keep();
    const { name } = this;
    const how = reason ? `Запись повреждена (${reason}), загружена прежняя: ${name}` : `Загружено: ${name}`;
    ui.toast(`${how}. Пробел: продолжить`, reason !== '');
    return true;
  }
}
