// Each picture: where the player stands, the hour, and what has happened before.
const stand = ({ cell = '', site = 'vozn', x = 0, z = 0, yaw = 0, pitch = 0, hour = 11, wx = {}, act = '' }) => ({
  do: `
    const ui = wastrelzp;
    while (!ui.isReady) await pause(150);
    const { siteToWorld } = await import('./js/games/roleplaying/wastrelzp/land/sites.ts');
    ui.options.shots = true;
    ui.kit.close();
    ui.startGame({ seed: 5 });
    ui.input.isLockDenied = true;
    const { game } = ui;
    game.flags.chargenDone = true;
    const who = (id) => game.everybody().find((one) => one.npcId === id);
    if ('${cell}') game.enterCell('${cell}');
    else {
      game.enterCell('ext');
      WastrelZP.Player.debugTeleport(game, ...siteToWorld('${site}', ${x}, ${z}));
    }
    game.time = ${hour} * 60;
    game.wx = { name: '', cloud: 0.3, dark: 0, fog: 0.02, haze: 0.2, wind: 0.3, ...${JSON.stringify(wx)} };
    game.player.yaw = ${yaw};
    ui.eyes.lookAhead();
    ui.eyes.turn(0, ${pitch});
    ui.isSlow = ui.renderer.isSlow = false;
    ui.renderer.scale = 1;
    Object.assign(ui.scene, { treeFar: 900, treeNear: 120 });
    game.player.holstered = true;
    ${act}
    ui.hud.clear();
    // A few frames are enough, and then the picture stands still.
    const tick = ui.tick.bind(ui);
    await new Promise((done) => {
      let left = 7;
      ui.tick = () => {
        if (left-- <= 0) return done();
        ui.scene.made = 0;
        tick(0.08);
      };
    });`,
  at: 0.3,
});

/**
 * Width and height of a picture, three to two.
 */
export const size = [960, 640];
/**
 * stand pastes these values into the text of a script, so act is source code too, and may use the
 * script's own ui, game and who. It runs after the player has been placed and the defaults set,
 * which is how the first picture can turn chargenDone off again and the second can draw the
 * weapon. A cell wins over a site; without one, x and z are offsets within the site. An hour of
 * 18.7 becomes minute 1122 of the day. A wx replaces just the fields it names: the last picture
 * has cloud 0.5 and keeps the default fog of 0.02.
 */
export const shots = [
  stand({ cell: 'poliklinika', act: `game.flags.chargenDone = false; game.ui.startDialogue(who('doctor'));` }),
  stand({
    site: 'sich',
    x: 8,
    z: 28,
    yaw: -0.25,
    pitch: 0.04,
    hour: 18.7,
    act: `game.player.holstered = false; game.player.give('sabre'); ui.game.player.equip.weapon = game.player.inv.at(-1);
    ui.hud.say('Сечевик Кулеш', 'Ложка своя? Садись. Не своя? Садись дальше.');`,
  }),
  stand({
    cell: 'mashzal',
    act: `WastrelZP.Quests.setStage(game, 'mq07', 10); game.ui.startDialogue(who('planner'));`,
  }),
  stand({
    site: 'coop',
    x: -4,
    z: 32,
    yaw: 0.1,
    pitch: 0.02,
    hour: 9.5,
    act: `ui.hud.say('Зазывала Гудок', 'Подходи, налетай, отходи, пересчитай!');`,
  }),
  stand({ site: 'cirk', x: 4, z: 62, yaw: 0, pitch: 0.06, hour: 20.2, wx: { cloud: 0.5 } }),
];
