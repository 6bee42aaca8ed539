/*
 * Moves the view and finds the unit under the pointer. While locked, or while Space is held, the
 * view follows the player; otherwise arrows and screen edges push it. Looking at a point releases
 * the lock, so the next update does not pull the view back.
 */
import type { Unit } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { H, HUD_Y, W, Z } from '../view/measures.ts';
import type { Renderer } from '../view/renderer.ts';
import { isShown } from '../view/world.ts';

/** Where one looks: with one's own champion, or freely. */
export class Camera {
  private isWithPlayer = true;
  private readonly R: Renderer;

  constructor(R: Renderer) {
    this.R = R;
  }

  get isLocked(): boolean {
    return this.isWithPlayer;
  }
  lock(): void {
    this.isWithPlayer = true;
  }
  toggle(): void {
    this.isWithPlayer = !this.isWithPlayer;
  }
  look(x: number, y: number): void {
    this.isWithPlayer = false;
    this.R.centerOn(x, y);
  }
}

/**
 * Heights are in world units, hence the division by Z for champions, whose height comes from their
 * drawn picture.
 */
function heightOf(unit: Unit, renderer: Renderer): number {
  if (unit.kind === 'nexus') return 380;
  if (unit.kind === 'tower') return 300;
  if (unit.structure) return 200;
  if (unit.kind === 'champ') return (renderer.champSet(unit).top * 0.92) / Z;
  return unit.kind === 'monster' ? Math.max(90, 1.2 * unit.r) : 90;
}

export function updateCamera(ui: UI, dt: number): void {
  const { player, R } = ui;
  const { held } = ui.input;
  if (player && (ui.camera.isLocked || held.has('Space')) && !ui.mouse.isOnMap) {
    const alpha = ui.alpha;
    // Blends the previous and current positions by alpha, so the view glides between simulation
    // steps.
    R.centerOn(player.px + (player.x - player.px) * alpha, player.py + (player.y - player.py) * alpha);
    return;
  }
  let dx = Number(held.has('ArrowRight')) - Number(held.has('ArrowLeft'));
  let dy = Number(held.has('ArrowDown')) - Number(held.has('ArrowUp'));
  if (ui.options.edge && ui.mouse.isHere && !ui.overlay && (ui.opts.isActive?.() ?? true)) {
    dx += Number(ui.mouse.x >= W - 6) - Number(ui.mouse.x < 6);
    dy += Number(ui.mouse.y >= H - 6) - Number(ui.mouse.y < 6);
  }
  if (!dx && !dy) return;
  // The middle is taken above the HUD, since only that part shows the world.
  const [x, y] = R.toWorld(W / 2, HUD_Y / 2);
  R.centerOn(x + dx * 2200 * dt, y + dy * 2200 * dt);
}

export function pickUnit(ui: UI): Unit | undefined {
  const { g, R } = ui;
  if (!g || !ui.mouse.isHere || ui.mouse.y >= HUD_Y) return undefined;
  const [x, y] = R.toWorld(ui.mouse.x, ui.mouse.y);
  let best: Unit | undefined;
  let least = 1;
  for (const unit of g.units) {
    if (unit.dead || unit.kind === 'trap' || !isShown(unit, ui)) continue;
    const height = heightOf(unit, R);
    const [dx, dy] = [
      (x - unit.x) / Math.max(55, 1.1 * unit.r),
      (y - (unit.y - height / 2 - unit.z)) / (height / 2 + 20),
    ];
    const away = Math.hypot(dx, dy);
    if (away >= 1) continue;
    // Champions get a head start of 0.3: one at distance 0.7 scores 0.4 and beats a minion at 0.5.
    const score = unit.kind === 'champ' ? away - 0.3 : away;
    if (score < least) [best, least] = [unit, score];
  }
  return best;
}
