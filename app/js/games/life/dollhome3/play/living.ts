/*
 * Ties a game to the screen and moves the interface into and out of live play. install connects
 * the game's hooks to dialogs, tips, notes and sound, then shows it and applies the settings;
 * startLive and leaveLive open and close the playing view around it.
 */
import type { Game } from '../rules/game.ts';
import type { Sim } from '../rules/sim.ts';
import { buildTown, type Town } from '../rules/town.ts';
import type { UI } from '../ui.ts';

/**
 * Runs a generator to its end at one go and keeps only its return value; the progress it yields is
 * dropped.
 */
const finish = <Result>(work: Generator<unknown, Result>): Result => {
  let step = work.next();
  while (!step.done) step = work.next();
  return step.value;
};
export const freshTown = (): Town => finish(buildTown());

function sound(ui: UI, name: string, sim?: Sim | null): void {
  const { renderer, audio, game } = ui;
  if (!renderer || !audio) return;
  let volume = 1;
  if (sim) {
    const { cam } = renderer;
    const { x, y } = cam.toScreen(sim.x, sim.y, 1);
    // Distance from the middle of the view, as a share of its longer side. At 0.5 the volume is 1
    // - 0.55 = 0.45; zoom 2 makes it 0.27 and zoom 3 0.135, which is under 0.15 and so is heard
    // only for an active sim.
    const d = Math.hypot(x - cam.w / 2, y - cam.h / 2) / Math.max(cam.w, cam.h);
    volume = Math.max(0, 1 - 1.1 * d) * (cam.zoom === 2 ? 0.6 : cam.zoom === 3 ? 0.3 : 1);
    if (volume < 0.15 && !game.isActive(sim)) return;
  }
  if (name.startsWith('babble') && sim)
    audio.babble(sim.voice * (sim.isKid ? 1.6 : 1), sim.gender === 'f' || sim.isKid, name === 'babble_angry', volume);
  else audio.sfx(name, volume);
}

export function applySettings(ui: UI): void {
  const { autonomy, aging, lifespan, story, wishes, tips, shadows } = ui.settings;
  Object.assign(ui.game.opts, { autonomy, aging, lifespan, story, wishes, tips });
  ui.renderer.noShadows = !shadows;
  ui.audio.setVolumes(ui.settings);
  ui.audio.modeMusic(ui.mode === 'live' ? ui.pursuit : ui.mode === 'movein' ? 'map' : ui.mode);
}

/** Puts a game on the screen and listens to it. */
export function install(ui: UI, game: Game): void {
  ui.turnToTown(game);
  // Notes and sounds pass only in live mode, so a town running behind the menu stays quiet;
  // dialogs and tips pass in any mode.
  game.hooks = {
    notify: (note) => ui.mode === 'live' && ui.hud.tell(note),
    dialog: (kind, data) => ui.dialogs.ask(kind, data),
    sound: (name, sim) => ui.mode === 'live' && sound(ui, name, sim),
    tip: (_, text) => ui.tips.say(text),
    dirtyObjs: () => ui.renderer.dirtyObjs(),
  };
  ui.renderer.show(game);
  applySettings(ui);
}

export function startLive(ui: UI): void {
  ui.pins.clear();
  ui.enter('live');
  ui.sight.lookInto(ui.game.active?.lot ?? -1);
  ui.renderer.cam.setZoom(1, true);
  ui.game.speed = 1; // Nobody comes back to a town that runs away from him.
  ui.hud.show();
  ui.sight.follow();
  ui.audio.modeMusic('live');
  ui.frame.focus();
}

/**
 * Open dialogs, the pie and building work are closed first, and the mode changes to the menu last.
 */
export function leaveLive(ui: UI): void {
  ui.dialogs.answerAll();
  ui.pie.close();
  if (ui.building.work) ui.building.leave();
  ui.pins.clear();
  ui.skip.stop();
  ui.hud.close();
  ui.tips.hide();
  ui.enter('menu');
}
