/*
 * Runs a practice fight from challenge to verdict. start notes both sides' arms and makes the
 * opponent hostile, step watches both lives and ends the bout at a limit, and finish stores the
 * result and shows it. The duel stays in place afterwards, so its `done` flag is what keeps a
 * second verdict from being given.
 */
import { soulOf } from '../flesh/souls.ts';
import * as Acts from '../play/acts.ts';
import type { Play } from '../play/play.ts';
import type { UI } from '../ui.ts';

/** Fights that are a lesson: they end before somebody lies there. */
export class Lessons {
  duel: Acts.Duel | null = null;
  readonly duels: { win: boolean; line: string; time: number }[] = [];
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  start(foe: number): void {
    const { S } = this.ui.play!;
    const soul = soulOf(S, foe);
    if (!soul) return;
    const { weapon, shield } = S.player.fight;
    this.duel = {
      start: S.time,
      done: false,
      foe,
      me: { weapon, shield },
      against: { side: soul.kit.side, weapon: soul.fight.weapon, shield: soul.fight.shield, exp: soul.fight.exp },
    };
    soul.fight.hostile = 0;
  }

  /** The other lowers his weapon. */
  step({ S }: Play): void {
    const { duel } = this;
    if (!duel || duel.done) return;
    const foe = soulOf(S, duel.foe);
    const me = S.player.fight;
    const isLost = me.life < 35 || me.down !== null;
    // A loss outranks a win: with the player at 34 and the foe at 20, both limits are crossed and
    // the player loses. A foe who can no longer be found counts as beaten.
    if (!isLost && (!foe || foe.fight.life > 30)) return;
    if (foe) Object.assign(foe.fight, { hostile: null, act: null, guard: null, life: 100 });
    Acts.forgive(S);
    if (isLost && !me.down) me.life = Math.max(35, me.life);
    this.finish(!isLost, isLost ? 'синяк на всю неделю' : 'опустил руку');
  }

  finish(win: boolean, cause: string): void {
    const { duel, ui } = this;
    if (!duel || duel.done) return;
    duel.done = true;
    const line = Acts.duelLine(ui.play!.S, duel, win, cause);
    this.duels.push({ win, line, time: ui.play!.S.time - duel.start });
    ui.screens.outcome(win, line);
  }
}
