/*
 * Keeps the empire's discipline: deeds noted elsewhere in the game become reprimands, the third
 * reprimand leads to an arrest, and quiet days undo the damage. guardDuty empties the list of
 * deeds and calls breach, breach emits the arrest, and resolveArrest applies the choice made
 * there. All of them share g.lastBreach, the game minute from which the quiet time is counted, for
 * reprimands and for outlaws alike.
 */
import { FORGIVEN, passTime } from '../rules/days.ts';
import type { Game } from '../rules/game.ts';
import { forgive } from '../rules/hostility.ts';
import { REP_HOSTILE } from '../rules/tables.ts';

const reasons: Readonly<Record<string, string>> = {
  post: 'ушли с поста',
  march: 'отстали от воеводы',
  escort: 'бросили трандлвейн',
  rob: 'грабили казённый трандлвейн',
  folk: 'напали на горожанина',
  ally: 'напали на своего',
};

export function breach(g: Game, kind: string): void {
  if (g.pf !== 'emp' || g.flags.outlaw) return;
  g.reprimands++;
  g.lastBreach = g.time;
  g.msg(`Выговор (${g.reprimands} из 3): вы ${reasons[kind] ?? 'нарушили приказ'}.`, '#ff8060');
  g.emit('reprimand', { n: g.reprimands, kind });
  if (g.reprimands >= 3) g.emit('arrest', {});
}

/**
 * Three days in game minutes, 4320.
 */
const patience = 3 * 1440;

/** The clerk writes down what he hears, once a minute at most; who behaves for three days loses a line again. */
export function guardDuty(g: Game): void {
  const deed = g.deeds.find((one) => one !== '');
  // The whole list goes, so of several deeds only the first counts, and one that falls within a
  // minute of the last breach is dropped, not kept for later.
  g.deeds.length = 0;
  if (g.flags.outlaw) {
    // A new deed starts an outlaw's three days from the beginning.
    if (deed) g.lastBreach = g.time;
    if (g.time - g.lastBreach <= patience) return;
    forgive(g);
    g.msg('Писарь потерял приказ о вашем розыске! Вы снова свой! Идите домой!', '#c8e0a0');
  }
  // Zero stands for no breach yet, so a deed in the very first minute still counts.
  if (deed && (g.time - g.lastBreach > 1 || g.lastBreach === 0)) breach(g, deed);
  // Three reprimands do not fade by waiting; that case belongs to the arrest.
  if (g.reprimands > 0 && g.reprimands < 3 && g.time - g.lastBreach > patience) {
    g.reprimands--;
    g.lastBreach = g.time;
    g.msg('Писарь потерял один ваш выговор. Ищет! Не помогайте!', '#c8e0a0');
  }
}

/**
 * Returns 'gold' and changes nothing when the fine of 150 cannot be paid. A fine leaves one
 * reprimand standing, a day in the cell leaves none, and any other choice makes the player an
 * outlaw.
 */
export function resolveArrest(g: Game, choice: string): 'ok' | 'gold' {
  const { player } = g;
  if (choice === 'fine') {
    if (player.gold < 150) return 'gold';
    player.gold -= 150;
    g.reprimands = 1;
  } else if (choice === 'cell') {
    const { x, z } = g.world.spots.palace_yard!;
    Object.assign(player, { x, z, y: g.world.groundAt(x, z) });
    g.reprimands = 0;
    passTime(g, 1440, true);
    g.msg('Сутки в холодной. Мышь передаёт привет.', '#e0d0a0');
  } else {
    g.flags.outlaw = true;
    g.lastBreach = g.time;
    g.msg('Вы вне закона. Закон сзади, он с алебардой.', '#ff8060');
    g.msg('Прощение выкрикивает глашатай в Развилках! Бегите туда!', '#ffe08a');
  }
  return 'ok';
}

export const pardonPrice = 100;

/** After how many nights his own people take him back by themselves. */
export function daysToForget(g: Game): number {
  const badName = Math.floor(Math.max(0, REP_HOSTILE - g.rep[g.pf]) / FORGIVEN) + Number(g.rep[g.pf] <= REP_HOSTILE);
  // The rest of the three days, rounded up: 2000 minutes after the last breach 2320 remain, which
  // makes 2 days.
  const search = g.flags.outlaw ? Math.ceil((patience - (g.time - g.lastBreach)) / 1440) : 0;
  return Math.max(1, badName, search);
}
const few = ['', 'день', 'два дня', 'три дня', 'четыре дня', 'пять дней', 'шесть дней', 'семь дней'];
export const daysText = (days: number): string =>
  few[days] ?? (days < 12 ? 'дней десять' : 'две недели, а то и больше,');

/** The town's crier shouts for somebody until his own people let him come home. */
export function buyPardon(g: Game): 'ok' | 'gold' {
  if (g.player.gold < pardonPrice) return 'gold';
  g.player.gold -= pardonPrice;
  forgive(g);
  return 'ok';
}
