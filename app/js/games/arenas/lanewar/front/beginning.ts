/*
 * Leads from the choice of heroes to the first moment of a match. Both startPick and startLesson
 * fill the lineup with slots; a pick then runs through updatePick until the lineup is ready, while
 * a lesson goes straight to loading. Loading is a list of steps whose last one, newGame, turns the
 * lineup into a Game and hands it to the UI. The lineup and ui.sel carry the choices between these
 * stages, so slots must have heroes and models before startLoading is called.
 */
import { mulberry32, pick as pickOf, shuffled } from '#lib/random.ts';
import { assignRoles, Game, laneOf, type Pick } from '../rules/game.ts';
import type { Unit } from '../rules/types.ts';
import { HERO_ORDER } from '../tables/heroes.ts';
import { BOT_NAMES, tips } from '../tables/texts.ts';
import type { UI } from '../ui.ts';
import { buildIcons } from '../view/ability-icons.ts';
import type { PickSlot } from './lineup.ts';

/** Everybody chooses; whoever thinks for too long gets somebody who is free. */
export function updatePick(ui: UI, seconds: number): void {
  const { lineup } = ui;
  if (lineup.pass(seconds, ui.sel.hero)) ui.audio.play('select');
  if (!lineup.isChosen && lineup.left <= 0) {
    // Out of time, the hero now selected is taken if nobody owns him; otherwise a random free one
    // is selected first, since confirmPick reads ui.sel.hero.
    if (lineup.ownerOf(ui.sel.hero)) ui.select({ hero: pickOf(ui.chance, lineup.free) });
    confirmPick(ui);
  }
  if (lineup.isReady) startLoading(ui);
}

/** What must be ready before the horn, in steps between which the bar moves. */
function planLoading(ui: UI): (() => void)[] {
  const { sprites } = ui.R;
  return [
    () => {
      // The small map is dropped before every match, while the ability icons are built once and
      // kept for later ones.
      ui.A.mini = undefined;
      ui.A.icons ??= buildIcons();
    },
    () => {
      const models = ui.lineup.slots.map(({ model }) => model!);
      // Eight turns of 45 degrees, from 0 to 315, each in the first idle pose. The sprites
      // returned are not used here.
      for (const model of models)
        for (let turn = 0; turn < 8; turn++) sprites.get(model, (turn * Math.PI) / 4, 'idle', 0);
    },
    () => {
      for (const team of [0, 1]) {
        for (const tier of [1, 2, 3, 4]) sprites.static(`tower_${team}_${tier}`, 1.9);
        for (const variant of [0, 1, 2, 3]) sprites.static(`tree_${team}_${variant}`, 0.8 + variant);
      }
    },
    () => newGame(ui),
  ];
}

export function startPick(ui: UI): void {
  const { mode, team: ownTeam } = ui.sel;
  ui.go('pick');
  const names = shuffled(ui.chance, BOT_NAMES);
  const slots = Array.from({ length: 10 }, (_, at) => {
    // The player takes the first slot of his team: 0 for team 0, 5 for team 1. In mode 2 nobody
    // does, and all ten are bots.
    const isOwn = mode !== 2 && at === ownTeam * 5;
    return { team: at < 5 ? 0 : 1, bot: !isOwn, name: isOwn ? ui.profile.name : `${names.pop()} [BOT]` };
  });
  ui.lineup.begin(slots);
  // Mode 1 skips the choice: a random hero is confirmed at once.
  if (mode !== 1) return;
  ui.select({ hero: pickOf(ui.chance, HERO_ORDER) });
  confirmPick(ui);
}

export function confirmPick(ui: UI): void {
  const { hero } = ui.sel;
  if (ui.lineup.choose(hero, ui.chests.modelOf(hero))) ui.audio.play('levelup');
}

/** One road, a patient friend, and somebody who would rather be elsewhere. */
export function startLesson(ui: UI): void {
  const slot = (team: number, hero: string, name: string, bot: boolean): PickSlot => ({
    team,
    hero,
    name,
    bot,
    shown: true,
    model: ui.chests.modelOf(hero),
  });
  const slots = [
    slot(0, 'pyrelle', ui.profile.name, false),
    slot(0, 'kordan', ui.words.say(['Дядя Кордан', 'Uncle Kordan']), true),
    slot(1, 'twinnow', ui.words.say(['Кто-то', 'Somebody']), true),
  ];
  ui.lineup.begin(slots, true);
  startLoading(ui);
}

export function newGame(ui: UI): void {
  const { slots, isLesson } = ui.lineup;
  const picks: Pick[] = [];
  for (const team of [0, 1]) {
    const own = slots.filter((slot) => slot.team === team) as (PickSlot & { hero: string })[];
    // Roles are dealt only to a full five. The lesson has two against one, who stay in the order
    // of their slots.
    const ordered = own.length === 5 ? assignRoles(team, own) : own;
    for (const { hero, bot, name } of ordered) picks.push({ team, hero, bot, name: name.replace(' [BOT]', '') });
  }
  const { diff, cheats } = ui.sel;
  // The match gets a generator of its own, seeded by a whole number: a chance of 0.5 gives
  // 1073741824.
  const rng = mulberry32(Math.floor(ui.chance() * 2 ** 31));
  const game = new Game({ picks, rng, diff: isLesson ? 0 : diff, cheats: !isLesson && cheats, isLesson });
  ui.enter(game);
  // Read only after ui.enter has taken the game. Without a player the camera starts at the first
  // hero.
  const { player } = ui;
  // Until one has won or lost a few times, the view stays with the hero.
  ui.camera.begin(player ?? game.heroes[0]!, !player || ui.profile.wins + ui.profile.losses < 3);
  if (player && !isLesson) showLane(ui, game, player);
}

/** Nobody shall ask in the chat where he is wanted: that leads to answers. */
function showLane(ui: UI, game: Game, player: Unit): void {
  const lane = laneOf(player.team, player.laneRole);
  const tower = game.structs.find((one) => one.team === player.team && one.lane === lane && one.tier === 1);
  // Three pings at the same tower, with waits of 0, 3 and 6.
  if (tower) for (const wait of [0, 3, 6]) ui.news.ping(tower.x, tower.y, '#ffe060', wait);
  const names = {
    top: ['левая', 'the left one'],
    mid: ['средняя', 'the middle one'],
    bot: ['правая', 'the right one'],
  } as const;
  const text = ui.words.say(['Ваша дорога', 'Your lane']);
  ui.chat.push({
    from: '',
    sys: true,
    text: `${text}: ${ui.words.say(names[lane])}. ${ui.words.say(['Башня на ней мигает на карте.', 'Its tower blinks on the map.'])}`,
  });
}

export function startLoading(ui: UI): void {
  ui.go('loading');
  ui.loading.begin(planLoading(ui), Math.floor(ui.chance() * tips.length));
}
