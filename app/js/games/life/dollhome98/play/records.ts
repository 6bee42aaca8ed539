import { createSaves, type Save, type Slot } from '#kits/games/saves.ts';
import { apply, file, type SaveFile, VERSION } from '../rules/save.ts';
import type { UI } from '../ui.ts';

const SLOTS = 6;
const QUICK = 'Быстрая запись';
const AUTO = ['auto', 'auto2', 'auto3'] as const;
export const isAuto = (slot: Slot): boolean => AUTO.some((one) => one === slot);
/** Where the game writes by itself: first what is empty, then the oldest. */
function nextAuto(list: readonly Save[]): Slot {
  const timeOf = (slot: Slot) => list.find((one) => one.slot === slot)?.time ?? -1;
  return AUTO.reduce<Slot>((oldest, slot) => (timeOf(slot) < timeOf(oldest) ? slot : oldest), AUTO[0]);
}
const isFile = (data: unknown): data is SaveFile =>
  Number.isInteger(Object(data).version) && typeof Object(data).state === 'object';

/** Saves, and the one that stood in each place before. */
export class Records {
  saving = false;
  readonly slots = SLOTS;
  private readonly saves = createSaves<SaveFile>('dollhome98', { slots: SLOTS, version: VERSION, check: isFile });
  private readonly backups = createSaves<SaveFile>('dollhome98_backup', { slots: SLOTS, check: isFile });
  private readonly ui: UI;
  private writing: Promise<unknown> = Promise.resolve();

  constructor(ui: UI) {
    this.ui = ui;
    ui.stage.life.onEnd(() => void this.close());
  }

  /** A record that was begun while the window closed is still written. */
  private async close(): Promise<void> {
    await this.writing;
    await Promise.all([this.saves.close(), this.backups.close()]);
  }

  get ready(): Promise<unknown> {
    return this.saves.ready;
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
  /** What a record is called unless somebody says otherwise. */
  get name(): string {
    const { world } = this.ui.game;
    return `${world.family[0]!.surname}, день ${world.day + 1}`;
  }

  quickSave(): Promise<boolean> {
    return this.saveGame('quick', QUICK);
  }
  quickLoad(): Promise<boolean> {
    return this.loadGame('quick', QUICK);
  }
  keep(): Promise<boolean> {
    return this.saveGame(nextAuto(this.saves.list), this.name);
  }

  async saveGame(slot: Slot, name: string): Promise<boolean> {
    if (this.saving || this.ui.mode !== 'play') return false;
    this.saving = true;
    const work = this.write(slot, name);
    this.writing = work;
    return work;
  }

  /** The record that stood there before becomes the backup; if it cannot be read, the old backup stays. */
  private async write(slot: Slot, name: string): Promise<boolean> {
    const { ui } = this;
    try {
      const data = file(ui.game, ui.savedView());
      const picture = ui.stage.snap(); // A closed window has none.
      const before = await this.saves.load(slot);
      if (before) await this.backups.save(slot, name, before);
      if (!(await this.saves.save(slot, name, data, picture))) throw new Error('для записи нет места');
      ui.kept = ui.time;
      if (!isAuto(slot)) {
        ui.toast(`Сохранено: ${name}`);
        ui.sound.play('save');
      }
      return true;
    } catch (error) {
      ui.toast(`Не удалось сохранить, прежний файл цел: ${error instanceof Error ? error.message : error}`, true);
      return false;
    } finally {
      this.saving = false;
    }
  }

  async loadGame(slot: Slot, name: string): Promise<boolean> {
    const { ui } = this;
    let reason = '';
    for (const [store, isBackup] of [
      [this.saves, false],
      [this.backups, true],
    ] as const) {
      try {
        const data = await store.load(slot);
        if (ui.dead) return false;
        if (!data) {
          if (store.list.some((one) => one.slot === slot)) reason ||= 'файл не читается';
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
