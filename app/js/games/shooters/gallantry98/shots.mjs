// Each picture: a mission, where the player stands and looks, and what has happened before.
const stand = (mission, x, z, degrees, act = '', pitch = 0) => ({
  do: `
    const ui = gallantry98;
    ui.options.values.shadows = true;
    ui.options.values.res = 'high';
    ui.stage.show({ quality: 1, widest: 800 });
    ui.startMission(${mission}, 3);
    ui.input.isLockDenied = true;
    const { game } = ui;
    for (let step = 0; step < 20; step++) game.tick();
    Object.assign(game.player, { x: ${x}, z: ${z}, y: game.W.groundAt(${x}, ${z}), yaw: ${(degrees * Math.PI) / 180}, pitch: ${pitch} });
    game.events = [];
    game.notices = [];
    const put = (who, x, z, yaw, more = {}) => Object.assign(who, { x, z, y: game.W.groundAt(x, z), yaw, hidden: false, ...more });
    const say = (who, text) => ui.speeches.push({ text, x: who.x, y: who.y + 2, z: who.z, t: 99 });
    ${act}
    ui.goalsT = 99;
    ui.frame = () => {};
    for (let turn = 0; turn < 2; turn++) ui.draw(game, 0.05);
    // A still copy of the picture and of what is written over it: nothing is drawn any more while it is photographed.
    const copy = Object.assign(document.createElement('canvas'), { width: 800, height: 600 });
    for (const layer of [ui.stage.view, ui.stage.hud]) copy.getContext('2d').drawImage(layer, 0, 0, 800, 600);
    copy.style.cssText = 'position: fixed; inset: 0';
    document.body.replaceChildren(copy);`,
  at: 0.2,
});

export const size = [800, 600];
export const shots = [
  stand(
    0,
    66.2,
    31.6,
    -14,
    `const emil = game.actors.find(({ id }) => id === 'emil');
    put(emil, 68, 36.4, 0.5);
    say(emil, '«Дорогой Эмиль, вишня зацвела…»');
    Object.assign(game.player, { crouch: 1, noise: 0.1 });`,
  ),
  stand(
    1,
    28.6,
    57.4,
    78,
    `const guard = game.actors.find(({ id }) => id === 'gate');
    put(guard, 32, 58.4, -1.7);
    guard.ai.state = 'inspect';
    Object.assign(game, { disguised: true, cur: 'papers', inspectT: 11, focus: { kind: 'papers', o: guard } });
    say(guard, 'На фото вы толще. Все мы были толще.');`,
  ),
  stand(
    4,
    71.4,
    56.6,
    12,
    `const tank = game.tanks[0];
    Object.assign(tank, { x: 76, z: 79, yaw: 3.1, aim: 2.95, asleep: false, y: game.W.height(76, 79) });
    game.giveWeapon('bazooka', true);
    Object.assign(game, { cur: 'bazooka', alarm: true });
    const friends = game.actors.filter(({ tpl }) => tpl === 'friend');
    put(friends[0], 73.6, 59.4, 0.3, { aimT: 1 });
    put(friends[1], 69.6, 59.6, 0.3, { crouch: 1, aimT: 1 });
    say(friends[0], 'Справа! Справа от колодца!');
    game.actors.filter(({ tpl }) => tpl === 'rifleman').slice(0, 3).forEach((one, at) => put(one, 71 + at * 5, 73 + at, 3.1, { aimT: 1 }));
    ui.view.show({ t: 'explosion', x: 80, y: 1.6, z: 70, r: 5 });`,
  ),
  stand(
    7,
    74,
    54.4,
    84,
    `const men = game.actors.filter(({ tpl, kind }) => kind === 'human' && (tpl === 'rifleman' || tpl === 'gunner'));
    put(men[0], 86, 57.6, 1.2, { vx: 1.3 });
    put(men[1], 92, 54.6, -1.2);
    say(men[1], 'На рассвете взрываем. А я тут рыбу ловил…');
    Object.assign(game.player, { crouch: 0.2 });`,
  ),
];
