import type { Game } from '../rules/game.ts';
import { AREAS } from '../story/index.ts';
import { TIPS } from '../tables/texts.ts';
import { THEMES } from '../tables/themes.ts';
import type { UI } from '../ui.ts';
import { hearEvents } from './events.ts';
import { make } from './parts.ts';
import { painted } from './scenes.ts';
import { Sheet } from './sheet.ts';

const isOutdoor = (theme: unknown) => Boolean(THEMES[typeof theme === 'string' ? theme : 'castle_day']?.outdoor);

/** Between two areas: a picture, while the next one is built. */
export class Loading {
  private readonly ui: UI;
  private readonly sheet: Sheet;
  /** So many frames pass first, so that the picture is seen. */
  private pause = 0;
  /** Which of the game's areas stands; none does before the first. */
  private built = -1;

  constructor(ui: UI) {
    this.ui = ui;
    this.sheet = new Sheet(ui.layer);
  }

  get isShown(): boolean {
    return this.sheet.isShown;
  }
  /** Whether what is seen is where the party is. */
  isOver(g: Game): boolean {
    return !this.isShown && this.isBuilt(g);
  }
  isBuilt(g: Game): boolean {
    return this.built === g.areaSerial;
  }

  show(areaId: string): void {
    const area = AREAS[areaId];
    const tip = TIPS[Math.floor(Math.random() * TIPS.length)]!;
    this.sheet.show(
      make(
        'div',
        'ember-loading',
        make(
          'section',
          '',
          painted(640, 400, area?.art ?? `loading_${isOutdoor(area?.theme) ? 'out' : 'in'}`),
          make('h2', '', area?.name ?? ''),
          make('p', '', tip),
          make('div', 'ember-progress', make('i')),
        ),
      ),
    );
    this.pause = 3;
  }
  /** Another story begins, or none. */
  reset(): void {
    this.sheet.hide();
    this.pause = 0;
    this.built = -1;
  }

  step(g: Game): void {
    if (this.pause > 0) {
      this.pause--;
      if (this.pause === 0) this.finish(g);
    } else if (!this.isBuilt(g) || (g.pendingGoto && !this.isShown)) this.show(g.pendingGoto?.[0] ?? g.areaId);
  }

  private finish(g: Game): void {
    const { ui } = this;
    if (g.pendingGoto) {
      g.finishGoto();
      ui.bookmark.step(Infinity); // Whoever falls here begins at the door, not at the last chapter.
    }
    hearEvents(ui);
    if (ui.R && g.L) {
      ui.R.runWork(500); // Nothing is painted in the middle of a fight.
      ui.R.setArea(g);
      ui.over.leaveArea();
    }
    this.built = g.areaSerial;
    if (g.L) ui.map.survey(g.L);
    if (g.leader) ui.cam.arrive(g.leader, g.mode === 'dialog');
    const element = this.sheet.release();
    element?.classList.add('is-done');
    ui.stage.life.after(400, () => element?.remove());
    ui.audio.music(g.combat ? 'fight' : g.music);
    ui.toast(AREAS[g.areaId]?.name ?? '', 'area');
    if (!ui.talk.isShown && !ui.slides.isShown) ui.box.focus({ preventScroll: true });
  }
}
