import type { Game } from './game.ts';
import { SLOT, SN } from './numbers.ts';
import { has, unitsIn } from './query.ts';
import type { Unit } from './types.ts';

/** Rays that leave an eye; each ends at the first grove or slope. */
const rays = Array.from({ length: 72 }, (_, at) => {
  const angle = (at / 72) * 2 * Math.PI;
  return [Math.cos(angle), Math.sin(angle)] as const;
});

/** Night falls every five minutes, for as long. */
export const isNight = (time: number): boolean => time >= 0 && Math.floor(time / 300) % 2 === 1;

export function look(game: Game): void {
  const { vis, units } = game;
  const night = isNight(game.time) ? 1 : 0;
  for (const seen of vis) seen.fill(0);
  for (const unit of units) {
    if (unit.dead || unit.team > 1) continue;
    const r = unit.base.vision[night]!;
    const isHigh = unit.flying || unit.structure || unit.kind === 'ward';
    if (unit.kind === 'creep' || isHigh) see(vis[unit.team]!, unit, r);
    else gaze(game, vis[unit.team]!, unit, r);
  }
  for (const one of game.scans) if (one.until > game.time && !one.scan) see(vis[one.team]!, one, one.r);
  for (const unit of units) notice(game, unit);
}

/** A round spot, as those see who do not look closely. */
function see(seen: Uint8Array, { x, y }: { x: number; y: number }, r: number): void {
  const [cx, cy, slots] = [x / SLOT - 0.5, y / SLOT - 0.5, r / SLOT];
  for (let row = Math.max(0, Math.ceil(cy - slots)); row <= Math.min(SN - 1, cy + slots); row++) {
    const half = Math.sqrt(Math.max(0, slots * slots - (row - cy) ** 2));
    const from = Math.max(0, Math.ceil(cx - half));
    const to = Math.min(SN - 1, Math.floor(cx + half));
    if (to >= from) seen.fill(1, row * SN + from, row * SN + to + 1);
  }
}

/** Trees hide what is behind them, and from below one does not see what is on a hill. */
function gaze(game: Game, seen: Uint8Array, unit: Unit, r: number): void {
  const { slot, slotH, trees } = game.map;
  const height = slotH[Math.floor(unit.y / SLOT) * SN + Math.floor(unit.x / SLOT)]!;
  const steps = r / SLOT;
  const [startX, startY] = [unit.x / SLOT, unit.y / SLOT];
  see(seen, unit, Math.min(r, 160));
  for (const [dx, dy] of rays) {
    for (let step = 1; step <= steps; step++) {
      const [column, row] = [Math.floor(startX + dx * step), Math.floor(startY + dy * step)];
      if (column < 0 || row < 0 || column >= SN || row >= SN) break;
      const at = row * SN + column;
      if (slotH[at]! > height) break;
      seen[at] = 1;
      if (column + 1 < SN && step > 9) seen[at + 1] = 1; // The rays part; nothing shall stay dark between them.
      const tree = slot[at]!;
      if (tree && trees[tree - 1]!.alive) break;
    }
  }
}

function notice(game: Game, unit: Unit): void {
  const at = game.map.slotAt(unit.x, unit.y);
  const isHidden = unit.status.length > 0 && has(unit, 'invis') && !has(unit, 'marked');
  const wardHidden = unit.kind === 'ward' || (unit.kind === 'mine' && isHidden);
  for (const team of [0, 1]) {
    if (unit.team === team) unit.vis[team] = true;
    else {
      const isLit = game.vis[team]![at] === 1;
      unit.vis[team] = has(unit, 'marked') || (isLit && (!(isHidden || wardHidden) || isSensed(game, team, unit)));
    }
  }
}

/** Noses, glasses and towers find those who cannot be seen. */
const isSensed = (game: Game, team: number, unit: Unit) =>
  unitsIn(
    game,
    unit.x,
    unit.y,
    900,
    (one) =>
      one.team === team &&
      ((one.kind === 'ward' && one.wardType !== 'obs') ||
        (one.kind === 'tower' && !one.dead) ||
        (one.kind === 'hero' && one.items.some((item) => item?.id === 'gem'))),
  ).length > 0;
