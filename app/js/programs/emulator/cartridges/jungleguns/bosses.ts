import { number, type Shape } from '#lib/saved-state.ts';
import type { Box } from '../../kit/body.ts';
import { fireAt, launch } from './fire.ts';
import type { JungleGuns } from './jungleguns.ts';

export interface Boss {
  x: number;
  y: number;
  health: number;
  maxHealth: number;
  cooldown: number;
  timer: number;
}

export const bossShape: Shape = {
  x: number,
  y: number,
  health: number,
  maxHealth: number,
  cooldown: number,
  timer: number,
};

export const newBoss = (): Boss => ({ x: 750, y: 84, health: 28, maxHealth: 28, cooldown: 45, timer: 0 });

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

/** Rolls along the ground. */
const sendWheel = (game: JungleGuns, { x }: Boss, speed: number) => launch(game, 'roll', x, 172, [-speed, 0]);

const attacks: readonly ((game: JungleGuns, boss: Boss, isAngry: boolean) => void)[] = [
  /** Two cannons take turns. */
  (game, boss) => fireAt(game, boss.x, boss.y + (boss.timer % 2 ? 26 : 64), 1.9),
  /** Seeds in an arc. */
  (game, boss, isAngry) => {
    for (const reach of isAngry ? [-1, -1.7, -2.3] : [-1.1, -2])
      launch(game, 'seed', boss.x + 20, boss.y + 20, [reach, -2.2]);
  },
  /** Wheels, and a shot from the lamp. */
  (game, boss, isAngry) => {
    sendWheel(game, boss, 2);
    if (isAngry) fireAt(game, boss.x + 12, boss.y + 46, 1.8);
  },
  /** A web of shots. */
  (game, boss, isAngry) => {
    for (const aside of isAngry ? [-0.5, -0.2, 0.2, 0.5] : [-0.35, 0, 0.35])
      fireAt(game, boss.x + 16, boss.y + 60, 1.7, aside);
  },
  /** A ring that widens. */
  (game, boss, isAngry) => {
    const count = isAngry ? 7 : 5;
    for (let ball = 0; ball < count; ball++)
      fireAt(game, boss.x + 24, boss.y + 40, 1.5, (ball - (count - 1) / 2) * 0.28);
  },
  /** Everything at once. */
  (game, boss, isAngry) => {
    for (const aside of [-0.3, 0.3]) fireAt(game, boss.x + 16, boss.y + 50, 1.9, aside);
    if (isAngry) sendWheel(game, boss, 2.2);
    launch(game, 'seed', boss.x + 10, boss.y + 10, [-1.6, -2]);
  },
];
