import type { Game } from '../rules/game.ts';
import { isTrueHero } from '../rules/query.ts';
import type { Unit } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { H, W } from '../view/renderer.ts';
import { placeOf } from '../view/world.ts';

/** Whoever only watches is shown where something happens. */
export function direct(ui: UI, game: Game, seconds: number): void {
  ui.sinceCut += seconds;
  if (ui.sinceCut < 4) return;
  ui.sinceCut = 0;
  const heroes = game.heroes.filter((hero) => isTrueHero(hero) && !hero.dead);
  const heat = (hero: Unit) =>
    heroes.filter((one) => Math.hypot(one.x - hero.x, one.y - hero.y) < 900).length +
    (game.time - hero.lastHeroDmgT < 3 ? 4 : 0) +
    (hero === ui.followUnit ? 1.5 : 0);
  ui.followUnit = heroes.sort((a, b) => heat(b) - heat(a))[0];
}

/** By keys, at the edge of the window, or behind somebody. */
export function moveView(ui: UI, seconds: number): void {
  const { R: r, input, mx, my, player } = ui;
  const isHeld = (code: string) => input.held.has(code) && !ui.chatOpen;
  let [dx, dy] = [
    Number(isHeld('ArrowRight')) - Number(isHeld('ArrowLeft')),
    Number(isHeld('ArrowDown')) - Number(isHeld('ArrowUp')),
  ];
  const mayPush =
    ui.options.values.edge &&
    ui.mouseIn &&
    !ui.dragMini &&
    !ui.chatOpen &&
    ui.stage.isActive &&
    !ui.overlay &&
    !ui.endShown;
  if (mayPush) {
    if (mx < 6) dx = -1;
    else if (mx > W - 6) dx = 1;
    if (my < 6) dy = -1;
    else if (my > H - 6) dy = 1;
  }
  ui.sinceLook += seconds;
  if (dx || dy) {
    ui.sinceLook = 0;
    r.cam.x += dx * 900 * seconds;
    r.cam.y += dy * 900 * seconds;
    r.clampCam();
    ui.follow = false;
    ui.followUnit = undefined;
    return;
  }
  // A pupil who has looked around is led back to himself.
  if (ui.lesson && ui.sinceLook > 2.5 && !ui.dragMini) ui.follow = true;
  const target = (ui.isDown('center') || ui.follow) && player ? player : ui.followUnit;
  if (target && !target.dead) {
    const share = r.share;
    r.centerOn(target.px + (target.x - target.px) * share, target.py + (target.y - target.py) * share);
  }
}

/** Who stands under a point of the screen; heroes win close calls. */
export function unitUnder(
  ui: UI,
  px: number,
  py: number,
  filter: (unit: Unit) => boolean = () => true,
): Unit | undefined {
  const { g } = ui;
  if (!g) return undefined;
  const team = ui.viewTeam();
  let best: Unit | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const unit of g.units) {
    if (unit.dead || (!unit.structure && unit._sy === undefined) || !g.shows(team, unit) || !filter(unit)) continue;
    const [a, b] = placeOf(ui.R, unit);
    const top = unit.kind === 'ancient' ? b - 120 : unit.structure ? b - 60 : (unit._sy ?? b - 40);
    const half = Math.max(12, 0.45 * unit.r + (unit.structure ? 30 : 6));
    if (px < a - half || px > a + half || py < top || py > b + 8) continue;
    const score = Math.abs(px - a) + 0.5 * Math.abs(py - (b + top) / 2) - (unit.kind === 'hero' ? 12 : 0);
    if (score >= least) continue;
    least = score;
    best = unit;
  }
  return best;
}

export function look(ui: UI, x: number, y: number): void {
  ui.sinceLook = 0;
  ui.follow = false;
  ui.followUnit = undefined;
  ui.R.centerOn(x, y);
}

export function watch(ui: UI, unit: Unit): void {
  const isNew = ui.selected !== unit;
  ui.selected = unit;
  if (ui.player && !ui.g?.shows(ui.viewTeam(), unit)) return;
  look(ui, unit.x, unit.y);
  if (!ui.player || !isNew) ui.followUnit = unit;
}
