/** What somebody may have built in a few evenings: a lighthouse, a house on the water and the bridge to it. */
const buildings = `
  const at = (key) => Cubeloam98.ITEM_BY_KEY[key].id;
  const set = (x, y, z, key, meta = 0) => world.setBlock(x, y, z, at(key), meta, { update: false });
  const lighthouse = (x, z) => {
    const foot = Math.max(29, world.gen.heightAt(x, z));
    for (let up = -5; up < 17; up++) {
      const reach = up < 0 ? 4.4 : up < 6 ? 3.3 : 2.5;
      for (let dx = -4; dx <= 4; dx++) for (let dz = -4; dz <= 4; dz++) {
        const away = Math.hypot(dx, dz);
        if (away > reach) continue;
        const isWall = away > reach - 1.1;
        const band = up < 0 ? 'cobble' : Math.floor(up / 4) % 2 ? 'wool_red' : 'wool';
        const isWindow = up % 4 === 2 && up > 0 && (dx === 0 || dz === 0);
        set(x + dx, foot + up, z + dz, isWall || up < 0 ? (isWindow ? 'glass' : band) : 'air');
      }
    }
    const top = foot + 17;
    for (let dx = -4; dx <= 4; dx++) for (let dz = -4; dz <= 4; dz++) {
      const away = Math.hypot(dx, dz);
      if (away <= 3.8) set(x + dx, top, z + dz, 'stone_brick');
      if (away <= 3.8 && away > 2.9) set(x + dx, top + 1, z + dz, 'fence');
      if (away <= 1.5) set(x + dx, top + 1, z + dz, 'stone_brick');
      if (away <= 1.5) for (const up of [2, 3]) set(x + dx, top + up, z + dz, !dx && !dz ? 'lamp_lit' : away < 1.2 ? 'air' : 'fence');
      if (away <= 2.3) set(x + dx, top + 4, z + dz, 'tiles');
      if (away <= 1.2) set(x + dx, top + 5, z + dz, 'tiles');
    }
    set(x, top + 6, z, 'fence');
    for (const up of [0, 1]) set(x + 3, foot + up, z, 'door', 1 | (up ? 8 : 0));
    set(x + 4, foot + 2, z, 'torch', 2);
  };
  const house = (x, z, foot) => {
    for (let dx = 0; dx < 9; dx++) for (let dz = 0; dz < 7; dz++) {
      const isEdge = dx === 0 || dx === 8 || dz === 0 || dz === 6;
      const isCorner = (dx === 0 || dx === 8) && (dz === 0 || dz === 6);
      if (isCorner) for (let down = 1; down < 9; down++) set(x + dx, foot - down, z + dz, 'log');
      set(x + dx, foot, z + dz, 'planks');
      for (let up = 1; up < 5; up++) {
        const isWindow = (up === 2 || up === 3) && !isCorner && (dx % 3 === 1 || dz === 1 || dz === 5);
        set(x + dx, foot + up, z + dz, !isEdge ? 'air' : isCorner ? 'log' : isWindow ? 'glass' : 'planks');
      }
      for (let up = 0; up < 4; up++) if (dz >= up && dz <= 6 - up) set(x + dx, foot + 5 + up, z + dz, dz === up ? 'stairs' : dz === 6 - up ? 'stairs' : 'planks', dz === up ? 2 : 0);
    }
    for (const up of [1, 2]) set(x, foot + up, z + 3, 'door', 3 | (up > 1 ? 8 : 0));
    for (const dx of [2, 6]) set(x + dx, foot + 4, z + 3, 'lantern');
    set(x - 1, foot + 3, z + 2, 'torch', 1);
    set(x + 6, foot + 1, z + 1, 'chest', 2);
    set(x + 5, foot + 1, z + 5, 'bed');
  };
  const bridge = (from, to, z, y) => {
    for (let x = from; x <= to; x++) for (const dz of [-1, 0, 1]) {
      set(x, y, z + dz, dz ? 'planks' : 'planks');
      if (dz) set(x, y + 1, z + dz, 'fence');
      if (dz && x % 6 === 0) { for (let down = 1; down < 9; down++) set(x, y - down, z + dz, 'log'); set(x, y + 2, z + dz, 'torch'); }
    }
  };
  const animals = (list) => list.forEach(([type, x, z, yaw = 1]) => game.entities.push(Object.assign(new Cubeloam98.Mob(type, x, world.gen.heightAt(Math.floor(x), Math.floor(z)), z), { yaw, onGround: true })));
`;

/** A world that stands still while it is photographed. */
const scene = (hour, [x, y, z], yaw, pitch, script, held = '') => ({
  do: `
    const ui = cubeloam98;
    ui.settings.change({ renderDistance: 8, resolution: '480', knowsPockets: true });
    ui.applyOptions();
    ui.createWorld('Дом', '42', 'survival', 'normal');
    while (ui.mode !== 'play') await pause(50);
    const { game } = ui;
    const { world, player } = game;
    ${buildings}
    Object.assign(player, { x: ${x}, y: ${y}, z: ${z}, vx: 0, vy: 0, vz: 0 });
    ui.renderer.prepare(game, 9000, 8);
    game.entities = [];
    ${script}
    ui.renderer.prepare(game, 9000, 8);
    ui.yaw = ${yaw};
    ui.pitch = ${pitch};
    game.time = ${hour};
    const things = ${JSON.stringify(held)}.split(' ').filter(Boolean);
    things.forEach((key, slot) => { game.inventory[slot] = { id: at(key), count: key.includes('_') ? 1 : 12, dmg: 0 }; });
    ui.notes.clear();
    Object.assign(ui.notes, { chosen: 9, lastHeld: game.held()?.id ?? 0 });
    ui.steps.due = () => 0;
    game.updateTarget = () => {};
    game.target = null;
    document.querySelector('.game-hint')?.remove();`,
  at: 1,
});

/**
 * Keys separated by spaces, for the scene's last argument: the first goes to inventory slot 0, the
 * second to slot 1 and so on. Nine keys fill slots 0 to 8, which are the belt; a tenth would land
 * in the bag. The count comes from the key's spelling: one with an underscore gets 1, any other
 * 12, so iron_pick and wool_red show no number while torch and planks show 12. Every key must
 * exist in ITEM_BY_KEY, or looking up its id throws and the scene stops halfway.
 */
const belt = 'iron_pick iron_sword torch planks bread stone_brick wool_red glass lamp';

/**
 * One format for all the shots, 25 to 18; no scene carries a size of its own. The scenes set the
 * game's resolution option to '480' separately, so changing this pair leaves that option as it is.
 */
export const size = [800, 576];
/**
 * Positions and scripts fit only the world that scene creates with '42'. At yaw 0 one looks along
 * −z, and a negative yaw turns towards +x, so −1.5 faces the animals some six to ten blocks east.
 * The scripts are pasted in behind the building helpers and may call them. The numbers of the
 * second shot belong together: house(-26, 74, 30) has its door at x −26, z 77, and the bridge runs
 * along z 77 at the same height 30 up to x −27, the block before the door. Move one and the other
 * must follow.
 */
export const shots = [
  scene(
    23750,
    [219.5, 59, 73.5],
    -1.5,
    -0.1,
    "animals([['sheep', 225.5, 72.5, 4], ['sheep', 227.5, 75.5, 1], ['donkey', 229.5, 71, 5]]);",
    'bread',
  ),
  scene(4200, [-55.5, 38, 72.5], -1.75, -0.2, 'house(-26, 74, 30); bridge(-44, -27, 77, 30);', belt),
  scene(5000, [-46.5, 7, 33.5], 1.57, 0.02, '', 'torch iron_pick bread coal'),
  scene(13050, [-31.5, 33, 103.5], 1.0, 0.16, 'lighthouse(-53, 89);', 'wool_red wool stone_brick lamp glass'),
];
