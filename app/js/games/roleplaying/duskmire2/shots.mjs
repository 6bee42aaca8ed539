// Moments of the game for the store; each begins with a hero who stands ready in a place.
const start = (cls, area, thing, more = '') => `
  const rules = '/js/games/roleplaying/duskmire2/rules/';
  const [{ newCharacter, invGrid }, { enterArea }, { loadArea, makeMonster }, { nearestWalkable }, { cmdSkill }, { rollItem }, { Dice }] =
    await Promise.all(['character', 'travel', 'figures', 'land/area', 'orders', 'item-chance', '/js/lib/dice'].map((name) => import((name.startsWith('/') ? '' : rules) + name + '.ts')));
  const ui = window.duskmire2;
  const char = newCharacter('${cls}', 'Гена');
  char.seen.film = 1;
  ${more}
  ui.lead(char);
  while (!ui.g) await pause(100);
  const game = ui.g;
  if ('${area}' !== 'town') enterArea(game, '${area}', loadArea(game, '${area}').entries.start);
  const { hero } = game;
  const thing = game.area.objs.find(({ type }) => type === '${thing}');
  if (thing) Object.assign(hero, nearestWalkable(game.area, thing.x + 2, thing.y + 2, 6));
  ui.areaTitle = null;
  const near = (id, x, y) => {
    const at = nearestWalkable(game.area, hero.x + x, hero.y + y, 3);
    const monster = makeMonster(game, id, 4, at.x, at.y);
    monster.ai.st = 'hunt';
    monster.hp = monster.hpMax = 400;
    game.ents.push(monster);
    return monster;
  };
  hero.hp = hero.hpMax = 400;
  await pause(150);
  ui.areaTitle = null;
  ui.msgs = [];
`;
/**
 * Spliced into start as its fourth argument, so it runs after char is made and before ui.lead
 * takes it, and borrows char, Dice, invGrid and rollItem from there. The second argument of
 * rollItem climbs from 12 to 28, and items 0, 6 and 12 get idf false because count % 6 is 0. Bag
 * and worn pieces draw from the same rng in turn, so altering the loop can also alter what is
 * worn.
 */
const grown = `
  Object.assign(char, { level: 18, gold: 7412, statPts: 0, skillPts: 2 });
  char.skills = { firebolt: 5, fireball: 6, nova: 4, frostnova: 4, chargedbolt: 4, raiseskeleton: 5, might: 4, holyfire: 3, zeal: 4 };
  const rng = new Dice(11);
  const grid = invGrid(char);
  for (let count = 0; count < 17; count++) {
    const item = rollItem(rng, 12 + count, {});
    item.idf = count % 6 > 0;
    grid.add(item);
  }
  const wear = { head: 'helm', body: 'body', belt: 'belt', gloves: 'gloves', feet: 'boots', neck: 'amulet', ring1: 'ring', ring2: 'ring', lh: 'shield' };
  for (const [slot, type] of Object.entries(wear)) {
    char.equip[slot] = rollItem(rng, 24, { filter: (base) => base.type === type });
    char.equip[slot].idf = true;
  }
`;

/**
 * The pointer set for the shot with open pages, at 610 and 330, has to lie within this size.
 */
export const size = [800, 600];
/**
 * Each do is source text, and what follows start(...) shares its scope: game, hero and near are
 * ready there. The name 'nothing' is meant to match no object, which leaves the hero where he
 * entered. The lair scene raises the 400 life from start to 5000 before its long wait among
 * hunting monsters.
 */
export const shots = [
  { do: start('paladin', 'town', 'nothing'), at: 1.2 },
  {
    do: `${start('sorceress', 'heath', 'cave', grown)}
      for (const [id, x, y] of [['sneak', 2, 0], ['sneak', 3, 1], ['sneak', 1, 3], ['tattler', 4, 3], ['hulk', -2, 2], ['quiller', 3, -2]]) near(id, x, y);
      await pause(700);
      cmdSkill(game, 'nova', { x: hero.x + 3, y: hero.y + 2, still: true });`,
    at: 0.42,
  },
  {
    do: `${start('paladin', 'town', 'wp', grown)} ui.pages.open('char'); ui.pages.open('inv'); ui.mx = 610; ui.my = 330;`,
    at: 0.6,
  },
  {
    do: `${start('necromancer', 'burial', 'altar', grown)}
      for (const [x, y] of [[2, 1], [-1, 3], [3, -1]]) near('skeleton', x, y);
      near('draught', 2, 3);
      await pause(400);`,
    at: 0.5,
  },
  {
    do: `${start('barbarian', 'lair', 'bonethrone', grown)}
      hero.hp = hero.hpMax = 5000;
      near('hornling', 3, 2);
      near('hissing', 4, -1);
      await pause(2700);`,
    at: 0.2,
  },
];
