export const size = [960, 600];

/** The case as it stands before a step, in one of its rooms. */
const before = (step, room, more = '') => ({
  do: `
    const { solved } = await import('/js/games/adventures/caseworks201/solution.ts');
    const { Walkthrough } = await import('/js/games/adventures/kit/stage/walkthrough.ts');
    const player = new Walkthrough(solved, 5);
    player.play(solved.steps.slice(0, solved.steps.findIndex(({ name }) => name === '${step}')));
    player.do('at ${room}');
    const ui = window.caseworks201;
    ui.newGame();
    const { g } = ui;
    g.loadState(player.game.saveState());
    ui.moveTo(200, 199);
    ${more}`,
});

export const shots = [
  before('the key', 'office', "g.say('robotv', 'НЕ ТРОГАЙТЕ КЛЮЧ. КЛЮЧ ЭТО ЛИЧНОЕ.', { x: 236, y: 32 });"),
  before(
    'war',
    'street',
    `const { box } = await import('/js/games/adventures/caseworks201/rooms/street.ts');
    g.run(box(g));
    for (let step = 0; step < 60; step++) ui.step(0.05);
    for (let step = 0; step < 80 && g.drive?.foe?.state !== 'taunt'; step++) { g.drive?.autoplay(); ui.step(0.05); }`,
  ),
  before(
    'a mother',
    'pole',
    "g.place('drovik', 'pole', 226, 178, 'w'); g.place('plimb', 'pole', 256, 184, 'w'); g.centerCam(true); g.say('gpres', 'Это Рождество через неделю. Испортили его на этой.');",
  ),
  before(
    'a repair',
    'workshop',
    "g.place('drovik', 'workshop', 258, 178, 'e'); g.place('plimb', 'workshop', 226, 184, 'e'); g.centerCam(true); g.say('santa', 'ОТДЕЛ ВОЗВРАТА. НАЧНЁМ С ДЕТСТВА.');",
  ),
];
