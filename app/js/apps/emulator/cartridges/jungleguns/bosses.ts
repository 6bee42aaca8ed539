import type { Box } from '../../kit/body.ts';
import type { JungleGuns } from './jungleguns.ts';

export interface Boss {
  x: number;
  y: number;
  health: number;
  maxHealth: number;
  cooldown: number;
  timer: number;
}

/** The one place that can be hurt: its middle within the picture, and its size. */
const spots = [
  [48, 46, 24],
  [40, 34, 20],
  [22, 46, 18],
  [32, 46, 24],
  [39, 36, 34],
  [42, 52, 22],
] as const;

export function weakSpot(stage: number, { x, y }: Boss): Box {
  const [middleX, middleY, size] = spots[stage]!;
  // Shots come from the left: what lies before the spot does not stop them.
  return { x: x - 4 + middleX - size / 2, y: y - 4 + middleY - size / 2, width: size, height: size };
}

export function stepBoss(game: JungleGuns, boss: Boss): void {
  boss.timer++;
  if (--boss.cooldown > 0) return;
  const isAngry = boss.health < boss.maxHealth / 2;
  boss.cooldown = Math.round((isAngry ? 62 : 88) - game.stage * 4);
  attacks[game.stage]!(game, boss, isAngry);
}

const attacks: readonly ((game: JungleGuns, boss: Boss, isAngry: boolean) => void)[] = [
  /** Two cannons take turns. */
  (game, boss) => game.fireAt(boss.x, boss.y + (boss.timer % 2 ? 26 : 64), 1.9),
  /** Seeds in an arc. */
  (game, boss, isAngry) => {
    for (const reach of isAngry ? [-1, -1.7, -2.3] : [-1.1, -2]) {
      game.bullets.push({
        x: boss.x + 20,
        y: boss.y + 20,
        vx: reach,
        vy: -2.2,
        kind: 'seed',
        fromPlayer: false,
        timer: 0,
        damage: 1,
      });
    }
  },
  /** Wheels along the ground, and a shot from the lamp. */
  (game, boss, isAngry) => {
    game.bullets.push({ x: boss.x, y: 172, vx: -2, vy: 0, kind: 'roll', fromPlayer: false, timer: 0, damage: 1 });
    if (isAngry) game.fireAt(boss.x + 12, boss.y + 46, 1.8);
  },
  /** A web of three shots. */
  (game, boss, isAngry) => {
    for (const aside of isAngry ? [-0.5, -0.2, 0.2, 0.5] : [-0.35, 0, 0.35])
      game.fireAt(boss.x + 16, boss.y + 60, 1.7, 'ball', aside);
  },
  /** A ring that widens. */
  (game, boss, isAngry) => {
    const count = isAngry ? 7 : 5;
    for (let ball = 0; ball < count; ball++)
      game.fireAt(boss.x + 24, boss.y + 40, 1.5, 'ball', (ball - (count - 1) / 2) * 0.28);
  },
  /** Everything at once. */
  (game, boss, isAngry) => {
    for (const aside of [-0.3, 0.3]) game.fireAt(boss.x + 16, boss.y + 50, 1.9, 'ball', aside);
    if (isAngry)
      game.bullets.push({ x: boss.x, y: 172, vx: -2.2, vy: 0, kind: 'roll', fromPlayer: false, timer: 0, damage: 1 });
    game.bullets.push({
      x: boss.x + 10,
      y: boss.y + 10,
      vx: -1.6,
      vy: -2,
      kind: 'seed',
      fromPlayer: false,
      timer: 0,
      damage: 1,
    });
  },
];
