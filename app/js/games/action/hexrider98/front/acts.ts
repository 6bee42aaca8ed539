import { Bookmark } from '#kits/games/bookmark.ts';
import { type Save, Saves } from '#kits/games/saves.ts';
import { missionAt } from '../levels/missions.ts';
import { isMoment, type Moment } from '../rules/moments.ts';
import type { UI } from './ui.ts';

/** Acts that somebody has begun: the last one goes on by "Continue", others wait in the list. */
export class Acts extends Saves<Moment> {
  constructor() {
    super('hexrider98', { slots: 6, check: isMoment });
  }

  /** What was set aside is not what one was playing. */
  override get newest(): Save | undefined {
    return this.list.find(({ slot, isDamaged }) => slot === 'auto' && !isDamaged);
  }

  get hasOthers(): boolean {
    return this.list.some(({ slot }) => slot !== 'auto');
  }
}

export const bookmarkOf = (ui: UI): Bookmark<Moment> =>
  new Bookmark(ui.stage, {
    saves: ui.acts,
    panels: { message: (text) => ui.tellFull(text), question: (text, how) => ui.panels.question(text, how) },
    here() {
      const { game } = ui;
      if (!game || game.cleared) return undefined;
      const { moment } = game;
      const place = game.M.areas[moment.area]!().name;
      return { data: moment, name: [missionAt(moment.mission).name, ...(place ? [place] : [])].join(' · ') };
    },
    open: (moment) => ui.startMission(moment.mission, moment.diff, moment),
  });

/** The act that was set aside goes on, and the one that was on waits in its place. */
export const chooseAct = (ui: UI): void =>
  ui.panels.load(ui.acts, (moment) => ui.startMission(moment.mission, moment.diff, moment));
