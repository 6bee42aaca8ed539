import type { Game } from '../rules/game.ts';
import type { Anomaly } from '../rules/records.ts';
import type { View } from './renderer.ts';

type Show = (view: View, one: Anomaly, time: number) => void;

/** Little enough that a bolt is still worth its throw. */
const shows: Readonly<Record<string, Show>> = {
  electra({ effects }, { x, y, z, r, state }) {
    const isBusy = state === 'strike' || state === 'charge';
    if (Math.random() < (isBusy ? 0.8 : 0.05)) {
      const turn = Math.random() * 6.3;
      const far = r * (0.3 + Math.random() * 0.6);
      effects.arc(
        [x + Math.cos(turn) * far, y + 0.05, z + Math.sin(turn) * far],
        [x + Math.cos(turn + 1) * far, y + (isBusy ? 1.2 : 0.12), z + Math.sin(turn + 1) * far],
        0.1,
        { w: 0.025 },
      );
    }
    if (isBusy) effects.flash(x, y + 0.8, z, 9, [0.7, 1, 1.8], 0.05);
  },
  draught({ effects }, { x, y, z, r, state }) {
    const isBusy = state === 'charge';
    if (Math.random() > (isBusy ? 0.95 : 0.3)) return;
    const turn = Math.random() * 6.3;
    const speed = isBusy ? -3.4 : -0.9;
    effects.add({
      x: x + Math.cos(turn) * r,
      y: y + 0.1 + Math.random() * 0.7,
      z: z + Math.sin(turn) * r,
      vx: Math.cos(turn + 0.6) * speed,
      vy: 0.05,
      vz: Math.sin(turn + 0.6) * speed,
      t: 0,
      life: r / Math.abs(speed),
      size: 0.05,
      grow: 0,
      col: [0.66, 0.62, 0.5, 0.7],
      add: false,
      grav: 0,
      drag: 0,
    });
  },
  stove({ effects }, { x, y, z, r, state }) {
    if (state === 'strike') effects.flash(x, y + 0.8, z, 10, [2, 0.9, 0.3], 0.05);
    if (Math.random() > 0.12) return;
    effects.puff(x, y + 0.1, z, 1, {
      col: [1, 0.85, 0.7, 0.07],
      speed: 0.1,
      up: 0.7,
      life: 1.6,
      size: 0.5,
      grow: 0.2,
      spread: r * 1.6,
      flatY: true,
    });
  },
  orchard({ effects }, { x, y, z, r }) {
    if (Math.random() > 0.3) return;
    effects.puff(x, y + 0.5, z, 1, {
      col: [0.62, 0.78, 0.3, 0.13],
      speed: 0.2,
      up: 0.12,
      life: 3,
      size: 0.7,
      grow: 0.25,
      spread: r * 1.7,
    });
  },
  echo({ effects }, { x, y, z, r }, time) {
    if (Math.random() > 0.08) return;
    const turn = time * 0.7;
    effects.puff(x + Math.cos(turn) * r * 0.5, y + 1.5, z + Math.sin(turn) * r * 0.5, 1, {
      col: [0.75, 0.8, 0.9, 0.1],
      speed: 0.05,
      life: 2.4,
      size: 0.3,
      grow: 0.6,
    });
  },
  clock({ effects }, { x, y, z, r }, time) {
    if (Math.random() > 0.22) return;
    // Fireflies that fly backwards.
    const turn = -time * 0.6 + Math.random();
    effects.add({
      x: x + Math.cos(turn) * r * 0.8,
      y: y + 0.4 + Math.random(),
      z: z + Math.sin(turn) * r * 0.8,
      vx: Math.sin(turn) * 0.8,
      vy: -0.1,
      vz: -Math.cos(turn) * 0.8,
      t: 0,
      life: 1.4,
      size: 0.035,
      grow: 0,
      col: [1, 0.92, 0.5, 0.9],
      add: true,
      grav: 0,
      drag: 0,
    });
  },
  lift({ effects }, { x, y, z, state }) {
    if (Math.random() > (state === 'strike' ? 0.8 : 0.06)) return;
    effects.add({
      x: x + (Math.random() - 0.5) * 1.8,
      y: y + 0.2,
      z: z + (Math.random() - 0.5) * 1.8,
      vx: 0,
      vy: 3.6,
      vz: 0,
      t: 0,
      life: 2,
      size: 0.04,
      grow: 0,
      col: [0.8, 0.9, 1, 0.6],
      add: true,
      grav: 0,
      drag: 0,
    });
  },
};

export function drawAnomalies(view: View, game: Game, at: readonly number[], time: number, seconds: number): void {
  if (seconds <= 0) return;
  for (const one of game.anomalies) {
    if (Math.abs(one.x - at[0]!) < 42 && Math.abs(one.z - at[2]!) < 42) shows[one.type]?.(view, one, time);
  }
}
