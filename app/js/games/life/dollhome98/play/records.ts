import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import type { Panels } from '#kits/games/panels.ts';
import { LargeSaves, type Save, type Slot } from '#kits/games/saves.ts';
import { apply, file, type SaveFile } from '../rules/save.ts';
import type { UI } from '../ui.ts';

const SLOTS = 6;
const QUICK = 'Быстрая запись';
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

  override save(slot: Slot, name: string, data: SaveFile, picture?: string): Promise<boolean> {
    return this.write(() => slot, name, data, picture);
  }
  /** The game's own saves take turns in three places. */
  override auto(data: SaveFile, name = '', picture?: string): Promise<boolean> {
    if (this.now?.data === data) return this.now.isKept;
    const isKept = this.write(() => nextAuto(this.list), name, data, picture);
    this.now = { data, isKept };
    void isKept.then(() => {
      if (this.now?.data === data) this.now = undefined;
    });
    return isKept;
  }

  /** One after the other; what stood there becomes the backup. If it cannot be read, the old backup stays. */
  private write(slotNow: () => Slot, name: string, data: SaveFile, picture?: string): Promise<boolean> {
    const work = this.writing.then(async () => {
      const slot = slotNow();
      const before = this.ahead?.slot === slot ? this.ahead.data : await super.load(slot);
      this.ahead = undefined;
      const backup = before && this.backups.save(slot, name, before);
      const isKept = await super.save(slot, name, data, picture);
      await backup;
      return isKept;
    });
    this.writing = work.then(() => this.lookAhead());
    return work;
  }
  private async lookAhead(): Promise<void> {
    const slot = nextAuto(this.list);
    const data = this.list.some((one) => one.slot === slot) ? await this.load(slot) : undefined;
    this.ahead = { slot, data };
  }
  backup(slot: Slot): Promise<SaveFile | undefined> {
    return this.backups.load(slot);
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
  readonly slots = SLOTS;
  readonly bookmark: Bookmark<SaveFile>;
  private readonly saves = new TownSaves();
  private readonly ui: UI;

  constructor(ui: UI, panels: Pick<Panels, 'message' | 'question'>) {
    this.ui = ui;
    this.bookmark = new Bookmark(ui.stage, {
      saves: this.saves,
      panels,
      here: () => this.here(),
      open: (data) => this.open(data),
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
  private open(data: SaveFile): void {
    const { ui, newest } = this;
    try {
      // A copy: the town lives on, and the record may still have to be written.
      ui.resume(apply(ui.game, structuredClone(data)).view);
      ui.toast(`Загружено: ${this.name}. Пробел: продолжить`);
    } catch {
      // It is read once more, with the backup, and told.
      if (newest) void this.loadGame(newest.slot, newest.name);
    }
  }

  quickSave(): Promise<boolean> {
    return this.saveGame('quick', QUICK);
  }
  quickLoad(): Promise<boolean> {
    return this.loadGame('quick', QUICK);
  }

  async saveGame(slot: Slot, name: string): Promise<boolean> {
    const { ui } = this;
    const place = this.here();
    if (!place) return false;
    const isKept = await this.saves.save(slot, name, place.data, place.picture);
    if (isKept) ui.sound.play('save');
    ui.toast(isKept ? `Сохранено: ${name}` : 'Не удалось сохранить, прежний файл цел: для записи нет места', !isKept);
    return isKept;
  }

  async loadGame(slot: Slot, name: string): Promise<boolean> {
    const { ui, saves } = this;
    let reason = '';
    for (const isBackup of [false, true]) {
      try {
        const data = await (isBackup ? saves.backup(slot) : saves.load(slot));
        if (ui.dead) return false;
        if (!data) {
          if (!isBackup && saves.list.some((one) => one.slot === slot)) reason = 'файл не читается';
          continue;
        }
        ui.resume(apply(ui.game, data).view);
        ui.toast(
          isBackup
            ? `«${name}» повреждён (${reason}), загружена резервная копия. Пробел: продолжить`
            : `Загружено: ${name}. Пробел: продолжить`,
          isBackup,
        );
        return true;
      } catch (error) {
        reason ||= error instanceof Error ? error.message : String(error);
      }
    }
    reason ||= 'файла нет';
    ui.toast(`Не удалось загрузить: ${reason}`, true);
    if (ui.mode === 'menu') ui.menus.showTitle(`Не удалось загрузить: ${reason}`);
    return false;
  }
}
