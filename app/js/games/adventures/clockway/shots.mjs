// The family's own player leads the tale to each moment.
const moment = (step, more = '') => ({
  do: `
    const { solved } = await import('/js/games/adventures/clockway/solution.ts');
    const { Walkthrough } = await import('/js/games/adventures/kit/stage/walkthrough.ts');
    const player = new Walkthrough(solved);
    player.play(solved.steps.slice(0, solved.steps.findIndex(({ name }) => name === '${step}')));
    Object.assign(clockway, { screen: 'game', menu: undefined });
    clockway.settings.values.tips = false;
    clockway.g = player.game;
    const { game } = player;
    clockway.heading = { chapter: game.flags.chapter, since: -99 }; // Its name would hide the feet.
    ${more}`,
  at: 1.1,
});
/**
 * The same frame that thumbs.ts expects: 80 by 60 samples, 8 pixels apart.
 */
export const size = [640, 480];
/**
 * Each moment plays the solution up to, but not including, the step it names, then runs its own
 * extra lines. 'the notebook' is the fourth step, so three are played first. The names must match
 * those in solution.ts exactly: for an unknown one findIndex gives -1, and slice would then play
 * all steps but the last.
 */
export const shots = [
  moment(
    'the notebook',
    "player.do('at labback'); clockway.g = player.game; player.game.say('grell', 'Лапы. Моё. Плачу доллар.');",
  ),
  moment(
    'he helps',
    "player.do('at square'); clockway.g = player.game; player.game.walkTo('kettrin', 1000, 420, { teleport: true }); player.game.centerCam(true); player.game.say('vornel', 'Простите великодушно, но я на службе.');",
  ),
  moment(
    'a date',
    "player.do('at brelda86'); clockway.g = player.game; player.game.say('breldaOld', 'Руки. Я их вижу. Я всё вижу, кроме газет.');",
  ),
  moment('keys', "player.do('at wagonb'); clockway.g = player.game;"),
];
