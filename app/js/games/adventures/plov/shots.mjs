// A day is led to its moment by the game's own player, and then stands still.
const day = (number, seconds, more = '') => ({
  do: `
    const { Bot } = await import('/js/games/adventures/plov/bot.ts');
    plov.save.hints = false;
    plov.screens.go('play', { day: ${number} });
    plov.play.start();
    const { game } = plov.play;
    game.tut = undefined;
    const bot = new Bot(game, { slow: 0.6 });
    for (let frame = 0; frame < ${seconds} * 30; frame++) {
      bot.tick(1 / 30);
      game.update(1 / 30);
      if (frame < ${seconds} * 30 - 20) game.drain();
    }
    ${more}`,
  at: 0.4,
});
export const size = [800, 600];
export const shots = [day(18, 96), day(4, 92), day(16, 74)];
