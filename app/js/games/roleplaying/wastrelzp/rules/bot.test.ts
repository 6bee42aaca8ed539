/*
 * Plays the story from the first talk to each of its five endings with a bot that uses the game's
 * own calls. toTheCard covers the shared way, served holds one errand for each of three parties,
 * and the table of cases picks who gets the last card. Reloading replaces bot.game, so every step
 * reaches the player and the others through bot anew. A wrong or missing answer makes bot.say
 * throw, which fails the run at that point.
 */
import { expect, test } from 'vitest';
import { QUESTS } from '../story/quests.ts';
import { Bot } from './bot.ts';

/** From the doctor's couch to the card in one's pocket, and to the machine that waits for it, through a dozen closed windows. */
function toTheCard(seed: number, isPeaceful: boolean): Bot {
  // Those who mean no harm go the same way in the survival mode.
  const bot = new Bot({ seed, hardcore: isPeaceful, difficulty: 'easy' });
  // The same number seeds the game and the moments at which the bot closes the window, so each
  // case has its own fixed pattern.
  bot.beRestless(seed);
  bot.say('doctor', 'А сколько надо', 'Давайте ваш бланк');
  Object.assign(bot.game.player.sheet.stats, { str: 7, end: 7, cha: 6, int: 5 });
  bot.reload();
  bot.say('doctor', 'Где у вас выход');
  bot.say('tamara', 'мою сумку', 'Куда он пошёл', 'Помогу Семёну');
  if (isPeaceful) bot.say('vasya', 'голодные', 'Гали борщ');
  else {
    bot.say('semen', 'Пусть приходят');
    bot.reload();
    Object.assign(bot.game.player, { hp: bot.game.player.hpMax });
    bot.equip('obrez');
    // A function and not a list, because fight may reload the game in between, and a list kept
    // from before would hold actors of the old one.
    const gang = () => bot.game.ext.actors.filter(({ spawnKey, dead }) => spawnKey === 'raid' && !dead);
    // Who has run away comes back.
    for (let wave = 0; wave < 10 && gang().length > 0; wave++) {
      // Fleeing raiders are left out, or the bot would chase them; the ten seconds after each wave
      // give them time to return, and ten waves are the limit.
      bot.fight(() => gang().filter(({ ai }) => ai?.state !== 'flee'));
      bot.step(10);
    }
  }
  bot.say('semen', 'Берегите двор');
  bot.say('tamara', 'Спасибо');
  bot.reload();
  bot.say('lapsha', '14-б', 'Я подожду', 'до вечера');
  bot.say('drozd', 'старался');
  bot.say('firma', 'Отдай сумку', 'Спрошу атамана');
  bot.reload();
  // Money and gear are handed over directly, so the run tests the talks and trades and not the
  // earning.
  bot.game.player.give('talon', 900);
  expect(bot.buy('panas', 'axe')).toBe(true);
  bot.game.player.give('sabre');
  bot.game.player.give('aptechka', 8);
  bot.equip('sabre');
  bot.say('marko', 'Зовите Нечуя');
  bot.reload();
  bot.fight(() => bot.game.cell.actors.filter(({ id }) => id === 'nechuy'));
  expect(bot.game.player.has('perfokarta')).toBe(true);
  bot.say('zina', 'прислал Ваня', 'Поговорю');
  bot.reload();
  bot.say('planner', 'последняя карта', 'Пусто', 'Принесу');
  bot.say('sofya', 'чего нет');
  bot.say('planner', 'Вот и спросишь', 'Сто.', 'Сто один', 'Я подумаю');
  bot.reload();
  return bot;
}
/**
 * Each errand ends with its giver and can be played alone or, for the shared table, one after
 * another with the same bot.
 */
const served = {
  komendatura(bot: Bot): void {
    bot.say('polyn', 'Где она', 'Верну вам печать');
    bot.reload();
    bot.say('vasya', 'Отдай, Вася', 'как?');
    bot.say('polyn', 'Служу');
  },
  sich(bot: Bot): void {
    bot.say('marko', 'Где они', 'Выведу');
    bot.reload();
    bot.game.player.give('talon', 80);
    bot.say('muha', 'Восемьдесят');
    bot.say('marko', 'Главное');
  },
  coop(bot: Bot): void {
    bot.say('shpic', 'Где её', 'Принесу');
    bot.reload();
    bot.game.player.give('talon', 120);
    bot.say('tihiy', 'Хорошо.');
    bot.say('shpic', 'верно');
  },
};

// The stage does double duty: it is the seed of the run and the stage that mq08 must have reached
// at the end. The plan names both the branch below and the expected ending.
test.each([
  ['komendatura', 100, true],
  ['sich', 101, false],
  ['coop', 102, true],
  ['planner', 103, true],
  ['table', 104, false],
] as const)('the last card is punched: %s', (plan, stage, isPeaceful) => {
  const bot = toTheCard(stage, isPeaceful);
  if (plan === 'komendatura') {
    served.komendatura(bot);
    bot.say('polyn', 'Карта ваша');
    bot.say('planner', 'план Комендатуры');
  } else if (plan === 'sich') {
    served.sich(bot);
    bot.say('marko', 'Чистая карта');
    bot.say('planner', 'чистую карту');
  } else if (plan === 'coop') {
    served.coop(bot);
    bot.say('shpic', 'Пусть так и будет');
    bot.say('planner', 'план кооператива');
  } else if (plan === 'planner') bot.say('planner', 'А если ты сама', 'Серьёзно', 'решает машина');
  else {
    // This ending takes all three errands and also settles the quarrel between drozd and panko
    // before anyone is asked to the table.
    for (const serve of Object.values(served)) serve(bot);
    bot.say('drozd', 'за крик', 'помирить');
    bot.say('panko', 'Передам');
    bot.reload();
    bot.game.player.sheet.points.speech = 60;
    bot.say('drozd', 'хорошо стоишь', 'Скажу');
    bot.say('panko', 'Скажу Дрозду');
    bot.say('drozd', 'Живите мирно');
    bot.say('polyn', 'за один стол', 'одна касса');
    bot.say('marko', 'за один стол', 'одной миски');
    bot.game.player.give('talon', 60);
    bot.say('shpic', 'За одним столом', 'Я плачу');
    bot.say('planner', 'за один стол', 'Вставляем');
  }
  // Proves that the run was really broken off, at least ten times and in all three ways: before a
  // talk, within one and in a fight. Otherwise the endings could pass without testing a reload.
  expect(bot.left.length).toBeGreaterThan(9);
  expect([...new Set(bot.left)].sort()).toEqual(['fight', 'talk', 'way']);
  const { quests, flags } = bot.game;
  expect(flags.ending).toBe(plan);
  expect(quests.mq08).toMatchObject({ stage, done: true });
  expect(QUESTS.mq08!.stages[stage]!.done).toBe(true);
});
