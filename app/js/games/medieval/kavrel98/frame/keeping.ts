import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { apart } from '../core.ts';
import * as Save from '../play/save.ts';
import type { UI } from '../ui.ts';

/** So near somebody who wants to fight is a reason to note where one stands, while one still can. */
const WATCH = 45;
/** Whoever has slept, marched or been carried home does not do so again: in hours. */
const SKIPPED = 0.4;

/** Keeps the game that is played, and takes it up again. */
export class Keeping {
  readonly bookmark: Bookmark<Save.SaveRecord>;
  private readonly ui: UI;
  private wasHunted = false;
  private clock: number | undefined;
  /** Hours have passed since the last record. */
  private isOwed = false;

  constructor(ui: UI) {
    this.ui = ui;
    this.bookmark = new Bookmark(ui.stage, {
      saves: ui.saves,
      panels: ui.panels,
      here: () => this.here(),
      open: (record) => this.open(record),
    });
  }

  get record(): Save.SaveRecord {
    const { play, pitch, mode } = this.ui;
    const { S, W } = play!;
    Object.assign(S.player, { pitch, mode });
    return Save.record(Save.pack(S, W), Save.meta(S, W.terrain));
  }

  private here(): Place<Save.SaveRecord> | undefined {
    const { ui } = this;
    if (ui.screen !== 'play' || ui.opts.shots || ui.destroyed || !ui.play || Save.blocked(ui.play.S)) return undefined;
    const { record } = this;
    return { data: record, name: Save.title(record.meta), picture: ui.stage.snap() };
  }

  /** In play. What no save can tell is a fight: the last moment before it is kept. */
  step(seconds: number): void {
    const { S } = this.ui.play!;
    const { people, player } = S;
    const clock = S.day * 24 + S.hour;
    this.isOwed ||= Math.abs(clock - (this.clock ?? clock)) > SKIPPED;
    this.clock = clock;
    if (this.isOwed && !Save.blocked(S)) {
      this.isOwed = false;
      this.bookmark.keep();
    }
    const isHunted = people.some(
      ({ fight, mv }) => fight.hostile === 0 && !fight.down && apart(mv.pos, player.mv.pos) < WATCH,
    );
    if (isHunted && !this.wasHunted) this.bookmark.keep();
    this.wasHunted = isHunted;
    this.bookmark.step(seconds);
  }

  /** Plays what was kept; a damaged record is refused, and what was played before goes on. */
  open(record: Save.SaveRecord): boolean {
    const { ui } = this;
    let isOpen = true; // While the land is still made, nobody knows better.
    ui.whenReady(() => {
      try {
        if (!Save.isWhole(record)) throw new Error('запись изменена чужой рукой');
        ui.begin(Save.unpack(Save.migrate(record.data), ui.W!));
        ui.hud.toast(`Загружено: ${Save.title(record.meta)}`, 4);
      } catch (error) {
        isOpen = false;
        const text = `Не удалось загрузить: ${error instanceof Error ? error.message : error}`;
        if (ui.screen === 'menu') ui.screens.menus.title();
        void ui.panels.message(text);
      }
    });
    return isOpen;
  }

  async quickSave(): Promise<void> {
    const { hud, play } = this.ui;
    const why = Save.blocked(play!.S);
    if (why) hud.toast(why, 3);
    else if (await this.bookmark.quickSave()) hud.toast('Быстрое сохранение');
  }

  async quickLoad(): Promise<void> {
    if (!(await this.bookmark.quickLoad())) this.ui.hud.toast('Быстрого сохранения нет');
  }
}
