import * as Save from '../play/save.ts';
import type { UI } from '../ui.ts';

/** Seconds of the game between two saves of its own. */
const AUTO_GAP = 90;

/** Saves and loads the game that is played. */
export class Keeping {
  private readonly ui: UI;
  /** The latest quick save, in case there is no room for it elsewhere. */
  private quick: string | null = null;
  private lastAuto = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** Another game is played, which has just been kept. */
  began(time: number): void {
    this.lastAuto = time;
  }

  /** The game keeps itself now and then. */
  step(): void {
    if (this.ui.play!.S.time - this.lastAuto >= AUTO_GAP) void this.autosave();
  }

  private recordFor(slot: string | number): Save.SaveRecord {
    const { play, pitch, mode } = this.ui;
    const { S, W } = play!;
    Object.assign(S.player, { pitch, mode });
    return Save.record(slot, Save.pack(S, W), Save.meta(S, W.terrain));
  }

  private keep(slot: string | number, record: Save.SaveRecord): Promise<boolean> {
    const { meta } = record;
    return this.ui.saves.save(slot, `${meta.name}, день ${meta.day}, ${meta.place}`, record, this.ui.thumb());
  }

  /** Answers with what went wrong, or nothing. */
  async saveTo(slot: string | number): Promise<string | null> {
    const why = Save.blocked(this.ui.play!.S);
    if (why) return why;
    return (await this.keep(slot, this.recordFor(slot))) ? null : 'Не удалось сохранить: нет места';
  }

  /** Takes a record for the game; a damaged one is refused, and stays. */
  private load(record: Save.SaveRecord): void {
    if (!Save.isWhole(record)) throw new Error('запись изменена чужой рукой');
    this.ui.begin(Save.unpack(Save.migrate(record.data), this.ui.W!));
  }

  /** Says why nothing was loaded; what was played before goes on. */
  private refuse(text: string): false {
    const { ui } = this;
    ui.hud.isShown = true;
    ui.hud.toast(text, 4);
    void ui.panels.message(text).then(() => {
      if (ui.destroyed || ui.screen !== 'menu') return;
      ui.hud.isShown = false;
      if (!ui.panels.isOpen) ui.screens.title();
    });
    return false;
  }

  private refuseFor(error: unknown): boolean {
    return !this.ui.destroyed && this.refuse(`Не удалось загрузить: ${error instanceof Error ? error.message : error}`);
  }

  async loadFrom(slot: string | number): Promise<boolean> {
    const { ui } = this;
    try {
      const record = await ui.saves.load(slot);
      if (ui.destroyed) return false;
      if (!record) return this.refuse('Ячейка пуста');
      await new Promise<void>((done) => ui.whenReady(done));
      if (ui.destroyed) return false;
      this.load(record);
      const { name, day, place } = record.meta;
      ui.hud.toast(`Загружено: ${name}, день ${day}, ${place}`, 4);
      return true;
    } catch (error) {
      return this.refuseFor(error);
    }
  }

  async autosave(force = false): Promise<void> {
    const { ui } = this;
    const { play } = ui;
    if (ui.screen !== 'play' || ui.opts.shots || !play || Save.blocked(play.S)) return;
    if (!force && play.S.time - this.lastAuto < AUTO_GAP) return;
    this.lastAuto = play.S.time;
    const slot = Save.autoSlot(ui.saves.list);
    const record = this.recordFor(slot);
    const isKept = await this.keep(slot, record);
    if (isKept && !ui.destroyed && ui.screen === 'play') ui.hud.toast('Автосохранение', 2);
  }

  quickSave(): boolean {
    const { ui } = this;
    const why = Save.blocked(ui.play!.S);
    if (why) {
      ui.hud.toast(why, 3);
      return false;
    }
    const record = this.recordFor(Save.QUICK);
    this.quick = JSON.stringify(record);
    ui.hud.toast('Быстрое сохранение');
    void this.keep(Save.QUICK, record).then((isKept) => {
      if (!isKept && !ui.destroyed)
        ui.hud.toast('Быстрое сохранение только до закрытия окна: в хранилище нет места', 4);
    });
    return true;
  }

  async quickLoad(): Promise<void> {
    const { ui } = this;
    try {
      const record = this.quick ? (JSON.parse(this.quick) as Save.SaveRecord) : await ui.saves.load(Save.QUICK);
      if (ui.destroyed) return;
      if (!record) {
        ui.hud.toast('Быстрого сохранения нет');
        return;
      }
      this.load(record);
      ui.hud.toast('Быстрая загрузка');
    } catch (error) {
      this.refuseFor(error);
    }
  }
}
