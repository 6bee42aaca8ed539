// Each picture: who plays, at which hour, where one stands and looks, and what has been arranged before.
const take = ({ side = 'emp', hour = 11, at, yaw, pitch = -0.1, act = '', hud = true }) => ({
  do: `
    const ui = trundlewain;
    while (ui.work) { ui.buildOn(); await pause(1); }
    ui.newGame('${side}', 'Прохор');
    await pause(400);
    ui.panels.close();
    ui.frame = () => {};
    ui.stage.show({ quality: 1, widest: 800, isHard: false });
    const { game: g, renderer } = ui;
    const [x, z] = [${at}];
    g.time = ${hour} * 60;
    Object.assign(g.player, { x, z, y: g.world.floorAt(x, z, g.world.height(x, z) + 0.5) });
    g.refresh();
    ui.yaw = ${yaw};
    ui.pitch = ${pitch};
    const still = { ahead: 0, right: 0, yaw: ui.yaw, pitch: ui.pitch, runs: false, jump: false, attack: false, block: false, kick: false };
    for (let step = 0; step < 40; step++) g.step(1 / 30, still);
    g.events = [];
    g.messages = [];
    ${act}
    ui.hud.toasts.length = 0;
    for (let turn = 0; turn < 6; turn++) ui.draw(g, false, 0.1);
    if (!${hud}) ui.stage.hud.getContext('2d').clearRect(0, 0, 4000, 4000);
    const copy = Object.assign(document.createElement('canvas'), { width: 800, height: 600 });
    ui.renderer.draw(g, ui.shown, 0.01, 1);
    for (const layer of [ui.stage.view, ui.stage.hud]) copy.getContext('2d').drawImage(layer, 0, 0, 800, 600);
    copy.style.cssText = 'position: fixed; inset: 0; z-index: 99999';
    document.body.replaceChildren(copy);`,
  at: 0.2,
});

/**
 * Width and height of a finished picture. They agree with the canvas of 800 by 600 that the script
 * in take puts on the page, so both have to change together.
 */
export const size = [800, 600];
/**
 * Each entry is a script as text, and the options are pasted into it. That is why a place is
 * written '-5.4, 106.6', to stand between brackets, and why an act can use g, ui and still but
 * nothing from this module. The hour is turned into minutes, 9.5 into 570. An act runs after 40
 * steps of the game have settled the scene and no step follows it, so a cry set there is still in
 * the picture. An act that makes steps of its own, as the one with the caravan does, has to empty
 * g.events again.
 */
export const shots = [
  take({
    hour: 9.5,
    at: '-5.4, 106.6',
    yaw: -0.62,
    act: `const crier = g.actors.find(({ kind }) => kind === 'crier');
    g.actors.forEach((a) => (a.cry = null));
    crier.cry = { text: 'Набор в стражу! Стража набирает разбег!', t: 3 };`,
  }),
  take({
    side: 'elf',
    hour: 17.2,
    at: '62, -71',
    yaw: 2.98,
    act: `const { launchCaravan } = await import('./js/games/medieval/trundlewain/minds/wagons.ts');
    launchCaravan(g, 'supply', { from: 44 });
    g.refresh();
    Object.assign(g.player, { slot: 'ranged', drawn: true });
    for (let step = 0; step < 60; step++) g.step(1 / 30, still);
    g.events = [];
    g.player.draw = 1;`,
  }),
  take({
    side: 'elf',
    hour: 10,
    at: '-376.4, 45.4',
    yaw: -0.55,
    act: `g.actors.forEach((a) => (a.cry = null));
    g.actors.find(({ kind }) => kind === 'elder').cry = { text: 'Тише! Жёлудь думает!', t: 3 };`,
  }),
  take({
    side: 'evil',
    hour: 18.9,
    at: '446, 300.4',
    yaw: 0.94,
    act: `g.actors.forEach((a) => (a.cry = null));
    g.actors.find(({ kind }) => kind === 'villain').cry = { text: 'Я злой! Спросите любого! Любой, подтверди!', t: 3 };`,
  }),
];
