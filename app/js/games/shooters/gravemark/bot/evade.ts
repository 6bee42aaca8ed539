import type { Game } from '../rules/game.ts';
import { MF, normAng, PI } from '../rules/measures.ts';
import type { Thing } from '../rules/records.ts';
import { shareAt } from '../rules/sight.ts';
import type { Grid } from './grid.ts';

/** Units that somebody who runs makes in a tic. */
const PACE = 11;
const WAYS = 12;
/** How far ahead what flies is followed, in tics. */
const AHEAD = 26;
const HEARD = 1100;

interface Danger {
  flying: readonly Thing[];
  foes: readonly Thing[];
}

function dangerTo({ mobjs, player }: Game): Danger {
  const { mo } = player;
  const near = mobjs.filter(
    (thing) => !thing.removed && thing !== mo && Math.hypot(thing.x - mo.x, thing.y - mo.y) < HEARD,
  );
  return {
    flying: near.filter(({ flags, target }) => flags & MF.MISSILE && target !== mo),
    foes: near.filter(({ flags, info, target }) => flags & MF.SHOOTABLE && info.speed && target === mo),
  };
}

/** What would hit somebody who runs that way. */
function hits(mo: Thing, dx: number, dy: number, flying: readonly Thing[]): number {
  let sum = 0;
  for (const { x, y, momx, momy, radius, info } of flying) {
    for (let tic = 2; tic < AHEAD; tic += 2) {
      const awayX = Math.abs(x + momx * tic - mo.x - dx * tic * PACE);
      const awayY = Math.abs(y + momy * tic - mo.y - dy * tic * PACE);
      if (Math.max(awayX, awayY) > mo.radius + radius + 10) continue;
      sum += info.damage * (1.3 - tic / AHEAD);
      break;
    }
  }
  return sum;
}

/** Whether a wall stands between a place and a foe. */
function isHidden({ L }: Game, x: number, y: number, foe: Thing): boolean {
  const dx = foe.x - x;
  const dy = foe.y - y;
  return L.lines.some((line) => {
    if (line.back >= 0 && L.sectors[line.back]!.ceil - L.sectors[line.back]!.floor > 16) return false;
    return shareAt(x, y, dx, dy, line) >= 0;
  });
}

interface Wish {
  /** The way it ran before. */
  before: number;
  /** The way on, and how much it matters. */
  onward: number;
  haste: number;
}

/** The way to run in a fight: past what flies, out of reach of teeth, and in sight of few. */
export function evade(game: Game, grid: Grid, { before, onward, haste }: Wish): number | undefined {
  const { mo } = game.player;
  const { flying, foes } = dangerTo(game);
  let best: number | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (let way = 0; way < WAYS; way++) {
    const angle = (way / WAYS) * 2 * PI;
    const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
    const isFree = [32, 76].every((far) => {
      const sectors = grid.cells[grid.cellAt(mo.x + dx * far, mo.y + dy * far)];
      return sectors?.every(
        ({ floor, ceil, hurt }) => !hurt && Math.abs(floor - mo.z) <= 24 && ceil - floor >= mo.height,
      );
    });
    if (!isFree) continue;
    const [x, y] = [mo.x + dx * 76, mo.y + dy * 76];
    let cost = hits(mo, dx, dy, flying);
    cost += Math.abs(normAng(angle - before)) * 0.6 + Math.abs(normAng(angle - onward)) * haste;
    for (const foe of foes) {
      const far = Math.hypot(foe.x - x, foe.y - y);
      const bite = foe.info.st.melee ? Math.max(0, 220 - far) / 16 : 0;
      cost += bite + (isHidden(game, x, y, foe) ? 0 : foe.info.st.missile ? 2 + 300 / (far + 100) : 0);
    }
    if (cost < least) [least, best] = [cost, angle];
  }
  return best;
}
