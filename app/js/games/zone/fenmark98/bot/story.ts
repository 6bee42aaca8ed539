import type { SaveData } from '../records.ts';
import { inSlot, selectSlot, takeItem } from '../rules/bag.ts';
import { away } from '../rules/clock.ts';
import { Game } from '../rules/game.ts';
import { markerOf } from '../rules/markers.ts';
import { Bot } from './bot.ts';

/** The three ways to the flight recorder. */
export type Way = 'bought' | 'earned' | 'stolen';

const place = (game: Game, usable: string) => game.usables.find(({ id }) => id === usable)!;

/** From the landing to the door of the mercenaries' station. */
export function playToTheStation(game: Game): Bot {
  const bot = new Bot(game);
  const steps = [
    () => bot.walk(markerOf(game.world, 'outside_door')!),
    () => bot.talk('lukich', 'Три вертолёта', 'Спасибо', 'Пойду'),
    () => {
      game.player.money += 16_000; // What errands and artifacts of the first evening bring.
      bot.shop('lukich', ['ammo_9x18', 72], ['bandage', 5], ['medkit', 3], ['bread', 3]);
      return true;
    },
    () => bot.talk('kardan', 'Что есть'),
    () => {
      bot.shop('kardan', ['kamysh', 1], ['ammo_5.45', 150], ['oilskin', 1]);
      selectSlot(game, 'rifle');
      return inSlot(game, 'rifle') !== undefined;
    },
    () => bot.use('Осмотреть', place(game, 'kitehawk2')),
    () => bot.use('Осмотреть', place(game, 'kitehawk3')),
    () => bot.talk('brackwen', 'Самописец забрал ты', 'Мука', 'Скажу'),
  ];
  for (const [at, step] of steps.entries())
    if (game.dead || !step()) {
      bot.note(`stopped at step ${at}`);
      break;
    }
  return bot;
}

/** From the station to one of the ends. */
export function playToTheEnd(saved: SaveData, world: Game['world'], way: Way, leaves = 0): Bot {
  const bot = new Bot(Game.deserialize(saved, { world }));
  if (leaves) bot.beRestless(leaves);
  const { game } = bot;
  const crate = () => bot.use('Открыть ящик', place(bot.game, 'crate'));
  const ways: Record<Way, (() => boolean)[]> = {
    bought: [
      () => {
        game.player.money += 9000; // An evening of errands and artifacts.
        return bot.talk('grumlet', 'Мне нужен', 'Плачу');
      },
      crate,
      () => bot.rest(4), // Nights belong to others.
    ],
    earned: [
      () => bot.talk('grumlet', 'Мне нужен', 'Что нести', 'Несу'),
      () => bot.talk('sultan', 'Передаю'),
      () => bot.talk('grumlet', 'Спасибо'),
      crate,
    ],
    // The man at the crate sleeps from midnight to eight, and the back door has been oiled.
    stolen: [
      () => {
        while (game.hour() < 20 && game.hour() > 8) if (!bot.rest(3)) return false;
        return bot.rest(game.hour() > 8 ? 25 - game.hour() : 1);
      },
      crate,
    ],
  };
  const rest = [
    () => bot.use('Обыскать', { ...(markerOf(game.world, 'stash_substation') ?? game.world.places.substation!) }),
    () => {
      const stash = game.stashes.find(({ id }) => id === 'substation');
      const accum = stash?.items.find(({ id }) => id === 'accum');
      const hasIt = !!accum && takeItem(game, stash!.items, accum);
      bot.keep();
      return hasIt;
    },
    () => bot.use('Включить', place(game, 'transmitter')),
    () => {
      for (let minutes = 0; minutes < 16 && !game.isActive('home'); minutes++) {
        bot.wait(1); // Whoever has just come back hears the siren only now.
        bot.walk(place(game, 'transmitter'), 3, 60);
      }
      return game.isActive('home');
    },
    () => way !== 'earned' || bot.walk(markerOf(game.world, 'outside_door')!),
    () =>
      way === 'stolen'
        ? bot.talk('som', 'Поплыли')
        : way === 'earned'
          ? bot.talk('captain', 'Вписывайте')
          : bot.use('Сесть', place(game, 'board')),
  ];
  for (const [at, step] of [...ways[way], ...rest].entries())
    if (game.dead || !step()) {
      bot.note(`${way}: stopped at step ${at}`);
      break;
    }
  return bot;
}

/** From the landing to the nearest place he has not been to, and on from there. */
export function visitAll(game: Game): Bot {
  const bot = new Bot(game);
  bot.equipForTheRoad();
  const left = new Map(Object.entries(game.world.places));
  while (left.size && !game.dead) {
    const [id, place] = [...left].reduce((best, one) =>
      away(one[1], game.player) < away(best[1], game.player) ? one : best,
    );
    left.delete(id);
    if (!bot.walk(place, place.r + 8)) bot.note(`on the way to ${id}`);
  }
  return bot;
}
