// Moments of a match for the store; the page's own frame is left out.
const start = (more) => `
  document.querySelector('header')?.remove();
  Object.assign(document.getElementById('window')?.style ?? {}, { padding: 0, border: 0, width: '800px', height: '600px' });
  await pause(200);
  const ui = window.lanewar;
  const rules = '/js/games/arenas/lanewar/rules/';
  const [{ order }, { spawnWaves }, { perform }, { giveXp }, { recalc }] = await Promise.all(
    ['moving', 'objectives', 'abilities', 'economy', 'stats'].map((name) => import(rules + name + '.ts')),
  );
  const { startLoading } = await import('/js/games/arenas/lanewar/front/beginning.ts');
  const team = (side, ...heroes) => heroes.map((hero) => ({ team: side, hero, bot: true, shown: true, name: hero, model: ui.chests.modelOf(hero) }));
  const play = (own, theirs) => {
    const slots = [...team(0, ...own), ...team(1, ...theirs)];
    Object.assign(slots[0], { bot: false, name: 'Alexey_98' });
    ui.lineup.begin(slots);
    startLoading(ui);
  };
  const begun = async () => {
    while (ui.screen !== 'game') await pause(100);
    const { g } = ui;
    g.time = 640;
    g.waveN = 2;
    for (const hero of g.heroes) {
      giveXp(g, hero, 7000);
      hero.ranks = [4, 3, 3, 2];
      hero.points = 0;
      hero.talents = [0, -1, -1, -1];
      recalc(g, hero);
      hero.hp = hero.maxHp * (0.45 + (hero.id % 5) * 0.12);
      hero.mp = hero.maxMp;
    }
    return g;
  };
  const put = (g, id, x, y, face) => {
    const hero = g.heroes.find(({ heroId }) => heroId === id);
    g.place(hero, x, y, true);
    hero.anim.face = face;
    hero.bot = false;
    return hero;
  };
  const dress = (g, id, ...items) => {
    for (const item of items) g.give(g.heroes.find(({ heroId }) => heroId === id), item);
  };
  const skip = (g, seconds) => {
    for (let step = 0; step < seconds * 30; step++) {
      g.tick();
      g.events.length = 0;
    }
  };
  /** So many frames more, and then everybody holds still. */
  const hold = (frames) => {
    ui.g.events = ui.g.events.filter(({ type }) => type !== 'levelup');
    for (let frame = 0; frame < frames; frame++) ui.frame(1 / 30);
    ui.frame = () => {};
  };
  ui.mouse.moveTo({ x: 400, y: 250 }, false);
  ${more}`;

/**
 * Width and height in pixels, and the same numbers the opening script gives the window element:
 * 800px by 600px with padding and border taken off. The two are written separately, so change them
 * together, or the game will no longer fill the picture exactly. The pointer is also parked by
 * hand at 400, 250, which is the middle of the width and a little above the middle of the height,
 * so a new size needs a new resting place for it too.
 */
export const size = [800, 600];
/**
 * Each entry's do is page code held as a string and closed by start, so helpers such as put and
 * hold exist just inside that text, and its bare await needs an async setting. The order within a
 * scene matters: skip empties g.events after each tick, so a perform placed before it would lose
 * any events it had queued. skip(g, 0.4) runs 12 ticks to settle the placed heroes, then the casts
 * begin, and hold(9) draws 9 frames of 1/30, about 0.3 seconds, before freezing. Chat lines are
 * pushed before hold, since nothing is drawn after it.
 */
export const shots = [
  {
    // The middle lane.
    do: start(`
      play(['pyrelle', 'tharok', 'frost_lady', 'saivor', 'bomgar'], ['malgrin', 'gorehook', 'voidcaller', 'twinnow', 'kordan']);
      const g = await begun();
      dress(g, 'pyrelle', 'bottle', 'arcaneboots', 'windbag', 'scepter');
      for (const hero of g.heroes) hero.bot = false;
      spawnWaves(g);
      skip(g, 34);
      const [x, y] = [8000, 8000];
      const me = put(g, 'pyrelle', x - 520, y + 520, -0.8);
      put(g, 'bomgar', x - 760, y + 240, -0.6);
      put(g, 'tharok', x - 250, y + 420, -0.8);
      const foe = put(g, 'malgrin', x + 420, y - 420, 2.4);
      const hook = put(g, 'gorehook', x + 620, y - 80, 2.6);
      const copy = put(g, 'twinnow', x + 150, y - 620, 2.2);
      skip(g, 0.4);
      ui.R.centerOn(x - 60, y + 60);
      perform(g, copy, 3, copy);
      perform(g, me, 0, foe);
      perform(g, hook, 0, g.heroes.find(({ heroId }) => heroId === 'tharok'));
      ui.chat.push({ from: 'Mishka', text: 'брат говорит так вообще никто не может', color: '#8aff8a' });
      hold(9);`),
  },
  {
    // The forest.
    do: start(`
      play(['twinnow', 'kordan', 'farsel', 'bomgar', 'pyrelle'], ['gorehook', 'minewright', 'tharok', 'voidcaller', 'malgrin']);
      const g = await begun();
      dress(g, 'twinnow', 'treads', 'kiru_mirel', 'sheet');
      for (const hero of g.heroes) hero.bot = false;
      skip(g, 1);
      const [x, y] = [3600, 8150];
      const me = put(g, 'twinnow', x, y, -0.4);
      put(g, 'kordan', x - 420, y + 160, 0);
      const cook = put(g, 'gorehook', x + 760, y - 380, 2.6);
      const sapper = put(g, 'minewright', x + 330, y + 640, 3.4);
      skip(g, 0.4);
      ui.R.centerOn(x + 120, y + 20);
      perform(g, sapper, 0, { x: x + 160, y: y + 330 });
      perform(g, sapper, 3, { x: x - 30, y: y + 470 });
      perform(g, cook, 0, me);
      ui.chat.push({ from: 'Geolog', text: 'кабан меня лизнул!! нет. укусил', color: '#8aff8a' });
      hold(13);`),
  },
  {
    // The fortress.
    do: start(`
      play(['kordan', 'frost_lady', 'saivor', 'farsel', 'bomgar'], ['tharok', 'voidcaller', 'pyrelle', 'malgrin', 'twinnow']);
      const g = await begun();
      dress(g, 'kordan', 'vanguard', 'soupbowl', 'umbrella', 'thornmail');
      for (const hero of g.heroes) hero.bot = false;
      for (const one of g.structs) if (one.team === 0 && one.kind === 'tower' && one.tier < 4 && one.lane === 'mid') one.hp = 1;
      const base = g.structs.find(({ kind, team }) => kind === 'ancient' && team === 0);
      base.hp = base.maxHp * 0.31;
      const [x, y] = [base.x + 260, base.y - 260];
      const me = put(g, 'kordan', x + 80, y + 120, -0.8);
      const lady = put(g, 'frost_lady', x - 420, y + 60, -0.8);
      put(g, 'saivor', x + 420, y + 60, -0.8);
      put(g, 'farsel', x - 40, y + 620, -0.8);
      const axe = put(g, 'tharok', x + 380, y - 380, 2.4);
      const fire = put(g, 'pyrelle', x + 820, y - 560, 2.4);
      const maw = put(g, 'voidcaller', x + 240, y - 820, 2.4);
      skip(g, 0.4);
      ui.R.centerOn(x + 140, y - 60);
      perform(g, lady, 0, { x: axe.x, y: axe.y });
      perform(g, fire, 0, me);
      perform(g, maw, 2, { x: x + 60, y: y + 60 });
      perform(g, me, 3, me);
      ui.chat.push({ from: 'Прапор', text: 'кто базу держал. руку поднял. РУКУ ПОДНЯЛ', color: '#8aff8a' });
      ui.chat.push({ from: 'ne_ya', text: 'я её почти починил', color: '#8aff8a' });
      hold(8);`),
  },
];
