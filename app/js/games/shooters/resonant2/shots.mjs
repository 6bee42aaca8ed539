// Each picture: a chapter, where the player stands and looks (in cells and degrees), and what has happened before.
const still =
  '{ fwd: 0, side: 0, yaw: 0, pitch: 0, jump: false, duck: false, sprint: false, walk: false, use: false, using: false, reload: false, flashlight: false, fire1: false, fire2: false, last: false, squad: false, slot: 0, next: false, prev: false }';
/**
 * Builds the text of a script, not a function to call: chapter, place and angle are written into
 * it now, while resonant2 and pause must exist where it runs. Chapters count from 1 here and from
 * 0 in startChapter; 150 degrees becomes a yaw of 2.618. The act runs once put, foe and steps are
 * defined and the player is placed, and foe turns towards where the player is at that moment, so
 * any put must come before it. Yaw, pitch and health are set after the act and override what it
 * did to them.
 */
const stand = (chapter, column, row, degrees, act = '', pitch = -0.04) => ({
  do: `
    const ui = resonant2;
    ui.settings.change({ renderer: 'card', res: '600', voices: false });
    ui.applyVideo();
    ui.startChapter(${chapter - 1}, 0);
    await pause(2500);
    const { game } = ui;
    const { player } = game;
    ui.input.isLockDenied = true;
    ui.play = () => {};
    const still = ${still};
    const steps = (count) => { for (let step = 0; step < count; step++) game.step(1 / 60, still); };
    const put = (c, r, y) => Object.assign(player.pos, { x: c * 4, z: r * 4, y: y ?? game.world.spawnY(c * 4, r * 4) });
    const foe = (type, c, r, more = {}) => Object.assign(game.spawnNpc(type, c * 4, r * 4, { passive: true }), { state: 'combat', yaw: Math.atan2(player.pos.x - c * 4, player.pos.z - r * 4) }, more);
    game.flags.safe = 1;
    put(${column}, ${row});
    ${act}
    Object.assign(player, { yaw: ${((degrees * Math.PI) / 180).toFixed(3)}, pitch: ${pitch}, hp: 87, drawT: 0, punch: 0, dead: false });
    Object.assign(ui.hud, { title: undefined, said: undefined, goal: undefined, notice: undefined, hints: [], pickups: [], hurt: [], flash: undefined, shake: undefined });
    game.events = [];`,
  at: 0.4,
});

export const size = [800, 600];
/**
 * In the acts, steps(200) lets 200 / 60, about 3.3 seconds, of game time pass without input. The
 * first and last pictures call put again afterwards, with a height of their own, so the player's
 * place does not depend on what happened meanwhile.
 */
export const shots = [
  stand(
    3,
    2.2,
    4.3,
    150,
    `game.world.setWater('a', 1.9); steps(200); put(1.9, 4.2, 0.75); player.cur = 'pistol';`,
    -0.1,
  ),
  stand(
    7,
    4.6,
    8.2,
    96,
    `for (const [c, r] of [[6.4, 9.2], [7.4, 7], [8.6, 9.6]]) foe('sandmite', c, r, { walked: c }); player.cur = 'shotgun';`,
    -0.1,
  ),
  stand(
    11,
    8.6,
    12.6,
    128,
    `player.cur = 'gravgun';
    const fridge = game.props.find(({ type }) => type === 'fridge');
    fridge.held = player.held = { ent: fridge, isNpc: false, mode: 'gravgun', target: { ...fridge.pos }, yaw: 0, stuck: 0 };
    player.yaw = 2.23;
    Object.assign(fridge.pos, { x: player.pos.x + 1.7, y: 0.35, z: player.pos.z - 1.5 });
    fridge.yaw = 2.3;
    for (const npc of game.npcsOf('squad')) Object.assign(npc.pos, { x: player.pos.x + 3 + npc.id.length, z: player.pos.z - 1 - (npc.id.charCodeAt(2) % 3) });`,
    0.02,
  ),
  stand(
    14,
    12.2,
    10.4,
    128,
    `put(12.2, 10.6, 8); player.cur = 'gravgun'; player.superGG = true; game.flags.hits = 3; steps(150); put(12.2, 10.6, 8); foe('soldier', 14.6, 9.4); foe('soldier', 15.4, 11);`,
    0.1,
  ),
];
