// Moments of the game for the store; the page's own frame is left out.
const start = (floor, cls, more = '') => `
  document.querySelector('header').remove();
  Object.assign(document.getElementById('window').style, { padding: 0, border: 0, width: '640px', height: '480px' });
  await pause(200);
  const ui = window.duskmire;
  const rules = '/js/games/roleplaying/duskmire/rules/';
  const [{ Game }, { enterLevel }, { cmdMove }, items, pack, { recalc }] = await Promise.all(
    ['game', 'travel', 'orders', 'items', 'pack', 'character'].map((name) => import(rules + name + '.ts')),
  );
  const game = new Game({ seed: 7, cls: '${cls}', name: 'Степан' });
  ui.play(game);
  game.isBlessed = true;
  const { hero } = game;
  const wear = (...bases) => {
    for (const base of bases) {
      const item = items.newItem(game, base, { ilvl: 9 });
      hero.equip[items.slotFor(items.baseOf(item))] = item;
    }
    recalc(game);
  };
  const give = (...bases) => {
    for (const base of bases) pack.giveItem(game, items.newItem(game, base, { ilvl: 9, spell: base === 'book' ? 'fireball' : undefined }));
  };
  enterLevel(game, ${floor}, ${floor} ? 'down' : 'start');
  const { level } = game;
  const beside = (x, y, away) => {
    const place = level.near(x, y, (column, row) => level.free(column, row) && Math.hypot(column - x, row - y) > away, 6);
    game.putHero(place.x, place.y);
    game.look();
  };
  ui.mouse.y = 470;
  ${more}`;

/**
 * The same 640 by 480 that start writes into the style of the window element. Change both
 * together, or the picture and the game's frame no longer have the same measure.
 */
export const size = [640, 480];
/**
 * Each do is a script in text form: start makes a game, enters the floor and then runs the lines
 * given here. They may use game, hero, level, ui, wear, give and beside, which start declares, but
 * nothing from this module. The seed is fixed at 7, and the lines count on what that seed builds:
 * a 'queue' object on floor 4, a plain monster on floor 7. With another seed the search might come
 * back empty, and reading x or tx from it would throw. Floor 0 is entered as 'start', the others
 * as 'down'.
 */
export const shots = [
  {
    do: start(
      0,
      'warrior',
      `wear('chain', 'helm', 'longsword', 'kiteshield'); await pause(4200); game.putHero(17, 18);`,
    ),
    at: 0.9,
  },
  {
    do: start(
      4,
      'warrior',
      `wear('leather', 'skullcap', 'sabre', 'roundshield');
       const { x, y } = level.objects.find(({ what }) => what === 'queue');
       for (const one of level.monsters) if (!one.waits) level.unplace(one);
       level.monsters = level.monsters.filter(({ waits }) => waits);
       game.putHero(x, y + 8);
       Object.assign(hero, { dirX: 0, dirY: -1 });
       await pause(3600);`,
    ),
    at: 0.4,
  },
  {
    do: start(
      7,
      'mage',
      `wear('robe', 'longstaff');
       hero.spells = { firebolt: 6, fireball: 4, lightning: 4 };
       hero.mana = 200;
       await pause(3400);
       const [one] = level.monsters.filter(({ ai }) => ai === 'plain');
       beside(one.tx, one.ty, 3.2);
       one.active = true;
       await pause(500);
       hero.ready = { id: 'fireball', src: 'spell' };
       ui.castAt({ m: one });`,
    ),
    at: 0.36,
  },
  {
    do: start(
      9,
      'rogue',
      `wear('studded', 'huntbow', 'cap', 'amulet');
       give('broadsword', 'plate', 'towershield', 'book', 'greathelm', 'ring', 'maul', 'scroll_goose', 'potion_fullheal', 'potion_rejuv');
       hero.gold = 12480;
       await pause(3600);
       ui.uiAction('inv');`,
    ),
    at: 0.6,
  },
  {
    do: start(
      16,
      'warrior',
      `wear('fullplate', 'crown', 'greatsword');
       const lord = level.monsters.find(({ id }) => id === 'duskmire');
       beside(lord.tx, lord.ty, 3);
       await pause(4300);`,
    ),
    at: 0.5,
  },
];
