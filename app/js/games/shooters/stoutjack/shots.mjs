// Each picture: a level, where the watchman stands and looks, what he holds, and who has come.
const stand = (level, x, z, degrees, weapon, act, pitch = 0) => ({
  do: `
    const ui = stoutjack;
    const { BREEDS } = Stoutjack98;
    Object.assign(ui.options.values, { shadows: true, res: 'high', calm: true });
    ui.stage.show({ quality: 1, widest: 800 });
    ui.startLevel({ level: ${level}, skill: 2 });
    ui.input.isLockDenied = true;
    const { game } = ui;
    const p = game.player;
    game.cheat('stockup');
    for (let step = 0; step < 40; step++) game.tick();
    Object.assign(p, { x: ${x}, z: ${z}, y: game.W.groundAt(${x}, ${z}), yaw: ${(degrees * Math.PI) / 180}, pitch: ${pitch}, cur: '${weapon}', hp: 87, armor: 64, switchT: 0, muzzle: [0, 0] });
    game.enemies = [];
    Object.assign(ui.timers, { toasts: [], popup: undefined, wsel: 0, cortexa: undefined, cortexaQueue: [], flash: { r: 0, g: 0 } });
    let uid = 900;
    /** A guest so many metres ahead and to the right, as he runs. */
    const put = (kind, ahead, right, more = {}) => {
      const def = BREEDS[kind];
      const [s, c] = [Math.sin(p.yaw), Math.cos(p.yaw)];
      const [gx, gz] = [p.x + s * ahead - c * right, p.z + c * ahead + s * right];
      const yaw = Math.atan2(p.x - gx, p.z - gz);
      uid++;
      game.enemies.push({ uid, kind, def, x: gx, z: gz, y: game.W.groundAt(gx, gz) + (def.ai === 'flyer' ? 2.4 + (uid % 4) * 0.8 : 0), yaw, vx: 0, vy: 0, vz: 0, r: def.r, h: def.h, hp: def.hp, onGround: true, hitWall: false, fly: def.ai === 'flyer', state: 'chase', t: 0.3, attackT: 1, callT: 9, flash: 0, spawnT: 0, lostT: 0, burnT: 0, isClear: true, dead: false, way: 0, count: uid * 0.37, was: { x: gx, z: gz }, anim: { walk: uid * 1.7, move: 1, attack: 0, aim: 0 }, ...more });
      return game.enemies.at(-1);
    };
    const say = (text) => { ui.timers.cortexa = { text, t: 4, dur: 9 }; };
    ${act}
    game.events = [];
    ui.frame = () => {};
    const show = () => { ui.renderer.draw(0.05, ui.viewOptions(game)); ui.drawHud(); };
    show();
    show();
    // A still copy of the picture and of what is written over it: nothing is drawn any more while it is photographed.
    const copy = Object.assign(document.createElement('canvas'), { width: 800, height: 600 });
    for (const layer of [ui.stage.view, ui.stage.hud]) copy.getContext('2d').drawImage(layer, 0, 0, 800, 600);
    copy.style.cssText = 'position: fixed; inset: 0; z-index: 9; width: 800px; height: 600px';
    document.body.replaceChildren(copy);`,
  at: 0.2,
});

export const size = [800, 600];
export const shots = [
  stand(0, 55, 84, 4, 'colt', `put('runner', 11, 0.6); say('ОДНА НОЧЬ! ОДИН СТОРОЖ! ОДИН ГОСТЬ! ПОКА ОДИН!');`),
  stand(
    1,
    46,
    196,
    0,
    'double',
    `for (let at = 0; at < 70; at++) put(at % 9 === 4 ? 'urn' : 'runner', 9 + at * 0.62, Math.sin(at * 2.4) * (3 + at * 0.16));
    Object.assign(game, { streak: 47, streakT: 2 });
    game.stats.score = 48200;
    p.fired = [0.02, 9];
    ui.renderer.show({ t: 'boom', x: 41, y: 2, z: 214, r: 4 });`,
  ),
  stand(
    4,
    75,
    72,
    6,
    'laser',
    `for (let at = 0; at < 26; at++) put('scarab', 8 + at * 1.1, Math.sin(at * 2.1) * (3 + at * 0.3));
    for (let at = 0; at < 6; at++) put('hopper', 17 + at * 2, Math.sin(at * 3) * 7);
    ui.renderer.camera = { eye: [75, 4, 72], at: [75.1, 4, 73], fov: 70 };`,
  ),
  stand(
    9,
    110,
    206,
    0,
    'rocket',
    `put('host', 27, 1, { state: 'open', t: 1 });
    for (let at = 0; at < 7; at++) put('urn', 13 + (at % 3) * 2, at * 2.6 - 8);
    for (let at = 0; at < 24; at++) put('runner', 19 + at * 0.6, Math.sin(at * 2.4) * 17);
    say('ХОЗЯИН! Взорви его кувшин у его ног, Джек!');`,
    0.1,
  ),
];
