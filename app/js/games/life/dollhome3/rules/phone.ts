/*
 * Carries out the telephone call a sim has chosen, with the list of calls on offer beside it. A
 * helper does not come at once: the call only adds an entry with a due time and a lot to the
 * game's services, where it waits for its hour. Inviting, partying and taking a day off are handed
 * on to other rules, and quitting changes the sim right here.
 */
import { bySex } from '#lib/by-sex.ts';
import type { Options } from './action.ts';
import type { Game } from './game.ts';
import { inviteOver, startParty } from './guests.ts';
import type { Sim } from './sim.ts';
import { skipWork } from './work.ts';

export const phoneCalls: readonly { call: string; label: string; icon: string; grown?: boolean; job?: boolean }[] = [
  { call: 'invite', label: 'Позвать в гости', icon: 'm_house' },
  { call: 'party', label: 'Собрать вечеринку', icon: 'm_party', grown: true },
  { call: 'repair', label: 'Вызвать мастера', icon: 'sk_handiness', grown: true },
  { call: 'police', label: 'Вызвать полицию', icon: 'm_badge', grown: true },
  { call: 'fire', label: 'Вызвать пожарных', icon: 'm_fire' },
  { call: 'pizza', label: 'Заказать пиццу (§40)', icon: 'm_food' },
  { call: 'sick', label: 'Взять отгул', icon: 'm_briefcase', grown: true, job: true },
  { call: 'quit', label: 'Уволиться', icon: 'm_broken', grown: true, job: true },
];

export function phoneAction(game: Game, sim: Sim, opt: Options): void {
  // With no household or no home lot this is -1, which matches no entry of the lots, so a visit
  // booked with it is closed when it falls due.
  const lot = game.hh(sim)?.lot ?? -1;
  const call = (kind: string, at = 25) => game.services.push({ kind, at: game.t + at, lot });
  const who = game.dollhome.get(Number(opt.who));
  switch (opt.call) {
    case 'invite':
      if (who) inviteOver(game, sim, who);
      break;
    case 'party':
      startParty(game, sim);
      break;
    case 'repair':
      call('repairman');
      game.notify('Мастер будет «в течение дня». Чайник поставьте.', { sim, icon: 'm_phone', minor: true });
      break;
    case 'police':
      call('police', 6);
      break;
    case 'fire':
      call('firefighter', 5);
      break;
    case 'pizza':
      // The money goes first and the visit is booked only if it could be paid. Ordered at 600, the
      // pizza is due at 620; the repairman, with the default of 25, at 625.
      if (game.spend(sim, 40, 'Пицца')) call('pizza', 20);
      else game.tip(sim, 'На пиццу не хватает');
      break;
    case 'sick':
      skipWork(game, sim);
      break;
    case 'quit':
      if (sim.job) {
        sim.job = null;
        game.notify(`${sim.first} хлопнул${bySex(sim, '', 'а')} дверью. По телефону, но слышали все.`, {
          sim,
          icon: 'm_briefcase',
        });
      }
      break;
  }
}
