// Each picture: where the hero stands, who is with him, and what has happened before.
const stand = ({
  zone,
  x,
  z,
  yaw = 0,
  pitch = 0.25,
  dist = 7,
  path = 'mendwell',
  level = 5,
  look = {},
  race = 'human',
  friends = [],
  act = '',
}) => ({
  do: `
    const ui = lumewayo;
    const { enterZone } = await import('./js/games/roleplaying/lumewayo/rules/session.ts');
    const { newSheet } = await import('./js/games/roleplaying/lumewayo/rules/sheet.ts');
    while (!ui.icons.atlas) await pause(100);
    const looks = { skin: 0, hair: 2, hairColour: 6, face: 1, coat: 2, ears: 1, tail: 0, ...${JSON.stringify(look)} };
    const sheet = newSheet({ name: 'Мирта', path: '${path}', race: '${race}', sex: 'f', level: ${level}, knowsAll: true, look: looks });
    sheet.warned = { around: true, cone: true, circles: true, all: true };
    sheet.played = 9;
    ui.mode = 'world';
    ui.begin(enterZone(sheet, { zone: '${zone}', x: ${x}, z: ${z}, yaw: ${yaw} }, { seed: 4, day: 1 }));
    const { world, hero } = ui;
    const step = (times) => { for (let at = 0; at < times; at++) { ui.time += 1 / 30; ui.step(); } };
    const foe = (id) => world.foes().find((one) => one.id === id);
    const friends = ${JSON.stringify(friends)};
    if (friends.length) ui.cmd({ t: 'hire', ids: friends });
    step(2);
    // Everybody has to be there, with his own coat.
    const isMissing = () => [...ui.stand.asked].some((id) => !ui.renderer.hasModel(id));
    for (let quiet = 0; quiet < 4; quiet = isMissing() ? 0 : quiet + 1) {
      ui.draw(0);
      await pause(250);
    }
    ${act}
    Object.assign(ui.scene.cam, { yaw: ${yaw}, pitch: ${pitch}, dist: ${dist}, shown: ${dist} });
    ui.banner = undefined;
    for (let at = 0; at < 40; at++) ui.scene.placeCamera();
    // The picture stands still, or companions would go on while it is taken.
    ui.frame = () => {};
    ui.draw(0);`,
  at: 0.2,
});
/**
 * Gives back a piece of script, not a deed: it is pasted into the text made by stand, where foe,
 * ui, hero, world and step exist. Every 45 steps it uses the next of four slots, so step 45 takes
 * slot 1 and step 180 slot 0 again. The hero is lifted back to 70 percent of his health before
 * each step. After step 200 it stops as soon as the wanted warning has stood for more than 30
 * ticks; without one it ends after 900 steps.
 */
const fight = (id, warning) => `
    const enemy = foe('${id}');
    ui.cmd({ t: 'target', uid: enemy.uid });
    ui.cmd({ t: 'attack', on: true });
    for (let at = 0; at < 900; at++) {
      if (at % 45 === 0) ui.bar.useSlot((at / 45) % 4);
      hero.hp = Math.max(hero.hp, hero.base.hp * 0.7);
      step(1);
      if (at > 200 && enemy.prep?.kind === '${warning}' && world.state.tick - enemy.prep.from > 30) break;
    }`;

export const size = [960, 640];
/**
 * What an entry leaves out comes from the defaults in stand. Each act is source text too, run once
 * the friends are hired and the models are there, but before the camera is set, so it cannot
 * change the view for good. Anybody it needs is looked up by id, because uids are given out only
 * when the zone is entered.
 */
export const shots = [
  stand({
    zone: 'base',
    x: -60.6,
    z: 49.5,
    yaw: 0.65,
    dist: 5.5,
    level: 1,
    act: `ui.openQuest('tea', world.npcs().find(({ id }) => id === 'tasya').uid);`,
  }),
  stand({
    zone: 'base',
    x: 12,
    z: -4,
    yaw: -0.5,
    pitch: -0.06,
    dist: 6.5,
    race: 'kitsel',
    look: { hair: 3, hairColour: 7, coat: 4 },
    friends: ['shkaf', 'iskorka'],
    act: 'step(60);',
  }),
  stand({
    zone: 'supply',
    x: 21,
    z: -47,
    yaw: 1.5,
    pitch: 0.34,
    dist: 9,
    path: 'sparkwright',
    friends: ['shkaf', 'kompot', 'tishina'],
    act: fight('sorter', 'circles'),
  }),
  stand({
    zone: 'storage',
    x: -46,
    z: 27,
    yaw: 0.05,
    pitch: 0.12,
    dist: 6,
    level: 7,
    look: { hair: 5, hairColour: 3, coat: 5 },
    act: 'step(20);',
  }),
  stand({
    zone: 'incubator',
    x: 3,
    z: 11,
    yaw: 0.22,
    pitch: 0.4,
    dist: 12,
    level: 10,
    race: 'kitsel',
    look: { hair: 3, hairColour: 5, coat: 1 },
    friends: ['shkaf', 'iskorka', 'tishina'],
    act: fight('incubator', 'cone'),
  }),
];
