/** A world that stands still while it is photographed. */
const scene = (script) => ({
  do: `
    const ui = cubeloam98;
    ui.settings.change({ renderDistance: 8, resolution: '480' });
    ui.applyOptions();
    ui.createWorld('Дом', '42', 'creative', 'normal');
    while (ui.mode !== 'play') await pause(50);
    const { game } = ui;
    const { world, player } = game;
    const land = world.gen;
    const id = (key) => Cubeloam98.ITEM_BY_KEY[key].id;
    const set = (x, y, z, key, meta = 0) => world.setBlock(x, y, z, id(key), meta, { update: false });
    const stand = (x, y, z, yaw, pitch, time) => {
      Object.assign(player, { x, y, z, vx: 0, vy: 0, vz: 0, flying: true });
      ui.yaw = player.yaw = yaw;
      ui.pitch = player.pitch = pitch;
      game.time = time;
    };
    ${script}
    ui.renderer.prepare(game, 9000, 8);
    ui.toasts = [];
    ui.messages = [];
    game.entities = game.entities.filter(({ def }) => !def?.hostile);
    ui.stage.host.isActive = () => true;
    ui.input.isLockDenied = false;
    document.querySelector('.game-hint')?.remove();
    ui.steps.due = () => 0;`,
  at: 1,
});

export const size = [800, 576];
export const shots = [];
