import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { type Enemy, type Kind, natures } from '../rules/enemies.ts';
import type { Light } from './light.ts';
import type { ModelName } from './models.ts';

type Put = (name: ModelName, model: Matrix, own: Light) => void;

/** How far it has drawn back for its attack, 0 to 1. */
const drawn = ({ kind, mood, since }: Enemy) => (mood === 'wind' ? Math.min(1, since / natures[kind].wind) : 0);

const bodies: Readonly<Record<Kind, (enemy: Enemy, at: Matrix, own: Light, put: Put) => void>> = {
  leapmite(enemy, at, own, put) {
    const low = drawn(enemy) * 0.12;
    const isUp = enemy.mood === 'leap';
    const body = M4.chain(at, M4.translate(0, isUp ? 0.05 : -low, 0), M4.rotX(isUp ? -0.5 : low));
    put('leapmite-body', body, own);
    for (let leg = 0; leg < 6; leg++) {
      const side = leg % 2 ? -1 : 1;
      const row = Math.floor(leg / 2);
      const swing = isUp ? -0.9 : Math.sin(enemy.walked * 9 + leg * 2) * 0.4;
      const hip = M4.translate(side * 0.1, 0.27, 0.17 - row * 0.15);
      put('leapmite-leg', M4.chain(body, hip, M4.rotY(swing * side), M4.scale(side, 1, row === 2 ? 1.25 : 1)), own);
    }
  },
  coat(enemy, at, own, put) {
    const [rise, sway] = [drawn(enemy), Math.sin(enemy.walked * 3.2)];
    const hang = Math.sin(enemy.since * 1.7) * 0.03;
    const body = M4.chain(at, M4.translate(0, hang, 0), M4.rotZ(sway * 0.07), M4.rotX(0.06 + rise * -0.16));
    put('coat-body', body, own);
    for (const side of [-1, 1]) {
      // It reaches for whoever it sees, and strikes from above.
      const lift = enemy.mood === 'idle' ? 0.1 : 1.15 + rise * 1.3 + sway * side * 0.16;
      const arm = M4.chain(M4.translate(side * 0.265, 1.54, 0), M4.rotZ(side * 0.16), M4.rotX(-lift));
      put('coat-arm', M4.chain(body, arm), own);
    }
  },
  flask(enemy, at, own, put) {
    const lean = drawn(enemy);
    const step = enemy.walked * 6;
    const body = M4.chain(
      at,
      M4.translate(0, Math.abs(Math.sin(step)) * 0.05, 0),
      M4.rotX(-lean * 0.35),
      M4.rotZ(Math.sin(step) * 0.08),
    );
    put('flask-body', body, own);
    for (let leg = 0; leg < 3; leg++) {
      const turn = (leg * 2 * Math.PI) / 3 + Math.PI;
      const hip = M4.chain(at, M4.rotY(turn), M4.translate(0, 0.48, 0.22));
      put('flask-leg', M4.chain(hip, M4.rotX(Math.sin(step + leg * 2.1) * 0.4)), own);
    }
  },
};
const remains: Readonly<Record<Kind, ModelName>> = { leapmite: 'mite-dead', coat: 'coat-heap', flask: 'shards' };

/** Models look south, and an angle of 0 looks north. */
export function drawEnemy(enemy: Enemy, own: Light, put: Put): void {
  const { kind, mood, since, x, y, z, angle } = enemy;
  const at = M4.chain(M4.translate(x, y, z), M4.rotY(Math.PI - angle));
  if (mood !== 'dead') {
    bodies[kind](enemy, at, own, put);
    return;
  }
  const fallen = Math.min(1, since / 0.35);
  if (kind === 'coat' && fallen < 1)
    put('coat-body', M4.chain(at, M4.scale(1 + fallen * 0.2, 1 - fallen * 0.92, 1 + fallen * 0.2)), own);
  else put(remains[kind], at, own);
}
