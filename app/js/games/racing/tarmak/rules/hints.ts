/*
 * Picks one line of advice from the state of the race and changes nothing in it. The first test
 * that fits answers, from the finish back to the burnout, so the order matters: later tests count
 * on the earlier ones having returned.
 */
import { bestHeat } from './car.ts';
import type { TarmakPhysics } from './physics.ts';
import { weathers } from './weather.ts';

/** What to do now, in one line: the whole manual, spread over the race. */
export function hintOf(race: TarmakPhysics): string {
  const { player, rival, state, setup, treeState, gameMode, greenTimestamp, clock, opponent, weather } = race;
  const best = bestHeat(setup);
  const heat = `${Math.round(player.heat)}° из ${best}°`;
  if (state === 'FINISHED') return '';
  if (player.hasLaunched) {
    if (treeState.redPlayer) return 'ФАЛЬСТАРТ. Доезжайте: время засчитают, победу нет.';
    if (player.hasFinished) return player.chuteAfter === undefined ? '→  ПАРАШЮТ!' : 'Печатаю.';
    if (player.gear < 4 && player.rpm > 7550) return '→  ПЕРЕДАЧА!';
    // A full bottle means no nitrous was used yet, so the first shot ends this hint.
    if (player.gear === 2 && player.bottle === 1 && setup.hasNitrous) return 'N: закись';
    return '';
  }
  if (greenTimestamp > 0) return clock - greenTimestamp > 0.5 ? 'Зелёный. Это вам.  ↑' : '';
  if (state === 'TREE')
    return player.throttle > 0.1 && !player.lineLock
      ? 'Отпустите ↑. Потом нажмёте снова.'
      : opponent && weathers[weather].sooner
        ? 'Третий жёлтый, вдох,  ↑ : тут не ждут зелёного'
        : 'Три жёлтых. Зелёный:  ↑  и держать';
  if (player.pos >= 0)
    return gameMode === 'race' && rival.pos < 0
      ? 'Вы на луче. Ждём соседа.'
      : player.throttle > 0.1
        ? 'Отпустите ↑.'
        : 'Вы на луче.';
  // Soft slicks are best at 85°: above 107° with the line lock on they are called done, and below
  // 77° more heat is asked for, but only over 20 feet before the beam.
  if (player.heat > best + 22 && player.lineLock) return `Шины: ${heat}. Хватит. Отпустите Space.`;
  if (player.heat < best - 8 && player.pos < -20) return `Держите Space и ↑: греем шины. ${heat}`;
  return state === 'STAGING' ? 'Тихо подкатывайте:  ↑  до лампы' : `Шины: ${heat}. Теперь только  ↑: к лучу`;
}
