// Each picture: a level, an hour and its weather, where the player stands and looks, and what has happened before.
const stand = ({ level = 'stoneweir', hour, rain = 0, x, z, degrees, pitch = 0, act = '', after = '' }) => ({
  do: `
    const ui = blightrun98;
    ui.options.values.shadows = true;
    ui.stage.show({ quality: 1, widest: 800 });
    ui.begin(3, 1);
    ui.frame = () => {};
    ui.input.isLockDenied = true;
    const { game } = ui;
    if ('${level}' !== 'stoneweir') {
      game.travel({ to: '${level}', spawn: 'south' });
      ui.view.setLevel(game);
    }
    game.time = ${hour} * 3600;
    Object.assign(game.weather, { rain: ${rain}, target: ${rain}, t: 999 });
    Object.assign(game.player, { x: ${x}, z: ${z}, y: game.world.groundAt(${x}, ${z}, 0.3), yaw: ${(degrees * Math.PI) / 180}, pitch: ${pitch} });
    for (let step = 0; step < 30; step++) game.tick();
    game.events = [];
    const put = (who, x, z, yaw, more = {}) => Object.assign(who, { x, z, y: game.world.groundAt(x, z), yaw, hidden: false, ...more });
    const say = (who, text) => ui.notices.subs.push({ who: game.inLanguage(who.name), text, uid: who.uid, x: who.x, y: who.y + 1.9, z: who.z, t: 1 });
    ${act}
    ui.notices.toasts = [];
    ui.notices.call = undefined;
    ui.draw(game, 0.06);
    Object.assign(ui.view, { farthest: 140 });
    ui.view.cover.reach = 4;
    // Grass grows a little in each frame.
    for (let turn = 0; turn < 20; turn++) ui.view.cover.grow(game, [game.player.x, 0, game.player.z]);
    // So does a fire.
    for (let turn = 0; turn < 30; turn++) {
      ui.view.haze.step(game, 0.08, [game.player.x, 0, game.player.z]);
      ui.view.effects.step(0.08);
    }
    ${after}
    ui.draw(game, 0.01);
    // A still copy of the picture and of what is written over it: nothing is drawn any more while it is photographed.
    const copy = Object.assign(document.createElement('canvas'), { width: 800, height: 600 });
    for (const layer of [ui.stage.view, ui.stage.hud]) copy.getContext('2d').drawImage(layer, 0, 0, 800, 600);
    copy.style.cssText = 'position: fixed; inset: 0';
    document.body.replaceChildren(copy);`,
  at: 0.2,
});

/**
 * Width and height of a picture. The same 800 and 600 are written out in the script that each
 * scene runs, both for the still canvas and for drawing the layers onto it, so a change here needs
 * the same change there.
 */
export const size = [800, 600];
/**
 * Each scene becomes a script for the page. Its act runs after 30 ticks of the game and before the
 * first drawing; its after runs when grass and fire have grown. Both are pasted into one scope, so
 * they can use game and say, but must not declare the same name twice: hence the electra scene
 * fetches its trap again as on. That scene also overrides its own place and angle, moving the
 * player to 7 metres from the nearest electra. Hours are decimal, so 18.4 means 18:24. In the last
 * scene uid 9999 must agree between bag and slot.
 */
export const shots = [
  stand({
    hour: 18.4,
    x: -70.4,
    z: -184.6,
    degrees: 222,
    pitch: -0.1,
    act: `say(game.actorById('murashkin'), 'Заходит, значит, ходок в баню. А там генерал.');
    game.cur = 'knife';`,
  }),
  stand({
    hour: 10,
    rain: 0.1,
    x: -120,
    z: -156,
    degrees: -50,
    pitch: -0.1,
    act: `game.cur = 'bolt';
    const trap = game.anomalies.filter(({ type }) => type === 'electra').sort((a, b) => Math.hypot(a.x - game.player.x, a.z - game.player.z) - Math.hypot(b.x - game.player.x, b.z - game.player.z))[0];
    game.player.yaw = Math.atan2(trap.x - game.player.x, trap.z - game.player.z);
    const far = Math.hypot(trap.x - game.player.x, trap.z - game.player.z);
    Object.assign(game.player, { x: trap.x - ((trap.x - game.player.x) / far) * 7, z: trap.z - ((trap.z - game.player.z) / far) * 7 });
    game.player.y = game.world.groundAt(game.player.x, game.player.z);
    trap.state = 'strike';
    game.trap = trap;`,
    after: `const { trap: on } = game;
    for (let at = 0; at < 3; at++) ui.view.show({ t: 'anom', type: 'electra', x: on.x, y: on.y, z: on.z, phase: 'strike' });`,
  }),
  stand({
    hour: 16.8,
    rain: 0.75,
    x: 0.4,
    z: 18.4,
    degrees: 12,
    act: `say(game.actorById('borkalin'), 'Сойти с моста. Считаю до четырнадцати. Один.');`,
  }),
  stand({
    level: 'garbage',
    hour: 14,
    x: 43,
    z: 16,
    degrees: 42,
    act: `game.inv.push({ uid: 9999, id: 'ak74', cond: 0.8, mag: 30, ammo: '545', mode: 0 });
    Object.assign(game.slots, { rifle: 9999 });
    game.cur = 'rifle';`,
  }),
];
