// Each picture: where one stands, what he sees, and what has been arranged before.
const take = ({
  at,
  yaw,
  pitch = 0,
  hour = 11,
  weather = 'fair',
  hero = 'guard.m',
  act = '',
  after = '',
  hud = true,
}) => ({
  do: `
    const ui = kavrel98;
    while (!ui.ready) await pause(100);
    ui.isSlow = false;
    ui.startGame({ side: '${hero.split('.')[0]}', hero: '${hero}' });
    await pause(50);
    ui.panels.close();
    ui.frame = () => {};
    ui.stage.show({ lines: 560 });
    ui.setView({ pos: [${at}], yaw: ${yaw}, pitch: ${pitch}, hour: ${hour}, weather: '${weather}' });
    const { S, W } = ui.play;
    const { Body, Combat } = Kavrel98;
    const { pose } = await import('./js/games/medieval/kavrel98/flesh/pose.ts');
    ui.run(1.2);
    ui.setView({ pos: [${at}], yaw: ${yaw}, pitch: ${pitch}, hour: ${hour}, weather: '${weather}' });
    ${act}
    ui.track();
    S.player.mv.yaw = ${yaw};
    for (let turn = 0; turn < 30; turn++) pose(S.player, 1 / 60, true);
    for (const name of ['toast', 'banner', 'goal']) document.querySelectorAll('.kvr-' + name).forEach((one) => one.remove());
    document.querySelectorAll('.game-hint').forEach((one) => one.remove());
    ui.hud.isShown = ${hud};
    ${after}
    for (let turn = 0; turn < 3; turn++) ui.draw(0.02);`,
  at: 0.3,
});

/**
 * Width and height of the pictures. The second number equals the 560 lines that the script of take
 * asks of the stage, so the two belong together when one is changed.
 */
export const size = [800, 560];
/**
 * The texts in act and after are pasted into the script that take builds, so they can use its S,
 * W, ui, Body, Combat and pose, but no names of this module. What act arranges is followed by
 * thirty steps of posing; after runs when the toasts and hints are gone, just before the last
 * three draws. Since ui.frame is emptied, a scene that needs time must call ui.run itself. The
 * side is the part of hero before the dot: elf.m plays for elf. In the duel the foe stands 1.9
 * ahead along yaw 0.6 and is turned by π to face the player.
 */
export const shots = [
  take({
    at: [948, 894],
    yaw: -1.86,
    pitch: -0.03,
    hour: 8,
    act: `
      S.caravans.list = [];
      const c = Kavrel98.Caravan.make(S, 'trade', 1, 648, () => 0.45);
      ui.run(2.5);
      const [x, , z] = c.carts[0].pos;
      S.player.mv.pos = [x + 6.6, W.groundAt(x + 6.6, z - 1.6, W.terrain.heightAt(x + 6.6, z - 1.6) + 0.5), z - 1.6];
      Object.assign(S.player.fight, { shield: false, weapon: null });`,
  }),
  take({
    at: [1010, 872],
    yaw: 0.6,
    hour: 17.8,
    weather: 'clear',
    act: `
      const [x, , z] = S.player.mv.pos;
      const foe = Body.member(950, 'villain', x + Math.sin(0.6) * 1.9, z - Math.cos(0.6) * 1.9, 0.6 + Math.PI, W);
      foe.fight = { ...Combat.fighter({ weapon: 'axe' }), act: { kind: 'wind', t: 0.4, dir: 4, power: 1 }, steer: [-1, 0] };
      foe.fight.aim = { eye: [foe.mv.pos[0], foe.mv.pos[1] + 1.66, foe.mv.pos[2]], yaw: 0.6 + Math.PI, pitch: 0 };
      foe.mv.yaw = 0.6 + Math.PI;
      for (let turn = 0; turn < 40; turn++) pose(foe, 1 / 60);
      S.people = [foe];
      S.player.fight.shield = false;
      S.player.fight.guard = { dir: 'right', prev: null, t: 1, sw: 1 };`,
  }),
  take({ at: [456, 876], yaw: -1.15, pitch: 0.06, hour: 10, hero: 'elf.m' }),
  take({
    at: [884, 940],
    yaw: 0,
    hour: 12,
    act: `
      S.player.kit.cut = { lFore: 'healed' };
      Object.assign(S.player.fight, { weapon: null, shield: false });
      S.player.bag.find(({ id }) => id === 'silver').n = 90;
      ui.run(0.4);`,
    after: `ui.screens.talks.fit(S.people.find(({ role }) => role === 'sharnir'), 'sharnir'); ui.time = 1.5;`,
  }),
];
